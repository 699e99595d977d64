/** Finds room for a mark beside the music. All in pixels. */

export interface Area {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

interface Place {
  x: number;
  y: number;
}

const STEP = 2;
/** Places to each side that are tried, in widths of the mark. */
const ASIDE = [0, -0.5, 0.5, -1, 1];
/** Of each square pixel that it would cover. */
const COVER_COST = 2;

/** The best centre for a mark of this size: near `wanted`, no further up or down than `reach`, and covering nothing. */
export function freePlace(
  wanted: Place,
  size: { width: number; height: number },
  towards: "up" | "down",
  reach: number,
  taken: readonly Area[],
): Place {
  const direction = towards === "up" ? -1 : 1;
  const far = wanted.y + direction * reach;
  const around = areaOf(wanted, { width: 3 * size.width, height: 0 });
  const near = taken.filter(
    ({ left, right, top, bottom }) =>
      left < around.right &&
      right > around.left &&
      top < Math.max(wanted.y, far) + size.height &&
      bottom > Math.min(wanted.y, far) - size.height,
  );
  let best = wanted;
  let least = Number.POSITIVE_INFINITY;
  for (let away = 0; away <= reach; away += STEP) {
    for (const aside of ASIDE) {
      const place = { x: wanted.x + aside * size.width, y: wanted.y + direction * away };
      const covered = near.reduce((sum, area) => sum + sharedArea(area, areaOf(place, size)), 0);
      const cost = away + Math.abs(aside) * size.width + COVER_COST * covered;
      if (cost >= least) continue;
      best = place;
      least = cost;
    }
  }
  return best;
}

export function areaOf({ x, y }: Place, { width, height }: { width: number; height: number }): Area {
  return { left: x - width / 2, right: x + width / 2, top: y - height / 2, bottom: y + height / 2 };
}

function sharedArea(one: Area, other: Area): number {
  const width = Math.min(one.right, other.right) - Math.max(one.left, other.left);
  const height = Math.min(one.bottom, other.bottom) - Math.max(one.top, other.top);
  return width > 0 && height > 0 ? width * height : 0;
}
