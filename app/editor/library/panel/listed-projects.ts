/** What the library's list knows of the saved projects. */
import type { ProjectDocument } from "../../state/document";
import { eachRecord } from "../store/database";
import { dbGet } from "../store/records";

export interface ListedProject {
  readonly id: number;
  readonly title: string;
  readonly key: string;
  readonly annotations: number;
  /** In small letters, those of all its tunes included: a book is saved under the title of one. */
  readonly titles: string;
}

/** Of one project only, when `id` is given: reading all takes long where they hold recordings. */
export async function readProjects(id?: number): Promise<ListedProject[]> {
  if (id !== undefined) return listed(await dbGet(id));
  const found: ListedProject[] = [];
  await eachRecord((record) => found.push(...listed(record)));
  return found;
}

/** One damaged record doesn't keep the others from the list. */
function listed(record: ProjectDocument | undefined): ListedProject[] {
  const { id, title, key, annos, abc } = record ?? {};
  if (id === undefined || !Number.isSafeInteger(id)) return [];
  const name = textOrNone(title);
  const fields = textOrNone(abc).matchAll(/^T:(.*)/gm);
  const titles = [name, ...Array.from(fields, ([, text]) => text)].join("\n").toLowerCase();
  return [
    { id, title: name, key: textOrNone(key), annotations: Array.isArray(annos) ? annos.length : 0, titles },
  ];
}

const textOrNone = (field: unknown) => (typeof field === "string" ? field : "");
