/*
 * Composes a level's music from its seed and plays it. The constructor draws patterns, pitch and
 * tempo; after that play takes a running step number and the time at which that step sounds, and
 * puts its notes on two gain nodes, one calm and one for combat. Beside it, mood shifts the two
 * gains, so a change also reaches notes that are already scheduled. Until play has brought a band
 * there are no gains to blend, and the heat is merely remembered.
 */
import type { Band, Theme } from '#kits/games/themes.ts';
import { RNG } from '../rules/random.ts';

/** Eight tones of the desert, in half tones above the root. */
const SCALE = [0, 1, 4, 5, 7, 8, 10, 12] as const;
/**
 * Three of the eight entries are 0, so the riff comes back to the chord's root more often than to
 * any other tone.
 */
const offsets = [0, 0, 1, 0, 7, 5, 4, 1] as const;

interface Patterns {
  melody: (number | undefined)[];
  riff: (number | undefined)[];
  chords: number[];
}

/** A level's music is drawn once: a melody for its quiet places, a riff for its fights, and the chords of both. */
export function buildPatterns(seed: number): Patterns {
  // One generator serves the three patterns in this order, so another length or chance in one of
  // them also redraws those after it.
  const rng = RNG(seed);
  return {
    melody: Array.from({ length: 32 }, (_, at) => (at % 4 === 0 || rng() < 0.35 ? SCALE[rng.int(8)] : undefined)),
    riff: Array.from({ length: 16 }, (_, at) => (at % 2 === 0 || rng() < 0.4 ? offsets[rng.int(8)] : undefined)),
    chords: [0, 5, 4, 1].map((root) => root + (rng() < 0.3 ? 12 : 0)),
  };
}

const hertz = (root: number, halfTones: number) => root * 2 ** (halfTones / 12);

/** One note, from nothing to its level and back. */
export function note(
  to: AudioNode,
  start: number,
  frequency: number,
  duration: number,
  type: OscillatorType,
  volume: number,
  cutoff?: number,
): void {
  const { context } = to;
  const tone = new OscillatorNode(context, { type, frequency });
  // An exponential ramp can neither start from zero nor reach it, hence 0.0001 at both ends;
  // volume must be above zero too.
  const gain = new GainNode(context, { gain: 0.0001 });
  const end = start + duration;
  gain.gain.setValueAtTime(0.0001, start);
  // Notes shorter than about 0.067 seconds rise faster than in 0.02, so that time is left to fade.
  gain.gain.exponentialRampToValueAtTime(volume, start + Math.min(0.02, 0.3 * duration));
  gain.gain.exponentialRampToValueAtTime(0.0001, end);
  if (cutoff) tone.connect(new BiquadFilterNode(context, { type: 'lowpass', frequency: cutoff })).connect(gain);
  else tone.connect(gain);
  gain.connect(to);
  tone.start(start);
  tone.stop(end + 0.05);
}

function hit(
  { noise }: Band,
  to: AudioNode,
  start: number,
  frequency: number,
  length: number,
  volume: number,
  type: BiquadFilterType = 'bandpass',
): void {
  const { context } = to;
  const source = new AudioBufferSourceNode(context, { buffer: noise });
  const gain = new GainNode(context, { gain: volume });
  gain.gain.setValueAtTime(volume, start);
  gain.gain.exponentialRampToValueAtTime(0.0001, start + length);
  source.connect(new BiquadFilterNode(context, { type, frequency })).connect(gain).connect(to);
  // A random place in the noise keeps repeated strokes from being identical.
  source.start(start, Math.random() * 0.5, length + 0.02);
}

/** Both layers play all the time; how much is going on decides which of them is heard. */
export class LevelMusic implements Theme {
  readonly step: number;
  private readonly patterns: Patterns;
  private readonly root: number;
  private band: Band | undefined;
  private calm: GainNode | undefined;
  private combat: GainNode | undefined;
  private heat = 0;

  constructor(seed: number) {
    this.patterns = buildPatterns(seed * 7 + 3);
    this.root = 73.4 * 2 ** ((seed % 5) / 12);
    // Seconds in a sixteenth: seed 0 gives 60 / 126 / 4 ≈ 0.119.
    this.step = 60 / (126 + (seed % 4) * 6) / 4;
  }

  /** 0 nobody is there, 1 everybody. */
  mood(heat: number): void {
    // Measured against the last accepted value, so a slow drift still gets through once it adds up
    // to 0.04.
    if (Math.abs(heat - this.heat) < 0.04) return;
    this.heat = heat;
    this.blend(0.9);
  }

  /**
   * Cosine and sine keep the loudness even on the way: at heat 0.5 calm stands near 0.74 and
   * combat near 0.71. Calm aims no lower than 0.1.
   */
  private blend(glide: number): void {
    const now = this.band?.output.context.currentTime ?? 0;
    this.calm?.gain.setTargetAtTime(Math.cos((this.heat * Math.PI) / 2) * 0.9 + 0.1, now, glide);
    this.combat?.gain.setTargetAtTime(Math.sin((this.heat * Math.PI) / 2), now, glide);
  }

  play(step: number, at: number, band: Band): void {
    // Nodes belong to one audio context, so a new band needs new gains. It is stored first because
    // blend reads its clock.
    if (band !== this.band) {
      const { context } = band.output;
      this.band = band;
      this.calm = new GainNode(context, { gain: this.heat < 0.5 ? 1 : 0 });
      this.combat = new GainNode(context, { gain: 0 });
      for (const layer of [this.calm, this.combat]) layer.connect(band.output);
      this.blend(0.05);
    }
    // A chord lasts 32 steps and the round 128: step 70 takes the third.
    const chord = this.patterns.chords[Math.floor(step / 32) % 4]!;
    if (this.heat < 0.97) this.playCalm(step, at, chord);
    if (this.heat > 0.02) this.playCombat(step, at, chord, band);
  }

  private playCalm(step: number, at: number, chord: number): void {
    const { root, calm } = this;
    const tone = step % 2 === 0 ? this.patterns.melody[(step / 2) % 32] : undefined;
    // A lute, and its echo across the sand.
    if (tone !== undefined) {
      const pitch = hertz(root * 4, tone);
      note(calm!, at, pitch, 0.55, 'triangle', 0.085, 2400);
      note(calm!, at + this.step * 3, pitch, 0.4, 'triangle', 0.025, 1400);
    }
    // Held for 34 steps, two more than the chord lasts, so that one chord overlaps the next.
    if (step % 32 === 0)
      for (const up of [0, 7, 12]) note(calm!, at, hertz(root * 2, chord + up), this.step * 34, 'sawtooth', 0.014, 520);
    if (step % 16 === 0) note(calm!, at, hertz(root, chord), this.step * 12, 'sine', 0.14);
    if (step % 16 === 10) hit(this.band!, calm!, at, 240, 0.12, 0.12);
  }

  private playCombat(step: number, at: number, chord: number, band: Band): void {
    const { root, combat } = this;
    const beat = step % 16;
    const tone = this.patterns.riff[beat];
    if (tone !== undefined) {
      for (const up of [0, 7])
        note(combat!, at, hertz(root * 2, chord + tone + up), this.step * 1.5, 'sawtooth', 0.055, 1500);
      note(combat!, at, hertz(root, chord + tone), this.step * 1.4, 'square', 0.075, 420);
    }
    if (step % 64 >= 32 && step % 4 === 0) {
      // The melody at half its speed: steps 32 to 60 read entries 8 to 15, and the next round, at
      // 96 to 124, entries 24 to 31.
      const high = this.patterns.melody[(step / 4) % 32];
      if (high !== undefined) note(combat!, at, hertz(root * 8, high), this.step * 4, 'square', 0.026, 3000);
    }
    if (beat % 8 === 0 || beat === 6 || beat === 11) {
      note(combat!, at, 118, 0.13, 'sine', 0.42);
      note(combat!, at + 0.02, 52, 0.16, 'sine', 0.36);
    }
    if (beat === 4 || beat === 12) hit(band, combat!, at, 1700, 0.16, 0.3, 'highpass');
    if (beat % 2 === 0) hit(band, combat!, at, 7000, beat % 4 === 2 ? 0.09 : 0.035, 0.1, 'highpass');
    if (step % 64 > 59) hit(band, combat!, at, 300 - (step % 4) * 50, 0.14, 0.3); // Hand drums lead back to the beginning.
  }
}
