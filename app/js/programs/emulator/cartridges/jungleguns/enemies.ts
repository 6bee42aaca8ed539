/*
 * Makes and moves the guards of a front. stepEnemies advances those near the screen through their
 * entry in moves, lets the bodies of all but turrets hurt whoever they touch, and then drops the
 * dead, the fallen and those left behind. Shots wait for isReady, which counts fireTimer down, and
 * are aimed at the nearer runner.
 */
import { bodyShape, number, oneOf, type Shape } from '#lib/saved-state.ts';
import { type Body, type Box, moveBody } from '../../kit/body.ts';
import { screenWidth } from '../../kit/camera.ts';
import { fireAt, fireRoughly, launch } from './fire.ts';
import { touch } from './harm.ts';
import type { JungleGuns } from './jungleguns.ts';

const enemyKinds = ['soldier', 'turret', 'mortar', 'drone'] as const;
export interface Enemy extends Body {
  kind: (typeof enemyKinds)[number];
  health: number;
  fireTimer: number;
  timer: number;
}

export const enemyShape: Shape = {
  kind: oneOf(...enemyKinds),
  ...bodyShape,
  health: number,
  fireTimer: number,
  timer: number,
};

/**
 * Both timers come from x, so neighbours do not act in step: at x 208 fireTimer starts at 48 and
 * timer at 8.
 */
export function makeEnemy(kind: Enemy['kind'], x: number, y: number): Enemy {
  const health = { soldier: 2, turret: 4, mortar: 4, drone: 2 }[kind];
  return {
    kind,
    x,
    y,
    vx: 0,
    vy: 0,
    ground: false,
    health,
    fireTimer: 40 + (Math.floor(x) % 50),
    timer: Math.floor(x) % 40,
  };
}

export const enemyBox = ({ kind, x, y }: Enemy): Box =>
  kind === 'drone' ? { x, y, width: 22, height: 16 } : { x: x + 1, y: y + 2, width: 14, height: 22 };

/** Those far ahead wait until she comes. */
export function stepEnemies(game: JungleGuns): void {
  const edge = game.scrollX + screenWidth;
  for (const enemy of game.enemies) if (enemy.x < edge + 8) stepEnemy(game, enemy);
  game.enemies = game.enemies.filter(({ health, x, y }) => health > 0 && y < 250 && x > game.scrollX - 40);
}

function stepEnemy(game: JungleGuns, enemy: Enemy): void {
  enemy.timer++;
  moves[enemy.kind](game, enemy);
  if (enemy.kind !== 'turret') touch(game, enemyBox(enemy));
}

/** Counts down to the next shot; later fronts shoot faster. */
function isReady(game: JungleGuns, enemy: Enemy, rest: number): boolean {
  if (--enemy.fireTimer > 0) return false;
  // The count restarts even when the enemy is out of range, so that shot is skipped rather than
  // saved up. On stage 5 a rest of 110 becomes 110 * 0.7 = 77.
  enemy.fireTimer = Math.round(rest * (1 - game.stage * 0.06));
  return enemy.x > game.scrollX && enemy.x < game.scrollX + 250;
}

const moves: Record<Enemy['kind'], (game: JungleGuns, enemy: Enemy) => void> = {
  /** Runs at her, stops to shoot, and jumps over holes. */
  soldier(game, enemy) {
    const away = game.nearest(enemy.x).x - enemy.x;
    const stands = enemy.timer % 150 < 60 && Math.abs(away) < 150;
    // Set only on the ground, so a jump keeps its speed; the || 1 keeps a soldier level with her
    // from getting speed 0.
    if (enemy.ground) enemy.vx = stands ? 0 : Math.sign(away || 1) * 0.8;
    const front = Math.floor((enemy.x + (enemy.vx > 0 ? 16 : 0)) / 16);
    const below = Math.floor((enemy.y + 28 - game.top) / 16);
    // The second look, two rows deeper, lets it walk off a ledge with ground at that depth instead
    // of jumping.
    if (enemy.ground && enemy.vx !== 0 && game.solidAt(front, below) === 0 && game.solidAt(front, below + 2) === 0)
      enemy.vy = -3.8;
    enemy.vy = Math.min(4, enemy.vy + 0.25);
    moveBody(enemy, 16, 24, game);
    // The countdown runs only while it stands, since isReady is not called otherwise.
    if (stands && isReady(game, enemy, 110)) fireRoughly(game, enemy.x + (away > 0 ? 18 : -2), enemy.y + 9, 1.2);
  },
  turret(game, enemy) {
    if (isReady(game, enemy, 100)) fireRoughly(game, enemy.x + 8, enemy.y + 10, 1.3);
  },
  /** Lobs seeds that fall where she stood. */
  mortar(game, enemy) {
    if (!isReady(game, enemy, 120)) return;
    // Beyond about 149 pixels (2.4 * 62) the speed stays at its limit.
    const vx = Math.max(-2.4, Math.min(2.4, (game.nearest(enemy.x).x - enemy.x) / 62));
    launch(game, 'seed', enemy.x + 8, enemy.y + 4, [vx, -2.9]);
  },
  drone(game, enemy) {
    enemy.x += Math.cos(enemy.timer / 40) * 1.1 - 0.2;
    enemy.y += Math.sin(enemy.timer / 24) * 0.5;
    if (isReady(game, enemy, 120)) fireAt(game, enemy.x + 10, enemy.y + 14, 1.5);
  },
};
