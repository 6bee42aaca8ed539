/*
 * Makes the square pictures for grounds, roads and roofs, and says which layer and which length in
 * metres belong to a name. The list of names fixes the layer numbers. paintSurface looks first for
 * a painter in `own`, which works at the full 256 pixels, and otherwise stretches the smaller
 * picture that tex.ts paints under the same name. The road painters share one routine for asphalt
 * and one for worn lines, with asphalt first because it overwrites the whole picture.
 */
import { hash2, rng } from '../core/math.ts';
import { canvas, eachPixel, type Pen, paintTexture, penOf, periodicNoise, tileNoise } from './tex.ts';

/** Grounds, roads and roofs: one stack, so that a whole piece of the city is drawn at once. */
export const SURFACE = 256;
/**
 * The position is the layer number, so ground is 0 and white is 16. Pictures have to be stacked in
 * this same order, and a name put in the middle shifts the numbers of those after it.
 */
const names = [
  'ground',
  'asph',
  'road2',
  'road4',
  'lane',
  'cobble',
  'pave',
  'dirt',
  'gravel',
  'sandtrack',
  'grasstrack',
  'track',
  'runway',
  'rail',
  'roof_tile',
  'roof_tin',
  'white',
  'paint',
  'tiles',
  'parkpath',
  'apron',
  'slate',
  'bark',
  'rib',
] as const;
export type SurfaceName = (typeof names)[number];
export const SURFACES: readonly SurfaceName[] = names;
const numbers = new Map<string, number>(names.map((name, at) => [name, at]));
/**
 * An unknown name gets the white layer. The test is `??` and not `||` because ground is layer 0,
 * which has to count as found.
 */
export const surfaceLayer = (name: string): number => numbers.get(name) ?? numbers.get('white')!;

/** Metres along a road for one picture of it. */
export const TEXLEN: Readonly<Record<string, number>> = {
  cobble: 3.2,
  gravel: 8,
  dirt: 8,
  sandtrack: 8,
  grasstrack: 8,
  rail: 4,
  track: 16,
  runway: 60,
};
/**
 * Names without an entry use 12 metres. On road2 a dash of 72 pixels is then 72 / 256 × 12, about
 * 3.4 metres long.
 */
export const texLen = (name: string): number => TEXLEN[name] ?? 12;

/** Fine stones in tar, a little darker where wheels run, with cracks that somebody has filled. */
function asphalt(pen: Pen, seed: number, base: number, tracks: readonly number[], width: number): void {
  // Adds one bell curve per wheel track: 1 in its middle and about 0.37 at `width` pixels aside,
  // which is later multiplied by 7 to darken the tar. Without tracks the sum is 0, so asph stays
  // even and its width has no effect.
  const heavy = (x: number) => tracks.reduce((sum, at) => sum + Math.exp(-(((x - at) / width) ** 2)), 0);
  eachPixel(pen, 256, 256, (data, at, x, y) => {
    // Both noises repeat after 256 pixels (4 cells of 64, 16 cells of 16), so the soft patches
    // meet at the edges.
    const soft = periodicNoise(x / 64, y / 64, 4, 4, seed) + periodicNoise(x / 16, y / 16, 16, 16, seed + 1) * 0.5;
    const grain = hash2(x, y, seed + 2);
    const stone = grain > 0.94 ? 8 : grain < 0.08 ? -7 : 0;
    const n = (soft - 0.75) * 6 + (grain - 0.5) * 8 + stone - heavy(x) * 7;
    data[at] = base + n;
    data[at + 1] = base + n;
    data[at + 2] = base + 3 + n;
    data[at + 3] = 255;
  });
  pen.strokeStyle = 'rgba(28,28,32,0.34)';
  pen.lineWidth = 1.4;
  const random = rng(seed);
  for (let k = 0; k < 3; k++) {
    let [x, y] = [random.range(30, 226), random.range(0, 200)];
    pen.beginPath();
    pen.moveTo(x, y);
    for (let step = 0; step < 7; step++) pen.lineTo((x += random.range(-9, 9)), (y += random.range(2, 9)));
    pen.stroke();
  }
}
/** White lines that many wheels have crossed. */
function lines(pen: Pen, ...rects: readonly (readonly [x: number, y: number, w: number, h: number])[]): void {
  for (const [x, y, w, h] of rects) {
    pen.fillStyle = 'rgba(226,226,218,0.86)';
    pen.fillRect(x, y, w, h);
    // The seed comes from the place of the line, so a line wears the same way at each painting
    // while its neighbours differ. A dash of 5 by 72 gets 17 specks of tar.
    const random = rng(x * 31 + y + 7);
    pen.fillStyle = 'rgba(96,96,100,0.5)';
    for (let k = 0; k < (w * h) / 22; k++) pen.fillRect(x + random() * (w - 1), y + random() * (h - 1), 1.3, 1.3);
  }
}

const own: Partial<Record<SurfaceName, (pen: Pen) => void>> = {
  /** Neither grass nor sand nor earth: its colour comes with the land. */
  ground(pen) {
    eachPixel(pen, 256, 256, (data, at, x, y) => {
      const soft = periodicNoise(x / 32, y / 32, 8, 8, 5) + periodicNoise(x / 8, y / 8, 32, 32, 6) * 0.7;
      // Stays between about 148 and 248, so neither end is cut off and the grey can still be
      // tinted.
      const n = 198 + (soft - 0.85) * 44 + (hash2(x, y, 7) - 0.5) * 26;
      data[at] = data[at + 1] = data[at + 2] = n;
      data[at + 3] = 255;
    });
    const random = rng(77);
    pen.lineWidth = 1;
    for (let k = 0; k < 2600; k++) {
      const [x, y, turn] = [random() * 256, random() * 256, random() * 7];
      pen.strokeStyle = random() < 0.5 ? 'rgba(120,120,120,0.32)' : 'rgba(244,244,244,0.3)';
      pen.beginPath();
      pen.moveTo(x, y);
      pen.lineTo(x + Math.cos(turn) * 4, y + Math.sin(turn) * 4);
      pen.stroke();
    }
  },
  asph: (pen) => asphalt(pen, 17, 98, [], 1),
  road2(pen) {
    asphalt(pen, 11, 92, [50, 96, 160, 206], 11);
    // The dashes cover 28 to 100 and 156 to 228. The 28 pixels left at the end and the 28 at the
    // start make a gap of 56, the same as in the middle.
    lines(pen, [126, 28, 5, 72], [126, 156, 5, 72], [8, 0, 4, 256], [244, 0, 4, 256]);
  },
  road4(pen) {
    asphalt(pen, 12, 88, [18, 46, 82, 110, 146, 174, 210, 238], 7);
    lines(
      pen,
      [122, 0, 3, 256],
      [131, 0, 3, 256],
      [63, 60, 3, 130],
      [190, 60, 3, 130],
      [4, 0, 3, 256],
      [249, 0, 3, 256],
    );
  },
  lane(pen) {
    asphalt(pen, 13, 102, [70, 186], 16);
    const random = rng(13);
    for (let k = 0; k < 5; k++) {
      pen.fillStyle = `rgba(46,44,44,${random.range(0.1, 0.3)})`;
      // The largest patch ends at 190 + 56 = 246 across and 242 down, so none is cut by the edge
      // of the picture.
      pen.fillRect(random.range(10, 190), random.range(5, 190), random.range(20, 56), random.range(16, 52));
    }
    pen.fillStyle = 'rgba(112,120,76,0.4)';
    for (let y = 0; y < 256; y += 3) {
      pen.fillRect(0, y, random.range(1, 7), 3);
      const w = random.range(1, 7);
      pen.fillRect(256 - w, y, w, 3);
    }
  },
  tiles(pen) {
    tileNoise(pen, 256, 256, [168, 162, 152], 16, 71, 32);
    const random = rng(71);
    for (let row = 0; row < 16; row++) {
      // Odd rows are shifted by half a tile, so column -1 is needed there: it starts at -16 and
      // fills the left edge.
      for (let column = -1; column <= 8; column++) {
        const x = column * 32 + (row % 2) * 16;
        const v = random();
        const tone =
          v < 0.12
            ? 'rgba(120,70,60,0.28)'
            : v < 0.3
              ? 'rgba(70,66,62,0.18)'
              : v > 0.85
                ? 'rgba(255,250,240,0.14)'
                : '';
        if (tone) {
          pen.fillStyle = tone;
          pen.fillRect(x + 1, row * 16 + 1, 30, 14);
        }
        pen.fillStyle = 'rgba(60,56,50,0.55)';
        pen.fillRect(x, row * 16, 32, 1);
        pen.fillRect(x, row * 16, 1, 16);
      }
    }
    pen.fillStyle = 'rgba(90,84,78,0.35)';
    for (const [x, y, w, h] of [
      [0, 0, 3, 256],
      [0, 0, 256, 3],
      [128, 0, 2, 256],
      [0, 128, 256, 2],
    ] as const)
      pen.fillRect(x, y, w, h);
  },
  parkpath(pen) {
    pen.save();
    tileNoise(pen, 128, 128, [176, 160, 128], 34, 73, 8);
    const random = rng(73);
    for (let k = 0; k < 420; k++) {
      pen.fillStyle = random() < 0.5 ? 'rgba(90,76,56,0.45)' : 'rgba(236,226,204,0.5)';
      const [x, y] = [128 * random(), 128 * random()];
      pen.fillRect(x, y, 1 + 1.6 * random(), 1 + 1.6 * random());
    }
    // Only the first quarter has been painted so far; copying it gives the other three. This has
    // to follow the specks, and it also covers the ones that stick out past 128.
    for (const [x, y] of [
      [128, 0],
      [0, 128],
      [128, 128],
    ] as const)
      pen.drawImage(pen.canvas, 0, 0, 128, 128, x, y, 128, 128);
    pen.restore();
  },
  apron(pen) {
    tileNoise(pen, 256, 256, [132, 131, 126], 12, 75, 32);
    const random = rng(75);
    for (let i = 0; i < 4; i++) {
      for (let j = 0; j < 4; j++) {
        // Above zero the slab gets up to 6% of white, below zero up to 8% of dark.
        const v = random() - 0.5;
        pen.fillStyle =
          v > 0 ? `rgba(255,255,250,${(v * 0.12).toFixed(3)})` : `rgba(60,58,52,${(-v * 0.16).toFixed(3)})`;
        pen.fillRect(64 * i + 1, 64 * j + 1, 62, 62);
      }
    }
    pen.fillStyle = 'rgba(40,38,34,0.6)';
    for (let at = 0; at <= 256; at += 64) {
      pen.fillRect(at, 0, 1, 256);
      pen.fillRect(0, at, 256, 1);
    }
    pen.fillStyle = 'rgba(40,36,30,0.12)';
    for (let k = 0; k < 9; k++) {
      pen.beginPath();
      pen.ellipse(256 * random(), 256 * random(), 6 + 20 * random(), 3 + 8 * random(), 3 * random(), 0, 7);
      pen.fill();
    }
  },
  slate(pen) {
    tileNoise(pen, 256, 256, [92, 98, 106], 20, 81, 16);
    for (let row = 0; row < 16; row++) {
      pen.fillStyle = 'rgba(20,24,30,0.4)';
      pen.fillRect(0, row * 16 + 14, 256, 2);
      for (let x = (row % 2) * 12; x < 256; x += 24) pen.fillRect(x, row * 16, 1.5, 15);
    }
  },
  rib(pen) {
    tileNoise(pen, 256, 256, [226, 226, 224], 14, 87, 32);
    // A rib is 16 pixels wide and 256 holds 16 of them, so the pattern goes on across the edge.
    for (let x = 0; x < 256; x += 16) {
      pen.fillStyle = 'rgba(0,0,0,0.2)';
      pen.fillRect(x, 0, 4, 256);
      pen.fillStyle = 'rgba(255,255,255,0.3)';
      pen.fillRect(x + 8, 0, 4, 256);
    }
    const random = rng(87);
    for (let k = 0; k < 26; k++) {
      pen.fillStyle = `rgba(110,62,30,${random.range(0.08, 0.3)})`;
      pen.fillRect(random() * 256, random() * 256, random.range(1, 4), random.range(8, 50));
    }
  },
  bark(pen) {
    tileNoise(pen, 256, 256, [150, 138, 122], 46, 83, 16);
    const random = rng(83);
    for (let k = 0; k < 260; k++) {
      pen.fillStyle = random() < 0.6 ? 'rgba(50,40,30,0.35)' : 'rgba(220,210,196,0.25)';
      pen.fillRect(random() * 256, random() * 256, 2 + random() * 3, 14 + random() * 50);
    }
  },
};

export function paintSurface(name: SurfaceName): HTMLCanvasElement {
  const picture = canvas(SURFACE, SURFACE);
  const pen = penOf(picture);
  // Some names, such as road2 and ground, have a picture in tex.ts as well; the one in `own` wins.
  // The rest are stretched without regard to shape: dirt goes from 64 by 128 to a square.
  const paint = own[name];
  if (paint) paint(pen);
  else pen.drawImage(paintTexture(name), 0, 0, SURFACE, SURFACE);
  return picture;
}
