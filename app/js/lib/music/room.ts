import { blockSize } from './voices.ts';

/** Repeats that go from one side to the other, each softer and darker. */
export class Echo {
  private readonly left: Float32Array;
  private readonly right: Float32Array;
  private at = 0;
  private darkLeft = 0;
  private darkRight = 0;

  constructor(seconds: number, sampleRate: number) {
    const length = Math.max(blockSize, Math.round(seconds * sampleRate));
    this.left = new Float32Array(length);
    this.right = new Float32Array(length);
  }

  add(send: Float32Array, outLeft: Float32Array, outRight: Float32Array): void {
    const { left, right } = this;
    for (let frame = 0; frame < blockSize; frame++) {
      const fromLeft = left[this.at]!;
      const fromRight = right[this.at]!;
      outLeft[frame]! += fromLeft;
      outRight[frame]! += fromRight;
      this.darkLeft += (fromRight * 0.42 - this.darkLeft) * 0.45;
      this.darkRight += (fromLeft * 0.9 - this.darkRight) * 0.6;
      left[this.at] = send[frame]! * 0.8 + this.darkLeft;
      right[this.at] = this.darkRight;
      if (++this.at === left.length) this.at = 0;
    }
  }
}

class Comb {
  private readonly line: Float32Array;
  private at = 0;
  private dark = 0;

  constructor(length: number) {
    this.line = new Float32Array(length);
  }

  add(send: Float32Array, out: Float32Array): void {
    const { line } = this;
    let { at, dark } = this;
    for (let frame = 0; frame < blockSize; frame++) {
      const sample = line[at]!;
      out[frame]! += sample;
      dark = sample * 0.72 + dark * 0.28;
      line[at] = send[frame]! + dark * 0.8;
      if (++at === line.length) at = 0;
    }
    this.at = at;
    this.dark = dark;
  }
}

class Smear {
  private readonly line: Float32Array;
  private at = 0;

  constructor(length: number) {
    this.line = new Float32Array(length);
  }

  pass(block: Float32Array): void {
    const { line } = this;
    for (let frame = 0; frame < blockSize; frame++) {
      const sample = line[this.at]!;
      const arriving = block[frame]! + sample * 0.5;
      line[this.at] = arriving;
      block[frame] = sample - arriving * 0.5;
      if (++this.at === line.length) this.at = 0;
    }
  }
}

/** Many close walls: four long ways for each ear, then two short ones that blur them. */
export class Room {
  private readonly sides: { combs: Comb[]; smears: Smear[] }[];
  private readonly wet = new Float32Array(blockSize);
  /** Frames until the last echo of what came in has died away. */
  private readonly ringing: number;
  private left = 0;

  constructor(sampleRate: number) {
    this.ringing = sampleRate * 3;
    const length = (frames: number) => Math.round((frames * sampleRate) / 44100);
    this.sides = [0, 23].map((spread) => ({
      combs: [1116, 1277, 1422, 1617].map((frames) => new Comb(length(frames + spread))),
      smears: [556, 225].map((frames) => new Smear(length(frames + spread))),
    }));
  }

  add(send: Float32Array, outLeft: Float32Array, outRight: Float32Array): void {
    const { wet } = this;
    this.left = send.some((sample) => sample !== 0) ? this.ringing : this.left - blockSize;
    if (this.left <= 0) return;
    this.sides.forEach(({ combs, smears }, side) => {
      wet.fill(0);
      for (const comb of combs) comb.add(send, wet);
      for (const smear of smears) smear.pass(wet);
      const out = side === 0 ? outLeft : outRight;
      for (let frame = 0; frame < blockSize; frame++) out[frame]! += wet[frame]! * 0.22;
    });
  }
}
