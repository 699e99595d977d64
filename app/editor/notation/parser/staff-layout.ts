/** Reads the staff plan of `%%score` and `%%staves`. */
import type { GroupMark } from "../elements";

export interface PlannedStaff {
  /** Identifiers of the voices, as in `V:` fields. */
  voices: string[];
  brace?: GroupMark;
  bracket?: GroupMark;
}

export interface StaffPlan {
  staves: PlannedStaff[];
  warn?: string;
}

const PARTS = /[()[\]{}|*]|[^\s()[\]{}|*"]+/g;
const CLOSING = new Map([
  ["(", ")"],
  ["{", "}"],
  ["[", "]"],
]);

/** "( )" puts voices on one staff, "{ }" joins staves with a brace, "[ ]" with a bracket. */
export function readStaffLayout(text: string): StaffPlan {
  const staves: PlannedStaff[] = [];
  const placed = new Set<string>();
  const open: { closing: string; firstStaff: number }[] = [];
  let shared: PlannedStaff | undefined;
  let warn: string | undefined;

  for (const [part] of text.matchAll(PARTS)) {
    const closing = CLOSING.get(part);
    if (closing) {
      open.push({ closing, firstStaff: staves.length });
      if (part === "(") shared = { voices: [] };
    } else if (")}]".includes(part)) {
      const group = open.at(-1);
      if (group?.closing !== part) {
        warn ??= `"${part}" closes nothing here`;
        continue;
      }
      open.pop();
      if (part === ")") shared = undefined;
      else markGroup(staves.slice(group.firstStaff), part === "}" ? "brace" : "bracket");
    } else if (part !== "|" && part !== "*") {
      if (placed.has(part)) {
        warn ??= `Voice ${part} has a place already`;
        continue;
      }
      placed.add(part);
      const staff = shared ?? { voices: [] };
      staff.voices.push(part);
      if (staff.voices.length === 1) staves.push(staff);
    }
  }
  if (open.length > 0) warn ??= `"${open.at(-1)?.closing}" is missing`;
  return { staves, ...(warn !== undefined && { warn }) };
}

/** A single staff needs no sign that holds it together. */
function markGroup(staves: PlannedStaff[], sign: "brace" | "bracket"): void {
  if (staves.length < 2) return;
  for (const [index, staff] of staves.entries()) {
    staff[sign] = index === 0 ? "start" : index === staves.length - 1 ? "end" : "continue";
  }
}
