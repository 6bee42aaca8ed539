import type { Sampler, Samples } from '#lib/music/samples.ts';
import { pluck } from './synth.ts';

/** Six strings from the lowest to the highest, in semitones over A at 440 hertz; chords of an old song in E minor. */
const chords = [
  [-29, -24, -17, -14, -10, -5], // E minor
  [-29, -24, -19, -12, -9, -5], // A minor seventh, over E
  [-31, -24, -19, -14, -10, -7], // D
  [-26, -22, -19, -14, -10, -2], // G
  [-33, -21, -17, -14, -9, -5], // C
  [-34, -22, -18, -15, -10, -6], // B seventh
  [-29, -24, -17, -14, -10, -5],
  [-29, -24, -17, -14, -10, -5],
];
/** Which string is struck at each eighth; the highest and the fourth are missing until somebody brings them. */
const figure = [0, 3, 4, 5, 4, 3, 2, 4];
const missing: ReadonlySet<number> = new Set([5, 2]);
const eighth = 0.27;

export const guitar =
  (isWhole: boolean) =>
  (s: Sampler): Samples => {
    const played = chords.flatMap((chord, bar) =>
      figure.flatMap((string, at) => {
        if (!isWhole && missing.has(string)) return []; // He leaves the place for it.
        const level = at === 0 ? 0.5 : 0.34;
        const late = ((bar * 7 + at * 3) % 5) * 0.004;
        return [
          [
            pluck(440 * 2 ** (chord[string]! / 12), 1.9, s.rate),
            (bar * figure.length + at) * eighth + late,
            level,
          ] as const,
        ];
      }),
    );
    return s.norm(s.biquad(s.mix(...played), { type: 'lowpass', at: 3400 }), 0.55);
  };
