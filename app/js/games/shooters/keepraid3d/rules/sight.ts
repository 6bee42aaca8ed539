/*
 * Answers two questions about a floor: whether an actor can hear the player, and whether the
 * straight line between two points is free. Hearing works on area numbers: a flood from the
 * player's area marks in game.heard what sound reaches, and it is redone only when game.areaDirty
 * is set. Sight keeps no state; it walks the grid from tile to tile and stops at the first one
 * that blocks.
 */
import type { Game } from './game.ts';
import type { Actor } from './records.ts';
import { inPushwall, tileAt } from './tiles.ts';

// What is heard and seen across a floor.

export function playerArea(game: Game): number {
  return game.level.area[game.tileY * game.level.w + game.tileX]!;
}

/** Whether a sound from the player reaches the actor: through open doors and past pushed walls. */
export function areaByPlayer(game: Game, actor: Actor): boolean {
  if (game.areaDirty) connectAreas(game);
  return game.heard[game.level.area[actor.ty * game.level.w + actor.tx]!] === 1;
}

function connectAreas(game: Game): void {
  const { area, doors, w } = game.level;
  game.areaDirty = false;
  game.heard = new Uint8Array(1 + area.reduce((highest, one) => Math.max(highest, one), 0));
  const links = [...game.areaLinks];
  for (const { x, y, alongX, state } of doors) {
    // A door that is opening or closing already lets sound through; only a fully closed one parts
    // its two areas.
    if (state === 'closed') continue;
    const tile = y * w + x;
    const step = alongX ? w : 1;
    links.push([area[tile - step]!, area[tile + step]!]);
  }
  const open = [playerArea(game)];
  for (let here = open.pop(); here !== undefined; here = open.pop()) {
    if (here < 0 || game.heard[here]) continue;
    game.heard[here] = 1;
    for (const [one, other] of links) {
      if (one === here) open.push(other);
      if (other === here) open.push(one);
    }
  }
}

/** Whether nothing stands between two points: no wall, no door leaf, no sliding wall. */
export function lineClear(game: Game, x0: number, y0: number, x1: number, y1: number): boolean {
  const dx = x1 - x0;
  const dy = y1 - y0;
  const stepX = Math.sign(dx);
  const stepY = Math.sign(dy);
  let x = Math.floor(x0);
  let y = Math.floor(y0);
  const lastX = Math.floor(x1);
  const lastY = Math.floor(y1);
  const perX = dx === 0 ? Number.POSITIVE_INFINITY : Math.abs(1 / dx);
  const perY = dy === 0 ? Number.POSITIVE_INFINITY : Math.abs(1 / dy);
  let nextX = dx === 0 ? Number.POSITIVE_INFINITY : (dx > 0 ? x + 1 - x0 : x0 - x) * perX;
  let nextY = dy === 0 ? Number.POSITIVE_INFINITY : (dy > 0 ? y + 1 - y0 : y0 - y) * perY;
  // Both end tiles are tested too. From (1.5, 1.5) to (3.5, 2.5) there are 2 + 1 = 3 crossings,
  // with perX 0.5, perY 1, nextX 0.25 and nextY 0.5, so the walk tests (1, 1), (2, 1), (2, 2) and
  // (3, 2).
  for (let left = Math.abs(lastX - x) + Math.abs(lastY - y); ; left--) {
    if (blocksSight(game, x, y, x0, y0, dx, dy)) return false;
    if (left <= 0) return true;
    if (nextX < nextY) {
      x += stepX;
      nextX += perX;
    } else {
      y += stepY;
      nextY += perY;
    }
  }
}

function blocksSight(game: Game, x: number, y: number, x0: number, y0: number, dx: number, dy: number): boolean {
  const tile = tileAt(game, x, y);
  if (tile < 0 || game.level.solid[tile]) return true;
  if (game.pushwall && inPushwall(game, x, y)) return true;
  const door = game.level.doors[game.level.doorAt[tile]!];
  if (!door || door.pos >= 1) return false;
  const along = door.alongX ? (y + 0.5 - y0) / dy : (x + 0.5 - x0) / dx;
  if (!(along >= 0 && along <= 1)) return false; // The line ends before the leaf, or runs beside it.
  const across = door.alongX ? x0 + dx * along - x : y0 + dy * along - y;
  return across >= 0 && across <= 1 && across > door.pos;
}
