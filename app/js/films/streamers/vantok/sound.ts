/*
 * Scores a whole film as data: three short songs, and one exported object that sets beds, music
 * and effects against its clock. Times are seconds from the start, some written out and others
 * taken from `moments` and `CUTS`, so whatever hangs on those names moves with the script while
 * the plain numbers stay put. The list of effects is stitched together from single entries and
 * from runs spread out of `steps`. Laughter does not fit into such a table, so `more` has it sung
 * and lays it on the track itself.
 */
import { type FilmSound, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { sing } from '#lib/music/singer.ts';
import { footfalls } from './dance.ts';
import { laughter } from './laugh.ts';
import { CUTS, cast, DURATION, moments, speech } from './script.ts';

/** It begins in the tree, and he cannot do anything against it. */
const disco: Song = {
  title: 'Ноль рублей',
  bpm: 120,
  level: 0.8,
  sections: {
    tap: { chords: 'Em', softKick: 'x...x...x...x...', shaker: '..x...x...x...x.' },
    shy: { chords: 'Em Em', kick: 'X...X...X...X...', hat: '..x...x...x...x.', bass: 'r..r....r..r..a.' },
    arms: {
      chords: 'Em G',
      kick: 'X...X...X...X...',
      clap: '....X.......X...',
      hat: 'x.o.x.o.x.o.x.o.',
      bass: 'r.o.r.o.r.o.f.a.',
      brass: '..x...x.....x.x.',
    },
    soul: {
      chords: 'C D',
      crash: `X${'.'.repeat(31)}`,
      kick: 'X...X...X...X...',
      clap: '....X.......X...',
      openHat: '..x...x...x...x.',
      bass: 'r.o.r.o.r.o.r.o.',
      strings: 'x---------------',
      lead: 'e3 d B2 | ^f3 a d2 |',
    },
  },
  form: 'tap shy arms soul',
};
/** Somebody waits, and nothing happens. */
const waiting: Song = {
  title: 'Ничего не делайте',
  bpm: 96,
  level: 0.6,
  sections: {
    a: { chords: 'C Am F G', rhodes: 'x---..x-x---....', rim: '....x.......x...', bass: 'r-----..r-----..' },
  },
  form: 'a a a',
};
/** Sixty roubles. */
const angels: Song = {
  title: 'Просто так',
  bpm: 72,
  level: 0.8,
  sections: { a: { chords: 'F C', choir: 'x---------------', piano: '1.3.5.3.1.3.5.3.', strings: 'x---------------' } },
  form: 'a',
};

/**
 * Three openings are expected, in order: the tear hangs on the first, the paper on the second, the
 * creaking door on the third. Sounds that follow are offsets from these.
 */
const [first, second, third] = moments.opens;
/**
 * One moment is shared on purpose: the disco is listed up to `moments.silence`, the tape stops
 * there, and footfalls pass the filter only when they come strictly later. Move that moment and
 * all three follow. Entries need not stand in order of time; the clicks from 98 to 100.75 come
 * before things that hang on the chair.
 */
export const sound: FilmSound = {
  duration: DURATION,
  cast,
  speech,
  beds: [
    ['room', 0, DURATION, 0.4],
    ['static', 0, CUTS[3], 0.05],
  ],
  music: [
    [disco, moments.taps, moments.silence, 0.62, 0.05],
    [waiting, CUTS[7], CUTS[9], 0.3, 0.4],
    [angels, 93.2, 98, 0.55, 0.3],
  ],
  effects: [
    ...[9.75, 15.7, 22.7, 46.5, 54.1, 60.9, 67.95, 78.7, 87.6, 99.3, 103.15].map(
      (at) => [at, 'message', { level: 0.4 }] as const,
    ),
    ...steps('knock', [14.05, 15.3, 17.4, 18.4], { level: 0.25, pitch: 0.6 }),
    [moments.rises - 0.1, 'paper', { level: 0.6, pitch: 0.6 }],
    [moments.rises + 0.5, 'boing', { level: 0.25, pitch: 0.7 }],
    ...steps('ding', [26.8, 27.3, 27.8, 28.3], { level: 0.12, pitch: 1.8 }),
    [moments.bumps, 'punch', { level: 0.3, pitch: 0.7, pan: 0.2 }],
    [moments.bumps + 0.1, 'squeak', { level: 0.35, pan: 0.4 }],
    [moments.bumps + 0.9, 'knock', { level: 0.4, pan: 0.5 }],
    [moments.silence, 'tapeStop', { level: 0.7 }],
    // Only his shoes know how it goes on.
    ...steps(
      'stepWood',
      footfalls.filter((at) => at > moments.silence),
      { level: 0.7 },
    ),
    ...steps('squeak', [41.55, 42.6, 43.6, 44.3], { level: 0.22, pitch: 1.3 }),
    [44.85, 'gasp', { level: 0.5, pitch: 0.8 }],
    [45.45, 'doorbell', { level: 0.8 }],
    [first, 'tear', { level: 0.5 }],
    [first + 0.7, 'cloth', { level: 0.4 }],
    [second, 'paper', { level: 0.8 }],
    [second + 0.9, 'paper', { level: 0.25, pitch: 1.3 }],
    [59.6, 'cloth', { level: 0.4 }],
    [third, 'doorCreak', { level: 0.5, pitch: 1.2 }],
    [66.75, 'knock', { level: 0.4, pan: 0.3 }],
    [67.05, 'crickets', { level: 0.4, seconds: 0.6 }],
    ...steps('click', moments.blinks, { level: 0.5 }),
    [moments.winks + 0.2, 'doorCreak', { level: 0.22, pitch: 1.9 }],
    [77.75, 'ding', { level: 0.5 }],
    ...steps('squeak', [82.6, 83.1, 83.5], { level: 0.18, pitch: 0.6 }),
    [moments.switches, 'switch', { level: 0.7 }],
    [moments.switches + 0.05, 'charge', { level: 0.12 }],
    [92.85, 'click', { level: 0.35, pan: -0.1 }],
    [moments.pays, 'till', { level: 1 }],
    ...steps('click', [98, 98.25, 98.5, 98.75, 99, 99.25, 99.5, 99.75, 100, 100.25, 100.5, 100.75], { level: 0.5 }),
    [moments.chair[0], 'punch', { level: 0.45, pitch: 0.8 }],
    [moments.chair[0] + 0.1, 'squeak', { level: 0.4, pitch: 0.8 }],
    [100.95, 'tapeStop', { level: 0.3 }],
    [moments.chair[1], 'squeak', { level: 0.4, pitch: 0.5 }],
    [moments.chair[2], 'squeak', { level: 0.25, pitch: 1.1 }],
    ...steps('slap', [106.3, 107.2, 108.1, 109.0, 109.85, 110.7], { level: 0.12 }),
  ],
  room: 0.7,
  // Singing starts a tenth of a second early and the notes are pushed back by as much, so both
  // shifts cancel. Were the first laugh at 50, it would stand at 0.1 in a recording laid down at
  // 49.9, and be heard at 50.
  more(track) {
    // Needs at least one note, and the earliest one in front: a note before it would slip below
    // 0.1.
    const from = laughter[0]!.at;
    // Copies, so that `laughter` keeps its film times for whoever else reads it.
    const notes = laughter.map((note) => ({ ...note, at: note.at - from + 0.1 }));
    const throat = { breath: 0.25, fall: 2, shift: -6, growl: 0.1 };
    // The 0.1 taken off here has to equal the 0.1 added to the notes above, or the laughter drifts
    // away from the picture.
    track.add(sing(notes, throat, DURATION - from, track.rate), from - 0.1, 0.75, 0, 0.06, 'voices');
  },
};
