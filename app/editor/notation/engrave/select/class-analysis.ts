/** Reads from a drawn element's classes where it stands in the score. */
import type { ClassAnalysis } from "../types";
import type { Selectable } from "./selectables";

/** The class words of all groups that were drawn for the element. */
export function classesOf({ absEl }: Selectable): string[] {
  return [...new Set((absEl.elemset ?? []).flatMap((group) => [...group.classList]))];
}

/** `clicked` is the node that the pointer met, somewhere in the element or beside it. */
export function analyzeClasses(selectable: Selectable, clicked: Element): ClassAnalysis {
  const element = clicked.closest("[data-index]");
  const named = clicked.closest("[data-name]");
  return {
    ...analyzePlace(selectable),
    name: element?.getAttribute("data-name") ?? undefined,
    clickedName: named?.getAttribute("data-name") ?? undefined,
    parentClasses: [...(element?.classList ?? [])],
    clickedClasses: [...(named?.classList ?? [])],
  };
}

/** Place in the score alone, without a click. */
export function analyzePlace(selectable: Selectable): ClassAnalysis {
  const classes = classesOf(selectable);
  return {
    voice: numberBehind("ravix-v", classes),
    line: numberBehind("ravix-l", classes),
    measure: numberBehind("ravix-m", classes),
    staffPos: selectable.staffPos,
    parentClasses: [],
    clickedClasses: [],
    selectableElement: selectable.svgEl,
  };
}

/** "ravix-m5" is measure 5, while "ravix-mm5" and "ravix-mark" are not. */
function numberBehind(prefix: string, classes: readonly string[]): number | undefined {
  const word = classes.find((name) => name.startsWith(prefix) && /^\d+$/.test(name.slice(prefix.length)));
  return word === undefined ? undefined : Number(word.slice(prefix.length));
}
