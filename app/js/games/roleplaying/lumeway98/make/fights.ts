import { ENCOUNTERS } from '../data/encounters.ts';
import { fightOut } from '../rules/auto.ts';
import { Battle } from '../rules/battle.ts';
import { Game } from '../rules/game.ts';

const crew = ['sabrel', 'velia', 'ilyena', 'swiftan'];

/** Every fight of the journey once, at a level at which it is one; answers how many there were. */
export function fightAll(): number {
  const game = new Game({ seed: 1 });
  const all = Object.values(ENCOUNTERS);
  for (const [seed, encounter] of all.entries()) {
    const foes = [encounter.enemies ?? [], ...(encounter.waves ?? [])].flat();
    const levels = foes.map((foe) => (typeof foe === 'string' ? Number(foe.split(':')[1]) : foe.lvl));
    for (const id of crew) game.debugChar(id, Math.max(...levels));
    const { enemies, ...rest } = encounter;
    const waves = encounter.waves ?? (enemies ? [enemies] : []);
    fightOut(new Battle({ ...rest, waves, party: game.fhSpecs(crew), seed: seed + 1 }));
  }
  return all.length;
}
