/*
 * Supplies the measures, seeded chance, plane geometry, spatial lookup and car outlines that the
 * rules build on, and two helpers for text. Lines and rings are flat arrays of x and y; cumLen
 * gives the running lengths that pointAt, projectOn and subLine expect together with the same
 * line. Apart from RNG, SpatialHash and two caches for car shapes, nothing here keeps state.
 * Angles are in radians, and with y pointing down a positive turn is clockwise on the screen.
 */
import { bySex } from '#lib/by-sex.ts';
import { savedRandom } from '#lib/random.ts';

/** Pixels of the plane for a metre. */
export const M = 10;
/** Seconds of one step of the world. */
export const STEP = 1 / 60;
/** The tile in which missions give offsets. */
export const T = 32;

/** x0, y0, x1, y1, … */
export type Line = ArrayLike<number>;
/**
 * Closed without repeating the first corner: the functions below join the last corner to the first
 * themselves.
 */
export type Ring = ArrayLike<number>;
export interface Spot {
  x: number;
  y: number;
}

/** The world's chance: the same seed always gives the same evening. */
export class RNG {
  private readonly random;

  constructor(seed: number) {
    // Makes the seed an unsigned 32-bit number; a seed of 0 becomes 1.
    this.random = savedRandom(seed >>> 0 || 1);
  }

  get s(): number {
    // Reads the state without drawing, so looking at it does not change what comes next.
    return this.random.state >>> 0;
  }

  next(): number {
    return this.random();
  }

  range(from: number, to: number): number {
    return from + (to - from) * this.random();
  }

  int(from: number, to: number): number {
    // Both ends can come up: from 1 to 3, a draw of 0.99 gives 1 + floor(2.97) = 3.
    return from + Math.floor(this.random() * (to - from + 1));
  }

  pick<Item>(list: readonly Item[]): Item {
    // An empty list gives undefined, whatever the type says, and still uses up a draw.
    return list[Math.floor(this.random() * list.length)] as Item;
  }

  chance(share: number): boolean {
    return this.random() < share;
  }
}

/** From 0 up to 1, always the same for the same three whole numbers. */
export function hash2(a: number, b: number, k: number): number {
  // Fractions are cut off first, so callers round if they want neighbours kept apart. Math.imul
  // keeps the products within 32 bits, and >>> 0 makes the result positive before it is divided by
  // 2 to the 32nd.
  let mixed = Math.imul(a | 0, 374761393) ^ Math.imul(b | 0, 668265263) ^ Math.imul(k | 0, 2147483647 - 61);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 1274126177);
  mixed = Math.imul(mixed ^ (mixed >>> 16), 2246822519);
  return ((mixed ^ (mixed >>> 15)) >>> 0) / 4294967296;
}

export const dist2 = (x0: number, y0: number, x1: number, y1: number): number => (x1 - x0) ** 2 + (y1 - y0) ** 2;
export const dist = (x0: number, y0: number, x1: number, y1: number): number => Math.hypot(x1 - x0, y1 - y0);
export const clamp = (value: number, low: number, high: number): number => Math.max(low, Math.min(high, value));
/**
 * Brings an angle into the range from -π to π: 3π/2 becomes -π/2. Differences of headings need
 * this before they are compared.
 */
export const wrapAngle = (angle: number): number => Math.atan2(Math.sin(angle), Math.cos(angle));

/**
 * Drops the point onto the segment and holds the foot between its ends. From (13, 4) to the
 * segment (0, 0)–(10, 0) the foot is the end, and the distance 5. A segment without length counts
 * as a point.
 */
export function segDist(px: number, py: number, ax: number, ay: number, bx: number, by: number): number {
  const [dx, dy] = [bx - ax, by - ay];
  const square = dx * dx + dy * dy;
  const t = square ? clamp(((px - ax) * dx + (py - ay) * dy) / square, 0, 1) : 0;
  return Math.hypot(px - ax - dx * t, py - ay - dy * t);
}

/**
 * Counts how many edges a ray to the right crosses; an odd number means inside. The uneven
 * comparison of the two ends counts a shared corner once and skips level edges, so by - ay is
 * never 0 in the division.
 */
export function inRing(x: number, y: number, ring: Ring): boolean {
  let isInside = false;
  for (let at = 0, last = ring.length - 2; at < ring.length; last = at, at += 2) {
    const [ay, by] = [ring[at + 1]!, ring[last + 1]!];
    if (ay > y !== by > y && x < ((ring[last]! - ring[at]!) * (y - ay)) / (by - ay) + ring[at]!) isInside = !isInside;
  }
  return isInside;
}

export const inRings = (x: number, y: number, rings: readonly Ring[]): boolean =>
  rings.length > 0 && inRing(x, y, rings[0]!) && !rings.slice(1).some((hole) => inRing(x, y, hole));

/**
 * Signed: positive for corners that run clockwise on the screen, negative the other way. The
 * square (0, 0), (10, 0), (10, 10), (0, 10) gives 100. Who wants only the size takes the absolute
 * value.
 */
export function ringArea(ring: Ring): number {
  let sum = 0;
  for (let at = 0, last = ring.length - 2; at < ring.length; last = at, at += 2)
    sum += ring[last]! * ring[at + 1]! - ring[at]! * ring[last + 1]!;
  return sum / 2;
}

export type Box = [x0: number, y0: number, x1: number, y1: number];

/**
 * Serves open lines as well. Without any points the box stays inside out, from infinity to minus
 * infinity.
 */
export function ringBox(ring: Ring, out: Box = [0, 0, 0, 0]): Box {
  out[0] = out[1] = Number.POSITIVE_INFINITY;
  out[2] = out[3] = Number.NEGATIVE_INFINITY;
  for (let at = 0; at < ring.length; at += 2) {
    out[0] = Math.min(out[0], ring[at]!);
    out[1] = Math.min(out[1], ring[at + 1]!);
    out[2] = Math.max(out[2], ring[at]!);
    out[3] = Math.max(out[3], ring[at + 1]!);
  }
  return out;
}

/**
 * One entry for each point: 0 at the first, the whole length at the last. Points (0, 0), (30, 0),
 * (30, 40) give 0, 30, 70.
 */
export function cumLen(line: Line): Float32Array {
  const lengths = new Float32Array(line.length / 2);
  for (let at = 1; at < lengths.length; at++)
    lengths[at] = lengths[at - 1]! + dist(line[at * 2 - 2]!, line[at * 2 - 1]!, line[at * 2]!, line[at * 2 + 1]!);
  return lengths;
}

/** x, y and the line's direction at a length along it. */
export function pointAt(line: Line, cum: Line, s: number): [x: number, y: number, angle: number] {
  // Finds the stretch that holds s and goes along it in proportion. With lengths 0, 30, 70 and s =
  // 50, it is halfway along the second stretch. An s beyond either end gives that end.
  let at = 1;
  while (at < cum.length - 1 && cum[at]! < s) at++;
  const [ax, ay, bx, by] = [line[at * 2 - 2]!, line[at * 2 - 1]!, line[at * 2]!, line[at * 2 + 1]!];
  const length = cum[at]! - cum[at - 1]!;
  const t = length ? clamp((s - cum[at - 1]!) / length, 0, 1) : 0;
  return [ax + (bx - ax) * t, ay + (by - ay) * t, Math.atan2(by - ay, bx - ax)];
}

/** The length along the line of its point that is nearest, and how far that is. */
export function projectOn(line: Line, cum: Line, x: number, y: number): [s: number, distance: number] {
  // Tries each stretch as segDist does. On a tie the earlier one wins; a line with fewer than two
  // points gives length 0 and an infinite distance.
  let [best, least] = [0, Number.POSITIVE_INFINITY];
  for (let at = 0; at + 3 < line.length; at += 2) {
    const [ax, ay] = [line[at]!, line[at + 1]!];
    const [dx, dy] = [line[at + 2]! - ax, line[at + 3]! - ay];
    const square = dx * dx + dy * dy;
    const t = square ? clamp(((x - ax) * dx + (y - ay) * dy) / square, 0, 1) : 0;
    const away = Math.hypot(x - ax - dx * t, y - ay - dy * t);
    if (away < least) [best, least] = [cum[at / 2]! + Math.sqrt(square) * t, away];
  }
  return [best, least];
}

/** A line beside the given one; a positive offset lies on its right. */
export function offsetLine(line: Line, offset: number): Float32Array {
  const count = line.length / 2;
  const moved = new Float32Array(line.length);
  const normal = (at: number): [number, number] => {
    // Before the first stretch and after the last there is none, and the zero leaves an end point
    // with the direction of its only neighbour.
    if (at < 0 || at >= count - 1) return [0, 0];
    const [dx, dy] = [line[at * 2 + 2]! - line[at * 2]!, line[at * 2 + 3]! - line[at * 2 + 1]!];
    const length = Math.hypot(dx, dy);
    return length ? [-dy / length, dx / length] : [0, 0];
  };
  for (let at = 0; at < count; at++) {
    const [[ax, ay], [bx, by]] = [normal(at - 1), normal(at)];
    const length = Math.hypot(ax + bx, ay + by) || 1;
    const [nx, ny] = [(ax + bx) / length, (ay + by) / length];
    const isInner = at > 0 && at < count - 1;
    // A corner has to move farther than the offset to keep both sides parallel at that distance:
    // at a right angle 1 / 0.707, about 1.41 times. The 0.5 limits it to twice, or sharp corners
    // would shoot far out.
    const stretch = isInner ? 1 / Math.max(0.5, bx * nx + by * ny) : 1;
    moved[at * 2] = line[at * 2]! + nx * offset * stretch;
    moved[at * 2 + 1] = line[at * 2 + 1]! + ny * offset * stretch;
  }
  return moved;
}

export function subLine(line: Line, cum: Line, s0: number, s1: number): number[] {
  // Corners within half a pixel of a cut are left out, as the cut itself already gives that point
  // and the piece would get a tiny stretch without a clear direction.
  const part = pointAt(line, cum, s0).slice(0, 2);
  for (let at = 0; at < cum.length; at++)
    if (cum[at]! > s0 + 0.5 && cum[at]! < s1 - 0.5) part.push(line[at * 2]!, line[at * 2 + 1]!);
  return [...part, ...pointAt(line, cum, s1).slice(0, 2)];
}

/** What lies near: boxes by the squares that they touch. An id may come more than once. */
export class SpatialHash {
  private readonly cell: number;
  private readonly cells = new Map<number, number[]>();

  constructor(cell: number) {
    this.cell = cell;
  }

  insert(id: number, x0: number, y0: number, x1: number, y1: number): void {
    this.visit([x0, y0, x1, y1], (key) => {
      const known = this.cells.get(key);
      if (known) known.push(id);
      else this.cells.set(key, [id]);
    });
  }

  query(x0: number, y0: number, x1: number, y1: number, out: number[] = []): number[] {
    // The given list is emptied first, so an earlier result in the same array is gone.
    out.length = 0;
    const { cell } = this;
    const [right, bottom] = [Math.floor(x1 / cell), Math.floor(y1 / cell)];
    for (let row = Math.floor(y0 / cell); row <= bottom; row++)
      for (let column = Math.floor(x0 / cell); column <= right; column++) {
        // Columns beyond 0 to 4095 share their key with a square of a neighbouring row. insert
        // counts the same way, so nothing is lost; the query merely returns strangers, which
        // callers sort out by exact tests.
        const ids = this.cells.get(column + row * 4096);
        if (ids) for (const id of ids) out.push(id);
      }
    return out;
  }

  private visit([x0, y0, x1, y1]: Box, act: (key: number) => void): void {
    const { cell } = this;
    for (let row = Math.floor(y0 / cell); row <= Math.floor(y1 / cell); row++)
      for (let column = Math.floor(x0 / cell); column <= Math.floor(x1 / cell); column++) act(column + row * 4096);
  }
}

// ── Shapes of cars ──

export interface Body extends Spot {
  /**
   * Heading in radians; L is measured along it and W across.
   */
  a: number;
  m: { L: number; W: number };
}
export interface Circle extends Spot {
  r: number;
  /** Along the heading, from the middle. */
  o: number;
}

/**
 * Each body keeps its arrays from call to call, and the weak keys let them go with the body. The
 * next call for the same car overwrites them, so whoever wants to keep a shape has to copy it.
 */
const circlesOf = new WeakMap<Body, Circle[]>();
const cornersOf = new WeakMap<Body, [number, number][]>();

export function carCircles(car: Body): Circle[] {
  const { L, W } = car.m;
  const r = W / 2;
  const span = Math.max(0, L / 2 - r);
  // Circles sit at most 0.8 of the width apart, so that they overlap. L = 44 and W = 20 give a
  // span of 12 and ceil(24 / 16) + 1 = 3 circles, at -12, 0 and 12.
  const count = span === 0 ? 1 : Math.ceil((2 * span) / (0.8 * W)) + 1;
  let circles = circlesOf.get(car);
  if (circles?.length !== count) {
    circles = Array.from({ length: count }, () => ({ x: 0, y: 0, r, o: 0 }));
    circlesOf.set(car, circles);
  }
  const [cos, sin] = [Math.cos(car.a), Math.sin(car.a)];
  for (let at = 0; at < count; at++) {
    const circle = circles[at]!;
    // Runs from the back to the front, and burn in combat.ts relies on the last one being the
    // front. A single circle sits in the middle, which also avoids a division by zero.
    circle.o = count === 1 ? 0 : -span + (2 * span * at) / (count - 1);
    circle.r = r;
    circle.x = car.x + circle.o * cos;
    circle.y = car.y + circle.o * sin;
  }
  return circles;
}

/** The four corners, front left first, then the middles of front, back, right and left. */
export function carCorners(car: Body, pad = 0): [x: number, y: number][] {
  const [hl, hw] = [car.m.L / 2 + pad, car.m.W / 2 + pad];
  const [cos, sin] = [Math.cos(car.a), Math.sin(car.a)];
  let corners = cornersOf.get(car);
  if (!corners) cornersOf.set(car, (corners = Array.from({ length: 8 }, () => [0, 0])));
  // Pairs of along and across in the car's own frame; positive across is its right-hand side.
  const shape = [hl, -hw, hl, hw, -hl, hw, -hl, -hw, hl, 0, -hl, 0, 0, hw, 0, -hw];
  for (const [at, corner] of corners.entries()) {
    const [along, across] = [shape[at * 2]!, shape[at * 2 + 1]!];
    corner[0] = car.x + along * cos - across * sin;
    corner[1] = car.y + along * sin + across * cos;
  }
  return corners;
}

export function localOf(car: Spot & { a: number }, x: number, y: number): [along: number, across: number] {
  // Turns the offset back by the heading, the reverse of what carCorners does.
  const [cos, sin] = [Math.cos(car.a), Math.sin(car.a)];
  const [dx, dy] = [x - car.x, y - car.y];
  return [dx * cos + dy * sin, -dx * sin + dy * cos];
}

export function insideCar(car: Body, x: number, y: number, pad = 0): boolean {
  // In the car's own frame the turned rectangle becomes a plain one. Its border counts as inside,
  // and pad widens it on all sides.
  const [along, across] = localOf(car, x, y);
  return Math.abs(along) <= car.m.L / 2 + pad && Math.abs(across) <= car.m.W / 2 + pad;
}

// ── Words ──

/** «сел{а}» and «{он|она}»: what stands in braces depends on who is spoken to. */
export const genderize = (text: string, fem: boolean): string =>
  text.replace(/\{([^{}|]*)(?:\|([^{}|]*))?\}/g, (whole, his: string, hers?: string) => {
    // This one is no choice of words and stays as it is, for a later replacement.
    if (whole === '{place}') return whole;
    // A single form belongs to her, and he gets nothing: «сел{а}» is «сел» or «села». An empty
    // second part after the bar still counts as given.
    return hers === undefined ? bySex({ fem }, '', his) : bySex({ fem }, his, hers);
  });

/**
 * Rounds to whole units and groups by thousands; whatever blanks the locale puts between groups
 * become one and the same character.
 */
export const fmtMoney = (amount: number): string => Math.round(amount).toLocaleString('ru-RU').replace(/\s/g, ' ');
