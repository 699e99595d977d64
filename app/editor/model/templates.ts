/** The built-in tunes that a new document starts from. */

export interface Template {
  /** Label of its button. */
  name: string;
  /**
   * A whole ABC tune. In every track the notes of each measure must add up to four quarters, or
   * the template test fails; a rest would leave its bar short.
   */
  abc: string;
}

/**
 * The ABC lines start at the left margin because a field is only recognised at the start of its
 * line; indenting them with the code would change the text. The unit in L: decides how many
 * letters fill a bar: four with 1/4, eight with 1/8. "as const" keeps the keys and texts as
 * literal types, while "satisfies" still checks each entry against Template.
 */
export const TEMPLATES = {
  drums: {
    name: "🎼 + Drums",
    abc: `X:1
T:Melody+Drums
R:Reel
M:4/4
L:1/4
Q:1/4=120
K:C
%%score 1 2
V:1 name="Piano" clef=treble
%%MIDI program 0
%%MIDI channel 1
%%MIDI gchordoff
C D E F | G A B c |
V:2 name="Drums" clef=perc style=drums
%%MIDI program 0
%%MIDI channel 10
%%MIDI gchordoff
C, C, D, D, | E, E, F, F, |]`,
  },
  duo: {
    name: "🎻 Duo",
    abc: `X:1
T:Duo
R:Reel
M:4/4
L:1/4
Q:1/4=100
K:C
%%score 1 2
V:1 name="Flute" clef=treble
%%MIDI program 73
%%MIDI channel 1
%%MIDI gchordoff
c d e f | g a b c' |
V:2 name="Cello" clef=bass
%%MIDI program 42
%%MIDI channel 2
%%MIDI gchordoff
C, D, E, F, | G, A, B, C |]`,
  },
  trio: {
    name: "🎼 Trio",
    abc: `X:1
T:Trio
R:Reel
M:4/4
L:1/4
Q:1/4=100
K:C
%%score 1 2 3
V:1 name="Flute" clef=treble
%%MIDI program 73
%%MIDI channel 1
%%MIDI gchordoff
c d e f | g a b c' |
V:2 name="Cello" clef=bass
%%MIDI program 42
%%MIDI channel 2
%%MIDI gchordoff
C, D, E, F, | G, A, B, C |
V:3 name="Drums" clef=perc style=drums
%%MIDI program 0
%%MIDI channel 10
%%MIDI gchordoff
C, C, D, D, | E, E, F, F, |]`,
  },
  scale: {
    name: "🎵 Scale",
    abc: `X:1
T:Scale
R:Reel
M:4/4
L:1/8
K:C
C D E F G A B c | c B A G F E D C |]`,
  },
  lyrics: {
    name: "📝 Song",
    abc: `X:1
T:Frère Jacques
R:Song
M:4/4
L:1/4
K:C
C D E C | C D E C | E F G2 | E F G2 |
w: Are you slee-ping Are you slee-ping Bro-ther John Bro-ther John`,
  },
  reel: {
    name: "🎻 Reel",
    abc: `X:1
T:My Reel
R:Reel
M:4/4
L:1/8
K:G
|: G2 AB cdef | g2 fe dcBA | G2 AB c2 de | d4 B2 G2 :|`,
  },
  blank: {
    name: "⬜ Blank",
    abc: `X:1
T:New
R:Reel
M:4/4
L:1/4
K:C
|: C D E F | G A B c :|`,
  },
} as const satisfies Record<string, Template>;
