// What people do with their bodies, as poses by the time. Whoever speaks moves his hands with his stresses.
import { ease } from '#kits/films/frame.ts';
import { stressesOf } from '#kits/films/speech.ts';
import { clamp } from '#lib/numbers.ts';
import type { ShotPose } from './cast.ts';
import { beat, bpm, speech, type Who } from './score.ts';

/** An oscillation about 0. */
export const osc = (t: number, f: number, a: number): number => a * Math.sin(2 * Math.PI * f * t);

/**
 * Worked out once on loading; stressOf then only reads these lists.
 */
const strokes: Record<Who, readonly { at: number }[]> = {
  tessom: stressesOf(speech, 'tessom'),
  pelgo: stressesOf(speech, 'pelgo'),
  kelbrant: stressesOf(speech, 'kelbrant'),
  hadrek: stressesOf(speech, 'hadrek'),
  doctor: stressesOf(speech, 'doctor'),
};

/** 1 on a stressed syllable, gone soon after it. */
export function stressOf(who: Who, t: number): number {
  let most = 0;
  for (const { at } of strokes[who]) {
    // The movement starts 0.07 before the syllable. For a stress at 10 s it begins at 9.93, is
    // full at 10.02 and gone at 10.38; at 10.2 it has fallen to 0.5 before easing.
    const since = t - at + 0.07;
    // Stresses close together do not add up: the stronger one counts, so the result stays within 0
    // and 1.
    if (since > 0 && since < 0.45) most = Math.max(most, since < 0.09 ? since / 0.09 : 1 - (since - 0.09) / 0.36);
  }
  return ease(most);
}

/** Down on the beat and up again. */
const nod = (t: number): number => (1 - ((t / beat) % 1)) ** 2;
/** Changes sides with every beat, and with every second one. */
const turns = (t: number, every = 1): number => {
  // Counts spans of that many beats; 0.5 changes sides twice in a beat.
  const place = t / beat / every;
  const side = Math.floor(place) % 2 ? 1 : -1;
  // Swings over from the other side during the first 0.3 of a span and rests there for the
  // remainder. Each span starts where the last one ended, so nothing jumps. This needs an ease
  // that stays at 1 for larger input.
  return side * (2 * ease((place % 1) / 0.3) - 1);
};

/**
 * Two moments of the film, in seconds. The first is fully out at 112.05, the second at 125.9.
 * There is no way back: at 112.1 and 126 the value drops to 0 at once.
 */
const lunge = (t: number): number => {
  if (t > 125.65 && t < 126) return ease((t - 125.65) / 0.25);
  return t > 111.75 && t < 112.1 ? ease((t - 111.75) / 0.3) : 0;
};

/**
 * A pose depends on nothing but the time and the speaker, so any moment can be asked for in any
 * order. Moves that do not follow the voice leave out who.
 */
type Move = (t: number, who: Who) => ShotPose;

/**
 * With satisfies each entry is checked as a Move while its name stays known to the compiler, which
 * MoveName needs.
 */
export const MOVES = {
  // ── Five that the cuts know by the second ──
  danceSuit(t) {
    // Switches every 60 / bpm seconds, and the arms change places without a transition.
    const isUp = Math.sin(Math.PI * ((bpm / 60) * t)) > 0;
    return {
      pos: [0.22, 1 + Math.abs(osc(t, 0.98, 0.03)), -0.4],
      yaw: 0.15 + osc(t, 0.49, 0.25),
      lean: osc(t, 0.98, 0.06),
      roll: osc(t, 0.49, 0.08),
      nk: [0.05, osc(t, 0.49, 0.25), osc(t, 0.98, 0.12)],
      sp: [0, osc(t, 0.49, 0.15), osc(t, 0.98, 0.1)],
      hR: isUp ? [-0.1, 0.25 + osc(t, 1.97, 0.04), 0.3] : [-0.28, -0.05, 0.25],
      hL: isUp ? [0.3, -0.18, 0.2] : [0.15, 0.22, 0.32],
      gL: 'open',
      gR: 'open',
      // Fingers hang down a little, or they would cover his smile.
      wL: [0.9, 0, 0],
      wR: [0.9, 0, 0],
      eR: [-0.6, -0.3, -0.3],
      eL: [0.6, -0.3, -0.3],
      fL: [0.14, -0.86, 0.04 + osc(t, 0.98, 0.05)],
      fR: [-0.14, -0.86, 0.04 - osc(t, 0.98, 0.05)],
    };
  },
  jump(t) {
    // Runs from 0 to 1 between 32.6 and 33.5 s. The lift is 0 at both ends and 0.35 at 33.05; the
    // clamp keeps him on the ground before and after.
    const k = clamp((t - 32.6) / 0.9);
    const lift = 0.35 * Math.sin(Math.PI * k);
    return {
      pos: [0, 1 + lift, 0],
      yaw: 0.15,
      nk: [-0.25, 0, osc(t, 2, 0.06)],
      hL: [0.24, 0.62 - 0.2 * (1 - k), 0],
      hR: [-0.26, 0.62, 0],
      gL: 'fist',
      gR: 'fist',
      eL: [0.9, 0.2, -0.2],
      eR: [-0.9, 0.2, -0.2],
      fL: [0.16, -0.7 + 0.4 * lift, 0.15],
      fR: [-0.14, -0.8 + 0.3 * lift, -0.1],
    };
  },
  think(t) {
    // Alternates every 1.95 s, the first span from 0 being a thinking one. There is no blending
    // between the two positions.
    const thinks = Math.floor(t / 1.95) % 2 === 0;
    return {
      pos: [0, 1, 0],
      yaw: 0.12,
      nk: [0.04, 0.25 + osc(t, 0.5, 0.15), 0.06],
      hRw: thinks ? [0, 1.43, 0.13] : [-0.18, 1.25, 0.2],
      gR: thinks ? 'claw' : 'open',
      eRw: [-0.25, 1.15, 0.1],
      hL: [0.25, -0.3, 0.06],
    };
  },
  lunge(t) {
    // One number drives the whole body. Outside its two moments it is 0, which leaves an upright
    // pose with the hands where stand has them.
    const L = lunge(t);
    return {
      pos: [-0.5 * L, 1 - 0.1 * L, 0.5 * L],
      yaw: 0.1 - 0.8 * L,
      lean: 0.6 * L,
      nk: [0, 0.4, 0.02],
      hL: [0.25, -0.3, 0.06],
      hR: [-0.25, -0.3, 0.06],
    };
  },
  write(t) {
    // The second modulo is for times before 113.97, where the first gives a negative rest: at
    // 113.47 that is -0.5, and k becomes 0.8. The raised position lasts for the first 0.35 s of
    // each 1.3 s.
    const k = (((t - 113.97) % 1.3) + 1.3) % 1.3;
    return {
      pos: [0.05, 0.98, -0.25],
      yaw: 0,
      lean: 0.5,
      nk: [0.45, -0.1, 0],
      hRw: k < 0.35 ? [-0.12, 1.45, 0.25] : [-0.2, 0.95, 0.2],
      gR: 'pinch',
      hLw: [0.16, 1, 0.16],
      gL: 'flat',
    };
  },

  // ── All others ──
  stand: (t) => ({
    nk: [0.07 * nod(t), osc(t, 0.21, 0.06), osc(t, 0.13, 0.03)],
    hL: [0.25, -0.3, 0.06],
    hR: [-0.25, -0.3, 0.06],
  }),
  // Without a stress the hands hover; at a full one hR goes from [-0.24, -0.02, 0.3] to [-0.19,
  // 0.1, 0.35]. The stress is asked once, so all parts move together.
  explain(t, who) {
    const s = stressOf(who, t);
    return {
      nk: [0.1 * s, osc(t, 0.3, 0.08), 0.03],
      sp: [0.04 * s, 0.08, 0],
      hR: [-0.24 + 0.05 * s, -0.02 + 0.12 * s, 0.3 + 0.05 * s],
      hL: [0.2, -0.06 + 0.08 * s, 0.27],
      gR: 'open',
      gL: 'open',
      eR: [-0.6, -0.6, -0.3],
      eL: [0.6, -0.6, -0.3],
    };
  },
  // On a stress the pointing hand thrusts forward from 0.42 to 0.52 while the body leans in.
  accuse(t, who) {
    const s = stressOf(who, t);
    return {
      lean: 0.1 + 0.1 * s,
      nk: [-0.04 + 0.08 * s, 0.05, 0],
      hR: [-0.13, 0.1 + 0.03 * s, 0.42 + 0.1 * s],
      gR: 'point',
      hL: [0.25, -0.2, -0.02],
      gL: 'fist',
      eR: [-0.7, -0.5, -0.2],
    };
  },
  deny(t) {
    // Added with the same sign on both sides, so the hands wave in parallel: at 1 they are at 0.29
    // and -0.19, at -1 at 0.19 and -0.29.
    const k = turns(t, 0.5);
    return {
      nk: [-0.04, 0.3 * k, 0.03],
      hL: [0.24 + 0.05 * k, 0.12, 0.3],
      hR: [-0.24 + 0.05 * k, 0.12, 0.3],
      gL: 'open',
      gR: 'open',
      wL: [-0.5, 1.2, 0],
      wR: [-0.5, 1.2, 0],
      eL: [0.6, -0.7, -0.1],
      eR: [-0.6, -0.7, -0.1],
    };
  },
  shrug(t, who) {
    // At least 0.25, so that the shrug does not vanish between the stresses.
    const s = Math.max(stressOf(who, t), 0.25);
    return {
      nk: [0, 0.05, 0.18 * s],
      hL: [0.4, -0.04 + 0.1 * s, 0.2],
      hR: [-0.4, -0.04 + 0.1 * s, 0.2],
      gL: 'open',
      gR: 'open',
      wL: [0, -1.1, 0],
      wR: [0, -1.1, 0],
      eL: [0.5, -0.8, -0.2],
      eR: [-0.5, -0.8, -0.2],
    };
  },
  phone: (t) => ({
    nk: [0.06 * nod(t), 0.14, -0.16],
    hR: [-0.2, 0.27, 0.07],
    gR: 'claw',
    eR: [-0.6, -0.8, 0.25],
    hL: [0.25 + osc(t, 0.98, 0.04), 0.02 + osc(t, 1.97, 0.04), 0.3],
    gL: 'open',
    sp: [0, osc(t, 0.49, 0.1), 0],
  }),
  present(t, who) {
    const s = stressOf(who, t);
    return {
      nk: [0.02, -0.12, 0.05],
      hR: [-0.17, 0.1 + 0.02 * s + osc(t, 0.5, 0.01), 0.31],
      gR: 'claw',
      eR: [-0.6, -0.7, -0.1],
      hL: [0.22, -0.05 + 0.07 * s, 0.27],
      gL: 'open',
    };
  },
  shake(t) {
    // Both hands share this value and stay 0.13 apart in height, as if they held one thing. Almost
    // six shakes in a second.
    const k = osc(t, 5.91, 0.05);
    return {
      nk: [osc(t, 5.91, 0.05), 0, 0.06],
      hR: [-0.15, 0.16 + k, 0.33],
      hL: [0.03, 0.03 + k, 0.33],
      gR: 'claw',
      gL: 'claw',
      eR: [-0.8, -0.5, -0.1],
      eL: [0.8, -0.5, -0.1],
    };
  },
  drink: (t) => ({
    nk: [-0.2 + osc(t, 1.97, 0.03), 0, 0],
    hR: [-0.08, 0.26, 0.25],
    gR: 'claw',
    wR: [0, 0, 0.3],
    eR: [-0.8, -0.4, 0],
    hL: [0.25, -0.3, 0.06],
  }),
  // The signs of x are swapped against other moves, so each hand lies on the opposite side.
  // Slightly different y and z keep the arms out of each other.
  cross: (t) => ({
    nk: [0.05 * nod(t), osc(t, 0.1, 0.05), 0],
    hL: [-0.12, -0.03, 0.2],
    hR: [0.12, 0.01, 0.215],
    eL: [0.75, -0.5, 0.1],
    eR: [-0.75, -0.5, 0.1],
  }),
  wait: (t) => ({
    // Only his fingers have not that much time.
    nk: [0.02, osc(t, 0.12, 0.04), 0],
    hL: [0.05, -0.23 + 0.008 * nod(t * 2), 0.26],
    hR: [-0.05, -0.22, 0.27],
    eL: [0.8, -0.4, -0.1],
    eR: [-0.8, -0.4, -0.1],
  }),
  // The second frequency is exactly twice the first, so the hand draws a lying eight that closes
  // after each period of 0.98.
  wipe: (t) => ({
    // Nobody is looking, he thinks.
    yaw: Math.PI - 0.3,
    nk: [0.02, -1.3 + osc(t, 0.4, 0.1), 0.05],
    sp: [0, osc(t, 0.98, 0.08), 0],
    hR: [-0.42 + osc(t, 0.98, 0.13), 0.1 + osc(t, 1.96, 0.05), 0.3],
    gR: 'fist',
    eR: [-0.3, -0.9, -0.1],
    hL: [0.25, -0.3, 0.06],
  }),
  sleeve: (t) => ({
    nk: [0.3, -0.22, -0.05],
    hR: [0.06, 0.1 + osc(t, 0.4, 0.01), 0.31],
    eR: [-0.9, 0, 0.15],
    gR: 'fist',
    hL: [0.22, -0.2, 0.16],
    gL: 'open',
  }),
  // The tremble has opposite signs: one hand rises by 0.008 while the other sinks.
  surrender: (t) => ({
    nk: [-0.03, osc(t, 0.98, 0.05), 0],
    hL: [0.31, 0.3 + osc(t, 3.94, 0.008), 0.14],
    hR: [-0.31, 0.3 - osc(t, 3.94, 0.008), 0.14],
    gL: 'open',
    gR: 'open',
    wL: [0, 1.4, 0],
    wR: [0, 1.4, 0],
    eL: [0.7, -0.7, -0.1],
    eR: [-0.7, -0.7, -0.1],
  }),
  aim: (t) => ({
    nk: [0.04, 0.02, -0.05],
    sp: [0, 0.14, 0],
    hR: [-0.07, 0.13 + 0.05 * clamp(Math.sin(t * 9) * 0.3), 0.46],
    hL: [0.02, 0.08, 0.4],
    gR: 'fist',
    gL: 'claw',
    eR: [-0.7, -0.6, 0],
    eL: [0.7, -0.6, 0],
  }),
  bed: (t) => ({
    lean: -0.5,
    nk: [0.42, osc(t, 0.3, 0.12), osc(t, 0.49, 0.05)],
    fL: [0.1, -0.41, 0.75],
    fR: [-0.1, -0.41, 0.75],
    kL: [0, 1, 0],
    kR: [0, 1, 0],
    hL: [0.2, -0.14, 0.27],
    hR: [-0.2, -0.14, 0.27],
    eL: [0.8, -0.3, -0.2],
    eR: [-0.8, -0.3, -0.2],
  }),
  // The stress lifts one hand by 0.16 and pushes the other forward by only 0.05, so the two do not
  // mirror each other.
  sit: (t, who) => ({
    nk: [0.05 * nod(t), 0.05, 0],
    fL: [0.13, -0.4, 0.44],
    fR: [-0.13, -0.4, 0.44],
    hL: [0.2, -0.1, 0.25 + 0.05 * stressOf(who, t)],
    hR: [-0.2, -0.1 + 0.16 * stressOf(who, t), 0.28],
    gR: 'open',
    eL: [0.7, -0.5, -0.2],
    eR: [-0.7, -0.5, -0.2],
  }),
  clap(t) {
    // Smallest on the beat, 0.02, and largest halfway to the next, 0.15. Each hand is thus between
    // 0.055 and 0.185 from the middle, and they meet in time with the music.
    const apart = 0.02 + 0.13 * Math.sin(Math.PI * ((t / beat) % 1));
    return {
      nk: [0.09 * nod(t), 0, turns(t, 2) * 0.07],
      sp: [0, 0, turns(t, 2) * 0.04],
      hL: [0.035 + apart, 0.07, 0.34],
      hR: [-0.035 - apart, 0.07, 0.34],
      gL: 'flat',
      gR: 'flat',
      eL: [0.8, -0.6, 0],
      eR: [-0.8, -0.6, 0],
    };
  },
  // Both hands swing to the same side, and are lowest on the beat, at 0.04, before they rise
  // towards 0.16.
  conduct: (t) => ({
    nk: [0.1 * nod(t), turns(t, 2) * 0.12, 0],
    hL: [0.27 + 0.07 * turns(t), 0.16 - 0.12 * nod(t), 0.3],
    hR: [-0.27 + 0.07 * turns(t), 0.16 - 0.12 * nod(t), 0.3],
    gL: 'pinch',
    gR: 'pinch',
    eL: [0.7, -0.5, 0],
    eR: [-0.7, -0.5, 0],
  }),
  sway: (t) => ({
    pos: [0, 1 - 0.025 * nod(t), 0],
    roll: 0.05 * turns(t, 2),
    nk: [0.05 * nod(t), 0.1 * turns(t, 2), 0.09 * turns(t)],
    hL: [0.24, -0.08 + 0.07 * turns(t), 0.2],
    hR: [-0.24, -0.08 - 0.07 * turns(t), 0.2],
    gL: 'fist',
    gR: 'fist',
    eL: [0.6, -0.6, -0.4],
    eR: [-0.6, -0.6, -0.4],
  }),
  // Three rhythms at once: one beat, two and four. The slowest turns the body by 0.2 and the neck
  // against it by half as much.
  strut: (t) => ({
    pos: [0.05 * turns(t, 2), 1 - 0.02 * nod(t), 0],
    yaw: 0.2 * turns(t, 4),
    nk: [0, -0.1 * turns(t, 4), 0.08 * turns(t)],
    hR: [-0.3, -0.16, 0.26],
    gR: 'fist',
    hL: [0.3, 0.14 + 0.05 * turns(t), 0.2],
    gL: 'open',
    wL: [0, 1, 0],
  }),
  facepalm: (t) => ({
    nk: [0.3, osc(t, 0.7, 0.1), 0],
    hR: [-0.045, 0.31, 0.175],
    gR: 'flat',
    eR: [-0.6, -0.8, 0.1],
    hL: [0.14, -0.15, 0.2],
  }),
  lean: (t, who) => ({
    lean: 0.25 + 0.06 * stressOf(who, t),
    nk: [-0.12, 0, osc(t, 0.25, 0.05)],
    hL: [0.24, -0.25, 0.14],
    hR: [-0.24, -0.25, 0.14],
  }),
  // Sine in x and cosine in z, with one frequency and one radius of 0.025, make a circle. Change
  // both together, or it becomes an ellipse or worse.
  stir: (t) => ({
    nk: [0.32, 0.08, 0],
    hL: [0.1, -0.06, 0.31],
    gL: 'claw',
    hR: [-0.02 + osc(t, 1.97, 0.025), 0.08, 0.33 + 0.025 * Math.cos(2 * Math.PI * 1.97 * t)],
    gR: 'pinch',
    eL: [0.7, -0.6, -0.1],
    eR: [-0.85, -0.1, 0],
  }),
  toast: (t) => ({
    pos: [0, 1 - 0.02 * nod(t), 0],
    nk: [-0.1, 0.06 * turns(t, 2), 0.05 * turns(t)],
    hR: [-0.3, 0.25 - 0.03 * nod(t), 0.2],
    gR: 'claw',
    eR: [-0.7, -0.7, 0],
    hL: [0.26, -0.12, 0.16],
    gL: 'fist',
  }),
} satisfies Record<string, Move>;
/**
 * Follows from the table, so a new move is a valid name as soon as it is added.
 */
export type MoveName = keyof typeof MOVES;
