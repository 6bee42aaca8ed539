/*
 * Describes the sounds of the flock as notes for the shell to play. The bleat is a function, so
 * its pitch is drawn anew for each call, between 290 and 420; the other two are fixed.
 */
import { course, glide, type Note, tone } from '#lib/voice.ts';
import type { Cue } from '#shell/sound/cue.ts';

/** A bleat trembles while it sinks. */
function bleat(pitch: number): Note[] {
  // Nine beats from 0.05 to 0.49 seconds; each falls to 0.3 of its peak 0.028 seconds later, so
  // the last dip, at 0.518, still precedes the end at 0.6.
  const beats = Array.from({ length: 9 }, (_, beat) => 0.05 + beat * 0.055);
  const trembling = (peak: number) =>
    course(
      [0, 0.001],
      ...beats.flatMap((at) => [[at, peak, 'linear'] as const, [at + 0.028, peak * 0.3, 'linear'] as const]),
      [0.6, 0.001],
    );
  return [
    {
      wave: 'sawtooth',
      pitch: course([0, pitch * 0.85], [0.07, pitch, 'linear'], [0.6, pitch * 0.8, 'linear']),
      level: trembling(0.05),
      length: 0.61,
    },
    { wave: 'triangle', pitch: glide(pitch * 3, pitch * 2.5, 0.6), level: trembling(0.035), length: 0.61 },
  ];
}

export const sounds = {
  baa: () => bleat(290 + Math.random() * 130),
  boing: [tone('sine', course([0, 170], [0.05, 420, 'linear'], [0.16, 260, 'linear']), 0.07, 0.2)],
  beam: [tone('sine', course([0, 320], [0.4, 900, 'linear'], [0.8, 500, 'linear'], [1.3, 1100, 'linear']), 0.04, 1.4)],
} satisfies Record<string, Cue>;
export type SoundName = keyof typeof sounds;
