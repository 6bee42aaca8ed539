/*
 * Turns the town's block tables into lots and fills them with homes, closed public buildings or
 * open ground. plots lays out the sites; createLot hands one to the builder that suits it, then
 * wraps the finished house with its navigator and the tile outside its door. Two things are
 * changed on the way: the house record, which gathers rooms, walls and items in lot-local tiles,
 * and the town-wide paint array of the terrain, written through painter. decorate needs a finished
 * lot, because it reads the items and doors already there.
 */
import { KINDS } from '../tables/objects.ts';
import { BLOCKS, OUTSKIRTS, PLACES, type Place } from '../tables/places.ts';
import { styleOf } from '../tables/styles.ts';
import { choose, type Dice, METRICS, roll, WAYS } from './core.ts';
import { furnish } from './furnish.ts';
import * as House from './house.ts';
import { Nav } from './nav.ts';
import { type Raised, raise, type Site } from './plans.ts';
import { ALONG_X, ALONG_Z, PAINT, type Terrain } from './terrain.ts';
import type { House as HouseRecord, Lot, Point, RoofForm } from './types.ts';

/** Between which streets blocks lie; the river has no houses. */
const COLUMNS = [0, 1, 2, 4, 5] as const;
/**
 * Width of one unit of frontage in tiles; a count in the block table multiplies this, never the
 * depth.
 */
const LOT_W = 20;
const LOT_D = 22;

interface Beds {
  couples: number;
  children: number;
  babies: number;
}

/**
 * A null place marks a home, and this alone decides which builder createLot runs.
 */
interface Plot extends Site {
  place: Place | null;
}

/** All lots in the order in which saves name them. */
export function plots(): Plot[] {
  const list: Plot[] = [];
  let homes = 0;
  BLOCKS.forEach((row, r) => {
    row.forEach((block, c) => {
      // COLUMNS skips index 3, so the fourth block of a row is measured from ALONG_Z[4]. The lots
      // start 3 tiles in from both street values.
      const x0 = ALONG_Z[COLUMNS[c]!]! + 3;
      const z0 = ALONG_X[r]! + 3;
      // A slash splits a block into rows lying back to back: the first fronts towards lower z, the
      // second starts 22 tiles further on and fronts the other way.
      block.split('/').forEach((line, side) => {
        let x = x0;
        for (const word of line.trim().split(' ')) {
          // The line "h name*2 h" gives widths 20, 40, 20 at offsets 0, 20, 60. Homes are numbered
          // across all blocks in reading order, so an extra h early in the table renames every
          // later home.
          const [id = 'h', count = '1'] = word.split('*');
          const w = LOT_W * Number(count);
          list.push({
            id: id === 'h' ? `home${++homes}` : id,
            x,
            z: z0 + side * LOT_D,
            w,
            d: LOT_D,
            front: side === 0 ? 0 : 2,
            place: PLACES[id] ?? null,
          });
          x += w;
        }
      });
    });
  });
  // Position and size come straight from the table here. The id has to exist in PLACES, as there
  // is no fallback to null.
  for (const [id, x, z, w, d] of OUTSKIRTS) list.push({ id, x, z, w, d, front: z < 60 ? 2 : 0, place: PLACES[id]! });
  return list;
}

/** A lot, and the plan of the home on it. */
export function createLot(
  plot: Plot,
  index: number,
  terrain: Terrain,
  dice: Dice,
  beds: Beds | undefined,
): { lot: Lot; raised: Raised | undefined } {
  const { place, front } = plot;
  // Homes must come with beds: the assertion only quiets the type checker, and homeLot reads
  // beds.children at once.
  const built = place ? publicLot(plot, place, terrain, dice) : homeLot(plot, terrain, dice, beds!);
  const { house, door } = built;
  // The navigator is made here, after the builder has put in walls and items. doorOut shifts the
  // door tile to town coordinates and takes its centre: a lot at x 43 with its door in column 10
  // gives 53.5.
  const lot: Lot = {
    index,
    id: plot.id,
    x: plot.x,
    z: plot.z,
    w: plot.w,
    d: plot.d,
    kind: place?.kind ?? 'home',
    name: place?.name ?? '',
    about: place?.about ?? '',
    house,
    nav: new Nav(house),
    doorOut: [plot.x + door[0] + 0.5, plot.z + door[1] + 0.5],
    closed: built.closed,
    front,
  };
  return { lot, raised: built.raised };
}

interface Built {
  house: HouseRecord;
  door: readonly [number, number];
  closed: boolean;
  raised?: Raised;
}

const painter =
  (terrain: Terrain, { x, z }: Site) =>
  (tx: number, tz: number, code: number) => {
    // Tile (2, 1) of a lot at (43, 23) lands at 45 + 24 * town. Nothing is clipped, so callers
    // must stay inside the lot.
    terrain.paint[x + tx + (z + tz) * METRICS.town] = code;
  };

function homeLot(site: Plot, terrain: Terrain, dice: Dice, beds: Beds): Built {
  // With more than two children raise is asked for 7 or 8, given rolls below 1; otherwise it gets
  // undefined and no roll is spent on this.
  const raised = raise(site, dice, beds.children > 2 ? 8 - Math.floor(roll(dice) * 2) : undefined);
  furnish(raised, dice, beds);
  const { house, door } = raised;
  const paint = painter(terrain, site);
  // Lawn goes first because paint overwrites: the other way round it would wipe out the path.
  for (let z = 0; z < site.d; z++) for (let x = 0; x < site.w; x++) paint(x, z, PAINT.lawn);
  // The z part of the lot's direction must point to the street and not be zero, or the loop below
  // would never leave the lot.
  const step = WAYS[site.front]![1];
  for (let z = door[1]; z >= 0 && z < site.d; z += step) paint(door[0], z, PAINT.path);
  yard(raised, site, dice, paint);
  return { house, door, closed: false, raised };
}

/** Mailbox and rubbish by the street, beds of vegetables behind, a hedge to the neighbours. */
function yard(
  { house, door, wealth }: Raised,
  site: Plot,
  dice: Dice,
  paint: (x: number, z: number, code: number) => void,
): void {
  const isNorth = site.front === 0;
  const street = isNorth ? 0 : site.d - 1;
  const back = isNorth ? site.d - 1 : 0;
  const taken = new Set<number>();
  // Places an item only if all its tiles are on the lot, unused by earlier items and outside
  // ground-floor rooms. The door's column is barred over the full depth, which keeps the path
  // clear. A refused item is simply dropped, so earlier calls win.
  const put = (kind: string, x: number, z: number, facing: number) => {
    const tiles = House.tilesOf({ index: 0, kind, floor: 0, x, z, facing });
    const isFree = ([tx, tz]: Point) =>
      tx >= 0 && tz >= 0 && tx < site.w && tz < site.d && tx !== door[0] && !taken.has(tx + tz * site.w);
    if (!tiles.every(isFree) || tiles.some(([tx, tz]) => House.roomAt(house, 0, tx, tz) > 0)) return false;
    for (const [tx, tz] of tiles) taken.add(tx + tz * site.w);
    House.addItem(house, kind, 0, x, z, facing).outdoor = true;
    return true;
  };
  put('mailbox', door[0] + 1.5, street + 0.5, site.front);
  put('trash', door[0] - 1.5, street + 0.5, site.front);
  const inwards = isNorth ? -1 : 1;
  const beds = 2 + Math.floor(roll(dice) * 4);
  // Rows of three, two tiles apart, counted from the back edge. On a lot 22 deep with front 0, bed
  // 0 is at (2, 20) and bed 4 at (4, 18). Soil is painted only where the bed went in.
  for (let at = 0; at < beds; at++) {
    const [x, z] = [2 + (at % 3) * 2, back + inwards * (1 + 2 * Math.floor(at / 3))];
    if (put('garden', x + 0.5, z + 0.5, site.front)) paint(x, z, PAINT.soil);
  }
  put('grill', site.w - 3.5, back + inwards * 2 + 0.5, site.front);
  put('picnic', site.w - 6, back + inwards * 2 + (isNorth ? 0 : 1), site.front);
  // Order matters: the last four are offered only when wealth is above 0.75, through the slice
  // below.
  const toys = [
    'swing',
    'sandbox',
    'trampoline',
    'hammock',
    'birdbath',
    'doghouse',
    'gnome',
    'flamingo',
    'pond',
    'well',
    'fountain_small',
    'hot_tub',
  ];
  put(
    choose(dice, wealth > 0.75 ? toys : toys.slice(0, 8)),
    10.5 + Math.floor(roll(dice) * 3),
    back + inwards * 2 + 0.5,
    site.front,
  );
  // One roll decides a whole side. Tiles already used are skipped, so a hedge may have gaps.
  for (const x of [0, site.w - 1])
    if (roll(dice) < 0.6) for (let z = 1; z < site.d - 1; z++) put('hedge', x + 0.5, z + 0.5, x ? 3 : 1);
  for (const side of [-1, 1])
    if (roll(dice) < 0.75) put('flowerbed', door[0] + 0.5 + side * 2, door[1] + 0.5, site.front);
  house.floors[0]!.tri = null;
}

/** A building that is drawn shut: everything happens behind its windows. */
function publicLot(site: Plot, place: Place, terrain: Terrain, dice: Dice): Built {
  // A look is either several words for a building or a single word naming a scene in ground; a
  // missing second word tells them apart.
  const [storeys, wall, roof, form] = place.look.split(' ');
  const paint = painter(terrain, site);
  const isOpen = !wall;
  const house = House.create({
    id: site.id,
    x: site.x,
    z: site.z,
    w: site.w,
    d: site.d,
    lift: isOpen ? 0 : 0.15,
    roof: { form: (form ?? 'hip') as RoofForm },
    paints: isOpen
      ? {}
      : {
          outside: styleOf(wall!),
          cap: styleOf('cap'),
          band: styleOf('band'),
          trim: styleOf('trim'),
          foundation: styleOf('foundation'),
          flat: styleOf('flatroof'),
          stair: styleOf('step'),
          roof: styleOf(roof === 'red' ? 'redroof' : roof!),
        },
  });
  if (isOpen) {
    ground(house, place.look, site, dice, paint);
    return { house, door: [Math.floor(site.w / 2), site.front === 0 ? 0 : site.d - 1], closed: false };
  }
  // Deep lots keep 4 tiles free at the front and 5 behind, whichever way they face. A lot of 40 by
  // 22 with front 0 gets x 5 to 35 and z 4 to 17, with middle 20.
  const [x0, x1] = site.w > 30 ? [5, site.w - 5] : [3, site.w - 3];
  const [z0, z1] = site.d < 16 ? [3, site.d - 3] : site.front === 0 ? [4, site.d - 5] : [5, site.d - 4];
  const middle = Math.floor((x0 + x1) / 2);
  for (let k = 0; k < Number(storeys); k++) {
    // The room has to exist before its floor can be laid or its walls cut; roomAt finds its id
    // again from the corner tile.
    House.addRoom(house, k, x0, z0, x1, z1);
    House.floorRoom(house, k, House.roomAt(house, k, x0, z0), styleOf('tile3'));
    for (let x = x0 + 1; x < x1 - 1; x += 2)
      for (const z of [z0, z1]) House.cutWall(House.wallAt(house, k, x, z, x + 1, z), 'window');
    for (let z = z0 + 1; z < z1 - 1; z += 2)
      for (const x of [x0, x1]) House.cutWall(House.wallAt(house, k, x, z, x, z + 1), 'window');
  }
  const line = site.front === 0 ? z0 : z1;
  // A double door around the middle. Keep it after the windows: in a lot 40 wide the window loop
  // has already cut segment 20, which is one of these two.
  for (const x of [middle - 1, middle]) House.cutWall(House.wallAt(house, 0, x, line, x + 1, line), 'door');
  const isPlot = place.kind === 'plot';
  for (let z = 0; z < site.d; z++) for (let x = 0; x < site.w; x++) paint(x, z, isPlot ? PAINT.lawn : PAINT.grass);
  const step = WAYS[site.front]![1];
  const door = [middle, line + (site.front === 0 ? -1 : 0)] as const;
  for (let z = door[1]; z >= 0 && z < site.d; z += step)
    for (const x of isPlot ? [middle] : [middle - 2, middle - 1, middle, middle + 1])
      paint(x, z, isPlot ? PAINT.path : PAINT.plaza);
  // Unlike the helpers in yard and ground, this one checks nothing, so the positions below must
  // avoid each other and the paving by their own numbers.
  const add = (kind: string, x: number, z: number, facing = site.front) => {
    House.addItem(house, kind, 0, x, z, facing).outdoor = true;
  };
  const front = site.front === 0 ? 1.5 : site.d - 1.5;
  if (!isPlot) {
    add('streetlamp', middle - 3.5, front);
    add('streetlamp', middle + 3.5, front);
    add('bench', middle + 6, front);
    add('flowerbed', middle - 5.5, front);
    add('flowerbed', middle - 6.5, front);
  } else {
    add('mailbox', middle + 1.5, site.front === 0 ? 0.5 : site.d - 0.5);
    // Columns middle - 1 to middle + 1 stay open as the way in.
    for (let x = 0; x < site.w; x++)
      if (Math.abs(x - middle) > 1) add('hedge', x + 0.5, site.front === 0 ? 1.5 : site.d - 1.5);
  }
  return { house, door, closed: true };
}

/** What stands on a lot without a house. */
function ground(
  house: HouseRecord,
  look: string,
  site: Plot,
  dice: Dice,
  paint: (x: number, z: number, code: number) => void,
): void {
  const { w, d } = site;
  const [cx, cz] = [Math.floor(w / 2), Math.floor(d / 2)];
  const taken = new Set<string>();
  // Takes the lowest corner tile, not the centre: x 3.7 with a footprint 2 wide becomes centre 4,
  // covering tiles 3 and 4. Items that leave the lot or hit a used tile are refused, so scenes may
  // ask for more than a small lot can hold.
  const add = (kind: string, x: number, z: number, facing = 0): boolean => {
    const [fw, fd] = House.footprint({ kind, facing });
    const [px, pz] = [Math.floor(x) + fw / 2, Math.floor(z) + fd / 2];
    const tiles = House.tilesOf({ index: 0, kind, floor: 0, x: px, z: pz, facing });
    if (tiles.some(([tx, tz]) => tx < 0 || tz < 0 || tx >= w || tz >= d || taken.has(`${tx},${tz}`))) return false;
    // An array of two numbers turns into "x,z" as a string, the same key that the check above and
    // cross use.
    for (const tile of tiles) taken.add(`${tile}`);
    House.addItem(house, kind, 0, px, pz, facing).outdoor = true;
    return true;
  };
  const all = (code: number) => {
    for (let z = 0; z < d; z++) for (let x = 0; x < w; x++) paint(x, z, code);
  };
  // Paints two crossing paths, each two tiles wide, and reserves them. It must follow all, which
  // would paint over it, and precede add, or items could stand on the path.
  const cross = (code: number) => {
    for (let x = 0; x < w; x++) for (const z of [cz - 1, cz]) paint(x, z, code), taken.add(`${x},${z}`);
    for (let z = 0; z < d; z++) for (const x of [cx - 1, cx]) paint(x, z, code), taken.add(`${x},${z}`);
  };
  // The count is a number of tries; a spot that is taken is not tried again elsewhere.
  const scatter = (kinds: readonly string[], count: number) => {
    for (let at = 0; at < count; at++)
      add(choose(dice, kinds), 1 + roll(dice) * (w - 3), 1 + roll(dice) * (d - 3), Math.floor(roll(dice) * 4));
  };
  // Lines both edges of the path, the far row shifted by 2 so that pairs do not face each other
  // directly.
  const alongPath = (kind: string, step: number) => {
    for (let x = 3; x < w - 4; x += step) {
      add(kind, x, cz - 2, 2);
      add(kind, x + 2, cz + 1, 0);
    }
  };
  const trees = ['m_tree', 'm_maple', 'm_birch', 'm_pine', 'm_willow'] as const;
  // Only the scene that was asked for runs. Within a scene, order is priority, since the first
  // item on a tile keeps it.
  const scenes: Readonly<Record<string, () => void>> = {
    plaza: () => {
      all(PAINT.plaza);
      add('fountain', cx - 2, cz - 2);
      for (const [x, z] of [
        [4, 4],
        [w - 6, 4],
        [4, d - 5],
        [w - 6, d - 5],
        [cx - 8, cz - 1],
        [cx + 6, cz - 1],
      ] as const)
        add('bench', x, z, z < cz ? 2 : 0);
      for (let x = 3; x < w - 2; x += 8)
        for (const z of [2, d - 3]) add('streetlamp', x, z, z < cz ? 2 : 0), add('m_tree', x + 3, z);
      add('newsstand', cx + 10, 3, 2);
      add('booth', cx - 12, 3, 2);
      add('statue', cx - 14, cz, 2);
      add('sculpture', cx + 14, cz, 2);
      for (let x = cx - 4; x < cx + 5; x += 2) for (const z of [cz - 5, cz + 4]) add('flowerbed', x, z);
    },
    trees: () => {
      all(PAINT.grass);
      cross(PAINT.path);
      alongPath('bench', 7);
      // Tries grow with the area: 40 by 22 tiles make 880, so 25 trees and 9 smaller things.
      scatter(trees, Math.floor((w * d) / 34));
      scatter(['m_bush', 'rock', 'flowerbed'], Math.floor((w * d) / 90));
      add('picnic', 3, d - 5);
      add('grill', 6, d - 4);
    },
    benches: () => {
      all(PAINT.grass);
      cross(PAINT.path);
      alongPath('bench', 5);
      add('chess', cx + 3, cz - 3, 2);
      add('birdbath', 3, 3);
      scatter(['m_birch', 'm_willow', 'm_maple'], Math.floor((w * d) / 60));
      scatter(['flowerbed', 'm_bush'], 8);
    },
    play: () => {
      all(PAINT.lawn);
      cross(PAINT.path);
      add('swing', 3, 3, 2);
      add('climber', 13, 3, 2);
      add('sandbox', 4, d - 5);
      add('trampoline', 14, d - 6);
      add('bench', 7, 3, 2);
      add('bench', 12, d - 3, 0);
      scatter(['m_maple', 'm_birch', 'm_bush'], 9);
    },
    tombs: () => {
      all(PAINT.grass);
      cross(PAINT.path);
      // The grid ignores the paths; graves that would fall on them are refused by add.
      for (let z = 2; z < d - 2; z += 4) for (let x = 3; x < w - 2; x += 3) add('tomb', x, z, 2);
      add('bench', cx + 3, cz - 2, 2);
      scatter(['m_willow', 'm_pine', 'flowerbed'], 16);
    },
    orchard: () => {
      all(PAINT.meadow);
      cross(PAINT.path);
      for (let z = 3; z < d - 2; z += 4) for (let x = 3; x < w - 2; x += 4) add('m_apple', x, z);
      add('bench', cx + 3, cz - 2, 2);
    },
    allot: () => {
      all(PAINT.meadow);
      cross(PAINT.path);
      // Testing the result of add keeps soil off the paths, where no bed is placed.
      for (let z = 1; z < d - 1; z += 2)
        for (let x = 1; x < w - 1; x += 2) if (add('garden', x, z)) paint(x, z, PAINT.soil);
      scatter(['sunflowers', 'm_bush'], 6);
    },
    beach: () => {
      // No ground is painted here, so the terrain's own paint stays visible.
      for (let x = 3; x < w - 4; x += 6) {
        add('umbrella', x, d - 6);
        add('lounger', x + 2, d - 6, 2);
        add('lounger', x + 3, d - 6, 2);
      }
      add('lifeguard', cx, d - 4);
      add('boat', w - 3, d - 5, 2);
      add('m_palm', 2, 2);
      add('m_palm', w - 4, 2);
      add('grill', 5, 3);
      add('picnic', 7, 2);
      add('bench', cx - 6, 2, 2);
      add('bench', cx + 5, 2, 2);
    },
    light: () => {
      add('lighthouse', cx - 1, cz - 1);
      add('bench', cx + 3, cz + 3, 2);
      scatter(['rock'], 12);
    },
    roses: () => {
      all(PAINT.lawn);
      cross(PAINT.path);
      alongPath('bench', 8);
      for (let z = 2; z < d - 2; z += 3)
        for (let x = 2; x < w - 2; x += 3) add(roll(dice) < 0.6 ? 'm_rose' : 'flowerbed', x, z);
      add('birdbath', 1, 1);
    },
    stones: () => {
      all(PAINT.path);
      cross(PAINT.plaza);
      add('bench', cx + 3, cz - 2, 2);
      // Naming rock twice gives it two places in the draw.
      scatter(['rock', 'rock', 'm_pine', 'm_bush', 'sculpture'], 26);
    },
    empty: () => {
      all(PAINT.meadow);
      scatter(['m_bush', 'rock', 'm_birch', 'boxes'], 12);
    },
  };
  // An unknown look leaves the lot bare and unpainted.
  scenes[look]?.();
}

/** Greenery of a lot: trees and bushes at random, not in rooms. */
export function decorate({ house, w, d, kind }: Lot, dice: Dice): void {
  const taken = new Set<number>();
  // Hung items leave the floor beneath them free, so they do not block a tile.
  for (const item of house.items)
    if (!KINDS[item.kind]!.isHung) for (const [x, z] of House.tilesOf(item)) taken.add(x + z * w);
  // These are tries, not plants: a spot in a room, on a used tile or in a door's column uses one
  // up.
  for (let tries = kind === 'park' ? 12 : 3; tries > 0; tries--) {
    const x = 1 + Math.floor(roll(dice) * (w - 2));
    const z = 1 + Math.floor(roll(dice) * (d - 2));
    // The floor count is checked first so that roomAt is not asked about a house without floors.
    if (house.floors.length > 0 && House.roomAt(house, 0, x + 0.5, z + 0.5) > 0) continue;
    const tree = roll(dice) < 0.6 ? 'm_tree' : 'm_bush';
    const facing = Math.floor(roll(dice) * 4);
    if (taken.has(x + z * w) || isPath(house, x)) continue;
    taken.add(x + z * w);
    House.addItem(house, tree, 0, x + 0.5, z + 0.5, facing).outdoor = true;
  }
}

/** Nothing grows on the way from a front door to the street. */
const isPath = ({ floors, w }: HouseRecord, x: number): boolean => {
  // Equal z0 and z1 mean a wall running along x, so its door opens towards a street side. Inner
  // and rear doors count as well.
  const doors = [...(floors[0]?.walls.values() ?? [])].filter(({ cut, z0, z1 }) => cut?.kind === 'door' && z0 === z1);
  // A door bars its column over the whole depth of the lot. Without floors a middle strip is kept
  // free instead: for w 40 these are columns 19 to 21.
  return doors.some((wall) => wall.x0 === x) || (floors.length === 0 && Math.abs(x - w / 2) < 2);
};
