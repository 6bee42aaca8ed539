/*
 * Turns an order into a strike for one arm: pose changes for the wind-up and the hit, with extra
 * ones before or after the hit where a blow needs them. `punch` has `blowOf` work out the lean,
 * the pelvis and the shared changes once, and hands them to the entry of the table that the kind
 * names. All numbers are for the right hand, since `buildTrack` passes a mirrored base for a left
 * blow and mirrors the finished poses back.
 */
import type { Change, Point, Pose } from './pose.ts';
import type { Order, Strike } from './strike.ts';

/** What all blows of a hand have in common. */
interface Blow {
  base: Pose;
  height: number;
  /** How far he leans into it, and where his pelvis is then. */
  lean: number;
  /**
   * Pelvis at the hit. `at` reckons from it, so a hit that sets another `p` moves the fist along
   * with it.
   */
  p: Point;
  /** A place for the fist at the height of the blow. */
  at(x: number, z?: number, up?: number): Point;
  /**
   * Shared stock for a hit and for a wind-up. What an entry writes after the spread wins, as `cp:
   * 0.35` does in `chop`.
   */
  drive: Change;
  coil: Change;
}

/** The other hand stays before the face. */
const cover: Change = { lh: [0.32, 0.4, -0.14], le: [-0.1, -1, -0.5] };

function blowOf({ r, height, base, isLow }: Order): Blow {
  // The lean grows with reach beyond 0.95 and stops at 0.3. A reach of 1.2 gives 0.175 and puts
  // the pelvis 0.205 forward; 0.95 or less gives no lean.
  const lean = Math.max(0, Math.min(0.3, (r - 0.95) * 0.7));
  const p: Point = [0.1 + lean * 0.6, base.p[1] - (isLow ? 0.05 : 0.03), 0];
  return {
    base,
    height,
    lean,
    p,
    // Hands are placed relative to the pelvis, so its height is taken off. With the base pelvis at
    // 0.9, a blow at 1.46 that is not low has `p[1]` 0.87 and the hand at 0.59.
    at: (x, z = 0, up = 0) => [x, height - p[1] + up, z],
    drive: { p, cp: 0.14 + lean, rfy: 0.35, rk: [1, 0, 0.2] },
    coil: { '+p': [-0.05, -0.03, 0], cy: 0.85, py: 0.6, rh: [0.02, 0.3, 0.26], re: [-1, -0.4, 0.5], ro: 0 },
  };
}

/**
 * `buildTrack` lays each change on the base pose, not on the key before it. Whatever must hold
 * through several keys, such as `cover`, therefore has to be repeated in each.
 */
const blows: Readonly<Record<string, (blow: Blow) => Strike>> = {
  jab: ({ lean, at, base }) => ({
    wind: { '+p': [0, -0.01, 0], rh: [0.14, 0.42, 0.14], re: [-0.3, -1, 0.5], cy: 0.2 },
    hit: {
      ...cover,
      p: [0.07 + lean * 0.5, base.p[1] - 0.01, 0],
      cy: -0.75,
      py: -0.35,
      cp: 0.1,
      rh: at(0.95),
      re: [0, -1, 0.5],
      ro: 0,
    },
  }),
  straight: ({ at, drive, coil }) => ({
    wind: coil,
    hit: { ...drive, ...cover, cy: -0.85, py: -0.55, rh: at(0.95), re: [0, -1, 0.5], ro: 0 },
  }),
  // Sets no `p` of its own, so the height is taken from the base pelvis directly instead of
  // through `at`.
  poke: ({ base, height }) => ({
    wind: { rh: [0.1, 0.16, 0.16], cy: 0.2 },
    hit: { ...cover, '+p': [0.08, -0.02, 0], cy: -0.8, cp: 0.4, rh: [0.9, height - base.p[1] - 0.05, 0], ro: 0 },
  }),
  // The chest sweeps one way through all four keys, from 0.95 over 0 and -1.05 to -1.35, while the
  // hand crosses from the right side to the left.
  hook: ({ p, at, drive }) => ({
    wind: { '+p': [-0.06, -0.04, 0], cy: 0.95, py: 0.7, rh: [0.06, 0.42, 0.44], re: [-0.6, -0.2, 1], ro: 0 },
    mid: { ...cover, p, cy: 0, rh: at(0.5, 0.42), re: [-0.1, 0.3, 1], ro: 0 },
    hit: { ...drive, ...cover, cy: -1.05, py: -0.8, rh: at(0.66, -0.1), re: [0.2, 0.3, 1], ro: 0 },
    after: { ...cover, p, cy: -1.35, py: -0.9, rh: at(0.36, -0.36), re: [0.5, 0, 1], ro: 0 },
  }),
  // The hand follows fixed offsets and ignores the height of the order. The pelvis rises with the
  // blow but is capped: a base of 0.9 gives 0.95 at the hit, not 0.96, and 0.97 after it.
  upper: ({ base }) => ({
    wind: { '+p': [-0.02, -0.2, 0], cy: 0.7, py: 0.5, cp: 0.34, rh: [0.14, -0.1, 0.2], re: [-1, -0.3, 0.4], ro: 0 },
    mid: { ...cover, '+p': [0.08, -0.14, 0], cy: -0.2, rh: [0.42, 0.02, 0.1], re: [-0.4, -1, 0.4], ro: 0 },
    hit: {
      ...cover,
      p: [0.16, Math.min(0.95, base.p[1] + 0.06), 0],
      cy: -0.7,
      py: -0.5,
      cp: -0.14,
      rh: [0.52, 0.5, 0.02],
      re: [0.4, -1, 0.3],
      ro: 0,
    },
    after: {
      ...cover,
      p: [0.16, Math.min(0.97, base.p[1] + 0.09), 0],
      cy: -0.8,
      py: -0.5,
      cp: -0.26,
      hp: -0.2,
      rh: [0.34, 0.92, 0.04],
      re: [0.6, -0.6, 0.6],
      ro: 0,
    },
  }),
  elbow: ({ drive, base, height }) => ({
    wind: { '+p': [-0.04, -0.04, 0], cy: 0.8, py: 0.5, rh: [0.12, 0.46, 0.3], re: [-0.6, 0.2, 1], ro: 0 },
    hit: {
      ...drive,
      ...cover,
      '+p': [0.12, 0, 0],
      cy: -1,
      py: -0.7,
      rh: [0.26, height - base.p[1] + 0.02, -0.14],
      re: [1, 0.1, 0.35],
      ro: 0,
    },
  }),
  chop: ({ at, drive }) => ({
    wind: { '+p': [-0.03, 0.02, 0], cy: 0.5, cp: -0.12, rh: [-0.02, 0.92, 0.22], re: [-0.4, 0.3, 1], ro: 1 },
    hit: { ...drive, ...cover, cy: -0.6, py: -0.4, cp: 0.35, rh: at(0.74, 0, -0.05), re: [0, -0.4, 1], ro: 1 },
  }),
  // Turns against the other blows, from -0.9 to 0.6, so the free hand gets a place of its own at
  // the hit instead of `cover`.
  back: ({ p, at, drive }) => ({
    wind: { '+p': [-0.03, 0, 0], cy: -0.9, py: -0.5, rh: [0.2, 0.44, -0.26], re: [0.7, -0.3, 0.8], ro: 0 },
    hit: { ...drive, cy: 0.15, py: 0.1, rh: at(0.88, 0.16), re: [0, -0.6, 1], ro: 0, lh: [0.1, 0.2, -0.2] },
    after: { p, cy: 0.6, py: 0.3, rh: at(0.5, 0.6), re: [-0.3, -0.6, 1], ro: 0 },
  }),
  palm: ({ at, drive, coil }) => ({
    wind: { ...coil, ro: 1 },
    hit: { ...drive, ...cover, cy: -0.85, py: -0.55, rh: at(0.95), re: [0, -1, 0.5], ro: 1 },
  }),
  push: ({ lean, at, base }) => ({
    wind: {
      '+p': [-0.08, -0.08, 0],
      cy: 0.1,
      py: 0.1,
      cp: 0.05,
      lh: [0.1, 0.28, -0.16],
      rh: [0.1, 0.28, 0.16],
      le: [-1, -0.6, -0.5],
      re: [-1, -0.6, 0.5],
      lo: 1,
      ro: 1,
    },
    hit: {
      p: [0.2 + lean, base.p[1] - 0.08, 0],
      cy: 0,
      py: 0,
      cp: 0.3,
      lh: at(0.72, -0.12),
      rh: at(0.72, 0.12),
      le: [0, -1, -0.5],
      re: [0, -1, 0.5],
      lo: 1,
      ro: 1,
    },
  }),
  // The pelvis drops 0.16 here, but `at` reckons with 0.03 for a blow that is not low. The extra
  // 0.1 gives back most of the difference, leaving both hands 0.03 below the height.
  hammer: ({ at, base }) => ({
    wind: {
      '+p': [-0.04, 0.04, 0],
      cy: 0,
      py: 0,
      cp: -0.28,
      hp: -0.1,
      lh: [0, 1, -0.06],
      rh: [0, 1, 0.06],
      le: [0, 0, -1],
      re: [0, 0, 1],
      lo: 0,
      ro: 0,
    },
    hit: {
      p: [0.16, base.p[1] - 0.16, 0],
      cy: 0,
      py: 0,
      cp: 0.62,
      hp: -0.2,
      lh: at(0.62, -0.05, 0.1),
      rh: at(0.62, 0.05, 0.1),
      le: [0, -0.4, -1],
      re: [0, -0.4, 1],
      lo: 0,
      ro: 0,
    },
  }),
};

/**
 * An unknown kind becomes a straight, and so does an unknown arch whose kind is not in the table,
 * because `buildTrack` sends it here.
 */
export const punch = (kind: string, order: Order): Strike => (blows[kind] ?? blows.straight!)(blowOf(order));
