/** Still pictures of the land: things, blocks of stone, and the earth beyond. */
import { Dice } from '#lib/dice.ts';
import { fbm, hash2, pfbm, rgb, shade, strHash } from '../rules/core.ts';
import { WK } from '../rules/land/area.ts';
import type { ObjectType, Theme } from '../rules/types.ts';
import { box, OBJ_DRAW, rock } from './objects.ts';
import { mk, oval, type Pen, paint, type Sprite, whenDensityChanges } from './shapes.ts';

export interface ObjectSprite extends Sprite {
  tall: number;
}

const OBJ = new Map<string, ObjectSprite>();
whenDensityChanges(() => OBJ.clear());

function keep(
  key: string,
  [w, h, oy]: readonly [number, number, number],
  draw: (c: Pen) => void,
  tall = 0,
): ObjectSprite {
  let made = OBJ.get(key);
  if (!made) OBJ.set(key, (made = { cv: mk(w, h, draw), ox: w / 2, oy, w, h, tall }));
  return made;
}

export function objSprite(type: ObjectType, v = 0, extra = ''): ObjectSprite | undefined {
  const spec = OBJ_DRAW[type];
  if (!spec) return undefined;
  const key = `${type}:${v}:${extra}`;
  const { w, h, oy, tall = 0, draw } = spec;
  return keep(key, [w, h, oy], (c) => draw(c, w / 2, oy, v, new Dice(strHash(key) + 7), extra), tall);
}

// ── Blocks ──

export const pillarSprite = (theme: Theme): ObjectSprite =>
  keep(`pillar:${theme}`, [70, 130, 112], (c) => {
    box(c, 35, 112, 26, 13, 10, '#4a4440');
    const shaft = c.createLinearGradient(20, 0, 50, 0);
    for (const [at, colour] of [
      [0, '#5a544e'],
      [0.4, '#8a847c'],
      [1, '#2e2a26'],
    ] as const)
      shaft.addColorStop(at, colour);
    c.fillStyle = shaft;
    c.fillRect(20, 12, 30, 88);
    box(c, 35, 16, 22, 11, 8, '#5a544e');
  });

export const cliffSprite = (v: number): ObjectSprite =>
  keep(`cliff:${v}`, [90, 110, 86], (c) => {
    const r = new Dice(v * 131 + 5);
    for (let at = 0; at < 5; at++)
      rock(
        c,
        45 + r.range(-24, 24),
        66 - r.range(0, 36),
        r.range(16, 24),
        ['#5e584e', '#6a6254', '#524c44'][at % 3]!,
        r.range(14, 20),
      );
  });

/** Rock before the land, over which one must be able to look. */
export const lowCliffSprite = (v: number): ObjectSprite =>
  keep(`lowcliff:${v}`, [90, 60, 40], (c) => {
    const r = new Dice(v * 131 + 5);
    for (let at = 0; at < 4; at++)
      rock(
        c,
        45 + r.range(-24, 24),
        36 - r.range(0, 9),
        r.range(14, 20),
        ['#5e584e', '#6a6254', '#524c44'][at % 3]!,
        r.range(9, 13),
      );
  });

export const ruinSprite = (v: number): ObjectSprite =>
  keep(`ruin:${v}`, [80, 90, 70], (c) => {
    const r = new Dice(v * 71 + 9);
    const hh = 14 + r.range(0, 36);
    box(c, 40, 70, 32, 16, hh, '#4a403a');
    c.fillStyle = 'rgba(0,0,0,0.5)';
    for (let at = 0; at < 4; at++)
      c.fillRect(40 + r.range(-28, 20), 70 - hh - r.range(0, 10), r.range(4, 10), r.range(3, 8));
  });

export const fenceSprite = (v: number): ObjectSprite =>
  keep(`fence:${v}`, [80, 70, 50], (c) => {
    const r = new Dice(v * 53 + 3);
    box(c, 40, 50, 32, 16, 20, '#6a645a');
    for (let at = 0; at < 9; at++)
      oval(
        c,
        shade('#6a645a', r.range(-0.3, 0.15)),
        40 + r.range(-24, 24),
        18 + r.range(-8, 8),
        r.range(5, 9),
        r.range(3, 5),
      );
  });

// ── Rock and walls ──

/** How bright rock is at a point of its face. */
export function rockShade(u: number, v: number, seed: number): number {
  const n = fbm(0.09 * u, 0.13 * v, seed, 4);
  const strata = 0.5 + 0.5 * Math.sin(0.42 * v + 5 * n);
  const crack = Math.abs(fbm(0.05 * u + 9, 0.05 * v, seed + 3, 3) - 0.5) < 0.018 ? 0.45 : 1;
  const spot = hash2(Math.floor(u), Math.floor(v), seed) > 0.97 ? 1.25 : 1;
  return (0.62 + 0.55 * n - 0.16 * strata) * crack * spot;
}

export interface WallPalette {
  l: string;
  r: string;
  top: string;
}
const palette = (l: string, r: string, top: string): WallPalette => ({ l, r, top });
const byKind: Readonly<Record<number, WallPalette>> = {
  [WK.cliff]: palette('#5a5146', '#3a332c', '#322c26'),
  [WK.wall]: palette('#6a6458', '#4a4640', '#7a746a'),
  [WK.ruin]: palette('#3a3430', '#2a2624', '#4a423a'),
  [WK.fence]: palette('#6a6058', '#4a4440', '#7a7068'),
};
const byTheme: Readonly<Partial<Record<Theme, WallPalette>>> = {
  cave: palette('#54463a', '#382e26', '#1c1712'),
  brick: palette('#5a4a44', '#3e3430', '#1c1616'),
  monastery: palette('#6a6258', '#4a4440', '#2a2622'),
  jail: palette('#4a4a50', '#34343a', '#1a1a1e'),
  catacomb: palette('#4a3e3a', '#342a28', '#140e0e'),
};
export const wallPal = (kind: number, theme: Theme): WallPalette =>
  byKind[kind] ?? byTheme[theme] ?? palette('#5a5a5a', '#3a3a3a', '#1a1a1a');

/** Joints between stones: how dark, by theme. */
const joints: Readonly<Partial<Record<Theme, readonly [across: number, down: number]>>> = {
  brick: [11, 8],
  monastery: [16, 14],
  jail: [16, 12],
  catacomb: [12, 10],
};

/** A canvas of which each pixel is reckoned by itself. */
export const noiseCanvas = (
  width: number,
  height: number,
  shadeAt: (x: number, y: number) => readonly [number, number, number],
) =>
  paint(width, height, (pen) => {
    const image = pen.createImageData(width, height);
    for (let y = 0, at = 0; y < height; y++)
      for (let x = 0; x < width; x++) {
        const [red, green, blue] = shadeAt(x, y);
        image.data[at++] = red;
        image.data[at++] = green;
        image.data[at++] = blue;
        image.data[at++] = 255;
      }
    pen.putImageData(image, 0, 0);
  });

const faces = new Map<string, HTMLCanvasElement>();
function face(colour: string, theme: Theme, isRock: boolean, high: number, seed: number): HTMLCanvasElement {
  const key = `${colour}${theme}${isRock}${high}${seed}`;
  let made = faces.get(key);
  if (made) return made;
  const [r, g, b] = rgb(colour);
  const joint = isRock ? undefined : joints[theme];
  made = noiseCanvas(32, high, (x, y) => {
    let k = rockShade(x + seed * 40, y, 11 + seed) * 1.25;
    if (joint) {
      const row = Math.floor(y / joint[1]);
      const [dx, dy] = [(x + (row % 2) * (joint[0] / 2)) % joint[0], y % joint[1]];
      if (dx < 1 || dy < 1) k *= 0.5;
      else if (dy < 2) k *= 1.14;
      k *= 0.88 + 0.24 * hash2(Math.floor((x + (row % 2) * (joint[0] / 2)) / joint[0]), row, seed);
    }
    // Darker toward the floor, and above where no light comes.
    k *= 0.72 + 0.36 * Math.sin(((high - y) / high) * 2.2 + 0.4);
    return [r * k, g * k, b * k];
  });
  faces.set(key, made);
  return made;
}

export const WALL_HIGH = 84;
/** A wall that fills its cell. `low`: it stands before a room, and one looks over it. */
export function wallSprite(kind: number, theme: Theme, v: number, isLow: boolean): ObjectSprite {
  const high = isLow ? 14 : kind === WK.wall ? 58 : WALL_HIGH;
  const pal = wallPal(kind, theme);
  const edge = theme === 'cave' ? 14 : 0;
  return keep(`wall:${kind}:${theme}:${v}:${high}`, [64 + 2 * edge, high + 36 + 2 * edge, high + 18 + edge], (c) => {
    c.translate(edge, edge);
    const foot = high + 34;
    const isRock = theme === 'cave' || kind === WK.cliff;
    c.fillStyle = pal.top;
    c.beginPath();
    for (const [x, y] of [
      [32, foot - high],
      [0, foot - 16 - high],
      [32, foot - 32 - high],
      [64, foot - 16 - high],
    ] as const)
      c.lineTo(x, y);
    c.fill();
    c.strokeStyle = shade(pal.top, 0.22);
    c.lineWidth = 1.4;
    c.beginPath();
    c.moveTo(0, foot - 16 - high);
    c.lineTo(32, foot - high);
    c.lineTo(64, foot - 16 - high);
    c.stroke();
    c.save();
    c.transform(1, 0.5, 0, 1, 0, foot - 16 - high);
    c.drawImage(face(pal.l, theme, isRock, high, v), 0, 0);
    c.restore();
    c.save();
    c.transform(1, -0.5, 0, 1, 32, foot - high);
    c.drawImage(face(pal.r, theme, isRock, high, v + 4), 0, 0);
    c.restore();
    if (theme === 'cave') roughen(c, foot, high, v);
    if (theme !== 'catacomb' || isLow || v !== 1) return;
    // Somebody is always at home.
    for (const [x, y] of [
      [14, 46],
      [22, 50],
      [44, 52],
    ] as const) {
      oval(c, '#0c0806', x, y, 5.4, 5);
      oval(c, '#b8ac90', x, y + 0.6, 3.6, 3.6);
      oval(c, '#140c0a', x - 1.4, y, 0.9);
      oval(c, '#140c0a', x + 1.4, y, 0.9);
    }
  });
}

/** Nobody has laid a cave in bricks: stones hide its edges. */
function roughen(c: Pen, foot: number, high: number, v: number): void {
  const r = new Dice(v * 97 + high);
  const stoneAt = (x: number, y: number, size: number, colour: string) =>
    rock(c, x + r.range(-5, 5), y + r.range(-3, 3), size * r.range(0.8, 1.2), colour, size * r.range(0.6, 0.8));
  for (const x of [4, 20, 44, 60]) stoneAt(x, foot - 16 - high + (16 - Math.abs(x - 32) / 2) - 3, 11, '#4a3e32');
  if (high < 30) return;
  for (const up of [0.72, 0.46, 0.22]) stoneAt(32, foot - high * up, 9, '#4e4236');
  for (const x of [8, 24, 42, 58]) stoneAt(x, foot - 2 - Math.abs(x - 32) / 2, 8, '#54483a');
}

// ── What repeats ──

let voidTex: HTMLCanvasElement | undefined;
/** The earth beyond all that one can walk on. */
export function voidPattern(c: Pen): CanvasPattern {
  voidTex ??= noiseCanvas(128, 64, (x, y) => {
    const k = 0.5 + 0.7 * pfbm((4 * x) / 128, (2 * y) / 64, 4, 91, 4);
    return [46 * k, 41 * k, 35 * k];
  });
  return c.createPattern(voidTex, 'repeat')!;
}

const textures = new Map<string, HTMLCanvasElement>();
/** A ground of two colours that lie in each other like clouds, with grains on top. */
export function groundTexture(one: string, other: string, seed: number, grain = 0.14): HTMLCanvasElement {
  const key = `${one}${other}${seed}`;
  let made = textures.get(key);
  if (made) return made;
  const [from, to] = [rgb(one), rgb(other)];
  const [width, height] = [256, 128];
  made = noiseCanvas(width, height, (x, y) => {
    const share = Math.max(0, Math.min(1, pfbm((4 * x) / width, (4 * y) / height, 4, seed, 3) * 2.6 - 0.8));
    const k =
      0.84 + 0.3 * pfbm((16 * x) / width, (16 * y) / height, 16, seed + 7, 2) + (hash2(x, y, seed) - 0.5) * grain;
    return [0, 1, 2].map((at) => (from[at]! + (to[at]! - from[at]!) * share) * k) as [number, number, number];
  });
  textures.set(key, made);
  return made;
}
