/*
 * Builds the scenery of the film as meshes and draws the three places where it is set: a plaza, a
 * library hall and open country. makeWorld does the costly building and returns a World, which the
 * draw functions then use for each picture without changing it. What varies from shot to shot
 * comes from the Scene: flags choose pieces and textures, while the camera and skySpin place the
 * distance. Both outdoor places draw the sky first, and the hall does without it. Scattered things
 * come from seeded random numbers, so they stand in the same places after every build.
 */
import { flowers, grass } from '#kits/films/things/nature.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import type { Daytime, Scene } from './scene.ts';
import type { Surface } from './textures.ts';

export const COL = {
  rock: 0x8e96a4,
  rockLight: 0xb0b6c0,
  castle: 0xd8dcec,
  roof: 0x4a6ac0,
  stone: 0xc4bca8,
  stoneDark: 0x9a927e,
  cap: 0xdcd6c4,
} as const;
const { rock, rockLight, castle: wall, roof, stone, stoneDark, cap } = COL;
const { sin: S, cos: C, PI } = Math;
type Point = readonly number[];
type Fill = (b: Builder) => void;

/**
 * The position is the middle of the box, so something that stands on the ground needs half its
 * height as y. The turn comes after the move and therefore goes round the box's own middle. The
 * pop restores the matrix for whoever draws next.
 */
const box = (b: Builder, [x, y, z]: Point, [w, h, d]: Point, colour: Colour, turn = 0): void => {
  b.push(M4.translate(x!, y!, z!), M4.rotZ(turn));
  b.box(w!, h!, d!, colour);
  b.pop();
};
/**
 * One normal for all four corners makes a face evenly lit.
 */
const same = (normal: Point) => [normal, normal, normal, normal];

// ── Builders ──

export const skyDome = (r: Renderer): Mesh =>
  r.build((b) => {
    // A point on the dome of radius 70: i goes round it in 32 steps, j upwards in 10. Angle 0
    // looks along negative z, as in the other rings of this file.
    const at = (i: number, j: number) => {
      // The lowest row starts at -0.12 radians, about 8.4 below the ground, so that no gap opens
      // at the horizon. At j = 10 the height angle is a quarter turn and all points meet at the
      // top.
      const [a, l] = [(i / 32) * 2 * PI, -0.12 + (j / 10) * (PI / 2 + 0.12)];
      return [S(a) * C(l) * 70, S(l) * 70, -C(a) * C(l) * 70];
    };
    for (let i = 0; i < 32; i++)
      for (let j = 0; j < 10; j++)
        b.quad(
          at(i, j),
          at(i + 1, j),
          at(i + 1, j + 1),
          at(i, j + 1),
          [1, 1, 1, 1],
          [
            [i / 32, j / 10],
            [(i + 1) / 32, j / 10],
            [(i + 1) / 32, (j + 1) / 10],
            [i / 32, (j + 1) / 10],
          ],
          same([0, 0, 1]),
        );
  });

export const mountainsBand = (r: Renderer): Mesh =>
  r.build((b) => {
    // The ring has radius 48 and so stays inside the dome of 70.
    const at = (i: number, y: number) => [S((i / 28) * 2 * PI) * 48, y, -C((i / 28) * 2 * PI) * 48];
    for (let i = 0; i < 28; i++) {
      // The picture goes round three times. As the last u is the whole number 3, a texture that
      // repeats meets its own beginning without a seam.
      const [u, v] = [(3 * i) / 28, (3 * (i + 1)) / 28];
      b.quad(
        at(i, -1),
        at(i + 1, -1),
        at(i + 1, 19),
        at(i, 19),
        [1, 1, 1, 0.3],
        [
          [u, 0],
          [v, 0],
          [v, 1],
          [u, 1],
        ],
        same([0, 0, 1]),
      );
    }
  });

/**
 * The middle of the path sways by 1.2 to either side. Flowers are placed from the same function,
 * so they follow when the path is bent differently.
 */
export const pathMiddle = (z: number): number => 1.2 * S(0.11 * z);
export const pathHalf = (z: number): number => 1.4 + 0.3 * S(0.3 * z);
export const pathStrip = (r: Renderer): Mesh =>
  r.build((b) => {
    for (let i = 0; i < 24; i++) {
      // Each piece is 2.2 long, from z = 14 down to -38.8, and ends where the next begins. Its v
      // grows by 0.5, so the texture repeats every 4.4.
      const [near, far] = [14 - 2.2 * i, 14 - 2.2 * (i + 1)];
      // Just above the ground at 0, or the two would flicker through each other. The water lies
      // higher still, at 0.02, and covers the path where they cross.
      const at = (z: number, side: number) => [pathMiddle(z) + side * pathHalf(z), 0.015, z];
      b.quad(
        at(near, -1),
        at(near, 1),
        at(far, 1),
        at(far, -1),
        [1, 1, 1, 0],
        [
          [0, 0.5 * i],
          [1, 0.5 * i],
          [1, 0.5 * i + 0.5],
          [0, 0.5 * i + 0.5],
        ],
        same([0, 1, 0]),
      );
    }
  });

export const rocks =
  (seed: number, n: number, rMin: number, rMax: number): Fill =>
  (b) => {
    // The numbers are drawn in a fixed order, six for each rock. A draw added or moved in between
    // changes all the rocks after it.
    const g = rand(seed);
    for (let i = 0; i < n; i++) {
      const a = 2 * PI * g();
      const d = rMin + g() * (rMax - rMin);
      const s = 0.5 + 1.3 * g();
      const colour = g() < 0.5 ? rock : rockLight;
      b.push(M4.translate(S(a) * d, 0, -C(a) * d), M4.rotY(PI * g()));
      // The middle of the rock is at ground level, so its lower half is buried and no underside
      // shows.
      b.ellipsoid(1.4 * s, s * (0.7 + 0.6 * g()), s, 7, 5, colour, { flat: true });
      b.pop();
    }
  };

/**
 * A level sheet cut into nx by nz pieces; both must be above 0, as they divide. repX and repZ
 * count how often the texture fits into the whole sheet, not into a piece. The plaza is 48 wide
 * with 12 repeats, so one tile takes 4, and its depth of 36 with 9 repeats gives 4 again: the
 * tiles are square.
 */
export function flatGrid(
  b: Builder,
  x0: number,
  x1: number,
  z0: number,
  z1: number,
  y: number,
  nx: number,
  nz: number,
  repX: number,
  repZ: number,
  col: Colour,
): void {
  const at = (i: number, j: number) => [x0 + ((x1 - x0) * i) / nx, y, z0 + ((z1 - z0) * j) / nz];
  const uv = (i: number, j: number) => [(i / nx) * repX, (j / nz) * repZ];
  for (let i = 0; i < nx; i++)
    for (let j = 0; j < nz; j++)
      b.quad(
        at(i, j),
        at(i + 1, j),
        at(i + 1, j + 1),
        at(i, j + 1),
        col,
        [uv(i, j), uv(i + 1, j), uv(i + 1, j + 1), uv(i, j + 1)],
        same([0, 1, 0]),
      );
}

export function ellAt(
  b: Builder,
  pos: Point,
  rx: number,
  ry: number,
  rz: number,
  low: Colour,
  high: Colour,
  seg = 8,
  rings = 6,
): void {
  const [from, to] = [readColour(low), readColour(high)];
  b.at(pos[0]!, pos[1]!, pos[2]!, () =>
    b.ellipsoid(rx, ry, rz, seg, rings, low, {
      // Shades from low at the bottom to high at the top. Half way up from the middle, y / ry is
      // 0.5 and the share of high is 0.75. The limits catch rounding at the poles.
      colorAt: ([, y]) => [...V3.lerp(from, to, Math.max(0, Math.min(1, (y / ry) * 0.5 + 0.5))), 0],
    }),
  );
}

export const castle = (r: Renderer): Mesh =>
  r.build((b) => {
    b.at(12, 0, -52, () => {
      box(b, [0, 4, 0], [16, 8, 5], wall);
      [-8, -3, 3, 8].forEach((x, i) => {
        // The second and fourth towers are taller. Their box is 12 high around y = 10 and ends at
        // 16, the others are 8 high around 8 and end at 12. The roof starts at 12 + 4 * more,
        // exactly on top, so these numbers change together.
        const more = i % 2;
        box(b, [x, 8 + 2 * more, 0], [3, 8 + 4 * more, 3], wall);
        b.at(x, 12 + 4 * more, 0, () => b.prism(8, 2.1, 2.1, 0, 0.1, 0.1, 4, roof));
      });
    });
    b.at(-14, 0, -30, () => {
      box(b, [0, 1.6, 0], [30, 0.7, 2.4], wall);
      // These blocks are 2.5 deep and the bridge 2.4, so they stand out by 0.05 at the front and
      // back instead of vanishing inside it.
      for (const x of [-10, -4, 2, 8]) box(b, [x, 0.7, 0], [3.6, 1.4, 2.5], 0x4a6a8a);
    });
  });

export const archMesh = (r: Renderer): Mesh =>
  r.build((b) => {
    b.at(-2, 0, -9, () => {
      for (const x of [-1.4, 1.4]) {
        box(b, [x, 1.9, 0], [0.8, 3.8, 0.8], stone);
        box(b, [x, 0.2, 0], [1, 0.4, 1], stoneDark);
      }
      // Nine stones lie on a half ellipse, 1.4 to each side and 1 high, above the pillars. An odd
      // number puts one in the very middle: i = 4 gives x = 0, y = 4.8 and no turn. The first and
      // last sit on the pillars, turned by a quarter.
      for (let i = 0; i < 9; i++) {
        const a = (PI * i) / 8;
        box(b, [-1.4 * C(a), 3.8 + S(a), 0], [0.8, 0.7, 0.8], i % 2 ? stone : cap, a - PI / 2);
      }
      box(b, [3.4, 0.7, 0.3], [2.2, 1.4, 0.8], stoneDark);
      box(b, [-3.2, 0.5, 0.2], [1.6, 1, 0.8], stone);
    });
  });

export const columnMesh = (r: Renderer): Mesh =>
  r.build((b) => {
    // Everything follows from the height h: with 3.4 the shaft has its middle at 1.7, and the cap,
    // 0.2 thick, lies from 3.4 to 3.6.
    for (const [x, z, h] of [
      [3.2, -3.6, 3.4],
      [-4.6, -9, 2.4],
    ] as const) {
      box(b, [x, h / 2, z], [0.6, h, 0.6], stone);
      box(b, [x, 0.2, z], [0.9, 0.4, 0.9], stoneDark);
      box(b, [x, h + 0.1, z], [0.85, 0.2, 0.85], cap);
    }
  });

/**
 * Panel and frame are separate meshes because only the panel is drawn with the lattice texture.
 */
export const latticeWall = (r: Renderer): { panel: Mesh; frame: Mesh } => ({
  panel: r.build((b) =>
    b.quad(
      [-4, 0, -3.3],
      [4.4, 0, -3.3],
      [4.4, 3.4, -3.3],
      [-4, 3.4, -3.3],
      [1, 1, 1, 0.1],
      [
        [0, 0],
        [6.6, 0],
        [6.6, 3],
        [0, 3],
      ],
      same([0, 0, 1]),
    ),
  ),
  frame: r.build((b) => {
    // Posts and beam overlap the edges of the panel, which ends at x = -4 and 4.4 and at y = 3.4,
    // so its cut border is hidden.
    for (const x of [-4.1, 4.5]) box(b, [x, 1.7, -3.3], [0.3, 3.4, 0.4], stoneDark);
    box(b, [0.2, 3.45, -3.3], [8.8, 0.18, 0.4], stone);
  }),
});

/** Crowns of three balls; nobody goes near enough to count leaves. */
const trees =
  (seed: number, count: number, rMin: number, rMax: number, low: number, high: number, wide = 2 * PI, free = 0): Fill =>
  (b) => {
    const g = rand(seed);
    for (let i = 0; i < count; i++) {
      // side runs from -0.5 to 0.5 and decides both the half and the angle within it. With a full
      // circle and free = 0.5, trees stand between 0.5 and PI radians on either side of the view
      // along negative z; with wide = 2.6 and nothing free they stay within 1.3.
      const [side, d, s] = [g() - 0.5, rMin + g() * (rMax - rMin), 0.8 + 0.7 * g()];
      // A tree in the middle would seem to grow out of whoever stands before it.
      const a = Math.sign(side) * free + side * (wide - 2 * free);
      const [x, z] = [S(a) * d, -C(a) * d];
      b.at(x, 0, z, () => b.prism(6, 0.2 * s, 0.2 * s, 0, 0.12 * s, 0.12 * s, 1.9 * s, 0x7a5638, { capBottom: false }));
      // The main ball reaches down to 1.45 * s, below the trunk's top at 1.9 * s, so crown and
      // trunk never part at any size.
      ellAt(b, [x, 2.5 * s, z], 1.25 * s, 1.05 * s, 1.2 * s, low, high, 10, 7);
      ellAt(b, [x + 0.75 * s, 2.1 * s, z + 0.2], 0.8 * s, 0.7 * s, 0.8 * s, low, high);
      ellAt(b, [x - 0.7 * s, 2.2 * s, z + 0.3], 0.75 * s, 0.7 * s, 0.75 * s, low, high);
      ellAt(b, [x + 0.1, 3.3 * s, z], 0.8 * s, 0.7 * s, 0.8 * s, low, high);
    }
  };

/** Tufts and flowers where people walk; they are low, so nobody minds going through them. */
const meadow =
  (colour: number, isDry: boolean): Fill =>
  (b) => {
    grass(b, -7, -11, 7, 2.6, 900, colour, isDry ? 5 : 4);
    const g = rand(isDry ? 77 : 78);
    for (let i = 0; i < (isDry ? 4 : 9); i++) {
      const z = -9 + 11 * g();
      // Measured from the middle of the path, the centre of a bunch is at least 2 away. The path
      // is at most 1.7 wide on each side, so flowers are not centred on it.
      const side = g() < 0.5 ? -1 : 1;
      flowers(b, pathMiddle(z) + side * (2 + 2.4 * g()), z, 0.5, 6, undefined, i + 1);
    }
  };

const plazaProps: Fill = (b) => {
  // A fountain, low walls, lamps, tubs with trees.
  b.at(-3.4, 0, -5.4, () => {
    b.prism(16, 1.3, 1.3, 0, 1.35, 1.35, 0.42, stone);
    // The water ends at 0.43, a little above the top of the basin at 0.42; any lower and the stone
    // would cover it.
    b.prism(16, 1.14, 1.14, 0.4, 1.14, 1.14, 0.43, [0.36, 0.72, 0.9, 0.4]);
    b.prism(10, 0.2, 0.2, 0.4, 0.14, 0.14, 1.15, cap);
    b.prism(14, 0.2, 0.2, 1.15, 0.6, 0.6, 1.35, stone);
    b.at(0, 1.55, 0, () => b.ellipsoid(0.16, 0.2, 0.16, 10, 8, [0.7, 0.92, 1, 0.5]));
  });
  for (const [x, z, w] of [
    [3.9, -6.6, 3.4],
    [-0.2, -8.2, 3],
    [-7.4, -7, 2.4],
  ] as const) {
    box(b, [x, 0.3, z], [w, 0.6, 0.5], stoneDark);
    box(b, [x, 0.64, z], [w + 0.16, 0.1, 0.62], cap);
  }
  for (const [x, z] of [
    [1.9, -4.4],
    [-2.2, -3.4],
    [4.4, -3],
    [-5, -2],
  ] as const) {
    b.at(x, 0, z, () => {
      b.prism(8, 0.1, 0.1, 0, 0.035, 0.035, 0.3, 0x3a4458);
      b.prism(8, 0.035, 0.035, 0.3, 0.03, 0.03, 2.1, 0x3a4458);
      b.at(0, 2.28, 0, () => b.ellipsoid(0.14, 0.17, 0.14, 10, 8, [1, 0.94, 0.7, 0.9]));
      b.prism(8, 0.16, 0.16, 2.4, 0.02, 0.02, 2.52, 0x3a4458);
    });
  }
  for (const [x, z] of [
    [2.9, -5.2],
    [-1, -6],
    [5.2, -4.6],
  ] as const) {
    box(b, [x, 0.25, z], [0.6, 0.5, 0.6], 0xa8684a);
    ellAt(b, [x, 0.95, z], 0.46, 0.52, 0.46, 0x3f7a3c, 0x8cc860, 10, 8);
  }
  // The houses around it.
  for (const [x, z, w, h, colour] of [
    [-13, -16, 7, 5.5, 0xe8d0b0],
    [-5.5, -18, 6, 6.8, 0xf0e0cc],
    [2, -19, 7, 5.2, 0xd8c4b8],
    [10, -17, 7, 6.6, 0xf0dcb8],
    [17, -13, 6, 5, 0xe4ccc0],
    [-18, -9, 5, 6, 0xdcc8b0],
  ] as const) {
    box(b, [x, h / 2, z], [w, h, 4], colour);
    b.push(M4.translate(x, h, z), M4.rotY(PI / 4), M4.scale(1, 1, 1));
    b.prism(4, w * 0.62, w * 0.62, 0, 0.2, 0.2, 2.4, 0xb85a44);
    b.pop();
    // Three windows to a row, in up to two rows. A row is left out when it comes within 0.8 of the
    // top of the wall: the lowest house is 5 high, so its limit is 4.2 and the row at 3.9 still
    // fits. Each window stands out slightly from the front wall.
    for (let i = 0; i < 3; i++)
      for (const y of [1.6, 3.9])
        if (y < h - 0.8) box(b, [x + (i - 1) * w * 0.28, y, z + 2.02], [0.8, 1.1, 0.06], [0.42, 0.56, 0.74, 0.25]);
  }
};

const hallWalls: Fill = (b) => {
  const [paper, wood] = [0xb8c4b4, 0x7a5238];
  box(b, [0, 2, -6.1], [9, 4, 0.2], paper);
  // There are walls at the back and on both sides, but none at z = 4.2, where the hall stays open.
  for (const x of [-4.5, 4.5]) box(b, [x, 2, -1], [0.2, 4, 10.4], 0xa8b6a8);
  box(b, [0, 4.05, -1], [9.2, 0.1, 10.4], 0xe8e4da);
  box(b, [0, 0.5, -5.97], [9, 1, 0.06], wood);
  for (const x of [-4.37, 4.37]) box(b, [x, 0.5, -1], [0.06, 1, 10.4], wood);
  for (let x = -4; x <= 4; x++) box(b, [x, 0.5, -5.93], [0.05, 0.94, 0.04], 0x5f3e2a);
  // Tall windows let the day in from the left.
  for (const z of [-4.6, -2.2, 0.2]) {
    // Frame, pane and bars each reach a little further into the room than the one before, to x =
    // -4.35, -4.31 and -4.28. At equal depths they would flicker or hide each other.
    box(b, [-4.38, 2.45, z], [0.06, 2, 1.3], wood);
    box(b, [-4.34, 2.45, z], [0.06, 1.8, 1.1], [0.86, 0.94, 1, 0.95]);
    box(b, [-4.3, 2.45, z], [0.04, 1.8, 0.05], wood);
    box(b, [-4.3, 2.6, z], [0.04, 0.05, 1.1], wood);
  }
};
const hallDoor: Fill = (b) => {
  // The front of this frame is at z = -5.9, just before the wooden strips of the wall at -5.91,
  // one of which runs behind the door.
  box(b, [2.9, 1.15, -5.94], [1.25, 2.3, 0.08], 0x5f3e2a);
  box(b, [2.9, 1.12, -5.88], [1.05, 2.14, 0.06], 0x8e5f40);
  for (const y of [0.62, 1.6]) box(b, [2.9, y, -5.84], [0.76, 0.78, 0.02], 0xa87250);
  b.at(3.3, 1.08, -5.8, () => b.ellipsoid(0.04, 0.04, 0.04, 8, 6, 0xe8c060));
};
/** Shelves with books from one wall to the other, lamps, and the frame of the painting. */
const hallDecor: Fill = (b) => {
  // All three shelves draw from this one source in turn, so another width for the first also
  // changes the books on the others.
  const g = rand(505);
  const spines = [0x8a3a34, 0x3a5a7a, 0x4a7a52, 0xc89a4a, 0x6a4a7a, 0xd8ccb4, 0x2f4a56];
  const shelf = (x: number, z: number, turn: number, width: number) => {
    b.push(M4.translate(x, 0, z), M4.rotY(turn));
    box(b, [0, 1.3, 0.02], [width, 2.6, 0.3], 0x6a4630);
    for (let row = 0; row < 5; row++) {
      const y = 0.16 + row * 0.5;
      box(b, [0, y + 0.2, 0.17], [width - 0.12, 0.4, 0.02], 0x38241a);
      // The loop has no step of its own: every book moves `at` on by its thickness. A book is at
      // most 0.09 thick and starts before width / 2 - 0.12, so the row cannot stick out at the
      // side.
      for (let at = -width / 2 + 0.1; at < width / 2 - 0.12; ) {
        const [thick, high] = [0.04 + 0.05 * g(), 0.26 + 0.12 * g()];
        // The 7 is the number of colours in spines and has to change with that list. The book is
        // drawn slightly thinner than its place, which leaves a dark line between neighbours.
        box(b, [at + thick / 2, y + high / 2, 0.2], [thick * 0.92, high, 0.08], spines[Math.floor(g() * 7)]!);
        at += thick + (g() < 0.07 ? 0.12 : 0);
      }
    }
    b.pop();
  };
  shelf(-3.15, -5.8, 0, 2);
  // The quarter turn points the books from the right wall into the room.
  shelf(4.22, -3.6, -PI / 2, 2.4);
  shelf(4.22, -0.8, -PI / 2, 2.4);
  // The frame is a solid board ending at z = -5.925. The painting hangs before it at -5.91 and is
  // smaller by 0.13 on each side, and that border is what shows as a frame.
  box(b, [0, 2.05, -5.96], [3.1, 1.86, 0.07], 0xc89a40);
  for (const x of [-1.2, 1.2]) {
    b.at(x, 3.2, -2.2, () => {
      b.prism(6, 0.012, 0.012, 0.2, 0.012, 0.012, 0.85, 0x3a2a20);
      b.prism(14, 0.32, 0.32, 0, 0.08, 0.08, 0.2, 0x2f6a4a);
      b.at(0, -0.01, 0, () => b.ellipsoid(0.1, 0.08, 0.1, 10, 6, [1, 0.95, 0.72, 1]));
    });
  }
};

/** Where she hands books out and takes them back. */
export const deskMesh: Fill = (b) => {
  // Built around its own origin, with the front towards positive z, so whoever draws it has to
  // supply the place.
  box(b, [0, 0.36, 0], [1.5, 0.72, 0.5], 0x8e5f40);
  for (const x of [-0.48, 0, 0.48]) box(b, [x, 0.36, 0.255], [0.42, 0.54, 0.02], 0xa87250);
  box(b, [0, 0.75, 0], [1.66, 0.06, 0.64], 0x5f3e2a);
  for (let i = 0; i < 4; i++)
    box(b, [0.56, 0.8 + i * 0.045, 0.02 * (i % 2)], [0.24, 0.04, 0.18], [0x8a3a34, 0x3a5a7a, 0xc89a4a, 0x4a7a52][i]!);
  box(b, [-0.56, 0.8, 0.05], [0.18, 0.04, 0.13], 0x3a2a3a);
  b.at(-0.34, 0.78, 0.12, () => b.prism(8, 0.03, 0.03, 0, 0.014, 0.014, 0.09, 0x8a3a34));
};

// ── The world ──

type TextureOf = (key: Surface) => Texture | null;
/**
 * All meshes are built in world coordinates apart from the desk, the sky and the mountains. Only
 * tex is asked again at each drawing, and it may answer null.
 */
export interface World {
  sky: Mesh;
  mountains: Mesh;
  plazaGround: Mesh;
  plazaProps: Mesh;
  column: Mesh;
  lattice: ReturnType<typeof latticeWall>;
  treeGreenFar: Mesh;
  treeGoldFar: Mesh;
  hall: Record<'floor' | 'walls' | 'door' | 'decor' | 'painting', Mesh>;
  field: Record<'ground' | 'path' | 'rocks' | 'castle' | 'arch' | 'river' | 'lake' | 'trees' | 'green' | 'dry', Mesh>;
  desk: Mesh;
  tex: TextureOf;
}

export function makeWorld(r: Renderer, tex: TextureOf): World {
  type Pair = readonly [number, number];
  const sheet = ([x0, x1]: Pair, [z0, z1]: Pair, y: number, [nx, nz]: Pair, [repX, repZ]: Pair) =>
    r.build((b) => flatGrid(b, x0, x1, z0, z1, y, nx, nz, repX, repZ, [1, 1, 1, 0]));
  return {
    sky: skyDome(r),
    mountains: mountainsBand(r),
    plazaGround: sheet([-24, 24], [-24, 12], 0, [24, 18], [12, 9]),
    plazaProps: r.build(plazaProps),
    column: columnMesh(r),
    lattice: latticeWall(r),
    treeGreenFar: r.build(trees(31, 12, 13, 22, 0x3c7a3e, 0x8cc85c, 2.6)),
    treeGoldFar: r.build(trees(37, 7, 12, 20, 0xb87a2a, 0xf4cc5a, 2.4)),
    hall: {
      floor: sheet([-4.5, 4.5], [-6, 4.2], 0, [9, 10], [2.25, 2.5]),
      walls: r.build(hallWalls),
      door: r.build(hallDoor),
      decor: r.build(hallDecor),
      painting: r.build((b) =>
        b.quad([-1.42, 1.25, -5.91], [1.42, 1.25, -5.91], [1.42, 2.85, -5.91], [-1.42, 2.85, -5.91], [1, 1, 1, 0.25]),
      ),
    },
    field: {
      ground: sheet([-48, 48], [-48, 16], 0, [24, 16], [40, 27]),
      path: pathStrip(r),
      rocks: r.build(rocks(91, 15, 11, 30)),
      castle: castle(r),
      arch: archMesh(r),
      river: sheet([-46, 46], [-8.4, -5], 0.02, [16, 2], [16, 1]),
      lake: sheet([-46, 46], [-40, -13], 0.02, [12, 6], [14, 6]),
      trees: r.build((b) => {
        // trees returns a function that fills a builder; calling two of them on the same b puts
        // both kinds into one mesh and one draw call.
        trees(41, 11, 13, 26, 0x3f8040, 0x96d064, 2 * PI, 0.5)(b);
        trees(43, 6, 12, 24, 0x5c9a3c, 0xc0dc60, 2 * PI, 0.5)(b);
      }),
      green: r.build(meadow(0x7cbc4c, false)),
      dry: r.build(meadow(0xc4b858, true)),
    },
    desk: r.build(deskMesh),
    tex,
  };
}

/** The sky is as bright as it is painted; what stands far away takes its colour. */
const tones: Record<Daytime, Point> = {
  day: [1, 1, 1],
  purple: [0.72, 0.5, 0.82],
  night: [0.3, 0.38, 0.66],
  sunset: [0.92, 0.6, 0.56],
};

export function drawSky(r: Renderer, W: World, { tod, skySpin = 0, camera }: Scene): void {
  const { eye } = camera;
  // The dome moves along with the eye, so nobody gets nearer to the sky. The height is left out: a
  // camera that rises does see the horizon sink.
  const place = M4.chain(M4.translate(eye[0]!, 0, eye[2]!), M4.rotY(skySpin));
  r.draw(W.sky, place, { texture: W.tex(`sky:${tod}`), glows: true, noFog: true });
  // The mountains follow by nine tenths only. When the eye moves by 10 they fall behind by 1, and
  // that small shift makes them look far but not painted on the sky. They are blended, so the sky
  // has to be drawn before them.
  r.draw(W.mountains, M4.mul(M4.translate(eye[0]! * 0.9, 0, eye[2]! * 0.9), M4.rotY(skySpin)), {
    texture: W.tex('mountains'),
    blend: true,
    glows: true,
    noFog: true,
    tint: tones[tod],
  });
}

export function drawPlaza(r: Renderer, W: World, st: Scene): void {
  drawSky(r, W, st);
  r.draw(W.plazaGround, null, { texture: W.tex(st.hex ? 'hex' : 'plaza') });
  r.draw(W.plazaProps);
  if (st.column) r.draw(W.column);
  if (st.lattice) {
    r.draw(W.lattice.panel, null, { texture: W.tex('lattice') });
    r.draw(W.lattice.frame);
  }
  r.draw(W.treeGreenFar);
  r.draw(W.treeGoldFar);
}

export function drawHall(r: Renderer, W: World): void {
  const clear: DrawOptions = { noFog: true };
  r.draw(W.hall.floor, null, { ...clear, texture: W.tex('checker') });
  r.draw(W.hall.walls, null, clear);
  r.draw(W.hall.door, null, clear);
  r.draw(W.hall.decor, null, clear);
  r.draw(W.hall.painting, null, { ...clear, texture: W.tex('painting') });
}

export function drawField(r: Renderer, W: World, st: Scene): void {
  drawSky(r, W, st);
  // The distance turns as a whole around the origin, by skySpin less 0.35, while the ground, path,
  // water and arch stay where they are.
  const { field } = W;
  // What stands far away turns with the sky: the country does not look alike from all sides. Evenings end at the castle.
  const far = M4.rotY(st.lake || st.tod === 'sunset' ? 0 : (st.skySpin ?? 0) - 0.35);
  r.draw(field.ground, null, { texture: W.tex(st.dry ? 'dry' : 'grass') });
  // The scroll depends on the scene's time alone, so a moment seen twice has the same waves. The
  // river runs eight times as fast as the lake.
  if (st.river) r.draw(field.river, null, { texture: W.tex('water'), uvScroll: [0.4 * st.t, 0] });
  if (st.lake) r.draw(field.lake, null, { texture: W.tex('water'), uvScroll: [0.05 * st.t, 0] });
  // The path is there unless a scene says false; one that says nothing gets it.
  if (st.path !== false) r.draw(field.path, null, { texture: W.tex('path') });
  r.draw(field.castle, far);
  r.draw(field.rocks, far);
  // Trees stand 12 to 26 from the middle, and many would rise out of the lake, which begins at z =
  // -13.
  if (!st.lake) r.draw(field.trees, far);
  if (st.arch) r.draw(field.arch);
  if (st.column) r.draw(W.column);
  // The river lies between z = -8.4 and -5, within the strip where flowers are scattered, so the
  // whole meadow is left out with it.
  if (!st.river) r.draw(st.dry ? field.dry : field.green);
}
