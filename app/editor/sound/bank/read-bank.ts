/** Has a worker read a sound bank: one worker, one deadline, one answer. */
import type { BankAnswer, BankRequest, ReadBank } from "./bank-worker";

const DEADLINE_MS = 30_000;

/** As much of a worker as is needed here. */
export interface BankWorker {
  onmessage: ((event: MessageEvent<BankAnswer>) => void) | null;
  onerror: ((event: ErrorEvent) => void) | null;
  postMessage(request: BankRequest, transfer: Transferable[]): void;
  terminate(): void;
}

/** Fails with a sentence for the user. The bytes of a request are handed over, not copied. */
export async function readBank(request: BankRequest, startWorker = workerOfPage): Promise<ReadBank> {
  const worker = startWorker();
  let deadline: ReturnType<typeof setTimeout> | undefined;
  try {
    const answer = await new Promise<BankAnswer>((resolve, reject) => {
      deadline = setTimeout(() => reject(new Error("Sound bank loading timed out")), DEADLINE_MS);
      worker.onmessage = ({ data }) => resolve(data);
      worker.onerror = ({ message }) => reject(new Error(message || "Sound bank worker failed"));
      worker.postMessage(request, "bytes" in request ? [request.bytes] : []);
    });
    if ("error" in answer) throw new Error(answer.error);
    return answer;
  } finally {
    clearTimeout(deadline);
    worker.terminate();
  }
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
