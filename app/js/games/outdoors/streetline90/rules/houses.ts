/*
 * Fills the city's blocks with generated houses. Each block gets a style letter from a map of
 * quarters; houses are then set one after another along its four sides, and blocks of the two
 * newest styles may get buildings inside as well. A house is kept only if its outline lies on the
 * block's land, off kept ground and clear of the houses already standing there. All chance comes
 * from a hash of the block's column, row and a running count, so an added or reordered draw
 * changes everything after it in that block.
 */
import type { BuildingOptions, City } from './city.ts';
import { dist, hash2, inRing, M, type Ring, ringBox } from './core.ts';
import { doCross, eachEdge, type Frame, placed, rectangle } from './shapes.ts';
import { type Block, blocksOf, isKept } from './streets.ts';

interface Style {
  /** Length along the street, depth, distance to the next house and to the footway, all in pixels. */
  length: readonly [number, number];
  depth: readonly [number, number];
  gap: readonly [number, number];
  back: number;
  /**
   * Fewest and most storeys; two equal numbers leave nothing to chance.
   */
  floors: readonly [number, number];
  roof: string;
  walls: readonly string[];
  roofs: readonly string[];
}

/** Five ways in which the city was built. */
export const styles: Readonly<Record<string, Style>> = {
  // Merchants' houses of plaster, under tin.
  a: {
    length: [170, 330],
    depth: [105, 140],
    gap: [34, 70],
    back: 3,
    floors: [2, 3],
    roof: 'p',
    walls: ['#d0a868', '#b8c09c', '#c8948a', '#d8cfae', '#9cb0b8'],
    roofs: ['#7a4a3c', '#4c6456', '#68625c', '#8a5a44'],
  },
  // Palaces for clerks.
  b: {
    length: [380, 620],
    depth: [140, 165],
    gap: [60, 105],
    back: 10,
    floors: [4, 6],
    roof: 'p',
    walls: ['#d8c090', '#ccb48c', '#d0a890', '#c0b8a0', '#d4cca8'],
    roofs: ['#6a5a50', '#5a6258', '#7a5244'],
  },
  // Brick for everybody.
  c: {
    length: [390, 640],
    depth: [115, 130],
    gap: [76, 130],
    back: 42,
    floors: [5, 5],
    roof: 'f',
    walls: ['#b8968a', '#c4bcae', '#b0a494', '#c0a894'],
    roofs: ['#6c6a68', '#5e5c5c', '#74706a'],
  },
  // Panels up to the clouds.
  d: {
    length: [360, 680],
    depth: [125, 140],
    gap: [110, 180],
    back: 60,
    floors: [9, 9],
    roof: 'f',
    walls: ['#c8ccc8', '#b4bec4', '#d0c8b8', '#bcc4b0'],
    roofs: ['#64666a', '#5a5e60'],
  },
  // Wood, with somebody's grandmother behind the curtain.
  e: {
    length: [88, 140],
    depth: [78, 104],
    gap: [44, 86],
    back: 9,
    floors: [1, 2],
    roof: 'p',
    walls: ['#8a6844', '#6c7c58', '#7a5a3c', '#5c7488', '#94784c'],
    roofs: ['#58564e', '#6e4a38', '#4e5c50'],
  },
};

/** Which way a block was built, row by row from the north. */
const quarters = [
  'eeaccbbccddc',
  'eacccbbccdcc',
  'caabbbbbbcdd',
  'ccabbbbbaccd',
  'cabbbbbbbbcd',
  'dabbbbabbbcd',
  'dcabbaabbccd',
  'eecaaccccdcd',
  'eeedddccdddd',
];

export interface House extends BuildingOptions {
  /**
   * The first ring is the outline that isFree compares; a ring is a flat list of x and y in turn.
   */
  rings: Ring[];
}

const doTouch = (one: Ring, other: Ring): boolean => {
  const [a, b] = [ringBox(one), ringBox(other)];
  // Boxes that lie apart settle most pairs cheaply, before any edges are compared.
  if (a[0] > b[2] || b[0] > a[2] || a[1] > b[3] || b[1] > a[3]) return false;
  // A ring wholly inside the other crosses no edge, so one corner of each is tested first.
  if (inRing(one[0]!, one[1]!, other) || inRing(other[0]!, other[1]!, one)) return true;
  let isTouching = false;
  eachEdge(one, (ax, ay, bx, by) =>
    eachEdge(other, (cx, cy, dx, dy) => {
      isTouching ||= doCross([ax, ay, bx, by], [cx, cy, dx, dy]);
    }),
  );
  return isTouching;
};

/** Whether nothing lies under a house but its own land. */
export function isFree(city: City, ring: Ring, land: Ring, others: readonly House[]): boolean {
  let isGood = true;
  const test = (x: number, y: number) => {
    isGood &&= inRing(x, y, land) && !isKept(city, x, y, 6);
  };
  eachEdge(ring, (ax, ay, bx, by) => {
    // Points are tested about every 50 pixels. An edge of 130 gets three, at 0, 43 and 87; its far
    // end is tested as the start of the next edge.
    const steps = Math.max(1, Math.round(dist(ax, ay, bx, by) / 50));
    for (let at = 0; at < steps && isGood; at++) test(ax + ((bx - ax) * at) / steps, ay + ((by - ay) * at) / steps);
  });
  return isGood && !others.some(({ rings }) => doTouch(ring, rings[0]!));
}

/** Houses along the streets of all blocks that belong to nobody in particular. */
export function raiseHouses(city: City): House[] {
  // Row picks the string and column the letter, so row 0, column 2 is style a. Every block without
  // an estate needs a letter that styles knows.
  return blocksOf().flatMap((block) =>
    block.estate ? [] : raiseBlock(city, block, quarters[block.row]![block.column]!),
  );
}

export function raiseBlock(city: City, { column, row, quad }: Block, letter: string): House[] {
  const style = styles[letter]!;
  const houses: House[] = [];
  const land = quad;
  let count = 0;
  // The count grows with each draw, which gives a new number every time and still the same city on
  // every run.
  const chance = () => hash2(column * 31 + 7, row * 57 + 3, ++count);
  const between = ([from, to]: readonly [number, number]) => from + (to - from) * chance();
  for (let side = 0; side < 4; side++) {
    const [ax, ay] = [quad[side * 2]!, quad[side * 2 + 1]!];
    // The remainder closes the ring: the fourth side ends at numbers 0 and 1, the first corner.
    const [bx, by] = [quad[(side * 2 + 2) % 8]!, quad[(side * 2 + 3) % 8]!];
    const frame: Frame = { x: ax, y: ay, a: Math.atan2(by - ay, bx - ax) };
    const length = dist(ax, ay, bx, by);
    // Houses of the long streets take the corners.
    const reach = side % 2 ? style.back + style.depth[1] + style.gap[0] : style.back;
    // The body moves at forward itself, by a house and its gap or by 45. In style a, even sides
    // start at 3 and odd ones at 3 + 140 + 34 = 177, behind the corner houses.
    for (let at = reach; at < length - reach; ) {
      const long = between(style.length);
      const depth = between(style.depth);
      const end = Math.min(at + long, length - reach);
      // The last house may be cut short, but not below 70 percent of the shortest length: 119
      // pixels in style a. A smaller rest stays empty.
      if (end - at >= style.length[0] * 0.7) {
        const house = raise(style, letter, frame, [at, style.back, end, style.back + depth], chance);
        // Where an alley or a gate lies in the way, half a house may fit.
        const fits = isFree(city, house.rings[0]!, land, houses);
        if (fits) houses.push(house);
        else if (long > 150) {
          // The next try draws a new length and depth a little further on. Only the short houses
          // of style e give up the whole place at once.
          at += 45;
          continue;
        }
      }
      at = end + between(style.gap);
    }
  }
  if ('cd'.includes(letter)) addInner(city, quad, style, letter, houses, chance);
  return houses;
}

function raise(
  style: Style,
  letter: string,
  frame: Frame,
  [x0, y0, x1, y1]: readonly [number, number, number, number],
  chance: () => number,
): House {
  const pick = <Item>(list: readonly Item[]) => list[Math.floor(chance() * list.length)]!;
  // Half of the style b houses longer than 420 get a wing of 110 to 170 pixels, pointing away from
  // the street. The later draws happen only if the earlier conditions hold.
  const wing = letter === 'b' && x1 - x0 > 420 && chance() < 0.5 ? 110 + 60 * chance() : 0;
  const isLeft = chance() < 0.5;
  const shape = wing
    ? isLeft
      ? [x0, y0, x1, y0, x1, y1, x0 + 130, y1, x0 + 130, y1 + wing, x0, y1 + wing]
      : [x0, y0, x1, y0, x1, y1 + wing, x1 - 130, y1 + wing, x1 - 130, y1, x0, y1]
    : rectangle(x0, y0, x1, y1);
  const lv = Math.round(style.floors[0] + (style.floors[1] - style.floors[0]) * chance());
  return {
    rings: [placed(frame, shape)],
    lv,
    style: letter,
    roof: wing ? 'f' : style.roof,
    wall: pick(style.walls),
    roofC: pick(style.roofs),
    kind: 'house',
  };
}

/** New quarters have a second row inside. */
function addInner(
  city: City,
  quad: number[],
  style: Style,
  letter: string,
  houses: House[],
  chance: () => number,
): void {
  // Halfway between two opposite corners, which serves as the middle of the block.
  const [x, y] = [(quad[0]! + quad[4]!) / 2, (quad[1]! + quad[5]!) / 2];
  const a = Math.atan2(quad[3]! - quad[1]!, quad[2]! - quad[0]!) + (chance() < 0.5 ? Math.PI / 2 : 0);
  // Half the length, since the house reaches from -long to long; it is 40 to 72 times M from end
  // to end.
  const long = 20 * M + chance() * 16 * M;
  const frame = { x: x + (chance() - 0.5) * 260, y: y + (chance() - 0.5) * 260, a };
  const house = raise(style, letter, frame, [-long, -62, long, 62], chance);
  // Added before the kindergarten is tested, so that the two cannot overlap.
  if (isFree(city, house.rings[0]!, quad, houses)) houses.push(house);
  // A kindergarten, low and yellow.
  const low = raise(style, 'c', { x, y, a }, [-150, 150, 150, 270], chance);
  // Written over what raise has drawn; the roof colour stays as it came.
  Object.assign(low, { lv: 2, wall: '#d8bc7c', kind: 'school' });
  if (chance() < 0.6 && isFree(city, low.rings[0]!, quad, houses)) houses.push(low);
}
