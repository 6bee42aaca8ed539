/*
 * Answers for a given time what the dancer does: where he is, how his legs go, which pose and face
 * he has; it also makes the subtitles. While the module loads, it sums up his way into a table and
 * fills the list of keys, which must be complete and in order of time before beatAt is made from
 * it. Afterwards the functions only read. manAt brings them together: place and speed set the
 * legs, keys set the upper body and extra steps, the voice sets the mouth, and solve turns the sum
 * into a body.
 */
import { ease, lerp, rise } from '#kits/films/frame.ts';
import type { Grip } from '#kits/films/hands.ts';
import type { Expression } from '#kits/films/person/person.ts';
import { type Pose, solve } from '#kits/films/rig.ts';
import { SongTime } from '#kits/films/song.ts';
import { dialogue, linesOf, mouthOf, voice } from '#kits/films/speech.ts';
import { between, type Key } from '#kits/films/tracks.ts';
import type { Subtitle } from '#kits/films/video.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { size } from './figure.ts';
import { score } from './song.ts';

export const DURATION = score.duration;
export const song = new SongTime(score);
const who = 'bommer';
export const cast = { [who]: voice('man', { key: 45, pace: 1.02, range: 1.2, room: 0.4 }) };
export const speech = dialogue(cast, [
  [0.5, who, 'Так! Всем приве́т от меня́!', { en: 'Right! Hello everybody, from me!' }],
  [37.1, who, 'Всё. Никого́ не забы́л.', { en: 'Done. I’ve forgotten nobody.' }],
]);

/**
 * One entry for each sung line, matched by position, so a line more or less in the song needs the
 * same change here.
 */
const latin = [
  'Sasha! Masha! Pasha! Dasha!',
  'Vitya! Mitya! Katya! Nadya!',
  'Hello!',
  'Kolya! Olya! Polya! Tolya!',
  'Venya! Zhenya! Senya! Ksenya!',
  'Lyuba! Lyuda! Lyosha! Gosha!',
  'Rita! Zina! Nina! Inna!',
  'Vova! Lyova! Slava! Klava!',
  'Borya! Zhora! Lara! Toma!',
  'Anya! Tanya! Vanya! Sanya!',
  'Petya! Fedya! Alla! And…',
  'Hello all, hello all!',
  'I’ve forgotten nobody!',
  'Hello all, hello all!',
  'Everybody on my list!',
];
export const subtitles: Subtitle[] = [
  ...linesOf(speech),
  ...song.reader.lines.map(({ at, end, text }, index): Subtitle => {
    // Two capitalised words at the start mark a line of names. A text like “Петя Федя Алла и”
    // becomes “Петя! Федя! Алла, и…” and gets no closing mark, because it ends in the conjunction;
    // other such lines get one.
    const isList = /^[А-Я]\S+ [А-Я]/.test(text);
    const said = isList
      ? `${text.replace(' и', ', и…').replace(/ (?=[А-Я])/g, '! ')}${text.endsWith(' и') ? '' : '!'}`
      : text;
    return [at - 0.1, end, [said, latin[index]!]];
  }),
].sort(([one], [other]) => one - other);

/**
 * The larger opening wins, so singing and speech drive one mouth, and silence in one does not
 * close it for the other.
 */
export const VOICE = (t: number): number => Math.max(song.reader.mouth(who, t).open, mouthOf(speech, who, t).open);

// ── Where he goes ──

/** Time, place on the floor, and where he looks. */
const PATH: readonly (readonly [t: number, at: readonly [x: number, z: number], yaw: number])[] = [
  [0, [-3.0, -1.2], 0.9],
  [4, [-1.75, -0.55], 0.75],
  [4.6, [-1.6, -0.5], 0.1],
  [9.2, [-1.6, -0.5], 0],
  [10.4, [-0.75, -0.25], 0.35],
  [13.8, [-0.75, -0.25], 0.05],
  [15, [0.05, -0.1], 0.3],
  [18.9, [0.05, -0.1], 0],
  [19.6, [0.05, -0.1], 2 * Math.PI],
  [26, [0.05, -0.1], 2 * Math.PI],
  [29.9, [0.35, 0.1], 2 * Math.PI],
  [30.6, [0.35, 0.1], 4 * Math.PI],
  [34, [0.35, 0.1], 4 * Math.PI],
  // Backwards, as the best of them do.
  [36.6, [1.98, -2.34], 4 * Math.PI],
  [39.5, [1.98, -2.34], 4 * Math.PI],
  [41.3, [1.15, -0.35], 4 * Math.PI - 0.1],
  [42.1, [1.1, -0.3], 5 * Math.PI],
  [45, [0.2, -2.0], 5 * Math.PI + 0.1],
];

export function pathAt(t: number): { pos: readonly [number, number]; yaw: number } {
  // The first key not yet passed. 0 means at or before the start and -1 after the end, and both
  // return an end point, so further down next - 1 and next both exist.
  const next = PATH.findIndex(([at]) => at >= t);
  if (next === 0) return { pos: PATH[0]![1], yaw: PATH[0]![2] };
  if (next < 0) return { pos: PATH.at(-1)![1], yaw: PATH.at(-1)![2] };
  const [[t0, from, yaw0], [t1, to, yaw1]] = [PATH[next - 1]!, PATH[next]!];
  const u = clamp((t - t0) / (t1 - t0));
  // Places go evenly from key to key except in the last two stretches, from 41.3 on. These are
  // counted from the end of the list, so a key added there shifts the exception.
  const k = next >= PATH.length - 2 ? ease(u) : u;
  // Turns are not wrapped: from 0 to 2π is one full spin, and the keys after it stay at 2π, else
  // he would spin back.
  return { pos: [lerp(from[0], to[0], k), lerp(from[1], to[1], k)], yaw: lerp(yaw0, yaw1, ease(u)) };
}

const every = 0.05;
/** How far he has walked: his feet follow that, and nothing else. */
const walked = (() => {
  // Holds one entry beyond the last step of the film, so a reading at the very end still finds a
  // neighbour. Entry 0 stays 0, and turning on the spot adds nothing.
  const table = new Float32Array(Math.ceil(DURATION / every) + 2);
  for (let at = 1; at < table.length; at++) {
    const [[ax, az], [bx, bz]] = [pathAt((at - 1) * every).pos, pathAt(at * every).pos];
    table[at] = table[at - 1]! + Math.hypot(bx - ax, bz - az);
  }
  return table;
})();
export const distanceAt = (t: number): number => {
  // The 0.001 keeps at + 1 inside the table: with 10 entries the place stops at 8.999, and 8 and 9
  // are read. Time 1.02 gives 20.4, so entry 20 and 0.4 of the way to 21.
  const place = clamp(t / every, 0, walked.length - 1.001);
  const at = Math.floor(place);
  return lerp(walked[at]!, walked[at + 1]!, place - at);
};
/**
 * Taken over 0.2 seconds round t, so the speed changes gradually at a key and the legs do not snap
 * into their stride. On the first stretch it is 1.41 / 4, about 0.35.
 */
export const speedAt = (t: number): number => (distanceAt(t + 0.1) - distanceAt(t - 0.1)) / 0.2;

const STRIDE = 1.04;
export function legsAt(t: number, speed: number) {
  // The phase follows distance and not time: one full cycle for every 1.04 walked, and it stops
  // when he does.
  const ph = (distanceAt(t) / STRIDE) * 2 * Math.PI + 0.6;
  const k = clamp(speed / 0.55);
  const foot = (side: 1 | -1, offset: number) => {
    const f = ph + offset;
    // A foot is lifted only while the cosine is positive, and in that half the sine below carries
    // it forward; in the other half it comes back along the floor.
    const lifted = Math.max(0, Math.cos(f));
    return {
      foot: [side * (0.2 + 0.04 * k * lifted), -0.84 + 0.095 * k * lifted, 0.04 + 0.26 * k * Math.sin(f)] as V,
      knee: [side * (0.26 + 0.06 * k), 0.05, 1] as V,
      pitch: 0.12 * k * Math.cos(f),
    };
  };
  const [left, right] = [foot(1, 0), foot(-1, Math.PI)];
  return {
    fL: left.foot,
    fR: right.foot,
    kL: left.knee,
    kR: right.knee,
    aL: left.pitch,
    aR: right.pitch,
    bob: 0.032 * k * Math.cos(2 * ph),
    sway: 0.055 * k * Math.sin(ph),
    roll: 0.05 * k * Math.cos(ph),
    yaw: 0.065 * k * Math.sin(ph),
  };
}

// ── What he does on the beat ──

export interface Beat {
  hL: V;
  hR: V;
  gL: Grip;
  gR: Grip;
  eyes: 'open' | 'side' | 'up' | 'happy';
  /** Spine forward, round and aside; neck the same. */
  sp: V;
  nk: V;
  /** How deep he goes, and how far aside his hips are. */
  down: number;
  hip: number;
  /** Where feet go from their places. */
  sL: V;
  sR: V;
  toeL: number;
  toeR: number;
}
const rest: Beat = {
  hL: [0.25, -0.1, 0.14],
  hR: [-0.25, -0.1, 0.14],
  gL: 'relax',
  gR: 'relax',
  eyes: 'open',
  sp: [0, 0, 0],
  nk: [0, 0, 0],
  down: 0,
  hip: 0,
  sL: [0, 0, 0],
  sR: [0, 0, 0],
  toeL: 0,
  toeR: 0,
};
const flip = ([x, y, z]: V): V => [-x, y, z];
/** The same to the other side. */
const mirrored = (move: Partial<Beat>): Partial<Beat> => {
  // Rest is filled in first because a hand the move leaves out has to change sides as well. In
  // “you” the right hand is at [-0.24, 0.24, 0.5]; mirrored, the left goes to [0.24, 0.24, 0.5],
  // and hip 0.05 becomes -0.05.
  const other = { ...rest, ...move };
  return {
    ...other,
    hL: flip(other.hR),
    hR: flip(other.hL),
    gL: other.gR,
    gR: other.gL,
    sL: flip(other.sR),
    sR: flip(other.sL),
    toeL: other.toeR,
    toeR: other.toeL,
    sp: [other.sp[0], -other.sp[1], -other.sp[2]],
    nk: [other.nk[0], -other.nk[1], -other.nk[2]],
    hip: -other.hip,
  };
};

const moves = {
  /** You, there! The heel of the free foot taps. */
  you: {
    hR: [-0.24, 0.24, 0.5],
    gR: 'point',
    hL: [0.27, -0.02, 0.1],
    gL: 'fist',
    sp: [0.08, 0.18, -0.06],
    nk: [0, 0.15, 0.08],
    hip: 0.05,
    down: 0.035,
    sR: [-0.1, 0, 0.2],
    toeR: -0.35,
  },
  up: {
    hR: [-0.36, 0.66, 0.14],
    gR: 'point',
    hL: [0.22, -0.06, 0.08],
    gL: 'fist',
    sp: [-0.06, -0.16, 0.14],
    nk: [-0.1, -0.3, 0],
    hip: 0.08,
    sR: [-0.2, 0, 0],
    toeR: 0.45,
  },
  across: {
    hR: [0.2, -0.02, 0.38],
    gR: 'point',
    hL: [0.3, 0.06, -0.06],
    sp: [0.24, 0.28, 0.06],
    nk: [0.05, 0.2, 0],
    hip: -0.06,
    down: 0.09,
    sR: [0.06, 0.0, 0.12],
    sL: [0.08, 0, -0.06],
  },
  wide: {
    hL: [0.56, 0.28, 0.24],
    hR: [-0.56, 0.28, 0.24],
    gL: 'spread',
    gR: 'spread',
    sp: [-0.1, 0, 0],
    nk: [-0.05, 0, 0.12],
    down: 0.06,
    sL: [0.14, 0, 0],
    sR: [-0.14, 0, 0],
    eyes: 'happy',
  },
  clap: {
    hL: [0.035, 0.26, 0.42],
    hR: [-0.035, 0.26, 0.42],
    gL: 'flat',
    gR: 'flat',
    sp: [0.12, 0, 0],
    down: 0.03,
    sL: [0, 0.16, 0.14],
    toeL: 0.5,
    nk: [0.08, 0, 0],
  },
  brush: {
    hR: [0.13, 0.26, 0.17],
    gR: 'flat',
    hL: [0.25, -0.08, 0.16],
    sp: [0.02, 0.22, 0.08],
    nk: [0, -0.3, 0.1],
    eyes: 'side',
    hip: 0.06,
    sR: [-0.06, 0, 0.05],
    toeR: 0.5,
  },
  knee: {
    hL: [0.3, 0.3, 0.28],
    hR: [-0.28, 0.05, 0.3],
    gL: 'fist',
    gR: 'fist',
    sp: [0.14, -0.25, -0.08],
    sL: [-0.02, 0.34, 0.26],
    toeL: 0.4,
    hip: -0.05,
    nk: [0.05, 0.12, 0],
  },
  kick: {
    hL: [0.42, 0.12, -0.12],
    hR: [-0.3, 0.2, 0.36],
    gR: 'fist',
    gL: 'fist',
    sp: [-0.16, 0.2, 0],
    sL: [0.02, 0.24, 0.52],
    toeL: 0.3,
    nk: [0.06, 0, 0],
    down: 0.02,
  },
  low: {
    hL: [0.3, -0.12, 0.3],
    hR: [-0.3, -0.12, 0.3],
    gL: 'spread',
    gR: 'spread',
    sp: [0.34, 0, 0],
    nk: [-0.3, 0, 0],
    down: 0.2,
    sL: [0.08, 0, 0.06],
    sR: [-0.08, 0, 0.06],
    eyes: 'happy',
  },
  both: {
    hL: [0.14, 0.22, 0.54],
    hR: [-0.14, 0.22, 0.54],
    gL: 'point',
    gR: 'point',
    sp: [0.1, 0, 0.05],
    down: 0.05,
    hip: 0.05,
    nk: [0.02, 0, -0.14],
  },
} as const satisfies Record<string, Partial<Beat>>;
type Move = keyof typeof moves;

const keys: Key<Beat>[] = [];
/** He is there on the beat, a little too far, and holds it. */
function hit(t: number, move: Partial<Beat>, hold = 0.24): void {
  const pose: Beat = { ...rest, ...move };
  const last = keys.at(-1);
  // Keeps the former pose until 0.17 before the beat, so the change is quick. When the last key is
  // later than that, as 27.14 is for the hit at 27.25, he moves straight on from it.
  if (last && last[0] < t - 0.17) keys.push([t - 0.17, last[1]]);
  // On the beat the spine goes 15 per cent too far and the hips 0.02 too low; the pose itself
  // follows 0.14 later, or sooner if hold is shorter. Keys are appended, so calls must come in
  // order of time.
  keys.push([t, { ...pose, down: pose.down + 0.02, sp: V3.mul(pose.sp, 1.15) }], [t + Math.min(hold, 0.14), pose]);
}
/** Moves from a time on, a beat each; every second one goes to the other side. */
function dance(from: number, list: readonly Move[], step = 0.5): void {
  // The sides alternate from the start of each list, so “you”, “you” is once to either side.
  for (const [at, name] of list.entries()) hit(from + at * step, at % 2 ? mirrored(moves[name]) : moves[name]);
}

keys.push([0, { ...rest, hL: [0.3, -0.04, 0.2], hR: [-0.24, -0.14, -0.02] }]);
for (let at = 1; at < 8; at++)
  keys.push([
    at * 0.5,
    {
      ...rest,
      hL: [0.3, at % 2 ? -0.12 : 0.02, at % 2 ? -0.05 : 0.26],
      hR: [-0.3, at % 2 ? 0.02 : -0.12, at % 2 ? 0.26 : -0.05],
      nk: [at % 2 ? 0.1 : -0.04, 0, 0],
      gL: 'fist',
      gR: 'fist',
    },
  ]);
dance(4, ['you', 'you', 'up', 'up', 'across', 'across', 'both', 'wide']);
hit(8, moves.wide);
// Nobody says anything for a moment, and he likes that, too.
hit(8.6, { ...moves.brush, eyes: 'open', nk: [0, 0, 0.14] });
hit(9.4, mirrored(moves.brush));
dance(10, [
  'you',
  'across',
  'up',
  'up',
  'knee',
  'knee',
  'you',
  'clap',
  'low',
  'up',
  'across',
  'across',
  'kick',
  'kick',
  'both',
  'wide',
]);
dance(18, ['clap', 'low']);
// His arms are in during the spin, which the path runs from 18.9 to 19.6, and the wide pose lands
// as it ends. The key at 30.1 does the same for the second spin.
keys.push([19.1, { ...rest, hL: [0.1, 0.2, 0.2], hR: [-0.1, 0.2, 0.2], gL: 'fist', gR: 'fist' }]);
hit(19.6, moves.wide);
dance(20, ['up', 'across', 'you', 'you', 'kick', 'kick', 'knee', 'clap', 'both', 'brush', 'up', 'wide']);
dance(26, ['you', 'you', 'up']);
// And…
const stuck: Partial<Beat> = {
  hR: [-0.2, 0.5, 0.3],
  gR: 'point',
  hL: [0.26, -0.05, 0.12],
  eyes: 'up',
  nk: [-0.1, 0.15, 0.1],
  sp: [0.04, 0, 0],
};
hit(27.25, stuck);
keys.push([27.7, { ...rest, ...stuck, nk: [0, -0.3, -0.1], eyes: 'side' }]);
dance(28, ['wide', 'clap', 'up', 'up']);
keys.push([30.1, { ...rest, hL: [0.1, 0.2, 0.2], hR: [-0.1, 0.2, 0.2], gL: 'fist', gR: 'fist' }]);
hit(30.6, moves.low);
dance(31, ['kick', 'kick', 'wide', 'clap', 'up', 'up']);
// Six steps of 0.42 instead of half a second, from 34 to 36.1, go with the way back that ends at
// 36.6.
for (let at = 0; at < 6; at++) {
  const glides: Partial<Beat> = {
    hL: [0.26, -0.02, 0.2],
    hR: [-0.26, -0.1, 0.02],
    sp: [0.1, 0.1, 0],
    nk: [0.12, 0, 0.06],
    toeL: 0.75,
    sL: [0, 0.02, 0],
    down: 0.05,
  };
  hit(34 + at * 0.42, at % 2 ? mirrored(glides) : glides, 0.1);
}
const leans: Partial<Beat> = {
  hL: [-0.1, 0.13, 0.23],
  hR: [0.1, 0.17, 0.25],
  gL: 'relax',
  gR: 'open',
  sp: [0.04, 0, 0],
  nk: [-0.04, -0.1, 0.12],
  sR: [0.3, 0, 0.16],
  toeR: 0.55,
  down: 0.02,
  hip: -0.05,
};
hit(36.75, leans);
keys.push([39.3, { ...rest, ...leans }]);
// Something holds him back for a moment.
hit(39.6, {
  hL: [0.3, 0.05, 0.25],
  hR: [-0.3, 0.05, 0.25],
  sp: [0.36, 0, 0],
  nk: [-0.3, 0, 0],
  gL: 'spread',
  gR: 'spread',
});
keys.push([40.2, rest]);
hit(41.2, { ...moves.both, eyes: 'happy' });
keys.push([41.8, rest]);
for (let at = 0; at < 6; at++)
  keys.push([
    42.2 + at * 0.5,
    {
      ...rest,
      hR: at > 1 ? [-0.34, 0.58 + (at % 2) * 0.05, 0.02] : rest.hR,
      gR: 'spread',
      nk: [0, 0, at % 2 ? 0.08 : -0.08],
    },
  ]);

/** The record of a time: every field goes from key to key, words change half way. */
export const beatAt = between<Beat>(keys, { missing: 'first' });

// ── His face ──

export type FaceWords = { mouth: 'shut' | 'smirk' | 'open' | 'wide'; eyes: string };
export function faceAt(t: number, pose: { eyes?: string } = {}, voiceAt = VOICE): FaceWords {
  const v = voiceAt(t);
  const quiet = t >= 8.7 && t < 9 ? 'smirk' : 'shut';
  const eyes = pose.eyes ?? 'open';
  // The fraction runs from 0 to 1 in 3.03 seconds, and he blinks during its first 0.035, about
  // 0.106 seconds; the first blink comes at 2.45.
  const place = 0.33 * t + 0.19;
  const blinks = (eyes === 'open' || eyes === 'side') && place - Math.floor(place) < 0.035;
  return { mouth: v < 0.15 ? quiet : v < 0.52 ? 'open' : 'wide', eyes: blinks ? 'shut' : eyes };
}

const mouths: Record<FaceWords['mouth'], Expression> = {
  shut: { smile: 0.45 },
  smirk: { smile: 0.6, smirk: 1 },
  open: { smile: 0.5, open: 0.4 },
  wide: { smile: 0.6, open: 0.85 },
};
/**
 * Needs an entry for each word Beat.eyes may hold and for “shut”, as manAt takes it without asking
 * whether it exists.
 */
const eyes: Record<string, Expression> = {
  open: { brows: 0.35 },
  side: { brows: 0.2, gaze: [0.5, 0], lids: 0.2 },
  up: { brows: 0.9, gaze: [0.2, 0.45], worry: 0.5 },
  happy: { brows: 0.7, squint: 0.5 },
  shut: { lids: 1, brows: 0.3 },
};

// ── All of him ──

const hipHeight = 0.84 + 0.078;

export function manAt(t: number) {
  const { pos, yaw } = pathAt(t);
  const speed = speedAt(t);
  const legs = legsAt(t, speed);
  const beat = beatAt(t);
  // Whoever walks needs his feet for that.
  const stands = 1 - clamp(speed / 0.3);
  // While one foot takes over from the other, one of them is always on the floor.
  const hop = Math.min(Math.max(0, beat.sL[1]), Math.max(0, beat.sR[1]));
  // The smaller lift is taken off both feet: 0.12 and 0.10 become 0.02 and 0, so he does not
  // float.
  const [sL, sR] = [beat.sL, beat.sR].map(([x, y, z]): V => [x, y - hop, z]) as [V, V];
  const leaning = rise(t, 36.3, 36.8) * (1 - rise(t, 39.35, 39.7));
  // Twice a second, in time with moves half a second apart: 0.012 on the beat, 0 half way between,
  // and nothing while he leans.
  const bounce = 0.012 * (0.5 + 0.5 * Math.cos(4 * Math.PI * t)) * (1 - leaning);
  const facing = yaw + legs.yaw;
  const aside: V = [Math.cos(facing), 0, -Math.sin(facing)];
  const shift = legs.sway + beat.hip;
  // No leg is longer than it is: wide steps take the hips down.
  const room = (at: V, step: V) => {
    const aside = Math.abs(at[0] - shift + step[0]) - size.hipX;
    const reach = (size.thigh + size.shin) * 0.99;
    const isFree = at[1] + step[1] * stands > -0.8;
    // A lifted foot sets no limit, as 1 is far above what legs.bob can reach. For a standing one
    // Pythagoras gives the height the leg can still span, and the 0.2 keeps a very wide step from
    // asking for the root of a negative number.
    return isFree ? 1 : Math.sqrt(Math.max(0.2, reach ** 2 - aside ** 2 - (at[2] + step[2]) ** 2)) - 0.84 - size.hipY;
  };
  // The smallest wins: the hips go as low as the move asks, and lower if either leg would be too
  // short.
  const drop = Math.min(legs.bob - beat.down - bounce, room(legs.fL, sL), room(legs.fR, sR));
  // Feet stay where they are, whatever the hips do.
  const foot = (at: V, step: V): V => [
    at[0] - shift + step[0],
    Math.max(-0.84, at[1] + step[1] * stands) - drop,
    at[2] + step[2],
  ];
  // Feet are given from the pelvis, so foot takes off the shift and drop that p gains. With a drop
  // of -0.1 the pelvis is at 0.818 and a standing foot 0.74 below it, which leaves the ankle at
  // 0.078.
  const pose: Pose = {
    p: V3.add([pos[0], hipHeight + drop, pos[1]], V3.mul(aside, shift)),
    fwd: [Math.sin(facing), 0, Math.cos(facing)],
    up: V3.norm(
      V3.add(
        [0, 1, 0],
        V3.add(V3.mul(aside, -legs.roll), V3.mul([Math.sin(facing), 0, Math.cos(facing)], -0.1 * leaning)),
      ),
    ),
    sp: beat.sp,
    nk: V3.add(beat.nk, [0.04 * Math.cos(4 * Math.PI * t), 0, 0]),
    hL: beat.hL,
    hR: beat.hR,
    eL: [0.7, -0.7, -0.3],
    eR: [-0.7, -0.7, -0.3],
    fL: foot(legs.fL, sL),
    fR: foot(legs.fR, sR),
    kL: legs.kL,
    kR: legs.kR,
    aL: legs.aL + beat.toeL,
    aR: legs.aR + beat.toeR,
  };
  const words = faceAt(t, beat);
  // Three moments 0.04 apart are averaged, so the mouth passes through steps between its words:
  // one wide and two open give (0.85 + 0.4 + 0.4) / 3 = 0.55.
  const near = [-0.04, 0, 0.04].map((late) => mouths[faceAt(t + late, beat).mouth]);
  const mean = (name: 'open' | 'smile' | 'smirk') =>
    near.reduce((sum, face) => sum + ((face[name] as number) ?? 0) / 3, 0);
  const acting = {
    ...eyes[words.eyes]!,
    open: mean('open'),
    smile: mean('smile'),
    smirk: mean('smirk'),
    grips: { L: beat.gL, R: beat.gR },
  };
  return { m: solve(pose, size), acting, pose };
}
