/*
 * Feeds messages from fake keyboards into createMidiInput and compares what a fake synthesizer
 * heard, what was written and which status is shown. The variables below are set anew before each
 * test, and the input reaches audio and page through functions, so a test can change them halfway.
 * Where an answer must come late, the test holds back a promise, acts meanwhile, releases it and
 * waits for settled.
 */
import { beforeEach, expect, test } from "vitest";
import type { NoteSynth } from "../../platform";
import { createMidiInput, type MidiAccess, type MidiPort, type PortChange } from "./midi-input";

/** An instrument on a cable that the test can pull. */
class Keyboard implements MidiPort {
  readonly name = null;
  readonly manufacturer = null;
  state: MidiPort["state"] = "connected";
  isOpen = false;
  /** Opening takes until this resolves. */
  opening = Promise.resolve();
  private listener: Parameters<MidiPort["addEventListener"]>[1] | undefined;

  constructor(readonly id: string) {}

  async open() {
    // While this waits, another port can be chosen, and the opening then ends too late.
    await this.opening;
    this.isOpen = true;
  }

  async close() {
    this.isOpen = false;
  }

  addEventListener: MidiPort["addEventListener"] = (_type, listener) => {
    this.listener = listener;
  };

  removeEventListener: MidiPort["removeEventListener"] = () => {
    this.listener = undefined;
  };

  async send(...data: number[]) {
    // Without a listener the message is lost, so a port that the input has dropped can't play.
    this.listener?.({ target: this, data: Uint8Array.from(data) });
    await settled();
  }
}

/**
 * A timer runs after the promise callbacks that are already queued and those they queue in turn,
 * so chains of awaits have finished by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 0));

function promise<Value = void>() {
  let resolve: (value: Value) => void = () => {};
  let reject: () => void = () => {};
  const answer = new Promise<Value>((yes, no) => {
    resolve = yes;
    reject = () => no(new Error("Refused"));
  });
  return { answer, resolve, reject };
}

/** What was heard, in order: "+60" begins, "-60" ends by itself, "x60" is cut. */
let heard: string[];
let timers: { at: number; run: () => void }[];
let audio: Promise<{ currentTime: number }>;
let keys: Keyboard;
let other: Keyboard;
let access: MidiAccess;
let unplug: (keyboard: Keyboard) => void;
let page: { canPlay: boolean; busy: boolean; refuses: boolean; fault?: Error; written: string[] };

function createSynth(): NoteSynth {
  return {
    sampleNote: ({ midi }) => {
      heard.push(`+${midi}`);
      return { sources: [{ gmRelease: (immediate) => void heard.push(`${immediate ? "x" : "-"}${midi}`) }] };
    },
    activeNodes: { size: 0 },
    dispose: () => void heard.push("silence"),
  };
}

function createInput(requestAccess = () => Promise.resolve(access)) {
  return createMidiInput({
    requestAccess,
    ensureAudio: () => audio,
    createSynth,
    clock: {
      after(milliseconds, run) {
        const timer = { at: milliseconds, run };
        timers.push(timer);
        // Cancelling removes the entry, so the list holds the time limits that are still pending.
        return () => timers.splice(timers.indexOf(timer), 1);
      },
    },
    tracker: {
      voice: () => ({ index: 0, program: 40, isDrums: false }),
      async write(pitch, velocity) {
        if (page.refuses) return undefined;
        if (page.fault) throw page.fault;
        page.written.push(`${pitch} at ${velocity}`);
        return { row: 0, track: 0, pitch, velocity };
      },
    },
    canPlay: () => page.canPlay,
    transportBusy: () => page.busy,
    onChange: () => {},
    report: (error) => void page.written.push(String(error)),
  });
}

async function connected() {
  const input = createInput();
  await input.connectMidi();
  // Connecting chooses a port, which silences everything first; any trace of that is dropped here.
  heard = [];
  return input;
}

beforeEach(() => {
  heard = [];
  timers = [];
  audio = Promise.resolve({ currentTime: 0 });
  page = { canPlay: true, busy: false, refuses: false, written: [] };
  keys = new Keyboard("keys");
  other = new Keyboard("other");
  let changed: ((change: PortChange) => void) | undefined;
  access = {
    inputs: new Map([keys, other].map((port) => [port.id, port])),
    addEventListener: (_type, listener) => {
      changed = listener;
    },
    removeEventListener: () => {
      changed = undefined;
    },
  };
  unplug = (keyboard) => {
    // The state changes before the event, because portChanged looks at the open port and not at
    // the one in the event.
    keyboard.state = "disconnected";
    changed?.({ port: { type: "input" } });
  };
});

/**
 * These are the status bytes of channel 0; adding 1 addresses channel 1.
 */
const ON = 0x90;
const OFF = 0x80;
const CONTROL = 0xb0;

// Each row holds a name, the messages in order and the sounds expected. In the pedal row, 64
// presses and 63 lifts: 60 ends with the pedal because its key is already up, while 62 sounds on
// under its key. In the last row, two messages are too short, one is too long, one has a velocity
// above 127, and 0xe0 is neither a note nor a controller.
test.each([
  [
    "a key sounds while it is down",
    [
      [ON, 60, 99],
      [OFF, 60, 0],
    ],
    "+60 -60",
  ],
  [
    "velocity 0 lifts the key",
    [
      [ON, 60, 99],
      [ON, 60, 0],
    ],
    "+60 -60",
  ],
  [
    "the pedal keeps a note until it goes up",
    [
      [CONTROL, 64, 64],
      [ON, 60, 99],
      [OFF, 60, 0],
      [ON, 62, 99],
      [CONTROL, 64, 63],
    ],
    "+60 +62 -60",
  ],
  [
    "all notes off cuts what the pedal keeps",
    [
      [CONTROL, 64, 127],
      [ON, 60, 99],
      [OFF, 60, 0],
      [CONTROL, 123, 0],
    ],
    "+60 x60",
  ],
  [
    "a reset lifts the pedal",
    [
      [CONTROL, 64, 127],
      [ON, 60, 99],
      [OFF, 60, 0],
      [CONTROL, 121, 0],
    ],
    "+60 -60",
  ],
  [
    "another channel has its own pedal and notes",
    [
      [ON, 60, 99],
      [ON + 1, 60, 99],
      [CONTROL + 1, 123, 0],
    ],
    "+60 +60 x60",
  ],
  [
    "a key struck again is cut first",
    [
      [ON, 60, 99],
      [ON, 60, 99],
    ],
    "+60 x60 +60",
  ],
  ["other messages say nothing", [[0xc0, 5], [0xf8], [0xe0, 0, 64], [ON, 60, 200], [ON, 60, 99, 0]], ""],
])("%s", async (_, messages, expected) => {
  await connected();
  for (const message of messages) await keys.send(...message);
  expect(heard.join(" ")).toBe(expected);
});

test("the 33rd note cuts the first, and a key that is never lifted ends by itself", async () => {
  const input = await connected();
  // Pitches 40 to 72 make 33 notes. The last one exceeds the limit of 32, so 40 is cut just before
  // 72 starts.
  for (let pitch = 40; pitch < 73; pitch += 1) await keys.send(ON, pitch, 99);
  expect(heard.slice(-2)).toEqual(["x40", "+72"]);
  expect(timers).toHaveLength(32);
  expect(timers.at(-1)?.at).toBe(60_050);
  timers.at(-1)?.run();
  expect(heard.at(-1)).toBe("x72");
  // Of 33 notes, one was cut and one ran into its time limit, which leaves 31.
  expect(input.heldCount()).toBe(31);
});

test("a note that still waits for the audio can be lifted, silenced and struck again", async () => {
  const input = await connected();
  const start = promise<{ currentTime: number }>();
  audio = start.answer;
  await keys.send(ON, 60, 99);
  await keys.send(OFF, 60, 0);
  await keys.send(ON, 62, 99);
  // By now 60 has been lifted and 62 is silenced here, so only 64, struck afterwards, may sound
  // once the audio arrives.
  input.panicMidi();
  await keys.send(ON, 64, 99);
  start.resolve({ currentTime: 0 });
  await settled();
  expect(heard).toEqual(["+64"]);

  const failing = promise<{ currentTime: number }>();
  audio = failing.answer;
  await keys.send(ON, 65, 99);
  // The second strike of 65 gets audio that works. When the first one fails later, the status
  // tells of it, but the newer note must not be cut.
  audio = Promise.resolve({ currentTime: 0 });
  await keys.send(ON, 65, 99);
  failing.reject();
  await settled();
  expect(heard).toEqual(["+64", "+65"]);
  expect(input.state.status).toBe("Audio unavailable");
});

test("answers that come too late are dropped", async () => {
  const grant = promise<MidiAccess>();
  const input = createInput(() => grant.answer);
  void input.connectMidi();
  expect(input.state.status).toBe("Permission pending");
  // A second call during the request withdraws it, so the access granted next is ignored and no
  // port opens.
  void input.connectMidi();
  grant.resolve(access);
  await settled();
  expect([input.state.status, input.state.enabled, keys.isOpen]).toEqual(["Disconnected", false, false]);
});

test("the input that was chosen last is the one that opens", async () => {
  const input = await connected();
  const opening = promise();
  other.opening = opening.answer;
  // Not awaited, since the port can't finish opening until the promise below is resolved.
  const slow = input.choosePort("other");
  await settled();
  await input.choosePort("keys");
  // The other keyboard opens only now, when it is no longer wanted, and must be closed again
  // without replacing the chosen one.
  opening.resolve();
  await slow;
  expect([input.state.port?.id, keys.isOpen, other.isOpen]).toEqual(["keys", true, false]);
  await keys.send(ON, 60, 99);
  expect(heard.at(-1)).toBe("+60");
});

test("a keyboard that is unplugged falls silent and isn't opened again by itself", async () => {
  const input = await connected();
  await keys.send(ON, 60, 99);
  unplug(keys);
  // Checked without waiting: the note has to be cut while the change is being reported. The input
  // that is still connected isn't opened in its place.
  expect(heard).toEqual(["+60", "x60", "silence"]);
  expect([input.state.status, input.connectedInputs().map(({ id }) => id)]).toEqual(["No input", ["other"]]);
  keys.state = "connected";
  await keys.send(ON, 60, 99);
  expect(input.heldCount()).toBe(0);
});

test("writing needs a silent transport and a willing tracker", async () => {
  const input = await connected();
  input.setMode("write");
  // Changing the mode silences the keyboard, so the record starts afresh.
  heard = [];
  await keys.send(ON, 60, 90);
  expect([heard, page.written, input.state.lastEntry?.velocity]).toEqual([["+60"], ["60 at 90"], 90]);
  page.busy = true;
  await keys.send(ON, 62, 90);
  expect(input.state.status).toBe("Stop before entry");
  page.busy = false;
  page.refuses = true;
  // A refusal gives no entry, and without an entry the note doesn't sound either.
  await keys.send(ON, 64, 90);
  expect([heard, page.written]).toEqual([["+60"], ["60 at 90"]]);
  page.refuses = false;
  page.fault = new Error("No room");
  await keys.send(ON, 64, 90);
  expect([heard, page.written]).toEqual([["+60"], ["60 at 90", "Error: No room"]]);
});

test("only the chosen channel is heard, and only while the tracker is in use", async () => {
  const input = await connected();
  input.setChannel(1);
  heard = [];
  await keys.send(ON, 60, 99);
  await keys.send(ON + 1, 62, 99);
  page.canPlay = false;
  // This key is counted but stays silent. The lifting of 62 still works while the tracker is out
  // of use, or the note would sound on. Received is 3 because the message on channel 0 is dropped
  // before the count.
  await keys.send(ON + 1, 64, 99);
  await keys.send(OFF + 1, 62, 0);
  expect([heard, input.state.received]).toEqual([["+62", "-62"], 3]);
});
