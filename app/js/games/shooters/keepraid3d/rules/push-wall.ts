/*
 * Moves a secret wall out of the way. startPush lifts it from the tile arrays into game.pushwall,
 * and updatePushwall advances it until it is written back as solid. There is room for one moving
 * wall, so callers must check that none is under way.
 */
import { PUSH_SPEED } from '../data/constants.ts';
import type { Game } from './game.ts';
import { playerArea } from './sight.ts';
import { blockedByStatic, playerTouches, tileAt } from './tiles.ts';

// Walls that slide aside when somebody leans on them.

function pushTileBlocked(game: Game, x: number, y: number): boolean {
  const tile = tileAt(game, x, y);
  return (
    tile < 0 ||
    game.level.solid[tile] !== 0 ||
    game.level.doorAt[tile] !== -1 ||
    game.occ[tile] !== -1 ||
    blockedByStatic(game, tile) ||
    playerTouches(game, x, y) // Half under the wall he could never leave.
  );
}

export function startPush(game: Game, x: number, y: number, dx: number, dy: number): void {
  const { solid, push, wall, area, w } = game.level;
  if (pushTileBlocked(game, x + dx, y + dy)) {
    game.snd('u_nothing');
    return;
  }
  const tile = y * w + x;
  game.pushwall = { x, y, dx, dy, off: 0, tex: wall[tile]!, steps: 0 };
  // Clearing push also keeps the secret from counting twice.
  solid[tile] = push[tile] = wall[tile] = 0;
  area[tile] = playerArea(game);
  game.secrets++;
  game.messages.push('secretFound');
  game.snd('u_pushwall', x + 0.5, y + 0.5);
}

export function updatePushwall(game: Game): void {
  const moving = game.pushwall;
  if (!moving) return;
  moving.off += PUSH_SPEED;
  if (moving.off < 1) return;
  moving.x += moving.dx;
  moving.y += moving.dy;
  moving.off = 0;
  moving.steps++;
  const { solid, wall, area, w } = game.level;
  const tile = moving.y * w + moving.x;
  const entered = area[tile]!;
  const own = playerArea(game);
  // The wall has opened a way between two areas, so they are linked; negative values are no area.
  if (own >= 0 && entered >= 0 && own !== entered) {
    game.areaLinks.push([own, entered]);
    game.areaDirty = true;
  }
  // It goes on only after its first tile, and only if the next is free.
  if (moving.steps < 2 && !pushTileBlocked(game, moving.x + moving.dx, moving.y + moving.dy)) return;
  solid[tile] = 1;
  wall[tile] = moving.tex;
  area[tile] = -1;
  game.pushwall = null;
}
