/*
 * Describes the first shots of a film as functions from film time to a finished Scene. A shot
 * turns time into progress k over its own stretch, poses its figures, and where the camera or an
 * effect hangs on a body, solves that pose first and measures from the joints. No state is kept
 * between calls, so a moment can be drawn without those before it. Times are absolute in the film,
 * and moving a cut means changing the numbers inside the shot too. The stair functions at the end
 * give the figures their height on the steps.
 */
import type { Solved } from '#kits/films/rig.ts';
import { type Line, petalField } from './fx.ts';
import { type GuardPose, type SabrelPose, solveGuard, solveSabrel } from './poses.ts';
import {
  at,
  blank,
  card,
  ease,
  guard,
  lerp,
  look,
  mix3,
  muzzle,
  PI,
  pinkLasers,
  S,
  type Scene,
  sabrel,
  seg,
  V3,
  walking,
} from './shots.ts';

/** A shot: the time of the film in, all that it shows out. */
export type ShotAt = (t: number) => Scene;

export const studioIntro: ShotAt = (t) => {
  // The card shrinks from 1.12 to its size over 0.45. Its alpha is full after a third of that, at
  // t 0.15, just when the flash peaks at 0.6.
  const k = seg(t, 0, 0.45);
  return {
    ...card([0, 0, 0]),
    front: [{ tex: 'studio', scale: lerp(1.12, 1, ease(k)), alpha: k < 1 ? Math.min(1, 3 * k) : 1 }],
    flash: t < 0.5 ? 0.6 * seg(t, 0, 0.15) * (1 - seg(t, 0.15, 0.5)) : 0,
    flashColor: [0.6, 0.85, 1],
    chroma: t < 0.5 ? 3 * (1 - k) : 0,
  };
};

/** She winds the end of a thread that nobody has seen her spin. */
export const armPose = (t: number, k: number): SabrelPose =>
  sabrel(0, -2.4, 0.5, {
    hR: [-0.12 + 0.02 * S(t * 5), 0.02 * k + 0.02 * S(t * 5 + 1.6), 0.46],
    eR: [-0.7, -0.7, 0],
    handR: 'point',
    wR: [0.1, 0.5 * S(t * 5), 0],
    hL: [0.2, -0.3, 0.05],
    eyes: 'half',
    nk: [0.12, -0.2, 0],
    sp: [0.02, 0.08, 0],
  });

/** The thread comes out of the dark above, to the tip of her finger. */
export function threadFrom(m: Solved, len: number, t: number): { tip: V3Point; end: V3Point } {
  const way = V3.norm(V3.sub(m.pts.wristR, m.pts.elbowR));
  const tip = at(V3.add(m.pts.wristR, V3.mul(way, 0.15)), 0.012 * S(t * 9), 0.012 * S(t * 9 + PI / 2), 0);
  // Normalised so that len is the real length. At t 0 with len 1.6 the far end lies about 0.97 to
  // the side, 0.82 up and 0.97 forward of the tip.
  const fall = V3.norm([-0.5 + 0.08 * S(t * 2.3), 0.42 + 0.05 * S(t * 3.1), 0.5]);
  return { tip, end: V3.add(tip, V3.mul(fall, len)) };
}
type V3Point = readonly [number, number, number];

/** What she has wound up already, turning around her finger. */
function skein(tip: V3Point, t: number, color: readonly number[]): Line[] {
  const place = (step: number) => {
    // Each step turns by 0.55, so 26 steps make about 2.3 turns, widening from 0.012 to about
    // 0.046. The end of one piece is the start of the next, which keeps the thread whole, and it
    // fades towards the outside.
    const angle = step * 0.55 + t * 9;
    const r = 0.012 + 0.0013 * step;
    return at(tip, Math.cos(angle) * r, 0.0022 * step - 0.01, S(angle) * r);
  };
  return Array.from({ length: 26 }, (_, step) => ({
    a: place(step),
    b: place(step + 1),
    w: 0.005,
    color,
    alpha: 0.85 * (1 - step / 30),
  }));
}

export const handGlow: ShotAt = (t) => {
  const k = seg(t, 2.45, 5.95);
  const her = armPose(t, k);
  // Camera, thread and glow are all measured from this one solve, so they stay with the hand while
  // it circles.
  const m = solveSabrel(her);
  const { tip, end } = threadFrom(m, 1.6, t);
  const w = m.pts.wristR;
  return {
    ...blank('hall', 'hallBlue'),
    sabrel: her,
    camera: look(at(w, lerp(0.5, 0.44, k), lerp(0.2, 0.16, k), lerp(0.16, 0.1, k)), at(w, -0.16, -0.05, -0.2), 42),
    lines: [{ a: tip, b: end, w: 0.006, color: [0.8, 0.4, 1], alpha: 0.9 }, ...skein(tip, t, [0.95, 0.5, 1])],
    sprites: [
      { p: tip, size: 0.03 + 0.006 * S(9 * t), kind: 'halo', color: [0.9, 0.5, 1], alpha: 1 },
      { p: tip, size: 0.012, kind: 'star', color: [1, 0.85, 1], alpha: 1 },
    ],
    lamps: 0.8,
    front: t < 2.75 ? [{ tex: 'studio', scale: 1, alpha: 1 - seg(t, 2.45, 2.75) }] : [],
    fade: 0.1 + 0.6 * seg(t, 2.45, 3.1),
  };
};

export const guardsHall: ShotAt = (t) => {
  const k = seg(t, 5.95, 8.35);
  const swing = ease(seg(t, 7.6, 8.1));
  // Below 0.1 the guard keeps the hands of his own stance. Above it they are mixed by hand, while
  // the stance itself changes from port to low at half the swing.
  const hands =
    swing > 0.1
      ? {
          hR: mix3([-0.16, -0.22, 0.16], [-0.2, -0.14, 0.2], swing),
          hL: mix3([0.17, 0.08, 0.3], [0.05, -0.1, 0.42], swing),
        }
      : {};
  return {
    ...blank('hall', 'hallBlue'),
    guards: [
      guard(-5.7, -2.4, 0.75 - 0.6 * swing, swing > 0.5 ? 'low' : 'port', t, hands),
      guard(-7.7, -6.6, 0.4, 'port', t + 1),
    ],
    camera: look([lerp(-4.85, -4.78, k), 0.3, lerp(-1, -1.12, k)], [lerp(-6.1, -6, k), 2.05, -3.3], 50),
    cones: [{ p: [-6.6, 0, -6.5], h: 8.5, r: 1.6, tilt: -0.35, color: [0.45, 0.55, 0.95], alpha: 0.22 }],
  };
};

export const handGlow2: ShotAt = (t) => {
  const k = seg(t, 8.35, 10.62);
  // Replaces the circling hand of armPose by a slow straight drift; the roll of the wrist still
  // comes from armPose.
  const her = { ...armPose(t, 0.6 + 0.4 * k), hR: mix3([-0.12, 0, 0.48], [-0.08, 0.03, 0.5], k) };
  const m = solveSabrel(her);
  const { tip, end } = threadFrom(m, 1.4, t);
  const w = m.pts.wristR;
  return {
    ...blank('hall', 'hallBlue'),
    sabrel: her,
    camera: look(at(w, lerp(0.46, 0.4, k), 0.36, 0.22), at(w, -0.2, -0.1, -0.22), 40),
    lines: [{ a: tip, b: end, w: 0.005, color: [0.6, 0.4, 1], alpha: 0.85 }, ...skein(tip, t, [0.8, 0.5, 1])],
    sprites: [{ p: tip, size: 0.026, kind: 'halo', color: [0.7, 0.5, 1], alpha: 1 }],
    fade: 0.45,
  };
};

export const chandelierGuard: ShotAt = (t) => {
  const k = seg(t, 10.62, 14.25);
  const pass = seg(t, 11.4, 14.2);
  // Kept apart because she is placed relative to it: as she walks by, she stays close to the lens
  // although the camera moves.
  const eye = [lerp(0.45, 0.6, k), 1.1, lerp(1.7, 1.45, k)] as const;
  return {
    ...blank('hall', 'hallBlue'),
    guards: [guard(0.9, -2.5, 0.12, 'port', t, { nk: [-0.1, 0.5 * S(t * 1.3), 0] })],
    chandelier: [0.55, 3.55, -3.6],
    camera: look(eye, [0.85, 2.35, -2.5], 48),
    cones: [{ p: [1, 0, -2.6], h: 6.2, r: 1.4, tilt: -0.25, color: [0.6, 0.72, 1], alpha: 0.35 }],
    sabrel:
      pass > 0
        ? walking(t - 11.4, eye[0] - 0.62 + 0.2 * pass, eye[2] - 0.6, PI / 2 + 0.25, 0.25, { eyes: 'half' })
        : null,
    flash: 0.25 * seg(t, 14, 14.25),
    flashColor: [0.3, 0.3, 0.6],
  };
};

export const pinkDoor: ShotAt = (t) => ({
  ...blank('hall', 'hallPink'),
  sabrel: sabrel(-8.1, 3.5, PI / 2, {
    hL: [0.2, -0.3, 0.05],
    hR: [-0.17, -0.22, 0.04],
    eR: [-1, 0, -0.3],
    eyes: 'half',
  }),
  camera: look([-5.6, 1.4, 3.3], [-8.4, 1.4, 3.5], 42),
  petals: [{ p: [-6.5, 1.35, 3.1], rx: 4 * t, ry: 0.4, rz: 3 * t, s: 0.12 }],
  flash: 0.45,
  flashColor: [1, 0.5, 0.75],
});

export const petalWhip: ShotAt = (t) => {
  const k = seg(t, 20.35, 21.05);
  return {
    ...blank('hall', 'hallPink'),
    camera: look([-7.4, 1.6, 1.8], [-9, 1.6, 2.9], 44, 0.25),
    petals: [
      {
        p: [lerp(-7.9, -8.6, k), 1.55 - 0.2 * k, lerp(2.2, 2.9, k)],
        rx: 0.4 + 2 * k,
        ry: 1.2,
        rz: 4 * k,
        s: 0.45,
      },
    ],
    fade: 0.8 - 0.3 * k,
  };
};

export const corridorGuards: ShotAt = (t) => {
  const k = seg(t, 21.05, 21.95);
  return {
    ...blank('hall', 'hallBlue'),
    guards: [guard(-7.7, -5.4, 0.9, 'aim', t), guard(-7.2, -2.8, 2.1, 'aim', t + 0.5)],
    camera: look([-7.45, 0.6, lerp(-1.2, -1.4, k)], [-7.5, 1.3, -4.6], 46, 0.06),
    petals: [{ p: [-7, 1.7 - 0.3 * k, -2.4], rx: 5 * k, ry: 0.7, rz: 3 * k, s: 0.22 }],
  };
};

/** The staircase as one slope. */
export const stair = (z: number): number => 2.6 * Math.max(0, Math.min(1, (-5.4 - z) / 5.6));
export const treads = 28;
/** Where a foot really finds its step. */
export function tread(z: number): number {
  // Each step is 0.2 deep, and the first begins half a step before the slope does, so steps and
  // slope cross. At z -8.2 this is 2.9 / 0.2 = 14.5, rounded up to step 15, or about 1.39 where
  // the slope has 1.3.
  const deep = 5.6 / treads;
  const step = Math.ceil((-5.4 + deep / 2 - z) / deep);
  return (2.6 * Math.max(0, Math.min(treads, step))) / treads;
}

export const stairGuards: ShotAt = (t) => {
  const k = seg(t, 21.95, 24.42);
  const places = [
    [-1.3, -5, 0.2],
    [0.5, -6.2, -0.1],
    [1.7, -4.4, -0.3],
  ] as const;
  return {
    ...blank('hall', 'hallBlue'),
    guards: places.map(([x, z0, yaw], i) => onStairs(guard(x, z0 + 0.5 * k, yaw, i === 1 ? 'aim' : 'walk', t + i))),
    camera: look([2.2, 0.32, lerp(1.7, 1.5, k)], [-0.4, 1.3, -5.2], 32),
    chroma: t >= 24.32 ? 6 : 0,
    flash: t >= 24.32 ? 0.3 : 0,
    flashColor: [0.8, 0.3, 0.9],
  };
};

/** Lifts somebody by the height of the stairs under him; each foot finds its own step. */
export function onStairs<P extends GuardPose | SabrelPose>(pose: P, sole = 0.08): P {
  const [x, up, z] = pose.pos as V3Point;
  // The body follows the smooth slope, so it does not jerk from step to step as z changes.
  const y = stair(z);
  const ground = y + sole;
  const rest = { footL: [0.14, 0, 0.04], footR: [-0.14, 0, -0.05] } as const;
  // The height given for a foot is dropped and taken from the step under it. The optional fourth
  // number is how high the foot is above its step, with sole as the default.
  const step = ([side, , ahead, high = sole]: readonly [number, number, number, number?]) => {
    const yaw = pose.yaw ?? 0;
    // Turns the foot's offset by the yaw to find its z in the hall. Its x is not needed because
    // the stairs rise along z alone.
    const under = z - S(yaw) * side + Math.cos(yaw) * ahead;
    return [side, 0, ahead, tread(under) + high] as const;
  };
  return {
    ...pose,
    pos: [x, up + y, z],
    base: [x, y, z],
    ground,
    ...(y > 0 && { footL: step(pose.footL ?? rest.footL), footR: step(pose.footR ?? rest.footR) }),
  };
}

/** The six who stand between her and the far end of the hall. */
export const laserHallGuards = (t: number): GuardPose[] => [
  guard(-3.4, -2.2, 0.9, 'aim', t),
  guard(-2, -5, 0.4, 'aim', t + 0.3),
  guard(2.6, -3.6, -0.8, 'aim', t + 0.6),
  guard(4, -1, -1.3, 'low', t + 0.2),
  guard(1.2, -7.4, 0.1, 'aim', t + 0.9, { pos: [1.2, 1.92, -7.4], base: [1.2, 0.9, -7.4], ground: 0.98 }),
  guard(-4.8, -6.6, 0.6, 'port', t + 0.1),
];

export const guardAimDark: ShotAt = (t) => {
  const k = seg(t, 32.42, 33);
  const he = guard(-1, -1.2, 0.2, 'aim', t);
  const { chest, wristR } = solveGuard(he).pts;
  return {
    ...blank('hall', 'hallDark'),
    guards: [he],
    camera: look(at(chest, 0.45, 0.25, -0.55), at(chest, -0.6, 0, 2), 50),
    sprites: k > 0.35 ? muzzle(V3.add(wristR, he.aimDir), t, 16, 0.25) : [],
    lines: pinkLasers(
      12,
      8,
      t,
      [
        [-4, 3],
        [0.6, 2.6],
        [-1, 4],
      ],
      0.02,
      0.7,
    ),
    fade: 0.5 + 0.4 * k,
  };
};

export const overShoulder: ShotAt = (t) => {
  // Her pose does not depend on t, so the camera hung on her head stands still while the guard and
  // the lasers move.
  const her = sabrel(0.3, -3.6, -0.6, { eyes: 'half', hR: [-0.2, -0.2, 0.2], propR: 'smg' });
  const { head } = solveSabrel(her).pts;
  return {
    ...blank('hall', 'hallPink'),
    sabrel: her,
    guards: [guard(-0.9, -1.4, 2.2, 'aim', t)],
    camera: look(at(head, -1.25, -0.05, 1.5), at(head, 0, -0.15, 0), 34),
    lines: pinkLasers(
      14,
      10,
      t,
      [
        [-4, 4],
        [0.6, 2.8],
        [-6, -2],
      ],
      0.02,
      0.8,
    ),
  };
};

export const armorClose: ShotAt = (t) => {
  const he = guard(0, -2, 0.4 + 0.3 * seg(t, 33.3, 33.78), 'port', t);
  const { chest } = solveGuard(he).pts;
  return {
    ...blank('hall', 'hallDark'),
    guards: [he],
    camera: look(at(chest, 0.55, 0.1, 0.55), at(chest, -0.1, 0.05, 0), 44, 0.4),
  };
};

export const corridorBack: ShotAt = (t) => {
  const k = seg(t, 36.48, 37.15);
  // The arm is up by 36.75, held until 36.9 and down again by 37.1. The product of a rise and a
  // fall gives this without a separate case, and the head turns by the same value.
  const raise = ease(seg(t, 36.5, 36.75)) * (1 - ease(seg(t, 36.9, 37.1)));
  return {
    ...blank('hall', 'hallWarm'),
    sabrel: sabrel(-7.7, -3.6, PI, {
      hL: mix3([0.2, -0.3, 0.05], [0.64, 0.12, 0.1], raise),
      eL: [0.8, -0.2, -0.3],
      handL: 'open',
      eyes: 'half',
      nk: [0, 0.4 * raise, 0],
    }),
    camera: look([-7.65, 1.25, -0.8 - 0.2 * k], [-7.7, 1.15, -4.6], 40),
    petals: petalField(51, 26, [-7.7, 0, -4.6], [1.6, 0.02, 3.2], 0, { scale: 0.05, fall: 0 }).map((petal) => ({
      ...petal,
      p: [petal.p[0]!, 0.01, petal.p[2]!],
      rx: -PI / 2 + 0.1,
    })),
    lamps: 1.3,
  };
};
