/*
 * Settles hits between thrown things, the hero and enemies. Both ways of hurting an enemy end in
 * hurtEnemy, which takes the hp, starts the pause before the next hit and gives points when none
 * are left.
 */
import { type Box, touches } from '../../kit/body.ts';
import type { AcornDuo } from './acornduo.ts';
import { type Enemy, enemyBox } from './enemies.ts';
import { getHurt, heroBox } from './pair.ts';

const points: Record<Enemy['kind'], number> = { stoat: 200, moth: 200, can: 300, foreman: 1000, chief: 5000 };

/** Something thrown flies through here; answers whether somebody was hit. */
export function strikeEnemy(game: AcornDuo, box: Box, damage: number): boolean {
  // The first match in the list takes the whole hit, so one throw does not strike two enemies in
  // the same step.
  const enemy = game.enemies.find((each) => each.alive && each.safe === 0 && touches(box, enemyBox(each)));
  if (enemy) hurtEnemy(game, enemy, damage);
  return enemy !== undefined;
}

function hurtEnemy(game: AcornDuo, enemy: Enemy, damage: number): void {
  enemy.hp -= damage;
  // For 40 steps neither a throw nor a touch counts again, and touching this enemy does not hurt
  // the hero either.
  enemy.safe = 40;
  if (enemy.hp > 0) {
    game.sound?.sfx('hurt');
    return;
  }
  enemy.alive = false;
  game.score += points[enemy.kind];
  game.sound?.sfx(enemy.kind === 'chief' ? 'blast' : 'stomp');
  blowAway(game, enemy);
}

function blowAway({ fx }: AcornDuo, enemy: Enemy): void {
  const box = enemyBox(enemy);
  for (let puff = 0; puff < (enemy.kind === 'chief' ? 9 : 2); puff++) {
    // The remainders scatter the puffs inside the box without chance. Negative timers hold them
    // back, so a chief's ninth puff starts 40 steps after the first.
    const [x, y] = [box.x + ((puff * 19) % box.width), box.y + ((puff * 23) % box.height)];
    fx.push({ kind: 'blast', x, y, timer: -puff * 5, maxTimer: 18, color: '' });
  }
}

/** Whom she runs into: Fizzwing stings for her. */
export function meetEnemies(game: AcornDuo): void {
  for (const enemy of game.enemies) {
    if (!enemy.alive || enemy.safe > 0 || !touches(heroBox(game.hero), enemyBox(enemy))) continue;
    if (game.hero.fizzTimer > 0) hurtEnemy(game, enemy, 1);
    else getHurt(game);
  }
}
