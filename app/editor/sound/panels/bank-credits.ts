/** Credits of the built-in sound bank in the help, with its licence as the page carries it. */
import { contribute, el } from "../../platform";

const NAME = "TimGM6mb";

export function installBankCredits(): void {
  const notice = bankLicence();
  if (!notice) return;
  contribute({
    place: "help",
    id: "gm-bank-credits",
    build() {
      const section = el("section");
      const authors = el("p", { translate: "no" }, `${bankAuthors(notice).join(", ")} · GPL-2`);
      const licence = el("details");
      licence.append(
        el("summary", {}, "Rights and licence"),
        el("pre", { class: "gm-bank-license", translate: "no" }, notice),
      );
      section.append(
        el("h3", { translate: "no" }, `General MIDI — ${NAME}`),
        authors,
        el(
          "p",
          {},
          "Velmora plays this bank with a sound engine of its own. Bank and notice are part of this page.",
        ),
        licence,
      );
      return section;
    },
  });
}

/** Absent where the page was built without the bank. */
export function bankLicence(): string | undefined {
  const data = document.getElementById("gm-bank-license")?.textContent;
  if (!data) return undefined;
  const notice: unknown = JSON.parse(data);
  const hasText = typeof notice === "object" && notice !== null && "text" in notice;
  return hasText && typeof notice.text === "string" ? notice.text : undefined;
}

/** Each with the years of the work, from the notice's first list of copyrights. */
function bankAuthors(notice: string): string[] {
  const [, holders = ""] = /^Copyright:((?:.*\n)(?:[ \t]+.*\n)*)/m.exec(notice) ?? [];
  return holders
    .split("\n")
    .map((line) => line.replace(/<[^>]*>/g, "").trim())
    .filter(Boolean);
}
