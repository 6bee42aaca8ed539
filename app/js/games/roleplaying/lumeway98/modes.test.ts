/*
 * Tries the modes beside the journey: the board game, the halls and the test range. Whole games
 * and fights are run by the rules without a player, and their outcome is compared. Much of it
 * rests on repeatability: the same seed has to give the same course, or stored results and
 * machines that play together would no longer agree.
 */
import { expect, test } from 'vitest';
import * as stored from './data/board-tag.ts';
import { CHARS } from './data/chars.ts';
import { FH } from './data/encounters.ts';
import { cyclesOf, sides } from './league.ts';
import { simulationTexts } from './make/tag.ts';
import { fightOut } from './rules/auto.ts';
import { BoardGame, playFor } from './rules/board.ts';
import { Game } from './rules/game.ts';
import { afterHall, hallBattle, hallTrouble } from './rules/halls.ts';
import { TestRange } from './rules/range.ts';

/** Somebody who knows the table plays a whole game of «Рубеж»; answers the place and everything that led there. */
function playTable(difficulty: 'easy' | 'normal' | 'hard', seed: number) {
  const game = new BoardGame({ seed, difficulty, rivals: ['OTVERTKA', 'NEVA', 'TEAPOT'] });
  const trail: unknown[] = [];
  while (game.phase !== 'over') {
    // A perk has to be chosen before the round can be played; the last one offered is taken, so
    // the choice itself is repeatable.
    if (game.phase === 'perk') game.choosePerk(game.perkChoice.at(-1)!);
    playFor(game, game.me, 1);
    game.endRound();
    // Keeps lives and pieces of all players after each round, so two runs that reach the same
    // place by different ways still count as different.
    trail.push(game.players.map(({ lives, board }) => [lives, board.map((piece) => piece?.id)]));
  }
  return { place: game.me.place, trail };
}

test.each(['easy', 'normal', 'hard'] as const)('a whole game of «Рубеж» can be won: %s', (difficulty) => {
  const seeds = Array.from({ length: 40 }, (_, seed) => seed + 1);
  // Stops at the first of the seeds 1 to 40 that wins; one win is enough, and that game is then
  // played twice more to compare.
  const won = seeds.find((seed) => playTable(difficulty, seed).place === 1);
  expect(won).toBeDefined();
  expect(playTable(difficulty, won!)).toEqual(playTable(difficulty, won!));
});

test('machines that play together know each other by the rules: else run `make.mjs tag` of this folder', () => {
  // The spread turns the module's namespace into a plain object, which can be compared with the
  // freshly computed texts.
  expect({ ...stored }).toEqual(simulationTexts());
});

test('in the halls everybody belongs to a crew that is better than the middle one, and nobody to all of those', () => {
  const results = Object.values(sides).map((crew) => ({ crew, cycles: cyclesOf(crew, 1) + cyclesOf(crew, 2) }));
  const middle = results.map(({ cycles }) => cycles).sort((one, other) => one - other)[results.length >> 1]!;
  // Fewer cycles are better, so winners are the crews strictly below the middle one.
  const winners = results.filter(({ cycles }) => cycles < middle);
  for (const id of Object.keys(CHARS)) {
    const own = winners.filter(({ crew }) => crew.includes(id)).length;
    expect(own, id).toBeGreaterThan(0);
    expect(own, id).toBeLessThan(winners.length / 2);
  }
});

test('the test range: a guard without end, elements in turn, and a batch that is told truly', () => {
  const game = new Game({ seed: 3 });
  game.debugChar('trail', 40);
  const range = new TestRange(game);
  const [row] = range.waves[0]!;
  // Twenty steps are more than enough to reach the end of the scale, which is infinity; one step
  // back gives the last finite guard, 600.
  for (let step = 0; step < 20; step++) range.rangeStep(row!, 'tough', 1, true);
  expect(row!.tough).toBe(Number.POSITIVE_INFINITY);
  expect(range.rangePreview()[0]![0]!.tough).toBe(Number.POSITIVE_INFINITY);
  range.rangeStep(row!, 'tough', -1);
  expect(row!.tough).toBe(600);
  const before = [...range.rangePreview()[0]![0]!.res];
  // The element goes round in three steps: the resistance shows after the second, and the third
  // takes the property away altogether.
  range.rangeElemStep(row!, 'dream');
  range.rangeElemStep(row!, 'dream');
  expect(range.rangePreview()[0]![0]!.res).toEqual([...before, 'dream']);
  range.rangeElemStep(row!, 'dream');
  expect(row).not.toHaveProperty('resist');

  expect(range.rangePut('nobody', 0)).toBe(false);
  // Places 0 to 4 can be filled, so the sixth is refused, as is an unknown foe.
  for (let at = 1; at < 5; at++) expect(range.rangePut('punch', at)).toBe(true);
  expect(range.rangePut('punch', 5)).toBe(false);
  const run = () => {
    const batch = range.rangeBatchStart(12, 5);
    while (range.rangeBatchStep());
    // Answers a copy, so that the next batch cannot change what this one told. The outcomes must
    // add up to the 12 fights asked for.
    return { ...batch };
  };
  const { win, left, lose, limit, abort, done } = run();
  expect([done, win + left + lose + limit + abort]).toEqual([12, 12]);
  expect(run()).toEqual(run());
});

test('a way through the halls: two crews that sit down together, and cycles that all fights share', () => {
  const game = new Game({ seed: 3 });
  const teams = [
    ['sabrel', 'ilyena', 'grevald', 'trail'],
    ['swiftan', 'mirrel', 'silvette', 'rhaniel'],
  ];
  for (const id of teams.flat()) game.debugChar(id, 40);
  expect(hallTrouble(game, 1, teams)).toContain('предыдущий');
  expect(hallTrouble(game, 0, [teams[0]!, []])).toContain('хотя бы один');
  expect(hallTrouble(game, 0, [['vessmark', 'thevessmark'], teams[1]!])).toContain('портретом');
  expect(hallTrouble(game, 0, teams)).toBeUndefined();
  // One object goes through the whole hall: hallBattle reads it and afterHall moves it on. The
  // budget of each fight is what the earlier ones have left, so the cycles are noted before the
  // fight.
  const run = { stage: 0, teams, node: 0, fight: 0, cycles: 0, down: 0 };
  const results: string[] = [];
  // The limit of 9 ends the loop if the hall is never won.
  while (results.at(-1) !== 'won' && results.length < 9) {
    const before = run.cycles;
    const battle = fightOut(hallBattle(game, run));
    expect(battle.opts.fh!.budget).toBe(FH.STAGES[0]!.budget - before);
    results.push(afterHall(game, run, battle));
  }
  expect(results).toEqual(['next', 'won']);
  expect(game.state.halls[0]).toBe(run.cycles);
  expect(hallTrouble(game, 1, teams)).toBeUndefined();
});
