// Dromik dressed for the street, the friend who films him, and everybody else who needs bread.

import { Face } from '#kits/films/face.ts';
import { lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { yoke } from '#kits/films/person/cloth.ts';
import { buildHair } from '#kits/films/person/hair.ts';
import { buildHeadMesh, headOf } from '#kits/films/person/heads.ts';
import type { Acting, Expression, PersonLook } from '#kits/films/person/person.ts';
import { type Dimensions, loft, type Solved } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { drawJointed, type Flesh, flesh, limb, type Part, ringsOf, type Section } from '../kit/blogger/joints.ts';

/**
 * Lengths of his bones and places of his joints. The limb meshes read upper, fore, thigh and shin
 * from here and hang from their own joint along −y, so they follow a changed bone. CHEST_RINGS
 * holds plain numbers instead and has to be adjusted by hand when the shoulders or the neck move.
 */
export const D: Dimensions & { head: number } = {
  upper: 0.29,
  fore: 0.265,
  thigh: 0.43,
  shin: 0.41,
  hipX: 0.13,
  hipY: -0.03,
  chestY: 0.26,
  shX: 0.235,
  shY: 0.228,
  neckY: 0.35,
  headY: 0.178,
  head: 0.137,
};
export const LOOK = {
  polo: 0xb8485a,
  poloDark: 0x98384a,
  shoe: 0x3a2c26,
  sole: 0xd8d0c4,
  leather: 0x33261f,
  leatherHi: 0x4c392e,
  skin: 0xdcac94,
  beard: 0x4a3828,
  pants: 0x44506a,
};
export const OP = { cuff: 0x2f7a6a, hood: 0x3f9a86, skin: 0xf0c6aa };

/**
 * Each ring is a height, a half width, a half depth and a shift forwards. Heights must rise,
 * because chestAt takes the first ring that is high enough. The belly stands out furthest where
 * shift and depth add up to most: 0.058 + 0.262 = 0.32 at −0.08.
 */
export const CHEST_RINGS = [
  [-0.24, 0.276, 0.22, 0.012],
  [-0.16, 0.292, 0.246, 0.036],
  [-0.08, 0.304, 0.262, 0.058],
  [0, 0.302, 0.258, 0.056],
  [0.08, 0.292, 0.238, 0.04],
  [0.15, 0.282, 0.214, 0.02],
  [0.21, 0.262, 0.186, 0.006],
  [0.27, 0.216, 0.15, -0.004],
  [0.32, 0.152, 0.116, -0.01],
  [0.36, 0.092, 0.09, -0.012],
] as const;
/**
 * The cross-section of the chest at a given height, so that shirt front, collar and jacket can
 * follow the same body. At 0.04 it lies halfway between the rings at 0 and 0.08, which gives rx
 * 0.297, rz 0.248 and cz 0.048.
 */
export function chestAt(y: number): { rx: number; rz: number; cz: number } {
  const last = CHEST_RINGS.length - 1;
  const found = CHEST_RINGS.findIndex(([height]) => height >= y);
  // Below the lowest ring, index 0 becomes 1; above the highest, −1 becomes the last. k is then
  // clamped to 0 or 1, so the nearest end ring is returned. The jacket relies on it, as its hem
  // starts at −0.25, under the lowest ring at −0.24.
  const next = found < 0 ? last : Math.max(1, found);
  const [a, b] = [CHEST_RINGS[next - 1]!, CHEST_RINGS[next]!];
  const k = clamp((y - a[0]) / (b[0] - a[0]));
  return { rx: lerp(a[1], b[1], k), rz: lerp(a[2], b[2], k), cz: lerp(a[3], b[3], k) };
}
const front = (y: number): number => chestAt(y).cz + chestAt(y).rz;

export function buildChest(b: Builder): void {
  const { polo, poloDark } = LOOK;
  loft(
    b,
    CHEST_RINGS.map(([y, rx, rz, cz]) => ({ y, rx, rz, cz, col: y < -0.2 ? poloDark : polo })),
    16,
    { capBottom: true },
  );
  // Lifted 0.004 off the chest, and the buttons 0.006, since surfaces in one plane would flicker.
  // The strip is flat and runs from z 0.217 below to 0.103 above.
  const [low, high] = [front(0.18) + 0.004, front(0.33) + 0.004];
  b.quad([-0.012, 0.18, low], [0.012, 0.18, low], [0.012, 0.33, high], [-0.012, 0.33, high], poloDark);
  for (const y of [0.21, 0.26, 0.31]) K.discXY(b, 0, y, front(y) + 0.006, 0.008, 6, 0x3a0e16);
  const cy = 0.35;
  const { rz, cz } = chestAt(cy);
  for (const s of [-1, 1])
    b.quad(
      [0.01 * s, cy, cz + rz],
      [0.12 * s, cy + 0.01, cz + 0.6 * rz],
      [0.1 * s, cy + 0.06, cz + 0.3 * rz],
      [0.01 * s, cy + 0.03, cz + rz + 0.01],
      polo,
    );
}
/** Open, because it no longer closes. */
function buildJacket(b: Builder): void {
  const { leather, leatherHi } = LOOK;
  b.grid(24, 10, (u, v) => {
    const y = lerp(-0.25, 0.31, v);
    const { rx, rz, cz } = chestAt(y);
    // Angle 0 points to the front, so sweeping from 0.2π to 1.8π goes around the back and leaves a
    // gap of 0.4π, 72 degrees, over the belly.
    const a = lerp(0.2, 1.8, u) * Math.PI;
    // The folds fade towards the shoulders and never exceed 0.012, so the leather is set at least
    // 0.01 outside the shirt.
    const out = 0.022 + 0.012 * Math.sin(v * 9) * (1 - v);
    const edge = u < 0.06 || u > 0.94 || v < 0.08;
    return b.vertex(
      [Math.sin(a) * (rx + out), y, cz + Math.cos(a) * (rz + out)],
      [Math.sin(a), 0.1, Math.cos(a)],
      readColour(edge ? leatherHi : leather),
      u,
      v,
    );
  });
  yoke(b, { ...D, shX: D.shX + 0.004 }, leather, 1.02);
}
/**
 * The origin is the ankle and the toes point to +z. The sole ends 0.05 + 0.04 + 0.0125 = 0.1025
 * below it, which is how high an ankle must be for him to stand on the ground.
 */
export function buildFoot(b: Builder): void {
  b.at(0, -0.04, 0.02, () => b.ellipsoid(0.055, 0.05, 0.075, 8, 4, LOOK.pants));
  b.at(0, -0.05, 0.07, () => {
    b.box(0.1, 0.07, 0.24, LOOK.shoe);
    b.at(0, -0.04, 0, () => b.box(0.104, 0.025, 0.25, LOOK.sole));
    b.at(0, 0, 0.1, () => b.ellipsoid(0.05, 0.035, 0.05, 7, 3, LOOK.shoe));
  });
}
/**
 * The ball at the origin fills the elbow when the arm bends. The sleeve ends 0.02 before the
 * wrist, and the cuff, from −0.255 to −0.215, covers that end.
 */
export function buildFore(b: Builder): void {
  const { leather, leatherHi } = LOOK;
  b.ellipsoid(0.075, 0.075, 0.075, 8, 5, leather);
  limb(
    b,
    [
      [-D.fore + 0.02, 0.058, 0.06],
      [-0.16, 0.066, 0.069],
      [0, 0.07, 0.072],
    ],
    leather,
  );
  b.at(0, -D.fore + 0.03, 0, () => b.prism(10, 0.06, 0.062, -0.02, 0.058, 0.06, 0.02, leatherHi));
}
export function buildHead(b: Builder): void {
  const { head: R } = D;
  const ball = (x: number, y: number, z: number, size: V, cells: readonly [number, number], colour: Colour) =>
    b.at(x * R, y * R, z * R, () => b.ellipsoid(size[0] * R, size[1] * R, size[2] * R, cells[0], cells[1], colour));
  const { skin, beard } = LOOK;
  ball(0, 0, 0, [1, 1.06, 1], [14, 10], skin);
  ball(0, -0.6, 0.26, [0.9, 0.55, 0.74], [12, 6], beard);
  ball(0, -0.86, 0.02, [0.76, 0.42, 0.66], [10, 5], shade(beard, 0.92));
  ball(0, -1.02, -0.2, [0.8, 0.36, 0.62], [10, 5], skin);
  for (const side of [-1, 1]) ball(side * 0.97, -0.06, -0.04, [0.12, 0.24, 0.17], [6, 4], shade(skin, 0.86));
  ball(0, -0.12, 0.98, [0.18, 0.21, 0.17], [6, 4], shade(skin, 0.95));
}
/**
 * The last two rings carry their own colour and form the belt. They start only 0.01 above the
 * trousers, so the colour changes within a narrow strip instead of fading up the hips.
 */
const buildHips = (b: Builder) =>
  loft(
    b,
    ringsOf(
      [
        [-0.17, 0.16, 0.135, -0.01],
        [-0.08, 0.254, 0.2, -0.015],
        [0, 0.276, 0.216, -0.008],
        [0.06, 0.272, 0.212, 0.006],
        [0.07, 0.274, 0.214, 0.006, 0x2a2420],
        [0.1, 0.27, 0.21, 0.01, 0x2a2420],
      ],
      LOOK.pants,
    ),
    14,
    { capBottom: true, capTop: true },
  );
/**
 * Makes a builder for one limb whose joint is the origin. `joint` gives the half axes of a ball
 * there; only the shin asks for one, and the thigh runs 0.01 past its own bone into that knee.
 */
const piece = (rows: readonly Section[], colour: Colour, joint?: V) => (b: Builder) => {
  if (joint) b.ellipsoid(...joint, 9, 6, colour);
  limb(b, rows, colour);
};
const buildThigh = piece(
  [
    [-D.thigh - 0.01, 0.08, 0.084],
    [-0.24, 0.1, 0.105],
    [-0.08, 0.124, 0.128],
    [0.04, 0.13, 0.134],
  ],
  LOOK.pants,
);
const buildShin = piece(
  [
    [-D.shin + 0.02, 0.068, 0.074],
    [-0.26, 0.072, 0.078],
    [0, 0.08, 0.084],
  ],
  LOOK.pants,
  [0.08, 0.078, 0.085],
);
const buildUpper = piece(
  [
    [-D.upper - 0.01, 0.07, 0.073],
    [-0.15, 0.08, 0.083],
    [0.02, 0.085, 0.087],
  ],
  LOOK.leather,
);

/** Knitted by somebody who likes mountains. */
export const beanieTex: TexturePainter = (pen, w, h) => {
  pen.fillStyle = '#6e6a4c';
  pen.fillRect(0, 0, w, h);
  pen.fillStyle = 'rgba(40, 38, 26, 0.35)';
  for (let x = 0; x < w; x += 4) pen.fillRect(x, 0, 1.5, h);
  pen.fillStyle = 'rgba(40, 38, 26, 0.3)';
  // 0.44 from the top is 0.56 from the bottom, the value of v where the two bands of buildBeanie
  // meet, so the dark line falls on the edge of the fold.
  pen.fillRect(0, 0.44 * h, w, 3);
  pen.save();
  // The middle of the width ends up at the front, since u 0.5 gives yaw 0 in buildBeanie. The
  // strokes are in pixels and do not scale with w and h; they suit the 256 by 64 that Walker asks
  // for.
  pen.translate(0.5 * w, 0.22 * h);
  pen.strokeStyle = '#d8d4c4';
  pen.lineWidth = 2.2;
  for (const line of [
    [
      [-12, 7],
      [-7, -8],
      [-2, 7],
    ],
    [
      [1, 7],
      [6, -8],
      [11, 7],
    ],
    [
      [3, 2],
      [9, 2],
    ],
  ] as const) {
    pen.beginPath();
    // On a path just begun the first lineTo only sets the starting point, so no moveTo is needed.
    for (const [x, y] of line) pen.lineTo(x, y);
    pen.stroke();
  }
  pen.restore();
};
/** From the brow to the crown; the badge lies above the fold, at the front. */
function buildBeanie(b: Builder): void {
  const { head: R } = D;
  // One ring of wool between two pitches, swelling by 0.03 R halfway and back to `out` at its
  // edges. v0 and v1 pick the strip of the texture that it shows.
  const band = (low: number, high: number, out: number, v0: number, v1: number) =>
    b.grid(28, 4, (u, v) => {
      const yaw = (u * 2 - 1) * Math.PI;
      const pitch = lerp(low, high, v);
      const k = R * (out + 0.03 * Math.sin(v * Math.PI));
      const n = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
      return b.vertex([n[0]! * k, n[1]! * k * 1.08, n[2]! * k], n, [1, 1, 1, 0], u, lerp(v0, v1, v));
    });
  band(0.52, Math.PI / 2, 1.07, 0.3, 0.56);
  // Overlaps the crown between pitch 0.52 and 0.72 and lies further out, 1.12 against 1.07, so no
  // gap shows at the fold.
  band(0.24, 0.72, 1.12, 0.56, 1);
}

const R = D.head;
/**
 * The same radii as the skin ball in buildHead, only 0.005 R deeper. Hair and face are fitted to
 * this shape, so it and the ball must change together.
 */
const shape = {
  rx: R,
  ry: 1.06 * R,
  rz: 1.005 * R,
  jaw: 0,
  gonion: 0,
  chinIn: -0.78,
  chinDrop: 0,
  back: 1,
  brow: 0,
  cheek: 0,
};

/**
 * Draws him from a solved skeleton. The constructor builds the meshes once and ties each to a
 * bone; draw stores nothing here, so pose and acting must be passed in each time.
 */
export class Walker {
  private readonly r: Renderer;
  private readonly parts: readonly Part[];
  private readonly flesh: Flesh;

  constructor(r: Renderer) {
    this.r = r;
    const part = (bone: Part['bone'], fill: (b: Builder) => unknown): Part => ({ bone, mesh: r.build(fill) });
    // Left and right share one mesh and nothing is mirrored here, so these shapes have to be
    // symmetrical in x.
    const pair = (bone: 'thigh' | 'shin' | 'foot' | 'upper' | 'fore', fill: (b: Builder) => unknown): Part[] => {
      const mesh = r.build(fill);
      return [
        { bone: `${bone}L`, mesh },
        { bone: `${bone}R`, mesh },
      ];
    };
    this.parts = [
      part('pelvis', buildHips),
      part('chest', buildChest),
      part('chest', buildJacket),
      part('head', (b) => {
        buildHead(b);
        buildHair(b, { skin: LOOK.skin, hair: ['short', 0x4e3a28], hat: 'cap' }, { ...shape, chinIn: 0 });
      }),
      { ...part('head', buildBeanie), texture: r.texture(256, beanieTex, { height: 64 }) },
      ...pair('thigh', buildThigh),
      ...pair('shin', buildShin),
      ...pair('foot', buildFoot),
      ...pair('upper', buildUpper),
      ...pair('fore', buildFore),
    ];
    this.flesh = flesh(
      r,
      shape,
      { skin: LOOK.skin, lips: 0xb0685c, brows: 0x3a2a1c, browSize: 1.5, iris: 0x5a7a4a },
      1.1,
    );
  }
  draw(m: Solved, acting: Acting, options?: DrawOptions): void {
    drawJointed(this.r, m, this.parts, this.flesh, acting, options);
  }
}

// ── She who films ──

function opSleeve(b: Builder): void {
  const { cuff, hood } = OP;
  const rows: readonly Section[] = [
    [-0.62, 0.042, 0.045, 0, cuff],
    [-0.57, 0.044, 0.047, 0, cuff],
    [-0.565, 0.05, 0.052],
    [-0.3, 0.06, 0.062],
    [0, 0.07, 0.07],
  ];
  loft(b, ringsOf(rows, hood), 10);
}
export function buildOpArm(b: Builder): void {
  const { skin } = OP;
  opSleeve(b);
  b.at(0, -0.62, 0, () => {
    b.at(0, -0.045, 0, () => b.box(0.03, 0.09, 0.085, skin));
    // Fingers 0.018 wide stand 0.02 apart, which leaves 0.002 between them. They begin inside the
    // palm, at −0.0875 against its edge at −0.09, so the hand has no gap.
    for (const z of [-0.03, -0.01, 0.01, 0.03]) b.at(0, -0.125, z, () => b.box(0.02, 0.075, 0.018, skin));
    b.push(M4.translate(-0.012, -0.04, 0.05), M4.rotX(-0.6));
    b.at(0, -0.03, 0, () => b.box(0.022, 0.06, 0.022, skin));
    b.pop();
  });
}
export function buildOpFinger(b: Builder): void {
  const { skin } = OP;
  opSleeve(b);
  b.at(0, -0.62, 0, () => {
    b.at(0, -0.045, 0, () => b.box(0.03, 0.09, 0.085, skin));
    b.at(0.008, -0.1, -0.01, () => b.box(0.046, 0.04, 0.06, skin));
    b.at(0, -0.135, 0.03, () => b.box(0.02, 0.08, 0.02, skin));
  });
}

const opLook: PersonLook = {
  size: 'woman',
  skin: OP.skin,
  hair: ['bob', 0x8a3a24],
  face: { iris: 0x4a8a7a, freckles: true, nose: 0.9 },
};
export class Operator {
  private readonly r: Renderer;
  private readonly face: Face;
  private readonly head: Mesh;
  private readonly bust: Mesh;

  constructor(r: Renderer) {
    this.r = r;
    const shape = headOf(opLook);
    const look = {
      skin: OP.skin,
      lips: 0xc4585c,
      brows: 0x6a2c1c,
      iris: 0x4a8a7a,
      lashes: true,
      browSize: 0.8,
      nose: 0.9,
      freckles: true,
    };
    this.face = new Face(r, shape, look);
    this.head = r.build((b) => {
      buildHeadMesh(b, opLook, shape, look);
      // The neck tilts with the head while the bust stays upright. It reaches down to −0.19, 0.02
      // into the bust, which hides the join.
      b.at(0, -0.13, -0.015, () => b.prism(12, 0.05, 0.05, -0.06, 0.045, 0.045, 0.06, shade(OP.skin, 0.9)));
    });
    this.bust = r.build((b) => {
      const rows: readonly Section[] = [
        [-0.62, 0.16, 0.12],
        [-0.4, 0.17, 0.125],
        [-0.28, 0.18, 0.11],
        [-0.22, 0.145, 0.09, -0.01],
        [-0.17, 0.07, 0.065, -0.015],
      ];
      loft(b, ringsOf(rows, OP.hood), 18, { capBottom: true });
      for (const side of [-1, 1]) {
        b.at(side * 0.165, -0.275, 0, () => b.ellipsoid(0.07, 0.068, 0.07, 14, 9, OP.hood));
        K.tube(
          b,
          [
            [side * 0.04, -0.2, 0.07],
            [side * 0.045, -0.34, 0.125],
          ],
          [0.005, 0.005],
          5,
          0xf0ece0,
        );
      }
      b.at(0, -0.17, -0.09, () => b.ellipsoid(0.12, 0.07, 0.06, 14, 8, OP.cuff));
    });
  }
  draw(m: Matrix, face: Expression, options?: DrawOptions): void {
    const { r } = this;
    r.draw(this.head, m, options);
    // Her shoulders stay upright under a head that turns.
    const [yaw] = [Math.atan2(m[8]!, m[10]!)];
    // Elements 8 and 10 of the matrix are x and z of the head's forward axis, which give its yaw;
    // 12 to 14 are its place. Nodding and tilting are dropped, and a turn of 1 radian moves the
    // shoulders by 0.9. `options` comes last, so a caller may replace the rim.
    r.draw(this.bust, M4.chain(M4.translate(m[12]!, m[13]!, m[14]!), M4.rotY(yaw * 0.9)), { rim: 0.2, ...options });
    this.face.draw(m, face, { rim: 0.1 });
  }
}

export function buildLeaf(b: Builder): void {
  const colour = 0xd07a2a;
  const outline = [
    [0, 0],
    [0.03, 0.03],
    [0.06, 0.02],
    [0.05, 0.05],
    [0.07, 0.08],
    [0.035, 0.075],
    [0, 0.11],
    [-0.035, 0.075],
    [-0.07, 0.08],
    [-0.05, 0.05],
    [-0.06, 0.02],
    [-0.03, 0.03],
  ] as const;
  outline.forEach(([x, y], at) => {
    const [p, q] = outline[(at + 1) % outline.length]!;
    b.tri([0, 0.05, 0], [x, y, 0], [p, q, 0], colour);
  });
  b.quad([-0.003, -0.04, 0.001], [0.003, -0.04, 0.001], [0.003, 0.05, 0.001], [-0.003, 0.05, 0.001], 0x8a4a1a);
}

// ── Everybody else ──

export interface WalkerLook {
  coat: number;
  skin: number;
  hair: number;
  skirt: boolean;
  legs: number;
}
export const WALKER_KINDS = {
  pram: { coat: 0x8a4a7a, skin: 0xf0c8ac, hair: 0x6a3a1e, skirt: true, legs: 0x2c2a34 },
  granny: { coat: 0x5a6a4a, skin: 0xe8c0a4, hair: 0xd8d8dc, skirt: true, legs: 0x6a5a50 },
  man: { coat: 0x3a4250, skin: 0xe0b090, hair: 0x2a2420, skirt: false, legs: 0x2c2e38 },
  student: { coat: 0xc8682c, skin: 0xf0c8a8, hair: 0x9a6a2c, skirt: false, legs: 0x3a5a8a },
  lady: { coat: 0xa83444, skin: 0xecc0a2, hair: 0x1e1a1c, skirt: true, legs: 0x1e1a1c },
  dandy: { coat: 0xd8c8a0, skin: 0xd8a482, hair: 0x3a2a1e, skirt: false, legs: 0x5a4a38 },
} satisfies Record<string, WalkerLook>;
export type WalkerKind = keyof typeof WALKER_KINDS;

/**
 * The ground is y 0 and the face looks to +z. The legs are left out, since they swing and are
 * drawn separately. The skirt's upper ring repeats the coat's lowest, 0.17 by 0.12 at 0.9, so the
 * two meet without a step.
 */
export function buildWalker(b: Builder, { coat, skin, hair, skirt }: WalkerLook): void {
  loft(
    b,
    ringsOf(
      [
        [0.9, 0.17, 0.12],
        [1.15, 0.19, 0.13],
        [1.42, 0.2, 0.12],
        [1.5, 0.08, 0.07, 0, skin],
      ],
      coat,
    ),
    10,
    { capBottom: true },
  );
  if (skirt)
    loft(
      b,
      ringsOf(
        [
          [0.55, 0.22, 0.17],
          [0.9, 0.17, 0.12],
        ],
        coat,
      ),
      10,
    );
  b.at(0, 1.6, 0, () => {
    b.ellipsoid(0.1, 0.12, 0.1, 10, 6, skin);
    for (const s of [-1, 1]) b.at(s * 0.035, 0.015, 0.092, () => b.ellipsoid(0.011, 0.013, 0.008, 6, 4, 0x1c1a1e));
    b.at(0, -0.012, 0.1, () => b.ellipsoid(0.013, 0.018, 0.014, 6, 4, shade(skin, 0.94)));
  });
  b.at(0, 1.67, -0.01, () => b.ellipsoid(0.105, 0.08, 0.105, 10, 4, hair));
  for (const s of [-1, 1])
    K.tube(
      b,
      [
        [0.21 * s, 1.4, 0],
        [0.25 * s, 1.12, 0.02],
        [0.24 * s, 0.88, 0.06],
      ],
      [0.05, 0.045, 0.04],
      6,
      coat,
    );
}
/** Hangs from its hip. */
const buildWalkerLeg = (b: Builder, { legs }: WalkerLook) => {
  K.tube(
    b,
    [
      [0, 0.02, 0],
      [0, -0.44, 0.01],
      [0, -0.84, 0],
    ],
    [0.078, 0.056, 0.042],
    8,
    legs,
  );
  // The shoe ends at −0.875 − 0.042 = −0.917; with the hip at 0.92 in Passers.draw it just clears
  // the ground.
  b.at(0, -0.875, 0.045, () => b.ellipsoid(0.046, 0.042, 0.115, 8, 5, 0x241e1c));
};
export function buildPram(b: Builder): void {
  const colour = 0x2a3a5a;
  b.at(0, 0.62, 0, () => b.box(0.5, 0.32, 0.85, colour));
  const edge = (step: number, x: number): V => {
    const a = (step / 8) * 0.55 * Math.PI;
    return [x, 0.78 + 0.35 * Math.sin(a), -0.77 + 0.35 * Math.cos(a)];
  };
  for (let at = 0; at < 8; at++)
    b.quad(edge(at, -0.25), edge(at, 0.25), edge(at + 1, 0.25), edge(at + 1, -0.25), shade(colour, 0.8));
  for (const x of [-0.22, 0.22])
    for (const z of [-0.3, 0.3]) {
      // A prism stands upright along y, so a quarter turn about z lays the axle along x. The
      // middle is one radius, 0.14, above the ground, where the wheel then touches it.
      b.push(M4.translate(x, 0.14, z), M4.rotZ(Math.PI / 2));
      b.prism(10, 0.14, 0.14, -0.02, 0.14, 0.14, 0.02, 0x111111);
      b.pop();
    }
  K.tube(
    b,
    [
      [0, 0.8, 0.42],
      [0, 1, 0.75],
    ],
    [0.02, 0.02],
    4,
    0x333333,
  );
  b.at(0, 1, 0.75, () => b.box(0.5, 0.04, 0.04, 0x333333));
}

export interface Passer {
  kind: WalkerKind;
  pos: V;
  yaw: number;
  phase: number;
  moving: boolean;
}
export class Passers {
  private readonly r: Renderer;
  private readonly walkers: Record<string, { body: Mesh; leg: Mesh }>;
  private readonly pram: Mesh;

  constructor(r: Renderer) {
    this.r = r;
    this.walkers = Object.fromEntries(
      Object.entries(WALKER_KINDS).map(([kind, look]) => [
        kind,
        { body: r.build((b) => buildWalker(b, look)), leg: r.build((b) => buildWalkerLeg(b, look)) },
      ]),
    );
    this.pram = r.build(buildPram);
  }
  /** Where a pram is that somebody pushes: its handle is at his hands. */
  static pramOf = ({ pos, yaw }: Passer): Matrix =>
    M4.chain(M4.translate(pos[0], 0, pos[2]), M4.rotY(yaw), M4.translate(0, 0, 0.95));

  draw({ kind, pos, yaw, phase, moving }: Passer, options?: DrawOptions): void {
    const { r } = this;
    const base = M4.mul(M4.translate(pos[0], 0, pos[2]), M4.rotY(yaw));
    // The absolute sine lifts the body twice in a stride, by up to 0.03. The hips get the same
    // lift below, so that the legs stay attached.
    const bob = moving ? 0.03 * Math.abs(Math.sin(phase)) : 0;
    const { body, leg } = this.walkers[kind]!;
    r.draw(body, M4.mul(base, M4.translate(0, bob, 0)), { rim: 0.15, ...options });
    for (const s of [1, -1]) {
      // The legs are half a stride apart: at phase π/2 one swings by 0.42 and the other by −0.42.
      // Whoever stands still has both straight down.
      const swing = moving ? 0.42 * Math.sin(phase + (s > 0 ? 0 : Math.PI)) : 0;
      r.draw(leg, M4.chain(base, M4.translate(0.09 * s, 0.92 + bob, 0), M4.rotX(-swing)), options);
    }
    // Its handle is built at its far end; whoever pushes it turns it round.
    if (kind === 'pram')
      r.draw(this.pram, M4.mul(Passers.pramOf({ kind, pos, yaw, phase, moving }), M4.rotY(Math.PI)), options);
  }
}
export type { Texture };
