/** Questions to the user, and who answers them. */
import { focusedDocument } from "./live-documents";
import { askOnPage } from "./page-question";

/** Who answers questions to the user. */
export interface Answerer {
  /** Nothing when nobody has answered yet. */
  confirm(text: string): Promise<boolean | undefined>;
  /** Nothing when the question was dismissed. */
  prompt(text: string, initial: string): Promise<string | undefined>;
}

/** In the user's place. */
const answerers: Answerer[] = [];

function questionWindow(): Window {
  return focusedDocument().defaultView ?? window;
}

/** The answer may take time: check afterwards that the same document is still open. */
export const askUser = {
  /** About something that the user has just begun. No answer counts as a no. */
  async confirm(text: string): Promise<boolean> {
    const answerer = answerers.at(-1);
    return answerer ? ((await answerer.confirm(text)) ?? false) : questionWindow().confirm(text);
  },
  /**
   * For a question that comes by itself, and for whoever has to tell a no from a question that is still open: the
   * browser's own questions say no by themselves as soon as the user looks at another tab.
   */
  async answer(text: string): Promise<boolean | undefined> {
    const answerer = answerers.at(-1);
    return answerer ? answerer.confirm(text) : askOnPage(text);
  },
  async prompt(text: string, initial = ""): Promise<string | undefined> {
    const answerer = answerers.at(-1);
    return answerer ? answerer.prompt(text, initial) : (questionWindow().prompt(text, initial) ?? undefined);
  },
};

/** Lets somebody else answer, such as a remote client. Returns how to end that. */
export function answerWith(answerer: Answerer): () => void {
  answerers.push(answerer);
  return () => {
    const place = answerers.indexOf(answerer);
    if (place >= 0) answerers.splice(place, 1);
  };
}
