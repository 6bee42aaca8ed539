// What he says of his year, what the pictures say, and who waits in all of them.
import { type Ensemble, Play, type Role } from '#kits/films/acting/actor.ts';
import { type Action, carry, jump, reach, shaking, show } from '#kits/films/acting/reactions.ts';
import { handHeld, type Placed } from '#kits/films/cameras.ts';
import { ease, lerp, rise, within } from '#kits/films/frame.ts';
import { sizeOf } from '#kits/films/person/sizes.ts';
import { pulse, ring, span } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { D, type OutfitName } from './dromik.ts';
import { DURATION, speech } from './lines.ts';
import { heapAt, type Place } from './sets.ts';

/**
 * The same words serve as targets in the looks below, where 'boy' and 'dromik' name a person
 * instead of a point.
 */
export type Who = 'dromik' | 'boy';
/**
 * The size is left out because playOf adds it from dimensions. Both people are optional, so a
 * scene may hold him alone.
 */
type Roles = Partial<Record<Who, Omit<Role, 'size'>>>;

/** Moments that picture and sound share. */
export const moments = {
  /** When each of the six pictures begins to open. */
  opens: [10.75, 19.75, 33.3, 44.75, 53.3, 62.95],
  sinks: 15.1,
  flees: 24.6,
  coinEnds: 36.1,
  standsUp: 39,
  bites: [46.9, 48.1],
  peeks: 49,
  headFalls: 56.1,
  claw: { comes: 64.2, grabs: 65.7, lifts: 66.2, drops: 69.2 },
  start: 82.3,
  levels: [83.3, 85.8, 88.2, 90.7, 93.2],
  presses: [84, 85.05, 86.5, 87.45, 88.9, 89.85, 91.4, 92.35],
} as const;
/** An opening lasts so long. */
const opening = 1.7;

/**
 * playOf looks sizes up here by person, so a new name in Who needs an entry here or it gets no
 * size.
 */
const dimensions = { dromik: D, boy: sizeOf('child') };
/**
 * Adds a size to each role and gives the play the shared speech. The last cast claims a full
 * record though a scene may name just one person, so the compiler will not notice here when
 * somebody is absent.
 */
const playOf = (roles: Roles): Play<Who> =>
  new Play<Who>(
    Object.fromEntries(
      (Object.entries(roles) as [Who, Omit<Role, 'size'>][]).map(([who, role]) => [
        who,
        { ...role, size: dimensions[who] },
      ]),
    ) as Partial<Record<Who, Role>> as Record<Who, Role>,
    speech,
  );

// ── What he does ──

const lens: V = [0, 1.5, 3.2];
/**
 * Places both legs from one side: the right foot and knee are the left ones with x negated. A foot
 * at [0.13, -0.8, 0.05] puts the other at [-0.13, -0.8, 0.05].
 */
const both = (
  pose: { fL?: readonly number[]; fR?: readonly number[]; kL?: readonly number[]; kR?: readonly number[] } & object,
  foot: V,
  knee: V,
) => {
  // The targets fLw and fRw are emptied in the same step, so that fL and fR alone speak for the
  // feet.
  Object.assign(pose, {
    fLw: undefined,
    fRw: undefined,
    fL: foot,
    fR: [-foot[0], foot[1], foot[2]],
    kL: knee,
    kR: [-knee[0], knee[1], knee[2]],
  });
};

/**
 * Runs through the whole scene and works out the sinking from t alone, so a frame does not depend
 * on the one before it.
 */
const holdsFlag: Action = ({ pose, hands, t }) => {
  pose.hR = [-0.34, 0.3 + 0.02 * Math.sin(t * 2), 0.22];
  pose.eR = [-0.9, -0.6, 0];
  hands.R = 'hold';
  hands.busy = 'R';
  // He sinks in two stages. The first takes 0.45 seconds from 15.1; the second starts 0.9 later,
  // at 16, and adds a quarter. Together they come to 1.25, which lowers him by 0.62 * 1.25, about
  // 0.78.
  const sinks = ease((t - moments.sinks) / 0.45) + 0.25 * ease((t - moments.sinks - 0.9) / 0.3);
  // As long as nothing has sunk, position and legs stay as the play set them. Afterwards the feet
  // are placed by hand to go with the lowered body.
  if (sinks > 0) {
    pose.p = V3.add(pose.p!, [0, -0.62 * sinks, 0]);
    both(pose, [0.13, -0.8, 0.05], [0.2, 0, 1]);
  }
};
/** Bread over his head: as long as it is there, they love him. */
const holdsLoaf: Action = ({ pose, hands, t }) => {
  // The height trembles by 0.03 around 0.84. Another 0.05 comes in between 23 and 24, along with
  // the shaking that the geese scene starts at 23.
  const high = 0.84 + 0.03 * Math.sin(t * 5) + 0.05 * rise(t, 23, 24);
  pose.hL = [0.15, high, 0.1];
  pose.hR = [-0.15, high, 0.1];
  pose.eL = [1, 0, 0];
  pose.eR = [-1, 0, 0];
  hands.L = hands.R = 'hold';
  hands.busy = 'LR';
};

/** A car for one coin. It rocks, and then it does not. */
export function rideAt(t: number): Matrix {
  // Falls from 1 to 0 in the half second after 36.1. Both tilts are multiplied by it, so the car
  // comes to rest level and does not stop halfway through a swing.
  const k = 1 - ease((t - moments.coinEnds) / 0.5);
  return M4.chain(
    M4.translate(0, 0.34, 0),
    M4.rotX(0.1 * Math.sin(t * 5.2) * k),
    M4.rotZ(0.07 * Math.sin(t * 2.6) * k),
  );
}
/**
 * Sits him in the rocking car, then blends him over to standing. The car's matrix comes from
 * rideAt at the same t, so seat and hands rock with it.
 */
const rides: Action = (now) => {
  const { pose, t, hands } = now;
  // 0 is sitting and 1 is standing; the change takes from 39 to 39.7. His marks let him walk off
  // at 39.75, so a slower rise would also need a later mark.
  const k = ease((t - moments.standsUp) / 0.7);
  // Once he stands, the car has no more say: returning here leaves his position to the play, which
  // can then walk him away.
  if (k >= 1) {
    pose.hL = [0.3, -0.14, 0.16];
    pose.hR = [-0.3, -0.14, 0.16];
    hands.L = hands.R = 'hold';
    hands.busy = 'LR';
    return;
  }
  const car = rideAt(t);
  // Kept before pose.p is overwritten, since the place the play gave him is the goal of the blend.
  const stands = pose.p!;
  pose.p = V3.lerp(M4.point(car, [0, 0.34, -0.12]), stands, k);
  pose.up = V3.norm(V3.lerp(M4.dir(car, [0, 1, -0.1]), [0, 1, 0], k));
  // The feet stay up in the car for the first third of the rise or so; after that the legs are
  // left to the play, so that he can stand on them.
  if (k < 0.35) both(pose, [0.15, -0.12, 0.42], [0.5, 1, 0.35]);
  for (const [side, sign] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    // These points go through the car's matrix and lie close to the steering wheel in things.ride,
    // a ring around height 0.55. If the wheel moves there, they must move too.
    pose[`h${side}w`] = M4.point(car, [sign * 0.1, 0.56, 0.27]);
    pose[`e${side}`] = [sign, -0.2, -0.3];
  }
  // As soon as he starts to rise, the grips set just above are taken away again. The new hand
  // positions equal those of the standing branch, so nothing jumps when k reaches 1.
  if (k > 0) {
    delete pose.hLw;
    delete pose.hRw;
    pose.hL = [0.3, -0.14, 0.16];
    pose.hR = [-0.3, -0.14, 0.16];
  }
  hands.L = hands.R = 'hold';
  hands.busy = 'LR';
};

/** One can hardly see him. One can see his lunch. */
const hides: Action = ({ pose, hands, t }) => {
  // Two windows of 0.8 seconds, 46.9 to 47.7 and 48.1 to 48.9. They do not overlap, so the largest
  // value belongs to the bite that is going on.
  const bite = Math.max(...moments.bites.map((at) => within(t, at, at + 0.8, 0.25)));
  // Between bites the hand is held out at x -0.44, far wider than a trunk like thinTree's with its
  // radius of about 0.15. A full bite brings it in to -0.07.
  pose.hR = V3.lerp([-0.44, 0.1, 0.12], [-0.07, 0.42, 0.24], bite);
  pose.hL = [0.2, -0.16, 0.2];
  pose.eR = [-1, -0.5, 0];
  hands.R = 'hold';
  hands.busy = 'LR';
  const peek = within(t, moments.peeks, 50.3, 0.3);
  // pose.sp may be unset, hence the fallback to zeros. From here on it has a value, which the
  // breathing below relies on.
  pose.sp = V3.add(pose.sp ?? [0, 0, 0], [0, 0, -0.34 * peek]);
  pose.p = V3.add(pose.p!, [0.1 * peek, 0, 0]);
  // He has held his breath since the camera came.
  const breath = 0.02 * Math.sin(t * 9) * rise(t, 48, 49);
  pose.sp = V3.add(pose.sp, [breath, 0, 0]);
};

const hugs: Action = (now) => {
  // He lets go between 58.4 and 59.1. In the snowman scene his right hand begins its 'stop' at
  // 58.9, while the left is still on its way back.
  const k = 1 - ease((now.t - 58.4) / 0.7);
  reach(now, { L: [0.66, 1.22, 0.2] }, k, 'open');
  // Set even after the hug is over, because this action runs for the whole scene.
  now.hands.busy = 'L';
};

/** Where the claw is, how far its fingers are closed, and how high he hangs. */
export function clawAt(t: number): { at: V; closed: number; held: boolean } {
  // Every movement of the claw is a function of t built from these four times, and isFetched reads
  // the same function, so he and the claw stay together.
  const { comes, grabs, lifts, drops } = moments.claw;
  // Comes down from 4.4 to 1.86 between 64.2 and 65.7, and so has arrived when the fingers begin
  // to close.
  const high = lerp(4.4, 1.86, ease((t - comes) / (grabs - comes)));
  // Rises by 1.25 from 66.2 to 67.3, then sags by a quarter from 68.4 to 69.1. Just before the
  // drop it is at 1.86 + 0.94, about 2.8.
  const lift = 1.25 * ease((t - lifts) / 1.1) * (1 - 0.25 * ease((t - 68.4) / 0.7));
  // Carries it from x -1 to 1.45 between 67 and 68.7. The landing point in isFetched has the same
  // 1.45, so change both together.
  const aside = 2.45 * ease((t - 67) / 1.7);
  // Waits 0.4 seconds after the drop before the empty claw goes up.
  const leaves = 2.4 * ease((t - drops - 0.4) / 0.9);
  // The fingers close in 0.35 seconds and open faster, in 0.15. Being held is a plain switch
  // instead: true from 66.2, false from exactly 69.2.
  return {
    at: [-1 + aside, high + lift + leaves, -0.1],
    closed: ease((t - grabs) / 0.35) * (1 - ease((t - drops) / 0.15)),
    held: t >= lifts && t < drops,
  };
}
/**
 * Three phases follow one another: stuck in the drift, hanging under the claw, falling. The
 * factors hangs and falls blend the position between them, and the limbs take their cue from the
 * same factors.
 */
const isFetched: Action = ({ pose, hands, t }) => {
  const { lifts, drops } = moments.claw;
  // Time is stopped at the drop, because the claw later rises without him and would take him
  // along. So the point below it stays where he was let go, at about [1.45, 1.6, -0.1].
  const { at } = clawAt(Math.min(t, drops));
  const falls = clamp((t - drops) / 0.32);
  const hangs = rise(t, lifts, lifts + 0.3);
  const inDrift: V = [-1, 0.62, -0.1];
  const below: V = [at[0], at[1] - 1.2, at[2]];
  // The phase is counted from 67, when the claw starts sideways, so the swing begins at zero.
  const swing = 0.22 * Math.sin((t - 67) * 4.2) * within(t, 67, drops, 0.5);
  pose.p = V3.lerp(inDrift, below, hangs);
  // Squaring makes the fall gather speed: halfway through its 0.32 seconds he has covered a
  // quarter of the way.
  if (falls > 0) pose.p = V3.lerp(below, [1.45, 0.78, -0.12], falls * falls);
  pose.up = V3.norm([swing, 1, 0]);
  // Nonzero just while he is in the air: hangs is 0 in the drift, and 1 - falls is 0 once he has
  // landed. The feet kick in opposite directions.
  const paddle = (1 - falls) * hangs;
  Object.assign(pose, {
    fLw: undefined,
    fRw: undefined,
    fL: [0.13, -0.78, 0.1 + 0.2 * Math.sin(t * 9) * paddle],
    fR: [-0.13, -0.78, 0.1 - 0.2 * Math.sin(t * 9) * paddle],
  });
  const cries = 1 - hangs;
  // Starts at 69.6, a little after the landing at 69.52, and brings the arms up again.
  const up = t > drops ? ease((t - drops - 0.4) / 0.5) : 0;
  for (const [side, sign] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    // Adding the sign to the phase sets the arms two radians apart, so they do not wave as one.
    const wave: V = [sign * 0.42, 0.35 + 0.1 * Math.sin(t * 8 + sign), 0.12];
    const limp: V = [sign * 0.25, -0.2, 0.22];
    // The stronger of crying and rejoicing wins. While he hangs both are 0 and the arms are limp.
    pose[`h${side}`] = V3.lerp(limp, wave, Math.max(cries, up));
    pose[`e${side}`] = [sign, -0.4, 0];
  }
  hands.L = hands.R = 'open';
  hands.busy = 'LR';
};

const bowsOut: Action = ({ pose, t }) => {
  // Two bows, 93.2 to 94.5 and a deeper one from 95.3 to 97. They do not overlap, so their sum
  // stays within 0.8.
  const bent = 0.65 * within(t, 93.2, 94.5, 0.3) + 0.8 * within(t, 95.3, 97, 0.4);
  pose.sp = V3.add(pose.sp ?? [0, 0, 0], [bent + 0.04 * Math.sin(t * 7) * within(t, 93.2, 95.2, 0.2), 0, 0]);
};

// ── Scenes ──

export interface Scene {
  place: Place;
  outfit: OutfitName;
  roles: Roles;
  /**
   * Gets the people as well as the time, so that a camera can follow a body, as in level and
   * geese; others ignore them.
   */
  camera(t: number, people: Ensemble<Who>): Placed;
  /** Where she stands and waits. */
  girl?: readonly [x: number, z: number, yaw: number];
  /** Stamped into the picture. */
  date?: string;
}
/**
 * What is passed in more is spread last and replaces a default as a whole, with no merging of
 * lists. The park gives its own moods and keeps the look into the lens.
 */
const talks = (x: number, z: number, more: Partial<Omit<Role, 'size'>> = {}): Roles => ({
  dromik: { marks: [[0, x, z, 0.08]], liveliness: 1, looks: [[0, lens]], moods: [[0, 'happy']], ...more },
});
const cam =
  (eye: readonly number[], at: readonly number[], fov = 40, shake = 1): Scene['camera'] =>
  (t) =>
    handHeld(eye, at, fov, t, shake);
/**
 * Moves the eye from a to b during the given time while the point looked at stays put.
 */
const pushes =
  (
    from: number,
    to: number,
    a: readonly number[],
    b: readonly number[],
    at: readonly number[],
    fov = 40,
  ): Scene['camera'] =>
  (t) =>
    handHeld(V3.lerp(a, b, ease(span(t, from, to))), at, fov, t, 0.8);

/** He runs whether he wants to or not. */
const level = (at: number, place: Place, outfit: OutfitName): Scene => {
  // A level ends where the next begins, so levels holds five times for four levels. An index of 4
  // would find no end, and the exclamation mark would hide that.
  const [from, to] = [moments.levels[at]!, moments.levels[at + 1]!];
  // Picks the presses that fall inside this level: level 0, from 83.3 to 85.8, gets 84 and 85.05.
  // Each becomes a jump, and pressing reads the same list, so thumb and jump agree.
  const own = moments.presses.filter((press) => press > from && press < to);
  return {
    place,
    outfit,
    roles: {
      dromik: {
        marks: [
          [from - 0.15, -2.5, 0.35],
          [to + 0.15, 2.6, 0.35],
        ],
        liveliness: 0.6,
        doing: [...own.map((press) => [press, press + 0.75, jump(0.42)] as const)],
        looks: [
          [0, 'ahead'],
          [from + 0.6, [0, 1.4, 4]],
          [from + 1.5, 'ahead'],
        ],
        moods: [
          [0, 'surprised'],
          [from + 1, 'scared'],
          [from + 1.8, 'angry'],
        ],
      },
    },
    camera: (_, people) => {
      // Follows him at slightly less than his own pace: with him at x 2, the eye is at 1.72 and
      // looks at 1.8. Without handHeld the view stays steady.
      const x = people.dromik!.m.pts.pelvis[0];
      return { eye: [x * 0.86, 1.35, 4.5], at: [x * 0.9, 1.12, 0.2], fov: 42 };
    },
  };
};

/**
 * Times in here count from the start of the film, not of the scene; 200 lies beyond the other
 * times used. The satisfies at the end checks the entries yet keeps their names for SceneName.
 */
export const scenes = {
  yard: {
    place: 'yard',
    outfit: 'sweater',
    roles: talks(-0.1, 0, {
      doing: [
        [0.7, 1.9, show('wave')],
        [8.9, 10.6, show('there', 'L')],
        [60.6, 62.9, show('heart')],
      ],
      moods: [
        [0, 'happy'],
        [4.9, 'proud'],
        [9, 'smug'],
        [60, 'proud'],
      ],
    }),
    // The camera changes its place at 60, while the room and the snowman are on, so the jump is
    // not seen.
    camera: (t, people) =>
      t < 60
        ? pushes(0, 10, [0.35, 1.55, 3.4], [0.2, 1.5, 2.1], [0.02, 1.36, 0])(t, people)
        : cam([-0.3, 1.5, 2], [-0.08, 1.4, 0])(t, people),
  },
  room: {
    place: 'room',
    outfit: 'hoodie',
    roles: talks(-0.12, 0.2, {
      doing: [
        [17, 19.6, show('wide')],
        [27.3, 29.4, show('heart')],
        [51.2, 53.4, show('one')],
        [71.2, 73, show('both')],
        [77.7, 79.2, show('one')],
      ],
      looks: [
        [0, [0.1, 1.5, 3]],
        [28.9, [-1.4, 0.8, -1.2]],
        [30, [0.1, 1.5, 3]],
        [74.9, [1.35, 0.9, -1.4]],
        [77.8, [1.35, 0.9, -1.4]],
      ],
      moods: [
        [0, 'proud'],
        [26, 'tired'],
        [27.2, 'proud'],
        [28.9, 'scared'],
        [50, 'smug'],
        [71, 'happy'],
        [74.9, 'surprised'],
        [77.8, 'calm'],
      ],
    }),
    // Switches at 70, while the yard is still on. When the room comes back at 77.65 the push is
    // over.
    camera: (t, people) =>
      t > 70
        ? pushes(71, 75, [0.5, 1.5, 2.9], [0.75, 1.45, 2.4], [0.35, 1.25, -0.2], 42)(t, people)
        : cam([0.45, 1.5, 2.45], [0.15, 1.32, 0], 42)(t, people),
  },
  park: {
    place: 'park',
    outfit: 'hoodie',
    roles: talks(0.42, 0.1, { doing: [[30.5, 33, show('thumb')]], moods: [[0, 'smug']] }),
    camera: cam([0.25, 1.5, 2.7], [-0.1, 1.25, -0.2], 42),
  },
  snow: {
    place: 'snow',
    outfit: 'parka',
    roles: talks(0.1, 0, {
      doing: [
        [41.2, 42.8, show('self')],
        [43, 44.7, show('pinch')],
      ],
      moods: [[0, 'proud']],
    }),
    camera: cam([-0.3, 1.5, 2.5], [0.06, 1.32, 0]),
  },

  summit: {
    place: 'yard',
    outfit: 'sweater',
    roles: {
      dromik: {
        marks: [[0, 0, -0.02, 0.15]],
        ground: heapAt,
        liveliness: 0,
        doing: [[0, 200, holdsFlag]],
        looks: [
          [0, [3, 3.4, 4]],
          [13.2, 'boy'],
          [14.3, [3, 3.4, 4]],
          [15.2, [0.3, 0.6, 1.2]],
          [16, [0, 1.4, 4]],
        ],
        moods: [
          [0, 'proud'],
          [13.2, 'smug'],
          [15.2, 'surprised'],
          [16, 'shy'],
        ],
      },
      boy: {
        marks: [[0, 1.35, 1, -2.4]],
        liveliness: 0.5,
        doing: [[0, 200, carry(0.3, 'L', -0.16)]],
        looks: [[0, 'dromik']],
        moods: [
          [0, 'angry'],
          [15.3, 'happy'],
        ],
      },
    },
    // From below it is a mountain; then the camera steps back.
    camera: (t) => {
      const k = ease((t - 12.3) / 1);
      // Creeps in by 0.3 before the camera steps back at 12.3. The amount then stays, so the step
      // starts from 2.2 without a jump.
      const near = 0.3 * span(t, 10.7, 12.3);
      return handHeld(
        V3.lerp([0.2, 0.75, 2.5 - near], [0.75, 1.35, 4.5], k),
        V3.lerp([0, 1.98, 0], [0.35, 1.28, 0], k),
        44,
        t,
      );
    },
    girl: [-2.5, -2.4, 0.5],
    date: '12.04.99',
  },
  geese: {
    place: 'yard',
    outfit: 'hoodie',
    roles: {
      dromik: {
        marks: [
          [0, 0, 0, 0.05],
          [moments.flees, 0, 0],
          [27.2, 5, 0.6],
        ],
        liveliness: 0,
        doing: [
          [0, 200, holdsLoaf],
          [23, 24.6, shaking(6, 0.03, 0)],
        ],
        looks: [
          [0, lens],
          [22, [1, 0.6, 0.8]],
          [22.9, [-1, 0.6, 0.8]],
          [23.8, lens],
          [24.7, 'ahead'],
        ],
        moods: [
          [0, 'proud'],
          [22, 'calm'],
          [22.9, 'scared'],
        ],
      },
    },
    camera: (t, people) => {
      // The view goes along at 0.72 of his way and the eye at 0.8 of that. When he is at x 5, the
      // camera looks at 3.75, so he runs out ahead of it.
      const x = people.dromik!.m.pts.pelvis[0] * 0.72;
      return handHeld([0.5 + x * 0.8, 1.75, 4.5], [0.15 + x, 0.95, 0], 42, t, 1 + 2 * rise(t, moments.flees, 25.2));
    },
    girl: [2.7, -2.6, -0.4],
    date: '02.06.99',
  },
  ride: {
    place: 'park',
    outfit: 'hoodie',
    roles: {
      dromik: {
        marks: [
          [0, 0, 0, 0],
          [39.75, 0, 0],
          [41.4, 1.5, 0.7],
        ],
        // The top of the base in things.stand, 0.12 high, with 0.02 to spare around its 0.8 by
        // 0.9. Beyond it he steps down to the ground.
        ground: (x, z) => (Math.abs(x) < 0.42 && Math.abs(z) < 0.47 ? 0.12 : 0),
        liveliness: 0,
        doing: [[0, 200, rides]],
        looks: [
          [0, [-0.3, 1.3, 4]],
          [36.5, [0, 0.7, 0.6]],
          [37.4, 'boy'],
          [38.8, lens],
        ],
        moods: [
          [0, 'happy'],
          [36.3, 'surprised'],
          [37.6, 'shy'],
          [39, 'determined'],
          [39.9, 'proud'],
        ],
      },
      boy: {
        marks: [
          [36.1, 3, 0.9],
          [37.2, 1.35, 0.55, -1.1],
        ],
        liveliness: 0.8,
        looks: [[0, 'dromik']],
        moods: [
          [0, 'angry'],
          [39.3, 'surprised'],
        ],
      },
    },
    // Cuts to a wider view at 36, just before the boy comes in from x 3 at 36.1.
    camera: (t, people) =>
      t < 36
        ? pushes(33, 36, [0.25, 1, 2], [0.5, 1.15, 2.9], [0, 0.98, 0], 42)(t, people)
        : cam([0.75, 1.3, 3.6], [0.5, 0.95, 0], 42)(t, people),
    girl: [-1.5, -1.3, 0.5],
    date: '17.08.99',
  },
  tree: {
    place: 'snow',
    outfit: 'sweater',
    roles: {
      dromik: {
        marks: [[0, -0.035, -0.42, 0]],
        liveliness: 0,
        doing: [[0, 200, hides]],
        looks: [[0, lens]],
        moods: [
          [0, 'happy'],
          [48.9, 'surprised'],
        ],
      },
    },
    camera: pushes(44.7, 50.9, [0, 1.42, 3.9], [0, 1.42, 3.1], [0, 1.16, 0], 40),
    girl: [-2.1, -2, 0.55],
    date: '21.11.99',
  },
  snowman: {
    place: 'snow',
    outfit: 'parka',
    roles: {
      dromik: {
        marks: [[0, -0.08, 0, 0.1]],
        liveliness: 0.2,
        doing: [
          [0, 200, hugs],
          [58.9, 60.6, show('stop', 'R')],
        ],
        looks: [
          [0, [0.1, 1.5, 3]],
          [56.2, [0.62, 1.4, 0.2]],
          [56.8, [0.1, 1.5, 3]],
          [58.3, [1, 0.2, 1]],
          [59.2, [0.1, 1.5, 3]],
        ],
        moods: [
          [0, 'proud'],
          [56.2, 'surprised'],
          [57, 'smug'],
          [58.3, 'scared'],
          [59.2, 'shy'],
        ],
      },
    },
    camera: cam([0.45, 1.4, 3.2], [0.34, 0.98, 0], 42),
    girl: [-1.6, -1.7, 0.4],
    date: '05.12.99',
  },
  claw: {
    place: 'snow',
    outfit: 'parka',
    roles: {
      dromik: {
        marks: [[0, -1, -0.1, 0.3]],
        liveliness: 0,
        doing: [[0, 200, isFetched]],
        looks: [
          [0, [0.3, 1.5, 3]],
          [64.8, [-0.9, 3, 0.2]],
          [66.4, lens],
          [69.6, [0.3, 1.3, 0.7]],
        ],
        moods: [
          [0, 'scared'],
          [66.3, 'surprised'],
          [67.4, 'proud'],
          [69.2, 'scared'],
          [70, 'in love'],
        ],
      },
    },
    camera: cam([0.25, 1.7, 4.6], [0.25, 1.34, 0], 44),
    girl: [0.28, 0.75, 0],
    date: '19.12.99',
  },

  level0: level(0, 'yard', 'sweater'),
  level1: level(1, 'park', 'hoodie'),
  level2: level(2, 'snow', 'parka'),
  level3: level(3, 'room', 'sweater'),
  thanks: {
    place: 'yard',
    outfit: 'sweater',
    roles: {
      dromik: {
        marks: [[0, -0.3, 0.1, 0.1]],
        doing: [
          [0, 97.2, bowsOut],
          [93.2, 95, show('hips')],
          [98.8, 102.4, show('wave')],
        ],
        looks: [[0, lens]],
        moods: [
          [0, 'tired'],
          [95.2, 'happy'],
        ],
      },
      boy: {
        marks: [[0, -1.72, 0.35, 0.3]],
        there: [97.3, 200],
        looks: [[0, lens]],
        doing: [[98.7, 102.4, show('victory')]],
        moods: [[0, 'happy']],
      },
    },
    // The change at 98 falls between 97.2 and 98.4, while the girl is on.
    camera: (t, people) =>
      t < 98
        ? cam([0.1, 1.45, 2.5], [-0.25, 1.22, 0])(t, people)
        : pushes(98.3, 102.3, [0, 1.5, 4.3], [0, 1.55, 5], [0, 0.76, 0], 42)(t, people),
  },
} satisfies Record<string, Scene>;
export type SceneName = keyof typeof scenes;

const plays = new Map<SceneName, Play<Who>>();
/**
 * Builds a play when its scene is first asked for and keeps it, so the roles are read once and
 * later calls just ask for another t.
 */
export function peopleOf(name: SceneName, t: number): Ensemble<Who> {
  let play = plays.get(name);
  if (!play) plays.set(name, (play = playOf(scenes[name].roles)));
  return play.at(t);
}

// ── The timeline ──

type Cut = readonly [from: number, scene: SceneName | 'girl', picture?: SceneName];
/**
 * Named in the order of opens, so that the cuts below start at the very moments their pictures
 * open.
 */
const [first, second, third, fourth, fifth, sixth] = moments.opens;
/** Who is on; a picture that opens over him begins at its own moment. */
const cuts: readonly Cut[] = [
  [0, 'yard'],
  [first, 'yard', 'summit'],
  [16.8, 'room'],
  [second, 'room', 'geese'],
  [26.9, 'room'],
  [30, 'park'],
  [third, 'park', 'ride'],
  [40.9, 'snow'],
  [fourth, 'snow', 'tree'],
  [50.9, 'room'],
  [fifth, 'room', 'snowman'],
  [60.4, 'yard'],
  [sixth, 'yard', 'claw'],
  [70.9, 'room'],
  [74.8, 'girl'],
  [77.65, 'room'],
  [79.15, 'girl'],
  [moments.levels[0], 'level0'],
  [moments.levels[1], 'level1'],
  [moments.levels[2], 'level2'],
  [moments.levels[3], 'level3'],
  [moments.levels[4], 'thanks'],
  [97.2, 'girl'],
  [98.4, 'thanks'],
  [102.2, 'girl'],
];

export interface Thanks {
  alpha: number;
  scale: number;
  shade: number;
}
/**
 * The scene may be 'girl', which has no entry in scenes, so it has to be told apart before
 * peopleOf is called.
 */
export interface Stage {
  t: number;
  scene: SceneName | 'girl';
  /** The picture that opens over the scene, and how far it has come. */
  picture?: { scene: SceneName; k: number };
  thanks: Thanks;
}
export function stage(time: number): Stage {
  // Keeping t at 0 or above guarantees that the first cut matches, which the exclamation mark
  // below depends on.
  const t = clamp(time, 0, DURATION);
  // Takes the last cut that has begun, so cuts must stay sorted by time. At 20.6 that is the room
  // with the geese, which opened at 19.75.
  const [from, scene, picture] = cuts.findLast(([start]) => start <= t)!;
  const alpha = within(t, 98.6, 102.2, 0.4);
  const grows = ease((t - 98.6) / 1.1);
  // The picture is left out when the cut has none. At 20.6 the geese have been opening for 0.85 of
  // 1.7 seconds, so k is 0.5.
  return {
    t,
    scene,
    ...(picture && { picture: { scene: picture, k: clamp((t - from) / opening) } }),
    thanks: { alpha, scale: lerp(0.3, 1, grows), shade: lerp(0.4, 1, grows) },
  };
}

/** How far her thumbs are down. */
export const pressing = (t: number): readonly [number, number] => {
  // The first thumb sways between 0 and 1 during the levels, 83.3 to 93.2.
  const steers = t > moments.levels[0] && t < moments.levels[4] ? 0.5 + 0.5 * Math.sin(t * 7) : 0;
  // Before 80 it fidgets up to 0.4; the negative half of the wave is cut off, which leaves a rest
  // between taps.
  const waits = t < 80 ? Math.max(0, Math.sin(t * 11)) * 0.4 : 0;
  // The start at 82.3 counts as a press too. A pulse begins 0.06 before its moment and ends 0.16
  // after it.
  const hits = [moments.start, ...moments.presses].map((at) => pulse(t, at - 0.06, at + 0.16));
  return [Math.max(steers, waits), Math.max(...hits)];
};
/** The head of a snowman, on its shoulders and on its way. */
export function snowHeadAt(t: number): Matrix {
  const { headFalls } = moments;
  // Leans over during the half second before the fall at 56.1.
  const tips = 0.3 * ease((t - headFalls + 0.5) / 0.5);
  const falls = clamp((t - headFalls) / 0.5);
  // Stays 0 until the head lands at 56.6, then nears 1 ever more slowly: about 0.8 after one
  // second.
  const rolls = 1 - Math.exp(-Math.max(0, t - headFalls - 0.5) * 1.6);
  // Held at zero until the fall is complete; the absolute value lets the head bounce up but not
  // into the ground.
  const bounce = Math.abs(ring(t, headFalls + 0.5, 1.4, 4)) * (falls >= 1 ? 0.16 : 0);
  // Falls faster and faster from 1.41 to 0.2, which is about the head's own radius, so it ends up
  // lying on the ground.
  const place: V = [
    0.62 + 0.28 * falls + 0.1 * rolls,
    lerp(1.41, 0.2, falls * falls) + bounce,
    0.2 * falls + 0.42 * rolls,
  ];
  // The roll about x nears one full turn, which brings the face round to the front again, while a
  // tilt of 0.3 remains.
  return M4.chain(M4.translate(...place), M4.rotZ(-tips - 0.5 * falls + 0.5 * rolls), M4.rotX(2 * Math.PI * rolls));
}
