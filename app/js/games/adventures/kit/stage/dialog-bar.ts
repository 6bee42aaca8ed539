import type { DialogOption } from '../records.ts';
import type { Game } from './game.ts';

/** The bar of answers at the foot of the picture. */
export const BAR = { x: 43, digit: 33, pad: 3 };

export interface Row {
  opt: DialogOption;
  lines: string[];
  y: number;
  h: number;
}

/** The answers on offer, each with the rows that it takes. */
export function dialogRows(game: Game): Row[] {
  const { font, w, h: height, zoom } = game.look;
  const rows = game.dialogOptions.map((opt) => {
    const lines = font.wrap(opt.text ?? opt.line ?? '…', w - (BAR.x + 6) * zoom);
    return { opt, lines, y: 0, h: lines.length * font.LINE_H + 1 };
  });
  let y = height - 1 - BAR.pad - rows.reduce((sum, { h }) => sum + h, 0);
  for (const row of rows) {
    row.y = y;
    y += row.h;
  }
  return rows;
}

export const barTop = (game: Game): number =>
  Math.min(dialogRows(game)[0]?.y ?? game.look.h, game.look.h - 26) - BAR.pad;

/** The answer under a point, or −1. */
export const dialogSlot = (game: Game, x: number, y: number): number =>
  game.busy || x < 0 ? -1 : dialogRows(game).findIndex((row) => y >= row.y && y < row.y + row.h);

/** A digit gives that answer; the arrows lead the pointer from one to the next, and Enter gives the one under it. */
export function answerByKey(game: Game, key: string, moveTo: (x: number, y: number) => void): boolean {
  if (!game.dialog || game.busy) return false;
  const rows = dialogRows(game);
  const way = { ArrowUp: -1, ArrowDown: 1 }[key];
  const now = dialogSlot(game, game.mx, game.my);
  const chosen = key === 'Enter' ? now : /^[1-9]$/.test(key) ? Number(key) - 1 : -1;
  if (rows[chosen]) game.talks.choose(game.dialogOptions[chosen]!.id);
  else if (way || key === 'Enter') {
    const { y, h } = rows[now < 0 ? 0 : (now + (way ?? 0) + rows.length) % rows.length]!;
    moveTo(game.look.w - 20, y + h / 2);
  } else return false;
  return true;
}
