/** Keeps a drawn score, its warnings and a player in step with the ABC text of a text area. */

import type { ClickListener } from "../../engrave/types";
import { markupText } from "../../parser/warnings";
import type { ParsedTune } from "../../tune-record";
import { pageElement } from "../page-element";
import type { SynthOptions } from "../player/buffer-synth";
import type { CursorControl, DisplayOptions, SynthController } from "../player/synth-controller";
import type { RenderOptions } from "../render-entry";
import { EditArea } from "./edit-area";

type PageElement = string | HTMLElement;
/** Which controls the player shows, and how it sounds. */
type PlayerOptions = DisplayOptions & SynthOptions;

/** The part of the package's player that the editor uses. */
export type Player = Pick<SynthController, "load" | "setTune" | "disable" | "visualObj">;

/** What the editor uses of the rest of the package. */
export interface EditorServices {
  renderAbc(target: HTMLElement, abc: string, options: RenderOptions): ParsedTune[];
  supportsAudio(): boolean;
  createPlayer(): Player;
}

export type EditorParams = RenderOptions & { generateDownload?: boolean; generateInline?: boolean };

/** The operations of `EditArea`, for callers with a text area of another kind. */
export type EditorText = Pick<
  EditArea,
  | "initialText"
  | "addSelectionListener"
  | "addChangeListener"
  | "getSelection"
  | "setSelection"
  | "getString"
  | "setString"
  | "getElem"
>;

/**
 * The four parameter groups are merged into one record by the editor; the other fields choose
 * places on the page and callbacks.
 */
export interface EditorOptions {
  ravixParams?: EditorParams;
  midi_options?: EditorParams;
  parser_options?: EditorParams;
  render_options?: EditorParams;
  /** Mark the text area while its text differs from the saved one. */
  indicate_changed?: boolean;
  canvas_id?: PageElement;
  paper_id?: PageElement;
  warnings_id?: PageElement;
  generate_warnings?: boolean;
  generate_midi?: boolean;
  midi_download_id?: PageElement;
  midi_id?: PageElement;
  synth?: { el: PageElement; cursorControl?: CursorControl; options?: PlayerOptions };
  selectionChangeCallback?(start: number, end: number): void;
  onchange?(editor: Editor): void;
}

/** Milliseconds without typing before the score is drawn again. */
const REDRAW_DELAY = 300;

const optionalElement = (target: PageElement | undefined) => (target ? pageElement(target) : undefined);

/**
 * Puts the new division directly in front of the element, so the element must already have a
 * parent.
 */
function divisionBefore(element: HTMLElement): HTMLElement {
  const division = document.createElement("div");
  element.before(division);
  return division;
}

/**
 * A change passes through `fireChanged`, which compares the text and starts a timer, to
 * `modelChanged`, which draws, fills the warnings and hands the first tune to the player. Both the
 * text area and the score's clicks report back to this object.
 */
export class Editor {
  readonly ravixParams: EditorParams;
  readonly editarea: EditorText;
  readonly div: HTMLElement;
  readonly warningsdiv: HTMLElement | undefined;
  /**
   * Present only when asked for and when audio is supported. `synthControl` is added by the first
   * `redrawMidi` that has a tune.
   */
  readonly synth: (NonNullable<EditorOptions["synth"]> & { synthControl?: Player }) | undefined;
  readonly generate_midi: boolean;
  readonly downloadMidi: HTMLElement | undefined;
  readonly inlineMidi: HTMLElement | undefined;
  readonly indicate_changed: boolean;
  readonly selectionChangeCallback: EditorOptions["selectionChangeCallback"];
  readonly onchangeCallback: EditorOptions["onchange"];
  clientClickListener: ClickListener | undefined;

  /** The text last read for drawing; forgotten when it must be drawn again as it is. */
  currentAbc: string | undefined = "";
  /**
   * Replaced only when drawing succeeds; after an error it still holds the tunes of the drawing
   * before.
   */
  tunes: ParsedTune[] = [];
  warnings: string[] = [];
  timerId: ReturnType<typeof setTimeout> | undefined;
  wasDirty = false;
  bIsPaused = false;
  midiPause = false;
  /**
   * True while `modelChanged` draws, so a callback that calls it again during the drawing returns
   * at once.
   */
  bReentry = false;
  readonly #services: EditorServices;

  constructor(editarea: string | EditorText, options: EditorOptions, services: EditorServices) {
    this.#services = services;
    // Later groups win: a `staffwidth` in both `ravixParams` and `render_options` is taken from
    // `render_options`.
    const params = {
      ...options.ravixParams,
      ...options.midi_options,
      ...options.parser_options,
      ...options.render_options,
    };
    this.clientClickListener = params.clickListener;
    // The drawing always calls `highlight`, which selects the text and then passes the click on to
    // the caller's listener kept above.
    this.ravixParams = { ...params, clickListener: (...click) => this.highlight(...click) };
    if (params.tablature && options.warnings_id) this.ravixParams.warnings_id = options.warnings_id;
    this.indicate_changed = Boolean(options.indicate_changed);

    this.editarea = typeof editarea === "string" ? new EditArea(editarea) : editarea;
    this.editarea.addSelectionListener(this);
    this.editarea.addChangeListener(this);

    // `canvas_id` goes before `paper_id`; with neither, the score gets a new division above the
    // text area. This needs `editarea` to be set already.
    this.div =
      optionalElement(options.canvas_id ?? options.paper_id) ?? divisionBefore(this.editarea.getElem());
    this.selectionChangeCallback = options.selectionChangeCallback;
    // Copied, because `synthControl` and new options are assigned to it later and should not
    // appear in the caller's object.
    if (options.synth && services.supportsAudio()) this.synth = { ...options.synth };
    this.generate_midi = Boolean(options.generate_midi);
    if (this.generate_midi) {
      if (params.generateDownload) this.downloadMidi = optionalElement(options.midi_download_id);
      // The inline place is used unless it is switched off, while the download place above must be
      // asked for.
      if (params.generateInline !== false) this.inlineMidi = optionalElement(options.midi_id);
    }
    // Comes after `div` is known, since a generated warnings division is placed right before the
    // score.
    this.warningsdiv =
      optionalElement(options.warnings_id) ??
      (options.generate_warnings ? divisionBefore(this.div) : undefined);
    this.onchangeCallback = options.onchange;

    // Only loads `currentAbc`; the answer is ignored, so even an empty text, equal to the starting
    // value, is drawn. The first drawing does not wait for the delay.
    this.parseABC();
    this.modelChanged();
  }

  /** Reads the text; false when it is the one already drawn. */
  parseABC(): boolean {
    const text = this.editarea.getString();
    // Key and mouse events also arrive when only the caret moved; then the highlight follows and
    // nothing is drawn.
    if (text === this.currentAbc) {
      this.updateSelection();
      return false;
    }
    this.currentAbc = text;
    return true;
  }

  fireChanged(): void {
    // The pause is checked first, so `currentAbc` keeps the old text and `pause(false)` can still
    // find what changed meanwhile.
    if (this.bIsPaused || !this.parseABC()) return;
    // Each change starts the wait afresh: changes at 0, 200 and 400 ms lead to one drawing at 700
    // ms.
    clearTimeout(this.timerId);
    this.timerId = setTimeout(() => this.modelChanged(), REDRAW_DELAY);
    const isDirty = this.isDirty();
    if (isDirty !== this.wasDirty) {
      this.wasDirty = isDirty;
      this.setDirtyStyle(isDirty);
    }
    // Runs before the delayed drawing, so `tunes` and `warnings` still belong to the earlier text
    // here.
    this.onchangeCallback?.(this);
  }

  modelChanged(): void {
    if (this.bReentry) return;
    this.bReentry = true;
    clearTimeout(this.timerId);
    this.timerId = undefined;
    // The player is disabled before its tune is replaced; `redrawMidi` gives it the new one if the
    // drawing succeeds.
    this.synth?.synthControl?.disable(true);
    this.warnings = [];
    try {
      this.tunes = this.#services.renderAbc(this.div, this.currentAbc ?? "", this.ravixParams);
      this.warnings = this.tunes[0]?.warnings ?? [];
      this.redrawMidi();
    } catch (error) {
      console.error("RAVIX error: ", error);
      const problem = error instanceof Error ? error.message : String(error);
      // Builds a new list, since `warnings` may be the tune's own array. When only `redrawMidi`
      // failed, the tune's warnings stay in front of the message.
      this.warnings = [...this.warnings, markupText(problem)];
    } finally {
      // Without this reset one failed drawing would block all later ones.
      this.bReentry = false;
    }
    if (this.warningsdiv) this.warningsdiv.innerHTML = this.warnings.join("<br />") || "No errors";
    this.updateSelection();
  }

  redrawMidi(): void {
    if (this.generate_midi && !this.midiPause) {
      const detail = {
        tunes: this.tunes,
        ravixParams: this.ravixParams,
        downloadMidiEl: this.downloadMidi,
        inlineMidiEl: this.inlineMidi,
        engravingEl: this.div,
      };
      // Listeners run before `dispatchEvent` returns, so they see the tunes just drawn.
      document.dispatchEvent(new CustomEvent("generateMidi", { detail, bubbles: true }));
    }
    // The player takes the first tune only, however many were drawn; without a tune it is left as
    // it was.
    const [tune] = this.tunes;
    if (!this.synth || !tune) return;
    // Sound may be prepared only after the user did something, and the first drawing comes by itself.
    const userAction = this.synth.synthControl !== undefined;
    // The player is made and loaded once; later drawings only give it another tune. `userAction`
    // has to be read before this block, which would make it true on the first pass.
    if (!this.synth.synthControl) {
      const { el, cursorControl, options } = this.synth;
      this.synth.synthControl = this.#services.createPlayer();
      this.synth.synthControl.load(el, cursorControl, options);
    }
    const prepared = this.synth.synthControl.setTune(tune, userAction, this.synth.options);
    // The promise is not awaited, so the `try` in `modelChanged` cannot catch its failure.
    prepared.catch((error) => console.error("RAVIX error: ", error));
  }

  paramChanged(options: EditorParams): void {
    // Taken out so that it does not replace the `highlight` wrapper in `ravixParams`. Without a
    // new listener the old one stays.
    const { clickListener, ...others } = options;
    Object.assign(this.ravixParams, others);
    this.clientClickListener = clickListener ?? this.clientClickListener;
    // Undefined equals no text, so `fireChanged` goes on to a drawing although the text is the
    // same. During a pause this waits until the editor resumes.
    this.currentAbc = undefined;
    this.fireChanged();
  }

  synthParamChanged(options: PlayerOptions): void {
    if (!this.synth) return;
    // Replaces all the earlier player options instead of merging; they reach the player through
    // `setTune` after the redraw.
    this.synth.options = { ...options };
    this.currentAbc = undefined;
    this.fireChanged();
  }

  updateSelection(): void {
    const { start, end } = this.editarea.getSelection();
    try {
      this.tunes[0]?.engraver?.rangeHighlight?.(start, end);
    } catch {
      // The drawing may be older than the text; then there is nothing to highlight.
    }
    this.selectionChangeCallback?.(start, end);
  }

  fireSelectionChanged(): void {
    this.updateSelection();
  }

  /** A click on the score selects what is written for the element. */
  highlight(...click: Parameters<ClickListener>): void {
    const [{ startChar, endChar }] = click;
    // Compared with undefined because 0 is a valid start. An element without a source range
    // selects nothing, but its click still reaches the client's listener.
    if (startChar !== undefined && endChar !== undefined) {
      this.editarea.setSelection(startChar, endChar);
      this.selectionChangeCallback?.(startChar, endChar);
    }
    this.clientClickListener?.(...click);
  }

  isDirty(): boolean {
    // Without `indicate_changed` the text never counts as dirty.
    return this.indicate_changed && this.editarea.initialText !== this.editarea.getString();
  }

  setDirtyStyle(isDirty: boolean): void {
    if (this.indicate_changed) this.editarea.getElem().classList.toggle("abc_textarea_dirty", isDirty);
  }

  setNotDirty(): void {
    this.editarea.initialText = this.editarea.getString();
    // Must be cleared along with the style: if it stayed true, the next edit would look like no
    // change of state and the class would not come back.
    this.wasDirty = false;
    this.setDirtyStyle(false);
  }

  setReadOnly(isReadOnly: boolean): void {
    const element = this.editarea.getElem();
    if (isReadOnly) {
      // The attribute's presence is what counts, so it is removed below and not set to another
      // value.
      element.setAttribute("readonly", "yes");
      this.addClassName(element, "abc_textarea_readonly");
    } else {
      element.removeAttribute("readonly");
      this.removeClassName(element, "abc_textarea_readonly");
    }
  }

  addClassName(element: Element, name: string): void {
    element.classList.add(name);
  }

  removeClassName(element: Element, name: string): void {
    element.classList.remove(name);
  }

  pause(shouldPause: boolean): void {
    this.bIsPaused = shouldPause;
    // Catches up on edits made during the pause; an unchanged text only updates the selection.
    if (!shouldPause) this.fireChanged();
  }

  pauseMidi(shouldPause: boolean): void {
    // Holds back only the `generateMidi` event; the player still receives each newly drawn tune.
    this.midiPause = shouldPause;
    if (!shouldPause) this.redrawMidi();
  }

  millisecondsPerMeasure(): number {
    // Answers 0 until a player exists and has a tune.
    return this.synth?.synthControl?.visualObj?.millisecondsPerMeasure() ?? 0;
  }
}
