import { rng } from '../core/math.ts';
import { canvas, type Pen, paintTexture, penOf, tileNoise } from './tex.ts';

/** Grounds, roads and roofs: one stack, so that a whole piece of the city is drawn at once. */
export const SURFACE = 256;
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
] as const;
export type SurfaceName = (typeof names)[number];
export const SURFACES: readonly SurfaceName[] = names;
const numbers = new Map<string, number>(names.map((name, at) => [name, at]));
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
export const texLen = (name: string): number => TEXLEN[name] ?? 12;

const own: Partial<Record<SurfaceName, (pen: Pen) => void>> = {
  tiles(pen) {
    tileNoise(pen, 256, 256, [168, 162, 152], 16, 71, 32);
    const random = rng(71);
    for (let row = 0; row < 16; row++) {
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
  const paint = own[name];
  if (paint) paint(pen);
  else pen.drawImage(paintTexture(name), 0, 0, SURFACE, SURFACE);
  return picture;
}
