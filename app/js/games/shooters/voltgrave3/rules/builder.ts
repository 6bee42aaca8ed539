/*
 * Collects an arena as plain lists of brushes, entities, decals, lights, items, spawns and hurt
 * boxes. A solid is a set of planes whose normals point outward: `box`, `prism` and `pyramid` work
 * these out, `ramp`, `cyl` and `ring` go through `prism`, and larger pieces are put together from
 * such solids. Each brush ends in `addPlanes`, which numbers it by its place in the list, so the
 * order of calls decides the numbers. Lamps, pools, closets, jump pads and teleporters fill other
 * lists in the same call.
 */
import { makeBrush } from './brushes.ts';
import { DEG, LAVA, PLAYERCLIP, SLIME, SOLID, TAU, vcross, vdot, vnorm, vscale, vsub, wrapAng } from './core.ts';
import type {
  Box,
  Brush,
  Decal,
  Entity,
  Jumppad,
  Light,
  PlacedItem,
  Plane,
  Spawn,
  Teleporter,
  TextureMap,
  Vec,
} from './records.ts';
import type { ItemKey } from './tables.ts';

type Axis = 'x' | 'y' | 'z';
type Direction = 'x+' | 'x-' | 'y+' | 'y-';
type Side = Direction | 'z+' | 'z-';

export interface SolidOptions {
  contents?: number;
  /** Stops players only. */
  clip?: boolean;
  side?: string;
  top?: string;
  bottom?: string;
  /** The only side that is drawn: walls around an arena have no outside. */
  only?: Side;
  uv?: TextureMap;
  noCover?: boolean;
  coverAll?: boolean;
}
interface RoundOptions extends SolidOptions {
  rot?: number;
}
interface RingOptions extends SolidOptions {
  a0?: number;
  span?: number;
  /**
   * Both numbers are radians; the second is half the opening, measured to either side of `angle`.
   */
  gaps?: readonly (readonly [angle: number, halfWidth: number])[];
}
export interface Opening {
  /**
   * Places on the axis of the wall in the arena's own coordinates, not distances from its end.
   */
  from: number;
  to: number;
  top?: number;
  bottom?: number;
}
export interface HullOptions {
  floor?: string;
  wall?: string;
  /** Without one the arena lies under the open sky. */
  ceil?: string | undefined;
  /**
   * Keyed by where the wall stands: `x-` is the one at low x, though its drawn face looks towards
   * `x+`.
   */
  walls?: Partial<Record<Direction, string>>;
}

/**
 * The order matters: `box` halves the index of a key to get its axis, so the sides must stay in
 * pairs, x before y before z.
 */
const sideNormals: Readonly<Record<Side, Vec>> = {
  'x+': [1, 0, 0],
  'x-': [-1, 0, 0],
  'y+': [0, 1, 0],
  'y-': [0, -1, 0],
  'z+': [0, 0, 1],
  'z-': [0, 0, -1],
};

/** What an arena is built with. All solids are convex; heights are those of floors. */
export class Builder {
  readonly brushes: Brush[] = [];
  readonly ents: Entity[] = [];
  readonly decals: Decal[] = [];
  readonly lights: Light[] = [];
  readonly items: PlacedItem[] = [];
  readonly spawns: Spawn[] = [];
  readonly hurts: Box[] = [];

  // ── Solids ──

  addPlanes(planes: readonly Plane[], o: SolidOptions = {}): Brush | undefined {
    // An explicit `contents` beats `clip`, and `??` lets 0 through, which the door of a closet
    // needs. When no brush comes back nothing is pushed, so the numbers have no holes.
    const brush = makeBrush(planes, o.contents ?? (o.clip ? PLAYERCLIP : SOLID), this.brushes.length);
    if (!brush) return undefined;
    if (o.uv) brush.uv = o.uv;
    if (o.noCover) brush.noCover = true;
    if (o.coverAll) brush.coverAll = true;
    this.brushes.push(brush);
    return brush;
  }

  /**
   * Picks the material of one side. `clip` hides them all, then `only` hides those turned more
   * than 60° from the chosen one. The rest go by slope: a ramp that rises 64 over 128 has a normal
   * z of 0.89 and takes `top`, one that rises 128 over 64 has 0.45 and takes `side`.
   */
  matFor(normal: Vec, mat: string, o: SolidOptions = {}): string {
    if (o.clip) return 'nodraw';
    if (o.only && vdot(normal, sideNormals[o.only]) < 0.5) return 'nodraw';
    if (normal[2] > 0.7) return o.top ?? mat;
    if (normal[2] < -0.7) return o.bottom ?? mat;
    return o.side ?? mat;
  }

  /**
   * A point p is inside when n · p ≤ d. `n` needs length 1, because `matFor` compares it with
   * fixed limits.
   */
  private plane(n: Vec, d: number, mat: string, o: SolidOptions): Plane {
    return { n, d, mat: this.matFor(n, mat, o) };
  }

  box(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number, mat: string, o: SolidOptions = {}) {
    const low = [Math.min(x0, x1), Math.min(y0, y1), Math.min(z0, z1)];
    const high = [Math.max(x0, x1), Math.max(y0, y1), Math.max(z0, z1)];
    const planes = (Object.keys(sideNormals) as Side[]).map((side, at) => {
      // Indexes 0 and 1 give axis 0, 2 and 3 give 1, 4 and 5 give 2. A low side has a negative
      // normal, so its distance is negated too: from x 10 to 50 the distances are 50 and −10, and
      // x 20 is inside, as 20 ≤ 50 and −20 ≤ −10.
      const axis = at >> 1;
      return this.plane(sideNormals[side], side.endsWith('+') ? high[axis]! : -low[axis]!, mat, o);
    });
    return this.addPlanes(planes, o);
  }

  /** A convex polygon in the two other axes, drawn out along one. */
  prism(
    axis: Axis,
    poly: readonly (readonly [number, number])[],
    a0: number,
    a1: number,
    mat: string,
    o: SolidOptions = {},
  ) {
    const at = 'xyz'.indexOf(axis);
    // The axes left over keep their order, so the points are (y, z) along x, (x, z) along y and
    // (x, y) along z.
    const [first, second] = [0, 1, 2].filter((other) => other !== at) as [number, number];
    const along: Vec = [0, 0, 0];
    along[at] = 1;
    const planes = [
      this.plane(along, Math.max(a0, a1), mat, o),
      this.plane(vscale(along, -1), -Math.min(a0, a1), mat, o),
    ];
    // The mean of the corners lies inside a convex polygon. Normals are turned away from it below,
    // so the corners may run either way round.
    const middle = [0, 1].map((part) => poly.reduce((sum, point) => sum + point[part]!, 0) / poly.length);
    poly.forEach((point, index) => {
      const next = poly[(index + 1) % poly.length]!;
      const [du, dv] = [next[0] - point[0], next[1] - point[1]];
      const length = Math.hypot(du, dv);
      // Two corners in one place make no side, and dividing by their distance would give NaN.
      if (length < 1e-6) return;
      let [nu, nv] = [dv / length, -du / length];
      // In a square 4 wide, the edge from (4, 0) to (0, 0) first gets (0, 1). With the middle at
      // (2, 2) the product is 2, so it is turned to (0, −1).
      if (nu * (middle[0]! - point[0]) + nv * (middle[1]! - point[1]) > 0) [nu, nv] = [-nu, -nv];
      const n: Vec = [0, 0, 0];
      n[first] = nu;
      n[second] = nv;
      planes.push(this.plane(n, nu * point[0] + nv * point[1], mat, o));
    });
    return this.addPlanes(planes, o);
  }

  /** A slope from `zlo` up to `zhi`, solid down to `zb`. */
  ramp(
    x0: number,
    y0: number,
    x1: number,
    y1: number,
    zb: number,
    zlo: number,
    zhi: number,
    dir: Direction,
    mat: string,
    o: SolidOptions = {},
  ) {
    const [X0, X1, Y0, Y1] = [Math.min(x0, x1), Math.max(x0, x1), Math.min(y0, y1), Math.max(y0, y1)];
    const isAlongX = dir.startsWith('x');
    const isRising = dir.endsWith('+');
    const [u0, u1] = isAlongX ? [X0, X1] : [Y0, Y1];
    // Heights at the low and the high end of the axis: a ramp towards `x-` has `zhi` at X0.
    const [za, zc] = isRising ? [zlo, zhi] : [zhi, zlo];
    const profile: [number, number][] = [
      [u0, zb],
      [u1, zb],
    ];
    // An end that comes down to `zb` gets no second corner, so a ramp that starts at the ground is
    // a wedge of three corners.
    if (zc > zb + 0.01) profile.push([u1, zc]);
    if (za > zb + 0.01) profile.push([u0, za]);
    return isAlongX ? this.prism('y', profile, Y0, Y1, mat, o) : this.prism('x', profile, X0, X1, mat, o);
  }

  cyl(cx: number, cy: number, r: number, z0: number, z1: number, sides: number, mat: string, o: RoundOptions = {}) {
    const rot = o.rot || Math.PI / sides;
    return this.prism('z', corners(cx, cy, r, sides, rot), z0, z1, mat, o);
  }

  /** A round wall or path in pieces, with gaps. */
  ring(
    cx: number,
    cy: number,
    r0: number,
    r1: number,
    z0: number,
    z1: number,
    segs: number,
    mat: string,
    o: RingOptions = {},
  ): Brush[] {
    const { a0 = 0, span = TAU, gaps = [] } = o;
    const at = (r: number, angle: number) => [cx + r * Math.cos(angle), cy + r * Math.sin(angle)] as const;
    const made: Brush[] = [];
    for (let seg = 0; seg < segs; seg++) {
      const [from, to] = [a0 + (seg / segs) * span, a0 + ((seg + 1) / segs) * span];
      const middle = (from + to) / 2;
      // A piece goes or stays whole, by its middle. Of 16 pieces in a full circle, a gap at angle
      // 0 with half width 0.4 removes the two whose middles are 0.196 away and keeps the next at
      // 0.589, so the opening is 0.785 wide, not 0.8.
      if (gaps.some(([angle, half]) => Math.abs(wrapAng(middle - angle)) < half)) continue;
      const brush = this.prism('z', [at(r0, from), at(r1, from), at(r1, to), at(r0, to)], z0, z1, mat, o);
      if (brush) made.push(brush);
    }
    return made;
  }

  pyramid(cx: number, cy: number, z0: number, z1: number, r: number, sides: number, mat: string, o: RoundOptions = {}) {
    const base = corners(cx, cy, r, sides, o.rot ?? Math.PI / sides).map(([x, y]): Vec => [x, y, z0]);
    const apex: Vec = [cx, cy, z1];
    const center: Vec = [cx, cy, (z0 + z1) / 2];
    // The base faces down whatever the heights are, so `z1` has to be above `z0`.
    const planes = [this.plane([0, 0, -1], -z0, mat, o)];
    base.forEach((corner, at) => {
      let n = vnorm(vcross(vsub(base[(at + 1) % sides]!, corner), vsub(apex, corner)));
      // The cross product may point either way; the point halfway up the axis is inside and tells
      // which way is out.
      if (vdot(n, vsub(center, corner)) > 0) n = vscale(n, -1);
      planes.push(this.plane(n, vdot(n, corner), mat, o));
    });
    return this.addPlanes(planes, o);
  }

  // ── Larger pieces ──

  skyShell(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number): void {
    const t = 16;
    this.box(x0 - t, y0 - t, z0, x1 + t, y0, z1 + t, 'sky');
    this.box(x0 - t, y1, z0, x1 + t, y1 + t, z1 + t, 'sky');
    this.box(x0 - t, y0, z0, x0, y1, z1 + t, 'sky');
    this.box(x1, y0, z0, x1 + t, y1, z1 + t, 'sky');
    this.box(x0, y0, z1, x1, y1, z1 + t, 'sky');
  }

  /** Floor, walls and ceiling around a room, drawn from inside only. */
  hull(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number, o: HullOptions = {}): void {
    const t = 32;
    const { floor = 'gfloor', wall = 'gwall', ceil, walls = {} } = o;
    this.box(x0 - t, y0 - t, z0 - t, x1 + t, y1 + t, z0, floor, { only: 'z+' });
    if (ceil) this.box(x0 - t, y0 - t, z1, x1 + t, y1 + t, z1 + t, ceil, { only: 'z-' });
    this.box(x0 - t, y0 - t, z0, x0, y1 + t, z1, walls['x-'] ?? wall, { only: 'x+' });
    this.box(x1, y0 - t, z0, x1 + t, y1 + t, z1, walls['x+'] ?? wall, { only: 'x-' });
    this.box(x0, y0 - t, z0, x1, y0, z1, walls['y-'] ?? wall, { only: 'y+' });
    this.box(x0, y1, z0, x1, y1 + t, z1, walls['y+'] ?? wall, { only: 'y-' });
  }

  /** A wall along its longer side, with openings from `from` to `to` there, up to `top` and down to `bottom`. */
  wall(
    x0: number,
    y0: number,
    z0: number,
    x1: number,
    y1: number,
    z1: number,
    mat: string,
    openings: readonly Opening[],
    o: SolidOptions = {},
  ): void {
    // Openings cut the wall into full pieces between them and parts below and above each. With x
    // from 0 to 256, z from 0 to 128 and an opening from 96 to 160 with `top` 96, that is 0 to 96
    // and 160 to 256 at full height and a lintel from 96 to 128.
    const isAlongX = Math.abs(x1 - x0) > Math.abs(y1 - y0);
    const piece = (from: number, to: number, low: number, high: number) => {
      // Also drops the empty part below an opening that starts at the floor.
      if (to - from < 0.5 || high - low < 0.5) return;
      if (isAlongX) this.box(from, y0, low, to, y1, high, mat, o);
      else this.box(x0, from, low, x1, to, high, mat, o);
    };
    let [at, end] = isAlongX ? [Math.min(x0, x1), Math.max(x0, x1)] : [Math.min(y0, y1), Math.max(y0, y1)];
    // `at` moves along the wall with the openings, so they must be in order and must not overlap.
    // Sorting a copy leaves the caller's list alone.
    for (const { from, to, top = z1, bottom = z0 } of [...openings].sort((one, other) => one.from - other.from)) {
      piece(at, from, z0, z1);
      piece(from, to, z0, bottom);
      piece(from, to, top, z1);
      at = to;
    }
    piece(at, end, z0, z1);
  }

  /** Steps that a player can walk up, solid down to `z0`. */
  stairs(
    x0: number,
    y0: number,
    x1: number,
    y1: number,
    z0: number,
    z1: number,
    dir: Direction,
    mat: string,
    o: SolidOptions = {},
  ): void {
    // No step is higher than 16, which stays below `STEP_HEIGHT`. A rise of 100 gives 7 steps of
    // about 14.3.
    const count = Math.ceil((z1 - z0) / 16);
    const [X0, X1, Y0, Y1] = [Math.min(x0, x1), Math.max(x0, x1), Math.min(y0, y1), Math.max(y0, y1)];
    for (let step = 0; step < count; step++) {
      const top = z0 + ((step + 1) / count) * (z1 - z0);
      const place = dir.endsWith('+') ? step : count - 1 - step;
      if (dir.startsWith('x')) {
        const run = (X1 - X0) / count;
        this.box(X0 + place * run, Y0, z0, X0 + (place + 1) * run, Y1, top, mat, o);
      } else {
        const run = (Y1 - Y0) / count;
        this.box(X0, Y0 + place * run, z0, X1, Y0 + (place + 1) * run, top, mat, o);
      }
    }
  }

  /** A pool that hurts whoever stands in it; only its surface is drawn. */
  lava(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number, kind: 'lava' | 'slime' = 'lava') {
    const isSlime = kind === 'slime';
    const contents = isSlime ? SLIME : LAVA;
    const pool = this.box(x0, y0, z0, x1, y1, z1, kind, { contents, side: 'nodraw', bottom: 'nodraw' });
    // The light grows with the longer side: 200 gives 300, and from about 334 on it stays at 420.
    const extent = Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0));
    this.light(
      [(x0 + x1) / 2, (y0 + y1) / 2, Math.max(z0, z1) + 40],
      Math.min(420, 120 + 0.9 * extent),
      isSlime ? [0.4, 1, 0.3] : [1, 0.45, 0.15],
    );
    return pool;
  }

  /** A closet in a corner. Its door is a wall with a portrait that is not there at all. */
  closet(x0: number, y0: number, x1: number, y1: number, z: number, door: Direction, mat: string, key: ItemKey): void {
    const [t, top] = [12, z + 104];
    this.box(x0 - t, y0 - t, top, x1 + t, y1 + t, top + t, mat);
    // The x walls cover the corners and the y walls fit between them. There is no floor: the
    // closet stands on what is at `z`.
    const walls = {
      'x+': [x1, y0 - t, x1 + t, y1 + t],
      'x-': [x0 - t, y0 - t, x0, y1 + t],
      'y+': [x0, y1, x1, y1 + t],
      'y-': [x0, y0 - t, x1, y0],
    } as const;
    for (const [side, [ax, ay, bx, by]] of Object.entries(walls)) {
      const isDoor = side === door;
      // Contents of 0 share no bit with `MASK_PLAYER` or `MASK_SHOT`, while the material stays
      // that of the other walls.
      this.box(ax, ay, z, bx, by, top, mat, isDoor ? { contents: 0, noCover: true } : {});
      if (isDoor) this.decal('portrait', middleOf(ax, ay, bx, by, z + 62, door, t), 60, sideNormals[door]);
    }
    this.item(key, (x0 + x1) / 2, (y0 + y1) / 2, z);
    this.light([(x0 + x1) / 2, (y0 + y1) / 2, z + 80], 130, [0.8, 0.9, 1]);
  }

  // ── What is in an arena ──

  light(pos: Vec, intensity: number, col: Vec = [1, 0.95, 0.85]): Light {
    const light = { pos, intensity, col };
    this.lights.push(light);
    return light;
  }

  /** A lamp that can be seen, and its light below it. */
  lamp(x: number, y: number, z: number, intensity: number, col: Vec = [1, 0.93, 0.8]): void {
    this.box(x - 14, y - 14, z - 8, x + 14, y + 14, z, 'lamp', { noCover: true, side: 'gmetal' });
    // The box hangs 8 below `z`, so this puts the light 18 under it and not inside a solid.
    this.light([x, y, z - 26], intensity, col);
  }

  /** A pillar with a foot and a head. */
  pillar(x: number, y: number, z0: number, z1: number, r: number, mat: string, trim = 'gtrim', sides = 8): void {
    this.cyl(x, y, r, z0, z1, sides, mat);
    this.box(x - r - 8, y - r - 8, z0, x + r + 8, y + r + 8, z0 + 14, trim);
    this.box(x - r - 8, y - r - 8, z1 - 18, x + r + 8, y + r + 8, z1, trim);
  }

  /**
   * `o` comes last and can replace any field of the pad, but the decal and the light still follow
   * the plain arguments.
   */
  jumppad(x: number, y: number, z: number, r: number, tx: number, ty: number, tz: number, o: Partial<Jumppad> = {}) {
    const pad: Jumppad = {
      type: 'jumppad',
      pos: [x, y, z],
      r,
      min: [x - r, y - r, z - 2],
      max: [x + r, y + r, z + 30],
      target: [tx, ty, tz],
      ...o,
    };
    this.ents.push(pad);
    this.decal('jumppad', [x, y, z + 0.6], r * 2.2, [0, 0, 1], true);
    this.light([x, y, z + 24], 150, [1, 0.55, 0.2]);
    return pad;
  }

  teleporter(
    x0: number,
    y0: number,
    z0: number,
    x1: number,
    y1: number,
    z1: number,
    dest: Vec,
    yawDeg = 0,
    o: Partial<Teleporter> = {},
  ) {
    // `dest` is given at floor height. A player's box reaches 24 below his origin, so 25 sets his
    // feet 1 above the floor. A `dest` or `yaw` in `o` is taken as it is, without the lift and in
    // radians.
    const gate: Teleporter = {
      type: 'teleport',
      min: [Math.min(x0, x1), Math.min(y0, y1), z0],
      max: [Math.max(x0, x1), Math.max(y0, y1), z1],
      dest: [dest[0], dest[1], dest[2] + 25],
      yaw: yawDeg * DEG,
      ...o,
    };
    this.ents.push(gate);
    this.light([(x0 + x1) / 2, (y0 + y1) / 2, z0 + 48], 170, [0.5, 0.6, 1]);
    return gate;
  }

  decal(tex: string, pos: Vec, size: number, n: Vec, glow = false, rot = 0): void {
    this.decals.push({ tex, pos, size, rot, n, glow });
  }

  item(key: ItemKey, x: number, y: number, z: number): void {
    // The box of an item reaches 15 down, so it ends 1 above the floor.
    this.items.push({ key, pos: [x, y, z + 16] });
  }

  /** Several of one kind in a row. */
  items3(key: ItemKey, x: number, y: number, z: number, dx: number, dy: number, count = 3): void {
    for (let at = 0; at < count; at++) this.item(key, x + at * dx, y + at * dy, z);
  }

  /** People come down from a little above: whoever is sent there by a pocket teleporter stands at once. */
  spawn(x: number, y: number, z: number, yawDeg: number): void {
    // Leaves the feet 25 above the floor, 49 less the 24 below the origin.
    this.spawns.push({ pos: [x, y, z + 49], yaw: yawDeg * DEG });
  }

  /** Whoever falls there is gone. */
  hurt(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number): void {
    // Unlike in `box`, the corners are not sorted: the low one comes first.
    this.hurts.push({ min: [x0, y0, z0], max: [x1, y1, z1] });
  }
}

/** Just before the outer side of a wall. */
function middleOf(x0: number, y0: number, x1: number, y1: number, z: number, side: Direction, thick: number): Vec {
  // With a wall from x 100 to 112 and side `x+`, the middle is 106 and the result 112.5, half a
  // unit clear of the face.
  const [nx, ny] = sideNormals[side];
  return [(x0 + x1) / 2 + nx * (thick / 2 + 0.5), (y0 + y1) / 2 + ny * (thick / 2 + 0.5), z];
}

const corners = (cx: number, cy: number, r: number, sides: number, rot: number) =>
  Array.from({ length: sides }, (_, at): [number, number] => {
    const angle = rot + (at / sides) * TAU;
    return [cx + r * Math.cos(angle), cy + r * Math.sin(angle)];
  });
