/*
 * Holds the drawing tools that the other pictures share and a table of recipes, each a size with a
 * painter, for small textures and light effects. paintTexture finds a recipe by name, makes a
 * canvas of its size and lets it paint. Most ground recipes begin with tileNoise or asphaltBase,
 * which overwrite every pixel, and then lay marks, columns and dashes on top, so that order
 * matters. Effects mostly keep their colour near white and carry their shape in alpha. rainsheet
 * stands apart and fills raw image data without a canvas.
 */
import { createSurface } from '#lib/canvas.ts';
import { clamp, hash2, lerp, noise2 } from '../core/math.ts';

export type Pen = CanvasRenderingContext2D;
/**
 * Red, green and blue from 0 to 255, in that order; they need not be equal.
 */
type Grey = readonly [number, number, number];

export function canvas(width: number, height: number): HTMLCanvasElement {
  const { canvas: picture, context } = createSurface(width, height, { willReadFrequently: true });
  context.imageSmoothingEnabled = true;
  return picture;
}
/**
 * A canvas hands back the same context on later calls, so pens taken twice from one picture share
 * colour, transform and the rest of their state.
 */
export const penOf = (picture: HTMLCanvasElement): Pen => picture.getContext('2d', { willReadFrequently: true })!;

/** Goes over every pixel once: `change` gets the bytes and where its own begin. */
export function eachPixel(
  pen: Pen,
  width: number,
  height: number,
  change: (data: Uint8ClampedArray, at: number, x: number, y: number) => void,
): void {
  // Reading and writing pixels ignores the pen's transform, so this works from the corner of the
  // canvas wherever the pen has been moved. The write at the end replaces what is there instead of
  // blending with it.
  const image = pen.getImageData(0, 0, width, height);
  for (let y = 0, at = 0; y < height; y++) for (let x = 0; x < width; x++, at += 4) change(image.data, at, x, y);
  pen.putImageData(image, 0, 0);
}

/**
 * Fine grain of up to half of `amp` either way plus soft patches of up to 0.7 of it. No period is
 * passed to the noise, unlike in tileNoise, so opposite edges aren't made to match.
 */
export function noiseFill(pen: Pen, w: number, h: number, base: Grey, amp: number, seed: number, scale = 1): void {
  eachPixel(pen, w, h, (data, at, x, y) => {
    const soft = noise2(x / (6 * scale), y / (6 * scale), seed + 3) - 0.5;
    const n = (hash2(x, y, seed) - 0.5) * amp + soft * amp * 1.4;
    for (let k = 0; k < 3; k++) data[at + k] = base[k]! + n;
    data[at + 3] = 255;
  });
}

/**
 * Blends four hashed corner values with a smooth curve. Corners are wrapped before hashing, so
 * with whole periods the far edge meets the near one: at px 4 and x 3.5 the corners are 3 and 4,
 * and 4 becomes 0. Adding the period before the second remainder keeps negative cells in range, so
 * -1 becomes 3.
 */
export function periodicNoise(x: number, y: number, px: number, py: number, seed: number): number {
  const xi = Math.floor(x);
  const yi = Math.floor(y);
  const u = (x - xi) ** 2 * (3 - 2 * (x - xi));
  const v = (y - yi) ** 2 * (3 - 2 * (y - yi));
  const at = (a: number, b: number) => hash2(((a % px) + px) % px, ((b % py) + py) % py, seed);
  return lerp(lerp(at(xi, yi), at(xi + 1, yi), u), lerp(at(xi, yi + 1), at(xi + 1, yi + 1), u), v);
}

/**
 * Paints over whatever was there, fully opaque, so call it first. Patches give up to half of `amp`
 * either way and grain a quarter: with a base of 200 and 70 for `amp`, values lie between 147.5
 * and 252.5. The periods are w / cell and h / cell, and they have to be whole for the patches to
 * wrap.
 */
export function tileNoise(pen: Pen, w: number, h: number, base: Grey, amp: number, seed: number, cell: number): void {
  eachPixel(pen, w, h, (data, at, x, y) => {
    const n = (periodicNoise(x / cell, y / cell, w / cell, h / cell, seed) - 0.5) * amp;
    const grain = (hash2(x, y, seed + 9) - 0.5) * amp * 0.5;
    for (let k = 0; k < 3; k++) data[at + k] = base[k]! + n + grain;
    data[at + 3] = 255;
  });
}

export function asphaltBase(pen: Pen, w: number, h: number, seed: number, base: Grey = [92, 92, 96]): void {
  tileNoise(pen, w, h, base, 26, seed, 8);
  const image = pen.getImageData(0, 0, w, h);
  // One pixel in twelve or so becomes a darker or lighter stone. Row 2, column 5 of a picture 64
  // wide starts at byte (2 × 64 + 5) × 4 = 532. Two stones may hit the same pixel, and then their
  // shifts add up.
  for (let i = 0; i < (w * h) / 12; i++) {
    const at = (Math.floor(hash2(i, 6, seed) * h) * w + Math.floor(hash2(i, 5, seed) * w)) * 4;
    const more = hash2(i, 7, seed) < 0.5 ? -22 : 20;
    for (let k = 0; k < 3; k++) image.data[at + k]! += more;
  }
  pen.putImageData(image, 0, 0);
}

/**
 * Starts half a gap down, so the gap is shared between both ends of the picture. That joins up
 * when dash + gap divides h: 72 and 56 in 256 give dashes at 28 and 156, with 28 left over at the
 * bottom. x is the middle of the line.
 */
function dashes(pen: Pen, x: number, h: number, colour: string, dash: number, gap: number, width: number): void {
  pen.fillStyle = colour;
  for (let y = gap / 2; y < h; y += dash + gap) pen.fillRect(x - width / 2, y, width, dash);
}
function marks(pen: Pen, colour: string, ...rects: readonly (readonly [number, number, number, number])[]): void {
  pen.fillStyle = colour;
  for (const rect of rects) pen.fillRect(...rect);
}
/** Columns from one to another, both included. */
function columns(pen: Pen, colour: string, h: number, ...spans: readonly (readonly [number, number])[]): void {
  // The + 1 is there because both ends count: 2 to 3 is two pixels wide.
  marks(pen, colour, ...spans.map(([from, to]) => [from, 0, to - from + 1, h] as const));
}

type Painter = (pen: Pen, w: number, h: number) => void;
interface Recipe {
  width: number;
  height: number;
  paint: Painter;
}

const soft = (
  pen: Pen,
  x: number,
  y: number,
  from: number,
  to: number,
  stops: readonly (readonly [number, string])[],
) => {
  // Stop 0 lies at radius `from`, not at the centre; everything nearer takes the first colour.
  const gradient = pen.createRadialGradient(x, y, from, x, y, to);
  for (const [at, colour] of stops) gradient.addColorStop(at, colour);
  return gradient;
};
const white = (alpha: number) => `rgba(255,255,255,${alpha})`;
/**
 * Builds a whole recipe for a round white spot from pairs of place and alpha. A first radius above
 * 0 with alpha 0 leaves the middle empty, as in splash, whose brightest ring is at 8 + 0.55 × 7,
 * about 11.9.
 */
const fade = (
  w: number,
  h: number,
  x: number,
  y: number,
  r0: number,
  r1: number,
  ...alphas: [number, number][]
): Recipe => ({
  width: w,
  height: h,
  paint: (pen) => {
    pen.fillStyle = soft(
      pen,
      x,
      y,
      r0,
      r1,
      alphas.map(([at, alpha]) => [at, white(alpha)]),
    );
    pen.fillRect(0, 0, w, h);
  },
});

const surfaces = {
  /** Points forward, which is up. */
  chevron: {
    width: 64,
    height: 128,
    paint: (pen, w, h) => {
      pen.clearRect(0, 0, w, h);
      pen.fillStyle = '#fff';
      pen.beginPath();
      for (const [x, y] of [
        [0.5, 0.08],
        [0.98, 0.5],
        [0.98, 0.92],
        [0.5, 0.5],
        [0.02, 0.92],
        [0.02, 0.5],
      ] as const)
        pen.lineTo(x * w, y * h);
      pen.fill();
    },
  },
  ring: {
    width: 256,
    height: 256,
    paint: (pen, w, h) => {
      pen.clearRect(0, 0, w, h);
      // The brightest stop lies at 82 + 0.84 × 46, about 121 of 128, so the ring sits close to the
      // edge and fades more slowly inwards than outwards.
      pen.fillStyle = soft(pen, w / 2, h / 2, w * 0.32, w * 0.5, [
        [0, white(0)],
        [0.62, white(0.25)],
        [0.84, white(1)],
        [0.9, white(0.9)],
        [1, white(0)],
      ]);
      pen.fillRect(0, 0, w, h);
    },
  },
  beam: {
    width: 64,
    height: 256,
    paint: (pen, w, h) => {
      pen.clearRect(0, 0, w, h);
      for (let x = 0; x < w; x++) {
        // Brightness across the beam: 1 in the middle, 0 at the left edge, and at x 16 it is 0.5
        // to the power 1.6, about 0.33. The gradient then takes that column from clear at the top
        // to k at the bottom.
        const k = Math.max(0, 1 - Math.abs(x / w - 0.5) * 2) ** 1.6;
        const up = pen.createLinearGradient(0, 0, 0, h);
        up.addColorStop(0, white(0));
        up.addColorStop(0.6, white(k * 0.5));
        up.addColorStop(1, white(k));
        pen.fillStyle = up;
        pen.fillRect(x, 0, 1, h);
      }
    },
  },
  ground: {
    width: 128,
    height: 128,
    paint: (pen, w, h) => {
      tileNoise(pen, w, h, [200, 200, 200], 70, 5, 16);
      for (let i = 0; i < 900; i++)
        marks(pen, hash2(i, 3, 77) < 0.5 ? '#969696' : '#ebebeb', [
          Math.floor(hash2(i, 1, 77) * 128),
          Math.floor(hash2(i, 2, 77) * 128),
          1,
          1,
        ]);
    },
  },
  road2: {
    width: 64,
    height: 256,
    paint: (pen, w, h) => {
      asphaltBase(pen, w, h, 11);
      columns(pen, 'rgba(0,0,0,0.12)', h, [22, 28], [38, 44]);
      dashes(pen, 32, h, '#e8e8e0', 72, 56, 2);
      columns(pen, '#d8d8d0', h, [2, 3], [60, 61]);
    },
  },
  road4: {
    width: 128,
    height: 256,
    paint: (pen, w, h) => {
      asphaltBase(pen, w, h, 12);
      // Two wheel tracks of 7 pixels lie evenly about the middle of a lane: for 16 they cover 4 to
      // 11 and 21 to 28.
      for (const lane of [16, 48, 80, 112]) marks(pen, 'rgba(0,0,0,0.12)', [lane - 12, 0, 7, h], [lane + 5, 0, 7, h]);
      columns(pen, '#e8e8e0', h, [61, 62], [65, 66]);
      for (const x of [32, 96]) dashes(pen, x, h, '#dcdcd4', 60, 68, 2);
      columns(pen, '#d0d0c8', h, [2, 3], [124, 125]);
    },
  },
  lane: {
    width: 64,
    height: 128,
    paint: (pen, w, h) => {
      asphaltBase(pen, w, h, 13, [100, 98, 96]);
      for (let i = 0; i < 12; i++)
        marks(pen, 'rgba(40,36,30,0.25)', [
          Math.floor(hash2(i, 1, 4) * 60),
          Math.floor(hash2(i, 2, 4) * 120),
          3 + Math.floor(hash2(i, 3, 4) * 6),
          2,
        ]);
      columns(pen, 'rgba(120,130,80,0.5)', h, [0, 1], [62, 63]);
    },
  },
  cobble: {
    width: 128,
    height: 128,
    paint: (pen, w, h) => {
      marks(pen, '#5a5650', [0, 0, w, h]);
      for (let r = 0; r < 16; r++) {
        // Odd rows are shifted by half a stone, so they need one more at the left: c -1 starts at
        // -3 and shows its last 3 pixels.
        for (let c = -1; c <= 16; c++) {
          const v = 110 + Math.floor(hash2(c, r, 3) * 50);
          const tint = hash2(c, r, 8) * 20;
          const x = 8 * c + (r % 2) * 4 + 1;
          marks(pen, `rgb(${v + tint},${v},${v - tint * 0.5})`, [x, 8 * r + 1, 6, 6]);
          marks(pen, white(0.12), [x, 8 * r + 1, 6, 1]);
        }
      }
    },
  },
  pave: {
    width: 64,
    height: 64,
    paint: (pen, w, h) => {
      tileNoise(pen, w, h, [150, 146, 140], 22, 21, 8);
      // The joints at 0 and at 64 are both half outside, and the two halves make one joint where
      // pictures meet.
      for (let at = 0; at <= 64; at += 16) marks(pen, 'rgba(60,56,50,0.5)', [at - 0.5, 0, 1, h], [0, at - 0.5, w, 1]);
    },
  },
  dirt: {
    width: 64,
    height: 128,
    paint: (pen, w, h) => {
      tileNoise(pen, w, h, [112, 88, 60], 36, 32, 6);
      columns(pen, 'rgba(60,44,28,0.4)', h, [14, 22], [41, 49]);
      columns(pen, 'rgba(80,110,50,0.45)', h, [0, 4], [59, 63], [28, 35]);
    },
  },
  gravel: {
    width: 64,
    height: 128,
    paint: (pen, w, h) => {
      tileNoise(pen, w, h, [150, 142, 128], 40, 33, 4);
      columns(pen, 'rgba(90,82,70,0.28)', h, [13, 22], [41, 50]);
      columns(pen, 'rgba(96,118,62,0.5)', h, [0, 2], [61, 63]);
    },
  },
  sandtrack: {
    width: 64,
    height: 128,
    paint: (pen, w, h) => {
      tileNoise(pen, w, h, [206, 188, 148], 26, 34, 8);
      columns(pen, 'rgba(150,128,90,0.35)', h, [14, 21], [42, 49]);
    },
  },
  grasstrack: {
    width: 64,
    height: 128,
    paint: (pen, w, h) => {
      tileNoise(pen, w, h, [98, 122, 64], 40, 35, 4);
      columns(pen, 'rgba(110,92,60,0.5)', h, [14, 21], [42, 49]);
    },
  },
  track: {
    width: 128,
    height: 128,
    paint: (pen, w, h) => {
      asphaltBase(pen, w, h, 15, [70, 70, 74]);
      // Eight blocks, an even number, so the red one at the end is followed by a white one in the
      // next picture.
      for (let y = 0; y < 128; y += 16)
        marks(pen, (y / 16) % 2 ? '#d02020' : '#f0f0f0', [0, y, 8, 16], [120, y, 8, 16]);
      columns(pen, '#f0f0f0', h, [9, 10], [117, 118]);
    },
  },
  runway: {
    width: 128,
    height: 256,
    paint: (pen, w, h) => {
      asphaltBase(pen, w, h, 16, [96, 96, 100]);
      dashes(pen, 64, h, '#f0f0f0', 90, 38, 3);
      columns(pen, '#f0f0f0', h, [3, 5], [122, 124]);
      columns(pen, 'rgba(20,20,20,0.35)', h, [40, 53], [74, 87]);
    },
  },
  rail: {
    width: 64,
    height: 64,
    paint: (pen, w, h) => {
      tileNoise(pen, w, h, [110, 100, 90], 36, 41, 3);
      for (let y = 2; y < 64; y += 10) marks(pen, '#4a3a2a', [6, y, 52, 5]);
      columns(pen, '#8a8c90', h, [18, 20], [43, 45]);
      // The bright line goes over the first column of each rail, so it has to come after them.
      columns(pen, '#c8ccd0', h, [18, 18], [43, 43]);
    },
  },
  asph: { width: 128, height: 128, paint: (pen, w, h) => asphaltBase(pen, w, h, 17) },
  water: {
    width: 128,
    height: 128,
    paint: (pen, w, h) => {
      tileNoise(pen, w, h, [60, 96, 120], 30, 43, 16);
      // Adds to the noise already painted, up to 18 lighter or darker, with the same shift for the
      // three colours.
      eachPixel(pen, w, h, (data, at, x, y) => {
        const wave = 0.5 * Math.sin((x + 6 * Math.sin(0.2 * y)) * 0.3) + 0.5 * Math.sin(0.49 * y + 0.1 * x);
        for (let k = 0; k < 3; k++) data[at + k]! += wave * 18;
      });
    },
  },
  roof_tile: {
    width: 64,
    height: 64,
    paint: (pen, w, h) => {
      tileNoise(pen, w, h, [156, 72, 48], 30, 61, 8);
      for (let y = 0; y < 64; y += 8) {
        marks(pen, 'rgba(60,20,10,0.4)', [0, y + 6, 64, 2]);
        for (let x = (y / 8) % 2 ? 0 : 4; x < 64; x += 8) marks(pen, 'rgba(60,20,10,0.4)', [x, y, 1, 8]);
      }
    },
  },
  roof_tin: {
    width: 64,
    height: 64,
    paint: (pen, w, h) => {
      tileNoise(pen, w, h, [118, 124, 128], 18, 62, 8);
      for (let x = 0; x < 64; x += 8) marks(pen, white(0.12), [x, 0, 2, h]);
      for (let x = 4; x < 64; x += 8) marks(pen, 'rgba(0,0,0,0.15)', [x, 0, 1, h]);
    },
  },
  props: {
    width: 128,
    height: 128,
    paint: (pen, w, h) => {
      marks(pen, '#fff', [0, 0, w, h]);
      pen.fillStyle = soft(pen, 96, 32, 0, 30, [
        [0, 'rgba(255,255,240,1)'],
        [1, 'rgba(255,255,240,0)'],
      ]);
      pen.fillRect(64, 0, 64, 64);
    },
  },
  white: { width: 4, height: 4, paint: (pen, w, h) => marks(pen, '#fff', [0, 0, w, h]) },
  paint: { width: 4, height: 4, paint: (pen, w, h) => marks(pen, '#f4f4ee', [0, 0, w, h]) },
} satisfies Record<string, Recipe>;

const effects = {
  glow: fade(64, 64, 32, 32, 0, 32, [0, 1], [0.2, 0.7], [1, 0]),
  smoke: {
    width: 64,
    height: 64,
    paint: (pen, w, h) => {
      fade(64, 64, 32, 32, 0, 31, [0, 0.9], [0.5, 0.45], [1, 0]).paint(pen, w, h);
      // Works on the alpha of the spot just painted, so that has to come first. The factor runs
      // from 0.7 to 1.3, and results above 255 are held there by the byte array.
      eachPixel(pen, w, h, (data, at, x, y) => (data[at + 3]! *= 0.7 + noise2(x / 8, y / 8, 3) * 0.6));
    },
  },
  beacon: {
    width: 16,
    height: 64,
    paint: (pen, w, h) => {
      const up = pen.createLinearGradient(0, 0, 0, h);
      for (const [at, alpha] of [
        [0, 0],
        [0.7, 0.35],
        [1, 0.8],
      ] as const)
        up.addColorStop(at, white(alpha));
      pen.fillStyle = up;
      pen.fillRect(0, 0, w, h);
      // From here on drawing erases, by as much as its own alpha: fully at both sides, not at all
      // in the middle. A quarter of the way across, the 0.8 at the foot becomes 0.4.
      pen.globalCompositeOperation = 'destination-out';
      const across = pen.createLinearGradient(0, 0, w, 0);
      for (const [at, alpha] of [
        [0, 1],
        [0.5, 0],
        [1, 1],
      ] as const)
        across.addColorStop(at, white(alpha));
      pen.fillStyle = across;
      pen.fillRect(0, 0, w, h);
      // Put back to normal, or later drawing with this pen would erase as well.
      pen.globalCompositeOperation = 'source-over';
    },
  },
  splash: fade(32, 32, 16, 16, 8, 15, [0, 0], [0.55, 0.8], [1, 0]),
  bolt: {
    width: 32,
    height: 8,
    paint: (pen, w, h) => {
      const across = pen.createLinearGradient(0, 0, w, 0);
      for (const [at, colour] of [
        [0, 'rgba(160,170,255,0)'],
        [0.35, 'rgba(190,200,255,0.45)'],
        [0.5, white(1)],
        [0.65, 'rgba(190,200,255,0.45)'],
        [1, 'rgba(160,170,255,0)'],
      ] as const)
        across.addColorStop(at, colour);
      pen.fillStyle = across;
      pen.fillRect(0, 0, w, h);
    },
  },
  gate: {
    width: 64,
    height: 16,
    paint: (pen, w, h) => {
      marks(pen, '#2058c8', [0, 0, w, h]);
      for (let x = 0; x < w; x += 16) marks(pen, '#fff', [x, 0, 8, 8], [x + 8, 8, 8, 8]);
    },
  },
  leaf: {
    width: 16,
    height: 16,
    paint: (pen) => {
      pen.fillStyle = '#fff';
      pen.beginPath();
      pen.ellipse(8, 8, 7, 3.6, 0.6, 0, 7);
      pen.fill();
    },
  },
  carshadow: {
    width: 64,
    height: 64,
    paint: (pen, w, h) => {
      eachPixel(pen, w, h, (data, at, x, y) => {
        // Half a pixel is added to measure from pixel centres, which keeps left and right alike.
        const u = Math.abs(((x + 0.5) / 64) * 2 - 1) - 0.52;
        const v = Math.abs(((y + 0.5) / 64) * 2 - 1) - 0.62;
        // Distance to the edge of a rounded rectangle, negative inside. Its half sizes are 0.52 +
        // 0.18 = 0.7 across and 0.8 along, where 1 is the edge of the picture. Alpha is half on
        // that edge, full from 0.22 inside and zero from 0.22 outside, with a smooth curve
        // between.
        const d = Math.hypot(Math.max(u, 0), Math.max(v, 0)) + Math.min(Math.max(u, v), 0) - 0.18;
        const a = clamp(0.5 - d / 0.44, 0, 1);
        data[at] = data[at + 1] = data[at + 2] = 255;
        data[at + 3] = Math.round(a * a * (3 - 2 * a) * 255);
      });
    },
  },
} satisfies Record<string, Recipe>;

/**
 * On a shared name the effect would win, because it is spread last.
 */
const recipes: Readonly<Record<string, Recipe>> = { ...surfaces, ...effects };

/** Streaks that scroll without a seam. */
export function rainsheet(): ImageData {
  const image = new ImageData(64, 256);
  for (let k = 0; k < 150; k++) {
    const x = Math.floor(hash2(k, 1, 61) * 64);
    const y0 = Math.floor(hash2(k, 2, 61) * 256);
    const length = 12 + Math.floor(hash2(k, 3, 61) * 34);
    const a = 0.25 + hash2(k, 4, 61) * 0.55;
    for (let j = 0; j < length; j++) {
      // The row wraps at 256, so a streak starting at 250 goes on at row 4 after ten steps; that
      // is what hides the seam.
      const at = (((y0 + j) % 256) * 64 + x) * 4;
      image.data.fill(255, at, at + 3);
      // Where streaks cross, the stronger alpha stays, so a fading tail can't dim a bright head.
      image.data[at + 3] = Math.max(image.data[at + 3]!, Math.round(255 * a * (1 - j / length)));
    }
  }
  return image;
}

/** A picture by its name, painted anew; what nobody knows is white. */
export function paintTexture(id: string): HTMLCanvasElement {
  // The size comes from the recipe, so an unknown name yields a canvas of 4 by 4 pixels.
  const { width: w, height: h, paint } = recipes[id] ?? surfaces.white;
  const picture = canvas(w, h);
  paint(penOf(picture), w, h);
  return picture;
}
