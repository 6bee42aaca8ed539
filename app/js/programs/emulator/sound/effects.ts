/** Pitch, seconds, wave, level, pitch at the end (0: it stays), seconds to wait. */
type Tone = readonly [
  freq: number,
  duration: number,
  type?: OscillatorType,
  gain?: number,
  slideTo?: number,
  delay?: number,
];

/** Notes one after the other. */
const run = (
  pitches: readonly number[],
  apart: number,
  length: number,
  wave: OscillatorType = 'square',
  gain = 0.045,
): Tone[] => pitches.map((pitch, index) => [pitch, length, wave, gain, 0, index * apart]);

/**
 * Tones under one name that have no delay start together, as the three of bell do. A delay sets a
 * tone later, so the second coin tone begins at 0.07 s, just when the first ends. Its fifth value
 * is 0 only so that the sixth can be reached, and 0 means no slide. Rows made by run overlap when
 * length exceeds apart: powerup has six notes 0.05 s apart and 0.09 s long, so the last one starts
 * at 0.25 s and ends at 0.34 s. Values left out at the end of a row fall back to the defaults of
 * the engine's tone method.
 */
export const effects: Readonly<Record<string, readonly Tone[]>> = {
  coin: [
    [988, 0.07, 'square', 0.04],
    [1319, 0.28, 'square', 0.04, 0, 0.07],
  ],
  powerup: run([392, 494, 587, 784, 988, 1175], 0.05, 0.09),
  cheat: run([523, 659, 784, 1047, 784, 1047, 1319, 1568], 0.07, 0.14),
  jump: [[260, 0.13, 'square', 0.035, 620]],
  shoot: [[760, 0.09, 'square', 0.035, 160]],

  bounce: [[180, 0.16, 'triangle', 0.09, 880]],
  stomp: [
    [420, 0.06, 'square', 0.045, 180],
    [190, 0.08, 'square', 0.04, 90, 0.05],
  ],
  hit: [[210, 0.07, 'sawtooth', 0.05, 70]],
  punch: [
    [150, 0.09, 'square', 0.07, 45],
    [900, 0.03, 'sawtooth', 0.025, 200],
  ],
  swing: [[520, 0.07, 'triangle', 0.05, 240]],
  clang: [
    [1480, 0.05, 'square', 0.025],
    [1110, 0.07, 'square', 0.02, 0, 0.02],
  ],
  brick: [
    [130, 0.05, 'square', 0.045, 60],
    [240, 0.06, 'sawtooth', 0.03, 50, 0.02],
  ],
  blast: [
    [190, 0.28, 'sawtooth', 0.06, 30],
    [97, 0.34, 'square', 0.05, 28, 0.03],
    [61, 0.4, 'sawtooth', 0.05, 24, 0.08],
  ],
  hurt: [
    [340, 0.08, 'square', 0.05, 210],
    [230, 0.14, 'square', 0.05, 110, 0.08],
  ],
  scatter: [...run([1568, 1319, 1568, 1175, 1319, 988], 0.035, 0.06, 'square', 0.03), [300, 0.2, 'square', 0.04, 90]],
  lose: run([523, 494, 440, 392, 330, 262, 196], 0.11, 0.16),
  life: run([659, 784, 1319, 1047, 1175, 1568], 0.08, 0.12),
  clear: run([523, 659, 784, 1047, 1319, 1568], 0.09, 0.2),
  select: [
    [660, 0.05, 'square', 0.035],
    [880, 0.07, 'square', 0.035, 0, 0.05],
  ],
  cursor: [[580, 0.035, 'square', 0.03]],
  pause: run([784, 622, 784, 622], 0.07, 0.07),
  dash: [[120, 0.3, 'sawtooth', 0.045, 760]],
  spin: [
    [300, 0.12, 'sawtooth', 0.035, 520],
    [300, 0.12, 'sawtooth', 0.03, 520, 0.1],
  ],
  lock: [[140, 0.05, 'square', 0.05, 90]],
  row: run([784, 988, 1175], 0.05, 0.1),
  rows: run([523, 784, 659, 988, 784, 1319, 1047, 1568], 0.045, 0.12),
  lick: [
    [300, 0.06, 'triangle', 0.08, 900],
    [900, 0.07, 'triangle', 0.07, 260, 0.06],
  ],
  gulp: [
    [420, 0.07, 'triangle', 0.09, 130],
    [150, 0.09, 'triangle', 0.09, 320, 0.07],
  ],
  letter: run([880, 1175, 1480], 0.04, 0.08, 'triangle', 0.06),
  freeze: run([2093, 1760, 2093, 1568], 0.04, 0.09, 'triangle', 0.05),
  voice: [
    [180, 0.12, 'sawtooth', 0.05, 260],
    [250, 0.2, 'sawtooth', 0.05, 120, 0.11],
  ],
  bell: [
    [1047, 0.5, 'triangle', 0.08],
    [1568, 0.4, 'square', 0.012],
    [2637, 0.25, 'triangle', 0.03],
  ],
  pen: [
    [1200, 0.05, 'sawtooth', 0.014, 700],
    [1000, 0.05, 'sawtooth', 0.014, 1500, 0.05],
  ],
  tear: run([900, 700, 1100, 600, 1000, 500, 800], 0.018, 0.03, 'sawtooth', 0.025),
};
