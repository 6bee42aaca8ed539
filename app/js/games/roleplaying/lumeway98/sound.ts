/*
 * Describes the game's effects and music as data and hands both to a sound card. An effect is a
 * list of strokes, tones or noise, each with its pitch, length, volume and, where it comes later,
 * a start time. A tune is text: a tempo, a line of chords, and parts that are either a written-out
 * melody or a figure of one bar. Small helpers fill in the common values, so that the tables hold
 * only what differs. The names of the effects also form a type, against which a name put together
 * at run time can be checked before it is played.
 */
import type { Recipe } from '#kits/games/sound-card.ts';
import { createSoundCard } from '#kits/games/sound-card.ts';
import type { Stroke } from '#kits/games/strokes.ts';
import type { Tune } from '#kits/games/tunes.ts';

/**
 * `more` is spread last, so whatever it names wins over the defaults: `tone(620, 0.03, { vol: 0.12
 * })` gives f 620, dur 0.03 and vol 0.12, and keeps r at 0.08. A key that is present but undefined
 * would wipe out its default as well, so leave a key out rather than pass undefined.
 */
const tone = (f: number, dur: number, more: Partial<Extract<Stroke, { f: number }>> = {}): Stroke =>
  ({ f, dur, vol: 0.3, r: 0.08, ...more }) as Stroke;
/**
 * The noise counterpart of `tone`, with a shorter default `r`. `burst(2600, 0.09, { to: 900, q:
 * 0.7, vol: 0.2 })` gives noise with f 2600, dur 0.09, to 900, q 0.7 and vol 0.2, and r stays
 * 0.06. Here `more` is a plain object and the result is cast, so the compiler does not catch a
 * misspelt option as it does for `tone`.
 */
const burst = (f: number, dur: number, more: object = {}): Stroke =>
  ({ noise: true, f, dur, vol: 0.3, r: 0.06, ...more }) as Stroke;
/** Notes one after the other. */
const run = (pitches: readonly number[], gap: number, dur = gap * 1.6, more = {}): Stroke[] =>
  pitches.map((f, index) => tone(f, dur, { at: index * gap, wave: 'triangle', ...more }));

/**
 * `run([523, 659, 784], 0.07)` starts its notes at 0, 0.07 and 0.14; each lasts 0.112, so they
 * overlap. To start a whole run later, `chest` and `craft` add to each note's `at` afterwards: an
 * `at` passed in `more` would replace the computed ones and sound all notes together. In `chest`
 * the shift of 0.08 is just the length of the burst before it. Each of the seven `elementIds` has
 * its `hit_` entry. `as const satisfies` checks the entries as recipes and still keeps their exact
 * names for `SoundName`.
 */
export const sounds = {
  // Menus
  move: [tone(620, 0.03, { vol: 0.12 })],
  choose: run([660, 880], 0.05),
  back: run([560, 420], 0.05),
  no: [tone(150, 0.12, { wave: 'square', vol: 0.14 }), tone(120, 0.14, { wave: 'square', vol: 0.14, at: 0.1 })],
  open: run([440, 660], 0.04, 0.08),
  close: run([660, 440], 0.04, 0.08),
  page: [burst(2600, 0.09, { to: 900, q: 0.7, vol: 0.2 })],
  blip: [tone(500, 0.018, { vol: 0.07, wave: 'triangle' })],
  save: run([523, 659, 784], 0.07),
  buy: run([880, 1174, 1568], 0.05),
  // Walking and looking
  step: [burst(300, 0.03, { q: 0.8, vol: 0.1 })],
  door: [burst(420, 0.16, { to: 160, vol: 0.3 }), tone(90, 0.12, { at: 0.14, vol: 0.4 })],
  chest: [
    burst(900, 0.08, { vol: 0.2 }),
    ...run([523, 659, 784, 1046], 0.08).map((one) => ({ ...one, at: (one.at ?? 0) + 0.08 })),
  ],
  smash: [burst(1400, 0.12, { to: 300, vol: 0.45 }), burst(700, 0.18, { at: 0.05, vol: 0.25 })],
  tea: [burst(3200, 0.7, { to: 2200, q: 3, vol: 0.1 }), ...run([392, 494, 587], 0.14, 0.4)],
  switch: [tone(240, 0.03, { wave: 'square', vol: 0.2 }), burst(1200, 0.05, { at: 0.02, vol: 0.2 })],
  solved: run([523, 659, 784, 1046, 1318], 0.1, 0.34, { vol: 0.26 }),
  grab: [burst(1800, 0.12, { to: 500, vol: 0.3 }), ...run([700, 900, 1200], 0.05)],
  horn: [
    tone(311, 1.1, { wave: 'sawtooth', vol: 0.16, a: 0.06, r: 0.3 }),
    tone(392, 1.1, { wave: 'sawtooth', vol: 0.14, a: 0.06, r: 0.3 }),
    tone(466, 1.1, { wave: 'sawtooth', vol: 0.12, a: 0.06, r: 0.3 }),
  ],
  clock: run([880, 698, 784, 523], 0.32, 0.7, { vol: 0.2 }),
  train: [burst(180, 0.12, { vol: 0.2 }), burst(160, 0.12, { at: 0.2, vol: 0.16 })],
  announce: run([784, 622, 698, 523], 0.2, 0.6, { wave: 'sine', vol: 0.16 }),
  confide: run([330, 415, 494], 0.16, 0.5, { wave: 'sine', vol: 0.2 }),
  portrait: [burst(600, 0.3, { to: 4200, q: 0.8, vol: 0.2 }), tone(98, 0.3, { to: 60, vol: 0.3 })],
  quest: run([587, 740, 880], 0.09, 0.26),
  questDone: run([587, 740, 880, 1174], 0.1, 0.4, { vol: 0.3 }),
  join: run([440, 554, 659, 880, 1108], 0.08, 0.3, { vol: 0.26 }),
  level: run([659, 831, 988], 0.07, 0.3),
  reward: run([784, 988], 0.07, 0.2),
  doc: [burst(2400, 0.07, { vol: 0.18 }), burst(1900, 0.09, { at: 0.08, vol: 0.16 })],
  meow: [tone(600, 0.26, { to: 420, wave: 'sawtooth', vol: 0.1, a: 0.04 })],
  bark: [tone(260, 0.08, { to: 160, wave: 'sawtooth', vol: 0.24 }), burst(500, 0.08, { vol: 0.16 })],
  tech: run([330, 440, 660], 0.05, 0.2, { wave: 'sine' }),
  // Fights
  arrive: [burst(260, 0.25, { to: 900, vol: 0.2 }), tone(110, 0.24, { vol: 0.3 })],
  swing: [burst(900, 0.1, { to: 2600, q: 1.2, vol: 0.18 })],
  cast: [...run([440, 554, 660, 880], 0.045, 0.2, { wave: 'sine' })],
  say: [tone(330, 0.06, { vol: 0.12, wave: 'triangle' }), tone(392, 0.07, { at: 0.07, vol: 0.12, wave: 'triangle' })],
  ult: [burst(300, 0.5, { to: 3400, q: 0.9, vol: 0.24 }), ...run([220, 330, 440, 660, 880], 0.07, 0.5, { vol: 0.22 })],
  fusion: [
    burst(240, 0.7, { to: 5000, q: 0.8, vol: 0.28 }),
    ...run([262, 392, 523, 784, 1046, 1568], 0.08, 0.6, { vol: 0.24 }),
  ],
  crit: [
    burst(1200, 0.14, { to: 200, vol: 0.5 }),
    tone(120, 0.16, { to: 50, vol: 0.6 }),
    tone(1568, 0.12, { vol: 0.14 }),
  ],
  hit_blow: [burst(700, 0.09, { to: 200, vol: 0.4 }), tone(140, 0.1, { to: 60, vol: 0.5 })],
  hit_fire: [burst(900, 0.22, { to: 2400, q: 0.6, vol: 0.34 })],
  hit_frost: [
    tone(2100, 0.1, { vol: 0.14 }),
    tone(2800, 0.14, { at: 0.04, vol: 0.1 }),
    burst(5200, 0.1, { vol: 0.16 }),
  ],
  hit_gale: [burst(700, 0.22, { to: 2800, q: 2, vol: 0.3 })],
  hit_spark: [tone(900, 0.09, { to: 120, wave: 'sawtooth', vol: 0.24 }), burst(4800, 0.07, { vol: 0.24 })],
  hit_star: [tone(1318, 0.14, { vol: 0.18, wave: 'triangle' }), burst(2600, 0.1, { vol: 0.24 })],
  hit_dream: [
    tone(420, 0.22, { to: 180, wave: 'sine', vol: 0.4 }),
    tone(424, 0.22, { to: 186, wave: 'sine', vol: 0.3 }),
  ],
  heal: run([659, 784, 988], 0.06, 0.24, { wave: 'sine' }),
  shield: [tone(523, 0.16, { wave: 'sine', vol: 0.24 }), tone(784, 0.2, { at: 0.03, wave: 'sine', vol: 0.18 })],
  up: run([520, 700], 0.05, 0.12),
  down: run([420, 300], 0.05, 0.12),
  break: [burst(3200, 0.26, { to: 400, vol: 0.5 }), ...run([1568, 1174, 880], 0.05, 0.2, { vol: 0.2 })],
  foeDown: [tone(300, 0.34, { to: 60, wave: 'triangle', vol: 0.36 }), burst(500, 0.2, { vol: 0.2 })],
  heroDown: run([392, 330, 262], 0.11, 0.3, { vol: 0.3 }),
  rise: run([262, 330, 392, 523], 0.07, 0.24),
  leave: run([523, 587, 659, 523], 0.08, 0.16, { wave: 'sine' }),
  win: run([523, 659, 784, 1046, 784, 1046], 0.12, 0.4, { vol: 0.3 }),
  lose: run([392, 349, 311, 262], 0.2, 0.6, { vol: 0.26 }),
  // Crafts and cards
  craft: [
    burst(1800, 0.05, { vol: 0.24 }),
    burst(1500, 0.05, { at: 0.1, vol: 0.24 }),
    ...run([784, 1046], 0.06).map((one) => ({ ...one, at: (one.at ?? 0) + 0.2 })),
  ],
  merge: run([440, 440, 660, 880], 0.07, 0.24),
  salvage: [burst(2600, 0.2, { to: 700, vol: 0.34 })],
  equip: [burst(1300, 0.05, { vol: 0.24 }), tone(440, 0.08, { vol: 0.2 })],
  pull: [burst(220, 1, { to: 2600, q: 1, vol: 0.16 }), ...run([262, 330, 392, 523, 659], 0.17, 0.4)],
  star4: run([784, 988, 1174], 0.08, 0.36),
  star5: run([784, 988, 1174, 1568, 1976], 0.09, 0.6, { vol: 0.32 }),
  // Рубеж
  dice: [
    burst(1600, 0.03, { vol: 0.2 }),
    burst(1400, 0.03, { at: 0.06, vol: 0.2 }),
    burst(1700, 0.03, { at: 0.11, vol: 0.2 }),
  ],
  place: [tone(200, 0.06, { vol: 0.34 }), burst(900, 0.03, { vol: 0.16 })],
  coin: run([1318, 1760], 0.05, 0.16, { wave: 'square', vol: 0.08 }),
  round: run([392, 523, 659], 0.1, 0.3),
  link: run([659, 988], 0.06, 0.3, { wave: 'sine', vol: 0.3 }),
} as const satisfies Readonly<Record<string, Recipe>>;

/** Two halves of eight bars each. */
const lead = ({
  halves,
  vol = 0.15,
  by = 'flute',
}: {
  /**
   * The halves are joined with the same ' | ' that parts the bars within them, so two halves of
   * eight bars become sixteen bars in a row, one for each chord of the tune. A half must not begin
   * or end with a bar line of its own, or the join would leave an empty bar. The lengths after the
   * colons fill a bar of 16, as in `a4:6 d5:2 f5:8`; a dot, as in `f5:4 .:4`, takes up its share
   * without naming a note.
   */
  halves: readonly string[];
  /**
   * Of the tunes here only `title` relies on this default, which makes its lead the loudest; the
   * others pass between 0.11 and 0.14. Changing the default therefore changes `title` alone.
   */
  vol?: number;
  /**
   * `title` and `express` leave this out and get the flute. The list differs from the one that
   * `figure` takes: 'bell' and 'strings' are in both, so `palace` can have strings for its melody
   * and for a figure, while 'brass' fits a lead only and 'bass' a figure only.
   */
  by?: 'lead' | 'flute' | 'bell' | 'brass' | 'strings';
}) => ({
  by,
  vol,
  tune: halves.join(' | '),
});
/**
 * Makes a part with the key `figure` where `lead` makes one with `tune`; the key tells the two
 * kinds of part apart. The text has 16 characters, as many as the lengths of a melody's bar add up
 * to, so keep that count when changing one. `octave` is added only when it is truthy: the drum
 * parts pass none and get no such key at all, rather than one that is undefined. An octave of 0
 * would be dropped in the same way.
 */
const figure = (
  by: 'pluck' | 'bass' | 'strings' | 'bell' | 'organ' | 'drum',
  text: string,
  vol: number,
  octave?: number,
) => ({ by, vol, figure: text, ...(octave && { octave }) });
/**
 * The same eight characters twice, which makes the 16 of one bar. Only `express` uses this
 * constant; the other tunes with drums write out a pattern of their own and `terminus` has none,
 * so a change here is heard in one tune.
 */
const wheels = 'k.h.s.h.k.h.s.h.';

/** Wheels go on under most of them. */
export const tunes: Readonly<Record<string, Tune>> = {
  title: {
    bpm: 96,
    chords: 'Dm Bb F C Dm Gm A7 Dm | Bb C F Dm Bb C A7 Dm',
    parts: [
      lead({
        halves: [
          'a4:6 d5:2 f5:8 | e5:6 d5:2 d5:8 | c5:6 f5:2 a5:8 | g5:12 e5:4 | f5:6 e5:2 d5:8 | d5:4 bb4:4 g4:8 | a4:6 c#5:2 e5:8 | d5:16',
          'd5:4 f5:4 bb5:8 | a5:4 g5:4 e5:8 | f5:6 g5:2 a5:8 | f5:4 d5:4 a4:8 | bb4:4 d5:4 f5:4 d5:4 | e5:6 f5:2 g5:8 | a5:4 g5:4 e5:4 c#5:4 | d5:16',
        ],
      }),
      figure('pluck', '1.5.8.5.3.5.8.5.', 0.09, 4),
      figure('bass', '1-------5-------', 0.16, 2),
      figure('drum', 'k.h.h.h.k.h.s.h.', 0.07),
    ],
  },
  express: {
    bpm: 112,
    chords: 'F Dm Gm C F Dm Bb C | Dm Am Bb F Gm Am Bb C',
    parts: [
      lead({
        halves: [
          'a4:3 c5:3 f5:2 e5:4 c5:4 | d5:3 f5:3 a5:2 g5:4 f5:4 | d5:3 g5:3 bb5:2 a5:4 g5:4 | g5:8 e5:4 c5:4 | f5:3 e5:3 f5:2 a5:8 | d5:3 e5:3 f5:2 d5:8 | bb4:4 d5:4 f5:4 d5:4 | e5:8 c5:8',
          'd5:4 f5:4 a5:8 | c5:4 e5:4 a5:8 | bb5:3 a5:3 f5:2 d5:8 | a5:4 f5:4 c5:8 | bb4:3 d5:3 g5:2 f5:4 d5:4 | e5:3 c5:3 a4:2 c5:8 | d5:4 f5:4 bb5:4 a5:4 | g5:8 .:8',
        ],
        vol: 0.12,
      }),
      figure('pluck', '1.3.5.3.1.3.5.3.', 0.08, 4),
      figure('bass', '1...5...1...5...', 0.16, 2),
      figure('drum', wheels, 0.08),
    ],
  },
  diner: {
    bpm: 126,
    chords: 'C A7 Dm G7 C A7 Dm G7 | F D7 G7 E7 Am D7 G7 C',
    parts: [
      lead({
        halves: [
          'e5:3 g5:3 e5:2 c5:4 .:4 | c#5:3 e5:3 g5:2 e5:8 | f5:3 a5:3 f5:2 d5:4 .:4 | d5:3 f5:3 b4:2 g4:8 | e5:2 f5:2 e5:2 c5:2 g4:8 | a4:4 c#5:4 e5:8 | f5:2 e5:2 d5:4 a4:8 | g4:4 b4:4 d5:4 f5:4',
          'a5:3 f5:3 c5:2 f5:4 .:4 | f#5:3 a5:3 c5:2 d5:8 | b4:3 d5:3 g5:2 f5:4 d5:4 | e5:3 g#5:3 b5:2 g#5:8 | a5:2 g5:2 e5:2 c5:2 a4:8 | c5:4 d5:4 f#5:8 | f5:2 e5:2 d5:4 b4:4 g4:4 | c5:8 .:8',
        ],
        vol: 0.11,
        by: 'brass',
      }),
      figure('bass', '1..35..71..35...', 0.17, 2),
      figure('organ', '..3...5...3...5.', 0.06, 4),
      figure('drum', 'h.hshhh.h.hshhh.', 0.07),
    ],
  },
  station: {
    bpm: 88,
    chords: 'G Em C D G Em Am D | C G Am Em C G D G',
    parts: [
      lead({
        halves: [
          'd5:8 b4:4 d5:4 | e5:8 g5:8 | e5:6 d5:2 c5:8 | d5:12 a4:4 | b4:8 d5:8 | g5:8 e5:8 | c5:8 e5:8 | f#5:8 d5:8',
          'g5:8 e5:4 c5:4 | d5:8 b4:8 | c5:6 e5:2 a5:8 | g5:12 e5:4 | e5:8 g5:8 | d5:8 g5:8 | a5:6 f#5:2 d5:8 | g5:16',
        ],
        vol: 0.12,
        by: 'bell',
      }),
      figure('strings', '1-------3-------', 0.07, 4),
      figure('bass', '1-----5-1-------', 0.14, 2),
      figure('drum', '....h.......h...', 0.07),
    ],
  },
  whit: {
    bpm: 104,
    chords: 'Am E7 Am Dm G C E7 Am | F C G Am F C E7 Am',
    parts: [
      lead({
        halves: [
          'a4:2 .:2 c5:2 .:2 e5:2 .:2 c5:2 .:2 | g#4:2 .:2 b4:2 .:2 e5:4 .:4 | a4:2 c5:2 e5:2 a5:2 g5:4 e5:4 | f5:4 d5:4 a4:8 | b4:2 .:2 d5:2 .:2 g5:4 .:4 | e5:2 g5:2 c5:4 e5:8 | d5:4 b4:4 g#4:8 | a4:12 .:4',
          'a4:2 .:2 c5:2 .:2 f5:4 .:4 | g4:2 .:2 c5:2 .:2 e5:4 .:4 | b4:2 d5:2 g5:2 d5:2 b4:4 g4:4 | c5:4 e5:4 a5:8 | f5:2 .:2 a5:2 .:2 c5:4 f5:4 | e5:2 d5:2 c5:4 g4:8 | g#4:2 b4:2 e5:2 g#5:2 b5:4 .:4 | a5:4 e5:4 c5:4 a4:4',
        ],
        vol: 0.12,
        by: 'lead',
      }),
      figure('bass', '1...5...1...5...', 0.15, 2),
      figure('pluck', '..3...3...3...3.', 0.08, 4),
      figure('drum', 'h...h...h...s.h.', 0.06),
    ],
  },
  palace: {
    bpm: 138,
    chords: 'Gm Eb F D7 Gm Eb Cm D7 | Cm F Bb Eb Cm D7 Gm D7',
    parts: [
      lead({
        halves: [
          'd5:2 g5:2 bb5:4 a5:2 g5:2 d5:4 | eb5:2 g5:2 bb5:4 g5:8 | f5:2 a5:2 c5:4 a4:2 c5:2 f5:4 | f#5:4 d5:4 a4:4 d5:4 | g5:2 a5:2 bb5:4 d5:8 | g5:4 eb5:4 bb4:8 | c5:4 eb5:4 g5:4 eb5:4 | d5:8 f#5:8',
          'g5:2 eb5:2 c5:4 eb5:2 g5:2 c5:4 | a5:4 f5:2 c5:2 a4:8 | bb4:2 d5:2 f5:4 bb5:8 | g5:4 bb5:4 eb5:8 | c5:2 d5:2 eb5:4 g5:4 eb5:4 | f#5:4 a5:4 d5:8 | bb5:2 a5:2 g5:4 d5:4 bb4:4 | a4:4 c5:4 d5:4 f#5:4',
        ],
        vol: 0.13,
        by: 'strings',
      }),
      figure('strings', '1.3.5.3.1.3.5.3.', 0.07, 4),
      figure('bass', '1...1...5...5...', 0.17, 2),
      figure('drum', 'k..hs..hk.k.s..h', 0.1),
    ],
  },
  terminus: {
    bpm: 70,
    chords: 'Fm Db Ab Eb Fm Db Bbm C | Bbm Eb Ab Db Bbm C Fm Fm',
    parts: [
      lead({
        halves: [
          'c5:12 ab4:4 | f4:12 ab4:4 | c5:8 eb5:8 | bb4:16 | ab4:8 c5:8 | db5:12 f5:4 | db5:8 bb4:8 | c5:16',
          'db5:12 bb4:4 | eb5:8 g5:8 | eb5:8 c5:8 | ab4:12 db5:4 | f5:8 db5:8 | e5:8 c5:8 | ab4:8 c5:8 | f5:16',
        ],
        vol: 0.13,
        by: 'flute',
      }),
      figure('strings', '1---------------', 0.08, 4),
      figure('bell', '8.......5.......', 0.05, 5),
      figure('bass', '1---------------', 0.14, 2),
    ],
  },
  battle: {
    bpm: 148,
    chords: 'Em C D Bm Em C Am B7 | G D Am Em C D B7 Em',
    parts: [
      lead({
        halves: [
          'e5:3 g5:3 b5:2 a5:4 g5:4 | e5:3 g5:3 c5:2 e5:8 | d5:3 f#5:3 a5:2 f#5:4 d5:4 | b4:8 d5:4 f#5:4 | g5:2 f#5:2 e5:4 b4:8 | c5:2 e5:2 g5:4 e5:8 | a5:4 e5:4 c5:8 | b4:4 d#5:4 f#5:8',
          'd5:3 g5:3 b5:2 d5:4 b5:4 | a5:3 f#5:3 d5:2 a4:8 | c5:3 e5:3 a5:2 e5:4 c5:4 | b4:4 e5:4 g5:8 | g5:2 e5:2 c5:4 g5:4 e5:4 | f#5:2 a5:2 d5:4 f#5:8 | d#5:4 f#5:4 b5:4 a5:4 | g5:4 f#5:4 e5:8',
        ],
        vol: 0.13,
        by: 'lead',
      }),
      figure('bass', '1.1.1.5.1.1.1.5.', 0.18, 2),
      figure('pluck', '1.5.3.5.8.5.3.5.', 0.07, 4),
      figure('drum', 'k.h.s.hkk.h.s.h.', 0.12),
    ],
  },
  boss: {
    bpm: 156,
    chords: 'Cm Ab Fm G7 Cm Bb Ab G7 | Ab Bb Gm Cm Fm G7 Ab G7',
    parts: [
      lead({
        halves: [
          'c5:2 .:2 eb5:2 .:2 g5:8 | ab5:4 g5:4 eb5:8 | f5:2 .:2 ab5:2 .:2 c5:8 | b4:4 d5:4 g5:8 | g5:4 f5:2 eb5:2 d5:4 c5:4 | d5:4 f5:4 bb5:8 | ab5:4 c5:4 eb5:8 | d5:8 b4:8',
          'ab4:2 .:2 c5:2 .:2 eb5:8 | f5:4 d5:4 bb4:8 | g5:2 .:2 bb5:2 .:2 d5:8 | eb5:4 g5:4 c5:8 | ab5:4 g5:2 f5:2 c5:8 | f5:4 d5:4 b4:8 | c5:4 eb5:4 ab5:8 | g5:8 b4:4 d5:4',
        ],
        vol: 0.14,
        by: 'brass',
      }),
      figure('bass', '1111..111111..11', 0.17, 2),
      figure('strings', '1---3---5---3---', 0.08, 4),
      figure('drum', 'k.hks.h.k.hkskss', 0.12),
    ],
  },
};

/**
 * Taken from the keys of `sounds`, so an entry added there is a valid name at once, and one
 * removed turns its typed uses into compile errors. This works only while `sounds` has no wide
 * annotation: declared as a record of strings, it would make every string a valid name.
 */
export type SoundName = keyof typeof sounds;
/**
 * Narrows a plain string, such as one built from 'hit_' and an element, to a name that has a
 * recipe: 'hit_fire' passes, 'hit_' alone does not. `Object.hasOwn` looks at the table's own keys
 * only, so 'toString' is refused, where the `in` operator would find it on the prototype.
 */
export const isSound = (name: string): name is SoundName => Object.hasOwn(sounds, name);
/**
 * The caller sets effects and music, and `all` is filled in as 1: `{ effects: 0.5, music: 0.3 }`
 * becomes `{ all: 1, effects: 0.5, music: 0.3 }`. The spread comes last, so an object that carries
 * an `all` of its own would override the 1. Each call asks for a new sound card.
 */
export const createSound = (volumes: { effects: number; music: number }) =>
  createSoundCard({ sounds, music: tunes, volumes: { all: 1, ...volumes } });
