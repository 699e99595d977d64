/** The words of the tune: the lyrics editor, the display under the music, and new lines to write them in. */
import { buildABCModel } from "../model/from-abc/build-abc-model";
import { musicLines } from "../model/planner/music-lines";
import { samePerformance } from "../model/played-music";
import { applyTextPatches, type TextPatch } from "../model/text-patches";
import { fieldPatch, type SourceField, sourceFields, tuneAt } from "../model/tune-source";
import { plainText } from "../notation/text-preparation";
import { appActiveElement, appElement, efficiencyText, el, log, Refusal, tr } from "../platform";
import { documentState } from "../state/document";
import { panels } from "../state/panels";
import { Velmora } from "../state/velmora";
import { musicalError } from "./musical-error";
import { documentText } from "./open-music";
import { commitSourceTransaction } from "./source-gate";

/** Reads the words from the text anew and shows them where they are on screen. */
export function syncLyricsFromABC(): void {
  if (!documentState.editor) return;
  const lyricLines = sourceFields(documentText()).filter(({ tag }) => tag === "w" || tag === "W");
  Velmora.lyricLines = lyricLines;
  refreshLyricsDisplay(lyricLines.map(wordsOf));
  if (panels.lyricsVisible) renderLyricsEditor();
}

/** Only the text needs the backslash: it keeps the sign from beginning a comment. */
const wordsOf = ({ value }: SourceField) => value.replaceAll("\\%", "%");

export function refreshLyricsDisplay(verses: readonly string[]): void {
  const shown = panels.lyricsDisplayVisible ? verses : [];
  const blocks = shown.map((verse, index) => {
    const block = el("div", { translate: "no" });
    block.append(el("span", { class: "verse-num" }, `${index + 1}.`), verse);
    return block;
  });
  appElement("lyrics-display")?.replaceChildren(...blocks);
}

/** A row for each line of words. Also when the language changes. */
export function renderLyricsEditor(): void {
  const container = appElement("lyrics-editor");
  if (!container) return;
  const lines = Velmora.lyricLines ?? [];
  // Rows are kept while their number is: Tab is on its way to the next one when a change has been written.
  const rows = [...container.querySelectorAll("label")];
  if (lines.length === 0) {
    const hint = tr("No mapped lyrics. Add w: below the corresponding music line in the ABC editor.");
    container.replaceChildren(el("p", { translate: "no" }, hint));
  } else if (rows.length !== lines.length) {
    container.replaceChildren(...lines.map((_, index) => lyricRow(index)));
  }
  for (const [index, row] of container.querySelectorAll("label").entries()) {
    const line = lines[index];
    const input = row.querySelector("input");
    if (!line || !input) continue;
    efficiencyText(row.querySelector("span"), tr("{0}: voice {1}", line.tag, line.voice));
    const words = wordsOf(line);
    // What somebody is typing stays, unless its line has changed.
    const isTyped = input === appActiveElement() && input.defaultValue === words;
    if (!isTyped) input.value = words;
    input.defaultValue = words;
  }
}

function lyricRow(index: number): HTMLElement {
  const row = el("label");
  const input = el("input", { type: "text", "aria-label": `Lyrics ${index + 1}` });
  input.addEventListener("change", () => changeLine(Velmora.lyricLines?.[index], input.value));
  row.append(el("span", { translate: "no" }), input);
  return row;
}

function changeLine(line: SourceField | undefined, words: string): void {
  try {
    if (!line || !isWritten(line)) {
      throw new Refusal("Lyrics mapping changed; reopen lyrics panel");
    }
    writeWords(line, words, "Lyrics");
  } catch (error) {
    musicalError(error);
  }
}

/** Fields are read from the plain text. */
const isWritten = ({ tag, value, start, end }: SourceField) =>
  plainText(documentText().slice(start, end)).startsWith(`${tag}:${value}`);

/** Fails when the text would sound different. `label` names the edit there. */
export function writeWords(line: SourceField, words: string, label: string): void {
  const abc = applyTextPatches(documentText(), [fieldPatch(line, words)]);
  commitSourceTransaction(abc, label, (before, after) => samePerformance(before, after));
}

/** Puts a line with a blank syllable for each note under the music line at the cursor. */
export function addVerse(): void {
  try {
    const { editor } = documentState;
    const cursor = editor?.selections()[0]?.head;
    if (!editor || !cursor) return;
    const abc = documentText();
    const patch = versePatch(abc, editor.offset(cursor));
    commitSourceTransaction(applyTextPatches(abc, [patch]), "Add lyric line", (before, after) =>
      samePerformance(before, after),
    );
    log("Aligned lyric placeholders inserted below the selected music line.", "ok");
  } catch (error) {
    musicalError(error);
  }
}

/** From a line without music the nearest one above in its tune counts, else the first. */
export function versePatch(abc: string, cursor: number): TextPatch {
  const model = buildABCModel(abc, tuneAt(abc, cursor));
  const lineEnd = (place: number) => {
    const feed = abc.indexOf("\n", place);
    return feed < 0 ? abc.length : feed;
  };
  const lines = [...musicLines(abc, model).values()]
    .flat()
    .filter(({ slots }) => slots.length > 0)
    .sort((one, other) => one.end - other.end);
  const here = lineEnd(cursor);
  const line = lines.findLast(({ start }) => start <= here) ?? lines[0];
  if (!line) throw new Refusal("Add notes before adding aligned lyrics");
  // A new verse is the last one, also where notes to the reader stand between the verses.
  const verses = /(?:(?:\n(?:%|(?![VXsw]:|[A-Ga-g]:[|:])[A-Za-z]:).*)*\n[sw+]:.*)*/y;
  verses.lastIndex = lineEnd(line.end);
  verses.test(abc);
  const text = `\nw: ${line.slots.map(() => "*").join(" ")}`;
  return { start: verses.lastIndex, end: verses.lastIndex, text };
}

/** Kept for remote clients: fields are written when they change. */
export function saveLyricsToABC(): void {
  log("Lyrics are saved at their mapped source lines when a field is changed.", "info");
}
