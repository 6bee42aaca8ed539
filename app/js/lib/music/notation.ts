import { type DrumName, isDrum } from './drums.ts';
import { type Instrument, type InstrumentName, instruments } from './instruments.ts';

/**
 * A tune as it is written down.
 *
 * Chords, a word for each bar: `Am F C,G E7` (with a comma two chords share the bar).
 *
 * Melodies: `C D E` are of octave 4, `c d e` of octave 5, `c'` and `C,` one higher and lower, `^c` and `_b` half a tone
 * higher and lower, `z` a rest; a number is the length in eighths, `/` half of one: `A2 c/d/ e4 | d3 z`. Notes of a
 * chord stand in brackets: `[CEG]2`.
 *
 * Patterns have a sign for each sixteenth and go on until the section ends. Drums: `x`, louder `X`, softer `o`. Players
 * that follow the chords: `x` the whole chord, `r` its root, `t` third, `f` fifth, `s` the note above that, `o` the root
 * an octave higher, `a` half a tone below the next root, `1` to `9` its notes upwards; `-` holds, `.` rests.
 *
 * `level` is how loud a section is played: `0.8`, or `0.5>1` when it grows.
 */
export interface Song {
  title: string;
  bpm: number;
  /** Sixteenths of a bar: 16, or 12 for a waltz. */
  bar?: number;
  /** How late every second eighth comes, as a share of an eighth; `swing16` the same for sixteenths. */
  swing?: number;
  swing16?: number;
  /** Who plays each part, when it is not the instrument of that name. */
  players?: Record<string, InstrumentName | (Partial<Instrument> & { like: InstrumentName })>;
  sections: Record<string, Section>;
  /** Sections in their order: `A A B A`. */
  form: string;
  /** Loudness of the whole, 1 when left out. */
  level?: number;
}

/** `chords`, and what each part plays. */
export type Section = Record<string, string> & { chords: string };

export interface NoteEvent {
  /** Seconds from the start of the tune. */
  at: number;
  length: number;
  velocity: number;
  drum?: DrumName;
  /** Number of the key, 69 is the a of 440 hertz. */
  key: number;
  instrument?: Instrument;
}

export interface Sheet {
  seconds: number;
  /** The length of a sixteenth. */
  step: number;
  /** In the order of their times. */
  events: readonly NoteEvent[];
}

const letters: Record<string, number> = { c: 0, d: 2, e: 4, f: 5, g: 7, a: 9, b: 11 };
const qualities: Record<string, readonly number[]> = {
  '': [0, 4, 7],
  m: [0, 3, 7],
  7: [0, 4, 7, 10],
  m7: [0, 3, 7, 10],
  M7: [0, 4, 7, 11],
  6: [0, 4, 7, 9],
  m6: [0, 3, 7, 9],
  9: [0, 4, 7, 10, 14],
  m9: [0, 3, 7, 10, 14],
  M9: [0, 4, 7, 11, 14],
  add9: [0, 4, 7, 14],
  sus4: [0, 5, 7],
  sus2: [0, 2, 7],
  dim: [0, 3, 6],
  dim7: [0, 3, 6, 9],
  m7b5: [0, 3, 6, 10],
  aug: [0, 4, 8],
  5: [0, 7, 12],
};

interface Chord {
  root: number;
  bass: number;
  tones: readonly number[];
}

export function readChord(name: string): Chord {
  const [, letter, sign, quality = '', bassLetter, bassSign] =
    /^([A-G])([#b]?)([^/]*)(?:\/([A-G])([#b]?))?$/.exec(name) ?? [];
  const tones = qualities[quality];
  if (!letter || !tones) throw new Error(`No such chord: ${name}`);
  const pitch = (of: string, change = '') =>
    (letters[of.toLowerCase()]! + (change === '#' ? 1 : change === 'b' ? 11 : 0)) % 12;
  const root = pitch(letter, sign);
  return { root, bass: bassLetter ? pitch(bassLetter, bassSign) : root, tones };
}

const noteForm = /(\[[^\]]+\]|[_^]?[A-Ga-gz][,']*)(\d*)(\/?)/g;

/** The notes of a melody; times and lengths in sixteenths. */
export function readMelody(text: string): { at: number; length: number; keys: number[] }[] {
  let at = 0;
  const left = text.replace(noteForm, '').replace(/[\s|]/g, '');
  if (left) throw new Error(`Not a note: ${left}`);
  return [...text.matchAll(noteForm)].map(([, pitch = 'z', count, half]) => {
    const length = Number(count || 1) * (half ? 1 : 2);
    const note = { at, length, keys: pitch === 'z' ? [] : readKeys(pitch) };
    at += length;
    return note;
  });
}

const readKeys = (pitch: string): number[] =>
  [...pitch.matchAll(/([_^]?)([A-Ga-g])([,']*)/g)].map(([, sign, letter = 'c', shifts = '']) => {
    const octaves = [...shifts].reduce((sum, shift) => sum + (shift === "'" ? 1 : -1), 0);
    const octave = (letter === letter.toLowerCase() ? 5 : 4) + octaves;
    return 12 * (octave + 1) + letters[letter.toLowerCase()]! + (sign === '^' ? 1 : sign === '_' ? -1 : 0);
  });

const isMelody = (text: string) => /[A-Gbcdeg]|\bz/.test(text);

const lowest = { bass: 28, chord: 55 };
const isBass = (name: string) => /bass|upright|tuba|acid/i.test(name);

/** Within the octave above `from`. */
const above = (from: number, tone: number) => from + ((((tone - from) % 12) + 12) % 12);

/** Writes out every note of a tune. */
export function readSong(song: Song): Sheet {
  const step = 15 / song.bpm;
  const events: NoteEvent[] = [];
  let start = 0;
  for (const name of song.form.trim().split(/\s+/)) {
    const section = song.sections[name];
    if (!section) throw new Error(`${song.title} has no section ${name}`);
    start += layOut(song, section, start, step, events);
  }
  events.sort((one, other) => one.at - other.at);
  return { seconds: start * step, step, events };
}

/** Adds a section's notes and answers its length in sixteenths. */
function layOut(song: Song, section: Section, start: number, step: number, events: NoteEvent[]): number {
  const { bar = 16, swing = 0, swing16 = 0 } = song;
  const chords = section.chords
    .trim()
    .split(/\s+/)
    .flatMap((word) => {
      const names = word.split(',');
      return names.flatMap((name) => Array<Chord>(bar / names.length).fill(readChord(name)));
    });
  const late = (at: number) => (at % 4 === 2 ? swing * 2 : at % 4 === 3 ? swing : 0) + (at % 2 === 1 ? swing16 : 0);
  const [from = 1, to = from] = section.level?.split('>').map(Number) ?? [];
  const add = (at: number, length: number, event: Omit<NoteEvent, 'at' | 'length'>) => {
    const velocity = event.velocity * (from + ((to - from) * at) / chords.length);
    events.push({ at: (start + at + late(at)) * step, length: length * step, ...event, velocity });
  };

  for (const [part, text] of Object.entries(section)) {
    if (part === 'chords' || part === 'level') continue;
    if (isDrum(part)) {
      const signs = text.replace(/[\s|]/g, '');
      for (let at = 0; at < chords.length; at++) {
        const velocity = { X: 1.15, x: 0.85, o: 0.45 }[signs.charAt(at % signs.length)];
        if (velocity) add(at, 1, { drum: part, key: 0, velocity });
      }
      continue;
    }
    const player = song.players?.[part] ?? (part as InstrumentName);
    const instrument: Instrument =
      typeof player === 'string' ? instruments[player] : { ...instruments[player.like], ...player };
    if (!instrument) throw new Error(`${song.title}: nobody plays ${part}`);
    if (isMelody(text)) {
      for (const { at, length, keys } of readMelody(text)) {
        if (at >= chords.length) break;
        const velocity = at % bar === 0 ? 1 : at % 4 === 0 ? 0.93 : 0.85;
        for (const key of keys) add(at, length * 0.95, { instrument, key, velocity: velocity / keys.length ** 0.5 });
      }
    } else
      follow(part, text.replace(/[\s|]/g, ''), chords, (at, length, key, velocity) =>
        add(at, length, { instrument, key, velocity }),
      );
  }
  return chords.length;
}

/** A part that follows the chords. */
function follow(
  part: string,
  signs: string,
  chords: readonly Chord[],
  add: (at: number, length: number, key: number, velocity: number) => void,
): void {
  const base = isBass(part) ? lowest.bass : lowest.chord;
  const signAt = (at: number) => signs.charAt(at % signs.length);
  for (let at = 0; at < chords.length; at++) {
    const sign = signAt(at);
    if (sign === '.' || sign === '-') continue;
    const { root, bass, tones } = chords[at]!;
    let length = 1;
    while (at + length < chords.length && signAt(at + length) === '-') length++;
    const low = above(base, isBass(part) ? bass : root);
    const [, third = 4, fifth = 7, next = 12] = tones;
    const nextRoot = chords[(at + length) % chords.length]!.bass;
    const single: Record<string, number> = {
      r: low,
      t: low + third,
      f: low + fifth,
      s: low + next,
      o: low + 12,
      a: above(base, nextRoot) - 1,
    };
    if (sign === 'x' || sign === 'X') {
      const keys = tones.map((tone) => above(base, root + tone));
      for (const key of keys) add(at, length * 0.95, key, (sign === 'X' ? 1.1 : 0.9) / Math.sqrt(keys.length / 3));
    } else if (single[sign] !== undefined) add(at, length * 0.92, single[sign], at % 4 === 0 ? 1 : 0.85);
    else {
      const index = Number(sign) - 1;
      if (!(index >= 0)) throw new Error(`${part} cannot play ${sign}`);
      const key = above(base, root) + tones[index % tones.length]! + 12 * Math.floor(index / tones.length);
      add(at, length * 0.92, key, at % 4 === 0 ? 1 : 0.82);
    }
  }
}
