// At the table: a basin of soup, a spoon, and whoever comes to look.
import { hold } from '#kits/films/cameras.ts';
import { ease } from '#kits/films/frame.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { TextureKey } from './art.ts';
import { hourAt } from './daylight.ts';
import { type HandOptions, handFromScreen, type ScreenSample } from './hands.ts';
import { armLook, hand, present, type Shot, shake, tracked } from './script.ts';
import type { CanState, Chunk, HeldProp, Layer, Stage, StageCamera } from './stage.ts';

export const TABLE_CAM = hold([0.03, 0.54, 0.5], [0.03, 0.01, 0.005], 28.5);

/** Straight down, or nearly so; `turn` is what points up in the picture. */
export function topCam(eye: V, aside: number, pitch: number, fov: number): StageCamera {
  const at: V = [
    eye[0] + Math.sin(aside) * Math.cos(pitch),
    eye[1] + Math.sin(pitch),
    eye[2] - Math.cos(pitch) * 0.001,
  ];
  return { eye, at, fov, up: [0, 0, -1] };
}

/** The surface of the soup: 44 millimetres in twelve and a half seconds. */
export function soupIn(t: number): { layers: Layer[]; y?: number } {
  const fill = t < 160.5 ? 0 : t < 173 ? ease((t - 160.5) / 12.5) : 1;
  if (fill === 0) return { layers: [] };
  const y = 0.004 + 0.044 * fill;
  const isLast = t < 476.6;
  const layers: Layer[] = [
    {
      tex: t >= 405.5 && isLast ? 'potatoSoup' : 'soup',
      y,
      alpha: 1,
      scale: 0.95 + 0.05 * fill,
      scroll: [0.006 * Math.sin(t * 0.8), 0.005 * Math.cos(t * 0.6)],
    },
  ];
  if (t >= 452.2 && isLast) layers.push({ tex: 'creamy', y: y + 0.0008, alpha: clamp((t - 452.2) / 9) });
  if (t >= 260 && t < 340) layers.push({ tex: 'lumps', y: y + 0.0006, alpha: 1, scale: 0.35, dx: 0.03, dz: 0 });
  return { layers, y };
}

/** The light goes down in some spans, as lamps do when somebody else takes the current. */
export const dimAt = (spans: readonly (readonly [number, number])[], t: number): readonly number[] => {
  const dark = Math.max(
    0,
    ...spans.map(([from, to]) => {
      const flicker = t - from < 0.5 ? 0.6 + 0.4 * Math.sin((t - from) * 40) : 1;
      return ease((t - from) / 0.12) * (1 - ease((t - to + 0.12) / 0.12)) * flicker;
    }),
  );
  const k = 1 - 0.62 * dark;
  return [k, k, k * (1 + 0.25 * dark)];
};

/** What has been eaten stands at the edge, and there is more of it each time. */
const emptied = (t: number): CanState[] =>
  [
    [26, 'canNatural', -0.33, -0.2],
    [89, 'canTomato', -0.42, -0.13],
    [125, 'canNatural', -0.25, -0.3],
    [245, 'canTomato', -0.36, -0.32],
    [345, 'canNatural', -0.47, -0.26],
    [402, 'canDromik', 0.36, -0.24],
  ].flatMap(([from, label, x, z], i) =>
    t < (from as number)
      ? []
      : [
          {
            label: label as TextureKey,
            M: M4.chain(M4.translate(x as number, 0, z as number), M4.rotY(0.5 - 0.4 * i)),
            open: true,
            fill: 0.12,
          },
        ],
  );

export function tableBase(t: number, extra: Partial<Stage> = {}): Stage {
  return {
    t,
    set: 'table',
    env: hourAt(t).table,
    camera: TABLE_CAM,
    feltTex: t < 402 ? 'felt' : 'wood',
    box: soupIn(t),
    cans: emptied(t),
    ...(t > 249.7 &&
      t < 352 && { jars: [{ jarKind: 'pickles', label: 'jarPickles', lid: false, M: M4.translate(0.27, 0, -0.2) }] }),
    hands: [],
    grain: 0.03,
    ...extra,
  };
}

interface Eating {
  extra?(t: number): Partial<Stage>;
  left?: Partial<HandOptions> & { box?: readonly [number, number, number, number] };
  keys?(t: number): Partial<ScreenSample> & { off?: boolean; track?: boolean };
  dim?(t: number): readonly number[];
  load?: HeldProp['load'];
}
/** Spoon by spoon out of the basin. What he has on it can be seen on its way up. */
export const eatShot =
  (shot: string, kind: 'spoon' | 'fork', o: Eating = {}): Shot =>
  (t) => {
    const base = tableBase(t, o.extra?.(t));
    const look = armLook('table', t);
    const rises = hand(shot, 'R', t, base.camera, { y: 0.08 }, look);
    const before = hand(shot, 'R', t - 0.12, base.camera, { y: 0.08 }, look);
    // Full on the way to the mouth, empty on the way back.
    const isFull = !!rises && !!before && rises.tip[2]! > before.tip[2]! + 0.0015;
    const prop: HeldProp = { kind, ...(isFull && { load: o.load ?? 'soup' }) };
    const options = { y: 0.08, grip: 'pinch', pitch: 0.2, toolEnd: isFull ? 0.075 : 0.046, props: [prop] } as const;
    return {
      ...base,
      hands: present(
        hand(shot, 'R', t, base.camera, options, look, o.keys),
        !!o.left && hand(shot, 'L', t, base.camera, { y: 0.1, grip: 'cup', pitch: 0.2, ...o.left }, look),
      ),
      ...(o.dim && { gain: o.dim(t) }),
    };
  };

const eats13 = eatShot('h13', 'spoon', { dim: (t) => dimAt([[278.2, 283.2]], t) });
export const shotJarTable: Shot = (t) => {
  if (t < 245.1 || t >= 249.7) return eats13(t);
  const base = tableBase(t);
  const look = armLook('table', t);
  const u = (t - 245.1) / 4.6;
  const jar: HeldProp = { kind: 'jar', jarKind: 'pickles', label: 'jarPickles', lid: u < 0.7, turn: 0.2 };
  const holds: ScreenSample = {
    tip: [0.6, 0.85],
    ent: [0.45, 1.2],
    grip: 'cup',
    depth: 0.5,
    pitch: 0.1,
    roll: 1.5,
    props: [jar],
  };
  const twists: ScreenSample = {
    tip: [0.8, 0.72 + 0.03 * Math.sin(9 * t)],
    ent: [1.1, 1.0],
    grip: 'hold',
    depth: 0.55,
    pitch: 0.2,
    yaw: 0.5,
  };
  const right = handFromScreen(base.camera, 'R', twists, { y: 0.1 }, look);
  // Off it comes, and goes with the hand that has turned it.
  const lid = M4.chain(right.matrix, M4.translate(0, 0.08, 0.05), M4.rotX(1.2));
  return {
    ...base,
    hands: [handFromScreen(base.camera, 'L', holds, { y: 0.1 }, look), right],
    ...(u >= 0.7 && { things: [{ mesh: 'pickleLid', M: lid }] }),
  };
};

const eats14 = eatShot('h14', 'spoon', {
  dim: (t) =>
    dimAt(
      [
        [308.6, 313.6],
        [330, 339.5],
      ],
      t,
    ),
});
export const shotHalf: Shot = (t) => {
  const look = armLook('table', t);
  if (t >= 293.5 && t < 296.8) {
    const base = tableBase(t);
    const sample: ScreenSample = {
      tip: [0.72 + 0.02 * Math.sin(2 * t), 0.42],
      ent: [1.15, 0.9],
      grip: 'cup',
      depth: 0.46,
      yaw: -0.3,
      roll: 2.6,
      shows: true,
      props: [{ kind: 'half' }],
    };
    return { ...base, hands: [handFromScreen(base.camera, 'R', sample, { y: 0.1 }, look)] };
  }
  const stage = eats14(t);
  if (t < 327.8 || t >= 330.4) return stage;
  const left = tracked(
    'h14',
    'L',
    t,
    stage.camera,
    { y: 0.12, grip: 'open', pitch: 0, roll: 0.2, box: [0, 0, 0.5, 1] },
    look,
  );
  return { ...stage, hands: present(...stage.hands, left) };
};

/** Eighteen pieces of potato that stay where they are. */
export const shotBoard: Shot = (t) => {
  const g = rand(77);
  const chunks = Array.from({ length: 18 }, (_, i): Chunk => {
    const x = -0.085 + 0.08 * (g() - 0.5);
    return { kind: 'wedge', i, p: [x, 0.019, -0.005 + 0.15 * (g() - 0.5)], yaw: 1.2 + 1.2 * (g() - 0.5), s: 1.15 };
  });
  return {
    t,
    set: 'table',
    env: hourAt(t).table,
    camera: shake(topCam([0.03, 0.39, 0.01], 0, -1.57, 41), t, 0.0008, 3),
    feltTex: 'felt',
    board: { M: M4.ident(), chunks, onion: [0.075, 0.0, 0.13] },
    hands: [],
    grain: 0.03,
  };
};
