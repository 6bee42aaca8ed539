import { ease, lerp, rise, within } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { curve, hash, path3, pulse, ring } from '#kits/films/tracks.ts';
import { ray } from '#lib/gpu/camera.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { Camera, Lighting } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { inLanguage } from '#shell/texts.ts';
import type { CatState } from './cast.ts';
import { duration as DURATION, LINES, MENUS, moments, speech } from './script.ts';
import { optionAt } from './ui.ts';
import { CAMP } from './world.ts';

type Kind = 'camp' | 'cat' | 'both' | 'tent' | 'boot';
export interface Shot {
  from: number;
  kind: Kind;
  /** `u` goes from 0 to 1 during the shot. */
  camera(t: number, u: number): Camera & { eye: V; at: V; fov: number };
  sun: Lighting;
  /** How soft what lies behind the cat is, and how far he is kept out of it. */
  blur?: number;
  focus?: number;
}

const fires = CAMP.torches.map(([x, z]) => ({ pos: [x, 1.5, z], color: [0.92, 0.55, 0.28], fall: 0.55, radius: 7 }));
const dusk = (sun: readonly number[], colour: readonly number[], lamp?: readonly number[]): Lighting => ({
  sunDir: V3.norm(sun),
  sunColor: colour,
  ambTop: [0.34, 0.35, 0.5],
  ambBottom: [0.26, 0.2, 0.2],
  fogColor: [0.24, 0.22, 0.36],
  fogNear: 5,
  fogFar: 20,
  clear: [0.27, 0.24, 0.4],
  points: [...(lamp ? [{ pos: lamp, color: [0.95, 0.6, 0.32], fall: 0.9, radius: 4 }] : []), ...fires],
});
const evening = dusk([-0.6, -0.55, -0.5], [0.7, 0.5, 0.36]);
/** From the front on the left, with the torch behind him on his fur. */
const portrait = dusk([0.55, -0.5, -0.75], [0.72, 0.66, 0.6], [-0.55, 0.6, 0.6]);
const facesHero = dusk([-0.35, -0.45, 0.8], [0.56, 0.48, 0.42], [0.3, 1.2, -0.5]);

const hold =
  (eye: V, at: V, fov: number, toEye: V = eye, toAt: V = at): Shot['camera'] =>
  (t, u) => {
    const k = ease(u);
    const sway = K.wobble(t * 0.5, 0.003, eye[0] * 7 + 3);
    return { eye: V3.add(V3.lerp(eye, toEye, k), sway), at: V3.lerp(at, toAt, k), fov };
  };

const wide = hold([-2.9, 1.7, 5.2], [0.3, 0.8, -0.6], 42, [-2.3, 1.5, 4.6]);
const arrives = hold([3, 0.62, 0.5], [0, 0.72, 0.72], 40, [2.7, 0.6, 0.5]);
const cat = hold([0.05, 0.46, 0.98], [0, 0.305, 0], 27, [0.03, 0.44, 0.88]);
const near = hold([-0.14, 0.42, 0.63], [0.005, 0.372, 0.05], 27, [-0.1, 0.41, 0.57]);
const eyes = hold([0, 0.405, 0.47], [0, 0.385, 0.05], 25, [0, 0.405, 0.42]);
const left = hold([-0.86, 0.42, 0.62], [0.01, 0.33, 0], 30, [-0.7, 0.44, 0.72]);
const hero = hold([-0.28, 0.62, -0.95], [0.04, 1.42, 0.62], 42, [-0.22, 0.7, -0.8]);
const heroNear = hold([0.28, 1.3, -0.5], [0.05, 1.6, 0.64], 38);
const tent = hold([0.62, 0.82, 0.5], [1.42, 0.62, -1.5], 34, [0.72, 0.8, 0.3]);
const side = hold([-2.5, 0.8, 0.7], [0.05, 0.72, 0.3], 36, [-2.25, 0.75, 0.8]);
const above = hold([1.5, 2.55, -1.25], [0.05, 0.5, 0.3], 40, [1.2, 2.4, -1.1]);

/** Down along the hero, to what it has been about all the time. */
const reveal: Shot['camera'] = (t, u) => {
  const k = ease(clamp(u * 1.7));
  const eye = path3(
    [
      [0.5, 1.25, -0.75],
      [0.72, 0.66, -0.42],
      [0.66, 0.3, 0.0],
    ],
    k,
  );
  const at = path3(
    [
      [0.05, 1.5, 0.6],
      [0.08, 0.6, 0.5],
      [0.13, 0.045, 0.5],
    ],
    k,
  );
  return { eye: V3.add(eye, K.wobble(t * 0.5, 0.003, 9)), at, fov: lerp(40, 33, k) };
};

/** He makes himself comfortable, and the camera with him. */
const settles: Shot['camera'] = (t) => {
  const k = rise(t, moments.lies, moments.lies + 1.3);
  return { eye: [0.06, lerp(0.46, 0.37, k), 0.95], at: [0.01, lerp(0.29, 0.055, k), 0.03], fov: 28 };
};

const soft = { blur: 0.75, focus: 1 } as const;
export const SHOTS: readonly Shot[] = [
  { from: 0, kind: 'camp', camera: wide, sun: evening },
  { from: 3.3, kind: 'camp', camera: arrives, sun: evening },
  { from: 7.2, kind: 'cat', camera: cat, sun: portrait, ...soft },
  { from: 21, kind: 'both', camera: hero, sun: facesHero },
  { from: 25.1, kind: 'cat', camera: near, sun: portrait, ...soft },
  { from: 32.2, kind: 'cat', camera: cat, sun: portrait, ...soft },
  { from: 41.9, kind: 'both', camera: side, sun: evening },
  { from: 44.4, kind: 'cat', camera: eyes, sun: portrait, ...soft },
  { from: 49, kind: 'tent', camera: tent, sun: evening },
  { from: 52.1, kind: 'both', camera: heroNear, sun: facesHero },
  { from: 54.7, kind: 'cat', camera: left, sun: portrait, ...soft },
  { from: 59.6, kind: 'cat', camera: cat, sun: portrait, ...soft },
  { from: 70.6, kind: 'both', camera: side, sun: evening },
  { from: 74, kind: 'cat', camera: near, sun: portrait, ...soft },
  { from: 76.2, kind: 'both', camera: above, sun: evening },
  { from: 79.8, kind: 'cat', camera: left, sun: portrait, blur: 0.3, focus: 1 },
  { from: 84.2, kind: 'both', camera: hold([-1.75, 0.62, 2.2], [0.12, 0.62, -0.3], 46), sun: evening },
  { from: 88, kind: 'both', camera: hero, sun: facesHero },
  { from: 92.3, kind: 'cat', camera: eyes, sun: portrait, ...soft },
  { from: 97, kind: 'cat', camera: near, sun: portrait, ...soft },
  { from: 104.2, kind: 'cat', camera: cat, sun: portrait, ...soft },
  { from: 121, kind: 'both', camera: heroNear, sun: facesHero },
  { from: 123.6, kind: 'cat', camera: near, sun: portrait, ...soft },
  { from: 125.6, kind: 'both', camera: hero, sun: facesHero },
  { from: 127.9, kind: 'boot', camera: reveal, sun: facesHero },
  { from: 136, kind: 'boot', camera: hold([0.98, 0.4, -0.42], [0.06, 0.26, 0.26], 43), sun: facesHero },
  { from: 138.8, kind: 'cat', camera: cat, sun: portrait, ...soft },
  { from: 141.8, kind: 'both', camera: hero, sun: facesHero },
  { from: 144.9, kind: 'cat', camera: near, sun: portrait, ...soft },
  { from: 152, kind: 'both', camera: hold([2.9, 0.95, 0.55], [0, 0.62, 0.75], 40, [2.7, 0.85, 0.6]), sun: evening },
  {
    from: 157.2,
    kind: 'both',
    camera: hold([-0.42, 0.5, -1.5], [0.22, 0.5, 0.75], 42, [-0.5, 0.56, -1.7]),
    sun: facesHero,
  },
  { from: 160.7, kind: 'cat', camera: settles, sun: portrait, ...soft },
];
const shotAt = (t: number) =>
  Math.max(
    0,
    SHOTS.findLastIndex(({ from }) => from <= t),
  );

// ── The cat ──

/** How much it hurts. He is too well brought up to say so. */
export function painAt(t: number): number {
  const { halts, rocks, crouches, lifts } = moments;
  if (t < halts || t > lifts) return 0;
  const rocking = within(t, rocks[0], rocks[1], 0.4) * (0.5 + 0.5 * Math.sin((t - rocks[0]) * 5.2));
  const sitting = within(t, crouches[0], crouches[1], 0.7);
  return clamp(0.12 + 0.7 * pulse(t, halts, halts + 1.1) + 0.75 * rocking + 0.88 * sitting);
}

/**
 * Whether the cursor has come to the right answer: 1 while it is there. `lost` is how it feels when it has gone on.
 */
export function hopeAt(t: number): { hope: number; lost: number } {
  const menu = MENUS.find(({ from, to }) => t >= from && t < to);
  const at = menu?.hover.findLastIndex(([time]) => time <= t) ?? -1;
  if (!menu || at < 0 || t > moments.lifts) return { hope: 0, lost: 0 };
  const isRight = (index: number) => menu.options[menu.hover[index]?.[1] ?? -1]?.[0].includes('под ноги') ?? false;
  const since = t - menu.hover[at]![0];
  const [now, before] = [isRight(at), isRight(at - 1)];
  const hope = now ? (before ? 1 : ease(since / 0.3)) : before ? 1 - ease(since / 0.2) : 0;
  return { hope, lost: !now && before ? within(since, 0.1, 1.7, 0.3) : 0 };
}

const rootOfTail: V = [0, 0.06, -0.14];
/** Under the boot, and out again on the other side. */
const pinned: readonly V[] = [
  rootOfTail,
  [0.1, 0.028, -0.17],
  [0.19, 0.024, -0.08],
  [0.25, 0.024, 0.1],
  [0.28, 0.024, 0.3],
  [0.27, 0.022, 0.48],
  [0.17, 0.016, 0.58],
  [0.05, 0.02, 0.56],
  [0.02, 0.035, 0.42],
];
const free: readonly V[] = [
  rootOfTail,
  [0.03, 0.1, -0.22],
  [0.06, 0.2, -0.25],
  [0.08, 0.3, -0.22],
  [0.06, 0.39, -0.17],
  [0.02, 0.47, -0.17],
  [-0.02, 0.54, -0.2],
  [-0.07, 0.58, -0.2],
  [-0.11, 0.57, -0.18],
];
const rests: readonly V[] = [
  rootOfTail,
  [0.1, 0.03, -0.17],
  [0.18, 0.026, -0.08],
  [0.2, 0.026, 0.04],
  [0.19, 0.026, 0.14],
  [0.15, 0.026, 0.22],
  [0.08, 0.026, 0.27],
  [0.0, 0.026, 0.29],
  [-0.07, 0.026, 0.28],
];
const balls = 25;
function tailAt(t: number): CatState['tail'] {
  const up = rise(t, moments.lifts, moments.lifts + 0.16) * (1 + 0.25 * ring(t, moments.lifts + 0.16, 2.4, 3.4));
  const down = rise(t, moments.lies, moments.lies + 1.4);
  // Until the boot comes down, it is up and in a good mood.
  const before = 1 - rise(t, moments.halts - 0.12, moments.halts);
  const away = Math.max(up, before);
  return Array.from({ length: balls }, (_, at) => {
    const k = at / (balls - 1);
    const swish = 0.05 * k * k * Math.sin(t * 2.1 - k * 2.4) * clamp(away);
    const raised = V3.add(path3(free, k), [swish, 0, 0]);
    const place = V3.lerp(V3.lerp(path3(pinned, k), raised, away), path3(rests, k), down);
    const isUnder = away < 0.5 && Math.abs(place[0] - 0.14) < 0.075 && place[2] > 0.5 ? 1 : 0;
    // The free end taps the ground: he is waiting.
    const taps =
      at > balls - 6 ? 0.06 * Math.max(0, Math.sin(t * 5.5)) * (1 - clamp(away)) * (at - balls + 6) * 0.2 : 0;
    return [V3.add(place, [0, taps, 0]), isUnder] as const;
  });
}

const heroFace: V = [0.05, 1.6, 0.72];
const underfoot: V = [0.14, 0.02, 0.46];

/** What he looks at: whoever speaks, his tail, and cursors. */
function targetAt(t: number, cursor: readonly number[]): V {
  const menu = MENUS.find(({ from, to }) => t >= from + 0.8 && t < to);
  if (menu && t < 150) return [(cursor[0]! / 960 - 0.5) * 0.55, 0.38 - (cursor[1]! / 540 - 0.5) * 0.36, 0.62];
  const glance = hash(Math.floor(t / 2.3), 5) < 0.34 && t > moments.halts && t < moments.lifts;
  if (glance || within(t, 26.4, 28.4, 0.1) > 0.5) return underfoot;
  if (t > 48.8 && t < 52.2) return [1.42, 0.7, -1.2];
  if (t > 161.2) return [0.06, 0.4, 0.95];
  if (t > 154) return [0.4, 0.1, 1.1];
  return heroFace;
}

/** `cursorPlace` is where the cursor would be in the world: within reach. */
export function catAt(
  t: number,
  cursor: readonly number[] = [480, 300],
  cursorPlace: V = [-0.06, 0.3, 0.26],
): CatState {
  const pain = painAt(t);
  const voice = mouthOf(speech, 'cat', t);
  const { lifts, lies, paw, looksDown } = moments;
  const target = targetAt(t, cursor);
  const aim = V3.sub(target, [0, 0.4, 0.07]);
  const [yaw, pitch] = [Math.atan2(aim[0], aim[2]), Math.atan2(aim[1], Math.hypot(aim[0], aim[2]))];
  const blink = K.frac(t / 4.1) < 0.04 || K.frac(t / 6.7 + 0.3) < 0.025 ? 1 : 0;
  const relief = pulse(t, lifts + 0.4, lifts + 4.6);
  const bored = within(t, 144.6, 148.4, 0.4);
  const patient = Math.max(within(t, 96.9, 104, 0.4), within(t, 123.5, 125.7, 0.1));
  const brave = within(t, 92, 97, 0.5);
  const lying = rise(t, lies, lies + 1.5);
  const reach = within(t, paw[0], paw[1], 0.55);
  const { hope, lost } = hopeAt(t);
  return {
    nod: [
      clamp(-pitch * 0.42, -0.42, 0.3) -
        0.2 * pain -
        0.1 * hope +
        0.2 * lost +
        0.05 * voice.open +
        0.1 * relief +
        0.06 * patient,
      clamp(yaw * 0.5, -0.7, 0.7) + K.wobble(t * 0.6, 0.04, 2)[0],
      0.05 * Math.sin(t * 0.8) + 0.16 * brave + 0.1 * patient,
    ],
    stretch: pain * (1 + 0.06 * Math.sin(t * 38)) + 0.5 * hope - 0.5 * lost,
    target,
    open: clamp(Math.max(voice.open * 0.85, 0.3 * relief * rise(t, lifts + 0.6, lifts + 1.2), 0.22 * hope)),
    lids: clamp(
      Math.max(
        blink,
        0.2 - 0.5 * hope + 0.42 * lost - 0.55 * pain + 0.34 * patient + 0.34 * bored + 0.62 * relief + 0.08 * lying,
      ),
      -0.35,
      1,
    ),
    worry:
      clamp(0.15 + 0.85 * pain + 0.5 * hope + 0.6 * lost + 0.8 * brave - 0.5 * patient * (1 - pain)) - 0.45 * patient,
    pupils: clamp(0.12 + 0.7 * pain + 0.5 * hope + 0.5 * brave + 0.24 * (target[2] === 0.62 ? 1 : 0)),
    ears: clamp(
      0.1 - 0.1 * hope + 0.55 * lost + 0.8 * pain + 0.3 * patient * (0.5 + 0.5 * Math.sin(t * 9) * pain) + 0.25 * brave,
    ),
    puff: clamp(0.5 * pain * pain + 0.9 * pulse(t, lifts, lifts + 2.2)),
    lying,
    breath: Math.sin(t * 1.9) * (1 - pain) + 1.6 * relief,
    paw: { to: cursorPlace, k: t < looksDown ? reach : 0 },
    tail: tailAt(t),
  };
}

// ── The game's own screen ──

type Key = readonly [t: number, x: number, y: number];
/** The cursor comes to each option a moment before it lights up, hesitates there, and rests between talks. */
function cursorKeys(): Key[] {
  const keys: Key[] = [
    [0, 700, 330],
    [3.4, 560, 380],
    [5.9, 470, 346],
    [7, 480, 350],
  ];
  for (const { from, to, hover } of MENUS) {
    keys.push([from, 640, 352]);
    hover.forEach(([at, option], index) => {
      const [x, y] = optionAt(option);
      // Where a paw can reach it, it stays on the paw's side.
      const aside = at > moments.paw[0] && at < moments.paw[1] ? 66 : 40 + 170 * hash(index, from);
      keys.push([at, x + aside, y + 3]);
      const next = hover[index + 1]?.[0] ?? to;
      if (next - at > 0.9) keys.push([next - 0.34, x + aside + 14 * (hash(index, to) - 0.5), y + 5]);
    });
    keys.push([to + 1.1, 720, 372]);
  }
  return keys.sort((one, other) => one[0] - other[0]);
}
export const CURSOR = curve(cursorKeys(), 0.5);

export interface Ui {
  line: string;
  who: string;
  options: readonly string[] | null;
  hover: number;
  gold: number;
  cursor: readonly number[];
  /** The option has been clicked. */
  isChosen: boolean;
}
export function uiAt(t: number): Ui {
  const line = LINES.findIndex(({ from, to }) => t >= from && t < to);
  const menu = MENUS.find(({ from, to }) => t >= from && t < to);
  const hover = menu?.hover.findLast(([at]) => at <= t)?.[1] ?? -1;
  return {
    line: line < 0 ? '' : inLanguage(LINES[line]!.text),
    who: speech[line]?.who ?? '',
    options: menu ? menu.options.map(inLanguage) : null,
    hover,
    gold: menu ? Math.max(0, hover) : -1,
    cursor: CURSOR(t),
    isChosen: menu !== undefined && menu.to < DURATION && t > menu.to - 0.45,
  };
}

export function stage(time: number) {
  const t = clamp(time, 0, DURATION);
  const shot = shotAt(t);
  const { kind, camera, sun, blur = 0, focus = 0, from } = SHOTS[shot]!;
  const u = (t - from) / ((SHOTS[shot + 1]?.from ?? DURATION) - from);
  const ui = uiAt(t);
  const lens = camera(t, u);
  const [x, y] = [ui.cursor[0]! / 960, (ui.cursor[1]! + 16) / 540];
  const way = ray(lens, x, y);
  const cursorPlace = V3.add(lens.eye, V3.mul(way, (0.265 - lens.eye[2]) / way[2]));
  return {
    t,
    shot,
    kind,
    camera: lens,
    sun,
    blur,
    focus,
    voice: mouthOf(speech, 'cat', t).open,
    cat: catAt(t, ui.cursor, cursorPlace),
    ui,
  };
}
export type Stage = ReturnType<typeof stage>;
