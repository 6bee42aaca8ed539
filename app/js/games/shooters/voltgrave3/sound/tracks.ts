/** Steps of a piece are sixteenths; patterns are read sign by sign and go round. */
export interface Track {
  bpm: number;
  /** For each bar the root as half tones above the lowest a, and whether its third is small. */
  bars: readonly (readonly [root: number, minor: boolean])[];
  /** 1, 3, 5, 7, 8 are tones of the bar's chord, `.` rests. */
  bass: string;
  lead?: string;
  /** What joins in from the second round on. */
  answer?: string;
  /** k, s and h. */
  drums: string;
  sound: { bass: OscillatorType; lead?: OscillatorType; pad?: boolean; low?: number };
}

const minor = (...roots: number[]) => roots.map((root) => [root, true] as const);
const mixed = (...bars: readonly (readonly [number, boolean])[]) => bars;

/** Eight pieces, by the numbers that arenas and menus ask for. */
export const tracks: Readonly<Record<number, Track>> = {
  /** The Mirror: the same figure forwards and backwards. */
  1: {
    bpm: 138,
    bars: minor(0, 0, 3, -2),
    bass: '1..11..11.1.5.7.',
    lead: '1...5...8...5...1...7...5...3...',
    answer: '....3.5.8.5.3...',
    drums: 'k..hs..hk.khs..h',
    sound: { bass: 'sawtooth', lead: 'square' },
  },
  /** Two Bridges: a march that cannot decide. */
  2: {
    bpm: 126,
    bars: mixed([0, true], [5, true], [-4, false], [-5, false]),
    bass: '1...1.1.5...5.5.',
    lead: '8.7.5...3.5.1...8.7.8...7.5.3...',
    drums: 'k.h.s.hhk.k.s.h.',
    sound: { bass: 'square', lead: 'sawtooth' },
  },
  /** The Top: always one step higher. */
  3: {
    bpm: 144,
    bars: minor(-5, -3, -2, 0),
    bass: '1.1.1.1.1.1.5.8.',
    lead: '1.3.5.8.5.3.5.8.',
    answer: '8.......7.......',
    drums: 'k.hhs.hhk.hhs.hk',
    sound: { bass: 'sawtooth', lead: 'triangle', pad: true },
  },
  /** Flights over arenas and the title. */
  4: {
    bpm: 84,
    bars: mixed([0, true], [-4, false], [3, false], [-2, false]),
    bass: '1.......5.......',
    lead: '1...3...5...8...7.......5.......',
    drums: 'k.......s.......',
    sound: { bass: 'triangle', lead: 'triangle', pad: true },
  },
  /** The chapel: an organ with wet feet. */
  5: {
    bpm: 108,
    bars: minor(0, -2, -4, -5),
    bass: '1...1...5...7...',
    lead: '8.7.5.7.8.......5.3.1.3.5.......',
    answer: '1...5...',
    drums: 'k...h...s...h..h',
    sound: { bass: 'square', lead: 'sine', pad: true },
  },
  /** The works: five beats that lie across four. */
  6: {
    bpm: 132,
    bars: minor(0, 0, 1, 0),
    bass: '1..1.1..1.',
    lead: '5....7....8....7....',
    drums: 'k.h.sk.hs.',
    sound: { bass: 'sawtooth', lead: 'square' },
  },
  /** The yard: somebody plays an accordion behind the wall. */
  7: {
    bpm: 120,
    bars: mixed([0, true], [5, true], [-5, false], [0, true]),
    bass: '1...5...1...5...',
    lead: '8.8.7.5.3.3.5...5.5.3.1.3...1...',
    answer: '..3...3...3...3.',
    drums: 'k.h.s.h.k.hhs.h.',
    sound: { bass: 'triangle', lead: 'sawtooth' },
  },
  /** Duels: little else than a heart. */
  8: {
    bpm: 150,
    bars: minor(0, 0, 0, -1),
    bass: '1.1...1.1.1...7.',
    lead: '................8...7...5.......',
    drums: 'k...s..kk...s.h.',
    sound: { bass: 'sawtooth', lead: 'square' },
  },
};
