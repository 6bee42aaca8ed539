// A ukulele that is in no hurry, and what happens to it in a triangle.
import { type Theme, verses } from '../kit/sound/score.ts';

/**
 * Each string is sixteen characters long, which is also the sum of the lengths in one bar of the
 * melodies below: 'E5:6 G5:2 E5:8' gives 6 + 2 + 8 = 16. The backing patterns written inside the
 * other tunes have the same length. A dot counts as much as a letter, for a dropped dot would
 * shift all that follows it and leave the pattern shorter than the bar. Here beach22 alone plays
 * over this set.
 */
const lazy = {
  softKick: 'x.......x.......',
  shaker: 'x.o.x.o.x.o.x.o.',
  nylon: 'x..x..x...x..x..',
  upright: 'r.....f.r.....f.',
};
/**
 * Each tune has two parts, and each part pairs a string of chords with a string of melody, both
 * 128 steps long: the first chords of beach22 make 32 + 16 + 16 + 32 + 16 + 16, its melody eight
 * bars of 16. Lengthen one entry and another must shrink, or tune and harmony drift apart. In
 * triangle22 each part is that of beach22 read backwards, though the parts keep their order: it
 * opens with 'G4:8 B4:4 D5:4', the beach's eighth bar reversed. An edit to either needs its mirror
 * image in the other.
 */
export const THEMES: Readonly<Record<string, Theme>> = {
  /** Three chords, a hundred years. */
  beach22: verses(
    96,
    lazy,
    [
      'C:32 F:16 C:16 G7:32 C:16 G7:16',
      'E5:6 G5:2 E5:8 | C5:4 D5:4 E5:8 | F5:6 A5:2 F5:8 | E5:12 r:4 | D5:6 F5:2 D5:8 | B4:4 D5:4 G5:8 | E5:6 D5:2 C5:8 | D5:4 B4:4 G4:8',
    ],
    [
      'F:16 Fm6:16 C:16 A7:16 D7:16 G7:16 C:32',
      'A5:8 C6:8 | G#5:8 F5:8 | G5:8 E5:8 | C#5:8 G5:8 | F#5:4 A5:4 D5:8 | F5:4 D5:4 B4:8 | C5:16 | r:16',
    ],
    { players: { lead: 'bells', horn: 'flute' }, swing: 0.58 },
  ),
  fountain22: verses(
    88,
    { harp: '1.2.3.4.3.2.1.2.', pad: 'x---------------', triangle: '....x.......x...' },
    [
      'FM7:16 G7:16 Em7:16 Am7:16 Dm7:16 G7:16 CM7:32',
      'A5:8 E5:8 | B5:8 F5:8 | G5:8 D5:4 B4:4 | C5:12 r:4 | F5:4 A5:4 C6:8 | B5:4 G5:4 D5:8 | E5:16 | r:16',
    ],
    [
      'Am7:16 D7:16 GM7:16 CM7:16 FM7:16 E7:16 Am7:16 G7:16',
      'C5:8 E5:8 | F#5:8 A5:8 | B5:8 D5:8 | E5:8 G5:8 | A5:8 C6:8 | G#5:8 E5:8 | A5:8 E5:8 | D5:8 F5:8',
    ],
    { players: { lead: 'vibes', horn: 'choir' } },
  ),
  cavern22: verses(
    80,
    { softKick: 'x.....x.........', rim: '....x.......x..x', upright: 'r.......f.......', bells: '1..3..2...3..1..' },
    [
      'Dm:32 Gm:16 Dm:16 Bb:16 A7:16 Dm:32',
      'D5:8 F5:4 E5:4 | D5:12 r:4 | G5:8 Bb5:4 A5:4 | F5:12 r:4 | D5:4 F5:4 Bb5:8 | A5:4 G5:4 E5:8 | D5:16 | r:16',
    ],
    [
      'F:16 C:16 Gm:16 A7:16 F:16 C:16 A7:16 Dm:16',
      'A5:8 F5:8 | G5:8 E5:8 | Bb5:8 G5:8 | A5:4 E5:4 C#5:8 | C5:8 F5:8 | E5:8 G5:8 | C#5:8 E5:8 | D5:16',
    ],
    { players: { lead: 'clarinet', horn: 'flute' } },
  ),
  /** It does not rage. It misses. */
  volcano22: verses(
    66,
    { kick: 'x...............', tuba: 'r.......f.......', pad: 'x---------------' },
    [
      'Am:16 F:16 C:16 E7:16 Am:16 F:16 Dm:16 E7:16',
      'A4:8 C5:4 E5:4 | F5:12 C5:4 | E5:8 G5:4 E5:4 | G#4:12 r:4 | A4:8 E5:4 A5:4 | C6:12 A5:4 | F5:8 D5:8 | E5:12 r:4',
    ],
    ['F:16 G:16 Am:32 F:16 G:16 E7:32', 'A5:16 | B5:16 | C6:8 A5:8 | E5:16 | A5:8 F5:8 | B5:8 G5:8 | G#5:16 | r:16'],
    { players: { lead: 'brass', horn: 'choir' } },
  ),
  /** The beach, from its end to its beginning. */
  triangle22: verses(
    118,
    { hat: 'x.x.x.x.x.x.x.x.', synthBass: 'r.....r.f.....f.', arp: '4.3.2.1.4.3.2.1.' },
    [
      'G7:16 C:16 G7:32 C:16 F:16 C:32',
      'G4:8 B4:4 D5:4 | C5:8 D5:2 E5:6 | G5:8 D5:4 B4:4 | D5:8 F5:2 D5:6 | r:4 E5:12 | F5:8 A5:2 F5:6 | E5:8 D5:4 C5:4 | E5:8 G5:2 E5:6',
    ],
    [
      'C:32 G7:16 D7:16 A7:16 C:16 Fm6:16 F:16',
      'r:16 | C5:16 | B4:8 D5:4 F5:4 | D5:8 A5:4 F#5:4 | G5:8 C#5:8 | E5:8 G5:8 | F5:8 G#5:8 | C6:8 A5:8',
    ],
    { players: { lead: 'vibes', horn: 'lead' } },
  ),
  /** A duel at noon, for eyelids. */
  stare22: verses(
    104,
    { softKick: 'x.......x.......', rim: '....x.......x...', upright: 'r.......a.......', nylon: '..x...x...x...x.' },
    ['Em:32 Am:16 Em:16 B7:32 Em:32', 'E5:12 G5:4 | B5:16 | A5:12 C6:4 | B5:16 | F#5:12 A5:4 | D#5:16 | E5:16 | r:16'],
    [
      'C:16 D:16 Em:32 C:16 B7:16 Em:32',
      'E5:8 G5:8 | F#5:8 A5:8 | G5:16 | r:16 | C6:8 G5:8 | A5:8 F#5:8 | E5:16 | r:16',
    ],
    { players: { lead: 'brass', horn: 'vibes' } },
  ),
};
