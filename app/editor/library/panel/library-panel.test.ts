// @vitest-environment happy-dom
import "fake-indexeddb/auto";
import { expect, test } from "vitest";
import { connectTestServices } from "../../../../test/services";
import { appElement } from "../../platform";
import { libraryServices } from "../install-library";
import { buildLibraryDB } from "../store/database";
import { dbAdd } from "../store/records";
import { filterLibrary, toggleLibrary } from "./library-panel";

connectTestServices({ library: libraryServices });
// These are the elements that the panel code looks up by id.
document.body.innerHTML = `<div id="lib-panel"><input id="lib-search"><div id="lib-list"></div></div>`;

test("a damaged record stands in the list with the others, and a search says when it finds none", async () => {
  await buildLibraryDB();
  await dbAdd({ abc: "X:1", title: "Reel" });
  // Parsed JSON has no checked type, so a record with a number as title and an object as
  // annotations gets past the compiler.
  await dbAdd(JSON.parse(`{"abc":"X:1","title":7,"key":null,"annos":{}}`));
  await toggleLibrary();
  const rows = () => Array.from(appElement("lib-list")?.children ?? [], ({ textContent }) => textContent);
  // The unusable title counts as empty, which sorts before "Reel" and is shown as "Untitled". Each
  // "×" is the text of the row's delete button.
  expect(rows()).toEqual(["×Untitled · 0 annotation(s)", "×Reel · 0 annotation(s)"]);
  const search = appElement("lib-search", "input");
  if (search) search.value = "jig";
  filterLibrary();
  expect(rows()).toEqual(["No matching project"]);
});
