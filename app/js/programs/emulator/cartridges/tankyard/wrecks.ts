import { type Enemy, points } from './tanks.ts';
import type { TankYard } from './tankyard.ts';

export function burst({ fx }: TankYard, x: number, y: number, length: number): void {
  fx.push({ kind: 'blast', x, y, maxTimer: length, color: '#fcfcfc' });
}

/** A big explosion around a point, and pieces of metal that fly away from it. */
export function wreck(game: TankYard, x: number, y: number, length = 22): void {
  burst(game, x, y, length);
  for (let piece = 0; piece < 8; piece++) {
    const angle = (piece / 8) * Math.PI * 2 + game.random();
    const speed = 0.8 + game.random() * 1.4;
    const color = piece % 2 ? '#bcbcbc' : '#fca044';
    const [vx, vy] = [Math.cos(angle) * speed, Math.sin(angle) * speed];
    game.fx.push({ kind: 'debris', x, y, vx, vy, maxTimer: 26, color });
  }
  game.sound?.sfx('blast');
}

export function destroyEnemy(game: TankYard, enemy: Enemy): void {
  game.enemies = game.enemies.filter((other) => other !== enemy);
  wreck(game, enemy.x + 8, enemy.y + 8);
}

/** Only what falls to a shot is paid for. */
export function winEnemy(game: TankYard, enemy: Enemy): void {
  destroyEnemy(game, enemy);
  game.kills[enemy.kind]++;
  game.addScore(points[enemy.kind]);
}
