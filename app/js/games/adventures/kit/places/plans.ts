import type { Dir, Point, Polygon, Rect } from '../records.ts';

/** Where a thing of a regular place lies, and where one stands to use it. Painters and cases read the same plan. */
export interface Thing {
  rect: Rect;
  walk: Point;
  face: Dir;
}

export interface Plan {
  w: number;
  floor: readonly Polygon[];
  blocks: readonly Polygon[];
  depth: readonly [top: number, small: number, bottom: number, large: number];
}

/** Its rectangle, where one stands, and where one looks then. */
export const thing = (
  x: number,
  y: number,
  w: number,
  h: number,
  walkX: number,
  walkY: number,
  face: Dir = 'n',
): Thing => ({
  rect: [x, y, w, h],
  walk: [walkX, walkY],
  face,
});

/** The bureau: one room over a shop. */
export const officePlan = {
  w: 320,
  floor: [[8, 134, 312, 134, 318, 196, 2, 196]],
  blocks: [[228, 130, 320, 130, 320, 152, 228, 152]],
  depth: [130, 0.95, 196, 1.1],
} satisfies Plan;
export const office = {
  door: thing(14, 54, 38, 76, 34, 140),
  lightSwitch: thing(57, 88, 7, 9, 62, 140),
  hanger: thing(68, 62, 20, 30, 78, 140),
  closet: thing(94, 46, 46, 84, 152, 146, 'w'),
  /** In the open closet. */
  cheesePile: thing(98, 84, 38, 44, 152, 146, 'w'),
  shelf: thing(144, 52, 20, 76, 156, 142),
  /** Its picture is x 176 to 204, y 63 to 83. */
  tv: thing(170, 57, 40, 32, 188, 142),
  vcr: thing(172, 91, 32, 9, 188, 142),
  hole: thing(205, 114, 13, 14, 184, 146, 'e'),
  window: thing(228, 34, 56, 50, 222, 146, 'e'),
  desk: thing(234, 102, 80, 46, 226, 158, 'e'),
  phone: thing(282, 92, 18, 11, 226, 158, 'e'),
  fridge: thing(290, 50, 28, 46, 226, 158, 'e'),
  map: thing(59, 17, 30, 32, 78, 140),
  portrait: thing(149, 15, 27, 31, 160, 142),
  cactus: thing(259, 68, 14, 20, 222, 146, 'e'),
} satisfies Record<string, Thing>;

/** The street before the house; its left end leads to the neighbour, its right end to the cars. */
export const streetPlan = {
  w: 720,
  floor: [[2, 140, 718, 140, 718, 195, 2, 195]],
  blocks: [[448, 160, 562, 160, 562, 188, 448, 188]],
  depth: [140, 0.95, 195, 1.1],
} satisfies Plan;
export const street = {
  practiceDoor: thing(104, 78, 34, 60, 121, 146),
  practiceSign: thing(92, 54, 58, 16, 121, 146),
  /** Two stretches of bare wall. */
  wallLeft: thing(184, 84, 64, 50, 214, 148),
  wallRight: thing(334, 84, 46, 50, 358, 148),
  /** The bureau's own window is over the left stretch. */
  officeWindow: thing(190, 14, 50, 42, 214, 148),
  officeDoor: thing(284, 78, 32, 60, 300, 146),
  officeSign: thing(252, 52, 96, 16, 300, 146),
  shopDoor: thing(390, 76, 36, 62, 408, 146),
  shopSign: thing(388, 48, 116, 18, 430, 146),
  shopWindow: thing(434, 84, 72, 44, 440, 146),
  /** The bureau's own car. */
  car: thing(452, 152, 102, 34, 440, 176, 'e'),
  lamp: thing(160, 40, 10, 104, 166, 150),
  hydrant: thing(258, 122, 12, 20, 264, 150),
  bin: thing(40, 112, 26, 30, 54, 150),
  poster: thing(576, 70, 40, 54, 596, 148),
  alley: thing(664, 50, 54, 90, 690, 148),
  dumpster: thing(687, 106, 32, 32, 690, 148),
  bench: thing(66, 114, 34, 24, 84, 148),
  cat: thing(332, 24, 32, 26, 350, 148),
  advert: thing(539, 76, 34, 46, 556, 148),
} satisfies Record<string, Thing>;

/** The shop downstairs. Its owner stands at (250, 150), behind the counter: nobody stands before him. */
export const shopPlan = {
  w: 320,
  floor: [[34, 140, 300, 140, 316, 194, 10, 194]],
  blocks: [[204, 130, 320, 130, 320, 168, 204, 168]],
  depth: [138, 0.95, 194, 1.1],
} satisfies Plan;
export const shop = {
  door: thing(44, 58, 36, 78, 62, 146),
  toilet: thing(2, 62, 26, 104, 34, 170, 'w'),
  tapes: thing(96, 54, 62, 66, 128, 148),
  bargains: thing(98, 120, 58, 20, 128, 150),
  launcher: thing(176, 54, 54, 16, 194, 174, 'e'),
  cheese: thing(214, 108, 26, 16, 196, 174, 'e'),
  /** Somebody's lunch, in a colander. */
  pasta: thing(264, 108, 22, 14, 284, 178, 'n'),
  till: thing(290, 100, 26, 22, 284, 178, 'n'),
  counter: thing(206, 122, 112, 44, 216, 178, 'n'),
  shelves: thing(238, 52, 78, 44, 284, 178, 'n'),
  /** Something special stands among the jars. */
  offer: thing(242, 44, 28, 23, 284, 178, 'n'),
  bicycle: thing(179, 13, 48, 31, 194, 174, 'e'),
  luckyCat: thing(299, 34, 14, 18, 284, 178, 'n'),
  knives: thing(240, 13, 58, 28, 216, 178, 'n'),
} satisfies Record<string, Thing>;

/** The neighbour's practice. */
export const practicePlan = {
  w: 320,
  floor: [[16, 134, 304, 134, 316, 194, 4, 194]],
  blocks: [[56, 130, 140, 130, 140, 158, 56, 158]],
  depth: [132, 0.95, 194, 1.1],
} satisfies Plan;
export const practice = {
  door: thing(10, 56, 34, 76, 28, 142),
  couch: thing(60, 110, 78, 44, 112, 168),
  diploma: thing(70, 52, 28, 22, 100, 166),
  blots: thing(108, 48, 34, 30, 150, 140),
  clock: thing(160, 40, 20, 20, 170, 140),
  desk: thing(176, 98, 66, 34, 206, 142),
  books: thing(190, 44, 50, 44, 206, 142),
  cupboard: thing(254, 46, 38, 86, 272, 142),
  fern: thing(296, 88, 22, 48, 296, 150),
  lamp: thing(45, 43, 19, 88, 52, 142),
  tissues: thing(220, 89, 15, 14, 206, 142),
} satisfies Record<string, Thing>;
