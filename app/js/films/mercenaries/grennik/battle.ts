// He is in a hurry, he has neighbours, he drinks, and somewhere a gun keeps watch.
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { cam, clamp, ease, headPos, type Shot, shake } from '../kit/stage.ts';
import type { Point } from '../kit/types.ts';
import { ENVS } from './light.ts';
import {
  aiming,
  armed,
  coverPose,
  debrisBurst,
  drinkState,
  faceAt,
  rollPipes,
  run,
  spline,
  yardGrennik,
} from './moves.ts';
import { shedBase } from './repairs.ts';
import type { Made, Sentry, ShotRow } from './shot.ts';
import { GrennikProps } from './things.ts';

/**
 * Only the eye trembles. The target given to `cam` stays still, so the view also turns a little.
 */
const shaken = (t: number, eye: Point, amount: number, seed: number): V => V3.add(eye, shake(t, amount, seed));
const outside = { sky: true } as const;

// ── From the shed into the pit ──

function inAir(
  p: V,
  fwd: Point,
  up: Point,
  feet: readonly [V, V],
  knees: readonly [V, V],
  more: { sp: Point; nk: Point },
) {
  // Feet and knees are places in the same space as `p`, not offsets from it, so a caller who moves
  // the body must move them along. `up` may have any length, as it is normalised here.
  return {
    p,
    fwd,
    up: V3.norm(up),
    ...more,
    fLw: feet[0],
    fRw: feet[1],
    kLw: knees[0],
    kRw: knees[1],
    eL: [0.8, -0.4, -0.2],
    eR: [-0.8, -0.4, -0.2],
  };
}
/**
 * Pairs of seconds since the start of the shot and lean; `cover2` reads it with its `u`.
 */
const coverLean = spline([
  [0, 0.3],
  [0.8, 0.55],
  [1.4, 0.4],
  [1.9, 0.75],
]);

const flight: ShotRow[] = [
  {
    from: 18.731,
    shot: 'door',
    // While `f` goes from 0 to 1 he runs from z = 2.5 to 5.2, and the red one crosses in front of
    // him at z = 7.2, from x = -3.5 to 1.5. Values after a spread of `ENVS.room` replace its own,
    // so the order matters.
    make: ({ t, f }) => ({
      set: 'room',
      look: outside,
      env: {
        ...ENVS.room,
        key: { dir: [0.2, -0.5, -0.85], col: [0.3, 0.28, 0.28] },
        ambTop: [0.12, 0.12, 0.13],
        ambBot: [0.06, 0.06, 0.06],
      },
      grennik: armed(run([0.2, 2.5 + 2.7 * f], 0.05, 1.9 * t), 'launcher', { pitch: -0.3 }),
      face: faceAt(t),
      actors: [
        aiming('korvash', GlimmetPose.run('korvash', -3.5 + 5 * f, 7.2, Math.PI / 2, 1.7 * t), 'rocket', {
          team: 'red',
        }),
      ],
      camera: cam([-0.1, 1.05, 0.7], [0.25, 1.15, 6], 50),
    }),
  },
  {
    from: 19.355,
    shot: 'shaft',
    // The body rises from 1.6 to 4.6, and feet and knees are written from the same `y` to rise
    // with it.
    make: ({ t, f }) => {
      const y = 1.6 + 3 * ease(f);
      const pose = inAir(
        [-1.5, y, -1.5],
        [0, 0.2, 1],
        [0.1, 1, -0.1],
        [
          [-1.42, y - 0.75, -1.35],
          [-1.62, y - 0.85, -1.6],
        ],
        [
          [-1.4, y, 0],
          [-1.6, y, 0],
        ],
        { sp: [0.2, 0, 0], nk: [0.2, 0, 0] },
      );
      // The camera looks almost straight up, from a height of 0.6 to 4.6. An upright `up` would be
      // nearly parallel to that view, so it gets [0, 0, -1] instead.
      return {
        set: 'room',
        look: outside,
        env: { ...ENVS.room, ambTop: [0.3, 0.3, 0.33], ambBot: [0.2, 0.19, 0.19] },
        grennik: armed(pose, 'sticky', { at: [-0.14, 0.12, 0.3], pitch: -0.6 }),
        face: faceAt(t),
        camera: { ...cam([-1.25, 0.6, -0.9], [-1.5, 4.6, -1.6], 64), up: [0, 0, -1] },
      };
    },
  },
  {
    from: 19.938,
    shot: 'flight',
    make: ({ t, f }) => {
      const p = V3.lerp([1.6, 1.4, -1], [-1, 4.2, -2.6], ease(f));
      // Offsets from the moving body: feet, knees and the camera's target all go through this and
      // can't fall behind.
      const at = (x: number, y: number, z: number) => V3.add(p, [x, y, z]);
      const pose = inAir(
        p,
        [-0.6, 0.3, 0.8],
        [-0.2, 1, 0.3],
        [at(0.3, -0.5, 0.2), at(0.1, -0.7, -0.3)],
        [at(0.6, 0.4, 1), at(0, 0.4, 1)],
        { sp: [0.3, 0, 0.1], nk: [-0.1, 0.2, 0] },
      );
      // The blast starts at age 0.1 and reaches 0.55, so it is already burning at the cut.
      return {
        set: 'rock',
        look: outside,
        env: ENVS.pit,
        grennik: armed(pose, 'launcher', { pitch: -0.4 }),
        face: faceAt(t),
        camera: cam([1.9, 1.4, 1.1], at(0.3, 0.1, 0), 52, -0.15),
        booms: [{ p: [2.4, 0.4, -1.6], u: 0.1 + 0.45 * f, s: 1.5 }],
        rays: [{ p: [2.4, 0.5, -1.6], u: f, n: 12, len: 2 }],
        blur: 0.15,
      };
    },
  },
  {
    from: 20.729,
    shot: 'cover1',
    // The pose comes first because the camera aims at its head. The flash fades within a quarter
    // of a second: at u = 0.1 it is 0.7 * (1 - 0.4) = 0.42.
    make: ({ t, u }) => {
      const grennik = coverPose(t, 0.2 + 0.1 * Math.sin(2 * u));
      return {
        set: 'rock',
        look: outside,
        env: ENVS.pit,
        grennik,
        face: faceAt(t),
        camera: cam(shaken(t, [2.5, 1.2, 2.05], 0.012, 5), V3.add(headPos(grennik), [-0.2, -0.3, 0]), 46),
        booms: [{ p: [5.2, 0.5, -4.5], u: u / 1.1, s: 3.2 }],
        debris: debrisBurst([5.2, 0.6, -4.5], u, 60, 16),
        smokes: [{ p: [5.2, 1, -4.5], u: 0.6 * u, s: 2.5, n: 10 }],
        fullFlash: 0.7 * clamp(1 - u / 0.25),
      };
    },
  },
  {
    from: 22.019,
    shot: 'cover2',
    // Eye and target both hang on the head, so the close-up keeps its framing while he leans. The
    // smoke stands at the x and z of the blast in `cover1`, to join the two shots.
    make: ({ t, u }) => {
      const grennik = coverPose(t, coverLean(u));
      const h = headPos(grennik);
      return {
        set: 'rock',
        look: outside,
        env: ENVS.close,
        grennik,
        face: faceAt(t),
        camera: cam(shaken(t, V3.add(h, [-0.15, -0.16, 0.85]), 0.006, 6), V3.add(h, [-0.18, -0.12, 0]), 40),
        blur: 0.25,
        smokes: [{ p: [5.2, 2, -4.5], u: 0.6 + 0.3 * u, s: 3, n: 10 }],
      };
    },
  },
];

// ── Neighbours ──

const yard = (camera: Shot, made: Partial<Made> = {}): Made => ({
  set: 'yard',
  look: outside,
  env: ENVS.pit,
  camera,
  ...made,
});
const neighbours: ShotRow[] = [
  {
    from: 32.342,
    shot: 'yard',
    make: ({ t, u }) => {
      const grennik = yardGrennik(t);
      // Needs a pose that carries a launcher. Flash and trails both start from this muzzle, so
      // they follow the barrel.
      const { p, dir } = GrennikProps.launcherMuzzle(grennik.launcher!);
      // Jumps to 1 every 0.3 s and is gone after a quarter of that; the flash shows above 0.3, for
      // about 0.05 s. The pipes leave in the same rhythm: at u = 0.45 the first has k = 0.5, the
      // second 0.17, and the third is still below 0, not yet fired.
      const kick = Math.max(0, 1 - 4 * ((u / 0.3) % 1));
      return yard(cam(V3.lerp([0.2, 1.35, 5.6], [0.4, 1.4, 5.4], u), [-1.2, 2.6, -10], 50), {
        grennik,
        soot: 0.4,
        face: faceAt(t),
        trails: [12, 10, 8].map((x, i) => ({
          from: p,
          to: [x, 4, -9.3],
          k: (u - 0.3 * i) / 0.9,
          i,
          kind: 'pipe',
          h: 1.6,
        })),
        flashes: kick > 0.3 ? [{ p, dir, s: 0.55 * kick }] : [],
      });
    },
  },
  {
    from: 33.341,
    shot: 'wallgren',
    make: ({ f }) => {
      // A straight line with a hump of 0.4 at half way. The camera is set from this point too, so
      // the pipe stays in the picture and the yard rushes by.
      const p = V3.add(V3.lerp([1.6, 4.4, -9], [11.5, 3, -9], f), [0, 0.4 * Math.sin(Math.PI * f), 0]);
      // The translation stands first and the scale last, so the pipe spins around its own middle
      // and not around the origin.
      const M = M4.chain(M4.translate(...p), M4.rotZ(-1.2 + 6 * f), M4.rotX(0.3), M4.scale(2));
      return yard(cam(V3.add(p, [-1.6, -0.2, 2.2]), V3.add(p, [0.4, -0.1, 0]), 46), {
        pipes: [{ M, glow: 1 }],
        blur: 0,
      });
    },
  },
  {
    from: 34.049,
    shot: 'torchel',
    make: ({ t, u }) => {
      // Runner and flame share this `x`; the fire stays 0.9 ahead of him as he goes 2.5 a second.
      const x = 12.6 + 2.5 * u;
      const blue = aiming(
        'torchel',
        GlimmetPose.run('torchel', x, -7.8, Math.PI / 2 + 0.3, 1.6 * t, { y: 1.1 }),
        'flamer',
      );
      const red = aiming('korvash', GlimmetPose.stand('korvash', 13.6, -10, 0.2, { y: 1.1 }), 'rocket', {
        team: 'red',
      });
      const M = M4.chain(M4.translate(11.2 + 3.2 * u, 1.4, -7.6), M4.rotZ(9 * u), M4.scale(1.3));
      return yard(cam([9.6, 2, -3.6], [13.2, 1.6, -8.4], 44), {
        actors: [
          { ...blue, shadow: false },
          { ...red, shadow: false },
        ],
        pipes: [{ M, glow: 1 }],
        fires: [{ p: [x + 0.9, 2, -7.6], u: t, s: 0.6, n: 10, w: 0.7 }],
      });
    },
  },
  {
    from: 34.548,
    shot: 'boom',
    // The next shot begins 0.125 s later, so blast and debris start with some age, 0.12 and 0.1,
    // or there would be hardly anything to see.
    make: ({ u }) =>
      yard(cam([11.6, 1.8, -5.2], [13, 1.6, -8], 50), {
        booms: [{ p: [12.8, 1.5, -7.4], u: 0.12 + 1.4 * u, s: 4 }],
        debris: debrisBurst([12.8, 1.5, -7.4], u + 0.1, 120, 24),
        fullFlash: 0.4,
      }),
  },
  {
    from: 34.673,
    shot: 'danger',
    // Eye and target slide nearly side by side. Debris and smoke start at ages 0.3 and 0.4, as if
    // left from the blast before.
    make: ({ u }) =>
      yard(cam([23.4 + 0.15 * u, 1.95, 3.6 - 0.5 * u], [25.62, 2, 3.45 - 0.35 * u], 40, 0.12), {
        debris: debrisBurst([22, 2.5, 6], u + 0.3, 140, 14),
        smokes: [{ p: [23.5, 1.8, 5], u: 0.4 + 0.5 * u, s: 2.4, n: 8 }],
      }),
  },
];

// ── Drinking, and a gun ──

function drink(t: number, from: number, to: number, eye: Point, at: Point, fov: number): Made {
  // The drinking begins 0.6 s before the shot and ends 0.8 s after it, so each cut falls in the
  // middle of the movement. `eye` and `at` are offsets from the head, not places in the shed.
  const { st, bottleM } = drinkState(t, from - 0.6, to + 0.8);
  const h = headPos(st);
  return shedBase(t, st, cam(V3.add(h, eye), V3.add(h, at), fov), {
    face: faceAt(t, { round: 0.8, jaw: 0.25 }),
    bottle: { M: bottleM },
    blur: 0.55,
  });
}
/**
 * Cameras and blasts below repeat places near this by hand, such as [1.25, 1.42, 1.65] and [1.2,
 * 0.9, 1.6]. If the gun moves, they have to move too.
 */
export const SENTRY_AT: V = [1.25, 0, 1.65];
/**
 * The place is left out, so a shot can turn or break the gun but not shift it.
 */
type Aim = Partial<Omit<Sentry, 'at'>>;
export const sentryState = (_t: number, state: Aim): Sentry => ({ at: SENTRY_AT, team: 'tarq', ...state });
/**
 * `made` is spread last so that a shot can replace the defaults, as `sentryB` does with its light.
 */
const watch = (camera: Shot, sentry: Sentry, made: Partial<Made> = {}): Made => ({
  set: 'sentry',
  look: outside,
  env: ENVS.pit,
  camera,
  sentry,
  ...made,
});
/**
 * Yaw by seconds of the shot. The last key, 1.79, is the length of `sentryA`: 39.252 - 37.462.
 */
const sweeps = spline([
  [0, -2.5],
  [0.9, -2.15],
  [1.79, -1.85],
]);
/**
 * Ends on -1.3, the yaw that `sentryboom` holds, so the gun doesn't jump at the cut.
 */
const turns = spline([
  [0, -0.3],
  [0.6, -0.9],
  [1.2, -1.3],
]);
/** A slice of bread was in there, too. It wants to come along. */
function hops(t: number): Matrix {
  // The path is cut off at three quarters, reached at t = 46.89, just before the next shot at
  // 46.952. The slice then lies near x = -0.65, short of the gun.
  const k = Math.min(0.75, (t - 45.5) / 1.85);
  // Each fifth of the path is one hop, and the turn in the matrix uses the same angle. At k = 0.2
  // the sine is 0 and the slice has made half a turn, so it lands flat on its other side.
  const hop = Math.abs(Math.sin(k * 5 * Math.PI));
  const at = V3.lerp([-2.9, 0.09, 5.7], [0.1, 0.09, 3.75], k);
  return M4.chain(M4.translate(at[0], at[1] + 0.13 * hop, at[2]), M4.rotY(2.14), M4.rotX(k * 5 * Math.PI));
}
/**
 * The first two drinks repeat their own start and that of the next row, here 35.339 and 37.462.
 * Change a `from` and these arguments must change with it.
 */
const guard: ShotRow[] = [
  { from: 35.339, shot: 'drinkA', make: ({ t }) => drink(t, 35.339, 37.462, [0.42, -0.38, 1.3], [0.06, -0.02, 0], 44) },
  {
    from: 37.462,
    shot: 'sentryA',
    // The camera's drift takes 1.8 s, about as long as the shot.
    make: ({ t, u }) =>
      watch(
        cam(V3.lerp([0.15, 0.95, 3.1], [0.3, 1, 3], clamp(u / 1.8)), [1.25, 1.42, 1.65], 44, 0.06),
        sentryState(t, { yaw: sweeps(u) }),
      ),
  },
  { from: 39.252, shot: 'drinkB', make: ({ t }) => drink(t, 39.252, 40.917, [0.3, -0.15, 0.95], [0.06, 0.06, 0], 42) },
  {
    from: 40.917,
    shot: 'sentryB',
    make: ({ t, u }) => {
      // A quarter of a second of quiet before spin, kick and tracers start together.
      const isFiring = u > 0.25;
      // He runs from z = 20 to about 11.7 in one second, then lies at 9.4. The mouth changes at
      // the same u = 1, so keep both tests equal.
      const pose =
        u < 1
          ? GlimmetPose.run('zippet', -0.6, 20 - (10 * u) / 1.2, Math.PI, 2.2 * t)
          : GlimmetPose.prone('zippet', -0.6, 9.4, Math.PI);
      return watch(
        cam(shaken(t, [2.5, 1.55, -0.1], 0.01, 9), [-0.5, 1, 16], 50),
        sentryState(t, {
          yaw: -0.08,
          pitch: 0.02,
          spin: isFiring ? 30 * t : 0,
          kick: isFiring ? 0.03 * Math.abs(Math.sin(t * 40)) : 0,
        }),
        {
          env: ENVS.pitBack,
          actors: [{ cls: 'zippet', team: 'red', pose, face: { mouth: u < 1 ? 'open' : 'o' } }],
          sentryFire: isFiring ? { tracers: true, s: 0.8 } : null,
        },
      );
    },
  },
  {
    from: 42.332,
    shot: 'drinkC',
    make: ({ t }) => drink(t, 42.332, 43.456, [0.34, 0.2, 0.44], [0.03, 0.02, 0.03], 38),
  },
  {
    from: 45.4955,
    shot: 'roll',
    // The pipes were let go at 45.4, a little before the cut, and are already rolling in the first
    // frame. The camera's 1.46 s is the length of the shot.
    make: ({ t, u }) =>
      watch(
        cam(V3.lerp([-0.35, 0.13, 3.95], [-0.4, 0.12, 3.9], clamp(u / 1.46)), [-1.6, 0.1, 4.9], 38),
        sentryState(t, { yaw: -0.4 }),
        {
          env: ENVS.pitBack,
          pipes: rollPipes(t, 45.4, [-2.6, 0, 5.4], [0.6, 0, 3.9], 1.6),
          bread: hops(t),
          blur: 0.1,
        },
      ),
  },
  {
    from: 46.952,
    shot: 'sentryC',
    // This roll started at 46.2, also before the cut, and heads for a spot beside the gun.
    make: ({ t, u }) =>
      watch(
        cam(V3.lerp([-1.8, 0.5, 6.4], [-1.5, 0.42, 5.8], clamp(u)), [1.3, 1, 1.6], 46, -0.05),
        sentryState(t, { yaw: turns(u), pitch: -0.25 }),
        {
          pipes: rollPipes(t, 46.2, [-0.6, 0, 3.8], [0.7, 0, 2.3], 1.6),
        },
      ),
  },
  {
    from: 48.326,
    shot: 'sentryboom',
    // The gun turns into its wreck at 0.25 s, while the flash is still at 0.9 * (1 - 0.25 / 0.35)
    // = 0.26 and the blast is in front of it. Flames wait until 0.5 s, and the shaking dies out
    // after one second.
    make: ({ t, u }) =>
      watch(
        cam(shaken(t, [-1.6, 0.8, 7.6], 0.04 * clamp(1 - u), 11), [1.2, 1, 1.6], 50),
        sentryState(t, { yaw: -1.3, broken: u > 0.25 }),
        {
          booms: [{ p: [1.2, 0.9, 1.6], u: u / 1.2, s: 3.6 }],
          smokes: [{ p: [1.2, 1.2, 1.6], u: 0.5 * u, s: 3, n: 14 }],
          debris: debrisBurst([1.2, 0.9, 1.6], u, 150, 22),
          fires: u > 0.5 ? [{ p: [1.3, 0.7, 1.6], u: t, s: 0.5, n: 9, w: 0.6 }] : [],
          fullFlash: 0.9 * clamp(1 - u / 0.35),
        },
      ),
  },
];

/**
 * The three groups are joined in order of time, from 18.731 to 48.326; put a new row where its
 * `from` belongs.
 */
export const battle: readonly ShotRow[] = [...flight, ...neighbours, ...guard];
