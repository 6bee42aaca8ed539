/*
 * Checks the festival's tables, routes, races, payments and traffic against the city that riga()
 * builds. Time is stepped by hand at a sixtieth of a second, so 60 steps are one second of play.
 * Some tests drive through game.step, while others set the car's place and speed themselves and
 * call a single rule, such as trials or skills, which leaves the physics out. Directions follow
 * one convention: yaw 0 looks along -z, forward is (sin yaw, -cos yaw), and right of (fx, fz) is
 * (-fz, fx).
 */
import { expect, test } from 'vitest';
import { riga } from '../bot/city.ts';
import { driveEvent, festivalGame } from '../bot/season.ts';
import { BY_ID } from '../cars/catalogue.ts';
import { spec } from '../cars/specs.ts';
import { touch } from '../drive/collide.ts';
import { Game } from '../drive/game.ts';
import { newProfile } from '../drive/profile.ts';
import { idleInput } from '../drive/vehicle.ts';
import { Damage } from '../drive/wreck.ts';
import { Tram } from '../traffic/tram.ts';
import { isOpen, leaveEvent, mayEnter, settle, startEvent } from './contest.ts';
import { EVENT, EVENTS, TYPES } from './events.ts';
import { isTooFast } from './gps.ts';
import { BANDS, PERKS } from './growth.ts';
import { addXp, buyCar, collectBoard, fastTravelCost, rideTo, sellCar } from './progress.ts';
import { RIVALS } from './rivals.ts';
import { Route } from './route.ts';
import { addSkill, bankChain, skills } from './skills.ts';
import { BARNS, BOARDS, STUNTS } from './stunts.ts';
import { routeOf, stuntResult, trials } from './trials.ts';
import { ITEMS, mayWear, normFit } from './wear.ts';

test('the festival keeps what its poster promises', () => {
  expect([EVENTS.length, Object.keys(RIVALS).length, ITEMS.length]).toEqual([27, 30, 70]);
  // Fails as soon as a type is added to TYPES without an event that uses it.
  expect(new Set(EVENTS.map(({ type }) => type)).size).toBe(Object.keys(TYPES).length);
  const count = (kind: string) => STUNTS.filter((stunt) => stunt.kind === kind).length;
  expect(['zone', 'trap', 'jump', 'drift'].map(count)).toEqual([12, 14, 10, 8]);
  expect(['xp', 'ft'].map((kind) => BOARDS.filter((board) => board.kind === kind).length)).toEqual([40, 10]);
  expect(BARNS.length).toBe(5);
  for (const { won, lost, car } of Object.values(RIVALS)) {
    expect(BY_ID[car]).toBeDefined();
    // Splitting at white space counts words, so "see you at home" just fits with four.
    for (const words of [won, lost]) expect(words.split(/\s+/).length).toBeLessThanOrEqual(4);
  }
  // Every course leads through the streets, and nobody must turn on the spot.
  for (const { via, laps, type, id } of EVENTS) {
    // Dirt events are planned with isLoose, which changes the prices of roads, so the course
    // tested here is the one that is raced.
    const { n, curv } = Route.fromVia(riga(), via, laps > 0, { isLoose: type === 'dirt' });
    // Curvature is one over the radius, so the limit below means no bend tighter than 3.8 m. Six
    // points at either end are left out.
    const sharpest = Math.max(...curv.slice(6, n - 6).map(Math.abs));
    // The id stands on both sides so that a failure names its event.
    expect([id, sharpest < 1 / 3.8]).toEqual([id, true]);
  }
});

test('every perk is asked for by a rule', () => {
  // Reads the rules as plain text. growth.ts must stay out, since it quotes every id itself and
  // the test could then never fail; the tests stay out for the same reason.
  const rules = import.meta.glob<string>(['./*.ts', '../{drive,front}/**/*.ts', '!./growth.ts', '!./*.test.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  // Only words in single quotes count, so a rule that builds the id of a perk from pieces would
  // not be found.
  const named = Object.values(rules).flatMap((text) => text.match(/'\w+'/g) ?? []);
  expect(PERKS.filter(({ id }) => !named.includes(`'${id}'`))).toEqual([]);
});

test('a course knows its ends, and a loop has none', () => {
  const via = EVENTS.find(({ id }) => id === 'faces')!.via;
  const [open, loop] = [Route.fromVia(riga(), via), Route.fromVia(riga(), via, true)];
  // On an open course the full length belongs to the last point; on a loop, one metre before the
  // start is one metre before the end.
  expect(open.point(open.total).i).toBe(open.n - 1);
  expect(loop.wrapS(-1)).toBeCloseTo(loop.total - 1);
  const p = open.point(100);
  // Steps two metres to the right of the point at 100 m. project must give back both numbers,
  // which also fixes that lat is positive on the right.
  const found = open.project(p.x - p.tz * 2, p.z + p.tx * 2);
  expect([Math.round(found.s), Math.round(found.lat)]).toEqual([100, 2]);
  // The guess is the last point and the window is only 3, so the true place lies far outside it
  // and must be found all the same.
  expect(open.project(p.x, p.z, open.n - 1, 3).s).toBeCloseTo(100, 0);
});

test('without money and with a burnt car, somebody wins the first race, though he winds back three times', () => {
  const game = festivalGame(riga(), 0);
  game.profile.credits = 0;
  // The car is wrecked before the start, so the race can only be won if the event does not depend
  // on the player's own car or purse.
  (game.veh.dmg as Damage).burnt = true;
  const { place, resets } = driveEvent(game, 'prologue', { grip: 0.6, rewinds: 3 });
  expect([place, resets]).toEqual([1, 0]);
  // PLACE_POINTS gives 100 for a first place, but this win is expected to bring 70.
  expect(game.profile.results.prologue).toMatchObject({ place: 1, pts: 70 });
  expect(game.profile.day).toBe(2);
});

test('a race is paid once, and afterwards the day goes on as it was', () => {
  const game = festivalGame(riga(), 0);
  game.setWeather('rain', true);
  // Taken before the start, because the race moves the clock and leaving must put it back.
  const { clock } = game;
  driveEvent(game, 'prologue', { grip: 0.6 });
  // Read after the finish, so the prize is already in. Any later change would be a second payment.
  const { credits, day } = game.profile;
  // One second back and two seconds at full throttle: if winding back reopened the race, the
  // finish could be crossed and paid again.
  for (let k = 0; k < 60; k++) game.step(1 / 60, { ...idleInput, rewind: true });
  for (let k = 0; k < 120; k++) game.step(1 / 60, { ...idleInput, thr: 1 });
  expect([game.race!.finished, game.profile.credits, game.profile.day]).toEqual([true, credits, day]);
  leaveEvent(game);
  expect([game.weather, game.clock]).toEqual(['rain', clock]);
});

test('the line leads back to a race that somebody has rushed past', () => {
  const game = festivalGame(riga(), 0);
  const [x, z] = EVENT.prologue!.via[0]!;
  // The waypoint repeats the start's coordinates exactly, because gps.ts recognises a race by
  // comparing them with ===.
  game.waypoint = { x, z };
  game.veh.place(x, z, 0, game.world);
  // 20 m/s is above the 14 that isAtStart allows, so the ring lets the car through and the
  // waypoint has to stay.
  game.veh.vz = -20;
  game.step(1 / 60, idleInput);
  expect([game.waypoint, isTooFast(game)]).toEqual([{ x, z }, true]);
  // The same spot at rest: now the ring takes him, the waypoint is cleared, and without one
  // isTooFast is false.
  game.veh.place(x, z, 0, game.world);
  game.step(1 / 60, idleInput);
  expect([game.waypoint, isTooFast(game)]).toEqual([null, false]);
});

test('winding back undoes laps, rivals and dents', () => {
  const game = festivalGame(riga(), 1);
  const race = startEvent(game, 'ring', { isLent: true })!;
  const drive = (steps: number) => {
    for (let k = 0; k < steps; k++) game.step(1 / 60, { ...idleInput, thr: 0.4 });
  };
  drive(60 * 6);
  const before = { time: race.time, s: race.rivals[0]!.s, log: game.veh.dmg!.log.length };
  // A blow to the nose, as z -2 is the front of the car. It is struck after the values in before
  // were taken, so winding back has to remove it from the log.
  game.veh.dmg!.hit({ x: 0, z: -2, nx: 0, nz: 1 }, 20);
  drive(30);
  expect(game.veh.dmg!.log.length).toBeGreaterThan(before.log);
  // 34 steps back against the 30 driven since the blow. The end need not fall exactly on the
  // remembered moment, so time and distance are compared with some room.
  for (let k = 0; k < 34; k++) game.step(1 / 60, { ...idleInput, rewind: true });
  expect(race.time).toBeLessThan(before.time + 0.1);
  expect(Math.abs(race.rivals[0]!.s - before.s)).toBeLessThan(2);
  expect(game.veh.dmg!.log.length).toBe(before.log);
  // Equal estimates: the player stands first.
  for (const rival of race.rivals) Object.assign(rival, { done: true, time: 50 });
  Object.assign(race, { finished: true, finishTime: 50 });
  expect(race.standings()[0]!.player).toBe(true);
});

test('a bridge is a slope, and not a flight of stairs', () => {
  const world = riga();
  // Twenty metres at either end are skipped below, so only bridges longer than 60 m leave a good
  // piece to measure.
  const bridges = world.edges.filter(({ bridge, outer, len }) => bridge && !outer && len > 60);
  expect(bridges.length).toBeGreaterThan(5);
  for (const edge of bridges)
    for (let s = 20; s < edge.len - 20; s += 0.5) {
      // Height of the ground two metres right of the middle. The probe starts 1.1 m above the
      // road's own height, so it asks for the deck and not for what lies under the bridge.
      const at = (along: number) => {
        const p = world.edgePoint(edge, along);
        return world.ground(p.x + p.rx * 2, p.z + p.rz * 2, p.y + 1.1);
      };
      const step = Math.abs(at(s + 0.5) - at(s));
      // 0.08 m over half a metre is a slope of 16 percent; anything steeper counts as a step. The
      // error tells which bridge and where.
      if (step > 0.08) throw new Error(`${edge.name}: a step of ${step.toFixed(2)} m at ${s}`);
    }
});

test('nothing solid stands in the way of a race', () => {
  const world = riga();
  const found: string[] = [];
  for (const { id, via, laps, type } of EVENTS) {
    const { n, x, z, y, tx, tz } = Route.fromVia(world, via, laps > 0, { isLoose: type === 'dirt' });
    for (let i = 0; i < n; i++) {
      const [fx, fz] = [tx[i]!, tz[i]!];
      // A box 3 m long and 2 m wide, turned along the course; hl and hw are half lengths.
      const place = { x: x[i]!, z: z[i]!, fx, fz, rx: -fz, rz: fx, hl: 1.5, hw: 1 };
      for (const it of world.colliders(place.x - 2, place.z - 2, place.x + 2, place.z + 2)) {
        // Soft things, things that hang more than 1.2 m above the road and things lower than 0.25
        // m do not block. With the road at 3, a beam from 4.3 up and a kerb up to 3.2 both pass. A
        // missing y0 or y1 means no end in that direction.
        const isBeside = it.soft || (it.y0 ?? -1e9) > y[i]! + 1.2 || (it.y1 ?? 1e9) < y[i]! + 0.25;
        if (!isBeside && touch(place, it)) found.push(`${id}: ${Math.round(place.x)}, ${Math.round(place.z)}`);
      }
    }
  }
  // And one can drive straight into every barn.
  for (const { x, z, y, yaw, theme } of world.pieces.filter(({ kind }) => kind === 'barn'))
    for (let away = 2; away < 24; away += 2) {
      // The barn's yaw points out of its door, so the box is tried from 2 to 22 m in front of it,
      // still facing along that line.
      const [fx, fz] = [Math.sin(yaw), -Math.cos(yaw)];
      const place = { x: x + fx * away, z: z + fz * away, fx, fz, rx: -fz, rz: fx, hl: 1.5, hw: 1 };
      for (const it of world.colliders(place.x - 2, place.z - 2, place.x + 2, place.z + 2))
        if (!it.soft && (it.y1 ?? 1e9) > y + 0.25 && touch(place, it)) found.push(`${theme}: ${away} m before it`);
    }
  // Offences are gathered and compared at the end, so one run shows them all.
  expect(found).toEqual([]);
});

test('every ramp throws a car, and every board breaks once', () => {
  const game = festivalGame(riga(), 1);
  game.settings.traffic = 0;
  const { world, veh, profile } = game;
  // Sets the car down some metres before a target, already at speed and heading for it, then
  // drives on for the given steps. place has to come first, because it leaves the car standing.
  const rush = (x: number, z: number, yaw: number, away: number, speed: number, steps: number) => {
    const [fx, fz] = [Math.sin(yaw), -Math.cos(yaw)];
    veh.place(x - fx * away, z - fz * away, yaw, world);
    Object.assign(veh, { vx: fx * speed, vz: fz * speed, speed });
    for (let k = 0; k < steps; k++) game.step(1 / 60, { ...idleInput, thr: 0.5 });
  };
  for (const { x, z, yaw } of world.pieces.filter(({ kind }) => kind === 'ramp')) rush(x, z, yaw, 16, 22, 190);
  const jumps = STUNTS.filter(({ kind }) => kind === 'jump');
  // Written as a negation because a jump without a result is undefined, and undefined >= 1 is
  // false: a jump that never counted is listed too.
  expect(jumps.filter(({ id, stars }) => !(profile.stunts[id]! >= stars[0])).map(({ id }) => id)).toEqual([]);
  for (const { id, prop } of world.boards) expect([id, world.waterDepth(prop.x, prop.z)]).toEqual([id, 0]);
  // Half a turn added to the board's yaw drives at its face. Twelve steps at 9 m/s are 1.8 m,
  // enough to go through a board one metre away.
  for (const { prop } of world.boards) rush(prop.x, prop.z, prop.yaw + Math.PI, 1, 9, 12);
  expect(profile.boards.length).toBe(BOARDS.length);
  const { xp } = profile;
  // The same board once more. A little experience may come from the driving itself, so the gain is
  // only kept below 500.
  rush(world.boards[0]!.prop.x, world.boards[0]!.prop.z, 0, 1, 9, 3);
  expect(profile.xp - xp).toBeLessThan(500);
  // Somebody else finds them all again.
  festivalGame(riga(), 1);
  // Looks at the boards of the first world after a second game was made, so it relies on riga()
  // giving the same world again and on a new game restoring props and colliders.
  expect(world.boards.every(({ prop, col }) => !prop.isBroken && col.y0! < prop.y)).toBe(true);
});

test('whoever is quick enough, or sideways enough, gets the third star of every zone, radar and drift', () => {
  const game = festivalGame(riga(), 1);
  const { veh, world, profile } = game;
  // Puts the car on a point, moving along the given direction with its nose turned away by angle,
  // and lets trials judge that single moment. u is the part of the speed along the nose: at 20 m/s
  // and 0.7 rad about 15.3.
  const go = (x: number, z: number, [fx, fz]: readonly [number, number], speed: number, angle = 0) => {
    veh.place(x, z, Math.atan2(fx, -fz) + angle, world);
    Object.assign(veh, { vx: fx * speed, vz: fz * speed, speed, u: speed * Math.cos(angle), air: false });
    trials(game, 1 / 60);
  };
  for (const stunt of STUNTS) {
    const { kind, at, stars } = stunt;
    // Stars of zones and radars are in km/h and the car's speed is in m/s. A third star at 100
    // gives 102 / 3.6, about 28.3 m/s, just above what is asked.
    const speed = kind === 'drift' ? 20 : (stars[2] + 2) / 3.6;
    if (kind === 'trap') go(...at!, [0, 1], speed);
    // Radars were done in one call, and jumps need real flight, which the test of the ramps
    // covers.
    if (kind !== 'zone' && kind !== 'drift') continue;
    const { x, z, tx, tz, step, total } = routeOf(game, stunt);
    // Forty degrees are a slide that a good driver holds.
    for (let s = 2; s < total && profile.stunts[stunt.id] === undefined; s += speed / 60) {
      // The course has a point every step metres; the rest is walked along the tangent. With
      // points 2 m apart, s = 5 is point 2 and one metre more.
      const i = Math.floor(s / step);
      go(
        x[i]! + tx[i]! * (s - i * step),
        z[i]! + tz[i]! * (s - i * step),
        [tx[i]!, tz[i]!],
        speed,
        kind === 'drift' ? 0.7 : 0,
      );
    }
  }
  const missed = STUNTS.filter(({ id, kind, stars }) => kind !== 'jump' && !(profile.stunts[id]! >= stars[2]));
  expect(missed.map(({ id, stars }) => [id, stars[2], profile.stunts[id]])).toEqual([]);
});

test('money, levels, chains and tickets', () => {
  const game = festivalGame(riga(), 1);
  const { profile } = game;
  addSkill(game, 'drift', 9);
  bankChain(game);
  // A chain of 9 is too small to be remembered as the best.
  expect(profile.stats.bestChain).toBe(0);
  const before = profile.credits;
  addSkill(game, 'drift', 3500, false);
  bankChain(game);
  // A first level takes xpFor(1) = 900 + 130 + 20 = 1050, so 438 lifts nobody and the experience
  // can be compared as it is.
  expect([profile.sp, profile.xp, profile.credits - before]).toEqual([1, 438, 117]);
  for (const { id } of BOARDS.filter(({ kind }) => kind === 'ft').slice(0, 5)) collectBoard(game, id);
  expect(fastTravelCost(game, 'sea')).toBe(2500);
  profile.perks.push('tourist');
  expect([fastTravelCost(game, 'sea'), fastTravelCost(game, 'hub')]).toEqual([1250, 0]);
  const stunt = STUNTS[0]!;
  const money = profile.credits;
  // Empties the queue, so that the event found below comes from this stunt.
  game.drain();
  stuntResult(game, stunt, stunt.stars[2]);
  expect(game.drain().find(({ t }) => t === 'stunt')).toMatchObject({ stars: 3, xp: 1300, cr: 2500 });
  // At least, and not exactly: the experience can also lift the level, and rewardOf then adds
  // money of its own.
  expect(profile.credits).toBeGreaterThanOrEqual(money + 2500);
  expect(sellCar(game, game.entry.uid)).toBe(false);
  // What is lent wins nothing, and the bus wants its money, also to a race.
  const [own, other] = [game.entry.uid, STUNTS[1]!];
  game.take('perkons');
  stuntResult(game, other, other.stars[2]);
  expect(profile.stunts[other.id]).toBeUndefined();
  game.setCar(own);
  const ring = EVENTS.find(({ id }) => id === 'ring')!;
  // Exactly one fare. The first ride is refused although the money is there, because the ring has
  // no result yet; with one it takes all 1250, and the next ride fails on the empty purse.
  profile.credits = 1250;
  expect(rideTo(game, ring)).toBe(false);
  profile.results.ring = { place: 3, time: 90, pts: 50, n: 1 };
  expect([rideTo(game, ring), profile.credits, rideTo(game, ring)]).toEqual([true, 0, false]);
  profile.credits = 0;
  expect(buyCar(game, 'elster')).toBe(false);
  // Far more than all levels together take, so the level must stop at MOST_LEVEL and the car of
  // level 60 must have been handed over on the way.
  addXp(game, 1e7);
  expect(profile.level).toBe(60);
  expect(profile.cars.some(({ id }) => id === 'perkons')).toBe(true);
});

test('whoever turns in circles, or passes one radar all day, learns next to nothing from it', () => {
  const game = festivalGame(riga(), 1);
  const { profile, veh } = game;
  // Leads the car round a circle without physics: place and velocity come from the angle, and the
  // nose points 0.6 rad, about 34 degrees, off the direction of travel.
  const slide = (seconds: number, radius: number, speed: number) => {
    for (let step = 0; step < seconds * 60; step++) {
      const angle = (step / 60) * (speed / radius);
      // For 29 of every 420 steps, about half a second in seven, the nose is straight, so the
      // slide is broken off again and again.
      const isStraight = step % 420 > 390;
      Object.assign(veh, { x: radius * Math.cos(angle), z: radius * Math.sin(angle), speed, u: speed * 0.8 });
      Object.assign(veh, { vx: -speed * Math.sin(angle), vz: speed * Math.cos(angle) });
      veh.yaw = Math.atan2(veh.vx, -veh.vz) + (isStraight ? 0 : 0.6);
      // game.step does not run here, so the time has to be moved by hand.
      profile.stats.time += 1 / 60;
      skills(game, 1 / 60);
    }
    bankChain(game);
  };
  // Ten minutes at 12 m/s on a circle of 63 m are about 115 rounds over the same spot, and they
  // must bring neither a point nor a level.
  slide(600, 10, 12);
  expect([profile.sp, profile.level]).toEqual([0, 1]);
  // Through half the city it is another thing.
  slide(60, 900, 14);
  expect(profile.sp).toBeGreaterThan(1);
  game.drain();
  const trap = STUNTS.find(({ kind }) => kind === 'trap')!;
  for (let pass = 0; pass < 100; pass++) {
    // A hundred passes, six seconds apart, make ten minutes at one radar.
    profile.stats.time += 6;
    stuntResult(game, trap, 60);
  }
  const paid = game.drain().reduce((sum, event) => sum + (event.t === 'stunt' ? event.xp : 0), 0);
  expect(paid).toBeLessThan(1600);
});

test('who wins a whole summer in lent cars stops before the last wristband, and must buy one', () => {
  const game = new Game(riga(), newProfile());
  const { profile } = game;
  // Wins without driving: the race is marked as finished after one second, then paid, then left so
  // that the next can start. If startEvent refuses and returns null, Object.assign throws and the
  // test fails.
  const win = (id: string, isLent: boolean) => {
    Object.assign(startEvent(game, id, { isLent })!, { finished: true, finishTime: 1 });
    settle(game);
    leaveEvent(game);
  };
  // isOpen is asked anew for each event, so a win can open events further down the list.
  for (const ev of EVENTS) if (isOpen(profile, ev)) win(ev.id, true);
  expect(profile.band).toBeLessThan(BANDS.length - 1);
  // What he has won by then buys one that brings him further.
  expect(buyCar(game, 'mame')).toBe(true);
  // A bought car is added at the end of profile.cars.
  game.setCar(profile.cars.at(-1)!.uid);
  // Second round: events the new car may enter are won again with it, and those still without a
  // result are won in a lent one.
  for (const ev of EVENTS)
    if (isOpen(profile, ev) && (mayEnter(game, ev) || !profile.results[ev.id])) win(ev.id, !mayEnter(game, ev));
  expect(profile.band).toBe(BANDS.length - 1);
  localStorage.clear();
});

test('nobody drives without trousers', () => {
  const bare = normFit({});
  expect([bare.top, bare.legs, bare.feet].map((piece) => piece?.item.id)).toEqual(['tee', 'jeans', 'kedy']);
  // The suit covers the legs as well, so the jeans are dropped; the full helmet does the same to
  // the shades.
  expect(normFit({ top: ['race_suit', 0], legs: ['jeans', 0] }).legs).toBeNull();
  expect(normFit({ head: ['helmet_full', 0], eyes: ['shades', 0] }).eyes).toBeNull();
  // The second number picks from a list and must be whole. normFit falls back to 0, while mayWear
  // refuses the piece.
  expect(normFit({ top: ['tee', 2.5] }).top!.ci).toBe(0);
  const profile = newProfile();
  expect([
    mayWear({ top: ['tee', 0] }, profile),
    mayWear({ top: ['tee', 2.5] }, profile),
    mayWear({ top: ['polo', 0] }, profile),
  ]).toEqual([true, false, false]);
});

test('a body remembers every blow, and always the same way', () => {
  const car = BY_ID.zarnica!;
  const make = () => new Damage(car, { seed: 5, wing: spec('zarnica').wing });
  // Two bodies with the same seed. Given the same blows, their logs must be equal, or a damaged
  // car could not be rebuilt from its log.
  const [one, other] = [make(), make()];
  expect(one.severity()).toBe(0);
  // A blow of 3 is too weak to leave a mark and gives null.
  expect(one.hit({ x: 0, z: -2, nx: 0, nz: 1 }, 3)).toBeNull();
  for (const damage of [one, other]) for (let k = 0; k < 4; k++) damage.hit({ x: 0.2, z: -2, nx: 0, nz: 1 }, 17);
  expect(one.log).toEqual(other.log);
  const parts = one.drain();
  expect(parts.some(({ part, state }) => part === 'bumperF' && state === 2)).toBe(true);
  one.detach('bumperF');
  // The blows had already brought the bumper to state 2, so taking it off again must report
  // nothing new.
  expect(one.drain()).toEqual([]);
  // Taken before a harder blow and a repair; rewind must bring back this very state, although the
  // repair has emptied the damage in between.
  const kept = one.snapshot();
  const severity = one.severity();
  one.hit({ x: 0.2, z: -2, nx: 0, nz: 1 }, 30);
  one.repair();
  expect(one.severity()).toBe(0);
  one.rewind(kept);
  expect(one.severity()).toBeCloseTo(severity);
  // A long grind does not grow without end.
  for (let k = 0; k < 1500; k++) one.hit({ x: 0.2, y: 0.5, z: -2, nx: 0, nz: 1 }, 4);
  expect(one.log.length).toBeLessThan(640);
});

test('the tenth goes to its end and back, and stops for whoever stands on its rails', () => {
  const tram = new Tram(riga());
  const far = () => Math.hypot(tram.x - 45, tram.z - 1298);
  // Nearest and farthest distance from one fixed point, and the longest way in one step. The last
  // stays below 0.2 m, which is 12 m/s, so the tram never jumps.
  let [nearest, farthest, most] = [Infinity, 0, 0];
  for (let step = 0; step < 60 * 600; step++) {
    const { x, z } = tram;
    tram.step(1 / 60, []);
    most = Math.max(most, Math.hypot(tram.x - x, tram.z - z));
    nearest = Math.min(nearest, far());
    farthest = Math.max(farthest, far());
  }
  expect([nearest < 40, farthest > 1600, most < 0.2]).toEqual([true, true, true]);
  // The obstacle is only set down once the tram is moving at 8, since stopping proves nothing for
  // one that already stands.
  while (tram.speed < 8) tram.step(1 / 60, []);
  const [fx, fz] = tram.forward;
  const [x, z] = [tram.x + fx * 38, tram.z + fz * 38];
  for (let step = 0; step < 60 * 12; step++) tram.step(1 / 60, [{ x, z, vx: 0, vz: 0, len: 4 }]);
  expect(tram.speed).toBeLessThan(0.5);
  // Measured from the tram's middle: it has to halt short of the obstacle, not on it or beyond.
  expect(Math.hypot(tram.x - x, tram.z - z)).toBeGreaterThan(8);
});

test('in the street nobody drives through anybody, and nobody waits for ever', () => {
  const { traffic } = festivalGame(riga(), 1);
  let worst = 0;
  for (let step = 0; step < 60 * 90; step++) {
    traffic.step(1 / 60, 1068, 70, []);
    for (const car of traffic.cars) worst = Math.max(worst, car.still);
    // Pairs are compared only every twentieth step, three times a second, because their number
    // grows with the square of the cars.
    if (step % 20) continue;
    for (const [at, a] of traffic.cars.entries())
      for (const b of traffic.cars.slice(at + 1))
        if (Math.hypot(a.x - b.x, a.z - b.z) < 1.5) throw new Error(`${a.id} and ${b.id} are in one place`);
  }
  // On an empty street the other checks would hold by themselves, so there must be cars enough.
  expect(traffic.cars.length).toBeGreaterThan(15);
  expect(worst).toBeLessThan(30);
});
