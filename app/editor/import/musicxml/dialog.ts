/** A MusicXML file on its way into the editor: read, shown with what the conversion leaves out, then loaded as ABC. */
import { confirmDiscard, confirmForDocument, musicalError } from "../../editing";
import { type FileChoice, loadDocument, storedBase64, takeFile } from "../../library";
import { buildABCModel } from "../../model/from-abc/build-abc-model";
import { LIMITS } from "../../model/limits";
import type { Diagnostic } from "../../model/model-types";
import { serializeModelToABC } from "../../model/writer/serialize";
import { type XmlDocument, type XmlNode, xmlDesc } from "../../model/xml";
import {
  appElement,
  closeModal,
  el,
  errorMessage,
  logDetails,
  openModal,
  Refusal,
  showDiagnostics,
  tr,
} from "../../platform";
import type { ImportedFile } from "../../state/document";
import { imports } from "../../state/imports";
import { Velmora } from "../../state/velmora";
import { cleanupImportedABC } from "../cleanup/clean-abc";
import { reportImportCleanup } from "../cleanup/command";
import { parseMusicXML } from "./document";
import { musicXMLToModel } from "./model";
import { scoreText } from "./mxl";

/** What the conversion does and leaves out is told in English, whatever runs the other way around it. */
const ENGLISH = { lang: "en", dir: "ltr" };
/**
 * Cut from the file's name when that has to serve as title: "song.musicxml" gives "song".
 */
const EXTENSION = /\.(?:xml|musicxml|mxl)$/i;

/** Never fails: what is wrong with the file goes to the log, and the file that waited before goes on waiting. */
export async function importXML(choice: FileChoice): Promise<void> {
  const file = takeFile(choice);
  if (!file) return;
  try {
    // Tested before the bytes are loaded into memory. `parseMusicXML` measures the text once more,
    // because a compressed file can be small and its score large.
    if (file.size > LIMITS.importLimit) throw new Refusal("MusicXML file exceeds 32 MiB");
    const bytes = new Uint8Array(await file.arrayBuffer());
    const document = parseMusicXML(await scoreText(bytes));
    const title = titleOf(document.documentElement) || file.name.replace(EXTENSION, "");
    // A trial run: only the diagnostics are kept. The conversion is repeated on confirmation, when
    // the user may have edited the title.
    const { diagnostics } = musicXMLToModel(document, title);

    // Nothing is stored until reading and the trial conversion have succeeded. Moving this up
    // would let a broken file displace the one that waits.
    imports.pendingXML = document;
    Velmora.pendingXMLAsset = originalFile(file.name, bytes);
    Velmora.xmlDiagnostics = diagnostics;
    fillDialog(title, diagnostics);
    openModal("m-xml");
  } catch (error) {
    musicalError(`MusicXML import: ${errorMessage(error)}`);
  }
}

function fillDialog(title: string, diagnostics: readonly Diagnostic[]): void {
  const field = appElement("xml-title", "input");
  if (field) field.value = title;
  const about = `Title: ${title}. Pitched voices, backup/forward, ties, rational durations, basic lyrics and signature changes are converted. Unsupported elements are listed before confirmation.`;
  const lost = diagnostics.map(({ message }) => message).join("\n");
  // The content is replaced as a whole, so that no limitations of an earlier file remain. Without
  // diagnostics the second block is left out.
  appElement("xml-info")?.replaceChildren(
    el("p", { ...ENGLISH, "data-user-text": "" }, about),
    ...(lost ? [el("pre", { ...ENGLISH, class: "diagnostic-line" }, lost)] : []),
  );
}

/**
 * The work's title wins over the movement's, and an empty one is passed over. A line break with
 * the space around it becomes one space, so "Suite", a break and "No. 1" give "Suite No. 1".
 */
function titleOf(score: XmlNode): string | undefined {
  const titles = ["work-title", "movement-title"].map((name) => xmlDesc(score, name)[0]?.textContent);
  // The dialog has one line for it.
  return titles.find(Boolean)?.replace(/\s*\n\s*/g, " ");
}

/**
 * The media type depends on the name alone: a name ending in .mxl gets the type of the compressed
 * form, any other the same type with "+xml".
 */
function originalFile(name: string, bytes: Uint8Array): ImportedFile {
  const suffix = /\.mxl$/i.test(name) ? "" : "+xml";
  return { name, type: `application/vnd.recordare.musicxml${suffix}`, data: storedBase64(bytes) };
}

/**
 * Besides returning the text, this replaces the shared diagnostics with those of this conversion.
 * `confirmXML` relies on that and must read them afterwards.
 */
export function musicXMLToABC(document: XmlDocument, title: string): string {
  const model = musicXMLToModel(document, title);
  Velmora.xmlDiagnostics = model.diagnostics;
  return serializeModelToABC(model, {
    title,
    composer: model.composer,
    key: model.tracks[0]?.key ?? "C",
    sourceLabel: "MusicXML transcription; original retained with this project.",
  });
}

/** True when the score in the dialog has become the open project. Until it is loaded, nothing changes. */
export async function confirmXML(): Promise<boolean> {
  // Both are taken before the first question, so that text and original come from the same file
  // even if another is chosen meanwhile.
  const { pendingXML: document } = imports;
  const { pendingXMLAsset: originalAsset } = Velmora;
  if (!document) return false;
  try {
    const title = appElement("xml-title", "input")?.value.trim() || "MusicXML";
    const text = musicXMLToABC(document, title);
    // Session and revision are remembered here to tell later whether the project was changed or
    // exchanged while the questions stood open.
    const { xmlDiagnostics: diagnostics = [], session, revision } = Velmora;
    // Built before anything is asked: if the text can't be turned into a model, the user hears of
    // it without first having agreed to discard work.
    const model = buildABCModel(text, 0);
    // The second question is only asked when the first was answered with yes. A refusal leaves the
    // file waiting, and the dialog can be confirmed again.
    if (!(await confirmDiscard()) || !(await acceptsLimits(diagnostics.length))) return false;
    // The answers may have taken time.
    const isSame = Velmora.session === session && Velmora.revision === revision;
    // Consent was given for one score and one state of the project. If either has changed, the
    // answer no longer applies and nothing is loaded.
    if (imports.pendingXML !== document || !isSame) return false;

    const cleaned = cleanupImportedABC(text);
    const { abc, removed, retained } = cleaned;
    const cleanupInfo = { removed, retained };
    // The prepared model must belong to the very text that is loaded: the cleanup's model if it
    // changed something, otherwise the one built from the unchanged text.
    loadDocument(
      { abc, cleanupInfo, annos: [], sourceFormat: "musicxml", originalAsset: originalAsset ?? null },
      undefined,
      { clean: false, preparedABC: cleaned.changed ? cleaned.model : model },
    );
    reportImportCleanup(cleanupInfo);
    closeModal("m-xml");
    // Released only after loading, so that a failure before this point leaves the score ready for
    // another attempt. Afterwards a second confirmation finds nothing and returns false.
    imports.pendingXML = undefined;
    Velmora.pendingXMLAsset = undefined;
    if (diagnostics.length > 0) showDiagnostics(diagnostics);
    logDetails("MusicXML converted; original asset retained.", "ok");
    return true;
  } catch (error) {
    return musicalError(`MusicXML conversion: ${errorMessage(error)}`);
  }
}

/**
 * A conversion without diagnostics needs no consent and passes without a question.
 */
async function acceptsLimits(count: number): Promise<boolean> {
  if (count === 0) return true;
  return confirmForDocument(
    tr(
      "The conversion has {0} documented limitation(s), shown in the import dialog. Continue and retain the original file in the project?",
      count,
    ),
  );
}
