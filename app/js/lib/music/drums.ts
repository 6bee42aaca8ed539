/*
 * Calculates drum sounds and noises from formulas, without recordings. Each stroke gives its value
 * at a moment from tones, noise and fading curves; record runs through it sample by sample, and
 * drumSound keeps the result for the next call. Level is already worked into the samples, whereas
 * pan and room are left for the caller to read through drumOf.
 */
import { mulberry32, type Random } from '../random.ts';

interface Stroke {
  seconds: number;
  level: number;
  pan?: number;
  room?: number;
  /** The sound at a time in seconds; `noise` is a fresh number from −1 to 1, `high` the same without its low part. */
  at(time: number, noise: number, high: number): number;
}

/**
 * Falls to about 37 % after the given seconds. Before time 0 it would grow above 1, so delayed
 * parts need a check of the time first.
 */
const fade = (time: number, seconds: number) => Math.exp(-time / seconds);
/** A tone that falls from one pitch to another, by its turns since the start. */
const falling = (time: number, from: number, to: number, seconds: number) =>
  Math.sin(2 * Math.PI * (to * time + (from - to) * seconds * (1 - fade(time, seconds))));
const turn = (time: number, pitch: number) => Math.sin(2 * Math.PI * pitch * time);
/**
 * Six square waves whose pitches share no simple ratio, so the ear finds no clear note. Dividing
 * by 6 keeps the sum between −1 and 1.
 */
const metal = (time: number) =>
  [2113, 3187, 4271, 5419, 6733, 8219].reduce((sum, pitch) => sum + Math.sign(turn(time, pitch)), 0) / 6;

const strokes = {
  kick: {
    seconds: 0.32,
    level: 0.62,
    at: (time, noise) => falling(time, 190, 48, 0.028) * fade(time, 0.11) + noise * 0.25 * fade(time, 0.003),
  },
  softKick: { seconds: 0.28, level: 0.5, at: (time) => falling(time, 120, 52, 0.03) * fade(time, 0.09) },
  snare: {
    seconds: 0.26,
    level: 0.34,
    room: 0.25,
    at: (time, noise, high) =>
      falling(time, 260, 180, 0.03) * fade(time, 0.05) * 0.7 + (high * 0.9 + noise * 0.2) * fade(time, 0.07),
  },
  brush: {
    seconds: 0.22,
    level: 0.34,
    room: 0.2,
    // Swells for 20 ms before it fades, which makes a sweep instead of a hit.
    at: (time, _noise, high) => high * Math.min(1, time / 0.02) * fade(time, 0.06),
  },
  clap: {
    seconds: 0.3,
    level: 0.5,
    room: 0.35,
    at: (time, noise, high) => {
      // Three short bursts, 10 ms apart, then one longer tail from 0.03 s on. At 0.012 s the
      // second burst is 0.002 s old and stands at about 0.61.
      const hands = time < 0.03 ? fade(time % 0.01, 0.004) : fade(time - 0.03, 0.06);
      return (high * 0.8 + noise * 0.25) * hands;
    },
  },
  rim: {
    seconds: 0.06,
    level: 0.3,
    pan: -0.2,
    room: 0.15,
    at: (time) => (turn(time, 1720) + turn(time, 870)) * 0.5 * fade(time, 0.012),
  },
  hat: {
    seconds: 0.06,
    level: 0.28,
    pan: 0.2,
    at: (time, _noise, high) => (high * 0.8 + metal(time) * 0.35) * fade(time, 0.014),
  },
  openHat: {
    seconds: 0.32,
    level: 0.24,
    pan: 0.2,
    // The same mixture as the closed hat; only the slower fade and the greater length set them
    // apart.
    at: (time, _noise, high) => (high * 0.8 + metal(time) * 0.35) * fade(time, 0.09),
  },
  ride: {
    seconds: 0.7,
    level: 0.1,
    pan: 0.25,
    room: 0.15,
    at: (time, _noise, high) => metal(time) * fade(time, 0.22) + high * 0.5 * fade(time, 0.03),
  },
  crash: {
    seconds: 1.6,
    level: 0.26,
    pan: -0.25,
    room: 0.2,
    at: (time, _noise, high) => (high * 0.8 + metal(time) * 0.25) * fade(time, 0.45),
  },
  shaker: {
    seconds: 0.09,
    level: 0.2,
    pan: -0.3,
    at: (time, _noise, high) => high * Math.min(1, time / 0.015) * fade(time, 0.025),
  },
  tom: {
    seconds: 0.35,
    level: 0.42,
    pan: -0.15,
    room: 0.2,
    at: (time) => falling(time, 210, 105, 0.05) * fade(time, 0.12),
  },
  highTom: {
    seconds: 0.3,
    level: 0.4,
    pan: 0.2,
    room: 0.2,
    at: (time) => falling(time, 300, 165, 0.05) * fade(time, 0.1),
  },
  cowbell: {
    seconds: 0.25,
    level: 0.13,
    pan: 0.15,
    at: (time) => (Math.sign(turn(time, 562)) + Math.sign(turn(time, 845))) * 0.5 * fade(time, 0.06),
  },
  conga: {
    seconds: 0.2,
    level: 0.32,
    pan: 0.3,
    room: 0.2,
    at: (time) => falling(time, 290, 225, 0.02) * fade(time, 0.06),
  },
  triangle: {
    seconds: 0.9,
    level: 0.07,
    pan: 0.35,
    room: 0.3,
    at: (time) => (turn(time, 4730) + turn(time, 7210) * 0.6) * fade(time, 0.25),
  },
  /** The drawer of a cash register: a bell, a spring, and the coins. */
  till: {
    seconds: 0.75,
    level: 0.4,
    pan: 0.1,
    room: 0.25,
    // Three events in a row: the bell at once, a click at 0.11 s, and from 0.16 s a rattle that
    // starts anew 23 times a second while it dies away. Without the checks the later parts would
    // be enormous at the start, as their fades would run backwards.
    at: (time, noise, high) =>
      (turn(time, 2093) + turn(time, 3730) * 0.5) * 0.6 * fade(time, 0.16) +
      (time > 0.11 ? noise * 0.9 * fade(time - 0.11, 0.012) : 0) +
      (time > 0.16 ? high * 0.5 * fade((time * 23) % 1, 0.2) * fade(time - 0.16, 0.14) : 0),
  },
  coins: {
    seconds: 0.12,
    level: 0.2,
    pan: -0.2,
    at: (time) => (turn(time, 5210) + turn(time, 6890) + turn(time, 3917)) * 0.35 * fade(time, 0.03),
  },
  /** A key of a typewriter, and its bell at the end of the line. */
  key: {
    seconds: 0.07,
    level: 0.26,
    pan: -0.25,
    at: (time, noise, high) => (noise * 0.4 + high * 0.5 + turn(time, 410) * 0.5) * fade(time, 0.009),
  },
  ding: {
    seconds: 1,
    level: 0.16,
    pan: 0.3,
    room: 0.3,
    at: (time) => (turn(time, 2637) + turn(time, 5280) * 0.3) * fade(time, 0.3),
  },
  /** A broomstick against a ceiling, a fist against a door. */
  knock: {
    seconds: 0.3,
    level: 0.75,
    room: 0.3,
    at: (time, noise) =>
      falling(time, 210, 130, 0.02) * fade(time, 0.045) +
      turn(time, 415) * 0.4 * fade(time, 0.02) +
      noise * 0.35 * fade(time, 0.004),
  },
  /** The head of a hard disk, stepping. */
  disk: {
    seconds: 0.05,
    level: 0.2,
    pan: 0.25,
    at: (time, noise) => (noise * 0.5 + turn(time, 310)) * fade(time, 0.007),
  },
} satisfies Record<string, Stroke>;

export type DrumName = keyof typeof strokes;
/**
 * Looks at own keys only, so 'toString' is no drum, as it would be with the in operator.
 */
export const isDrum = (name: string): name is DrumName => Object.hasOwn(strokes, name);
export const drumOf = (name: DrumName): Stroke => strokes[name];

const recorded = new Map<string, Float32Array>();

/** A stroke, worked out once for each sample rate. */
export function drumSound(name: DrumName, sampleRate: number): Float32Array {
  const key = `${name}${sampleRate}`;
  let sound = recorded.get(key);
  if (!sound) {
    // The fixed seed makes the noise the same on every run. It depends on the length of the name,
    // so kick and clap start from the same noise.
    sound = record(strokes[name], sampleRate, mulberry32(name.length * 7919));
    recorded.set(key, sound);
  }
  // Callers share this array; writing into it would change later strokes too.
  return sound;
}

function record({ seconds, level, at }: Stroke, sampleRate: number, random: Random): Float32Array {
  const sound = new Float32Array(Math.ceil(seconds * sampleRate));
  // The share of the way that the filters below move with each sample, for a limit near 3500 Hz.
  // At 44100 samples a second it is about 0.39; taking the rate into account keeps the colour
  // alike at other rates.
  const speed = 1 - Math.exp((-2 * Math.PI * 3500) / sampleRate);
  let low = 0;
  let middle = 0;
  for (let sample = 0; sample < sound.length; sample++) {
    const noise = random() * 2 - 1;
    low += (noise - low) * speed;
    // A second filter works on what the first one left over. Taking away both leaves the bright
    // part, doubled to make up for the loss, so high can go beyond 1.
    middle += (noise - low - middle) * speed;
    const high = (noise - low - middle) * 2;
    // The last 200 samples run down to nearly nothing, about 4.5 ms at 44100, because a sound cut
    // off in mid-swing would click.
    const end = Math.min(1, (sound.length - sample) / 200);
    sound[sample] = at(sample / sampleRate, noise, high) * level * end;
  }
  return sound;
}
