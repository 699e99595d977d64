/** The dialog for the sound bank and the master sound. It opens from the interface settings. */
import {
  addDialog,
  appActiveElement,
  appElement,
  appQuery,
  appQueryAll,
  closeAllDropdowns,
  closeModal,
  contribute,
  efficiencyText,
  el,
  errorMessage,
  isFocusable,
  logDetails,
  openModal,
  textOf,
  tr,
} from "../../platform";
import { toggleInterfaceZoom } from "../../shell";
import type { SoundSettings } from "../engine/sample-graph";
import { ABCGM } from "../gm";
import { SOUND_TEXTS, type SoundTextKey } from "../texts/sound-settings";

const DIALOG = "m17-sound-dialog";
const OWN_TEXTS = { translate: "no", "data-no-translate": "" };
const BUILT_IN = "SF2 · TimGM6mb";

const text = (key: SoundTextKey) => tr(SOUND_TEXTS[key]);
/** Marks an element as showing a text in whatever language is chosen. */
const shows = (key: SoundTextKey) => ({ "data-gm-text": key });

type SoundDialog = ReturnType<typeof buildDialog>;
/**
 * Undefined until the first opening. Later openings reuse the same elements, and `refresh` tells
 * by it whether there is a dialog to fill.
 */
let dialog: SoundDialog | undefined;

export function installSoundSettings(): void {
  contribute({
    place: "interface-zoom-popup",
    id: "m17-sound-open",
    build() {
      const button = el("button", { type: "button", id: "m17-sound-open", ...shows("title"), ...OWN_TEXTS });
      button.addEventListener("click", openSoundSettings);
      return button;
    },
  });
  refresh();
  document.addEventListener("velmora-language-change", refresh);
  window.addEventListener("velmora-gm-change", refresh);
}

function openSoundSettings(): void {
  dialog ??= buildDialog();
  closeAllDropdowns();
  toggleInterfaceZoom(false);
  // Needs the dialog to be built already, as it looks up the inputs by id.
  showLevels();
  // While the bank loads, its buttons can't take the focus.
  void changeBank(() => ABCGM.ready());
  openModal(DIALOG);
}

const LEVELS = ["volume", "reverb", "chorus"] as const;

/** They may have been changed elsewhere since the dialog was open. */
function showLevels(): void {
  for (const key of LEVELS) {
    // Settings are fractions while the sliders count in percent. Rounding removes binary
    // remainders: 0.29 times 100 gives 28.999999999999996 and shows as 29.
    const percent = String(Math.round(ABCGM.settings[key] * 100));
    const input = appElement(`gm-${key}`, "input");
    if (input) input.value = percent;
    efficiencyText(appQuery(`output[for="gm-${key}"]`), `${percent}%`);
  }
}

/** Shows that a bank is loading, and then how that ended. */
async function changeBank(change: () => Promise<unknown>): Promise<boolean> {
  // Remembered before `refresh` disables the buttons, since the focus may be gone afterwards.
  const pressed = appActiveElement();
  try {
    // The change is started before `refresh`, so that `inspect` can already report loading and the
    // buttons are disabled meanwhile. It starts inside the `try`, so an immediate throw is logged
    // just like a rejected promise.
    const changing = change();
    refresh();
    // Only an explicit `false` counts as not done; a promise that resolves to nothing is a
    // success.
    return (await changing) !== false;
  } catch (error) {
    logDetails(`${text("bankError")}: ${errorMessage(error)}`, "err");
    return false;
  } finally {
    refresh();
    // A button that can't be used meanwhile loses the focus.
    if (appActiveElement() === dialog?.load.ownerDocument.body && isFocusable(pressed)) pressed.focus();
  }
}

function refresh(): void {
  // Searches the whole page, because the button in the interface settings carries the marker too.
  // This part therefore also works before the dialog is built.
  for (const element of appQueryAll("[data-gm-text]")) {
    const key = element.dataset.gmText ?? "";
    element.textContent = textOf(SOUND_TEXTS, key);
  }
  if (!dialog) return;
  const { loading, bank, coverage } = ABCGM.inspect();
  dialog.name.textContent = loading ? text("loading") : bank;
  // Without coverage figures from `inspect`, the built-in label is shown.
  dialog.details.textContent = coverage
    ? `SF2 · ${coverage.programs} ${text("programs")} GM · ${coverage.drumKits} ${text("kits")} · ${coverage.samples} ${text("samples")}`
    : BUILT_IN;
  dialog.load.disabled = loading;
  dialog.restore.disabled = loading;
}

function buildDialog() {
  const name = el("p", { id: "gm-bank-name", class: "gm-bank-name" });
  const details = el("p", { id: "gm-bank-details", class: "gm-note" }, BUILT_IN);
  const load = el("button", { type: "button", id: "gm-bank-load", ...shows("load") });
  const restore = el("button", { type: "button", id: "gm-bank-default", ...shows("builtIn") });
  const file = el("input", { type: "file", id: "gm-bank-file", accept: ".sf2", hidden: "" });
  // The file input itself is hidden, so this button opens the chooser for it, and the input's
  // change event carries on from there.
  load.addEventListener("click", () => file.click());
  restore.addEventListener("click", () => changeBank(() => ABCGM.restore()));
  file.addEventListener("change", async () => {
    // Taken out before the input is cleared, as clearing empties its file list.
    const [chosen] = file.files ?? [];
    // The same file can be chosen again.
    file.value = "";
    // Without a chosen file nothing is loaded, and a load that threw was already logged by
    // `changeBank`. In neither case does the ready message follow.
    if (!chosen || !(await changeBank(() => ABCGM.loadSF2(chosen)))) return;
    logDetails(`${text("ready")} · ${chosen.name}`, "ok");
  });
  const actions = el("div", { class: "tools gm-actions" });
  actions.append(load, restore, file);

  const form = el("div", { class: "form" });
  form.append(...LEVELS.map(slider));

  const close = el("button", { type: "button", ...shows("close") });
  close.addEventListener("click", () => closeModal(DIALOG));
  const footer = el("div", { class: "modal-f" });
  footer.append(close);

  addDialog(
    DIALOG,
    "gm-settings-title",
    el("h2", { class: "modal-h", id: "gm-settings-title", ...shows("title") }),
    el("p", shows("bank")),
    name,
    details,
    actions,
    el("p", { class: "gm-note", ...shows("session") }),
    form,
    footer,
  );
  return { name, details, load, restore };
}

function slider(key: keyof SoundSettings): HTMLElement {
  // `showLevels` finds the input by this id and the output by its `for`, so the pattern has to
  // stay the same in both places.
  const input = el("input", { type: "range", id: `gm-${key}`, min: 0, max: 100, step: 1 });
  const output = el("output", { for: input.id });
  input.addEventListener("input", () => {
    // A slider at 40 is passed on as 0.4. `showLevels` then reads the settings back, so slider and
    // figure show what `ABCGM` holds after the call.
    ABCGM.configure({ [key]: input.valueAsNumber / 100 });
    showLevels();
  });
  const caption = el("span");
  caption.append(el("span", shows(key)), " ", output);
  const label = el("label", { class: "gm-setting" });
  label.append(caption, input);
  return label;
}
