/*
 * Lists the notes of the desktop's short signals; createSound turns each key into a method, so
 * renaming a key renames that method for its callers.
 */
import { course, glide, type Note, tone } from '../../lib/voice.ts';
import type { Cue } from './cue.ts';

/**
 * Used directly as a callback of map, which also passes an index; a second parameter added here
 * would receive it. The four notes start together and fade for their whole length.
 */
const chord = (pitch: number): Note => ({ wave: 'triangle', pitch, level: glide(0.06, 0.0001, 1.2), length: 1.2 });

/** What the shell and its tools play, each under the name of the operation that plays it. */
export const shellCues = {
  playClick: [tone('triangle', glide(1200, 300, 0.02), 0.06, 0.02)],
  playDing: [tone('sine', 659.25, 0.12, 0.45), tone('sine', 987.77, 0.12, 0.45, 0.08)],
  playError: [tone('sawtooth', 150, 0.09, 0.3), tone('sawtooth', 225, 0.09, 0.3)],
  playQuestion: [tone('sine', 523.25, 0.1, 0.35), tone('sine', 659.25, 0.1, 0.35, 0.1)],
  playChord: [261.63, 329.63, 392, 523.25].map(chord),
  playNewMail: [
    tone('sine', 1046.5, 0.1, 0.55),
    tone('sine', 783.99, 0.1, 0.55, 0.14),
    tone('sine', 1318.51, 0.1, 0.55, 0.3),
  ],
  // Draws a pitch from 600 up to 1000 at each tick.
  playDefragTick: () => [
    { wave: 'triangle', pitch: 600 + Math.random() * 400, level: glide(0.03, 0.0001, 0.02), length: 0.02 },
  ],

  playPostBeep: [
    { wave: 'square', pitch: 980, level: course([0, 0.07], [0.11, 0.07, 'step'], [0.12, 0.001]), length: 0.12 },
  ],
  playBiosKeyBeep: [tone('square', 1400, 0.025, 0.025)],
  playBiosErrorBeep: [tone('square', 220, 0.07, 0.12), tone('square', 180, 0.07, 0.2, 0.14)],
} satisfies Record<string, Cue>;
