/** Texts of the tracker that are made anew in each language, and what is printed on the keys that play notes. */
import { tkNoteName, velocityToDynamicName } from "../model/vocabulary";
import { appElement, efficiencyText, tr } from "../platform";
import { tracker } from "../state/tracker";

export type KeyboardLayout = "QWERTY" | "AZERTY" | "QWERTZ";

export const trackerLayoutState = {
  mode: "auto" as KeyboardLayout | "auto",
  /** Recognised in automatic mode. */
  detected: undefined as KeyboardLayout | undefined,
  /** Physical key → character that the browser reports for it. */
  labels: new Map<string, string>(),
  installed: false,
};

/** By physical key, for browsers that can't tell. A key without an entry shows its own letter or digit. */
export const TRACKER_LAYOUT_LABELS: Readonly<Record<KeyboardLayout, Readonly<Record<string, string>>>> = {
  QWERTY: {
    KeyQ: "Q",
    KeyW: "W",
    KeyA: "A",
    KeyZ: "Z",
    KeyY: "Y",
    KeyM: "M",
    Comma: ",",
    Period: ".",
    Semicolon: ";",
    Slash: "/",
  },
  AZERTY: {
    KeyQ: "A",
    KeyW: "Z",
    KeyA: "Q",
    KeyZ: "W",
    KeyY: "Y",
    KeyM: ",",
    Comma: ";",
    Period: ":",
    Semicolon: "M",
    Slash: "!",
    Digit2: "é",
    Digit3: '"',
    Digit5: "(",
    Digit6: "-",
    Digit7: "è",
    Digit9: "ç",
    Digit0: "à",
  },
  QWERTZ: {
    KeyQ: "Q",
    KeyW: "W",
    KeyA: "A",
    KeyZ: "Y",
    KeyY: "Z",
    KeyM: "M",
    Comma: ",",
    Period: ".",
    Semicolon: "Ö",
    Slash: "-",
  },
};

/** "3 tracks • 64 rows • 120 notes • 0 selected • 96 BPM" */
export function localizeTrackerSummary(): void {
  const { tkData, tkSelectedNotes } = tracker;
  const summary = appElement("tk-info");
  if (!summary) return;
  summary.dataset.userText = "";
  const parts = tkData && [
    tr("{0} tracks", tkData.tracks.length),
    tr("{0} rows", tkData.rows),
    tr("{0} notes", tkData.base.notes.length),
    tr("{0} selected", tkSelectedNotes.size),
    `${Math.round(tkData.tempo)} BPM`,
  ];
  efficiencyText(summary, parts?.join(" • ") ?? "");
}

/** Of the notes on the page; others get theirs when they are drawn. */
export function localizeTrackerNoteTooltips(): void {
  for (const note of appElement("tk-inner")?.querySelectorAll<HTMLElement>(".tk-note[data-velocity]") ?? []) {
    note.title = trackerNoteTooltip(Number(note.dataset.midi), Number(note.dataset.velocity));
  }
}

/** `velocity` runs from 0 to 127. */
export function trackerNoteTooltip(pitch: number, velocity: number): string {
  return tr("{0} · Velocity {1} ({2})", tkNoteName(pitch), velocity, velocityToDynamicName(velocity / 127));
}
