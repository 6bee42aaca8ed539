/*
 * Grows the trees as meshes around the origin, with their foot near y = 0. treeMesh keeps wood and
 * leaves apart so that each can have its own material; farTree puts a coarse outline into a single
 * leaf mesh. The species number picks the shape: 0 and 3 are built of stacked cones, 5 is a low
 * bush, and the others carry a crown of balls. Both functions end with shade, which must come once
 * and after the last leaf, since it measures the whole mesh and changes it in place.
 */
import { SPECIES } from '../places/map.ts';
import { hash2 } from '../rules/core.ts';
import { FL, Mesh } from './mesh.ts';

/**
 * x, y and z are the middle; r reaches sideways and high is half the height.
 */
type Blob = readonly [x: number, y: number, z: number, r: number, high: number];

function ball(mesh: Mesh, [x, y, z, r, high]: Blob, sides: number, rings: number): void {
  const outline = Array.from({ length: rings + 1 }, (_, at) => {
    // The angle runs from -1.35 to 1.55, so a ball nearly closes at the top and keeps a small
    // opening below, 0.44 wide in radius for r = 2.
    const angle = -1.35 + (at / rings) * 2.9;
    return [Math.max(0.02, Math.cos(angle) * r), Math.sin(angle) * high] as const;
  });
  mesh.lathe(x, y, z, outline, { sides, around: 2.4, rough: 0.1 });
}

/** Leaves are light above and outside, and dark where no sun comes. */
function shade(mesh: Mesh): void {
  let [low, high] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
  for (let at = 0; at < mesh.nv; at++) {
    const y = mesh.v[at * FL + 1]!;
    [low, high] = [Math.min(low, y), Math.max(high, y)];
  }
  for (let at = 0; at < mesh.nv; at++) {
    // The lowest vertex starts at 0.5 and the highest at 1, before the share from slot 4. The mesh
    // needs two different heights, or this divides by zero.
    const k = 0.5 + 0.5 * ((mesh.v[at * FL + 1]! - low) / (high - low)) + 0.16 * mesh.v[at * FL + 4]!;
    for (let c = 8; c < 11; c++) mesh.v[at * FL + c]! *= k;
    // Leaves that hang in rows look like cloth: they are turned aside.
    const [u, v] = [mesh.v[at * FL + 6]!, mesh.v[at * FL + 7]!];
    // Turns the picture by about 36 degrees and makes it 1.36 times as dense. Both old values are
    // read first because each new one needs them.
    mesh.v[at * FL + 6] = u * 1.1 + v * 0.8;
    mesh.v[at * FL + 7] = v * 1.1 - u * 0.8;
  }
}

const isFir = (s: number) => s === 0 || s === 3;

/** The two meshes of a species, as high as it grows: wood and leaves. */
export function treeMesh(s: number): { bark: Mesh; leaf: Mesh } {
  const { h, r } = SPECIES[s]!;
  const bark = new Mesh(400);
  const leaf = new Mesh(1600);
  if (s === 5) {
    // This r belongs to the single ball and hides that of the species. The middles sit at 0.7 of
    // the half height, so the balls dip into the ground.
    for (const [x, z, r, high] of [
      [0, 0, 0.85, 0.75],
      [0.6, 0.3, 0.6, 0.55],
      [-0.5, 0.45, 0.62, 0.5],
      [0.1, -0.6, 0.55, 0.46],
    ] as const)
      ball(leaf, [x, high * 0.7, z, r, high], 7, 4);
    const twig = [
      [0.05, 0],
      [0.03, 0.5],
    ] as const;
    bark.lathe(0, -0.2, 0, twig, { sides: 3, around: 1 });
    shade(leaf);
    return { bark, leaf };
  }
  // The trunk begins 0.3 below the ground, so that no gap opens under it on a slope.
  bark.lathe(
    0,
    -0.3,
    0,
    [
      [r * 1.7, 0],
      [r * 1.05, 0.8],
      [r * 0.8, h * 0.45],
      [r * 0.25, h * (isFir(s) ? 0.92 : 0.74)],
    ],
    { sides: 7, around: 1 },
  );
  if (isFir(s)) {
    const [from, wide, layers] = s === 0 ? [1.1, 2.5, 5] : [h * 0.48, 2.3, 3];
    for (let layer = 0; layer < layers; layer++) {
      const share = layer / layers;
      const y = from + (h - from) * share * 0.86;
      const r0 = wide * (1 - share * 0.74);
      // The cones overlap: with h = 11.1 species 0 sets one every 1.72 metres, yet each is 3.5
      // tall and hides the foot of the next.
      const tall = ((h - from) / layers) * 1.75;
      leaf.lathe(
        0,
        y,
        0,
        [
          [r0 * 0.2, 0.28],
          [r0, -0.1],
          [r0 * 0.55, tall * 0.42],
          [0.03, tall],
        ],
        { sides: 9, around: 2.2, rough: 0.13 },
      );
    }
  } else {
    const blobs = s === 2 ? 5 : 6;
    const wide = s === 2 ? 1.25 : 2.1;
    ball(leaf, [0, h * 0.68, 0, wide * 1.15, h * 0.25], 8, 5);
    for (let blob = 0; blob < blobs; blob++) {
      // Steps of 2.4 radians, about 137.5 degrees, spread the balls around the trunk without two
      // standing in line.
      const angle = blob * 2.4 + s;
      const away = wide * (0.62 + 0.3 * hash2(blob, s, 5));
      const y = h * (0.48 + 0.36 * hash2(blob, s, 7));
      ball(
        leaf,
        [Math.cos(angle) * away, y, Math.sin(angle) * away, wide * (0.62 + 0.24 * hash2(blob, s, 9)), h * 0.13 + 0.3],
        7,
        4,
      );
      // The branch is a flat strip that ends at 0.7 of the way out, at the height of the ball's
      // middle, so the leaves hide its tip.
      const [x, z] = [Math.cos(angle) * away * 0.7, Math.sin(angle) * away * 0.7];
      const wood = [r * 0.4, r * 0.4];
      bark.quad(
        [
          [wood[0]!, h * 0.34, 0],
          [-wood[0]!, h * 0.34, 0],
          [x, y, z],
          [x + 0.06, y, z],
        ],
        [0, 0, 1],
        [
          [0, 1],
          [0.3, 1],
          [0.3, 0],
          [0, 0],
        ],
        [0.8, 0.8, 0.8, 1],
      );
    }
  }
  shade(leaf);
  return { bark, leaf };
}

/** The same from afar: a few triangles of leaves. */
export function farTree(s: number): Mesh {
  const { h } = SPECIES[s]!;
  const leaf = new Mesh(80);
  if (s === 5) ball(leaf, [0, 0.5, 0, 1, 0.8], 5, 3);
  else if (s === 0)
    leaf.lathe(
      0,
      0,
      0,
      [
        [2.2, 1],
        [1.3, h * 0.45],
        [0.05, h],
      ],
      { sides: 5, around: 2.4 },
    );
  else if (s === 3)
    leaf.lathe(
      0,
      0,
      0,
      [
        [0.16, 0],
        [0.14, h * 0.5],
        [2, h * 0.54],
        [0.05, h],
      ],
      { sides: 5, around: 2.4 },
    );
  else {
    // The thin lower part of the outline stands in for the trunk, so the whole tree needs only the
    // one mesh.
    const wide = s === 2 ? 1.7 : 2.9;
    leaf.lathe(
      0,
      0,
      0,
      [
        [0.2, 0],
        [0.2, h * 0.3],
        [wide, h * 0.5],
        [wide * 0.86, h * 0.78],
        [0.05, h],
      ],
      { sides: 5, around: 2.4 },
    );
  }
  shade(leaf);
  return leaf;
}
