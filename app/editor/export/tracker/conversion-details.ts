/** A whole conversion report to unfold, for those who want to know exactly. */
import { el } from "../../platform";
import { says } from "./live-text";

export function details(title: () => string, report: object): HTMLDetailsElement {
  const element = el("details");
  const text = el("pre", { dir: "ltr" });
  // The events of a long piece are several megabytes of text.
  element.addEventListener("toggle", () => {
    text.textContent ||= JSON.stringify(report, null, 2);
  });
  element.append(says("summary", title), text);
  return element;
}
