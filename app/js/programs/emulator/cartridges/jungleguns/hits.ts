/*
 * Works out what a shot of the commandos does. hitSomething tries enemies, then closed capsules,
 * then the boss, and stops at the first that fits, so one call harms one thing. A used shot is
 * marked by setting its timer to spent, not removed here.
 */
import { type Box, touches } from '../../kit/body.ts';
import { weakSpot } from './bosses.ts';
import { openCapsule } from './capsules.ts';
import { type Enemy, enemyBox } from './enemies.ts';
import { escapeTime, fronts } from './fronts.ts';
import { burst } from './harm.ts';
import type { JungleGuns } from './jungleguns.ts';
import type { Shot } from './shots.ts';

/** The age of a shot that has met something: it goes. */
export const spent = 999;
const points: Record<Enemy['kind'], number> = { soldier: 100, turret: 300, mortar: 300, drone: 200 };

/** Where a shot of the commandos has come to: an enemy, a capsule, or the boss. */
export function hitSomething(game: JungleGuns, shot: Shot): void {
  const spot: Box = { x: shot.x - 3, y: shot.y - 3, width: 6, height: 6 };
  // The dead stay in the list until stepEnemies runs again, so they are passed over here.
  const enemy = game.enemies.find((each) => each.health > 0 && touches(spot, enemyBox(each)));
  const capsule = game.capsules.find(({ open, x, y }) => !open && touches(spot, { x, y, width: 22, height: 13 }));
  if (enemy) {
    hurtEnemy(game, enemy, shot.damage);
    // L flies on and can hit again on a later call.
    if (shot.kind !== 'L') shot.timer = spent;
  } else if (capsule) {
    openCapsule(game, capsule);
    shot.timer = spent;
  } else if (game.isBossNear && game.boss.health > 0) hitBoss(game, shot, spot);
}

function hurtEnemy(game: JungleGuns, enemy: Enemy, damage: number): void {
  enemy.health -= damage;
  if (enemy.health > 0) {
    game.sound?.sfx('hit');
    return;
  }
  game.score += points[enemy.kind];
  burst(game, enemy.x + 8, enemy.y + 12, 18);
  game.sound?.sfx(enemy.kind === 'soldier' ? 'stomp' : 'blast');
}

function hitBoss(game: JungleGuns, shot: Shot, spot: Box): void {
  const { boss } = game;
  // Beside the weak spot a shot flies on and ends 64 pixels past boss.x without harm.
  if (touches(spot, weakSpot(game.stage, boss))) {
    boss.health -= shot.damage;
    shot.timer = spent;
    game.sound?.sfx('hit');
    if (boss.health <= 0) beatBoss(game);
  } else if (shot.x > boss.x + 64) shot.timer = spent;
}

function beatBoss(game: JungleGuns): void {
  const { boss } = game;
  // Damage may push health below 0, while tryAgain asks for exactly 0.
  boss.health = 0;
  game.score += 5000;
  game.bullets = [];
  for (let blast = 0; blast < 14; blast++) {
    // Spreads the blasts over 64 by 96 pixels without chance: number 3 lands 23 across and 27
    // down.
    const [x, y] = [boss.x + ((blast * 29) % 64), boss.y + ((blast * 41) % 96)];
    // Timers lie 5 apart, from 0 down to -65, so the blasts do not run in unison.
    game.fx.push({ kind: 'blast', x, y, timer: -blast * 5, maxTimer: 22, color: '' });
  }
  game.sound?.sfx('blast');
  if (game.stage === fronts.length - 1) game.escape = escapeTime;
}
