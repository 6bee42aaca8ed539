import type { RetroAudio } from '#shell/sound.ts';
import type { Cue } from './game.ts';

type Sound = RetroAudio & Record<'playPinballFlipper' | 'playPinballBumper' | 'playPinballPlunger', () => void>;

/** So many tones, each beginning when the one before has half died away. */
const run = (pitches: readonly number[], step: number, length = step * 1.8) =>
  pitches.map((f, index) => ({ f, t: index * step, d: length }));

export const cues: Readonly<Record<Cue, (sound: Sound) => void>> = {
  flipper: (sound) => sound.playPinballFlipper(),
  plunger: (sound) => sound.playPinballPlunger(),
  bumper: (sound) => sound.playPinballBumper(),
  sling: (sound) => sound.playPinballTones([{ f: 520, t: 0, d: 0.06, to: 240 }], 'triangle', 0.14),
  lamp: (sound) => sound.playPinballTones(run([988, 1319], 0.05), 'sine', 0.1),
  ramp: (sound) => sound.playPinballTones(run([392, 494, 587, 784, 988], 0.05), 'triangle', 0.1),
  nudge: (sound) => sound.playPinballTones([{ f: 90, t: 0, d: 0.08, to: 50 }], 'sine', 0.3),
  tilt: (sound) => sound.playPinballTones([{ f: 220, t: 0, d: 0.9, to: 40 }], 'sawtooth', 0.1),
  mission: (sound) => sound.playPinballTones(run([523, 659, 784, 659, 784, 1047, 1319], 0.09), 'square', 0.06),
  // The sonar: a call and its echo.
  redeploy: (sound) =>
    sound.playPinballTones(
      [
        { f: 1480, t: 0, d: 0.45, to: 1440 },
        { f: 1480, t: 0.35, d: 0.3, to: 1440 },
      ],
      'sine',
      0.08,
    ),
  drain: (sound) => sound.playPinballTones([{ f: 440, t: 0, d: 0.7, to: 70 }], 'triangle', 0.16),
  gameover: (sound) => sound.playPinballTones(run([523, 494, 440, 392, 330, 262], 0.16), 'triangle', 0.12),
};
