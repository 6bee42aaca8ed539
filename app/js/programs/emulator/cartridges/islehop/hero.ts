import { bodyShape, flag, number, oneOf, type Shape } from '#lib/saved-state.ts';
import type { Body, Box } from '../../kit/body.ts';

export interface Hero extends Body {
  dir: 1 | -1;
  /** He sits on the chameleon. */
  rides: boolean;
  /** He wears the cape. */
  flies: boolean;
  safe: number;
  pace: number;
  gliding: boolean;
}

export const heroShape: Shape = {
  ...bodyShape,
  dir: oneOf(1, -1),
  rides: flag,
  flies: flag,
  safe: number,
  pace: number,
  gliding: flag,
};

export const newHero = (rides: boolean, flies: boolean): Hero => ({
  x: 48,
  y: 138,
  vx: 0,
  vy: 0,
  ground: true,
  dir: 1,
  rides,
  flies,
  safe: 0,
  pace: 0,
  gliding: false,
});

export const heroWidth = 18;
export const heroHeight = ({ rides }: Hero): number => (rides ? 30 : 24);
/** By so much he stands higher on the ground without the chameleon. */
export const saddle = 6;

export const heroBox = (hero: Hero): Box => ({ x: hero.x, y: hero.y, width: heroWidth, height: heroHeight(hero) });
