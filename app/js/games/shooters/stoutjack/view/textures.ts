/*
 * Paints named square canvases in code, from noise, rectangles and canvas paths. A name picks an
 * entry in the painters table, and paintTexture hands that entry a new canvas, its 2D context and
 * a random generator seeded from the name. Some painters compute the colour of every pixel through
 * pixels, while others lay down shapes with the shared pen, and many finish with grain, which
 * multiplies noise into what is already there. Grain therefore has to come after the painting. The
 * noise wraps at a given period, so its pattern can meet itself at the edges of the square.
 */
import { speck } from '#lib/noise.ts';
import { ease } from '#lib/numbers.ts';
import { type Generator, RNG } from '../rules/random.ts';

/** Surfaces are painted on squares that repeat, when a level first asks for them. */
type Pen = CanvasRenderingContext2D;
type Colour = readonly [number, number, number];

/**
 * The second modulo is for negative input, because % keeps the sign of its left side: with period
 * 4, -1 gives -1, then 3, then 3.
 */
const wrapped = (at: number, period: number) => ((at % period) + period) % period;
const hashP = (x: number, y: number, period: number, seed: number) =>
  speck(wrapped(x, period), wrapped(y, period), seed);
/**
 * Does not wrap, so it suits whole pixel coordinates inside one canvas. The 1000 keeps its seeds
 * apart from the small ones passed to hashP.
 */
const hash2 = (x: number, y: number, seed: number) => speck(x, y, seed + 1000);

/**
 * Blends the hashes of the four lattice corners around the point, first along x by u, then along y
 * by v. With period 4, x = 3.5 lies between corners 3 and 4, and corner 4 wraps to 0, so the
 * pattern runs on without a step. The period must be a whole number of cells for that to hold.
 */
export function pnoise(x: number, y: number, period: number, seed: number): number {
  const [xi, yi] = [Math.floor(x), Math.floor(y)];
  const [u, v] = [ease(x - xi), ease(y - yi)];
  const [a, b] = [hashP(xi, yi, period, seed), hashP(xi + 1, yi, period, seed)];
  const [c, d] = [hashP(xi, yi + 1, period, seed), hashP(xi + 1, yi + 1, period, seed)];
  return (a + (b - a) * u) * (1 - v) + (c + (d - c) * u) * v;
}

/**
 * Adds octaves of doubling frequency and halving weight, then divides by the total weight to stay
 * in the range of a single pnoise. Three octaves weigh 1 + 0.5 + 0.25 = 1.75. The period is
 * multiplied along with the coordinates, otherwise the finer octaves would repeat too early. It
 * needs at least one octave, since zero would divide 0 by 0.
 */
export function pfbm(x: number, y: number, period: number, seed: number, octaves: number): number {
  let [sum, all, size] = [0, 0, 1];
  for (let octave = 0; octave < octaves; octave++) {
    sum += pnoise(x * size, y * size, period * size, seed + octave) / size;
    all += 1 / size;
    size *= 2;
  }
  return sum / all;
}

/**
 * Replaces the whole canvas with what fn returns for each pixel, as red, green, blue and an
 * optional alpha that defaults to opaque. Anything drawn earlier is lost, so this goes first in a
 * painter.
 */
export function pixels(surface: HTMLCanvasElement, fn: (x: number, y: number) => readonly number[]): Pen {
  const pen = surface.getContext('2d', { willReadFrequently: true })!;
  const { width, height } = surface;
  const image = pen.createImageData(width, height);
  for (let y = 0, at = 0; y < height; y++) {
    for (let x = 0; x < width; x++, at += 4) {
      const [r, g, b, a = 255] = fn(x, y);
      image.data.set([r!, g!, b!, a], at); // The array clamps by itself.
    }
  }
  pen.putImageData(image, 0, 0);
  return pen;
}

/**
 * Brightens and darkens existing pixels by a factor around 1, leaving alpha alone; black stays
 * black because the noise multiplies. The one period, width / scale, serves both axes, so the
 * surface should be square and its width a multiple of scale: 256 / 16 = 16 cells.
 */
export function grain(surface: HTMLCanvasElement, amount: number, seed: number, scale = 16): void {
  const pen = surface.getContext('2d', { willReadFrequently: true })!;
  const n = surface.width;
  const image = pen.getImageData(0, 0, n, surface.height);
  const { data } = image;
  for (let y = 0, at = 0; y < surface.height; y++) {
    for (let x = 0; x < n; x++, at += 4) {
      const soft = (pfbm(x / scale, y / scale, n / scale, seed, 3) - 0.5) * amount;
      // Broad soft blotches plus a weaker speckle per pixel. If the noise spans 0 to 1, an amount
      // of 0.35 gives up to 0.175 either way from the blotches and about 0.061 from the speckle.
      const g = 1 + soft + (hash2(x, y, seed + 7) - 0.5) * amount * 0.35;
      for (let channel = 0; channel < 3; channel++) data[at + channel] = Math.round(data[at + channel]! * g);
    }
  }
  pen.putImageData(image, 0, 0);
}

const paints = ['#2a5aa8', '#a83a28', '#c89830', '#2a8a6a'] as const;

/** Eleven signs: water, a bird, an eye, a loaf, a foot, a reed, a guest, a jar, a sun, a snake, a house. */
function glyph(pen: Pen, kind: number, x: number, y: number, size: number, next: Generator): void {
  // Signs are drawn in units of half their size around (x, y), so -1 to 1 spans the full box.
  const s = size / 2;
  const line = (...points: number[]) => {
    pen.moveTo(x + points[0]! * s, y + points[1]! * s);
    for (let at = 2; at < points.length; at += 2) pen.lineTo(x + points[at]! * s, y + points[at + 1]! * s);
  };
  // Moves to the start of the arc first; without that, the ellipse would be joined by a line to
  // the end of the previous stroke.
  const ring = (cx: number, cy: number, rx: number, ry = rx, from = 0, to = 2 * Math.PI) => {
    pen.moveTo(x + (cx + rx * Math.cos(from)) * s, y + (cy + ry * Math.sin(from)) * s);
    pen.ellipse(x + cx * s, y + cy * s, rx * s, ry * s, 0, from, to);
  };
  pen.lineWidth = 2;
  pen.beginPath();
  if (kind === 0)
    for (const h of [-0.5, 0, 0.5]) line(-0.9, h, -0.6, h - 0.25, -0.3, h, 0, h - 0.25, 0.3, h, 0.6, h - 0.25, 0.9, h);
  else if (kind === 1) {
    ring(0, 0, 0.45, 0.3);
    line(0.4, -0.1, 0.55, -0.6, 0.85, -0.55);
    line(-0.1, 0.3, -0.1, 0.8, 0.15, 0.8);
    line(-0.4, 0.1, -0.9, 0.4);
  } else if (kind === 2) {
    ring(0, 0, 0.85, 0.4);
    ring(0, 0, 0.2);
    line(-0.2, 0.4, -0.3, 0.85);
    line(0.3, 0.35, 0.8, 0.8);
  } else if (kind === 3) {
    ring(0, 0.3, 0.7, 0.7, Math.PI, 2 * Math.PI);
    line(-0.7, 0.3, 0.7, 0.3);
  } else if (kind === 4) line(-0.2, -0.9, -0.2, 0.6, 0.7, 0.6, 0.7, 0.35, 0.15, 0.2, 0.15, -0.9);
  else if (kind === 5) {
    line(0, 0.9, 0, -0.4);
    ring(0, -0.55, 0.25, 0.4);
  } else if (kind === 6) {
    ring(0, -0.65, 0.22);
    line(0, -0.4, 0, 0.3, 0.4, 0.9);
    line(0, 0.3, -0.4, 0.9);
    line(-0.6, -0.5, 0, -0.1, 0.6, -0.5);
  } else if (kind === 7)
    line(-0.25, -0.8, 0.25, -0.8, 0.15, -0.5, 0.5, -0.1, 0.2, 0.8, -0.2, 0.8, -0.5, -0.1, -0.15, -0.5, -0.25, -0.8);
  else if (kind === 8) {
    ring(0, 0, 0.6);
    ring(0, 0, 0.15);
  } else if (kind === 9) line(-0.9, 0.5, -0.5, 0.1, -0.1, 0.5, 0.3, 0.1, 0.6, 0.4, 0.6, -0.6, 0.85, -0.6);
  else line(-0.7, 0.7, -0.7, -0.6, 0.7, -0.6, 0.7, 0.7, 0.2, 0.7, 0.2, 0.1);
  if (next() < 0.2) line(-0.9, 0.98, 0.9, 0.98); // Some are underlined: three thousand years ago it mattered.
  pen.stroke();
}

/**
 * Fills a rectangle with signs on a grid of 32 by 34 pixels. The margins in the loop bounds keep
 * the last row inside: for y0 = 10 and h = 106, rows start at 14, 48 and 82. Each sign is stroked
 * twice, a pale copy one pixel down and right and then the darker one over it, which makes it look
 * cut into the stone.
 */
export function hieroBand(pen: Pen, x0: number, y0: number, w: number, h: number, seed: number, paint: boolean): void {
  const next = RNG(seed);
  for (let x = x0; x < x0 + w - 4; x += 32) {
    for (let y = y0 + 4; y < y0 + h - 20; y += 34) {
      const kind = next.int(11);
      // Without paint the chance is not drawn at all, so the same seed gives a different run of
      // signs with and without it.
      const colour = paint && next() < 0.35 ? next.pick(paints) : 'rgba(70,45,20,0.75)';
      pen.strokeStyle = 'rgba(255,245,220,0.35)';
      glyph(pen, kind, x + 17, y + 16, 24, next);
      pen.strokeStyle = colour;
      glyph(pen, kind, x + 16, y + 15, 24, next);
    }
  }
}

/**
 * Many painters also hold figures that assume 256, such as centres at 128 and noise periods like 4
 * cells of 64 pixels, so this cannot be changed alone.
 */
const side = 256;

interface Painted {
  surface: HTMLCanvasElement;
  pen: Pen;
  next: Generator;
}
/**
 * A factor above 1 may push a channel past 255; CSS clamps it.
 */
const rgb = ([r, g, b]: Colour, k = 1) => `rgb(${r * k},${g * k},${b * k})`;

/** Stones in courses, each with a light upper and a dark lower edge. */
function courses(
  { pen, next }: Painted,
  height: number,
  least: number,
  most: number,
  colour: Colour,
  uneven = 0.12,
): void {
  pen.fillStyle = rgb(colour, 0.55);
  pen.fillRect(0, 0, side, side);
  // The course height should divide 256, as 32, 64 and 128 do, or the bottom course would be cut
  // off at the edge.
  for (let y = 0; y < side; y += height) {
    const shift = Math.floor(next() * 40);
    for (let x = 0; x < side; ) {
      const width = Math.min(side - x, next.range(least, most));
      // A leftover narrower than half the least width is added to this stone instead of becoming a
      // sliver. With least = 70, a stone of 80 at x = 150 leaves 26, under 35, so it grows to 106
      // and ends the course exactly at 256.
      const own = width + (side - x - width < least / 2 ? side - x - width : 0);
      const k = 1 + (next() - 0.5) * 2 * uneven;
      // The shift pushes the last stone over the right edge; the second copy, one side to the
      // left, brings the overhang back in at the left.
      for (const dx of [0, -side]) {
        const at = x + shift + dx;
        pen.fillStyle = rgb(colour, k);
        pen.fillRect(at + 1, y + 1, own - 2, height - 2);
        pen.fillStyle = rgb(colour, k * 1.16);
        pen.fillRect(at + 1, y + 1, own - 2, 2);
        pen.fillStyle = rgb(colour, k * 0.78);
        pen.fillRect(at + 1, y + height - 3, own - 2, 2);
      }
      x += own;
    }
  }
}

const fill = ({ pen }: Painted, colour: Colour, k = 1) => {
  pen.fillStyle = rgb(colour, k);
  pen.fillRect(0, 0, side, side);
};

const sandstone: Colour = [214, 180, 124];

const painters: Readonly<Record<string, (to: Painted) => void>> = {
  block(to) {
    courses(to, 64, 70, 128, sandstone);
    grain(to.surface, 0.35, 3);
  },
  lime(to) {
    courses(to, 32, 44, 90, [232, 214, 172], 0.07);
    grain(to.surface, 0.28, 5);
  },
  rock({ surface }) {
    pixels(surface, (x, y) => {
      // The first noise is stretched, 64 pixels across to 12 down, which gives flat beds of rock;
      // the second is even in both directions and breaks them up.
      const layer = pfbm(x / 64, y / 12, 4, 9, 2) * 0.5 + pfbm(x / 32, y / 32, 8, 4, 4) * 0.7;
      // Noise passes through 0.5 along thin winding contours, and darkening just that narrow band
      // draws cracks.
      const crack = Math.abs(pfbm(x / 64, y / 32, 4, 31, 3) - 0.5) < 0.018 ? 0.66 : 1;
      const k = (0.62 + layer * 0.6) * crack;
      return [206 * k, 140 * k, 92 * k];
    });
    grain(surface, 0.3, 8, 8);
  },
  sand({ surface }) {
    pixels(surface, (x, y) => {
      // Fourteen whole waves fit into 256 pixels, so the ripples meet at the top and bottom edges.
      // The noise shifts y by up to about 46 pixels to bend them.
      const wave = Math.sin(((y + pfbm(x / 64, y / 64, 4, 2, 2) * 46) / 256) * 2 * Math.PI * 14);
      const k = 0.9 + wave * 0.035 + (hash2(x, y, 4) - 0.5) * 0.1 + (pfbm(x / 32, y / 32, 8, 6, 3) - 0.5) * 0.2;
      return [250 * k, 244 * k, 232 * k];
    });
  },
  glyphs(to) {
    courses(to, 128, 128, 256, [222, 190, 134], 0.05);
    grain(to.surface, 0.22, 6);
    const { pen } = to;
    for (const y of [10, 138]) {
      pen.fillStyle = 'rgba(120,80,40,0.16)';
      pen.fillRect(0, y, side, 106);
      hieroBand(pen, 0, y, side, 106, y + 5, true);
      pen.fillStyle = '#2a5aa8';
      pen.fillRect(0, y - 4, side, 3);
      pen.fillStyle = '#c89830';
      pen.fillRect(0, y + 107, side, 3);
    }
  },
  winged(to) {
    fill(to, [226, 196, 140]);
    const { pen } = to;
    for (const [at, colour] of ['#2a5aa8', '#a83a28', '#2a8a6a', '#c89830'].entries()) {
      for (const way of [-1, 1]) {
        for (let feather = 0; feather < 9; feather++) {
          pen.fillStyle = colour;
          pen.beginPath();
          // The end angle of 7 is more than 2π, which canvas treats as a full ellipse. Later rows
          // overlap earlier ones, and the disc painted afterwards covers the inner ends.
          pen.ellipse(128 + way * (26 + feather * 12), 118 + at * 13 + feather * 1.5, 9, 12, 0, 0, 7);
          pen.fill();
        }
      }
    }
    pen.fillStyle = '#d84a20';
    pen.beginPath();
    pen.arc(128, 128, 25, 0, 7);
    pen.fill();
    pen.strokeStyle = '#f0c850';
    pen.lineWidth = 5;
    pen.stroke();
    grain(to.surface, 0.25, 12);
  },
  gate(to) {
    fill(to, [116, 78, 44]);
    const { pen, next } = to;
    for (let x = 0; x < side; x += 32) {
      pen.fillStyle = rgb([146, 98, 54], 0.85 + next() * 0.3);
      pen.fillRect(x + 1, 0, 30, side);
    }
    for (const y of [30, 158]) {
      pen.fillStyle = '#b88a38';
      pen.fillRect(0, y, side, 26);
      pen.fillStyle = '#5a3c14';
      for (let x = 16; x < side; x += 32) pen.fillRect(x - 4, y + 9, 8, 8);
    }
    pen.strokeStyle = '#e8c060';
    pen.lineWidth = 4;
    glyph(pen, 2, 128, 108, 76, next);
    grain(to.surface, 0.35, 15);
  },
  bark({ surface }) {
    pixels(surface, (x, y) => {
      // The absolute sine makes ten ridges of 25.6 pixels down the square, and ten half-turns
      // bring it back to its starting value at the seam.
      const ring = 0.72 + 0.28 * Math.abs(Math.sin((y / side) * Math.PI * 10 + pfbm(x / 32, y / 32, 8, 3, 2)));
      return [150 * ring, 112 * ring, 72 * ring];
    });
    grain(surface, 0.4, 4, 8);
  },
  leaf({ surface }) {
    pixels(surface, (x, y) => {
      const k = 0.75 + 0.35 * Math.abs(Math.sin((x / side) * Math.PI * 16)) + (hash2(x, y, 3) - 0.5) * 0.1;
      return [110 * k, 160 * k, 70 * k];
    });
  },
  wood(to) {
    const { pen, next } = to;
    for (let y = 0; y < side; y += 32) {
      pen.fillStyle = rgb([172, 126, 78], 0.8 + next() * 0.35);
      pen.fillRect(0, y, side, 31);
      pen.fillStyle = 'rgba(50,28,10,0.8)';
      pen.fillRect(0, y + 30, side, 2);
    }
    grain(to.surface, 0.4, 2, 8);
  },
  cloth(to) {
    const { pen } = to;
    for (let x = 0; x < side; x += 64) {
      pen.fillStyle = '#e8dcc0';
      pen.fillRect(x, 0, 32, side);
      pen.fillStyle = '#b84a34';
      pen.fillRect(x + 32, 0, 32, side);
    }
    grain(to.surface, 0.2, 7, 8);
  },
  tiles(to) {
    const { pen, next } = to;
    fill(to, [120, 96, 66]);
    for (let x = 0; x < side; x += 32)
      for (let y = 0; y < side; y += 32) {
        // Gives a chequerboard: (0, 0) and (32, 32) sum to 0 and 64 and are blue, while (32, 0)
        // sums to 32 and is not.
        const isBlue = (x + y) % 64 === 0;
        pen.fillStyle = rgb(isBlue ? [92, 132, 152] : [226, 206, 166], 0.88 + next() * 0.2);
        pen.fillRect(x + 1, y + 1, 30, 30);
      }
    grain(to.surface, 0.25, 9);
  },
  books(to) {
    fill(to, [56, 36, 20]);
    const { pen, next } = to;
    for (let y = 0; y < side; y += 64) {
      for (let x = 2; x < side - 4; ) {
        const [w, h] = [next.range(7, 15), next.range(40, 54)];
        pen.fillStyle = rgb(
          next.pick<Colour>([
            [168, 60, 44],
            [50, 92, 140],
            [206, 176, 116],
            [70, 120, 84],
            [226, 208, 170],
          ]),
          0.7 + next() * 0.4,
        );
        // Books stand on the shelf at y + 58 and grow upwards by h. The last one is cut to stop 3
        // pixels before the edge.
        pen.fillRect(x, y + 58 - h, Math.min(w, side - x - 3), h);
        pen.fillStyle = 'rgba(240,200,90,0.8)';
        pen.fillRect(x + 1, y + 66 - h, Math.min(w, side - x - 3) - 2, 2);
        x += w + 1;
      }
      pen.fillStyle = '#8a5c30';
      pen.fillRect(0, y + 58, side, 6);
    }
    grain(to.surface, 0.25, 21);
  },
  /** A guest, crossed out: everybody understands that. Boards are 2.4 times as wide as high. */
  noGuests(to) {
    const { pen } = to;
    painters.wood!(to);
    pen.save();
    pen.translate(128, 128);
    // Squeezes the drawing across so that it looks right once stretched over a wide board: the
    // circle of radius 88 is painted only about 37 pixels to each side.
    pen.scale(1 / 2.4, 1);
    pen.fillStyle = '#f4ecd8';
    pen.fillRect(-270, -104, 540, 208);
    pen.fillStyle = '#3a2414';
    pen.fillRect(-20, -64, 40, 10);
    for (const [x, y, rx, ry] of [
      [0, -18, 32, 38],
      [-30, -20, 9, 14],
      [30, -20, 9, 14],
    ] as const) {
      pen.beginPath();
      pen.ellipse(x, y, rx, ry, 0, 0, 7);
      pen.fill();
    }
    pen.strokeStyle = '#3a2414';
    pen.lineWidth = 10;
    pen.beginPath();
    for (const [x, y, toX, toY, endX, endY] of [
      [-10, 18, -34, 40, -20, 62],
      [10, 18, 34, 36, 58, 34],
    ] as const) {
      pen.moveTo(x, y);
      pen.lineTo(toX, toY);
      pen.lineTo(endX, endY);
    }
    pen.stroke();
    pen.strokeStyle = '#c83020';
    pen.lineWidth = 14;
    pen.beginPath();
    pen.arc(0, 0, 88, 0, 7);
    // Starts a new subpath, so the bar is not joined to the circle. Its ends lie on the ring,
    // since 88 / √2 is about 62.
    pen.moveTo(-62, 62);
    pen.lineTo(62, -62);
    pen.stroke();
    pen.restore();
  },
  bus(to) {
    const { pen } = to;
    fill(to, [240, 200, 60]);
    pen.save();
    pen.translate(128, 128);
    pen.scale(1 / 2.4, 1);
    pen.fillStyle = '#201810';
    pen.fillRect(-120, -56, 240, 96);
    for (const x of [-70, 70]) {
      pen.beginPath();
      pen.arc(x, 44, 22, 0, 7);
      pen.fill();
    }
    pen.fillStyle = '#f0c83c';
    for (let x = -106; x < 100; x += 44) pen.fillRect(x, -42, 32, 34);
    pen.restore();
    grain(to.surface, 0.3, 4);
  },
  plain(to) {
    fill(to, [236, 232, 224]);
    grain(to.surface, 0.3, 13);
  },
  water({ surface }) {
    pixels(surface, (x, y) => {
      const k = pfbm(x / 32, y / 32, 8, 3, 3);
      // The same contour trick as the cracks in rock, but here the band is lightened by 70 in all
      // channels.
      const shine = Math.abs(k - 0.5) < 0.03 ? 70 : 0;
      return [40 + k * 60 + shine, 110 + k * 80 + shine, 130 + k * 80 + shine];
    });
  },
  // Keeps its transparency, unlike the opaque surfaces. The colour stays white while alpha falls
  // to 0 at radius 128, so the rim fades without turning grey, and the corners beyond it are
  // empty.
  spot({ surface, pen }) {
    const soft = pen.createRadialGradient(128, 128, 0, 128, 128, 128);
    soft.addColorStop(0, '#fff');
    soft.addColorStop(0.35, 'rgba(255,255,255,0.7)');
    soft.addColorStop(1, 'rgba(255,255,255,0)');
    pen.clearRect(0, 0, surface.width, side);
    pen.fillStyle = soft;
    pen.fillRect(0, 0, side, side);
  },
};

/**
 * Checks own keys only, so inherited names such as toString are refused. Ask this before
 * paintTexture, which throws on an unknown name.
 */
export const hasTexture = (name: string): boolean => Object.hasOwn(painters, name);

/**
 * Makes a new canvas on every call and keeps none, so a caller that wants to reuse one has to hold
 * on to it. The context is created here, and later getContext calls in pixels and grain return
 * this same one.
 */
export function paintTexture(name: string): HTMLCanvasElement {
  const surface = Object.assign(document.createElement('canvas'), { width: side, height: side });
  const pen = surface.getContext('2d', { willReadFrequently: true })!;
  // Folds the letters into a number, so a name leads to the same seed each time. For 'bus' it goes
  // 7, 315, 9882, 306457. Renaming a painter therefore changes its random details.
  const seed = [...name].reduce((sum, letter) => sum * 31 + letter.charCodeAt(0), 7);
  painters[name]!({ surface, pen, next: RNG(seed) });
  return surface;
}
