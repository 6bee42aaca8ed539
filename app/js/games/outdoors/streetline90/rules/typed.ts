/*
 * Carries out a cheat word: the word picks a small function out of a table, the function changes
 * the world, the player or the score at once, and a message says it was accepted. A word outside
 * the table changes nothing.
 */
import type { Game } from './game.ts';
import { setWanted } from './hazards.ts';
import { WEAPON_ORDER, WEAPONS } from './people.ts';
import { CLASSIC, TANK } from './vehicles.ts';

/** Does what a typed word says. Answers whether there is such a word. */
export function obey(action: string, game: Game): boolean {
  const { world, prog } = game;
  const { player } = world;
  const put = (mid: string) => {
    const from = player.car ?? player;
    // Counted from the centre: from a car 90 long, the new one appears 70 + 45 = 115 ahead.
    const ahead = player.car ? 70 + player.car.m.L / 2 : 70;
    world.spawnCar(mid, from.x + Math.cos(from.a) * ahead, from.y + Math.sin(from.a) * ahead, from.a, {
      parked: true,
    });
  };
  const deeds: Readonly<Record<string, () => void>> = {
    zorvik: () => setWanted(world, 0),
    armoury() {
      for (const id of WEAPON_ORDER)
        if (id !== 'fist') player.weapons[id] = (player.weapons[id] ?? 0) + 3 * WEAPONS[id]!.pickup;
      player.armor = 100;
    },
    truvo: () => put(CLASSIC),
    kvek: () => put(TANK),
    zqo() {
      world.god = !world.god;
    },
    pelfz() {
      prog.score += 10_000;
    },
  };
  const deed = deeds[action];
  if (!deed) return false;
  deed();
  const more = action === 'zqo' ? (world.god ? ': бессмертие' : ': бессмертие выключено') : '';
  game.msg(`Чит-код принят${more}`, 'info');
  return true;
}
