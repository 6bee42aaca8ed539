// What all places are built with. The ground is y = 0.
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';

const { sin, cos, atan2, hypot, PI } = Math;
type Point = readonly number[];
/**
 * The fourth number is own light, as in `rgb`, so sky and bands drawn with this glow fully.
 */
const white = [1, 1, 1, 1] as const;

/** A colour with so much light of its own. */
export const rgb = (hex: number, own = 0): number[] => [...readColour(hex).slice(0, 3), own];

/** Seen from inside; its picture goes round three times. */
export function skyDome(b: Builder, radius: number): void {
  const [around, up] = [24, 10];
  const place = (u: number, v: number): V => {
    // Elevation runs from 0.25 rad below the horizon, which hides the rim, up to the zenith; u = 0
    // looks along −z. In the top row cos(el) is practically 0, so each quad narrows to a triangle.
    const [az, el] = [2 * PI * u, -0.25 + (PI / 2 + 0.25) * v];
    return [sin(az) * cos(el) * radius, sin(el) * radius, -cos(az) * cos(el) * radius];
  };
  const down = [0, -1, 0];
  for (let row = 0; row < up; row++)
    for (let column = 0; column < around; column++) {
      const corners = [
        [column, row],
        [column + 1, row],
        [column + 1, row + 1],
        [column, row + 1],
      ].map(([x, y]) => [x! / around, y! / up] as const);
      const [p, q, r, s] = corners.map(([u, v]) => place(u, v)) as [V, V, V, V];
      b.quad(
        p,
        q,
        r,
        s,
        white,
        corners.map(([u, v]) => [3 * u, v]),
        [down, down, down, down],
      );
    }
}

/** A band around the place, straight ahead along −z at angle 0. */
export function cylinder(b: Builder, radius: number, y0: number, y1: number, rep: number, a0 = 0, a1 = 2 * PI): void {
  const count = 48;
  // One normal for the whole band, so light doesn't change from segment to segment as it goes
  // round.
  const front = [0, 0, 1];
  const at = (index: number, y: number): V => {
    const angle = a0 + ((a1 - a0) * index) / count;
    return [sin(angle) * radius, y, -cos(angle) * radius];
  };
  for (let index = 0; index < count; index++) {
    // `rep` counts repeats over the whole arc from `a0` to `a1`, not per full turn: with `rep` 4
    // on a half circle, index 24 is at u = 2.
    const [u0, u1] = [(index / count) * rep, ((index + 1) / count) * rep];
    const uvs = [
      [u0, 0],
      [u1, 0],
      [u1, 1],
      [u0, 1],
    ];
    b.quad(at(index, y0), at(index + 1, y0), at(index + 1, y1), at(index, y1), white, uvs, [
      front,
      front,
      front,
      front,
    ]);
  }
}

type HeightOf = (x: number, z: number) => number;
/** Ground of any height; its picture lies on it `uvk` times a metre. */
export function grid(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  nx: number,
  nz: number,
  height: HeightOf,
  colour: (x: number, z: number, y: number) => number = () => 0xffffff,
  uvk = 0,
  own = 0,
): void {
  const corner = (i: number, j: number) => {
    const [x, z] = [x0 + ((x1 - x0) * i) / nx, z0 + ((z1 - z0) * j) / nz];
    const y = height(x, z);
    // Slope from heights 0.2 to either side, so `height` must also answer just outside the grid.
    // For height = x this gives [-0.4, 0.4, 0], leaning back from the rise at 45°.
    const normal = V3.norm([height(x - 0.2, z) - height(x + 0.2, z), 0.4, height(x, z - 0.2) - height(x, z + 0.2)]);
    return b.vertex([x, y, z], normal, rgb(colour(x, z, y), own), x * uvk, z * uvk);
  };
  // Read before any corner is added, as the builder may already hold other shapes and the indices
  // below count from here.
  const first = b.vertexCount;
  for (let j = 0; j <= nz; j++) for (let i = 0; i <= nx; i++) corner(i, j);
  for (let j = 0; j < nz; j++)
    for (let i = 0; i < nx; i++) {
      // Corners lie row by row, nx + 1 to a row. With nx = 2, cell i = 1, j = 1 has a = first + 4
      // and d = first + 7.
      const a = first + j * (nx + 1) + i;
      const d = a + nx + 1;
      b.triangle(a, a + 1, d + 1);
      b.triangle(a, d + 1, d);
    }
}

export const ellAt = (
  b: Builder,
  [x = 0, y = 0, z = 0]: Point,
  rx: number,
  ry: number,
  rz: number,
  around: number,
  down: number,
  colour: Colour,
): void => void b.at(x, y, z, () => b.ellipsoid(rx, ry, rz, around, down, colour));

/**
 * `turn` holds angles about x, y and z, and turns the box about its own middle. It takes a second
 * push, hence the second pop.
 */
export function boxAt(b: Builder, [x = 0, y = 0, z = 0]: Point, size: Point, colour: Colour, turn?: Point): void {
  b.push(M4.translate(x, y, z));
  if (turn) b.push(M4.rotY(turn[1]!), M4.rotX(turn[0]!), M4.rotZ(turn[2]!));
  b.box(size[0]!, size[1]!, size[2]!, colour);
  if (turn) b.pop();
  b.pop();
}

export function tree(
  b: Builder,
  x: number,
  z: number,
  s: number,
  [top, mid, trunk]: readonly [Colour, Colour, Colour] = [0x7cc85a, 0x4a9a3e, 0x5a3a22],
  y = 0,
): void {
  // Scaling comes after the move, so the tree grows from its foot. At s = 1 the trunk ends at 2,
  // inside the lower crown that starts at 1.5.
  b.push(M4.translate(x, y, z), M4.scale(s));
  b.prism(6, 0.18, 0.18, 0, 0.12, 0.12, 2, trunk);
  ellAt(b, [0, 2.6, 0], 1.3, 1.1, 1.3, 8, 6, mid);
  ellAt(b, [0.3, 3.3, 0.2], 0.95, 0.85, 0.95, 8, 6, top);
  ellAt(b, [-0.5, 2.9, -0.3], 0.9, 0.8, 0.9, 8, 6, mid);
  b.pop();
}

export function pine(b: Builder, x: number, z: number, s: number, col: Colour = 0x2a6a4a): void {
  b.push(M4.translate(x, 0, z), M4.scale(s));
  b.prism(6, 0.15, 0.15, 0, 0.1, 0.1, 1, 0x4a3020);
  // Each tier starts below the tip of the one before: the first spans 0.5 to 2.4, the second 1.3
  // to 2.8. That hides the open top.
  for (const [y, h, r] of [
    [0.8, 1.6, 1],
    [1.6, 1.2, 0.8],
    [2.3, 0.9, 0.6],
    [2.9, 0.6, 0.45],
  ] as const)
    b.prism(8, 1.4 * r, 1.4 * r, y - 0.3, 0.05, 0.05, y + h, col, { capTop: false });
  b.pop();
}

export function boulder(b: Builder, pos: Point, size: Point, col: Colour, seed: number, flatten = false): void {
  const g = rand(seed);
  // Drawn once up front, because `point` is asked for the same corner several times and
  // neighbouring triangles must meet there.
  const jitter = Array.from({ length: 6 }, () => Array.from({ length: 8 }, () => 0.78 + 0.4 * g()));
  // Column 7 is a full turn on from column 0; without the same factor the seam would gape.
  for (const row of jitter) row[7] = row[0]!;
  const point = (i: number, j: number): V => {
    const [theta, phi, k] = [(PI * j) / 5, (2 * PI * i) / 7, jitter[j]![i]!];
    const y = cos(theta) * size[1]! * k;
    return V3.add(pos, [
      sin(theta) * sin(phi) * size[0]! * k,
      flatten && y < 0 ? y * 0.3 : y,
      sin(theta) * cos(phi) * size[2]! * k,
    ]);
  };
  for (let j = 0; j < 5; j++)
    for (let i = 0; i < 7; i++) {
      b.tri(point(i, j), point(i, j + 1), point(i + 1, j + 1), col);
      b.tri(point(i, j), point(i + 1, j + 1), point(i + 1, j), col);
    }
}

/**
 * `n` counts the gaps, so n + 1 posts stand; it must be at least 1, or the division gives NaN.
 */
export function fence(b: Builder, x0: number, z0: number, x1: number, z1: number, n: number, col: Colour): void {
  for (let post = 0; post <= n; post++)
    boxAt(b, [x0 + ((x1 - x0) * post) / n, 0.5, z0 + ((z1 - z0) * post) / n], [0.12, 1, 0.12], col);
  // Each rail is one box, long in z, set at the midpoint and turned to the run: from (0, 0) to (3,
  // 4) it is 5 long with a yaw of about 0.64.
  for (const y of [0.35, 0.75])
    boxAt(b, [(x0 + x1) / 2, y, (z0 + z1) / 2], [0.06, 0.08, hypot(x1 - x0, z1 - z0)], col, [
      0,
      atan2(x1 - x0, z1 - z0),
      0,
    ]);
}

export function table(b: Builder, x: number, z: number, w: number, d: number, yaw = 0): void {
  b.push(M4.translate(x, 0, z), M4.rotY(yaw));
  boxAt(b, [0, 0.76, 0], [w, 0.07, d], 0x8a5a30);
  // `side` picks left or right for the legs, but front or back for the benches. Legs end at 0.76,
  // inside the top, whose surface is at 0.795.
  for (const side of [1, -1]) {
    for (const end of [1, -1])
      boxAt(b, [side * (w / 2 - 0.1), 0.38, end * (d / 2 - 0.1)], [0.08, 0.76, 0.08], 0x5a3a20);
    boxAt(b, [0, 0.45, side * (d / 2 + 0.28)], [w, 0.06, 0.3], 0x7a4a26);
  }
  b.pop();
}

export function tankard(b: Builder, x: number, y: number, z: number, s: number): void {
  b.push(M4.translate(x, y, z), M4.scale(s));
  b.prism(10, 0.05, 0.05, 0, 0.05, 0.05, 0.16, 0xc8ccd4, { capTop: false });
  // The foam is slightly wider than the cup and starts 0.01 below its rim, so it covers the open
  // top.
  b.prism(10, 0.052, 0.052, 0.15, 0.056, 0.056, 0.2, rgb(0xfaf6ec, 0.4), { capBottom: false });
  boxAt(b, [0.065, 0.08, 0], [0.025, 0.1, 0.02], 0xa8acb4);
  b.pop();
}
