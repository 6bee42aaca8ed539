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

// ── For `tools/league.mjs`: two cars and one purse, which pays for the dearer one and sometimes for more ──

export const sides = Object.fromEntries(cars.map(({ id }) => [id, id]));

/** What is left after the car was paid goes into its upgrades, the cheapest first. */
function upgradesFor(money: number): Upgrades {
  const levels = noUpgrades();
  for (let left = money; ; ) {
    const [name = 'motor'] = (Object.keys(levels) as UpgradeName[]).toSorted(
      (one, other) => levels[one] - levels[other],
    );
    const next = upgradePrice(levels[name]);
    if (levels[name] >= highest || next > left) return levels;
    left -= next;
    levels[name]++;
  }
}

const times = new Map<string, number>();
function timeOf(id: string, race: number, purse: number): number {
  const levels = upgradesFor(purse - carOf(id).price);
  const key = [id, race, ...Object.values(levels)].join();
  let time = times.get(key);
  if (time === undefined) {
    const plan = { ...career[race]!, rivals: ['gvozd', 'taksa'] };
    time = driveRace(plan, id, race + 1, 1, levels).player.finished!;
    times.set(key, time);
  }
  return time;
}

export function meet(one: string, other: string, seed: number): number {
  const race = (seed * 7) % career.length;
  const purse = Math.max(carOf(one).price, carOf(other).price) + [0, 600, 1500, 3000][seed % 4]!;
  return Math.sign(timeOf(other, race, purse) - timeOf(one, race, purse));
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
