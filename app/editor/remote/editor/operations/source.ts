/** Operations on the ABC text, the open project and its history. */
import { commitSourceTransaction, confirmDiscard, documentText, loadTemplate } from "../../../editing";
import { cleanCurrentEmptyVoices } from "../../../import";
import { loadDocument, redoProject, shareLink, undoProject, validateProject } from "../../../library";
import { buildABCModel } from "../../../model/from-abc/build-abc-model";
import { TEMPLATES } from "../../../model/templates";
import { applyTextPatches, type TextPatch } from "../../../model/text-patches";
import { fieldPatch, sourceFields, tuneSource, validateABCText } from "../../../model/tune-source";
import { runCommand } from "../../../platform";
import { shownTuneIn } from "../../../score";
import { documentState } from "../../../state/document";
import { fault } from "../../fault";
import { nothingDone, operation, type RemoteContext } from "../../host";
import { bounded, integer, listOf, object, shape, text } from "../../schema";

/**
 * Exported because lyrics.set gives the same answer when its write leaves the text unchanged.
 */
export const SAME_TEXT = "The text says this already, so there is no new step to undo";

/**
 * The last line is one full measure of silence: z4 at a unit length of 1/4 fills the 4/4 meter.
 */
const BLANK = ["X:1", "T:Untitled", "M:4/4", "L:1/4", "Q:1/4=120", "K:C", "z4|"].join("\n");

/**
 * Text edits from source.replace, source.patch and source.field all end here, so they share one
 * validation, one preview and one way to commit.
 */
function replaceSource(abc: string, { preview }: RemoteContext): object | undefined {
  // The result isn't used, so a refusal can only come as a throw, and it has to come before the
  // model is built.
  validateABCText(abc);
  // Built once for the tune that is shown, then used for the preview's report or handed to the
  // commit, which spares a second parse.
  const model = buildABCModel(abc, shownTuneIn(abc));
  // The preview answers before the comparison below, so text equal to the current one still gets
  // its note count and diagnostics.
  if (preview) return { valid: true, notes: model.notes.length, diagnostics: model.diagnostics };
  // Committing equal text would add an undo step that changes nothing.
  if (abc === documentText()) return nothingDone(SAME_TEXT);
  commitSourceTransaction(abc, "MCP source edit", undefined, { isFreeText: true }, model);
  return undefined;
}

function patchSource(patches: readonly TextPatch[], context: RemoteContext): object | undefined {
  const abc = documentText();
  // The offsets of all patches are checked against the text as it is before any of them is
  // applied. An equal start and end inserts without removing: in a text of 100 characters, 100 and
  // 100 append at the end.
  if (patches.some(({ start, end }) => start < 0 || end < start || end > abc.length)) {
    throw fault("invalid_argument", `A patch needs 0 ≤ start ≤ end ≤ ${abc.length}, the length of the text`);
  }
  return replaceSource(applyTextPatches(abc, patches), context);
}

function select({ start, end }: { start: number; end: number }): void {
  const { editor } = documentState;
  // Start may lie after end, so the larger of the two is compared with the length. Start 10 and
  // end 4 select backwards, with the anchor at 10 and the cursor at 4. A missing editor gives the
  // same fault.
  if (!editor || Math.max(start, end) > documentText().length) {
    throw fault("invalid_argument", "Selection exceeds source");
  }
  editor.select([{ anchor: editor.position(start), head: editor.position(end) }]);
}

function setField(
  { tag, value, occurrence = 0 }: { tag: string; value: string; occurrence?: number },
  context: RemoteContext,
): object | undefined {
  // A line break in the value would end the field and turn the rest into lines of their own.
  if (!/^[A-Za-z]$/.test(tag) || /[\r\n]/.test(value)) {
    throw fault("invalid_argument", "A field tag and a single-line value are required");
  }
  // The occurrence counts from 0 among the fields with this exact tag, upper and lower case being
  // different. With three K fields, occurrence 1 is the second.
  const field = sourceFields(documentText()).filter((known) => known.tag === tag)[occurrence];
  if (!field) throw fault("not_found", "Use source.patch to insert a missing field");
  // An inline field stands in brackets within the music, where a closing bracket would end it
  // early and a percent sign would start a comment. Fields on their own line may hold both.
  if (field.inline && /[%\]]/.test(value)) {
    throw fault(
      "invalid_argument",
      "A field inside the music can't hold a percent sign or a closing bracket",
    );
  }
  // Going through patchSource gives the change the same checks and the same answer for unchanged
  // text as any other edit.
  return patchSource([fieldPatch(field, value)], context);
}

async function openProject(input: object, { preview }: RemoteContext) {
  const project = validateProject(input);
  // Checked ahead of the preview's answer, so a preview also finds a tune index that the project's
  // text doesn't have.
  requireTune(project.abc, project.tuneIndex);
  if (preview) return { valid: true };
  // The project was validated above, so the load is told to skip that. If the user declines to
  // discard, false is returned and nothing is loaded.
  return (await confirmDiscard()) && loadDocument(project, undefined, { skipValidation: true });
}

async function newProject(template: string | undefined, { preview }: RemoteContext) {
  if (preview) return { valid: true };
  // Only a missing template means the blank tune. A template that can't be loaded is answered with
  // the names there are.
  if (template !== undefined) {
    const names = Object.keys(TEMPLATES).join(", ");
    return (await loadTemplate(template)) || nothingDone(`Unknown template; there are ${names}`);
  }
  return (await confirmDiscard()) && loadDocument({ abc: BLANK, annos: [] });
}

export function requireTune(abc: string, index = 0): void {
  // Indexes count from 0, so a book of three tunes accepts 0, 1 and 2. With the default index,
  // only a book without tunes is refused.
  if (index >= tuneSource(abc).book.tunes.length) throw fault("invalid_argument", "Tune does not exist");
}

function selectTune(index: number): void {
  // The command is run only for a tune that the current text has, as the schema can't know how
  // many there are.
  requireTune(documentText(), index);
  runCommand("selectTune", index);
}

/**
 * Cleanup, undo and redo return a false value when they had nothing to do; the handlers turn that
 * into an answer with the reason.
 */
export const sourceOperations = [
  operation(
    "source.replace",
    shape({ text }, ["text"]),
    (params, context) => replaceSource(params.text, context),
    {
      hasPreview: true,
    },
  ),
  operation(
    "source.patch",
    shape({ patches: listOf(shape({ start: integer, end: integer, text }, ["start", "end", "text"])) }, [
      "patches",
    ]),
    ({ patches }, context) => patchSource(patches, context),
    { hasPreview: true },
  ),
  operation(
    "source.selection",
    shape({ start: bounded("integer", 0, 1e8), end: bounded("integer", 0, 1e8) }, ["start", "end"]),
    select,
  ),
  operation("source.fields", shape({}), () => sourceFields(documentText()), { readOnly: true }),
  operation(
    "source.field",
    shape({ tag: text, value: text, occurrence: bounded("integer", 0, 10_000) }, ["tag", "value"]),
    setField,
  ),
  operation("source.share", shape({}), () => ({ url: shareLink(documentText()) }), { readOnly: true }),
  operation(
    "source.cleanup",
    shape({}),
    () => cleanCurrentEmptyVoices() || nothingDone("No voice can go without changing the music"),
  ),
  operation(
    "project.open",
    shape({ project: object }, ["project"]),
    ({ project }, context) => openProject(project, context),
    { hasPreview: true },
  ),
  operation(
    "project.new",
    shape({ template: text }),
    ({ template }, context) => newProject(template, context),
    { hasPreview: true },
  ),
  operation("project.tune", shape({ index: bounded("integer", 0, 10_000) }, ["index"]), ({ index }) =>
    selectTune(index),
  ),
  operation("history.undo", shape({}), () => undoProject() || nothingDone("There is no step to undo")),
  operation("history.redo", shape({}), () => redoProject() || nothingDone("There is no undone step")),
];
