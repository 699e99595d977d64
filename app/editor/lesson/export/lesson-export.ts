/** Exports the current tune as a lesson: one HTML file with the player, the score and the sounds. */
import { getABCModel, playbackScale } from "../../editing";
import { downloadBlob, exportJob } from "../../export";
import { safeFilename } from "../../model/text";
import {
  appElement,
  closeAllDropdowns,
  contribute,
  type ExportJob,
  el,
  localizationState,
  Refusal,
  reportModelDiagnostics,
  type Services,
  tr,
} from "../../platform";
import { ABCMCPHelp } from "../../remote";
import { settleSource } from "../../shell";
import { ABCGM, ABCOrnaments, stopAudio } from "../../sound";
import { ABCFileActions } from "../../startup";
import { Velmora } from "../../state/velmora";
import { packLessonBank } from "../bank-subset";
import { packLessonData } from "../payload";
import type { LessonData } from "../types";
import { lessonAnnotations } from "./annotations";
import { assembleLesson } from "./assemble";
import { carriedText, lessonCredits } from "./credits";
import { lessonNotes, lessonRecord } from "./record";
import { drawLessonScore } from "./score-drawing";

export interface LessonReport {
  /** How many of each the lesson has; `sounds` are blocks of samples. */
  annotations: number;
  notes: number;
  /**
   * Tracks that have notes; a voice that only rests isn't counted.
   */
  voices: number;
  sounds: number;
  /** Size of the samples. */
  audioBytes: number;
  language: string;
}

/**
 * Ids of the elements whose text the page carries, in the order in which the scripts run. An id
 * without an element gives an empty script and no error, since carriedText then returns an empty
 * string.
 */
const SCRIPTS = [
  "ravix-library",
  "lesson-core-source",
  "lesson-i18n-source",
  "lesson-themes-source",
  "lesson-player-source",
];

/**
 * Makes the whole file in memory and saves nothing. Without a job it does the same work, only with
 * no progress reports, pauses or checks of its own.
 */
async function build(job?: ExportJob): Promise<{ html: string; report: LessonReport; title: string }> {
  stopAudio();
  settleSource();
  job?.report("lessonScore");
  await job?.yield();
  const data = await lessonOf(job);
  job?.report("lessonFile", 0, 1);
  await job?.yield();
  const lesson = await packLessonData(data, job);
  const html = assembleLesson({
    template: carriedText("lesson-template"),
    bootstrap: carriedText("mcp-bootstrap-source"),
    bridge: carriedText("mcp-browser-source"),
    scripts: SCRIPTS.map(carriedText),
    lesson,
  });
  // The result isn't used, so only an exception can end the build here, before the file is
  // reported as done.
  job?.check();
  job?.report("lessonFile", 1, 1);
  const { annotations, notes, tracks, soundbank, defaults, title } = data;
  const report = {
    annotations: annotations.length,
    notes: notes.length,
    voices: tracks.length,
    sounds: soundbank.samples.length,
    audioBytes: soundbank.bytes,
    language: defaults.lang,
  };
  return { html, report, title };
}

/**
 * Refuses a tune without notes before it waits for the sound bank. The order below matters: the
 * scale is needed for the notes, and the notes for the choice of samples.
 */
async function lessonOf(job?: ExportJob): Promise<LessonData> {
  const model = getABCModel();
  reportModelDiagnostics(model);
  if (model.notes.length === 0) throw new Refusal("The selected ABC tune contains no notes.");
  const scale = playbackScale(model);
  const bank = await ABCGM.ready();
  job?.check();
  // The same notes go to the sample packing and to the record, so the lesson carries samples for
  // just what it plays. They also come first because a note that can't be located ends the export
  // before any samples are packed.
  const notes = lessonNotes(model, scale);
  const { reverb, chorus } = ABCGM.settings;
  return lessonRecord(model, notes, {
    scale,
    annotations: lessonAnnotations(),
    soundbank: await packLessonBank(bank, notes, job),
    soundSettings: { reverb, chorus },
    credits: lessonCredits(bank.name),
    notation: { tuneIndex: Velmora.tuneIndex },
    defaults: {
      ornaments: ABCOrnaments.enabled,
      lang: localizationState.language,
      theme: appElement("m16-theme", "select")?.value || "ivory",
    },
  });
}

/** Hands the file over; whoever saves it isn't waited for. */
async function produce(job: ExportJob): Promise<LessonReport> {
  const { html, report, title } = await build(job);
  const file = new Blob([html], { type: "text/html;charset=utf-8" });
  void downloadBlob(file, safeFilename(title, "-lesson.html"), job);
  return report;
}

/** False when the export failed or was cancelled. */
const start = async () => ABCFileActions.run(() => exportJob("lesson.html", produce));

/**
 * `build` can be called without a job, while `produce` needs one for the download; `start` gets
 * that job from exportJob.
 */
export const ABCLesson = Object.freeze({ build, produce, start, score: drawLessonScore });

/**
 * Any result other than false counts as success and becomes true, so that callers get a plain
 * boolean.
 */
export const lessonServices: Services["lesson"] = { start: async () => (await start()) !== false };

export function installLesson(): void {
  const entry = contribute({ place: "dd-export", id: "lesson", build: menuEntry });
  const label = () => {
    entry.textContent = tr("Export HTML Lesson");
  };
  // Gives the button its first text; the listener replaces it whenever the language changes.
  label();
  document.addEventListener("velmora-language-change", label);
  contribute({ place: "help", id: "h-lesson", build: () => el("section", { id: "h-lesson" }) });
  // The help on remote control also tells about lessons.
  ABCMCPHelp.render();
}

/**
 * The button has no text yet: installLesson writes it, already translated, which is why it is
 * marked with translate="no".
 */
function menuEntry(): HTMLElement {
  const entry = el("button", {
    type: "button",
    id: "export-lesson",
    class: "dd-item m16-export-item",
    role: "menuitem",
    translate: "no",
  });
  entry.addEventListener("click", () => {
    closeAllDropdowns();
    // Nobody waits for the export here; the click handler returns at once.
    void start();
  });
  return entry;
}
