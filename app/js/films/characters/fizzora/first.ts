/*
 * Describes the shots of the first part of the film. Each shot is a function of film time that
 * keeps no state, so any moment can be asked for in any order. It derives progress from t, as k
 * since the shot's start or as a share from seg, places figures, props and camera by it, and lets
 * blank complete the scene. Figures that run are often tied to the camera through a shared x or z,
 * so a change of speed moves both.
 */
import { fizzoraVoice, VOICE } from './lines.ts';
import {
  abs,
  blank,
  blink,
  C,
  clamp,
  DANCE,
  ease,
  type FizzoraPose,
  frac,
  type KeyPose,
  LATTICE,
  leaping,
  lerp,
  look,
  mouthFor,
  PI,
  poseAt,
  running,
  S,
  type Scene,
  seg,
  standing,
  tarvessaAt,
} from './scene.ts';

/** The time of the film in, all that the picture shows out. */
export type Shot = (t: number) => Scene;

/**
 * Turns a key pose into a living one: standing receives the place and limbs, blink may close the
 * eyes, and the voice may move the mouth.
 */
export function posed(t: number, key: KeyPose): FizzoraPose {
  const v = fizzoraVoice(t);
  const { x, z, yaw, eyes, mouth, ...limbs } = key;
  // Only a smile or a talking mouth gives way to speech; a grin, for example, stays as the pose
  // has it, however loud the voice.
  const speaks = v > 0.35 && (mouth === 'smile' || mouth === 'talk');
  return standing(t, x, z, yaw, { ...limbs, eyes: blink(t, eyes), mouth: speaks ? mouthFor(v, mouth) : mouth });
}

export const plazaDance: Shot = (t) => {
  const u = seg(t, 14.23, 20.8);
  const key = poseAt(t, DANCE);
  // Takes the nod out of the head's angles so that it alone can be changed; the other angles pass
  // through as they are.
  const [nod = 0, ...turned] = key.nk;
  // The head keeps an extra nod of -0.32 until 19.3 and has lost it by 19.7. The camera drifts
  // slightly closer during the whole shot.
  return blank({
    set: 'plaza',
    fizzora: posed(t, { ...key, nk: [nod - 0.32 * (1 - seg(t, 19.3, 19.7)), ...turned] }),
    camera: look([lerp(0.31, 0.28, u), 1.08, lerp(0.53, 0.49, u)], [0.13, 0.71, -0.03], 55),
  });
};

export const lattice: Shot = (t) => {
  // Weight of the opening pose: full until 22.2, gone at 22.5. It adds to yaw, nod and turn alike,
  // so the body and head settle together.
  const w = 1 - seg(t, 22.2, 22.5);
  // Between 23.2 and 23.7 the camera draws back from z = 0.6 to 1.6 and turns its aim to the
  // middle.
  const o = ease(seg(t, 23.2, 23.7));
  const key = poseAt(t, LATTICE);
  const [nod = 0, turn = 0, tilted = 0] = key.nk;
  // Spreading false adds nothing, so the wipe and its k exist only from 24.03 on, where k starts
  // at 0.
  return blank({
    set: 'plaza',
    lattice: true,
    fizzora: posed(t, { ...key, yaw: key.yaw + 0.25 * w, nk: [nod - 0.28 * w, turn + 0.2 * w, tilted] }),
    tarvessa: tarvessaAt(t),
    camera: look(
      [lerp(0.75, 0.35, o), lerp(0.74, 0.82, o), lerp(0.6, 1.6, o)],
      [lerp(0.36, 0, o), lerp(0.7, 0.62, o), lerp(-0.27, 0, o)],
      42,
    ),
    ...(t >= 24.03 && { overlay: 'wipe', k: t - 24.03 }),
  });
};

export const titleCard: Shot = (t) => {
  // The absolute value turns the sine into bounces, one about every 1.21 of film time; they lift
  // her from 0.25 to 0.35.
  const hop = abs(S((t - 24.25) * 2.6));
  // The title's clock k starts 0.1 later than the white's, so the page begins to clear before the
  // title slides in.
  return blank({
    env: 'white',
    set: 'none',
    fizzora: leaping(t, 0, 0.25 + 0.1 * hop, 0, 0.12 + 0.12 * S(1.5 * t), {
      eyes: 'open',
      mouth: 'wide',
      lean: -0.06,
      hL: [0.24, 0.2, 0.02],
      hR: [-0.24, 0.2, 0.02],
    }),
    camera: look([0, 0.84, 2.35], [0, 0.84, 0], 38),
    overlay: 'title',
    k: t - 24.35,
    whiteK: (t - 24.25) / 0.75,
  });
};

export const smokeProfile: Shot = (t) => {
  const k = t - 30.1;
  // She runs towards -x, which is why her yaw is -PI / 2. Camera and book use the same x and keep
  // up with her: at t = 30.6 all have moved by -0.7.
  const x = -1.4 * k;
  const u = ease(seg(t, 30.3, 30.75));
  // Opens on a flash of 0.9 that is gone by 30.42, while the camera is already swinging round to
  // the side.
  return blank({
    river: true,
    skySpin: 2.4,
    fizzora: running(t, x, 0, -PI / 2, { mouth: 'grin', eyes: 'happy', nk: [0.25, 0, 0] }, 14, 0.9),
    books: [
      {
        pos: [x + 0.5, 1.05 + 0.06 * S(7 * k), -0.15],
        yaw: 0.8 + 2 * k,
        roll: 0.5,
        flap: 12 * t,
        scale: 1.2,
      },
    ],
    camera: look([x + lerp(0.95, 0.5, u), lerp(1.15, 1, u), lerp(1, 1.35, u)], [x + 0.12, 0.5, -0.2], 46),
    flash: 0.9 * (1 - seg(t, 30.1, 30.42)),
    flashColor: [1, 0.98, 0.94],
  });
};

export const runToward: Shot = (t) => {
  const k = t - 30.9;
  // The camera stays 3.4 in front of this z, so she keeps her size while the surroundings pass.
  // Blast and glints are tied to it too.
  const z = -3 + 1.6 * k;
  return blank({
    skySpin: 2.4,
    fizzora: running(t, 0.1, z, 0, { mouth: 'grin' }, 14, 1),
    books: [{ pos: [0.65, 1.2 + 0.08 * S(6 * k), z - 0.2], yaw: 4 * k, roll: 0.4, flap: 12 * t, scale: 1.3 }],
    blasts: [{ pos: [0.2, 1.35, z], size: 0.55, k: seg(t, 30.92, 31.45) }],
    glints: [
      [0.2, 1.35, z, 0.3, 1],
      [0.6, 0.9, z, 0.06, 2],
      [-0.3, 0.7, z, 0.05, 3],
    ],
    camera: look([0.1, 0.85, z + 3.4], [0.1, 0.75, z], 44),
  });
};

export const backpackClose: Shot = (t) => {
  const k = t - 32.6;
  // She runs away from the viewer, towards -z. The flames are offset from the same z, so they
  // travel along instead of being left behind.
  const z = -8 - 1.5 * k;
  // The iris is fully open at 32.95; from 1 on drawOverlays leaves the wall out.
  return blank({
    skySpin: 2.2,
    fizzora: running(t, 0, z, PI, { mouth: 'grin' }, 13, 0.8),
    books: [{ pos: [-0.55, 1.1 + 0.06 * S(6 * k), z - 0.4], yaw: 0.6 + 3 * k, roll: 0.5, flap: 12 * t, scale: 1 }],
    flames: [
      [-1, 0, z + 0.4, 0.9],
      [1, 0, z - 0.3, 1],
      [-0.6, 0, z - 1.8, 0.9],
      [0.7, 0, z + 1.4, 0.8],
      [1.3, 0, z - 1.2, 0.9],
      [-1.4, 0, z - 0.8, 1],
    ],
    glints: [
      [0.5, 0.9, z - 0.6, 0.05, 1],
      [-0.4, 1, z - 0.4, 0.04, 3],
    ],
    camera: look([0.18, 0.8, z + 1], [0, 0.62, z - 1.2], 52),
    iris: seg(t, 32.6, 32.95),
  });
};

export const poffelLow: Shot = (t) =>
  blank({
    skySpin: 0.9,
    path: false,
    dry: true,
    fizzora: standing(t, -3.3, -4.6, 0.6, { mouth: 'grin', eyes: blink(t, 'open') }),
    poffels: [
      { pos: [-0.3, 0.26 + 0.3 * S(PI * seg(t, 35.15, 35.45)), 0], scale: 0.6, yaw: -0.3, roll: 0.06 * S(9 * t) },
    ],
    blasts: [{ pos: [-0.3, 0.15, 0.3], size: 0.4, k: seg(t, 34.9, 35.2) }],
    flames:
      t > 35.05
        ? [
            [-0.65, 0, -0.1, 0.55],
            [0.25, 0, -0.2, 0.6],
            [-0.2, 0, -0.45, 0.5],
          ]
        : [],
    camera: look([0.25, 0.75, 1.7], [-0.5, 0.3, -1.2], 46),
  });

/**
 * The second blast starts 0.15 after the first. The flames appear all at once at 35.85, when both
 * blasts are under way and hide the jump.
 */
export const blastFront: Shot = (t) =>
  blank({
    skySpin: 0.9,
    path: false,
    dry: true,
    fizzora: standing(t, -0.6, -5, 0.2, { mouth: 'grin' }),
    blasts: [
      { pos: [0.1, 0.4, 0], size: 1.8, k: seg(t, 35.55, 36.5) },
      { pos: [-0.5, 0.3, -0.3], size: 1.2, k: seg(t, 35.7, 36.6) },
    ],
    flames:
      t > 35.85
        ? [
            [-0.4, 0, 0.2, 1],
            [0.5, 0, -0.2, 1.1],
            [0.1, 0, 0.5, 0.8],
          ]
        : [],
    glints: [
      [0.6, 0.9, 0.2, 0.12, 1],
      [-0.7, 1.1, -0.1, 0.1, 2],
    ],
    flash: 0.4 * (1 - seg(t, 35.53, 35.9)),
    camera: look([0, 0.45, 2.4], [0, 0.6, -2], 46),
  });

export const fireSweep: Shot = (t) => {
  const u = seg(t, 38.7, 39.6);
  // Ten flames stand 0.65 apart from x = -3 to 2.85. The remainders spread them over three depths
  // and two sizes: i = 4 gives x = -0.4, z = -1.05 and size 1.2.
  return blank({
    skySpin: 1.4,
    fizzora: running(t, 0, -1, 0.5, { mouth: 'grin' }, 14, 0.7),
    flames: Array.from({ length: 10 }, (_, i) => [-3 + 0.65 * i, 0, -0.6 - 0.45 * (i % 3), 1.2 + 0.3 * (i % 2), i]),
    gobbrels: [{ pos: [-1, 0.4 + 2 * u, -1.6], yaw: 0.6, variant: 'dark', run: 0, tumble: 6 * u }],
    blasts: [{ pos: [1.2, 0.6, -1], size: 1.6, k: seg(t, 38.95, 39.45) }],
    flash: 0.3 * (1 - seg(t, 38.7, 38.95)),
    camera: look([lerp(-0.4, 0.6, u), 1, 2.6], [lerp(-0.6, 0.6, u), 0.6, -1.2], 46),
  });
};

export const runLeft: Shot = (t) => {
  const k = t - 39.6;
  // Moves 2 per unit of time along the heading of -0.7, sine for x and cosine for z. Speed and yaw
  // must change together, or she slides sideways; at k = 0.5 she is near x = -0.04, z = -1.24.
  const x = 0.6 + 2 * k * S(-0.7);
  // The gobbrel flies a parabola that peaks at about 2.29 when k is near 0.64. The camera's aim
  // follows only 0.6 of her x, so she still crosses the picture.
  return blank({
    skySpin: 1.6,
    path: false,
    fizzora: running(t, x, -2 + 2 * k * C(-0.7), -0.7, { mouth: 'grin' }, 15, 1),
    gobbrels: [
      {
        pos: [1.6 + 0.5 * k, 2 + 0.9 * k - 0.7 * k * k, -4.5],
        yaw: -0.4,
        variant: 'red',
        run: 0,
        tumble: 6 * k,
      },
    ],
    flames: [
      [1.4, 0, -2.6, 0.9],
      [2, 0, -2, 1],
      [1, 0, -3.2, 0.8],
    ],
    camera: look([0.2, 1.1, 2.6], [0.6 * x - 0.1, 0.8, -2], 46),
  });
};

/**
 * Shared by the slimes of the next two shots, so they match in colour.
 */
const purple = [0.62, 0.34, 0.86];

export const slimeHit: Shot = (t) => {
  const k = t - 41.88;
  // The slime bounces between 0 and 0.5, since the absolute value folds the lower half of the sine
  // upwards.
  return blank({
    lake: true,
    dry: true,
    path: false,
    skySpin: 1.2,
    slimes: [{ pos: [0.8, 0.5 * abs(S(3 * k)), -0.5], scale: 1.2, tint: purple, seed: 5 }],
    fizzora: running(t, 0.5 - 1.4 * k, 0, -PI / 2, { mouth: 'grin' }, 15, 1),
    flames: [
      [1.4, 0, -0.4, 0.6],
      [1, 0, -0.9, 0.5],
    ],
    camera: look([0.2, 0.7, 3], [0.1, 0.6, -0.3], 46),
  });
};

export const grassWide: Shot = (t) => {
  const k = t - 42.45;
  // She runs off at 2.2 and the camera follows at 0.7, so the gap widens by 1.5 per unit of time.
  return blank({
    lake: true,
    dry: true,
    skySpin: 0.2,
    fizzora: running(t, 0.4 + 0.4 * k, -5.5 - 2.2 * k, 0.96 * PI, { mouth: 'grin' }, 15, 1),
    slimes: [{ pos: [2.6, 0, -4.2], scale: 1.3, tint: purple, seed: 6 }],
    flames: [
      [-0.3, 0, -6.5, 0.9],
      [0.8, 0, -7.2, 0.8],
    ],
    camera: look([-1.6, 0.9, 4 - 0.7 * k], [0.3, 1.4, -10], 46),
  });
};

export const castleSide: Shot = (t) => {
  // Progress of the whole shot: it carries her from x = -1.5 to -0.1 while her stride weakens from
  // 1 to 0.6.
  const u = seg(t, 43.45, 44.9);
  const x = -1.5 + 1.4 * u;
  // She runs sideways until 44.2, then turns most of the way towards the viewer by 44.85.
  const heading = lerp(PI / 2, 0.5, ease(seg(t, 44.2, 44.85)));
  // Only the camera uses the eased progress; it comes in from z = 4 to 1.35 and follows her x.
  const n = ease(u);
  return blank({
    lake: true,
    dry: true,
    skySpin: 0.2,
    fizzora: running(t, x, 0, heading, { mouth: 'grin' }, 15, lerp(1, 0.6, u)),
    flames: [
      [x - 0.6, 0, 0.3, 0.5],
      [x - 1.4, 0, -0.4, 0.6],
    ],
    camera: look([x + lerp(-0.4, 0.25, n), lerp(0.7, 0.78, n), lerp(4, 1.35, n)], [x + 0.2, lerp(1.2, 0.8, n), -8], 46),
  });
};

/**
 * Both ends are excluded, so the exact start and end moments count as outside.
 */
const isBetween = (t: number, from: number, to: number) => t > from && t < to;

export const frontArmsOut: Shot = (t) => {
  // Two short moments of 0.18 each. Here they change only the face, to happy eyes and a grin.
  const beams = isBetween(t, 45.18, 45.36) || isBetween(t, 45.68, 45.86);
  return blank({
    lake: true,
    dry: true,
    path: false,
    skySpin: 0.5,
    fizzora: standing(t, 0, 0, 0.08 * S(1.4 * t), {
      eyes: beams ? 'happy' : 'open',
      mouth: beams ? 'grin' : 'smile',
      nk: [0.04, 0.05 * S(1.1 * t), 0.07 * S(2 * t)],
      hL: [0.31, 0.06 + 0.02 * S(3 * t), 0.04],
      hR: [-0.31, 0.06 - 0.02 * S(3 * t), 0.04],
      eL: [0.6, 0.4, -0.4],
      eR: [-0.6, 0.4, -0.4],
    }),
    camera: look([0.1, 0.6, 1.05], [0.1, 0.66, 0], 44),
  });
};

/**
 * The legs stand close to the camera, at z = 2.25 against 3.4, while she comes nearer from z = -8
 * at 2.4 per unit of time.
 */
export const harluneLegsShot: Shot = (t) =>
  blank({
    skySpin: 0.5,
    harluneLegs: { pos: [-0.52, 0, 2.25], yaw: 0.9, scale: 1 },
    fizzora: running(t, 0.2, -8 + 2.4 * (t - 46.28), 0, { mouth: 'grin' }, 14, 1),
    camera: look([0, 0.95, 3.4], [0, 0.8, -1], 40),
  });

export const harluneFace: Shot = (t) => {
  const k = t - 48.13;
  // Outside this span the voice counts as 0, which keeps the mouth shut. Inside it drives the
  // mouth in steps at 0.25 and 0.6 and adds a slight nod.
  const talk = isBetween(t, 48.5, 51.8) ? VOICE(t) : 0;
  // The eyes open at 48.35 and then blink about every 2.4 of film time for roughly 0.12. The flash
  // is black here, so from 51.35 it works as a fade-out.
  return blank({
    skySpin: 0.5,
    harlune: {
      pos: [0, 1.34, 0],
      yaw: -0.3,
      headYaw: 0.08 + 0.05 * S(0.9 * t),
      pitch: 0.03 * S(0.7 * t) + 0.03 * talk,
      eyes: t < 48.35 || frac(0.42 * t) < 0.05 ? 'shut' : 'open',
      mouth: talk > 0.6 ? 'open' : talk > 0.25 ? 'talk' : 'shut',
      scale: 1.8,
    },
    camera: look([lerp(-0.32, -0.29, k / 4.2), 1.52, lerp(1.29, 1.18, k / 4.2)], [-0.15, 1.46, 0.12], 36),
    flash: clamp(seg(t, 51.35, 51.9)),
    flashColor: [0, 0, 0],
  });
};
