// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { contribute } from "./contributions";
import { el } from "./elements";
import { appElement } from "./live-documents";

test("entries take their place by number, however late they come", () => {
  document.body.innerHTML = `
    <div id="dd-export"><button data-order="30">PDF</button><button data-order="70">MIDI</button></div>
    <div id="m-help"><nav class="help-nav"><a data-order="110">Credits</a></nav>
      <div class="help-body"><section data-order="20"><h3 id="h-playback">Playback</h3></section>
        <section id="h-credits" data-order="110">Credits</section></div></div>`;
  const entry = (order: number, text: string) =>
    contribute({ place: "dd-export", order, id: text, build: () => el("button", {}, text) });
  entry(100, "Lesson");
  entry(10, "Project");
  const abc = entry(40, "ABC");
  expect(entry(40, "ABC")).toBe(abc);
  expect([...(appElement("dd-export")?.children ?? [])].map((child) => child.textContent)).toEqual([
    "Project",
    "PDF",
    "ABC",
    "MIDI",
    "Lesson",
  ]);

  contribute({ place: "h-playback", order: 10, id: "swing", build: () => el("p", {}, "Swing") });
  contribute({
    place: "help",
    order: 90,
    id: "h-economy",
    link: "Economy",
    build: () => el("section", { id: "h-economy" }, "Economy mode"),
  });
  const sections = document.querySelectorAll(".help-body > section");
  expect([...sections].map((section) => section.textContent?.trim())).toEqual([
    "PlaybackSwing",
    "Economy mode",
    "Credits",
  ]);
  expect(document.querySelector(".help-nav")?.textContent).toBe("EconomyCredits");
});
