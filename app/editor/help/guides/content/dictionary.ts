/** The guides' English texts with their translations. What the editor says too, it says in the same words. */
import "../../../export";
import "../../../grids";
import "../../../import";
import "../../../library";
import "../../../score";
import "../../../shell";
import "../../../sound";
import "../../../platform/localization/dictionaries";
import type { LanguageCode } from "../../../platform/localization/languages";
import { UI_DICTIONARIES } from "../../../platform/localization/messages";
import { ABCStartupDescriptions } from "../../../startup";
import { describeStartupOptions } from "../../startup-descriptions";
import controls from "./controls.json";
import { translations } from "./languages";
import { editorTexts, texts } from "./texts";

/** The wording that the editor shows in English → its key. */
const shownKeys = new Map([...UI_DICTIONARIES.en].map(([key, shown]) => [shown, key]));

describeStartupOptions();

/** What a startup option does → its name. */
const describedOptions = new Map(
  Object.entries(ABCStartupDescriptions.en).map(([option, description]) => [description, option]),
);

function editorText(code: LanguageCode, text: string): string | undefined {
  const control = controls.en.indexOf(text);
  if (control >= 0) return controls[code][control];
  const option = describedOptions.get(text);
  if (option !== undefined) return ABCStartupDescriptions[code][option];
  return UI_DICTIONARIES[code].get(shownKeys.get(text) ?? text);
}

/** Whether the editor shows the text, and so has its translations. */
export const isEditorText = (text: string): boolean => editorText("fr", text) !== undefined;

export const isControl = (text: string): boolean => controls.en.includes(text);

const editorWords = [...editorTexts, ...controls.en];

export function dictionaryOf(code: LanguageCode): Record<string, string> {
  if (code === "en") return Object.fromEntries([...texts, ...editorWords].map((text) => [text, text]));
  const own = new Map<string, string>(Object.entries(translations[code].texts));
  return Object.fromEntries([
    ...texts.map((text) => [text, own.get(text) ?? text]),
    ...editorWords.map((text) => [text, editorText(code, text) ?? text]),
  ]);
}
