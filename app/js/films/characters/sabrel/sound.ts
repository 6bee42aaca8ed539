/*
 * Holds the soundtrack as plain data: eight songs written as patterns, and one `sound` record that
 * lays them, the background beds and the single effects on the film's clock. The songs say nothing
 * of when they are heard; only the rows under `music` do, and one song may have several rows.
 * Starts are given either as seconds or through `beat`, while the effects are in seconds
 * throughout. Whatever moves in the picture has to be moved here by hand too.
 */
import { type EffectCue, type FilmSound, steps } from '#kits/films/soundtrack.ts';
import type { Song } from '#lib/music/notation.ts';
import { beat, bpm, cast, duration, speech } from './lines.ts';

/**
 * Spread into sections B and C of `watch`, so a change here is heard in both. One character is one
 * step, and a pattern of sixteen fills a bar. The melodies below count in units of two steps: the
 * lengths between two `|` add up to 8, as in `d4 f2 e2`. In each section a written melody has as
 * many bars as `chords` has entries, and a comma, as in `Bb,C`, puts two chords into one bar. Keep
 * these sums when editing, or the parts drift against each other.
 */
const pulse = { synthBass: 'r.r.r.r.r.r.r.r.', hat: 'x.o.x.o.x.o.x.o.' };
/** A palace at night: everybody waits. */
const watch: Song = {
  title: 'Караул',
  bpm,
  form: 'A A B B C C C C',
  sections: {
    A: {
      chords: 'Dm Dm',
      pad: 'x---------------',
      bells: 'z4 a2 z2 | z2 f2 z2 e2',
      softKick: 'x...............',
      level: '0.6>0.8',
    },
    B: {
      chords: 'Dm Bb Gm A',
      ...pulse,
      pizzicato: '1.3.5.3.1.3.5.3.',
      softKick: 'x...x...x...x...',
      strings: 'x---------------',
      level: '0.8',
    },
    C: {
      chords: 'Dm F Bb A',
      ...pulse,
      arp: '1.3.5.3.6.3.5.3.',
      kick: 'X...x...X...x...',
      snare: '....x.......x...',
      strings: 'x-------x-------',
      lead: 'd4 f2 e2 | c6 A2 | _B4 d4 | ^c8',
      level: '0.9',
    },
  },
};

/** What she says while nobody translates. */
const alone: Song = {
  title: 'Дождь',
  bpm,
  form: 'A',
  sections: {
    A: {
      chords: 'Dm Bb Gm A',
      piano: 'a4 d4 | f4 d4 | g4 _b4 | a6 z2',
      strings: 'x---------------',
      musicBox: 'z4 f2 a2 | z4 d2 f2 | z4 _b2 d2 | z8',
    },
  },
};

/**
 * Both sections are four bars long, so the form runs for twenty. A has rhythm and stabs without a
 * melody; B brings the lead, the brass and the choir. In A the open hat falls on steps 2, 6, 10
 * and 14, halfway between the kicks on 0, 4, 8 and 12. The crash pattern in B is written far
 * longer than one bar, so that its single stroke does not come back with every bar as the kick
 * does.
 */
const fight: Song = {
  title: 'Коридор',
  bpm,
  form: 'A A B A B',
  sections: {
    A: {
      chords: 'Dm Dm Bb C',
      kick: 'X...X...X...X...',
      snare: '....X.......X..x',
      openHat: '..x...x...x...x.',
      acid: 'r.or.or.r.or.o.f',
      stab: 'x..x..x.....x...',
      strings: 'x---------------',
    },
    B: {
      chords: 'Gm Bb Dm A',
      kick: 'X..xX...X..xX...',
      clap: '....X.......X...',
      hat: 'xoxoxoxoxoxoxoxo',
      synthBass: 'r.r.o.r.r.r.o.f.',
      brass: 'x.....x...x.....',
      lead: 'd2 g2 _b2 a2 | f4 d4 | a2 f2 d2 f2 | ^c4 e4',
      choir: 'x---------------',
      crash: 'X...............................................................',
    },
  },
};

/** For those who are on their way between two fights. */
const lift: Song = {
  title: 'Лифт',
  bpm: 132,
  form: 'A',
  swing: 0.3,
  sections: {
    A: {
      chords: 'FM7 Gm7 C7 FM7',
      rhodes: 'x..x..x...x..x..',
      upright: 'r...f...r...f...',
      brush: '....x.......x...',
      vibes: 'c2 a2 g2 f2 | d4 z4 | e2 g2 _b2 a2 | c8',
      shaker: 'x.o.x.o.x.o.x.o.',
    },
  },
};

/**
 * Grows by layers over fourteen bars: A and B have two bars each, C has four, and the form plays A
 * once and the others twice. The choir holds through all three sections. C takes over the open
 * hat, acid and brass patterns of `fight` letter for letter, but as copies, so changing them there
 * does not change them here.
 */
const web: Song = {
  title: 'Паутина',
  bpm,
  form: 'A B B C C',
  sections: {
    A: { chords: 'Dm Dm', choir: 'x---------------', tom: 'X...x...X...x.xx', tuba: 'r-------r-------' },
    B: {
      chords: 'Dm Bb',
      choir: 'x---------------',
      strings: 'x.x.x.x.x.x.x.x.',
      kick: 'X...X...X...X...',
      tom: '..x...x...x...xx',
      bells: 'a2 d2 f2 d2 | _b2 f2 d2 f2',
    },
    C: {
      chords: 'Gm A Bb A',
      kick: 'X...X...X...X...',
      snare: '....X.......X.xx',
      openHat: '..x...x...x...x.',
      acid: 'r.or.or.r.or.o.f',
      choir: 'x---------------',
      brass: 'x.....x...x.....',
      strings: 'x---------------',
    },
  },
};

/**
 * The one song with a `bar` of its own: twelve steps, so its patterns are twelve characters long
 * and its melody bars add up to 6, as in `a4 c2`. The tuba takes step 0 and the accordion steps 4
 * and 8, which makes a waltz. It also sets its own tempo and not the shared `bpm`. A pattern of
 * sixteen copied in from another song would not fit the bar.
 */
const intermission: Song = {
  title: 'Антракт',
  bpm: 168,
  bar: 12,
  form: 'A A',
  sections: {
    A: {
      chords: 'F C7 C7 F',
      tuba: 'r...........',
      accordion: '....x...x...',
      clarinet: 'a4 c2 | _b4 g2 | e2 g2 _b2 | a4 z2',
      triangle: 'x...........',
    },
  },
};

/**
 * Only two bars of material, played twice by the form. It has two rows under `music`, before and
 * after the false ending, which differ in their times and in their last two numbers, so an edit
 * here is heard in both places.
 */
const ruins: Song = {
  title: 'Мелкий шрифт',
  bpm,
  form: 'A A',
  sections: {
    A: {
      chords: 'Dm Gm',
      pad: 'x---------------',
      synthBass: 'r.......r.......',
      tom: 'x.....x...x.....',
      bells: 'a8 | _b4 g4',
    },
  },
};

/** The same tune as in the hall, now that everybody knows what it was about. */
const home: Song = {
  title: 'Номерок',
  bpm: 100,
  form: 'A A B',
  sections: {
    A: {
      chords: 'F Dm Bb C',
      pizzicato: '1...3...5...3...',
      clarinet: 'z2 c2 f2 a2 | d6 z2 | z2 d2 f2 _b2 | g6 z2',
      upright: 'r.......f.......',
      triangle: '........x.......',
    },
    B: {
      chords: 'F Bb,C F F',
      strings: 'x---------------',
      harp: '1.2.3.4.5.4.3.2.',
      flute: "f2 a2 c'4 | _b2 d2 c4 | a8 | f8",
      upright: 'r.......f.......',
      bells: "z4 c'4 | z8 | c'4 z4 | f8",
    },
  },
};

/**
 * Turns bare times into cues. The index gives the seed, counted from 1, and the side: 51.1 gets
 * seed 1 and pan -0.3, 51.3 gets seed 2 and pan 0.3. The times form four bursts, 0.2 seconds
 * between shots in the first three and 0.15 in the last. A time inserted in the middle shifts the
 * seed and side of all that follow. The lone shots at 32.7 and 80.6 are written out among the
 * effects and take no part in this numbering.
 */
const shots: EffectCue[] = [
  51.1, 51.3, 54.65, 54.85, 55.05, 55.25, 55.45, 58.65, 58.85, 59.05, 61.1, 61.25, 61.4, 61.55,
].map((at, seed) => [at, 'shot', { level: 0.3, seed: seed + 1, pitch: 1.3, pan: seed % 2 ? 0.3 : -0.3 }]);

/**
 * A row of `music` or `beds` names its start and then its end, not a length. The effects are
 * grouped by what happens and are not strictly in order of time: the `poof` at 37.75 stands after
 * steps at 44.6, and the page turns run from 51.9 to 72.6 in one entry. Search by time before
 * adding a cue. Some times are shared with the chapters in `video.ts`: `powerUp` at 24.42 and the
 * start of `lift` at 64.98 both open one, so move them together.
 */
export const sound: FilmSound = {
  duration,
  cast,
  speech,
  beds: [
    ['room', 0, 37, 0.4],
    ['rain', 44.1, 46, 0.8],
    ['fire', 91.4, 96.6, 0.5],
    ['wind', 91.4, 96.6, 0.4],
    ['room', 98, 112.6, 0.5],
  ],
  music: [
    [watch, beat(0), 40.75, 0.62, 0.05],
    [alone, beat(101), 46, 1.5, 0.1],
    [fight, beat(115), 64.9, 0.62, 0.04],
    [lift, 64.98, 67.6, 0.8, 0.05],
    [web, beat(168.5), 87.3, 0.62, 0.1],
    [intermission, 87.5, 91.35, 0.7, 0.05],
    [ruins, beat(228), 97.3, 0.6, 0.2],
    [ruins, beat(245), 103.2, 0.7, 0.5],
    [home, 104.2, 118.3, 0.72, 0.3],
  ],
  effects: [
    [0.02, 'static', { seconds: 0.5, level: 0.35 }],
    [2.5, 'sparkle', { level: 0.3 }],
    [7.7, 'cloth', { level: 0.4, pan: -0.4 }],
    ...steps('stepStone', [11.6, 12.2, 12.8, 13.4, 14], { level: 0.5 }),
    [14.3, 'coin', { level: 0.5 }],
    [15, 'coin', { level: 0.5, seed: 2 }],
    ...steps('stepStone', [17.25, 17.55, 17.85], { level: 0.5 }),
    [20.4, 'whoosh', { level: 0.5 }],
    ...steps('stepStone', [22, 22.4, 22.8, 23.2, 23.6], { level: 0.4, pitch: 0.8 }),
    [24.42, 'powerUp', { level: 0.35 }],
    ...steps('stepStone', [26.1, 26.7], { level: 0.5 }),
    [26.98, 'gong', { level: 0.4 }],
    [28, 'slideDown', { level: 0.3 }],
    [28.9, 'slideUp', { level: 0.3 }],
    [29.18, 'gong', { level: 0.4, pitch: 1.2 }],
    ...steps('tick', [30, 30.5, 31], { level: 0.7 }),
    [32.7, 'shot', { level: 0.3 }],
    // The translator gets up, leaves, and comes back with a heavy book.
    [36.3, 'doorCreak', { level: 0.5, seconds: 0.5, pan: 0.4 }],
    ...steps('stepWood', [36.9, 37.4, 37.9, 38.4], { level: 0.9, pan: 0.5 }),
    [39.4, 'doorOpen', { level: 0.8, pan: 0.7 }],
    [41.9, 'crash', { level: 0.3, pan: 0.8 }],
    ...steps('stepWood', [44.6, 45.1, 45.6], { level: 0.7, pan: 0.5 }),
    [37.75, 'poof', { level: 0.5 }],
    [45.72, 'thunder', { level: 0.5, seconds: 2 }],
    [46, 'blast', { level: 0.5 }],
    ...steps('tick', [46.5, 46.9, 47.3], { level: 0.8, pitch: 0.7 }),
    ...steps('stepStone', [47.5, 47.7, 47.9, 48.1, 48.3, 48.5], { level: 0.5, pitch: 0.8 }),
    [49.5, 'sword', { level: 0.6 }],
    [50.95, 'glass', { level: 0.4 }],
    ...shots,
    [52.45, 'sword', { level: 0.5, seed: 2 }],
    [53.9, 'whoosh', { level: 0.5 }],
    [54.35, 'punch', { level: 0.5 }],
    [56, 'punch', { level: 0.5, seed: 2 }],
    [56.4, 'bodyFall', { level: 0.5 }],
    // He turns pages while they shoot.
    ...steps('paper', [51.9, 54.2, 58.1, 60.9, 68.4, 70.6, 72.6], { level: 0.5, pan: 0.35 }),
    [60.4, 'ding', { level: 0.4 }],
    [62.9, 'snore', { level: 0.8, pan: -0.2, pitch: 0.8 }],
    [64.45, 'click', { level: 0.9 }],
    [64.6, 'ding', { level: 0.5 }],
    [67.15, 'ding', { level: 0.6, pitch: 1.2 }],
    [67.2, 'lift', { level: 0.3, seconds: 0.5 }],
    ...steps('stepStone', [69.1, 69.4, 69.7, 70.2, 70.7, 71.2], { level: 0.6 }),
    [71.98, 'glass', { level: 0.5, pitch: 0.8 }],
    [72, 'magic', { level: 0.4 }],
    [76, 'sword', { level: 0.5, pitch: 0.8 }],
    [78.9, 'bell', { level: 0.9, pitch: 0.7 }],
    [80.6, 'shot', { level: 0.35 }],
    [80.8, 'zap', { level: 0.4 }],
    [82.4, 'alarm', { level: 0.2, seconds: 1.2 }],
    [86.38, 'suspense', { level: 0.4 }],
    [88.9, 'crowdClaps', { seconds: 2.4, level: 0.6 }],
    [90.35, 'pop', { level: 0.6 }],
    ...steps('coin', [91.6, 92, 92.4, 92.8], { level: 0.2, pitch: 1.4 }),
    [94, 'blast', { level: 0.5, pitch: 0.8 }],
    [95.6, 'sadTrombone', { level: 0.14, pitch: 1.2 }],
    [96.65, 'tapeStop', { level: 0.3 }],
    ...steps('stepStone', [98.5, 99, 99.6, 100.1], { level: 0.6 }),
    [100.9, 'snore', { level: 0.6, pitch: 0.8 }],
    [102.2, 'ding', { level: 0.5 }],
    [103.2, 'coin', { level: 0.6 }],
    ...steps('stepStone', [104.2, 104.5, 104.8], { level: 0.7 }),
    [105.6, 'scratch', { level: 0.2 }],
    [105.55, 'coin', { level: 0.4, seed: 3 }],
    ...steps('tick', [106.7, 107.1, 107.5, 107.9, 108.3], { level: 0.5 }),
    [108.45, 'crowdSighs', { level: 0.4 }],
    [109.9, 'cloth', { level: 0.5 }],
    [110.86, 'pop', { level: 0.8 }],
    [110.95, 'sparkle', { level: 0.4 }],
    [111, 'crowdCheers', { level: 0.3, seconds: 1.6 }],
    [113.95, 'gong', { level: 0.5 }],
    [118.1, 'switch', { level: 0.8 }],
  ],
  room: 0.9,
};
