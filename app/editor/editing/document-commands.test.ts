import { afterEach, expect, test, vi } from "vitest";
import { connectTestServices } from "../../../test/services";
import { answerWith } from "../platform";
import { Velmora } from "../state/velmora";
import { confirmDiscard, loadTemplate, markProjectDirty, newTune } from "./document-commands";

const saveRecovery = vi.fn();
const loadDocument = vi.fn(() => true);
connectTestServices({ library: { saveRecovery, loadDocument } });

afterEach(() => {
  vi.useRealTimers();
  vi.clearAllMocks();
});

test("a burst of changes makes one recovery copy", () => {
  vi.useFakeTimers();
  for (let change = 0; change < 3; change++) {
    markProjectDirty();
    vi.advanceTimersByTime(600);
  }
  expect(saveRecovery).not.toHaveBeenCalled();
  vi.advanceTimersByTime(100);
  expect(saveRecovery).toHaveBeenCalledTimes(1);
});

test("unsaved work is replaced only with the user's word, given for this document", async () => {
  const answers = [false, true, true, true];
  const questions: string[] = [];
  const confirm = async (text: string) => {
    questions.push(text);
    return answers.shift() ?? false;
  };
  const end = answerWith({ confirm, prompt: async () => undefined });
  Velmora.dirty = true;
  await newTune();
  expect(loadDocument).not.toHaveBeenCalled();
  await loadTemplate("constructor");
  await loadTemplate("reel");
  expect(loadDocument).toHaveBeenCalledTimes(1);

  const late = confirmDiscard();
  Velmora.session += 1;
  expect(await late).toBe(false);
  const typing = confirmDiscard();
  Velmora.revision += 1;
  expect(await typing).toBe(false);
  expect(questions).toHaveLength(4);
  end();
});
