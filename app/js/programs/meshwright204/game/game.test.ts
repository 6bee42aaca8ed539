/*
 * Plays small scenes in a full `App` and checks where things end up after a number of ticks.
 * Before each test a new `App`, cube and `input` are made, and afterwards the page is cleared
 * again. The tests put flags and bricks on the cube first, then build a `World` from the context
 * and step it with `play`, so they wait for no clock.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { SceneObject } from '../data/types.ts';
import { App, MW204 } from '../suite.ts';
import { bodyOf, logicOf, newActuator, newController, newSensor } from './bricks.ts';
import { type Input, World } from './world.ts';

let ctx: App;
let cube: SceneObject;
/**
 * The world is handed this very object, so keys added to it later steer a world that is already
 * running.
 */
let input: Input;
beforeEach(() => {
  const root = document.createElement('div');
  root.style.cssText = 'position:fixed;left:0;top:0;width:900px;height:650px';
  document.body.append(root);
  ctx = new App(root, { noSplash: true });
  cube = ctx.scene.bases[0]!.object;
  input = { keys: new Set(), buttons: new Set(), moved: false };
});
afterEach(() => {
  ctx.destroy();
  ctx.root.remove();
});

/** A floor at height 0 and the cube above it, free to fall. */
function fallingCube(): void {
  const mesh = MW204.Data.fillMesh(
    MW204.Data.newMesh(ctx.main, 'Floor'),
    [
      [-20, -20, 0],
      [20, -20, 0],
      [20, 20, 0],
      [-20, 20, 0],
    ],
    [[0, 1, 2, 3]],
  );
  MW204.ObjectOps.addObject(ctx, 'mesh', 'Floor', mesh as never);
  cube.loc = [0, 0, 3];
  cube.gameflag = { actor: true, dynamic: true };
}
/**
 * Steps the same world further with each call and returns the place of the world's own cube. The
 * scene's `cube` is a different object and keeps its place.
 */
const play = (world: World, ticks: number) => {
  for (let tick = 0; tick < ticks; tick++) world.tick();
  return world.named('Cube')!.object.loc;
};

test('only what is free to move is no obstacle', () => {
  const count = () => MW204.Game!.staticTris(ctx).length;
  // Six square faces of two triangles each.
  expect(count()).toBe(12);
  cube.gameflag = { actor: true, dynamic: false };
  expect(count()).toBe(12);
  cube.gameflag = { actor: true, dynamic: true };
  expect(count()).toBe(0);
});

test('an actor falls onto the floor, is steered by the arrows, and the scene stays as it was', () => {
  fallingCube();
  const world = new World(ctx, input);
  // At rest the cube's centre is one unit above the floor, which lies at 0.
  expect(play(world, 180)[2]).toBeCloseTo(1, 1);
  const [x, y] = play(world, 1);
  input.keys.add('LEFTARROW');
  const moved = play(world, 60);
  expect(Math.hypot(moved[0] - x, moved[1] - y)).toBeGreaterThan(1);
  expect(moved[2]).toBeCloseTo(1, 1);
  expect(cube.loc).toEqual([0, 0, 3]);
});

test('a key makes it jump, as its logic bricks say, and the landing counts', () => {
  fallingCube();
  // Without bounce each fall ends in a single landing, so the count below is exact.
  bodyOf(cube).bounce = 0;
  const logic = logicOf(cube);
  const [key, touch] = [newSensor(ctx.main, 'keyboard'), newSensor(ctx.main, 'touch')];
  const [jump, score] = [newActuator(ctx.main, 'motion'), newActuator(ctx.main, 'property')];
  const [first, second] = [newController(ctx.main), newController(ctx.main)];
  key.key = 'SPACE';
  // `add` is on by default, so the 6 is added to the speed; `grounded` keeps the held key from
  // adding it again in the air.
  Object.assign(jump, { linV: [0, 0, 6], grounded: true });
  Object.assign(score, { act: 'add', prop: 'landings', value: '1' });
  key.links = [first.id];
  first.links = [jump.id];
  touch.links = [second.id];
  second.links = [score.id];
  Object.assign(logic, { sensors: [key, touch], controllers: [first, second], actuators: [jump, score] });
  logic.props.push({ name: 'landings', type: 'int', value: '0' });

  const world = new World(ctx, input);
  play(world, 180);
  input.keys.add('SPACE');
  const high = play(world, 25)[2];
  input.keys.clear();
  expect(high).toBeGreaterThan(2);
  expect(play(world, 120)[2]).toBeCloseTo(1, 1);
  // One for the first fall and one after the jump. The touch sensor also speaks when the cube
  // leaves the floor, but its controller is then false and adds nothing.
  expect(world.named('Cube')!.props.get('landings')).toBe(2);
});

test('a captured key goes into its field, and Esc clears it', () => {
  const sensor = newSensor(ctx.main, 'keyboard');
  for (const [code, expected] of [
    ['KeyJ', 'J'],
    ['Escape', ''],
  ] as const) {
    MW204.Game!.captureKey(ctx, sensor, 'key');
    ctx.canvas.dispatchEvent(new KeyboardEvent('keydown', { code, key: 'j', bubbles: true }));
    expect(sensor.key).toBe(expected);
  }
});
