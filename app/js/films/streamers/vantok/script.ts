/*
 * Holds the whole film as functions of time: stage takes a second and returns what is needed to
 * picture that moment. The cuts choose one of twelve shots, and a shot brings its set, camera,
 * colours, overlay and a Play made from one table of roles and the shared speech. The actions in
 * those tables bend a pose according to the time. Props that are handled have exported functions
 * of the same time, so that hands and things meet. Times everywhere are seconds of the film, not
 * of the scene, so moving a cut or a line means moving everything that was timed to it.
 */
import { type Ensemble, Play, type Role } from '#kits/films/acting/actor.ts';
import { type Action, carry, grasp, show, sit } from '#kits/films/acting/reactions.ts';
import { handHeld, hold, type Placed } from '#kits/films/cameras.ts';
import { ease, lerp, rise, within } from '#kits/films/frame.ts';
import { faceOf, mixFaces } from '#kits/films/person/moods.ts';
import type { Expression } from '#kits/films/person/person.ts';
import type { Pose } from '#kits/films/rig.ts';
import { dialogue, voice } from '#kits/films/speech.ts';
import { curve, pulse, ring } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { type OutfitName, sizeFor, type Who } from './cast.ts';
import { dances } from './dance.ts';
import { laughAt, VOICE } from './laugh.ts';
import type { OverlayKind } from './overlay.ts';
import type { ScreenName } from './televisions.ts';

/**
 * Also the end of the last shot, since CUTS holds only beginnings: that shot runs from 105.62 to
 * 112.
 */
export const DURATION = 112;
/** When each of the twelve scenes begins. */
export const CUTS = [0, 13.2, 21.4, 28.8, 46.4, 54.1, 60.9, 71, 78.6, 87.5, 98, 105.62] as const;

// ── What is said ──

const he = 'vantok';
const they = 'viewers';
/**
 * The keys are the speakers that the lines below refer to. The man in the carton has the same key
 * of 46 as he has outside, so that he is recognised through the wall.
 */
export const cast = {
  [he]: voice('man', { key: 46, pace: 1.04, range: 1.2 }),
  // Still in the carton.
  boxed: voice('man', { key: 46, pace: 1, through: 'wall', level: 1.3 }),
  // Reads aloud what the viewers order.
  [they]: voice('robot', { pan: 0.12, room: 0.05 }),
};
/**
 * Start, speaker, text with stress marks, then the English and sometimes a way of speaking. Every
 * Play gets this same object. Cues elsewhere are plain numbers that match these starts, among them
 * the orders in overlay.ts, and they don't move by themselves.
 */
export const speech = dialogue(cast, [
  [0.7, he, 'Та́к. Мы в эфи́ре?', { en: 'Right. Are we live?' }],
  [2.7, he, 'Коплю́ на телеви́зор. Э́тот у меня́ оди́н.', { en: 'I’m saving up for a TV. This is the only one I’ve got.' }],
  [6, he, 'Сего́дня вы зака́зываете, а я де́лаю. Что уго́дно!', { en: 'Today you order and I do it. Anything!' }],
  [9.95, they, 'Но́ль рубле́й. Танцу́й.', { en: 'Zero roubles. Dance.' }],
  [12.15, he, 'Кро́ме э́того.', { en: 'Except that.' }],
  [14.2, 'boxed', 'Никого́ нет до́ма.', { en: 'Nobody’s home.' }],
  [15.9, they, 'Но́ль рубле́й. Никто́, вылеза́й.', { en: 'Zero roubles. Nobody, come out.' }],
  [20, he, 'Я ду́мал, вы шу́тите.', { en: 'I thought you were joking.' }],
  [22.9, they, 'Но́ль рубле́й. Ёлка в ке́дах, танцу́й.', { en: 'Zero roubles. Fir tree in sneakers, dance.' }],
  [30.9, they, 'С рука́ми.', { en: 'With arms.' }],
  [34.7, they, 'С душо́й.', { en: 'With soul.' }],
  [38.5, they, 'Без му́зыки.', { en: 'Without music.' }],
  [43.5, they, 'Спаси́бо. Хва́тит.', { en: 'Thank you. That will do.' }],
  [46.7, they, 'Но́ль рубле́й. Открыва́й посы́лку.', { en: 'Zero roubles. Open the parcel.' }],
  [51.2, he, 'Телеви́зор!', { en: 'A television!' }],
  [52.1, he, '«Де́нег нет. Шлю́ свой».', { en: '“No money. Sending mine.”' }],
  [54.3, they, 'Но́ль рубле́й. Тепе́рь мя́гкую.', { en: 'Zero roubles. Now the soft one.' }],
  [57.8, he, 'Телеви́зор. В сви́тере.', { en: 'A television. In a jumper.' }],
  [60.05, he, 'Тёплый.', { en: 'It’s warm.' }],
  [61.1, they, 'Но́ль рубле́й. Откро́й большу́ю.', { en: 'Zero roubles. Open the big one.' }],
  [64, he, 'Спо́рим, телеви́зор?', { en: 'Bet you it’s a television?' }],
  [67.35, he, 'То́врик?', { en: 'Tovrik?' }],
  [68.1, they, 'Но́ль рубле́й. Пу́сть ведёт То́врик.', { en: 'Zero roubles. Let Tovrik be the host.' }],
  [71.9, they, 'Моргни́.', { en: 'Blink.' }],
  [73.6, they, 'Ещё ра́з.', { en: 'Again.' }],
  [75.3, they, 'Подмигни́.', { en: 'Wink.' }],
  [77.5, they, 'Засчи́тано.', { en: 'Accepted.' }],
  [78.9, they, 'Но́ль рубле́й. Ничего́ не де́лайте.', { en: 'Zero roubles. Do nothing.' }],
  [83.9, he, 'До́лго ещё?', { en: 'Is it much longer?' }],
  [84.95, they, 'Вы заговори́ли. Снача́ла.', { en: 'You spoke. From the beginning.' }],
  [87.8, they, 'Но́ль рубле́й. Посмотри́ телеви́зор.', { en: 'Zero roubles. Watch television.' }],
  [93.3, they, 'Шестьдеся́т рубле́й.', { en: 'Sixty roubles.' }],
  [95, they, 'Про́сто та́к.', { en: 'For nothing.' }],
  [96.2, he, 'Про́сто… та́к?', { way: 'tearful', en: 'For… nothing?' }],
  [98.3, he, 'Отда́й пу́льт!', { way: 'shout', en: 'Give me the remote!' }],
  [99.5, they, 'Но́ль рубле́й. Поста́вь сту́л, где стоя́л.', { en: 'Zero roubles. Put the chair back where it was.' }],
  [103.35, they, 'Но́ль рубле́й. Посме́йся.', { en: 'Zero roubles. Laugh.' }],
  [109, they, 'Сто́ рубле́й. Переста́нь.', { en: 'A hundred roubles. Stop it.' }],
]);

// ── Moments that picture and sound share ──

export const moments = {
  /** The carton opens, and he rises out of it. */
  rises: 18.9,
  /** The tree can no longer stand still. */
  taps: 26.8,
  /** His hip and the chair. */
  bumps: 32.85,
  silence: 40.8,
  opens: [49.7, 57.2, 65.8],
  blinks: [72.9, 74.75, 75.05],
  winks: 76.6,
  switches: 91.4,
  pays: 93.06,
  /** The chair is kicked away, comes back, and is put right. */
  chair: [98.9, 101.9, 103.3],
} as const;

// ── Where things are ──

/** Where the chair belongs. */
const home = { pos: [0.18, 0, 0] as V, yaw: Math.PI + 0.35 };
/**
 * Where the chair is at a given second. The roll of the dance scene ends with that scene: from
 * 46.4 on it stands at home again until it is kicked at 98.9.
 */
export const chairAt = (t: number): { pos: V; yaw: number } => {
  const { bumps, chair } = moments;
  if (t < CUTS[4]) {
    // Fast at first, then slower and slower, as a rolling chair would. One second after the bump
    // it has covered 91 per cent of the way. The max keeps it at home before the bump. Meanwhile
    // it turns by up to 7 radians, a little more than once round.
    const rolls = 1 - Math.exp(-Math.max(0, t - bumps) * 2.4);
    return { pos: V3.lerp(home.pos, [1.75, 0, -0.55], rolls), yaw: home.yaw + 7 * rolls };
  }
  const [kicked, comes, right] = chair;
  // The kick sends it off and the second factor brings it back within 1.1 seconds from 101.9. At
  // 99.9 the first factor is 0.95, which puts the chair 0.9 in front of its place.
  const away = (1 - Math.exp(-Math.max(0, t - kicked) * 3)) * (1 - ease((t - comes) / 1.1));
  // What is left over once it is back: 5 centimetres and 0.3 radians askew, until the last push
  // between 103.3 and 103.55 takes this to 0 as well.
  const nearly = rise(t, kicked, kicked + 0.1) * (1 - rise(t, right, right + 0.25));
  return {
    pos: V3.add(home.pos, [0.02 * nearly, 0, 0.95 * away + 0.05 * nearly]),
    yaw: home.yaw + 4.4 * away + 0.3 * nearly,
  };
};
/**
 * Turned about its own axis first and moved afterwards, so that points measured on the chair, as
 * astride uses them, stay on it.
 */
export const chairM = ({ pos, yaw }: { pos: readonly number[]; yaw: number }): Matrix =>
  M4.mul(M4.translate(pos[0]!, pos[1]!, pos[2]!), M4.rotY(yaw));

/** A remote control between two who want it. */
export const remoteAt = (t: number): V => {
  // The tugging dies away between 100.9 and 101.3, after which the remote hangs still at 0.1,
  // 1.13, 0.02. tugs relies on the same two times, and on the middle of 0.1 and the swing of 0.11.
  const pulls = 1 - rise(t, 100.9, 101.3);
  return [0.1 + 0.11 * Math.sin((t - 98) * 5.2) * pulls, 1.13 + 0.03 * Math.sin(t * 9) * pulls, 0.02];
};

/** The flap of the large carton, from closed to wide open. */
export const doorAt = (t: number): number => 2.05 * ease((t - moments.opens[2]) / 0.9) + 0.1 * ring(t, 66.7, 1.5, 4);
/**
 * x and z are the middle of the carton. Its front lies at z + depth / 2, which is -0.04, and the
 * flap hinges at x + width / 2, which is 0.73.
 */
export const bigBox = { x: 0.3, z: -0.35, width: 0.86, height: 1.98, depth: 0.62 };

// ── What they do ──

type Lines = Partial<Record<Who, Omit<Role, 'size'>>>;
/**
 * Adds each person's size to the role, so the tables below needn't repeat it. Object.entries
 * forgets the key type, hence the casts; they also conceal that a Play holds only those who are in
 * the scene.
 */
const playOf = (roles: Lines): Play<Who> =>
  new Play<Who>(
    Object.fromEntries(
      (Object.entries(roles) as [Who, Omit<Role, 'size'>][]).map(([who, role]) => [
        who,
        { ...role, size: sizeFor(who) },
      ]),
    ) as Partial<Record<Who, Role>> as Record<Who, Role>,
    speech,
  );

/** In place of whatever the legs were doing. */
const legs = (pose: Pose, side: 'L' | 'R', foot: V, knee: V) => {
  // The key ending in w would give a second, competing place for the same foot, so it has to go
  // before the new one counts.
  delete pose[`f${side}w`];
  pose[`f${side}`] = foot;
  pose[`k${side}`] = knee;
};
/**
 * Foot and knee are given for the left side, and the right gets them with x negated.
 */
const bothLegs = (pose: Pose, foot: V, knee: V) => {
  legs(pose, 'L', foot, knee);
  legs(pose, 'R', [-foot[0], foot[1], foot[2]], [-knee[0], knee[1], knee[2]]);
};

const kneels: Action = ({ pose }) => {
  // Only the height is replaced. Where he is on the floor still comes from his mark.
  pose.p = [pose.p![0]!, 0.5, pose.p![2]!];
  bothLegs(pose, [0.15, -0.4, -0.37], [0.25, -1, 0.5]);
  pose.aL = 0;
  pose.aR = 0;
};
const crossLegged: Action = ({ pose }) => {
  pose.p = [pose.p![0]!, 0.17, pose.p![2]!];
  // The left foot has a negative x and so lies beyond the middle; mirrored, the right one does the
  // same, and the shins cross.
  bothLegs(pose, [-0.05, -0.09, 0.36], [1, 0.32, 0.45]);
  pose.sp = V3.add(pose.sp ?? [0, 0, 0], [0.12, 0, 0]);
};

/** Down in the carton, then up with it around him. */
const inBox: Action = ({ pose, hands, t }) => {
  // Goes from 0 to 1 in 0.55 seconds, then wobbles a little. 19.45 is moments.rises + 0.55 written
  // out: if the rise moves, this number must move too, or the wobble sets in at the wrong time.
  const up = ease((t - moments.rises) / 0.55) + 0.05 * ring(t, moments.rises + 0.55, 2, 6) * (t > 19.45 ? 1 : 0);
  // At 0 he is 1.2 below his standing height, at 1 still 0.1 below it.
  const sink = lerp(-1.2, -0.1, up);
  pose.p = V3.add(pose.p!, [0, sink, 0]);
  bothLegs(pose, [0.1, -0.83, 0], [0.1, 0, 1]);
  for (const [side, sign] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    // The hands go up and down with the body: at 0.86 once he is up, at -0.24 while he is down.
    pose[`h${side}w`] = [sign * 0.4, 0.86 + (sink + 0.1), 0.22];
    pose[`e${side}`] = [sign, -0.2, -0.4];
    hands[side] = 'open';
  }
  hands.busy = 'LR';
};

/** A tree has branches; these have hands. On the beat they forget that they are branches. */
const isTree: Action = ({ pose, hands, t }) => {
  // Everything on the beat is multiplied by this, so the tree stands almost still until 26.7 and
  // is fully in it by 27.6.
  const taps = rise(t, moments.taps - 0.1, moments.taps + 0.8);
  // Two beats a second, counted from the first tap. A sway to one side and back takes two of them,
  // a tap of the foot one.
  const beat = (t - moments.taps) * 2;
  const sway = Math.sin(Math.PI * beat) * taps;
  pose.p = V3.add(pose.p!, [0.035 * sway, -0.012 * taps * Math.abs(Math.cos(Math.PI * beat)), 0]);
  pose.sp = V3.add(pose.sp ?? [0, 0, 0], [0, 0.05 * sway, 0.09 * sway]);
  // The sway comes in with the sign of the side, so one branch rises while the other sinks. The
  // slow drift is there even before the music gets to him, out of step between the two.
  const out = (sign: number): V => [sign * 0.62, 0.2 + 0.05 * Math.sin(t * 1.7 + sign) + sign * 0.12 * sway, 0.16];
  pose.hL = out(1);
  pose.hR = out(-1);
  pose.eL = [0.3, -1, -0.2];
  pose.eR = [-0.3, -1, -0.2];
  hands.L = hands.R = 'spread';
  hands.busy = 'LR';
  // The negative half of the wave is cut off, so the foot rests on the floor between two taps.
  pose.aR = Math.max(0, Math.sin(2 * Math.PI * beat)) * -0.45 * taps;
};

/** A television that comes out of a parcel between two hands. */
const lifted = (t: number): V => {
  // Rises for 0.75 seconds from 50.35, from 0.06 to 0.6, with a small overshoot on the way.
  // parcelTv and the hands in unpacks both start from here.
  const k = ease((t - 50.35) / 0.75);
  return [0, lerp(0.06, 0.6, k) + 0.08 * pulse(t, 50.35, 51.1), lerp(0.08, 0.05, k)];
};
export const parcelTv = (t: number): Matrix =>
  M4.chain(M4.translate(...lifted(t)), M4.rotZ(0.05 * Math.sin(t * 6) * rise(t, 51, 51.4)), M4.rotY(0.1));
const unpacks = grasp((t) => {
  const [, y, z] = lifted(t);
  // The hands go outwards with the lid from 49.2 to 49.7 and come back from 49.95 on.
  const lid = rise(t, 49.2, 49.7) * (1 - rise(t, 49.95, 50.3));
  const low = V3.lerp([0.26, 0.48, 0.02], [0.44, 0.5, 0.08], lid);
  // Moves to the sides of the television between 50 and 50.4, about when it starts to rise, and
  // from then on follows its height. With the set at 0.6 the hands are at 0.77.
  const place = V3.lerp(low, [0.235, y + 0.17, z - 0.02], rise(t, 50, 50.4));
  return { L: place, R: [-place[0], place[1], place[2]] };
}, 'open');

/** Warm things are held close. */
const cuddles: Action = (now) => {
  const { pose, t } = now;
  // sweaterTv uses the same 59.4 to 60, so that head, hands and television come together at once.
  const close = rise(t, 59.4, 60);
  const [x, y, z] = sweaterTv(t);
  // grasp makes an action, which is then run at once for this moment. That way the hands start
  // from the very x, y and z worked out above.
  grasp(() => ({ L: [x + 0.23, y + 0.16, z], R: [x - 0.23, y + 0.16, z] }), 'open')(now);
  pose.nk = V3.add(pose.nk ?? [0, 0, 0], [0.22 * close, 0, 0.3 * close]);
  pose.sp = V3.add(pose.sp ?? [0, 0, 0], [0.1 * close, 0, 0]);
};
export const sweaterTv = (t: number): V => {
  const close = rise(t, 59.4, 60);
  // Once it is close it also moves gently to and fro, as if it went with his breath. Before that
  // the factor is 0 and it keeps still.
  return [0, 0.64 + 0.1 * close, -0.15 - 0.07 * close + 0.012 * Math.sin(t * 3) * close];
};

const opensBig = grasp((t) => {
  // The hand lets go at 66.15: the angle stops there for it, while doorAt itself goes on to 2.05
  // radians.
  const a = doorAt(Math.min(t, 66.15));
  const { x, z, width, depth } = bigBox;
  const far = width - 0.03;
  // The point near the free edge of the flap, on a circle around the hinge. Closed, the angle is 0
  // and the hand is at -0.1, 1.2, -0.01, just in front of the carton; as the angle grows it swings
  // out towards the viewer.
  return { L: [x + width / 2 - far * Math.cos(a), 1.2, z + depth / 2 + far * Math.sin(a) + 0.03] };
}, 'open');

/** Astride on a chair that looks the other way, his chin on its back. */
const astride: Action = ({ pose, hands, t }) => {
  // Taken from home rather than chairAt, which comes to the same thing here: during this scene the
  // chair doesn't move. Seat and back are then measured on the chair, so he moves along if home is
  // changed.
  const m = chairM(home);
  pose.p = M4.point(m, [0, 0.605, 0.07]);
  pose.up = [0, 1, 0];
  pose.sp = [0.14, 0, 0];
  pose.nk = [0, 0, 0];
  bothLegs(pose, [0.42, -0.525, 0.12], [1, 0.15, 0.5]);
  for (const [side, sign] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    // The chair is turned half round compared with him, so his left hand belongs on its negative
    // side. Hence the minus.
    pose[`h${side}w`] = M4.point(m, [-sign * 0.285, 0.99, -0.25]);
    pose[`e${side}`] = [sign * 0.9, -0.9, -0.1];
    hands[side] = 'open';
  }
  hands.busy = 'LR';
  // A wink is hard work for a face that is not used to it.
  pose.nk = [0, 0, 0.2 * within(t, moments.winks - 0.3, 77.5, 0.4) + 0.01 * Math.sin(t * 40) * tries(t)];
};
/** He blinks when he is told to. For a wink he needs both eyes. */
const tries = (t: number) => within(t, moments.winks - 0.2, 77.3, 0.35);
/**
 * Worked out apart from the Play; stage writes the result over his acting in this scene.
 */
function obeys(t: number): { mood: Expression; blink: number } {
  // Each blink lasts a quarter of a second. The last two, at 74.75 and 75.05, run from 74.66 to
  // 74.91 and from 74.96 to 75.21, so the eyes open briefly between them.
  const blinks = moments.blinks.map((at) => pulse(t, at - 0.09, at + 0.16));
  const effort: Expression = {
    smirk: 1,
    squint: 0.9,
    brows: 0.9,
    sneer: 0.8,
    open: 0.18,
    teeth: 1,
    lids: 0.1,
    wide: 0.4,
  };
  // The strained face is mixed in by tries. The strongest blink counts, not their sum, so
  // overlapping ones can't shut the eyes further than one alone.
  return {
    mood: mixFaces(faceOf('half|flat'), effort, tries(t)),
    blink: Math.max(...blinks, within(t, 77.05, 77.5, 0.1)),
  };
}

/** Nobody can do nothing for so long. */
const fidgets: Action = ({ pose, t }) => {
  // Builds up from 81.3 to 84 and collapses within half a second. He speaks at 83.9, just as it is
  // at its worst.
  const much = rise(t, 81.3, 84) * (1 - rise(t, 84, 84.5));
  pose.sp = V3.add(pose.sp ?? [0, 0, 0], [0, 0.07 * Math.sin(t * 5) * much, 0.05 * Math.sin(t * 3.1) * much]);
  pose.p = V3.add(pose.p!, [0.02 * Math.sin(t * 4) * much, 0.012 * Math.abs(Math.sin(t * 13)) * much, 0]);
  pose.aL = 0.35 * Math.max(0, Math.sin(t * 21)) * much;
};

/** Both have a hand on it, and neither lets go. */
const tugs =
  (sign: 1 | -1): Action =>
  ({ pose, hands, t, d }) => {
    const at = remoteAt(t);
    const pulls = 1 - rise(t, 100.9, 101.3);
    // Turns the place of the remote into a number from -1 to 1, with opposite signs for the two.
    // With the remote at 0.21 it is 1 for the one with sign 1 and -1 for the other.
    const lean = sign * ((at[0] - 0.1) / 0.11) * pulls;
    const ahead: V = [pose.fwd![0]!, 0, pose.fwd![2]!];
    // At 1 he is shifted back by 0.08, at -1 forward by 0.12, so one gives way while the other
    // hauls. The line below tips the body in the same sense.
    pose.p = V3.add(pose.p!, V3.add(V3.mul(ahead, -0.1 * lean + 0.02), [0, -0.05 * pulls, 0]));
    pose.up = V3.norm(V3.add([0, 1, 0], V3.mul(ahead, 0.1 - 0.22 * lean)));
    // Points to his left, so the two hands end up 0.035 on either side of the middle of the
    // remote.
    const side = V3.norm(V3.cross([0, 1, 0], ahead));
    pose.hLw = V3.add(at, V3.add(V3.mul(side, 0.035), V3.mul(ahead, -0.11)));
    pose.hRw = V3.add(at, V3.add(V3.mul(side, -0.035), V3.mul(ahead, -0.1)));
    pose.eL = [0.8, -0.7, -0.2];
    pose.eR = [-0.8, -0.7, -0.2];
    hands.L = hands.R = 'hold';
    hands.busy = 'LR';
    // Hands have something better to do: a foot puts the chair back.
    const { chair } = moments;
    // They take turns: the one with sign -1 has his left foot out from 101.65 to 103.15 while the
    // chair comes back, the other his right from 103.1 to 103.7 for the last push. The windows
    // hang on moments.chair and follow it.
    const foot =
      sign < 0 ? within(t, chair[1] - 0.25, chair[1] + 1.25, 0.2) : within(t, chair[2] - 0.2, chair[2] + 0.4, 0.15);
    if (foot > 0) {
      const key = sign < 0 ? 'fLw' : 'fRw';
      const chairNow = chairAt(t).pos;
      // Measured from the chair as it is now, on the side where this person stands, so the foot
      // travels with it.
      const beside = V3.add(chairNow, [sign * -0.36, 0.12, sign < 0 ? 0.12 : 0.05]);
      pose[key] = V3.lerp(pose[key]!, beside, foot * clamp(d.thigh * 2));
    }
  };

const laughs: Action = ({ pose, hands, t }) => {
  const k = laughAt(t);
  // Between two breaths the head shakes at less than a third of its strength. Until 108 it isn't
  // allowed to calm down, even where the voice pauses.
  const full = VOICE(t) > 0.2 || (t > 105.6 && t < 108) ? 1 : 0.3;
  // Place and direction are set outright and repeat the mark in LAUGH. Anyone who moves him has to
  // change both.
  pose.p = [0.08, 0.6, -0.52];
  pose.fwd = [Math.sin(-0.25), 0, Math.cos(-0.25)];
  pose.up = [0, 1, 0];
  bothLegs(pose, [0.16, -0.52, 0.5], [0.2, 0.6, 0.8]);
  // How far the upper body is thrown, as pairs of time and value. The curve returns a list, and
  // the only value is its first.
  const throws = curve([
    [105.6, 0.05],
    [106.9, -0.22],
    [107.8, 0.3],
    [109.3, 0.48],
    [110.2, -0.1],
    [112, 0.36],
  ])(t)[0]!;
  pose.sp = [throws * 0.55 + 0.05 * k, 0, 0.06 * Math.sin(t * 2.3)];
  pose.nk = [throws * 0.35 + 0.02 * Math.sin(11 * t) * full, 0, 0.03 * Math.sin(t * 7)];
  // One hand on the belly, one that slaps the arm of the chair.
  pose.hR = [-0.06, -0.02 + 0.015 * k, 0.27];
  pose.eR = [-1, -0.3, 0];
  // The bare wave without its sign has sharp low points: the hand stops dead on the arm of the
  // chair, a good two times a second, and rises softly by up to 0.2.
  const slap = Math.abs(Math.sin(t * 7.2));
  pose.hL = [0.36, 0.02 + 0.2 * slap, 0.2];
  pose.eL = [1, -0.3, -0.3];
  hands.L = 'open';
  hands.R = 'open';
  hands.busy = 'LR';
};

/** Wide open with each “ha”, a grin between them, and wet before long. */
const laughingFace = (t: number): Expression => ({
  ...faceOf('laughing'),
  open: VOICE(t) > 0.3 ? 0.95 : 0.45,
  squint: 1,
  tears: rise(t, 107.5, 109.5),
  blush: 0.4 + 0.6 * rise(t, 106, 110),
});

/**
 * A place to look at where the camera stands, or near it. The first one used, -0.07, 1.51, 1.43,
 * is exactly the camera of the first shot. Move a camera and these have to go with it.
 */
const lens = (x: number, y: number, z: number) => [x, y, z] as const;

/**
 * In the tables an entry starts at its first number and holds until the next. The 0 in front
 * therefore means from the start of the scene, whichever second that is.
 */
const VANTOK_OLD: Lines = {
  vantok: {
    marks: [[0, 0.03, -0.28, 0.02]],
    liveliness: 0.9,
    doing: [
      [6.7, 8.2, 'both'],
      [8.35, 10.1, 'wide'],
      [12, 13.3, 'stop'],
    ],
    looks: [
      [0, [0.25, 1.1, 0.5]],
      [1.4, lens(-0.07, 1.51, 1.43)],
      [4.2, [0.98, 1.05, -1.72]],
      [5, lens(-0.07, 1.51, 1.43)],
      [10.1, [0.8, 1.8, 1]],
      [11.6, lens(-0.07, 1.51, 1.43)],
    ],
    moods: [
      [0, 'thinking'],
      [1.6, 'happy'],
      [4.1, 'sad'],
      [5.7, 'proud'],
      [7.8, 'happy'],
      [10.9, 'surprised'],
      [12, 'scared'],
    ],
  },
};

/**
 * He is absent until just before he rises, while inBox still has him at the very bottom. His line
 * at 14.2 is given to the voice in the carton instead.
 */
const VANTOK_BOX: Lines = {
  vantok: {
    marks: [[0, 0, 0, 0]],
    there: [moments.rises - 0.05, 30],
    liveliness: 0.4,
    doing: [[0, 40, inBox]],
    looks: [[0, lens(0, 1.1, 2.6)]],
    moods: [
      [0, 'shy'],
      [19.9, 'scared'],
      [20.7, 'shy'],
    ],
  },
};

/**
 * He looks down at 26.9, right after his foot has started at 26.8, and the happy face waits until
 * the beat has fully taken hold.
 */
const VANTOK_TREE: Lines = {
  vantok: {
    marks: [[0, 0, 0, 0]],
    doing: [[0, 60, isTree]],
    looks: [
      [0, [1.5, 1.5, 1.5]],
      [22.2, lens(0, 1.2, 3)],
      [22.7, [-1.4, 1.7, 1.5]],
      [25.6, lens(0, 1.2, 3)],
      [26.9, [0.8, 0.6, 1.5]],
    ],
    moods: [
      [0, 'calm'],
      [25.4, 'surprised'],
      [26.5, 'shy'],
      [27.8, 'happy'],
    ],
  },
};

/**
 * The face follows the sound: surprised at 40.9, a tenth of a second after the music stops.
 */
const VANTOK_DANCE: Lines = {
  vantok: {
    marks: [[0, -0.42, 0.25, 0]],
    doing: [[0, 60, dances]],
    looks: [
      [0, lens(0.2, 1.3, 3)],
      [34, [-0.5, 1.9, 3]],
      [36.4, 'ahead'],
      [41, lens(0.2, 1.3, 3)],
      [42.6, 'ahead'],
      [45.4, [2, 1.5, 1.5]],
    ],
    moods: [
      [0, 'shy'],
      [31.4, 'thinking'],
      [32.8, 'happy'],
      [36.6, 'in love'],
      [40.9, 'surprised'],
      [41.9, 'determined'],
      [44.8, 'proud'],
      [45.5, 'surprised'],
    ],
  },
};

/**
 * He kneels throughout, and unpacks takes over his hands from 48.9. The end times lie well past
 * the scene, so nothing runs out before the cut.
 */
const FLOOR: Lines = {
  vantok: {
    marks: [[0, 0, -0.4, 0]],
    liveliness: 0,
    doing: [
      [0, 100, kneels],
      [48.9, 70, unpacks],
    ],
    looks: [
      [0, [0, 0.4, 0.1]],
      [47.6, lens(0, 1.2, 2.4)],
      [49.2, [0, 0.3, 0.1]],
      [51.2, lens(0, 1.2, 2.4)],
      [52, [0, 0.85, 0.1]],
      [53.4, lens(0, 1.2, 2.4)],
    ],
    moods: [
      [0, 'happy'],
      [49.2, 'determined'],
      [50.9, 'happy'],
      [52.1, 'thinking'],
      [53.3, 'surprised'],
    ],
  },
};

/**
 * His gaze at 0.85 rests on the television in his lap. The face turns to love at 59.7, halfway
 * through the hug.
 */
const BED: Lines = {
  vantok: {
    marks: [[0, 0, 0.05, 0]],
    liveliness: 0,
    doing: [
      [0, 100, sit([0, 0.5, -0.55], 0.01)],
      [0, 100, cuddles],
    ],
    looks: [
      [0, [0, 0.85, 0]],
      [55.5, lens(0, 1.2, 2.4)],
      [56.8, [0, 0.85, 0]],
      [58.4, lens(0, 1.2, 2.4)],
    ],
    moods: [
      [0, 'thinking'],
      [57.3, 'surprised'],
      [58.8, 'shy'],
      [59.7, 'in love'],
    ],
  },
};

/**
 * The first mark is repeated at 66.3 so that he stays put until then. The step back to the third
 * takes the time up to 66.9, while the flap swings open.
 */
const CARTON: Lines = {
  vantok: {
    marks: [
      [0, -0.66, -0.22, 0.3],
      [66.3, -0.66, -0.22, 0.3],
      [66.9, -0.82, -0.2, 0.55],
    ],
    liveliness: 0.5,
    doing: [
      [64.1, 65.4, show('you', 'R')],
      [65.2, 66.4, opensBig],
      [66.9, 70.8, show('ask', 'L')],
    ],
    looks: [
      [0, lens(-0.1, 1.3, 2.9)],
      [61.9, [0.3, 1.5, 0.4]],
      [63.4, lens(-0.1, 1.3, 2.9)],
      [65.4, [0.3, 1.4, -0.4]],
      [69.6, lens(-0.1, 1.3, 2.9)],
    ],
    moods: [
      [0, 'calm'],
      [63.7, 'smug'],
      [66.5, 'surprised'],
      [69.6, 'angry'],
    ],
  },
  tovrik: {
    marks: [[0, 0.3, -0.5, 0]],
    // As long as it is closed, nobody is in it.
    there: [moments.opens[2], 100],
    doing: [[0, 100, carry(0.5, undefined, 0.02)]],
    liveliness: 0,
    looks: [
      [0, lens(-0.1, 1.3, 2.9)],
      [67.5, 'vantok'],
      [68.6, lens(-0.1, 1.3, 2.9)],
    ],
    moods: [[0, 'half|flat']],
  },
};

/**
 * He must be in this scene under this name, since stage reaches for him to make him blink. The
 * mark has the x and z of the chair, and its 0.35 is the chair's yaw less half a turn.
 */
const TOVRIK_DESK: Lines = {
  tovrik: {
    marks: [[0, 0.18, 0, 0.35]],
    liveliness: 0,
    doing: [[0, 100, astride]],
    looks: [[0, lens(0.45, 1.35, 2.2)]],
    moods: [[0, 'half|flat']],
  },
};

/**
 * Both sit at places with the same x as their marks. The surprise at 85.4 is the answer to the
 * count starting again at 84.95.
 */
const SOFA: Lines = {
  vantok: {
    marks: [[0, -0.42, -0.52, 0.1]],
    liveliness: 0.5,
    doing: [
      [0, 100, sit([-0.42, 0.44, -0.98], 0.01)],
      [0, 100, fidgets],
    ],
    looks: [
      [0, lens(0, 1.2, 2.6)],
      [81.6, [1.5, 1.4, 1]],
      [82.4, 'tovrik'],
      [83.3, lens(0, 1.2, 2.6)],
      [85.6, 'tovrik'],
      [86.6, lens(0, 1.2, 2.6)],
    ],
    moods: [
      [0, 'calm'],
      [81.4, 'determined'],
      [82.6, 'scared'],
      [83.9, 'angry'],
      [85.4, 'surprised'],
      [86.5, 'sad'],
    ],
  },
  tovrik: {
    marks: [[0, 0.45, -0.52, -0.06]],
    liveliness: 0,
    doing: [[0, 100, sit([0.45, 0.44, -0.98], 0.01)]],
    looks: [[0, lens(0, 1.2, 2.6)]],
    moods: [[0, 'half|flat']],
  },
};

/** He presses once, and puts it away before anybody turns round. */
export const phoneAt = (t: number): number => within(t, 90.6, 94.1, 0.5);
const texts: Action = (now) => {
  // Everything is blended by this, from the pose he had to the phone and back, so the hands don't
  // jump. Grip and pointing finger come in at 0.3 and 0.5, while the hands are still on their way.
  const k = phoneAt(now.t);
  const { pose, hands } = now;
  pose.hR = V3.lerp(pose.hR ?? [-0.12, -0.1, 0.34], [-0.05, 0.12, 0.36], k);
  pose.eR = [-0.8, -0.6, -0.2];
  if (k > 0.3) hands.R = 'hold';
  // The press is over at 93.0, just before the gift arrives at 93.06. The two are tied together by
  // their numbers alone.
  const press = pulse(now.t, 92.7, 93.0);
  pose.hL = V3.lerp(pose.hL ?? [0.12, -0.1, 0.34], [0.06, 0.14, 0.3 + 0.04 * press], k);
  if (k > 0.5) hands.L = 'point';
};

/**
 * One sits on the floor in front, the other behind him on the seat, which is how the phone can go
 * unnoticed. The tears begin at 96.1, just ahead of his line at 96.2.
 */
const TV: Lines = {
  vantok: {
    marks: [[0, 0.52, 0.42, -1.05]],
    liveliness: 0.3,
    doing: [
      [0, 110, crossLegged],
      [90.6, 92.2, show('there', 'L')],
      [94.3, 98, show('heart')],
    ],
    looks: [
      [0, [-0.6, 0.4, 0.6]],
      [88.6, [0.9, 1.3, 2.6]],
      [90.4, [-0.6, 0.4, 0.6]],
      [95.7, [0.4, 1.0, 2]],
    ],
    moods: [
      [0, 'tired'],
      [90.5, 'determined'],
      [91.6, 'surprised'],
      [92.4, 'happy'],
      [93.7, 'surprised'],
      [95.2, 'in love'],
      [96.1, 'crying'],
    ],
  },
  tovrik: {
    marks: [[0, -0.08, -0.72, 0.05]],
    liveliness: 0,
    doing: [
      [0, 110, sit([-0.08, 0.44, -1.18], 0.01)],
      [0, 110, texts],
    ],
    looks: [
      [0, [-0.6, 0.5, 0.6]],
      [90.9, [-0.05, 0.95, -0.4]],
      [93.5, [-0.6, 0.5, 0.6]],
      [96.6, 'vantok'],
    ],
    moods: [[0, 'half|flat']],
  },
};

/**
 * They stand about 0.6 to either side of the remote's middle at 0.1 and face each other. From
 * 100.9 both look towards 0.2, 0.6, 1, where the kicked chair has ended up.
 */
const FIGHT: Lines = {
  vantok: {
    marks: [[0, -0.5, -0.02, 0.9]],
    doing: [[0, 110, tugs(1)]],
    looks: [
      [0, 'tovrik'],
      [100.9, [0.2, 0.6, 1]],
      [102.2, 'tovrik'],
      [103.1, [0.2, 0.4, 0.1]],
      [104.2, [0.2, 1.4, 2.9]],
    ],
    moods: [
      [0, 'angry'],
      [100.9, 'surprised'],
      [101.8, 'determined'],
      [103.7, 'proud'],
      [104.6, 'surprised'],
    ],
  },
  tovrik: {
    marks: [[0, 0.74, -0.02, -0.95]],
    liveliness: 0,
    doing: [[0, 110, tugs(-1)]],
    looks: [
      [0, 'vantok'],
      [101, [0.2, 0.6, 1]],
      [103.2, 'vantok'],
      [104.6, [0.2, 1.4, 2.9]],
    ],
    moods: [[0, 'half|flat']],
  },
};

/**
 * The one behind is lowered by 0.24. His last mood, at 110.3, is the one place in these tables
 * where it is anything but flat.
 */
const LAUGH: Lines = {
  vantok: {
    marks: [[0, 0.08, -0.52, -0.25]],
    doing: [[0, 200, laughs]],
    looks: [[0, 'ahead']],
    moods: [[0, 'laughing']],
  },
  tovrik: {
    marks: [[0, -0.5, -1.3, 0.12]],
    liveliness: 0,
    doing: [[0, 200, ({ pose }) => (pose.p = V3.add(pose.p!, [0, -0.24, 0]))]],
    looks: [
      [0, 'vantok'],
      [109.7, lens(-0.12, 1.3, 0.62)],
    ],
    moods: [
      [0, 'half|flat'],
      [110.3, 'half|smile'],
    ],
  },
};

// ── Shots ──

export type SetName = 'old' | 'box' | 'tree' | 'yellow' | 'unbox' | 'cam';
/**
 * One scene's settings. dress goes with the yellow set and zone with the unboxing one. The camera
 * gets the second of the film as t and the share of the scene that has passed, 0 to 1, as u.
 */
interface Shot {
  set: SetName;
  zone?: 'floor' | 'bed' | 'box';
  dress?: 'A' | 'B';
  env: 'old' | 'warm' | 'tree' | 'yellow' | 'evening' | 'cam';
  camera(t: number, u: number): Placed;
  grade: readonly number[];
  colorAdd: readonly number[];
  overlay: OverlayKind;
  outfit: OutfitName;
  play: Play<Who>;
}

/**
 * In the order of CUTS, twelve of each: stage finds the shot by the index of the cut, so a scene
 * added in one list needs its partner in the other.
 */
const shots: readonly Shot[] = [
  {
    set: 'old',
    env: 'old',
    camera: () => hold([-0.07, 1.51, 1.43], [0.105, 1.545, -1.564], 44),
    grade: [0.98, 0.98, 1, 0.18],
    colorAdd: [0.02, 0.02, 0.025],
    overlay: 'goal',
    outfit: 'hoodie',
    play: playOf(VANTOK_OLD),
  },
  {
    set: 'box',
    env: 'warm',
    camera: (t) => {
      // Creeps up on the carton until 18 and backs off from 18.5 to 19.1, to make room for him as
      // he comes out. At its nearest it is 2 away instead of 2.85.
      const near = rise(t, 13.4, 18) * (1 - rise(t, 18.5, 19.1));
      return handHeld([0.05, 1.3 - 0.2 * near, 2.85 - 0.85 * near], [0, 0.86 - 0.08 * near, 0], 41, t, 0.5);
    },
    grade: [1, 0.98, 0.94, 0.06],
    colorAdd: [0.01, 0.01, 0.01],
    overlay: 'rec',
    outfit: 'hoodie',
    play: playOf(VANTOK_BOX),
  },
  {
    set: 'tree',
    env: 'tree',
    camera: () => hold([0, 0.74, 3.25], [0, 1.07, 0], 42),
    grade: [1.02, 1, 0.98, 0],
    colorAdd: [0.01, 0.01, 0.015],
    overlay: 'chat',
    outfit: 'hoodie',
    play: playOf(VANTOK_TREE),
  },
  {
    set: 'yellow',
    dress: 'A',
    env: 'yellow',
    camera: (t) => {
      // With a blend of only 0.01 this is a switch: between 36.8 and 40.8 the scene cuts to a low
      // camera held by hand, and back when the music stops.
      const low = within(t, 36.8, 40.8, 0.01);
      return low > 0.5
        ? handHeld([-0.9, 0.6, 2.5], [-0.3, 1.05, 0], 46, t, 1)
        : hold([0, 1.25, 3.05], [-0.12, 0.9, -0.3], 43);
    },
    grade: [1.08, 1, 0.76, -0.04],
    colorAdd: [0.025, 0.018, 0],
    overlay: 'yellowA',
    outfit: 'tee',
    play: playOf(VANTOK_DANCE),
  },
  {
    set: 'unbox',
    zone: 'floor',
    env: 'warm',
    camera: (t, u) => handHeld([0.1, 1.2 - 0.06 * u, 2.35 - 0.2 * u], [0, 0.68, -0.2], 42, t, 0.6),
    grade: [1.04, 1, 0.94, 0],
    colorAdd: [0.01, 0.01, 0.01],
    overlay: 'rec',
    outfit: 'tee',
    play: playOf(FLOOR),
  },
  {
    set: 'unbox',
    zone: 'bed',
    env: 'warm',
    // Squared, so that the approach starts slowly: halfway through the scene only 0.175 of the 0.7
    // is done.
    camera: (t, u) => handHeld([-0.1, 1.25, 2.35 - 0.7 * u * u], [0, 0.82 + 0.1 * u, -0.4], 42, t, 0.6),
    grade: [1.04, 1, 0.96, 0],
    colorAdd: [0.012, 0.01, 0.01],
    overlay: 'goal',
    outfit: 'tee',
    play: playOf(BED),
  },
  {
    set: 'unbox',
    zone: 'box',
    env: 'warm',
    camera: (t) => handHeld([-0.08, 1.3, 2.75], [-0.1, 1.0, -0.4], 42, t, 0.6),
    grade: [1.04, 1, 0.94, 0],
    colorAdd: [0.01, 0.01, 0.01],
    overlay: 'rec',
    outfit: 'tee',
    play: playOf(CARTON),
  },
  {
    set: 'yellow',
    dress: 'B',
    env: 'yellow',
    // A cut within the scene, just before the order to wink. u isn't reset by it: the closer view
    // starts at about 0.55 and so at a distance of 1.095, not 1.15.
    camera: (t, u) =>
      t < 75.2
        ? hold([0.42, 1.36, 1.95 - 0.15 * u], [0.14, 1.16, -0.6], 44)
        : hold([0.46, 1.33, 1.15 - 0.1 * u], [0.12, 1.25, -0.3], 40),
    grade: [1.06, 1, 0.78, -0.03],
    colorAdd: [0.025, 0.02, 0],
    overlay: 'yellowB',
    outfit: 'tee',
    play: playOf(TOVRIK_DESK),
  },
  {
    set: 'yellow',
    dress: 'B',
    env: 'yellow',
    camera: (t) => {
      const near = rise(t, 81, 86.5);
      return hold([0, 1.25 - 0.05 * near, 2.4 - 1.15 * near], [0, 0.98 + 0.08 * near, -0.9], 44);
    },
    grade: [1.06, 1, 0.78, -0.03],
    colorAdd: [0.025, 0.02, 0],
    overlay: 'yellowB',
    outfit: 'tee',
    play: playOf(SOFA),
  },
  {
    set: 'yellow',
    dress: 'B',
    env: 'evening',
    // Cuts to his face shortly before he speaks at 96.2. By then u is 0.8, so the second view has
    // most of its approach behind it.
    camera: (t, u) =>
      t < 95.9
        ? hold([0.1, 0.98, 3.05 - 0.35 * u], [-0.05, 0.82 - 0.06 * u, -0.2], 42)
        : hold([0.42, 0.98, 1.95 - 0.2 * u], [0.36, 0.86, 0.3], 36),
    grade: [1.04, 1, 0.86, -0.02],
    colorAdd: [0.02, 0.018, 0.008],
    overlay: 'yellowB',
    outfit: 'tee',
    play: playOf(TV),
  },
  {
    set: 'yellow',
    dress: 'B',
    env: 'evening',
    // Shaky as long as they pull at the remote, calmer from 101 on, when the pulling fades.
    camera: (t) => handHeld([0.12, 1.3, 2.85], [0.12, 0.95, -0.2], 47, t, t < 101 ? 2.4 : 0.6),
    grade: [1.06, 1, 0.8, -0.03],
    colorAdd: [0.025, 0.02, 0.002],
    overlay: 'yellowB',
    outfit: 'tee',
    play: playOf(FIGHT),
  },
  {
    set: 'cam',
    env: 'cam',
    camera: () => hold([-0.12, 1.22, 0.62], [0.12, 1.02, -0.9], 58),
    grade: [1.08, 1.08, 1.1, 0.3],
    colorAdd: [0.06, 0.06, 0.07],
    overlay: 'chat',
    outfit: 'print',
    play: playOf(LAUGH),
  },
];

export interface Stage {
  t: number;
  shot: number;
  set: SetName;
  dress?: 'A' | 'B';
  zone?: 'floor' | 'bed' | 'box';
  env: Shot['env'];
  camera: Placed;
  grade: readonly number[];
  colorAdd: readonly number[];
  overlay: OverlayKind;
  cast: readonly { who: Who; outfit: OutfitName }[];
  people: Ensemble<Who>;
  /**
   * Present on the yellow set only, like the chair below. Left out altogether elsewhere rather
   * than set to undefined.
   */
  wallTv?: { tilt: number; screen: ScreenName };
  chair?: { pos: V; yaw: number };
  chairYaw?: number;
  /**
   * 1 except in the last scene, which comes up from 0 within 0.3 seconds and is gone by 111.9.
   */
  fade: number;
  /**
   * Starts at 0.35 on a cut and dies away in 0.16 seconds. The first beginning has none, nor has
   * the last cut, which fades in instead.
   */
  flash: number;
}

/** How askew the one on the wall hangs: each jump below it does its share. */
const tiltAt = (t: number): number =>
  t < CUTS[4]
    ? -0.16 * rise(t, 33, 45) + 0.02 * Math.sin(t * 12) * within(t, 32.8, 45, 1)
    : t < CUTS[10]
      ? 0
      : 0.1 * rise(t, 98.9, 99.2) + 0.05 * ring(t, 99, 2, 3);

const flickers: readonly ScreenName[] = ['game', 'snow', 'stream', 'blue', 'off'];

export function stage(time: number): Stage {
  // Seconds outside the film give its first or last moment. This also makes sure that a cut is
  // found below, as CUTS begins with 0.
  const t = clamp(time, 0, DURATION);
  const index = CUTS.findLastIndex((from) => from <= t);
  const shot = shots[index]!;
  // The last scene has no cut after it, so DURATION closes it.
  const u = clamp((t - CUTS[index]!) / ((CUTS[index + 1] ?? DURATION) - CUTS[index]!));
  const people = shot.play.at(t);
  // After the Play has been asked, because these two replace what it worked out for the face. The
  // plain laughing mood in LAUGH is thus overridden whole in the last scene.
  if (index === 7) Object.assign(people.tovrik!.acting, obeys(t));
  if (index === 11) people.vantok!.acting.mood = laughingFace(t);
  const isYellow = shot.set === 'yellow';
  // A new picture every quarter of a second while they fight over the remote. At 98.3 it is entry
  // 1, the snow; at 99.3 the count is 5 and starts over with the game. The scene begins at 98, so
  // the index can't be negative.
  const zaps = index === 10 && t < 101 ? flickers[Math.floor((t - 98) * 4) % 5]! : undefined;
  return {
    t,
    shot: index,
    set: shot.set,
    ...(shot.dress && { dress: shot.dress }),
    ...(shot.zone && { zone: shot.zone }),
    env: shot.env,
    camera: shot.camera(t, u),
    grade: shot.grade,
    colorAdd: shot.colorAdd,
    overlay: shot.overlay,
    cast: (Object.keys(people) as Who[]).map((who) => ({ who, outfit: who === 'tovrik' ? 'track' : shot.outfit })),
    people,
    ...(isYellow && {
      wallTv: { tilt: tiltAt(t), screen: zaps ?? (shot.dress === 'A' ? 'blue' : 'game') },
      chair: index === 8 || index === 9 ? { pos: [1.85, 0, -0.35] as V, yaw: -0.9 } : chairAt(t),
    }),
    fade: index === 11 ? Math.min(rise(t, CUTS[11], CUTS[11] + 0.3), 1 - rise(t, 111.3, 111.9)) : 1,
    flash: CUTS.slice(1, 11).reduce<number>(
      (most, at) => Math.max(most, t >= at ? 0.35 * (1 - rise(t, at, at + 0.16)) : 0),
      0,
    ),
  };
}
