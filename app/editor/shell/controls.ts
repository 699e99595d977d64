/**
 * What the controls of the static page do. A control carries its number in `data-hook`; the commands behind
 * the numbers belong to whoever defined them.
 */
import {
  appElement,
  appQuery,
  type CommandArguments,
  type CommandName,
  closeAllDropdowns,
  closeModal,
  runCommand,
  toggleDropdown,
} from "../platform";
import type { AnnotationType } from "../state/annotations";

/**
 * One control: the event to listen for and what to do then. `bind` uses only `event` and `run`;
 * `command` tells the tests which command to expect, so it must name the one that `run` calls. The
 * helpers below set both from one argument, and an entry written by hand has to keep them equal.
 */
export interface Control {
  readonly event: "click" | "change" | "input";
  /** Absent for what the page itself does: opening menus, closing dialogs, showing a slider's value. */
  readonly command?: CommandName;
  /**
   * `control` is the element that was bound, which may differ from the event's target, for
   * instance when a click lands on an icon inside a button.
   */
  run(event: Event, control: HTMLElement): void;
}

/**
 * Any string is a valid key to the compiler, so a mistyped hook number shows only when `bind`
 * finds no element for it.
 */
type ControlTable = Readonly<Record<string, Control>>;

/** Front panel, menus, the bars of the panes and the side panels, by hook number. */
export const BAR_CONTROLS: ControlTable = {
  17: click("toggleLibrary"),
  18: click("share"),
  19: click("newTune"),
  20: click("saveTune"),
  22: click("undoProject"),
  23: click("redoProject"),
  25: click("togglePlay"),
  26: click("playFromCursor"),
  27: click("stopAudio"),
  28: click("toggleVoices"),
  29: click("toggleMetronome"),
  30: click("openLoopModal"),
  31: click("resetAudio"),
  33: click("setPlaybackSource", "midi"),
  34: click("setPlaybackSource", "abc"),
  39: click("changeTempo", 5),
  40: click("changeTempo", -5),
  49: click("setViewMode", "score"),
  50: click("setViewMode", "pianoroll"),
  51: click("setViewMode", "tracker"),
  53: click("openHarmonize"),
  54: click("toggleKaraoke"),
  57: click("clearMeasureLoop"),
  60: opens("dd-import"),
  62: picks("f-abc"),
  63: picks("f-midi"),
  64: picks("f-xml"),
  66: opens("dd-export"),
  68: click("exportPDF"),
  69: click("exportABC"),
  70: click("exportSVG"),
  71: click("exportMID"),
  72: click("exportWAV"),
  73: click("openHelp"),
  74: file("importABC"),
  75: file("importMIDI"),
  76: file("importXML"),
  82: click("selectAllAndCopy"),
  83: click("togglePlaybackSync"),
  84: click("togglePalette"),
  85: click("toggleAnalysis"),
  86: click("sanitizeCurrentABC"),
  87: click("toggleLyrics"),
  88: click("openTemplates"),
  89: click("openTranspose"),
  95: click("togglePalette"),

  143: click("toggleAnnotate"),
  144: click("openAutoAnno"),
  145: click("openRenderOptions"),
  147: click("playFromCursor"),

  149: value("prOnVoiceSelectChange"),
  150: value("prOnProgramChange"),
  151: click("prAddVoice"),
  152: click("prDeleteVoice"),
  154: click("prZoomBtn", 1.3),
  155: click("prZoomBtn", 1 / 1.3),
  156: click("prResetZoom"),
  157: click("prToggleAutoScroll"),
  159: click("prToggleLegend"),
  160: click("prToggleHelp"),
  241: click("prToggleHelp"),
  263: click("prToggleLegend"),
  267: click("playFromCursor"),

  270: value("setTrackerStep"),
  276: click("tkAddVoice"),
  277: click("tkDeleteVoice"),
  283: click("tkResetCursor"),
  284: click("tkToggleFollowLock"),
  285: click("tkToggleAutoScroll"),
  286: click("tkToggleHelp"),
  293: click("tkToggleHelp"),

  339: click("toggleKaraoke"),
  344: click("toggleLibrary"),
  346: click("newTune"),
  347: click("saveTune"),
  348: click("share"),
  349: click("exportLibrary"),
  350: click("importLibraryFile"),
  352: on("input", "renderLibrary"),
  356: click("toggleDictation"),
  357: click("toggleChords"),
};

/** Palettes, annotation tools, context menus and dialogs, by hook number. */
export const DIALOG_CONTROLS: ControlTable = {
  105: click("insABC", "^"),
  106: click("insABC", "_"),
  107: click("insABC", "="),
  111: click("insABC", "4"),
  112: click("insABC", "2"),
  113: click("insABC", "/"),
  114: click("insABC", "//"),
  118: click("insABC", "z"),
  119: click("insABC", "z2"),
  120: click("insABC", "|"),
  121: click("insABC", "|]"),
  122: click("insABC", "[:"),
  123: click("insABC", ":"),

  129: click("toggleLyrics"),
  131: click("addVerse"),
  132: click("templateLyrics"),
  133: click("toggleLyricsDisplay"),
  134: click("syncLyricsFromABC"),

  165: tool("select"),
  166: tool("eraser"),
  169: tool("fingering", "1"),
  170: tool("fingering", "2"),
  171: tool("fingering", "3"),
  172: tool("fingering", "4"),
  173: tool("fingering", "5"),
  174: tool("fingering", "0"),
  177: tool("dynamic", "pp"),
  178: tool("dynamic", "p"),
  179: tool("dynamic", "mp"),
  180: tool("dynamic", "mf"),
  181: tool("dynamic", "f"),
  182: tool("dynamic", "ff"),
  183: tool("dynamic", "sfz"),
  184: tool("dynamic", "<"),
  185: tool("dynamic", ">"),
  188: tool("articulation", "."),
  189: tool("articulation", "-"),
  190: tool("articulation", ">"),
  191: tool("articulation", "^"),
  192: tool("articulation", "\u{1d110}"), // fermata
  195: tool("breath", "\u{1d122}"), // F clef
  196: tool("breath", "\u{1d10d}"), // repeated figure
  197: tool("breath", "//"),
  200: tool("bowing", "↓"),
  201: tool("bowing", "↑"),
  202: tool("bowing", "\u{23d3}"), // short over long
  205: tool("ornament", "tr"),
  206: tool("ornament", "\u{1d19d}"), // stroke
  207: tool("ornament", "\u{1d197}"), // turn
  210: tool("tempomark", "accel."),
  211: tool("tempomark", "rit."),
  212: tool("tempomark", "a tempo"),
  213: tool("tempomark", "\u{1d110}"), // fermata
  216: tool("highlight"),
  217: tool("circle"),
  218: tool("arrow", "→"),
  219: tool("arrow", "↗"),
  220: tool("text"),
  223: on("change", "updateAnnoColor"),
  226: on("change", "updateAnnoSize"),
  228: click("deleteSelectedAnno"),
  229: click("duplicateSelectedAnno"),
  230: click("clearAutoAnnos"),
  231: click("clearAllAnnos"),
  232: click("toggleAnnotate"),

  360: click("ctxAnnoEdit"),
  361: click("ctxAnnoDuplicate"),
  362: click("ctxAnnoCenter"),
  364: click("ctxAnnoDelete"),
  366: click("libCtxOpen"),
  367: click("libCtxRename"),
  368: click("libCtxDuplicate"),
  370: click("libCtxDelete"),

  386: closes("m-harmonize"),
  387: click("applyHarmonize"),
  418: closes("m-auto"),
  419: click("runAutoAnnotate"),
  440: closes("m-loop"),
  441: click("applyLoop"),
  505: closes("m-midi"),
  506: click("confirmMIDI"),
  515: closes("m-xml"),
  516: click("confirmXML"),
  523: shows("tr-val"),
  525: closes("m-transpose"),
  526: click("applyTranspose"),
  532: closes("m-templates"),
  540: shows("opt-scale-val"),
  544: shows("opt-fontscale-val"),
  548: shows("opt-swing-val"),
  576: closes("m-render"),
  577: click("applyRenderOptions"),
  584: closes("m-rename"),
  585: click("confirmRename"),
  917: closes("m-help"),
};

/** Controls that others look up by their own name, by id. */
export const NAMED_CONTROLS: ControlTable = {
  "tune-selector": {
    event: "change",
    command: "selectTune",
    // The option's value is the index of the tune: "2" gives 2. An empty value gives 0 and a text
    // that is no number gives NaN, which `|| 0` turns into the first tune.
    run: (_event, control) => runCommand("selectTune", Number(inputValue(control)) || 0),
  },
  "validation-btn": click("sanitizeCurrentABC"),
  "cleanup-empty-btn": click("cleanCurrentEmptyVoices"),
  "project-export-btn": click("exportProject"),
  "project-import-btn": click("importProjectFile"),
  "original-export-btn": click("exportOriginalAsset"),
  "diagnostics-close": {
    event: "click",
    // Needs no command, as hiding the panel is all there is to do; if the panel is absent, nothing
    // happens.
    run() {
      const panel = appElement("diagnostics-panel");
      if (panel) panel.hidden = true;
    },
  },
};

/** Binds every control of the page. One that is missing is a fault of the page. */
export function installStaticHandlers(): void {
  // The tables are merged by number, so a hook may stand in only one of them: of two entries with
  // the same number the one in `DIALOG_CONTROLS` would win without a word.
  for (const [hook, entry] of Object.entries({ ...BAR_CONTROLS, ...DIALOG_CONTROLS })) {
    bind(`[data-hook="hook-${hook}"]`, entry);
  }
  // These are found by id and need no hook number in the markup.
  for (const [id, entry] of Object.entries(NAMED_CONTROLS)) bind(`#${id}`, entry);
}

/**
 * Connects one entry to the first element that fits the selector. The event's name is called
 * `type` here to leave `event` for the listener.
 */
function bind(selector: string, { event: type, run }: Control): void {
  const control = appQuery(selector);
  // The error ends the loop of the caller, so the controls after this one stay unbound too.
  if (!control) throw new Error(`The page has no control ${selector}`);
  // Each call adds a new listener, so installing twice on the same page would run every command
  // twice per click.
  control.addEventListener(type, (event) => {
    try {
      run(event, control);
    } finally {
      // Runs even if the command throws, so no menu stays open over the page; the error still goes
      // on to the browser. A command that works asynchronously is not waited for. The class is
      // read at the time of the event, which lets buttons that `moveToExports` turns into menu
      // entries count as well, whether they were moved before or after binding.
      if (control.matches(".dd-item")) closeAllDropdowns();
    }
  });
}

/**
 * The base of the entries that need neither the event nor the element. The generic name ties the
 * arguments to the command, so `changeTempo` accepts only what its own signature allows. They are
 * fixed when the table is built.
 */
function on<Name extends CommandName>(
  event: Control["event"],
  command: Name,
  ...args: CommandArguments[Name]
): Control {
  // The command is asked for only when the event comes, so the tables can exist before the
  // commands are defined.
  return { event, command, run: () => runCommand(command, ...args) };
}

/**
 * `click("changeTempo", -5)` runs `changeTempo` with -5 at each click.
 */
function click<Name extends CommandName>(command: Name, ...args: CommandArguments[Name]): Control {
  return on("click", command, ...args);
}

/**
 * For commands that take the chosen value, which is read when the event comes. It arrives as text,
 * "2" and not 2, so the command converts it if it needs a number.
 */
function value(command: "prOnVoiceSelectChange" | "prOnProgramChange" | "setTrackerStep"): Control {
  return { event: "change", command, run: (_event, control) => runCommand(command, inputValue(control)) };
}

/**
 * Passes the event itself, because the chosen files hang on the input it came from; the input's
 * value would give only a masked path.
 */
function file(command: "importABC" | "importMIDI" | "importXML"): Control {
  return { event: "change", command, run: (event) => runCommand(command, event) };
}

/**
 * An annotation tool gets its name, the button that was clicked and, where there is one, its sign:
 * hook 177 runs `setAnnoTool` with "dynamic", the button and "pp". Tools such as `highlight` pass
 * undefined as the sign.
 */
function tool(name: AnnotationType | "select" | "eraser", data?: string): Control {
  return {
    event: "click",
    command: "setAnnoTool",
    run: (_event, control) => runCommand("setAnnoTool", name, control, data),
  };
}

/**
 * For the button above a menu, named by the menu's id. That button must not carry `dd-item`
 * itself, or `bind` would close the menu as soon as it had opened.
 */
function opens(menu: string): Control {
  return { event: "click", run: (event) => toggleDropdown(menu, event) };
}

/**
 * Only closes the dialog by its id; what was entered is applied by a separate entry, as with hooks
 * 386 and 387.
 */
function closes(dialog: string): Control {
  return { event: "click", run: () => closeModal(dialog) };
}

/**
 * Stands in for a file input: hook 62 clicks `f-abc`, and the input's own `change` event later
 * goes to an entry made by `file`. The click has to be passed on within the user's own click,
 * since browsers open a file dialog only in answer to a user's action.
 */
function picks(input: string): Control {
  return { event: "click", run: () => appElement(input)?.click() };
}

/** A slider's value while it is dragged. */
function shows(output: string): Control {
  // `change` would come only when the slider is let go.
  return {
    event: "input",
    run(_event, control) {
      // Looked up at each event, so a missing output merely shows nothing, unlike a missing
      // control, which stops the setup.
      const label = appElement(output);
      if (label) label.textContent = inputValue(control);
    },
  };
}

/**
 * Covers inputs, selects and text areas alike without naming their types. An element that has no
 * value gives "".
 */
function inputValue(control: HTMLElement): string {
  return "value" in control ? String(control.value) : "";
}
