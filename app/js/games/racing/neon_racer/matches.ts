import { mulberry32 } from '#lib/random.ts';
import { career, mayStart } from './rules/career.ts';
import { carOf, cars, highest, noUpgrades, type UpgradeName, type Upgrades, upgradePrice } from './rules/cars.ts';
import { botStyle, Pilot } from './rules/pilot.ts';
import { Race, type RacePlan } from './rules/race.ts';

/** A race that a bot drives to its end, without a page. */
export function driveRace(plan: RacePlan, car: string, seed: number, skill = 1, upgrades?: Upgrades): Race {
  const random = mulberry32(seed);
  const race = new Race(plan, car, random, upgrades);
  const bot = new Pilot({ ...botStyle, skill }, random);
  const step = 1 / 60;
  const others = [...race.traffic.vehicles, ...race.entrants.map((entrant) => entrant.car)];
  while (!race.isOver) {
    if (race.clock > 400) throw new Error(`${race.track.name}: ${car} does not arrive`);
    race.player.controls = bot.drive(race.player.car, others, step);
    race.step(step);
  }
  return race;
}

// ── For `tools/league.mjs`: cars meet over the same courses, each with the same money ──

export const sides = Object.fromEntries(cars.map(({ id }) => [id, id]));

/** What is left of the same purse after the car was paid goes into its upgrades, the cheapest first. */
function upgradesFor(price: number): Upgrades {
  const levels = noUpgrades();
  let left = 8000 - price;
  for (;;) {
    const [name] = (Object.keys(levels) as UpgradeName[]).toSorted((one, other) => levels[one] - levels[other]) as [
      UpgradeName,
    ];
    const next = upgradePrice(levels[name]);
    if (levels[name] >= highest || next > left) return levels;
    left -= next;
    levels[name]++;
  }
}

export function meet(one: string, other: string, seed: number): number {
  const plan = { ...career[(seed * 7) % career.length]!, rivals: ['gvozd', 'taksa'] };
  const time = (id: string) => driveRace(plan, id, seed, 1, upgradesFor(carOf(id).price)).player.finished!;
  return Math.sign(time(other) - time(one));
}

// ── For `tools/matches.mjs`: every race in every car that may start there, by a bot that makes no mistakes ──

export const playMatch = (seed: number): number[][] =>
  career.map((night, race) =>
    cars.filter(({ id }) => mayStart(night, id)).map(({ id }) => driveRace(night, id, seed * 31 + race).position),
  );

/** In how many of its tries each race was won, car by car. */
export const report = (results: readonly number[][][]): string =>
  career
    .map((night, race) => {
      const able = cars.filter(({ id }) => mayStart(night, id));
      const won = able.map(({ id }, car) => `${id} ${results.filter((places) => places[race]![car] === 1).length}`);
      return `${night.title}: ${won.join(', ')} of ${results.length}`;
    })
    .join('\n');
