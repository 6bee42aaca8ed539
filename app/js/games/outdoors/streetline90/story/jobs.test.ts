/*
 * Goes through the whole story with a player who is put straight where each step wants him, to
 * show that the jobs can be offered, started and finished. A table of deeds holds, for a kind of
 * step, the smallest change of the world that should satisfy it; the game's own update then judges
 * whether the step is over. The second test treats the lists of wanted cars and the frenzies in
 * the same manner. Both tests share one built city but make their own game, and the lamps felled
 * in the second stay down.
 */
import { beforeAll, expect, test } from 'vitest';
import { City } from '../rules/city.ts';
import { explodeCar } from '../rules/combat.ts';
import { projectOn, type Spot } from '../rules/core.ts';
import { Game, nextProgress } from '../rules/game.ts';
import { killPed, setWanted, sinkCar } from '../rules/hazards.ts';
import type { Mission } from '../rules/missions.ts';
import { type Car, noInput, type Ped, type Pickup } from '../rules/records.ts';
import type { Step, StepKind } from '../rules/steps.ts';
import { Tram } from '../rules/trams.ts';
import { VEHICLES } from '../rules/vehicles.ts';
import { story } from './index.ts';

const options = { seed: 3, density: 0 };
let city: City;
beforeAll(() => {
  city = new City().build();
});

/** The player, and the car he sits in, stand there. */
function bring({ world }: Game, { x, y }: Spot): void {
  const { player } = world;
  // The speed goes with the old place: left as it was, it would carry him off the spot in the next
  // update.
  Object.assign(player, { x, y, vx: 0, vy: 0 });
  if (player.car) Object.assign(player.car, { x, y, vx: 0, vy: 0 });
}
/**
 * Repeating it on the same car changes nothing, which matters because a deed runs again on each
 * try. Otherwise the old seat is left and the driver put out before the player takes the wheel.
 */
function seat({ world }: Game, car: Car): void {
  const { player } = world;
  if (player.car === car) return;
  world.leaveSeat(player);
  if (car.driver) world.ejectPed(car.driver, car);
  world.putIn(player, car, true);
}
function seatInAny(game: Game, mid = 'uval'): Car {
  const { world } = game;
  // A car of the right model is kept; any other, or none, is exchanged for a new one that appears
  // where the player is.
  if (world.player.car?.mid !== mid) seat(game, world.spawnCar(mid, world.px, world.py, 0, { persist: true }));
  return world.player.car!;
}

function onFoot({ world }: Game): void {
  // A ride on a tram is kept apart from a seat in a car, so both have to be ended.
  world.player.tram = null;
  world.leaveSeat(world.player);
}

type Deed = (game: Game, mission: Mission, step: Step) => void;
/** Into whatever one is to come by. */
const boardFor: Deed = (game, mission, { at, by }) => {
  const { world } = game;
  if (by === 'foot' || world.player.tram) onFoot(game);
  // The four letters of "ref:" are cut off, so "ref:van" looks up "van" among the things of the
  // mission.
  if (by?.startsWith('ref:')) seat(game, mission.refs.get(by.slice(4)) as Car);
  else if (by === 'boat') seatInAny(game, 'strizh');
  else if (by === 'car') seatInAny(game);
  if (by !== 'tram') return;
  const { x, y } = mission.placeOf(at)!;
  // The projection gives the distance along the line first and the distance from it second.
  // Sorting by the second finds the tram whose line passes nearest; the first then becomes its
  // place on that line.
  const lines = world.trams.map((tram) => ({ tram, near: projectOn(tram.path.pts, tram.path.cum, x, y) }));
  const { tram, near } = lines.sort((one, other) => one.near[1] - other.near[1])[0]!;
  tram.s = near[0];
  Tram.placeTram(tram);
  // This has to come before the tram is set, since it clears that very field.
  onFoot(game);
  world.player.tram = tram.cars[0]!;
};
/**
 * A whole second is given to the mission on each try, so a wait of 60 seconds takes about 60
 * tries. With the frame of a sixtieth alone it would need 3600, far beyond the 900 allowed.
 */
const patience: Deed = (game, mission, { at }) => {
  bring(game, mission.placeOf(at) ?? (mission.thing() as Car));
  mission.update(1);
};

/** What each step asks for, by somebody who is at once wherever he is wanted. */
const deeds: Partial<Record<StepKind, Deed>> = {
  go: (game, mission, step) => {
    // Boarding comes first, because a new car appears at the old place and is then moved along
    // with him.
    boardFor(game, mission, step);
    bring(game, mission.placeOf(step.at)!);
  },
  take: (game, mission) => seat(game, mission.thing() as Car),
  start: (game) => {
    // Being moved is no help here: the up key is really held for 300 frames, which is five
    // seconds.
    for (let frame = 0; frame < 300; frame++) game.update(1 / 60, { ...noInput, up: true });
  },
  get: (game, mission) => {
    onFoot(game);
    bring(game, mission.thing() as Pickup);
  },
  collect: (game, mission) => {
    onFoot(game);
    // One pickup is reached on each try, so a step with five of them takes at least five tries.
    bring(game, mission.pickups.find(({ active }) => active)!);
  },
  fetch: (game, mission) => {
    const ped = mission.thing() as Ped;
    if (!game.world.player.car) seatInAny(game);
    // The car stops 30 to the side, so that it does not stand on the person it came for.
    bring(game, { x: ped.x + 30, y: ped.y });
  },
  drop: (game, mission, { at }) => bring(game, mission.placeOf(at)!),
  wait: patience,
  guard: patience,
  beat: (_, mission) => Object.assign(mission.thing() as Ped, { hp: 1 }),
  lose: ({ world }) => setWanted(world, 0),
  wreck: ({ world }, mission) => explodeCar(world, mission.thing() as Car),
  sink: ({ world }, mission) => sinkCar(world, mission.thing() as Car),
  follow: (game, mission, { to }) => {
    const { x, y } = mission.placeOf(to)!;
    Object.assign(mission.thing() as Car, { x, y });
    // The car was moved and did not drive there, so its arrival has to be announced by hand.
    game.world.emit('arrive', { car: mission.thing() as Car, dest: { x, y } });
  },
  race: (game, mission, { ats = [] }) => {
    seatInAny(game);
    // The mission counts the points already passed, and that count picks the next one; each try
    // brings him one point further.
    bring(game, mission.placeOf(ats[mission.cp])!);
  },
  park: (game, mission, step) => {
    const place = mission.placeOf(step.at)!;
    const { net } = game.city;
    const { pts } = net.lanes[net.nearestLane(place.x, place.y)!.lane]!;
    boardFor(game, mission, { ...step, by: step.by ?? 'car' });
    // The car is turned along the first stretch of the nearest lane. A lane that starts from (0,
    // 0) to (0, 10) gives atan2(10, 0), a quarter turn.
    mission.car!.a = Math.atan2(pts[3]! - pts[1]!, pts[2]! - pts[0]!);
    bring(game, place);
  },
  fares: (game) => {
    game.prog.stats.fares++;
  },
  fit: (game) => {
    seatInAny(game);
    // The score is raised before the car is brought in, so that a poor player is not held up at
    // the garage.
    game.prog.score += 400;
    bring(game, game.city.garages.bomb1!);
  },
  deliver: (game, mission, { garage = 'deliver1' }) => {
    if (mission.thing()) seat(game, mission.thing() as Car);
    else seatInAny(game);
    bring(game, game.city.garages[garage]!);
  },
};

test('every job is offered by its telephone, and each of its steps can be done', () => {
  const game = new Game(city, story);
  game.newGame(0, options);
  for (const [chapter, { phones, target }] of story.CHAPTERS.entries()) {
    // Later chapters are entered through the progress of the one before, so score and finished
    // jobs are carried over.
    if (chapter > 0) game.resume(nextProgress(game.prog), options);
    game.world.god = true;
    while (game.mode === 'play') {
      const offered = Object.keys(phones).flatMap((phone) => game.availableFor(phone) ?? []);
      // The finale is taken when nothing else is on offer, since finishing it ends the chapter and
      // with it this loop.
      const job = offered.find(({ finale }) => !finale) ?? offered[0];
      if (!job) {
        // Having no job on offer is allowed only while the sum earned in this chapter is below its
        // target. Once the target is added, a second empty round fails here instead of looping for
        // ever.
        expect(game.prog.score - game.prog.chapterStart).toBeLessThan(target);
        game.prog.score += target;
        continue;
      }
      game.startMission(job);
      const steps = new Set<string>();
      for (let tries = 0; game.mission && tries < 900; tries++) {
        const { mission } = game;
        // A set keeps the order of first entry, so its last member names the step at which a job
        // got stuck.
        steps.add(`${mission.cur.do}: ${mission.text}`);
        // Kinds without a deed, such as a talk, are left to the update alone.
        deeds[mission.cur.do]?.(game, mission, mission.cur);
        game.update(1 / 60, noInput);
      }
      if (game.prog.done.at(-1) !== job.id) throw new Error(`${job.id} ends at ${[...steps].at(-1)}`);
    }
  }
  // Jobs are done in another order than they are listed, so both sides are sorted; a job left out
  // or done twice would still show.
  expect(game.prog.done.toSorted()).toEqual(story.MISSION_LIST.map(({ id }) => id).toSorted());
});

test('every car of the lists drives about and can be sold, every red packet can be won', () => {
  const game = new Game(city, story);
  game.newGame(0, options);
  const { world, prog } = game;
  world.god = true;
  const garage = Object.values(city.garages).find(({ kind }) => kind === 'export')!;
  for (const [chapter, { export: list }] of story.CHAPTERS.entries()) {
    // The chapter is set by hand and the sold cars are forgotten, so that each list is compared by
    // itself.
    Object.assign(prog, { chapter, exported: [] });
    expect(list.filter((mid) => !VEHICLES[mid]!.often)).toEqual([]);
    for (const mid of list) {
      // One update with the player outside, before the garage, parts one sale from the next.
      bring(game, garage.front);
      game.update(1 / 60, noInput);
      seatInAny(game, mid);
      bring(game, garage);
      // The car has to stand inside for a while: 80 frames are one and a third seconds.
      for (let frame = 0; frame < 80; frame++) game.update(1 / 60, noInput);
    }
    expect(prog.exported).toEqual(list);
  }
  for (const [id, { what, goal }] of Object.entries(story.FRENZIES)) {
    game.rampage.start(id);
    // Lamps still standing serve as separate spots for whatever is to be destroyed. Those felled
    // by an earlier frenzy are passed over, as they could not be felled again.
    const lamps = city.props.filter(({ type, down }) => type === 'lamp' && !down).slice(0, goal);
    for (const lamp of lamps) {
      if (what === 'lamps') lamp.down = true;
      else if (what === 'gang') killPed(world, world.spawnPed('stoker', lamp.x, lamp.y), world.player, 'stick');
      else explodeCar(world, Object.assign(world.spawnCar('uval', lamp.x, lamp.y), { lastHit: world.player }));
    }
    game.update(1 / 60, noInput);
  }
  expect(prog.stats.frenzies).toBe(Object.keys(story.FRENZIES).length);
});
