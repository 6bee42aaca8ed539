// What he carries, and what stands about in either world.
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { torus } from '../kit/farsel-props.ts';
import type { Fx, MovingMesh } from '../kit/fx.ts';
import { SurfaceSet } from '../kit/scene.ts';
import type { Drawer, Point } from '../kit/types.ts';
import type { Prop } from './shot.ts';

/**
 * Finds the texture for a key. The answer may be null, and drawLollipop hands it on to the draw
 * options as it comes.
 */
type Look = (key: string) => Texture | null;
export const WEAPON_MAT: DrawOptions = { spec: [0.5, 20], rim: 0.35 };

/** Prisms that lie along z. */
const alongZ = (b: Builder, sides: number, r0: number, z0: number, r1: number, z1: number, colour: Colour) => {
  b.push(M4.rotX(Math.PI / 2));
  b.prism(sides, r0, r0, z0, r1, r1, z1, colour, { flat: false });
  b.pop();
};

// ── Weapons ──

/** Made of a petrol pump, a garden hose and somebody's stove. The muzzle lies at (0, 0.1, 0.75). */
function buildFlamer(b: Builder): void {
  const [steel, dark, red, brass] = [0x8a8680, 0x2e2a28, 0x9a3424, 0xc8963c];
  // The grip is moved first and tilted second, so it leans about its own middle. The pop takes the
  // tilt off again before the next part.
  b.at(0, -0.06, -0.1, () => b.push(M4.rotX(-0.2)).box(0.034, 0.12, 0.044, dark).pop());
  b.at(0, 0.05, 0, () => {
    alongZ(b, 14, 0.036, -0.17, 0.036, 0.26, red);
    alongZ(b, 14, 0.04, 0.0, 0.04, 0.02, brass);
    alongZ(b, 14, 0.04, 0.2, 0.04, 0.22, brass);
    alongZ(b, 12, 0.02, 0.26, 0.02, 0.66, steel);
    // The nested offsets add up: 0.05 for the barrel and 0.05 here make a height of 0.1, and the
    // flared end stops at z 0.75. Whoever moves either one moves the muzzle point too.
    b.at(0, 0.05, 0, () => alongZ(b, 14, 0.034, 0.52, 0.046, 0.75, steel));
    b.at(0, 0.05, 0.75, () => torus(b, 0.045, 0.006, 18, 6, dark));
  });
  b.at(0, 0.072, 0.6, () => b.box(0.014, 0.05, 0.03, dark));
  b.at(0, 0.005, 0.1, () => alongZ(b, 10, 0.022, -0.07, 0.022, 0.07, dark));
  K.tube(
    b,
    [
      [0.03, 0.05, 0.2],
      [0.06, 0.07, 0.4],
      [0.05, 0.06, 0.62],
      [0.02, 0.05, 0.7],
    ],
    [0.007, 0.007, 0.007, 0.005],
    6,
    brass,
  );
  b.at(0, 0.105, 0.02, () => b.ellipsoid(0.026, 0.026, 0.016, 12, 8, brass));
  K.tube(
    b,
    [
      [0, 0.02, -0.15],
      [0, -0.03, -0.17],
      [0, -0.06, -0.15],
    ],
    [0.016, 0.016, 0.016],
    8,
    dark,
  );
}
/** What he takes it for. */
function buildPluffer(b: Builder): void {
  const [pink, cream, mint, gold] = [0xf8a0c8, 0xfff4d8, 0x8ae0d0, 0xffd060];
  // Same size, place and tilt as the flamer's grip, so a hand that fits the one fits the other.
  b.at(0, -0.06, -0.1, () => b.push(M4.rotX(-0.2)).box(0.034, 0.12, 0.044, mint).pop());
  // Eight bands of 0.055 fill z from -0.17 to 0.27, pink on even numbers and cream on odd ones.
  // The thinner barrel begins at 0.26, so the two overlap by 0.01 and leave no gap.
  for (let band = 0; band < 8; band++)
    b.at(0, 0.05, 0, () =>
      alongZ(b, 14, 0.04, -0.17 + 0.055 * band, 0.04, -0.115 + 0.055 * band, band % 2 ? cream : pink),
    );
  b.at(0, 0.05, 0, () => alongZ(b, 12, 0.024, 0.26, 0.024, 0.6, cream));
  // The bell widens from 0.03 to 0.095 and ends at height 0.1 and z 0.75, which is the flamer's
  // muzzle point again.
  b.at(0, 0.1, 0, () => alongZ(b, 20, 0.03, 0.52, 0.095, 0.75, gold));
  b.at(0, 0.1, 0.75, () => torus(b, 0.095, 0.012, 22, 8, pink));
  b.at(0, 0.005, 0.1, () => alongZ(b, 10, 0.024, -0.07, 0.024, 0.07, mint));
  for (const [k, colour] of [0xf86a7a, 0xffd060, 0x6ac8f8].entries())
    b.at(0, 0.12, -0.08 + 0.1 * k, () => b.ellipsoid(0.022, 0.022, 0.022, 10, 7, colour));
  K.tube(
    b,
    [
      [0, 0.02, -0.15],
      [0, -0.03, -0.17],
      [0, -0.06, -0.15],
    ],
    [0.018, 0.018, 0.018],
    8,
    mint,
  );
}
/**
 * A round slab that faces along z, centred on the origin, R in radius and T thick. Each of its 32
 * sides adds a quad for the edge and a triangle for either face. That makes 4 + 3 + 3 = 10
 * vertices a side and 320 in all, a number the tests count on.
 */
export function buildDisc(b: Builder, R: number, T: number, edge: Colour): void {
  // One step is a 32nd of the full circle: rim(8) is a quarter turn, about [0, 1], and rim(32)
  // comes back to the start, which closes the disc without a special case.
  const rim = (at: number): [number, number] => [Math.cos((at / 16) * Math.PI), Math.sin((at / 16) * Math.PI)];
  for (let side = 0; side < 32; side++) {
    const [[c0, s0], [c1, s1]] = [rim(side), rim(side + 1)];
    const [n0, n1] = [
      [c0, s0, 0],
      [c1, s1, 0],
    ];
    const [z, w] = [T / 2, -T / 2];
    // Each corner has the normal that points straight away from the axis, and neighbouring sides
    // agree on it, so the edge is shaded as a curve. The normals follow the order of the corners:
    // this one, next, next, this one.
    b.quad([R * c0, R * s0, w], [R * c1, R * s1, w], [R * c1, R * s1, z], [R * c0, R * s0, z], edge, null, [
      n0,
      n1,
      n1,
      n0,
    ]);
    // The middle of the picture lies on the middle of the disc, and the rim touches the picture's
    // borders. Whatever is painted in its corners is cut off.
    const uv = [
      [0.5, 0.5],
      [0.5 + 0.5 * c0, 0.5 + 0.5 * s0],
      [0.5 + 0.5 * c1, 0.5 + 0.5 * s1],
    ];
    b.tri([0, 0, z], [R * c0, R * s0, z], [R * c1, R * s1, z], 0xffffff, uv);
    // The back runs its corners the other way round to face -z, and the last two uvs are swapped
    // along with them. Every x and y keeps its spot of the picture, so from behind it appears
    // mirrored.
    b.tri([0, 0, w], [R * c1, R * s1, w], [R * c0, R * s0, w], 0xffffff, [uv[0]!, uv[2]!, uv[1]!]);
  }
}
function buildAxe(b: Builder): void {
  b.prism(8, 0.016, 0.016, -0.42, 0.018, 0.018, 0.36, 0x6a4a30, { flat: false });
  b.at(0, 0.3, 0, () => {
    b.box(0.022, 0.09, 0.07, 0x9a2a22);
    b.at(0, 0, 0.09, () => b.box(0.012, 0.13, 0.12, 0xb8bcc0));
    b.at(0, 0, -0.07, () => b.box(0.024, 0.04, 0.07, 0x9a2a22));
  });
}
function buildFlareGun(b: Builder): void {
  b.at(0, 0.05, 0, () => alongZ(b, 14, 0.032, 0.02, 0.032, 0.24, 0xe8742c));
  // A dark slice, 0.004 long, that begins where the barrel ends at z 0.24 and passes for the hole
  // in it.
  b.at(0, 0.05, 0, () => alongZ(b, 14, 0.022, 0.24, 0.022, 0.244, 0x221a14));
  b.push(M4.rotX(0.3));
  b.at(0, -0.035, 0, () => b.box(0.032, 0.11, 0.045, 0x6a3a1e));
  b.pop();
  b.at(0, 0.01, 0.04, () => b.box(0.006, 0.03, 0.03, 0x2a2420));
}

// ── Candy land ──

export function buildHamster(b: Builder): void {
  // The first match wins: brown high on the -x side, then tan at the back, cream for the rest. A
  // point at (-0.1, 0.2, -0.3) meets both conditions and comes out brown.
  const colorAt = ([x, y, z]: Point) => (y! > 0.12 && x! < -0.05 ? 0xc89660 : z! < -0.25 ? 0xd8a670 : 0xfbf6ee);
  b.ellipsoid(0.42, 0.36, 0.38, 20, 14, 0xfbf6ee, { colorAt });
  const part = (at: V, size: V, colour: Colour) => b.at(...at, () => b.ellipsoid(...size, 10, 7, colour));
  for (const s of [-1, 1]) {
    part([0.2 * s, 0.3, 0.12], [0.08, 0.06, 0.04], 0xf0b8b0);
    part([0.14 * s, 0.12, 0.33], [0.035, 0.04, 0.02], 0x1a1414);
    part([0.2 * s, -0.28, 0.18], [0.06, 0.04, 0.06], 0xf4b4b4);
    part([0.26 * s, -0.05, 0.28], [0.05, 0.04, 0.05], 0xf4b4b4);
  }
  part([0, 0.04, 0.38], [0.03, 0.022, 0.02], 0xf08a9a);
  b.at(0, -0.02, 0.37, () => b.box(0.06, 0.006, 0.006, 0x806060));
}
const sandwich = (on: (key: string) => Builder): void => {
  // The box is centred on y, so the lower slice, 0.8 high at y 0.4, stands exactly on the ground.
  // The flat ellipsoid in its top face makes the crust bulge.
  const slice = (y: number, w: number, h: number, d: number) => {
    const b = on('bread');
    b.at(0, y, 0, () => b.box(w, h, d, 0xffffff, { uvScale: 0.4 }));
    b.at(0, y + h / 2, 0, () => b.ellipsoid(w / 2, 0.7 * h, d / 2, 18, 6, 0xffffff));
  };
  slice(0.4, 6, 0.8, 4);
  const b = on('');
  // The leaves go from x -2.8 to 2.79 in steps of 0.43, while leaf % 3 shifts them by -0.6, 0 or
  // 0.6 in z, which keeps their edge ragged.
  for (let leaf = 0; leaf < 14; leaf++)
    b.at(-2.8 + 0.43 * leaf, 1, ((leaf % 3) - 1) * 0.6, () => b.ellipsoid(0.6, 0.18, 2.3, 10, 4, 0x7cc84c));
  for (const x of [-2, -0.6, 0.8, 2.1]) b.at(x, 1.12, 0.3, () => b.ellipsoid(0.7, 0.12, 0.7, 14, 4, 0xe24a3a));
  // This layer reaches from 1.17 to 1.27. The box of the upper slice begins at 1.65 - 0.375 =
  // 1.275, so the filling is closed in.
  b.at(0, 1.22, 0, () => b.box(5.6, 0.1, 3.6, 0xf4c840));
  slice(1.65, 6.1, 0.75, 4.1);
};
const cottage = (on: (key: string) => Builder): void => {
  const b = on('');
  on('cream').box(3.2, 2.4, 2.6, 0xfffaf0, { base: true, uvScale: 0.4 });
  const roof = on('landRoof');
  // Changing the sign of x and z together is a half turn about y, so both roof halves and both
  // gables keep their winding. Mirroring z alone would turn one half inside out.
  for (const s of [1, -1]) {
    const corners: V[] = [
      [-1.8 * s, 2.4, 1.5 * s],
      [1.8 * s, 2.4, 1.5 * s],
      [1.8 * s, 3.8, 0],
      [-1.8 * s, 3.8, 0],
    ];
    const n: V = [0, 0.7, 0.7 * s];
    roof.quad(
      corners[0]!,
      corners[1]!,
      corners[2]!,
      corners[3]!,
      0xffffff,
      [
        [0, 0],
        [3, 0],
        [3, 2],
        [0, 2],
      ],
      [n, n, n, n],
    );
    const [near, far]: [V, V] = [
      [1.6 * s, 2.4, 1.3 * s],
      [1.6 * s, 2.4, -1.3 * s],
    ];
    // The gable peaks at 3.7, which is 0.1 below the ridge, so it stays under the roof.
    b.tri(near, far, [1.6 * s, 3.7, 0], 0xf6e4c4);
  }
  // The front wall lies at z 1.3 and the door reaches from 1.285 to 1.335. It must stand out like
  // this: two faces in one plane would flicker.
  b.at(0.4, 0.8, 1.31, () => b.box(0.7, 1.6, 0.05, 0x4a3a52));
  b.at(0.62, 0.8, 1.35, () => b.ellipsoid(0.04, 0.04, 0.03, 8, 6, 0xffd060));
  const glass = on('landWindow');
  glass.at(-0.9, 1.4, 1.31, () => glass.box(0.6, 0.6, 0.04, 0xffffff));
  b.at(1.3, 3, -0.4, () => b.box(0.36, 1, 0.36, 0xd88a6a));
};
export function buildDebris(b: Builder): void {
  // A fixed seed gives the same heap each time. Every board takes eight draws in a set order: x,
  // z, turn, tilt, three sizes and colour. One draw more or less would change all boards after it.
  const g = rand(17);
  for (let board = 0; board < 14; board++) {
    const [x, z] = [(g() - 0.5) * 3, (g() - 0.5) * 3];
    b.push(M4.translate(x, 0.03, z), M4.rotY(g() * Math.PI), M4.rotZ((g() - 0.5) * 0.3));
    const size: V = [0.08 + 0.6 * g(), 0.04 + 0.06 * g(), 0.1 + 0.2 * g()];
    b.box(...size, g() < 0.5 ? 0x3a2a1e : 0x2a2420).pop();
  }
}
export function buildGlasses(b: Builder): void {
  for (const s of [-1, 1]) {
    b.at(0.034 * s, 0, 0, () => {
      torus(b, 0.024, 0.0028, 18, 4, 0x2a2622);
      b.ellipsoid(0.022, 0.022, 0.002, 12, 4, 0x7a8a90);
    });
    b.push(M4.translate(0.06 * s, 0, -0.05), M4.rotY(0.25 * s))
      .box(0.003, 0.003, 0.1, 0x2a2622)
      .pop();
  }
  // The rings leave a gap from x -0.0072 to 0.0072. The bridge is 0.02 wide, so it runs 0.0028
  // into either ring and is seen to hold them.
  b.at(0, 0.004, 0, () => b.box(0.02, 0.003, 0.003, 0x2a2622));
}
export function buildGarland(b: Builder): void {
  const cord = Array.from({ length: 25 }, (_, at): V => {
    const k = at / 24;
    // Both ends stay at height 0 and the cord sags in waves between them. At k = 1/6 the height is
    // -0.25 - 0.15 = -0.4, in the middle 0.25 - 0.6 = -0.35.
    return [-6 + 12 * k, -0.25 * Math.sin(3 * Math.PI * k) - 0.6 * Math.sin(Math.PI * k) ** 2, 0];
  });
  K.tube(
    b,
    cord,
    cord.map(() => 0.012),
    4,
    0xffffff,
  );
  const balls = [0xf86a8a, 0xffd060, 0x6ac8f8, 0x9ae07a, 0xc89af8];
  // Balls hang from the odd points 1 to 23, so the ends stay free. Points 1, 5, 9 and so on get a
  // pale one; 3, 7, 11, 15, 19 and 23 take colours 3, 2, 1, 0, 4 and 3 of the list.
  for (let at = 1; at < 25; at += 2) {
    const [x, y] = cord[at]!;
    b.at(x, y - 0.07, 0, () => b.ellipsoid(0.06, 0.07, 0.06, 8, 6, at % 4 === 1 ? 0xfffcf4 : balls[at % 5]!));
  }
}
/**
 * A prop names one of these keys in `which`. Their order counts as well: build seeds each tree
 * with 5 plus its position, so an entry put in between gives new shapes to those behind it.
 */
const TREES: Readonly<Record<string, readonly [dark: number, mid: number, light: number]>> = {
  treePink: [0xf078a8, 0xfaa0c4, 0xffd0e2],
  treeBlue: [0x6ab4ec, 0x94d0f8, 0xcaecff],
  treePurple: [0xa884e4, 0xc4a8f4, 0xe4d4ff],
  treeYellow: [0xf4c850, 0xfce080, 0xfff4c0],
  treeOrange: [0xf49458, 0xfcb884, 0xffdcbc],
};
/** Cotton candy on a striped stick. */
function buildTree(b: Builder, [dark, mid, light]: readonly [number, number, number], seed: number): void {
  // The numbers below are written for a bigger tree and shrink together: the stick of 6 * 0.26 =
  // 1.56 ends up about 1.15 high.
  b.push(M4.scale(0.74));
  for (let band = 0; band < 6; band++)
    b.prism(10, 0.1, 0.1, 0.26 * band, 0.095, 0.095, 0.26 * (band + 1), band % 2 ? 0xffffff : dark, { flat: false });
  const g = rand(seed);
  const crown: readonly (readonly [number, number, number, number])[] = [
    [0, 2.1, 0, 0.78],
    [0.45, 1.8, 0.2, 0.5],
    [-0.48, 1.85, 0.1, 0.52],
    [0.1, 1.75, 0.46, 0.46],
    [-0.12, 2.65, 0.02, 0.52],
    [0.3, 2.45, 0.25, 0.42],
    [0.02, 3.08, 0, 0.28],
  ];
  for (const [x, y, z, size] of crown) {
    const own = size * (0.94 + 0.14 * g());
    // Heights count from the lump's own middle, so each lump has a light top and a dark underside.
    // With own = 0.5 it is light above 0.225, dark from -0.175 down, and mid between.
    const colorAt = ([, up]: Point) => (up! > 0.45 * own ? light : up! > -0.35 * own ? mid : dark);
    b.at(x, y, z, () => b.ellipsoid(own, 0.84 * own, own, 14, 9, mid, { colorAt }));
  }
  b.pop();
}
/** Its stripes go around it four times from foot to top. */
function buildHill(b: Builder): void {
  const white = readColour(0xffffff);
  b.grid(36, 20, (u, v) => {
    // The angle p starts at -0.3 and not at 0, so the dome reaches about 0.3 below its middle and
    // its lower edge is hidden in level ground.
    const [a, p] = [(2 * u - 1) * Math.PI, -0.3 + (Math.PI / 2 + 0.3) * v];
    const n: V = [Math.sin(a) * Math.cos(p), Math.sin(p), Math.cos(a) * Math.cos(p)];
    // On a sphere of radius 1 the place is also the normal, so n serves as both. At the seam the
    // picture has gone round exactly twice and sin(3 * a) is 0 on either side, so the stripes
    // meet.
    return b.vertex(n, n, white, 2 * u, 1.4 * v + 0.04 * Math.sin(3 * a));
  });
}
/** A toy unicorn, twisted out of balloons. */
function buildFlumbet(b: Builder): void {
  const [pink, white, gold] = [0xf88ac0, 0xfff4fa, 0xffd050];
  // Shift first, turn second: each balloon turns about its own middle and stays at the place
  // given.
  const sausage = (at: V, size: V, turn: number, colour: number) =>
    b
      .push(M4.translate(...at), M4.rotZ(turn))
      .ellipsoid(...size, 12, 8, colour)
      .pop();
  sausage([0, 0.1, 0], [0.22, 0.11, 0.11], 0, pink);
  sausage([0.2, 0.24, 0], [0.07, 0.14, 0.07], -0.5, white);
  sausage([0.32, 0.36, 0], [0.13, 0.075, 0.075], -0.15, pink);
  sausage([0.33, 0.5, 0], [0.022, 0.11, 0.022], -0.2, gold);
  for (const z of [-0.05, 0.05]) {
    sausage([0.24, 0.45, z], [0.025, 0.06, 0.02], 0.3, white);
    for (const x of [-0.15, 0.15]) sausage([x, -0.09, 1.3 * z], [0.045, 0.13, 0.045], 0, white);
    b.at(0.38, 0.39, 1.3 * z, () => b.ellipsoid(0.014, 0.02, 0.01, 8, 6, 0x2a2030));
  }
  // Each colour lies 0.05 further back and 0.07 lower than the one before, so the tail shows three
  // stripes.
  for (const [at, colour] of [0xf86a7a, 0xffd060, 0x6ac8f8].entries())
    sausage([-0.27 - 0.05 * at, 0.16 - 0.07 * at, 0], [0.1, 0.03, 0.03], 0.9, colour);
}
const gift = (b: Builder, open: boolean): void => {
  // The top face is left out so that the open box can be looked into; the darker plate below
  // serves as its floor.
  b.box(0.72, 0.56, 0.72, 0xf88ab0, { base: true, faces: { top: null } });
  b.box(0.68, 0.02, 0.68, 0xc85a88, { base: true });
  // The ribbon is a shell that stands 0.006 off the front and the back, since faces in one plane
  // would flicker. The quarter turn repeats it for the other two sides.
  for (const turn of [0, Math.PI / 2])
    b.push(M4.rotY(turn))
      .box(0.13, 0.565, 0.732, 0xffe070, { base: true, faces: { top: null } })
      .pop();
  // Closed, the lid reaches from 0.54 to 0.66 and so covers the top 0.02 of the box, which ends at
  // 0.56. Open, it lies off to the side, tipped by 1.25 radians, about 72 degrees.
  const lid = open ? M4.chain(M4.translate(0.62, 0.1, 0.1), M4.rotZ(-1.25)) : M4.translate(0, 0.6, 0);
  b.push(lid);
  b.box(0.8, 0.12, 0.8, 0xfaa4c4);
  b.box(0.14, 0.125, 0.805, 0xffe070);
  b.box(0.805, 0.125, 0.14, 0xffe070);
  for (const s of [-1, 1])
    b.push(M4.translate(0.12 * s, 0.13, 0), M4.rotZ(0.5 * s))
      .ellipsoid(0.13, 0.07, 0.06, 12, 7, 0xffd040)
      .pop();
  b.pop();
};

// ── The office ──

/** An iron stove on three legs. Its door looks at whoever asks for warmth in writing. */
function buildStove(b: Builder): void {
  const [iron, dark, rim] = [0x4a4644, 0x2a2726, 0x6a6460];
  for (const turn of [0.5, 2.6, 4.7])
    b.push(M4.rotY(turn), M4.translate(0, 0, 0.2), M4.rotX(-0.2))
      .box(0.05, 0.24, 0.05, dark, { base: true })
      .pop();
  b.prism(22, 0.25, 0.25, 0.2, 0.27, 0.27, 0.42, iron, { flat: false });
  b.prism(22, 0.27, 0.27, 0.42, 0.25, 0.25, 0.72, iron, { flat: false });
  // A torus faces along z and has to be turned to lie flat around the stove. The pop is reached
  // only if push and torus both return something truthy, so that must stay true, or the parts
  // after it would be built turned.
  for (const y of [0.22, 0.42, 0.7])
    b.push(M4.translate(0, y, 0), M4.rotX(Math.PI / 2)) && torus(b, 0.265, 0.014, 24, 6, rim) && b.pop();
  b.prism(22, 0.28, 0.28, 0.71, 0.28, 0.28, 0.735, dark, { flat: false });
  // The pipe leaves at the back and finds its way.
  K.tube(
    b,
    [
      [-0.1, 0.7, -0.16],
      [-0.1, 1.6, -0.16],
      [-0.1, 1.9, -0.3],
      [-0.1, 1.98, -0.9],
      [-0.1, 2, -2.6],
    ],
    [0.062, 0.062, 0.066, 0.062, 0.062],
    12,
    iron,
  );
  for (const y of [0.9, 1.5])
    b.prism(14, 0.07, 0.07, y, 0.07, 0.07, y + 0.03, rim, { flat: false }).at(0, 0, 0, () => {});
  // A grate: the fire is seen through it.
  b.at(0, 0.46, 0.262, () => {
    b.box(0.25, 0.2, 0.03, dark);
    // Five bars from x -0.09 to 0.09. The plate ends at a depth of 0.015 and the bars at 0.024, so
    // they stand out in front of it.
    for (let bar = -2; bar <= 2; bar++) b.at(0.045 * bar, 0, 0.018, () => b.box(0.014, 0.16, 0.012, rim));
  });
}
/** The same thing, as it ought to be: a little sun on a stump of cake. */
function buildSunPot(b: Builder): void {
  b.prism(22, 0.27, 0.27, 0, 0.27, 0.27, 0.16, 0xc88a58, { flat: false });
  b.prism(22, 0.285, 0.285, 0.16, 0.28, 0.28, 0.22, 0xfff0f6, { flat: false });
  b.prism(22, 0.25, 0.25, 0.22, 0.25, 0.25, 0.34, 0xc88a58, { flat: false });
  b.prism(22, 0.265, 0.265, 0.34, 0.255, 0.255, 0.39, 0xfaa8c8, { flat: false });
  // The heights 0.33, 0.30 and 0.27 come three times over. With nine drops the pattern closes
  // evenly around the rim.
  for (let drop = 0; drop < 9; drop++) {
    const a = (drop / 9) * 2 * Math.PI;
    b.at(0.265 * Math.sin(a), 0.33 - 0.03 * (drop % 3), 0.265 * Math.cos(a), () =>
      b.ellipsoid(0.035, 0.07, 0.03, 8, 6, 0xfaa8c8),
    );
  }
}
function buildSun(b: Builder): void {
  // Body and rays are white because drawProp gives them their colour as a tint.
  b.ellipsoid(0.22, 0.22, 0.2, 20, 14, 0xffffff);
  for (let ray = 0; ray < 12; ray++) {
    // Turn first, shift second, the reverse of the balloons above: each ray moves out along its
    // own direction, 30 degrees from the last.
    b.push(M4.rotZ((ray / 6) * Math.PI), M4.translate(0, 0.25, 0));
    b.prism(6, 0.045, 0.045, 0, 0.006, 0.006, ray % 2 ? 0.1 : 0.14, 0xffffff, { flat: false }).pop();
  }
  for (const s of [-1, 1]) b.at(0.07 * s, 0.04, 0.19, () => b.ellipsoid(0.018, 0.03, 0.014, 8, 6, 0x4a3020));
  K.tube(
    b,
    [
      [-0.06, -0.05, 0.19],
      [0, -0.08, 0.195],
      [0.06, -0.05, 0.19],
    ],
    [0.008, 0.01, 0.008],
    6,
    0x4a3020,
  );
}
/** Personal file, cardboard. */
function buildFile(b: Builder): void {
  b.box(0.24, 0.32, 0.024, 0xc09a64);
  // The paper is 0.01 taller than the cover and a little narrower, so it peeks out by 0.005 at the
  // top and the bottom only.
  b.at(0, 0, 0.0005, () => b.box(0.225, 0.33, 0.016, 0xf4f0e4));
}

// ── Hose ──

export interface Hose {
  m: MovingMesh;
  data: Float32Array<ArrayBuffer>;
  N: number;
  SIDES: number;
}
/**
 * Reserves the buffer and joins up the triangles once. The vertices are all zero until fillHose
 * writes them.
 */
export function hoseMesh(fx: Fx): Hose {
  const [N, SIDES] = [16, 8];
  const m = fx.dyn();
  // Twelve numbers a vertex: place, normal, colour and three zeros. A ring has one vertex more
  // than it has sides, because the last repeats the first to close it: 16 * 9 * 12 = 1728 numbers.
  const data = new Float32Array(N * (SIDES + 1) * 12);
  const indices: number[] = [];
  for (let ring = 0; ring < N - 1; ring++) {
    for (let side = 0; side < SIDES; side++) {
      // The 9 is SIDES + 1, the vertices of one ring, and 10 leads to the next corner one ring on,
      // so a change of SIDES must change both. Ring 1, side 2 gives a = 11 and the triangles 11,
      // 12, 21 and 11, 21, 20.
      const a = 9 * ring + side;
      indices.push(a, a + 1, a + 10, a, a + 10, a + 9);
    }
  }
  m.update(data, indices);
  return { m, data, N, SIDES };
}
/** Hangs between two places, and a little behind him. */
function fillHose({ data, N, SIDES }: Hose, from: V, to: V, slack: number, colour: readonly number[]): void {
  const span = V3.len(V3.sub(to, from));
  // The point that pulls the curve down, a little nearer to `from`. The hose never touches it:
  // halfway along, it counts for one half. A span of 0.5 with a slack of 0.1 puts it 0.25 below
  // the line, and the hose hangs about 0.125 low.
  const low = V3.add(V3.lerp(from, to, 0.45), [0, -slack - 0.3 * span, 0]);
  const placeAt = (k: number): V =>
    V3.add(V3.add(V3.mul(from, (1 - k) ** 2), V3.mul(low, 2 * k * (1 - k))), V3.mul(to, k * k));
  const [r, g, b] = colour as [number, number, number];
  let at = 0;
  for (let ring = 0; ring < N; ring++) {
    const k = ring / (N - 1);
    const place = placeAt(k);
    // The direction is taken from two points close by on either side. At the ends one of them is
    // the end itself, so nothing is read from beyond the curve.
    const way = V3.norm(V3.sub(placeAt(Math.min(1, k + 0.03)), placeAt(Math.max(0, k - 0.03))));
    // One fixed, slanting vector serves all rings, so their corners line up and the hose doesn't
    // twist. It must not run along the hose, where the cross product would vanish.
    const side = V3.norm(V3.cross(way, [0.31, 0.2, 0.93]));
    const up = V3.cross(side, way);
    // Odd rings are 0.002 thicker, which gives the hose its ribs.
    const radius = 0.0165 + 0.002 * (ring % 2);
    for (let corner = 0; corner <= SIDES; corner++) {
      const turn = (corner / SIDES) * 2 * Math.PI;
      const n = V3.add(V3.mul(side, Math.cos(turn)), V3.mul(up, Math.sin(turn)));
      const p = V3.add(place, V3.mul(n, radius));
      // The order and the count must agree with the 12 numbers a vertex in hoseMesh, and `at`
      // moves on by as many.
      data.set([...p, ...n, r, g, b, 0, 0, 0], at);
      at += 12;
    }
  }
}

// ── All of it ──

const plainMeshes = {
  flamer: buildFlamer,
  pluffer: buildPluffer,
  axe: buildAxe,
  flareGun: buildFlareGun,
  hamster: buildHamster,
  debris: buildDebris,
  glasses: buildGlasses,
  garland: buildGarland,
  flumbet: buildFlumbet,
  gift: (b: Builder) => gift(b, false),
  giftOpen: (b: Builder) => gift(b, true),
  stove: buildStove,
  sunPot: buildSunPot,
  sun: buildSun,
  file: buildFile,
  stick: (b: Builder) => b.prism(8, 0.014, 0.014, -0.22, 0.012, 0.012, 0.26, 0xfffaf0, { flat: false }),
  cigarette: (b: Builder) => {
    alongZ(b, 8, 0.0045, 0, 0.0045, 0.055, 0xf4f0e8);
    // Slightly thicker than the paper, 0.0048 against 0.0045, so this end covers it where the two
    // overlap.
    alongZ(b, 8, 0.0048, -0.01, 0.0048, 0.018, 0xd89a5a);
  },
  // Built with radius 1, so that a scale is at once the radius. The thickness goes with it: about
  // 0.049 at 0.19.
  candy: (b: Builder) => buildDisc(b, 1, 0.26, 0xffe4ee),
  balloon: (b: Builder) => {
    b.ellipsoid(0.13, 0.16, 0.13, 16, 12, 0xffffff);
    b.prism(8, 0.02, 0.02, -0.18, 0.006, 0.006, -0.15, 0xffffff, { flat: false });
    K.tube(
      b,
      [
        [0, -0.18, 0],
        [0.02, -0.35, 0.01],
        [-0.015, -0.55, 0],
        [0.01, -0.75, 0],
      ],
      [0.003, 0.003, 0.003, 0.002],
      4,
      0xffffff,
    );
  },
} satisfies Record<string, (b: Builder) => unknown>;

/**
 * The keys come from plainMeshes, so a builder added there gets its mesh in build and can be drawn
 * by drawProp under the same name.
 */
export interface PropParts extends Record<keyof typeof plainMeshes, Mesh> {
  fx: Fx;
  trees: Readonly<Record<string, Mesh>>;
  sets: Readonly<Record<'cottage' | 'sandwich' | 'hill' | 'shell', SurfaceSet>>;
  hoses: readonly Hose[];
}
const shines: DrawOptions = { spec: [0.7, 30], rim: 0.5 };

function build(fx: Fx): PropParts {
  const { r }: { r: Renderer } = fx;
  // Every builder is run once here, and later frames only draw. The cast further down restores the
  // key names, which Object.fromEntries loses.
  const meshes = Object.fromEntries(
    Object.entries(plainMeshes).map(([key, make]) => [key, r.build((b) => void make(b))]),
  );
  return {
    ...(meshes as Record<keyof typeof plainMeshes, Mesh>),
    fx,
    trees: Object.fromEntries(
      Object.entries(TREES).map(([key, colours], at) => [key, r.build((b) => buildTree(b, colours, 5 + at))]),
    ),
    sets: {
      cottage: new SurfaceSet(r, cottage),
      sandwich: new SurfaceSet(r, sandwich),
      hill: new SurfaceSet(r, (on) => buildHill(on('candyHill'))),
      // A snail's house, as a disc that bulges.
      shell: new SurfaceSet(r, (on) => {
        buildDisc(on('shell'), 1, 0.5, 0x8ec4ec);
        const b = on('');
        // The rings sit on the two faces at z -0.25 and 0.25. Their outer edge is 0.86 + 0.14 = 1,
        // flush with the disc.
        for (const s of [-1, 1]) b.at(0, 0, 0.25 * s, () => torus(b, 0.86, 0.14, 30, 8, 0xf4a878));
        b.at(0.5, -0.86, 0, () => b.ellipsoid(0.95, 0.16, 0.3, 14, 8, 0xf8dcb0));
        for (const z of [-0.12, 0.12]) {
          K.tube(
            b,
            [
              [1.25, -0.8, z],
              [1.5, -0.35, 1.6 * z],
            ],
            [0.05, 0.04],
            6,
            0xf8dcb0,
          );
          b.at(1.5, -0.3, 1.6 * z, () => b.ellipsoid(0.09, 0.09, 0.09, 10, 7, 0x3a2a3a));
        }
      }),
    },
    hoses: [hoseMesh(fx)],
  };
}

/**
 * Without a tint the key is left out altogether, not passed as undefined.
 */
const drawFlamer = (fx: Drawer, parts: PropParts, M: Matrix, tint?: Point): void =>
  fx.draw(parts.flamer, M, { ...WEAPON_MAT, ...(tint && { tint }) });
const drawPluffer = (fx: Drawer, parts: PropParts, M: Matrix): void => fx.draw(parts.pluffer, M, shines);

/** The candy's middle lies at `M`, and its stick below. */
function drawLollipop(
  fx: Drawer,
  parts: PropParts,
  M: ArrayLike<number>,
  T: Look,
  key: string,
  radius: number,
  stick = true,
): void {
  fx.draw(parts.candy, M4.mul(M, M4.scale(radius)), { texture: T(key), ...shines });
  // The stick is made for a candy of radius 0.19 and grows in proportion. In that measure it
  // reaches from -0.56 to -0.08, so its upper end is hidden inside the candy.
  if (stick) fx.draw(parts.stick, M4.chain(M, M4.scale(radius / 0.19), M4.translate(0, -0.34, 0)), shines);
}
function drawHose(fx: Drawer, parts: PropParts, from: V, to: V, slack: number, colour: number): void {
  // There is one hose, and each call overwrites its vertices, colour included. The triangles stay,
  // so update gets the data alone.
  const hose = parts.hoses[0]!;
  fillHose(hose, from, to, slack, readColour(colour));
  hose.m.update(hose.data);
  fx.draw(hose.m, null, { spec: [0.3, 14], rim: 0.3 });
}

/** How bright a little sun is, from a cold stone to noon. */
const sunTint = (k: number): V => V3.lerp([0.5, 0.54, 0.66], [1, 0.86, 0.3], k);

function drawProp(fx: Drawer, parts: PropParts, prop: Prop, T: Look): void {
  // R means two things: the radius of a lollipop, but for a sun its brightness from 0 to 1. A sun
  // without R gets 0.19 and is nearly grey; above 0.5 it glows as well.
  const { kind, M, which = 'treePink', key = 'swirl', R = 0.19, stick, tint } = prop;
  const look = tint ? { tint } : {};
  if (kind === 'tree') fx.draw(parts.trees[which]!, M, { rim: 0.4 });
  else if (kind === 'lolli') drawLollipop(fx, parts, M, T, key, R, stick);
  else if (kind === 'sun') fx.draw(parts.sun, M, { tint: sunTint(R), glows: R > 0.5, rim: 0.3 });
  else if (kind in parts.sets) parts.sets[kind as keyof PropParts['sets']].draw(fx, T, M, { rim: 0.3, ...look });
  else if (kind in plainMeshes)
    fx.draw(parts[kind as keyof typeof plainMeshes], M, {
      ...(kind === 'balloon' || kind === 'flumbet' ? shines : { rim: 0.25 }),
      ...look,
    });
  else throw new Error(`There is no prop "${kind}"`);
}

export const TorchelProps = {
  build,
  WEAPON_MAT,
  drawFlamer,
  drawPluffer,
  drawLollipop,
  drawHose,
  drawProp,
};
