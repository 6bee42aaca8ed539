/*
 * Puts objects on a map in two ways: painter sets them exactly where the caller says, while
 * Fitting searches outward for the first position that passes its tests. Both send layout
 * coordinates through a Flip, which is given the footprint as well, and both can set a monster
 * near an object's entry. A Fitting remembers filled cells in `used`, so one instance should serve
 * a whole layout, and whatever was on the map before must be entered there first.
 */
import * as MapData from '../rules/map-data.ts';
import type { MapObject, Mood, WorldMap } from '../rules/types.ts';
import { OBJ } from '../tables/objects.ts';

// What paints maps by code. A layout may be mirrored: `flip` tells where a thing then lies.

export type Flip = (c: number, r: number, foot: readonly [number, number]) => readonly [number, number];
export const straight: Flip = (c, r) => [c, r];
type Extra = Partial<MapObject>;
const footOf = (t: string) => OBJ[t]!.foot;

/** Places things just where one says. */
export function painter(map: WorldMap, flip: Flip = straight) {
  const place = (t: string, c: number, r: number, extra: Extra = {}): MapObject => {
    const [x, y] = flip(c, r, footOf(t));
    return MapData.add(map, { t, c: x, r: y, l: 0, owner: -1, ...extra });
  };
  // Takes final map coordinates: guarded passes a door that was flipped with its object, and mob
  // flips before it calls. A count of 20 gives a max of 60.
  const guard = (unit: string, count: number, mood: Mood, c: number, r: number, l = 0): MapObject =>
    MapData.add(map, { t: 'monster', c, r, l, owner: -1, unit, count, max: 3 * count, mood });
  return {
    place,
    /** The guard stands one cell to the right of the entry, and one below. */
    guarded(t: string, c: number, r: number, unit: string, count: number, mood: Mood, extra: Extra = {}): MapObject {
      const object = place(t, c, r, extra);
      // An object without an entry is guarded from its own position.
      const door = MapData.entry(object) ?? object;
      guard(unit, count, mood, door.c + 1, door.r + 1, object.l);
      return object;
    },
    mob(unit: string, count: number, mood: Mood, c: number, r: number): MapObject {
      const [x, y] = flip(c, r, [1, 1]);
      return guard(unit, count, mood, x, y);
    },
  };
}

export interface PutOptions {
  l?: number;
  wet?: boolean;
}
/** Finds room by itself: things keep a free cell around them, and the ways of the layout stay open. */
export class Fitting {
  private readonly map: WorldMap;
  /**
   * One set of cell indexes for each level. Callers may add cells that were filled before this
   * instance existed, as addCurios does.
   */
  readonly used: Set<number>[];
  /**
   * Cells to be left open on level 0; other levels do not look at them.
   */
  readonly kept: ReadonlySet<number>;

  constructor(map: WorldMap, kept: ReadonlySet<number> = new Set()) {
    this.map = map;
    this.kept = kept;
    this.used = Array.from({ length: map.levels }, () => new Set<number>());
  }

  /**
   * c and r are the top left cell of the footprint. The ring around it must lie on the map and be
   * unused as well, so a thing 2 wide and 1 high needs a clear block of 4 by 3 and cannot touch
   * the edge of the map.
   */
  fits(t: string, c: number, r: number, l = 0, wet = false): boolean {
    const { map, kept } = this;
    const used = this.used[l]!;
    const [w, h] = footOf(t);
    for (let y = r - 1; y <= r + h; y++)
      for (let x = c - 1; x <= c + w; x++) {
        if (!MapData.inside(map, x, y)) return false;
        const cell = MapData.idx(map, x, y);
        if (used.has(cell) || (!wet && l === 0 && kept.has(cell))) return false;
      }
    for (let y = r; y < r + h; y++)
      for (let x = c; x < c + w; x++) {
        if (
          wet
            ? !MapData.isWater(map, l, x, y)
            : MapData.groundCost(map, l, x, y) === 0 || MapData.roadAt(map, l, x, y) > 0
        )
          return false;
      }
    if (wet) return true;
    // The row below the footprint must be passable too. It needs no test against the map's edge,
    // because the ring has already passed.
    for (let x = c; x < c + w; x++) if (MapData.groundCost(map, l, x, r + h) === 0) return false;
    return true;
  }

  /**
   * Only the footprint is marked. The free cell between neighbours comes from the ring in fits, so
   * two things may share one empty row.
   */
  private take({ t, c, r, l }: MapObject): void {
    for (const cell of MapData.cells({ t, c, r })) this.used[l]!.add(MapData.idx(this.map, cell.c, cell.r));
  }

  /** The nearest room around a point. */
  putAt(
    flip: Flip,
    t: string,
    c: number,
    r: number,
    extra: Extra = {},
    { l = 0, wet = false }: PutOptions = {},
  ): MapObject {
    for (let radius = 0; radius < 30; radius++)
      for (let dr = -radius; dr <= radius; dr++)
        for (let dc = -radius; dc <= radius; dc++) {
          // The inner cells had their turn at smaller radii: radius 2 tries 16 of its 25 cells.
          if (Math.max(Math.abs(dr), Math.abs(dc)) !== radius) continue;
          const [x, y] = flip(c + dc, r + dr, footOf(t));
          if (!this.fits(t, x, y, l, wet)) continue;
          const object = MapData.add(this.map, { t, c: x, r: y, owner: -1, l, ...extra });
          this.take(object);
          return object;
        }
    throw new Error(`no room for ${t} near ${c},${r}`);
  }

  /** With somebody who stands between it and the middle of the map. */
  guarded(
    flip: Flip,
    t: string,
    c: number,
    r: number,
    [unit, count, mood]: readonly [string, number, Mood],
    extra: Extra = {},
    options: PutOptions = {},
  ): MapObject {
    const { map, kept } = this;
    const object = this.putAt(flip, t, c, r, extra, options);
    const door = MapData.entry(object) ?? object;
    const { l } = object;
    // Both signs point to the middle: on a map 72 wide, column 20 gives 1 and column 50 gives -1.
    const sx = door.c < map.w / 2 ? 1 : -1;
    const sy = door.r < map.h / 2 ? 1 : -1;
    const offsets = [
      [sx, sy],
      [-sx, sy],
      // Behind a house nobody guards its door.
      [sx, -sy],
      [-sx, -sy],
      [sx, 2 * sy],
      [-sx, 2 * sy],
      [2 * sx, sy],
      [-2 * sx, sy],
      [0, 2 * sy],
      [2 * sx, 2 * sy],
      [-2 * sx, 2 * sy],
    ] as const;
    for (const [dx, dy] of offsets) {
      const [x, y] = [door.c + dx, door.r + dy];
      if (!MapData.inside(map, x, y)) continue;
      const cell = MapData.idx(map, x, y);
      const isOpen = MapData.groundCost(map, l, x, y) > 0 && MapData.roadAt(map, l, x, y) === 0;
      if (!isOpen || this.used[l]!.has(cell) || (l === 0 && kept.has(cell))) continue;
      // The guard's cell counts as filled, so later things keep their distance from it as well.
      this.used[l]!.add(cell);
      MapData.add(map, { t: 'monster', c: x, r: y, l, owner: -1, unit, count, max: 3 * count, mood });
      return object;
    }
    throw new Error(`no guard room at ${t}`);
  }
}
