/** The export dialog: how far the export is, the name of its file, and the button that saves it. */
import { el, textOf, translateUIMessage } from "../platform";
import { dialog, field, labelNode, text } from "./dialog-frame";
import { STAGES } from "./messages/stages";
import { nextPromotion } from "./promotions";
import type { GateControls, GateStatus, GateView } from "./service";

/**
 * Elapsed time and countdown change without any call to refresh, so the dialog also repaints by
 * itself.
 */
const REFRESH_MS = 150;
/** In a hidden window no frame ever comes. */
const LONGEST_PAINT_MS = 60;

/**
 * Builds the dialog around `controls`: the view reads everything it shows from controls.status()
 * and reports clicks back through the other controls. It doesn't close itself; its owner has to
 * call dispose, or the timer goes on and the page's body stays inert.
 */
export function showExportGate(name: string, controls: GateControls): GateView {
  const frame = dialog("m15-export", "exportTitle", controls.cancel);
  const { overlay, content, actions } = frame;
  const fileName = el("input", { type: "text", id: "m15-export-name", maxlength: 160, dir: "ltr" });
  fileName.value = name;
  // Only the user's input sets this. Writing `value` from a script fires no input event, so a
  // proposed name doesn't count as typed.
  let isNameTyped = false;
  fileName.addEventListener("input", () => {
    isNameTyped = true;
  });
  field(content, "filename", fileName);

  const stage = el("p", { id: "m15-export-stage", role: "status", "aria-live": "polite" });
  const meter = el("progress", { id: "m15-export-progress", max: 1, "aria-labelledby": stage.id });
  const detail = el("p", { id: "m15-export-detail", class: "r7-export-detail", dir: "ltr" });
  const countdown = el("p", { id: "m15-export-countdown", class: "r7-export-wait" });
  content.append(stage, meter, detail, banner(), countdown);

  const cancel = labelNode("button", "cancel", { type: "button", id: "m15-export-cancel" });
  const download = labelNode("button", "download", {
    type: "button",
    id: "m15-export-download",
    class: "m15-primary",
  });
  // Stays so until a paint finds canSave.
  download.disabled = true;
  cancel.addEventListener("click", controls.cancel);
  download.addEventListener("click", () => void controls.save());
  // While an input method is composing, Enter only accepts the composed text. Going through
  // click() keeps Enter under the same condition as the button, since a disabled button ignores
  // it.
  fileName.addEventListener("keydown", (event) => {
    if (event.key === "Enter" && !event.isComposing) download.click();
  });
  actions.append(cancel, download);

  function paint(): void {
    const status = controls.status();
    const { stage: key, done, total, error, bytes, remainingMs, canSave } = status;
    // Compared with undefined, so that a file of 0 bytes counts as ready too.
    const isReady = bytes !== undefined;
    // An error outranks a finished file, and both outrank the stage.
    stage.textContent = error
      ? `${text("failed")} ${translateUIMessage(error)}`
      : isReady
        ? text("ready")
        : textOf(STAGES, key);
    // Full when ready, a fraction while the work can be measured; without a value attribute the
    // bar shows activity of unknown length.
    if (isReady) {
      meter.max = 1;
      meter.value = 1;
    } else if (isMeasured(status)) {
      meter.max = total ?? 1;
      meter.value = done ?? 0;
    } else meter.removeAttribute("value");
    detail.textContent = detailOf(status);
    // Isolated, so that number and unit keep their order behind Arabic.
    const seconds = `\u2066${Math.ceil(remainingMs / 1000)} s\u2069`;
    // Rounded up, so 4200 ms reads 5 s and the last millisecond still reads 1 s; the text vanishes
    // only at zero.
    countdown.textContent = remainingMs > 0 ? `${text("wait")} · ${seconds}` : "";
    download.disabled = !canSave;
    overlay.setAttribute("aria-busy", String(!isReady && !error));
  }

  let frameRequest: number | undefined;
  const timer = setInterval(paint, REFRESH_MS);
  return {
    name: () => fileName.value.trim(),
    proposeName(proposed) {
      if (!isNameTyped) fileName.value = proposed;
    },
    showReview(report, caption) {
      const box = el("input", { type: "checkbox", id: "m15-export-review" });
      box.addEventListener("change", () => controls.review(box.checked));
      const label = el("label", { class: "r8-export-review" });
      label.append(box, caption);
      content.append(report, label);
    },
    // Ticking from a script fires no change event, so controls.review isn't called and the caller
    // must note the review itself.
    tickReview() {
      const box = content.querySelector<HTMLInputElement>("#m15-export-review");
      if (box) box.checked = true;
    },
    // Many calls before the next frame end in one paint. The request is cleared before painting,
    // so that a later call can ask for a new frame.
    refresh() {
      frameRequest ??= requestAnimationFrame(() => {
        frameRequest = undefined;
        paint();
      });
    },
    painted,
    dispose() {
      clearInterval(timer);
      if (frameRequest !== undefined) cancelAnimationFrame(frameRequest);
      frame.dispose();
    },
  };
}

function banner(): HTMLElement {
  const { title, address, link } = nextPromotion();
  const banner = el("a", {
    id: "m15-promotion",
    class: "m15-banner",
    href: link,
    target: "_blank",
    rel: "noopener noreferrer",
    referrerpolicy: "no-referrer",
  });
  banner.append(
    labelNode("small", "advert"),
    el("strong", {}, title),
    el("small", { dir: "ltr" }, address),
    labelNode("span", "visit"),
  );
  return banner;
}

/**
 * Keeps NaN, infinite values and a total of zero away from the meter and from the division in
 * detailOf.
 */
function isMeasured({ done, total }: GateStatus): boolean {
  return done !== undefined && total !== undefined && Number.isFinite(done) && total > 0 && total < Infinity;
}

function detailOf(status: GateStatus): string {
  const { done = 0, total = 1, unit, bytes, elapsedMs } = status;
  if (bytes !== undefined) return `${bytes.toLocaleString()} B`;
  const seconds = `${(elapsedMs / 1000).toFixed(1)} s`;
  if (!isMeasured(status)) return seconds;
  // Rounded down, so 999 of 1000 is 99% and 100% appears only when the work is done; 1005 of 1000
  // is held at 100%.
  const percent = Math.min(100, Math.floor((100 * done) / total));
  return `${percent}% · ${done.toLocaleString()} / ${total.toLocaleString()} ${unit} · ${seconds}`;
}

/**
 * Resolves once the browser has had the chance to show the latest changes. A frame callback runs
 * before its frame is drawn, so a timeout of 0 set inside it waits until after that; the longest
 * wait steps in where no frame comes.
 */
function painted(): Promise<void> {
  return new Promise((resolve) => {
    let afterFrame: ReturnType<typeof setTimeout> | undefined;
    const frame = requestAnimationFrame(() => {
      afterFrame = setTimeout(finish, 0);
    });
    const longest = setTimeout(finish, LONGEST_PAINT_MS);
    // Whichever path gets here first calls off the others.
    function finish(): void {
      cancelAnimationFrame(frame);
      clearTimeout(afterFrame);
      clearTimeout(longest);
      resolve();
    }
  });
}
