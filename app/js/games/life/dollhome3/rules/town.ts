/*
 * Builds the map on which the game is played, from tables and fixed seeds. `buildTown` paints
 * ground, then roads, then cuts lots along them, and hands each lot to the builder for its zone;
 * only then does it look for objects that stand nowhere yet, and dress the streets. The passes
 * share one `World` and read what earlier ones wrote, in its terrain, its lot map and its objects,
 * so they can't be reordered freely. Random draws come from seeded generators, and one more draw
 * shifts those that follow from the same generator. `rezone` and `lotValue` also serve callers
 * outside the building.
 */
import { clouds } from '#lib/noise.ts';
import { BUILD_COSTS } from '../tables/build.ts';
import { FAMILIES } from '../tables/families.ts';
import { OBJECTS } from '../tables/objects.ts';
import { EMPTY_NAMES, HROADS, PLACES, ROAD_W, ROWS, SALE_NAMES, SEASIDE, TOWN, VROADS } from '../tables/town.ts';
import { DX, DY, FRONTS, type Front, Rng, TER, type Tile } from './core.ts';
import { furnish } from './furnish.ts';
import { PLANS, plantGarden, raiseHouse, scatter, styleOf } from './houses.ts';
import { Furnisher, type Room } from './rooms.ts';
import { bedsIn, roomsNow } from './upkeep.ts';
import { footprint, type Lot, type Ob, World } from './world.ts';

/** Where finds may lie. */
export interface Spawn {
  x: number;
  y: number;
  /**
   * Index into `world.lots`, or -1 for a place that belongs to no lot, such as the western strip.
   */
  lot: number;
}

export interface Town {
  world: World;
  spawns: Spawn[];
  /** The lot of each premade family. */
  homes: Map<string, number>;
  /**
   * One line for each object type that found no place. Building goes on without it, so this is
   * where to look when something is absent from town.
   */
  log: string[];
}

/**
 * Both direction bits at once, 1 | 2, so a test of either bit is true on a crossing as well.
 */
const crossing = 3;

/** One tile of a road: direction 1 runs east, 2 south. `edge` is the pavement beside it. */
function paintRoad(world: World, x: number, y: number, direction: 1 | 2, lane: number, edge: boolean): void {
  if (!world.inb(x, y)) return;
  const at = world.idx(x, y);
  const { terrain, road } = world;
  const isOverSea = terrain[at] === TER.sea || terrain[at] === TER.bridge;
  if (edge) {
    // A pavement gives way to a carriageway that is already there, on land or on a bridge. On a
    // bridge the terrain alone can't tell the two apart, so the road value decides.
    if (terrain[at] === TER.road || (terrain[at] === TER.bridge && road[at])) return;
    terrain[at] = isOverSea ? TER.bridge : TER.walk;
    return;
  }
  terrain[at] = isOverSea ? TER.bridge : TER.road;
  // The two low bits hold the direction and the rest the lane: direction 2 in lane 1 gives 2 | 4 =
  // 6. Where a road of the other direction lies already, the tile becomes a crossing and its lane
  // is dropped. A tile that is a crossing stays one.
  const before = road[at]! & 3;
  road[at] = before && before !== direction ? crossing : direction | (lane << 2);
}

function paintRoads(world: World): void {
  const last = VROADS.at(-1)!.x + ROAD_W - 1;
  // Carriageways of both directions come first and pavements second. In one pass, the pavement of
  // a street could be laid across a road that is painted later, and `paintRoad` could not know to
  // leave the junction open.
  for (const isEdge of [false, true]) {
    for (const { y } of HROADS)
      for (let x = VROADS[0].x; x <= last; x++)
        for (let part = 0; part < ROAD_W; part++)
          if ((part === 0 || part === ROAD_W - 1) === isEdge) paintRoad(world, x, y + part, 1, part - 1, isEdge);
    for (const { x } of VROADS)
      for (let y = HROADS[0].y; y < HROADS.at(-1)!.y + ROAD_W; y++)
        for (let part = 0; part < ROAD_W; part++)
          if ((part === 0 || part === ROAD_W - 1) === isEdge) paintRoad(world, x + part, y, 2, part - 1, isEdge);
  }
}

/** Where the land ends: a beach, a cape for the lighthouse, and bays between. */
function coastAt(y: number): number {
  const wave = 3 * Math.sin(y * 0.11) + 4 * clouds(y * 0.05, 3, 9);
  if (y > 8 && y < 39) return 206 + wave * 0.5;
  if (y > 52 && y < 83) return 202 + wave * 0.2;
  // The cape is a parabola with its tip at y = 113, where the land reaches x = 217 before the wave
  // is added. Eleven tiles to either side it has drawn back by 0.09 * 121, to about 206.
  if (y > 101 && y < 125) return 217 - 0.09 * (y - 113) ** 2 + wave * 0.3;
  return 200 + wave * 0.3;
}

function paintGround(world: World): void {
  const { W, H, terrain } = world;
  for (let y = 0; y < H; y++) {
    const coast = coastAt(y);
    for (let x = 0; x < W; x++) {
      const soft = clouds(x * 0.06, y * 0.06, 4);
      // Tests run from the sea inland, and the first that holds wins: beyond the coast is water,
      // the last 3.5 tiles before it are sand, and noise parts the rest into two kinds of grass.
      // Roads are painted afterwards and need the sea here to know where to become bridges.
      terrain[world.idx(x, y)] = x > coast ? TER.sea : x > coast - 3.5 ? TER.sand : soft > 0.6 ? TER.grass2 : TER.grass;
    }
  }
}

const blank = (world: World, fields: Partial<Lot>): Lot => {
  // The id is the lot's index in `world.lots`, which other code uses to look lots up by number.
  // Lots must therefore be appended and never removed or sorted while the town is built.
  const lot: Lot = {
    id: world.lots.length,
    key: '',
    x: 0,
    y: 0,
    w: TOWN.lotW,
    h: TOWN.lotH,
    name: '',
    address: '',
    zone: 'empty',
    hh: null,
    sale: false,
    price: 0,
    value: 0,
    land: 0,
    doorIn: null,
    frontDoor: null,
    entrance: [0, 0],
    curb: [0, 0],
    front: 'S',
    lane: [0, 0],
    roofPieces: [],
    roof: '#7a4a3a',
    roofStyle: 'hip',
    roofPitch: 1,
    dirty: true,
    ...fields,
  };
  // FRONTS is read as a turn: 1 faces east, 2 south, and odd values look along x. For a lot at
  // (10, 20), 16 wide and 20 deep, facing south, the middle is x = 18, so the entrance is (18,
  // 39), the curb (18, 40) and the lane (18, 41). These are computed after `fields` is spread in,
  // so passing them there has no effect.
  const r = FRONTS.indexOf(lot.front);
  const [mx, my] = [lot.x + Math.floor(lot.w / 2), lot.y + Math.floor(lot.h / 2)];
  const out = (away: number): Tile =>
    r % 2
      ? [r === 1 ? lot.x + lot.w - 1 + away : lot.x - away, my]
      : [mx, r === 2 ? lot.y + lot.h - 1 + away : lot.y - away];
  lot.curb = out(1);
  lot.lane = out(2);
  lot.entrance = out(0);
  // Claims the tiles for this lot. Where two lots overlap, the later one owns the shared tiles,
  // and tiles outside the map are passed over.
  for (let y = lot.y; y < lot.y + lot.h; y++)
    for (let x = lot.x; x < lot.x + lot.w; x++) if (world.inb(x, y)) world.lotMap[world.idx(x, y)] = lot.id;
  world.lots.push(lot);
  return lot;
};

function layLots(world: World): void {
  const [empties, sales] = [[...EMPTY_NAMES], [...SALE_NAMES]];
  let homes = 0;
  ROWS.forEach((row, index) => {
    const isSouth = index % 2 === 1;
    // Rows alternate between the two sides of a street. Row 0 lies below street 0 and faces north,
    // row 1 lies above street 1 and faces south, row 2 lies below street 1, and so on.
    const street = HROADS[Math.floor((index + 1) / 2)]!;
    const y = isSouth ? street.y - TOWN.lotH : street.y + ROAD_W;
    row.split('|').forEach((block, half) => {
      const left = VROADS[half]!.x + ROAD_W;
      for (let at = 0; at < block.length; at++) {
        const letter = block[at]!;
        // A repeated letter is the second half of a double lot, which was laid at its first letter
        // with twice the width. Houses and empty plots are exempt, since neighbours of that kind
        // are separate lots.
        if (letter !== 'h' && letter !== '.' && block[at - 1] === letter) continue;
        const w = letter !== 'h' && letter !== '.' && block[at + 1] === letter ? 2 * TOWN.lotW : TOWN.lotW;
        const place = PLACES[letter];
        // Even numbers are on lots that face south, odd ones on those that face north, and a block
        // starts 20 above the one before. The fourth letter of the second block, facing south, is
        // 20 + 6 + 2 = 28.
        const number = half * 20 + at * 2 + (isSouth ? 2 : 1);
        const base = {
          x: left + at * TOWN.lotW,
          y,
          w,
          front: (isSouth ? 'S' : 'N') as Front,
          address: `${street.name}, ${number}`,
        };
        if (place) blank(world, { ...base, key: place.key, name: place.name, zone: place.zone });
        else if (letter === '.')
          blank(world, {
            ...base,
            key: `empty${empties.length}`,
            name: empties.shift()!,
            zone: 'empty',
            sale: true,
            land: 1600 + 120 * ((at * 7 + index * 5) % 9),
          });
        else {
          // An index past the end of FAMILIES, such as 99, finds nobody and makes the house one
          // for sale. The position in `homeOrder` counts houses only, so adding an `h` to ROWS
          // moves the families that come after it.
          const family = FAMILIES[homeOrder[homes]!];
          blank(world, {
            ...base,
            key: family ? `home_${family.key}` : `sale${sales.length}`,
            name: family ? '' : sales.shift()!,
            zone: family ? 'home' : 'sale',
            sale: !family,
            land: 1800 + 150 * ((at * 5 + index * 3) % 8),
          });
          homes++;
        }
      }
    });
  });
  for (const { key, name, x, y, w, h, front } of SEASIDE)
    blank(world, { key, name, x, y, w, h, front, zone: 'venue', address: `Морская, ${y}` });
}

/** Which family lives in each of the 24 houses; the others are for sale. The moving family waits between two that talk. */
const homeOrder = [12, 6, 15, 1, 9, 16, 2, 3, 99, 4, 99, 5, 7, 99, 8, 11, 99, 13, 14, 10, 17, 99, 0, 99];

/** The value of land, things, walls, floors, water and roofs, in whole hundreds. */
/** Whether a house is a home goes by who lives there. */
export function rezone(lot: Lot): void {
  // Venues and other public zones are left as they are. A plot that was empty becomes a home once
  // somebody lives there, and afterwards falls back to `sale`, not to `empty`.
  if (lot.zone === 'home' && lot.hh === null) lot.zone = 'sale';
  else if ((lot.zone === 'sale' || lot.zone === 'empty') && lot.hh !== null) lot.zone = 'home';
}

/**
 * Land without a price of its own counts 6 per tile. Then come object prices, 30 per wall and 8
 * per floored tile on any level, with pool and roof by their building costs. Land of 1800 with ten
 * walls and thirty floored tiles makes 2340, which is rounded to 2300. Hidden objects are left out
 * unless they are building parts.
 */
export function lotValue(world: World, lot: Lot): number {
  let value = lot.land || 6 * lot.w * lot.h;
  for (const ob of world.eachInLot(lot.id)) {
    const def = OBJECTS[ob.t]!;
    if (!def.hidden || def.build) value += def.price;
  }
  for (const wall of world.walls) if (wall?.lot === lot.id) value += 30;
  for (let lv = 0; lv < world.L; lv++)
    for (let y = lot.y; y < lot.y + lot.h; y++)
      for (let x = lot.x; x < lot.x + lot.w; x++) if (world.floorAt(x, y, lv)) value += 8;
  value += BUILD_COSTS.pool * world.poolTiles(lot.id).length;
  for (const { w, h } of lot.roofPieces) value += BUILD_COSTS.roof * w * h;
  return Math.round(value / 100) * 100;
}

function lotFrontCells(lot: Lot): Tile[] {
  const { x, y, w, h, front } = lot;
  if (front === 'S' || front === 'N')
    return Array.from({ length: w }, (_, at) => [x + at, front === 'S' ? y + h - 1 : y]);
  return Array.from({ length: h }, (_, at) => [front === 'E' ? x + w - 1 : x, y + at]);
}

/** A letter box on one side of the path, a bin on the other. */
function addLotItems(world: World, lot: Lot, pathCell?: Tile | null): void {
  const cells = lotFrontCells(lot);
  const [px, py] = pathCell ?? cells[Math.floor(cells.length / 2)]!;
  const r = FRONTS.indexOf(lot.front);
  // The front direction turned by a quarter, so steps along it follow the street. The path's own
  // tile is the zero point on this line.
  const [sx, sy] = [-DY[r]!, DX[r]!];
  for (const [type, from] of [
    ['mailbox', -1],
    ['trash_can', 2],
  ] as const)
    for (let step = 0; step < 6; step++) {
      // The box tries 1 to 6 tiles on one side and the bin 2 to 7 on the other, and the first free
      // tile wins. If none of the six will do, the lot goes without that item.
      const away = from + step * Math.sign(from);
      const [x, y] = [px + sx * away, py + sy * away];
      if (world.lotAt(x, y) !== lot.id || world.floorAt(x, y) || !world.canPlace(type, x, y, r, { lot: lot.id }).ok)
        continue;
      world.placeObject(type, x, y, r);
      break;
    }
}

type Set = readonly [type: string, x: number, y: number, r: number];
const several = (type: string, r: number, ...places: (readonly [number, number])[]): Set[] =>
  places.map(([x, y]) => [type, x, y, r]);

function lay(world: World, lot: Lot, things: readonly Set[]): void {
  // Coordinates count from the lot's corner. What does not fit is left out without a word, so in
  // these lists an earlier thing can push out a later one that needs the same tiles.
  for (const [type, x, y, r] of things)
    if (world.canPlace(type, lot.x + x, lot.y + y, r).ok)
      world.placeObject(type, lot.x + x, lot.y + y, r, { lot: lot.id });
}

function venueBeach(world: World, lot: Lot): void {
  lay(world, lot, [
    ['lifeguard', 2, 11, 1],
    ['park_grill', 0, 4, 1],
    ['park_grill', 0, 19, 1],
    ['picnic_table', 1, 5, 1],
    ['picnic_table', 1, 20, 1],
    ['shower', 0, 15, 1],
    ['bench_park', 3, 2, 1],
    ['bench_park', 3, 23, 1],
    ['trash_can', 0, 9, 1],
    ['drink_fountain', 0, 13, 1],
    ...several('tree_palm', 0, [1, 1], [2, 8], [1, 16], [2, 24], [4, 18]),
    ['sunlounger', 6, 7, 1],
    ['sunlounger', 6, 9, 1],
    ['beach_umbrella', 6, 8, 1],
    ['sandbox', 4, 14, 1],
    ['toilet_privy', 0, 17, 1],
  ]);
}

function venuePier(world: World, lot: Lot): void {
  // The deck is four tiles broad. From the fifth column on it is planks whatever lay there, while
  // the first four columns keep their ground unless it is sea. The boats lie in rows beside it.
  for (let y = 10; y <= 13; y++)
    for (let x = 0; x < lot.w; x++) {
      const at = world.idx(lot.x + x, lot.y + y);
      if (world.terrain[at] === TER.sea || x >= 4) world.terrain[at] = TER.bridge;
    }
  lay(world, lot, [
    ['bench_park', 8, 10, 2],
    ['bench_park', 11, 13, 0],
    ['streetlamp', 7, 13, 0],
    ['streetlamp', 13, 10, 0],
    ['trash_can', 1, 9, 1],
    ['boat', 9, 5, 0],
    ['boat', 12, 17, 1],
    ...several('tree_palm', 0, [1, 2], [2, 22], [0, 16]),
    ['newsstand', 1, 6, 1],
    ['toilet_privy', 0, 19, 1],
  ]);
}

function venueLighthouse(world: World, lot: Lot): void {
  for (let y = 0; y < lot.h; y++)
    for (let x = 6; x <= 8; x++)
      if (world.ter(lot.x + x, lot.y + y) !== TER.sea) world.terrain[world.idx(lot.x + x, lot.y + y)] = TER.path;
  lay(world, lot, [
    ['lighthouse', 10, 10, 0],
    ['bench_park', 5, 8, 1],
    ['bench_park', 9, 6, 2],
    ['streetlamp', 9, 2, 0],
    ...several('rock', 0, [13, 4], [2, 12], [14, 8], [4, 3], [12, 14]),
    ...several('tree_pine', 0, [1, 1], [3, 6], [13, 1]),
    ['telescope', 9, 8, 1],
  ]);
}

function paths(world: World, lot: Lot, terrain: number, test: (x: number, y: number) => boolean): void {
  for (let y = 0; y < lot.h; y++)
    for (let x = 0; x < lot.w; x++) if (test(x, y)) world.terrain[world.idx(lot.x + x, lot.y + y)] = terrain;
}

function venuePark(world: World, lot: Lot, rng: Rng): void {
  // Later shapes replace earlier ones, so the round plaza covers the crossing of the two gravel
  // paths and the flower ring, from 5.3 to 6.7 tiles out, replaces what it touches. In the pond, x
  // is scaled by 0.7, which stretches it to about 3.4 tiles each way across against 2.4 up and
  // down.
  paths(world, lot, TER.gravel, (x, y) => (x > 15 && x < 19) || (y > 8 && y < 11));
  paths(world, lot, TER.plaza, (x, y) => Math.hypot(x - 17, y - 9.5) < 5);
  paths(world, lot, TER.flowers, (x, y) => Math.abs(Math.hypot(x - 17, y - 9.5) - 6) < 0.7);
  paths(world, lot, TER.pond, (x, y) => Math.hypot((x - 28) * 0.7, y - 15) < 2.4);
  lay(world, lot, [
    ['fountain', 16, 8, 2],
    ['chess', 4, 5, 2],
    ['chess', 4, 2, 2],
    ['swingset', 25, 3, 2],
    ['climber', 29, 3, 2],
    ['sandbox', 22, 2, 2],
    ['trampoline', 31, 7, 2],
    ['bench_park', 12, 6, 2],
    ['bench_park', 20, 6, 2],
    ['bench_park', 12, 13, 0],
    ['bench_park', 20, 13, 0],
    ['bench_park', 25, 12, 2],
    ['picnic_table', 5, 13, 2],
    ['picnic_table', 9, 15, 2],
    ['park_grill', 3, 15, 1],
    ['drink_fountain', 14, 3, 2],
    ['trash_can', 19, 2, 2],
    ['toilet_privy', 1, 17, 2],
    ['toilet_privy', 0, 17, 2],
    ['newsstand', 20, 17, 0],
    ['streetlamp', 14, 12, 2],
    ['streetlamp', 20, 4, 2],
    ['birdbath', 10, 3, 2],
    ['statue_girl', 8, 9, 2],
    ['well', 31, 12, 1],
    ['telescope', 1, 9, 1],
    ['hammock', 7, 11, 2],
  ]);
  for (let at = 0; at < 22; at++)
    scatter(
      world,
      lot,
      rng,
      rng.pick(['tree_oak', 'tree_maple', 'tree_birch', 'tree_willow', 'tree_apple', 'bush', 'bush_rose', 'flowerbed']),
      TER.gravel,
    );
}

function venueGraves(world: World, lot: Lot, rng: Rng): void {
  paths(world, lot, TER.path, (x, y) => x === 8 || y === 9);
  lay(world, lot, [
    ['mausoleum', 7, 3, 2],
    ['bench_park', 3, 8, 2],
    ['bench_park', 11, 8, 2],
    ['streetlamp', 6, 10, 2],
    ['streetlamp', 10, 16, 2],
  ]);
  const names = [
    'Основатель Рулетка',
    'Лёва',
    'Тётя, чья штора',
    'Капитан Горох',
    'Первый мэр',
    'Второй мэр',
    'Агата Тихоня',
    'Хозяин кота',
    'Почтальон Стриж',
    'Дядя Клим',
  ];
  names.forEach((name, at) => {
    // Two rows of five, three tiles apart. Stone 7 stands in column 2 + 2 * 3 = 8 of the second
    // row, and its year is 1860 + 119 % 60 = 1919, the latest the formula can give.
    const [x, y] = [lot.x + 2 + (at % 5) * 3, lot.y + (at < 5 ? 12 : 15)];
    if (world.canPlace('tombstone', x, y, 2).ok)
      world.placeObject('tombstone', x, y, 2, { st: { name, year: 1860 + ((at * 17) % 60) } });
  });
  for (let at = 0; at < 9; at++)
    scatter(world, lot, rng, rng.pick(['tree_willow', 'tree_pine', 'bush', 'tree_birch']), TER.path);
}

/** A town house that one can look into: one hall and a washroom. */
function openBuilding(world: World, lot: Lot, rng: Rng, plan: string, level: 0 | 1 | 2): Room[] {
  const style = styleOf(rng, level);
  const rooms = raiseHouse(world, lot, { plan, mirror: false, style });
  lot.roof = style.roof;
  // Only the colour is taken from the style; the roof is flat whatever style was drawn.
  lot.roofStyle = 'flat';
  world.computeRooms(lot);
  return rooms;
}

function venueLibrary(world: World, lot: Lot, rng: Rng): void {
  const rooms = openBuilding(world, lot, rng, 'L0,4,13,7 O0,0,6,4 B6,0,3,4 O9,0,4,4', 1);
  // The names take the rooms by position, in the order `raiseHouse` returns them. A change to the
  // plan string that alters this order would send the toilet and the shelves to other rooms.
  const [hall, study, wash, attic] = rooms.map((room) => new Furnisher(world, lot, room, rng));
  for (const type of [
    'shelf_lux',
    'shelf_wide',
    'shelf_wide',
    'shelf',
    'shelf',
    'globe',
    'clock_grand',
    'plant_monstera',
    'painting_founder',
  ])
    if (OBJECTS[type]!.place === 'wall') hall!.hang(type);
    else hall!.wall(type);
  for (let at = 0; at < 2; at++) {
    // The second table may not find room, and then its chairs and lamp are skipped too. The filter
    // holds lamp and typewriter to this very table, as other surfaces in the hall might take them
    // otherwise.
    const table = hall!.free('table_oak');
    if (table)
      hall!.chairs(table, 'chair_ladder', 4),
        hall!.on('lamp_desk', (ob) => ob === table),
        hall!.on('typewriter', (ob) => ob === table);
  }
  hall!.wall('armchair_granny');
  for (const f of [study!, attic!]) {
    const desk = f.wall('desk');
    if (desk) {
      const [fx, fy] = [DX[desk.r]!, DY[desk.r]!];
      const [x, y] = world.tilesOf(desk)[0]!;
      // The chair goes on the tile the desk faces and is turned half round towards it: a desk with
      // r = 3 gives (3 + 2) & 3 = 1. The computer is set down only if the chair found its place,
      // so that it can be used.
      if (f.put('chair_wood', x + fx, y + fy, (desk.r + 2) & 3)) world.placeObject('computer', x, y, desk.r);
    }
    f.wall('shelf');
    f.wall('chess');
  }
  for (const type of ['toilet', 'sink_bath']) wash!.wall(type);
  for (const f of [hall!, study!, wash!, attic!]) f.light('ceil_globe');
}

function venueClub(world: World, lot: Lot, rng: Rng): void {
  const rooms = openBuilding(world, lot, rng, 'L0,3,13,8 B0,0,3,3 K3,0,5,3 O8,0,5,3', 2);
  const [hall, wash, kitchen, games] = rooms.map((room) => new Furnisher(world, lot, room, rng));
  for (const type of [
    'jukebox',
    'bar',
    'bar',
    'sofa_leather',
    'pinball',
    'slot_machine',
    'piano_grand',
    'lamp_arc',
    'sofa_lux',
  ])
    hall!.wall(type);
  const table = hall!.free('table_round');
  if (table) hall!.chairs(table, 'chair_bar', 4);
  hall!.hang('wall_neon'), hall!.hang('dartboard'), hall!.hang('fairy_lights');
  kitchen!.line(['fridge', 'counter', 'stove', 'counter']);
  games!.free('pool_table');
  for (const type of ['toilet', 'toilet', 'sink_bath']) wash!.wall(type);
  for (const f of [hall!, wash!, kitchen!, games!]) f.light('ceil_globe');
}

function venuePool(world: World, lot: Lot, rng: Rng): void {
  paths(world, lot, TER.plaza, (x, y) => x > 2 && x < 31 && y > 2 && y < 17);
  // The water is cut into the paving laid just before, so these two calls can't be swapped. It
  // covers columns 8 to 21 and rows 6 to 11, and the ladders below stand on its outermost tiles,
  // so a change of size must move them as well.
  paths(world, lot, TER.pool, (x, y) => x > 7 && x < 22 && y > 5 && y < 12);
  // `paths` writes straight into the terrain array and leaves the version alone, so it is raised
  // by hand here.
  world.version++;
  lay(world, lot, [
    ['pool_ladder', 8, 8, 1],
    ['pool_ladder', 21, 9, 3],
    ['pool_ladder', 14, 6, 2],
    ['diving_board', 6, 8, 1],
    ['hot_tub', 25, 6, 2],
    ['hot_tub', 25, 10, 2],
    ['sunlounger', 10, 13, 2],
    ['sunlounger', 12, 13, 2],
    ['sunlounger', 15, 13, 2],
    ['beach_umbrella', 11, 13, 2],
    ['beach_umbrella', 16, 14, 2],
    ['shower', 3, 4, 1],
    ['shower', 3, 6, 1],
    ['toilet_privy', 3, 10, 1],
    ['toilet_privy', 3, 12, 1],
    ['sink_bath', 3, 14, 1],
    ['drink_fountain', 29, 4, 3],
    ['bench_park', 22, 14, 0],
    ['weights', 28, 13, 3],
    ['treadmill', 26, 13, 3],
    ['trash_can', 30, 16, 0],
  ]);
  for (let at = 0; at < 8; at++) scatter(world, lot, rng, rng.pick(['tree_palm', 'bush', 'flowerbed']), TER.plaza);
}

function townHouse(world: World, lot: Lot, rng: Rng): void {
  const type = Object.values(PLACES).find(({ key }) => key === lot.key)!.ob!;
  const r = FRONTS.indexOf(lot.front);
  const [w, d] = footprint(OBJECTS[type]!, r);
  const x = lot.x + Math.floor((lot.w - w) / 2);
  // Five tiles stay free between house and street on either side. Facing south on a lot 20 deep, a
  // house 6 deep fills rows 9 to 14, has its door tile in row 15, and the paving runs from there
  // to row 19. A front other than north is handled as south.
  const y = lot.front === 'N' ? lot.y + 5 : lot.y + lot.h - 5 - d;
  const ob = world.placeObject(type, x, y, r, { lot: lot.id });
  const door: Tile = [Math.floor(world.center(ob).x), lot.front === 'N' ? y - 1 : y + d];
  const step = lot.front === 'N' ? -1 : 1;
  // Walks from the door towards the street until the lot ends, paving three tiles abreast. The
  // door tile must lie in the lot, or nothing is paved at all.
  for (let at = door[1]; world.lotAt(door[0], at) === lot.id; at += step)
    for (const dx of [-1, 0, 1]) world.terrain[world.idx(door[0] + dx, at)] = TER.plaza;
  lot.entrance = door;
  lay(world, lot, [
    ['bench_park', 2, lot.front === 'N' ? 2 : lot.h - 3, r],
    ['streetlamp', lot.w - 3, lot.front === 'N' ? 1 : lot.h - 2, r],
  ]);
  for (let at = 0; at < 7; at++)
    scatter(
      world,
      lot,
      rng,
      rng.pick(['tree_maple', 'tree_birch', 'bush', 'hedge', 'flowerbed', 'bush_rose']),
      TER.plaza,
    );
}

function home(
  world: World,
  lot: Lot,
  rng: Rng,
  familyKey: string,
  plan: number,
  level: 0 | 1 | 2,
  mirror: boolean,
): void {
  // For a house on sale the key matches no family, and the steps below that depend on one fall
  // away: no small children, no extras, no added beds, no vegetable patch.
  const family = FAMILIES.find(({ key }) => key === familyKey);
  const style = styleOf(rng, level);
  const rooms = raiseHouse(world, lot, { plan: PLANS[plan]!, mirror, style });
  lot.roof = style.roof;
  lot.roofStyle = style.roofStyle;
  world.computeRooms(lot);
  const small = family?.members.filter(({ age }) => age === 'baby' || age === 'toddler').length ?? 0;
  if (familyKey === 'snegir') movingDay(world, lot, rooms, rng);
  else furnish(world, lot, rooms, style, rng, small);
  // Extras come after the ordinary furniture and take the room that is left; one that fits nowhere
  // is dropped. Beds are topped up after them, so a bed among the extras is counted before more
  // are added.
  for (const type of family?.extras ?? []) place(world, lot, rooms, rng, type);
  if (family)
    bedsFor(world, lot, rooms, rng, family.members.filter(({ age }) => age !== 'baby' && age !== 'toddler').length);
  plantGarden(world, lot, rng, rng.pick([TER.path, TER.gravel, TER.plaza]));
  addLotItems(world, lot, lot.entrance);
  if (family?.members.some(({ traits }) => traits.includes('green_thumb')))
    for (let at = 0; at < 6; at++)
      scatter(world, lot, rng, 'plant_garden', TER.path, {
        st: {
          p: rng.pick(['tomato', 'lettuce', 'potato', 'onion', 'apple']),
          growth: rng.next(),
          water: 90,
          weeds: 0,
          dry: 0,
          care: 3,
          gt: 1,
        },
      });
  // Comes last because `lotValue` adds up what stands on the lot, garden and letter box included.
  lot.value = lotValue(world, lot);
  lot.price = lot.value;
}

/** They have come with boxes, a table, one chair too few, and no bed. */
function movingDay(world: World, lot: Lot, rooms: readonly Room[], rng: Rng): void {
  for (const room of rooms) {
    const f = new Furnisher(world, lot, room, rng);
    f.light('ceil_bulb');
    if (room.kind === 'K') {
      f.line(['fridge_cheap', 'counter_cheap', 'stove_cheap', 'sink_kitchen']);
      const table = f.free('table_plastic');
      if (table) f.chairs(table, 'stool', 2);
    }
    if (room.kind === 'B') for (const type of ['toilet', 'shower', 'sink_bath']) f.wall(type);
    if (/[LRC]/.test(room.kind)) for (let at = 0; at < 3; at++) f.wall('boxes');
  }
}

/** Somewhere in the house, or in the garden. */
function place(world: World, lot: Lot, rooms: readonly Room[], rng: Rng, type: string): Ob | undefined {
  const def = OBJECTS[type]!;
  // Things meant for the yard alone never try the rooms.
  if (def.rooms.includes('yard') && def.rooms.length === 1) return scatter(world, lot, rng, type);
  // Tries the largest room first, on a copy, since the caller goes on using its own order.
  // Bathrooms take plumbing only. A floor thing tries the walls before the open floor, and a
  // ceiling thing is refused in each room, so the result for it is `undefined`.
  for (const room of [...rooms].sort((a, b) => b.w * b.h - a.w * a.h)) {
    if (room.kind === 'B' && def.func !== 'plumbing') continue;
    const f = new Furnisher(world, lot, room, rng);
    const ob =
      def.place === 'wall'
        ? f.hang(type, type.startsWith('curtain'))
        : def.place === 'surface'
          ? f.on(type)
          : def.place === 'ceiling'
            ? undefined
            : def.place === 'rug'
              ? f.rug(type)
              : (f.wall(type) ?? f.free(type));
    if (ob) return ob;
  }
  return undefined;
}

function bedsFor(world: World, lot: Lot, rooms: readonly Room[], rng: Rng, sleepers: number): void {
  // The family that is moving in has no bed on purpose, and this keeps the count below from giving
  // them some.
  if (lot.key === 'home_snegir') return;
  // Beds are counted anew before each attempt, so it stops as soon as there are enough. A cot is
  // tried where a single bed finds no room, and after six attempts the house stays as it is, even
  // if somebody lacks a bed.
  for (let attempt = 0; bedsIn(world, lot.id) < sleepers && attempt < 6; attempt++)
    if (!place(world, lot, rooms, rng, 'bed_single')) place(world, lot, rooms, rng, 'bed_cot');
}

/** Everything that can be used stands somewhere in town. */
function bringTheRest(town: Town, rng: Rng): void {
  const { world } = town;
  const hasKids = (lot: Lot) =>
    FAMILIES.some(({ key, members }) => lot.key === `home_${key}` && members.some(({ age }) => age === 'child'));
  // Things in houses for sale don't count as present, and things for kids count only in the home
  // of a family with a member of age `child`; babies and toddlers don't qualify a home. Such types
  // are brought again below, to where somebody will use them.
  const there = new Set(
    [...world.objects.values()]
      .filter(
        ({ t, lot }) => world.lots[lot]?.zone !== 'sale' && (OBJECTS[t]!.func !== 'kids' || hasKids(world.lots[lot]!)),
      )
      .map(({ t }) => t),
  );
  // Where people live: in an empty house nobody would use it.
  const homes = world.lots.filter(({ zone, key }) => zone === 'home' && key !== 'home_snegir');
  const rooms = new Map(homes.map((lot) => [lot, roomsNow(world, lot)]));
  for (const [type, def] of Object.entries(OBJECTS)) {
    if (there.has(type) || def.hidden || def.build) continue;
    // A better computer comes where there is one.
    const old =
      def.computer &&
      homes.flatMap((lot) => world.objectsInLot(lot.id, ({ t }) => t.startsWith('computer')))[there.size % 3];
    // The new one takes over tile, turn and level of the old. If there are fewer computers in the
    // homes than the index asks for, `old` is undefined and the type goes through the ordinary
    // search below.
    if (old) {
      world.removeObject(old.id);
      world.placeObject(type, old.x, old.y, old.r, { lv: old.lv });
      continue;
    }
    // `place` refuses ceiling things, so without this they would run through the homes in vain and
    // end up in the log.
    if (def.place === 'ceiling') continue;
    // A curtain hangs at a window, so it may have to take the place of another.
    const fits = def.func === 'kids' ? homes.filter(hasKids) : homes;
    // Homes are tried in random order, and `some` stops at the first that takes the thing, so one
    // type is placed once at most.
    if (!rng.shuffle(fits).some((lot) => place(world, lot, rooms.get(lot)!, rng, type)))
      town.log.push(`no room for ${type}`);
  }
}

function alongStreets(world: World, spawns: Spawn[], rng: Rng): void {
  const put = (type: string, x: number, y: number, r: number) => {
    // Only pavement is accepted, so a lamp whose turn falls on a crossing or a bridge is left out,
    // and the spacing of the others does not shift.
    if (world.ter(x, y) === TER.walk && world.canPlace(type, x, y, r).ok) world.placeObject(type, x, y, r, { lot: -1 });
  };
  for (const { y } of HROADS)
    for (let x = VROADS[0].x + 12; x < VROADS[2].x; x += 17) {
      put('streetlamp', x, y, 2);
      if (rng.chance(0.25)) put(rng.pick(['hydrant', 'trash_can', 'phone_booth']), x + 5, y + ROAD_W - 1, 0);
    }
  for (const { x } of VROADS) for (let y = HROADS[0].y + 14; y < HROADS[3].y; y += 15) put('streetlamp', x, y, 1);
  // Woods on the hills, and behind the last street.
  for (let at = 0; at < 260; at++) {
    // Two of three tries go to the hills in the west, x from 0 to 9, and the third to the strip
    // south of y = 142. Tries that miss the grass are not repeated, so 260 is an upper limit.
    const isWest = at % 3 > 0;
    const [x, y] = isWest ? [rng.int(0, 9), rng.int(0, world.H - 1)] : [rng.int(10, 196), rng.int(142, world.H - 1)];
    if (world.ter(x, y) <= TER.grass2 && world.canPlace('tree_pine', x, y, 2).ok)
      world.placeObject(rng.pick(['tree_pine', 'tree_pine', 'tree_birch', 'tree_oak', 'bush']), x, y, 2, { lot: -1 });
  }
  for (const lot of world.lots)
    if (lot.zone === 'venue' || lot.zone === 'empty')
      for (let at = 0; at < (lot.zone === 'venue' ? 5 : 2); at++) {
        // Keeps one tile away from the lot's edge. A venue has five tries and an empty plot two,
        // and a try that lands on something or indoors is simply lost.
        const [x, y] = [lot.x + rng.int(1, lot.w - 2), lot.y + rng.int(1, lot.h - 2)];
        if (world.walkable(x, y) && !world.indoor(x, y)) spawns.push({ x, y, lot: lot.id });
      }
  for (let at = 0; at < 30; at++) {
    const [x, y] = [rng.int(2, 9), rng.int(4, 138)];
    if (world.walkable(x, y)) spawns.push({ x, y, lot: -1 });
  }
}

/** Builds the whole town, a little at each step; always the same one. */
export function* buildTown(): Generator<number, Town> {
  const world = new World(TOWN.W, TOWN.H);
  const rng = new Rng(19_990);
  const town: Town = { world, spawns: [], homes: new Map(), log: [] };
  paintGround(world);
  paintRoads(world);
  layLots(world);
  yield 0.05;
  let houses = 0;
  for (const lot of world.lots) {
    // Each lot has its own generator, lot 10 for instance with seed 7001 + 1310 = 8311. So a
    // builder can draw more or fewer numbers without changing the lots after it; only the passes
    // at the end share `rng`.
    const seeded = new Rng(7001 + lot.id * 131);
    if (lot.zone === 'home' || lot.zone === 'sale') {
      const familyKey = lot.key.replace('home_', '');
      const family = FAMILIES.find(({ key }) => key === familyKey);
      // Houses without a family take plan, level and mirroring from the running number, in which
      // family homes count too. House 8 gets entry 8 % 6 = 2, which is plan 10, at level 2 and not
      // mirrored.
      const plan = family?.plan ?? [3, 5, 10, 6, 13, 4][houses % 6]!;
      home(world, lot, seeded, familyKey, plan, family?.level ?? ((houses % 3) as 0 | 1 | 2), houses % 2 === 1);
      if (family) {
        town.homes.set(family.key, lot.id);
        lot.name = `Дом на улице ${lot.address}`;
      }
      houses++;
    } else if (lot.zone === 'rabbit') townHouse(world, lot, seeded);
    else if (lot.zone === 'empty') {
      for (let at = 0; at < seeded.int(3, 7); at++)
        scatter(world, lot, seeded, seeded.pick(['tree_oak', 'tree_birch', 'bush', 'tree_maple', 'rock']));
      lot.value = lot.price = lot.land;
    } else {
      const builders: Readonly<Record<string, (world: World, lot: Lot, rng: Rng) => void>> = {
        beach: venueBeach,
        pier: venuePier,
        lighthouse: venueLighthouse,
        park: venuePark,
        library: venueLibrary,
        club: venueClub,
        pool: venuePool,
        graveyard: venueGraves,
      };
      // What is left must be a venue with a builder under its key. A new place in the tables needs
      // an entry here, or the call throws and the town is not finished.
      builders[lot.key]!(world, lot, seeded);
      // Only a builder that raises a house with a front door brings a lot here. The paving starts
      // on the door tile and goes on to the edge of the lot.
      if (lot.frontDoor) {
        const step = lot.front === 'N' ? -1 : 1;
        let [x, y] = lot.frontDoor;
        for (; world.lotAt(x, y) === lot.id; y += step) world.terrain[world.idx(x, y)] = TER.plaza;
        lot.entrance = lot.frontDoor;
        for (let at = 0; at < 6; at++)
          scatter(world, lot, seeded, seeded.pick(['tree_maple', 'bush', 'flowerbed']), TER.plaza);
      }
      const isIn = (x: number, y: number) => world.lotAt(x, y) === lot.id;
      // The middle of the front edge may have been built over or lie in the water. Then the
      // nearest walkable tile of the same lot within 8 takes its place, and if there is none, the
      // curb outside.
      if (!isIn(lot.entrance[0], lot.entrance[1]) || !world.walkable(lot.entrance[0], lot.entrance[1]))
        lot.entrance = world.nearestWalkable(lot.entrance[0], lot.entrance[1], 8, isIn) ?? lot.curb;
    }
    // Progress runs from 0.05 to 0.9 over the lots: after 10 of 50 it is 0.05 + 0.85 * 0.2 = 0.22.
    // The town itself is the generator's return value, so a plain `for...of` over it would lose
    // it.
    yield 0.05 + (0.85 * (lot.id + 1)) / world.lots.length;
  }
  // Needs the lots finished, because it looks at what stands in them before it decides what is
  // lacking.
  bringTheRest(town, rng);
  yield 0.95;
  alongStreets(world, town.spawns, rng);
  for (const lot of world.lots) lot.dirty = true;
  return town;
}
