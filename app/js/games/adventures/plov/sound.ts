// Frame drum and lute; the fuller the house, the busier they get.
import { createSoundCard, type Recipe, type SoundCard } from '#kits/games/sound-card.ts';
import type { Tune } from '#kits/games/tunes.ts';
import { fading, sliding } from '#lib/music/samples.ts';
import type { SoundId } from './rules/records.ts';

/**
 * Like the other makers below, this returns a recipe and makes no sound itself; the work is done
 * when the recipe is called with the synthesiser. The tone starts half as high again and drops
 * within 0.03 seconds, so tap(190) falls from 285 to 190, and a short burst of high noise adds the
 * stroke.
 */
const tap =
  (pitch: number, long = 0.16): Recipe =>
  (s) =>
    s.norm(
      s.mix(s.tone(long, sliding(pitch * 1.5, pitch, 0.03), fading(long / 3)), [
        s.biquad(s.noise(0.05, fading(0.01)), { type: 'highpass', at: 1800 }),
        0,
        0.4,
      ]),
      0.6,
    );
/**
 * The notes overlap, each starting `apart` seconds after the one before: the four of `start` begin
 * at 0, 0.08, 0.16 and 0.24. Every note gets a seed of its own from its position.
 */
const plucked =
  (keys: readonly number[], apart = 0.09, level = 0.5): Recipe =>
  (s) =>
    s.norm(
      s.mix(
        ...keys.map((key, at): [Float32Array, number, number] => [
          s.pluck(0.9, key, { bright: 0.6, ring: 0.8, seed: at + 1 }),
          at * apart,
          1,
        ]),
      ),
      level,
    );
/**
 * Noise through a band that glides over the whole length. The order of `from` and `to` gives the
 * direction: pour rises from 900 to 1900, burn sinks from 3000 to 700.
 */
const hiss =
  (seconds: number, from: number, to: number, level = 0.4): Recipe =>
  (s) =>
    s.norm(
      s.biquad(s.noise(seconds, fading(seconds / 3, 0.03)), {
        type: 'bandpass',
        at: sliding(from, to, seconds),
        quality: 1.2,
      }),
      level,
    );
/**
 * Every second knock has three quarters of the strength, which keeps the row from sounding
 * mechanical. The 14 of `chop`, 0.2 apart, begin their last one at 2.6 seconds.
 */
const knocks =
  (count: number, pitch: number, apart: number): Recipe =>
  (s) =>
    s.norm(
      s.mix(
        ...Array.from({ length: count }, (_, at): [Float32Array, number, number] => [
          s.tone(0.07, sliding(pitch * 1.4, pitch, 0.02), fading(0.018)),
          at * apart,
          1 - (at % 2) * 0.25,
        ]),
      ),
      0.5,
    );
/**
 * The upper tone at 2.7 times the pitch is no whole multiple, and that makes it ring like metal or
 * china: 1500 goes with 4050, half as strong and sooner gone.
 */
const clink =
  (pitch: number): Recipe =>
  (s) =>
    s.norm(s.mix(s.tone(0.5, pitch, fading(0.12)), [s.tone(0.4, pitch * 2.7, fading(0.07)), 0, 0.5]), 0.4);

/**
 * `satisfies` checks that each SoundId has a recipe and that no unknown name slips in, yet keeps
 * the exact keys, from which PlovSound is taken.
 */
const sounds = {
  start: plucked([57, 61, 64, 69], 0.08),
  tick: clink(2100),
  seat: tap(190),
  hover: tap(420, 0.05),
  click: tap(300, 0.09),
  star: plucked([69, 73, 76], 0.07, 0.6),
  angry: plucked([52, 51, 45], 0.12),
  nope: tap(110, 0.2),
  arrive: clink(1300),
  sit: tap(150),
  write: hiss(0.35, 3800, 5200, 0.25),
  plate: clink(1500),
  pour: hiss(0.6, 900, 1900),
  stir: knocks(3, 240, 0.16),
  chop: knocks(14, 520, 0.2),
  fire: hiss(0.9, 500, 1400),
  bake: tap(90, 0.3),
  serve: clink(1150),
  thanks: plucked([64, 69], 0.08, 0.4),
  pay: plucked([69, 73, 76, 81], 0.05, 0.5),
  wipe: hiss(0.7, 2200, 1200, 0.3),
  ready: plucked([76, 81], 0.1, 0.5),
  burn: hiss(1.1, 3000, 700, 0.5),
  bin: knocks(2, 170, 0.09),
} satisfies Record<SoundId | 'start' | 'tick' | 'seat' | 'hover' | 'click' | 'star', Recipe>;
export type PlovSound = keyof typeof sounds;

/**
 * The melody and chords are the same at all three levels; tempo, volumes and figures change, and
 * the bass joins from level 1. Eight chords stand against eight bars of melody, and each bar adds
 * up to 16 steps, the length of the figures. Keep those sums when changing a note.
 */
const day = (busy: 0 | 1 | 2): Tune => ({
  bpm: [96, 108, 120][busy]!,
  chords: 'Am Am Dm Am F Dm E Am',
  parts: [
    {
      by: 'pluck',
      vol: 0.1,
      tune: 'a4:3 b4:1 c5:2 b4:2 a4:4 e4:4 | a4:3 b4:1 c5:2 d5:2 e5:8 | f5:3 e5:1 d5:2 c5:2 d5:4 a4:4 | c5:2 b4:2 a4:2 g#4:2 a4:8 | c5:3 d5:1 e5:2 f5:2 e5:4 c5:4 | d5:3 e5:1 f5:2 e5:2 d5:8 | b4:2 c5:2 d5:2 c5:2 b4:4 g#4:4 | a4:12 .:4',
    },
    {
      by: 'pluck',
      vol: [0.035, 0.045, 0.055][busy]!,
      figure: ['1...5...1...5...', '1..51..51..51.5.', '1.5.8.5.1.5.8.55'][busy]!,
      octave: 3,
    },
    {
      by: 'drum',
      vol: [0.07, 0.09, 0.11][busy]!,
      figure: ['t.....h.t...h...', 't..ht.h.t..ht.hh', 't.hht.htt.hht.hh'][busy]!,
    },
    ...(busy ? [{ by: 'bass', vol: 0.08, figure: '1.......5.......', octave: 2 } as const] : []),
  ],
});
const menu: Tune = {
  bpm: 84,
  chords: 'Am F Dm E Am Dm E Am',
  parts: [
    {
      by: 'pluck',
      vol: 0.11,
      tune: 'e5:4 d5:2 c5:2 b4:4 a4:4 | c5:4 a4:4 f4:8 | d5:4 c5:2 b4:2 a4:4 f4:4 | g#4:4 b4:4 e5:8 | a5:4 g5:2 f5:2 e5:4 c5:4 | f5:4 e5:2 d5:2 a4:8 | b4:4 c5:2 d5:2 g#4:8 | a4:16',
    },
    { by: 'strings', vol: 0.02, figure: '1---------------', octave: 3 },
    { by: 'drum', vol: 0.06, figure: 't.......h.......' },
  ],
};
/**
 * The keys are the names by which the card knows the tunes. The calmest level is plain `day`, not
 * `day0`.
 */
const music = { menu, day: day(0), day1: day(1), day2: day(2) };
export type PlovCard = SoundCard<PlovSound, keyof typeof music>;

export const createAudio = (volumes: { effects: number; music: number }): PlovCard =>
  createSoundCard({ sounds, music, volumes });
