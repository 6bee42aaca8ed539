/*
 * Settles units given to a hero by changing the state in place and pushing one event that tells
 * the outcome. An index of zero or more from slotFor means room, and addTo then uses that index.
 */
import { UNITS } from '../tables/units.ts';
import { addTo, slotFor } from './armies.ts';
import * as Holdings from './holdings.ts';
import type { GameEvent, GameState, Hero } from './types.ts';

/** Whoever comes as a gift finds a place: with the hero, else in his nearest town, else he pays his way home. */
export function welcome(
  state: GameState,
  hero: Hero,
  { unit, count }: { unit: string; count: number },
  events: GameEvent[],
): void {
  const { many, cost } = UNITS[unit]!;
  state.ver++;
  const own = slotFor(hero.army, unit);
  if (own >= 0) {
    addTo(hero.army, own, { unit, count });
    return void events.push({ t: 'joined', hero: hero.id, unit, count });
  }
  // Ranks towns by straight-line distance plus 99 for a step of one in l: a town ten columns off
  // scores 10, beating one at the same c and r but one l away, at 99.
  const away = ({ l, c, r }: { l: number; c: number; r: number }) =>
    Math.hypot(c - hero.c, r - hero.r) + (l - hero.l) ** 2 * 99;
  const town = Holdings.list(state, hero.owner)
    .filter(({ garrison }) => slotFor(garrison, unit) >= 0)
    .sort((one, other) => away(one) - away(other))[0];
  if (town) {
    addTo(town.garrison, slotFor(town.garrison, unit), { unit, count });
    events.push({ t: 'note', text: `${many}, ${count}: в войске тесно, ждут в городе ${town.name}` });
    return;
  }
  const gold = cost * count;
  state.players[hero.owner]!.res.gold += gold;
  events.push({ t: 'note', text: `${many}: мест нет нигде, оставили ${gold} золотых и ушли` });
}
