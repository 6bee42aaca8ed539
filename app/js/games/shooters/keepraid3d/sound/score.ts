import type { Instrument, MusicEvent } from './instruments.ts';

interface Common {
  by: Instrument;
  vol: number;
}
/** Notes with their lengths in sixteenths: `a4:4 c#5:2 .:2`. The bars between `|` are for the reader. */
interface TunePart extends Common {
  tune: string;
}
/**
 * One or more bars of sixteen signs that go round: 1, 3, 5, 7 and 8 are tones of the bar's chord, `-` holds and `.`
 * rests. For the drums k, s, h and t are kick, snare, hat and tom.
 */
interface FigurePart extends Common {
  figure: string;
  octave?: number;
}

export interface Score {
  bpm: number;
  /** A chord for each bar. */
  chords: string;
  parts: readonly (TunePart | FigurePart)[];
}

export interface Track {
  bpm: number;
  /** Length of the loop in sixteenths. */
  len: number;
  /** In the order of time. */
  ev: readonly MusicEvent[];
}

const BAR = 16;
const steps: Readonly<Record<string, number>> = { c: 0, d: 2, e: 4, f: 5, g: 7, a: 9, b: 11 };
const drums: Readonly<Record<string, number>> = { k: 1, s: 2, h: 3, t: 4 };

const hertz = (halfTones: number): number => 440 * 2 ** ((halfTones - 57) / 12);

/** Half tones above c0. */
function pitchOf(name: string): number {
  const [, letter = 'c', sign, octave] = /^([a-g])(#|b)?(\d)$/.exec(name) ?? [];
  if (octave === undefined) throw new Error(`${name} is no note`);
  return steps[letter]! + (sign === '#' ? 1 : sign === 'b' ? -1 : 0) + 12 * Number(octave);
}

/** `F#m` or `Bb7`: the half tones of root, third, fifth and seventh above c. */
function chordTones(name: string): Record<string, number> {
  const [, letter = 'C', sign, kind = ''] = /^([A-G])(#|b)?(.*)$/.exec(name) ?? [];
  const root = steps[letter.toLowerCase()]! + (sign === '#' ? 1 : sign === 'b' ? -1 : 0);
  const third = kind.startsWith('m') ? 3 : kind === 'sus' ? 5 : 4;
  const fifth = kind === 'dim' ? 6 : 7;
  return { 1: root, 3: root + third, 5: root + fifth, 7: root + 10, 8: root + 12 };
}

function playTune({ by, vol, tune }: TunePart): MusicEvent[] {
  const events: MusicEvent[] = [];
  let t = 0;
  for (const word of tune.split(/[\s|]+/).filter(Boolean)) {
    const [name = '', length] = word.split(':');
    const d = Number(length ?? 4);
    if (name !== '.') events.push({ t, by, f: hertz(pitchOf(name)), d, vol });
    t += d;
  }
  return events;
}

function playFigure({ by, vol, figure, octave = 3 }: FigurePart, chords: readonly string[]): MusicEvent[] {
  const bars = figure.trim().split(/\s+/);
  return chords.flatMap((chord, bar) => {
    const signs = bars[bar % bars.length]!;
    const tones = chordTones(chord);
    return [...signs].flatMap((sign, at): MusicEvent[] => {
      const f = by === 'drum' ? drums[sign] : sign in tones ? hertz(tones[sign]! + 12 * octave) : undefined;
      if (f === undefined) return [];
      const held = /^-*/.exec(signs.slice(at + 1))?.[0].length ?? 0;
      return [{ t: bar * BAR + at, by, f, d: 1 + held, vol }];
    });
  });
}

/** A second voice under a tune: the next tone of the chord that is at least a third lower. */
function accompany(events: readonly MusicEvent[], chords: readonly string[]): MusicEvent[] {
  return events.map((event) => {
    const tones = Object.values(chordTones(chords[Math.floor(event.t / BAR)]!)).map((tone) => tone % 12);
    let halfTones = Math.round(12 * Math.log2(event.f / 440)) + 57 - 3;
    while (!tones.includes(halfTones % 12)) halfTones--;
    return { ...event, f: hertz(halfTones), vol: event.vol * 0.6 };
  });
}

/** The piece goes round twice before it repeats: the second time its tune has company. */
export function arrange({ bpm, chords, parts }: Score): Track {
  const bars = chords.split(/[\s|]+/).filter(Boolean);
  const half = bars.length * BAR;
  const tunes = parts.flatMap((part) => ('tune' in part ? playTune(part) : []));
  const figures = parts.flatMap((part) => ('figure' in part ? playFigure(part, bars) : []));
  const once = [...tunes, ...figures];
  const again = [...once, ...accompany(tunes, bars)].map((event) => ({ ...event, t: event.t + half }));
  return { bpm, len: 2 * half, ev: [...once, ...again].sort((one, other) => one.t - other.t) };
}
