// Lets the cars meet on the courses of the festival, dry and wet, each time with another sum in the pocket:
//   node tools/league.mjs app/js/games/racing/apexia/bot/league.ts --seeds 432 --workers 1
// Each is tuned as far as money and event allow. Whoever is too dear, or too fast for the event, stays at home and has
// lost; but every other time there is no event, only the same way, and nobody asks what one comes in. So a car is worth
// its place when it is somewhere the best that somebody can pay.
import { BY_ID, type Car, OWN, UPGRADES } from '../cars/catalogue.ts';
import { type CarSpec, spec, summary } from '../cars/specs.ts';
import { EVENTS } from '../festival/events.ts';
import { carValue } from '../festival/progress.ts';
import { Route } from '../festival/route.ts';
import { riga } from './city.ts';
import { estimate } from './racer.ts';

/** As bought, then with more and more built in; mud wants tyres of its own. */
function stages(id: string, isLoose: boolean): CarSpec[] {
  return [0, 1, 2, 3].map((level) =>
    spec(
      id,
      Object.fromEntries(
        Object.entries(UPGRADES).flatMap(([part, { prices }]) => {
          const most = part === 'rally' ? Number(isLoose && level > 0) : Math.min(level, prices.length);
          return most ? [[part, most]] : [];
        }),
      ),
    ),
  );
}

/** Two times of three money does not count; else from the price of the cheapest car to that of the dearest. */
const budget = (seed: number): number => (seed % 3 ? 1e9 : 210 * 1.32 ** (((seed / 3) * 11) % 27));
/** The car, and in full what is built into it. */
const price = (id: string, { up }: CarSpec): number => 2 * carValue({ id, up }) - carValue({ id, up: {} });

/** Seconds of each car that is there. */
type Times = ReadonlyMap<string, number>;
const tables = new Map<number, Times>();
function timesOf(seed: number): Times {
  const known = tables.get(seed);
  if (known) return known;
  const { via, laps, type, pi } = EVENTS[Math.floor(seed * 1.37) % EVENTS.length]!;
  const limit = Math.floor(seed / 4) % 2 ? pi : 999;
  const isLoose = type === 'dirt';
  const route = Route.fromVia(riga(), via, laps > 0, { isLoose });
  const wet = seed % 4 ? 0 : 1;
  const times = new Map<string, number>();
  for (const { id } of OWN) {
    const allowed = stages(id, isLoose).filter((one) => summary(one).pi <= limit);
    const own = allowed.findLast((one) => price(id, one) <= budget(seed));
    if (own) times.set(id, estimate(route, own, wet));
  }
  tables.set(seed, times);
  return times;
}

export const sides = Object.fromEntries(OWN.map(({ id }) => [id, BY_ID[id]!]));
export function meet(one: Car, other: Car, seed: number): number {
  const times = timesOf(seed);
  return Math.sign((times.get(other.id) ?? 1e9) - (times.get(one.id) ?? 1e9));
}
