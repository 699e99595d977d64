/** The help of a lesson, and a line in which everything can be set. */
import { errorMessage } from "../../platform/errors";
import { describeParameter } from "../core/descriptions";
import { command, type OptionName, specs } from "../core/parameters";
import {
  ABCMCPHelp,
  InstrumentHelp,
  InstrumentI18n,
  LessonI18n,
  LessonReadingI18n,
  LessonTab,
  OrnamentLocales,
  TunerI18n,
} from "../page/globals";
import { apply } from "./configure";
import { lessonTr, part, textsOf, write, writeHelp } from "./page";
import { lesson, player } from "./state";
import { pause } from "./transport";

/** Seconds of the loop in the example. */
const EXAMPLE_LOOP = 4;

/**
 * The element that had the focus when the console opened; closing gives it back.
 */
let focused: HTMLElement | undefined;

const describe = (name: OptionName): string =>
  describeParameter(name, {
    lesson: textsOf(LessonI18n),
    instrument: textsOf(InstrumentI18n),
    tuner: textsOf(TunerI18n),
    reading: textsOf(LessonReadingI18n),
    ornaments: textsOf(OrnamentLocales).label,
    notation: LessonTab.labels[player.options.lang]?.[0],
  });

/** Writes the help into the console. */
export function help(): void {
  const { voice, lang } = player.options;
  // The example has to stay within the lesson, since `apply` refuses a loop end beyond the
  // duration. A lesson of 2.5 s shows 2.5, one of 60 s shows 4.
  const end = Math.min(lesson.data.duration, EXAMPLE_LOOP);
  const lines = [
    `Velmora · ${lessonTr("help")}`,
    "",
    "?help=1",
    `?mode=keyboard&voice=${encodeURIComponent(voice)}&layout=azerty&octave=4&lang=fr`,
    `?mode=step&start=0&loop=1&loop-start=0&loop-end=${end}`,
    "",
    `help | options | clear | set --mode step --lang ${lang}`,
    "",
    `${lessonTr("parameter")} — ${lessonTr("values")}`,
    ...specs.map(({ name, values }) => `--${name}  ${values || "true / false"}  · ${describe(name)}`),
    "",
    lessonTr("instructionsText"),
    "",
    ...remoteHelp(),
    textsOf(InstrumentHelp),
  ];
  writeHelp("console-output", lines.join("\n"));
}

/**
 * Without these texts the list is empty, and the help simply goes on with the next part.
 */
function remoteHelp(): string[] {
  const texts = ABCMCPHelp?.get();
  return texts ? [texts[0], texts[3], texts[7], texts[10], ""] : [];
}

/**
 * The focused element is noted before the rest of the page becomes inert, because that can take
 * its focus away. The command field gets the focus last, once its panel is visible.
 */
export function openConsole(): void {
  pause();
  const { activeElement } = document;
  focused = activeElement instanceof HTMLElement ? activeElement : undefined;
  player.consoleOpen = true;
  showConsole(true);
  help();
  part("command").focus();
}

export function closeConsole(): void {
  player.consoleOpen = false;
  showConsole(false);
  // This has to follow `showConsole(false)`: an inert element can't take the focus.
  focused?.focus();
}

/** Everything else can't be reached meanwhile. */
function showConsole(isOpen: boolean): void {
  // The panel is compared with the direct children of the body, so it must be one of them. Inside
  // another element it would become inert together with that element.
  const panel = part("lesson-console");
  panel.hidden = !isOpen;
  for (const element of document.body.children) {
    if (element !== panel && element instanceof HTMLElement && !element.matches("script")) {
      element.inert = isOpen;
    }
  }
}

/** A failure, below what stands there. */
export function complain(error: unknown): void {
  const output = part("console-output");
  output.append(`\n${lessonTr("unavailable")}: ${errorMessage(error)}`);
  output.scrollTop = output.scrollHeight;
}

/**
 * Keeps the form from loading a new page and runs the line. A failure is added below the present
 * output instead of replacing it.
 */
export function submitLine(event: Event): void {
  event.preventDefault();
  const field = part("command", "input");
  const line = field.value.trim();
  // Emptied before the line runs, so a refused line doesn't stay in the field either.
  field.value = "";
  try {
    run(line);
  } catch (error) {
    complain(error);
  }
}

function run(line: string): void {
  if (line === "clear") write("console-output", "");
  else if (line === "options") write("console-output", JSON.stringify(player.options, undefined, 2));
  else {
    // `apply` comes first: if it throws, the help isn't written again and the error lands below
    // the old text. After a success the help shows the new values, such as another language.
    if (line !== "help") apply(command(line));
    help();
  }
}

/** While the console is open, no key leaves it. */
export function consoleKey(event: KeyboardEvent): void {
  // Tab is caught only at the two ends: from the last button it goes to the first, and with Shift
  // the other way. Other keys return before `preventDefault`, so typing and the steps between work
  // as usual.
  const [first, last] = [part("close-console"), part("console-submit")];
  if (event.key === "Escape") closeConsole();
  else if (event.key !== "Tab" || event.target !== (event.shiftKey ? first : last)) return;
  else (event.shiftKey ? last : first).focus();
  event.preventDefault();
}
