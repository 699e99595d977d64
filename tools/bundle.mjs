/** Bundles scripts and style sheets, and makes text safe inside a script element. */
import { build } from "esbuild";

/**
 * @typedef {object} BundleOptions
 * @property {string} entry
 * @property {boolean} [development]
 * @property {import("esbuild").Plugin[]} [plugins]
 * @property {string[]} [external]
 * @property {"ascii" | "utf8"} [charset]
 */

/** @param {BundleOptions} options @returns {Promise<string>} */
export async function bundle({ entry, development = false, plugins = [], external = [], charset = "ascii" }) {
  const { outputFiles } = await build({
    entryPoints: [entry],
    bundle: true,
    write: false,
    format: "iife",
    target: ["chrome120", "firefox121", "safari17"],
    minify: !development,
    sourcemap: development ? "inline" : false,
    logLevel: "warning",
    plugins,
    external,
    charset,
  });
  return outputFiles[0]?.text ?? "";
}

/** Text inside a script element must not end it, nor open a comment there. @param {string} script */
export const escapeScript = (script) =>
  script.replace(/<!--/g, "\\x3C!--").replace(/<\/(?=script)/gi, "<\\/");

/** Data for a script element. @param {unknown} value */
export const scriptData = (value) => JSON.stringify(value).replace(/</g, "\\u003C");

/** What a module exports, run by Node. @param {string} entry @returns {Promise<Record<string, any>>} */
export async function exportsOf(entry) {
  const { outputFiles } = await build({
    entryPoints: [entry],
    bundle: true,
    write: false,
    format: "esm",
    platform: "node",
    target: "node20",
    logLevel: "warning",
  });
  const module = Buffer.from(outputFiles[0]?.contents ?? []).toString("base64");
  return import(`data:text/javascript;base64,${module}`);
}
