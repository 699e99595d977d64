/** The part of the engraving benchmark that runs in the browser. */
import { ScoreController } from "../app/editor/notation/engrave/controller";
import { paintTune } from "../app/editor/notation/engrave/draw/tune";
import { layOutSystem } from "../app/editor/notation/engrave/layout/horizontal";
import { parseOnly } from "../app/editor/notation/parse";

export interface EngravingTimes {
  parse: number;
  build: number;
  layout: number;
  draw: number;
  nodes: number;
}

/** Eighths in lines of four measures, with a syllable under each when asked for. */
function tuneOf(notes: number, voices: number, lyrics: boolean): string {
  const letters = "DEFGABcd";
  const lines = ["X:1", "M:4/4", "L:1/8", "K:D"];
  for (let voice = 1; voice <= voices; voice++) {
    lines.push(`V:${voice}`);
    // Lines are filled up to 32 notes: 100 notes in four voices ask for 25 each, and every voice
    // gets one line of 32.
    for (let first = 0; first < notes / voices; first += 32) {
      const line = Array.from({ length: 32 }, (_, i) => {
        // Steps of 5 through 8 letters visit each letter once in eight notes: the first line of
        // voice 1 begins E, c, G. Since 5 × 32 is a multiple of 8, all lines of a voice would be
        // alike without `first >> 5`, the number of the line.
        const letter = letters.charAt((5 * (first + i) + (first >> 5) + voice) % 8);
        return letter + (i % 8 === 7 ? "|" : i % 4 === 3 ? " " : "");
      });
      lines.push(line.join(""));
      if (lyrics) lines.push(`w:${Array.from({ length: 32 }, (_, i) => ` la${(first + i) % 500}`).join("")}`);
    }
  }
  return lines.join("\n");
}

function engrave(notes: number, voices: number, lyrics: boolean): EngravingTimes {
  const text = tuneOf(notes, voices, lyrics);
  const page = document.createElement("div");
  document.body.append(page);
  const times = [performance.now()];
  const lap = () => times.push(performance.now());

  const [tune] = parseOnly(text);
  if (!tune) throw new Error("One tune expected");
  lap();
  const controller = new ScoreController(page, { add_classes: true });
  const { renderer, classes, space } = controller;
  const scale = controller.setupTune(tune, 0);
  controller.constructTuneElements(tune);
  lap();
  const maxWidth = layOutSystem(renderer, tune, controller.width, space);
  lap();
  paintTune(renderer, classes, tune, {
    maxWidth,
    scale,
    selectTypes: undefined,
    tuneNumber: 0,
    lineOffset: 0,
  });
  renderer.paper.attach();
  lap();

  // Each step's time is its mark less the one before: marks at 10, 12 and 17 ms give 2 ms for
  // parsing and 5 ms for building.
  const [parse = 0, build = 0, layout = 0, draw = 0] = times.slice(1).map((end, i) => end - (times[i] ?? 0));
  const nodes = page.getElementsByTagName("*").length;
  page.remove();
  return { parse, build, layout, draw, nodes };
}

// The bundle keeps its names to itself, so the benchmark calls `engrave` through `window`.
Object.assign(window, { engrave });
