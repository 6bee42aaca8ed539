/*
 * Paints one frame of the snake game on a slanting desk. paintSnake() lays down the desk, collects
 * everything that stands on it with its place in cells, sorts that from back to front and then
 * lets each entry paint itself at the canvas position given by placeOf(). The smaller functions
 * draw single objects around such a point and change nothing in the game.
 */
import { fillDisc, fillShape } from '#lib/canvas.ts';
import { ball, block, box, type Context, isoBox, keep, shade } from '../frame/brush.ts';
import type { Point } from '../frame/office-game.ts';
import type { AppOgSnake3d, Food } from './snake3d.ts';

/**
 * `at` is in cells and may be fractional; paint() receives canvas pixels. Keeping the two apart
 * allows sorting before anything is drawn.
 */
interface Standing {
  at: Point;
  paint(x: number, y: number): void;
}

/** `share` is how much of the last step has been made. */
export function paintSnake(context: Context, game: AppOgSnake3d, share: number): void {
  const { snake, foods, obstacles, swallowed, lastTail } = game;
  context.drawImage(desk(game), 0, 0);
  const time = game.lastFrameTime / 1000;
  const standing: Standing[] = [];
  for (const [index, at] of obstacles.entries()) {
    standing.push({ at, paint: (x, y) => (index % 2 ? paintPencils : paintStapler)(context, x, y) });
  }
  // The eaten food has already left `foods`, but the head is still gliding towards it, so it stays
  // visible for the first 60% of the step.
  for (const food of swallowed && share < 0.6 ? [...foods, swallowed] : foods) {
    // In its last ten steps a treat blinks, shown for 0.2 of every 0.3 seconds. Floppy disks have
    // endless steps and never do.
    if (food.steps > 10 || time % 0.3 < 0.2)
      standing.push({ at: food, paint: (x, y) => paintFood(context, food, x, y, time) });
  }
  for (const [index, cell] of snake.entries()) {
    // After a step each part lies where the one before it was, so it glides from the cell of the
    // part behind. With the head at (6, 7), the next part at (5, 7) and a share of 0.5, the head
    // appears at (5.5, 7). The last part has none behind it and uses `lastTail`.
    const from = snake[index + 1] ?? lastTail;
    const at = { x: from.x + (cell.x - from.x) * share, y: from.y + (cell.y - from.y) * share };
    const size = index > 0 && index === snake.length - 1 ? 6 : 8;
    const colour = index % 4 === 2 ? '#f0d040' : '#38a848';
    standing.push({
      at,
      paint(x, y) {
        fillDisc(context, 'rgba(0, 0, 0, 0.25)', x + 2, y + 1, size - 1);
        if (index === 0) paintHead(context, x, y - 7, game.dir);
        else ball(context, colour, x, y - 6, size);
      },
    });
  }
  // A larger x + y lies lower on the canvas and so nearer to the viewer; painted later, it covers
  // what stands behind. The gliding positions are used, so the order also fits in the middle of a
  // step.
  standing.sort((one, other) => one.at.x + one.at.y - other.at.x - other.at.y);
  for (const { at, paint } of standing) {
    const { x, y } = game.placeOf(at);
    paint(Math.round(x), Math.round(y));
  }
}

/** A writing desk with a green blotter, high above the carpet. */
const desk = ({ gridSize, tileW, tileH, originX, originY }: AppOgSnake3d) =>
  keep('snake desk', 360, 290, (context) => {
    // Depends on nothing but the fixed measures of the board, so one picture fits every frame of a
    // round.
    const air = context.createLinearGradient(0, 0, 0, 290);
    air.addColorStop(0, '#28344c');
    air.addColorStop(1, '#586c88');
    context.fillStyle = air;
    context.fillRect(0, 0, 360, 290);
    for (let row = 0; row < 10; row++) {
      for (let column = 0; column < 14; column++) {
        // Odd rows shift by half a diamond, and the first column starts at -14 so that the left
        // edge is covered too.
        const [x, y] = [column * 28 + (row % 2) * 14 - 14, row * 32];
        fillShape(context, 'rgba(255, 255, 255, 0.03)', [
          [x, y],
          [x + 14, y - 16],
          [x + 28, y],
          [x + 14, y + 16],
        ]);
      }
    }
    // Half the board's width and height on the canvas: 14 * 22 / 2 = 154 and 14 * 12 / 2 = 84.
    const half = (gridSize * tileW) / 2;
    const depth = (gridSize * tileH) / 2;
    fillShape(context, 'rgba(0, 0, 0, 0.3)', [
      [originX - half, originY + depth + 22],
      [originX, originY + 2 * depth + 32],
      [originX + half, originY + depth + 22],
      [originX, originY],
    ]);
    const wood = ['#c88c50', '#94602c', '#744820'] as const;
    isoBox(context, originX - half - 10, originY + depth, [half + 10, depth + 6, 13], wood);
    for (let x = 0; x < gridSize; x++) {
      for (let y = 0; y < gridSize; y++) {
        // The upper corner of the tile, by the same projection as placeOf(), which adds half a
        // tile height to reach the middle. Change both together, or the pieces will stand beside
        // their cells.
        const middle = originX + ((x - y) * tileW) / 2;
        const top = originY + ((x + y) * tileH) / 2;
        fillShape(context, (x + y) % 2 ? '#6ca888' : '#78b494', [
          [middle - tileW / 2, top + tileH / 2],
          [middle, top],
          [middle + tileW / 2, top + tileH / 2],
          [middle, top + tileH],
        ]);
      }
    }
  });

function paintHead(context: Context, x: number, y: number, { x: dx, y: dy }: Point): void {
  // Turns a direction on the board into one on the canvas: right (1, 0) becomes (4, 2.5), up (0,
  // -1) becomes (4, -2.5).
  const [aheadX, aheadY] = [(dx - dy) * 4, (dx + dy) * 2.5];
  // Heading away from the viewer, the tongue is painted first and the head covers part of it;
  // heading towards the viewer, it comes on top.
  if (aheadY < 0) paintTongue(context, x + aheadX * 2.4, y + aheadY * 2.4);
  ball(context, '#48c058', x, y, 10);
  if (aheadY >= 0) paintTongue(context, x + aheadX * 2.2, y + aheadY * 2.4);
  const [sideX, sideY] = [-(dx + dy) * 4, (dx - dy) * 2.5]; // Across the way that it goes, on the same slanting ground.
  for (const side of [-1, 1]) {
    const eyeX = Math.round(x + aheadX * 0.8 + side * sideX * 0.9);
    const eyeY = Math.round(y - 3 + aheadY * 0.8 + side * sideY * 0.9);
    fillDisc(context, '#fff', eyeX, eyeY, 3.4);
    fillDisc(context, '#101010', eyeX + aheadX * 0.3, eyeY + aheadY * 0.3, 1.7);
  }
}

const paintTongue = (context: Context, x: number, y: number) =>
  box(context, '#e83050', Math.round(x) - 1, Math.round(y), 3, 2);

function paintFood(context: Context, { kind }: Food, x: number, y: number, time: number): void {
  fillDisc(context, 'rgba(0, 0, 0, 0.25)', x, y, 6);
  // Only the food bobs, by two pixels up and down; its shadow stays on the ground.
  const top = y - 18 + Math.round(Math.sin(time * 4) * 2);
  if (kind === 'floppy') {
    block(context, '#2858c0', x - 8, top, 16, 16);
    box(context, '#d0d8e0', x - 4, top + 1, 8, 5);
    box(context, '#2858c0', x + 1, top + 2, 2, 3);
    box(context, '#fff', x - 5, top + 8, 10, 7);
    box(context, '#e05040', x - 4, top + 10, 8, 1);
  } else if (kind === 'disc') {
    // Swings between 1 and 9, so the disc seems to spin and never shrinks to nothing. The rings
    // are painted from the largest to the smallest, each over the one before.
    const width = Math.abs(Math.cos(time * 3)) * 8 + 1;
    for (const [colour, part] of [
      ['#e0e8f8', 1],
      ['#b0a0f0', 0.75],
      ['#a0f0d8', 0.55],
      ['#404860', 0.2],
    ] as const) {
      context.fillStyle = colour;
      context.beginPath();
      context.ellipse(x, top + 8, width * part, 9 * part, 0, 0, 2 * Math.PI);
      context.fill();
    }
  } else {
    block(context, '#f8f8f0', x - 6, top + 5, 11, 12);
    box(context, '#f8f8f0', x + 5, top + 8, 3, 5);
    box(context, '#704020', x - 5, top + 5, 9, 3);
  }
}

function paintStapler(context: Context, x: number, y: number): void {
  const colours = (colour: string) => [shade(colour, 1.25), colour, shade(colour, 0.65)] as const;
  isoBox(context, x - 10, y - 4, [10, 5, 4], colours('#606870'));
  isoBox(context, x - 9, y - 12, [9, 4.5, 7], colours('#d03848'));
}

function paintPencils(context: Context, x: number, y: number): void {
  for (const [dx, colour] of [
    [-5, '#f0c030'],
    [-1, '#e04040'],
    [3, '#4080e0'],
  ] as const) {
    // The offset also lowers the pencil, so the three tops differ: y - 19, y - 23 and y - 21.
    box(context, colour, x + dx, y - 24 + Math.abs(dx), 3, 14);
    box(context, '#302010', x + dx + 1, y - 26 + Math.abs(dx), 1, 2);
  }
  // Painted last, to hide the lower ends of the pencils.
  isoBox(context, x - 9, y - 11, [9, 4.5, 12], ['#303840', '#8890a0', '#606878']);
}
