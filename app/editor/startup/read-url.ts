/** Fetches the file that an address names, and nothing that the user hasn't a right to know of first. */
import { Refusal } from "../languages/refusal";
import { LIMITS } from "../model/limits";
import { requireJob, type StartupJob, startupCancelled } from "./job";

const LONGEST_WAIT_MS = 20_000;

/** Nothing for a local file: the user has to choose it. Throws for addresses that are refused and fetches that fail. */
export async function readURL(value: string, job: StartupJob): Promise<File | undefined> {
  const address = remoteAddress(value);
  if (!address) return undefined;
  const timer = setTimeout(() => {
    job.abort.abort(startupCancelled("The file took longer than 20 seconds."));
  }, LONGEST_WAIT_MS);
  try {
    const { signal } = job.abort;
    const response = await fetch(address, { credentials: "omit", referrerPolicy: "no-referrer", signal });
    if (!response.ok) throw new Error(`HTTP ${response.status}`);
    const type = response.headers.get("Content-Type") ?? "";
    return new File(await readBody(response, job), fileName(address), { type });
  } finally {
    clearTimeout(timer);
  }
}

function remoteAddress(value: string): URL | undefined {
  if (/^([a-z]:[\\/]|\\\\)/i.test(value)) return undefined;
  const hasScheme = URL.canParse(value);
  if (!hasScheme && (location.protocol === "about:" || !URL.canParse(value, location.href))) return undefined;
  const address = new URL(value, location.href);
  const { protocol, username, password } = address;
  if (protocol === "file:") return undefined;
  if (protocol !== "http:" && protocol !== "https:") {
    throw new Refusal("Only HTTP(S) file URLs are supported. Use a local picker for local files.");
  }
  if (username || password) throw new Refusal("Credentials are not accepted in startup URLs.");
  return address;
}

async function readBody({ headers, body }: Response, job: StartupJob): Promise<BlobPart[]> {
  const chunks: BlobPart[] = [];
  const reader = body?.getReader();
  let left = LIMITS.importLimit;
  let isTooLong = Number(headers.get("Content-Length")) > left;
  try {
    while (!isTooLong) {
      const chunk = await reader?.read();
      requireJob(job);
      if (!chunk?.value) return chunks;
      chunks.push(chunk.value);
      left -= chunk.value.length;
      isTooLong = left < 0;
    }
    throw new Refusal("Startup file exceeds 32 MiB.");
  } finally {
    // A stream that has broken off refuses this, too.
    reader?.cancel().catch(() => {});
  }
}

function fileName({ pathname }: URL): string {
  const name = pathname.split("/").at(-1) ?? "";
  try {
    return decodeURIComponent(name) || "import";
  } catch {
    // A "%" that stands for itself.
    return name;
  }
}
