/*
 * Moves a fighter by one step, hero and mutant alike. stepFighter first runs down the timers, then
 * lets the fighter fall, walk or slide, and last holds it inside the room. The shapes describe the
 * same fields for saved states, so a new field belongs in both.
 */
import { flag, number, oneOf, type Shape, word } from '#lib/saved-state.ts';
import type { Pad } from '../../kit/cartridge.ts';

export interface Fighter {
  x: number;
  y: number;
  vx: number;
  vy: number;
  dir: 1 | -1;
  health: number;
  pose: string;
  poseTimer: number;
  /** The blow in progress has landed. */
  landed: boolean;
  safe: number;
}
export interface Mutant extends Fighter {
  alive: boolean;
  maxHealth: number;
  /** Steps until it may strike again. */
  rest: number;
  isChief: boolean;
}

export const fighterShape: Shape = {
  x: number,
  y: number,
  vx: number,
  vy: number,
  dir: oneOf(1, -1),
  health: number,
  pose: word,
  poseTimer: number,
  landed: flag,
  safe: number,
};
export const mutantShape: Shape = { ...fighterShape, alive: flag, maxHealth: number, rest: number, isChief: flag };

export const floor = 146;
export const room = { left: 10, right: 214 };

const newFighter = (x: number, y: number, dir: 1 | -1, health: number): Fighter => ({
  x,
  y,
  vx: 0,
  vy: 0,
  dir,
  health,
  pose: 'idle',
  poseTimer: 0,
  landed: false,
  safe: 0,
});

export const newHero = (): Fighter => newFighter(38, floor, 1, 100);

export function newMutant(x: number, health: number, isChief = false): Mutant {
  const full = Math.round(health);
  // It starts 2 above the floor of 146 and lands in its third falling step.
  return { ...newFighter(x, 144, -1, full), alive: true, maxHealth: full, rest: 50, isChief };
}

/** Through the air, on his feet, or sliding after a blow. Mutants have no pad. */
export function stepFighter(fighter: Fighter, way: number, input?: Pad): void {
  if (fighter.safe > 0) fighter.safe--;
  // The pose ends just once, as the timer reaches 0; a beaten fighter keeps its last pose.
  if (fighter.poseTimer > 0 && --fighter.poseTimer === 0 && fighter.health > 0) fighter.pose = 'idle';
  // A jump begins with y still on the floor, so the upward speed must count too, or it would never
  // leave the ground.
  if (fighter.y < floor || fighter.vy < 0) fall(fighter);
  else if (fighter.poseTimer === 0 && fighter.health > 0) walk(fighter, way, input);
  else fighter.vx *= 0.84;
  fighter.x = Math.max(room.left, Math.min(room.right, fighter.x + fighter.vx));
}

function fall(fighter: Fighter): void {
  fighter.vy += 0.34;
  fighter.y = Math.min(floor, fighter.y + fighter.vy);
  if (fighter.y < floor) return;
  fighter.vy = 0;
  if (fighter.pose === 'jump') fighter.pose = 'idle';
}

function walk(fighter: Fighter, way: number, input?: Pad): void {
  fighter.pose = input?.c ? 'block' : way ? 'walk' : 'idle';
  // Falling leaves vx alone, so a jump carries on at the speed it began with.
  fighter.vx = fighter.pose === 'walk' ? way * 1.7 : 0;
  if (way) fighter.dir = way > 0 ? 1 : -1;
  if (input?.up && !input.c) Object.assign(fighter, { vy: -5.6, pose: 'jump' });
}
