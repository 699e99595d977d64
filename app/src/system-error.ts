/** What the system refuses to do with a file, in the user's words. */

const REASONS = new Map<unknown, string>([
  ["ENOENT", "there is no such file"],
  ["EISDIR", "it is a folder"],
  ["EACCES", "you have no right to do that"],
  ["EPERM", "you have no right to do that"],
  ["EROFS", "the disk can only be read"],
  ["ENOSPC", "the disk is full"],
]);

export function reasonOf(error: unknown): string {
  if (!(error instanceof Error)) return String(error);
  return REASONS.get("code" in error && error.code) ?? error.message;
}
