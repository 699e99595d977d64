/** Questions to the user, and who answers them. */
import { focusedDocument } from "./live-documents";

/** Who answers questions to the user. */
export interface Answerer {
  /** Nothing when nobody has answered yet. */
  confirm(text: string): Promise<boolean | undefined>;
  /** Nothing when the question was dismissed. */
  prompt(text: string, initial: string): Promise<string | undefined>;
}

const answerers: Answerer[] = [
  {
    confirm: async (text) => questionWindow().confirm(text),
    prompt: async (text, initial) => questionWindow().prompt(text, initial) ?? undefined,
  },
];

function questionWindow(): Window {
  return focusedDocument().defaultView ?? window;
}

/** The answer may take time: check afterwards that the same document is still open. */
export const askUser = {
  /** No answer counts as a no. */
  confirm: async (text: string): Promise<boolean> => (await askUser.answer(text)) ?? false,
  /** For whoever has to tell a no from a question that is still open. */
  answer: async (text: string): Promise<boolean | undefined> => answerers.at(-1)?.confirm(text),
  prompt: async (text: string, initial = ""): Promise<string | undefined> =>
    answerers.at(-1)?.prompt(text, initial),
};

/** Lets somebody else answer, such as a remote client. Returns how to end that. */
export function answerWith(answerer: Answerer): () => void {
  answerers.push(answerer);
  return () => {
    const place = answerers.indexOf(answerer);
    if (place > 0) answerers.splice(place, 1);
  };
}
