/*
 * Builds a square map of four mirrored quarters around a lake with an island. Ground is painted
 * first, then roads, then towns, then everything else, and every position is written once for the
 * first quarter and carried to the others by the flips. The road cells and the ground around the
 * towns are handed to one shared Fitting, which puts down the remaining places.
 */
import { clouds } from '#lib/noise.ts';
import * as MapData from '../rules/map-data.ts';
import type { MapObject, Mood, WorldMap } from '../rules/types.ts';
import { Fitting, type Flip } from './painting.ts';

const side = 72;
/**
 * Lies between two cells, at 35.5, so that no row or column is its own mirror.
 */
const middle = (side - 1) / 2;
/** Four quarters, each the mirror of its neighbours. */
const flips: readonly Flip[] = [
  (c, r) => [c, r],
  (c, r, [w]) => [side - c - w, r],
  (c, r, [, h]) => [c, side - r - h],
  (c, r, [w, h]) => [side - c - w, side - r - h],
];
type Guard = readonly [string, number, Mood];

/** A bowl: a lake in the middle, four towns on its rim, and an island that everybody wants. */
export function chasha(): { M: WorldMap; starts: { town: MapObject }[] } {
  const M = MapData.create(side, side, ['meadow']);
  const away = (c: number, r: number) => Math.hypot(c - middle, r - middle);
  // Takes distances from the middle, not coordinates, so the edges bend alike in all quarters.
  const bend = (c: number, r: number) => clouds(Math.abs(c - middle) / 7, Math.abs(r - middle) / 7, 5) * 6;
  MapData.paint(M, 0, 'highland', (c, r) => away(c, r) > 30 + bend(c, r));
  MapData.paint(
    M,
    0,
    'forest',
    (c, r) => Math.abs(Math.abs(c - middle) - Math.abs(r - middle)) > 15 + bend(c, r) && away(c, r) > 22,
  );
  MapData.paint(M, 0, 'sand', (c, r) => away(c, r) < 17 + bend(c, r) * 0.4);
  // Painted over the sand with the same bend, which leaves a beach about three cells wide, from 14
  // to 17. The island then goes over the water.
  MapData.paint(M, 0, 'water', (c, r) => away(c, r) < 14 + bend(c, r) * 0.4);
  MapData.paint(M, 0, 'palegrass', (c, r) => away(c, r) < 5.4);
  // Ridges between the quarters, each with a pass.
  const ridge = (along: number, across: number) => Math.abs(across) < 1.6 && along > 20 && !(along > 26 && along < 30);
  MapData.paint(M, 0, 'rock', (c, r) => {
    const [x, y] = [Math.abs(c - middle), Math.abs(r - middle)];
    return ridge(x, y) || ridge(y, x);
  });
  const kept = new Set<number>();
  const starts: { town: MapObject }[] = [];
  for (const flip of flips) {
    const point = (c: number, r: number) => {
      const [x, y] = flip(c, r, [1, 1]);
      return [x, y] as [number, number];
    };
    const ways = [
      [point(12, 15), point(16, 19), point(22, 24)],
      [point(12, 15), point(9, 24), point(8, 35)],
      [point(12, 15), point(24, 9), point(35, 8)],
    ];
    for (const way of ways) {
      MapData.road(M, 0, 1, way);
      for (let at = 0; at + 1 < way.length; at++)
        for (const [c, r] of MapData.lineOf(way[at]!, way[at + 1]!)) kept.add(MapData.idx(M, c, r));
    }
  }
  const fitting = new Fitting(M, kept);
  for (const [quarter, flip] of flips.entries()) {
    // A mirrored place needs its size, because its position is its upper left corner: 10 with a
    // width of 5 becomes 72 - 10 - 5 = 57.
    const [x, y] = flip(10, 11, [5, 3]);
    const town = MapData.add(M, { t: 'town', c: x, r: y, l: 0, owner: quarter });
    // Towns are added past the Fitting, so their ground is entered by hand: seven columns by six
    // rows, a margin included.
    for (let r = y - 1; r < y + 5; r++) for (let c = x - 1; c < x + 6; c++) fitting.used[0]!.add(MapData.idx(M, c, r));
    starts.push({ town });
  }
  for (const flip of flips) {
    const put = (t: string, c: number, r: number, extra: Partial<MapObject> = {}) =>
      fitting.putAt(flip, t, c, r, extra);
    const guarded = (t: string, c: number, r: number, guard: Guard, extra: Partial<MapObject> = {}) =>
      fitting.guarded(flip, t, c, r, guard, extra);
    put('sawmill', 5, 16);
    put('orepit', 17, 6);
    guarded('goldmine', 4, 5, ['bears', 14, 'hostile']);
    guarded('silverwell', 26, 15, ['boars', 20, 'wary']);
    guarded('saltworks', 15, 27, ['poachers', 24, 'wary']);
    guarded('amberpit', 28, 4, ['golems', 9, 'hostile']);
    guarded('emberpit', 4, 29, ['golems', 9, 'hostile']);
    guarded('vault', 22, 20, ['nomads', 12, 'hostile'], { tier: 1 });
    put('shipyard', 21, 25);
    put('swordstone', 19, 12);
    put('shieldwall', 11, 21);
    put('stable', 6, 22);
    put('mill', 22, 6);
    put('shrine1', 18, 17);
    put('shrine2', 31, 11);
    put('menhir', 11, 31);
    put('fountain', 25, 11);
    put('questhut', 13, 4, { quest: { kind: 'res', res: { wood: 8 } }, reward: { gold: 2500, xp: 800 } });
    for (const [c, r] of [
      [8, 19],
      [20, 9],
      [16, 23],
      [27, 18],
      [6, 9],
      [30, 8],
    ] as const)
      put(['gold', 'wood', 'ore', 'chest', 'campfire', 'chest'][(c + r) % 6]!, c, r);
    guarded('artifact', 5, 25, ['eagles', 9, 'hostile'], { art: 'kurganchain' });
    // The steps 11 and 17 scatter the scenery without chance, the same in each quarter: number 3
    // falls on column 6, row 26. It comes last, when the places that matter already have their
    // ground.
    for (let at = 0; at < 16; at++)
      put(['grove', 'pines', 'tree', 'rocks', 'bush', 'stone'][at % 6]!, 3 + ((at * 11) % 30), 3 + ((at * 17) % 28));
  }
  // The island that everybody sees has something to be seen for.
  M.heart = { l: 0, c: Math.floor(middle), r: Math.floor(middle) };
  return { M, starts };
}
