/** Builds the guides. Each is one file that works without a network: its scripts, texts and pictures stand in it. */
import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { bundle, escapeScript, exportsOf, scriptData } from "./bundle.mjs";

const root = join(dirname(fileURLToPath(import.meta.url)), "..");
const folder = join(root, "app/editor/help/guides");

/** @typedef {import("../app/editor/help/guides/content").GuideContent} GuideContent */

/** The title of each page, and its scripts in the order in which they run. */
export const GUIDES = {
  guide: {
    title: "Velmora user guide",
    scripts: [
      "palettes",
      "control-finder",
      "picture-viewer",
      "lesson-chapters",
      "desktop-chapter",
      "installer-links",
    ],
  },
  "desktop-guide": { title: "Velmora desktop guide", scripts: ["desktop-chapter"] },
  "instrument-guide": {
    title: "Velmora instrument guide",
    scripts: ["picture-viewer", "lesson-chapters", "desktop-chapter"],
  },
  "mcp-guide": {
    title: "Velmora MCP guide",
    scripts: ["mcp-language", "article-filter", "yue2-filter", "desktop-chapter"],
  },
  "technical-reference": { title: "Velmora technical reference", scripts: [] },
};

/** All pictures are taken in a window of this size. */
export const PICTURE = { width: 1440, height: 900 };

/** The browser would paint the page in English before its scripts have translated it. */
const HIDE_UNTIL_READY = `document.documentElement.style.visibility = "hidden";
addEventListener("DOMContentLoaded", () => document.documentElement.style.removeProperty("visibility"));`;

export async function buildGuides({ outDir = join(root, "dist") } = {}) {
  mkdirSync(outDir, { recursive: true });
  const [content, styles, switcher] = await Promise.all([
    guideContent(),
    bundle({ entry: join(folder, "pages/guide.css") }),
    bundle({ entry: join(root, "app/src/guide-language.ts"), charset: "utf8" }),
  ]);
  // The desktop program checks its own guides by these.
  writeFileSync(join(outDir, "desktop-locales.json"), JSON.stringify(content.desktopTexts));
  await Promise.all(
    Object.entries(GUIDES).map(async ([name, { title, scripts }]) => {
      const head = headOf(title, styles, content);
      const body = fillIn(readFileSync(join(folder, "pages", `${name}.html`), "utf8"), content);
      const ending = [
        ...(scripts.includes("lesson-chapters")
          ? [data("lesson-chapter-texts", content.lessonChapters)]
          : []),
        ...(scripts.includes("mcp-language") ? [data("guide-translations", content.keyedTexts)] : []),
        ...(await Promise.all(scripts.map(pageScript))),
        data("manual-language-data", { title, languages: content.languages, hero: content.hero }),
        `<script id="manual-language-runtime">${escapeScript(switcher)}</script>`,
      ];
      const page = [
        "<!doctype html>",
        '<html lang="en" dir="ltr">',
        head,
        "<body>",
        body,
        ...ending,
        "</body>",
        "</html>\n",
      ];
      writeFileSync(join(outDir, `${name}.html`), page.join("\n"));
    }),
  );
}

/** @param {string} title @param {string} styles @param {GuideContent} content */
function headOf(title, styles, { colours }) {
  const properties = Object.entries(colours).map(([property, value]) => `${property}: ${value};`);
  return `<head><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title><link rel="icon" href="data:,">
<script>${HIDE_UNTIL_READY}</script>
<style>:root { ${properties.join(" ")} }
${styles}</style></head>`;
}

/** @param {string} name */
async function pageScript(name) {
  const script = await bundle({ entry: join(folder, "scripts", `${name}.ts`), charset: "utf8" });
  return `<script>${escapeScript(script)}</script>`;
}

/** Texts that stand in the editor's own modules. @returns {Promise<GuideContent>} */
export async function guideContent() {
  const { guideContent } = await exportsOf(join(folder, "content/index.ts"));
  return guideContent;
}

/** @param {string} id @param {unknown} value */
const data = (id, value) => `<script type="application/json" id="${id}">${scriptData(value)}</script>`;

/** Puts in what is made from data, and the pictures. @param {string} page @param {GuideContent} content */
const fillIn = (
  page,
  {
    parts,
    lessonChapters: {
      en: { captions },
    },
  },
) =>
  page
    .replace(/<!-- part: ([\w-]+) -->/g, (_, part) => {
      if (parts[part] === undefined) throw new Error(`The guides have no part "${part}"`);
      return parts[part];
    })
    .replace(/<!-- picture: ([\w-]+) \| (.+?) -->/g, (_, name, description) => picture(name, description))
    .replace(/<!-- lesson picture: (\w+) -->/g, (_, name) =>
      picture(`lesson-${name}`, captions[name], ` data-lesson-picture="${name}"`),
    );

/** @param {string} name @param {string} description @param {string} [attribute] of the figure */
function picture(name, description, attribute = "") {
  const bytes = readFileSync(join(folder, "pictures", `${name}.webp`), "base64");
  const size = `width="${PICTURE.width}" height="${PICTURE.height}"`;
  return `<figure${attribute}><button type="button" class="enlarge"><img src="data:image/webp;base64,${bytes}" alt="${description}" ${size} decoding="async"></button><figcaption>${description}</figcaption></figure>`;
}
