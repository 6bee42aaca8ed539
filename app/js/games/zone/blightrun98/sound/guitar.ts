import type { Sampler, Samples } from '#lib/music/samples.ts';
import { mulberry32, type Random } from '#lib/random.ts';

/** A plucked string: noise goes round in a line as long as a wave, and grows duller each time. */
export function pluck(
  rate: number,
  frequency: number,
  seconds: number,
  bright = 0.5,
  random: Random = Math.random,
): Samples {
  const line = Float32Array.from({ length: Math.max(2, Math.round(rate / frequency)) }, () => random() * 2 - 1);
  const sound = new Float32Array(Math.floor(seconds * rate));
  let before = 0;
  for (let at = 0, place = 0; at < sound.length; at++, place = (place + 1) % line.length) {
    const value = line[place]!;
    sound[at] = value;
    line[place] = (value * (0.5 + 0.5 * bright) + before * (0.5 - 0.5 * bright)) * 0.996;
    before = value;
  }
  return sound;
}

/** A minor, D minor, G, C, E, and A minor again. */
const chords = [
  [45, 52, 57, 60, 64],
  [50, 57, 62, 65, 69],
  [43, 50, 55, 59, 62],
  [48, 55, 60, 64, 67],
  [40, 47, 52, 56, 59],
  [45, 52, 57, 60, 64],
];
const strings = [0, 2, 3, 4, 3, 2, 1, 3];
const apart = 0.26;

/** What Murashkin plays at the fire: each chord string by string, all of them twice. */
export function guitarLoop(s: Sampler): Samples {
  const random = mulberry32(14);
  const notes = [...chords, ...chords].flatMap((chord) => strings.map((string) => chord[string]!));
  const played = notes.map((note, at) => {
    const frequency = 440 * 2 ** ((note - 69) / 12);
    return [pluck(s.rate, frequency, 1.6, 0.4, random), at * apart, 0.35] as const;
  });
  return s.norm(s.biquad(s.mix(...played), { type: 'lowpass', at: 3500 }), 0.6);
}
