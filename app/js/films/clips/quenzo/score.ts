/*
 * Writes the song as text patterns, lets arrange turn them into a score, and adds sound effects to
 * the result. Short melody phrases are defined first and joined into parts, and the form then
 * lists the order in which the parts are played. Parts are counted in bars, but the effects stand
 * in plain seconds, so a change of tempo or form moves the music and leaves the effects where they
 * are.
 */
import { arrange } from '#lib/music/arrange.ts';
import type { Score } from '#lib/music/score.ts';

/**
 * A number is a note's length, and a note without one counts 1. Each bar adds up to 8, here 3 + 1
 * + 2 + 2, and a changed phrase has to keep that sum.
 */
const ask = 'E3 G A2 G2 | A3 c B2 A2';
const reply = 'G3 A G2 E2 | D2 E2 G4';
const again = 'E3 G A2 G2 | c3 d c2 A2';
/**
 * Ends the eight bars of verse2 in place of a second reply; verse3 takes it over through like.
 */
const close = 'F3 A G2 E2 | D2 D2 E4';
/**
 * Eight chords for the eight bars of ask, reply, again and close.
 */
const verseChords = 'Am F C G Am F F Em';

/**
 * Eight bars, the last of them shared by two chords. The part called last appends five more chords
 * and lengthens both of its melodies by five bars to match.
 */
const refrainChords = 'Am Em F G Am C F G,C';
/**
 * The echo below sings along in bars 1, 2, 5 and 6 and rests in the other four.
 */
const refrain = 'e3 d c2 A2 | e3 d B2 G2 | A3 B c2 d2 | d2 B2 G4 | e3 d c2 A2 | g3 e d2 c2 | A3 B c2 e2 | d2 B2 c4';
/** Somebody sings the first words along, a little lower. */
const echo = {
  singer: 'cat',
  melody: 'c3 B A2 E2 | c3 B G2 E2 | z8 | z8 | c3 B A2 E2 | e3 c B2 G2 | z8 | z8',
  words: 'Мы знакомы, мы знакомы / Ты уходишь незнакомым',
  isBehind: true,
};
/**
 * Gives so many silent bars: rest(2) is "z8 | z8".
 */
const rest = (count: number) => Array<string>(count).fill('z8').join(' | ');
/**
 * Fills each pattern up to sixteen steps with dots and repeats it. In the coda [1, 'X'] and [8,
 * '.'] make one hit followed by silence, 144 steps for nine bars.
 */
const bars = (...parts: readonly (readonly [count: number, pattern: string])[]) =>
  parts.map(([count, pattern]) => pattern.padEnd(16, '.').repeat(count)).join('');

/**
 * Within a part, chords and melody must cover the same number of bars; verse1 has thirteen of
 * each. In the order of the form the parts come to 10, 13, 8, 5, 8, 8, 8, 6, 9, 13 and 9, which is
 * 97 bars. The duration further down is 0.027 + 98 × 4 × 60 / 130 = 180.95 seconds, so one more
 * bar follows the coda. Whoever changes tempo, offset or form has to work it out again.
 */
const song = arrange({
  title: 'Мы знакомы',
  style: 'synthPop',
  bpm: 130,
  offset: 0.027,
  singers: {
    corvella: { size: 1.18, vibrato: 0.3, breath: 0.13, level: 1.15 },
    cat: { size: 1.24, vibrato: 0.1, breath: 0.2, level: 0.55, pan: -0.3 },
    whisper: { size: 1.18, vibrato: 0.1, breath: 0.35, level: 0.95 },
  },
  players: { box: { like: 'musicBox', level: 0.16, echo: 0.2 } },
  parts: {
    intro: { chords: 'Am Em F G Am C F G F G' },
    verse1: {
      chords: `Am F C G Am F C G Am F F G G`,
      singer: 'corvella',
      melody: `${ask} | ${reply} | ${again} | ${reply} | ${ask} | F3 A G2 E2 | D2 E2 G4 | z8`,
      words:
        'Понедельник, семь пятнадцать. / Тот же дождик, тот же ряд. / Ты мне скажешь: «Может статься, / мы встречались?» — невпопад. / Я киваю осторожно: / в первый раз, конечно, да',
    },
    refrain: {
      chords: refrainChords,
      vocals: [
        {
          singer: 'corvella',
          melody: refrain,
          words: 'Мы знакомы, мы знакомы, / сорок раз за этот год! / Ты уходишь незнакомым, / а горилла не соврёт!',
        },
        echo,
      ],
    },
    link: { chords: 'Am Em F G G', as: 'solo' },
    verse2: {
      chords: verseChords,
      singer: 'corvella',
      melody: `${ask} | ${reply} | ${again} | ${close}`,
      words: 'Кошка ходит за тобою, / рейнджер ходит за хвостом. / Вас уводят — я спокойна: / познакомимся потом',
    },
    verse3: {
      like: 'verse2',
      words: 'На скамейке, в полвторого, / я уснула, ты сидел. / Ты сказал мне то же слово. / Ты опять порозовел',
    },
    // In the laboratory nobody sings.
    lab: {
      chords: 'Am Am F F G G',
      as: 'bridge',
      plays: { box: 'e2 d c e2 d c | e2 d c A4 | A2 B c A2 B c | f2 e c A4 | d2 B G d2 B G | g4 z4' },
    },
    bridge: {
      chords: 'F G Am Am F G C E7 E7',
      singer: 'corvella',
      melody:
        'A2 A2 G2 A2 | B2 B2 A2 B2 | c2 c2 d2 c2 | B2 A2 A4 | A2 A2 G2 A2 | B2 c2 d2 B2 | c3 d e2 d2 | e2 d2 ^G4 | z8',
      words: 'Кто-то вынул этот вечер / и поставил на стекло. / Я в гориллу эту встречу / спрятала, пока светло',
      level: '0.5>0.95',
    },
    last: {
      chords: `${refrainChords} Am C F G G`,
      as: 'refrain',
      vocals: [
        {
          singer: 'corvella',
          melody: `${refrain} | e3 d c2 A2 | g3 e d2 c2 | A3 B c2 e2 | d2 d2 d4 | z8`,
          words:
            'Мы знакомы, мы знакомы, / сорок первый раз — и вот / ты уходишь незнакомым, / а горилла не соврёт! / Мы знакомы, мы знакомы! / Ты узнаешь. Ты вот-вот',
        },
        {
          ...echo,
          melody: `${echo.melody} | c3 B A2 E2 | e3 c B2 G2 | z8 | z8 | z8`,
          words: `${echo.words} / Мы знакомы, мы знакомы`,
        },
      ],
    },
    coda: {
      chords: 'Am Em F G Am Em F G Am',
      as: 'ending',
      singer: 'whisper',
      melody: `${rest(3)} | E3 G A2 G2 | A3 c B2 A2 | G3 A G2 E2 | D2 E2 C4 | ${rest(2)}`,
      words: 'Здравствуй. Я впервые вижу / этот город и тебя',
      level: '0.5>0.35',
      plays: {
        kick: bars([9, '.']),
        snare: bars([9, '.']),
        clap: bars([9, '.']),
        hat: bars([9, '.']),
        openHat: bars([9, '.']),
        crash: bars([1, 'X'], [8, '.']),
        box: 'e3 d c2 A2 | e3 d B2 G2 | A3 B c2 d2 | z8 | z8 | z8 | z8 | e3 d c2 A2 | e2 d2 c4',
      },
    },
  },
  form: 'intro verse1 refrain link verse2 verse3 refrain lab bridge last coda',
});

/** "We have met": ninety-eight bars, after which it begins anew. */
export const score: Score = {
  ...song,
  duration: 180.95,
  effects: [
    [9.2, 'camera', { level: 0.7 }],
    [13, 'zap', { level: 0.3, pitch: 0.6 }],
    [18.5, 'engine', { seconds: 9, level: 0.14 }],
    [20.5, 'sparkle', { level: 0.5 }],
    [27.7, 'brakes', { seconds: 0.9, level: 0.35, pan: 0.3 }],
    [28.6, 'slideDown', { seconds: 0.35, level: 0.25 }],
    [33.1, 'knock', { level: 0.6 }],
    [35.8, 'beep', { level: 0.4 }],
    [42.9, 'charge', { level: 0.3 }],
    [44.4, 'bubbles', { seconds: 4, level: 0.35 }],
    [68.5, 'crowdClaps', { seconds: 3, level: 0.4 }],
    [105.6, 'bodyFall', { level: 0.2 }],
    [107.4, 'robotStep', { level: 0.4 }],
    [109, 'servo', { level: 0.4 }],
    [111.6, 'teleport', { level: 0.5 }],
    [114.5, 'bubbles', { seconds: 6, level: 0.25 }],
    [133, 'doorCreak', { seconds: 0.6, level: 0.4 }],
    [147.3, 'doorSlam', { level: 0.5 }],
    [147.7, 'crowdCheers', { seconds: 4, level: 0.5 }],
    [159.4, 'camera', { level: 0.8 }],
    [161.2, 'zap', { level: 0.3, pitch: 0.6 }],
    [176.2, 'click', { level: 0.5 }],
  ],
};
