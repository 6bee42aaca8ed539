// What everybody does, sketch by sketch.
import { Play, type Role } from '#kits/films/acting/actor.ts';
import { type Action, carry, grasp, show, sit } from '#kits/films/acting/reactions.ts';
import { ease, rise, within } from '#kits/films/frame.ts';
import { sizeOf } from '#kits/films/person/sizes.ts';
import type { Pose } from '#kits/films/rig.ts';
import { blinkAt } from '#kits/films/song.ts';
import { ring } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { PEOPLE, type Player, posture } from './cast.ts';
import { speech } from './lines.ts';
import { CALENDAR } from './sets.ts';

/**
 * A sketch names only its own people, hence Partial. The size is left out because playOf adds it.
 */
type Roles = Partial<Record<Player, Omit<Role, 'size'>>>;
/**
 * Adds to each role the size that PEOPLE holds for that player, then builds the Play with the
 * shared speech. Object.entries forgets the key type, so the casts restore it. The last cast
 * claims a full record, but at run time only the players named in roles have an entry.
 */
const playOf = (roles: Roles): Play<Player> =>
  new Play<Player>(
    Object.fromEntries(
      (Object.entries(roles) as [Player, Omit<Role, 'size'>][]).map(([who, role]) => [
        who,
        { ...role, size: sizeOf(PEOPLE[who].size) },
      ]),
    ) as Partial<Record<Player, Role>> as Record<Player, Role>,
    speech,
  );

/** Moments that picture and sound share. */
export const moments = {
  stand: 26.6,
  noticed: [48.95, 92.5],
  tear: 88.4,
  /** The wind takes the leaf out of his hand, and brings it to the next one. */
  blown: 97.05,
  slap: 102,
  free: 110.15,
  runs: [112.6, 116.4],
  gum: 117.9,
  pop: 120,
  crash: 126.9,
  lands: 128.5,
} as const;

// ── Office ──

const poster = [0.35, 2.25, -1.8] as const;
/**
 * A mark reads time, x, z and, if given, yaw; a look is a time with a player or a point. The two
 * sitting ranges hang on moments.stand: the clerk's ends at 27.3 and the typist's at 27.6, so she
 * is the later one to get up. Their folded arms run alongside from the start.
 */
const officePlay = () =>
  playOf({
    boss: {
      marks: [
        [22.2, 2.45, 0.35],
        [24, 1.38, 0.42, -0.5],
      ],
      liveliness: 0.6,
      doing: [
        [22.4, 23.6, 'ready'],
        [24.2, 25.6, 'hips'],
        [30.2, 31.9, 'pinch'],
        [35.3, 60, 'cross'],
      ],
      looks: [
        [0, 'clerk'],
        [27.2, poster],
        [32.9, 'clerk'],
        [35.2, [0.9, 1.1, 2]],
        [38.2, 'typist'],
        [40.2, [0.2, 1.5, 3.4]],
      ],
      moods: [
        [0, 'angry'],
        [27.5, 'surprised'],
        [29, 'thinking'],
        [32.8, 'determined'],
        [35.4, 'thinking'],
        [36.8, 'proud'],
        [39.8, 'scared'],
      ],
    },
    clerk: {
      marks: [[0, -1.05, -0.56, 0.12]],
      liveliness: 0,
      doing: [
        [0, moments.stand + 0.7, sit([-1.05, 0.45, -0.62], 0.7)],
        [0, 60, 'cross'],
      ],
      looks: [
        [0, [0, 1.2, 2]],
        [23.4, 'boss'],
        [26.4, poster],
        [28, 'boss'],
        [39.6, [0, 1.5, 3.4]],
      ],
      moods: [
        [0, 'tired'],
        [23.6, 'surprised'],
        [25.5, 'smug'],
        [33.6, 'proud'],
      ],
    },
    typist: {
      marks: [[0, 0.42, -0.56, 0]],
      liveliness: 0,
      doing: [
        [0, moments.stand + 1, sit([0.42, 0.45, -0.62], 0.7)],
        [0, 60, 'cross'],
      ],
      looks: [
        [0, [0.4, 1, 2]],
        [23.8, 'boss'],
        [26.9, poster],
        [28.2, 'boss'],
      ],
      moods: [
        [0, 'asleep'],
        [23.5, 'surprised'],
        [27.4, 'calm'],
        [38, 'smug'],
      ],
    },
  });

// ── Host ──

/** Both hands up and down, one against the other. */
export const waves: Action = ({ pose, hands, t, from, to }) => {
  const lift = 0.06 * Math.sin(9 * t);
  // Takes the smaller of a fade-in and a fade-out, so the wave grows and dies within its own
  // range. For 46.3 to 48.1 it is at full strength from 46.55 to 47.85.
  const k = Math.min(rise(t, from, from + 0.25), 1 - rise(t, to - 0.25, to));
  // The lift is added on one side and taken off on the other. At its peak of 0.06 the right hand
  // is at 0.28 and the left at 0.20.
  for (const [side, x, y] of [
    ['R', -0.38, 0.22 + lift],
    ['L', 0.38, 0.26 - lift],
  ] as const) {
    // The key ending in w holds a target in room coordinates, the plain one is relative to the
    // body. The first has to go, or the pose would carry two targets for one hand.
    delete pose[`h${side}w`];
    pose[`h${side}`] = V3.lerp(pose[`h${side}`] ?? [x, 0, 0.1], [x, y, 0.28], k);
    pose[`w${side}`] = [0, 0, 0];
    pose[`e${side}`] = [Math.sign(x) * 0.9, -0.6, -0.1];
    hands[side] = 'spread';
  }
  // Tells which hands this action has claimed. Actions that use a single hand name just that one,
  // as holdsLeaf and takesGum do.
  hands.busy = 'LR';
};
/**
 * The gap from 50.38 to 53.1 surrounds the announcer's line at 50.6; he moves again just before
 * his own line at 53.3.
 */
const isBobbing = (t: number) => t > 46.4 && t < 57.2 && !(t > 50.38 && t < 53.1);
/** He cannot stand still while he is on the air. */
export const bobs: Action = ({ pose, t }) => {
  // The absolute value makes him dip below his standing height and never rise above it, about
  // twice a second.
  if (isBobbing(t)) pose.p = V3.add(pose.p!, [0, -0.025 * Math.abs(Math.sin(6.2 * t)), 0]);
};
/**
 * His eyes rest here, except from 53.2 to 54.6, when they drop to a height of 0.35 for the line
 * about the socks.
 */
const viewer = [0, 1.5, 2.6] as const;
/**
 * The range given to bobs is far longer than the sketch, because isBobbing does the real timing.
 */
const hostPlay = () =>
  playOf({
    host: {
      marks: [[0, 0.05, 0.2, 0.04]],
      doing: [
        [0, 200, bobs],
        [46.3, 48.1, waves],
        [48.2, 49.7, 'you'],
        [53.2, 54.5, show('there', 'L')],
        [54.7, 56, 'heart'],
        [56, 57.4, waves],
      ],
      looks: [
        [0, viewer],
        [53.2, [0.25, 0.35, 2.2]],
        [54.6, viewer],
      ],
      moods: [
        [0, 'happy'],
        [48.2, 'smug'],
        [53.2, 'surprised'],
        [54.7, 'proud'],
        [56.1, 'happy'],
      ],
    },
  });

// ── Diner ──

/** Who sits where. Two of them talk, and the fourth mutters. */
export const LADY_BASE: readonly { who: Player; pos: V; yaw: number; talk?: boolean }[] = [
  { who: 'alla', pos: [-0.62, 0.565, 0], yaw: 1.05, talk: true },
  { who: 'valya', pos: [0.62, 0.565, 0], yaw: -1.05, talk: true },
  { who: 'quiet', pos: [-2.92, 0.565, -1.5], yaw: 1.2 },
  { who: 'bun', pos: [0.13, 0.565, -1.95], yaw: 0.6 },
  { who: 'guest', pos: [-1.68, 0.565, -1.5], yaw: -1.2 },
];

/** A lady at her table. */
export function ladyPose(index: number, t: number): Pose {
  // The index has to be a row of LADY_BASE; beyond the last row there is nothing to take apart and
  // this throws.
  const { pos, yaw, talk } = LADY_BASE[index]!;
  // Every lady gets her own speed and offset, so that no two move in step. At t = 10 the first is
  // at phase 13 and the second at 17.7.
  const phase = t * (1.3 + 0.37 * index) + index;
  // Cutting off the negative half of the sine lets the talking hand rest half of the time and rise
  // to 0.18 in between.
  const lift = talk ? 0.18 * Math.max(0, Math.sin(2.2 * phase)) : 0;
  // Whoever faces the other way has her left foot on the other side.
  const foot = (side: number): V => [pos[0] + 0.45 * Math.sin(yaw), 0.07, pos[2] - side * 0.13 * Math.sign(yaw)];
  // The posture is spread first, so the keys below it win. Feet are in room coordinates and
  // therefore include pos; hands are relative to the body.
  return {
    ...posture({ yaw: yaw + 0.12 * Math.sin(0.5 * phase), lean: 0.12 }),
    p: pos,
    sp: [0.05, 0.1 * Math.sin(phase), 0],
    nk: [0.05 + 0.06 * Math.sin(1.3 * phase), 0.3 * Math.sin(0.8 * phase), 0],
    hL: [0.2 + 0.05 * Math.sin(2 * phase), 0.04, 0.32 + 0.05 * Math.sin(phase)],
    hR: [-0.18, lift, 0.34],
    fLw: foot(1),
    fRw: foot(-1),
  };
}
const dines =
  (index: number): Action =>
  ({ pose, hands, t }) => {
    // Somebody else moves their heads: they look at each other.
    const { nk: _, ...own } = ladyPose(index, t);
    // Replaces whole keys, so whatever was in them before is lost. An action that bends a lady's
    // pose further, such as transmits, needs to work on the result.
    Object.assign(pose, own);
    hands.L = 'relax';
    hands.R = LADY_BASE[index]!.talk ? 'open' : 'hold';
    hands.busy = 'LR';
  };
/** A bun is the best transmitter: nobody asks why one talks to it. */
const transmits: Action = ({ pose, t, from, to }) => {
  // For 73.9 to 78.2 the bun is fully raised from 74.5 to 77.7. The second range runs to 300, past
  // the end of the film, so there she never lowers it.
  const k = Math.min(rise(t, from, from + 0.6), 1 - rise(t, to - 0.5, to));
  pose.hR = V3.lerp(pose.hR!, [-0.1, 0.36, 0.25], k);
  pose.eR = [-0.9, -0.7, 0];
  pose.sp = V3.add(pose.sp!, [0.1 * k, 0, 0]);
};
const dinerPlay = () => {
  // The doing list is written after the spread of more and merges it in. The other way round, the
  // bun's own actions would replace dines instead of following it.
  const lady = (index: number, more: Partial<Omit<Role, 'size'>> = {}): Omit<Role, 'size'> => {
    const { pos, yaw } = LADY_BASE[index]!;
    return {
      marks: [[0, pos[0], pos[2], yaw]],
      liveliness: 0,
      ...more,
      doing: [[-1, 300, dines(index)], ...(more.doing ?? [])],
    };
  };
  // Each number must be the row of the same player in LADY_BASE. No type checks this: with a wrong
  // one she would take somebody else's seat and pose.
  return playOf({
    alla: lady(0, {
      looks: [
        [0, 'valya'],
        [67.2, [-0.5, 2, 2]],
        [70.7, 'valya'],
        [75.6, 'bun'],
      ],
      moods: [
        [0, 'smug'],
        [65, 'happy'],
        [67.4, 'surprised'],
        [70.6, 'angry'],
        [74.9, 'surprised'],
      ],
    }),
    valya: lady(1, {
      looks: [
        [0, 'alla'],
        [67.3, [0.5, 2, 2]],
        [69.6, [1.4, 0.7, 1]],
        [71.6, 'alla'],
        [75.9, 'bun'],
      ],
      moods: [
        [0, 'surprised'],
        [64.6, 'determined'],
        [67.5, 'scared'],
        [70.9, 'shy'],
        [72, 'scared'],
        [75.2, 'surprised'],
      ],
    }),
    quiet: lady(2, { looks: [[0, 'guest']] }),
    bun: lady(3, {
      doing: [
        [73.9, 78.2, transmits],
        [121, 300, transmits],
      ],
      looks: [
        [0, [0.5, 0.75, -1.4]],
        [74.2, [1.6, 1, 0.6]],
        [75.4, [0, 1.15, 1.6]],
        [121, [0.1, 1.2, 0]],
      ],
      moods: [
        [0, 'calm'],
        [73, 'determined'],
        [121, 'happy'],
      ],
    }),
    guest: lady(4, { looks: [[0, 'quiet']] }),
  });
};
/** What she says when nobody listens. */
export const mutters = (t: number): number => (Math.sin(5 * t) > 0.3 ? 0.3 : 0);

// ── Lorry ──

export const wheelAt = (t: number): Matrix =>
  M4.chain(
    M4.translate(0.48, 1.13, -0.34),
    M4.rotX(-0.5),
    M4.rotZ(0.12 * Math.sin(t * 1.7) + 0.05 * Math.sin(t * 4.1)),
  );
/** A wrist behind the rim. */
const onWheel = (t: number, side: 1 | -1): V => V3.add(M4.point(wheelAt(t), [side * 0.2, 0.03, 0]), [0, -0.04, -0.07]);
/**
 * The sign picks the direction of the turn. Driver and mate get opposite ones, so they twist
 * towards opposite sides.
 */
const looksBack = (side: 1 | -1): Action => {
  return ({ pose, t }) => {
    // The turn takes from 83 to 83.55 and then stays, in time with the looks at a point behind
    // them, set for 83 and 83.15.
    const k = ease((t - 83) / 0.55);
    pose.sp = V3.add(pose.sp ?? [0, 0, 0], [0, side * 0.65 * k, 0]);
  };
};
/**
 * The x has to agree with the one in the player's mark, 0.48 for the driver and -0.48 for the
 * mate.
 */
const onSeat = (x: number) => sit([x, 0.74, -0.78], 0.01);
/**
 * The driver's grasp is a function of time, so his wrists are worked out anew from wheelAt and
 * follow the wheel as it sways.
 */
const truckPlay = () =>
  playOf({
    driver: {
      marks: [[0, 0.48, -0.4, 0]],
      liveliness: 0,
      doing: [
        [0, 300, onSeat(0.48)],
        [0, 300, grasp((t) => ({ L: onWheel(t, 1), R: onWheel(t, -1) }))],
        [0, 300, looksBack(-1)],
      ],
      looks: [
        [0, [0.5, 1.3, 4]],
        [80, 'mate'],
        [80.9, [0.5, 1.3, 4]],
        [81.8, 'mate'],
        [83, [0, 1.4, -5]],
      ],
      moods: [
        [0, 'proud'],
        [81.7, 'thinking'],
        [82.8, 'scared'],
      ],
    },
    mate: {
      marks: [[0, -0.48, -0.4, 0]],
      liveliness: 0,
      doing: [
        [0, 300, onSeat(-0.48)],
        [0, 300, carry(0.3, 'R', 0.05)],
        [0, 300, looksBack(1)],
      ],
      looks: [
        [0, [-0.4, 1.2, 3]],
        [80.4, 'driver'],
        [81.5, [-0.4, 1.2, 3]],
        [82.3, 'driver'],
        [83.15, [0, 1.4, -5]],
      ],
      moods: [
        [0, 'happy'],
        [81.9, 'calm'],
        [82.5, 'surprised'],
        [83, 'scared'],
      ],
    },
  });

// ── Hut ──

/** Where his hand tears it off. */
const leafEdge: V = [CALENDAR[0] - 0.08, CALENDAR[1] - 0.12, CALENDAR[2] + 0.06];
const stretches: Action = ({ pose, hands, t, from, to }) => {
  // Arms and back follow k smoothly, while the fingers switch: they become fists only once k has
  // passed one half, and relax again below it.
  const k = within(t, from, to, 0.5);
  pose.hL = V3.lerp(pose.hL!, [0.36, 0.66, 0], k);
  pose.hR = V3.lerp(pose.hR!, [-0.36, 0.66, 0], k);
  pose.sp = V3.add(pose.sp ?? [0, 0, 0], [-0.14 * k, 0, 0]);
  hands.L = hands.R = k > 0.5 ? 'fist' : 'relax';
  hands.busy = 'LR';
};
/** The leaf before his chest, then before his face: behind it he is not at home. */
const holdsLeaf: Action = ({ pose, hands, t }) => {
  // The first factor brings the hand in from 88.55 to 89.15, the second lets it go from 97.45 to
  // 97.95. Outside that the product is zero and the pose stays untouched, which leaves the hand to
  // the grasp on the calendar until the leaf is off.
  const k = ease((t - moments.tear - 0.15) / 0.6) * (1 - ease((t - moments.blown - 0.4) / 0.5));
  if (k <= 0) return;
  // Moves the target from chest height, 0.16, up to 0.42 before the face. It falls between being
  // noticed at 92.7 and his answer at 94.6.
  const hides = within(t, 93.1, 94.5, 0.25);
  pose.hL = V3.lerp(pose.hL!, V3.lerp([0.13, 0.16, 0.36], [0.04, 0.42, 0.33], hides), k);
  pose.eL = [0.8, -0.7, 0];
  delete pose.hLw;
  hands.L = 'pinch';
  hands.busy = 'L';
};
const triesKnee: Action = ({ pose, t, from, to }) => {
  const k = within(t, from, to, 0.3);
  // Without this the foot would still have its place on the floor as a target besides the raised
  // one.
  delete pose.fRw;
  // At full k the foot hovers around -0.52, that is -0.84 plus 0.32, and shakes by 0.05. The shake
  // is scaled by k too, so it starts and ends without a jump.
  pose.fR = [-0.12, -0.84 + 0.32 * k + 0.05 * k * Math.sin(t * 11), 0.16 * k];
  pose.sp = V3.add(pose.sp ?? [0, 0, 0], [0.12 * k, 0, 0]);
};
/**
 * holdsLeaf claims the left hand only, which leaves the right one free for the stop sign at 94.6.
 */
const hutPlay = () =>
  playOf({
    nose: {
      marks: [[0, -0.08, -0.62, 0.22]],
      liveliness: 0.5,
      doing: [
        [84, 86.3, stretches],
        [87.6, 88.75, grasp(() => ({ L: leafEdge }), 'pinch')],
        [88.4, 99, holdsLeaf],
        [90, 92.3, triesKnee],
        [94.6, 96.6, show('stop', 'R')],
      ],
      looks: [
        [0, [0.2, 1.6, 2]],
        [87.9, [0.6, 1.5, 1.6]],
        [88.8, [0.1, 1.3, 0.2]],
        [89.4, [CALENDAR[0], CALENDAR[1], CALENDAR[2]]],
        [90.2, [-0.1, 0.4, 0.1]],
        [92.6, [0.3, 1.5, 2.2]],
        [97.2, [1.1, 1.7, -0.4]],
      ],
      moods: [
        [0, 'happy'],
        [88.9, 'calm'],
        [89.5, 'surprised'],
        [90.4, 'happy'],
        [92.8, 'scared'],
        [94.6, 'angry'],
        [97.1, 'surprised'],
      ],
    },
  });

// ── Radar room ──

/** A man who runs to report something, and has not decided where. */
export const runs: Action = ({ pose, hands, t, from, to }) => {
  // Both ends are excluded, so at exactly from or to the pose is left as it was.
  if (t <= from || t >= to) return;
  const phase = 10 * t;
  // The two legs run on opposite sines, and each hand uses the sine of the opposite leg, so arms
  // and legs swing crosswise.
  const [one, other] = [Math.sin(phase), -Math.sin(phase)];
  delete pose.fLw;
  delete pose.fRw;
  // A foot leaves the floor only while it is in front. With one at 1 the left foot is at height
  // -0.70 and 0.12 forward, while the right one stays down at -0.84 and 0.12 back.
  pose.fL = [0.14, -0.84 + 0.14 * Math.max(0, one), 0.12 * one];
  pose.fR = [-0.14, -0.84 + 0.14 * Math.max(0, other), 0.12 * other];
  // The body is highest when the sine is zero, as the feet pass each other.
  pose.p = V3.add(pose.p!, [0, 0.02 * Math.abs(Math.cos(phase)), 0]);
  pose.hL = [0.24, 0.02 + 0.13 * other, 0.2 + 0.16 * other];
  pose.hR = [-0.24, 0.02 + 0.13 * one, 0.2 + 0.16 * one];
  pose.eL = [0.6, -0.2, -1];
  pose.eR = [-0.6, -0.2, -1];
  hands.L = hands.R = 'fist';
  hands.busy = 'LR';
};
/** It was under the console. It always is. */
const takesGum: Action = ({ pose, hands, t, d }) => {
  const { gum } = moments;
  // Three moves one after another, counted from moments.gum at 117.9: down from 117.15 to 117.5,
  // up to the mouth from 117.55 to 117.88, and away from 117.95 to 118.3. The range given in
  // radarPlay, 117.1 to 118.5, has to enclose them all.
  const [down, up, away] = [
    ease((t - gum + 0.75) / 0.35),
    ease((t - gum + 0.35) / 0.33),
    ease((t - gum - 0.05) / 0.35),
  ];
  const low: V = [-(d.shX + 0.05), -0.22, 0.34];
  const mouth: V = [-0.06, 0.38, 0.24];
  // The inner blend goes from the current hand to the low point, the outer one from there to the
  // mouth, so the later move wins. The next line then returns to pose.hR, which still holds the
  // untouched position.
  const place = V3.lerp(V3.lerp(pose.hR!, low, down), mouth, up);
  pose.hR = V3.lerp(place, pose.hR!, away);
  pose.eR = [-0.9, -0.7, 0];
  if (down > 0.5) hands.R = 'pinch';
  hands.busy = 'R';
};
const screen: V = [0.62, 1.5, -0.92];
/**
 * He is there until moments.pop at 120. The bubble has reached its full 0.13 shortly before, at
 * 119.95, so the two times need to move together.
 */
const radarPlay = () =>
  playOf({
    radar: {
      marks: [[0, -0.3, 0.02, 0.55]],
      there: [0, moments.pop],
      liveliness: 0.5,
      doing: [
        [moments.runs[0], moments.runs[1], runs],
        [105.2, 107.2, 'phone'],
        [117.1, 118.5, takesGum],
      ],
      looks: [
        [0, [0.6, 1.4, 2.4]],
        [111, screen],
        [113.5, [0.5, 1.5, 2.6]],
        [116.2, screen],
        [118, [0.5, 1.45, 2.6]],
      ],
      moods: [
        [0, 'calm'],
        [105.9, 'thinking'],
        [111, 'scared'],
        [116.4, 'surprised'],
        [118, 'calm'],
        [118.8, 'smug'],
      ],
    },
  });

/** After 118.8 s he chews, whatever else he says. */
export const chews = (t: number): number => (t > 118.8 ? 0.1 + 0.16 * Math.abs(Math.sin(t * 8.5)) : 0);
/** A bubble; at its largest, it takes him with it. */
export const bubble = (t: number): number => ease((t - 119.25) / 0.7) * 0.13;

/**
 * Makes a yes or no out of the level from blinkAt; exactly one half still counts as open.
 */
export const blink = (t: number, seed: number): boolean => blinkAt(t, seed) > 0.5;

/**
 * Holds functions rather than finished plays, so that nothing is built before a sketch is first
 * asked for. The keys also make up Scene.
 */
const makers = {
  office: officePlay,
  kras: hostPlay,
  diner: dinerPlay,
  truck: truckPlay,
  hut: hutPlay,
  radar: radarPlay,
};
export type Scene = keyof typeof makers;
/**
 * Shared by all calls of peopleOf. An entry is never dropped, so each sketch is built once.
 */
const plays = new Map<Scene, Play<Player>>();
/** Who is in a sketch at a time. */
export function peopleOf(scene: Scene, t: number) {
  // The play is made on the first request and kept; only the time changes from call to call.
  let play = plays.get(scene);
  if (!play) plays.set(scene, (play = makers[scene]()));
  return play.at(t);
}

/** The leaf is taken by the wind, out of the window. */
export function leafInWind(t: number): { way: number; spin: number } {
  // Runs from 0 at 97.05 to 1 at 98.35 and is held there by the clamp. Halfway, at 97.7, the spin
  // is 2.5 plus the wobble from ring. The hand in holdsLeaf starts to sink only 0.4 seconds after
  // the leaf has left it.
  const way = clamp((t - moments.blown) / 1.3);
  return { way, spin: 5 * way + 0.2 * ring(t, moments.blown, 3, 4) };
}
