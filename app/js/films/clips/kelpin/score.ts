import { arrange } from '#lib/music/arrange.ts';
import type { Score } from '#lib/music/score.ts';

const eight = 'G2 G A2 B c2 | B2 A2 G2 z2';
const seven = 'G2 G A2 G E2 | D2 E4 z2';
const verse = [
  'C2 E G2 G A2 | G2 E2 G2 z2',
  'G2 G A2 G E2 | D2 D4 z2',
  'E2 G B2 B c2 | B2 A2 G2 z2',
  'A2 A B2 A G2 | F2 E4 z2',
  eight,
  seven,
  'A2 A c2 B A2 | G2 A2 B2 z2',
  'c2 c B2 A G2 | A2 B4 z2',
].join(' | ');
const verseChords = 'C C F G C C F G Am Em F C F G G G';

const refrain = [
  'e d2 g3 e2 | d c2 d2 e3',
  'e d2 g3 e2 | d c2 A4 z',
  'A c2 f3 e2 | d c2 d2 e3',
  'e d2 g3 e2 | d2 d2 c3 z',
  'a g2 a3 g2 | f e2 f2 g3',
  'g e2 g3 e2 | d c2 e4 z',
  'f e2 f3 e2 | d e2 f2 g3',
  'g e2 d3 c2 | d2 d2 c3 z',
].join(' | ');
const refrainChords = 'F G Em Am F G C C F G Em Am F G C C';
const lesson =
  'Повторяй! Над нами крыша! / Повторяй! По крыше — дождь! / Телефон! Алло, не слышу! / Повторяй! А ты идёшь? / Зонтик вверх! И повернулся! / Повторяй! Ладонь — звезда! / Кто стоял — тот улыбнулся, / кто сидел — скорей сюда!';

const rest = (count: number) => Array<string>(count).fill('z8').join(' | ');
/** Whoever has the microphone says it first; the hall shouts it back, a bar later. */
const back = {
  singer: 'hall',
  melody: `z4 c c2 z | ${rest(1)} | z4 c c2 z | ${rest(3)} | z4 c c2 z | ${rest(3)} | z4 c c2 z | ${rest(5)}`,
  words: 'Ряй-ряй! / Ряй-ряй! / Ряй-ряй! / Ряй-ряй!',
  isBehind: true,
};
const silent = { pad: '', arp: '', synthBass: '', softKick: '' };

const song = arrange({
  title: 'Повторяй!',
  style: 'synthPop',
  bpm: 155.92,
  offset: 1.482,
  singers: {
    nerra: { size: 1.23, vibrato: 0.18, breath: 0.12, level: 1.15 },
    hall: { size: 1.12, breath: 0.25, vibrato: 0.1, level: 0.62, pan: 0.25 },
    balcony: { size: 1.04, shift: -12, breath: 0.22, vibrato: 0.1, level: 0.6, pan: -0.3 },
  },
  parts: {
    intro: { chords: 'F G Em Am F G' },
    verse1: {
      chords: verseChords,
      singer: 'nerra',
      melody: verse,
      words:
        'На трамвайной остановке / я ждала тебя с шести. / Мёрзли пальцы и кроссовки — / я решила: потрясти. / Раз притопну, два притопну — / рядом дядя с колбасой / говорит: «А я прихлопну?» — / и захлопал, как большой',
    },
    refrain: { chords: refrainChords, vocals: [{ singer: 'nerra', melody: refrain, words: lesson }, back] },
    link: { chords: 'F G Em Am', as: 'solo' },
    verse2: {
      like: 'verse1',
      words:
        'Подошёл трамвай четвёртый, / дверью хлопает под счёт. / Контролёр, мужчина гордый, / повторяет поворот. / Пляшет площадь, пляшет рынок, / и аптека, и вокзал. / Ты пришёл среди корзинок / и ни разу не плясал',
    },
    solo: { chords: 'Am Em F C Am Em F G' },
    bridge: {
      chords: 'Am Em F C F G F G',
      singer: 'nerra',
      melody:
        'c2 B2 A2 B2 | c2 B2 A2 A2 | A2 G2 F2 G2 | A2 G2 G2 z2 | A2 B2 c2 B2 | d2 c2 B2 B2 | c2 d2 e2 d2 | c2 d2 d2 z2',
      words: 'Если ноги не умеют — / можно бровью. Вот и всё. / Я замечу, я сумею, / повторю тебе её',
      level: '0.5>0.9',
    },
    // The current fails within a word.
    cut: {
      chords: 'F G',
      as: 'refrain',
      singer: 'nerra',
      melody: 'e d2 g3 e2 | d c2 z4 z',
      words: 'Повторяй! Над нами…',
      plays: {
        kick: 'X...X...X...X...X...X...........',
        snare: '....X.......X.......X...........',
        clap: '....x.......x...................',
        openHat: '..x...x...x...x...x.............',
        synthBass: 'r.ror.ror.ror.oar.ror...........',
        pad: 'x---------------x----...........',
        arp: '1.3.5.7.5.3.5.4.1.3.5...........',
        stab: 'x..x..x...x..x..x..x............',
        'bells, answering': '',
      },
    },
    dark: { chords: 'C C C C', as: 'verse', plays: { ...silent, kick: '', snare: '', hat: '' }, level: '0.3' },
    // Nobody has a microphone, and everybody knows the words.
    carried: {
      chords: refrainChords,
      as: 'bridge',
      vocals: [
        { singer: 'hall', melody: refrain, words: lesson },
        { singer: 'balcony', melody: refrain, words: lesson, isBehind: true },
        {
          singer: 'nerra',
          melody: `${rest(8)} | ${refrain.split(' | ').slice(8).join(' | ')}`,
          words: lesson.split(' / ').slice(4).join(' / '),
          isBehind: true,
        },
      ],
      plays: {
        ...silent,
        clap: `${'.'.repeat(64)}${'....x.......x...'.repeat(8)}${'....x.......x.x.'.repeat(4)}`,
        softKick: `${'.'.repeat(128)}${'x.......x.......'.repeat(8)}`,
        'bells, answering': '',
      },
      level: '0.6>0.9',
    },
    last: {
      chords: 'F G Em Am F G C',
      as: 'refrain',
      singer: 'nerra',
      melody: 'a g2 a3 g2 | f e2 f2 g3 | g e2 g3 e2 | d c2 e4 z | f e2 f3 e2 | d e2 f2 g3 | d2 g4 z2',
      words: 'Повторяй! И крыш не надо! / Повторяй! Пускай и дождь! / Повторяй! А ты — ты рядом. / Идёшь!',
    },
  },
  form: 'intro verse1 refrain link verse2 refrain solo bridge cut dark carried last',
});

/** "Repeat after me!": a hundred and twenty bars, four of them without current. */
export const score: Score = {
  ...song,
  duration: 186.2,
  effects: [
    [0, 'crowdTalks', { seconds: 4.5, level: 0.4 }],
    [3.9, 'crowdCheers', { seconds: 3, level: 0.5 }],
    [4.56, 'sparkle', { level: 0.5 }],
    [59.9, 'crowdCheers', { seconds: 3, level: 0.35 }],
    [115.4, 'crowdCheers', { seconds: 3, level: 0.35 }],
    [142.15, 'zap', { level: 0.9 }],
    [142.2, 'tapeStop', { level: 0.6 }],
    [142.9, 'crowdSighs', { seconds: 2.4, level: 0.6 }],
    [146.2, 'switch', { level: 0.8 }],
    [173.6, 'switch', { level: 1 }],
    [173.9, 'crowdCheers', { seconds: 4, level: 0.6 }],
    [183.4, 'crowdCheers', { seconds: 2.8, level: 0.7 }],
  ],
};
