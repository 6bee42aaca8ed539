/*
 * Builds the elephants' meshes once and poses them anew for every picture. The herd shares one set
 * of meshes; size, place and phase come from the list, and the antic adds jumping, rocking,
 * rearing, flapping and lifting the trunk. Drawing starts from one base matrix for the body, hangs
 * the ears on it, and then walks down the trunk joint by joint, handing back the frame at its end
 * so that the caller can put something there. Nothing is kept between pictures, so the same time
 * and antic give the same pose.
 */
import { K } from '#kits/films/kit.ts';
import { loft } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import type { Antic } from './mischief.ts';

/** The floor of the enclosure lies lower than the visitors' path. */
export const FLOOR = -0.75;

export interface Elephant {
  x: number;
  z: number;
  ry: number;
  scale?: number;
  /** Of its swaying. */
  phase: number;
  tusk?: boolean;
  trunkX?: number;
  eat?: boolean;
}

/**
 * The order matters: the film looks up antics by index, and the log goes to the trunk of the first
 * one.
 */
export const ELEPHANTS: readonly Elephant[] = [
  { x: -3.5, z: -8.4, ry: 0.62, phase: 0.4, tusk: true, eat: true },
  { x: 1.75, z: -7.6, ry: -0.42, scale: 1.06, phase: 2.1, tusk: true },
  { x: 4.5, z: -10.6, ry: -0.95, scale: 0.98, phase: 4.4, eat: true },
  { x: -0.7, z: -11.8, ry: 0.25, scale: 0.62, phase: 1.2 },
];

export interface ElephantMeshes {
  elephant: Mesh;
  ears: readonly Mesh[];
  tusks: Mesh;
  ankle: Mesh;
  /** Segments from the root on, each hanging down from its joint. */
  trunk: Mesh[];
  /** Its end, with two nostrils and the finger that finds peanuts. */
  nose: Mesh;
}

const white = 0xffffff;
/**
 * Places of the feet as x and z; positive z is the front. The ankle band is built around the first
 * entry and moves along when that is changed.
 */
const legs = [
  [0.44, 0.92],
  [-0.44, 0.98],
  [0.46, -0.82],
  [-0.46, -0.76],
] as const;
/**
 * The radius at a joint, from 0.185 at the root down to 0.185 - 10 * 0.0115 = 0.07 at the tip.
 */
const trunkRadius = (at: number) => 0.185 - at * 0.0115;

function buildBody(b: Builder): void {
  b.push(M4.translate(0, 1.72, 0.06), M4.rotX(-0.06));
  b.ellipsoid(0.8, 0.86, 1.38, 22, 14, white, {
    // The belly is darker below -0.45, measured in the ellipsoid's own coordinates.
    colorAt: ([, y]) => (y < -0.45 ? [0.8, 0.78, 0.78, 0] : [1, 1, 1, 0]),
  });
  b.pop();
  for (const [x, z] of legs) {
    b.push(M4.translate(x, 0, z));
    // Hind legs are 8% thicker, but just in the middle rings; the foot and the part inside the
    // body are the same for all four.
    const hind = z < 0 ? 1.08 : 1;
    loft(
      b,
      [
        { y: 0, rx: 0.235, rz: 0.25, cz: 0.02, col: 0xc9c3c0 },
        { y: 0.14, rx: 0.22, rz: 0.235, cz: 0.01, col: white },
        { y: 0.5, rx: 0.19 * hind, rz: 0.2 * hind, col: 0xf0f0f0 },
        { y: 0.85, rx: 0.215 * hind, rz: 0.235 * hind, col: white },
        { y: 1.3, rx: 0.27 * hind, rz: 0.32 * hind, cx: -0.05 * Math.sign(x), cz: -0.06 * Math.sign(z), col: white },
        // Shoulders and haunches close over the legs and go into the body.
        { y: 1.65, rx: 0.27, rz: 0.32, cx: -0.12 * Math.sign(x), cz: -0.16 * Math.sign(z), col: white },
        { y: 1.95, rx: 0.2, rz: 0.26, cx: -0.18 * Math.sign(x), cz: -0.3 * Math.sign(z), col: white },
        { y: 2.1, rx: 0.02, rz: 0.02, cx: -0.26 * Math.sign(x), cz: -0.4 * Math.sign(z), col: white },
      ],
      14,
      { uv: [1, 1] },
    );
    // Four toenails on an arc around the front of the foot. The arc uses nearly the radii of the
    // foot's lowest ring, so they stick out a little.
    for (const turn of [-0.7, -0.25, 0.25, 0.7])
      b.at(Math.sin(turn) * 0.21, 0.05, 0.02 + Math.cos(turn) * 0.235, () =>
        b.ellipsoid(0.045, 0.05, 0.02, 6, 4, 0xffffe8),
      );
    b.pop();
  }
  b.at(0, 2.26, 1.58, () => {
    b.ellipsoid(0.46, 0.56, 0.5, 18, 12, white);
    for (const side of [-1, 1]) {
      b.at(side * 0.15, 0.25, 0.04, () => b.ellipsoid(0.29, 0.33, 0.38, 14, 9, white)); // The two domes of the forehead.
      b.at(side * 0.36, 0.02, 0.3, () => {
        b.ellipsoid(0.075, 0.065, 0.075, 8, 6, 0xd8d2d0);
        b.at(side * 0.045, 0, 0.035, () => b.ellipsoid(0.032, 0.03, 0.032, 8, 6, 0x181010));
      });
    }
    b.at(0, -0.42, 0.16, () => b.ellipsoid(0.22, 0.22, 0.3, 10, 7, 0xe2dcda));
  });
  K.tube(
    b,
    [
      [0, 2.1, -1.28],
      [0.04, 1.9, -1.5],
      [0.02, 1.4, -1.5],
      [0.05, 1.0, -1.46],
    ],
    [0.06, 0.045, 0.028, 0.02],
    6,
    white,
  );
  b.at(0.05, 0.94, -1.46, () => b.ellipsoid(0.035, 0.12, 0.035, 6, 4, 0x605858));
}

/** It hangs on the origin; its edge goes away from the head. */
function buildEar(b: Builder, side: number): void {
  // A point of the outline, counted from the top. The lower half is stretched: at angle 0 the
  // height is 0.5 * 0.86 = 0.43, at half a turn -0.5 * 1.28 = -0.64. The sine of the triple angle
  // makes the edge wavy.
  const edge = (angle: number) => {
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    const droop = c < 0 ? 1.28 : 0.86;
    return [side * (0.36 + s * 0.4), c * 0.5 * droop, -0.05 + 0.05 * Math.sin(angle * 3)];
  };
  const steps = 18;
  for (let at = 0; at < steps; at++) {
    const [from, to] = [edge((at / steps) * 2 * Math.PI), edge(((at + 1) / steps) * 2 * Math.PI)];
    const shadeOf = (y: number) => (y < -0.2 ? 0xe6c8c4 : 0xf4eeee);
    // The ear is a fan of triangles around one point near the head. That point lies in front of
    // the edge, which gives the ear a shallow bulge.
    b.tri([side * 0.28, 0, 0.05], from, to, [0xffffff, shadeOf(from[1]!), shadeOf(to[1]!)], null, [
      [0, 0, 1],
      [0, 0.15, 1],
      [0, 0.15, 1],
    ]);
  }
}

export function buildElephant(r: Renderer): ElephantMeshes {
  return {
    elephant: K.mesh(r, buildBody),
    ears: [-1, 1].map((side) => K.mesh(r, (b) => buildEar(b, side))),
    tusks: K.mesh(r, (b) => {
      for (const side of [-1, 1]) {
        // The tusk sinks from 1.93 to 1.93 - 0.62 + 0.3 = 1.61 while it goes forward and outward.
        // The squared term levels it off, so it is almost horizontal at the tip.
        const points = [0, 0.33, 0.66, 1].map((u) => [
          side * (0.24 + u * 0.1),
          1.93 - u * 0.62 + u * u * 0.3,
          1.95 + u * 0.62,
        ]);
        K.tube(b, points, [0.062, 0.058, 0.044, 0.012], 8, 0xe9e0c6);
      }
    }),
    ankle: K.mesh(r, (b) => {
      const [x, z] = legs[0];
      b.push(M4.translate(x, 0, z));
      // Both ends stay open, since the leg passes through the band.
      b.prism(14, 0.232, 0.245, 0.24, 0.228, 0.24, 0.3, white, { capTop: false, capBottom: false });
      b.pop();
    }),
    nose: K.mesh(r, (b) => {
      b.ellipsoid(0.076, 0.03, 0.076, 16, 8, 0xc89a94);
      for (const side of [-1, 1]) b.at(side * 0.03, -0.022, 0, () => b.ellipsoid(0.019, 0.012, 0.025, 10, 6, 0x2a1a1c));
      b.at(0, -0.03, 0.066, () => b.ellipsoid(0.026, 0.045, 0.02, 10, 7, 0xb88a86));
    }),
    trunk: Array.from({ length: 10 }, (_, at) =>
      K.mesh(r, (b) => {
        // A segment ends with the radius at which the next one begins, so the trunk tapers without
        // steps. Its lower end reaches to -0.21, a little past the next joint at -0.2, and the
        // ball at the top fills the gap when the joint bends.
        const [top, end] = [trunkRadius(at), trunkRadius(at + 1)];
        b.ellipsoid(top, top * 0.9, top, 10, 6, white);
        loft(
          b,
          [
            { y: -0.21, rx: end, rz: end, col: 0xf6f6f6 },
            { y: -0.15, rx: end + 0.004, rz: end + 0.004, col: white },
            { y: -0.14, rx: end - 0.004, rz: end - 0.004, col: 0xd8d4d4 },
            { y: -0.06, rx: top, rz: top, col: white },
            { y: 0.02, rx: top, rz: top, col: 0xf0f0f0 },
          ],
          10,
          { capBottom: true },
        );
      }),
    ),
  };
}

/** Answers where the tip of the trunk is. */
export function drawElephant(
  r: Renderer,
  m: ElephantMeshes,
  e: Elephant,
  t: number,
  hide: Texture,
  antic: Antic,
): Matrix {
  // The phase keeps the animals from swaying in step.
  const sway = Math.sin(0.7 * t + e.phase) * 0.035;
  const hind = M4.translate(0, 0, -0.8);
  const base = M4.chain(
    M4.translate(e.x + antic.x + 0.4 * sway, FLOOR + antic.y, e.z + antic.z),
    M4.rotY(e.ry + sway),
    M4.scale(e.scale ?? 1),
    M4.rotZ(antic.rock),
    hind,
    M4.rotX(-0.62 * antic.rear),
    M4.translate(0, 0, 0.8),
  );
  const skin = { tint: [0.37, 0.34, 0.36], texture: hide, rim: 0.3 };
  r.draw(m.elephant, base, skin);
  m.ears.forEach((ear, at) => {
    // The ears were built in the order -1, 1, so the index gives the side back.
    const side = at * 2 - 1;
    const beats = 0.08 * Math.sin(1.3 * t + e.phase) - 1.05 * antic.flap;
    const hinge = M4.chain(base, M4.translate(side * 0.4, 2.36, 1.46), M4.rotY(side * (0.75 + beats)));
    r.draw(ear, hinge, skin);
  });
  if (e.tusk) r.draw(m.tusks, base);
  r.draw(m.ankle, base, { tint: [0.9, 0.88, 0.84] });
  const lift = antic.trunk;
  // Lifting the trunk takes it away from eating by the same share; both bends add up at the root.
  const eats = e.eat ? 1 - lift : 0;
  let frame = M4.chain(base, M4.translate(e.trunkX ?? 0, 2, 2), M4.rotX(0.12 + 0.48 * eats - 1.5 * lift));
  const idle = eats ? eats * (0.14 + 0.12 * Math.sin(1.4 * t + e.phase)) : 0.03 + 0.04 * Math.sin(1.1 * t + e.phase);
  m.trunk.forEach((segment, i) => {
    r.draw(segment, frame, { tint: [0.37, 0.345, 0.365], rim: 0.3 });
    // The frame goes to the next joint after its segment is drawn, so bends add up towards the
    // tip. The last four joints curl about five times as much: an idle of 0.14 gives 0.049 at the
    // first six and 0.252 at the others. A full lift adds 1.3 over ten joints to the 1.5 at the
    // root.
    frame = M4.chain(
      frame,
      M4.translate(0, -0.2, 0),
      M4.rotX(-idle * (i > 5 ? 1.8 : 0.35) - lift * 0.13),
      M4.rotZ(0.04 * Math.sin(0.9 * t + e.phase + 0.3 * i)),
    );
  });
  return frame;
}
