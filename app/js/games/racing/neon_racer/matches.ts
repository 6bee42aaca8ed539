import { mulberry32 } from '#lib/random.ts';
import { career, mayStart } from './rules/career.ts';
import { carOf, cars, highest, noUpgrades, type UpgradeName, type Upgrades, upgradePrice } from './rules/cars.ts';
import { steerByKeys } from './rules/hands.ts';
import { idle } from './rules/physics.ts';
import { botStyle, Pilot, type Style } from './rules/pilot.ts';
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

/** Three who press keys: one meets a barrier at every corner, one brakes before it, one lets it slide. */
export const players = {
  bad: { ...botStyle, errs: [0, 1e9], drifts: false, usesNitro: false, line: 0 },
  middling: { ...botStyle, skill: 0.78, errs: [9, 0.7], drifts: false, line: 0.2 },
  clean: { ...botStyle, skill: 0.86, errs: [9, 0.7] },
} as const satisfies Record<string, Style>;

/** The same as `driveRace`, by hands on keys: a little late, and never gentle. */
export function driveByHand(plan: RacePlan, carId: string, seed: number, style: Style): Race {
  const race = new Race(plan, carId, mulberry32(seed));
  const { car } = race.player;
  const eyes = new Pilot(style, mulberry32(seed + 1));
  const others = [...race.traffic.vehicles, ...race.entrants.map((entrant) => entrant.car)];
  let [seen, done] = [idle(), idle()];
  for (let step = 0; !race.isOver && race.clock < 400; step++) {
    const { throttle, brake, steer, drift, nitro } = eyes.drive(car, others, 1 / 60);
    if (step % 7 === 0) {
      done = seen;
      const key = Math.abs(steer) > 0.28 ? Math.sign(steer) : 0;
      seen = { throttle: Number(throttle > 0.3), brake: Number(brake > 0.3), steer: key, drift, nitro };
    }
    race.player.controls = { ...done, steer: steerByKeys(car, done.steer, done) };
    race.step(1 / 60);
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

// ── For `tools/matches.mjs`: every race in every car that may start there, by a bot that makes no mistakes; with
// `--level 1` by the three who press keys, each in the cheapest car ──

type Places = Record<string, number>;

export const playMatch = (seed: number, level = 2): Places[] =>
  career.map((night, race) => {
    const able = cars.filter(({ id }) => mayStart(night, id)).map(({ id }) => id);
    const from = seed * 31 + race;
    const places: [string, number][] =
      level === 1
        ? Object.entries(players).map(([name, style]) => [name, driveByHand(night, able[0]!, from, style).position])
        : able.map((id) => [id, driveRace(night, id, from).position]);
    return Object.fromEntries(places);
  });

/** The place in each try, race by race. */
export const report = (results: readonly Places[][]): string =>
  career
    .map((night, race) => {
      const tries = (name: string) => results.map((places) => places[race]![name]).join('');
      const names = Object.keys(results[0]![race]!);
      return `${night.title}: ${names.map((name) => `${name} ${tries(name)}`).join(', ')}`;
    })
    .join('\n');
