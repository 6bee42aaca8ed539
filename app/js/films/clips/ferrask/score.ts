/*
 * Writes down the whole song as text and has arrange turn it into a score: chords by the bar,
 * melodies in a letter notation like ABC, sung words and drum patterns. The parts are described
 * once and `form` puts them in order, so the refrain is written once and played three times, the
 * last time with other words. The score adds the total length and a list of noises on top. Those
 * noises are placed in plain seconds, so they do not move along when the tempo or the form
 * changes.
 */
import { arrange } from '#lib/music/arrange.ts';
import type { Score } from '#lib/music/score.ts';

/**
 * One chord for each bar, sixteen in all, to match the sixteen bars of the verse melody.
 */
const verseChords = 'Em Em C C G G D D Em Em C C Am Am B7 B7';
/**
 * Each bar adds up to eight units, a letter without a number counting as one: 'E3 E G3 G' is 3 + 1
 * + 3 + 1. The final z2 leaves two units free, in which the upbeat of the refrain can be sung.
 */
const verse = [
  'E3 E G3 G | A3 G B2 G2',
  'A3 G E3 G | E3 D E4',
  'E3 E G3 G | A3 B d2 B2',
  'A3 A B3 A | G3 ^F D4',
  'B3 B d3 d | e3 d B2 G2',
  'G3 A c3 B | A3 G E4',
  'A3 A c3 c | e3 d c2 A2',
  'B3 B c3 B | A3 ^F B2 z2',
].join(' | ');

/**
 * Sixteen bars again, although there are seventeen chords: 'Am,B7' share a bar.
 */
const refrainChords = 'Em C G D Em C Am B7 Em C G D Em C Am,B7 Em';
/**
 * The lone B2 before the first bar line is an upbeat. It falls before the first chord of the
 * refrain, and sixteen full bars follow it.
 */
const refrain = [
  'B2 | e3 d e2 B2 | e3 d e2 d2 | d3 d d2 e2 | ^f2 d4 d2',
  'e3 d e2 e2 | g3 e e2 e2 | e3 d c2 A2 | B2 ^d4 B2',
  'e3 d e2 B2 | e3 d e2 d2 | d3 d d2 e2 | ^f2 d4 d2',
  'e3 d e2 e2 | g3 e e2 B2 | c3 c B2 A2 | B2 E4 z2',
].join(' | ');
/** The others sing along wherever the title is sung. */
const shout = 'B2 | G3 ^F G2 B2 | G3 ^F G2 z2';
/**
 * Silent bars of eight units, so rest(2) gives 'z8 | z8'.
 */
const rest = (count: number) => Array<string>(count).fill('z8').join(' | ');
/**
 * Has to be as long as the refrain, or the others would come in at the wrong place. After the
 * upbeat there are 2 bars sung, 5 silent, 1 with the next upbeat, 2 sung and 6 silent, which makes
 * 16.
 */
const behind = `${shout} | ${rest(5)} | z6 B2 | G3 ^F G2 B2 | G3 ^F G2 z2 | ${rest(6)}`;
/**
 * Used by both the refrain and the last part. Each half of the words has eight syllables for the
 * eight notes of one shout, upbeat included.
 */
const shouts = {
  singer: 'band',
  melody: behind,
  words: 'Не выключай! Не выключай! / Не выключай! Не выключай!',
  isBehind: true,
};

/** Fast and up the neck, as one plays after eleven dark bars. */
const solo = [
  'e/d/B/A/ e/d/B/A/ g3 e | g/e/c/G/ g/e/c/G/ a3 g',
  "b/g/d/B/ b/g/d/B/ d'3 b | a/^f/d/A/ a/^f/d/A/ ^f4",
  "e/^f/g/a/ b/a/g/^f/ e/^f/g/a/ b2 | c'/b/a/g/ e/g/a/b/ c'4",
  "d'/b/g/d/ d'/b/g/d/ d'/b/g/d/ b2 | d'4 a4",
  "e'3 d' c'3 a | g/a/g/e/ g/a/g/e/ c'/b/a/g/ e/d/c/B/",
  'B/^d/^f/a/ B/^d/^f/a/ b/a/^f/^d/ b/a/^f/^d/ | b2 b2 b z b z',
].join(' | ');

/**
 * Fills each pattern with dots to sixteen steps, one bar, and repeats it. [2, 'x...x...x...x...']
 * gives 32 steps, and a single '.' gives a silent bar. A pattern of more than sixteen steps is not
 * cut and would push all later bars back.
 */
const bars = (...parts: readonly (readonly [count: number, pattern: string])[]) =>
  parts.map(([count, pattern]) => pattern.padEnd(16, '.').repeat(count)).join('');

/**
 * The lengths of the parts add up along `form`: 8 bars of intro, 16 of verse, 16 of refrain, 4 of
 * riff, 16 and 16 again bring the bridge to bar 76, and its 11 bars bring the solo to bar 87. The
 * list of shots counts on these bars, so a part that grows or moves has to be followed there. In
 * the bridge the patterns in `plays` must also cover all 11 bars; the rim, for one, has 4 + 4 + 1
 * + 1 + 1.
 */
const song = arrange({
  title: 'Не выключай',
  style: 'rock',
  bpm: 148.7,
  offset: 0.15,
  singers: {
    ellen: { size: 1.16, growl: 0.18, vibrato: 0.2, breath: 0.07, level: 1.2 },
    band: { size: 1.2, growl: 0.1, vibrato: 0.15, breath: 0.1, level: 0.7, pan: 0.25 },
  },
  parts: {
    intro: { chords: 'Em C G D Em C Am B7' },
    verse1: {
      chords: verseChords,
      singer: 'ellen',
      melody: verse,
      words:
        'Дождь с утра стучит в афишу, / мокнут вафли и лото. / Нас в подвале слышат мыши, / а не слышит нас никто. / Барабан нашли в чулане, / бас — у брата под столом. / Если пробки нас дотянут, / мы вам крышу унесём!',
    },
    refrain: {
      chords: refrainChords,
      vocals: [
        {
          singer: 'ellen',
          melody: refrain,
          words:
            'Не выключай! Не выключай! / Осталось нам три ноты! / Пускай завхоз кричит: «Кончай!» — / Да что ты, что ты, что ты! / Не выключай! Не выключай! / Нам до звонка минута! / Скрести же руки и скучай, / а палец почему-то…',
        },
        shouts,
      ],
    },
    riff: { chords: 'Em C G D', as: 'solo' },
    verse2: {
      like: 'verse1',
      words:
        'Во дворе стоят палатки, / лимонад разбавил дождь. / Завуч ждёт на мокрой лавке: / ты, конечно, не придёшь. / Нам сказали: «Сделай тише!» / Мы ослышались опять. / Из розетки кто-то дышит, / но его не разобрать…',
    },
    // The fuse has gone: what needs no current plays on.
    bridge: {
      chords: 'Em Em C C Am Am B7 B7 Em Em Em',
      singer: 'ellen',
      melody: `E2 E2 G2 G2 | A2 G2 E2 D2 | E2 E2 G2 G2 | A2 B2 G4 | A2 A2 c2 c2 | B2 A2 G2 A2 | ^F2 G2 A2 ^F2 | B2 A2 B4 | ${rest(3)}`,
      words:
        'Стало тихо. Свет потушен. / Слышно дождь и барабан. / И ещё… тихонько… слушай: / кто-то пальцем — по рукам',
      plays: {
        softKick: bars([8, 'x.......x.......'], [2, 'x...x...x...x...'], [1, '.']),
        hat: bars([11, '.']),
        nylon: '',
        bass: '',
        rim: bars([4, '.'], [4, '........x...x...'], [1, 'x...x...x...x...'], [1, 'x...x...x.x.x.x.'], [1, '.']),
        snare: bars([11, '.']),
        tom: bars([11, '.']),
        highTom: bars([11, '.']),
      },
      level: '0.5>0.6',
    },
    solo: { chords: 'Em C G D Em C G D Am C B7 B7', plays: { 'guitar, leading': solo, 'guitar, answering': '' } },
    last: {
      chords: refrainChords,
      as: 'refrain',
      vocals: [
        {
          singer: 'ellen',
          melody: refrain,
          words:
            'Не выключай! Не выключай! / Осталось нам три ноты! / И сам завхоз кричит: «Включай!» — / Да что ты, что ты, что ты! / Не выключай! Не выключай! / Нам до звонка минута! / Раскинул руки — и качай, / а палец почему-то…',
        },
        shouts,
      ],
    },
    ending: { chords: 'C D', plays: { 'guitar, leading': 'e2 e2 g2 e2 | ^f2 ^f2 a2 ^f2' } },
  },
  form: 'intro verse1 refrain riff verse2 refrain bridge solo last ending',
});

/** "Don't switch it off": a hundred and eighteen bars, eleven of them without current. */
export const score: Score = {
  ...song,
  duration: 190.6,
  effects: [
    [0, 'rain', { seconds: 7, level: 0.3 }],
    // Whenever one looks outside.
    [13.1, 'rain', { seconds: 6.3, level: 0.2 }],
    [32.4, 'rain', { seconds: 3.2, level: 0.2 }],
    [71.2, 'rain', { seconds: 11.2, level: 0.2 }],
    [90.5, 'rain', { seconds: 3.2, level: 0.2 }],
    [119.6, 'rain', { seconds: 3.2, level: 0.2 }],
    [121.6, 'zap', { level: 0.8 }],
    [122.85, 'slideDown', { level: 0.35 }],
    [122.9, 'crowdSighs', { level: 0.5, seconds: 2 }],
    [123, 'rain', { seconds: 16, level: 0.28 }],
    [140.42, 'switch', { level: 1 }],
    [140.6, 'crowdCheers', { seconds: 4, level: 0.5 }],
    [187.4, 'crowdCheers', { seconds: 3, level: 0.6 }],
  ],
};
