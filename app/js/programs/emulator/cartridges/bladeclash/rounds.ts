/*
 * Runs a round through its phases and, once a side has won two rounds, decides where the match
 * leads. stepPhase drives it: during the fight it watches health and clock, and in every other
 * phase it waits for phaseTimer to pass the limit in the table, then calls the follow-up. Phase
 * changes made here go through enter, which restarts that timer. The tally in rounds has to be
 * raised before knockOut runs, because knockOut reads it to choose between another round and the
 * end.
 */
import type { BladeClash } from './bladeclash.ts';
import { fighters } from './fighters.ts';
import { meet } from './menus.ts';
import { type Fighter, floor, forGood, setPose } from './stance.ts';

export const phases = ['ready', 'fight', 'down', 'finish', 'end'] as const;
export type Phase = (typeof phases)[number];

/** How long a phase of the round lasts, and what follows. */
const ends: Record<Exclude<Phase, 'fight'>, readonly [steps: number, follow: (game: BladeClash) => void]> = {
  ready: [110, (game) => enter(game, 'fight')],
  finish: [240, (game) => knockOut(game, game.sideOf(game.champion)[1])],
  down: [130, (game) => game.startRound(game.round + 1)],
  end: [200, endMatch],
};

export function stepPhase(game: BladeClash): void {
  if (game.phase === 'fight') {
    watchRound(game);
    return;
  }
  const [steps, follow] = ends[game.phase];
  // The limit has to be exceeded: ready gives way at 111, not at 110.
  if (game.phaseTimer > steps) follow(game);
}

function enter(game: BladeClash, phase: Phase): void {
  game.phase = phase;
  game.phaseTimer = 0;
  game.finishing = [];
}

function watchRound(game: BladeClash): void {
  if (game.phaseTimer % 60 === 0 && game.clock > 0) game.clock--;
  const { player, opponent, clock } = game;
  if (player.health > 0 && opponent.health > 0 && clock > 0) return;
  if (player.health === opponent.health) drawRound(game);
  else decideRound(game, player.health > opponent.health);
}

/** A draw counts for nobody. */
function drawRound(game: BladeClash): void {
  // Health is equal here, so both fall together at zero or both stand idle when the clock ran out.
  for (const fighter of [game.player, game.opponent]) setPose(fighter, fighter.health === 0 ? 'fall' : 'idle', forGood);
  enter(game, 'down');
  game.sound?.sfx('bell');
}

function decideRound(game: BladeClash, isWon: boolean): void {
  const side = isWon ? 0 : 1;
  const [winner, loser] = game.sideOf(side);
  game.rounds[side]!++;
  // A round won with 50 health and 30 on the clock brings 1000 + 1000 + 300 = 2300.
  if (isWon) game.score += 1000 + winner.health * 20 + game.clock * 10;
  // Needs a second won round and a loser at zero health, so a win on time goes straight to
  // knockOut. With one player, the opponent never gets the offer.
  if (game.rounds[side] === 2 && loser.health === 0 && (isWon || game.players === 2)) offerFinish(game, loser);
  else knockOut(game, loser);
}

/** The winner may end it on purpose now. */
function offerFinish(game: BladeClash, loser: Fighter): void {
  enter(game, 'finish');
  setPose(loser, 'dizzy', forGood);
  loser.y = floor;
  game.sound?.sfx('bell');
}

function knockOut(game: BladeClash, loser: Fighter): void {
  const winner = loser === game.player ? game.opponent : game.player;
  setPose(loser, 'fall', forGood);
  setPose(winner, 'win', forGood);
  enter(game, game.rounds.includes(2) ? 'end' : 'down');
  game.sound?.sfx('voice');
}

export function finish(game: BladeClash): void {
  // The offer stands only while the finish phase lasts; when that runs out, knockOut ends the
  // match instead.
  if (game.finished || game.phase !== 'finish') return;
  game.finished = true;
  if (game.champion === 0) game.score += 10_000;
  const [winner, loser] = game.sideOf(game.champion);
  game.spawnBlood(loser.x + 28, loser.y + 30, 40);
  setPose(winner, 'cast', 60);
  setPose(loser, 'dizzy', forGood);
  enter(game, 'end');
  game.sound?.sfx('blast');
  game.sound?.sfx('voice');
}

function endMatch(game: BladeClash): void {
  // The screens that follow count by this timer too, so it has to start from zero.
  game.phaseTimer = 0;
  if (game.players === 2) {
    game.duels[game.champion]!++;
    game.chooser = 0;
    game.mode = 'select';
  } else if (game.rounds[0] === 2) winMatch(game);
  else {
    game.opponent.wins++;
    game.mode = 'lost';
  }
}

function winMatch(game: BladeClash): void {
  game.player.wins++;
  if (game.player.wins % fighters.length === 0) game.mode = 'ending';
  else meet(game);
}
