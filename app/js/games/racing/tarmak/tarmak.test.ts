/*
 * These tests drive the game from its bare rules up to the whole window with its keys. Most put a
 * Driver into a TarmakPhysics, let driveRace run it to the end and then read the time slip; raceOf
 * and measured shorten that path. Chance comes from a constant or from a seeded generator where a
 * result depends on it, so that times can be held against narrow limits. The last tests open the
 * game itself, push keys or a gamepad, let time pass with run and look at the page.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { openGame } from '../../../testing/driver.ts';
import { TarmakAudio } from './audio.ts';
import { appTarmak, WindowGame } from './game.ts';
import { TarmakGarage } from './garage.ts';
import { enter, readProgress } from './progress.ts';
import { createCarState } from './rules/car.ts';
import { Driver, driveRace, type Foot } from './rules/driver.ts';
import { hintOf } from './rules/hints.ts';
import { TarmakPhysics } from './rules/physics.ts';
import { rivals } from './rules/rivals.ts';
import { RunBook } from './rules/run-book.ts';
import { factorySetup, gearsFrom, readSetup, type Setup, screws } from './rules/setup.ts';
import type { TimeSlip } from './rules/slip.ts';
import { type WeatherName, weatherNames } from './rules/weather.ts';
import { TarmakRenderer } from './view/renderer.ts';

// Whatever one test leaves in localStorage must not reach the next, which expects a new player.
beforeEach(() => localStorage.clear());

/**
 * Chance that answers 0.5 each time makes a run repeatable. Weather and setup are laid over the
 * finished physics, and the default setup is asked for anew at each call.
 */
const raceOf = (weather: WeatherName, setup = factorySetup(), random = () => 0.5) =>
  Object.assign(new TarmakPhysics(random), { weather, setup });
/**
 * One run alone, without a rival. Physics and driver both get the constant chance, so two slips
 * differ only by weather, setup or foot; an undefined setup falls back to the factory's.
 */
const measured = (weather: WeatherName, setup?: Setup, foot: Partial<Foot> = {}): TimeSlip => {
  const race = raceOf(weather, setup);
  driveRace(race, new Driver(foot, () => 0.5), 'test');
  return race.timeSlip!;
};

// A single generator feeds all 200 races and their drivers, so the runs differ from each other,
// yet the whole series repeats with seed 11. The fastest and the slowest are checked, which bounds
// those between them.
test('the factory car runs 200 times between 6.8 and 7.2 seconds with a good foot', () => {
  const random = mulberry32(11);
  const times = Array.from({ length: 200 }, () => {
    const race = raceOf('noon', factorySetup(), random);
    driveRace(race, new Driver({}, random), 'test');
    return race.timeSlip!.player.times[4]!;
  });
  expect(Math.min(...times)).toBeGreaterThan(6.8);
  expect(Math.max(...times)).toBeLessThan(7.2);
});

// Reaction is kept apart from the time over the distance: 14 seconds asleep must show up in the
// first and leave the second below 7.2. It also means that a race has to wait that long for its
// player.
test('whoever sleeps through the green and then drives is timed all the same', () => {
  const { reaction, times, trap } = measured('noon', undefined, { reaction: 14 }).player;
  expect([reaction! > 13, times[4]! < 7.2, trap! > 250]).toEqual([true, true, true]);
});

test('every screw turned to its end makes something worse', () => {
  // Six numbers for a car, three for each of two weathers: the time at the first mark, the time at
  // the fifth, and the trap speed. Speed is negated so that a larger number is worse in all six
  // places.
  const of = (setup?: Setup) =>
    (['noon', 'evening'] as const).flatMap((weather) => {
      const { times, trap } = measured(weather, setup).player;
      return [times[0]!, times[4]!, -trap!];
    });
  const factory = of();
  // Each screw is tried at both ends on a factory car of its own. An end passes when at least one
  // of the six numbers gets worse by more than 0.01; otherwise its id and value are listed, so
  // that a failure names the screw.
  const harmless = screws.flatMap((screw) =>
    [screw.from, screw.to].flatMap((end) => {
      const setup = factorySetup();
      // A screw that leaves the factory at its end would be compared with itself and be called
      // harmless.
      if (screw.get(setup) === end) return [];
      screw.set(setup, end);
      return of(setup).some((value, at) => value > factory[at]! + 0.01) ? [] : [`${screw.id} ${end}`];
    }),
  );
  expect(harmless).toEqual([]);
});

test('the best car of a cold evening is not the best at noon', () => {
  const evening = factorySetup();
  // Only these four screws are turned; the rest stay as the factory left them. The evening has
  // denser air (1.05 against 0.97 at noon), and the car made for it must gain over 0.1 s there and
  // lose time at noon.
  const turned = { launchRpm: 6200, blowerBoostPsi: 28, nitrousShotHP: 350, firstGear: 2.1 };
  for (const screw of screws) if (screw.id in turned) screw.set(evening, turned[screw.id as keyof typeof turned]);
  const time = (weather: WeatherName, setup?: Setup) => measured(weather, setup).player.times[4]!;
  expect(time('evening', evening)).toBeLessThan(time('evening') - 0.1);
  expect(time('noon', evening)).toBeGreaterThan(time('noon'));
});

/** What somebody does who has read what the slip says of each rival. */
const habits: Partial<Record<number, Partial<Foot>>> = {
  2: { waits: 5.6 },
  3: { heat: -8 },
  4: { nitrousFrom: 670 },
  6: { reaction: 0.19 },
};
/**
 * Keys are ids of screws, and what is not named stays at the factory value. Noon is empty on
 * purpose of the test: its ladder has to be won by habits alone.
 */
const tuned: Record<WeatherName, Record<string, number>> = {
  noon: {},
  wind: { blowerBoostPsi: 27, nitrousShotHP: 325, firstGear: 2.4 },
  morning: { launchRpm: 5900, blowerBoostPsi: 26, tirePressurePsi: 14, nitrousShotHP: 325, firstGear: 2.2 },
  evening: { launchRpm: 6200, blowerBoostPsi: 28, tirePressurePsi: 14, nitrousShotHP: 350, firstGear: 2.1 },
};
// Rung by rung, the same car gets up to twelve races against each rival, and the number of the
// race it wins is kept. Rungs without an entry in habits are driven with the plain foot. Chance
// runs on from race to race, so a second attempt is not a copy of the first.
test.each(weatherNames)('somebody who uses habits and screws wins the whole ladder: %s', (weather) => {
  const random = mulberry32(4);
  const setup = factorySetup();
  for (const screw of screws) if (screw.id in tuned[weather]) screw.set(setup, tuned[weather][screw.id]!);
  const race = raceOf(weather, setup, random);
  const tries = rivals.map((_, rung) => {
    race.rung = rung;
    for (let attempt = 1; attempt <= 12; attempt++) {
      // After noon everybody starts on the last amber, and so must he.
      const early = weather === 'noon' ? {} : { reaction: -0.14 };
      // `early` is spread last and so replaces a reaction from habits: on rung 6 the 0.19 holds at
      // noon, while the other weathers use -0.14.
      driveRace(race, new Driver({ ...habits[rung], ...early }, random));
      if (race.timeSlip!.hasWon) return attempt;
    }
    // A rung never won counts as 99, which cannot pass the limit of 13 below. The failure message
    // prints the attempts of all rungs.
    return 99;
  });
  expect(Math.max(...tries), tries.join(' ')).toBeLessThan(13);
});

test('tree, fouls and the end of a race', () => {
  const heard: [string, number][] = [];
  const race = raceOf('noon');
  // Makes a sound that is only written down, with the race clock at the moment it was asked for.
  // The tree can then be checked for both order and rhythm.
  const note = (name: string) => () => void heard.push([name, race.clock]);
  race.audio = {
    updateEngine: () => {},
    playTreeAmber: note('amber'),
    playTreeGreen: note('green'),
    playTreeFoul: note('foul'),
    playShiftClunk: () => {},
  };
  const driver = new Driver({}, () => 0.5);
  driveRace(race, driver);
  // Taken before the second race adds to the same list. Entries 0 to 3 belong to the first race,
  // which is why the later check begins at slice(4).
  const times = heard.map(([, at]) => at);
  expect(heard.map(([name]) => name)).toEqual(['amber', 'amber', 'amber', 'green']);
  for (const at of [1, 2, 3]) expect(times[at]! - times[at - 1]!).toBeCloseTo(0.5, 2);
  expect(race.player.hasFinished && race.rival.hasFinished).toBe(true);

  // Whoever leaves early has lost, and hears it; the other one still runs for the time.
  race.resetRace();
  // A reset must bring the car back to 60 feet before the beam and drop the old slip and the green
  // light, or the second race would begin with the end of the first.
  expect([race.state, race.player.pos, race.timeSlip, race.treeState.green]).toEqual(['TARMAK', -60, undefined, false]);
  while (race.state !== 'FINISHED') {
    driver.drive(race);
    // This comes after the driver has acted and overrules him: from the second amber on, the gas
    // is down and the line lock off. The car leaves before green, so the foul is heard between the
    // second and third amber, and the tree still runs on for the other lane.
    if (race.treeState.amber2) Object.assign(race.controls, { gas: true, lineLock: false });
    race.update(1 / 60);
  }
  expect(heard.slice(4).map(([name]) => name)).toEqual(['amber', 'amber', 'foul', 'amber', 'green']);
  expect([race.timeSlip!.hasWon, race.timeSlip!.player.isFoul, race.rival.hasFinished]).toEqual([false, true, true]);
  expect(race.timeSlip!.player.reaction).toBeLessThan(0);
  expect(enter(readProgress(undefined), race.timeSlip!, 0)).toBe(false); // Nor is it a record.
});

test('the line at the top never asks for what has been done', () => {
  const race = raceOf('noon');
  race.resetRace('test');
  // Holds the two controls until something has happened and returns the hint shown then. It gives
  // up after 1800 steps, 30 seconds of the race, so a condition that never comes true cannot hang
  // the test.
  const hold = (gas: boolean, lineLock: boolean, until: () => boolean) => {
    Object.assign(race.controls, { gas, lineLock });
    for (let step = 0; step < 60 * 30 && !until(); step++) race.update(1 / 60);
    return hintOf(race);
  };
  // The steps build on one another: warm the tyres, let go of the lock, roll to the beam at
  // position 0, let go of the gas. The last check waits until the throttle has sunk below 0.1,
  // when the hint must no longer ask for its release.
  expect(hintOf(race)).toContain('Держите Space и ↑');
  expect(hold(true, true, () => hintOf(race).includes('Хватит'))).toContain('Отпустите Space');
  expect(hold(false, false, () => !race.player.lineLock)).toContain('к лучу');
  expect(hold(true, false, () => race.player.pos >= 0)).toContain('Отпустите ↑');
  expect(hold(false, false, () => race.player.throttle < 0.1)).not.toContain('Отпустите');
});

test('the garage remembers what a screw has done', () => {
  const book = new RunBook();
  // All runs go into one book, so the order of the calls matters: each verdict compares a run with
  // what was entered before it.
  const run = (setup?: Setup, weather: WeatherName = 'evening') => {
    const race = raceOf(weather, setup);
    driveRace(race, new Driver({}, () => 0.5), 'test');
    book.enter(race);
    return book.verdict;
  };
  // Only the gears differ from the factory car, so the 0.1 s won, and lost again on turning back,
  // is theirs. The last run changes the weather too, and then the book gives no verdict.
  const longer = { ...factorySetup(), gearRatios: gearsFrom(2.2) };
  expect([run(), run()]).toEqual([undefined, undefined]); // The same car twice tells of nothing but the driver.
  expect(run(longer)).toMatch(/^Винты: −0,1.*не зря/);
  expect(run()).toMatch(/^Винты: \+0,1.*обратно/);
  expect(run(longer, 'noon')).toBeUndefined();
});

test('each race draws its rival anew, and alone he does not move', () => {
  const race = new TarmakPhysics(mulberry32(2));
  const drawn = new Set<number>();
  for (let at = 0; at < 50; at++) {
    race.resetRace('test');
    // A value that was not drawn becomes 0 and fails its range below.
    const { targetReactionTime = 0, shiftRpm = 0, targetET = 0 } = race.rival;
    drawn.add(targetET);
    expect(targetReactionTime >= 0.44 && targetReactionTime <= 0.58).toBe(true);
    expect(shiftRpm >= 7500 && shiftRpm <= 7800).toBe(true);
    expect(targetET >= 6.85 && targetET <= 7.35).toBe(true);
  }
  // Fifty resets must give fifty different target times, which shows that the draw is repeated and
  // not kept from the first race.
  expect(drawn.size).toBe(50);
  driveRace(race, new Driver({}, () => 0.5), 'test');
  expect([race.rival.pos, race.timeSlip!.rival]).toEqual([-60, undefined]);
  // One shifts four times: three gears, and behind the finish the parachute.
  expect([race.player.gear, race.player.shifts.length]).toEqual([4, 3]);
  // The first call after the finish is accepted as the fourth shift; there is nothing left for the
  // second, which is refused.
  expect([race.shiftUp(), race.shiftUp()]).toEqual([true, false]);
});

test.each([
  ['chase', 0, 0.78, 1.2],
  ['chase', 26, 0.57, 0.6],
  ['chase', -20, undefined, 0],
  ['chase', 875, undefined, 0],
  ['cockpit', 700, 0.3722, 0.032],
  ['cockpit', 701, undefined, 0],
  ['cockpit', -18, undefined, 0],
  ['cockpit', -2, 0.7982, 1.155],
] as const)('the rival seen from %s, %d feet ahead', (camera, ahead, share, size) => {
  // Each row gives the height at which the rival must be drawn, as a share of the 600 pixels, and
  // its size; an undefined share means not at all. The pairs sit at the limits of sight: from the
  // cockpit 700 feet is drawn and 701 is not. At 700 the share 0.3722 is about 223 pixels, just
  // below the horizon at 216.
  const renderer = new TarmakRenderer(document.createElement('canvas'));
  renderer.resize(800, 600);
  const draw = vi.spyOn(renderer, 'drawCarOnTrack');
  const [player, rival] = [createCarState('player', 100), createCarState('rival', 100 + ahead)];
  const projection = { horizonY: 216, rivalLaneTopX: 400, rivalLaneBotX: 700 } as never;
  const see = camera === 'chase' ? 'drawRivalInChase' : 'drawRivalFromCockpit';
  renderer[see](player, rival, 800, 600, projection);
  if (share === undefined) {
    expect(draw).not.toHaveBeenCalled();
    return;
  }
  const [, , y, drawnSize, colour] = draw.mock.calls[0]!;
  // Two decimals allow a difference of 0.005, which is 3 pixels here.
  expect(y / 600).toBeCloseTo(share, 2);
  expect(drawnSize).toBeCloseTo(size, 2);
  expect(colour).toBe('#2980b9');
});

test('what is stored counts field by field', () => {
  const setup = readSetup({
    carName: '<b>Щелбан</b>',
    tirePressurePsi: 12,
    blowerBoostPsi: 900,
    finalDrive: 'много',
    tireCompound: 'Hard Slicks',
    wheelieBarHeight: 'Sky',
    gearRatios: [2.2, 'x'],
    nitrousShotHP: 0,
  });
  const factory = factorySetup();
  // A field that cannot be used falls back alone and does not spoil its neighbours: boost 900 and
  // the wordy final drive return to the factory values, while pressure 12 stays. The broken gear
  // list keeps its first ratio, 2.2, and gets three usable ones behind it. No nitrous power also
  // switches hasNitrous off.
  expect(setup).toEqual({
    ...factory,
    carName: '<b>Щелбан</b>',
    tirePressurePsi: 12,
    tireCompound: 'Hard Slicks',
    gearRatios: [2.2, 1.618, 1.247, 1],
    nitrousShotHP: 0,
    hasNitrous: false,
  });
  const physics = new TarmakPhysics();
  const garage = new TarmakGarage(physics);
  physics.setup = setup;
  // The name was stored with its tags as typed; they are turned into text only when the page is
  // made.
  expect(garage.renderGarageHTML()).toContain('&lt;b&gt;Щелбан');
  garage.resetToDefault();
  expect(physics.setup).toEqual(factory);
  expect(new TarmakGarage(new TarmakPhysics()).setup).toEqual(factory);
  // Progress is mended in the same way: unknown weather becomes noon, a rung of 99 starts again at
  // 0, 3.7 is cut to 3, and a negative number of races becomes 0.
  expect(readProgress({ weather: 'hail', rungs: { noon: 99, wind: 3.7 }, races: -1 })).toMatchObject({
    weather: 'noon',
    rungs: { noon: 0, wind: 3 },
    races: 0,
  });
});

test.each([
  [800, 576],
  [1280, 690],
])('a gamepad turns every screw and comes out again: %d × %d', (width, height) => {
  const { run, root, click, end } = openGame(WindowGame, { width, height });
  let held = -1;
  // Built anew at each poll, so the pad shows whatever `held` is at that moment; -1 matches no
  // button.
  const buttons = () => Array.from({ length: 17 }, (_, at) => ({ pressed: at === held }));
  vi.spyOn(navigator, 'getGamepads').mockImplementation(
    () => [{ connected: true, axes: [0, 0], buttons: buttons() }] as unknown as Gamepad[],
  );
  // Down for a moment and then up again, so that the next push of the same button is a new press
  // and not a long hold.
  const push = (button: number) => {
    held = button;
    run(0.05);
    held = -1;
    run(0.05);
  };
  // Numbers of the standard gamepad layout: two face buttons, then the four directions of the
  // cross.
  const [a, b, up, down, left, right] = [0, 1, 12, 13, 14, 15];
  click('Гараж');
  const { setup } = appTarmak.physics!;
  const before = screws.map((screw) => screw.get(setup));
  // This must bring the focus to a screw, because the loop below finds out from the focused
  // element's id which one it is turning.
  for (let row = 0; row < 3; row++) push(up);
  for (const _ of screws) {
    const { id } = document.activeElement!;
    const screw = screws.find((one) => `rng_${one.id}` === id)!;
    // A screw already at its upper end would not move to the right, so it is turned left; the test
    // only asks that its value has changed.
    push(screw.get(setup) === screw.to ? left : right);
    push(down);
  }
  expect(screws.filter((screw, at) => screw.get(setup) === before[at]).map(({ id }) => id)).toEqual([]);
  expect(document.activeElement!.tagName).toBe('BUTTON');
  click('Как с завода');
  push(a);
  push(b);
  expect(root.textContent).toContain('Замер без соседа');
  end();
  vi.restoreAllMocks();
});

test('a silent game plays nothing, and a running motor still stops', () => {
  const audio = new TarmakAudio();
  audio.stopEngine();
  audio.startEngine();
  expect(audio.isPlayingEngine).toBe(true);
  audio.enabled = false;
  // The spy is set after the engine has started, so it counts only what the two sounds would make
  // while the game is silent.
  const made = vi.spyOn(window, 'OscillatorNode');
  audio.playTreeGreen();
  audio.playShiftClunk();
  expect(made).not.toHaveBeenCalled();
  made.mockRestore();
  audio.stopEngine();
  expect(audio.isPlayingEngine).toBe(false);
  audio.destroy();
});

test('from the title to the slip and back, with keys, and gone without a trace', () => {
  const { game, root, run, press, click, end } = openGame(WindowGame);
  press('F1');
  expect(root.textContent).toContain('1 СТРАНИЦА');
  press('Escape');
  click('Гараж');
  press('F1', 'Escape');
  expect(appTarmak.currentView).toBe('garage');
  press('Escape');
  click('Замер без соседа');
  expect(game.state).toBe('play');
  const { physics } = appTarmak;
  // Sends one half of a keystroke to the stage, so that a key can stay down while time passes and
  // be released later.
  const key = (type: string, code: string) => {
    const options = { code, key: code, bubbles: true, cancelable: true };
    root.querySelector('.game-stage')!.dispatchEvent(new KeyboardEvent(type, options));
  };
  key('keydown', 'Space');
  key('keydown', 'ArrowUp');
  run(1.2);
  expect(physics!.player.heat).toBeGreaterThan(75);
  expect(game.mayClose()).toBe(false); // Nobody takes up a race again.
  press('Escape', 'Escape');
  click('Гараж');
  expect(root.textContent).toContain('не напечатают. Уйти?');
  press('Escape', 'Escape');
  // The gas is pressed anew after the pause, with no keyup for Space in between, and the car still
  // has to reach the beam in the 7.1 seconds that follow. It is released there to wait for the
  // tree.
  key('keydown', 'ArrowUp');
  run(0.1);
  run(7);
  expect(physics!.treeState.stagePlayer).toBe(true);
  key('keyup', 'ArrowUp');
  run(3);
  expect(physics!.treeState.green).toBe(true);
  press('KeyC', 'F1');
  expect(game.state).toBe('race');
  press('F1');
  key('keydown', 'ArrowUp');
  // Ten presses, one a second, are more than the four shifts of a run; those left over must do no
  // harm.
  for (let at = 0; at < 10; at++) {
    run(1);
    press('ArrowRight');
  }
  run(5);
  expect(appTarmak.currentView).toBe('timeslip');
  expect(root.textContent).toContain('1320 футов');
  click('Ещё раз');
  // Another go keeps the kind of run: a run alone is followed by a run alone, not by a race.
  expect([appTarmak.currentView, physics!.gameMode]).toEqual(['race', 'test']);
  press('Escape');
  click('В меню');
  expect(appTarmak.currentView).toBe('title');
  end();
});
