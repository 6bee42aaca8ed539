import { FOES } from '../tables/foes.ts';
import { dropsAt } from '../tables/items.ts';
import { wantsItem } from './quest-rules.ts';
import type { Foe, Stack } from './records.ts';
import type { World } from './world.ts';

/** What lies there for each hero who took part. */
export function lootOf(world: World, foe: Foe): Foe['loot'] {
  const { drops, isElite, isBoss } = FOES[foe.id]!;
  const loot: Record<string, Stack[]> = {};
  const { party } = world.state;
  const taking = new Set(Object.keys(foe.threat));
  // Whoever lay there while his friends finished it has earned it, too.
  if (party?.members.some((uid) => uid in foe.threat)) taking.add(String(party.owner));
  for (const uid of taking) {
    const hero = world.byUid(Number(uid));
    if (hero?.kind !== 'hero' || hero.comp) continue;
    const found: Stack[] = [];
    for (const { item, chance, isQuest } of drops) {
      if (isQuest && !wantsItem(hero.sheet, item)) continue;
      // Whoever comes back only after minutes brings it for certain, and so do the first ones of all.
      if (world.roll() < (isQuest && (isElite || foe.lvl < 2) ? 1 : chance)) found.push({ id: item, n: 1 });
    }
    const luck = isBoss ? 1 : isElite ? 0.7 : 0.1;
    if (world.roll() < luck) {
      const gear = dropsAt(foe.lvl, hero.path, isBoss ? 4 : isElite ? 3 : 2);
      if (gear.length) found.push({ id: gear[Math.floor(world.roll() * gear.length)]!, n: 1 });
    }
    if (found.length) loot[uid] = found;
  }
  return Object.keys(loot).length ? loot : null;
}
