/** What the startup console has said, whether it is open or not. */
const MOST = 300;

let lines: readonly string[] = [];
let paint = () => {};

export const consoleLines = (): readonly string[] => lines;

/** Called after every change. */
export function paintLinesWith(painter: () => void): void {
  paint = painter;
}

/** Each text is one entry, whatever lines it has itself. */
export function write(...added: readonly string[]): void {
  lines = [...lines, ...added].slice(-MOST);
  paint();
}

export function clearLines(): void {
  lines = [];
  paint();
}
