/**
 * The order of a start: one document at most, checked before it replaces the open one, then the other options, and full
 * screen and sound last. A newer start, a stop or an edit ends one that still waits for its document.
 */
import { confirmDiscard } from "../editing";
import type { MusicModel } from "../model/model-types";
import { errorMessage, logDetails, setInterfaceLanguage } from "../platform";
import { stopAudio } from "../sound";
import type { ProjectDocument } from "../state/document";
import { Velmora } from "../state/velmora";
import type { ClickPrompt } from "./click-prompt";
import { openConsole, write } from "./console";
import { isCancellation, newStartupJob, requireJob, type StartupJob, startupCancelled } from "./job";
import { documentKeys, themeIds } from "./options";
import { normalize, type ReadOptions, type StartupOptions, textOption } from "./parse";
import { chooseStartupFile, openStartupPrompt, type PromptKind } from "./prompts";
import { ABCStartupText } from "./texts";

export type StartupPhase =
  | "idle"
  | "ready"
  | "help"
  | "error"
  | "loading"
  | "awaiting-file"
  | "awaiting-gesture"
  | "starting"
  | "playing"
  | "cancelled";

/** A document that can take the open one's place. */
export interface Prepared {
  readonly project: ProjectDocument;
  /** Of its record in the library. */
  readonly id?: number;
  readonly preparedABC?: MusicModel | undefined;
  readonly preparedMidi?: MusicModel | undefined;
}

/** What full screen and playback may see of the start while they wait for the browser. */
export interface Activation {
  /** The user has just clicked for it. */
  readonly isTrusted: boolean;
  isAlive(): boolean;
  /** Playback begins to prepare. */
  starting(): void;
}

export interface StartupSteps {
  /** The document that the options name. Calls `requireJob` after each wait. */
  prepare(
    options: StartupOptions,
    file: File | undefined,
    isInitial: boolean,
    job: StartupJob,
  ): Promise<Prepared | "ask for file" | undefined>;
  /** Throws for options that the document can't fulfil. Gives it back with what was found out about it. */
  check(options: StartupOptions, prepared: Prepared | undefined): Prepared | undefined;
  commit(prepared: Prepared): void;
  presentation(options: StartupOptions): void;
  musical(options: StartupOptions): void;
  /** Nothing when it was overtaken. */
  activate(
    options: StartupOptions,
    activation: Activation,
  ): Promise<"ready" | "playing" | "awaiting-gesture" | undefined>;
}

export interface StartupRun {
  /** In place of the one that the options name. */
  readonly file?: File | undefined;
  /** The page itself is starting. */
  readonly isInitial?: boolean;
}

export function createController(steps: StartupSteps) {
  let phase: StartupPhase = "idle";
  /** Raised by every cancel, and so by every start: who finds another number has been overtaken. */
  let turn = 0;
  /** Set while a document is on the way. */
  let job: StartupJob | undefined;
  /** The one activation that may still ask for full screen and start to play. */
  let armed: object | undefined;
  let prompt: ClickPrompt | undefined;

  function run(given: Readonly<Record<string, unknown>>, file?: File, isInitial = false): Promise<boolean> {
    return start(normalize(Object.entries(given), themeIds), { file, isInitial });
  }

  /** True when all but full screen and sound is done; for those the user may have been asked for a click. Never fails. */
  async function start({ options, errors }: ReadOptions, how: StartupRun = {}): Promise<boolean> {
    const language = textOption(options, "lang");
    if (language) setInterfaceLanguage(language, false);
    if (errors.length > 0 || options.get("help") === true) {
      openConsole(true);
      for (const error of errors) write(`${ABCStartupText("Startup error")}: ${error}`);
      phase = errors.length > 0 ? "error" : "help";
      return false;
    }
    cancel();
    const ownTurn = turn;
    const replaces = documentKeys.some((name) => options.has(name));
    if (replaces && !(await confirmDiscard())) return false;
    if (turn !== ownTurn) return false;
    stopAudio();
    return attempt(() => open(options, how));
  }

  /** False when the user has to choose the document first. */
  async function open(options: StartupOptions, { file, isInitial = false }: StartupRun): Promise<boolean> {
    const ownJob = newStartupJob();
    job = ownJob;
    phase = "loading";
    const found = await steps.prepare(options, file, isInitial, ownJob);
    requireJob(ownJob);
    const prepared = found === "ask for file" ? undefined : steps.check(options, found);
    // Nothing is waited for from here on, and the stops to come are the start's own.
    job = undefined;
    if (prepared) {
      steps.commit(prepared);
      write(`${ABCStartupText("Document loaded.")} ${textOption(options, "file") ?? ""}`.trimEnd());
    }
    steps.presentation(options);
    if (found === "ask for file") {
      defer("file", options);
      return false;
    }
    steps.musical(options);
    phase = "ready";
    if (options.get("console") === true) openConsole();
    await activate(options, false);
    return true;
  }

  async function activate(options: StartupOptions, isTrusted: boolean): Promise<void> {
    const ownTurn = turn;
    const token = {};
    armed = token;
    const isSameDocument = rememberDocument();
    const reached = await steps.activate(options, {
      isTrusted,
      isAlive: () => armed === token && isSameDocument(),
      starting: () => {
        phase = "starting";
      },
    });
    // Playback stops what sounds before it begins, and so takes the token itself.
    if (turn !== ownTurn || !reached) return;
    armed = undefined;
    if (reached === "awaiting-gesture") defer("gesture", options);
    else phase = reached;
  }

  /** Asks for the user's click, and goes on from there. */
  function defer(kind: PromptKind, options: StartupOptions): void {
    const isSameDocument = rememberDocument();
    const goOn = () => {
      if (!isSameDocument()) {
        closePrompt();
        write(ABCStartupText("Document changed; startup cancelled."));
      } else if (kind === "file") {
        chooseStartupFile((file) => {
          if (prompt !== opened) return;
          closePrompt();
          void start({ options, errors: [] }, { file });
        });
      } else {
        closePrompt();
        void attempt(() => activate(options, true));
      }
    };
    const name = kind === "file" ? textOption(options, "file") : undefined;
    const opened = openStartupPrompt(kind, name, { confirmed: goOn, cancelled: cancel });
    prompt = opened;
    phase = kind === "file" ? "awaiting-file" : "awaiting-gesture";
  }

  function closePrompt(): void {
    prompt?.close();
    prompt = undefined;
  }

  /** Whatever goes wrong is told in the console, and leaves a newer start alone. False then, and when the action says so. */
  async function attempt(action: () => Promise<unknown>): Promise<boolean> {
    const ownTurn = turn;
    try {
      return (await action()) !== false;
    } catch (error) {
      const isCancelled = isCancellation(error);
      if (turn === ownTurn) {
        phase = isCancelled ? "cancelled" : "error";
        armed = undefined;
        job = undefined;
      }
      const message = errorMessage(error);
      write(`${ABCStartupText(isCancelled ? "Startup cancelled." : "Startup error")}: ${message}`);
      logDetails(isCancelled ? `Startup cancelled. ${message}` : `Startup error: ${message}`, "warn");
      openConsole();
      return false;
    }
  }

  function cancel(): void {
    turn += 1;
    endWaiting();
    job = undefined;
    if (phase === "loading" || phase === "starting") stopAudio();
    phase = "cancelled";
  }

  /** Every stop of the music also ends what a start still waits for. */
  function endWaiting(): void {
    armed = undefined;
    job?.abort.abort(startupCancelled());
    closePrompt();
  }

  return {
    start,
    run,
    cancel,
    endWaiting,
    /** There was nothing to start with. */
    rest() {
      phase = "ready";
    },
    inspect: () => ({ phase, busy: job !== undefined, pending: prompt !== undefined }),
  };
}

/** Tells later whether the same document is open, and unchanged. */
function rememberDocument(): () => boolean {
  const { session, revision } = Velmora;
  return () => session === Velmora.session && revision === Velmora.revision;
}
