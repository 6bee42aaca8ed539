/*
 * Checks the race engine without a screen and the app through its window. `drive` plays a whole
 * seeded race, while the shorter tests put a single object just ahead of the chair and look at the
 * events and fields after one small step. The last test opens the real game and presses keys.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { winManager } from '#shell/windows.ts';
import type { ObjectType } from './course.ts';
import { type Controls, Og2RallyEngine, type RallyEvent } from './engine.ts';
import { RallyApp } from './rally-app.ts';

/** Keeps to where the next things are wanted, and away from those that are not. */
function drive(race: Og2RallyEngine): Controls {
  // Looks 14 units ahead and leaves out what has been met already.
  const ahead = race.objects.filter(({ z, hit }) => !hit && z > race.z && z < race.z + 14);
  const costAt = (x: number) =>
    ahead.reduce(
      (cost, object) => {
        const near = Math.abs(race.objectX(object) - x) < 0.5;
        // A wanted thing within reach lowers the cost by 1, anything else raises it by 4, plants
        // included. From x = 0 with a paper at 0.66, goal 0.3 costs 0.15 - 1 = -0.85 and beats
        // 0.66 with -0.67, as it still reaches the paper.
        return cost + (near ? (['paper', 'clock', 'coffee'].includes(object.type) ? -1 : 4) : 0);
      },
      Math.abs(x - race.x) * 0.5,
    );
  const goal = [-0.9, -0.66, -0.3, 0, 0.3, 0.66, 0.9].reduce((one, other) =>
    costAt(other) < costAt(one) ? other : one,
  );
  // The margin of 0.06 stops the chair from steering left and right in turn around its goal.
  return { push: true, left: goal < race.x - 0.06, right: goal > race.x + 0.06 };
}

test('a seeded race runs through several departments until the time is up', () => {
  // The fixed seed makes the race the same on each run.
  const race = new Og2RallyEngine(mulberry32(4));
  const counts: Partial<Record<RallyEvent['kind'], number>> = {};
  let seconds = 0;
  // The limit of 1200 simulated seconds makes a race that never ends fail instead of hanging.
  for (; race.state === 'play' && seconds < 1200; seconds += 1 / 60) {
    for (const { kind } of race.update(1 / 60, drive(race))) counts[kind] = (counts[kind] ?? 0) + 1;
    expect(Math.abs(race.x)).toBeLessThanOrEqual(1.3);
  }
  expect([race.state, race.timeLeft, counts.over, counts.department]).toEqual(['over', 0, 1, race.departments]);
  expect(race.departments).toBeGreaterThan(3);
  expect(race.score).toBeGreaterThan(race.z + 1000);
  race.restart();
  expect([race.score, race.z, race.state]).toEqual([0, 0, 'play']);
});

test.each<[ObjectType, RallyEvent['kind'], Partial<Og2RallyEngine>]>([
  ['paper', 'paper', { speed: 10 }],
  ['clock', 'clock', { timeLeft: 33.99 }],
  ['coffee', 'coffee', { boost: 3.5 }],
  ['puddle', 'slip', { slipping: 0.7 }],
  ['carton', 'crash', { speed: 2.5 }],
])('a %s on the way', (type, kind, expected) => {
  const race = new Og2RallyEngine(mulberry32(1));
  race.speed = 10;
  // At speed 10 a step of 0.01 s covers about 0.1, enough to pass an object 0.05 ahead.
  race.course.objects = [{ type, x: 0, z: 0.05, walk: 0, hit: false }];
  expect(race.update(0.01, {}).map((event) => event.kind)).toEqual([kind]);
  expect(race.objects[0]!.hit).toBe(true);
  for (const [field, value] of Object.entries(expected)) {
    // One decimal means within 0.05, which leaves room for small changes during the step. The cast
    // only satisfies the type checker.
    expect(race[field as 'speed']).toBeCloseTo(value as number, 1);
  }
});

test('a plant rides along to the next department, unless something else comes first', () => {
  const race = new Og2RallyEngine(mulberry32(1));
  const meet = (type: ObjectType) => {
    race.speed = 10;
    race.course.objects = [{ type, x: 0, z: race.z + 0.05, walk: 0, hit: false }];
    race.x = 0;
    race.update(0.01, {});
  };
  meet('plant');
  expect(race.hasPlant).toBe(true);
  meet('carton');
  expect(race.hasPlant).toBe(false);
  meet('plant');
  // The step carries the chair over 250, where the next department begins.
  Object.assign(race, { z: 249.99, speed: 10 });
  expect(race.update(0.01, {}).map(({ kind }) => kind)).toContain('delivery');
  expect(race.hasPlant).toBe(false);
});

test('the status bar rounds, and pausing lets go of everything', () => {
  const game = new RallyApp();
  game.open();
  game.primaryAction();
  Object.assign(game.engine, { speed: 12.5, timeLeft: 10.2 });
  game.updateStatus();
  expect([game.cells!.time!.textContent, game.cells!.speed!.textContent]).toEqual(['Время: 11 с', 'Скорость: 45 км/ч']);
  for (const key of [' ', 'ArrowLeft', 'd']) game.onKeyDown(new KeyboardEvent('keydown', { key }));
  // Space reaches `push` through `act()`, and opposite sides may be held together.
  expect(game.held).toEqual({ left: true, right: true, push: true, brake: false });
  game.onKeyDown(new KeyboardEvent('keydown', { key: 'Escape' }));
  expect([game.mode, Object.values(game.held)]).toEqual(['paused', [false, false, false, false]]);
  winManager.closeAllWindows();
});
