/** The dialog in which a recording becomes a draft: how to analyse it, how far that is, and what was heard. */
import { dialog, field, labelNode, text } from "../../export";
import { el, tr, translateUIMessage } from "../../platform";
import type { AudioAnalysis } from "./analysis";
import type { AudioDraft, AudioStage } from "./draft";
import type { MelodyOptions } from "./estimate-melody";
import { SERVICE } from "./service-client";

const FILES = "audio/*,.wav,.mp3,.flac,.ogg,.m4a,.aac,.webm";
/** Quarter notes per minute. */
const USUAL_TEMPO = 120;
const SLOWEST = 30;
const FASTEST = 300;
/**
 * Cuts the preview only; the draft that gets opened keeps its whole text.
 */
const MOST_CHARACTERS = 5000;
const MOST_ANNOTATIONS = 200;

/**
 * What the fields hold at the moment of asking. The caller reads it once, as an analysis starts,
 * and decides itself whether a missing file, token or consent stands in the way.
 */
export interface AudioSettings {
  file: File | undefined;
  /** Who writes it down: the editor itself, or the service with its token. */
  engine: { type: "local"; options: MelodyOptions } | { type: "service"; token: string; isAllowed: boolean };
}

export interface AudioControls {
  analyze(): void;
  apply(): void;
  close(): void;
  /** The user has changed what the draft was made from. */
  dropDraft(): void;
}

/**
 * An analysis calls `setBusy(true)`, then `report` for its stages, then `showDraft` or `refuse`,
 * and `setBusy(false)` last, because that one chooses the focus by whether there is a draft.
 */
export interface AudioDialog {
  settings(): AudioSettings;
  chooseFile(): void;
  setBusy(isBusy: boolean): void;
  report(stage: AudioStage | "ready", percent: number): void;
  /** Shows a text of the interface, known by its English words. */
  refuse(...messages: string[]): void;
  showDraft(draft: AudioDraft): void;
  dispose(): void;
}

/**
 * Builds the dialog and leaves all decisions to `controls`. It doesn't keep the draft: whether
 * "apply" is enabled is the only sign of one here, so this must change together with the caller's
 * draft. `analysis` belongs to the open project and is shown as long as there is no draft.
 */
export function showAudioDialog(controls: AudioControls, analysis: AudioAnalysis | undefined): AudioDialog {
  const frame = dialog("m15-audio", "audio", controls.close);
  const { content, actions } = frame;

  const file = el("input", {
    type: "file",
    id: "m15-audio-file",
    accept: FILES,
    "aria-labelledby": "m15-audio-heading",
  });
  content.append(file);
  const engine = field(content, "engine", el("select", { id: "m15-audio-engine" }));
  engine.append(
    labelNode("option", "local", { value: "local" }),
    labelNode("option", "remote", { value: "sheetsage2" }),
  );
  const local = localFields();
  const service = serviceFields();

  // The tabindex of -1 lets `setBusy` put the focus here without making the line a stop for the
  // Tab key.
  const status = labelNode("p", "ready", {
    id: "m15-audio-status",
    role: "status",
    "aria-live": "polite",
    tabindex: -1,
  });
  const meter = el("progress", { max: 100, value: 0, "aria-labelledby": status.id });
  const summary = el("p", { id: "m15-audio-summary" });
  const preview = el("pre", { id: "m15-audio-preview", dir: "ltr", "data-user-text": "" });
  const annotations = el("details", { id: "m15-audio-annotations" });
  content.append(local.section, service.section, labelNode("p", "lyrics"));
  content.append(status, meter, summary, preview, annotations);

  const button = (key: string, id: string, press: () => void, attributes = {}) => {
    const element = labelNode("button", key, { type: "button", id, ...attributes });
    element.addEventListener("click", press);
    actions.append(element);
    return element;
  };
  button("cancel", "m15-audio-cancel", controls.close);
  const analyze = button("analyze", "m15-audio-analyze", controls.analyze, { class: "m15-primary" });
  const apply = button("apply", "m15-audio-apply", controls.apply);

  // Makes the caller forget its draft and takes away what was shown of it; the annotations go back
  // to those of the open project. Token and consent don't lead here when edited, so a finished
  // draft outlives a change to them.
  function dropDraft(): void {
    controls.dropDraft();
    apply.disabled = true;
    preview.hidden = true;
    summary.replaceChildren();
    meter.value = 0;
    showAnnotations(analysis, annotations);
  }
  function showEngine(): void {
    local.section.hidden = engine.value !== "local";
    service.section.hidden = !local.section.hidden;
  }
  // "change" would come with the press on "Analyze", and take the button away from under the mouse.
  for (const input of [file, engine, ...local.inputs]) input.addEventListener("input", dropDraft);
  engine.addEventListener("change", showEngine);
  showEngine();
  // Brings buttons, preview and annotations into their state without a draft. It calls the
  // caller's `dropDraft` before this function has returned, so that callback can't rely on having
  // the dialog yet.
  dropDraft();

  return {
    settings: () => ({
      file: file.files?.[0],
      engine: engine.value === "local" ? local.settings() : service.settings(),
    }),
    chooseFile: () => file.click(),
    // Starting drops the earlier draft, so a failed analysis never leaves an old result to apply.
    // The focus must move before the controls are disabled, since the pressed button is one of
    // them. "Cancel" isn't in the list and works throughout.
    setBusy(isBusy) {
      if (isBusy) {
        dropDraft();
        // Keys reach the dialog only through what has the focus, which no disabled button has.
        status.focus();
      }
      for (const control of [analyze, file, engine, ...local.inputs, ...service.inputs])
        control.disabled = isBusy;
      // Runs after the controls are enabled, because a disabled button can't take the focus. It
      // goes to "apply" after a success and to "analyze" after a failure, but only if the user
      // hasn't moved it elsewhere in the meantime.
      if (document.activeElement === status && !isBusy) (apply.disabled ? analyze : apply).focus();
    },
    // Also ends the look of an error that an earlier `refuse` left behind.
    report(stage, percent) {
      status.dataset.m15Text = stage;
      status.textContent = text(stage);
      status.classList.remove("m15-error");
      meter.value = percent;
    },
    // Each part is translated by itself and then joined with spaces, so a caller can pass "·"
    // between two known texts. The key of the last stage is removed, as the line no longer shows
    // that text.
    refuse(...messages) {
      delete status.dataset.m15Text;
      status.textContent = messages.map(translateUIMessage).join(" ");
      status.classList.add("m15-error");
    },
    // The `analysis` taken from the draft hides the outer one of the open project, so the
    // annotations shown are those of the new recording.
    showDraft({ abc, notes, analysis }) {
      summary.replaceChildren(`${tr("{0} notes", notes)} · `, labelNode("span", "result"));
      preview.textContent = abc.slice(0, MOST_CHARACTERS);
      preview.hidden = false;
      showAnnotations(analysis, annotations);
      apply.disabled = false;
    },
    dispose: frame.dispose,
  };
}

/** What one engine needs to know. */
interface EngineFields {
  section: HTMLElement;
  inputs: HTMLInputElement[];
  settings(): AudioSettings["engine"];
}

function localFields(): EngineFields {
  const section = el("section");
  const row = el("div", { class: "m15-fields" });
  const number = (key: string, id: string, attributes: object) =>
    field(row, key, el("input", { type: "number", id, dir: "ltr", ...attributes }));
  const tempo = number("tempo", "m15-audio-bpm", { min: SLOWEST, max: FASTEST, value: USUAL_TEMPO });
  const threshold = number("threshold", "m15-audio-threshold", {
    min: 0.001,
    max: 0.1,
    step: 0.001,
    value: 0.008,
  });
  section.append(row, labelNode("p", "localNotice"), labelNode("p", "minutes"));
  return {
    section,
    inputs: [tempo, threshold],
    settings() {
      // An empty field or a 0 gives 120; other numbers are brought into range, so 10 becomes 30
      // and 500 becomes 300.
      const bpm = Math.max(SLOWEST, Math.min(FASTEST, Number(tempo.value) || USUAL_TEMPO));
      return { type: "local", options: { bpm, gate: Number(threshold.value) } };
    },
  };
}

function serviceFields(): EngineFields {
  const section = el("section");
  const row = el("div", { class: "m15-fields" });
  const token = el("input", { type: "password", id: "m15-service-token", autocomplete: "off", dir: "ltr" });
  field(row, "token", token);
  const address = el("p");
  address.append(el("bdi", { dir: "ltr" }, SERVICE));
  const consent = el("input", { type: "checkbox", id: "m15-service-consent" });
  const permission = el("label");
  permission.append(consent, labelNode("span", "consent"));
  section.append(row, address, labelNode("p", "notReady"), labelNode("p", "license"));
  section.append(permission, labelNode("p", "network"));
  return {
    section,
    inputs: [token, consent],
    // A token of nothing but spaces becomes empty, which the caller treats like a missing one.
    settings: () => ({ type: "service", token: token.value.trim(), isAllowed: consent.checked }),
  };
}

/** The first of what was heard. The project keeps all of it. */
export function showAnnotations(analysis: AudioAnalysis | undefined, container: HTMLElement): void {
  // Events come first, and notes are used only where there is no list of events at all: an empty
  // one still counts and hides the container. Anything that isn't an array is shown as nothing. Of
  // 450 entries the heading tells "200 / 450".
  const { events, notes } = analysis ?? {};
  const list = events ?? notes;
  const entries: readonly unknown[] = Array.isArray(list) ? list : [];
  const shown = entries.slice(0, MOST_ANNOTATIONS);
  container.hidden = entries.length === 0;
  container.replaceChildren(
    labelNode("summary", "events"),
    el("p", { dir: "ltr" }, `${shown.length} / ${entries.length}`),
    el("pre", { dir: "ltr", "data-user-text": "" }, shown.map((entry) => JSON.stringify(entry)).join("\n")),
  );
}
