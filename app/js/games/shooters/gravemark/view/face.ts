import type { Game } from '../rules/game.ts';
import { DEG, normAng, TICRATE } from '../rules/measures.ts';

/** Five states of health, from rosy to barely there. */
export const FACES = 5;
const HURT = 4;

/** The status face: it looks to where the hurt came from, grins at a find, and does not get better by itself. */
export function faceName({ player, leveltime }: Game): string {
  if (player.dead) return 'STFDEAD';
  if (player.god || player.powers.invuln > 0) return 'STFGOD';
  const state = Math.max(0, Math.min(FACES - 1, FACES - 1 - Math.floor((player.health - 1) / 20)));
  const { attacker, mo } = player;
  if (player.damagecount > HURT && attacker && attacker !== mo) {
    const away = normAng(Math.atan2(attacker.y - mo.y, attacker.x - mo.x) - mo.angle);
    const side = Math.abs(away) < 30 * DEG ? 'OUCH' : away > 0 ? 'LEFT' : 'RIGHT';
    return `STF${side}${state}`;
  }
  if (player.damagecount > HURT) return `STFOUCH${state}`;
  if (player.bonuscount > 12) return `STFGRIN${state}`;
  if (player.refire > 20) return `STFRAGE${state}`;
  // Looks around now and then.
  const glance = [0, 1, 0, 2][Math.floor(leveltime / (TICRATE * 0.6)) % 4]!;
  return `STFLOOK${state}${glance}`;
}
