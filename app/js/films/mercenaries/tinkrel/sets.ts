// A desert with one cliff, one water tower and a great deal of silence.

import { ease } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import type { Point } from '../kit/types.ts';
import { cyl } from '../kit/zippet-props.ts';

/**
 * The sums below count on values from 0 up to 1. Each call moves the generator on, so one call
 * more or less shifts everything that is drawn after it.
 */
type Random = () => number;
const tube = (b: Builder, points: readonly Point[], radii: readonly number[], sides: number, colour: Colour) =>
  K.tube(b, points, radii, sides, colour);

/** How high the cliff is at a place; 0 on open ground. */
export function cliffH(x: number, z: number): number {
  // Two waves that together stay within ±0.6. They bend three of the four edges; the one at x =
  // 13.2 stays straight.
  const wobble = 0.35 * Math.sin(x * 1.9 + z * 0.7) + 0.25 * Math.sin(z * 2.6 - x);
  // Each term is 0 on one edge and grows inwards, reaching 1 after 0.75 or 0.9. The smallest
  // belongs to the nearest edge, so at x = 8, z = -4 all are far above 1 and the place lies on the
  // plateau.
  const inside = Math.min(
    (x - 3.95 + 0.5 * wobble) / 0.75,
    (13.2 - x) / 0.9,
    (z + 9 + wobble) / 0.9,
    (1.7 - z + wobble) / 0.9,
  );
  // Exactly 0 outside, without wobble, so that whatever is set down at this height on open ground
  // stands level with the ground mesh.
  if (inside <= 0) return 0;
  // It goes up in steps, as the layers of stone do.
  const k = clamp(inside);
  // At k = 1 the remainder of k * 3 falls back to 0 and would take the last quarter away. The two
  // tests on k put a flat 0.25 in its place, so the plateau stays at 3.2, give or take 0.024 of
  // wobble.
  return 3.2 * (0.75 * k + 0.25 * ease((k * 3) % 1) * (k < 1 ? 1 : 0) + (k < 1 ? 0 : 0.25)) + 0.04 * wobble * k;
}

function buildSky(b: Builder): void {
  const R = 250;
  b.grid(36, 10, (u, v) => {
    const az = (u - 0.5) * 2 * Math.PI;
    // The dome starts 0.25 radians below the horizon, so that no gap shows beyond the ground,
    // which ends 120 from the middle.
    const e = -0.25 + v * (Math.PI / 2 + 0.25);
    const p: V = [Math.sin(az) * Math.cos(e) * R, Math.sin(e) * R, -Math.cos(az) * Math.cos(e) * R];
    return b.vertex(p, V3.mul(V3.norm(p), -1), [1, 1, 1, 1], u, clamp(0.5 + e / Math.PI));
  });
}
function buildMesas(b: Builder): void {
  const colour = [1, 1, 1, 0.55];
  // One normal for all panels, so that light does not change around the ring and betray its flat
  // pieces.
  const flat = [0, 0, 1];
  for (let at = 0; at < 48; at++) {
    const on = (k: number, y: number): V => {
      const a = (k / 48) * 2 * Math.PI;
      return [Math.sin(a) * 200, y, -Math.cos(a) * 200];
    };
    // The picture goes round four times, twelve panels to each: panel 12 starts at 1 again. The
    // texture has to repeat sideways for this.
    const [u0, u1] = [(4 * at) / 48, (4 * (at + 1)) / 48];
    b.quad(
      on(at, -6),
      on(at + 1, -6),
      on(at + 1, 34),
      on(at, 34),
      colour,
      [
        [u0, 0],
        [u1, 0],
        [u1, 1],
        [u0, 1],
      ],
      [flat, flat, flat, flat],
    );
  }
}
/** In pieces, since light is reckoned at their corners. */
function buildGround(b: Builder): void {
  // Close together around the camp, where the light changes fast, and up to 60 apart at the rim:
  // 23 lines make 22 × 22 fields.
  const lines = [
    -120, -60, -30, -18, -12, -8, -5.5, -3.8, -2.6, -1.6, -0.8, 0, 0.8, 1.6, 2.6, 3.8, 5.5, 8, 12, 18, 30, 60, 120,
  ];
  // 80 repeats over a width of 240, so one tile covers 3 units, whatever the size of the field it
  // lies on.
  const repeat = 80 / 240;
  lines.slice(1).forEach((x1, column) => {
    lines.slice(1).forEach((z1, row) => {
      const [x0, z0] = [lines[column]!, lines[row]!];
      b.quad(
        [x0, 0, z1],
        [x1, 0, z1],
        [x1, 0, z0],
        [x0, 0, z0],
        0xffffff,
        [
          [x0, z1],
          [x1, z1],
          [x1, z0],
          [x0, z0],
        ].map(([x, z]) => [(x! + 120) * repeat, (120 - z!) * repeat]),
      );
    });
  });
}

function buildCliff(b: Builder): void {
  const [columns, rows] = [38, 42];
  const at = (u: number, v: number): V => {
    // The patch reaches past the cliff on all sides, and its border, where the height is 0, is
    // sunk 0.03 under the ground so that the two do not flicker. As v grows towards negative z,
    // the cross product below points up.
    const [x, z] = [3 + 10.8 * u, 2.9 - 13.2 * v];
    return [x, cliffH(x, z) - 0.03, z];
  };
  b.grid(columns, rows, (u, v) => {
    const p = at(u, v);
    const [e, f] = [0.5 / columns, 0.5 / rows];
    // The slope is measured half a cell to each side. At the border this asks for points outside
    // the patch, which is fine, since cliffH answers everywhere.
    const n = V3.norm(V3.cross(V3.sub(at(u + e, v), at(u - e, v)), V3.sub(at(u, v + f), at(u, v - f))));
    const tone = 0.82 + 0.18 * clamp(p[1] / 3);
    // Height drives the second coordinate on the walls. On top it hardly changes and the stone
    // would smear into stripes, so above 3 the depth z is added.
    return b.vertex(p, n, [tone, tone, tone, 0], (p[0] + p[2]) / 3.4, p[1] / 3.4 + (p[1] > 3 ? p[2] / 5 : 0));
  });
}

function buildRail(b: Builder, points: readonly (readonly [number, number])[]): void {
  for (let at = 1; at < points.length; at++) {
    const [[ax, az], [cx, cz]] = [points[at - 1]!, points[at]!];
    const [dx, dz] = [cx - ax, cz - az];
    const length = Math.hypot(dx, dz);
    // Posts stand about 2 apart, at least one to a stretch. The first stretch of railR is 3.76
    // long and gets two, 1.88 apart. The end of a stretch gets none, because the next one starts
    // with it.
    const n = Math.max(1, Math.round(length / 2));
    for (let k = 0; k < n; k++)
      b.at(ax + (dx * k) / n, 0, az + (dz * k) / n, () => b.box(0.1, 0.76, 0.1, 0x5a4a3c, { base: true }));
    // Turns the z axis along the stretch, which is why the length is the third measure of the
    // boxes. The pale strip lies on the local negative x side, so reversing the points of a rail
    // would move it to the other face.
    b.push(M4.translate((ax + cx) / 2, 0.62, (az + cz) / 2), M4.rotY(Math.atan2(dx, dz)));
    b.box(0.04, 0.26, length, 0x9a9ea2);
    b.at(-0.025, 0, 0, () => b.box(0.02, 0.1, length, 0xb8bcc0));
    b.pop();
  }
}

type Pole = readonly [x: number, z: number, h: number, yaw: number];
/**
 * Wires run from each pole to the next in this order.
 */
const polePlaces: readonly Pole[] = [
  [-19, -6, 7, 0.6],
  [-9, -15, 7.2, 0.55],
  [3, -23, 7, 0.5],
  [17, -29, 7.1, 0.4],
  [33, -34, 7, 0.35],
];
function pole(b: Builder, [x, z, h, yaw]: Pole): void {
  b.push(M4.translate(x, 0, z), M4.rotY(yaw));
  b.prism(7, 0.12, 0.12, 0, 0.1, 0.1, h, 0x3a2c24, { capBottom: false });
  b.at(0, h - 0.6, 0, () => b.box(1.8, 0.12, 0.12, 0x3a2c24));
  b.at(0, h - 1.1, 0, () => b.box(1.2, 0.1, 0.1, 0x3a2c24));
  for (const dx of [-0.8, -0.3, 0.3, 0.8])
    b.at(dx, h - 0.5, 0, () => b.prism(6, 0.04, 0.04, 0, 0.03, 0.03, 0.12, 0x6a6c70));
  b.pop();
}
function buildPoles(b: Builder): void {
  for (const each of polePlaces) pole(b, each);
  for (let at = 1; at < polePlaces.length; at++)
    for (const dx of [-0.8, -0.3, 0.3, 0.8]) {
      // The same turn by yaw that pole() gets from its matrix, done by hand, with the same four
      // offsets. Both must change together, or the wires miss their insulators.
      const [a, c] = [polePlaces[at - 1]!, polePlaces[at]!].map(
        ([x, z, h, yaw]): V => [x + dx * Math.cos(yaw), h - 0.4, z - dx * Math.sin(yaw)],
      ) as [V, V];
      const span = V3.len(V3.sub(c, a));
      // The sine is 0 at both poles and 1 halfway, where the wire hangs 3.5 % of its span: 0.47
      // between the first two, which stand 13.45 apart.
      const points = Array.from({ length: 11 }, (_, k) => {
        const f = k / 10;
        return V3.sub(V3.lerp(a, c, f), [0, Math.sin(Math.PI * f) * 0.035 * span, 0]);
      });
      tube(
        b,
        points,
        points.map(() => 0.018),
        4,
        0x16141a,
      );
    }
}

function deadTree(b: Builder, h: number, g: Random, colour: number): void {
  const branch = (p: V, dir: V, length: number, radius: number, depth: number) => {
    const q = V3.add(p, V3.mul(dir, length));
    tube(b, [p, q], [radius, 0.7 * radius], 5, colour);
    if (depth === 0) return;
    // Three forks, then three, then two: with the trunk that makes 1 + 3 + 9 + 18 = 31 tubes. One
    // more level of depth would multiply them.
    for (let fork = 0; fork < (depth === 1 ? 2 : 3); fork++) {
      const a = 2 * Math.PI * g();
      const way = V3.norm(V3.add(dir, [0.8 * Math.cos(a), 0.4 + 0.4 * g(), 0.8 * Math.sin(a)]));
      // A child starts at 0.6 of the radius, its parent ends at 0.7, so the joint is hidden inside
      // the thicker end.
      branch(q, way, length * (0.5 + 0.25 * g()), 0.6 * radius, depth - 1);
    }
  };
  branch([0, 0, 0], [0, 1, 0], 0.5 * h, 0.11, 3);
}
function spikes(b: Builder, at: V, n: number, len: number, g: Random, colour: number): void {
  for (let spike = 0; spike < n; spike++) {
    const a = 2 * Math.PI * g();
    const e = 0.15 + 1.2 * g();
    const long = len * (0.6 + 0.5 * g());
    const tip = V3.add(at, V3.mul([Math.cos(a) * Math.cos(e), Math.sin(e), Math.sin(a) * Math.cos(e)], long));
    tube(b, [at, tip], [0.05 * len, 0.002], 3, colour);
  }
}
/** Answers how many arms it has. */
export function yucca(b: Builder, h: number, g: Random, colour: number): number {
  const top: V = [0.3 * (g() - 0.5), 0.55 * h, 0.3 * (g() - 0.5)];
  tube(b, [[0, 0, 0], top], [0.14, 0.1], 6, colour);
  // Two to four arms: a draw of 0.5 gives 2 + 1 = 3.
  const arms = 2 + Math.floor(3 * g());
  for (let arm = 0; arm < arms; arm++) {
    const a = 2 * Math.PI * g();
    const [c, s] = [Math.cos(a), Math.sin(a)];
    const mid = V3.add(top, [0.18 * h * c, 0.12 * h, 0.18 * h * s]);
    const end = V3.add(mid, [0.08 * h * c, 0.2 * h + 0.15 * h * g(), 0.08 * h * s]);
    tube(b, [top, mid, end], [0.09, 0.07, 0.05], 5, colour);
    spikes(b, end, 16, 0.16 * h, g, colour);
  }
  return arms;
}
function agave(b: Builder, at: V, s: number, g: Random, colour: number): void {
  for (let i = 0; i < 18; i++) {
    // Leaves stand 20° apart and stray by 17° at most, so none overtakes its neighbour.
    const a = (2 * Math.PI * i) / 18 + 0.3 * g();
    const e = 0.3 + 0.9 * g();
    const long = s * (0.7 + 0.4 * g());
    const leaf = V3.mul([Math.cos(a) * Math.cos(e), Math.sin(e), Math.sin(a) * Math.cos(e)], long);
    tube(b, [at, V3.add(at, V3.mul(leaf, 0.4)), V3.add(at, leaf)], [0.08 * s, 0.06 * s, 0.004], 4, colour);
  }
}

const TREES: readonly (readonly [x: number, z: number, h: number, kind: 'dead' | 'yucca'])[] = [
  [-7.6, -3.2, 4.6, 'yucca'],
  [-11.5, -9, 5.6, 'dead'],
  [-4.8, -12.5, 4.2, 'yucca'],
  [8.2, -4.5, 3.6, 'yucca'],
  [10.8, -1.6, 3, 'dead'],
  [8.5, 6.5, 4.4, 'yucca'],
  [-9, 5, 3.8, 'yucca'],
  [5, -17, 5, 'dead'],
  [-14, 17, 5.2, 'yucca'],
  [6.5, 15, 4.6, 'dead'],
];
/** Where small agaves stand on the open ground. */
export const agaves: [x: number, z: number][] = [];
function buildTrees(b: Builder): void {
  // One generator serves the trees, agaves and tufts in turn. A new entry in TREES therefore moves
  // every plant that comes after it.
  const g = rand(211);
  for (const [x, z, h, kind] of TREES)
    b.at(
      x,
      cliffH(x, z) - 0.05,
      z,
      () => void (kind === 'dead' ? deadTree(b, h, g, 0x2a1c1a) : yucca(b, h, g, 0x241a1c)),
    );
  for (let at = 0; at < 16; at++) {
    const [x, z] = [4.2 + 8 * g(), -8 + 9 * g()];
    agave(b, [x, cliffH(x, z), z], 0.6 + 0.5 * g(), g, 0x2c3226);
  }
  // Emptied in place, since others hold this very array; a second build would otherwise list each
  // agave twice.
  agaves.length = 0;
  for (let at = 0; at < 18; at++) {
    const [x, z] = [-14 + 28 * g(), 4 + 30 * g()];
    // Keeps the strip before the camp free, where cameras stand. What is skipped is not listed
    // either.
    if (Math.abs(x) < 4 && z < 10) continue;
    agaves.push([x, z]);
    agave(b, [x, 0, z], 0.35 + 0.3 * g(), g, 0x34382a);
  }
  for (let at = 0; at < 14; at++) {
    const [x, z] = [-8 + 7 * g(), -6 + 3 * g()];
    spikes(b, [x, 0, z], 10, 0.5 + 0.6 * g(), g, 0x3a2c22);
  }
}

function buildTower(b: Builder): void {
  b.push(M4.translate(-16, 0, 9));
  const corners = [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ] as const;
  for (const [x, z] of corners) cyl(b, [1.84 * x, 0, 1.84 * z], [1.36 * x, 7.5, 1.36 * z], [0.14, 0.12], 0x2e221e, 5);
  for (const y of [1.8, 3.9, 6])
    corners.forEach(([x, z], at) => {
      const [nx, nz] = corners[(at + 1) % 4]!;
      cyl(b, [1.6 * x, y, 1.6 * z], [1.6 * nx, y + 1.6, 1.6 * nz], 0.06, 0x2e221e, 4);
      cyl(b, [1.6 * nx, y, 1.6 * nz], [1.6 * x, y + 1.6, 1.6 * z], 0.06, 0x2e221e, 4);
    });
  // Open at the top, because the wider roof closes it at 10.7.
  b.prism(14, 2.3, 2.3, 7.5, 2.3, 2.3, 10.7, 0x3a2a24, { capTop: false });
  b.prism(14, 2.5, 2.5, 10.7, 0.3, 0.3, 11.8, 0x2a201c);
  b.pop();
}

/** Where rocks lie. */
export const rocks: [x: number, z: number][] = [];
function buildRocks(b: Builder): void {
  const g = rand(221);
  rocks.length = 0;
  for (let at = 0; at < 70; at++) {
    const a = 2 * Math.PI * g();
    const r = 2.5 + 14 * g();
    const [x, z] = [r * Math.sin(a), 0.8 * r * Math.cos(a) + 3];
    // Rocks that would lie on the cliff are dropped, so fewer than 70 may remain, and `rocks`
    // lists only those that were built.
    if (cliffH(x, z) > 0.05) continue;
    rocks.push([x, z]);
    // The product of two draws favours small stones: two draws of 0.5 give 0.16, and 0.46 is the
    // limit.
    const s = 0.06 + 0.4 * g() * g();
    b.push(M4.translate(x, 0.25 * s, z), M4.rotY(Math.PI * g()));
    const long = s * (1 + g());
    b.ellipsoid(long, 0.6 * s, s, 7, 4, g() < 0.5 ? 0x6a4030 : 0x84523c, { flat: true });
    b.pop();
  }
}

/**
 * The keys name the meshes, and both Piece and Desert follow from them, so a new builder needs
 * only an entry here. Plants and rocks have seeds of their own, so the order does not matter.
 */
const BUILDERS = {
  sky: buildSky,
  mesas: buildMesas,
  ground: buildGround,
  cliff: buildCliff,
  railL: (b: Builder) =>
    buildRail(b, [
      [-10.5, 22],
      [-8.2, 10],
      [-6.4, 0],
      [-4.2, -6],
      [0, -10],
    ]),
  railR: (b: Builder) =>
    buildRail(b, [
      [2.6, -0.8],
      [6, -2.4],
      [12, -4.2],
      [20, -5],
    ]),
  poles: buildPoles,
  trees: buildTrees,
  tower: buildTower,
  rocks: buildRocks,
} as const;
export type Piece = keyof typeof BUILDERS;
export type Desert = Record<Piece, Mesh>;
/**
 * Building also fills `agaves` and `rocks`; both are empty until then.
 */
export const TinkrelSets = {
  build: (r: Renderer): Desert =>
    Object.fromEntries(Object.entries(BUILDERS).map(([key, build]) => [key, r.build(build)])) as Desert,
};
