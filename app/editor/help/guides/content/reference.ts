/** Tables of the technical reference, made from what the program itself reads. */
import { specs as lessonOptions } from "../../../lesson/core/index";
import { operations } from "../../../remote/editor/operations/index";
import { ABCLaunchCore, ABCStartupDescriptions } from "../../../startup";
import { code, escaped, table } from "./markup";

export const startupOptionTable = table(
  ["Option", "Values", "What it does"],
  ABCLaunchCore.specs.map(({ name, kind, values, en }) => [
    code(name),
    code(values || kind),
    escaped(ABCStartupDescriptions.en[name] ?? en),
  ]),
);

export const lessonOptionTable = table(
  ["Parameter", "Values", "At first"],
  lessonOptions.map(({ name, kind, values, default: standard }) => [
    code(name),
    code(values || kind),
    code(String(standard)),
  ]),
);

export const operationList = `<ul class="names">${[...operations.keys()]
  .map((name) => `<li>${code(name)}</li>`)
  .join("")}</ul>`;
