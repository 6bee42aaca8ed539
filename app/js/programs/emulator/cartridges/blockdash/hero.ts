/*
 * Holds the state of the hero and the rules for growing, being hurt and dying. His y is the top of
 * his body, so a change of height must move y as well if his feet are to stay on the ground. Foes
 * and other dangers go through getHurt, which takes one step of power and calls die when none is
 * left.
 */
import { bodyShape, flag, number, oneOf, type Shape, whole } from '#lib/saved-state.ts';
import type { Body, Box } from '../../kit/body.ts';
import type { BlockDash } from './blockdash.ts';

export interface Hero extends Body {
  dir: 1 | -1;
  /** 0 small, 1 big, 2 with fire. */
  power: number;
  starTimer: number;
  /** Steps for which nothing hurts him after a blow. */
  safe: number;
  duck: boolean;
  /** How far he has walked: the legs follow it. */
  pace: number;
  throwTimer: number;
}

/**
 * A new field of Hero has to be added here and in newHero too.
 */
export const heroShape: Shape = {
  ...bodyShape,
  dir: oneOf(1, -1),
  power: whole(0, 2),
  starTimer: number,
  safe: number,
  duck: flag,
  pace: number,
  throwTimer: number,
};

export const newHero = (): Hero => ({
  x: 40,
  y: 160,
  vx: 0,
  vy: 0,
  ground: false,
  dir: 1,
  power: 0,
  starTimer: 0,
  safe: 0,
  duck: false,
  pace: 0,
  throwTimer: 0,
});

export const heroWidth = 12;
/** By so much he is lower when he ducks or shrinks. */
export const stoop = 12;

export const heroHeight = ({ power, duck }: Hero): number => (power > 0 && !duck ? 27 : 15);

export const heroBox = (hero: Hero): Box => ({ x: hero.x, y: hero.y, width: heroWidth, height: heroHeight(hero) });

export function grow(hero: Hero, power: number): void {
  // Only a small hero gets taller, by 27 - 15 = 12 pixels.
  if (hero.power === 0) hero.y -= stoop;
  hero.power = Math.max(hero.power, power);
}

export function getHurt(game: BlockDash): void {
  const hero = game.brindo;
  if (hero.safe > 0 || hero.starTimer > 0 || game.mode !== 'play') return;
  if (hero.power === 0) {
    die(game);
    return;
  }
  hero.power--;
  if (hero.power === 0) shrink(hero);
  hero.safe = 110;
  game.sound?.sfx('hurt');
}

function shrink(hero: Hero): void {
  // When he ducks he is already 15 high, so moving him would push him into the ground.
  if (!hero.duck) hero.y += stoop;
  hero.duck = false;
}

/**
 * Neither the safe steps nor the star help here, unlike in getHurt.
 */
export function die(game: BlockDash): void {
  if (game.mode !== 'play') return;
  game.show('dying');
  Object.assign(game.brindo, { power: 0, starTimer: 0, vy: -4.6 });
  game.sound?.sfx('lose');
}
