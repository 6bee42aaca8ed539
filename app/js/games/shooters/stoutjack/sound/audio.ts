/*
 * Puts the game's sound card together from the synthesised effects, two written-out tunes for
 * title and end, and a generated piece for each level. The pieces are handed in rather than made
 * here, so the caller can hold on to them and change their mood while they play.
 */
import { hearing } from '#kits/games/hearing.ts';
import { createSoundCard } from '#kits/games/sound-card.ts';
import type { Tune } from '#kits/games/tunes.ts';
import { effects } from './effects.ts';
import { LevelMusic } from './music.ts';

/**
 * Eight bars against eight chords: the lengths after the colons add up to 16 in each bar, as in 6
 * + 2 + 8, and a figure has 16 characters.
 */
const title: Tune = {
  bpm: 84,
  chords: 'Dm Eb Dm Cm Dm Eb F Dm',
  parts: [
    {
      by: 'flute',
      vol: 0.09,
      tune: 'd5:6 eb5:2 f#5:8 | g5:4 f#5:4 eb5:8 | d5:6 c5:2 a4:8 | c5:12 .:4 | d5:4 f#5:4 a5:8 | bb5:6 a5:2 g5:8 | f#5:4 eb5:4 c5:8 | d5:16',
    },
    { by: 'pluck', vol: 0.06, figure: '1..5..8.5..3..5.', octave: 3 },
    { by: 'strings', vol: 0.022, figure: '1---------------', octave: 3 },
    { by: 'bass', vol: 0.11, figure: '1.....1...5.....', octave: 2 },
    { by: 'drum', vol: 0.1, figure: 't..t..h.t.t.h.h.' },
  ],
};
const end: Tune = {
  bpm: 104,
  chords: 'D G A D Bm G A D',
  parts: [
    {
      by: 'brass',
      vol: 0.08,
      tune: 'd4:4 f#4:4 a4:8 | b4:6 a4:2 g4:8 | a4:4 c#5:4 e5:8 | d5:16 | f#5:8 d5:8 | b4:8 g4:8 | a4:6 b4:2 c#5:8 | d5:16',
    },
    { by: 'strings', vol: 0.035, figure: '1-------3-------', octave: 4 },
    { by: 'bass', vol: 0.12, figure: '1...5...1...5...', octave: 2 },
    { by: 'drum', vol: 0.12, figure: 'k.h.s.h.k.k.s.h.' },
  ],
};

/** The music of each level, both of its layers. */
export const createMusic = (): readonly LevelMusic[] => Array.from({ length: 10 }, (_, seed) => new LevelMusic(seed));

export type Title = 'title' | 'end' | `level${number}`;

export function createAudio(volumes: { effects: number; music: number }, music: readonly LevelMusic[]) {
  // The place in the array decides the name: the first piece becomes level0, the tenth level9.
  const levels = Object.fromEntries(music.map((one, at) => [`level${at}`, one]));
  return createSoundCard<keyof typeof effects, Title>({
    sounds: effects,
    music: { title, end, ...levels },
    hears: hearing.natural(0.07, 90),
    volumes,
    apart: 0.04,
  });
}
