/** What the page calls a voice. Files, exports and programs get the name that the music has. */
import { trackName } from "../model/midi-model";
import type { Track } from "../model/model-types";
import { unnamedVoice } from "../model/voice-match";
import { tr } from "../platform";

/** A voice that nobody has named is called so in the user's language. */
export function shownVoiceName({ name, voiceId }: Pick<Track, "name" | "voiceId">): string {
  if (name === unnamedVoice(voiceId)) return tr("Voice {0}", voiceId);
  return name === trackName("", Number(voiceId) - 1) ? tr("Track {0}", voiceId) : name;
}
