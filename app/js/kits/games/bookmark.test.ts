import { afterEach, expect, test, vi } from 'vitest';
import { Bookmark } from './bookmark.ts';
import { createSaves, type Save } from './saves.ts';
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
  again.stage.destroy();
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

const slotsOf = ({ list }: { list: readonly Save[] }) => list.map(({ slot }) => slot);

test('of new games only those wait in the list that were played, the oldest makes room, and nobody is asked', () => {
  const { saves, game, panels, bookmark, stage } = begin('web');
  for (const slot of [0, 1]) saves.save(slot, 'own', -1);
  for (const minutes of [3, 1, 4, 5, 0, 6]) {
    bookmark.begin(() => (game.minute = minutes));
    bookmark.step(minutes * 60);
    bookmark.keep();
  }
  expect(slotsOf(saves)).toEqual(['auto', 'spared1', 'spared2', 'spared3', 0, 1]);
  bookmark.begin(() => {});
  expect(['spared1', 'spared2', 'spared3'].map((slot) => saves.load(slot))).toEqual([6, 4, 5]);
  expect([saves.load(0), saves.load(1), panels.question.mock.calls.length]).toEqual([-1, -1, 0]);
  game.isFighting = true;
  stage.destroy();
});

test('half an hour in the menu takes nothing from the evening that follows', () => {
  const clock = vi.spyOn(performance, 'now').mockReturnValue(0);
  const { saves, game, bookmark, stage } = begin('web', { isActive: () => true });
  for (const { slot } of saves.list) saves.remove(slot);
  clock.mockReturnValue(1_800_000);
  bookmark.begin(() => {});
  bookmark.step(600);
  expect([saves.newest?.played, bookmark.played]).toEqual([600, 600]);
  game.isFighting = true;
  stage.destroy();
});

test.each(['web', undefined] as const)('F9 brings back exactly what F5 has kept (%s)', async (store) => {
  const { saves, game, bookmark, stage } = begin(store);
  await ('ready' in saves && saves.ready);
  for (const { slot } of saves.list) await saves.remove(slot);
  bookmark.step(300);
  game.minute = 5;
  expect(await bookmark.quickSave()).toBe(true);
  // However often somebody tries a fight again, it takes up no place.
  for (game.minute = 6; game.minute < 9; game.minute++) {
    bookmark.step(60);
    await vi.waitFor(() => expect(saves.newest?.slot).toBe('auto'));
    expect([await bookmark.quickLoad(), game.opened]).toEqual([true, 5]);
  }
  expect(slotsOf(saves)).toEqual(['auto', 'quick']);
  // Longer tries share a place, and evenings keep theirs.
  for (game.minute = 9; game.minute < 12; game.minute++) {
    for (let minute = 0; minute < 3; minute++) bookmark.step(60);
    await vi.waitFor(async () => expect(await saves.load('auto')).toBe(game.minute));
    await bookmark.quickLoad();
  }
  expect(slotsOf(saves)).toEqual(['quick', 'spared1']);
  // And a new game leaves the evening in the list.
  await new Promise<void>((start) => bookmark.begin(start));
  expect(await Promise.all(slotsOf(saves).map((slot) => saves.load(slot)))).toContain(5);
  expect(slotsOf(saves)).not.toContain('quick');
  game.isFighting = true;
  stage.destroy();
});

test('F9 finds what F5 kept when it had no record of its own', async () => {
  const saves = createSaves<number>('numbered', { store: 'web' });
  const stage = new Stage(document.createElement('div'));
  const panels = { message: vi.fn(async () => {}), question: vi.fn(async () => false) };
  const open = vi.fn();
  const bookmark = new Bookmark(stage, { saves, panels, open, wasQuickNumbered: true, here: () => ({ data: 9 }) });
  expect(await bookmark.quickLoad()).toBe(false);
  for (const slot of [3, 1]) saves.save(slot, '', slot);
  await bookmark.quickLoad();
  await bookmark.quickSave();
  await bookmark.quickLoad();
  expect(open.mock.calls).toEqual([
    [1, 1],
    [9, 'quick'],
  ]);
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
  expect(open).toHaveBeenCalledWith('5 young', 0);
  expect(['spared1', 5, 6].map((slot) => saves.load(slot))).toEqual(['5 old', undefined, '6 old']);
  stage.destroy();
});

test.each(['web', undefined] as const)(
  'an older record taken up, two minutes played: the evening is still there, though all slots are full (%s)',
  async (store) => {
    const { saves, game, panels, bookmark, stage } = begin(store);
    await ('ready' in saves && saves.ready);
    for (const { slot } of saves.list) await saves.remove(slot);
    const clock = vi.spyOn(Date, 'now').mockReturnValue(1);
    for (let slot = 0; slot < saves.slots; slot++) await saves.save(slot, 'old', 10 + slot);
    clock.mockReturnValue(10_800_001);
    game.minute = 180;
    bookmark.step(10_800);
    await vi.waitFor(() => expect(saves.newest?.slot).toBe('auto'));
    expect([await bookmark.goOn(1), game.opened]).toEqual([true, 11]);
    for (game.minute = 12; game.minute < 14; game.minute++) bookmark.step(60);
    await vi.waitFor(async () => expect(await saves.load('auto')).toBe(13));
    expect(await Promise.all([saves.load('spared1'), saves.load(0), saves.load(1)])).toEqual([180, 10, 11]);
    // What waits there is a game like others: the one that is left for it waits, too.
    expect([await bookmark.goOn('spared1'), game.opened, await saves.load('spared1')]).toEqual([true, 180, 180]);
    expect(panels.message).not.toHaveBeenCalled();
    game.isFighting = true;
    stage.destroy();
  },
);

test('what cannot be read leads to the one before, or is told', () => {
  const { saves, game, panels, bookmark, stage } = begin('web');
  saves.save('auto', '', 11);
  vi.spyOn(saves, 'load').mockReturnValueOnce(undefined);
  vi.spyOn(saves, 'newest', 'get').mockReturnValueOnce({ slot: 'quick', name: '', time: 2 });
  expect([bookmark.goOn(), bookmark.goOn(3)]).toEqual([true, false]);
  expect([game.opened, panels.message.mock.calls.length]).toEqual([11, 1]);
  game.isFighting = true;
  stage.destroy();
});

test('F9 on a full disk: the newer game is remembered, and written as soon as there is room', async () => {
  const { saves, game, bookmark, stage } = begin('web');
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await bookmark.quickSave();
  const disk = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  game.minute = 90;
  bookmark.step(5400);
  await bookmark.quickLoad();
  disk.mockRestore();
  game.minute = 2;
  bookmark.keep();
  expect([game.opened, saves.load('auto'), saves.load('spared1')]).toEqual([1, 2, 90]);
  game.isFighting = true;
  stage.destroy();
});

test.each(['web', undefined] as const)('two windows of one game write over nothing (%s)', async (store) => {
  const first = begin(store);
  await ('ready' in first.saves && first.saves.ready);
  for (const { slot } of first.saves.list) await first.saves.remove(slot);
  first.bookmark.step(600);
  await vi.waitFor(() => expect(first.saves.newest).toBeDefined());
  const { time } = first.saves.newest!;
  const second = begin(store);
  await ('ready' in second.saves && second.saves.ready);
  await second.bookmark.goOn();
  second.game.minute = 50;
  second.bookmark.step(3000);
  await vi.waitFor(() => expect(first.saves.newest!.time).toBeGreaterThan(time));
  // A look into the forgotten window is no reason to go on there.
  first.bookmark.step(5);
  first.bookmark.keep();
  expect(await first.saves.load('auto')).toBe(50);
  // Whoever does go on there finds both.
  first.game.minute = 4;
  first.bookmark.step(150);
  await vi.waitFor(async () => expect(await first.saves.load('auto')).toBe(4));
  expect([await first.saves.load('spared1'), first.panels.message.mock.calls.length]).toEqual([50, 1]);
  for (const { game, stage } of [first, second]) {
    game.isFighting = true;
    stage.destroy();
  }
});

test.each(['web', undefined] as const)(
  'whoever goes on in both windows has both, though he leaves at once (%s)',
  async (store) => {
    const { saves, stage, game, panels, bookmark } = begin(store);
    await ('ready' in saves && saves.ready);
    for (const { slot } of saves.list) await saves.remove(slot);
    const comeBack = () => dispatchEvent(new Event('focus'));
    game.minute = 3;
    bookmark.step(400);
    comeBack(); // What is still on its way to the disk is no other window's.
    await vi.waitFor(() => expect(saves.newest).toBeDefined());
    await saves.auto(70, 'played on elsewhere', undefined, 4200);
    expect(panels.question).not.toHaveBeenCalled();
    game.minute = 4;
    comeBack();
    await vi.waitFor(() => expect(panels.question).toHaveBeenCalledTimes(1));
    await Promise.resolve();
    bookmark.keep();
    game.minute = 5;
    bookmark.keep(); // He closes the window while the other game moves aside.
    await vi.waitFor(async () => expect([await saves.load('auto'), await saves.load('spared1')]).toEqual([5, 70]));
    expect([panels.question.mock.calls.length, panels.message.mock.calls.length]).toEqual([1, 1]);
    game.isFighting = true;
    stage.destroy();
  },
);

test('a page that is hidden keeps its game at once, without a frame, and asks when it comes back behind', async () => {
  const first = begin('web');
  for (const { slot } of first.saves.list) first.saves.remove(slot);
  const isHidden = vi.spyOn(document, 'hidden', 'get');
  const turn = (hidden: boolean) => {
    isHidden.mockReturnValue(hidden);
    document.dispatchEvent(new Event('visibilitychange'));
  };
  first.game.minute = 3;
  first.bookmark.step(40);
  turn(true);
  expect(first.saves.load('auto')).toBe(3);
  first.saves.auto(70, 'played on elsewhere', undefined, 4200);
  dispatchEvent(new Event('focus')); // It comes before the page is seen again.
  expect(first.panels.question).not.toHaveBeenCalled();
  first.panels.question.mockResolvedValueOnce(true);
  turn(false);
  await vi.waitFor(() => expect(first.game.opened).toBe(70));
  first.game.isFighting = true;
  first.stage.destroy();
});

test('whoever goes on from an older record and leaves in the first minute has saved: a closing page gets no answer', async () => {
  const first = begin();
  await ('ready' in first.saves && first.saves.ready);
  first.bookmark.step(300);
  await first.bookmark.quickSave();
  const { time } = first.saves.newest!;
  const second = begin();
  await ('ready' in second.saves && second.saves.ready);
  await second.bookmark.quickLoad();
  second.game.minute = 8;
  const read = vi.spyOn(IDBObjectStore.prototype, 'get');
  second.stage.destroy();
  await vi.waitFor(() => expect(first.saves.newest!.time).toBeGreaterThan(time));
  expect(read).not.toHaveBeenCalled();
  expect(await first.saves.load('auto')).toBe(8);
  first.game.isFighting = true;
  first.stage.destroy();
});

test.each([true, false])(
  'whoever comes back to a forgotten window is asked which game goes on; the newer one: %s',
  async (isWanted) => {
    const first = begin('web');
    first.bookmark.step(600);
    const second = begin('web');
    second.bookmark.goOn();
    second.game.minute = 50;
    second.bookmark.step(3000);
    first.panels.question.mockResolvedValue(isWanted);
    dispatchEvent(new Event('focus'));
    await vi.waitFor(() => expect(first.panels.question).toHaveBeenCalledOnce());
    await Promise.resolve();
    first.game.minute = 2;
    first.bookmark.keep();
    expect([first.game.opened, first.saves.load('auto'), first.saves.load('spared1')]).toEqual(
      isWanted ? [50, 2, undefined] : [0, 2, 50],
    );
    for (const { game, stage } of [first, second]) {
      game.isFighting = true;
      stage.destroy();
    }
  },
);

/** The evening may lie in any slot. */
const allOf = (saves: ReturnType<typeof begin>['saves']) =>
  Promise.all(saves.list.map(({ slot }): number | Promise<number | undefined> | undefined => saves.load(slot)));

test.each(['web', undefined] as const)(
  'F5 in an older game does not cost the evening it left behind (%s)',
  async (store) => {
    const { saves, game, bookmark, stage } = begin(store);
    await ('ready' in saves && saves.ready);
    for (const { slot } of saves.list) await saves.remove(slot);
    await saves.save(0, 'old', 5);
    game.minute = 180;
    bookmark.step(10_800);
    await bookmark.quickSave();
    await bookmark.goOn(0);
    for (game.minute = 6; game.minute < 9; game.minute++) bookmark.step(60);
    await bookmark.quickSave();
    await vi.waitFor(async () => expect(await saves.load('auto')).toBe(8));
    expect(await allOf(saves)).toContain(180);
    game.isFighting = true;
    stage.destroy();
  },
);

test('the game of an older release, which tells no time, is not written over either', () => {
  const { saves, game, bookmark, stage } = begin('web');
  for (const { slot } of saves.list) saves.remove(slot);
  localStorage.setItem('orvane_bookmark_save_auto', '{"name":"","data":70}');
  localStorage.setItem('orvane_bookmark_slot1', '{"name":"","data":5}');
  bookmark.goOn(1);
  game.minute = 6;
  bookmark.step(180);
  expect([saves.load('auto'), saves.load('spared1')]).toEqual([6, 70]);
  game.isFighting = true;
  stage.destroy();
});

test('a new game that is begun before the list has been read leaves the evening where it can be found', async () => {
  const first = begin();
  await ('ready' in first.saves && first.saves.ready);
  for (const { slot } of first.saves.list) await first.saves.remove(slot);
  await first.saves.save('quick', '', 9, undefined, 540);
  first.game.minute = 70;
  first.bookmark.step(4200);
  await vi.waitFor(() => expect(first.saves.newest?.slot).toBe('auto'));
  first.game.isFighting = true;
  first.stage.destroy();
  const { saves, game, panels, bookmark, stage } = begin();
  await new Promise<void>((start) => bookmark.begin(start));
  dispatchEvent(new Event('focus')); // It is no other window's.
  game.minute = 3;
  bookmark.step(180);
  await vi.waitFor(async () => expect(await saves.load('auto')).toBe(3));
  expect(slotsOf(saves)).not.toContain('quick');
  expect(await allOf(saves)).toEqual(expect.arrayContaining([70, 9]));
  expect(panels.question).not.toHaveBeenCalled();
  game.isFighting = true;
  stage.destroy();
});

test('a tale that ends in a forgotten window takes nothing from the one that was played elsewhere', () => {
  const first = begin('web');
  first.bookmark.step(600);
  const second = begin('web');
  second.bookmark.begin(() => (second.game.minute = 50));
  second.bookmark.step(3000);
  first.bookmark.finish();
  expect(first.saves.load('auto')).toBe(50);
  for (const { game, stage } of [first, second]) {
    game.isFighting = true;
    stage.destroy();
  }
});

test('whoever takes up the game of another window keeps what only this one remembers', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { saves, game, panels, bookmark, stage } = begin('web');
  for (const { slot } of saves.list) saves.remove(slot);
  bookmark.keep();
  const disk = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  game.minute = 90;
  bookmark.step(5400);
  disk.mockRestore();
  saves.auto(7, 'played elsewhere', undefined, 420);
  panels.question.mockResolvedValueOnce(true);
  dispatchEvent(new Event('focus'));
  await vi.waitFor(() => expect(game.opened).toBe(7));
  game.minute = 8;
  bookmark.keep();
  expect(await allOf(saves)).toContain(90);
  game.isFighting = true;
  stage.destroy();
});

test('when the game of another window cannot be set aside, nothing is written over it', () => {
  const first = begin('web');
  first.bookmark.step(600);
  first.saves.auto(50, 'played elsewhere', undefined, 3000);
  vi.spyOn(first.saves, 'move').mockReturnValue(false);
  for (let minutes = 0; minutes < 3; minutes++) first.bookmark.step(180);
  expect(first.saves.load('auto')).toBe(50);
  first.game.isFighting = true;
  first.stage.destroy();
});

test('a try that has been taken up again stays: the next one waits beside it', async () => {
  const { saves, game, bookmark, stage } = begin('web');
  for (const { slot } of saves.list) saves.remove(slot);
  const play = (minutes: number) => {
    game.minute = minutes;
    for (let minute = 0; minute < minutes; minute++) bookmark.step(60);
  };
  play(60);
  await bookmark.quickSave();
  play(8);
  await bookmark.quickLoad();
  bookmark.goOn('spared1');
  play(9);
  await bookmark.quickLoad();
  play(3);
  await bookmark.quickLoad();
  expect(await allOf(saves)).toContain(8);
  game.isFighting = true;
  stage.destroy();
});

test('whoever falls right after he has taken up an older record comes back to that one', () => {
  const { saves, game, bookmark, stage } = begin('web');
  for (const { slot } of saves.list) saves.remove(slot);
  saves.save(0, 'old', 5);
  game.minute = 90;
  bookmark.step(5400);
  bookmark.goOn(0);
  game.isFighting = true;
  bookmark.goOn();
  expect(game.opened).toBe(5);
  // Unless he has saved by hand since.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000);
  saves.save(1, 'own', 6);
  bookmark.goOn();
  expect(game.opened).toBe(6);
  stage.destroy();
});
