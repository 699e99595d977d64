/** The parts of a project that belong to the code pane, the score view and the sound. */

import {
  chooseTempo,
  documentText,
  getKeyNameSafe,
  knownABCModel,
  replaceText,
  restoreMixer,
  storedMixer,
} from "../../editing";
import { Refusal } from "../../languages/refusal";
import { checkedNumber, isRecord } from "../../model/checks";
import { tuneSource, validateTextSize } from "../../model/tune-source";
import {
  checkedFollowSettings,
  followProjectSettings,
  replaceAnnotations,
  restoreFollowSettings,
  validateAnnotations,
} from "../../score";
import { ABCLoop, updateSrcBadge } from "../../sound";
import { annotations } from "../../state/annotations";
import type { ImportedFile } from "../../state/document";
import { checkedRenderOptions } from "../../state/render-options";
import { scoreLayoutState } from "../../state/score-layout";
import { transport, type VoiceState } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { checkedBase64 } from "./base64";
import { defineDocumentPart } from "./parts";
import { projectTitle } from "./tune-info";

/**
 * The bound is inclusive: 10000 passes the check and 10001 is refused. It says nothing of how many
 * tunes the book has; `apply` sees to that.
 */
const HIGHEST_TUNE = 10_000;

// The place of a part in the order comes from the list of fields, not from the order of the calls
// here. The text comes first there, so parts that read `documentText()` when they are applied find
// the new one.
defineDocumentPart({
  field: "abc",
  kind: "music",
  write: documentText,
  check(stored) {
    validateTextSize(stored);
    return stored;
  },
  apply: (text = "") => replaceText(text, "load"),
});

// Without `apply` a stored title is never put back: each write reads it from the text again. The
// key below works the same way.
defineDocumentPart({
  field: "title",
  kind: "view",
  write: projectTitle,
  check: textOrNothing,
});

defineDocumentPart({
  field: "key",
  kind: "view",
  // Asking for the key can build a model, so it is asked for only when there already is one.
  write: () => (knownABCModel() ? getKeyNameSafe() : ""),
  check: textOrNothing,
});

defineDocumentPart({
  field: "annos",
  kind: "music",
  // This is the list itself, not a copy. `takeOver` compares it by reference and skips marks that
  // both states share, so a change inside the list would also reach the snapshots that hold it.
  write: () => annotations.annos,
  // A mark that hangs on a note is placed anew at every drawing.
  identity: (marks = []) => marks.map((mark) => (mark.anchor ? { ...mark, x: 0, y: 0 } : mark)),
  check: validateAnnotations,
  // A project without marks gives undefined, which never counts as shared, so the marks of the
  // former document are cleared.
  apply: (marks = []) => replaceAnnotations(marks),
});

defineDocumentPart({
  field: "playbackSource",
  kind: "view",
  write: () => transport.playbackSource,
  // The second argument is the whole project as it came in. "midi" without any `midi` data becomes
  // "abc", and so does every unknown value; nothing is refused here.
  check: (stored, { midi }) => (stored === "midi" && midi ? "midi" : "abc"),
  apply: (source = "abc") => updateSrcBadge(source),
});

defineDocumentPart({
  field: "tuneIndex",
  kind: "view",
  write: () => Velmora.tuneIndex,
  // Null and undefined lead to tune 0 in `apply`, while 1.5 or -1 throws.
  check(stored) {
    if (stored === undefined || stored === null) return undefined;
    if (typeof stored === "number" && Number.isInteger(stored) && stored >= 0 && stored <= HIGHEST_TUNE) {
      return stored;
    }
    throw new Refusal("Invalid active tune");
  },
  // Needs the new text in place. With a book of two tunes, a stored 7 ends as 1.
  apply(index = 0) {
    // The book may have fewer tunes than the file says.
    Velmora.tuneIndex = tuneSource(documentText(), index).index;
  },
});

defineDocumentPart({
  field: "follow",
  kind: "view",
  write: followProjectSettings,
  check: checkedFollowSettings,
  apply: restoreFollowSettings,
});

defineDocumentPart({
  field: "originalAsset",
  kind: "music",
  // Null is written to the file, where undefined would leave the field out. It also equals the
  // null of another state without a file, so `apply` is skipped between the two.
  write: () => Velmora.originalAsset ?? null,
  check: checkedFile,
  apply(file) {
    Velmora.originalAsset = file ?? undefined;
  },
});

defineDocumentPart({
  field: "voiceStates",
  kind: "setting",
  write: storedMixer,
  // A voice that was put back to full level is as one that was never touched.
  identity: (mix = {}) => Object.fromEntries(Object.entries(mix).filter(([, state]) => !isUntouched(state))),
  check: checkedMix,
  apply: restoreMixer,
});

defineDocumentPart({
  field: "renderOptions",
  kind: "setting",
  write: () => scoreLayoutState.renderOptions,
  check: (stored) => (stored ? checkedRenderOptions(stored) : undefined),
  // Undefined arrives here when nothing was stored, and has to go through the check too, which
  // turns it into options.
  apply(options) {
    scoreLayoutState.renderOptions = checkedRenderOptions(options);
  },
});

// The page holds undefined for "no override" and the file holds null, so `write` and `apply`
// convert between them. It waits for the new music, since it is applied after `invalidateMusic`.
defineDocumentPart({
  field: "tempoOverride",
  kind: "setting",
  write: () => Velmora.tempoOverride ?? null,
  check: (stored) =>
    stored === undefined || stored === null ? null : checkedNumber(stored, 1, 10_000, "Tempo override"),
  apply: (tempo) => chooseTempo(tempo ?? undefined),
  needsMusic: true,
});

// Each snapshot takes the time anew. As a "view" it never makes two states differ, and a loaded
// value is dropped.
defineDocumentPart({ field: "updatedAt", kind: "view", write: Date.now });

// Comes after the tempo, as the last part to be applied. A passage with both ends counts with all
// its fields, so another `count` alone is a change of setting.
defineDocumentPart({
  field: "playbackLoop",
  kind: "setting",
  write: ABCLoop.snapshot,
  // A half is no passage yet, and belongs to whatever tune is shown.
  identity: (loop) => (isPassage(loop) ? loop : undefined),
  apply: ABCLoop.restore,
  needsMusic: true,
});

/**
 * Another type is dropped instead of refused, since title and key are worked out again anyway.
 */
function textOrNothing(stored: unknown): string | undefined {
  return typeof stored === "string" ? stored : undefined;
}

/**
 * Builds a new object, so further fields of the stored one are lost. A missing type becomes an
 * empty text; the data stays Base64 and is only checked.
 */
function checkedFile(stored: unknown): ImportedFile | null {
  if (!stored) return null;
  if (!isRecord(stored) || typeof stored.name !== "string" || typeof stored.data !== "string") {
    throw new Refusal("Invalid original asset");
  }
  const { name, type, data } = stored;
  return { name, type: typeof type === "string" ? type : "", data: checkedBase64(data) };
}

/**
 * Keys are one to four digits, so "12345" throws, and so does "__proto__", which would set the
 * prototype of `mix` instead of an entry. Missing values are filled in: `{ muted: 1 }` becomes
 * volume 100, muted, not solo.
 */
function checkedMix(stored: unknown): Record<string, VoiceState> {
  if (!stored) return {};
  if (!isRecord(stored)) throw new Refusal("Invalid mixer");
  const mix: Record<string, VoiceState> = {};
  for (const [track, state] of Object.entries(stored)) {
    if (!/^\d{1,4}$/.test(track) || !isRecord(state)) throw new Refusal("Invalid mixer");
    const vol = checkedNumber(state.vol ?? 100, 0, 100, "Track volume");
    mix[track] = { vol, muted: Boolean(state.muted), solo: Boolean(state.solo) };
  }
  return mix;
}

const isUntouched = ({ vol, muted, solo }: VoiceState) => vol === 100 && !muted && !solo;

/**
 * Only the types of the two ends are looked at, not their order.
 */
const isPassage = (loop: unknown) =>
  isRecord(loop) && typeof loop.startBeat === "number" && typeof loop.endBeat === "number";
