/*
 * Turns a press into a wind-up or a jump; `pressJump` passes the wish to the thumb, and `jump`
 * acts once `takesOff` agrees.
 */
import type { Pad } from '../../kit/cartridge.ts';
import { askForJump, takesOff } from '../../kit/thumb.ts';
import type { RingRush } from './ringrush.ts';

/** Ducked and standing, he winds himself up instead. */
export function pressJump(game: RingRush, { down }: Pad): void {
  const hero = game.zephro;
  if (hero.ground && hero.loop < 0 && down && Math.abs(hero.speed) < 0.6) {
    hero.charge = Math.min(8, hero.charge + 2.5);
    game.sound?.sfx('spin');
    return;
  }
  askForJump(game.thumb);
  jump(game);
}

export function jump({ zephro: hero, thumb, sound }: RingRush): void {
  if (hero.loop >= 0 || hero.hurt || !takesOff(thumb, hero)) return;
  hero.ground = false;
  hero.ball = true;
  // Any fall is dropped first, so a late jump starts at full strength.
  hero.vy = Math.min(hero.vy, 0) - 6.1;
  hero.rise = 1;
  sound?.sfx('jump');
}
