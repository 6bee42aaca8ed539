import type { Pad, PadKey } from '../../kit/cartridge.ts';
import type { Wish } from './wishes.ts';

// Two at one pad: each has four directions and one button, and the way he leans chooses the blow.

export type Side = 0 | 1;
export type Lean = Pick<Pad, 'up' | 'down' | 'left' | 'right'>;

const directions: Readonly<Record<keyof Lean, PadKey>> = { up: 'b', left: 'x', down: 'y', right: 'z' };
const strikes: Partial<Record<PadKey, Side>> = { a: 0, select: 0, c: 1 };

/** Whose button this is. */
export const strikerOf = (key: PadKey): Side | undefined => strikes[key];

export const leanOf = (input: Pad, side: Side): Lean =>
  side === 0
    ? input
    : {
        up: input[directions.up],
        left: input[directions.left],
        down: input[directions.down],
        right: input[directions.right],
      };

/** What the second player's directions are called on the pad of the first. */
export function directionOf(key: PadKey, side: Side): PadKey | undefined {
  if (side === 0) return key;
  return (Object.keys(directions) as (keyof Lean)[]).find((name) => directions[name] === key);
}

/** `side` is where the other one stands: 1 on the right, -1 on the left. */
export function blowOf({ down, left, right }: Lean, side: number): Wish {
  const way = (Number(right) - Number(left)) * side;
  if (down) return way > 0 ? 'uppercut' : 'sweep';
  return way > 0 ? 'kick' : way < 0 ? 'special' : 'punch';
}
