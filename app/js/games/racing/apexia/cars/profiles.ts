import type { Shape } from './shapes.ts';

export type Profile = readonly (readonly [x: number, y: number])[];

/** A function through points; two with the same x make a step. */
export function line(points: Profile): (x: number) => number {
  return (x) => {
    const first = points[0]!;
    const last = points.at(-1)!;
    if (x <= first[0]) return first[1];
    if (x >= last[0]) return last[1];
    const at = points.findIndex(([px]) => px >= x);
    const [a, b] = [points[at - 1]!, points[at]!];
    return a[1] + ((b[1] - a[1]) * (x - a[0])) / Math.max(1e-6, b[0] - a[0]);
  };
}

export type Section = readonly (readonly [x: number, y: number])[];
/** Points of half a section, from the middle of the floor round to the middle of the roof. */
export const SECTION = 10;

/** Where the body's surface lies, for any share of its length. */
export class Lines {
  readonly sh: Shape;
  /** Height of the middle line, half the width, and the lower edge. */
  readonly top: (f: number) => number;
  readonly low: (f: number) => number;
  readonly glass: readonly [from: number, to: number];

  constructor(sh: Shape) {
    this.sh = sh;
    const { h, nose, hood, tail, ws, wt, rt, rb, belt, open, round } = sh;
    const cabin: Profile = open
      ? [
          [ws, hood[1]],
          [ws + 0.02, belt + 0.01],
          [rb + 0.05, belt + 0.02],
          [rb + 0.07, tail[0]],
        ]
      : [
          [ws, hood[1]],
          [wt, h - 0.03],
          [wt + (rt - wt) * 0.3, h],
          [rt, h - 0.015 - round * 0.02],
          [rb, tail[0]],
        ];
    const raw = line([
      [0, nose],
      [0.012, nose + (hood[0] - nose) * 0.62],
      [0.05, hood[0]],
      ...cabin,
      [0.985, tail[1]],
      [1, tail[1] - 0.09],
    ]);
    const soft = 0.006 + 0.034 * round;
    this.top = (f) => {
      // Edges of the screens stay where they are.
      const near = Math.min(...[ws, wt, rt, rb].map((edge) => Math.abs(f - edge)));
      const reach = Math.min(soft, near * 0.9 + 0.002);
      return (raw(f - reach) + 2 * raw(f) + raw(f + reach)) / 4;
    };
    const arch = sh.wr * (sh.suv ? 1.22 : 1.15);
    this.low = (f) => {
      const over = f < 0.1 ? (0.1 - f) * 0.9 : f > 0.9 ? (f - 0.9) * 1.1 : 0;
      let y = sh.gc + over;
      for (const axle of sh.axles) {
        const away = (f - axle) * sh.len;
        if (Math.abs(away) < arch) y = Math.max(y, sh.wr + Math.sqrt(arch * arch - away * away));
      }
      return y;
    };
    this.glass = [ws + (sh.van ? 0.012 : 0.03), Math.min(rt - 0.004, 0.965)];
  }

  z = (f: number): number => (f - 0.5) * this.sh.len;
  wide(f: number): number {
    const { wid, round, van } = this.sh;
    const front = f < 0.16 ? ((0.16 - f) / 0.16) ** 2.3 * (0.05 + 0.2 * round) : 0;
    const back = f > 0.84 ? ((f - 0.84) / 0.16) ** 2.3 * (0.04 + 0.15 * round) : 0;
    return (wid / 2) * (1 - (front + back) * (van ? 0.5 : 1));
  }

  /** Half a section: floor, sill, two points of the side, shoulder, foot and top of the side window, roof edge, stripe, middle. */
  section(f: number): Section {
    const { sh } = this;
    const w = this.wide(f);
    const top = this.top(f);
    const low = this.low(f);
    const shoulder = Math.min(sh.belt, top - 0.035);
    const side = Math.max(shoulder, low + 0.05);
    const cabin = Math.max(0, top - shoulder - 0.035);
    const k = Math.min(1, cabin / Math.max(0.1, sh.h - sh.belt));
    const bulge = sh.arches
      ? 0.035 * Math.max(...sh.axles.map((axle) => Math.max(0, 1 - (Math.abs(f - axle) * sh.len) / (sh.wr * 1.5))))
      : 0;
    const mid = (t: number) => low + (side - low) * t;
    const crown = 0.012 + 0.03 * sh.round;
    const glassTop = w * 0.93 - sh.tumble * k * 1.02;
    const hoodEdge = w * (0.9 - 0.04 * sh.round);
    const x6 = hoodEdge + (glassTop - hoodEdge) * Math.min(1, k * 5);
    const inner = x6 - (k > 0.05 ? 0.055 : 0.12);
    const isBed = sh.bed && f > sh.rb + 0.012 && f < 0.985;
    const deck = isBed ? top - 0.42 : top;
    return [
      [0, low + 0.02],
      [w * (0.96 - 0.05 * sh.round) + bulge, low],
      [w + bulge, mid(0.34)],
      [w * (1 - 0.012 * sh.round) + bulge * 0.6, mid(0.78)],
      [w * 0.962, side],
      [w * 0.935, side + 0.012],
      [x6, side + 0.012 + (top - side - 0.012) * (k > 0.05 ? 0.95 : 0.7)],
      [inner, isBed ? deck : top - (k > 0.05 ? 0.006 : 0.004)],
      [Math.min(0.24, inner * 0.5), deck + crown * 0.8],
      [0, deck + crown],
    ];
  }
}
