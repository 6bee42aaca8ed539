/** From place to place. */

import type { Place } from '#lib/cells.ts';
import { ALLIES } from '../tables/allies.ts';
import { ev } from './events.ts';
import { loadArea } from './figures.ts';
import { hint } from './hints.ts';
import { nearestWalkable } from './land/area.ts';
import { q } from './progress.ts';
import { dismiss } from './summons.ts';
import type { AreaId, Difficulty, Ent, Game } from './types.ts';

export function arrive(game: Game, id: AreaId, point: Place): void {
  const { hero, pets } = game;
  const party: Ent[] = [hero, ...pets];
  if (game.area) game.area.ents = game.ents.filter((one) => !party.includes(one));
  const area = loadArea(game, id);
  const spot = nearestWalkable(area, point.x, point.y, 6) ?? point;
  game.area = area;
  game.ents = area.ents;
  game.missiles = [];
  game.effects = [];
  game.vfx = [];
  game.talking = null;
  hero.order = null;
  for (const one of party) {
    one.act = null;
    one.path = null;
    const near =
      one === hero
        ? spot
        : (nearestWalkable(area, spot.x + game.rng.range(-1.2, 1.2), spot.y + game.rng.range(-1.2, 1.2), 3) ?? spot);
    one.x = near.x;
    one.y = near.y;
  }
  // The hero comes first, so that whoever is equally near goes for him.
  area.ents.unshift(hero);
  if (area.def.town) hero.fx.poison = undefined; // Nobody dies at the well.
  area.ents.push(...pets);
  revealAround(game, 0);
}

/** To a point of another place, or to the way that leads back to where one comes from: `from:heath`. */
export function enterArea(game: Game, id: AreaId, arrival: Place | string): void {
  for (const pet of game.pets.filter(({ unit }) => ALLIES[unit]?.isTrap || unit === 'decoy')) dismiss(pet);
  game.pets = game.pets.filter((pet) => !pet.dead);
  const area = loadArea(game, id);
  const point = typeof arrival === 'string' ? (area.entries[arrival] ?? area.entries.start!) : arrival;
  arrive(game, id, point);
  ev(game, { k: 'area', id });
  if (id === 'heath') hint(game, 'heath');
}

export const goEast = (game: Game): void => enterArea(game, 'desert', loadArea(game, 'desert').entries.start!);

/** Down the stairs behind the door: the same evil, better prepared. */
export function goOn(game: Game): void {
  const { char, diff } = game;
  if (q(game, 'scathera') < 2) return;
  if (diff === 2) {
    char.seen.won = 1;
    ev(game, { k: 'cine', id: 'end' });
    enterArea(game, 'town', loadArea(game, 'town').entries.start!);
    return;
  }
  const next = (diff + 1) as Difficulty;
  char.reached = Math.max(char.reached, next) as Difficulty;
  ev(game, { k: 'cine', id: next === 1 ? 'again' : 'oncemore' });
  ev(game, { k: 'next', diff: next });
}

export function revealAround(game: Game, extra: number): void {
  const { area, hero } = game;
  const reach = (hero.lightR ?? 8) + extra + (area.dungeon ? 0 : 6);
  for (let y = Math.max(0, Math.floor(hero.y - reach)); y <= Math.min(area.h - 1, hero.y + reach); y++)
    for (let x = Math.max(0, Math.floor(hero.x - reach)); x <= Math.min(area.w - 1, hero.x + reach); x++)
      if (Math.hypot(x - hero.x, y - hero.y) < reach) area.seen[y * area.w + x] = 1;
}
