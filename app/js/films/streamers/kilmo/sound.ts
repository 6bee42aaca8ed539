/*
 * Builds one film's soundtrack as data: short songs are defined first, then placed on the film's
 * clock together with effects and background beds, and everything is gathered into the exported
 * `sound`. Cue times are seconds from the start of the film, written by hand, so retiming a scene
 * means moving its music, effects and beds together. `DURATION`, `cast` and `speech` come from
 * `lines.ts` and are passed through unchanged. The constants are evaluated from top to bottom, so
 * `loop`, `mark` and `marks` have to stay above whatever uses them.
 */
import { type EffectCue, type FilmSound, type MusicCue, steps } from '#kits/films/soundtrack.ts';
import type { Section, Song } from '#lib/music/notation.ts';
import { cast, DURATION, speech } from './lines.ts';

/**
 * Wraps a single section as a whole song. `more` is spread last, so a field given there, such as
 * `swing`, `bar` or `players`, adds to the defaults or replaces them. In the loops below, one
 * chord goes with one melody bar, and a melody bar adds up to 8 units while a step pattern has 16
 * characters. For example, `z2 F/E/D A,4` is 2 + ½ + ½ + 1 + 4 = 8.
 */
const loop = (title: string, bpm: number, a: Section, more: Partial<Song> = {}): Song => ({
  title,
  bpm,
  sections: { a },
  form: 'a',
  ...more,
});

// Each dish has a band of its own, as long as its hope lasts.
const parcel = loop('Посылка', 104, {
  chords: 'Dm Dm Gm A7',
  upright: 'r...f...r...f.a.',
  pizzicato: '..x...x...x...x.',
  rim: '....x.......x.x.',
  clarinet: 'z4 A2 D2 | z2 F/E/D A,4 | z4 B2 G2 | z2 ^c e ^c4',
});
/**
 * Swing belongs to the song and not to the section, so it goes in the third argument. Accidentals
 * are written again within a bar, as in `_B2 d _B`; keep that when editing the tune.
 */
const frying = loop(
  'Корочка',
  132,
  {
    chords: 'F Dm Gm C7',
    upright: 'r...t...f...s...',
    brush: 'x..xx..xx..xx..x',
    piano: '..x...x...x...x.',
    clarinet: 'A2 c A F2 z2 | d2 c A D2 z2 | _B2 d _B G2 F2 | E G _B c z4',
  },
  { swing: 0.3 },
);
/**
 * The one loop with a shorter bar: `bar: 12` goes with 12-character patterns and melody bars of 6
 * units, such as `d2 c A3` (2 + 1 + 3). Change the three together, or the tune and the
 * accompaniment drift apart.
 */
const pier = loop(
  'Под причалом',
  96,
  {
    chords: 'Am Em F E',
    tuba: 'r...f...f...',
    accordion: '....x...x...',
    whistle: 'e3 A3 | B3 e3 | d2 c A3 | ^G6',
  },
  { bar: 12 },
);
/**
 * The kick falls on steps 0, 4, 8 and 12 and the hat on 2, 6, 10 and 14, so the two alternate and
 * never strike together.
 */
const oven = loop('Быстро', 168, {
  chords: 'Am F Dm E',
  bass: 'r.r.r.r.r.r.r.r.',
  kick: 'x...x...x...x...',
  hat: '..x...x...x...x.',
  chip: 'A c e a e c A2 | F A c f c A F2 | D F A d A F D2 | E ^G B e B ^G E2',
});
/**
 * A comma after a note lowers it by an octave, so `B,` in the last bar is a dip below the tune
 * around it.
 */
const basin = loop('Марш тазика', 112, {
  chords: 'C G C G',
  tuba: 'r...f...r...f...',
  snare: 'x.xxx.x.x.xxx.xx',
  clarinet: 'c2 c d e2 c2 | d2 d e d4 | e2 e f g2 e2 | d c B, d c4',
});
/**
 * The harp pattern uses digits where the other patterns use letters, but it still fills 16 steps.
 */
const noodle = loop('Честное слово', 120, {
  chords: 'D Bm D A',
  harp: '1.2.3.4.5.4.3.2.',
  bells: 'd3 e ^f2 a2 | b3 a ^f4 | a3 b a2 ^f2 | e8',
  softKick: 'x.......x.......',
});
/**
 * The guitar has two parts, a strum and a tune. An object can't hold the key `nylon` twice, so the
 * tune is called `nylon2` and `players` maps that name back to the `nylon` instrument.
 */
const tomato = loop(
  'Помидоры',
  138,
  {
    chords: 'Am G F E7',
    nylon: 'x..x..x.x..x..x.',
    bass: 'r.....f.r.....f.',
    clap: '....x.....x...x.',
    nylon2: 'e2 f e d c B2 | d2 e d c B A2 | c2 d c B A ^G2 | E2 ^G B e4',
  },
  { players: { nylon2: 'nylon' } },
);
/**
 * Cued three times below, so a change here is heard in all three places.
 */
const winter = loop('Ёлка за стеной', 126, {
  chords: 'C Am F G',
  triangle: 'x...x...x...x...',
  shaker: 'x.x.x.x.x.x.x.x.',
  musicBox: 'e2 e2 g2 e2 | c2 c2 e4 | f2 a2 g2 f2 | d8',
});
/**
 * The first three melody bars open with a rest of 2 units, so the chord is heard before the tune
 * enters.
 */
const lounge = loop('Уверенный', 92, {
  chords: 'FM7 Em7 Dm7 CM7',
  rhodes: 'x.......x...x...',
  upright: 'r.......f...r...',
  brush: 'x.x.x.x.x.x.x.x.',
  vibes: 'z2 a2 g e c2 | z2 g2 f d B2 | z2 f2 e c A2 | G8',
});
/**
 * Dashes count as steps just as dots do, so both held patterns still come to 16 characters.
 */
const hymn = loop('Уха из всего', 66, {
  chords: 'Dm Bb Gm A',
  choir: 'x---------------',
  strings: 'r-------f-------',
  bells: 'd8 | f4 d4 | g4 _b4 | a8',
});
/**
 * An apostrophe raises a note by an octave, which is why this tune is in double quotes.
 */
const feast = loop('Ревизор ест', 150, {
  chords: 'C F G C',
  tuba: 'r...f...r...f...',
  accordion: '..x...x...x...x.',
  snare: '....x.......x.x.',
  clarinet: "e g c' g e2 c2 | f a c' a f2 c2 | g b d' b g2 d2 | c' g e g c4",
});

/** What a mark sounds like: one bar, and never the same. */
const mark = (title: string, bpm: number, players: Omit<Section, 'chords'>, chords = 'C C'): Song =>
  loop(title, bpm, { chords, ...players } as Section);
/**
 * Each entry gives a start, a song and a length in seconds. The default chords `C C` make two
 * bars, and in all but the last mark the second bar is a rest, so the figure can ring out. The
 * marks sit in gaps between the loops: the first runs from 21.3 to 23.7, after `parcel` ends at 21
 * and before `frying` starts at 24.6. Lengthening a mark or a neighbouring loop can make them
 * overlap.
 */
const marks: readonly (readonly [at: number, song: Song, seconds: number])[] = [
  [21.3, mark('Семь', 120, { musicBox: "c e g c' g2 c'2 | z8" }), 2.4],
  [81, mark('Два', 110, { tuba: 'C,4 G,,4 | z8' }), 2.3],
  [121.1, mark('Три за воду', 120, { accordion: 'E2 D2 C4 | z8' }, 'Am Am'), 2.4],
  [146.5, mark('Один', 100, { bells: 'c8 | z8' }), 2.4],
  [190.3, mark('Четыре', 140, { clarinet: 'C2 E2 G2 E2 | z8', tuba: 'C,4 C,4 | z8' }), 2],
  [232.3, mark('Один, честно', 90, { pizzicato: 'C8 | z8' }), 2.4],
  [348.1, mark('Два, по половинке', 120, { nylon: 'E4 A,4 | z8' }, 'Am Am'), 2.2],
  [377.7, mark('Пять, если не есть', 126, { vibes: 'c d e f g4 | z8', upright: 'C,4 G,,4 | z8' }), 2.4],
  [
    471.5,
    mark('Десять', 150, { brass: 'G G G c4 G | e8', snare: 'x.x.x.x.xxxxxxxx', bells: "z8 | e'4 c'4" }, 'C C'),
    3.6,
  ],
];

/**
 * Each cue is a song, its start and its end, then a fourth value and sometimes a fifth. Several
 * ends are tied to effects: `tomato` stops at 278.2, 308.6 and 330, exactly where `zap` sounds,
 * and `oven` stops at 141.15, just before the `blast` at 141.2. The marks are appended last, so
 * the list as a whole is not in time order. Their 0.62 is above the fourth value of every loop,
 * which peaks at 0.42.
 */
const music: readonly MusicCue[] = [
  [parcel, 0, 21, 0.36, 0.8],
  [frying, 24.6, 45.1, 0.36],
  [frying, 46.5, 80.8, 0.36],
  [pier, 89.2, 120.8, 0.36, 0.8],
  [oven, 125, 141.15, 0.3, 0.1],
  [basin, 160.4, 190, 0.34],
  [noodle, 200, 231.8, 0.36],
  [tomato, 245, 278.2, 0.34, 0.15],
  [winter, 283.2, 293.4, 0.42, 0.15],
  [tomato, 304.4, 308.6, 0.34, 0.15],
  [tomato, 313.7, 330, 0.34, 0.15],
  [lounge, 352, 377.2, 0.4],
  [hymn, 381.8, 430, 0.42, 1.2],
  [winter, 440.2, 442.5, 0.4, 0.15],
  [feast, 461, 467.7, 0.42, 0.15],
  [feast, 475.6, 478.3, 0.4, 0.15],
  [winter, 482.6, 485.9, 0.42, 0.3],
  ...marks.map(([at, song, seconds]): MusicCue => [song, at, at + seconds, 0.62, 0.12]),
];

/**
 * Each time is used twice in `effects`: for a faint `glass`, and for a `gulp` 1.75 seconds later.
 * The closest pair, 174.6 and 177, is 2.4 apart, so the first gulp at 176.35 still comes before
 * the next spoonful. Keep new entries more than 1.75 apart to preserve that order.
 */
const spoonfuls = [
  174.6, 177, 187, 251, 253.6, 257, 261, 264, 273, 275.6, 297.6, 304.6, 309.6, 314, 317.6, 320.2, 323, 325.6, 409,
  412.6, 416, 447.4, 450,
];
/**
 * Single cues are written out, while `steps` takes one sound, a list of times and shared options,
 * and its result is spread into the list. Entries follow the film only roughly: `horn` at 104.2
 * comes after `duck` at 118.2, and the spoonfuls at the end reach back to 174.6. The run of 18
 * `pop` cues is computed, from 397.9 to 397.9 + 17 × 0.075 = 399.175.
 */
const effects: readonly EffectCue[] = [
  // The parcel moves before it opens.
  [1.25, 'scratch', { level: 0.3, pitch: 0.6 }],
  [2.1, 'knock', { level: 0.5, pitch: 0.7 }],
  [2.3, 'knock', { level: 0.6, pitch: 0.7 }],
  [2.72, 'boing', { level: 0.3 }],
  [2.9, 'gasp', { level: 0.22 }],
  [12.1, 'purr', { level: 0.2, seconds: 1.6 }],
  ...steps('pop', [17.4, 18.1, 18.8], { level: 0.35 }),
  [26.1, 'click', { level: 0.5 }],
  [27.75, 'whoosh', { level: 0.2 }],
  [37.9, 'can', { level: 0.7 }],
  [41, 'slideDown', { level: 0.25 }],
  [43, 'slideUp', { level: 0.2 }],
  [45.3, 'cat', { level: 0.35, pitch: 1.1 }],
  ...steps('splat', [47.7, 49.6, 51.5, 53.4, 55.3, 57], { level: 0.25 }),
  [59.6, 'pour', { level: 0.35, seconds: 5 }],
  [69.2, 'pour', { level: 0.3, seconds: 4.6 }],
  ...steps('squeak', [77.4, 78.4, 79.5], { level: 0.14, pitch: 1.4 }),
  [83.8, 'beep', { level: 0.3 }],
  [88.8, 'beep', { level: 0.25, pitch: 0.8 }],
  ...steps('drip', [90.85, 91.13, 91.41, 91.69, 91.97, 92.25], { level: 0.6 }),
  ...steps('squeak', [93.4, 94.3, 95.1, 96], { level: 0.2, pitch: 1.6 }),
  [103.4, 'birds', { level: 0.2, seconds: 3 }],
  [104.9, 'duck', { level: 0.45, pitch: 1.5 }],
  [118.2, 'duck', { level: 0.4, pitch: 1.6 }],
  [104.2, 'horn', { level: 0.12, pitch: 0.5 }],
  [108.7, 'pop', { level: 0.4 }],
  ...steps('stepCarpet', [115.1, 115.45, 115.8, 116.15, 116.5, 116.85], { level: 0.35, pitch: 1.6 }),
  [118.7, 'bubbles', { level: 0.6, seconds: 1.3 }],
  [119.9, 'gulp', { level: 0.5, pitch: 0.6 }],
  [125.1, 'click', { level: 0.4 }],
  ...steps('beep', [136.5, 137.5, 138.5, 139.5, 140.5], { level: 0.14, pitch: 1.3 }),
  ...steps('pop', [137.1, 138, 138.6, 139.2, 139.6, 140, 140.3, 140.6, 140.8, 141], { level: 0.3, pitch: 0.8 }),
  [141.2, 'blast', { level: 0.75, pitch: 1.4 }],
  [141.5, 'splat', { level: 0.7 }],
  [142.6, 'ding', { level: 0.6 }],
  ...steps('drip', [143.2, 144.4, 145.2], { level: 0.4, pitch: 0.8 }),
  [157, 'pop', { level: 0.7 }],
  [160.4, 'pour', { level: 0.5, seconds: 6.4 }],
  [167, 'pour', { level: 0.45, seconds: 6.2 }],
  [185.6, 'bite', { level: 0.14, pitch: 1.6 }],
  [196.9, 'gulp', { level: 0.5 }],
  [197.4, 'gulp', { level: 0.5 }],
  [204.6, 'tear', { level: 0.5 }],
  [208.5, 'pour', { level: 0.5, seconds: 4.6 }],
  [216.6, 'gasp', { level: 0.6 }],
  ...steps('splat', [222, 224.9], { level: 0.2, pitch: 1.3 }),
  [226, 'boing', { level: 0.24 }],
  [227.3, 'purr', { level: 0.5, seconds: 4.4 }],
  [236.4, 'bite', { level: 0.7, pitch: 0.7 }],
  [238.9, 'tear', { level: 0.3 }],
  ...steps('squeak', [246, 246.7, 247.4], { level: 0.25 }),
  [248.35, 'pop', { level: 0.7 }],
  ...steps('splash', [250.9, 251.6, 252.3], { level: 0.25, pitch: 1.5 }),
  [255, 'slideDown', { level: 0.2, pitch: 0.7 }],
  [260.1, 'bubbles', { level: 0.35, seconds: 1.2 }],
  [266, 'squeak', { level: 0.24, pitch: 1.8 }],
  ...steps('zap', [278.2, 308.6, 330], { level: 0.28 }),
  ...steps('click', [283.1, 313.5, 339.4], { level: 0.3 }),
  [292.2, 'whoosh', { level: 0.25 }],
  [322.5, 'pop', { level: 0.3 }],
  [328.5, 'cloth', { level: 0.5 }],
  ...steps('gulp', [330.9, 333.7, 334.3, 338], { level: 0.45, pitch: 1.5 }),
  ...steps('bite', [331, 334, 338.4], { level: 0.2, pitch: 1.4 }),
  [339.7, 'magic', { level: 0.2, pitch: 1.6 }],
  ...steps('swish', [340.3, 340.6, 340.95, 341.3], { level: 0.3 }),
  [344.6, 'sparkle', { level: 0.3 }],
  ...steps('splat', [358.7, 360.2, 361.6], { level: 0.35, pitch: 0.8 }),
  [364.5, 'suspense', { level: 0.25, seconds: 3 }],
  [372.6, 'cat', { level: 0.3 }],
  ...steps('tick', [382.4, 383, 383.6, 384.2], { level: 0.3 }),
  [388.4, 'tear', { level: 0.5, pitch: 0.8 }],
  [389.6, 'bite', { level: 0.5, pitch: 0.7 }],
  ...steps(
    'pop',
    Array.from({ length: 18 }, (_, i) => 397.9 + i * 0.075),
    { level: 0.4 },
  ),
  [402.4, 'pour', { level: 0.45, seconds: 3 }],
  [418.4, 'clock', { level: 0.3, seconds: 5 }],
  // Ten seconds in which he could have answered.
  ...steps('tick', [431.7, 432.7, 433.7, 436.7, 437.7, 438.7, 439.7], { level: 0.4 }),
  ...steps('knock', [433, 433.4, 433.8], { level: 0.5, pan: -0.6, room: 3 }),
  ...steps('knock', [442.9, 443.3, 443.7, 445.4, 445.8], { level: 0.7 }),
  [447, 'switch', { level: 0.4 }],
  [452.9, 'pour', { level: 0.35, seconds: 3.8 }],
  [459.7, 'cat', { level: 0.5 }],
  ...steps('gulp', [461.4, 462.1, 462.7, 463.4, 464, 464.7, 465.3, 466, 466.7, 467.3], { level: 0.3, pitch: 1.6 }),
  [468.5, 'purr', { level: 0.6, seconds: 3 }],
  [471.5, 'crowdCheers', { level: 0.22, seconds: 2.6 }],
  ...steps('scratch', [476, 477.3], { level: 0.3, pitch: 0.7 }),
  [477.6, 'cat', { level: 0.5, pitch: 0.9 }],
  ...steps('knock', [478.7, 479.1, 479.5, 480.6, 481], { level: 0.7 }),
  [481.1, 'slideDown', { level: 0.2 }],
  [481.5, 'crash', { level: 0.45 }],
  [482.4, 'doorOpen', { level: 0.4, pan: 0.6 }],
  [483.25, 'can', { level: 0.4, pitch: 0.8 }],
  [484.6, 'purr', { level: 0.5, seconds: 1.3 }],
  ...steps('glass', spoonfuls, { level: 0.05, pitch: 1.7 }),
  ...steps(
    'gulp',
    spoonfuls.map((at) => at + 1.75),
    { level: 0.28 },
  ),
];

/**
 * The `room` bed takes its end from `DURATION`, so it covers the whole film even if the length
 * changes; the other beds have fixed times. `bubbles` ends at 125, where `fan` and the `oven`
 * music begin, and `sea` lies inside `bubbles`, so those two sound together from 103.2 to 107.8.
 */
export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [
    ['room', 0, DURATION, 0.3],
    ['fire', 46.5, 83.7, 0.14],
    ['bubbles', 97.9, 125, 0.22],
    ['fan', 125, 141.1, 0.28],
    ['sea', 103.2, 107.8, 0.35],
  ],
  music,
  effects,
  room: 0.9,
};
