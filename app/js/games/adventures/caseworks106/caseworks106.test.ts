/*
 * Replays the game's own solution and looks at what happens off its straight path. `playTo` runs
 * the steps of `solved` up to a named one; from there a test types commands through `player.do` or
 * writes flags and records by hand, and then reads the state of the game. The current run sits in
 * the module variable `player`, which `playTo` replaces, so `heard` speaks of the latest run only.
 * Time passes through `pass` and `settle`. The last two tests need no run and check the songs and
 * the painting helpers directly.
 */
import { describe, expect, test } from 'vitest';
import { Art } from '../kit/art.ts';
import { Buf } from '../kit/paint/buffer.ts';
import { Pen } from '../kit/paint/pen.ts';
import { songSeq, voices } from '../kit/sound/score.ts';
import type { Game } from '../kit/stage/game.ts';
import { Walkthrough } from '../kit/stage/walkthrough.ts';
import { type Fight, fight, newFight, nextTrap, stage } from './fight.ts';
import { KeypadGame, type Mark, solve } from './keypad.ts';
import { dress, lunewick } from './lunewick.ts';
import { fire } from './rooms/moon.ts';
import { solved } from './solution.ts';
import { THEMES } from './theme.ts';
import { bandOf, stars } from './view/props.ts';
import { PLACES, walk } from './walk.ts';

const art = new Art(lunewick);
const { steps } = solved;
let player: Walkthrough;
/** The story up to this step, without it. */
const playTo = (name: string): Game => {
  player = new Walkthrough({ ...solved, art });
  const end = steps.findIndex((step) => step.name === name);
  // For a renamed step `findIndex` gives -1, and `slice(0, -1)` would then quietly play everything
  // but the last step. This stops the test before that.
  expect(end).toBeGreaterThan(-1);
  player.play(steps.slice(0, end));
  return player.game;
};
const pass = (game: Game, seconds: number) => {
  // Twenty updates of 0.05 make a second, so 7.5 seconds are 150 updates, and whatever is due in
  // between gets its turn in small steps.
  for (let step = 0; step < seconds * 20; step++) game.update(0.05);
};
const heard = (since = 0) => player.game.log.slice(since);

describe('the telephone that wants to lose', () => {
  const board = (marks: string) => [...marks].map((mark) => (mark === '.' ? '' : mark)) as Mark[];
  const keypad = (marks = '.........') => {
    const game = playTo('a defeat');
    const pad = new KeypadGame(game, function* () {});
    // The pad is put in charge by hand, without the scene that leads to it, so `mode` and `drive`
    // have to be set together.
    Object.assign(game, { mode: 'keypad', drive: pad });
    pad.board = board(marks);
    return { game, pad };
  };

  // The plans list the crosses only. With each reply in the lowest free cell, crosses on 0, 2, 6,
  // 8 leave noughts on 1, 3, 4, 5, and 3, 4, 5 is a row. On the last board the one free cell, 8,
  // completes the crosses' diagonal 0, 4, 8, so no plan exists.
  test.each([
    ['an empty board', '.........', [0, 2, 6, 8]],
    ['one corner taken', 'xo.......', [2, 6, 8]],
    ['every move wins or fills the board', 'xox' + 'oxo' + 'ox.', null],
  ])('the shortest way to lose: %s', (_, marks, plan) => expect(solve(board(marks))).toEqual(plan));

  test('answers after 0.6 seconds, and hears nothing meanwhile', () => {
    const { game, pad } = keypad();
    pad.pressCell(4);
    // This press and the reset come while the reply is due, so at 0.5 seconds there is still one
    // cross and nothing else. The next 0.2 pass the mark of 0.6.
    pad.pressCell(0);
    pad.press('reset');
    pass(game, 0.5);
    expect(pad.board.filter(Boolean)).toEqual(['x']);
    pass(game, 0.2);
    expect([pad.board[0], pad.last, pad.anim]).toEqual(['o', 0, null]);
    pad.pressCell(0);
    expect([pad.board[0], game.events.at(-1)]).toEqual(['o', { t: 'sfx', id: 'buzzer' }]);
  });

  test('a line of crosses and a full board end the match without a level, a line of noughts brings one', () => {
    const { game, pad } = keypad('xx.oo....');
    // The cross in 2 completes the top row 0, 1, 2. The board is empty again at once, with no
    // reply on its way.
    pad.pressCell(2);
    expect([pad.anim, pad.over, pad.board.some(Boolean)]).toEqual([null, false, false]);
    player.settle();
    pad.board = board('xoxxo.oxo');
    // This fills the last gap and gives nobody a row: crosses hold 0, 2, 3, 5, 7, noughts 1, 4, 6,
    // 8.
    pad.pressCell(5);
    player.settle();
    expect([pad.over, heard().some((said) => said.includes('Нажми решётку'))]).toEqual([false, true]);
    player.do('drive');
    expect([game.mode, pad.over]).toEqual(['room', true]);
  });
});

describe('what follows from the flags', () => {
  test('the partner shows which part of him is still out, and who is whole runs again', () => {
    const game = playTo('an aerial');
    const plimb = game.actor('plimb');
    expect([plimb.costume, plimb.v, plimb.speed]).toEqual(['plimbgreenmere6', 'rgb', 54]);
    Object.assign(game.flags, { redDone: true, greenDone: true });
    // Flags written by hand reach the actor through `dress`. With red and green at home, `b` is
    // what remains of `rgb`.
    dress(game);
    expect(plimb.v).toBe('b');
    Object.assign(game.flags, { blueDone: true, plimbWhole: true });
    dress(game);
    expect([plimb.costume, plimb.v, plimb.speed]).toEqual(['plimb', '', 70]);
  });

  test('only the Earth is tinted, and only while the broadcast holds it', () => {
    const game = playTo('an aerial');
    const tints = () =>
      Object.keys(lunewick.ROOMS).filter((id) => {
        // The tint is read after entering, so each room has to be entered in turn; `filter` keeps
        // the order of the keys in `ROOMS`.
        game.setRoom(id, { x: 100, y: 170 });
        return game.fx.tint;
      });
    expect(tints()).toEqual(['office', 'street', 'vottle', 'quenna']);
    game.flags.boiled = true;
    expect(tints()).toEqual([]);
  });
});

describe('the exhibit', () => {
  test('goes back to its stand at the frame, and leaves the shop inside a president', () => {
    playTo('an exhibit in a president');
    player.do('at shop\nuse stand\nexit door');
    expect([player.game.roomId, player.game.has('case'), player.game.flags.caseTaken]).toEqual(['shop', false, false]);
    // Inside the partner it passes the door, and going through a second time adds no second
    // remark: the line about the frame is heard once in the whole run.
    player.do('use stand\ncase > plimb\nexit door\nat shop\nexit door');
    expect(player.game.flags.caseInPlimb).toBe(true);
    expect(heard().filter((said) => said.includes('Рамка молчит'))).toHaveLength(1);
    player.game.give('case');
    player.do('case > plimb');
    expect([player.game.roomId, player.game.has('case')]).toEqual(['moon', true]);
  });

  test('breaks once, and only under the flame', () => {
    const game = playTo('and out again');
    // `fire` reports through its return value, so a small script catches it, and `settle` has to
    // run before the variable is read.
    const burn = () => {
      let isBroken: boolean | undefined;
      game.run(function* () {
        isBroken = yield* fire(game);
      });
      player.settle();
      return isBroken;
    };
    expect(burn()).toBe(false);
    game.flags.caseUnder = true;
    expect([burn(), burn()]).toEqual([true, false]);
  });
});

test.each(['me', 'majesty', 'we politician', 'we half', 'we wall now'])('the queen hangs up: %s', (said) => {
  const game = playTo('Thursday');
  // The pattern matches the start and each space, so 'we wall now' becomes three commands: `say
  // we`, `say wall`, `say now`.
  player.do(`at blister\nuse phone\n${said.replace(/(^| )/g, '\nsay ')}`);
  expect([player.game.dialog, player.game.closeup, player.game.flags.gastroGot]).toEqual([null, null, undefined]);
  expect(player.game.seen.callFail).toBe(1);
  expect(game.roomId).toBe('blister');
});

test('wrath sits in the car for eight seconds and on the sign for four', () => {
  playTo('wrath');
  player.do('at blister\nreload');
  // Fetched after the reload, so that the clock and the seat belong to the game `player` holds
  // now.
  const { game } = player;
  const seat = () => (game.visit.red as { seat: string }).seat;
  // The waits add up to 7.5, 8.5, 11.5 and 12.5 seconds, which is just before and just after the
  // changes at 8 and at 12.
  const seats = [7.5, 1, 3, 1].map((seconds) => {
    pass(game, seconds);
    return seat();
  });
  expect(seats).toEqual(['car', 'sign', 'sign', 'car']);
});

test.each([
  ['sloth', 'at moon\nremote > lander\nuse plimbblue', ['up', 'sofa'], 'carry', 'blueDone'],
  ['wrath', 'at blister\ngastro > plimbred\nhanger > plimbred\nwait 9', ['calm', 'bad'], 'guard', 'redDone'],
  ['gluttony', 'at vottle\ngastro > plimbgreen', ['diet', 'shop'], 'cheese', 'greenDone'],
])('%s is talked home by one word, and by no other', (step, deeds, wrong, right, flag) => {
  playTo(step);
  player.do([deeds, ...wrong.map((id) => `say ${id}`)].join('\n'));
  // Both wrong words have been said by now: the talk is still open and the flag was never written,
  // not even as false.
  expect([player.game.dialog === null, player.game.flags[flag]]).toEqual([false, undefined]);
  player.do(`say ${right}`);
  expect([player.game.dialog, player.game.flags[flag], player.missed]).toEqual([null, true, []]);
});

describe('the show', () => {
  const begin = (): Game => {
    playTo('a talisman in a cup');
    player.do('at sanctum\nreload\ntalk oddrick');
    return player.game;
  };
  // The cast holds after `begin` only; until the show has started `fight` gives null.
  const record = (game: Game) => fight(game) as Fight;

  test('on the wheel the detective hangs 57.12 pixels higher every other time, and the guru 63.84', () => {
    const game = begin();
    const rows = () => {
      const found = new Set<number>();
      // Three seconds of turning, in which the rows of whoever is on the wheel are collected.
      // Divided by the wheel's scales in `TRAP` the expected spans are 57.12 / 0.84 = 68 and 63.84
      // / 0.76 = 84.
      for (let step = 0; step < 60; step++) {
        game.update(0.05);
        found.add(record(game).bound ? game.hero.y : game.actor('oddrick').y);
      }
      return Math.max(...found) - Math.min(...found);
    };
    expect(rows()).toBeCloseTo(57.12);
    player.do('use cup\nmtal > oddrick');
    expect([record(game).bound, record(game).oddrickIn]).toEqual([false, true]);
    expect(rows()).toBeCloseTo(63.84);
  });

  test('without the lander the third act is cancelled, and after the fourth it begins again', () => {
    const game = begin();
    // From act 2 the next would be 3, but the fallen lander turns that into 4 within cycle 1.
    // After 4 comes 5, which wraps to act 1 and raises the cycle to 2.
    Object.assign(record(game), { trap: 2, bound: false, lander: 'down' });
    const next = () => {
      game.run(nextTrap(game));
      player.settle();
      return [record(game).trap, record(game).cycle];
    };
    expect([next(), next()]).toEqual([
      [4, 1],
      [1, 2],
    ]);
  });

  test('the lander with the guru in it ends in the bath, which he leaves when nobody watches', () => {
    const game = begin();
    Object.assign(record(game), { trap: 3, bound: true });
    game.give('mtal');
    // The record was changed by hand, and only `stage` moves the actors to where it says.
    stage(game);
    player.do('mtal > oddrick');
    expect([record(game).trap, record(game).oddrickIn]).toEqual([4, true]);
    // Walking away from the tank is what makes the guru climb out; the show then goes from act 4
    // to act 1 of cycle 2 and holds the detective again.
    game.place('drovik', 'sanctum', 350, 170);
    pass(game, 0.2);
    player.settle();
    expect([record(game).trap, record(game).cycle, record(game).bound]).toEqual([1, 2, true]);
  });

  test('whoever loads a game in a trap is free, and the show has not begun', () => {
    begin();
    expect(player.game.flags.frozen).toBe(true);
    player.do('reload');
    const { game } = player;
    pass(game, 1);
    expect([game.flags.frozen, game.visit.fight]).toEqual([false, newFight()]);
    // A frozen detective would not arrive, so reaching 120 proves more than the flag does.
    game.walkTo('drovik', 120, 170);
    pass(game, 3);
    expect(Math.round(game.hero.x)).toBe(120);
  });

  test('there is an interval for whoever leaves, and outside he stands on his own feet', () => {
    const game = begin();
    player.reloads = false;
    player.do('use cup\nmtal > oddrick\nexit exit');
    const { hero } = game;
    expect([game.roomId, game.flags.frozen, hero.scale, hero.upside, hero.z]).toEqual(['vest', false, null, false, 0]);
    expect(game.actor('plimb').visible).toBe(true);
    // Going back in finds the show still at its first act, with the partner hidden again.
    player.do('exit door');
    expect([record(game).trap, game.actor('plimb').visible]).toEqual([1, false]);
  });
});

test('somebody who does not know the way can be led to the sea', () => {
  playTo('a defeat');
  player.do('at office\nuse phone\nsay guide\nsay rails\nsay gulls\nsay wind\nsay rail\nsay sing');
  expect([player.game.flags.walkAt, player.missed]).toEqual([PLACES.length - 1, []]);
  expect(typeof walk.options).toBe('function');
});

test('every theme fills its bars', () => {
  // A part's chords and each voice it has must come to 16 steps a bar, so 4 bars need 64; voices a
  // part leaves out are skipped.
  for (const [id, { song }] of Object.entries(THEMES))
    for (const part of song)
      for (const voice of ['chords', ...voices] as const)
        if (part[voice])
          expect(
            songSeq(part[voice], () => {}),
            `${id}, ${voice}: ${part[voice]}`,
          ).toBe(part.bars * 16);
});

test('a beam has eight colours at any offset, and stars keep to the sky', () => {
  // A remainder in JavaScript keeps the sign, so -3 % 8 is -3 and no valid band; hence the
  // negative offsets, and 2.5 for the rounding.
  const bands = [-40, -3, 0, 2.5].map((j) => bandOf(j, 1, 3, 0.2));
  expect(bands.every((band) => Number.isInteger(band) && band >= 0 && band < 8)).toBe(true);
  const buf = new Buf(40, 40);
  stars(buf, new Pen(buf).rect(10, 10, 20, 20), 3, 50);
  const lit = [...buf.px.keys()].filter((at) => buf.px[at]);
  expect(lit.length).toBeGreaterThan(20);
  // Pixels lie row by row, 40 to a row: the remainder is the column, and 400 to 1199 are rows 10
  // to 29.
  expect(lit.every((at) => at % 40 >= 10 && at % 40 < 30 && at >= 400 && at < 1200)).toBe(true);
});
