/*
 * Turns idle monsters into hunters when an attacker of team 0 hits one: provoke wakes the victim,
 * then alertPack hands its target to the idle mates of its pack, so one hit rouses the group.
 */
import type { Ent, Game, Monster } from './types.ts';

export function alertPack(game: Game, monster: Monster, target: Ent): void {
  const pack = packOf(monster);
  if (pack === undefined) return;
  for (const mate of game.ents) {
    if (mate === monster || mate.kind !== 'mon' || mate.dead || mate.ai.st !== 'idle') continue;
    // A mate may share the pack value, or be the one whose own id it is.
    if (mate.pack !== pack && mate.packId !== pack && mate.id !== pack) continue;
    wake(mate, target);
  }
}

export function wake(monster: Monster, target: Ent): void {
  monster.ai.st = 'hunt';
  monster.ai.target = target;
  delete monster.untargetable;
}

export function provoke(game: Game, monster: Ent, attacker: Ent): void {
  if (monster.kind !== 'mon' || monster.dead || attacker.team !== 0 || attacker.dead) return;
  // Read before wake changes the state; afterwards the pack would never be alerted.
  const wasIdle = monster.ai.st === 'idle';
  // Whoever is hit from afar sees no reason to stroll.
  if (!monster.mon.missile && away(monster, attacker) > 4) monster.fx.buffs.rush = { t: 1 };
  if (wasIdle || monster.ai.st === 'home') wake(monster, attacker.untargetable ? game.hero : attacker);
  if (wasIdle) alertPack(game, monster, monster.ai.target!);
}

export const away = (one: Ent, other: Ent) => Math.hypot(one.x - other.x, one.y - other.y);

export const packOf = (monster: Monster) => monster.pack ?? monster.packId;
