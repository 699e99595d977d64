/** The third script of a lesson's page: the editor's palettes. */
import { type Palette, palettes } from "../../platform/palettes";

/** The editor's own look, which a lesson has to name. */
const VINTAGE = {
  "--m16-case": "#d8cfb0",
  "--m16-surface": "#e9e0c7",
  "--m16-ink": "#33291a",
  "--m16-accent": "#33291a",
  "--m16-accent-ink": "#e9e0c7",
  "--m16-key": "#d9cfab",
  "--m16-key-ink": "#33291a",
  "--m16-font": '"Trebuchet MS", sans-serif',
  "--m16-radius": "4px",
  "--m16-shadow": "inset 0 1px 0 #ffffff66, 0 2px 0 #00000033",
};

const LessonThemes: readonly Palette[] = palettes.map((palette) =>
  palette.id === "vintage" ? { ...palette, css: VINTAGE } : palette,
);

const objects = { LessonThemes };

export type ThemeObjects = typeof objects;

Object.assign(globalThis, objects);
