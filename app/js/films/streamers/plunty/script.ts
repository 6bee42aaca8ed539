import { Play } from '#kits/films/acting/actor.ts';
import { type Action, show } from '#kits/films/acting/reactions.ts';
import { ease, lerp, rise, within } from '#kits/films/frame.ts';
import { type Pose, posture, solve } from '#kits/films/rig.ts';
import { SongTime } from '#kits/films/song.ts';
import { dialogue, linesOf, voice } from '#kits/films/speech.ts';
import { curve } from '#kits/films/tracks.ts';
import type { Subtitle } from '#kits/films/video.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { D, size } from './figure.ts';
import { score } from './song.ts';

export const DURATION = score.duration;
export const song = new SongTime(score);
const who = 'plunty';

export const cast = { [who]: voice('man', { key: 47, pace: 0.98, range: 1.15, room: 0.2 }) };
export const speech = dialogue(cast, [
  [1.3, who, 'Раз… раз. Меня́ слы́шно?', { en: 'One… one. Can you hear me?' }],
  [45.7, who, 'Э́то я размина́лся.', { en: 'That was my warm-up.' }],
  [88.9, who, 'Ве́ри плу́нти… Э́то же она́.', { en: 'Very plunty… But that’s her.' }],
  [92.3, who, 'Ты́сяча есть ты́сяча.', { en: 'A thousand is a thousand.' }],
  [107.2, who, 'Ещё раз — ты́сяча.', { en: 'Once more: a thousand.' }],
]);

/** What the song says, for those who read along. */
const translated = [
  'You live where the refrain is ending,',
  'above the chimneys and the wires.',
  'I’ve breathed to left, I’ve breathed to right,',
  'I’m almost ready for you now.',
  'A scarf around my throat, some honey,',
  'the window shut before the draught.',
  'If only I could reach up to you',
  'and not go crashing through the roof.',
  'So high you are, so high,',
  'for me it isn’t easy.',
  'The stairs are waiting, and the sofa,',
  'I’m rising like a mist.',
  'So high you are, so high,',
  'where it is good to breathe.',
  'And now I’m going to take you…',
  '…another time I’ll take you.',
  'They say that you’ve been seen in public,',
  'at the opera, winter’s end.',
  'The people there who went and took you',
  'were not the likes of us.',
  'A curtain’s all I’ve got, a sofa,',
  'and on the floor there lies a cord.',
  'I’ll take you soon, and our whole staircase',
  'will tremble to its doors.',
  'So high you are, so high,',
  'for me it isn’t easy.',
  'The stairs are waiting, and the sofa,',
  'I’m rising like a mist.',
  'So high you are, so high,',
  'where it is good to breathe.',
  'And now I’m going to take you…',
  '…anoth—',
];
const { lines: sung } = song.reader;
export const subtitles: Subtitle[] = [
  ...linesOf(speech),
  ...translated.map((en, at): Subtitle => [sung[at]!.at - 0.1, sung[at]!.end, [sung[at]!.text, en]]),
].sort(([one], [other]) => one - other);

// ── What he does ──

/** When his foot meets the cable, and when the bed has had enough. */
export const trips = 94.55;
export const breaks = 105;
/** How far her coming shakes the room. */
export const noteAt = (t: number): number => rise(t, 95.1, 97) * (1 - rise(t, 104.7, 105.4));

/** The microphone is at his mouth while he sings or says something. */
export const micUpAt = (t: number): number => {
  if (t > trips) return 1 - rise(t, 105.1, 105.7) + rise(t, 106.6, 107.1);
  const near = [...sung, ...speech].some(({ at, end }) => t > at - 0.6 && t < end + 0.7);
  const soon = [...sung, ...speech].some(({ at, end }) => t > at - 0.3 && t < end + 0.4);
  return near ? (soon ? 1 : 0.6) : 0;
};
const micUp = (t: number) => [-0.2, -0.1, 0, 0.1, 0.2].reduce((sum, late) => sum + micUpAt(t + late) / 5, 0);

/** The hand with the microphone goes to the mouth, wherever that is. */
function liftMic(pose: Pose, t: number): void {
  const bones = solve(pose, size);
  const k = micUp(t);
  const along = (column: number): V => [bones.head[column]!, bones.head[column + 1]!, bones.head[column + 2]!];
  const [x, y, z] = [along(0), along(4), along(8)];
  const mouth = V3.add(bones.pts.head, V3.add(V3.mul(y, -0.55 * D.head), V3.mul(z, 1.25 * D.head)));
  const before = V3.add(mouth, V3.add(V3.mul(x, -0.05), V3.add(V3.mul(y, -0.155), V3.mul(z, 0.085))));
  const rest = bones.pts.chest.map((part, at) => part + x[at]! * -0.15 + y[at]! * 0.02 + z[at]! * 0.3) as V;
  pose.hRw = V3.lerp(rest, before, ease(k));
  pose.eR = [-0.75, -0.75, -0.1];
}

/** Knees, hips and head keep time; the free hand stays loose. */
const sings: Action = ({ pose, hands, t }) => {
  const beat = song.beatAt(t);
  const much =
    t < 4
      ? 0.2
      : t > 88
        ? 0.25
        : t > 45 && t < 50
          ? 0.5
          : 0.75 + 0.25 * within(t, 25, 45, 1) + 0.25 * within(t, 70, 88, 1);
  const sway = Math.sin(Math.PI * beat);
  pose.p = V3.add(pose.p!, [0.035 * sway * much, -0.022 * (0.5 + 0.5 * Math.cos(2 * Math.PI * beat)) * much, 0]);
  pose.sp = V3.add(pose.sp ?? [0, 0, 0], [
    0.03 * Math.cos(2 * Math.PI * beat) * much,
    0.09 * sway * much,
    0.06 * sway * much,
  ]);
  pose.nk = V3.add(pose.nk ?? [0, 0, 0], [0.05 * Math.cos(2 * Math.PI * beat) * much, 0, -0.07 * sway * much]);
  // The higher he has to go, the more he stretches.
  const climbs = rise(t, 39, 42) * (1 - rise(t, 42.4, 42.9)) + rise(t, 84, 87.3) * (1 - rise(t, 88, 88.4));
  pose.p = V3.add(pose.p, [0, 0.03 * climbs, 0]);
  pose.nk = V3.add(pose.nk, [-0.3 * climbs, 0, 0]);
  for (const side of ['L', 'R'] as const) pose[`a${side}`] = (pose[`a${side}`] ?? 0) + 0.35 * climbs;
  // And how he bows out of it.
  const ducks = within(t, 42.6, 45.4, 0.5);
  pose.sp = V3.add(pose.sp, [0.2 * ducks, 0.25 * ducks, 0]);
  liftMic(pose, t);
  hands.busy = 'R';
};

const left = (name: Parameters<typeof show>[0]) => show(name, 'L');
const play = new Play(
  {
    [who]: {
      size,
      marks: [
        [0, -0.4, 0.1, 0.1],
        [24.2, -0.4, 0.1, 0.1],
        [25.4, -0.2, 0.4, 0],
        [45.2, -0.2, 0.4, 0],
        [46.4, -0.4, 0.1, 0.35],
        [49.6, -0.4, 0.1, 0.35],
        [50.6, -0.45, 0.1, 0.05],
        [59.6, -0.45, 0.1, 0.05],
        [61.4, -0.85, 0.1, 0.45],
        [64.6, -0.85, 0.1, 0.45],
        [66.2, -0.4, 0.2, 0.1],
        [69.6, -0.4, 0.2, 0.1],
        [70.6, -0.2, 0.4, 0],
        [92.6, -0.2, 0.4, 0],
        // A run-up needs room.
        [94.5, -0.72, -0.6, 1.15],
      ],
      liveliness: 0.3,
      doing: [
        [-1, 200, sings],
        [5, 7.4, left('offer')],
        [7.5, 9.9, left('up')],
        [10, 12.3, left('round')],
        [12.6, 14.8, left('self')],
        [15, 17.3, left('chin')],
        [17.6, 19.8, left('stop')],
        [20, 22.3, left('up')],
        [22.6, 24.8, left('face')],
        [25, 27.6, left('victory')],
        [27.8, 29.9, left('self')],
        [30, 32.3, left('there')],
        [32.6, 34.9, left('round')],
        [35, 37.6, left('victory')],
        [37.8, 39.8, left('wide')],
        [40, 42.5, left('fist')],
        [42.6, 45.2, left('shrug')],
        [50.2, 52.4, left('think')],
        [52.6, 54.9, left('wide')],
        [55, 57.3, left('there')],
        [57.6, 59.8, left('self')],
        [60, 61.4, left('there')],
        [62.5, 64.9, left('there')],
        [65, 67.3, left('fist')],
        [67.5, 69.8, left('wide')],
        [70, 72.6, left('victory')],
        [72.8, 74.9, left('self')],
        [75, 77.3, left('there')],
        [77.6, 79.9, left('round')],
        [80, 82.6, left('victory')],
        [82.8, 84.8, left('wide')],
        [85, 88, left('fist')],
        [88.3, 90.8, left('ask')],
        [91, 92.4, left('chin')],
      ],
      looks: [
        [0, [0.3, 1.5, 4]],
        [19.8, [-0.3, 2.7, 2]],
        [22.4, [0.2, 1.4, 4]],
        [40, [-0.2, 3, 2.4]],
        [42.5, [1.2, 0.3, 2.4]],
        [45.3, [1.02, 0.95, -0.9]],
        [49.8, [0.2, 1.4, 4]],
        [62.3, [-0.4, 0, 0.7]],
        [64.8, [0.2, 1.4, 4]],
        [84.8, [-0.2, 3, 2.4]],
        [88.2, [1.02, 0.95, -0.9]],
        [90.3, [0.1, 1.4, 4]],
        [92.7, [-0.2, 2.7, 2]],
      ],
      moods: [
        [0, 'calm'],
        [4.4, 'proud'],
        [14.8, 'happy'],
        [19.8, 'thinking'],
        [24.8, 'happy'],
        [38.5, 'determined'],
        [40.6, 'scared'],
        [42.6, 'shy'],
        [45.6, 'smug'],
        [49.8, 'sad'],
        [59.8, 'proud'],
        [64.8, 'determined'],
        [69.8, 'happy'],
        [82.5, 'determined'],
        [85.2, 'scared'],
        [88.2, 'surprised'],
        [90.2, 'scared'],
        [92.4, 'determined'],
        [94.5, 'surprised'],
        [97.2, 'in love'],
        [100.6, 'happy'],
        [105, 'surprised'],
        [106.4, 'smug'],
      ],
    },
  },
  speech,
);

/**
 * From the cable to the bed, and up again: place of the pelvis, where he faces, how far he lies on his back (1 is flat), how
 * he bends, and where his feet are, seen from the pelvis.
 */
const flight = curve(
  [
    [94.55, -0.74, 0.93, -0.62, 1.2, 0, 0, 0.04, -0.83],
    [94.75, -0.82, 0.99, -0.66, 1.3, 0.3, -0.25, 0.3, -0.74],
    [95.05, -1.15, 0.95, -0.8, 1.4, 0.75, -0.1, 0.5, -0.55],
    [95.35, -1.5, 0.6, -0.95, 1.45, 1.02, 0.1, 0.52, -0.5],
    [95.55, -1.52, 0.74, -0.96, 1.45, 1, 0, 0.6, -0.4],
    [95.85, -1.54, 0.61, -0.97, 1.45, 1, 0.05, 0.45, -0.58],
    [98.2, -1.54, 0.61, -0.97, 1.45, 0.98, 0.1, 0.42, -0.6],
    [99.5, -1.5, 0.62, -1, 0.95, 0.18, 0.3, 0.62, -0.3],
    [100.4, -1.52, 0.84, -1.05, 0.4, 0, 0.3, 0.16, -0.42],
    [101.3, -1.55, 1.39, -1.08, 0.12, 0.02, -0.12, 0, -0.87],
    [103, -1.55, 1.4, -1.08, 0.08, 0.06, -0.2, 0, -0.88],
    [104.95, -1.55, 1.41, -1.08, 0.05, 0.08, -0.26, 0, -0.88],
    [105.18, -1.53, 1.0, -1.08, 0.05, 0, 0.3, 0.02, -0.76],
    [105.5, -1.53, 1.06, -1.08, 0.1, 0, 0.1, 0, -0.84],
    [106.2, -1.53, 1.08, -1.08, 0.3, 0, 0.04, 0, -0.86],
    [110, -1.53, 1.08, -1.08, 0.35, 0, 0.02, 0, -0.86],
  ],
  0.5,
);

function flying(t: number): Pose {
  const [x, y, z, yaw, lies, bend, footZ, footY] = flight(t) as [
    number,
    number,
    number,
    number,
    number,
    number,
    number,
    number,
  ];
  const kick = within(t, 95, 98.6, 0.4) * 0.12;
  const wave = within(t, 95.3, 98.4, 0.4);
  const proud = within(t, 101, 105.05, 0.5);
  const pose: Pose = {
    p: [x, y, z],
    ...posture({ yaw, lean: (-lies * Math.PI) / 2 }),
    sp: [bend, 0, 0.03 * Math.sin(t * 7) * noteAt(t)],
    nk: [lerp(-0.05, -0.32, proud), 0, 0.05 * Math.sin(t * 9) * noteAt(t)],
    fL: [0.13, footY + kick * Math.sin(t * 9), footZ + kick * Math.cos(t * 9)],
    fR: [-0.13, footY + kick * Math.sin(t * 9 + 2.4), footZ + kick * Math.cos(t * 9 + 2.4)],
    kL: [0.25, 0.2, 1],
    kR: [-0.25, 0.2, 1],
    hL: V3.lerp(
      [0.42, 0.42 + 0.08 * Math.sin(t * 11) * wave, 0.08],
      [0.56, 0.5 + 0.02 * Math.sin(t * 12), 0.12],
      proud,
    ),
    eL: [1, -0.4, -0.2],
  };
  const calm = rise(t, 105.6, 106.4);
  pose.hL = V3.lerp(pose.hL!, [0.24, -0.14, 0.12], calm);
  liftMic(pose, t);
  return pose;
}

/** His bones, face and hands at a time. */
export function manAt(t: number) {
  const acted = play.at(Math.min(t, t > trips ? 94.5 : t))[who]!;
  const m = t > trips ? solve(flying(t), size) : acted.m;
  const mouth = song.reader.mouth(who, t);
  const speaks = t > trips ? play.at(t)[who]!.acting : acted.acting;
  const much = noteAt(t);
  const acting = {
    ...speaks,
    ...(mouth.open > 0 && { open: clamp(mouth.open * 0.95), wide: mouth.wide * 0.7 }),
    ...(much > 0.1 && { open: 0.95 + 0.05 * Math.sin(t * 40), wide: 0.1, gaze: [0, 0.25] }),
  };
  return { m, acting, hands: { L: t > trips && t < 105.6 ? 'open' : 'open', R: 'mic' } as const };
}

/** Where the cable reaches the floor: a loop of it lies where he will step back. */
export const cableFloor = (t: number): V => {
  const loose: V = t < 60 ? [-0.05, 0.01, -0.25] : [-0.5, 0.01, -0.35];
  const caught: V = [-0.8, 0.01, -0.62];
  return V3.lerp(loose, caught, ease((t - 92.8) / 1.4));
};
