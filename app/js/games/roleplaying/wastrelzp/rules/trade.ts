/*
 * Sets prices, renews a vendor's goods by the calendar and moves goods and talons between him and
 * the player. `buy` and `sell` take their sums from `vendorPrice` and go through the refusals
 * before they change anything, so a refusal leaves both sides as they were. What the player sells
 * is marked `sold`, and by that mark it outlasts a restock.
 */
import { item, itemValue } from '../tables/items.ts';
import type { Actor } from './actor.ts';
import { hashStr, rng } from './core.ts';
import { standing } from './factions.ts';
import type { Game } from './game.ts';
import { addToInv } from './objects.ts';
import type { Entry } from './records.ts';

/** What one piece costs the player, or brings him. */
export function vendorPrice(game: Game, { id, cond }: Entry, buying: boolean, vendor: Pick<Actor, 'faction'>): number {
  const base = itemValue(id, cond ?? 1);
  const b = game.player.sheet.skill('barter') / 100;
  // Good standing makes `k` smaller, which lowers what the player pays and raises what he gets.
  // With a base of 100, no barter and standing 0 he pays 160 and gets 35; with standing 3 `k` is
  // 0.901, and it is 144 and 38.
  const k = 1 - standing(game, vendor.faction).v * 0.033;
  return buying
    ? Math.max(1, Math.floor(base * (1.6 + (1.15 - 1.6) * b) * k + 0.5))
    : Math.max(0, Math.floor((base * (0.35 + (0.8 - 0.35) * b)) / k));
}

export function restockVendor(game: Game, { id, vendor }: Actor): void {
  if (!vendor) return;
  const period = Math.floor(game.time / 1440 / (vendor.days ?? 3));
  // One restock per period: with 3 days to a period, days 6 to 8 are all period 2.
  if (period === vendor.stockDay) return;
  vendor.stockDay = period;
  const draw = rng(hashStr(id) + period * 31);
  vendor.inv = vendor.inv.filter(({ sold }) => sold);
  for (const [thing, probability, low, high] of vendor.stock) {
    if (draw() >= probability) continue;
    // Both ends are included: 2 to 4 gives 2, 3 or 4.
    const n = low + Math.floor(draw() * (high - low + 1));
    addToInv(vendor.inv, thing, n, item(thing)?.stack ? undefined : 0.55 + draw() * 0.4);
  }
  // Fills the purse up to its usual sum but never empties a fuller one.
  vendor.talons = Math.max(vendor.talons, vendor.cash ?? 300);
}

const mostAtOnce = 99;

/** Answers why not, or nothing when it is done. */
export function buy(game: Game, from: Actor, entry: Entry, n = 1): string | null {
  const { vendor } = from;
  const { player } = game;
  const count = Math.min(n, entry.n, mostAtOnce);
  const sum = vendorPrice(game, entry, true, from) * count;
  if (!vendor || count <= 0) return 'Уже продано.';
  if (player.count('talon') < sum) return 'Талонов не хватает. А вам что, в долг? И мне в долг.';
  player.take('talon', sum);
  vendor.talons += sum;
  entry.n -= count;
  if (entry.n <= 0) vendor.inv = vendor.inv.filter((one) => one !== entry);
  // What does not stack goes in as an entry of its own, so that its wear and its load come along.
  if (item(entry.id)?.stack) player.give(entry.id, count);
  else
    player.inv.push({
      id: entry.id,
      n: 1,
      cond: entry.cond ?? 1,
      ...(entry.loaded !== undefined && { loaded: entry.loaded }),
    });
  game.ev.emit('trade', { id: entry.id, n: count });
  return null;
}

export function sell(game: Game, to: Actor, entry: Entry, n = 1): string | null {
  const { vendor } = to;
  const { player } = game;
  const def = item(entry.id);
  const count = Math.min(n, entry.n, mostAtOnce);
  if (!vendor || !def || def.quest) return 'Это не продаётся. Это вам ещё пригодится.';
  if (def.currency) return 'Деньги за деньги? Вы из банка?';
  const sum = vendorPrice(game, entry, false, to) * count;
  if (sum <= 0) return 'За это я ещё и доплатить должен?';
  if (vendor.talons < sum) return 'У меня столько нет. Приходите, когда разбогатею.';
  vendor.talons -= sum;
  player.give('talon', sum);
  // Joins only a pile that was sold before. Put among the vendor's own stock, it would be gone at
  // the next restock.
  const known = def.stack ? vendor.inv.find((one) => one.id === entry.id && one.sold) : undefined;
  if (known) known.n += count;
  else vendor.inv.push({ ...entry, n: count, sold: true });
  if (def.stack) player.take(entry.id, count);
  else {
    player.removeEntry(entry);
    player.applyApparel();
  }
  // Sold goods are told with a negative count, bought ones with a positive.
  game.ev.emit('trade', { id: entry.id, n: -count });
  return null;
}
