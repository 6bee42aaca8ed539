import { xpFor } from './character.ts';
import { ev, msg, vfx } from './events.ts';
import { hint } from './hints.ts';
import { updateMercStats } from './mercenary.ts';
import { recalc } from './recalc.ts';
import { numberOf } from './stats.ts';
import type { Game, Monster } from './types.ts';

export function giveXp(game: Game, monster: Monster): void {
  const { char, hero } = game;
  if (char.level >= 99) return;
  const ahead = monster.lvl - char.level;
  let factor = ahead > 5 ? char.level / monster.lvl : ahead < -5 ? Math.max(0.05, 1 + (ahead + 5) * 0.12) : 1;
  if (hero.fx.buffs.shrine_experience) factor *= 1.5;
  factor *= 1 + numberOf(hero.st.sums, 'xp') / 100;
  char.xp += Math.max(1, Math.round(monster.xp * factor));
  while (char.level < 99 && char.xp >= xpFor(char.level + 1)) levelUp(game);
}

export function levelUp(game: Game): void {
  const { char, hero } = game;
  char.level++;
  char.statPts += 5;
  char.skillPts++;
  recalc(game);
  [hero.hp, hero.mp, hero.sp] = [hero.hpMax, hero.mpMax, hero.spMax];
  ev(game, { k: 'lvlup', lvl: char.level });
  vfx(game, { k: 'lvlup', x: hero.x, y: hero.y, dur: 1.4, follow: hero.id });
  msg(game, `Новый уровень: ${char.level}`, 'gold');
  hint(game, 'level');
  for (const pet of game.pets) if (pet.kind === 'merc') updateMercStats(game, pet);
}
