import { CHOSEN, IN_THE_OPEN, LOVED } from '../tables/loved.ts';
import { KINDS } from '../tables/objects.ts';
import { type Dice, WAYS } from './core.ts';
import { Furnisher } from './furnish.ts';
import * as House from './house.ts';
import type { Raised, RoomKind } from './plans.ts';
import type { House as HouseRecord, Item, Lot, Point } from './types.ts';

/** Where somebody would look for a thing first. */
const order: readonly RoomKind[] = ['S', 'L', 'D', 'H', 'B', 'C', 'K', 'T'];

/**
 * Puts what people are told to love where they live, and a few things in the open. It came after the first saves, which
 * name things by their place in a lot's list: whatever is put here stands last.
 */
export function bringLoved(lot: Lot, raised: Raised | undefined): void {
  const dice: Dice = { rs: lot.index + 1 };
  const has = (kind: string) => lot.house.items.some((item) => KINDS[item.kind]!.base === KINDS[kind]!.base);
  for (const kind of LOVED.get(lot.id) ?? [])
    if (!has(kind) && (!raised || !putInside(raised, kind, dice))) putOutside(lot, kind);
  for (const kind of IN_THE_OPEN.get(lot.id) ?? []) putOutside(lot, kind);
  const instead = CHOSEN.get(lot.id);
  for (const item of lot.house.items) item.kind = instead?.get(item.kind) ?? item.kind;
}

function putInside(raised: Raised, kind: string, dice: Dice): boolean {
  const { items } = raised.house;
  const rooms = raised.rooms.toSorted((a, b) => order.indexOf(a.kind) - order.indexOf(b.kind));
  const { isHung } = KINDS[kind]!;
  return rooms.some((room) => {
    for (let tries = isHung ? 12 : 1; tries > 0; tries--) {
      const count = items.length;
      new Furnisher(raised, room, dice).put(kind);
      if (items.length > count && (!isHung || isInSight(raised.house, items[count]!))) return true;
      items.length = count;
    }
    return false;
  });
}

/** On an outer wall, which is not cut off from each side, and over nothing that keeps one from it. */
function isInSight(house: HouseRecord, { floor, x, z, facing }: Item): boolean {
  const [dx, dz] = WAYS[facing]!;
  const isCovered = house.items.some(
    (one) =>
      one.floor === floor &&
      !KINDS[one.kind]!.isHung &&
      !KINDS[one.kind]!.isFlat &&
      House.tilesOf(one).some(([tx, tz]) => tx === Math.floor(x) && tz === Math.floor(z)),
  );
  return !isCovered && House.roomAt(house, floor, x - dx, z - dz) === 0;
}

/** On the lawn, where there is most room around it, and never on the way to a door. */
function putOutside({ house, w, d, doorOut, x: left }: Lot, kind: string): void {
  const busy = new Set<number>();
  for (const item of house.items)
    if (!KINDS[item.kind]!.isHung) for (const [x, z] of House.tilesOf(item)) busy.add(x + z * w);
  const door = Math.floor(doorOut[0]) - left;
  const isFree = ([x, z]: Point): boolean =>
    x >= 0 && z >= 0 && x < w && z < d && !busy.has(x + z * w) && House.roomAt(house, 0, x, z) === 0;
  const places: { x: number; z: number; facing: number; room: number }[] = [];
  for (const facing of [0, 1, 2, 3]) {
    const [fw, fd] = House.footprint({ kind, facing });
    for (let z = 1; z < d - fd; z++)
      for (let x = 1; x < w - fw; x++) {
        if (x <= door + 1 && x + fw > door - 1) continue;
        const tiles = tilesFrom(x, z, fw, fd);
        if (!tiles.every(isFree)) continue;
        const room = tilesFrom(x - 1, z - 1, fw + 2, fd + 2).filter(isFree).length;
        places.push({ x: x + fw / 2, z: z + fd / 2, facing, room });
      }
  }
  const best = places.reduce((most, one) => (one.room > most.room ? one : most), places[0]!);
  if (best) House.addItem(house, kind, 0, best.x, best.z, best.facing).outdoor = true;
}
const tilesFrom = (x0: number, z0: number, w: number, d: number): Point[] =>
  Array.from({ length: w * d }, (_, at) => [x0 + (at % w), z0 + Math.floor(at / w)] as const);
