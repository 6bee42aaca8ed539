/*
 * Turns a button press into a wish and the wish into a blow or special. wishOf reads the key and
 * whether down is held; attempt then checks the fighter's pose and drops what cannot be done now.
 */
import type { Pad, PadKey } from '../../kit/cartridge.ts';
import type { BladeClash } from './bladeclash.ts';
import { beginSpecial } from './specials.ts';
import { type Fighter, floor, isFree } from './stance.ts';
import { beginBlow } from './strikes.ts';

export type Wish = 'punch' | 'kick' | 'sweep' | 'uppercut' | 'special';

/** What a press means, together with what is held. */
export function wishOf(key: PadKey, { down }: Pad): Wish | undefined {
  const wishes: Partial<Record<PadKey, Wish>> = {
    a: down ? 'uppercut' : 'punch',
    b: down ? 'sweep' : 'kick',
    x: 'special',
    y: 'uppercut',
    z: 'sweep',
  };
  return wishes[key];
}

/** Not everything can be done from every pose. */
export function attempt(game: BladeClash, fighter: Fighter, other: Fighter, wish: Wish): void {
  // Starting the flying kick replaces the jump pose, so there is one blow to a jump.
  const isInAir = fighter.y < floor && fighter.pose === 'jump';
  if (isInAir && (wish === 'kick' || wish === 'punch')) beginBlow(game, fighter, 'flykick');
  else if (!isFree(fighter)) return;
  else if (wish === 'special') beginSpecial(game, fighter, other);
  else beginBlow(game, fighter, wish);
}
