/** Reads one sound bank away from the page's thread: one request, one answer. */
import { type BankCoverage, SF2Bank, type SoundBank } from "./sf2";

export type BankRequest = { readonly name: string } & (
  | { readonly base64: string }
  | { readonly bytes: ArrayBuffer }
);

export interface ReadBank {
  readonly bank: SoundBank;
  readonly coverage: BankCoverage;
}

export type BankAnswer = ReadBank | { readonly error: string };

globalThis.onmessage = ({ data }: MessageEvent<BankRequest>) => {
  const answer = answerBankRequest(data);
  const transfer = "bank" in answer ? [answer.bank.floats.buffer] : [];
  globalThis.postMessage(answer, { transfer });
};

export function answerBankRequest(request: BankRequest): BankAnswer {
  try {
    const bytes = "bytes" in request ? request.bytes : decode(request.base64);
    const bank = SF2Bank.parse(bytes, request.name);
    const coverage = SF2Bank.coverage(bank);
    if (coverage.missing.length > 0) throw new Error("This bank lacks required GM sounds");
    // The test has looked up thousands of notes, which would only be copied to the page.
    bank.regionCache.clear();
    return { bank, coverage };
  } catch (error) {
    return { error: error instanceof Error ? error.message : String(error) };
  }
}

function decode(base64: string): ArrayBuffer {
  const text = atob(base64);
  const bytes = new Uint8Array(text.length);
  for (let place = 0; place < text.length; place++) bytes[place] = text.charCodeAt(place);
  return bytes.buffer;
}
