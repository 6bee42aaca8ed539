/*
 * Paints small pictures pixel by pixel into a texture, each found by its key in one table of
 * painters. A caller asks for the size of a key, makes a texture of that size and hands it to the
 * painter with a source of chance. Some painters work out each pixel from its distance and angle
 * through one shared helper; others stamp circles, rectangles and lines, where what is painted
 * later covers what came before. Several clear the texture to nothing first, so that what they
 * leave out stays transparent.
 */
import { type Chance, TAU } from '../rules/core.ts';
import { fbm, type Rgb, type Tex } from './tex.ts';

type Painter = (t: Tex, rnd: Chance) => void;

/**
 * A key that is not here gets 64 by 64. Painters with plain pixel numbers, such as the demon, the
 * portrait and the arrow, fit only the size given here, so the two must change together.
 */
const sizes: Readonly<Record<string, readonly [w: number, h: number]>> = {
  beam: [128, 16],
  bolt: [128, 32],
  demon: [256, 256],
  emblem: [256, 256],
  rosewin: [128, 128],
  portrait: [128, 128],
  left: [128, 128],
};
export const decalSize = (key: string): [number, number] => [...(sizes[key] ?? [64, 64])];

/** Gives every pixel its colour and alpha by the distance from the middle, its angle there, and its place. */
function radial(
  t: Tex,
  colourAt: (d: number, a: number, x: number, y: number) => readonly [...Rgb, alpha: number],
  half = 0,
): void {
  // Half the width serves both axes, so the picture must be square. The distance is 1 at the
  // middle of an edge and about 1.41 in a corner, so callbacks must also answer for more than 1.
  const c = t.w / 2;
  for (let y = 0; y < t.h; y++)
    for (let x = 0; x < t.w; x++) {
      // With a half of 0 the pixel at c is exactly the middle. With 0.5 the centres of pixels are
      // measured, so in a width of 64 columns 31 and 32 lie equally far out and the picture is
      // symmetrical.
      const [dx, dy] = [x + half - c, y + half - c];
      t.d.set(colourAt(Math.hypot(dx, dy) / c, Math.atan2(dy, dx), x, y), t.idx(x, y));
    }
}

/** The digits of the knot, as strokes within a square of 4 by 6. */
const digits: readonly (readonly (readonly [number, number, number, number])[])[] = [
  [
    [2, 0, 2, 6],
    [1, 1, 2, 0],
  ],
  [
    [0, 0, 4, 0],
    [4, 0, 4, 3],
    [4, 3, 0, 3],
    [0, 3, 0, 6],
    [0, 6, 4, 6],
  ],
  [
    [0, 0, 4, 0],
    [4, 0, 4, 6],
    [4, 6, 0, 6],
    [1, 3, 4, 3],
  ],
  [
    [0, 0, 0, 3],
    [0, 3, 4, 3],
    [4, 0, 4, 6],
  ],
  [
    [4, 0, 0, 0],
    [0, 0, 0, 3],
    [0, 3, 4, 3],
    [4, 3, 4, 6],
    [4, 6, 0, 6],
  ],
];

const knot =
  (number: number): Painter =>
  (t) => {
    t.d.fill(0);
    t.circle(32, 32, 30, '#183050', 0.95);
    t.circle(32, 32, 26, '#0c1828', 1);
    // Numbers count from one, and one without strokes in the table would throw here.
    for (const [x0, y0, x1, y1] of digits[number - 1]!)
      for (let step = 0; step <= 24; step++) {
        // The longest stroke is 6 units, or 30 pixels, so its 25 stamps lie 1.25 pixels apart.
        // That is less than their radius of 2.6, and they join into a line.
        const [x, y] = [x0 + ((x1 - x0) * step) / 24, y0 + ((y1 - y0) * step) / 24];
        t.circle(22 + x * 5, 17 + y * 5, 2.6, '#9ad8ff');
      }
  };

/** What lies on surfaces or hangs in the air, with what one can see through. */
export const DECALS: Readonly<Record<string, Painter>> = {
  emblem(t) {
    const S = t.w;
    const c = S / 2;
    // The later colour wins, but the greater alpha stays, so crossing strokes do not thin each
    // other out.
    const stroke = (x: number, y: number, colour: Rgb, alpha: number) => {
      const at = t.idx(x, y);
      t.d.set([...colour, Math.max(t.d[at + 3]!, alpha * 255)], at);
    };
    t.d.fill(0);
    for (let y = 0; y < S; y++)
      for (let x = 0; x < S; x++) {
        const [dx, dy] = [x - c, y - 0.94 * c];
        const e = Math.sqrt((dx / 1.18) ** 2 + dy * dy);
        if (e > 0.3 * S && e < 0.4 * S) stroke(x, y, [120, 20, 16], 0.9);
        if (e > 0.39 * S && e < 0.42 * S) stroke(x, y, [60, 10, 8], 0.9);
        // The upright keeps its full width down to the middle and then tapers towards 0.4 of it.
        // At a size of 256 its half width goes from 14 pixels to about 6 at the lower end.
        const narrow = 1 - 0.6 * Math.max(0, (y - c) / (0.5 * S));
        if (Math.abs(dx) < 0.055 * S * narrow && y > 0.12 * S && y < 0.97 * S) stroke(x, y, [140, 24, 18], 0.95);
      }
  },
  demon(t) {
    t.d.fill(0);
    // A face that is not angry, only tired of being painted on walls.
    t.circle(128, 140, 84, '#7a2418', 0.95, 2);
    for (const s of [-1, 1]) {
      // Forty shrinking circles make one horn: the radius falls from 13 to 1.3 while the centre
      // moves 35 pixels outwards and 62 up.
      for (let at = 0; at < 40; at++)
        t.circle(128 + s * (54 + at * 0.9), 86 - at * 1.6, 13 - at * 0.3, '#c8b080', 1, 2);
      t.circle(128 + s * 32, 126, 17, '#f0c040');
      t.circle(128 + s * 32, 130, 6, '#180804');
      // The lid must come after the eye, as it covers the eye's upper part.
      t.rect(128 + s * 32 - 19, 106, 38, 12, '#5a1810');
    }
    t.rect(84, 176, 88, 9, '#200806');
    for (const x of [92, 112, 140, 158]) t.rect(x, 184, 8, 12, '#e8dcc0');
  },
  rosewin(t) {
    const c = t.w / 2;
    radial(t, (d, a) => {
      const r = d * c;
      if (r > c - 1) return [0, 0, 0, 0];
      // The cosine of six times the angle, without its sign, gives twelve petals. With c at 64
      // their edge swings between 16 and 51.2 pixels from the middle.
      const petal = Math.abs(Math.cos(6 * a)) * 0.55 * c + 0.25 * c;
      const isLead = Math.abs(r - petal) < 2 || Math.abs(r - 0.18 * c) < 2 || r > c - 7;
      if (isLead) return [40, 30, 24, 255];
      if (r < 0.18 * c) return [255, 190, 60, 255];
      return r < petal ? [200, 40, 30, 255] : [60, 30, 120, 255];
    });
  },
  jumppad(t) {
    radial(t, (d) => {
      if (d > 1) return [255, 140, 40, 0];
      if (d > 0.92) return [60, 50, 40, 255];
      if (d < 0.2) return [255, 230, 150, 255];
      // Between the bright core and the dark rim the sine peaks at 3/7 and 5/7, which gives two
      // bright rings. Alpha does not fall below 0.35 of full between them.
      return [255, 140, 40, 255 * (0.35 + 0.65 * Math.abs(Math.sin(3.5 * Math.PI * d)))];
    });
  },
  telepad(t) {
    radial(t, (d, a) => {
      // Three arms, wound by the distance. The factor of the angle must be whole, or a seam would
      // show where the angle jumps from pi to minus pi.
      const w = 0.5 + 0.5 * Math.sin(3 * a + 12 * d);
      return [120 + 100 * w, 140 + 80 * w, 255, d < 1 ? (1 - d) * 255 : 0];
    });
  },
  blood(t, rnd) {
    const S = t.w;
    t.d.fill(0);
    for (let at = 0; at < 14; at++) {
      const r = at === 0 ? 0.22 * S : S * (0.04 + 0.08 * rnd());
      const angle = rnd() * TAU;
      const far = at === 0 ? 0 : S * (0.15 + 0.3 * rnd());
      const [cx, cy] = [S / 2 + Math.cos(angle) * far, S / 2 + Math.sin(angle) * far];
      // A blot can reach past the border, so its box is cut to the picture before any index is
      // made from it.
      for (let y = Math.max(0, Math.ceil(cy - r)); y < Math.min(S, cy + r); y++)
        for (let x = Math.max(0, Math.ceil(cx - r)); x < Math.min(S, cx + r); x++)
          if (Math.hypot(x - cx, y - cy) < r) t.d.set([110, 6, 4, 230], t.idx(x, y));
    }
  },
  burn(t) {
    const n = fbm(t.w, 4, 4, 271);
    radial(t, (d, _, x, y) => {
      // Noise makes the rim ragged: where it is 0.5 the burn ends at a distance of 0.91, where it
      // is 1 already at 0.71.
      const v = Math.max(0, 1 - d * (0.8 + 0.6 * n[y * t.w + x]!));
      return [10, 8, 6, Math.min(1, 1.6 * v) * 235];
    });
  },
  hole: (t) => radial(t, (d) => [20, 18, 16, d < 0.35 ? 255 : d < 1 ? (1 - d) * 150 : 0]),
  energy(t) {
    radial(t, (d) => {
      // Alpha is full everywhere and the brightness does the fading, which suits additive drawing,
      // where black adds nothing.
      const v = 255 * Math.max(0, 1 - d) ** 1.5;
      return [v, v, v, 255];
    });
  },
  flare: (t) => radial(t, (d) => [255, 255, 255, Math.max(0, 1 - d) ** 2.2 * 255], 0.5),
  smoke(t) {
    const n = fbm(t.w, 4, 4, 281);
    radial(t, (d, _, x, y) => [255, 255, 255, Math.min(1, Math.max(0, 1 - d) * (0.5 + n[y * t.w + x]!)) * 255]);
  },
  fire(t) {
    const n = fbm(t.w, 4, 5, 291);
    radial(t, (d, _, x, y) => {
      const v = Math.max(0, 1 - d * (0.7 + 0.6 * n[y * t.w + x]!));
      return [255, 90 + 165 * Math.min(1, 1.3 * v), 40 * v, Math.min(1, 1.8 * v) * 255];
    });
  },
  spark(t) {
    const c = t.w / 2;
    radial(t, (_d, _a, x, y) => {
      const [dx, dy] = [Math.abs(x + 0.5 - c) / c, Math.abs(y + 0.5 - c) / c];
      // Along an axis this falls slowly, to 0.1 at the edge; on the diagonal it is gone at about
      // 0.22. That leaves four thin points.
      const star = Math.max(0, 1 - 0.9 * Math.min(4 * dx + dy, 4 * dy + dx));
      const v = star + Math.max(0, 1 - 2 * Math.sqrt(dx * dx + dy * dy));
      return [255, 255, 255, Math.min(1, v) * 255];
    });
  },
  beam(t) {
    for (let y = 0; y < t.h; y++) {
      const d = Math.abs(y - t.h / 2 + 0.5) / (t.h / 2);
      for (let x = 0; x < t.w; x++) t.d.set([255, 255, 255, (1 - d) ** 1.5 * 255], t.idx(x, y));
    }
  },
  bolt(t, rnd) {
    // White goes everywhere with no alpha; the strokes below then change nothing but alpha.
    for (let at = 0; at < t.d.length; at += 4) t.d.set([255, 255, 255, 0], at);
    for (let stroke = 0; stroke < 3; stroke++) {
      let y = t.h / 2;
      for (let x = 0; x < t.w; x++) {
        y += (rnd() - 0.5) * 5;
        // The pull of 8 percent back to the middle keeps the walk from drifting away, but does not
        // rule out leaving the picture, hence the test of the row below.
        y += (t.h / 2 - y) * 0.08;
        for (let k = -3; k <= 3; k++) {
          const row = Math.round(y + k);
          if (row < 0 || row >= t.h) continue;
          const at = t.idx(x, row) + 3;
          t.d[at] = Math.max(t.d[at]!, (1 - Math.abs(k) / 3.5) * (stroke === 0 ? 255 : 150));
        }
      }
    }
  },
  /** A lady with a mop, in a golden frame, in eight places where nobody looks. */
  portrait(t) {
    t.fill('#c89a3a');
    t.rect(8, 8, 112, 112, '#5a3c14');
    t.rect(12, 12, 104, 104, '#3a4a3c');
    t.circle(64, 106, 32, '#3a6ab0', 1, 2);
    // What went over the lower edge has come in at the upper one.
    for (const y of [0, 116]) t.rect(0, y, 128, 12, '#5a3c14');
    for (const y of [0, 120]) t.rect(0, y, 128, 8, '#c89a3a');
    t.circle(64, 58, 27, '#f0e8d0', 1, 2);
    t.circle(64, 62, 20, '#e0b090', 1, 2);
    t.circle(57, 60, 2, '#201810');
    t.circle(71, 60, 2, '#201810');
    t.line(58, 71, 70, 71, '#8a3a30');
    t.line(60, 72, 68, 72, '#8a3a30');
    t.rect(94, 26, 4, 90, '#a87840');
    for (let x = 84; x < 108; x += 3) t.line(96, 24, x, 40, '#d8d8d0');
  },
  left(t) {
    t.d.fill(0);
    t.rect(0, 32, 128, 64, '#e8b020');
    t.rect(3, 35, 122, 58, '#1a1814');
    t.rect(6, 38, 116, 52, '#e8b020');
    // Each column is two pixels taller than the one before, from 1 to 39, so the tip points left.
    // The shaft begins in the last column.
    for (let at = 0; at < 20; at++) t.rect(16 + at, 64 - at, 1, at * 2 + 1, '#1a1814');
    t.rect(35, 57, 74, 15, '#1a1814');
  },
  candle(t) {
    t.d.fill(0);
    t.rect(27, 30, 10, 30, '#e8e0c8');
    for (let at = 0; at < 14; at++) t.circle(32, 29 - at, 6 - at * 0.42, at > 7 ? '#ffb040' : '#fff0a0', 0.9);
  },
  knot1: knot(1),
  knot2: knot(2),
  knot3: knot(3),
  knot4: knot(4),
  knot5: knot(5),
};
