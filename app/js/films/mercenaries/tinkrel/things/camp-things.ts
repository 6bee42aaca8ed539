// What stands about in his camp: toolbox, crate, counter, bottles, a shotgun and a sign.
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { G } from '../../kit/tinkrel-props.ts';
import type { Drawer } from '../../kit/types.ts';
import { cyl } from '../../kit/zippet-props.ts';

/**
 * One shared object: the draw functions below pass it as it is or spread it into their own
 * options, and the truck does the same for its bed and lockers. A change here therefore shows on
 * all of them, and nothing may write to it.
 */
export const PAINT: DrawOptions = { spec: [0.18, 12], rim: 0.25 };

// ── Toolbox ──

const [W, H, DEEP] = [0.8, 0.34, 0.42];
const red = 0xb0392a;

function buildToolbox(b: Builder): void {
  // The front face is left out because buildToolFront lays a textured quad in exactly that place,
  // at z = DEEP / 2 from y 0 to H. Both must keep using W, H and DEEP, or a gap opens.
  b.box(W, H, DEEP, red, { base: true, faces: { front: null } });
  b.at(0, H + 0.03, 0, () => b.box(W + 0.024, 0.06, 0.444, red));
  // Spans H + 0.058 to H + 0.07, so it sinks 0.002 into the lid below, whose top is at H + 0.06.
  // The two never share a plane and cannot flicker.
  b.at(0, H + 0.064, 0, () => b.box(0.78, 0.012, 0.4, 0xc8b8b4));
  for (const x of [-0.17, 0.17])
    b.at(x, H + 0.085, 0, () => {
      b.box(0.07, 0.04, 0.09, G.latch);
      b.box(0.03, 0.05, 0.1, 0x5a5c58);
    });
  // Half a turn in 15 points from x -0.15 to 0.15, starting and ending at H + 0.1 inside the two
  // latches. The inner factor flattens the shoulders: at the top the rise is the full 0.1, while
  // at 30 degrees it is 0.1 * 0.5 * 0.9 = 0.045 instead of 0.05.
  const handle = Array.from({ length: 15 }, (_, at): V => {
    const a = (at / 14) * Math.PI;
    return [-0.15 * Math.cos(a), H + 0.1 + 0.1 * Math.sin(a) * (0.8 + 0.2 * Math.sin(a)), 0];
  });
  K.tube(
    b,
    handle,
    handle.map(() => 0.016),
    8,
    0x6e706c,
  );
  // Just clear of the lid, whose front is at 0.444 / 2 = 0.222, while the body's front lies
  // further back at 0.21.
  const z = 0.226;
  // The last point repeats the first, which closes the loop.
  const wire: V[] = [
    [-0.045, H - 0.11, z],
    [-0.05, H - 0.02, z],
    [-0.035, H + 0.04, z],
    [0.035, H + 0.04, z],
    [0.05, H - 0.02, z],
    [0.045, H - 0.11, z],
    [-0.045, H - 0.11, z],
  ];
  K.tube(
    b,
    wire,
    wire.map(() => 0.009),
    6,
    G.latch,
  );
  b.at(0, H - 0.06, z, () => b.box(0.07, 0.09, 0.012, 0x7a7c78));
  b.at(0, H + 0.035, z, () => b.box(0.09, 0.03, 0.016, G.latch));
  for (const x of [-0.36, 0.36]) b.at(x, H + 0.015, 0.222, () => b.box(0.04, 0.05, 0.016, 0x7a7c78));
}
/** Its front: painted only where it is on show. */
const buildToolFront = (b: Builder) =>
  void b.quad([-W / 2, 0, DEEP / 2], [W / 2, 0, DEEP / 2], [W / 2, H, DEEP / 2], [-W / 2, H, DEEP / 2], 0xffffff);

// ── Crate and counter ──

function buildCrate(b: Builder): void {
  // x and z are half sizes but y is the full height, so the crate measures 0.62 by 0.52 by 0.5 and
  // stands on y = 0. Corners run anticlockwise as seen from outside.
  const [x, y, z] = [0.31, 0.52, 0.25];
  b.quad([-x, 0, z], [x, 0, z], [x, y, z], [-x, y, z], 0xffffff);
  b.quad([x, 0, -z], [-x, 0, -z], [-x, y, -z], [x, y, -z], 0xffffff);
  b.quad([x, 0, z], [x, 0, -z], [x, y, -z], [x, y, z], 0xffffff);
  b.quad([-x, 0, -z], [-x, 0, z], [-x, y, z], [-x, y, -z], 0xffffff);
  // The top is the last face; the underside stays open, so the crate has to stand on something.
  b.quad([-x, y, z], [x, y, z], [x, y, -z], [-x, y, -z], 0xffffff);
}

/** Taken out of a theatre's entrance. Its wheels turn behind five windows. */
function buildCounter(b: Builder): void {
  const olive = 0x56604a;
  b.at(0, 0, 0, () => b.box(0.3, 0.22, 0.13, olive, { base: true, faces: { front: null } }));
  const z = 0.065;
  // Takes two opposite corners and centres a slab between them. Its front ends at z 0.065 + 0.006
  // = 0.071, which the plate and the digits are placed against.
  const bar = (x0: number, y0: number, x1: number, y1: number) =>
    b.at((x0 + x1) / 2, (y0 + y1) / 2, z, () => b.box(x1 - x0, y1 - y0, 0.012, olive));
  // These four bars replace the missing front and leave one opening, x -0.121 to 0.121 and y 0.126
  // to 0.182.
  bar(-0.15, 0, 0.15, 0.126);
  bar(-0.15, 0.182, 0.15, 0.22);
  bar(-0.15, 0.126, -0.121, 0.182);
  bar(0.121, 0.126, 0.15, 0.182);
  // Posts at -0.072, -0.024, 0.024 and 0.072 stand midway between the digits that drawCounter sets
  // 0.048 apart. Being 0.004 wide, they hide the 0.003 gaps between digits 0.045 wide.
  for (let at = 0; at < 4; at++) b.at(-0.072 + 0.048 * at, 0.154, 0.0705, () => b.box(0.004, 0.058, 0.004, 0x2a2c26));
  for (const x of [-0.138, 0.138])
    for (const y of [0.014, 0.206]) b.at(x, y, 0.073, () => b.ellipsoid(0.006, 0.006, 0.003, 7, 4, G.chrome));
  // The lever that people used to push.
  cyl(b, [0.15, 0.12, 0], [0.2, 0.12, 0], 0.009, G.chrome, 8);
  cyl(b, [0.195, 0.12, 0], [0.215, 0.21, 0.02], 0.007, G.chrome, 8);
  b.at(0.216, 0.215, 0.021, () => b.ellipsoid(0.016, 0.016, 0.016, 10, 7, red));
}
/**
 * Lies 0.0005 before the lower bar's front at 0.071; level with it, the two would flicker.
 */
const buildCounterPlate = (b: Builder) =>
  void b.quad(
    [-0.126, 0.0242, 0.0715],
    [0.126, 0.0242, 0.0715],
    [0.126, 0.0946, 0.0715],
    [-0.126, 0.0946, 0.0715],
    0xffffff,
  );
/**
 * Shows one of eleven equal cells of the digit strip. The eleventh must look like the first: a
 * wheel rolling from 9 to 0 slides into it, then jumps back to the start.
 */
const buildDigit = (b: Builder) =>
  void b.quad([-0.0225, -0.0275, 0], [0.0225, -0.0275, 0], [0.0225, 0.0275, 0], [-0.0225, 0.0275, 0], 0xffffff, [
    [0, 0],
    [1, 0],
    [1, 1 / 11],
    [0, 1 / 11],
  ]);

/** How far a wheel has turned: the lowest one all the time, the others only while all below them pass from 9 to 0. */
export function wheelAt(value: number, i: number): number {
  const v = Math.max(0, value);
  const place = 10 ** i;
  // With 199.25 the lowest wheel gives 9.25, the next also 9.25 and the third 1.25, since 199 ends
  // in 99. The fourth stays at 0 because 199 is not 999. At 200 they read 0, 0 and 2.
  const whole = Math.floor(v / place) % 10;
  const turns = i === 0 || Math.floor(v) % place === place - 1;
  return whole + (turns ? v - Math.floor(v) : 0);
}

// ── Bottle, shotgun, sign ──

function buildBottle(b: Builder): void {
  // Pairs of radius and height from the bottom up. Radius 0 at both ends closes the bottle, as the
  // quads there shrink to triangles.
  const profile = [
    [0, 0],
    [0.031, 0],
    [0.033, 0.01],
    [0.033, 0.15],
    [0.03, 0.17],
    [0.018, 0.195],
    [0.013, 0.21],
    [0.0125, 0.245],
    [0.015, 0.248],
    [0.015, 0.255],
    [0, 0.257],
  ] as const;
  for (let at = 1; at < profile.length; at++) {
    const [[r0, y0], [r1, y1]] = [profile[at - 1]!, profile[at]!];
    // Tilts the normals up where the glass narrows, at half the true slope. From radius 0.03 to
    // 0.018 over a height of 0.025 it gives 0.24. The floor of 0.0001 prevents a division by zero
    // on the flat bottom, where the normal then points almost straight down.
    const rise = (0.5 * (r0 - r1)) / Math.max(0.0001, y1 - y0);
    for (let side = 0; side < 14; side++) {
      const [a, c] = [side, side + 1].map((k) => (k / 14) * 2 * Math.PI) as [number, number];
      const on = (angle: number, r: number, y: number): V => [Math.sin(angle) * r, y, Math.cos(angle) * r];
      const n = (angle: number) => V3.norm([Math.sin(angle), rise, Math.cos(angle)]);
      b.quad(on(a, r0, y0), on(c, r0, y0), on(c, r1, y1), on(a, r1, y1), G.glass, null, [n(a), n(c), n(c), n(a)]);
    }
  }
}
function buildLabel(b: Builder): void {
  // Must stay outside the bottle's 0.033. Even the middle of a flat strip does, at 0.0335 *
  // cos(0.11), about 0.0333. The heights keep to the straight part of the glass, between 0.01 and
  // 0.15.
  const [R, low, high] = [0.0335, 0.045, 0.125];
  for (let at = 0; at < 10; at++) {
    const [u0, u1] = [at / 10, (at + 1) / 10];
    const [a, c] = [-1.1 + 2.2 * u0, -1.1 + 2.2 * u1];
    const on = (angle: number, y: number): V => [Math.sin(angle) * R, y, Math.cos(angle) * R];
    const n = (angle: number): V => [Math.sin(angle), 0, Math.cos(angle)];
    b.quad(
      on(a, low),
      on(c, low),
      on(c, high),
      on(a, high),
      0xffffff,
      [
        [u0, 0],
        [u1, 0],
        [u1, 1],
        [u0, 1],
      ],
      [n(a), n(c), n(c), n(a)],
    );
  }
}

function buildShotgun(b: Builder): void {
  // The gun stands on its butt along y. Neighbouring parts overlap so that no gap shows: the stock
  // ends at 0.24, the next block begins at 0.22, and both tubes start inside that block.
  b.at(0, 0.12, 0, () => b.box(0.045, 0.24, 0.035, G.stock));
  b.at(0, 0.27, 0, () => b.box(0.04, 0.1, 0.04, 0x2a2a2a));
  cyl(b, [0, 0.3, 0.008], [0, 0.95, 0.008], 0.012, 0x2a2a2a, 8);
  cyl(b, [0, 0.33, -0.012], [0, 0.82, -0.012], 0.011, 0x2a2a2a, 8);
  b.at(0, 0.55, -0.012, () => b.box(0.032, 0.16, 0.03, G.stock));
}

function buildSign(b: Builder): void {
  b.box(0.08, 1.2, 0.06, 0x5a4434, { base: true });
  // Its front at z 0.034 covers the post's at 0.03. The face quad lies 0.0015 before it and leaves
  // a border of 0.01 all round.
  b.at(0, 0.83, 0.02, () => b.box(0.86, 0.44, 0.028, 0x6a5444));
}
const buildSignFace = (b: Builder) =>
  void b.quad([-0.42, 0.62, 0.0355], [0.42, 0.62, 0.0355], [0.42, 1.04, 0.0355], [-0.42, 1.04, 0.0355], 0xffffff);

/** Stones around half-burnt wood. */
export function buildHearth(b: Builder): void {
  for (let at = 0; at < 5; at++) {
    // Each piece is tipped almost flat first, then moved out by 0.11, then turned about the
    // middle; another order would scatter them. Five steps of 1.26 make about one full turn, and
    // the 0.6 added below puts the stones between the wood.
    b.push(M4.rotY(at * 1.26), M4.translate(0, 0.05, 0.11), M4.rotX(1.25));
    b.prism(7, 0.035, 0.035, -0.18, 0.03, 0.03, 0.18, 0x2c1a12);
    b.pop();
    b.at(0.27 * Math.sin(at * 1.26 + 0.6), 0.03, 0.27 * Math.cos(at * 1.26 + 0.6), () =>
      b.ellipsoid(0.09, 0.055, 0.07, 7, 4, 0x6a5a52, { flat: true }),
    );
  }
}

/** A sheet of notes that leans on something. */
const buildNotes = (b: Builder) => {
  b.quad([-0.14, 0, 0], [0.14, 0, 0], [0.14, 0.112, 0], [-0.14, 0.112, 0], 0xffffff);
  // The back, wound the other way and set 0.001 behind, so that the sheet shows from both sides.
  b.quad([0.14, 0, -0.001], [-0.14, 0, -0.001], [-0.14, 0.112, -0.001], [0.14, 0.112, -0.001], 0xffffff);
};

/**
 * The keys define CampParts, so an entry added here gets its mesh and its type at once. Textured
 * faces are entries of their own because a draw call takes a single texture.
 */
const BUILDERS = {
  notes: buildNotes,
  toolbox: buildToolbox,
  toolFront: buildToolFront,
  crate: buildCrate,
  counter: buildCounter,
  counterPlate: buildCounterPlate,
  digit: buildDigit,
  bottle: buildBottle,
  label: buildLabel,
  shotgun: buildShotgun,
  sign: buildSign,
  signFace: buildSignFace,
} as const;
export type CampParts = Record<keyof typeof BUILDERS, Mesh>;
/**
 * Each call builds a whole new set of meshes, so call it once per renderer and keep the result.
 */
export const buildCampThings = (r: Renderer): CampParts =>
  Object.fromEntries(Object.entries(BUILDERS).map(([key, build]) => [key, r.build(build)])) as CampParts;

type Lookup = (key: string) => Texture | null;

export function drawCounter(target: Drawer, P: CampParts, M: ArrayLike<number>, value: number, T: Lookup): void {
  target.draw(P.counter, M, PAINT);
  target.draw(P.counterPlate, M, { texture: T('plate'), ...PAINT });
  // Wheel 0 is the units, at the far right. Only five places are shown, so 100000 reads as 00000
  // again.
  for (let i = 0; i < 5; i++) {
    // Placed in the counter's own space, hence M first. At z 0.0685 the digits sit a little behind
    // the bars' front at 0.071.
    const place = M4.mul(new Float32Array(M), M4.translate(0.096 - 0.048 * i, 0.154, 0.0685));
    const scroll = wheelAt(value, i) / 11;
    target.draw(P.digit, place, { texture: T('digits'), uvScroll: [0, scroll], spec: [0.2, 10], rim: 0.1 });
  }
}
export function drawBottle(target: Drawer, P: CampParts, M: ArrayLike<number>, T: Lookup): void {
  target.draw(P.bottle, M, { spec: [0.9, 40], rim: 0.6 });
  target.draw(P.label, M, { texture: T('label'), spec: [0.05, 6], rim: 0.1 });
}
/** On the title it carries his name. */
export function drawToolbox(target: Drawer, P: CampParts, M: ArrayLike<number>, T: Lookup, isTitle = false): void {
  target.draw(P.toolbox, M, PAINT);
  target.draw(P.toolFront, M, { texture: T(isTitle ? 'toolName' : 'toolFront'), ...PAINT });
}
export function drawSign(target: Drawer, P: CampParts, M: ArrayLike<number>, T: Lookup): void {
  target.draw(P.sign, M, PAINT);
  target.draw(P.signFace, M, { texture: T('sign'), spec: [0.05, 6], rim: 0.1 });
}
