/** A place on the ground, or a corner of a footprint. */
export type Point = readonly [x: number, z: number];
export type Poly = readonly Point[];
export type Triple = readonly [x: number, y: number, z: number];

export const clamp = (v: number, lo: number, hi: number): number => Math.min(hi, Math.max(lo, v));
export const lerp = (a: number, b: number, t: number): number => a + (b - a) * t;
/**
 * Eases from 0 to 1 with a level start and end: a quarter of the way gives 0.156, and halfway
 * gives 0.5.
 */
export const smooth = (from: number, to: number, v: number): number => {
  const t = clamp((v - from) / (to - from), 0, 1);
  return t * t * (3 - 2 * t);
};
/**
 * Moves by at most maxStep and stops at the target without overshooting; maxStep should not be
 * negative.
 */
export const approach = (v: number, target: number, maxStep: number): number =>
  v < target ? Math.min(target, v + maxStep) : Math.max(target, v - maxStep);
/** b − a, the short way round. */
export function angDiff(a: number, b: number): number {
  // The remainder keeps its sign and lies within one full turn, so a single correction is enough.
  // From 0.1 to 6.2 is 6.1, which becomes about -0.18. Exactly half a turn comes out positive.
  const turn = (b - a) % (2 * Math.PI);
  return turn > Math.PI ? turn - 2 * Math.PI : turn <= -Math.PI ? turn + 2 * Math.PI : turn;
}
export const turnTo = (yaw: number, target: number, maxStep: number): number =>
  yaw + clamp(angDiff(yaw, target), -maxStep, maxStep);
/** Yaw 0 looks along −z, a quarter turn along +x. */
export const yawOf = (dx: number, dz: number): number => Math.atan2(dx, -dz);
/**
 * The inverse of yawOf: a step of length 1 the way the yaw looks.
 */
export const ahead = (yaw: number): Point => [Math.sin(yaw), -Math.cos(yaw)];
export const apart = (a: { x: number; z: number }, b: { x: number; z: number }): number =>
  Math.hypot(a.x - b.x, a.z - b.z);

/**
 * Calling it gives a number from 0 up to but not including 1; the other draws are built on that
 * call and advance the same state.
 */
export interface Rng {
  (): number;
  range(lo: number, hi: number): number;
  int(lo: number, hi: number): number;
  pick<Value>(list: readonly Value[]): Value;
  chance(p: number): boolean;
  weighted<Value>(list: readonly (readonly [Value, number])[]): Value;
  readonly state: number;
  setState(state: number): void;
}

/**
 * The same seed gives the same row of numbers, so adding or reordering draws changes everything
 * drawn afterwards.
 */
export function rng(seed: number): Rng {
  let a = seed >>> 0;
  const next = () => {
    a = (a + 0x6d2b79f5) >>> 0;
    let t = a;
    t = Math.imul(t ^ (t >>> 15), t | 1);
    t ^= t + Math.imul(t ^ (t >>> 7), t | 61);
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
  const more = {
    range: (lo: number, hi: number) => lo + (hi - lo) * next(),
    // Both ends can come up: for 1 to 6, a draw of 0.99 gives 1 + floor(5.94) = 6.
    int: (lo: number, hi: number) => lo + Math.floor(next() * (hi - lo + 1)),
    pick: <Value>(list: readonly Value[]) => list[Math.floor(next() * list.length)]!,
    chance: (p: number) => next() < p,
    weighted<Value>(list: readonly (readonly [Value, number])[]): Value {
      // Walks down the weights until the draw is used up. With weights 1 and 3, a draw of 0.5
      // starts at 2, leaves 1 after the first and picks the second.
      let r = next() * list.reduce((sum, [, weight]) => sum + weight, 0);
      for (const [value, weight] of list) if ((r -= weight) <= 0) return value;
      // Catches a remainder left by rounding; the list must not be empty.
      return list.at(-1)![0];
    },
    setState: (state: number) => {
      a = state >>> 0;
    },
  };
  // A getter, because a plain copy through Object.assign would freeze the state at its first
  // value.
  Object.defineProperty(next, 'state', { get: () => a });
  return Object.assign(next, more) as unknown as Rng;
}

/**
 * A repeatable number from 0 to below 1 for a grid place and a salt. Fractions are cut off, so it
 * suits whole coordinates.
 */
export function hash2(ix: number, iy: number, s = 0): number {
  let h = Math.imul(ix | 0, 374761393) ^ Math.imul(iy | 0, 668265263) ^ Math.imul(s | 0, 2147483647 - 1274126177);
  h = Math.imul(h ^ (h >>> 13), 1274126177);
  h = Math.imul(h ^ (h >>> 15), 2246822519);
  return ((h ^ (h >>> 16)) >>> 0) / 4294967296;
}

/**
 * Gives a signed 32-bit number, so the result may be negative.
 */
export function hashStr(text: string): number {
  let h = 2166136261;
  for (let at = 0; at < text.length; at++) h = Math.imul(h ^ text.charCodeAt(at), 16777619);
  return h | 0;
}

/**
 * Blends the hashes of the four surrounding grid corners. At whole coordinates it equals hash2
 * there, so neighbouring squares join without a jump.
 */
export function noise2(x: number, y: number, s = 0): number {
  const ix = Math.floor(x);
  const iy = Math.floor(y);
  const fx = x - ix;
  const fy = y - iy;
  // Eased shares flatten the slope at the grid lines, which would show as creases with plain ones.
  const u = fx * fx * (3 - 2 * fx);
  const v = fy * fy * (3 - 2 * fy);
  const a = hash2(ix, iy, s);
  const b = hash2(ix + 1, iy, s);
  const c = hash2(ix, iy + 1, s);
  const d = hash2(ix + 1, iy + 1, s);
  return a + (b - a) * u + (c - a) * v + (a - b - c + d) * u * v;
}

/** Half the sum of the edges' cross products: footprints have a positive one. */
export function polyArea(poly: Poly): number {
  let sum = 0;
  for (let i = 0; i < poly.length; i++) {
    const [ax, az] = poly[i]!;
    const [bx, bz] = poly[(i + 1) % poly.length]!;
    sum += ax * bz - bx * az;
  }
  return sum / 2;
}

export function polyCentroid(poly: Poly): Point {
  let [A, X, Z] = [0, 0, 0];
  for (let i = 0; i < poly.length; i++) {
    const [ax, az] = poly[i]!;
    const [bx, bz] = poly[(i + 1) % poly.length]!;
    const c = ax * bz - bx * az;
    A += c;
    X += (ax + bx) * c;
    Z += (az + bz) * c;
  }
  // A is twice the area, hence the 3 rather than 6. A footprint without area falls back to the
  // mean of its corners, and an empty one to 0, 0.
  if (Math.abs(A) >= 1e-9) return [X / (3 * A), Z / (3 * A)];
  const n = poly.length || 1;
  return [poly.reduce((sum, [x]) => sum + x, 0) / n, poly.reduce((sum, [, z]) => sum + z, 0) / n];
}

/**
 * Counts the edges crossed on the way along +x: an odd number means inside. The direction of the
 * corners does not matter.
 */
export function pointInPoly(x: number, z: number, poly: Poly): boolean {
  let isIn = false;
  for (let i = 0, j = poly.length - 1; i < poly.length; j = i++) {
    const [ax, az] = poly[i]!;
    const [bx, bz] = poly[j]!;
    // Counting one end as strictly above and the other as not makes a shared corner count once,
    // and also rules out level edges, so the division is never by zero.
    if (az > z !== bz > z && x < ((bx - ax) * (z - az)) / (bz - az) + ax) isIn = !isIn;
  }
  return isIn;
}

/** The nearest place on a way, and how far it is. */
export function segDist(px: number, pz: number, ax: number, az: number, bx: number, bz: number) {
  const [dx, dz] = [bx - ax, bz - az];
  // This is the squared length. An edge whose ends coincide keeps t at 0, so the distance is to
  // that one place. From 3, 4 to an edge from 0, 0 to 10, 0 it gives t 0.3 and d 4.
  const length = dx * dx + dz * dz;
  const t = length ? clamp(((px - ax) * dx + (pz - az) * dz) / length, 0, 1) : 0;
  const [x, z] = [ax + dx * t, az + dz * t];
  return { d: Math.hypot(px - x, pz - z), t, x, z };
}

/**
 * Least x and z first, then greatest, the order that SpatialHash.insert and query take their
 * bounds in.
 */
export const boxOf = (poly: Poly): [number, number, number, number] => [
  Math.min(...poly.map(([x]) => x)),
  Math.min(...poly.map(([, z]) => z)),
  Math.max(...poly.map(([x]) => x)),
  Math.max(...poly.map(([, z]) => z)),
];

/** Corners of a turned rectangle, so that walls along them look outward. */
export function rect(cx: number, cz: number, sx: number, sz: number, yaw = 0): Point[] {
  const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
  const corners = [
    [-sx / 2, -sz / 2],
    [sx / 2, -sz / 2],
    [sx / 2, sz / 2],
    [-sx / 2, sz / 2],
  ] as const;
  const poly = corners.map(([x, z]): Point => [cx + x * c - z * s, cz + x * s + z * c]);
  // A negative size mirrors the corners and so reverses their order; this puts it right.
  return polyArea(poly) < 0 ? poly.reverse() : poly;
}

/**
 * Files items under the squares their bounds touch, so that a search looks at a few buckets
 * instead of everything.
 */
export class SpatialHash<Item> {
  readonly size: number;
  private readonly buckets = new Map<number, Item[]>();

  constructor(cellSize: number) {
    this.size = cellSize;
  }
  private key(ix: number, iz: number): number {
    // Packs both indices into one number, distinct as long as each stays from -32768 to 32767;
    // beyond that, two squares could share a key.
    return (ix + 32768) * 65536 + iz + 32768;
  }
  insert(item: Item, x0: number, z0: number, x1: number, z1: number): void {
    const { size } = this;
    // With squares of 16, bounds from 10 to 20 cover the indices 0 and 1, so the item goes into
    // both.
    for (let ix = Math.floor(x0 / size); ix <= Math.floor(x1 / size); ix++)
      for (let iz = Math.floor(z0 / size); iz <= Math.floor(z1 / size); iz++) {
        const key = this.key(ix, iz);
        const bucket = this.buckets.get(key);
        if (bucket) bucket.push(item);
        else this.buckets.set(key, [item]);
      }
  }
  /**
   * Gives the bucket itself, not a copy. Its items merely touch this square, so callers still test
   * the exact shape.
   */
  at(x: number, z: number): readonly Item[] {
    return this.buckets.get(this.key(Math.floor(x / this.size), Math.floor(z / this.size))) ?? [];
  }
  query(x0: number, z0: number, x1: number, z1: number): Set<Item> {
    // A set, because an item that spans several squares would otherwise come up more than once.
    const found = new Set<Item>();
    const { size } = this;
    for (let ix = Math.floor(x0 / size); ix <= Math.floor(x1 / size); ix++)
      for (let iz = Math.floor(z0 / size); iz <= Math.floor(z1 / size); iz++)
        for (const item of this.buckets.get(this.key(ix, iz)) ?? []) found.add(item);
    return found;
  }
}

const mostEvents = 400;

/** Hears what happened, in order; who only draws it takes the queue. */
export class Emitter<Event extends { t: string }> {
  private queue: Event[] = [];
  private readonly heard = new Map<string, ((event: Event) => void)[]>();

  on(type: string, fn: (event: Event) => void): () => void {
    // A new list is made on adding and on removing, so a listener may do either during emit
    // without upsetting the round in progress.
    this.heard.set(type, [...(this.heard.get(type) ?? []), fn]);
    return () =>
      void this.heard.set(
        type,
        (this.heard.get(type) ?? []).filter((one) => one !== fn),
      );
  }
  emit(type: string, data: object = {}): Event {
    // The type is written last, so a t in the data is overwritten.
    const event = { ...data, t: type } as Event;
    this.queue.push(event);
    // Drops the oldest events, so the queue stays bounded.
    if (this.queue.length > mostEvents) this.queue.splice(0, this.queue.length - mostEvents);
    for (const fn of this.heard.get(type) ?? []) fn(event);
    // Listeners to everything come after those of the type, and all run before emit returns.
    for (const fn of this.heard.get('*') ?? []) fn(event);
    return event;
  }
}

export function b64(text: string): Uint8Array {
  const plain = atob(text);
  return Uint8Array.from({ length: plain.length }, (_, at) => plain.charCodeAt(at));
}

/**
 * One pass over the text, so the ampersands it puts in are not escaped again.
 */
export const esc = (text: string): string => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);

export function plural(n: number, one: string, few: string, many: string): string {
  // Russian number forms: 1 and 21 take one, 3 and 24 take few, while 5, 11 and 12 take many. The
  // last two digits are needed for the teens.
  const [last, two] = [Math.abs(n) % 10, Math.abs(n) % 100];
  if (last === 1 && two !== 11) return one;
  return last >= 2 && last <= 4 && (two < 12 || two > 14) ? few : many;
}

/**
 * Wraps after a day: 1510 minutes are 25 hours and 10 minutes and show as 01:10.
 */
export const clock = (minutes: number): string =>
  `${String(Math.floor(minutes / 60) % 24).padStart(2, '0')}:${String(Math.floor(minutes) % 60).padStart(2, '0')}`;

/**
 * Downward pull shared by lobDir and stepProjectiles; both must use the same value for aimed
 * throws to match their flight.
 */
export const G = 12;
export const LIMBS = ['head', 'torso', 'rarm', 'larm', 'rleg', 'lleg'] as const;
export const DRAW_COOL = 0.4;
export const SWAP_COOL = 0.55;
export const LEVEL_CAP = 30;
/** All the experience that a level needs. */
export const xpFor = (level: number): number => 50 * (level - 1) * (level + 2);
/**
 * Each value is a bit of its own, so several can be joined in one number and still be told apart.
 */
export const NAV = { walk: 1, swim: 2, shore: 4, beast: 8, fish: 16 } as const;
