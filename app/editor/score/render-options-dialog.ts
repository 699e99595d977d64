/** The dialog of the render options. Nothing is drawn before the musician applies them. */
import { markProjectDirty, musicalError, playbackSourceTime } from "../editing";
import { appElement, closeModal, drawView, efficiencyText, log, openModal, services } from "../platform";
import { checkedRenderOptions, type RenderOptions } from "../state/render-options";
import { scoreLayoutState } from "../state/score-layout";
import { transport } from "../state/transport";
import { scaleMarks } from "./annotations/drawn-anchors";

const DIALOG = "m-render";

type OptionControl = HTMLInputElement | HTMLSelectElement;

/**
 * Ties a control to one option. What read returns is raw and unchecked; checkedRenderOptions
 * judges it when the changes are applied.
 */
interface Field {
  readonly key: keyof RenderOptions;
  show(control: OptionControl, options: RenderOptions): void;
  read(control: OptionControl): unknown;
}

/**
 * Keyed by the id of the control. Opening and applying both walk this table, so an option without
 * an entry is neither shown nor changed here.
 */
const FIELDS: Readonly<Record<string, Field>> = {
  "opt-scale": valueField("scale"),
  "opt-fontscale": valueField("fontScale"),
  "opt-swing": valueField("swing"),
  "opt-tab": boxField("tablature"),
  "opt-tab-instr": valueField("tabInstrument"),
  "opt-grid": valueField("chordGrid"),
  "opt-responsive": boxField("responsive"),
  "opt-staffwidth": valueField("staffwidth"),
};

function valueField(key: keyof RenderOptions): Field {
  return {
    key,
    show(control, options) {
      // An option without a value shows as an empty field, not as the word "undefined".
      control.value = String(options[key] ?? "");
    },
    // Text even for a number, and compared as text with what the control held at opening.
    read: (control) => control.value,
  };
}

function boxField(key: "tablature" | "responsive"): Field {
  return {
    key,
    show(control, options) {
      // A select has no checked property: it is left as it is, and read answers false for it.
      if ("checked" in control) control.checked = Boolean(options[key]);
    },
    read: (control) => "checked" in control && control.checked,
  };
}

/** What each control held when the dialog opened: a slider can't show every stored value. */
const shown = new Map<string, unknown>();

export function openRenderOptions(): void {
  const options = checkedRenderOptions(scoreLayoutState.renderOptions);
  for (const [id, field] of Object.entries(FIELDS)) {
    const control = controlOf(id);
    if (!control) continue;
    field.show(control, options);
    // Read back from the control, not taken from the options. On a slider with steps of 0.1 a
    // stored 0.83 would read as 0.8; left untouched it counts as unchanged, and 0.83 stays stored.
    shown.set(id, field.read(control));
  }
  // Setting a control from code fires no change event, so the outputs have to be brought in line
  // by hand, after all controls are filled.
  syncRenderOptionOutputs();
  openModal(DIALOG);
}

/** Values beside the sliders, and whether an instrument can be chosen. */
export function syncRenderOptionOutputs(): void {
  for (const id of ["opt-scale", "opt-fontscale", "opt-swing"]) {
    efficiencyText(appElement(`${id}-val`), controlOf(id)?.value ?? "");
  }
  const instrument = appElement("opt-tab-instr", "select");
  if (instrument) instrument.disabled = !appElement("opt-tab", "input")?.checked;
}

/** False when a value was refused: the dialog stays open with it. */
export function applyRenderOptions(): boolean {
  try {
    // Only an explicit false stops here; a control that isn't on the page gives undefined and
    // blocks nothing.
    if (controlOf("opt-staffwidth")?.reportValidity() === false) return false;
    changeRenderOptions(changedFields());
    return true;
  } catch (error) {
    return musicalError(error);
  }
}

/** Fails, and changes nothing, when a value can't be. */
export function changeRenderOptions(changes: object): void {
  const before = checkedRenderOptions(scoreLayoutState.renderOptions);
  // Changes win over the stored options, and whatever they don't name is carried over. A refused
  // value throws here, before takeOver has stored anything.
  const after = checkedRenderOptions({ ...before, ...changes });
  if (JSON.stringify(after) !== JSON.stringify(before)) takeOver(after, before);
  else closeModal(DIALOG);
}

function changedFields(): Partial<Record<keyof RenderOptions, unknown>> {
  const changed: Partial<Record<keyof RenderOptions, unknown>> = {};
  for (const [id, field] of Object.entries(FIELDS)) {
    const control = controlOf(id);
    const value = control && field.read(control);
    // Fields left alone stay out of the result, so their stored values survive the merge in
    // changeRenderOptions.
    if (control && value !== shown.get(id)) changed[field.key] = value;
  }
  return changed;
}

function takeOver(after: RenderOptions, before: RenderOptions): void {
  // Swing moves the sound, so the music has to start anew where it was.
  const startOffset = playbackSourceTime();
  // Other options leave the sound running. A start still being prepared counts as well, since it
  // began with the former swing.
  const restart = after.swing !== before.swing && (transport.isPlaying || transport.transportPreparing);
  scoreLayoutState.renderOptions = after;
  // The marks take the ratio, not the new scale: from 1 to 1.5 they grow by 1.5, and from 1.5 back
  // to 0.75 they shrink by 0.5.
  if (after.scale !== before.scale) scaleMarks(after.scale / before.scale);
  closeModal(DIALOG);
  markProjectDirty();
  drawView("score");
  services.library.recordProjectHistory();
  // Comes after the new options are stored, and uses the position taken before anything was
  // changed.
  if (restart) void services.transport.play({ startOffset });
  log("Render options applied", "ok");
}

function controlOf(id: string): OptionControl | undefined {
  return appElement(id, "input") ?? appElement(id, "select");
}

/** Once, with the page in place. */
export function installRenderOptions(): void {
  appElement("opt-tab")?.addEventListener("change", syncRenderOptionOutputs);
}
