// Drives every event as a player would, in the whole game, with traffic, dents and a look back now and then:
//   node tools/matches.mjs app/js/games/racing/apexia/bot/season.ts --matches 27 --from 0 --level 1
// Each match is one event, in the best car that it lets in; `--level` is the difficulty.
import { type Car, OWN } from '../cars/catalogue.ts';
import { spec, summary } from '../cars/specs.ts';
import { Game } from '../drive/game.ts';
import { entryOf, newProfile } from '../drive/profile.ts';
import { idleInput } from '../drive/vehicle.ts';
import { startEvent } from '../festival/contest.ts';
import { EVENT, EVENTS } from '../festival/events.ts';
import type { EventDef } from '../festival/records.ts';
import { Route } from '../festival/route.ts';
import type { World } from '../world/world.ts';
import { riga } from './city.ts';
import { estimate, Racer } from './racer.ts';

export interface Drive {
  id: string;
  diff: number;
  place: number;
  of: number;
  time: number;
  resets: number;
  hits: number;
  rows: string;
  tries?: number;
}

/** A game in which everything is open. */
export function festivalGame(world: World, diff: number): Game {
  const profile = newProfile('Бот');
  profile.band = 5;
  profile.settings.diff = diff;
  const game = new Game(world, profile);
  game.save = () => true;
  return game;
}

/** The quickest car that an event lets in, on its own course; nothing when there is none. */
export function fitting({ pi, type, via, laps }: EventDef, among: readonly Car[] = OWN): string | undefined {
  const route = Route.fromVia(riga(), via, laps > 0, { isLoose: type === 'dirt' });
  const times = among
    .map(({ id, drive }) => ({ id, own: spec(id), slip: type === 'dirt' && drive !== 'awd' ? 1.3 : 1 }))
    .filter(({ own }) => summary(own).pi <= pi && summary(own).pi > pi * 0.6)
    .map(({ id, own, slip }) => ({ id, time: estimate(route, own, 0) * slip }));
  return times.toSorted((one, other) => one.time - other.time)[0]?.id;
}

export interface Manner {
  /** How much of his tyres he uses. */
  grip: number;
  /** In the one that is lent, in that in which he sits, or in the best there is, which is given to him. */
  car?: 'lent' | 'own' | 'best';
  /** How often he winds back on the way, for nothing. */
  rewinds?: number;
  /** And how often because something went wrong, as everybody does. */
  mends?: number;
}

/** One event, from the grid to the line. */
export function driveEvent(game: Game, id: string, { grip, car = 'lent', rewinds = 0, mends = 0 }: Manner): Drive {
  if (car === 'best') {
    const own = entryOf(fitting(EVENT[id]!)!, game.profile.nextUid++);
    game.profile.cars.push(own);
    game.setCar(own.uid);
  }
  startEvent(game, id, { isLent: car === 'lent' });
  const race = game.race!;
  const racer = new Racer(race, game.veh, grip);
  let resets = 0;
  let hits = 0;
  let lost = 0;
  let wound = 0;
  let mended = 0;
  let best = race.pProg;
  for (let step = 0; step < 60 * 900 && !race.finished; step++) {
    const others = [
      ...race.rivals.map(({ x, z, yaw, v }) => ({ x, z, vx: Math.sin(yaw) * v, vz: -Math.cos(yaw) * v })),
      ...game.traffic.cars.map((car) =>
        car.state === 'hit'
          ? { x: car.x, z: car.z, vx: car.vx, vz: car.vz }
          : { x: car.x, z: car.z, vx: car.tx * car.v, vz: car.tz * car.v },
      ),
    ];
    const back = (seconds: number) => {
      for (let k = 0; k < seconds * 60; k++) game.step(1 / 60, { ...idleInput, rewind: true });
      game.drain();
    };
    if (wound < rewinds && race.time > 12 + wound * 14) {
      back(1.5);
      wound++;
    }
    game.step(1 / 60, racer.input(game.veh, others));
    let worst = 0;
    for (const event of game.drain()) {
      if (event.t !== 'hit' && event.t !== 'crash' && event.t !== 'bump') continue;
      worst = Math.max(worst, event.speed);
      if (event.t !== 'bump' && event.speed > 4) hits++;
    }
    if (worst > 7 && mended < mends) {
      back(3.5);
      racer.beCareful(5);
      mended++;
      [lost, best] = [0, race.pProg];
    }
    lost += 1 / 60;
    if (race.pProg > best + 8 || race.state === 'grid') [lost, best] = [0, race.pProg];
    // Whoever gets no further is put back on the road.
    if (lost > 7 || game.veh.waterT > 1) {
      game.resetCar();
      resets++;
      lost = 0;
      best = race.pProg;
    }
  }
  const rows = race.standings();
  const place = 1 + rows.findIndex(({ player }) => player);
  const told = rows.slice(0, 4).map(({ name, est }) => `${name} ${est.toFixed(0)}`);
  return { id, diff: race.diff, place, of: rows.length, time: race.finishTime, resets, hits, rows: told.join(', ') };
}

/** Whoever does not win at once tries again, with a little less courage. */
export function playMatch(seed: number, level: number): Drive {
  const { id } = EVENTS[seed % EVENTS.length]!;
  const tries: Drive[] = [];
  for (const grip of [0.7, 0.6, 0.64]) {
    const drive = driveEvent(festivalGame(riga(), level), id, { grip, car: 'best', mends: 3 });
    tries.push(drive);
    if (drive.place === 1) break;
  }
  return { ...tries.at(-1)!, tries: tries.length };
}

export const report = (results: readonly Drive[]): string =>
  [
    ...results.map(
      ({ id, place, of, time, resets, hits, rows, tries }) =>
        `${id.padEnd(15)} ${place}/${of} ${time.toFixed(0).padStart(4)} s, resets ${resets}, hits ${hits}, try ${tries} | ${rows}`,
    ),
    `won ${results.filter(({ place }) => place === 1).length} of ${results.length}, unfinished ${results.filter(({ time }) => !time).length}`,
  ].join('\n');
