/*
 * Checks the script runner and the speech bubbles without canvas or real clock: time moves only
 * when a test calls `step`. For the scripts, `stage` builds a fresh game and runner whose `said`
 * list collects both what scripts say and what failures report, so one list shows the order of
 * events. The bubble tests instead look at the handles that `say` returns, at the log, and at the
 * boxes that `layout` computes from made-up text sizes.
 */
import { expect, test, vi } from 'vitest';
import { Bubbles } from './bubbles.ts';
import { Scenes, safePoint } from './scenes.ts';

interface Game {
  said: string[];
  isTalking?: boolean;
}

function stage() {
  const game: Game = { said: [] };
  // A missing `isTalking` counts as silence, so this wait is over unless a test sets the flag.
  const words = { talk: ({ isTalking }: Game) => !isTalking };
  const scenes = new Scenes(game, { words, failed: (message) => void game.said.push(message) });
  return { game, scenes, say: (word: string) => void game.said.push(word) };
}

test('a script goes on when what it waits for is over, and others can wait for it', () => {
  const { game, scenes, say } = stage();
  let isOpen = false;
  const first = scenes.run(function* () {
    say('begins at once');
    yield 1;
    say('after a second');
    // The number becomes a fixed time when yielded: at time 1 it turns into 1.5. At time 2 that
    // part is over, but `isOpen` still holds the script back.
    yield { all: [0.5, { fn: () => isOpen }] };
    say('after both');
    game.isTalking = true;
    yield 'talk';
    say('after the talk');
  });
  scenes.run(function* () {
    yield first;
    say('and then the other');
  });
  const after = (seconds: number) => {
    scenes.step(seconds);
    return game.said.at(-1);
  };
  expect(game.said).toEqual(['begins at once']);
  expect(after(0.9)).toBe('begins at once');
  expect(after(0.1)).toBe('after a second');
  expect(after(1)).toBe('after a second');
  isOpen = true;
  expect(after(0)).toBe('after both');
  game.isTalking = false;
  // Tasks step in the order they began, so the first ends before the second is asked, and both
  // speak in this one step.
  after(0);
  expect(game.said.slice(-2)).toEqual(['after the talk', 'and then the other']);
  expect(scenes.isWaiting).toBe(false);
});

test('a script that never waits is resumed 400 times in a step; one that fails ends alone and is told', () => {
  const { game, scenes } = stage();
  let count = 0;
  // Failures also go to the console, which would clutter the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const endless = scenes.run(function* () {
    for (;;) {
      count++;
      // Zero seconds are over at once, so only the limit on resumes stops this loop: 400 in `run`,
      // 400 more in the next step.
      yield 0;
    }
  });
  expect(count).toBe(400);
  scenes.run(() => {
    throw new Error('on purpose');
  });
  scenes.step(0.1);
  expect([count, game.said]).toEqual([800, ['script error: on purpose']]);
  scenes.cancel(endless);
  scenes.step(0.1);
  expect([count, scenes.isWaiting]).toEqual([800, false]);
});

test('skipping hurries through a blocking scene alone', () => {
  const { game, scenes, say } = stage();
  scenes.run(
    function* () {
      for (;;) {
        yield 5;
        say('a bird');
      }
    },
    { blocking: false },
  );
  scenes.run(function* () {
    yield 60;
    yield 60;
    say('the end');
  });
  scenes.skip();
  // Both waits of 60 fall within this one step; the bird's stays, as its script does not block.
  scenes.step(0.02);
  expect([game.said, scenes.isBusy, scenes.skipping]).toEqual([['the end'], false, false]);
});

test('asked softly, a script ends at its next safe point, and cleans up', () => {
  const { game, scenes, say } = stage();
  const task = scenes.run(function* () {
    try {
      for (;;) {
        // Over only when time has passed this value, so it takes one further step, whose seconds
        // come back as the result.
        const seconds: number = yield { frame: scenes.time };
        say(`cooks ${seconds}`);
        yield { frame: scenes.time };
        yield safePoint;
      }
    } finally {
      say('puts the pan away');
    }
  });
  scenes.cancel(task, true);
  // The first step cooks, the second reaches the safe point and ends the script; the other three
  // must add nothing.
  for (let step = 0; step < 5; step++) scenes.step(2);
  expect(game.said).toEqual(['cooks 2', 'puts the pan away']);
});

test('a script may end all scenes, its own included', () => {
  const { game, scenes, say } = stage();
  scenes.run(function* () {
    try {
      yield 1;
      // A running generator cannot be closed from within, so it is only marked dead and runs on to
      // its next `yield`, where `finally` follows.
      scenes.clear();
      say('loads another game');
      yield 1;
      say('never');
    } finally {
      say('and is gone');
    }
  });
  scenes.step(1);
  scenes.step(1);
  expect([game.said, scenes.isWaiting]).toEqual([['loads another game', 'and is gone'], false]);
});

test('a deed for later keeps nobody waiting', () => {
  const { game, scenes, say } = stage();
  scenes.later(2, () => say('boom'));
  expect([scenes.isBusy, scenes.isWaiting]).toEqual([false, true]);
  scenes.step(2);
  expect(game.said).toEqual(['boom']);
});

const layout = {
  width: 320,
  height: 200,
  lineHeight: 10,
  measure: (text: string) => text.length * 6,
  // Cuts by count, even inside words: width 60 gives pieces of 10 characters. A width below 6
  // would make the pattern invalid.
  wrap: (text: string, width: number) => text.match(new RegExp(`.{1,${Math.floor(width / 6)}}`, 'g')) ?? [''],
};

test('the next line of a speaker cuts the one before, and the script that waited for it goes on', () => {
  const bubbles = new Bubbles({ mostLogged: 8 });
  const first = bubbles.say('anna', 'Hello');
  const other = bubbles.say('boris', 'Yes?');
  bubbles.say('anna', 'Goodbye');
  expect([first.done(), other.done(), bubbles.lines.length]).toEqual([true, false, 2]);
  bubbles.skip();
  expect([other.done(), bubbles.lines.length]).toEqual([true, 0]);
  for (let line = 0; line < 20; line++) bubbles.say(null, `${line}`);
  expect(bubbles.log.length).toBeLessThanOrEqual(8);
  expect(bubbles.log.at(-1)).toBe('*: 19');
});

test('whatever is said stands within the picture and covers nothing else', () => {
  // Two heads lie outside the picture, one sits close to its corner, and `nobody` has no place at
  // all.
  const heads: Record<string, { x: number; y: number }> = {
    left: { x: -20, y: 5 },
    near: { x: 10, y: 12 },
    right: { x: 330, y: 190 },
  };
  const bubbles = new Bubbles();
  // 64 characters measure 384, wider than the picture, so each text has to be broken.
  for (const who of ['left', 'near', 'right', 'nobody']) bubbles.say(who, 'A long line that will be broken '.repeat(2));
  bubbles.say('later', 'not yet', { delay: 1 });
  const placed = bubbles.layout({ ...layout, over: (who) => heads[who] });
  expect(placed).toHaveLength(4);
  for (const one of placed) {
    // A margin of 4 on each side: 320 - 4 = 316 and 200 - 4 = 196.
    expect(one.x >= 4 && one.y >= 4 && one.x + one.broad <= 316 && one.y + one.high <= 196).toBe(true);
    for (const other of placed) {
      if (one === other) continue;
      // Two boxes are apart if one lies wholly beside, above or below the other; touching edges
      // are allowed.
      const isApart = one.x >= other.x + other.broad || other.x >= one.x + one.broad || one.y >= other.y + other.high;
      expect(isApart || other.y >= one.y + one.high).toBe(true);
    }
  }
});
