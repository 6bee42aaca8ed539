/*
 * Describes as plain data how each motion looks, how long it lasts and what follows it.
 * Flock.setAnim() takes the first step and draws the number of rounds; play() then goes from step
 * to step, moves the sheep by the stride and counts a round when the steps start over. After the
 * last round comes next, or a choice made in whatNow(). Motions in the air do not count rounds and
 * end when the flock sets another one, mostly on landing.
 */
import { firstTile, noTile } from './tiles.ts';

/**
 * Durations can depend on each other across motions. Graze, approach and munch take 2,340, 540 and
 * 2,570 milliseconds, 5,450 together, while the daisy lives for 31 steps of 180, which is 5,580.
 * Whoever changes one of them should look at the others.
 */
export type Step = readonly [tile: number, milliseconds: number];

/**
 * Left out, stride means standing still and times means one round. A count of 9999 stands for
 * "until something else ends it": held would last well over an hour. The 6,000 milliseconds at the
 * end of leap and rebound hold the last pose until the landing; a leap back to the same height
 * takes about 0.73 seconds.
 */
export interface Motion {
  /**
   * Needs at least one entry, since setAnim() reads the first without asking, and durations above
   * 0, since play() loops until the timer is positive again. The stride is taken at each step: a
   * round of walk is 8 steps of 2 pixels, so 16 pixels in 720 milliseconds, and three rounds make
   * 48.
   */
  steps: readonly Step[];
  /** Pixels forward with each step, at size 1. */
  stride?: number;
  /** How often it is gone through: at least, at most. */
  times?: readonly [number, number];
  /** What always comes after it. Without this the sheep makes up its mind. */
  next?: string;
  /** It is in the air: its weight pulls it down. */
  isFlying?: boolean;
}

/**
 * The indexes count from the first tile of the named group, and may repeat or go back: 1, 2, 1, 2
 * opens and shuts a mouth with two tiles. All of them get the same duration.
 */
const frames = (name: keyof typeof firstTile, milliseconds: number, ...indexes: number[]): Step[] =>
  indexes.map((index) => [firstTile[name] + index, milliseconds]);
/**
 * Goes once through the first tiles of a group: a count of 4 gives the indexes 0, 1, 2, 3.
 */
const round = (name: keyof typeof firstTile, milliseconds: number, count: number): Step[] =>
  frames(name, milliseconds, ...Array(count).keys());

/** All that a sheep can do. The names are the commands of `triggerCommand`, too. */
export const motions = {
  stand: {
    steps: [
      ...frames('stand', 1500, 0),
      ...frames('stand', 110, 1),
      ...frames('stand', 1100, 0),
      ...frames('stand', 700, 3),
      ...frames('stand', 400, 0),
    ],
  },
  watch: { steps: [...frames('stand', 900, 2), ...frames('stand', 110, 1), ...frames('stand', 900, 2)] },
  walk: { steps: round('walk', 90, 8), stride: 2, times: [3, 9] },
  run: { steps: round('run', 60, 6), stride: 5, times: [4, 9] },
  turn: { steps: frames('front', 130, 0), next: 'walk' },
  front: {
    steps: [
      ...frames('front', 800, 0),
      ...frames('front', 110, 1),
      ...frames('front', 700, 0),
      ...frames('front', 800, 2),
    ],
  },
  baa: { steps: [...frames('baa', 90, 0), ...frames('baa', 80, 1, 2, 1, 2, 1, 2), ...frames('baa', 120, 0)] },
  /** As long as the daisy in front of it grows and wilts. */
  graze: { steps: [...frames('stand', 1080, 2), ...frames('greet', 1260, 0)], next: 'approach' },
  approach: { steps: round('walk', 90, 6), stride: 2, next: 'munch' },
  munch: {
    steps: [
      ...frames('graze', 150, 0),
      ...frames('graze', 210, 1, 2, 3, 2, 3, 2, 3),
      ...frames('graze', 190, 4, 5, 4, 5, 4),
    ],
    next: 'stand',
  },
  yawn: {
    steps: [...frames('yawn', 260, 0, 1), ...frames('yawn', 800, 2), ...frames('yawn', 300, 3)],
    next: 'lieDown',
  },
  lieDown: { steps: [...frames('sleep', 260, 0, 1), ...frames('sleep', 900, 2)], next: 'sleep' },
  sleep: { steps: [...frames('sleep', 900, 3, 4), ...frames('sleep', 1000, 5, 6)], times: [5, 16], next: 'wake' },
  wake: { steps: [...frames('sleep', 500, 7), ...frames('sleep', 180, 1), ...frames('stand', 300, 1)], next: 'stand' },

  fall: { steps: round('fall', 90, 4), isFlying: true },
  glide: { steps: round('glide', 220, 4), isFlying: true },
  leap: { steps: [...frames('jump', 120, 1), ...frames('jump', 170, 2), ...frames('jump', 6000, 3)], isFlying: true },
  rebound: { steps: frames('land', 6000, 2), isFlying: true },
  jump: { steps: frames('jump', 170, 0), next: 'leap' },
  /** The moment in which a fall ends, flat on the ground; what follows depends on how hard it was. */
  splat: { steps: frames('land', 90, 0) },
  land: { steps: [...frames('land', 70, 1, 2, 1), ...frames('land', 220, 3)], next: 'stand' },
  dizzy: { steps: round('dizzy', 140, 4), times: [3, 5], next: 'stand' },
  held: { steps: round('held', 160, 4), times: [9999, 9999] },

  bump: { steps: [...frames('bump', 90, 0), ...frames('bump', 350, 1), ...frames('bump', 450, 2)], next: 'turn' },
  peek: {
    steps: [...frames('peek', 700, 0), ...frames('peek', 600, 1), ...frames('peek', 350, 2), ...frames('peek', 200, 3)],
  },
  climb: { steps: round('climb', 80, 6), times: [8, 24] },
  ride: { steps: round('ride', 110, 4), times: [2, 2], next: 'stand' },
  greet: { steps: frames('greet', 260, 0, 1, 2, 1, 2, 3), next: 'turn' },
  roll: { steps: round('roll', 70, 8), stride: 6, times: [1, 3], next: 'dizzy' },
  hello: { steps: round('hello', 170, 4), times: [2, 3] },
  shy: { steps: [...frames('shy', 350, 0), ...frames('shy', 1100, 1), ...frames('shy', 450, 2)] },
  dance: { steps: round('dance', 150, 8), times: [2, 4], next: 'front' },
  sad: { steps: [...frames('sad', 900, 0), ...frames('sad', 600, 1), ...frames('sad', 700, 0)] },

  bath: {
    steps: [
      ...frames('bath', 450, 0),
      ...frames('bath', 260, 1),
      ...frames('bath', 380, 2, 3, 2, 3, 4, 5, 4, 5, 6, 5),
      ...frames('bath', 450, 7),
      ...frames('bath', 70, 8, 9, 8, 9, 8, 9, 8, 9),
      ...frames('bath', 500, 10, 11, 10),
    ],
    next: 'stand',
  },
  sneeze: {
    steps: [
      ...frames('sneeze', 420, 0, 1),
      ...frames('sneeze', 520, 2),
      ...frames('sneeze', 110, 3),
      ...frames('sneeze', 500, 4),
    ],
    next: 'freeze',
  },
  freeze: { steps: [...frames('bare', 900, 0), ...frames('bare', 700, 1)], next: 'tiptoe' },
  tiptoe: { steps: frames('bare', 120, 2, 3, 4, 5, 6, 7), stride: 2, times: [4, 7], next: 'regrow' },
  regrow: {
    steps: [...frames('regrow', 70, 0, 1, 0, 1, 0, 1, 0, 1), ...frames('regrow', 160, 2), ...frames('regrow', 700, 3)],
    next: 'stand',
  },
  knit: {
    steps: [
      ...[0, 2, 4, 6].flatMap(
        (row) =>
          Array(4)
            .fill(frames('knit', 190, row, row + 1))
            .flat() as Step[],
      ),
      ...frames('knit', 900, 8, 9),
    ],
    next: 'dance',
  },
  /** It runs after the next sheep, or after its own tail. */
  chase: { steps: round('run', 55, 6), stride: 5, times: [6, 10], next: 'front' },

  saucer: { steps: frames('front', 900, 5), next: 'saucer' },
  float: { steps: round('float', 150, 8), times: [9999, 9999] },
  aboard: { steps: [[noTile, 1000]], times: [9999, 9999] },
} satisfies Record<string, Motion>;

/**
 * Works because the table is checked with satisfies: an annotation as a Record would widen the
 * keys to string, and misspelt names would pass everywhere.
 */
export type MotionName = keyof typeof motions;
/**
 * Asks for own keys, so that inherited names such as "toString" are not taken for motions.
 */
export const isMotion = (name: string): name is MotionName => Object.hasOwn(motions, name);
/**
 * Widens the entry to Motion, so that callers can read stride, times or next even where a motion
 * does not have them.
 */
export const motionOf = (name: MotionName): Motion => motions[name];
