import { beforeEach, expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { winManager } from '#shell/windows.ts';
import { clusterCount, countFragments, newLayout, nextMove } from './clusters.ts';
import { AppDefrag } from './defrag.ts';

beforeEach(() => winManager.closeAllWindows());

test('a used disk: the system area in front, nothing in order at the end', () => {
  const clusters = newLayout(mulberry32(3));
  expect(clusters).toHaveLength(1160);
  expect(new Set(clusters.slice(0, 40))).toEqual(new Set(['sys']));
  // 870 is three quarters of the 1160 clusters, where the last zone of the layout begins; it holds
  // fragments and free places only.
  expect(clusters.slice(870)).not.toContain('used');
  expect(countFragments(clusters)).toBeGreaterThan(100);
});

test('the moves bring all data to the front and lose none of it', () => {
  const clusters = newLayout(mulberry32(8));
  const data = clusters.filter((kind) => kind !== 'free').length;
  let [read, write] = [clusterCount - 1, 40];
  for (let move = nextMove(clusters, read, write); move; move = nextMove(clusters, read, write)) {
    const { from, to } = move;
    clusters[from] = 'free';
    clusters[to] = 'used';
    // The same bookkeeping as AppDefrag.step: a fragment settled in place leaves the read position
    // alone.
    write = to + 1;
    if (from !== to) read = from - 1;
  }
  expect(countFragments(clusters)).toBe(0);
  expect(clusters.slice(0, data)).not.toContain('free');
  expect(new Set(clusters.slice(data))).toEqual(new Set(['free']));
});

test('only the end fills the bar, and a question keeps a pause', () => {
  const defrag = new AppDefrag();
  const bar = document.createElement('div');
  const text = document.createElement('div');
  defrag.view = { bar, percentage: text, status: text, arrange() {} } as unknown as AppDefrag['view'];
  const widthAt = (progress: number) => {
    defrag.progress = progress;
    defrag.updateProgressUI();
    return bar.style.width;
  };
  // At 99 percent 39.6 blocks round down to 39 of 40, at 2.5% each, which makes 97.5%.
  expect([0, 99, 100].map(widthAt)).toEqual(['0%', '97.5%', '100%']);
  for (const isPaused of [true, false]) {
    defrag.isPaused = isPaused;
    defrag.confirmStop();
    expect(defrag.isPaused).toBe(true);
    // The default button resumes, which must bring back the earlier pause state, not simply end
    // the pause.
    document.querySelector<HTMLButtonElement>('.win-window .is-default')?.click();
    expect(defrag.isPaused).toBe(isPaused);
  }
});
