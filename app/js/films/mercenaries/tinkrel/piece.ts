// The piece that he plays. What one hears is read from it, and so is what one sees: strokes, chords, beats.
import { ease } from '#kits/films/frame.ts';
import { SongTime } from '#kits/films/song.ts';
import type { Instrument, InstrumentName } from '#lib/music/instruments.ts';
import { readSong, type Song } from '#lib/music/notation.ts';
import { duration } from './script.ts';

/** The first beat of the piece in the film. */
export const begins = 4.96;

/** Strings of steel, in an evening without wind. */
export const steelStrings = {
  like: 'nylon',
  string: 0.62,
  level: 0.34,
  release: 0.35,
  pan: -0.05,
  room: 0.2,
} as const satisfies Partial<Instrument> & { like: InstrumentName };

const once = 'x---------------';
const twice = 'x-------x-------';
const rest = '................';
const thrice = once.repeat(3);

export const piece: Song = {
  title: 'Вечер для всех',
  bpm: 162.2,
  players: { strum: steelStrings, pick: { ...steelStrings, level: 0.42 }, hum: { like: 'choir', level: 0.1 } },
  sections: {
    // How it begins, until somebody speaks.
    dusk: { chords: 'G Em C D', strum: twice + twice + twice + once, pick: 'B2 d2 g3 ^f | e3 d B4 | c2 e2 g3 e | z8' },
    // Each gun turns on a stroke.
    turning: { chords: 'G Em', strum: `........x-------${twice}` },
    hush: { chords: 'C D G', strum: once },
    onward: { chords: 'Em C', strum: 'x-----x-x-------', pick: 'b3 g e4 | c2 e2 g4' },
    ask: { chords: 'D G Em C', strum: once },
    // Half a bar for him, half a bar for the guns.
    bravo: { chords: 'D G C D', strum: 'x--x--x-........' },
    alone: { chords: 'G Em C D', strum: `${thrice}x---x---x-------` },
    crickets: { chords: 'G Em', strum: rest + once },
    woodpecker: { chords: 'C', strum: rest },
    why: { chords: 'D D D', strum: once + rest + rest },
    fireworks: { chords: 'G', strum: 'x-x-x-x-x-x-x-x-' },
    feast: { chords: 'Em C Am D', strum: `${thrice}x---x---x-------` },
    // Here it goes wrong, and once more, worse.
    wrong: { chords: 'C#dim Gaug', strum: 'x---------------x---------------', level: '1.1' },
    silence: { chords: 'D D D', strum: rest },
    // Those who lie around hum along. He takes it for wind.
    lights: { chords: 'G Em', strum: `${twice}x-----..........`, pick: 'B2 d2 g3 ^f | e2 z6', hum: 'x---------------' },
    last: { chords: 'C,D G G', strum: `${once}........x---------------........`, hum: 'x---------------' },
  },
  form: 'dusk turning hush onward ask bravo alone crickets woodpecker why fireworks feast wrong silence lights last',
};

export const song = new SongTime({ song: piece, offset: begins, duration, vocals: {}, singers: {} });

/** When each beat begins, until he has played his last chord. */
export const BEATS: readonly number[] = Array.from(
  { length: Math.floor((song.reader.sections.at(-1)!.end - begins) / song.beat) },
  (_, at) => song.timeOf(at),
);

/** Which beat it is, how much of it has gone by, how long it is. It ticks on when the piece is over. */
export function beatPhase(t: number): { i: number; u: number; len: number } {
  const last = BEATS.length - 1;
  if (t < BEATS[0]!) return { i: -1, u: 0, len: 0.37 };
  if (t >= BEATS[last]!) {
    const beats = (t - BEATS[last]!) / 0.37;
    return { i: last, u: beats - Math.floor(beats), len: 0.37 };
  }
  let [lo, hi] = [0, last];
  while (hi - lo > 1) {
    const middle = (lo + hi) >> 1;
    if (BEATS[middle]! <= t) lo = middle;
    else hi = middle;
  }
  const len = BEATS[lo + 1]! - BEATS[lo]!;
  return { i: lo, u: (t - BEATS[lo]!) / len, len };
}

// ── His right hand ──

export interface Stroke {
  at: number;
  /** Over all strings, or one of them. */
  isChord: boolean;
  /** Down on the beat, up between two. */
  down: boolean;
}
/** Every time he touches the strings. */
export const strokes: readonly Stroke[] = (() => {
  const { events, step } = readSong({
    ...piece,
    sections: Object.fromEntries(
      Object.entries(piece.sections).map(([name, { hum: _, ...own }]) => [name, own]),
    ) as Song['sections'],
  });
  const found = new Map<number, number>();
  for (const { at } of events) {
    const key = Math.round(at / step);
    found.set(key, (found.get(key) ?? 0) + 1);
  }
  return [...found]
    .sort(([one], [other]) => one - other)
    .map(([key, notes]) => ({ at: begins + key * step, isChord: notes > 2, down: key % 4 !== 2 }));
})();

const before = (t: number): number => strokes.findLastIndex(({ at }) => at <= t);

/** Where his hand is across the strings: 1 above them, −1 below, 0 when they sound. */
export function strumOffset(t: number): number {
  const at = before(t);
  const [last, next] = [strokes[at], strokes[at + 1]];
  const size = ({ isChord }: Stroke) => (isChord ? 1 : 0.35);
  const way = (stroke: Stroke) => (stroke.down ? -size(stroke) : size(stroke));
  // It swings through the strings and goes back in time for the next stroke.
  const after = last ? way(last) : 0.4;
  const ahead = next ? -way(next) : 0.4;
  const since = last ? t - last.at : 9;
  const until = next ? next.at - t : 9;
  if (last && since < 0.06) return (after * since) / 0.06;
  if (next && until < 0.06) return (ahead * until) / 0.06;
  const room = last && next ? next.at - last.at - 0.12 : 0.5;
  const k = next && until < 9 ? ease(1 - (until - 0.06) / Math.min(0.3, Math.max(0.04, room))) : 0;
  return after + (ahead - after) * k;
}

// ── His left hand ──

/** For each chord of the piece: behind which fret, and how the fingers stand. */
export const grips: Readonly<Record<string, readonly [fret: number, pose: string]>> = {
  G: [3, 'barre'],
  Em: [2, 'fret'],
  C: [5, 'three'],
  D: [7, 'barre'],
  Am: [4, 'three'],
  // Nobody knows what his little finger wanted there.
  'C#dim': [6, 'fret'],
  Gaug: [9, 'fret'],
};

/** Each change of chord, with its time. */
export const changesOfChord: readonly (readonly [at: number, chord: string])[] = song.reader.sections.flatMap(
  ({ name, at }) => {
    const bar = song.beat * 4;
    return piece.sections[name]!.chords.split(' ').flatMap((word, count) =>
      word.split(',').map((chord, part, all) => [at + bar * (count + part / all.length), chord] as const),
    );
  },
);
/** Whether he is playing: strokes lie close around this time. */
export const plays = (t: number): boolean => {
  const at = before(t);
  const [last, next] = [strokes[at], strokes[at + 1]];
  return !!last && !!next && next.at - last.at < 0.8;
};
