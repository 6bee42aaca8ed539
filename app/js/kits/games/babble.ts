import type { Sampler, Samples } from '#lib/music/samples.ts';
import { mulberry32 } from '#lib/random.ts';

const firsts = [320, 480, 650, 750, 560];
const seconds2 = [900, 1200, 1700, 2100, 2400];

/** Babble: syllables of vowels, and now and then a consonant. The same numbers give the same words. */
export function speech(s: Sampler, pitch: number, seconds: number, seed: number): Samples {
  const random = mulberry32(seed);
  const count = Math.max(3, Math.floor(seconds * 7));
  const layers: [Samples, number, number?][] = [];
  let at = 0;
  for (let syllable = 0; syllable < count; syllable++) {
    const d = 0.08 + random() * 0.1;
    const first = firsts[Math.floor(random() * 5)]!;
    const second = seconds2[Math.floor(random() * 5)]!;
    const tone = pitch * (0.9 + random() * 0.25) * (syllable === count - 1 ? 0.85 : 1);
    const voiced = s.tone(d, tone, (time) => Math.sin(Math.PI * Math.min(1, time / d)), 'saw');
    layers.push([
      s.formants(voiced, [
        [first, first / 5, 1],
        [second, second / 7, 0.5],
      ]),
      at,
    ]);
    if (random() < 0.3) {
      const hiss = s.noise(0.05, (time) => Math.exp(-40 * time), seed + syllable);
      layers.push([s.biquad(hiss, { type: 'highpass', at: 3000 }), at + d, 0.3]);
    }
    at += d + random() * 0.03;
  }
  return s.norm(s.mix(...layers), 0.5);
}
