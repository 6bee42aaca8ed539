/*
 * Plays the pinball game without drawing it: most tests set its fields directly, call update in
 * steps of a sixtieth of a second and read back state, score and messages. A fresh game with a
 * fixed seed is made before each test, so runs can be repeated. The last two tests use AppPinball
 * and the window manager to check when a game pauses or begins anew.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { PinballGame } from './game.ts';
import { AppPinball } from './pinball.ts';
import { LEGACY_KEY, SCORES_KEY } from './scores.ts';
import { MISSIONS, RANKS } from './table.ts';
import { playFrame } from './test-player.ts';

let game: PinballGame;
beforeEach(() => {
  game = new PinballGame(mulberry32(4));
  game.newGame();
});
/**
 * Lets game time go by in frames, without waiting: 0.6 seconds are 36 updates.
 */
const pass = (seconds: number) => {
  for (let frame = 0; frame < seconds * 60; frame++) game.update(1 / 60);
};
/**
 * The message on show comes first, then those that wait, in their order.
 */
const said = () => [game.msg?.text, ...game.msgQueue.map(({ text }) => text)].filter(Boolean);
/** Brings the ball over the edge. */
const drop = () => {
  // Sets the ball below the flippers at rest; the single update is what makes the game notice the
  // loss.
  Object.assign(game.ball, { x: 176, y: 530, vx: 0, vy: 0, inPlunger: false });
  game.update(1 / 60);
};

test('games can be played to their end, and the ball never leaves the table', () => {
  const lost: string[] = [];
  let ended = 0;
  for (let seed = 1; seed <= 6; seed++) {
    const random = mulberry32(seed);
    game = new PinballGame(random);
    game.newGame();
    // Some games last for half an hour; which ones, each browser reckons a little differently.
    for (let frame = 0; game.state !== 'over' && frame < 16_000; frame++) {
      playFrame(game, 1 / 60, random);
      const { x, y } = game.ball;
      // Written as a negated condition so that NaN counts as lost too, since each comparison with
      // it is false. Collecting the places instead of stopping shows the seed and position of
      // every failure.
      if (!(x > 10 && x < 366 && y > 12 && y < 540)) lost.push(`${seed}: ${x}, ${y}`);
    }
    // A game cut off at 16,000 frames, about 267 seconds of play, says nothing about the end. The
    // count after the loop makes sure that at least one did finish.
    if (game.state !== 'over') continue;
    ended++;
    expect([game.ballNumber, game.score > 10_000]).toEqual([3, true]);
  }
  expect(lost).toEqual([]);
  expect(ended).toBeGreaterThan(0);
});

describe('a lost ball', () => {
  beforeEach(() => game.releasePlunger());

  test('comes back by itself within eight seconds, once', () => {
    drop();
    expect([game.state, game.ball.inPlunger]).toEqual(['play', true]);
    expect(said()).toContain('Re-Deploy');
    // The two waits bracket the relaunch: still in the plunger after 0.6 seconds, gone after 0.8.
    // The second loss soon after is not forgiven, although it also falls within the eight seconds.
    pass(0.6);
    expect(game.ball.inPlunger).toBe(true);
    pass(0.2);
    expect(game.ball.inPlunger).toBe(false);
    drop();
    expect(game.state).toBe('drain');
    pass(2);
    expect([game.state, game.ballNumber]).toEqual(['ready', 2]);
  });

  test('comes back later only when that was earned', () => {
    // Nine seconds put the ball past the free return, so only the armed flag can save it, and it
    // is used up by that.
    game.time += 9;
    game.redeployArmed = true;
    drop();
    expect([game.state, game.redeployArmed]).toEqual(['play', false]);
  });

  test('brings its bonus, and the last one ends the game', () => {
    Object.assign(game, { time: game.time + 9, bonusEvents: 6, rank: 1, ballNumber: 3, score: 100 });
    drop();
    // Six events at 250 are 1500, doubled at rank 1 to 3000; with the 100 from before that makes
    // the 3100 in the message below.
    expect(game.score).toBe(100 + 250 * 6 * 2);
    pass(2);
    expect([game.state, game.ballNumber, ...said().slice(-2)]).toEqual([
      'over',
      3,
      'Game Over',
      'New High Score\n3100',
    ]);
  });
});

test('three quick nudges bring a warning, the fourth a tilt that costs everything but the next ball', () => {
  game.releasePlunger();
  for (let push = 0; push < 3; push++) game.nudge(1, 0);
  expect(said()).toEqual(['Danger', 'Launch']);
  game.nudge(-1, 0);
  expect([game.tilted, said()[0]]).toEqual([true, 'TILT!']);
  // Pressed after the tilt, so the flipper must stay down. The nine bonus events must not pay out
  // either, which is why the score is noted before the drop.
  game.setFlipper(0, true);
  game.bonusEvents = 9;
  const { score } = game;
  drop();
  expect([game.flippers[0]!.active, game.state, game.score]).toEqual([false, 'drain', score]);
  pass(2);
  expect([game.tilted, game.state]).toEqual([false, 'ready']);
});

test('missions promote up to the last rank and begin again after the last', () => {
  // The first mission is added once more at the end, to see the index wrap to 0 while the rank
  // stays at the last.
  for (const [index, def] of [...MISSIONS, MISSIONS[0]!].entries()) {
    expect(game.missionIndex).toBe(index % MISSIONS.length);
    game.mission = { def, count: 0 };
    // An event of another kind must not count. When the mission itself waits for slings, the
    // amount is 0 instead, so nothing is added either way.
    game.missionEvent('sling', def.ev === 'sling' ? 0 : 5);
    game.missionEvent(def.ev, def.need);
    expect(game.mission).toBeNull();
  }
  expect(game.rank).toBe(RANKS.length - 1);
});

test('flippers turn the lights of the lanes, except in a pause', () => {
  game.lanes = [true, false, false];
  // Flipper 0 shifts the lights one place to the left, with the first going round to the end;
  // flipper 1 shifts them back.
  game.setFlipper(0, true);
  expect(game.lanes).toEqual([false, false, true]);
  game.setFlipper(1, true);
  expect(game.lanes).toEqual([true, false, false]);
  game.setFlipper(0, false);
  game.paused = true;
  game.setFlipper(0, true);
  expect([game.lanes, game.flippers[0]!.active]).toEqual([[true, false, false], false]);
});

describe('the best scores', () => {
  const enter = (score: number) => {
    game.score = score;
    return game.saveScore();
  };

  test('are five, and an equal newcomer stands below', () => {
    // A score of 0 is not entered. The five others fill the list, so 200 then fails against the
    // equal 200 in last place, while 900 pushes that one out. The older key holds just the best
    // score.
    expect([0, 500, 300, 400, 200, 300].map(enter)).toEqual([false, true, true, true, true, true]);
    expect([enter(200), enter(100), enter(900)]).toEqual([false, false, true]);
    expect(game.loadScores().map(({ score }) => score)).toEqual([900, 500, 400, 300, 300]);
    expect(localStorage.getItem(LEGACY_KEY)).toBe('900');
  });

  test('count what was reached in a game that is given up, once', () => {
    game.releasePlunger();
    game.score = 6800;
    game.giveUp();
    expect([game.score, game.state, ...said()]).toEqual([0, 'ready', 'New High Score\n6800']);
    // The first call has put the score back to 0, so the second has nothing to save and the list
    // keeps one entry.
    game.giveUp();
    expect(game.loadScores().map(({ score }) => score)).toEqual([6800]);
  });

  // When the list is absent, broken or not an array, the single best score from the older key
  // takes its place, with the rank Cadet. A best score of 0 gives no entry.
  test.each([
    [null, '4200', [{ score: 4200, rank: 'Cadet' }]],
    ['{broken', '4200', [{ score: 4200, rank: 'Cadet' }]],
    ['{"score":1}', '0', []],
    [null, null, []],
  ])('stored as %s and %s', (list, best, expected) => {
    if (list !== null) localStorage.setItem(SCORES_KEY, list);
    if (best !== null) localStorage.setItem(LEGACY_KEY, best);
    expect(game.loadScores()).toEqual(expected);
  });

  test('are no reason to stop when they cannot be written', () => {
    const write = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new Error('full');
    });
    expect(enter(700)).toBe(true);
    write.mockRestore();
  });
});

test('whoever closes the window in the middle finds the ball and the points in a pause; a game that is over begins anew', () => {
  // One app object lives through both closings, so the game is kept in it and not in the window.
  const app = new AppPinball();
  const reopen = () => {
    window.winManager.closeAllWindows();
    app.open();
    return [app.state, app.ballNumber, app.score, app.paused];
  };
  app.open();
  app.releasePlunger();
  app.addScore(700);
  app.ballNumber = 2;
  expect(reopen()).toEqual(['play', 2, 700, true]);
  app.state = 'over';
  expect(reopen()).toEqual(['ready', 1, 0, false]);
  window.winManager.closeAllWindows();
});

test('a ball that rolls while another window comes to the front waits in a pause', async () => {
  const app = new AppPinball();
  app.open();
  app.releasePlunger();
  expect(app.paused).toBe(false);
  app.showHighScores();
  // The pause does not come at once when the other window opens, so the test polls for it instead
  // of checking directly.
  await vi.waitFor(() => expect(app.paused).toBe(true));
  window.winManager.closeAllWindows();
});
