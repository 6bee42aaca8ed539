import { Sampler, type Samples } from '#lib/music/samples.ts';
import { mulberry32 } from '#lib/random.ts';

/** Samples in a second, unless the machine plays at another rate. */
export const SR = 22_050;

const noise = (seed: number) => {
  const random = mulberry32(seed);
  return () => random() * 2 - 1;
};

/**
 * A shot is a tail of rolling noise, a crack and a thump. `body` is how bright the tail is in hertz, `crack` and `bass`
 * how loud the other two are, `tail` its seconds.
 */
export function gunshot(
  seed: number,
  body: number,
  crack: number,
  tail: number,
  bass = 0.6,
  s = new Sampler(SR),
): Samples {
  const next = noise(seed); // One source for both: first the whole tail, then the crack.
  const rolling = s.gen(tail, (time) => next() * Math.exp((-10 * time) / tail));
  const sharp = s.gen(0.05, (time) => next() * Math.exp(-90 * time));
  const thump = s.gen(0.18, (time) => Math.sin(2 * Math.PI * time * (90 - 200 * time)) * Math.exp(-18 * time) * bass);
  return s.norm(
    s.mix(
      s.biquad(rolling, { type: 'lowpass', at: body }),
      [s.biquad(sharp, { type: 'highpass', at: 1500 }), 0, crack],
      thump,
    ),
  );
}

/** A string is a line of noise that goes round and grows duller. The same pitch always sounds the same. */
export function pluck(frequency: number, seconds: number, rate = SR): Samples {
  const next = noise(Math.floor(13 * frequency));
  const line = Float64Array.from({ length: Math.max(1, Math.floor(rate / frequency)) }, next);
  const sound = new Float32Array(Math.floor(seconds * rate));
  for (let at = 0, place = 0; at < sound.length; at++) {
    const value = line[place]!;
    const after = (place + 1) % line.length;
    line[place] = (value + line[after]!) * 0.4985;
    sound[at] = 0.6 * value;
    place = after;
  }
  return sound;
}
