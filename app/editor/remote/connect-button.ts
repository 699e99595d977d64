/** The button in the corner that shows whether a remote client may drive the page, and lets the user end it. */
import { el } from "../platform/elements";
import type { Connection } from "./connection";
import { link } from "./link";
import { helpTexts } from "./page-texts";

const USUAL_TITLE = "Local MCP companion / Serveur MCP local";

const button = el("button", {
  type: "button",
  id: "abc-mcp-connect",
  translate: "no",
  // Above everything else, in lessons as well as in the editor.
  style: "position: fixed; right: 12px; bottom: 8px; z-index: 50; max-inline-size: 45%",
});

/** Without a title the one that it has stays. */
export function labelButton(title = button.title): void {
  const texts = helpTexts();
  button.textContent = link.isConnected ? `MCP ● ${texts[2]}` : `MCP ○ ${texts[1]}`;
  button.title = title;
}

/** `problem` is told where the pointer rests on the button. */
export const showConnection = (problem = USUAL_TITLE): void => labelButton(problem);

export function installConnectButton({ connect, leave }: Connection): void {
  document.body.append(button);
  showConnection();
  button.addEventListener("click", () => {
    if (link.isConnected) void leave();
    else void connect();
  });
}
