// `node tools/matches.mjs app/js/games/action/hexrider98/bot/matches.ts --matches 4 --level 1` plays the whole opera: all acts
// one after the other by one profile, which buys what it can pay. The level is the difficulty, 0 to 3.
import { MISSIONS } from '../levels/missions.ts';
import type { ItemId, Profile } from '../rules/records.ts';
import { freshProfile, ITEMS, SKILLS } from '../rules/tables.ts';
import { playMission, seasoned } from './bot.ts';

interface Act {
  id: string;
  minutes: number;
  deaths: number;
  items: number;
  dmg: number;
  grade: number;
  end: string;
}
interface Career {
  seed: number;
  acts: readonly Act[];
}

function shop(save: Profile): void {
  for (const { id, price } of SKILLS) {
    if (save.skills[id] || save.souls < price) continue;
    save.souls -= price;
    save.skills[id] = true;
  }
  for (const id of ['vitalS', 'goldOrb', 'vitalL'] satisfies ItemId[])
    while (save.items[id] < ITEMS[id].most && save.orbs >= ITEMS[id].price) {
      save.orbs -= ITEMS[id].price;
      save.items[id]++;
    }
}

export function playMatch(seed: number, diff: number): Career {
  const save = diff === 3 ? seasoned() : freshProfile(); // Nobody comes to the last concert straight from home.
  const acts = MISSIONS.map(({ id }, mission): Act => {
    const { game, minutes, end } = playMission(mission, { diff, seed: seed * 31 + mission, save, most: 90 });
    const { deaths, items, dmg } = game.stats;
    shop(save);
    return { id, minutes, deaths, items, dmg, grade: game.result?.rank ?? -1, end };
  });
  return { seed, acts };
}

export function report(careers: readonly Career[]): string {
  return careers
    .flatMap(({ seed, acts }) => [
      `seed ${seed}: ${acts.reduce((sum, { minutes }) => sum + minutes, 0).toFixed(1)} minutes`,
      ...acts.map(
        ({ id, minutes, deaths, items, dmg, grade, end }) =>
          `  ${id.padEnd(4)} ${minutes.toFixed(1).padStart(5)} min  ${deaths} deaths  ${items} items  ${Math.round(dmg)} hurt  grade ${grade}  ${end}`,
      ),
    ])
    .join('\n');
}
