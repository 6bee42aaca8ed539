/*
 * Generates sound as arrays of floats, 22,050 to the second, and shapes them. Noise, tone and
 * voice are the sources; filters and envelopes shape them, mix layers them, and loud usually comes
 * last to set the level. Mind who owns a buffer: envLin, fade and biquad overwrite the one they
 * are given and return it, while sweepFilter, mix, stairwell and loud leave it alone and return a
 * new one.
 */
import { mulberry32 } from '#lib/random.ts';

/** Samples in a second. */
export const SR = 22_050;
export type Buffer = Float32Array<ArrayBuffer>;

/**
 * The seed is fixed but the sequence is shared: each noise or voice takes the next numbers, so a
 * sound's exact hiss depends on what was made before it.
 */
const random = mulberry32(98);
/** The source of all noise, from -1 to 1. */
const rnd = (): number => random() * 2 - 1;

/**
 * At least one sample, however short the time, so the glides in tone and voice never divide by a
 * length of zero.
 */
const buf = (seconds: number): Buffer => new Float32Array(Math.max(1, Math.round(seconds * SR)));

export const noise = (seconds: number): Buffer => buf(seconds).map(rnd);

/** Rises within `attack` seconds and falls within the last `release` seconds. */
export function envLin(buffer: Buffer, attack: number, release: number): Buffer {
  // The floor of 1 avoids dividing by zero when there is no attack. An attack of 0.02 takes 441
  // samples, and the very first sample is always silenced.
  const up = Math.max(1, attack * SR);
  const down = Math.max(1, release * SR);
  for (let at = 0; at < buffer.length; at++) buffer[at]! *= Math.min(1, at / up, (buffer.length - at) / down);
  return buffer;
}

/** Dies away by half in so many seconds. */
export function fade(buffer: Buffer, half: number): Buffer {
  // The factor for one sample: multiplied SR times `half` times, it comes to exactly one half.
  const keep = 0.5 ** (1 / SR / half);
  for (let at = 0, level = 1; at < buffer.length; at++, level *= keep) buffer[at]! *= level;
  return buffer;
}

type FilterType = 'lp' | 'hp' | 'bp';

interface Memory {
  x1: number;
  x2: number;
  y1: number;
  y2: number;
}

function filter(
  from: Buffer,
  to: Buffer,
  start: number,
  end: number,
  type: FilterType,
  frequency: number,
  q: number,
  memory: Memory,
): void {
  const turn = (2 * Math.PI * frequency) / SR;
  const alpha = Math.sin(turn) / (2 * q);
  const cos = Math.cos(turn);
  const a0 = 1 + alpha;
  const a1 = (-2 * cos) / a0;
  const a2 = (1 - alpha) / a0;
  const sides = {
    lp: [(1 - cos) / 2, 1 - cos, (1 - cos) / 2],
    hp: [(1 + cos) / 2, -1 - cos, (1 + cos) / 2],
    bp: [alpha, 0, -alpha],
  };
  const [b0, b1, b2] = sides[type].map((part) => part / a0) as [number, number, number];
  // The last two inputs and outputs come from the caller and go back at the end, so a sound
  // filtered in blocks continues without clicks at the seams.
  let { x1, x2, y1, y2 } = memory;
  for (let at = start; at < end; at++) {
    // Read before anything is written, which is what lets biquad pass the same buffer as source
    // and target.
    const x = from[at]!;
    const y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
    x2 = x1;
    x1 = x;
    y2 = y1;
    y1 = y;
    to[at] = y;
  }
  Object.assign(memory, { x1, x2, y1, y2 });
}

/** Filters in place. */
export function biquad(buffer: Buffer, type: FilterType, frequency: number, q = 1): Buffer {
  filter(buffer, buffer, 0, buffer.length, type, frequency, q, { x1: 0, x2: 0, y1: 0, y2: 0 });
  return buffer;
}

const BLOCK = 256;
const HIGHEST = 0.45 * SR;

/** A filter whose frequency moves from one value to another. */
export function sweepFilter(buffer: Buffer, type: FilterType, from: number, to: number, q = 1): Buffer {
  const result = new Float32Array(buffer.length);
  const memory = { x1: 0, x2: 0, y1: 0, y2: 0 };
  for (let start = 0; start < buffer.length; start += BLOCK) {
    // The frequency is fixed within a block of about 12 ms and moves in a straight line from block
    // to block. The cap keeps it below half the sample rate, where the filter formulas stop
    // working.
    const frequency = Math.min(HIGHEST, from + ((to - from) * start) / buffer.length);
    filter(buffer, result, start, Math.min(buffer.length, start + BLOCK), type, frequency, q, memory);
  }
  return result;
}

export type Wave = 'sin' | 'sq' | 'saw' | 'tri';

const waves: Readonly<Record<Wave, (phase: number) => number>> = {
  sin: (phase) => Math.sin(phase * 2 * Math.PI),
  sq: (phase) => (phase < 0.5 ? 1 : -1),
  saw: (phase) => 2 * phase - 1,
  tri: (phase) => 1 - 4 * Math.abs(phase - 0.5),
};

/** A tone that glides. */
export function tone(seconds: number, from: number, to: number, wave: Wave = 'sin'): Buffer {
  const buffer = buf(seconds);
  const draw = waves[wave];
  // A constant ratio per sample, so equal times cover equal musical intervals. Both frequencies
  // must be above zero.
  const glide = (to / from) ** (1 / buffer.length);
  let phase = 0;
  for (let at = 0, step = from / SR; at < buffer.length; at++, step *= glide) {
    buffer[at] = draw(phase);
    phase = (phase + step) % 1;
  }
  return buffer;
}

export type Formant = readonly [frequency: number, q: number, gain: number];
export interface VoiceOptions {
  vib?: number;
  jitter?: number;
  noise?: number;
  att?: number;
  rel?: number;
}

/** A throat: a buzz with some breath, shaped by a mouth. */
export function voice(
  seconds: number,
  from: number,
  to: number,
  formants: readonly Formant[],
  { vib = 0, jitter = 0.02, noise: breath = 0.3, att = 0.02, rel = seconds / 2 }: VoiceOptions = {},
): Buffer {
  const source = buf(seconds);
  const glide = (to / from) ** (1 / source.length);
  let phase = 0;
  for (let at = 0, pitch = from; at < source.length; at++, pitch *= glide) {
    // A slow sway of 7 Hz plus a random push on each sample, which roughens the pitch.
    const sway = 1 + vib * Math.sin((2 * Math.PI * 7 * at) / SR) + rnd() * jitter;
    phase = (phase + (pitch * sway) / SR) % 1;
    source[at] = (2 * phase - 1) * (1 - breath) + rnd() * breath;
  }
  const result = buf(seconds);
  for (const [frequency, q, gain] of formants) {
    // Each formant filters its own copy, because biquad would otherwise hand the next one an
    // already narrowed source.
    const part = biquad(source.slice(), 'bp', frequency, q);
    for (let at = 0; at < part.length; at++) result[at]! += part[at]! * gain;
  }
  return envLin(result, att, rel);
}

/** Sounds over one another, each with its volume and when it begins. */
export function mix(...parts: readonly (readonly [buffer: Buffer, volume: number, start?: number])[]): Buffer {
  // The part that ends last sets the length. There must be at least one part, as the maximum of
  // none is no valid length. Sums are not limited to 1 here.
  const length = Math.max(...parts.map(([buffer, , start = 0]) => buffer.length + Math.round(start * SR)));
  const result = new Float32Array(length);
  for (const [buffer, volume, start = 0] of parts) {
    const first = Math.round(start * SR);
    for (let at = 0; at < buffer.length; at++) result[first + at]! += buffer[at]! * volume;
  }
  return result;
}

/** A stairwell: repeats that grow softer and duller. */
export function stairwell(buffer: Buffer, seconds: number, gap = 0.071, keep = 0.55): Buffer {
  const result = new Float32Array(buffer.length + Math.round(seconds * SR));
  let repeat = buffer.slice();
  for (
    let start = 0, volume = 1;
    start < result.length && volume > 0.02;
    start += Math.round(gap * SR), volume *= keep
  ) {
    for (let at = 0; at < repeat.length && start + at < result.length; at++)
      result[start + at]! += repeat[at]! * volume;
    // The same copy is filtered again after every pass, so each echo is duller than the one
    // before. At the default keep, the volume allows seven passes, the first being the untouched
    // sound.
    repeat = biquad(repeat, 'lp', 2600, 0.7);
  }
  return result;
}

/** As loud as can be without breaking, then bent a little: old cards did that to everything. */
export function loud(buffer: Buffer, drive = 1.4): Buffer {
  let peak = 0;
  for (const sample of buffer) peak = Math.max(peak, Math.abs(sample));
  // Dividing by tanh(drive) puts the peak back at exactly 1, while a half-height sample at drive 2
  // rises to about 0.79. Silence has a peak of 0 and is divided by 1 instead, so it stays silence.
  return buffer.map((sample) => Math.tanh((sample / (peak || 1)) * drive) / Math.tanh(drive));
}
