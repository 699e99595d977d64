/** The signs and words that stand at, over, under and beside a note or bar line. */
import type { Placement, Positioning } from "../../elements";
import { BOTTOM_LINE, TOP_LINE } from "../constants";
import { RelativeElement, type ScoreElement } from "../elements/element";
import type { VoiceColumn } from "../elements/system";
import { type GlyphName, GlyphTable } from "../glyphs/table";
import type { Measurer, StemDirection } from "../types";
import type { DynamicsPlace } from "./shared-dynamics";

interface Sign {
  glyph: GlyphName;
  /** Steps that the glyph reaches below its own origin. */
  below: number;
  /** The form that stands under a staff, where it differs. */
  inverted?: Sign;
}

const INVERTED_FERMATA: Sign = { glyph: "scripts.invertedfermata", below: 2.9 };
const PRALLTRILLER: Sign = { glyph: "scripts.pralltriller", below: 1 };
const MORDENT: Sign = { glyph: "scripts.mordent", below: 1.35 };
const ROLL: Sign = { glyph: "scripts.roll", below: 0 };
export const TRILL: Sign = { glyph: "scripts.trill", below: 0.1 };

/** Signs that stack above or below the staff. */
const STACKED: Record<string, Sign> = {
  fermata: { glyph: "scripts.fermata", below: 0.15, inverted: INVERTED_FERMATA },
  invertedfermata: INVERTED_FERMATA,
  trill: TRILL,
  "trill(": TRILL,
  pralltriller: PRALLTRILLER,
  uppermordent: PRALLTRILLER,
  mordent: MORDENT,
  lowermordent: MORDENT,
  turn: { glyph: "scripts.turn", below: 1.05 },
  invertedturn: { glyph: "scripts.invertedturn", below: 1.05 },
  turnx: { glyph: "scripts.turnx", below: 1.4 },
  invertedturnx: { glyph: "scripts.invertedturnx", below: 1.4 },
  roll: ROLL,
  irishroll: ROLL,
  staccato: { glyph: "scripts.staccato", below: 0.4 },
  tenuto: { glyph: "scripts.tenuto", below: 0.15 },
  accent: { glyph: "scripts.accent", below: 0.85 },
  umarcato: { glyph: "scripts.umarcato", below: 0 },
  wedge: { glyph: "scripts.wedge", below: 0.1 },
  upbow: { glyph: "scripts.upbow", below: 0 },
  downbow: { glyph: "scripts.downbow", below: 0 },
  open: { glyph: "scripts.open", below: 1 },
  thumb: { glyph: "scripts.thumb", below: 1.6 },
  "+": { glyph: "scripts.plus", below: 1.1 },
  snap: { glyph: "scripts.snap", below: 1.05 },
  segno: { glyph: "scripts.segno", below: 3 },
  coda: { glyph: "scripts.coda", below: 2.8 },
};

/** Signs at the head, nearest first. An accent leaves the head when accents are to stand above the staff. */
const AT_HEAD: Record<string, GlyphName> = {
  staccato: "scripts.staccato",
  tenuto: "scripts.tenuto",
  accent: "scripts.accent",
};

/** Signs behind the note, and the step where they stand. */
const BEHIND: Record<string, [glyph: GlyphName, pitch: number]> = {
  breath: ["scripts.breath", TOP_LINE + 1],
  shortphrase: ["scripts.shortphrase", TOP_LINE],
  mediumphrase: ["scripts.mediumphrase", TOP_LINE],
  longphrase: ["scripts.longphrase", TOP_LINE],
};

const WORDS: Record<string, string> = {
  fine: "Fine",
  dacapo: "Da Capo",
  dacoda: "Da Coda",
  "D.C.alfine": "D.C. al Fine",
  "D.C.alcoda": "D.C. al Coda",
  "D.S.alfine": "D.S. al Fine",
  "D.S.alcoda": "D.S. al Coda",
};
/** Steps that a line of text needs. */
const TEXT_HEIGHT = 3.5;

export interface DecorationPlace {
  /** Steps from which signs stack upwards and downwards. */
  pitch: number;
  minPitch: number;
  /** Pixels of the head or bar line, and those taken left of it. */
  width: number;
  roomTaken: number;
  direction: StemDirection | undefined;
  positioning: Positioning | undefined;
  /** Where dynamics stand unless `positioning` says so. */
  dynamics: DynamicsPlace;
  measurer: Measurer;
  accentAbove: boolean;
}

export function addSigns(
  voice: VoiceColumn,
  element: ScoreElement,
  names: readonly string[],
  place: DecorationPlace,
): void {
  const stack: string[] = [];
  const atHead: string[] = [];
  for (const name of names) {
    if (name === "arpeggio" || name === "slide") {
      // A bar line has no heads to lead to.
      if (element.heads.length > 0) (name === "slide" ? addSlide : addArpeggio)(element, place);
    } else if (BEHIND[name]) addBehind(element, name, place.width);
    else if (AT_HEAD[name] && standsAtHead(voice, name, element, place)) atHead.push(name);
    else stack.push(name);
  }
  if (place.positioning?.ornamentPosition === "hidden") return;
  const reach = addAtHead(element, atHead, place);
  addStack(voice, element, stack, { ...place, ...reach });
}

/** Where two voices share a staff, there is no room between their heads. */
function standsAtHead(
  voice: VoiceColumn,
  name: string,
  element: ScoreElement,
  { accentAbove }: DecorationPlace,
): boolean {
  return voice.voicetotal < 2 && element.heads.length > 0 && !(name === "accent" && accentAbove);
}

/** Sets small signs on the side away from the stem, in the spaces. Returns where further signs may begin. */
function addAtHead(
  element: ScoreElement,
  names: string[],
  { pitch, minPitch, width, direction }: DecorationPlace,
): { pitch: number; minPitch: number } {
  const below = direction === "up";
  const away = below ? -1 : 1;
  const heads = element.heads.map((head) => head.pitch ?? 0);
  let step = below ? Math.min(...heads) : Math.max(...heads);
  const reach = { pitch, minPitch };
  for (const [name, glyph] of Object.entries(AT_HEAD)) {
    if (!names.includes(name)) continue;
    step += 2 * away;
    const thickness = GlyphTable.symbolHeightInPitches(glyph);
    if (thickness > 1) {
      // An accent is too tall for a space.
      step = below ? Math.min(step, BOTTOM_LINE - 1.5) : Math.max(step, TOP_LINE + 1.5);
    }
    const onLine = step % 2 === 0 && step >= BOTTOM_LINE && step <= TOP_LINE;
    if (onLine) step += away;
    element.addFixed(new RelativeElement(glyph, centered(glyph, width), 0, step, { thickness }));
    if (below) reach.minPitch = Math.min(minPitch, step - thickness / 2);
    else reach.pitch = Math.max(pitch, step + thickness / 2);
  }
  return reach;
}

/** Stacks signs and words outward from the staff, one step apart. */
function addStack(
  voice: VoiceColumn,
  element: ScoreElement,
  names: string[],
  { pitch, minPitch, width, positioning, measurer }: DecorationPlace,
): void {
  const asked = positioning?.ornamentPosition;
  const side = sideOfSigns(voice, asked);
  let top = Math.max(pitch, TOP_LINE);
  let bottom = Math.min(minPitch, BOTTOM_LINE);

  for (const name of names) {
    const below = side === "below" || (name === "invertedfermata" && asked !== "above");
    const upright = STACKED[name];
    const sign = (below && upright?.inverted) || upright;
    const height = sign ? GlyphTable.symbolHeightInPitches(sign.glyph) : TEXT_HEIGHT;
    const lowerEdge = below ? bottom - 1 - height : top + 1;
    if (below) bottom = lowerEdge;
    else top = lowerEdge + height;

    const extent = { top: lowerEdge + height, bottom: lowerEdge } as const;
    const options = { ...extent, klass: "ornament", position: below ? "below" : "above" } as const;
    if (sign) {
      const pitch = lowerEdge + sign.below;
      element.addFixed(new RelativeElement(sign.glyph, centered(sign.glyph, width), 0, pitch, options));
      continue;
    }
    const words = WORDS[name] ?? name;
    // Words at a bar line end there, so that they stay within the staff.
    const atBar = element.type === "bar";
    element.addFixed(
      new RelativeElement(words, atBar ? width : width / 2, 0, lowerEdge + height / 2, {
        ...options,
        type: "decoration",
        anchor: atBar ? "end" : "middle",
        realWidth: measurer.calc(words, "annotationfont").width,
        dim: measurer.attr("annotationfont", "annotation"),
      }),
    );
  }
}

/** The lower voice of a shared staff has its signs below, clear of the upper one, unless the tune asks for a side. */
export function sideOfSigns(
  { voicetotal, voicenumber }: VoiceColumn,
  asked: Placement | undefined,
): "above" | "below" {
  if (asked === "above" || asked === "below") return asked;
  return voicetotal > 1 && voicenumber > 0 ? "below" : "above";
}

function centered(glyph: GlyphName, width: number): number {
  return (width - GlyphTable.getSymbolWidth(glyph)) / 2;
}

/** A wavy line left of the chord, from its lowest to its highest head. */
function addArpeggio(element: ScoreElement, { roomTaken }: DecorationPlace): void {
  const glyph: GlyphName = "scripts.arpeggio";
  const width = GlyphTable.getSymbolWidth(glyph);
  const heads = element.heads.map((head) => head.pitch ?? 0);
  const top = Math.max(...heads) + 1;
  for (let pitch = Math.min(...heads) - 1; pitch < top; pitch += 2) {
    element.addExtra(new RelativeElement(glyph, -roomTaken - width - 2, width, pitch, { top: pitch + 2 }));
  }
}

function addSlide(element: ScoreElement, { roomTaken }: DecorationPlace): void {
  const glyph: GlyphName = "scripts.slide";
  const width = GlyphTable.getSymbolWidth(glyph);
  const pitch = Math.min(...element.heads.map((head) => head.pitch ?? 0));
  element.addExtra(new RelativeElement(glyph, -roomTaken - width - 1, width, pitch, { bottom: pitch - 2 }));
}

function addBehind(element: ScoreElement, name: string, width: number): void {
  const [glyph, pitch] = BEHIND[name] ?? ["", TOP_LINE];
  element.addRight(new RelativeElement(glyph, width + 5, GlyphTable.getSymbolWidth(glyph), pitch));
}
