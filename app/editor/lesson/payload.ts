/** Packs a lesson for its file and reads it back there. */
import { Gzip, gunzipSync } from "fflate";
import { base64ToBytes, bytesToBase64, crc32 } from "../model/encoding";
import type { ExportJob } from "../platform/service-types";
import type { LessonData, LessonEnvelope } from "./types";

const FORMAT = "abc-lesson-gzip-1";
const CHUNK = 65_536;

/** JSON that may stand in a script element. */
export const safeJson = (value: unknown): string =>
  JSON.stringify(value).replace(
    /[<\u2028\u2029]/g,
    (character) => `\\u${character.charCodeAt(0).toString(16).padStart(4, "0")}`,
  );

/**
 * The two sizes differ as soon as the text leaves ASCII: characters counts UTF-16 units, as
 * unpacked does when it compares, and uncompressedBytes counts UTF-8.
 */
export async function packLessonData(data: LessonData, job?: ExportJob): Promise<LessonEnvelope> {
  const text = safeJson(data);
  const source = new TextEncoder().encode(text);
  const compressed = await (typeof CompressionStream === "undefined" ? deflate : gzip)(source, job);
  job?.check();
  return {
    format: FORMAT,
    characters: text.length,
    uncompressedBytes: source.length,
    payload: bytesToBase64(compressed),
  };
}

async function gzip(source: Uint8Array<ArrayBuffer>, job?: ExportJob): Promise<Uint8Array> {
  let done = 0;
  // Counts the bytes before they are compressed, so that progress can reach source.length. Waiting
  // in here holds back the next chunk.
  const progress = new TransformStream<Uint8Array<ArrayBuffer>, Uint8Array<ArrayBuffer>>({
    async transform(chunk, output) {
      job?.check();
      done += chunk.length;
      job?.report("lessonFile", done, source.length);
      output.enqueue(chunk);
      await job?.yield();
    },
  });
  const reader = new Blob([source])
    .stream()
    .pipeThrough(progress)
    .pipeThrough(new CompressionStream("gzip"))
    .getReader();
  const pieces: Uint8Array[] = [];
  for (let piece = await reader.read(); !piece.done; piece = await reader.read()) pieces.push(piece.value);
  return joined(pieces);
}

/** For browsers that can't compress by themselves. */
async function deflate(source: Uint8Array<ArrayBuffer>, job?: ExportJob): Promise<Uint8Array> {
  const pieces: Uint8Array[] = [];
  // Hands over its pieces during push, so all of them are there when the loop ends.
  const writer = new Gzip((piece) => pieces.push(piece));
  for (let start = 0; start < source.length; start += CHUNK) {
    job?.check();
    const end = Math.min(start + CHUNK, source.length);
    // The flag on the last chunk closes the gzip stream. 150,000 bytes go in as 65,536, 65,536 and
    // 18,928, the last with true.
    writer.push(source.subarray(start, end), end === source.length);
    job?.report("lessonFile", end, source.length);
    await job?.yield();
  }
  return joined(pieces);
}

function joined(pieces: readonly Uint8Array[]): Uint8Array {
  const all = new Uint8Array(pieces.reduce((total, { length }) => total + length, 0));
  let at = 0;
  for (const piece of pieces) {
    all.set(piece, at);
    at += piece.length;
  }
  return all;
}

/** A lesson may also stand in its page as plain JSON. */
export function readLesson(text: string): LessonData {
  try {
    const record: LessonData | LessonEnvelope = JSON.parse(text);
    // Without a payload in this format, the record is taken for the lesson itself.
    return "payload" in record && record.format === FORMAT ? unpacked(record) : (record as LessonData);
  } catch (cause) {
    // Bad JSON, base64 or gzip and both checks in unpacked end in this one message; the cause
    // keeps the difference.
    throw new Error("Invalid lesson payload", { cause });
  }
}

function unpacked({ payload, characters }: LessonEnvelope): LessonData {
  const packed = base64ToBytes(payload);
  const bytes = gunzipSync(packed);
  // Without this a sample could be wrong unnoticed.
  const checksum = new DataView(packed.buffer).getUint32(packed.length - 8, true);
  if (crc32(bytes) !== checksum) throw new Error("The lesson was changed");
  const text = new TextDecoder().decode(bytes);
  if (text.length !== characters) throw new Error("The lesson is cut off");
  return JSON.parse(text);
}
