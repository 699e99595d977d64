/** The tool `abc_import`: files of a client take the way of those that the user chooses. */
import { importMIDI, importXML, openAudio } from "../../import";
import { type FileChoice, importABC, importLibraryFile, importProjectFile } from "../../library";
import { appElement } from "../../platform";
import { ABCGM } from "../../sound";
import { chooseFile } from "../controls";
import { fault } from "../fault";
import type { RemoteContext, ToolArguments } from "../host";
import { fetchArtifact } from "../transfer";

/**
 * `run` may give back a promise or nothing; `importFile` awaits either.
 */
interface Format {
  /** For a file without a name. */
  name(type: string): string;
  run(file: File): unknown;
}

/**
 * These importers expect the change event of a file input, so the file is wrapped in an object of
 * that shape.
 */
const viaImporter = (name: Format["name"], read: (choice: FileChoice) => Promise<void>): Format => ({
  name,
  run: (file) => read({ target: { files: [file], value: "" } }),
});

/** Those with a dialog wait there for the client's word. */
const FORMATS = new Map<string, Format>([
  ["abc", viaImporter(() => "import.abc", importABC)],
  ["midi", viaImporter(() => "import.mid", importMIDI)],
  ["musicxml", viaImporter((type) => (type.includes("zip") ? "import.mxl" : "import.musicxml"), importXML)],
  ["project", viaImporter(() => "project.json", importProjectFile)],
  ["library", viaImporter(() => "library.json", importLibraryFile)],
  ["audio", { name: () => "audio.wav", run: chooseRecording }],
  ["sf2", { name: () => "bank.sf2", run: (file) => ABCGM.loadSF2(file) }],
]);

/**
 * The input is looked up only after `openAudio` has run. `chooseFile` then fires its events, and
 * the page's own listeners take over from there.
 */
function chooseRecording(file: File): void {
  openAudio();
  const input = appElement("m15-audio-file", "input");
  if (!input) throw fault("not_found", "Audio input not found");
  chooseFile(input, file);
}

/**
 * An unknown format is refused before anything is fetched.
 */
export async function importFile(
  { artifactId = "", format = "" }: ToolArguments,
  context: RemoteContext,
): Promise<unknown> {
  const importer = FORMATS.get(format);
  if (!importer) throw fault("invalid_argument", "Unknown format");
  const artifact = await fetchArtifact(artifactId);
  const { type } = artifact;
  // The name "import" counts as no name, and the file is made again under one that suits its
  // format. A MusicXML file whose type is `application/zip` becomes `import.mxl`; one with a real
  // name passes unchanged.
  const file = artifact.name === "import" ? new File([artifact], importer.name(type), { type }) : artifact;
  const result = await importer.run(file);
  if (format === "sf2") return result;
  // For audio only the choosing is done by now, so no state is sent that might suggest more.
  return format === "audio" ? { dispatched: true } : { dispatched: true, state: context.state() };
}
