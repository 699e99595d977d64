/*
 * Packs lessons and reads them back, with and without the browser's own compression, then damages
 * packed ones to see them refused.
 */
import { afterEach, expect, test, vi } from "vitest";
import { packLessonData, readLesson, safeJson } from "./payload";
import type { LessonData } from "./types";

afterEach(() => vi.unstubAllGlobals());

/**
 * 19 UTF-16 units repeated make 380,000, enough for several chunks. The violin takes two units but
 * four bytes, so counting one for the other would show.
 */
const text = "</script><!-- 🎻 \u2028 ".repeat(20_000);
const lesson = { title: "A </SCRIPT> title", abc: text } as LessonData;

test.each(["CompressionStream", "no CompressionStream"])(
  "a lesson comes back from its file with %s",
  async (way) => {
    if (way.startsWith("no")) vi.stubGlobal("CompressionStream", undefined);
    const written = safeJson(await packLessonData(lesson));
    expect(written).not.toMatch(/[<\u2028]/);
    expect(written.length).toBeLessThan(text.length / 50);
    expect(readLesson(written)).toEqual(lesson);
  },
);

test("a lesson may stand in its page as plain JSON", () => {
  expect(readLesson(safeJson(lesson))).toEqual(lesson);
});

test("a damaged lesson is refused", async () => {
  const envelope = await packLessonData(lesson);
  // The cut falls on a multiple of four, so the base64 stays well formed and the loss has to be
  // noticed later. The exchanged character always differs from the one it replaces.
  const half = envelope.payload.length / 2;
  const other = envelope.payload.at(half) === "A" ? "B" : "A";
  const damaged = [
    { ...envelope, characters: envelope.characters + 1 },
    { ...envelope, payload: envelope.payload.slice(0, 4 * Math.floor(half / 4)) },
    { ...envelope, payload: envelope.payload.slice(0, half) + other + envelope.payload.slice(half + 1) },
  ];
  for (const record of damaged) {
    expect(() => readLesson(JSON.stringify(record))).toThrow("Invalid lesson payload");
  }
});
