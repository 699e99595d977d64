/** A recorder, whistle or pipe, with the holes that are covered for a note. */
import { InstrumentI18n, LessonInstruments, LessonScoreSupport } from "../page/globals";
import { noteName, noteNames, textsOf } from "../player/page";
import type { Diagram } from "./diagram";

/** The thumb hole counts. */
const HOLES: Readonly<Record<string, number>> = { recorder: 8, whistle: 6 };
/**
 * For any wind instrument that HOLES doesn't list. The thumb hole is one of the three.
 */
const PIPE_HOLES = 3;
/** The recorder's last two holes are pairs of small ones. */
const FIRST_PAIR = 6;

/** Units of the picture. */
const AXIS = 115;
/**
 * Beside the body, because the thumb hole is at the back and would otherwise cover the front row.
 */
const THUMB = { x: 166, y: 470 };
const LOWEST_HOLE = 500;
const HOLE_DISTANCE = 61;

const CLOSED = "#dc243d";
const HALF = "#e59a1c";
const OPEN = "white";

/**
 * A state other than these two is drawn as closed; undefined means that there is no fingering at
 * all.
 */
const OPEN_STATE = 0;
const HALF_STATE = 1;

export function drawWind(instrument: string, label: string): Diagram {
  const { addSvg, makeSvg } = LessonScoreSupport;
  // Decides what index 0 is: the thumb hole, or on a whistle the lowest finger hole.
  const hasThumb = instrument !== "whistle";
  const picture = makeSvg(document, "svg", { viewBox: "0 0 230 640", role: "img", "aria-label": label });
  addSvg(picture, "path", { class: "wood", d: "M88 14H142L138 560 128 628H102L92 560Z" });
  // The mark for a covered bell. It stays hidden until a fingering asks for it.
  const bell = addSvg(picture, "ellipse", {
    cx: AXIS,
    cy: 22,
    rx: 22,
    ry: 7,
    fill: HALF,
    visibility: "hidden",
  });
  const holes = Array.from({ length: HOLES[instrument] ?? PIPE_HOLES }, (_, hole) => {
    const isThumb = hasThumb && hole === 0;
    // The front row climbs from the bottom. With a thumb hole, index 1 is the lowest: a recorder's
    // goes from 500 up to 500 - 61 * 6 = 134. On a whistle index 0 is at 500 and index 5 at 195.
    const y = LOWEST_HOLE - HOLE_DISTANCE * (hasThumb ? hole - 1 : hole);
    const place = isThumb ? THUMB : { x: AXIS, y };
    // The thumb is 0 and the fingers start at 1, so a recorder reads 0 to 7 and a whistle 1 to 6.
    const name = isThumb ? "0" : String(hasThumb ? hole : hole + 1);
    return drawHole(picture, place, name, instrument === "recorder" && hole >= FIRST_PAIR);
  });

  return {
    picture,
    show({ pitches, transposition }) {
      const [pitch] = pitches;
      // A wind instrument plays one note at a time, so a chord gets no fingering and is named in
      // the warning.
      const isSingle = pitches.length === 1 && pitch !== undefined;
      // The transposition is handed on with the pitch, not subtracted here as on the neck.
      const record = isSingle ? LessonInstruments.wind(instrument, pitch, transposition) : undefined;
      // Without a fingering each hole gets undefined and fades, which also wipes the note before.
      for (const [place, hole] of holes.entries()) hole(record?.holes[place]);
      bell.setAttribute("visibility", record?.bell ? "visible" : "hidden");
      const texts = textsOf(InstrumentI18n);
      if (!record || pitch === undefined) {
        // Nothing to play is no warning. The empty answer lets updateInstruments write its own
        // list of names.
        return pitches.length > 0 ? { warning: `${texts.unplayable} · ${noteNames(pitches, " + ")}` } : {};
      }
      const states = `${texts.closed} ● / ${texts.half} ◐ / ${texts.open} ○`;
      const words = [noteName(pitch), `${texts.register} ${record.register}`, states];
      return { notes: [...words, ...(record.bell ? [texts.bell] : [])].join(" · ") };
    },
  };
}

/** Gives how to cover it; without a state the instrument can't play the note. */
function drawHole(
  picture: SVGSVGElement,
  { x, y }: { x: number; y: number },
  name: string,
  isPair: boolean,
): (state: number | undefined) => void {
  const { addSvg } = LessonScoreSupport;
  const group = addSvg(picture, "g", { class: "tone-hole", transform: `translate(${x} ${y})` });
  // The two small holes of a pair have their centres 10 apart with a radius of 5, so they just
  // touch.
  const circles = (isPair ? [-5, 5] : [0]).map((cx) => addSvg(group, "circle", { cx, r: isPair ? 5 : 9 }));
  // Covers the left half of a single hole. It is drawn after the circle to lie on top.
  const half = addSvg(group, "path", { class: "half-cover", d: "M0 -9A9 9 0 0 0 0 9Z", fill: CLOSED });
  addSvg(group, "text", { x: x === AXIS ? -52 : 18, y: 8 }, name);
  return (state) => {
    group.setAttribute("opacity", state === undefined ? "0.4" : "1");
    half.setAttribute("visibility", state === HALF_STATE && !isPair ? "visible" : "hidden");
    for (const [place, circle] of circles.entries()) {
      // Half covering a pair means one small hole closed and the other open, so the first takes
      // the half colour and the second stays white.
      const isHalf = state === HALF_STATE && isPair && place === 0;
      // Half counts as open here because a single hole keeps a white circle under its half cover.
      const isOpen = state === undefined || state === OPEN_STATE || state === HALF_STATE;
      circle.setAttribute("fill", isHalf ? HALF : isOpen ? OPEN : CLOSED);
    }
  };
}
