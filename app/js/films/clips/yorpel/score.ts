/*
 * Builds a duet from strings: melodies, chord rows, rhythm patterns and words are gathered into
 * named parts, `arrange` receives them, and `form` gives the order in which they are sung. The
 * result is spread into `score`, where the length and the sounds of the film are added. Those
 * sounds stand at fixed seconds, so a change of tempo, offset or form moves the music but leaves
 * them, and the shots cut to the music, where they were.
 */
import { arrange } from '#lib/music/arrange.ts';
import type { Score } from '#lib/music/score.ts';

/** Eight syllables and nine by turns; each line begins before its bar. */
const verse =
  'G | e2 d c e2 d c | d4 z3 G | c2 B A c2 B A | B2 G4 z G | A2 B c c2 d e | f4 z3 e | d2 c B d2 c B | d2 c4 z2';
/**
 * One chord to each of the eight bars of `verse`; the upbeat before the first bar is not counted.
 * A bar added to the melody needs a chord here too.
 */
const verseChords = 'C G Am G F Dm G C';
/** Nine and eight. */
const refrain =
  'G | e2 G e g2 e d | f2 e4 z e | d2 c d f2 e d | e4 z3 G | e2 G e g2 e d | f2 a4 z a | g2 e c d2 c B | c4 z4';
/** The same, below. */
const below =
  'E | c2 E c e2 c B | d2 c4 z c | B2 A B d2 c B | c4 z3 E | c2 E c e2 c B | d2 f4 z f | e2 c G B2 A G | G4 z4';
const refrainChords = 'C F G C C F G C';
/**
 * Both sing the same words at once, so `refrain` and `below` must keep the same number of notes in
 * the same rhythm: 9, 8, 9 and 8 syllables, with rests in the same places.
 */
const both = (words: string) => [
  { singer: 'she', melody: refrain, words },
  { singer: 'he', melody: below, words, isBehind: true },
];
const noRoom =
  'Мест нет, мест нет! Но вы машите — / мы вам помашем из окна. / Мест нет, мест нет! Не голосите: / машина, видите, одна';
/** A guitar on the knees, and a road under it. */
const strum = { nylon: '1.35x.5.1.35x.x.', bass: 'r-----r-f-----a-', hat: '', ride: '' };
/**
 * Sixteen characters fill a bar, two for each of the eight units in a melody bar. The claps stand
 * on the fifth and the thirteenth, which are beats two and four.
 */
const wide = {
  nylon: 'x..xx.x.x..xx.xx',
  riff: '',
  riff2: '',
  bass: 'r---r-r-f---f-a-',
  shaker: 'xoxoxoxoxoxoxoxo',
  clap: '....x.......x...',
};

/**
 * At 120 beats a minute a bar of four beats lasts two seconds. The form has 3 + 8 × 8 + 6 = 73
 * bars, so 146 seconds, and with the offset the song ends at 147.48, inside the duration of 149.
 * The second refrain comes after 27 bars, at 1.48 + 54 = 55.48, just where a shot is cut.
 */
const song = arrange({
  title: 'Мест нет',
  style: 'rock',
  bpm: 120,
  offset: 1.48,
  singers: {
    he: { shift: -12, size: 0.98, vibrato: 0.2, breath: 0.15, level: 1.15, pan: 0.12 },
    she: { size: 1.16, vibrato: 0.2, breath: 0.18, level: 1.1, pan: -0.12 },
  },
  parts: {
    intro: { chords: 'C F G', plays: { ...strum, kick: '', snare: '' } },
    verse1: {
      chords: verseChords,
      singer: 'he',
      melody: verse,
      words:
        'У нас машина на двоих: / два кресла, карта, две конфеты. / На трассе голосует псих / с торшером. Вежливо одетый',
      plays: { ...strum, riff: '' },
    },
    refrain: { chords: refrainChords, vocals: both(noRoom), plays: wide },
    verse2: {
      like: 'verse1',
      singer: 'she',
      words:
        'Стоит с аквариумом дед, / три балерины с чемоданом, / один с трубой, один атлет / и некто в ластах с барабаном',
      plays: { ...strum, riff: '', shaker: 'x.o.x.o.x.o.x.o.' },
    },
    bridge: {
      chords: 'Am F Am F Dm Am F G',
      singer: 'she',
      melody: 'A | A2 B c e2 d c | A4 z3 A | F2 A c d2 c A | c4 z3 c | d2 c A d2 e f | e4 z3 c | A2 B c d2 c B | d4 z4',
      words:
        'А в поле — все. А в поле — те, / кому махали мы рукой: / и дед, и лампа в темноте, / и ластоногий, и с трубой',
      plays: { nylon: '1.3.5.7.5.3.5.3.' },
    },
    verse3: {
      like: 'verse1',
      words:
        'Они давно уже пришли: / пешком, с торшером, без бензина. / А мы ползли, а мы везли / два кресла, карту и корзину',
    },
    last: {
      as: 'refrain',
      chords: refrainChords,
      vocals: both(
        'Мест нет? Есть два! Садитесь кучей, / мы как-нибудь дойдём пешком. / Вас десять? Это даже лучше: / поедет каждый с ветерком',
      ),
      plays: wide,
    },
    ending: {
      chords: 'C F C F G C',
      plays: { ...strum, kick: '', snare: '', riff: '', riff2: '', organ: '' },
      level: '0.8>0.5',
    },
  },
  form: 'intro verse1 refrain verse2 refrain bridge verse3 refrain last ending',
});

/** "No room": a two-seater, ten people at the roadside, and a roll of film. */
export const score: Score = {
  ...song,
  duration: 149,
  effects: [
    [0.2, 'engineStart', { level: 0.35 }],
    [4.7, 'wind', { seconds: 4, level: 0.2 }],
    [20.6, 'carPasses', { level: 0.5 }],
    [34, 'horn', { level: 0.3 }],
    [42, 'carPasses', { level: 0.4 }],
    ...[23.2, 45.6, 54.9, 70.4, 86.6, 102.9, 122.6, 132.6].map((at) => [at, 'camera', { level: 0.8 }] as const),
    [56, 'birds', { seconds: 6, level: 0.2 }],
    [129.4, 'engineStart', { level: 0.4 }],
    [130.4, 'horn', { level: 0.35 }],
    ...[136.4, 137.9, 139.4, 140.9, 142.4, 143.9, 145.4].map((at) => [at, 'paper', { level: 0.7 }] as const),
    [146, 'crickets', { seconds: 3, level: 0.3 }],
  ],
};
