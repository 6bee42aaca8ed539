/*
 * Defines four dance tracks as data and exports them by key. They share one set of `players`, and
 * two of them also share the local `breakbeat`, while the others take their drums from the common
 * grooves. Quiet sections with few parts alternate with full ones, in the order given by `form`.
 * Patterns that change from bar to bar are written with bar lines for reading, which are removed
 * before the song is stored.
 */
import type { Song } from '../../../lib/music/notation.ts';
import { grooves } from './grooves.ts';

/** A sampler, a kettle, and somebody who has left the bass on. */
const players = {
  kettle: { like: 'whistle', vibrato: 40, level: 0.12, octave: 1, echo: 0.4, room: 0.2 },
  doorBass: { like: 'synthBass', cutoff: 260, sweep: 2.6, resonance: 4, level: 0.4 },
  megaphone: { like: 'wow', level: 0.11, cutoff: 700 },
  sirenPad: { like: 'pad', cutoff: 1500, level: 0.08 },
} as const satisfies Song['players'];
/**
 * Pads a single hit with rests to the given number of bars, so a section of eight gets one crash
 * in 128 steps. The number must match the section's chords.
 */
const crash = (bars: number) => 'x'.padEnd(bars * 16, '.');
/**
 * Four strings for the same 16 steps, to be read as columns: kick and snare fall together on step
 * thirteen. Two songs spread this object, so a change here alters both.
 */
const breakbeat = {
  kick: 'X..x......x.x...',
  snare: '....X..o.o..X..o',
  hat: 'x.x.x.x.x.x.x.x.',
  openHat: '......x.........',
};

/**
 * In `steam` the kick goes from 4 hits a bar to 8 and then 16 over its four bars. It needs
 * `replaceAll` for its three bar lines, while `replace` is enough for the single one in `off`.
 */
const kettleLogic: Song = {
  title: 'Kettle Logic',
  bpm: 138,
  players,
  sections: {
    tap: { chords: 'Fm Fm Fm Fm', coins: 'x.....x...x.....', shaker: 'oooooooooooooooo' },
    warm: { chords: 'Fm Fm Db Eb', ...breakbeat, acid: 'r.rro.r.rsr.o.f.' },
    boil: {
      chords: 'Fm Fm Db Eb Fm Fm Bbm C7',
      ...breakbeat,
      crash: crash(8),
      acid: 'r.rro.r.rsr.o.f.',
      hoover:
        "f2 f/f/ z _a2 f2 | f2 f/f/ z c'2 _b2 | _a2 f2 _d2 f2 | g2 _e2 _b2 g2 | f2 f/f/ z _a2 f2 | f2 f/f/ z c'2 _e'2 | _d'2 _b2 f2 _b2 | c'2 g2 e2 c2",
      kettle: "z8 | z8 | z8 | z4 _e'4 | z8 | z8 | f'8 | g'8",
    },
    steam: {
      chords: 'Fm Db Eb C7',
      sirenPad: 'x---------------',
      kettle: "c'8 | _d'8 | _e'8 | [e'g']8",
      kick: 'X...x...x...x...|X...x...x...x...|X.x.x.x.x.x.x.x.|XxXxXxXxXxXxXxXx'.replaceAll('|', ''),
    },
    off: {
      chords: 'Fm Fm',
      coins: 'x...............|................'.replace('|', ''),
      crash: crash(2),
      hoover: 'f8 | z8',
    },
  },
  form: 'tap warm boil steam boil warm boil off',
};

/**
 * Each `chip` bar has sixteen half-unit notes, one on every step, so a single note added or
 * dropped shifts the bar. The flat is written on each `_b` again.
 */
const antsInTheMains: Song = {
  title: 'Ants In The Mains',
  bpm: 156,
  players,
  sections: {
    march: { chords: 'Gm Gm Gm Gm', key: 'xoxoxoxoxoxoxoxo', rim: '..x...x...x..xx.', doorBass: 'r.......r.......' },
    colony: {
      chords: 'Gm Gm Eb F Gm Gm Eb D7',
      ...grooves.jungle,
      key: 'xoxoxoxoxoxoxoxo',
      doorBass: 'r..r..r...r.o...',
      chip: "g/g/ _b/g/ d'/g/ _b/g/ g/g/ _b/g/ d'/g/ _b/g/ | g/g/ _b/g/ d'/g/ _b/g/ f'/d'/ _b/g/ f/d/ _B/d/ | _e/g/ _b/g/ _e'/g/ _b/g/ _e/g/ _b/g/ _e'/g/ _b/g/ | f/a/ c'/a/ f'/a/ c'/a/ f/a/ c'/a/ f'/a/ c'/a/ | g/g/ _b/g/ d'/g/ _b/g/ g/g/ _b/g/ d'/g/ _b/g/ | g'/d'/ _b/g/ g'/d'/ _b/g/ f'/d'/ _b/g/ f'/d'/ _b/g/ | _e'/_b/ g/_b/ _e'/_b/ g/_b/ _e'/_b/ g/_b/ _e'/_b/ g/_b/ | d'/a/ ^f/a/ d'/a/ ^f/a/ ^f'/d'/ a/d'/ ^f'/d'/ a/^f/",
    },
    queen: {
      chords: 'Gm Gm Eb F Gm Gm Eb D7',
      ...grooves.jungle,
      crash: crash(8),
      doorBass: 'r..r..r...r.o...',
      stab: 'x..x..x..x..x.x.',
      hoover: "g4 _b2 g2 | d'6 c'2 | _b4 g2 _e2 | f6 z2 | g4 _b2 g2 | d'4 g'4 | f'2 _e'2 d'2 _b2 | a2 ^f2 d4",
    },
    fuse: { chords: 'Gm Gm', disk: 'x..x.x..........|x...............'.replace('|', ''), doorBass: 'r---------------' },
  },
  form: 'march colony queen march colony queen queen fuse',
};

/**
 * `verse` and `knock` keep the same drums and bass, and `knock` adds crash, stabs and a lead.
 * `sorry` has no drums or bass at all, which makes the crash that opens the next `knock` stand
 * out.
 */
const loudNeighbour: Song = {
  title: 'Loud Neighbour',
  bpm: 132,
  players,
  sections: {
    wall: { chords: 'Am Am', softKick: 'x...x...x...x...', tom: '..........x.x.x.' },
    verse: {
      chords: 'Am Am F G',
      ...breakbeat,
      doorBass: 'r.r...r.r..r..o.',
      megaphone: "a/a/ z a/c'/ z a2 z2 | a/a/ z a/c'/ z e'2 z2 | f/f/ z f/a/ z c'2 a2 | g/g/ z g/b/ z d'2 b2",
    },
    knock: {
      chords: 'Am Am F G Am Am F E7',
      ...breakbeat,
      crash: crash(8),
      doorBass: 'r.r...r.r..r..o.',
      stab: '..x..x..x..x..x.',
      tom: '............x.x.',
      hoover: "a3 a c'2 a2 | e'4 d'4 | c'3 a f2 a2 | b3 d' g4 | a3 a c'2 a2 | e'4 a'4 | f'2 e'2 c'2 a2 | ^g2 b2 e'4",
    },
    sorry: {
      chords: 'F G Am Am',
      sirenPad: 'x---------------',
      rhodes: 'x-------x-------',
      triangle: 'x'.padEnd(64, '.'),
    },
  },
  form: 'wall wall verse verse knock wall verse knock sorry knock wall',
};

/**
 * `stairs` is without `doorBass` and thickens its snare from 4 to 16 strokes a bar, leading into
 * the `drop` that follows it both times. In `switched` the bass is held for eight steps, and `key`
 * clicks on the ninth, just as it stops.
 */
const bassOn: Song = {
  title: 'Who Left The Bass On',
  bpm: 146,
  players,
  sections: {
    hum: { chords: 'Dm Dm Dm Dm', doorBass: 'r---------------', hat: '............o.o.' },
    drop: {
      chords: 'Dm Dm Bb C Dm Dm Gm A7',
      ...grooves.house,
      crash: crash(8),
      doorBass: 'r.rr..r.r.rr..o.',
      acid: 'r.rro.r.rsr.o.f.',
      lead: "d'/d'/ z d' z f'2 d'2 | a'2 f'2 d'4 | _b/_b/ z _b z d'2 f'2 | e'2 c'2 g4 | d'/d'/ z d' z f'2 a'2 | d''2 a'2 f'4 | g'2 _b'2 a'2 g'2 | a'2 e'2 ^c'4",
    },
    stairs: {
      chords: 'Dm C Bb A7',
      sirenPad: 'x---------------',
      bells: '1.2.3.4.5.6.7.8.',
      snare: 'o...o...o...o...|o...o...o...o...|o.o.o.o.o.o.o.o.|xxxxxxxxxxxxxxxx'.replaceAll('|', ''),
    },
    switched: {
      chords: 'Dm Dm',
      doorBass: 'r-------........|................'.replace('|', ''),
      key: '........x.......|................'.replace('|', ''),
    },
  },
  form: 'hum drop stairs drop drop hum stairs drop switched',
};

/**
 * The last key differs from its constant, so importers ask for `whoLeftTheBassOn` and not
 * `bassOn`.
 */
export const thumpdromeSongs = {
  kettleLogic,
  antsInTheMains,
  loudNeighbour,
  whoLeftTheBassOn: bassOn,
};
