/*
 * Plays the whole game through its keys, pad and frames and checks what a player would notice:
 * choices, saves, defeats, endings and what is left after closing. Most tests open a window with
 * cleared storage, walk to the first question with begin, change the state by hand where playing
 * there would take long, and end the window again. Saves live in localStorage, so a test that
 * opens a second window without clearing it finds what the first one left behind.
 */
import { expect, test, vi } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { Flight } from './rules/flight.ts';
import { member } from './rules/party.ts';
import { pack } from './rules/save.ts';
import { live, UI } from './ui.ts';
import { FlightView } from './view/flight/flight-view.ts';
import { ChapterCard } from './view/screens/chapter-card.ts';
import { DraughtsScreen } from './view/screens/draughts.ts';
import { PalaceScreen } from './view/screens/palace.ts';
import { RespiteScreen } from './view/screens/respite.ts';

/**
 * Clears the storage first, since a save from an earlier test would change what the title offers
 * and which entry the first Enter picks. Whoever wants to find the old save again calls openGame
 * directly.
 */
const opened = () => {
  localStorage.clear();
  return openGame(UI);
};
type Opened = ReturnType<typeof opened>;

/** From the title into the garden, to the box on the bench, up to the first question. */
function begin({ game, press, run }: Opened): void {
  press('Enter', 'Enter');
  run(0.1);
  press('Enter');
  // Two conditions, since the words may stop before there is a map to walk on. The field must
  // stand and the talk be over before a held key can move her.
  while (game.vn.active || !game.field) press('Enter');
  game.controls.keys.add('KeyW');
  run(1);
  game.controls.keys.clear();
  // The bound of 120 ends the loop if no question comes; the test then fails at its own check of
  // the choice and does not hang here.
  for (let presses = 0; presses < 120 && !game.vn.choice; presses++) press('Enter');
}

test('words first, then the tails: two gestures make four rows, and the log keeps the words', () => {
  const page = opened();
  const { game, press } = page;
  begin(page);
  const words = game.vn.choice!.options[0]!.text;
  press('Enter');
  // The first Enter has picked the words and nothing is settled yet: the same choice now shows the
  // tails under another title. The pose is set by the second pick, which is why vessil_pose is
  // looked at after it.
  expect([game.vn.choiceTitle, game.vn.rows.length]).toEqual(['А вессил?', 4]);
  press('ArrowUp', 'Enter');
  expect(game.vn.log.some(({ text }) => text === `> ${words}`)).toBe(true);
  expect(game.state.flags.vessil_pose).toBeDefined();
  page.end();
  // end has to bring each counter in live back to zero; a window that counts itself in but not out
  // would show here.
  expect(live).toEqual({ uis: 0, loops: 0, audio: 0 });
});

test('F5 keeps a scene, F9 comes back to it as often as one likes, and a closed menu makes up for nothing', async () => {
  const page = opened();
  const { game, press, run } = page;
  press('F5');
  // On the title there is no scene to keep, so F5 must leave the list of saves empty.
  expect(game.store.list).toEqual([]);
  begin(page);
  press('F5');
  game.state.flags.later = true;
  // This stores a newer state with the flag set. F9 must still bring back the one from F5, where
  // later is undefined.
  game.bookmark.keep();
  // The second round shows that playing on does not reach into the kept record: the flag set after
  // the first load must be gone again after the next one.
  for (let times = 0; times < 2; times++) {
    press('F9');
    await vi.waitFor(() => expect([game.state.flags.later, game.vn.choice?.stage]).toEqual([undefined, 'words']));
    game.state.flags.later = true;
  }
  // Five seconds under the menu may add less than 0.2 to the game's time. After closing, 0.1
  // seconds are run and the sum must stay below 0.5; if the paused time had been gathered up, it
  // would be played out at this point.
  const { time } = game.state;
  press('Escape');
  run(5);
  expect(game.state.time).toBeLessThan(time + 0.2);
  press('Escape');
  run(0.1);
  expect(game.state.time).toBeLessThan(time + 0.5);
  page.end();
});

/** The scene that begins with it. */
const beginsWith = ({ vn }: UI, op: string, word: string) =>
  Object.entries(vn.program.labels).find(
    ([, [first]]) => first?.op === op && 'words' in first && first.words[0] === word,
  )![0];

/** Where somebody leaves, and what he finds when he goes on. */
const departures: Readonly<Record<string, readonly [leave: (game: UI) => void, sees: (game: UI) => unknown]>> = {
  'a fight on a map': [
    (game) => {
      // The battle is put among the field's events by hand, so she need not walk into the
      // watchman. With the story done, update gets past the words to the field, and its news then
      // finds the event. Afterwards he must still stand on the map, as the fight was not won.
      game.openField('kessan_mine', 200, 204, 'up');
      game.field!.events.push({ type: 'battle', group: 'mine_guard', advantage: undefined, obj: 'watchman' });
      game.vn.story.done = true;
      game.update(1 / 60);
    },
    ({ field }) => [field?.id, field?.objs.some(({ id }) => id === 'watchman')],
  ],
  'a fight of the story': [
    (game) => game.vn.runLabel(beginsWith(game, 'battle', 'crane_yard')),
    ({ battle, vn }) => [battle?.b.groupId, vn.story.pc.label],
  ],
  'a game in a place of rest': [
    (game) => {
      // The hub steps under the scene when pick is called with false, and eight lines are read so
      // that the place in the scene is not its beginning. Going on must find the same line, the
      // same hub beneath and the flag of the boats unchanged.
      game.startRespite('water_house');
      const hub = game.overlay as RespiteScreen;
      hub.pick('fun_boats', false);
      for (let lines = 0; lines < 8; lines++) game.press('Enter');
    },
    ({ vn, under, state }) => [vn.story.pc, vn.active, (under as RespiteScreen)?.id, state.flags.fun_boats],
  ],
  'a talk that is told only once': [
    (game) => {
      game.startRespite('water_house');
      const hub = game.overlay as RespiteScreen;
      // act is called by hand before pick, so that the state already holds the meeting when the
      // window closes. If that were kept without the scene, the talk would be spent and never
      // heard.
      const [talk] = hub.options('kitchen');
      talk!.act!();
      hub.pick(talk!.label!, false);
    },
    ({ vn, state }) => [vn.story.pc, state.respite?.meeting],
  ],
  'bread on a board': [
    (game) => {
      game.startRespite('water_house');
      // Puts the hub beneath the scene as the game does for a talk, so that the board opens above
      // it and both have to come back.
      game.under = game.overlay;
      game.overlay = null;
      game.vn.runLabel(beginsWith(game, 'draughts', 'grusk'));
    },
    ({ overlay, under }) => [overlay instanceof DraughtsScreen, under instanceof RespiteScreen],
  ],
  'the name of a chapter': [
    (game) => game.vn.runLabel('ch4_start'),
    ({ overlay, state }) => [overlay instanceof ChapterCard, state.chapter],
  ],
};

test.each(Object.entries(departures))('whoever closes the window in %s goes on there', (_what, [leave, sees]) => {
  const page = opened();
  begin(page);
  leave(page.game);
  // Taken before end, because closing stores the game and takes the window down. The second window
  // is opened on the same storage, and its first Enter goes on with that save.
  const before = sees(page.game);
  page.end();
  const again = openGame(UI);
  again.press('Enter');
  expect(again.game.mode).toBe('play');
  expect(sees(again.game)).toEqual(before);
  again.end();
});

test('a full disk is told, and the open window still goes on; a new game leaves the old one in the list', async () => {
  const page = opened();
  const { game, press } = page;
  begin(page);
  // Stands for storage without room: each write throws while reading still works. It is put back
  // before the next keys, so that the later saves of this test succeed.
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  game.toTitle();
  // The write fails after toTitle has already shown the title, so the message arrives later as a
  // menu above it and has to be waited for. The first Enter after that belongs to the message, the
  // second to the title.
  await vi.waitFor(() => expect(game.menu?.text?.[0]).toContain('нет места'));
  full.mockRestore();
  press('Enter', 'Enter');
  expect([game.mode, game.vn.choice?.stage]).toEqual(['play', 'words']);
  // step counts in seconds, so the bookmark is told of ten minutes of play without running the
  // frames for them.
  game.bookmark.step(600);
  game.toTitle();
  press('ArrowDown', 'Enter', 'Enter');
  const slots = game.store.list.map(({ slot }) => slot);
  expect([game.mode, game.vn.choice, slots]).toEqual(['play', null, ['auto', 'spared1']]);
  page.end();
});

test('help is offered from the second defeat on, with the whole bag, and a fight of the story then goes on with it', () => {
  const { game, press, run, end } = opened();
  begin({ game, press, run } as Opened);
  game.state.party = [member('ciriel', 2)];
  game.bouts.startBattle({ group: 'mine_guard', script: true });
  const offers: number[] = [];
  // Each round spends one balm, lets all heroes fall and takes the last option of the result.
  // First there is one option, then two, the last being the help. Two balms at the end show that
  // what was spent in the lost fights came back.
  for (let defeat = 0; defeat < 2; defeat++) {
    const view = game.battle!;
    press('Enter');
    game.state.items.balm!--;
    for (const hero of view.b.heroes) hero.hp = 0;
    view.b.check(view.queue);
    for (let time = 0; time < 40 && view.mode !== 'result'; time++) {
      run(0.3);
      press('Enter');
    }
    offers.push(view.resultOptions.length);
    view.resultOptions.at(-1)!.fn();
  }
  const { ciriel } = game.battle!.b;
  expect(game.state.items.balm).toBe(2);
  expect([offers, ciriel!.maxhp]).toEqual([[1, 2], Math.round(member('ciriel', 2).maxhp * 1.25)]);
  end();
});

test('a pad leads from the title into the garden; B closes only what is open, and Start ends the palace', () => {
  const page = opened();
  const { game, run, end } = page;
  // The order is that of the browser's standard gamepad mapping, since buttons are told apart by
  // their index: a is 0, b is 1, start is 9.
  const names = ['a', 'b', 'x', 'y', 'l', 'r', 'l2', 'r2', 'select', 'start'];
  let held = '';
  const pad = () => ({ connected: true, axes: [0, 0], buttons: names.map((name) => ({ pressed: name === held })) });
  vi.spyOn(navigator, 'getGamepads').mockImplementation(() => [pad()] as unknown as Gamepad[]);
  // Held for some frames and then let go for some. Without the second run, several pushes of the
  // same button would look like one long press to a game that asks for the pad's state once a
  // frame.
  const push = (name: string) => {
    held = name;
    run(0.05);
    held = '';
    run(0.05);
  };
  for (let presses = 0; presses < 5; presses++) push('a');
  expect([game.mode, game.device, game.vn.active]).toEqual(['play', 'pad', true]);
  push('b');
  const afterB = game.menu;
  push('start');
  const afterStart = game.menu?.title;
  push('b');
  expect([afterB, afterStart, game.menu]).toEqual([null, 'Пауза', null]);
  // Asked for directly, without a scene around it. Here b puts the piece from place 25 back and
  // leaves the board open; in the palace below b does not bring a result, but start does.
  game.perform({ op: 'draughts', words: ['brannock'] });
  const board = game.overlay as DraughtsScreen;
  push('a');
  const taken = board.hand;
  push('b');
  expect([taken, board.hand]).toEqual([25, undefined]);
  game.state.flags.mem_bark = true;
  game.perform({ op: 'palace' });
  push('b');
  const palace = game.overlay as PalaceScreen;
  const before = palace.result;
  push('start');
  expect([before, palace.result !== null]).toEqual([null, true]);
  end();
});

test('the palace never puts the hand behind its last place', () => {
  const { game, end } = opened();
  // The palace is filled from flags that begin with mem_, so two of them are enough for an order
  // with a gap at its end.
  for (const id of ['bark', 'bridge']) game.state.flags[`mem_${id}`] = true;
  const palace = new PalaceScreen(game, { state: game.state, done: () => {} });
  expect(palace.gapAt).toBe(palace.order.length - 1);
  palace.sel = 1;
  palace.swapArea();
  expect(palace.sel).toBe(1);
  end();
});

test('whoever has seen an end goes on at the question before it', () => {
  const page = opened();
  const { game, press, run } = page;
  begin(page);
  game.state.chapter = 'ch7';
  game.vn.story.jump('ch7_choice');
  // Passes over the statements without carrying them out, up to the crossroads. That one must be
  // performed by advance, because it notes the state to which the game returns after an end.
  while (game.vn.story.step()!.op !== 'crossroads') game.vn.story.pass();
  game.vn.advance();
  // Read before the pick, since the dark end adds 30 to it. After the ending the old number must
  // be back, together with the question whose first option leads to end_dark.
  const { dark } = game.state;
  game.vn.pick(0);
  for (let lines = 0; lines < 4000 && game.overlay === null; lines++) press('Enter');
  expect([game.options.values.endings, game.state.dark]).toEqual(['dark', dark + 30]);
  run(2);
  press('Enter');
  expect(game.mode).toBe('title');
  press('Enter');
  expect([game.state.dark, game.vn.choice?.options[0]?.to]).toEqual([dark, 'end_dark']);
  page.end();
});

test('a save inside a scene that is gone or shorter by now begins its chapter, not the game', () => {
  const { game, end } = opened();
  game.vn.runLabel('ch4_start');
  const { state, story } = game.vn;
  // One label does not exist and the other is far shorter than 900 statements. Both must lead to
  // ch4_start, found through the saved chapter. The index is left open, as the scene has already
  // moved on a little when it is read.
  for (const pc of [
    { label: 'ch4_no_longer_there', i: 3 },
    { label: 'ch4_start', i: 900 }, // It was longer then.
  ]) {
    game.loadGame(pack({ ...state, scene: { ...story.snapshot(), pc } }, {}, 'hand'));
    expect([game.vn.story.pc, game.state.chapter]).toEqual([{ label: 'ch4_start', i: expect.any(Number) }, 'ch4']);
    expect(game.vn.story.pc.i).toBeLessThan(900);
  }
  end();
});

test('a boss at 33.2 % is told as 34 %, and nobody counts below nothing', () => {
  const { game, end } = opened();
  // The seed is fixed so that each run sees the same flight, and goal[1] is the text that is
  // shown.
  const goalOf = (id: string, change: (flight: Flight) => void) => {
    const flight = new Flight({ id, seed: 1 });
    change(flight);
    return new FlightView(game, { flight, onEnd: () => {} }).goal[1];
  };
  // 33.2 of 100 is rounded up to 34, so a boss who still stands is not told as 0 %.
  const boss = goalOf('gorge', (flight) => {
    flight.bossIn(1);
    Object.assign(flight.boss!, { hp: 33.2, max: 100 });
  });
  // Far beyond the end of the river, where the seconds left would be negative; they are told as 0.
  const river = goalOf('river', (flight) => {
    flight.t = 999;
  });
  expect([boss, river, goalOf('gorge', () => {})]).toEqual(['Груск: 34 %', 'До реки: 0 с', 'Груск ещё не догнал']);
  end();
});
