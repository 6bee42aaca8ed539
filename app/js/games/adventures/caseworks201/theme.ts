// Sleigh bells in seven moods; the workshop's hammers and the demon's organ belong to the series.
import { type Theme, verses } from '../kit/sound/score.ts';

/**
 * One bar of sixteen steps, struck on the third step of each group of four, which puts the bells
 * between the beats. street21 and pole21 spread it into their own parts, so a change here is heard
 * in both. It must stay sixteen characters long like the patterns it is mixed with.
 */
const bells = { triangle: '..x...x...x...x.' };
/**
 * Each theme passes verses a number, its repeating patterns, two verses and its settings. A
 * pattern is sixteen characters, one bar. A verse is a pair of strings, chords first and melody
 * second, written as name:length, and each string fills eight bars, or 128 steps. In street21 the
 * first melody bar is 4 + 4 + 6 + 2 = 16 under one Dm7:16; four chords of 8 fill two bars. An r
 * has a length too and counts towards the sum. After an edit, add up both strings again, or tune
 * and harmony drift apart.
 */
export const THEMES: Readonly<Record<string, Theme>> = {
  /** Snow falls on brushes. */
  street21: verses(
    104,
    { ...bells, softKick: 'x.......x.......', brush: '....x.......x.x.', upright: 'r...t...f...a...' },
    [
      'Dm7:16 G7:16 CM7:16 Am7:16 Dm7:16 G7:16 C:16 A7:16',
      'A4:4 D5:4 F5:6 E5:2 | D5:8 B4:8 | C5:4 E5:4 G5:6 E5:2 | C5:12 r:4 | A4:4 D5:4 F5:4 A5:4 | G5:6 F5:2 D5:8 | E5:8 C5:8 | E5:4 C#5:4 A4:8',
    ],
    [
      'FM7:16 Fm6:16 Em7:16 A7:16 Dm7:16 Fm6:16 C:8 Am7:8 Dm7:8 G7:8',
      'A5:8 C6:4 A5:4 | G#5:8 F5:8 | G5:4 B5:4 D6:4 B5:4 | C#6:8 A5:8 | F5:4 A5:4 C6:8 | G#5:4 F5:4 D5:8 | E5:8 A5:8 | F5:4 D5:4 B4:8',
    ],
    { players: { lead: 'vibes', horn: 'clarinet' }, swing: 0.6 },
  ),
  /** A wind-up march; somebody loses a tooth in bar eight. */
  box21: verses(
    144,
    { kick: 'x...x...x...x...', snare: '....x.......x.xx', tuba: 'r...f...r...f...', hat: '..x...x...x...x.' },
    [
      'C:16 G7:16 C:16 G7:16 F:16 C:16 G7:16 C:16',
      'C5:2 C5:2 E5:4 G5:4 E5:4 | D5:2 D5:2 F5:4 B5:4 r:4 | C6:4 G5:4 E5:4 G5:4 | F5:4 D5:4 B4:8 | A5:2 A5:2 F5:4 C6:4 A5:4 | G5:4 E5:4 C5:8 | D5:2 E5:2 F5:2 G5:2 A5:4 B5:4 | C6:4 r:4 C6:4 r:4',
    ],
    [
      'Am:16 E7:16 Am:16 E7:16 F:16 C:16 D7:16 G7:16',
      'A4:4 C5:4 E5:4 C5:4 | B4:4 G#4:4 E4:8 | A4:4 E5:4 A5:4 E5:4 | G#5:12 r:4 | F5:4 A5:4 C5:8 | E5:4 G5:4 C5:8 | F#5:4 D5:4 A5:4 F#5:4 | G5:4 G5:4 G5:4 r:4',
    ],
    { players: { lead: { like: 'musicBox', octave: 0 }, horn: 'brass' }, level: 0.6 },
  ),
  /** It rises before every question, and so does he. */
  quiz21: verses(
    132,
    { softKick: 'x..x..x.x..x..x.', clap: '....x.......x...', piano: 'x-..x-..x-..x-..', upright: 'r..f..r.r..f..a.' },
    [
      'F:16 D7:16 Gm7:16 C7:16 F:16 D7:16 Gm7:8 C7:8 F:16',
      'F5:2 A5:2 C6:4 A5:4 F5:4 | F#5:4 A5:4 D6:8 | Bb5:4 G5:4 D5:4 G5:4 | E5:4 G5:4 Bb5:8 | A5:2 C6:2 F6:4 C6:4 A5:4 | F#5:4 A5:4 C6:8 | Bb5:4 G5:4 E5:4 C6:4 | F5:4 r:4 F6:4 r:4',
    ],
    [
      'Bb:16 Bdim7:16 F:16 D7:16 Gm7:16 C7:16 Ab7:16 C7:16',
      'D5:8 F5:8 | D5:8 G#5:8 | C5:8 A5:8 | A5:4 F#5:4 D5:8 | G5:4 Bb5:4 D6:8 | C6:4 Bb5:4 G5:8 | Ab5:4 C6:4 Eb6:8 | E6:4 C6:4 G5:4 C6:4',
    ],
    { players: { lead: 'vibes', horn: 'brass' } },
  ),
  /** A siren that has learnt a carol. */
  race21: verses(
    152,
    { kick: 'x...x...x...x...', snare: '....x.......x...', hat: 'x.x.x.x.x.x.x.x.', synthBass: 'r.r.f.f.r.r.a.a.' },
    [
      'Em:16 C:16 G:16 D:16 Em:16 C:16 B7:16 Em:16',
      'E5:2 G5:2 E5:2 G5:2 B5:4 G5:4 | C6:4 G5:4 E5:8 | D5:2 G5:2 D5:2 G5:2 B5:4 D6:4 | A5:4 F#5:4 D5:8 | E5:2 G5:2 E5:2 G5:2 B5:4 E6:4 | C6:4 B5:4 G5:8 | B5:4 F#5:4 D#5:4 F#5:4 | E5:4 r:4 E6:4 r:4',
    ],
    [
      'Am:16 D:16 G:16 B7:16 Am:16 D:16 B7:32',
      'C5:8 E5:8 | F#5:8 A5:8 | B5:8 G5:8 | F#5:4 D#5:4 B4:8 | A5:4 C6:4 E6:8 | D6:4 A5:4 F#5:8 | B5:4 A5:4 F#5:4 D#5:4 | B4:4 D#5:4 F#5:4 A5:4',
    ],
    { players: { lead: 'lead', horn: 'brass' } },
  ),
  /** Oil on a tango. */
  garage21: verses(
    108,
    { softKick: 'x.....x.x...x...', brush: '....o.......o.oo', upright: 'r.....f.r...f...', rim: '..........x.....' },
    [
      'Am:16 Dm:16 E7:16 Am:16 Dm:16 Am:16 B7:16 E7:16',
      'A4:3 C5:1 E5:4 C5:4 A4:4 | F5:6 E5:2 D5:8 | G#4:4 B4:4 D5:4 F5:4 | E5:12 r:4 | D5:3 F5:1 A5:4 F5:4 D5:4 | E5:6 C5:2 A4:8 | F#5:4 D#5:4 A4:8 | B4:4 D5:4 G#5:8',
    ],
    [
      'F:16 C:16 E7:16 Am:16 F:16 C:16 E7:16 Am:16',
      'C5:8 A5:8 | G5:8 E5:8 | D5:4 E5:4 F5:4 D5:4 | C5:12 r:4 | A5:4 F5:4 C5:8 | G5:4 E5:4 C5:8 | B4:4 D5:4 E5:4 G#5:4 | A5:4 r:4 A4:4 r:4',
    ],
    { players: { lead: 'accordion', horn: 'clarinet' } },
  ),
  /** Very far, very wide, and somebody reloads. */
  pole21: verses(
    84,
    { ...bells, pad: 'x---------------', harp: '1.2.3.4.3.2.1.2.' },
    [
      'G:16 Em7:16 CM7:16 D:16 G:16 Bm7:16 C:8 D:8 G:16',
      'D5:8 G5:4 B5:4 | B5:12 G5:4 | E5:8 G5:4 C6:4 | A5:12 r:4 | D5:8 B5:4 D6:4 | F#5:12 D5:4 | E5:4 G5:4 F#5:4 A5:4 | G5:12 r:4',
    ],
    [
      'CM7:16 Cm6:16 G:16 E7:16 Am7:16 D7:16 G:8 Em7:8 Am7:8 D7:8',
      'E5:16 | Eb5:16 | D5:8 B5:8 | G#5:8 B5:8 | C6:8 A5:8 | F#5:8 C5:8 | B4:8 G5:8 | C5:8 D5:8',
    ],
    { players: { lead: { like: 'musicBox', octave: 0 }, horn: 'choir' } },
  ),
  /** As it sounded through a wall, when one should have been asleep. */
  past21: verses(
    72,
    { rhodes: 'x-------x-------', harp: '1...3...2...4...' },
    [
      'F:16 C7:16 F:16 Dm:16 Bb:16 F:16 Gm7:8 C7:8 F:16',
      'C5:6 D5:2 C5:4 A4:4 | G4:6 A4:2 Bb4:8 | A4:4 C5:4 F5:8 | D5:12 r:4 | D5:6 F5:2 Bb5:8 | A5:4 F5:4 C5:8 | Bb4:4 D5:4 E5:4 G5:4 | F5:12 r:4',
    ],
    [
      'Bb:16 Bbm6:16 F:16 D7:16 Gm7:16 C7:16 F:32',
      'F5:8 D5:8 | F5:8 Db5:8 | C5:8 A5:8 | F#5:8 C5:8 | Bb4:8 D5:8 | E5:8 Bb4:8 | A4:16 | r:16',
    ],
    { players: { lead: 'vibes', horn: 'clarinet' }, level: 0.7 },
  ),
};
