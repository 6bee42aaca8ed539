// Things that move, shine or have several skins.
//   const PR = SalvikProps.build(r);
//   SalvikProps.drawHeart(fx, PR, { M, big: true, beat: 2 * t, surge: 0.3 }, T);
import { lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { buildLauncher } from '../../kit/grennik-launcher.ts';
import type { Drawer, Point } from '../../kit/types.ts';
import { buildCrow, buildDove, buildFoldedWing, buildWing } from './birds.ts';
import { METAL, PAINT, WET } from './colours.ts';
import {
  buildBasket,
  buildBomb,
  buildChair,
  buildFridge,
  buildFridgeDoor,
  buildGurneyDoor,
  buildJar,
  buildLamp,
  buildLoaf,
  buildMonitor,
  buildRock,
  buildSlinqueHead,
  buildSlinqueRest,
  buildTicket,
  buildToothpick,
  buildTray,
  buildTree,
} from './fixtures.ts';
import { beating, buildHeart, buildNeedle, buildOrgans, buildSurge } from './organs.ts';
import { buildLabGun, buildMender, buildMeterBox, buildPack, buildPlate, buildSaw, grip, HOSE } from './tools.ts';

/**
 * May answer null; the draw functions here hand that on as the texture without looking at it.
 */
export type Textures = (key: string) => Texture | null;

export interface Heart {
  M: Matrix;
  big?: boolean;
  /**
   * Counted in whole beats: 2.1 looks the same as 0.1.
   */
  beat?: number;
  /**
   * At 0 the tint is neutral; at 1 it is 1.6 for red and 1.2 for the other two.
   */
  glow?: number;
  /** Its device's needle; without it there is no device. */
  surge?: number;
  /**
   * Where the device sits relative to M, in place of the usual spot above the heart.
   */
  surgeM?: Matrix;
  inChest?: boolean;
}
export interface Dove {
  M: Matrix;
  /** How far its wings are raised; without it they are folded. */
  flap?: number;
  bloody?: boolean;
  tint?: Point;
}
export interface Pack {
  /**
   * Without it the pack has no meter box; 0 still draws one, with its needle at the low end.
   */
  meter?: number;
  lit?: boolean;
  tint?: Point;
}
export interface LabGun {
  M: Matrix;
  /**
   * Mount and elbow are in the space that M leads to, not in that of the gun.
   */
  mount: Point;
  elbow: Point;
  tint?: Point;
}

/**
 * The names of the parts come from this table: satisfies checks the functions but keeps the exact
 * keys, so a new entry shows up in PropName and PropParts and gets its mesh in build.
 */
const builders = {
  launcher: buildLauncher,
  mender: buildMender,
  saw: buildSaw,
  labGun: buildLabGun,
  heart: (b: Builder) => buildHeart(b, 0.74),
  bigHeart: (b: Builder) => buildHeart(b, 1.28),
  surge: buildSurge,
  needle: buildNeedle,
  gaugeDisc: (b: Builder) => K.discXY(b, 0, 0, 0, 0.5, 28, 0xffffff),
  meterBox: buildMeterBox,
  plate: buildPlate,
  pack: buildPack,
  dove: (b: Builder) => buildDove(b),
  doveBloody: (b: Builder) => buildDove(b, true),
  wingL: (b: Builder) => buildWing(b, 1),
  wingR: (b: Builder) => buildWing(b, -1),
  foldL: (b: Builder) => buildFoldedWing(b, 1),
  foldR: (b: Builder) => buildFoldedWing(b, -1),
  slinqueHead: buildSlinqueHead,
  slinqueRest: buildSlinqueRest,
  // Iris and pupil come through the ball one after the other: the white ends at z = 0.0165, the
  // iris at 0.018, the pupil at 0.0188. The eye looks along +z and turns about its middle.
  eye: (b: Builder) => {
    b.ellipsoid(0.0165, 0.0165, 0.0165, 14, 10, 0xf4f0e8);
    b.at(0, 0, 0.0108, () => b.ellipsoid(0.0085, 0.0085, 0.0072, 12, 8, 0x5a8a94));
    b.at(0, 0, 0.0152, () => b.ellipsoid(0.0045, 0.0045, 0.0036, 10, 7, 0x0a0808));
  },
  cig: buildToothpick,
  feather: (b: Builder) => b.ellipsoid(0.008, 0.0015, 0.032, 8, 5, 0xf6f4ee),
  organs: buildOrgans,
  tree: (b: Builder) => void buildTree(b),
  crow: buildCrow,
  bomb: buildBomb,
  chair: buildChair,
  gurneyDoor: buildGurneyDoor,
  lamp: buildLamp,
  monitor: buildMonitor,
  tray: buildTray,
  jar1: (b: Builder) => buildJar(b, 61),
  jar2: (b: Builder) => buildJar(b, 62),
  jar3: (b: Builder) => buildJar(b, 64),
  fridgeDoor: buildFridgeDoor,
  fridge: buildFridge,
  loaf: buildLoaf,
  basket: buildBasket,
  ticket: buildTicket,
  /** From the origin to y = 1, with a radius of 1. */
  cylinder: (b: Builder) => b.prism(12, 1, 1, 0, 1, 1, 1, 0x8a8e8e),
  // Like the cylinder a unit piece, which between() stretches into place.
  hose: (b: Builder) => b.prism(8, 1, 1, 0, 1, 1, 1, 0x3a2a26),
} satisfies Record<string, (b: Builder) => unknown>;

export type PropName = keyof typeof builders;
export type PropParts = Record<PropName, Mesh> & { rocks: readonly Mesh[]; slabs: readonly Mesh[] };

/**
 * Pauses after every eighth mesh, which makes five times for the 42 entries. The parts are the
 * generator's return value: a caller has to run it to its end and read the value there, since a
 * for...of loop would drop it.
 */
function* build(r: Renderer): Generator<undefined, PropParts> {
  const parts: Partial<Record<PropName, Mesh>> = {};
  let made = 0;
  for (const [name, fill] of Object.entries(builders) as [PropName, (b: Builder) => unknown][]) {
    parts[name] = r.build(fill);
    if (++made % 8 === 0) yield;
  }
  return {
    ...(parts as Record<PropName, Mesh>),
    rocks: [11, 12, 13, 14].map((seed) => r.build((b) => buildRock(b, seed))),
    slabs: [21, 22].map((seed) => r.build((b) => buildRock(b, seed, 0.22))),
  };
}

/** A unit cylinder between two places. */
export function between(from: Point, to: Point, radius: number): Matrix {
  // Not normalised: it becomes the y column, so the cylinder's height of 1 grows to the distance.
  // The two places must differ, or there is no direction to build on.
  const way = V3.sub(to, from);
  const y = V3.norm(way);
  // A way that is almost vertical has next to no cross product with the y axis, so x steps in.
  // From the origin to [0, 2, 0], y is [0, 1, 0] and x becomes [0, 0, -1].
  const x = V3.norm(V3.cross(y, Math.abs(y[1]) > 0.95 ? [1, 0, 0] : [0, 1, 0]));
  const z = V3.cross(x, y);
  const side = (axis: V) => V3.mul(axis, radius);
  // Column by column: the two sides scaled by the radius, the way between them, and the starting
  // place last.
  return new Float32Array([...side(x), 0, ...way, 0, ...side(z), 0, ...from, 1] as number[]);
}

/**
 * Gives an empty object without a tint, so that spreading it adds no key.
 */
const tinted = (tint?: Point): DrawOptions => (tint ? { tint } : {});

function drawMeter(fx: Drawer, PR: PropParts, M: Matrix, level: number, lit: boolean, T: Textures): void {
  fx.draw(PR.meterBox, M, PAINT);
  // The front of the box is at z = 0.025. Face, needle and lamp follow at 0.026, 0.028 and 0.0285,
  // so that none sinks into another.
  const on = (y: number, z: number, ...more: Matrix[]) => M4.chain(M, M4.translate(0, y, z), ...more);
  fx.draw(PR.plate, on(0.016, 0.026, M4.scale(0.11, 0.07, 1)), { texture: T('meterFace'), spec: [0.5, 30], rim: 0.1 });
  // From 1.35 on the left at level 0, over upright at 0.5, to -1.35 on the right at 1. The clamp
  // keeps it from running off the scale.
  const turn = M4.rotZ(lerp(1.35, -1.35, clamp(level)));
  // Scaling stands after the turn in the chain and so acts on the needle first; the other way
  // round it would be skewed as it turns.
  fx.draw(PR.needle, on(-0.016, 0.028, turn, M4.scale(1.6, 1.8, 1)), { spec: [0.2, 8] });
  fx.draw(PR.plate, on(-0.035, 0.0285, M4.scale(0.09, 0.024, 1)), {
    texture: T(lit ? 'lampOn' : 'lampOff'),
    noFog: true,
    spec: [0, 1],
    rim: 0,
    tint: lit ? [1.6, 1.6, 1.6] : [1, 1, 1],
    ...(lit && { glows: true }),
  });
}

function drawSurge(fx: Drawer, PR: PropParts, U: Matrix, needle: number, T: Textures): void {
  fx.draw(PR.surge, U, METAL);
  const face = M4.chain(U, M4.translate(0, 0, 0.0345), M4.scale(0.062, 0.062, 1));
  fx.draw(PR.gaugeDisc, face, { texture: T('gauge'), spec: [0.6, 30], rim: 0.2 });
  // Not quite symmetrical: 0 stands at 2.2, 0.5 at 0.1 and 1 at -2.
  const turn = M4.rotZ(lerp(2.2, -2, clamp(needle)));
  fx.draw(PR.needle, M4.chain(U, M4.translate(0, 0, 0.036), turn), { spec: [0.2, 8] });
}

export const packPlace = (chest: ArrayLike<number>): Matrix => M4.mul(chest, M4.translate(0, 0.02, -0.22));
/**
 * A quarter turn, so that the meter's face looks out of the pack's +x side.
 */
export const meterPlace = (pack: ArrayLike<number>): Matrix =>
  M4.chain(pack, M4.translate(0.19, 0.26, 0), M4.rotY(Math.PI / 2));
/**
 * Starts from M as it is and not from the beating matrix, so the device keeps still while the
 * heart moves. The bigger heart needs it higher up.
 */
export const surgePlace = ({ M, big, surgeM }: Heart): Matrix =>
  M4.mul(M, surgeM ?? M4.translate(0.02, big ? 0.16 : 0.11, 0));

export const SalvikProps = {
  /** In steps, between which a page can breathe. */
  build,
  grip,
  drawMeter,
  drawSurge,

  drawPack(
    fx: Drawer,
    PR: PropParts,
    chest: ArrayLike<number>,
    { meter, lit = false, tint }: Pack,
    T: Textures,
  ): Matrix {
    // The matrix is also the answer, because drawHose wants it as its pack.
    const P = packPlace(chest);
    fx.draw(PR.pack, P, { ...PAINT, ...tinted(tint) });
    if (meter !== undefined) drawMeter(fx, PR, meterPlace(P), meter, lit, T);
    return P;
  },

  /** Hangs from the pack to the gun, in a bow beside his hip. */
  drawHose(fx: Drawer, PR: PropParts, pack: Matrix, gun: Matrix): void {
    const [a, d] = [M4.point(pack, HOSE.pack), M4.point(gun, HOSE.gun)];
    // The two middle points of the curve. The first hangs from the pack and turns with it; the
    // second follows the gun but drops another 0.2 straight down, so the hose sags however the gun
    // is held.
    const b = V3.add(a, M4.dir(pack, [0.16, -0.3, 0.02]));
    const c = V3.add(d, V3.add(M4.dir(gun, [0.08, 0, -0.14]), [0, -0.2, 0]));
    const at = (k: number): V => {
      // Repeated blending between the four points gives a cubic curve that begins at a and ends at
      // d.
      const [ab, bc, cd] = [V3.lerp(a, b, k), V3.lerp(b, c, k), V3.lerp(c, d, k)];
      return V3.lerp(V3.lerp(ab, bc, k), V3.lerp(bc, cd, k), k);
    };
    for (let piece = 0; piece < 9; piece++)
      fx.draw(PR.hose, between(at(piece / 9), at((piece + 1.1) / 9), 0.014), { spec: [0.3, 14] });
  },

  drawHeart(fx: Drawer, PR: PropParts, heart: Heart, T: Textures): void {
    const { M, big, beat = 0, glow = 0, surge } = heart;
    fx.draw(big ? PR.bigHeart : PR.heart, beating(M, beat), {
      texture: T('heartSkin'),
      tint: [1 + 0.6 * glow, 1 + 0.2 * glow, 1 + 0.2 * glow],
      ...WET,
    });
    // Compares with undefined, since a needle at 0 is still a device to draw.
    if (surge !== undefined) drawSurge(fx, PR, surgePlace(heart), surge, T);
  },

  drawLabGun(fx: Drawer, PR: PropParts, { M, mount, elbow, tint }: LabGun): void {
    const options = { ...METAL, ...tinted(tint) };
    fx.draw(PR.cylinder, between(mount, elbow, 0.04), options);
    // The lower arm ends at z = -0.34, where the body in buildLabGun begins; moving one means
    // moving the other.
    fx.draw(PR.cylinder, between(elbow, M4.point(M, [0, 0, -0.34]), 0.035), options);
    fx.draw(PR.labGun, M, { ...PAINT, ...tinted(tint) });
  },

  drawDove(fx: Drawer, PR: PropParts, { M: place, flap, bloody, tint }: Dove): void {
    // The scale covers body and wings alike, so the shoulder offsets below are in the unscaled
    // measures of the builders.
    const M = M4.mul(place, M4.scale(1.45));
    const options: DrawOptions = { spec: [0.15, 10], rim: 0.9, ...tinted(tint) };
    fx.draw(bloody ? PR.doveBloody : PR.dove, M, options);
    if (flap === undefined) for (const wing of [PR.foldL, PR.foldR]) fx.draw(wing, M, options);
    else {
      // The wing's root is its origin, so moving it to the shoulder and then turning makes it
      // hinge there. Opposite signs raise both wings together, and a flap of 0 means spread flat,
      // not folded.
      fx.draw(PR.wingL, M4.chain(M, M4.translate(0.03, 0.03, 0.01), M4.rotZ(flap)), options);
      fx.draw(PR.wingR, M4.chain(M, M4.translate(-0.03, 0.03, 0.01), M4.rotZ(-flap)), options);
    }
  },

  drawSlinqueHead(
    fx: Drawer,
    PR: PropParts,
    M: Matrix,
    { look: [yaw, pitch] = [0, 0], jaw: open = 0 }: { look?: readonly [number, number]; jaw?: number },
    T: Textures,
  ): void {
    fx.draw(PR.slinqueHead, M, { texture: T('balaclava'), spec: [0.15, 10], rim: 0.8 });
    fx.draw(PR.slinqueRest, M, { spec: [0.15, 10], rim: 0.8 });
    for (const side of [-1, 1]) {
      // Each eye turns about its own middle, as the move comes first. Positive pitch looks up,
      // hence the minus.
      const place = M4.chain(M, M4.translate(side * 0.03, 0.018, 0.084), M4.rotY(yaw), M4.rotX(-pitch));
      fx.draw(PR.eye, place, { spec: [0.8, 40], rim: 0.2 });
    }
    const jaw = clamp(open);
    const lip = M4.chain(
      M,
      M4.translate(0, -0.052 - 0.004 * jaw, 0.0905),
      M4.scale(0.05 - 0.012 * jaw, 0.01 + 0.03 * jaw, 1),
    );
    // Drawn after the head, as it is blended over what is already there.
    fx.draw(PR.plate, lip, { texture: T('lips'), blend: true, spec: [0, 1], rim: 0 });
    const tip = M4.chain(M, M4.translate(-0.022, -0.052 - 0.008 * jaw, 0.088), M4.rotY(-0.5));
    // The toothpick is built along +y; the quarter turn lays it forward, and the other turn dips
    // it, from 0.25 with the mouth shut to 0.45 with it open.
    fx.draw(PR.cig, M4.chain(tip, M4.rotX(0.25 + 0.2 * jaw), M4.rotX(Math.PI / 2)), { spec: [0.2, 8], rim: 0.4 });
  },
};
