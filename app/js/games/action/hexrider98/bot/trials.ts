import { away, wayTo } from '../rules/combat.ts';
import type { Game } from '../rules/game.ts';
import type { Foe, Input } from '../rules/records.ts';

/** What a hidden trial asks of somebody who stands before a foe, if it is not just to win. */
export function trialInput(game: Game, foe: Foe): Partial<Input> | undefined {
  const { player, fight } = game;
  const rule = fight?.def.trial?.rule;
  const isFree = player.st === 'move';
  const isClose = away(player, foe) - foe.r < 1.6;
  if (rule === 'gun') return player.charge > 0.8 ? {} : { gunHeld: true };
  if (rule === 'arm') return isClose && (foe.hp < 70 || foe.type === 'plaksa') ? { bring: isFree } : undefined;
  if (rule !== 'air' || !isClose || foe.hp > 24) return undefined;
  // Away from him whom one looks at, and a stroke: up he goes.
  return { lock: true, cam: wayTo(player, foe), mx: 0, mz: -1, sword: isFree && player.lock !== undefined };
}
