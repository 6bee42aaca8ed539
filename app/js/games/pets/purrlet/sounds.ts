import { course, glide, type Note, tone } from '#lib/voice.ts';
import type { Cue } from '#shell/sound/cue.ts';

/** The mouth opens and closes again: the tone rises, rests, and falls. */
function meow(pitch: number): Note[] {
  const level = (peak: number) =>
    course([0, 0.001], [0.08, peak, 'linear'], [0.32, peak * 0.8, 'linear'], [0.55, 0.001]);
  const voice = (times: number) =>
    course(
      [0, pitch * 0.75 * times],
      [0.14, pitch * 1.2 * times],
      [0.3, pitch * 1.1 * times],
      [0.55, pitch * 0.7 * times],
    );
  return [
    { wave: 'sawtooth', pitch: voice(1), level: level(0.028), length: 0.56 },
    { wave: 'triangle', pitch: voice(2), level: level(0.05), length: 0.56 },
  ];
}

/** Breath in, breath out, each a row of soft beats. */
const purr: Note[] = Array.from({ length: 30 }, (_, beat) =>
  tone('triangle', glide(beat < 15 ? 62 : 54, 40, 0.035), 0.16, 0.036, beat * 0.042 + (beat < 15 ? 0 : 0.09)),
);

export const sounds = {
  meow: () => meow(430 + Math.random() * 120),
  purr,
  pounce: [tone('triangle', course([0, 300], [0.07, 720, 'linear'], [0.14, 380, 'linear']), 0.06, 0.16)],
} satisfies Record<string, Cue>;
export type SoundName = keyof typeof sounds;
