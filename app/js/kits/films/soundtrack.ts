import { Room } from '#lib/music/room.ts';
import { sing, type Throat } from '#lib/music/singer.ts';
import { blockSize } from '#lib/music/voices.ts';
import type { Random } from '#lib/random.ts';
import { mulberry32 } from '#lib/random.ts';
import type { Spoken } from './speech.ts';

/** Everything that a film lets hear, put together before it is shown. Times are seconds, places −1 left to 1 right. */
export class Soundtrack {
  readonly rate: number;
  readonly seconds: number;
  readonly sides: [Float32Array, Float32Array];
  private readonly echoing: Float32Array;

  constructor(seconds: number, rate: number) {
    this.seconds = seconds;
    this.rate = rate;
    const frames = Math.ceil((seconds * rate) / blockSize) * blockSize;
    this.sides = [new Float32Array(frames), new Float32Array(frames)];
    this.echoing = new Float32Array(frames);
  }

  /** Lays a sound over what is there; `room` is the share that comes back from the walls. */
  add(sound: Float32Array, at: number, level = 1, pan = 0, room = 0): void {
    const start = Math.round(at * this.rate);
    const angle = ((pan + 1) * Math.PI) / 4;
    const [left, right] = [Math.cos(angle) * Math.SQRT2 * level, Math.sin(angle) * Math.SQRT2 * level];
    const [one, other] = this.sides;
    const end = Math.min(sound.length, one.length - start);
    for (let index = Math.max(0, -start); index < end; index++) {
      const sample = sound[index]!;
      one[start + index]! += sample * left;
      other[start + index]! += sample * right;
      this.echoing[start + index]! += sample * level * room;
    }
  }

  /** A piece of music with two sides; it fades at its ends. */
  addMusic(sides: readonly Float32Array[], at: number, level: number, from: number, to: number, soft = 1): void {
    const start = Math.round(at * this.rate);
    sides.forEach((side, index) => {
      const target = this.sides[index]!;
      const last = Math.min(target.length, Math.round(to * this.rate));
      for (let frame = Math.round(from * this.rate); frame < last; frame++) {
        const time = frame / this.rate;
        const gain = Math.max(0, Math.min(1, (time - from) / soft, (to - time) / soft));
        target[frame]! += (side[frame - start] ?? 0) * level * gain;
      }
    });
  }

  /** Lets somebody say his lines. */
  speak(lines: readonly Spoken[], who: string, throat: Throat, level: number, pan = 0, room = 0.05): void {
    for (const line of lines) {
      if (line.who !== who) continue;
      const begin = line.at - 0.4;
      const notes = line.notes.map((note) => ({ ...note, at: note.at - begin }));
      const sound = sing(notes, { fall: 1.3, vibrato: 0, ...throat }, line.end - begin + 0.4, this.rate);
      stress(sound, notes, this.rate);
      this.add(even(brighten(sound, this.rate), 0.12), begin, level, pan, room);
    }
  }

  /** The whole sound, never too loud, with its last moment fading. */
  finish(): [Float32Array, Float32Array] {
    const room = new Room(this.rate);
    const { sides, echoing, rate } = this;
    for (let from = 0; from < echoing.length; from += blockSize) {
      const block = (side: Float32Array) => side.subarray(from, from + blockSize);
      room.add(block(echoing), block(sides[0]), block(sides[1]));
    }
    const frames = Math.round(this.seconds * rate);
    const fade = Math.round(0.25 * rate);
    return sides.map((side) => {
      const whole = side.subarray(0, frames);
      for (let at = 0; at < frames; at++) {
        const size = Math.abs(whole[at]!);
        if (size > 0.6) whole[at] = Math.sign(whole[at]!) * (0.6 + 0.38 * Math.tanh((size - 0.6) / 0.38));
      }
      for (let at = 0; at < fade; at++) whole[frames - 1 - at]! *= at / fade;
      return whole;
    }) as [Float32Array, Float32Array];
  }
}

/** Louder on stressed syllables. */
function stress(sound: Float32Array, notes: readonly { at: number; loud: number }[], rate: number): void {
  let index = 0;
  let gain = notes[0]?.loud ?? 1;
  const pace = 1 - Math.exp(-1 / (0.025 * rate));
  for (let at = 0; at < sound.length; at++) {
    while (index + 1 < notes.length && at / rate > notes[index + 1]!.at - 0.06) index++;
    gain += ((notes[index]?.loud ?? 1) - gain) * pace;
    sound[at]! *= gain;
  }
}

/** Lifts what lies above the first resonance of a mouth: words are understood by it. */
function brighten(sound: Float32Array, rate: number): Float32Array {
  const pace = 1 - Math.exp((-2 * Math.PI * 1300) / rate);
  let dark = 0;
  return sound.map((sample) => {
    dark += (sample - dark) * pace;
    return dark * 0.75 + (sample - dark) * 2.1;
  });
}

/** Brings a voice to a loudness, whatever its vowels are like. */
function even(sound: Float32Array, wanted: number): Float32Array {
  let [sum, count] = [0, 1];
  for (const sample of sound) {
    if (Math.abs(sample) < 0.01) continue;
    sum += sample * sample;
    count++;
  }
  const gain = wanted / Math.max(1e-3, Math.sqrt(sum / count));
  return sound.map((sample) => Math.tanh(sample * gain * 1.4) / 1.4);
}

/** `make(seconds, rate, time => sample)` */
export function make(seconds: number, rate: number, sample: (time: number, random: Random) => number, seed = 1) {
  const random = mulberry32(seed);
  return new Float32Array(Math.ceil(seconds * rate)).map((_, at) => sample(at / rate, random));
}

/** Noise through two soft filters: what lies between two frequencies stays. */
export function rustle(
  seconds: number,
  rate: number,
  low: number,
  high: number,
  level: (time: number) => number,
  seed = 1,
) {
  let [dark, deep] = [0, 0];
  const [a, b] = [high, low].map((frequency) => 1 - Math.exp((-2 * Math.PI * frequency) / rate)) as [number, number];
  return make(
    seconds,
    rate,
    (time, random) => {
      dark += (random() * 2 - 1 - dark) * a;
      deep += (dark - deep) * b;
      return (dark - deep) * level(time);
    },
    seed,
  );
}

/** A tone whose pitch follows a course. */
export function whistle(
  seconds: number,
  rate: number,
  pitch: (time: number) => number,
  level: (time: number) => number,
) {
  let turn = 0;
  return make(seconds, rate, (time) => {
    turn += pitch(time) / rate;
    return Math.sin(turn * 2 * Math.PI) * level(time);
  });
}

/** A dull knock. */
export const thump = (rate: number, pitch = 90, length = 0.12) =>
  make(length * 3, rate, (time, random) => {
    const fade = Math.exp(-time / length);
    return (
      (Math.sin(2 * Math.PI * pitch * time * (1 - time)) + (random() - 0.5) * 0.8 * Math.exp(-time / 0.012)) * fade
    );
  });
