/*
 * Works out the smoke over fires from time and wind alone, so no puff has to be remembered between
 * calls.
 */
import { apart } from '../core.ts';
import type { Weather } from '../land/weather.ts';
import type { Place, State } from '../types.ts';

/** Columns that stand over fires far away: four numbers a puff. */
export function smokes(
  S: State,
  eye: Place,
  t: number,
  { windDir: w, wind }: Weather,
  heightAt: (x: number, z: number) => number,
): [number, number, number, number][] {
  return S.smokes
    .filter(({ at }) => apart(at, eye) <= 1600)
    .flatMap(({ at }) =>
      Array.from({ length: 18 }, (_, k): [number, number, number, number] => {
        const ws = 0.4 + 1.2 * wind;
        // Each puff climbs from 0 to 1 in 20 units of `t` and starts again below; the eighteen are
        // spread evenly over that climb.
        const p = (0.05 * t + k / 18) % 1;
        // Squared, so the column bends: half way through, a puff has drifted only a quarter as
        // far.
        const drift = 22 * p * p * ws;
        return [
          at[0] + w[0] * drift + 1.5 * Math.sin(2.1 * k + 0.3 * t),
          Math.max(at[1], heightAt(at[0], at[2])) + 1 + (62 * p) / (0.6 + 0.4 * ws),
          at[2] + w[1] * drift + 1.5 * Math.cos(1.7 * k),
          2.2 + 11 * p,
        ];
      }),
    );
}
