// The mechanic's sentry guns of three levels, and his wrench.
//   const P = TinkrelProps.build(r);                                  // `T` needs `metal`: chain `MetalArt` of tinkrel-art.ts
//   TinkrelProps.drawSentry(fx, P, 2, M, { yaw: 0.4, pitch: 0.1, spin: 28 * t, tint: [0.2, 0.2, 0.2] }, T);
//   for (const { p, dir } of TinkrelProps.sentryMuzzles(2, M, state)) scene.fire(p, dir, t);
//   fx.draw(P.wrench, M, TinkrelProps.METAL);
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import type { Drawer, Point, Team } from './types.ts';
import { cyl } from './zippet-props.ts';

/**
 * Models the sentry guns and the wrench, and works out where their joints, muzzles and aim lie.
 * BUILDERS holds one function for each part, and TinkrelProps.build turns them into the meshes
 * that drawSentry takes. Each sentry part is modelled around its own joint: the base from the
 * ground, the yoke from the seat, the gun from its tilting axis, the barrels from their spinning
 * axis. sentryFrames chains those joints, and drawing, muzzles and aiming all go through it, so
 * they agree as long as they get the same level, matrix and state.
 */
export const G = {
  dark: 0x4c5052,
  mid: 0x868a86,
  red: 0xb04232,
  blue: 0x3f78a4,
  latch: 0xa8a89a,
  glass: 0x6a3f1c,
  wrench: 0xb4bab8,
  stock: 0x7a4a28,
  tire: 0x201e1e,
  chrome: 0xd0d2ce,
} as const;
export const METAL: DrawOptions = { spec: [0.5, 22], rim: 0.3 };

export type SentryLevel = 1 | 2 | 3;
export interface SentryState {
  /** 0 looks along +z; a positive pitch raises the muzzle. */
  yaw?: number;
  pitch?: number;
  /** How far it has recoiled, before its own size. */
  kick?: number;
  /** How far its barrels have turned. */
  spin?: number;
  /**
   * Picks the panels of levels 2 and 3; level 1 has a single gun mesh and ignores it.
   */
  team?: Team;
  tint?: Point;
}
/**
 * Both already contain the caller's matrix and the size of the level, so a part drawn with them
 * must not be scaled again.
 */
export interface SentryFrames {
  yaw: Matrix;
  gun: Matrix;
}
export interface Muzzle {
  p: V;
  dir: V;
}

/**
 * Applied about the origin of the caller's matrix, so the feet stay on the ground while everything
 * above moves up. The tilting axis of level 3 lies at 1.1 · (0.74 + 0.01 + 0.33) = 1.188.
 */
export const SENTRY_SCALE: Readonly<Record<SentryLevel, number>> = { 1: 1, 2: 1.04, 3: 1.1 };
/** Heights of the seat above the stand, and of the axis in which the gun tilts above that. */
export const S1 = { col: 0.6, pivot: 0.24 } as const;
/**
 * Level 3 shares these with level 2. The builders of base and yoke read the same numbers as
 * sentryFrames, so a change here moves the column, the fork and the gun together.
 */
export const S2 = { col: 0.74, pivot: 0.33 } as const;

// ── Builders ──

/** Three legs with knees, and what they hold. */
export function tripod(b: Builder, hub: number, reach: number, knee: number, legW: number, colour: Colour): void {
  // Angles from +z: two legs go forwards, about 46° to either side, and one goes straight back.
  for (const a of [0.8, -0.8, Math.PI]) {
    const at = (far: number, y: number): V => [Math.sin(a) * far, y, Math.cos(a) * far];
    // Hip, knee and foot of a leg. With the numbers of level 1 the knee is 0.62 · 0.42 = 0.26 out
    // and 0.3 high, the foot 0.42 out.
    const [top, bend, foot] = [at(0.05, hub), at(0.62 * reach, knee), at(reach, 0.04)];
    cyl(b, top, bend, [legW, 0.9 * legW], colour, 6);
    cyl(b, bend, foot, [0.9 * legW, 0.75 * legW], colour, 6);
    b.at(...bend, () => b.ellipsoid(1.4 * legW, 1.4 * legW, 1.4 * legW, 8, 5, G.dark));
    // The plate turns with its leg, and its middle at half its height of 0.04 puts the sole on the
    // ground. Without the pop the next leg would be built in the frame of this foot.
    b.push(M4.translate(foot[0], 0.02, foot[2]), M4.rotY(a));
    b.box(3.2 * legW, 0.04, 4 * legW, G.dark);
    b.pop();
  }
  b.at(0, hub, 0, () => b.ellipsoid(0.07, 0.06, 0.07, 10, 6, G.dark));
}

/** Cartridges that hang from the side of a gun. */
export function beltLoop(b: Builder, s: 1 | -1): void {
  // 23 points make 22 steps, so f reaches both 0 and 1.
  const points = Array.from({ length: 23 }, (_, at): V => {
    const f = at / 22;
    const a = 1.25 * Math.PI * f;
    // Drops from −0.06 to its lowest, −0.38, at f = 0.4, then climbs to about 0.17 while it moves
    // outwards from 0.12 to 0.29. The sine in z runs over half a turn, so its bulge to the back is
    // gone again at both ends.
    return [s * (0.12 + 0.17 * f), -0.06 - 0.32 * Math.sin(a), -0.2 - 0.18 * Math.sin(0.8 * a) + 0.12 * f];
  });
  K.tube(
    b,
    points,
    points.map(() => 0.034),
    6,
    0x6e6a5a,
  );
  // Every second point gets a cartridge: 12 on a loop.
  points.forEach((point, at) => {
    if (at % 2 === 0) b.at(...point, () => b.box(0.08, 0.025, 0.025, 0x8c8670));
  });
}

/** The head of a bolt with six sides that looks along ±x. */
function bolt(b: Builder, x: number, y: number, z: number, size: number): void {
  // A prism grows along +y; the quarter turn tips it away from the gun, towards −x or +x by the
  // sign of x.
  b.push(M4.translate(x, y, z), M4.rotZ(x < 0 ? Math.PI / 2 : -Math.PI / 2));
  b.prism(6, size / 2, size / 2, 0, size * 0.46, size * 0.46, size * 0.22, G.mid);
  b.pop();
}

function buildSentry1Gun(b: Builder): void {
  b.at(0, 0.01, -0.05, () => b.box(0.26, 0.24, 0.46, G.dark, { faces: { left: G.red, right: G.red } }));
  b.at(0, 0.135, -0.05, () => b.box(0.24, 0.02, 0.4, G.mid));
  b.at(0, 0.01, 0.185, () => b.box(0.22, 0.2, 0.012, 0x2a2c2a));
  for (const x of [-0.13, 0.13]) bolt(b, x, 0, 0, 0.06);
  cyl(b, [0, -0.01, 0.18], [0, -0.01, 0.42], 0.042, G.dark, 14);
  cyl(b, [0, -0.01, 0.4], [0, -0.01, 0.5], 0.056, 0x2e302e, 14);
  cyl(b, [0, -0.01, 0.46], [0, -0.01, 0.468], 0.062, G.mid, 14);
  // Lies 0.001 in front of the barrel's end at 0.5, since two faces in one plane would flicker.
  K.discXY(b, 0, -0.01, 0.501, 0.034, 12, [0.04, 0.04, 0.04, 0.5]);
  b.at(-0.075, 0.07, 0.195, () => b.ellipsoid(0.018, 0.018, 0.01, 8, 5, [1, 0.19, 0.13, 0.9]));
  b.at(0, -0.04, -0.33, () => b.box(0.18, 0.13, 0.1, G.mid));
  b.at(0, 0.03, -0.33, () => b.box(0.12, 0.02, 0.06, G.dark));
}

function buildS1Base(b: Builder): void {
  tripod(b, 0.4, 0.42, 0.3, 0.028, G.mid);
  // Starts 0.04 below the hub, so that no gap shows where legs and column meet.
  cyl(b, [0, 0.36, 0], [0, S1.col, 0], [0.05, 0.042], G.dark, 12);
  b.at(0, S1.col - 0.015, 0, () => b.prism(14, 0.09, 0.09, -0.02, 0.09, 0.09, 0.02, G.mid));
  // Somebody has hung a lunch bag on it.
  b.at(0.09, 0.4, 0.02, () => b.box(0.1, 0.12, 0.07, 0x8a6a42));
}
/** A fork that carries a gun between its arms. */
function fork(b: Builder, half: number, pivot: number, wide: number): void {
  b.prism(14, 0.1, 0.1, 0, 0.09, 0.09, 0.03, G.dark);
  // Reaches from the outer face of one arm to that of the other, as `half` is measured to the
  // middle of an arm. In level 2 the inner faces are at 0.178 − 0.018 = 0.16, which leaves 0.01
  // beside a body that is 0.15 to each side.
  b.at(0, 0.045, 0, () => b.box(2 * half + wide, 0.034, 0.12, G.mid));
  for (const side of [-1, 1]) {
    b.at(side * half, 0.04, 0, () => b.box(wide, pivot + 0.02, 0.1, G.mid, { base: true }));
    // Lays the hub along x, on the very axis about which sentryFrames tilts the gun.
    b.push(M4.translate(side * half, pivot, 0), M4.rotZ(Math.PI / 2));
    b.prism(12, 0.052, 0.052, -wide * 0.7, 0.052, 0.052, wide * 0.7, G.dark);
    b.pop();
  }
}

function buildS2Base(b: Builder): void {
  tripod(b, 0.52, 0.6, 0.4, 0.04, G.mid);
  cyl(b, [0, 0.46, 0], [0, S2.col, 0], [0.075, 0.062], G.dark, 14);
  b.at(0, S2.col - 0.02, 0, () => b.prism(16, 0.13, 0.13, -0.03, 0.13, 0.13, 0.025, G.mid));
  b.at(0, 0.3, -0.02, () => b.box(0.2, 0.17, 0.16, 0x5c6248));
  b.at(0, 0.33, 0.062, () => b.box(0.12, 0.03, 0.006, 0xd8c070));
}

/** The body between the barrels; level 3 carries rockets on top. */
function buildS2Gun(b: Builder, panel: number, level: 2 | 3): void {
  // The panel's colour is built into the mesh, which is why each team has a mesh of its own.
  b.at(0, 0, -0.04, () => b.box(0.3, 0.26, 0.5, G.dark, { faces: { left: panel, right: panel } }));
  b.at(0, 0.14, -0.04, () => b.box(0.27, 0.024, 0.44, G.mid));
  b.at(0, 0, 0.215, () => b.box(0.25, 0.21, 0.014, 0x2a2c2a));
  b.at(0, 0.015, 0.224, () => b.ellipsoid(0.05, 0.05, 0.014, 14, 6, [1, 0.24, 0.13, 0.85]));
  b.at(0, 0.015, 0.232, () => b.ellipsoid(0.02, 0.02, 0.012, 8, 5, [1, 0.85, 0.6, 1]));
  b.at(0, -0.02, -0.34, () => b.box(0.22, 0.18, 0.12, G.mid));
  // The housings sit at x ±0.27 and y 0.02, where drawSentry puts the barrels. Their front is at z
  // 0.15 and the barrels begin at 0.28 − 0.14 = 0.14, just inside. Move one and the other has to
  // follow.
  for (const side of [-1, 1] as const) {
    // What holds the barrels, outside the fork.
    b.at(side * 0.27, 0.02, 0.03, () => b.box(0.13, 0.15, 0.24, G.dark));
    b.at(side * 0.27, 0.1, 0.03, () => b.box(0.1, 0.02, 0.2, panel));
    b.at(side * 0.2, 0.02, -0.02, () => b.box(0.12, 0.05, 0.06, G.mid));
    beltLoop(b, side);
  }
  if (level === 2) return;
  b.at(0, 0.26, 0.02, () => b.box(0.34, 0.2, 0.35, panel, { faces: { front: 0x2a2c2a, back: G.dark } }));
  // Four tubes around (0, 0.26), the place from which sentryMuzzles lets the rocket go.
  for (const x of [-0.08, 0.08])
    for (const y of [0.215, 0.305]) {
      cyl(b, [x, y, 0.17], [x, y, 0.215], 0.04, G.mid, 12);
      K.discXY(b, x, y, 0.2155, 0.033, 12, [0.03, 0.03, 0.03, 0.5]);
      // Its tip reaches z 0.228, so it pokes through the dark disc at 0.2155.
      b.at(x, y, 0.2, () => b.ellipsoid(0.026, 0.026, 0.028, 8, 6, 0xd8c8a0));
    }
}

/** Four barrels that turn around z; they end at 0.32. */
function buildBarrels(b: Builder): void {
  for (let at = 0; at < 4; at++) {
    const a = (at / 4) * 2 * Math.PI + 0.4;
    const [x, y] = [0.036 * Math.cos(a), 0.036 * Math.sin(a)];
    cyl(b, [x, y, -0.14], [x, y, 0.32], 0.0175, G.mid, 8);
    K.discXY(b, x, y, 0.3205, 0.011, 8, [0.03, 0.03, 0.03, 0.5]);
  }
  for (const [z, radius] of [
    [-0.12, 0.066],
    [0.1, 0.062],
    [0.27, 0.062],
  ] as const)
    cyl(b, [0, 0, z], [0, 0, z + 0.03], radius, G.dark, 14);
  // On one side alone: four equal barrels look the same after a quarter turn, this mark does not.
  b.at(0, 0.064, 0.285, () => b.box(0.016, 0.01, 0.02, 0xd8c070));
}

/** Stands on its grip end, along +y. */
function buildWrench(b: Builder): void {
  b.at(0, 0.2, 0, () => b.box(0.034, 0.42, 0.022, G.wrench));
  b.at(0, 0.06, 0, () => b.box(0.042, 0.12, 0.028, 0x2a2a2a));
  b.at(0, 0.44, 0, () => b.box(0.075, 0.07, 0.034, G.wrench));
  b.at(0.055, 0.5, 0, () => b.box(0.03, 0.14, 0.034, G.wrench));
  b.at(-0.03, 0.53, 0, () => b.box(0.1, 0.035, 0.034, G.wrench));
  b.at(-0.075, 0.555, 0, () => b.box(0.03, 0.07, 0.034, G.wrench));
  cyl(b, [-0.02, 0.38, 0], [-0.02, 0.47, 0], 0.016, 0x2a2a2a, 10);
  // Rings 0.006 high at steps of 0.014 leave grooves of 0.008 in which the dark core shows.
  for (let ring = 0; ring < 6; ring++)
    b.at(-0.02, 0.39 + 0.014 * ring, 0, () => b.prism(10, 0.019, 0.019, 0, 0.019, 0.019, 0.006, 0x4a4a4a));
}

/**
 * The keys become those of TinkrelParts, so a new entry is built and typed without further
 * changes. Level 3 has no base or yoke here because it uses those of level 2.
 */
const BUILDERS = {
  s1Base: buildS1Base,
  s1Yoke: (b: Builder) => fork(b, 0.16, S1.pivot, 0.034),
  s1Gun: buildSentry1Gun,
  s2Base: buildS2Base,
  s2Yoke: (b: Builder) => fork(b, 0.178, S2.pivot, 0.036),
  s2Gun: (b: Builder) => buildS2Gun(b, G.red, 2),
  s2GunTarq: (b: Builder) => buildS2Gun(b, G.blue, 2),
  s3Gun: (b: Builder) => buildS2Gun(b, G.red, 3),
  s3GunTarq: (b: Builder) => buildS2Gun(b, G.blue, 3),
  barrels: buildBarrels,
  wrench: buildWrench,
} as const;
export type TinkrelParts = Record<keyof typeof BUILDERS, Mesh>;

// ── Sentries ──

function sentryFrames(level: SentryLevel, M0: ArrayLike<number>, state: SentryState = {}): SentryFrames {
  const { yaw = 0, pitch = 0, kick = 0 } = state;
  const { col, pivot } = level === 1 ? S1 : S2;
  // The scale stands before the lift, so the height of the seat grows with the level. Yaw comes
  // last and turns the seat about its own upright axis.
  const seat = M4.chain(M0, M4.scale(SENTRY_SCALE[level]), M4.translate(0, col + 0.01, 0), M4.rotY(yaw));
  // The recoil comes after the tilt, so the gun slides back along its own barrel, in lengths that
  // the level's scale still enlarges.
  return { yaw: seat, gun: M4.chain(seat, M4.translate(0, pivot, 0), M4.rotX(-pitch), M4.translate(0, 0, -kick)) };
}

/**
 * Returns the frames it drew with, so a caller can hang more on the gun without working them out
 * again.
 */
function drawSentry(
  target: Drawer,
  P: TinkrelParts,
  level: SentryLevel,
  M: ArrayLike<number>,
  state: SentryState = {},
  T: (key: string) => Texture | null = () => null,
): SentryFrames {
  const frames = sentryFrames(level, M, state);
  // Scaled but without yaw: the legs stay put while the gun turns.
  const base = M4.mul(new Float32Array(M), M4.scale(SENTRY_SCALE[level]));
  // METAL names no texture and so leaves the one from T. A tint is added only if the state has
  // one.
  const look: DrawOptions = { texture: T('metal'), ...METAL, ...(state.tint && { tint: state.tint }) };
  if (level === 1) {
    target.draw(P.s1Base, base, look);
    target.draw(P.s1Yoke, frames.yaw, look);
    target.draw(P.s1Gun, frames.gun, look);
    return frames;
  }
  target.draw(P.s2Base, base, look);
  target.draw(P.s2Yoke, frames.yaw, look);
  // A missing team counts as red.
  const isBlue = state.team === 'tarq';
  const gun = level === 3 ? (isBlue ? P.s3GunTarq : P.s3Gun) : isBlue ? P.s2GunTarq : P.s2Gun;
  target.draw(gun, frames.gun, look);
  for (const k of [-1, 1]) {
    // The factor k also mirrors the spin, so the two clusters turn against each other. Their ends
    // lie at 0.28 + 0.32 = 0.6, the z that sentryMuzzles uses.
    const turned = M4.chain(frames.gun, M4.translate(0.27 * k, 0.02, 0.28), M4.rotZ((state.spin ?? 0) * k));
    target.draw(P.barrels, turned, look);
  }
  return frames;
}

function sentryMuzzles(
  level: SentryLevel,
  M: ArrayLike<number>,
  state: SentryState = {},
): Muzzle[] & { rocket?: Muzzle } {
  const { gun } = sentryFrames(level, M, state);
  // The frame carries the level's scale, so without this the direction would be 1.1 long at level
  // 3.
  const dir = V3.norm(M4.dir(gun, [0, 0, 1]));
  const at = (place: Point): Muzzle => ({ p: M4.point(gun, place), dir });
  if (level === 1) return [at([0, -0.01, 0.53])];
  const both = [-1, 1].map((k) => at([0.27 * k, 0.02, 0.6]));
  // The rocket is a property of the array and not an element, so a loop over the muzzles passes it
  // by.
  return level === 3 ? Object.assign(both, { rocket: at([0, 0.26, 0.2]) }) : both;
}

/** How a sentry must stand to look at a place. */
function aimAt(level: SentryLevel, M: ArrayLike<number>, target: Point): { yaw: number; pitch: number } {
  // No state is needed: the tilting axis crosses the yaw axis, so this point stays where it is
  // however the gun turns. The target is measured from here, not from the feet.
  const { gun } = sentryFrames(level, M);
  const way = V3.sub(target, [gun[12]!, gun[13]!, gun[14]!]);
  // Sideways and forward parts of the way, along the stand's own axes, so the yaw is relative to a
  // stand that is itself turned.
  const [x, z] = [M4.dir(M, [1, 0, 0]), M4.dir(M, [0, 0, 1])].map((axis) => V3.dot(way, V3.norm(axis))) as [
    number,
    number,
  ];
  // A target 3 ahead and 1 above the axis gives yaw 0 and pitch atan(1/3) ≈ 0.32. The height is
  // taken from the world's y, so this holds for a stand that is upright.
  return { yaw: Math.atan2(x, z), pitch: Math.atan2(way[1], Math.hypot(x, z)) };
}

export const TinkrelProps = {
  // Builds every mesh, those of both teams too; call it once for a renderer and keep the result.
  build: (r: Renderer): TinkrelParts =>
    Object.fromEntries(Object.entries(BUILDERS).map(([key, build]) => [key, r.build(build)])) as TinkrelParts,
  drawSentry,
  sentryFrames,
  sentryMuzzles,
  aimAt,
  METAL,
};
