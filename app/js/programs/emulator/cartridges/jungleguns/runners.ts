import { bodyShape, flag, number, oneOf, type Shape, whole } from '#lib/saved-state.ts';
import type { Body, Box } from '../../kit/body.ts';
import type { Pad } from '../../kit/cartridge.ts';

/** One of the two commandos. */
export interface Player extends Body {
  dir: 1 | -1;
  upright: boolean;
  aimX: number;
  aimY: number;
  cooldown: number;
  invulnerable: number;
  pace: number;
  /** In the air after a jump, not after a fall. */
  rolls: boolean;
  /** Steps for which ledges let her through. */
  sinks: number;
}

export const playerShape: Shape = {
  ...bodyShape,
  dir: oneOf(1, -1),
  upright: flag,
  aimX: whole(-1, 1),
  aimY: whole(-1, 1),
  cooldown: number,
  invulnerable: number,
  pace: number,
  rolls: flag,
  sinks: number,
};

export const newPlayer = (x = 40): Player => ({
  x,
  y: 124,
  vx: 0,
  vy: 0,
  ground: true,
  dir: 1,
  upright: true,
  aimX: 1,
  aimY: 0,
  cooldown: 0,
  invulnerable: 90,
  pace: 0,
  rolls: false,
  sinks: 0,
});

export const runnerWidth = 14;
export const heightOf = ({ upright }: Player): number => (upright ? 24 : 10);

/** What can be hit of her. */
export function boxOf(player: Player): Box {
  const { x, y, rolls } = player;
  return rolls
    ? { x: x + 2, y: y + 4, width: 10, height: 14 }
    : { x: x + 3, y: y + 2, width: 8, height: heightOf(player) - 2 };
}

/** What moves a commando. */
export type Lean = Pick<Pad, 'up' | 'down' | 'left' | 'right' | 'a'>;
/** The second player's hand lies on other buttons of the same pad. */
export const leanOfMate = (input: Pad): Lean => ({
  up: input.b,
  down: input.y,
  left: input.x,
  right: input.z,
  a: input.c,
});
