/** Reads the score out of a compressed MusicXML file: a ZIP archive whose container names it. Every size is bounded. */

import { Refusal } from "../../languages/refusal";
import type { EnglishText } from "../../languages/translations";
import { crc32 } from "../../model/encoding";
import { LIMITS } from "../../model/limits";
import { xmlDesc } from "../../model/xml";
import { decodeXML, parseXML } from "./document";

const CONTAINER = "META-INF/container.xml";
const SCORE_TYPE = "application/vnd.recordare.musicxml+xml";

/** The text of a score, from a file of either kind: an archive is known by its first bytes, whatever the file is called. */
export async function scoreText(bytes: Uint8Array): Promise<string> {
  // ZIP files begin with the letters PK, which are these two bytes. Empty input has neither, so it
  // goes to decodeXML like any plain file.
  const isZip = bytes[0] === 0x50 && bytes[1] === 0x4b;
  return isZip ? readMXL(bytes) : decodeXML(bytes);
}

/** The text of the score. Only it and the container are unpacked. */
export async function readMXL(input: Uint8Array | ArrayBuffer): Promise<string> {
  const bytes = new Uint8Array(input);
  check(bytes.length <= LIMITS.importLimit, "MXL compressed file exceeds 32 MiB");
  const archive = openArchive(bytes);
  const container = await readEntry(archive, CONTAINER);
  // This runs on the raw text before parseXML sees it, so a declared entity is refused instead of
  // being expanded. Even a DOCTYPE without entities is turned away.
  check(!/<!ENTITY|<!DOCTYPE/i.test(container), "Invalid container entity declaration");
  const document = parseXML(container);
  check(document !== undefined, "Invalid container.xml");
  const files = xmlDesc(document.documentElement, "rootfile");
  // Archives can list several rootfiles. One that states the MusicXML media type wins wherever it
  // stands; without such a type the first one counts.
  const score = files.find((file) => file.getAttribute("media-type") === SCORE_TYPE) ?? files[0];
  check(score !== undefined, "No MusicXML rootfile");
  return readEntry(archive, score.getAttribute("full-path") ?? "");
}

/**
 * The assertion signature also narrows types: behind a check against undefined, callers use the
 * value without a further test.
 */
function check(condition: boolean, message: EnglishText): asserts condition {
  if (!condition) throw new Refusal(message);
}

// ---------------------------------------------------------------- directory

interface Entry {
  isDeflated: boolean;
  crc: number;
  /** Bytes in the archive, and unpacked. */
  compressed: number;
  length: number;
  /** Where its local header stands. */
  start: number;
}

interface Archive {
  bytes: Uint8Array;
  view: DataView;
  entries: ReadonlyMap<string, Entry>;
  /** The directory begins here: no entry reaches further. */
  directory: number;
}

/**
 * Signatures are read as little-endian numbers, so 0x06054b50 stands in the file as the bytes 50
 * 4b 05 06. Each length covers only the fixed part of a record; names, extra fields and comments
 * follow it.
 */
const END = { signature: 0x06054b50, length: 22, longestComment: 65_535 };
const HEADER = { signature: 0x02014b50, length: 46 };
const LOCAL = { signature: 0x04034b50, length: 30 };
const MOST_ENTRIES = 2048;
const STORED = 0;
const DEFLATED = 8;

function openArchive(bytes: Uint8Array): Archive {
  // The offset is passed on so that a position in the view is the same position in `bytes`, even
  // where the array covers only part of its buffer.
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const short = (place: number) => view.getUint16(place, true);
  const long = (place: number) => view.getUint32(place, true);
  const end = findEnd(view);
  check(short(end + 4) === 0 && short(end + 6) === 0, "Multi-volume ZIP is not supported");
  const count = short(end + 10);
  const directory = long(end + 16);
  const directoryEnd = directory + long(end + 12);
  // The directory must end before the end record. The bound on the count also limits the loop
  // below, which trusts no length until it has been compared with directoryEnd.
  check(count <= MOST_ENTRIES && directoryEnd <= end, "MXL central directory is invalid or too large");

  const entries = new Map<string, Entry>();
  let unpacked = 0;
  let place = directory;
  for (let index = 0; index < count; index++) {
    // The bound comes first because getUint32 throws a RangeError past the end, which would
    // replace the refusal.
    const isHeader = place + HEADER.length <= bytes.length && long(place) === HEADER.signature;
    check(isHeader, "Malformed ZIP directory");
    const [flags, method] = [short(place + 8), short(place + 10)];
    // Bit 0 of the flags marks an encrypted entry.
    const isReadable = (flags & 1) === 0 && (method === STORED || method === DEFLATED);
    check(isReadable, "MXL: encrypted or unsupported ZIP entry");
    const nameStart = place + HEADER.length;
    const nameEnd = nameStart + short(place + 28);
    // Three variable fields follow the fixed header: name, extra field and comment. With lengths
    // of 20, 4 and 0, the next header begins 46 + 24 = 70 bytes behind this one.
    const next = nameEnd + short(place + 30) + short(place + 32);
    check(next <= directoryEnd, "ZIP directory entry out of bounds");
    const name = new TextDecoder("utf-8", { fatal: true }).decode(bytes.subarray(nameStart, nameEnd));
    check(isSafePath(name), "Unsafe ZIP entry path");
    const length = long(place + 24);
    // Declared sizes add up over all entries, including those that are not unpacked. Two entries
    // exactly at the limit pass; one more byte in a third is refused.
    unpacked += length;
    const isBounded = length <= LIMITS.importLimit && unpacked <= 2 * LIMITS.importLimit;
    check(isBounded, "MXL decompression size limit exceeded");
    // Without this test the map would silently keep the later of two entries with the same name.
    check(!entries.has(name), "Duplicate ZIP entry");
    entries.set(name, {
      isDeflated: method === DEFLATED,
      crc: long(place + 16),
      compressed: long(place + 20),
      length,
      start: long(place + 42),
    });
    place = next;
  }
  return { bytes, view, entries, directory };
}

/** The archive ends with a record, and perhaps a comment. */
function findEnd(view: DataView): number {
  // The search goes backwards, so an archive without a comment matches at the first place. Below
  // 22 bytes `last` is negative, the loop doesn't run, and the file is refused.
  const last = view.byteLength - END.length;
  for (let place = last; place >= Math.max(0, last - END.longestComment); place--) {
    if (view.getUint32(place, true) === END.signature) return place;
  }
  throw new Refusal("MXL: ZIP end record not found");
}

/**
 * Refuses backslashes, a leading slash, NUL, prefixes such as "C:" and any ".." segment.
 * "a..b.xml" passes, "a/../b.xml" doesn't.
 */
const isSafePath = (name: string) => !/\\|^\/|\0|^[A-Za-z]+:/.test(name) && !name.split("/").includes("..");

// ---------------------------------------------------------------- entries

async function readEntry({ bytes, view, entries, directory }: Archive, name: string): Promise<string> {
  const entry = entries.get(name);
  if (!entry) throw new Error(`MXL entry missing: ${name}`);
  const { start, compressed, length, crc, isDeflated } = entry;
  const isHeader = start + LOCAL.length <= bytes.length && view.getUint32(start, true) === LOCAL.signature;
  check(isHeader, "Invalid ZIP local header");
  // The local header has its own name and extra lengths, and the extra one may differ from the
  // directory's. For a 22-byte name without extra field, the data begins 30 + 22 = 52 bytes behind
  // the start.
  const dataStart =
    start + LOCAL.length + view.getUint16(start + 26, true) + view.getUint16(start + 28, true);
  // Needed before subarray, which would shorten an excessive range without an error.
  check(dataStart + compressed <= directory, "ZIP compressed data out of bounds");
  const data = bytes.subarray(dataStart, dataStart + compressed);
  const content = isDeflated ? await inflate(data, length) : data;
  // The expected values come from the directory, not the local header. The length test also
  // catches a stored entry whose two sizes differ, and a deflated one that ends early.
  check(content.length === length && crc32(content) === crc, "MXL checksum/size verification failed");
  return decodeXML(content);
}

/** Stops as soon as more comes out than the archive has promised. */
async function inflate(data: Uint8Array, length: number): Promise<Uint8Array> {
  check(
    "DecompressionStream" in globalThis,
    "This browser lacks native ZIP decompression; import the uncompressed .musicxml file",
  );
  // The declared length decides this allocation; openArchive has already held it to the import
  // limit.
  const content = new Uint8Array(length);
  let filled = 0;
  const stream = new Blob([new Uint8Array(data)])
    .stream()
    .pipeThrough(new DecompressionStream("deflate-raw"));
  const reader = stream.getReader();
  try {
    for (let chunk = await reader.read(); !chunk.done; chunk = await reader.read()) {
      const { value } = chunk;
      // Must precede `set`, which throws a RangeError when a chunk doesn't fit.
      check(filled + value.length <= length, "MXL actual decompressed size exceeds its declared limit");
      content.set(value, filled);
      filled += value.length;
    }
  } finally {
    // After a refusal this stops the rest of the decompression. Its own failure is swallowed so
    // that the first error reaches the caller.
    await reader.cancel().catch(() => {});
  }
  return content.subarray(0, filled);
}
