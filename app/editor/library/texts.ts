/** Questions and refusals of the library. */
import { defineMessages } from "../platform";

// {0} takes the time of the copy, which recovery.ts hands to tr along with the sentence. The
// sentences about a changed and a removed project are repeated word for word in the errors of
// save.ts, and save.test.ts compares them exactly, so a new wording has to be made in all three
// places.
defineMessages([
  "Delete this saved project? This cannot be undone.",
  "Restore the unsaved recovery snapshot from {0}?",
  "Saved title changed; unsaved open document preserved.",
  "Library blocked by another tab. Close that tab to allow access.",
  "Library opening timed out; close other tabs and retry",
  "Another tab changed this project. Export this version before reopening; overwrite cancelled.",
  "This project was removed from the library. Export it or create a new record.",
  "Project not found",
  "No matching project",
  "Project exceeds 100 MiB",
  "Library exceeds 100 MiB",
  "ABC file exceeds import limit",
  "This project has no imported original",
  "Too large for a reliable sharing link: export ABC or Project",
  "A local file does not have a public sharing URL. Use Export ABC or Export project.",
  "The last project could not be restored.",
  "The browser did not allow copying.",
  "Invalid library",
  "Transaction aborted",
]);
