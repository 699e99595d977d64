/** Knows the instruments, and gives each staff of a tune the tablature that its caller asks for. */
import { isMusicLine, isTabStaff } from "../../elements";
import type { ParsedTune } from "../../tune-record";
import type { PaperRenderer } from "../renderer";
import { addWarning, StringTab } from "./string-tab";
import type { TabDescriptor, TabParams, TabPlugin, TabType } from "./tab-types";

const VIOLIN: TabType = {
  name: "StringTab",
  defaultTuning: ["G,", "D", "A", "e"],
  isTabBig: false,
  tabSymbolOffset: 0,
  soundsOctaveLower: false,
};

const INSTRUMENTS: Partial<Record<string, TabType>> = {
  violin: VIOLIN,
  fiddle: VIOLIN,
  mandolin: VIOLIN,
  guitar: {
    name: "StringTab",
    defaultTuning: ["E,", "A,", "D", "G", "B", "e"],
    isTabBig: true,
    tabSymbolOffset: 0,
    soundsOctaveLower: true,
  },
  fiveString: {
    name: "StringTab",
    defaultTuning: ["C,", "G,", "D", "A", "e"],
    isTabBig: false,
    tabSymbolOffset: -0.95,
    soundsOctaveLower: false,
  },
};

type PluginClass = TabDescriptor["classz"];

/** Instances that belong to one engraving. Those that a caller sets on a descriptor stay. */
const ownInstances = new WeakSet<TabPlugin>();

export const tablatureRegistry = {
  inited: false,
  plugins: {} as Partial<Record<string, PluginClass>>,

  register({ name, tablature }: { name: string; tablature: PluginClass }): void {
    this.plugins[name] = tablature;
  },

  setError(tune: ParsedTune, message: string): void {
    addWarning(tune, message);
  },

  /** One descriptor for each entry of the list, null for a staff without tablature. A wrong entry ends the list. */
  preparePlugins(
    tune: ParsedTune,
    tuneNumber: number,
    { tablature }: { tablature?: readonly unknown[] },
  ): (TabDescriptor | null)[] | null {
    if (!this.inited) {
      this.register({ name: "StringTab", tablature: StringTab });
      this.inited = true;
    }
    if (!tablature) return null;
    const descriptors: (TabDescriptor | null)[] = [];
    for (const params of tablature) {
      if (!hasInstrument(params)) {
        this.setError(tune, "tablature 'instrument' is missing");
        return descriptors;
      }
      const tabType = INSTRUMENTS[params.instrument];
      const classz = tabType && this.plugins[tabType.name];
      if (classz) descriptors.push({ classz, tuneNumber, params, instance: null, tabType });
      else if (params.instrument === "") descriptors.push(null);
      else {
        this.setError(tune, `Undefined tablature plugin: ${params.instrument}`);
        return descriptors;
      }
    }
    return descriptors;
  },

  /** Adds the tablature staves of every line. It follows the layout, whose places the numbers take over. */
  layoutTablatures(renderer: PaperRenderer, tune: ParsedTune): void {
    const descriptors = (tune.tablatures ?? []).map((entry) => (isDescriptor(entry) ? entry : null));
    for (const descriptor of descriptors) {
      if (descriptor?.params.firstStaffOnly) descriptor.params.suppress = false;
      if (descriptor?.instance && ownInstances.has(descriptor.instance)) descriptor.instance = null;
    }

    for (const [index, line] of tune.lines.filter(isMusicLine).entries()) {
      if (index === 1)
        for (const descriptor of descriptors)
          if (descriptor?.params.firstStaffOnly) descriptor.params.suppress = true;
      // An earlier engraving of the tune has left its staves.
      line.staff = line.staff.filter((staff) => !isTabStaff(staff));
      for (const [staffIndex, descriptor] of descriptors.slice(0, line.staff.length).entries())
        if (descriptor) instanceOf(descriptor, tune).render(renderer, line, staffIndex);
    }
  },
};

function instanceOf(descriptor: TabDescriptor, tune: ParsedTune): TabPlugin {
  if (descriptor.instance) return descriptor.instance;
  const { classz, tuneNumber, params, tabType } = descriptor;
  const instance = new classz();
  instance.init(tune, tuneNumber, params, tabType);
  ownInstances.add(instance);
  descriptor.instance = instance;
  return instance;
}

function hasInstrument(params: unknown): params is TabParams & { instrument: string } {
  return (
    typeof params === "object" &&
    params !== null &&
    "instrument" in params &&
    typeof params.instrument === "string"
  );
}

/** Callers may have put their own descriptors into the tune. */
function isDescriptor(entry: unknown): entry is TabDescriptor {
  return typeof entry === "object" && entry !== null && "params" in entry;
}
