/*
 * Scores one film as plain data: four short songs, background beds and single effects, all placed
 * on one clock. The songs are written as text, where each pattern string has 16 characters for one
 * bar, and the barred melodies hold one bar per chord. A change to the chords therefore has to
 * keep the number of bars in the tune. The exported object sets the songs against the picture by
 * time, beside the speech, cast and length that come from the lines module. Two of the songs are
 * placed twice, so an edit to either is heard in both places.
 */
import { type FilmSound, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { cast, DURATION, speech } from './lines.ts';

/** News that are bad for everybody. */
const alarm: Song = {
  title: 'Ж98',
  bpm: 126,
  form: 'A B',
  level: 0.8,
  sections: {
    A: {
      chords: 'Am Am F E7',
      strings: 'x.x.x.x.x.x.x.x.',
      brass: 'a2 z2 e2 a2 | c4 b4 | a2 z2 f2 a2 | ^g6 z2',
      kick: 'X...X...X...X...',
      hat: 'x.xxx.xxx.xxx.xx',
      tuba: 'r.......r.......',
    },
    B: {
      chords: 'Am Dm E7 Am',
      strings: 'x.x.x.x.x.x.x.x.',
      brass: 'e2 z2 a2 c2 | f4 d4 | e2 ^g2 b2 d2 | a6 z2',
      kick: 'X...X...X...X...',
      hat: 'x.xxx.xxx.xxx.xx',
      tuba: 'r.......r.......',
    },
  },
};
/** The reporter has brought his own orchestra. */
const grief: Song = {
  title: 'Неудачник',
  players: { violin: 'strings' },
  bpm: 62,
  form: 'A A A',
  level: 0.8,
  sections: {
    A: {
      chords: 'Am F Dm E7',
      strings: 'x---------------',
      piano: 'r...f...o...f...',
      violin: 'e6 d2 | c4 A4 | d3 e f2 d2 | e8',
    },
  },
};
/** What it is like there in truth. */
const village: Song = {
  title: 'Дромик, привет',
  bpm: 132,
  form: 'A A',
  level: 0.8,
  sections: {
    A: {
      chords: 'D D G A7',
      guitar: 'x.xxx.xxx.xxx.xx',
      bass: 'r...f...r...f...',
      accordion: 'd e ^f a ^f e d2 | ^f g a2 a g ^f2 | b a g b a g ^f e | a2 g2 e2 ^c2',
      clap: '....x.......x...',
    },
  },
};
/** Two blows a second. */
const march: Song = {
  title: 'Из пакета',
  bpm: 120,
  form: 'A A',
  sections: {
    A: {
      chords: 'Em C',
      synthBass: 'r.r.r.r.r.r.r.o.',
      kick: 'X...X...X...X...',
      snare: '....x.......x...',
      hat: '..x...x...x...x.',
      brass: 'e2 z2 e2 g2 | c2 z2 g2 e2',
    },
  },
};

/**
 * Beds and music hand over at shared times such as 9.6, 15, 23 and 47.9, so moving a scene means
 * moving each entry that touches its border. No song is placed between 41.8 and 45.2, which leaves
 * the bell, the swish and the cloth alone with the room bed. The slaps sit on the beat of the
 * march: at 120 bpm a beat lasts 0.5, and 45.2 plus two beats is 46.2. Effects are not sorted by
 * time, since the swishes run to 9.6 before the first bite at 2.3.
 */
export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [
    ['city', 1, 3, 0.4],
    ['wind', 9.6, 15, 0.5],
    ['birds', 15, 23, 0.3],
    ['sea', 15, 23, 0.25],
    ['bubbles', 23, 31, 0.5],
    ['sea', 31, 39, 0.6],
    ['room', 39, 47.9, 0.4],
  ],
  music: [
    [alarm, 0, 9.6, 0.5, 0.05],
    [grief, 9.6, 15, 0.55, 0.3],
    [village, 15, 23, 0.42, 0.15],
    [grief, 23, 41.8, 0.6, 0.4],
    [march, 45.2, 47.9, 0.6, 0.04],
    [alarm, 47.9, DURATION, 0.4, 0.2],
  ],
  effects: [
    [0.02, 'static', { seconds: 0.25, level: 0.3 }],
    [0.35, 'gasp', { level: 0.3 }],
    ...steps('swish', [1, 3, 4.2, 5.8, 9.6], { level: 0.4 }),
    ...steps('bite', [2.3, 2.62, 2.9], { level: 0.5, pitch: 1.4 }),
    [2.5, 'bird', { level: 0.35, pitch: 0.5 }],
    [6.3, 'cloth', { level: 0.6 }],
    [7.4, 'laughMan', { level: 0.55, pitch: 0.85 }],
    [7.86, 'bodyFall', { level: 0.6 }],
    [13.25, 'whoosh', { level: 0.5 }],
    [16.2, 'crowdCheers', { seconds: 2, level: 0.35 }],
    ...steps('gulp', [19.3, 20.1, 20.9], { level: 0.5 }),
    [22, 'crowdCheers', { seconds: 1, level: 0.3 }],
    [23, 'splash', { level: 0.8 }],
    [26.4, 'bubbles', { seconds: 1.5, level: 0.5 }],
    [29.6, 'pop', { level: 0.3 }],
    [31.4, 'splash', { level: 0.7 }],
    ...steps('splash', [36.05, 36.5, 36.95], { level: 0.35 }),
    [37.2, 'squeak', { level: 0.4, pitch: 0.8, pan: 0.5 }],
    [37.3, 'crowdLaughs', { seconds: 1.5, level: 0.3 }],
    [39.3, 'doorCreak', { level: 0.4 }],
    ...steps('stepWater', [39.7, 40.15, 40.6, 41.05], { level: 0.45 }),
    [41.8, 'bell', { level: 0.4, pitch: 1.6 }],
    [41.98, 'swish', { level: 0.8 }],
    [43.85, 'slideDown', { level: 0.3 }],
    [44.15, 'cloth', { level: 0.9, pitch: 0.6 }],
    ...steps('slap', [46.2, 46.7, 47.2, 47.7], { level: 0.8 }),
    [47.9, 'ding', { level: 0.5 }],
    [49.45, 'click', { level: 0.6 }],
  ],
};
