import { expect, test } from 'vitest';
import { playLevel } from './bot/bot.ts';
import { levels } from './levels/levels.ts';
import { Game } from './rules/game.ts';

test('a watchman who hates to stand still sees everybody off and finds every secret', () => {
  const game = new Game({ level: 0, skill: 2, seed: 1 });
  expect(playLevel(game)).toBe('done');
  expect(game.stats).toMatchObject({ kills: game.stats.total, secrets: game.stats.secretsTotal });
  expect(levels.length).toBeGreaterThan(0);
});
