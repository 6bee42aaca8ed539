import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import { cast, DURATION, speech } from './lines.ts';
import { chase, coin, glory, levels, patience, selfMade } from './music.ts';
import { moments } from './script.ts';

const { opens, sinks, coinEnds, standsUp, bites, peeks, headFalls, claw, start, presses } = moments;
const from = moments.levels[0]!;
const to = moments.levels.at(-1)!;
const honks = Array.from({ length: 17 }, (_, at) => 20.6 + at * 0.37 + ((at * 7) % 5) * 0.05);
const strides = Array.from({ length: 34 }, (_, at) => from + 0.1 + at * 0.29);
const isInAir = (t: number) => presses.some((press) => t > press + 0.1 && t < press + 0.65);

export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [
    ['birds', 0, 16.8, 0.35],
    ['room', 16.8, opens[1], 0.5],
    ['birds', opens[1], 26.9, 0.3],
    ['room', 26.9, 30, 0.5],
    ['city', 30, 40.9, 0.4],
    ['wind', 40.9, 50.9, 0.35],
    ['room', 50.9, opens[4], 0.5],
    ['wind', opens[4], 60.4, 0.35],
    ['birds', 60.4, opens[5], 0.35],
    ['wind', opens[5], 70.9, 0.35],
    ['room', 70.9, from, 0.4],
    ['birds', to, 102.2, 0.35],
    ['room', 102.2, DURATION, 0.3],
  ],
  music: [
    [selfMade, 0.3, opens[0], 0.45, 0.3],
    [glory, opens[0], sinks, 0.6, 0.1],
    [chase, 21.6, 26.8, 0.5, 0.3],
    [coin, opens[2], coinEnds + 0.3, 0.55, 0.1],
    [selfMade, 40.9, opens[3], 0.35, 0.2],
    [glory, opens[4], headFalls, 0.45, 0.2],
    [coin, claw.comes - 0.7, 70.5, 0.45, 0.3],
    [patience, 74.8, start, 0.5, 0.2],
    [levels, from, to, 0.62, 0.03],
    [selfMade, 98.3, 102.4, 0.55, 0.2],
    [patience, 102.2, DURATION, 0.55, 0.4],
  ],
  effects: [
    ...opens.flatMap((at): EffectCue[] => [
      [at, 'whoosh', { level: 0.45 }],
      [at + 1.5, 'camera', { level: 0.5 }],
    ]),
    [sinks - 0.05, 'tapeStop', { level: 0.4 }],
    [sinks, 'stepGravel', { level: 0.9, pitch: 0.6 }],
    [sinks + 0.9, 'pop', { level: 0.35, pitch: 0.7 }],
    ...steps('duck', honks, { level: 0.42, pitch: 0.78 }),
    ...steps('stepGrass', [24.8, 25.05, 25.3, 25.55, 25.8, 26.05, 26.3, 26.55], { level: 0.6 }),
    [28.8, 'duck', { level: 0.5, pitch: 0.78, pan: -0.5 }],
    ...steps('squeak', [34.4, 35, 35.6], { level: 0.14, pitch: 0.7 }),
    [coinEnds, 'slideDown', { level: 0.3 }],
    [standsUp + 0.25, 'cork', { level: 0.8, pitch: 0.6 }],
    ...steps('squeak', [39.9, 40.3, 40.7], { level: 0.25, pitch: 0.8 }),
    ...steps('bite', [bites[0] + 0.4, bites[1] + 0.4], { level: 0.9 }),
    [peeks, 'slideUp', { level: 0.2 }],
    [headFalls - 0.4, 'doorCreak', { level: 0.25, pitch: 1.5 }],
    [headFalls + 0.48, 'stepSnow', { level: 1, pitch: 0.6 }],
    [headFalls + 0.5, 'bucket', { level: 0.6 }],
    [claw.comes, 'servo', { seconds: 1.4, level: 0.35 }],
    [claw.grabs + 0.3, 'clang', { level: 0.3 }],
    [claw.lifts, 'cork', { level: 0.6, pitch: 0.6 }],
    [claw.lifts + 0.1, 'servo', { seconds: 2.6, level: 0.3 }],
    [claw.drops, 'click', { level: 0.7 }],
    [claw.drops + 0.32, 'squeak', { level: 0.6, pitch: 0.7 }],
    [claw.drops + 0.7, 'tada', { level: 0.4 }],
    [start, 'accept', { level: 0.7 }],
    [82.9, 'powerUp', { level: 0.35 }],
    ...presses.flatMap((at): EffectCue[] => [
      [at, 'jump', { level: 0.4 }],
      [at + 0.38, 'pickUp', { level: 0.5 }],
    ]),
    ...steps(
      'stepFloor',
      strides.filter((at) => at < to && !isInAir(at)),
      { level: 0.5 },
    ),
    [to, 'victory', { level: 0.4 }],
    [98.7, 'crowdClaps', { seconds: 3, level: 0.35 }],
    [99.3, 'duck', { level: 0.35, pitch: 0.78 }],
    [100.7, 'duck', { level: 0.35, pitch: 0.85 }],
    [103.3, 'cloth', { level: 0.3 }],
    [106.3, 'accept', { level: 0.5 }],
  ],
};
