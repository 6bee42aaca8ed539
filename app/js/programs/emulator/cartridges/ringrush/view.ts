import { screenWidth } from '../../kit/camera.ts';
import type { RingRush } from './ringrush.ts';
import { worldHeight } from './zones.ts';

const arenaWidth = 608;

/** The picture goes with him, and stays in the arena once the fight has begun. `ease` 1 brings it there at once. */
export function follow(game: RingRush, ease: number): void {
  const { zephro, zone, boss } = game;
  const [left, right] = boss ? [zone.arena, zone.arena + arenaWidth - screenWidth] : [0, zone.width - screenWidth];
  game.scrollX = Math.max(left, Math.min(right, zephro.x - 118 + zephro.speed * 3));
  const wanted = Math.max(0, Math.min(worldHeight - 224, wantedTop(game, ease === 1)));
  game.scrollY += (wanted - game.scrollY) * ease;
}

/** A jump moves the picture only when he would leave it. */
function wantedTop({ zephro, scrollY }: RingRush, isJustThere: boolean): number {
  const { y, ground, loop } = zephro;
  if (isJustThere || (ground && loop < 0)) return y - 138;
  const shown = y - scrollY;
  return shown < 62 ? y - 62 : shown > 168 ? y - 168 : scrollY;
}
