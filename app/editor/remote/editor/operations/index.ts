/** All that clients can have done in the editor. */
import type { Operation } from "../../host";
import { annotationOperations } from "./annotations";
import { bankOperations } from "./bank";
import { libraryOperations } from "./library";
import { musicOperations } from "./music";
import { noteOperations } from "./notes";
import { playbackOperations } from "./playback";
import { sourceOperations } from "./source";
import { workspaceOperations } from "./workspace";

/** In the order in which clients see them. */
const NAMES = `
  source.replace source.patch source.selection project.open project.new project.tune history.undo
  history.redo source.cleanup notes.edit notes.select notes.copy notes.cut notes.paste notes.transpose
  voice.add voice.delete voice.program annotations.replace annotations.upsert annotations.delete
  annotations.auto transport.play transport.pause transport.stop transport.seek transport.source
  transport.tempo transport.panic transport.reset loop.set loop.clear loop.enabled loop.play mix.set
  sound.set sound.restore sound.prepare ornaments.set yue2.prepare workspace.resetLayout
  score.notation workspace.layout workspace.language workspace.theme workspace.zoom workspace.view
  workspace.detach workspace.dock workspace.dockAll workspace.exitFullscreen workspace.fullscreen
  workspace.economy score.options score.follow tracker.set tracker.audition tracker.note midi.connect
  midi.disconnect midi.panic microphone.start microphone.stop audio.analyze audio.apply audio.cancel
  midi.cancelImport midi.confirmImport xml.confirmImport library.list library.open library.save
  library.rename library.duplicate library.delete startup.run startup.cancel startup.console
  performance.start performance.stop performance.reset lyrics.save lyrics.addVerse lyrics.template
  harmony.apply source.fields source.field source.share music.analyze music.convertTime
  music.writtenSlots annotations.duplicate annotations.select annotations.center lyrics.read
  lyrics.set pianoroll.zoom pianoroll.resetZoom pianoroll.selectVoice pianoroll.scroll
  pianoroll.follow pianoroll.legend transport.metronome sound.audition bank.load bank.inspectNote
  recovery.save recovery.clear recovery.restore modules.validate midi.importState audio.analysis
  audio.close help.open
`
  .trim()
  .split(/\s+/);

/**
 * The order of these lists doesn't matter to clients, since the map below is sorted by NAMES. A
 * new group of operations has to be added here to be reachable, and its names belong in NAMES as
 * well.
 */
const defined: readonly Operation[] = [
  ...sourceOperations,
  ...noteOperations,
  ...annotationOperations,
  ...musicOperations,
  ...playbackOperations,
  ...bankOperations,
  ...workspaceOperations,
  ...libraryOperations,
];

/**
 * A Map keeps the order in which entries go in, so going through it gives the order of NAMES:
 * source.replace is at 0 and source.patch at 1, and 0 - 1 puts the former first. An operation that
 * NAMES lacks gets -1 and so comes before all the listed ones, while a name there without an
 * operation adds nothing. If two operations shared a name, the later would replace the earlier.
 */
export const operations: ReadonlyMap<string, Operation> = new Map(
  defined
    .toSorted((one, other) => NAMES.indexOf(one.name) - NAMES.indexOf(other.name))
    .map((operation) => [operation.name, operation]),
);
