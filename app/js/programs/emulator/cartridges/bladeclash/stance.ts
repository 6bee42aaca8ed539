import { flag, number, type Shape, whole, word } from '#lib/saved-state.ts';
import type { Pad } from '../../kit/cartridge.ts';
import type { BladeClash } from './bladeclash.ts';

export interface Fighter {
  x: number;
  y: number;
  vx: number;
  vy: number;
  health: number;
  pose: string;
  poseTimer: number;
  /** Steps for which it is frozen. */
  freeze: number;
  /** Matches won. */
  wins: number;
  /** The blow in progress has landed already. */
  landed: boolean;
  /** Blows taken in a row: the third throws it down. */
  hits: number;
  /** Steps for which it cannot be hit, after it was thrown down. */
  safe: number;
}

export const fighterShape: Shape = {
  x: number,
  y: number,
  vx: number,
  vy: number,
  health: whole(0, 100),
  pose: word,
  poseTimer: number,
  freeze: number,
  wins: whole(0, 99),
  landed: flag,
  hits: number,
  safe: number,
};

export const floor = 118;
/** Until the end of the round. */
export const forGood = 9999;

export const newFighter = (x: number, wins: number): Fighter => ({
  x,
  y: floor,
  vx: 0,
  vy: 0,
  health: 100,
  pose: 'idle',
  poseTimer: 0,
  freeze: 0,
  wins,
  landed: false,
  hits: 0,
  safe: 0,
});

export const keepInside = (x: number): number => Math.max(4, Math.min(196, x));

/** Where the other one stands: 1 on the right, -1 on the left. */
export const sideTo = (fighter: Fighter, other: Fighter): 1 | -1 => (other.x > fighter.x ? 1 : -1);

export function setPose(fighter: Fighter, pose: string, steps: number): void {
  fighter.pose = pose;
  fighter.poseTimer = steps;
  fighter.landed = false;
}

const free = ['idle', 'walk', 'crouch', 'block'];
export const isFree = ({ pose, freeze, y }: Fighter): boolean => freeze === 0 && y >= floor && free.includes(pose);

/** What is held while a fighter stands on his feet. */
export type Held = Pick<Pad, 'up' | 'down' | 'c'>;

/** Through the air, on his feet, or sliding after a blow. */
export function moveFighter(game: BladeClash, fighter: Fighter, way: number, held: Held | undefined): void {
  if (fighter.safe > 0) fighter.safe--;
  if (fighter.poseTimer > 0 && --fighter.poseTimer === 0) setPose(fighter, 'idle', 0);
  if (fighter.y < floor || fighter.vy < 0) fall(fighter);
  else if (isFree(fighter)) {
    if (game.frame % 40 === 0) fighter.hits = 0;
    walk(fighter, way, held);
    if (held?.up && fighter.pose !== 'block') jump(game, fighter, way);
  } else fighter.vx *= 0.8;
  fighter.x = keepInside(fighter.x + fighter.vx);
}

function fall(fighter: Fighter): void {
  fighter.vy += 0.42;
  fighter.y = Math.min(floor, fighter.y + fighter.vy);
  if (fighter.y < floor) return;
  fighter.vy = 0;
  fighter.vx = 0;
  if (!['dizzy', 'fall', 'hit'].includes(fighter.pose)) setPose(fighter, 'idle', 0);
}

function walk(fighter: Fighter, way: number, held: Held | undefined): void {
  fighter.pose = held?.c ? 'block' : held?.down ? 'crouch' : way !== 0 ? 'walk' : 'idle';
  fighter.vx = fighter.pose === 'walk' ? way * 1.5 : 0;
}

function jump({ sound }: BladeClash, fighter: Fighter, way: number): void {
  fighter.vy = -6.4;
  fighter.vx = way * 2.1;
  fighter.pose = 'jump';
  sound?.sfx('swing');
}

/** Two bodies never stand in one another. */
export function keepApart({ player, opponent }: BladeClash): void {
  const gap = opponent.x - player.x;
  if (Math.abs(gap) >= 30 || Math.abs(player.y - opponent.y) > 40 || opponent.pose === 'fall') return;
  const push = ((30 - Math.abs(gap)) / 2) * (gap >= 0 ? 1 : -1);
  player.x = keepInside(player.x - push);
  opponent.x = keepInside(opponent.x + push);
}
