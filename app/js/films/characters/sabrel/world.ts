// The places. Each is built once; shots reach them only through the fields of their record.

import { K } from '#kits/films/kit.ts';
import { loft } from '#kits/films/rig.ts';
import { Batches, type TextureTable } from '#kits/films/textures.ts';
import { put, rod } from '#kits/films/things/build.ts';
import { clock as wallClock } from '#kits/films/things/furniture.ts';
import { stone } from '#kits/films/things/nature.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { treads } from './act1.ts';
import { CORR_Z, type Scene, type SetName } from './shots.ts';

const { sin, cos, PI, max, round, hypot, atan2 } = Math;
/**
 * `stairs` takes this whole object as the default for its colours, so `riser` and `step` must keep
 * their names.
 */
const tones = {
  brass: [0.8, 0.6, 0.3, -0.5],
  bulb: [1, 0.93, 0.78, 1],
  riser: 0x8a8090,
  step: 0xb4aab8,
  stone: 0xa49aac,
  stoneDark: 0x5a5264,
  wall: 0x8a7c92,
  panel: 0x4a3a4c,
  wood: 0x5a3424,
  carpet: 0x8e1c3a,
} as const satisfies Record<string, Colour>;
const white = [1, 1, 1, 0] as const;

// ── Builders ──

/** Balusters along a line: at least three of them, about every thirty centimetres. */
export const balustersOf = (length: number): number => max(2, round(length / 0.3)) + 1;

/**
 * Builds posts from one point to the other, both ends included, with a rail above and a plinth
 * below. A length of 1.5 gives five gaps and six posts; a very short one still gets three.
 */
export function balustrade(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  y: number,
  h: number,
  col: Colour,
): void {
  const len = hypot(x1 - x0, z1 - z0);
  // The number of gaps, one fewer than the posts, so that `i / n` reaches exactly 1 at the far
  // end.
  const n = balustersOf(len) - 1;
  // Pairs of height and radius. Heights are shares of `h`, while radii are absolute, so a taller
  // post does not grow thicker.
  const shape = [
    [0, 0.055],
    [0.12, 0.05],
    [0.32, 0.066],
    [0.62, 0.03],
    [1, 0.045],
  ] as const;
  for (let i = 0; i <= n; i++) {
    const k = i / n;
    b.at(x0 + (x1 - x0) * k, y, z0 + (z1 - z0) * k, () =>
      loft(
        b,
        shape.map(([up, r]) => ({ y: up * h, rx: r, rz: r, col })),
        6,
      ),
    );
  }
  // Moves to the middle and turns the local z axis along the line, since the boxes below have
  // their length on z. For a line along x the angle is PI / 2.
  b.push(M4.translate((x0 + x1) / 2, y, (z0 + z1) / 2), M4.rotY(atan2(x1 - x0, z1 - z0)));
  // Half the rail's thickness above `h`, so its underside rests on the posts.
  b.at(0, h + 0.05, 0, () => b.box(0.2, 0.1, len + 0.2, shade(col, 1.1)));
  b.at(0, 0.04, 0, () => b.box(0.18, 0.08, len + 0.1, col));
  b.pop();
}

/** Everything but its bulbs, which shine as brightly as a shot wants. */
export function chandelier(b: Builder, x: number, y: number, z: number, s: number): void {
  const { brass } = tones;
  // Everything below is measured with the ring's radius as 1, and `s` scales it, tubes included.
  b.push(M4.translate(x, y, z), M4.scale(s));
  K.tube(
    b,
    [
      [0, 0, 0],
      [0, 3, 0],
    ],
    [0.03, 0.03],
    5,
    brass,
  );
  b.prism(12, 0.25, 0.25, -0.3, 0.12, 0.12, 0.2, brass);
  // Seventeen points for sixteen sides: the last repeats the first and closes the ring.
  const ring = Array.from({ length: 17 }, (_, i) => [cos((2 * PI * i) / 16), -0.15, sin((2 * PI * i) / 16)]);
  K.tube(
    b,
    ring,
    ring.map(() => 0.04),
    5,
    brass,
  );
  // The eight arms end on the ring. `chandelierBulbs` repeats the same angles, so the number must
  // be changed in both.
  for (let i = 0; i < 8; i++) {
    const [c, d] = [cos((2 * PI * i) / 8), sin((2 * PI * i) / 8)];
    K.tube(
      b,
      [
        [0, -0.05, 0],
        [0.5 * c, -0.3, 0.5 * d],
        [c, -0.15, d],
      ],
      [0.025, 0.025, 0.025],
      4,
      brass,
    );
  }
  b.pop();
}
/**
 * Takes the same place and scale as `chandelier`; given other values, the bulbs would float beside
 * their arms.
 */
export function chandelierBulbs(b: Builder, x: number, y: number, z: number, s: number): void {
  b.push(M4.translate(x, y, z), M4.scale(s));
  for (let i = 0; i < 8; i++)
    b.at(cos((2 * PI * i) / 8), 0, sin((2 * PI * i) / 8), () => b.ellipsoid(0.14, 0.16, 0.14, 8, 5, tones.bulb));
  b.pop();
}

/**
 * Climbs from the floor at `zBottom` to `yTop` at `zTop`. The corners are ordered for a flight
 * that rises towards -z, as in the hall: there the fronts face +z and the treads face up.
 */
export function stairs(
  b: Builder,
  x0: number,
  x1: number,
  zBottom: number,
  zTop: number,
  yTop: number,
  steps: number,
  { riser, step }: { riser: Colour; step: Colour } = tones,
): void {
  const [dz, dy] = [(zTop - zBottom) / steps, yTop / steps];
  for (let i = 0; i < steps; i++) {
    const [z, y] = [zBottom + i * dz, i * dy];
    b.quad([x0, y, z], [x1, y, z], [x1, y + dy, z], [x0, y + dy, z], riser);
    // The back edge of a tread is where the next riser begins, so no gap shows between them.
    b.quad([x0, y + dy, z], [x1, y + dy, z], [x1, y + dy, z + dz], [x0, y + dy, z + dz], step);
  }
  // One triangle closes each flank down to the floor. It stays dark stone whatever colours were
  // passed.
  for (const x of [x0, x1]) b.tri([x, 0, zBottom], [x, 0, zTop], [x, yTop, zTop], tones.stoneDark);
}

/** An upright picture on a wall; `turn` is where it looks. */
function hung(b: Builder, x: number, y: number, z: number, w: number, h: number, turn: number): void {
  b.push(M4.translate(x, y, z), M4.rotY(turn));
  // The first corner is the lower left one as seen from the front, and the texture coordinates
  // follow the same order.
  b.quad([-w / 2, -h / 2, 0], [w / 2, -h / 2, 0], [w / 2, h / 2, 0], [-w / 2, h / 2, 0], white, [
    [0, 0],
    [1, 0],
    [1, 1],
    [0, 1],
  ]);
  b.pop();
}

/** Of small pieces, so that lamps leave their light on it. */
function ground(
  b: Builder,
  [x0, x1, z0, z1]: readonly [number, number, number, number],
  tile: number,
  colour: Colour = white,
  y = 0,
  cell = 1.5,
): void {
  // Only a colour given as a list is used; a number leaves the surface white. This is why callers
  // write their carpets and ceilings as lists.
  const paint = typeof colour === 'number' ? undefined : colour;
  // `cell` is the largest size of a piece: a width of 15.2 at 1.5 gives eleven columns.
  b.grid(Math.ceil((x1 - x0) / cell), Math.ceil((z1 - z0) / cell), (u, v) => {
    // z runs backwards as `v` grows, which makes the pieces face upwards.
    const [x, z] = [x0 + (x1 - x0) * u, z1 + (z0 - z1) * v];
    // Texture coordinates come from the place in the world, so `tile` keeps its size whatever
    // `cell` is.
    return b.vertex([x, y, z], [0, 1, 0], paint ?? white, x / tile, z / tile);
  });
}

/** A wall along x that looks towards +z, with a panel below and a moulding above it. */
function wall(b: Builder, width: number, height: number, colour: Colour, panel: Colour, panelHigh = 1.1): void {
  // Fills one band between two heights with a grid of its own, so that light can vary across the
  // wall.
  const strip = (low: number, high: number, z: number, paint: Colour, rows: number) => {
    const tone = shade(paint, 1);
    // `shade` may give a packed number or a list, while the vertex needs separate parts from 0 to
    // 1. In 0x8a7c92 the red byte is 138, which becomes about 0.54.
    const [r, g, bl] =
      typeof tone === 'number' ? [tone >> 16, (tone >> 8) & 255, tone & 255].map((part) => part / 255) : tone;
    b.grid(Math.ceil(width / 1.5), rows, (u, v) =>
      b.vertex([(u - 0.5) * width, low + (high - low) * v, z], [0, 0, 1], [r!, g!, bl!, 0]),
    );
  };
  // The panel stands 0.05 in front of the upper wall, and the moulding covers the step between
  // them.
  strip(panelHigh, height, 0, colour, Math.ceil(height / 1.6));
  strip(0, panelHigh, 0.05, panel, 1);
  b.at(0, panelHigh, 0.05, () => b.box(width, 0.07, 0.1, shade(panel, 1.5)));
  b.at(0, 0.1, 0.06, () => b.box(width, 0.2, 0.06, shade(panel, 0.7)));
  b.at(0, height - 0.1, 0.08, () => b.box(width, 0.2, 0.18, shade(colour, 1.15)));
}

function column(b: Builder, x: number, z: number, height: number, r = 0.26): void {
  const { stone: colour } = tones;
  // `k` is a share of the radius `r`. The rings below must rise in order, which needs a `height`
  // above 1; the shortest column in use is 1.2.
  const ring = (y: number, k: number) => ({ y, rx: r * k, rz: r * k, col: colour });
  b.at(x, 0, z, () => {
    b.at(0, 0.12, 0, () => b.box(r * 2.9, 0.24, r * 2.9, tones.stoneDark));
    loft(
      b,
      [ring(0.24, 1.25), ring(0.4, 1.02), ring(height * 0.5, 1), ring(height - 0.5, 0.86), ring(height - 0.3, 1.2)],
      14,
    );
    b.at(0, height - 0.15, 0, () => b.box(r * 2.9, 0.3, r * 2.9, colour));
  });
}

// ── Sets ──

const hallIs = { left: -9.6, right: 5.6, front: 5, back: -14, high: 7.4 };

function buildHall(): Batches {
  // The names passed to `on` come back as `key` when the set is drawn. `glass` and `drawHall` pick
  // their options by them, so `windowGlass`, `rose` and `marble` must be spelled alike in both
  // places.
  const set = new Batches();
  const b = set.on('');
  const { left, right, front, back, high } = hallIs;
  ground(set.on('marble'), [left, right, back, front], 2);
  // Middle of the wall, the way it looks and its width. The turns make all four look inwards: 0
  // towards +z, PI towards -z, PI / 2 towards +x.
  const walls = [
    [(left + right) / 2, back, 0, right - left],
    [(left + right) / 2, front, PI, right - left],
    [left, (front + back) / 2, PI / 2, front - back],
    [right, (front + back) / 2, -PI / 2, front - back],
  ] as const;
  for (const [x, z, turn, width] of walls) put(b, [x, z, turn], () => wall(b, width, high, tones.wall, tones.panel));
  ground(b, [left, right, back, front], 2, [0.16, 0.14, 0.2, 0], high, 4);
  const glass = set.on('windowGlass');
  const pane = (x: number, z: number, turn: number, y = 3.6) => {
    // Shifted by 0.08 in the direction the wall looks, or the glass would lie in the same plane as
    // the wall. The frame needs no such sum, since `put` has already turned its axes.
    hung(glass, x + 0.08 * sin(turn), y, z + 0.08 * cos(turn), 1.3, 3.6, turn);
    put(b, [x, z, turn], () => {
      for (const s of [-1, 1]) b.at(s * 0.74, y, 0.08, () => b.box(0.16, 3.9, 0.18, tones.stone));
      b.at(0, y + 1.92, 0.08, () => b.box(1.8, 0.2, 0.26, tones.stone));
      b.at(0, y - 1.88, 0.12, () => b.box(1.8, 0.14, 0.34, tones.stone));
    });
  };
  for (const z of [0.6, -3.2, -7]) pane(left, z, PI / 2);
  for (const z of [2.6, -1.2, -5, -8.8]) pane(right, z, -PI / 2);
  for (const x of [-7.6, -4.6, -1.6, 2.6]) pane(x, front, PI);
  // Higher than the others because the upper floor runs along this wall: the glass begins at 3.2,
  // above the floor at 2.6.
  for (const x of [-7.8, -5, -2.4, 3.6]) pane(x, back, 0, 5);
  hung(set.on('rose'), 0.5, 5.2, back + 0.1, 2.6, 2.6, 0);
  // The way in, with the light of the evening in it.
  put(b, [left, 3.4, PI / 2], () => {
    b.at(0, 1.4, 0.06, () => b.box(2, 2.8, 0.1, 0x2a1a24));
    for (const s of [-1, 1]) b.at(s * 1.02, 1.5, 0.14, () => b.box(0.22, 3, 0.3, tones.stone));
    b.at(0, 3.05, 0.14, () => b.box(2.6, 0.3, 0.34, tones.stone));
  });
  hung(glass, left + 0.13, 1.36, 3.4, 1.8, 2.7, PI / 2);
  [-1.3, -5.1, -9].forEach((z, i) => {
    hung(set.on(`painting:${i + 3}`), left + 0.09, 2.5, z, 1.1, 1.4, PI / 2);
  });
  // The same three pictures as on the left wall, in the same order.
  [0.7, -3.1, -6.9].forEach((z, i) => {
    hung(set.on(`painting:${i + 3}`), right - 0.09, 2.5, z, 1.1, 1.4, -PI / 2);
  });
  // It has hung here all the time.
  hung(set.on('signHall'), left + 0.12, 1.56, -1.3, 0.92, 0.23, PI / 2);
  hung(set.on('signHall'), -2.4, 2.05, -10.7, 1.5, 0.38, 0);
  for (const z of [1.6, -1.9, -5, -8.4]) {
    column(b, -6.55, z, high);
    column(b, 4.7, z, high);
  }
  // The flight covers 5.6 along z. Both ends are moved forward by half a tread, which leaves its
  // length unchanged.
  const deep = 5.6 / treads;
  const [from, to] = [-5.4 + deep / 2, -11 + deep / 2];
  stairs(b, -0.85, 1.75, from, to, 2.6, treads);
  // The carpet is a second, narrower flight with the same steps, lifted and brought forward by a
  // few millimetres. In the very same planes the two would flicker.
  b.at(0, 0.006, 0.004, () =>
    stairs(b, -0.25, 1.15, from, to, 2.6, treads, { riser: shade(tones.carpet, 0.7), step: tones.carpet }),
  );
  // The same red as `tones.carpet`, written as a list because `ground` ignores colours given as
  // numbers. It runs from the foot of the stairs to the front wall.
  ground(b, [-0.25, 1.15, from, front], 1, [0.56, 0.11, 0.23, 0], 0.006);
  // The floor above.
  b.at((left + right) / 2, 2.5, -12.5, () => b.box(right - left, 0.2, 3, tones.step));
  // The two balustrades leave the stretch from -0.95 to 1.85 open for the stairs, which take -0.85
  // to 1.75. They stand at 2.6, the top of the slab.
  balustrade(b, left + 0.1, -11.05, -0.95, -11.05, 2.6, 0.85, tones.stone);
  balustrade(b, 1.85, -11.05, right - 0.1, -11.05, 2.6, 0.85, tones.stone);
  for (const x of [-0.95, 1.85]) {
    rod(
      b,
      [
        [x, 0.95, from + 0.1],
        [x, 3.5, to],
      ],
      0.06,
      shade(tones.stone, 1.1),
    );
    for (let i = 0; i <= 9; i++) {
      const k = i / 9;
      // The middle of a post rises from 0 to 2.55 and half its height is 0.95, so the tops go from
      // 0.95 to 3.5, just as the handrail does. The lower halves disappear into the stairs.
      b.at(x, 2.55 * k, from + 0.1 + (to - from - 0.1) * k, () => b.box(0.07, 1.9, 0.07, tones.stone));
    }
  }
  return set;
}
/**
 * Read by `drawHall` for the chandeliers and by `glowsOf` for the glow around them, so the two
 * stay together.
 */
const hallLamps = [
  [0.4, 5, 0.4],
  [-4.6, 5, -4],
  [2.4, 5, -6.4],
  [-8, 4.6, -1.4],
] as const;

function buildCorridor(): Batches {
  const set = new Batches();
  const b = set.on('');
  // With `CORR_Z` at -2 the corridor runs from 3 back to -15.
  const [half, high, front, back] = [1.75, 3, CORR_Z + 5, CORR_Z - 13];
  const middle = (front + back) / 2;
  ground(set.on('marble'), [-half, half, back, front], 1.6);
  ground(b, [-0.7, 0.7, back, front], 1, [0.5, 0.1, 0.22, 0], 0.006, 1);
  ground(b, [-half, half, back, front], 1, [0.3, 0.24, 0.3, 0], high, 2);
  // The right wall, `s` = 1, is turned by -PI / 2 to look left, and the left wall the other way.
  // The doors and pictures use the same sign.
  for (const s of [-1, 1])
    put(b, [s * half, middle, (-s * PI) / 2], () => wall(b, front - back, high, 0x8c5a6e, tones.panel, 0.95));
  put(b, [0, back], () => wall(b, 2 * half, high, 0x8c5a6e, tones.panel, 0.95));
  hung(set.on('windowGlass'), 0, 1.9, back + 0.1, 1.2, 1.7, 0);
  for (let i = 0; i < 5; i++) {
    const z = CORR_Z + 2.2 - i * 3.2;
    for (const s of [-1, 1]) {
      hung(
        set.on(`painting:${3 + ((i + (s > 0 ? 1 : 0)) % 3)}`),
        s * (half - 0.07),
        1.85,
        z,
        0.75,
        0.95,
        (-s * PI) / 2,
      );
      // Half of the 3.2 spacing behind the picture, so doors and pictures alternate.
      put(b, [s * half, z - 1.6, (-s * PI) / 2], () => {
        b.at(0, 1.08, 0.05, () => b.box(0.96, 2.16, 0.08, tones.wood));
        for (const y of [0.6, 1.5]) b.at(0, y, 0.1, () => b.box(0.62, 0.66, 0.02, shade(tones.wood, 1.25)));
        b.at(0.38, 1.02, 0.13, () => b.ellipsoid(0.03, 0.03, 0.03, 7, 5, tones.brass));
      });
    }
  }
  // The stand at which everybody has left his own, but for one.
  put(b, [1.35, CORR_Z - 1.1], () => {
    // Left open at the top, as a stand for umbrellas must be.
    b.prism(10, 0.15, 0.15, 0, 0.19, 0.19, 0.55, tones.brass, { capTop: false });
  });
  hung(set.on('signHall'), -half + 0.08, 2.45, CORR_Z - 1, 0.9, 0.23, PI / 2);
  return set;
}
/**
 * Kept out of the set because the lamps are drawn with a tint that the shot chooses.
 */
function corridorLamps(b: Builder): void {
  for (let i = 0; i < 5; i++) {
    const z = CORR_Z + 2.6 - i * 3.2;
    b.at(0, 2.86, z, () => b.ellipsoid(0.2, 0.12, 0.2, 12, 6, [1, 0.9, 0.74, 1]));
  }
}

/**
 * Apart from `set`, these are separate meshes because a shot slides, turns, tints or leaves them
 * out.
 */
interface Lift {
  set: Batches;
  leafL: Mesh;
  leafR: Mesh;
  ceil: Mesh;
  light: Mesh;
  needle: Mesh;
}
function buildLift(r: Renderer): Lift {
  const set = new Batches();
  const b = set.on('');
  ground(set.on('marble'), [-4, 4, 0, 6], 1.6);
  const stoneFace = (x: number, y: number, w: number, h: number) =>
    b.at(x, y, -0.08, () => b.box(w, h, 0.16, tones.wall));
  // The three slabs leave a doorway 1.36 wide and 2.3 high: the left one ends at -0.68, and the
  // one above begins at 2.3. The door leaves are cut to this size.
  stoneFace(-2.34, 2.8, 3.32, 5.6);
  stoneFace(2.34, 2.8, 3.32, 5.6);
  stoneFace(0, 3.95, 1.36, 3.3);
  for (const s of [-1, 1]) b.at(s * 0.76, 1.17, 0.03, () => b.box(0.16, 2.34, 0.12, tones.brass));
  b.at(0, 2.38, 0.03, () => b.box(1.68, 0.16, 0.14, tones.brass));
  for (const s of [-1, 1]) {
    b.at(s * 1.7, 1.4, 0.02, () => b.box(0.9, 2.1, 0.06, tones.panel));
    column(b, s * 2.9, 0.5, 5.6, 0.22);
  }
  // Its button. Nobody presses it twice.
  b.at(1.08, 1.15, 0.05, () => b.box(0.11, 0.2, 0.04, tones.brass));
  b.at(1.08, 1.15, 0.075, () => b.ellipsoid(0.026, 0.026, 0.012, 12, 6, [1, 0.3, 0.5, 0.9]));
  // Its lower edge is at 2.956, just under the needle's pivot, which `drawLift` puts at 3. Move
  // both together.
  hung(set.on('liftDial'), 0, 3.506, 0.02, 2.2, 1.1, 0);
  // Over it the crest of the house, between two lamps.
  hung(set.on('rose'), 0, 4.72, 0.04, 0.8, 0.8, 0);
  for (const s of [-1, 1]) {
    rod(
      b,
      [
        [s * 1.62, 4.05, 0],
        [s * 1.62, 4.1, 0.2],
        [s * 1.62, 4.3, 0.22],
      ],
      0.025,
      tones.brass,
    );
    b.at(s * 1.62, 4.42, 0.22, () => b.ellipsoid(0.12, 0.15, 0.12, 12, 7, tones.bulb));
  }
  // The cabin.
  ground(b, [-1.15, 1.15, -2.1, -0.16], 1, [0.48, 0.1, 0.2, 0], 0.004, 0.6);
  put(b, [0, -2.1], () => wall(b, 2.3, 2.5, 0x9a6a4c, tones.wood, 0.9));
  // The side walls reach from the back wall at -2.1 to -0.16, the rear face of the stone front.
  for (const s of [-1, 1])
    put(b, [s * 1.15, -1.13, (-s * PI) / 2], () => wall(b, 1.94, 2.5, 0x9a6a4c, tones.wood, 0.9));
  rod(
    b,
    [
      [-1, 0.98, -2],
      [1, 0.98, -2],
    ],
    0.022,
    tones.brass,
  );
  // Built in the closed position: a leaf covers 0 to 0.68 on its own side, so the two meet in the
  // middle. `drawLift` only shifts them.
  const leaf = (s: number) => (d: Builder) => {
    d.at(s * 0.34, 1.15, -0.1, () => d.box(0.68, 2.3, 0.04, [0.62, 0.48, 0.3, -0.3]));
    d.at(s * 0.34, 1.3, -0.075, () => d.box(0.44, 1.5, 0.02, [0.74, 0.58, 0.36, -0.4]));
    d.at(s * 0.34, 1.3, -0.062, () =>
      d
        .push(M4.rotZ(PI / 4))
        .box(0.2, 0.2, 0.01, tones.carpet)
        .pop(),
    );
  };
  return {
    set,
    leafL: r.build(leaf(-1)),
    leafR: r.build(leaf(1)),
    ceil: r.build((d) => d.at(0, 2.53, -1.13, () => d.box(2.3, 0.06, 1.94, tones.wood))),
    light: r.build((d) => d.at(0, 2.48, -1.1, () => d.box(0.9, 0.04, 0.9, [1, 0.95, 0.85, 1]))),
    needle: r.build((d) => {
      // Points straight up from the origin, which is the point it turns about.
      d.tri([-0.04, -0.1, 0], [0.04, -0.1, 0], [0, 0.82, 0], 0x2a1420);
      d.ellipsoid(0.06, 0.06, 0.03, 12, 6, tones.brass);
    }),
  };
}

function buildRuins(): Batches {
  const set = new Batches();
  const b = set.on('');
  // One seeded sequence feeds the stones and then the wall. Another call to `g`, or another stone,
  // changes everything that comes after it.
  const g = rand(33);
  ground(set.on('marble'), [-7, 7, -9, 3], 2.4, [0.5, 0.48, 0.54, 0]);
  for (let i = 0; i < 46; i++) {
    const [x, z] = [(g() - 0.5) * 11, -2.4 - g() * 6];
    put(b, [x, z, g() * 6], () => stone(b, 0.16 + g() * 0.5, i % 3 ? 0x756c7c : 0x8d8290, i));
  }
  for (const [x, high] of [
    [-3.2, 2.1],
    [-1.7, 3.4],
    [2.4, 2.8],
    [4, 1.2],
  ] as const) {
    column(b, x, -4.6, high, 0.24);
    // A block tipped over on the broken top of each column.
    b.push(M4.translate(x, high, -4.6), M4.rotZ(0.3), M4.rotX(0.2));
    b.box(0.5, 0.3, 0.5, tones.stoneDark).pop();
  }
  // One of them has lain down.
  b.push(M4.translate(1.1, 0.28, -3.1), M4.rotY(0.5), M4.rotZ(PI / 2));
  b.prism(12, 0.25, 0.25, -1, 0.23, 0.23, 1, tones.stone).pop();
  // What is left of the wall, with its windows.
  for (let i = 0; i < 9; i++) {
    const high = 1.6 + 2.4 * g();
    // Every third piece is narrow, 0.34 in place of 1.22, which leaves the window openings beside
    // it. Half the height as the centre keeps each piece standing on the ground.
    b.at(-4.8 + i * 1.2, high / 2, -6.6, () =>
      b.box(i % 3 === 1 ? 0.34 : 1.22, high, 0.4, shade(tones.wall, 0.6 + 0.2 * g())),
    );
  }
  // The notice has survived. It always does.
  put(b, [2.1, -0.5, 0, 0.2], () => {
    for (const s of [-1, 1]) b.at(s * 0.42, 0.7, -0.03, () => b.box(0.05, 1.4, 0.05, tones.wood));
    b.at(0, 1.25, -0.012, () => b.box(0.96, 0.8, 0.02, tones.wood));
  });
  // The same place and turn as the board above, repeated because the picture goes into another
  // batch. It lies just in front of the wood.
  put(set.on('notice'), [2.1, -0.5, 0, 0.2], () => hung(set.on('notice'), 0, 1.25, 0.004, 0.9, 0.74, 0));
  return set;
}

function buildWarehouse(): Batches {
  const set = new Batches();
  const b = set.on('');
  const g = rand(8);
  ground(b, [-8, 8, -9, 6], 2, [0.3, 0.3, 0.38, -0.2]);
  put(b, [0, -8.4], () => wall(b, 16, 6, 0x4a4c60, 0x32344a));
  b.at(0, 2.3, -8.06, () => b.box(6.8, 3.6, 0.12, 0x12121c));
  for (let i = 0; i < 22; i++) {
    // Crates alternate between left and right, and two make a row. For `i` = 7 that is the right
    // side, row 3: nearest to the middle, at z -2.7 and raised by 0.9. The middle stays free for
    // the screen and the figures.
    const s = i % 2 ? 1 : -1;
    const size = 0.6 + g() * 0.5;
    const row = Math.floor(i / 2);
    put(
      b,
      [s * (3.7 + (row % 3) * 1.1 + g() * 0.2), -1.2 - Math.floor(row / 3) * 1.5, g() * 0.4, row % 4 === 3 ? 0.9 : 0],
      () => {
        b.box(size, size, size, shade(0x8a6a48, 0.8 + g() * 0.4), { base: true });
        b.at(0, size * 0.5, 0, () => b.box(size * 1.02, size * 0.1, size * 1.02, 0x5a4028));
      },
    );
  }
  return set;
}

/**
 * Stands on the floor at its own origin and faces +z, with the back at -z.
 */
function seat(b: Builder): void {
  b.at(0, 0.4, 0, () => b.box(0.54, 0.12, 0.5, 0xa01c34));
  b.at(0, 0.78, -0.25, () => b.box(0.54, 0.74, 0.1, 0x8a162c));
  for (const s of [-1, 1]) b.at(s * 0.31, 0.34, -0.02, () => b.box(0.07, 0.68, 0.52, 0x3a2018));
}
function buildTheater(b: Builder): void {
  ground(b, [-5, 5, -9, 4], 2, [0.34, 0.1, 0.13, 0]);
  put(b, [0, -7], () => wall(b, 10, 5, 0x7a2434, tones.wood));
  // Each row is 1.1 further back and 0.16 higher; subtracting 4 centres the nine seats.
  for (let row = 0; row < 5; row++)
    for (let place = 0; place < 9; place++) put(b, [(place - 4) * 0.74, -1 - row * 1.1, 0, row * 0.16], () => seat(b));
  for (const s of [-1, 1])
    for (let fold = 0; fold < 5; fold++)
      b.at(s * (3.6 + fold * 0.24), 0, -0.5 - fold * 0.5, () =>
        b.prism(8, 0.2, 0.2, 0, 0.2, 0.2, 5, fold % 2 ? 0xa81c38 : 0x8a142c),
      );
}

/** Checks, two rows of pillars and the screen, which stands apart since it shines. */
export const stageSquares = Array.from({ length: 12 }, (_, i) => i - 6).flatMap((i) =>
  Array.from({ length: 12 }, (_, j) => [i, j - 8] as const),
);
export function stageSet(r: Renderer): { main: Mesh; screen: Mesh } {
  const main = r.build((b) => {
    // For negative sums the remainder is -1, which still counts as true, so the pattern runs on
    // unbroken across zero.
    for (const [i, j] of stageSquares)
      b.quad([i, 0, j + 1], [i + 1, 0, j + 1], [i + 1, 0, j], [i, 0, j], (i + j) % 2 ? 0xd8d6dc : 0x9a98a2);
    for (const s of [-1, 1])
      for (let k = 0; k < 4; k++) b.at(s * (3.6 + 0.6 * k), 3, -6 + 1.5 * k, () => b.box(0.3, 6, 0.3, 0x18161c));
  });
  return { main, screen: r.build((b) => hung(b, 0, 2.4, -6.5, 6.4, 3.6, 0)) };
}

/**
 * Dial, rim and hands are separate because they turn by different angles and are drawn with
 * different options.
 */
interface Clock {
  dial: Mesh;
  main: Mesh;
  minute: Mesh;
  hand: Mesh;
}
function buildClock(r: Renderer): Clock {
  // Makes a hand that points up from its pivot at the origin, with a short tail below. The head
  // begins at 0.68 of the length and the shaft ends at 0.7, so no gap shows.
  const pointer = (long: number, wide: number, colour: Colour) => (b: Builder) => {
    b.quad([-wide, -0.22, 0], [wide, -0.22, 0], [wide * 0.7, long * 0.7, 0], [-wide * 0.7, long * 0.7, 0], colour);
    b.tri([-wide * 2.4, long * 0.68, 0], [wide * 2.4, long * 0.68, 0], [0, long, 0], colour);
    b.ellipsoid(0.09, 0.09, 0.04, 14, 6, tones.brass);
  };
  return {
    dial: r.build((b) => K.discXY(b, 0, 0, 0, 1.5, 48, white)),
    main: r.build((b) => {
      const ring = Array.from({ length: 41 }, (_, i) => [
        cos((2 * PI * i) / 40) * 1.56,
        sin((2 * PI * i) / 40) * 1.56,
        0.02,
      ]);
      K.tube(
        b,
        ring,
        ring.map(() => 0.09),
        7,
        tones.brass,
      );
      for (let i = 0; i < 24; i++) {
        const a = (2 * PI * i) / 24;
        // The turn comes before the shift, so each block moves out along its own radius and faces
        // the centre.
        b.push(M4.rotZ(a), M4.translate(0, 1.72, -0.05))
          .box(0.16, 0.2, 0.16, tones.brass)
          .pop();
      }
    }),
    minute: r.build(pointer(1.3, 0.022, 0x1c1420)),
    hand: r.build(pointer(1.02, 0.034, 0xc0143c)),
  };
}

/** Where the umbrella has hung since noon. */
export const hookAt = [-0.72, 1.9, -2.28] as const;

function buildCloakroom(): Batches {
  const set = new Batches();
  const b = set.on('');
  ground(set.on('marble'), [-3.4, 3.4, -3.2, 4], 1.6);
  put(b, [0, -3.1], () => wall(b, 6.8, 3.4, 0x56705e, tones.wood));
  for (const s of [-1, 1]) put(b, [s * 3.3, 0.4, (-s * PI) / 2], () => wall(b, 7.2, 3.4, 0x56705e, tones.wood));
  put(b, [0, 3.9, PI], () => {
    wall(b, 6.8, 3.4, 0x56705e, tones.wood);
    for (const s of [-1, 1]) b.at(s * 0.52, 1.2, 0.06, () => b.box(1, 2.4, 0.1, shade(tones.wood, 1.3)));
    b.at(0, 2.5, 0.08, () => b.box(2.3, 0.2, 0.16, tones.brass));
  });
  ground(b, [-3.4, 3.4, -3.2, 4], 2, [0.4, 0.3, 0.26, 0], 3.4, 2);
  // The counter, worn by elbows.
  b.at(0, 0.5, -0.5, () => b.box(5.2, 1, 0.5, tones.wood));
  for (let i = 0; i < 6; i++) b.at(-2.1 + i * 0.84, 0.52, -0.24, () => b.box(0.62, 0.72, 0.03, shade(tones.wood, 1.3)));
  b.at(0, 1.03, -0.5, () => b.box(5.4, 0.06, 0.66, [0.36, 0.2, 0.13, -0.3]));
  // Coats of the whole guard, and one hook that is not for coats.
  rod(
    b,
    [
      [-3, 2, -2.4],
      [3, 2, -2.4],
    ],
    0.025,
    tones.brass,
  );
  const g = rand(6);
  for (let i = 0; i < 13; i++) {
    const x = -2.85 + i * 0.46;
    // Leaves room for the umbrella: the places at -1.01 and -0.55 are skipped, and eleven of the
    // thirteen coats remain. It stands before the call to `g`, so a skipped place uses up no
    // random number.
    if (Math.abs(x - hookAt[0]) < 0.3) continue;
    const cloth = shade(0x26345e, 0.75 + g() * 0.5);
    b.at(x, 0, -2.42, () => {
      const ring = (y: number, rx: number, rz: number) => ({ y, rx, rz, col: cloth });
      loft(b, [ring(0.72, 0.2, 0.14), ring(1.2, 0.17, 0.11), ring(1.68, 0.2, 0.1), ring(1.8, 0.07, 0.05)], 9);
      b.at(0, 1.3, 0.13, () => b.box(0.02, 0.8, 0.02, tones.brass));
      rod(
        b,
        [
          [0, 1.78, 0],
          [0, 1.95, 0],
        ],
        0.008,
        tones.brass,
      );
      b.at(0.05, 1.55, 0.125, () => b.box(0.06, 0.06, 0.01, 0xf4ece0));
    });
  }
  // Only the x of this hook follows `hookAt`; height and depth are written out. If `hookAt` moves
  // in y or z, these points have to be moved as well.
  rod(
    b,
    [
      [hookAt[0], 2.02, -2.4],
      [hookAt[0], 1.96, -2.3],
      [hookAt[0], 1.9, -2.26],
      [hookAt[0], 1.94, -2.22],
    ],
    0.012,
    tones.brass,
  );
  // In front of the board that carries it, whose face is at -0.435.
  hung(set.on('signCounter'), 0, 2.74, -0.42, 2.5, 0.55, 0);
  b.at(0, 2.74, -0.46, () => b.box(2.62, 0.66, 0.05, tones.wood));
  for (const s of [-1, 1])
    rod(
      b,
      [
        [s * 1.1, 3.05, -0.46],
        [s * 1.1, 3.4, -0.46],
      ],
      0.012,
      tones.brass,
    );
  b.push(M4.translate(1.35, 2.42, -3));
  wallClock(b, 0.27, 6.034);
  b.pop();
  // A lamp of his own.
  put(b, [1.15, -0.52, 0, 1.06], () => {
    // Zero is the top of the counter here: the board's centre at 1.03 and half its thickness make
    // the 1.06 passed to `put`.
    b.prism(12, 0.1, 0.1, 0, 0.08, 0.08, 0.03, tones.brass);
    rod(
      b,
      [
        [0, 0.02, 0],
        [0, 0.34, 0],
      ],
      0.012,
      tones.brass,
    );
    b.at(0, 0.36, 0, () => b.prism(14, 0.2, 0.12, -0.04, 0.1, 0.06, 0.08, [0.2, 0.62, 0.4, 0.5]));
  });
  return set;
}

// ── Drawing ──

export class World {
  private readonly r: Renderer;
  private readonly T: TextureTable;
  /**
   * Filled when a set is first drawn and kept from then on, so changes of a shot must come in
   * through draw options and matrices, not through the builders.
   */
  private readonly sets: Partial<Record<SetName, Batches>> = {};
  private readonly meshes = new Map<string, Mesh>();
  private lift?: Lift;
  private clock?: Clock;
  private stage?: { main: Mesh; screen: Mesh };

  constructor(r: Renderer, T: TextureTable) {
    this.r = r;
    this.T = T;
  }

  /**
   * The name alone decides: once a mesh exists under it, `build` is ignored. Names must be unique,
   * and a builder must not depend on values that change from shot to shot.
   */
  private mesh(name: string, build: (b: Builder) => unknown): Mesh {
    const mesh = this.meshes.get(name) ?? this.r.build(build);
    this.meshes.set(name, mesh);
    return mesh;
  }

  /**
   * The set `none` meets no branch and draws nothing. A new `SetName` needs a branch here, and the
   * compiler will not ask for it.
   */
  draw(st: Scene): void {
    if (st.kind === 'card') return;
    const { r, T } = this;
    if (st.set === 'hall') this.drawHall(st);
    else if (st.set === 'corridor') {
      this.sets.corridor ??= buildCorridor();
      this.sets.corridor.draw(r, T, null, glass([0.5, 0.36, 0.6]));
      r.draw(this.mesh('corridor lamps', corridorLamps), null, { glows: true, tint: st.lampTint ?? [1, 1, 1] });
    } else if (st.set === 'lift') this.drawLift(st);
    else if (st.set === 'clock') this.drawClock(st);
    else if (st.set === 'ruins') (this.sets.ruins ??= buildRuins()).draw(r, T);
    else if (st.set === 'cloakroom') (this.sets.cloakroom ??= buildCloakroom()).draw(r, T);
    else if (st.set === 'theater') r.draw(this.mesh('theater', buildTheater));
    else if (st.set === 'warehouse') {
      (this.sets.warehouse ??= buildWarehouse()).draw(r, T);
      // Hung 0.02 in front of the dark frame in the set, and smaller than it, so a border stays
      // visible.
      const screen = this.mesh('warehouse screen', (b) => hung(b, 0, 2.3, -7.98, 6.4, 3.2, 0));
      r.draw(screen, null, { texture: T.get('smilingScreen'), glows: true, tint: st.screenTint ?? [1, 1, 1] });
    } else if (st.set === 'stage') {
      this.stage ??= stageSet(r);
      r.draw(this.stage.main);
      r.draw(this.stage.screen, null, { texture: T.get('smilingScreen'), glows: true });
    }
  }

  private drawHall({ lamps = 1, chandelier: extra, floorTint, windowGlow, env }: Scene): void {
    const { r, T } = this;
    this.sets.hall ??= buildHall();
    // The shot's own colour comes first, then the one for its environment, then a plain blue.
    // `hallBlue` is not in the table and takes the last.
    const panes = glass(windowGlow ?? windowTints[env] ?? [0.42, 0.5, 0.86]);
    this.sets.hall.draw(r, T, null, (key) =>
      key === 'marble' ? { texture: T.get(key), ...(floorTint && { tint: floorTint }), spec: [0.25, 20] } : panes(key),
    );
    // Built once at the origin and at full size; the matrix below puts the same two meshes in
    // every place.
    const hanging = this.mesh('chandelier', (b) => chandelier(b, 0, 0, 0, 1));
    const bulbs = this.mesh('bulbs', (b) => chandelierBulbs(b, 0, 0, 0, 1));
    // Dims or brightens all the bulbs alike; at 0 they are black.
    const tint = [lamps, lamps, lamps];
    for (const [x, y, z] of extra ? [...hallLamps, extra] : hallLamps) {
      const place = M4.chain(M4.translate(x!, y!, z!), M4.scale(extra && y === extra[1] ? 0.8 : 1));
      r.draw(hanging, place, { spec: [0.5, 18] });
      r.draw(bulbs, place, { glows: true, tint });
    }
  }

  private drawLift({ doorOpen = 0, noCeiling, needle = 0, liftLight = [1, 1, 1] }: Scene): void {
    const { r, T } = this;
    const lift = (this.lift ??= buildLift(r));
    // This set has no windows, so the tint reaches only the crest above the door.
    lift.set.draw(r, T, null, glass([0.95, 0.66, 0.3]));
    // 0.68 is the width of a leaf. At 1 both have left the doorway and are hidden within the
    // thickness of the stone.
    const open = 0.68 * doorOpen;
    r.draw(lift.leafL, M4.translate(-open, 0, 0));
    r.draw(lift.leafR, M4.translate(open, 0, 0));
    // The ceiling and its light go together; without them one can look into the cabin from above.
    if (!noCeiling) {
      r.draw(lift.ceil);
      r.draw(lift.light, null, { noFog: true, tint: liftLight });
    }
    // Turned first and then moved, so the needle swings about its pivot and not about the floor.
    r.draw(lift.needle, M4.chain(M4.translate(0, 3, 0.15), M4.rotZ(needle)));
  }

  private drawClock({ clockRot = 0, minuteAngle = 0, handAngle = 0 }: Scene): void {
    const { r, T } = this;
    const clock = (this.clock ??= buildClock(r));
    r.draw(clock.dial, M4.rotZ(clockRot), { texture: T.get('clockDial') });
    r.draw(clock.main, M4.rotZ(clockRot), { spec: [0.6, 20] });
    // The hands lie at different depths, so they pass each other without touching. They do not
    // follow `clockRot`: to turn the whole clock, a shot adds it to both angles.
    r.draw(clock.minute, M4.chain(M4.translate(0, 0, 0.1), M4.rotZ(minuteAngle)));
    r.draw(clock.hand, M4.chain(M4.translate(0, 0, 0.16), M4.rotZ(handAngle)), { noFog: true });
  }
}

/** Windows shine by themselves, in the colour of the evening. */
const glass =
  (tint: readonly number[]) =>
  (key: string): DrawOptions =>
    key === 'windowGlass' || key === 'rose' ? { glows: true, tint, noFog: true, blend: key === 'rose' } : {};
/**
 * Only the environments with a colour of their own are listed; `drawHall` has a fallback for the
 * rest.
 */
const windowTints: Partial<Record<Scene['env'], readonly number[]>> = {
  hallPink: [1, 0.55, 0.8],
  hallDark: [0.26, 0.18, 0.44],
  hallWarm: [1, 0.72, 0.42],
  hallRed: [0.9, 0.2, 0.3],
  bw: [0.6, 0.6, 0.6],
};

/** Lamps that leave a glow in the air. */
export const glowsOf = (st: Scene): readonly (readonly number[])[] =>
  st.set === 'hall' ? (st.chandelier ? [...hallLamps, st.chandelier] : hallLamps) : [];
