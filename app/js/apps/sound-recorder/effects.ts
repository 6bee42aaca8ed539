type Samples = Float32Array<ArrayBuffer>;

const within = (value: number) => Math.min(1, Math.max(-1, value));

export const amplify =
  (factor: number) =>
  (samples: Samples): Samples =>
    samples.map((sample) => within(sample * factor));

export const reverse = (samples: Samples): Samples => samples.slice().reverse();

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
