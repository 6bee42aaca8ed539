// The refrain says what to do: whoever sings along can dance.
import { SongTime } from '#kits/films/song.ts';
import type { Subtitle } from '#kits/films/video.ts';
import { arrange } from '#lib/music/arrange.ts';
import type { Score } from '#lib/music/score.ts';
import { BPM } from './dance.ts';

/**
 * Spread into the opening, the verse and the refrain, so a change here is heard in all three; the
 * quiet part has its choir instead.
 */
const koto = { pizzicato: 'r.3.5.3.r.5.3.5.' };

/**
 * The form runs 4 + 8 + 8 + 8 + 4 + 8 = 40 bars, which fill the 59.84 seconds of the film. The
 * words of the refrain name the eight moves of the dance in their order, one for each bar, so
 * words and moves have to be reordered together.
 */
const written = arrange({
  title: 'Кто же я',
  style: 'synthPop',
  bpm: BPM,
  offset: 0,
  singers: { viva: { size: 1.2, level: 0.95 } },
  parts: {
    // Bars 0 to 3.
    opening: { as: 'bridge', chords: 'Am Am F E7', plays: { ...koto }, level: '0.5>0.9' },
    // 4 to 11.
    verse: {
      chords: 'Am Am F F Dm Dm E7 E7',
      singer: 'viva',
      words: 'на доске́ вопро́с / кла́сс ушёл домо́й / никого́ здесь не́т / то́лько те́нь со мно́й',
      plays: { ...koto },
    },
    // 12 to 19, 32 to 39.
    refrain: {
      chords: 'Am F G Am Dm Am E7 Am',
      singer: 'viva',
      words: 'ве́ер вве́рх, ве́ер вни́з / два́ хлопка́, поворо́т / ла́сточка, ма́ятник / кто́ же я́? Во́т же я́!',
      plays: { ...koto, tom: 'X.......X...X...' },
    },
    // 20 to 27.
    verse2: { like: 'verse', words: 'ша́рик прилете́л / в ча́шечку домо́й / из нага́на ма́к / вы́рос сам собо́й' },
    // 28 to 31.
    quiet: { as: 'bridge', chords: 'F F E7 E7', plays: { choir: 'x---------------' }, level: '0.5>1' },
  },
  form: 'opening verse refrain verse2 quiet refrain',
});
/** It ends with her last word: there is no closing chord. */
export const score: Score = {
  ...written,
  song: { ...written.song, form: written.song.form.replace(/ close$/, '') },
};
/**
 * Made from the shortened score, and shared: the subtitles below and the singing mouth in the
 * script take their times from it.
 */
export const song = new SongTime(score);

/**
 * Keys are whole lines in lower case, without stress marks; a line that is not found here shows
 * its Russian text twice.
 */
const english: Readonly<Record<string, string>> = {
  'на доске вопрос': 'a question on the board',
  'класс ушёл домой': 'the class has gone home',
  'никого здесь нет': 'there is nobody here',
  'только тень со мной': 'only my shadow and me',
  'веер вверх, веер вниз': 'fan up high, fan down low',
  'два хлопка, поворот': 'clap and clap, turn around',
  'ласточка, маятник': 'swallow, then pendulum',
  'кто же я? вот же я!': 'who am I? here I am!',
  'шарик прилетел': 'the ball came flying',
  'в чашечку домой': 'home into its cup',
  'из нагана мак': 'out of the revolver a poppy',
  'вырос сам собой': 'has grown all by itself',
};
/**
 * Start, end and the two texts; a line stays for a quarter of a second after it has been sung.
 */
export const subtitles: readonly Subtitle[] = song.reader.lines
  .filter(({ singer }) => singer === 'viva')
  .map(({ at, end, text }) => [at, end + 0.25, [text, english[text.toLowerCase()] ?? text]]);
