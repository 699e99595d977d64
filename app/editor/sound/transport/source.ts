/** What plays: the ABC text, or the working MIDI of an imported file. */
import { chooseTempo, invalidateMusic } from "../../editing";
import { appElement, efficiencyClass, efficiencyText, events, services, showView } from "../../platform";
import { transport } from "../../state/transport";
import { stopAudio } from "./play";

type Source = "abc" | "midi";

const BADGES: Readonly<Record<Source, string>> = { abc: "🎵 ABC", midi: "🎼 MIDI" };

/** Without a working MIDI, asking for it changes nothing. */
export function setPlaybackSource(source: Source): void {
  if (source === "midi" ? !transport.midiSource : source !== "abc") return;
  stopAudio();
  updateSrcBadge(source);
  invalidateMusic();
  chooseTempo();
  // An undo mustn't take the dropped tempo for an edit.
  services.library.recordProjectHistory();
  showView();
}

export function updateSrcBadge(source: Source): void {
  const shown = source === "midi" && transport.midiSource ? "midi" : "abc";
  transport.playbackSource = shown;
  const badge = appElement("src-badge");
  if (badge) badge.className = `src-badge ${shown}`;
  efficiencyText(badge, BADGES[shown]);
  updatePlaybackSourceUI();
  events.source.fire();
}

export function updatePlaybackSourceUI(): void {
  efficiencyClass(appElement("playback-source"), "visible", transport.midiSource !== undefined);
  for (const source of ["midi", "abc"] as const) {
    efficiencyClass(appElement(`src-${source}-btn`), "active", transport.playbackSource === source);
  }
}
