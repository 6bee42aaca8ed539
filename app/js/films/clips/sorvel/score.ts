/*
 * Writes the song as text, chords, melodies, words and patterns, and has arrange turn it into
 * music. The parts are defined once and put in order by form; score then adds the total length and
 * a list of sound effects, each with its second, name and options. The effects are timed by the
 * clock and not by the parts, so they do not move when a part grows or shrinks.
 */
import { arrange } from '#lib/music/arrange.ts';
import type { Score } from '#lib/music/score.ts';

/** Eight syllables, then seven, twice. */
const tune = [
  'A3 A c3 B | A2 G A2 E z2',
  'A3 A c3 d | e2 d c4 z',
  'f3 e d3 c | B2 c d2 B z2',
  'c3 B A3 G | E2 G A3 z2',
].join(' | ');
/**
 * One chord to a bar, eight for the eight bars of tune.
 */
const chords = 'Am Am F C Dm G Am Am';

/** "Don't turn it!", and what has fallen over by now. */
const refrain =
  'e f | g4 z2 e f | a4 z2 g f | e2 d e f2 e d | e4 z2 e f | g4 z2 e f | a4 z2 g f | e2 d c d2 c B | A4 z4';
const refrainChords = 'C F C Am C F G Am';
/**
 * The twins answer in the second half of bars 1, 2, 5 and 6, two notes each time, which fits the
 * four cries of two syllables in sung.
 */
const cry = 'z4 c c z2 | z4 c c z2 | z8 | z8 | z4 c c z2 | z4 c c z2 | z8 | z8';
/**
 * Both outer lines of the warning stay the same; only the second and fourth lines change from
 * refrain to refrain.
 */
const sung = (second: string, fourth: string) => ({
  chords: refrainChords,
  vocals: [
    { singer: 'singer', melody: refrain, words: `Не крути! Не крути! / ${second} / Не крути! Не крути! / ${fourth}` },
    { singer: 'twins', melody: cry, words: 'Ой-ой! / Ой-ой! / Ой-ой! / Ой-ой!', isBehind: true },
  ],
  plays: { synthBass: 'r.orr.orr.orr.oa' },
});
/**
 * Sixteen steps fill one bar, so each step is a sixteenth note.
 */
const pulse = { synthBass: 'r.r.r.o.r.r.r.o.', arp: '1.5.3.5.1.5.4.5.' };

/**
 * A bar is four beats, two seconds at 120 bpm. Counting one chord to a bar, form makes 97 bars or
 * 194 seconds, and the duration of 200 leaves six for the closing effects. The intro has nine
 * bars, so verse1 starts at 18, refrain1 at 34 and silence at 50. Adding or dropping a bar shifts
 * all that follows, and the fixed seconds in the effects and in the acting must then be moved by
 * hand.
 */
const song = arrange({
  title: 'Не крути',
  style: 'synthPop',
  bpm: 120,
  offset: 0,
  singers: {
    singer: { shift: -12, size: 1, vibrato: 0.25, breath: 0.12, level: 1.2 },
    twins: { size: 1.16, vibrato: 0.15, breath: 0.2, level: 0.85, pan: 0.2 },
  },
  parts: {
    intro: { chords: 'Am Am F F Dm Dm G Am Am', plays: { kick: '', snare: '', hat: '', arp: '1...5...3...5...' } },
    verse1: {
      chords,
      singer: 'singer',
      melody: tune,
      words:
        'В поле ночь. Стоит приёмник, / старый, тёплый и живой. / Тот, кто в нём поёт, не помнит, / как попал туда с женой',
      plays: pulse,
    },
    refrain1: { as: 'refrain', ...sung('У нас суп! Он упал. Не спасти.', 'Пианист укатился. Прости.') },
    // It was turned too far.
    silence: {
      chords: 'Am Am F F C C G G',
      as: 'bridge',
      singer: 'singer',
      melody: `z8 | z8 | z8 | z8 | A3 A c3 B | A2 G A2 E z2 | A3 A c3 d | e2 d c4 z`,
      words: 'Докрутила. Стало тихо. / Лампа села. Чья вина?',
      plays: { softKick: '', synthBass: '', arp: '', musicBox: '1...3...5...3...' },
      level: '0.4>0.7',
    },
    verse2: {
      like: 'verse1',
      words: 'Есть у нас пожарный выход, / есть завхоз и чертежи. / Лампу ставят мягко, тихо: / «Ты дыши. А ты держи»',
    },
    refrain2: { as: 'refrain', ...sung('Барабан улетел по пути.', 'Нас осталось не больше пяти.') },
    link: { chords: 'Dm G Am Am', as: 'solo', plays: pulse },
    solo: { chords: 'F G Am Am F G C C' },
    verse3: {
      like: 'verse1',
      singer: 'twins',
      words: 'Мы близняшки, мы в эфире / тридцать лет без выходных. / Было нас сперва четыре — / докрутили до двоих',
    },
    heap: { chords: 'F G Am', as: 'solo' },
    bridge: {
      chords: 'F C Dm Am F C G G',
      singer: 'singer',
      melody: 'c4 A2 G2 | c6 z2 | d4 A2 G2 | A6 z2 | c4 A2 G2 | e6 z2 | d4 B2 A2 | B6 z2',
      words: 'Там, за стеклом, / кто-то живёт: / целый один / глаз. И поёт',
      level: '0.5>0.9',
    },
    flight: { chords: 'G', as: 'solo', plays: { snare: 'x.x.x.x.xxxxxxxx' } },
    refrain3: { as: 'refrain', ...sung('Новый суп закипает почти.', 'Пианиста сумели найти.') },
    refrain4: { as: 'refrain', ...sung('Ты сидишь? Посиди, не грусти.', 'Тут так тихо… Спасибо. Свети.') },
  },
  form: 'intro verse1 refrain1 silence verse2 refrain2 link solo verse3 heap bridge flight refrain3 refrain4',
});

/** "Don't turn it": bars of two seconds, so that whoever films can count. */
export const score: Score = {
  ...song,
  duration: 200,
  effects: [
    [0, 'crickets', { seconds: 16, level: 0.4 }],
    [17.2, 'static', { seconds: 1, level: 0.3 }],
    [33.6, 'static', { seconds: 0.5, level: 0.5 }],
    [36.4, 'clang', { level: 0.5 }],
    [47, 'slideDown', { level: 0.35, pan: 0.5 }],
    [49.4, 'static', { seconds: 0.7, level: 0.7 }],
    [50.1, 'blast', { level: 0.5 }],
    [50.2, 'tapeStop', { level: 0.7 }],
    [52, 'crickets', { seconds: 12, level: 0.4 }],
    [53, 'sparkle', { level: 0.5 }],
    [66.3, 'switch', { level: 0.8 }],
    [74, 'lift', { seconds: 2.2, level: 0.25 }],
    [87.2, 'whoosh', { level: 0.5, pan: -0.5 }],
    [88.3, 'crash', { level: 0.35, pan: 0.7 }],
    [101.6, 'powerUp', { level: 0.35 }],
    [106.3, 'zap', { level: 0.4 }],
    [134.1, 'pop', { level: 0.8 }],
    [136.1, 'pop', { level: 0.8 }],
    [139, 'ding', { level: 0.7 }],
    [140.6, 'crash', { level: 0.5 }],
    [160.9, 'magic', { level: 0.5 }],
    [167.4, 'bubbles', { seconds: 2, level: 0.4 }],
    [175, 'slideUp', { level: 0.35, pan: -0.5 }],
    [193.6, 'gasp', { level: 0.7 }],
    [196.1, 'slap', { level: 0.5 }],
    [196.6, 'crickets', { seconds: 3.4, level: 0.4 }],
    [197, 'crowdSighs', { seconds: 1.8, level: 0.45 }],
  ],
};
