/** Joins the music lines of a tune into one line for each run, as if they had been written in one. */
import { timeElements } from "./element-times";
import {
  type BarElement,
  type ClefRecord,
  isMusicLine,
  type KeyRecord,
  type MeterRecord,
  type MusicLine,
  type NoteElement,
  type ParsedLine,
  STAFF_FONTS,
  type StaffFonts,
  type StaffRecord,
  type Voice,
  type VoiceElement,
  withoutHint,
} from "./elements";

/** A staff of a joined line, and what its reader has seen last. */
interface JoinedStaff {
  record: StaffRecord;
  meter?: MeterRecord | undefined;
  key: KeyRecord;
  clef: ClefRecord;
  fonts: StaffFonts;
}

interface Run {
  line: MusicLine;
  staves: JoinedStaff[];
  /** The run so far as a silent voice, for voices that come in later. */
  silence: Voice;
}

/** The tune's own lines stay as they are. With `lineBreaks`, "break" elements mark the old line ends. */
export function joinTuneLines(lines: readonly ParsedLine[], lineBreaks = false): ParsedLine[] {
  const joined: ParsedLine[] = [];
  let run: Run | undefined;
  for (const line of lines) {
    if (!isMusicLine(line)) {
      joined.push(line);
      run = undefined;
    } else if (run && !line.vskip) {
      appendLine(run, line, lineBreaks);
    } else {
      run = startRun(line);
      joined.push(run.line);
    }
  }
  return joined;
}

function startRun(line: MusicLine): Run {
  const run: Run = { line: { ...line, staff: [] }, staves: [], silence: [] };
  appendLine(run, line, false);
  return run;
}

function appendLine(run: Run, line: MusicLine, lineBreaks: boolean): void {
  const silence = silentCopy(line);
  const gap: Voice = lineBreaks ? [{ el_type: "break" }] : [];
  const count = Math.max(run.staves.length, line.staff.length);
  for (let index = 0; index < count; index++) {
    const added = line.staff[index];
    const open = run.staves[index];
    const joined = open ?? (added && openStaff(run, added));
    if (!joined) break;
    if (open && added?.title) open.record.abbrevTitle = added.title;
    const { voices } = joined.record;
    const changes = added ? staffChanges(joined, added) : [];
    const voiceCount = Math.max(voices.length, added?.voices.length ?? 0);
    for (let voice = 0; voice < voiceCount; voice++) {
      const joinedVoice = voices[voice] ?? copyOf(run.silence);
      voices[voice] = joinedVoice;
      const written = withoutHint(added?.voices[voice] ?? []);
      const music = written.length > 0 ? written : copyOf(silence);
      // Growing in place: a long tune may have thousands of lines.
      for (const elements of [copyOf(gap), copyOf(changes), music]) append(joinedVoice, elements);
      follow(joined, written);
    }
  }
  append(run.silence, gap);
  append(run.silence, silence);
}

/** Begins a staff of the joined line with the names and signatures of its first line. */
function openStaff(run: Run, staff: StaffRecord): JoinedStaff {
  // Joined lines have other neighbours.
  const record: StaffRecord = { ...staff, voices: [], start: undefined, next: undefined };
  const { meter, key, clef } = staff;
  const joined: JoinedStaff = { record, meter, key, clef, fonts: { ...staff } };
  run.line.staff.push(record);
  run.staves.push(joined);
  return joined;
}

function append(voice: Voice, elements: Voice): void {
  for (const element of elements) voice.push(element);
}

const copyOf = (elements: readonly VoiceElement[]): Voice => elements.map((element) => ({ ...element }));

/** Takes in the signatures that the music itself brings. */
function follow(staff: JoinedStaff, voice: Voice): void {
  for (const element of voice) {
    if (element.el_type === "key" || element.el_type === "keySignature") staff.key = element;
    else if (element.el_type === "meter" || element.el_type === "timeSignature") staff.meter = element;
    else if (element.el_type === "clef") staff.clef = element;
  }
}

/** What the start of a staff says anew, as elements for the middle of a line. */
function staffChanges(state: JoinedStaff, staff: StaffRecord): VoiceElement[] {
  const range = { startChar: -1, endChar: -1 };
  const changes: VoiceElement[] = [];
  if (differs(staff.clef, state.clef)) changes.push({ ...staff.clef, el_type: "clef", ...range });
  if (differs(signs(staff.key), signs(state.key))) changes.push({ ...staff.key, el_type: "key", ...range });
  if (staff.meter && differs(staff.meter, state.meter)) {
    changes.push({ ...staff.meter, el_type: "meter", ...range });
  }
  state.clef = staff.clef;
  state.key = staff.key;
  state.meter = staff.meter ?? state.meter;
  for (const type of STAFF_FONTS) {
    const font = staff[type];
    if (!font || !differs(font, state.fonts[type])) continue;
    changes.unshift({ ...font, el_type: "font", type, ...range });
    state.fonts[type] = font;
  }
  return changes;
}

/** A key without the naturals that only announce it. */
function signs(key: KeyRecord | undefined): KeyRecord | undefined {
  return key && { ...key, accidentals: key.accidentals.filter(({ acc }) => acc !== "natural") };
}

/** Compares what two records say, whether or not they stand in the music and were drawn. */
function differs(one: object | undefined, other: object | undefined): boolean {
  return contentOf(one) !== contentOf(other);
}

function contentOf(record: object | undefined): string {
  const { el_type, startChar, endChar, abselem, ...content } = { ...record } as Partial<BarElement>;
  return JSON.stringify(Object.entries(content).sort(([one], [other]) => (one < other ? -1 : 1)));
}

/** The line's measures as invisible rests, for voices that have nothing there. */
function silentCopy(line: MusicLine): Voice {
  const model = line.staff.flatMap((staff) => staff.voices).find((voice) => voice.length > 0) ?? [];
  const silence: Voice = [];
  let measure: Voice = [];
  const rest = () => {
    const { length } = timeElements(measure);
    if (length > 0) silence.push(invisibleRest(length));
    measure = [];
  };
  for (const element of withoutHint(model)) {
    if (element.el_type === "bar") {
      rest();
      const { startChar, endChar, abselem, chord, decoration, ...bar } = element;
      silence.push(bar);
    } else measure.push(element);
  }
  rest();
  return silence;
}

function invisibleRest(duration: number): NoteElement {
  return { el_type: "note", duration, rest: { type: "invisible" } };
}
