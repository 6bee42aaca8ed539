/*
 * Settles what happens when a foe is stomped, kicked, thrown over or wounded. Foes are changed in
 * place, and their state and timer tell the stepping code in foes.ts what comes next. Score, lives
 * and the chain of kicks are kept on the game.
 */
import type { BlockDash } from './blockdash.ts';
import type { Foe } from './foes.ts';

/**
 * An empty or sliding helmet still counts as alive, so it can be flipped.
 */
export const isAlive = ({ state }: Foe): boolean => state !== 'flat' && state !== 'flip';

const chain = [100, 200, 400, 500, 800, 1000, 2000, 4000];

/** Each one in the same leap is worth more; after the eighth there are lives. */
function win(game: BlockDash, { x, y }: Foe): void {
  // The ninth kick finds no entry in the chain, so it brings a life instead of points.
  const points = chain[game.kicks++];
  if (points) game.score += points;
  else game.lives++;
  game.fx.push({ kind: points ? String(points) : '1UP', x, y: y - 8, vy: -0.6, maxTimer: 40, color: '' });
}

export function stomp(game: BlockDash, foe: Foe): void {
  game.brindo.vy = -3.6;
  win(game, foe);
  game.sound?.sfx('stomp');
  if (foe.kind === 'count') hurtCount(game, foe, 2);
  else if (foe.kind === 'beetle') Object.assign(foe, { state: 'shell', vx: 0, timer: 0 });
  else Object.assign(foe, { state: 'flat', timer: 0 });
}

/** Sends an empty helmet along the ground. */
export function kick({ brindo, sound }: BlockDash, foe: Foe): void {
  foe.state = 'slide';
  foe.vx = brindo.x < foe.x ? 3 : -3;
  foe.timer = 0;
  // The few safe steps keep the helmet from hurting him as it starts beside him.
  brindo.safe = Math.max(brindo.safe, 12);
  sound?.sfx('punch');
}

/** Thrown on its back, it falls out of the picture. */
export function flip(game: BlockDash, foe: Foe): void {
  if (!isAlive(foe)) return;
  foe.state = 'flip';
  foe.vy = -3;
  foe.vx = game.brindo.x < foe.x ? 1 : -1;
  win(game, foe);
  game.sound?.sfx('hit');
}

export function hurtCount(game: BlockDash, count: Foe, damage: number): void {
  if (count.safe > 0) return;
  // In world 1 the count has 5 points, so three stomps of 2 bring him down: 3, 1, -1.
  count.hp -= damage;
  count.safe = 50;
  game.sound?.sfx('hurt');
  if (count.hp > 0) return;
  count.state = 'flip';
  count.vy = -4;
  game.score += 5000;
  game.thrown = [];
  game.show('clear');
  game.sound?.sfx('blast');
}
