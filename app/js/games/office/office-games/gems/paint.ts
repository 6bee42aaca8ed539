/*
 * Draws the state of the gem game and changes none of it. Tray and gems are drawn through `keep`
 * as named pictures, and `paintGems` lays them out for each frame: tray, tiles, cursor, then the
 * progress bar. A tile stands at its grid cell, moved by what `falls` and `swapping` still leave
 * to go, so the picture reaches the grid when both have run out. The gentle motions, such as the
 * glints and the shaking hint, depend on `time` alone.
 */
import type { Cell } from '#lib/board.ts';
import { fillShape } from '#lib/canvas.ts';
import { inLanguage } from '#shell/texts.ts';
import { centred, uiFont } from '../../kit/game-message.ts';
import { box, type Context, frameCell, keep, shade } from '../frame/brush.ts';
import type { AppOgGems } from './gems.ts';

/**
 * Horizontal and vertical distance from the middle of the gem, with y growing downwards.
 */
type Corner = readonly [number, number];

/** Ruby, emerald, sapphire, topaz, amethyst, opal. */
export const gemColours = ['#e83048', '#28b858', '#3078f0', '#f8b020', '#b050e0', '#d0e8f0'];

const around = (corners: number, turn: number, radius = 15): Corner[] =>
  Array.from({ length: corners }, (_, corner) => {
    // With four corners, no turn and a radius of 17 the points are (17, 0), (0, 17), (-17, 0) and
    // (0, -17), a diamond.
    const angle = (corner / corners) * 2 * Math.PI + turn;
    return [Math.cos(angle) * radius, Math.sin(angle) * radius];
  });
/**
 * Indexed by kind like `gemColours`, so both lists must keep the same length and order.
 */
const cuts: readonly (readonly Corner[])[] = [
  around(8, Math.PI / 8),
  [
    [-9, -15],
    [9, -15],
    [14, -9],
    [14, 9],
    [9, 15],
    [-9, 15],
    [-14, 9],
    [-14, -9],
  ].map(([x, y]) => [x! * 0.9, y!]),
  around(4, 0, 17),
  around(6, Math.PI / 6, 16),
  [
    [0, -15],
    [16, 13],
    [-16, 13],
  ],
  around(12, 0, 14.5),
];

const picture = (kind: number) =>
  keep(`gem ${kind}`, 38, 38, (context) => {
    const colour = gemColours[kind]!;
    const corners = cuts[kind]!;
    context.translate(19, 19);
    // Shadow, rim, facets and table are painted in this order, each covering part of the last. The
    // widest corner, 17 plus the shadow's 2, just reaches the edge of the 38 pixel picture.
    fillShape(
      context,
      'rgba(0, 0, 0, 0.4)',
      corners.map(([x, y]) => [x + 2, y + 2]),
    );
    fillShape(
      context,
      shade(colour, 0.4),
      corners.map(([x, y]) => [x * 1.07, y * 1.07]),
    );
    // The facets fill the ring between the outline and the same outline shrunk to 0.56; the flat
    // table fills what is inside.
    const inner = 0.56;
    for (const [index, [x, y]] of corners.entries()) {
      // The remainder joins the last corner to the first and closes the ring.
      const [nextX, nextY] = corners[(index + 1) % corners.length]!;
      // The sum of two corners points at the middle of the edge between them, which is the way the
      // facet faces.
      const angle = Math.atan2(y + nextY, x + nextX);
      // A facet facing the lower right gets 0.52, one facing the upper left 1.48, and those
      // halfway between get 1.
      const light = 1 - Math.cos(angle - Math.PI / 4) * 0.48; // It comes from the top left.
      fillShape(context, shade(colour, light), [
        [x, y],
        [nextX, nextY],
        [nextX * inner, nextY * inner],
        [x * inner, y * inner],
      ]);
    }
    const table = context.createLinearGradient(-8, -8, 8, 8);
    table.addColorStop(0, shade(colour, 1.75));
    table.addColorStop(0.5, shade(colour, 1.15));
    table.addColorStop(1, shade(colour, 0.8));
    context.fillStyle = table;
    context.beginPath();
    // On an empty path the first `lineTo` just sets the starting point, and `fill` closes the
    // shape.
    for (const [x, y] of corners) context.lineTo(x * inner, y * inner);
    context.fill();
    box(context, '#fff', -6, -6, 4, 2);
    box(context, '#fff', -6, -6, 2, 4);
  });

export function paintGems(context: Context, game: AppOgGems, time: number): void {
  const { tileSize, boardOffset, grid, falls, selected, hint, cursor } = game;
  context.drawImage(tray(), 0, 0);
  // The clip cuts off tiles that are still above the board. It has to be undone before the
  // progress bar, which lies below the clipped square.
  context.save();
  context.beginPath();
  context.rect(boardOffset, boardOffset, 8 * tileSize, 8 * tileSize);
  context.clip();
  for (let r = 0; r < game.rows; r++) {
    for (let c = 0; c < game.cols; c++) {
      const kind = grid[r]![c]!;
      if (kind < 0) continue;
      const shift = shiftOf(game, { r, c });
      let x = boardOffset + (c + shift.c) * tileSize;
      const y = boardOffset + (r + shift.r) * tileSize - falls[r]![c]!;
      const isHinted = hint?.some((cell) => cell.r === r && cell.c === c);
      if (isHinted) x += Math.sin(time * 14) * 1.5;
      const isSelected = selected?.r === r && selected.c === c;
      // Swings between 1 and 5 pixels; half of it is taken off the position below, so the tile
      // grows around its middle.
      const growth = isSelected ? 3 + Math.sin(time * 8) * 2 : 0;
      if (isSelected) box(context, 'rgba(255, 240, 160, 0.35)', x + 1, y + 1, tileSize - 2, tileSize - 2);
      context.drawImage(picture(kind), x - growth / 2, y - growth / 2, tileSize + growth, tileSize + growth);
      // The step changes twice a second, so a tile glints for half a second out of every 11.5. Row
      // and column shift the turn from tile to tile, and the fraction of the same count is the
      // phase of the glint.
      if (Math.floor(time * 2 + r * 5 + c * 3) % 23 === 0) glint(context, x + 26, y + 11, (time * 2) % 1);
    }
  }
  context.restore();
  if (cursor) frameCell(context, boardOffset + cursor.c * tileSize, boardOffset + cursor.r * tileSize, tileSize);
  paintProgress(context, game);
}

/** How far a tile that is being swapped still is from its cell, in cells. */
function shiftOf({ swapping }: AppOgGems, { r, c }: Cell): Cell {
  // Both tiles are already in their new cells, so each is drawn back towards the other one. For a
  // swap of columns 3 and 4, the tile now in 3 starts at 4 and slides over as `left` falls to 0.
  for (const [own, other] of swapping
    ? [[swapping.from, swapping.to] as const, [swapping.to, swapping.from] as const]
    : []) {
    if (own.r === r && own.c === c) return { r: (other.r - r) * swapping!.left, c: (other.c - c) * swapping!.left };
  }
  return still;
}
/**
 * One object shared by all tiles at rest, so callers must not change it.
 */
const still: Cell = { r: 0, c: 0 };

function glint(context: Context, x: number, y: number, phase: number): void {
  // The arms grow from 0 to 4 pixels at half the phase and shrink again, at most 9 pixels across.
  const size = Math.round(Math.sin(phase * Math.PI) * 4);
  box(context, '#fff', x - size, y, 2 * size + 1, 1);
  box(context, '#fff', x, y - size, 1, 2 * size + 1);
}

/** A jeweller's tray: velvet in a wooden frame. */
const tray = () =>
  keep('gems tray', 320, 340, (context) => {
    box(context, '#6c4424', 0, 0, 320, 340);
    for (let y = 0; y < 340; y += 3) box(context, y % 2 ? '#74502c' : '#64401f', 0, y, 320, 1);
    box(context, '#3c2410', 6, 6, 308, 308);
    for (let r = 0; r < 8; r++) {
      for (let c = 0; c < 8; c++) {
        // The 8 and 38 repeat `boardOffset` and `tileSize` of the game; change them together, or
        // the tiles no longer sit on their squares.
        const [x, y] = [8 + 38 * c, 8 + 38 * r];
        box(context, (r + c) % 2 ? '#2c2450' : '#342c60', x, y, 38, 38);
        box(context, 'rgba(255, 255, 255, 0.06)', x, y + 37, 38, 1);
      }
    }
  });

function paintProgress(context: Context, { level, progress, score }: AppOgGems): void {
  box(context, '#2c1808', 92, 320, 220, 12);
  // Halfway to the next level the bar is 108 of 216 pixels wide, inside a border of two pixels.
  box(context, '#f0b840', 94, 322, Math.round(216 * progress), 8);
  box(context, '#fce8a0', 94, 322, Math.round(216 * progress), 2);
  context.font = uiFont(11, 'bold');
  context.textBaseline = 'alphabetic';
  context.textAlign = 'left';
  context.fillStyle = '#fce8a0';
  context.fillText(inLanguage([`Уровень ${level}`, `Level ${level}`]), 9, 330);
  // The advice lies over the bar, so it goes with the first points.
  if (score > 0) return;
  context.font = uiFont(11);
  centred(context, inLanguage(['Меняйте соседей: три в ряд', 'Swap neighbors: three in a row']), 202, 330);
}
