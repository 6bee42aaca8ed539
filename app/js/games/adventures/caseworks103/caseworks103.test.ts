/*
 * Plays the story up to a named step and checks the puzzles from there. playTo builds a fresh
 * Walkthrough and leaves it in `player`, which the tests then drive with typed commands and read
 * through player.game. Flags are set by hand where a case would take too long to reach. Any test
 * that uses `player` must therefore call playTo first.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { Art } from '../kit/art.ts';
import type { Game } from '../kit/stage/game.ts';
import { Walkthrough } from '../kit/stage/walkthrough.ts';
import { sergeant } from './bug.ts';
import { deal } from './cards.ts';
import { MobChase } from './chase.ts';
import { remaining } from './family.ts';
import { fumblecrate } from './fumblecrate.ts';
import { MONITORS } from './rooms/backroom.ts';
import { solved } from './solution.ts';

/**
 * Shared by all the walkthroughs, whereas the story itself is begun anew by playTo.
 */
const art = new Art(fumblecrate);
const { steps } = solved;
let player: Walkthrough;
/** The story up to this step, without it. */
const playTo = (name: string): Game => {
  // The name must match a step exactly. For an unknown one findIndex gives -1, and slice(0, -1)
  // would play everything but the last step.
  player = new Walkthrough({ ...solved, art });
  player.play(
    steps.slice(
      0,
      steps.findIndex((step) => step.name === name),
    ),
  );
  return player.game;
};
const said = (game: Game, act: () => void): string[] => {
  // The length is taken from the game passed in and the lines from player.game, so both must
  // belong to the same walkthrough.
  const before = game.log.length;
  act();
  return player.game.log.slice(before);
};

describe('cards', () => {
  let game: Game;
  beforeEach(() => {
    // Replayed before each test, because the tests set flags that change how cards are dealt.
    game = playTo('the word at the door');
  });
  const wins = (count = 400) =>
    Array.from({ length: count }, () => deal(game)).filter(([theirs, mine]) => mine.rank > theirs.rank).length;

  test('the first game is lost whatever chance says, later ones are fair and never tie', () => {
    expect(wins()).toBe(0);
    game.flags.pokerLost = true;
    const all = Array.from({ length: 400 }, () => deal(game));
    expect(all.every(([theirs, mine]) => mine.rank !== theirs.rank)).toBe(true);
    // Two different ranks are as likely to fall one way as the other, so about 200 wins in 400 are
    // expected, with a deviation near 10. Bounds 60 away leave room for chance and still catch a
    // rigged deal.
    expect(wins()).toBeGreaterThan(140);
    expect(wins()).toBeLessThan(260);
  });

  test('an ace on the nose decides it', () => {
    game.flags.aceOnNose = true;
    expect(deal(game)).toEqual([
      { rank: 2, suit: 'h' },
      { rank: 9, suit: 'c' },
    ]);
  });
});

describe('the hint books are right, word by word:', () => {
  test('the token to the rat, the ace to the nose, and sit down to play', () => {
    playTo('a lost game');
    player.do('at playland\nplimb > pit\nat office\ntoken > hole\nat casino\nace > nose\nuse table\ndrive');
    expect(player.game.flags.pokerWon).toBe(true);
  });

  test('the mug back on the desk, and she plays the rest by herself', () => {
    playTo('the witness');
    player.do('at quenna\nuse mug\nat vottle\nmug > ketchup\nat quenna\nkmug > desk\nwait 8');
    player.settle();
    expect(player.game.flags.quennaFaked).toBe(true);
  });

  test('the green voice into the line, and the boss believes', () => {
    playTo('fire');
    // Checked first, so that what follows rests on the one command below and not on a missing
    // condition.
    expect(player.game.flags.hypnoOn).toBe(true);
    player.do('voicebox > line');
    expect(player.game.flags.bossPanic).toBe(true);
  });
});

test('the last token is not for the arcade until the rat has sold its ace', () => {
  playTo('an ace');
  player.do('at playland\nuse whack\ntoken > whack');
  // The arcade must neither start nor swallow the token.
  expect([player.game.mode, player.game.has('token')]).toEqual(['room', true]);
  player.do('use pit\nuse pit');
  // Counts copies, which `has` could not tell apart: searching the pit twice must leave one token.
  expect(player.game.inv.filter((item) => item === 'token')).toHaveLength(1);
  player.do('at office\ntoken > hole');
  // A second token shows that the hole takes no further payment once the ace is in hand.
  player.game.give('token');
  player.do('token > hole');
  expect([player.game.has('ace'), player.game.has('token')]).toEqual([true, true]);
});

test('whoever holds a token finds no second one, and may find his first one later', () => {
  const game = playTo('a token');
  game.give('token');
  player.do('at playland\nuse pit');
  // A search made with a token in hand must not be marked as the find, or the pit would stay empty
  // after the token is gone.
  expect(player.game.seen.pitToken).toBeUndefined();
  player.game.drop('token');
  player.do('use pit');
  expect(player.game.has('token')).toBe(true);
});

test('the jobs keep their order until none is left', () => {
  const { flags } = playTo('a bear for the shop');
  // `remaining` reads nothing but flags, so an object with these alone will do. It is the same
  // flags object, and later changes show at once.
  const game = { flags } as unknown as Game;
  const all = remaining(game);
  expect(all).toHaveLength(3);
  flags.quennaDone = true;
  expect(remaining(game)).toEqual([all[0], all[2]]);
  Object.assign(flags, { vottleDone: true, meatDone: true });
  expect(remaining(game)).toEqual([]);
});

test('the wall of monitors tells everything once, then three things', () => {
  const game = playTo('the induction');
  player.do('at backroom');
  const look = () => said(player.game, () => player.do('look monitors')).filter((line) => line.startsWith('drovik'));
  expect(look()).toEqual(MONITORS.map((line) => `drovik: ${line}`));
  // The second look picks three fixed lines out of the full list, in their order there.
  expect(look()).toEqual([0, 5, 7].map((at) => `drovik: ${MONITORS[at]}`));
  expect(game.closeup).toBeNull();
});

test('the sergeant has only his closing words for what he never heard', () => {
  const game = playTo('the witness');
  const lines = said(game, () => {
    // The id belongs to no tape, so the replay has nothing to say before its last line.
    game.run(sergeant.replay(game, 'nowhere'));
    player.settle();
  });
  expect(lines).toEqual(['roachvoice: Конец записи, сэр!']);
});

test('two boards end the chase, and it ends in the back room', () => {
  const game = playTo('the chase');
  const chase = new MobChase(game);
  // The chase is put in place directly, without the usual way in, so the test can call hitMob
  // itself.
  Object.assign(game, { mode: 'drive', drive: chase });
  // Brought close on purpose: the jump to 1.25 then proves that a hit throws them back.
  chase.mob.d = 0.3;
  chase.hitMob();
  expect([chase.mob.hits, chase.mob.d, chase.won]).toEqual([1, 1.25, false]);
  // The first hit starts a scene of its own, which has to end before the second one.
  player.settle();
  chase.hitMob();
  player.settle();
  expect([player.game.flags.chaseWon, player.game.roomId, player.game.mode]).toEqual([true, 'backroom', 'room']);
});
