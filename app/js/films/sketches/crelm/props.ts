// Things of several sets: cars, chairs, drums, and what people hold.
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';

/**
 * Both arms make the same call; the test narrows the union, so that a number and a list of
 * components each reach shade under their own type.
 */
export const tone = (colour: Colour, k: number): Colour =>
  typeof colour === 'number' ? shade(colour, k) : shade(colour, k);

/**
 * The point is the middle of the box, not its foot: a chair leg 0.45 high is placed at y 0.22 and
 * so ends about on the floor.
 */
export function box(
  b: Builder,
  x: number,
  y: number,
  z: number,
  w: number,
  h: number,
  d: number,
  colour: Colour,
): void {
  b.at(x, y, z, () => b.box(w, h, d, colour));
}

/** Stands with its foot at the point. */
export function cyl(
  b: Builder,
  x: number,
  y: number,
  z: number,
  r0: number,
  r1: number,
  height: number,
  colour: Colour,
  sides: number,
): void {
  b.at(x, y, z, () => b.prism(sides, r0, r0, 0, r1, r1, height, colour, { flat: false }));
}

/** Lies along z, the point in its middle. */
export function hcyl(
  b: Builder,
  x: number,
  y: number,
  z: number,
  r: number,
  length: number,
  colour: Colour,
  sides: number,
  _axis: 'z' = 'z',
): void {
  // A prism grows along y, so a quarter turn about x lays it along z. Its heights run from minus
  // half to plus half the length, which keeps the point in the middle.
  b.push(M4.translate(x, y, z), M4.rotX(Math.PI / 2));
  b.prism(sides, r, r, -length / 2, r, r, length / 2, colour, { flat: false });
  b.pop();
}

export const mesh = (r: Renderer, fill: (b: Builder) => unknown): Mesh => r.build(fill);

/**
 * The side is a sign, 1 or -1, and must agree with the sign of x, or the hub ends up under the
 * car. Both cars use one loop variable for the two.
 */
export function wheel(b: Builder, x: number, y: number, z: number, rad: number, wid: number, side: number): void {
  b.push(M4.translate(x, y, z), M4.rotZ(Math.PI / 2));
  b.prism(16, rad, rad, -wid / 2, rad, rad, wid / 2, 0x141414, { flat: false });
  // Turned so, up points to the car's right: the hub of its left wheel lies below.
  const [inside, outside] = side > 0 ? [0, -wid / 2 - 0.004] : [0, wid / 2 + 0.004];
  // The lower end has to come first in the prism. With a width of 0.28, side 1 gives -0.144 to 0
  // and side -1 gives 0 to 0.144; the extra 0.004 lifts the hub out of the face of the tyre.
  const [low, high] = [Math.min(inside, outside), Math.max(inside, outside)];
  b.prism(12, 0.55 * rad, 0.55 * rad, low, 0.55 * rad, 0.55 * rad, high, 0x8a8a8c, { flat: false });
  b.pop();
}

/**
 * The ground is y 0: wheels of radius 0.4 have their centres at 0.4. The red lights sit at
 * negative z, so the car drives towards +z.
 */
export function suv(b: Builder, colour: Colour, glass: Colour): void {
  box(b, 0, 0.78, 0, 1.9, 0.75, 4.6, colour);
  box(b, 0, 1.35, -0.25, 1.78, 0.55, 3.2, glass);
  // The glass ends at x 0.89 and these panels begin at 0.90, so no two faces share a plane. They
  // are lower and shorter than the glass, which shows as a rim around them.
  for (const s of [-1, 1]) box(b, 0.92 * s, 1.35, -0.25, 0.04, 0.42, 3.1, colour);
  box(b, 0, 1.64, -0.25, 1.8, 0.06, 3.3, colour);
  for (const s of [-1, 1]) {
    for (const z of [-1.4, 1.45]) wheel(b, 0.86 * s, 0.4, z, 0.4, 0.28, s);
    box(b, 0.8 * s, 1, -2.31, 0.18, 0.28, 0.04, 0xa81a14);
  }
  box(b, 0, 0.5, -2.32, 1.9, 0.18, 0.06, 0x1a1a1c);
}

export function sedan(b: Builder, colour: Colour, glass: Colour): void {
  box(b, 0, 0.62, 0, 1.8, 0.5, 4.5, colour);
  // The eighth of a turn sets the four flat sides square to the car. Radii reach to the corners,
  // so 0.82 at the top means a half width of about 0.58, just under the roof plate of 0.6. The
  // bottom needs no cap, because it rests on the body at 0.87.
  b.at(0, 0.87, -0.1, () => b.prism(4, 1.15, 1.6, 0, 0.82, 0.9, 0.45, glass, { phase: Math.PI / 4, capBottom: false }));
  box(b, 0, 1.33, -0.1, 1.2, 0.04, 1.3, colour);
  for (const s of [-1, 1]) {
    for (const z of [-1.4, 1.4]) wheel(b, 0.84 * s, 0.33, z, 0.33, 0.24, s);
    box(b, 0.6 * s, 0.72, 2.26, 0.35, 0.1, 0.03, 0xe8e8e0);
  }
}

/**
 * The back stands at negative z, so whoever sits here looks towards +z; without a back the work
 * ends after the legs.
 */
export function chair(b: Builder, colour: Colour, hasBack: boolean): void {
  box(b, 0, 0.45, 0, 0.5, 0.06, 0.5, colour);
  for (const x of [-0.22, 0.22]) for (const z of [-0.22, 0.22]) box(b, x, 0.22, z, 0.04, 0.45, 0.04, tone(colour, 0.8));
  if (!hasBack) return;
  box(b, 0, 0.82, -0.23, 0.5, 0.7, 0.05, colour);
  // Five slats from x -0.18 to 0.18. They reach forward to z -0.19 while the panel ends at -0.205,
  // so they stand out of it.
  for (let at = 0; at < 5; at++) box(b, -0.18 + 0.09 * at, 0.82, -0.2, 0.04, 0.6, 0.02, tone(colour, 1.15));
}

/** A round chair of cane with a deep cushion, open to the front. */
export function papasan(b: Builder, colour: Colour): void {
  for (let at = 0; at < 8; at++) {
    const a = (at / 8) * 2 * Math.PI;
    const [s, c] = [Math.sin(a), Math.cos(a)];
    K.tube(
      b,
      [
        [0.34 * s, 0, 0.34 * c],
        [0.2 * s, 0.22, 0.2 * c],
        [0.4 * s, 0.42, 0.4 * c],
      ],
      [0.016, 0.016, 0.016],
      5,
      0xa87a48,
    );
  }
  // Tips the upward axis of the bowl towards +z. All that follows up to the pop is laid in this
  // tilted frame, while the legs above stay upright.
  b.push(M4.translate(0, 0.52, 0), M4.rotX(0.42));
  // The 25 points make 24 steps, and the last repeats the first to close the ring. The lists of
  // tube radii below need the same 25 entries.
  const ring = (radius: number, y: number) =>
    Array.from({ length: 25 }, (_, at) => [
      radius * Math.sin((at / 24) * 2 * Math.PI),
      y,
      radius * Math.cos((at / 24) * 2 * Math.PI),
    ]);
  K.tube(b, ring(0.56, 0.14), Array(25).fill(0.024), 6, 0xb88a54);
  for (let row = 0; row < 3; row++) {
    // Going inwards the rolls shrink and sink: radii 0.5, 0.35, 0.2 at heights 0.15, 0.09, 0.03.
    // The ellipsoid after the loop fills the hole that the smallest one leaves.
    const [r, y] = [0.5 - row * 0.15, 0.15 - row * 0.06];
    K.tube(b, ring(r, y), Array(25).fill(0.095), 8, tone(colour, 1 - row * 0.07));
  }
  b.at(0, 0.02, 0, () => b.ellipsoid(0.16, 0.07, 0.16, 12, 6, tone(colour, 0.78)));
  b.pop();
}

export function camcorder(b: Builder): void {
  box(b, 0, 0.06, 0, 0.075, 0.09, 0.19, 0x2a2a30);
  hcyl(b, 0, 0.07, 0.125, 0.029, 0.07, 0x141418, 14);
  // The lens tube ends at z 0.16 and this disc at 0.163, so the coloured glass shows in front of
  // it.
  hcyl(b, 0, 0.07, 0.161, 0.023, 0.004, 0x4a6a9a, 14);
  hcyl(b, 0.02, 0.12, 0.02, 0.012, 0.12, 0x3a3a40, 8);
  box(b, -0.055, 0.065, 0.01, 0.03, 0.07, 0.12, 0x1c1c20);
  b.at(0.039, 0.085, 0.06, () => b.ellipsoid(0.004, 0.004, 0.004, 6, 4, [1, 0.12, 0.1, 1]));
}

export function drum(b: Builder, x: number, z: number, colour: Colour): void {
  cyl(b, x, 0, z, 0.28, 0.28, 0.86, colour, 22);
  // The hoops are 0.012 wider than the barrel and so stand out of it. The top one ends at 0.862,
  // and the cap below rises to 0.872 to stay visible.
  for (const y of [0.02, 0.28, 0.57, 0.84]) cyl(b, x, y, z, 0.292, 0.292, 0.022, tone(colour, 1.12), 22);
  cyl(b, x + 0.14, 0.86, z + 0.08, 0.028, 0.028, 0.012, 0x3a3a3c, 10);
}

export function blindsWindow(b: Builder, width: number, height: number, slats: number, colour: Colour): void {
  for (let at = 0; at < slats; at++) {
    // Spreads the slats evenly about the origin: four of them on a height of 1 lie at -0.375,
    // -0.125, 0.125 and 0.375. Their depth is 0.62 of the spacing, which leaves gaps to look
    // through.
    b.push(M4.translate(0, height * ((at + 0.5) / slats - 0.5), 0), M4.rotX(0.42));
    b.box(width, 0.004, (height / slats) * 0.62, colour);
    b.pop();
  }
  for (const x of [-0.36, 0.36]) box(b, x * width, 0, 0.012, 0.003, height, 0.003, tone(colour, 0.8));
  box(b, 0, height / 2 - 0.012, 0, width, 0.03, 0.04, tone(colour, 0.95));
}

/** Its muzzle points to +z. It holds a fifth of a litre. */
export function revolver(b: Builder): void {
  const [metal, wood] = [0x1a1a1c, 0x4a2a1a];
  box(b, 0, 0, 0.09, 0.022, 0.024, 0.16, metal);
  hcyl(b, 0, 0.004, 0.12, 0.009, 0.14, 0x101012, 10);
  hcyl(b, 0, -0.004, 0, 0.022, 0.05, metal, 10);
  box(b, 0, -0.01, -0.035, 0.024, 0.03, 0.05, metal);
  // The tilt sends the lower end of the grip towards -z, away from the muzzle.
  b.push(M4.translate(0, -0.06, -0.06), M4.rotX(0.35));
  b.box(0.026, 0.1, 0.035, wood);
  b.pop();
  box(b, 0, -0.035, 0, 0.006, 0.03, 0.03, metal);
}

export function bottle(b: Builder): void {
  const glass = [0.75, 0.82, 0.78, 0];
  b.prism(14, 0.04, 0.04, 0, 0.045, 0.045, 0.2, glass, { capTop: false, flat: false });
  // Starts with the radius and height at which the body ended, so the two join without a step; the
  // caps between them are left out because they would lie inside the glass.
  b.prism(14, 0.045, 0.045, 0.2, 0.015, 0.015, 0.26, glass, { capTop: false, capBottom: false, flat: false });
  b.prism(10, 0.016, 0.016, 0.26, 0.016, 0.016, 0.3, 0x3a2a1a, { flat: false });
  for (let at = 0; at < 7; at++) {
    // The tilt stands last and acts in the petal's own frame, before the turn spreads the seven
    // around the stem.
    b.push(M4.translate(0, 0.31, 0), M4.rotY((2 * Math.PI * at) / 7), M4.rotX(0.7));
    b.ellipsoid(0.012, 0.04, 0.006, 6, 4, 0xd86a2a);
    b.pop();
  }
  b.at(0, 0.33, 0, () => b.ellipsoid(0.02, 0.02, 0.02, 8, 5, 0xe8902a));
}

/** A straight glass with a slice of lemon; what is in it is drawn apart, because it glows. */
export function tumbler(b: Builder): void {
  b.prism(18, 0.03, 0.03, 0, 0.037, 0.037, 0.125, [0.86, 0.95, 0.94, -0.6, 0.34], { capTop: false, flat: false });
  b.push(M4.translate(0.036, 0.122, 0), M4.rotY(0.4));
  b.push(M4.rotX(Math.PI / 2));
  b.prism(14, 0.023, 0.023, -0.003, 0.023, 0.023, 0.003, 0xf0d83a, { flat: false });
  // The flesh is 0.0005 thicker than the rind on both sides, or their faces would coincide and
  // flicker.
  b.prism(14, 0.019, 0.019, -0.0035, 0.019, 0.019, 0.0035, 0xfff2a0, { flat: false });
  b.pop().pop();
}
/**
 * Keeps inside the tumbler: at height 0.1 the glass has a radius of 0.0356 and the drink 0.034. A
 * change to one shape has to respect the other.
 */
export const lemonade = (b: Builder): unknown =>
  b.prism(16, 0.028, 0.028, 0.006, 0.034, 0.034, 0.1, [0.8, 1, 0.22, 1], { topColor: [0.95, 1, 0.6, 1], flat: false });

export const PROPS = { revolver, bottle, cyl, tumbler, lemonade };
