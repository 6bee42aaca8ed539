/*
 * Lets the bot play the story and walk to every place, and takes an empty diary as proof that
 * nothing went wrong. One world and one saved first half serve all the endings.
 */
import { beforeAll, expect, test } from 'vitest';
import { World } from '../land/world.ts';
import type { SaveData } from '../records.ts';
import { Game } from '../rules/game.ts';
import { serialize } from '../rules/saves.ts';
import { playToTheEnd, playToTheStation, visitAll } from './story.ts';

let world: World;
let saved: SaveData;

beforeAll(() => {
  world = new World();
  const { game, diary } = playToTheStation(new Game(world, { difficulty: 0, seed: 5 }));
  expect(diary).toEqual([]);
  // Passing through JSON leaves plain data, as a stored save would be, with no objects shared with
  // the game just played.
  saved = JSON.parse(JSON.stringify(serialize(game)));
});

test.each([
  ['bought', 0],
  ['earned', 10],
  ['stolen', 0],
] as const)('the story comes to an end with the recorder %s, and the window closed %i times', (way, leaves) => {
  const { game, diary } = playToTheEnd(saved, world, way, leaves);
  expect(diary).toEqual([]);
  expect(game.flag('ended')).toBe(1);
});

test('every place can be reached on foot, and alive', () => {
  const { game, diary } = visitAll(new Game(world, { difficulty: 0, seed: 8 }));
  expect(diary).toEqual([]);
  expect(Object.keys(world.places).filter((id) => !game.places.has(id))).toEqual([]);
});
