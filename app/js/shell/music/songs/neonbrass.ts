/*
 * Writes out five songs as plain data, built once when the module loads, and exports them by key.
 * A song's `form` lists its section names in playing order, so a section can return without being
 * written twice. Inside a section the chords set the length, one bar per entry, and the other
 * strings run beside them: step patterns have 16 characters to the bar, and tunes have 8 units to
 * the bar, each worth two steps. The songs share one `players` object, so a level changed there
 * changes for them all.
 */
import type { Song } from '../../../lib/music/notation.ts';
import { grooves } from './grooves.ts';

/** Five players of a railway band, and one who solders. */
const players = {
  trumpet: { like: 'brass', cutoff: 1300, unison: 3, level: 0.19, pan: -0.2 },
  trombone: { like: 'brass', cutoff: 700, octave: -1, level: 0.2, pan: 0.25 },
  voice: { like: 'lead', level: 0.19, unison: 5, cutoff: 3000, vibrato: 16, room: 0.3 },
  neon: { like: 'arp', cutoff: 2400, level: 0.13 },
  horn: { like: 'organ', level: 0.12, vibrato: 0, room: 0.5 },
} as const satisfies Song['players'];
/**
 * One hit, then rests to the end of the section: `crash(2)` is an `x` and 31 dots, `crash(8)`
 * fills 128 steps. Nothing ties the argument to the chords, so it must be kept equal to their
 * number of bars by hand.
 */
const crash = (bars: number) => 'x'.padEnd(bars * 16, '.');
/** Wheels on the joints of the rails. */
const wheels = { rim: 'x.x.....x.x.....', softKick: 'x.......x.......' };

/**
 * Eight bars for the verse's eight chords. A bare letter lasts one unit and a digit multiplies it,
 * so `^f g a2 z4` is 1 + 1 + 2 + 4 = 8.
 */
const julyVerse =
  "d d g g b b a g | ^f g a2 z4 | e e g g b b a g | e ^f g2 z4 | d d g g b b c' b | a g a2 z4 | c' c' b b a a g g | a b a2 z4";
const julyChorus = "g a b2 d'4 | a b a2 ^f4 | g a b g e2 ^f2 | g4 e4 | g a b2 d'4 | a b a2 d'4 | b a g a b2 a2 | g4 g4";
/**
 * In the first chorus bar the trumpet rests four units and enters just as the voice reaches its
 * long `d'4`, so the two take turns. Shifting either line makes them overlap.
 */
const july: Song = {
  title: 'Почти июль',
  bpm: 118,
  players,
  sections: {
    gate: { chords: 'G D Em C', ...wheels, neon: '1.3.2.4.1.3.2.4.', trumpet: "z4 d'2 b2 | a6 z2 | z4 g2 b2 | c'6 z2" },
    verse: {
      chords: 'G D Em C G D C D',
      ...grooves.house,
      clap: '....o.......x...',
      synthBass: 'r..r..r.r..r..a.',
      neon: '1.3.2.4.1.3.2.4.',
      voice: julyVerse,
    },
    chorus: {
      chords: 'C D G Em C D G G',
      ...grooves.house,
      crash: crash(8),
      synthBass: '..r...r...r...o.',
      stab: '..x...x...x...x.',
      voice: julyChorus,
      trumpet: "z4 e'2 d'2 | z4 d'2 a2 | z4 b2 d'2 | z8 | z4 e'2 g'2 | z4 ^f'2 d'2 | z8 | g'/g'/ g' z g' g'4",
      trombone: 'c8 | d8 | g4 ^f4 | e8 | c8 | d8 | g4 d4 | g8',
    },
    berries: {
      chords: 'Em C G D Em C D D',
      ...grooves.slow,
      pad: 'x---------------',
      flute: "b4 g4 | c'4 e'4 | d'3 b g4 | a8 | b4 g4 | c'4 e'4 | ^f'3 e' d'4 | a8",
    },
    last: { chords: 'G G', crash: crash(2), horn: "[gbd']8 | [gbd']4 z4", trombone: 'G8 | G4 z4' },
  },
  form: 'gate verse chorus gate verse chorus berries chorus last',
};

/**
 * A slash halves a note: `e'/e'/ e' z c' a2 z2` is two halves + 1 + 1 + 1 + 2 + 2 = 8. The
 * tunnel's last horn chord stops after four units and leaves half a bar free before the verse
 * returns.
 */
const sixForty: Song = {
  title: 'Шесть сорок',
  bpm: 134,
  players,
  sections: {
    platform: { chords: 'Am Am F F', ...wheels, hat: '..x...x...x...x.', horn: 'z8 | z4 [Ace]4 | z8 | z4 [Acf]4' },
    riff: {
      chords: 'Am F C G Am F C E7',
      ...grooves.house,
      synthBass: '..r...r...r...o.',
      trumpet:
        "e'/e'/ e' z c' a2 z2 | c'/c'/ c' z a f2 z2 | e'/e'/ e' z c' g2 z2 | d'/d'/ d' z b g2 b2 | e'/e'/ e' z c' a2 z2 | c'/c'/ c' z a f2 a2 | g2 c'2 e'2 c'2 | b2 ^g2 e4",
      trombone: 'A4 z4 | F4 z4 | G4 z4 | G4 z4 | A4 z4 | F4 z4 | G4 z4 | E4 z4',
    },
    verse: {
      chords: 'Am F C G Am F C E7',
      ...grooves.house,
      synthBass: 'r..r..r.r..r..a.',
      neon: '1.3.2.4.1.3.2.4.',
      voice:
        "z c' b a e3 e | f g a f c4 | z g a g e3 g | b a g a b4 | z c' b a e'3 e' | d' c' a c' f4 | g a g e c'2 g2 | ^g2 b2 e'4",
    },
    tunnel: {
      chords: 'F F G G Am Am E7 E7',
      pad: 'x---------------',
      softKick: 'x...x...x...x...',
      horn: "[fac']8 | [fac']8 | [gbd']8 | [gbd']8 | [ac'e']8 | [ac'e']8 | [^gbe']8 | [^gbe']4 z4",
    },
    end: { chords: 'Am Am', ...wheels, horn: "[ac'e']2 z6 | [ac'e']6 z2" },
  },
  form: 'platform riff verse riff tunnel verse riff riff end',
};

/**
 * In the chorus the trombone falls by step, f, e, d, over F, C and Dm, because it takes the third
 * of C and not its root. Under A7 it goes from a to g, the seventh, which settles on the f of Dm.
 */
const nina: Song = {
  title: 'Проводница Нина',
  bpm: 122,
  players,
  sections: {
    spoon: { chords: 'Dm Gm A7 Dm', ...wheels, triangle: 'x..x..x.x..x..x.', pizzicato: 'r...f...r...f...' },
    verse: {
      chords: 'Dm Gm C F Dm Gm A7 Dm',
      ...grooves.bossa,
      nylon: 'x..x..x...x..x..',
      upright: 'r.....f.f.....a.',
      clarinet:
        "a3 f d2 f2 | _b3 a g4 | g3 e c2 e2 | a3 g f4 | f3 a d'2 a2 | _b2 a2 g2 _b2 | a2 ^c'2 e'2 ^c'2 | d'4 z4",
    },
    chorus: {
      chords: 'F C Dm Bb F C A7 Dm',
      ...grooves.bossa,
      nylon: 'x..x..x...x..x..',
      upright: 'r.....f.f.....a.',
      trumpet: "c'3 a f2 a2 | g3 e c4 | f3 a d'2 c'2 | _b6 z2 | c'3 a f'2 c'2 | e'3 c' g4 | ^c'2 e'2 g'2 e'2 | d'6 z2",
      trombone: 'f8 | e8 | d8 | _b8 | f8 | e8 | a4 g4 | f8',
      triangle: '....x.......x...',
    },
  },
  form: 'spoon verse chorus verse chorus spoon',
};

/**
 * A comma splits a bar between chords. In the verse `F,G` goes with `f a c'2 b2 d'2`: the first
 * four units spell F, the last four belong to G. In the last section the tuba has a written tune
 * of six bars, and the triangle is padded to 6 * 16 = 96 steps to match.
 */
const timeZones: Song = {
  title: 'Разница во времени',
  bpm: 78,
  players,
  sections: {
    dial: { chords: 'C Em F G', rim: 'x...o...x...o...', neon: '1...3...2...4...', pad: 'x---------------' },
    verse: {
      chords: 'C Em F G C Em F,G C',
      ...grooves.slow,
      rhodes: 'x-------x-----x-',
      bass: 'r.......f.......',
      voice:
        "e2 g2 g e d2 | b3 a g4 | a2 c'2 c' a f2 | d'3 c' b4 | e2 g2 g e c'2 | b3 a g2 e2 | f a c'2 b2 d'2 | c'6 z2",
    },
    chorus: {
      chords: 'Am Em F C Am Em F G',
      ...grooves.slow,
      rhodes: 'x-------x-----x-',
      bass: 'r.......f.....a.',
      strings: 'x---------------',
      voice: "c'3 b a2 e2 | g3 ^f e4 | f a c'2 a2 f2 | e6 z2 | c'3 b a2 e'2 | d'3 b g4 | a c' f'2 e'2 c'2 | d'6 z2",
      trumpet: "z6 e'2 | z6 b2 | z8 | z4 g2 c'2 | z6 e'2 | z6 b2 | z8 | z4 b2 d'2",
    },
    tuba: {
      chords: 'C Em F G C C',
      tuba: 'C,4 G,4 | E,4 B,4 | F,4 C4 | G,3 F, E,2 D,2 | C,8 | C,4 z4',
      triangle: 'x'.padEnd(96, '.'),
      neon: '1...3...2...4...',
    },
  },
  form: 'dial verse chorus dial verse chorus tuba',
};

/**
 * The bar line in `bells` is there for the reader and is taken out again, leaving 32 steps for two
 * bars. `replace` with a string removes just the first match, which is enough for one bar line.
 */
const dontLean: Song = {
  title: 'Не прислоняться',
  bpm: 124,
  players,
  sections: {
    doors: { chords: 'Em Em', kick: 'X...x...x...x...', bells: '5...3...........|................'.replace('|', '') },
    verse: {
      chords: 'Em C Am B7 Em C Am B7',
      ...grooves.house,
      synthBass: 'r.o.r.o.r.o.r.o.',
      housePiano: '..x..x....x..x..',
      voice:
        "b b a b g2 e2 | c' c' b c' g4 | a a g a c'2 a2 | b ^f ^d ^f b4 | b b a b e'2 b2 | c' c' b c' e'4 | a a g a c'2 e'2 | ^d'2 b2 ^f2 z2",
    },
    ring: {
      chords: 'G D Em C G D Am B7',
      ...grooves.house,
      crash: crash(8),
      synthBass: 'r.o.r.o.r.o.r.o.',
      strings: 'x---------------',
      trumpet:
        "d'3 d' b2 g2 | a3 a ^f2 d2 | g3 g e2 b2 | c'2 e'2 g'4 | d'3 d' g'2 d'2 | ^f'3 e' d'2 a2 | c'2 e'2 a'2 g'2 | ^f'2 ^d'2 b4",
      trombone: 'g8 | ^f8 | e8 | c8 | g8 | ^f8 | a8 | b8',
    },
  },
  form: 'doors verse ring verse ring ring doors',
};

/**
 * These keys are what importers look up, and they differ from the local names and from the titles.
 * A constant can be renamed freely here, a key cannot.
 */
export const neonbrassSongs = {
  pochtiIyul: july,
  shestSorok: sixForty,
  provodnicaNina: nina,
  raznitsa: timeZones,
  neprislonyatsya: dontLean,
};
