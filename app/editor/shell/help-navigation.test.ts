// @vitest-environment happy-dom
import { expect, test } from "vitest";
import { installHelpNavigation } from "./help-navigation";

test("a link of the help leads to its section and leaves the address alone", () => {
  document.body.innerHTML = `<nav class="help-nav"><a href="#h-io">Files</a></nav><section id="h-io"></section>`;
  installHelpNavigation();
  // The help listens further up than the link, so the click has to bubble, and defaultPrevented
  // can only turn true on an event that may be cancelled.
  const click = new MouseEvent("click", { bubbles: true, cancelable: true });
  document.querySelector("a")?.dispatchEvent(click);
  expect([click.defaultPrevented, document.activeElement?.id]).toEqual([true, "h-io"]);
});
