/*
 * Describes game sounds as data: lists of notes whose start times count from the beginning of the
 * cue. Plain lists are built once, when the module loads, and are reused at each playing; a cue
 * written as a function is called anew by playCue.
 */
import { course, glide, type Note, tone } from '../../lib/voice.ts';
import type { Cue } from './cue.ts';

/**
 * Four notes, each 0.18 long, begin one step apart. With a step of 0.08 they start at 0, 0.08,
 * 0.16 and 0.24, so neighbours overlap by 0.1 and the run ends at 0.42.
 */
const rising = (wave: OscillatorType, peak: number, step: number): Note[] =>
  [523.25, 659.25, 783.99, 1046.5].map((pitch, index) => tone(wave, pitch, peak, 0.18, index * step));

/** What card tables, the pinball, the adventures and the assistant play. */
export const gameCues = {
  playCardPlace: [tone('triangle', glide(220, 80, 0.06), 0.1, 0.06)],
  playSolitaireWin: [
    tone('triangle', 523.25, 0.12, 0.2),
    tone('triangle', 659.25, 0.12, 0.2, 0.15),
    tone('triangle', 783.99, 0.12, 0.2, 0.3),
    tone('triangle', 1046.5, 0.12, 0.6, 0.45),
  ],
  playPinballFlipper: [tone('sawtooth', glide(320, 80, 0.05), 0.12, 0.05)],
  // A function, so that the pitch is drawn at each hit; a plain list would keep the first draw
  // until the page is reloaded.
  playPinballBumper: () => {
    // The index is 0, 1 or 2, so an entry is found each time.
    const pitch = [880, 1174, 1480][Math.floor(Math.random() * 3)]!;
    // Falls to 70 percent of the drawn pitch, for example from 1174 to 821.8.
    return [tone('sine', glide(pitch, pitch * 0.7, 0.15), 0.18, 0.15)];
  },
  playPinballPlunger: [tone('square', course([0, 150], [0.08, 400, 'linear'], [0.15, 100, 'linear']), 0.1, 0.15)],
  playEnemyAlert: [
    {
      wave: 'sawtooth',
      pitch: course([0, 440], [0.08, 550, 'linear'], [0.22, 330, 'linear']),
      level: glide(0.18, 0.001, 0.25),
      length: 0.25,
    },
  ],
  playDoor: [tone('sawtooth', glide(80, 120, 0.25, 'linear'), 0.12, 0.28)],
  playPDABeep: [tone('sine', 1174.66, 0.14, 0.07), tone('sine', 1567.98, 0.14, 0.12, 0.08)],

  playPingleKnock: [0, 0.11].map((at) => tone('sine', glide(260, 140, 0.045), 0.25, 0.045, at)),
  playPingleFileDone: rising('sine', 0.12, 0.08),

  playPinnetTap: [tone('sine', 1800, 0.08, 0.04)],
  playPinnetSnore: [
    {
      pitch: course([0, 120], [0.4, 180, 'linear'], [0.8, 100, 'linear']),
      level: course([0, 0.001], [0.3, 0.035, 'linear'], [0.85, 0.001]),
      length: 0.85,
    },
  ],
  playPinnetWhistle: [tone('triangle', glide(800, 1600, 0.12), 0.06, 0.15)],
  playPinnetVictory: [
    tone('sine', 523.25, 0.06, 0.1),
    tone('sine', 659.25, 0.06, 0.1, 0.1),
    tone('sine', 783.99, 0.06, 0.1, 0.2),
    tone('sine', 1046.5, 0.06, 0.35, 0.3),
  ],
  playPinnetWoosh: [
    {
      wave: 'triangle',
      pitch: glide(260, 1400, 0.28),
      level: course([0, 0.0001], [0.06, 0.05], [0.32, 0.0001]),
      length: 0.34,
    },
  ],
  playPinnetBulb: [
    { pitch: 1318.5, level: glide(0.05, 0.001, 0.14), length: 0.15 },
    { pitch: 1760, at: 0.11, level: glide(0.05, 0.001, 0.14), length: 0.15 },
  ],
} satisfies Record<string, Cue>;
