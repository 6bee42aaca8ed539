/*
 * Describes a sung performance of one song for a single singer. The accompaniment comes from the
 * tune and the two vocal melodies are written here, joined through section names shared by form,
 * song.sections and vocals.
 */
import { accompaniment, type Score, type VocalPart } from '#lib/music/score.ts';
import { grimtavernSongs } from '#shell/music/songs/grimtavern.ts';

const tune = grimtavernSongs.vedroLuny;
/**
 * Each text line takes two bars: a rest of three units, then eight notes for eight syllables. The
 * rest lets the first syllable lead into the stronger second one.
 */
const verseMelody =
  "z3 g c'2 e'2 | d' c' b a g4 | z3 e a2 c'2 | b a ^g a b4 | z3 a c'2 f'2 | e' d' c' d' e'4 | z3 d' f'2 d'2 | e' d' c' b c'4";
/**
 * Here the rest is two units and nine notes follow, one for each syllable of a chorus line.
 */
const chorusMelody =
  "z2 e e a2 c' b | a2 c' a f4 | z2 g g c'2 e' d' | d'2 b a g4 | z2 a a c'2 e' c' | c'2 a c' f'4 | z2 e' c' b2 d' b | c'2 e' d' c'4";
const prohor = (melody: string, words: string): readonly VocalPart[] => [{ singer: 'prohor', melody, words }];

/**
 * The three verses share one accompaniment under three names, since each has its own words. The
 * opening well and closing pools have no vocals.
 */
export const score: Score = {
  song: {
    ...tune,
    sections: {
      ...tune.sections,
      verse: accompaniment(tune, 'verse'),
      verse2: accompaniment(tune, 'verse'),
      verse3: accompaniment(tune, 'verse'),
      chorus: accompaniment(tune, 'chorus'),
    },
    form: 'well verse chorus verse2 chorus verse3 pools',
  },
  offset: 0,
  duration: 146,
  vocals: {
    verse: prohor(
      verseMelody,
      'В колодце плавала луна / Иван достал её ведром / Поставил в сенцах у окна / И стал светлее клуба дом',
    ),
    verse2: prohor(
      verseMelody,
      'А в небе дырка. Волчий вой / Без света разбредался врозь / Жених впотьмах пришёл к другой / Женился, впрочем. Обошлось',
    ),
    verse3: prohor(
      verseMelody,
      'Понёс назад. Споткнулся. Ах! / И расплескал её во тьму / И с той поры луна в прудах / И в лужах. Всем. Не одному',
    ),
    chorus: prohor(
      chorusMelody,
      'Эй, не черпай, не черпай до дна / Там внизу не вода, а луна / Всем по капле, и станет светло / А ведро, это просто ведро',
    ),
  },
  singers: { prohor: { size: 1, shift: -24, vibrato: 0.4, breath: 0.16, level: 0.9 } },
};
