/** Engraves short texts for the tests of the builder, without a page: every character is half as wide as its font. */
import { isMusicLine } from "../../elements";
import { connectLines } from "../../line-wrap/connect-lines";
import { parseOnly } from "../../parse";
import type { ParseOptions } from "../../parser/text-parser";
import type { ParsedTune } from "../../tune-record";
import { type RelativeElement, ScoreElement } from "../elements/element";
import type { SystemElement, VoiceColumn } from "../elements/system";
import { ClassNamer } from "../svg/classes";
import { FontResolver } from "../svg/text";
import type { Measurer } from "../types";
import { type BuilderSettings, NotationBuilder } from "./builder";

export function measurerOf({ formatting }: Pick<ParsedTune, "formatting">): Measurer {
  const fonts = new FontResolver(formatting, new ClassNamer(false));
  return {
    attr: (font, kind) => fonts.calc(font, kind),
    calc(text, font) {
      const { size } = fonts.resolve(font);
      const lines = String(text).replace(/\n$/, "").split("\n");
      return {
        width: (Math.max(...lines.map((line) => line.length)) * size) / 2,
        height: lines.length * size,
      };
    },
    baselineToCenter: () => 0,
    updateFonts: (changed) => fonts.updateFonts(changed),
  };
}

export interface Engraved {
  tune: ParsedTune;
  /** One for each line of music. */
  systems: SystemElement[];
  /** The first voice of the first line. */
  voice: VoiceColumn;
}

/** The header fields come in front of "K:C", unless the text has its own key. */
export function engrave(music: string, settings: BuilderSettings & ParseOptions = {}): Engraved {
  const head = /^K:/m.test(music) ? "X:1\nL:1/8\n" : "X:1\nL:1/8\nK:C\n";
  const [tune] = parseOnly(head + music, settings);
  if (!tune) throw new Error("The text holds no tune");
  const builder = new NotationBuilder(measurerOf(tune), 0, { graceSlurs: true, ...settings });
  const lines = connectLines(tune.lines).filter(isMusicLine);
  const systems = lines.map((line) => builder.createABCLine(line.staff));
  const voice = systems[0]?.voices[0];
  if (!voice) throw new Error("The tune has no music");
  return { tune, systems, voice };
}

/** Notes and rests of a voice. */
export function notesOf(voice: VoiceColumn | undefined): ScoreElement[] {
  return voice?.children.filter(({ type }) => type === "note" || type === "rest") ?? [];
}

export function piecesOf(element: ScoreElement | undefined): RelativeElement[] {
  return element?.children.filter((piece) => piece.type !== "TempoElement") ?? [];
}

/** An element to hang heads and signs on. */
export function emptyNote(): ScoreElement {
  return new ScoreElement({ el_type: "note", duration: 0.25 }, 0.25, 1, "note", 0);
}
