/** A tone whose pitch another one bends: all that a synthesiser card of the time could do. */
export interface ToneStroke {
  /** Seconds after the beginning. */
  at?: number;
  noise?: false;
  /** Hertz. */
  f: number;
  /** Pitch at the end of the slide. */
  to?: number;
  /** Seconds that the slide takes; the whole note when left out. */
  slide?: number;
  dur: number;
  /** Depth of the modulation and its pitch, both as multiples of f. */
  index?: number;
  ratio?: number;
  vol?: number;
  wave?: OscillatorType;
  /** Attack and release. */
  a?: number;
  r?: number;
  /** Seconds in which the modulation dies away. */
  idecay?: number;
  /** What is left after the attack, 0 to 1. */
  sus?: number;
}

/** Noise through a filter that may glide. */
export interface NoiseStroke {
  at?: number;
  noise: true;
  type?: BiquadFilterType;
  f?: number;
  to?: number;
  q?: number;
  dur: number;
  vol?: number;
  /** Attack, decay, what is left after it, and release. */
  a?: number;
  d?: number;
  s?: number;
  r?: number;
}
export type Stroke = ToneStroke | NoiseStroke;

const silent = 0.0001;

/** Lets a level rise, fall, hold and end; answers when the sound is over. */
export function envelope(
  level: AudioParam,
  start: number,
  { a, peak, d, sus, hold, r }: Record<'a' | 'peak' | 'd' | 'sus' | 'hold' | 'r', number>,
): number {
  const until = start + Math.max(a + d, hold);
  const held = Math.max(silent, peak * sus);
  level.setValueAtTime(silent, start);
  level.linearRampToValueAtTime(peak, start + a);
  level.linearRampToValueAtTime(held, start + a + d);
  level.setValueAtTime(held, until);
  level.exponentialRampToValueAtTime(silent, until + r);
  return until + r;
}

function strikeNoise(output: AudioNode, noise: AudioBuffer, start: number, stroke: NoiseStroke): void {
  const { type = 'bandpass', f = 1000, to, q, dur, vol = 0.4, a = 0.002, d = 0.02, s = 0.5, r = 0.05 } = stroke;
  const { context } = output;
  const source = new AudioBufferSourceNode(context, { buffer: noise, loop: true });
  const filter = new BiquadFilterNode(context, { type });
  filter.frequency.setValueAtTime(f, start);
  if (to) filter.frequency.exponentialRampToValueAtTime(to, start + dur);
  if (q !== undefined) filter.Q.value = q;
  const gain = new GainNode(context, { gain: 0 }); // Else the sample before its start is heard, as a click.
  const end = envelope(gain.gain, start, { a, peak: vol, d, sus: s, hold: dur, r });
  source.connect(filter).connect(gain).connect(output);
  source.start(start, Math.random() * noise.duration);
  source.stop(end + 0.02);
}

function strikeTone(output: AudioNode, start: number, stroke: ToneStroke): void {
  const { f, to, dur, slide = dur, index = 2, ratio = 1, vol = 0.3, wave = 'sine', r = 0.05 } = stroke;
  const { context } = output;
  const carrier = new OscillatorNode(context, { type: wave });
  const modulator = new OscillatorNode(context);
  const depth = new GainNode(context);
  const gain = new GainNode(context, { gain: 0 });
  carrier.frequency.setValueAtTime(f, start);
  modulator.frequency.setValueAtTime(f * ratio, start);
  if (to) {
    carrier.frequency.exponentialRampToValueAtTime(to, start + slide);
    modulator.frequency.exponentialRampToValueAtTime(to * ratio, start + slide);
  }
  depth.gain.setValueAtTime(f * index, start);
  if (stroke.idecay) depth.gain.exponentialRampToValueAtTime(Math.max(1, f * index * 0.05), start + stroke.idecay);
  const end = envelope(gain.gain, start, {
    a: stroke.a ?? 0.004,
    peak: vol,
    d: 0.03,
    sus: stroke.sus ?? 0.7,
    hold: dur,
    r,
  });
  modulator.connect(depth).connect(carrier.frequency);
  carrier.connect(gain).connect(output);
  for (const oscillator of [carrier, modulator]) {
    oscillator.start(start);
    oscillator.stop(end + 0.02);
  }
}

/** Plays a stroke into `output`; `noise` is a second of it that all strokes share. */
export function strike(output: AudioNode, noise: AudioBuffer, start: number, stroke: Stroke): void {
  const at = start + (stroke.at ?? 0);
  if (stroke.noise) strikeNoise(output, noise, at, stroke);
  else strikeTone(output, at, stroke);
}

/** The speaker inside the machine: pairs of hertz and milliseconds. */
export function beep(
  output: AudioNode,
  start: number,
  beeps: readonly (readonly [number, number])[],
  vol = 0.06,
): void {
  const oscillator = new OscillatorNode(output.context, { type: 'square' });
  let at = start;
  for (const [frequency, milliseconds] of beeps) {
    oscillator.frequency.setValueAtTime(Math.max(20, frequency), at);
    at += milliseconds / 1000;
  }
  const gain = new GainNode(output.context, { gain: 0 });
  gain.gain.setValueAtTime(vol, start);
  gain.gain.setValueAtTime(0, at);
  oscillator.connect(gain).connect(output);
  oscillator.start(start);
  oscillator.stop(at + 0.01);
}
