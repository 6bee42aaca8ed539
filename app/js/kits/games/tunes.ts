import { type Stroke, strike, type ToneStroke } from './strokes.ts';
import type { Theme } from './themes.ts';

/** Tunes of games, written as chords and figures and played by the voices of a synthesiser card. */
export type TuneVoice = 'lead' | 'brass' | 'flute' | 'organ' | 'bell' | 'pluck' | 'bass' | 'strings' | 'drum';

export interface MusicEvent {
  /** Start, in sixteenths from the beginning of the loop. */
  t: number;
  by: TuneVoice;
  /** Hertz; for the drums the kind: 1 kick, 2 snare, 3 hat, 4 tom. */
  f: number;
  /** Length in sixteenths. */
  d: number;
  vol: number;
}

interface Common {
  by: TuneVoice;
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

export interface Tune {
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
export function arrange({ bpm, chords, parts }: Tune): Track {
  const bars = chords.split(/[\s|]+/).filter(Boolean);
  const half = bars.length * BAR;
  const tunes = parts.flatMap((part) => ('tune' in part ? playTune(part) : []));
  const figures = parts.flatMap((part) => ('figure' in part ? playFigure(part, bars) : []));
  const once = [...tunes, ...figures];
  const again = [...once, ...accompany(tunes, bars)].map((event) => ({ ...event, t: event.t + half }));
  return { bpm, len: 2 * half, ev: [...once, ...again].sort((one, other) => one.t - other.t) };
}

const voices: Readonly<Record<Exclude<TuneVoice, 'drum'>, Partial<ToneStroke>>> = {
  lead: { wave: 'square', index: 0.4, ratio: 2, r: 0.08, sus: 0.6 },
  brass: { wave: 'sawtooth', index: 1.2, ratio: 1, idecay: 0.25, a: 0.02, r: 0.09, sus: 0.65 },
  flute: { wave: 'triangle', index: 0.25, ratio: 2, a: 0.03, r: 0.12, sus: 0.8 },
  organ: { wave: 'sine', index: 1.1, ratio: 2, a: 0.02, r: 0.14, sus: 0.9 },
  bell: { wave: 'sine', index: 2.2, ratio: 3.5, idecay: 0.3, r: 0.6, sus: 0.4 },
  pluck: { wave: 'triangle', index: 1.8, ratio: 1, idecay: 0.08, r: 0.14, sus: 0.3 },
  bass: { wave: 'triangle', index: 1.4, ratio: 1, idecay: 0.12, r: 0.05, sus: 0.7 },
  strings: { wave: 'sawtooth', index: 0.3, ratio: 1.005, a: 0.12, r: 0.25, sus: 0.8 },
};

/** Kick, snare, hat and tom. */
const drumStrokes: readonly ((vol: number) => Stroke)[] = [
  (vol) => ({ f: 130, to: 42, dur: 0.09, index: 0.5, vol: vol * 1.3, r: 0.05 }),
  (vol) => ({ noise: true, f: 1700, q: 0.6, dur: 0.05, vol, r: 0.09 }),
  (vol) => ({ noise: true, type: 'highpass', f: 7000, dur: 0.012, vol: vol * 0.5, r: 0.03 }),
  (vol) => ({ f: 170, to: 80, dur: 0.12, index: 0.4, vol, r: 0.08 }),
];

/** A note of a tune as the card strikes it; `sixteenth` is its length in seconds. */
export function strokeOf({ by, f, d, vol }: MusicEvent, sixteenth: number): Stroke {
  return by === 'drum' ? drumStrokes[f - 1]!(vol) : { ...voices[by], f, dur: d * sixteenth * 0.92, vol };
}

/** What a sound card plays of a track. A tune without a note or a length would never come to its end: it is silence. */
export function themeOf({ bpm, len, ev }: Track): Theme | undefined {
  if (ev.length === 0 || !(len > 0)) return undefined;
  const sixteenth = 60 / bpm / 4;
  const bySteps = new Map<number, MusicEvent[]>();
  for (const event of ev) {
    const step = Math.floor(event.t);
    bySteps.set(step, [...(bySteps.get(step) ?? []), event]);
  }
  return {
    step: sixteenth,
    play(step, at, { output, noise }) {
      for (const event of bySteps.get(step % len) ?? [])
        strike(output, noise, at + (event.t % 1) * sixteenth, strokeOf(event, sixteenth));
    },
  };
}
