/** Economy mode, which stops decoration, and the counts of what the page does to show the music. */
import {
  appElement,
  appQuery,
  appQueryAll,
  appRequestFrame,
  contribute,
  efficiencyClass,
  el,
  events,
  isViewVisible,
  readSetting,
  tr,
  viewWindows,
  writeSetting,
} from "../platform";
import { audioReadyForPaint } from "../score";
import { requestPaneChromeRefresh } from "../shell";
import { type EfficiencyState, efficiencyState } from "../state/efficiency";
import { tracker } from "../state/tracker";
import { transport } from "../state/transport";
import { EFFICIENCY_MESSAGES } from "./texts/economy";
import { readTrackerGeometry } from "./tracker/geometry";
import { paintTrackerPlayhead } from "./tracker/playhead";
import { syncTrackerChrome } from "./tracker/tracker";
import { refreshTrackerViewport } from "./tracker/viewport";

export const ECONOMY_STORAGE_KEY = "velmora-economy-v1";
/** Seconds of playback before the log may write again. */
const SETTLING = 0.15;

type Counts = EfficiencyState["counts"];

export interface EfficiencyReport extends Counts {
  retainedRows: number;
  economy: boolean;
  chromePending: boolean;
}

/** Belongs to the computer, not to the music: it isn't saved with projects. */
export function setEconomyMode(on: boolean, { persist = true } = {}): boolean {
  efficiencyState.economy = on;
  for (const { body } of viewWindows.documents) efficiencyClass(body, "economy-mode", on);
  for (const control of appQueryAll<HTMLInputElement>("[data-economy-switch]")) control.checked = on;
  if (persist) writeSetting(ECONOMY_STORAGE_KEY, String(on));
  return on;
}

/** For each place that offers the mode; all of them agree. Translates itself, as not every place is translated. */
export function makeEconomySwitch(id: string): HTMLElement {
  const label = el("label", { class: "economy-switch", translate: "no" });
  const control = el("input", { type: "checkbox", role: "switch", id, "data-economy-switch": "" });
  control.checked = efficiencyState.economy;
  control.addEventListener("change", () => setEconomyMode(control.checked));
  const caption = new Text();
  const translate = () => {
    caption.data = tr(EFFICIENCY_MESSAGES.title);
    label.title = tr(EFFICIENCY_MESSAGES.hint);
  };
  translate();
  document.addEventListener("velmora-language-change", translate);
  label.append(control, caption);
  return label;
}

/** True while playback is about to start, or a sound is due: the log can wait. */
export function efficiencyDeferLog(): boolean {
  const { transportPreparing, isPlaying, midiSynth } = transport;
  const isSettling =
    isPlaying && midiSynth !== undefined && midiSynth.ctx.currentTime < midiSynth.startTime + SETTLING;
  return transportPreparing || isSettling || !audioReadyForPaint();
}

function inspect(): EfficiencyReport {
  const { counts, rows, economy, chromeFrame } = efficiencyState;
  return { ...counts, retainedRows: rows.size, economy, chromePending: chromeFrame !== undefined };
}

/** What was done between two reports; never less than nothing, also when the counts were reset. */
export function efficiencyProfileDelta(
  before: EfficiencyReport,
  after: EfficiencyReport,
): Counts & Pick<EfficiencyReport, "retainedRows" | "economy"> {
  const { retainedRows, economy } = after;
  const counts = { ...efficiencyState.counts };
  for (const name of countNames(counts)) counts[name] = Math.max(0, after[name] - before[name]);
  return { ...counts, retainedRows, economy };
}

function resetCounters(): void {
  const { counts } = efficiencyState;
  for (const name of countNames(counts)) counts[name] = 0;
}

const isCount = (name: string): name is keyof Counts => Object.hasOwn(efficiencyState.counts, name);
const countNames = (counts: Counts) => Object.keys(counts).filter(isCount);

export const ABCEfficiency = Object.freeze({
  setEconomy: (on: boolean) => setEconomyMode(on),
  isEconomy: () => efficiencyState.economy,
  inspect,
  resetCounters,
});

export function installEfficiency(): void {
  if (efficiencyState.installed) return;
  efficiencyState.installed = true;
  efficiencyState.economy = readSetting(ECONOMY_STORAGE_KEY) === "true";
  contribute({
    place: "interface-zoom-popup",
    id: "economy-mode",
    build: () => makeEconomySwitch("economy-mode"),
  });
  appQuery("#performance-dialog .perf-actions")?.before(makeEconomySwitch("perf-economy-mode"));
  contribute({ place: "help", id: "h-economy", build: helpSection });
  events.viewDocumentAdded.on({
    name: "economyMode",
    run: ({ document: { body } }) => efficiencyClass(body, "economy-mode", efficiencyState.economy),
  });
  watchHeader();
}

function helpSection(): HTMLElement {
  const { title, hint, detail } = EFFICIENCY_MESSAGES;
  const section = el("section", { id: "h-economy" });
  section.append(el("h3", {}, title), el("p", {}, hint), el("p", {}, detail));
  return section;
}

/** The rows begin below the header. Its own writes must not wake the observer, so it waits for a frame. */
function watchHeader(): void {
  const header = appElement("tk-header");
  if (!header) return;
  const observer = new ResizeObserver(() => {
    efficiencyState.chromeFrame ??= appRequestFrame(fitHeader);
  });
  observer.observe(header);
  efficiencyState.observers.push(observer);
}

function fitHeader(): void {
  efficiencyState.chromeFrame = undefined;
  const geometry = isViewVisible("tracker") ? readTrackerGeometry(true) : undefined;
  if (!geometry) return;
  const isChanged = syncTrackerChrome(geometry);
  if (transport.isPlaying) paintTrackerPlayhead(tracker.tkCurrentRow, { follow: true, geometry });
  refreshTrackerViewport(geometry);
  if (isChanged) requestPaneChromeRefresh();
}
