/** The zones of instruments and presets: for which keys something sounds, and how. */
import { UNSIGNED } from "./generators";
import type { Table } from "./riff";
import type { Generators, Modulator } from "./sound-bank";

const LAST_GENERATOR = 60;

interface ZoneTables {
  readonly bags: Table;
  readonly generators: Table;
  readonly modulators: Table;
}

export interface Zone {
  readonly g: Generators;
  readonly mods: readonly Modulator[];
}

/** `at` is where a header names its first bag; the next header, so many bytes on, names the one after its last. */
export function readZones(view: DataView, at: number, headerSize: number, tables: ZoneTables): Zone[] {
  const { bags, generators, modulators } = tables;
  const first = view.getUint16(at, true);
  const end = view.getUint16(at + headerSize, true);
  if (end < first || end >= bags.count) throw new Error("Invalid zone range");
  return Array.from({ length: end - first }, (_, zone) => {
    const bag = bags.at(first + zone);
    return {
      g: readGenerators(view, recordsOf(view, bag, generators)),
      mods: recordsOf(view, bag + 2, modulators).map((at) => readModulator(view, at)),
    };
  });
}

/** From the record that a bag names, at `at`, to the one that the next bag names. */
function recordsOf(view: DataView, at: number, table: Table): number[] {
  const [first, end] = [view.getUint16(at, true), view.getUint16(at + 4, true)];
  if (end < first || end > table.count) throw new Error("Invalid generator/modulator range");
  return Array.from({ length: end - first }, (_, record) => table.at(first + record));
}

function readGenerators(view: DataView, places: readonly number[]): Generators {
  const g: Record<number, number> = {};
  for (const at of places) {
    const number = view.getUint16(at, true);
    if (number > LAST_GENERATOR) throw new Error(`Unknown SF2 generator ${number}`);
    g[number] = UNSIGNED.has(number) ? view.getUint16(at + 2, true) : view.getInt16(at + 2, true);
  }
  return g;
}

const readModulator = (view: DataView, at: number): Modulator => ({
  source: view.getUint16(at, true),
  dest: view.getUint16(at + 2, true),
  amount: view.getInt16(at + 4, true),
  amountSource: view.getUint16(at + 6, true),
  transform: view.getUint16(at + 8, true),
});

/** A zone that names neither sample nor instrument holds what the zones after it have in common. */
export function localZones(zones: readonly Zone[], terminal: number): Zone[] {
  const local: Zone[] = [];
  let common: Zone = { g: {}, mods: [] };
  for (const zone of zones) {
    if (zone.g[terminal] === undefined) common = { g: zone.g, mods: mergeMods([], zone.mods) };
    else local.push({ g: { ...common.g, ...zone.g }, mods: mergeMods(common.mods, zone.mods) });
  }
  return local;
}

/** A later modulator replaces an earlier one of the same kind, in its place. */
export function mergeMods(earlier: readonly Modulator[], later: readonly Modulator[]): readonly Modulator[] {
  if (later.length === 0) return earlier;
  const merged = new Map<string, Modulator>();
  for (const mod of [...earlier, ...later]) {
    merged.set(`${mod.source}:${mod.dest}:${mod.amountSource}:${mod.transform}`, mod);
  }
  return [...merged.values()];
}
