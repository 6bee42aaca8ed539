// What everybody else sees. Each moment stands where the sweet one stood.
import { ease, lerp } from '#kits/films/frame.ts';
import { hash } from '#kits/films/tracks.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { handBasis } from '../kit/body.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { VossikFarsel } from '../kit/heroes/farsel.ts';
import { VossikKorvash } from '../kit/heroes/korvash.ts';
import { VossikTinkrel } from '../kit/heroes/tinkrel.ts';
import { cam, headPos, heroState, seg, steps } from '../kit/stage.ts';
import type { Actor, ClassId, HeroFace, HeroState, Point, PoseRecord } from '../kit/types.ts';
import {
  chestHand,
  chestOf,
  gripOn,
  hipFlamer,
  holding,
  infernoPose,
  nozzleOf,
  otherFace,
  runPose,
  scream,
  standPose,
  torchelState,
  walkPose,
  withFlamer,
} from './acting.ts';
import { type FireOptions, fireAt, interiorFires, streamOf } from './effects.ts';
import { blowPose, CLOSE, closePose, GIFT_BACK, giftHands, LEAP, leapAt, RING, TOWN, townWalk } from './land.ts';
import { BACKLIT, BURNING, DOOR, DUSK, FIRE, INTERIOR, litBy, NOON } from './light.ts';
import { BARN } from './sets.ts';
import type { Person, TorchelShot, TorchelState } from './shot.ts';

const { PI } = Math;
const fires = (
  ...list: readonly (readonly [p: V, w: number, h: number, n: number, seed: number, options?: FireOptions])[]
) => list.map((each) => fireAt(...each));

// ── People ──

/** He walks away from a fire as others do from a bus. */
export function walkerAt(t: number): TorchelState {
  const z = lerp(2.4, -2.6, seg(t, 6.17, 11.18));
  const phase = (2.4 - z) / 1.3;
  const pose = walkPose({ at: [0.5, 0, z], yaw: PI + 0.04, phase, stride: 0.325, lean: 0.06 });
  const chest = chestOf(pose);
  const G = M4.chain(chest, M4.translate(-0.3, -0.2, 0.16), M4.rotY(0.1), M4.rotX(0.95));
  const L = chestHand(chest, [0.3, -0.2, 0.08 + 0.15 * Math.sin(2 * PI * phase)], [0.1, -1, 0.1], [-1, 0, 0]);
  return holding(pose, G, 'flamer', { L, eL: [0.7, -0.4, -0.3] });
}

export interface KorvashOptions {
  at?: Point;
  yaw?: number;
  sp?: Point;
  nk?: Point;
  hands?: Readonly<Record<'L' | 'R', Point>>;
}
/** Both hands before his chest, and something in them that is not there any more. */
export function korvashState({
  at = [0, 0, 0],
  yaw = 0,
  sp,
  nk,
  hands,
}: KorvashOptions): HeroState & { chest: ArrayLike<number> } {
  const base = standPose({ at, yaw, ...(sp && { sp }), ...(nk && { nk }) });
  const pose = { ...base, p: V3.add(base.p!, [0, 0.03, 0]), eL: [0.6, -0.6, 0.1], eR: [-0.6, -0.6, 0.1] };
  const { chest } = VossikKorvash.solve({ ...pose });
  const state = heroState(VossikKorvash, pose, {
    L: chestHand(chest, hands?.L ?? [0.06, 0.12, 0.38], [-0.6, 0.2, 0.6], [0, 1, 0.2], 'hold'),
    R: chestHand(chest, hands?.R ?? [-0.06, 0.1, 0.36], [0.6, 0.2, 0.6], [0, 1, 0.2], 'hold'),
  });
  return { ...state, chest };
}

const soot: Point = [0.32, 0.28, 0.26];
const fallen: readonly (readonly [cls: ClassId, x: number, z: number, yaw: number])[] = [
  ['hulmar', -1.6, 2, 0.4],
  ['zippet', 1.4, 3.2, -1.2],
  ['salvik', -2.4, 5.5, 2.2],
  ['tinkrel', 2.2, 6.5, 1],
  ['farsel', -0.9, 7.6, -0.6],
];
export const corpses = (): Actor[] =>
  fallen.map(([cls, x, z, yaw], at) => ({
    cls,
    team: 'tarq',
    pose: GlimmetPose[at % 2 ? 'supine' : 'prone'](cls, x, z, yaw),
    face: { mouth: 'open', eyes: 'half' },
    drawOpts: { tint: soot },
  }));

const terror: HeroFace = { browInUp: 0.9, browUp: 0.6, lidU: 0.95, lidL: 0.6, wide: 0.7, smile: 0 };
const blue = (cls: ClassId, pose: PoseRecord, face: HeroFace, tint?: Point): Person => ({
  cls,
  team: 'tarq',
  pose,
  face,
  ...(tint && { opts: { tint } }),
});
const running = (cls: ClassId, x: number, z: number, yaw: number, phase: number, o = {}) =>
  GlimmetPose.run(cls, x, z, yaw, phase, o);
const armsUp = { hL: [0.34, 0.52, 0.22], hR: [-0.32, 0.58, 0.18], eL: [0.9, 0, 0], eR: [-0.9, 0, 0] };

const real = (o: TorchelShot): TorchelShot => ({ kind: '3d', torchel: null, ...o });

// ── Walking ──

const behind = fires(
  [[-1.5, 0, 4.6], 3, 3.4, 12, 21, { smoke: true }],
  [[2.6, 0, 5.2], 3, 4.2, 14, 22, { smoke: true }],
  [[0.4, 0, 7], 4, 3, 10, 23],
);
const walking = (t: number, o: TorchelShot): TorchelShot => {
  const torchel = walkerAt(t);
  return real({
    set: 'inferno',
    env: litBy(FIRE, [[0.6, 1.4, 4], 5]),
    torchel,
    fires: behind,
    pilots: [{ p: nozzleOf(torchel).tip, s: 0.07 }],
    embers: [{ p: [0.4, 0, 2], w: 7, h: 3.5, d: 7, n: 36 }],
    ...o,
  });
};
/** Boots first. */
export const shotWalkLow = (t: number): TorchelShot =>
  walking(t, { camera: cam([0.05, 0.16, -0.85 - 0.3 * seg(t, 6.17, 7.9)], [0.5, 0.5, 1.8], 46), blurFar: 0.35 });
export function shotWalkSide(t: number): TorchelShot {
  const z = walkerAt(t).m.pts.pelvis[2];
  return walking(t, { camera: cam([-1.75, 0.95, z - 1.7], [0.45, 1.02, z - 0.1], 40), blurFar: 0.2 });
}
export const shotWalkFront = (t: number): TorchelShot =>
  walking(t, { camera: cam([0.2, 1.12, -4.1], [0.5, 1.15, 0], 38 - 4 * seg(t, 9.6, 11.18)), dark: seg(t, 11, 11.18) });

/** One never sees him take a step. */
const arrivals = steps(
  [
    [0, 34],
    [28.25, 17],
    [28.65, 7.6],
    [28.98, 2.3],
  ],
  0.001,
);
export function shotArrives(t: number): TorchelShot {
  const z = arrivals(t) as number;
  const pose = standPose({ at: [0.25, 0, z], yaw: PI, spread: 0.1, nk: [0, 0, z < 3 ? 0.3 : 0] });
  const torchel = withFlamer(pose, { pitch: 0.5 });
  return real({
    set: 'street',
    env: { ...DUSK, fogNear: 3, fogFar: 46 },
    camera: cam([0, 1.45, 0], [0.2, 1.35, 10], 38),
    torchel: { ...torchel, opts: { tint: [0.62, 0.56, 0.56], glow: 0.5 } },
    pilots: [{ p: nozzleOf(torchel).tip, s: 0.08 }],
    smoke: [{ p: [-3, 0, 12], n: 7, w: 8, d: 12, h: 3, s: 4, a: 0.25, tint: [0.5, 0.42, 0.4] }],
  });
}

// ── Hidden ──

export function shotSlinqueHide(t: number): TorchelShot {
  const out = 0.03 * Math.sin(2.1 * t);
  // Somebody agrees that he is not here.
  const pat = ease(seg(t, 36.95, 37.25));
  const isFelt = t > 37.25;
  const face = otherFace('slinque', t, {
    lidU: isFelt ? 1 : 0.85,
    browUp: isFelt ? 1 : 0.6,
    look: isFelt ? [-0.9, -0.35] : [0.35 + 0.5 * Math.sin(1.3 * t), 0],
  });
  return real({
    set: 'doorway',
    env: DOOR,
    camera: cam([0.05, 1.58, -0.2], [-0.22, 1.6, -1.25], 32),
    guests: [
      {
        kind: 'slinque',
        team: 'tarq',
        H: M4.chain(M4.translate(-0.25 + out, 1.62, -1.25), M4.rotY(0.35), M4.rotX(0.08)),
        bust: M4.chain(M4.translate(-0.26 + out, 1.48, -1.3), M4.rotY(0.4)),
        face,
        ...(pat > 0 && { glove: handBasis([-0.43, 1.26 + 0.25 * pat, -1.34], [0.2, -0.35, 1], [0, -1, -0.35]) }),
      },
    ],
    glows: [{ p: [0.6, 1.4, -1.35], s: 2.2, a: 0.5 + 0.08 * Math.sin(9 * t), tint: [1, 0.8, 0.5] }],
  });
}

// ── Fire ──

export function shotNozzle(t: number): TorchelShot {
  const torchel = infernoPose([0, 0, 3.4], PI / 2, 0.1, [-0.1, 0.3, 0]); // Between two rows of posts.
  const { tip } = nozzleOf(torchel);
  const g = seg(t, 43.71, 44.29);
  return real({
    set: 'inferno',
    env: litBy(FIRE, [tip, 1.2]),
    camera: cam(V3.add(tip, [-0.55, -0.12, 0.55]), V3.add(tip, [0.35, 0.05, 0]), 40),
    torchel,
    pilots: [{ p: tip, s: 0.09 }],
    streams: streamOf(torchel, 3.2, seg(t, 42.95, 43.4), 1.3),
    fires: fires([[4, 0, 6.4], 4, 3, 16, 31]),
    white: 0.75 * g,
    whiteCol: [1, 0.85, 0.55, 1],
  });
}
const wallOfFire = Array.from({ length: 9 }, (_, i) =>
  fireAt([-6 + 1.6 * i, 0, 8 + 1.5 * (i % 3)], 1.6, 3 + (i % 4), 22, 40 + i, {
    smoke: i % 3 === 0,
    s: 0.9 + 0.3 * (i % 3),
  }),
);
const fireWorld = {
  set: 'inferno',
  env: litBy(FIRE, [[0, 2, 6], 7]),
  fires: [...wallOfFire, fireAt([3, 2, 9], 4, 5, 18, 61)],
  embers: [{ p: [0, 0.5, 6], w: 14, h: 8, d: 14, n: 60 }],
  smoke: [{ p: [0, 6, 12], w: 14, d: 10, s: 6, n: 8, a: 0.5, tint: [0.34, 0.24, 0.22] }],
} satisfies TorchelShot;
export function shotInferno(t: number): TorchelShot {
  const u = t - 44.294;
  const torchel = infernoPose([-0.6, 0, 3], 0.35 + 0.1 * Math.sin(1.2 * u), 0.55, [-0.35, 0, 0], [0, 0.1, 0]);
  return real({
    ...fireWorld,
    camera: cam([0.2 - 0.04 * u, 0.8, 0.65], [-0.4, 2, 5], 50),
    torchel,
    streams: streamOf(torchel, 4.2, 1, 1.4),
  });
}
/** Arms wide before all that he has made. He would like to be told that it is pretty. */
export function shotInfernoFront(t: number): TorchelShot {
  const u = t - 47.6;
  const sway = 0.06 * Math.sin(2.6 * u);
  const pose = standPose({
    at: [0, 0, 3.4],
    yaw: PI + 0.15,
    spread: 0.12,
    sp: [-0.06, 0, sway],
    nk: [-0.1, 0, -2 * sway],
  });
  const chest = chestOf(pose);
  const L = chestHand(chest, [0.56, 0.34 + sway, 0.12], [1, 0.5, 0.3], [0, 0.2, 1], 'open');
  const G = M4.chain(chest, M4.translate(-0.46, 0.26 - sway, 0.16), M4.rotY(-0.7), M4.rotX(-0.9));
  return real({
    ...fireWorld,
    camera: cam([0.5 - 0.12 * u, 0.85, 0.55], [0, 1.35, 3.4], 46),
    torchel: holding(pose, G, 'flamer', { L, eL: [0.9, -0.4, 0], eR: [-0.9, -0.4, 0] }),
    env: litBy({ ...FIRE, ambTop: [0.44, 0.28, 0.24] }, [[-0.8, 1.6, 1.6], 2.6]),
  });
}
const maskWorld = (o: TorchelShot): TorchelShot =>
  real({ ...fireWorld, env: { ...FIRE, key: { dir: [0.42, -0.3, 0.86], col: [1.1, 0.6, 0.3] } }, ...o });
/** What he looks at begins to shine in his eyepieces. */
export function shotMaskGlow(t: number): TorchelShot {
  const k = ease(seg(t, 50.6, 52));
  const pose = standPose({ at: [0, 0, 3.4], yaw: PI - 0.12, nk: [-0.06, 0.05, 0.08 * Math.sin(1.8 * t)] });
  const torchel = torchelState(pose, {}, { opts: { glow: k } });
  const h = headPos(torchel);
  return maskWorld({
    torchel,
    camera: cam(V3.add(h, [0, 0.01, lerp(-0.62, -0.46, k)]), V3.add(h, [0, lerp(-0.02, 0.01, k), 0]), 36),
    glows: [-1, 1].map((s) => ({
      p: V3.add(h, [0.055 * s, 0.012, -0.13]),
      s: 0.1 + 0.26 * k,
      a: 0.75 * k,
      tint: [1, 0.86, 0.7],
    })),
    blurFar: 0.4,
  });
}
export function shotLensGlow(t: number): TorchelShot {
  const k = seg(t, 52, 53.26);
  const e = k * k;
  const w = 30 + 460 * e;
  const y = lerp(96, 270, e);
  const a = 0.35 + 0.65 * k;
  return {
    kind: 'card',
    sweeps: [
      { x: lerp(462, 236, e), y, w, h: w, a },
      { x: lerp(498, 724, e), y, w, h: w, a },
    ],
  };
}

// ── The same places ──

/** Arms wide: he wanted to look larger. */
export function shotRealPath(t: number): TorchelShot {
  const u = t - 65.064;
  const z = lerp(3, 0.9, seg(u, 0, 1.45));
  const pose = running('hulmar', 0.5, z, PI, 1.5 * u, {
    hL: [0.72, 0.4, 0.12],
    hR: [-0.72, 0.42, 0.12],
    eL: [0.9, -0.4, 0],
    eR: [-0.9, -0.4, 0],
  });
  return real({
    set: 'field',
    env: DUSK,
    camera: cam([0.4, 1.2, -1.2], [1, 1.9, 8], 44),
    people: [blue('hulmar', pose, { browDown: 1, jaw: scream(t, 0.6), wide: 0.8, sneer: 0.5, lidU: 0.7 })],
    smoke: [{ p: [4, 0.4, 14], n: 6, w: 3, h: 6, s: 3, a: 0.4, tint: [0.4, 0.34, 0.32] }],
    fires: fires([[4, 0, 14], 1.4, 1.6, 8, 71]),
  });
}
/** Where nobody has heard of him yet: the door had just been mended. */
export function shotNextMap(t: number): TorchelShot {
  const u = t - 70.95;
  const fall = seg(u, 0.2, 0.62);
  const crash = u - 0.62;
  const kick = 0.16 * Math.sin(21 * t) * clamp(1.4 - crash);
  const landed: V = [-0.9, 0.44, 5.6];
  const at: V = crash < 0 ? V3.lerp([-4.5, 8.4, 11], landed, fall) : landed;
  const up = crash < 0 ? [0.5, -0.8, -0.4] : [0.14, -1, 0.1];
  const brute = GlimmetPose.airborne('hulmar', at, up, [0.2, 0.1, -1], {
    fL: [0.2, -0.8 + kick, 0.1 + kick],
    fR: [-0.22, -0.76 - kick, -0.12 - kick],
  });
  const tumble = ease(seg(u, 0.74, 1.08)) ** 2;
  const foot = M4.translate(BARN.x, 0, BARN.z - 1.62);
  const isHeard = crash > 0.06;
  const G = M4.chain(
    M4.translate(BARN.x - 0.98, 1.2, BARN.z - 1.86),
    M4.rotZ(-0.5 + (isHeard ? 0 : 0.2 * Math.sin(16 * t))),
  );
  const stand = GlimmetPose.stand('tinkrel', BARN.x - 1.35, BARN.z - 2.2, isHeard ? 2.9 : 0.8, {
    nk: isHeard ? [0, 0.5, 0] : [0.05, 0, 0],
  });
  const mechanic = heroState(VossikTinkrel, stand, { R: gripOn(G, 'lolli', 'R')! });
  return real({
    set: 'desert',
    env: NOON,
    camera: cam([0.5, 0.85, 0.4], [0.7, 1.35, 8], 46),
    people: [
      blue('hulmar', brute, { ...terror, jaw: scream(t, 0.7) }),
      {
        cls: 'tinkrel',
        pose: mechanic.pose,
        hands: mechanic.hands!,
        face: isHeard ? { browUp: 1, lidU: 0.95, jaw: 0.3 } : { lidU: 0.5, smile: 0.3 },
        wrench: M4.mul(G, M4.translate(0, -0.1, 0)),
      },
    ],
    props: [{ kind: 'barnDoor', M: M4.mul(foot, M4.rotX(-(PI / 2 - 0.03) * tumble)) }],
    smoke:
      crash > 0
        ? [
            {
              p: [landed[0], 0.1, landed[2]],
              n: 7,
              w: 1.6,
              h: 1.4 * crash + 0.3,
              s: 0.5 + 1.4 * crash,
              a: 0.6 * clamp(1.5 - crash),
              drift: 0,
              tint: [1, 0.84, 0.62],
            },
          ]
        : [],
  });
}
/** He has landed where the leap ended, and goes on. */
export function shotRealLeap(t: number): TorchelShot {
  const u = t - 75.742;
  const start = leapAt(1);
  const way = seg(u, 0, 1.1);
  const blow = ease(seg(u, 0.72, 0.98));
  const at: V = [start[0] - 1.7 * way, 0, start[2] + 3.5 * way];
  const pose = runPose({ at, yaw: -0.45, phase: 1.9 * u, sp: [lerp(-0.1, 0.45, blow), 0, 0] });
  const swing = M4.chain(
    M4.translate(-0.02, lerp(0.52, 0.12, blow), lerp(0.2, 0.4, blow)),
    M4.rotX(lerp(-0.9, 1.2, blow)),
  );
  const gone = u - 0.98;
  const scared =
    gone < 0
      ? running('hulmar', -9.8 - 0.5 * u, 24.7 + 0.9 * u, -0.45, 1.8 * t, armsUp)
      : GlimmetPose.airborne(
          'hulmar',
          [-10.3 - 1.5 * gone, 1.3 + 5 * gone, 25.6 + 9 * gone],
          [0.3, 1 - 3 * gone, 0.9],
          [-0.4, 0.5, 0.8],
          armsUp,
        );
  const near = ease(seg(u, 0.02, 0.6));
  return real({
    set: 'field',
    env: DUSK,
    camera: cam(V3.lerp(LEAP.eye, [-4.9, 1.55, 21], near), V3.lerp(LEAP.at, [-9.2, 1.35, 24], near), LEAP.fov),
    torchel: holding(pose, M4.mul(chestOf(pose), swing), 'axe'),
    people: [blue('hulmar', scared, { ...terror, jaw: scream(t, 0.6) })],
    smoke: [{ p: [-14, 0, 32], n: 6, w: 4, h: 6, s: 3, a: 0.4, tint: [0.42, 0.36, 0.34] }],
    white: 0.85 * seg(u, 0.92, 0.98) * (1 - seg(u, 0.98, 1.14)),
    whiteCol: [1, 0.9, 0.7, 1],
  });
}
/** "Have a taste." */
export function shotRealClose(t: number): TorchelShot {
  const u = t - 83.6;
  const pose = closePose();
  const chest = chestOf(pose);
  const G = M4.chain(chest, M4.translate(-0.33, 0.36, 0.22), M4.rotY(-1.05), M4.rotX(-0.08));
  const torchel = holding(pose, G, 'flare');
  const head = GlimmetPose.stand('zippet', 0.42, 0.34, PI + 0.55, {
    nk: [-0.1, 0.2, 0.1 * Math.sin(30 * u)],
    ...armsUp,
    dy: -0.02,
  });
  return real({
    set: 'field',
    env: litBy(DUSK, [[0, 1.4, 0], 1]),
    camera: cam(CLOSE.eye, CLOSE.at, CLOSE.fov),
    torchel,
    people: [blue('zippet', head, { ...terror, jaw: scream(t, 0.3) })],
    flashes: u > 1.12 ? [{ p: M4.point(G, [0, 0.05, 0.3]), s: 0.7 }] : [],
    white: 0.9 * seg(u, 1.15, 1.31),
    whiteCol: [1, 0.72, 0.5, 1],
  });
}
/** So that is where the colour came from. */
export function shotRealTumble(t: number): TorchelShot {
  const k = seg(t, 84.917, 88.004);
  const P: V = [lerp(-1.2, 1.4, k), 0, 2];
  const spin = 8 * k;
  const pose = running('zippet', P[0], P[2], PI + spin, 2.6 * t, armsUp);
  return real({
    set: 'field',
    env: litBy(DUSK, [[P[0], 1.1, 1.7], 1.6]),
    camera: cam([P[0] - 0.2, 1.4, -0.4], [P[0], 1.15, 2], 46),
    people: [blue('zippet', pose, { ...terror, jaw: scream(t, 0.7) }, [0.75, 0.6, 0.56])],
    fires: fires([[P[0], 0.75, 2.12], 0.5, 1.1, 12, 73], [[P[0], 1.6, 2.1], 0.24, 0.5, 6, 74]),
    smoke: [{ p: [P[0], 1.6, 2.2], n: 6, w: 0.5, h: 2, s: 0.9, a: 0.5, tint: [0.3, 0.28, 0.28], drift: -0.6 }],
  });
}
/** He only wanted to warm his hands. */
export function shotRealGift(t: number): TorchelShot {
  const u = t - 92.1;
  const x = 0.95 + 2.2 * seg(u, 0.2, 1.4);
  const pose = running('salvik', x, 1.6 + 1.4 * u, 0.9, 2.1 * t, armsUp);
  return real({
    set: 'field',
    env: litBy(DUSK, [[0, 1.2, 0], 2]),
    camera: cam(GIFT_BACK.eye, GIFT_BACK.at, GIFT_BACK.fov),
    torchel: giftHands(),
    props: [{ kind: 'gift', M: M4.scale(0.95, 1.36, 0.95), tint: [0.24, 0.2, 0.18] }],
    people: [blue('salvik', pose, { ...terror, jaw: scream(t, 0.5) }, [0.7, 0.62, 0.6])],
    fires: fires([[0, 0.5, 0.1], 0.9, 1.25, 16, 81, { smoke: true }], [[x, 0.9, 1.7 + 1.4 * u], 0.4, 0.8, 7, 82]),
  });
}
export function shotRealShed(t: number): TorchelShot {
  const gr = seg(t, 93.6, 94.2);
  const pose = standPose({ at: [-1.3, 0, 2.2], yaw: PI - 0.95, sp: [0.15, 0.1, 0], nk: [-0.1, 0, 0] });
  const state = withFlamer(pose, { pitch: 0.05 });
  const tint = [0.3, 0.25, 0.23] as const;
  return real({
    set: 'shed',
    env: litBy(BACKLIT, [[0.3, 1.2, 1.5], 2 + gr]),
    camera: cam([-1.75, 1.5, 3.4], [0.35, 1.2, 0.9], 44),
    torchel: { ...state, opts: { tint }, weapon: { ...state.weapon!, tint } },
    streams: streamOf(state, 1.7, gr, 1.2),
    fires: fires([[0.3, 0.2, 1.1], 1 + gr, 1.2 + 1.5 * gr, 18, 101, { smoke: true }]),
  });
}
/** The town that received him. */
export function shotRealTown(t: number): TorchelShot {
  const pose = townWalk(t, seg(t, 98.2, 100.1));
  const G = hipFlamer(pose, { pitch: 0.1, yaw: 0.35, y: -0.04 });
  const torchel = holding(pose, G, 'flamer');
  const flee = running('korvash', 1.4 + 0.4 * (t - 98.2), 6 - (t - 98.2), PI - 0.3, 1.9 * t, armsUp);
  return real({
    set: 'streetBurnt',
    env: litBy(BURNING, [[0, 2, 7], 5]),
    camera: cam(TOWN.eye, TOWN.at, TOWN.fov),
    torchel,
    streams: streamOf(torchel, 1.5, 1, 0.9),
    props: [{ kind: 'debris', M: M4.translate(-1.6, 0, 3.6) }],
    people: [blue('korvash', flee, { ...terror, jaw: scream(t, 0.6) }, [0.8, 0.7, 0.66])],
    fires: townFires,
    embers: [{ p: [0, 0, 6], w: 9, h: 5, n: 36 }],
  });
}
const townFires = fires(
  [[-5.4, 0, 8], 2.2, 4, 12, 141, { smoke: true }],
  [[5.4, 0, 9.5], 2.2, 4.4, 12, 142, { smoke: true }],
  [[-5, 0, 16], 2.4, 5, 10, 143],
  [[4.8, 0, 18], 2.6, 5, 10, 144],
);
const seven = ['hulmar', 'zippet', 'salvik', 'korvash', 'tinkrel', 'slinque', 'grennik'] as const;
/** They did hop. */
export function shotRealRing(t: number): TorchelShot {
  const pose = standPose({ ...blowPose(t), spread: 0.12, sp: [0.08, 0.1, 0] });
  const torchel = withFlamer(pose, { pitch: -0.3, yaw: 0.2 });
  const actors = seven.map((cls, at): Actor => {
    const a = 0.55 * t + (at / 7) * 2 * PI;
    const [x, z] = [2.15 * Math.sin(a), 5.4 + 1.33 * Math.cos(a)];
    return {
      cls,
      team: 'tarq',
      pose: running(cls, x, z, a + PI / 2, 1.7 * t + hash(at, 3), armsUp),
      face: { mouth: 'scream', eyes: 'wide', brows: 'sad' },
      drawOpts: { tint: [0.86, 0.76, 0.72] },
    };
  });
  return real({
    set: 'streetBurnt',
    env: litBy(BURNING, [[0, 1.6, 3.4], 4]),
    camera: cam(RING.eye, [0, 1.35, 6], RING.fov),
    torchel,
    actors,
    streams: streamOf(torchel, 1.9, 1, 1.1),
    fires: [
      ...townFires,
      ...actors.map(({ pose }, at) => fireAt([pose!.p![0]!, 0.95, pose!.p![2]! + 0.1], 0.34, 0.85, 5, 150 + at)),
    ],
    embers: [{ p: [0, 0, 5], w: 7, h: 4, n: 30 }],
  });
}

// ── In the barn ──

const inside = (t: number, seed: number, own: TorchelShot['fires'], o: TorchelShot): TorchelShot =>
  real({
    set: 'interior',
    env: litBy(INTERIOR, [[-2, 1.4, -2.6], 3]),
    fires: [...interiorFires(seed), ...(own ?? [])],
    blur: t < 0 ? 1 : 0,
    ...o,
  });

export function shotRealGrennik(t: number): TorchelShot {
  const reach = 0.15 * seg(t, 108.3, 108.9);
  const pose = GlimmetPose.prone('grennik', -0.5, -0.75, 0.85, {
    hL: [0.2, 0.62 + reach, 0.12],
    hR: [-0.3, 0.35, 0.16],
    eL: [0.7, 0.2, -0.5],
    nk: [-1.15, 0, 0],
    tilt: 0.36,
  });
  const trooper = korvashState({ at: [0.9, 0, -1.9], yaw: 0.1, hands: { L: [0.25, 0.4, 0.3], R: [-0.25, 0.45, 0.3] } });
  const face = {
    smileL: 0,
    smileR: 0,
    wide: 0.9,
    round: 0.2,
    frown: 0.5,
    browUp: 0.9,
    lidU: 0.9,
    jaw: scream(t, 0.55),
  };
  return inside(t, 111, fires([[0.9, 0.5, -1.9], 0.6, 1.4, 12, 119]), {
    camera: cam([-1.25, 0.48, 0.95], [0.5, 0.85, -0.9], 46),
    people: [
      blue('grennik', pose, face, [0.86, 0.74, 0.7]),
      {
        ...blue('korvash', trooper.pose, { ...terror, jaw: scream(t + 2, 0.5) }, [0.8, 0.66, 0.6]),
        hands: trooper.hands,
      },
    ],
    embers: [{ p: [0, 0.5, -1], w: 6, h: 3, n: 40 }],
    blurFar: t < 108.15 ? 0.8 : 0.1,
  });
}
export function shotRealFarsel(t: number): TorchelShot {
  const k = seg(t, 109.44, 110.07);
  const [x, z] = [lerp(-0.4, 0.4, k), lerp(-0.2, 0.9, k)];
  const pose = running('farsel', x, z, 0.7, 2.2 * t, {
    hL: [0.3, 0.45, 0.2],
    hR: [-0.25, 0.55, 0.15],
    eL: [0.9, 0, 0],
    eR: [-0.9, 0, 0],
  });
  return inside(t, 121, fires([[x, 1.1, z - 0.2], 0.5, 0.9, 12, 129]), {
    camera: cam([1.1, 1.2, 2.9], [0.1, 1.3, 0.2], 40),
    people: [blue('farsel', pose, { ...terror, browUp: 0.9, wide: 0.8, jaw: scream(t, 0.6) }, [0.72, 0.85, 1.15])],
    blurFar: t < 109.77 ? 0.12 : 0.7,
  });
}
export function shotRealCrawl(t: number): TorchelShot {
  const x = lerp(0.2, -0.2, seg(t, 110.94, 112.32));
  const step = 0.16 * Math.sin(5 * (t - 110.943));
  const pose = GlimmetPose.prone('farsel', x + 0.35, 0, -PI / 2 + 0.35, {
    hL: [0.26, 0.5 + step, 0.27 + 0.28 * step],
    hR: [-0.26, 0.5 - step, 0.27 - 0.28 * step],
    nk: [-1.1, 0.25, 0],
    tilt: 0.3,
    y: -0.035,
  });
  return inside(t, 151, [], {
    camera: cam([0.2, 0.55, 1.6], [0, 0.3, 0], 46),
    people: [blue('farsel', pose, { browInUp: 0.9, lidU: 0.6, wide: 0.4, jaw: scream(t, 0.4) }, [0.66, 0.6, 0.6])],
    embers: [{ p: [0, 0.3, 0], w: 4, h: 2, n: 30 }],
  });
}
/** Flat on his belly, with his head before our feet. */
const lying = (t: number): PoseRecord => {
  const pose = GlimmetPose.prone('farsel', 0, 0, -0.42, {
    hL: [0.3, 0.28, 0.21],
    hR: [-0.34, 0.5, 0.28],
    nk: [-1.02, 0.12, -0.2 + 0.04 * Math.sin(1.3 * t)],
    tilt: 0.3,
  });
  const [x, , z] = VossikFarsel.solve({ ...pose }).pts.head;
  const away: V = [0.04 - x, 0, -z];
  return { ...pose, p: V3.add(pose.p!, away), fLw: V3.add(pose.fLw!, away), fRw: V3.add(pose.fRw!, away) };
};
export function shotRealJar(t: number): TorchelShot {
  const u = t - 112.32;
  const pose = lying(t);
  const H = VossikFarsel.solve({ ...pose }).head;
  const isDone = u > 3.4;
  const face = otherFace('farsel', t, {
    jaw: 0.06,
    browInUp: 1,
    browUp: 0.4,
    lidU: isDone ? 0.4 : 0.75,
    look: isDone ? [0.1, -0.7] : [-0.2, 0.25],
  });
  const cigarette = M4.chain(H, M4.translate(0.024, -0.064, 0.1), M4.rotY(0.35), M4.rotX(0.15));
  const end = M4.point(cigarette, [0, 0, 0.058]);
  return real({
    set: 'interior',
    env: litBy(INTERIOR, [[-0.5, 0.7, 0.7], 1.2]),
    camera: cam([-0.42, 0.46, 0.78], [0.06, 0.33, 0], 40),
    people: [blue('farsel', pose, face, [0.8, 0.7, 0.66])],
    props: [{ kind: 'cigarette', M: cigarette }],
    fires: fires([[-1.6, 0, -1.4], 1.2, 1.6, 14, 161], [[1, 0, -1.8], 1.4, 1.8, 14, 162]),
    // It burns by now.
    glows: [{ p: end, s: 0.05, a: 0.9, tint: [1, 0.4, 0.1] }],
    smoke: [
      { p: end, n: 7, w: 0.01, d: 0.01, h: 0.42, s: 0.06, a: 0.5, rate: 0.2, drift: 0.05, tint: [0.8, 0.78, 0.8] },
    ],
  });
}
const tilts = steps(
  [
    [0, 0],
    [116.7, 0.25, 0.5],
    [117.2, 0.42, 0.6],
    [117.8, 0.5, 0.9],
  ],
  0.5,
);
export function shotRealMask(t: number): TorchelShot {
  const u = t - 116.699;
  const pose = standPose({ yaw: PI - 0.15, sp: [0.05, 0, 0], nk: [-0.05, 0.1, tilts(t) as number] });
  const torchel = withFlamer(pose);
  const h = headPos(torchel);
  return real({
    set: 'interior',
    env: litBy({ ...INTERIOR, key: { dir: [0.4, -0.2, 0.9], col: [1.8, 1, 0.45] } }),
    camera: cam(V3.add(h, [-0.18, -0.02, -0.5]), V3.add(h, [0, -0.04, 0]), 40),
    torchel,
    fires: fires([[1.2, 0.5, 1.5], 2.5, 2.5, 16, 181], [[-1.5, 0.5, 2.2], 2.5, 2.5, 16, 182]),
    blurMid: 0,
    blurFar: 0.06,
    white: 0.6 * clamp(1 - u / 0.1),
    whiteCol: [1, 0.8, 0.4, 1],
    lensTint: [1.6, 1, 0.6],
  });
}

// ── Afterwards ──

/** Somebody has a complaint, and changes his mind. */
export function shotComplaints(t: number): TorchelShot {
  const up = ease(seg(t, 120.1, 120.5)) * (1 - ease(seg(t, 121.15, 121.4)));
  const z = 3.9 + 1.15 * (t - 118.7);
  const pose = walkPose({ at: [0.4, 0, z], yaw: 0.05, phase: (z - 3.9) / 1.3, stride: 0.325 });
  const actors = corpses().map((actor, at): Actor => {
    if (at !== 1) return actor;
    return {
      ...actor,
      pose: { ...actor.pose!, hL: V3.lerp(actor.pose!.hL!, [0.2, 0.42, 0.5], up), eL: [0.8, 0, -0.4] },
      grips: { L: 'point' },
    };
  });
  return real({
    set: 'streetBurnt',
    env: { ...DUSK, ambTop: [0.56, 0.46, 0.5], fogFar: 90 },
    camera: cam([0.5, 1.15, -1.3 + 0.1 * (t - 118.7)], [0.15, 0.75, 6], 48),
    torchel: withFlamer(pose, { pitch: 0.5 }),
    props: [
      { kind: 'debris', M: M4.translate(-2.6, 0, 3.4) },
      { kind: 'debris', M: M4.mul(M4.translate(2.9, 0, 5), M4.rotY(1.2)) },
      { kind: 'glasses', M: M4.chain(M4.translate(0.1, 0.06, 0.25), M4.rotY(2.8), M4.rotX(-0.6), M4.scale(1.5)) },
    ],
    actors,
    smoke: fallen.map(([, x, at]) => ({
      p: [x, 0.3, at],
      n: 5,
      w: 0.4,
      d: 0.4,
      h: 1.9,
      s: 0.6,
      a: 0.42,
      rate: 0.16,
      drift: 0.3,
      tint: [0.5, 0.46, 0.46],
    })),
    fires: fires([[-5.4, 0, 10], 1.4, 1.4, 8, 191], [[5.4, 0, 16], 1.6, 1.8, 8, 192]),
  });
}

/** What the tool leaves at the end. */
export function shotDralk(t: number): TorchelShot {
  const out = 1 - seg(t, 147.1, 147.72);
  const k = seg(t, 141, 143.6);
  const size = lerp(300, 520, Math.sin(PI * k));
  return {
    kind: 'card',
    cards: [{ tex: 'dralk', alpha: seg(t, 140.98, 141.3) * out }],
    sweeps:
      k < 1 && out > 0 ? [{ x: lerp(300, 760, k), y: 300, w: size, h: size, a: 0.9 * Math.sin(PI * k) * out }] : [],
  };
}
