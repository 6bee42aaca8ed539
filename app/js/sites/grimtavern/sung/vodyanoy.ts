/*
 * Describes a sung performance of one song, with verses for one singer and a chorus for all. The
 * accompaniment is derived from the tune, the melodies are written here, and section names tie
 * form, music and words together.
 */
import { accompaniment, type Score, type VocalPart } from '#lib/music/score.ts';
import { grimtavernSongs } from '#shell/music/songs/grimtavern.ts';

const tune = grimtavernSongs.vodyanoy;
/**
 * Sixteen bars of six units, four bars to a text line. The lines take 11, 10, 11 and 10 notes, one
 * for each syllable, so a changed verse has to keep that pattern.
 */
const verseMelody =
  "e2 ^d2 e2 | g2 ^f2 e2 | a2 ^g2 a2 | c'2 a4 | d'2 c'2 a2 | ^f2 g2 a2 | b2 c'2 a2 | g6 | e2 ^d2 e2 | g2 ^f2 e2 | a2 b2 c'2 | c'2 a4 | b2 a2 ^f2 | ^d2 e2 ^f2 | g2 a2 ^f2 | e6";
const chorusMelody =
  "d'4 b2 | g4 b2 | d'2 c'2 b a | a4 ^f2 | e'4 c'2 | g2 a2 b c' | b4 g2 | d6 | d'4 b2 | g4 b2 | d'2 c'2 b a | a4 ^f2 | ^d'4 b2 | a4 b2 | b2 a g2 ^f | e6";
const prohor = (melody: string, words: string): readonly VocalPart[] => [{ singer: 'prohor', melody, words }];
/**
 * The melody is fixed because only the chorus is sung by this voice.
 */
const everybody = (words: string): readonly VocalPart[] => [{ singer: 'all', melody: chorusMelody, words }];

/**
 * The form puts verse2 straight after verse, as the speech that opens at the end of the first
 * closes at the end of the second. The drip and sea sections have no words.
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
    form: 'drip verse verse2 chorus drip verse3 chorus sea sea',
  },
  offset: 0,
  duration: 127.5,
  vocals: {
    verse: prohor(
      verseMelody,
      'Вечером в среду, как солнце за ивы / Кто-то в сенях осторожно чихнул / Мокрый, зелёный, ужасно учтивый / Сел и смутился: «Простите за стул',
    ),
    verse2: prohor(
      verseMelody,
      'Есть у меня и котёл, и картошка / Есть у меня и укроп, и пшено / Соли бы мне. Хоть щепотку. Хоть крошку / Сыплешь в тарелку, уносит в окно»',
    ),
    verse3: prohor(
      verseMelody,
      'Дали мешок. Он ушёл огородом / Нёс, как младенца, к груди, на весу / Утром ни речки, ни мостика с бродом / Море. И парус. И чайка в лесу',
    ),
    chorus: everybody(
      'Дайте, люди, соли водяному! / Пресная у водяного жизнь / Он живёт, как все мы, по-простому / Только вместо неба лодок низ',
    ),
  },
  singers: {
    prohor: { size: 1, shift: -24, growl: 0.12, vibrato: 0.3, breath: 0.1, level: 1.1 },
    all: { size: 1, shift: -24, growl: 0.15, level: 1.15 },
  },
};
