/*
 * Builds a sung version of an existing tune: the new sections replace those of the same name, and
 * each vocal part is tied to its section by key. The verse accompaniment appears twice under
 * different names so that each copy can carry its own words.
 */
import { accompaniment, type Score, type VocalPart } from '#lib/music/score.ts';
import { thumpdromeSongs } from '#shell/music/songs/thumpdrome.ts';

const tune = thumpdromeSongs.loudNeighbour;
/** Spoken through a megaphone, a phrase a bar, out of a phrase book. */
const verseMelody = "a a a e' a2 z2 | a a c' a2 z z2 | f f f f a c'2 z | g g g g b2 z2";
/**
 * Every bar adds up to eight units, as in a2 a c' e'4, which is 2 + 1 + 1 + 4; a changed note must
 * keep that sum.
 */
const knockMelody =
  "a2 a c' e'4 | a2 a c' e'4 | f f a a2 z z2 | g g b4 z2 | a2 a c' e'4 | a2 a c' e'4 | f f a a2 z z2 | ^g ^g b4 z2";
/**
 * Wraps one part as a list; the singer must be a key of singers below.
 */
const sung = (singer: string, melody: string, words: string): readonly VocalPart[] => [{ singer, melody, words }];

/** The square in front of the stage, 27 September 1997, 19:40. */
export const score: Score = {
  song: {
    ...tune,
    title: 'Дот говорит по-русски',
    sections: {
      ...tune.sections,
      verse: accompaniment(tune, 'verse', 'megaphone'),
      verse2: accompaniment(tune, 'verse', 'megaphone'),
      knock: accompaniment(tune, 'knock', 'hoover'),
    },
    form: 'wall verse verse2 knock wall verse knock sorry wall',
  },
  offset: 0,
  duration: 71.5,
  vocals: {
    verse: sung('dot', verseMelody, 'Здравствуйте, Москва / Я вас люблю / Где тут можно поесть? / Очень хочу есть'),
    verse2: sung('dot', verseMelody, 'Это мой чайник / Он вас любит / Он из Грабблтона сам / Не трогать крышку'),
    knock: sung(
      'all',
      knockMelody,
      'Я вас люблю! Я вас люблю! / Где тут можно? Где тут суп? / Я вас люблю! Я вас люблю! / Бас не суп, но вместо суп',
    ),
    sorry: sung('dot', "f a c'2 a c' a2 | z8 | a2 c'2 e'2 a2 | z8", 'Большое спасибо / Чай был вкусный'),
  },
  singers: {
    dot: { size: 1.17, shift: -12, growl: 0.3, breath: 0.1, fall: 1, level: 1.5 },
    all: { size: 1.05, shift: -12, growl: 0.25, level: 1.6 },
  },
};
