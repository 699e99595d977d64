/** What each language says about instruments and lessons. Plain texts, shown whole. */

type Texts<Key extends string> = Readonly<Record<Key, string>>;

export interface HelpTexts {
  /** Instrument panel and diagrams of a lesson, and the controls of the tablature. */
  readonly instrument: Texts<
    | "piano"
    | "instrument"
    | "voices"
    | "off"
    | "guitar"
    | "bass"
    | "recorder"
    | "whistle"
    | "tabor"
    | "galoubet"
    | "txistu"
    | "transpose"
    | "tuning"
    | "unplayable"
    | "closed"
    | "half"
    | "open"
    | "register"
    | "bell"
    | "positions"
    | "help"
  >;
  readonly tuner: Texts<
    | "tuner"
    | "reference"
    | "listen"
    | "stop"
    | "target"
    | "up"
    | "down"
    | "ok"
    | "quiet"
    | "permission"
    | "advice"
  >;
  /** How a lesson shows instruments, one paragraph in pieces. */
  readonly instrumentHelp: readonly [
    piano: string,
    strings: string,
    winds: string,
    transpositionAndMidi: string,
    tuner: string,
    startup: string,
  ];
  /** The button that resets the workspace, what four startup options do, and a paragraph about the notation. */
  readonly launch: readonly [
    resetButton: string,
    notation: string,
    tabInstrument: string,
    tabTuning: string,
    resetLayout: string,
    notationHelp: string,
  ];
  /** How a lesson's page is arranged. */
  readonly ergonomics: string;
  /** How a lesson sounds. */
  readonly audio: string;
  /** Reading the score of a lesson. */
  readonly reading: Texts<
    "zoom" | "view" | "focus" | "full" | "fit" | "previous" | "next" | "in" | "out" | "help"
  >;
}
