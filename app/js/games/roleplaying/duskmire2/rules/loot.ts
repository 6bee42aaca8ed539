import { sfx } from './events.ts';
import { dropItem } from './ground.ts';
import { cellarRune, gemOrRune, potionFor, rollItem, rollSpecial } from './item-chance.ts';
import { makeItem } from './items.ts';
import { nearestWalkable } from './land/area.ts';
import { numberOf } from './stats.ts';
import type { Game, Monster } from './types.ts';

const nearTo = (game: Game, x: number, y: number) => {
  const [px, py] = [x + game.rng.range(-0.9, 0.9), y + game.rng.range(-0.9, 0.9)];
  return nearestWalkable(game.area, px, py, 2) ?? { x, y };
};

export function dropGold(game: Game, amount: number, x: number, y: number): void {
  const at = nearTo(game, x, y);
  const factor = 1 + numberOf(game.hero.st.sums, 'gf') / 100;
  const gold = Math.max(1, Math.round(amount * factor));
  game.area.items.push({ id: `i${++game.nid}`, item: makeItem('gold'), ...at, t: 0, fromX: x, fromY: y, gold });
  sfx(game, 'gold', x, y);
}

const give = (game: Game, level: number, x: number, y: number, bonus: number) => {
  const at = nearTo(game, x, y);
  const { rng } = game;
  const mf = numberOf(game.hero.st.sums, 'mf');
  const item = rng.chance(0.08) ? gemOrRune(rng, level) : rollItem(rng, level, { mf, bonus });
  dropItem(game, item, at.x, at.y);
};

export function dropLoot(game: Game, monster: Monster): void {
  if (monster.stolen) dropGold(game, monster.stolen, monster.x, monster.y);
  if (monster.xp <= 0) return; // Raised and called ones have nothing.
  const { rng } = game;
  const { x, y, lvl } = monster;
  const isLeader = monster.mods.length > 0;
  if (monster.boss || isLeader || rng.chance(0.36))
    dropGold(game, rng.range(2, 6) * (2 + lvl) * (monster.boss ? 5 : isLeader ? 2 : 0.55), x, y);
  if (monster.boss) {
    for (let left = 5; left > 0; left--) give(game, lvl + 1, x, y, 7);
    const best = nearTo(game, x, y);
    dropItem(
      game,
      rng.chance(0.5) ? rollSpecial(rng, lvl + 2) : rollItem(rng, lvl + 2, { quality: 'rare' }),
      best.x,
      best.y,
    );
    if (monster.su === 'countess')
      for (let left = 3; left > 0; left--) {
        const at = nearTo(game, x, y);
        dropItem(game, cellarRune(rng, lvl), at.x, at.y);
      }
  } else if (isLeader) for (let left = 2; left > 0; left--) give(game, lvl, x, y, 4);
  else if (rng.chance(0.11)) give(game, lvl, x, y, 1);
  if (rng.chance(isLeader || monster.boss ? 0.8 : 0.13)) {
    const at = nearTo(game, x, y);
    dropItem(game, potionFor(rng, lvl), at.x, at.y);
  }
}

/** What chests, urns and the dead along the road hold. */
export function openLoot(game: Game, level: number, x: number, y: number, richness: number): void {
  const { rng } = game;
  if (rng.chance(0.25 + richness * 0.3)) dropGold(game, rng.range(1, 4) * (2 + level) * (1 + richness), x, y);
  for (let left = Math.ceil(richness * 2); left > 0; left--)
    if (rng.chance(0.2 + richness * 0.35)) give(game, level, x, y, 1 + richness * 2);
  if (rng.chance(0.15 + richness * 0.3)) {
    const at = nearTo(game, x, y);
    dropItem(game, potionFor(rng, level), at.x, at.y);
  }
}
