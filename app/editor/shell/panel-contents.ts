/** Panels that are filled from data: letters of the note palette, templates, analysis of the tune. */
import { getABCModel, musicalError } from "../editing";
import type { MusicModel } from "../model/model-types";
import { TEMPLATES } from "../model/templates";
import { appElement, type EnglishText, el, runCommand } from "../platform";

export function installPanels(): void {
  buildPalette();
  buildTemplatesList();
}

function buildPalette(): void {
  fillWithLetters("pal-low", "CDEFGAB");
  fillWithLetters("pal-high", "cdefgab");
}

/**
 * Each character of the string becomes one button and serves as its label and as the argument of
 * insABC, so "CDEFGAB" gives seven buttons. The old children are replaced, so a second run doesn't
 * double them; a missing container is skipped.
 */
function fillWithLetters(id: string, letters: string): void {
  const buttons = [...letters].map((letter) => {
    const button = el("button", { type: "button", class: "pal-btn", title: `Insert ${letter}` }, letter);
    button.addEventListener("click", () => runCommand("insABC", letter));
    return button;
  });
  appElement(id)?.replaceChildren(...buttons);
}

function buildTemplatesList(): void {
  // The button shows the template's name, but the command receives its key in TEMPLATES.
  const buttons = Object.entries(TEMPLATES).map(([key, { name }]) => {
    const button = el("button", { type: "button", class: "btn-p" }, name);
    button.addEventListener("click", () => runCommand("loadTemplate", key));
    return button;
  });
  appElement("tpl-list")?.replaceChildren(...buttons);
}

/**
 * All rows are built before the grid is touched. If the model can't be read, the error goes to
 * musicalError and the former rows stay on the page.
 */
export function runAnalysis(): void {
  try {
    const rows = analyse(getABCModel()).map(([label, value]) => {
      const row = el("div", { class: "ana-item" });
      // What the music says isn't translated; that it says nothing is.
      const own = value === "none" ? {} : { translate: "no" };
      row.append(el("span", { class: "lbl" }, label), el("span", { class: "val", ...own }, value));
      return row;
    });
    appElement("analysis-grid")?.replaceChildren(...rows);
  } catch (error) {
    musicalError(error);
  }
}

function analyse(model: MusicModel): [label: EnglishText, value: string | number][] {
  // Each default applies by itself: root "B", acc "b" and mode "m" give "Bbm", while a tune
  // without a syntax tree gives exactly "none", the value that runAnalysis compares with to leave
  // the text translatable.
  const { root = "none", acc = "", mode = "" } = model.ast?.getKeySignature() ?? {};
  return [
    ["Key", root + acc + mode],
    ["Time sig.", `${model.tsB}/${model.tsT}`],
    ["Type", model.rType || "—"],
    ["Notes", model.notes.length],
    ["Voices", model.tracks.length],
    ["Measures", model.measures.length],
    ["Duration", `${model.duration.toFixed(3)} s`],
  ];
}
