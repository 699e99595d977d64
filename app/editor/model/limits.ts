import { MOST_NOTES } from "../notation/sequence/played-out";

/** What outside input may grow to. Every importer, model builder and renderer checks these before it starts. */
export const LIMITS = {
  /** Characters of ABC text. */
  parseLimit: 4_000_000,
  /** Bytes of one imported file. */
  importLimit: 32 * 1024 * 1024,
  /** Notes of one model, project or import. */
  maxNotes: MOST_NOTES,
  /** Seconds of music that is played or rendered. */
  maxAudioSeconds: 3600,
  /** Bytes of one rendered audio buffer. */
  maxWavBytes: 256 * 1024 * 1024,
} as const;
