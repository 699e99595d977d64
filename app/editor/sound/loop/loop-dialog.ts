/** The dialog in which the A/B passage is set by numbers. */
import { musicalError, openLoopModal, selectedModel } from "../../editing";
import { beatToTime, timeToBeat } from "../../model/tempo-map";
import {
  addDialog,
  closeModal,
  el,
  errorMessage,
  openModal,
  Refusal,
  translateUIMessage,
} from "../../platform";
import { LOOP_TEXTS } from "../texts/loop";
import { showsText, translateLoopLabels } from "./labels";
import type { Loop } from "./loop";

const DIALOG = "m-r7-loop";
/**
 * In seconds. The end is shown with nine decimals and may be rounded up past the music's duration;
 * without this margin the proposed end could be refused.
 */
const ROUNDING = 1e-7;

type LoopDialog = ReturnType<typeof buildDialog>;
/**
 * Built at the first opening and used again after that. Its buttons stay bound to the loop of that
 * first call.
 */
let dialog: LoopDialog | undefined;

/** Proposes the passage from the cursor to the end while none is set. */
export function openDialog(loop: Loop): void {
  // Errors go to musicalError, since the dialog with its own error line may not be open yet.
  try {
    const model = selectedModel();
    const { durationBeats = 0, tempoMap } = model;
    const { startBeat, endBeat, count } = loop.snapshot();
    // Goes through Number to lose trailing zeros, so half a second reads 0.5. These are seconds by
    // the model's tempo map, which applyDialog turns back with the same map.
    const seconds = (beat: number) => String(Number(beatToTime(beat, tempoMap).toFixed(9)));
    dialog ??= buildDialog(loop);
    // A point at beat 0 is kept, as only a missing one is replaced. The cursor is limited to the
    // end of the music.
    dialog.start.value = seconds(startBeat ?? Math.min(loop.cursorBeat(), durationBeats));
    dialog.end.value = seconds(endBeat ?? durationBeats);
    dialog.repeats.value = String(count);
    // The dialog is kept between openings, and so would be an old message.
    dialog.error.textContent = "";
    openModal(DIALOG);
  } catch (error) {
    musicalError(error);
  }
}

/**
 * Returns just the fields that openDialog fills and applyDialog reads; the buttons work through
 * closures.
 */
function buildDialog(loop: Loop) {
  const field = (id: string, text: Parameters<typeof showsText>[0], limits: Record<string, string>) => {
    // The limits guide input only: no form is submitted that would enforce them, so applyDialog
    // checks the times itself.
    const input = el("input", { type: "number", id, dir: "ltr", min: "0", ...limits });
    const label = el("label", showsText(text));
    // The input sits inside its label, where replaceText leaves it in place when the words change.
    label.append(input);
    return { label, input };
  };
  const start = field("r7-loop-start-seconds", "startSeconds", { step: "any" });
  const end = field("r7-loop-end-seconds", "endSeconds", { step: "any" });
  const repeats = field("r7-loop-repeats", "repeats", { step: "1", max: "10000" });
  const form = el("div", { class: "form" });
  form.append(start.label, end.label, repeats.label);
  const error = el("p", { id: "r7-loop-error", class: "form-error", role: "alert" });

  const fields = { start: start.input, end: end.input, repeats: repeats.input, error };
  const close = () => closeModal(DIALOG);
  const buttons = el("div", { class: "modal-f" });
  const add = (text: Parameters<typeof showsText>[0], run: () => void, look = {}) => {
    const button = el("button", { type: "button", ...look, ...showsText(text) });
    button.addEventListener("click", run);
    buttons.append(button);
  };
  // This dialog is closed before the one for measures opens.
  add("measures", () => {
    close();
    openLoopModal();
  });
  add("clearLoop", () => {
    loop.clear();
    close();
  });
  add("cancel", close);
  add("apply", () => applyDialog(loop, fields, false));
  add("playLoop", () => applyDialog(loop, fields, true), { class: "btn-p" });

  addDialog(
    DIALOG,
    "r7-loop-heading",
    el("h2", { class: "modal-h", id: "r7-loop-heading", ...showsText("loopSettings") }),
    el("p", showsText("loopHelp")),
    form,
    el("p", showsText("loopGesture")),
    el("p", showsText("loopExportHelp")),
    error,
    buttons,
  );
  // The labels are looked up by their attributes and are still empty, so this follows addDialog.
  translateLoopLabels();
  return fields;
}

/** The dialog stays open, and says why, until its numbers are a passage. */
function applyDialog(loop: Loop, fields: LoopDialog, thenPlay: boolean): void {
  try {
    const model = selectedModel();
    const [start, end] = [fields.start.valueAsNumber, fields.end.valueAsNumber];
    // An empty field gives NaN, for which every comparison is false; the negated condition refuses
    // it along with negative or reversed times.
    if (!(start >= 0 && end > start && end <= model.duration + ROUNDING)) {
      throw new Refusal(LOOP_TEXTS.invalidLoop);
    }
    const [startBeat, endBeat] = [start, end].map((time) => timeToBeat(time, model.tempoMap));
    // No restart is asked for when play follows below. Errors from setting the beats also end up
    // in the dialog's error line.
    loop.setBeats(startBeat ?? 0, endBeat ?? 0, {
      count: Number(fields.repeats.value),
      enabled: true,
      restart: !thenPlay,
    });
  } catch (error) {
    fields.error.textContent = translateUIMessage(errorMessage(error));
    return;
  }
  closeModal(DIALOG);
  // Reached only with a valid passage, after the dialog has closed.
  if (thenPlay) loop.play();
}
