/** How long the list of saved projects takes to show, to search and to leave as a file. */
import { withBuiltEditor } from "./built-editor";

await withBuiltEditor({ bank: false }, async (open) => {
  const { page } = await open();

  const measure = (projects: number) =>
    page.evaluate(async (projects) => {
      const { library, platform } = window.modules;
      const { dbRequest } = library;
      const { renderLibrary } = platform.services.library;
      // The store is emptied first, so that projects of the row before don't add to this one.
      await dbRequest("readwrite", (store) => store.clear());
      const abc = `X:1\nK:C\n${"CDEF GABc|\n".repeat(100)}`;
      // Requests of one transaction run in the order they were made, so the count at the end
      // succeeds only after the projects before it are in.
      await dbRequest("readwrite", (store) => {
        for (let id = 1; id <= projects; id += 1) store.add({ title: `Tune ${id}`, abc, annos: [] });
        return store.count();
      });
      const time = async (work: () => unknown) => {
        const start = performance.now();
        await work();
        document.body.getBoundingClientRect();
        return Math.round(performance.now() - start);
      };
      const search = platform.appElement("lib-search", "input");
      // Setting the value from a script fires no input event, so the command that draws the list
      // is run by hand.
      const find = () => {
        if (search) search.value = "tune 9";
        platform.runCommand("renderLibrary");
      };
      // A job that reports nowhere, never pauses and is never cancelled, so that the export alone
      // is timed.
      const job = {
        signal: new AbortController().signal,
        check() {},
        report() {},
        yield: async () => {},
        requireReview() {},
        ready: false,
      };
      // The command toggles the panel: without this check the second row would close it again.
      if (!document.querySelector("#lib-panel.active")) platform.runCommand("toggleLibrary");
      const shown = await time(renderLibrary);
      const found = await time(find);
      // The search is cleared for the export and for the next row, whose list would otherwise
      // start out filtered.
      if (search) search.value = "";
      const saved = await time(() => library.exportLibrary(job));
      return { projects, "list ms": shown, "search ms": found, "file ms": saved };
    }, projects);

  const rows = [];
  for (const projects of [100, 500, 2000]) rows.push(await measure(projects));
  console.table(rows);
});
