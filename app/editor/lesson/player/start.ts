/** Starts a lesson's page, or says what keeps it from starting. */

import { languageOf, UI_LANGUAGES } from "../../languages/languages";
import { plainText } from "../../notation/elements";
import { errorMessage } from "../../platform/errors";
import { parse, specs } from "../core/parameters";
import { drawPiano } from "../instruments/piano";
import { LessonPayload, LessonThemes } from "../page/globals";
import { parseLessonTune } from "../score/draw-page";
import { score } from "../score/score-state";
import { initAudition } from "./audition";
import { ABCLessonPlayer } from "./automation";
import { apply } from "./configure";
import { complain, openConsole } from "./console";
import { initControls, showNotes } from "./controls";
import { lessonTr, part, status, write } from "./page";
import { lesson, openLesson, player } from "./state";
import { restoreOptions } from "./storage";
import { play } from "./transport";

/** Pixels up to which the notes beside the score start closed. */
const NARROW = 900;

/** All up to the player's object happens at once: remote control looks for it when the page has loaded. */
export async function startLesson(): Promise<void> {
  // Read ahead of the `try`, because `refuseToStart` needs the language even when the lesson can't
  // be read.
  const address = addressParameters();
  try {
    // Has to come first: until then `lesson` is empty, and `fillPage` would find no title, tracks
    // or length.
    openLesson(LessonPayload.read());
    fillPage();
    score.tune = parseLessonTune();
    write("lesson-subtitle", plainText(score.tune?.metaText.composer ?? "").replaceAll("\n", " · "));
    drawPiano();
    initControls();
    initAudition();
    dockRemoteControl();
    showNotes(window.innerWidth > NARROW);
    Object.assign(globalThis, { ABCLessonPlayer });
    restoreOptions();
    apply();
  } catch (error) {
    refuseToStart(error, address.get("lang"));
    return;
  }
  try {
    // In a `try` of its own, so that a bad parameter in the address doesn't disable a lesson that
    // has already been set up.
    if (address.size > 0) apply(address);
    const { help, console, autoplay, mode } = player.options;
    if (help || console) openConsole();
    else if (autoplay && mode === "play") {
      // Shown before the wait, since a browser may hold back sound until the student clicks.
      status("permission");
      await play();
    }
  } catch (error) {
    // Unlike a failure above, this one leaves the controls enabled; the console opens and shows
    // the error.
    apply();
    openConsole();
    complain(error);
  }
}

/** Those of the query, then those behind "#". */
const addressParameters = () =>
  new URLSearchParams([location.search.slice(1), location.hash.slice(1)].filter(Boolean).join("&"));

function fillPage(): void {
  const { title, credits, duration, tracks } = lesson.data;
  write("title", title);
  document.title = `${title} · Velmora`;
  write("credits", credits);
  part("seek", "input").max = String(duration);
  // Their names come with the language.
  const voices = tracks.map(({ voiceId, index }) => ({ id: String(voiceId), index }));
  fill(
    "voice",
    voices.map(({ id }) => [id, id]),
  );
  // `nameVoices` later matches boxes, choices and tracks by place, so all keep the order of the
  // tracks.
  part("visual-voices").append(...voices.map(voiceBox));
  fill(
    "theme",
    LessonThemes.map(({ id, name }) => [id, name]),
  );
  fill(
    "lang",
    UI_LANGUAGES.map(({ code, name }) => [code, name]),
  );
  fill("midi-channel", numbers(0, 16));
  fill("octave", numbers(0, 8));
  // 6 becomes the value 60 with the label 60%, and so on in tens up to 140.
  fill(
    "zoom",
    numbers(6, 14).map(([ten]) => [`${ten}0`, `${ten}0%`]),
  );
  // Taken from the parameter's own values, so the page offers just what is named there; without
  // such a parameter the list stays empty.
  const instruments = specs.find(({ name }) => name === "instrument")?.values.split(" ") ?? [];
  fill(
    "instrument",
    instruments.map((id) => [id, id]),
  );
}

/**
 * Both ends are included: `numbers(0, 8)` gives nine pairs, from 0 to 8.
 */
const numbers = (first: number, last: number): [string, string][] =>
  Array.from({ length: last - first + 1 }, (_, place) => [String(first + place), String(first + place)]);

function fill(id: string, choices: readonly (readonly [value: string, label: string])[]): void {
  // `Option` takes the label first, while the pairs have the value first.
  part(id, "select").replaceChildren(...choices.map(([value, label]) => new Option(label, value)));
}

function voiceBox({ id, index }: { id: string; index: number }): HTMLElement {
  const label = document.createElement("label");
  const box = document.createElement("input");
  Object.assign(box, { type: "checkbox", value: id });
  box.dataset.track = String(index);
  // The text goes last, because `nameVoices` rewrites the last child.
  label.append(box, id);
  return label;
}

/** The button of remote control may come later than the page. */
function dockRemoteControl(): void {
  const dock = () => {
    const button = document.getElementById("abc-mcp-connect");
    if (!button) return false;
    // An inline style would override the page's style sheets.
    button.removeAttribute("style");
    part("remote-control").append(button);
    return true;
  };
  if (dock()) return;
  const observer = new MutationObserver(() => {
    if (dock()) observer.disconnect();
  });
  // Notices only what is added directly to the body, not deeper down, and goes on until the button
  // has been docked.
  observer.observe(document.body, { childList: true });
}

/** Controls that look alive and do nothing would be worse than none. */
function refuseToStart(error: unknown, language: string | null): void {
  try {
    // A language that `parse` rejects must not hide the error that stopped the page, so English
    // takes its place.
    player.options.lang = parse({ lang: language ?? "en" }).lang;
  } catch {
    player.options.lang = "en";
  }
  // Done here without `localize`, which needs lists that may not have been filled when the start
  // failed.
  const { code, dir } = languageOf(player.options.lang);
  Object.assign(document.documentElement, { lang: code, dir });
  write("status", `${lessonTr("unavailable")}: ${errorMessage(error)}`);
  for (const control of document.querySelectorAll("button, input, select, textarea")) {
    control.setAttribute("disabled", "");
  }
}
