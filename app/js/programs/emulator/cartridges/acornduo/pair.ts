import { bodyShape, flag, number, oneOf, type Shape, whole } from '#lib/saved-state.ts';
import type { Body, Box } from '../../kit/body.ts';
import type { AcornDuo } from './acornduo.ts';

/** Chira, who leads. */
export interface Hero extends Body {
  dir: 1 | -1;
  /** Under the crate that she carries. */
  hiding: boolean;
  /** The partner, or the place of a crate in its list. */
  holding: 'partner' | number | null;
  /** Steps for which Fizzwing flies with her. */
  fizzTimer: number;
  safe: number;
  pace: number;
}
/** Raskel, who follows and can be thrown. */
export interface Partner extends Body {
  dir: 1 | -1;
  thrown: boolean;
  pace: number;
}

const holding = (value: unknown) => value === null || value === 'partner' || whole(0, 99)(value);
export const heroShape: Shape = {
  ...bodyShape,
  dir: oneOf(1, -1),
  hiding: flag,
  holding,
  fizzTimer: number,
  safe: number,
  pace: number,
};
export const partnerShape: Shape = { ...bodyShape, dir: oneOf(1, -1), thrown: flag, pace: number };

export const width = 14;
export const height = 24;

export const newHero = (): Hero => ({
  x: 36,
  y: 150,
  vx: 0,
  vy: 0,
  ground: true,
  dir: 1,
  hiding: false,
  holding: null,
  fizzTimer: 0,
  safe: 0,
  pace: 0,
});
export const newPartner = (): Partner => ({
  x: 72,
  y: 150,
  vx: 0,
  vy: 0,
  ground: true,
  dir: 1,
  thrown: false,
  pace: 0,
});

/** What can be touched of her: a little less than what is seen. */
export const heroBox = ({ x, y }: Hero): Box => ({ x: x + 2, y: y + 3, width: width - 4, height: height - 3 });

export function getHurt(game: AcornDuo): void {
  const { hero } = game;
  if (hero.safe > 0 || hero.fizzTimer > 0 || hero.hiding || game.mode !== 'play') return;
  game.hearts--;
  hero.safe = 100;
  letGo(game);
  game.sound?.sfx('hurt');
  if (game.hearts > 0) return;
  game.show('dying');
  hero.vy = -4.5;
  game.sound?.sfx('lose');
}

function letGo({ hero, heldCrate }: AcornDuo): void {
  if (heldCrate) heldCrate.ground = false;
  hero.holding = null;
}
