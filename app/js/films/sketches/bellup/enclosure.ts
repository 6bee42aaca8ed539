/*
 * Models the fixed scenery around the elephants and returns it together with their own meshes, so
 * that one object holds what the film draws. Parts are separate meshes where the film gives them a
 * different texture or moves them, as it does with the hay. Positions are final world coordinates,
 * with the visitors' side near z = 0 and the sky at -40. Scattered things use seeded random
 * numbers, drawn in a fixed order.
 */
import { K } from '#kits/films/kit.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { buildElephant, type ElephantMeshes, FLOOR } from './elephants.ts';

export interface EnclosureSet extends ElephantMeshes {
  ground: Mesh;
  backdrop: Mesh;
  trees: Mesh;
  steel: Mesh;
  hay: Mesh;
  rock: Mesh;
  wall: Mesh;
}

/**
 * Texture coordinates for a flat rectangle in proportion to its size: 8 by 6 at a scale of 0.5
 * gives 4 by 3, so the pattern isn't stretched.
 */
const plainUp = (w: number, d: number, scale: number) => [
  [0, 0],
  [w * scale, 0],
  [w * scale, d * scale],
  [0, d * scale],
];

export function buildSet(r: Renderer): EnclosureSet {
  const ground = K.mesh(r, (b) => {
    // Four by three tiles cover x from -16 to 16 and z from -20 to -2. The steps, the corners and
    // the size given to the texture coordinates have to change together.
    for (let x = -16; x < 16; x += 8) {
      for (let z = -20; z < -2; z += 6) {
        const corners = [
          [x, FLOOR, z + 6],
          [x + 8, FLOOR, z + 6],
          [x + 8, FLOOR, z],
          [x, FLOOR, z],
        ] as const;
        b.quad(...corners, 0xe8dcc2, plainUp(8, 6, 0.5));
      }
    }
  });

  const backdrop = K.mesh(r, (b) => {
    // The elephants' house with its gates, and a sky full of thin clouds.
    const g = rand(12);
    const [low, high] = [
      [0.66, 0.8, 0.93, 1],
      [0.22, 0.46, 0.82, 1],
    ] as const;
    b.quad([-40, -1, -40], [40, -1, -40], [40, 18, -40], [-40, 18, -40], [low, low, high, high]);
    for (let cloud = 0; cloud < 9; cloud++) {
      // The order of the calls to the generator decides the look of the sky: one more call here
      // would shift the clouds that follow.
      const [x, y, size] = [cloud * 7 - 28 + g() * 4, 7.6 + g() * 7, 0.7 + g() * 0.8];
      for (let puff = -2; puff <= 2; puff++) {
        const round = size * (1.25 - 0.2 * Math.abs(puff) + 0.3 * g());
        // The puffs are nearly flat and overlap. Steps of 0.02 in depth keep their middles out of
        // one plane, and -39.5 puts them in front of the sky.
        b.push(M4.translate(x + puff * size * 1.35, y + round * 0.3, -39.5 + puff * 0.02), M4.scale(1.5, 0.62, 0.02));
        b.ellipsoid(round, round, 1, 14, 4, 0, {
          // The limit goes with the size of the puff, so large and small ones have the same share
          // of shaded underside.
          colorAt: ([, up]) => (up < -0.1 * round ? [0.8, 0.87, 0.95, 1] : [0.97, 0.98, 1, 1]),
        });
        b.pop();
      }
    }
    b.at(-5.6, FLOOR, -17.5, () => {
      b.box(13, 4.3, 3, 0xc3a98a, { base: true });
      b.at(0, 4.3, 0, () => b.box(13.6, 0.3, 3.6, 0x6e4c3e, { base: true }));
      // The gates sit on the front of the house, whose depth of 3 puts that face at 1.5; the bars
      // stand another 0.1 in front.
      for (const x of [-4.2, 0, 4.2]) {
        b.at(x, 0, 1.5, () => {
          b.box(2.5, 3.3, 0.1, 0x3d3430, { base: true });
          for (let bar = -1; bar <= 1; bar += 0.4)
            b.at(bar, 0, 0.1, () => b.box(0.08, 3.2, 0.08, 0x8a8f90, { base: true }));
        });
      }
      for (let x = -6; x <= 6; x += 1.5) b.at(x, 3.7, 1.52, () => b.box(0.7, 0.34, 0.04, 0x87a0a8));
    });
  });

  const trees = K.mesh(r, (b) => {
    const g = rand(8);
    const half = Math.PI / 2; // The camera never sees them from behind.
    for (let tree = 0; tree < 17; tree++) {
      const [x, z, size] = [-17 + tree * 2.15 + g(), -20 - g() * 5, 1.5 + g() * 1.1];
      // Three patches make one crown, each higher and narrower than the one before on average; the
      // top one is lighter.
      for (let part = 0; part < 3; part++) {
        b.at(x + (g() - 0.5) * 1.6, 1.7 + part * 1.15 + g(), z + g(), () =>
          K.spherePatch(
            b,
            size * (1.15 - part * 0.2),
            size * 0.85,
            size * 0.8,
            -half,
            half,
            -0.8,
            half,
            9,
            6,
            part === 2 ? 0xf4ffdc : 0xc8dcc0,
          ),
        );
      }
    }
  });

  const steel = K.mesh(r, (b) => {
    // The railing behind Harnel; the far one keeps the elephants from the ditch.
    for (const y of [1.02, 0.62]) {
      K.tube(
        b,
        [
          [-7, y, -1.15],
          [7, y, -1.15],
        ],
        [0.03, 0.03],
        8,
        0x8e9ca0,
      );
    }
    // Eleven posts from -6.6 to 6.6, which leaves the ends of the rails at -7 and 7 standing out
    // by 0.4.
    for (let x = -6.6; x <= 7; x += 1.32) {
      K.tube(
        b,
        [
          [x, -0.2, -1.15],
          [x, 1.05, -1.15],
        ],
        [0.026, 0.026],
        7,
        0x7c898d,
      );
      b.at(x, 1.07, -1.15, () => b.ellipsoid(0.045, 0.04, 0.045, 8, 5, 0xb2bfc3));
    }
    // Seventeen posts, the first and last exactly at the ends of the wires.
    for (let x = -14; x <= 14; x += 1.75) {
      K.tube(
        b,
        [
          [x, FLOOR, -4.9],
          [x, FLOOR + 0.95, -4.9],
        ],
        [0.055, 0.05],
        7,
        0x9a7458,
      );
    }
    for (const y of [0.45, 0.85])
      K.tube(
        b,
        [
          [-14, FLOOR + y, -4.9],
          [14, FLOOR + y, -4.9],
        ],
        [0.018, 0.018],
        5,
        0x5c5a58,
      );
  });

  const hay = K.mesh(r, (b) => {
    const g = rand(31);
    for (const [x, z, size] of [
      [-2.7, -6.3, 0.85],
      [3.3, -8.9, 0.7],
      [-6.4, -9, 0.9],
    ] as const) {
      for (let heap = 0; heap < 7; heap++) {
        b.push(M4.translate(x + (g() - 0.5) * size * 1.6, FLOOR, z + (g() - 0.5) * size), M4.rotY(g() * 3));
        // The heaps are centred on the floor, so their lower halves are hidden. The film shrinks
        // the hay towards this same height, which keeps it lying on the ground.
        b.ellipsoid(size * (0.35 + g() * 0.35), size * (0.2 + g() * 0.2), size * 0.45, 9, 6, 0xf0d890);
        b.pop();
      }
    }
  });

  const rock = K.mesh(r, (b) => {
    const g = rand(19);
    for (const [x, z, size] of [
      [5.6, -6.6, 0.8],
      [6.6, -7.2, 1.15],
      [-7.2, -6.4, 0.95],
      [0.6, -14.6, 0.8],
    ] as const) {
      // The stones are sunk in: with a size of 0.8 the centre is 0.16 above the floor, while the
      // half height is 0.6.
      b.push(M4.translate(x, FLOOR + size * 0.2, z), M4.rotY(g() * 3));
      b.ellipsoid(size * 1.1, size * 0.75, size * 0.8, 7, 5, 0xf2ece4, { flat: true });
      b.pop();
    }
  });

  const wall = K.mesh(r, (b) => {
    // The kerb of the ditch, and the board on which the elephants are introduced.
    b.at(0, -1.6, -2.3, () => b.box(16, 1.35, 0.35, 0xa9a69d, { base: true }));
    // The post and its sloping board are built around a local origin, so the whole sign can be
    // moved with this one line.
    b.at(1.28, 0.3, -1.35, () => {
      b.box(0.07, 0.7, 0.05, 0x5a4636, { base: true });
      b.push(M4.translate(0, 0.72, 0.03), M4.rotX(-0.25));
      b.box(0.66, 0.42, 0.03, 0x2f5a44);
      // The board is 0.03 thick, so its face is at 0.015; what is fixed to it sits slightly
      // further out to remain visible.
      b.at(-0.13, 0, 0.018, () => b.box(0.3, 0.32, 0.006, 0xe9e4cf));
      // Five bars stand for lines of writing, from 0.24 wide in the middle to 0.18 at the top and
      // bottom.
      for (const y of [0.12, 0.06, 0, -0.06, -0.12])
        b.at(0.17, y, 0.018, () => b.box(0.24 - Math.abs(y) * 0.5, 0.022, 0.006, 0xd9e6d0));
      // A small elephant in profile, made of a body, a head, a trunk and three legs.
      b.at(-0.13, 0.01, 0.024, () => {
        b.ellipsoid(0.085, 0.07, 0.004, 12, 4, 0x6c6a70);
        b.at(0.075, 0.02, 0, () => b.ellipsoid(0.042, 0.048, 0.005, 10, 4, 0x7a7880));
        b.at(0.105, -0.04, 0, () => b.box(0.02, 0.08, 0.006, 0x7a7880));
        for (const x of [-0.05, -0.015, 0.03]) b.at(x, -0.075, 0, () => b.box(0.022, 0.06, 0.006, 0x6c6a70));
      });
      b.pop();
    });
  });
  // The elephants' meshes are spread in last and would replace a part of the same name, so names
  // must differ between the two.
  return { ground, backdrop, trees, steel, hay, rock, wall, ...buildElephant(r) };
}
