import { expect, test } from 'vitest';
import { Actor } from './actor.ts';
import { Game } from './game.ts';
import { update } from './step.ts';
import { validateDialogues } from './talk.ts';

test('a courtyard can be walked', () => {
  const game = new Game({ seed: 3 });
  expect(game.cell.id).toBe('poliklinika');
  game.enterCell('ext');
  const { x, z } = game.player;
  for (let n = 0; n < 60; n++) update(game, 1 / 30, { move: [0, 1], yaw: game.player.yaw, pitch: 0 });
  expect(Math.hypot(game.player.x - x, game.player.z - z)).toBeGreaterThan(6);
  const again = new Game({ restore: game.serialize() });
  expect(again.player.x).toBeCloseTo(game.player.x);
  expect(validateDialogues()).toEqual([]);
  expect(new Actor('a', 'npc').hp).toBe(100);
});
