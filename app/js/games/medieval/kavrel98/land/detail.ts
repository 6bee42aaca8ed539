/*
 * Strews small growth and litter over the ground around the eye. The land is cut into square
 * cells, and what a cell holds follows from its column, its row and the terrain, so nothing needs
 * storing and a cell looks the same on each visit. ring() picks the cells near the eye, tuftsOf()
 * fills each from a Sampler's reading of the ground, and the level's density thins the result. One
 * Sampler can serve many ring() calls; without one, ring() builds its own.
 */
import { clamp } from '#lib/numbers.ts';
import { SIZE } from '../core.ts';
import { builtUp } from './flora.ts';
import { lattice } from './noise.ts';
import { BRIDGE, fieldAt } from './places.ts';
import { LAYERS, type Layer, N, STEP, type Terrain } from './terrain.ts';

/** How far small things on the ground are drawn, and what share of them. */
export const LEVELS = [
  { radius: 0, density: 0 },
  { radius: 16, density: 0.5 },
  { radius: 26, density: 1 },
  { radius: 38, density: 1 },
] as const;
export const CELL = 4;
const perCell = 14;

export interface Sample {
  w: Record<Layer, number>;
  shade: number;
  wet: number;
  n: number;
}
export type Sampler = (x: number, z: number) => Sample;

/** What the ground is like at the nearest vertex. */
export function sampler(T: Terrain): Sampler {
  const { weights, aux, M } = T.ground();
  // Vertices lie row by row along z, so vertex k starts at k * M in the weights and at k * 4 in
  // aux. Places outside the land read the border vertex.
  return (x, z) => {
    const k = clamp(Math.round(z / STEP), 0, N - 1) * N + clamp(Math.round(x / STEP), 0, N - 1);
    const w = {} as Record<Layer, number>;
    for (const [at, layer] of LAYERS.entries()) w[layer] = weights[k * M + at]! / 255;
    return { w, shade: aux[k * 4]! / 255, wet: aux[k * 4 + 1]! / 255, n: aux[k * 4 + 2]! / 255 };
  };
}

const isOnBridge = (x: number, z: number): boolean =>
  x > BRIDGE.to[0] - 3 && x < BRIDGE.from[0] + 3 && Math.abs(z - BRIDGE.from[1]) < BRIDGE.width / 2 + 0.3;

export const TUFTS = ['grass', 'tall', 'flower', 'clover', 'mushroom', 'stone', 'twig', 'reed'] as const;
export interface Tuft {
  kind: number;
  x: number;
  y: number;
  z: number;
  size: number;
  turn: number;
  shade: number;
}

/** What grows and lies in one cell: always the same. */
export function* tuftsOf(T: Terrain, column: number, row: number, sample: Sampler): Generator<Tuft> {
  for (let q = 0; q < perCell; q++) {
    // Since q stays below 31 and the salts below 17, no two draws share a lattice point, within a
    // cell or between cells.
    const draw = (salt: number) => lattice(column * 31 + q, row * 17 + salt, 77);
    const x = (column + draw(1)) * CELL;
    const z = (row + draw(2)) * CELL;
    const { w, shade, wet, n } = sample(x, z);
    const whim = draw(3);
    // The branches share one whim, so their order matters. With grass 0.5 and forest 0.5, a whim
    // under 0.46 gives the grassy kinds, one under 0.725 the forest ones, and the rest a stone.
    let kind: (typeof TUFTS)[number] | undefined;
    const field = fieldAt(x, z);
    if (field && field.edge > 0.4) kind = field.crop === 'wheat' ? 'tall' : undefined;
    else if (wet > 0.25 && wet < 0.8 && whim < 0.5) kind = 'reed';
    else if (whim < w.grass * 0.92)
      kind =
        draw(4) < 0.035 + 0.1 * clamp(n - 0.55)
          ? 'flower'
          : draw(5) < 0.02 + 0.12 * clamp(n - 0.4)
            ? 'tall'
            : draw(5) > 0.94
              ? 'clover'
              : 'grass';
    else if (whim < w.grass + w.forest * 0.45) kind = draw(4) < 0.05 ? 'mushroom' : draw(4) < 0.4 ? 'twig' : 'grass';
    else if (whim < w.grass + w.forest + (w.scree + w.gravel + w.rock) * 0.3) kind = 'stone';
    if (!kind || builtUp(x, z) || isOnBridge(x, z)) continue;
    yield {
      kind: TUFTS.indexOf(kind),
      x,
      y: T.meshHeightAt(x, z),
      z,
      size: 0.65 + 0.7 * draw(6),
      turn: draw(7) * Math.PI,
      shade: 0.3 + shade * 0.7,
    };
  }
}

/** Everything small around the eye. */
export function ring(T: Terrain, eye: ArrayLike<number>, level = 2, sample: Sampler = sampler(T)): Tuft[] {
  const { radius, density } = LEVELS[level]!;
  if (radius === 0) return [];
  const kept: Tuft[] = [];
  const cell = (value: number) => Math.floor(value / CELL);
  const [ex, ez] = [eye[0]!, eye[2]!];
  for (let row = cell(ez - radius); row <= cell(ez + radius); row++) {
    for (let column = cell(ex - radius); column <= cell(ex + radius); column++) {
      const [x, z] = [(column + 0.5) * CELL, (row + 0.5) * CELL];
      // The slack of one cell takes in cells that the circle only clips: half a cell's diagonal is
      // 2.83 metres, less than CELL.
      if (Math.hypot(x - ex, z - ez) > radius + CELL || x < 0 || z < 0 || x > SIZE || z > SIZE) continue;
      // Tufts are numbered by their order in the cell, so the half kept at level 1 does not change
      // as the eye moves.
      let q = 0;
      for (const tuft of tuftsOf(T, column, row, sample))
        if (density >= 1 || lattice(q++, column + row, 9) < density) kept.push(tuft);
    }
  }
  return kept;
}
