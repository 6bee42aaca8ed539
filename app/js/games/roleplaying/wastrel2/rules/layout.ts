/*
 * Holds the whole map as plain data on one grid of 34 by 42 tiles: rooms, objects that block,
 * decor that does not, wall signs, doors, traps, containers and creatures. Two small helpers
 * unfold short tuples into full objects while the module loads, and item names are looked up in
 * `ITEMS_DB` at that same moment. Places in the lists share one pair of axes, so moving a room
 * means moving what stands in it as well. The path search takes its bounds from `width` and
 * `height`, so a change of size reaches it without further edits.
 */
import { ITEMS_DB } from './items.ts';

/** Corners of a rectangle, both included. */
export type Room = readonly [x1: number, y1: number, x2: number, y2: number];

/**
 * One placed object, used for both the blocking `things` and the `decor` that is walked over.
 * Nothing in the object itself tells the two apart: the list it stands in decides, so moving an
 * entry from one list to the other changes where one can walk.
 */
export interface Thing {
  /** What it is: its text stands in `scenery.ts`, its picture in `view/props.ts`. */
  kind: string;
  /**
   * Tile column, on the same grid as the corners of the rooms.
   */
  x: number;
  /**
   * Tile row, growing downwards: the antechamber begins at row 3 and the signs on its upper wall
   * hang at row 2.
   */
  y: number;
  /** Quarter turns from where the x axis points. */
  turn?: number;
}

/**
 * Unfolds one kind and its places into separate objects, in the order given. A place without a
 * third number gets turn 0, so `things('saint', [3, 3], [8, 3, 1])` gives a saint at 3, 3 with
 * turn 0 and another at 8, 3 with turn 1. The result is an array, which is why the lists below
 * spread it.
 */
const things = (kind: string, ...places: readonly (readonly [x: number, y: number, turn?: number])[]): Thing[] =>
  places.map(([x, y, turn = 0]) => ({ kind, x, y, turn }));

/**
 * Builds the contents of a container from ids alone, with a pair where there is more than one
 * piece: `items(['kelp', 2], 'antidote')` gives kelp with count 2 and antidote with count 1. The
 * order is kept, and an id given twice stays two entries.
 */
const items = (...ids: (string | readonly [id: string, count: number])[]) =>
  ids.map((entry) => {
    // Brings both forms to one pair, so a bare `'kelp'` goes on as `['kelp', 1]`.
    const [id, count] = typeof entry === 'string' ? ([entry, 1] as const) : entry;
    // The id must be a key of `ITEMS_DB`. The `!` only quiets the type checker: an unknown id
    // throws on `.name` while the module loads, not later when the container is opened.
    return { id, name: ITEMS_DB[id]!.name, count };
  });

/** Somebody who waits below. */
export interface Dweller {
  /**
   * Must be unique among the creatures: `calm` picks them out by it, and a saved journey keys its
   * records by the id of the enemy, where a second equal id would overwrite the first.
   */
  id: string;
  /**
   * Decides which names the aimed targets carry: `scorpion` and `dummy` have their own, and
   * another type, such as `human`, takes those under `other`. A dummy therefore has no sting and a
   * scorpion no head.
   */
  type: string;
  /**
   * Only for people to read. Several creatures share one, so it cannot serve as a key.
   */
  name: string;
  /**
   * Column of the tile where it stands at the beginning; a saved journey keeps the later place.
   */
  x: number;
  y: number;
  /**
   * Health at the beginning, from 11 for a young scorpion to 48 for the matron.
   */
  hp: number;
  /**
   * Lower bound first: `[2, 5]` means 2 at the least and 5 at the most. Traps carry the same two
   * bounds as the last numbers of their tuples.
   */
  damage: readonly [least: number, most: number];
  /**
   * Left out means no. It does not follow from the type: `scorpion_1` and `scorpion_3` are
   * scorpions without it.
   */
  hasPoison?: boolean;
}

/** Three areas: the first up to row 12, the second behind `door_1` up to row 28, the third behind `door_blast`. */
export const layout = {
  width: 34,
  height: 42,
  start: { x: 5, y: 5 },
  /** Where the way out begins. */
  exit: { x: 2, y: 36 },
  rooms: [
    [3, 3, 8, 8], // The antechamber.
    [9, 5, 13, 6],
    [14, 3, 21, 9], // The hall of pillars.
    [22, 5, 25, 5],
    [26, 3, 30, 8], // The duty room.
    [18, 10, 18, 15],
    [14, 16, 23, 20], // The drill hall.
    [10, 18, 13, 18],
    [3, 16, 9, 21], // The classroom.
    [24, 18, 26, 18],
    [27, 15, 31, 21], // The gas chamber.
    [16, 21, 16, 23],
    [12, 24, 21, 27], // Where the guardian lives.
    [15, 28, 15, 31],
    [10, 32, 18, 37], // The nest.
    [12, 38, 16, 38],
    [9, 33, 9, 36],
    [19, 34, 21, 36], // The examination.
    [22, 35, 22, 35],
    [23, 33, 28, 37], // The store.
    [4, 35, 8, 36],
    [2, 34, 3, 37], // The way out.
  ] as readonly Room[],
  /** They stand on a tile and block it. */
  things: [
    ...things('pillar', [16, 5], [19, 5], [16, 8], [19, 8]),
    ...things('saint', [3, 3], [8, 3, 1]),
    ...things('brazier', [3, 8], [8, 8], [14, 3], [21, 3], [14, 9], [30, 8]),
    ...things('urns', [6, 3], [26, 8]),
    ...things('desk', [28, 3, 1]),
    ...things('post', [15, 17], [22, 17], [15, 20], [22, 20]),
    ...things('bench', [19, 20, 0]),
    ...things('desk', [5, 18, 1], [7, 18, 1], [5, 20, 1], [7, 20, 1]),
    ...things('lectern', [6, 16, 1]),
    ...things('cylinders', [31, 15], [27, 21]),
    ...things('barrels', [23, 16], [31, 21]),
    ...things('stove', [12, 24]),
    ...things('bed', [20, 24, 1]),
    ...things('table', [18, 25]),
    ...things('plant', [12, 27]),
    ...things('eggs', [11, 33], [17, 37], [13, 38]),
    ...things('rocks', [18, 32], [10, 37], [9, 33]),
    ...things('shelves', [25, 33, 1], [26, 33, 1], [27, 33, 1]),
    ...things('examiner', [20, 34, 1]),
    ...things('barrels', [28, 37]),
  ] as readonly Thing[],
  /** They lie on the ground and are walked over. */
  decor: [
    ...things('rug', [5, 5], [5, 6]),
    ...things('candles', [4, 3], [7, 3], [17, 4], [20, 9], [26, 3]),
    ...things('bones', [20, 7], [29, 6], [30, 18], [12, 35], [16, 33], [14, 37]),
    ...things('drain', [18, 18], [29, 18]),
    ...things('papers', [4, 19], [8, 17], [8, 21], [24, 35]),
    ...things('rug', [17, 26], [18, 26]),
    ...things('arrow', [18, 14, 1], [17, 19, 1], [16, 22, 1], [12, 18, 2], [25, 18, 0], [21, 35, 0]),
  ] as readonly Thing[],
  /** On walls: `side` says whether the wall is seen from below (its room lies along y) or from the right. */
  signs: [
    ['wave', 4, 2, 'south'],
    ['poster_siren', 5, 2, 'south'],
    ['poster_mask', 17, 2, 'south'],
    ['poster_duty', 29, 2, 'south'],
    ['lamp', 11, 4, 'south'],
    ['lamp', 24, 4, 'south'],
    ['lamp', 27, 2, 'south'],
    ['tube', 16, 15, 'south'],
    ['poster_exit', 20, 15, 'south'],
    ['speaker', 21, 15, 'south'],
    ['tube', 13, 19, 'east'],
    ['blackboard', 6, 15, 'south'],
    ['blackboard_right', 7, 15, 'south'],
    ['tube', 4, 15, 'south'],
    ['poster_scorpion', 2, 18, 'east'],
    ['red', 29, 14, 'south'],
    ['red', 26, 20, 'east'],
    ['poster_charge', 14, 23, 'south'],
    ['lamp', 18, 23, 'south'],
    ['photo', 20, 23, 'south'],
    ['tube', 24, 32, 'south'],
    ['poster_best', 21, 33, 'south'],
    ['gate_left', 1, 36, 'east'],
    ['gate_right', 1, 35, 'east'],
  ] as readonly (readonly [kind: string, x: number, y: number, side: 'south' | 'east'])[],
  doors: [
    { id: 'door_1', name: 'Гермодверь', x: 18, y: 12 },
    { id: 'door_blast', name: 'Взрывозащитная дверь', x: 15, y: 28 },
    { id: 'door_store', name: 'Решётка склада', x: 22, y: 35 },
  ],
  traps: [
    [11, 6, 2, 4],
    [18, 4, 2, 5],
    [23, 5, 3, 5],
    [18, 10, 3, 5],
    [28, 17, 3, 6],
    [27, 18, 3, 6],
    [29, 19, 3, 6],
    [28, 19, 3, 6],
    [30, 17, 3, 6],
    [16, 22, 3, 6],
    [19, 35, 4, 8],
  ] as readonly (readonly [x: number, y: number, least: number, most: number])[],
  containers: [
    { name: 'Таз для подношений', kind: 'bowl', x: 18, y: 3, items: items(['kelp', 2], 'antidote') },
    { name: 'Ящик дежурного', kind: 'chest', x: 30, y: 3, items: items('token', 'kelp') },
    { name: 'Шкаф спецодежды', kind: 'locker', x: 23, y: 20, items: items('vest', 'kelp') },
    { name: 'Стол преподавателя', kind: 'drawer', x: 8, y: 16, items: items('wrench', 'kit') },
    { name: 'Оружейный ящик', kind: 'crate', x: 31, y: 18, items: items('harpoon', ['bolt', 6]) },
    { name: 'Сундук привратника', kind: 'chest', x: 21, y: 27, items: items(['kelp', 3], 'kit') },
    { name: 'Вещмешок', kind: 'sack', x: 17, y: 35, items: items(['bolt', 4], 'antidote', 'kelp') },
    { name: 'Ящик с лампой', kind: 'lampbox', x: 28, y: 34, items: items('lamp') },
  ],
  creatures: [
    { id: 'scorpion_1', type: 'scorpion', name: 'Молодой скорпион', x: 20, y: 6, hp: 11, damage: [1, 3] },
    { id: 'scorpion_2', type: 'scorpion', name: 'Скорпион', x: 28, y: 5, hp: 15, damage: [2, 4], hasPoison: true },
    { id: 'scorpion_3', type: 'scorpion', name: 'Молодой скорпион', x: 27, y: 7, hp: 11, damage: [1, 3] },
    { id: 'dummy_1', type: 'dummy', name: 'Манекен № 1', x: 17, y: 18, hp: 17, damage: [2, 5] },
    { id: 'dummy_2', type: 'dummy', name: 'Манекен № 2', x: 21, y: 18, hp: 17, damage: [2, 5] },
    { id: 'dummy_3', type: 'dummy', name: 'Манекен-отличник', x: 6, y: 19, hp: 22, damage: [2, 6] },
    { id: 'scorpion_4', type: 'scorpion', name: 'Скорпион', x: 30, y: 20, hp: 17, damage: [2, 5], hasPoison: true },
    { id: 'vossley', type: 'human', name: 'Воссли', x: 13, y: 26, hp: 46, damage: [4, 8] },
    { id: 'scorpion_5', type: 'scorpion', name: 'Скорпион', x: 12, y: 34, hp: 17, damage: [2, 5], hasPoison: true },
    { id: 'scorpion_6', type: 'scorpion', name: 'Скорпион', x: 16, y: 36, hp: 17, damage: [2, 5], hasPoison: true },
    { id: 'matron', type: 'scorpion', name: 'Матка', x: 13, y: 36, hp: 48, damage: [4, 8], hasPoison: true },
    { id: 'dummy_4', type: 'dummy', name: 'Член комиссии', x: 24, y: 34, hp: 17, damage: [2, 6] },
    { id: 'dummy_5', type: 'dummy', name: 'Член комиссии', x: 27, y: 36, hp: 17, damage: [2, 6] },
  ] as readonly Dweller[],
  /** They stand still until something happens. */
  calm: ['vossley', 'dummy_4', 'dummy_5'] as readonly string[],
};
