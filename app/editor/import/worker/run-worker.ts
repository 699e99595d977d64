/** Runs a script in a worker until it has answered, and leaves nothing of it behind. */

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
  failures: { failed: string; unreadable: string; late: string };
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
      const fail = (text: string) => reject(new Error(text));
      signal.addEventListener("abort", () => reject(signal.reason), { once: true });
      timer = setTimeout(() => fail(failures.late), deadline);
      running.onerror = (event) => {
        event.preventDefault();
        fail(event.message || failures.failed);
      };
      running.onmessageerror = () => fail(failures.unreadable);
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
