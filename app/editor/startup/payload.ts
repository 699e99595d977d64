/** What a launcher has written into the page: options, and perhaps a local file that the page couldn't read itself. */
import { base64ToBytes } from "../library";
import { isRecord } from "../model/checks";
import { commandPairs } from "./parse";

const ELEMENT = "abc-launch-payload";
/** Characters: 32 MiB as Base64 and what stands around them. */
const LONGEST = 46 * 1024 * 1024;
const LONGEST_FILE = 4 * Math.ceil((32 * 1024 * 1024) / 3);

interface EmbeddedFile {
  readonly name: string;
  readonly base64: string;
  readonly type: string;
}

export interface LaunchPayload {
  readonly options: Readonly<Record<string, unknown>>;
  readonly file?: EmbeddedFile | undefined;
}

/** Throws when there is something that can't be read. */
export function readEmbedded(): LaunchPayload {
  const text = document.getElementById(ELEMENT)?.textContent;
  return text === undefined ? { options: {} } : readPayload(text);
}

export function readPayload(text: string): LaunchPayload {
  if (text.length > LONGEST) throw new Error("Embedded launch payload exceeds 32 MiB of file data.");
  const payload: unknown = JSON.parse(text);
  if (!isRecord(payload) || payload.schema !== 1) throw new Error("Invalid embedded launch payload.");
  const given = payload.options || {};
  if (!isRecord(given)) throw new Error("Invalid embedded options.");
  const words = payload.arguments ? commandPairs(String(payload.arguments)) : [];
  const options = { ...given, ...Object.fromEntries(words) };
  const file = payload.file ? checkedFile(payload.file) : undefined;
  return file ? { options: { ...options, file: file.name }, file } : { options };
}

function checkedFile(file: unknown): EmbeddedFile {
  const { name, base64, type } = isRecord(file) ? file : {};
  if (typeof name !== "string" || typeof base64 !== "string") throw new Error("Invalid embedded file.");
  return { name, base64, type: typeof type === "string" ? type : "" };
}

/** The launcher's file, when it is the one that is asked for. */
export function embeddedFile({ file }: LaunchPayload, name: string): File | undefined {
  if (file?.name !== name) return undefined;
  if (file.base64.length > LONGEST_FILE) throw new Error("Embedded file exceeds 32 MiB.");
  return new File([base64ToBytes(file.base64) ?? new Uint8Array()], name, { type: file.type });
}
