// The song promises everything. It is sung in Russian, as a far country writes it down.

import type { Subtitle } from '#kits/films/video.ts';
import { arrange } from '#lib/music/arrange.ts';
import { type Score, ScoreReader } from '#lib/music/score.ts';
import { BPM, FIRST_BEAT } from './stage.ts';

const drums = {
  kick: 'X...X...X...X...',
  snare: '....X.......X...',
  openHat: '..x...x...x...x.',
};

const written = arrange({
  title: 'Верики обедо',
  style: 'rock',
  bpm: BPM,
  offset: FIRST_BEAT,
  singers: { star: { size: 1.2, level: 0.9 } },
  parts: {
    // Bars 0 to 5: the town wakes up, and a hero has a dream.
    dawn: {
      as: 'bridge',
      chords: 'C F Am G',
      plays: { bells: 'g4 e4 | a4 f4 | e4 c4 | d4 g4', choir: 'x---------------' },
      level: '0.5>0.8',
    },
    dream: { as: 'verse', chords: 'F G', singer: 'star', words: 'утоло́ наста́ло', level: '0.8>1' },
    // 6 to 11: the title.
    refrain: {
      chords: 'C G Am F Dm G',
      singer: 'star',
      words: 'вери́ки обе́до / вери́ки обе́до / бусё бу́дето ско́ро',
      plays: { ...drums, brass: 'x.....x...x.....', strings: 'x---------------' },
    },
    // 12 to 19: hill, barn, field, street.
    verse: {
      chords: 'Am F C G Am F Dm G',
      singer: 'star',
      words: 'обеся́ю любо́ву / обеся́ю лу́ну / обеся́ю доро́гу / и доро́га су́пу',
      plays: { strings: 'x---------------' },
    },
    // 20 to 22: whoever has no money dances.
    bargain: {
      as: 'bridge',
      chords: 'Dm Am E7',
      plays: {
        pizzicato: 'r...x...f...x...',
        clarinet: 'd2 f2 a2 f2 | e2 c2 A2 c2 | B e ^g b e4',
        triangle: '....x.......x...',
      },
      level: '0.75',
    },
    // 23 to 26.
    dance: {
      as: 'refrain',
      chords: 'F G C Am',
      singer: 'star',
      words: 'танцу́ю за обе́до / танцу́ю обе́до',
      plays: { ...drums, shaker: 'xoxoxoxoxoxoxoxo', vibes: 'x..x..x...x..x..' },
    },
    // 33 to 35: a recipe.
    spell: {
      as: 'bridge',
      chords: 'Am F E7',
      plays: {
        choir: 'x-------x-------',
        tom: 'X...x...X...x.xx',
        tuba: 'r-------r-------',
        strings: 'x.x.x.x.x.x.x.x.',
        snare: '................................xxxxxxxxXXXXXXXX',
      },
      level: '0.7>1.2',
    },
    silence: { as: 'bridge', chords: 'C C F' },
    tail: { as: 'ending', chords: 'C' },
    // The end screen.
    ending: { as: 'ending', chords: 'C F G C', level: '0.8' },
  },
  form: 'dawn dream refrain verse bargain dance refrain spell silence refrain tail ending',
});

/** Nobody plays until it is done; then a music box does. */
const silence = {
  chords: 'C C F',
  musicBox: 'z8 | z4 c2 e2 | f2 a2 c4',
  pad: '................x-------x-------x---------------',
  level: '0.8',
};
const tail = { chords: 'C', brass: 'x-------x-x-x---', ...drums, crash: 'X...............', bass: 'r.r.r.r.r.r.r.r.' };

export const score: Score = {
  ...written,
  duration: 100,
  song: { ...written.song, sections: { ...written.song.sections, silence, tail } },
};

/** The same for those whose own language it would be. */
const english: Readonly<Record<string, string>> = {
  'утоло настало': 'morunin izu hia',
  'верики обедо': 'gureto ranchi',
  'бусё будето скоро': 'eburisingu sun',
  'обесяю любову': 'ai puromisu rabu',
  'обесяю луну': 'ai puromisu za mun',
  'обесяю дорогу': 'ai puromisu a rodo',
  'и дорога супу': 'ando a supu',
  'танцую за обедо': 'ai dansu fo ranchi',
  'танцую обедо': 'ai dansu za ranchi',
};
export const sung: readonly Subtitle[] = new ScoreReader(score).lines
  .filter(({ singer }) => singer === 'star')
  .map(({ at, end, text }) => [at, end + 0.3, [`♪ ${text}`, `♪ ${english[text] ?? text}`]]);
