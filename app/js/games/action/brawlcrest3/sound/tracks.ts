/**
 * Plain data for the music: scales as half tones above a root, drum patterns of sixteen steps to
 * the bar, and a table of named songs that joins them. A track names its scale by key and spreads
 * one drum pattern into itself; its `bars` and `root` tell the sequencer's `playStep` where the
 * chord of each bar stands. `pitchOf` counts seven places to the octave, so a scale needs at least
 * seven entries.
 */
export const SCALES: Readonly<Record<string, readonly number[]>> = {
  minor: [0, 2, 3, 5, 7, 8, 10, 12],
  major: [0, 2, 4, 5, 7, 9, 11, 12],
  dorian: [0, 2, 3, 5, 7, 9, 10, 12],
  phrygian: [0, 1, 3, 5, 7, 8, 10, 12],
  lydian: [0, 2, 4, 6, 7, 9, 11, 12],
  mixolydian: [0, 2, 4, 5, 7, 9, 10, 12],
  pentatonic: [0, 3, 5, 7, 10, 12, 15, 17],
  bright: [0, 2, 4, 7, 9, 12, 14, 16],
  gypsy: [0, 1, 4, 5, 7, 8, 11, 12],
  harmonic: [0, 2, 3, 5, 7, 8, 11, 12],
};

export interface Track {
  seed: number;
  /**
   * A key of `SCALES`; the type is a plain string, so the compiler lets a misspelt name through.
   */
  scale: string;
  /**
   * Tempo also thins the arrangement: `playStep` walks the bass on steps 0, 3, 6, 8, 11 and 14
   * only above 100, otherwise on 0 and 8, and adds its quick notes only above 115.
   */
  bpm: number;
  /** The lowest note, in half tones above a low A. */
  root?: number;
  /** Steps of the scale on which the bars stand. */
  bars?: readonly number[];
  /**
   * Square when left out; `playStep` gives sine and triangle a peak of 0.24 and other waves 0.1,
   * before `air`.
   */
  lead?: OscillatorType;
  bass?: OscillatorType;
  /** Sixteen letters for each of kick, snare, hat: `x` full, `o` soft. */
  kick?: string;
  snare?: string;
  hat?: string;
  /**
   * Loudness of the held chord, as a factor on 0.07: 1.4 gives 0.098, and without it no chord is
   * held.
   */
  pad?: number;
  /** Every second eighth comes late. */
  swing?: number;
  /** How loud the tune is. */
  air?: number;
}
const rock = { kick: 'x.......x.x.....', snare: '....x.......x...', hat: 'x.o.x.o.x.o.x.o.' };
/**
 * Kick on each beat, steps 0, 4, 8 and 12, with the hat halfway between; the soft snare on 15
 * leads into the next bar.
 */
const four = { kick: 'x...x...x...x...', snare: '....x.......x..o', hat: '..x...x...x...x.' };
const broken = { kick: 'x..x......x..x..', snare: '....x..o.o..x...', hat: 'x.xox.xox.xox.xo' };
const march = { kick: 'x.......x.......', snare: 'x..xx.x.x..xx.xx', hat: '....o.......o...' };
/**
 * The snare falls only on step 8, so the bar feels half as fast as its bpm.
 */
const slow = { kick: 'x.........x.....', snare: '........x.......', hat: '..o...o...o...o.' };
/**
 * Three beats on 0, 4 and 8, then a new kick on 12; the bar still has sixteen steps, so the count
 * starts afresh at the next 0.
 */
const waltz = { kick: 'x...........x...', snare: '....o...o.......', hat: '....x...x.......' };

/**
 * A root may be negative: -3 puts the foundry's lowest bass note at 55 * 2 ** (-3 / 12), about 46
 * Hz.
 */
export const TRACKS: Readonly<Record<string, Track>> = {
  title: { seed: 19, scale: 'harmonic', bpm: 132, root: 3, bars: [0, 5, 3, 4], lead: 'sawtooth', ...rock, pad: 1 },
  menu: { seed: 4, scale: 'dorian', bpm: 96, root: 5, bars: [0, 3, 0, 4], lead: 'triangle', ...slow, pad: 1, air: 0.7 },
  select: { seed: 31, scale: 'minor', bpm: 140, root: 0, bars: [0, 0, 5, 4], lead: 'square', ...four, air: 0.6 },
  ending: { seed: 8, scale: 'major', bpm: 84, root: 3, bars: [0, 4, 5, 3], lead: 'triangle', ...slow, pad: 1.4 },
  records: {
    seed: 27,
    scale: 'mixolydian',
    bpm: 108,
    root: 7,
    bars: [0, 6, 3, 0],
    lead: 'triangle',
    ...broken,
    swing: 0.2,
    air: 0.7,
  },
  post: { seed: 101, scale: 'major', bpm: 118, root: 5, bars: [0, 3, 4, 0], lead: 'triangle', ...march, pad: 0.8 },
  park: {
    seed: 112,
    scale: 'harmonic',
    bpm: 104,
    root: 2,
    bars: [0, 3, 4, 0],
    lead: 'triangle',
    ...broken,
    swing: 0.25,
    pad: 0.6,
  },
  roof: { seed: 123, scale: 'dorian', bpm: 148, root: 0, bars: [0, 0, 3, 6], lead: 'sawtooth', ...four },
  quay: { seed: 134, scale: 'phrygian', bpm: 92, root: 0, bars: [0, 1, 0, 5], lead: 'sine', ...slow, pad: 1.5 },
  neon: { seed: 145, scale: 'pentatonic', bpm: 152, root: 4, bars: [0, 0, 2, 3], lead: 'square', ...broken },
  theatre: { seed: 156, scale: 'gypsy', bpm: 126, root: 2, bars: [0, 3, 0, 4], lead: 'triangle', ...march, pad: 1 },
  terrace: { seed: 167, scale: 'harmonic', bpm: 138, root: 7, bars: [0, 4, 4, 0], lead: 'triangle', ...waltz, pad: 1 },
  market: {
    seed: 178,
    scale: 'mixolydian',
    bpm: 136,
    root: 5,
    bars: [0, 6, 3, 0],
    lead: 'square',
    ...broken,
    swing: 0.15,
    air: 0.7,
  },
  meadow: { seed: 189, scale: 'bright', bpm: 122, root: 8, bars: [0, 2, 3, 0], lead: 'triangle', ...four, pad: 0.7 },
  reading: {
    seed: 190,
    scale: 'lydian',
    bpm: 88,
    root: 3,
    bars: [0, 1, 0, 4],
    lead: 'sine',
    ...slow,
    pad: 1.6,
    air: 0.8,
  },
  gate: { seed: 201, scale: 'phrygian', bpm: 128, root: -2, bars: [0, 1, 0, 1], lead: 'sawtooth', ...rock, pad: 0.8 },
  bridge: {
    seed: 212,
    scale: 'pentatonic',
    bpm: 100,
    root: 2,
    bars: [0, 3, 1, 0],
    lead: 'triangle',
    ...slow,
    pad: 1.2,
  },
  deck: { seed: 223, scale: 'minor', bpm: 142, root: 0, bars: [0, 5, 2, 6], lead: 'sawtooth', ...waltz, pad: 0.8 },
  depot: { seed: 234, scale: 'dorian', bpm: 116, root: 4, bars: [0, 2, 3, 0], lead: 'sine', ...four, pad: 1.2 },
  foundry: { seed: 245, scale: 'gypsy', bpm: 156, root: -3, bars: [0, 1, 0, 4], lead: 'sawtooth', ...rock },
  training: {
    seed: 256,
    scale: 'bright',
    bpm: 110,
    root: 5,
    bars: [0, 3, 0, 4],
    lead: 'triangle',
    ...broken,
    air: 0.5,
  },
  ball: {
    seed: 267,
    scale: 'bright',
    bpm: 144,
    root: 7,
    bars: [0, 2, 4, 2],
    lead: 'square',
    ...broken,
    swing: 0.1,
    air: 0.7,
  },
  force: { seed: 278, scale: 'minor', bpm: 134, root: 1, bars: [0, 0, 5, 6], lead: 'square', ...rock },
};
