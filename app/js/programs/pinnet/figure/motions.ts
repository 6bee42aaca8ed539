/*
 * Describes the figure's movements as functions from elapsed part to a few fields of the pose. The
 * puppet calls the running one for each frame and lays its answer over the resting pose, the gaze
 * and what lasts, so a field named here wins, even when its value is `undefined`. Nothing is
 * remembered between frames: props, hand and eyes agree because they compare the same `part` with
 * the same moments. A change to one such moment has to be made in its partners too.
 */
import { clamp, ease, mix } from '#lib/numbers.ts';
import type { PinnetAnimation } from '#shell/neighbours/pinnet.ts';
import type { Pose, Thing } from './pose.ts';

/** `part` of the motion that has passed, from 0 to 1. What is left out follows the mood and the pointer. */
export type Motion = (part: number) => Partial<Pose>;

const { PI, abs, cos, floor, min, sin } = Math;

const smooth = (part: number): number => ease(clamp(part));
/** From 0 to 1 between two moments. */
const between = (part: number, from: number, to: number): number => smooth((part - from) / (to - from));
/** Begins and ends at 0, and is 1 in the middle. */
const swell = (part: number, edge = 0.18): number => between(part, 0, edge) * (1 - between(part, 1 - edge, 1));

/** The hand on the way from its rest to a point of the figure. */
const handTo = (x: number, up: number, share = 1): Pick<Pose, 'handX' | 'handY'> => ({
  handX: (x + 18) * share,
  handY: (up - 44) * share,
});

/** Thrown from one place to another over the given height. */
const thrown = (
  thing: Thing,
  part: number,
  from: readonly [number, number],
  to: readonly [number, number],
  over: number,
) => ({
  thing,
  x: mix(from[0], to[0], part),
  up: mix(from[1], to[1], part) + over * 4 * part * (1 - part),
});

export const motions: Readonly<Record<PinnetAnimation, Motion>> = {
  // Two hops, the second lower, since the height fades with the time left: 9 * 0.75 = 6.75 pixels
  // at a quarter, 9 * 0.25 = 2.25 at three quarters.
  greet: (part) => ({
    hop: 9 * abs(sin(part * 2 * PI)) * (1 - part),
    tall: 1 + 0.06 * sin(part * 4 * PI) * (1 - part),
    ...handTo(-32, 66 + 6 * sin(part * 8 * PI), swell(part)),
    browUp: 3 * swell(part),
    mouth: 'grin',
  }),

  wave: (part) => ({
    ...handTo(-33 + 8 * sin(part * 8 * PI), 70, swell(part)),
    bend: -0.14 * swell(part),
    browUp: 2,
    mouth: 'grin',
  }),

  writing: (part) => {
    const written = between(part, 0.08, 0.9) * 3;
    // At the end `written` reaches 3; without the limit the hand would jump to a fourth row. With
    // it, row stays 2 and `along` becomes 1, the end of the last line. At 1.5 the hand is halfway
    // along row 1.
    const row = min(2, floor(written));
    const along = written - row;
    return {
      ...handTo(-2 + 24 * along, 32 - 6 * row + 1.5 * sin(part * 90), swell(part, 0.08)),
      held: part > 0.03 && part < 0.96 ? 'pencil' : undefined,
      written,
      bend: 0.06 * sin(part * 9),
      lookX: along * 1.4 - 0.7,
      lookY: 1,
      mouth: part < 0.88 ? 'tongue' : 'grin',
    };
  },

  search: (part) => {
    // Goes from 0 to 1, waits there from 0.4 to 0.6 and comes back by 0.78, carrying lens, bend
    // and gaze together.
    const way = between(part, 0.2, 0.4) - between(part, 0.6, 0.78);
    return {
      ...handTo(-18 + 19 * way, 46, swell(part)),
      held: 'lens',
      bend: mix(-0.14, 0.14, way) * swell(part),
      lookX: way * 1.4 - 0.7,
      lookY: 0.2,
      browUp: 2,
      mouth: part > 0.8 ? 'smile' : 'small',
    };
  },

  /** What it keeps, it keeps well: it swallows the disk. */
  save: (part) => {
    const up = between(part, 0, 0.2);
    const toMouth = between(part, 0.3, 0.45);
    const gulp = swell(between(part, 0.5, 0.75), 0.4);
    // The order makes the trick: the disk disappears at 0.48, just after reaching the mouth, and
    // the hand starts to sink at 0.5, already empty. The eyes close and the body shortens during
    // the gulp that follows.
    return {
      ...handTo(mix(-30, 0, toMouth), mix(66, 34, toMouth), up * (1 - between(part, 0.5, 0.65))),
      held: part < 0.48 ? 'disk' : undefined,
      tall: 1 - 0.12 * gulp,
      lookX: mix(-0.8, 0, toMouth),
      lookY: mix(-0.4, 0.8, toMouth) * (1 - gulp),
      lid: gulp > 0.5 ? 1 : 0,
      blush: part > 0.62,
      mouth: part < 0.28 ? 'smile' : part < 0.5 ? 'open' : part < 0.68 ? 'wavy' : 'grin',
    };
  },

  mail: (part) => {
    // Starts at 0.42, when the letter leaves `held` and enters `flying`. The hand is then at (-28,
    // 78), close to where the flight begins, so the letter seems to be let go.
    const away = between(part, 0.42, 1);
    return {
      ...handTo(mix(-34, -28, between(part, 0.25, 0.42)), mix(40, 78, between(part, 0.25, 0.42)), swell(part)),
      held: part < 0.42 ? 'letter' : undefined,
      flying: part < 0.42 || part > 0.97 ? [] : [thrown('letter', away, [-28, 82], [62, 96], 14)],
      bend: mix(-0.16, 0.1, between(part, 0.25, 0.45)) * swell(part),
      lookX: part < 0.42 ? -0.9 : mix(-0.9, 1, away),
      lookY: part < 0.42 ? 0 : -0.9,
      mouth: part < 0.42 ? 'small' : 'grin',
    };
  },

  trash: (part) => {
    const flight = (part - 0.35) / 0.3;
    const roll = between(part, 0.65, 0.85);
    // The roll begins at (36, 4), where the throw ends, so the ball does not jump at 0.65. Halfway
    // through the throw it is at x 3 and height 39 + 34 = 73. Before 0.35 `flight` is negative,
    // but the ball is then still in the hand.
    const ball =
      part < 0.65
        ? thrown('paper-ball', flight, [-30, 74], [36, 4], 34)
        : thrown('paper-ball', roll, [36, 4], [50, 4], 5);
    return {
      ...handTo(mix(-32, -24, between(part, 0.22, 0.35)), mix(36, 76, between(part, 0.22, 0.35)), swell(part, 0.14)),
      held: part < 0.35 ? 'paper-ball' : undefined,
      flying: part < 0.35 || part > 0.95 ? [] : [ball],
      lookX: part < 0.35 ? -1 : mix(-1, 1, between(part, 0.35, 0.6)),
      lookY: part < 0.35 ? -0.2 : part < 0.55 ? -1 : 1,
      browUp: part > 0.35 ? 3 : 0,
      mouth: part < 0.35 ? 'small' : part < 0.65 ? 'round' : 'grin',
    };
  },

  // The dots appear one after another, past 0.14, 0.28 and 0.42, each higher and further right,
  // and vanish together at 0.9.
  think: (part) => ({
    ...handTo(-5, 27, swell(part, 0.12)),
    bend: 0.1 * swell(part),
    lookX: part < 0.55 ? 0.8 : -0.8,
    lookY: -1,
    browTilt: -0.5,
    browUp: 2,
    mouth: part > 0.9 ? 'smile' : 'flat',
    flying: [0, 1, 2]
      .filter((dot) => part > 0.14 + dot * 0.14 && part < 0.9)
      .map((dot) => ({ thing: 'dot' as const, x: 22 + dot * 8, up: 88 + dot * 4 })),
  }),

  congratulate: (part) => ({
    hop: 13 * abs(sin(part * 3 * PI)),
    tall: 1 + 0.1 * (abs(sin(part * 3 * PI)) - 0.4) * swell(part),
    ...handTo(-30, 74, swell(part, 0.1)),
    lid: sin(part * 3 * PI) ** 2 > 0.7 ? 1 : 0,
    browUp: 3,
    blush: true,
    mouth: 'open',
    flying: [-50, -40, -30, 32, 42, 52].map((x, index) => {
      // Each piece runs its path twice, shifted by 0.37 from its neighbour so that they do not
      // rise in step. It climbs from 40 to 64.5 at `own` 0.7 and has sunk to 60 when it starts
      // again.
      const own = (part * 2 + index * 0.37) % 1;
      return { thing: index % 2 ? 'star' : 'spark', x: x * (0.6 + 0.4 * own), up: 40 + 70 * own - 50 * own * own };
    }),
  }),

  lookAround: (part) => {
    const side = part < 0.3 ? -1 : part < 0.62 ? 1 : 0;
    // The three terms add up: -1 by 0.14, then +2 to reach 1 by 0.42, then -1 to stand upright by
    // 0.74. The short blink around 0.3 covers the jump of the eyes to the other side.
    const lean = between(part, 0.04, 0.14) * -1 + between(part, 0.3, 0.42) * 2 - between(part, 0.62, 0.74);
    return {
      bend: 0.2 * lean,
      lookX: side,
      lookY: side ? 0 : -1,
      browUp: side ? 0 : 3,
      lid: part > 0.28 && part < 0.32 ? 1 : 0,
      mouth: part > 0.62 && part < 0.9 ? 'round' : 'small',
    };
  },

  stretch: (part) => {
    const up = swell(between(part, 0, 0.75), 0.3);
    const down = swell(between(part, 0.7, 1), 0.5);
    return {
      tall: 1 + 0.2 * up - 0.1 * down,
      ...handTo(-27, 80, up),
      bend: -0.1 * up,
      lid: up > 0.4 ? 1 : 0,
      mouth: up > 0.4 ? 'open' : 'smile',
    };
  },

  // Two full turns, starting and ending at 1, face to the user. Below 0 the back is shown.
  spin: (part) => ({
    turn: cos(smooth(part) * 4 * PI),
    hop: 10 * swell(part, 0.5),
    browUp: 2,
    mouth: 'grin',
  }),
};

/** What it does besides, with how long it lasts. */
export const gestures = {
  /** Knocks on the inside of the glass. */
  tap: {
    lasts: 1100,
    motion: (part) => {
      // The sine passes 0.3 in three separate stretches, so there are three knocks. During each
      // the hand drops 6 pixels and a spark appears.
      const knock = sin(part * 6 * PI) > 0.3;
      return {
        ...handTo(-34, 62 + (knock ? 0 : 6), swell(part, 0.12)),
        bend: -0.1,
        lookX: -0.7,
        lookY: -0.4,
        browUp: 2,
        mouth: 'small',
        flying: knock ? [{ thing: 'spark', x: -40, up: 64 }] : [],
      };
    },
  },
  shake: {
    lasts: 900,
    motion: (part) => ({
      x: 3 * sin(part * 20 * PI),
      bend: 0.1 * sin(part * 10 * PI),
      browUp: 4,
      browTilt: 1,
      lookY: 0,
      mouth: 'open',
      flying: [
        { thing: 'drop', x: -26 - 10 * ((part * 3) % 1), up: 84 },
        { thing: 'drop', x: 32 + 10 * ((part * 3) % 1), up: 84 },
      ],
    }),
  },
  land: {
    lasts: 420,
    // Both waves are 0 at either end, so the height starts and finishes at 1. In the middle they
    // pull together: 1 - 0.22 - 0.06 = 0.72.
    motion: (part) => ({ tall: 1 - 0.22 * sin(part * PI) + 0.06 * sin(part * 3 * PI), lid: part < 0.4 ? 1 : 0 }),
  },
  sip: {
    lasts: 1800,
    motion: (part) => {
      const up = swell(part, 0.25);
      return {
        ...handTo(mix(-34, -14, up), mix(56, 38, up)),
        held: 'cup',
        lid: up > 0.6 ? 1 : 0,
        mouth: up > 0.6 ? 'small' : 'smile',
      };
    },
  },
  turnAway: { lasts: 500, motion: (part) => ({ turn: cos(smooth(part) * PI), browTilt: -1, mouth: 'sad' }) },
} as const satisfies Record<string, { lasts: number; motion: Motion }>;
export type Gesture = keyof typeof gestures;

/** One bar of nodding to the music. */
export const dancing: Motion = (part) => {
  // It is 0 at both ends of the bar, so hop and bend join without a jump when the puppet repeats
  // it. The note does start over, from 96 down to 66.
  const beat = sin(part * 2 * PI);
  return {
    hop: 3 * abs(beat),
    bend: 0.14 * beat,
    lid: 1,
    flying: [{ thing: 'note', x: 36 + 4 * beat, up: 66 + 30 * part }],
  };
};
