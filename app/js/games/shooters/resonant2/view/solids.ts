// The parts of a chapter that never move, as triangles with their light baked in.

import { CELL, INF } from '../rules/boxes.ts';
import type { Game } from '../rules/game.ts';
import { type Vec, vec } from '../rules/math.ts';
import type { Box, Legend, Ramp } from '../rules/records.ts';
import type { World } from '../rules/world.ts';
import { Batch, type Colour, type Shade } from './batch.ts';
import { drawDecor, groundAt, livingDecor } from './models.ts';
import { worldSize } from './textures.ts';

/**
 * A unit vector, so that its dot product with a unit normal stays within −1 and 1. It is reckoned
 * while the module loads, which works because the function below is hoisted; a const arrow there
 * would throw.
 */
const key = norm3(0.4, 0.8, 0.3);
/**
 * The three numbers must not all be zero, as they are divided by their common length. For 0.4,
 * 0.8, 0.3 that length is about 0.943, which gives 0.424, 0.848, 0.318.
 */
function norm3(x: number, y: number, z: number): Vec {
  const length = Math.hypot(x, y, z);
  return vec(x / length, y / length, z / length);
}

/** Shades a model that stands at a point: the light of that place, stronger where it faces the sky. */
export function lightFnFor(world: World, x: number, y: number, z: number): Shade {
  // Taken once, one unit above the foot, so the whole model shares this light and its faces differ
  // by their normals alone.
  const [r, g, b] = world.lightAt(x, y + 1, z);
  return (_x, _y, _z, nx, ny, nz, col, out) => {
    // A face that looks straight up gets 1.1 × (0.55 + 0.45 × 0.848 + 0.1), about 1.13; one that
    // looks straight down gets 1.1 × (0.55 − 0.1), about 0.5, so undersides stay dim but not
    // black.
    const by = 1.1 * (0.55 + 0.45 * Math.max(0, nx * key.x + ny * key.y + nz * key.z) + 0.1 * ny);
    out[0] = r * by * (col ? col[0] : 1);
    out[1] = g * by * (col ? col[1] : 1);
    out[2] = b * by * (col ? col[2] : 1);
  };
}

/** Light at corners; each is reckoned once, however many faces meet there. */
class Baker {
  private readonly world: World;
  /**
   * Keyed by rounded place and normal. The stored arrays are handed out as they are, so whoever
   * gets one may read it but must not write to it.
   */
  private readonly known = new Map<string, Colour>();

  constructor(world: World) {
    this.world = world;
  }

  /**
   * Moves the corner to a spot where light can be measured, then looks that spot up or bakes it.
   * The normal n should have unit length; middle is the centre of the face and gives the direction
   * in which a hidden corner is moved.
   */
  at(x: number, y: number, z: number, n: Vec, middle: Vec): Colour {
    const { world } = this;
    // A corner that lies within a wall would be black, or see through it: it takes the light beside it.
    const isHidden =
      world.overlaps(x + n.x * 0.12, y + n.y * 0.12 - (n.y ? 0 : 0.02), z + n.z * 0.12, 0.03, 0.04, 0.03) !== undefined;
    // Moves a hidden corner 0.4 towards the middle of its face, but not past it. With the middle 2
    // away the share is 0.2, which is 0.4 units; with the middle 0.1 away the share is 1 and the
    // middle itself is measured.
    const by = isHidden ? 0.4 / Math.max(0.4, Math.hypot(middle.x - x, middle.y - y, middle.z - z)) : 0;
    const [px, low, pz] = [x + (middle.x - x) * by, y + (middle.y - y) * by, z + (middle.z - z) * by];
    // The foot of a wall on hilly ground looks over the grass, not out of the earth.
    const [gx, gz] = [px + n.x * 0.1, pz + n.z * 0.1];
    // Looked up a little in front of the face, so that floor and ceiling are those of the space
    // from which the face is seen, not those of the cell behind it.
    const { smooth, f, c } = world.cellAt(gx, gz);
    const foot = smooth ? world.terrainH(gx, gz) + 0.25 : f + 0.05;
    // Nor is its head in the roof.
    const py = n.y === 0 ? Math.min(Math.max(low, foot), c - 0.25) : low;
    // Places are rounded to eighths, so 1.03 and 1.05 both become 8 and share a light, namely that
    // of whichever came first. The normal is part of the name because two faces that meet at a
    // corner may look at different lamps.
    const name = `${Math.round(px * 8)} ${Math.round(py * 8)} ${Math.round(pz * 8)} ${Math.round(n.x * 3)}${Math.round(n.y * 3)}${Math.round(n.z * 3)}`;
    let light = this.known.get(name);
    if (!light) {
      const [r, g, b] = world.bakeLight(px, py, pz, n);
      // The cap of 1.5 is put on before storing, so a corner found again is as bright as when it
      // was baked.
      this.known.set(name, (light = [Math.min(1.5, r), Math.min(1.5, g), Math.min(1.5, b)]));
    }
    return light;
  }
}

/** The world as one batch, grouped by texture, with all that stands in it and never moves. */
export function buildSolids(game: Game): Batch {
  const { world } = game;
  const batch = new Batch();
  const baker = new Baker(world);
  // Shared by the shade and by quad below. The shade is given one corner at a time and cannot know
  // the face, so quad must set this before it hands the face to the batch.
  let middle = vec();
  batch.shade = (x, y, z, nx, ny, nz, col, out) => {
    const light = baker.at(x, y, z, { x: nx, y: ny, z: nz }, middle);
    for (let part = 0; part < 3; part++) out[part] = light[part]! * (col ? col[part]! : 1);
  };
  const quad: Quad = (tex, p0, p1, p2, p3, uv, n, options) => {
    middle = vec((p0.x + p1.x + p2.x + p3.x) / 4, (p0.y + p1.y + p2.y + p3.y) / 4, (p0.z + p1.z + p2.z + p3.z) / 4);
    batch.quad(tex, p0, p1, p2, p3, uv, n, undefined, options);
  };
  for (let j = 0; j < world.h; j++) for (let i = 0; i < world.w; i++) cell(world, i, j, quad, batch);
  // Boxes with the prefix cell: are left out here; the grid's own surfaces come from the loop
  // above.
  for (const box of world.boxes) if (!box.tex.startsWith('cell:')) solid(box, quad);
  for (const ramp of world.ramps) slope(world, ramp, quad);
  // Kept because the loop below puts a new shade on the batch for each model that it draws.
  const baked = batch.shade;
  for (const decor of game.def.decor) {
    if (livingDecor.has(decor.model)) continue;
    // The shade must be in place before the model is drawn. A height of NaN means that the model
    // stands on the ground, so its light is measured there too.
    batch.shade = lightFnFor(
      world,
      decor.x,
      Number.isNaN(decor.y) ? groundAt(game.world, decor.x, decor.z) : decor.y,
      decor.z,
    );
    drawDecor(batch, decor, 0, game);
  }
  for (const lamp of game.def.lamps) {
    if (lamp.bare) continue;
    // No turn, just a move: the place of the lamp stands in the last four numbers, as WebGL orders
    // a matrix by columns.
    const m = new Float32Array([1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, lamp.x, lamp.y, lamp.z, 1]);
    batch.box(m, -0.45, 0.12, -0.09, 0.45, 0.2, 0.09, 'white_enamel', { flat: true, col: [0.6, 0.6, 0.57] });
    // Brighter than the ceiling that it lights.
    const most = Math.max(...lamp.col);
    // The strongest channel comes out at 1.3 and an absent one at 0.5, so [1, 0.5, 0] becomes
    // [1.3, 0.9, 0.5]. It needs at least one channel above zero, as it divides by the largest.
    const [r, g, b] = lamp.col.map((part) => 0.5 + (0.8 * part) / most) as [number, number, number];
    batch.box(m, -0.42, 0.08, -0.06, 0.42, 0.12, 0.06, 'light', { flat: true, col: [r, g, b] });
  }
  // Hands the batch back with the baked light, not with that of the last model.
  batch.shade = baked;
  return batch;
}

/**
 * What the helpers below are given to draw with. They must pass faces through it rather than to
 * the batch, or the baker would work with the middle of an earlier face. The numbers in uv are
 * pairs in the order of the corners; index 8 finds the options of Batch.quad, which come after a
 * colour that this type leaves out.
 */
type Quad = (
  tex: string,
  p0: Vec,
  p1: Vec,
  p2: Vec,
  p3: Vec,
  uv: readonly number[],
  n: Vec,
  options?: Parameters<Batch['quad']>[8],
) => void;

/**
 * Draws the floor, ceiling and roof of one square, and the steps and walls that face into it. A
 * void square stops after its one flat face; the walls around it are drawn by its neighbours.
 */
function cell(world: World, i: number, j: number, quad: Quad, batch: Batch): void {
  const own = world.cell(i, j);
  const [x0, z0] = [i * CELL, j * CELL];
  // The far edge is held 0.0001 short, since a point exactly on it would belong to the next cell
  // and could have another height.
  const height = (a: number, b: number) =>
    own.smooth ? world.terrainH(Math.min(x0 + a, x0 + CELL - 1e-4), Math.min(z0 + b, z0 + CELL - 1e-4)) : own.f;
  const isVoid = own.ch === ' ';
  if (isVoid) {
    // Nobody ever stands there: one square in the colour of the sky will do.
    const { ambient, sunCol } = world.def.weather;
    const col: Colour = [ambient[0] + sunCol[0] * 0.5, ambient[1] + sunCol[1] * 0.5, ambient[2] + sunCol[2] * 0.5];
    batch.quad(
      'roof',
      vec(x0, own.f, z0),
      vec(x0 + CELL, own.f, z0),
      vec(x0 + CELL, own.f, z0 + CELL),
      vec(x0, own.f, z0 + CELL),
      [0, 0, 2, 0, 2, 2, 0, 2],
      vec(0, 1, 0),
      col,
      { flat: true },
    );
    return;
  }
  const up = vec(0, 1, 0);
  const down = vec(0, -1, 0);
  const size = worldSize[own.t] ?? 2;
  // Pieces of two by two give the baked light more corners to vary between, and let a smooth floor
  // follow the terrain. CELL has to be a multiple of 2, or the last piece would stick out.
  for (let b = 0; b < CELL; b += 2)
    for (let a = 0; a < CELL; a += 2) {
      // Taken from the place in the world, so a pattern runs on from cell to cell: with size 2, x
      // = 6 gives 3 whole repeats. The ceiling uses the same numbers, and so the scale of the
      // floor's texture.
      const uv = [
        [a, b],
        [a + 2, b],
        [a + 2, b + 2],
        [a, b + 2],
      ].flatMap(([u, v]) => [(x0 + u!) / size, (z0 + v!) / size]);
      const floor = (u: number, v: number) => vec(x0 + u, height(u, v), z0 + v);
      quad(own.t, floor(a, b), floor(a + 2, b), floor(a + 2, b + 2), floor(a, b + 2), uv, up);
      // A height of INF or more means open sky, so there is no ceiling to draw.
      if (own.c >= INF) continue;
      const ceiling = (u: number, v: number) => vec(x0 + u, own.c, z0 + v);
      quad(own.ct, ceiling(a, b), ceiling(a + 2, b), ceiling(a + 2, b + 2), ceiling(a, b + 2), uv, down);
    }
  if (own.top < INF)
    quad(
      own.rt,
      vec(x0, own.top, z0),
      vec(x0 + CELL, own.top, z0),
      vec(x0 + CELL, own.top, z0 + CELL),
      vec(x0, own.top, z0 + CELL),
      [0, 0, 2, 0, 2, 2, 0, 2],
      up,
    );
  // A border is looked at from both of its cells, and from each just the part that faces into that
  // cell is drawn.
  for (const [di, dj] of [
    [1, 0],
    [-1, 0],
    [0, 1],
    [0, -1],
  ] as const)
    sides(world, own, i, j, di, dj, quad, height);
}

/** What rises beside a cell, from its floor to its ceiling. */
function sides(
  world: World,
  own: Legend,
  i: number,
  j: number,
  di: number,
  dj: number,
  quad: Quad,
  height: (a: number, b: number) => number,
): void {
  const other = world.cell(i + di, j + dj);
  // Points back from the border into this cell, where the viewer stands.
  const n = vec(-di, 0, -dj);
  const [x0, z0] = [i * CELL, j * CELL];
  // A point along the border, measured from the corner of the cell. For a share of 0.5 towards +x
  // it is [CELL, CELL / 2]; towards −z it is [CELL / 2, 0].
  const edge = (share: number) =>
    (di ? [di > 0 ? CELL : 0, share * CELL] : [share * CELL, dj > 0 ? CELL : 0]) as [number, number];
  // Within a building its own wall is seen, from outside that of the house.
  const tex = other.ch === ' ' || own.c < INF ? own.w : other.w;
  // Just over the border, but not round the corner.
  const within = (value: number) => Math.max(0.01, Math.min(CELL - 0.01, value));
  const beside = (a: number, b: number) =>
    other.smooth
      ? world.terrainH(x0 + (di ? a + di * 0.001 : within(a)), z0 + (dj ? b + dj * 0.001 : within(b)))
      : other.f;
  for (let half = 0; half < 2; half++) {
    const [a, b] = [edge(half / 2), edge((half + 1) / 2)];
    const [y0a, y0b] = [height(...a), height(...b)];
    // A wall does not pass this cell's ceiling. If one end rises and the other falls, as from 0 to
    // 1 at a and from 0.5 to 0.3 at b, the falling end is held at 0.5 below, so the wall tapers to
    // a point and does not turn over.
    const [y1a, y1b] = [Math.min(beside(...a), own.c), Math.min(beside(...b), own.c)];
    if (y1a > y0a + 0.01 || y1b > y0b + 0.01)
      wallQuad(
        quad,
        tex,
        x0 + a[0],
        z0 + a[1],
        x0 + b[0],
        z0 + b[1],
        y0a,
        y0b,
        Math.max(y1a, y0a),
        Math.max(y1b, y0b),
        n,
      );
    // A lower roof beside this cell shows its edge.
    const low = Math.max(other.c, own.f);
    // For a neighbour with its ceiling at 3 and its roof at 3.5, seen from open ground at 0, the
    // strip runs from 3 to 3.5.
    const high = Math.min(other.top, own.c);
    if (other.c < INF && high > low + 0.01)
      wallQuad(quad, other.walled ? other.w : tex, x0 + a[0], z0 + a[1], x0 + b[0], z0 + b[1], low, low, high, high, n);
  }
}

/**
 * Draws an upright wall between two points on the ground, with a foot and a head of their own at
 * either end. Heights serve as texture coordinates, so walls side by side, and the bands within
 * one wall, join without a seam.
 */
export function wallQuad(
  quad: Quad,
  tex: string,
  ax: number,
  az: number,
  bx: number,
  bz: number,
  y0a: number,
  y0b: number,
  y1a: number,
  y1b: number,
  n: Vec,
  options?: Parameters<Quad>[7],
): void {
  const size = worldSize[tex] ?? 2;
  const isX = Math.abs(n.x) > 0.5;
  // Makes u grow to the right of whoever faces the wall, in all four directions; otherwise
  // lettering would be mirrored on two of them.
  const sign = n.x > 0.5 || n.z < -0.5 ? -1 : 1;
  const u = (x: number, z: number) => (sign * (isX ? z : x)) / size;
  // Bands are at most 3 high, so that light can change on the way up: a wall of 7 is cut into 3
  // bands of about 2.33. Even a wall without height gets one.
  const bands = Math.max(1, Math.ceil((Math.max(y1a, y1b) - Math.min(y0a, y0b)) / 3));
  for (let band = 0; band < bands; band++) {
    const at = (low: number, high: number, share: number) => low + (high - low) * share;
    const [s0, s1] = [band / bands, (band + 1) / bands];
    const [a0, b0, a1, b1] = [at(y0a, y1a, s0), at(y0b, y1b, s0), at(y0a, y1a, s1), at(y0b, y1b, s1)];
    const uv = [u(ax, az), -a0 / size, u(bx, bz), -b0 / size, u(bx, bz), -b1 / size, u(ax, az), -a1 / size];
    quad(tex, vec(ax, a0, az), vec(bx, b0, bz), vec(bx, b1, bz), vec(ax, a1, az), uv, n, options);
  }
}

/** A sheet with one picture, whole on each side. */
function sheet({ x1, y1, z1, x2, y2, z2, tex }: Box, quad: Quad): void {
  // The corners start at the viewer's left foot, which keeps the picture from being mirrored on
  // either side. The longer of the two ground lengths decides which way the sheet looks; its thin
  // edges are not drawn.
  const side = (ax: number, az: number, bx: number, bz: number, n: Vec) =>
    quad(tex, vec(ax, y1, az), vec(bx, y1, bz), vec(bx, y2, bz), vec(ax, y2, az), [0, 1, 1, 1, 1, 0, 0, 0], n);
  if (x2 - x1 > z2 - z1) {
    side(x1, z2, x2, z2, vec(0, 0, 1));
    side(x2, z1, x1, z1, vec(0, 0, -1));
  } else {
    side(x2, z2, x2, z1, vec(1, 0, 0));
    side(x1, z1, x1, z2, vec(-1, 0, 0));
  }
}

function solid(box: Box, quad: Quad): void {
  const { x1, y1, z1, x2, y2, z2, tex, clear } = box;
  // A box without a texture stays in the world but is not seen.
  if (!tex) return;
  if (box.picture) {
    sheet(box, quad);
    return;
  }
  // Two names may be joined by a bar: brick|plaster puts brick on the sides towards −x and −z, and
  // plaster on the other sides, the top and the bottom. A single name covers them all.
  const [minus = 'concrete', plus = minus] = tex.split('|');
  const options = clear ? ({ blend: 'alpha', alpha: 0.3 } as const) : undefined;
  // Cuts a length into equal pieces of at most 2.6, so that long faces have baked corners between
  // their ends. A length of 6 gives 3 pieces of 2.
  const cut = (from: number, to: number, act: (a: number, b: number) => void) => {
    const count = Math.max(1, Math.ceil((to - from) / 2.6));
    for (let at = 0; at < count; at++) act(from + ((to - from) * at) / count, from + ((to - from) * (at + 1)) / count);
  };
  cut(x1, x2, (a, b) => {
    wallQuad(quad, minus, a, z1, b, z1, y1, y1, y2, y2, vec(0, 0, -1), options);
    wallQuad(quad, plus, a, z2, b, z2, y1, y1, y2, y2, vec(0, 0, 1), options);
  });
  cut(z1, z2, (a, b) => {
    wallQuad(quad, minus, x1, a, x1, b, y1, y1, y2, y2, vec(-1, 0, 0), options);
    wallQuad(quad, plus, x2, a, x2, b, y1, y1, y2, y2, vec(1, 0, 0), options);
  });
  const size = worldSize[plus] ?? 2;
  cut(x1, x2, (xa, xb) =>
    cut(z1, z2, (za, zb) => {
      const uv = [xa, za, xb, za, xb, zb, xa, zb].map((value) => value / size);
      quad(plus, vec(xa, y2, za), vec(xb, y2, za), vec(xb, y2, zb), vec(xa, y2, zb), uv, vec(0, 1, 0), options);
      quad(plus, vec(xa, y1, za), vec(xb, y1, za), vec(xb, y1, zb), vec(xa, y1, zb), uv, vec(0, -1, 0), options);
    }),
  );
}

function slope(world: World, ramp: Ramp, quad: Quad): void {
  const { x1, x2, z1, z2, y0, y1, dir, tex } = ramp;
  const n = world.rampNormal(ramp);
  const at = (x: number, z: number) => vec(x, world.rampH(ramp, x, z), z);
  const size = worldSize[tex] ?? 2;
  // At least one piece each way and none longer than 3, for the same reason as in the boxes. All
  // pieces share one normal, as the surface is a single plane.
  const [cx, cz] = [Math.max(1, Math.ceil((x2 - x1) / 3)), Math.max(1, Math.ceil((z2 - z1) / 3))];
  for (let i = 0; i < cx; i++)
    for (let j = 0; j < cz; j++) {
      const [xa, xb, za, zb] = [
        x1 + ((x2 - x1) * i) / cx,
        x1 + ((x2 - x1) * (i + 1)) / cx,
        z1 + ((z2 - z1) * j) / cz,
        z1 + ((z2 - z1) * (j + 1)) / cz,
      ];
      quad(
        tex,
        at(xa, za),
        at(xb, za),
        at(xb, zb),
        at(xa, zb),
        [xa, za, xb, za, xb, zb, xa, zb].map((value) => value / size),
        n,
      );
    }
  // A little below the lower end, so that the sides reach into the ground and leave no slit along
  // the foot.
  const low = Math.min(y0, y1) - 0.02;
  const h = (x: number, z: number) => world.rampH(ramp, x, z);
  // The head of each side follows the ramp between its two ends, so the flanks become wedges and
  // the wall at the high end a full rectangle.
  const side = (ax: number, az: number, bx: number, bz: number, normal: Vec) =>
    wallQuad(quad, tex, ax, az, bx, bz, low, low, h(ax, az), h(bx, bz), normal);
  side(x1, z1, x2, z1, vec(0, 0, -1));
  side(x1, z2, x2, z2, vec(0, 0, 1));
  side(x1, z1, x1, z2, vec(-1, 0, 0));
  side(x2, z1, x2, z2, vec(1, 0, 0));
  void dir;
}

export function buildWater(world: World, batch: Batch): void {
  const up = vec(0, 1, 0);
  buildHorizon(world, batch);
  for (let j = 0; j < world.h; j++)
    for (let i = 0; i < world.w; i++) {
      const { wl, wt, f, smooth } = world.cell(i, j);
      // The lowest corner counts, so a sloping shore gets water as soon as one corner lies below
      // the surface; the ground hides the rest.
      const floor = smooth
        ? Math.min(world.cornerH(i, j), world.cornerH(i + 1, j), world.cornerH(i, j + 1), world.cornerH(i + 1, j + 1))
        : f;
      if (wl <= floor) continue;
      const [x0, z0, x1, z1] = [i * CELL, j * CELL, (i + 1) * CELL, (j + 1) * CELL];
      const isSludge = wt === 'sludge';
      const corners = [vec(x0, wl, z1), vec(x1, wl, z1), vec(x1, wl, z0), vec(x0, wl, z0)] as const;
      // Any kind but sludge is drawn as water. The texture repeats every 4 units of the world, so
      // the waves run on between cells.
      batch.quad(
        isSludge ? 'sludge' : 'water',
        ...corners,
        corners.flatMap(({ x, z }) => [x / 4, z / 4]),
        up,
        undefined,
        { blend: 'water', alpha: isSludge ? 0.9 : 0.72 },
      );
    }
}

/** Where the map ends in the sea, the sea goes on. */
function buildHorizon(world: World, batch: Batch): void {
  // A cell outside the grid speaks for everything beyond the map. If it is dry, there is no sea to
  // continue.
  const { wl, f } = world.cell(-1, -1);
  if (wl <= f) return;
  // The first two strips below take in the corners and the last two fill the gaps between them, so
  // that no water lies twice on the same spot.
  const [w, h, far] = [world.w * CELL, world.h * CELL, 400];
  for (const [x0, x1, z0, z1] of [
    [-far, w + far, h, h + far],
    [-far, w + far, -far, 0],
    [-far, 0, 0, h],
    [w, w + far, 0, h],
  ] as const) {
    const corners = [vec(x0, wl, z1), vec(x1, wl, z1), vec(x1, wl, z0), vec(x0, wl, z0)] as const;
    batch.quad(
      'water',
      ...corners,
      corners.flatMap(({ x, z }) => [x / 4, z / 4]),
      vec(0, 1, 0),
      undefined,
      { blend: 'water', alpha: 1 },
    );
  }
}

export function buildSigns(world: World, batch: Batch): void {
  // The texture name carries the text and both colours, so signs that agree in all three share one
  // name.
  for (const { x, y, z, yaw, w, h, text, bg, fg, glow } of world.signs) {
    // At yaw 0 the sign looks along +z and its width runs along +x.
    const n = vec(Math.sin(yaw), 0, Math.cos(yaw));
    const right = vec(Math.cos(yaw), 0, -Math.sin(yaw));
    // Here a and b go from −1 to 1 across the sign: with a width of 2 and a height of 0.5, (1, 1)
    // lies 1 to the side and 0.25 up. The 0.02 along the normal keeps it from flickering against
    // the wall behind.
    const at = (a: number, b: number) =>
      vec(x + n.x * 0.02 + (right.x * a * w) / 2, y + (b * h) / 2, z + n.z * 0.02 + (right.z * a * w) / 2);
    // Seen from before it, the sign's right hand is on the reader's left.
    batch.quad(
      `sign:|${text}|${bg}|${fg}`,
      at(-1, -1),
      at(1, -1),
      at(1, 1),
      at(-1, 1),
      [0, 1, 1, 1, 1, 0, 0, 0],
      n,
      undefined,
      { flat: glow },
    );
  }
}
