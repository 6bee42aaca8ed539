/** Samples a second of the arrays that `bp` filters. */
export const SR = 44_100;

/** A band-pass whose middle may move: 0 decibels at its peak. The array is changed in place. */
export function bp(samples: Float32Array, centre: number | ((time: number) => number), q: number): Float32Array {
  let [x1, x2, y1, y2] = [0, 0, 0, 0];
  for (let at = 0; at < samples.length; at++) {
    const wanted = typeof centre === 'number' ? centre : centre(at / SR);
    const w = (2 * Math.PI * Math.min(0.45 * SR, wanted)) / SR;
    const alpha = Math.sin(w) / (2 * q);
    const a0 = 1 + alpha;
    const x = samples[at]!;
    const y = (alpha / a0) * (x - x2) + ((2 * Math.cos(w)) / a0) * y1 - ((1 - alpha) / a0) * y2;
    [x2, x1, y2, y1] = [x1, x, y1, y];
    samples[at] = y;
  }
  return samples;
}

/** How long a note takes to its full volume. */
export const attackOf = (length: number): number => Math.min(0.03, 0.2 * length);

/** One note with its own rise and fall. */
export function note(
  to: AudioNode,
  start: number,
  frequency: number,
  length: number,
  type: OscillatorType,
  volume: number,
  cutoff?: number,
): void {
  const { context } = to;
  const tone = new OscillatorNode(context, { type, frequency });
  const gain = new GainNode(context, { gain: 0.0001 });
  gain.gain.setValueAtTime(0.0001, start);
  gain.gain.exponentialRampToValueAtTime(volume, start + attackOf(length));
  gain.gain.exponentialRampToValueAtTime(0.0001, start + length);
  if (cutoff) tone.connect(new BiquadFilterNode(context, { type: 'lowpass', frequency: cutoff })).connect(gain);
  else tone.connect(gain);
  gain.connect(to);
  tone.start(start);
  tone.stop(start + length + 0.05);
}
