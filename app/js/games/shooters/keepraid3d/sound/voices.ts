/** A frequency-modulated voice: one oscillator bends the pitch of another. */
export interface FmOptions {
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
  /** Release. */
  r?: number;
  /** Seconds in which the modulation dies away. */
  idecay?: number;
  a?: number;
  sus?: number;
}

export interface NoiseOptions {
  type?: BiquadFilterType;
  f?: number;
  to?: number;
  q?: number;
  dur: number;
  a?: number;
  vol?: number;
  d?: number;
  s?: number;
  r?: number;
}

const SILENT = 0.0001;

/** Attack, decay, hold and release; answers when the sound has ended. */
export function env(
  g: AudioParam,
  t: number,
  a: number,
  peak: number,
  d: number,
  sus: number,
  hold: number,
  r: number,
): number {
  const until = t + Math.max(a + d, hold);
  g.setValueAtTime(SILENT, t);
  g.linearRampToValueAtTime(peak, t + a);
  g.linearRampToValueAtTime(Math.max(SILENT, peak * sus), t + a + d);
  g.setValueAtTime(Math.max(SILENT, peak * sus), until);
  g.exponentialRampToValueAtTime(SILENT, until + r);
  return until + r;
}

export function nz(dest: AudioNode, noise: AudioBuffer, t: number, o: NoiseOptions): void {
  const { context } = dest;
  const source = context.createBufferSource();
  source.buffer = noise;
  source.loop = true;
  const filter = context.createBiquadFilter();
  filter.type = o.type ?? 'bandpass';
  filter.frequency.setValueAtTime(o.f ?? 1000, t);
  if (o.to) filter.frequency.exponentialRampToValueAtTime(o.to, t + o.dur);
  if (o.q !== undefined) filter.Q.value = o.q;
  const gain = context.createGain();
  const end = env(gain.gain, t, o.a ?? 0.002, o.vol ?? 0.4, o.d ?? 0.02, o.s ?? 0.5, o.dur, o.r ?? 0.05);
  source.connect(filter).connect(gain).connect(dest);
  source.start(t, Math.random() * noise.duration);
  source.stop(end + 0.02);
}

/** The speaker inside the machine: pairs of frequency and milliseconds. */
export function pcBeeps(dest: AudioNode, t: number, seq: readonly (readonly [number, number])[], vol = 0.06): void {
  const oscillator = dest.context.createOscillator();
  oscillator.type = 'square';
  let at = t;
  for (const [frequency, milliseconds] of seq) {
    oscillator.frequency.setValueAtTime(Math.max(20, frequency), at);
    at += milliseconds / 1000;
  }
  const gain = dest.context.createGain();
  gain.gain.setValueAtTime(vol, t);
  gain.gain.setValueAtTime(0, at);
  oscillator.connect(gain).connect(dest);
  oscillator.start(t);
  oscillator.stop(at + 0.01);
}

export function fm(dest: AudioNode, t: number, o: FmOptions): void {
  const { context } = dest;
  const { f, to, dur, slide = dur, index = 2, ratio = 1, vol = 0.3, wave = 'sine', r = 0.05 } = o;
  const carrier = context.createOscillator();
  const modulator = context.createOscillator();
  const depth = context.createGain();
  const gain = context.createGain();
  carrier.type = wave;
  carrier.frequency.setValueAtTime(f, t);
  modulator.frequency.setValueAtTime(f * ratio, t);
  if (to) {
    carrier.frequency.exponentialRampToValueAtTime(to, t + slide);
    modulator.frequency.exponentialRampToValueAtTime(to * ratio, t + slide);
  }
  depth.gain.setValueAtTime(f * index, t);
  if (o.idecay) depth.gain.exponentialRampToValueAtTime(Math.max(1, f * index * 0.05), t + o.idecay);
  const end = env(gain.gain, t, o.a ?? 0.004, vol, 0.03, o.sus ?? 0.7, dur, r);
  modulator.connect(depth).connect(carrier.frequency);
  carrier.connect(gain).connect(dest);
  for (const oscillator of [carrier, modulator]) {
    oscillator.start(t);
    oscillator.stop(end + 0.02);
  }
}

/** A voice through a stone corridor: two syllables, or a cry that falls. */
export function shout(dest: AudioNode, noise: AudioBuffer, t: number, name: string, pitch: number): void {
  const base = pitch < 0.9 ? 140 : 220;
  const voice = { wave: 'sawtooth', ratio: 1.5, vol: 0.25 } as const;
  if (name.includes('_die')) {
    fm(dest, t, { ...voice, f: 1.4 * base, to: 0.5 * base, dur: 0.5, index: 3, r: 0.12 });
    nz(dest, noise, t, { f: 900, dur: 0.4, vol: 0.12 });
    return;
  }
  fm(dest, t, { ...voice, f: base, to: 1.3 * base, slide: 0.08, dur: 0.12, index: 4 });
  fm(dest, t + 0.16, { ...voice, f: 1.2 * base, to: 0.9 * base, dur: 0.14, index: 4, r: 0.08 });
}

/** A shot; k is higher for lighter weapons. */
export function gun(dest: AudioNode, noise: AudioBuffer, t: number, k: number, digi: boolean): void {
  if (!digi) {
    fm(dest, t, { f: 300 * k, to: 60, dur: 0.12, index: 8, ratio: 3.3, vol: 0.35, idecay: 0.05 });
    return;
  }
  nz(dest, noise, t, { type: 'lowpass', f: 3500 * k, to: 300, dur: 0.12 / k, vol: 0.9, s: 0.4, r: 0.12 });
  fm(dest, t, { f: 120 * k, to: 40, dur: 0.1, vol: 0.6, r: 0.08, index: 0.5 });
}
