/*
 * Holds the things to pick up, their saved form and what each kind gives, with take as the way in.
 */
import { flag, number, oneOf, type Shape } from '#lib/saved-state.ts';
import type { Box } from '../../kit/body.ts';
import type { IsleHop } from './islehop.ts';

/**
 * One list feeds both the type and the check of saved states.
 */
const kinds = ['coin', 'mango', 'stamp'] as const;
export interface Coin {
  x: number;
  y: number;
  kind: (typeof kinds)[number];
  taken: boolean;
}

export const coinShape: Shape = { x: number, y: number, kind: oneOf(...kinds), taken: flag };

export const makeCoin = (kind: Coin['kind'], x: number, y: number): Coin => ({ x, y, kind, taken: false });

export const coinBox = ({ x, y }: Coin): Box => ({ x, y, width: 14, height: 14 });

const effects: Record<Coin['kind'], (game: IsleHop, coin: Coin) => void> = {
  coin(game) {
    game.score += 100;
    game.sound?.sfx('coin');
  },
  /** The fifth one is a life. */
  mango(game) {
    game.score += 300;
    game.sound?.sfx('gulp');
    // The count runs from 0 to 4 and starts again with the life.
    if (++game.mangos < 5) return;
    game.mangos = 0;
    game.lives++;
    game.sound?.sfx('life');
  },
  stamp(game, { x, y }) {
    game.holdsStamp = true;
    game.win(1000, x, y);
    game.sound?.sfx('powerup');
  },
};

/**
 * Does not look at taken itself; callers must, or a coin would pay twice.
 */
export function take(game: IsleHop, coin: Coin): void {
  coin.taken = true;
  effects[coin.kind](game, coin);
}
