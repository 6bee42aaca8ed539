/*
 * Picks the keys for one frame of an InkPanel game from its present state alone. The cases stand
 * in order of urgency and the first that fits answers, so moving nearer and hitting come only
 * after flying blots and raised arms. It keeps no memory of its own; repeated taps come from the
 * game's frame counter.
 */
import { phaseOf } from '../cartridges/inkpanel/hand.ts';
import type { InkPanel } from '../cartridges/inkpanel/inkpanel.ts';
import type { PadKey } from '../kit/cartridge.ts';

/** Keeps his distance while an arm is drawn back, and hits when it is not. */
export function brawl(game: InkPanel): PadKey[] {
  const { hero, frame, mode } = game;
  if (mode !== 'play') return frame % 20 < 10 ? ['start'] : [];
  // The filter yields a new array, so sorting by distance leaves the game's own list in its order.
  const foes = game.mutants
    .filter(({ alive }) => alive)
    .sort((a, b) => Math.abs(a.x - hero.x) - Math.abs(b.x - hero.x));
  const foe = foes[0];
  if (!foe) return ['right'];
  if (game.handTimer > 0) return [];
  const towards: PadKey = foe.x > hero.x ? 'right' : 'left';
  const away: PadKey = towards === 'right' ? 'left' : 'right';
  const distance = Math.abs(foe.x - hero.x);
  if (game.isHandFight) {
    const phase = phaseOf(foe.rest);
    if (phase === 'rest')
      return distance > 40 || hero.dir > 0 !== foe.x > hero.x ? [towards] : frame % 8 < 4 ? ['a'] : [];
    // Near either edge he walks at the foe, since backing off would only pin him there.
    const corner = hero.x < 30 || hero.x > 194;
    return distance > 70 ? [] : [corner ? towards : away];
  }
  // The product is positive only when the blot flies towards him. With the hero at 100, a blot at
  // 150 and vx -2, the gap is 34 and (116 - 150) * -2 = 68, so he presses up.
  const blot = game.blots.find(({ x, vx }) => Math.abs(x - hero.x - 16) < 50 && (hero.x + 16 - x) * vx > 0);
  if (blot) return ['up'];
  const threat = foes.find(({ pose, x }) => (pose === 'windup' || pose === 'punch') && Math.abs(x - hero.x) < 60);
  // A windup closer than 40 is answered with a on half of the frames; otherwise c is held.
  if (threat) return threat.pose === 'windup' && Math.abs(threat.x - hero.x) < 40 && frame % 8 < 4 ? ['a'] : ['c'];
  if (distance > 42) return [towards];
  if (hero.dir > 0 !== foe.x > hero.x) return [towards];
  return frame % 8 < 4 ? ['a'] : foes.length > 1 && distance < 20 ? [away] : [];
}
