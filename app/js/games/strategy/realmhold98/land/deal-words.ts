/*
 * Words an offer as two Russian lines, the request and the price; a kind other than supply or hire
 * is worded as a fight.
 */
import { resourceName } from '../rules/realm.ts';
import type { GameState, Offer } from '../rules/types.ts';
import { UNITS } from '../tables/units.ts';

/** What a contract asks and what it pays, in two lines. */
export function dealText(state: GameState, offer: Offer): [asks: string, pays: string] {
  const extra = offer.kind === 'bounty' && offer.res ? `, ${resourceName(offer.res).toLowerCase()} ${offer.n}` : '';
  if (offer.kind === 'supply')
    return [`Привезти: ${resourceName(offer.res!).toLowerCase()} ${offer.n}`, `Платят: золото ${offer.pay}`];
  if (offer.kind === 'hire')
    return [`Нанять без боя: ${UNITS[offer.unit!]!.many}`, `Цена: ${offer.each} золотых за каждого`];
  // Compared with undefined rather than tested for truth, because 0 is a usable hero index.
  const who = offer.hero === undefined ? UNITS[offer.unit!]!.many : state.heroes[offer.hero]!.name;
  return [`Победить: ${who}`, `Платят: золото ${offer.gold}${extra}`];
}
