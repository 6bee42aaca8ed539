// The whole show as a function of its time: what is on, from where it is seen, and what lies over it.
import type { Ensemble } from '#kits/films/acting/actor.ts';
import { aimCamera, before, handHeld, hold, type Placed } from '#kits/films/cameras.ts';
import { ease, lerp, progressOf, rise, within } from '#kits/films/frame.ts';
import { curve, span } from '#kits/films/tracks.ts';
import type { V } from '#lib/gpu/matrices.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import type { Player } from './cast.ts';
import { DURATION } from './lines.ts';
import { leafInWind, moments, peopleOf, type Scene } from './people.ts';

/**
 * A sketch's kind doubles as its key: sketch() looks up ENVS, shots and peopleOf with the same
 * word. A new sketch therefore needs an entry of that name in ENVS and in shots.
 */
export type Kind =
  | 'office'
  | 'diner'
  | 'studio'
  | 'hut'
  | 'truck'
  | 'sky'
  | 'radar'
  | 'title'
  | 'bobs'
  | 'actor'
  | 'yukl'
  | 'rzhu'
  | 'kras';

export type StageCamera = Placed & { near?: number; far?: number; mirror?: boolean; fish?: boolean };
export interface Look {
  colorM?: readonly number[];
  colorAdd?: readonly number[];
}
export type ScreenKind = 'scared' | 'feedback' | 'guy' | 'shatter';

/**
 * One moment of the show, worked out afresh from the time and keeping nothing from the moment
 * before. Only kind and t are required. The stages below spread their extras in conditionally, so
 * a key such as title or split can be absent altogether.
 */
export interface Stage {
  kind: Kind;
  t: number;
  env?: Lighting;
  camera?: StageCamera;
  cast?: Ensemble<Player>;
  look?: Look;
  lookK?: number;
  white?: number;
  /** A card that fills the frame, or lies over a picture. */
  title?: string;
  alpha?: number;
  big?: number;
  box?: number;
  mix?: number;
  gum?: boolean;
  wipe?: number;
  zoom?: number;
  /**
   * For 'scared', k is the progress of its range; for 'guy', u is the seconds since its range
   * began. callerStage reads both and takes 0 for the one that is not set.
   */
  screen?: { kind: ScreenKind; k?: number; u?: number };
  tiltIn?: number;
  flare?: number;
  /** Seen through somebody's glasses. */
  glasses?: boolean;
  /** The picture behind the card is out of focus. */
  blurry?: boolean;
  /** How far another picture has cut in from the corner. */
  split?: number;
  /** The leaf of the calendar, where nobody holds it. */
  leaf?: number;
}

// ── Colours and time ──

/** Luminances of the web's own colour filters. */
const weights = [0.213, 0.715, 0.072];
/** Turns all colours by so many degrees and pales them; nine numbers by columns. */
export function hueM(degrees: number, saturation = 1): number[] {
  // At 0 degrees and full saturation the sums leave the identity matrix: whole is 1 where row
  // equals column and 0 elsewhere. At saturation 0 the three rows of a column all get that
  // column's weight, which turns the picture grey by luminance.
  const angle = (degrees * Math.PI) / 180;
  const [c, s] = [Math.cos(angle), Math.sin(angle)];
  const turned = [
    [-0.213, 0.143, -0.787],
    [-0.715, 0.14, 0.715],
    [0.928, -0.283, 0.072],
  ];
  return [0, 1, 2].flatMap((column) =>
    [0, 1, 2].map((row) => {
      const weight = weights[column]!;
      const whole = weight + c * ((row === column ? 1 : 0) - weight) + s * turned[column]![row]!;
      return weight + (whole - weight) * saturation;
    }),
  );
}

/** The picture hangs: with a length it stutters forward, without one it jumps back twice. */
export function remap(t: number, stutter?: readonly [from: number, to: number, length: number]): number {
  if (!stutter) return t;
  const [a, b, length] = stutter;
  if (t < a || t > b) return t;
  // A piece of the given length is replayed, and each new replay starts 0.35 of a length further
  // on. With [116.5, 117.1, 0.2] and t = 116.95, two lengths have passed and 0.05 is left, so the
  // result is 116.5 + 0.05 + 0.14 = 116.69. Past the end of the range the time jumps back to the
  // real one.
  if (length > 0) return a + ((t - a) % length) + Math.floor((t - a) / length) * length * 0.35;
  // The first half of the range shows what was 0.95 seconds ago, the second what was 1.85 ago.
  // With [116.02, 116.4, 0] the halves meet at 116.21, so 116.1 becomes 115.15 and 116.3 becomes
  // 114.45. A negative length leaves the time alone.
  return length === 0 ? t - (t < (a + b) / 2 ? 0.95 : 1.85) : t;
}

// ── Light ──

const warm = { color: [1, 0.82, 0.56], fall: 0.5, radius: 7 };
/**
 * The satisfies below checks every entry as Lighting but keeps the exact keys, so that ENVS[kind]
 * in sketch() is known to exist.
 */
export const ENVS = {
  office: {
    sunDir: [0.5, -0.7, -0.5],
    sunColor: [0.62, 0.56, 0.46],
    ambTop: [0.66, 0.68, 0.66],
    ambBottom: [0.42, 0.38, 0.34],
    points: [{ pos: [0, 2.3, 1.4], color: [1, 0.96, 0.86], k: 0.5, fall: 0.3, radius: 8 }],
  },
  studio: {
    sunDir: [0, -1, 0.2],
    sunColor: [0.5, 0.42, 0.5],
    ambTop: [0.55, 0.42, 0.6],
    ambBottom: [0.5, 0.4, 0.46],
    points: [
      { pos: [3, 4, 3], color: [1, 0.5, 0.5], k: 1.1, fall: 0.15, radius: 12 },
      { pos: [-3, 4, -3], color: [0.5, 0.7, 1], k: 1.1, fall: 0.15, radius: 12 },
    ],
  },
  kras: {
    sunDir: [-0.3, -0.6, -0.75],
    sunColor: [0.78, 0.7, 0.6],
    ambTop: [0.5, 0.42, 0.46],
    ambBottom: [0.36, 0.26, 0.24],
    points: [{ pos: [0, 2.6, 1.9], ...warm, k: 0.8 }],
  },
  diner: {
    sunDir: [-0.25, -0.6, -0.75],
    sunColor: [0.42, 0.36, 0.3],
    ambTop: [0.6, 0.52, 0.46],
    ambBottom: [0.4, 0.32, 0.28],
    points: [
      { pos: [0, 1.85, 0.1], ...warm, k: 0.7 },
      { pos: [0.75, 1.85, -1.75], ...warm, k: 0.6 },
      { pos: [-2.3, 1.85, -1.4], ...warm, k: 0.5 },
    ],
  },
  truck: {
    sunDir: [0.35, -0.55, -0.75],
    sunColor: [0.85, 0.78, 0.62],
    ambTop: [0.56, 0.6, 0.64],
    ambBottom: [0.36, 0.34, 0.3],
    clear: [0.66, 0.8, 0.93],
    fogColor: [0.66, 0.8, 0.93],
    fogNear: 18,
    fogFar: 58,
  },
  hut: {
    sunDir: [-0.6, -0.55, -0.55],
    sunColor: [0.86, 0.74, 0.52],
    ambTop: [0.56, 0.52, 0.48],
    ambBottom: [0.4, 0.34, 0.28],
    points: [{ pos: [1, 1.7, 0], color: [1, 0.92, 0.7], k: 0.5, fall: 0.7, radius: 5 }],
  },
  sky: {
    sunDir: [0.5, -0.6, -0.6],
    sunColor: [0.6, 0.58, 0.5],
    ambTop: [0.74, 0.78, 0.84],
    ambBottom: [0.56, 0.56, 0.56],
    clear: [0.3, 0.66, 0.93],
  },
  radar: {
    sunDir: [-0.3, -0.6, -0.7],
    sunColor: [0.4, 0.46, 0.44],
    ambTop: [0.42, 0.5, 0.5],
    ambBottom: [0.3, 0.34, 0.32],
    points: [
      { pos: [0.6, 1.5, -0.3], color: [0.4, 1, 0.7], k: 0.55, fall: 0.8, radius: 4 },
      { pos: [-0.6, 2.4, 1.4], color: [1, 0.94, 0.8], k: 0.6, fall: 0.4, radius: 6 },
    ],
  },
  /** Two pirates in a corner of their card. */
  card: {
    sunDir: [-0.4, -0.5, -0.75],
    sunColor: [0.8, 0.8, 0.8],
    ambTop: [0.55, 0.55, 0.55],
    ambBottom: [0.35, 0.35, 0.35],
    clear: [0.78, 0.8, 0.8],
  },
} satisfies Record<string, Lighting>;

// ── Cameras ──

type Rows = readonly (readonly number[])[];
/** Time, eye, aim, angle. */
const tracks: Readonly<Record<string, Rows>> = {
  radarWide: [
    [112, -0.3, 1.5, 3.3, 0.12, 1.28, -0.6, 44],
    [114.6, -0.15, 1.45, 2.85, 0.14, 1.3, -0.6, 44],
  ],
  radarRun: [
    [114.6, 1.1, 1.05, 2.75, -0.12, 0.95, -0.1, 44],
    [116.4, 0.95, 1.1, 2.45, -0.16, 0.98, -0.1, 44],
  ],
  radarFish: [
    [116.4, 0.1, 1.62, 0.95, 0.12, 1.46, -0.7, 78],
    [117.2, 0.16, 1.6, 0.82, 0.14, 1.46, -0.7, 84],
  ],
  radarFace: [
    [117.2, 0.34, 1.5, 1.35, -0.22, 1.45, -0.02, 34],
    [120, 0.3, 1.5, 1.2, -0.2, 1.46, -0.02, 33],
  ],
  radarEmpty: [
    [120, -0.25, 1.5, 2.9, 0.2, 1.3, -0.7, 44],
    [123.4, 0.1, 1.5, 1.9, 0.42, 1.38, -0.8, 42],
    [126.9, 0.4, 1.5, 1.3, 0.56, 1.44, -0.9, 42],
  ],
  radarEnd: [
    [126.9, 0.42, 1.5, 1.25, 0.56, 1.42, -0.9, 42],
    [128.4, 0.36, 1.5, 1.5, 0.48, 1.28, -0.9, 42],
    [131, 0.3, 1.52, 1.75, 0.42, 1.24, -0.9, 42],
  ],
};
/**
 * The curves are made once, when the module loads; camOf then only samples them. Every row must
 * hold eight numbers, the time first, since camOf unpacks the remaining seven by position.
 */
const smooth = new Map(Object.entries(tracks).map(([name, rows]) => [name, curve(rows, 0.8)]));

/** A camera on its track, in a hand that shakes so much. */
export function camOf(name: string, t: number, shake = 0): StageCamera {
  // A name that is not in tracks throws here, because StageOptions.cam is a plain string and the
  // compiler does not check it.
  const [ex, ey, ez, ax, ay, az, fov] = smooth.get(name)!(t) as [
    number,
    number,
    number,
    number,
    number,
    number,
    number,
  ];
  // The shake comes from the time alone, so the same t gives the same frame, also when a stutter
  // replays it. The aim moves half as far as the eye below, which turns the view slightly instead
  // of only sliding it.
  const sway: V = [shake * Math.sin(t * 7.1), shake * Math.sin(t * 9.3 + 1), 0];
  return hold([ex + sway[0], ey + sway[1], ez], [ax + sway[0] * 0.5, ay + sway[1] * 0.5, az], fov);
}

// ── Stages with a rule of their own ──

export interface StageOptions {
  cam?: string;
  swoop?: readonly [number, number];
  mirror?: boolean;
  face?: readonly [number, number];
  feedback?: readonly [number, number];
  guy?: readonly [number, number];
  shatter?: boolean;
  stutter?: readonly [number, number, number];
}
/**
 * Both ends belong to the range, and a range that was not given counts as not entered. As a type
 * guard it lets the callers spread the range without a further check.
 */
const isIn = (t: number, range?: readonly [number, number]): range is readonly [number, number] =>
  range !== undefined && t >= range[0] && t <= range[1];

/** Round and round, ever further out, and all the time over on its own axis. */
export function studioStage(t: number, o: StageOptions): Stage {
  // Seconds since the timeline switches to the studio at 41.6. By 46.4, when it leaves, u is 4.8:
  // the yaw is 9.12 radians, nearly one and a half turns, and the circle has grown from 0.6 to
  // 2.52.
  const u = t - 41.6;
  const [yaw, r] = [1.9 * u, 0.6 + 0.4 * u];
  // Outside its range the swoop is 0, so the camera would drop back to its circle right after the
  // end. The timeline gives [44.9, 46.4] and cuts to the next stage at 46.4, just in time.
  const swoop = isIn(t, o.swoop) ? span(t, ...o.swoop) : 0;
  const eye: V = [r * Math.sin(yaw), 1.2 + 2.5 * swoop, r * Math.cos(yaw) - 3 * swoop];
  // The aim starts at a height of 5 against an eye at 1.2, so the view goes up to the lamps. At a
  // swoop of 1 the eye is at 3.7 and the aim at 3.
  const at: V = [2.5 * Math.sin(yaw + 1.2), 5 - 2 * swoop, 2.5 * Math.cos(yaw + 1.2) - 4 * swoop];
  return { kind: 'studio', t, env: ENVS.studio, camera: { eye, at, fov: 80, roll: 0.6 * u }, flare: 1 };
}

/**
 * Two clocks run here. The camera and the people follow the remapped t, so a stutter holds them
 * up, while the screen's ranges and the moment when the people are gone follow the real time.
 * Otherwise a jump back could bring the people back or restart what is on the screen.
 */
export function radarStage(time: number, o: StageOptions): Stage {
  const t = remap(time, o.stutter);
  const cam = o.cam ?? 'radarWide';
  const camera = {
    ...camOf(cam, t, 0.006),
    ...(o.mirror && { mirror: true }),
    ...(cam === 'radarFish' && { fish: true }),
  };
  const stage: Stage = {
    kind: 'radar',
    t,
    env: ENVS.radar,
    camera,
    cast: time >= moments.pop ? {} : peopleOf('radar', t),
  };
  // Later lines win: where ranges overlap, 'guy' replaces 'feedback' and 'feedback' replaces
  // 'scared', and shatter replaces them all. With none of them, screen stays unset.
  if (isIn(time, o.face)) stage.screen = { kind: 'scared', k: span(time, ...o.face) };
  if (isIn(time, o.feedback)) stage.screen = { kind: 'feedback' };
  if (isIn(time, o.guy)) stage.screen = { kind: 'guy', u: time - o.guy[0] };
  if (o.shatter) stage.screen = { kind: 'shatter' };
  return stage;
}

// ── Shots of the sketches ──

type View = (t: number, people: Ensemble<Player>, u: number) => StageCamera;
/**
 * A shot with its own beginning and end, from which its progress u is measured for the view.
 */
interface Shot {
  start: number;
  end: number;
  view: View;
}
/** Shots by their beginnings. */
const shotsOf = (end: number, rows: readonly (readonly [start: number, view: View])[]): Shot[] =>
  rows.map(([start, view], at) => ({ start, end: rows[at + 1]?.[0] ?? end, view }));
const at = (eye: readonly number[], aim: readonly number[], fov = 40, shake = 0.5): View =>
  ((t) => handHeld(eye, aim, fov, t, shake)) as View;
/**
 * Eye and aim glide together over the shot's eased progress. Without aimTo the aim stays where it
 * is and only the eye travels.
 */
const moves =
  (from: readonly number[], to: readonly number[], aim: readonly number[], aimTo = aim, fov = 40): View =>
  (t, _, u) => {
    const mix = (a: readonly number[], b: readonly number[]) => a.map((part, axis) => lerp(part, b[axis]!, ease(u)));
    return handHeld(mix(from, to), mix(aim, aimTo), fov, t, 0.4);
  };
/**
 * Looks at a player from the front, wherever head and yaw put him at that moment. The player has
 * to be in the ensemble, or this throws.
 */
const face =
  (who: Player, far = 1.35, aside = 0.4, higher = 0.02, fov = 32): View =>
  (_, people) => {
    const { head, yaw } = people[who]!;
    return before(head, yaw, far, aside, higher, fov);
  };

/**
 * The radar is left out because its cameras run on tracks. Ends are those of the shots, not of
 * what is seen: the first kras shot lasts until 53.1, yet the timeline cuts away to 'actor' at
 * 50.38, so its move is not finished on the screen.
 */
const shots: Readonly<Record<Exclude<Scene, 'radar'>, readonly Shot[]>> = {
  office: shotsOf(41.6, [
    [22.4, moves([0.5, 1.6, 4], [0.5, 1.5, 3.4], [0.3, 1.2, -0.5], [0.42, 1.25, -0.5])],
    [25.3, at([-1.62, 1.5, 1.7], [-0.72, 1.42, -0.8], 42)],
    [28.8, at([0.75, 1.55, 2.25], [0.95, 1.62, -0.4], 40)],
    // What the clerk sees, with the edge of his glasses.
    [30.9, at([-0.72, 1.6, 0.62], [1.16, 1.52, 0.4], 30)],
    [32.65, at([0.75, 1.55, 2.25], [0.95, 1.62, -0.4], 40)],
    [33.6, at([-0.35, 1.5, 1.4], [-0.98, 1.56, -0.6], 36)],
    [35.3, at([0.6, 1.5, 2.3], [0.92, 1.45, 0], 38)],
    [38, at([0.72, 1.52, 1.25], [0.42, 1.52, -0.56], 36)],
    [39.7, moves([0.2, 1.5, 3], [0.2, 1.6, 3.7], [0.12, 1.26, -0.4])],
  ]),
  kras: shotsOf(57.2, [
    [46.4, moves([-0.2, 1.5, 3.1], [0.1, 1.5, 2.1], [0.05, 1.34, 0], [0.04, 1.42, 0])],
    [53.1, moves([0.45, 1.45, 1.9], [0.2, 1.5, 1.55], [0.05, 1.42, 0.1], [0.05, 1.46, 0.1], 38)],
    [55.9, moves([0.1, 1.5, 2.2], [0, 1.5, 2.9], [0.05, 1.4, 0], [0.05, 1.34, 0])],
  ]),
  diner: shotsOf(77.9, [
    [60.9, moves([-0.5, 1.55, 3], [-0.15, 1.4, 2.2], [0.05, 1.1, -0.4], [0, 1.12, -0.2], 42)],
    [63.3, at([0.5, 1.32, 1.25], [-0.55, 1.22, -0.08], 38)],
    [65.2, at([-0.5, 1.32, 1.2], [0.56, 1.24, -0.08], 38)],
    [67.1, at([0, 1.35, 2.1], [0, 1.05, -0.3], 42)],
    [70.6, at([0.55, 1.3, 1.05], [-0.55, 1.24, -0.05], 34)],
    [71.95, at([-0.5, 1.3, 1.05], [0.56, 1.24, -0.05], 35)],
    [74.05, moves([0.05, 1.34, 1.35], [0.13, 1.28, 0.05], [0.12, 1.2, -1.9], [0.14, 1.2, -1.95], 40)],
  ]),
  truck: shotsOf(84, [
    [77.9, at([0.1, 1.62, 2.35], [0, 1.42, -0.5], 46, 1.6)],
    [80.7, at([-0.1, 1.6, 1.75], [-0.42, 1.46, -0.5], 42, 1.6)],
    [81.7, at([0.05, 1.6, 2.15], [0, 1.42, -0.5], 46, 1.6)],
  ]),
  hut: shotsOf(98.6, [
    [84, moves([0.6, 1.5, 2.75], [0.45, 1.5, 2.3], [-0.1, 1.32, -0.6])],
    [87.5, at([0.75, 1.6, 1.35], [0.1, 1.58, -0.8], 44)],
    [89.3, moves([0.42, 1.75, 0.55], [0.3, 1.8, 0.15], [0.25, 1.8, -0.95])],
    [90.2, at([0.5, 1.3, 2.15], [-0.08, 1.15, -0.6], 42)],
    [92.5, moves([0.3, 1.55, 1.45], [0.2, 1.55, 1.15], [-0.02, 1.5, -0.6])],
    [96.9, moves([-0.1, 1.55, 2.2], [0.2, 1.55, 1.9], [0.35, 1.5, -0.7], [0.85, 1.6, -0.9], 44)],
  ]),
};

function sketch(kind: Exclude<Scene, 'radar'>, t: number, more: Partial<Stage> = {}): Stage {
  const cast = peopleOf(kind, t);
  // A time before the first shot falls back to that shot. The extras in more are spread last, so
  // they may override anything set here, the camera included.
  const shot = shots[kind].findLast(({ start }) => start <= t) ?? shots[kind][0]!;
  const camera = shot.view(t, cast, progressOf({ ...shot, scene: kind, cam: '' }, t));
  return { kind, t, env: ENVS[kind], camera, cast, ...more };
}

/** A face on the radar's screen: whoever is at the other end. */
export function callerStage(kind: ScreenKind, stage: Stage): Stage | undefined {
  // The stage must have a screen, or this throws. For 'feedback' and 'shatter' nobody is at the
  // other end and the result is undefined.
  const { k = 0, u = 0 } = stage.screen!;
  // Nine numbers by columns, as in hueM. White comes out as 0.35, 1.1 and 0.67 before colorAdd, so
  // brightness survives mainly as green.
  const green: Look = { colorM: [0.1, 0.34, 0.2, 0.2, 0.66, 0.4, 0.05, 0.1, 0.07], colorAdd: [0, 0.05, 0.02] };
  if (kind === 'guy') {
    // Replays the hut from 94.65 and stops at 96.45, however long the call lasts.
    const t = 94.65 + Math.min(1.8, u);
    const cast = peopleOf('hut', t);
    return { kind: 'hut', t, env: ENVS.hut, cast, camera: face('nose', 1.05, 0.1)(t, cast, 0), look: green };
  }
  if (kind === 'scared') {
    // As k goes from 0 to 1 the eye closes in from z 2.1 to 1.05 and sinks by 0.06, while the
    // sky's own time creeps only from 111.65 to 111.95.
    const camera = hold([0.12, 1.05 - 0.06 * k, 2.1 - 1.05 * k], [0, 0.84, 0.1], 34);
    return { kind: 'sky', t: 111.65 + 0.3 * k, env: ENVS.sky, camera, look: green };
  }
  return undefined;
}

// ── Sky ──

const skyShots = shotsOf(112, [
  [98.6, moves([4.4, 1.2, 4.6], [3, 1, 4], [-0.25, 0.6, 0.1])],
  [101.5, moves([0.95, 1.02, 2.1], [0.7, 1.02, 1.75], [-0.02, 0.84, 0.1])],
  [105.1, at([0.5, 1.08, 1.95], [0.24, 0.72, 0.1], 38)],
  [107.7, moves([-0.8, 1, 2], [-0.55, 0.98, 1.75], [0, 0.84, 0.1])],
  [110.1, moves([2.2, 0.9, 3.6], [4.2, 1.6, 6.4], [0, 0.6, 0], [0.2, 0.9, 0])],
]);
function skyStage(t: number): Stage {
  // There is no fallback to the first shot as in sketch(), so t must be at least 98.6, which is
  // where the timeline calls this.
  const shot = skyShots.findLast(({ start }) => start <= t)!;
  const camera = shot.view(t, {}, progressOf({ ...shot, scene: 'sky', cam: '' }, t));
  // The split covers exactly the shot that starts at 105.1, and the key is left out while its
  // amount is 0.
  const split = within(t, 105.1, 107.7, 0.35);
  return { kind: 'sky', t, env: ENVS.sky, camera, ...(split > 0 && { split }) };
}
/** Who answers the pilot, for the other half of the picture. */
export function answeringStage(t: number): Stage {
  const cast = peopleOf('radar', t);
  return {
    kind: 'radar',
    t,
    env: ENVS.radar,
    camera: aimCamera([0.5, 1.5, 1.45], cast.radar!.head, 0.46, 0.22, 0, 42),
    cast,
  };
}

// ── The timeline ──

const flash = (t: number, from: number) => clamp(1 - (t - from) / 0.3);
const old84: Look = { colorM: hueM(-14, 0.32), colorAdd: [0.06, 0.035, -0.03] };
const wipe = (t: number, from: number) => rise(t, from, from + 0.9);

/**
 * Entries must ascend, for stage() takes the last one that has begun, and an entry lasts until the
 * next begins. That also binds the moments used as beginnings: moments.blown has to fall between
 * 92.5 and 98.6, and moments.crash after 120. The functions get the show's time, not the time
 * since their entry.
 */
export const TIMELINE: readonly (readonly [from: number, stage: (t: number) => Stage])[] = [
  [0, (t) => ({ kind: 'title', t, title: 'pykh', alpha: within(t, 0.25, 2.8, 0.45) })],
  [2.9, (t) => ({ kind: 'yukl', t, zoom: span(t, 2.9, 7.6) })],
  [7.6, (t) => ({ kind: 'rzhu', t })],
  [10.1, (t) => ({ kind: 'title', t, title: 'cumBig', big: rise(t, 10.1, 11.1), alpha: within(t, 10.1, 12.4, 0.2) })],
  [12.3, (t) => ({ kind: 'bobs', t, wipe: wipe(t, 12.3) })],
  [17.9, (t) => ({ kind: 'title', t, title: 'warning', box: rise(t, 17.9, 18.5) })],
  [21.7, (t) => ({ kind: 'title', t, title: 'warning', mix: span(t, 21.7, 22.4) })],
  [
    22.4,
    (t) => {
      const alpha = within(t, 26.7, 33.5, 0.25);
      // These are the bounds of the office shot through the glasses, so they must change together
      // with it. The caption, due from 26.7 to 33.5, makes way meanwhile.
      const glasses = t >= 30.9 && t < 32.65;
      return sketch('office', t, {
        ...(alpha > 0 && !glasses && { title: 'caption', alpha }),
        ...(glasses && { glasses }),
      });
    },
  ],
  [41.6, (t) => studioStage(t, { swoop: [44.9, 46.4] })],
  [
    46.4,
    (t) => {
      const alpha = within(t, moments.noticed[0], 50.3, 0.12);
      return sketch('kras', t, { white: flash(t, 46.4), ...(alpha > 0 && { title: 'vas', alpha }) });
    },
  ],
  [50.38, (t) => ({ kind: 'actor', t, env: ENVS.kras })],
  [53.1, (t) => sketch('kras', t)],
  [57.2, (t) => ({ kind: 'bobs', t, gum: true, wipe: wipe(t, 57.2) })],
  [60.9, (t) => sketch('diner', t)],
  [67.1, (t) => sketch('diner', t, { blurry: true, title: 'news', alpha: rise(t, 67.1, 67.35) })],
  [70.6, (t) => sketch('diner', t)],
  [77.9, (t) => sketch('truck', t)],
  [84, (t) => sketch('hut', t, { tiltIn: span(t, 84, 85) })],
  [85, (t) => sketch('hut', t)],
  [89.3, (t) => sketch('hut', t, { look: old84, lookK: rise(t, 89.3, 89.8) })],
  [
    92.5,
    (t) => {
      const alpha = within(t, moments.noticed[1], 94.5, 0.12);
      return sketch('hut', t, { look: old84, ...(alpha > 0 && { title: 'vas', alpha }) });
    },
  ],
  [
    moments.blown,
    (t) => sketch('hut', t, { look: old84, lookK: 1 - span(t, moments.blown, 98), leaf: leafInWind(t).way }),
  ],
  [98.6, skyStage],
  [112, (t) => ({ ...radarStage(t, { cam: 'radarWide' }), white: flash(t, 112) })],
  [114.6, (t) => radarStage(t, { cam: 'radarRun' })],
  // He has thought of somebody else to report it to.
  [115.5, (t) => radarStage(t, { cam: 'radarRun', mirror: true, stutter: [116.02, 116.4, 0] })],
  [116.4, (t) => radarStage(t, { cam: 'radarFish', guy: [116.4, 118], stutter: [116.5, 117.1, 0.2] })],
  [117.2, (t) => radarStage(t, { cam: 'radarFace' })],
  [120, (t) => radarStage(t, { cam: 'radarEmpty', face: [121, 123.4], feedback: [123.5, 126.8] })],
  [
    moments.crash,
    (t) => {
      const alpha = rise(t, 129, 129.5);
      // An empty object spreads nothing, so the last picture carries no title before 129.
      const ends = alpha > 0 ? { title: 'fin', alpha } : {};
      return { ...radarStage(t, { cam: 'radarEnd', shatter: true }), white: flash(t, moments.crash) * 0.6, ...ends };
    },
  ],
];

export function stage(time: number): Stage {
  // Times before the start show the first moment and times past DURATION hold the last. Since the
  // first entry begins at 0, the search below cannot come back empty.
  const t = clamp(time, 0, DURATION);
  return TIMELINE.findLast(([from]) => from <= t)![1](t);
}
