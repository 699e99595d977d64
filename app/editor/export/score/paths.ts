/** SVG shapes as the few path commands that every page format knows, and the colours that they are painted in. */

/** "m" starts a subpath, "l" draws a line, "c" a cubic curve with its two control points first, "h" closes. */
export interface PathSegment {
  readonly op: "m" | "l" | "c" | "h";
  /** Absolute coordinates, x and y in turn. */
  readonly c: readonly number[];
}

export type Colour = readonly [red: number, green: number, blue: number];

type Point = readonly [x: number, y: number];

/** A letter, or a number as far as it reaches: "1.5.5" are two. */
const TOKENS = /[a-z]|[+-]?(?:\d+\.?\d*|\.\d+)(?:e[+-]?\d+)?/gi;

/** Reads the data of an SVG path. Throws when it is damaged. */
export function pathCommands(data: string): PathSegment[] {
  const tokens = data.match(TOKENS) ?? [];
  const segments: PathSegment[] = [];
  let next = 0;
  let command = "";
  let previous = "";
  let here: Point = [0, 0];
  let start: Point = [0, 0];
  /** Last control points, which a smooth curve mirrors. */
  let cubic: Point | undefined;
  let quadratic: Point | undefined;

  function number(): number {
    const token = tokens[next];
    if (token === undefined || isLetter(token)) throw new Error("Invalid SVG path");
    next += 1;
    const value = Number(token);
    if (!Number.isFinite(value)) throw new Error("Non-finite path");
    return value;
  }

  function lineTo(end: Point): void {
    segments.push({ op: "l", c: end });
    here = end;
  }

  function curveTo(first: Point, second: Point, end: Point): void {
    segments.push({ op: "c", c: [...first, ...second, ...end] });
    cubic = second;
    here = end;
  }

  function quadraticTo(control: Point, end: Point): void {
    curveTo(between(here, control, 2 / 3), between(end, control, 2 / 3), end);
    quadratic = control;
  }

  while (next < tokens.length) {
    const token = tokens[next] ?? "";
    if (isLetter(token)) {
      command = token;
      next += 1;
    }
    if (!command) throw new Error("SVG command missing");
    const type = command.toUpperCase();
    const [originX, originY] = command === type ? [0, 0] : here;
    const point = (): Point => [originX + number(), originY + number()];
    /** A smooth curve goes on as the last one of its kind ended. */
    const mirrored = (control: Point | undefined, kinds: string): Point =>
      control && kinds.includes(previous) ? between(control, here, 2) : here;

    switch (type) {
      case "M":
        start = here = point();
        segments.push({ op: "m", c: here });
        // Further points without a letter are lines.
        command = command === "M" ? "L" : "l";
        break;
      case "L":
        lineTo(point());
        break;
      case "H":
        lineTo([originX + number(), here[1]]);
        break;
      case "V":
        lineTo([here[0], originY + number()]);
        break;
      case "C":
        curveTo(point(), point(), point());
        break;
      case "S":
        curveTo(mirrored(cubic, "CS"), point(), point());
        break;
      case "Q":
        quadraticTo(point(), point());
        break;
      case "T":
        quadraticTo(mirrored(quadratic, "QT"), point());
        break;
      case "A": {
        const radii: Point = [Math.abs(number()), Math.abs(number())];
        const [degrees, isLarge, isClockwise] = [number(), number(), number()];
        const end = point();
        if (radii.includes(0)) lineTo(end);
        else if (end[0] !== here[0] || end[1] !== here[1]) {
          const turn = (degrees * Math.PI) / 180;
          for (const piece of arcPieces({ from: here, to: end, radii, turn, isLarge, isClockwise })) {
            curveTo(...piece);
          }
          here = end;
        }
        break;
      }
      case "Z":
        segments.push({ op: "h", c: [] });
        here = start;
        command = "";
        break;
      default:
        throw new Error(`Unsupported SVG path ${type}`);
    }
    previous = type;
  }
  return segments;
}

const isLetter = (token: string) => /^[a-z]/i.test(token);

/** Where `share` of the way from one point to another is done. */
const between = ([x1, y1]: Point, [x2, y2]: Point, share: number): Point => [
  x1 + share * (x2 - x1),
  y1 + share * (y2 - y1),
];

interface Arc {
  readonly from: Point;
  readonly to: Point;
  readonly radii: Point;
  /** Of the ellipse, in radians. */
  readonly turn: number;
  /** Flags as they are written. */
  readonly isLarge: number;
  readonly isClockwise: number;
}

/** Curves of a quarter turn at most. */
function arcPieces({ from, to, radii, turn, isLarge, isClockwise }: Arc): [Point, Point, Point][] {
  const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
  const [halfX, halfY] = [(from[0] - to[0]) / 2, (from[1] - to[1]) / 2];
  // Half the chord as the ellipse sees it.
  const [x, y] = [cos * halfX + sin * halfY, cos * halfY - sin * halfX];
  // An ellipse that is too small for its ends grows until it reaches them.
  const growth = Math.sqrt(Math.max(1, (x / radii[0]) ** 2 + (y / radii[1]) ** 2));
  const [rx, ry] = [radii[0] * growth, radii[1] * growth];
  const chord = (rx * y) ** 2 + (ry * x) ** 2;
  const side = isLarge === isClockwise ? -1 : 1;
  const distance = side * Math.sqrt(Math.max(0, ((rx * ry) ** 2 - chord) / chord));
  const [centreX, centreY] = [(distance * rx * y) / ry, (-distance * ry * x) / rx];

  const begin = Math.atan2((y - centreY) / ry, (x - centreX) / rx);
  let angle = Math.atan2((-y - centreY) / ry, (-x - centreX) / rx) - begin;
  if (isClockwise === 0 && angle > 0) angle -= 2 * Math.PI;
  if (isClockwise !== 0 && angle < 0) angle += 2 * Math.PI;

  const toPage = (px: number, py: number): Point => [cos * px - sin * py, sin * px + cos * py];
  const [middleX, middleY] = toPage(centreX, centreY);
  const at = (t: number): Point => {
    const [px, py] = toPage(rx * Math.cos(t), ry * Math.sin(t));
    return [middleX + px + (from[0] + to[0]) / 2, middleY + py + (from[1] + to[1]) / 2];
  };
  const count = Math.ceil(Math.abs(angle) / (Math.PI / 2));
  const step = angle / count;
  const reach = (4 / 3) * Math.tan(step / 4);
  const control = (t: number, length: number): Point => {
    const [px, py] = toPage(-rx * Math.sin(t), ry * Math.cos(t));
    const [ex, ey] = at(t);
    return [ex + length * px, ey + length * py];
  };
  return Array.from({ length: count }, (_, index) => {
    const [a, b] = [begin + index * step, begin + (index + 1) * step];
    return [control(a, reach), control(b, -reach), at(b)];
  });
}

/** What is read of an SVG element. */
export interface ShapeElement {
  readonly localName: string;
  getAttribute(name: string): string | null;
}

/** Control points of a quarter circle, in radii. */
const QUARTER = 0.5522847498307936;

/** The outline of a shape in its own coordinates; nothing for elements that draw none. */
export function geometryPath(shape: ShapeElement): PathSegment[] {
  const numbers = (...names: string[]) => names.map((name) => Number(shape.getAttribute(name) || 0));
  switch (shape.localName) {
    case "path":
      return pathCommands(shape.getAttribute("d") ?? "");
    case "line":
      return outline(numbers("x1", "y1", "x2", "y2"));
    case "rect": {
      const [x = 0, y = 0, width = 0, height = 0] = numbers("x", "y", "width", "height");
      return [...outline([x, y, x + width, y, x + width, y + height, x, y + height]), CLOSE];
    }
    case "circle":
      return ellipse(numbers("cx", "cy", "r", "r"));
    case "ellipse":
      return ellipse(numbers("cx", "cy", "rx", "ry"));
    case "polyline":
      return outline(pointsOf(shape));
    case "polygon":
      return [...outline(pointsOf(shape)), CLOSE];
    default:
      return [];
  }
}

const CLOSE: PathSegment = { op: "h", c: [] };

const pointsOf = (shape: ShapeElement) =>
  (shape.getAttribute("points") ?? "")
    .split(/[\s,]+/)
    .filter(Boolean)
    .map(Number);

/** Straight lines through points. */
function outline(coordinates: readonly number[]): PathSegment[] {
  const segments: PathSegment[] = [];
  for (let place = 0; place + 1 < coordinates.length; place += 2) {
    segments.push({ op: place === 0 ? "m" : "l", c: coordinates.slice(place, place + 2) });
  }
  return segments;
}

function ellipse([cx = 0, cy = 0, rx = 0, ry = 0]: readonly number[]): PathSegment[] {
  const [kx, ky] = [QUARTER * rx, QUARTER * ry];
  return [
    { op: "m", c: [cx + rx, cy] },
    { op: "c", c: [cx + rx, cy + ky, cx + kx, cy + ry, cx, cy + ry] },
    { op: "c", c: [cx - kx, cy + ry, cx - rx, cy + ky, cx - rx, cy] },
    { op: "c", c: [cx - rx, cy - ky, cx - kx, cy - ry, cx, cy - ry] },
    { op: "c", c: [cx + kx, cy - ry, cx + rx, cy - ky, cx + rx, cy] },
    CLOSE,
  ];
}

/** A colour as the page computes it; nothing for one that paints nothing. */
export function rgbaColor(value: string): Colour | undefined {
  if (value === "none" || value === "transparent") return undefined;
  const [, ...parts] = /rgba?\(\s*(\d+)[\s,]+(\d+)[\s,]+(\d+)/.exec(value) ?? [];
  const [, ...digits] = /^#([\da-f]{2})([\da-f]{2})([\da-f]{2})$/i.exec(value) ?? [];
  const [red = 0, green = 0, blue = 0] = parts.length
    ? parts.map(Number)
    : digits.map((pair) => Number.parseInt(pair, 16));
  return [red, green, blue];
}
