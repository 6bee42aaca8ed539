/*
 * Describes what the hockey game can play as plain data and hands it to the sound card, which does
 * the sounding. A sound is a list of layers (tones, or noise with a filter frequency), a named
 * crowd or engine effect with its options, or a function that works on the samples itself. The
 * small recipes come first because several happenings share them. The two tunes are written as
 * chords, note strings and step figures for each instrument.
 */
import { createSoundCard, type SoundCard } from '#kits/games/sound-card.ts';
import { menuSounds } from '../kit/sounds.ts';
import type { Happening } from './rules/match.ts';

/**
 * `Happening` comes from the rules of the match, so a happening added or renamed there changes
 * this union, and the keys of `sounds` have to follow.
 */
type Name = Happening | 'whistle' | 'horn' | 'crowd' | 'cleaner' | 'skates' | 'move' | 'choose';

/**
 * `at` delays both layers alike, so the tone and its hiss stay together when blasts are strung
 * into one sound. In `final` the second blast runs from 0.35 to 0.6 and the third starts at 0.7,
 * which leaves a gap of 0.1.
 */
const whistle = (at: number, dur: number) => [
  { at, f: 2900, dur, vol: 0.2, wave: 'square' as const, index: 0.6, ratio: 0.011, a: 0.01, r: 0.03 },
  { at, noise: true as const, f: 3200, q: 3, dur, vol: 0.1 },
];
/**
 * The order matters: `lost` and `won` take `slice(0, 1)`, the dry noise alone, while `pass` plays
 * the falling tone as well.
 */
const stick = [
  { noise: true as const, f: 1900, q: 1.1, dur: 0.018, vol: 0.45 },
  { f: 310, to: 180, dur: 0.03, vol: 0.3, r: 0.03 },
];
/**
 * Shared by `check` and `fall`, so a change is heard in both.
 */
const thud = [
  { noise: true as const, type: 'lowpass' as const, f: 420, dur: 0.1, vol: 0.6, r: 0.12 },
  { f: 96, to: 50, dur: 0.1, vol: 0.5, r: 0.08 },
];
/**
 * One voice of the horn. Four of them sound at once as an F major chord, with 87.3 an octave below
 * 174.6.
 */
const hornNote = (f: number) => ({
  f,
  dur: 1.9,
  vol: 0.2,
  wave: 'sawtooth' as const,
  index: 0.8,
  ratio: 1,
  a: 0.05,
  r: 0.35,
});

/** Ice, wood, iron, an organ, and a lorry's horn. */
export const createSounds = (): SoundCard<Name, 'title' | 'organ'> =>
  createSoundCard({
    sounds: {
      pass: stick,
      shot: [
        { noise: true, f: 1300, q: 0.8, dur: 0.03, vol: 0.7 },
        { f: 240, to: 90, dur: 0.06, vol: 0.5 },
      ],
      check: thud,
      fall: thud,
      board: [
        { noise: true, type: 'lowpass', f: 260, dur: 0.16, vol: 0.6, r: 0.2 },
        { f: 74, dur: 0.1, vol: 0.4, r: 0.2 },
      ],
      save: [
        { noise: true, f: 640, q: 0.7, dur: 0.05, vol: 0.6 },
        { f: 130, to: 70, dur: 0.05, vol: 0.4 },
      ],
      post: [{ f: 1240, dur: 0.03, vol: 0.3, index: 2, ratio: 2.76, idecay: 0.2, r: 0.5, sus: 0.25 }],
      goal: ['crowdCheers', { seconds: 4 }],
      against: ['crowdSighs', { seconds: 1.8 }],
      penalty: ['crowdBoos', { seconds: 1.8 }],
      theirPenalty: ['crowdClaps', { seconds: 1.8 }],
      lost: stick.slice(0, 1),
      won: stick.slice(0, 1),
      faceoff: whistle(0, 0.2),
      break: [...whistle(0, 0.25), ...whistle(0.35, 0.5)],
      final: [...whistle(0, 0.25), ...whistle(0.35, 0.25), ...whistle(0.7, 0.9)],
      late: [{ f: 880, dur: 0.06, vol: 0.2, wave: 'square' }],
      idle: [{ noise: true, f: 5200, q: 1.4, dur: 0.09, vol: 0.08, a: 0.04 }],
      whistle: whistle(0, 0.35),
      horn: [hornNote(174.6), hornNote(220), hornNote(261.6), hornNote(87.3)],
      crowd: ['crowdTalks', { seconds: 7 }],
      cleaner: ['engine', { seconds: 4, pitch: 0.7 }],
      // The noise swells between 0.4 and 1 and never falls silent. The absolute sine repeats after
      // about 0.6 seconds, so the 1.2 seconds hold two strokes; the high-pass then leaves only the
      // scrape.
      skates: (s) =>
        s.norm(
          s.biquad(
            s.noise(1.2, (time) => 0.4 + 0.6 * Math.abs(Math.sin(time * 5.2))),
            { type: 'highpass', at: 3600 },
          ),
          0.4,
        ),
      ...menuSounds(440),
    },
    music: {
      title: {
        bpm: 138,
        chords: 'C F G C Am Dm G G C F G C F G C C',
        parts: [
          {
            by: 'organ',
            vol: 0.13,
            tune: 'e5:2 g5:2 e5:2 c5:2 e5:4 g5:4 | a5:2 g5:2 f5:2 a5:2 c5:8 | d5:2 f5:2 b4:2 d5:2 g5:4 f5:4 | e5:12 .:4 | c5:2 e5:2 a5:4 g5:4 e5:4 | f5:2 e5:2 d5:4 a4:8 | b4:2 d5:2 g5:2 b5:2 a5:4 g5:4 | g5:8 .:8 | e5:2 g5:2 e5:2 c5:2 e5:4 g5:4 | a5:4 c5:4 f5:8 | g5:2 f5:2 d5:2 b4:2 g4:8 | c5:12 .:4 | a5:4 f5:4 c5:4 f5:4 | g5:4 d5:4 b4:4 g5:4 | c5:8 e5:4 g5:4 | c5:12 .:4',
          },
          { by: 'organ', vol: 0.06, figure: '1...5...1...5...', octave: 3 },
          { by: 'organ', vol: 0.05, figure: '..3...3...3...3.', octave: 4 },
          { by: 'bass', vol: 0.16, figure: '1...5...1...5...', octave: 2 },
          { by: 'drum', vol: 0.16, figure: 'k.h.s.h.k.h.s.h.' },
        ],
      },
      organ: {
        bpm: 104,
        chords: 'F F C C C C F F Bb Bb F F C C F F',
        parts: [
          {
            by: 'organ',
            vol: 0.13,
            tune: 'a4:4 c5:4 f5:4 | a5:12 | g5:4 e5:4 c5:4 | g5:12 | bb5:4 g5:4 e5:4 | g5:12 | a5:4 f5:4 c5:4 | f5:12 .:32 d5:4 f5:4 bb5:4 | a5:12 .:4 c5:4 f5:4 a5:4 | g5:4 e5:4 c5:4 bb4:4 | a4:12 .:36',
          },
          { by: 'organ', vol: 0.05, figure: '1...3...5...3...', octave: 3 },
          { by: 'bass', vol: 0.14, figure: '1.......5.......', octave: 2 },
        ],
      },
    },
    volumes: { all: 0.8, music: 0.55 },
  });
