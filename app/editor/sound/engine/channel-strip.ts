/** Where voices leave for the mixer: their place on the stage, and their sends to chorus and room. */
import { clamp } from "../../model/units";
import { GENERATOR } from "../bank/generators";
import type { Generators } from "../bank/sound-bank";
import type { ChannelStrip, SampleGraph, SoundingEvent } from "./sample-graph";
import { HUSH } from "./synth-graph";

/** The copy of the sound comes late by so many seconds, and moves about that place so many times a second. */
const CHORUS = { delay: 0.014, depth: 0.002, longest: 0.05, hertz: 0.7 };

type Player = Pick<SoundingEvent, "track" | "isDrums">;

/**
 * Voices of a track that sound from the same place share a strip, so that a chord costs little more than a note.
 * `at` is when the first one starts.
 */
export function sharedStrip(graph: SampleGraph, player: Player, g: Generators, at: number): ChannelStrip {
  const { pan, reverb, chorus } = GENERATOR;
  const key = [player.track, player.isDrums, g[pan], g[reverb], g[chorus]].join();
  const strip = graph.strips.get(key) ?? openStrip(graph, player, g, at);
  graph.strips.set(key, strip);
  return strip;
}

export function openStrip(
  graph: SampleGraph,
  { track, isDrums }: Player,
  g: Generators,
  at: number,
): ChannelStrip {
  const { ctx, soundSettings, chorusMixes, drumGates } = graph;
  const nodes: AudioNode[] = [];
  const own = <Node extends AudioNode>(node: Node): Node => {
    nodes.push(node);
    return node;
  };
  const gain = (value: number) => {
    const node = own(ctx.createGain());
    node.gain.value = value;
    return node;
  };

  const panner = own(ctx.createStereoPanner());
  panner.pan.value = clamp((g[GENERATOR.pan] ?? 0) / 500, -1, 1);
  const gate = isDrums ? gain(graph.drumsAreHeard ? 1 : 0) : undefined;
  if (gate) drumGates.add(gate);
  const outlet = gate ? panner.connect(gate) : panner;
  outlet.connect(graph.bus(track));
  const room = gain(clamp((g[GENERATOR.reverb] ?? 150) / 200, 0, 2));
  outlet.connect(room).connect(graph.wetBus(track));

  const close = () => {
    if (gate) drumGates.delete(gate);
    graph.remove(...nodes);
  };

  const share = clamp((g[GENERATOR.chorus] ?? 0) / 200, 0, 1);
  if (share === 0) return { panner, close };

  const delay = own(ctx.createDelay(CHORUS.longest));
  delay.delayTime.value = CHORUS.delay;
  const mix = gain(soundSettings.chorus * share);
  outlet.connect(delay).connect(mix).connect(graph.bus(track));
  chorusMixes.set(mix, share);
  const movement = own(ctx.createOscillator());
  movement.frequency.value = CHORUS.hertz;
  movement.connect(gain(CHORUS.depth)).connect(delay.delayTime);
  movement.start(at);
  return {
    panner,
    close() {
      chorusMixes.delete(mix);
      movement.stop(ctx.currentTime + HUSH);
      close();
    },
  };
}
