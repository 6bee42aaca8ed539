/*
 * Runs the game once play has stopped: the fall after a death, the return with the next life, and
 * the cleared stage up to the next briefing or the ending. Waits are measured with game.timer,
 * which show sets back to 0.
 */
import { stepFxList } from '../../kit/sprites.ts';
import { escapeTime, fronts } from './fronts.ts';
import type { JungleGuns } from './jungleguns.ts';
import { dropIn } from './mate.ts';

const isLast = ({ stage }: JungleGuns): boolean => stage === fronts.length - 1;

export function stepDying(game: JungleGuns): void {
  const { player } = game;
  player.vy += 0.2;
  player.x -= player.dir * 0.6;
  player.y = Math.min(250, player.y + player.vy);
  stepFxList(game.fx);
  if (game.timer < 90) return;
  if (--game.lives <= 0) game.show('over');
  else tryAgain(game);
}

function tryAgain(game: JungleGuns): void {
  game.weapon = 'N';
  game.player = dropIn(game);
  // A countdown that ran out stands at 0, which also means no countdown; the beaten boss of the
  // last front tells the two apart, and the time starts afresh.
  if (game.escape === 0 && isLast(game) && game.boss.health === 0) game.escape = escapeTime;
  game.bullets = [];
  game.show('play');
}

export function finish(game: JungleGuns): void {
  game.show('clear');
  // Has to read escape before it is cleared: 1500 steps left give 2000 + 25 * 100 = 4500.
  game.score += 2000 + Math.floor(game.escape / 60) * 100;
  game.escape = 0;
  game.sound?.sfx('clear');
}

export function stepClear(game: JungleGuns): void {
  stepFxList(game.fx);
  if (game.timer > 60) for (const runner of game.runners) runner.y--; // The rope of the helicopter.
  if (game.timer < 200) return;
  if (isLast(game)) game.show('ending');
  else {
    game.initStage(game.stage + 1);
    game.brief();
  }
}
