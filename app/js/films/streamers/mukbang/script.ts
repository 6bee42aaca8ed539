/*
 * Turns a time in seconds into what the host of a 110-second film says, does and shows, and into
 * the state of the props he moves. poseAt is the main path: basePose picks one source of movement
 * for the moment (a walk, the wait at the window, the sampled dinner or the key poses), then hand
 * placements, nods, the reach for the dish, the face and the grips are laid over it. The dinner is
 * computed by dines, stored as a take in ZevvoMotion when the module loads, and read back through
 * mocapPose. Nothing is carried from one call to the next, so moments can be asked for in any
 * order. The tables are tied to each other only by their times, so shifting one event usually
 * means shifting its pose, face, grip and reach as well.
 */
import { ease, lerp, rise, within } from '#kits/films/frame.ts';
import type { Grip } from '#kits/films/hands.ts';
import { type MotionTake, motionAt, ZevvoMotion } from '#kits/films/motion.ts';
import { applyMotion, type Pose } from '#kits/films/rig.ts';
import { blinkAt } from '#kits/films/song.ts';
import { dialogue, mouthOf, voice } from '#kits/films/speech.ts';
import { pulse, takeOf } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { D, R, solve } from './cast.ts';
import type { Brows, Eyes, Gaze, Mouth } from './face.ts';
import { type Dish, dishes } from './food.ts';
import {
  blendPose,
  fwdOf,
  type KeyPose,
  type KeySource,
  keyedAt,
  keyedPose,
  type SplineKey,
  spline,
  Way,
  worldify,
} from './motion.ts';
import { alongWall, clockPlace, door, type Guest, guests, type Placed, SET } from './room.ts';

/**
 * In seconds, like the other times here. basePose also reads it: a recorded window that lasts
 * until this moment gets no fade at its end.
 */
export const DURATION = 110;

// ── What is said ──

const he = 'arkadiy';
/**
 * The keys are the speaker names used in the lines below, and faceAt asks for his mouth under the
 * same key, so a renamed voice has to be renamed in all three places.
 */
export const cast = {
  [he]: voice('man', { key: 43, pace: 0.95, range: 1.1, room: 0.16 }),
  professor: voice('grandfather', { through: 'wall', level: 1.1, pan: -0.5 }),
  kolya: voice('youth', { pace: 1.15, room: 0.4 }),
};
/**
 * Each line is its start time, speaker, text and options. The five lines spoken to a guest begin
 * 0.3 s after the `from` of that guest's course (51.5 and 51.8 for the professor), so a shifted
 * line needs its course shifted too.
 */
export const speech = dialogue(cast, [
  [6.3, he, 'Ра́з, два́, три́, четы́ре, пя́ть. И я́.', { en: 'One, two, three, four, five. And me.' }],
  [12.7, he, 'Во́т.', { en: 'There.' }],
  [14.1, he, 'Не́т. Ка́к бы́ло.', { en: 'No. As it was.' }],
  [21, he, 'Иду́т, наве́рное.', { en: 'They must be on their way.' }],
  [33.9, he, 'Та́к и заду́мано.', { en: 'That’s how it’s meant to be.' }],
  [39.5, he, 'Заходи́те, откры́то!', { en: 'Come in, it’s open!' }],
  [41.7, he, 'Э́то на пя́тый.', { en: 'That was for the fifth floor.' }],
  [48.5, he, 'Се́мь. Прошу́ к столу́.', { en: 'Seven. Dinner is served.' }],
  [51.8, he, 'Профе́ссор, ва́м холоде́ц. Дрожи́т: узна́л.', { en: 'Professor, your aspic. It’s trembling: it knows you.' }],
  [
    59.6,
    he,
    'Ма́ша, се́льдь под шу́бой. Шу́бу мо́жно не снима́ть.',
    { en: 'Masha, herring in a fur coat. You may keep the coat on.' },
  ],
  [
    67.3,
    he,
    'Па́вел, су́п. Пока́ вы дозвони́тесь, осты́нет.',
    { en: 'Pavel, soup. By the time your modem gets through, it’ll have cooled.' },
  ],
  [75.4, he, 'Светла́на, вы́ проси́ли поостре́е.', { en: 'Svetlana, you asked for something hotter.' }],
  [82.4, he, 'Хорошо́ пошло́.', { way: 'whisper', en: 'That went down well.' }],
  [
    84.6,
    he,
    'Ко́ля, сними́ ты ку́ртку. Тре́тий го́д сиди́шь.',
    { en: 'Kolya, do take your jacket off. That’s the third year you’ve been sitting there.' },
  ],
  [93.5, he, 'А то́рт…', { en: 'And the cake…' }],
  [95.5, he, 'То́рт ре́жут, когда́ все́.', { way: 'sad', en: 'You cut a cake when everybody’s here.' }],
  [99.5, he, 'Иду́! Иду́-иду́!', { en: 'Coming! Coming, coming!' }],
  [102.1, 'professor', 'Арка́дий! Мы́ ро́вно в се́мь!', { en: 'Arkady! Seven o’clock sharp!' }],
  [108.35, 'kolya', 'А я́ за ку́рткой!', { en: 'And I’ve come for my jacket!' }],
]);

// ── Moments that picture and sound share ──

export const moments = {
  putDown: 5.1,
  turns: [11.9, 14.6],
  tastes: 29.8,
  hides: 33.5,
  /** Somebody on the stairs. */
  steps: [38.2, 38.7, 39.2, 39.7, 40.2, 40.7, 41.2],
  strikes: [42.9, 43.6, 44.3, 45, 45.7, 46.4, 47.1],
  bells: [98.8, 101.4, 107.45],
  winds: 106.2,
  opens: 107.85,
} as const;

/** What he has of each dish, and with whom: when he speaks to the chair, when he dips in, when he has it in his mouth. */
export const courses: readonly { guest?: Guest; dish: Dish; from: number; dips: number; eats: number; to: number }[] = [
  { guest: 'professor', dish: 'aspic', from: 51.5, dips: 55.5, eats: 56.5, to: 59.3 },
  { guest: 'masha', dish: 'coat', from: 59.3, dips: 63.4, eats: 64.4, to: 67 },
  { guest: 'pavel', dish: 'soup', from: 67, dips: 71.1, eats: 72.1, to: 75.1 },
  { guest: 'svetlana', dish: 'pepper', from: 75.1, dips: 78, eats: 79, to: 84.3 },
  { guest: 'kolya', dish: 'pickles', from: 84.3, dips: 88.2, eats: 89.2, to: 92.2 },
  { dish: 'cake', from: 92.2, dips: 94.6, eats: 97.8, to: 98.9 },
];
/** Nobody cuts this cake tonight. Not yet. */
export const knifeDown = 98.3;
/**
 * The start counts and the end does not. Neighbouring courses share a boundary, so at 59.3 the
 * answer is the second course and never two. Before 51.5 and from 98.9 on it is undefined, which
 * dines treats as having no dish at hand.
 */
export const courseAt = (t: number) => courses.find(({ from, to }) => t >= from && t < to);

/** His clock: it is never late. */
export function hoursAt(t: number): number {
  // Decimal hours. They creep from 6.86 to 7 by 42.9, when the first stroke falls, run at true
  // speed for eight seconds (hence the 3600), then race through a whole hour during dinner, from
  // 7.02 at 51.5 to 8.02 at 98.8, the first bell. Winding takes off 1.02 between 106.2 and 106.95,
  // which leaves exactly 7.
  const shown =
    t < 43 ? lerp(6.86, 7, clamp(t / 42.9)) : t < 51 ? 7 + (t - 43) / 3600 : lerp(7.02, 8.02, clamp((t - 51.5) / 47.3));
  // Until somebody sets it right.
  return shown - 1.02 * ease((t - moments.winds) / 0.75);
}

// ── Where he stands and sits ──

const seat: V = [0, 0.59, -4.34];
/** Beside his chair, at the table. */
const post = { x: -0.78, z: -4.0, yaw: 0.6 };
/**
 * Height of the body's origin when he is upright; `low` in stands is taken off it, while the feet
 * keep their own height of 0.08.
 */
const standing = 0.905;

/**
 * Names ending in w are places in the world; those without it are measured from the chest, as
 * fromChest produces them. Hanging or joined hands therefore travel with the body, while hands in
 * the lap or around a dish stay put when it leans.
 */
type Hands = Pick<KeySource, 'hL' | 'hR' | 'hLw' | 'hRw'>;
const hanging: Hands = { hL: [D.shX + 0.075, D.shY - 0.47, 0.08], hR: [-D.shX - 0.075, D.shY - 0.47, 0.08] };
const joined: Hands = { hL: [0.06, -0.06, 0.3], hR: [-0.06, -0.08, 0.31] };

/**
 * Builds a standing key from a spot on the floor and a heading. `ahead` shifts only the body along
 * its heading: the feet are worked out from x and z alone, so he can bend over the table without
 * sliding.
 */
function stands(
  t: number,
  { x, z, yaw }: { x: number; z: number; yaw: number },
  hands: Hands,
  more: { sp?: V; nk?: V; low?: number; ahead?: number } = {},
): KeySource {
  const { sp = [0.03, 0, 0], nk = [0, 0, 0], low = 0, ahead = 0 } = more;
  const out = D.hipX * 1.25;
  // Steps sideways from the spot, at right angles to the heading. With yaw 0 the feet lie at x +
  // out and x - out on the same z, so the left foot is on the +x side.
  const foot = (sign: number): V => [x + Math.cos(yaw) * out * sign, 0.08, z - Math.sin(yaw) * out * sign];
  const fwd = fwdOf(yaw);
  return {
    t,
    yaw,
    p: [x + fwd[0] * ahead, standing - low, z + fwd[2] * ahead],
    sp,
    nk,
    fLw: foot(1),
    fRw: foot(-1),
    ...hands,
  };
}
/**
 * Body and feet are fixed in the world with yaw 0, so all that varies between seated keys is the
 * hands, the spine and the neck.
 */
const sits = (t: number, hands: Hands, sp: V = [0.08, 0, 0], nk: V = [0, 0, 0]): KeySource => ({
  t,
  yaw: 0,
  p: seat,
  sp,
  nk,
  fLw: [0.17, 0.08, -3.9],
  fRw: [-0.17, 0.08, -3.9],
  ...hands,
});
const inLap: Hands = { hLw: [0.14, 0.74, -4.03], hRw: [-0.14, 0.74, -4.03] };

/** Before the table, when the chair has gone back. */
const host = { x: 0, z: -4.2, yaw: 0 };
const coat = dishes.coat;
/**
 * Hands on either side of a point, both a little behind it in z. They are world places, so the
 * grip stays on the dish at 5.1 although the spine bends by 0.55.
 */
const around = (x: number, y: number, z: number): Hands => ({
  hLw: [x + 0.15, y, z - 0.14],
  hRw: [x - 0.14, y, z - 0.09],
});
/** A hand stretched out towards a chair, as one counts guests. */
const counts = (t: number, guest: Guest, nk: number): KeySource => {
  // The pointing hand lies on the flat line from his post to the guest's chair: 0.46 along it from
  // a point 1.24 high, then 0.08 lower. Flattening the direction before normalising keeps the
  // reach the same for near and far chairs. The spine takes a quarter of the neck's turn.
  const [gx, gz] = guests[guest].at;
  const way = V3.norm([gx - post.x, 0, gz - post.z]);
  const source = stands(t, post, hanging, { sp: [0.04, nk * 0.25, 0], nk: [0.05, nk, 0] });
  const from: V = [post.x, 1.24, post.z];
  return { ...source, hRw: V3.add(from, V3.add(V3.mul(way, 0.46), [0, -0.08, 0])) };
};
/**
 * 0.56 out from the clock along the way it faces, with half a turn added so that he looks at it.
 * Moving the clock moves him, the end of his last walk and the winding hand together.
 */
const clockSpot = (() => {
  const { at, yaw } = clockPlace;
  return { x: at[0] + Math.sin(yaw) * 0.56, z: at[1] + Math.cos(yaw) * 0.56, yaw: yaw + Math.PI };
})();
/**
 * The middle of the doorway, 1.05 along the second argument of alongWall. The heading is borrowed
 * from the clock spot, so turning the clock turns him at the door as well.
 */
const doorSpot = (() => {
  const [x, z] = alongWall((door.from + door.to) / 2, 1.05);
  return { x, z, yaw: clockSpot.yaw };
})();
/**
 * A point on a circle of radius 0.07 in the plane of the clock face, held 0.13 in front of it;
 * angle 0 is the top. For -2.1 the offsets are about -0.060 sideways and -0.035 in height, for 2.6
 * about 0.036 and -0.060. The keys at 106.2 and 106.95 use these two, the same span in which
 * hoursAt takes its hour off.
 */
const hand = (angle: number): V => {
  const { at, y, yaw } = clockPlace;
  const right: V = [Math.cos(yaw), 0, -Math.sin(yaw)];
  const out: V = [Math.sin(yaw), 0, Math.cos(yaw)];
  const [s, c] = [Math.sin(angle) * 0.07, Math.cos(angle) * 0.07];
  return V3.add([at[0], y - 0.1 + c, at[1]], V3.add(V3.mul(right, s), V3.mul(out, 0.13)));
};

/**
 * Keys in rising time. Long gaps are deliberate: walks, the wait at the window and the dinner
 * cover them in basePose. Where one of those hands over, the key must match its end, as at 15.5,
 * 27.8, 102.1 and 105.2. The keys at 107.44 and 107.46 are so close that the move from clock to
 * door reads as a cut. Several times repeat values from `moments` as plain numbers, such as 5.1
 * and 33.5, and do not follow when those change.
 */
const sources: readonly KeySource[] = [
  // The last dish finds its place.
  stands(4.2, post, { hL: [0.155, 0, 0.36], hR: [-0.155, 0, 0.36] }),
  stands(5.1, post, around(coat[0], 0.9, coat[2]), { sp: [0.55, 0, 0], nk: [-0.15, 0, 0], ahead: 0.02 }),
  stands(5.9, post, hanging),
  counts(6.5, 'professor', -0.9),
  counts(7.1, 'pavel', -0.45),
  counts(7.75, 'kolya', 0.0),
  counts(8.35, 'svetlana', 0.3),
  counts(8.95, 'masha', 0.7),
  stands(9.75, post, { ...hanging, hR: [-0.03, 0.12, 0.25] }),
  stands(10.5, post, hanging),
  // By a hair to the left. By a hair to the right.
  stands(11.5, post, { ...hanging }, { sp: [0.62, 0, 0], nk: [0.05, 0, 0.12], ahead: 0.02 }),
  stands(13.6, post, { ...hanging }, { sp: [0.66, 0, 0], nk: [0.02, 0, -0.14], ahead: 0.02 }),
  stands(14.9, post, { ...hanging }, { sp: [0.5, 0, 0], nk: [0, 0, 0], ahead: 0.02 }),
  stands(15.5, post, hanging),
  // Back from the window, where nobody was to be seen.
  stands(27.8, post, hanging),
  stands(28.3, post, hanging, { nk: [0, 0.8, 0] }),
  stands(28.9, post, hanging, { nk: [0, -0.8, 0] }),
  stands(29.8, post, hanging, { sp: [0.5, 0, 0], nk: [0.05, 0.1, 0] }),
  stands(30.6, post, { ...hanging, hR: [-0.06, 0.45, 0.24] }, { sp: [0, 0, 0], nk: [0.05, 0, 0] }),
  stands(31.6, post, { ...hanging, hR: [-0.06, 0.44, 0.25] }, { sp: [-0.06, 0, 0], nk: [-0.22, 0, 0.12] }),
  stands(32.2, post, hanging, { sp: [0.3, 0, 0], nk: [0.25, 0, 0] }),
  stands(33.5, post, hanging, { sp: [0.56, 0, 0], nk: [0.05, 0, 0] }),
  stands(34.2, post, joined, { sp: [-0.03, 0, 0], nk: [-0.08, 0, 0] }),
  stands(35.1, post, joined, { nk: [0, 0.5, 0] }),
  // He waits.
  sits(35.2, inLap),
  sits(38.3, inLap, [0.1, 0, 0], [0.06, 0, 0]),
  sits(38.75, inLap, [0.02, 0, 0], [-0.1, -0.5, 0]),
  stands(39.5, host, { hL: [0.5, 0.12, 0.32], hR: [-0.5, 0.12, 0.32] }, { nk: [-0.05, -0.6, 0] }),
  stands(41, host, { hL: [0.48, 0.08, 0.32], hR: [-0.48, 0.08, 0.32] }, { nk: [-0.25, -0.3, 0] }),
  stands(41.7, host, hanging, { nk: [-0.3, 0, 0] }),
  sits(42.7, inLap, [0.12, 0, 0], [0.1, 0, 0]),
  sits(47.2, inLap, [0.02, 0, 0], [-0.02, 0, 0]),
  sits(98.9, inLap, [0.1, 0, 0]),
  // They are here, and the table has been eaten from.
  stands(100.3, host, hanging, { sp: [0.5, -0.25, 0], nk: [0, 0, 0] }),
  stands(101.6, host, hanging, { sp: [0.5, -0.25, 0], nk: [-0.05, -0.2, 0] }),
  stands(102.1, host, { ...hanging, hR: [-0.06, 0.3, 0.25] }, { nk: [0, -0.6, 0] }),
  // Seven? It is eight.
  stands(105.2, clockSpot, hanging),
  stands(105.7, clockSpot, hanging, { nk: [-0.12, 0, 0] }),
  { ...stands(moments.winds, clockSpot, hanging, { nk: [-0.12, 0, 0] }), hRw: hand(-2.1) },
  { ...stands(106.95, clockSpot, hanging, { nk: [-0.12, 0, 0] }), hRw: hand(2.6) },
  stands(107.44, clockSpot, joined, { nk: [0, 0.3, 0] }),
  // Now the camera stands where his guests stand.
  stands(107.46, doorSpot, joined),
  stands(108, doorSpot, joined),
  stands(108.8, doorSpot, { hL: [0.5, 0.06, 0.34], hR: [-0.5, 0.06, 0.34] }, { nk: [-0.05, 0, 0.06] }),
];
/**
 * Worked out once at load; basePose then only looks between finished poses.
 */
export const KEY_POSES: readonly KeyPose[] = sources.map((source) => ({
  t: source.t,
  yaw: source.yaw,
  pose: keyedPose(source),
}));

const pane = { x: 3.33, z: -8.62, yaw: -2.79 };
/**
 * Points are time, x and z, followed by the headings at start and end. Each walk starts or stops
 * at a spot the neighbouring source also uses, and the second and third meet the wait at 20 and
 * 23.6. A changed end point or time would show as a jump.
 */
export const TRACKS: readonly Way[] = [
  new Way(
    [
      [0, -2.35, -5.6],
      [1.3, -1.75, -5.2],
      [3, -1.05, -4.5],
      [4.2, post.x, post.z],
    ],
    [0.9, post.yaw],
    true,
  ),
  new Way(
    [
      [15.5, post.x, post.z],
      [16.4, -0.75, -4.9],
      [18, 0.9, -6.3],
      [20, pane.x, pane.z],
    ],
    [post.yaw, pane.yaw],
  ),
  new Way(
    [
      [23.6, pane.x, pane.z],
      [25.4, 1.2, -6.5],
      [26.9, -0.6, -4.9],
      [27.8, post.x, post.z],
    ],
    [pane.yaw, post.yaw],
  ),
  new Way(
    [
      [102.1, 0, -4.2],
      [102.9, -0.85, -4.55],
      [104.1, -1.95, -3.95],
      [105.2, clockSpot.x, clockSpot.z],
    ],
    [0, clockSpot.yaw],
  ),
];

/** At the window he looks for five people, first down the street, then up. */
export const WAIT = { t0: 20, t1: 23.6 };
/**
 * Everything extra is scaled by k, which is 0 at 20 and at 23.6. At both ends this is a plain
 * stand at the pane, which is what the walks before and after it expect. In between, the look
 * swings from 0.75 to -0.55 around 22, and the spine follows with 0.15 of it.
 */
export function waitPose(t: number): Pose {
  const k = rise(t, 20, 20.6) * (1 - rise(t, 23, 23.6));
  const looks = lerp(0.75, -0.55, rise(t, 21.6, 22.3));
  const source = stands(t, pane, hanging, { sp: [0.18 * k, 0.15 * looks * k, 0], nk: [0.05 * k, looks * k, 0] });
  const pose = keyedPose(source);
  // A palm on the cold glass.
  const glass: V = [pane.x - 0.345 * 0.38 - 0.16, 1.32, pane.z - 0.939 * 0.38];
  // Relies on keyedPose having turned the hanging hand into a world place; the blend to the glass
  // has to happen in world space.
  pose.hRw = V3.lerp(pose.hRw!, glass, k);
  return pose;
}

// ── The dinner, as it was recorded ──

/** Where the chair of a guest lies for him who sits at the table. */
const headOf = (guest: Guest): number => {
  // 0 is straight ahead of the chair, along +z, and positive angles go towards +x.
  const [x, z] = guests[guest].at;
  return Math.atan2(x - seat[0], z - seat[2]);
};
/**
 * Each key is time, nod and turn. A course with a guest adds five: he looks at the guest from 0.5
 * s after the start until 0.5 s before the dip, bends to the dish, raises his head for the bite,
 * then half returns to the guest. For the professor that gives 52, 55, 55.5, 56.5 and 58.6.
 * Retimed courses must keep these in rising order.
 */
const HEAD: readonly SplineKey[] = [
  [47, 0, 0],
  [48.4, -0.05, -0.6],
  [49.2, -0.02, 0],
  [50, -0.02, 0.6],
  [51, 0, 0],
  ...courses.flatMap(({ guest, from, dips, eats, to }): SplineKey[] => {
    // The cake has no guest; its head movement is the hand-written run from 93.4 on.
    if (!guest) return [];
    const yaw = headOf(guest) * 0.72;
    return [
      [from + 0.5, 0.02, yaw],
      [dips - 0.5, 0.04, yaw],
      [dips, 0.24, 0.1],
      [eats, 0.02, 0],
      [to - 0.7, 0, guest === 'kolya' ? 0.05 : yaw * 0.4],
    ];
  }),
  [93.4, 0.16, 0],
  [95.4, 0.2, 0],
  [95.5, -0.02, -0.5],
  [96.7, -0.02, 0.5],
  [97.7, 0.25, 0],
  [98.8, 0.3, 0],
];

/** A place of the world, seen from the chest of a body. */
const fromChest = (chest: Matrix, place: V): V => {
  // Subtracts the chest's origin and projects onto its three axes, the first three groups of four
  // in the matrix. That inverts the transform only while the axes are at right angles and of unit
  // length, so a scaled chest would put the hands in the wrong place.
  const way = V3.sub(place, [chest[12]!, chest[13]!, chest[14]!]);
  return [0, 4, 8].map((at) => V3.dot(way, [chest[at]!, chest[at + 1]!, chest[at + 2]!])) as V;
};
/**
 * Below and in front of the head's origin, in the head's own space and in proportion to its size,
 * so the fork still finds the mouth after a lean or a turn.
 */
export const mouthOfHead = (head: Matrix): V => M4.point(head, [0, -0.72 * R * D.headScale, 1.08 * R * D.headScale]);

const dipAt = (dish: Dish): V => {
  // Soup is taken from a fixed place right in front of him, not from the dish's position on the
  // table. The cake's point sits higher, 0.26 above its base instead of 0.05.
  const [x, y, z] = dish === 'soup' ? [0, 0.81, -3.72] : dishes[dish];
  return dish === 'cake' ? [x - 0.06, y + 0.26, z - 0.14] : [x, y + 0.05, z];
};

/** Everything he does between the seventh stroke and the bell. */
export function dines(t: number): Pose {
  // Seated pose from the head curve, with the spine taking 0.3 of the turn. The order matters from
  // here: spine and neck must be final before solve runs, because chest and mouth come from that
  // result and the hands are placed by them.
  const [nod, turn] = spline(HEAD, t);
  const course = courseAt(t);
  const pose: Pose = {
    p: seat,
    fwd: [0, 0, 1],
    up: [0, 1, 0],
    sp: [0.06, turn * 0.3, 0],
    nk: [nod, turn, 0],
    fLw: [0.17, 0.08, -3.9],
    fRw: [-0.17, 0.08, -3.9],
    kL: [0.3, 0.5, 1],
    kR: [-0.3, 0.5, 1],
    eL: [0.8, -0.6, -0.3],
    eR: [-0.8, -0.6, -0.3],
  };
  // Hand targets are kept as world places until the very end and only then converted to chest
  // space.
  const rests = { L: [0.24, 0.87, -3.94] as V, R: [-0.24, 0.87, -3.94] as V };
  const places = { L: rests.L, R: rests.R };
  if (course) {
    const { dish, dips, eats, from, guest } = course;
    // How far he has to lean for the dish: fully for the cake, hardly at all for soup. The neck
    // gives back 0.3 for each 0.5 the spine bends, which keeps his face up.
    const far = dish === 'cake' ? 1 : dish === 'soup' ? 0.1 : 0.55;
    const leans = within(t, dips - 0.6, eats - 0.1, 0.5) * far;
    // Hot things, sharp things, sour things.
    const hurts =
      dish === 'pepper'
        ? rise(t, 80.3, 80.6) * (1 - rise(t, 82.2, 83.2))
        : dish === 'soup'
          ? within(t, 72.3, 74.2, 0.2)
          : 0;
    // Pain throws him back and adds a quick tremble. Chest and neck shake at different rates, 30
    // and 17, so they don't swing as one piece.
    pose.sp = V3.add(pose.sp!, [0.5 * leans - 0.14 * hurts, 0, 0.02 * hurts * Math.sin(t * 30)]);
    pose.nk = V3.add(pose.nk!, [-0.3 * leans - 0.12 * hurts, 0, 0.05 * hurts * Math.sin(t * 17)]);
    const { chest, head } = solve(pose);
    const mouth = mouthOfHead(head);
    const dip = V3.add(dipAt(dish), dish === 'soup' ? [-0.14, 0.14, -0.08] : [-0.06, 0.13, -0.16]);
    const bite = V3.add(mouth, [-0.17, -0.14, 0.1]);
    // Three overlapping blends carry the right hand: rest to dish, dish to mouth, mouth to rest.
    // For the aspic, dipped at 55.5 and eaten at 56.5, they run 54.8 to 55.4, 55.75 to 56.5 and
    // 56.85 to 57.65. With the cake the second blend leads back to rest and the third stays at 0,
    // so the hand never gets to his mouth.
    const down = ease((t - dips + 0.7) / 0.6);
    const up = dish === 'cake' ? ease((t - eats) / 0.7) : ease((t - dips - 0.25) / (eats - dips - 0.25));
    const away = dish === 'cake' ? 0 : ease((t - eats - 0.35) / 0.8);
    places.R = V3.lerp(V3.lerp(V3.lerp(rests.R, dip, down), dish === 'cake' ? rests.R : bite, up), rests.R, away);
    // The left hand belongs to the guest.
    if (guest) {
      // The left hand points to the guest until just before the dip: 0.52 from the seat towards
      // the chair, at height 1.04, with a slight bob. Fanning is blended in afterwards and so wins
      // over both rest and gesture.
      const offers = within(t, from + 0.5, dips - 0.4, 0.5);
      const [x, z] = guests[guest].at;
      const way = V3.norm([x - seat[0], 0, z - seat[2]]);
      const place = V3.add([seat[0], 1.04, seat[2]], V3.add(V3.mul(way, 0.52), [0.13, 0.03 * Math.sin(t * 4), 0.1]));
      places.L = V3.lerp(rests.L, place, offers);
      const fans = dish === 'soup' ? within(t, 72.5, 74.4, 0.25) : dish === 'pepper' ? within(t, 80.5, 82.3, 0.25) : 0;
      places.L = V3.lerp(places.L, V3.add(mouth, [0.16 + 0.07 * Math.sin(t * 19), -0.12, 0.16]), fans);
    }
    pose.hL = fromChest(chest, places.L);
    pose.hR = fromChest(chest, places.R);
    return pose;
  }
  // Before the first word: the shirt, and a hand for the company.
  const invites = within(t, 49.3, 51.3, 0.45);
  const { chest } = solve(pose);
  pose.hL = V3.lerp(fromChest(chest, rests.L), [0.5, 0.06, 0.36], invites);
  pose.hR = V3.lerp(fromChest(chest, rests.R), [-0.5, 0.06, 0.36], invites);
  return pose;
}

/**
 * Half-open windows in which the sampled dinner replaces the key poses. A window must last at
 * least twice BLEND for the recording to reach full weight. The seated keys at 47.2 and 98.9 lie
 * around this one so that both fades happen between two seated poses.
 */
export const MOCAP: readonly (readonly [from: number, to: number])[] = [[47.6, 98.9]];
export const BLEND = 0.5;
const take = 'MukbangDinner';
// Sampling runs 0.1 s past the window, so its end at 98.9 still lies inside the take. By then no
// course is active and dines has both hands at rest.
ZevvoMotion[take] = takeOf(dines, MOCAP[0]![0], MOCAP[0]![1] + 0.1, 24);

/**
 * The default is looked up on every call, so a take put under this name later is used straight
 * away. With no take or no frame the result is undefined, and basePose falls back to the key
 * poses.
 */
export function mocapPose(t: number, from: MotionTake | undefined = ZevvoMotion[take]): Pose | undefined {
  const frame = from && motionAt(from, t);
  if (!frame) return undefined;
  return worldify(applyMotion({}, frame));
}

/**
 * The first match wins: walk, window, recording, keys. Starts count and ends do not, so at 20 the
 * walk has let go and the wait has begun, with no moment claimed twice.
 */
export function basePose(t: number): Pose {
  const track = TRACKS.find(({ w }) => t >= w.t0 && t < w.t1);
  if (track) return worldify(track.pose(t));
  if (t >= WAIT.t0 && t < WAIT.t1) return waitPose(t);
  const window = MOCAP.find(([a, b]) => t >= a && t < b);
  const recorded = window && mocapPose(t);
  if (!recorded) return keyedAt(KEY_POSES, t);
  const [a, b] = window;
  // Weight rises over the first 0.5 s of the window and falls over the last: 0 at 47.6, half at
  // 47.85, full at 48.1, and falling again from 98.4. The smaller of the two ramps decides, and at
  // full weight the key poses are not worked out at all.
  const [kin, kout] = [clamp((t - a) / BLEND), b >= DURATION ? 1 : clamp((b - t) / BLEND)];
  const k = ease(Math.min(kin, kout));
  return k >= 1 ? recorded : blendPose(keyedAt(KEY_POSES, t), recorded, k);
}

// ── Laid over it ──

type Track1 = readonly (readonly [t: number, value: number])[];
/** The value of a track at a time, softly from key to key. */
export function track(list: Track1, t: number): number {
  const next = list.findIndex(([at]) => at > t);
  if (next === 0) return list[0]![1];
  if (next < 0) return list.at(-1)![1];
  const [[t0, a], [t1, b]] = [list[next - 1]!, list[next]!];
  return lerp(a, b, ease((t - t0) / (t1 - t0)));
}
/**
 * The latest entry that has begun, or the first one if t comes before them all. Entries must be in
 * rising time. Unlike track there is no blending: faces and grips switch at once.
 */
export const pick = <T extends readonly [number, ...unknown[]]>(list: readonly T[], t: number): T =>
  list.findLast(([at]) => at <= t) ?? list[0]!;

const HANDS = {
  rest: { L: [0.24, 0.87, -3.94], R: [-0.24, 0.87, -3.94], eL: [0.5, 0.78, -4.2], eR: [-0.5, 0.78, -4.2] },
  low: { L: [0.13, 0.75, -4.02], R: [-0.13, 0.75, -4.02], eL: [0.46, 0.8, -4.34], eR: [-0.46, 0.8, -4.34] },
} as const satisfies Record<string, Record<string, V>>;
/** Fingers come up to the edge of the table, and drum there. */
function handWeights(side: 'L' | 'R', t: number): { rest: number; low: number } {
  // Only the right hand comes up to drum, while the clock strokes bring both hands low on the
  // table edge's near side.
  const drums = within(t, 36, 38.4, 0.4);
  return { rest: side === 'R' ? drums : 0, low: within(t, 43, 47.4, 0.5) };
}
/**
 * Writes into the pose it is given, replacing whole points and not changing them in place, so the
 * shallow copy made by poseAt is enough to protect the source. World places for hands and elbows
 * must already be there.
 */
export function placeHands(pose: Pose, t: number): Pose {
  for (const side of ['L', 'R'] as const) {
    const weights = handWeights(side, t);
    for (const kind of ['rest', 'low'] as const) {
      const w = weights[kind];
      if (!w) continue;
      pose[`h${side}w`] = V3.lerp(pose[`h${side}w`]!, HANDS[kind][side], w);
      pose[`e${side}w`] = V3.lerp(pose[`e${side}w`]!, HANDS[kind][`e${side}`], w);
    }
  }
  return pose;
}

const NOD: Track1 = [
  [0, 0],
  [12.6, 0],
  [12.85, 0.14],
  [13.1, 0],
  [43, 0],
  ...moments.strikes.flatMap(
    (at) =>
      [
        [at, 0],
        [at + 0.15, 0.1],
        [at + 0.45, 0],
      ] as const,
  ),
  [58, 0],
  [58.3, 0.16],
  [58.6, 0],
  [105, 0],
];
/**
 * Weight with which the right hand is drawn to the dish, 1 meaning fully there. The hold from 11.5
 * to 14.8 covers both small turns in coatAt, and the later ones cover the times in `eggs`: 29.8,
 * 33.5, 100.3 and 101.1. Shifting any of these without the hold would let things move untouched.
 */
export const REACH = {
  R: [
    [0, 0],
    [10.9, 0],
    [11.5, 1],
    [14.8, 1],
    [15.3, 0],
    [29.1, 0],
    [29.7, 1],
    [29.95, 1],
    [30.4, 0],
    [32.6, 0],
    [33.3, 1],
    [33.7, 1],
    [34.1, 0],
    [99.4, 0],
    [100, 1],
    [101.5, 1],
    [101.9, 0],
  ] as Track1,
  /** The edge of the dish that everything is about. */
  at: [coat[0] - 0.06, 0.93, coat[2] - 0.14] as V,
  pole: [-0.95, 1.05, -3.95] as V,
};

const GRIPS: readonly (readonly [t: number, left: Grip, right: Grip])[] = [
  [0, 'open', 'open'],
  [5.3, 'relax', 'relax'],
  [6.2, 'relax', 'point'],
  [9.3, 'relax', 'open'],
  [10.6, 'relax', 'pinch'],
  [15.2, 'relax', 'relax'],
  [20.2, 'relax', 'open'],
  [23.2, 'relax', 'relax'],
  [29, 'relax', 'point'],
  [32.2, 'relax', 'pinch'],
  [34, 'relax', 'relax'],
  [38.8, 'open', 'open'],
  [41.6, 'relax', 'relax'],
  [49, 'open', 'open'],
  [51.4, 'open', 'hold'],
  [98.7, 'spread', 'relax'],
  [99.7, 'relax', 'pinch'],
  [101.8, 'relax', 'relax'],
  [105.8, 'relax', 'point'],
  [107.1, 'relax', 'relax'],
  [108.3, 'open', 'open'],
];

// ── His face ──

interface Words {
  eyes: Eyes;
  brows: Brows;
  mouth: Mouth;
  gaze: Gaze;
}
/**
 * The fourth value is the mouth and the fifth the gaze, and both may be 'left' or 'right'. As a
 * mouth it means food in that cheek, which faceAt sets chewing; as a gaze it is where he looks. A
 * missing gaze means straight ahead.
 */
const FACES: readonly (readonly [t: number, eyes: Eyes, brows: Brows, mouth: Mouth, gaze?: Gaze])[] = [
  [0, 'open', 'plain', 'smile', 'down'],
  [5.9, 'open', 'up', 'smile'],
  [9.3, 'happy', 'up', 'smile'],
  [10.8, 'squint', 'furrow', 'press', 'down'],
  [12.5, 'open', 'up', 'smile', 'down'],
  [13.3, 'squint', 'tilt', 'press', 'down'],
  [15.1, 'open', 'up', 'smile'],
  [20.2, 'open', 'up', 'shut', 'right'],
  [22, 'open', 'up', 'shut', 'left'],
  [23.1, 'half', 'plain', 'shut', 'down'],
  [28.2, 'open', 'tilt', 'press', 'left'],
  [28.8, 'open', 'tilt', 'press', 'right'],
  [29.4, 'open', 'up', 'smile', 'down'],
  [30.5, 'shut', 'up', 'round'],
  [31, 'happy', 'up', 'smile'],
  [32, 'wide', 'up', 'small', 'down'],
  [32.7, 'squint', 'furrow', 'press', 'down'],
  [34.1, 'open', 'up', 'smile', 'left'],
  [35.2, 'open', 'plain', 'smile'],
  [36.6, 'half', 'plain', 'shut', 'right'],
  [37.6, 'half', 'plain', 'shut', 'down'],
  [38.7, 'wide', 'up', 'small', 'left'],
  [39.3, 'open', 'up', 'grin', 'left'],
  [40.6, 'open', 'up', 'grin', 'up'],
  [41.5, 'half', 'plain', 'shut', 'up'],
  [42.7, 'half', 'plain', 'sad', 'down'],
  [43.6, 'open', 'up', 'shut', 'left'],
  [46.4, 'open', 'plain', 'smile'],
  [48.2, 'open', 'up', 'smile'],
  [51.5, 'open', 'plain', 'smile'],
  [55.3, 'open', 'plain', 'smile', 'down'],
  // Aspic is eaten with dignity.
  [57.2, 'half', 'up', 'left'],
  [58, 'shut', 'up', 'smile'],
  [59.3, 'open', 'up', 'smile'],
  [63.2, 'open', 'up', 'smile', 'down'],
  // He knows this one already, and is surprised all the same.
  [64.8, 'happy', 'up', 'left'],
  [66.2, 'happy', 'up', 'grin'],
  [67, 'open', 'plain', 'smile'],
  [71, 'open', 'up', 'press', 'down'],
  [72.3, 'wide', 'up', 'round'],
  [73.6, 'wet', 'tilt', 'round', 'up'],
  [74.4, 'open', 'tilt', 'smile'],
  [75.1, 'open', 'up', 'smile'],
  [77.9, 'open', 'plain', 'press', 'down'],
  [79.2, 'open', 'plain', 'right'],
  [80, 'open', 'plain', 'shut'],
  [80.35, 'wide', 'up', 'press'],
  [80.9, 'wet', 'furrow', 'grin'],
  [82, 'wet', 'up', 'shut'],
  [83.5, 'wet', 'up', 'smile'],
  [84.3, 'open', 'plain', 'smile'],
  [88.1, 'open', 'plain', 'smile', 'down'],
  [89.5, 'squint', 'furrow', 'press'],
  [90.6, 'half', 'tilt', 'left', 'down'],
  [91.6, 'half', 'plain', 'shut', 'front'],
  [92.4, 'open', 'up', 'smile', 'down'],
  [95.2, 'open', 'plain', 'shut', 'down'],
  [95.4, 'half', 'plain', 'sad', 'left'],
  [96.6, 'half', 'up', 'sad', 'right'],
  [97.4, 'half', 'plain', 'sad', 'down'],
  [98.1, 'wet', 'up', 'sad', 'down'],
  [98.9, 'wide', 'up', 'round', 'left'],
  [99.8, 'wide', 'tilt', 'press', 'down'],
  [101.9, 'open', 'up', 'grin', 'left'],
  [104.8, 'open', 'up', 'small', 'up'],
  [105.4, 'wide', 'up', 'small', 'up'],
  [106.1, 'squint', 'tilt', 'press', 'up'],
  [107, 'open', 'up', 'smile', 'left'],
  [107.6, 'wet', 'up', 'grin'],
];

export function faceAt(t: number): Words {
  const [, eyes, brows, mouth, gaze = 'front'] = pick(FACES, t);
  const words: Words = { eyes, brows, mouth, gaze };
  // Speech beats the table: any audible opening replaces the written mouth, rounded lips are
  // tested first, then the size of the opening decides.
  const sound = mouthOf(speech, he, t);
  if (sound.open > 0.05)
    words.mouth = sound.wide < -0.35 ? 'round' : sound.open > 0.6 ? 'wide' : sound.open > 0.28 ? 'open' : 'small';
  // What is in a cheek goes to and fro.
  else if (mouth === 'left' || mouth === 'right')
    words.mouth = (['left', 'shut', 'right', 'shut'] as const)[Math.floor(t * 3.4) % 4]!;
  // Happy and wet eyes are left out, since a blink would swap them for plain shut ones.
  if (words.eyes !== 'happy' && words.eyes !== 'wet' && blinkAt(t, 3) > 0.5) words.eyes = 'shut';
  return words;
}

// ── All of him ──

export type HostPose = Pose & Words & { gL: Grip; gR: Grip };
export function poseAt(t: number): HostPose {
  // Layers go on in this order because later ones win: the reach comes after the hand placements
  // and, at weight 1, takes the right hand and elbow over completely. The nod is added to the
  // neck, so it keeps whatever look the base pose had.
  const pose = placeHands({ ...basePose(t) }, t);
  pose.nk = V3.add(pose.nk!, [track(NOD, t), 0, 0]);
  const reach = track(REACH.R, t);
  if (reach > 0) {
    pose.hRw = V3.lerp(pose.hRw!, REACH.at, reach);
    pose.eRw = V3.lerp(pose.eRw!, REACH.pole, reach);
  }
  const [, gL, gR] = pick(GRIPS, t);
  return { ...pose, ...faceAt(t), gL, gR };
}

// ── What he moves ──

/** The chair goes back when he gets up. */
export const armchairAt = (t: number): Placed => {
  // Three reasons for the chair to stand back: getting up for the door, getting up for the bell,
  // and a start at 0.55 that ends at 35.1 just as the key poses sit him down. That start is a
  // shift of 0.165; the cap limits the sum to 0.33.
  const away = within(t, 38.9, 42.6, 0.45) + rise(t, 99.2, 99.7) + 0.55 * (1 - rise(t, 35.1, 35.15));
  return { ...SET.armchair, at: [SET.armchair.at[0], SET.armchair.at[1] - 0.3 * Math.min(1.1, away)] };
};
/** The dish with the coat: carried in, set down, turned by a hair, and back. */
export function coatAt(t: number, carried: () => Matrix): Matrix {
  // `carried` is called only until the dish is put down, so the hands need not be solved after
  // that. The first time in `turns` is where its turn begins, the second where the turn back ends:
  // 11.9 to 12.4 and 14.1 to 14.6, with the dish at 0.16 in between and exactly straight
  // afterwards.
  if (t < moments.putDown) return carried();
  const [one, back] = moments.turns;
  const yaw = 0.16 * (rise(t, one, one + 0.5) - rise(t, back - 0.5, back));
  return M4.mul(M4.translate(...coat), M4.rotY(yaw));
}
/** How far his door is open. */
export const doorAt = (t: number): number => 1.75 * ease((t - moments.opens) / 0.7);
/** An egg over each hole. */
export const eggs = [
  { hole: moments.tastes, egg: moments.hides, at: [0.01, 0.0775, 0.012] as V },
  { hole: 63.6, egg: 100.3, at: [0.062, 0.073, -0.03] as V },
  { hole: 63.6, egg: 101.1, at: [-0.058, 0.073, 0.035] as V },
] as const;
/** How much an aspic trembles before a professor. */
export const trembleAt = (t: number): number => pulse(t, 53.4, 57.2);
