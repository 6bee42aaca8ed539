// Shots with the two who do not get a portrait done.

import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { FaceRecord } from '../kit/drawn-face.ts';
import { burst, devilHeart, type Pen, scrawl, shape, solid, stroke, wave, wing, zigzag } from './art.ts';
import { CREDITS, coop, tags } from './cards.ts';
import { who } from './cast.ts';
import { morikumo, senpai } from './faces.ts';
import { faceCam, L5, layer, look, type Shot } from './shots.ts';
import { magCover } from './world.ts';

/**
 * Like the other shots here, it builds its pose and layers anew from the time on each call and
 * keeps nothing between calls.
 */
export const senpaiYell: Shot = (_, lt) => {
  // A fast tremble of about 8 swings for each unit of `lt`; it goes into two of the neck angles.
  const sh = 0.02 * Math.sin(50 * lt);
  const he = who('senpai', { yaw: 0.35, nk: [0.1, 0.25 + sh, sh], face: senpai.shutYell });
  return {
    bg: '#fb0992',
    layers: [
      layer({
        camera: faceCam(he, 0.44, { off: [0.02, -0.06, 0], yaw: 0.25, fov: 32 }),
        cast: [he],
        lut: L5('#7a3a00', '#fcc00b', '#fbd060', '#fbdc95', '#fcf9fa'),
        rim: { color: '#ffffff', px: 3 },
        ink: { color: '#7a3a00', px: 1 },
      }),
    ],
    // Seeding with `f` draws the lines a little differently as `f` changes, so they seem alive.
    front(pen, { f }) {
      zigzag(pen, 20, 30, 220, 60, 10, 10, { color: '#40e0f0', width: 3, seed: f });
      wave(pen, 420, 330, 620, 290, 10, 3, { color: '#ff70c0', width: 3, seed: f });
    },
  };
};

/**
 * The spin follows `t` while the camera follows `lt`, going from 0.34 to 0.32 as `lt` reaches 1.
 */
export const spiralGlasses: Shot = (t, lt) => {
  const he = who('senpai', { nk: [0.05, 0.1, -0.08], lens: 'spiral', spin: t * 5, face: senpai.shock });
  return {
    bg: '#e8f4f6',
    layers: [
      layer({
        camera: faceCam(he, 0.34 - 0.02 * lt, { off: [0, -0.02, 0], yaw: 0.1, fov: 32, roll: 0.1 }),
        cast: [he],
        lut: L5('#0a4a5a', '#3db8c3', '#3e8799', '#e4ebf4', '#f8f9fa'),
      }),
    ],
  };
};

export const annoyed: Shot = (_, lt) => {
  // A slow shake of the head, by at most 0.12 to either side.
  const he = who('senpai', { nk: [0.03, 0.12 * Math.sin(9 * lt), 0], face: senpai.annoyed });
  return {
    bg: '#fcdd01',
    layers: [
      layer({
        camera: faceCam(he, 0.46, { off: [0, -0.05, 0], fov: 32 }),
        cast: [he],
        lut: L5('#0a2a6a', '#2174e9', '#6aa0f0', '#c7e5f9', '#f8f9fb'),
        rim: { color: '#ffffff', px: 4 },
        ink: { color: '#0a2a6a', px: 1 },
      }),
    ],
    back: (pen, { f }) => scrawl(pen, 60, 0, 520, 80, { width: 3, n: 2, steps: 6, seed: f }),
    front: (pen) => tags(pen, coop, '#1a40d0'),
  };
};

/**
 * Trembles faster than the yell, 70 against 50, but less far, 0.012 against 0.02.
 */
export const terror: Shot = (_, lt) => {
  const sh = 0.012 * Math.sin(70 * lt);
  const he = who('senpai', { yaw: 0.45, nk: [0.1, 0.3 + sh, -0.15], face: senpai.terror });
  return {
    bg: '#c20200',
    layers: [
      layer({
        camera: faceCam(he, 0.44, { off: [0.04, -0.05, 0], yaw: 0.4, fov: 32, roll: 0.12 }),
        cast: [he],
        lut: L5('#000a4a', '#061289', '#052cdf', '#d8e0f8', '#ffffff'),
      }),
    ],
    front(pen, { f }) {
      // Shared by both signs, which then lean opposite ways.
      const sign = { outline: '#20a040', outlineW: 4 };
      solid(pen, '!', 70, 250, 120, '#f8e020', { ...sign, rot: -0.3 });
      solid(pen, '?', 570, 90, 110, '#f8e020', { ...sign, rot: 0.3 });
      burst(pen, 330, 180, 160, 400, 24, { color: '#ff6040', width: 2, seed: f });
    },
  };
};

/** He hides behind a magazine, which begins to tremble. */
export const magazineHold: Shot = (_, lt) => {
  // The left hand adds it and the right one subtracts it, so one rises while the other sinks; the
  // cover moves with the left.
  const sh = 0.004 * Math.sin(30 * lt);
  // Both layers use this one camera. With two different ones the hands would slip off the
  // magazine.
  const camera = look([0.02, 1.2, 0.95], [0, 1.2, 0.42], 38, -0.05);
  // Head, hair, trunk and legs are hidden, so what is seen of him are the hands at the cover. They
  // lie at 0.42, just behind its 0.43.
  const he = who('senpai', {
    p: [0, 0.97, 0],
    hLw: [0.13, 1.18 + sh, 0.42],
    hRw: [-0.13, 1.18 - sh, 0.42],
    eL: [0.6, -0.6, 0],
    eR: [-0.6, -0.6, 0],
    handL: 'cup',
    handR: 'cup',
    wL: [0, -1.2, 0],
    wR: [0, -1.2, 0],
    hide: { head: true, hairBack: true, torso: true, pelvis: true, legs: true, upper: true },
    face: senpai.flat,
  });
  const cover = {
    kind: 'cover',
    pos: [0, 1.2 + sh, 0.43],
    yaw: 0,
    roll: -0.05,
    scale: 1,
    tex: { key: 'magCover', w: 384, h: 512, draw: magCover },
  };
  // The cover has a layer of its own without a `lut`; the violet ramp is given for the hands
  // alone.
  return {
    bg: '#d02be0',
    layers: [
      layer({ camera, props: [cover] }),
      layer({ camera, cast: [he], lut: L5('#3a1060', '#7a40c0', '#a070e0', '#c899f5', '#f0e0ff') }),
    ],
  };
};

export const devilGrin: Shot = (_, lt) => {
  // Sly at first, a grin once `lt` passes 0.45. Eyes and brows are overridden below in both cases,
  // so they do not jump at the change.
  const base: FaceRecord = lt > 0.45 ? morikumo.grin : morikumo.sly;
  const she = who('morikumo', {
    yaw: -0.5,
    nk: [0.1, -0.2, 0.12],
    face: { ...base, eyes: 'smug', brows: 'devil' },
  });
  return {
    bg: '#01f3fc',
    layers: [
      layer({
        camera: faceCam(she, 0.36, { off: [0.05, -0.04, 0], yaw: -0.35, fov: 32 }),
        cast: [she],
        lut: L5('#4a0030', '#b21475', '#d02a9a', '#fa2cc6', '#fbe5f7'),
      }),
    ],
    front(pen, { f }) {
      // The last argument goes round 5, 6 and 7 as `f` counts up.
      devilHeart(pen, 545, 130, 30, '#b21475', 5 + (f % 3));
      zigzag(pen, 470, 10, 520, 120, 10, 6, { color: '#b21475', width: 3, seed: f });
      zigzag(pen, 590, 230, 620, 340, 8, 6, { color: '#b21475', width: 3, seed: f + 1 });
      const list = [
        [140, 280, '制作統括', CREDITS.exec],
        [470, 255, 'アニメーションプロデューサー', CREDITS.anim],
      ] as const;
      tags(pen, list, '#b01070');
    },
  };
};

/**
 * The pose ignores the time; what moves are the drawings in front.
 */
export const devilGreen: Shot = () => {
  const she = who('morikumo', {
    yaw: -0.35,
    nk: [0.12, -0.15, 0.1],
    face: { ...morikumo.devil, mouth: 'smirk', shade: false },
  });
  return {
    bg: '#8c00c8',
    layers: [
      layer({
        camera: faceCam(she, 0.46, { off: [0.04, -0.07, 0], yaw: -0.25, fov: 32 }),
        cast: [she],
        lut: L5('#0a3a0a', '#22ae20', '#3a8a3a', '#83f981', '#e0ffe0'),
      }),
    ],
    front(pen, { f }) {
      // Takes turns between 3 and 4, the other wing between 5 and 6, so the two do not share a
      // value.
      wing(pen, 150, 120, 80, true, '#f060c0', 3 + (f % 2));
      wing(pen, 470, 150, 70, false, '#f060c0', 5 + (f % 2));
      stroke(pen, shape('540,300 560,260 540,220 570,190'), { color: '#f060c0', width: 3, seed: f });
    },
  };
};

export function stars(pen: Pen, f: number): void {
  // The same seed on each call puts the stars in the same places; otherwise the sky would jump
  // with every frame.
  const g = rand(77);
  pen.save();
  for (let k = 0; k < 90; k++) {
    // The order of the draws matters: one more call of `g` in the loop would move the stars.
    const [x, y, size] = [640 * g(), 360 * g(), 0.6 + 1.6 * g()];
    // Nines are tested first, so star 63, which divides by both, is pink.
    pen.fillStyle = k % 9 === 0 ? '#f070c0' : k % 7 === 0 ? '#60f080' : '#ffffff';
    // Stays between 0.5 and 1, and adding `k` keeps the stars from twinkling together.
    pen.globalAlpha = 0.5 + 0.5 * Math.abs(Math.sin(0.7 * f + k));
    pen.fillRect(x, y, size, size);
  }
  // Gives the pen back the colour and alpha it came with.
  pen.restore();
}

export const devilFlash: Shot = (_, lt) => {
  // Splits the shot in two: pose, camera, ramp and line colours all change at the moment `lt`
  // passes 0.25.
  const b = lt > 0.25;
  const she = who('morikumo', {
    yaw: b ? 0 : -0.15,
    nk: b ? [0.05, 0, 0] : [0.18, 0.15, 0.1],
    sp: [0.05, 0, 0],
    face: { ...morikumo.devil, eyes: 'glow', gaze: [0, 0.2] },
  });
  return {
    bg: '#00002c',
    layers: [
      layer({
        camera: faceCam(she, b ? 0.66 : 0.62, { off: [0, -0.1, 0], fov: 32 }),
        cast: [she],
        lut: b
          ? L5('#000008', '#0cb5dc', '#0a2a7a', '#0b094e', '#e02040')
          : L5('#000010', '#200468', '#390582', '#6715a1', '#40f080'),
        rim: { color: b ? '#e020a0' : '#40f040', px: 4 },
        ink: { color: b ? '#40f0f0' : '#e020e0', px: 1.5 },
        env: 'dark',
        wob: 0.8,
      }),
    ],
    back: (pen, { f }) => stars(pen, f),
    front(pen) {
      const list = [
        [30, 270, '音響監督', CREDITS.sound],
        [505, 20, '音響効果', CREDITS.sfx],
      ] as const;
      tags(pen, list, '#8020c0');
    },
  };
};

// ── Six phases of somebody who has to sneeze ──

const giants = [
  look([0.15, 1.2, 1.25], [0.15, 1.15, 0], 40),
  look([0.2, 1.2, 1.15], [0.05, 1.12, 0], 40),
  look([0.1, 1.3, 0.75], [0.05, 1.27, 0], 40),
  look([0, 0.55, 1.4], [0, 0.48, 0], 44, 0.05),
  look([0, 0.6, 1.4], [0, 0.52, 0], 44, -0.05),
];
/**
 * Stands outside the list because `giantCam` falls back on it.
 */
const wide = look([0, 1.15, 1.9], [0, 1.08, 0], 44);
/**
 * Phases 0 to 4 have their own cameras; phase 5 finds none and gets the wide one.
 */
export const giantCam = (phase: number) => giants[phase] ?? wide;

/**
 * Arms and face for one phase; the stance comes from `senStand`. Phase 5 is the odd one, with
 * raised hands, open fingers and a still neck, while the others turn the head with `lt`.
 */
export function senPose(phase: number, lt: number) {
  const isLast = phase === 5;
  const at = isLast ? [0.1, 0.42, 0.04] : [0.38, 0.05, 0.25];
  const elbow = isLast ? [0.8, 0.2, 0] : [0.5, -0.8, -0.2];
  // Turns the sign of x alone, so one side describes both: [0.38, 0.05, 0.25] becomes [-0.38,
  // 0.05, 0.25].
  const mirrored = ([x, ...rest]: readonly number[]) => [-x!, ...rest];
  const hand = isLast ? 'open' : 'spread';
  return {
    hL: at,
    hR: mirrored(at),
    eL: elbow,
    eR: mirrored(elbow),
    handL: hand,
    handR: hand,
    face: isLast ? senpai.shutYell : phase === 2 ? senpai.shock : senpai.yell,
    nk: isLast ? [0.2, 0, 0] : [-0.05, 0.2 * Math.sin(4 * lt), 0],
  } as const;
}

/** Where he stands: he is on his heels when the camera comes down. */
export const senStand = (phase: number) =>
  phase === 3 || phase === 4
    ? {
        p: [0, 0.32, 0],
        fLw: [0.13, 0.075, 0.06],
        fRw: [-0.13, 0.075, 0.06],
        kL: [0.55, 0.1, 1],
        kR: [-0.55, 0.1, 1],
      }
    : { p: [0, 0.8, 0] };

/**
 * One row for each phase from 0 to 5: background, ramp, and colour of the burst. `shout` has no
 * fallback here, so a seventh phase needs a seventh row.
 */
const inks = [
  ['#00b8f0', L5('#3a0a4a', '#e0208a', '#ff5a3a', '#ffd0a0', '#ffffff'), '#ffe020'],
  ['#ff8a00', L5('#0a1a5a', '#1a5ae0', '#20b0e8', '#d0f0ff', '#ffffff'), '#ffffff'],
  ['#f02a5a', L5('#30104a', '#7a2ad0', '#20c0b0', '#ffe6a0', '#ffffff'), '#ffe020'],
  ['#30d060', L5('#4a0a2a', '#d0105a', '#f06020', '#ffe0c0', '#ffffff'), '#1a50d0'],
  ['#7a30f0', L5('#4a2a00', '#f08a00', '#ffd020', '#fff0b0', '#ffffff'), '#40f0c0'],
  ['#ffe000', L5('#2a0a4a', '#8020c0', '#f0308a', '#ffd8e0', '#ffffff'), '#f0206a'],
] as const;

/**
 * Call it with a phase to get the shot. The ink takes the colour of the first stop of the ramp, so
 * a new row in `inks` brings its own outline.
 */
export const shout =
  (phase: number): Shot =>
  (_, lt) => {
    // The two records have no key in common, so their order does not matter.
    const he = who('senpai', { ...senStand(phase), ...senPose(phase, lt) });
    const [bg, lut, colour] = inks[phase]!;
    return {
      bg,
      layers: [
        layer({ camera: giantCam(phase), cast: [he], lut, rim: { px: 3 }, ink: { color: lut[0]![1], px: 1.5 } }),
      ],
      // Grows with the phase: 130 and 18 at phase 0 become 230 and 43 at phase 5.
      back: (pen, { f }) =>
        burst(pen, 320, 150, 130 + 20 * phase, 430, 18 + 5 * phase, { color: colour, width: 5, jit: 0.3, seed: f }),
      front: (pen) => tags(pen, coop, '#ffffff'),
    };
  };

/** Stands in a closed hand, whatever the hand's arm does. */
export const inHand = (hand: Float32Array, roll = 0, nod = 0) =>
  M4.chain(M4.translate(...M4.point(hand, [0, -0.075, 0.012])), M4.rotZ(roll), M4.rotX(nod), M4.scale(1.3));
