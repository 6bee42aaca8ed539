import { mulberry32 } from '#lib/random.ts';
import { Game } from './rules/game.ts';
import { seatsFor } from './rules/seats.ts';

export function start(seed: number, diff = 2): Game {
  const random = mulberry32(Math.imul(seed, 0x9e3779b1));
  return new Game({ seats: seatsFor(random), random, diff, isQuiet: true });
}

/** Ten bots play a match to its end; answers what became of it. */
export function playOut(seed: number, diff = 2, most = 3900): Game {
  const game = start(seed, diff);
  while (game.winner < 0 && game.time < most) game.step();
  return game;
}
