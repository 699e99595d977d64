/** The parts of a project that tell where its music was imported from. */
import { base64ToBytes, defineDocumentPart, storedBase64 } from "../library";
import { transport } from "../state/transport";
import { Velmora } from "../state/velmora";
import { audioAnalysis, checkedAnalysis } from "./audio/analysis";
import { checkedStoredMidi, midiOfStored, storedMidi } from "./midi/stored-midi";

// Defines project fields, each with functions that carry a value between the page's state and the
// stored project. Writing reads the state, and applying puts a stored value back into it. Where a
// default or a fallback stands in apply, a project without the field resets the state instead of
// keeping that of the project before. Fields with a check also have their stored value tested.
defineDocumentPart({
  field: "midi",
  kind: "music",
  write: () => (transport.midiSource ? storedMidi(transport.midiSource) : null),
  check: checkedStoredMidi,
  apply(stored) {
    transport.midiSource = midiOfStored(stored);
  },
});

defineDocumentPart({
  field: "sourceFormat",
  kind: "music",
  write: () => Velmora.sourceFormat,
  apply(format = "abc") {
    Velmora.sourceFormat = format;
  },
});

defineDocumentPart({
  field: "cleanupInfo",
  kind: "music",
  write: () => Velmora.cleanupInfo ?? null,
  apply(info) {
    Velmora.cleanupInfo = info ?? undefined;
  },
});

defineDocumentPart({
  field: "abcDetached",
  kind: "music",
  write: () => Velmora.abcDetached ?? false,
  apply(isDetached = false) {
    Velmora.abcDetached = isDetached;
  },
});

defineDocumentPart({
  field: "originalMidi",
  kind: "music",
  write: () => (Velmora.originalMidiBytes ? storedBase64(Velmora.originalMidiBytes) : null),
  check(stored) {
    // A broken string is refused by the decoding, and what is kept is encoded anew from the bytes.
    const bytes = stored ? base64ToBytes(stored) : undefined;
    return bytes ? storedBase64(bytes) : null;
  },
  apply(stored) {
    const { originalMidiBytes: present } = Velmora;
    // Undo mostly comes back to the same file.
    const isSame = present && storedBase64(present) === stored;
    // Keeping the present array spares a decoding; null and an empty string both end as undefined.
    Velmora.originalMidiBytes = isSame ? present : base64ToBytes(stored || undefined);
  },
});

defineDocumentPart({
  field: "audioAnalysis",
  kind: "music",
  write: () => audioAnalysis.held,
  check: checkedAnalysis,
  apply(analysis) {
    audioAnalysis.held = checkedAnalysis(analysis);
  },
});
