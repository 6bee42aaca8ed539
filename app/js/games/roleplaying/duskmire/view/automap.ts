/*
 * Draws the explored part of the level as slanted outlines over the stage, centred on the hero.
 * One pass over the grid gathers the borders between open and other tiles into a single path;
 * after that come marks for doors, stairs, portals and NPCs, and last the hero's ring on top.
 * Everything goes through the same projection, so lines and marks fit together.
 */
import type { Game } from '../rules/game.ts';
import { tile } from '../rules/level.ts';
import { arc, shape } from './brush.ts';
import { panelTop, stageWidth } from './measures.ts';
import type { Renderer } from './renderer.ts';

/** The map over the picture, as far as it has been seen. */
export function drawAutomap(renderer: Renderer, { level, hero }: Game): void {
  const { ctx } = renderer;
  const side = 5;
  const middleX = renderer.iso.width / 2;
  // One tile along x moves 5 right and 2.5 down, one along y 5 left and 2.5 down. The hero is at
  // 196 down the middle.
  const at = (x: number, y: number) =>
    [middleX + (x - hero.x - y + hero.y) * side, 196 + (x - hero.x + y - hero.y) * (side / 2)] as const;
  // The bounds come first, because an x outside the row would otherwise read a tile of the next
  // one. Doors count as open, so no line closes them off.
  const isOpen = (x: number, y: number) =>
    level.inb(x, y) &&
    level.explored[y * level.w + x] === 1 &&
    ![tile.WALL, tile.HOUSE, tile.TREE].includes(level.get(x, y) as 0);
  ctx.save();
  ctx.beginPath();
  ctx.rect(0, 0, stageWidth, panelTop);
  ctx.clip();
  ctx.globalAlpha = 0.85;
  ctx.strokeStyle = '#c8a860';
  ctx.lineWidth = 1.2;
  ctx.beginPath();
  for (let y = 0; y < level.h; y++) {
    for (let x = 0; x < level.w; x++) {
      if (!isOpen(x, y)) continue;
      // The neighbour's direction, then both ends of the shared border, half a tile from the
      // centre.
      const edges = [
        [0, -1, -0.5, -0.5, 0.5, -0.5],
        [0, 1, -0.5, 0.5, 0.5, 0.5],
        [-1, 0, -0.5, -0.5, -0.5, 0.5],
        [1, 0, 0.5, -0.5, 0.5, 0.5],
      ] as const;
      for (const [dx, dy, ax, ay, bx, by] of edges) {
        // An unexplored neighbour counts as closed, so the edge of the known area is outlined too.
        if (isOpen(x + dx, y + dy)) continue;
        ctx.moveTo(...at(x + ax, y + ay));
        ctx.lineTo(...at(x + bx, y + by));
      }
    }
  }
  ctx.stroke();
  const mark = (x: number, y: number, colour: string, size = 4) => {
    const [px, py] = at(x, y);
    shape(ctx, colour, [
      [px, py - size],
      [px + size * 1.6, py],
      [px, py + size],
      [px - size * 1.6, py],
    ]);
  };
  for (let cell = 0; cell < level.tiles.length; cell++) {
    if (!level.explored[cell]) continue;
    const kind = level.tiles[cell];
    // Tiles are stored row by row: with a width of 40, cell 85 is x 5, y 2.
    const [x, y] = [cell % level.w, Math.floor(cell / level.w)];
    if (kind === tile.DOOR || kind === tile.DOOR_OPEN) mark(x, y, '#a06030', 2.4);
    if (kind === tile.UP) mark(x, y, '#80c0ff');
    if (kind === tile.DOWN) mark(x, y, '#ff7050');
  }
  for (const { type, x, y } of level.objects) if (type === 'portal') mark(x, y, '#60a0ff');
  for (const npc of level.npcs) mark(npc.tx, npc.ty, '#70e080', 2.4);
  const [x, y] = at(hero.x, hero.y);
  arc(ctx, '#ffffff', 2, x, y, 3, 0, 2 * Math.PI);
  ctx.restore();
}
