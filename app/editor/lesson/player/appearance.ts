/** Dresses the page. */
import { LessonThemes } from "../page/globals";
import { player } from "./state";
import { storeOptions } from "./storage";

const EDITOR_PREFIX = "--m16-";
const PREFIX = "--lesson-";

const propertiesOf = (id: string): ReadonlyMap<string, string> => {
  // An unknown id gets the second palette.
  const theme = LessonThemes.find((palette) => palette.id === id) ?? LessonThemes[1];
  const own = Object.entries(theme?.css ?? {}).filter(([name]) => name.startsWith(EDITOR_PREFIX));
  return new Map(own.map(([name, value]) => [name.replace(EDITOR_PREFIX, PREFIX), value]));
};

export function appearance(): void {
  const { theme, zoom, effects } = player.options;
  const { style } = document.documentElement;
  const properties = propertiesOf(theme);
  // Goes through a copy, because removing a property shifts the live list. What an earlier theme
  // set and this one lacks is taken away, and the scale with it, so the scale has to be set after
  // this loop: zoom 150 gives 1.5.
  for (const name of [...style]) {
    if (name.startsWith(PREFIX) && !properties.has(name)) style.removeProperty(name);
  }
  for (const [name, value] of properties) style.setProperty(name, value);
  style.setProperty(`${PREFIX}scale`, String(zoom / 100));
  document.body.dataset.effects = effects;
  storeOptions("abc-lesson-appearance");
}
