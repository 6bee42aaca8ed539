/*
 * Tests the game from its small measuring functions up to whole chapters. The lower tests call
 * single rules on a world set up by hand; those of the story run a game, partly through a bot that
 * plays it; the last ones press keys and read the screen. One city is built once and shared by the
 * tests of the rules, so a test that marks its lamps or garages has to restore them. Worlds and
 * games are made anew, often with a fixed seed, so that a run can be repeated.
 */
import { beforeAll, describe, expect, test } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { Bot } from './bots.ts';
import { City } from './rules/city.ts';
import { explodeCar } from './rules/combat.ts';
import { carCircles, carCorners, genderize, offsetLine, RNG } from './rules/core.ts';
import { Game } from './rules/game.ts';
import { killPed, setWanted, sinkCar, updateGarages, updateWanted } from './rules/hazards.ts';
import { Mission, openWater } from './rules/missions.ts';
import { Net } from './rules/net.ts';
import { moveCar, separate } from './rules/physics.ts';
import { noInput } from './rules/records.ts';
import { Sites } from './rules/sites.ts';
import { Tram } from './rules/trams.ts';
import { VEHICLES } from './rules/vehicles.ts';
import { World } from './rules/world.ts';
import { boards } from './rules/yards.ts';
import { story } from './story/index.ts';
import { UI } from './ui.ts';
import { clipSeg } from './view/buildings.ts';
import { Ground } from './view/ground.ts';

let city: City;
beforeAll(() => {
  city = new City().build();
});

/**
 * The street is empty unless a density is given, so nothing but what a test puts there can disturb
 * it.
 */
const somewhere = (density = 0) => new World(city, { seed: 4, spawn: city.places.home!, density });
const wait = (world: World, seconds: number) => {
  for (let step = 0; step < seconds * 60; step++) world.step(1 / 60, noInput);
};

describe('measures', () => {
  test('chance begins alike with 0 and 1, and draws whole numbers evenly', () => {
    const [zero, one] = [new RNG(0), new RNG(1)];
    // Two draws are compared, as equal first numbers alone could hide states that differ.
    expect([zero.next(), zero.next()]).toEqual([one.next(), one.next()]);
    const counts = [0, 0, 0, 0];
    for (let draw = 0; draw < 4000; draw++) counts[zero.int(0, 3)]!++;
    // About 1000 draws fall on each of the four numbers. A draw of 4 would put NaN at a new index,
    // and the smallest count would be NaN and fail too.
    expect(Math.min(...counts)).toBeGreaterThan(900);
  });

  test.each([
    [40, 20, 3],
    [20, 20, 1],
    [43, 18, 3],
  ])('a car %i long and %i wide collides with %i circles', (L, W, count) => {
    const car = { x: 0, y: 0, a: 0, m: { L, W } };
    expect(carCircles(car)).toHaveLength(count);
    // The first corner is the front one on the side of smaller y, pushed out by the margin of 2
    // both ways: a car of 40 by 20 gives (22, -12).
    expect(carCorners(car, 2)[0]).toEqual([L / 2 + 2, -W / 2 - 2]);
  });

  test('a line beside a corner is stretched, twice at most', () => {
    const corner = offsetLine([0, 0, 10, 0, 10, 10], 2);
    // The corner lies at (10, 0), and the shifted point is 2 away from both of its sides.
    expect([corner[2], corner[3]]).toEqual([8, 2]);
    // This line turns almost straight back. The meeting point of its shifted sides would lie far
    // out, so it is held at twice the shift of 1.
    const sharp = offsetLine([0, 0, 10, 0, 0, 0.01], 1);
    expect(Math.hypot(sharp[2]! - 10, sharp[3]!)).toBeCloseTo(2, 1);
  });

  test('a tram car stands half of its length behind the front, and a hockey box has two gaps', () => {
    const tram = {
      line: '',
      path: { pts: [0, 0, 1000, 0], cum: new Float32Array([0, 1000]) },
      s: 500,
      v: 9,
      wait: 0,
      stop: 0,
      stops: [],
      bell: 0,
      held: 0,
    };
    const car = { kind: 'tram' as const, x: 0, y: 0, a: 1, vx: 0, vy: 0, m: { L: Tram.CAR_L, W: 25 } };
    const whole = { ...tram, cars: [] as never[] } as unknown as Parameters<typeof Tram.placeTram>[0];
    // The car points back to its tram, so the tram must exist before the car can be put into it.
    whole.cars.push({ ...car, tram: whole });
    Tram.placeTram(whole);
    // The angle starts as 1 and the speed as 0, so both are shown to be taken from the path and
    // from the tram.
    expect(whole.cars[0]).toMatchObject({ x: 500 - Tram.CAR_L / 2, y: 0, a: 0, vx: 9 });
    const [left, right] = boards(0, 0, 0, 10);
    // The two boards begin 32 apart on the same edge, and that space is one of the gaps.
    expect([left.slice(0, 2), right.slice(0, 2)]).toEqual([
      [-16, -90],
      [16, -90],
    ]);
  });

  test('words know who is spoken to', () => {
    // A pair in braces gives its first half to a man and its second to a woman, a lone ending is
    // kept for a woman only, and {place} is left for a later filling.
    const text = 'Пришёл{|} и сел{а}. {он|она} ждёт {place}';
    expect([true, false].map((fem) => genderize(text, fem))).toEqual([
      'Пришёл и села. она ждёт {place}',
      'Пришёл и сел. он ждёт {place}',
    ]);
  });
});

describe('the city', () => {
  test('has ninety streets, seven hundred houses, thirty telephones and no place in a wall', () => {
    // Several roads may bear one name, so names are counted and not roads; closed roads do not
    // count.
    const names = new Set(city.roads.filter(({ closed }) => !closed).map(({ name }) => name));
    expect(names.size).toBeGreaterThanOrEqual(90);
    expect(city.buildings.filter(({ kind }) => kind === 'house').length).toBeGreaterThan(700);
    expect(city.buildings.filter(({ story: told }) => told)).toHaveLength(62);
    expect(Object.keys(city.phones)).toHaveLength(30);
    const lost = Object.entries(city.places).filter(([, { x, y }]) => !city.walkable(x, y));
    expect(lost).toEqual([]);
  });

  test('is found by degrees, by names and by corners', () => {
    const [lat, lon] = city.toGeo(1234, 5678);
    // The way there and back goes through fractions of degrees, hence the rounding before the
    // comparison.
    expect(city.fromGeo(lat, lon).map(Math.round)).toEqual([1234, 5678]);
    expect(Sites.ref(city, '#Цирк')).not.toBeNull();
    expect(Sites.ref(city, '@park')).not.toBeNull();
    // Two names joined by a cross mean their corner. Streets that do not meet give null, not some
    // point nearby.
    expect(Sites.ref(city, 'улица Ленина×Ратушная улица')).toBeNull();
    expect(Sites.ref(city, 'улица Ленина×Часовая улица')![1]).toBeCloseTo(7500);
    expect(city.props.some(({ type }) => type === 'block')).toBe(true);
  });

  test('every place can be driven to from every telephone, and is near a footway', () => {
    for (const { x, y } of Object.values(city.places)) {
      const goal = city.net.nearestLane(x, y)!;
      // One field holds the way to this goal from each lane, so it is made once for a place and
      // then read for all the telephones. A value of 1e9 or more means that there is no way.
      const field = city.net.fieldTo(goal.lane, goal.s);
      for (const phone of Object.values(city.phones))
        expect(field[city.net.nearestLane(phone.x, phone.y)!.lane]).toBeLessThan(1e9);
      expect(city.net.nearestWalk(x, y, 300)).not.toBeNull();
    }
  });

  test('one can walk to every door that is told of, and to every thing that lies about', () => {
    const game = new Game(city, story);
    game.newGame();
    const step = 34;
    // Steps of 34 lay 530 columns over a width of 18,000, and 412 rows over a height of 14,000.
    const width = Math.ceil(18_000 / step);
    const reached = new Uint8Array(width * Math.ceil(14_000 / step));
    // Cells are numbered row by row: the point (68, 34) is column 2 of row 1, which gives 2 + 530
    // = 532.
    const cellOf = (x: number, y: number) => Math.round(x / step) + Math.round(y / step) * width;
    const { x, y } = city.places.home!;
    const open = [cellOf(x, y)];
    reached[open[0]!] = 1;
    // The search spreads from home. A cell is marked when it is put on the stack, not when it is
    // taken off, so none is visited twice.
    for (let cell = open.pop(); cell !== undefined; cell = open.pop()) {
      const [cx, cy] = [(cell % width) * step, Math.floor(cell / width) * step];
      for (const [dx, dy] of [
        [step, 0],
        [-step, 0],
        [0, step],
        [0, -step],
      ] as const) {
        const next = cellOf(cx + dx, cy + dy);
        // The 15 gives the walker a width, so a gap too narrow for a body counts as closed.
        if (reached[next] || city.cross(cx, cy, cx + dx, cy + dy, 15)) continue;
        reached[next] = 1;
        open.push(next);
      }
    }
    // A thing may lie between the points of the grid or close to a wall, so reaching one of the
    // nine cells around it is enough.
    const isNear = (px: number, py: number) =>
      [-1, 0, 1].some((dx) => [-1, 0, 1].some((dy) => reached[cellOf(px + dx * step, py + dy * step)]));
    const lost = [...game.world.pickups, ...Object.values(city.places)].filter((one) => !isNear(one.x, one.y));
    expect(lost).toEqual([]);
    expect(game.world.pickups.filter(({ id }) => /^s\d/.test(id))).toHaveLength(40);
    expect(game.world.pickups.filter(({ type }) => type === 'frenzy')).toHaveLength(12);
  });

  test('lights of two directions are never green together', () => {
    for (let time = 0; time < 60; time += 0.25) {
      const shown = [0, 1].map((group) => city.net.signal(3, group, time));
      // This asks for more than the title says: one of the two must be red, whatever the other
      // shows.
      expect(shown).toContain('red');
    }
  });

  test('forty routes are kept, the last used ones', () => {
    const net = new Net(city.roads, { M: 10, signals: [] });
    const [first] = [net.fieldTo(0, 25)];
    // The first number is read before the second call. Another distance on the same lane has to
    // give back the kept field and not a new one.
    expect([first[0], net.fieldTo(0, 99)]).toEqual([25, first]);
    // With lane 0 these 39 make forty, which still fit. Asking for 0 again also makes it the last
    // used.
    for (let goal = 1; goal < 40; goal++) net.fieldTo(goal);
    expect(net.fieldTo(0)).toBe(first);
    // Forty newer goals push out lane 0, so its field has to be worked out again and is another
    // object.
    for (let goal = 40; goal < 80; goal++) net.fieldTo(goal);
    expect(net.fieldTo(0)).not.toBe(first);
  });

  test('crossings have stripes, roads have patches, and a touch is no cut', () => {
    const boxes: number[][] = [];
    // Stands in for a drawing context: it notes where strokes begin and swallows every other call.
    // The setter has to answer true, since false would throw in strict code.
    const pen = new Proxy(
      {},
      { get: (_, name) => (name === 'moveTo' ? (...at: number[]) => boxes.push(at) : () => {}), set: () => true },
    );
    const ground = new Ground(city);
    ground.zebra(pen as never, { zebra: [0, 0, 30, 0] });
    // Stripes begin 12 apart. On a crossing of 30 the next would begin at 28, and it is not drawn.
    expect(boxes.map(([x]) => x)).toEqual([4, 16]);
    // This segment meets the box at its corner (10, 10) alone, which is no cut. The next enters at
    // x 5 and leaves at 10 on a way of 20, hence the shares 0.25 and 0.5.
    expect(clipSeg(0, 0, 10, 10, 10, 0, 20, 10)).toBeNull();
    expect(clipSeg(0, 5, 20, 5, 5, 0, 10, 10)).toEqual([0.25, 0.5]);
  });
});

describe('the street', () => {
  test('who is dead cannot die again, and who is invulnerable goes ashore', () => {
    const world = somewhere();
    const deaths: string[] = [];
    world.listeners.add((name) => void deaths.push(name));
    const car = world.spawnCar('uval', 5000, 6100, 0, { driver: true });
    // The driver is remembered before the blast, so that he can still be struck afterwards.
    const { driver } = car;
    // No step has been run yet, so the new car has to be entered in the grid by hand before
    // neighbours are looked up.
    world.rebuildGrid();
    explodeCar(world, car);
    explodeCar(world, car);
    killPed(world, driver!, null, 'boom');
    // Two blasts and one direct blow may report one death and no more.
    expect(deaths.filter((name) => name === 'kill')).toHaveLength(1);
    world.god = true;
    const boat = world.spawnCar('uval', 8700, 4000, 0);
    world.putIn(world.player, boat, true);
    sinkCar(world, boat);
    // Being alive is not enough: he must also stand where one can walk, or he would be left in the
    // water.
    expect([world.player.dead, city.walkable(world.player.x, world.player.y)]).toEqual([false, true]);
  });

  test('out of a car on the left, not at speed, and out of a boat onto land', () => {
    const world = somewhere();
    const { x, y } = city.places.sq1905!;
    const car = world.spawnCar('uval', x, y - 200, 0);
    world.putIn(world.player, car, true);
    car.vx = 111;
    expect(world.exitCar(world.player)).toBe(false);
    car.vx = 0;
    expect(world.exitCar(world.player)).toBe(true);
    // The car faces along x, so its left side is that of smaller y.
    expect(world.player.y).toBeLessThan(car.y);
    // This boat lies too far from land for any place to step out, which gives null and not a spot
    // in the water.
    expect(world.exitSpot(world.spawnCar('strizh', 8700, 4700))).toBeNull();
  });

  test('who stands still is not to blame for whoever drives into him', () => {
    const heats = [0, 1].map((striker) => {
      const world = somewhere();
      const { x, y } = city.places.sq1905!;
      const cars = ['uval', 'militia'].map((mid, at) => world.spawnCar(mid, x + at * 60, y - 200, 0));
      world.putIn(world.player, cars[0]!, true);
      world.putIn(world.spawnPed('cop', x, y), cars[1]!, true);
      // Either the player drives at the militia or the militia, backwards, at him; the other car
      // stands still.
      cars[striker]!.vx = striker ? -260 : 260;
      for (const car of cars) car.ctl.hand = false;
      world.rebuildGrid();
      // Twelve steps are a fifth of a second, in which 260 a second covers at most 52, enough for
      // cars whose middles are 60 apart. Only movement and pushing apart are run, so no other rule
      // can raise the heat.
      for (let step = 0; step < 12; step++) {
        for (const car of cars) moveCar(world, car, 1 / 60);
        separate(world);
      }
      return world.wanted.heat > 0;
    });
    expect(heats).toEqual([true, false]);
  });

  test('planks lead over the water, and swans lie at them', () => {
    const along = [7700, 7800, 7900, 8000].map((x) => city.walkable(x, 5505));
    expect(along).toEqual([true, true, true, true]);
    expect(city.cross(7700, 5505, 8020, 5505, 15)).toBe(false);
    // Sideways from the planks the way has to be closed, or walkers would stroll into the water.
    expect(city.cross(7900, 5505, 7900, 5560, 15)).toBe(true);
    expect(city.moorings.every(({ x, y }) => city.isWater(x, y))).toBe(true);
  });

  test('the militia forgets by steps', () => {
    const world = somewhere();
    setWanted(world, 3);
    world.wanted.heat = 10;
    // The loop stops at the very step that lowers the level, so the heat is read as that step
    // leaves it. The bound of 24 seconds keeps a militia that forgets nothing from hanging the
    // test.
    for (let step = 0; step < 60 * 24 && world.wanted.level === 3; step++) updateWanted(world, 1 / 60);
    expect(world.wanted).toMatchObject({ level: 2, heat: 4 });
  });

  test('a garage sees a car at 59 pixels a second and not at 60', () => {
    const world = somewhere();
    const garage = city.garages.spray1!;
    const car = world.spawnCar('uval', garage.x, garage.y);
    world.putIn(world.player, car, true);
    // The higher speed comes first, while the garage has not yet seen anybody; the lower one then
    // has to change its answer.
    const seen = [60, 59].map((speed) => {
      car.vx = speed;
      updateGarages(world, 1 / 60);
      return garage.inside;
    });
    // The garage belongs to the shared city, so the next test must not find somebody in it.
    garage.inside = false;
    expect(seen).toEqual([false, true]);
  });

  test('two minutes of traffic at the square leave nobody in a wall or in the pond, and no jam', () => {
    const world = somewhere(1.2);
    // The player stays where he is all the time, so he must neither die nor draw anybody's notice.
    world.god = true;
    world.player.invisible = true;
    const ends: string[] = [];
    world.listeners.add((name) => name === 'carDestroyed' && ends.push(name));
    wait(world, 110);
    const driven = world.cars.filter(({ driver }) => driver);
    expect(driven.length).toBeGreaterThan(12);
    // Many may rightly stand at a light or in a queue, so a quarter of the cars moving faster than
    // 15 is enough.
    expect(driven.filter(({ vx, vy }) => Math.hypot(vx, vy) > 15).length).toBeGreaterThan(driven.length * 0.25);
    expect(driven.filter(({ x, y }) => city.buildingAt(x, y))).toEqual([]);
    expect(ends).toEqual([]);
  });
});

describe('the story', () => {
  const start = (seed = 3) => {
    const game = new Game(city, story);
    game.newGame(0, { seed, density: 0.5 });
    return game;
  };

  test('every place, person and car of every mission is there', () => {
    const ids = story.MISSION_LIST.map(({ id }) => id);
    expect(new Set(ids).size).toBe(ids.length);
    const game = start();
    // A mission without steps is used only to look up places. It has nothing to do, so it must
    // count as done at once, which is checked at the end.
    const mission = new Mission(game, { ...story.MISSION_LIST[0]!, steps: [] });
    for (const { steps, phone, chapter, after = [] } of story.MISSION_LIST) {
      expect(story.CHAPTERS[chapter]!.phones).toHaveProperty(phone);
      for (const id of after) expect(ids).toContain(id);
      for (const { at, to, ats = [], garage, car } of steps) {
        // Names that begin with "ref:" belong to things made while a job runs, so they are passed
        // over. The others are simply looked up, and the test fails if that throws.
        for (const where of [at, to, ...ats])
          if (typeof where !== 'string' || !where.startsWith('ref:')) mission.placeOf(where);
        if (garage) expect(city.garages[garage]!.kind).toBe('deliver');
        if (car) expect(VEHICLES).toHaveProperty(car);
      }
    }
    expect(mission.state).toBe('done');
  });

  const answerFirst = () => {
    const game = start();
    const { x, y } = city.places[story.MISSION_LIST[0]!.phone]!;
    // He is put at the telephone of the first job, so the bot can begin with the call and need not
    // walk there.
    Object.assign(game.world.player, { x, y });
    return { game, bot: new Bot(game) };
  };

  test('the first call is answered and done', () => {
    const { game, bot } = answerFirst();
    // More than 60 rules out both the -1 of a bot that ran out of time and a job that ends too
    // soon.
    expect(bot.play(({ prog }) => prog.done.length > 0, 400)).toBeGreaterThan(60);
    // The reward is paid at the multiplier of 1, which rises to 2 only afterwards.
    expect([game.prog.done, game.prog.score, game.prog.mult]).toEqual([['a1'], 400, 2]);
  });

  test('whoever has arrived is nobody’s business any more, and no car rolls over a rail', () => {
    const game = start();
    const steps = [
      { do: 'ped', ref: 'guest', at: 'home', keep: 'lost' },
      { do: 'go', at: 'ref:guest', r: 9999 },
      { do: 'go', at: 'bank' },
    ] as const;
    const mission = new Mission(game, { id: 'y', chapter: 0, phone: 'ph1', title: '', brief: '', steps, reward: 1 });
    expect([...mission.needed.keys()]).toEqual(['guest']);
    mission.update(1 / 60);
    // The last step does not name the guest, so from here on nothing that happens to him can
    // matter to the job.
    expect([mission.idx, mission.needed.size]).toEqual([2, 0]);
    const { x, y } = city.places.bridge!;
    expect(openWater(city, { x, y }, 90)).toBeNull();
    expect(openWater(city, { x: 7700, y: 4400 }, 130)).not.toBeNull();
  });

  test('the same keys lead to the same end', () => {
    const ends = [1, 2].map(() => {
      const { game, bot } = answerFirst();
      bot.play(() => false, 20);
      // The state of the random numbers is compared as well, so even one draw too many would show
      // where the places still agree.
      return [game.world.px, game.world.py, game.world.rng.s];
    });
    expect(ends[1]).toEqual(ends[0]);
  });

  test('a frenzy counts only its own lamps, and gives back what one had', () => {
    const game = start();
    const { player } = game.world;
    Object.assign(player.weapons, { pistol: 7 });
    player.cur = 'pistol';
    const lamps = city.props.filter(({ type }) => type === 'lamp');
    // Twenty lamps are down before the frenzy begins, so a count of all fallen ones would start at
    // 20 and not at 0.
    for (const lamp of lamps.slice(0, 20)) lamp.down = true;
    game.rampage.start('dark');
    game.update(1 / 60, noInput);
    expect([game.frenzy?.n, player.cur, player.weapons.stick]).toEqual([0, 'stick', 999]);
    game.rampage.stop(false);
    // The stick lent for the frenzy must be gone entirely, while the seven rounds of the pistol
    // are back.
    expect([player.cur, player.weapons]).toEqual(['pistol', { fist: 1, pistol: 7 }]);
    // The lamps are those of the shared city and have to stand again for later tests.
    for (const lamp of lamps) delete lamp.down;
  });

  test('a finale waits for its sum, the multiplier ends at nine, and no taxi is armoured', () => {
    const game = start();
    game.prog.mult = 9;
    game.startMission({ id: 'x', chapter: 0, phone: 'ph1', title: '', brief: '', steps: [], reward: 10 });
    game.update(1 / 60, noInput);
    // A job without steps ends in one update: 10 times 9 gives 90, and the multiplier stays at 9.
    expect([game.prog.mult, game.prog.score, game.mission]).toEqual([9, 90, null]);
    const tank = game.world.spawnCar('dovod', 0, 0);
    game.world.putIn(game.world.player, tank, true);
    game.cab.toggle();
    expect([game.taxi, game.msgs.at(-1)!.text]).toEqual([null, 'Бомбить можно только на обычной машине.']);
  });
});

test('whoever leaves at any moment comes back to it, and to the end', () => {
  const options = { seed: 3, density: 0.05 };
  const game = new Game(city, story);
  // The moments are drawn from a series of their own, so that choosing them does not shift the
  // random numbers of the game.
  const chance = new RNG(98);
  let due = 0;
  game.newGame(0, options);
  const leaveAt = (...moments: ((game: Game) => boolean)[]) => {
    for (const moment of moments) {
      // The earliest moment for leaving lies between 5 and 45 seconds ahead of the time played so
      // far.
      due = game.prog.stats.time + 5 + chance.next() * 40;
      expect(new Bot(game).play(moment, 700)).not.toBe(-1);
      const { done, score, chapter } = game.prog;
      // Coming back after the end of a chapter leads into the next one, but not past the last,
      // whose index is 2.
      const next = game.mode === 'done' ? Math.min(2, chapter + 1) : chapter;
      // The copy shares nothing with the running game, so what comes back can stem only from the
      // record. A job under way is dropped, while finished jobs and the score stay.
      game.resume(structuredClone(game.leave()), options);
      expect(game).toMatchObject({ mode: 'play', mission: null, prog: { done, score, chapter: next } });
    }
  };
  const soon = ({ prog }: Game) => prog.stats.time > due;
  const inTalk = ({ brief }: Game) => brief !== null;
  const inFight = ({ mission }: Game) => mission?.cur.do === 'beat';
  const atEnd = ({ mode }: Game) => mode === 'done';
  // Played are only the first chapter's last job, up to its fight, and the third one's: all would take minutes.
  const haveDone = (isWanted: (job: { finale?: boolean }) => boolean) => {
    const jobs = story.MISSION_LIST.filter((job) => job.chapter === game.prog.chapter && isWanted(job));
    game.prog.done.push(...jobs.map(({ id }) => id));
  };
  for (const moments of [
    [inTalk, soon, inFight],
    [soon, soon],
  ]) {
    // With the other jobs marked as done and the target reached, the finale is what remains to be
    // offered.
    haveDone(({ finale }) => !finale);
    game.prog.score += game.chapter.target;
    leaveAt(...moments);
    haveDone(({ finale }) => !!finale);
    // The chapter is ended by hand, so the leaving that follows begins from a finished game and
    // has to open the next chapter.
    game.chapterDone();
    leaveAt(atEnd);
  }
  haveDone(({ finale }) => !finale);
  game.prog.score += game.chapter.target;
  // The last chapter's finale is really played to its end. The final leaving comes after that and
  // shows that the street stays open.
  leaveAt(soon, inTalk, atEnd, soon);
  expect(new Set(game.prog.done).size).toBe(story.MISSION_LIST.length);
});

test('a chapter ends, the next one begins, and the last life leads back to its beginning', () => {
  const { root, game, run, press, click, end } = openGame(UI);
  game.titleWorld();
  press('Enter');
  run(0.2);
  press('Enter');
  press('Enter', 'Enter');
  Object.assign(game.game!.prog, { score: 30_000, lives: 1 });
  game.game!.chapterDone();
  run(5);
  expect(root.textContent).toContain('«Приёмник» окончена');
  click('Дальше');
  // The score is kept and becomes the chapter's starting sum, one life is added, and the
  // multiplier falls back to 1.
  expect(game.game!.prog).toMatchObject({ chapter: 1, chapterStart: 30_000, lives: 2, mult: 1 });
  press('Enter', 'Enter');
  game.game!.prog.lives = 1;
  killPed(game.game!.world, game.game!.world.player, null, 'car');
  run(4);
  expect(root.textContent).toContain('Свердловск умеет ждать');
  click('Начать главу заново');
  // Beginning again restores four lives and the sum with which this chapter began, not the zero of
  // a new game.
  expect([game.screen, game.game!.prog.lives, game.game!.prog.score]).toEqual(['intro', 4, 30_000]);
  end();
  // A second opening has nothing but the stored record to go by, and still must offer the second
  // chapter.
  const again = openGame(UI);
  again.game.titleWorld();
  again.press('Enter');
  expect([again.game.screen, again.game.game!.prog.chapter]).toEqual(['intro', 1]);
  again.end();
});

test('from the title into the street, saved by leaving', () => {
  const { game, run, press, end } = openGame(UI);
  game.titleWorld();
  press('Enter');
  run(0.2);
  press('Enter');
  expect(game.screen).toBe('intro');
  press('Enter', 'Enter');
  run(0.3);
  expect(game.screen).toBe('game');
  const { world } = game.game!;
  const car = world.spawnCar('uval', world.px + 900, world.py);
  world.putIn(world.player, car, true);
  Object.assign(car, { vx: 200, vy: 0 });
  // Only the camera is updated, so the car does not really drive. Ten seconds at a steady 200 let
  // the zoom settle before it is measured.
  for (let frame = 0; frame < 600; frame++) {
    Object.assign(car, { vx: 200, vy: 0 });
    game.updateCam(1 / 60);
  }
  // Dividing by the extra factor leaves the part of the zoom that depends on speed.
  expect(game.cam.zoom / game.zoomMul).toBeCloseTo(0.77, 3);
  game.cheat('zqo');
  // The same word a second time switches the effect off again, as the two messages show.
  game.cheat('zqo');
  expect(game.game!.msgs.slice(-2).map(({ text }) => text)).toEqual([
    'Чит-код принят: бессмертие',
    'Чит-код принят: бессмертие выключено',
  ]);
  // Closing writes the record, so the storage can be read only after this.
  end();
  expect(localStorage.getItem('orvane_streetline90_save_auto')).toContain('Глава 1');
});

test('a chapter that was lost begins as it began; a record with a finished chapter goes on with the next one', () => {
  const game = new Game(city, story);
  game.newGame(0, { density: 0 });
  Object.assign(game.prog, { score: 2000, lives: 1 });
  game.prog.exported.push('uval');
  game.prog.found.push('s1');
  game.prog.taken.push('dark');
  // The first sum leaves 500 of the 2000, so the second has to be refused and must not push the
  // score below zero.
  expect([game.spend(1500), game.spend(1500)]).toEqual([true, false]);
  game.restartChapter();
  expect(game.prog).toMatchObject({ score: 0, chapterStart: 0, lives: 4, exported: [], found: [], taken: [] });
  const { id } = story.MISSION_LIST.find(({ chapter, finale }) => chapter === 0 && finale)!;
  // The record still names the first chapter although its finale is done, so coming back has to
  // move on and take 30,000 as the new starting sum.
  game.resume({ ...game.serialize(), score: 30_000, done: [id] }, { density: 0 });
  expect(game.prog).toMatchObject({ chapter: 1, chapterStart: 30_000 });
  // Taking out the state at the chapter's beginning makes a record of a simpler kind, which must
  // still be accepted.
  const { begun, ...older } = game.serialize();
  expect(begun).toMatchObject({ chapter: 1, score: 30_000 });
  game.resume({ ...older, chapterStart: -700 }, { density: 0 });
  game.restartChapter();
  // Without that state the starting sum is used, but -700 must not turn into a debt: the score is
  // 0, and the finished job stays done.
  expect(game.prog).toMatchObject({ chapter: 1, score: 0, done: [id] });
});

test('whoever comes back stands where he stood, with what he had, in the car that he drove', () => {
  const game = new Game(city, story);
  game.newGame(0, { density: 0 });
  const { x, y } = city.places.hospital!;
  Object.assign(game.world.player, { x, y, hp: 61, cur: 'pistol', weapons: { fist: 1, pistol: 7 } });
  // Both records come from one game, before and after he gets in, so the car is the real
  // difference between them.
  const onFoot = game.serialize();
  const car = game.world.spawnCar('uval', x + 40, y, 1);
  game.world.putIn(game.world.player, car, true);
  const driving = game.serialize();

  game.resume(onFoot, { density: 0 });
  expect(game.world.player).toMatchObject({ x, y, hp: 61, cur: 'pistol', weapons: { fist: 1, pistol: 7 }, car: null });
  game.resume(driving, { density: 0 });
  // The place is now that of the car, 40 further on, and the colour shows that it is the same car
  // and not just another of its model.
  expect(game.world.player.car).toMatchObject({ mid: 'uval', x: x + 40, y, color: car.color });
  game.restartChapter(); // The chapter itself still begins at its own place.
  expect(game.world.player).toMatchObject({ hp: 100, car: null, weapons: { fist: 1 } });
});
