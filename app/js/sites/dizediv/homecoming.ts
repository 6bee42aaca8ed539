// The bag is emptied, at the outpost or by a courier, and an outing ends.
import { rivalsPlay } from './arena.ts';
import { othersBuy, restockCommission, settleCommission } from './gear.ts';
import { advanceContract } from './growth.ts';
import type { GameState } from './records.ts';
import { journal, refresh, succeed } from './state.ts';

export const COURIER_FEE = 0.15;

export function bankBag(state: GameState, viaCourier = false): { groshi: number; iron: number } {
  const { hero, road } = state;
  // Fifteen hundredths are taken from whole numbers: 20 less a fee of 3 is 17, not 16.999….
  const arrives = (amount: number) =>
    viaCourier ? Math.floor((amount * Math.round((1 - COURIER_FEE) * 100)) / 100) : amount;
  const banked = { groshi: arrives(road.lootBag.groshi), iron: arrives(road.lootBag.iron) };
  hero.groshi += banked.groshi;
  hero.iron += banked.iron;
  if (banked.groshi > 0) advanceContract(state, 'bank_haul', 'any', banked.groshi);
  state.bestHaul = Math.max(state.bestHaul, banked.groshi);
  road.lootBag = { groshi: 0, iron: 0 };
  road.heat = 0;
  return banked;
}

/** The end of an outing: the bag is emptied, wounds are dressed, and the road fills up again. */
export function arriveAtGate(state: GameState, text: string): true {
  const { road } = state;
  const wasOut = road.trail.length > 1;
  const banked = bankBag(state);
  const sold = settleCommission(state);
  if (wasOut) {
    state.outings++;
    othersBuy(state);
    rivalsPlay(state);
  }
  restockCommission(state);
  Object.assign(road, { currentNodeId: 'gate', trail: ['gate'], heat: 0, clearedNodes: {} });
  refresh(state);
  const parts = [text];
  if (banked.groshi + banked.iron > 0) parts.push(`В казну: ${banked.groshi} гр. и ${banked.iron} жел.`);
  if (sold.length) parts.push(`Продано: ${sold.join(', ')}.`);
  journal(state, parts.join(' '));
  return succeed(state, parts.join(' '));
}
