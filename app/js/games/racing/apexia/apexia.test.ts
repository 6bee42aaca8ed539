/*
 * Checks the game from its arithmetic up to whole sessions played through buttons and keys. The
 * early tests drive a bare vehicle over flat ground, the middle ones use the city that riga()
 * builds once and shares, and the later ones open the real interface and work it by its Russian
 * labels. Saved games live in localStorage, so tests that go through it clear it before and after.
 * Random choices come from seeded generators, so that a failure can be repeated.
 */
import { expect, test, vi } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { buildRiga, riga } from './bot/city.ts';
import { CARS, gearSet, OWN } from './cars/catalogue.ts';
import { spec } from './cars/specs.ts';
import { hash2, inPoly, noise2, resample, rng, segIntersect } from './core/math.ts';
import { M4 } from './core/matrices.ts';
import { Game } from './drive/game.ts';
import { loadProfile, newProfile, PROFILE_KEY, saveProfile } from './drive/profile.ts';
import { Shelf } from './drive/shelf.ts';
import { idleInput, type Terrain, Vehicle } from './drive/vehicle.ts';
import { startEvent } from './festival/contest.ts';
import { EVENTS } from './festival/events.ts';
import { giveCar } from './festival/progress.ts';
import { Arrival } from './front/arrival.ts';
import { UI } from './front/ui.ts';
import { bannerHeight } from './scene/pieces.ts';
import { hangOf } from './scene/rails.ts';
import { scaleOf } from './view/gauges.ts';
import { wheelPose } from './view/poses.ts';
import { hasCrossing } from './world/city.ts';
import type { World } from './world/world.ts';

/**
 * Endless flat, dry ground with nothing to hit, so that what the car does comes from the car
 * alone.
 */
const plain: Terrain = {
  ground: () => 0,
  waterDepth: () => 0,
  colliders: () => [],
  lastSurf: 2,
  lastEdge: null,
  wet: 0,
};
const assist = { abs: true, tcs: true, stm: true, auto: true, steer: 'std' };
/**
 * A fresh car at the origin with yaw 0, which faces -z: driving forwards makes z smaller in the
 * tests below.
 */
const put = (id: string) => {
  const car = new Vehicle(spec(id), assist);
  car.place(0, 0, 0, plain);
  return car;
};

test('chance, noise and lines keep their word', () => {
  // 4294967296 is 2 to the power of 32, so a seed counts only by its low 32 bits and this one
  // equals 0.
  expect(rng(0)()).toBe(rng(4294967296)());
  // Both ends of the range must turn up, so int includes its upper bound.
  expect([1, 6].every((value) => Array.from({ length: 200 }, () => dice.int(1, 6)).includes(value))).toBe(true);
  expect(noise2(3, 4, 5)).toBe(hash2(3, 4, 5));
  // On whole coordinates the noise is the hash itself; halfway between two of them it is their
  // mean.
  expect(noise2(3.5, 4, 5)).toBeCloseTo((hash2(3, 4, 5) + hash2(4, 4, 5)) / 2);
  expect(hash2(0.25, 0, 1)).not.toBe(hash2(0.5, 0, 1));
  const ten = [
    [0, 0],
    [10, 0],
  ] as const;
  // A leftover of 1 after steps of 3 joins the last stretch, 6 to 10, while a leftover of 2 after
  // steps of 4 keeps a stretch of its own. The last point stays exact either way.
  expect(resample(ten, 3).map(([x]) => x)).toEqual([0, 3, 6, 10]);
  expect(resample(ten, 4).map(([x]) => x)).toEqual([0, 4, 8, 10]);
  expect(segIntersect([0, 0], [1, 0], [0, 1], [1, 1])).toBeNull();
  // Seen from 5 up the z axis, the origin lies 5 ahead, and ahead is -z for the eye too.
  expect(
    M4.apply(M4.lookAt([0, 0, 5], [0, 0, 0]), 0, 0, 0)
      .slice(0, 3)
      .map(Math.round),
  ).toEqual([0, 0, -5]);
});
/**
 * Declared below the test that uses it, which works because the test bodies run only after the
 * whole module has been evaluated.
 */
const dice = rng(3);

test('gears lie closer the higher they are, and gauges have room', () => {
  const set = gearSet(5, 3.5, 0.8);
  // Each number is one gear's ratio divided by the next one's. Multiplied together they give about
  // 4.375, which is 3.5 / 0.8, so the set still spans the range asked for.
  expect(set.slice(1).map((ratio, at) => Math.round((set[at]! / ratio) * 1000) / 1000)).toEqual([
    1.528, 1.444, 1.417, 1.4,
  ]);
  expect(scaleOf('speed', { red: 0, top: 180 })).toMatchObject({ max: 200, step: 20, sub: 10 });
  expect(scaleOf('speed', { red: 0, top: 190 })).toMatchObject({ max: 220, step: 40 });
  expect(scaleOf('speed', { red: 0, top: 190 }, 'mph').max).toBe(140);
  // The dial counts in thousands and leaves room above the red line: 6500 still fits on one that
  // ends at 7, 6600 needs one to 8.
  expect([6500, 6600].map((red) => scaleOf('rpm', { red, top: 0 }).max)).toEqual([7, 8]);
  // The game's description in app.ts also speaks of thirty-three cars, so a change to this number
  // concerns that text as well.
  expect([OWN.length, CARS.length]).toEqual([33, 42]);
});

test('right is right: the road, the car and its wheels agree, and tyres roll forwards', () => {
  const car = put('zarnica');
  // Five seconds at full throttle first, since a standing car would not turn; then one second of
  // steering to the right, which must lead to +x.
  for (let step = 0; step < 300; step++) car.step(1 / 60, { ...idleInput, thr: 1 }, plain);
  const before = car.z;
  for (let step = 0; step < 60; step++) car.step(1 / 60, { ...idleInput, thr: 0.5, steer: 1 }, plain);
  expect(car.x).toBeGreaterThan(1);
  expect(car.z).toBeLessThan(before);
  expect(car.delta).toBeGreaterThan(0);
  // As it is drawn: the front wheel's nose goes to +x, and the top of each tyre goes forwards, on both sides.
  for (const x of [-0.7, 0.7]) {
    const isLeft = x < 0;
    const turned = wheelPose(M4.ident(), { x, y: 0.3, z: -1.2 }, -car.delta, isLeft, 0);
    // Element 2 tells how far the wheel's own x axis points along z. In a right turn the right end
    // of the axle swings back towards +z. The left wheel is mirrored, so its sign is turned round
    // before comparing.
    const axle = (isLeft ? -1 : 1) * turned[2]!;
    expect(axle).toBeGreaterThan(0);
    // Mirroring also reverses the spin, hence the opposite angles for the two sides. The point 0.3
    // above the hub must end up ahead of the hub's -1.2.
    const rolled = wheelPose(M4.ident(), { x, y: 0.3, z: -1.2 }, 0, isLeft, 0.1 * (isLeft ? 1 : -1));
    expect(M4.apply(rolled, 0, 0.3, 0)[2]).toBeLessThan(-1.2);
  }
});

test('a car drives, brakes, changes gears and gives up at the edge of the land', () => {
  const car = put('falter');
  let shifts = 0;
  for (let step = 0; step < 900; step++) {
    car.step(1 / 60, { ...idleInput, thr: 1 }, plain);
    shifts += car.events.filter(({ t }) => t === 'shift').length;
    // Emptied after each step, so that no shift is counted twice.
    car.events = [];
  }
  expect(shifts).toBeGreaterThan(2);
  expect(car.speed).toBeGreaterThan(30);
  // The edge is put 200 ahead of wherever the car has got to. Thirty seconds at full throttle are
  // more than enough to reach it, and the car must then be held within 1 of it without crossing.
  const limit = { x0: -900, x1: 900, z0: car.z - 200, z1: 900, race: 26, brake: 11 };
  for (let step = 0; step < 1800; step++) car.step(1 / 60, { ...idleInput, thr: 1 }, { ...plain, out: { limit } });
  expect(car.z).toBeGreaterThanOrEqual(limit.z0 - 0.01);
  expect(car.z).toBeLessThan(limit.z0 + 1);
  expect(car.edgeT).toBeGreaterThan(0);
  // From reverse, one shift up goes straight to first, passing over 0 and without any shifting
  // time.
  car.gear = -1;
  car.shift(1);
  expect([car.gear, car.shiftT]).toEqual([1, 0]);
});

test('the city is whole, and the same each time', () => {
  // riga() hands out the shared city and buildRiga() makes another from nothing, so equal results
  // mean that building leaves nothing to chance. The sums are compared exactly, and even another
  // order of adding could change their last digits.
  const [one, other] = [riga(), buildRiga()];
  const told = (world: World) => [
    world.stats(),
    world.buildings.map(({ x, h }) => x * h).reduce((sum, value) => sum + value, 0),
    world.cols.reduce((sum, { z }) => sum + z, 0),
  ];
  expect(told(one)).toEqual(told(other));
  expect(one.stats().roadKm).toBeGreaterThan(150);
  const names = ['Akmens tilts', 'Vanšu tilts', 'Salu tilts', 'Dienvidu tilts', 'Lielupes tilts', 'Kundziņsalas tilts'];
  expect(new Set(one.edges.flatMap(({ bridge }) => bridge ?? []))).toEqual(new Set(names));
  // Everybody can drive to everybody.
  const reached = new Set([one.edges.find(({ name }) => name === 'Kaļķu iela')!]);
  // A Set that grows while it is walked also yields what was added, so this one loop spreads from
  // the first street to all that connect with it.
  for (const edge of reached) for (const end of edge.nodes) for (const next of one.nodes[end]!.edges) reached.add(next);
  const lost = one.edges.filter((edge) => !reached.has(edge)).map(({ name }) => name);
  expect(lost).toEqual([]);
});

test('shores, crossings and streets are where they belong', () => {
  const world = riga();
  const out = world.out!;
  // Walks along x = -4000 to the first z that is more than the given distance from the coast.
  // Finding none gives 0.
  const shore = (away: number) => {
    for (let z = -3100; z < -2000; z++) if (out.outCoast(-4000, z) > away) return z;
    return 0;
  };
  expect([30, 60].map((away) => out.outZone(-4000, shore(away)))).toEqual(['dunes', 'pines']);
  // With a mouth of 14 a street needs another 14 beyond it to have a crossing, so 28 is just
  // enough and 27.9 is not.
  expect([27.9, 28].map((length) => hasCrossing(length, 14))).toEqual([false, true]);
  for (const { A } of world.crossings) expect(A.e.len).toBeGreaterThanOrEqual(A.mouth + 14);
  // A banner between masts ten metres apart, and a cable between towers of a hundred.
  expect(bannerHeight(10)).toBeCloseTo(0.71875, 9);
  expect(hangOf(100)).toBeCloseTo(3.5, 9);
  const { b } = world;
  // Where the inner height map ends, the land outside must take over at the same height, or there
  // would be a step in the ground.
  expect(out.outerH(b.x1, 400)).toBeCloseTo(world.sample(world.h, b.x1, 400));
  for (const { poly, x, z } of world.buildings.slice(0, 300)) expect(inPoly(x, z, poly)).toBe(true);
  expect(world.nearestRoad(1e6, 0)).toBeNull();
});

test('a game keeps what matters, and winds time back', () => {
  localStorage.clear();
  const profile = newProfile();
  expect(profile).toMatchObject({
    name: 'Гонщик',
    credits: 5000,
    clock: 11.5,
    outposts: ['hub'],
    current: 1,
    nextUid: 2,
  });
  const game = new Game(riga(), profile);
  const start = game.veh.x;
  // Four seconds of driving, then 200 steps of rewinding, which must bring the car nearer to its
  // start than it was. Only x is measured.
  for (let step = 0; step < 240; step++) game.step(1 / 60, { ...idleInput, thr: 1 });
  const far = Math.hypot(game.veh.x - start, 0);
  for (let step = 0; step < 200; step++) game.step(1 / 60, { ...idleInput, rewind: true });
  expect(Math.abs(game.veh.x - start)).toBeLessThan(far);
  game.clock = 0;
  // 2400 steps of 1 bring the clock round to 0 again, so midnight has to wrap, and the small
  // additions must not drift.
  for (let step = 0; step < 2400; step++) game.advanceClock(1);
  expect(game.clock).toBeCloseTo(0, 6);
  expect(game.save()).toBe(true);
  expect(loadProfile()!.pos!.x).toBeCloseTo(game.veh.x, 1);
  localStorage.setItem(PROFILE_KEY, '{"cars": 7');
  expect(loadProfile()).toBeNull();
  // A save that cannot be parsed gives null, but its text is kept under another key, so the next
  // save does not destroy it.
  expect(localStorage.getItem(`${PROFILE_KEY}_unreadable`)).toBe('{"cars": 7');
  expect(saveProfile(profile)).toBe(true);
  localStorage.clear();
});

test('somebody begins a new game, drives off and comes back', () => {
  localStorage.clear();
  const { game: ui, run, click, press, end } = openGame(UI);
  expect(ui.mode).toBe('title');
  // The city is built bit by bit as frames pass. The limit of 400 tries keeps a failed build from
  // hanging the test.
  for (let tries = 0; tries < 400 && !ui.city.isReady; tries++) run(0.02);
  click('Новая игра');
  press('Enter');
  // The name is given, and the face is as good as any other.
  press('Enter');
  for (let tries = 0; tries < 400 && ui.mode !== 'play'; tries++) run(0.02);
  expect(ui.mode).toBe('play');
  expect(ui.game!.clock).toBeCloseTo(11.5, 1);
  // Every race can be entered where it begins, also where two do.
  ui.game!.profile.band = 5;
  for (const { name, via } of EVENTS) {
    ui.game!.veh.place(via[0]![0], via[0]![1], 0, ui.city.world);
    expect(ui.here()?.text).toContain(name);
  }
  press('Escape');
  expect(ui.menuOpen).toBe(true);
  click('В главное меню');
  expect([ui.mode, loadProfile()?.name]).toEqual(['title', 'Гонщик']);
  // No room on the disk: the game that is open still knows what was won.
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  click('Продолжить');
  ui.game!.profile.credits = 77_777;
  press('Escape');
  click('В главное меню');
  ui.panels.close();
  full.mockRestore();
  // Storage works again by now, but it never received the 77777. The sum can only come from the
  // game still held in memory.
  click('Продолжить');
  expect(ui.game!.profile.credits).toBe(77_777);
  // The first car in the list is looked at, while the pointer goes over others to what can be done with it.
  for (const id of ['elster', 'falter', 'perkons']) giveCar(ui.game!, id);
  press('Escape');
  click('Гараж');
  const row = (name: string) => [...ui.el.querySelectorAll('button')].find(({ textContent }) => textContent === name)!;
  row('Elster P60').click();
  for (const name of ['Altmark Falter GTi', 'Зарница 1200'])
    row(name).dispatchEvent(new MouseEvent('mousemove', { bubbles: true }));
  click('Продать');
  expect(ui.el.querySelector('.apxa-modal h2')!.textContent).toBe('Elster P60');
  press('Escape');
  // Nor is anything taken out of it without a question: the money would not come back.
  click('Детали');
  // Looked up anew at each call, because a purchase may draw the list again and leave an old
  // button behind.
  const tyres = () => [...ui.el.querySelectorAll('button')].find(({ textContent }) => textContent.startsWith('Шины'))!;
  const grade = () => ui.game!.profile.cars.find(({ id }) => id === 'elster')!.up.tyres;
  tyres().click();
  tyres().querySelector<HTMLElement>('[data-back]')!.click();
  // While the question is open the tyres are still fitted; after the yes the entry is gone
  // altogether, and not set to 0.
  expect([grade(), ui.el.querySelector('.apxa-modal h2')!.textContent]).toEqual([1, 'Шины']);
  click('Да');
  expect(grade()).toBeUndefined();
  press('Escape');
  press('Escape');
  press('Escape');
  // Nobody loses a race, or an old summer, without having been asked.
  startEvent(ui.game!, 'prologue', { isLent: true });
  // The order matters: asking mayClose is what opens the question that isOpen then sees.
  expect([ui.mayClose(), ui.panels.isOpen]).toEqual([false, true]);
  ui.panels.close();
  const { credits: left, stats } = ui.game!.profile;
  // Gives the old game some playing time before a new one takes its place. It must turn up again
  // in the slot spared1 with its money.
  stats.time = 600;
  ui.toTitle();
  click('Новая игра');
  press('Enter');
  press('Enter');
  expect([ui.game!.profile.credits, ui.shelf.load('spared1')?.credits]).toEqual([5000, left]);
  // A restless one leaves before the line, right behind it, and from the table: what he has won is his.
  vi.spyOn(ui.painter, 'draw').mockReturnValue();
  vi.spyOn(Arrival.prototype, 'share').mockReturnValue(undefined);
  const chance = rng(98);
  const toTitle = (isAsked: boolean) => {
    press('Escape');
    click('В главное меню');
    if (isAsked) click('Да');
  };
  for (const { id, band } of EVENTS.filter((_, at) => at % 3 === 0)) {
    const { credits } = Object.assign(ui.game!.profile, { band });
    // 0 leaves in the middle of the race and starts it again, 1 leaves just after the finish, and
    // 2 goes through the table of results first.
    const moment = Math.floor(chance() * 3);
    // Setting the state by hand skips whatever comes before the race proper.
    const start = () => Object.assign(startEvent(ui.game!, id, { isLent: true })!, { state: 'race' });
    if (moment === 0) {
      start();
      toTitle(true);
      click('Продолжить');
      expect([ui.game!.race, ui.game!.profile.credits]).toEqual([null, credits]);
    }
    const race = start();
    const { x, z, tx, tz } = race.route.point(race.finishS);
    // Only the last checkpoint is left open, so putting the car on the finish, turned along the
    // route, completes the race within a few frames.
    race.nextCheck = race.checkS.length - 1;
    ui.game!.veh.place(x, z, Math.atan2(tx, -tz), ui.city.world);
    run(0.1);
    expect(race.finished).toBe(true);
    if (moment === 2) {
      run(3);
      click('Дальше');
      while (ui.menus.top) press('Escape');
    }
    const won = ui.game!.profile.credits;
    // The prize must be in the saved profile as soon as the race is over, before anybody leaves.
    // The id is there to name the event when this fails.
    expect([id, won > credits, loadProfile()!.credits]).toEqual([id, true, won]);
    toTitle(false);
    click('Продолжить');
    // Coming back must neither reopen the race nor pay for it a second time.
    expect([ui.game!.race, ui.game!.profile.results[id]!.place, ui.game!.profile.credits]).toEqual([null, 1, won]);
  }
  end();
  vi.restoreAllMocks();
  localStorage.clear();
});

test('arrows find every button of garage, paint and notebook, in small windows and large ones', () => {
  localStorage.clear();
  const { game: ui, root, run, click, press, end } = openGame(UI);
  for (let tries = 0; tries < 400 && !ui.city.isReady; tries++) run(0.02);
  vi.spyOn(ui.painter, 'draw').mockReturnValue();
  vi.spyOn(ui.painter, 'drawShowroom').mockReturnValue();
  ui.resume(newProfile());
  for (const id of ['elster', 'falter', 'perkons']) giveCar(ui.game!, id, true);
  const { menus } = ui;
  /** What no way leads to from what is lit at first. */
  const lost = () => {
    const found = new Set([menus.top!.focus]);
    for (const from of found)
      for (const by of [-1, 1])
        for (const isAcross of [true, false]) {
          // Each move changes the focus, so it is put back before the next direction is tried.
          menus.setFocus(from);
          menus.move(isAcross ? by : 0, isAcross ? 0 : by);
          found.add(menus.top!.focus);
        }
    return menus.navs().flatMap((button) => (found.has(button) ? [] : [button.textContent || button.ariaLabel]));
  };
  for (const [width, height] of [
    [800, 576],
    [1280, 690],
  ]) {
    Object.assign(root.style, { width: `${width}px`, height: `${height}px` });
    press('Escape');
    for (const page of ['Гараж', 'Детали', 'Краска', 'Тетрадь', 'Гардероб']) {
      click(page);
      // Width and page stand on both sides only so that a failure tells where it happened.
      expect([width, page, lost()]).toEqual([width, page, []]);
      if (page === 'Краска') {
        menus.setFocus(menus.navs().find(({ textContent }) => textContent === 'Раллийная'));
        press('ArrowLeft');
        expect(menus.top!.focus!.textContent).toBe('Полосы');
        press('Escape');
      }
      // The garage stays open while the other pages are closed again, which is why a single Escape
      // after the loop is enough to shut the menu.
      if (page !== 'Гараж') press('Escape');
    }
    press('Escape');
    expect(ui.menuOpen).toBe(false);
  }
  end();
  vi.restoreAllMocks();
  localStorage.clear();
});

test('a clock that was set back makes no game older than what F5 has kept', () => {
  const [shelf, profile] = [new Shelf(), newProfile()];
  const clock = vi.spyOn(Date, 'now').mockReturnValue(9e12);
  for (let presses = 0; presses < 3; presses++) shelf.save('quick', '', profile);
  // The quick saves are stamped far in the future and the automatic one almost at zero. It must
  // still count as the newest, so the order cannot rest on the clock's reading alone.
  clock.mockReturnValue(5);
  shelf.auto(profile);
  clock.mockRestore();
  expect(shelf.newest?.slot).toBe('auto');
  for (const { slot } of shelf.list) shelf.remove(slot);
});
