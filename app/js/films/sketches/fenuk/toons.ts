// Drawn things of the sky: round, in flat colours, with a black line around them.
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { drawToon, TOON, type Toon, toonOf } from '../kit/outline.ts';

/**
 * Builds cartoon figures out of ellipsoids, tubes and a few simpler solids, and draws the
 * aeroplane with its pilot. The build functions only add shapes to the builder they are given;
 * closed loops repeat their first point at the end so that the tube along them meets itself.
 * buildAeroplane turns several of them into meshes, and drawPlane takes that set with a matrix and
 * the state of the moment. The pilot's parts are placed relative to a seat derived from the
 * aeroplane's matrix, so they follow it.
 */
const ringOf = (count: number, point: (angle: number) => readonly number[]) =>
  Array.from({ length: count + 1 }, (_, at) => point((2 * Math.PI * at) / count));
/**
 * One equal radius for each point. A ring made with a count of 10 has 11 points and so gets 11
 * radii.
 */
const even = (points: readonly unknown[], radius: number) => points.map(() => radius);

/**
 * Adds grow to the radii and never to the positions, so a larger value gives the same hand, only
 * fatter. With ok, a closed loop and three fingers are built and the function returns before the
 * four spread fingers.
 */
export function buildHandToon(b: Builder, grow: number, ok: boolean): void {
  const colour = TOON(0x3a2a1c);
  b.ellipsoid(0.13 + grow, 0.15 + grow, 0.06 + grow, 10, 8, colour);
  if (ok) {
    const loop = ringOf(10, (a) => [0.02 + 0.06 * Math.cos(a), 0.2 + 0.06 * Math.sin(a), 0.02]);
    K.tube(b, loop, even(loop, 0.03 + grow), 5, colour);
    [-0.05, 0.03, 0.1].forEach((x, at) => {
      const finger = [
        [x, 0.1, 0],
        [x - 0.02, 0.3 + 0.02 * at, 0],
      ];
      K.tube(b, finger, [0.03 + grow, 0.028 + grow], 5, colour);
    });
    return;
  }
  // Tips lie 1.4 times as far out as the roots, so the fingers fan apart: the root at 0.1 ends at
  // 0.14, the one at -0.02 at -0.028.
  for (const x of [-0.08, -0.02, 0.04, 0.1]) {
    const finger = [
      [x, 0.1, 0],
      [1.4 * x, 0.34, 0],
    ];
    K.tube(b, finger, [0.03 + grow, 0.026 + grow], 5, colour);
  }
}

/** With `grow` only the ball, larger by so much: its outline. */
export function buildSmiley(b: Builder, grow = 0): void {
  b.ellipsoid(0.5 + grow, 0.5 + grow, 0.5 + grow, 20, 14, TOON(0xf0c020));
  if (grow) return;
  for (const s of [-1, 1]) {
    // The ball's surface here is at z of about 0.463, and the eye reaches 0.47, so it stands out
    // just a little. Moving it back would sink it into the ball.
    b.at(0.17 * s, 0.08, 0.44, () => b.ellipsoid(0.07, 0.035, 0.03, 8, 4, TOON(0x2a1a0a)));
    const rim = ringOf(14, (a) => [0.18 * s + 0.13 * Math.cos(a), 0.08 + 0.08 * Math.sin(a), 0.47]);
    K.tube(b, rim, even(rim, 0.012), 4, TOON(0x8a8a8a));
  }
  // Joins the two rims at their inner edges, 0.18 - 0.13 = 0.05 on either side of the middle.
  const bridge = [
    [-0.05, 0.1, 0.5],
    [0.05, 0.1, 0.5],
  ];
  K.tube(b, bridge, [0.01, 0.01], 4, TOON(0x8a8a8a));
  const mouth = [
    [-0.12, -0.2, 0.45],
    [0, -0.23, 0.47],
    [0.12, -0.2, 0.45],
  ];
  K.tube(b, mouth, [0.014, 0.016, 0.014], 4, TOON(0x6a3a0a));
  b.at(0, -0.05, 0.5, () => b.ellipsoid(0.05, 0.07, 0.04, 6, 4, TOON(0xd8a018)));
}

/**
 * With thumb, one thicker finger points up and three short ones lie sideways across the front.
 * Without it there are four: two lean towards +z and two bend back towards -z.
 */
export function buildGlove(b: Builder, thumb: boolean): void {
  const white = [0.96, 0.96, 0.96, 0.25];
  const finger = (from: readonly number[], to: readonly number[], thick: readonly number[], sides = 5) =>
    K.tube(b, [from, to], thick, sides, white);
  b.ellipsoid(0.11, 0.13, 0.07, 10, 6, white);
  b.at(0, -0.15, 0, () => b.prism(10, 0.06, 0.05, -0.04, 0.08, 0.06, 0.04, white));
  if (thumb) {
    finger([0.02, 0.08, 0.02], [0.03, 0.26, 0.02], [0.035, 0.03], 6);
    // The index lowers the tips in depth, giving z of 0.04, 0.03 and 0.02 from the bottom finger
    // up.
    for (const [at, y] of [-0.06, -0.02, 0.02].entries())
      finger([0.06, y, 0], [0.13, y - 0.01, 0.04 - 0.01 * at], [0.03, 0.026]);
  } else {
    finger([-0.04, 0.1, 0.02], [-0.06, 0.24, 0.05], [0.03, 0.026]);
    finger([0.06, 0.06, 0.02], [0.12, 0.18, 0.06], [0.03, 0.026]);
    for (const x of [0, 0.04]) finger([x, 0.1, 0], [x + 0.02, 0.2, -0.06], [0.028, 0.024]);
  }
  for (const x of [-0.05, 0, 0.05]) b.at(x, 0, -0.07, () => b.box(0.01, 0.08, 0.004, [0.2, 0.2, 0.2, 0.25]));
}

// ── The aeroplane; its nose is at +z ──

export function buildPlane(b: Builder): void {
  const [red, cream, dark] = [TOON(0xe0402c), TOON(0xf6ecd0), TOON(0x3a3028)];
  const hull = [
    [0, 0.16, -1.75],
    [0, 0.1, -1.1],
    [0, 0.05, -0.3],
    [0, 0.05, 0.5],
    [0, 0.04, 1.1],
    [0, 0.03, 1.3],
  ];
  // Radii pair with the hull points in order, from the thin tail to the widest place, 0.47 at z =
  // 0.5, and in again towards the nose.
  K.tube(b, hull, [0.1, 0.27, 0.43, 0.47, 0.41, 0.28], 18, red);
  b.at(0, 0.03, 1.24, () => b.ellipsoid(0.13, 0.13, 0.16, 12, 8, cream));
  // Two wings, one above the other, and whatever holds them together.
  for (const [y, wide] of [
    [-0.16, 1.75],
    [1.46, 1.95],
  ] as const)
    b.at(0, y, 0.45, () => b.ellipsoid(wide, 0.055, 0.36, 26, 8, y > 0 ? cream : red));
  for (const x of [-1.25, -0.55, 0.55, 1.25]) {
    const strut = [
      [x, -0.14, 0.48],
      [x * 1.05, 1.44, 0.44],
    ];
    // The ends at -0.14 and 1.44 lie inside the two wings, so no gap shows where they meet.
    K.tube(b, strut, [0.028, 0.028], 6, dark);
  }
  b.at(0, 0.18, -1.62, () => b.ellipsoid(0.68, 0.04, 0.2, 16, 6, cream));
  b.at(0, 0.48, -1.66, () => b.ellipsoid(0.04, 0.36, 0.23, 10, 10, red));
  for (const x of [-0.42, 0.42]) {
    const leg = [
      [x * 0.5, -0.3, 0.6],
      [x, -0.66, 0.66],
    ];
    K.tube(b, leg, [0.035, 0.03], 6, dark);
    b.at(x, -0.72, 0.66, () => b.ellipsoid(0.07, 0.16, 0.16, 10, 10, dark));
  }
  // The edge of the hole in which he sits.
  const edge = ringOf(16, (a) => [0.3 * Math.sin(a), 0.47 - 0.03 * Math.cos(a), 0.02 + 0.33 * Math.cos(a)]);
  // No opening is cut into the hull; this ring lies on its top, below the place where pilotPlace
  // puts the head.
  K.tube(b, edge, even(edge, 0.045), 6, TOON(0x7a4a24));
}

/** A drawn head with its shoulders; `wild` has lost his cap and his calm. Eyes and mouth are drawn apart. */
export function buildPilot(b: Builder, wild: boolean): void {
  // The second colour is the cap when he is calm and the hair when he is wild.
  const [skin, leather] = [TOON(0xf0bc94), TOON(wild ? 0x9a5a2a : 0x6a4020)];
  b.at(0, -0.1, -0.02, () => b.ellipsoid(0.33, 0.24, 0.22, 16, 10, TOON(0x8a5a30)));
  b.at(0, 0.3, 0, () => b.ellipsoid(0.27, 0.31, 0.26, 20, 14, skin));
  b.at(0, 0.26, 0.28, () => b.ellipsoid(0.075, 0.06, 0.08, 10, 8, TOON(0xe8987a)));
  for (const side of [-1, 1]) {
    const scarf = [
      [side * 0.14, 0.03, 0.15],
      [side * 0.2, 0.02, -0.05],
      [0, 0.03, -0.2],
    ];
    K.tube(b, scarf, [0.07, 0.075, 0.06], 7, TOON(0xf4f0e4));
    // Calm, this is a long leather flap over the ear; wild, a shorter bare ear.
    b.at(side * 0.27, 0.28, 0, () => b.ellipsoid(0.06, wild ? 0.08 : 0.13, 0.08, 8, 8, wild ? skin : leather));
    b.at(side * 0.08, 0.165, 0.255, () => b.ellipsoid(0.1, 0.032, 0.04, 10, 6, TOON(0x5a3018)));
  }
  if (wild) {
    for (let lock = 0; lock < 13; lock++) {
      const angle = (lock / 13) * 2 * Math.PI;
      const [s, c] = [Math.sin(angle), Math.cos(angle)];
      // Thirteen locks stand evenly round the head and taper almost to a point. The remainder by 3
      // varies the tips between heights 0.72, 0.77 and 0.82.
      const hair = [
        [0.15 * s, 0.5, 0.13 * c - 0.03],
        [0.3 * s, 0.72 + 0.05 * (lock % 3), 0.24 * c - 0.1],
      ];
      K.tube(b, hair, [0.075, 0.008], 6, leather);
    }
    // The cap and the glasses below belong to the calm head only.
    return;
  }
  b.at(0, 0.4, -0.03, () => b.ellipsoid(0.3, 0.25, 0.29, 18, 12, leather));
  // The glasses are pushed up to 0.52, clear of the eyes that drawPlane puts at 0.345.
  for (const side of [-1, 1]) b.at(side * 0.12, 0.52, 0.215, () => b.ellipsoid(0.1, 0.07, 0.05, 12, 8, TOON(0x9ad8e8)));
}

export const buildPropeller = (b: Builder): void => {
  // Each blade runs from 0.01 to 0.71 off the axis, so the two nearly touch in the middle and stay
  // within the blur disc of radius 0.72.
  for (const side of [-1, 1]) b.at(side * 0.36, 0, 0.02, () => b.ellipsoid(0.35, 0.065, 0.025, 12, 6, TOON(0xc89a5a)));
};

/** What the wind leaves of a face: where the aeroplane and its pilot are is told by `place`. */
export interface Aeroplane {
  plane: Toon;
  pilot: Toon;
  wild: Toon;
  prop: Mesh;
  blur: Mesh;
  eye: Mesh;
  mouth: Mesh;
}
/**
 * Creates the meshes through the renderer, so build the set once and hand the same one to
 * drawPlane each time. Eye and mouth are plain flat discs that get their final shape from the
 * matrices there.
 */
export const buildAeroplane = (r: Renderer): Aeroplane => ({
  plane: toonOf(r, buildPlane, 0.022),
  pilot: toonOf(r, (b) => buildPilot(b, false)),
  wild: toonOf(r, (b) => buildPilot(b, true)),
  prop: r.build(buildPropeller),
  blur: r.build((b) => K.discXY(b, 0, 0, 0, 0.72, 28, [0.95, 0.9, 0.8, 1])),
  eye: r.build((b) => K.discXY(b, 0, 0, 0, 0.062, 18, [1, 1, 1, 1])),
  mouth: r.build((b) => K.discXY(b, 0, 0, 0, 0.05, 16, [0.36, 0.06, 0.06, 1])),
});
/**
 * The seat offset is in the aeroplane's own units and is not scaled; only what is placed on the
 * seat shrinks. An eye at 0.345 ends up 0.259 above it.
 */
export const pilotPlace = (m: Matrix): Matrix => M4.chain(m, M4.translate(0, 0.6, 0.05), M4.scale(0.75));

export interface Aboard {
  /**
   * Drives the propeller and the rolling of the wild eyes.
   */
  t: number;
  withPilot: boolean;
  wild: boolean;
  /** How far his mouth is open, and where he looks, −1 to 1. */
  open: number;
  gaze: number;
  eyes: WebGLTexture;
}
export function drawPlane(
  r: Renderer,
  W: Aeroplane,
  m: Matrix,
  { t, withPilot, wild, open, gaze, eyes }: Aboard,
): void {
  drawToon(r, W.plane, m);
  if (withPilot) {
    const seat = pilotPlace(m);
    drawToon(r, wild ? W.wild : W.pilot, seat);
    const large = wild ? 1.45 : 1;
    for (const side of [-1, 1]) {
      // Wild eyes spin in opposite directions. Otherwise both turn together with the gaze: -1
      // gives -1.5 radians, 0 gives -0.3 and 1 gives 0.9.
      const roll = wild ? t * 9 * side : gaze * 1.2 - 0.3;
      const place = M4.chain(seat, M4.translate(side * 0.085, 0.345, 0.262), M4.rotZ(roll), M4.scale(large, large, 1));
      r.draw(W.eye, place, { texture: eyes, blend: true });
    }
    // A closed mouth keeps a height factor of 0.12 and so remains a slit; fully open it is 1.22,
    // slightly taller than wide.
    const mouth = M4.chain(seat, M4.translate(0, 0.095, 0.226), M4.rotX(0.5), M4.scale(1.1, 0.12 + 1.1 * open, 1));
    r.draw(W.mouth, mouth);
  }
  r.draw(W.prop, M4.chain(m, M4.translate(0, 0, 1.36), M4.rotZ(40 * t)));
  // Drawn last because it is see-through: what should show through it has to be there already.
  r.draw(W.blur, M4.chain(m, M4.translate(0, 0, 1.37)), { blend: true, alpha: 0.25 });
}
