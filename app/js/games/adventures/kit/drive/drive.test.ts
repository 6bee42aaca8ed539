/*
 * Checks the drive through its public methods: steering, choosing tools, the horn, and both ways
 * of winning a chase. Each case gets a new game from `begin`, so nothing carries over, and traffic
 * is set by hand where exact distances matter.
 */
import { expect, test } from 'vitest';
import { Game } from '../stage/game.ts';
import { tiny } from '../stage/tiny-case.ts';
import { Drive } from './drive.ts';

function begin(kind: string): { game: Game; drive: Drive } {
  const game = new Game(3, tiny);
  tiny.newGame(game);
  const drive = new Drive(game, kind);
  Object.assign(game, { mode: 'drive', drive });
  return { game, drive };
}
/**
 * `x` equals `lane`, so the car is not between two lanes.
 */
const car = (lane: number, z: number) => ({
  lane,
  z,
  x: lane,
  v: 5,
  color: 'red',
  broken: false,
  pulled: false,
  id: z,
});

test.each([
  ['a', -1],
  ['ф', -1],
  ['ArrowLeft', -1],
  ['В', 1],
  ['d', 1],
])('the key %s steers on every keyboard', (key, lane) => {
  const { drive } = begin('patrol');
  expect([drive.key(key), drive.lane, drive.key('Escape')]).toEqual([true, lane, false]);
});

test('tools: a right click goes back to the wheel, and nobody leaves a chase', () => {
  const { game, drive } = begin('chase');
  drive.key('2');
  expect(drive.tool).toBe('gun');
  drive.click(100, 100, 2);
  drive.selectTool('exit');
  expect([drive.tool, drive.done, game.lastSay]).toEqual(['steer', false, 'Нельзя! Мы упустим фургон!']);
});

test('the horn never moves a car to where another one is', () => {
  const { drive } = begin('patrol');
  // A lane counts as taken when a car in it is less than 6 away. From 10, the cars at 12 and 15
  // block both sides; at 17 the right lane is free, and as the only choice it leaves nothing to
  // chance.
  drive.cars = [car(0, 10), car(-1, 12), car(1, 15)];
  drive.honk();
  expect(drive.cars[0]!.lane).toBe(0);
  drive.cars = [car(0, 10), car(-1, 12), car(1, 17)];
  drive.honk();
  expect(drive.cars[0]!.lane).toBe(1);
});

test('a chase can be won by driving well, and after three defeats by letting the partner drive', () => {
  const { game, drive } = begin('chase');
  // At most 300 seconds of play. `autoplay` does nothing while a scene runs, so scenes are skipped
  // at each step.
  for (let step = 0; step < 6000 && game.mode !== 'room'; step++) {
    drive.autoplay();
    game.skipScene();
    game.update(0.05);
  }
  expect([drive.won, game.mode, game.roomId]).toEqual([true, 'room', 'office']);
  const other = begin('chase');
  other.game.seen['drive.chase'] = 3;
  other.drive.selectTool('exit');
  // `win` sets this before its scene starts, so no update is needed.
  expect(other.drive.won).toBe(true);
});
