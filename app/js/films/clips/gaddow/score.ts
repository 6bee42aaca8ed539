/*
 * Writes the song as data: chords, melodies and words go into arrange, and its result is spread
 * into score with a length and a list of timed sounds. In the melodies a bar holds eight eighths
 * between two | signs, and z is a rest; in the words a / parts the lines. form sets the order of
 * the parts, and most effects are placed by counting bars along it, so a part that is moved or
 * made longer pulls the music away from its sounds.
 */
import { arrange } from '#lib/music/arrange.ts';
import type { Score } from '#lib/music/score.ts';

/**
 * Eight chords, one to a bar, so a verse lasts eight bars, as the refrain does.
 */
const verseChords = 'Em Em A7 A7 Em Em C B7';
/**
 * The five refrains stand on these chords, and the solo repeats them except for its last bar,
 * where B7 replaces Em.
 */
const refrainChords = 'Em G A C Em G A Em';
/** "Occupied!", and what the person inside has to say about it. */
const refrain = 'B3 A G2 z2 | B3 A G2 z2 | e2 d2 B2 A2 | B2 d2 z4 | B3 A G2 z2 | B3 A G2 z2 | e2 d2 B2 A2 | G2 E2 z4';
/**
 * Rests through six eighths and comes in on the last two, in the gap that the lead leaves in bars
 * 1, 2, 5 and 6.
 */
const behind = 'z6 G2 | z6 G2 | z8 | z8 | z6 G2 | z6 G2 | z8 | z8';
/**
 * The second and fourth lines change from refrain to refrain, and the shout between them stays.
 * Both want six syllables, because bars 3 and 4, and again 7 and 8, hold six notes: «Я пою, не
 * стучи!» takes them one by one. The shout has three syllables for the three notes of its bar.
 */
const sung = (second: string, fourth: string, cries = 'Кто? Кто? / Кто? Кто?') => ({
  chords: refrainChords,
  as: 'refrain' as const,
  vocals: [
    { singer: 'hero', melody: refrain, words: `Занято! Занято! / ${second} / Занято! Занято! / ${fourth}` },
    { singer: 'crowd', melody: behind, words: cries, isBehind: true },
  ],
});

/** Short words, as funk has them, and one long breath before the end. */
const solo = [
  'e/g/e/d/ B2 e/g/a/b/ g2 | d/e/g/a/ b2 a/g/e/d/ g2',
  "a/g/e/^c/ e2 a/b/a/g/ a2 | c'/b/g/e/ g2 c'2 z2",
  'e/e/g/g/ b/b/g/g/ e2 z2 | d/d/g/g/ b/b/g/g/ d2 z2',
  'a/b/a/g/ e/g/e/^c/ a/b/a/g/ a2 | b/a/^f/^d/ b/a/^f/^d/ b2 b2',
].join(' | ');

/**
 * form plays fourteen parts: intro, light and ending have four bars and the other eleven have
 * eight, 100 bars together. At 112 beats a minute a bar lasts 240 / 112, about 2.143 seconds, so
 * the music ends near 214.3 and leaves under two seconds of the 216. The function at further down
 * repeats the 112 and counts from bar 0 without the offset, so a new bpm or offset here has to go
 * there too. Example: at(84), the switch, falls on the first bar of light, after 4 + 10 × 8 bars.
 */
const song = arrange({
  title: 'Занято',
  style: 'funk',
  bpm: 112,
  offset: 0,
  singers: {
    hero: { shift: -12, size: 1, vibrato: 0.2, growl: 0.1, breath: 0.1, level: 1.25 },
    girl: { size: 1.18, vibrato: 0.2, breath: 0.14, level: 1.15, pan: 0.25 },
    crowd: { size: 1.05, shift: -12, level: 0.6, pan: -0.3 },
  },
  players: { soloGuitar: { like: 'guitar', level: 0.24, echo: 0.12 } },
  parts: {
    intro: {
      chords: 'Em Em A7 A7',
      plays: { 'brass, leading': 'B3 A G2 z2 | B3 A G2 z2 | e2 d2 B2 A2 | B2 d2 z2 B/d/e' },
    },
    verse1: {
      chords: verseChords,
      singer: 'hero',
      words:
        'Я́ три но́чи пе́сню му́чил: / до́ма дре́ль и пиани́ст. / Зде́сь щеко́лда, ка́фель, лу́чший / о́тзвук в го́роде. И чи́ст',
    },
    refrain1: sung('Я пою, не стучи!', 'Есть другие ключи.'),
    verse2: {
      like: 'verse1',
      words: 'Кто́-то спра́ва е́ст экле́ры / и мычи́т на но́те «ре». / Кле́рк смени́л костю́м карье́ры / на лоси́ны. В январе́',
    },
    refrain2: sung('Тут кружок и завод!', 'Даже робот поёт.'),
    solo: { chords: 'Em G A C Em G A B7', as: 'solo', plays: { soloGuitar: solo } },
    verse3: {
      like: 'verse1',
      singer: 'girl',
      words: 'Я́ сюда́ зашла́ по де́лу: / посиде́ть без никого́. / За стено́й душа́ запе́ла. / Отвеча́ю е́й: «Ого́»',
    },
    refrain3: {
      ...sung('Нас тут двое почти.', 'Только стенку снести.'),
    },
    // Through the hole: a question for each bar, and an answer.
    bridge: {
      chords: 'C D Em Em C D Em B7',
      as: 'bridge',
      vocals: [
        {
          singer: 'hero',
          melody: 'B2 A2 G4 | z8 | B2 c2 d4 | z8 | e2 d2 B4 | z8 | G2 A2 B4 | z8',
          words: 'Тут дыра! / Кто же ты? / Выходи! / Занято…',
        },
        {
          singer: 'girl',
          melody: 'z8 | G2 A2 B2 E2 | z8 | B2 A2 G2 A2 | z8 | e2 d2 e2 B2 | z8 | z8',
          words: 'И в ней твой нос. / Смешной вопрос. / А ты? Слабо?',
        },
      ],
      level: '0.55>0.8',
    },
    verse4: {
      like: 'verse1',
      words: 'Спи́т завхо́з на шва́бре сто́я, / ви́дит шва́бру и поко́й. / А кому́-то за стено́ю / пра́вда на́до. О́й-ой-о́й',
    },
    refrain4: sung('Весь этаж взаперти!', 'Дай мужчине пройти!'),
    // Five in the morning: somebody finds the switch.
    light: {
      chords: 'Em Em Em Em',
      as: 'bridge',
      plays: {
        kick: '',
        snare: '',
        softKick: '',
        bass: '',
        slapBass: '',
        clav: '',
        organ: '',
        nylon: '',
        hat: '................................................x...x...x...x...',
      },
      level: '0.4>0.8',
    },
    refrain5: {
      chords: refrainChords,
      as: 'refrain',
      vocals: [
        {
          singer: 'hero',
          melody: refrain,
          words: 'Занято! Занято! / Тот, кто ждал, победил! / Занято! Занято! / Пусть сидит. Заслужил.',
        },
        {
          singer: 'girl',
          melody:
            'G3 ^F E2 z2 | G3 ^F E2 z2 | B2 B2 G2 ^F2 | G2 B2 z4 | G3 ^F E2 z2 | G3 ^F E2 z2 | B2 B2 G2 ^F2 | E2 B,2 z4',
          words: 'Занято! Занято! / Тот, кто ждал, победил! / Занято! Занято! / Пусть сидит. Заслужил.',
          isBehind: true,
        },
      ],
    },
    // What the first dog says to the second one.
    ending: {
      chords: 'C D Em Em',
      singer: 'hero',
      melody: 'z8 | z8 | z8 | B3 A G4',
      words: 'Занято…',
    },
  },
  form: 'intro verse1 refrain1 verse2 refrain2 solo verse3 refrain3 bridge verse4 refrain4 light refrain5 ending',
});

/** Seconds at a bar. */
const at = (bar: number): number => (bar * 240) / 112;

/** "Occupied": a hundred bars of four beats. */
export const score: Score = {
  ...song,
  duration: 216,
  effects: [
    [0, 'city', { seconds: 8.5, level: 0.3 }],
    [0.3, 'zap', { level: 0.25 }],
    [13.4, 'doorOpen', { level: 0.3 }],
    [at(13.5), 'knock', { level: 0.5 }],
    [at(20.2), 'bite', { level: 0.6 }],
    [at(20.7), 'bite', { level: 0.5 }],
    [at(22.35), 'squeak', { level: 0.35 }],
    [at(25.25), 'tear', { level: 0.8 }],
    [at(28.3), 'doorOpen', { level: 0.5 }],
    [at(31.1), 'knock', { level: 0.7 }],
    [at(31.6), 'knock', { level: 0.7 }],
    [at(34.2), 'servo', { level: 0.35 }],
    [at(36.3), 'servo', { level: 0.4 }],
    [at(36.9), 'servo', { level: 0.4 }],
    [at(43.1), 'bucket', { level: 0.5 }],
    [at(55.2), 'snore', { level: 0.6 }],
    [at(66.2), 'squeak', { level: 0.6 }],
    [at(67.3), 'lock', { level: 0.8 }],
    [at(68.4), 'snore', { level: 0.5 }],
    [at(71.25), 'servo', { level: 0.4 }],
    [at(72.3), 'snore', { level: 0.5 }],
    [at(75.4), 'dog', { level: 0.5 }],
    [at(77.4), 'doorCreak', { level: 0.3 }],
    [at(78.3), 'doorOpen', { level: 0.5 }],
    [at(78.85), 'doorSlam', { level: 0.6 }],
    [at(81.4), 'dog', { level: 0.6 }],
    [at(84), 'switch', { level: 1 }],
    [at(84.05), 'crowdGasps', { seconds: 2, level: 0.6 }],
    [at(86.3), 'boing', { level: 0.3 }],
    [at(88.1), 'doorClose', { level: 0.6 }],
    [at(88.3), 'lock', { level: 0.9 }],
    [at(95.2), 'crowdCheers', { seconds: 2.4, level: 0.4 }],
    [at(96), 'birds', { seconds: 10, level: 0.5 }],
    [at(98.3), 'dog', { level: 0.6 }],
  ],
};
