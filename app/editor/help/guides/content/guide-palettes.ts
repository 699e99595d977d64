/** The editor's palettes, as the colours of a guide page. */
import { palettes } from "../../../platform/palettes";

/** The editor has these in its style sheet. */
const VINTAGE: Readonly<Record<string, string>> = {
  "--m16-case": "#d8cfb0",
  "--m16-surface": "#e9e0c7",
  "--m16-ink": "#33291a",
  "--m16-accent": "#33291a",
  "--m16-accent-ink": "#e9e0c7",
  "--m16-screen": "#1b1e1b",
  "--m16-screen-ink": "#bfe8c4",
};

export const guidePalettes = palettes.map(({ id, name, css }) => {
  const colour = (property: string) => (id === "vintage" ? VINTAGE : css)[property] ?? "";
  return {
    id,
    name,
    colours: {
      "--bg": colour("--m16-case"),
      "--surface": colour("--m16-surface"),
      "--ink": colour("--m16-ink"),
      "--accent": colour("--m16-accent"),
      "--accentink": colour("--m16-accent-ink"),
    },
    screen: colour("--m16-screen"),
  };
});
