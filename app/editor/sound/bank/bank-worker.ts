/** Reads one sound bank away from the page's thread: one request, one answer. */
import { type BankCoverage, SF2Bank, type SoundBank } from "./sf2";

export interface BankMessage {
  readonly name: string;
  readonly bytes: ArrayBuffer;
  /** The bytes are letters of base64 text. */
  readonly isBase64: boolean;
}

export interface ReadBank {
  readonly bank: SoundBank;
  readonly coverage: BankCoverage;
}

export type BankAnswer = ReadBank | { readonly error: string };

globalThis.onmessage = ({ data }: MessageEvent<BankMessage>) => {
  const answer = answerBankMessage(data);
  const transfer = "bank" in answer ? [answer.bank.floats.buffer] : [];
  globalThis.postMessage(answer, { transfer });
};

export function answerBankMessage({ name, bytes, isBase64 }: BankMessage): BankAnswer {
  try {
    const bank = SF2Bank.parse(isBase64 ? decode(new Uint8Array(bytes)) : bytes, name);
    const coverage = SF2Bank.coverage(bank);
    if (coverage.missing.length > 0) throw new Error("This bank lacks required GM sounds");
    // The test has looked up thousands of notes, which would only be copied to the page.
    bank.regionCache.clear();
    return { bank, coverage };
  } catch (error) {
    return { error: error instanceof Error ? error.message : String(error) };
  }
}

const BASE64 = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

/** Several times faster than the browser's own way, which goes by a text. */
function decode(letters: Uint8Array): ArrayBuffer {
  const values = new Uint8Array(256);
  for (const [value, letter] of [...BASE64].entries()) values[letter.charCodeAt(0)] = value;
  const valueAt = (place: number) => values[letters[place] ?? 0] ?? 0;
  const padding = letters.length - letters.findLastIndex((letter) => letter !== "=".charCodeAt(0)) - 1;
  const bytes = new Uint8Array((letters.length / 4) * 3 - padding);
  for (let from = 0, to = 0; from < letters.length; from += 4, to += 3) {
    const three =
      (valueAt(from) << 18) | (valueAt(from + 1) << 12) | (valueAt(from + 2) << 6) | valueAt(from + 3);
    bytes[to] = three >> 16;
    bytes[to + 1] = three >> 8;
    bytes[to + 2] = three;
  }
  return bytes.buffer;
}
