/** What the front panel and the export menu show of the A/B passage. */
import { playbackScale } from "../../editing";
import type { MusicModel } from "../../model/model-types";
import { beatToTime } from "../../model/tempo-map";
import { appElement, appQueryAll, closeAllDropdowns, contribute, el } from "../../platform";
import type { MeasureLoop } from "../../state/transport";
import { clock, updateClock } from "../transport/display";
import type { LoopFormat } from "./excerpt";
import { loopText, namedBy, showsText } from "./labels";
import type { LoopSelection } from "./loop";

/** What the controls do with the passage. */
export interface LoopActions {
  setPoint(point: "a" | "b"): void;
  snapshot(): { readonly enabled: boolean };
  setEnabled(enabled: boolean): void;
  play(): void;
  open(): void;
  export(format: string): unknown;
}

/**
 * Stands in the badge for a point that isn't set, and for both points while there is no model to
 * measure time with.
 */
const NONE = "—";

/**
 * Redraws all controls from the points and the mirror, finding them by the ids and attributes that
 * the builders below gave them. A control that isn't on the page is passed over, so this may run
 * before everything is built.
 */
export function showLoop(selection: LoopSelection, mirror: MeasureLoop, model: MusicModel | undefined): void {
  const { a, b, count } = selection;
  const hasPassage = a !== undefined && b !== undefined;
  const toggle = appElement("r7-loop-toggle");
  toggle?.setAttribute("aria-pressed", String(mirror.active));
  toggle?.classList.toggle("active", mirror.active);
  const play = appElement("r7-loop-play", "button");
  if (play) play.disabled = !hasPassage;
  // Like the play button, the export entries ask for both points and not for `mirror.active`: a
  // passage can be played or exported while looping is off.
  for (const entry of appQueryAll<HTMLButtonElement>("[data-r7-loop-export]")) entry.disabled = !hasPassage;

  // Beats become seconds by the tempo map, and then playbackScale fits them to playback: beat 4 at
  // 120 bpm is 2 seconds before scaling. Beat 0 is a point like others, hence the comparison with
  // undefined.
  const placeOf = (beat: number | undefined) =>
    beat === undefined || !model ? NONE : clock(beatToTime(beat, model.tempoMap) * playbackScale(model));
  // One point is enough to light the badge, while playing needs two.
  appElement("loop-badge")?.classList.toggle("active", a !== undefined || b !== undefined);
  const badge = appElement("loop-badge-txt");
  if (badge) {
    // A count of 0 is shown as endless: 3 gives "×3", 0 gives "∞".
    badge.textContent = `A ${placeOf(a)} · B ${placeOf(b)} ${count > 0 ? `×${count}` : "∞"}`;
    badge.title = badge.textContent;
  }
  showPoint("r7-loop-a", loopText("setA"), a);
  showPoint("r7-loop-b", loopText("setB"), b);
  updateClock();
}

/**
 * The title carries the beat with six decimals, so A at 2.5 ends in "2.500000 ♩".
 * translateLoopLabels writes the bare name into the same title, so this has to run after it or the
 * beat is lost.
 */
function showPoint(id: string, name: string, beat: number | undefined): void {
  const button = appElement(id);
  if (!button) return;
  button.classList.toggle("r7-point-set", beat !== undefined);
  button.title = beat === undefined ? name : `${name} · ${beat.toFixed(6)} ♩`;
}

/** They are written again in each language; the page's own translation passes them over. */
const OWN_TEXTS = { translate: "no", "data-no-translate": "" };

/**
 * The buttons get their names only when translateLoopLabels runs. Call this once, since a second
 * call would add a second group with the same ids.
 */
export function buildLoopButtons(loop: LoopActions): void {
  appElement("loop-badge-txt")?.setAttribute("translate", "no");
  const group = el("div", { id: "r7-loop-controls", role: "group", ...OWN_TEXTS });
  const add = (attributes: Record<string, string>, caption: string, run: () => void) => {
    const button = el("button", { type: "button", ...attributes }, caption);
    button.addEventListener("click", run);
    group.append(button);
  };
  add({ id: "r7-loop-a", ...namedBy("setA") }, "A", () => loop.setPoint("a"));
  add({ id: "r7-loop-b", ...namedBy("setB") }, "B", () => loop.setPoint("b"));
  // The snapshot is taken at the click, so the button turns round the state of that moment and not
  // the one at building.
  add({ id: "r7-loop-toggle", "data-icon": "loop", ...namedBy("toggleLoop") }, "↻", () =>
    loop.setEnabled(!loop.snapshot().enabled),
  );
  add({ id: "r7-loop-play", "data-icon": "between", ...namedBy("playLoop") }, "▶↻", () => loop.play());
  add({ id: "r7-loop-settings", ...namedBy("loopSettings") }, "A↔B", () => loop.open());
  appElement("progress")?.after(group);
}

/**
 * `satisfies` holds the formats to those that exportLoop knows, while `as const` keeps the texts
 * narrow enough to be keys for showsText.
 */
const EXPORTS = [
  { format: "wav", text: "exportLoopWav" },
  { format: "midi", text: "exportLoopMidi" },
  { format: "abc", text: "exportLoopAbc" },
] as const satisfies readonly { format: LoopFormat; text: string }[];

/**
 * Each entry carries `data-r7-loop-export`, by which showLoop finds it again to switch it on and
 * off.
 */
export function buildLoopExports(loop: Pick<LoopActions, "export">): void {
  contribute({ place: "dd-export", id: "loop-line", build: () => el("hr") });
  for (const { format, text } of EXPORTS) {
    contribute({
      place: "dd-export",
      id: `loop-${format}`,
      build() {
        const entry = el("button", {
          type: "button",
          class: "dd-item m16-export-item",
          "data-r7-loop-export": format,
          ...showsText(text),
          ...OWN_TEXTS,
        });
        // The menu closes first, and nothing waits here for the export to end.
        entry.addEventListener("click", () => {
          closeAllDropdowns();
          loop.export(format);
        });
        return entry;
      },
    });
  }
}

/**
 * The section is built from empty elements with text keys; translateLoopLabels fills them in and
 * writes them anew when the language changes.
 */
export function buildLoopHelp(): void {
  contribute({
    place: "help",
    id: "r7-loop-help",
    build() {
      const section = el("section", OWN_TEXTS);
      section.append(el("h3", showsText("loopSettings")));
      for (const text of ["loopHelp", "loopGesture", "loopExportHelp"] as const) {
        section.append(el("p", showsText(text)));
      }
      return section;
    },
  });
}
