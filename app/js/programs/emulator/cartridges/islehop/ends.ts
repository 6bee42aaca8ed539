import { moveBody } from '../../kit/body.ts';
import { stepFxList } from '../../kit/sprites.ts';
import { courses } from './courses.ts';
import { heroHeight, heroWidth } from './hero.ts';
import type { IsleHop } from './islehop.ts';

/** Each mailbox takes a letter, and the way goes on to the next one. */
export function passMailbox(game: IsleHop): void {
  if (game.hero.x + 9 < game.goal.x || !game.hero.ground) return;
  if (game.enemies.some(({ kind }) => kind === 'pelican')) return; // No mail before customs are done.
  game.letters = Math.min(99, game.letters + 1);
  game.served.push(game.goal.x);
  game.win(500, game.goal.x, 130);
  game.sound?.sfx('letter');
  const next = game.gates.shift();
  if (next !== undefined) game.goal = { x: next };
  else finish(game);
}

function finish(game: IsleHop): void {
  game.show('clear');
  game.sound?.sfx('clear');
  enter(game, game.cleared);
  if (game.holdsStamp) enter(game, game.stamps);
}

/** Whatever is new in one of the two lists is an exit more. */
function enter(game: IsleHop, list: number[]): void {
  if (list.includes(game.course)) return;
  list.push(game.course);
  game.exits++;
}

/** He walks on to the next island. */
export function stepClear(game: IsleHop): void {
  const { hero } = game;
  stepFxList(game.fx);
  hero.vy = Math.min(4, hero.vy + 0.3);
  hero.vx = game.timer > 60 ? 1.4 : 0;
  moveBody(hero, heroWidth, heroHeight(hero), game);
  hero.pace += hero.vx;
  if (game.timer < 200) return;
  if (game.course === courses.length - 1) game.show('ending');
  else {
    game.course++;
    game.show('map');
  }
}

export function stepFalling(game: IsleHop): void {
  game.hero.vy += 0.2;
  game.hero.y += game.hero.vy;
  if (game.timer < 110) return;
  if (--game.lives > 0) {
    game.initStage();
    game.show('play');
  } else {
    game.lives = 4;
    game.show('over');
  }
}
