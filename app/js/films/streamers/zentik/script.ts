// Thirteen pictures that somebody talks over.
import { ease, lerp, rise } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import type { Pose } from '#kits/films/rig.ts';
import { byField, lin, ring, span } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { DromikCast, type Worn } from '../kit/blogger/dromik.ts';
import { type Body, type BodyKeys, body } from '../kit/blogger/pose.ts';
import { TOP } from '../kit/blogger/room.ts';
import { type Who, ZentikCast } from '../kit/blogger/zentik.ts';
import type { PlateName } from './art.ts';
import { DURATION, voiceOf } from './lines.ts';
import { fitArms, trackDepth, trackOnPlane, trackRoll } from './track.ts';

export { body, DURATION };

// ── Light ──

const lamp = (sunDir: V, sunColor: V, ambTop: V, ambBottom: V, clear: V, more: Partial<Lighting> = {}): Lighting => ({
  sunDir,
  sunColor,
  ambTop,
  ambBottom,
  clear,
  fogColor: clear,
  fogNear: 30,
  fogFar: 220,
  ...more,
});
/**
 * Fog takes the clear colour unless a lamp overrides it, so distance fades into the background.
 * `satisfies` checks each entry as Lighting yet keeps the literal keys, from which `EnvName` is
 * derived.
 */
export const ENVS = {
  stream: lamp([0.5, -0.5, -0.7], [0.7, 0.66, 0.52], [0.52, 0.52, 0.46], [0.34, 0.32, 0.3], [0.3, 0.3, 0.2]),
  street: lamp([-0.4, -0.8, -0.45], [0.72, 0.7, 0.66], [0.56, 0.6, 0.68], [0.38, 0.37, 0.36], [0.72, 0.78, 0.84]),
  clips: lamp([0.2, -0.6, -0.8], [0.5, 0.46, 0.52], [0.46, 0.4, 0.58], [0.3, 0.24, 0.36], [0.1, 0.06, 0.16], {
    points: [{ pos: [-0.5, 1.7, 0.3], color: [0.7, 0.3, 0.8], fall: 1.2 }],
  }),
  pc: lamp([0.3, -0.6, -0.7], [0.44, 0.46, 0.56], [0.5, 0.52, 0.6], [0.32, 0.32, 0.38], [0.08, 0.08, 0.12], {
    points: [{ pos: [-0.2, 1.2, 0.9], color: [0.5, 0.7, 1], fall: 1.1 }],
  }),
  santa: lamp([-0.25, -0.75, -0.6], [0.5, 0.46, 0.4], [0.48, 0.48, 0.54], [0.3, 0.29, 0.33], [0.05, 0.06, 0.09], {
    points: [{ pos: [0.5, 2.2, 2.2], color: [0.7, 0.56, 0.38], fall: 0.5 }],
  }),
  airport: lamp([0.2, -0.8, -0.55], [0.5, 0.53, 0.6], [0.62, 0.66, 0.74], [0.44, 0.46, 0.5], [0.78, 0.82, 0.87], {
    fogNear: 14,
    fogFar: 90,
  }),
  greece: lamp([-0.45, -0.75, -0.5], [0.95, 0.86, 0.68], [0.5, 0.58, 0.72], [0.42, 0.38, 0.32], [0.56, 0.76, 0.94]),
  under: lamp([0.1, -0.8, -0.5], [0.86, 0.82, 0.7], [0.56, 0.7, 0.72], [0.34, 0.46, 0.48], [0.12, 0.5, 0.6], {
    fogNear: 1.4,
    fogFar: 13,
  }),
  surface: lamp([-0.42, -0.78, -0.47], [0.95, 0.88, 0.74], [0.56, 0.66, 0.8], [0.36, 0.44, 0.5], [0.6, 0.8, 0.95]),
  towel: lamp([0.2, -0.7, -0.7], [0.6, 0.54, 0.42], [0.52, 0.48, 0.42], [0.36, 0.32, 0.28], [0.2, 0.17, 0.13]),
  studio: lamp([0.3, -0.6, -0.75], [0.64, 0.62, 0.6], [0.6, 0.6, 0.63], [0.42, 0.4, 0.4], [0.8, 0.8, 0.8]),
  bra: lamp([-0.4, -0.55, -0.75], [0.7, 0.6, 0.46], [0.46, 0.42, 0.42], [0.3, 0.26, 0.26], [0.14, 0.1, 0.1]),
} satisfies Record<string, Lighting>;
export type EnvName = keyof typeof ENVS;

// ── What a picture is ──

export interface ViewOf {
  eye: V;
  at: V;
  up: V;
  fov: number;
}
/**
 * `sea` stands for two places, told apart by `under` in the picture. `dromik` and `dromikroom`
 * have no place of their own in sets.ts.
 */
export type SetName =
  | 'stream'
  | 'street'
  | 'clips'
  | 'pc'
  | 'dromik'
  | 'airport'
  | 'greece'
  | 'sea'
  | 'towel'
  | 'dromikroom'
  | 'studio'
  | 'bra';
export interface Thing {
  mesh: 'heap' | 'clog' | 'bun' | 'pigeon' | 'juice' | 'pie' | 'shirt' | 'carton' | 'bag' | 'phone' | 'ring';
  m: Matrix;
}
/**
 * What a shot hands back for one moment. Set, env and camera are required; `stage` fills in empty
 * cast and props, no letterbox and no grade, while the other fields stay undefined when a shot
 * leaves them out.
 */
interface Picture {
  set: SetName;
  env: EnvName;
  camera: ViewOf;
  cast?: readonly { who: Who; pose: Body }[];
  /**
   * Carries the solved matrices along with the pose, because the bed shot has already needed them
   * to hang the shirt on his hand. Pose and `m` must come from the same solve.
   */
  dromik?: { pose: Body & Worn; m: ReturnType<typeof DromikCast.solve> };
  overlay?: PlateName;
  props?: readonly Thing[];
  letterbox?: number;
  grade?: readonly number[] | null;
  /**
   * Read only with the set `sea`: true picks the place below the water, false or missing the one
   * above it.
   */
  under?: boolean;
  sun?: { dir: V };
  wipe?: number;
  /** The cloth with Greece on it comes down. */
  grecii?: boolean;
  /** Only one thing keeps its colour. */
  selective?: boolean;
  /**
   * A separate amount of clutter for his room, 2 in the bed shot and 4 in the santa shot. It is
   * not the prop mesh of the same name.
   */
  heap?: number;
}

/**
 * Turns an eye and a target into a view with hand shake and roll. The target takes the whole
 * wobble and the eye 0.3 of it, so the picture swings more than it drifts. Looking straight up or
 * down would break it: the cross product with the vertical then has no length and there is no
 * right side to roll towards.
 */
export function cam(eye: V, at: V, fov: number, roll = 0, shake = 0, t = 0, seed = 1): ViewOf {
  // Without shake the wobble is left out altogether, so such a camera stands still whatever `t`
  // and `seed` are.
  const w: V = shake === 0 ? [0, 0, 0] : K.wobble(t, shake, seed);
  const forward = V3.norm(V3.sub(at, eye));
  const right = V3.norm(V3.cross(forward, [0, 1, 0]));
  // Worked out from the unshaken eye and target, so the shake reaches the up vector through `r`
  // alone.
  const upright = V3.cross(right, forward);
  const r = roll + 0.4 * w[2];
  return {
    eye: V3.add(eye, [0.3 * w[0], 0.3 * w[1], 0]),
    at: V3.add(at, [w[0], w[1], 0]),
    up: V3.add(V3.mul(upright, Math.cos(r)), V3.mul(right, Math.sin(r))),
    fov,
  };
}
/**
 * A target one metre from the eye. Yaw 0 looks along -z and positive yaw turns towards -x: a
 * quarter turn at pitch 0 gives the eye plus [-1, 0, 0]. Positive pitch looks up.
 */
const looking = (eye: V, yaw: number, pitch: number): V =>
  V3.add(eye, [-Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), -Math.cos(yaw) * Math.cos(pitch)]);

/** Steps on the ground below a pelvis; the way comes from elsewhere. */
export function walkLegs(p: readonly number[], yaw: number, phase: number, stride: number, lift: number): Pose {
  // The right foot runs half a cycle behind the left. Sine moves a foot along the walking
  // direction and cosine, its rate of change, lifts it, so a foot is in the air just while it
  // swings forward and slides back at ground height.
  const foot = (side: 1 | -1): V => {
    const a = phase + (side < 0 ? Math.PI : 0);
    const [x, z] = [side * 0.14, 0.02 + stride * Math.sin(a)];
    const [s, c] = [Math.sin(yaw), Math.cos(yaw)];
    // Turns the step by the yaw and adds the pelvis in x and z, but takes height from the ground.
    // With yaw 0, phase 0 and lift 0.1 the left foot is at 0.188 and the right one at 0.088.
    return [p[0]! + x * c + z * s, 0.088 + lift * Math.max(0, Math.cos(a)), p[2]! - x * s + z * c];
  };
  return { fLw: foot(1), fRw: foot(-1) };
}
/** Places somebody so that his head is where it is wanted. */
function headAt(who: Who, keys: BodyKeys, head: V): Body {
  // Solves the body once with the pelvis at the origin, sees where the head ends up and shifts the
  // pelvis by the difference. If the head came out at [0, 0.6, 0] and is wanted at [0.1, 0.2,
  // -0.8], the pelvis goes to [0.1, -0.4, -0.8]. Any `p` in the keys is overwritten. Callers give
  // hands and feet relative to the body, since fixed world points would not move along.
  const first = body({ ...keys, p: [0, 0, 0] });
  return { ...first, p: V3.sub(head, ZentikCast.solve(who, first).pts.head) };
}
/** Dromik has grown in width and height since these chairs were measured. */
const sunk = 0.09;
/**
 * True for the first `share` of each cycle, with `rate` cycles a second. At rate 7 and share 0.55,
 * t = 10.3 gives 72.1, so a phase of 0.1 and an open mouth.
 */
const flaps = (t: number, rate: number, share: number) => (t * rate) % 1 < share;
/** What he is heard to say decides; else his mouth moves like somebody's whose sound was taken away. */
const says = (t: number, isTalking: boolean, rate: number, share: number): Body['mouth'] =>
  voiceOf('dromik', t) > 0.04
    ? 0.15 + 0.75 * voiceOf('dromik', t)
    : isTalking && flaps(t, rate, share)
      ? 'talk'
      : 'shut';

/**
 * `t` is the time of the whole film and `since` the seconds from the cut. Key times inside the
 * shots are film time, so moving a cut means moving them as well.
 */
type Shot = (t: number, since: number) => Picture;

// ── The city ──

const streamKeys = byField<{ nk: number[]; mouth: number; lids: number }>([
  [0, { nk: [0.05, 0.1, 0], mouth: 0.1 }],
  [0.3, { nk: [-0.12, -0.05, 0.12], mouth: 0.9 }],
  [0.7, { nk: [-0.05, 0.1, -0.12], mouth: 0.8 }],
  [1, { nk: [-0.12, 0, 0.1], mouth: 0.95 }],
]);
/**
 * The camera comes first because the track is laid through it onto the plane z = 0. The pelvis
 * then hangs 0.36 below the tracked point, and `fitArms` bends the finished pose through that same
 * camera.
 */
const stream: Shot = (t) => {
  const camera = cam([0.24, 1.2, 1.55], [0.3, 1.04, 0], 48);
  // The clamp keeps a jump in the track from throwing him over: at the limit the body leans by 0.3
  // and the spine bends back by 0.2.
  const roll = clamp(trackRoll('stream', t), -0.5, 0.5);
  const { nk, mouth } = streamKeys(t);
  const pose = body({
    p: V3.sub(trackOnPlane(camera, 'stream', t, 0), [0, 0.36, 0]),
    roll: -0.6 * roll,
    sp: [0.1, 0.25 * Math.sin(5.2 * t), 0.4 * roll],
    nk,
    mouth,
    brows: 'up',
    fL: [0.16, -0.86, 0.05],
    fR: [-0.16, -0.86, 0.05],
    gL: 'spread',
    gR: 'spread',
    outfit: 'top',
  });
  return {
    set: 'stream',
    env: 'stream',
    camera,
    cast: [{ who: 'yellow', pose: fitArms('yellow', pose, camera, 'stream', t, 'front') }],
    overlay: 'rules',
  };
};

/**
 * A cut within the street shot. Camera, pose, track name and the hand with the bun all switch
 * here, so the first framing lasts from 1 to 1.966.
 */
const BENDS = 1.966;
/** The starving city: it takes the bun out of one's hand. */
export const PIGEON: V = [-0.27, 0.62, 0.42];
const street: Shot = (t) => {
  const isBent = t >= BENDS;
  const camera = isBent
    ? cam([0.25, 1.25, 1.5], [0, 0.95, 0], 42, 0.02, 0.01, t, 2)
    : cam([-0.2, 1.12, 1.25], [0.05, 0.86, 0], 50, -0.03, 0.012, t, 3);
  const p: V = isBent ? [0, 0.94, 0] : [0, 0.95, 0];
  // Down to the eyes of the city.
  const sinks = rise(t, 2, 2.4);
  // World points, so the feet stay planted while the upper body folds.
  const legs = { fLw: [0.14, 0.088, 0.05], fRw: [-0.14, 0.088, 0.02] };
  // Once he has bent, the spine goes from 0.25 to 0.8 while the neck turns the other way, from 0.6
  // to -0.85. That keeps his face from following his back down.
  const pose = isBent
    ? body({
        p,
        ...legs,
        tilt: 0.42,
        roll: 0.05,
        sp: [0.25 + 0.55 * sinks, -0.15, 0],
        nk: [lerp(0.6, -0.85, sinks), -0.35, 0.1],
        eyes: 'half',
        gaze: 'd',
        mouth: 'smile',
        gL: 'hold',
        outfit: 'jacket',
      })
    : body({ p, ...legs, sp: [0.05, 0.1, 0], nk: [0.05, 0, 0], gL: 'relax', gR: 'hold', outfit: 'jacket' });
  // The left hand is set after fitting, or the track could move it away from the pigeon. The solve
  // below has to come after both, because the bun rides on the resulting hand matrix.
  let fitted = fitArms('leather', pose, camera, isBent ? 'bend' : 'street', t, 'mid');
  // Before the beak, once he has bent down to it.
  fitted = { ...fitted, hLw: isBent ? V3.add(PIGEON, [0.4, 0.15, 0.14]) : V3.add(p, [0.2, -0.12, 0.08]) };
  const { handL, handR } = ZentikCast.solve('leather', fitted);
  // An offset within the hand, mirrored in x because the bun passes from the right hand to the
  // left at the cut. It shrinks to 0.65 of its size between 2.2 and 2.9.
  const bun = M4.translate(isBent ? -0.02 : 0.02, -0.1, 0.03);
  // The lower half of the sine is cut off, so the bird rests between pecks, a little over two a
  // second. The rise fades the motion in from 2.15.
  const pecks = Math.max(0, Math.sin((t - BENDS) * 15)) * rise(t, 2.15, 2.3);
  return {
    set: 'street',
    env: 'street',
    camera,
    cast: [{ who: 'leather', pose: fitted }],
    props: [
      { mesh: 'bun', m: M4.chain(isBent ? handL : handR, bun, M4.scale(1 - 0.35 * rise(t, 2.2, 2.9))) },
      { mesh: 'pigeon', m: M4.chain(M4.translate(...PIGEON), M4.rotY(0.9), M4.rotX(0.35 * pecks)) },
    ],
    overlay: 'news',
  };
};

/**
 * Everything hangs on the head: the pose is solved once to find it, the clog is placed from the
 * head, and hands and elbows are placed from the clog. Shift the clog and the grip follows.
 */
const clogs: Shot = (t, u) => {
  const camera = cam([0.123, 1.215, 0.622], [0.201, 1.143, -0.373], 48, 0, 0.004, t, 4);
  const pose = body({
    p: [0.12, 0.62, -0.05],
    sit: true,
    nk: [0.05, -0.05, 0],
    gL: 'hold',
    gR: 'hold',
    mouth: 'smile',
    brows: 'up',
    outfit: 'top',
  });
  const { head } = ZentikCast.solve('young', pose).pts;
  // Counts from the cut, so the bobbing starts at its middle height whenever the shot begins.
  const clog = V3.add(head, [0.09, -0.11 + 0.01 * Math.sin(9 * u), 0.15]);
  const held = (x: number, y: number, z: number) => V3.add(clog, [x, y, z]);
  return {
    set: 'clips',
    env: 'clips',
    camera,
    cast: [
      {
        who: 'young',
        pose: {
          ...pose,
          hRw: held(-0.1, -0.09, 0),
          hLw: held(0.13, -0.02, 0.03),
          eRw: held(-0.35, -0.35, -0.1),
          eLw: held(0.4, -0.35, -0.1),
        },
      },
    ],
    props: [{ mesh: 'clog', m: M4.chain(M4.translate(...clog), M4.rotZ(0.45), M4.rotY(Math.PI / 2), M4.scale(1.3)) }],
    overlay: 'news',
  };
};

/**
 * Each key holds the eye's x, y and z, then yaw and pitch. The keys need all five, since the type
 * assertion in the shot below checks nothing at run time.
 */
const pcView = lin([
  [4.2, [-0.1, 1.28, 0.95, 0.42, -0.02]],
  [4.75, [-0.12, 1.27, 0.92, 0.5, -0.04]],
  [5.8, [-0.08, 1.25, 0.9, 0.44, -0.06]],
]);
/**
 * Filmed by himself: the right hand is placed a few centimetres from the moving eye, so the arm
 * reaches towards the lens wherever the camera drifts.
 */
const pc: Shot = (t) => {
  const [x, y, z, yaw, pitch] = pcView(t) as [number, number, number, number, number];
  const eye: V = [x, y, z];
  const camera = cam(eye, looking(eye, yaw, pitch), 50, 0.08 * Math.sin(3 * t), 0.02, t, 6);
  const face: V = [-0.5, 1.2, 0.18];
  // The same moment as the middle camera key. Eyes, smile and horns switch at once, while `k`
  // takes 0.2 seconds to lift the left hand.
  const isAwake = t >= 4.75;
  const k = rise(t, 4.75, 4.95);
  const pose = body({
    p: V3.add(face, [0.02, -0.64, -0.12]),
    yaw: 0.75,
    nk: [0, 0.3, 0],
    eyes: isAwake ? 'open' : 'half',
    gaze: 'r',
    mouth: isAwake ? 'smile' : 'shut',
    noLegs: true,
    gR: 'fist',
    gL: isAwake ? 'horns' : 'open',
    hRw: V3.add(eye, [0.06, -0.12, 0.05]),
    hLw: V3.lerp(V3.add(face, [0.1, -0.5, 0.05]), [-0.24, 1.12, -0.08], k),
    outfit: 'top',
  });
  return { set: 'pc', env: 'pc', camera, cast: [{ who: 'young', pose }], overlay: 'news' };
};

// ── The man to blame ──

const bedKeys = byField<{ p: number[]; yaw: number; roll: number; sp: number[]; nk: number[]; mouth: number }>([
  [5.8, { p: [0.1, TOP, 0.45], yaw: 0, roll: 0, sp: [0.62, 0, 0], nk: [-0.3, -0.2, 0], mouth: 0 }],
  [6.2, { yaw: -0.15, nk: [-0.2, -0.5, 0.1], mouth: 0.5 }],
  [6.8, { yaw: 0.1, nk: [-0.4, 0.15, 0], mouth: 0.7 }],
  [7.4, { p: [0.1, TOP, 0.45], roll: 0, sp: [0.55, 0, 0], nk: [-0.3, 0, 0], mouth: 0.9 }],
  [7.85, { p: [0.4, TOP + 0.27, 0.5], roll: -1.4, sp: [0.2, 0, 0.1], nk: [-0.1, 0, 0.15], mouth: 0.9 }],
  [9.6, { p: [0.4, TOP + 0.27, 0.5], roll: -1.36, sp: [0.25, 0, 0.1], nk: [0, 0, 0.2], mouth: 0.6 }],
]);
/**
 * He sits and laughs until 7.4, then tips onto his side. The roll comes from the keys, but hands
 * and feet are blended by `falls`, so 7.4 here and in the keys must stay together.
 */
const bed: Shot = (t) => {
  const keys = bedKeys(t);
  const falls = rise(t, 7.4, 7.9);
  // Shakes the spine between three and four times a second, and just while the mouth is open
  // beyond 0.4. Smaller openings leave him still.
  const laughs = 0.04 * Math.sin(t * 23) * (keys.mouth > 0.4 ? 1 : 0);
  const pose = {
    ...body({
      ...keys,
      sit: true,
      sp: [keys.sp[0]! + laughs, keys.sp[1]!, keys.sp[2]!],
      fLw: V3.lerp([-0.06, TOP + 0.06, 0.86], [1.05, TOP + 0.4 + 0.1 * Math.sin(t * 11), 0.7], falls),
      fRw: V3.lerp([0.24, TOP + 0.07, 0.92], [1, TOP + 0.1, 0.86], falls),
      kL: [1, 0.35, 0.5],
      kR: [-1, 0.35, 0.5],
      hR: [lerp(-0.42, -0.5, falls), lerp(0.3, 0.1, falls), 0.3],
      hL: [lerp(0.43, 0.5, falls), lerp(-0.14, 0.2, falls), lerp(0.25, 0.2, falls)],
      gL: 'relax',
      gR: 'fist',
      eyes: keys.mouth > 0.45 ? 'squint' : 'open',
    }),
    wear: 'tee' as const,
  };
  // Solved before the picture is put together, because the shirt is chained to his right hand.
  const m = DromikCast.solve(pose);
  // The shirt in his hand and the heap beside him take turns in the same prop slot, so the cloth
  // is not seen twice after he lets go at 6.25.
  const hangs = t < 6.25;
  const heap = M4.translate(-0.42, 0.5, 0.52);
  return {
    set: 'dromik',
    env: 'santa',
    camera: cam([0.02, 1, 2.3], [0.22, 0.78, 0.5], 38, 0, 0.006, t, 7),
    dromik: { pose, m },
    heap: 2,
    props: [
      hangs
        ? {
            mesh: 'shirt',
            m: M4.chain(
              m.handR,
              M4.translate(0, -0.12, 0),
              M4.rotZ(0.6 * Math.sin(7 * t)),
              M4.rotX(1.2 + 0.6 * Math.sin(6 * t)),
            ),
          }
        : { mesh: 'heap', m: heap },
      { mesh: 'bag', m: M4.chain(M4.translate(0.84, TOP, 0.26), M4.rotY(-0.3)) },
    ],
    overlay: 'news',
  };
};

/** Yaw, pitch and how wide the lens is. */
const airportView = lin([
  [9.6, [0.5, 0.1, 62]],
  [12.9, [0.56, 0.12, 58]],
  [13.25, [-0.34, -0.06, 50]],
  [13.6, [-0.28, -0.05, 44]],
  [15, [-0.26, -0.05, 36]],
]);
/**
 * The eye stays put and the view turns. Between 12.9 and 13.25 it whips from yaw 0.56 to -0.34,
 * then the lens narrows from 50 to 36.
 */
const airport: Shot = (t) => {
  const [yaw, pitch, fov] = airportView(t) as [number, number, number];
  const eye: V = [0.2, 1.55, 0.7];
  const camera = cam(eye, looking(eye, yaw, pitch), fov, 0.02, 0.012, t, 9);
  // By now the camera has turned away from him, so nobody is solved. `stage` supplies the empty
  // cast and props.
  if (t >= 13.25) return { set: 'airport', env: 'airport', camera, overlay: 'news' };
  // From 10.2 his mouth flaps without sound. When his line comes in around 11.8, `says` lets the
  // voice take over, and after it the flapping goes on until 12.9.
  const isTalking = t > 10.2 && t < 12.9;
  const pose = body({
    p: [-0.18, 0.95, 0.15],
    yaw: 0.3,
    outfit: 'puffer',
    hair: 'slick',
    hRw: [0.12, 1.4, 0.55],
    gR: 'fist',
    hL: [0.3, 0.13, 0.42],
    gL: 'hold',
    nk: [0.04, 0.16 + 0.05 * Math.sin(t * 2), 0.05 * Math.sin(t * 3)],
    brows: 'up',
    mouth: says(t, isTalking, 7, 0.55),
  });
  const { handL } = ZentikCast.solve('dromik', pose);
  return {
    set: 'airport',
    env: 'airport',
    camera,
    cast: [{ who: 'dromik', pose }],
    props: [{ mesh: 'pie', m: M4.chain(handL, M4.translate(-0.02, -0.1, 0.02)) }],
    overlay: 'news',
  };
};

const greece: Shot = (t) => {
  const camera = cam([0.1, 1.15, 4.6], [0.05, 1.32, 0], 44, 0, 0.004, t, 16);
  const { mid } = trackDepth(camera, 'greece', t, 0.42);
  const roll = trackRoll('greece', t);
  // Side and depth come from the track, height does not, so a noisy track cannot lift him off the
  // ground. The cap at 1.8 keeps his pelvis at least 2.8 metres in depth from the camera at 4.6.
  const p: V = [mid[0], 0.97, Math.min(1.8, mid[2])];
  const pose = body({
    p,
    yaw: 0.35,
    roll: -0.5 * roll,
    sp: [0, 0.2 * Math.sin(3 * t), 0],
    eyes: 'squint',
    mouth: 'smile',
    outfit: 'greece',
    gL: 'hold',
    gR: t > 17.2 && t < 21.3 ? 'relax' : 'spread',
    ...walkLegs(p, 0.35, 6 * t, 0.06, 0.05),
  });
  const fitted = fitArms('dromik', pose, camera, 'greece', t, 'front');
  // Uses the fitted pose rather than the first one, otherwise the juice would float where the hand
  // was before fitting.
  const { handL } = ZentikCast.solve('dromik', fitted);
  return {
    set: 'greece',
    env: 'greece',
    camera,
    cast: [{ who: 'dromik', pose: fitted }],
    props: [{ mesh: 'juice', m: M4.chain(handL, M4.translate(-0.03, -0.09, 0.02), M4.rotX(1.35)) }],
    overlay: 'donate',
  };
};

/**
 * The keys steer the head, since that is what the lens has to hold; `headAt` finds the body for
 * it. Against the eye at -0.95 he goes from 0.53 above to 0.15 below, then drifts closer.
 */
const underKeys = byField<{ head: number[]; pitch: number; tilt: number; nk: number[] }>([
  [23, { head: [0.3, -0.42, -1.5], pitch: 0.1, tilt: 0.5, nk: [-0.3, 0, 0] }],
  [25.6, { head: [0.05, -0.95, -1.25], pitch: -0.04, tilt: 0.7, nk: [-0.6, 0.1, 0] }],
  [27.6, { head: [-0.12, -1.1, -1.1], pitch: -0.14, tilt: 0.35, nk: [-0.25, -0.2, 0.1] }],
  [31, { head: [0.02, -1.06, -0.95], pitch: -0.1, tilt: 0.1, nk: [0, 0.15, -0.05] }],
]);
const under: Shot = (t) => {
  const { head, pitch, tilt, nk } = underKeys(t);
  const eye: V = [0, -0.95, 0.05];
  // One sine for the whole stroke: both hands go up together while the feet move against each
  // other.
  const strokes = Math.sin(t * 2.6);
  const pose = headAt(
    'dromik',
    {
      tilt,
      nk,
      roll: 0.12 * Math.sin(t * 1.3),
      eyes: t > 28.2 ? 'wide' : 'shut',
      mouth: t > 29.6 ? 'smile' : 'shut',
      outfit: 'swim',
      hair: 'messy',
      hL: [0.45, 0.15 + 0.16 * strokes, 0.25],
      hR: [-0.45, 0.2 + 0.16 * strokes, 0.25],
      fL: [0.15, -0.85 + 0.06 * strokes, -0.2 + 0.12 * Math.sin(t * 5)],
      fR: [-0.15, -0.85 - 0.06 * strokes, -0.2 - 0.12 * Math.sin(t * 5)],
    },
    head as unknown as V,
  );
  return {
    set: 'sea',
    env: 'under',
    camera: cam(eye, looking(eye, 0, pitch), 88, 0.15 * Math.sin(2 * t), 0.03, t, 17),
    cast: [{ who: 'dromik', pose }],
    under: true,
    // Grief needs a wide screen.
    letterbox: 0.11 * rise(t, 23.2, 24),
    grade: [0.86, 1, 1, 0.1],
    overlay: 'news',
  };
};

/**
 * `face` is where his head should be, before the swell is added. The eye sits at the origin but
 * for 3 centimetres of height, so these numbers are nearly offsets from the lens.
 */
const surfaceKeys = byField<{ face: number[]; yaw: number; pitch: number; roll: number }>([
  [31, { face: [0.1, -0.1, -0.8], yaw: 0, pitch: 0.1, roll: 0.1 }],
  [31.6, { face: [0.05, 0.2, -0.78] }],
  [33, { yaw: 0.06, pitch: 0.12, roll: -0.08 }],
  [35.4, { face: [0.02, 0.17, -0.74], yaw: -0.1, pitch: 0.14 }],
  [37, { face: [0.22, 0.16, -0.95], yaw: 0.1, pitch: 0.1, roll: 0.06 }],
  [39, { face: [0.3, 0.17, -1], yaw: 0.12, pitch: 0.1, roll: -0.05 }],
]);
const surface: Shot = (t) => {
  const { face, yaw, pitch, roll } = surfaceKeys(t);
  const eye: V = [0, 0.03, 0];
  // One swell for everybody, shifted by `seed` so that floating things do not rise in step. He
  // uses 0 and the guests 1 to 3.
  const bobs = (seed: number) => 0.03 * Math.sin(t * 2.2 + seed);
  const him = headAt(
    'dromik',
    {
      eyes: 'squint',
      brows: t < 35.6 ? 'furrow' : 'up',
      mouth: t < 35.6 ? (voiceOf('dromik', t) > 0.04 ? 0.3 + 0.7 * voiceOf('dromik', t) : 'shout') : 'smile',
      outfit: 'swim',
      hair: 'slick',
      noLegs: true,
      hL: [0.35, 0.1, 0.2],
      hR: [-0.35, t < 35.6 ? 0.34 + 0.1 * Math.sin(t * 9) : 0, 0.2],
      gR: 'spread',
    },
    V3.add(face as unknown as V, [0, bobs(0), 0]),
  );
  // Nobody came: one after the other.
  const guests = (['yellow', 'leather', 'young'] as const).map((who, at) => {
    // They surface at 35.9, 36.35 and 36.8. The cast takes them in from 35.8, while all three are
    // still low.
    const from = 35.9 + at * 0.45;
    // A short rise with a small bounce on top, begun just before the rise ends so that it does not
    // stop dead.
    const rises = rise(t, from, from + 0.35) + 0.12 * ring(t, from + 0.3, 1.5, 3);
    const waves = 0.5 + 0.12 * Math.sin(t * 8 + at * 2);
    // The third guest shares x, z and swell with the ring in the props below. Change one and
    // change the other, or he slips out of it.
    const place: V = [[-0.75, -0.28, 0.95][at]!, lerp(-0.3, 0.2, rises) + bobs(at + 1), [-1.35, -1.7, -1.9][at]!];
    const pose = headAt(
      who,
      {
        noLegs: true,
        outfit: 'swim',
        hat: at === 1,
        mouth: 'smile',
        brows: 'up',
        gL: 'spread',
        hL: [0.34, waves, 0.1],
        hR: [-0.4, 0, 0.1],
        yaw: [0.4, 0.1, -0.4][at]!,
      },
      place,
    );
    return { who, pose };
  });
  return {
    set: 'sea',
    env: 'surface',
    camera: cam(eye, looking(eye, yaw, pitch), 80, roll, 0.025, t, 18),
    cast: [{ who: 'dromik', pose: him }, ...(t > 35.8 ? guests : [])],
    under: false,
    letterbox: 0.11 * (1 - rise(t, 35.8, 36.3)),
    sun: { dir: V3.norm([-0.42, 0.78, -0.47]) },
    props: t > 36.6 ? [{ mesh: 'ring', m: M4.chain(M4.translate(0.95, 0.02 + bobs(3), -1.9), M4.rotX(0.1)) }] : [],
    overlay: 'news',
  };
};

/**
 * Two metres of hallway, begun at 39.4 and spread over 1.9 seconds.
 */
export const towelZ = (t: number): number => lerp(-1.55, 0.45, ease((t - 39.4) / 1.9));
const towel: Shot = (t) => {
  const camera = cam([0, 1.2, 1.25], [0, 1.12, -1], 50, 0, 0.002, t, 19);
  const z = towelZ(t);
  const isComing = t >= 39.5;
  // How far he has arrived. It shrinks stride and lift to nothing while spine and neck lean in, so
  // he stops walking instead of stepping on the spot.
  const near = rise(t, 40.7, 41.4);
  // The depth has to be known first, because the same point of the track lies at a different x on
  // each plane. Just x is taken from it; height is fixed.
  const p: V = [trackOnPlane(camera, 'towel', t, z)[0], 0.98, z];
  const yaw = isComing ? lerp(-0.6, 0, ease((t - 39.5) / 0.6)) : -1.2 + 0.2 * Math.sin(2 * t);
  const pose = body({
    p,
    yaw,
    outfit: 'towel',
    sp: [0.2 * near, 0, 0],
    nk: [0.3 * near, 0, 0.08 * Math.sin(t * 4)],
    brows: t > 40.3 ? 'up' : 'flat',
    mouth: says(t, t > 40.3, 6, 0.5),
    gL: 'fist',
    gR: t > 40.6 ? 'spread' : 'relax',
    ...(isComing ? walkLegs(p, yaw, 7 * (t - 39.5), 0.2 * (1 - near), 0.1 * (1 - near)) : walkLegs(p, yaw, 0, 0, 0)),
  });
  return {
    set: 'towel',
    env: 'towel',
    camera,
    cast: [{ who: 'dromik', pose: fitArms('dromik', pose, camera, 'towel', t, 'mid') }],
    overlay: 'chat',
  };
};

/**
 * On screen for 0.4 seconds. The wipe is finished at 42.133, shortly before the cut at 42.2. His
 * seat of 0.62 comes down by `sunk` to 0.53.
 */
const santa: Shot = (t) => ({
  set: 'dromikroom',
  env: 'santa',
  camera: cam([0.55, 1.08, 1.62], [0.18, 1.12, 0.55], 40, 0, 0.004, t, 20),
  cast: [
    {
      who: 'dromik',
      pose: body({
        p: [0.12, 0.62 - sunk, 0.62],
        sit: true,
        yaw: 0.25,
        nk: [0.1, 0.1, 0],
        mouth: flaps(t, 6, 0.5) ? 'talk' : 'open',
        gL: 'hold',
        hL: [0.1, -0.05, 0.38],
        hR: [-0.4, -0.2, 0.15],
        outfit: 'santa',
      }),
    },
  ],
  props: [{ mesh: 'carton', m: M4.chain(M4.translate(-0.42, TOP, 0.6), M4.rotY(0.4)) }],
  heap: 4,
  overlay: 'tvbug',
  wipe: span(t, 41.983, 42.133),
});

const studioKeys = byField<{ nk: number[] }>([
  [42.2, { nk: [0.2, 0, 0] }],
  [42.7, { nk: [0.02, 0.05, 0.05] }],
  [43.85, { nk: [0, 0, 0] }],
  [44.2, { nk: [0.02, 0.7, 0] }],
  [44.7, { nk: [0.02, 0.65, 0] }],
  [45.1, { nk: [0.16, 0, 0.08] }],
]);
/**
 * The cloth appears at 43.85, and his head has turned to it by 44.2, with the eyes going wide just
 * after 44. These times belong together.
 */
const studio: Shot = (t) => {
  // One rise multiplied by the reverse of another makes a gesture that goes up, holds and comes
  // down: 0 at 42.2, 1 from 42.3 to 42.7, and 0 again at 42.85.
  const up = rise(t, 42.2, 42.3) * (1 - rise(t, 42.7, 42.85));
  const isTalking = t > 42.3 && t < 43.8;
  return {
    set: 'studio',
    env: 'studio',
    camera: cam([0, 1.2, 0.34], [-0.02, 1.35, -0.6], 42, 0, 0.003, t, 21),
    cast: [
      {
        who: 'dromik',
        pose: body({
          p: [0, 0.64 - sunk * 0.6, -0.22],
          sit: true,
          ...studioKeys(t),
          brows: 'sad',
          eyes: t > 44 ? 'wide' : 'open',
          mouth: says(t, isTalking, 6.5, 0.5),
          hL: [0.25, -0.3, 0.25],
          hR: V3.lerp([-0.25, -0.3, 0.25], [-0.02, 0.1, 0.3], up),
          outfit: 'hoodie',
        }),
      },
    ],
    overlay: 'greek',
    grecii: t >= 43.85,
  };
};

/** The march of his own hand: two slaps a second. */
export const beatPhase = (t: number): number => ((t - 45.2) * 2) % 1;
/**
 * The pose is solved once without the slapping arm, to learn where the head is. The arm is then
 * laid over it as world points beside that head.
 */
const bra: Shot = (t) => {
  const isEarly = beatPhase(t) < 0.5;
  const v = voiceOf('dromik', t);
  const pose = body({
    p: [0.02, 0.66 - sunk * 2.2, -0.22],
    sit: true,
    roll: -0.05,
    nk: [0.18, 0.05 * Math.sin(2.2 * t), -0.08],
    eyes: 'squint',
    brows: 'furrow',
    mouth: v > 0.05 ? 0.2 + 0.7 * v : isEarly ? 'grimace' : 'open',
    hL: [0.3, -0.32, 0.25],
    hR: [-0.3, -0.3, 0.25],
    outfit: 'bra',
  });
  const { head } = ZentikCast.solve('dromik', pose).pts;
  // 1 at the start of each beat, when the hand is in under the face, and 0 half a beat later, when
  // it is farthest out.
  const slap = 0.5 + 0.5 * Math.cos(2 * Math.PI * beatPhase(t));
  // The slapping begins at 45.95, where the phase is exactly 0.5, so the hand enters from its
  // outer position and not in the middle of a blow.
  const slaps: Partial<Body> =
    t < 45.95
      ? {}
      : {
          hRw: V3.add(head, V3.lerp([-0.17, 0.03, 0.15], [-0.03, -0.14, 0.21], slap)),
          eRw: V3.add(head, [-0.45, -0.45, 0.05]),
        };
  return {
    set: 'bra',
    env: 'bra',
    camera: cam([0.023, 1.216, 0.447], [0.089, 0.979, -0.523], 48, 0.04, 0.004, t, 22),
    cast: [{ who: 'dromik', pose: { ...pose, ...slaps } }],
    selective: true,
    ...(t >= CARD && { overlay: 'card' as const }),
  };
};
/** Who it was. */
export const CARD = 47.9;

// ── One after the other ──

export const SHOTS: readonly (readonly [t: number, name: string, fn: Shot])[] = [
  [0, 'stream', stream],
  [1, 'street', street],
  [3, 'clogs', clogs],
  [4.2, 'pc', pc],
  [5.8, 'bed', bed],
  [9.6, 'airport', airport],
  [15, 'greece', greece],
  [23, 'under', under],
  [31, 'surface', surface],
  [39, 'towel', towel],
  [41.8, 'santa', santa],
  [42.2, 'studio', studio],
  [45.2, 'bra', bra],
];

/**
 * Turns any time into a complete picture. At 4.5 the last start not after it is 4.2, so `pc` is
 * called with 4.5 and 0.3. A time right on a cut belongs to the new shot.
 */
export function stage(time: number) {
  // Held just short of the end, so asking for 50 or later gives the last moment of the last shot,
  // and a negative time the first of the first.
  const t = clamp(time, 0, DURATION - 0.001);
  // Relies on `SHOTS` being sorted by start and beginning at 0; then there is a match for every
  // clamped time and the index cannot be -1.
  const index = SHOTS.findLastIndex(([from]) => from <= t);
  const [from, shot, fn] = SHOTS[index]!;
  // The order matters: defaults first, so that the shot can replace them, and time, name and index
  // last, so that it cannot.
  return { cast: [], props: [], letterbox: 0, grade: null, ...fn(t, t - from), t, shot, index };
}
export type Stage = ReturnType<typeof stage>;
