/** Projects that the export dialog points to, one at a time. */

export interface Promotion {
  readonly title: string;
  readonly address: string;
  readonly link: string;
}

const PROMOTIONS: readonly Promotion[] = [
  { title: "ABC notation", address: "abcnotation.com", link: "https://abcnotation.com/" },
  { title: "MusicXML 4.0", address: "w3.org", link: "https://www.w3.org/2021/06/musicxml40/" },
  { title: "MIDI Association", address: "midi.org", link: "https://midi.org/" },
  { title: "Mutopia Project", address: "mutopiaproject.org", link: "https://www.mutopiaproject.org/" },
];

/**
 * Counts calls for as long as the module is loaded, so all callers share one sequence.
 */
let shown = 0;

export function nextPromotion(): Promotion {
  // The remainder starts the list over: with four entries, the fifth call gives the first one
  // again. An empty list would give undefined, which the check below turns into an error.
  const promotion = PROMOTIONS[shown % PROMOTIONS.length];
  shown += 1;
  if (!promotion) throw new Error("There is no promotion");
  return promotion;
}
