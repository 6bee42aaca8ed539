import { expFor } from '../data/costs.ts';
import { ENEMIES } from '../data/enemies.ts';
import type { Battle } from './battle.ts';
import type { Game } from './game.ts';

export interface Spoils {
  exp: number;
  credits: number;
  items: Record<string, number>;
  levels: { who: string; from: number; to: number }[];
}

/** What the foes leave behind, and what the crew learns from it. */
export function takeSpoils(game: Game, battle: Battle): Spoils {
  const spoils: Spoils = { exp: 0, credits: 0, items: {}, levels: [] };
  const give = (id: string, count = 1) => {
    spoils.items[id] = (spoils.items[id] ?? 0) + count;
  };
  for (const foe of battle.foes) {
    const enemy = ENEMIES[foe.id]!;
    const worth = enemy.boss ? 9 : enemy.elite ? 3 : 1;
    spoils.exp += worth * expFor(foe.lvl) * 0.16;
    spoils.credits += Math.round(worth * (14 + foe.lvl * 3));
    const suffix = foe.lvl < 20 ? 1 : foe.lvl < 40 ? 2 : 3;
    if (worth > 1 || game.random() < 0.6) give(`${enemy.g[0]}${suffix}`, worth > 3 ? 4 : worth);
    if (enemy.boss) {
      give(`b_${foe.id}`, 2);
      give('pass', 2);
    }
    if (enemy.elite) give('book1', 2);
    if (game.random() < 0.12 * worth) give(game.random() < 0.5 ? 'herbs' : 'flour');
    if (game.random() < 0.12 * worth) game.findRelic();
  }
  spoils.exp = Math.round(spoils.exp);
  game.state.credits += spoils.credits;
  for (const [id, count] of Object.entries(spoils.items)) game.addItem(id, count);
  for (const who of game.state.party) {
    const from = game.state.roster[who]!.lvl;
    game.addExp(who, spoils.exp);
    const to = game.state.roster[who]!.lvl;
    if (to > from) spoils.levels.push({ who, from, to });
  }
  game.addTrailExp(Math.round(battle.foes.length * 3));
  return spoils;
}
