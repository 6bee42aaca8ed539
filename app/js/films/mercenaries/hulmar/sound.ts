/*
 * Puts the whole soundtrack on the film's clock: speech, background beds, music and single
 * effects. The tunes are written here as short songs, some by helpers that vary size, speed or
 * notes, and `sound` gives each a stretch of the film. Moments that the picture also needs, such
 * as the kick, the shots, the flash, the laugh and the keystrokes, are imported and so follow the
 * acting. The rest are plain seconds that agree with the cuts in stage.ts by hand, and have to be
 * moved along with them.
 */
import { type FilmSound, steps } from '#kits/films/soundtrack.ts';
import { hash } from '#kits/films/tracks.ts';
import type { Song } from '#lib/music/notation.ts';
import { fanfare } from '../kit/fanfare.ts';
import { laughBeats } from './acting.ts';
import { keystrokes } from './art.ts';
import { fireFrom, flashAt, kickAt } from './outside.ts';
import { cast, duration, speech } from './script.ts';

/** One tune in three sizes: it grows with the fence. */
const fence = (size: 1 | 2 | 3): Song => ({
  title: `Забор, ${['маленький', 'с меня', 'до неба'][size - 1]}`,
  bpm: [104, 118, 126][size - 1]!,
  level: [0.8, 0.9, 1.05][size - 1]!,
  players: { tune: size === 1 ? 'tuba' : size === 2 ? 'clarinet' : 'brass' },
  sections: {
    a: {
      chords: 'F C F Bb F C F,C F',
      tune: (size === 1
        ? ['F,2 A,2 C2 A,2', 'G,2 E,2 C,4', 'F,2 A,2 C2 D2', 'D2 C2 B,2 A,2']
        : [
            'f2 a2 c2 a2',
            'g2 e2 c4',
            'f2 a2 c2 d2',
            'd2 c2 B2 A2',
            'A2 c2 f2 a2',
            'g2 f2 e2 g2',
            'f2 f2 e2 g2',
            'f4 z4',
          ]
      ).join(' | '),
      ...(size > 1 && { tuba: 'r---f---r---f---', snare: '..x...x...x.x.x.', pizzicato: '....x.......x...' }),
      ...(size > 2 && {
        strings: 'x---------------',
        choir: 'x---------------',
        kick: 'x.......x.......',
        crash: 'x...............',
        bells: 'x.......o.......',
      }),
    },
  },
  form: 'a a',
});

/** A tuba says what he does not. */
const tuba = (title: string, bpm: number, tune: string, level = 1): Song => ({
  title,
  bpm,
  level,
  players: { voice: 'tuba' },
  sections: { a: { chords: 'F F F F', voice: tune } },
  form: 'a',
});
/** An eighth for each jump of his belly. */
const laughs = tuba('Смеётся туба', 4.1 * 30, 'F, C, F, C, A, F, C, F, | C, A,, F,, z5', 1.15);
/**
 * Climbs one note an eighth. At 150 beats a minute an eighth is 0.2 seconds, so the seven notes
 * take 1.4 and end near 25.7, just before the bell at 25.88. Its stretch of 1.6 seconds covers the
 * first bar; the second is all rest.
 */
const reckons = tuba('Туба считает', 150, 'F,, G,, A,, B,, C, D, E, z | z8');
/**
 * Sinks step by step from C to a low G. The first bar lasts 2.7 seconds at this speed, so the long
 * last note comes in at about 58.2 and is over before the television is switched on at 59.08.
 */
const understands = tuba('До тубы доходит', 88, 'C,2 B,,2 A,,2 _A,,2 | G,,4 z4');
/**
 * An eighth lasts 0.3 seconds here, and the tune gets only 0.55 before the lineup begins at 76, so
 * what fits is the opening low F and its rest.
 */
const caught = tuba('Туба ни при чём', 100, 'F,, z C, z4 z | z8');

/**
 * Two bars of 1.6 seconds each. The brass is written out for both, while each drum string holds
 * the sixteen steps of one bar. Its stretch ends 0.1 seconds after `flashAt`, so that the blast
 * swallows it.
 */
const battle: Song = {
  title: 'За забор',
  bpm: 150,
  sections: {
    a: {
      chords: 'Dm Dm',
      brass: 'd2 d d f2 e d | a4 g2 f2',
      kick: 'x.x.x.x.x.x.x.x.',
      snare: 'xoxoXoxoxoxoXoxo',
      tuba: 'r.r.r.r.r.r.r.r.',
    },
  },
  form: 'a',
};

/**
 * Beds change where the picture does: 14.5, 17.75, 32.75 and 52.75 are cuts in stage.ts too, so a
 * shifted cut needs its beds shifted. The gun lasts from `fireFrom` to `flashAt` and stretches
 * with them. The hammering is 34 knocks 0.079 apart from 30.06, the last at about 32.67, just
 * before the cut to the form at 32.75. Coins are scattered by `hash` of their number and not by
 * chance, so they fall alike each time. The stamp's knocks at 1.35 and 87.75 match the moments at
 * which `paper` changes its stamp.
 */
export const sound: FilmSound = {
  duration,
  cast,
  speech,
  beds: [
    ['room', 2.6, 14.5, 0.5],
    ['fan', 2.6, 14.5, 0.12, 0.3],
    ['birds', 14.5, 17.75, 0.5],
    ['room', 17.75, 30, 0.5],
    ['fan', 17.75, 30, 0.12, 0.3],
    ['wind', 30, 32.75, 0.3],
    ['room', 32.75, 46.2, 0.5],
    ['fan', 32.75, 46.2, 0.12, 0.3],
    ['crowdTalks', 49.15, 52.75, 0.55],
    ['wind', 46.2, 52.75, 0.35],
    ['room', 52.75, 65.7, 0.5],
    ['fan', 52.75, 65.7, 0.12, 0.3],
    ['static', 64.95, 65.8, 0.5],
    ['birds', 69.5, 71.75, 0.6],
    ['room', 71.75, 76, 0.5],
  ],
  music: [
    [fence(1), 14.45, 17.75, 0.6, 0.1],
    [reckons, 24.3, 25.9, 0.75, 0.02],
    [fence(2), 28.1, 32.75, 0.6, 0.1],
    [laughs, laughBeats[0]!, 38.8, 0.95, 0.02],
    [fence(3), 43.95, 52.75, 0.62, 0.05],
    [understands, 55.5, 58.9, 0.7, 0.02],
    [battle, 65.767, flashAt + 0.1, 0.6, 0.02],
    [caught, 75.45, 76, 0.9, 0.02],
    [fanfare('tuba', -2), 76, 87, 0.5, 0.1],
  ],
  effects: [
    [0.25, 'paper', { level: 0.5 }],
    [1.35, 'knock', { level: 1, pitch: 0.5 }],
    [1.36, 'slap', { level: 0.6, pitch: 0.6 }],
    ...steps('click', keystrokes, { level: 0.42, pitch: 0.7, pan: -0.35 }),
    [20.55, 'ding', { level: 0.35, pan: -0.35 }],
    [34.85, 'ding', { level: 0.35, pan: -0.35 }],
    // The first one comes running, kicks, and is sorry.
    ...steps('stepGrass', [14.5, 14.8, 15.1, 15.35], { level: 0.5, pan: 0.2 }),
    [kickAt, 'punch', { level: 0.6 }],
    [kickAt + 0.04, 'clang', { level: 0.3, pitch: 0.45 }],
    [15.92, 'gasp', { level: 0.6, pitch: 1.3, pan: 0.2 }],
    ...steps('boing', [16.25, 16.7, 17.15], { level: 0.25, pitch: 1.3, pan: 0.2 }),
    [25.88, 'ding', { level: 0.6, pitch: 1.4 }],
    // Ten with tools, one of whom drinks.
    ...steps(
      'knock',
      Array.from({ length: 34 }, (_, at) => 30.06 + at * 0.079),
      { level: 0.35, pitch: 1.15 },
    ),
    [31.9, 'gulp', { level: 0.4, pan: 0.6 }],
    [35.84, 'laughMan', { level: 1, pitch: 0.7, seconds: 2.7 }],
    ...steps('clang', laughBeats.slice(1, 9), { level: 0.08, pitch: 1.6 }),
    [46.3, 'plane', { level: 0.5, seconds: 2.9, pan: 0.3 }],
    [49.2, 'crowdGasps', { level: 0.5, seconds: 1.3 }],
    ...steps('ding', [51.35, 51.52], { level: 0.55, pitch: 1.7, pan: 0.1 }),
    [52.74, 'tapeStop', { level: 0.4 }],
    [59.08, 'switch', { level: 0.7, pan: -0.3 }],
    [59.12, 'static', { level: 0.25, seconds: 0.4, pan: -0.3 }],
    [64.5, 'gulp', { level: 1, pitch: 0.7 }],
    [64.85, 'switch', { level: 0.7 }],
    ...steps('scream', [65.8, 66.05, 66.3], { level: 0.25, pitch: 1.4, pan: 0.3, room: 2 }),
    [fireFrom, 'machineGun', { level: 0.9, seconds: flashAt - fireFrom, pan: -0.2 }],
    ...steps(
      'coin',
      Array.from({ length: 12 }, (_, at) => fireFrom + 0.3 + at * 0.17 + 0.05 * hash(at)),
      { level: 0.16, pan: 0.2 },
    ),
    [flashAt, 'blast', { level: 0.9 }],
    [69.62, 'disk', { level: 0.2, seconds: 1.2, pitch: 0.6 }],
    [73.9, 'squeak', { level: 0.45, pitch: 0.75, pan: 0.4 }],
    [74.2, 'cloth', { level: 0.5, pan: 0.2 }],
    [75.42, 'squeak', { level: 0.9, pitch: 0.55 }],
    // The row.
    [76.15, 'reload', { level: 0.35 }],
    [79.7, 'cloth', { level: 0.3, pan: -0.4 }],
    [80.6, 'gulp', { level: 0.35, pan: 0.3 }],
    [82.8, 'whoosh', { level: 0.6 }],
    [83.72, 'swish', { level: 0.5, pitch: 0.7 }],
    [83.91, 'clang', { level: 0.35, pitch: 0.5 }],
    [87.1, 'paper', { level: 0.5 }],
    [87.75, 'knock', { level: 1.2, pitch: 0.4 }],
    [87.76, 'slap', { level: 0.8, pitch: 0.5 }],
    [89.75, 'horse', { level: 0.55, room: 2 }],
  ],
};
