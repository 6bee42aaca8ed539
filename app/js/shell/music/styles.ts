import type { Style } from '../../lib/music/compose.ts';
import { grooves } from './songs/grooves.ts';

/** What bands of the time play when nobody has written anything down for them. */
export const styles = {
  dance: {
    bpm: [128, 142],
    leads: ['lead', 'hoover', 'chip'],
    chords: ['Am F C G Am F Dm E7', 'Em C G D Em C Am B7', 'Dm Bb F C Dm Gm Bb A7', 'Fm Db Ab Eb Fm Db Bbm C7'],
    parts: { ...grooves.house, synthBass: '..r...r...r...o.', arp: '1.3.2.4.1.3.2.4.' },
    more: { stab: '..x...x...x...x.', pad: 'x---------------' },
  },
  rave: {
    bpm: [150, 168],
    leads: ['hoover', 'whistle', 'bells'],
    chords: ['Gm Gm Eb F Gm Gm Eb D7', 'Am Am F G Am Am F E7', 'Cm Ab Bb Gm Cm Ab Fm G7'],
    parts: { ...grooves.jungle, acid: 'r.rro.r.rsr.o.f.' },
    more: { stab: '..x..x..x..x..x.', choir: 'x---------------' },
  },
  rock: {
    bpm: [112, 138],
    leads: ['guitar', 'organ'],
    chords: ['Em C G D Em C D B7', 'Am G F E7 Am G F E7', 'D A Bm G D A G A7'],
    parts: { ...grooves.rock, bass: 'r.r.r.r.r.r.r.a.', stab: 'x-------x-------' },
    more: { strings: 'x---------------', crash: 'x'.padEnd(64, '.') },
  },
  song: {
    bpm: [84, 104],
    leads: ['flute', 'clarinet', 'accordion'],
    chords: ['Am Dm G C F Dm E7 Am', 'C Am F G C Am Dm G7', 'Em Am D G C Am B7 Em'],
    parts: { ...grooves.slow, nylon: 'x...x.x.x...x.x.', upright: 'r.......f.....a.' },
    more: { strings: 'x---------------' },
  },
  lounge: {
    bpm: [104, 122],
    leads: ['vibes', 'flute', 'rhodes'],
    chords: ['CM7 Am7 Dm7 G9 Em7 A7 Dm7 G7', 'FM7 Dm7 Gm7 C9 Am7 Dm7 Gm7 C7', 'Dm7 G7 CM7 Am7 Dm7 G7 CM7 CM7'],
    parts: { ...grooves.bossa, nylon: 'x..x..x...x..x..', upright: 'r.....f.f.....r.' },
    more: { strings: 'x---------------' },
  },
  night: {
    bpm: [84, 96],
    swing: 0.28,
    leads: ['clarinet', 'vibes', 'piano'],
    chords: ['Dm6 Gm7 A7 Dm6 Gm7 C7 Em7b5 A7', 'Am7 Dm7 G7 CM7 FM7 Bm7b5 E7 Am7', 'Cm6 Cm6 Fm7 G7 Cm6 Ab7 G7 Cm6'],
    parts: { ...grooves.swing, upright: 'r...t...f...a...' },
    more: { rhodes: '......x---....x.' },
  },
} satisfies Record<string, Style>;

type StyleName = keyof typeof styles;

/** Words in a name that tell what is played there. */
const hints: [RegExp, StyleName][] = [
  [/rave|thump|bunker|jungle/i, 'rave'],
  [/dance|disco|euro|techno|club|top/i, 'dance'],
  [/rock|metal|punk|guitar/i, 'rock'],
  [/jazz|night|blues|noir/i, 'night'],
  [/lounge|bossa|lift|cafe|easy/i, 'lounge'],
  [/song|bard|folk|romance/i, 'song'],
];
export const stylesFor = (name: string): readonly Style[] => {
  const found = hints.filter(([words]) => words.test(name)).map(([, style]) => styles[style]);
  return found.length > 0 ? found : Object.values(styles);
};
