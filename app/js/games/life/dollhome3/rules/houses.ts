/*
 * Turns a line of plan text into a house standing on a lot, and plants the garden round it.
 * `raiseHouse` reads the plan, maps it to town tiles and then works in a fixed order: floors,
 * walls, inner doors, staircase, front door, windows. Each later step looks up walls that an
 * earlier one has put into the world, so the order cannot be shuffled. The rooms it returns carry
 * in `kept` the tiles beside doors and stairs. `plantGarden` comes after that, because it starts
 * from the `lot.frontDoor` set while the front was opened.
 */
import { FLOOR_LIST } from '../tables/build.ts';
import { OBJECTS } from '../tables/objects.ts';
import type { Rng, Tile } from './core.ts';
import type { Room } from './rooms.ts';
import type { Lot, Ob, World } from './world.ts';

/**
 * Rooms as `kind x,y,w,h`, the entrance first, its front at the bottom; `T` is a staircase with its facing, and what
 * follows the bar lies upstairs.
 */
export const PLANS = [
  'L0,5,6,5 K6,5,5,5 R0,0,4,5 B4,0,3,5 S7,0,4,5',
  'L0,4,7,5 K7,4,5,5 B0,0,2,4 R2,0,5,4 C7,0,5,4',
  'L0,4,6,6 K6,4,4,6 B0,0,3,4 R3,0,7,4',
  'H5,4,2,6 L0,5,5,5 K7,5,5,5 R0,0,5,5 S7,0,5,5 B5,0,2,4',
  'L4,4,5,5 K0,4,4,5 D9,4,4,5 R0,0,5,4 B5,0,3,4 O8,0,5,4',
  'L0,5,9,5 K0,0,4,5 B4,0,2,5 R6,0,3,5',
  'L0,3,6,5 K6,3,4,5 B0,0,3,3 O3,0,7,3 T5,4,0 | H3,3,3,5 R6,3,4,5 S0,3,3,5 B0,0,4,3 C4,0,6,3',
  'L0,4,7,5 K7,4,4,5 B0,0,3,4 R3,0,8,4 T6,5,0 | H4,4,3,5 S0,4,4,5 O7,4,4,5 B0,0,4,4 C4,0,7,4',
  'L0,5,5,5 K5,5,4,5 D9,5,4,5 B0,0,3,5 R3,0,4,5 S7,0,3,5 C10,0,3,5',
  'L0,3,8,6 K8,3,4,6 B0,0,3,3 S3,0,4,3 O7,0,5,3',
  'L5,5,7,5 K0,5,5,5 R0,0,5,5 B5,0,3,5 N8,0,4,5',
  'L0,6,6,5 K6,6,4,5 H0,4,10,2 R0,0,4,4 B4,0,2,4 S6,0,4,4',
  'L0,6,7,5 K7,6,6,5 H0,4,13,2 R0,0,4,4 B4,0,2,4 S6,0,3,4 C9,0,4,4',
  'L0,3,5,5 K5,3,4,5 B0,0,3,3 D3,0,6,3 T4,4,0 | H2,3,3,5 R5,3,4,5 B0,3,2,5 S0,0,4,3 C4,0,5,3',
  'L0,4,6,6 K6,4,3,6 O9,4,3,6 R0,0,5,4 B5,0,3,4 S8,0,4,4',
  'L0,4,7,5 D7,4,6,5 K7,0,6,4 B0,0,3,4 O3,0,4,4 T6,5,0 | H4,4,3,5 R7,4,6,5 S0,4,4,5 B0,0,4,4 C4,0,4,4 N8,0,5,4',
] as const;

/** How a family lives: 0 what was given away, 1 what was saved for, 2 what one shows. */
export interface Style {
  /**
   * Also an index into the three-entry floor lists in `styleOf`, so a further level needs a
   * further entry in each of them.
   */
  level: 0 | 1 | 2;
  outside: string;
  roof: string;
  roofStyle: string;
  door: string;
  window: string;
  /**
   * Keyed by the letter of a room in the plans, as `floors` is. A letter missing here gets
   * `paint_white`, and one missing there gets `planks`.
   */
  walls: Readonly<Record<string, string>>;
  floors: Readonly<Record<string, string>>;
}

const outsides = [
  'siding_white',
  'siding_blue',
  'siding_yellow',
  'siding_green',
  'siding_red',
  'brick_red',
  'brick_white',
  'stucco',
  'stucco_pink',
  'stone',
  'wood_panel',
];
const roofs = ['#7a4a3a', '#5a5a64', '#8a3a32', '#4a5a4a', '#6a4a5a', '#3a4a5a', '#a0644a'];

/**
 * The picks all draw on the one rng that is passed in. With a seeded rng, adding, removing or
 * moving a pick shifts the draws that follow, and other houses come out.
 */
export function styleOf(rng: Rng, level: 0 | 1 | 2): Style {
  const walls = {
    L: rng.pick([
      'wp_flower',
      'wp_stripe',
      'paint_cream',
      'paint_green',
      'wp_leaf',
      'paint_yellow',
      level === 2 ? 'wp_gold' : 'paint_white',
    ]),
    K: rng.pick(['paint_yellow', 'tile_wall', 'paint_white', 'paint_green', 'tile_wall_blue']),
    B: rng.pick(['tile_wall', 'tile_wall_blue']),
    R: rng.pick(['paint_rose', 'wp_flower', 'paint_blue', 'wp_leaf', 'wp_stripe']),
    S: rng.pick(['paint_blue', 'paint_green', 'wp_stripe', 'paint_cream']),
    C: rng.pick(['wp_stars', 'wp_boats']),
    N: rng.pick(['wp_stars', 'wp_boats', 'paint_rose']),
    O: rng.pick(['wood_panel', 'paint_dark', 'wp_leaf', 'paint_cream']),
    D: rng.pick(['wp_gold', 'wp_stripe', 'paint_rose']),
    H: rng.pick(['paint_white', 'paint_cream', 'wood_panel']),
  };
  // `level` chooses the list and the rng chooses within it; only L, K and B depend on the level,
  // and C has a single floor.
  const floors = {
    L: rng.pick(
      [
        ['lino', 'planks'],
        ['planks', 'parquet', 'carpet_sand'],
        ['parquet', 'dark', 'carpet_red'],
      ][level]!,
    ),
    K: rng.pick(
      [
        ['lino', 'lino_green'],
        ['tile_check', 'tile_terra', 'tile_white'],
        ['marble', 'tile_check'],
      ][level]!,
    ),
    B: rng.pick([['tile_white'], ['tile_blue', 'tile_white'], ['mosaic', 'marble']][level]!),
    R: rng.pick(['planks', 'carpet_blue', 'carpet_sand', 'parquet']),
    S: rng.pick(['planks', 'carpet_blue', 'lino']),
    C: 'carpet_kids',
    N: rng.pick(['carpet_kids', 'carpet_sand']),
    O: rng.pick(['dark', 'parquet', 'planks']),
    D: rng.pick(['parquet', 'dark']),
    H: rng.pick(['planks', 'lino', 'tile_terra']),
  };
  // Repeated entries are weights. Below level 2 `hip` holds three of the five places and `gable`
  // two; at level 2 they hold two each and `flat` gets the fifth. `door_wood` likewise drops from
  // two places to one.
  return {
    level,
    outside: rng.pick(outsides),
    roof: rng.pick(roofs),
    roofStyle: rng.pick(['hip', 'gable', 'hip', 'gable', level === 2 ? 'flat' : 'hip']),
    door: rng.pick(['door_wood', 'door_white', 'door_red', 'door_green', level === 2 ? 'door_glass' : 'door_wood']),
    window: rng.pick(['win_plain', 'win_wood', 'win_wide']),
    walls,
    floors,
  };
}

/** From a plan's tiles and facings to those of the town. */
interface Mapping {
  /**
   * Takes a single tile. A rectangle has to be mapped by its corners and sorted again, because a
   * flip turns its first tile into its last.
   */
  map(x: number, y: number): Tile;
  /**
   * Takes and gives a facing from 0 to 3.
   */
  dir(r: number): number;
}

/** Places a thing of a plan; a failure is told in the log. */
function placeMapped(
  world: World,
  M: Mapping,
  type: string,
  x: number,
  y: number,
  r: number,
  props: Partial<Ob> = {},
  log: string[] = [],
): Ob | null {
  const def = OBJECTS[type];
  if (!def) {
    log.push(`unknown ${type}`);
    return null;
  }
  const tiles = world.footTiles(def, x, y, r).map(([tx, ty]) => M.map(tx, ty));
  // The smallest mapped x and y become the origin, since under a flip the plan's own origin lands
  // on the far side. In a flipped plan 10 wide with its left edge at 20, tiles 1 and 2 land on 28
  // and 27, so the thing is placed at 27.
  const [ox, oy] = [Math.min(...tiles.map((tile) => tile[0])), Math.min(...tiles.map((tile) => tile[1]))];
  const checked = world.canPlace(type, ox, oy, M.dir(r), { lv: props.lv ?? 0 });
  if (!checked.ok) {
    log.push(`${type} ${x},${y} ${checked.reason}`);
    return null;
  }
  return world.placeObject(type, ox, oy, M.dir(r), props);
}

interface Plan {
  /**
   * The first one is the entrance, and `openFront` relies on that.
   */
  rooms: Room[];
  w: number;
  h: number;
  /**
   * Tile x, tile y and facing, still in plan coordinates.
   */
  stairs: readonly [number, number, number] | undefined;
}

function readPlan(text: string): Plan {
  const rooms: Room[] = [];
  let stairs: Plan['stairs'];
  text.split('|').forEach((storey, lv) => {
    for (const word of storey.trim().split(' ')) {
      // `L0,5,6,5` gives kind L at 0,5, six wide and five deep. A staircase has only three
      // numbers, so its facing arrives in `w`: `T5,4,0` stands at 5,4 and faces 0.
      const [x = 0, y = 0, w = 0, h = 0] = word.slice(1).split(',').map(Number);
      if (word[0] === 'T') stairs = [x, y, w];
      else rooms.push({ kind: word[0]!, x, y, w, h, lv, kept: new Set() });
    }
  });
  // Measured over both storeys together, so that upstairs and downstairs are flipped about the
  // same middle. The first plan comes to 11 by 10.
  return {
    rooms,
    stairs,
    w: Math.max(...rooms.map((room) => room.x + room.w)),
    h: Math.max(...rooms.map((room) => room.y + room.h)),
  };
}

/** Whoever is nearer to the beginning is where one passes through. */
const hubs = 'HLDKOCSRNB';

interface HousePlan {
  plan: string;
  mirror: boolean;
  style: Style;
  /** Who sleeps there: doubles, singles, children, cribs. */
  beds?: { cribs: number };
}

/** Walls, floors, doors and windows of a house, and its rooms as they lie in the town. */
export function raiseHouse(world: World, lot: Lot, { plan: text, mirror, style }: HousePlan): Room[] {
  const plan = readPlan(text);
  const isNorth = lot.front === 'N';
  // Centred from side to side; from front to back, four rows stay free between the house and the
  // front edge of the lot.
  const left = lot.x + Math.floor((lot.w - plan.w) / 2);
  const top = isNorth ? lot.y + 4 : lot.y + lot.h - 4 - plan.h;
  // Plans are drawn with the front at the bottom, so a house facing north is turned by half a
  // circle, which flips both axes. Mirroring flips x once more, and a mirrored northern house is
  // therefore flipped in y alone.
  const flipX = mirror !== isNorth;
  const M: Mapping = {
    map: (x, y) => [left + (flipX ? plan.w - 1 - x : x), top + (isNorth ? plan.h - 1 - y : y)],
    // Odd facings lie along x and change places (1 with 3) only when x is flipped; even ones lie
    // along y and change places (0 with 2) only when the house faces north.
    dir: (r) => (r % 2 ? (flipX ? 4 - r : r) & 3 : isNorth ? (r + 2) & 3 : r),
  };
  const rooms = plan.rooms.map((room): Room => {
    // Two opposite corners are enough. In a flipped plan 11 wide, a room covering x 6 to 10 comes
    // to lie on 4 down to 0, and the smaller value becomes its new x.
    const [a, b] = [M.map(room.x, room.y), M.map(room.x + room.w - 1, room.y + room.h - 1)];
    return { ...room, x: Math.min(a[0], b[0]), y: Math.min(a[1], b[1]), kept: new Set() };
  });
  for (const room of rooms) {
    const floor = FLOOR_LIST.indexOf(style.floors[room.kind] ?? 'planks');
    for (let y = room.y; y < room.y + room.h; y++)
      for (let x = room.x; x < room.x + room.w; x++) world.floor[world.li(x, y, room.lv)] = floor;
  }
  const wallAround = (room: Room) => {
    const paint = style.walls[room.kind] ?? 'paint_white';
    const common = { lv: room.lv, lot: lot.id };
    const put = (o: 'h' | 'v', x: number, y: number, face: 'a' | 'b') => {
      // A wall between two rooms is visited twice. The first room gives both faces, its own paint
      // and the outside one; the second passes only its own face, so the outside finish is not
      // laid over what the neighbour painted. Where no second room comes, the outside finish
      // remains.
      const there = world.wallOn(o, x, y, room.lv);
      world.addWall(
        o,
        x,
        y,
        there ? { ...common, [face]: paint } : { ...common, a: style.outside, b: style.outside, [face]: paint },
      );
    };
    // Face a looks north or west, b south or east.
    for (let x = room.x; x < room.x + room.w; x++) put('h', x, room.y, 'b'), put('h', x, room.y + room.h, 'a');
    // The wall at `room.x` has the room to its east, hence face b; the one at `room.x + room.w`
    // has it to its west, hence face a.
    for (let y = room.y; y < room.y + room.h; y++) put('v', room.x, y, 'b'), put('v', room.x + room.w, y, 'a');
  };
  for (const room of rooms) wallAround(room);
  // Town tiles that the staircase will cover. `joinRooms` gets them as a set because the staircase
  // itself is not placed until later. They carry no storey, so doors keep away from the same tiles
  // upstairs too.
  const steps = new Set<number>();
  if (plan.stairs)
    for (const [tx, ty] of world.footTiles(OBJECTS.stairs!, plan.stairs[0], plan.stairs[1], plan.stairs[2]))
      steps.add(world.idx(...(M.map(tx, ty) as [number, number])));
  joinRooms(world, rooms, style, steps);
  if (plan.stairs) {
    const [x, y, r] = plan.stairs;
    // The hole above a staircase has no floor.
    const def = OBJECTS.stairs!;
    for (const [tx, ty] of world.footTiles(def, x, y, r)) {
      const [wx, wy] = M.map(tx, ty);
      world.floor[world.li(wx, wy, 1)] = 0;
    }
    // An odd lot id gets the open staircase. The hole above and the blocked tiles are both worked
    // out from `stairs`, so the two types need the same footprint.
    const ob = placeMapped(world, M, lot.id % 2 ? 'stairs_open' : 'stairs', x, y, r, { lot: lot.id });
    if (ob) {
      const { entry, exit } = world.stairInfo(ob);
      // Both ends of the staircase are kept, each in the room of its own storey that contains it;
      // an end without a storey counts as ground floor.
      for (const [tx, ty, lv = 0] of [entry, exit])
        for (const room of rooms)
          if (room.lv === lv && tx >= room.x && ty >= room.y && tx < room.x + room.w && ty < room.y + room.h)
            room.kept.add(world.li(tx, ty, lv));
    }
  }
  openFront(world, lot, rooms[0]!, style, isNorth);
  // Comes last because a wall that has a door gets no window.
  openWindows(world, lot, rooms, style);
  return rooms;
}

/** One way leads into every room. */
function joinRooms(world: World, rooms: readonly Room[], style: Style, steps: ReadonlySet<number>): void {
  // No door opens on the side of a staircase.
  const isClear = ([o, x, y]: readonly ['h' | 'v', number, number]) =>
    !steps.has(world.idx(x, y)) && !steps.has(o === 'h' ? world.idx(x, y - 1) : world.idx(x - 1, y));
  for (const lv of [0, 1]) {
    const here = rooms.filter((room) => room.lv === lv);
    if (here.length === 0) continue;
    // Each storey grows from its first room: again and again the best-ranked room that touches a
    // joined one is added, with one connection, until none is left outside.
    const joined = [here[0]!];
    while (joined.length < here.length) {
      const choices = here
        .filter((room) => !joined.includes(room))
        .flatMap((room) =>
          joined.flatMap((to) => {
            // Rank is ten times the place of the joined room in `hubs` plus the place of the new
            // one, and the lowest wins. In the first plan L starts, K joins it at 13, R at 17 and
            // B at 19; S has no edge in common with L and is reached through K at 36.
            const edges = sharedEdges(room, to).filter(isClear);
            return edges.length
              ? [{ room, to, edges, rank: hubs.indexOf(to.kind) * 10 + hubs.indexOf(room.kind) }]
              : [];
          }),
        )
        .sort((a, b) => a.rank - b.rank);
      const best = choices[0];
      // No remaining room has a usable edge towards the joined ones, so the storey is left as it
      // is.
      if (!best) break;
      const { room, to, edges } = best;
      const isOpen = /[LHDK]/.test(room.kind) && /[LHDK]/.test(to.kind);
      const middle = Math.floor(edges.length / 2);
      // Between two rooms of the kinds L, H, D and K the way is an arch, two edges wide if more
      // than three are shared. Of five shared edges those at 1 and 2 are opened; any other pair of
      // rooms gets the middle one alone.
      const chosen = isOpen && edges.length > 3 ? [middle - 1, middle] : [middle];
      for (const at of chosen) {
        const [o, x, y] = edges[at]!;
        const wall = world.wallOn(o, x, y, lv)!;
        wall.door = isOpen ? 'arch' : style.level === 2 ? 'door_white' : 'door_wood';
        keepFree(world, rooms, o, x, y, lv);
      }
      joined.push(room);
    }
  }
}

/**
 * An edge has a tile on either side, and each goes into the `kept` of the room it lies in. The
 * index includes the storey, so equal tiles upstairs and downstairs stay apart.
 */
function keepFree(world: World, rooms: readonly Room[], o: 'h' | 'v', x: number, y: number, lv: number): void {
  for (const [tx, ty] of world.edgeTiles(o, x, y))
    for (const room of rooms)
      if (room.lv === lv && tx >= room.x && ty >= room.y && tx < room.x + room.w && ty < room.y + room.h)
        room.kept.add(world.li(tx, ty, lv));
}

/**
 * An `h` edge at y lies between the tiles y - 1 and y, a `v` edge at x between x - 1 and x. Rooms
 * that meet only at a corner have no overlap and give an empty list.
 */
function sharedEdges(a: Room, b: Room): (readonly ['h' | 'v', number, number])[] {
  const edges: (readonly ['h' | 'v', number, number])[] = [];
  const y = a.y + a.h === b.y ? b.y : b.y + b.h === a.y ? a.y : undefined;
  if (y !== undefined)
    for (let x = Math.max(a.x, b.x); x < Math.min(a.x + a.w, b.x + b.w); x++) edges.push(['h', x, y]);
  const x = a.x + a.w === b.x ? b.x : b.x + b.w === a.x ? a.x : undefined;
  if (x !== undefined)
    for (let at = Math.max(a.y, b.y); at < Math.min(a.y + a.h, b.y + b.h); at++) edges.push(['v', x, at]);
  return edges;
}

function openFront(world: World, lot: Lot, room: Room, style: Style, isNorth: boolean): void {
  const x = room.x + Math.floor(room.w / 2);
  // The entrance room has to lie at the front of the plan, for the door goes into its outer wall.
  // With the room at y 10 and five deep, a southern door is on edge 15, `frontDoor` is the tile at
  // 15 outside and `doorIn` the one at 14 inside.
  const y = isNorth ? room.y : room.y + room.h;
  const wall = world.wallOn('h', x, y)!;
  wall.door = style.door;
  keepFree(world, [room], 'h', x, y, 0);
  lot.frontDoor = isNorth ? [x, y - 1] : [x, y];
  lot.doorIn = isNorth ? [x, y] : [x, y - 1];
}

function openWindows(world: World, lot: Lot, rooms: readonly Room[], style: Style): void {
  for (const wall of world.walls) {
    if (!wall || wall.lot !== lot.id || wall.door) continue;
    const sides = world
      .edgeTiles(wall.o, wall.x, wall.y)
      .map(([x, y]) =>
        rooms.find(
          (room) => room.lv === wall.lv && x >= room.x && y >= room.y && x < room.x + room.w && y < room.y + room.h,
        ),
      );
    const room = sides[0] ?? sides[1];
    // Only outer walls get windows: a wall with a room on both sides is passed over, as is one
    // with no room at all.
    if (!room || (sides[0] && sides[1])) continue;
    const [at, length] = wall.o === 'h' ? [wall.x - room.x, room.w] : [wall.y - room.y, room.h];
    // Up to three tiles, only the middle one has a window. Longer walls have one at 1, 4, 7 and so
    // on, but not on the last tile: a wall of eight gets 1 and 4, a wall of five only 1.
    const isPlace = length <= 3 ? at === Math.floor(length / 2) : at % 3 === 1 && at < length - 1;
    if (isPlace) wall.win = room.kind === 'B' ? 'win_small' : style.window;
  }
}

/** A path from the door to the pavement, and what grows beside it. */
export function plantGarden(world: World, lot: Lot, rng: Rng, path: number): void {
  if (!lot.frontDoor) return;
  const step = lot.front === 'N' ? -1 : 1;
  let [x, y] = lot.frontDoor;
  // Straight on from the door until the lot ends, which leaves y one step outside; `entrance`
  // therefore goes one step back. With a southern door at 20 and the lot ending at 23, tiles 20 to
  // 23 become path and the entrance is 23.
  for (; world.lotAt(x, y) === lot.id; y += step) world.terrain[world.idx(x, y)] = path;
  lot.entrance = [x, y - step];
  const wants = rng
    .shuffle(['tree_oak', 'tree_maple', 'tree_birch', 'tree_apple', 'tree_pine', 'tree_willow'])
    .slice(0, rng.int(2, 4));
  const small = rng
    .shuffle([
      'bush',
      'bush_rose',
      'flowerbed',
      'sunflowers',
      'gnome',
      'flamingo',
      'birdbath',
      'bench_wood',
      'grill',
      'swingset',
      'sandbox',
      'picnic_table',
      'hammock',
      'garden_lamp',
      'doghouse',
      'compost',
      'fountain_small',
      'well',
      'trampoline',
      'chair_garden',
    ])
    .slice(0, rng.int(5, 8));
  // Trees go first, while there is most room. What finds no place is left out without a word.
  for (const type of [...wants, ...small]) scatter(world, lot, rng, type, path);
}

/** Outdoors on the lot, with room to walk around it. */
export function scatter(
  world: World,
  lot: Lot,
  rng: Rng,
  type: string,
  path = -1,
  props: Partial<Ob> = {},
): Ob | undefined {
  const def = OBJECTS[type]!;
  // Sixty random tries and then undefined, so a crowded lot cannot hold the caller up, and the
  // caller has to do without the thing.
  for (let attempt = 0; attempt < 60; attempt++) {
    const r = def.tree ? 2 : rng.int(0, 3);
    const [x, y] = [lot.x + rng.int(1, lot.w - 2), lot.y + rng.int(1, lot.h - 2)];
    if (!world.canPlace(type, x, y, r, { lot: lot.id }).ok) continue;
    const tiles = world.footTiles(def, x, y, r);
    // `canPlace` judges the footprint; this looks at the ring of tiles around it as well. One
    // occupied, indoor or path tile among the neighbours spoils the spot.
    const isFree = tiles.every(([tx, ty]) => {
      if (world.indoor(tx, ty) || world.ter(tx, ty) === path) return false;
      for (let dy = -1; dy <= 1; dy++)
        for (let dx = -1; dx <= 1; dx++) {
          const [nx, ny] = [tx + dx, ty + dy];
          if (world.objAt(nx, ny, 'occ') || world.indoor(nx, ny) || world.ter(nx, ny) === path) return false;
        }
      return true;
    });
    if (isFree) return world.placeObject(type, x, y, r, props);
  }
  return undefined;
}
