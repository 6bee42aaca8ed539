/*
 * Paints square floor pictures on a 2D canvas, one painter for each name in a table. A painter
 * fills the whole square of side S with its base colour and then lays details over it in
 * translucent layers. Chance comes from the Rng handed in, and each call moves it on, so adding,
 * removing or reordering calls changes everything painted after them. The regular patterns, `grid`
 * and `tatami`, leave it untouched.
 */
import { Rng } from '../rules/core.ts';

export type Pen = CanvasRenderingContext2D;
/**
 * Each painter picks what it knows and ignores the rest: `c2` is for grid, tatami and checker,
 * `shells` for sand, `path` for grass. A missing `c2` falls back to a colour of the painter's own.
 */
export interface FloorOptions {
  c1: string;
  c2?: string;
  shells?: boolean;
  path?: string;
}

export interface Speckle {
  base: string;
  amp: number;
  n: number;
  size: number;
}
/** A ground with lighter and darker specks. */
export function noiseFill(g: Pen, w: number, h: number, rng: Rng, { base, amp, n, size }: Speckle): void {
  g.fillStyle = base;
  g.fillRect(0, 0, w, h);
  for (let speck = 0; speck < n; speck++) {
    // Lies between minus and plus half of `amp`, and the sign chooses white or black. An `amp` of
    // 0.16 thus gives specks of at most 0.08 opacity.
    const v = (rng.next() - 0.5) * amp;
    const side = size * (0.5 + rng.next());
    const [x, y] = [rng.next() * w, rng.next() * h];
    g.fillStyle = v > 0 ? `rgba(255,255,255,${v})` : `rgba(0,0,0,${-v})`;
    g.fillRect(x, y, side, side);
  }
}

const ellipse = (g: Pen, x: number, y: number, rx: number, ry: number, turn = 0) => {
  g.beginPath();
  g.ellipse(x, y, rx, ry, turn, 0, Math.PI * 2);
  g.fill();
};
const line = (g: Pen, x0: number, y0: number, x1: number, y1: number) => {
  g.beginPath();
  g.moveTo(x0, y0);
  g.lineTo(x1, y1);
  g.stroke();
};

type FloorPainter = (g: Pen, S: number, rng: Rng, options: FloorOptions) => void;

export const FLOOR: Readonly<Record<string, FloorPainter>> = {
  sand(g, S, rng, { c1, shells }) {
    noiseFill(g, S, S, rng, { base: c1, amp: 0.16, n: 9000, size: 2 });
    g.strokeStyle = 'rgba(120,90,50,0.12)';
    g.lineWidth = 2;
    for (let i = 0; i < 26; i++) {
      const y0 = rng.next() * S;
      g.beginPath();
      // The first `lineTo` of an empty path only sets the starting point, so no `moveTo` is
      // needed. Adding `i` shifts the wave, so that the ripples do not run in step.
      for (let x = 0; x <= S; x += 16) g.lineTo(x, y0 + 6 * Math.sin(0.03 * x + i));
      g.stroke();
    }
    if (!shells) return;
    g.fillStyle = 'rgba(255,245,230,0.7)';
    for (let i = 0; i < 20; i++) {
      const [x, y, r] = [rng.next() * S, rng.next() * S, rng.range(2, 4)];
      ellipse(g, x, y, r, r);
    }
  },
  snow(g, S, rng, { c1 }) {
    noiseFill(g, S, S, rng, { base: c1, amp: 0.12, n: 8000, size: 3 });
    for (let i = 0; i < 14; i++) {
      g.fillStyle = `rgba(90,95,105,${rng.range(0.15, 0.35)})`;
      ellipse(g, rng.next() * S, rng.next() * S, rng.range(20, 70), rng.range(10, 35), rng.range(0, Math.PI));
    }
    g.fillStyle = 'rgba(255,255,255,0.4)';
    for (let i = 0; i < 400; i++) g.fillRect(rng.next() * S, rng.next() * S, 2, 2);
  },
  grass(g, S, rng, { c1, path }) {
    noiseFill(g, S, S, rng, { base: c1, amp: 0.2, n: 6000, size: 3 });
    g.lineWidth = 1;
    for (let i = 0; i < 2500; i++) {
      const [x, y] = [rng.next() * S, rng.next() * S];
      g.strokeStyle = rng.chance(0.5) ? 'rgba(20,40,10,0.35)' : 'rgba(160,200,90,0.25)';
      // Blades grow up the picture by 4 to 10 and lean at most 2 to either side.
      line(g, x, y, x + rng.range(-2, 2), y - rng.range(4, 10));
    }
    if (!path) return;
    g.fillStyle = path;
    for (let i = 0; i < 40; i++)
      ellipse(g, rng.next() * S, rng.next() * S, rng.range(10, 26), rng.range(6, 16), rng.range(0, Math.PI));
  },
  lava(g, S, rng, { c1 }) {
    noiseFill(g, S, S, rng, { base: c1, amp: 0.25, n: 8000, size: 3 });
    g.lineCap = 'round';
    g.lineJoin = 'round';
    for (let i = 0; i < 16; i++) {
      const [x0, y0, w] = [rng.next() * S, rng.next() * S, rng.range(2, 7)];
      // Each crack is drawn twice, a broad glow and then a thin bright core on top: a `w` of 4
      // gives widths of 8.8 and 1.4.
      for (const [colour, wide] of [
        ['rgba(255,90,10,0.7)', 2.2 * w],
        ['rgba(255,220,120,0.9)', 0.35 * w],
      ] as const) {
        // A fresh generator with the same seed for both passes makes the core follow the glow
        // exactly. Drawing the steps from `rng` would send the two along different ways.
        const own = new Rng(i * 31 + 7);
        let [x, y] = [x0, y0];
        g.strokeStyle = colour;
        g.lineWidth = wide;
        g.beginPath();
        g.moveTo(x, y);
        for (let step = 0; step < 7; step++) {
          x += own.range(-35, 35);
          y += own.range(-35, 35);
          g.lineTo(x, y);
        }
        g.stroke();
      }
    }
  },
  grid(g, S, _rng, { c1, c2 = '#ffffff' }) {
    g.fillStyle = c1;
    g.fillRect(0, 0, S, S);
    g.strokeStyle = c2;
    g.lineWidth = 2;
    // Nine lines in each direction make eight fields; the first and last lie on the edge, where
    // half their width is cut off.
    for (let at = 0; at <= 8; at++) {
      line(g, (at * S) / 8, 0, (at * S) / 8, S);
      line(g, 0, (at * S) / 8, S, (at * S) / 8);
    }
    g.lineWidth = 4;
    g.strokeRect(0, 0, S, S);
  },
  tatami(g, S, _rng, { c1, c2 = '#304028' }) {
    g.fillStyle = c1;
    g.fillRect(0, 0, S, S);
    const half = S / 2;
    // One mat across the whole upper half and two square ones below it.
    for (const [x, y, w] of [
      [0, 0, S],
      [0, half, half],
      [half, half, half],
    ] as const) {
      g.fillStyle = c1;
      g.fillRect(x, y, w, half);
      g.strokeStyle = 'rgba(80,90,40,0.25)';
      g.lineWidth = 1;
      // The straw runs lengthwise in the wide mat and upright in the two small ones, one line
      // every 3 pixels.
      if (w > half) for (let at = y; at < y + half; at += 3) line(g, x, at, x + w, at);
      else for (let at = x; at < x + w; at += 3) line(g, at, y, at, y + half);
      g.fillStyle = c2;
      g.fillRect(x, y, w, 6);
      g.fillRect(x, y + half - 6, w, 6);
    }
  },
  /** Two kinds of tiles, no two of quite the same age. */
  checker(g, S, rng, { c1, c2 = '#ffffff' }) {
    const side = S / 8;
    for (let tile = 0; tile < 64; tile++) {
      const [x, y] = [(tile % 8) * side, Math.floor(tile / 8) * side];
      // The row is added because eight tiles per row is an even number: without it, tiles 0 and 8
      // would match and the floor would show stripes. Tile 0 gives 0 and takes `c2`, tile 8 gives
      // 9 and takes `c1`.
      g.fillStyle = (tile + Math.floor(tile / 8)) % 2 ? c1 : c2;
      g.fillRect(x, y, side, side);
      g.fillStyle = `rgba(40,30,20,${rng.next() * 0.12})`;
      g.fillRect(x, y, side, side);
      g.fillStyle = 'rgba(40,34,30,0.35)';
      // Only the upper and left edges get a joint, since the neighbours below and to the right
      // bring the others.
      g.fillRect(x, y, side, 2);
      g.fillRect(x, y, 2, side);
    }
  },
  /** Planks, with a nail at both ends of each. */
  boards(g, S, rng, { c1 }) {
    g.fillStyle = c1;
    g.fillRect(0, 0, S, S);
    const width = S / 16;
    for (let row = 0; row < 16; row++) {
      // Steps of five eighths keep the joints of neighbouring rows apart: rows 0 to 3 have them at
      // 0, 5, 2 and 7 eighths of S.
      const seam = ((row * 5) % 8) * (S / 8);
      // Two planks of full length S meet at the seam, one leaving the picture on the right and one
      // on the left, each with its own tint.
      for (const from of [seam, seam - S]) {
        g.fillStyle =
          rng.next() < 0.5 ? `rgba(255,226,180,${rng.next() * 0.14})` : `rgba(24,12,4,${rng.next() * 0.24})`;
        g.fillRect(from, row * width, S, width);
      }
      for (let grain = 0; grain < 5; grain++) {
        g.fillStyle = `rgba(24,12,4,${0.06 + rng.next() * 0.1})`;
        g.fillRect(rng.next() * S, row * width + rng.next() * width, S * 0.3, 1);
      }
      g.fillStyle = 'rgba(16,8,4,0.55)';
      g.fillRect(0, row * width, S, 2);
      g.fillRect(seam, row * width, 2, width);
      // Adding S before the remainder brings a nail left of the picture back in at the right: in
      // row 0, -9 becomes S - 9.
      for (const x of [seam + 8, seam - 9])
        for (const y of [0.28, 0.72]) g.fillRect((x + S) % S, (row + y) * width, 3, 3);
    }
  },
  parquet(g, S, rng, { c1 }) {
    g.fillStyle = c1;
    g.fillRect(0, 0, S, S);
    const side = S / 8;
    for (let tile = 0; tile < 64; tile++) {
      const [x, y] = [(tile % 8) * side, Math.floor(tile / 8) * side];
      // Same rule as in `checker`, here for the direction: boards lie across in odd tiles and
      // upright in even ones, four to a tile.
      const isAcross = (tile + Math.floor(tile / 8)) % 2 > 0;
      for (let board = 0; board < 4; board++) {
        const from = (board * side) / 4;
        const box = isAcross ? ([x, y + from, side, side / 4] as const) : ([x + from, y, side / 4, side] as const);
        g.fillStyle =
          rng.next() < 0.5 ? `rgba(255,220,170,${rng.next() * 0.16})` : `rgba(30,12,0,${rng.next() * 0.22})`;
        g.fillRect(...box);
        g.strokeStyle = 'rgba(30,14,4,0.35)';
        g.lineWidth = 1;
        g.strokeRect(...box);
      }
    }
  },
};
