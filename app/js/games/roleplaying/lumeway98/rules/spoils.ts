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

/** How rare the things are that foes of a level leave: 1 to 3. */
const gradeOf = (lvl: number): number => (lvl < 20 ? 1 : lvl < 40 ? 2 : 3);

/**
 * Things of the ways in which these people fight, one for each rarity up to that of the level: somebody who has just
 * joined begins with the common ones.
 */
export function pathThings(game: Game, people: readonly string[], lvl: number, count = 1): Record<string, number> {
  const things: Record<string, number> = {};
  for (const who of people)
    for (let grade = gradeOf(lvl); grade > 0; grade--) {
      const id = `${game.kitOf(who).path}${grade}`;
      things[id] = (things[id] ?? 0) + count;
    }
  return things;
}

/** What the foes leave behind, and what the crew learns from it. A boss brings passes only the first time. */
export function takeSpoils(game: Game, battle: Battle, isAgain = false): Spoils {
  const spoils: Spoils = { exp: 0, credits: 0, items: {}, levels: [] };
  const give = (id: string, count = 1) => {
    spoils.items[id] = (spoils.items[id] ?? 0) + count;
  };
  for (const foe of battle.foes) {
    const enemy = ENEMIES[foe.id]!;
    const worth = enemy.boss ? 9 : enemy.elite ? 3 : 1;
    spoils.exp += worth * expFor(foe.lvl) * 0.16;
    spoils.credits += Math.round(worth * (14 + foe.lvl * 3));
    const grade = gradeOf(foe.lvl);
    const count = Math.min(worth, 4);
    if (worth > 1 || game.random() < 0.6) give(`${enemy.g[0]}${grade}`, count);
    for (let lesser = grade - 1; lesser > 0; lesser--) if (game.random() < 0.6) give(`${enemy.g[0]}${lesser}`, count);
    const { party } = game.state;
    const learner = party[Math.floor(game.random() * party.length)]!;
    for (const [id, things] of Object.entries(pathThings(game, [learner], foe.lvl, count))) give(id, things);
    if (enemy.boss) {
      give(`b_${foe.id}`, 2);
      if (!isAgain) give('pass', 2);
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
