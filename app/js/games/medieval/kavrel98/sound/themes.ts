/*
 * Keeps the game's music as short text scores and turns them into numbers a player can sound. A
 * theme is a tempo with several voices meant to run side by side, each with its own instrument,
 * score and gain. A score goes through notesOf first, which cuts it into names and lengths, and
 * the pitched names then go through pitchOf to become hertz. Rests and drum words have no pitch,
 * so they must be told apart between these two steps. Nothing here plays sound or keeps state.
 */
import type { Team } from '../types.ts';

export interface Voice {
  inst: Instrument;
  /** Notes with their lengths in half beats: `d4:2 -:1 a4`. */
  seq: string;
  /**
   * Set per voice, so voices sounding together add up: the values here run from 0.045 to 0.17, and
   * the loudest theme, march.villain, sums to 0.38.
   */
  gain: number;
}
/**
 * 'lead' occurs in the alarm theme alone and is no value of LEAD, which gives one of the other
 * instruments for each team.
 */
export type Instrument = 'lute' | 'flute' | 'drone' | 'horn' | 'fiddle' | 'bell' | 'bass' | 'drum' | 'lead';
export interface Theme {
  /**
   * Score lengths count half beats, so one unit lasts 30 / bpm seconds. At 60 that is 0.5 s, and
   * the defeat fiddle with 4+2+2+4+8 = 20 units takes 10 s.
   */
  bpm: number;
  /**
   * Voices need not be equally long: in defeat the fiddle has 20 units and the drone 22, while in
   * guard all three have 64.
   */
  voices: readonly Voice[];
}

/** What carries the tune when a side calls to arms. */
export const LEAD: Readonly<Record<Team, Instrument>> = { elf: 'flute', guard: 'horn', villain: 'fiddle' };

/**
 * Joins with a space, so the last word of one round does not run into the first of the next.
 */
const again = (text: string, times: number): string => Array.from({ length: times }, () => text).join(' ');

/**
 * Keys are plain strings, so a misspelt one compiles and finds nothing. The sides appear twice, as
 * elf and as march.elf, and the dot is just part of the key. Drum voices use low, high and - in
 * place of note names.
 */
export const THEMES: Readonly<Record<string, Theme>> = {
  title: {
    bpm: 66,
    voices: [
      { inst: 'drone', seq: again('d3:16 d3:16 c3:16 d3:16', 2), gain: 0.1 },
      {
        inst: 'lute',
        seq: `${again('d3 a3 d4 f4 a4 f4 d4 a3', 2)} c3 g3 c4 e4 g4 e4 c4 g3 d3 a3 d4 f4 a4 f4 d4 a3 bb2 f3 bb3 d4 f4 d4 bb3 f3 c3 g3 c4 e4 g4 e4 c4 g3 ${again('d3 a3 d4 f4 a4 f4 d4 a3', 2)}`,
        gain: 0.12,
      },
      {
        inst: 'flute',
        seq: '-:16 a4:6 g4:2 f4:4 e4:4 d4:6 e4:2 f4:4 e4:4 d4:12 -:4 f4:6 g4:2 a4:4 bb4:4 a4:6 g4:2 e4:4 c4:4 d4:14 -:2',
        gain: 0.09,
      },
    ],
  },
  town: {
    bpm: 104,
    voices: [
      {
        inst: 'lute',
        seq: `${again('g3 d4 g4 b4 d4 b4', 2)} ${again('c3 g3 c4 e4 g3 e4', 1)} ${again('d3 a3 d4 fs4 a3 fs4', 1)} ${again('e3 b3 e4 g4 b3 g4', 1)} ${again('c3 g3 c4 e4 g3 e4', 1)} d3 a3 d4 fs4 a3 fs4 g3 d4 g4 b4 d4 b4`,
        gain: 0.1,
      },
      {
        inst: 'flute',
        seq: 'd5:3 b4:3 g4:2 a4 b4:3 c5:3 b4 a4 g4:1 a4:4 -:2 g4:3 e4:3 e4:2 fs4 g4:3 fs4:3 e4 d4 fs4:1 g4:4 -:2',
        gain: 0.07,
      },
      { inst: 'drum', seq: again('low:3 high:2 high', 8), gain: 0.06 },
    ],
  },
  forest: {
    bpm: 58,
    voices: [
      { inst: 'drone', seq: 'a2:16 a2:16 g2:16 a2:16', gain: 0.07 },
      {
        inst: 'lute',
        seq: 'a3:2 e4:2 a4:3 g4 e4:4 -:4 a3:2 e4:2 c5:3 b4 a4:4 -:4 g3:2 d4:2 g4:3 b4 a4:2 g4:2 -:4 a3:2 e4:2 a4:6 -:6',
        gain: 0.1,
      },
      { inst: 'flute', seq: '-:20 e5:4 d5:2 c5:2 a4:8 -:12 b4:4 a4:2 g4:2 a4:8 -:2', gain: 0.05 },
    ],
  },
  night: {
    bpm: 50,
    voices: [
      { inst: 'drone', seq: 'd2:16 d2:16 bb1:16 d2:16', gain: 0.1 },
      { inst: 'bell', seq: 'd5:8 -:4 f5:4 e5:8 -:8 d5:4 c5:4 a4:8 -:8 d5:8 -:8', gain: 0.045 },
      { inst: 'bass', seq: 'd3:12 -:4 f3:12 -:4 bb2:12 -:4 a2:12 -:4', gain: 0.06 },
    ],
  },
  fight: {
    bpm: 138,
    voices: [
      { inst: 'drum', seq: again('low high low low high low high high', 8), gain: 0.15 },
      {
        inst: 'bass',
        seq: `${again('d2:2 d2 d2 f2:2 e2:2', 2)} ${again('c2:2 c2 c2 e2:2 d2:2', 2)} ${again('bb1:2 bb1 bb1 d2:2 c2:2', 2)} ${again('d2:2 d2 d2 a2:2 f2:2', 2)}`,
        gain: 0.13,
      },
      {
        inst: 'fiddle',
        seq: 'd4 e4 f4 d4 a4:2 f4:2 d4 e4 f4 g4 a4:4 c4 d4 e4 c4 g4:2 e4:2 c4 d4 e4 f4 g4:4 bb3 c4 d4 bb3 f4:2 d4:2 bb3 c4 d4 e4 f4:4 d4 f4 a4 d5 c5 a4 f4 e4 d4:8',
        gain: 0.08,
      },
    ],
  },
  elf: {
    bpm: 76,
    voices: [
      { inst: 'lute', seq: again('e3 b3 e4 g4 b4 g4 e4 b3 d3 a3 d4 fs4 a4 fs4 d4 a3', 4), gain: 0.09 },
      {
        inst: 'flute',
        seq: 'b4:4 g4:2 a4:2 b4:4 d5:4 a4:4 fs4:2 g4:2 a4:8 g4:4 e4:2 fs4:2 g4:4 b4:4 fs4:6 d4:2 e4:8',
        gain: 0.08,
      },
    ],
  },
  guard: {
    bpm: 96,
    voices: [
      { inst: 'drum', seq: again('low:2 high high low:2 high:2', 8), gain: 0.12 },
      { inst: 'horn', seq: 'g3:4 d4:4 g4:6 f4:2 e4:4 c4:4 d4:8 g3:4 d4:4 bb4:6 a4:2 g4:4 f4:4 g4:8', gain: 0.09 },
      { inst: 'bass', seq: 'g2:8 g2:8 c2:8 d2:8 g2:8 bb2:8 c2:8 g2:8', gain: 0.08 },
    ],
  },
  villain: {
    bpm: 72,
    voices: [
      { inst: 'drum', seq: again('low:3 low low:4', 8), gain: 0.13 },
      { inst: 'drone', seq: 'c2:16 c2:16 cs2:16 c2:16', gain: 0.1 },
      { inst: 'fiddle', seq: 'c4:6 cs4:2 c4:8 eb4:4 cs4:4 c4:8 g4:6 gb4:2 eb4:8 cs4:4 bb3:4 c4:8', gain: 0.07 },
    ],
  },
  // On the way with others: light feet, one step for all, and a load on the back.
  'march.elf': {
    bpm: 112,
    voices: [
      { inst: 'drum', seq: again('high - high low - high', 16), gain: 0.05 },
      {
        inst: 'lute',
        seq: `${again('e3 b3 e4 g4 e4 b3', 3)} d3 a3 d4 fs4 d4 a3 ${again('c3 g3 c4 e4 c4 g3', 2)} d3 a3 d4 fs4 d4 a3 ${again('e3 b3 e4 g4 e4 b3', 3)} g3 d4 g4 b4 g4 d4 a3 e4 a4 c5 a4 e4 b3 fs4 b4 d5 b4 fs4 ${again('e3 b3 e4 g4 e4 b3', 3)}`,
        gain: 0.1,
      },
      {
        inst: 'flute',
        seq: 'e5:2 d5 b4:2 a4 g4:2 a4 b4:3 e5:2 d5 b4:2 d5 a4:6 c5:2 b4 a4:2 g4 e4:2 g4 a4:3 d5:2 a4 fs4:2 a4 b4:6 b4:2 d5 g5:2 fs5 e5:2 c5 a4:3 b4:2 d5 fs5:2 d5 e5:12',
        gain: 0.09,
      },
    ],
  },
  'march.guard': {
    bpm: 104,
    voices: [
      { inst: 'drum', seq: again('low:2 high:2 low:2 high high', 8), gain: 0.15 },
      {
        inst: 'horn',
        seq: 'g3:3 g3 d4:4 b3:3 g3 d4:4 e4:3 d4 c4:2 b3:2 a3:8 g3:3 g3 d4:4 b3:3 d4 g4:4 fs4:3 e4 d4:2 a3:2 g3:8',
        gain: 0.1,
      },
      { inst: 'bass', seq: 'g2:4 d2:4 g2:4 d2:4 c2:4 g2:4 d2:4 a2:4 g2:4 d2:4 g2:4 b2:4 a2:4 d2:4 g2:8', gain: 0.1 },
    ],
  },
  'march.villain': {
    bpm: 84,
    voices: [
      { inst: 'drum', seq: again('low:3 low low:2 high:2', 8), gain: 0.17 },
      { inst: 'bass', seq: again('c2:4 c2:2 eb2:2 c2:4 bb1:4 c2:4 c2:2 gb2:2 f2:4 eb2:4', 2), gain: 0.13 },
      {
        inst: 'fiddle',
        seq: 'c4:4 eb4:2 f4:2 gb4:4 f4:4 eb4:4 c4:2 bb3:2 c4:8 g4:4 gb4:2 f4:2 eb4:4 f4:4 c4:3 bb3 c4:2 eb4:2 c4:8',
        gain: 0.08,
      },
    ],
  },
  alarm: {
    bpm: 126,
    voices: [
      { inst: 'lead', seq: 'd4:2 a4:2 d5:4 d4:2 a4:2 d5:4 f5:2 e5:2 d5:2 a4:2 bb4:4 a4:4', gain: 0.14 },
      { inst: 'drum', seq: again('low high high low high high low high', 4), gain: 0.16 },
    ],
  },
  victory: {
    bpm: 110,
    voices: [
      { inst: 'horn', seq: 'd4:2 d4 d4 a4:4 f4:2 a4:2 d5:8', gain: 0.12 },
      { inst: 'drum', seq: 'low high low high low:2 high high low:2 high:2 low:4', gain: 0.12 },
    ],
  },
  defeat: {
    bpm: 60,
    voices: [
      { inst: 'fiddle', seq: 'a4:4 g4:2 f4:2 e4:4 d4:8', gain: 0.1 },
      { inst: 'drone', seq: 'd3:8 a2:8 d2:6', gain: 0.1 },
    ],
  },
};

/**
 * Semitones above c within one octave; fs and gb are the same key on two spellings. A spelling
 * that is not listed, such as ds or ab, still fits the pattern in pitchOf but comes out as NaN.
 */
const steps: Readonly<Record<string, number>> = {
  c: 0,
  cs: 1,
  d: 2,
  eb: 3,
  e: 4,
  f: 5,
  fs: 6,
  gb: 6,
  g: 7,
  gs: 8,
  a: 9,
  bb: 10,
  b: 11,
};
/**
 * Gives the frequency in hertz, in equal temperament tuned to a4 = 440. It never reports a bad
 * name: low, high and - all come back as 440.
 */
export const pitchOf = (name: string): number => {
  // In bb3 the optional second letter takes the flat, leaving 3 as the octave, while b3 has none.
  // A name that does not fit gives null, then an empty list, and so the defaults a and 4.
  const [, note = 'a', octave = '4'] = /^([a-g](?:s|b)?)(\d)$/.exec(name) ?? [];
  // The 9 is the step of a, which makes a4 exactly 440. For d4 it is 2 ** (-7 / 12), about 293.7
  // Hz; for bb3 it is 2 ** (1 / 12 - 1), about 233.1 Hz.
  return 440 * 2 ** ((steps[note]! - 9) / 12 + Number(octave) - 4);
};
/**
 * Keeps the order of the score and leaves rests in as entries, since they take up time too. An
 * empty score still yields one entry, with an empty name and length 1.
 */
export const notesOf = (seq: string): { name: string; length: number }[] =>
  seq
    .trim()
    .split(/\s+/)
    .map((word) => {
      // A word without a colon lasts one half beat: d4:2 gives 2, a4 gives 1. The default name is
      // not reached, as split returns at least one piece.
      const [name = '-', length = '1'] = word.split(':');
      return { name, length: Number(length) };
    });
