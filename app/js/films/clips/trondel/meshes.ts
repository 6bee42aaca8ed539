/*
 * Builds the film's props and works out where they stand. Functions that take a `Builder` add
 * shapes to a mesh that is made once, while the drawing ones take finished meshes and place them
 * anew each frame from the time or beat. Chance comes from seeded generators, so crowds and flying
 * gate parts look the same whenever a moment is drawn. Only the flights of the gate parts are
 * remembered, in a map shared by all callers.
 */
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { Camera, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { bang } from './shots.ts';

type Point = readonly number[];
const { cos, PI, sin } = Math;

export const { discXY, spherePatch } = K;

/** A star around a point, seen from +z; its rays go from one colour to another. */
export function starFan(
  b: Builder,
  points: number,
  rOut: number,
  rIn: number,
  z: number,
  colIn: Colour,
  colOut: Colour,
): void {
  // Even steps lie on the outer radius, odd ones on the inner. Five points make ten steps of 36
  // degrees, and step 10 falls on step 0 again, which closes the star.
  const rim = (at: number) => {
    const angle = (2 * PI * at) / (2 * points);
    const radius = at % 2 ? rIn : rOut;
    return [cos(angle) * radius, sin(angle) * radius, z];
  };
  const up = [0, 0, 1];
  for (let at = 0; at < 2 * points; at++)
    b.tri([0, 0, z], rim(at), rim(at + 1), [colIn, colOut, colOut], null, [up, up, up]);
}

/** Where something flat faces the camera. */
export function billboard(
  { eye = [0, 0, 0], at = [0, 0, -1], up = [0, 1, 0] }: Camera,
  pos: Point,
  sx: number,
  sy: number,
): Matrix {
  const forward = V3.norm(V3.sub(at, eye));
  const across = V3.cross(forward, up);
  // Looking straight along `up` leaves no sideways direction, and normalising a zero vector would
  // fail, so +x is taken.
  const right = V3.len(across) < 1e-4 ? ([1, 0, 0] as const) : V3.norm(across);
  const high = V3.cross(right, forward);
  // Column by column: right, up, back towards the viewer, and the position. The sizes are already
  // in the first two columns.
  return new Float32Array([...V3.mul(right, sx), 0, ...V3.mul(high, sy), 0, ...V3.mul(forward, -1), 0, ...pos, 1]);
}

// ── The melon that flies ──

export interface DroneMeshes {
  body: Mesh;
  face: Mesh;
  top: Mesh;
  rotor: Mesh;
}
export interface DroneTextures {
  net: Texture | null;
  droneFace: Texture | null;
}

/**
 * The face is a patch of a slightly larger ball, 0.1316 against 0.13, so it lies just in front of
 * the body and does not flicker against it.
 */
export function makeDrone(r: Renderer): DroneMeshes {
  const up = [0, 1, 0];
  return {
    body: r.build((b) =>
      spherePatch(b, 0.13, 0.12, 0.13, -PI, PI, -PI / 2, PI / 2, 12, 9, [0.72, 0.94, 0.55, 0.06], [2, 1]),
    ),
    face: r.build((b) => spherePatch(b, 0.1316, 0.1216, 0.1316, -0.75, 0.75, -0.55, 0.45, 6, 5, [1, 1, 1, 0.1])),
    top: r.build((b) => b.prism(6, 0.016, 0.016, 0.112, 0.012, 0.012, 0.172, [0.42, 0.5, 0.26, 0])),
    rotor: r.build((b) => {
      for (const yaw of [0, PI]) {
        b.push(M4.rotY(yaw));
        const blade = [
          [0, 0, 0],
          [0.05, 0.006, -0.032],
          [0.15, 0.01, 0],
          [0.05, 0.006, 0.032],
        ] as const;
        b.quad(...blade, [0.36, 0.72, 0.26, 0.08], null, [up, up, up, up]);
        b.pop();
      }
    }),
  };
}

export function drawDrone(
  r: Renderer,
  D: DroneMeshes,
  T: DroneTextures,
  pos: Point,
  scale: number,
  t: number,
  yaw = 0.25 * sin(1.3 * t),
): void {
  const place = M4.chain(
    M4.translate(pos[0]!, pos[1]!, pos[2]!),
    M4.rotY(yaw),
    M4.rotZ(0.12 * sin(2.1 * t)),
    M4.scale(scale),
  );
  r.draw(D.body, place, { texture: T.net, rim: 0.3 });
  r.draw(D.face, place, { texture: T.droneFace, blend: true });
  r.draw(D.top, place);
  // Multiplied after `place`, so the rotor tilts and scales with the melon. It sits at 0.172, the
  // upper end of `top`, and makes nearly four turns a second.
  r.draw(D.rotor, M4.chain(place, M4.translate(0, 0.172, 0), M4.rotY(24 * t)));
}

// ── Melons that listen ──

export interface FruitMeshes {
  body: Mesh;
  stem: Mesh;
}
export const makeFruit = (r: Renderer): FruitMeshes => ({
  body: r.build((b) => spherePatch(b, 1, 0.9, 1, -PI, PI, -PI / 2, PI / 2, 14, 10, [0.9, 0.96, 0.84, 0], [3, 1.5])),
  stem: r.build((b) => {
    b.prism(6, 0.09, 0.09, 0.84, 0.06, 0.06, 1.04, [0.72, 0.76, 0.56, 0]);
    // The short bar across the stem is an upright prism laid on its side; the move to 1.02 puts it
    // just below the stem's end.
    b.push(M4.translate(0, 1.02, 0), M4.rotZ(PI / 2));
    b.prism(6, 0.05, 0.05, -0.32, 0.04, 0.04, 0.32, [0.74, 0.78, 0.58, 0]);
    b.pop();
  }),
});

export interface Spot {
  x: number;
  z: number;
  /** Size. */
  r: number;
  ry: number;
  ph: number;
}

/** Places of a crowd, row by row. Whoever is left out has drawn his numbers, so that nobody else moves. */
export function crowdSpots(
  seed: number,
  rows: readonly number[],
  xr: number,
  r0: number,
  r1: number,
  skip: (spot: Spot) => boolean = () => false,
): Spot[] {
  const g = rand(seed);
  const spots: Spot[] = [];
  rows.forEach((z, n) => {
    // Odd rows are shifted by half a step. For `xr` 2, even rows stand at -2, -0.9, 0.2 and 1.3,
    // odd ones at -1.45, -0.35, 0.75 and 1.85, before chance moves each a little.
    for (let x = -xr + 0.55 * (n % 2); x <= xr; x += 1.1) {
      const spot = {
        x: x + (g() - 0.5) * 0.3,
        z: z + (g() - 0.5) * 0.35,
        r: r0 + g() * (r1 - r0),
        ry: 2 * PI * g(),
        ph: g(),
      };
      if (!skip(spot)) spots.push(spot);
    }
  });
  return spots;
}

/** They hop, one a little later than the other. */
export function drawCrowd(
  r: Renderer,
  meshes: FruitMeshes,
  T: DroneTextures,
  spots: readonly Spot[],
  b: number,
  tint?: Point,
): void {
  for (const { x, z, r: size, ry, ph } of spots) {
    const hop = 0.07 * size * bang(b + 0.25 * ph);
    // The body is 0.9 of its size from middle to bottom, so lifting it by that much rests it on
    // the ground between hops.
    const place = M4.chain(
      M4.translate(x, 0.9 * size + hop, z),
      M4.rotY(ry),
      M4.rotZ(0.06 * sin(PI * b + 6 * ph)),
      M4.scale(size),
    );
    const options = tint && { tint };
    r.draw(meshes.body, place, { texture: T.net, ...options });
    r.draw(meshes.stem, place, options);
  }
}

// ── Places ──

/** A lantern of stone. */
export function toro(b: Builder, x: number, z: number, s: number, col: Colour): void {
  const lamp = [1, 0.9, 0.55, 0.9];
  // Everything below is in the lantern's own units, up to the last `pop`; each `push` needs its
  // own, or later shapes inherit the move and scale.
  b.push(M4.translate(x, 0, z), M4.scale(s));
  b.box(0.5, 0.12, 0.5, col, { base: true });
  b.prism(6, 0.09, 0.09, 0.12, 0.08, 0.08, 0.82, col);
  b.at(0, 0.82, 0, () => b.box(0.42, 0.08, 0.42, col, { base: true }));
  b.at(0, 0.9, 0, () => b.box(0.3, 0.3, 0.3, col, { base: true }));
  // Two crossed boxes, 0.31 long, stick out by 0.005 on each side of the 0.3 housing and show as
  // four lit windows.
  b.at(0, 0.97, 0, () => {
    b.box(0.16, 0.14, 0.31, lamp, { base: true });
    b.box(0.31, 0.14, 0.16, lamp, { base: true });
  });
  b.push(M4.rotY(PI / 4));
  b.prism(4, 0.42, 0.42, 1.2, 0.03, 0.03, 1.46, col);
  b.pop();
  b.at(0, 1.48, 0, () => b.ellipsoid(0.05, 0.06, 0.05, 6, 4, col));
  b.pop();
}

/** Four walls and a lid of sky around a long place. */
export function skyBox(b: Builder, low: Colour, mid: Colour, top: Colour, D: number): void {
  for (const yaw of [0, PI / 2, PI, -PI / 2]) {
    b.push(M4.rotY(yaw), M4.translate(0, 0, -D));
    // Both bands have the colour `mid` where they meet at 0.12 of `D`, so no seam shows. For `D`
    // 50 the walls reach from -15 to 35.
    const band = (y0: number, y1: number, below: Colour, above: Colour) =>
      b.quad([-D, y0, 0], [D, y0, 0], [D, y1, 0], [-D, y1, 0], [below, below, above, above]);
    band(-0.3 * D, 0.12 * D, low, mid);
    band(0.12 * D, 0.7 * D, mid, top);
    b.pop();
  }
  b.quad([-D, 0.7 * D, D], [D, 0.7 * D, D], [D, 0.7 * D, -D], [-D, 0.7 * D, -D], top);
}

/** What grows on top of a dome of this radius and height. */
export function domeStem(b: Builder, rad: number, h: number, col: Colour): void {
  // Starts a little below the summit, so the stem grows out of the dome without a gap.
  const foot = 0.96 * h;
  b.prism(8, 0.05 * rad, 0.05 * rad, foot, 0.04 * rad, 0.04 * rad, foot + 0.32 * rad, col);
  b.push(M4.translate(0, foot + 0.3 * rad, 0), M4.rotZ(PI / 2 - 0.08));
  b.prism(8, 0.035 * rad, 0.035 * rad, -0.5 * rad, 0.03 * rad, 0.03 * rad, 0.5 * rad, col, { capTop: false });
  b.pop();
}

// ── Gates ──

export type GatePart = readonly [mesh: Mesh, offset: readonly [number, number, number], flip?: boolean];
interface Flying {
  away: readonly [number, number, number];
  tumble: readonly [number, number];
}
const flying = new Map<string, Flying>();
/** Chances of a part of a gate, drawn once. */
function flightOf(i: number, j: number): Flying {
  const key = `${i} ${j}`;
  let known = flying.get(key);
  if (!known) {
    // The seed depends on gate and part alone, and the result is kept, so a part flies the same
    // way in every frame.
    const g = rand(17 * i + 5 * j + 3);
    known = { away: [(g() - 0.5) * 9, 2 + 8 * g(), (g() - 0.5) * 6], tumble: [(g() - 0.5) * 4, (g() - 0.5) * 4] };
    flying.set(key, known);
  }
  return known;
}

/** Gate after gate, far into the distance. */
export const gateZ = (i: number): number => -2 - 2.6 * i;

/** Places of the parts of a gate: it sways, and bursts when its turn has come. */
export function gateParts(
  parts: readonly GatePart[],
  i: number,
  t: number,
  { wobble, crack }: { wobble: number; crack: number },
): Matrix[] {
  // Zero means a gate that stands still; any other value starts from 0.4, so even a slight wobble
  // can be seen.
  const w = wobble ? 0.4 + wobble : 0;
  const frame = M4.chain(
    M4.translate(0, 0, gateZ(i)),
    M4.rotZ(0.16 * w * sin(3.1 * t + 0.9 * i)),
    M4.rotX(0.08 * w * sin(2.3 * t + i)),
  );
  // Nearer gates go first: at `crack` 0.5 gate 0 is at 0.85 and gate 10 at 0.55. Far ones lag, and
  // at `crack` 1 gates up to number 23 have finished.
  const k = crack > 0 ? Math.max(0, Math.min(1, 1.7 * crack - 0.03 * i)) : 0;
  return parts.map(([, offset, flip], j) => {
    let place = M4.mul(frame, M4.translate(...offset));
    if (k > 0) {
      const { away, tumble } = flightOf(i, j);
      // The flight stands before `place` and so ignores the gate's sway; the tumbling stands after
      // it and turns the part about its own origin.
      place = M4.chain(
        M4.translate(away[0] * k, away[1] * k * k, away[2] * k),
        place,
        M4.rotX(k * tumble[0]),
        M4.rotZ(k * tumble[1]),
      );
    }
    // The mirroring comes last in the product, so it flips the part's own shape and leaves its
    // place alone.
    return flip ? M4.mul(place, M4.scale(-1, 1, 1)) : place;
  });
}

// ── Bowls ──

/** How much higher each further bowl of a pile stands. */
export const bowlStep = 0.034;
const glazes: readonly [number, number][] = [
  [0xf4f0e6, 0xd8382c],
  [0xf4f0e6, 0x2c5aa8],
  [0x2c2a34, 0xe8a83a],
  [0xe8f0dc, 0x4a9a4a],
];
export function bowl(b: Builder, kind = 0): void {
  // Kinds beyond the last start over: 5 gives the second pair.
  const [glaze, rim] = glazes[kind % glazes.length]!;
  // Radius, height and colour along the profile: up the outside to the lip at 0.08, then down the
  // inside nearly to the middle.
  const rows: [number, number, Colour][] = [
    [0.036, 0, rim],
    [0.036, 0.012, glaze],
    [0.074, 0.03, glaze],
    [0.094, 0.068, rim],
    [0.098, 0.08, rim],
    [0.092, 0.08, glaze],
    [0.07, 0.036, glaze],
    [0.002, 0.022, glaze],
  ];
  // Eight rows make seven rings, each coloured by the row it starts from. Only the first has a
  // bottom, because the others are open bands that continue one another.
  rows.slice(1).forEach(([r1, y1], at) => {
    const [r0, y0, colour] = rows[at]!;
    b.prism(18, r0, r0, y0, r1, r1, y1, colour, { capTop: false, capBottom: at === 0, flat: false });
  });
}
/** Noodles and half an egg. */
export function noodles(b: Builder): void {
  // At height 0.058 the inner wall is about 0.081 from the middle, so a soup of radius 0.08 just
  // fills the bowl.
  b.disc(0.08, 18, 0xe8b050, 0.058);
  // Steps of 2.4 radians are close to the golden angle, so the nine lumps spread round the ring
  // without lining up.
  for (let at = 0; at < 9; at++) {
    const [x, z] = [0.045 * cos(at * 2.4), 0.045 * sin(at * 2.4)];
    b.at(x, 0.062, z, () => b.ellipsoid(0.026, 0.008, 0.016, 8, 4, 0xf8dc90));
  }
  b.at(0.03, 0.068, 0.02, () => b.ellipsoid(0.02, 0.012, 0.016, 10, 6, 0xfaf4e8));
  b.at(0.03, 0.077, 0.022, () => b.ellipsoid(0.01, 0.006, 0.009, 8, 5, 0xf09020));
}
