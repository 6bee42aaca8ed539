import type { Layer } from '#lib/music/bands.ts';
import type { Song } from '#lib/music/notation.ts';

/**
 * A part of a theme. Lines are notes with their length in sixteenths: `C4:2 r E4 | G4:4`; chords are written the same way:
 * `Am:16 F:8 G:8`. Bar lines are only for reading.
 */
export interface Part {
  /** Bars of sixteen steps. */
  bars: number;
  lead?: string;
  horn?: string;
  bass?: string;
  chords?: string;
  /** What the band does here, when it is not what it always does. */
  band?: Layer;
}

export interface Theme {
  bpm: number;
  swing?: number;
  level?: number;
  /** Who plays `lead`, `horn` and `bass`, and any player of the band that is not an instrument's own name. */
  players?: Song['players'];
  /** Patterns that go on for the whole theme, as `lib/music/notation` writes them. */
  band: Layer;
  song: readonly Part[];
  /** Made by `songOf`. */
  flat?: FlatTheme;
}

interface FlatNote {
  /** Its MIDI number. */
  m: number;
  len: number;
}

type Verse = readonly [chords: string, tune: string];
/** A tune of eight bars and its answer; the second time the two players change places. */
export const verses = (
  bpm: number,
  band: Layer,
  [chords, tune]: Verse,
  [otherChords, answer]: Verse,
  more: Partial<Theme> = {},
): Theme => ({
  bpm,
  level: 0.66,
  band,
  song: [
    { bars: 8, chords, lead: tune },
    { bars: 8, chords: otherChords, horn: answer },
    { bars: 8, chords, horn: tune },
    { bars: 8, chords: otherChords, lead: answer },
  ],
  ...more,
});

/** A theme laid out in steps. */
export interface FlatTheme {
  lead: Record<number, FlatNote>;
  horn: Record<number, FlatNote>;
  bass: Record<number, FlatNote>;
  /** The chord of every step that one covers, and its length where it begins. */
  chord: Record<number, string>;
  chordLen: Record<number, number>;
  part: Part[];
  /** True where a part begins. */
  first: Record<number, boolean>;
  total: number;
}

/** Reads a line; answers its length in steps. */
export function songSeq(line: string, act: (at: number, length: number, value: string) => void): number {
  let at = 0;
  for (const token of line.split(/[\s|]+/).filter(Boolean)) {
    const colon = token.lastIndexOf(':');
    const [value, length] = colon < 0 ? [token, 1] : [token.slice(0, colon), Number(token.slice(colon + 1))];
    if (value !== 'r') act(at, length, value);
    at += length;
  }
  return at;
}

const halfTones: Readonly<Record<string, number>> = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };

/** `F#4` is 66, `C4` is 60. */
export function noteMidi(name: string): number {
  const [, letter, sign, octave] = /^([A-G])([#b]?)(-?\d)$/.exec(name) ?? [];
  if (!letter) throw new Error(`${name} is no note`);
  return 12 * (Number(octave) + 1) + halfTones[letter]! + (sign === '#' ? 1 : sign === 'b' ? -1 : 0);
}

export const voices = ['lead', 'horn', 'bass'] as const;

export function songOf(theme: Theme): FlatTheme {
  if (theme.flat) return theme.flat;
  const flat: FlatTheme = { lead: {}, horn: {}, bass: {}, chord: {}, chordLen: {}, part: [], first: {}, total: 0 };
  for (const part of theme.song) {
    const base = flat.total;
    for (const voice of voices)
      songSeq(part[voice] ?? '', (at, len, name) => {
        flat[voice][base + at] = { m: noteMidi(name), len };
      });
    songSeq(part.chords ?? '', (at, length, name) => {
      flat.chordLen[base + at] = length;
      for (let step = 0; step < length; step++) flat.chord[base + at + step] = name;
    });
    flat.first[base] = true;
    for (let step = 0; step < part.bars * 16; step++) flat.part.push(part);
    flat.total += part.bars * 16;
  }
  theme.flat = flat;
  return flat;
}

// ── For the band ──

const names = ['C', '^C', 'D', '^D', 'E', 'F', '^F', 'G', '^G', 'A', '^A', 'B'];

function bandName(key: number): string {
  const octave = Math.floor(key / 12) - 1;
  const name = names[key % 12]!;
  return octave >= 5 ? name.toLowerCase() + "'".repeat(octave - 5) : name + ','.repeat(4 - octave);
}

/** A line of the theme as the band reads it. */
function melody(notes: Record<number, FlatNote>, from: number, to: number): string {
  const text: string[] = [];
  let at = from;
  while (at < to) {
    const note = notes[at];
    let length = 1;
    if (note) length = Math.min(note.len, to - at);
    else while (at + length < to && !notes[at + length]) length++;
    text.push(`${note ? bandName(note.m) : 'z'}${length}/`);
    at += length;
  }
  return text.join(' ');
}

/** The same theme for the players of `lib/music`: a section for each part. */
export function bandSong(title: string, theme: Theme): Song {
  const flat = songOf(theme);
  const sections: Song['sections'] = {};
  let start = 0;
  for (const [at, part] of theme.song.entries()) {
    const end = start + part.bars * 16;
    const bars = Array.from({ length: part.bars }, (_, bar) => {
      const quarters = [0, 4, 8, 12].map((step) => flat.chord[start + bar * 16 + step] ?? 'C');
      return new Set(quarters).size === 1 ? quarters[0]! : quarters.join(',');
    });
    const section: Song['sections'][string] = { chords: bars.join(' '), ...theme.band, ...part.band };
    for (const voice of voices) if (part[voice]) section[voice] = melody(flat[voice], start, end);
    if (part.bass) for (const player of ['upright', 'tuba', 'synthBass']) delete section[player];
    sections[`part${at}`] = section;
    start = end;
  }
  return {
    title,
    bpm: theme.bpm,
    level: theme.level ?? 0.8,
    ...(theme.swing !== undefined && { swing: theme.swing }),
    players: { lead: 'clarinet', horn: 'brass', ...theme.players },
    sections,
    form: Object.keys(sections).join(' '),
  };
}
