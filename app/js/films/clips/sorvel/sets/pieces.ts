/*
 * Builds props and surfaces for the sets: tiled floors, rings, a radio, stands, keyboards and
 * television parts. The mesh functions return nothing; they add shapes to the Builder they are
 * given, in whatever transform it holds, so a caller places a piece by pushing a matrix first. A
 * push made in here is popped before its function ends, or the caller's next shapes would land in
 * the wrong place. Larger pieces are put together from smaller ones, as radio takes its front from
 * radioFront, which draws it with annulus and knob.
 */
import { keys } from '#kits/films/things/instruments.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { Texture } from '#lib/gpu/renderer.ts';
import { glow } from '../../kit/cast/head.ts';
import type { CastMoment, CastPlace } from '../../kit/cast/stage.ts';
import { strut } from '../../kit/pieces.ts';
import { KEYBED } from '../people.ts';
import type { Stage, World } from '../world.ts';

const { sin, cos, PI } = Math;

export type Moment = CastMoment<World>;
export type Place = CastPlace<World>;
export const stageOf = ({ world }: Moment): Stage => world.stage;

/** What cameras elsewhere see: for screens, dials and the sky. */
export interface Screens {
  poster: Texture;
  feed(name: string): Texture;
}

export function floorTiles(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  step: number,
  y: number,
  colour: Colour,
  uvScale = 0,
): void {
  // The 1e-6 stops rounding in the repeated += from adding a sliver of a tile at the far edge.
  // From -3.2 to 4 in steps of 0.8 there must be nine rows, even if the ninth sum falls just short
  // of 4.
  for (let z = z0; z < z1 - 1e-6; z += step)
    for (let x = x0; x < x1 - 1e-6; x += step) {
      // The last tile is cut off at the edge: from -5 to 5 in steps of 0.8 there are thirteen
      // columns, the last one 0.4 wide.
      const [u, v] = [Math.min(x + step, x1), Math.min(z + step, z1)];
      const corners = [
        [x, y, v],
        [u, y, v],
        [u, y, z],
        [x, y, z],
      ] as const;
      // Texture coordinates come from the place on the floor, so the picture runs on from tile to
      // tile. A scale of 1.25 with tiles of 0.8 gives one repeat to a tile.
      const uvs = uvScale ? corners.map(([p, , q]) => [p * uvScale, q * uvScale]) : null;
      b.quad(corners[0], corners[1], corners[2], corners[3], colour, uvs);
    }
}

export function annulus(b: Builder, cx: number, cy: number, z: number, r0: number, r1: number, n: number, c: Colour) {
  // With r0 at 0 the inner corners fall together and the ring becomes a full disc, as radioFront
  // uses it for its innermost one.
  const at = (r: number, i: number) => [cx + r * cos((2 * PI * i) / n), cy + r * sin((2 * PI * i) / n), z];
  for (let i = 0; i < n; i++) b.quad(at(r0, i), at(r1, i), at(r1, i + 1), at(r0, i + 1), c);
}
const knob = (b: Builder, x: number, y: number, z: number, r: number, long: number, sides: number, colour: Colour) => {
  // The quarter turn about x makes the prism point out of the front instead of up. Both matrices
  // go in with one push, so one pop takes them back.
  b.push(M4.translate(x, y, z), M4.rotX(PI / 2));
  b.prism(sides, r, r, 0, r * 0.92, r * 0.92, long, colour).pop();
};

const DEEP = 0.3;
export function radioFront(b: Builder): void {
  // The cabinet ends at 0.15 and its pale panel lies at 0.152, so 0.154 keeps the rings in front
  // of both.
  const z = DEEP / 2 + 0.004;
  for (let at = 0; at < 6; at++)
    annulus(b, -0.06, 0.3, z + (at % 2) * 0.001, at * 0.03, at * 0.03 + 0.03, 22, at % 2 ? 0x46523c : 0x232a1e);
  annulus(b, -0.06, 0.3, z + 0.006, 0.18, 0.205, 26, glow(0xa89040, 0.25));
  for (const x of [-0.25, 0.25]) knob(b, x, 0.12, z, 0.034, 0.045, 12, 0xf2f0e8);
}
export function radio(b: Builder): void {
  b.at(0, 0.27, 0, () => b.box(0.68, 0.54, DEEP, 0x8a4e28));
  for (const y of [0.012, 0.528]) b.at(0, y, 0, () => b.box(0.71, 0.03, DEEP + 0.03, 0x5a3018));
  b.quad([-0.31, 0.05, 0.152], [0.31, 0.05, 0.152], [0.31, 0.5, 0.152], [-0.31, 0.5, 0.152], 0xd8c49a);
  radioFront(b);
  // The frame shares its centre with WINDOW and is 0.011 wider on each side.
  b.at(0.25, 0.36, 0.153, () => b.box(0.13, 0.2, 0.008, 0x5a3018));
  strut(b, [0.24, 0.54, -0.08], [0.5, 1.08, -0.12], 0.008, 0xc8ccd4);
  b.at(0.5, 1.08, -0.12, () => b.ellipsoid(0.014, 0.014, 0.014, 8, 5, 0xe8ecf4));
}
/** Where one can look in. */
export const WINDOW = { x: 0.25, y: 0.36, w: 0.108, h: 0.178 };

export function ringMesh(b: Builder, r0: number, r1: number, depth: number, colour: Colour): void {
  for (const z of [-depth / 2, depth / 2]) annulus(b, 0, 0, z, r0, r1, 28, colour);
  for (let i = 0; i < 28; i++) {
    const at = (k: number, z: number) => [r1 * cos((2 * PI * k) / 28), r1 * sin((2 * PI * k) / 28), z];
    b.quad(at(i, depth / 2), at(i, -depth / 2), at(i + 1, -depth / 2), at(i + 1, depth / 2), colour);
  }
}

export function xStand(b: Builder, w: number, high: number): void {
  for (const s of [-1, 1])
    for (const turn of [-0.55, 0.55]) {
      b.push(M4.translate(s * (w / 2 - 0.1), high / 2, 0), M4.rotX(turn));
      // A leaning leg must be longer to reach the same height: for 0.78 it measures about 0.915.
      b.box(0.03, high / cos(0.55), 0.03, 0x2a2a2e).pop();
    }
  b.at(0, high / 2, 0, () => b.box(w - 0.1, 0.03, 0.03, 0x2a2a2e));
}
/** A keyboard on a height: keys towards whoever plays, its panel behind them. */
export function board(b: Builder, w: number, body: Colour, panel: Colour = 0x30343e, isWooden = false): void {
  b.at(0, -0.04, -0.03, () => b.box(w, 0.07, 0.3, body));
  b.push(M4.translate(0, 0.01, -0.12), M4.rotX(0.25));
  b.box(w - 0.04, 0.012, 0.11, panel);
  for (let at = 0; at < 9; at++)
    b.at(-w * 0.42 + (at * w * 0.84) / 8, 0.014, 0.01, () =>
      b.box(0.02, 0.016, 0.02, [0xf04a3a, 0xf8d440, 0x40c8a0, 0xe8ecf4][at % 4]!),
    );
  // The panel's slope ends here; the wooden sides and the keys belong to the level body.
  b.pop();
  if (isWooden) for (const s of [-1, 1]) b.at((s * w) / 2, -0.02, -0.03, () => b.box(0.03, 0.11, 0.31, 0x8a5a30));
  keys(b, w - 0.06, 0.003, 0.045, 0.14);
}
/** Before its player: its keys under his hands. */
export const before = ({ x, z, ry }: { x: number; z: number; ry: number }, y = KEYBED.y): Matrix =>
  M4.chain(M4.translate(x + KEYBED.z * sin(ry), y, z + KEYBED.z * cos(ry)), M4.rotY(ry + PI));

export function tvCabinet(b: Builder, w: number, h: number, isWooden: boolean): void {
  const [body, hump, strip] = isWooden ? [0x6a4428, 0x5a3a20, 0x7a5432] : [0x1c1c20, 0x161618, 0x26262a];
  b.at(0, 0, -0.45 * h, () => b.box(w, h, 0.9 * h, body));
  // Starts 0.02 inside the body, so that no gap shows between the two.
  b.at(0, 0, -0.9 * h - 0.08, () => b.box(0.6 * w, 0.6 * h, 0.2, hump));
  b.at(0, -0.42 * h, 0.006, () => b.box(0.96 * w, 0.1 * h, 0.012, strip));
  for (const x of [0.3, 0.4]) knob(b, x * w, -0.42 * h, 0.01, 0.016, 0.02, 10, 0xc8c8c0);
}
/** Bulges, and gets darker at its corners. */
export function screenMesh(b: Builder, w: number, h: number): void {
  b.grid(8, 6, (u, v) => {
    // Squared distance from the middle, 0 there and 0.5 in a corner. The tone thus falls from 1 to
    // 0.55, and the depth from 0.02 to -0.02, passing 0 at the middle of an edge.
    const far = (u - 0.5) ** 2 + (v - 0.5) ** 2;
    const tone = 1 - 0.9 * far;
    const point = [(u - 0.5) * w, (v - 0.5) * h, 0.02 * (1 - 4 * far)];
    return b.vertex(point, [(u - 0.5) * 0.3, (v - 0.5) * 0.3, 1], [tone, tone, tone, 1], u, v);
  });
}
