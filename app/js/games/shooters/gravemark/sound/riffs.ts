/** One sixteenth: a note, a rest, or the note before, still held. */
export type Step = { n: number; len: number; mute: boolean } | { rest: true } | { held: true };

const semitones: Readonly<Record<string, number>> = { c: 0, d: 2, e: 4, f: 5, g: 7, a: 9, b: 11 };
const E2 = 40;

/** The MIDI number of a note: `a3`, `c#4`, `eb2`. */
export function N(name: string): number {
  const [, letter = '', sign = '', octave = ''] = /^([a-g])([#b]?)(\d)$/i.exec(name) ?? [];
  const step = semitones[letter.toLowerCase()];
  if (step === undefined) throw new Error(`No note is called ${name}`);
  return (Number(octave) + 1) * 12 + step + (sign === '#' ? 1 : sign === 'b' ? -1 : 0);
}

/** Reads a riff: notes, `x` for the last one damped by the palm, `-` for silence, each with its length. */
export function parseRiff(text: string): Step[] {
  const riff: Step[] = [];
  let n = E2;
  for (const token of text.trim().split(/\s+/)) {
    const [what = '', length = '1'] = token.split(':');
    const len = Number(length);
    if (what === '-') {
      for (let step = 0; step < len; step++) riff.push({ rest: true });
      continue;
    }
    const mute = what === 'x';
    if (!mute) n = N(what);
    riff.push({ n, len, mute });
    for (let step = 1; step < len; step++) riff.push({ held: true });
  }
  return riff;
}

export interface Track {
  bpm: number;
  riffs: readonly Step[][];
  /** Which riff sounds in each part, and which melody over it (-1 for none). */
  order: readonly (readonly [riff: number, lead: number])[];
  leads: readonly Step[][];
  /** Sixteenths of each drum: `x` strikes, `o` strikes softly. */
  drums: Readonly<Partial<Record<'kick' | 'snare' | 'hat' | 'crash' | 'anvil', string>>>;
  /** How loud the guitars are against the rest. */
  guitars: number;
}

type Draft = Omit<Track, 'riffs' | 'leads' | 'guitars'> & {
  riffs: readonly string[];
  leads?: readonly string[];
  guitars?: number;
};

const track = ({ riffs, leads = [], guitars = 1, ...rest }: Draft): Track => ({
  ...rest,
  guitars,
  riffs: riffs.map(parseRiff),
  leads: leads.map(parseRiff),
});

const rock = { kick: 'x.....x.x.x.....', snare: '....x.......x...', hat: 'x.x.x.x.x.x.x.x.' };
const gallop = { kick: 'x..xx..xx..xx..x', snare: '....x.......x..o', hat: 'x...x...x...x...' };
const slow = { kick: 'x.........x.....', snare: '........x.......', hat: 'x...o...x...o...' };
const march = { kick: 'x...x...x...x...', snare: 'o.oo..o.o.oox.x.', hat: '' };

export const TRACKS: Readonly<Record<string, Track>> = {
  // Tu-duuu: two notes, and everybody knows where they are.
  title: track({
    bpm: 92,
    riffs: ['e2:2 f2:14 - x:3 e2:4 x:2 g2:2 f#2:4', 'e2:2 f2:14 e2:2 bb2:6 a2:4 f2:4', 'c3:8 b2:8 bb2:8 a2:4 g#2:4'],
    order: [
      [0, -1],
      [1, -1],
      [0, 0],
      [1, 0],
      [2, 1],
      [2, 1],
      [0, -1],
      [1, 0],
    ],
    leads: ['b4:8 c5:6 b4:2 g4:8 f#4:8', 'e5:8 d#5:8 d5:8 c5:4 b4:4'],
    drums: slow,
  }),
  // A walk to work, with a spring in its step that is not its own.
  gatehouse: track({
    bpm: 126,
    riffs: ['a2:2 x x a2:2 c3:2 x x d3:2 c3:2 x x', 'a2:2 x x a2:2 g2:2 x x f2:4 g2:2', 'f2:4 x:2 x:2 g2:4 x:2 x:2'],
    order: [
      [0, -1],
      [0, -1],
      [1, -1],
      [0, -1],
      [0, 0],
      [0, 0],
      [1, 1],
      [2, 1],
      [2, -1],
      [2, -1],
    ],
    leads: ['e4:4 -:2 d4:2 c4:4 a3:4', 'c4:2 d4:2 e4:6 d4:2 c4:4'],
    drums: rock,
  }),
  // Steam: long chords with something dripping between them.
  lockers: track({
    bpm: 88,
    riffs: ['d2:10 x x x x - -', 'd2:6 eb2:4 x x d2:4', 'bb2:8 a2:8', 'g2:6 x:2 a2:8'],
    order: [
      [0, -1],
      [1, -1],
      [0, 0],
      [1, -1],
      [2, 1],
      [3, 1],
      [0, -1],
      [1, 0],
    ],
    leads: ['-:4 a5 - f5 - d5:2 -:6', 'd5:4 c#5:4 d5:2 e5:2 f5:4'],
    drums: { ...slow, anvil: '...........x..o.' },
  }),
  // Machines in seven. One is never quite in step with them.
  compressors: track({
    bpm: 138,
    riffs: ['e2 x x x f2 x x e2 x x x g2 x x', 'e2 x x x f2 x x bb2 x a2 x g2 x f2', 'b2:3 x c3:3 b2:3 x a2:3'],
    order: [
      [0, -1],
      [0, -1],
      [1, -1],
      [0, -1],
      [0, 0],
      [0, 0],
      [2, -1],
      [2, 0],
      [1, -1],
    ],
    leads: ['b3:7 c4:7'],
    drums: { kick: 'x...x..x...x..', snare: '....x......x..', anvil: 'x......x......', hat: 'x.x.x.xx.x.x.x' },
  }),
  // A waltz for trays.
  canteen: track({
    bpm: 112,
    riffs: ['g2:4 x:2 x:2 x:2 x:2', 'eb2:4 x:2 x:2 x:2 x:2', 'd2:4 x:2 x:2 f#2:4', 'c3:4 x:2 x:2 x:2 x:2'],
    order: [
      [0, 0],
      [0, 1],
      [1, 2],
      [2, 3],
      [0, 0],
      [3, 1],
      [2, 3],
      [0, -1],
    ],
    leads: ['d5:4 bb4:4 g4:4', 'd5:2 eb5:2 d5:4 c5:4', 'bb4:4 g4:4 bb4:4', 'a4:6 f#4:2 d4:4'],
    drums: { kick: 'x...........', snare: '....o...o...', hat: 'x...x...x...', anvil: '..........x.' },
  }),
  // An anthem that somebody has left in the rain.
  honours: track({
    bpm: 84,
    riffs: ['c2:8 g2:4 x:2 x:2', 'ab2:8 eb2:8', 'f2:8 g2:8', 'c2:4 x:2 x:2 b2:8'],
    order: [
      [0, 0],
      [1, 1],
      [2, 2],
      [3, 3],
      [0, 0],
      [1, 1],
      [2, 2],
      [3, -1],
    ],
    leads: ['c4:4 g4:6 eb4:2 d4:2 c4:2', 'c5:6 bb4:2 g4:8', 'ab4:4 f4:4 g4:4 d4:4', 'eb4:4 c4:4 b3:8'],
    drums: march,
  }),
  // The dark, with a heartbeat.
  gallery: track({
    bpm: 72,
    riffs: ['c#2:14 -:2', 'c#2:6 d2:10', 'e2:8 d#2:8'],
    order: [
      [0, -1],
      [0, 0],
      [1, -1],
      [1, 0],
      [2, 1],
      [0, -1],
    ],
    leads: ['-:6 g#4:2 -:2 g4:2 -:4', 'c#5:6 c5:2 g#4:8'],
    drums: { kick: 'x.x.............', anvil: '..............o.' },
    guitars: 0.8,
  }),
  // Water from below: a gallop that climbs.
  pumps: track({
    bpm: 144,
    riffs: [
      'd2 x x d2 x x d2 x x f2 x x g2 x f2 x',
      'd2 x x d2 x x a2 x x ab2 x x g2 x f2 x',
      'bb2:4 x x x x c3:4 x x x x',
      'd3:4 x x x x c#3:4 x x x x',
    ],
    order: [
      [0, -1],
      [0, -1],
      [1, -1],
      [0, -1],
      [2, 0],
      [3, 1],
      [2, 0],
      [3, 1],
      [1, -1],
    ],
    leads: ['d4:2 f4:2 a4:4 g4:2 e4:2 c4:4', 'f4:2 a4:2 d5:4 c#5:4 a4:4'],
    drums: gallop,
  }),
  // Figures that add up to something unpleasant.
  accounts: track({
    bpm: 118,
    riffs: [
      'f2 x - x f2 - x x ab2 x - x g2 - x x',
      'f2 x - x db3 - x x c3 x - x b2 - x x',
      'bb2:2 x:2 ab2:2 x:2 g2:2 x:2 gb2:2 x:2',
    ],
    order: [
      [0, -1],
      [0, 0],
      [1, 0],
      [0, 1],
      [2, 1],
      [2, -1],
    ],
    leads: ['c5 ab4 f4 ab4 c5 ab4 f4 ab4 db5 bb4 g4 bb4 db5 bb4 g4 bb4', 'f5 - c5 - ab4 - c5 - e5 - c5 - g4 - c5 -'],
    drums: { kick: 'x...x...x...x...', snare: '....x.......x...', anvil: 'x.xx..x.x.xx..x.' },
    guitars: 0.8,
  }),
  // Down, all the way, with company.
  greatlift: track({
    bpm: 152,
    riffs: [
      'e2 x x e2 x x g2 x e2 x x bb2 x a2 x g2',
      'e2 x x e2 x x f2 x e2 x x d#2 x e2 x f2',
      'c3:3 x b2:3 x bb2:3 x a2:3 x',
      'ab2:3 x g2:3 x f#2:3 x f2:3 x',
    ],
    order: [
      [0, -1],
      [0, -1],
      [1, -1],
      [0, -1],
      [2, 0],
      [3, 1],
      [2, 0],
      [3, 1],
      [0, 2],
      [1, 2],
    ],
    leads: ['e5:4 d#5:4 d5:4 c#5:4', 'c5:4 b4:4 bb4:4 a4:4', 'b4:2 c5:2 b4:4 g4:2 f#4:2 e4:4'],
    drums: gallop,
  }),
  // The holiday home's own tune, on the holiday home's own gramophone.
  seaside: track({
    bpm: 104,
    riffs: ['c3:4 x:2 x:2 g2:4 x:2 x:2', 'a2:4 x:2 x:2 e2:4 x:2 x:2', 'f2:4 x:2 x:2 g2:4 x:2 x:2'],
    order: [
      [0, 0],
      [1, 1],
      [2, 2],
      [0, 3],
      [0, 0],
      [1, 1],
      [2, 2],
      [0, 3],
    ],
    leads: [
      'e4:2 g4:2 c5:4 b4:2 a4:2 g4:4',
      'a4:2 c5:2 e5:4 d5:2 c5:2 b4:4',
      'a4:2 b4:2 c5:4 d5:4 b4:4',
      'c5:8 -:4 g4:2 a4:2',
    ],
    drums: { kick: 'x.......x.......', snare: '....o.o.....o.o.', hat: 'x.x.x.x.x.x.x.x.' },
    guitars: 0.45,
  }),
  // For those who came up again.
  finale: track({
    bpm: 78,
    riffs: ['a2:8 f2:8', 'c3:8 g2:8', 'd3:8 a2:8', 'f2:8 e2:8'],
    order: [
      [0, 0],
      [1, 1],
      [2, 2],
      [3, 3],
    ],
    leads: ['c5:4 b4:2 a4:2 a4:8', 'e5:4 d5:2 c5:2 d5:8', 'f5:4 e5:2 d5:2 c5:8', 'c5:4 a4:4 g#4:8'],
    drums: { ...slow, crash: 'x...............' },
    guitars: 0.9,
  }),
};
