/** Finds out which character is on which key: the keys that play notes are known by their place. */
import { stopTrackerAudition } from "../../editing";
import {
  appElement,
  appQueryAll,
  contribute,
  efficiencyText,
  el,
  readSetting,
  writeSetting,
} from "../../platform";
import { type KeyboardLayout, TRACKER_LAYOUT_LABELS, trackerLayoutState } from "../../shell";
import { TRACKER_KEY_OFFSETS } from "../../state/tracker-input";

const STORAGE_KEY = "velmora-keyboard-layout";
const NOTES = "C C♯ D D♯ E F F♯ G G♯ A A♯ B";
const OCTAVE = Object.keys(TRACKER_KEY_OFFSETS).slice(0, 12);

/** Keys and characters that tell the layouts apart. */
const SIGNS: Readonly<Record<string, KeyboardLayout>> = {
  "KeyQ a": "AZERTY",
  "KeyA q": "AZERTY",
  "KeyW z": "AZERTY",
  "KeyZ w": "AZERTY",
  "KeyZ z": "QWERTY",
  "KeyY y": "QWERTY",
  "KeyZ y": "QWERTZ",
  "KeyY z": "QWERTZ",
};
/** Looked up in the browser's table of keys. The last one that tells something counts. */
const TELLING_KEYS = ["KeyY", "KeyZ", "KeyQ", "KeyA"];

interface LayoutMap {
  entries(): Iterable<[code: string, character: string]>;
}

/** Only some browsers have it, and some windows are refused it. */
interface KeyboardPlatform extends EventTarget {
  getLayoutMap(): Promise<LayoutMap>;
}

/** What the user sees on the key. */
export function trackerKeyLabel(code: string): string {
  const { mode, detected, labels } = trackerLayoutState;
  const learned = mode === "auto" ? labels.get(code) : undefined;
  if (learned !== undefined) return learned.toUpperCase();
  const layout = mode === "auto" ? (detected ?? "QWERTY") : mode;
  return TRACKER_LAYOUT_LABELS[layout][code] ?? code.replace(/^(Key|Digit)/, "");
}

/** Some keyboards on a screen tell only the character. */
export function trackerPhysicalCode({ code, key }: Pick<KeyboardEvent, "code" | "key">): string {
  if (code) return code;
  if (key === " ") return "Space";
  const typed = key.toUpperCase();
  return (
    Object.keys(TRACKER_KEY_OFFSETS).find((code) => trackerKeyLabel(code).toUpperCase() === typed) ?? key
  );
}

/** Learns from a key that was typed into the grid. */
export function observeTrackerLayout({
  code,
  key,
  isComposing,
}: Pick<KeyboardEvent, "code" | "key" | "isComposing">): void {
  if (isComposing || !code || key.length !== 1) return;
  learn(code, key);
  if (trackerLayoutState.mode === "auto") refreshTrackerLayoutLabels();
}

function learn(code: string, character: string): void {
  const letter = character.toLowerCase();
  trackerLayoutState.labels.set(code, letter);
  if (trackerLayoutState.mode === "auto")
    trackerLayoutState.detected = SIGNS[`${code} ${letter}`] ?? trackerLayoutState.detected;
}

/** Asks the browser. False when it can't or won't tell; then the layout is learned from typed keys. */
export async function detectTrackerKeyboardLayout(): Promise<boolean> {
  const platform = keyboardPlatform();
  if (!platform) return false;
  try {
    const map = new Map((await platform.getLayoutMap()).entries());
    trackerLayoutState.labels = new Map(map);
    for (const code of TELLING_KEYS) {
      const character = map.get(code);
      if (character !== undefined) learn(code, character);
    }
  } catch {
    return false;
  }
  refreshTrackerLayoutLabels();
  return true;
}

function keyboardPlatform(): KeyboardPlatform | undefined {
  const platform: unknown = Reflect.get(navigator, "keyboard");
  return isKeyboardPlatform(platform) ? platform : undefined;
}

function isKeyboardPlatform(value: unknown): value is KeyboardPlatform {
  return value instanceof EventTarget && "getLayoutMap" in value;
}

export function refreshTrackerLayoutLabels(): void {
  const { mode, detected } = trackerLayoutState;
  efficiencyText(appElement("tk-layout-status"), mode === "auto" ? (detected ?? "?") : mode);
  const line = `${OCTAVE.map(trackerKeyLabel).join(" ")} → ${NOTES}`;
  for (const paragraph of appQueryAll("[data-key-line]")) efficiencyText(paragraph, line);
}

function isLayout(value: string | undefined): value is KeyboardLayout | "auto" {
  return value === "auto" || (value !== undefined && Object.hasOwn(TRACKER_LAYOUT_LABELS, value));
}

/** Once. */
export function installTrackerLayout(): void {
  const selector = appElement("tk-keyboard-layout", "select");
  if (!selector || trackerLayoutState.installed) return;
  trackerLayoutState.installed = true;
  selector.addEventListener("change", () => {
    if (!isLayout(selector.value)) return;
    stopTrackerAudition();
    trackerLayoutState.mode = selector.value;
    refreshTrackerLayoutLabels();
    if (selector.value === "auto") void detectTrackerKeyboardLayout();
    writeSetting(STORAGE_KEY, selector.value);
  });
  const stored = readSetting(STORAGE_KEY);
  if (isLayout(stored)) {
    selector.value = stored;
    trackerLayoutState.mode = stored;
  }
  const keyLine = () => el("p", { "data-key-line": "", translate: "no", dir: "ltr" });
  appElement("tk-help-body")?.append(keyLine());
  contribute({ place: "h-tracker", id: "tracker-layout-keys", build: keyLine });
  keyboardPlatform()?.addEventListener("layoutchange", () => void detectTrackerKeyboardLayout());
  refreshTrackerLayoutLabels();
  void detectTrackerKeyboardLayout();
}
