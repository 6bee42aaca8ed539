import type { Random } from '#lib/random.ts';
import { BUILDINGS } from '../land/places.ts';
import type { State } from '../types.ts';
import type { House } from './types.ts';

export const HOUSES = BUILDINGS.filter(({ kind }) => kind === 'root' || kind === 'tree').map(({ id }) => id);
export const freshHouses = (): Record<string, House> =>
  Object.fromEntries(HOUSES.map((id) => [id, { hp: 100, fire: 0, burnt: false }]));

export const intact = (S: State): number => Object.values(S.village?.houses ?? {}).filter(({ burnt }) => !burnt).length;

/** Burns houses down at once, as happens when nobody is there to see it. */
export function burnFar(S: State, n: number, rnd: Random): number {
  const { village } = S;
  if (!village) return 0;
  let count = 0;
  for (; count < n; count++) {
    const left = Object.values(village.houses).filter(({ burnt }) => !burnt);
    const house = left[Math.floor(rnd() * left.length)];
    if (!house) break;
    Object.assign(house, { hp: 0, fire: 0, burnt: true });
    village.version++;
  }
  return count;
}
