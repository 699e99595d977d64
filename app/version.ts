/** The one version of this build, in the forms that files, people and programs get. */
export const VERSION = {
  release: "1.11-final",
  display: "1.11 Final",
  protocol: "1.11.0",
  remote: "1.11",
} as const;
