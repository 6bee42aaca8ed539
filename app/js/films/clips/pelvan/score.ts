/*
 * Writes out the song and the sounds laid over it. Melodies, chords and words are set down as
 * strings, arrange turns the parts and their order into a score, and the export then swaps in one
 * section made by hand and adds the effects. Those effects are placed by bar, counted from zero
 * over the whole form, so lengthening or moving a part leaves the later ones in the wrong place.
 * Melody, chords and patterns of a part have to cover the same number of bars.
 */
import { arrange } from '#lib/music/arrange.ts';
import type { Section } from '#lib/music/notation.ts';
import type { Score } from '#lib/music/score.ts';

/** Patterns one after the other, each for so many bars. */
const bars = (...parts: readonly (readonly [count: number, pattern: string])[]) =>
  parts
    .map(([count, pattern]) => pattern.repeat(Math.ceil((count * 16) / pattern.length)).slice(0, count * 16))
    .join('');
/**
 * A melody bar holds eight units, so rest(3) gives 'z8 | z8 | z8'. A pattern from bars has sixteen
 * characters to the bar instead. The elastic in shop adds up as 3 + 1 + 3 + 1, the eight bars of
 * its tune.
 */
const rest = (count: number) => Array<string>(count).fill('z8').join(' | ');

/** Four lines that are told more than sung, each with a bar for whoever laughs. */
const told = 'A A A G A A c A3 z6 | A A A G A F D4 z6 | A A A G A A c e3 z6 | d d c B B ^G A4 z6';
/**
 * Same as told but for the close: it ends on G instead of A and so stays open for the refrain in
 * C.
 */
const leadsOn = 'A A A G A A c A3 z6 | A A A G A F D4 z6 | A A A G A A c e3 z6 | d d c B B A G4 z6';
/**
 * One chord to a bar. A group of told between two strokes holds sixteen units, 7 + 3 + 6 in the
 * first, and so lasts two bars; four groups need these eight chords.
 */
const toldChords = 'Am Am Dm Dm Am Am E7 Am';
/**
 * Only the last two bars differ: F and G carry the G at the end of leadsOn, where E7 and Am would
 * close the verse.
 */
const leadsChords = 'Am Am Dm Dm Am Am F G';

/** They ask, he answers, and life pulls. */
const asks = 'e2 d2 c4 | z8 | f2 e2 d4 | z8 | z8 | z8 | z8 | z8';
/**
 * Fits into the gaps of asks: one voice rests while the other sings, and from the fifth bar on he
 * has the tune to himself. Both must keep eight bars, or question and answer overlap.
 */
const answers = 'z8 | z2 G2 c4 | z8 | z2 G2 d4 | e2 e d e2 c2 | A2 B2 c2 d2 | d2 e2 f2 g2 | a G c4 z2';
/**
 * Asks and answers laid into one line for the brass when nobody sings. It is a copy, so a changed
 * note has to be changed here too.
 */
const tune = 'e2 d2 c4 | z2 G2 c4 | f2 e2 d4 | z2 G2 d4 | e2 e d e2 c2 | A2 B2 c2 d2 | d2 e2 f2 g2 | a G c4 z2';
/**
 * The comma puts two chords into one bar, so this still makes eight.
 */
const refrainChords = 'C C Dm G C F Dm,G C';
/**
 * Both voices start together and run side by side; the rests in the melodies make the turns. A new
 * refrain needs only other words.
 */
const talk = (questions: string, words: string) => [
  { singer: 'folk', melody: asks, words: questions },
  { singer: 'pelvan', melody: answers, words },
];

/**
 * A part with like gives only what differs, so shop takes chords, singer and melody from morning.
 * The tempo is used a second time in effects: four beats at 160 last 1.5 seconds and the offset is
 * 1, so bar 7 sounds at 1 + 7 * 1.5 = 11.5. Change bpm or offset and that sum must follow.
 */
const song = arrange({
  title: 'Держусь',
  style: 'ska',
  bpm: 160,
  offset: 1,
  singers: {
    pelvan: { size: 1.03, shift: -12, fall: -0.7, vibrato: 0.12, breath: 0.07, level: 1.2 },
    folk: { size: 1.1, shift: -12, vibrato: 0.1, breath: 0.1, level: 1.25, pan: -0.3 },
    granny: { size: 1.2, shift: -5, shake: 0.35, vibrato: 0.2, breath: 0.14, nose: 0.2, level: 1.15, pan: 0.2 },
  },
  players: { elastic: { like: 'pizzicato', level: 0.5, octave: -1 }, box: { like: 'musicBox', level: 0.14 } },
  parts: {
    intro: {
      chords: 'C Dm,G C G',
      plays: { 'brass, leading': 'e2 d2 c4 | d2 e2 f2 g2 | a G c4 z2 | z2 G2 B2 d2' },
    },
    morning: {
      chords: toldChords,
      singer: 'pelvan',
      melody: told,
      words: 'Солнце светит мне в окошко — / нарисованное мной. / В холодильнике горчица / и записка: «Ты худой»',
    },
    football: {
      chords: leadsChords,
      singer: 'pelvan',
      melody: leadsOn,
      words:
        'Дверцу — хлоп. Включаю ящик: / там опять идёт пурга. / Показал футбол, но только, / если вверх торчит нога',
    },
    refrain: {
      chords: refrainChords,
      vocals: talk(
        'Как дела? / Как живёшь?',
        'Держусь! / Держусь! / Жизнь меня тянет, а я тянусь, / тянусь, тянусь, но держусь!',
      ),
    },
    shop: {
      like: 'morning',
      words: 'В магазине наклонился — / звук прошёл по всем рядам. / Это, граждане, подтяжки! / Я могу исполнить вам',
      plays: { elastic: `${rest(3)} | z4 A,4 | ${rest(3)} | z A, C E A, C E2` },
    },
    pool: {
      like: 'football',
      words: 'А в бассейне плавал тихо — / стало вдруг желтым-желто. / Это, граждане, горчица! / Но не верит мне никто',
    },
    doctors: {
      chords: refrainChords,
      as: 'refrain',
      vocals: talk(
        'Как живот? / Как спина?',
        'Держусь! / Держусь! / Жизнь меня тянет, а я тянусь, / тянусь, тянусь, но держусь!',
      ),
    },
    fair: { chords: 'C F Dm G', as: 'solo' },
    river: {
      like: 'morning',
      words:
        'На мосту со мною странно: / шаг вперёд — и шаг назад. / Город держит за подтяжки. / Друг лежит. Он очень рад',
      plays: { elastic: bars([8, 'r...r...r...r...']) },
    },
    call: {
      chords: 'F F C C Dm Dm G G',
      as: 'bridge',
      singer: 'granny',
      melody: 'A A A G A A c A3 z6 | G G G F G E C4 z6 | A A A G A A c d3 z6 | d d c B B A G4 z6',
      words: 'Внучек, я пришла, а дверца / холодильника звенит. / Из неё торчит подтяжка / и куда-то вдаль бежит',
      level: '0.7',
    },
    quiet: {
      chords: 'C C Dm G F G',
      as: 'bridge',
      vocals: [
        {
          singer: 'granny',
          melody: 'e2 d2 c4 | z8 | f2 e2 d4 | z8 | A A B B c c d2 | z8',
          words: 'Как дела? / А зачем? / Отпусти: остынет борщ',
        },
        { singer: 'pelvan', melody: 'z8 | z2 G2 c4 | z8 | z8 | z8 | z8', words: 'Держусь' },
      ],
      level: '0.6>0.4',
      plays: {
        hat: '',
        rim: '',
        walkingBass: 'r---------------',
        organ: 'x---------------',
        box: bars([3, '.'], [1, '1...3...5...3...'], [2, '.']),
      },
    },
    go: { chords: 'G7', as: 'verse' },
    flight: {
      chords: refrainChords,
      as: 'refrain',
      vocals: talk('Как дела? / Как спина?', 'Лечу! / Лечу! / Жизнь отпустила, и я лечу, / лечу, лечу — прям к борщу!'),
    },
    guests: { chords: refrainChords, as: 'solo', plays: { 'brass, leading': tune } },
    ending: {
      chords: 'C G,C C',
      as: 'ending',
      vocals: [
        { singer: 'pelvan', melody: 'e2 d2 c4 | z8 | z8', words: 'Как дела?' },
        { singer: 'granny', melody: 'z8 | z2 G2 c4 | z8', words: 'Держусь!' },
      ],
      plays: { 'brass, leading': 'z8 | z8 | c2 G2 c4' },
    },
  },
  form: 'intro morning football refrain shop pool doctors fair river call quiet go flight guests ending',
});

/**
 * The form needs go among the parts to have a place for it, but its sound comes from the section
 * below, which is spread in last and replaces what arrange made under that name. Its drum strings
 * have sixteen steps, one bar, with the crash on the very last. That is bar 78, where the band
 * snaps at 78.7, just before flight begins at 79.
 */
const { sections } = song.song;
/** Nothing but an elastic band that is let go, and what comes after it. */
const go: Section = {
  chords: 'G',
  snare: '........xxxxXXXX',
  elastic: 'G,,2 z2 z4',
  crash: '...............X',
};

/** What one hears of the day, by its bars. */
const effects: Score['effects'] = (
  [
    [1.8, 'swish', { level: 0.4 }],
    [7, 'slideUp', { seconds: 0.3, level: 0.5 }],
    [7.15, 'boing', { level: 0.4 }],
    [8, 'doorCreak', { seconds: 0.5, level: 0.35, pan: -0.3 }],
    [12.2, 'doorClose', { level: 0.7, pan: -0.3 }],
    [14, 'static', { seconds: 2.6, level: 0.12 }],
    [30, 'boing', { pitch: 0.7, level: 0.9 }],
    [35, 'boing', { pitch: 0.9, level: 0.6 }],
    [36, 'bubbles', { seconds: 5, level: 0.35 }],
    [41, 'splash', { level: 0.5 }],
    [47, 'gasp', { level: 0.6 }],
    [52.85, 'punch', { level: 0.7 }],
    [53, 'gong', { level: 0.6 }],
    [55.4, 'slideDown', { seconds: 0.4, level: 0.6 }],
    [55.65, 'squeak', { level: 0.5 }],
    [67.07, 'boing', { pitch: 0.5, level: 0.8, pan: 0.3 }],
    [68.17, 'boing', { pitch: 0.4, level: 1 }],
    [78.7, 'boing', { pitch: 0.8, level: 1 }],
    [79.1, 'whoosh', { seconds: 1.2, level: 0.8 }],
    [81.3, 'gasp', { level: 0.7 }],
    [83.3, 'gong', { pitch: 0.8, level: 0.8 }],
    [84.31, 'splash', { level: 0.7 }],
    [84.62, 'splash', { level: 0.6 }],
    [85.28, 'crash', { level: 0.6 }],
    [86.67, 'doorSlam', { level: 1, pan: -0.2 }],
    [87.24, 'doorCreak', { seconds: 0.4, level: 0.4 }],
    [95.2, 'doorClose', { level: 0.7, pan: -0.4 }],
    [98.4, 'boing', { pitch: 0.6, level: 0.5 }],
  ] as const
).map(([at, sound, place]) => [1 + at * 1.5, sound, place]);

/** "Hanging on": ninety-nine bars in which somebody is pulled. */
export const score: Score = {
  ...song,
  effects,
  song: { ...song.song, sections: { ...sections, go } },
};
