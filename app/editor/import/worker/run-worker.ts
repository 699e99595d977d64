/** Runs a script in a worker until it has answered, and leaves nothing of it behind. */
import { Refusal } from "../../languages/refusal";
import type { EnglishText } from "../../languages/translations";

export interface WorkerRun<Answer> {
  /** Text of the script. */
  script: string;
  message: unknown;
  /** Buffers of the message that move to the worker. */
  transfer?: Transferable[];
  /** Milliseconds. */
  deadline: number;
  /** Nothing for messages that aren't the answer. What it throws ends the run. */
  read(message: unknown): Answer | undefined;
  /** What to say when the worker breaks down, when its answer can't be taken over, and when none comes in time. */
  failures: Readonly<Record<"failed" | "unreadable" | "late", EnglishText>>;
  /** Ends the run with its reason. */
  signal: AbortSignal;
}

export async function runWorker<Answer>(run: WorkerRun<Answer>): Promise<Answer> {
  const { script, message, transfer = [], deadline, read, failures, signal } = run;
  signal.throwIfAborted();
  const address = URL.createObjectURL(new Blob([script], { type: "text/javascript" }));
  let worker: Worker | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;
  try {
    const running = new Worker(address);
    worker = running;
    return await new Promise<Answer>((resolve, reject) => {
      signal.addEventListener("abort", () => reject(signal.reason), { once: true });
      timer = setTimeout(() => reject(new Refusal(failures.late)), deadline);
      running.onerror = (event) => {
        event.preventDefault();
        reject(event.message ? new Error(event.message) : new Refusal(failures.failed));
      };
      running.onmessageerror = () => reject(new Refusal(failures.unreadable));
      running.onmessage = ({ data }) => {
        try {
          const answer = read(data);
          if (answer !== undefined) resolve(answer);
        } catch (error) {
          reject(error);
        }
      };
      running.postMessage(message, transfer);
    });
  } finally {
    clearTimeout(timer);
    worker?.terminate();
    URL.revokeObjectURL(address);
  }
}
