/*
 * Builds an npc that stands still on one tile, then registers it both with the level's placement
 * and in its npcs list.
 */
import type { Level } from './level.ts';
import type { Npc } from './types.ts';

export const npcAt = (level: Level, id: string, x: number, y: number, dirX = 1, dirY = 1): Npc => {
  const npc: Npc = {
    kind: 'npc',
    id,
    tx: x,
    ty: y,
    fx: x,
    fy: y,
    x,
    y,
    moving: false,
    moveT: 0,
    speed: 0,
    speedNow: 0,
    dirX,
    dirY,
    action: null,
    dead: false,
  };
  level.place(npc, x, y);
  level.npcs.push(npc);
  return npc;
};
