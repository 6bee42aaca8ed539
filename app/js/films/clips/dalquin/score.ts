/*
 * Builds the song for this film clip and the sound effects laid over it. The chords, melodies,
 * words and drum patterns at the top are named because several parts share them. They go into
 * `arrange`, which also gets the order in which the parts are played. The exported score spreads
 * that result and adds the total length and a list of effects placed by the second.
 */
import { arrange } from '#lib/music/arrange.ts';
import type { Score } from '#lib/music/score.ts';

/**
 * Sixteen chords for sixteen bars. The tune below splits into seventeen pieces, because its first
 * 'E' is the upbeat and has no chord of its own; the bridge is built the same way, with eight
 * chords and nine pieces.
 */
const verseChords = 'Am F Dm E7 Am F Dm E7 Dm Am Bm7b5 E7 Dm Am E7 E7';
/** Nine syllables, then eight; each line begins before its bar. */
const tune = [
  // 9: upbeat + eight
  'E',
  'A2 B c c2 B A',
  'd2 c4 z E',
  'A2 B c c2 B A',
  '^G4 z3 E',
  'F2 A c d2 c A',
  'c2 B4 z E',
  'B2 c B A2 ^G F',
  'E4 z3 d',
  'd2 c d f2 e d',
  'e2 c4 z c',
  'B2 A B d2 c B',
  'c4 z3 c',
  'd2 c d f2 e d',
  'e2 c4 z c',
  'B2 c d c2 B A',
  '^G4 z4',
].join(' | ');

/**
 * One chord a bar, mostly held for two bars. Only bars 13 and 14 (Dm, E7) change at once, to bring
 * the tune home to Am.
 */
const refrainChords = 'Am Am F F Dm Dm E7 E7 Am Am F F Dm E7 Am Am';
/**
 * Two bars to a string, with no upbeat. The lengths in a bar must add up to eight: 'e d c B A2 z2'
 * is 1+1+1+1+2+2.
 */
const refrain = [
  'e d c B A2 z2 | e d c B c2 z2',
  'd c d e f2 e d | c2 d c A4',
  'd c d e f2 e d | e2 f e d4',
  'e d c B A2 z2 | d c B A ^G2 z2',
  'e d c B A2 z2 | e d c B c2 z2',
  'd c d e f2 e d | c2 d c A4',
  'd c d e f2 e d | e2 d c B4',
  'e d c B A2 z2 | B c B ^G A4',
].join(' | ');
/**
 * Each line between slashes is sung over one string of the refrain, a syllable to a note: ten for
 * the first line, eleven for the second. The last refrain has its own words to the same melody, so
 * a changed note count must suit both texts.
 */
const lullaby =
  'Погаси окно! Погаси окно! / Ночь идёт по списку, ей не всё равно. / Кто не спит — того я отведу в кино, / где уже темно, где уже темно. / Погаси окно! Погаси окно! / Завтра будет завтра, так заведено. / Все часы устали, все глаза — давно. / Погаси окно. Погаси окно';

/** Strings that saw at the night, and a drum under them. */
const drive = {
  kick: 'X...X...X...X...',
  snare: '....X.......X...',
  hat: '..x...x...x...x.',
  synthBass: 'r.ror.ror.ror.of',
  saw: '1.1.1.3.1.1.5.3.',
  tuba: '',
  harp: '1.3.5.7.9.7.5.3.',
};
/**
 * Like the patterns above, sixteen characters to a bar, so one character lasts about 0.114 s at
 * 132 bpm. Parts spread this object and may add a player after it, as the second verse does with
 * its hat.
 */
const steal = {
  softKick: 'x.....x.x.......',
  rim: '....x.......x...',
  saw: '1...3...1...5...',
  synthBass: 'r-----r-r-----f-',
};
/**
 * Whole bars of silence: rest(2) gives 'z8 | z8'. The town's line needs it to fill the refrain's
 * sixteen bars, 2 sung + 5 + 3 sung + 6.
 */
const rest = (count: number) => Array<string>(count).fill('z8').join(' | ');

/**
 * The form adds up to 8+16+16+4+16+16+8+8+16 = 108 bars. A bar lasts 240 / 132 = 1.818 s, so the
 * music reaches its end at 1.2 + 108 * 1.818 = 197.56 s, where the first bell is set. The effects
 * below are in plain seconds and do not follow a change of tempo, offset or form; they would have
 * to be moved by hand.
 */
const song = arrange({
  title: 'Погаси окно',
  style: 'orchestra',
  bpm: 132,
  offset: 1.2,
  players: {
    saw: { like: 'strings', attack: 0.01, release: 0.06, level: 0.12, octave: 0, pan: -0.25 },
  },
  singers: {
    lirra: { size: 1.18, vibrato: 0.3, breath: 0.1, level: 1.2 },
    town: { size: 1.02, shift: -12, breath: 0.3, vibrato: 0.1, level: 0.5, pan: 0.3 },
  },
  parts: {
    intro: { chords: 'Am Am F F Dm Dm E7 E7', plays: { ...steal, musicBox: 'x.......5...3...' } },
    verse1: {
      chords: verseChords,
      singer: 'lirra',
      melody: tune,
      words:
        'Портниха шьёт чужое счастье, / иголка щурится во тьму. / Поэт рифмует «счастье» с «частью» / и сам не верит ничему. / Бухгалтер ищет три копейки / с утра, со вторника, с весны. / Сосед на крыше со скамейки / считает дырки у луны',
      plays: steal,
    },
    refrain: {
      chords: refrainChords,
      vocals: [
        { singer: 'lirra', melody: refrain, words: lullaby },
        {
          singer: 'town',
          melody: `A8 | A8 | ${rest(5)} | E8 | A8 | A8 | ${rest(6)}`,
          words: 'У-у / У / У-у',
          isBehind: true,
        },
      ],
      plays: drive,
    },
    link: { chords: 'Am F Dm E7', as: 'solo', plays: drive },
    verse2: {
      like: 'verse1',
      words:
        'Гитару мучает подросток, / подъезд его уже простил. / Программа виснет очень просто: / её никто не запустил. / Вдова мороженого просит / и ест его под патефон. / Старушка кошку в дверь выносит, / а кошка ходит сквозь балкон',
      plays: { ...steal, hat: '..x...x...x...x.' },
    },
    solo: { chords: 'Am F Dm E7 Am F Dm E7', plays: { ...drive, choir: 'x---------------' } },
    bridge: {
      chords: 'F Am Dm Am F Am Dm E7',
      singer: 'lirra',
      melody:
        'E | A2 B c c2 B A | d2 c4 z E | A2 B c c2 B A | ^G4 z3 c | d2 c d f2 e d | e2 c4 z c | B2 A B d2 c B | ^G4 z4',
      words:
        'Одно окно не гаснет. Кто там? / Стою под ним, пою, пою… / Там кто-то занят странным счётом: / он ждёт, пока я допою',
    },
    last: {
      like: 'refrain',
      as: 'refrain',
      vocals: [
        {
          singer: 'lirra',
          melody: refrain,
          words:
            'Погаси окно! Погаси окно! / Я спою потише, ночью так темно. / Кто не спит — того я отведу в кино, / где уже темно, где уже темно. / Погаси окно! Погаси окно! / Завтра будет завтра, так заведено. / Все часы устали, все глаза — давно. / Погаси окно… Ой. Горит окно',
        },
      ],
    },
  },
  form: 'intro verse1 refrain link verse2 refrain solo bridge last',
});

/** "Put out your window": a hundred and eight bars until midnight, and what comes after it. */
export const score: Score = {
  ...song,
  duration: 215,
  effects: [
    [0, 'wind', { seconds: 12, level: 0.18 }],
    [0.4, 'tick', { level: 0.5 }],
    // One window after the other.
    ...[22.4, 29.7, 37, 44.3, 87.9, 95.2, 102.4, 109.8].map((at) => [at, 'click', { level: 0.9, pan: 0.2 }] as const),
    [78.6, 'cat', { level: 0.35, pan: -0.5 }],
    [108.2, 'cat', { level: 0.4, pan: -0.5 }],
    // What flies out of the last one.
    [126.55, 'whoosh', { level: 0.5, pan: 0.4 }],
    [128.2, 'slap', { level: 0.5, pan: 0.1 }],
    [146, 'whoosh', { level: 0.5, pan: 0.4 }],
    [147.15, 'alarmClock', { seconds: 1.3, level: 0.4 }],
    // Twelve.
    ...Array.from({ length: 12 }, (_, at) => [197.56 + at * 0.96, 'churchBell', { level: 0.7, seconds: 2.4 }] as const),
    [200.1, 'whoosh', { level: 0.4, pan: 0.4 }],
    [201.3, 'cloth', { level: 0.8 }],
    [208.3, 'click', { level: 1 }],
    [209.4, 'snore', { level: 0.7 }],
    [211.5, 'switch', { level: 1 }],
    [212.2, 'snore', { level: 0.7 }],
    [213.1, 'crowdSighs', { seconds: 1.2, level: 0.3 }],
  ],
};
