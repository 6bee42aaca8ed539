import { clamp } from '#lib/numbers.ts';

export type Samples = Float32Array<ArrayBuffer>;

const within = (value: number) => clamp(value, -1, 1);

export const amplify =
  (factor: number) =>
  (samples: Samples): Samples =>
    samples.map((sample) => within(sample * factor));

export const reverse = (samples: Samples): Samples => samples.slice().reverse();

/** Faster and higher, or slower and deeper for less than 1. */
export const changeSpeed =
  (factor: number) =>
  (samples: Samples): Samples =>
    Float32Array.from(
      { length: Math.max(1, Math.floor(samples.length / factor)) },
      (_, index) => samples[Math.min(samples.length - 1, Math.floor(index * factor))]!,
    );

/** Takes out what lies between two moments, in seconds. */
export const withoutPart =
  (from: number, to: number) =>
  (samples: Samples, rate: number): Samples => {
    const [first, end] = [Math.floor(from * rate), Math.floor(to * rate)];
    const left = new Float32Array(samples.length - Math.max(0, Math.min(end, samples.length) - first));
    left.set(samples.subarray(0, first));
    left.set(samples.subarray(end), first);
    return left;
  };

/** Lays a part over the samples, which grow where it goes on behind their end. */
export function overwrite(samples: Samples, part: Samples, start: number): Samples {
  const whole = new Float32Array(Math.max(samples.length, start + part.length));
  whole.set(samples);
  whole.set(part, start);
  return whole;
}

const [delay, repeats, share] = [0.18, 4, 0.5];

/** The sound comes back a few times, each time half as loud, and rings on behind the end. */
export function addEcho(samples: Samples, rate: number): Samples {
  const step = Math.round(delay * rate);
  const whole = new Float32Array(samples.length + step * repeats);
  for (let repeat = 0; repeat <= repeats; repeat++) {
    const level = share ** repeat;
    for (let at = 0; at < samples.length; at++) {
      whole[at + repeat * step] = within(whole[at + repeat * step]! + samples[at]! * level);
    }
  }
  return whole;
}
