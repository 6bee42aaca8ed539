import type { Lines } from './profiles.ts';

/** The picture that is drawn over a body, and where each of its sides lies in it. */
export const SKIN = 512;
type Region = 'L' | 'R' | 'T' | 'F' | 'B';
const rects: Readonly<Record<Region, readonly [x: number, y: number, width: number, height: number]>> = {
  L: [0, 0, 512, 120],
  R: [0, 124, 512, 120],
  T: [0, 248, 512, 150],
  F: [0, 402, 250, 96],
  B: [254, 402, 250, 96],
};
/** Everything that is not painted reads here, and finds white. */
export const PLAIN: readonly [number, number] = [509 / SKIN, 509 / SKIN];

const c01 = (value: number) => Math.max(0, Math.min(1, value));

/** Turns places on a body into places of its picture, and lets painters work in centimetres. */
export class SkinLayout {
  readonly lines: Lines;
  readonly L: number;
  readonly Wt: number;
  readonly yLo: number;
  readonly yHi: number;

  constructor(lines: Lines) {
    this.lines = lines;
    this.L = lines.sh.len;
    this.Wt = lines.sh.wid / 2;
    this.yLo = lines.sh.gc;
    this.yHi = lines.sh.belt + 0.05;
  }
  private highOf(region: Region): number {
    const { sh } = this.lines;
    return region === 'F' ? Math.max(sh.nose, sh.hood[0]) : region === 'B' ? Math.max(...sh.tail) : this.yHi;
  }

  skinPx(name: string, p: number, q: number): [number, number] {
    const region = name[0] as Region;
    const [x, y, w, h] = rects[region];
    const { Wt, yLo } = this;
    const up = (high: number) => c01((high - q) / (high - yLo));
    const [u, v] =
      region === 'L'
        ? [c01(p), up(this.yHi)]
        : region === 'R'
          ? [1 - c01(p), up(this.yHi)]
          : region === 'T'
            ? [c01(p), c01((Wt - q) / (2 * Wt))]
            : [c01((region === 'F' ? Wt - p : Wt + p) / (2 * Wt)), up(this.highOf(region))];
    return [x + u * w, y + v * h];
  }

  /** A transform from centimetres on the body to pixels, with its origin at a point. */
  skinFrame(name: string, p: number, q: number): [number, number, number, number, number, number] {
    const region = name[0] as Region;
    const [, , w, h] = rects[region];
    const { L, Wt, yLo } = this;
    const [e, f] = this.skinPx(name, p, q);
    if (region === 'L' || region === 'R') return [w / (L * 100), 0, 0, h / ((this.yHi - yLo) * 100), e, f];
    const [ku, kv] = [w / (L * 100), h / (2 * Wt * 100)];
    if (region === 'T') return name === 'T' ? [0, kv, -ku, 0, e, f] : [ku, 0, 0, kv, e, f];
    return [w / (2 * Wt * 100), 0, 0, h / ((this.highOf(region) - yLo) * 100), e, f];
  }

  uv(region: Region, p: number, q: number): [number, number] {
    const [x, y] = this.skinPx(region, p, q);
    return [x / SKIN, y / SKIN];
  }
}
