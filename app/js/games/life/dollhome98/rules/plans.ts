/*
 * Turns short text plans into finished houses with walls, paint, roof, stairs, doors and windows.
 * The plans are parsed once on loading; raise picks one, moves its rooms into the lot's tiles and
 * builds them through the House functions. Stairs, doors and windows then follow in that order,
 * because each step looks at what the one before has put into the house. Along the way the kept
 * set collects tiles, as "floor,x,z", that have to stay free.
 */
import { styleOf } from '../tables/styles.ts';
import { choose, type Dice, roll, WAYS } from './core.ts';
import * as House from './house.ts';
import type { House as HouseRecord, Point, RoofForm, Wall } from './types.ts';

/** L living room, K kitchen, D dining room, B parents, C children, T bathroom, S study, H hall. */
export type RoomKind = 'L' | 'K' | 'D' | 'B' | 'C' | 'T' | 'S' | 'H';
export interface Room {
  kind: RoomKind;
  floor: number;
  x: number;
  z: number;
  w: number;
  d: number;
}
interface PlanOfHouse {
  w: number;
  d: number;
  rooms: Room[];
  stair?: Point;
}

/** Size, then rooms with their place and size; behind a stroke those above, and where the stairs begin. */
const plans = `
14 10: B 0 0 5 4, T 5 0 3 4, C 8 0 6 4, L 0 4 8 6, K 8 4 6 6
16 11: B 0 0 6 5, T 6 0 4 3, C 10 0 6 5, H 6 3 4 8, L 0 5 6 6, K 10 5 6 6
13 11: B 0 0 6 5, T 6 0 3 3, H 6 3 3 2, C 9 0 4 5, L 0 5 7 6, K 7 5 6 6
16 9: L 0 0 7 9, T 7 0 3 4, B 10 0 6 4, K 7 4 5 5, C 12 4 4 5
12 12: B 0 0 5 6, T 5 0 3 4, H 5 4 3 2, C 8 0 4 6, L 0 6 7 6, K 7 6 5 6
15 10: S 0 0 5 4, T 5 0 3 4, B 8 0 7 4, L 0 4 7 6, K 7 4 4 6, C 11 4 4 6
12 9: H 0 0 7 3, K 7 0 5 5, T 7 5 5 4, L 0 3 7 6 / H 0 0 7 3, B 0 3 6 6, C 6 3 6 6, T 7 0 5 3 @ 2 0
13 10: H 0 0 7 3, K 7 0 6 5, D 7 5 6 5, L 0 3 7 7 / H 0 0 7 3, T 7 0 6 3, B 0 3 7 7, C 7 3 6 7 @ 2 0
14 10: H 0 0 8 3, K 8 0 6 6, T 8 6 6 4, L 0 3 8 7 / H 0 0 8 3, C 8 0 6 5, B 0 3 8 7, S 8 5 6 5 @ 3 0
`
  .trim()
  .split('\n')
  .map((line): PlanOfHouse => {
    // In "14 10: B 0 0 5 4, T 5 0 3 4" the house is 14 wide and 10 deep, and T starts at x 5, z 0,
    // being 3 wide and 4 deep. The place of a part between strokes is its floor, 0 or 1. Without
    // an @ there is no stair, and raise takes the house for a single storey.
    const [size = '', all = ''] = line.split(':');
    const [w = 0, d = 0] = size.split(' ').map(Number);
    const [floors = '', stair] = all.split('@');
    const rooms = floors.split('/').flatMap((part, floor) =>
      part.split(',').map((text): Room => {
        const [kind, ...numbers] = text.trim().split(' ');
        const [x = 0, z = 0, rw = 1, rd = 1] = numbers.map(Number);
        return { kind: kind as RoomKind, floor, x, z, w: rw, d: rd };
      }),
    );
    const at = stair?.trim().split(' ').map(Number);
    return { w, d, rooms, ...(at && { stair: [at[0]!, at[1]!] as const }) };
  });

const papers: Readonly<Record<RoomKind, readonly string[]>> = {
  L: ['paper1', 'paper7', 'paper5', 'paper6'],
  D: ['paper4', 'paper1', 'paper6'],
  K: ['tilewall2', 'paper3', 'paper5'],
  B: ['paper2', 'paper8', 'paper4'],
  C: ['paper3', 'paper1', 'paper5'],
  T: ['tilewall', 'tilewall2'],
  S: ['paper6', 'paper7'],
  H: ['paper7', 'paper5', 'paper1'],
};
const grounds: Readonly<Record<RoomKind, readonly string[]>> = {
  L: ['wood1', 'wood2', 'wood3'],
  D: ['wood2', 'wood4'],
  K: ['tile1', 'tile2', 'tile3'],
  B: ['carpet1', 'carpet2', 'wood3'],
  C: ['carpet3', 'carpet4', 'wood1'],
  T: ['tile2', 'tile3'],
  S: ['wood4', 'carpet4'],
  H: ['wood1', 'wood2'],
};
const outsides = ['white', 'yellow', 'blue', 'green', 'mint', 'pink', 'red', 'cream', 'brick', 'plaster'];
const roofs = ['slate', 'redroof', 'copper', 'brownroof'];

export interface Raised {
  house: HouseRecord;
  /**
   * Already moved and mirrored, in tiles of the lot and no longer of the plan.
   */
  rooms: Room[];
  /** Tiles that must stay free: before doors, at the foot and the head of stairs. */
  kept: Set<string>;
  wealth: number;
  /** The tile before the front door, in the lot. */
  door: Point;
}

export interface Site {
  id: string;
  x: number;
  z: number;
  w: number;
  d: number;
  /** The side where the street lies: 0 or 2. */
  front: number;
}

/** Builds one of the plans on a lot, mirrored or not, its front to the street. */
export function raise(site: Site, dice: Dice, number = Math.floor(roll(dice) * plans.length)): Raised {
  // The remainder lets a caller pass a number beyond the list. When no number is passed, the
  // default takes one roll more, and the later draws shift with it.
  const plan = plans[number % plans.length]!;
  const isMirrored = roll(dice) < 0.5;
  const isTurned = site.front === 0;
  // Centres the house across the lot and leaves five tiles towards the street. On a lot 30 by 30,
  // a plan of 14 by 10 gets left 8, and top 15 for front 2 or 5 for front 0.
  const [left, top] = [Math.floor((site.w - plan.w) / 2), isTurned ? 5 : site.d - 5 - plan.d];
  // Plans are drawn with the front at high z. Turning for front 0 flips both axes and mirroring
  // flips x once more, so x is flipped only when exactly one of the two holds. A room at x 0, 5
  // wide, in a plan of 14 then lands at 14 - 0 - 5 = 9.
  const place = (room: Room): Room => ({
    ...room,
    x: left + (isMirrored !== isTurned ? plan.w - room.x - room.w : room.x),
    z: top + (isTurned ? plan.d - room.z - room.d : room.z),
  });
  const rooms = plan.rooms.map(place);
  const outside = choose(dice, outsides);
  const floors = plan.stair ? 2 : 1;
  const form: RoofForm = roll(dice) < 0.55 ? 'gable' : 'hip';
  const house = House.create({
    id: site.id,
    x: site.x,
    z: site.z,
    w: site.w,
    d: site.d,
    lift: 0.18,
    roof: { form },
    paints: {
      outside: styleOf(outside),
      cap: styleOf('cap'),
      band: styleOf('band'),
      trim: styleOf('trim'),
      foundation: styleOf(outside === 'brick' ? 'stone' : 'foundation'),
      flat: styleOf('gravel'),
      stair: styleOf('step'),
      roof: styleOf(choose(dice, roofs)),
    },
  });
  for (const { floor, x, z, w, d } of rooms) House.addRoom(house, floor, x, z, x + w, z + d);
  // A second loop, so that rooms are looked up for painting only once all the walls stand.
  for (const { kind, floor, x, z } of rooms) {
    const room = House.roomAt(house, floor, x, z);
    House.paintRoom(house, floor, room, styleOf(choose(dice, papers[kind])));
    House.floorRoom(house, floor, room, styleOf(choose(dice, grounds[kind])));
  }
  const kept = new Set<string>();
  // The run of stairs goes through place as a strip of 3 by 1, so it flips together with the rooms
  // around it. Kind and floor are there only to make it a Room.
  if (plan.stair)
    layStairs(
      house,
      place({ kind: 'H', floor: 0, x: plan.stair[0], z: plan.stair[1], w: 3, d: 1 }),
      isMirrored !== isTurned,
      kept,
    );
  // Needs the stairs in the house already, since doors avoid the walls beside them. Windows come
  // last and take only walls that no door has cut.
  const door = cutDoors(house, rooms, floors, site.front, kept, dice);
  cutWindows(house, rooms, dice);
  return { house, rooms, kept, wealth: roll(dice), door };
}

function layStairs(house: HouseRecord, { x, z }: Room, isMirrored: boolean, kept: Set<string>): void {
  const dir = isMirrored ? 3 : 1;
  // On a mirrored plan the stairs climb the other way, so they start at the far end of the same
  // three tiles.
  const stair = { floor: 0, x: isMirrored ? x + 2 : x, z, dir, width: 1 };
  house.stairs.push(stair);
  for (const { start, entry, exit } of House.stairColumns(stair)) {
    kept.add(`0,${entry}`);
    kept.add(`1,${exit}`);
    // The three tiles of the run are kept on both floors: the steps stand on them below, and they
    // open into the upper floor.
    for (let at = 0; at < 3; at++)
      for (const floor of [0, 1]) kept.add(`${floor},${start[0] + WAYS[dir]![0] * at},${start[1]}`);
  }
}

const keepBeside = (floor: number, wall: Wall, kept: Set<string>): void => {
  // A wall lies on the edge between two tiles, and both are kept. The wall from 4,6 to 5,6 keeps
  // tiles 4,6 and 4,5.
  const isAlongX = wall.z0 === wall.z1;
  kept.add(`${floor},${wall.x0},${wall.z0}`);
  kept.add(isAlongX ? `${floor},${wall.x0},${wall.z0 - 1}` : `${floor},${wall.x0 - 1},${wall.z0}`);
};

/** The walls between two rooms, or between a room and the outside on one side. */
function shared(house: HouseRecord, one: Room, other: Room): Wall[] {
  const found: Wall[] = [];
  // Overlaps the two rooms on each axis; where they touch, one overlap has no width and the other
  // runs along the common wall. Rooms 0 0 5 4 and 0 4 8 6 share x 0 to 5 at z 4, hence five walls.
  // Rooms that meet only at a corner or lie apart give an empty list.
  const [x0, x1] = [Math.max(one.x, other.x), Math.min(one.x + one.w, other.x + other.w)];
  const [z0, z1] = [Math.max(one.z, other.z), Math.min(one.z + one.d, other.z + other.d)];
  if (x0 === x1) for (let z = z0; z < z1; z++) found.push(House.wallAt(house, one.floor, x0, z, x0, z + 1)!);
  else if (z0 === z1) for (let x = x0; x < x1; x++) found.push(House.wallAt(house, one.floor, x, z0, x + 1, z0)!);
  return found;
}

/**
 * The lower the number, the sooner a room serves as entrance or passage; bedrooms and the bathroom
 * come last.
 */
const rank: Readonly<Record<RoomKind, number>> = { H: 0, L: 1, D: 2, K: 3, S: 4, B: 5, C: 6, T: 7 };

/** A front door to the street, and from room to room so that nobody sleeps in a passage, if it can be helped. */
function cutDoors(
  house: HouseRecord,
  rooms: Room[],
  floors: number,
  front: number,
  kept: Set<string>,
  dice: Dice,
): Point {
  const edge = (room: Room) => (front === 0 ? room.z : room.z + room.d);
  const ground = rooms.filter(({ floor }) => floor === 0);
  // The wall line nearest the street. Only ground rooms that reach it can hold the front door, and
  // the hall is preferred, then the living room.
  const line = ground.reduce(
    (best, room) => (front === 0 ? Math.min(best, edge(room)) : Math.max(best, edge(room))),
    edge(ground[0]!),
  );
  const entrance = ground.filter((room) => edge(room) === line).sort((a, b) => rank[a.kind] - rank[b.kind])[0]!;
  const x = entrance.x + Math.floor(entrance.w / 2);
  const wall = House.wallAt(house, 0, x, line, x + 1, line)!;
  House.cutWall(wall, 'door');
  keepBeside(0, wall, kept);
  for (let floor = 0; floor < floors; floor++) {
    const all = rooms.filter((room) => room.floor === floor);
    // The upper floor starts from its hall, so a plan with stairs has to have an H there.
    const first = floor === 0 ? entrance : all.find(({ kind }) => kind === 'H')!;
    const reached = [first];
    const left = all.filter((room) => room !== first);
    while (left.length > 0) {
      // Each pass joins one more room to those already reached, so each room besides the first
      // gets a single door of its own towards them. The rank of the room one comes from counts
      // before that of the new room. In the first plan L opens to K, B and T in turn, and only
      // then C is reached through K.
      const ways = left.flatMap((room) =>
        reached.flatMap((from) => {
          const walls = shared(house, room, from).filter(
            (one) => !isBesideStairs(house, floor, one) && one.cut === null,
          );
          return walls.length > 0 ? [{ room, from, walls }] : [];
        }),
      );
      const best = ways.sort(
        (a, b) => rank[a.from.kind] - rank[b.from.kind] || rank[a.room.kind] - rank[b.room.kind],
      )[0];
      // Better to stop here than to hand out a house with a closed room.
      if (!best) throw new Error(`a room without a door in ${house.id}`);
      // Stays in the middle part of the shared walls: of ten, the index falls between 3 and 6.
      // With a single wall it is 0.
      const opening = best.walls[Math.floor(best.walls.length * (0.3 + 0.4 * roll(dice)))]!;
      House.cutWall(opening, best.room.kind === 'K' && best.from.kind === 'L' ? 'arch' : 'door');
      keepBeside(floor, opening, kept);
      reached.push(best.room);
      left.splice(left.indexOf(best.room), 1);
    }
  }
  // The wall line is also the number of the tile row behind it, so for front 0 the tile outside is
  // one less.
  return [x, front === 0 ? line - 1 : line];
}

const isBesideStairs = (house: HouseRecord, floor: number, wall: Wall): boolean =>
  house.stairs.some((stair) =>
    House.stairColumns(stair).some(({ start }) => {
      // Compares the wall with all four sides of each of the three tiles of the run, on the
      // stairs' own floor and on the one above, since a door there would open onto the steps or
      // the opening.
      const [dx] = WAYS[stair.dir]!;
      return [0, 1, 2].some((at) => {
        const [x, z] = [start[0] + dx * at, start[1]];
        return (
          floor <= stair.floor + 1 && [0, 1, 2, 3].some((side) => House.wallBeside(house, floor, x, z, side) === wall)
        );
      });
    }),
  );

/** One window for every three tiles of an outer wall, none in corners. */
function cutWindows(house: HouseRecord, rooms: Room[], dice: Dice): void {
  for (const { kind, floor, x, z, w, d } of rooms) {
    // For each side: its length, the wall at an offset along it, and the tile just outside that
    // wall.
    const sides: [number, (at: number) => Wall | undefined, (at: number) => Point][] = [
      [w, (at) => House.wallAt(house, floor, x + at, z, x + at + 1, z), (at) => [x + at, z - 1]],
      [w, (at) => House.wallAt(house, floor, x + at, z + d, x + at + 1, z + d), (at) => [x + at, z + d]],
      [d, (at) => House.wallAt(house, floor, x, z + at, x, z + at + 1), (at) => [x - 1, z + at]],
      [d, (at) => House.wallAt(house, floor, x + w, z + at, x + w, z + at + 1), (at) => [x + w, z + at]],
    ];
    for (const [length, wallOf, beyond] of sides) {
      // A bathroom tries one window in the middle of each side, as the step leaves the loop at
      // once. Other rooms try every second tile from offset 1: a side of 6 gives 1 and 3. On sides
      // longer than 2 the last tile is left out.
      const step = kind === 'T' ? length : 2;
      for (let at = kind === 'T' ? length >> 1 : 1; at < length - (length > 2 ? 1 : 0); at += step) {
        const wall = wallOf(at);
        const [bx, bz] = beyond(at);
        // A room on the other side means an inner wall, which gets no window. The halves ask at
        // the centre of the tile.
        if (!wall || wall.cut || House.roomAt(house, floor, bx + 0.5, bz + 0.5) > 0) continue;
        if (length > 4 && roll(dice) < 0.12) continue;
        House.cutWall(wall, 'window');
      }
    }
  }
}
