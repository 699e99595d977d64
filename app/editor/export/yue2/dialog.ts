/** The dialog in which a tune is fitted to what YuE2 can read. Every change shows a new preview. */
import { getABCModel } from "../../editing";
import type { MusicModel } from "../../model/model-types";
import { closeModal, el, errorMessage, logDetails, openModal } from "../../platform";
import { yieldPlaybackTask } from "../../platform/work-slices";
import { ABCLoop } from "../../sound";
import { followState } from "../../state/follow";
import type { Yue2Text } from "../messages/yue2";
import { currentSource, type ExportOptions, isCurrent, preview, type Snapshot, start } from "./export-job";
import { errorText, label, shows, text, translateLabels } from "./labels";
import { DEFAULTS, FASTEST, GRIDS } from "./options";
import { reportNode } from "./report";

/**
 * The id of the element, by which openModal and closeModal are told what to show or hide.
 */
const DIALOG = "m-yue2";

/** Selectors of a voice, each with what it shows for none. */
const VOICES = { vocal: "none", ins: "none", harmonyVoice: "primarySource" } as const;

/** The other selectors: the text of each value. */
const CHOICES = {
  polyphony: { strict: "strict", highest: "highest", lowest: "lowest" },
  rhythm: { exact: "exact", quantize: "quantize" },
  tempo: { strict: "keepTempo", first: "firstTempo", average: "averageTempo", custom: "customTempo" },
  bars: { fit: "fitBars", strict: "strictBars" },
  harmony: { omit: "noHarmony", keep: "keepHarmony" },
} as const satisfies Record<string, Record<string, Yue2Text>>;

/**
 * The order of the fields in the dialog. The names are also the keys of the options that
 * readOptions hands to the conversion, so renaming one changes both.
 */
const SELECTORS = [
  "vocal",
  "ins",
  "polyphony",
  "rhythm",
  "grid",
  "tempo",
  "bars",
  "harmony",
  "harmonyVoice",
] as const;
type Selector = (typeof SELECTORS)[number];

type Dialog = ReturnType<typeof buildDialog>;
let dialog: Dialog | undefined;

/** Of the last export, for the next opening. */
let chosen: ExportOptions | undefined;
/**
 * Set when an export is started, not when it succeeds, so a failed or cancelled export is
 * remembered too.
 */
export const lastChoices = (): ExportOptions | undefined => chosen;

/** Each change makes the previews before it worthless. */
let serial = 0;
/** What the shown preview was made from; nothing while there is no valid one. */
let previewed: Snapshot | undefined;

/**
 * The model is read first, so a tune that can't be read is logged and no dialog opens. The dialog
 * is built once and then kept; its tracks are filled in anew at each opening, before the first
 * preview reads them.
 */
export function openDialog(): void {
  try {
    const model = getABCModel();
    dialog ??= buildDialog();
    fillIn(dialog, model);
    openModal(DIALOG);
    void refresh(dialog);
  } catch (error) {
    logDetails(errorMessage(error), "err");
  }
}

/** Called when the language changes. */
export function translateDialog(): void {
  translateLabels();
  // Status and report hold finished strings, which only a new preview writes in the other
  // language.
  if (dialog?.element.classList.contains("active")) void refresh(dialog);
}

function buildDialog() {
  const fields = el("div", { class: "yue2-fields form" });
  // Returns the control, so that it can be created, labelled and kept in one expression. The label
  // encloses it and needs no id to refer to.
  const addField = <Control extends HTMLElement>(key: Yue2Text, control: Control): Control => {
    const field = el("label");
    field.append(label("span", key), control);
    fields.append(field);
    return control;
  };
  // The voice selectors stay empty until fillIn, since their entries depend on the tune.
  const selectors = Object.fromEntries(
    SELECTORS.map((key) => [key, addField(key, el("select", { id: `yue2-${key}` }))]),
  ) as Record<Selector, HTMLSelectElement>;
  for (const [key, choices] of Object.entries(CHOICES)) {
    const options = Object.entries(choices).map(([value, caption]) => option(value, caption));
    selectors[key as keyof typeof CHOICES].append(...options);
  }
  selectors.grid.append(...GRIDS.map((grid) => el("option", { value: grid }, `1/${grid}`)));
  // Needed because fillIn sets only the selectors it has a value for, and before the first export
  // it has none for the grid. The selectors without such a line start on their first entry.
  selectors.grid.value = String(DEFAULTS.grid);
  const limits = { min: 1, max: FASTEST, step: 1, value: DEFAULTS.bpm };
  const bpm = addField("bpm", el("input", { type: "number", id: "yue2-bpm", dir: "ltr", ...limits }));
  const loop = addField("loop", el("input", { type: "checkbox", id: "yue2-loop" }));
  loop.parentElement?.classList.add("yue2-loop");

  const status = el("p", { id: "yue2-status", role: "status", "aria-live": "polite" });
  const report = el("div", { id: "yue2-report" });
  const abc = el("pre", { id: "yue2-abc", dir: "ltr" });
  const details = el("details");
  details.append(label("summary", "preview"), abc);
  const cancel = el("button", { type: "button", id: "yue2-cancel", ...shows("cancel") });
  const create = el("button", {
    type: "button",
    id: "yue2-create",
    class: "m15-primary btn-p",
    ...shows("export"),
  });
  const actions = el("div", { class: "yue2-actions modal-f" });
  actions.append(cancel, create);

  const content = el("div", { class: "modal-c yue2-dialog" });
  const heading = el("h2", { class: "modal-h", id: "yue2-title", ...shows("title") });
  content.append(heading, label("p", "intro"), fields, status, report, details, actions);
  const element = el("section", {
    id: DIALOG,
    class: "modal",
    role: "dialog",
    "aria-modal": "true",
    "aria-labelledby": heading.id,
    "aria-hidden": "true",
    tabindex: "-1",
    translate: "no",
    "data-no-translate": "true",
  });
  element.append(content);
  document.body.append(element);
  translateLabels();

  const built = { element, selectors, bpm, loop, status, report, abc, create };
  // Input events bubble, so one listener on the container serves all the controls.
  fields.addEventListener("input", () => void refresh(built));
  cancel.addEventListener("click", () => {
    // Makes a running preview stop at its next check and keeps its error out of the status line.
    serial += 1;
    closeModal(DIALOG);
  });
  create.addEventListener("click", () => exportShown(built));
  return built;
}

function option(value: string, caption: Yue2Text): HTMLOptionElement {
  return el("option", { value, ...shows(caption) }, text(caption));
}

function fillIn({ selectors, bpm, loop }: Dialog, model: MusicModel): void {
  // Drum tracks can't be chosen at all. Tracks without notes can, but they aren't proposed for the
  // melody.
  const melodic = model.tracks.filter(({ isDrums }) => !isDrums);
  const sounding = melodic.filter(({ noteCount }) => noteCount > 0).map(({ index }) => index);
  const followed = sounding.find((index) => index === followState.voice?.track.index);
  // The default applies only where vocal is undefined: after an export with no vocal track it is
  // null and stays so. Otherwise the voice followed in the editor is proposed if it sounds, else
  // the first sounding track.
  const { vocal = followed ?? sounding[0], ...others } = chosen ?? {};
  const values: ExportOptions = { ins: null, harmonyVoice: null, ...others, vocal };
  for (const [key, none] of Object.entries(VOICES)) {
    const selector = selectors[key as keyof typeof VOICES];
    const voices = melodic.map(({ index, voiceId, name, noteCount }) =>
      el("option", { value: index }, `${voiceId} · ${name} · ${noteCount}`),
    );
    selector.replaceChildren(option("", none), ...voices);
  }
  // Comes after the entries were replaced, since a selector accepts only a value that it has an
  // entry for. Null becomes "", the entry for none. A remembered track that this tune lacks leaves
  // nothing selected, which also reads as "".
  for (const key of SELECTORS) {
    if (key in values) selectors[key].value = String(values[key] ?? "");
  }
  bpm.value = String(values.bpm ?? Math.round(model.tempo));
  // Without an A/B passage the box is disabled and cleared, even if the last export used one.
  loop.disabled = !ABCLoop.bounds(model, true);
  loop.checked = !loop.disabled && values.loop === true;
}

function readOptions({ selectors, bpm, loop }: Dialog): ExportOptions {
  const values = Object.fromEntries(SELECTORS.map((key) => [key, selectors[key].value]));
  // The empty entry becomes null. The test is on the string, so "0" counts as chosen and track 0
  // isn't lost. These numbers then replace the strings in values.
  const tracks = Object.keys(VOICES).map((key) => [key, values[key] ? Number(values[key]) : null]);
  const numbers = { grid: Number(values.grid), bpm: Number(bpm.value) };
  return { ...values, ...Object.fromEntries(tracks), ...numbers, loop: loop.checked };
}

/** `reason` stands there while the preview is made. */
async function refresh(shown: Dialog, reason: Yue2Text = "working"): Promise<void> {
  const { selectors, bpm, status, report, abc, create } = shown;
  // Everything up to the first await runs at once, so the export button is disabled and the old
  // preview gone before another click can arrive.
  serial += 1;
  const own = serial;
  previewed = undefined;
  create.disabled = true;
  status.textContent = text(reason);
  report.replaceChildren();
  abc.textContent = "";
  // A disabled field has no effect in the current mode, but readOptions still reads it, so its
  // value is remembered for when the mode changes back.
  selectors.grid.disabled = selectors.rhythm.value !== "quantize";
  bpm.disabled = selectors.tempo.value !== "custom";
  selectors.harmonyVoice.disabled = selectors.harmony.value === "omit";

  // Taken before the conversion starts, so that an edit made while it runs shows up as a
  // difference in exportShown.
  const source = currentSource();
  // The conversion calls this between slices of work; throwing is how an outdated preview ends
  // early.
  const check = () => {
    if (own !== serial) throw new DOMException("Another preview was asked for", "AbortError");
  };
  try {
    const conversion = await preview(readOptions(shown), { check, report() {}, yield: yieldPlaybackTask });
    // A newer change may have come during the last pause, after the conversion's own final check.
    // Without this, an old result could overwrite the newer preview.
    check();
    previewed = source;
    status.textContent = text("ready");
    report.replaceChildren(reportNode(conversion.report));
    abc.textContent = conversion.abc;
    create.disabled = false;
  } catch (error) {
    // An outdated preview fails silently, because the status line belongs to its successor.
    if (own === serial) status.textContent = errorText(error);
  }
}

function exportShown(shown: Dialog): void {
  if (!previewed) return;
  // The text or the chosen tune changed since the preview, so the user gets a new one to look at
  // instead of a file.
  if (!isCurrent(previewed)) {
    void refresh(shown, "sourceChanged");
    return;
  }
  // The choices are read before the dialog closes. start converts the tune again from these
  // choices; the text of the preview isn't reused.
  chosen = readOptions(shown);
  serial += 1;
  closeModal(DIALOG);
  void start(chosen);
}
