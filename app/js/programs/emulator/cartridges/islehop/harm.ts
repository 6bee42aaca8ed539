import { leapOff } from './chameleon.ts';
import type { IsleHop } from './islehop.ts';

/** First the chameleon runs away, then the cape is torn, then it is his turn. */
export function getHurt(game: IsleHop): void {
  const { hero } = game;
  if (hero.safe > 0 || game.mode !== 'play') return;
  hero.safe = 110;
  if (hero.rides) Object.assign(leapOff(game), { vx: hero.dir * 1.5, timer: 60 });
  else if (hero.flies) Object.assign(hero, { flies: false, vy: -3, ground: false });
  else {
    fallDown(game);
    return;
  }
  game.sound?.sfx('hurt');
}

export function fallDown(game: IsleHop): void {
  if (game.mode !== 'play') return;
  game.show('falling');
  game.hero.vy = -5;
  game.sound?.sfx('lose');
}
