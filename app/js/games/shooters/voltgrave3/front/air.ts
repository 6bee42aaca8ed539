/*
 * Keeps looping sounds in step with the game: held weapons, nearby lava or slime, and wind. Both
 * functions recompute volumes from the current state and start, adjust or stop loops by id, so
 * they have to be called repeatedly.
 */
import { clamp } from '#lib/numbers.ts';
import { LAVA, SLIME } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import { WP } from '../rules/tables.ts';
import type { UI } from './ui.ts';

const loopRange = 1200;
const poolRange = 420;

/** Some weapons go on sounding as long as they are held. */
export function soundWeapons(ui: UI, game: Game): void {
  const { audio, mode } = ui;
  const me = ui.viewPlayer();
  const { pos } = ui.listener;
  for (const player of game.players) {
    // One id for each player lets several weapons sound at once and stop separately.
    const id = `w${player.id}`;
    const key = player.weapon === WP.LIGHTNING ? 'lg' : player.weapon === WP.GAUNTLET ? 'gauntlet' : undefined;
    if (!key || !player.alive || !player.firing || mode === 'paused') {
      audio.stopLoop(id);
      continue;
    }
    const { origin } = player.ps;
    const far = Math.hypot(origin[0] - pos[0], origin[1] - pos[1], origin[2] - pos[2]);
    // One's own weapon ignores distance; another's fades evenly, to 0.375 at 300 units.
    audio.loop(id, key, player === me ? 0.5 : 0.5 * clamp(1 - far / loopRange));
  }
}

/** Lava bubbles for whoever stands near it, and there is wind where there is sky. */
export function soundAir({ audio, mode, listener }: UI, { world }: Game): void {
  const { pos } = listener;
  const near = world.brushes.reduce((most, { contents, min, max }) => {
    if (!(contents & (LAVA | SLIME))) return most;
    // Distance to the nearest point of the box; an axis on which the listener is within its bounds
    // adds 0.
    const far = Math.hypot(...pos.map((part, axis) => part - clamp(part, min[axis]!, max[axis]!)));
    return Math.max(most, 1 - far / poolRange);
  }, 0);
  const hold = (id: string, volume: number) => {
    if (volume > 0.005 && mode !== 'paused') audio.loop(id, id, volume);
    else audio.stopLoop(id);
  };
  hold('bubbles', near * 0.22);
  hold('wind', world.def.sky ? 0.09 : 0);
}
