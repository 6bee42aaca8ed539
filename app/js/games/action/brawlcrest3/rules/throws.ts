/** Two bodies that move together: what the thrower does, and where his victim hangs meanwhile. */
export interface ThrowScript {
  /** Frames and poses of the thrower. */
  a: readonly (readonly [frame: number, pose: string])[];
  /** Of the victim: forward of the thrower, up, to his right; how the body lies (pitch, roll), and its pose. */
  v: readonly (readonly [frame: number, x: number, y: number, z: number, pitch: number, roll: number, pose: string])[];
  /** When it hurts, and which share of the harm it is. */
  hits: readonly (readonly [frame: number, share: number])[];
  /** The frame in which the victim is let go. */
  end: number;
  /**
   * The frame in which the throw is over and the thrower is free again. It may not be smaller than
   * end: tickThrow lets go in exactly that frame and drops the throw at total, so a later end
   * would never come, and with it the knock-out and the fling. In the hip throw he lets go at 42
   * and stands free at 62.
   */
  total: number;
  /** How the victim lies then, and where he flies. */
  face: 'up' | 'down';
  /**
   * Speed along the thrower's facing at the moment of letting go, 0 if left out. A negative one
   * sends the victim behind him, as in the roll with −1.5.
   */
  fling?: number;
  /**
   * Upward speed at that moment. With it the victim goes into the air and may recover before
   * landing. Without it he can't, and he goes straight to the ground unless he still hangs higher
   * than 0.3.
   */
  up?: number;
  /** From one frame to another both go once around. */
  whirl?: readonly [from: number, to: number];
}

/**
 * A quarter turn in radians, for the pitch of a body: three of them make 270 degrees, and the
 * minus sign tips it the other way.
 */
const half = Math.PI / 2;

/**
 * The throws by the name that a move carries in its throw field. Key frames must rise within a
 * list, because placeVictim takes the first one that is not before t. The shares of harm add up to
 * 1 in every throw, so a move's damage stays the same however it is split: 20 in knees falls as 7,
 * 7 and 6. No hit comes after end, because letGo decides by the hp then left whether the victim is
 * knocked out or merely falls.
 */
export const THROWS: Readonly<Record<string, ThrowScript>> = {
  hip: {
    a: [
      [0, 'grip'],
      [14, 'turnIn'],
      [26, 'bendOver'],
      [38, 'pressDown'],
      [58, 'stand'],
    ],
    v: [
      [0, 0.62, 0, 0, 0, 0, 'held'],
      [14, 0.42, 0.12, 0.05, 0.5, 0, 'held'],
      [24, 0.3, 0.75, 0, 1.7, 0.5, 'flung'],
      [36, 0.75, 0.1, 0.1, 3.6, 0, 'flung'],
      [40, 0.8, 0, 0.1, 3 * half, 0, 'lie'],
    ],
    hits: [[38, 1]],
    end: 42,
    total: 62,
    face: 'up',
  },
  shoulder: {
    a: [
      [0, 'grip'],
      [12, 'duckUnder'],
      [30, 'carry'],
      [44, 'heave'],
      [64, 'stand'],
    ],
    v: [
      [0, 0.62, 0, 0, 0, 0, 'held'],
      [12, 0.5, 0, 0, 0.4, 0, 'held'],
      [28, 0.1, 0.85, 0.05, 1.5, 0, 'draped'],
      [40, 0.55, 1, 0, 2.6, 0, 'flung'],
      [52, 1.2, 0.1, 0, 3 * half, 0, 'flung'],
    ],
    hits: [[52, 1]],
    end: 53,
    total: 72,
    face: 'up',
    fling: 1.2,
  },
  back: {
    a: [
      [0, 'clasp'],
      [16, 'lift'],
      [30, 'archBack'],
      [52, 'archBack'],
      [74, 'stand'],
    ],
    v: [
      [0, 0.45, 0, 0, 0, 0, 'limp'],
      [16, 0.35, 0.4, 0, -0.3, 0, 'limp'],
      [30, -0.5, 0.5, 0, -2.4, 0, 'limp'],
      [36, -0.85, 0.05, 0, -2.9, 0, 'prone'],
      [50, -0.95, 0, 0, -3 * half, 0, 'prone'],
    ],
    hits: [[36, 1]],
    end: 54,
    total: 78,
    face: 'down',
  },
  swing: {
    a: [
      [0, 'grip'],
      [12, 'leanBack'],
      [40, 'leanBack'],
      [50, 'letGo'],
      [70, 'stand'],
    ],
    v: [
      [0, 0.62, 0, 0, 0, 0, 'held'],
      [12, 0.85, 0.25, 0, 1.1, 0, 'flung'],
      [24, 0.9, 0.5, 0.3, 1.5, 0, 'flung'],
      [46, 0.95, 0.65, 0, 1.5, 0, 'flung'],
      [48, 1.05, 0.7, 0, 1.5, 0, 'flung'],
    ],
    hits: [[48, 1]],
    whirl: [14, 46],
    end: 49,
    total: 74,
    face: 'up',
    fling: 4.6,
    up: 2,
  },
  drop: {
    a: [
      [0, 'clasp'],
      [14, 'lift'],
      [30, 'hoist'],
      [42, 'pressDown'],
      [66, 'stand'],
    ],
    v: [
      [0, 0.6, 0, 0, 0, 0, 'held'],
      [14, 0.4, 0.45, 0, 0.4, 0, 'limp'],
      [30, 0.35, 1.05, 0, half, 0.3, 'limp'],
      [41, 0.65, 0.05, 0, half, 0, 'prone'],
      [44, 0.7, 0, 0, half, 0, 'prone'],
    ],
    hits: [[41, 1]],
    end: 46,
    total: 68,
    face: 'down',
  },
  knees: {
    a: [
      [0, 'grip'],
      [10, 'kneeUp'],
      [18, 'grip'],
      [28, 'kneeUp'],
      [36, 'grip'],
      [46, 'letGo'],
      [62, 'stand'],
    ],
    v: [
      [0, 0.6, 0, 0, 0, 0, 'held'],
      [10, 0.58, 0.05, 0, 0.7, 0, 'bent'],
      [18, 0.6, 0, 0, 0.4, 0, 'bent'],
      [28, 0.58, 0.08, 0, 0.8, 0, 'bent'],
      [36, 0.6, 0, 0, 0.4, 0, 'bent'],
      [46, 0.75, 0, 0, 0, 0, 'limp'],
    ],
    hits: [
      [10, 0.35],
      [28, 0.35],
      [46, 0.3],
    ],
    end: 47,
    total: 66,
    face: 'up',
    fling: 1.6,
    up: 1.6,
  },
  leg: {
    a: [
      [0, 'dive'],
      [14, 'hugLegs'],
      [30, 'heave'],
      [42, 'pressDown'],
      [64, 'stand'],
    ],
    v: [
      [0, 0.7, 0, 0, 0, 0, 'limp'],
      [14, 0.6, 0, 0, -0.2, 0, 'limp'],
      [28, 0.55, 0.5, 0, -0.8, 0, 'flung'],
      [40, 0.95, 0.05, 0, -half, 0, 'lie'],
    ],
    hits: [[40, 1]],
    end: 42,
    total: 66,
    face: 'up',
  },
  whirl: {
    a: [
      [0, 'grip'],
      [14, 'armBar'],
      [34, 'armBar'],
      [46, 'pressDown'],
      [66, 'stand'],
    ],
    v: [
      [0, 0.6, 0, 0, 0, 0, 'held'],
      [14, 0.55, 0, 0.15, 0.7, 0, 'bent'],
      [30, 0.5, 0.3, 0.2, 0.9, 2.2, 'flung'],
      [42, 0.6, 0.05, 0.3, half, 0, 'prone'],
    ],
    hits: [
      [14, 0.3],
      [42, 0.7],
    ],
    end: 46,
    total: 68,
    face: 'down',
  },
  roll: {
    a: [
      [0, 'grip'],
      [12, 'sitDown'],
      [26, 'rollBack'],
      [44, 'rollBack'],
      [70, 'stand'],
    ],
    v: [
      [0, 0.6, 0, 0, 0, 0, 'held'],
      [12, 0.5, 0.1, 0, 0.8, 0, 'held'],
      [26, -0.1, 0.85, 0, 2.4, 0, 'flung'],
      [40, -1.2, 0.1, 0, 3 * half, 0, 'flung'],
    ],
    hits: [[40, 1]],
    end: 42,
    total: 76,
    face: 'up',
    fling: -1.5,
  },
  press: {
    a: [
      [0, 'clasp'],
      [16, 'lift'],
      [32, 'overhead'],
      [58, 'overhead'],
      [68, 'letGo'],
      [86, 'stand'],
    ],
    v: [
      [0, 0.55, 0, 0, 0, 0, 'held'],
      [16, 0.35, 0.5, 0, 0.9, 0, 'limp'],
      [32, 0.05, 1.25, 0, half, 0, 'plank'],
      [60, 0.05, 1.28, 0, half, 0, 'plank'],
      [72, 1, 0.1, 0, half, 0, 'prone'],
    ],
    hits: [[72, 1]],
    end: 73,
    total: 90,
    face: 'down',
    fling: 1,
  },
};
