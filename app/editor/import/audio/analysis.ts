/** What was heard in the recording that the open document comes from. */
import { Refusal } from "../../languages/refusal";
import { isRecord } from "../../model/checks";

const LONGEST_TEXT = 2_000_000;

export type AudioAnalysis = Record<string, unknown>;

export const audioAnalysis: { held: AudioAnalysis | undefined } = { held: undefined };

/** A copy, or nothing for nothing. Throws a sentence for the user. */
export function checkedAnalysis(value: unknown): AudioAnalysis | undefined {
  if (value === undefined || value === null) return undefined;
  const text = JSON.stringify(value);
  if (text && text.length > LONGEST_TEXT) throw new Refusal("Audio annotations exceed 2 MB");
  const copy: unknown = JSON.parse(text ?? "null");
  if (!isRecord(copy)) throw new Refusal("Invalid audio annotations");
  return copy;
}

/** A copy of what is held. */
export const getAnalysis = (): AudioAnalysis | undefined => checkedAnalysis(audioAnalysis.held);
