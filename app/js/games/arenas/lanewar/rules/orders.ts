import type { Game } from './game.ts';
import { canAttack } from './query.ts';
import type { Order, Unit } from './types.ts';

/** Stops what a unit was doing; after a hard one it has forgotten its order as well. */
export function interrupt(game: Game, unit: Unit, hard: boolean): void {
  if (unit.attack && !unit.attack.isDone) unit.attack = undefined;
  unit.casting = undefined;
  endChannel(game, unit, false);
  if (hard && unit.order?.type === 'cast') unit.order = undefined;
}

export function endChannel(_game: Game, unit: Unit, isWhole: boolean): void {
  const { channel } = unit;
  unit.channel = undefined;
  channel?.end?.(isWhole);
}

/** What the hero shall do from now on. */
export function order(game: Game, hero: Unit, o: Order): boolean {
  if (hero.dead || game.winner >= 0) return false;
  if (o.type === 'attack' && !canAttack(game, hero, o.target)) return false;
  if (hero.channel) endChannel(game, hero, false);
  hero.casting = undefined;
  if (hero.attack && !hero.attack.isDone && (o.type !== 'attack' || o.target !== hero.attack.target))
    hero.attack = undefined;
  hero.order = o;
  hero.goal = undefined;
  return true;
}
