// The ten places of the film, each built once and sorted by what it is made of.
import { rod } from '#kits/films/things/build.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import type { Fx } from '../kit/fx.ts';
import type { Point } from '../kit/types.ts';
import {
  chainFence,
  fence,
  latticeTower,
  pole,
  roofGable,
  shedWalls,
  sheet,
  sign,
  skyDome,
  slab,
  trim,
  wall,
  waterTower,
  wires,
} from './masonry.ts';

/**
 * Each name is also a key of the table of places below. 'sky' must stay free, because World keeps
 * the mesh of the sky under that name beside the places.
 */
export type SetName = 'shed' | 'bunker' | 'room' | 'rock' | 'yard' | 'sentry' | 'point' | 'inside' | 'carea' | 'tower';
/**
 * Gives the builder for one material key, made when a place first asks for it. Asking again within
 * the same place returns the same builder, so pieces with one key end up in one mesh and are
 * drawn, tinted or left out together.
 */
type On = (key: string) => Builder;
export type World = { sky: Mesh } & Record<SetName, ReadonlyMap<string, Mesh>>;

/** Three spots in the house: at the foot of the stairs, in the attic, and behind the window downstairs. */
export const HALLS = { stair: { x: 0, z: 0 }, leap: { x: 20, z: 0 }, window: { x: 40, z: 0 } } as const;

const rough: DrawOptions = { spec: [0.04, 5], rim: 0.06 };
/**
 * Looked up by material key before anything else. 'plain' doubles as the fallback for keys with
 * neither an entry here nor a texture, such as 'drum' and 'tower'.
 */
const MATS: Readonly<Record<string, DrawOptions>> = {
  plain: { spec: [0.08, 8], rim: 0.12 },
  tin: { spec: [0.3, 12], rim: 0.15 },
  chain: { blend: true, rim: 0, spec: [0, 1] },
  window: { spec: [0.5, 24], rim: 0.1 },
};
/**
 * Keys that have a texture of the same name. A key missing here is drawn without a picture, so a
 * new textured material needs its name added.
 */
const TEX = [
  ...['boards', 'siding', 'planks', 'tin', 'concrete', 'gravel', 'chain', 'window', 'hazard', 'warning', 'danger'],
  ...['pointA', 'pointB', 'capture', 'crateLabel', 'crate', 'fragile', 'blueprint'],
];

// ── Pieces ──

const ground = (
  b: Builder,
  x0: number,
  x1: number,
  z0: number,
  z1: number,
  k: number,
  colour: Colour = 0xffffff,
  y = 0,
) =>
  sheet(
    b,
    [
      [x0, y, z1],
      [x1, y, z1],
      [x1, y, z0],
      [x0, y, z0],
    ],
    k,
    colour,
  );

/** A crate on the ground; its picture is on all its sides. */
function crate(on: On, x: number, z: number, yaw: number, size = 0.8, y = 0, label = 'crate'): void {
  // A crate stacked on another needs this height as its y, plus a little air: one of 0.9 is 0.675
  // high, so the shed sets the next at 0.68.
  const h = size * 0.75;
  // One upright face is built four times, a quarter turn apart. Side 0 goes to the builder of the
  // label and the rest to 'crate', so a special label shows on one side, the one that looks
  // towards +z when yaw is 0.
  for (let side = 0; side < 4; side++) {
    const b = on(side === 0 ? label : 'crate');
    b.push(M4.translate(x, y + h / 2, z), M4.rotY(yaw + (side * Math.PI) / 2));
    b.quad(
      [-size / 2, -h / 2, size / 2],
      [size / 2, -h / 2, size / 2],
      [size / 2, h / 2, size / 2],
      [-size / 2, h / 2, size / 2],
      0xffffff,
    );
    // The builder is shared with other pieces of the place, so the transform must come off again
    // before the next piece is added.
    b.pop();
  }
  // The lid has no picture and goes to 'plain', so a look that leaves out 'crate' still shows it.
  const lid = on('plain');
  lid.push(M4.translate(x, y + h, z), M4.rotY(yaw));
  lid.box(size, 0.02, size, 0x9a7c5c);
  lid.pop();
}
function sandbags(b: Builder, x0: number, x1: number, z: number, rows: number): void {
  // Odd rows start 0.22 later, half a bag's step, so that the joints alternate as in brickwork.
  // From 0.1 to 2.4 one row gets six bags, the last at 2.3. The small shifts and shades come from
  // sines of the position and not from chance, so each build looks the same.
  for (let row = 0; row < rows; row++)
    for (let x = x0 + (row % 2 ? 0.22 : 0); x < x1; x += 0.44)
      b.at(x, 0.1 + 0.17 * row, z + 0.02 * Math.sin(x * 9 + row), () =>
        b.ellipsoid(0.25, 0.11, 0.17, 9, 5, shade(0xa8946c, 0.85 + 0.2 * Math.abs(Math.sin(x * 5 + row)))),
      );
}
function boulder(b: Builder, [x, y, z]: Point, [rx, ry, rz]: Point, seed: number, colour: Colour = 0x8c8478): void {
  // The seed fixes all that varies: first the two phases of the shading, then the turn. A draw put
  // in between would change the look of every boulder.
  const next = rand(seed);
  const [p, q] = [next() * 6, next() * 6];
  b.push(M4.translate(x!, y!, z!), M4.rotY(next() * 6));
  b.ellipsoid(rx!, ry!, rz!, 11, 7, colour, {
    flat: true,
    // Two waves mottle the stone: 0.84 plus or minus 0.2 gives 0.64 to 1.04, and the last term
    // lightens it towards the top.
    colorAt: ([px, py, pz]) => shade(colour, 0.84 + 0.2 * Math.sin(px * 3 + p) * Math.sin(pz * 4 + q) + 0.08 * py),
  });
  b.pop();
}
/**
 * The cord ends at y + drop, so the caller picks drop to reach the ceiling: in the bunker 2.0 +
 * 0.6 is 2.6, where its ceiling lies.
 */
function lamp(b: Builder, x: number, y: number, z: number, drop = 0.7): void {
  rod(
    b,
    [
      [x, y + drop, z],
      [x, y + 0.1, z],
    ],
    0.01,
    0x1c1a18,
  );
  b.at(x, y, z, () => {
    b.prism(14, 0.2, 0.2, 0, 0.05, 0.05, 0.13, 0x2e4438, { capBottom: false });
    b.at(0, 0.015, 0, () => b.ellipsoid(0.05, 0.05, 0.05, 10, 6, [1, 0.9, 0.66, 1]));
  });
}
/** A house front in the distance. */
function house(on: On, x: number, z: number, w: number, h: number, skin = 'siding'): void {
  shedWalls(on(skin), x, z, w, 5, h, 1.8, 0, 0.3);
  roofGable(on('tin'), x, z, w, 5, h, 1.8, 0, 0.3);
  trim(on('plain'), x, z, w, 5, h, 0, 0xe0d4c0);
  // One window for each full 3 of width, counted from the left. A front of 13 gets four, at -4.9,
  // -1.9, 1.1 and 4.1 from its middle; a front narrower than 3 gets none.
  for (let at = 0; at < Math.floor(w / 3); at++) {
    const wx = x - w / 2 + 1.6 + 3 * at;
    // The front wall lies at z + 2.5, half the depth of 5. The panes stand 0.03 before it, since
    // two surfaces in one plane would flicker.
    sign(on('window'), [wx, h * 0.55, z + 2.53], 1.2, 1.3);
    const sill = on('plain');
    sill.at(wx, h * 0.55 - 0.7, z + 2.58, () => sill.box(1.4, 0.1, 0.16, 0xe0d4c0));
  }
}

// ── Places ──

function shed(on: On): void {
  // The gravel lies at -0.01 and the floor boards at 0.004, so the two never share a plane where
  // they overlap.
  ground(on('gravel'), -30, 30, -24, 30, 0.3, 0xffffff, -0.01);
  ground(on('boards'), -2.8, 2.8, -2, 3.4, 0.45, 0xc8b49c, 0.004);
  const walls = on('boards');
  // The opening in the back wall is counted from its right end at x = 2.8: 3.4 to 4.7 is x = -0.6
  // to -1.9. The glowing sheet and the window bars below repeat these numbers, so all three must
  // move together.
  shedWalls(walls, 0, 0.7, 5.6, 5.4, 2.7, 1, 0, 0.4, { back: [3.4, 4.7, 1.1, 2.1], front: [0.5, 1.6, 0, 2.1] });
  roofGable(on('tin'), 0, 0.7, 5.6, 5.4, 2.7, 1, 0, 0.3);
  const b = on('plain');
  trim(b, 0, 0.7, 5.6, 5.4, 2.7, 0, 0x5e4836);
  for (const z of [-1, 0.7, 2.4]) b.at(0, 2.75, z, () => b.box(5.5, 0.14, 0.12, 0x4a3828));
  // Through the window comes the afternoon.
  sign(on('glowWall'), [-1.25, 1.6, -2.06], 1.3, 1);
  for (const x of [-1.25, -1.9, -0.6]) b.at(x, 1.6, -1.98, () => b.box(0.06, 1.06, 0.06, 0x4a3828));
  for (const y of [1.08, 1.6, 2.12]) b.at(-1.25, y, -1.98, () => b.box(1.36, 0.05, 0.06, 0x4a3828));
  // Shelves, which hold what one needs for repairs.
  for (const y of [1.05, 1.75]) b.at(1.35, y, -1.78, () => b.box(2.2, 0.05, 0.4, 0x6a5038));
  for (const [x, y, size] of [
    [0.55, 1.08, 0.34],
    [0.95, 1.08, 0.3],
    [1.9, 1.08, 0.4],
    [0.8, 1.78, 0.4],
    [1.5, 1.78, 0.34],
  ] as const)
    crate(on, x, -1.78, 0, size, y, 'crateLabel');
  // The colours are picked by the jar's number, and the exclamation mark hides a missing one from
  // the type check. A sixth jar needs a sixth colour.
  for (let jar = 0; jar < 5; jar++)
    b.at(1.25 + 0.1 * jar, 1.08, -1.72, () =>
      b.prism(10, 0.04, 0.04, 0, 0.04, 0.04, 0.14, [0xb8342a, 0xd8a03a, 0x3c5c7b, 0x4e5a3a, 0xe0d4c0][jar]!),
    );
  sign(on('danger'), [0.1, 2.2, -1.97], 0.62, 0.46, 0, -0.04);
  sign(on('blueprint'), [-2.77, 1.6, -0.4], 1.5, 0.94, Math.PI / 2, 0.03);
  crate(on, -2.2, -1.3, 0.2, 0.9, 0, 'crateLabel');
  crate(on, -2.15, -1.35, 0.5, 0.6, 0.68, 'fragile');
  crate(on, 2.25, 0.2, -0.1, 0.8, 0, 'crateLabel');
  lamp(b, 0.15, 2.14, 0.35, 0.62);
  crate(on, 4.4, 4.2, 0.4, 1);
  fence(b, [-12, -9], [12, -9], 1.3, 0x7a6248);
}

function bunker(on: On): void {
  // A key of its own for concrete indoors: draw gives it the same texture as 'concrete', but a
  // look can tint or leave it out separately.
  const walls = on('concreteIn');
  // The walls run round the room in one sense, so that the room is on the right hand of each as it
  // goes from its first point to its second. The opening is counted from the first point: 1.7 to
  // 4.3 from x = -3 is a slit from -1.3 to 1.3.
  wall(walls, [-3, -2.2], [3, -2.2], 2.6, 0.4, [1.7, 4.3, 1.5, 1.9], 0xd0ccc4);
  wall(walls, [3, -2.2], [3, 4], 2.6, 0.4, undefined, 0xb8b4ac);
  wall(walls, [-3, 4], [-3, -2.2], 2.6, 0.4, undefined, 0xb8b4ac);
  ground(walls, -3, 3, -2.2, 4, 0.4, 0x8a8680);
  // The corners go round the other way than in ground, because this sheet is seen from below.
  sheet(
    walls,
    [
      [-3, 2.6, -2.2],
      [3, 2.6, -2.2],
      [3, 2.6, 4],
      [-3, 2.6, 4],
    ],
    0.4,
    0x7a7670,
  );
  // The light hangs 0.3 behind the wall and is larger than the slit, 3.4 by 0.8 against 2.6 by
  // 0.4, so its edges stay hidden when one looks through at a slant.
  sign(on('glowWall'), [0, 1.7, -2.5], 3.4, 0.8);
  const b = on('plain');
  for (const y of [1.46, 1.94]) b.at(0, y, -2.16, () => b.box(2.9, 0.1, 0.2, 0x6a6862));
  for (const [y, colour] of [
    [2.42, 0x8a4a2e],
    [2.28, 0x4a5a5c],
  ] as const)
    rod(
      b,
      [
        [-3, y, -2.05],
        [3, y, -2.05],
      ],
      0.05,
      colour,
    );
  rod(
    b,
    [
      [-2.4, 2.42, -2.05],
      [-2.4, 0, -2.05],
    ],
    0.05,
    0x8a4a2e,
  );
  sign(on('hazard'), [2.1, 0.95, -2.17], 1.5, 0.36);
  sign(on('warning'), [-1.95, 1.72, -2.17], 0.68, 0.5, 0, 0.05);
  sandbags(b, -2.8, -1.2, -1.7, 4);
  crate(on, 2.2, -1.5, 0.15, 0.8, 0, 'crateLabel');
  crate(on, 2.25, -1.5, -0.2, 0.5, 0.61, 'fragile');
  lamp(b, -0.5, 2.0, 0.2, 0.6);
}

function room(on: On): void {
  const walls = on('concreteIn');
  const k = 0.4;
  wall(walls, [-2.9, -3], [2.9, -3], 3, k, undefined, 0xb8b4b0);
  wall(walls, [2.9, -3], [2.9, 5.7], 3, k, undefined, 0xa8a4a0);
  wall(walls, [-2.9, 5.7], [-2.9, -3], 3, k, undefined, 0xa8a4a0);
  // This wall starts at the right, so the doorway from 1.6 to 3.7 spans x = 1.3 down to -0.8. The
  // yellow posts at 1.34 and -0.84 stand just outside it.
  wall(walls, [2.9, 5.7], [-2.9, 5.7], 3, k, [1.6, 3.7, 0, 2.4], 0xb0aca8);
  ground(walls, -2.9, 2.9, -3, 5.7, k, 0x7a7672);
  // The ceiling lets one go up in one corner.
  const [x0, x1, z0, z1] = [-2.5, -0.55, -2.5, -0.55];
  const ceiling = (a: number, c: number, d: number, e: number) =>
    sheet(
      walls,
      [
        [a, 3, d],
        [c, 3, d],
        [c, 3, e],
        [a, 3, e],
      ],
      k,
      0x7e7a76,
    );
  // A sheet cannot have a hole, so four are laid around it: two strips over the full depth at the
  // left and right, and two short ones that fill the gap before and behind.
  ceiling(-2.9, x0, -3, 5.7);
  ceiling(x1, 2.9, -3, 5.7);
  ceiling(x0, x1, -3, z0);
  ceiling(x0, x1, z1, 5.7);
  // The shaft above the hole uses the same four corners as the ceiling, so its walls meet the
  // edges of the hole. Its last argument is the height of the ceiling, 3.
  for (const [a, c] of [
    [
      [x0, z0],
      [x1, z0],
    ],
    [
      [x1, z0],
      [x1, z1],
    ],
    [
      [x1, z1],
      [x0, z1],
    ],
    [
      [x0, z1],
      [x0, z0],
    ],
  ] as const)
    wall(walls, a, c, 6, k, undefined, 0xc8c2ba, 3);
  const b = on('plain');
  for (let rung = 0; rung < 14; rung++) b.at(x0 + 0.08, 3.2 + 0.4 * rung, -1.5, () => b.box(0.05, 0.05, 0.5, 0x8a4a2e));
  for (const y of [4.4, 6.4, 8.4]) sign(on('hazard'), [(x0 + x1) / 2, y, z0 + 0.01], 1.9, 0.3);
  for (const x of [-0.84, 1.34]) b.at(x, 0, 5.66, () => b.box(0.12, 2.46, 0.2, 0xd8a83a, { base: true }));
  b.at(0.25, 2.45, 5.66, () => b.box(2.3, 0.12, 0.2, 0xd8a83a));
  crate(on, -2.2, 3.6, 0.2, 0.9, 0, 'crateLabel');
  crate(on, 2.2, 2.4, -0.2, 0.9, 0, 'crateLabel');
  ground(on('gravel'), -20, 20, 5.7, 26, 0.3);
  house(on, -3, 17, 12, 4);
  fence(b, [-12, 11], [14, 11], 1.2, 0x7a6248);
}

function rock(on: On): void {
  ground(on('gravel'), -40, 40, -40, 30, 0.22, 0xe8dcc8);
  const b = on('plain');
  // A fixed seed keeps the ring of rocks the same at every build. Each rock takes three draws, for
  // distance, height and width, so one more draw in the loop would change all that follow.
  const next = rand(461);
  for (let at = 0; at < 26; at++) {
    const a = (at / 26) * 2 * Math.PI;
    const far = 11 + 3 * next();
    const high = 2.2 + 3.2 * next();
    // The ring has its middle at x = 0, z = -3 and a radius of 11 to 14. The centres lie at only
    // 0.3 of the height, so that the rocks are sunk in the ground instead of standing on their
    // tips.
    boulder(b, [far * Math.sin(a), high * 0.3, -3 + far * Math.cos(a)], [2.6 + next(), high, 2.2], 470 + at, 0x8a8074);
  }
  // What he hides behind.
  boulder(b, [3.35, 0.25, -0.55], [1.15, 0.85, 0.5], 462, 0x9a8e7e);
  boulder(b, [1.85, 0.1, -0.65], [0.62, 0.55, 0.42], 463, 0x8c8274);
  boulder(b, [-3.6, 0.1, -4.2], [1.5, 1, 1.1], 464);
  boulder(b, [6.3, 0.1, -2.2], [1.1, 0.9, 0.9], 465);
  crate(on, -1.6, -5.2, 0.4, 1, 0, 'crateLabel');
  for (const [x, z] of [
    [0.2, -7],
    [4.3, -7.4],
  ] as const) {
    pole(b, [x, z], 5);
  }
  wires(
    b,
    [
      [0.2, -7],
      [4.3, -7.4],
    ],
    5,
  );
}

function yard(on: On): void {
  ground(on('gravel'), -40, 50, -30, 30, 0.26);
  const b = on('plain');
  house(on, -4.5, -13.1, 19, 5.6);
  house(on, 22, -17, 14, 4.4, 'boards');
  // A loading ramp: whoever stands on it is well seen.
  slab(on('concrete'), [10, 0, -11.4], [19, 1.1, -6.5], 0.35, 0xffffff, ['bottom']);
  sign(on('hazard'), [14.5, 0.95, -6.48], 9, 0.28);
  slab(on('siding'), [9.8, 0, -11.9], [19.2, 5.2, -11.4], 0.3);
  sign(on('window'), [12, 3.2, -11.38], 1.3, 1.3);
  sign(on('window'), [16.4, 3.2, -11.38], 1.3, 1.3);
  sign(on('pointB'), [14.2, 3.3, -11.37], 1.2, 1.2);
  crate(on, 17.6, -9.6, 0.2, 1.1, 1.1, 'crateLabel');
  crate(on, 11, -10.4, -0.1, 0.9, 1.1);
  // The poles and the wires read the same points and the same height of 6.4, so the wires keep
  // their supports when a pole is moved.
  const poles = [
    [-12, -8],
    [-2.5, -8.4],
    [7.5, -8.2],
  ] as const;
  for (const at of poles) pole(b, at, 6.4);
  wires(b, poles, 6.4);
  chainFence(b, on('chain'), [-14, -6.2], [-3, -6.2], 2);
  fence(b, [3.2, -6], [9, -6], 1.1, 0x7a6248);
  waterTower(b, -16, -22, 7);
  crate(on, -3.6, 0.9, 0.3, 1, 0, 'crateLabel');
  crate(on, 2.7, 0.3, -0.2, 0.9);
  sandbags(b, -2.2, 1.6, 2.2, 3);
  // The sign that has been right all the time.
  for (const z of [2.75, 4.15]) b.at(25.72, 0, z, () => b.box(0.1, 2.7, 0.1, 0x7a6248, { base: true }));
  sign(on('danger'), [25.64, 2, 3.45], 1.44, 1.02, -Math.PI / 2, 0.03);
  chainFence(b, on('chain'), [26.2, -5], [26.2, 12], 2.4);
  house(on, 36, 3, 10, 5);
}

function sentryArea(on: On): void {
  ground(on('gravel'), -30, 30, -12, 40, 0.26, 0xf0e4d0);
  const b = on('plain');
  // The slab is 0.012 thick, just enough to lie clear of the gravel at 0.
  slab(on('concrete'), [0.35, 0, 0.75], [2.15, 0.012, 2.55], 0.5, 0xd8d4cc);
  slab(on('tin'), [-7.5, 0, -3.6], [8, 3.4, -3.3], 0.3);
  for (const x of [-5, -1.4, 2.2, 5.8]) b.at(x, 0, -3.22, () => b.box(0.16, 3.5, 0.12, 0x4a3a2e, { base: true }));
  sign(on('warning'), [-0.2, 2.1, -3.26], 0.96, 0.72);
  sign(on('pointA'), [3.9, 2.2, -3.26], 1.1, 1.1);
  crate(on, 3.6, -1.4, 0.2, 0.95, 0, 'crateLabel');
  crate(on, 3.55, -1.45, -0.3, 0.6, 0.72);
  crate(on, -3.4, -1.7, 0.1, 1, 0);
  fence(b, [-8.4, -3], [-8.4, 14], 1.7, 0x7a6248, [0.2, 0.45, 0.7, 0.95]);
  house(on, -14, 6, 6, 4.4);
  sandbags(b, 0.1, 2.4, 3.1, 1);
  // What it watches: a long street that nobody should walk down.
  slab(on('siding'), [-9, 0, 25.4], [9, 5.4, 26], 0.3);
  // Half a turn makes the panes look back towards -z, at the sentry's end of the street. They
  // stand 0.04 before the wall, whose near face is at 25.4.
  for (const x of [-5.5, -1.8, 1.9, 5.6]) sign(on('window'), [x, 3.3, 25.36], 1.4, 1.4, Math.PI);
  // The crate's x is passed as its yaw too, which turns each of the four differently without a
  // further column of numbers.
  for (const [x, z] of [
    [-4.2, 9],
    [-4.4, 16],
    [4, 12],
    [4.4, 20],
  ] as const)
    crate(on, x, z, x, 1.1);
  sign(on('hazard'), [-0.6, 1.2, 25.35], 5, 0.4, Math.PI);
}

function point(on: On): void {
  ground(on('concrete'), -30, 30, -34, 24, 0.26, 0xf0e8dc);
  const b = on('plain');
  b.at(2.8, 0, -6, () => {
    b.prism(24, 1.7, 1.7, 0, 1.5, 1.5, 0.16, 0x5a5654);
    b.prism(24, 1.2, 1.2, 0.16, 1.1, 1.1, 0.2, 0xc8a03a);
  });
  b.at(4.9, 0, -6.4, () => b.box(0.1, 2.2, 0.1, 0x4a4a4e, { base: true }));
  sign(on('pointA'), [4.9, 2.4, -6.32], 0.9, 0.9);
  house(on, -9, -17, 13, 5);
  house(on, 8, -19, 14, 6.4, 'boards');
  house(on, 17, -4, 8, 4.4);
  waterTower(b, -2, -27, 8);
  // The front of the house behind it is at -19 + 2.5 = -16.5 and its panes at -16.47, so the sign
  // at -16.42 hangs before both.
  sign(on('capture'), [8, 2.6, -16.42], 3, 0.75);
  chainFence(b, on('chain'), [-12, -11], [-4.5, -11], 2.2);
  crate(on, -4.4, -3.5, 0.3, 1.1, 0, 'crateLabel');
  crate(on, 5.8, -0.4, -0.3, 1);
  fence(b, [5.5, -9.5], [13, -9.5], 1.1, 0x7a6248);
}

function inside(on: On): void {
  // The three spots share these builders and are drawn together whenever 'inside' is drawn. They
  // lie 20 apart on x, and the pieces are placed relative to their entry in HALLS, so moving an
  // entry takes its whole spot along.
  const walls = on('boards');
  const b = on('plain');
  const glow = on('glowWall');
  // Stairs, and light above them.
  {
    const { x, z } = HALLS.stair;
    for (const s of [1, -1] as const) {
      const a = [x + 1.7 * s, z + 1.6] as const;
      const c = [x + 1.7 * s, z - 13] as const;
      // The ends are swapped for the left wall, so that both walls keep the stairs on their right
      // hand and face inwards.
      wall(walls, s > 0 ? c : a, s > 0 ? a : c, 6.8, 0.4, undefined, 0xd0b8a0);
      rod(
        b,
        [
          [x + 1.55 * s, 0.95, z - 2],
          [x + 1.55 * s, 3.95, z - 9.2],
          [x + 1.55 * s, 3.95, z - 12.8],
        ],
        0.04,
        0x5a3a26,
      );
    }
    ground(walls, x - 1.7, x + 1.7, z - 2, z + 1.6, 0.4, 0xa08870);
    // Twelve steps of 0.25 climb to 3, and twelve treads of 0.6 reach from z - 2 to z - 9.2. There
    // the landing begins at a height of 3, and the handrail bends level at the same point. A
    // different number of steps needs both changed.
    for (let step = 0; step < 12; step++)
      slab(
        walls,
        [x - 1.7, 0, z - 2.6 - 0.6 * step],
        [x + 1.7, 0.25 * (step + 1), z - 2 - 0.6 * step],
        0.4,
        step % 2 ? 0xb89c80 : 0xa88c70,
        ['bottom', 'back', 'left', 'right'],
      );
    ground(walls, x - 1.7, x + 1.7, z - 13, z - 9.2, 0.4, 0xa08870, 3);
    wall(walls, [x - 1.7, z - 13], [x + 1.7, z - 13], 6.8, 0.4, [0.7, 2.7, 4, 5.9], 0xc0a890);
    sign(glow, [x, 4.95, z - 13.2], 2.4, 2.2);
    for (const wx of [-1, 0, 1]) b.at(x + wx, 4.95, z - 12.96, () => b.box(0.07, 1.96, 0.08, 0xe0d4c0));
    b.at(x, 4.95, z - 12.96, () => b.box(2, 0.07, 0.08, 0xe0d4c0));
    sheet(
      walls,
      [
        [x - 1.7, 6.8, z - 13],
        [x + 1.7, 6.8, z - 13],
        [x + 1.7, 6.8, z + 1.6],
        [x - 1.7, 6.8, z + 1.6],
      ],
      0.4,
      0x8a7460,
    );
    sign(on('capture'), [x - 1.67, 2.2, z - 2.6], 1.8, 0.45, Math.PI / 2);
  }
  // The attic, from which one sees all that one has prepared.
  {
    const { x, z } = HALLS.leap;
    ground(walls, x - 3.2, x + 3.2, z - 3.4, z + 3, 0.4, 0xa08870);
    wall(walls, [x - 3.2, z - 3.4], [x + 3.2, z - 3.4], 3.4, 0.4, [3.6, 5.2, 1, 2.3], 0xd0b8a0);
    wall(walls, [x + 3.2, z - 3.4], [x + 3.2, z + 3], 3.4, 0.4, undefined, 0xb8a08a);
    wall(walls, [x - 3.2, z + 3], [x - 3.2, z - 3.4], 3.4, 0.4, undefined, 0xb8a08a);
    sign(glow, [x + 1.2, 1.65, z - 3.55], 1.8, 1.5);
    for (const wx of [0.4, 1.2, 2]) b.at(x + wx, 1.65, z - 3.36, () => b.box(0.07, 1.36, 0.08, 0xe0d4c0));
    // The two halves of the roof lean against each other. Each is 3.6 wide and tilted by 0.42, so
    // its inner edge rises about 0.73 above the middle, to 3.93, and passes the ridge by some
    // 0.04, which leaves no gap.
    for (const s of [1, -1]) {
      b.push(M4.translate(x + 1.6 * s, 3.2, z - 0.4), M4.rotZ(-0.42 * s));
      b.box(3.6, 0.1, 6.6, 0x6a5240);
      b.pop();
    }
    crate(on, x - 2.1, z - 2.6, 0.2, 1, 0, 'crateLabel');
    crate(on, x - 2.1, z - 2.6, -0.15, 0.7, 0.77, 'fragile');
    sign(on('blueprint'), [x - 0.9, 1.9, z - 3.37], 1.3, 0.8, 0, -0.03);
  }
  // A window downstairs, and the gallery of the house on the other side.
  {
    const { x, z } = HALLS.window;
    // Counted from x - 3, the opening runs from x - 1.4 to x + 3.4 and from 0.85 to 4 in height.
    // The bars and the sill below are set to these edges by hand.
    wall(walls, [x - 3, z - 3], [x + 4.6, z - 3], 4.6, 0.4, [1.6, 6.4, 0.85, 4], 0x6a5a4c);
    for (const wx of [-1.4, -0.34, 0.9, 3.4]) b.at(x + wx, 2.4, z - 3, () => b.box(0.045, 3.2, 0.05, 0x3a2c22));
    b.at(x + 1, 2.04, z - 3, () => b.box(4.8, 0.04, 0.05, 0x3a2c22));
    fence(b, [x - 16, z - 19], [x - 2.5, z - 19], 1.1, 0x7a6248);
    fence(b, [x + 5, z - 19], [x + 20, z - 19], 1.1, 0x7a6248);
    b.at(x + 1, 0.85, z - 2.95, () => b.box(4.9, 0.1, 0.26, 0x4a382a));
    ground(on('gravel'), x - 26, x + 26, z - 40, z - 3, 0.3);
    slab(on('siding'), [x - 8, 0, z - 30], [x + 12, 8.4, z - 27.2], 0.3);
    slab(on('boards'), [x - 3, 3.35, z - 27.2], [x + 9, 3.6, z - 24.2], 0.4);
    for (const wx of [-3, 0, 3, 6, 9])
      b.at(x + wx, 0, z - 24.3, () => b.box(0.16, 4.7, 0.16, 0xe0d4c0, { base: true }));
    for (const y of [4.05, 4.5]) b.at(x + 3, y, z - 24.3, () => b.box(12, 0.08, 0.08, 0xe0d4c0));
    // The lit doorway is 2.3 high around 4.75, so its foot is at 3.6, exactly the top of the
    // gallery floor.
    sign(glow, [x + 3, 4.75, z - 27.15], 1.9, 2.3);
    for (const wx of [-1, 7]) sign(on('window'), [x + wx, 5, z - 27.15], 1.5, 1.4);
    for (const wx of [-5, 1, 7]) sign(on('window'), [x + wx, 1.7, z - 27.15], 1.5, 1.4);
    roofGable(on('tin'), x + 2, z - 28.6, 20, 2.8, 8.4, 1.6, 0, 0.3);
    crate(on, x - 3.5, z - 15, 0.4, 1.2, 0, 'crateLabel');
  }
}

/** Where the toaster waits for its owners. */
export const PEDESTAL = [0, 0.74, 0.35] as const;
function captureArea(on: On): void {
  ground(on('concrete'), -14, 14, -34, 16, 0.3, 0xe8e0d4);
  const b = on('plain');
  // The platform and the drum repeat the x and z of PEDESTAL as plain numbers; whoever moves
  // PEDESTAL must move them as well. The height of the drum is read from it.
  b.at(0, 0, 0.35, () => {
    b.prism(28, 1.5, 1.5, 0, 1.36, 1.36, 0.1, 0x4e4c4c);
    b.prism(28, 1.12, 1.12, 0.1, 1.06, 1.06, 0.13, 0xd8a83a);
  });
  // The drum has its own key, so a look can tint it or take it away without touching the other
  // plain pieces.
  const drum = on('drum');
  drum.at(0, 0, 0.35, () => {
    drum.prism(18, 0.29, 0.29, 0.13, 0.29, 0.29, PEDESTAL[1], 0x9a3428);
    for (const y of [0.3, 0.56]) drum.prism(18, 0.302, 0.302, y, 0.302, 0.302, y + 0.03, 0x7a2820);
  });
  const walls = on('siding');
  // The gate runs from 5.2 to 10.8 along a wall that starts at -8, so from x = -2.8 to 2.8. The
  // beam and the posts at 2.86 on either side frame it.
  wall(walls, [-8, -7], [8, -7], 6, 0.3, [5.2, 10.8, 0, 3.3]);
  wall(walls, [8, -7], [8, 6], 6, 0.3);
  wall(walls, [-8, 6], [-8, -7], 6, 0.3);
  slab(on('boards'), [-2.9, 3.25, -7.15], [2.9, 3.45, -6.8], 0.4, 0xf0e4d0);
  for (const x of [-2.86, 2.86]) b.at(x, 0, -6.95, () => b.box(0.2, 3.3, 0.24, 0xe0d4c0, { base: true }));
  sign(on('capture'), [0, 4.1, -6.96], 3.6, 0.9);
  for (const x of [-5.4, 5.4]) sign(on('window'), [x, 3.6, -6.96], 1.5, 1.6);
  sign(on('pointA'), [-4.5, 1.5, -6.95], 1.1, 1.1);
  // Behind the gate a lane goes on.
  house(on, 0, -19, 13, 4.6, 'boards');
  crate(on, 2.15, 0.72, 0.1, 0.95, 0, 'crateLabel');
  crate(on, 2.2, 0.7, -0.14, 0.75, 0.72);
  crate(on, -3.8, -2.6, 0.3, 1.1, 0, 'crateLabel');
  crate(on, 4.6, -4, 0.2, 1.2);
  sandbags(b, -5, -3.2, 1.4, 3);
}

function tower(on: On): void {
  latticeTower(on('tower'), -14, 32, 34, 1.2);
  const b = on('plain');
  const [px, pz] = [-10, 8];
  const steel = 0x2e3032;
  const corners = [
    [px, pz],
    [px + 5, pz],
    [px + 5, pz + 5],
    [px, pz + 5],
  ] as const;
  // Each corner builds its own leg, and the rails and braces to the next corner. The remainder by
  // 4 leads the last corner back to the first, which closes the frame.
  corners.forEach(([x, z], at) => {
    const [nx, nz] = corners[(at + 1) % 4]!;
    rod(
      b,
      [
        [x, 0, z],
        [x, 9, z],
      ],
      0.12,
      steel,
      0.12,
      6,
    );
    for (const y of [3, 6, 9]) {
      rod(
        b,
        [
          [x, y, z],
          [nx, y, nz],
        ],
        0.08,
        steel,
        0.08,
        5,
      );
      // The brace starts one storey lower than the rail and ends at the same point, so it crosses
      // the field beneath that rail.
      rod(
        b,
        [
          [x, y - 3, z],
          [nx, y, nz],
        ],
        0.05,
        steel,
        0.05,
        4,
      );
    }
  });
  slab(on('planks'), [px - 0.4, 9, pz - 0.4], [px + 5.4, 9.3, pz + 5.4], 0.5, 0xffffff);
  shedWalls(on('tin'), px + 2.5, pz + 2.5, 5, 5, 3, 0, 0, 0.3);
  // Far below lies what he guards.
  ground(on('gravel'), -60, 50, -50, 60, 0.12);
  house(on, -20, -8, 12, 5);
  house(on, -4, -14, 12, 5);
  waterTower(b, -24, 0, 7);
  fence(on('plain'), [-30, 20], [20, 20], 1.2, 0x7a6248);
}

/**
 * The type demands one entry for every SetName, so a new name does not compile until its place
 * exists. Draw also uses this table to tell real names from others.
 */
const places: Readonly<Record<SetName, (on: On) => void>> = {
  shed,
  bunker,
  room,
  rock,
  yard,
  sentry: sentryArea,
  point,
  inside,
  carea: captureArea,
  tower,
};

/**
 * All fields are optional. Parts are addressed by material key and not by piece: leaving out
 * 'plain' takes away every lid, post and beam of the place at once.
 */
export interface SetLook {
  sky?: boolean;
  skyY?: number;
  skyTint?: Point;
  glowCol?: Point;
  /**
   * A tint given here for a key wins over the general one. Neither reaches 'glowWall', which takes
   * its colour from glowCol.
   */
  tints?: Readonly<Record<string, V>>;
  /** What is no longer there. */
  without?: readonly string[];
  /** Everything, as after a fire. */
  tint?: V;
}

export const GrennikSets = {
  build(r: Renderer): World {
    const made = Object.entries(places).map(([name, build]) => {
      const group = new Map<string, Builder>();
      // Each place gets a fresh group, so 'plain' in the shed and 'plain' in the yard are separate
      // meshes.
      build((key) => {
        const builder = group.get(key) ?? new Builder();
        group.set(key, builder);
        return builder;
      });
      // What one sees through comes last.
      const keys = [...group.keys()].sort((a, c) => Number(a === 'chain') - Number(c === 'chain'));
      // A Map keeps the order in which its entries were added, so the sorted keys become the order
      // of drawing. The chain fence blends with what is already in the picture and therefore has
      // to follow the rest.
      return [name, new Map(keys.map((key) => [key, r.mesh(group.get(key)!)]))];
    });
    return { sky: r.build((b) => skyDome(b, 260)), ...Object.fromEntries(made) } as World;
  },
  draw(
    fx: Pick<Fx, 'cam' | 'draw'>,
    W: World,
    name: string,
    T: (key: string) => Texture | null,
    { sky, skyY = 0, skyTint = [1, 1, 1], glowCol = [1, 0.92, 0.75, 1], tints = {}, tint, without = [] }: SetLook = {},
  ): void {
    // The dome moves with the eye in x and z, so one can never walk towards its edge. Its height
    // comes from skyY alone, and without an eye it stands at the origin.
    if (sky) {
      const [x, , z] = fx.cam.eye ?? [0, 0, 0];
      fx.draw(W.sky, M4.translate(x!, skyY, z!), { texture: T('sky'), tint: skyTint, glows: true, noFog: true });
    }
    // The name may be any string. One that is no place, and 'sky' too, whose entry is a mesh and
    // not a map, gives nothing to walk through, so no more than the sky is drawn.
    const group = Object.hasOwn(places, name) ? W[name as SetName] : undefined;
    for (const [key, mesh] of group ?? []) {
      if (without.includes(key)) continue;
      if (key === 'glowWall') {
        fx.draw(mesh, null, { flat: glowCol, noFog: true });
        continue;
      }
      const texture = key === 'concreteIn' ? 'concrete' : key;
      const own = tints[key] ?? tint;
      // The finish goes by key and the picture by texture: 'tin' gets its own finish and its
      // picture, 'boards' gets rough and a picture, 'drum' gets plain and none. A condition that
      // fails spreads nothing, so the option stays absent.
      fx.draw(mesh, null, {
        ...(MATS[key] ?? (TEX.includes(texture) ? rough : MATS.plain)),
        ...(TEX.includes(texture) && { texture: T(texture) }),
        ...(own && { tint: own }),
      });
    }
  },
};
