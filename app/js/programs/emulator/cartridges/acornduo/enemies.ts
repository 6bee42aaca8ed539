/*
 * Creates and moves the enemies and what they spit. stepEnemy picks a way of moving by kind: moths
 * drift towards the hero through anything, walkers and leaping chiefs go through moveBody, and
 * flying chiefs have their position set directly. One timer per enemy paces its shots, leaps and
 * curves, while safe counts down the steps after a hit. Spits live in a shared list on the game
 * and hurt the hero when they touch her.
 */
import { bodyShape, flag, number, oneOf, type Shape } from '#lib/saved-state.ts';
import { type Body, type Box, moveBody, touches } from '../../kit/body.ts';
import type { AcornDuo } from './acornduo.ts';
import { getHurt, heroBox } from './pair.ts';

const enemyKinds = ['stoat', 'moth', 'can', 'foreman', 'chief'] as const;
export interface Enemy extends Body {
  kind: (typeof enemyKinds)[number];
  hp: number;
  alive: boolean;
  safe: number;
  timer: number;
  /** How fast it walks when nothing stops it; its sign is the way it looks. */
  pace: number;
}

export interface Spit {
  x: number;
  y: number;
  vx: number;
  vy: number;
}

export const enemyShape: Shape = {
  ...bodyShape,
  kind: oneOf(...enemyKinds),
  hp: number,
  alive: flag,
  safe: number,
  timer: number,
  pace: number,
};

/**
 * The timer starts from the place, so enemies set at different spots do not move in time: x 112
 * starts at 12, x 130 at 30. The starting speed is also kept as pace, which survives while vx is
 * 0.
 */
export const makeEnemy = (kind: Enemy['kind'], x: number, y: number, vx: number, hp: number): Enemy => ({
  kind,
  x,
  y,
  vx,
  vy: 0,
  ground: false,
  hp,
  alive: true,
  safe: 0,
  timer: Math.floor(x) % 50,
  pace: vx,
});

const sizes: Record<Enemy['kind'], readonly [width: number, height: number]> = {
  stoat: [18, 22],
  moth: [22, 16],
  can: [18, 18],
  foreman: [26, 32],
  chief: [44, 50],
};

export function enemyBox({ kind, x, y }: Enemy): Box {
  const [width, height] = sizes[kind];
  // Smaller than the body, so that a near miss does not count: a stoat of 18 by 22 is hit within
  // 14 by 19.
  return { x: x + 2, y: y + 3, width: width - 4, height: height - 3 };
}

export function stepEnemy(game: AcornDuo, enemy: Enemy): void {
  enemy.timer++;
  if (enemy.safe > 0) enemy.safe--;
  if (enemy.kind === 'moth') {
    const target = game.hero;
    enemy.x += Math.sign(target.x - enemy.x) * 0.45 + Math.cos(enemy.timer / 30) * 0.8;
    enemy.y += Math.sign(target.y - enemy.y) * 0.25 + Math.sin(enemy.timer / 14) * 0.8;
  } else if (enemy.kind === 'chief') stepChief(game, enemy);
  else walk(game, enemy, enemy.kind === 'can' ? 1.5 : 1);
  if (enemy.kind === 'foreman' && enemy.timer % 130 === 0) spit(game, enemy, 1.5, -2.2);
}

/** To and fro; cans do not mind falling. */
function walk(game: AcornDuo, enemy: Enemy, haste: number): void {
  const [width, height] = sizes[enemy.kind];
  // The cell under the leading edge, 3 pixels below the feet. If it is open, a walker on the
  // ground turns before it steps out.
  const front = Math.floor((enemy.pace > 0 ? enemy.x + width : enemy.x) / 16);
  const below = Math.floor((enemy.y + height + 3 - game.top) / 16);
  if (enemy.kind !== 'can' && enemy.ground && game.solidAt(front, below) === 0) enemy.pace = -enemy.pace;
  // A hit enemy stands still until safe runs out, then goes on by its pace. Each zone adds 8
  // percent, so zone 5 walks at 1.4 times the speed.
  enemy.vx = enemy.safe > 0 ? 0 : enemy.pace * haste * (1 + game.zone * 0.08);
  enemy.vy = Math.min(4, enemy.vy + 0.24);
  if (moveBody(enemy, width, height, game).side) enemy.pace = -enemy.pace;
}

function spit(game: AcornDuo, { x, y, kind }: Enemy, speed: number, vy: number): void {
  const way = game.hero.x < x ? -1 : 1;
  const [width] = sizes[kind];
  game.spits.push({ x: x + width / 2 + way * 12, y: y + 12, vx: way * speed, vy });
}

export function stepSpits(game: AcornDuo): void {
  for (const spit of game.spits) {
    spit.vy += 0.08;
    spit.x += spit.vx;
    spit.y += spit.vy;
    if (touches(heroBox(game.hero), { x: spit.x - 3, y: spit.y - 3, width: 6, height: 6 })) getHurt(game);
  }
  // Spits go on through walls and floor until they are out of the picture, and are dropped after
  // the loop so that it does not skip any.
  game.spits = game.spits.filter(({ x, y }) => y < 176 && x > -8 && x < 264);
}

/** Each chief has his own way: some walk, some fly, some leap, and all throw what they have. */
function stepChief(game: AcornDuo, chief: Enemy): void {
  // Anger begins below 5 hp: at 5 it is 1, at 1 it is 1 + 4 * 0.12 = 1.48, which shortens the time
  // between shots from 110 steps to 74.
  const anger = 1 + Math.max(0, 5 - chief.hp) * 0.12;
  if (game.zone === 0 || game.zone === 4) fly(chief, anger);
  else leap(game, chief, anger);
  if (chief.timer % Math.round(110 / anger) === 30) {
    spit(game, chief, 1.4, -1.4);
    if (game.zone > 1) spit(game, chief, 2.2, -2.4);
  }
}

/** To and fro under the ceiling, and now and then down to the floor. */
function fly(chief: Enemy, anger: number): void {
  chief.x += chief.pace * 2.2 * anger;
  // The sign is set by the side and not just flipped, so a chief still outside the bounds in the
  // next step does not turn back again. At 204 its width of 44 leaves 8 pixels on the right, as on
  // the left.
  if (chief.x < 8 || chief.x > 204) chief.pace = chief.x < 8 ? Math.abs(chief.pace) : -Math.abs(chief.pace);
  // Out of 400 steps the last 99 are a dive. The factor 0.0314 is about pi / 100, so the sine
  // rises from 0 to its full 86 pixels at step 50 and returns to 0 as the dive ends.
  const dive = (chief.timer % 400) - 300;
  chief.y = 24 + Math.sin(chief.timer / 50) * 14 + (dive > 0 ? Math.sin(dive * 0.0314) * 86 : 0);
}

function leap(game: AcornDuo, chief: Enemy, anger: number): void {
  // A leap needs the ground, so a beat that falls while it is in the air is passed over. It turns
  // towards the hero at takeoff and then moves 2.4 times as fast until it lands.
  if (chief.ground && chief.timer % Math.round(150 / anger) === 0) {
    chief.vy = -5;
    chief.pace = (game.hero.x < chief.x ? -1 : 1) * Math.abs(chief.pace);
  }
  chief.vx = chief.pace * (chief.ground ? 1 : 2.4) * anger;
  chief.vy = Math.min(4, chief.vy + 0.2);
  const [width, height] = sizes.chief;
  if (moveBody(chief, width, height, game).side) chief.pace = -chief.pace;
}
