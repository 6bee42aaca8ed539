import { afterEach, expect, test, vi } from 'vitest';
import { Bookmark } from './bookmark.ts';
import { createSaves } from './saves.ts';
import { type Host, Stage } from './stage.ts';

afterEach(() => vi.restoreAllMocks());

const begin = (store?: 'web', host?: Host) => {
  const saves = store ? createSaves<number>('bookmark', { store, slots: 2 }) : createSaves<number>('bookmark_large');
  const stage = new Stage(document.createElement('div'), {}, host);
  const game = { minute: 1, isFighting: false, opened: 0 };
  const panels = { message: vi.fn(async () => {}), question: vi.fn(async () => false) };
  const bookmark = new Bookmark(stage, {
    saves,
    panels,
    here: () => (game.isFighting ? undefined : { data: game.minute }),
    open: (data) => Object.assign(game, { opened: data }),
  });
  return { saves, stage, game, panels, bookmark };
};

test.each(['web', undefined] as const)(
  'whoever closes the window in a fight comes back to before it (%s)',
  async (store) => {
    const { saves, stage, game, bookmark } = begin(store);
    await ('ready' in saves && saves.ready);
    game.minute = 7;
    bookmark.keep();
    Object.assign(game, { isFighting: true, minute: 9 });
    bookmark.step(100);
    stage.destroy();
    await vi.waitFor(() => expect(saves.newest).toBeDefined());
    const again = begin(store);
    await ('ready' in again.saves && again.saves.ready);
    expect(again.bookmark.isThere).toBe(true);
    again.bookmark.goOn();
    await vi.waitFor(() => expect(again.game.opened).toBe(7));
    again.game.isFighting = true;
    again.stage.destroy();
  },
);

test('a photograph for the list draws a frame, and that keeps nothing anew', () => {
  const { stage, game, bookmark } = begin('web');
  stage.frames((seconds) => bookmark.step(seconds));
  const snap = vi.spyOn(stage, 'snap');
  Object.defineProperty(game, 'minute', { get: () => (stage.snap(), 3) });
  bookmark.step(60);
  expect(snap).toHaveBeenCalledOnce();
  game.isFighting = true;
  stage.destroy();
});

test('a full disk is told once, and the open window remembers', async () => {
  const { stage, game, panels, bookmark } = begin('web');
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const disk = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  game.minute = 20;
  bookmark.keep();
  bookmark.keep();
  bookmark.goOn();
  await Promise.resolve();
  expect([panels.message.mock.calls.length, game.opened]).toEqual([1, 20]);
  disk.mockRestore();
  stage.destroy();
  const again = begin('web');
  again.bookmark.goOn();
  expect(again.game.opened).toBe(20);
});

test('whoever closes the window of a game that finds no room is asked, once', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  let mayClose = () => false;
  const onExit = vi.fn(() => expect(mayClose()).toBe(true));
  const { stage, panels } = begin('web', { isActive: () => true, onExit, beforeClose: (ask) => (mayClose = ask) });
  expect(mayClose()).toBe(true);
  const disk = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  let agree = (_: boolean) => {};
  panels.question.mockReturnValue(new Promise((resolve) => (agree = resolve)));
  expect([mayClose(), mayClose()]).toEqual([false, false]);
  agree(true);
  await vi.waitFor(() => expect(onExit).toHaveBeenCalledOnce());
  expect([panels.question.mock.calls.length, panels.message.mock.calls.length]).toEqual([1, 0]);
  stage.destroy();
  disk.mockRestore();
});

test('a new game moves the old one into a free slot, or asks', async () => {
  const { saves, game, panels, bookmark } = begin('web');
  for (const slot of [0, 1, 'auto']) saves.remove(slot);
  const start = vi.fn();
  bookmark.begin(start);
  for (game.minute = 1; game.minute <= 3; game.minute++) {
    bookmark.keep();
    bookmark.begin(start);
  }
  await Promise.resolve();
  expect([start.mock.calls.length, panels.question.mock.calls.length]).toEqual([3, 1]);
  expect([0, 1, 'auto'].map((slot) => saves.load(slot))).toEqual([1, 2, 3]);
});

test.each(['web', undefined] as const)('F9 brings back exactly what F5 has kept (%s)', async (store) => {
  const { saves, game, bookmark, stage } = begin(store);
  await ('ready' in saves && saves.ready);
  game.minute = 5;
  expect(await bookmark.quickSave()).toBe(true);
  game.minute = 9;
  bookmark.step(100);
  await vi.waitFor(() => expect(saves.newest?.slot).toBe('auto'));
  await bookmark.quickLoad();
  expect(game.opened).toBe(5);
  // And a new game leaves both evenings in the list.
  for (const slot of [0, 1]) await saves.remove(slot);
  await new Promise<void>((start) => bookmark.begin(start));
  expect(saves.list.map(({ slot }) => slot)).toEqual([0, 1]);
  expect(await Promise.all([saves.load(0), saves.load(1)])).toEqual([9, 5]);
  game.isFighting = true;
  stage.destroy();
});

test('heroes lie side by side: each has his own record, and who found no room waits until somebody goes', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const saves = createSaves<string>('heroes', { store: 'web', slots: 3 });
  const stage = new Stage(document.createElement('div'));
  const panels = { message: vi.fn(async () => {}), question: vi.fn(async () => false) };
  let [hero, opened] = [0, ''];
  const tale = () => `${hero}`.repeat(60_000);
  const bookmark = new Bookmark(stage, {
    saves,
    panels,
    slot: () => hero,
    here: () => ({ data: tale() }),
    open: (data) => (opened = data[0]!),
  });
  for (; hero < 3; hero++) bookmark.begin(() => bookmark.keep());
  expect([saves.list.map(({ slot }) => slot), bookmark.waiting(2)?.[0]]).toEqual([[0, 1], '2']);
  const goesOn = [undefined, 0].map((slot) => (bookmark.goOn(slot), opened));
  bookmark.finish(1);
  expect([goesOn, saves.list.map(({ slot }) => slot), bookmark.waiting(2)]).toEqual([['2', '0'], [0, 2], undefined]);
  hero = 0;
  stage.destroy();
});

test('whoever takes up an older record of one life finds its newer evening aside, and all others where they were', () => {
  const saves = createSaves<string>('lives', { store: 'web', slots: 8 });
  const clock = vi.spyOn(Date, 'now');
  for (const [slot, time, data] of [
    [0, 1, '5 young'],
    [5, 3_600_001, '5 old'],
    [6, 3_600_001, '6 old'],
  ] as const) {
    clock.mockReturnValue(time);
    saves.save(slot, '', data);
  }
  const stage = new Stage(document.createElement('div'));
  const panels = { message: vi.fn(async () => {}), question: vi.fn(async () => false) };
  const open = vi.fn();
  const slotOf = (data: string) => Number(data[0]);
  new Bookmark(stage, { saves, panels, open, slotOf, slot: () => 6, here: () => undefined }).goOn(0);
  expect(open).toHaveBeenCalledWith('5 young');
  expect([1, 5, 6].map((slot) => saves.load(slot))).toEqual(['5 old', undefined, '6 old']);
  stage.destroy();
});

test('whoever takes up an older evening loses no newer one, and what cannot be read leads to the one before', async () => {
  const { saves, game, panels, bookmark, stage } = begin('web');
  for (const slot of [0, 1, 'auto', 'quick']) saves.remove(slot);
  const clock = vi.spyOn(Date, 'now').mockReturnValue(1);
  saves.save('quick', 'old', 10);
  clock.mockReturnValue(3_600_001);
  game.minute = 60;
  bookmark.keep();
  bookmark.goOn('quick');
  game.minute = 11;
  bookmark.keep();
  expect([game.opened, saves.load(0), saves.load('auto')]).toEqual([10, 60, 11]);
  vi.spyOn(saves, 'load').mockReturnValueOnce(undefined);
  vi.spyOn(saves, 'newest', 'get').mockReturnValueOnce({ slot: 'quick', name: '', time: 2 });
  bookmark.goOn();
  bookmark.goOn(3);
  expect([game.opened, panels.message.mock.calls.length]).toEqual([11, 1]);
  game.isFighting = true;
  stage.destroy();
});
