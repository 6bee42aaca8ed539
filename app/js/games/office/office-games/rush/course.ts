import { between, pick, type Random } from '#lib/random.ts';

/** Width and height; all but lamps stand on the floor. */
export const thingSizes = {
  bucket: [18, 20],
  cactus: [16, 28],
  boxes: [26, 26],
  puddle: [36, 5],
  robot: [26, 11],
  chair: [22, 28],
  lamp: [24, 22],
} as const;
type ThingType = keyof typeof thingSizes;

export interface Thing {
  type: ThingType;
  x: number;
  y: number;
  vx: number;
  /** Where it was put: a robot keeps near it. */
  home: number;
}

export const itemPoints = { paper: 10, doughnut: 25, badge: 50, coffee: 20 } as const;
export type ItemType = keyof typeof itemPoints;
export interface Item {
  type: ItemType;
  x: number;
  y: number;
  points: number;
}

/** A table that one can jump on, and run past. */
export interface Table {
  x: number;
  y: number;
  width: number;
}

export interface Course {
  length: number;
  things: Thing[];
  items: Item[];
  tables: Table[];
}

export const view = { width: 480, height: 260 };
export const figure = { width: 18, height: 28 };
export const floorY = 222;
const lampY = 128;

/** A floor of the building; `difficulty` counts from 0 on the first floor of the first day. */
export function createCourse(random: Random, difficulty: number): Course {
  const length = 4400 + 300 * Math.min(6, difficulty);
  const course: Course = { length, things: [], items: [], tables: [] };
  const known: ThingType[] = ['bucket', 'cactus', 'puddle', 'boxes', 'robot', 'lamp', 'chair', 'chair'];
  const types = known.slice(0, 4 + 2 * difficulty);
  const put = (type: ThingType, x: number) => {
    const y = type === 'lamp' ? lampY : floorY - thingSizes[type][1];
    course.things.push({ type, x, y, vx: type === 'robot' ? 0.7 : 0, home: x });
  };
  const give = (type: ItemType, x: number, y: number) => course.items.push({ type, x, y, points: itemPoints[type] });

  for (let x = 320; x < length - 260; x += Math.max(118, 165 - 8 * difficulty) + random() * 70) {
    const kind = random();
    if (kind < 0.2) {
      const width = 84 + 12 * between(random, 0, 3);
      course.tables.push({ x, y: floorY - 40, width });
      put('cactus', x + width / 2 - 8); // Under the table top: whoever stays below has to stop, or to jump off it.
      course.things.at(-1)!.y -= 40;
      for (const at of [0.1, 0.8]) give(random() < 0.4 ? 'doughnut' : 'paper', x + width * at, floorY - 64);
      x += width;
    } else {
      const type = pick(random, types);
      put(type, x);
      if (type === 'bucket' && difficulty > 1 && random() < 0.4) put('bucket', x + 17);
      if (type === 'lamp') for (const at of [-14, 6, 26]) give('paper', x + at, floorY - 22);
      else if (random() < 0.65) arc(x + thingSizes[type][0] / 2, random, give);
    }
    if (random() < 0.055) give('coffee', x + 80, floorY - 58);
  }
  if (!course.items.some(({ type }) => type === 'coffee')) give('coffee', length / 2, floorY - 70);
  return course;
}

/** Sheets in the air, along the way of a jump. */
function arc(middle: number, random: Random, give: (type: ItemType, x: number, y: number) => unknown): void {
  for (const [at, height] of [
    [-34, 50],
    [0, 74],
    [34, 50],
  ] as const) {
    give(at === 0 && random() < 0.2 ? 'badge' : 'paper', middle + at - 7, floorY - height - 8);
  }
}
