/*
 * Builds the whole soundtrack of the film as one table of timed cues, plus a function that lays
 * music over it. Beds and effects carry fixed film times in seconds, while the choice of music
 * follows the shots: the rows of the stage are cut into stretches, and the name of each shot picks
 * one of two songs. Both songs share melody, chords, form and tempo, so a cut from one to the
 * other stays at the same place in the waltz. Moving a cut in the rows therefore shifts the change
 * of music, but leaves beds and effects where they are.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { renderSong } from '#lib/music/performance.ts';
import { cast, duration, speech } from './script.ts';
import { rows } from './stage.ts';

// One waltz, played twice at the same time: by a music box, and by whatever is left of an orchestra. The cuts decide which is heard.

const tune = "e2 g2 c'2 | b4 g2 | a2 f2 a2 | g6 | e2 g2 c'2 | d'4 b2 | a2 b2 d'2 | c'6";
/**
 * Note lengths in a bar add up to 6, while the rhythm patterns below write the same bar as 12
 * marks. A length of 2 thus covers four marks, one beat of the waltz.
 */
const answer = "f2 a2 c'2 | b2 a2 g2 | e2 g2 b2 | a6 | d2 f2 a2 | g2 f2 e2 | d2 e2 f2 | g6";
/**
 * One chord for each bar: eight for eight bars of melody. A bar added to a melody needs a chord
 * here too.
 */
const chords = { a: 'C G F C C G G C', b: 'F G Em Am Dm G Dm G' };
/**
 * Twelve sections of eight bars make 96 bars. Both songs must use the same form, or a cut could
 * jump from one melody into the other.
 */
const form = 'a a b a b a a b a b a a';
const bpm = 171;

/**
 * The whistle doubles the melody in section a only and has no part in b. The oom pattern marks all
 * three beats, at marks 0, 4 and 8, and soft holds a single stroke through the bar.
 */
const sweet: Song = {
  title: 'Кому радугу',
  bpm,
  bar: 12,
  players: {
    tune: 'musicBox',
    whistle: { like: 'whistle', level: 0.16, room: 0.4 },
    oom: 'pizzicato',
    soft: { like: 'strings', level: 0.05 },
  },
  sections: {
    a: { chords: chords.a, tune, whistle: tune, oom: 'r...x...x...', soft: 'x-----------' },
    b: { chords: chords.b, tune: answer, oom: 'r...x...x...', soft: 'x-----------' },
  },
  form,
};
/**
 * Must keep the bar length, tempo and section lengths of the sweet song; only players, octaves and
 * accompaniment may differ freely. The melody here lies two octaves down.
 */
const low: Song = {
  title: 'Кому ещё',
  bpm,
  bar: 12,
  players: {
    tune: { like: 'tuba', octave: -2 },
    dark: { like: 'choir', octave: -1, level: 0.12 },
    deep: { like: 'organ', octave: -2, level: 0.1 },
  },
  sections: {
    a: { chords: chords.a, tune, dark: 'x-----------', deep: 'r-----------', tom: 'x.......o.o.' },
    b: { chords: chords.b, tune: answer, dark: 'x-----------', deep: 'r-----------', tom: 'x.......o.o.' },
  },
  form,
};

/** Shots that he sees, and those that everybody sees. */
const isSweet =
  /^(firstsight|vista|hill|skip|path|openarms|babyhulmar|meadow|jump|leap|babyzippet|forest|zippetclose|bubbles|gift|wave|giftback|town|plaza|ring|giggles|grenniklaugh|freezing|sunrise)$/;
/**
 * Cuts the stretch from..to into one piece per shot. A shot from 5 to 8 asked for between 6.17 and
 * 11.18 gives a piece from 6.17 to 8.
 */
const between = (from: number, to: number) =>
  rows.flatMap(([at, shot], index) => {
    // A row holds only its start, so a shot ends where the next one begins, and the last one at
    // the end of the film. This needs the rows in order of time.
    const end = rows[index + 1]?.[0] ?? duration;
    // A shot that merely touches the stretch at either edge is dropped, so no piece has zero
    // length.
    return end <= from || at >= to ? [] : [{ at: Math.max(at, from), end: Math.min(end, to), shot }];
  });

/** Seven ways to laugh. */
const giggle = (at: number, who: number, level = 0.3, pan = 0): EffectCue => [
  at,
  who % 3 === 1 ? 'laughMan' : 'laughWoman',
  { level, pan, seed: who + 1, pitch: who % 3 === 1 ? 2.1 + 0.1 * who : 1.45 + 0.11 * who, seconds: 0.9 },
];
/**
 * Gives two cues, so callers spread the result, unlike that of giggle. The whoosh gets half the
 * level: at 0.9 it sounds at 0.45, with the fire at 0.9 for the given seconds.
 */
const flames = (at: number, seconds: number, level = 0.6, pan = 0): EffectCue[] => [
  [at, 'whoosh', { level: 0.5 * level, pitch: 0.6, pan }],
  [at, 'fire', { level, seconds, pitch: 0.7, pan }],
];
/**
 * Eight steps, the last at 6.3 + 7 × 0.651 = 10.857, just before the fire bed ends at 11.18.
 */
const walk = Array.from({ length: 8 }, (_, at) => 6.3 + 0.651 * at);

/**
 * Beds are name, start, end and level, and may overlap: from 56 the fire lies at 0.07 under birds
 * at 0.3. Effects begin with their time but are not strictly sorted, as 92.4 stands before 92.2.
 * In the round of laughs from 100.1, pan runs from -0.75 for the first to 0.75 for the seventh.
 */
export const sound: FilmSound = {
  duration,
  cast,
  speech,
  room: 0.5,
  beds: [
    ['wind', 2.3, 6.17, 0.16],
    ['fire', 6.17, 11.18, 0.4],
    ['wind', 11.18, 27.75, 0.14],
    ['wind', 27.75, 29.2, 0.6],
    ['wind', 29.2, 37.9, 0.14],
    ['fire', 42.1, 52.4, 0.6],
    ['birds', 53.3, 65.06, 0.3],
    // Each world can be heard in the other.
    ['fire', 56, 65.06, 0.07],
    ['wind', 65.06, 66.5, 0.4],
    ['birds', 66.5, 75.74, 0.25],
    ['wind', 75.74, 78.83, 0.25],
    ['birds', 78.83, 83.6, 0.25],
    ['fire', 86.6, 88, 0.5],
    ['birds', 88, 92.1, 0.25],
    ['fire', 90.7, 95, 0.5],
    ['birds', 95, 98.2, 0.2],
    ['fire', 98.2, 99.3, 0.7],
    ['fire', 99.3, 105, 0.07],
    ['fire', 105, 107.36, 0.7],
    ['fire', 107.98, 118.7, 0.5],
    ['wind', 118.7, 127.2, 0.35],
    ['wind', 127.2, 133.3, 0.12],
    ['fire', 135.9, 140.98, 0.2],
  ],
  effects: [
    [0.1, 'paper', { level: 0.5 }],
    [1.75, 'fire', { level: 0.35, seconds: 0.5 }],
    [2.3, 'click', { level: 0.5, pan: 0.25 }],
    ...steps('stepGravel', walk, { level: 0.75, pitch: 0.75 }),
    ...steps('click', [16.5, 18.05, 31.3], { level: 0.85, pan: 0.3 }),
    ...steps('heartbeat', [16.75, 17.2, 17.6], { level: 0.6 }),
    ...steps('cloth', [20.2, 20.5, 20.8, 21.1, 21.4], { level: 0.25, pitch: 1.3 }),
    ...steps('gong', [28.25, 28.65, 28.98], { level: 0.34, pitch: 0.7 }),
    [31.45, 'whoosh', { level: 0.7, pan: 0.3 }],
    ...steps('stepWood', [31.5, 31.6, 31.7, 31.8, 31.9, 32], { level: 0.5, pan: 0.5 }),
    [31.75, 'crash', { level: 0.6 }],
    ...steps('doorCreak', [32.5], { level: 0.35, pan: 0.5 }),
    [42.2, 'match', { level: 0.3 }],
    ...flames(42.95, 1.4, 1),
    ...flames(44.3, 3.2, 0.9, -0.2),
    ...steps('crash', [46.2, 49.1], { level: 0.22, pitch: 0.6 }),
    [52, 'slideUp', { level: 0.3, seconds: 1.2, pitch: 0.6 }],
    [53.25, 'magic', { level: 0.7 }],
    giggle(55.2, 0, 0.4, 0.3),
    giggle(55.9, 1, 0.35, -0.4),
    ...steps('boing', [59.1, 60.05], { level: 0.22, pitch: 1.2 }),
    giggle(60.1, 4, 0.3, -0.4),
    ...steps('stepGrass', [61, 61.32, 61.65, 61.97, 62.3, 62.62, 62.95, 63.25], { level: 0.4 }),
    giggle(64.4, 0, 0.35),
    giggle(65.06, 0, 0.16),
    [65.1, 'roar', { level: 0.5 }],
    [66.55, 'sparkle', { level: 0.4 }],
    giggle(68.6, 0, 0.4),
    [69.2, 'poof', { level: 0.3 }],
    [69.35, 'whoosh', { level: 0.6 }],
    ...steps('stepGrass', [72.65, 72.9, 73.16, 73.4], { level: 0.4 }),
    [73.5, 'boing', { level: 0.35, pitch: 1.2 }],
    [74.9, 'boing', { level: 0.35, pitch: 1.4 }],
    giggle(75.2, 0, 0.3, -0.3),
    giggle(75.76, 0, 0.14, -0.3),
    [76.3, 'scream', { level: 0.6, pan: -0.2 }],
    [76.72, 'clang', { level: 0.8, pitch: 0.7 }],
    [78.9, 'sparkle', { level: 0.4 }],
    giggle(80.2, 1, 0.4),
    ...steps('bubbles', [80.9], { level: 0.5, seconds: 1 }),
    giggle(82.9, 1, 0.3, 0.2),
    [84.72, 'shot', { level: 0.7, pitch: 0.8 }],
    ...steps('bubbles', [84.95], { level: 0.5, seconds: 1.6 }),
    ...steps('pop', [85.4, 85.8, 86.1, 86.4], { level: 0.3, pitch: 1.4 }),
    [86.65, 'scream', { level: 0.6 }],
    giggle(86.7, 1, 0.14),
    [88.05, 'tada', { level: 0.35, pitch: 1.3 }],
    giggle(88.9, 2, 0.35),
    giggle(90.1, 1, 0.2, -0.5),
    ...flames(92.1, 1.3, 0.5),
    [92.4, 'scream', { level: 0.35, pan: 0.5 }],
    giggle(92.2, 2, 0.12),
    ...flames(93.6, 1.4, 0.9),
    [95.05, 'sparkle', { level: 0.5 }],
    giggle(96.2, 3, 0.3, 0.3),
    giggle(97.9, 5, 0.3, -0.2),
    ...flames(98.2, 0.95, 1),
    [98.35, 'scream', { level: 0.5, pan: 0.4 }],
    ...[0, 1, 2, 3, 4, 5, 6].map((who) => giggle(100.1 + 0.27 * who, who, 0.26, (who - 3) / 4)),
    ...[0, 1, 2, 3, 4, 5, 6].map((who) => giggle(102.35 + 0.4 * who, who, 0.42, 0.2)),
    ...flames(105, 2.3, 1),
    ...steps('scream', [105.1, 105.7, 106.3], { level: 0.4, pan: 0.3 }),
    ...steps('crowdGasps', [105.3], { level: 0.5 }),
    ...[0, 4, 6].map((who) => giggle(105.05 + 0.2 * who, who, 0.1)),
    [107.357, 'blast', { level: 0.5, pitch: 1.5 }],
    giggle(107.4, 6, 0.6),
    [107.99, 'blast', { level: 0.8 }],
    [108.1, 'scream', { level: 0.7 }],
    [109.5, 'scream', { level: 0.7, seed: 3, pitch: 0.9 }],
    ...steps('stepWood', [109.5, 109.72, 109.94, 110.16], { level: 0.5 }),
    [110.95, 'bodyFall', { level: 0.8 }],
    ...steps('cloth', [111.3, 111.8, 112.2], { level: 0.4 }),
    ...steps('crash', [114.9], { level: 0.2, pitch: 0.6 }),
    [115.6, 'gasp', { level: 0.35 }],
    [116.2, 'bodyFall', { level: 0.2, pitch: 1.4 }],
    [116.7, 'whoosh', { level: 0.6, pitch: 0.6 }],
    ...steps('stepGravel', [118.9, 119.47, 120.03, 120.6, 121.17, 121.73, 122.3], { level: 0.22, pitch: 0.8 }),
    [120.15, 'cloth', { level: 0.35 }],
    [121.38, 'bodyFall', { level: 0.4 }],
    [125.15, 'doorCreak', { level: 0.7, seconds: 1 }],
    ...steps('heartbeat', [125.5, 125.95, 126.9], { level: 0.6 }),
    [127.25, 'sparkle', { level: 0.3 }],
    ...steps('stepWood', [128.6, 129, 129.4], { level: 0.5, pitch: 0.75 }),
    [129.75, 'paper', { level: 0.8 }],
    [131.55, 'bucket', { level: 0.5, pitch: 0.8 }],
    [131.75, 'match', { level: 0.4 }],
    [132.5, 'fire', { level: 0.5, seconds: 0.9, pitch: 1.2 }],
    [133.35, 'magic', { level: 0.6 }],
    giggle(134.9, 0, 0.35, -0.4),
    giggle(135.3, 1, 0.35, 0.4),
    giggle(135.95, 0, 0.12, -0.4),
    [140.95, 'whoosh', { level: 0.4 }],
    [143.95, 'writing', { level: 0.5, seconds: 0.6, pan: 0.3 }],
    [146.2, 'match', { level: 0.5 }],
    ...flames(146.5, 1, 0.5),
  ],
  more(track) {
    const { rate } = track;
    // Each song is rendered once at the rate of the track and then reused for every piece. The 70
    // seconds must cover the longest stretch played from one start, 53.3 to 118.7, which is 65.4
    // seconds.
    const [box, tuba] = [sweet, low].map((song) => renderSong(song, rate, { seconds: 70 })) as [
      ReturnType<typeof renderSong>,
      ReturnType<typeof renderSong>,
    ];
    // The start is where the first bar of the song lies in the film. It stays the same for all
    // pieces of one call, so the waltz runs on beneath the cuts instead of beginning again at each
    // shot.
    const play = (from: number, to: number, start = from) => {
      // Shots named in the pattern below get no music, yet the song keeps its place and returns
      // further on. Of the others, those matching isSweet get the box at 0.62, the rest the tuba
      // at 0.5.
      for (const { at, end, shot } of between(from, to))
        if (!/^(hulmar|zippet|tells|hands|notice|left|cold)$/.test(shot))
          track.addMusic(isSweet.test(shot) ? box : tuba, start, isSweet.test(shot) ? 0.62 : 0.5, at, end, 0.06);
    };
    play(6.17, 11.18);
    play(44.3, 52, 44.3);
    play(53.3, 118.7);
    // Picks one song per shot up to 135.9. The two calls after it keep 127.2 as their start, so
    // the music goes on 8.7 seconds into the waltz.
    play(127.2, 135.9);
    // In a warm room there is place for both.
    track.addMusic(box, 127.2, 0.5, 135.9, 147.4, 0.3);
    // Lies under the box at about half its level and stops at 141.2, leaving the box alone until
    // 147.4.
    track.addMusic(tuba, 127.2, 0.26, 135.9, 141.2, 0.3);
  },
};
