/** Rebuilds the music lines of a tune so that they end after chosen bar lines. */
import {
  type BarElement,
  type ClefRecord,
  isMusicLine,
  isNote,
  type KeyRecord,
  type MusicLine,
  measuresOf,
  type ParsedLine,
  type StaffRecord,
  type StemElement,
  type Voice,
} from "../elements";
import type { ParsedTune } from "../tune-record";

/** What goes where: a stretch of a joined voice, or a line without staves. */
export type WrapSegment = { ogLine: number; line: number } & (
  | { staff: number; voice: number; start: number; end: number }
  | { staff?: undefined }
);

type MusicSegment = Extract<WrapSegment, { staff: number }>;

/** Shares a voice among output lines, from `firstLine` on. `end` is the closing bar, or behind the last element. */
function planVoice(voice: Voice, breaks: readonly number[], firstLine: number) {
  const stretches: { line: number; start: number; end: number }[] = [];
  let start = 0;
  let bars = 0;
  for (const [index, element] of voice.entries()) {
    if (element.el_type !== "bar") continue;
    if (bars === breaks[stretches.length]) {
      stretches.push({ line: firstLine + stretches.length, start, end: index });
      start = index + 1;
    }
    bars += 1;
  }
  if (start < voice.length || stretches.length === 0) {
    stretches.push({ line: firstLine + stretches.length, start, end: voice.length });
  }
  return stretches;
}

function planSegments(joined: readonly ParsedLine[], breakLists: readonly number[][]): WrapSegment[] {
  const plan: WrapSegment[] = [];
  let nextLine = 0;
  let musicLines = 0;
  for (const [ogLine, line] of joined.entries()) {
    const firstLine = nextLine;
    if (!isMusicLine(line)) {
      plan.push({ ogLine, line: firstLine });
      nextLine += 1;
      continue;
    }
    const breaks = breakLists[musicLines] ?? [];
    musicLines += 1;
    for (const [staff, { voices }] of line.staff.entries()) {
      for (const [voice, elements] of voices.entries()) {
        const stretches = planVoice(elements, breaks, firstLine);
        plan.push(...stretches.map((stretch) => ({ ogLine, staff, voice, ...stretch })));
        nextLine = Math.max(nextLine, firstLine + stretches.length);
      }
    }
  }
  return plan;
}

/** What a line takes over from the lines before it. */
interface Carried {
  keys: Map<number, KeyRecord>;
  clefs: Map<number, ClefRecord>;
  /** By staff and voice. */
  stems: Map<string, StemElement["direction"]>;
  measure: number;
  /** Measures since the last bar line that counted. Bar lines in front of the music count nothing. */
  measuresBegun: number;
}

function carryForward(voice: Voice, { staff, voice: voiceIndex }: MusicSegment, carried: Carried): void {
  for (const element of voice) {
    if (element.el_type === "key" || element.el_type === "keySignature") {
      const { root, acc, mode, accidentals } = element;
      const signs = accidentals.filter((accidental) => accidental.acc !== "natural");
      carried.keys.set(staff, { root, acc, mode, accidentals: signs });
    } else if (element.el_type === "clef") {
      const { el_type, startChar, endChar, abselem, ...clef } = element;
      carried.clefs.set(staff, clef);
    } else if (element.el_type === "stem") {
      carried.stems.set(`${staff} ${voiceIndex}`, element.direction);
    }
  }
}

/** A line's last bar shows no number: the next line shows it at its start. */
function renumberBars(voice: Voice, carried: Carried): void {
  for (const [index, element] of voice.entries()) {
    if (isNote(element) && element.rest?.type !== "spacer") {
      carried.measuresBegun = Math.max(carried.measuresBegun, measuresOf(element));
    }
    if (element.el_type !== "bar") continue;
    carried.measure += carried.measuresBegun;
    const numbered: BarElement = element;
    if (index < voice.length - 1 && carried.measuresBegun > 0) numbered.barNumber = carried.measure;
    else delete numbered.barNumber;
    carried.measuresBegun = 0;
  }
}

/** A run of music lines begins with what its staves say themselves, its later lines with what holds there. */
function newStaff(joined: StaffRecord, segment: MusicSegment, carried: Carried, numbered: boolean) {
  const { meter, title, abbrevTitle, voices, barNumber, ...copied } = joined;
  const staff: StaffRecord = { ...copied, voices: [] };
  const isFirst = segment.start === 0;
  if (isFirst) {
    carried.keys.set(segment.staff, joined.key);
    carried.clefs.set(segment.staff, joined.clef);
    if (meter) staff.meter = meter;
  }
  staff.key = carried.keys.get(segment.staff) ?? staff.key;
  staff.clef = carried.clefs.get(segment.staff) ?? staff.clef;
  const names = isFirst ? title : abbrevTitle;
  if (names) staff.title = names;
  if (numbered && segment.staff === 0 && segment.line > 0) staff.barNumber = carried.measure;
  return staff;
}

/**
 * `breakLists` has one list for each run of music lines: the indexes of the bar lines that end a line.
 * With a bar number setting the measures are numbered anew.
 */
export function wrapLines(
  tune: ParsedTune,
  breakLists: readonly number[][] | undefined,
  barNumbers?: number,
): void {
  if (!breakLists || tune.lines.length === 0) return;
  const joined = tune.deline({ lineBreaks: false });
  const plan = planSegments(joined, breakLists);
  const numbered = barNumbers !== undefined;
  const carried: Carried = {
    keys: new Map(),
    clefs: new Map(),
    stems: new Map(),
    measure: 1,
    measuresBegun: 0,
  };
  const lines: ParsedLine[] = [];
  for (const segment of plan) {
    const source = joined[segment.ogLine];
    if (!source) continue;
    if (segment.staff === undefined || !isMusicLine(source)) {
      lines[segment.line] = source;
      continue;
    }
    const joinedStaff = source.staff[segment.staff];
    const voice = joinedStaff?.voices[segment.voice]?.slice(segment.start, segment.end + 1);
    if (!joinedStaff || !voice) continue;
    const line = musicLineAt(lines, segment, source);
    line.staff[segment.staff] ??= newStaff(joinedStaff, segment, carried, numbered);
    const staff = line.staff[segment.staff];
    const direction = carried.stems.get(`${segment.staff} ${segment.voice}`);
    carryForward(voice, segment, carried);
    if (numbered && segment.staff === 0 && segment.voice === 0) renumberBars(voice, carried);
    if (direction) voice.unshift({ el_type: "stem", direction });
    while (staff && staff.voices.length < segment.voice) staff.voices.push([]);
    staff?.voices.push(voice);
  }
  for (const line of lines) {
    // Staves without music in this line leave holes.
    if (isMusicLine(line)) line.staff = line.staff.filter(Boolean);
  }
  tune.lines = lines;
  tune.lineBreaks = plan;
}

function musicLineAt(lines: ParsedLine[], segment: MusicSegment, source: MusicLine): MusicLine {
  const open = lines[segment.line];
  if (open && isMusicLine(open)) return open;
  const line: MusicLine = { staff: [] };
  if (segment.start === 0 && source.vskip !== undefined) line.vskip = source.vskip;
  lines[segment.line] = line;
  return line;
}
