import { ITEMS_DB } from './items.ts';

type Room = readonly [x1: number, y1: number, x2: number, y2: number];

const things = (...ids: (string | [id: string, count: number])[]) =>
  ids.map((entry) => {
    const [id, count] = typeof entry === 'string' ? [entry, 1] : entry;
    return { id, name: ITEMS_DB[id]!.name, count };
  });

/** Three areas: the first up to row 12, the second behind `door_1` up to row 28, the third behind `door_blast`. */
export const layout = {
  width: 34,
  height: 44,
  start: { x: 5, y: 4 },
  rooms: [
    [3, 3, 8, 8],
    [9, 5, 14, 6],
    [15, 3, 21, 9],
    [22, 5, 25, 5],
    [26, 3, 30, 8],
    [18, 10, 18, 14],
    [13, 15, 23, 20],
    [10, 17, 12, 17],
    [3, 15, 9, 20],
    [24, 17, 26, 17],
    [27, 15, 31, 20],
    [16, 21, 17, 22],
    [11, 23, 21, 27],
    [16, 28, 16, 31],
    [9, 32, 19, 37],
    [20, 34, 23, 34],
    [24, 32, 29, 36],
    [5, 35, 8, 35],
    [3, 33, 4, 41],
  ] as readonly Room[],
  things: [
    { kind: 'pillar', x: 16, y: 4 },
    { kind: 'pillar', x: 20, y: 4 },
    { kind: 'pillar', x: 16, y: 8 },
    { kind: 'pillar', x: 20, y: 8 },
  ],
  doors: [
    { id: 'door_1', name: 'Гермодверь', x: 18, y: 12 },
    { id: 'door_blast', name: 'Взрывозащитная дверь', x: 16, y: 28 },
  ],
  traps: [
    [12, 5, 3, 6],
    [24, 5, 3, 6],
  ] as readonly (readonly [x: number, y: number, least: number, most: number])[],
  containers: [{ name: 'Ящик для жетонов', kind: 'crate', x: 30, y: 3, items: things('token', ['kelp', 2]) }],
  creatures: [
    ['scorpion_1', 'scorpion', 'Скорпион', 19, 6, 16, 2, 4, true],
    ['vossley', 'human', 'Воссли', 16, 26, 46, 4, 9],
  ] as readonly [string, string, string, number, number, number, number, number, boolean?][],
};
