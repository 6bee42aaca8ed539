import { mulberry32 } from '#lib/random.ts';
import * as MapData from '../../rules/map-data.ts';
import type { MapObject, WorldMap } from '../../rules/types.ts';
import { OBJ } from '../../tables/objects.ts';
import { Fitting, straight } from '../painting.ts';

/** What a finished land has beyond the usual: scrolls beside the ways, and what the water keeps. */
export function addCurios(map: WorldMap, seed: number): void {
  const random = mulberry32(seed);
  const fitting = new Fitting(map);
  for (const object of map.objs) {
    const door = MapData.entry(object);
    for (const { c, r } of MapData.cells(object)) fitting.used[object.l]!.add(MapData.idx(map, c, r));
    if (door) fitting.used[object.l]!.add(MapData.idx(map, door.c, door.r + 1));
  }
  const put = (t: string, { l, c, r }: Pick<MapObject, 'l' | 'c' | 'r'>, extra: Partial<MapObject> = {}) => {
    try {
      return fitting.putAt(straight, t, c, r, extra, { l, wet: OBJ[t]!.wet === true });
    } catch {
      return null; // There is no room, and nobody will miss it.
    }
  };
  // Where somebody can go for gold, he can go for a scroll.
  const finds = map.objs.filter(({ t }) => ['gold', 'wood', 'ore', 'chest'].includes(t));
  for (let count = 2 + Math.floor(map.w / 24); count > 0 && finds.length > 0; count--)
    put('scroll', finds.splice(Math.floor(random() * finds.length), 1)[0]!);
  const isDeep = (cell: number) => {
    const [c, r] = [cell % map.w, Math.floor(cell / map.w)];
    return [-3, 0, 3].every((dr) =>
      [-3, 0, 3].every((dc) => MapData.inside(map, c + dc, r + dr) && MapData.isWater(map, 0, c + dc, r + dr)),
    );
  };
  const deep = map.ter[0]!.flatMap((_, cell) => (isDeep(cell) ? [cell] : []));
  if (deep.length < 40) return;
  const spots = [0, 1, 2].map(() => deep[Math.floor(random() * deep.length)]!);
  const [one, other, grave] = spots.map((cell) => ({ l: 0, c: cell % map.w, r: Math.floor(cell / map.w) }));
  put('wreck', grave!, { tier: 1 });
  if (Math.hypot(one!.c - other!.c, one!.r - other!.r) > 12) for (const spot of [one!, other!]) put('whirlpool', spot);
}
