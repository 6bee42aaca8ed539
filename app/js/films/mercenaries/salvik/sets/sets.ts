// All places of the film: `SalvikSets.draw(fx, W, 'valley', T, PR, {})`. `fog` is no place at all.
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import type { Drawer, Point } from '../../kit/types.ts';
import { CROW, FRIDGE, H, HANGAR, LAB, LAMP, pileH, STRIPES, TREE, TUNNEL, valleyH } from '../places.ts';
import { METAL, PAINT } from '../things/colours.ts';
import type { PropParts, Textures } from '../things/props.ts';
import { labFloor, labFronts, labFurniture, labLow, labMid, labTop, operatingTable, oven, wallQuad } from './lab.ts';
import { cliffWall, fieldGround, hangar, mountains, type Rock, rockField, shelter, sky, tunnel } from './outdoors.ts';
import { DOORS, waitingBits, waitingFloor, waitingWalls } from './waiting.ts';

export interface SetOptions {
  /** How far the round door has slid apart, 0 to 1. */
  doorOpen?: number;
  /** How far the doors of the waiting room have swung open. */
  doorsOpen?: number;
  /** What the sign in the waiting room shows. */
  serving?: number;
  /** Pictures on the theatre's walls can be left out, and so can its lamp. */
  noLamp?: boolean;
}

const picture = (w: number, h: number) => (b: Builder) =>
  b.quad([-w / 2, -h / 2, 0], [w / 2, -h / 2, 0], [w / 2, h / 2, 0], [-w / 2, h / 2, 0], 0xffffff);

export function doorHalf(b: Builder, side: 'L' | 'R'): void {
  const R = 1.3;
  const from = side === 'R' ? -Math.PI / 2 : Math.PI / 2;
  const n = [0, 0, 1];
  const rim = Array.from({ length: 17 }, (_, at): V => {
    const angle = from + (Math.PI * at) / 16;
    return [R * Math.cos(angle), R * Math.sin(angle), 0];
  });
  const uv = ([x, y]: V) => [x / (2 * R) + 0.5, y / (2 * R) + 0.5];
  for (let at = 0; at < 16; at++)
    b.tri([0, 0, 0], rim[at]!, rim[at + 1]!, 0xffffff, [[0.5, 0.5], uv(rim[at]!), uv(rim[at + 1]!)], [n, n, n]);
}
/** A wall with a round hole in it. */
function doorWall(b: Builder): void {
  const R = 1.32;
  const n = [0, 0, 1];
  const corner = (angle: number): V => {
    const [c, s] = [Math.cos(angle), Math.sin(angle)];
    const far = Math.min(4.6 / Math.abs(c || 1e-6), (s < 0 ? 1.45 : 2.6) / Math.abs(s || 1e-6));
    return [far * c, 1.45 + far * s, 0];
  };
  for (let at = 0; at < 48; at++) {
    const [a0, a1] = [at, at + 1].map((step) => (step / 48) * 2 * Math.PI) as [number, number];
    const inner = (angle: number): V => [R * Math.cos(angle), 1.45 + R * Math.sin(angle), 0];
    const corners = [inner(a0), corner(a0), corner(a1), inner(a1)] as const;
    b.quad(
      ...corners,
      0xffffff,
      corners.map(([x, y]) => [x / 2, y]),
      [n, n, n, n],
    );
  }
}
function doorFrame(b: Builder): void {
  for (let at = 0; at < 40; at++) {
    const ring = (step: number, r: number, z: number): V => {
      const angle = (step / 40) * 2 * Math.PI;
      return [r * Math.cos(angle), r * Math.sin(angle), z];
    };
    const profile = [
      [1.28, 0.03],
      [1.32, 0.09],
      [1.44, 0.09],
      [1.48, -0.02],
    ] as const;
    for (let edge = 1; edge < 4; edge++) {
      const [[r0, z0], [r1, z1]] = [profile[edge - 1]!, profile[edge]!];
      b.quad(ring(at, r0, z0), ring(at, r1, z1), ring(at + 1, r1, z1), ring(at + 1, r0, z0), 0x8a857c);
    }
    if (at % 4 === 0) b.at(...ring(at + 0.5, 1.38, 0.095), () => b.ellipsoid(0.022, 0.022, 0.012, 8, 5, 0xb0aa9c));
  }
}

// ── Outside ──

interface Area {
  sky: 'dusk' | 'day';
  height(x: number, z: number): number;
  tint?: Point;
  rocks: readonly Rock[];
}
const clearOf =
  (x0: number, x1: number, z0: number, z1: number) =>
  (x: number, z: number): boolean =>
    x < x0 || x > x1 || z < z0 || z > z1;
const flat = () => 0;
const areas: Readonly<Record<string, Area>> = {
  field: { sky: 'dusk', height: H, rocks: rockField(631, clearOf(-5, 5, -7.5, 6)), tint: [0.62, 0.56, 0.54] },
  valley: {
    sky: 'day',
    height: valleyH,
    rocks: rockField(633, (x, z) => Math.abs(x - 5.6) > 5 && Math.abs(x - 5.6) < 9 && z < 40),
  },
  stripes: { sky: 'dusk', height: flat, rocks: [] },
  hangar: { sky: 'dusk', height: flat, rocks: rockField(635, clearOf(-9, 9, -14, 22)), tint: [0.9, 0.8, 0.7] },
  pile: { sky: 'dusk', height: pileH, rocks: rockField(637, clearOf(-5, 5, -6, 7)), tint: [0.95, 0.82, 0.7] },
};
const grounds = {
  field: (b: Builder) => fieldGround(b, -34, 34, -50, 18, 44, H, 0xb0a08c),
  valley: (b: Builder) => fieldGround(b, -10, 22, -16, 56, 44, valleyH, 0xe8d2ac),
  flat: (b: Builder) => fieldGround(b, -30, 30, -40, 30, 20, flat, 0xd8c0a0),
  pile: (b: Builder) => {
    fieldGround(b, -3.2, 3.2, -3.2, 3.2, 26, (x, z) => Math.max(-0.04, pileH(x, z) - 0.2), 0xb89a7c);
    fieldGround(b, -30, 30, -40, 30, 20, () => -0.035, 0xd8c0a0);
  },
};

const builders = {
  labLow,
  labMid,
  labTop,
  labFloor,
  labFurniture,
  labFronts,
  operatingTable,
  oven,
  xray: picture(0.52, 0.62),
  diploma: picture(0.56, 0.42),
  bakery: picture(2.5, 0.6),
  doorWall,
  doorL: (b: Builder) => doorHalf(b, 'L'),
  doorR: (b: Builder) => doorHalf(b, 'R'),
  doorFrame,
  waitingWalls,
  waitingFloor,
  waitingBits,
  serving: picture(1.44, 0.48),
  ticketSign: picture(0.34, 0.62),
  sky,
  /** Where the painted ground ends the land goes on. */
  apron: (b: Builder) =>
    b.quad([-150, -0.4, 150], [150, -0.4, 150], [150, -0.4, -150], [-150, -0.4, -150], 0xa08a68, [
      [0, 0],
      [36, 0],
      [36, 36],
      [0, 36],
    ]),
  hangar,
  tunnel,
  shelter,
  stripeWall: (b: Builder) => {
    wallQuad(b, [-6, 0, -0.9], [6, 0, -0.9], [6, 3.6, -0.9], [-6, 3.6, -0.9], 1.7);
    wallQuad(b, [-2.4, 2.5, -0.9], [2.4, 2.5, -0.9], [2.6, 2.3, 0.7], [-2.6, 2.3, 0.7], 1.2);
  },
  farRidge: (b: Builder) => mountains(b, 120, 40, 641, 0x8a7a70, 4, 15),
  nearRidge: (b: Builder) => mountains(b, 62, 46, 643, 0x5e4e44, 1.5, 6),
  cliffs: (b: Builder) =>
    cliffWall(
      b,
      Array.from({ length: 15 }, (_, at) => [0.4 + 0.5 * Math.sin(at * 1.9), -16 + at * 5] as const),
      7,
      0xc89a70,
    ),
  /** What one sees between the bands of the cliffs. */
  cliffBack: (b: Builder) => {
    for (let at = 0; at < 14; at++) {
      const [z0, z1] = [-16 + at * 5, -11 + at * 5];
      const [h0, h1] = [at, at + 1].map((step) => 6.2 + 1.3 * Math.sin(step * 2.3)) as [number, number];
      b.quad([-1.35, 0, z1], [-1.35, 0, z0], [-2.1, h0, z0], [-2.1, h1, z1], 0x9a7252, [
        [z1 * 0.3, 0],
        [z0 * 0.3, 0],
        [z0 * 0.3, 2],
        [z1 * 0.3, 2],
      ]);
    }
  },
  ...Object.fromEntries(Object.entries(grounds).map(([name, build]) => [`ground ${name}`, build])),
} satisfies Record<string, (b: Builder) => unknown>;

export type SetParts = Record<keyof typeof builders | `ground ${keyof typeof grounds}`, Mesh>;

function* build(r: Renderer): Generator<undefined, SetParts> {
  const parts: Record<string, Mesh> = {};
  let made = 0;
  for (const [name, fill] of Object.entries(builders)) {
    parts[name] = r.build(fill as (b: Builder) => unknown);
    if (++made % 6 === 0) yield;
  }
  return parts as SetParts;
}

const matt: DrawOptions = { spec: [0.06, 8], rim: 0.06 };

function drawLab(fx: Drawer, W: SetParts, T: Textures, PR: PropParts, { noLamp }: SetOptions): void {
  fx.draw(W.labFloor, null, { texture: T('floorTiles'), spec: [0.25, 14], rim: 0 });
  fx.draw(W.labLow, null, { texture: T('labTiles'), spec: [0.3, 16], rim: 0 });
  fx.draw(W.labMid, null, { texture: T('labTiles'), spec: [0.3, 16], rim: 0 });
  fx.draw(W.labTop, null, { texture: T('labPaint'), ...matt });
  fx.draw(W.labFurniture, null, PAINT);
  fx.draw(W.labFronts, null, { texture: T('priceList'), ...matt });
  fx.draw(W.operatingTable, null, { spec: [0.25, 12], rim: 0.15 });
  fx.draw(W.oven, null, PAINT);
  const wall = (x: number, y: number) => M4.translate(x, y, LAB.z0 + 0.025);
  fx.draw(W.xray, wall(-0.62, 1.92), { texture: T('xray1'), glows: true });
  fx.draw(W.xray, wall(-1.2, 1.92), { texture: T('xray2'), glows: true });
  fx.draw(W.diploma, wall(0.72, 1.9), { texture: T('diploma'), ...matt });
  fx.draw(W.bakery, wall(-0.3, 2.74), { texture: T('bakery'), ...matt, tint: [0.8, 0.8, 0.78] });
  if (!noLamp) fx.draw(PR.lamp, M4.translate(...LAMP), METAL);
  fx.draw(PR.monitor, M4.chain(M4.translate(1.95, 1.22, -1.15), M4.rotY(-0.5)), PAINT);
  fx.draw(PR.tray, M4.chain(M4.translate(1.28, 0, -0.72), M4.rotY(0.15)), METAL);
  const { z0 } = LAB;
  for (const [jar, x, y] of [
    [PR.jar1, 1.05, 1.28],
    [PR.jar2, 1.32, 1.28],
    [PR.jar3, 2.75, 1.61],
    [PR.jar1, 2.42, 1.61],
  ] as const)
    fx.draw(jar, M4.translate(x, y, z0 + 0.16), { spec: [0.2, 12] });
  // Two loaves that nobody has bought in time.
  fx.draw(PR.basket, M4.translate(-1.75, 0.985, z0 + 0.3), {});
  for (const [x, turn] of [
    [-1.8, 0.3],
    [-1.68, 1.4],
  ] as const)
    fx.draw(PR.loaf, M4.chain(M4.translate(x, 1.11, z0 + 0.3), M4.rotY(turn), M4.rotZ(0.2)), {});
  fx.draw(PR.fridge, FRIDGE, PAINT);
  fx.draw(PR.gurneyDoor, M4.chain(M4.translate(LAB.x0 + 0.05, 0, 1.6), M4.rotY(Math.PI / 2)), PAINT);
}

function drawDoor(fx: Drawer, W: SetParts, T: Textures, open: number): void {
  fx.draw(W.doorWall, M4.translate(0, 0, -0.02), { texture: T('doorMetal'), spec: [0.4, 20], rim: 0.4 });
  const gap = 1.35 * open;
  const half: DrawOptions = { texture: T('redCross'), spec: [0.3, 18], rim: 0.3 };
  fx.draw(W.doorL, M4.translate(-gap, 1.45, 0.02), half);
  fx.draw(W.doorR, M4.translate(gap, 1.45, 0.02), half);
  fx.draw(W.doorFrame, M4.translate(0, 1.45, 0), { spec: [0.5, 24], rim: 0.5 });
}

function drawWaiting(fx: Drawer, W: SetParts, T: Textures, PR: PropParts, { doorsOpen = 0, serving = 7 }: SetOptions) {
  fx.draw(W.waitingFloor, null, { texture: T('floorTiles'), spec: [0.2, 12], rim: 0, tint: [0.85, 0.9, 0.85] });
  fx.draw(W.waitingWalls, null, { texture: T('labPaint'), ...matt, tint: [1.2, 1.24, 1.08] });
  fx.draw(W.waitingBits, null, PAINT);
  const { x, half, z } = DOORS;
  for (const side of [-1, 1]) {
    // They swing into the room around their outer edges.
    const turn = M4.rotY(side * 1.75 * doorsOpen);
    const place = M4.chain(M4.translate(x + side * half, 0, z + 0.02), turn, M4.translate(-side * 0.364, 0, 0));
    fx.draw(PR.gurneyDoor, place, PAINT);
  }
  const wall = (at: number, y: number) => M4.translate(at, y, z + 0.04);
  const number = T(`serving${serving}`);
  fx.draw(W.serving, wall(-2.75, 2.42), { texture: number, ...matt, tint: [1.15, 1.1, 1] });
  fx.draw(W.serving, wall(3, 2.42), { texture: number, ...matt, tint: [1.15, 1.1, 1] });
  fx.draw(W.ticketSign, wall(0.12, 1.62), { texture: T('ticket'), ...matt });
  fx.draw(W.xray, wall(3.2, 1.45), { texture: T('magazine'), ...matt });
}

export function drawRocks(
  fx: Drawer,
  PR: PropParts,
  list: readonly Rock[],
  hf: (x: number, z: number) => number,
  T: Textures,
  tint?: Point,
): void {
  for (const { x, z, s, rot, kind, slab } of list) {
    const M = M4.chain(M4.translate(x, hf(x, z) - 0.15 * s, z), M4.rotY(rot), M4.scale(s));
    const mesh = slab ? PR.slabs[kind % 2]! : PR.rocks[kind]!;
    fx.draw(mesh, M, { texture: T('stone'), spec: [0.05, 6], rim: 0.5, ...(tint && { tint }) });
  }
}

function drawOutdoors(fx: Drawer, W: SetParts, T: Textures, PR: PropParts, name: string): void {
  const area = areas[name] ?? areas.valley!;
  fx.draw(W.sky, null, { texture: T(area.sky), glows: true, noFog: true });
  fx.draw(W.farRidge, null, matt);
  if (name !== 'valley') fx.draw(W.nearRidge, null, matt);
  const soil = name === 'field' || name === 'valley' || name === 'pile' ? name : 'flat';
  const tint = area.tint && { tint: area.tint };
  fx.draw(W[`ground ${soil}`], null, { texture: T('dirt'), ...matt, ...tint });
  fx.draw(W.apron, null, { texture: T('dirt'), ...matt, ...tint });
  drawRocks(fx, PR, area.rocks, area.height, T, area.tint);
  if (name === 'valley') {
    const rock: DrawOptions = { texture: T('dirt'), spec: [0.05, 6], rim: 0.1, tint: [1.35, 1.25, 1.15] };
    fx.draw(W.cliffs, null, rock);
    fx.draw(W.cliffBack, null, rock);
    const across = M4.chain(M4.translate(11.4, 0, 4), M4.scale(-1, 1, 1));
    for (const wall of [W.cliffs, W.cliffBack]) fx.draw(wall, across, rock);
    fx.draw(W.tunnel, M4.chain(M4.translate(TUNNEL[0], 0, TUNNEL[1]), M4.rotY(Math.PI / 2)), PAINT);
  }
  if (name === 'hangar') fx.draw(W.hangar, M4.translate(HANGAR[0], 0, HANGAR[1]), { spec: [0.15, 10], rim: 0.2 });
  if (name === 'stripes') {
    fx.draw(W.stripeWall, M4.translate(STRIPES[0], 0, STRIPES[1]), { texture: T('stripes'), ...matt });
    fx.draw(W.shelter, M4.translate(STRIPES[0], 0, STRIPES[1]), matt);
  }
}

/** Where the dead tree and the crow's stone stand. */
export const fieldItems = {
  tree: M4.chain(M4.translate(TREE[0], H(...TREE) - 0.05, TREE[1]), M4.rotY(0.6)),
  rock: M4.chain(M4.translate(CROW[0], H(...CROW) - 0.2, CROW[1]), M4.rotY(2), M4.scale(0.75, 1.42, 0.75)),
};

export const SalvikSets = {
  build,
  drawDoor,
  drawRocks,
  rockField,
  draw(fx: Drawer, W: SetParts, area: string, T: Textures, PR: PropParts, opts: SetOptions = {}): void {
    if (area === 'fog') return;
    if (area === 'lab') drawLab(fx, W, T, PR, opts);
    else if (area === 'door') drawDoor(fx, W, T, opts.doorOpen ?? 0);
    else if (area === 'waiting') drawWaiting(fx, W, T, PR, opts);
    else drawOutdoors(fx, W, T, PR, area);
  },
};
