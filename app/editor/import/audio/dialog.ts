/** The dialog in which a recording becomes a draft: how to analyse it, how far that is, and what was heard. */
import { dialog, field, labelNode, text } from "../../export";
import { el, tr, translateUIMessage } from "../../platform";
import type { AudioAnalysis } from "./analysis";
import type { AudioDraft, AudioStage } from "./draft";
import type { MelodyOptions } from "./estimate-melody";
import { SERVICE } from "./service-client";

const FILES = "audio/*,.wav,.mp3,.flac,.ogg,.m4a,.aac,.webm";
const USUAL_TEMPO = 120;
const MOST_CHARACTERS = 5000;
const MOST_ANNOTATIONS = 200;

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

  const local = el("section");
  const numbers = el("div", { class: "m15-fields" });
  const number = (key: string, id: string, attributes: object) =>
    field(numbers, key, el("input", { type: "number", id, dir: "ltr", ...attributes }));
  const tempo = number("tempo", "m15-audio-bpm", { min: 30, max: 300, value: USUAL_TEMPO });
  const threshold = number("threshold", "m15-audio-threshold", {
    min: 0.001,
    max: 0.1,
    step: 0.001,
    value: 0.008,
  });
  local.append(numbers, labelNode("p", "localNotice"), labelNode("p", "minutes"));

  const service = el("section");
  const secret = el("div", { class: "m15-fields" });
  const token = field(
    secret,
    "token",
    el("input", { type: "password", id: "m15-service-token", autocomplete: "off", dir: "ltr" }),
  );
  const consent = el("input", { type: "checkbox", id: "m15-service-consent" });
  const permission = el("label");
  permission.append(consent, labelNode("span", "consent"));
  const address = el("p");
  address.append(el("bdi", { dir: "ltr" }, SERVICE));
  service.append(
    secret,
    address,
    labelNode("p", "notReady"),
    labelNode("p", "license"),
    permission,
    labelNode("p", "network"),
  );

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
  content.append(local, service, labelNode("p", "lyrics"), status, meter, summary, preview, annotations);

  const button = (key: string, id: string, press: () => void, attributes = {}) => {
    const element = labelNode("button", key, { type: "button", id, ...attributes });
    element.addEventListener("click", press);
    actions.append(element);
    return element;
  };
  button("cancel", "m15-audio-cancel", controls.close);
  const analyze = button("analyze", "m15-audio-analyze", controls.analyze, { class: "m15-primary" });
  const apply = button("apply", "m15-audio-apply", controls.apply);

  function dropDraft(): void {
    controls.dropDraft();
    apply.disabled = true;
    preview.hidden = true;
    summary.replaceChildren();
    meter.value = 0;
    showAnnotations(analysis, annotations);
  }
  function showEngine(): void {
    local.hidden = engine.value !== "local";
    service.hidden = !local.hidden;
  }
  for (const input of [file, engine, tempo, threshold]) input.addEventListener("change", dropDraft);
  engine.addEventListener("change", showEngine);
  showEngine();
  dropDraft();

  return {
    settings: () => ({
      file: file.files?.[0],
      engine:
        engine.value === "local"
          ? { type: "local", options: { bpm: tempoOf(tempo.value), gate: Number(threshold.value) } }
          : { type: "service", token: token.value.trim(), isAllowed: consent.checked },
    }),
    chooseFile: () => file.click(),
    setBusy(isBusy) {
      if (isBusy) {
        dropDraft();
        // Keys reach the dialog only through what has the focus, which no disabled button has.
        status.focus();
      }
      for (const control of [analyze, engine, file, tempo, threshold, token, consent])
        control.disabled = isBusy;
      if (document.activeElement === status && !isBusy) (apply.disabled ? analyze : apply).focus();
    },
    report(stage, percent) {
      status.dataset.m15Text = stage;
      status.textContent = text(stage);
      status.classList.remove("m15-error");
      meter.value = percent;
    },
    refuse(...messages) {
      delete status.dataset.m15Text;
      status.textContent = messages.map(translateUIMessage).join(" ");
      status.classList.add("m15-error");
    },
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

function tempoOf(entered: string): number {
  return Math.max(30, Math.min(300, Number(entered) || USUAL_TEMPO));
}

/** The first of what was heard. The project keeps all of it. */
export function showAnnotations(analysis: AudioAnalysis | undefined, container: HTMLElement): void {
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
