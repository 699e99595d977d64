/** The object by which remote control reaches the player. */
import { score } from "../score/score-state";
import { apply } from "./configure";
import { help, openConsole } from "./console";
import { expected } from "./display";
import { input, resetErrors } from "./exercise";
import { connect, midiMessage, midiPorts } from "./midi";
import { activeSounds } from "./output";
import { part } from "./page";
import { lesson, player } from "./state";
import { pause, play, seek, step } from "./transport";

/**
 * The literal types of the last two fields mark each answer as synthetic, so it can't be taken for
 * one that the student played.
 */
interface SyntheticAnswer {
  readonly pitch: number;
  readonly time: number;
  readonly correct: boolean;
  readonly provenance: "mcp-synthetic";
  readonly advancesStudent: false;
}

const MOST_ANSWERS = 100;

/** Answers of a program. They never count as the student's. */
let synthetic: SyntheticAnswer[] = [];

/**
 * Options and accepted pitches are copied, so a caller that changes the report doesn't change the
 * player.
 */
const common = () => ({
  options: { ...player.options },
  position: player.position,
  index: player.index,
  playing: player.playing,
  errorCount: player.errors.length,
  expected: expected(),
  accepted: [...player.accepted],
});

/**
 * Each error is copied one level deep, and the list of synthetic answers is a new array.
 */
const mcpInspect = () => ({
  ...common(),
  errors: player.errors.map((error) => ({ ...error })),
  synthetic: [...synthetic],
  annotationsReadOnly: true,
  midiPorts: midiPorts(),
});

const inspect = () => ({
  ...common(),
  rows: player.rows.length,
  activeSounds: activeSounds(),
  score: {
    pages: score.pages.length,
    current: score.current,
    pictures: part("score").querySelectorAll("svg").length,
    cached: score.drawn.size,
    renders: score.renders,
    renderMs: score.renderMs,
    elements: part("score").querySelectorAll("*").length,
  },
});

/**
 * Lessons without annotations report an empty list, so the field is there either way.
 */
function mcpDocument() {
  const { abc, title, tracks, notes, annotations = [], credits } = lesson.data;
  return { abc, title, tracks, notes, annotations, credits };
}

type Parameters = Readonly<Record<string, unknown>>;

/** Those that answer with the player's progress. */
const COMMANDS: Readonly<Record<string, (parameters: Parameters) => unknown>> = {
  configure: apply,
  play,
  pause,
  step,
  seek({ seconds }) {
    // The comparison is negated so that NaN is refused too. With a duration of 60, both 0 and 60
    // pass and 60.5 throws.
    if (typeof seconds !== "number" || !(seconds >= 0 && seconds <= lesson.data.duration)) {
      throw new Error("Invalid position");
    }
    seek(seconds);
  },
  resetErrors,
  connectMidi: connect,
};

/**
 * `help` and `simulate` return their own results before the table is looked at; the commands in
 * the table run and are then answered with a fresh inspection.
 */
async function mcpCommand(operation: string, parameters: Parameters = {}): Promise<unknown> {
  if (operation === "help") return openConsole();
  if (operation === "simulate") return simulate(parameters);
  // Only the table's own names count, so an inherited one such as `toString` is refused as
  // unknown.
  if (!Object.hasOwn(COMMANDS, operation)) {
    const known = ["inspect", ...Object.keys(COMMANDS), "simulate", "help"].join(", ");
    throw new Error(`Unknown lesson operation; there are ${known}`);
  }
  // Waiting here lets the report show the state after the command. If the command fails, the error
  // goes to the caller and no report is made.
  await COMMANDS[operation]?.(parameters);
  return mcpInspect();
}

/**
 * Judges a whole MIDI number from 0 to 127 against the pitches expected now. It leaves
 * `player.accepted` and `player.errors` alone, so the exercise stays where it is.
 */
function simulate({ pitch }: Parameters): SyntheticAnswer {
  if (typeof pitch !== "number" || !Number.isInteger(pitch) || pitch < 0 || pitch > 127) {
    throw new Error("Invalid pitch");
  }
  const answer: SyntheticAnswer = {
    pitch,
    time: player.position,
    correct: expected().includes(pitch),
    provenance: "mcp-synthetic",
    advancesStudent: false,
  };
  // The newest answers are kept: the 101st pushes out the first.
  synthetic = [...synthetic, answer].slice(-MOST_ANSWERS);
  return answer;
}

export const ABCLessonPlayer = Object.freeze({
  mcpInspect,
  mcpCommand,
  mcpDocument,
  inspect,
  input,
  midiMessage,
  seek,
  step,
  play,
  pause,
  apply,
  help,
});
