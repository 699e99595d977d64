/** Has a worker read a sound bank: one worker, one deadline, one answer. */
import { startSlices } from "../../platform/work-slices";
import type { BankAnswer, BankMessage, ReadBank } from "./bank-worker";

const DEADLINE_MS = 30_000;
const CHARACTERS_AT_ONCE = 65_536;

/** A bank as the page has it: in a file, or as text of its own. */
export type BankRequest = { readonly name: string } & (
  | { readonly base64: string }
  | { readonly bytes: ArrayBuffer }
);

/** As much of a worker as is needed here. */
export interface BankWorker {
  onmessage: ((event: MessageEvent<BankAnswer>) => void) | null;
  onerror: ((event: ErrorEvent) => void) | null;
  postMessage(message: BankMessage, transfer: Transferable[]): void;
  terminate(): void;
}

/** Fails with a sentence for the user. The bytes of a request are handed over, not copied. */
export async function readBank(request: BankRequest, startWorker = workerOfPage): Promise<ReadBank> {
  const worker = startWorker();
  let deadline: ReturnType<typeof setTimeout> | undefined;
  try {
    const { name } = request;
    const bytes = "bytes" in request ? request.bytes : await bytesOf(request.base64);
    const answer = await new Promise<BankAnswer>((resolve, reject) => {
      deadline = setTimeout(() => reject(new Error("Sound bank loading timed out")), DEADLINE_MS);
      worker.onmessage = ({ data }) => resolve(data);
      worker.onerror = ({ message }) => reject(new Error(message || "Sound bank worker failed"));
      worker.postMessage({ name, bytes, isBase64: "base64" in request }, [bytes]);
    });
    if ("error" in answer) throw new Error(answer.error);
    return answer;
  } finally {
    clearTimeout(deadline);
    worker.terminate();
  }
}

/** Handed over as a text, the bank would hold the page up for longer than a frame. */
async function bytesOf(base64: string): Promise<ArrayBuffer> {
  const bytes = new Uint8Array(base64.length);
  const encoder = new TextEncoder();
  const slices = startSlices();
  for (let from = 0; from < base64.length; from += CHARACTERS_AT_ONCE) {
    encoder.encodeInto(base64.slice(from, from + CHARACTERS_AT_ONCE), bytes.subarray(from));
    if (slices.isOver()) await slices.rest();
  }
  return bytes.buffer;
}

/** The page carries the worker's script as text. */
function workerOfPage(): BankWorker {
  const script = document.getElementById("sf2-bank-code")?.textContent;
  if (!script) throw new Error("Sound bank worker failed");
  const address = URL.createObjectURL(new Blob([script], { type: "text/javascript" }));
  try {
    return new Worker(address);
  } finally {
    URL.revokeObjectURL(address);
  }
}
