import { beforeEach, expect, test, vi } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { openGame } from '../../../testing/driver.ts';
import { Game } from './game.ts';
import { driveByHand, driveRace, players } from './matches.ts';
import { adviceOn, hairpinAdvice, isBeforeHairpin } from './rules/advice.ts';
import { career, enterResult, isOpenRace, mayStart, newCareer, nextRace, readCareer } from './rules/career.ts';
import { carOf, cars, highest, noUpgrades, type UpgradeName } from './rules/cars.ts';
import { districts } from './rules/districts.ts';
import { steerByKeys } from './rules/hands.ts';
import { idle, Physics, resolveVehicleCollision } from './rules/physics.ts';
import { Race } from './rules/race.ts';
import { Turns } from './rules/remarks.ts';
import { trackOf } from './rules/track.ts';
import { TrafficManager } from './rules/traffic.ts';
import { carData, mat3Yaw, wheelData } from './view/geometry.ts';
import { Show } from './view/show.ts';

beforeEach(() => localStorage.clear());

const vertices = (data: readonly number[]) =>
  Array.from({ length: data.length / 9 }, (_, at) => data.slice(at * 9, at * 9 + 9));
const near = (numbers: readonly number[]) => numbers.map((value) => Math.round(value * 1000) / 1000 + 0);

test('a wheel has 60 triangles on its side of the car', () => {
  const right = vertices(wheelData(1));
  expect(right.length).toBe(180);
  expect(near(right[0]!)).toEqual([0.19, 0, 0.36, 0.045, 0.05, 0.065, 0, 0, 0]);
  expect(near(right[9]!.slice(0, 6))).toEqual([0.195, 0, 0, 0.14, 0.18, 0.22]);
  expect(near(vertices(wheelData(-1))[0]!.slice(0, 3))).toEqual([-0.19, 0, 0.36]);
});

test.each<[UpgradeName, (car: Physics) => number]>([
  ['motor', ({ u }) => u],
  ['tyres', ({ yaw }) => -yaw],
  ['nitro', ({ bottle }) => bottle],
])('a better %s is felt', (name, measure) => {
  const [plain, best] = [0, highest].map((level) => {
    const car = new Physics(carOf('volna'), trackOf(4, 0), { upgrades: { ...noUpgrades(), [name]: level } });
    car.put(30);
    for (let step = 0; step < 150; step++)
      car.step({ ...idle(), throttle: 1, nitro: name === 'nitro' && step > 120, steer: step > 120 ? 0.6 : 0 }, 1 / 60);
    return measure(car);
  });
  expect(best).toBeGreaterThan(plain!);
});

test.each([
  ['volna', 6, [1.8, 0.5, 4.5]],
  ['vandal', 8, [1.95, 0.5, 4.9]],
  ['spark', 7, [1.7, 0.5, 3.8]],
  ['dusk', 7, [1.88, 0.5, 4.5]],
] as const)('%s is made of %d boxes', (id, boxes, size) => {
  const made = vertices(carData(carOf(id)));
  expect(made.length).toBe(boxes * 36);
  const body = made.slice(0, 36);
  const sizes = [0, 1, 2].map((axis) => {
    const values = body.map((vertex) => vertex[axis]!);
    return Math.max(...values) - Math.min(...values);
  });
  expect(near(sizes)).toEqual(size);
});

test('a car looks along +z, and right is where its driver finds it', () => {
  const [, , , , , , x = 0, , z = 0] = mat3Yaw(0.3);
  expect(near([x, z])).toEqual(near([Math.sin(0.3), Math.cos(0.3)]));
  const track = trackOf(4, 0);
  const car = new Physics(carOf('volna'), track);
  car.put(30);
  const { dx, dz } = car.place;
  for (let step = 0; step < 90; step++) car.step({ ...idle(), throttle: 1, steer: step > 60 ? 1 : 0 }, 1 / 60);
  expect(car.place.offset).toBeGreaterThan(0.2);
  expect((car.x - track.at(30).x) * dx + (car.z - track.at(30).z) * dz).toBeGreaterThan(5);
  const light = new Physics(carOf('spark'), track);
  light.put(200);
  const heavy = new Physics(carOf('vandal'), track);
  heavy.put(203);
  const { dx: fx, dz: fz } = light.place;
  Object.assign(light, { vx: fx * 20, vz: fz * 20 });
  expect(resolveVehicleCollision(light, heavy)).toBeGreaterThan(19);
  expect(heavy.speed).toBeGreaterThan(1);
  expect(light.speed).toBeGreaterThan(4); // Bumped, not stopped.
});

test('every course is a closed round of 90 seconds to three minutes, and each district has its yard', () => {
  for (const [district, { courses }] of districts.entries()) {
    const tracks = courses.map((_, course) => trackOf(district, course));
    for (const { length } of tracks) expect(length > 1700 && length < 2950, `${district}: ${length}`).toBe(true);
    expect(
      tracks.some(({ secret }) => secret),
      districts[district]!.name,
    ).toBe(true);
  }
});

test('traffic is numbered from 1, keeps to its lane, and gets a fright', () => {
  const track = trackOf(1, 0);
  const traffic = new TrafficManager(track, mulberry32(3), 12);
  expect(traffic.vehicles.map(({ id }) => id)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12]);
  for (let step = 0; step < 600; step++) traffic.step([], 1 / 60);
  for (const { offset, lane, yaw } of traffic.vehicles) {
    expect(Math.abs(offset - lane)).toBeLessThan(0.01);
    expect(Math.abs(yaw)).toBeLessThanOrEqual(Math.PI);
  }
  const vehicle = traffic.vehicles.find(({ direction }) => direction === 1)!;
  const car = new Physics(carOf('volna'), track);
  car.put((vehicle.progress - 24 + track.length) % track.length, vehicle.offset);
  Object.assign(car, { vx: car.place.dx * 45, vz: car.place.dz * 45 });
  expect(traffic.step([car], 1 / 60).map(({ kind }) => kind)).toEqual(['horn']);
  expect(vehicle.fright).toBeGreaterThan(2);
});

test('whoever wins can always pay a car for the next race', () => {
  const state = newCareer();
  for (const [race, night] of career.entries()) {
    expect([nextRace(state), isOpenRace(state, race)]).toEqual([race, true]);
    for (const { id, price } of cars)
      if (
        mayStart(night, id) &&
        !state.owned.includes(id) &&
        price <= state.money &&
        !state.owned.some((own) => mayStart(night, own))
      ) {
        state.money -= price;
        state.owned.push(id);
      }
    expect(
      state.owned.some((id) => mayStart(night, id)),
      `${night.title} with $${state.money}`,
    ).toBe(true);
    enterResult(state, race, 1, 120);
  }
});

test.each([
  [0, 'volna'],
  [7, 'spark'],
  [11, 'vandal'],
  [15, 'lunohod'],
  [23, 'igla'],
])('a bot wins race %d in %s', (race, car) => {
  const tries = [1, 2, 3, 4];
  expect(tries.some((seed) => driveRace(career[race]!, car, seed).position === 1)).toBe(true);
});

test.each([
  ['the quay', 0, false, 'volna'],
  ['the quay, backwards', 0, true, 'volna'],
  ['the ring', 4, false, 'vandal'],
  ['the ring, backwards', 4, true, 'vandal'],
] as const)('only a drift gets round the hairpin of %s', (_, district, isReversed, id) => {
  const track = trackOf(district, 0, isReversed);
  const from = track.hairpin!;
  const side = Math.sign(track.bendAt(from + 5));
  const isClean = (drift: boolean, speed: number, turnIn: number): boolean => {
    const car = new Physics(carOf(id), track);
    car.put(from - 34, -side * 3.6);
    Object.assign(car, { vx: car.place.dx * speed, vz: car.place.dz * speed });
    for (let step = 0; step < 540; step++) {
      const on = track.ahead(from, car.place.progress);
      if (on > 34) return true;
      const isTurning = on > turnIn && on < 18;
      const away = Math.atan2(car.place.dx, car.place.dz) - car.yaw;
      const straight = Math.max(-1, Math.min(1, -3 * Math.atan2(Math.sin(away), Math.cos(away))));
      const steer = isTurning ? side : straight;
      car.step({ ...idle(), throttle: car.u < speed ? 0.7 : 0, steer, drift: drift && isTurning }, 1 / 60);
      if (car.hit > 0.4) return false;
    }
    return false;
  };
  const ways = (drift: boolean) => {
    let clean = 0;
    for (let speed = 6; speed <= 18; speed++)
      for (let turnIn = -14; turnIn <= 14; turnIn += 2) clean += Number(isClean(drift, speed, turnIn));
    return clean;
  };
  expect(ways(false)).toBe(0);
  expect(ways(true)).toBeGreaterThan(8);
});

test.each([0, 1, 13, 20])(
  'in race %d the clean driver wins, who brakes has a race, and who meets barriers is last',
  (race) => {
    const night = career[race]!;
    const car = cars.find(({ id }) => mayStart(night, id))!.id;
    const [bad, middling, clean] = Object.values(players).map((style) => driveByHand(night, car, 5, style)) as [
      Race,
      Race,
      Race,
    ];
    const behind = ({ results, player }: Race) => player.finished! - results[0]!.time;
    expect([clean.position, bad.position]).toEqual([1, night.rivals.length + 1]);
    expect(behind(middling)).toBeLessThan(8);
    expect(behind(bad)).toBeGreaterThan(Math.max(5, behind(middling)));
  },
);

test('gas alone gets round no corner, and the wheel does', () => {
  const quiet = { ...career[1]!, rivals: [], traffic: 0 };
  for (const corner of [360, 510, 865, 1175])
    for (const isSteered of [false, true]) {
      const race = new Race(quiet, 'volna', mulberry32(3));
      race.clock = 0;
      const { car } = race.player;
      const { track } = race;
      car.put(corner - 90);
      const side = Math.sign(track.bendAt(corner + 15));
      for (let step = 0; step < 60 * 15; step++) {
        const keys = isSteered && track.isCorner(car.place.progress + 6) ? side : 0;
        race.player.controls = { ...idle(), throttle: 1, steer: steerByKeys(car, keys) };
        race.step(1 / 60);
      }
      expect(car.place.progress > corner + 60, `${corner} ${isSteered}`).toBe(isSteered);
    }
});

test.each([
  ['the quay', 0, false],
  ['the quay, backwards', 0, true],
  ['the ring', 4, false],
  ['the ring, backwards', 4, true],
] as const)('whoever does word by word what the radio says gets round the hairpin of %s', (_, district, isReversed) => {
  const track = trackOf(district, 0, isReversed);
  const hairpin = track.hairpin!;
  const side = Math.sign(track.bendAt(hairpin + 10));
  expect(hairpinAdvice('вправо')).toMatch(/Отпусти газ.*вправо и Space.*пока улица не повернётся.*газ/);
  for (const speed of [12, 20, 28, 36])
    for (const thinks of [0.2, 0.9]) {
      const car = new Physics(carOf('volna'), track, { isWet: isReversed });
      car.put(hairpin - 125, 4);
      Object.assign(car, { vx: car.place.dx * speed, vz: car.place.dz * speed });
      const out = track.at(hairpin + 45).yaw;
      let [heard, hit, isRound] = [0, 0, false];
      for (let step = 0; step < 60 * 30 && track.ahead(hairpin, car.place.progress) < 45; step++) {
        if (heard > 0 || isBeforeHairpin(car)) heard += 1 / 60;
        isRound ||= heard > thinks && Math.cos(out - car.yaw) > 0.9;
        const does =
          heard < thinks || isRound ? { throttle: car.u < speed || isRound ? 1 : 0.2 } : { drift: true, steer: side };
        const controls = { ...idle(), ...does };
        car.step({ ...controls, steer: steerByKeys(car, controls.steer, controls) }, 1 / 60);
        hit = Math.max(hit, car.hit);
      }
      const on = track.ahead(hairpin, car.place.progress);
      expect([on >= 45, hit < 2], `${speed} m/s, ${thinks} s, ${on} m, ${hit}`).toEqual([true, true]);
    }
});

test('nobody stands across a barrier for good, with or without gas, nor with his nose in it', () => {
  const race = new Race({ ...career[0]!, rivals: [], traffic: 0 }, 'volna', mulberry32(3));
  race.clock = 0;
  const { car } = race.player;
  for (const held of [{ throttle: 1 }, { throttle: 1, steer: 1 }, { steer: 1, drift: true }]) {
    car.put(575, -4);
    car.yaw += 1.4;
    let [isFree, farthest] = [false, 0];
    for (let step = 0; step < 60 * 5; step++) {
      race.player.controls = { ...idle(), ...held };
      race.step(1 / 60);
      isFree ||= Math.abs(car.awayFromStreet) < 0.3;
      const ahead = car.length / 2;
      const nose = race.track.locate(car.x + Math.sin(car.yaw) * ahead, car.z + Math.cos(car.yaw) * ahead, 575);
      farthest = Math.max(farthest, Math.abs(nose.offset) - nose.half);
    }
    expect([isFree, farthest < 0.2], `${JSON.stringify(held)} ${farthest}`).toEqual([true, true]);
  }
});

test('gas alone leads back to the race, wherever the nose points', () => {
  for (const turned of [0, 1.57, -2.4, 3.14]) {
    const race = new Race({ ...career[0]!, rivals: [], traffic: 0 }, 'volna', mulberry32(3));
    while (race.clock < 0) race.step(1 / 60);
    const { car } = race.player;
    car.put(300, 6);
    car.yaw += turned;
    for (let step = 0; step < 60 * 14; step++) {
      race.player.controls = { ...idle(), throttle: 1, steer: steerByKeys(car, 0) };
      race.step(1 / 60);
    }
    expect(car.place.progress, String(turned)).toBeGreaterThan(380);
  }
});

test('whoever stands at a wall is still as far behind as before', () => {
  const race = new Race({ ...career[0]!, rivals: ['sonya'], traffic: 0 }, 'volna', mulberry32(3));
  const [player, rival] = race.entrants;
  Object.assign(race, { clock: 20 });
  Object.assign(player!, { way: 400 });
  Object.assign(rival!, { way: 500 });
  const gaps = [40, 0].map((speed) => {
    Object.assign(player!.car, { vz: speed });
    return race.near!.gap;
  });
  expect(gaps).toEqual([-4, -4]);
});

test.each([
  ['steers round everything', { drifted: 10, bumps: 0, walls: 2, car: { bottle: 0.1 } }, 'Space'],
  ['strokes the walls', { drifted: 300, bumps: 1, walls: 9, car: { bottle: 0.1 } }, ': 9'],
  ['saves the bottle', { drifted: 300, bumps: 0, walls: 1, car: { bottle: 0.9 } }, 'Shift'],
  ['makes no mistake', { drifted: 300, bumps: 0, walls: 1, car: { bottle: 0.1 } }, 'гараже'],
  ['finds nothing to slide round', { drifted: 0, bumps: 0, walls: 0, car: { bottle: 0.1 } }, 'гараже', 0],
])('whoever %s is told so', (_, driven, word, corners = 500) => {
  expect(adviceOn(driven, { isWet: false, corners }, 1.84)).toMatch(new RegExp(`^1,8 секунды.*${word}`));
});

test('the radio says everything once before it repeats itself', () => {
  const turns = new Turns(() => 0.7);
  const lines = ['a', 'b', 'c'];
  const heard = [1, 2, 3, 4].map(() => turns.take('wall', lines));
  expect([new Set(heard).size, heard[3]]).toEqual([3, heard[0]]);
  expect(turns.take('ona ahead', [])).toBeUndefined();
});

test('what is stored counts field by field', () => {
  const state = readCareer({
    money: 900,
    car: 'igla',
    owned: ['spark', 'rocket'],
    places: [1, 'x', 77],
    paint: { spark: 99 },
  });
  expect(state).toMatchObject({ money: 900, car: 'volna', owned: ['volna', 'spark'], paint: { spark: -1 } });
  expect(state.places.slice(0, 3)).toEqual([1, 0, 0]);
  expect(readCareer('rubbish')).toMatchObject({ money: 150, owned: ['volna'] });
});

test('from the title into the first race, and gone without a trace', async () => {
  const { game, root, run, press, click, end } = openGame(Game, { width: 200, height: 130 });
  expect(root.querySelector('.nr-overlay')!.textContent).toContain('UNDERGROUND RACING • EST. 1999');
  press('Enter');
  expect(root.textContent).toContain('Space');
  press('Enter');
  expect(game.state).toBe('play');
  run(3.2);
  const key = (type: string) =>
    root
      .querySelector('.game-stage')!
      .dispatchEvent(new KeyboardEvent(type, { code: 'KeyW', key: 'w', bubbles: true }));
  key('keydown');
  run(1);
  expect(game.race!.player.car.speed).toBeGreaterThan(3);
  key('keyup');
  press('Escape');
  click('В меню');
  click('Да');
  for (let turn = 0; turn < 5; turn++) await Promise.resolve();
  expect([game.state, game.career.places[0]]).toEqual(['menu', 0]);
  // Over the line first, and gone before the table is shown: won is won, and nobody asks.
  game.start(game.race?.plan ?? career[0]!);
  run(3.2);
  const { player, plan, track } = game.race!;
  Object.assign(player, { lap: plan.laps - 1, way: plan.laps * track.length - 0.01 });
  Object.assign(player.car, { vx: player.car.place.dx * 20, vz: player.car.place.dz * 20 });
  run(0.3);
  press('Escape');
  click('В меню');
  await Promise.resolve();
  expect([game.state, game.career.places[0], game.career.money > 150]).toEqual(['menu', 1, true]);
  click('Гараж');
  click('Назад');
  end();
});

test('whoever has won is not told that somebody is ahead', () => {
  const { game, run, end } = openGame(Game, { width: 200, height: 130 });
  game.start(career[0]!);
  run(3.2);
  const { player, plan, track, entrants } = game.race!;
  Object.assign(player, { lap: plan.laps - 1, way: plan.laps * track.length - 0.01 });
  Object.assign(player.car, { vx: player.car.place.dx * 20, vz: player.car.place.dz * 20 });
  run(0.3);
  expect(game.race!.isOver).toBe(true);
  game.radio = { line: '', left: -9 }; // It has been silent long enough to say something.
  for (const rival of entrants.slice(1)) rival.way = player.way + 100;
  run(0.1);
  expect(game.radio.line).toBe('');
  end();
});

test('somebody restless wins all six nights, though he leaves before, on and behind the line', async () => {
  for (const draws of ['race', 'alone'] as const) vi.spyOn(Show.prototype, draws).mockReturnValue();
  const { game, root, run, press, click, end } = openGame(Game, { width: 100, height: 70 });
  const kept = () => readCareer(JSON.parse(localStorage.getItem('orvane_neon_racer_career') ?? '{}'));
  const act = (action: string) => root.querySelector<HTMLElement>(`[data-action="${action}"]`)!.click();
  const leave = async () => {
    press('Escape');
    click('В меню');
    if (game.isPlaying) click('Да');
    for (let turn = 0; turn < 5; turn++) await Promise.resolve();
    expect(game.state).toBe('menu');
  };
  const start = (race: number) => {
    const { career: own } = game;
    const fits = cars.find(({ id }) => mayStart(career[race]!, id))!;
    // What it costs is another test's matter.
    if (!mayStart(career[race]!, own.car)) Object.assign(own, { owned: [...own.owned, fits.id], car: fits.id });
    act('next');
    act('start');
    game.race!.clock = 0;
    run(0.1);
  };
  const random = mulberry32(98);
  press('Escape');
  for (let race = 0; race < career.length; race++) {
    const { money } = game.career;
    const moment = Math.floor(random() * 4);
    start(race);
    if (moment === 0) {
      await leave();
      expect([game.career.money, game.career.places[race]]).toEqual([money, 0]);
      start(race);
    }
    const { player, plan, track } = game.race!;
    Object.assign(player, { lap: plan.laps - 1, way: plan.laps * track.length - 0.01 });
    Object.assign(player.car, { vx: player.car.place.dx * 20, vz: player.car.place.dz * 20 });
    run(0.1);
    // The window may close right now, or when the table is shown.
    if (moment > 1) run(2.4);
    expect([kept().places[race], kept().money]).toEqual([1, money + career[race]!.prize]);
    if (game.state === 'over') press('Escape');
    else await leave();
  }
  expect(kept().places.every((place) => place === 1)).toBe(true);
  end();
  vi.restoreAllMocks();
});
