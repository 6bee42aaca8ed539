/*
 * Sets words to one of the band's tunes. The vocal melodies are written out here, and the sections
 * beneath them come from accompaniment with a named instrument.
 */
import { accompaniment, type Score, type VocalPart } from '#lib/music/score.ts';
import { neonbrassSongs } from '#shell/music/songs/neonbrass.ts';

const tune = neonbrassSongs.provodnicaNina;

/** Each line goes like the wheels: one long, two short. */
const verseMelody =
  "a2 a g f2 f d | g2 _b a g4 | g2 g f e2 e c | f2 a g f4 | a2 a g f2 f a | _b2 d' c' _b4 | a2 a g e2 e ^c | e2 g f d4";
/**
 * Each bar adds up to eight units, and a line of words covers two bars. The first line has six
 * syllables for six notes, the second five for five.
 */
const chorusMelody =
  "c'2 c'2 a2 f2 | g4 e4 | f2 a2 d'2 a2 | _b6 z2 | c'2 c'2 a2 f2 | e'4 c'4 | ^c'2 e'2 ^c'2 a2 | d'6 z2";
const lada = (melody: string, words: string): readonly VocalPart[] => [{ singer: 'lada', melody, words }];

/**
 * The clarinet section is the verse as the tune has it, played without words between choruses.
 * Names in form must be keys of sections.
 */
export const score: Score = {
  song: {
    ...tune,
    sections: {
      ...tune.sections,
      verse: accompaniment(tune, 'verse', 'clarinet'),
      verse2: accompaniment(tune, 'verse', 'clarinet'),
      chorus: accompaniment(tune, 'chorus', 'trumpet'),
      clarinet: tune.sections.verse!,
    },
    form: 'spoon verse chorus spoon verse2 chorus clarinet chorus spoon',
  },
  offset: 0,
  duration: 120,
  vocals: {
    verse: lada(
      verseMelody,
      'Нина, мы едем на юг или нет? / Нина: «Не знаю. Но чай есть и свет» / Нина, а море? А пляж? А медуз? / Нина: «В восьмом разрезают арбуз»',
    ),
    verse2: lada(
      verseMelody,
      'Нина, тут снег. Это точно не Крым / Нина: «Снежок. Посидим, поглядим» / Нина, билет у меня до Сочей / Нина: «Билет твой. А поезд ничей»',
    ),
    chorus: lada(chorusMelody, 'Проводница Нина / Проводи меня / Хоть до середины / Будущего дня'),
  },
  singers: { lada: { size: 1.17, shift: -12, breath: 0.1, vibrato: 0.4, level: 1.15 } },
};
