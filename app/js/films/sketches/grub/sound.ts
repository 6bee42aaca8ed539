import { Walk } from '#kits/films/acting/walk.ts';
import { type EffectCue, type FilmSound, type Soundtrack, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { heroMarks } from './people.ts';
import { cast, duration, MENUS, moments, speech } from './script.ts';

const { halts, bald, rocks, crouches, wheel, paw, lifts, stepsBack, lies } = moments;

/** A lute, a low pipe and a lot of evening. */
const camp: Song = {
  title: 'Привал',
  bpm: 72,
  bar: 12,
  form: 'A B A C',
  sections: {
    A: {
      chords: 'Dm C Bb Am',
      nylon: '1.3.2.4.3.2.',
      strings: 'x-----------',
      flute: 'z6 | e2 d2 c2 | d6 | z6',
    },
    B: {
      chords: 'Dm F Gm A7',
      nylon: '1.3.2.4.3.2.',
      strings: 'x-----------',
      flute: 'a4 g2 | f4 e2 | g3 f e d | e6',
      upright: 'r-----------',
    },
    C: {
      chords: 'Gm Dm A7 Dm',
      nylon: '1.3.2.4.3.2.',
      strings: 'x-----------',
      upright: 'r-----------',
      flute: 'd2 e2 f2 | a4 f2 | e2 ^c2 A2 | d6',
    },
  },
};

/** The truth comes to light, and all choirs know it. */
const truth: Song = {
  title: 'Под ноги',
  bpm: 66,
  form: 'A B',
  sections: {
    A: {
      chords: 'Dm Bb',
      choir: 'x---------------',
      strings: 'x---------------',
      brass: 'd4 f4 | a6 z2',
      level: '0.6>1',
    },
    B: {
      chords: 'F D',
      choir: 'x---------------',
      strings: 'x---------------',
      brass: "c'4 a4 | a8",
      crash: 'x...............',
    },
  },
};

const clicks: EffectCue[] = MENUS.flatMap(({ from, to, hover }) => [
  [from, 'paper', { level: 0.35, pitch: 0.8 }] as const,
  ...hover.map(([at]): EffectCue => [at, 'hover', { level: 0.34 }]),
  ...(to < duration ? [[to - 0.45, 'accept', { level: 0.5 }] as const] : []),
]);

/** What a well brought up cat lets out, if at all. */
function squeaks(track: Soundtrack): void {
  const { sampler: s } = track;
  const squeak = (at: number, from: number, to: number, seconds: number, level: number) =>
    track.add(
      s.tone(
        seconds,
        (time) => from + (to - from) * (time / seconds) + 22 * Math.sin(time * 60),
        (time) => Math.sin((Math.PI * time) / seconds) ** 0.7,
      ),
      at,
      level,
      -0.05,
      0.2,
    );
  squeak(halts + 0.05, 620, 980, 0.32, 0.22);
  for (let at = 0; at < 3; at++) squeak(rocks[0] + 0.32 + at * 1.21, 560, 760 + at * 60, 0.34, 0.11);
  squeak(crouches[0] + 0.5, 700, 1240, 1.1, 0.1);
  // Hope, and what comes after it.
  for (const { options, hover } of MENUS.slice(0, 4)) {
    const isRight = hover.map(([, option]) => options[option]![0].includes('под ноги'));
    hover.forEach(([at], index) => {
      if (isRight[index] && !isRight[index - 1]) squeak(at + 0.15, 430, 640, 0.3, 0.07);
      if (!isRight[index] && isRight[index - 1]) squeak(at + 0.2, 480, 300, 0.55, 0.07);
    });
  }
}

export const sound: FilmSound = {
  duration,
  cast,
  speech,
  beds: [
    ['crickets', 0, duration, 0.4],
    ['fire', 0, duration, 0.32, -0.4],
  ],
  music: [
    [camp, 0, 71.5, 0.42, 1.4],
    [camp, 97, 126.4, 0.36, 0.6],
    [truth, 127.9, lifts - 0.1, 0.85, 0.1],
    [camp, 138.4, duration, 0.42, 1],
  ],
  effects: [
    ...clicks,
    ...steps('stepGravel', new Walk(heroMarks).footfalls(), { level: 0.55 }),
    [1.2, 'owl', { level: 0.35, pan: 0.6 }],
    [bald[1], 'pop', { level: 0.6 }],
    [rocks[0] + 0.2, 'doorCreak', { level: 0.26, pitch: 1.5, seconds: 0.7 }],
    [rocks[0] + 1.5, 'doorCreak', { level: 0.26, pitch: 1.35, seconds: 0.7, seed: 2 }],
    [rocks[0] + 2.7, 'doorCreak', { level: 0.26, pitch: 1.55, seconds: 0.7, seed: 3 }],
    [48.6, 'cloth', { level: 0.6, pan: 0.6 }],
    [crouches[0], 'clang', { level: 0.2, pitch: 1.4 }],
    [crouches[0] + 0.5, 'cloth', { level: 0.7 }],
    [82.9, 'wolf', { level: 0.2, pan: -0.6, room: 3 }],
    [wheel, 'doorCreak', { level: 0.8, pitch: 0.7, pan: -0.6, seconds: 0.7 }],
    [wheel + 0.5, 'crash', { level: 0.32, pan: -0.6, pitch: 0.8 }],
    ...Array.from(
      { length: 9 },
      (_, at): EffectCue => [
        wheel + 0.7 + at * 0.3,
        'knock',
        { level: 0.3, pitch: 0.55, pan: -0.5 + at * 0.12, seed: at + 1 },
      ],
    ),
    [wheel + 3.9, 'bodyFall', { level: 0.35, pitch: 1.3, pan: 0.5 }],
    [paw[0] + 0.4, 'slap', { level: 0.25, pitch: 0.8 }],
    ...[115.4, 116.8, 118].map((at, seed): EffectCue => [at - 0.1, 'squeak', { level: 0.16, pitch: 1.5, seed }]),
    [lifts, 'boing', { level: 0.7 }],
    [lifts + 0.1, 'swish', { level: 0.7 }],
    [lifts + 0.8, 'purr', { level: 0.9, seconds: 3 }],
    ...steps('cloth', [143.4, 145.2, 147, 148.8, 150.6, 152], { level: 0.3, pan: -0.4 }),
    [stepsBack, 'squeak', { level: 0.5, pitch: 0.6, pan: -0.3 }],
    [stepsBack + 0.2, 'gasp', { level: 0.4, pan: -0.3 }],
    [lies + 0.9, 'cloth', { level: 0.4 }],
    [lies + 1.9, 'purr', { level: 0.8, seconds: 3 }],
  ],
  more: squeaks,
  room: 0.25,
};
