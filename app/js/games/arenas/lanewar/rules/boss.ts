/*
 * Puts the boss on the map and settles its death. spawnGrothak fixes its strength from the minutes
 * played and stores it in game.grothak, which the bots read as a sign that it is there.
 * grothakDeath clears that field, shares out gold and experience, leaves the drops and sets the
 * time of the next coming.
 */
import { GROTHAK } from '../tables/units.ts';
import { giveGold, giveXp, newItem } from './economy.ts';
import type { Game } from './game.ts';
import { dist, isTrueHero } from './query.ts';
import { recalc } from './stats.ts';
import type { Unit } from './types.ts';

export function spawnGrothak(game: Game): void {
  const minutes = Math.max(0, game.time / 60);
  const [x, y] = game.map.grothak;
  const more = GROTHAK.dmgPerMin * minutes;
  const boss = game.mkUnit('grothak', 2, x, y, { r: GROTHAK.r, home: [x, y], ancient: true, slamCd: 13 });
  boss.base = {
    ...boss.base,
    dmg: [GROTHAK.dmg[0] + more, GROTHAK.dmg[1] + more],
    armor: GROTHAK.armor + 0.375 * minutes,
    walkSpeed: GROTHAK.walkSpeed,
    range: GROTHAK.range,
    attackTime: GROTHAK.attackTime,
    magicResist: GROTHAK.magicResist,
    windUp: 0.6,
    vision: [1000, 1000],
    turn: 0.4,
    healthRegen: 20,
  };
  recalc(game, boss);
  // Written after recalc, so this health stands whatever was worked out from the base values.
  boss.maxHp = boss.hp = GROTHAK.hp + GROTHAK.hpPerMin * minutes;
  game.grothak = boss;
}

export function grothakDeath(game: Game, unit: Unit, killerHero: Unit | undefined, src?: Unit): void {
  game.grothak = undefined;
  game.grothakN++;
  // Without a killing hero the team of the source counts, and failing that team 0.
  const team = killerHero?.team ?? (src && src.team < 2 ? src.team : 0);
  game.teamStats[team]!.grothaks++;
  // Gold needs a killing hero, who as a true hero gets 200 + 135 = 335; experience and drops come
  // either way.
  if (killerHero) {
    giveGold(game, killerHero, 200, true, unit);
    for (const hero of game.heroes) if (isTrueHero(hero) && hero.team === team) giveGold(game, hero, 135, true);
  }
  for (const hero of game.heroes)
    if (isTrueHero(hero) && !hero.dead && hero.team === team && dist(hero, unit) <= 1500)
      giveXp(game, hero, GROTHAK.xp / 2);
  game.drops.push({ item: newItem(game, 'vowstone'), x: unit.x, y: unit.y });
  if (game.grothakN > 1) game.drops.push({ item: newItem(game, 'moonwax'), x: unit.x + 60, y: unit.y + 40 });
  const [earliest, latest] = GROTHAK.respawn;
  game.grothakAt = game.time + earliest + (latest - earliest) * game.rng();
  game.msg('grothakKilled', { team });
  game.emit({ type: 'announce', key: 'grothak', team });
  game.removeLater(unit, 3);
}
