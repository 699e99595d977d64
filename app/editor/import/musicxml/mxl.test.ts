// @vitest-environment happy-dom
import { deflateRawSync } from "node:zlib";
import { expect, test } from "vitest";
import { crc32 } from "../../model/encoding";
import { readMXL, scoreText } from "./mxl";

/**
 * One file to be packed. The optional fields choose how it is stored, or make the archive
 * contradict its content.
 */
interface Packed {
  name: string;
  text: string;
  deflate?: boolean;
  /** The local header leaves sizes and checksum to a record behind the data. */
  descriptor?: boolean;
  /** What the directory says in place of the truth. */
  length?: number;
  crc?: number;
}

/**
 * Writes each value with its lowest byte first, as ZIP wants it: [20, 2] gives 20, 0. The unsigned
 * shift keeps checksums above 2^31 intact.
 */
const numbers = (...values: [value: number, bytes: 2 | 4][]) =>
  values.flatMap(([value, bytes]) =>
    Array.from({ length: bytes }, (_, place) => (value >>> (8 * place)) & 255),
  );

/**
 * Builds an archive by hand, since a usual packer wouldn't write false sizes, duplicate names or
 * unsafe paths. The entries come first, then the directory that points back to them, then the end
 * record with a comment of zero bytes.
 */
function zip(entries: readonly Packed[], comment = 0): Uint8Array {
  const files: number[] = [];
  const directory: number[] = [];
  for (const { name, text, deflate, descriptor, ...told } of entries) {
    const content = new TextEncoder().encode(text);
    const data = deflate ? deflateRawSync(content) : content;
    const path = new TextEncoder().encode(name);
    // The checksum is that of the unpacked content, also for deflated data.
    const crc = told.crc ?? crc32(content);
    const sizes = numbers([crc, 4], [data.length, 4], [told.length ?? content.length, 4]);
    // Shared by the local header and the directory: version, flags, method, and an empty time and
    // date. Flag 8 announces sizes behind the data; method 8 is deflate and 0 is stored.
    const head = numbers([20, 2], [descriptor ? 8 : 0, 2], [deflate ? 8 : 0, 2], [0, 4]);
    // Taken before anything of this entry is written, as the directory has to name the offset of
    // its local header.
    const start = files.length;
    // With a descriptor the local header holds zeros, and a reader has to find the sizes in the
    // directory.
    const local = descriptor ? numbers([0, 4], [0, 4], [0, 4]) : sizes;
    files.push(
      ...numbers([0x04034b50, 4]),
      ...head,
      ...local,
      ...numbers([path.length, 2], [0, 2]),
      ...path,
      ...data,
    );
    if (descriptor) files.push(...numbers([0x08074b50, 4]), ...sizes);
    directory.push(...numbers([0x02014b50, 4], [20, 2]), ...head, ...sizes);
    directory.push(...numbers([path.length, 2], [0, 4], [0, 4], [0, 4], [start, 4]), ...path);
  }
  const end = numbers([0x06054b50, 4], [0, 4], [entries.length, 2], [entries.length, 2]);
  const tail = numbers([directory.length, 4], [files.length, 4], [comment, 2]);
  // The length of the comment has two bytes in the end record, so 65,535 is the longest.
  return Uint8Array.from([...files, ...directory, ...end, ...tail, ...new Uint8Array(comment)]);
}

/**
 * The container lists the files of the archive. A path without a type is given as a PDF, so in the
 * first case below the score has to be found although its type doesn't say so.
 */
const container = (...files: [path: string, type?: string][]): Packed => ({
  name: "META-INF/container.xml",
  text: `<container xmlns="urn:oasis:names:tc:opendocument:xmlns:container"><rootfiles>${files
    .map(([path, type = "application/pdf"]) => `<rootfile full-path="${path}" media-type="${type}"/>`)
    .join("")}</rootfiles></container>`,
  deflate: true,
});
/**
 * Repeated so that deflating makes a difference, and with a note sign that takes three bytes in
 * UTF-8. The text comes back undivided and isn't parsed here.
 */
const score: Packed = { name: "score.xml", text: "<score-partwise>♩</score-partwise>".repeat(20) };

test.each<[string, Uint8Array]>([
  ["stored", zip([container(["score.xml"]), score])],
  [
    "deflated, its sizes behind the data",
    zip([container(["score.xml"]), { ...score, deflate: true, descriptor: true }]),
  ],
  [
    "named second, as the score",
    zip([container(["page.pdf"], ["score.xml", "application/vnd.recordare.musicxml+xml"]), score]),
  ],
  ["behind the longest comment", zip([container(["score.xml"]), score], 65_535)],
])("a score is found: %s", async (_, archive) => {
  // The text must be the same however it was packed, note signs included.
  expect(await scoreText(archive)).toBe(score.text);
});

const declared = (encoding: string, text: string) =>
  `<?xml version="1.0" encoding="${encoding}"?><a>${text}</a>`;

// The first two cases have no declaration and go by their bytes. The last two declare an encoding
// that the bytes contradict, and the text must come out right all the same. In windows-1251 the
// byte E9 is the letter й, in Latin-1 it is é.
test.each<[string, string, Uint8Array]>([
  ["UTF-16 with its mark", "<a>♩</a>", Buffer.from("\ufeff<a>♩</a>", "utf16le")],
  ["UTF-16 the other way round", "<a>♩</a>", Buffer.from("<a>♩</a>", "utf16le").swap16()],
  ["Latin-1", declared("ISO-8859-1", "é"), Buffer.from(declared("ISO-8859-1", "é"), "latin1")],
  ["Cyrillic", declared("windows-1251", "й"), Buffer.from(declared("windows-1251", "\xe9"), "latin1")],
  ["Latin-1 declared as UTF-8", declared("UTF-8", "é"), Buffer.from(declared("UTF-8", "é"), "latin1")],
  ["UTF-8 declared as UTF-16", declared("UTF-16", "é"), Buffer.from(declared("UTF-16", "é"))],
])("a plain file is read in %s", async (_, text, bytes) => {
  expect(await scoreText(bytes)).toBe(text);
});

// Each archive breaks one rule. Cutting off one byte spoils the end record. A claimed length of 99
// is less than the 720 bytes that come out, and 2 ** 25 + 1 is refused for the claim alone, as the
// stored text is small.
test.each<[string, Uint8Array]>([
  ["MXL: ZIP end record not found", zip([score]).subarray(0, -1)],
  ["MXL entry missing: META-INF/container.xml", zip([score])],
  ["MXL entry missing: other.xml", zip([container(["other.xml"]), score])],
  ["MXL checksum/size verification failed", zip([container(["score.xml"]), { ...score, crc: 1 }])],
  [
    "MXL actual decompressed size exceeds",
    zip([container(["score.xml"]), { ...score, deflate: true, length: 99 }]),
  ],
  [
    "MXL decompression size limit exceeded",
    zip([container(["score.xml"]), { ...score, length: 2 ** 25 + 1 }]),
  ],
  ["Duplicate ZIP entry", zip([score, score])],
  ...["../up.xml", "/root.xml", "a\\b.xml", "C:drive.xml"].map((name): [string, Uint8Array] => [
    "Unsafe ZIP entry path",
    zip([container(["score.xml"]), score, { name, text: "" }]),
  ]),
  [
    "Invalid container entity declaration",
    zip([{ ...container(["score.xml"]), text: "<!DOCTYPE container><container/>" }, score]),
  ],
])('refused with "%s"', async (message, archive) => {
  // readMXL is asynchronous, so the refusal arrives as a rejected promise and has to be awaited.
  await expect(readMXL(archive)).rejects.toThrow(message);
});
