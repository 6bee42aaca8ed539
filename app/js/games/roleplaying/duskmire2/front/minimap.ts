/*
 * Paints the small map: the ground seen so far, and over it marks for things, people and pets,
 * with the hero fixed in the middle. The ground is kept on one canvas per area, to which newly
 * seen cells are added at each painting, while the marks are drawn afresh. Both use the same
 * slanted view, x - y across and half of x + y down, so a change to one must be made to the other.
 */
import { COL } from '../picture/palette.ts';
import { line, oval, type Pen, paint } from '../picture/shapes.ts';
import { WK } from '../rules/land/area.ts';
import type { Area, Game } from '../rules/types.ts';
import { bevel, L } from './hud.ts';

/**
 * Half the width of a cell's diamond, which is 6 wide and 3 high.
 */
const cell = 3;
interface Chart {
  canvas: HTMLCanvasElement;
  drawn: Uint8Array;
}
/**
 * Held weakly, so a chart can go when its area does.
 */
const charts = new WeakMap<Area, Chart>();

/** What has been seen, each cell painted once. */
function chartOf(area: Area): HTMLCanvasElement {
  let chart = charts.get(area);
  if (!chart) {
    const canvas = paint((area.w + area.h) * cell, ((area.w + area.h) * cell) / 2 + 2, () => {});
    charts.set(area, (chart = { canvas, drawn: new Uint8Array(area.w * area.h) }));
  }
  const pen = chart.canvas.getContext('2d')!;
  for (let at = 0; at < area.seen.length; at++) {
    // Some colours are half transparent and would thicken if painted twice. It also means that a
    // cell changed after it was painted keeps its old look.
    if (!area.seen[at] || chart.drawn[at]) continue;
    chart.drawn[at] = 1;
    const [x, y] = [at % area.w, Math.floor(at / area.w)];
    const wall = area.wall[at]!;
    if (!area.ter[at] && !wall) continue;
    pen.fillStyle =
      wall === WK.water
        ? '#2c4c70'
        : area.walk[at]
          ? 'rgba(190,170,120,.34)'
          : wall
            ? '#b89c60'
            : 'rgba(110,130,80,.6)';
    // Adding the height keeps x from going negative: with a height of 20, cell (0, 19) has its top
    // at 3 and its left corner at 0.
    const [px, py] = [(x - y + area.h) * cell, ((x + y) * cell) / 2];
    pen.beginPath();
    for (const [dx, dy] of [
      [0, 0],
      [cell, cell / 2],
      [0, cell],
      [-cell, cell / 2],
    ] as const)
      pen.lineTo(px + dx, py + dy);
    pen.fill();
  }
  return chart.canvas;
}

export function drawMini(c: Pen, { area, hero, ents, pets }: Game): void {
  const { x, y, w, h } = L.mini;
  c.fillStyle = 'rgba(8,8,12,.62)';
  c.fillRect(x, y, w, h);
  c.save();
  c.beginPath();
  c.rect(x + 2, y + 2, w - 4, h - 4);
  c.clip();
  // The hero falls on (690, 86). Ten cells further along x is 30 to the right and 15 down.
  const at = (px: number, py: number) =>
    [x + w / 2 + (px - hero.x - py + hero.y) * cell, y + h / 2 + ((px - hero.x + py - hero.y) * cell) / 2] as const;
  const [left, top] = at(0, area.h);
  // The point (0, h) gives the chart's left edge but lies h cells down the slope, so that drop is
  // taken off again.
  c.drawImage(chartOf(area), left, top - (area.h * cell) / 2);
  const isSeen = (px: number, py: number) => area.seen[Math.floor(py) * area.w + Math.floor(px)] === 1;
  for (const thing of [...area.objs, ...area.dyn]) {
    const colour = {
      wp: '#70a0ff',
      portal: '#60c0ff',
      redportal: '#ff6040',
      stairs_down: '#ffb060',
      stairs_up: '#ffe0a0',
      cave: '#ffb060',
      tower: '#ffb060',
      gate: '#ffe0a0',
      stash: '#e0c060',
      corpse: '#ff80a0',
    }[thing.type as string];
    // A type missing from the table has no colour and gets no mark.
    if (colour && isSeen(thing.x, thing.y)) oval(c, colour, ...at(thing.x, thing.y), 3, 2.4);
  }
  for (const one of ents) if (one.kind === 'npc') oval(c, '#80e080', ...at(one.x, one.y), 2.2);
  for (const pet of pets) if (!pet.dead) oval(c, '#60d0a0', ...at(pet.x, pet.y), 1.8);
  const [px, py] = at(hero.x, hero.y);
  line(c, '#ffffff', 1.6, [px - 4, py], [px + 4, py]);
  line(c, '#ffffff', 1.6, [px, py - 4], [px, py + 4]);
  // Ends the clip before the border and the name are painted.
  c.restore();
  bevel(c, x, y, w, h, '#8a7a52', '#2c2418');
  c.font = '11px Georgia, serif';
  c.textAlign = 'right';
  c.fillStyle = COL.gold;
  c.fillText(area.def.name, x + w - 6, y + h - 6);
}
