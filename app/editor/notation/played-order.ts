/** The one place that unrolls repeats: from the signs of a voice to the stretches in playing order. */
import type { BarType } from "./elements";

/**
 * A bar line, and the place behind it in whatever list the caller unrolls; or the start of a part, and the place of its
 * first note.
 */
export interface PlayedSign {
  type: BarType | "part";
  /** Label of the ending that opens here: "1", "1,3", "1-3". */
  startEnding?: string | undefined;
  at: number;
  /** A note stands between this sign and the bar line before. */
  afterNote: boolean;
}

/** `end` is exclusive. */
export interface PlayedSpan {
  start: number;
  end: number;
}

/** An ending reaches to the next one or to the end of its section. */
interface Ending {
  passes: number[];
  start: number;
  /** Closed by a repeat sign. */
  repeats: boolean;
}

interface Section {
  start: number;
  end: number;
  /** A section without endings is played twice. */
  repeats: boolean;
  endings: Ending[];
  /** Passes that have an ending. */
  passes: Set<number>;
  highestPass: number;
}

const MOST_PASSES = 32;
const HEAVY_BARS: readonly PlayedSign["type"][] = ["bar_thin_thin", "bar_thin_thick", "bar_thick_thin"];

/** Neighbouring stretches are joined, so every span but the first begins with a jump. */
export function playedSpans(bars: readonly PlayedSign[], length: number): PlayedSpan[] {
  const spans: PlayedSpan[] = [];
  for (const section of sectionsOf(bars, length)) playSection(section, spans);
  return spans;
}

function sectionsOf(bars: readonly PlayedSign[], length: number): Section[] {
  const sections: Section[] = [];
  let section = newSection(0, length);
  const beginSection = (at: number) => {
    section.end = at;
    sections.push(section);
    section = newSection(at, length);
  };

  for (const [index, bar] of bars.entries()) {
    const ending = section.endings.at(-1);
    if (bar.type === "bar_right_repeat" || bar.type === "bar_dbl_repeat") {
      (ending ?? section).repeats = true;
      const next = bars[index + 1];
      const goesOn = opensEnding(bar) || (next && opensEnding(next) && !next.afterNote);
      if (!ending || !goesOn || bar.type === "bar_dbl_repeat") beginSection(bar.at);
    } else if (bar.type === "bar_left_repeat") {
      beginSection(bar.at);
    } else if (bar.type === "part") {
      // What stands between a bar line and the first note belongs to the part, too.
      const start = bar.afterNote ? bar.at : (bars[index - 1]?.at ?? 0);
      if (start > section.start) beginSection(start);
    } else if (HEAVY_BARS.includes(bar.type) && inLastEnding(section)) {
      // What follows is often repeated without a "|:" of its own.
      beginSection(bar.at);
    }
    if (bar.startEnding === undefined) continue;

    const named = passesOf(bar.startEnding);
    if (ending && inLastEnding(section) && named.some((pass) => section.passes.has(pass))) {
      // First endings again: their section began behind the last repeat sign.
      beginSection(ending.start);
    }
    openEnding(section, bar.at, named);
  }
  beginSection(length);
  return sections;
}

function newSection(start: number, end: number): Section {
  return { start, end, repeats: false, endings: [], passes: new Set(), highestPass: 0 };
}

/** Without a number of its own, an ending belongs to the next pass. */
function openEnding(section: Section, start: number, named: readonly number[]): void {
  const free = named.filter((pass) => !section.passes.has(pass));
  const passes = free.length > 0 ? free : [section.highestPass + 1];
  section.endings.push({ passes, start, repeats: false });
  for (const pass of passes) section.passes.add(pass);
  section.highestPass = Math.max(section.highestPass, ...passes);
}

const opensEnding = (bar: PlayedSign) => bar.startEnding !== undefined;

/** The ending after which nothing is repeated any more. */
function inLastEnding({ endings }: Section): boolean {
  return endings[0]?.repeats === true && endings.at(-1)?.repeats === false;
}

/** The numbers and ranges of a label. */
function passesOf(label: string): number[] {
  const passes = new Set<number>();
  for (const [, first, last = first] of label.matchAll(/(\d+)(?:\s*-\s*(\d+))?/g)) {
    for (let pass = Number(first); pass <= Math.min(Number(last), MOST_PASSES); pass++) passes.add(pass);
  }
  return [...passes].filter((pass) => pass > 0);
}

function playSection({ start, end, repeats, endings }: Section, spans: PlayedSpan[]): void {
  const [first] = endings;
  if (!first?.repeats) {
    play(start, end, spans);
    if (repeats) play(start, end, spans);
    return;
  }
  const passes = endings.flatMap((ending, index) =>
    ending.passes.map((pass) => ({ pass, start: ending.start, end: endings[index + 1]?.start ?? end })),
  );
  for (const ending of passes.sort((one, other) => one.pass - other.pass)) {
    if (ending.pass <= MOST_PASSES) play(start, first.start, spans);
    play(ending.start, ending.end, spans);
  }
  if (endings.length === 1) play(start, first.start, spans);
}

function play(start: number, end: number, spans: PlayedSpan[]): void {
  const last = spans.at(-1);
  if (start === end) return;
  if (last?.end === start) last.end = end;
  else spans.push({ start, end });
}
