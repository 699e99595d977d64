/*
 * Checks pathCommands against the browser's own reading of SVG paths. Random paths are read into
 * segments and written out again as path data. The page then measures each original beside its
 * copy at equal shares of their lengths. Half a unit of distance is tolerated, as arcs come back
 * as cubic curves.
 */
import { expect, test } from "vitest";
import { openEditor } from "../../../../test/page";
import { pathCommands } from "./paths";

test("outlines run as the browser draws them", async () => {
  const page = await openEditor();
  // The fixed seed gives the same forty paths on each run, so a failure can be repeated.
  let seed = 7;
  const random = () => {
    seed = (seed * 16_807) % 2_147_483_647;
    return seed / 2_147_483_647;
  };
  const numbers = (count: number) => Array.from({ length: count }, () => Math.round(200 * random() - 100));
  const arc = () => [...numbers(3), random() < 0.5 ? 0 : 1, random() < 0.5 ? 0 : 1, ...numbers(2)];
  const COUNTS = { M: 2, L: 2, H: 1, V: 1, C: 6, S: 4, Q: 4, T: 2, Z: 0 };
  const paths = Array.from({ length: 40 }, () => {
    const pieces = Array.from({ length: 8 }, () => {
      // COUNTS has nine entries but the index runs from 0 to 9, so 9 finds nothing and the default
      // letter "A" stands for an arc.
      const [letter = "A", count = 0] = Object.entries(COUNTS)[Math.floor(10 * random())] ?? [];
      const values = letter === "A" ? arc() : numbers(count);
      return (random() < 0.5 ? letter : letter.toLowerCase()) + values.join(" ");
    });
    return `M0 0${pieces.join("")}`;
  });
  // Segments hold absolute coordinates, hence capital letters. "h" has to become "Z", as "H" would
  // be a horizontal line.
  const read = paths.map((path) =>
    pathCommands(path)
      .map(({ op, c }) => (op === "h" ? "Z" : op.toUpperCase() + c.join(" ")))
      .join(""),
  );
  const apart = await page.evaluate(
    (pairs) =>
      pairs.map((pair) => {
        const [one, other] = pair.map((d) => {
          const path = document.createElementNS("http://www.w3.org/2000/svg", "path");
          path.setAttribute("d", d);
          const length = path.getTotalLength();
          return [0.1, 0.3, 0.5, 0.7, 0.9, 1].map((share) => path.getPointAtLength(share * length));
        });
        return Math.max(
          ...(one ?? []).map(({ x, y }, i) => Math.hypot(x - (other?.[i]?.x ?? 0), y - (other?.[i]?.y ?? 0))),
        );
      }),
    paths.map((path, index) => [path, read[index] ?? ""]),
  );
  expect(apart.filter((distance) => distance > 0.5)).toEqual([]);
});
