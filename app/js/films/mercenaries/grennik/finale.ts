// Somebody wants his toaster back. Everything goes as it stands on the plan.
import { span } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { VossikHulmar } from '../kit/heroes/hulmar.ts';
import { cam, clamp, ease, freeHand, headPos, heroState, type Shot, shake } from '../kit/stage.ts';
import type { HeroFace, HeroState } from '../kit/types.ts';
import { SAFE } from './art.ts';
import { tapeAt } from './bench.ts';
import { ENVS } from './light.ts';
import {
  aiming,
  armed,
  debrisBurst,
  faceAt,
  type Grennik,
  gibRain,
  grennikState,
  HX,
  hulmarArmed,
  hulmarFace,
  hulmarPose,
  run,
  seated,
  spline,
  stand,
  stickyList,
  tarqTeam,
} from './moves.ts';
import { HALLS, PEDESTAL } from './sets.ts';
import type { Made, ShotRow } from './shot.ts';
import type { TapeState, ToasterState } from './things.ts';

const outside = { sky: true } as const;
/**
 * The defaults come first and `made` is spread last, so a row may replace any of them, as the
 * close shots do with `ENVS.close`. The merge is shallow: a row that gives its own `look` loses
 * the sky unless it spreads `outside` in again.
 */
const onPoint = (camera: Shot, made: Partial<Made>): Made => ({
  set: 'point',
  look: outside,
  env: ENVS.pit,
  camera,
  ...made,
});
const inCapture = (camera: Shot, made: Partial<Made>): Made => ({
  set: 'carea',
  look: outside,
  env: ENVS.pit,
  camera,
  ...made,
});
const brute = (state: HeroState, face: HeroFace) => ({ tarqHulmar: { ...state, face } });

/**
 * Turns first and moves second, so `yaw` spins a thing about its own origin and does not swing it
 * around the middle of the set.
 */
const place = (x: number, y: number, z: number, yaw = 0): Matrix => M4.mul(M4.translate(x, y, z), M4.rotY(yaw));
/** As good as new, with a bow. */
const gift = (more: Partial<ToasterState> = {}): ToasterState => ({
  M: place(PEDESTAL[0], PEDESTAL[1] + 0.002, PEDESTAL[2]),
  lever: 1,
  gift: true,
  slots: [{ kind: 'bread', out: 0 }, null],
  ...more,
});

// ── Customers ──

const arrival: ShotRow[] = [
  {
    from: 64,
    shot: 'waits',
    make: ({ t, f }) => {
      const pose = stand({ p: [0.6, 2], yaw: 0.25, sp: [0.04, 0, 0], nk: [0.06, 0.3 * Math.sin(t * 0.9), 0] });
      return onPoint(cam([1.75 - 0.2 * f, 1.0, 4.9], [0.35, 0.86, 1.8], 44), {
        grennik: armed(pose, 'launcher', { at: [-0.06, 0, 0.28], yaw: 0.6, pitch: 0.25 }),
        face: faceAt(t),
        soot: 0.5,
        toaster: { M: place(1.12, 0.002, 2.6, -0.1), slots: [null, null], soot: 0.5 },
        tape: { ...tapeAt(t, place(-0.15, 0.002, 2.75, 0.3)), soot: 0.85 },
      });
    },
  },
  {
    from: 66.55,
    shot: 'surprised',
    make: ({ t }) => {
      const pose = stand({ p: [0.6, 2], yaw: -0.15, sp: [0.02, 0, 0], nk: [0.05, 0.1, 0] });
      const grennik = armed(pose, 'launcher', { at: [-0.1, 0, 0.3], pitch: -0.1 });
      // Eye and aim of the camera are both offsets from the head of the solved figure, so the pose
      // has to be built before the camera.
      const h = headPos(grennik);
      return onPoint(cam(V3.add(h, [-0.08, -0.06, 0.62]), V3.add(h, [-0.06, -0.04, 0]), 34), {
        env: ENVS.close,
        grennik,
        soot: 0.5,
        face: faceAt(t, t < 67.3 ? { jaw: 0.12 } : {}),
        blur: 0.6,
      });
    },
  },
  {
    from: 68.764,
    shot: 'tarqhulmar',
    make: ({ t, u }) => {
      // He comes from -10 to -7.6 in 3.2 seconds, which is about when the next row begins. The
      // team's depth is written from the same `z`, so it stays 1.6 behind him.
      const z = -10 + 2.4 * clamp(u / 3.2);
      const step = 0.14 * Math.sin(t * 5);
      const state = hulmarArmed(
        hulmarPose({ p: [-1.6, z], yaw: 0.05, sp: [0.12, 0, 0], nk: [-0.1, 0, 0], stepL: 0.2 + step, stepR: -step }),
      );
      const h = headPos(state);
      const push = ease(span(u, 0.4, 2.8));
      const eye = V3.lerp([0.35, -0.45, 1.35], [0.05, -0.04, 0.5], push);
      return onPoint(cam(V3.add(h, eye), V3.add(h, [0, -0.08 + 0.05 * push, 0]), 46 - 12 * push), {
        ...brute(state, hulmarFace(HX.grin, t)),
        actors: tarqTeam(z - 1.6, t, 0.05).slice(0, 5),
        blur: 0.35,
      });
    },
  },
  {
    from: 71.969,
    shot: 'determined',
    make: ({ t, u }) => {
      // Nothing turns for the first 0.85 seconds; then half a second takes him from -0.1 to 2.6
      // radians, a turn of about 155 degrees.
      const yaw = -0.1 + 2.7 * ease(span(u, 0.85, 1.35));
      const pose = stand({ p: [0.6, 2], yaw, sp: [0.05, 0, 0], nk: [-0.15, 0, 0] });
      const grennik = armed(pose, 'launcher', { at: [-0.02, -0.08, 0.28], yaw: 1.25, pitch: 0.25 });
      return onPoint(cam([0.5, 0.95, 2.95], V3.add(headPos(grennik), [0, -0.22, 0]), 42), {
        env: ENVS.close,
        grennik,
        soot: 0.5,
        face: faceAt(t),
        blur: 0.3,
      });
    },
  },
  {
    from: 73.384,
    shot: 'tarqRun',
    make: ({ t, u }) => {
      const x = -1.5 + 7 * clamp(u / 1.2);
      // One sine drives both legs in opposite phase, and the two `Math.max` calls lift just the
      // foot that steps forward: at `swing` 0.5 the left foot rises 0.075 and the right one stays
      // down.
      const swing = Math.sin(9 * t);
      const pose = hulmarPose({
        p: [x, -1.6],
        yaw: Math.PI / 2 - 0.2,
        sp: [0.25, 0, 0],
        stepL: 0.35 * swing,
        stepR: -0.35 * swing,
        liftL: 0.15 * Math.max(0, swing),
        liftR: 0.15 * Math.max(0, -swing),
      });
      const healer = aiming('salvik', GlimmetPose.run('salvik', x - 1.8, -1.2, Math.PI / 2 - 0.1, 1.7 * t), 'mendrel', {
        face: { mouth: 'smile' },
      });
      return onPoint(cam([x - 1.4, 1.1, 2.6], [x + 0.8, 1.35, -2], 48), {
        ...brute(hulmarArmed(pose), hulmarFace(HX.grin, t)),
        actors: [healer],
      });
    },
  },
  {
    from: 74.591,
    shot: 'pass',
    make: ({ t, f }) => {
      const { x, z } = HALLS.stair;
      const dz = -1.2 - 6.2 * f;
      // The floor rises 0.25 for each 0.6 he gets beyond 2 into the hall, as a ramp without
      // rounding. At `f` = 1, `dz` is -7.4, the quotient is 9 and he stands 2.25 up. Near the
      // start the quotient is negative, and the lower bound keeps him on the ground.
      const floor = 0.25 * clamp((-2 - dz) / 0.6, 0, 12);
      return {
        set: 'inside',
        env: ENVS.interior,
        look: { glowCol: [1, 0.98, 0.94, 1] },
        grennik: armed(run([x - 0.2, z + dz], Math.PI, 1.8 * t, 0.4, floor), 'launcher', { pitch: -0.3 }),
        face: faceAt(t),
        soot: 0.5,
        camera: cam([x + 0.3, 1.2, z - 0.2], [x, 3, z - 12], 56),
        blur: f < 0.2 ? 0.6 : 0,
      };
    },
  },
];

// ── Preparations ──

/** What he sees: one bomb after the other leaves the barrel. */
const laid = [75.95, 76.35, 76.75, 77.15] as const;
/**
 * Everything follows from `t` alone, so a moment can be drawn without the ones before it: count
 * the shots fired so far, then take recoil and flight from the age of the latest.
 */
function pov(t: number): Made {
  const shots = laid.filter((at) => at <= t).length;
  // Before the first shot the index is -1 and `last` falls back to 0. The age is then some 75
  // seconds, so `kick` is 0 and `flown` is 1: no recoil, no flash and no bomb in the air.
  const last = laid[shots - 1] ?? 0;
  const kick = Math.max(0, 1 - (t - last) / 0.22);
  const eye: V = [0.5, 1.55, 3.5];
  const M = M4.chain(
    M4.translate(0.72, 1.22 + 0.02 * kick, 3 + 0.07 * kick),
    M4.rotY(Math.PI - 0.16),
    M4.rotX(0.1 - 0.2 * kick),
  );
  // The hand's directions are taken from the weapon's matrix, so the hand rides along with the
  // recoil.
  const [fingers, palm] = [V3.norm(M4.dir(M, [0, -0.15, 1])), V3.norm(M4.dir(M, [1, 0, 0]))];
  const target = V3.sub(V3.sub(M4.point(M, [0, 0, -0.17]), V3.mul(fingers, 0.07)), V3.mul(palm, 0.03));
  const muzzle = M4.point(M, [0, 0.1, 0.36]);
  const flown = clamp((t - last) / 0.2);
  const all = stickyList(1);
  // Each shot puts three more bombs in place at once, but just one is seen flying, towards the
  // next free place: after the second shot six are there and the flying one heads for index 6.
  // `Math.min` keeps the index inside the list. Elements 12 to 14 of a matrix are its position.
  const next = all[Math.min(all.length - 1, 3 * shots)]!;
  const way = V3.lerp(muzzle, [next[12]!, next[13]!, next[14]!], flown);
  return inCapture(cam(V3.add(eye, shake(t, 0.01, 12)), [0, 0.72, 0.3], 46), {
    toaster: gift(),
    pov: { M, hand: { target, fingers, palm } },
    stickies: [
      ...all.slice(0, 3 * shots),
      ...(shots && flown < 1 ? [M4.mul(M4.translate(...way), M4.scale(1.15))] : []),
    ],
    flashes: kick > 0.5 ? [{ p: muzzle, dir: V3.norm(M4.dir(M, [0, 0, 1])), s: 0.3 * kick }] : [],
  });
}

const preparations: ShotRow[] = [
  { from: 75.591, shot: 'pov', make: ({ t }) => pov(t) },
  {
    from: 77.6,
    shot: 'grin',
    make: ({ t }) => {
      const { x, z } = HALLS.leap;
      const pose = stand({ p: [x + 0.2, z - 0.8], yaw: -0.4, sp: [-0.05, 0, 0], nk: [-0.2, -0.25, 0.05] });
      const grennik = armed(pose, 'sticky', { at: [-0.1, 0.02, 0.3], pitch: -0.15 });
      const h = headPos(grennik);
      return {
        set: 'inside',
        env: ENVS.interior,
        grennik,
        soot: 0.4,
        face: faceAt(t),
        camera: cam(V3.add(h, [-0.3, -0.32, 0.85]), V3.add(h, [-0.04, -0.06, 0]), 38),
        blur: 0.4,
      };
    },
  },
  {
    from: 80.1,
    shot: 'warranty',
    // `key` is replaced as a whole, so direction and colour are both given here. The timer's place
    // is written out again in the shot `ticks` and must match it, or the timer jumps between the
    // two.
    make: ({ t, f }) =>
      inCapture(cam([0.36 - 0.1 * f, 1.02, 1.36 - 0.14 * f], [-0.02, 0.84, 0.35], 34), {
        toaster: gift(),
        stickies: stickyList(0.6),
        timer: place(0.1, PEDESTAL[1] + 0.204, PEDESTAL[2] - 0.01, 0.1),
        blur: 0,
        env: { ...ENVS.close, key: { dir: [-0.5, -0.5 - 0.02 * Math.sin(t), -0.7], col: [1.1, 0.98, 0.8] } },
      }),
  },
];

// ── As on the plan ──

const watchAim = (u: number, { x, z }: { x: number; z: number }): V =>
  V3.lerp([x + 0.8, 2.4, z - 20], [x + 2.2, 3.6, z - 24], ease(u / 1.6));
/**
 * Each key is a pair of seconds since the cut and a value. They end at 1.33 because `worried`
 * lasts 1.328 seconds. Torso, neck and gaze turn back at 0.6, and the nod in `b` a little later,
 * at 0.7.
 */
const sideways = {
  a: spline([
    [0, 0.2],
    [0.6, -0.3],
    [1.33, 0.1],
  ]),
  b: spline([
    [0, -0.15],
    [0.7, -0.25],
    [1.33, -0.05],
  ]),
  c: spline([
    [0, 0.3],
    [0.6, -0.4],
    [1.33, 0.2],
  ]),
  d: spline([
    [0, 0.3],
    [0.6, -0.35],
    [1.33, 0.2],
  ]),
};

/** In the attic he leans on something to see better. */
const sill = place(HALLS.leap.x + 0.52, 0.86, HALLS.leap.z - 0.5, -0.2);
/**
 * The plunger in the shot `answer` uses this moment and the same 0.14 seconds as the arm in
 * `lookout`, so hand and plunger go down together. Changing one ramp means changing the other.
 */
export const leans = 86.98;
function lookout(t: number): Grennik {
  const { x, z } = HALLS.leap;
  const k = ease(span(t, leans, leans + 0.14));
  const pose = stand({
    p: [x + 0.05, z - 0.75],
    yaw: 0.05,
    sp: [0.06 + 0.06 * k, 0, -0.06 - 0.14 * k],
    nk: [0, 0.05, 0.1 * k],
    eL: [0.9, 0.1, -0.3],
  });
  const [L, R]: [V, V] = [
    [x + 0.46, 1.25 - 0.2 * k, z - 0.54],
    [x - 0.24, 1.42, z - 0.45],
  ];
  return grennikState(pose, {
    L: { target: L, fingers: V3.norm([0.7, -0.12, 0.5]), palm: [0, -1, 0], pose: 'drape' },
    R: { target: R, fingers: V3.norm([0.05, 1, 0.1]), palm: V3.norm([-1, 0, 0.25]), pose: 'little' },
  });
}

const delivery: ShotRow[] = [
  {
    from: 81.584,
    shot: 'window',
    make: ({ t, u }) => {
      const hall = HALLS.window;
      const pose = stand({ p: [hall.x + 3, hall.z - 25], yaw: 0.2, floor: 3.6, sp: [0.05, 0.1, 0] });
      // He enters at 1.2 seconds, 2.4 to the left of the hall's `x`, and runs 10 a second, so the
      // cut at 83.249 finds him about 2.25 past it. Before 1.2 seconds the condition below is
      // false, and spreading `false` adds no property, so `tarqHulmar` is absent.
      const x = hall.x - 2.4 + 10 * (u - 1.2);
      const swing = Math.sin(9 * t);
      // Between the window and the camera there is no room: he runs past outside.
      const passes = hulmarPose({
        p: [x, hall.z - 4.3],
        yaw: Math.PI / 2,
        sp: [0.2, 0, 0],
        stepL: 0.35 * swing,
        stepR: -0.35 * swing,
      });
      return {
        set: 'inside',
        env: ENVS.pit,
        look: outside,
        grennik: armed(pose, 'sticky', { pitch: -0.1 }),
        face: faceAt(t),
        soot: 0.3,
        camera: cam([hall.x + 0.3, 1.6, hall.z - 2.2], watchAim(u, hall), 46),
        windowView: true,
        ...(u > 1.2 && brute(hulmarArmed(passes), hulmarFace(HX.grin, t))),
      };
    },
  },
  {
    from: 83.249,
    shot: 'doorway',
    make: ({ t, u }) => {
      // The shot lasts 0.833 seconds, so `k` reaches 1 just before the cut. The team advances 1.7
      // and Hulmar 1.4, so they close up on him.
      const k = clamp(u / 0.83);
      const pose = stand({ p: [1.9, 1.6], yaw: Math.PI + 0.3, sp: [0.05, 0, 0] });
      return inCapture(cam([0.8, 1.3, 5.6], [0, 1.5, -1], 52), {
        grennik: armed(pose, 'sticky'),
        face: faceAt(t),
        soot: 0.3,
        actors: tarqTeam(-5.5 + 1.7 * k, t, -0.4).slice(0, 4),
        ...brute(
          hulmarArmed(
            hulmarPose({
              p: [0, -4.6 + 1.4 * k],
              yaw: 0,
              sp: [0.18, 0, 0],
              stepL: 0.3 * Math.sin(9 * t),
              stepR: -0.3 * Math.sin(9 * t),
            }),
          ),
          hulmarFace(HX.grin, t),
        ),
        stickies: stickyList(0.6),
        toaster: gift(),
      });
    },
  },
  {
    from: 84.082,
    shot: 'worried',
    make: ({ t, u }) => {
      const { a, b, c, d } = sideways;
      const state = hulmarArmed(hulmarPose({ p: [0, -1.2], yaw: 0.05, sp: [0.02, a(u), 0], nk: [b(u), c(u), 0] }));
      const h = headPos(state);
      return inCapture(cam(V3.add(h, [-0.4, -0.35, 1.35]), V3.add(h, [0.05, -0.2, 0]), 42), {
        ...brute(state, hulmarFace(HX.worried, t, { look: [d(u), 0.25] })),
        stickies: stickyList(0.6),
        blur: 0.35,
      });
    },
  },
  {
    from: 85.41,
    shot: 'ticks',
    // The tremble is multiplied in after the place, so the toaster rocks about its own origin, by
    // 0.012 radians at most, and does not shift.
    make: ({ t, f }) =>
      inCapture(cam([-0.34 + 0.1 * f, 1.04, 1.5 - 0.3 * f], [0.02, 0.9, 0.3], 36), {
        toaster: gift({ M: M4.mul(gift().M, M4.rotZ(0.012 * Math.sin(t * 60))) }),
        timer: place(0.1, PEDESTAL[1] + 0.204, PEDESTAL[2] - 0.01, 0.1),
        stickies: stickyList(1),
        ...brute(
          hulmarArmed(hulmarPose({ p: [0.35, -1.15], yaw: -0.1, sp: [0.4, 0, 0], nk: [0.1, 0, 0] })),
          hulmarFace(HX.worried, t, { look: [0, -0.7] }),
        ),
      }),
  },
  {
    from: 86.32,
    shot: 'answer',
    make: ({ t }) => {
      const grennik = lookout(t);
      const h = headPos(grennik);
      return {
        set: 'inside',
        env: ENVS.interior,
        grennik,
        soot: 0.3,
        face: faceAt(t),
        plunger: { M: sill, down: ease(span(t, leans, leans + 0.14)) },
        camera: cam(V3.add(h, [0.12, -0.08, 1.35]), V3.add(h, [0.1, -0.16, 0]), 40),
        blur: 0.2,
      };
    },
  },
  {
    from: 87.204,
    shot: 'runout',
    // None of these motions is clamped; they rely on the cut after 0.246 seconds. By then the
    // bread is at 0.9 + 14 × 0.246, about 4.3, and in a longer shot it would fly on.
    make: ({ t, u }) =>
      inCapture(cam([0.6, 1.3, 4], [0, 1.4, -3], 54), {
        actors: tarqTeam(-2.4 + 4 * u, t, -0.45).slice(0, 4),
        ...brute(
          hulmarArmed(
            hulmarPose({
              p: [0.3, -1.6 + 3 * u],
              sp: [0.25, 0, 0],
              stepL: 0.3 * Math.sin(9 * t),
              stepR: -0.3 * Math.sin(9 * t),
            }),
          ),
          hulmarFace(HX.worried, t, { jaw: 0.7 }),
        ),
        stickies: stickyList(1),
        toaster: gift({ lever: 0, slots: [{ kind: 'bread', out: 0.9 + 14 * u }, null] }),
      }),
  },
  {
    from: 87.45,
    shot: 'explosion',
    // The fireballs start at 0, 0.12 and 0.2 seconds; the clamp holds a later one at its beginning
    // until its turn. The full flash fades from 0.9 to nothing in 0.4 seconds, and a second one of
    // 0.5 comes between 0.55 and 0.7. `burnt`, `ground` and `tapeLands` are declared further down,
    // which works as long as `make` is called after the module has loaded.
    make: ({ t, u }) =>
      inCapture(cam(V3.add([0.6, 1.4, 6], shake(t, 0.08, 14)), [0, 1.5, -1], 56), {
        look: { ...outside, tint: V3.lerp([1, 1, 1], burnt, clamp(u * 2)), without: ['drum'] },
        booms: [
          { p: [0, 1.5, 0.2], u: clamp(u), s: 6 },
          { p: [-1.4, 1.2, 0.4], u: clamp(u - 0.12), s: 4 },
          { p: [1.5, 1.8, 0.4], u: clamp(u - 0.2), s: 4 },
        ],
        debris: debrisBurst([0, 1.5, 0.3], u, 170, 30),
        smokes: [{ p: [0, 2, 0.5], u: 0.7 * u, s: 4, n: 16 }],
        fires: u > 0.8 ? ground(t) : [],
        ...(t > tapeLands - 0.75 && { tape: survivingTape(t) }),
        embers: u > 0.6 ? [{ p: [0, 5, 1], u: t, n: 34 }] : [],
        gibs: gibRain(t),
        fullFlash: u < 0.4 ? 0.9 * (1 - u / 0.4) : u > 0.55 && u < 0.7 ? 0.5 : 0,
      }),
  },
];
/**
 * The explosion's tint arrives at this colour after half a second and the crater keeps it, so the
 * cut between them shows no change.
 */
const burnt: V = [0.7, 0.63, 0.6];
/**
 * The phase comes from film time and not from the start of a shot, so the flames burn on across
 * the cuts. The offset of 3 keeps the two fires out of step.
 */
const ground = (t: number) => [
  { p: [-1.9, 0.1, -0.6], u: t, s: 0.55, n: 9, w: 0.8 },
  { p: [2.3, 0.1, -1.4], u: t + 3, s: 0.7, n: 9, w: 0.9 },
];

// ── What was wrong with it ──

const seat: V = [PEDESTAL[0] + SAFE[0], 0, PEDESTAL[2] + SAFE[1]];
/** He comes down exactly where he has drawn himself. */
const falls = 90.55;
const lands = 91.05;
const toastFalls = 92.4;
const caught = 93.3;
function survivor(t: number): Grennik {
  // The square makes it a fall that gathers speed: at 90.8, after half the time, he has lost just
  // a quarter of the height and is at 6.24. From `lands` on he stays at 0.24.
  const y = 0.24 + 8 * (1 - Math.min(1, span(t, falls, lands)) ** 2);
  // Before the landing the first factor is above 1, so the second one has to force 0. Afterwards
  // the jolt dies away in 0.3 seconds.
  const jolt = Math.max(0, 1 - (t - lands) / 0.3) * (t > lands ? 1 : 0);
  const catches = ease(span(t, caught - 0.3, caught - 0.02));
  const answers = ease(span(t, 93.75, 94.05));
  const p: V = [seat[0], y - 0.03 * jolt, seat[2]];
  const pose = seated({
    p,
    yaw: -0.1,
    sp: [0.1 + 0.2 * jolt, 0, 0],
    nk: [-0.05 - 0.4 * catches * (1 - answers), -0.25 * catches * (1 - answers), 0.06],
  });
  // Feet and knees are given as places in the world, so they must be raised along with the body.
  // In the air the feet are held another 0.5 higher, and they drop when `up` becomes exactly 0.
  const up = Math.max(0, y - 0.24);
  for (const [side, k] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    pose[`f${side}w`] = [p[0] + 0.22 * k - 0.06, 0.085 + up + (up > 0 ? 0.5 : 0), p[2] + 0.66];
    pose[`k${side}w`] = [p[0] + 0.5 * k, 0.9 + up, p[2] + 0.6];
  }
  // Hand places are counted from `p`, so they come along during the fall and the jolt. The left
  // hand's answer starts from `lap(1)`, the place `freeHand` gave it, so it does not jump when the
  // branch changes.
  const lap = (k: number): V => [p[0] + 0.26 * k, p[1] + 0.16, p[2] + 0.3];
  const open: V = [p[0] - 0.33, p[1] + 0.46, p[2] + 0.3];
  const little: V = [p[0] + 0.27, p[1] + 0.56, p[2] + 0.24];
  return grennikState(pose, {
    R: {
      target: V3.lerp(lap(-1), open, catches),
      fingers: V3.norm(V3.lerp([0.1, -0.3, 1], [0.1, 0.1, 1], catches)),
      palm: V3.norm(V3.lerp([0.3, -1, 0], [0.1, 1, 0], catches)),
      pose: t > caught ? 'hold' : 'open',
    },
    L:
      answers > 0
        ? {
            target: V3.lerp(lap(1), little, answers),
            fingers: V3.norm(V3.lerp([-0.1, -0.3, 1], [-0.05, 1, 0.1], answers)),
            palm: V3.norm(V3.lerp([0, -1, 0], [1, 0, 0.25], answers)),
            pose: 'little',
          }
        : freeHand(lap(1)),
  });
}
/** Golden brown on both sides. */
function toast(t: number, grennik: Grennik): Matrix {
  // The bread hangs on the solved right wrist, so `grennik` has to be the figure for the same `t`.
  const wrist = grennik.m.pts.wristR;
  const inHand = V3.add(wrist, [0.01, 0.105, 0.085]);
  if (t >= caught) return M4.chain(M4.translate(...inHand), M4.rotX(-0.5), M4.rotZ(0.1));
  // Like a leaf: it has time.
  const k = span(t, toastFalls, caught);
  // The swing dies out with `1 - k`. At `k` = 0.5 it is 0.5 × sin 5.5, about -0.35, and the slice
  // is 0.475 above the hand. At `k` = 1 swing and height are both 0 and the angles equal those of
  // the held slice, so the catch shows no jump.
  const sway = (1 - k) * Math.sin(11 * k);
  return M4.chain(
    M4.translate(inHand[0] + 0.16 * sway, inHand[1] + 0.95 * (1 - k), inHand[2]),
    M4.rotX(-0.5),
    M4.rotZ(0.1 + 0.7 * sway),
  );
}
/** The customer sits beside him, and his hat is the toaster. */
function customer(t: number): Partial<Made> {
  const p: V = [-1.25, 0.29, 1.7];
  // `hulmarPose` gets the place on the ground; the `p` after it replaces that with one that
  // includes the height of 0.29, so the spread has to come first.
  const pose = {
    ...hulmarPose({ p: [p[0], p[2]], yaw: 0.25 }),
    p,
    sp: [0.16, 0, 0],
    nk: [0.02 * Math.sin(t * 2), 0.5 * ease(span(t, 93.3, 93.7)), 0],
  };
  for (const [side, k] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    pose[`f${side}w`] = [p[0] + 0.34 * k + 0.2, 0.085, p[2] + 0.74];
    pose[`k${side}w`] = [p[0] + 0.6 * k + 0.1, 1, p[2] + 0.6];
  }
  const state = heroState(VossikHulmar, pose, {
    L: freeHand([p[0] + 0.52, 0.62, p[2] + 0.42]),
    R: freeHand([p[0] - 0.3, 0.62, p[2] + 0.46]),
  });
  return {
    ...brute(state, hulmarFace({ browInUp: 0.6, lidU: 0.9, lidL: 0.5, look: [0.5, 0] }, t)),
    toaster: { M: M4.chain(state.m.head, M4.translate(0.01, 0.118, -0.005), M4.rotZ(-0.12), M4.rotY(0.25)), soot: 0.8 },
  };
}
/** Nothing stops it: it comes down, hops, and asks the next question. */
export const tapeLands = 89.75;
function survivingTape(t: number): TapeState {
  const k = span(t, tapeLands - 0.75, tapeLands);
  // Without the test for `tapeLands` the sine would lift it during the fall as well. Each hop
  // takes π / 9, about 0.35 seconds, so two fit into the 0.7 seconds in which the fade reaches 0.
  const hop = t > tapeLands ? 0.25 * Math.abs(Math.sin((t - tapeLands) * 9)) * clamp(1 - (t - tapeLands) / 0.7) : 0;
  const M = M4.chain(
    place(seat[0] + 0.72, 0.1 + hop + 7 * (1 - k * k), seat[2] + 0.55, -0.3),
    M4.rotZ(0.2 + 6 * (1 - k)),
  );
  return { ...tapeAt(t, M), soot: 1 };
}
/** Thin smoke that goes on rising. */
const smoulders = (t: number, at: V, s: number) =>
  [0, 1, 2, 3].map((i) => {
    // The four puffs are a quarter of the way apart, and each goes round in 2.5 seconds. At `t` =
    // 1 they are at 0.4, 0.65, 0.9 and 0.15; the remainder sends a puff back to the bottom when
    // its way is done.
    const k = (0.4 * t + i / 4) % 1;
    const p = V3.add(at, [0.2 * s * Math.sin(3 * k + i), 2 * s * k, 0]);
    return { p, u: 0.35 + k, s: s * (0.4 + k), n: 2, tint: [0.4, 0.37, 0.35] };
  });
/**
 * `camera` is a function because the head's place is known only once `survivor` has solved the
 * pose. `more` is spread last, so a shot can add the customer or replace something set here.
 */
function crater(t: number, camera: (h: V) => Shot, more: Partial<Made> = {}): Made {
  const grennik = survivor(t);
  const head = headPos(grennik);
  const flicker = 1 + 0.06 * Math.sin(17 * t) + 0.05 * Math.sin(29 * t);
  return inCapture(camera(head), {
    look: { ...outside, tint: burnt, without: ['drum'] },
    // What still burns shows how he takes it, however black he is.
    env: {
      ...ENVS.pit,
      points: [{ pos: V3.add(head, [-0.75, 0.15, 1.1]), col: [1.7 * flicker, 1.15 * flicker, 0.7 * flicker], k: 0.7 }],
    },
    grennik,
    face: faceAt(t),
    soot: 0.55,
    gibs: gibRain(t),
    fires: ground(t),
    smokes: [
      ...smoulders(t, [0, 0.15, 0.3], 0.9),
      // His cap has not noticed yet that it is over.
      ...(t > lands ? smoulders(t, V3.add(headPos(grennik), [0, 0.16, -0.02]), 0.17) : []),
    ],
    tape: survivingTape(t),
    ...(t > toastFalls && { bread: toast(t, grennik) }),
    ...more,
  });
}
const quiet: ShotRow[] = [
  {
    from: 90.35,
    shot: 'lands',
    // The aim starts high and sinks to rest within 0.71 seconds, about when he lands. For 0.3
    // seconds after the landing the shake is 0.05 instead of 0.008. The debris is aged from
    // `lands`, not from the cut.
    make: ({ t, u }) =>
      crater(
        t,
        () =>
          cam(
            V3.add([0.9, 0.95, 5.9], shake(t, t > lands && t < lands + 0.3 ? 0.05 : 0.008, 15)),
            [0.05, 0.86 + 0.6 * clamp(1 - 1.4 * u), 0.9],
            38,
          ),
        {
          ...customer(t),
          debris:
            t > lands
              ? debrisBurst([seat[0], 0.1, seat[2]], t - lands, 40, 33, 0.4).map((piece) => ({
                  ...piece,
                  s: 0.45 * piece.s,
                }))
              : [],
        },
      ),
  },
  {
    from: 92.3,
    shot: 'toast',
    make: ({ t }) =>
      crater(t, (h) => cam(V3.add(h, [-0.3, 0.06, 1.65]), V3.add(h, [-0.1, -0.12, 0]), 38), t < 90 ? customer(t) : {}),
  },
  {
    from: 93.72,
    shot: 'mistake',
    make: ({ t, f }) =>
      crater(t, (h) => cam(V3.add(h, [0.1, -0.03, 1.16 - 0.1 * f]), V3.add(h, [0.05, -0.09, 0]), 36), { blur: 0.2 }),
  },
];

/**
 * The `from` values rise through the four lists in this order. Several shots count on the distance
 * to the next `from`, such as the 0.246 seconds of `runout`, so moving one row also changes the
 * shot before it.
 */
export const finale: readonly ShotRow[] = [...arrival, ...preparations, ...delivery, ...quiet];
