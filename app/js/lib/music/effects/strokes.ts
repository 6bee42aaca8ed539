import { mulberry32, type Random } from '../../random.ts';
import { type Course, fading, type Layer, type Sampler, type Samples, sliding, valueAt } from '../samples.ts';

/** A named sound. `seconds` is asked for by those that go on: rain, engines, crowds. */
export interface Effect {
  /** How loud it is to the ear: 0.5 like somebody who speaks, 1 twice as strong. */
  level: number;
  /** Share that comes back from the walls. */
  room?: number;
  /** How long it lasts when nobody says so; only sounds that go on have it. */
  seconds?: number;
  make(s: Sampler, seconds: number, seed: number): Samples;
}

export const once = (level: number, make: (s: Sampler, seed: number) => Samples, room = 0.12): Effect => ({
  level,
  room,
  make: (s, _seconds, seed) => make(s, seed),
});
/** A sound that lasts as long as it is asked to; its ends are soft. */
export const lasting = (
  level: number,
  seconds: number,
  make: (s: Sampler, seconds: number, seed: number) => Samples,
  soft = 0.3,
): Effect => ({
  level,
  seconds,
  room: 0.05,
  make: (s, length, seed) => {
    const sound = make(s, length, seed).subarray(0, Math.ceil(length * s.rate));
    return sound.map((sample, at) => sample * Math.min(1, at / s.rate / soft, (sound.length - at) / s.rate / soft));
  },
});

/** Noise between two frequencies that is struck and fades. */
export const burst = (
  s: Sampler,
  low: Course,
  high: Course,
  fade: number,
  seed = 1,
  attack = 0.001,
  length = fade * 5 + attack,
): Samples => band(s, s.noise(length, fading(fade, attack), seed), low, high);

/** What lies between two frequencies stays. */
export const band = (s: Sampler, sound: Samples, low: Course, high: Course): Samples =>
  s.biquad(s.biquad(sound, { type: 'highpass', at: low }), { type: 'lowpass', at: high });

/** A dull stroke whose pitch falls. */
export const thud = (s: Sampler, from: number, to: number, fade: number): Samples =>
  s.tone(fade * 5, sliding(from, to, fade * 1.5), fading(fade, 0.002));

/** Something struck that rings: pitch, loudness and length of each of its tones. */
export const ring = (s: Sampler, tones: readonly (readonly [pitch: number, level: number, fade: number])[]): Samples =>
  s.mix(...tones.map(([pitch, level, fade]): Layer => [s.tone(fade * 5, pitch, fading(fade)), 0, level]));

/** Many small sounds at chance moments, so many a second. */
export function scatter(
  s: Sampler,
  seconds: number,
  perSecond: Course,
  grain: (random: Random, time: number) => Samples,
  seed = 1,
): Samples {
  const random = mulberry32(seed * 977 + 3);
  const whole = new Float32Array(Math.ceil(seconds * s.rate));
  const layers: Layer[] = [whole];
  const most = Math.max(...Array.from({ length: 41 }, (_, at) => valueAt(perSecond, (at / 40) * seconds)));
  for (let time = 0; ; ) {
    time -= Math.log(1 - random()) / most;
    if (time >= seconds) break;
    if (random() * most < valueAt(perSecond, time)) layers.push([grain(random, time), time, 0.4 + random() * 0.6]);
  }
  return s.mix(...layers).subarray(0, whole.length);
}

/** The same sound several times. */
export const repeat = (s: Sampler, times: readonly number[], sound: (index: number) => Samples): Samples =>
  s.mix(...times.map((time, index): Layer => [sound(index), time]));

/** Soft chance between 0 and 1 that changes so many times a second. */
export function drift(perSecond: number, seed = 1): (time: number) => number {
  const random = mulberry32(seed * 7919 + 11);
  const values: number[] = [];
  const valueOf = (index: number) => {
    while (values.length <= index) values.push(random());
    return values[index]!;
  };
  return (time) => {
    const place = time * perSecond;
    const [index, share] = [Math.floor(place), place % 1];
    const soft = share * share * (3 - 2 * share);
    return valueOf(index) * (1 - soft) + valueOf(index + 1) * soft;
  };
}
