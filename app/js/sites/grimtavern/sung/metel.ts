/*
 * Describes a sung performance of one song, with the vocal melodies written out here and the
 * accompaniment derived from the tune. Words and music meet by section name, so the names in form,
 * song.sections and vocals have to agree.
 */
import { accompaniment, type Score, type VocalPart } from '#lib/music/score.ts';
import { grimtavernSongs } from '#shell/music/songs/grimtavern.ts';

const tune = grimtavernSongs.metel;
/**
 * Eight bars of eight units. Each text line, set off by a slash, takes two bars with seven notes
 * for its seven syllables; new words need the same count.
 */
const verseMelody =
  'A2 A2 c2 c2 | B2 B2 ^G4 | A2 A2 c2 e2 | e2 d2 B4 | e2 e2 a2 a2 | ^g2 e2 b4 | a2 f2 e2 ^g2 | a2 ^g2 a4';
/** The same in half the time: the yard counts the seconds. */
const fasterMelody = 'A A c c B B ^G2 | A A c e e d B2 | e e a a ^g e b2 | a f e ^g a ^g a2';
/**
 * Also seven notes to each two bars, so the chorus lines have seven syllables like those of the
 * verse.
 */
const chorusMelody =
  "a2 a2 c'2 a2 | g2 e2 g4 | b2 b2 d'2 b2 | a2 c'2 e'4 | f'2 f'2 e'2 d'2 | c'2 g2 c'4 | b2 ^g2 e2 ^g2 | a2 b2 a4";
const sung = (singer: string, melody: string, words: string): readonly VocalPart[] => [{ singer, melody, words }];

/**
 * Both sack and rink use the music of faster; they have separate names because their words differ.
 * The tune's own faster section remains available through the spread and is played near the end of
 * the form without an entry in vocals.
 */
export const score: Score = {
  song: {
    ...tune,
    sections: {
      ...tune.sections,
      verse: accompaniment(tune, 'verse'),
      verse2: accompaniment(tune, 'verse'),
      sack: accompaniment(tune, 'faster'),
      rink: accompaniment(tune, 'faster'),
      chorus: accompaniment(tune, 'chorus'),
    },
    form: 'snow verse sack chorus snow verse2 rink chorus faster closed',
  },
  offset: 0,
  duration: 71,
  vocals: {
    verse: sung(
      'prohor',
      verseMelody,
      'На базаре у Торжка / Дед купил себе метель / Не корову, не быка / Не пальто и не постель',
    ),
    sack: sung(
      'prohor',
      fasterMelody,
      'Завязал её в мешок / Положил под самовар / Бабка, это не снежок / Это редкостный товар',
    ),
    verse2: sung(
      'prohor',
      verseMelody,
      'Бабка ночью за тесьму / Что там, шаль или пшено? / Третий год у них в дому / Лыжи, санки и темно',
    ),
    rink: sung(
      'prohor',
      fasterMelody,
      'А снаружи-то жара / Мухи, грядки, поплавок / И пускает дед с утра / По копейке на каток',
    ),
    chorus: sung(
      'all',
      chorusMelody,
      'Ой, метель моя, метель / Сдачу мне не отдала / Всё украла: дверь с петель / Валенки и полстола',
    ),
  },
  singers: {
    prohor: { size: 1, shift: -24, growl: 0.25, vibrato: 0.1, breath: 0.08, level: 1.8 },
    all: { size: 1, shift: -24, growl: 0.2, level: 1.8 },
  },
};
