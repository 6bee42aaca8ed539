import { expect, test } from 'vitest';
import { Bot } from './bot/bot.ts';
import { densify, World } from './places/world.ts';
import { Game } from './rules/game.ts';
import { restore, serialize } from './rules/saves.ts';
import { cur, orders } from './story/quests.ts';

const world = new World();
const newGame = (faction: 'elf' | 'emp' | 'evil' = 'emp') => {
  world.renew();
  const game = new Game({ faction, name: 'Проба', world, hardness: 0 });
  game.orders = orders;
  return game;
};

test('a road of two points becomes four, closer together at its ends', () => {
  const road = densify([
    [0, 0],
    [10, 0],
  ]);
  const shares = [0, 8 / 27, 19 / 27, 1];
  road.forEach(([x, z], at) => {
    expect([x / 10, z]).toEqual([expect.closeTo(shares[at]!, 10), 0]);
  });
});

test.each(['elf', 'emp', 'evil'] as const)(
  'the first order of %s can be carried out, with a save in its middle',
  (side) => {
    let game = newGame(side);
    let bot = new Bot(game);
    let isKept = false;
    for (let step = 0; game.quest.step === 0; step++) {
      expect(step, `${cur(game)?.title}: ${JSON.stringify(game.quest)}`).toBeLessThan(6000);
      bot.step(1 / 20);
      if (isKept || game.quest.state !== 'active') continue;
      isKept = true;
      game = restore(JSON.parse(JSON.stringify(serialize(game))), world);
      game.orders = orders;
      bot = new Bot(game);
    }
    expect(isKept).toBe(true);
  },
);
