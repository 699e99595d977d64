/** Writes small sound banks for tests. Every part can be left out or made wrong. */

export interface ZonePlan {
  /** By generator number. */
  g?: Record<number, number>;
  /** Source, destination, amount, amount source, transform. */
  mods?: readonly (readonly number[])[];
}

export interface BankPlan {
  version: number;
  name?: string;
  /** From -32768 to 32767. */
  points: readonly number[];
  /**
   * `start`, `end` and `loop` count points from the beginning of `points`, not bytes, and `end` is
   * the first point after the sample.
   */
  samples: readonly {
    start: number;
    end: number;
    loop?: readonly [start: number, end: number];
    rate?: number;
    key?: number;
    type?: number;
  }[];
  instruments: readonly (readonly ZonePlan[])[];
  presets: readonly { bank: number; program: number; zones: readonly ZonePlan[] }[];
}

/** Two programs and a drum kit, a sample for each. */
export const TINY_BANK: BankPlan = {
  version: 2,
  points: Array.from({ length: 300 }, (_, point) =>
    Math.round(16_000 * Math.sin((2 * Math.PI * point) / 100)),
  ),
  samples: [
    { start: 0, end: 100, loop: [0, 100] },
    { start: 100, end: 200 },
    { start: 200, end: 300 },
  ],
  instruments: [[{ g: { 53: 0 } }], [{ g: { 53: 1 } }], [{ g: { 53: 2 } }]],
  presets: [
    { bank: 0, program: 0, zones: [{ g: { 41: 0 } }] },
    { bank: 0, program: 1, zones: [{ g: { 41: 1 } }] },
    { bank: 128, program: 0, zones: [{ g: { 41: 2 } }] },
  ],
};

/**
 * A given field replaces the one of `TINY_BANK` whole, so generators 41 and 53 must still fit the
 * instruments and samples that result. The bytes are put together from the inside out, since a
 * chunk states its length before its data.
 */
export function writeBank(changes: Partial<BankPlan> = {}): ArrayBuffer {
  const { version, name, points, samples, instruments, presets } = { ...TINY_BANK, ...changes };
  const preset = zoneTables(presets.map(({ zones }) => zones));
  const instrument = zoneTables(instruments);
  // Each header takes 46 bytes: 20 of name, five numbers of 4, two single bytes and two numbers of
  // 2. The closing "EOS" record has to be as long. Without a loop, the whole sample is given as
  // one.
  const headers = samples.map(({ start, end, loop = [start, end], rate = 44_100, key = 60, type = 1 }) => [
    ...text("sample", 20),
    ...[start, end, ...loop, rate].flatMap(u32),
    key,
    0,
    ...u16(0),
    ...u16(type),
  ]);
  const body = [
    ...text("sfbk", 4),
    ...list("INFO", [
      ...chunk("ifil", [...u16(version), ...u16(1)]),
      ...(name === undefined ? [] : chunk("INAM", text(name, name.length + 1))),
    ]),
    ...list("sdta", chunk("smpl", points.flatMap(u16))),
    ...list("pdta", [
      ...chunk("phdr", [
        ...presets.flatMap(({ bank, program }, index) => [
          ...text("preset", 20),
          ...[program, bank, preset.firstBags[index] ?? 0].flatMap(u16),
          ...text("", 12),
        ]),
        ...[...text("EOP", 20), ...[0, 0, preset.firstBags.at(-1) ?? 0].flatMap(u16), ...text("", 12)],
      ]),
      ...chunk("pbag", preset.bags),
      ...chunk("pmod", preset.modulators),
      ...chunk("pgen", preset.generators),
      ...chunk(
        "inst",
        instrument.firstBags.flatMap((bag) => [...text("instrument", 20), ...u16(bag)]),
      ),
      ...chunk("ibag", instrument.bags),
      ...chunk("imod", instrument.modulators),
      ...chunk("igen", instrument.generators),
      ...chunk("shdr", [...headers.flat(), ...text("EOS", 46)]),
    ]),
  ];
  return new Uint8Array(chunk("RIFF", body)).buffer;
}

/** Each table ends with a record that only closes the one before. */
function zoneTables(owners: readonly (readonly ZonePlan[])[]) {
  // The index of each owner's first bag, and one more for the closing bag. Three owners of one
  // zone each give 0, 1, 2, 3, and an owner without zones shares its index with the next.
  const firstBags: number[] = [];
  const bags: number[] = [];
  const generators: number[] = [];
  const modulators: number[] = [];
  // A bag holds the indexes of its first generator and modulator, so it must be added before the
  // zone's own are. Generators take 4 bytes and modulators 10, which turns lengths into indexes.
  const addBag = () => bags.push(...u16(generators.length / 4), ...u16(modulators.length / 10));
  for (const zones of owners) {
    firstBags.push(bags.length / 4);
    for (const { g = {}, mods = [] } of zones) {
      addBag();
      for (const [number, value] of Object.entries(g)) generators.push(...u16(Number(number)), ...u16(value));
      for (const mod of mods) modulators.push(...mod.flatMap(u16));
    }
  }
  // The last owner's zones end where this closing bag begins, and the closing bag in turn ends the
  // last zone's generators and modulators.
  firstBags.push(bags.length / 4);
  addBag();
  generators.push(...u16(0), ...u16(0));
  modulators.push(...text("", 10));
  return { firstBags, bags, generators, modulators };
}

/**
 * Low byte first. Negative numbers come out as two's complement: -2 gives 254, 255. Bits above the
 * sixteenth are dropped.
 */
const u16 = (value: number) => [value & 0xff, (value >> 8) & 0xff];
const u32 = (value: number) => [...u16(value & 0xffff), ...u16(value >>> 16)];
/**
 * Cuts a longer text and fills a shorter one with zeros, so that records keep their fixed size.
 */
const text = (value: string, length: number) =>
  Array.from({ length }, (_, place) => (place < value.length ? value.charCodeAt(place) : 0));

/**
 * The stated length leaves out the zero that evens up odd data: 3 bytes of data state 3 but take
 * 12 with id, length and filler.
 */
export const chunk = (id: string, data: readonly number[]) => [
  ...text(id, 4),
  ...u32(data.length),
  ...data,
  ...(data.length % 2 === 1 ? [0] : []),
];
/**
 * The type counts as data, so the stated length includes its 4 bytes.
 */
export const list = (type: string, data: readonly number[]) => chunk("LIST", [...text(type, 4), ...data]);
