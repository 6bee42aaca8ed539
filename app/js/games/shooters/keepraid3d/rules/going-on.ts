import { Game } from './game.ts';
import { rewardOf } from './reward.ts';

/** The game as it goes on when all that is being decided has come to its end: with the next life, or on the next floor. */
export function goingOn(game: Game): Game {
  const { mode } = game;
  if (mode === 'play') return game;
  const next = Game.deserialize(game.serialize());
  if (mode === 'gameover') next.beginAgain();
  else if (mode === 'dying' || mode === 'dead' || mode === 'fizzling') {
    if (!next.respawn()) next.beginAgain();
  } else if (mode === 'exit' || mode === 'exited' || mode === 'intermission') {
    const floor = game.nextFloor();
    if (mode !== 'intermission') next.countFloor();
    if (floor < 0) return next;
    next.givePoints(rewardOf(next.stats.at(-1)!));
    next.startLevel(floor);
  } else next.mode = 'won';
  return next;
}
