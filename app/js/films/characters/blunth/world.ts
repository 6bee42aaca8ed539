/*
 * Makes a yard at dusk: sheds, clutter, concrete and a painted sky behind them. The evening is
 * computed once as a coarse grid of hex colours and decoded into bytes; sampleGrid then blends
 * between its cells, both for the picture of the sky and for the tint of the ground, which is why
 * the two agree. buildWorld turns everything into three meshes and a texture, and drawWorld draws
 * them from the Yard it returns. The grid is filled while the module loads, so it has to stay
 * above the code that decodes it.
 */
import { lerp } from '#kits/films/frame.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';

type Point = readonly number[];

export const COL = {
  plaster: 0xd8c6a4,
  eaves: 0x7a5a44,
  cornerSun: 0xf2d9a0,
  metalTop: 0x8fa3ac,
  woodWarm: 0xb07a48,
  doorDark: 0x3a3230,
  woodDark: 0x6e4c34,
} as const;

// ── Behind everything: an evening of 32 by 18 colours ──

export const [GW, GH] = [32, 18];

/** The colour of the evening at a place of the picture, each part from 0 to 1. */
function evening(u: number, v: number): V3Like {
  const [high, middle, low] = [
    [0.36, 0.55, 0.78],
    [0.8, 0.78, 0.8],
    [0.99, 0.8, 0.6],
  ] as const;
  // Height runs downwards: v is 0 at the top. The first blend ends at 0.4 and the second at 0.7,
  // so v = 0.55 lies half-way between middle and low, and everything further down is plain low.
  const sky = v < 0.4 ? V3.lerp(high, middle, v / 0.4) : V3.lerp(middle, low, clamp((v - 0.4) / 0.3));
  // The sun has just gone behind the left roof.
  const sun = Math.exp(-((u - 0.2) ** 2 * 14 + (v - 0.62) ** 2 * 26));
  // Only the peaks of the two waves, above 0.35, become cloud. The last factor thins them out
  // towards the horizon and reaches 0 at v = 1/1.2, about 0.83.
  const cloud = clamp(Math.sin(u * 17 + Math.sin(v * 23) * 1.4) * Math.sin(v * 31 + u * 4) - 0.35) * clamp(1 - v * 1.2);
  const lit = V3.add(V3.lerp(sky, [1, 0.93, 0.86], cloud * 0.8), V3.mul([0.12, 0.05, -0.04], sun));
  // Poplars and a chimney stand far away.
  const trees = 0.72 - 0.05 * Math.abs(Math.sin(u * 40)) - 0.05 * Math.sin(u * 9 + 1);
  // The treetops wander between 0.62 and 0.77, and whatever is higher up than they are is sky.
  if (v <= trees) return lit;
  return v > 0.82 ? [0.5, 0.45, 0.38] : V3.lerp([0.46, 0.42, 0.52], low, 0.2 + 0.3 * sun);
}
type V3Like = readonly [number, number, number];

/**
 * Each part must give exactly two digits, because the rows are cut up by position. Red beside the
 * sun adds up to slightly more than 1 and would need three digits without the clamp.
 */
const hex = (part: number) =>
  Math.round(clamp(part) * 255)
    .toString(16)
    .padStart(2, '0');

/** Rows of 32 colours, six digits each. */
export const BG_GRID: readonly string[] = Array.from({ length: GH }, (_, y) =>
  Array.from({ length: GW }, (_, x) =>
    evening(x / (GW - 1), y / (GH - 1))
      .map(hex)
      .join(''),
  ).join(''),
);

export const DECODED = (() => {
  const data = new Uint8Array(GW * GH * 3);
  BG_GRID.forEach((row, y) => {
    // Two digits make one byte: at = 5 reads digits 10 and 11, which are the blue of the second
    // cell.
    for (let at = 0; at < GW * 3; at++) data[y * GW * 3 + at] = Number.parseInt(row.slice(at * 2, at * 2 + 2), 16);
  });
  return { w: GW, h: GH, data };
})();

/**
 * Blends the four cells around a place and gives bytes from 0 to 255. With u = 0.5, gx is 15.5, so
 * columns 15 and 16 count half each. Places outside the picture take the colour of its edge.
 */
export function sampleGrid(u: number, v: number): [number, number, number] {
  const { data } = DECODED;
  // Stopping just short of the last column keeps x0 at 30 or less, so there is a neighbour to
  // blend with.
  const gx = clamp(u * (GW - 1), 0, GW - 1.001);
  const gy = clamp(v * (GH - 1), 0, GH - 1.001);
  const [x0, y0] = [Math.floor(gx), Math.floor(gy)];
  const [x1, y1] = [Math.min(GW - 1, x0 + 1), Math.min(GH - 1, y0 + 1)];
  const part = (at: number) => {
    const c = (x: number, y: number) => data[(y * GW + x) * 3 + at]!;
    const top = lerp(c(x0, y0), c(x1, y0), gx - x0);
    return Math.round(lerp(top, lerp(c(x0, y1), c(x1, y1), gx - x0), gy - y0));
  };
  return [part(0), part(1), part(2)];
}

const paintEvening: TexturePainter = (pen, w, h) => {
  const picture = pen.createImageData(w, h);
  // Dividing by w − 1 and h − 1 puts the outermost pixels exactly on the edges of the grid.
  for (let y = 0; y < h; y++)
    for (let x = 0; x < w; x++) picture.data.set([...sampleGrid(x / (w - 1), y / (h - 1)), 255], (y * w + x) * 4);
  pen.putImageData(picture, 0, 0);
};

// ── Sheds ──

/** A box between two corners. */
const slab = (b: Builder, [x0, y0, z0]: Point, [x1, y1, z1]: Point, colour: Colour): void => {
  // Sizes are differences of the corners, so the first corner has to be the smaller one on all
  // three axes. The box is built around its own middle, hence the move to the mean.
  b.at((x0! + x1!) / 2, (y0! + y1!) / 2, (z0! + z1!) / 2, () => b.box(x1! - x0!, y1! - y0!, z1! - z0!, colour));
};

/**
 * The dark slab ends at z = −9, 0.6 behind the wall to its left, and this step is what makes an
 * open bay of it.
 */
export const SLABS: readonly (readonly [Point, Point, keyof typeof COL])[] = [
  [[-8.8, 0, -9.6], [-2.25, 3.2, -8.2], 'plaster'],
  [[-8.8, 3.05, -9.5], [-2.15, 3.55, -8], 'eaves'],
  [[-2.35, 0, -9.4], [-1.85, 3.6, -8.1], 'cornerSun'],
  [[-1.85, 2.7, -9.8], [8.8, 5.4, -8.4], 'metalTop'],
  [[-1.85, 0, -9.6], [0.65, 2.75, -8.4], 'woodWarm'],
  [[0.65, 0, -10.2], [6.8, 2.75, -9], 'doorDark'],
  [[1.15, 0, -9.3], [1.65, 2.45, -8.65], 'woodWarm'],
  [[5.15, 0, -9.2], [8.6, 2.8, -8.35], 'woodDark'],
];
export function buildStructures(b: Builder): void {
  for (const [from, to, colour] of SLABS) slab(b, from, to, COL[colour]);
}

/** Boards, ribs, a window and a lamp: what makes walls out of boxes. */
function buildDetails(b: Builder): void {
  // All loops below draw from this one generator, so one more call to g changes the shades and
  // canisters that come after it.
  const g = rand(12);
  for (let x = -1.75; x < 8.7; x += 0.42)
    slab(b, [x, 2.78, -8.42], [x + 0.07, 5.36, -8.36], shade(COL.metalTop, 1.12 - 0.1 * g()));
  slab(b, [-1.9, 5.36, -9.8], [8.85, 5.46, -8.3], shade(COL.metalTop, 0.8));
  // Boards 0.24 wide come every 0.27, which leaves a gap of 0.03 where the wall shows. They begin
  // 0.02 inside the wall, so that no slit opens behind them.
  for (let x = -1.78; x < 0.6; x += 0.27)
    slab(b, [x, 0.02, -8.42], [x + 0.24, 2.7, -8.37], shade(COL.woodWarm, 0.86 + 0.26 * g()));
  for (let x = 5.2; x < 8.5; x += 0.3)
    slab(b, [x, 0.02, -8.37], [x + 0.27, 2.74, -8.32], shade(COL.woodDark, 0.86 + 0.3 * g()));
  // Shelves with canisters stand in the dark of the bay.
  for (const y of [0.75, 1.5]) {
    slab(b, [1.9, y, -9.02], [4.9, y + 0.05, -8.7], 0x5a4a40);
    for (let x = 2; x < 4.8; x += 0.28 + g() * 0.2)
      b.at(x, y + 0.05, -8.86, () =>
        b.prism(9, 0.08, 0.08, 0, 0.08, 0.08, 0.18 + g() * 0.2, [0x8a3a2c, 0x3a5a6a, 0xb08a3a][Math.floor(g() * 3)]!),
      );
  }
  for (const x of [-7.3, -4.6]) {
    slab(b, [x - 0.55, 1.2, -8.22], [x + 0.55, 2.3, -8.17], 0xf2ead8);
    // Frame, pane and bar end at −8.17, −8.155 and −8.14. Each stands a little before the last,
    // since faces in one plane would flicker.
    slab(b, [x - 0.47, 1.28, -8.18], [x + 0.47, 2.22, -8.155], [0.36, 0.46, 0.52, 0.1]);
    slab(b, [x - 0.03, 1.28, -8.17], [x + 0.03, 2.22, -8.14], 0xf2ead8);
  }
  slab(b, [-8.8, 0, -8.22], [-2.3, 0.5, -8.16], shade(COL.plaster, 0.72));
  b.at(-3.1, 2.6, -8.05, () => {
    b.prism(12, 0.2, 0.2, 0, 0.06, 0.06, 0.14, 0x3a4a44);
    b.at(0, -0.02, 0, () => b.ellipsoid(0.07, 0.07, 0.07, 8, 6, [1, 0.9, 0.6, 1]));
  });
}

/** What has stood in the yard since somebody said that it would be needed. */
function buildYard(b: Builder): void {
  const drum = (x: number, z: number, turn: number, r: number) => {
    // The quarter turn lays the drum on its side, and lifting it by its radius lets the rim rest
    // on the ground.
    b.push(M4.translate(x, r, z), M4.rotY(turn), M4.rotX(Math.PI / 2));
    for (const y of [-0.3, 0.26]) b.prism(20, r, r, y, r, r, y + 0.05, 0xc89a62);
    b.prism(16, r * 0.62, r * 0.62, -0.26, r * 0.62, r * 0.62, 0.26, 0x22262c);
    b.pop();
  };
  drum(-3.6, -4.4, 0.5, 0.62);
  drum(-4.7, -5.3, -0.2, 0.5);
  for (const [x, z, colour] of [
    [2.9, -5.2, 0x2f6a7a],
    [3.55, -5.5, 0xa8452e],
    [3.1, -5.95, 0x2f6a7a],
  ] as const)
    b.at(x, 0, z, () => {
      b.prism(16, 0.29, 0.29, 0, 0.29, 0.29, 0.88, colour);
      for (const y of [0.28, 0.58]) b.at(0, y, 0, () => b.prism(16, 0.3, 0.3, 0, 0.3, 0.3, 0.035, shade(colour, 1.2)));
    });
  for (let row = 0; row < 5; row++)
    b.at(5.1 + 0.04 * (row % 2), 0.06 + row * 0.13, -3.8, () => b.box(1.5, 0.05, 1, 0xb8925e));
  for (const [x, z] of [
    [-1.55, -6.3],
    [1.5, -5.7],
  ] as const)
    b.at(x, 0, z, () => {
      b.box(0.36, 0.03, 0.36, 0x24242a, { base: true });
      b.prism(12, 0.14, 0.14, 0.03, 0.07, 0.07, 0.32, 0xf06a24);
      b.prism(12, 0.072, 0.072, 0.32, 0.05, 0.05, 0.42, 0xf8f4ec);
      b.prism(12, 0.05, 0.05, 0.42, 0.02, 0.02, 0.56, 0xf06a24);
    });
}

export interface Yard {
  ground: Mesh;
  statics: Mesh;
  backdrop: Mesh;
  sky: Texture;
}

export function buildWorld(r: Renderer): Yard {
  return {
    // The ground has the colours of the evening, too: damp concrete.
    ground: r.build((b) => {
      const g = rand(3);
      b.grid(30, 24, (u, v) => {
        // The strip runs from z = 10 at v = 0 to z = −14 at v = 1, so the far ground takes its
        // colour from higher up in the evening.
        const [x, z] = [(u - 0.5) * 30, 10 - v * 24];
        const [red, green, blue] = sampleGrid(u, 0.62 - 0.2 * v);
        const dry = 0.52 + 0.1 * g();
        // sampleGrid gives bytes, but vertices want parts of 1. Most of the result, 62 %, is the
        // grey of concrete.
        const paint = V3.lerp(V3.mul([red, green, blue], 1 / 255), [0.6, 0.56, 0.5], 0.62);
        return b.vertex([x, 0, z], [0, 1, 0], [...V3.mul(paint, dry + 0.34), 0], u * 8, v * 8);
      });
    }),
    statics: r.build((b) => {
      buildStructures(b);
      buildDetails(b);
      buildYard(b);
    }),
    backdrop: r.build((b) => b.quad([-48, -5, -30], [48, -5, -30], [48, 32, -30], [-48, 32, -30], [1, 1, 1, 1])),
    sky: r.texture(256, paintEvening, { height: 144, clamp: true }),
  };
}

export function drawWorld(r: Renderer, { ground, statics, backdrop, sky }: Yard): void {
  // The backdrop is lit by its own picture and kept out of the fog, which would otherwise swallow
  // it at z = −30.
  r.draw(backdrop, null, { texture: sky, glows: true, noFog: true });
  r.draw(ground);
  r.draw(statics);
}
