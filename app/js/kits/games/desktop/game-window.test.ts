import { afterEach, expect, test, vi } from 'vitest';
import '#shell/texts-common.ts';
import { winManager } from '#shell/windows.ts';
import { type GameHost, openGameWindow } from './game-window.ts';

const destroyed = vi.fn();
class Brick {
  static made: { root: HTMLElement; host: GameHost }[] = [];
  static isPlaying = false;
  destroy = destroyed;
  get isPlaying() {
    return Brick.isPlaying;
  }
  constructor(root: HTMLElement, host: GameHost) {
    Brick.made.push({ root, host });
  }
}
const options = { id: 'brick', title: ['Кирпич', 'Brick'] as const, width: 200, height: 200 };

afterEach(() => {
  winManager.closeAllWindows();
  Brick.made = [];
  vi.clearAllMocks();
});

test('a game starts in its window, rests while covered, and is destroyed with it', async () => {
  const load = vi.fn(async () => Brick);
  const opened = openGameWindow({ ...options, load });
  expect(openGameWindow({ ...options, load })).toBe(opened);
  await vi.waitFor(() => expect(Brick.made).toHaveLength(1));
  const [{ root, host }] = Brick.made as [{ root: HTMLElement; host: GameHost }];
  expect([load.mock.calls.length, opened.id, opened.body.contains(root), host.isActive()]).toEqual([
    1,
    'app_brick',
    true,
    true,
  ]);
  winManager.createWindow({ id: 'app_a' });
  expect(host.isActive()).toBe(false);
  host.onExit();
  expect([destroyed.mock.calls.length, winManager.hasWindow('app_brick')]).toEqual([1, false]);
});

test('whoever closes the whole machine is asked during a match, and the game ends and keeps what is played', async () => {
  openGameWindow({ ...options, load: async () => Brick });
  await vi.waitFor(() => expect(Brick.made).toHaveLength(1));
  const isAsked = [false, true].map((isPlaying) => {
    Brick.isPlaying = isPlaying;
    return !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
  });
  expect(isAsked).toEqual([false, true]);
  window.dispatchEvent(new Event('pagehide'));
  expect(destroyed).toHaveBeenCalled();
});

test('closed while it loads, it never starts; broken, the user is told', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  let finish: (game: typeof Brick) => void = () => {};
  openGameWindow({ ...options, load: () => new Promise((resolve) => (finish = resolve)) });
  winManager.closeWindow('app_brick');
  finish(Brick);
  openGameWindow({ ...options, load: () => Promise.reject(new Error('broken')) });
  await vi.waitFor(() => expect([...winManager.windows.keys()]).toEqual([expect.stringMatching(/^dialog_/)]));
  expect(Brick.made).toHaveLength(0);
});
