/*
 * Holds the film's timetable: the shared moments, the list of shots with their camera keys, and
 * the stretch where the picture rate drops. `shotOf` finds the shot for a time, `shownAt` turns
 * real time into the time the picture shows, and `cameraAt` follows the shot's curve and adds the
 * sway of a walking body. The curves are built on first use and kept per shot; otherwise results
 * depend only on the arguments, so other code can sample the camera at whatever time it needs.
 */
import { curve } from '#kits/films/tracks.ts';
import type { Camera } from '#lib/gpu/camera.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { GunMode } from './gun.ts';
import { duration } from './script.ts';
import type { SetName } from './world.ts';

/** Moments on which picture and sound agree. */
export const moments = {
  /** The door opens, and what is behind it is still being delivered. */
  opens: 5,
  pops: [6.5, 6.8, 7, 7.25, 7.4, 7.5, 7.6, 7.8] as readonly number[],
  /** Six o'clock. */
  closes: 13.3,
  falls: [16.9, 17.8, 18.7, 21.3] as readonly number[],
  waves: 30.7,
  turns: 50.2,
  /** The big wheel leaves its place. */
  rolls: 55.2,
  /** The light goes out three times; each time he is nearer. */
  outages: [
    [66.5, 66.75],
    [67.4, 67.75],
    [71.25, 72],
  ] as readonly (readonly [number, number])[],
  breath: 76.2,
  /** Something stands in the way of whoever cannot turn around. */
  bumps: 83.5,
  passes: 92.6,
  /** The name of the plant has lost a bolt, too. */
  sags: 98.1,
  lands: 100.6,
  sneeze: 106.2,
  rouble: 110.9,
} as const;

export type Screen = 'rating' | 'world' | 'inventory' | 'model' | 'end';
export interface Shot {
  screen: Screen;
  set: SetName;
  /**
   * Seconds from the start of the film, like the first number of each key; key times don't restart
   * with the shot.
   */
  start: number;
  end: number;
  gun: GunMode;
  twoHand?: boolean;
  /**
   * When left out, `gunAt` uses 'sleeve'.
   */
  sleeve?: string;
  /** What the little map calls the place; without it, nothing of the game lies over the picture. */
  map?: string;
  /**
   * When left out, the overlay shows 'stand'.
   */
  stance?: 'stand' | 'walk' | 'crouch' | 'sit';
  cross?: 'dot' | 'ticks';
  belt?: boolean;
  drop?: boolean;
  /** Time, place of the eyes, what they look at, and the lens in degrees when it is not the usual one. */
  keys: readonly (readonly [
    t: number,
    x: number,
    y: number,
    z: number,
    lookX: number,
    lookY: number,
    lookZ: number,
    fov?: number,
  ])[];
}

/**
 * Put in for keys that name no lens of their own. A short key between two zoomed ones therefore
 * means 58 degrees, not the lens of its neighbours.
 */
const lens = 58;
/**
 * A single key, for screens whose camera has nowhere to go.
 */
const still = [[0, 0, 1.6, 6, 0, 1.6, 0]] as const;
const high = 1.64;

/**
 * Shots must stand in order of their start, since both the ends and the lookup rely on it. In
 * moving shots the first key sits on the shot's own start, and the last reaches at least the start
 * of the next: the road runs from 9.2 to 15.4, where the army begins. Moving a cut therefore means
 * changing the start, the keys on both sides, and the plain seconds in the sound and stage code.
 * The end screen repeats the last view of the hill, so the picture holds its place as the title
 * comes up.
 */
const list: readonly Omit<Shot, 'end'>[] = [
  { screen: 'rating', set: 'bunker', start: 0, gun: 'none', keys: still },
  {
    screen: 'world',
    set: 'bunker',
    start: 3.2,
    gun: 'pistol',
    twoHand: true,
    map: 'БУНКЕР|3',
    stance: 'walk',
    cross: 'dot',
    keys: [
      [3.2, 0.2, high, 5.4, 0, 1.5, 0],
      [5, 0.05, high, 2.9, 0, 1.5, -4],
      [6.4, 0, high, 1.5, 0, 1.7, -10],
      [9.2, 0, high, 0.3, 0.2, 2.6, -12],
    ],
  },
  {
    screen: 'world',
    set: 'road',
    start: 9.2,
    gun: 'pistolSilver',
    map: 'МИР|7',
    stance: 'walk',
    cross: 'dot',
    belt: true,
    keys: [
      [9.2, -0.9, high, 9.6, 0.6, 2, -6],
      [11.4, -0.2, high, 6.6, 1.7, 1.9, 0],
      [13, 0.6, high, 4.5, 2, 1.9, 0],
      [15.4, 0.8, high, 4.1, 2.1, 1.9, 0],
    ],
  },
  {
    screen: 'world',
    set: 'army',
    start: 15.4,
    gun: 'rifle',
    sleeve: 'tarpaulin',
    map: 'ЧАСТЬ|11',
    stance: 'stand',
    cross: 'ticks',
    keys: [
      [15.4, 0.5, high, 5.6, -0.1, 1.3, -1],
      [16.3, 0.5, high, 4.2, -0.1, 1.25, -1, 45],
      [18.8, 0.4, high, 3.8, -0.4, 1.15, -1, 46],
      [19.6, 0.2, high, 3.3, -0.7, 1.25, -0.6, 40],
      [21.2, 0.1, high, 3, -0.7, 1.25, -0.6, 40],
      [22.4, 0.1, high, 3, -0.6, 0.8, -1, 48],
    ],
  },
  {
    screen: 'world',
    set: 'gate',
    start: 22.4,
    gun: 'pistol',
    map: 'КПП|13',
    stance: 'walk',
    cross: 'dot',
    keys: [
      [22.4, 0.5, high, 6.4, 0.5, 1.3, -2],
      [23.5, 0, high, 3.3, 0, 1, -2],
      [24.2, -1.4, high, 2.9, -1.6, 1.35, 0],
      [25, -3.8, high, 1.7, -2.1, 1.4, 0.3],
      [25.8, -4.1, high, -0.5, -2.2, 1.4, 0.3],
      [26.6, -3.5, high, -2, -2.2, 1.4, 0.3],
    ],
  },
  {
    screen: 'world',
    set: 'village',
    start: 26.6,
    gun: 'tan',
    sleeve: 'tarpaulin',
    map: 'СЕЛО|19',
    stance: 'walk',
    cross: 'dot',
    keys: [
      [26.6, -2.4, high, 3.4, -0.2, 1.4, -2.4],
      [29.4, 1.1, high, 2.4, 0.1, 1.38, -2.4],
      [32.6, 1.5, high, 1.7, 0.1, 1.38, -2.4],
    ],
  },
  {
    screen: 'world',
    set: 'ctrlOut',
    start: 32.6,
    gun: 'smg',
    map: 'ПОГОНЯ|23',
    stance: 'walk',
    cross: 'ticks',
    belt: true,
    keys: [
      [32.6, 0.7, high, 8.4, -0.5, 1.3, 0],
      [36, 0.6, high, 3.2, -0.6, 1.3, -6],
      [40.4, 0.8, high, -3.2, -0.6, 1.3, -12],
    ],
  },
  { screen: 'inventory', set: 'road', start: 40.4, gun: 'none', keys: still },
  {
    screen: 'model',
    set: 'road',
    start: 46.4,
    gun: 'none',
    keys: [
      [46.4, 0.3, 1.34, 2.6, 0.06, 0.92, 0, 50],
      [52.4, -0.3, 1.2, 2.3, 0.06, 0.9, 0, 50],
    ],
  },
  {
    screen: 'world',
    set: 'wheel',
    start: 52.4,
    gun: 'bolt',
    map: 'ПАРК|29',
    stance: 'stand',
    belt: true,
    keys: [
      [52.4, 0.3, high, 5.6, 0, 5.6, -22],
      [55.2, 0.1, high, 4.2, 0, 6, -22],
      [56.4, 0.1, high, 4, 2, 5.6, -22],
      [57.6, 0.1, high, 4, 9, 5.4, -22],
    ],
  },
  {
    screen: 'world',
    set: 'bugs',
    start: 57.6,
    gun: 'none',
    map: 'ПОЛЕ|0',
    stance: 'walk',
    cross: 'dot',
    drop: true,
    keys: [
      [57.6, -0.7, high, 3.5, 0, 1.5, -3],
      [61.6, 0.2, high, 2.2, 0.1, 1.42, -3],
    ],
  },
  {
    screen: 'world',
    set: 'barrel',
    start: 61.6,
    gun: 'none',
    map: 'ЖИЛЬЁ|31',
    stance: 'stand',
    keys: [
      [61.6, 0.5, 1.56, 2.1, -0.28, 1.12, -0.6],
      [65.6, 0.15, 1.46, 1.6, -0.24, 1.08, -0.6],
    ],
  },
  {
    screen: 'world',
    set: 'cellar',
    start: 65.6,
    gun: 'pistol',
    map: 'ПОДВАЛ|37',
    stance: 'crouch',
    cross: 'dot',
    keys: [
      [65.6, 0.1, 1.58, 2.6, 0, 1.4, -4],
      [67.5, 0, 1.58, 2, 0, 1.4, -3],
      [71.6, 0, 1.6, 2.05, -0.05, 1.44, -1],
    ],
  },
  {
    screen: 'world',
    set: 'factory',
    start: 71.6,
    gun: 'smg',
    map: 'ЦЕХ|41',
    stance: 'stand',
    cross: 'ticks',
    belt: true,
    drop: true,
    keys: [
      [71.6, 0.5, high, 4.4, 0, 1.7, -4],
      [74.6, 0.5, high, 4.9, 0, 1.8, -1],
      [76, 0.4, high, 5, 0, 1.95, 1],
      [76.6, 0.4, high, 5, 0, 2.02, 1, 40],
      [80.4, 0.3, high, 4.9, 0, 1.98, 1, 37],
      [81.4, 0.3, high, 4.6, 0.1, 1.8, -2, 50],
      [84.4, 0.3, high, 4.2, 0.3, 1.5, -4, 34],
    ],
  },
  {
    screen: 'world',
    set: 'ctrlIn',
    start: 84.4,
    gun: 'none',
    keys: [
      [84.4, 0.2, 1.6, 2.3, 0.34, 1.5, -1.4, 52],
      [87, 0.2, 1.6, 2.2, 0.3, 1.5, -1.4, 46],
      [91.4, 0.15, 1.58, 2, 0.26, 1.5, -1.4, 44],
    ],
  },
  {
    screen: 'world',
    set: 'plant',
    start: 91.4,
    gun: 'none',
    map: 'ЖОРМ|43',
    stance: 'stand',
    keys: [
      [91.4, 0, high, 6, -3, 9.6, -40],
      [94.6, 0.2, high, 5.6, -2, 9, -40],
    ],
  },
  {
    screen: 'world',
    set: 'sign',
    start: 94.6,
    gun: 'none',
    map: 'ЖОРМ|47',
    stance: 'walk',
    keys: [
      [94.6, -0.3, high, 4.4, 0.7, 1.9, -3],
      [99, 0.6, high, 2.3, 0.95, 1.75, -3],
    ],
  },
  {
    screen: 'world',
    set: 'monument',
    start: 99,
    gun: 'none',
    map: 'ПАМЯТЬ|53',
    stance: 'stand',
    keys: [
      [99, 0, high, 14, -1.6, 5.6, -8],
      [100.4, 0, high, 14.4, -0.4, 7.2, -8],
      [102, 0, high, 14.8, 0, 7.4, -8],
    ],
  },
  {
    screen: 'world',
    set: 'hill',
    start: 102,
    gun: 'none',
    map: 'КАССА|59',
    stance: 'stand',
    keys: [
      [102, 0.9, high, 3.9, 0.5, 1.75, -2],
      [104.6, 0.5, high, 3.1, 0.3, 1.75, -2],
      [105.2, 0.4, high, 3, -0.95, 1.5, -0.9, 32],
      [106.9, 0.4, high, 3, -0.95, 1.48, -0.9, 29],
      [107.7, 0.5, high, 3.1, 0.8, 1.75, -2],
      [109.8, 0.6, high, 3, 0.6, 1.9, -2],
      [110.4, 0.6, high, 3, 0.55, 2.06, -1.9, 33],
      [111.2, 0.6, high, 3, 0.55, 2.06, -1.9, 32],
      [111.6, 0.6, high, 3, 2.3, 2.2, -2.2, 44],
      [112.6, 0.6, high, 3, 2.4, 2.1, -2.2, 44],
      [113.1, 0.5, high, 3, -0.25, 1.72, -1.4, 42],
      [114.2, 0.5, high, 3, -0.2, 1.72, -1.4, 42],
      [114.9, 0.6, high, 3.4, 0.8, 1.85, -2],
      [115.7, 0.6, high, 3.5, 0.8, 1.85, -2],
    ],
  },
  {
    screen: 'end',
    set: 'hill',
    start: 115.6,
    gun: 'none',
    keys: [[115.6, 0.6, high, 3.5, 0.8, 1.85, -2]],
  },
];

/**
 * Each shot ends where the next one starts, which leaves no gaps or overlaps; the last has no
 * successor and runs to `duration`.
 */
export const shots: readonly Shot[] = list.map((shot, at) => ({ ...shot, end: list[at + 1]?.start ?? duration }));
/**
 * A time exactly on a cut belongs to the new shot: 9.2 gives the road, not the bunker. Times
 * before zero fall back to the first shot, and times past the end stay with the last. The objects
 * returned are those in `shots`, not copies, which the curve cache relies on.
 */
export const shotOf = (t: number): Shot => shots.findLast(({ start }) => start <= t) ?? shots[0]!;

// ── Speed ──

/** Pictures a second, while somebody speaks of them. */
const rates = [
  [32.6, 60],
  [34.2, 31],
  [35, 14],
  [35.8, 7],
  [36.6, 3],
  [37.4, 1],
] as const;
/**
 * The same second at which the `ctrlOut` shot gives way to the inventory; the two numbers are
 * written separately and have to move together.
 */
export const speedEnds = 40.4;
/**
 * Takes the latest entry already reached, so 36 gives 7. Before the table it gives 60, but after
 * `speedEnds` it still gives 1, so a caller has to check the range itself.
 */
export const rateAt = (t: number): number => rates.findLast(([from]) => from <= t)?.[1] ?? 60;
/** The time that the picture shows: where a machine cannot keep up, it waits. */
export function shownAt(t: number): number {
  // Outside the slow stretch the picture runs with the clock. The end is excluded, so the
  // inventory starts at full speed.
  if (t < rates[0][0] || t >= speedEnds) return t;
  const rate = rateAt(t);
  // Rounds down to the last picture that was due: 38.7 at one a second shows 38, and 35.55 at 14 a
  // second shows 497 / 14 = 35.5. The lower bound keeps a rounded time from slipping back into the
  // shot before.
  return rate === 60 ? t : Math.max(rates[0][0], Math.floor(t * rate) / rate);
}

// ── Eyes of the player ──

export type View = Camera & { eye: V; at: V; fwd: V; fov: number };

/**
 * Keyed by the shot object itself, so a copy of a shot would get a curve of its own. Changing the
 * keys of a shot after its first use has no effect.
 */
const ways = new Map<Shot, (t: number) => number[]>();
const wayOf = (shot: Shot) => {
  // Every key is brought to eight numbers before the curve is built: a time and the seven values
  // that `cameraAt` unpacks. Keys of seven numbers get the usual lens at the end.
  const way =
    ways.get(shot) ??
    curve(
      shot.keys.map((key) => (key.length === 8 ? (key as readonly number[]) : [...(key as readonly number[]), lens])),
      0.6,
    );
  ways.set(shot, way);
  return way;
};

/** Steps of a walk are told by the place alone. */
export function cameraAt(shot: Shot, t: number): View {
  const way = wayOf(shot);
  const [x = 0, y = 0, z = 0, lookX = 0, lookY = 0, lookZ = 0, fov = lens] = way(t);
  // A second look at the bare curve, 0.1 seconds back, tells how fast the player walks. It uses
  // the path without sway, so the sway can't feed on itself.
  const before = way(t - 0.1);
  // Runs from 0 when standing to 1 at 1.2 units a second or more: 0.06 units in a tenth of a
  // second gives 0.5. It scales the bob, so the head settles as the player slows down.
  const speed = Math.min(1, Math.hypot(x - before[0]!, z - before[2]!) / 0.12);
  // Walking straight along one axis, about 0.714 units add a half turn and complete one bob, close
  // to the 0.72 between footfalls in the sound.
  const step = (x + z) * 4.4;
  // At full speed the head shifts up to 0.012 sideways and 0.015 up or down. Taking off 0.5
  // centres the bob on the height given by the keys.
  const eye: V = [x + 0.012 * speed * Math.sin(step), y + 0.03 * speed * (Math.abs(Math.sin(step)) - 0.5), z];
  // This slow drift depends on time, not on walking, so a standing player still seems to breathe.
  eye[1] += 0.005 * Math.sin(1.3 * t);
  const at: V = [lookX + 0.02 * Math.sin(0.9 * t), lookY + 0.012 * Math.sin(1.4 * t), lookZ];
  // The direction is taken after both ends have been moved, so it matches the eye and target
  // returned with it.
  return { eye, at, fwd: V3.norm(V3.sub(at, eye)), fov };
}
