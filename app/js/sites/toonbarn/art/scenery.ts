/*
 * Paints what surrounds the characters. Each background covers the whole stage, so it also wipes
 * the previous picture, and must come before the props. Both tables hold functions that take
 * nothing but a Pen, and their keys become the Background and Prop types. Places are fixed numbers
 * across the stage and are counted from its bottom or the floor's edge in height. Patterns and
 * movement are computed from indexes and `pen.tick`, so a tick gives the same picture each time.
 */
import { type Pen, stageWidth } from './pen.ts';

/** Where the wall meets the floor, counted from below. */
const floorHeight = 58;

/**
 * Returns the height at which the floor begins, from which callers hang their windows and
 * furniture.
 */
function room(pen: Pen): number {
  const edge = pen.height - floorHeight;
  pen.area('wall', 0, 0, stageWidth, edge);
  pen.area('floor', 0, edge, stageWidth, floorHeight);
  pen.line(undefined, 0, edge, stageWidth, edge);
  return edge;
}

function pane(pen: Pen, x: number, y: number, isNight: boolean): void {
  pen.box(isNight ? 'night' : 'blue', x, y, 86, 74);
  if (isNight) {
    pen.dot('wall', x + 62, y + 20, 10);
    // A dot in the colour of the sky covers part of the moon and leaves a crescent.
    pen.dot('night', x + 57, y + 17, 9);
    for (const [sx, sy] of [
      [14, 14],
      [30, 40],
      [20, 58],
      [70, 52],
    ] as const)
      pen.dot('white', x + sx, y + sy, 1.6);
  } else {
    pen.fluff('white', x + 34, y + 26, 15, 7, 7);
    pen.fluff('white', x + 62, y + 50, 11, 5, 6);
  }
  pen.line(undefined, x + 43, y, x + 43, y + 74);
  pen.line(undefined, x, y + 37, x + 86, y + 37);
  pen.box('white', x - 6, y + 74, 98, 8);
}

function house(pen: Pen, x: number, width: number, floors: number, isNight: boolean): void {
  const ground = pen.height - floorHeight;
  pen.box(isNight ? 'suit' : 'gray', x, ground - floors * 30 - 8, width, floors * 30 + 8);
  for (let row = 0; row < floors; row++)
    for (let at = x + 11; at < x + width - 16; at += 24) {
      // Worked out from the place instead of by chance, so that windows do not flicker between
      // pictures. In the house at 104 the lowest row starts at 115 and gives 805, remainder 1,
      // lit; the next gives 810, remainder 0, dark. A step of 24 does not change the remainder, so
      // a row is lit or dark as a whole.
      const isLit = isNight && (Math.floor(at) * 7 + row * 5) % 3 !== 0;
      pen.box(isLit ? 'wall' : isNight ? 'night' : 'white', at, ground - row * 30 - 28, 13, 16);
    }
}

function street(pen: Pen, isNight: boolean): void {
  const ground = pen.height - floorHeight;
  pen.area(isNight ? 'night' : 'blue', 0, 0, stageWidth, ground);
  if (!isNight) pen.fluff('white', 120, pen.height - 214, 34, 12, 9);
  // The outer houses run past both edges of the stage, from -20 and up to 510, and are cut off
  // there.
  house(pen, -20, 110, 4, isNight);
  house(pen, 104, 84, 3, isNight);
  house(pen, 300, 96, 5, isNight);
  house(pen, 410, 100, 3, isNight);
  pen.area(isNight ? 'white' : 'floor', 0, ground, stageWidth, floorHeight);
  pen.line(undefined, 0, ground, stageWidth, ground);
  pen.line(undefined, 246, ground + 8, 246, ground - 124, 268, ground - 124);
  pen.line(isNight ? 'wall' : 'gray', 258, ground - 122, 284, ground - 122, 278, ground - 110, 264, ground - 110);
}

export const backgrounds = {
  office: (pen: Pen) => {
    const edge = room(pen);
    pane(pen, 52, edge - 152, false);
    pen.box('white', 352, edge - 142, 70, 50);
    pen.text('ТРУД', 387, edge - 120, 15, 'red');
    pen.text('ЖДЁТ', 387, edge - 102, 15, 'red');
  },
  evening: (pen: Pen) => {
    const edge = room(pen);
    pane(pen, 52, edge - 152, true);
    pen.box('white', 352, edge - 142, 70, 50);
    pen.text('ТРУД', 387, edge - 120, 15, 'red');
    pen.text('СПИТ', 387, edge - 102, 15, 'red');
  },
  kitchen: (pen: Pen) => {
    const edge = room(pen);
    // Twenty tiles of 24 fill the stage's 480, and three rows reach the line at 72. Only every
    // other tile is painted; the wall shows through for the rest.
    for (let row = 0; row < 3; row++)
      for (let column = 0; column < 20; column++)
        if ((row + column) % 2) pen.area('white', column * 24, edge - 24 - row * 24, 24, 24);
    pen.line(undefined, 0, edge - 72, stageWidth, edge - 72);
    pane(pen, 178, edge - 176, false);
    pen.box('white', 398, edge - 132, 66, 146, 8);
    pen.line(undefined, 398, edge - 88, 464, edge - 88);
    pen.line(undefined, 408, edge - 108, 408, edge - 96);
    pen.box('red', 432, edge - 120, 9, 12);
    pen.box('gray', 16, edge - 50, 96, 62, 4);
    pen.oval('ink', 42, edge - 50, 14, 3);
    pen.oval('ink', 86, edge - 50, 14, 3);
    pen.oval('blue', 86, edge - 66, 17, 14);
    pen.line(undefined, 100, edge - 68, 112, edge - 76);
    pen.curve(72, edge - 74, 86, edge - 98, 100, edge - 74);
    // Starting 5 ticks later is half of a 10 tick round, so the two wisps of steam bend opposite
    // ways.
    for (const from of [0, 5])
      pen.curve(114 + from, edge - 80, 110 + pen.swing(10, from) * 5, edge - 92, 117 + from, edge - 104);
  },
  shop: (pen: Pen) => {
    const edge = room(pen);
    for (const [row, y] of [edge - 108, edge - 54].entries()) {
      for (let box = 0; box < 9; box++) {
        // Mixes box and shelf into heights of 24, 29, 34 or 39. Box 1 on the upper shelf gives 7,
        // remainder 3, so 39; taking the height off `y` makes it stand on the shelf.
        const tall = 24 + ((box * 7 + row * 5) % 4) * 5;
        pen.box((['gray', 'white', 'blue', 'red'] as const)[(box * 3 + row) % 4]!, 12 + box * 52, y - tall, 38, tall);
      }
      pen.box('floor', 0, y, stageWidth, 7);
    }
    pen.box('red', 166, edge - 37, 130, 25, 6);
    pen.text('КОМПЬЮТЕРЫ', 231, edge - 19, 15, 'white');
  },
  street: (pen: Pen) => street(pen, false),
  winter: (pen: Pen) => street(pen, true),
  room: (pen: Pen) => {
    const edge = pen.height - floorHeight;
    pen.area('suit', 0, 0, stageWidth, edge);
    pen.area('gray', 0, edge, stageWidth, floorHeight);
    pen.line(undefined, 0, edge, stageWidth, edge);
    pane(pen, 34, edge - 150, true);
    pen.box('red', 374, edge - 140, 72, 54);
    pen.oval('wall', 410, edge - 113, 22, 16);
    pen.oval('red', 410, edge - 113, 9, 7);
  },
} as const;
export type Background = keyof typeof backgrounds;

/**
 * Returns the height of the desk top, so that things can be stood on it.
 */
const desk = (pen: Pen, x: number): number => {
  const top = pen.height - 72;
  pen.box('floor', x - 62, top, 124, 9);
  for (const side of [-54, 46]) pen.box('floor', x + side, top + 9, 8, 44);
  return top;
};

/**
 * `screen` runs last and gets no arguments: the caller has to aim for the dark area itself, 20 to
 * either side of `x` and from 53 to 23 above `ground`.
 */
function computer(pen: Pen, x: number, ground: number, screen: () => void): void {
  pen.box('white', x - 30, ground - 14, 60, 14, 3);
  pen.box('white', x - 26, ground - 58, 52, 42, 5);
  pen.box('night', x - 20, ground - 53, 40, 30, 3);
  screen();
}

/** Snow lies over everybody; all others stand behind. */
export const props = {
  computer: (pen: Pen) => {
    const top = desk(pen, 352);
    computer(pen, 352, top, () => {
      // Lines of writing change length with each tick, between 10 and 26, which stays within the
      // screen. At tick 0 they are 10, 22 and 14 long.
      for (const row of [0, 1, 2]) pen.area('white', 338, top - 47 + row * 7, 10 + ((pen.tick + row * 3) % 5) * 4, 2);
    });
  },
  mines: (pen: Pen) => {
    const top = desk(pen, 352);
    computer(pen, 352, top, () => {
      // The pattern of red cells changes every 9 ticks. At first a cell is red where row times
      // column leaves 1 when divided by 5, as 1 by 1 or 2 by 3.
      for (let row = 0; row < 4; row++)
        for (let column = 0; column < 6; column++)
          pen.area(
            (row * column + Math.floor(pen.tick / 9)) % 5 === 1 ? 'red' : 'gray',
            335 + column * 6,
            top - 50 + row * 6,
            5,
            5,
          );
    });
  },
  bang: (pen: Pen) => {
    const size = 1 + pen.swing(6) * 0.08;
    // The scaling is done inside `around`, which restores the context, so the pulse between 0.92
    // and 1.08 does not reach other drawings.
    pen.around(352, pen.height - 108, () => {
      pen.context.scale(size, size);
      // Twenty-two points go once round, far and near in turn, which makes 11 spikes, wider than
      // they are high.
      const points = Array.from({ length: 22 }, (_, at) => {
        const reach = at % 2 ? 34 : 62;
        return [Math.cos((at / 11) * Math.PI) * reach * 1.2, Math.sin((at / 11) * Math.PI) * reach * 0.8];
      });
      pen.line('red', ...points.flat());
      pen.text('БАХ', 0, 9, 27, 'white');
    });
  },
  report: (pen: Pen) => {
    const top = desk(pen, 250);
    pen.box('white', 194, top - 14, 40, 14, 6);
    pen.box('white', 206, top - 30, 34, 28, 2);
    pen.curve(211, top - 18, 215, top - 15, 219, top - 18);
    pen.curve(226, top - 18, 230, top - 15, 234, top - 18);
    pen.curve(218, top - 9, 222, top - 6, 226, top - 9);
    // The label below uses the same swing and so rides on the blanket.
    pen.box('blue', 238, top - 24 + pen.swing(22) * 1.6, 70, 25, 8);
    pen.text('ОТЧЁТ', 273, top - 7 + pen.swing(22) * 1.6, 14, 'white');
    pen.text('z', 244 + pen.swing(16) * 3, top - 36, 13);
    pen.text('Z', 254 + pen.swing(16, 4) * 3, top - 50, 18);
  },
  printer: (pen: Pen) => {
    const top = desk(pen, 350);
    pen.box('white', 326, top - 62, 44, 26);
    pen.box('gray', 306, top - 42, 88, 42, 6);
    // The paper's height goes from 8 to 14 and back every 7 ticks.
    pen.box('white', 322, top - 14, 56, 8 + Math.abs(pen.swing(14)) * 6);
    pen.oval('white', 334, top - 28, 6);
    pen.oval('white', 362, top - 28, 6);
    pen.dot('ink', 332, top - 27, 3);
    pen.dot('ink', 360, top - 27, 3);
  },
  napkin: (pen: Pen) => pen.line('white', 330, pen.height - 90, 370, pen.height - 90, 350, pen.height - 56),
  washer: (pen: Pen) => {
    const shake = pen.swing(3) * 2.5;
    const ground = pen.height - 22;
    pen.around(250 + shake, ground, () => {
      pen.box('white', -38, -74, 76, 74, 6);
      pen.oval('blue', 0, -32, 22);
      // Turns 30 degrees a tick, a full round in 12.
      pen.around(0, -32, () => pen.curve(-16, 4, 0, -14, 16, 4), pen.tick * 30);
      pen.dot('red', 26, -64, 4);
      // Already inside the shaken drawing, the computer is moved by `shake` once more and so
      // swings twice as far as the machine under it.
      computer(pen, shake, -74, () => {
        pen.dot('white', shake - 8, -115, 3);
        pen.dot('white', shake + 8, -115, 3);
        // `curve` strokes in the current colour, so it becomes white for the dark screen and black
        // again afterwards.
        pen.context.strokeStyle = '#ffffff';
        pen.curve(shake - 9, -107, shake, -99, shake + 9, -107);
        pen.context.strokeStyle = '#000000';
      });
    });
  },
  table: (pen: Pen) => {
    const top = desk(pen, 250);
    pen.oval('white', 250, top - 4, 26, 5);
    for (const [x, y] of [
      [238, 10],
      [254, 12],
      [247, 18],
      [264, 9],
    ] as const)
      pen.oval('floor', x, top - y, 8, 5);
  },
  clock: (pen: Pen) => {
    const y = pen.height - 190;
    pen.oval('white', 240, y, 22);
    // The long hand turns 34 degrees a tick and the short one 3, a full round in 120 ticks.
    pen.around(240, y, () => pen.line(undefined, 0, 0, 0, -16), pen.tick * 34);
    pen.around(240, y, () => pen.line(undefined, 0, 0, 0, -10), pen.tick * 3);
  },
  blanket: (pen: Pen) => {
    const top = pen.height - 74;
    // Pen's `curve` only strokes, so a filled shape with bends needs a path of its own.
    pen.context.beginPath();
    pen.context.moveTo(84, pen.height - 8);
    pen.context.quadraticCurveTo(96, top - 14, 190, top);
    pen.context.quadraticCurveTo(300, top - 12, 318, pen.height - 8);
    pen.context.closePath();
    pen.context.fillStyle = '#e8231b';
    pen.context.fill();
    pen.context.stroke();
  },
  snowman: (pen: Pen) => {
    const ground = pen.height - 20;
    pen.oval('white', 250, ground - 22, 30, 26);
    pen.oval('white', 250, ground - 62, 20, 18);
    pen.dot('ink', 244, ground - 66, 2.6);
    pen.dot('ink', 256, ground - 66, 2.6);
    pen.line('red', 250, ground - 61, 268, ground - 57, 250, ground - 55);
    pen.line('red', 246, ground - 44, 254, ground - 44, 256, ground - 22, 250, ground - 16, 244, ground - 22);
  },
  snowball: (pen: Pen) => {
    // Runs from 0 to 11/12 and starts again every 12 ticks. Halfway, at tick 6, the ball is at 235
    // and 40 higher than at the start.
    const way = (pen.tick % 12) / 12;
    pen.oval('white', 130 + way * 210, pen.height - 112 - Math.sin(way * Math.PI) * 40, 9);
  },
  splash: (pen: Pen) => pen.fluff('white', 352, pen.height - 138, 20, 18, 9),
  snow: (pen: Pen) => {
    for (let flake = 0; flake < 70; flake++) {
      const speed = 1.6 + (flake % 5) * 0.5;
      // Adding the stage's width keeps the remainder from going negative: a flake swayed to -10
      // appears at 470 instead of outside the picture.
      const x = (flake * 197.3 + Math.sin((pen.tick + flake * 9) / 12) * 10 + stageWidth) % stageWidth;
      // A flake that has fallen past the bottom comes in again at the top, so 70 are enough for a
      // film of any length.
      pen.dot('white', x, (flake * flake * 31.7 + pen.tick * speed) % pen.height, 1.6 + (flake % 3));
    }
  },
} as const;
export type Prop = keyof typeof props;
