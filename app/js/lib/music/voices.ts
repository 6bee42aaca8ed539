import { mulberry32 } from '../random.ts';
import type { Instrument } from './instruments.ts';
import { tableSize, type WaveName, waveTable } from './waves.ts';

/** Frames that are worked out together; filters and vibrato move once in each. */
export const blockSize = 64;

export const pitchOf = (key: number): number => 440 * 2 ** ((key - 69) / 12);

const sines = new Float32Array(tableSize + 1);
for (let at = 0; at <= tableSize; at++) sines[at] = Math.sin((2 * Math.PI * at) / tableSize);

/** One note while it sounds. */
export interface Voice {
  /** Fills the block and answers whether there will be more. `from` is where in the first block the note begins. */
  render(block: Float32Array, from: number): boolean;
}

export interface Played {
  key: number;
  /** Frames until the key is let go. */
  held: number;
  velocity: number;
}

export function createVoice(instrument: Instrument, played: Played, sampleRate: number): Voice {
  return instrument.string === undefined
    ? new KeyVoice(instrument, played, sampleRate)
    : new StringVoice(instrument, played, sampleRate);
}

/** How much of a distance is left after one frame, when it falls to a hundredth in so many seconds. */
const keep = (seconds: number, sampleRate: number) => Math.exp(-4.6 / Math.max(1, seconds * sampleRate));

class KeyVoice implements Voice {
  private readonly instrument: Instrument;
  private readonly sampleRate: number;
  private readonly pitch: number;
  private readonly table: Float32Array;
  private readonly detune: number;
  private readonly steps: { attack: number; decay: number; release: number };
  private readonly velocity: number;
  private held: number;
  private age = 0;
  private level = 0;
  private isRising = true;
  // Places within the turn of the wave, for up to three oscillators.
  private first = 0;
  private second = 0.37;
  private third = 0.71;
  private bellLevel: number;
  private low = 0;
  private band = 0;

  constructor(instrument: Instrument, { key, held, velocity }: Played, sampleRate: number) {
    this.instrument = instrument;
    this.sampleRate = sampleRate;
    this.pitch = pitchOf(key + 12 * (instrument.octave ?? 0));
    this.table = waveTable((instrument.wave ?? 'sine') as WaveName, this.pitch, sampleRate);
    this.detune = instrument.unison ? 2 ** (instrument.unison / 1200) : 1;
    const { attack = 0.005, decay = 0.3, release = 0.1 } = instrument;
    this.steps = {
      attack: 1 / Math.max(1, attack * sampleRate),
      decay: keep(decay, sampleRate),
      release: keep(release, sampleRate),
    };
    this.velocity = velocity * instrument.level;
    this.held = held;
    this.bellLevel = (instrument.bell?.[1] ?? 0) * (0.5 + velocity / 2);
  }

  render(block: Float32Array, from: number): boolean {
    const step = (this.pitch * this.vibrato()) / this.sampleRate;
    if (this.instrument.bell) this.ring(block, from, step);
    else if (this.detune > 1) this.chorus(block, from, step);
    else this.sing(block, from, step);
    if (this.instrument.cutoff) this.filter(block, from);
    this.shape(block, from);
    this.age += blockSize - from;
    return this.level > 0.0008 || this.isRising;
  }

  private vibrato(): number {
    const { vibrato = 0 } = this.instrument;
    if (vibrato === 0) return 1;
    const seconds = this.age / this.sampleRate;
    const depth = Math.min(1, Math.max(0, (seconds - 0.12) * 4)) * vibrato;
    return 1 + Math.sin(seconds * 34) * depth * 0.00058;
  }

  private sing(block: Float32Array, from: number, step: number): void {
    const { table } = this;
    let place = this.first;
    for (let at = from; at < blockSize; at++) {
      const exact = place * tableSize;
      const index = exact | 0;
      const sample = table[index]!;
      block[at] = sample + (table[index + 1]! - sample) * (exact - index);
      place += step;
      if (place >= 1) place -= 1;
    }
    this.first = place;
  }

  private chorus(block: Float32Array, from: number, step: number): void {
    const { table } = this;
    const higher = step * this.detune;
    const lower = step / this.detune;
    let { first, second, third } = this;
    for (let at = from; at < blockSize; at++) {
      block[at] =
        (table[(first * tableSize) | 0]! + table[(second * tableSize) | 0]! + table[(third * tableSize) | 0]!) * 0.6;
      first += step;
      if (first >= 1) first -= 1;
      second += higher;
      if (second >= 1) second -= 1;
      third += lower;
      if (third >= 1) third -= 1;
    }
    this.first = first;
    this.second = second;
    this.third = third;
  }

  private ring(block: Float32Array, from: number, step: number): void {
    const [ratio, , fade] = this.instrument.bell!;
    const bend = this.bellLevel / (2 * Math.PI);
    const other = step * ratio;
    let { first, second } = this;
    for (let at = from; at < blockSize; at++) {
      let place = first + sines[(second * tableSize) | 0]! * bend;
      place -= Math.floor(place);
      block[at] = sines[(place * tableSize) | 0]!;
      first += step;
      if (first >= 1) first -= 1;
      second += other;
      if (second >= 1) second -= Math.floor(second);
    }
    this.first = first;
    this.second = second;
    this.bellLevel *= keep(fade, this.sampleRate) ** blockSize;
  }

  private filter(block: Float32Array, from: number): void {
    const { cutoff = 1000, sweep = 0, sweepTime = 0.2, resonance = 0.8 } = this.instrument;
    const seconds = this.age / this.sampleRate;
    const open = sweep * Math.exp((-2 * seconds) / sweepTime) + Math.max(0, Math.log2(this.pitch / 440)) * 0.5;
    const frequency = Math.min(this.sampleRate * 0.4, cutoff * 2 ** open);
    const g = Math.tan((Math.PI * frequency) / this.sampleRate);
    const a1 = 1 / (1 + g * (g + 1 / resonance));
    const a2 = g * a1;
    const a3 = g * a2;
    let { low, band } = this;
    for (let at = from; at < blockSize; at++) {
      const difference = block[at]! - low;
      const v1 = a1 * band + a2 * difference;
      const v2 = low + a2 * band + a3 * difference;
      band = 2 * v1 - band;
      low = 2 * v2 - low;
      block[at] = v2;
    }
    this.low = low;
    this.band = band;
  }

  private shape(block: Float32Array, from: number): void {
    const { velocity, steps } = this;
    const sustain = this.instrument.sustain ?? 0.7;
    let { level, held, isRising } = this;
    for (let at = from; at < blockSize; at++) {
      if (held-- <= 0) {
        isRising = false;
        level *= steps.release;
      } else if (isRising) {
        level += steps.attack;
        if (level >= 1) {
          level = 1;
          isRising = false;
        }
      } else level = sustain + (level - sustain) * steps.decay;
      block[at]! *= level * velocity;
    }
    this.level = level;
    this.held = held;
    this.isRising = isRising;
  }
}

/** Noise that runs along a string and loses its edge at each turn. */
class StringVoice implements Voice {
  private readonly line: Float32Array;
  private readonly softness: number;
  private readonly loss: number;
  private readonly release: number;
  private readonly tuning: number;
  private level: number;
  private held: number;
  private at = 0;
  private last = 0;
  private lastIn = 0;
  private lastOut = 0;

  constructor(instrument: Instrument, { key, held, velocity }: Played, sampleRate: number) {
    const turn = sampleRate / pitchOf(key + 12 * (instrument.octave ?? 0));
    const brightness = instrument.string ?? 0.5;
    this.softness = 0.5;
    const length = Math.max(2, Math.floor(turn - this.softness - 0.1));
    const rest = turn - this.softness - length;
    this.tuning = (1 - rest) / (1 + rest); // The part of a sample that the line is too short.
    this.line = new Float32Array(length);
    const random = mulberry32(key * 31 + 7);
    let smooth = 0;
    for (let sample = 0; sample < length; sample++) {
      smooth += (random() * 2 - 1 - smooth) * (0.08 + brightness * 0.9);
      this.line[sample] = smooth;
    }
    const mean = this.line.reduce((sum, sample) => sum + sample, 0) / length;
    const loudest = this.line.reduce((most, sample) => Math.max(most, Math.abs(sample - mean)), 0.01);
    for (let sample = 0; sample < length; sample++) this.line[sample] = (this.line[sample]! - mean) / loudest;
    const seconds = 1.1 + (brightness * 3 * 60) / key;
    this.loss = Math.exp((-6.9 * turn) / (seconds * sampleRate * 2));
    this.release = keep(instrument.release ?? 0.15, sampleRate);
    this.level = velocity * instrument.level;
    this.held = held;
  }

  render(block: Float32Array, from: number): boolean {
    const { line, softness, loss, release, tuning } = this;
    let { at: place, last, lastIn, lastOut, level, held } = this;
    for (let at = from; at < blockSize; at++) {
      const sample = line[place]!;
      if (held-- <= 0) level *= release;
      block[at] = sample * level;
      const dull = (sample * (1 - softness) + last * softness) * loss;
      last = sample;
      lastOut = tuning * dull + lastIn - tuning * lastOut;
      lastIn = dull;
      line[place] = lastOut;
      if (++place === line.length) place = 0;
    }
    this.at = place;
    this.last = last;
    this.lastIn = lastIn;
    this.lastOut = lastOut;
    this.level = level;
    this.held = held;
    return level > 0.0008 && held > -44100 * 8;
  }
}
