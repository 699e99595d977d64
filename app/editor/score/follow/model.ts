/** What score follow knows of the music: the voices of the current tune, the followed one, and when it sounds. */

import { getABCModel, knownABCModel, musiciansOf, playbackScale, selectedModel } from "../../editing";
import { measured } from "../../measured";
import { leadingVoice } from "../../model/leading-voice";
import type { MusicModel } from "../../model/model-types";
import type { Musician } from "../../model/voice-match";
import type { TunesNumbered } from "../../platform";
import { documentState, type OpenDocument } from "../../state/document";
import { type FollowVoice, followState } from "../../state/follow";
import { scoreLayoutState } from "../../state/score-layout";
import { transport } from "../../state/transport";
import { Velmora } from "../../state/velmora";
import { setFollowStatus, updateFollowControls } from "./controls";
import { hidePlaybackCursor } from "./cursor";
import { clearCurrentMarkers } from "./paint";
import { checkedFollowSettings, renumberedVoices } from "./settings";
import { followVoicesOf, placeFollowEvents } from "./timeline";

/** Takes over what a project has saved; throws when it isn't valid. */
export function restoreFollowSettings(input: unknown): void {
  const { locked, enabled, voices } = checkedFollowSettings(input);
  followState.prefs = { locked, voices };
  followState.playbackSyncEnabled = enabled;
  invalidateFollowModel();
  updateFollowControls();
}

/** Each tune keeps its followed voice. */
export function followTuneVoices({ numberOf }: TunesNumbered): void {
  const { prefs } = followState;
  prefs.voices = renumberedVoices(prefs.voices, numberOf);
  if (followed) followed = { ...followed, tune: numberOf(followed.tune) ?? -1 };
}

/** The text has changed: nothing that was known of it holds. */
export function invalidateFollowModel(): void {
  Object.assign(followState, {
    model: undefined,
    voices: [],
    voice: undefined,
    timeModel: undefined,
    timelineKey: undefined,
    playbackMap: [],
  });
  repaintFollow();
  followState.revision += 1;
  clearCurrentMarkers();
  hidePlaybackCursor();
}

/** The next paint starts afresh. */
export function repaintFollow(): void {
  followState.lastIndex = -2;
  followState.revealNeeded = true;
  followState.geometryDirty = true;
}

/** Brings the voices up to date with the current tune; false when there are none. */
export function refreshFollowDocument(allowParse = true): boolean {
  if (!documentState.editor) return false;
  const model = followedModel(allowParse);
  if (!model) return false;
  if (model !== followState.model) {
    const voices = followVoicesOf(model);
    Object.assign(followState, { model, voices, voice: chooseVoice(voices, model), timeModel: undefined });
    followState.timelineKey = undefined;
    followState.revision += 1;
    repaintFollow();
  }
  updateFollowControls();
  return true;
}

function followedModel(allowParse: boolean): MusicModel | undefined {
  const known = knownABCModel();
  if (known) return known;
  if (!allowParse) {
    setFollowStatus("No mapped ABC");
    return undefined;
  }
  try {
    return getABCModel();
  } catch {
    // Whoever draws the score tells what is wrong with the text.
    invalidateFollowModel();
    setFollowStatus("ABC unavailable");
    updateFollowControls();
    return undefined;
  }
}

/** Whose voice the musician has chosen. Projects know it by a key, which changes with the text. */
let followed: Followed | undefined;

interface Followed {
  readonly document: OpenDocument;
  readonly tune: number;
  readonly key: string;
  readonly musician: Musician | undefined;
}

/** Where somebody has chosen a voice it is that one, whatever it is called now. */
function chooseVoice(voices: readonly FollowVoice[], model: MusicModel): FollowVoice | undefined {
  const { tuneIndex: tune } = Velmora;
  const saved = followState.prefs.voices[tune];
  const players = musiciansOf(model);
  const isKnown =
    followed?.document === documentState.openDocument && followed.tune === tune && followed.key === saved;
  const chosen = voices.find(({ key }, place) =>
    isKnown ? players[place]?.[0] === followed?.musician : key === saved,
  );
  if (chosen) keepChosen(chosen, model);
  const leading = leadingVoice(model.tracks);
  return chosen ?? voices.find(({ track }) => track === leading);
}

export function keepChosen({ key, track }: FollowVoice, model: MusicModel): void {
  const { tuneIndex: tune } = Velmora;
  followState.prefs.voices[tune] = key;
  const [musician] = musiciansOf(model)[track.index] ?? [];
  followed = { document: documentState.openDocument, tune, key, musician };
}

/** Maps the followed voice to the time axis of `model`, which plays or is about to. */
export function prepareFollowForPlayback(model: MusicModel): void {
  buildPlaybackMap(model);
}

/** Without a model, of the one that plays or would play. */
export const buildPlaybackMap = measured("follow", "buildPlaybackMap", (given?: MusicModel): void => {
  if (!followState.playbackSyncEnabled) {
    followState.playbackMap = [];
    setFollowStatus("Sync off");
    return;
  }
  // Reading the text takes too long while a sound is due.
  const mayParse = !followState.model && !transport.isPlaying && !transport.transportPreparing;
  const isReady = refreshFollowDocument(mayParse);
  const { voice, model: written, revision } = followState;
  if (!isReady || !voice || !written) {
    followState.playbackMap = [];
    return;
  }
  const model = given ?? transport.midiSynth?.model ?? selectedModel();
  const isMidi = model.source === "midi";
  if (isMidi && Velmora.abcDetached) {
    followState.playbackMap = [];
    setFollowStatus("ABC changed — use ABC audio");
    return;
  }
  const scale = playbackScale(model);
  const swing = scoreLayoutState.renderOptions.swing || 50;
  const key = JSON.stringify([revision, voice.key, scale, swing]);
  const isKnown = followState.timeModel === model && followState.timelineKey === key;
  if (!isKnown || followState.playbackMap.length === 0) {
    followState.playbackMap = placeFollowEvents(voice.events, written.measures, { model, scale, swing });
    setFollowStatus(isMidi ? "MIDI → ABC" : "ABC");
  }
  followState.timeModel = model;
  followState.timelineKey = key;
  followState.lastIndex = -2;
  followState.revealNeeded = true;
});
