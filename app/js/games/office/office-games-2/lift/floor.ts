/*
 * Lays out the obstacles of one floor at random. `furnish` walks from left to right, lets a
 * section place its things at the current x, and moves on by the width that section answers plus a
 * gap. Sections become available by level, while gaps shrink and chairs speed up. Heights of
 * coffees are negative, as in the engine, whereas shelves and boxes give positive heights above
 * the floor.
 */
import { between, pick, type Random } from '#lib/random.ts';

export interface Box {
  /** The left edge. */
  x: number;
  w: number;
  h: number;
}
export interface Shelf {
  x: number;
  w: number;
  /** The board's height above the floor. */
  top: number;
}
export interface Puddle {
  x: number;
  w: number;
  /**
   * Set at the first touch, so that a puddle costs time only once.
   */
  hit: boolean;
}
export interface Chair {
  /** The middle. */
  x: number;
  w: number;
  h: number;
  /**
   * Signed speed: negative rolls left, towards the arriving worker.
   */
  vx: number;
  alive: boolean;
}
export interface Coffee {
  x: number;
  y: number;
  taken: boolean;
}
export interface Floor {
  boxes: Box[];
  shelves: Shelf[];
  puddles: Puddle[];
  chairs: Chair[];
  coffees: Coffee[];
}

/** Lays one obstacle from `x` on and answers how much room it takes. */
type Section = (floor: Floor, x: number, random: Random, level: number) => number;

const addChair = (floor: Floor, x: number, vx: number) => floor.chairs.push({ x, w: 30, h: 36, vx, alive: true });
const addCoffee = (floor: Floor, x: number, y: number) => floor.coffees.push({ x, y, taken: false });
/**
 * 58 at level 1, growing to 146 at level 12 and no further.
 */
const rolling = (level: number) => 50 + 8 * Math.min(level, 12);

/** From which level on each one is met; the first ones come up again and again. */
const sections: readonly (readonly [level: number, section: Section])[] = [
  [
    1,
    function carton(floor, x, random) {
      const box = { x, w: between(random, 36, 52), h: between(random, 28, 46) };
      floor.boxes.push(box);
      // 62 above the box is out of reach for who merely stands on it: his middle is only 20 above
      // it and must come within 28, so it takes a jump.
      if (random() < 0.5) addCoffee(floor, x + box.w / 2, -box.h - 62);
      return box.w;
    },
  ],
  [
    1,
    function spill(floor, x, random) {
      const w = between(random, 70, 110);
      floor.puddles.push({ x, w, hit: false });
      if (random() < 0.4) addCoffee(floor, x + w / 2, -84);
      return w;
    },
  ],
  [
    1,
    function shelf(floor, x, random) {
      const w = between(random, 110, 160);
      floor.shelves.push({ x, w, top: between(random, 66, 84) });
      // 20 above the board is the middle of a worker standing there, so walking along the shelf is
      // enough.
      addCoffee(floor, x + w - 26, -floor.shelves.at(-1)!.top - 20);
      if (random() < 0.4) floor.boxes.push({ x: x + w - 40, w: 36, h: 34 });
      return w;
    },
  ],
  [
    1,
    function chair(floor, x, random, level) {
      // The chair starts 60 into its section and rolls left.
      addChair(floor, x + 60, -rolling(level) - between(random, 0, 30));
      return 80;
    },
  ],
  [
    2,
    function stairs(floor, x, random) {
      const low = between(random, 34, 44);
      floor.boxes.push({ x, w: 44, h: low }, { x: x + 44, w: 46, h: low + between(random, 30, 44) });
      addCoffee(floor, x + 67, -low - 90);
      return 90;
    },
  ],
  [
    2,
    function flooded(floor, x, random) {
      const w = between(random, 200, 260);
      floor.puddles.push({ x, w, hit: false });
      floor.shelves.push({ x: x + 10, w: w - 40, top: 62 });
      addCoffee(floor, x + w / 2, -82);
      return w;
    },
  ],
  [
    3,
    function cornered(floor, x, random, level) {
      floor.boxes.push({ x, w: 40, h: 38 }, { x: x + 230, w: 40, h: 38 });
      // Between two boxes, the chair rolls to and fro, since the engine turns it round at each.
      addChair(floor, x + 140, rolling(level) * (random() < 0.5 ? 1 : -1));
      return 270;
    },
  ],
  [
    4,
    function cupboard(floor, x, random) {
      // A jump rises about 570² / (2 * 1500) = 108, so the upper shelf at 140 can't be reached
      // from the floor; the boxes and the lower shelf are the steps to it.
      floor.shelves.push({ x, w: 110, top: 72 }, { x: x + 130, w: 120, top: 140 });
      floor.boxes.push({ x: x + 150, w: 44, h: 84 }, { x: x + 106, w: 44, h: 42 });
      addCoffee(floor, x + 170, -160);
      addCoffee(floor, x + 215, -160);
      if (random() < 0.5) floor.puddles.push({ x: x + 200, w: 70, hit: false });
      return 270;
    },
  ],
  [
    5,
    function meeting(floor, x, _random, level) {
      for (let chair = 0; chair < 3; chair++) addChair(floor, x + 60 + chair * 110, -rolling(level));
      return 300;
    },
  ],
  [
    6,
    function wetBoxes(floor, x, random) {
      floor.boxes.push({ x, w: 42, h: 40 }, { x: x + 132, w: 42, h: 56 }, { x: x + 264, w: 42, h: 72 });
      floor.puddles.push({ x: x + 44, w: 86, hit: false }, { x: x + 176, w: 86, hit: false });
      // Above the middle of the second box (132 + 21) or of the third (264 + 21).
      addCoffee(floor, x + 153 + (random() < 0.5 ? 0 : 132), -130);
      return 306;
    },
  ],
];

/** What stands about between the first steps and the lift; the later the floor, the closer. */
export function furnish(random: Random, level: number, from: number, to: number): Floor {
  const floor: Floor = { boxes: [], shelves: [], puddles: [], chairs: [], coffees: [] };
  const known = sections.filter(([first]) => first <= level).map(([, section]) => section);
  // 206 at level 1, down to the minimum of 120 from level 11 on.
  const gap = Math.max(120, 215 - 9 * level);
  let last: Section | undefined;
  // The last 320 before `to` start no section. The widest one takes 306, so what is laid ends
  // before the lift; a wider section needs a larger margin here.
  for (let x = from; x < to - 320; ) {
    const section = pick(
      random,
      known.filter((one) => one !== last),
    );
    // The gap varies from 0.85 to 1.25 of its size: about 175 to 257 at level 1.
    x += section(floor, x, random, level) + gap * (0.85 + 0.4 * random());
    last = section;
  }
  // 0.98 at level 1, falling to 0.35 by level 10.
  const share = Math.max(0.35, 1.05 - 0.07 * level); // Lower down, others have had their coffee before.
  floor.coffees = floor.coffees.filter(() => random() < share);
  return floor;
}
