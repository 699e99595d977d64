/** The one version of this build, in the three forms that files, people and protocol peers get. */
export const VERSION = {
  release: "1.11-final",
  display: "1.11 Final",
  protocol: "1.11.0",
} as const;
