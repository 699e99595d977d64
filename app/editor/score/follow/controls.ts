/** The controls of score follow in both panes: what they show. */

import { shownVoiceName } from "../../editing";
import {
  appElement,
  efficiencyAttribute,
  efficiencyClass,
  efficiencyText,
  el,
  events,
  isViewVisible,
  tr,
} from "../../platform";
import { followState } from "../../state/follow";

export const FOLLOW_PANES = ["abc", "score"] as const;

/** Voice, lock and switch as last told to others. */
let told = "";

/**
 * Can be called at any time, as it compares before it writes. Listeners hear of it only when the
 * voice, the lock or the switch differs from what was last told.
 */
export function updateFollowControls(): void {
  const { playbackSyncEnabled, prefs, voice } = followState;
  for (const pane of FOLLOW_PANES) {
    const selector = appElement(`follow-${pane}-voice`, "select");
    const lock = appElement(`follow-${pane}-lock`);
    if (selector) showVoices(selector);
    if (lock) showLock(lock);
  }
  efficiencyClass(appElement("sync-play-btn"), "active", playbackSyncEnabled);
  const bar = appElement("follow-score");
  // Both being equal means that the bar is hidden in a visible view or shown in a hidden one, so
  // flipping it is right in either case.
  if (bar && bar.hidden === isViewVisible("score")) bar.hidden = !bar.hidden;
  // Only switching off sets a status here; while sync is on, the present text stays.
  if (!playbackSyncEnabled) setFollowStatus("Sync off");

  const state = JSON.stringify([voice?.key, prefs.locked, playbackSyncEnabled]);
  if (state === told) return;
  // Noted before the event fires, so a listener that calls this function again finds nothing new
  // and the calls end.
  told = state;
  events.followChanged.fire();
}

/** The voices that a selector was filled with. */
const listed = new WeakMap<HTMLSelectElement, string>();

function showVoices(selector: HTMLSelectElement): void {
  const { voice, voices } = followState;
  const none = tr("No voice");
  // The key for refilling holds the translated "No voice" too, so a change of language rebuilds
  // the options just as new or renamed voices do.
  const list = JSON.stringify([none, ...voices.map(({ key, track }) => [key, shownVoiceName(track)])]);
  if (list !== listed.get(selector)) {
    listed.set(selector, list);
    const options = voices.map(({ key, track }) =>
      el("option", { value: key }, `V:${voiceName(track)} — ${shownVoiceName(track)}`),
    );
    selector.replaceChildren(...(options.length > 0 ? options : [el("option", { value: "" }, none)]));
  }
  efficiencyAttribute(selector, "aria-label", tr("Followed voice"));
  // Set after the options, since replacing them loses the selection. Without a voice the value is
  // empty, which matches the single "No voice" option, and the selector is disabled.
  const value = voice?.key ?? "";
  if (selector.value !== value) selector.value = value;
  if (selector.disabled !== !voice) selector.disabled = !voice;
  showTitle(
    selector,
    voice
      ? tr(
          "Follow V:{0} — {1}. View only: audio mix is unchanged.",
          voiceName(voice.track),
          shownVoiceName(voice.track),
        )
      : tr("No ABC voice available"),
  );
}

/**
 * The index counts from 0, so a first voice without an id is shown as "1".
 */
const voiceName = ({ voiceId, index }: { voiceId: string; index: number }) => voiceId || String(index + 1);

function showLock(button: HTMLElement): void {
  const { locked } = followState.prefs;
  efficiencyText(button, locked ? `🔒 ${tr("Follow")}` : `🔓 ${tr("Free")}`);
  efficiencyClass(button, "active", locked);
  if (button.getAttribute("aria-pressed") !== String(locked))
    button.setAttribute("aria-pressed", String(locked));
  showTitle(
    button,
    locked
      ? tr("Keep the selected voice visible in ABC and score. Click to scroll freely.")
      : tr("Automatic scrolling is off. Click to return to the played note."),
  );
}

function showTitle(element: HTMLElement, title: string): void {
  if (element.title !== title) element.title = title;
}

/**
 * Compares with the last text kept in the shared state, so repeated calls during playback don't
 * touch the page. The title repeats the text for when it is cut off.
 */
export function setFollowStatus(text: string): void {
  if (text === followState.lastStatus) return;
  followState.lastStatus = text;
  const status = appElement("playback-status");
  if (!status) return;
  status.textContent = text;
  status.title = text;
}
