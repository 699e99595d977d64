/** Tables of the technical reference, made from what the program itself reads. */
import { LONGEST_MOD_MIX, LONGEST_XM } from "../../../export";
import { LONGEST_RECORDING } from "../../../import";
import { specs as lessonOptions } from "../../../lesson/core/index";
import { LONGEST_LINK, MOST_JSON_BYTES } from "../../../library";
import { LIMITS } from "../../../model/limits";
import { operations } from "../../../remote/editor/operations/index";
import { LONGEST_RENDERING } from "../../../sound";
import { SF2Bank } from "../../../sound/bank/index";
import { ABCLaunchCore, ABCStartupDescriptions } from "../../../startup";
import { code, escaped, table } from "./markup";

/**
 * Built once when the module loads. An option without listed values shows its kind instead, so the
 * second column still says what is accepted. The description prefers the separate English text for
 * that name and falls back to the one in the spec only when that is null or undefined; an empty
 * description would be kept.
 */
export const startupOptionTable = table(
  ["Option", "Values", "What it does"],
  ABCLaunchCore.specs.map(({ name, kind, values, en }) => [
    code(name),
    code(values || kind),
    escaped(ABCStartupDescriptions.en[name] ?? en),
  ]),
);

/**
 * Unlike the translated lesson chapter, this table falls back to the kind where values is empty,
 * and shows names, values and defaults without a description.
 */
export const lessonOptionTable = table(
  ["Parameter", "Values", "At first"],
  lessonOptions.map(({ name, kind, values, default: standard }) => [
    code(name),
    code(values || kind),
    code(String(standard)),
  ]),
);

/**
 * The names are spread into an array first because keys() yields an iterator. Only the names are
 * used, so the list follows the registered operations without being edited.
 */
export const operationList = `<ul class="names">${[...operations.keys()]
  .map((name) => `<li>${code(name)}</li>`)
  .join("")}</ul>`;

/**
 * The locale is fixed so that the separator is a comma on every machine and the replacement finds
 * it. The no-break space then keeps the number on one line: 1234567 appears as 1 234 567.
 */
const count = (amount: number) => amount.toLocaleString("en").replaceAll(",", "\u00a0");
/**
 * Divides by 1048576 and does not round: 33554432 gives 32 MiB and 1572864 gives 1.5 MiB, but a
 * limit that is no neat fraction of a mebibyte would show a long decimal.
 */
const size = (bytes: number) => `${bytes / 2 ** 20} MiB`;
/**
 * Minutes are not carried into hours, and fractions of a second are dropped: 605 gives 10:05 min,
 * 3661 gives 61:01 min and 89.9 gives 1:29 min. The padding keeps five seconds from reading as
 * fifty.
 */
const time = (seconds: number) =>
  `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, "0")} min`;

/**
 * The amounts come from the constants of the modules concerned, so a changed limit reaches the
 * page by itself, while the labels are written here. Each row pairs a plain label with an amount
 * that is already formatted; the final map turns both into markup, as table() requires. The
 * defaults in its parameter satisfy the type checker, which sees arrays of unknown length; every
 * row listed has both parts.
 */
export const limitTable = table(
  [],
  [
    ["Characters of ABC text", count(LIMITS.parseLimit)],
    ["Notes of a tune, repeats included", count(LIMITS.maxNotes)],
    ["File to import", size(LIMITS.importLimit)],
    ["Recording for a local melody draft", time(LONGEST_RECORDING)],
    ["SoundFont 2 bank", size(SF2Bank.MAX_BANK_BYTES)],
    ["Project or library file", size(MOST_JSON_BYTES)],
    ["Characters of a sharing link", count(LONGEST_LINK)],
    ["Playback", time(LIMITS.maxAudioSeconds)],
    ["WAV audio", time(LONGEST_RENDERING)],
    ["MOD module with a rendered stereo mix", time(LONGEST_MOD_MIX)],
    ["XM module", time(LONGEST_XM)],
  ].map(([what = "", most = ""]) => [escaped(what), code(most)]),
);
