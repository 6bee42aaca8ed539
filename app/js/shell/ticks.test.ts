/*
 * Checks that kept fields and hidden bars outlast the objects they belong to. Each call of
 * `evening` builds new ones, which can know the earlier values only from storage.
 */
import { expect, test } from 'vitest';
import { keepBars, keepTicks } from './ticks.ts';

test('what was ticked is so again the next evening, for each program by itself', async () => {
  const evening = () => {
    const [player, notepad] = [{ isShuffled: false, volume: 3 }, { wraps: true }];
    const status = document.createElement('div');
    keepTicks(player, 'player', ['isShuffled']);
    keepTicks(notepad, 'notepad', ['wraps']);
    keepBars('notepad', { status });
    return { player, notepad, status };
  };
  const first = evening();
  Object.assign(first.player, { isShuffled: true, volume: 5 });
  first.notepad.wraps = false;
  first.status.hidden = true;
  // The bar's change is noted by a `MutationObserver`, which reports later, so new evenings are
  // tried until one sees it.
  await expect.poll(() => evening().status.hidden).toBe(true);
  const { player, notepad } = evening();
  // `volume` was changed to 5 but not named to `keepTicks`, so it starts at 3 again.
  expect([player, notepad.wraps]).toEqual([{ isShuffled: true, volume: 3 }, false]);
});
