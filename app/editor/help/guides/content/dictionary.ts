/** The guides' English texts with their translations. What the editor says too, it says in the same words. */
import type { LanguageCode } from "../../../languages/languages";
import { translated } from "../../../languages/translate";
import controls from "./controls.json";
import { texts } from "./texts";

export const isControl = (text: string): boolean => controls.en.includes(text);

export function dictionaryOf(code: LanguageCode): Record<string, string> {
  return Object.fromEntries([
    ...texts.map((text) => [text, translated(text, code)]),
    ...controls.en.map((text, place) => [text, controls[code][place] ?? text]),
  ]);
}
