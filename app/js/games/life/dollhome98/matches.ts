/*
 * Runs the simulation of one household with nobody at the controls and sums up how it fared.
 * playMatch builds a world from a seed, steps it by half-hours and after each step hands the
 * drained events to count, which raises the counters of a single Month. Funds and friendships are
 * read from the world once the days are over, and report prints one JSON line per run.
 */
import { Game, STARTS } from './rules/game.ts';
import { create, finishNow } from './rules/town.ts';
import type { WorldEvent } from './rules/types.ts';

export interface Month {
  seed: number;
  days: number;
  funds: number;
  /** Hours in which somebody starved, stood about without a way, or missed work. */
  starved: number;
  stuck: number;
  missed: number;
  shifts: number;
  friends: number;
  billsPaid: number;
  fires: number;
  still: string[];
}

/** The household is left alone for `level` days; 2 stands for a month. */
export function playMatch(seed: number, level: number): Month {
  const days = level === 2 ? 30 : level;
  const world = finishNow(create(seed));
  const game = new Game(world);
  // The seed picks the starting household too, so it has to be a whole number from 0 up.
  const { family, funds } = STARTS[seed % STARTS.length]!;
  game.start(family, funds);
  const month: Month = {
    seed,
    days,
    funds: 0,
    starved: 0,
    stuck: 0,
    missed: 0,
    shifts: 0,
    friends: 0,
    billsPaid: 0,
    fires: 0,
    still: [],
  };
  const places = new Map<number, string>();
  for (let minute = 0; minute < days * 1440; minute += 30) {
    game.step(30);
    // splice(0) empties the list while handing it over, so an event is counted once.
    for (const event of world.events.splice(0)) count(month, event);
    // Two sims at hunger 1 or below add a full hour per step.
    for (const sim of world.family) if (sim.needs!.hunger <= 1) month.starved += 0.5;
    // Whoever stands outdoors at the same spot for half a day has been forgotten.
    if (minute % 720) continue;
    for (const { id, name, surname, x, z, inside, car, lot, home } of world.dollhome) {
      // An empty string means indoors or on the home lot; it also breaks a run of equal places.
      const at = inside || lot === home ? '' : `${x.toFixed(1)},${z.toFixed(1)},${car ? 'car' : ''}`;
      if (at && places.get(id) === at) month.still.push(`${name} ${surname} ${at}`);
      places.set(id, at);
    }
  }
  month.funds = world.funds;
  month.friends = [...world.rels.values()].filter(
    ({ a, b, v }) => v >= 40 && (!world.dollhome[a]!.free || !world.dollhome[b]!.free),
  ).length;
  return month;
}

/**
 * The counters hang on the Russian wording of the events, so rewording a message in the rules
 * silently stops its counter. One text may raise several.
 */
function count(month: Month, { type, text = '' }: WorldEvent): void {
  if (text.includes('не пройти')) month.stuck++;
  if (text.startsWith('Пропущен') || text.startsWith('Прогул')) month.missed++;
  if (text.includes('зарплата')) month.shifts++;
  if (text.startsWith('Счета оплачены')) month.billsPaid++;
  if (type === 'fire' && text.startsWith('Горит')) month.fires++;
}

export const report = (months: readonly Month[]): string => months.map((month) => JSON.stringify(month)).join('\n');
