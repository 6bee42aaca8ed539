/*
 * Builds meshes for trees, grass tufts and flowers, and sorts a town's trees and bushes into map
 * squares for drawing as copies. One table of proportions serves both jobs: the tree mesh takes
 * its trunk, limbs and leaf cards from it, and the sorter takes the same heights to bound each
 * square from above. The sorter returns one flat array plus ranges that count trees in that array,
 * so the two results are only useful together. The flower mesh is a tuft with blooms added to the
 * same builder.
 */
import type { Town, Tree } from '../land/town.ts';
import { hash2 } from '../rules/core.ts';
import type { Triple3 } from '../rules/records.ts';
import { M4, vec } from './m4.ts';
import { FOLIAGE, FOLIAGE0, MAT } from './materials.ts';
import { MeshBuilder } from './mesh.ts';

export const TCH = 128;

interface Shape {
  /** Height of the trunk, of the lowest leaves and of the top, width of the crown, cards, size of a card. */
  trunk: number;
  low: number;
  top: number;
  wide: number;
  n: number;
  card: number;
  /**
   * Radius of the trunk at its foot. The trunk tapers to half of it, and limbs start at 0.36 of
   * it.
   */
  r: number;
  /**
   * Colour of the leaves, or of the wood itself when there is no leaf.
   */
  tint: Triple3;
  /**
   * Left out for a bare tree, which then gets seven limbs and no crown at any distance.
   */
  leaf?: keyof typeof FOLIAGE;
}
/**
 * The order of the keys is also the order of treeSpecies and of the runs inside each chunk.
 */
const shapes: Readonly<Record<string, Shape>> = {
  willow: { trunk: 4, low: 2.2, top: 8, wide: 3.4, n: 20, card: 4.4, r: 0.34, tint: [128, 132, 118], leaf: 'willow' },
  poplar: { trunk: 8, low: 2.4, top: 16, wide: 1.1, n: 18, card: 3.4, r: 0.26, tint: [124, 130, 118], leaf: 'poplar' },
  oak: { trunk: 5, low: 4, top: 11, wide: 3.7, n: 22, card: 4.6, r: 0.44, tint: [126, 130, 116], leaf: 'oak' },
  acacia: { trunk: 4.6, low: 3.6, top: 9, wide: 2.9, n: 18, card: 3.8, r: 0.22, tint: [132, 134, 118], leaf: 'acacia' },
  pine: { trunk: 9, low: 6, top: 13, wide: 2, n: 16, card: 3.6, r: 0.27, tint: [122, 128, 120], leaf: 'pine' },
  maple: { trunk: 4.6, low: 3.4, top: 10, wide: 2.7, n: 20, card: 4, r: 0.28, tint: [132, 128, 112], leaf: 'maple' },
  chestnut: {
    trunk: 4.6,
    low: 3,
    top: 11,
    wide: 3.1,
    n: 22,
    card: 4.4,
    r: 0.36,
    tint: [124, 130, 114],
    leaf: 'chestnut',
  },
  apricot: {
    trunk: 2,
    low: 1.9,
    top: 4.8,
    wide: 1.7,
    n: 14,
    card: 2.6,
    r: 0.16,
    tint: [132, 134, 120],
    leaf: 'apricot',
  },
  bush: { trunk: 0.2, low: 0, top: 1.45, wide: 0.7, n: 20, card: 0.95, r: 0.03, tint: [116, 126, 104], leaf: 'oak' },
  lilac: {
    trunk: 0.5,
    low: 0.2,
    top: 2.2,
    wide: 0.85,
    n: 24,
    card: 1,
    r: 0.05,
    tint: [168, 112, 190],
    leaf: 'chestnut',
  },
  dead: { trunk: 6.5, low: 0, top: 7.5, wide: 0, n: 0, card: 0, r: 0.24, tint: [96, 88, 80] },
};

/**
 * The species must be a key of shapes, because taking fields from undefined throws. The far
 * version of a leafy tree has a four-sided trunk, no limbs and four large cards instead of n small
 * ones.
 */
export function treeMesh(species: string, isFar: boolean): MeshBuilder {
  const mb = new MeshBuilder();
  const { trunk, low, top, wide, n, card, r, tint, leaf } = shapes[species]!;
  mb.setMat(MAT.bark);
  mb.setTint(...(leaf ? ([118, 108, 100] as const) : tint));
  // Starts half a unit under the ground and is longer by the same amount, so the top still ends at
  // the trunk height and no gap shows on a slope.
  mb.cyl([0, -0.5, 0], [r, r * 0.5], trunk + 0.5, isFar ? 4 : 7, 0.4);
  if (!isFar || !leaf)
    for (let i = 0; i < (leaf ? 4 : 7); i++) {
      const start = mb.n;
      mb.cyl([0, 0, 0], [r * 0.36, r * 0.08], leaf ? wide * 0.9 : 2.6, 4, 0.4);
      // Each limb is made upright at the origin, tilted, then turned and lifted into place. The
      // heights cycle through 0.55, 0.66, 0.77 and 0.88 of the trunk, so a willow has limbs from
      // 2.2 to 3.52.
      mb.transformFrom(
        start,
        M4.mul(M4.trs(0, trunk * (0.55 + 0.11 * (i % 4)), 0, i * 1.9), M4.trs(0, 0, 0, 0, 0, -(0.7 + 0.2 * (i % 3)))),
      );
    }
  if (!leaf) return mb;
  mb.setMat(FOLIAGE0 + FOLIAGE[leaf]);
  const middle: Triple3 = [0, (low + top) / 2, 0];
  const square = (at: Triple3, size: number, a: number, tilt: number, light: number) => {
    const across: Triple3 = [Math.cos(a), 0, Math.sin(a)];
    // Across and up stay at right angles and of length one for any turn and tilt, so a card keeps
    // its size.
    const up: Triple3 = [Math.sin(a) * Math.sin(tilt), Math.cos(tilt), -Math.cos(a) * Math.sin(tilt)];
    const h = size / 2;
    const corner = (x: number, y: number) => vec.add(at, vec.add(vec.mul(across, x * h), vec.mul(up, y * h)));
    // The normal points away from the middle of the crown with a push upwards, so the flat cards
    // are shaded together like one rounded mass.
    const out = vec.norm(vec.add(vec.sub(at, middle), [0, 1.4, 0]));
    mb.setTint(tint[0] * light, tint[1] * light, tint[2] * light);
    mb.quad([corner(-1, -1), corner(-1, 1), corner(1, 1), corner(1, -1)], out, [
      [0, 1],
      [0, 0],
      [1, 0],
      [1, 1],
    ]);
  };
  if (isFar) {
    // The larger of crown width and height decides. A willow gets 9.88 from its width, while the
    // slim poplar gets 10.2 from 0.75 of its 13.6 of height.
    const size = Math.max(wide * 2 + card * 0.7, (top - low) * 0.75);
    for (let i = 0; i < 2; i++) square([0, low + (top - low) * 0.3, 0], size, i * 1.57, 0, 0.8);
    // The upper pair is smaller, brighter and turned by 0.8, so its cards do not line up with the
    // lower pair.
    for (let i = 0; i < 2; i++) square([0, low + (top - low) * 0.72, 0], size * 0.78, i * 1.57 + 0.8, 0, 1);
    return mb;
  }
  for (let i = 0; i < n; i++) {
    const t = (i + 0.5) / n;
    // Steps of 2.4 radians are close to the golden angle, so successive cards do not stack in
    // columns.
    const a = i * 2.4;
    const y = low + (top - low) * (0.12 + 0.8 * t);
    // Widest a little under the middle.
    const round = Math.sqrt(Math.max(0.05, 1 - ((t - 0.4) / 0.68) ** 2));
    // The root is 1 at t = 0.4 and about 0.47 near the top. With t between 0 and 1 the floor of
    // 0.05 is not reached; it guards the root if the constants change.
    const reach = wide * round * (0.45 + 0.55 * hash2(i, 3, 7));
    square(
      [Math.cos(a) * reach, y, Math.sin(a) * reach],
      card * (0.78 + 0.4 * hash2(i, 5, 7)),
      a + 1.57 + hash2(i, 9, 7),
      (hash2(i, 6, 7) - 0.5) * 1.5,
      0.72 + 0.36 * t,
    );
  }
  return mb;
}

export interface TreeChunk {
  cx: number;
  cz: number;
  y0: number;
  y1: number;
  /**
   * For each kind present, the index of its first tree in instances and how many follow. Both
   * count trees, not floats.
   */
  ranges: Record<string, [number, number]>;
}
/** Trees sorted by squares and kinds, ready to be drawn as copies. */
export function sortTrees({ trees: tall, bushes, map }: Town): { instances: Float32Array; chunks: TreeChunk[] } {
  const squares = new Map<string, Tree[]>();
  const trees = [...tall, ...bushes];
  for (const tree of trees) {
    // Floor keeps squares equal on both sides of zero: x = -1 falls in square -1 and x = 200 in
    // square 1.
    const key = `${Math.floor(tree.x / TCH)},${Math.floor(tree.z / TCH)}`;
    const list = squares.get(key);
    if (list) list.push(tree);
    else squares.set(key, [tree]);
  }
  const instances = new Float32Array(trees.length * 8);
  // Shared by all squares and moved on inside the callback below, so each run continues where the
  // last one ended.
  let at = 0;
  const chunks = [...squares].map(([key, list]): TreeChunk => {
    const [cx, cz] = key.split(',').map(Number) as [number, number];
    const chunk: TreeChunk = { cx, cz, y0: 1e9, y1: -1e9, ranges: {} };
    for (const species of Object.keys(shapes)) {
      const some = list.filter(({ s }) => s === species);
      if (some.length === 0) continue;
      // Must be stored before the loop moves the index on, since it marks the start of the run.
      chunk.ranges[species] = [at, some.length];
      for (const { x, z, k, a } of some) {
        const y = map.groundH(x, z);
        chunk.y0 = Math.min(chunk.y0, y - 1);
        // A willow with k = 1.2 reaches 8 * 1.2 + 3 = 12.6 above its ground; the 3 is a margin.
        chunk.y1 = Math.max(chunk.y1, y + shapes[species]!.top * k + 3);
        instances.set([x, y, z, k, Math.cos(a), Math.sin(a), hash2(Math.round(x), Math.round(z), 8), a * 3], at * 8);
        at++;
      }
    }
    return chunk;
  });
  return { instances, chunks };
}
export const treeSpecies = Object.keys(shapes);
/** Too low to be seen from far away. */
export const isShrub = (species: string): boolean => shapes[species]!.top < 3;

/** A tuft in which something blooms. */
export function flowerMesh(): MeshBuilder {
  // The material set next applies to the blooms only, as the blades are already in the builder.
  const mb = tuftMesh();
  mb.setMat(MAT.cloth);
  const petals: readonly Triple3[] = [
    [236, 226, 210],
    [224, 186, 70],
    [168, 122, 190],
    [214, 96, 84],
  ];
  for (let i = 0; i < 7; i++) {
    const [x, z, y] = [(hash2(i, 1, 4) - 0.5) * 0.9, (hash2(i, 2, 4) - 0.5) * 0.9, 0.24 + 0.3 * hash2(i, 3, 4)];
    const r = 0.045 + 0.03 * hash2(i, 4, 4);
    mb.setTint(...petals[i % petals.length]!);
    mb.quad(
      [
        [x - r, y, z],
        [x, y + r * 0.5, z - r],
        [x + r, y, z],
        [x, y - r * 0.2, z + r],
      ],
      [0, 1, 0],
      [
        [0, 0],
        [0, 1],
        [1, 1],
        [1, 0],
      ],
    );
  }
  return mb;
}

/** Three blades of cards that cross. */
export function tuftMesh(): MeshBuilder {
  const mb = new MeshBuilder();
  mb.setMat(FOLIAGE0 + FOLIAGE.grass);
  mb.setTint(120, 122, 100);
  for (let i = 0; i < 3; i++) {
    const [c, s] = [Math.cos(i * 1.05) * 0.55, Math.sin(i * 1.05) * 0.55];
    // The three cards are about 60 degrees apart. Their normals point straight up instead of along
    // the card, so all of them are lit alike.
    mb.quad(
      [
        [-c, -0.06, -s],
        [-c, 0.6, -s],
        [c, 0.6, s],
        [c, -0.06, s],
      ],
      [0, 1, 0],
      [
        [0, 1],
        [0, 0],
        [1, 0],
        [1, 1],
      ],
    );
  }
  return mb;
}
