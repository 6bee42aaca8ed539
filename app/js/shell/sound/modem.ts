/*
 * Turns telephone keys and a modem conversation into timed notes and noises, returned together
 * with their total seconds so that a caller knows how long to wait. Nothing is played here.
 */
import { course, glide, type Note, tone } from '../../lib/voice.ts';
import type { Sound } from './cue.ts';

const rows = [697, 770, 852, 941];
const columns = [1209, 1336, 1477];
/**
 * The place in this string gives both tones: "0" is at 10, so row 3 (941) and column 1 (1336).
 */
const keypad = '123456789*0#';
/**
 * A key sounds for 0.09 of this, which leaves 0.07 of silence.
 */
const digitEvery = 0.16;

/**
 * Ramps of 0.01 at both ends avoid clicks, so the length must be above 0.02 to keep the points in
 * order.
 */
const held = (pitch: Note['pitch'], at: number, length: number, peak: number): Note => ({
  pitch,
  at,
  level: course([0, 0.001], [0.01, peak, 'linear'], [length - 0.01, peak, 'step'], [length, 0.001, 'linear']),
  length,
});

/** The two tones of each key of a telephone. */
export function dialling(number: string): { sounds: Sound[]; seconds: number } {
  // Characters that are not keys are dropped before places are counted, so they leave no gap.
  const keys = [...number].map((digit) => keypad.indexOf(digit)).filter((key) => key >= 0);
  const sounds = keys.flatMap((key, index) => [
    held(rows[Math.floor(key / 3)]!, index * digitEvery, 0.09, 0.08),
    held(columns[key % 3]!, index * digitEvery, 0.09, 0.08),
  ]);
  return { sounds, seconds: keys.length * digitEvery };
}

/**
 * Needs a length above 0.09, for the rise of 0.04 and the fall of 0.05.
 */
const hiss = (at: number, length: number, frequency: number, quality: number, peak: number): Sound => ({
  noise: true,
  at,
  filter: { type: 'bandpass', frequency, quality },
  level: course([0, 0.001], [0.04, peak, 'linear'], [length - 0.05, peak, 'step'], [length, 0.001, 'linear']),
  length,
});

/** Two modems that meet, feel out the line and agree how fast they can talk. */
export const handshake: { sounds: Sound[]; seconds: number } = {
  sounds: [
    held(2100, 0, 1.5, 0.1),
    ...Array.from({ length: 14 }, (_, bit) => held(bit % 3 ? 1180 : 980, 1.55 + bit * 0.05, 0.05, 0.08)),
    ...Array.from({ length: 16 }, (_, bit) => held(bit % 2 ? 1850 : 1650, 2.25 + bit * 0.05, 0.05, 0.08)),
    held(1200, 3.1, 0.5, 0.07),
    held(2400, 3.2, 0.5, 0.06),
    // The probe: a chord over the whole width of the line, twice.
    ...[3.75, 4.25].flatMap((at) =>
      [450, 750, 1050, 1350, 1950, 2550, 3150].map((pitch) => held(pitch, at, 0.42, 0.022)),
    ),
    tone('sawtooth', glide(300, 170, 0.25), 0.12, 0.28, 4.75),
    hiss(5.05, 1.1, 1800, 0.7, 0.22),
    held(1800, 6.2, 0.18, 0.06),
    hiss(6.4, 1.4, 1600, 0.5, 0.26),
    hiss(7.85, 2.1, 2000, 0.45, 0.2),
  ],
  seconds: 10,
};
