/*
 * Checks the stage at three depths: plain functions such as those for walking, a `Game` moved on
 * by hand, and a whole window from the test driver. `start` makes a game of the tiny case with
 * some parts replaced, `pass` lets its clock run in small steps, and `Walkthrough` plays written
 * orders. Game time moves only with such steps, so a test decides exactly what happens between two
 * looks at the game. The window tests also read and write web storage, where a `Shelf` of their
 * own looks up what was kept.
 */
import { expect, test, vi } from 'vitest';
import { fidget, openGame } from '../../../../testing/driver.ts';
import { C } from '../paint/palette.ts';
import { office } from '../places/plans.ts';
import type { Case, Script } from '../records.ts';
import { answeringMachine } from './answering-machine.ts';
import { barTop } from './dialog-bar.ts';
import { FrontEnd } from './front-end.ts';
import { Game } from './game.ts';
import { lines } from './lines.ts';
import { act, hoverLabel } from './pointer.ts';
import { Presses } from './presses.ts';
import { Renderer } from './renderer.ts';
import { Shelf, stamp } from './slots.ts';
import { tiny } from './tiny-case.ts';
import { findPath, los, makeGrid, nearestCell, snap } from './walking.ts';
import { Walkthrough } from './walkthrough.ts';

test('an office with a door, a shelf and the partner is played without a page', () => {
  const player = new Walkthrough({ ep: tiny, routes: { office: { hall: 'door' }, hall: { office: 'door' } } });
  // Five looks at a thing with three lines: the last one repeats, and the row does not begin
  // again.
  player.do('look shelf\nlook shelf\nlook shelf\nlook shelf\nlook shelf');
  expect(player.game.log).toEqual(['Раз.', 'Два.', 'Три.', 'Три.', 'Три.'].map((text) => `drovik: ${text}`));
  player.play([
    { name: 'the hall', isDone: ({ roomId }) => roomId === 'hall', deeds: 'at hall' },
    { name: 'a talk', isDone: ({ flags }) => flags.ended, deeds: 'at office\ntalk plimb\nsay cheese\nsay end' },
  ]);
  const { game } = player;
  // The farewell stands after `talkTo` in the partner's `talk`, so it also proves that the end of
  // the conversation woke that script.
  expect(game.log.slice(-4)).toEqual(['drovik: Сыр?', 'plimb: Сыр!', 'drovik: Потом.', 'plimb: Пока!']);
  expect([game.used['plimb.cheese'], game.dialog, game.actor('plimb').room]).toEqual([1, null, 'office']);
  const frame = new Renderer().render(game);
  // Enough to tell a drawn picture from an empty one, without fixing what it looks like.
  expect(new Set(frame.px).size).toBeGreaterThan(3);
});

/**
 * The changes replace whole parts of `tiny`: whoever passes `ROOMS` must spread in the rooms that
 * should remain. They are in place before `newGame` enters the first room.
 */
const start = (changes: Partial<Case> = {}) => {
  const ep = { ...tiny, ...changes };
  const game = new Game(7, ep);
  ep.newGame(game);
  return game;
};
/**
 * One second is twenty updates of 0.05. A single large one would not do, as a script may wait for
 * the next step several times.
 */
const pass = (game: Game, seconds: number) => {
  for (let step = 0; step < seconds * 20; step++) game.update(0.05);
};

test('walking: the nearest point is rather beside than above, and ways go round what stands in them', () => {
  const room = {
    name: '',
    hot: [],
    floor: [[0, 100, 200, 100, 200, 200, 0, 200]],
    blocks: [[80, 100, 120, 100, 120, 180, 80, 180]],
  };
  const grid = makeGrid(room, { w: 200, h: 200 });
  // A point that is on the floor already comes back as it was, fractions included.
  expect(snap(grid, 33.5, 140.2)).toEqual([33.5, 140.2]);
  // The answer counts in cells, not in pixels: far to the left and below, it is column 0 and row
  // 49.
  expect(nearestCell(grid, -50, 400)).toEqual([0, 49]);
  expect(snap(grid, 98, 165)).toEqual([77, 165]); // Five cells aside cost less than four down.
  // The block reaches from x 80 to 120 and from y 100 to 180, so it bars the straight line at y
  // 120. The floor begins at y 100 too, which leaves the way round below.
  expect(los(grid, 40, 120, 160, 120)).toBe(false);
  const way = findPath(grid, 40, 120, 160, 120);
  expect(way.at(-1)).toEqual([160, 120]);
  // With the start put in front, `corners[at]` is the point before `way[at]`, so each leg of the
  // way is tested for a clear line.
  const corners = [[40, 120], ...way] as [number, number][];
  for (const [at, [x, y]] of way.entries()) expect(los(grid, ...corners[at]!, x, y)).toBe(true);
});

test('scripts: nothing waits for the next step, 0 goes on at once, and one that fails ends alone', () => {
  const game = start();
  let resumed = 0;
  const endless = game.run(function* (): Script {
    for (;;) {
      resumed++;
      yield 0;
    }
  });
  // `run` starts a script at once, before any update. One that yields 0 for ever would never let
  // go, so it is held after 400 rounds, and the next update gives it 400 more.
  expect(resumed).toBe(400);
  game.update(0.1);
  expect(resumed).toBe(800);
  // Ends the script from outside; otherwise it would go on through the updates below.
  endless.dead = true;
  const steps: number[] = [];
  game.run(function* (): Script {
    for (let step = 0; step < 3; step++) {
      steps.push(game.time);
      yield;
    }
  });
  // Throws while `run` is still being called. The error must end up in the log and not here, and
  // the script above must get its remaining steps.
  game.run(() => {
    throw new Error('no such cheese');
  });
  pass(game, 0.2);
  // Three different times: no two rounds of the loop fell into the same update.
  expect(new Set(steps).size).toBe(3);
  expect(game.log).toContain('script error: no such cheese');
});

test('a line lasts a second and 55 ms a letter, a click ends it, and the next one of its speaker cuts it', () => {
  const game = start();
  const first = game.say('drovik', 'x'.repeat(20));
  // 1 + 20 × 0.055 = 2.1, compared loosely because such sums are not exact in floating point.
  expect(first.seconds).toBeCloseTo(2.1);
  const second = game.say('drovik', 'Дальше.');
  expect([first.done(), second.done()]).toEqual([true, false]);
  game.run(function* (): Script {
    yield second;
    game.flags.over = true;
  });
  // The seven characters of the second line would last 1.385 seconds. After one update of 0.05 it
  // can only be the click that ended it and let the script go on.
  game.click(100, 100);
  game.update(0.05);
  expect(game.flags.over).toBe(true);
});

test('speech stays within the picture on all sides', () => {
  const game = start();
  const renderer = new Renderer();
  for (const [x, y] of [
    [2, 5],
    [318, 199],
  ] as const) {
    // Speech is drawn alone on an empty frame, so anything but 0 in the first or last column would
    // be speech touching the edge.
    renderer.frame.px.fill(0);
    game.say('drovik', 'Длинная реплика о сыре, которая займёт не одну строку и даже не две.', { x, y });
    renderer.renderSpeech(game);
    const edges = Array.from({ length: 200 }, (_, row) => [renderer.frame.get(0, row), renderer.frame.get(319, row)]);
    expect(edges.flat().every((colour) => colour === 0)).toBe(true);
  }
});

test('what the small one says does not hide the face of the tall one beside him', () => {
  const game = start();
  game.place('plimb', 'office', game.hero.x + 20, game.hero.y + 2);
  const renderer = new Renderer();
  // The renderer draws into the same frame each time. Without the copy, `before` would change
  // along with the second picture and the comparison could not fail.
  const before = renderer.render(game).clone();
  game.say('plimb', 'Сыр! Я люблю сыр! Дровик, смотри, какой сыр!');
  renderer.render(game);
  const { x, y } = game.hero;
  const top = Math.round(y - 66 * game.actorScale(game.hero));
  // Just the column through the hero is compared, twenty rows from `top` down. No update lies
  // between the two pictures, so a difference can come from the speech alone.
  for (let row = top; row < top + 20; row++) expect(renderer.frame.get(x, row)).toBe(before.get(x, row));
});

test('answers hide no face: the picture goes up while people talk, and comes down after it', () => {
  const options = ['Сыр?', 'Ещё сыр?', 'А это?', 'Это сыр.', 'Весь?'].map((text) => ({ id: text, text }));
  const game = start({ TALK: { plimb: { options: [...options, { id: 'end', text: 'Потом.', end: true }] } } });
  const plimb = game.actor('plimb');
  game.place('plimb', 'office', 160, 196);
  const renderer = new Renderer();
  const { frame } = renderer;
  // A strip of a hundred pixels at x 4, read `up` rows higher. Once the picture has risen by 12,
  // `wall(12)` shows what `wall(0)` showed before.
  const wall = (up: number) => Array.from({ length: 100 }, (_, row) => frame.get(4, 60 + row - up)).join();
  renderer.render(game);
  const before = wall(0);
  // The smallest rise below 60 that fits. Where none does it is undefined, and the comparison
  // below fails on NaN.
  const raisedBy = () => Array.from({ length: 60 }, (_, up) => up).find((up) => wall(up) === before);
  const show = (seconds: number) => {
    for (let step = 0; step < seconds * 20; step++) {
      game.update(0.05);
      renderer.render(game);
    }
  };
  game.talkTo('plimb');
  show(5);
  const face = plimb.y - (game.art.costume('plimb').h! - 20) * game.actorScale(plimb);
  // Shows first that the bar would hide the face if the picture stayed down; otherwise the next
  // check could pass with no rise at all.
  expect(face).toBeGreaterThan(barTop(game));
  expect(face - raisedBy()!).toBeLessThanOrEqual(barTop(game));
  game.talks.choose('end');
  show(5);
  expect(raisedBy()).toBe(0);
});

test('whoever answers from a thing is heard from there, and only while one is busy with it', () => {
  const phone = { id: 'phone', ...office.phone, use: lines`chief: Алло?` };
  const game = start({ ROOMS: { ...tiny.ROOMS, office: { ...tiny.ROOMS.office!, hot: [phone] } } });
  const renderer = new Renderer();
  const heard = () => renderer.speechPos(game, game.line('chief', 'Да?'));
  act(game, 'use', { kind: 'hot', id: 'phone', h: phone });
  // Gives him up to 400 steps, 20 seconds, to reach the phone and use it. The bound keeps the test
  // from hanging if no word is ever said.
  for (let step = 0; step < 400 && !game.speech.length; step++) game.update(0.05);
  const [left, top, wide] = office.phone.rect;
  // Over the middle of the phone, four pixels above its upper edge.
  expect(heard()).toEqual({ x: left + wide / 2, y: top - 4 });
  // Long enough for the call to end; after it the same speaker gets a general place in the
  // picture.
  pass(game, 9);
  expect(heard()).toEqual({ x: 160, y: 60 });
});

test('items: what the held one does to another comes before what that does to it, then the general answer', () => {
  const game = start({
    ITEMS: {
      gun: { name: 'Пистолет', on: { cheese: 'Первый.' } },
      cheese: { name: 'Сыр', on: { gun: 'Второй.', '*': 'Любой.' } },
      key: { name: 'Ключ', on: { cheese: 'Обратный.' } },
      cup: { name: 'Кружка' },
    },
  });
  // The gun is missing here because `newGame` has given it. An item that is not carried would have
  // index -1, and the click would land left of the first place.
  for (const id of ['cheese', 'key', 'cup']) game.give(id);
  const { PANEL } = game;
  const slot = (id: string) => [PANEL.x0 + game.inv.indexOf(id) * PANEL.cw + 9, PANEL.y + 9] as const;
  // Gun and cheese both know an answer to each other, so the held one has to win either way. The
  // key's answer to the cheese comes before the cheese's own `*`, which is left for the cup. The
  // cup and the gun have nothing for each other and get the general line.
  for (const [held, other, answer] of [
    ['gun', 'cheese', 'Первый.'],
    ['cheese', 'gun', 'Второй.'],
    ['cheese', 'key', 'Обратный.'],
    ['cheese', 'cup', 'Любой.'],
    ['cup', 'gun', 'Не думаю, что это сработает.'],
  ] as const) {
    // Set by hand in each round, so that no pair depends on what the click before it left open or
    // in the hand.
    Object.assign(game, { invOpen: true, held });
    game.pointer(...slot(other));
    expect(hoverLabel(game)).toBe(`${game.itemName(held)} → ${game.itemName(other)}`);
    game.click(...slot(other));
    expect(game.lastSay).toBe(answer);
    // Ends the answer; the next click should meet a game at rest and not a line that is still
    // being said.
    game.skipScene();
    pass(game, 0.1);
  }
});

test('what comes to nothing may be answered by the partner, and while he is away by nobody', () => {
  const player = new Walkthrough({
    ep: {
      ...tiny,
      GENERIC: { items: { gun: ['plimb: Бах!'] } },
      // `who` is the one whose absence counts: with the flag set but Plimb still in the room, his
      // own answer comes.
      away: ({ flags }) => (flags.isAway ? { who: 'plimb', said: ['Тихо.', 'Совсем тихо.'] } : null),
    },
    routes: {},
  });
  player.do('gun > shelf');
  player.game.flags.isAway = true;
  player.do('gun > shelf'); // He is still here, and heard.
  player.game.place('plimb', 'hall');
  // Three tries for two lines: these go round and begin again, unlike the looks at the shelf,
  // which stay with the last.
  player.do('gun > shelf\ngun > shelf\ngun > shelf');
  const silence = ['Тихо.', 'Совсем тихо.', 'Тихо.'].map((text) => `drovik: ${text}`);
  expect(player.game.log).toEqual(['plimb: Бах!', 'plimb: Бах!', ...silence]);
});

test('whoever only walks is told once how things are done, and a second click looks', () => {
  const game = start({ GENERIC: { lesson: ['plimb: Потрогай!'] } });
  const [x, y] = [office.shelf.rect[0] + 4, office.shelf.rect[1] + 10];
  game.click(x, y);
  // Time for the walk and the lesson to end, since a click ends a line that is being said.
  pass(game, 5);
  expect(game.lastSay).toBe('Потрогай!');
  game.click(x, y);
  pass(game, 2);
  expect(game.log).toEqual(['plimb: Потрогай!', 'drovik: Раз.']);
});

test('a second click to the same place makes him run', () => {
  // The index is the number of extra clicks: the first game gets one click, the second two.
  const [walking, running] = [start(), start()].map((game, clicks) => {
    for (let click = 0; click <= clicks; click++) game.click(290, 190);
    pass(game, 1);
    // The hero starts at x 120, so this is how far he came in one second.
    return game.hero.x - 120;
  }) as [number, number];
  expect(running).toBeGreaterThan(walking * 2);
});

test('a saved game goes on with the same chance', () => {
  const game = start();
  // One number is drawn before saving, so that the saved chance differs from that of a fresh game.
  // A load that forgot it would be noticed.
  game.rng.next();
  // Goes through text as a stored game does, so whatever JSON cannot carry is lost here too.
  const saved = JSON.parse(JSON.stringify(game.saveState()));
  const expected = [game.rng.int(1000), game.rng.shuffle([1, 2, 3, 4, 5])];
  const loaded = start();
  loaded.loadState(saved);
  expect([loaded.rng.int(1000), loaded.rng.shuffle([1, 2, 3, 4, 5])]).toEqual(expected);
  // Exactly one piece of music is asked for, although `start` had entered the office once before
  // the load.
  expect(loaded.events).toEqual([{ t: 'music', id: 'office' }]);
});

test('the answering machine plays each message once, the last one says that it is', () => {
  const use = answeringMachine({ messages: ['vottle: Раз.', 'vottle: Два.'], none: 'Пусто.' });
  const game = start();
  for (const expected of ['Раз.', 'Два.', 'Пусто.', 'Пусто.']) {
    // Looked at before each use: the flag is down before the second message and up before the
    // first "Пусто.", so it is the last message itself that raises it.
    expect(Boolean(game.flags.machineDone)).toBe(expected === 'Пусто.');
    game.run(use(game));
    game.skipScene();
    pass(game, 1);
    expect(game.lastSay).toBe(expected);
  }
});

test('of three quick presses at one place the second makes a double click', () => {
  const presses = new Presses();
  // Each press is a time in seconds, then x and y. Seven pixels away after 0.2 seconds is still
  // the same place; the third press cannot use the second again; the fourth is eight pixels off;
  // the fifth comes 0.34 seconds after its forerunner, which is too late.
  const pressed: readonly (readonly [number, number, number])[] = [
    [0, 10, 10],
    [0.2, 17, 10],
    [0.4, 17, 10],
    [0.6, 25, 10],
    [0.94, 25, 10],
  ];
  expect(pressed.map((press) => presses.isDouble(...press))).toEqual([false, true, false, false, false]);
});

test('a double click on a way out takes it at once', () => {
  const game = start();
  // The last argument marks the double click.
  game.click(30, 80, 0, true);
  pass(game, 1);
  expect(game.roomId).toBe('hall');
});

test('where nobody may save the game still keeps itself when a script says so', () => {
  const { hall } = tiny.ROOMS;
  const player = new Walkthrough({
    ep: {
      ...tiny,
      ROOMS: {
        ...tiny.ROOMS,
        hall: {
          ...hall!,
          noSave: true,
          // Starts its script only where `began` is set already, as it is after the reload. So
          // `again` proves that `setup` ran on the flags that were kept.
          setup: (game) => void (game.flags.began && game.run(() => void (game.flags.again = true))),
          *enter(game) {
            game.flags.began = true;
            game.keep();
            // The reload falls into this wait. `over` must not appear afterwards, because `enter`
            // is not taken up where it stopped.
            yield 5;
            game.flags.over = true;
          },
        },
      },
    },
    routes: { office: { hall: 'door' } },
  });
  player.do('at hall\nreload');
  // The window was closed in the middle of it; what `setup` makes of the flags goes on.
  expect([player.game.flags, player.missed]).toEqual([{ began: true, again: true }, ['hall: reload']]);
});

test('a turned room is black half-way, then stands on its head, clicks included', () => {
  const renderer = new Renderer();
  const { frame } = renderer;
  // Each row gets one colour throughout, so that its number tells where it came from.
  const rows = (fill: (row: number) => number) => {
    for (let row = 0; row < 200; row++) frame.px.fill(fill(row), row * 320, (row + 1) * 320);
  };
  rows((row) => row);
  renderer.flip(0.5);
  expect(new Set(frame.px).size).toBe(1);
  // Painted anew, since the half-way turn has left one single colour.
  rows((row) => row);
  renderer.flip(1);
  expect([frame.get(5, 0), frame.get(5, 199)]).toEqual([199, 0]);
  const game = start();
  game.pointer(30, 80);
  expect(hoverLabel(game)).toBe('Дверь');
  game.fx.flip = 1;
  // Row 80 is shown in row 119 once the room is turned; x stays as it is.
  game.pointer(30, 199 - 80);
  expect(hoverLabel(game)).toBe('Дверь');
});

/**
 * `openGame` takes a class and makes the window itself, so the case has to be bound here.
 */
class UI extends FrontEnd {
  constructor(root: HTMLElement, host?: { isActive(): boolean; onExit(): void }) {
    super(root, tiny, host);
  }
}

test('the window: saves itself at once and at a door, keeps a running game when a slot is damaged, ends with the credits', async () => {
  // Months count from 0 in `Date`: 1 is February.
  expect(stamp(new Date(1998, 1, 3, 9, 5))).toBe('03.02 09:05');
  const { game: ui, run, press, end } = openGame(UI);
  const shelf = new Shelf(tiny);
  ui.newGame();
  const { g } = ui;
  run(1);
  expect(shelf.load('auto')?.room).toBe(g!.roomId);
  g!.run(g!.goRoom('hall', { x: 100, y: 180 }));
  press('Escape');
  run(1);
  const auto = shelf.read('auto')!;
  expect(auto).toMatchObject({ name: 'Коридор', state: { room: 'hall' } });
  // `attic` is no room of `tiny`, and that alone makes the shelf call the record damaged.
  const damaged = { ...auto, state: { ...auto.state, room: 'attic' } };
  localStorage.setItem(tiny.SAVE_KEY, JSON.stringify({ auto, 1: damaged }));
  expect([ui.loadSlot(0), ui.g === g]).toEqual(['Сохранение повреждено.', true]);
  // Slot 0 is stored under the name 1. Saving there works although the record is damaged, and
  // `attic` can still be found because `save` puts the unreadable record aside under another name.
  expect([ui.saveAndTell(0), localStorage.getItem(tiny.SAVE_KEY)!.includes('attic')]).toEqual([
    'Записано. Плимб заверил лапой.',
    true,
  ]);
  ui.key('F5');
  g!.hero.x = 40;
  run(61); // What keeps itself does not touch what F5 has kept.
  ui.key('F9');
  // Loading with F9 finishes behind promises, so they get their turn before the hero is looked at.
  await Promise.resolve();
  await Promise.resolve();
  // 100 is where he stood at F5, not the 40 of later; and the game is a new object.
  expect([ui.g!.hero.x, ui.g === g]).toEqual([100, false]);
  ui.moveTo(160, 130); // The mouse rests where the menu will have its last entries.
  press('Escape', 'ArrowDown', 'Enter');
  expect(ui.menu).toMatchObject({ kind: 'save' });
  const own = localStorage.getItem(tiny.SAVE_KEY);
  press('Enter');
  // Slot 0 is taken, so Enter asks first, and storage stays as it was until there is an answer.
  expect([ui.menu, localStorage.getItem(tiny.SAVE_KEY)]).toMatchObject([{ kind: 'question' }, own]);
  press('Escape', 'Escape', 'Escape', 'F1');
  const { font } = ui.r;
  expect(Math.max(...ui.menuItems.map(({ text }) => font.measure(text)))).toBeLessThan(ui.menuRect.w - 24);
  ui.closeMenu();
  ui.key('p', 'KeyP');
  ui.key('Escape');
  expect([ui.paused, ui.menu]).toEqual([false, null]); // And no menu under the cover of the pause.
  fidget(1, (random) => ui.key(['1', '2', 'p', 'Escape', ' '][Math.floor(random() * 5)]!), 40);
  // Whatever the random keys have opened or paused, the test goes on from a known state.
  ui.closeMenu();
  ui.paused = false;
  ui.g!.ended = true;
  run(0.1);
  const kept = shelf.list.map(({ slot }) => slot);
  // With the case over the automatic save is gone, while the player's own slot stays.
  expect([ui.screen, kept.includes(0), kept.includes('auto')]).toEqual(['credits', true, false]);
  ui.click();
  // A click right at the start does not end the credits; after another 1.1 seconds it does.
  expect(ui.screen).toBe('credits');
  run(1.1);
  ui.click();
  expect(ui.screen).toBe('title');
  end();
});

test('a new game leaves the old one in the list, whoever leaves in a scene comes back before it, and a full disk is told', async () => {
  // With a saved game on the shelf the first Enter would go on with that one, as it does in the
  // second window below.
  localStorage.clear();
  const first = openGame(UI);
  first.press('Enter'); // The first one begins what is lit.
  first.run(1);
  const { game: ui } = first;
  ui.g!.hero.x = 77;
  ui.click();
  // A scene of 100 seconds, so the window closes in the middle of it. What comes back is the 77
  // from before it began.
  ui.g!.run(function* (): Script {
    yield 100;
  });
  first.end();
  const next = openGame(UI);
  next.press('Enter');
  expect(next.game.g!.hero.x).toBe(77);
  next.game.bookmark.step(600);
  next.game.toTitle();
  next.game.moveTo(...tiny.TITLE.spot(0));
  next.game.click();
  next.run(1);
  const shelf = new Shelf(tiny);
  // The old game has moved to `spared1` with its 77, and the new one stands at the 120 of
  // `newGame`.
  expect([shelf.load('spared1')?.actors.drovik?.x, shelf.load('auto')?.actors.drovik?.x]).toEqual([77, 120]);

  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full');
  });
  // 55 can no longer be stored. To find it again after the two presses of Enter, the running game
  // must have been held in memory.
  next.game.g!.hero.x = 55;
  next.game.toTitle();
  await Promise.resolve();
  expect(next.game.menu?.asked?.text).toContain('нет места');
  next.press('Enter', 'Enter');
  expect(next.game.g!.hero.x).toBe(55);
  // The spy sits on the prototype that all web storage shares, so it has to go before the window
  // is closed.
  full.mockRestore();
  next.end();
});

test('behind words, nothing shines through: no lamp, no star, no light of a panel', () => {
  const game = start();
  const renderer = new Renderer();
  for (const colour of [C.lamp, C.ledR, C.ledG, C.white, ...C.cycle]) {
    // With one colour everywhere, each changed pixel belongs to the speech. More than 100 for a
    // single letter asks for the ground around it as well as its strokes.
    renderer.frame.px.fill(colour);
    game.say('drovik', 'Я', { x: 160, y: 100 });
    renderer.renderSpeech(game);
    expect(renderer.frame.px.filter((one) => one !== colour).length).toBeGreaterThan(100);
  }
});
