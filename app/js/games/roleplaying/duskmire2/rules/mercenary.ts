/*
 * Keeps the offers, prices, hiring, revival and level-based stats of the hired companion. The
 * lasting record is `char.merc`; the figure on the field is an Ally pointing at that same record,
 * so a level gained in updateMercStats shows in both. Hiring and reviving take payment first, and
 * the record must be in place before spawnMerc, which reads it without a check.
 */
import { ALLIES, MERC_NAMES } from '../tables/allies.ts';
import { sfx } from './events.ts';
import { freeSpot, makeAlly } from './figures.ts';
import { pay } from './trade.ts';
import type { Ally, Game, MercOffer } from './types.ts';

export function mercList(game: Game): MercOffer[] {
  const known = game.mercOffers;
  // The same array is handed out until 300 of game.time has passed, so hireMerc can strike an
  // offer from it by identity.
  if (known && game.time - known.t < 300) return known.list;
  const list = game.rng
    .shuffle(MERC_NAMES)
    .slice(0, 4)
    .map(
      (name): MercOffer => ({
        name,
        lvl: Math.max(1, game.char.level + game.rng.int(-2, 1)),
        type: game.rng.chance(0.5) ? 'fire' : 'cold',
      }),
    );
  game.mercOffers = { list, t: game.time };
  return list;
}

export const mercCost = (game: Game, { lvl }: MercOffer): number => (game.prog.freeMerc ? 0 : 100 + lvl * 60);

export const reviveCost = ({ char }: Game): number => 50 + (char.merc?.lvl ?? 1) * 40;

export function hireMerc(game: Game, offer: MercOffer): boolean {
  if (!pay(game, mercCost(game, offer))) return false;
  delete game.prog.freeMerc;
  // filter gives a new array, so splicing game.pets inside the loop skips nobody.
  for (const old of game.pets.filter(({ kind }) => kind === 'merc')) {
    old.dead = true;
    old.noCorpse = true;
    game.pets.splice(game.pets.indexOf(old), 1);
    if (game.ents.includes(old)) game.ents.splice(game.ents.indexOf(old), 1);
  }
  game.char.merc = { name: offer.name, lvl: offer.lvl, type: offer.type, dead: false };
  spawnMerc(game);
  const offers = game.mercOffers?.list;
  if (offers?.includes(offer)) offers.splice(offers.indexOf(offer), 1);
  sfx(game, 'buy');
  return true;
}

export function reviveMerc(game: Game): boolean {
  const { merc } = game.char;
  if (!merc?.dead || !pay(game, reviveCost(game))) return false;
  merc.dead = false;
  spawnMerc(game);
  sfx(game, 'buy');
  return true;
}

export function spawnMerc(game: Game): Ally {
  const { hero, char } = game;
  const at = freeSpot(game, game.area, hero.x, hero.y, 2) ?? hero;
  const merc = makeAlly(game, 'merc', 1, at.x, at.y);
  merc.merc = char.merc!;
  merc.name = char.merc!.name;
  merc.model = ALLIES.merc!.model;
  merc.tint = char.merc!.type === 'fire' ? '#d06040' : '#5090d0';
  updateMercStats(game, merc);
  // Filled only now, because hpMax comes from updateMercStats, which merely caps hp.
  merc.hp = merc.hpMax;
  game.pets.push(merc);
  game.ents.push(merc);
  return merc;
}

const grades = [
  [1, 1, 0],
  [1.5, 1.3, 40],
  [2.2, 1.6, 100],
] as const;

export function updateMercStats(game: Game, merc: Ally): void {
  const record = merc.merc!;
  // One level per call, not a full catch-up: level 5 beside a level 8 hero becomes 6.
  if (record.lvl < game.char.level) record.lvl++;
  const level = record.lvl;
  const [more, aim, less] = grades[game.diff];
  merc.lvl = level;
  // Level 10 in the second grade: (55 + 160) * 1.5 = 322.5, rounded to 323.
  merc.hpMax = Math.round((55 + 16 * level) * more);
  merc.dmg = [(2 + 1.6 * level) * more, (5 + 2.6 * level) * more];
  merc.ar = (40 + 16 * level) * aim;
  merc.def = (20 + 8 * level) * more;
  merc.resAll = Math.min(75, level) - less;
  merc.hp = Math.min(merc.hp, merc.hpMax);
}
