/** What is drawn of a note or rest itself, without the chord symbols and words that are drawn with it. */

/** With its stem and flag; `group` holds all that is drawn of it. */
export const noteGlyphs = (group: Element): Element[] => glyphsIn(group, "path") ?? [group];

/**
 * From here marks keep their distance: a new chord symbol, another verse or a stem that turns leaves the heads where
 * they are. Those of grace notes count.
 */
export const headGlyphs = (group: Element): Element[] =>
  glyphsIn(group, ".ravix-notehead") ?? noteGlyphs(group);

function glyphsIn(group: Element, selector: string): Element[] | undefined {
  const glyphs = [...group.querySelectorAll(selector)];
  return glyphs.length > 0 ? glyphs : undefined;
}
