/** Keys by the names under which commands and the help have them, whatever alphabet the keyboard writes. */

type PressedKey = Pick<KeyboardEvent, "key" | "code" | "ctrlKey" | "metaKey" | "altKey" | "shiftKey">;

const ARROWS: Readonly<Record<string, string>> = { ArrowUp: "↑", ArrowDown: "↓" };
const LATIN = /^[a-z]$/i;
const OTHER_SCRIPT = /^[^\p{Script=Latin}\p{Script=Common}]/u;

/** "Ctrl+Shift+↓". Ctrl is also Cmd. */
export function keyName(event: PressedKey): string {
  const { ctrlKey, metaKey, altKey, shiftKey } = event;
  const held = [(ctrlKey || metaKey) && "Ctrl", altKey && "Alt", shiftKey && "Shift"].filter(Boolean);
  return [...held, nameAlone(event)].join("+");
}

/** A key without a Latin letter, such as "я" or the "å" that Alt writes on a Mac, has the one of its usual place. */
function nameAlone({ key, code, altKey }: PressedKey): string {
  const usual = /^Key([A-Z])$/.exec(code)?.[1];
  if (usual && !LATIN.test(key) && (altKey || OTHER_SCRIPT.test(key))) return usual;
  return ARROWS[key] ?? (key.length === 1 ? key.toUpperCase() : key);
}
