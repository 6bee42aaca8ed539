/*
 * Finds the next thing a household lacks, pays for it and places it in the room that suits it
 * best. The choice rests on the objects already on the lot. Then the rooms are rebuilt from the
 * world's tiles, ranked, and tried in turn until a Furnisher finds a place. Each room carries the
 * tiles beside doors, stairs and usable things, so they can be left free. A call buys one thing at
 * most.
 */
import { OBJECTS, type ObjectDef } from '../tables/objects.ts';
import type { Game, Household } from './game.ts';
import { Furnisher, type Room } from './rooms.ts';
import { adjTiles, frontTiles, type Lot, type World } from './world.ts';

/** The rooms of a house as they are now, with the tiles that must stay free. */
export function roomsNow(world: World, lot: Lot): Room[] {
  const found = new Map<number, Room>();
  for (let lv = 0; lv < world.L; lv++)
    for (let y = lot.y; y < lot.y + lot.h; y++)
      for (let x = lot.x; x < lot.x + lot.w; x++) {
        // Number 0 stands for no room, so open ground drops out here.
        const number = world.roomAt(x, y, lv);
        if (!number) continue;
        const room = found.get(number);
        if (!room) {
          // The kind is 'L' whatever the room is used for; the ranking goes by contents and size
          // instead.
          found.set(number, { kind: 'L', x, y, w: 1, h: 1, lv, kept: new Set() });
          continue;
        }
        // Both far edges are taken before x moves, because w counts from the old x. A room with x
        // 5 and w 2 that meets a tile at x 3 keeps its right edge at 7 and gets w 4. Rows are
        // scanned downwards, so y never has to shrink.
        const [right, bottom] = [Math.max(room.x + room.w, x + 1), Math.max(room.y + room.h, y + 1)];
        room.x = Math.min(room.x, x);
        room.w = right - room.x;
        room.h = bottom - room.y;
      }
  // A tile outside the rooms found is passed over silently.
  const keep = (x: number, y: number, lv: number) => found.get(world.roomAt(x, y, lv))?.kept.add(world.li(x, y, lv));
  // Both sides of a door are kept, each in its own room.
  for (const wall of world.walls)
    if (wall?.door && wall.lot === lot.id)
      for (const [x, y] of world.edgeTiles(wall.o, wall.x, wall.y)) keep(x, y, wall.lv);
  for (const ob of world.eachInLot(lot.id)) {
    const def = OBJECTS[ob.t]!;
    if (def.stairs) {
      const { entry, exit } = world.stairInfo(ob);
      for (const [x, y, lv = 0] of [entry, exit]) keep(x, y, lv);
      continue;
    }
    if (def.acts.length === 0 || ob.layer !== 'occ') continue;
    // One tile is enough to use a thing: the first in front, or for a seat the first beside it.
    const [way] = def.seat === undefined ? frontTiles(world, ob) : adjTiles(world, ob);
    if (way) keep(way[0], way[1], ob.lv);
  }
  return [...found.values()];
}

type Kind = readonly [what: (def: ObjectDef, key: string) => number, cheapest: string, beside: RegExp];

/** What nobody can live without, what it costs at least, and what stands in the same room. */
const needed: readonly Kind[] = [
  [(_, key) => (key.startsWith('toilet') ? 1 : 0), 'toilet', /^(shower|bath|sink_(bath|van))/],
  [(_, key) => (/^(shower|bathtub)/.test(key) ? 1 : 0), 'shower', /^(toilet|sink_(bath|van))/],
  [({ fridge }) => (fridge ? 1 : 0), 'fridge_cheap', /^(stove|counter|sink_k)/],
  [({ stove }) => (stove ? 1 : 0), 'stove_cheap', /^(fridge|counter|sink_k)/],
  [({ sink }) => (sink ? 1 : 0), 'sink_bath', /^(toilet|shower)/],
];

/** How many can lie down for the night. */
export const bedsIn = (world: World, lot: number): number =>
  world
    .objectsInLot(lot, ({ t }) => t.startsWith('bed_'))
    .reduce((sum, { t }) => sum + (OBJECTS[t]!.double ? 2 : 1), 0);

/** The next thing that a household lacks: a bed for each, a cradle for the small, and the needful once. */
export function lacks(game: Game, hh: Household): { type: string; beside: RegExp } | undefined {
  // The order sets the priority: the needed list from the top, then beds, then cribs. Babies and
  // toddlers don't count towards beds, so four members with one baby and a double bed have 2
  // places for 3 and get a single bed.
  const things = game.world.objectsInLot(hh.lot);
  const sum = (count: (def: ObjectDef, key: string) => number) =>
    things.reduce((all, { t }) => all + count(OBJECTS[t]!, t), 0);
  const members = game.members(hh);
  const small = members.filter(({ isBaby, isToddler }) => isBaby || isToddler).length;
  const beds = bedsIn(game.world, hh.lot);
  const missing = needed.find(([count]) => sum(count) === 0);
  if (missing) return { type: missing[1], beside: missing[2] };
  if (beds < members.length - small) return { type: 'bed_single', beside: /^(bed|dresser|nightstand)/ };
  return sum(({ crib }) => (crib ? 1 : 0)) < small ? { type: 'crib', beside: /^(bed|crib)/ } : undefined;
}

/** Townspeople mend their houses by themselves, a thing a day. */
export function replenish(game: Game, hh: Household): boolean {
  const lot = game.lots[hh.lot];
  const wanted = lot && lacks(game, hh);
  if (!lot || !wanted) return false;
  const { price } = OBJECTS[wanted.type]!;
  if (hh.funds < price) return false;
  const { world } = game;
  const fits = (room: Room) =>
    [...world.eachInLot(lot.id)].filter(
      ({ t, x, y, lv }) =>
        lv === room.lv &&
        x >= room.x &&
        y >= room.y &&
        x < room.x + room.w &&
        y < room.y + room.h &&
        wanted.beside.test(t),
    ).length;
  const isWet = /^(toilet|shower|sink)/.test(wanted.type);
  // Each fitting neighbour weighs 10 and each tile 0.1, with the sign turned for wet things so
  // that they prefer small rooms. For a toilet, a 3 by 2 room with a sink ranks 10 - 0.6 = 9.4,
  // and an empty 6 by 5 room -3.
  const rooms = roomsNow(world, lot)
    .map((room) => ({ room, rank: fits(room) * 10 + (isWet ? -1 : 1) * room.w * room.h * 0.1 }))
    .sort((a, b) => b.rank - a.rank);
  for (const { room } of rooms) {
    if (!new Furnisher(world, lot, room, game.rng).wall(wanted.type)) continue;
    // Paid only after the thing stands, so a house with no space for it costs nothing.
    hh.funds -= price;
    game.dirtyObjs();
    return true;
  }
  return false;
}
