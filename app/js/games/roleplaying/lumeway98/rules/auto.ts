import type { Battle } from './battle.ts';
import type { BattleEvent } from './fray.ts';
import type { Unit } from './unit.ts';

const share = ({ hp, maxHp }: Unit) => hp / maxHp;
const weakestShare = (battle: Battle) => Math.min(...battle.living.map(share));

/** Whether somebody's ultimate would do any good now. */
export function worthUlt(battle: Battle, hero: Unit): boolean {
  const { ult, path } = hero.kit!;
  if (ult.fx.some(([kind]) => kind === 'hit')) return battle.enemies.length > 0;
  return path === 'mend' ? weakestShare(battle) < 0.7 || battle.living.length < battle.heroes.length : true;
}

function wantsSkill(battle: Battle, hero: Unit): boolean {
  const { points } = battle;
  if (points < 1) return false;
  const { path } = hero.kit!;
  if (path === 'mend') return weakestShare(battle) < 0.72;
  if (path === 'ward') return points > 2 || (hero.shield === 0 && weakestShare(battle) < 0.8);
  if (path === 'choir') return points > 1 || hero.turns % 2 === 1;
  return points > 1 || battle.living.every(({ kit }) => kit!.path !== 'choir' && kit!.path !== 'mend');
}

/** What a sensible player does next, who does not talk to foes. `hold` keeps back the ultimates of some. */
export function playOn(battle: Battle, hold: ReadonlySet<string> = new Set()): BattleEvent[] {
  const ready = battle.living.find((hero) => !hold.has(hero.id) && battle.ultReady(hero) && worthUlt(battle, hero));
  if (ready) return battle.ult(ready.id);
  const hero = battle.actor!;
  return battle.act({ kind: wantsSkill(battle, hero) ? 'skill' : 'basic' });
}

/** Fights to the end without anybody watching. */
export function fightOut(battle: Battle, most = 3000): Battle {
  battle.start();
  for (let deeds = 0; battle.canAct() && deeds < most; deeds++) playOn(battle);
  return battle;
}
