/*
 * Checks how PinnetTalk chooses what to say: greetings, returns from hiding, pokes, the throwing
 * game and the progress of the story. Most tests put a remembered state into localStorage if they
 * need one, build a conversation through talking, call one of its methods and compare the ids of
 * the nodes it played. The real play still runs, so the balloon can be examined too. The clock is
 * fixed, which makes dates and absences exact.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { i18n } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { appPinnet } from '../pinnet.ts';
import { riddles } from '../talk/games.ts';
import { PinnetTalk } from './talk.ts';

const stored = () => JSON.parse(localStorage.getItem('orvane_pinnet_talk') ?? '{}');
/**
 * Replaces the whole stored state. The tests call it before building the conversation that is
 * meant to remember it.
 */
const remembered = (state: object) => localStorage.setItem('orvane_pinnet_talk', JSON.stringify(state));

/** A conversation, and the nodes it has played. */
function talking() {
  const talk = new PinnetTalk();
  const played: string[] = [];
  // The original is bound before the spy replaces it; calling talk.play inside the spy would
  // recurse without end.
  const play = talk.play.bind(talk);
  // Spying on the instance also catches nodes that its own methods start through this.play. The id
  // is noted before the node runs, so a node started by another is listed after it.
  vi.spyOn(talk, 'play').mockImplementation((id, ...more) => {
    played.push(id);
    return play(id, ...more);
  });
  return { talk, played };
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'], now: new Date(2021, 3, 5, 12) });
  appPinnet.show({ instant: true });
});
afterEach(() => vi.useRealTimers());

test('the very first start introduces it and begins its diary in 1998', () => {
  const { talk, played } = talking();
  talk.greet();
  expect(played).toEqual(['intro']);
  // The day and month come from the faked clock, and only the year is moved to 1998.
  expect(stored()).toMatchObject({ visits: 1, diary: [{ id: 'intro', d: '05.04.1998' }] });
});

test('the introduction waits for an answer, but not over a window that is being used', () => {
  talking().talk.greet();
  vi.advanceTimersByTime(600_000);
  expect(appPinnet.balloonOpen).toBe(true);
  const { body } = winManager.createWindow({ id: 'letter', title: 'Letter' });
  // The event has to bubble, because it is sent to the window's body while the listener may sit
  // further up.
  body.dispatchEvent(new Event('pointerdown', { bubbles: true }));
  expect(appPinnet.balloonOpen).toBe(false);
});

/**
 * Today is 2021-04-05 on the faked clock, so 2021-04-02 is three days ago. A kill is brought up
 * only while kills is ahead of seen.kills: 1 against nothing plays killedOnce, 1 against 1 does
 * not.
 */
const greetings = [
  ['an ordinary day', { visits: 4, lastVisit: '2021-04-05' }, 'greetReturning'],
  ['three days away', { visits: 4, lastVisit: '2021-04-02' }, 'greetLong'],
  ['its process was ended', { visits: 4, lastVisit: '2021-04-05', kills: 1 }, 'killedOnce'],
  ['that was told already', { visits: 4, lastVisit: '2021-04-05', kills: 1, seen: { kills: 1 } }, 'greetReturning'],
  ['the story goes on', { visits: 4, lastVisit: '2021-04-05', arc: 1, talks: 4, affinity: 2 }, 'greetArc'],
] as const;
for (const [occasion, state, node] of greetings) {
  test(`greeting after ${occasion}`, () => {
    remembered(state);
    const { talk, played } = talking();
    talk.greet();
    expect(played).toEqual([node]);
  });
}

test('every greeting offers English until somebody has chosen a language', () => {
  // The browser asks for English throughout, so the offer disappears at the end because a language
  // was chosen, not because the browser changed.
  vi.spyOn(navigator, 'language', 'get').mockReturnValue('en-GB');
  const isOffered = () => appPinnet.balloon.textContent?.includes('In English, please');
  const { talk } = talking();
  // greet runs twice, as a first visit and a later one open with different nodes.
  for (const begin of [() => talk.greet(), () => talk.greet(), () => talk.onShown(), () => talk.openHub()]) {
    begin();
    expect(isOffered()).toBe(true);
  }
  i18n.setLanguage('ru');
  talk.openHub();
  expect(isOffered()).toBe(false);
});

test('told to be quiet, it only waves', () => {
  remembered({ visits: 4, lastVisit: '2021-04-05' });
  const { talk, played } = talking();
  appPinnet.annoyance = 'quiet';
  talk.greet();
  // Put back before the assertion, so a failure cannot leave later tests quiet; the setup here
  // does not reset it. The silent visit is still counted, from 4 to 5.
  appPinnet.annoyance = 'normal';
  expect([played, talk.state.visits]).toEqual([[], 5]);
});

test('a special day is greeted once', () => {
  remembered({ visits: 4, lastVisit: '2021-04-05' });
  window.pinnetSystem = { todayEvent: () => 'dayAprilFools' };
  const { talk, played } = talking();
  talk.greet();
  talk.greet();
  expect(played).toEqual(['dayAprilFools', 'greetReturning']);
  delete window.pinnetSystem;
});

/**
 * The border is one minute: 59 seconds is short, 60 is told as 1 minute. At 1800 seconds the text
 * says 30 minutes and continues differently.
 */
const absences = [
  [59, 'backShort', ''],
  [60, 'backLong', 'прятался 1 мин. Ничего'],
  [1800, 'backLong', 'прятался 30 мин.! Успел'],
] as const;
for (const [seconds, node, text] of absences) {
  test(`shown again after ${seconds} seconds`, () => {
    const { talk, played } = talking();
    talk.onHidden();
    vi.advanceTimersByTime(seconds * 1000);
    talk.onShown();
    expect(played).toEqual([node]);
    expect(appPinnet.balloon.textContent).toContain(text);
  });
}

test('pokes half a second apart end in a sulk, slower ones do not', () => {
  const { talk, played } = talking();
  // The times are passed in because the faked clock stands still. Seven pokes within three seconds
  // play five nodes, so two of them play nothing.
  for (let poke = 0; poke < 7; poke++) talk.onPoke(Date.now() + poke * 500);
  expect(played).toEqual(['hub', 'hub', 'poke3', 'poke5', 'pokeSulk']);
  talk.onPoke();
  expect(played.at(-1)).toBe('sulkPoke');
  // Without this the next pokes would still be answered by the sulk.
  talk.stopSulking();
  played.length = 0;
  // Starts ten seconds later, apart from the first series. One second between pokes is slow enough
  // that poke5 repeats and no sulk follows.
  for (let poke = 0; poke < 7; poke++) talk.onPoke(Date.now() + 10_000 + poke * 1000);
  expect(played).toEqual(['hub', 'hub', 'poke3', 'poke5', 'poke5', 'poke5']);
});

test('throws are counted; a cheat keeps the last fair one', () => {
  const { talk, played } = talking();
  // Stands in for the random source: it hands out the given numbers in order, then zeros. Each
  // throw gets its own, so the draws do not run on from one round to the next.
  const drawing =
    (...numbers: number[]) =>
    () =>
      numbers.shift() ?? 0;
  for (let round = 0; round < 3; round++) talk.playRps('rock', drawing(0.5, 0.4)); // Against scissors.
  talk.playRps('paper', drawing(0.1));
  expect(played).toEqual(['rpsWin', 'rpsWin', 'rpsChampion', 'rpsCheat']);
  expect(talk.lastRps).toEqual({ user: 'rock', pinnet: 'scissors' });
  // Three fair wins against the one throw taken by cheating, which counts as a point for Pinnet.
  // lastRps still holds the third round.
  expect(talk.rpsScore).toEqual({ user: 3, pinnet: 1 });
  expect(stored().rpsWins).toBe(3);
});

test('the story only goes forward, and its last stage is not in the diary', () => {
  const { talk } = talking();
  talk.advanceArc(3);
  talk.advanceArc(3);
  talk.advanceArc(2);
  expect(talk.state.arc).toBe(3);
  // This stage moves the story on as well, but the diary below still holds only arc3. Neither the
  // repeated 3 nor the step back to 2 added an entry.
  talk.advanceArc(9);
  expect(talk.state.diary.map(({ id }) => id)).toEqual(['arc3']);
});

test('a file name from the registry is text, not markup', () => {
  const { talk } = talking();
  talk.tamperFile = '<img src=x>';
  talk.play('regTamper');
  expect(appPinnet.balloon.querySelector('img')).toBeNull();
  expect(appPinnet.balloon.textContent).toContain('<img src=x>');
});

test('every answer of every node leads somewhere, and every riddle has one solution', () => {
  const { talk } = talking();
  for (const node of Object.values(talk.nodes)) {
    // The result is ignored; the call is there so that a text that throws fails the test.
    if (typeof node.text === 'function') node.text(talk);
    const options = typeof node.options === 'function' ? node.options(talk) : (node.options ?? []);
    // An answer without a target simply ends the talk. The id is given as the message, so a
    // failure names the node that does not exist.
    for (const { to } of options) if (to) expect(talk.nodes, to).toHaveProperty(to);
  }
  for (const { answers } of riddles) expect(answers.filter(({ correct }) => correct)).toHaveLength(1);
});
