/*
 * Plays the quest twice over: first as bare sentences against the state, then through the window
 * with fake timers. The sentence tests share one list of steps that wins the game and check that
 * no detour blocks it and that no answer is empty or out of date. The window tests drive update by
 * hand, so walking, talking and saving can be followed without waiting for real frames.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { mulberry32, pick } from '#lib/random.ts';
import { winManager } from '#shell/windows.ts';
import { carryOut, handle, newQuest, type QuestState } from './quest.ts';
import { rooms } from './rooms.ts';
import { answers, duckSays, type ItemId, items, type Thing, type Verb, verbs } from './script.ts';
import { AppVerbixQuest } from './verbix-quest.ts';

// Closing comes first, because it saves the night once more. Storage emptied before that would
// hand this night to the next test.
afterEach(() => {
  winManager.closeAllWindows();
  vi.useRealTimers();
  localStorage.clear();
});

/** The whole night, sentence by sentence. */
const road: readonly (readonly [Verb, Thing | ItemId, ItemId?])[] = [
  ['Take', 'candlestick'],
  ['Open', 'desk'],
  ['Use', 'pip', 'coin'],
  ['Use', 'candle', 'matches'],
  ['Use', 'ghost', 'pizza'],
  ['Use', 'fusebox', 'fuse'],
  ['Push', 'breaker'],
  ['Use', 'printer'],
  ['Use', 'ghost', 'form'],
  ['Use', 'knight', 'signed'],
  ['Use', 'dish', 'cable'],
  ['Push', 'dish'],
  ['Close', 'cabinet'],
  ['Open', 'cabinet'],
  ['Use', 'server', 'disk'],
];
/**
 * Must win from any state, not just from a new one. A step without an item is simply repeated,
 * which is answered without harm when it was done before.
 */
const play = (state: QuestState): boolean => {
  let hasWon = false;
  // Behind the ficus the first steps would be spent on getting free, so he is pushed out before
  // the road begins.
  if (state.behindFicus !== undefined) carryOut(state, 'Push', 'ficus');
  for (const [verb, thing, item] of road) {
    if (item && !state.pocket.includes(item)) continue; // That was done before.
    const isPocketed = thing in items;
    // The candle lies in the pocket when the matches come to it, and so goes through handle; the
    // other places are in the rooms and go through carryOut.
    const reply = isPocketed ? handle(state, verb, thing as ItemId, item) : carryOut(state, verb, thing as Thing, item);
    hasWon ||= reply.hasWon ?? false;
  }
  return hasWon;
};

test('the castle is left by twelve deeds, also after two thousand restless ones', () => {
  expect(play(newQuest())).toBe(true);
  const spots = Object.values(rooms).flatMap((room) => room.spots);
  for (const seed of [1, 2, 3]) {
    // A fixed seed makes a failing run happen again in the same way.
    const random = mulberry32(seed);
    const state = newQuest();
    let hasWon = false;
    for (let press = 0; press < 2000 && !hasWon; press++) {
      const item = random() < 0.4 && state.pocket.length ? pick(random, state.pocket) : undefined;
      const other = random() < 0.2 && state.pocket.length ? pick(random, state.pocket) : undefined;
      const verb = pick(random, verbs);
      const reply = other ? handle(state, verb, other, item) : carryOut(state, verb, pick(random, spots).id, item);
      expect(reply.lines.every(([, text]) => text.length > 0)).toBe(true);
      hasWon = reply.hasWon ?? false;
    }
    // Either the random presses won by themselves, or the road still leads out from wherever they
    // left him.
    expect(hasWon || play(state)).toBe(true);
  }
});

test('every verb has an answer for everything, and the duck knows every deed', () => {
  for (const thing of Object.keys(answers) as Thing[])
    for (const verb of verbs) {
      const { lines, to } = carryOut(newQuest(), verb, thing);
      // A reply without lines is fine if it leads to another room, as the stairs do.
      expect(lines.length || to, `${verb} ${thing}`).toBeTruthy();
      for (const [, text] of lines) expect(text, `${verb} ${thing}`).not.toBe('');
    }
  expect(new Set(duckSays).size).toBe(12);
  const state = newQuest();
  // All seven pushes go to one state, because the count lives there. The last one must bring the
  // apology.
  const pushed = Array.from({ length: 7 }, () => carryOut(state, 'Push', 'pip').lines[0]![1]);
  expect(pushed.at(-1)).toBe('...sorry.');
});

test('nothing asks for what it has got', () => {
  const state = newQuest();
  play(state);
  const things: readonly Thing[] = ['dish', 'fusebox', 'breaker', 'gate', 'cabinet', 'printer'];
  // The state goes on from verb to verb, so answers are also heard after the verbs before them
  // have had their effect.
  const lines = things.flatMap((thing) => verbs.flatMap((verb) => carryOut(state, verb, thing).lines));
  expect(lines.map(([, text]) => text).join('\n')).not.toMatch(
    /needs|wants elec|is down|hanging out|still there\. Push/,
  );
});

const spotOf = (id: Thing) =>
  Object.values(rooms)
    .flatMap((room) => room.spots)
    .find((spot) => spot.id === id)!;

test('a sentence waits for the hero to arrive, and a new room drops it', () => {
  vi.useFakeTimers();
  const game = new AppVerbixQuest();
  game.open();
  const sentence = () => game.win!.element.querySelector('.verbix-sentence')!.textContent;
  const desk = spotOf('desk');
  game.currentVerb = 'Open';
  game.handleActionOnHotspot(desk);
  expect(sentence()).toBe('Open desk');
  expect(game.state.done.coin).toBeUndefined();
  // That is a little over three seconds of walking, up to 260 units at speed 78. The desk is about
  // 140 away, so he arrives after roughly 1.8 seconds and the rest is standing still.
  for (let frame = 0; frame < 200; frame++) game.update(1 / 60);
  // What he does stands there until he has spoken of it.
  expect([game.state.done.coin, game.gallibrand.walkFrame, sentence()]).toEqual([true, 0, 'Open desk']);
  vi.advanceTimersByTime(9000);
  expect(sentence()).toBe('Look');
  expect(Math.abs(game.gallibrand.x - desk.walkPos.x)).toBeLessThan(2);
  // He stands there already: no step is needed.
  game.currentVerb = 'Close';
  game.handleActionOnHotspot(desk);
  expect(game.pendingAction).toBeUndefined();
  game.handleActionOnHotspot(spotOf('server'));
  game.update(0.1);
  // He was on his way to the server. Without dropping that sentence he would carry it out in the
  // cellar at the next update, because he stands on his target there.
  game.changeRoom('basement', 40, 132);
  game.update(0.1);
  expect([game.gallibrand.x, game.pendingAction, game.gallibrand.isWalking]).toEqual([40, undefined, false]);
  // While somebody talks a new sentence must change neither the target nor the pending action.
  game.inDialogue = true;
  game.handleActionOnHotspot(spotOf('breaker'));
  expect([game.gallibrand.targetX, game.pendingAction]).toEqual([40, undefined]);
});

test('lines stay as long as they take to read, and nothing outlives the window', () => {
  vi.useFakeTimers();
  const game = new AppVerbixQuest();
  const bubble = () => game.win?.element.querySelector('.verbix-speech-bubble');
  game.open();
  vi.advanceTimersByTime(9000);
  for (const [length, time] of [
    [20, 2200],
    [40, 2600],
  ] as const) {
    // Twenty letters would take 1300 milliseconds and get the minimum of 2200; forty take 40 times
    // 65, which is 2600. One millisecond before the end the bubble must still be there.
    game.showSubtitle('x'.repeat(length), 'pip', 10, 60);
    vi.advanceTimersByTime(time - 1);
    expect(bubble()).not.toBeNull();
    vi.advanceTimersByTime(1);
    expect(bubble()).toBeNull();
  }
  game.handleActionOnHotspot(spotOf('desk'));
  game.update(0.1);
  const { x } = game.gallibrand;
  const dialogs = winManager.windows.size;
  // The congratulations wait on a timer. Closing the window first must stop it, so ten seconds
  // later there is one window fewer and no dialog.
  game.triggerVictory();
  winManager.closeWindow('app_verbix_quest');
  vi.advanceTimersByTime(10_000);
  expect([winManager.windows.size, game.win]).toEqual([dialogs - 1, undefined]);
  // After the victory the night begins anew; before it, it goes on.
  expect(game.gallibrand.x).not.toBe(x);
  game.open();
  game.state.done.coin = true;
  game.changeRoom('basement', 60, 130);
  winManager.closeWindow('app_verbix_quest');
  game.open();
  expect([game.currentRoom, game.state.done.coin, game.gallibrand.x]).toEqual(['basement', true, 60]);
  winManager.closeWindow('app_verbix_quest');
  // A second instance remembers nothing by itself, so what it shows must come from the saved
  // night.
  const tomorrow = new AppVerbixQuest();
  tomorrow.open();
  expect([tomorrow.currentRoom, tomorrow.state.done.coin, tomorrow.gallibrand.x]).toEqual(['basement', true, 60]);
});
