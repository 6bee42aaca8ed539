/*
 * Turns a time in the film into the poses and faces of a crowd that argues before a jukebox and
 * then dances. One shared `Play` holds for each figure the marks, actions and glances, and `crowd`
 * asks it for a moment, then adds the face from a separate table and opens the mouth of whoever
 * has a line. The dance actions take their rhythm from the record, so all of them stay in step.
 * Everything is computed from the time given, so moments can be asked for in any order.
 */
import { Play, type Role } from '#kits/films/acting/actor.ts';
import { type Action, carry, grasp, sit } from '#kits/films/acting/reactions.ts';
import { ease } from '#kits/films/frame.ts';
import { between } from '#kits/films/staged.ts';
import { type Matrix, V3 } from '#lib/gpu/matrices.ts';
import { type Acted, type FilmPose, type Held, LOOKS, solve, type Who } from './cast.ts';
import { speech } from './lines.ts';
import { record } from './script.ts';

const back = Math.PI;
/** Everybody's place before the jukebox: it sees all their faces. */
const asks = 10.35;

/**
 * Beats since the record began, with fractions; negative before it. A whole number is a moment on
 * the beat.
 */
const beats = (t: number) => (t - record.from) / record.beat;

/** Moves with the record, each in his own way; when it ends, nobody moves at all. */
const dance =
  (far: number, late = 0): Action =>
  ({ pose, t, from }) => {
    // The movement swells over the first 1.2 seconds of the action, so nobody jumps into the dance
    // from standing.
    const k = ease((t - from) / 1.2) * far;
    // The sway takes four beats and the dip one. A `late` of 0.5 therefore puts the dip on the
    // beat instead of between beats, while 1 leaves the dip alone and shifts the sway by a quarter
    // of its round.
    const beat = beats(t) + late;
    const aside = Math.sin((beat * Math.PI) / 2) * 0.05 * k;
    // Each action adds to what the pose already has, so several can run at once. Replacing the
    // value here would wipe out the place the figure stands on.
    pose.p = V3.add(pose.p!, [aside, -Math.abs(Math.sin(beat * Math.PI)) * 0.035 * k, 0]);
    pose.sp = V3.add(pose.sp ?? [0, 0, 0], [0, Math.sin((beat * Math.PI) / 2) * 0.16 * k, aside * 1.4]);
    pose.nk = V3.add(pose.nk ?? [0, 0, 0], [Math.abs(Math.sin(beat * Math.PI)) * 0.14 * k, 0, -aside * 2]);
  };

/** Down, up, down. From some time on, when she is down anyway, only down. */
const squats =
  (stays: number): Action =>
  ({ pose, hands, t, from, to }) => {
    // One squat takes 2π / 3.4, about 1.85 seconds. The switch to 1 is smooth only if `stays`
    // falls on a lowest point, an odd multiple of π / 3.4 after the start: five of them, as used
    // below, are the bottom of the third squat.
    const wave = t < stays ? 0.5 - 0.5 * Math.cos((t - from) * 3.4) : 1;
    // Rising begins 0.9 seconds before the end, however long she has stayed down.
    const k = wave * ease((to - t) / 0.9) * ease((t - from) / 0.3);
    pose.p = V3.add(pose.p!, [0, -0.42 * k, 0]);
    pose.sp = V3.add(pose.sp ?? [0, 0, 0], [0.35 * k, 0, 0]);
    pose.nk = V3.add(pose.nk ?? [0, 0, 0], [-0.3 * k, 0, 0]);
    // The arms let go later than the body, within the last 0.6 seconds. The blend starts from
    // whatever the hands were doing.
    const arms = ease((to - t) / 0.6);
    for (const [side, sign] of [
      ['L', 1],
      ['R', -1],
    ] as const) {
      pose[`k${side}`] = [sign * 0.6, 0, 1];
      pose[`h${side}`] = V3.lerp(pose[`h${side}`] ?? [0, 0, 0], [sign * 0.14, 0.2, 0.46], arms);
      pose[`e${side}`] = [sign * 0.8, -0.4, 0];
      hands[side] = 'fist';
    }
    hands.busy = 'LR';
  };

/** Both hands up, as far as the music lifts them. */
const armsUp: Action = ({ pose, hands, t, from }) => {
  const k = ease((t - from) / 0.8);
  const beat = beats(t);
  for (const [side, sign] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    // Adding `sign` to the phase sets the two hands two radians apart, so they wave one after the
    // other rather than together.
    const place = [sign * (0.3 + 0.05 * Math.sin(beat * Math.PI)), 0.62 + 0.07 * Math.sin(beat * Math.PI + sign), 0.08];
    pose[`h${side}`] = V3.lerp(pose[`h${side}`] ?? [0, 0, 0], place, k);
    pose[`e${side}`] = [sign, 0.1, 0];
    hands[side] = 'spread';
  }
  hands.busy = 'LR';
};

/** Somebody has called the drummer the winner: he has been drumming on his book since. */
const drums: Action = ({ pose, hands, t, from }) => {
  const k = ease((t - from) / 0.6);
  for (const [side, sign, late] of [
    ['L', 1, 0],
    ['R', -1, 0.5],
  ] as const) {
    // The right hand runs half a beat behind. On a whole beat the left one is down at 0 and the
    // right one at its highest, 0.16, and half a beat later they have changed places.
    const hit = Math.abs(Math.sin((beats(t) + late) * Math.PI));
    pose[`h${side}`] = V3.lerp(pose[`h${side}`] ?? [0, 0, 0], [sign * 0.17, 0 + 0.16 * hit, 0.36], k);
    pose[`e${side}`] = [sign, -0.5, -0.2];
    hands[side] = 'point';
  }
  hands.busy = 'LR';
};

/** The middle of the only couple that dances together. */
const couple = { x: -0.35, z: -0.95 };
const holds = (hisHands: boolean): Action =>
  grasp((t) => {
    // The same sway as in `dance` with a strength of 1 and no delay, so hands and bodies move
    // alike. If one formula changes, the other has to follow. The time is capped at the end of the
    // record.
    const far = Math.sin((beats(Math.min(t, record.to)) * Math.PI) / 2) * 0.05;
    const [x, z] = [couple.x + far, couple.z];
    // He stands at 0.24 below the couple's middle in x and she at 0.24 above it. His hands go past
    // the middle to her side, at a height of 1.04, and hers to his side, at 1.3. Left and right
    // are swapped in z because they face each other.
    return hisHands
      ? { L: [x + 0.06, 1.04, z - 0.14], R: [x + 0.06, 1.04, z + 0.14] }
      : { L: [x - 0.14, 1.3, z + 0.13], R: [x - 0.14, 1.3, z - 0.13] };
  }, 'open');

const role = (who: Who, more: Omit<Role, 'size'>): Role => ({ size: LOOKS[who].D, ...more });
const juke = [-3.2, 1.2, -4.8] as const;
const star = [2.3, 2.5, -3] as const;
/** They all talk to the jukebox: it decides. */
const looks: NonNullable<Role['looks']> = [
  [0, juke],
  [44, star],
];
/**
 * Puts extra glances between the two common ones. They must be in order of time and lie between 0
 * and 44.
 */
const towards = (...glances: NonNullable<Role['looks']>): NonNullable<Role['looks']> => [
  looks[0]!,
  ...glances,
  looks[1]!,
];

/**
 * A mark is a time, x, z and a turn; an action is a start, an end and what is done. A place
 * written twice keeps the figure there until the second time: Drovik stands from `asks` to 40.4
 * and is at his new place by 41.9. Actions that start at -5 are already well under way when the
 * film opens. The couple reach their places at 47, begin to dance at 47.4 and take hold at 47.6,
 * so a change to one of these times touches the others.
 */
const play = new Play<Who>(
  {
    oddrick: role('oddrick', {
      marks: [
        [8.7, -1.4, -2.2, -2],
        [asks, -3.22, -3.02, back],
      ],
      looks,
    }),
    drovik: role('drovik', {
      marks: [
        [8.7, 0.95, -3.85, 0],
        [asks, -0.95, -3.85, -1.25],
        [40.4, -0.95, -3.85, -1.25],
        [41.9, 1.5, -3.85, 0.2],
      ],
      looks,
      liveliness: 0.3,
    }),
    vesmi: role('vesmi', {
      marks: [
        [8.7, -1.9, -1.8, -2],
        [asks + 0.1, -3.82, -2.72, back],
        [40.3, -3.82, -2.72, back],
        [41.2, -3.7, -2.7, -1.4],
        [43, -3.7, -2.7, -1.4],
        [47, couple.x + 0.24, couple.z, -Math.PI / 2],
      ],
      doing: [
        [11.9, 15, 'heart'],
        [47.4, 70, dance(1)],
        [47.6, 70, holds(false)],
      ],
      looks: [
        [0, juke],
        [40.5, 'fandro'],
      ],
    }),
    tarrun: role('tarrun', {
      marks: [
        [8.7, -1.2, -1, -2],
        [asks + 0.05, -2.6, -2.68, back],
        [44, -2.6, -2.68, back],
        [48, -1.75, -1.5, 1.2],
      ],
      doing: [
        [12, 41.4, squats(12 + (5 * Math.PI) / 3.4)],
        [41.3, 70, armsUp],
        [41.4, 70, dance(1.3, 0.5)],
      ],
      looks,
    }),
    dunmo: role('dunmo', {
      marks: [
        [8.7, -3.6, -0.6, back],
        [asks + 0.2, -2.12, -2.25, back],
        [44, -2.12, -2.25, back],
        [50, 2.9, -1.25, back + 0.75],
      ],
      doing: [
        [-5, 40.6, carry(0.24, undefined, 0.1)],
        [40.8, 70, drums],
        [41, 70, dance(0.8)],
      ],
      looks: towards(
        [25.7, (t) => [-2.1, 1.1 - 0.02 * Math.sin(t * 9), -2.62]],
        [26.15, juke],
        [28, [-2.1, 1.1, -2.65]],
        [28.7, juke],
      ),
    }),
    fandro: role('fandro', {
      marks: [
        [8.7, -4.6, 0.2, back],
        [asks + 0.15, -4.4, -2.3, back],
        [40.4, -4.4, -2.3, back],
        [41.4, -4.25, -2.6, 1.5],
        [43, -4.25, -2.6, 1.5],
        [47, couple.x - 0.24, couple.z, Math.PI / 2],
      ],
      doing: [
        [40.9, 43.4, 'offer'],
        [47.4, 70, dance(1)],
        [47.6, 70, holds(true)],
      ],
      looks: [
        [0, juke],
        [13.5, 'vesmi'],
        [14.5, juke],
        [40.3, 'vesmi'],
      ],
    }),
    wistel: role('wistel', {
      marks: [
        [8.7, -3.3, 0.36, 0],
        [44, -3.3, 0.36, 0],
        [49, 0.72, -0.5, back - 0.3],
      ],
      doing: [
        [-5, 43.8, sit([-3.3, 0.5, 0.08])],
        [48, 70, armsUp],
        [48, 70, dance(1, 1)],
      ],
      looks: [
        [0, [-3.45, 0.86, 0.7]],
        [8.9, [-3.45, 0.86, 0.7]],
        [30.6, [-3.2, 1.5, 3]],
        [36.4, juke],
        [44, star],
      ],
    }),
  },
  speech,
);

/** Eyes and mouth from a time on. */
const faces: Record<Who, readonly (readonly [t: number, eyes: string, mouth: string])[]> = {
  oddrick: [
    [0, 'open', 'smile'],
    [10.4, 'angry', 'shout'],
    [11.5, 'half', 'smirk'],
    [17.6, 'wide', 'o'],
    [21.8, 'half', 'flat'],
    [24.5, 'open', 'smile'],
    [30.1, 'angry', 'shout'],
    [36, 'wide', 'o'],
    [39.9, 'dream', 'smile'],
  ],
  drovik: [
    [0, 'half', 'flat'],
    [40, 'open', 'flat'],
    [46, 'dream', 'smile'],
    [55.9, 'half', 'flat'],
  ],
  vesmi: [
    [0, 'open', 'smile'],
    [10.4, 'angry', 'shout'],
    [11.6, 'dream', 'smile'],
    [14.2, 'sad', 'pout'],
    [17.6, 'wide', 'o'],
    [30.1, 'angry', 'shout'],
    [36, 'wide', 'o'],
    [40.1, 'dream', 'smile'],
    [41.6, 'joy', 'smile'],
  ],
  tarrun: [
    [0, 'open', 'flat'],
    [10.4, 'angry', 'shout'],
    [12, 'squint', 'teeth'],
    [17.6, 'wide', 'teeth'],
    [22, 'squint', 'teeth'],
    [36, 'wide', 'o'],
    [40.1, 'open', 'smile'],
    [41.4, 'joy', 'grin'],
  ],
  dunmo: [
    [0, 'half', 'flat'],
    [10.4, 'angry', 'shout'],
    [11.4, 'half', 'flat'],
    [26.8, 'half', 'smirk'],
    [27.5, 'wide', 'flat'],
    [28.9, 'sad', 'flat'],
    [36, 'wide', 'o'],
    [40.1, 'open', 'smile'],
    [41.2, 'joy', 'grin'],
  ],
  fandro: [
    [0, 'open', 'smile'],
    [10.4, 'angry', 'shout'],
    [11.6, 'open', 'flat'],
    [13.4, 'wide', 'pout'],
    [14.2, 'dream', 'smile'],
    [17, 'angry', 'teeth'],
    [26.6, 'joy', 'grin'],
    [27.6, 'wide', 'o'],
    [30.1, 'angry', 'shout'],
    [36, 'wide', 'o'],
    [40.1, 'dream', 'smile'],
    [42, 'joy', 'grin'],
  ],
  wistel: [
    [0, 'half', 'flat'],
    [30.9, 'half', 'frown'],
    [32.1, 'angry', 'frown'],
    [36, 'squint', 'smile'],
    [44, 'joy', 'grin'],
  ],
};

/**
 * The eyes that can look aside. Joyful and closed ones show no iris, so they never get a
 * direction.
 */
const gazes = ['angry', 'open', 'half', 'wide', 'dream', 'squint', 'sad'];

export function faceOf(who: Who, t: number, gaze = 0, isShut = false): Pick<FilmPose, 'eyes' | 'mouth'> {
  // The last row that has begun counts, which requires the rows to be in order of time. Before the
  // first one, the first is used. Vesmi at 12 seconds has the row of 11.6: dreaming eyes and a
  // smile.
  const [, eyes, mouth] = faces[who].findLast(([from]) => from <= t) ?? faces[who][0]!;
  // A blink changes only the eyes. Joyful eyes are shut already and keep their shape.
  if (isShut && eyes !== 'joy') return { eyes: 'closed', mouth };
  const aside = gaze > 0.3 ? '-right' : gaze < -0.3 ? '-left' : '';
  return { eyes: gazes.includes(eyes) ? eyes + aside : eyes, mouth };
}

export type Crowd = Partial<Record<Who, Acted>>;

/** Everybody who acts by himself, at a time. After the record they stand as it has left them. */
export function crowd(time: number, ids: readonly Who[]): Acted[] {
  // After the record the figures are held at its end, with a tremor of at most 0.02 seconds so
  // that they don't freeze entirely. The faces below still get the real time and go on changing.
  const people = play.at(time > record.to ? record.to + 0.02 * Math.sin(time * 3) : time);
  return ids.map((who) => {
    const { pose, acting } = people[who]!;
    const { open = 0 } = acting;
    const face = faceOf(who, time, acting.gaze?.[0], (acting.blink ?? 0) > 0.5);
    // An open mouth alone is not enough: the figure must also have a line now, with a tenth of a
    // second to spare at both ends.
    const speaks =
      open > 0.06 && speech.some((line) => line.who === who && time > line.at - 0.1 && time < line.end + 0.1);
    return {
      who,
      pose: {
        ...pose,
        ...face,
        ...(speaks && { mouth: face.mouth === 'shout' ? 'shout' : 'open', open }),
        handL: acting.grips.L,
        handR: acting.grips.R,
      },
    };
  });
}

/**
 * Returns a copy with exactly these things in hand; earlier ones are replaced, not added to.
 */
export const holding = (acted: Acted, ...held: Held[]): Acted => ({ ...acted, held });

/** A book between two hands, its cover to whoever looks. */
export const bookOf = ({ who, pose }: Acted): Matrix => between(solve(who, pose), -0.1, [-0.12, 0, 0]);

export const headOf = ({ who, pose }: Acted) => solve(who, pose).pts.head;
