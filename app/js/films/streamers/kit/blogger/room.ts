// One room, no heating. Its things, and two surfaces on which cloth lies: a heap, and himself.

import { K } from '#kits/films/kit.ts';
import type { Pen } from '#kits/films/painters.ts';
import type { TextureEntries } from '#kits/films/textures.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';

const white = [1, 1, 1, 0];

// ── Surfaces ──

export const texWall: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#f0e4bc';
  pen.fillRect(0, 0, w, h);
  const g = rand(4);
  for (let blot = 0; blot < 260; blot++) {
    pen.fillStyle = g() < 0.5 ? 'rgba(170, 150, 100, 0.07)' : 'rgba(255, 250, 230, 0.08)';
    pen.beginPath();
    pen.ellipse(g() * w, g() * h, 4 + 22 * g(), 3 + 14 * g(), g() * Math.PI, 0, 2 * Math.PI);
    pen.fill();
  }
};
export const texWood: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#3a2416';
  pen.fillRect(0, 0, w, h);
  const g = rand(31);
  for (let grain = 0; grain < 40; grain++) {
    pen.strokeStyle = g() < 0.5 ? 'rgba(20, 10, 6, 0.4)' : 'rgba(120, 76, 44, 0.25)';
    const x = g() * w;
    const shift = () => x + 10 * (g() - 0.5);
    pen.beginPath();
    pen.moveTo(x, 0);
    pen.bezierCurveTo(shift(), 0.3 * h, shift(), 0.7 * h, x + 6 * (g() - 0.5), h);
    pen.lineWidth = 1 + 2 * g();
    pen.stroke();
  }
};
export const texCloth =
  (base: string, seed: number): TexturePainter =>
  (pen, w, h) => {
    pen.fillStyle = base;
    pen.fillRect(0, 0, w, h);
    const g = rand(seed);
    for (let crease = 0; crease < 70; crease++) {
      pen.strokeStyle = g() < 0.5 ? 'rgba(0, 0, 0, 0.1)' : 'rgba(255, 255, 255, 0.1)';
      const [x, y] = [g() * w, g() * h];
      pen.beginPath();
      pen.moveTo(x, y);
      pen.quadraticCurveTo(x + 40 * (g() - 0.5), y + 20 * (g() - 0.5), x + 60 * (g() - 0.5), y + 30 * (g() - 0.5));
      pen.lineWidth = 1 + 3 * g();
      pen.stroke();
    }
  };

/** Squares of two colours with a flower in each, as every blanket of its time. */
const texBlanket: TexturePainter = (pen, w, h) => {
  texCloth('#7a4a6a', 12)(pen, w, h);
  for (let row = 0; row < 4; row++)
    for (let column = 0; column < 8; column++) {
      const [x, y, size] = [(column / 8) * w, (row / 4) * h, w / 8];
      if ((row + column) % 2) {
        pen.fillStyle = 'rgba(240, 214, 170, 0.55)';
        pen.fillRect(x, y, size, h / 4);
      }
      pen.fillStyle = (row + column) % 2 ? '#a83a3a' : '#e8c890';
      for (let petal = 0; petal < 5; petal++) {
        const a = (petal / 5) * 2 * Math.PI;
        pen.beginPath();
        pen.arc(x + size / 2 + Math.cos(a) * size * 0.16, y + h / 8 + Math.sin(a) * size * 0.16, size * 0.1, 0, 7);
        pen.fill();
      }
    }
};

/** What the thermometer shows stands on its column, not on its scale. */
const texScale: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#f6f0dc';
  pen.fillRect(0, 0, w, h);
  pen.strokeStyle = '#7a4a2a';
  pen.lineWidth = w * 0.07;
  pen.strokeRect(0, 0, w, h);
  pen.fillStyle = pen.strokeStyle = '#2a2420';
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  for (let degrees = -10; degrees <= 40; degrees += 2) {
    const y = h * scaleAt(degrees);
    const isTen = degrees % 10 === 0;
    pen.lineWidth = isTen ? 3 : 1.5;
    for (const side of [-1, 1]) {
      pen.beginPath();
      pen.moveTo(w * (0.5 + side * 0.12), y);
      pen.lineTo(w * (0.5 + side * (isTen ? 0.24 : 0.19)), y);
      pen.stroke();
    }
    if (!isTen) continue;
    pen.font = `bold ${Math.round(w * 0.15)}px Arial, sans-serif`;
    for (const side of [-1, 1]) pen.fillText(String(degrees), w * (0.5 + side * 0.34), y);
  }
};
/** Where a number of degrees stands on the scale, from its upper edge. */
const scaleAt = (degrees: number): number => 0.84 - ((degrees + 10) / 50) * 0.74;

/** An evening in a yard where other people have heating. */
const texOutside: TexturePainter = (pen, w, h) => {
  const sky = pen.createLinearGradient(0, 0, 0, h);
  sky.addColorStop(0, '#10182e');
  sky.addColorStop(1, '#2c3a5c');
  pen.fillStyle = sky;
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = '#141a2a';
  pen.fillRect(0, h * 0.36, w, h);
  const g = rand(8);
  for (let row = 0; row < 6; row++)
    for (let column = 0; column < 8; column++) {
      pen.fillStyle = g() < 0.55 ? '#ffd27a' : '#1e2840';
      pen.fillRect(w * (0.05 + column * 0.118), h * (0.42 + row * 0.1), w * 0.07, h * 0.06);
    }
  const frost = (x: number, y: number, r: number) => {
    const white = pen.createRadialGradient(x, y, 0, x, y, r);
    white.addColorStop(0, 'rgba(226, 238, 255, 0.85)');
    white.addColorStop(1, 'rgba(226, 238, 255, 0)');
    pen.fillStyle = white;
    pen.fillRect(0, 0, w, h);
  };
  for (const [x, y] of [
    [0, h],
    [w, h],
    [w / 2, h * 1.1],
    [0, 0],
    [w, 0],
  ] as const)
    frost(x, y, w * 0.4);
};

export const surfaces = {
  wall: [512, 512, texWall],
  wood: [256, 256, texWood],
  cloth: [256, 256, texCloth('#8c96a8', 21)],
  sheet: [256, 256, texCloth('#d8d4c8', 22)],
  clothes: [256, 256, texCloth('#f0f0f0', 23)],
  curtain: [256, 256, texCloth('#c07a4a', 24)],
  blanket: [512, 256, texBlanket],
  scale: [128, 512, texScale, { clamp: true }],
  outside: [256, 256, texOutside, { clamp: true }],
  floor: [256, 256, (pen, w, h) => paintFloor(pen, w, h)],
  rug: [256, 128, (pen, w, h) => paintRug(pen, w, h), { clamp: true }],
} satisfies TextureEntries;
export type SurfaceKey = keyof typeof surfaces;

function paintFloor(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#8a6440';
  pen.fillRect(0, 0, w, h);
  const g = rand(14);
  for (let board = 0; board < 6; board++) {
    pen.fillStyle = `rgba(40, 20, 8, ${0.05 + g() * 0.16})`;
    pen.fillRect(0, (board / 6) * h, w, h / 6 - 2);
    pen.fillStyle = 'rgba(20, 10, 4, 0.6)';
    pen.fillRect(0, ((board + 1) / 6) * h - 2, w, 2);
  }
}
function paintRug(pen: Pen, w: number, h: number): void {
  texCloth('#8a2a30', 40)(pen, w, h);
  for (const [edge, colour] of [
    [0.04, '#e0b870'],
    [0.1, '#2a3a5a'],
    [0.16, '#e0b870'],
  ] as const) {
    pen.strokeStyle = colour;
    pen.lineWidth = h * 0.03;
    pen.strokeRect(h * edge, h * edge, w - 2 * h * edge, h - 2 * h * edge);
  }
  for (let at = 0; at < 5; at++) {
    pen.save();
    pen.translate(w * (0.18 + at * 0.16), h / 2);
    pen.rotate(Math.PI / 4);
    pen.fillStyle = at % 2 ? '#e0b870' : '#2a3a5a';
    pen.fillRect(-h * 0.1, -h * 0.1, h * 0.2, h * 0.2);
    pen.restore();
  }
}

// ── What cloth lies on ──

/** Middle, direction, length, height of the crest, and half its width. */
export type Ridge = readonly [cx: number, cz: number, a: number, len: number, height: number, width: number];
export interface Heap {
  ridges: readonly Ridge[];
  seed: number;
}
const ridgeHeight = ([cx, cz, a, len, height, width]: Ridge, i: number, seed: number, x: number, z: number) => {
  const [dx, dz] = [x - cx, z - cz];
  const along = dx * Math.cos(a) + dz * Math.sin(a);
  const across = -dx * Math.sin(a) + dz * Math.cos(a);
  const fade = 1 - clamp((Math.abs(along) - len / 2 + 0.1) / 0.18);
  return height * Math.exp(-((across / width) ** 2)) * fade ** 2 * (1 + 0.18 * Math.sin(15 * along + 2.1 * i + seed));
};
export const heapHeight = ({ ridges, seed }: Heap, x: number, z: number): number =>
  Math.max(0, ...ridges.map((ridge, i) => ridgeHeight(ridge, i, seed, x, z)));

export type Ball = readonly [centre: V, radius: number];
/** How high a body is under a blanket; −1 where it does not reach. */
export function bodyTop(spheres: readonly Ball[], x: number, z: number, pad: number, reachPad = 0.26): number {
  let top = -1;
  for (const [[cx, cy, cz], radius] of spheres) {
    const rr = radius + pad;
    const reach = rr + reachPad;
    const far = (x - cx) ** 2 + (z - cz) ** 2;
    if (far < reach * reach) top = Math.max(top, cy + rr * (1 - far / (reach * reach)) ** 0.75);
  }
  return top;
}

/** Everything warm that was in this room, one more thing each time. */
const belongings: readonly (readonly [...Ridge, colour: number])[] = [
  [-1.62, 0.5, 0.3, 0.62, 0.3, 0.2, 0x7a8a9c],
  [-1.7, 0.72, 1.2, 0.6, 0.34, 0.2, 0xa8443c],
  [-1.5, 0.62, -0.5, 0.62, 0.42, 0.19, 0x5a7a4a],
  [-1.78, 0.56, 0.9, 0.66, 0.5, 0.21, 0xc07a4a],
  [-1.6, 0.66, 0.1, 0.8, 0.58, 0.22, 0x8a2a30],
  [-1.66, 0.6, -0.9, 0.7, 0.7, 0.2, 0xd8c8a0],
  [-1.62, 0.58, 0.5, 0.6, 0.8, 0.18, 0x4a5a8a],
];
export const heapOf = (size: number): Heap => ({
  ridges: belongings.slice(0, size).map(([cx, cz, a, len, height, width]) => [cx, cz, a, len, height, width]),
  seed: 5,
});
export function buildLaundry(b: Builder, size: number): void {
  const heap = heapOf(size);
  const paint = (x: number, z: number) => {
    const heights = heap.ridges.map((ridge, i) => ridgeHeight(ridge, i, heap.seed, x, z));
    const top = heights.indexOf(Math.max(...heights));
    const colour = belongings[Math.max(0, top)]![6];
    return [colour >> 16, (colour >> 8) & 255, colour & 255].map((part) => part / 255).concat(0);
  };
  b.grid(60, 44, (u, v) => {
    const [x, z] = [-2.2 + u * 1.12, 1.08 - v * 1.04];
    const at = (dx: number, dz: number) => {
      const [p, q] = [x + dx, z + dz];
      const high = heapHeight(heap, p, q);
      return high * (1 + 0.07 * Math.sin(p * 47 + 4 * Math.sin(q * 13)) + 0.05 * Math.sin(q * 61 + p * 9));
    };
    const normal = [at(-0.015, 0) - at(0.015, 0), 0.03, at(0, -0.015) - at(0, 0.015)];
    return b.vertex([x, at(0, 0) + 0.004, z], normal, paint(x, z), x * 3, z * 3);
  });
  buildBelongings(b, size, (x, z) => heapHeight(heap, x, z));
}
/** What one would recognise, if one looked. */
function buildBelongings(b: Builder, size: number, high: (x: number, z: number) => number): void {
  const lying = (points: readonly (readonly [x: number, z: number])[], radius: number, colours: readonly number[]) => {
    for (let at = 0; at + 1 < points.length; at++) {
      const ends = [points[at]!, points[at + 1]!].map(([x, z]) => [x, high(x, z) + radius * 0.8, z]);
      K.tube(b, ends, [radius, radius], 8, colours[at % colours.length]!);
    }
  };
  if (size >= 2) {
    const scarf = Array.from({ length: 13 }, (_, at) => [-1.98 + at * 0.045, 1 - 0.05 * Math.sin(at * 0.9)] as const);
    lying(scarf, 0.032, [0xf0c040, 0x2f6a8a]);
  }
  if (size >= 3)
    b.at(-1.42, high(-1.42, 0.78) + 0.05, 0.78, () => {
      b.ellipsoid(0.11, 0.09, 0.11, 14, 9, 0x2f7a5a);
      b.at(0, 0.1, 0, () => b.ellipsoid(0.035, 0.035, 0.035, 9, 6, 0xf4efe2));
    });
  if (size >= 5) {
    // The rug, rolled up by somebody with a beak.
    b.push(M4.translate(-2.24, 0, 0.5), M4.rotZ(-0.12));
    b.prism(16, 0.1, 0.1, 0, 0.1, 0.1, 1.02, 0x8a2a30);
    b.prism(16, 0.102, 0.102, 0.1, 0.102, 0.102, 0.16, 0xe0b870);
    b.prism(16, 0.102, 0.102, 0.86, 0.102, 0.102, 0.92, 0xe0b870);
    b.prism(12, 0.05, 0.05, 1.02, 0.05, 0.05, 1.024, 0x4a1418);
    b.pop();
  }
  if (size >= 6)
    for (const [x, z] of [
      [-1.3, 0.94],
      [-1.46, 1],
    ] as const)
      b.at(x, 0.05, z, () => {
        b.ellipsoid(0.055, 0.05, 0.13, 12, 7, 0x6a4a34);
        b.at(0, 0.1, -0.06, () => b.prism(10, 0.05, 0.055, -0.06, 0.052, 0.055, 0.09, 0x6a4a34));
      });
}

// ── Furniture ──

/** The height of the mattress. */
export const TOP = 0.5;

export function buildBottle(b: Builder): void {
  b.prism(10, 0.045, 0.045, 0, 0.045, 0.045, 0.24, [0.78, 0.86, 0.92, 0.25]);
  b.prism(10, 0.045, 0.045, 0.24, 0.016, 0.016, 0.31, [0.78, 0.86, 0.92, 0.25]);
  b.prism(8, 0.017, 0.017, 0.31, 0.017, 0.017, 0.335, [0.2, 0.36, 0.8, 0.2]);
  b.prism(10, 0.047, 0.047, 0.09, 0.047, 0.047, 0.16, [0.26, 0.48, 0.86, 0.2]);
}
const standing = (b: Builder, x: number, y: number, z: number, size: V, colour: readonly number[], uvScale?: number) =>
  b.at(x, y, z, () => b.box(...size, colour, { base: true, ...(uvScale && { uvScale }) }));
export function buildChair(b: Builder): void {
  const [x, z] = [1.38, 0.52];
  for (const dx of [-0.2, 0.2]) for (const dz of [-0.2, 0.2]) standing(b, x + dx, 0, z + dz, [0.04, 0.45, 0.04], white);
  standing(b, x, 0.45, z, [0.46, 0.04, 0.46], white);
  for (const dz of [-0.2, 0.2]) standing(b, x - 0.2, 0.45, z + dz, [0.04, 0.55, 0.04], white);
  standing(b, x - 0.2, 0.86, z, [0.04, 0.12, 0.44], white);
}
export function buildCabinet(wood: Builder, plain: Builder): void {
  standing(wood, 1.95, 0, 0.22, [0.8, 1.95, 0.44], white, 1.5);
  for (const y of [0.9, 1.3]) standing(plain, 1.95, y, 0.45, [0.72, 0.32, 0.01], [0.12, 0.08, 0.06, 0]);
  plain.at(1.75, 1.32, 0.38, () => plain.prism(10, 0.035, 0.035, 0, 0.035, 0.035, 0.12, [0.75, 0.12, 0.1, 0.1]));
  plain.at(2.05, 1.32, 0.38, () => plain.prism(8, 0.05, 0.05, 0, 0.04, 0.04, 0.16, [0.3, 0.3, 0.32, 0.1]));
  standing(plain, 1.9, 0.92, 0.38, [0.3, 0.06, 0.14], [0.55, 0.55, 0.58, 0.1]);
}
export function buildArmchair(b: Builder): void {
  const leather = [0.32, 0.2, 0.15, 0.04];
  standing(b, 0, 0.2, 0, [0.8, 0.4, 0.8], shade(leather, 0.8));
  standing(b, 0, 0.45, -0.32, [0.8, 0.55, 0.2], leather);
  for (const side of [-1, 1]) standing(b, side * 0.38, 0.4, 0.02, [0.16, 0.32, 0.8], leather);
  standing(b, 0, 0.5, 0.05, [0.6, 0.12, 0.6], shade(leather, 1.15));
  for (const x of [-0.34, 0.34])
    for (const z of [-0.32, 0.32]) standing(b, x, 0, z, [0.06, 0.2, 0.06], [0.1, 0.06, 0.04, 0]);
}

/** Where the thermometer hangs: between the bed and the wardrobe. */
export const GAUGE: V = [1.32, 1.52, 0.03];
const gaugeSize = [0.15, 0.5] as const;
export const buildGauge = (b: Builder): void => {
  const [w, h] = gaugeSize;
  b.quad([-w / 2, -h / 2, 0.012], [w / 2, -h / 2, 0.012], [w / 2, h / 2, 0.012], [-w / 2, h / 2, 0.012], white);
};
export const buildGaugeBack = (b: Builder): void => {
  b.box(gaugeSize[0] + 0.012, gaugeSize[1] + 0.012, 0.02, 0x6a4028);
  b.at(0, gaugeSize[1] * (0.5 - 0.9), 0.016, () => b.ellipsoid(0.013, 0.013, 0.008, 12, 8, [0.85, 0.12, 0.1, 0.4]));
};
/** One unit of column, from its bulb up. */
export const buildColumn = (b: Builder): void => {
  b.at(0, 0.5, 0, () => b.box(0.009, 1, 0.006, [0.85, 0.12, 0.1, 0.4]));
};
export const columnOf = (degrees: number): { from: number; length: number } => ({
  from: gaugeSize[1] * (0.5 - 0.9),
  length: gaugeSize[1] * (0.9 - scaleAt(degrees)),
});

/** Walls, floor, bed, wardrobe: what nobody can carry away. */
export function buildRoom(on: (key: SurfaceKey | '') => Builder): void {
  const [left, right, high, deep] = [-2.5, 2.6, 2.6, 5];
  const wall = on('wall');
  const uv = (a: number, c: number) =>
    [
      [0, 0],
      [a, 0],
      [a, c],
      [0, c],
    ] as const;
  // The window is a hole in the back wall.
  const hole = { x0: -2.15, x1: -1.15, y0: 1.15, y1: 2.2 };
  const piece = (x0: number, x1: number, y0: number, y1: number) =>
    wall.quad([x0, y0, 0], [x1, y0, 0], [x1, y1, 0], [x0, y1, 0], white, [
      [x0 / 1.6, y0 / 1.6],
      [x1 / 1.6, y0 / 1.6],
      [x1 / 1.6, y1 / 1.6],
      [x0 / 1.6, y1 / 1.6],
    ]);
  piece(left, hole.x0, 0, high);
  piece(hole.x0, hole.x1, 0, hole.y0);
  piece(hole.x0, hole.x1, hole.y1, high);
  for (let at = 0; at < 4; at++) piece(hole.x1 + at * 0.9375, hole.x1 + (at + 1) * 0.9375, 0, high);
  wall.quad([left, 0, deep], [left, 0, 0], [left, high, 0], [left, high, deep], [0.9, 0.9, 0.92, 0], uv(3, 1.6));
  wall.quad([right, 0, 0], [right, 0, deep], [right, high, deep], [right, high, 0], [0.86, 0.86, 0.9, 0], uv(3, 1.6));
  const floor = on('floor');
  for (let x = left; x < right - 0.01; x += 0.85)
    for (let z = 0; z < deep; z += 1)
      floor.quad([x, 0, z + 1], [x + 0.85, 0, z + 1], [x + 0.85, 0, z], [x, 0, z], white, [
        [x / 1.7, (z + 1) / 1.1],
        [(x + 0.85) / 1.7, (z + 1) / 1.1],
        [(x + 0.85) / 1.7, z / 1.1],
        [x / 1.7, z / 1.1],
      ]);
  const b = on('');
  b.quad([left, high, 0], [right, high, 0], [right, high, deep], [left, high, deep], 0xcfcabc);
  b.at(0.5, high - 0.16, 2.3, () => b.ellipsoid(0.06, 0.08, 0.06, 12, 8, [1, 0.86, 0.6, 1]));
  // Window, its sill, and the radiator that is to blame.
  on('outside').quad(
    [hole.x0, hole.y0, -0.1],
    [hole.x1, hole.y0, -0.1],
    [hole.x1, hole.y1, -0.1],
    [hole.x0, hole.y1, -0.1],
    [1, 1, 1, 0.75],
  );
  const [cx, cy, w, h] = [(hole.x0 + hole.x1) / 2, (hole.y0 + hole.y1) / 2, hole.x1 - hole.x0, hole.y1 - hole.y0];
  const paint = 0xe8e4da;
  for (const side of [-1, 1]) {
    b.at(cx + (side * w) / 2, cy, -0.02, () => b.box(0.06, h + 0.06, 0.08, paint));
    b.at(cx, cy + (side * h) / 2, -0.02, () => b.box(w + 0.06, 0.06, 0.08, paint));
  }
  b.at(cx + 0.12, cy, -0.03, () => b.box(0.045, h, 0.05, paint));
  b.at(cx, hole.y0 - 0.04, 0.06, () => b.box(w + 0.24, 0.035, 0.2, paint));
  b.at(cx, hole.y1 + 0.16, 0.08, () => b.box(w + 0.5, 0.03, 0.03, 0x5a3a24));
  for (let rib = 0; rib < 9; rib++)
    b.at(cx - 0.4 + rib * 0.1, 0.62, 0.07, () => b.ellipsoid(0.042, 0.34, 0.06, 8, 8, 0xd8d4c8));
  b.at(0.05, 0.05, 0.01, () => b.box(5.1, 0.1, 0.02, 0x5a3a24));
  // The bed: frame, mattress, pillow.
  const wood = on('wood');
  standing(wood, 0.04, 0.12, 0.54, [2.2, 0.2, 1.04], white, 1.2);
  standing(wood, -1.08, 0, 0.54, [0.06, 0.95, 1.06], white, 1.2);
  standing(wood, 1.14, 0, 0.54, [0.05, 0.62, 1.06], white, 1.2);
  const mattress = on('sheet');
  mattress.at(0.03, 0.4, 0.54, () => {
    for (let at = 0; at < 6; at++)
      mattress.at(-0.9 + at * 0.36, 0, 0, () => mattress.box(0.36, 0.2, 1.02, white, { uvScale: 1.4 }));
  });
  mattress.push(M4.translate(-0.84, TOP + 0.05, 0.54));
  mattress.ellipsoid(0.21, 0.09, 0.36, 18, 10, [1, 1, 1, 0]);
  mattress.pop();
  buildChair(wood);
  buildCabinet(wood, b);
  b.push(M4.translate(2, 0, 2.1), M4.rotY(-1.05));
  buildArmchair(b);
  b.pop();
  // A picture that hangs as it likes.
  b.push(M4.translate(0.15, 1.95, 0.02), M4.rotZ(-0.07));
  b.box(0.74, 0.5, 0.03, 0x8a6a3a);
  b.at(0, 0, 0.016, () => b.box(0.66, 0.42, 0.004, 0x9ac0d8));
  b.at(0, -0.12, 0.02, () => b.box(0.66, 0.18, 0.004, 0x5a8a5a));
  b.at(0.16, 0.08, 0.02, () => b.ellipsoid(0.05, 0.05, 0.003, 12, 6, 0xf4d060));
  b.pop();
}

/** One half of the curtains; it hangs from its rail. */
export function buildCurtain(b: Builder): void {
  b.grid(26, 5, (u, v) => {
    const wave = Math.sin(u * 6 * 2 * Math.PI);
    const wide = 0.36 * (1 + 0.08 * (1 - v));
    return b.vertex(
      [(u - 0.5) * wide, (v - 1) * 1.42, 0.03 * wave],
      [-0.7 * Math.cos(u * 12 * Math.PI), 0, 1],
      [0.9 + 0.12 * wave, 0.9 + 0.12 * wave, 0.9 + 0.12 * wave, 0],
      u,
      v * 2,
    );
  });
}
export const buildRug = (b: Builder): void => {
  for (let at = 0; at < 4; at++) {
    const [u0, u1] = [at / 4, (at + 1) / 4];
    const [x0, x1] = [-1 + u0 * 2, -1 + u1 * 2];
    b.quad([x0, 0.012, 0.5], [x1, 0.012, 0.5], [x1, 0.012, -0.5], [x0, 0.012, -0.5], white, [
      [u0, 0],
      [u1, 0],
      [u1, 1],
      [u0, 1],
    ]);
  }
};
