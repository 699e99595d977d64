// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { contribute } from "./contributions";
import { el } from "./elements";
import { appElement } from "./live-documents";

const texts = (elements: Iterable<Element>) => [...elements].map((element) => element.textContent?.trim());

test("entries take their place in the order of the table, however late they come", () => {
  // `h-playback` is the id of a heading here, so that place resolves to the section around the
  // heading.
  document.body.innerHTML = `
    <div id="dd-export"><button data-entry="pdf">PDF</button><button data-entry="midi">MIDI</button></div>
    <div id="m-help"><nav class="help-nav"><a data-entry="h-credits">Credits</a></nav>
      <div class="help-body"><section data-entry="h-playback"><h3 id="h-playback">Playback</h3></section>
        <section id="h-credits" data-entry="h-credits">Credits</section></div></div>`;
  const place = "dd-export";
  // "lesson" comes first but ranks behind "midi", so it goes to the end. "project-export-btn" has
  // rank 0 and goes before "pdf" (2); "abc" (3) goes before "midi" (6).
  contribute({ place, id: "lesson", build: () => el("button", {}, "Lesson") });
  contribute({ place, id: "project-export-btn", build: () => el("button", {}, "Project") });
  const abc = contribute({ place, id: "abc", build: () => el("button", {}, "ABC") });
  // The same place and id give back the first element itself; this second `build` isn't run.
  expect(contribute({ place, id: "abc", build: () => el("button", {}, "ABC") })).toBe(abc);
  expect(texts(appElement("dd-export")?.children ?? [])).toEqual(["Project", "PDF", "ABC", "MIDI", "Lesson"]);

  contribute({ place: "h-playback", id: "h-ornaments", build: () => el("p", {}, "Ornaments") });
  const build = () => el("section", { id: "h-economy" }, "Economy mode");
  // With `link`, the entry goes into the help's body and its navigation by the same ranks:
  // "h-economy" (9) before "h-credits" (11).
  contribute({ place: "help", id: "h-economy", link: "Economy", build });
  expect(texts(document.querySelectorAll(".help-body > section"))).toEqual([
    "PlaybackOrnaments",
    "Economy mode",
    "Credits",
  ]);
  expect(document.querySelector(".help-nav")?.textContent).toBe("EconomyCredits");
});
