/** Puts the page into the language of the lesson. */
import { languageOf } from "../../languages/languages";
import { localizeInstruments } from "../instruments/panel";
import { LessonReadingI18n, OrnamentLocales } from "../page/globals";
import { applyScoreZoom } from "../score/view";
import { update } from "./display";
import { renderErrors } from "./error-list";
import { renderKeyGuide } from "./keyboard";
import { labelGlyph, lessonTr, part, shownVoiceName, textsOf, write, writeHelp } from "./page";
import { lesson, player } from "./state";

/**
 * Takes the language from `player.options`, so it has to be stored there before the call. The
 * lists of voices and channels must be filled already, since only their texts change here.
 */
export function localize(): void {
  const { code, dir } = languageOf(player.options.lang);
  Object.assign(document.documentElement, { lang: code, dir });
  for (const element of document.querySelectorAll<HTMLElement>("[data-i18n]")) {
    const text = lessonTr(element.dataset.i18n ?? "");
    // A sign needs its tooltip and reader label changed too, and `labelGlyph` finds its button by
    // id; an element without one gets plain text.
    if (element.id && element.matches("[data-glyph]")) labelGlyph(element.id, text);
    else element.textContent = text;
  }
  writeHelp("instructions", lessonTr("instructionsText"));
  // The first choice is channel 0, which `midiMessage` takes as every channel. Its value was set
  // apart from its label, so the new text leaves it at 0.
  const [allChannels] = part("midi-channel", "select").options;
  if (allChannels) allChannels.textContent = lessonTr("all");
  part("seek").setAttribute("aria-label", lessonTr("start"));
  part("command").setAttribute("aria-label", lessonTr("console"));
  write("console-title", `Velmora · ${lessonTr("console")}`);
  nameVoices();
  renderKeyGuide();
  renderErrors();
  localizeInstruments();
  localizeLayout();
  part("lesson-ornaments", "input").checked = player.options.ornaments;
  write("lesson-ornaments-label", textsOf(OrnamentLocales).label);
  localizeScoreView();
  update(true);
}

/**
 * Goes by place: `fillPage` made the choices and the boxes from the same tracks in the same order.
 */
function nameVoices(): void {
  const choices = part("voice", "select").options;
  const boxes = part("visual-voices").children;
  for (const [place, track] of lesson.data.tracks.entries()) {
    const label = `${track.voiceId} · ${shownVoiceName(track)}`;
    // In a box the last child is the text behind the checkbox. Changing that node alone keeps the
    // checkbox and its tick, which `textContent` on the label would remove.
    for (const text of [choices[place]?.lastChild, boxes[place]?.lastChild]) if (text) text.nodeValue = label;
  }
}

/** Signs without a text of their own, and what opens with a mode. */
function localizeLayout(): void {
  const { mode } = player.options;
  const octave = lessonTr("octave");
  labelGlyph("oct-down", `${octave} −`);
  labelGlyph("oct-up", `${octave} +`);
  labelGlyph("study-notes-toggle", lessonTr("instructions"));
  labelGlyph("console-submit", lessonTr("console"));
  part("lesson-sidebar").setAttribute("aria-label", lessonTr("instructions"));
  // Leaving the mode doesn't close the section, and one that the student has closed opens again
  // with the next call in that mode.
  if (mode === "midi") part("lesson-midi", "details").open = true;
  if (mode === "keyboard") part("lesson-key-guide", "details").open = true;
}

/** Also after a change of the score's options alone. */
export function localizeScoreView(): void {
  const texts = textsOf(LessonReadingI18n);
  write("score-zoom-label", texts.zoom);
  write("score-view-label", texts.view);
  labelGlyph("score-zoom-out", texts.out);
  labelGlyph("score-zoom-in", texts.in);
  labelGlyph("score-fit", texts.fit);
  labelGlyph("score-previous", texts.previous);
  labelGlyph("score-next", texts.next);
  const view = part("score-view", "select");
  for (const choice of view.options) choice.textContent = choice.value === "full" ? texts.full : texts.focus;
  view.value = player.options["score-view"];
  applyScoreZoom();
}
