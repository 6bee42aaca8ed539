/*
 * Turns small building routines into meshes for the things carried, opened and broken in the film.
 * Each routine writes boxes, cylinders and faces into a builder around an origin chosen for the
 * way the thing is moved or placed. A table gathers the routines under their names, and `build`
 * runs through it once with a renderer and returns the meshes under the same names. Things with
 * moving pieces are split into several meshes; for the folding knife a helper works out the
 * matrices of its three pieces, and another finds the end of the barrel for a given revolver
 * matrix.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, type V } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import type { Point } from '../kit/types.ts';
import { cyl } from '../kit/zippet-props.ts';

// What the infiltrators carry, and what they are after.

const COL = {
  steel: 0xc4c8cc,
  steelDk: 0x7a7e84,
  gun: 0x3e4146,
  gunHi: 0x6a6e74,
  grip: 0x4a2a1a,
  sapper: 0x4c4640,
  sapperHi: 0x8a7a5a,
  prong: 0xc8a860,
  caseTarq: 0x3f78a4,
  caseDk: 0x1f3e58,
  caseHandle: 0x2a2a2c,
  silver: 0xc8c6c0,
  silverDk: 0x8c8a86,
  paper: 0xe6e0d0,
  plate: 0xb8bcbe,
  bell: 0xc83a2a,
  deskTop: 0x8a6238,
  desk: 0x5c4026,
  fridge: 0xe6e4dc,
  saw: 0xccd0d2,
  sawGrip: 0x6a3a26,
} as const;

/**
 * Two flat faces 0.0024 apart, without an edge between them. The origin is the end that sits on
 * the pivot, and the blade points up, so knifeMs can turn it without moving it first.
 */
function buildKnifeBlade(b: Builder): void {
  const outline = [
    [0, 0],
    [0.0075, 0.01],
    [0.0075, 0.075],
    [0.003, 0.098],
    [-0.004, 0.1],
    [-0.0075, 0.075],
    [-0.0075, 0.01],
  ] as const;
  // Each side is a fan of five triangles around the first outline point, so every other corner
  // must be visible from there. The corners run in the same order on both sides, which is why the
  // outward normals are given by hand.
  for (const side of [1, -1]) {
    // Outline pairs are [z, y], not [x, y].
    const at = ([z, y]: readonly [number, number]): V => [0.0012 * side, y, z];
    const out = [side, 0, 0];
    for (let corner = 2; corner < outline.length; corner++)
      b.tri(at(outline[0]), at(outline[corner - 1]!), at(outline[corner]!), COL.steel, null, [out, out, out]);
  }
}
/**
 * One half of the handle, used twice by knifeMs at x = 0.0065 and -0.0065. The body is 0.0105
 * wide, so 0.0025 stays free between the halves, just enough for the blade.
 */
function buildKnifeHandle(b: Builder): void {
  b.at(0, -0.0005, 0, () => b.box(0.0105, 0.105, 0.015, 0x2e2a28));
  for (const y of [-0.035, -0.01, 0.015]) b.at(0, y, 0, () => b.box(0.0112, 0.014, 0.006, COL.steelDk));
  for (const y of [-0.048, 0.045]) cyl(b, [-0.0062, y, 0], [0.0062, y, 0], 0.0035, COL.prong, 8);
}

function buildRevolver(b: Builder): void {
  // The barrel points along +z and ends at 0.24. revolverMuzzle repeats that end point, so both
  // have to change together.
  cyl(b, [0, 0.05, 0.02], [0, 0.05, 0.24], 0.011, COL.gun, 10);
  b.at(0, 0.064, 0.13, () => b.box(0.012, 0.01, 0.22, COL.gun));
  b.at(0, 0.074, 0.23, () => b.box(0.004, 0.012, 0.01, COL.gunHi));
  cyl(b, [0, 0.042, -0.025], [0, 0.042, 0.035], 0.024, COL.gunHi, 12);
  b.at(0, 0.04, -0.04, () => b.box(0.024, 0.05, 0.04, COL.gun));
  // Move first, then turn: the grip tilts about its own middle. The pop puts the builder back for
  // the parts that follow.
  b.push(M4.translate(0, -0.012, -0.065), M4.rotX(-0.35))
    .box(0.03, 0.1, 0.035, COL.grip)
    .pop();
  b.at(0, 0.012, -0.012, () => b.box(0.006, 0.03, 0.03, COL.gun));
  b.push(M4.translate(0, 0.07, -0.058), M4.rotX(0.6))
    .box(0.008, 0.02, 0.012, COL.gunHi)
    .pop();
}

function buildSapper(b: Builder): void {
  b.box(0.09, 0.05, 0.12, COL.sapper);
  b.at(0, 0.026, 0, () => b.box(0.07, 0.006, 0.09, COL.sapperHi));
  b.at(0, 0.032, -0.02, () => b.box(0.03, 0.01, 0.03, [0.23, 0.69, 0.91, 0.8]));
  for (const x of [0.03, -0.03]) cyl(b, [x, 0, 0.06], [x, 0, 0.1], 0.006, COL.prong, 8);
  cyl(b, [0.03, 0.025, -0.05], [0.03, 0.08, -0.05], 0.003, COL.sapperHi, 6);
}

const deep = { faces: { top: null } } as const;
/**
 * The origin lies in the middle of the bottom and the handle on the -z side. The top face is given
 * as null, since the lid is a mesh of its own.
 */
function buildCase(b: Builder): void {
  b.at(0, 0.055, 0, () => b.box(0.46, 0.11, 0.34, COL.caseTarq, deep));
  b.at(0, 0.0005, 0, () => b.box(0.462, 0.004, 0.342, COL.caseDk));
  for (const x of [0.12, -0.12]) b.at(x, 0.11, -0.172, () => b.box(0.03, 0.03, 0.02, COL.caseHandle));
  b.at(0, 0.13, -0.18, () => b.box(0.22, 0.018, 0.022, COL.caseHandle));
  b.at(0, 0.055, -0.171, () => b.box(0.44, 0.012, 0.004, COL.caseDk));
}
/** It turns around the edge away from the handle; its origin lies in that edge. */
function buildCaseLid(b: Builder): void {
  // The lid stretches from its origin towards -z over the whole depth of the case. Placed at (0,
  // 0.11, 0.17) in the space of the case, it closes it exactly.
  b.at(0, 0.009, -0.17, () => b.box(0.46, 0.018, 0.34, COL.caseTarq));
  b.at(0, 0.019, -0.17, () => b.box(0.4, 0.003, 0.28, 0x4f8cb8));
  b.at(0, -0.001, -0.17, () => b.box(0.43, 0.002, 0.31, 0x2c2420));
}
/** Nine envelopes for each month: the year was long. */
function buildWages(b: Builder): void {
  // A raised floor at 0.05 lets three layers fill the case. The highest band ends at 0.1025, below
  // the rim at 0.11, so the lid can close over it.
  b.at(0, 0.05, 0, () => b.box(0.44, 0.004, 0.32, 0x2c2420));
  for (let row = 0; row < 3; row++)
    for (let column = 0; column < 3; column++)
      for (let high = 0; high < 3; high++) {
        // The sine of the three counters turns each envelope by at most 0.08 radians, under five
        // degrees. It looks untidy but comes out the same at every build.
        b.push(
          M4.translate(-0.14 + 0.14 * column, 0.06 + 0.017 * high, -0.1 + 0.1 * row),
          M4.rotY(0.08 * Math.sin(row * 7 + column * 3 + high * 5)),
        );
        b.box(0.126, 0.014, 0.084, high % 2 ? 0xf2ead2 : 0xe8dcbc);
        b.at(0, 0.0075, 0, () => b.box(0.018, 0.002, 0.085, 0xb8342a));
        b.pop();
      }
}

function buildCigCase(b: Builder, open: boolean): void {
  b.box(0.085, 0.012, 0.11, COL.silver);
  b.at(0, 0.0062, 0, () => b.box(0.078, 0.002, 0.1, COL.silverDk));
  if (!open) {
    b.at(0, 0.009, 0, () => b.box(0.085, 0.006, 0.11, COL.silver));
    return;
  }
  // Read from the right: shift the lid so that its back edge is at the origin, turn it by about
  // 109 degrees, and put that edge on the back of the case. Without the two shifts it would turn
  // about its middle.
  b.push(M4.translate(0, 0.006, -0.055), M4.rotX(-1.9), M4.translate(0, 0, 0.055));
  b.box(0.085, 0.006, 0.11, COL.silver);
  // The screen and buttons sit at negative y, which is the inner side of the lid.
  b.at(0, -0.006, 0.02, () => b.box(0.06, 0.004, 0.045, 0x121414));
  for (const [z, colour] of [
    [-0.033, 0xe8b830],
    [0.005, 0xe8b830],
    [0.03, 0xc83a3a],
  ] as const)
    b.at(0.032, -0.006, z, () => b.box(0.014, 0.004, 0.016, colour));
  b.pop();
  // Six cigarettes from x = -0.035 to 0.035. The step of 0.014 less a thickness of 0.009 leaves
  // 0.005 between neighbours.
  for (let at = 0; at < 6; at++) {
    const x = -0.035 + 0.014 * at;
    cyl(b, [x, 0.012, -0.045], [x, 0.012, 0.045], 0.0045, at % 2 ? COL.paper : 0xf4f0e6, 8);
  }
}

function buildBell(b: Builder): void {
  b.box(0.32, 0.32, 0.03, COL.plate);
  for (const x of [-0.13, 0.13]) for (const y of [-0.13, 0.13]) cyl(b, [x, y, 0.015], [x, y, 0.03], 0.012, 0x3a3a3a, 6);
  // Prisms grow along y; the quarter turn makes the gong grow along +z, out of the plate.
  b.push(M4.translate(0, 0, 0.015), M4.rotX(Math.PI / 2));
  // No caps here: the back lies on the plate, and the front is continued by the next prism, which
  // starts with the same radius of 0.13.
  b.prism(28, 0.14, 0.14, 0, 0.13, 0.13, 0.05, COL.bell, { capTop: false, capBottom: false });
  b.prism(28, 0.13, 0.13, 0.05, 0.09, 0.09, 0.08, COL.bell);
  b.at(0, 0.08, 0, () => b.prism(10, 0.018, 0.018, 0, 0.014, 0.014, 0.012, COL.steelDk));
  b.pop();
  cyl(b, [0, -0.17, 0.02], [0, -0.3, 0.02], 0.012, 0x2a2a2a, 8);
}
/** It strikes the gong from below. */
function buildHammer(b: Builder): void {
  // The origin is the foot of the stem, so turning the mesh swings the head.
  b.at(0, 0.05, 0, () => b.box(0.008, 0.1, 0.008, 0x3a3a3a));
  b.at(0, 0.105, 0, () => b.ellipsoid(0.018, 0.018, 0.018, 10, 7, COL.steel));
}

function buildDesk(b: Builder): void {
  b.at(0, 0.73, 0, () => b.box(2, 0.05, 1, COL.deskTop));
  b.at(0, 0.7, 0, () => b.box(1.96, 0.03, 0.96, COL.desk));
  for (const x of [-0.92, 0.92])
    for (const z of [-0.42, 0.42]) b.at(x, 0.35, z, () => b.box(0.06, 0.7, 0.06, COL.desk));
  b.at(0, 0.62, 0, () => b.box(1.9, 0.12, 0.02, COL.desk));
}
/**
 * It stands on y = 0 with its front towards +z. Window, shelves and food reach a few thousandths
 * further out in turn, which keeps their surfaces from coinciding and flickering. The food is set
 * by its lower edge: 1.02 - 0.05 = 0.97 is the top of the lowest shelf.
 */
function buildFridge(b: Builder): void {
  b.at(0, 0.9, 0, () => b.box(0.8, 1.8, 0.7, COL.fridge));
  b.at(0, 1.25, 0.352, () => b.box(0.7, 0.9, 0.006, 0x1e2a30));
  for (const y of [0.96, 1.22, 1.48]) b.at(0, y, 0.356, () => b.box(0.62, 0.02, 0.01, 0xd8d0b8));
  b.at(0, 0.45, 0.356, () => b.box(0.6, 0.2, 0.01, 0xc84a3a));
  for (const [x, y, colour] of [
    [-0.2, 1.02, 0x9a3a34],
    [0.05, 1.03, 0xd8a860],
    [0.2, 1.28, 0x6a9a5a],
    [-0.12, 1.285, 0x9a3a34],
    [0.12, 1.54, 0xe8e0d0],
  ] as const)
    b.at(x, y, 0.358, () => b.ellipsoid(0.05, 0.05, 0.012, 10, 7, colour));
}
function buildSaw(b: Builder): void {
  cyl(b, [0, -0.12, 0], [0, 0, 0], 0.016, COL.sawGrip, 8);
  b.at(0, 0.004, 0, () => b.box(0.04, 0.012, 0.036, COL.steelDk));
  b.at(0.02, 0.1, 0, () => b.box(0.07, 0.19, 0.004, COL.saw));
  // Nine small boxes along the edge of the blade at x = 0.055. Turned by 0.6 radians, they show a
  // corner and look like teeth.
  for (let tooth = 0; tooth < 9; tooth++)
    b.push(M4.translate(0.058, 0.015 + 0.02 * tooth, 0), M4.rotZ(0.6))
      .box(0.014, 0.014, 0.004, COL.saw)
      .pop();
}
/** A heavy knife that bends forward, as its owner does at the window. */
function buildKukri(b: Builder): void {
  cyl(b, [0, -0.07, 0], [0, 0.05, 0], 0.0155, 0x5a3822, 10);
  b.at(0, 0.054, 0, () => b.box(0.022, 0.012, 0.05, COL.prong));
  const spine = [
    [0.05, -0.014, 0.016],
    [0.13, -0.01, 0.02],
    [0.2, 0.006, 0.036],
    [0.27, 0.034, 0.076],
    [0.32, 0.064, 0.098],
    [0.37, 0.108, 0.112],
  ] as const;
  for (const side of [1, -1])
    for (let at = 1; at < spine.length; at++) {
      // A row of `spine` holds the height, then z at the back and z at the cutting edge; two
      // neighbouring rows make one quad. The blade is 0.0056 thick at the back and a tenth of that
      // at the edge.
      const [[y0, a0, e0], [y1, a1, e1]] = [spine[at - 1]!, spine[at]!];
      const out = [side, 0, 0.2];
      const x = 0.0028 * side;
      b.quad([x, y0, a0], [x * 0.1, y0, e0], [x * 0.1, y1, e1], [x, y1, a1], COL.steel, null, [out, out, out, out]);
    }
}

// ── The door ──

function buildDoor(b: Builder): void {
  // The origin is the middle of the door, so its lower edge is at y = -1.05 and whoever places it
  // has to lift it by that much.
  b.box(1, 2.1, 0.06, 0x6e7c86);
  for (const side of [1, -1]) {
    b.at(0, -0.72, 0.032 * side, () => b.box(0.9, 0.42, 0.008, 0x56636c));
    for (const y of [-0.98, 0.98])
      for (const x of [-0.44, -0.22, 0, 0.22, 0.44])
        b.at(x, y, 0.032 * side, () => b.ellipsoid(0.016, 0.016, 0.008, 8, 5, 0x9aa6ae));
    for (let stripe = 0; stripe < 8; stripe++)
      b.at(-0.4 + 0.114 * stripe, -0.42, 0.033 * side, () =>
        b.box(0.057, 0.09, 0.004, stripe % 2 ? 0x1e1c1a : 0xe0b42a),
      );
  }
  // The hinges are 0.08 deep against 0.06 for the door, so they show on both sides.
  for (const y of [-0.7, 0.7]) b.at(0.5, y, 0, () => b.box(0.03, 0.16, 0.08, 0x3a4046));
}
/** On the side that looks into the hall, where −z is ahead: what is mirrored can be read there. */
function buildDoorSign(b: Builder): void {
  // 0.004 in front of the door's surface, so the two don't flicker. This order of corners would
  // face +z by itself; the four normals turn the light to -z.
  b.quad(
    [-0.34, 0.42, -0.034],
    [0.34, 0.42, -0.034],
    [0.34, 0.76, -0.034],
    [-0.34, 0.76, -0.034],
    0xffffff,
    null,
    Array(4).fill([0, 0, -1]),
  );
}
function buildHandle(b: Builder): void {
  b.box(0.05, 0.16, 0.012, COL.steelDk);
  cyl(b, [0, 0.02, 0], [0, 0.02, 0.05], 0.011, COL.steel, 10);
  cyl(b, [0.01, 0.02, 0.05], [-0.12, 0.02, 0.05], 0.012, COL.steel, 10);
}
function shard(b: Builder, size: number): void {
  const colour = 0xb8ae98;
  const points: V[] = [
    [-size, 0, -0.3 * size],
    [0.7 * size, 0.1 * size, -0.6 * size],
    [0.9 * size, 0, 0.5 * size],
    [-0.4 * size, 0.2 * size, 0.8 * size],
  ];
  const top: V = [0.1 * size, 0.5 * size, 0];
  // Each base corner is joined to the next and to the top; the remainder by 4 leads the last one
  // back to the first.
  for (const [at, point] of points.entries()) b.tri(point, top, points[(at + 1) % 4]!, colour);
  b.quad(points[0]!, points[1]!, points[2]!, points[3]!, colour);
}
/**
 * w and d are half sizes: the photo card of 0.115 by 0.065 measures 0.23 by 0.13. It lies flat and
 * faces up.
 */
const flatCard = (w: number, d: number) => (b: Builder) =>
  b.quad([-w, 0, d], [w, 0, d], [w, 0, -d], [-w, 0, -d], 0xffffff);

/**
 * The keys become the names of the meshes and of SlinquePropParts, so a new entry here is enough
 * to have it built. `satisfies` checks the routines without losing the exact keys.
 */
const BUILDERS = {
  knifeBlade: buildKnifeBlade,
  knifeHandle: buildKnifeHandle,
  revolver: buildRevolver,
  sapper: buildSapper,
  briefcase: buildCase,
  caseLid: buildCaseLid,
  wages: buildWages,
  cigCase: (b: Builder) => buildCigCase(b, false),
  cigCaseOpen: (b: Builder) => buildCigCase(b, true),
  bell: buildBell,
  hammer: buildHammer,
  desk: buildDesk,
  fridge: buildFridge,
  saw: buildSaw,
  kukri: buildKukri,
  door: buildDoor,
  doorSign: buildDoorSign,
  keypad: (b: Builder) => void b.box(0.125, 0.17, 0.03, 0x3a3e42),
  // Half a thousandth in front of the keypad, whose face is at 0.015, so the two don't fight for
  // the same depth.
  keypadFace: (b: Builder) =>
    b.quad(
      [-0.055, -0.075, 0.0155],
      [0.055, -0.075, 0.0155],
      [0.055, 0.075, 0.0155],
      [-0.055, 0.075, 0.0155],
      0xffffff,
    ),
  handle: buildHandle,
  shardA: (b: Builder) => shard(b, 0.16),
  shardB: (b: Builder) => shard(b, 0.07),
  folder: (b: Builder) => {
    b.box(0.26, 0.006, 0.34, 0xc8a868);
    b.at(0.01, 0.005, 0, () => b.box(0.24, 0.003, 0.32, 0xf2eee4));
    b.at(0, 0.008, 0, () => b.box(0.26, 0.002, 0.34, 0xd0b070));
    b.at(0.1, 0.01, 0.1, () => b.box(0.04, 0.002, 0.08, 0xb8342a));
  },
  photoCard: flatCard(0.115, 0.065),
  /** Flat on the ear, and full of things that people say about sausage. */
  sandwich: (b: Builder) => {
    b.box(0.19, 0.028, 0.13, 0xd8a860);
    b.at(0, 0.02, 0, () => b.box(0.2, 0.012, 0.14, 0x6a9a4a));
    b.at(0, 0.032, 0, () => b.box(0.185, 0.014, 0.135, 0xc0604a));
    b.at(0, 0.052, 0, () => b.box(0.19, 0.028, 0.13, 0xe0b470));
  },
} as const satisfies Record<string, (b: Builder) => unknown>;
export type SlinquePropParts = Record<keyof typeof BUILDERS, Mesh>;

/** Opens around its pivot: at 0 blade and second handle lie folded back. */
export function knifeMs(M: ArrayLike<number>, o = 1): Record<'handleA' | 'handleB' | 'blade', Matrix> {
  // The pivot is the upper end of the handle, 0.052 above its middle. M is copied into a
  // Float32Array because callers may pass any list of numbers.
  const pivot = M4.mul(new Float32Array(M), M4.translate(0, 0.052, 0));
  // Fully open is no turn, closed is half a turn; o = 0.5 gives 90 degrees.
  const turn = Math.PI * (1 - o);
  // The first handle stays with the hand. The second turns about z around the pivot and is then
  // shifted back by 0.052; when open, the shifts cancel and it lies beside the first. When closed,
  // its middle is at y = 0.104 and the blade, which turns about x, points down along the first
  // handle.
  return {
    handleA: M4.mul(new Float32Array(M), M4.translate(0.0065, 0, 0)),
    handleB: M4.chain(pivot, M4.rotZ(turn), M4.translate(-0.0065, -0.052, 0)),
    blade: M4.mul(pivot, M4.rotX(turn)),
  };
}

export const SlinqueProps = {
  COL,
  // Object.fromEntries forgets the key names, hence the cast; it holds because the keys come
  // straight from BUILDERS. Another call builds another set of meshes, so keep the result.
  build: (r: Renderer): SlinquePropParts =>
    Object.fromEntries(
      Object.entries(BUILDERS).map(([key, build]) => [key, r.build((b) => void build(b))]),
    ) as SlinquePropParts,
  knifeMs,
  // Pass the matrix the revolver is drawn with, and the result lies in the same space as the
  // drawing.
  revolverMuzzle: (M: ArrayLike<number>): { p: V } => ({ p: M4.point(M, [0, 0.05, 0.24] as Point as V) }),
};
