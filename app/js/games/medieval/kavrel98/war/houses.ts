/*
 * Turns the building table into the record of village houses, counts those still standing, and
 * burns some down with no fire to fight. Burning marks the house, raises smoke over its building
 * and bumps the village version, so houses, smokes and traces change together in the shared state.
 */
import type { Random } from '#lib/random.ts';
import { BUILDINGS, buildingOf } from '../land/places.ts';
import type { Spot, State } from '../types.ts';
import type { House } from './types.ts';

export const HOUSES = BUILDINGS.filter(({ kind }) => kind === 'root' || kind === 'tree').map(({ id }) => id);
export const freshHouses = (): Record<string, House> =>
  Object.fromEntries(HOUSES.map((id) => [id, { hp: 100, fire: 0, burnt: false }]));

export const intact = (S: State): number => Object.values(S.village?.houses ?? {}).filter(({ burnt }) => !burnt).length;

/** A column that is seen from afar until the next morning. */
export function smokeOver(S: State, at: Spot): void {
  const { world } = S;
  // Smoke is stored as x, 0, z, so its index 2 is matched with index 1 of the spot; a second call
  // for one spot adds nothing.
  if (!world || S.smokes.some((one) => one.at[0] === at[0] && one.at[2] === at[1])) return;
  world.traces.push({
    id: `t${world.next++}`,
    at: [...at],
    day: S.day,
    time: S.time,
    dead: [],
    fire: true,
    done: true,
  });
  S.smokes.push({ at: [at[0], 0, at[1]] });
}

/** Burns houses down at once, as happens when nobody is there to see it. */
export function burnFar(S: State, n: number, rnd: Random): number {
  const { village } = S;
  if (!village) return 0;
  let count = 0;
  for (; count < n; count++) {
    // Filtered afresh each pass so no house burns twice: with two left and n at 5, the third pass
    // finds none and 2 is returned.
    const left = Object.values(village.houses).filter(({ burnt }) => !burnt);
    const house = left[Math.floor(rnd() * left.length)];
    if (!house) break;
    Object.assign(house, { hp: 0, fire: 0, burnt: true });
    const { x, z } = buildingOf(Object.keys(village.houses).find((id) => village.houses[id] === house)!)!;
    smokeOver(S, [x, z]);
    village.version++;
  }
  return count;
}
