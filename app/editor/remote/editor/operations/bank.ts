/** Operations on the sound bank, and on tracker modules as files. */
import { ABCMODCore, ABCMODNative, ABCXM } from "../../../export";
import { ABCGM } from "../../../sound";
import { SF2Bank } from "../../../sound/bank/index";
import { operation } from "../../host";
import { boolean, bounded, choice, shape, text, type ValueOf } from "../../schema";
import { fetchArtifact } from "../../transfer";

const midiNumber = bounded("integer", 0, 127);
/**
 * Only the pitch is required. The program and velocity that a client leaves out are filled in by
 * inspectNote.
 */
const note = shape(
  {
    pitch: midiNumber,
    program: midiNumber,
    velocity: bounded("number", 0, 1),
    duration: bounded("number", 0.001, 120),
    isDrums: boolean,
  },
  ["pitch"],
);

async function load(artifactId: string): Promise<object> {
  const file = await fetchArtifact(artifactId);
  // Awaited before inspect, so the answer describes the bank that has just been loaded.
  await ABCGM.loadSF2(file);
  return ABCGM.inspect();
}

/** The samples that sound a note, and how tracker modules shape its volume. */
async function inspectNote(request: ValueOf<typeof note>): Promise<object> {
  // The defaults, program 0 and velocity 0.8, serve the search only. The request goes back just as
  // it was given.
  const { pitch, program = 0, velocity = 0.8, isDrums } = request;
  // Several regions can sound one note. Each is returned under plainer names, without its
  // modulators and cache key, and with the envelope worked out for this pitch.
  const regions = SF2Bank.regions(await ABCGM.ready(), program, pitch, velocity, isDrums);
  return {
    bank: ABCGM.inspect(),
    request,
    regions: regions.map(({ g: generators, mods, cacheKey, correction, ...region }) => ({
      ...region,
      generators,
      envelope: ABCMODNative.envelope(generators, pitch),
    })),
  };
}

async function validateModule({ format, artifactId }: { format: "xm" | "mod"; artifactId: string }) {
  const bytes = await (await fetchArtifact(artifactId)).arrayBuffer();
  // The schema lets through only "xm" and "mod", so whatever isn't the first is the second.
  return format === "xm" ? ABCXM.validate(bytes) : ABCMODCore.validate(bytes);
}

/**
 * For operations that only look; bank.load goes without it, as it replaces the bank.
 */
const readOnly = { readOnly: true };

export const bankOperations = [
  operation("bank.load", shape({ artifactId: text }, ["artifactId"]), ({ artifactId }) => load(artifactId)),
  operation("bank.inspectNote", note, inspectNote, readOnly),
  operation(
    "modules.validate",
    shape({ format: choice("xm", "mod"), artifactId: text }, ["format", "artifactId"]),
    validateModule,
    readOnly,
  ),
];
