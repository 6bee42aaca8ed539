import { mulberry32 } from '#lib/random.ts';
import type { Box } from './box-world.ts';
import { Land, type LandShape, lineDist, type Road } from './land.ts';

/** `n` is +z, `s` −z, `e` +x, `w` −x. */
export type Side = 'n' | 's' | 'e' | 'w';

export interface BoxOptions {
  /** Texture of the top; that of the sides when left out. */
  top?: string;
  side?: string;
  /** How large the texture lies on it. */
  uvs?: number;
  collide?: boolean;
  render?: boolean;
  thin?: boolean;
  noBottom?: boolean;
  alpha?: boolean;
  tint?: number | readonly number[];
}

export interface LevelBox extends Box, BoxOptions {
  tex: string;
  top: string;
  collide: boolean;
  render: boolean;
}

/** A gap in a wall, measured along it from its beginning, and in height from its foot. */
export interface Opening {
  a: number;
  b: number;
  y0?: number;
  y1?: number;
}

export interface Prop {
  kind: string;
  x: number;
  y: number;
  z: number;
  rot: number;
  [more: string]: unknown;
}

export interface Tree {
  x: number;
  y: number;
  z: number;
  kind: string;
  s: number;
  rot: number;
}

export interface Rectangle {
  x0: number;
  z0: number;
  x1: number;
  z1: number;
}

/** A roof of two slopes over a rectangle. */
export interface Gable extends Rectangle {
  y: number;
  h: number;
  tex: string;
}

/** Half the width, half the length and the height. */
export type Measures = Readonly<Record<string, readonly [halfWidth: number, halfLength: number, height: number]>>;

export const vehicles: Measures = {
  car: [0.85, 2, 1.4],
  uaz: [0.95, 2, 1.9],
  truck: [1.25, 3.6, 2.6],
  bus: [1.3, 5.2, 2.9],
  btr: [1.45, 3.7, 2.3],
  heli: [1.3, 6.5, 3],
  tractor: [1, 1.8, 2.4],
  wagon: [1.5, 7, 3.6],
  tank: [1.8, 3.5, 2.3],
  cistern: [1.4, 5.5, 3.2],
};

export interface LevelOptions {
  bounds: readonly [x0: number, z0: number, x1: number, z1: number];
  terrain?: Partial<LandShape>;
  /** The texture and its scale where none is named. */
  tex?: string;
  uvs?: number;
  vehicles?: Measures;
  /** Steps of stairs reach down to their foot instead of being slabs. */
  hasFullStairs?: boolean;
  /** Trees without a trunk to run into. */
  bushes?: readonly string[];
}

export interface HouseOptions {
  /** The floor; the height of the ground in its middle when left out. */
  y?: number;
  h?: number;
  tex?: string;
  floorTex?: string;
  roof?: 'flat' | 'gable' | 'none';
  roofTex?: string;
  roofH?: number;
  doors?: readonly (readonly [side: Side, at: number, width: number, height?: number])[];
  windows?: readonly (readonly [side: Side, at: number, width: number, from?: number, to?: number])[];
}

const thick = 0.3;

/** Lays out a level: solids, what is only drawn, and trees, on land whose shape stands beforehand. */
export class LevelBuilder {
  readonly options: LevelOptions;
  readonly land: Land;
  readonly boxes: LevelBox[] = [];
  readonly props: Prop[] = [];
  readonly trees: Tree[] = [];
  readonly gables: Gable[] = [];
  readonly rails: Road[] = [];
  readonly waters: Rectangle[] = [];
  /** Where nothing grows. */
  readonly clear: Rectangle[] = [];

  constructor(options: LevelOptions) {
    this.options = options;
    this.land = new Land(options.bounds, options.terrain);
  }

  h(x: number, z: number): number {
    return this.land.surface(x, z);
  }

  /** The corners may come in any order. */
  box(
    ax: number,
    az: number,
    bx: number,
    bz: number,
    y0: number,
    y1: number,
    tex = this.options.tex ?? 'concrete',
    options: BoxOptions = {},
  ): LevelBox {
    const box: LevelBox = {
      x0: Math.min(ax, bx),
      z0: Math.min(az, bz),
      x1: Math.max(ax, bx),
      z1: Math.max(az, bz),
      y0,
      y1,
      tex,
      top: tex,
      uvs: this.options.uvs ?? 3,
      collide: true,
      render: true,
      ...options,
    };
    this.boxes.push(box);
    return box;
  }

  /** Along x or z from a0 to a1, its middle at `c` of the other axis. */
  wall(
    dir: 'x' | 'z',
    a0: number,
    a1: number,
    c: number,
    thickness: number,
    y: number,
    h: number,
    tex?: string,
    openings: readonly Opening[] = [],
    options?: BoxOptions,
  ): void {
    const piece = (from: number, to: number, low: number, high: number) => {
      if (to - from < 0.01 || high - low < 0.01) return;
      const [near, far] = [c - thickness / 2, c + thickness / 2];
      if (dir === 'x') this.box(from, near, to, far, low, high, tex, options);
      else this.box(near, from, far, to, low, high, tex, options);
    };
    let at = a0;
    for (const { a, b, y0 = 0, y1 = 2.2 } of [...openings].sort((one, other) => one.a - other.a)) {
      piece(at, a0 + a, y, y + h);
      piece(a0 + a, a0 + b, y, y + y0);
      piece(a0 + a, a0 + b, y + y1, y + h);
      at = a0 + b;
    }
    piece(at, a1, y, y + h);
  }

  /** A flight that rises towards a side. */
  stairs(
    x0: number,
    z0: number,
    x1: number,
    z1: number,
    y0: number,
    y1: number,
    dir: Side = 'n',
    tex?: string,
    stepH = 0.3,
  ): void {
    const count = Math.max(1, Math.round((y1 - y0) / stepH));
    const isFull = this.options.hasFullStairs;
    for (let step = 0; step < count; step++) {
      const [from, to] = [step / count, isFull ? 1 : (step + 1) / count];
      const top = y0 + ((y1 - y0) / count) * (step + 1);
      const between = (low: number, high: number) =>
        dir === 'n' || dir === 'e'
          ? ([low + (high - low) * from, low + (high - low) * to] as const)
          : ([high - (high - low) * to, high - (high - low) * from] as const);
      const [left, right] = dir === 'e' || dir === 'w' ? between(x0, x1) : [x0, x1];
      const [near, far] = dir === 'e' || dir === 'w' ? [z0, z1] : between(z0, z1);
      this.box(left, near, right, far, isFull ? y0 : top - 0.3, top, tex);
    }
  }

  /** Battlements on a wall: blocks of one width with gaps of another. */
  merlons(
    dir: 'x' | 'z',
    a0: number,
    a1: number,
    c: number,
    thickness: number,
    y: number,
    { width = 0.9, gap = 0.6, h = 0.8, tex = this.options.tex } = {},
  ): void {
    const count = Math.max(1, Math.round((a1 - a0 + gap) / (width + gap)));
    const step = (a1 - a0 + gap) / count;
    for (let at = 0; at < count; at++) {
      const from = a0 + at * step;
      this.wall(dir, from, from + step - gap, c, thickness, y, h, tex);
    }
  }

  /** Sharpened trunks in a row: one solid for each piece, which follows the ground. */
  palisade(pts: readonly (readonly [x: number, z: number])[], h = 3): void {
    pts.slice(1).forEach(([x1, z1], at) => {
      const [x0, z0] = pts[at]!;
      const length = Math.hypot(x1 - x0, z1 - z0);
      const [x, z] = [(x0 + x1) / 2, (z0 + z1) / 2];
      const rot = Math.atan2(x1 - x0, z1 - z0);
      const y = Math.min(this.h(x0, z0), this.h(x, z), this.h(x1, z1)) - 0.3;
      this.prop('palisade', x, z, { y, rot, length, h });
      this.solid(x, z, 0.15, length / 2, y, Math.max(this.h(x0, z0), this.h(x1, z1)) + h, rot);
    });
  }

  /** Something that is drawn; solid only where `solid` says so, too. */
  prop(kind: string, x: number, z: number, options: Partial<Prop> = {}): Prop {
    const prop = { kind, x, z, rot: 0, y: this.h(x, z), ...options };
    this.props.push(prop);
    return prop;
  }

  /** A turned footprint, filled with boxes along its length, since boxes cannot be turned. Length runs where `rot` looks. */
  solid(
    x: number,
    z: number,
    halfWidth: number,
    halfLength: number,
    y0: number,
    y1: number,
    rot = 0,
    factor = 1,
  ): void {
    const [sin, cos] = [Math.sin(rot), Math.cos(rot)];
    const [width, length] = [halfWidth * factor, halfLength * factor];
    const add = (middleX: number, middleZ: number, halfX: number, halfZ: number) =>
      this.box(middleX - halfX, middleZ - halfZ, middleX + halfX, middleZ + halfZ, y0, y1, undefined, {
        render: false,
      });
    if (Math.abs(sin) < 0.08) add(x, z, width, length);
    else if (Math.abs(cos) < 0.08) add(x, z, length, width);
    else {
      const half = Math.min(width, length);
      const [long, alongX, alongZ] = length >= width ? [length, sin, cos] : [width, cos, -sin];
      const count = Math.max(1, Math.ceil(long / half));
      for (let at = 0; at < count; at++) {
        const away = count === 1 ? 0 : (at / (count - 1)) * 2 * (long - half) - (long - half);
        add(x + alongX * away, z + alongZ * away, half, half);
      }
    }
  }

  vehicle(kind: string, x: number, z: number, rot = 0, options: Partial<Prop> & { flat?: boolean } = {}): Prop {
    const [halfWidth, halfLength, height] = (this.options.vehicles ?? vehicles)[kind]!;
    const y = options.y ?? this.h(x, z);
    const prop = this.prop(kind, x, z, { rot, y, ...options });
    if (kind === 'heli') this.solid(x, z, halfWidth, halfLength * 0.55, y, y + height, rot);
    else this.solid(x, z, halfWidth, halfLength, y - 0.2, y + height * (options.flat ? 0.5 : 1), rot, 0.95);
    return prop;
  }

  tree(x: number, z: number, kind = 'birch', s = 1): Tree {
    const y = this.h(x, z);
    const tree = { x, z, kind, s, y, rot: (7.13 * x + 3.71 * z) % 6.283 };
    this.trees.push(tree);
    const half = 0.25 * s;
    const { bushes = ['bush', 'deadbush'] } = this.options;
    if (!bushes.includes(kind))
      this.box(x - half, z - half, x + half, z + half, y - 0.5, y + 6 * s, 'bark', { render: false });
    return tree;
  }

  /** Up to `count` trees at free spots; the same call plants the same wood. */
  forest(
    x0: number,
    z0: number,
    x1: number,
    z1: number,
    count: number,
    kinds: readonly string[] = ['birch', 'pine', 'willow', 'bush'],
    { gap = 2.5, smin = 0.75, smax = 1.25 } = {},
  ): void {
    const random = mulberry32(Math.floor(13 * x0 + 7 * z0 + count) & 0xffff);
    const range = (from: number, to: number) => from + random() * (to - from);
    for (let left = count, tries = count * 6; left > 0 && tries > 0; tries--) {
      const [x, z] = [range(x0, x1), range(z0, z1)];
      if (!this.freeSpot(x, z, gap)) continue;
      this.tree(x, z, kinds[Math.floor(random() * kinds.length)], range(smin, smax));
      left--;
    }
  }

  /** Whether nothing lies there: no road, rail, box, cleared ground, hole or water, nor the border. */
  freeSpot(x: number, z: number, gap: number): boolean {
    const lies = ({ x0, z0, x1, z1 }: Rectangle, more: number) =>
      x > x0 - more && x < x1 + more && z > z0 - more && z < z1 + more;
    const [x0, z0, x1, z1] = this.options.bounds;
    const { roads, holes } = this.land.shape;
    return !(
      roads.some(({ pts, w }) => lineDist(x, z, pts).d < w / 2 + gap) ||
      this.rails.some(({ pts }) => lineDist(x, z, pts).d < 3 + gap) ||
      this.boxes.some((box) => lies(box, gap)) ||
      this.clear.some((area) => lies(area, 0)) ||
      holes.some((hole) => lies(hole, 2)) ||
      this.waters.some((water) => lies(water, 1)) ||
      !lies({ x0: x0 + 2, z0: z0 + 2, x1: x1 - 2, z1: z1 - 2 }, 1e-9)
    );
  }

  /** Four walls with doors and windows, a floor and a roof. The ground below should be one of the land's `flats`. */
  building(x0: number, z0: number, x1: number, z1: number, options: HouseOptions = {}) {
    const { h = 3, tex, floorTex = tex, roof = 'flat', roofTex = tex, roofH = 1.6, doors = [], windows = [] } = options;
    const y = options.y ?? this.h((x0 + x1) / 2, (z0 + z1) / 2) + 0.1;
    this.box(x0, z0, x1, z1, y - 1, y, floorTex);
    for (const side of ['s', 'n', 'w', 'e'] as const) {
      const openings: Opening[] = [
        ...doors.filter(([on]) => on === side).map(([, a, width, height = 2.2]) => ({ a, b: a + width, y1: height })),
        ...windows
          .filter(([on]) => on === side)
          .map(([, a, width, from = 1, to = 2.1]) => ({ a, b: a + width, y0: from, y1: to })),
      ];
      if (side === 's' || side === 'n') {
        const c = side === 's' ? z0 + thick / 2 : z1 - thick / 2;
        this.wall('x', x0, x1, c, thick, y, h, tex, openings);
      } else {
        const c = side === 'w' ? x0 + thick / 2 : x1 - thick / 2;
        this.wall('z', z0 + thick, z1 - thick, c, thick, y, h, tex, openings);
      }
    }
    if (roof !== 'none') this.box(x0, z0, x1, z1, y + h, y + h + 0.2, roofTex);
    if (roof === 'gable')
      this.gables.push({ x0, z0, x1, z1, y: y + h + 0.2, h: roofH, tex: roofTex ?? this.options.tex ?? 'concrete' });
    return { x0, z0, x1, z1, y, h, doors };
  }

  /** The solids for a `BoxWorld`. */
  get solids(): LevelBox[] {
    return this.boxes.filter(({ collide }) => collide);
  }
}
