/** Lays the voices of a tune side by side: the n-th line of each voice stands in the n-th music line. */
import { type GroupMark, isNote, type ParsedLine, type StaffRecord, type Voice } from "../elements";
import { layOverlays } from "./overlay";
import type { ParserState, VoiceRecord } from "./parser-state";
import { readInOneClef } from "./shared-clef";
import type { PlannedStaff } from "./staff-layout";
import type { VoiceLines } from "./voice-lines";

/** The body of a tune, read to its end. */
export interface TuneBody {
  /** The voices that have music. */
  voices: ReadonlyMap<VoiceRecord, VoiceLines>;
  /** Texts, by the number of music lines in front of them. */
  texts: ReadonlyMap<number, readonly ParsedLine[]>;
  /** Extra points above music lines. */
  spaces: ReadonlyMap<number, number>;
  /** Staves stay where their voices only rest. */
  showsSilentStaves: boolean;
}

interface LaidVoice extends VoiceLines {
  record: VoiceRecord;
  /** By line: the voice's elements, then those of its overlays. */
  columns: Voice[][];
  width: number;
  /** The number of lines up to its last pitch. */
  playedLines: number;
}

interface LaidStaff {
  voices: [LaidVoice, ...LaidVoice[]];
  /** Staves with the same number are held together. */
  brace: number | undefined;
  bracket: number | undefined;
}

/** A hostile text could ask for billions. */
const mostEmptyStaves = 100_000;

const hasPitches = (voice: Voice) => voice.some((element) => isNote(element) && element.pitches);

function layVoice(record: VoiceRecord, voice: VoiceLines): LaidVoice {
  const { lines } = voice;
  let overlays = 0;
  for (const line of lines) for (const { part } of line.overlays) overlays = Math.max(overlays, part);
  const columns = lines.map((line) => (overlays > 0 ? layOverlays(line, overlays) : [line.elements]));
  const playedLines = columns.findLastIndex((voices) => voices.some(hasPitches)) + 1;
  return { ...voice, record, columns, width: overlays + 1, playedLines };
}

/** Staves by the plan of `%%score`, or one for each voice where no plan names any of them. */
function layStaves(state: ParserState, body: TuneBody, warn: (message: string) => void): LaidStaff[] {
  const voices = new Map<string, LaidVoice>();
  for (const record of state.voices.values()) {
    const lines = body.voices.get(record);
    if (lines) voices.set(record.id, layVoice(record, lines));
  }
  const planned = new Set(state.staves.flatMap((staff) => staff.voices));
  const usesPlan = [...voices.keys()].some((id) => planned.has(id));
  const plan: PlannedStaff[] = usesPlan ? state.staves : [...voices.keys()].map((id) => ({ voices: [id] }));
  for (const id of usesPlan ? voices.keys() : []) {
    if (!planned.has(id)) warn(`Voice ${id} isn't in the score: %%score doesn't name it`);
  }

  const groups = { brace: 0, bracket: 0 };
  const groupOf = (staff: PlannedStaff, sign: keyof typeof groups) => {
    if (staff[sign] === "start") groups[sign] += 1;
    return staff[sign] && groups[sign];
  };
  return plan.flatMap((staff): LaidStaff[] => {
    const held = { brace: groupOf(staff, "brace"), bracket: groupOf(staff, "bracket") };
    const [first, ...others] = staff.voices.flatMap((id) => voices.get(id) ?? []);
    return first ? [{ voices: [first, ...others], ...held }] : [];
  });
}

/** The name of each voice on a staff, "" for overlays and voices without one; those at the end are left out. */
function namesOf(voices: readonly LaidVoice[], kind: "name" | "shortName"): string[] {
  const names = voices.flatMap(({ record, width }) => [
    record[kind] ?? "",
    ...Array<string>(width - 1).fill(""),
  ]);
  return names.slice(0, names.findLastIndex(Boolean) + 1);
}

/** Voices that have ended keep their place in front of those that go on. */
function staffRecord({ voices }: LaidStaff, line: number): StaffRecord {
  const playing = voices.find((voice) => voice.lines[line]) ?? voices[0];
  const shown = playing.lines[line];
  const { clef, key } = shown ?? playing.latest;
  const abbrevTitle = namesOf(voices, "shortName");
  const title = line === 0 ? namesOf(voices, "name") : abbrevTitle;
  const columns = voices.flatMap(
    (voice) => voice.columns[line] ?? Array.from({ length: voice.width }, (): Voice => []),
  );
  const clefs = voices.flatMap(({ lines, latest, width }) =>
    Array.from({ length: width }, () => (lines[line] ?? latest).clef),
  );
  return {
    clef: { ...clef },
    key: { ...key },
    ...(shown?.meter && { meter: { ...shown.meter } }),
    ...shown?.fonts,
    ...(title.length > 0 && { title }),
    ...(abbrevTitle.length > 0 && { abbrevTitle }),
    voices: voices.length > 1 ? readInOneClef(columns, clef, clefs) : columns,
  };
}

/** Braces and brackets of the staves that stand in this line. */
function markGroups(staves: readonly StaffRecord[], laid: readonly LaidStaff[]): void {
  for (const sign of ["brace", "bracket"] as const) {
    for (const [index, staff] of staves.entries()) {
      const group = laid[index]?.[sign];
      const goesOn = index + 1 < staves.length && laid[index + 1]?.[sign] === group;
      const begun = laid[index - 1]?.[sign] === group;
      if (!group || !(goesOn || begun)) continue;
      const mark: GroupMark = !begun ? "start" : goesOn ? "continue" : "end";
      staff[sign] = mark;
    }
  }
}

/** Only staves at the foot of a line can go: a gap would hand one voice's music to another. */
function staffLines(laid: LaidStaff[], body: TuneBody, warn: (message: string) => void): StaffRecord[][] {
  const linesOf = ({ lines, playedLines }: LaidVoice) =>
    body.showsSilentStaves ? lines.length : playedLines;
  const isShown = ({ voices }: LaidStaff, line: number) => voices.some((voice) => line < linesOf(voice));
  let lineCount = 0;
  for (const { voices } of laid)
    for (const { lines } of voices) lineCount = Math.max(lineCount, lines.length);

  let staves = [...laid];
  let emptyStaves = 0;
  return Array.from({ length: lineCount }, (_, line) => {
    for (let last = staves.at(-1); last && !isShown(last, line) && staves.length > 1; last = staves.at(-1)) {
      staves.pop();
    }
    const playing = staves.filter((staff) => isShown(staff, line));
    emptyStaves += staves.length - playing.length;
    if (emptyStaves > mostEmptyStaves && playing.length < staves.length) {
      warn("Too many voices end early: their staves are left out");
      staves = playing;
    }
    const records = staves.map((staff) => staffRecord(staff, line));
    const lowest = records.at(-1)?.voices;
    while (lowest && lowest.length > 1 && lowest.at(-1)?.length === 0) lowest.pop();
    markGroups(records, staves);
    return records;
  });
}

export function layOutTune(
  state: ParserState,
  body: TuneBody,
  warn: (message: string) => void,
): ParsedLine[] {
  const music = staffLines(layStaves(state, body, warn), body, warn);
  const lines = music.map((staff, index): ParsedLine[] => {
    const vskip = body.spaces.get(index);
    return [...(body.texts.get(index) ?? []), { staff, ...(vskip !== undefined && { vskip }) }];
  });
  for (const [place, texts] of body.texts) if (place >= music.length) lines.push([...texts]);
  return lines.flat();
}
