/** Hands out tunes as MIDI files: as a link for a page, as the file's address, or as its bytes. */
import { plainText } from "../elements";
import { parseTune } from "../parse";
import type { ParseOptions } from "../parser/text-parser";
import { markupText } from "../parser/warnings";
import type { AudioOptions } from "../tracks/options";
import { chosenTunes, splitTuneBook } from "../tune-book";
import type { ParsedTune } from "../tune-record";
import { ADDRESS_START, readBytes } from "./bytes";
import { buildMidiFromSequence } from "./file";

export interface MidiOutputOptions extends AudioOptions, ParseOptions {
  /** A link when absent. */
  midiOutputType?: "encoded" | "binary" | "link";
  /** Only this tune of a book, counted from 0. */
  startingTune?: number;
  /** Name of the file behind the link. */
  fileName?: string;
  /** Further classes of the link's box. */
  downloadClass?: string;
  /** Text of the link; "%T" in it stands for the title. */
  downloadLabel?: string | ((tune: ParsedTune, tuneNumber: number) => string);
  /** HTML in front of and behind the link. */
  preTextDownload?: string;
  postTextDownload?: string;
}

type MidiOutput = string | Uint8Array;

/** From ABC text one output for each tune, from a parsed tune its own. */
export function getMidiFile(source: string, options?: MidiOutputOptions): MidiOutput[];
export function getMidiFile(source: ParsedTune, options?: MidiOutputOptions): MidiOutput;
export function getMidiFile(
  source: string | ParsedTune,
  options: MidiOutputOptions = {},
): MidiOutput | MidiOutput[] {
  if (typeof source !== "string") return outputOf(source, 0, options);
  const book = splitTuneBook(source);
  return chosenTunes(book, options.startingTune).map((index, tuneNumber) =>
    outputOf(parseTune(book, index, options), tuneNumber, options),
  );
}

function outputOf(tune: ParsedTune, tuneNumber: number, options: MidiOutputOptions): MidiOutput {
  const address = buildMidiFromSequence(tune, options);
  if (options.midiOutputType === "encoded") return address;
  if (options.midiOutputType === "binary") {
    return Uint8Array.from(readBytes(address.slice(ADDRESS_START.length)));
  }
  return downloadLink(address, tune, tuneNumber, options);
}

function downloadLink(
  address: string,
  tune: ParsedTune,
  tuneNumber: number,
  options: MidiOutputOptions,
): string {
  const { downloadClass, downloadLabel, preTextDownload = "", postTextDownload = "" } = options;
  const title = plainText(tune.metaText.title ?? "") || "Untitled";
  const classes = ["ravix-download-midi", `ravix-midi-${tuneNumber}`, downloadClass]
    .filter(Boolean)
    .join(" ");
  const label =
    typeof downloadLabel === "function"
      ? downloadLabel(tune, tuneNumber)
      : (downloadLabel?.replace("%T", () => title) ?? `Download MIDI for "${title}"`);
  const link = `<a download="${attribute(options.fileName ?? fileNameOf(title))}" href="${address}">${markupText(label)}</a>`;
  return `<div class="${attribute(classes)}">${preTextDownload}${link}${postTextDownload}</div>`;
}

const attribute = (text: string) => markupText(text).replaceAll('"', "&quot;");

function fileNameOf(title: string): string {
  const name = title.toLowerCase().replace(/['’]/g, "");
  return `${name.replace(/[^\p{L}\p{N}_]/gu, "_").replaceAll("__", "_")}.midi`;
}
