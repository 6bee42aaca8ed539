/** Measures and parts of all side panels. */

import { COL } from '../../picture/palette.ts';
import { ball, mk, type Pen, whenDensityChanges } from '../../picture/shapes.ts';
import { baseOf } from '../../rules/items.ts';
import type { Item } from '../../rules/types.ts';
import type { UI } from '../../ui.ts';
import { bevel, frame, inR, type Rect, stoneTex, text } from '../hud.ts';

/**
 * The right panel runs from 480 to 800, which leaves 160 of open land between the two.
 */
export const PW = 320;
export const PH = 428;
export const PY = 68;
export const LX = 0;
export const RX = 480;

/**
 * Finished backgrounds by key. They are dropped when the pixel density changes, and panelBg paints
 * each again when it is next asked for.
 */
const kept = new Map<string, HTMLCanvasElement>();
whenDensityChanges(() => kept.clear());
/**
 * Any key other than 'dark' gets the lighter stone, but each key still keeps a canvas of its own.
 */
export function panelBg(key: string): HTMLCanvasElement {
  let made = kept.get(key);
  if (made) return made;
  made = mk(PW, PH, (c) => {
    c.drawImage(key === 'dark' ? stoneTex(PW, PH, '#3a3632', 21) : stoneTex(PW, PH, '#4a4640', 17), 0, 0, PW, PH);
    const dark = c.createLinearGradient(0, 0, 0, PH);
    dark.addColorStop(0, 'rgba(0,0,0,0.1)');
    dark.addColorStop(1, 'rgba(0,0,0,0.45)');
    c.fillStyle = dark;
    c.fillRect(0, 0, PW, PH);
    frame(c, 0, 0, PW, PH);
    for (const x of [8, PW - 8]) for (const y of [8, PH - 8]) ball(c, [x, y], 4, '#9a8a60');
  });
  kept.set(key, made);
  return made;
}

/** Covers the land below it and answers where its corner is. */
export function beginPanel(ui: UI, c: Pen, side: 'left' | 'right', key: string, title = ''): Rect {
  const x = side === 'left' ? LX : RX;
  c.drawImage(panelBg(key), x, PY, PW, PH);
  // Registered without an action, and before the controls that the caller adds on top. An empty
  // title leaves the heading to the caller, as drawCharacter does with the hero's name.
  ui.hits.hit({ x, y: PY, width: PW, height: PH }, `panel-${side}`);
  if (title) text(c, title, x + PW / 2, PY + 30, COL.gold, { size: 18, align: 'center', bold: true });
  return { x, y: PY, w: PW, h: PH };
}

/**
 * The panel's x is part of the hit name, so the two buttons stay apart as close0 and close480 when
 * both panels are open.
 */
export function closeBtn(ui: UI, c: Pen, panelX: number, act: () => void): Rect {
  const r = { x: panelX + PW - 34, y: PY + 400, w: 22, h: 22 };
  c.fillStyle = inR(ui.mx, ui.my, r) ? '#6a2a1a' : '#4a1a10';
  c.fillRect(r.x, r.y, 22, 22);
  bevel(c, r.x, r.y, 22, 22, '#c09060', '#0a0806');
  text(c, '×', r.x + 11, r.y + 16, '#f0d0b0', { size: 16, align: 'center' });
  ui.hits.hit({ x: r.x, y: r.y, width: 22, height: 22 }, `close${panelX}`, { act });
  return r;
}

/**
 * Disabled outranks active, and active outranks hover, when the colour is chosen. The hit name
 * comes from the corner, so two buttons must not share one. A disabled button is still registered,
 * marked as such.
 */
export function btn(c: Pen, r: Rect, label: string, ui: UI, act: () => void, active = false, disabled = false): void {
  const isHot = !disabled && inR(ui.mx, ui.my, r);
  c.fillStyle = disabled ? '#2a2620' : active ? '#6a5424' : isHot ? '#4a3e2a' : '#3a3024';
  c.fillRect(r.x, r.y, r.w, r.h);
  bevel(c, r.x, r.y, r.w, r.h, '#a09060', '#120e08', 2);
  text(c, label, r.x + r.w / 2, r.y + r.h / 2 + 5, disabled ? '#7a7060' : '#e8d8a8', { size: 13, align: 'center' });
  ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, `btn${r.x}|${r.y}`, { act, isDisabled: disabled });
}

/**
 * Here x and y count cells from the corner of the grid, not pixels.
 */
export interface Packed {
  it: Item;
  x: number;
  y: number;
}
/** Lays goods out, the largest first; what fits nowhere stays under the counter. */
export function packStock(items: readonly Item[], width: number, height: number): Packed[] {
  const taken = new Set<number>();
  const size = (item: Item) => baseOf(item).w * baseOf(item).h;
  // Numbers the cells row by row. In a grid 10 wide, goods of 2 by 3 at x 4, y 1 cover 14, 15, 24,
  // 25, 34 and 35.
  const cellsAt = (x: number, y: number, { w, h }: { w: number; h: number }) =>
    Array.from({ length: w * h }, (_, at) => (y + Math.floor(at / w)) * width + x + (at % w));
  // The copy keeps the caller's list in its order, since sort works in place. Goods of equal size
  // keep their order among themselves, so the layout is the same at each drawing.
  return [...items]
    .sort((a, b) => size(b) - size(a))
    .flatMap((it) => {
      const base = baseOf(it);
      // Tries corners from left to right, then downwards, and takes the first that is free. Goods
      // wider or higher than the grid never enter the loops and drop out through the empty array.
      for (let y = 0; y <= height - base.h; y++)
        for (let x = 0; x <= width - base.w; x++) {
          const cells = cellsAt(x, y, base);
          if (cells.some((cell) => taken.has(cell))) continue;
          for (const cell of cells) taken.add(cell);
          return { it, x, y };
        }
      return [];
    });
}

/**
 * A cell measures 28. The loops run up to and including the count, so the closing edges are drawn
 * too, and the half pixel keeps lines of width 1 sharp.
 */
export function drawCells(c: Pen, x: number, y: number, columns: number, rows: number): void {
  c.fillStyle = 'rgba(8,6,6,.78)';
  c.fillRect(x, y, columns * 28, rows * 28);
  c.strokeStyle = 'rgba(150,130,90,.2)';
  c.lineWidth = 1;
  c.beginPath();
  for (let at = 0; at <= columns; at++) {
    c.moveTo(x + at * 28 + 0.5, y);
    c.lineTo(x + at * 28 + 0.5, y + rows * 28);
  }
  for (let at = 0; at <= rows; at++) {
    c.moveTo(x, y + at * 28 + 0.5);
    c.lineTo(x + columns * 28, y + at * 28 + 0.5);
  }
  c.stroke();
  bevel(c, x - 1, y - 1, columns * 28 + 2, rows * 28 + 2, '#14100c', '#7a6a48');
}
