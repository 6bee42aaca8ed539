import { mulberry32, type Random } from '../random.ts';
import { pitchOf } from './voices.ts';

/** A sound: numbers from −1 to 1. */
export type Samples = Float32Array;
/** A number, or how it changes with the seconds since the start. */
export type Course = number | ((time: number) => number);
export type Wave = 'sine' | 'triangle' | 'saw' | 'square';

export interface SampleFilter {
  type: 'lowpass' | 'highpass' | 'bandpass' | 'notch' | 'peak' | 'highshelf' | 'lowshelf';
  /** Hertz. */
  at: Course;
  /** 0.7 is flat, 10 rings. */
  quality?: number;
  /** Decibels, for peaks and shelves. */
  gain?: number;
  /** After how many samples a moving middle is reckoned anew. */
  every?: number;
}
/** A resonance: its middle and width in hertz, and how loud it is. */
export type Formant = readonly [middle: Course, width: number, level: number];
export interface Pluck {
  /** 0 dull to 1 bright. */
  bright?: number;
  /** Seconds until it is hardly heard. */
  ring?: number;
  seed?: number;
}
/** A sound, when it begins, and how loud it is. */
export type Layer = Samples | readonly [sound: Samples, at: number, level?: number];

export const valueAt = (course: Course, time: number): number => (typeof course === 'number' ? course : course(time));
/** Struck at 0, gone to a third after so many seconds. */
export const fading =
  (seconds: number, attack = 0.001) =>
  (time: number): number =>
    time < attack ? time / attack : Math.exp((attack - time) / seconds);
/** Swells and goes within its length. */
export const swelling =
  (seconds: number, power = 1) =>
  (time: number): number =>
    Math.max(0, Math.sin((time / seconds) * Math.PI)) ** power;
/** From one number to another, even in what is heard: for pitches. */
export const sliding =
  (from: number, to: number, seconds: number) =>
  (time: number): number =>
    from * (to / from) ** Math.min(1, time / seconds);

const waves: Record<Wave, (turn: number) => number> = {
  sine: (turn) => Math.sin(2 * Math.PI * turn),
  triangle: (turn) => 1 - 4 * Math.abs(((turn + 0.25) % 1) - 0.5),
  saw: (turn) => 2 * (turn % 1) - 1,
  square: (turn) => (turn % 1 < 0.5 ? 1 : -1),
};

/**
 * Makes sounds as arrays of samples, the same ones each time: `s.norm(s.mix(s.noise(0.2, fading(0.05)), [bell, 0.1]))`.
 * Games make their buffers with it, films their soundtracks.
 */
export class Sampler {
  readonly rate: number;

  constructor(rate: number) {
    this.rate = rate;
  }

  /** Any sound by its formula. */
  gen(seconds: number, sample: (time: number, random: Random) => number, seed = 1): Samples {
    const random = mulberry32(seed);
    const sound = new Float32Array(Math.max(1, Math.ceil(seconds * this.rate)));
    for (let at = 0; at < sound.length; at++) sound[at] = sample(at / this.rate, random);
    return sound;
  }

  noise(seconds: number, level: Course = 1, seed = 1): Samples {
    return this.gen(seconds, (time, random) => (random() * 2 - 1) * valueAt(level, time), seed);
  }

  tone(seconds: number, pitch: Course, level: Course = 1, wave: Wave = 'sine'): Samples {
    const form = waves[wave];
    let turn = 0;
    return this.gen(seconds, (time) => {
      const sample = form(turn) * valueAt(level, time);
      turn += valueAt(pitch, time) / this.rate;
      return sample;
    });
  }

  /** One filter of two poles over a copy of the sound. */
  biquad(sound: Samples, { type, at, quality = Math.SQRT1_2, gain = 0, every = 64 }: SampleFilter): Samples {
    const filtered = new Float32Array(sound.length);
    const pass = new Biquad();
    for (let from = 0; from < sound.length; from += every) {
      if (from === 0 || typeof at !== 'number')
        pass.tune(type, valueAt(at, from / this.rate), quality, gain, this.rate);
      const end = Math.min(sound.length, from + every);
      for (let index = from; index < end; index++) filtered[index] = pass.next(sound[index]!);
    }
    return filtered;
  }

  /** The sound through several resonances side by side: what a mouth, a barrel or a bell makes of it. */
  formants(sound: Samples, resonances: readonly Formant[]): Samples {
    return this.mix(
      ...resonances.map(
        ([middle, width, level]): Layer => [
          this.biquad(sound, { type: 'bandpass', at: middle, quality: valueAt(middle, 0) / width }),
          0,
          level,
        ],
      ),
    );
  }

  /** A plucked string; `key` 69 is the a of 440 hertz. */
  pluck(seconds: number, key: number, { bright = 0.5, ring = 1.5, seed = 1 }: Pluck = {}): Samples {
    const turn = this.rate / pitchOf(key);
    const line = this.noise(Math.floor(turn) / this.rate, 1, seed);
    const loss = Math.exp((-6.9 * turn) / (ring * this.rate));
    let last = 0;
    for (let index = 0; index < line.length; index++) {
      last += (line[index]! - last) * (0.1 + bright * 0.9);
      line[index] = last;
    }
    const sound = new Float32Array(Math.ceil(seconds * this.rate));
    for (let at = 0, place = 0; at < sound.length; at++) {
      const next = (place + 1) % line.length;
      sound[at] = line[place]!;
      line[place] = (line[place]! * 0.5 + line[next]! * 0.5) * loss;
      place = next;
    }
    return sound;
  }

  /** Lays sounds over each other; the whole is as long as the last one sounds. */
  mix(...layers: readonly Layer[]): Samples {
    const placed = layers.map((layer) => (layer instanceof Float32Array ? ([layer, 0, 1] as const) : layer));
    const start = (at: number) => Math.round(at * this.rate);
    const whole = new Float32Array(Math.max(1, ...placed.map(([sound, at]) => start(at) + sound.length)));
    for (const [sound, at, level = 1] of placed) {
      const from = start(at);
      for (let index = Math.max(0, -from); index < sound.length; index++) whole[from + index]! += sound[index]! * level;
    }
    return whole;
  }

  /** The same sound later, after silence. */
  at(seconds: number, sound: Samples): Samples {
    return this.mix([sound, seconds]);
  }

  /** Goes round without a seam: the end is laid over the beginning. With `seconds`, as often as that takes. */
  loop(sound: Samples, seconds?: number): Samples {
    const over = Math.min(sound.length >> 2, Math.round(this.rate * 0.7));
    const length = sound.length - over;
    const round = sound.slice(0, length);
    for (let at = 0; at < over; at++) {
      const share = at / over;
      round[at] = sound[at]! * Math.sqrt(share) + sound[length + at]! * Math.sqrt(1 - share);
    }
    if (seconds === undefined) return round;
    const whole = new Float32Array(Math.ceil(seconds * this.rate));
    for (let at = 0; at < whole.length; at += length) whole.set(round.subarray(0, whole.length - at), at);
    return whole;
  }

  /** As loud as its loudest moment may be; soft ends, so that nothing clicks. */
  norm(sound: Samples, peak = 0.9): Samples {
    const most = sound.reduce((loudest, sample) => Math.max(loudest, Math.abs(sample)), 1e-6);
    const soft = Math.min(sound.length >> 2, Math.round(this.rate * 0.004));
    return sound.map((sample, at) => (sample / most) * peak * Math.min(1, (sound.length - at) / Math.max(1, soft)));
  }
}

/** A filter of two poles and two zeros that runs along. */
export class Biquad {
  private b0 = 1;
  private b1 = 0;
  private b2 = 0;
  private a1 = 0;
  private a2 = 0;
  private s1 = 0;
  private s2 = 0;

  tune(type: SampleFilter['type'], frequency: number, quality: number, gain: number, rate: number): void {
    const turn = (2 * Math.PI * Math.min(rate * 0.47, Math.max(10, frequency))) / rate;
    const [cos, alpha, a] = [Math.cos(turn), Math.sin(turn) / (2 * quality), 10 ** (gain / 40)];
    const set = (b0: number, b1: number, b2: number, a0: number, a1: number, a2: number) => {
      [this.b0, this.b1, this.b2, this.a1, this.a2] = [b0 / a0, b1 / a0, b2 / a0, a1 / a0, a2 / a0];
    };
    if (type === 'lowpass') set((1 - cos) / 2, 1 - cos, (1 - cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    else if (type === 'highpass') set((1 + cos) / 2, -1 - cos, (1 + cos) / 2, 1 + alpha, -2 * cos, 1 - alpha);
    else if (type === 'bandpass') set(alpha, 0, -alpha, 1 + alpha, -2 * cos, 1 - alpha);
    else if (type === 'notch') set(1, -2 * cos, 1, 1 + alpha, -2 * cos, 1 - alpha);
    else if (type === 'peak') set(1 + alpha * a, -2 * cos, 1 - alpha * a, 1 + alpha / a, -2 * cos, 1 - alpha / a);
    else {
      const side = type === 'highshelf' ? 1 : -1;
      const root = 2 * Math.sqrt(a) * alpha;
      set(
        a * (a + 1 + side * (a - 1) * cos + root),
        -2 * side * a * (a - 1 + side * (a + 1) * cos),
        a * (a + 1 + side * (a - 1) * cos - root),
        a + 1 - side * (a - 1) * cos + root,
        2 * side * (a - 1 - side * (a + 1) * cos),
        a + 1 - side * (a - 1) * cos - root,
      );
    }
  }

  next(sample: number): number {
    const sound = this.b0 * sample + this.s1;
    this.s1 = this.b1 * sample - this.a1 * sound + this.s2;
    this.s2 = this.b2 * sample - this.a2 * sound;
    return sound;
  }
}
