import { axesOf, vma, vsub, yawOf } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import { shotTrace } from '../rules/harm.ts';
import type { Player, Vec } from '../rules/records.ts';
import type { Look } from './flight.ts';

/** From above and behind, with a view of whoever did it; `since` counts the seconds. */
export function lookAtDead({ world }: Game, me: Player, since: number): Look {
  const [x, y, z] = me.ps.origin;
  const killer = me.lastAttacker;
  const hasSeen = killer !== undefined && killer !== me && since > 0.4;
  const yaw = hasSeen ? yawOf(vsub(killer.ps.origin, me.ps.origin)) : me.ps.yaw;
  const away = Math.min(1, since * 2.5);
  const end: Vec = [x - Math.cos(yaw) * 110 * away, y - Math.sin(yaw) * 110 * away, z + 26 + 46 * away];
  const { endpos } = world.trace([x, y, z + 4], end, [-6, -6, -6], [6, 6, 6], 1);
  return { pos: endpos, yaw, pitch: 0.34 * away };
}

/** Who stands where the player looks. */
export function inSight(game: Game, me: Player, { pos, yaw, pitch }: Look): Player | undefined {
  return shotTrace(game, pos, vma(pos, 2000, axesOf(yaw, pitch).fwd), me).player;
}
