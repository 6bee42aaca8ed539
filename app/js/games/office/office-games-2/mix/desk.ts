/*
 * Draws the surroundings of the board in the tile game. The desk and the empty tray never change,
 * so they are painted onto a canvas of their own that can be copied as a whole; the slip with the
 * order, the moves and the points depends on the round and on time, and is painted straight onto
 * the given context. Both share the measures below, which fix where the board lies.
 */
import { createSurface, filler } from '#lib/canvas.ts';
import { mulberry32 } from '#lib/random.ts';
import { inLanguage } from '#shell/texts.ts';
import { centred, uiFont } from '../../kit/game-message.ts';
import type { OrderLine } from './engine.ts';
import { drawSymbol } from './symbols.ts';

type Context = CanvasRenderingContext2D;

export const CELL = 44;
export const BOARD_X = 148;
export const BOARD_Y = 14;
export const boardSize = 8 * CELL;
/**
 * With cells of 44 the board is 352 wide, so the whole picture measures 514 by 380.
 */
export const WIDTH = BOARD_X + boardSize + 14;
export const HEIGHT = BOARD_Y + boardSize + 14;

/** The desk with its tray: all that stands still. */
export function paintDesk(): HTMLCanvasElement {
  const { canvas, context } = createSurface(WIDTH, HEIGHT);
  // A fixed seed gives the same wood grain each time the desk is painted.
  const random = mulberry32(64);
  const box = filler(context);
  box('#8c5a32', 0, 0, WIDTH, HEIGHT);
  for (let y = 0; y < HEIGHT; y += 48) {
    box('#6a4020', 0, y, WIDTH, 1);
    box('#a06c40', 0, y + 1, WIDTH, 1);
    for (let line = 0; line < 26; line++) {
      const length = 30 + random() * 160;
      box(
        random() < 0.5 ? 'rgba(60,30,10,0.18)' : 'rgba(255,210,150,0.1)',
        random() * WIDTH - 40,
        y + 3 + Math.floor(random() * 44),
        length,
        1,
      );
    }
  }
  // From the outside in: shadow, frame, its two lit edges, and the dark bed on which the cells are
  // laid.
  box('rgba(0,0,0,0.35)', BOARD_X - 4, BOARD_Y - 4, boardSize + 12, boardSize + 12);
  box('#4c5460', BOARD_X - 7, BOARD_Y - 7, boardSize + 14, boardSize + 14);
  box('#8a94a4', BOARD_X - 7, BOARD_Y - 7, boardSize + 14, 2);
  box('#8a94a4', BOARD_X - 7, BOARD_Y - 7, 2, boardSize + 14);
  box('#1c222c', BOARD_X - 2, BOARD_Y - 2, boardSize + 4, boardSize + 4);
  for (let r = 0; r < 8; r++) {
    for (let c = 0; c < 8; c++) {
      const [x, y] = [BOARD_X + c * CELL, BOARD_Y + r * CELL];
      box((r + c) % 2 ? '#3a4250' : '#343c48', x, y, CELL, CELL);
    }
  }
  return canvas;
}

interface Slip {
  level: number;
  order: readonly OrderLine[];
  moves: number;
  score: number;
  /** Types that have just been delivered, and how long ago in seconds. */
  fresh: ReadonlyMap<number, number>;
}

const departments = [
  ['Бухгалтерия', 'Accounts'],
  ['Отдел кадров', 'Personnel'],
  ['Склад', 'Stores'],
  ['Приёмная', 'Reception'],
  ['Отдел сбыта', 'Sales'],
  ['Архив', 'Archive'],
  ['Охрана', 'Security'],
  ['Буфет', 'Canteen'],
  ['Дирекция', 'The directors'],
] as const;

/** The order slip on the desk, and under it what is left of the moves. */
export function drawSlip(context: Context, { level, order, moves, score, fresh }: Slip, time: number): void {
  const [x, width] = [12, BOARD_X - 32];
  const middle = x + width / 2;
  // Leaves the fill colour set to that of the paper, so the ink has to be chosen after each call.
  const paper = (top: number, height: number, colour: string) => {
    context.fillStyle = 'rgba(0,0,0,0.3)';
    context.fillRect(x + 3, top + 3, width, height);
    context.fillStyle = colour;
    context.fillRect(x, top, width, height);
  };
  context.textBaseline = 'alphabetic';
  paper(14, 216, '#fbf8ea');
  context.fillStyle = '#c8322a';
  context.font = uiFont(11, 'bold');
  centred(context, inLanguage([`Заявка № ${level}`, `Order no. ${level}`]), middle, 32);
  context.fillStyle = '#404040';
  context.font = uiFont(11);
  centred(context, inLanguage(departments[(level - 1) % departments.length]!), middle, 47);
  for (const [index, { type, left }] of order.entries()) {
    // Four lines fit: the last sits at 200 and its rule at 220, while the sheet ends at 230.
    const y = 74 + index * 42;
    context.fillStyle = '#c8d4e4';
    context.fillRect(x + 8, y + 20, width - 16, 1);
    // A type just delivered starts at 1.35 times its size and shrinks back within a quarter of a
    // second: after 0.125 seconds it is at 1.175. A type missing from `fresh` counts as one second
    // old and keeps its normal size.
    const jump = 1 + 0.35 * Math.max(0, 1 - (fresh.get(type) ?? 1) * 4);
    drawSymbol(context, type, x + 28, y, 32 * jump);
    if (left > 0) {
      context.fillStyle = '#20202c';
      context.font = uiFont(22, 'bold');
      centred(context, String(left), x + 78, y + 8);
    } else {
      context.strokeStyle = '#2a9a48';
      context.lineWidth = 4;
      context.beginPath();
      context.moveTo(x + 66, y);
      context.lineTo(x + 75, y + 9);
      context.lineTo(x + 92, y - 10);
      context.stroke();
    }
  }
  paper(240, 62, '#fff0a0');
  context.fillStyle = '#605020';
  context.font = uiFont(11, 'bold');
  centred(context, inLanguage(['Осталось ходов', 'Moves left']), middle, 256);
  context.font = uiFont(33, 'bold');
  // With five moves or fewer the number flashes red for half of every 0.6 seconds.
  context.fillStyle = moves <= 5 && time % 0.6 < 0.3 ? '#d02818' : '#302810';
  centred(context, String(moves), middle, 290);
  paper(312, 52, '#d8ecd8');
  context.fillStyle = '#305030';
  context.font = uiFont(11, 'bold');
  centred(context, inLanguage(['Очки', 'Points']), middle, 328);
  context.font = uiFont(22, 'bold');
  centred(context, String(score), middle, 353);
}
