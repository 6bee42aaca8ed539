import { ITEMS, type Recipe } from '../data/items.ts';
import type { Game } from './game.ts';
import { pay } from './progression.ts';
import type { RelicItem } from './state.ts';

/** What is bought, cooked, eaten and swapped on the way. Whoever cannot pay gets nothing and keeps what he has. */

/** As many as there is money for; answers how many that were. */
export function buyWare(game: Game, id: string, price: number, wanted: number): number {
  const count = Math.min(wanted, Math.floor(game.state.credits / price));
  game.state.credits -= count * price;
  game.addItem(id, count);
  return count;
}

export function swapFor(game: Game, gives: string, count: number, price: Readonly<Record<string, number>>): boolean {
  if (!pay(game, price)) return false;
  game.addItem(gives, count);
  return true;
}
export const cook = (game: Game, { makes, count, from }: Recipe): boolean => swapFor(game, makes, count, from);

export const relicPrice = { scrap: 10, credits: 200 } as const;
export const makeRelic = (game: Game): RelicItem | undefined =>
  pay(game, { scrap: relicPrice.scrap }, relicPrice.credits) ? game.findRelic() : undefined;

export const isForAll = (food: string): boolean => food === 'soup';
/** Who could do with a bite, the worst off first. */
export function hungry({ state: { party, roster } }: Game): string[] {
  return party.filter((who) => roster[who]!.hp < 1).sort((one, other) => roster[one]!.hp - roster[other]!.hp);
}
export function eat(game: Game, food: string): boolean {
  const eaters = isForAll(food) ? hungry(game) : hungry(game).slice(0, 1);
  if (!eaters.length || game.itemCount(food) < 1) return false;
  game.addItem(food, -1);
  for (const who of eaters) {
    const entry = game.state.roster[who]!;
    entry.hp = Math.min(1, entry.hp + ITEMS[food]!.value!);
  }
  return true;
}

/** Tea with a friend mends everybody; once a day there is something for the way. Answers whether there was. */
export function drinkTeaWith(game: Game, friend: string, day: string, gift: string): boolean {
  const { flags, roster } = game.state;
  for (const entry of Object.values(roster)) entry.hp = 1;
  const key = `tea_${friend}_${day}`;
  if (flags[key]) return false;
  for (const old of Object.keys(flags)) if (old.startsWith(`tea_${friend}_`)) delete flags[old];
  flags[key] = 1;
  game.addItem(gift, 2);
  game.state.jade += 5;
  return true;
}
