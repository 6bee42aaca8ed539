/*
 * Answers what is seen at any moment of the film. `sceneAt` clamps the time, finds the shot that
 * is running, and hands one record of time, bar and progress to the shot's act, which poses the
 * figures, and to its lens, which places the camera. Nothing is remembered between calls, so
 * frames can be asked for in any order. A late shadow is therefore the same pose function called
 * with an earlier time. Places on the floor are x and z, and yaw 0 looks along positive z.
 */
import type { Placed } from '#kits/films/cameras.ts';
import { ease, lerp } from '#kits/films/frame.ts';
import type { Pose } from '#kits/films/rig.ts';
import { blinkAt, singingFace } from '#kits/films/song.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { FaceRecord } from '../kit/drawn-face.ts';
import type { Dancer, PropName } from './cast.ts';
import { BAR, danceAt, handAt, hipsOf } from './dance.ts';
import { song } from './music.ts';

/**
 * Forty bars of about 1.496 seconds, as many as the song has. The last shot ends here, so this
 * must change together with the form and the tempo.
 */
export const DURATION = 59.84;
type Point = readonly number[];
type SetName = 'stage' | 'class';

/** Everything that is seen at a time. */
export interface Scene {
  set: SetName;
  camera: Placed;
  girl?: Dancer | undefined;
  /** A shadow that lies on the moon or on the wall of the classroom. */
  flat?: Dancer | undefined;
  /** The same shadow, stepped down to her. */
  shadow?: Dancer | undefined;
  /** When the revolver went off. */
  bang?: number;
  /** A thing nobody holds. */
  name: string;
  /**
   * Strength of the flash after a change of set: 0.7 at the cut, 0 from 0.16 seconds on.
   */
  wash: number;
}

interface Now {
  t: number;
  /**
   * Counted from the start of the film, with its fraction: 14.5 is the middle of the fifteenth
   * bar.
   */
  bar: number;
  /** Share of the shot. */
  u: number;
  /** Bars since the shot began. */
  since: number;
}
interface Acted {
  girl?: Dancer | undefined;
  flat?: Dancer | undefined;
  shadow?: Dancer | undefined;
  bang?: number;
}

// ── What she does ──

function faceAt(t: number, own: FaceRecord = {}, seed = 3): FaceRecord {
  const voice = song.voiceAt('viva', t);
  const mouth = singingFace(
    voice,
    [
      [0.62, 'a'],
      [0.34, 'e'],
      [0.1, 'gasp'],
    ] as const,
    own.mouth ?? 'smile',
  );
  // A blink wins over whatever eyes the act asked for.
  const eyes = blinkAt(t, seed) > 0.5 ? 'happy' : (own.eyes ?? 'open');
  // `own` may replace the brows, but eyes and mouth come last, because its wishes for them are
  // already worked in above.
  return { brows: 'calm', ...own, eyes, mouth };
}
/** Her hair is always a little behind. */
const swingAt = (t: number, much = 1): readonly [number, number] => [
  0.2 * much * Math.sin(4.2 * (t - 0.16)),
  0.12 * much * Math.sin(8.4 * (t - 0.12)),
];
/**
 * Needs a pose with `p`. The dance gives its feet relative to the hips (0.73 - 0.68 = 0.05 above
 * the floor), so moving the hips takes them along; feet fixed in the world, as in `walk`, would
 * stay behind.
 */
const moved = <P extends Pose>(pose: P, x: number, z: number, yaw = 0): P => {
  const [px, py, pz] = pose.p as V;
  return { ...pose, p: [px + x, py, pz + z], yaw: (pose.yaw ?? 0) + yaw };
};

/**
 * `from` is the bar of the film in which the dance starts: at bar 14 with `from` 12, `danceAt`
 * gets 2, the claps. Because it counts from there and not from the shot, a cut does not interrupt
 * the dance. `size` scales arms and leaning, but not the legs.
 */
const dancing = (
  t: number,
  from: number,
  mode: Dancer['mode'],
  prop: PropName | undefined,
  x = 0,
  size = 1,
): Dancer => ({
  pose: moved(danceAt(t / BAR - from, size), x, 0.1),
  mode,
  prop,
  face: faceAt(t, { brows: 'up' }),
  swing: swingAt(t),
});
/** As dark as paper before a lamp, and half a bar late. */
const late = (t: number, from: number, prop?: PropName): Dancer => dancing(t - BAR / 2, from, 'shadow', prop);

/**
 * Feet in the world, 0.09 to either side of the body and 0.02 in front of it, turned with it. With
 * yaw 0 the left one is at x + 0.09, z + 0.02.
 */
const standingFeet = (x: number, z: number, yaw: number) => {
  const [s, c] = [Math.sin(yaw), Math.cos(yaw)];
  const foot = (side: number) => [x + 0.09 * side * c + 0.02 * s, 0.05, z - 0.09 * side * s + 0.02 * c];
  return { fLw: foot(1), fRw: foot(-1) };
};
/** Stands and breathes. */
const stand = (t: number, x: number, z: number, yaw: number, own: Pose = {}): Pose => ({
  p: [x, 0.735 + 0.004 * Math.sin(t * 2), z],
  yaw,
  ...standingFeet(x, z, yaw),
  hL: handAt('down', 1),
  hR: handAt('down', -1),
  ...own,
});

/** Feet that stay where they are put down, along a straight way. */
export function walk(from: Point, to: Point, k: number, stepLength = 0.46): Pose {
  // Points are [x, z]. The two must differ, because the way is divided by its length below.
  const way = [to[0]! - from[0]!, to[1]! - from[1]!];
  const length = Math.hypot(way[0]!, way[1]!);
  const [dx, dz] = [way[0]! / length, way[1]! / length];
  const far = length * clamp(k);
  const phase = far / stepLength;
  // A foot has a cycle of two steps: it swings during the first half and stands during the second;
  // `q` puts the right foot half a cycle off. Take the left foot with steps of 0.46: at phase 1.5
  // it has landed at 0.46 × (2 - 0.5) = 0.69, just where the body is then. At phase 2 `count`
  // becomes 1 and `swing` 0, which gives 0.69 again, so nothing jumps.
  const foot = (side: 1 | -1) => {
    const q = side > 0 ? 0 : 1;
    const place = (phase + q) / 2;
    const count = Math.floor(place);
    const swing = clamp((place - count) * 2);
    // Held between 0.1 behind the start and the goal, so that no foot lands beyond the place where
    // she stops.
    const along = clamp(stepLength * (2 * (count + ease(swing)) - q - 0.5), -0.1, length);
    const lift = swing < 1 ? 0.08 * Math.sin(Math.PI * swing) : 0;
    return [from[0]! + dx * along + dz * 0.08 * side, 0.05 + lift, from[1]! + dz * along - dx * 0.08 * side];
  };
  // Still at both ends. In between, arms go against legs: at phase 0.5 the left foot swings
  // forward and the left hand is back at 0.06 - 0.14 = -0.08.
  const arm = Math.sin(Math.PI * phase) * (k > 0 && k < 1 ? 1 : 0);
  return {
    p: [from[0]! + dx * far, 0.715 + 0.016 * Math.cos(2 * Math.PI * phase), from[1]! + dz * far],
    yaw: Math.atan2(dx, dz),
    fLw: foot(1),
    fRw: foot(-1),
    hL: [0.18, -0.2, 0.06 - 0.14 * arm],
    hR: [-0.18, -0.2, 0.06 + 0.14 * arm],
    sp: [0.05, 0, 0],
  };
}

const spot = [0.15, -0.95] as const;
const door = [3.1, 0.5] as const;

/**
 * An act turns the moment into figures and leaves out whoever is absent. `u` starts again with
 * every shot, so acts that must run on over a cut use `t`, `bar` or, for the bang, `since`.
 */
const acts = {
  nobody: (): Acted => ({}),
  // She stops at x 0.65, z -0.65, which is where `read` lets her stand, so the cut does not move
  // her.
  enter: ({ t, u }: Now): Acted => ({
    girl: {
      pose: { ...walk(door, [spot[0] + 0.5, spot[1] + 0.3], ease(u * 1.05)), nk: [-0.05, 0.25 * ease(u), 0] },
      mode: 'school',
      face: faceAt(t, { mouth: 'flat' }),
      swing: swingAt(t, 0.7),
    },
  }),
  read: ({ t, u }: Now): Acted => ({
    girl: {
      pose: stand(t, spot[0] + 0.5, spot[1] + 0.3, Math.PI + 0.2, { nk: [-0.08, 0.1 - 0.2 * u, 0.12 * ease(u)] }),
      mode: 'school',
      face: { mouth: 'flat' },
    },
  }),
  wonder: ({ t, u }: Now): Acted => ({
    girl: {
      pose: stand(t, 0, 0.1, 0, { nk: [0, 0.1, 0.2 * ease(u * 2)], hR: handAt('cheek', -1), hL: handAt('hip', 1) }),
      mode: 'school',
      face: { eyes: 'open', mouth: u > 0.5 ? 'smirk' : 'flat', gaze: [u > 0.5 ? 0.5 : 0, 0.4], brows: 'up' },
    },
  }),
  /** A ruler is a fan for whoever knows it. */
  take: ({ t, u }: Now): Acted => ({
    girl: {
      pose: stand(t, 0, 0.1, 0, {
        hR: V3.lerp(handAt('clap', -1), handAt('high', -1), ease((u - 0.45) / 0.3)),
        hL: V3.lerp(handAt('clap', 1), handAt('hip', 1), ease((u - 0.45) / 0.3)),
        nk: [0.16 * (1 - ease((u - 0.4) * 4)), 0, 0],
      }),
      mode: 'school',
      prop: 'ruler',
      face: { mouth: u > 0.5 ? 'grin' : 'smile', gaze: [0, u > 0.5 ? 0 : -0.6] },
      swing: [0.2 * Math.sin(u * 9), 0],
    },
  }),
  rehearse: ({ t }: Now): Acted => ({ girl: dancing(t, 4, 'school', 'ruler', 0, 0.92) }),
  /** The dance of the classroom with what it is meant to be. */
  meant: ({ t }: Now): Acted => ({ girl: dancing(t, 4, 'stage', 'fan'), flat: late(t, 4, 'fan') }),
  toss: ({ t, u }: Now): Acted => {
    // For the first 30 percent of the shot the ruler has no place of its own; after that `propAt`
    // sends it from 1.5 up to 3, spinning.
    const up = clamp((u - 0.3) / 0.7);
    const girl: Dancer = {
      pose: {
        ...stand(t, 0, 0.1, 0),
        hR: V3.lerp(handAt('low', -1), handAt('up', -1), ease(u / 0.35)),
        hL: handAt('side', 1),
        nk: [-0.42 * ease(u * 2), 0, 0],
      },
      mode: 'school',
      prop: 'ruler',
      face: { mouth: 'a', gaze: [0, 0.8], brows: 'up' },
    };
    if (up > 0) girl.propAt = M4.chain(M4.translate(-0.14, 1.5 + 1.5 * up, 0.25), M4.rotZ(up * 14), M4.rotY(up * 3));
    return { girl };
  },
  catch: ({ t, u }: Now): Acted => {
    // The fan falls during the first 45 percent, by the square of the time as things do: 2.96 at
    // first, 2.585 halfway, then 1.46. Its spin runs out at the same moment, so it is no longer
    // turned when `propAt` is dropped.
    const down = clamp(u / 0.45);
    const girl: Dancer = {
      pose: {
        ...stand(t, 0, 0.1, 0),
        hR: handAt('up', -1),
        hL: V3.lerp(handAt('side', 1), handAt('hip', 1), ease((u - 0.5) * 3)),
        nk: [-0.42 * (1 - ease((u - 0.4) * 4)), 0, 0],
      },
      mode: 'stage',
      prop: 'fan',
      face: { mouth: u > 0.45 ? 'grin' : 'a', gaze: [0, u > 0.45 ? 0 : 0.8], brows: 'up' },
    };
    if (down < 1)
      girl.propAt = M4.chain(M4.translate(-0.14, 1.46 + 1.5 * (1 - down ** 2), 0.22), M4.rotZ((1 - down) * 12));
    // The copy keeps her pose and her time but not the fan, so this shadow is not late and has
    // nothing in its hand.
    return { girl, flat: { ...girl, mode: 'shadow', prop: undefined } };
  },
  dance: ({ t }: Now): Acted => ({ girl: dancing(t, 12, 'stage', 'fan'), flat: late(t, 12, 'fan') }),
  balance: ({ t, u }: Now): Acted => {
    // One sway drives everything: the body moves by it and the hand by it once more, hence twice
    // for the ruler that rests there. The ruler's tilt grows with `u` as well.
    const sway = Math.sin(t * 5) * 0.06;
    const hand = [-0.12 + sway, 0.16, 0.34];
    return {
      girl: {
        pose: { ...stand(t, sway, 0.1, 0), hR: hand, hL: [0.36, 0.2, 0.05 + sway], nk: [-0.3, 0, sway] },
        mode: 'school',
        prop: 'ruler',
        propAt: M4.chain(M4.translate(-0.12 + 2 * sway, 1.1, 0.48), M4.rotZ(-3.4 * sway * u)),
        face: faceAt(t, { gaze: [0, 0.8], mouth: 'gasp', brows: 'up' }),
      },
    };
  },
  kendama: ({ t, bar }: Now): Acted => {
    const girl = juggling(t, bar);
    // Time and bar both go back by half a bar. The legs follow the one and the toy the other, so
    // shifting one alone would put them out of step.
    return { girl, flat: { ...juggling(t - BAR / 2, bar - 0.5), mode: 'shadow' } };
  },
  aim: ({ t, u }: Now): Acted => ({ girl: aiming(t, u, 'school', 'ruler') }),
  // The shadow starts to raise its arm after 35 percent of the shot; until then `Math.max` keeps
  // it at the beginning of the movement.
  draw: ({ t, u }: Now): Acted => ({
    girl: aiming(t, u, 'stage', 'revolver'),
    flat: { ...aiming(t, Math.max(0, u - 0.35), 'shadow', 'revolver') },
  }),
  bang: ({ t, since }: Now): Acted => {
    // Start of the first of the two shots plus a quarter of a bar: 25.75 + 0.25 = bar 26, whatever
    // `t` is. The cork in the soundtrack is set to the same bar.
    const at = t - since * BAR + 0.25 * BAR;
    const after = t - at;
    // Jumps to 1 when the revolver goes off, then halves about every 0.1 seconds.
    const kick = after > 0 ? Math.exp(-after * 7) : 0;
    const girl = aiming(t, 1, 'stage', 'revolver');
    girl.pose = { ...girl.pose, hR: V3.add(girl.pose.hR!, [0, 0.1 * kick, -0.06 * kick]) };
    girl.bloom = ease(after / 0.3);
    girl.face =
      after > 0.1 ? faceAt(t, { eyes: 'happy', mouth: 'grin' }) : { eyes: 'wink', mouth: 'flat', brows: 'angry' };
    // The shadow puts its hands up, half a bar late.
    const scared = ease((after - BAR / 2) / 0.2);
    const flat: Dancer = {
      pose: {
        ...stand(t, 0, 0.1, 0),
        hL: V3.lerp(handAt('down', 1), handAt('high', 1), scared),
        hR: V3.lerp(handAt('low', -1), handAt('high', -1), scared),
        sp: [-0.12 * scared, 0, 0],
      },
      mode: 'shadow',
    };
    // Handed over from the start of the act, so for a quarter of a bar it lies in the future.
    return { girl, flat, bang: at };
  },
  /** She stops. It goes on for half a bar. */
  stop: ({ t, since }: Now): Acted => ({
    girl: {
      pose: stand(t, 0, 0.3, 0, { nk: [0, 0.5 * ease((since - 0.5) * 3), 0] }),
      mode: 'stage',
      face: {
        mouth: since > 0.55 ? 'o' : 'smile',
        gaze: [since > 0.45 ? 0.9 : 0, 0],
        brows: since > 0.5 ? 'up' : 'calm',
      },
    },
    flat: since < 0.55 ? late(t, 28, 'fan') : { pose: stand(t, 0, 0.1, 0, { nk: [0, -0.3, 0] }), mode: 'shadow' },
  }),
  // `since` starts again at the second shot of this act, so she waves anew in either, and the
  // shadow follows half a bar after her.
  greet: ({ t, since }: Now): Acted => {
    const waving = (k: number, isHers: boolean): Pose => {
      // Up within 0.2 bars, down again between 0.6 and 0.8. These shots last one bar, so the
      // shadow's `k` stays below 0.5 and its hand does not sink.
      const on = ease(k * 5) * (1 - ease((k - 0.6) * 5));
      const hand = V3.lerp(handAt('down', -1), [-0.26 + 0.07 * Math.sin(k * 30), 0.42, 0.12], on);
      return stand(t, isHers ? 0.75 : 0, isHers ? 0.4 : 0.1, isHers ? Math.PI * 0.88 : 0, {
        hR: hand,
        nk: [0, 0, 0.15 * on],
      });
    };
    return {
      girl: { pose: waving(since, true), mode: 'stage' },
      flat: { pose: waving(since - 0.5, false), mode: 'shadow' },
    };
  },
  /** The hand that is held out to it. */
  reach: ({ t, since }: Now): Acted => {
    const out = ease(since * 2);
    // The answer starts at half a bar, when her hand is fully out. It also brings the figure
    // forward, from z -0.55 to 0.05; as `shadow` and not `flat` it is now drawn as a body on the
    // floor.
    const answer = ease((since - 0.5) * 2.4);
    return {
      girl: {
        pose: stand(t, 0.72, 0.25, -1.25, {
          hR: V3.lerp(handAt('down', -1), [-0.05, 0.16, 0.4], out),
          nk: [0, 0.1, 0.1],
        }),
        mode: 'stage',
        face: { mouth: 'smile', gaze: [-0.4, 0] },
      },
      shadow: {
        pose: stand(t, -0.42, 0.05 - 0.6 * (1 - answer), 1.1, {
          hL: V3.lerp(handAt('down', 1), [0.08, 0.16, 0.4], answer),
          nk: [0, -0.1, -0.1],
        }),
        mode: 'shadow',
        face: { mouth: answer > 0.6 ? 'smile' : 'flat', eyes: 'open' },
      },
    };
  },
  // Both get the same `t`: the half bar between them is gone.
  together: ({ t }: Now): Acted => ({
    girl: dancing(t, 32, 'stage', 'fan', -0.62),
    shadow: { ...dancing(t, 32, 'shadow', 'fan', 0.62) },
  }),
  /** It has grown dark, the question still stands there, and somebody is late. */
  leave: ({ t, since }: Now): Acted => {
    // Down from 0.5 to 0.75 bars, up again from 1.05 to 1.25. That is when the run starts, so the
    // walk takes over from an upright stand.
    const bow = ease((since - 0.5) * 4) * (1 - ease((since - 1.05) * 5));
    const run = clamp((since - 1.25) / 0.6);
    const stays: Dancer = {
      pose:
        run > 0
          ? { ...walk([-1.9, 0.1], [3.6, 0.1], run, 0.62), sp: [0.2, 0, 0] }
          : stand(t, -1.9, 0.1, 0, {
              sp: [0.8 * bow, 0, 0],
              nk: [0.2 * bow, 0, 0],
              hL: handAt('hip', 1),
              hR: handAt('chest', -1),
            }),
      mode: 'shadow',
    };
    // She has arrived outside at 0.95 bars and is removed at 0.97, while her shadow stays until
    // its own run.
    const gone = ease(clamp(since / 0.95));
    return {
      ...(since < 0.97 && {
        girl: {
          pose: walk([0.4, 0.2], [door[0] + 0.5, door[1]], gone),
          mode: 'school' as const,
          prop: 'ruler' as const,
          face: faceAt(t),
          swing: swingAt(t, 0.7),
        },
      }),
      flat: stays,
    };
  },
} satisfies Record<string, (now: Now) => Acted>;

/** Up it goes, turns once, and sits in her hand again. */
function juggling(t: number, bar: number): Dancer {
  const u = bar - Math.floor(bar);
  // In the air from 0.22 to 0.62 of the bar; the knocks in the soundtrack sit on that 0.62.
  const air = clamp((u - 0.22) / 0.4);
  const isFlying = air > 0 && air < 1;
  // Two short dips of the hips: a full one at 0.16, before the throw, and a weaker one at 0.66,
  // after the landing.
  const dip = Math.exp(-(((u - 0.16) / 0.08) ** 2)) + 0.8 * Math.exp(-(((u - 0.66) / 0.06) ** 2));
  const [x, y, z] = hipsOf(t);
  // The dance comes first and gives the legs; what follows replaces its hips, arms, chest and
  // head.
  const pose: Pose = {
    ...danceAt(t / BAR),
    yaw: 0.15 * Math.sin(t * 2.1),
    p: [x, y - 0.03 * dip, z + 0.1],
    hR: [-0.15, 0.2 - 0.12 * dip, 0.3],
    hL: u > 0.7 ? handAt('high', 1) : handAt('side', 1),
    sp: [0.05 * dip, 0, 0.06 * Math.sin(t * 4.2)],
    nk: [-0.34 * Math.sin(Math.PI * air), 0, 0.1],
  };
  // In flight `propAt` moves the toy along a parabola with its top at 1.12 + 2.6 × 0.25 = 1.77. It
  // turns once, the other way round in odd bars.
  return {
    pose,
    mode: 'stage',
    prop: 'kendama',
    ...(isFlying && {
      propAt: M4.chain(
        M4.translate(x - 0.17, 1.12 + 2.6 * air * (1 - air), z + 0.52),
        M4.rotZ(air * 2 * Math.PI * (Math.floor(bar) % 2 ? -1 : 1)),
      ),
    }),
    face: faceAt(t, { gaze: [-0.2, isFlying ? 0.7 : 0], mouth: u > 0.66 ? 'grin' : 'smile', brows: 'up' }),
    swing: swingAt(t),
  };
}

function aiming(t: number, k: number, mode: Dancer['mode'], prop: PropName): Dancer {
  // The arm is up after about 45 percent of `k`; aiming begins at 0.35 of that movement and the
  // wink at 0.8.
  const up = ease(k * 2.2);
  return {
    pose: stand(t, 0, 0.1, 0.12, {
      hR: V3.lerp(handAt('hip', -1), [-0.13, 0.08, 0.42], up),
      hL: V3.lerp(handAt('down', 1), handAt('hip', 1), up),
      eR: [-0.6, -0.7, 0],
      nk: [0.05, -0.1, -0.1 * up],
    }),
    mode,
    prop,
    aims: up > 0.35,
    face: { eyes: up > 0.8 ? 'wink' : 'open', mouth: 'smirk', brows: 'angry' },
    swing: [0.05 * Math.sin(t * 3), 0],
  };
}

// ── Shots ──

type ActName = keyof typeof acts;
type Lens = (now: Now) => Placed;
/**
 * `push` carries the eye along during the shot and the target 0.4 times as far. At bar 12, -0.4
 * brings the eye from z 3.5 to 3.1 and the target from 0 to -0.16.
 */
const still =
  (eye: Point, at: Point, fov = 40, push: Point = [0, 0, 0]): Lens =>
  ({ u }) => ({ eye: V3.add(eye, V3.mul(push, u)), at: V3.add(at, V3.mul(push, u * 0.4)), fov });
const head = [0, 1.23, 0.1];
/** Around her, from one side to the other. */
const around =
  (from: number, to: number, far: number, y: number, aim = 0.86, fov = 40): Lens =>
  ({ u }) => {
    const a = lerp(from, to, u);
    return { eye: [Math.sin(a) * far, y, Math.cos(a) * far + 0.1], at: [0, aim, 0.1], fov };
  };

/**
 * Rows must be in the order of their bars and begin at 0, because a shot lasts until the next row
 * starts. A name that the sound looks up should occur once: the first match counts.
 */
const shots: readonly (readonly [bar: number, set: SetName, act: ActName, lens: Lens, name: string])[] = [
  [0, 'class', 'nobody', still([-0.9, 1.75, -0.6], [-0.75, 1.85, -2.5], 38, [0.55, -0.05, 0]), 'question'],
  [1, 'class', 'enter', still([-1.9, 1.35, 1.9], [0.9, 0.95, -0.5], 50, [0.2, 0, 0]), 'door'],
  [2, 'class', 'read', still([0.95, 1.42, 0.75], [0.1, 1.42, -2.4], 44, [-0.12, 0, -0.15]), 'reads'],
  [2.75, 'class', 'wonder', still([0.12, 1.25, 0.95], head, 36, [0, 0, -0.08]), 'wonders'],
  [3.25, 'class', 'take', still([0.1, 1.2, 1.5], [0, 1.12, 0.1], 42), 'ruler'],
  [4, 'class', 'rehearse', still([0.4, 1.15, 3.1], [0, 0.85, 0], 38, [-0.3, 0, -0.2]), 'rehearsal'],
  [6, 'class', 'rehearse', still([0.55, 0.25, 1.3], [0, 0.2, 0.15], 36), 'feet'],
  [7, 'class', 'rehearse', still([-0.9, 0.7, 2.4], [0, 0.95, 0], 42), 'turns'],
  [8, 'stage', 'meant', still([0, 1.1, 3.1], [0, 0.95, 0], 40), 'as it is meant'],
  [9, 'class', 'rehearse', still([0, 1.1, 3.1], [0, 0.95, 0], 40), 'as it is'],
  [10, 'class', 'rehearse', still([-0.2, 1.25, 1.25], [0, 1.14, 0.1], 42), 'asks'],
  [11, 'class', 'toss', still([0.5, 0.75, 1.9], [-0.05, 1.45, 0.1], 46, [0, 0.1, 0]), 'up'],
  [11.5, 'stage', 'catch', still([0.5, 0.75, 1.9], [-0.05, 1.45, 0.1], 46, [0, 0, 0]), 'down'],
  [12, 'stage', 'dance', still([0, 1.05, 3.5], [0, 1, 0], 40, [0, 0, -0.4]), 'fan up'],
  [13, 'stage', 'dance', still([-0.75, 1.3, 1.75], [0, 1, 0.1], 42), 'fan down'],
  [14, 'stage', 'dance', still([0.1, 1.2, 1.45], [0, 1.08, 0.1], 42), 'claps'],
  [15, 'stage', 'dance', still([0, 0.35, 2.7], [0, 0.95, 0], 44), 'turn'],
  [16, 'stage', 'dance', around(-0.8, -0.45, 2.5, 1.15, 0.95), 'swallow'],
  [17, 'stage', 'dance', still([0, 1.25, 3.2], [0, 1.15, -0.6], 38), 'pendulum'],
  [18, 'stage', 'dance', still([0.15, 1.26, 1.05], [0, 1.17, 0.1], 40), 'who am I'],
  [19, 'stage', 'dance', still([0, 0.8, 2.2], [0, 1.05, 0], 46, [0, 0, 0.9]), 'here I am'],
  [20, 'class', 'balance', still([0.45, 1.15, 1.75], [-0.05, 1.15, 0.2], 42), 'balance'],
  [21, 'stage', 'kendama', still([0.25, 1.1, 2.7], [0, 1.1, 0.1], 40), 'kendama'],
  [22, 'stage', 'kendama', still([-0.6, 0.95, 1.9], [0.05, 1.24, 0.1], 52), 'ball'],
  [23, 'stage', 'kendama', still([0, 1.3, 3.3], [0, 1.2, -0.6], 40), 'ball, late'],
  [24, 'class', 'aim', still([-0.1, 1.2, 1.55], [0, 1.14, 0.1], 38), 'ruler aims'],
  [25, 'stage', 'draw', still([-0.1, 1.2, 1.55], [0, 1.14, 0.1], 38), 'revolver'],
  [25.75, 'stage', 'bang', still([0.42, 1.32, 1.7], [-0.04, 1.1, 0.2], 38), 'poppy'],
  [27, 'stage', 'bang', still([0.2, 1.25, 3.3], [0, 1.2, -0.6], 38), 'hands up'],
  [28, 'stage', 'stop', still([0.1, 1.2, 2.6], [0, 1.15, -0.4], 38, [0, 0, -0.3]), 'caught'],
  [29, 'stage', 'greet', still([-0.95, 1.3, 2.5], [0.35, 1.12, -0.6], 42, [0.15, 0, 0]), 'greeting'],
  [30, 'stage', 'greet', still([0.3, 1.35, 1.75], [0.42, 1.3, -2.3], 40), 'greeting, close'],
  [31, 'stage', 'reach', still([0.15, 1.15, 2.3], [0.12, 1, 0], 38, [0, 0, -0.25]), 'hand'],
  [32, 'stage', 'together', still([0, 1.05, 3.5], [0, 0.95, 0], 40), 'in time'],
  [33, 'stage', 'together', still([-1.35, 1.2, 1.95], [0, 1, 0], 42), 'in time, from her'],
  [34, 'stage', 'together', still([0, 1.25, 2.2], [0, 1.06, 0], 42), 'in time, claps'],
  [35, 'stage', 'together', still([0, 3.4, 2.5], [0, 0.6, 0], 44), 'in time, from above'],
  [36, 'stage', 'together', still([1.5, 0.6, 2.1], [0, 0.98, 0], 44, [-0.4, 0.2, 0]), 'in time, from it'],
  [37, 'stage', 'together', still([0, 1, 3.8], [0, 1.05, 0], 40, [0, 0, -1.2]), 'in time, closer'],
  [38, 'class', 'leave', still([-0.3, 1.3, 3.35], [0.1, 1.2, -1], 50), 'late'],
];

/**
 * Has the same order and length as `shots`, since `sceneAt` uses one index for both. Times are in
 * seconds: 'ruler' begins at 3.25 × 1.496 = 4.86.
 */
export const timeline = shots.map(([bar, , , , name], at) => ({
  name,
  from: bar * BAR,
  to: at + 1 < shots.length ? shots[at + 1]![0] * BAR : DURATION,
}));
/**
 * Start of a shot in seconds; an unknown name throws.
 */
export const timeOf = (name: string): number => timeline.find((shot) => shot.name === name)!.from;

export function sceneAt(time: number): Scene {
  const t = clamp(time, 0, DURATION);
  // The tiny margin lets a time that rounding puts just before a cut fall into the new shot;
  // `Math.max` turns a miss, -1, into the first shot.
  const index = Math.max(
    0,
    timeline.findLastIndex(({ from }) => from <= t + 1e-6),
  );
  const [bar, set, act, lens, name] = shots[index]!;
  const { from, to } = timeline[index]!;
  // Acts that go on over a cut count from their first shot.
  let first = index;
  // Goes back for 'bang' alone. At bar 27.5 `since` is thus 1.75 and not 0.5, which keeps the
  // moment of firing at bar 26 in both shots.
  while (first > 0 && shots[first - 1]![2] === act && act === 'bang') first--;
  const now: Now = { t, bar: t / BAR, u: clamp((t - from) / (to - from)), since: t / BAR - shots[first]![0] };
  // The first shot has nothing before it, so the film does not open with a flash.
  const isNew = bar > 0 && (shots[index - 1]?.[1] ?? set) !== set;
  return {
    ...acts[act](now),
    set,
    camera: lens(now),
    name,
    // Between the places lies a flash.
    wash: isNew ? 0.7 * clamp(1 - (t - from) / 0.16) : 0,
  };
}
