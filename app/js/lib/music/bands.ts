/*
 * Keeps accompanying bands as plain data: a tempo, the players for the tune and the answers, and
 * patterns for the parts of a song. A pattern is a string with one character for each sixteenth,
 * filed under a player's name; some of these names are strokes in drums.ts, the others are
 * instruments. A band describes special players of its own under players, while guests holds two
 * that bands can share. The compiler sees a pattern as just a string, so its length and letters
 * have to be right by hand. A BandName goes into bandOf, and the whole entry comes out.
 */
import type { Song } from './notation.ts';

/** What each player of a section does, as patterns of one or two bars. */
export type Layer = Readonly<Record<string, string>>;

/** A band that knows its style: what it plays when somebody sings, in the refrain, and when it gets quiet. */
export interface Band {
  /**
   * The slowest band here is ballad with 76, the fastest is swing with 164. Counted in quarter
   * notes, a sixteenth lasts 60 / bpm / 4 seconds: about 0.127 s for disco at 118 and about 0.197
   * s for ballad at 76. Patterns hold places in the bar and no times, so the tempo can change
   * without touching them.
   */
  bpm: number;
  /** Sixteenths of a bar, 16 when left out. */
  bar?: number;
  /**
   * Only the band named swing sets this, to 0.3. For the others the field is undefined and not 0,
   * so a reader needs a default before calculating with it; undefined in a sum would give NaN.
   */
  swing?: number;
  /**
   * Kept apart from the field above, and no band here sets both: funk has 0.14 and rap 0.18. The
   * patterns stay on an even grid all the same. The hat of funk is still sixteen characters for
   * sixteen equal steps, so a shift belongs in this number and not in extra dots.
   */
  swing16?: number;
  /** Plays the tune when nobody sings. */
  lead: string;
  /** Answers the singer in his rests. */
  answers: string;
  /**
   * Players that exist under this name in this band. Each one names a sound after like and lists
   * what differs from it: slapBass is a bass with cutoff 1300 in disco and 1500 in funk, so the
   * same name may sound different from band to band. A second part for the same sound needs such a
   * name of its own, because a layer can hold a key only once. That is how rock has riff and riff2
   * side by side, both like guitar. Bands without special players leave the field out.
   */
  players?: Song['players'];
  /**
   * The keys are names of players and the compiler accepts any string, so a misspelt name passes
   * unnoticed. No band here uses its lead as a key in a layer. Disco, for example, leads with
   * strings2 because strings already has a line in the refrain and in the quiet part, and polka
   * leads with accordion while accordion2 plays along.
   */
  verse: Layer;
  /**
   * Written out in full and not as a difference from the verse. Lounge repeats its rim line letter
   * for letter in both, so a change to a shared line has to be made twice. A player can also drop
   * out: the hat of disco plays in the verse and has no line in the refrain, where the shaker
   * comes in.
   */
  refrain: Layer;
  /** Bridge and first bars. */
  quiet: Layer;
  /** Drums of the last bar before something new begins. */
  fills: readonly Layer[];
}

/** Players whom several bands hire. */
export const guests = {
  horns: { like: 'brass', level: 0.1, pan: -0.25 },
  arps: { like: 'chip', level: 0.07, decay: 0.08, sustain: 0.1, pan: -0.3 },
} as const satisfies Song['players'];

/**
 * No band sets bar, so a bar has 16 characters and each pattern below is 16 or 32 long. Counting
 * from 0, the beats fall on 0, 4, 8 and 12: '....x.......x...' strikes on the second and fourth
 * beat, '..x...x...x...x.' halfway between the beats. The walkingBass in the verse of ska has 32
 * characters and so takes two bars to come round, while its kick repeats after one. Ska, funk and
 * swing write lines for horns, and chiptune for arps, without describing them; those names stand
 * in guests. Orchestra describes horns of its own, softer and with a slower attack.
 */
export const bands = {
  disco: {
    bpm: 118,
    lead: 'strings2',
    answers: 'brass',
    players: {
      strings2: { like: 'strings', level: 0.13, attack: 0.05, octave: 0 },
      wah: { like: 'wow', level: 0.05, pan: -0.4 },
      slapBass: { like: 'bass', level: 0.36, cutoff: 1300 },
    },
    verse: {
      kick: 'X...X...X...X...',
      clap: '....x.......x...',
      hat: 'x.o.x.o.x.o.x.oo',
      openHat: '..x...x...x...x.',
      slapBass: 'r.o.r.o.r.o.f.a.',
      wah: '..x..x....x..xx.',
    },
    refrain: {
      kick: 'X...X...X...X...',
      clap: '....X.......X...',
      openHat: '..x...x...x...x.',
      shaker: 'xoxoxoxoxoxoxoxo',
      slapBass: 'r.o.r.o.r.o.r.o.r.o.r.o.f.o.t.a.',
      wah: 'x..x..x...x..xx.',
      strings: 'x---------------',
      housePiano: '..x...x..x....x.',
    },
    quiet: {
      hat: 'x.o.x.o.x.o.x.o.',
      rhodes: 'x-----x---x-----',
      slapBass: 'r-----..r-----..',
      strings: 'x---------------',
    },
    fills: [
      { snare: '........x.x.xxxx', tom: '............x...', clap: '....x...........' },
      { tom: 'x..x..x...x.x.x.', snare: '..........xxxxxx', clap: '....x...........' },
    ],
  },
  ska: {
    bpm: 152,
    lead: 'brass',
    answers: 'brass',
    players: {
      chop: { like: 'stab', level: 0.12, cutoff: 2600, pan: -0.35, decay: 0.1 },
      walkingBass: { like: 'bass', level: 0.38 },
    },
    verse: {
      kick: 'X.......X.......',
      rim: '....x.......x...',
      hat: 'x.x.x.x.x.x.x.x.',
      walkingBass: 'r...t...f...t...r...t...f...a...',
      chop: '..x...x...x...x.',
      organ: '..x...x...x...x.',
    },
    refrain: {
      kick: 'X...x...X...x...',
      snare: '....X.......X...',
      openHat: '..x...x...x...x.',
      walkingBass: 'r...t...f...a...',
      chop: '..x...x...x...x.',
      organ: '..xx..x...xx..x.',
      horns: 'x.x.....x..x....',
    },
    quiet: {
      rim: '....x.......x...',
      hat: 'x...x...x...x...',
      walkingBass: 'r.......f.......',
      organ: '..x...x...x...x.',
    },
    fills: [
      { snare: 'x.xxx.xxx.x.xxxx', rim: '................' },
      { tom: 'x.x...x.x...x.x.', snare: '....x.....x...xx' },
    ],
  },
  synthPop: {
    bpm: 114,
    lead: 'lead',
    answers: 'bells',
    verse: {
      kick: 'X.......X.x.....',
      snare: '....X.......X...',
      hat: 'x.x.x.x.x.x.x.xx',
      synthBass: 'r.r.r.r.r.r.r.o.',
      arp: '1.3.5.3.1.3.5.4.',
      pad: 'x---------------',
    },
    refrain: {
      kick: 'X...X...X...X...',
      snare: '....X.......X...',
      clap: '....x.......x...',
      openHat: '..x...x...x...x.',
      synthBass: 'r.ror.ror.ror.oa',
      arp: '1.3.5.7.5.3.5.4.',
      pad: 'x---------------',
      stab: 'x..x..x...x..x..',
    },
    quiet: {
      pad: 'x---------------',
      arp: '1...3...5...4...',
      synthBass: 'r---------------',
      softKick: 'x.......x.......',
    },
    fills: [
      { tom: '....x.x.x.x.xx..', highTom: 'x.x.........xx..', snare: '..............xx' },
      { snare: 'x...x...x.x.xxxx' },
    ],
  },
  rock: {
    bpm: 132,
    lead: 'guitar',
    answers: 'guitar',
    players: {
      riff: { like: 'guitar', unison: 16, cutoff: 3200, sweep: 0.3, sustain: 0.8, level: 0.1, pan: -0.5, echo: 0.03 },
      riff2: { like: 'guitar', octave: -1, unison: 22, cutoff: 2600, sustain: 0.8, level: 0.14, pan: 0.5, echo: 0.03 },
    },
    verse: {
      kick: 'X.....x.X.x.....',
      snare: '....X.......X...',
      hat: 'x.x.x.x.x.x.x.x.',
      bass: 'r.r.r.r.r.r.r.a.',
      riff: 'x-x-..x-x-..x-..',
    },
    refrain: {
      kick: 'X..xX...X..xX...',
      snare: '....X.......X..o',
      ride: 'x...x...x...x...',
      openHat: 'x...x...x...x...',
      bass: 'r.r.r.r.r.r.f.a.',
      riff: 'x---x---x---x---',
      riff2: 'x-x-x-x-x-x-x-x-',
      organ: 'x---------------',
    },
    quiet: {
      softKick: 'x.......x.......',
      hat: 'x...x...x...x...',
      nylon: '1.3.5.3.4.3.5.3.',
      bass: 'r-------r-------',
    },
    fills: [
      { snare: 'x.x.x.xxx.......', tom: '..........xxxxxx' },
      { snare: 'xxxx....xx......', highTom: '....xxxx........', tom: '..........xxxxxx' },
    ],
  },
  funk: {
    bpm: 104,
    swing16: 0.14,
    lead: 'brass',
    answers: 'brass',
    players: {
      clav: { like: 'arp', level: 0.12, echo: 0.05, pan: -0.35 },
      slapBass: { like: 'bass', level: 0.38, cutoff: 1500 },
    },
    verse: {
      kick: 'X..x......x..x..',
      snare: '....X..o.o..X..o',
      hat: 'xoxoxoxoxoxoxoxo',
      slapBass: 'r..r..o...s.r.a.',
      clav: '1.x..3.x.1x..5.x',
    },
    refrain: {
      kick: 'X..x..x...x..x..',
      snare: '....X..o.o..X..o',
      openHat: '..x...x...x...x.',
      cowbell: 'x...x...x...x...',
      slapBass: 'r.or..o.r.s.o.a.',
      clav: 'x.x..x.x.xx..x.x',
      organ: 'x-------x-------',
      horns: 'x..x............x..x....x.x.....',
    },
    quiet: {
      rim: '....x.......x...',
      shaker: 'xoxoxoxoxoxoxoxo',
      slapBass: 'r.........o.r...',
      rhodes: 'x-----..x---....',
    },
    fills: [{ snare: 'x..xx.xx..xxx.xx' }, { tom: '......x..x..x.x.', snare: 'x.xx........xxxx' }],
  },
  swing: {
    bpm: 164,
    swing: 0.3,
    lead: 'clarinet',
    answers: 'brass',
    verse: {
      softKick: 'o...o...o...o...',
      brush: '....x.......x...',
      ride: 'x...x.o.x...x.o.',
      upright: 'r...t...f...a...',
      piano: '......x-......x-......x-..x-....',
    },
    refrain: {
      softKick: 'x...x...x...x...',
      snare: '....o.......o.o.',
      ride: 'x...x.x.x...x.x.',
      upright: 'r...t...f...a...',
      piano: '..x-..x-..x-..x-',
      horns: 'x-....x-....x---................',
    },
    quiet: { brush: '....x.......x...', upright: 'r.......f.......', rhodes: 'x---------------' },
    fills: [
      { snare: '..x...x.x.x.x.x.', crash: '................' },
      { tom: 'x.....x.....x...', snare: '...x.....x....xx' },
    ],
  },
  orchestra: {
    bpm: 92,
    lead: 'flute',
    answers: 'flute',
    players: {
      celli: { like: 'strings', octave: -1, level: 0.07, pan: 0.3 },
      horns: { like: 'brass', level: 0.09, attack: 0.06, pan: -0.3 },
    },
    verse: {
      strings: 'x---------------',
      pizzicato: 'r...3...5...3...',
      upright: 'r-------f-------',
      harp: '1.2.3.4.5.4.3.2.',
      triangle: 'x...............',
    },
    refrain: {
      strings: 'x---------------',
      celli: 'x---x---x---x---',
      horns: 'x-------x-------',
      tuba: 'r---f---r---f---',
      harp: '1.3.5.7.9.7.5.3.',
      tom: 'x.......x.....xx',
      snare: 'o..oo...o..oo.oo',
      choir: 'x---------------',
    },
    quiet: { harp: '1...3...5...3...', celli: 'x---------------', musicBox: '....5.......3...' },
    fills: [{ tom: 'o.o.x.x.xxxxXXXX', crash: '................' }, { snare: 'oooooooxxxxxXXXX' }],
  },
  chiptune: {
    bpm: 146,
    lead: 'chip',
    answers: 'chip2',
    players: {
      chip2: { like: 'chip', octave: 1, level: 0.09, pan: 0.4 },
      chords: { like: 'chip', level: 0.05, decay: 0.06, sustain: 0.3, pan: -0.3, echo: 0 },
      lowBass: { like: 'bass', wave: 'triangle', cutoff: 4000, level: 0.34 },
    },
    verse: {
      kick: 'X...x...X...x...',
      snare: '....x.......x...',
      hat: 'x.x.x.x.x.x.x.x.',
      lowBass: 'r.r.o.r.r.r.o.a.',
      arps: '1357135713571357',
    },
    refrain: {
      kick: 'X.x.X...X.x.X...',
      snare: '....X.......X.xx',
      hat: 'xxxxxxxxxxxxxxxx',
      lowBass: 'r.orr.orr.orf.oa',
      arps: '1357975313579753',
    },
    quiet: { lowBass: 'r-------r-------', arps: '1...3...5...7...', hat: 'x...x...x...x...' },
    fills: [{ snare: 'x.x.x.xxxxxxxxxx' }, { tom: 'x.xx..x.xx..xxxx', snare: '....x.....x.....' }],
  },
  lounge: {
    bpm: 112,
    lead: 'vibes',
    answers: 'flute',
    verse: {
      softKick: 'x.....x.x.....x.',
      rim: 'x..x..x...x..x..',
      shaker: 'x.o.x.o.x.o.x.o.',
      nylon: 'x..x..x...x..x..',
      upright: 'r.....f.f.....r.',
    },
    refrain: {
      softKick: 'x.....x.x.....x.',
      rim: 'x..x..x...x..x..',
      conga: '..x...xx..x...xx',
      shaker: 'xoxoxoxoxoxoxoxo',
      nylon: 'x..x..x...x..x..',
      rhodes: 'x-----..x---..x-',
      upright: 'r.....f.f.....a.',
      strings: 'x---------------',
    },
    quiet: { shaker: 'x.o.x.o.x.o.x.o.', rhodes: 'x---------------', upright: 'r-------f-------' },
    fills: [{ conga: 'x.xx.xx.x.xxx.xx' }, { rim: 'x..x..x..x..x.x.', triangle: '............x...' }],
  },
  ballad: {
    bpm: 76,
    lead: 'guitar',
    answers: 'flute',
    verse: {
      piano: '1.3.5.3.4.3.5.3.',
      upright: 'r-------r-----a-',
      pad: 'x---------------',
      softKick: 'x.........x.....',
      rim: '....x.......x...',
    },
    refrain: {
      piano: 'x...x.x.x...x.x.',
      bass: 'r-----r-r-----a-',
      strings: 'x---------------',
      choir: 'x---------------',
      kick: 'X.....x...x.....',
      snare: '....X.......X...',
      ride: 'x.o.x.o.x.o.x.o.',
    },
    quiet: { piano: 'x-------5---3---', pad: 'x---------------' },
    fills: [{ tom: '........x.x.x.xx', snare: '....x...........' }, { snare: '....x.......xxxx' }],
  },
  rap: {
    bpm: 88,
    swing16: 0.18,
    lead: 'bells',
    answers: 'pizzicato',
    verse: {
      kick: 'X.....x...x.....X..x..x...x.....',
      snare: '....X.......X..o',
      hat: 'x.o.x.oox.o.x.oo',
      bass: 'r--r..o-..r-f.a.',
      rhodes: 'x-----..x---....',
    },
    refrain: {
      kick: 'X..x..x...x..x..',
      snare: '....X.......X..o',
      clap: '....x.......x...',
      openHat: '..............x.',
      hat: 'xoxoxoxoxoxoxoxo',
      bass: 'r-r-..o-r-r-f-a-',
      strings: 'x---------------',
      stab: '......x.....x.x.',
    },
    quiet: { rhodes: 'x-----..x---....', hat: 'x.o.x.oox.o.x.oo', bass: 'r---------------' },
    fills: [{ snare: 'x..x..x.x.xx.xxx' }, { kick: 'X...............', snare: '................' }],
  },
  polka: {
    bpm: 126,
    lead: 'accordion',
    answers: 'clarinet',
    verse: {
      softKick: 'x.......x.......',
      brush: '....x.......x.x.',
      tuba: 'r.......f.......',
      nylon: '....x.......x...',
    },
    refrain: {
      kick: 'x.......x.......',
      snare: '....x.......x.xx',
      tuba: 'r...f...r...f...',
      nylon: '..x...x...x...x.',
      accordion2: 'x---x---x---x---',
      triangle: '..x...x...x...x.',
    },
    quiet: { tuba: 'r.......f.......', nylon: '....x.......x...' },
    players: { accordion2: { like: 'accordion', level: 0.05, pan: 0.3 } },
    fills: [{ snare: 'x.xxx.xxx.x.x...' }, { brush: 'xxxxxxxxxxxxx...' }],
  },
  techno: {
    bpm: 138,
    lead: 'hoover',
    answers: 'stab',
    verse: {
      kick: 'X...X...X...X...',
      clap: '....x.......x...',
      openHat: '..x...x...x...x.',
      hat: 'xx.oxx.oxx.oxx.o',
      acid: 'r.rro.r.rsr.o.f.',
    },
    refrain: {
      kick: 'X...X...X...X...',
      clap: '....X.......X...',
      openHat: '..x...x...x...x.',
      ride: 'x...x...x...x...',
      acid: 'r.rro.r.rsr.o.f.',
      synthBass: '..r...r...r...o.',
      stab: '..x...x...x...x.',
      pad: 'x---------------',
    },
    quiet: { pad: 'x---------------', acid: 'r.....r.....o...', hat: '..x...x...x...x.' },
    fills: [{ kick: 'X...X...........', snare: 'o.o.o.o.xxxxXXXX' }, { clap: 'x...x...x.x.xxxx' }],
  },
} as const satisfies Record<string, Band>;

/**
 * The union of the keys above, so a new band becomes a valid name as soon as it is added. This
 * depends on satisfies: it checks each entry against Band but keeps the exact keys. With a plain
 * annotation as Record<string, Band>, any string would count as a name and a typing error would
 * compile.
 */
export type BandName = keyof typeof bands;
/**
 * Widens the exact entry to Band. Without that, reading swing or players on a band that leaves
 * them out would be a type error; as a Band they are simply optional. The result is the entry
 * itself and no copy, and as const freezes nothing at run time, so callers should only read it: a
 * bpm written here would stay changed for everyone who asks later. A name that arrives as a plain
 * string has to be checked against the keys first.
 */
export const bandOf = (name: BandName): Band => bands[name];
