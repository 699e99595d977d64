// @vitest-environment happy-dom
import { expect, test, vi } from "vitest";
import { connectTestServices } from "../../../test/services";
import { answerWith } from "../platform";
import { Velmora } from "../state/velmora";
import { confirmDiscard, loadTemplate, newTune } from "./document-commands";

const loadDocument = vi.fn(() => true);
connectTestServices({ library: { loadDocument } });

test("unsaved work is replaced only with the user's word, given for this document", async () => {
  const answers = [false, true, true, true];
  const questions: string[] = [];
  const confirm = async (text: string) => {
    questions.push(text);
    return answers.shift() ?? false;
  };
  const end = answerWith({ confirm, prompt: async () => undefined });
  // The mocked `loadDocument` doesn't reset this, so later calls still have to ask.
  Velmora.dirty = true;
  await newTune();
  expect(loadDocument).not.toHaveBeenCalled();
  // Every object inherits this name, but it is no template of its own. Nothing is asked, which is
  // why five calls make four questions.
  await loadTemplate("constructor");
  await loadTemplate("reel");
  expect(loadDocument).toHaveBeenCalledTimes(1);

  // Not awaited yet: the session is noted before the question is answered, so the change below
  // falls in between.
  const late = confirmDiscard();
  Velmora.session += 1;
  expect(await late).toBe(false);
  const typing = confirmDiscard();
  Velmora.revision += 1;
  expect(await typing).toBe(false);
  expect(questions).toHaveLength(4);
  end();
});
