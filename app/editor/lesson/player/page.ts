/** The page's elements and words. */
import { unnamedVoice } from "../../model/voice-match";
import { el } from "../../platform/elements";
import { LessonI18n, LessonScoreSupport } from "../page/globals";
import type { LessonText } from "../texts";
import { player } from "./state";

/** An element of the template. */
export function part(id: string): HTMLElement;
export function part<Name extends keyof HTMLElementTagNameMap>(
  id: string,
  name: Name,
): HTMLElementTagNameMap[Name];
export function part(id: string, name = ""): HTMLElement {
  const element = document.querySelector<HTMLElement>(`${name}#${id}`);
  if (!element) throw new Error(`The page has no element "${id}"`);
  return element;
}

/** Writes only what differs. */
export function write(id: string, text: string): void {
  const element = part(id);
  if (element.textContent !== text) element.textContent = text;
}

/** Parts of an address or a command inside a sentence. */
const TYPED = /(?<=.)(\?\w+=\w+|set --\w+ \w+)/;

/** What is to be typed stays whole, and reads from left to right in every language. */
export function writeHelp(id: string, text: string): void {
  // Split at its groups, the text has them at the odd places.
  const pieces = text
    .split(TYPED)
    .map((piece, place) => (place % 2 ? el("bdi", { dir: "ltr" }, piece) : piece));
  part(id).replaceChildren(...pieces);
}

/** For a button that shows a sign: reader, tooltip and text always say the same. */
export function labelGlyph(id: string, text: string): void {
  write(id, text);
  const button = part(id);
  button.setAttribute("aria-label", text);
  button.title = text;
}

/** The row of the lesson's language in a table of texts, else the English one. */
export function textsOf<Texts>(table: Readonly<Record<string, Texts>> & { readonly en: Texts }): Texts {
  const { lang } = player.options;
  return (Object.hasOwn(table, lang) ? table[lang] : undefined) ?? table.en;
}

/** A text of the player; the key itself for one that it lacks. */
export function lessonTr(key: string): string {
  const texts: Readonly<Record<string, string>> = textsOf(LessonI18n);
  return texts[key] || key;
}

/** A voice that nobody has named is called so in the lesson's language. */
export const shownVoiceName = ({ voiceId, name }: { voiceId: string; name: string }) =>
  name === unnamedVoice(voiceId) ? lessonTr("unnamedVoice").replace("{0}", voiceId) : name;

export function status(key: LessonText, detail = ""): void {
  const text = lessonTr(key);
  write("status", detail && detail !== text ? `${text} · ${detail}` : text);
}

/** Hours, minutes, seconds and tenths. */
export function timeText(seconds: number): string {
  const tenths = Math.floor(Math.max(0, seconds) * 10 + 1e-7);
  const units = [tenths / 36_000, (tenths / 600) % 60, (tenths / 10) % 60];
  return `${units.map((unit) => String(Math.floor(unit)).padStart(2, "0")).join(":")}.${tenths % 10}`;
}

export const noteName = (midi: number): string =>
  Number.isInteger(midi) ? LessonScoreSupport.noteName(midi) : `MIDI ${midi}`;

export const noteNames = (pitches: readonly number[], separator: string): string =>
  pitches.map(noteName).join(separator);
