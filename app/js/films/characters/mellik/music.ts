// Few words, a bass and a toy piano.
import type { Subtitle } from '#kits/films/video.ts';
import { arrange } from '#lib/music/arrange.ts';
import { type Score, ScoreReader } from '#lib/music/score.ts';
import { BPM } from './script.ts';

/**
 * Sixteen signs to the pattern, like those of `steady`, so that toy and drums keep in step.
 */
const toy = { musicBox: 'r.3.5.3.r.5.3.5.' };
const steady = { kick: 'X.......X.......', snare: '....x.......x..o', hat: 'x.x.x.x.x.x.x.x.' };

/**
 * `form` sets the order in which the parts are heard, and the refrain comes twice. The bar numbers
 * beside the parts follow from their chords, one to a bar, so adding a chord moves all that comes
 * later.
 */
const written = arrange({
  title: 'Замри',
  style: 'ska',
  bpm: BPM,
  offset: 0,
  singers: { mori: { size: 1.22, level: 0.85 } },
  parts: {
    // Bars 0 to 3.
    opening: {
      as: 'bridge',
      chords: 'C Am F G',
      plays: { musicBox: 'c2 e2 g2 e2 | a2 e2 c2 e2 | f2 a2 c2 a2 | g2 d2 B2 z2', bass: 'r...r...r...r...' },
      level: '0.7>1',
    },
    // 4 to 11.
    verse: {
      chords: 'C C Am Am F F G G',
      singer: 'mori',
      words: 'замри́ / замри́ / я рису́ю / не дыши́',
      plays: { ...toy, ...steady },
    },
    // 12 to 19, 28 to 35.
    refrain: {
      chords: 'F G C Am F G C C7',
      singer: 'mori',
      words: 'ну́ пожа́луйста / замри́ / раз два́ три́ / замри́',
      plays: { ...steady, ...toy, brass: 'x..x..x.........' },
    },
    // 20 to 27.
    verse2: { like: 'verse', words: 'замри́ / замри́ / я почти́ успе́ла / не́т' },
    // 36: everybody waits for it.
    rise: {
      as: 'bridge',
      chords: 'G7',
      plays: { snare: 'xxxxxxxxxxxxXXXX', musicBox: "g/g/g/g/ a/a/a/a/ b/b/b/b/ c'/c'/c'/c'/" },
    },
    silence: { as: 'bridge', chords: 'C C' },
    // 39 to 46.
    after: {
      as: 'refrain',
      chords: 'F G C Am F G C C',
      singer: 'mori',
      words: 'бу́дь здоро́в / бу́дь здоро́в / нарису́ю за́втра / бу́дь здоро́в',
      plays: { ...steady, ...toy, brass: 'x..x..x.........', bells: 'x...x...x...x...' },
    },
    // 47 to 49: the end screen.
    ending: { as: 'ending', chords: 'F G' },
  },
  form: 'opening verse refrain verse2 refrain rise silence after ending',
});

/**
 * Replaces the arranged silence as a whole, so no accompaniment is left in it; the triangle has 32
 * empty steps, 16 for each of the two bars. The overrides must stand after the spreads, or the
 * arranged values would win.
 */
export const score: Score = {
  ...written,
  duration: 80,
  song: {
    ...written.song,
    sections: {
      ...written.song.sections,
      // Only the pencil is heard.
      silence: { chords: 'C C', triangle: '................................' },
    },
  },
};

/**
 * Keys carry no stress marks, though the words above do. A line must match a whole key; otherwise
 * the Russian text is shown twice.
 */
const english: Readonly<Record<string, string>> = {
  замри: 'hold still',
  'я рисую': 'I am drawing',
  'не дыши': 'do not breathe',
  'ну пожалуйста': 'oh, please',
  'раз два три': 'one, two, three',
  'я почти успела': 'I nearly had it',
  нет: 'no',
  'будь здоров': 'bless you',
  'нарисую завтра': 'I will draw you tomorrow',
};
/**
 * Reads the finished `score`, so times include the replaced silence. Each line stays 0.2 longer
 * than it is sung.
 */
export const sung: readonly Subtitle[] = new ScoreReader(score).lines
  .filter(({ singer }) => singer === 'mori')
  .map(({ at, end, text }) => [at, end + 0.2, [`♪ ${text}`, `♪ ${english[text] ?? text}`]]);
