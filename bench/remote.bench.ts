/** What remote control costs the page: all day while it waits for commands, and at each one. */
import { withBuiltEditor } from "./built-editor";

const ROUNDS = 200;
const EDITS = 20;

await withBuiltEditor({ bank: false }, async (open) => {
  const { page } = await open();
  const { poll, read, edit, own } = await page.evaluate(
    async ({ rounds, edits }) => {
      const { services } = window.modules.platform;
      const ABCMCP = Reflect.get(window, "ABCMCP");
      // The 625 lines of 16 notes make 10,000 notes. The rest is one long ABC comment, which
      // brings the text close to a million characters without adding music.
      const long = `${"CDEF GABc|dcBA GFED|\n".repeat(625)}%${"-".repeat(980_000)}`;
      services.library.loadDocument({ abc: `X:1\nT:Long\nL:1/8\nK:C\n${long}` });
      const start = performance.now();
      for (let round = 0; round < rounds; round += 1) ABCMCP.inspect();
      const poll = (performance.now() - start) / rounds;

      const readStart = performance.now();
      await ABCMCP.execute("abc_read", { resource: "model", limit: 500 });
      const read = performance.now() - readStart;

      services.library.loadDocument({ abc: `X:1\nL:1/8\nK:C\n${"CDEF GABc|\n".repeat(125)}` });
      let edit = 0;
      for (let round = 0; round < edits; round += 1) {
        // The note and the revision are asked for again in each round, since the edit before has
        // changed the document. Both questions stay outside the clock.
        const { notes } = await ABCMCP.execute("abc_read", { resource: "model", limit: 1 });
        const { documentId, revision: expectedRevision } = ABCMCP.inspect();
        // Up and down by turns: after an even number of rounds the note is back at its first
        // pitch.
        const changes = [{ action: "update", noteId: notes[0].noteId, semitones: round % 2 ? -1 : 1 }];
        const known = { documentId, expectedRevision, requestId: `edit ${round}` };
        const editStart = performance.now();
        await ABCMCP.execute("abc_edit", { ...known, operation: "notes.edit", params: { changes } });
        // Adding a share of each time gives the mean at the end.
        edit += (performance.now() - editStart) / edits;
      }

      // The tracker's cursor stands on the first note.
      const { transpose } = Reflect.get(window, "ABCTrackerTools");
      const ownStart = performance.now();
      for (let round = 0; round < edits; round += 1) await transpose(round % 2 ? -1 : 1);
      return { poll, read, edit, own: (performance.now() - ownStart) / edits };
    },
    { rounds: ROUNDS, edits: EDITS },
  );
  const shown = (value: number) => Number(value.toFixed(3));
  console.table({
    "a poll, 10,000 notes in 1,000,000 characters": { ms: shown(poll), aim: 1 },
    "reading 500 of its notes": { ms: shown(read), aim: 500 },
    "a note of 1,000 raised by a client": { ms: shown(edit), aim: shown(own * 1.2) },
    "the same in the tracker": { ms: shown(own) },
  });
});
