/** The player's control bar. It only shows what it is told, and passes clicks on to the handlers it was given. */
import { activeAudioContext, registerAudioContext, supportsAudio, wakeAudio } from "./audio-context";
import { ICONS } from "./icons";

/**
 * The result is open because `#activate` waits for it only when the handler is
 * `playPromiseHandler`, and drops it otherwise.
 */
type Handler = (event: Event) => unknown;

export interface SynthControlOptions {
  /** A control is there when it has something to call. */
  loopHandler?: Handler | undefined;
  restartHandler?: Handler | undefined;
  playHandler?: Handler | undefined;
  /** Preferred to `playHandler`: the button shows that it is busy until the promise is kept. */
  playPromiseHandler?: ((event: Event) => Promise<unknown>) | undefined;
  progressHandler?: Handler | undefined;
  warpHandler?: Handler | undefined;
  /** Called when a click has let the page sound, before the click's own handler. */
  afterResume?: () => Promise<unknown>;
  /**
   * Left out counts as true; only an explicit false leaves the clock away.
   */
  hasClock?: boolean;
  /** Becomes the package's shared audio context. */
  ac?: AudioContext;
  /**
   * Each title has a default text where its control is built, and a missing aria text falls back
   * to the title.
   */
  repeatTitle?: string;
  repeatAria?: string;
  restartTitle?: string;
  restartAria?: string;
  playTitle?: string;
  playAria?: string;
  randomTitle?: string;
  randomAria?: string;
  warpTitle?: string;
  warpAria?: string;
  /** The unit behind the tempo. */
  bpm?: string;
}

const PUSHED = "ravix-pushed";
const LOADING = "ravix-loading";

/**
 * Builds the bar once and afterwards keeps its visible state in the DOM alone: the methods look
 * their elements up by class under `parent` on each call. A control that wasn't asked for isn't
 * found, and the call passes over it.
 */
export class CreateSynthControl {
  readonly parent: HTMLElement;
  readonly options: SynthControlOptions;

  constructor(target: string | HTMLElement, options: SynthControlOptions = {}) {
    this.parent = findParent(target);
    // A shallow copy, so that a handler replaced later in the caller's object doesn't upset the
    // comparison in `#activate`.
    this.options = { ...options };
    const { ac, afterResume } = this.options;
    if (ac) registerAudioContext(ac);
    this.#build();
    // Without any context the state is undefined, so this also calls at once. If the context is
    // suspended, the call waits for the first click, in `#activate`.
    if (afterResume && activeAudioContext()?.state !== "suspended") void afterResume();
  }

  #build(): void {
    const { options } = this;
    const { loopHandler, restartHandler, playHandler, playPromiseHandler, progressHandler } = options;
    const bar = element("div", "ravix-inline-audio");
    if (loopHandler) {
      const { repeatTitle = "Click to toggle play once/repeat.", repeatAria } = options;
      bar.append(this.#button("ravix-midi-loop ravix-btn", ICONS.loop, repeatTitle, repeatAria, loopHandler));
    }
    if (restartHandler) {
      const { restartTitle = "Click to go to beginning.", restartAria } = options;
      bar.append(
        this.#button("ravix-midi-reset ravix-btn", ICONS.restart, restartTitle, restartAria, restartHandler),
      );
    }
    // The function is handed on unwrapped, because `#activate` recognises the promise handler by
    // identity.
    const play = playPromiseHandler ?? playHandler;
    if (play) {
      const { playTitle = "Click to play/pause.", playAria } = options;
      bar.append(this.#button("ravix-midi-start ravix-btn", ICONS.play, playTitle, playAria, play));
    }
    if (progressHandler) {
      const { randomTitle = "Click to change the playback position.", randomAria } = options;
      const indicator = '<span class="ravix-midi-progress-indicator"></span>';
      bar.append(
        this.#button("ravix-midi-progress-background", indicator, randomTitle, randomAria, progressHandler),
      );
    }
    if (options.hasClock !== false) bar.append(element("span", "ravix-midi-clock"));
    if (options.warpHandler) bar.append(this.#speed(options.warpHandler));
    bar.append(styleWarning());
    // The bar is put together outside the document and goes in with one step. Whatever the parent
    // held before is dropped, an earlier control bar included.
    this.parent.replaceChildren(bar);
  }

  /**
   * `label` has its default in the middle of the list: callers pass undefined there, and the title
   * is taken.
   */
  #button(className: string, content: string, title: string, label = title, handler: Handler): HTMLElement {
    const button = element("button", className);
    // A button's default type is "submit", which would send a form around the player.
    button.type = "button";
    button.title = title;
    button.ariaLabel = label;
    button.innerHTML = content;
    button.addEventListener("click", (event) => this.#activate(handler, event));
    return button;
  }

  /** "100% (120 BPM)", with the speed in a field. */
  #speed(handler: Handler): HTMLElement {
    const { warpTitle = "Change the playback speed.", warpAria = warpTitle, bpm = "BPM" } = this.options;
    const field = element("input", "ravix-midi-tempo");
    // The limits steer the arrows and the validity of the field, but a typed 500 still reaches the
    // handler, which has to judge the value itself.
    Object.assign(field, { type: "number", min: "1", max: "300", value: "100", title: warpTitle });
    field.ariaLabel = warpAria;
    // "change" comes when the entry is finished, not with each digit, so typing 150 doesn't ask
    // for the speeds 1 and 15 first.
    field.addEventListener("change", (event) => this.#activate(handler, event));
    const label = element("label");
    label.append(field, "%");
    const tempo = element("span");
    tempo.append("\u00a0(", element("span", "ravix-midi-current-tempo"), ` ${bpm})`);
    const wrapper = element("div", "ravix-tempo-wrapper");
    wrapper.append(label, tempo);
    return wrapper;
  }

  /** Sees to it that the page may sound before a handler runs. */
  async #activate(handler: Handler, event: Event): Promise<void> {
    if (!supportsAudio()) {
      throw { status: "NotSupported", message: "This browser does not support audio." };
    }
    // Read once before anything is awaited, since waking the context changes the state that the
    // later steps depend on.
    const isSuspended = activeAudioContext()?.state === "suspended";
    const isPromised = handler === this.options.playPromiseHandler;
    const isWaiting = isSuspended || isPromised;
    // The play button shows the waiting even if another control was clicked, as long as sound has
    // to be woken first.
    if (isWaiting) this.#toggle(".ravix-midi-start", LOADING, true);
    try {
      if (isSuspended) {
        // Waking comes first, then `afterResume`, then the handler. If one of the first two fails,
        // the handler doesn't run, but the busy mark is still taken away.
        await wakeAudio();
        await this.options.afterResume?.();
      }
      // After an await the event's dispatch is over and its `currentTarget` is null, so handlers
      // have to read `target`.
      const result = handler(event);
      if (isPromised) await result;
    } finally {
      if (isWaiting) this.#toggle(".ravix-midi-start", LOADING, false);
    }
  }

  disable(isDisabled: boolean): void {
    this.#toggle(".ravix-inline-audio", "ravix-disabled", isDisabled);
  }

  /** The tempo in beats per minute, the speed in percent. */
  setWarp(tempo: number, warp: number): void {
    const field = this.parent.querySelector<HTMLInputElement>(".ravix-midi-tempo");
    // Setting the value from code fires no "change" event, so this doesn't come back to the warp
    // handler.
    if (field) field.value = String(Math.round(warp));
    this.setTempo(tempo);
  }

  setTempo(tempo: number): void {
    this.#setText(".ravix-midi-current-tempo", String(Math.round(tempo)));
  }

  /**
   * Clears play and loop alike; the busy mark stays, as `#activate` takes it away itself.
   */
  resetAll(): void {
    for (const pushed of this.parent.querySelectorAll(`.${PUSHED}`)) pushed.classList.remove(PUSHED);
  }

  pushPlay(isPushed: boolean): void {
    this.#toggle(".ravix-midi-start", PUSHED, isPushed);
  }

  pushLoop(isPushed: boolean): void {
    this.#toggle(".ravix-midi-loop", PUSHED, isPushed);
  }

  /** The fraction that has been played of so many milliseconds. */
  setProgress(fraction: number, total: number): void {
    const bar = this.parent.querySelector(".ravix-midi-progress-background");
    const indicator = bar?.querySelector<HTMLElement>(".ravix-midi-progress-indicator");
    if (!bar || !indicator) return;
    // Pixels of the present width: 0.25 of a bar 300 wide is 75px. After a change of width the
    // place is right again with the next call.
    indicator.style.left = `${bar.clientWidth * fraction}px`;
    // Half of 150,000 ms gives 75 seconds, shown as "1:15". Rounding down keeps a second from
    // showing before it is complete.
    const seconds = Math.floor((total * fraction) / 1000);
    this.#setText(
      ".ravix-midi-clock",
      `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, "0")}`,
    );
  }

  #toggle(selector: string, className: string, isOn: boolean): void {
    this.parent.querySelector(selector)?.classList.toggle(className, isOn);
  }

  #setText(selector: string, text: string): void {
    const target = this.parent.querySelector(selector);
    // Progress comes far more often than the text changes; equal text is left alone to spare the
    // DOM needless changes.
    if (target && target.textContent !== text) target.textContent = text;
  }
}

function findParent(target: string | HTMLElement): HTMLElement {
  if (typeof target !== "string") {
    // Null fails this test too and ends in the error below, as does an element made in another
    // frame, whose `HTMLElement` is a different class.
    if (target instanceof HTMLElement) return target;
    throw new Error("The first parameter must be a valid element or selector in the DOM.");
  }
  const found = document.querySelector<HTMLElement>(target);
  if (!found) throw new Error(`Cannot find element "${target}" in the DOM.`);
  return found;
}

/**
 * The tag name decides the type of the result, so "input" gives an element with `value` and no
 * cast is needed.
 */
function element<Name extends keyof HTMLElementTagNameMap>(
  name: Name,
  className = "",
): HTMLElementTagNameMap[Name] {
  const created = document.createElement(name);
  if (className) created.className = className;
  return created;
}

/** Hidden by the style sheet that it asks for. */
function styleWarning(): HTMLElement {
  const warning = element("div", "ravix-css-warning");
  // Inline, so that it stands out without any style sheet. `display` is left unset, so a plain
  // rule can hide it.
  warning.style.cssText =
    "font-size: 12px; color: red; border: 1px solid red; border-radius: 4px; padding: 4px; width: 300px; font-weight: bold;";
  warning.textContent = "CSS required: load ravix-audio";
  return warning;
}
