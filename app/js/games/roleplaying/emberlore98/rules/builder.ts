/*
 * Lays out one area through chained calls and turns it into a grid to walk on at the end. Floor,
 * walls, water and blocking lie in flat arrays with one entry per cell, while heights belong to
 * cell corners and need an array one wider and one deeper. Areas are painted through `each`, which
 * clips at the border, and things and people are collected by `add`. Later calls overwrite or test
 * what earlier ones left, so order counts: rock before caves, walls before doors, ways before edge
 * trees and strewn props. `finish` reads the layers once, and what is drawn after it no longer
 * reaches the walking grid.
 */
import { clamp } from '#lib/numbers.ts';
import { type Random, savedRandom } from '#lib/random.ts';
import { PROPS } from '../tables/props.ts';
import { Nav, valueNoise } from './nav.ts';
import type { AreaObject, Layout, Point, Roof } from './types.ts';

/**
 * Numbers follow the order of the words from 1, so 'wood grass dirt' gives 1, 2 and 3, and a word
 * put in the middle renumbers all behind it. A name that is not in the list looks up as undefined,
 * which a byte layer stores as 0, the same as none.
 */
const numbered = (names: string): Record<string, number> =>
  Object.fromEntries(names.split(' ').map((name, at) => [name, at + 1]));
/** Floors and walls by name; 0 is none. */
export const FI = numbered(
  'wood grass dirt cobble stone marble carpet sand ash lava moss bark planks tiles mud snow leaves fade rug',
);
export const WI = numbered('timber rock stone brick plaster bark dwarf marble hedge fade palisade wood');

interface HouseOptions {
  wall?: string;
  floor?: string;
  h?: number;
  /**
   * Offsets from the corner of the house, not places in the area; they are ignored when `closed`
   * is set.
   */
  doors?: readonly Point[];
  closed?: boolean;
  roof?: string;
  peak?: number;
  axis?: 'x' | 'z';
}
interface RoofOptions {
  mat?: string;
  h?: number;
  peak?: number;
  hideInside?: boolean;
  axis?: 'x' | 'z';
}
type Extra = Partial<AreaObject> & Record<string, unknown>;

/** What a sign in a drawn room stands for. */
const signs: Readonly<Record<string, string>> = {
  T: 'table',
  t: 'roundtable',
  h: 'chair',
  s: 'stool',
  n: 'bench',
  B: 'bed',
  b: 'barrel',
  c: 'crate',
  K: 'bookcase',
  W: 'wardrobe',
  F: 'fireplace',
  S: 'stove',
  l: 'candles',
  L: 'lamp',
  P: 'pillar',
  p: 'pot',
  g: 'sack',
  V: 'anvil',
  R: 'weaponrack',
  k: 'keg',
  Z: 'brazier',
  f: 'flowerpot',
  u: 'bucket',
  o: 'statue',
  A: 'altar',
  w: 'washtub',
};

/** Lays an area out in cells, and then turns it into ground to walk on. */
export class Builder {
  readonly w: number;
  readonly h: number;
  readonly floor: Uint8Array;
  /**
   * 0 is open, 1 a built wall, 2 a cliff, 3 dense trees. All but 0 stop walking, but only 1 and 2
   * stop sight in `finish`.
   */
  readonly solid: Uint8Array;
  readonly wallMat: Uint8Array;
  readonly wallH: Float32Array;
  /**
   * Holds the place of the roof in `roofs` plus 1, so that 0 can mean open sky.
   */
  readonly roof: Float32Array;
  /**
   * The level of the surface, with NaN for dry land, because 0 and negative values are real
   * levels. Test it with `Number.isNaN`, never by truth.
   */
  readonly water: Float32Array;
  readonly deep: Uint8Array;
  readonly propBlock: Uint8Array;
  readonly propOpaque: Uint8Array;
  readonly small: Uint8Array;
  /**
   * Marks cells of laid ways, so that `edgeTrees` and `scatter` leave them free.
   */
  readonly pathMask: Uint8Array;
  /**
   * Heights of the corners. Cell (x, z) has its first corner at z * (w + 1) + x, and its others 1,
   * w + 1 and w + 2 further on; neighbouring cells share corners, so changing one cell also tilts
   * those beside it.
   */
  readonly hv: Float32Array;
  readonly objects: AreaObject[] = [];
  readonly roofs: Roof[] = [];
  readonly rng: Random;
  readonly defWallH: number;

  constructor(w: number, h: number, { seed = 7, wallH = 4 }: { seed?: number; wallH?: number } = {}) {
    this.w = w;
    this.h = h;
    const layer = () => new Uint8Array(w * h);
    [this.floor, this.solid, this.wallMat, this.deep] = [layer(), layer(), layer(), layer()];
    [this.propBlock, this.propOpaque, this.small, this.pathMask] = [layer(), layer(), layer(), layer()];
    this.wallH = new Float32Array(w * h);
    this.roof = new Float32Array(w * h);
    this.water = new Float32Array(w * h).fill(Number.NaN);
    this.hv = new Float32Array((w + 1) * (h + 1));
    // All draws come from this one sequence, so an added or dropped draw changes whatever is
    // placed at random after it.
    this.rng = savedRandom(seed);
    this.defWallH = wallH;
  }

  // ── The ground ──

  inb(x: number, z: number): boolean {
    return x >= 0 && z >= 0 && x < this.w && z < this.h;
  }
  /**
   * Does not check bounds: in an area 10 wide, (-1, 2) gives 19, the last cell of the row before.
   * Callers test with `inb` or clamp first.
   */
  i(x: number, z: number): number {
    return z * this.w + x;
  }
  /**
   * Expects whole numbers for the corner, since a fractional index would write nothing to a typed
   * array; `path` rounds and `river` floors for that reason. Cells outside the area are skipped,
   * so shapes may hang over the border.
   */
  each(x: number, z: number, w: number, d: number, act: (x: number, z: number, at: number) => void): this {
    for (let cz = z; cz < z + d; cz++)
      for (let cx = x; cx < x + w; cx++) if (this.inb(cx, cz)) act(cx, cz, this.i(cx, cz));
    return this;
  }

  ground(mat: string): this {
    this.floor.fill(FI[mat]!);
    return this;
  }
  rect(x: number, z: number, w: number, d: number, mat: string): this {
    return this.each(x, z, w, d, (_x, _z, at) => {
      this.floor[at] = FI[mat]!;
    });
  }
  /** Patches of another floor, where the noise is above a share. */
  patches(mat: string, share = 0.35, seed = 3, size = 0.22): this {
    return this.each(0, 0, this.w, this.h, (x, z, at) => {
      // A cell changes when its noise is below `share`, so a larger share covers more ground, and
      // a larger `size` makes the patches smaller.
      if (valueNoise(x * size, z * size, seed) < share) this.floor[at] = FI[mat]!;
    });
  }

  /**
   * Overwrites corners, including those on the far edge, so w cells get w + 1 heights. Along x
   * with w 4, from 0 to 2, the corners become 0, 0.5, 1, 1.5 and 2. The extent along the axis must
   * not be 0, as the share is divided by it.
   */
  ramp(x: number, z: number, w: number, d: number, axis: 'x' | 'z', from: number, to: number): this {
    for (let cz = z; cz <= z + d; cz++)
      for (let cx = x; cx <= x + w; cx++) {
        if (cx < 0 || cz < 0 || cx > this.w || cz > this.h) continue;
        const share = axis === 'x' ? (cx - x) / w : (cz - z) / d;
        this.hv[cz * (this.w + 1) + cx] = from + (to - from) * share;
      }
    return this;
  }
  level(x: number, z: number, w: number, d: number, height: number): this {
    return this.ramp(x, z, w, d, 'x', height, height);
  }
  /** A soft rise, or a dip when it is below 0. */
  hill(x: number, z: number, r: number, height: number): this {
    for (let cz = 0; cz <= this.h; cz++)
      for (let cx = 0; cx <= this.w; cx++) {
        const away = Math.hypot(cx - x, cz - z) / r;
        // Adds to the height that is there, unlike `ramp`, so hills can overlap. The curve is flat
        // at the centre and at the rim: half way out, (1 - 0.25) squared leaves 0.5625 of the
        // height.
        if (away < 1) this.hv[cz * (this.w + 1) + cx]! += height * (1 - away * away) ** 2;
      }
    return this;
  }
  /** No field is quite even. */
  uneven(height = 0.35, size = 0.16, seed = 11): this {
    for (let z = 0; z <= this.h; z++)
      for (let x = 0; x <= this.w; x++) this.hv[z * (this.w + 1) + x]! += valueNoise(x * size, z * size, seed) * height;
    return this;
  }

  /**
   * Stamps squares of `width` cells along each stretch. Unless `keepSolid` is set it also opens
   * walls and cliffs that are already there, so it must come after them to cut through.
   */
  path(points: readonly Point[], width: number, floor?: string, keepSolid = false): this {
    points.slice(1).forEach(([toX, toZ], at) => {
      const [x, z] = points[at]!;
      // Two stamps per cell of length leave no gaps on slanting stretches. Two equal points give 0
      // stamps, and the share is then set to 0 instead of dividing by it.
      const stamps = Math.ceil(Math.hypot(toX - x, toZ - z) * 2);
      for (let k = 0; k <= stamps; k++) {
        const share = stamps ? k / stamps : 0;
        const left = Math.round(x + (toX - x) * share - width / 2);
        const top = Math.round(z + (toZ - z) * share - width / 2);
        this.each(left, top, width, width, (_x, _z, cell) => {
          if (floor) this.floor[cell] = FI[floor]!;
          if (!keepSolid) this.solid[cell] = 0;
          this.pathMask[cell] = 1;
        });
      }
    });
    return this;
  }

  pond(cx: number, cz: number, r: number, level: number, floor?: string, deepR?: number): this {
    const [x0, z0] = [Math.floor(cx - r), Math.floor(cz - r)];
    for (let z = z0; z <= cz + r; z++)
      for (let x = x0; x <= cx + r; x++) {
        if (!this.inb(x, z)) continue;
        // Measured from the middle of the cell, with noise added so that the shore is not a clean
        // circle. The same distance decides what is deep, so the deep part follows the ragged
        // shore.
        const d = Math.hypot(x + 0.5 - cx, z + 0.5 - cz) + valueNoise(x * 0.4, z * 0.4, 5) * 1.2;
        if (d > r) continue;
        const at = this.i(x, z);
        this.water[at] = level;
        if (floor) this.floor[at] = FI[floor]!;
        const isDeep = deepR !== undefined && d < deepR;
        if (isDeep) this.deep[at] = 1;
        for (const corner of [0, 1, this.w + 1, this.w + 2]) {
          const vertex = z * (this.w + 1) + x + corner;
          // Only ever lowers a corner, so overlapping ponds keep the deeper bed. Height added
          // later by `hill` or `uneven` would move the bed against the water, whose level stays
          // fixed.
          this.hv[vertex] = Math.min(this.hv[vertex]!, level - (isDeep ? 0.55 : 0.16));
        }
      }
    return this;
  }
  /** A river or a strip of lava; bridges are laid over it afterwards. */
  river(points: readonly Point[], width: number, level = -0.25, floor = 'mud', isDeep = true): this {
    points.slice(1).forEach(([toX, toZ], at) => {
      const [x, z] = points[at]!;
      const stamps = Math.ceil(Math.hypot(toX - x, toZ - z) * 2);
      for (let k = 0; k <= stamps; k++) {
        const [px, pz] = [x + ((toX - x) * k) / stamps, z + ((toZ - z) * k) / stamps];
        // The square is only a generous search area; the distance test inside picks the round
        // stamp.
        this.each(Math.floor(px - width), Math.floor(pz - width), width * 2 + 1, width * 2 + 1, (cx, cz, cell) => {
          const away = Math.hypot(cx + 0.5 - px, cz + 0.5 - pz);
          // With a width of 3, cells up to 1.9 from the line are wet and those nearer than 1.2 are
          // deep, which leaves a shallow rim on both banks.
          if (away > width / 2 + 0.4) return;
          this.water[cell] = level;
          this.floor[cell] = FI[floor]!;
          if (isDeep && away < width / 2 - 0.3) this.deep[cell] = 1;
          for (const corner of [0, 1, this.w + 1, this.w + 2]) {
            const vertex = cz * (this.w + 1) + cx + corner;
            this.hv[vertex] = Math.min(this.hv[vertex]!, level - 0.45);
          }
        });
      }
    });
    return this;
  }
  /** A way of planks over water. */
  bridge(x: number, z: number, w: number, d: number, height = 0.15, mat = 'planks'): this {
    // Undoes what `river` or `pond` set in these cells, because deep water would keep them closed
    // to walking and shallow water would make them slow.
    this.each(x, z, w, d, (_x, _z, at) => {
      this.water[at] = Number.NaN;
      this.deep[at] = 0;
      this.floor[at] = FI[mat]!;
      this.solid[at] = 0;
    });
    return this.level(x, z, w, d, height);
  }

  edgeCliffs(thickness: number, height = 6): this {
    return this.each(0, 0, this.w, this.h, (x, z, at) => {
      // Steps to the nearest border, 0 in the outermost cells.
      const e = Math.min(x, z, this.w - 1 - x, this.h - 1 - z);
      const n = valueNoise(x * 0.3, z * 0.3, 77) * 2;
      // With a thickness of 2 and n at 0.5, cells 0, 1 and 2 steps in become rock, and the wall
      // there is height + 1. Ways are not spared here, so a pass has to be laid after the cliffs.
      if (e >= thickness + n) return;
      this.solid[at] = 2;
      this.wallMat[at] = WI.rock!;
      this.wallH[at] = height + 2 * n;
    });
  }
  /** Trees so close to each other that nobody gets through; ways that were laid stay open. */
  edgeTrees(thickness: number, kinds = 'tree pine', density = 0.5): this {
    const list = kinds.split(' ');
    return this.each(0, 0, this.w, this.h, (x, z, at) => {
      const e = Math.min(x, z, this.w - 1 - x, this.h - 1 - z);
      if (e >= thickness + valueNoise(x * 0.3, z * 0.3, 78) * 2.4 || this.pathMask[at] || this.solid[at]) return;
      // Every cell of the belt is closed, with or without a tree; `density` only decides how many
      // trees are seen. The trees go straight to `add`, since the cell needs no further blocking.
      this.solid[at] = 3;
      if (this.rng() < density)
        this.add({
          t: 'prop',
          kind: list[Math.floor(this.rng() * list.length)]!,
          x: x + 0.3 + this.rng() * 0.4,
          z: z + 0.3 + this.rng() * 0.4,
          rot: this.rng() * 4,
          size: 0.8 + this.rng() * 0.6,
        });
    });
  }

  // ── Walls and houses ──

  wall(x: number, z: number, w: number, d: number, mat = 'stone', height = this.defWallH): this {
    return this.each(x, z, w, d, (_x, _z, at) => {
      this.solid[at] = 1;
      this.wallMat[at] = WI[mat]!;
      this.wallH[at] = height;
    });
  }
  /** A hole in a wall at its foot: for mice, and for who has become one. `rot` 1 in a wall along z. */
  hole(x: number, z: number, rot = 0): this {
    this.small[this.i(x, z)] = 1;
    return this.prop('mousehole', x, z, { rot });
  }
  clear(x: number, z: number, w: number, d: number, floor?: string): this {
    return this.each(x, z, w, d, (_x, _z, at) => {
      this.solid[at] = 0;
      if (floor) this.floor[at] = FI[floor]!;
    });
  }
  room(
    x: number,
    z: number,
    w: number,
    d: number,
    { wall = 'stone', floor = 'stone', h = this.defWallH }: { wall?: string; floor?: string; h?: number } = {},
  ): this {
    // Fills the whole rectangle and then hollows it, leaving a wall one cell thick: 5 by 4 keeps 3
    // by 2 inside. A side of 2 or less leaves no inside at all.
    return this.wall(x, z, w, d, wall, h).clear(x + 1, z + 1, w - 2, d - 2, floor);
  }
  /** What was not built stays rock: for caves and cellars. */
  rock(mat = 'rock', height = this.defWallH): this {
    return this.wall(0, 0, this.w, this.h, mat, height);
  }
  /** A cave with uneven walls. */
  cave(cx: number, cz: number, rx: number, rz: number, floor = 'stone'): this {
    return this.each(0, 0, this.w, this.h, (x, z, at) => {
      const away = Math.hypot((x + 0.5 - cx) / rx, (z + 0.5 - cz) / rz) + valueNoise(x * 0.35, z * 0.35, 41) * 0.28;
      // Only opens cells, so it needs `rock` or walls to cut into. The outermost ring of the area
      // is never opened, however large the cave.
      if (away > 1.05 || x < 1 || z < 1 || x > this.w - 2 || z > this.h - 2) return;
      this.solid[at] = 0;
      this.floor[at] = FI[floor]!;
    });
  }

  roofShell(x: number, z: number, w: number, d: number, options: RoofOptions = {}): this {
    const { mat = 'thatch', h = 3.4, peak = 0.45 * Math.min(w, d), hideInside = false } = options;
    const { axis = w >= d ? 'x' : 'z' } = options;
    this.roofs.push({ x, z, w, d, mat, h, peak, hideInside, axis });
    return this.each(x, z, w, d, (_x, _z, at) => {
      // Runs after the push, so the first roof writes 1. Where roofs overlap, the last one owns
      // the cell.
      this.roof[at] = this.roofs.length;
    });
  }
  house(x: number, z: number, w: number, d: number, options: HouseOptions = {}): this {
    const { wall = 'timber', floor = 'wood', h = 3.4, doors = [], closed = false, roof = 'thatch' } = options;
    if (closed) this.wall(x, z, w, d, wall, h);
    else {
      this.room(x, z, w, d, { wall, floor, h });
      // Doors are cut after the walls are up; earlier, the walls would fill them again.
      for (const [dx, dz] of doors) this.clear(x + dx, z + dz, 1, 1, floor);
    }
    const axis = options.axis ?? (w >= d ? 'x' : 'z');
    // Measured on the shorter side: a house of 8 by 6 gets a peak of 2.7 and a ridge along x.
    const peak = options.peak ?? 0.45 * Math.min(w, d);
    return this.roofShell(x, z, w, d, { mat: roof, h, peak, hideInside: !closed, axis });
  }

  // ── Things and people ──

  add(object: Omit<AreaObject, 'sk'> & { sk?: string }): AreaObject {
    // The key is the first letter of the type, then the id or else the number of objects so far:
    // the thirteenth object, a prop without id, becomes 'p12'. Putting something in earlier shifts
    // the keys of later objects without id.
    const made = { ...object, sk: object.sk ?? `${object.t[0]}${object.id ?? this.objects.length}` };
    this.objects.push(made);
    return made;
  }

  prop(kind: string, x: number, z: number, options: Extra & { block?: boolean; opaque?: boolean } = {}): this {
    const known = PROPS[kind];
    if (!known) throw new Error(`prop ${kind}`);
    const {
      rot = 0,
      px,
      pz,
      block,
      opaque,
      ...rest
    } = options as Record<string, never> & {
      rot?: number;
      px?: number;
      pz?: number;
      block?: boolean;
      opaque?: boolean;
    };
    // An odd quarter turn swaps the footprint, so a piece of 2 by 1 at (3, 4) with `rot` 1 covers
    // 1 by 2 and has its middle at (3.5, 5).
    const [w, d] = Math.round(rot) % 2 ? [known.d, known.w] : [known.w, known.d];
    // An explicit `block` wins. Otherwise a prop with `if` or `unless` leaves its cells free,
    // because the grid made at the end does not look at conditions. `opaque` counts only for props
    // that block.
    const isBlocking = block ?? (!options.if && !options.unless && known.block);
    if (isBlocking)
      this.each(x, z, w, d, (_x, _z, at) => {
        this.propBlock[at] = 1;
        if (known.opaque || opaque) this.propOpaque[at] = 1;
      });
    // `px` and `pz` move the piece itself, while the blocked cells stay at x and z.
    this.add({ t: 'prop', kind, x: px ?? x + w / 2, z: pz ?? z + d / 2, rot, cx: x, cz: z, cw: w, cd: d, ...rest });
    return this;
  }
  /** `'barrel 3,4 5,6/1 7,8'`: a kind, and where it stands, with quarter turns behind the stroke. */
  props(text: string): this {
    for (const line of text.split(/[;\n]/)) {
      const [kind, ...places] = line.trim().split(/\s+/);
      // A blank line yields no places, so empty lines and a trailing semicolon do no harm.
      for (const place of places) {
        const [x = 0, z = 0, rot = 0] = place.split(/[,/]/).map(Number);
        this.prop(kind!, x, z, { rot });
      }
    }
    return this;
  }
  /** Furniture drawn as signs; digits before a sign turn it. */
  furnish(x: number, z: number, rows: string): this {
    const lines = rows.split('\n').map((line) => line.trim());
    // Rows are trimmed and blank ones dropped before they are counted, so an empty place at the
    // start of a row needs a visible filler such as a dot.
    lines.filter(Boolean).forEach((line, dz) => {
      let dx = 0;
      let rot = 0;
      for (const sign of line) {
        // A digit takes up no cell and turns only the next sign: in 'T2h.b' the chair stands in
        // the second cell with `rot` 2, and the barrel in the fourth.
        if (/\d/.test(sign)) {
          rot = Number(sign);
          continue;
        }
        const kind = signs[sign];
        if (kind) this.prop(kind, x + dx, z + dz, { rot });
        dx++;
        rot = 0;
      }
    });
    return this;
  }
  /** Strewn over open ground within a rectangle; ways stay free. */
  scatter(kinds: string, count: number, [x, z, w, d]: readonly number[] = [1, 1, this.w - 2, this.h - 2]): this {
    const list = kinds.split(' ');
    // The limit on tries ends the loop on crowded ground, so fewer than `count` pieces may be
    // placed.
    for (let left = count, tries = 0; left > 0 && tries < count * 12; tries++) {
      const [px, pz] = [x! + this.rng() * w!, z! + this.rng() * d!];
      const kind = list[Math.floor(this.rng() * list.length)]!;
      const known = PROPS[kind];
      if (!known) throw new Error(`prop ${kind}`);
      const [cx, cz] = [Math.floor(px), Math.floor(pz)];
      if (!this.inb(cx, cz)) continue;
      const at = this.i(cx, cz);
      if (this.solid[at] || this.pathMask[at] || this.roof[at] || this.propBlock[at] || !this.floor[at]) continue;
      if (!Number.isNaN(this.water[at]!) && !known.wet) continue;
      if (known.block) {
        // Keeps blocking pieces 2.2 away from people, exits and other things, but sees only those
        // already added; place them before strewing.
        if (this.objects.some((one) => one.t !== 'prop' && Math.hypot(one.x - px, one.z - pz) < 2.2)) continue;
        this.propBlock[at] = 1;
      }
      this.add({
        t: 'prop',
        kind,
        x: known.block ? cx + 0.5 : px,
        z: known.block ? cz + 0.5 : pz,
        rot: this.rng() * 4,
        size: 0.75 + this.rng() * 0.5,
      });
      left--;
    }
    return this;
  }
  /** A row of pieces from one place to the other, as of a fence. */
  row(kind: string, x: number, z: number, toX: number, toZ: number, gaps: readonly number[] = []): this {
    const isAcross = Math.abs(toX - x) >= Math.abs(toZ - z);
    const count = Math.max(Math.abs(toX - x), Math.abs(toZ - z));
    // `gaps` counts pieces from the start: from x 2 to 6 with gap 2, pieces stand at 2, 3, 5 and
    // 6. Walled cells are passed over as well.
    for (let at = 0; at <= count; at++) {
      if (gaps.includes(at)) continue;
      const share = count ? at / count : 0;
      const [px, pz] = [Math.round(x + (toX - x) * share), Math.round(z + (toZ - z) * share)];
      if (this.inb(px, pz) && !this.solid[this.i(px, pz)]) this.prop(kind, px, pz, { rot: isAcross ? 0 : 1 });
    }
    return this;
  }

  spot(id: string, x: number, z: number, face = 0): this {
    this.add({ t: 'spot', id, x: x + 0.5, z: z + 0.5, face });
    return this;
  }
  /** Beside each exit stands the spot where one arrives from there; without `to` it leads to the map. */
  exit(id: string, x: number, z: number, to: string, spot = 'start', extra: Extra = {}): this {
    this.add({ t: 'exit', id, x: x + 0.5, z: z + 0.5, to, spot, face: this.inward(x, z), ...extra });
    return this;
  }
  private inward(x: number, z: number): number {
    // Radians towards the middle of the area, with 0 along +z, so whoever arrives looks into it.
    return Math.atan2(this.w / 2 - x, this.h / 2 - z);
  }
  door(id: string, x: number, z: number, extra: Extra = {}): this {
    // A wall to the left means the wall runs along x, so walls must stand before the door is
    // added. The door does not open the wall; its cell has to be cleared separately.
    const isAcross = this.solid[this.i(clamp(x - 1, 0, this.w - 1), z)] === 1;
    this.add({ t: 'door', id, x: x + 0.5, z: z + 0.5, cx: x, cz: z, open: false, rot: isAcross ? 0 : 1, ...extra });
    return this;
  }
  box(kind: string, x: number, z: number, extra: Extra = {}): this {
    this.propBlock[this.i(x, z)] = 1;
    this.add({ t: 'box', kind, x: x + 0.5, z: z + 0.5, rot: 0, id: `${x}_${z}`, ...extra });
    return this;
  }
  use(id: string, x: number, z: number, label: string, extra: Extra = {}): this {
    this.add({ t: 'use', id, x: x + 0.5, z: z + 0.5, label, ...extra });
    return this;
  }
  trig(id: string, x: number, z: number, w: number, d: number, extra: Extra): this {
    // Here x and z are the corner of the rectangle, not a middle. `extra` comes last and can turn
    // `once` off.
    this.add({ t: 'trig', id, x, z, w, d, once: true, ...extra });
    return this;
  }
  /** `face` in eighths of a turn, 0 along +z, 2 along +x. */
  npc(key: string, x: number, z: number, face = 0, extra: Extra = {}): this {
    // The key serves as id, so a second person with the same key needs an `id` in `extra` to get a
    // different `sk`.
    this.add({ t: 'npc', id: key, key, x: x + 0.5, z: z + 0.5, face: (face * Math.PI) / 4, ...extra });
    return this;
  }
  foe(key: string, x: number, z: number, group: string, extra: Extra = {}): this {
    this.add({ t: 'foe', id: `${key}${x}_${z}`, key, x: x + 0.5, z: z + 0.5, group, ...extra });
    return this;
  }

  // ── The end ──

  finish(): Layout {
    const { w, h, floor, solid, wallMat, wallH, roof, water, deep, small, pathMask, objects, roofs } = this;
    const nav = new Nav(w, h);
    // `set` copies heights and small holes into the grid; the layers returned below are the
    // builder's own arrays.
    nav.hv.set(this.hv);
    nav.small.set(small);
    for (let at = 0; at < w * h; at++) {
      const wall = solid[at]!;
      // A cell without floor cannot be walked on, even when nothing stands there.
      nav.walk[at] = floor[at] && !wall && !this.propBlock[at] && !deep[at] ? 1 : 0;
      nav.opaque[at] = wall === 1 || wall === 2 || this.propOpaque[at] ? 1 : 0;
      nav.slow[at] = Number.isNaN(water[at]!) ? 0 : 1;
    }
    const spots: Record<string, AreaObject> = {};
    // Spots and exits share one set of names, and the later of two with the same id wins.
    for (const object of objects)
      if (object.id !== undefined && (object.t === 'spot' || object.t === 'exit')) spots[object.id] = object;
    return { w, h, nav, floor, solid, wallMat, wallH, roof, water, deep, small, pathMask, objects, roofs, spots };
  }
}
