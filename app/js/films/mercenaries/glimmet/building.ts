// What the montage's scenery is put together from: surfaces, floors, walls, and things that stand about.
import { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import type { Point } from '../kit/types.ts';

/** What a surface has beside its picture. `glows`: its colours are light already. */
export interface Extras {
  blend?: boolean;
  alpha?: number;
  glows?: boolean;
}
export interface Item extends Extras {
  mesh: Mesh;
  tex: string | null;
  key: string;
}

/** Builders by surface: a picture's name, after `#` a word that keeps two surfaces apart; `none` has no picture. */
export class Groups {
  /**
   * The map keeps the order in which surfaces were first asked for, and `done` returns its items
   * in that order.
   */
  private readonly builders = new Map<string, Builder>();
  private readonly origin: Point;

  constructor(origin: Point = [0, 0, 0]) {
    this.origin = origin;
  }

  /**
   * Makes the builder on first use and afterwards hands back the same one. The shift to the origin
   * stays pushed for good, so whoever draws here must pop exactly what he pushed; one pop too many
   * would take the origin away too.
   */
  b(key: string): Builder {
    let builder = this.builders.get(key);
    if (!builder) {
      const [x, y, z] = this.origin as [number, number, number];
      builder = new Builder().push(M4.translate(x, y, z));
      this.builders.set(key, builder);
    }
    return builder;
  }

  /**
   * Surfaces that nothing was drawn on are left out. Extras are looked up by the full key, so
   * those for `brick#r` do not reach `brick`, though both show the picture `brick`.
   */
  done(r: Pick<Renderer, 'mesh'>, extras: Readonly<Record<string, Extras>> = {}): Item[] {
    return [...this.builders]
      .filter(([, builder]) => builder.indexCount > 0)
      .map(([key, builder]) => {
        const name = key.split('#')[0]!;
        return { mesh: r.mesh(builder), tex: name === 'none' ? null : name, key, ...extras[key] };
      });
  }
}

// ── Ground and walls ──

function tiled(
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  tile: (a: number, c: number, e: number, f: number) => void,
) {
  // A side of 120 gives 12 tiles, one of 25 gives 3. The ends should come in ascending order: a
  // negative length yields a single tile, however long it is.
  const [nx, nz] = [x1 - x0, z1 - z0].map((long) => Math.max(1, Math.ceil(long / 10))) as [number, number];
  for (let x = 0; x < nx; x++) {
    for (let z = 0; z < nz; z++) {
      // Edges are worked out from whole tile numbers, not by adding up steps, so the far edge of
      // one tile and the near edge of the next are the same number and no crack opens.
      const at = (from: number, to: number, k: number) => from + (to - from) * k;
      tile(at(x0, x1, x / nx), at(z0, z1, z / nz), at(x0, x1, (x + 1) / nx), at(z0, z1, (z + 1) / nz));
    }
  }
}
/** Faces up; no tile is longer than 10. Pictures go on from tile to tile. */
export function floor(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  y: number,
  colour: Colour,
  scale = 0,
): void {
  const up = [0, 1, 0];
  tiled(x0, z0, x1, z1, (a0, c0, a1, c1) => {
    // This order of corners runs anticlockwise seen from above, in agreement with the upward
    // normal; `ceilTex` goes round the other way.
    const places = [
      [a0, c1],
      [a1, c1],
      [a1, c0],
      [a0, c0],
    ] as const;
    const [p, q, s, t] = places.map(([x, z]): Point => [x, y, z]) as [Point, Point, Point, Point];
    // Picture places come from world places, so neighbouring floors of the same scale match as
    // well. Scale 0 means no picture places at all.
    b.quad(p, q, s, t, colour, scale ? places.map(([x, z]) => [x * scale, z * scale]) : null, [up, up, up, up]);
  });
}
/** Faces down. */
export function ceilTex(
  b: Builder,
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  y: number,
  colour: Colour,
  scale: number,
): void {
  const down = [0, -1, 0];
  tiled(x0, z0, x1, z1, (a0, c0, a1, c1) => {
    const places = [
      [a0, c0],
      [a1, c0],
      [a1, c1],
      [a0, c1],
    ] as const;
    const [p, q, s, t] = places.map(([x, z]): Point => [x, y, z]) as [Point, Point, Point, Point];
    b.quad(
      p,
      q,
      s,
      t,
      colour,
      places.map(([x, z]) => [x * scale, z * scale]),
      [down, down, down, down],
    );
  });
}
/**
 * The front is on the side of +z when the wall runs towards +x; swap the ends to turn it round.
 * With a number for `uv` the picture repeats by length and height: 8 long at 0.25 shows it twice.
 * Four numbers give the two corners of the picture directly, and without `uv` there are no picture
 * places.
 */
export function wall(
  b: Builder,
  a: Point,
  c: Point,
  y0: number,
  y1: number,
  colour: Colour,
  uv?: number | readonly number[],
): void {
  // Taking the last number as z lets an end be given as [x, z] or as [x, y, z]; a middle number is
  // ignored, since the heights come from `y0` and `y1`.
  const [ax, az, cx, cz] = [a[0]!, a.at(-1)!, c[0]!, c.at(-1)!];
  const length = Math.hypot(cx - ax, cz - az);
  const normal = V3.norm([-(cz - az), 0, cx - ax]);
  const [uA, vA, uB, vB] =
    typeof uv === 'number'
      ? [0, y0 * uv, length * uv, y1 * uv]
      : ((uv ?? [0, 0, 1, 1]) as [number, number, number, number]);
  const corners = [
    [uA, vA],
    [uB, vA],
    [uB, vB],
    [uA, vB],
  ] as number[][];
  b.quad([ax, y0, az], [cx, y0, cz], [cx, y1, cz], [ax, y1, az], colour, uv === undefined ? null : corners, [
    normal,
    normal,
    normal,
    normal,
  ]);
}
/** A box around its middle; with a scale its picture repeats. */
export function block(b: Builder, [x, y, z]: Point, [w, h, d]: Point, colour: Colour, uvScale?: number): void {
  b.at(x!, y!, z!, () => b.box(w!, h!, d!, colour, uvScale ? { uvScale } : {}));
}
export const texBox = (
  b: Builder,
  x: number,
  y: number,
  z: number,
  w: number,
  h: number,
  d: number,
  colour: Colour,
): void => block(b, [x, y, z], [w, h, d], colour);

// ── Things that stand about ──

export function cone(b: Builder, x: number, z: number, scale = 1): void {
  b.push(M4.translate(x, 0, z), M4.scale(scale));
  b.box(0.4, 0.03, 0.4, 0xe0602a, { base: true });
  b.prism(12, 0.13, 0.13, 0.03, 0.025, 0.025, 0.58, 0xf06a2c);
  b.prism(12, 0.088, 0.088, 0.24, 0.07, 0.07, 0.33, 0xf2f0ea, { capTop: false });
  b.pop();
}

function octagon(
  b: Builder,
  [x, y, z]: Point,
  w: number,
  h: number,
  yaw: number,
  colour: Colour,
  uvOf: (at: number, px: number, py: number) => number[],
): void {
  b.push(M4.translate(x!, y!, z!), M4.rotY(yaw));
  const rim = (at: number) => {
    // The turn by an eighth of pi puts flat sides at the top, bottom, left and right. Dividing by
    // twice its cosine makes the whole shape exactly `w` wide and `h` high: with `w` 2 the
    // outermost corners lie at x 1 and -1.
    const angle = (at / 8) * 2 * Math.PI + Math.PI / 8;
    const out = 2 * Math.cos(Math.PI / 8);
    return [(Math.cos(angle) * w) / out, (Math.sin(angle) * h) / out, 0.04] as const;
  };
  const ahead = [0, 0, 1];
  for (let at = 0; at < 8; at++) {
    const [p, q] = [rim(at), rim(at + 1)];
    b.tri(
      [0, 0, 0.04],
      p,
      q,
      colour,
      [[0.5, 0.5], uvOf(at, p[0], p[1]), uvOf(at + 1, q[0], q[1])],
      [ahead, ahead, ahead],
    );
  }
  b.pop();
}
/**
 * The frame reaches 0.03 forward and the glass lies at 0.04, so the two do not fight for the same
 * depth. `plain` must share the origin of `groups`, or frame and glass come apart.
 */
export function octWindow(
  groups: Groups,
  plain: Builder,
  at: Point,
  w: number,
  h: number,
  yaw: number,
  glass: string,
): void {
  plain.push(M4.translate(at[0]!, at[1]!, at[2]!), M4.rotY(yaw));
  plain.box(w + 0.24, h + 0.24, 0.06, 0x3a1410);
  plain.pop();
  octagon(groups.b(glass), at, w, h, yaw, [0x2f / 255, 0x7a / 255, 0x22 / 255, 0.45], (corner) => {
    const angle = (corner / 8) * 2 * Math.PI;
    return [0.5 + 0.5 * Math.cos(angle), 0.5 + 0.5 * Math.sin(angle)];
  });
}
/**
 * Here the picture stays upright and loses its corners, because its places follow x and y;
 * `octWindow` instead spreads eight points of a circle over the corners.
 */
export const octPane = (
  groups: Groups,
  key: string,
  at: Point,
  w: number,
  h: number,
  yaw: number,
  colour: Colour,
): void => octagon(groups.b(key), at, w, h, yaw, colour, (_, x, y) => [0.5 + x / w, 0.5 + y / h]);

export function lockers(
  b: Builder,
  x0: number,
  x1: number,
  z: number,
  yaw: number,
  colour: number,
  inner: number,
): void {
  // The row is filled evenly with as many lockers as fit best: 3.8 gives four, 0.95 apart, with
  // gaps of 0.03. Less than about half a locker gives none. The turn is about the builder's own
  // origin, not the middle of the row.
  const count = Math.round(Math.abs(x1 - x0) / 0.95);
  b.push(M4.rotY(yaw));
  for (let at = 0; at < count; at++) {
    const x = x0 + ((at + 0.5) * (x1 - x0)) / count;
    texBox(b, x, 1.05, z, 0.92, 2.1, 0.6, colour);
    texBox(b, x, 1.05, z + 0.29, 0.84, 2, 0.02, inner);
    texBox(b, x, 1.55, z + 0.1, 0.7, 0.04, 0.45, shade(colour, 1.3));
    texBox(b, x - 0.2, 1.25, z + 0.18, 0.05, 0.12, 0.05, 0x8a8a8a);
  }
  b.pop();
}

export function shed(
  groups: Groups,
  plain: Builder,
  x: number,
  z: number,
  w: number,
  h: number,
  d: number,
  yaw = 0,
  { door }: { door?: readonly [offset: number, width: number, height: number] } = {},
): void {
  // Walls go to one builder, roof and door to another, so the same place has to be pushed on both.
  // They meet only if both builders have the same origin.
  const place = [M4.translate(x, 0, z), M4.rotY(yaw)] as const;
  groups
    .b('planks')
    .push(...place)
    .box(w, h, d, 0xffffff, { base: true, uvScale: 0.35 })
    .pop();
  plain.push(...place);
  plain
    .push(M4.translate(0, h + 0.25, 0), M4.rotZ(0.12))
    .box(w + 0.8, 0.12, d + 0.8, 0x6a6e72)
    .pop();
  // The door belongs before the last pop, while the shed's own frame still holds. Its back touches
  // the front wall and its face stands 0.04 out, clear of the planks.
  if (door) texBox(plain, door[0], door[2] / 2, d / 2 + 0.02, door[1], door[2], 0.04, 0x1c1610);
  plain.pop();
}

export function truss(b: Builder, x: number, z: number, height: number): void {
  const black = 0x1a1a1a;
  for (const dx of [-0.25, 0.25])
    for (const dz of [-0.25, 0.25]) texBox(b, x + dx, height / 2, z + dz, 0.08, height, 0.08, black);
  // Rings of four bars sit at 0.5, 1.5 and so on below the top; a height of 3 gets three.
  for (let y = 0.5; y < height; y++) {
    for (const side of [-0.25, 0.25]) {
      texBox(b, x, y, z + side, 0.5, 0.05, 0.05, black);
      texBox(b, x + side, y, z, 0.05, 0.05, 0.5, black);
    }
  }
}

/** Planks that were nailed on by different people. */
export function plankFence(b: Builder, x0: number, z0: number, x1: number, z1: number, seed: number): void {
  // The same seed builds the same fence. Height, two leans and tone are drawn in this order for
  // each plank, so one more draw in between changes all that follow.
  const g = rand(seed);
  const yaw = Math.atan2(x1 - x0, z1 - z0) - Math.PI / 2;
  const count = Math.round(Math.hypot(x1 - x0, z1 - z0) / 0.3);
  for (let at = 0; at < count; at++) {
    const k = (at + 0.5) / count;
    const high = 1.3 + 0.6 * g();
    const [leanZ, leanX] = [(g() - 0.5) * 0.35, (g() - 0.5) * 0.2];
    const tone = 0.8 + 0.25 * g();
    b.push(M4.translate(x0 + (x1 - x0) * k, 0, z0 + (z1 - z0) * k), M4.rotY(yaw), M4.rotZ(leanZ), M4.rotX(leanX));
    b.box(0.26, high, 0.05, [tone, tone, tone], { base: true, uvScale: 0.6 });
    b.pop();
  }
}

/** A grassy mound that rises out of the water: how high its top is, how flat, and how far it reaches. */
export function hill(b: Builder, x: number, z: number, top: number, flat: number, reach: number, foot = -9.5): void {
  // Level out to `flat`, then half a cosine wave down to `foot` at `reach`, which must be larger
  // than `flat`. With top 5, flat 0.5, reach 11 and foot -9.5, the height at 5.75 is halfway,
  // -2.25.
  const height = (far: number) => {
    const k = Math.max(0, (far - flat) / (reach - flat));
    return foot + (top - foot) * (k >= 1 ? 0 : 0.5 + 0.5 * Math.cos(Math.PI * k));
  };
  b.grid(26, 10, (u, v) => {
    const [angle, far] = [u * 2 * Math.PI, v * reach];
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    // Slope is measured between two points 0.4 apart and tips the normal outwards where the ground
    // falls.
    const slope = (height(far + 0.2) - height(Math.max(0, far - 0.2))) / 0.4;
    const [px, pz] = [x + s * far, z + c * far];
    // The first and last columns of the grid meet at the same angle. A whole number of waves, and
    // picture places taken from the world, keep a seam from showing there.
    const tone = 0.9 + 0.1 * Math.sin(angle * 3 + far);
    return b.vertex([px, height(far), pz], [-s * slope, 1, -c * slope], [tone, tone, tone, 0], px * 0.3, pz * 0.3);
  });
}

export function buildRecap(r: Pick<Renderer, 'mesh'>, groups = new Groups()): Item[] {
  groups.b('none');
  floor(groups.b('blueTiles#rf'), -60, -60, 60, 60, -9, [0xa8 / 255, 0xc8 / 255, 1, 0.6], 0.25);
  block(groups.b('brick'), [0, -0.35, 0], [40, 0.7, 3], 0xffffff, 0.6);
  for (const side of [-1.4, 1.4]) block(groups.b('brick#r'), [0, 0.25, side], [40, 0.5, 0.2], 0xffffff, 0.6);
  // Piers run from -9.5 to -0.5: their feet end below the water at -9 and their heads inside the
  // deck, which spans -0.7 to 0.
  for (const x of [-12, 0, 12]) block(groups.b('brick#p'), [x, -5, 0], [1.6, 9, 1.6], 0xffffff, 0.6);
  hill(groups.b('grass#rc'), 8, -10, 5, 0.5, 11);
  hill(groups.b('grass#rc'), -14, -16, 6, 1, 12);
  return groups.done(r);
}
