/*
 * Settles contact once movement is over: passing the hook ends the course, and otherwise the
 * wheels and then the living foes are tested against the hero. Each touched foe goes through one
 * ordered chain of cases, where the first match wins. The hero's box is taken once, before the
 * first meeting.
 */
import { type Box, touches } from '../../kit/body.ts';
import type { BlockDash } from './blockdash.ts';
import { flip, isAlive, kick, stomp } from './defeats.ts';
import { finish } from './ends.ts';
import { type Foe, foeBox } from './foes.ts';
import { getHurt, heroBox } from './hero.ts';
import { burns } from './machines.ts';

/** What he comes upon once everybody has moved. */
export function meet(game: BlockDash): void {
  if (game.place !== 'hall' && game.brindo.x + 8 > game.hook.x) {
    finish(game);
    return;
  }
  if (game.wheels.some((wheel) => burns(game, wheel))) getHurt(game);
  const box = heroBox(game.brindo);
  for (const foe of game.foes) if (isAlive(foe) && touches(box, foeBox(foe))) meetFoe(game, foe, box);
  if (game.brindo.ground) game.kicks = 0;
}

function meetFoe(game: BlockDash, foe: Foe, box: Box): void {
  if (game.brindo.starTimer > 0 && foe.kind !== 'count') flip(game, foe);
  else if (game.brindo.vy > 0 && isUnder(box, foe)) stomp(game, foe);
  else if (foe.state === 'shell' && foe.timer > 8) kick(game, foe);
  else if (foe.state !== 'shell') getHurt(game);
}

/** On bristles and on pliers nobody can tread. */
const isUnder = (box: Box, foe: Foe): boolean =>
  box.y + box.height < foeBox(foe).y + 9 && foe.kind !== 'brush' && foe.kind !== 'pliers';
