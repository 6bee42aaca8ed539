import type { Mutant } from './fighters.ts';
import type { InkPanel } from './inkpanel.ts';
import { hurt } from './strikes.ts';

/** The editor's hand hovers, comes down as a fist where the hero stands, and rests there: then it can be hit. */
export const handPhases = { hover: 120, fall: 14, rest: 100, rise: 30 };
const round = handPhases.hover + handPhases.fall + handPhases.rest + handPhases.rise;
const ground = 116;

export type HandPhase = keyof typeof handPhases;
export function phaseOf(rest: number): HandPhase {
  let time = rest % round;
  for (const phase of Object.keys(handPhases) as HandPhase[]) {
    if (time < handPhases[phase]) return phase;
    time -= handPhases[phase];
  }
  return 'hover';
}

/** The hand counts its time in `rest`. */
export function stepHand(game: InkPanel, hand: Mutant): void {
  if (!hand.alive) {
    hand.y = Math.min(132, hand.y + 2);
    return;
  }
  if (hand.safe > 0) hand.safe--;
  const anger = 1 + (1 - hand.health / hand.maxHealth) * 0.6;
  hand.rest += phaseOf(hand.rest) === 'rest' ? 1 : anger;
  const { hero } = game;
  const phase = phaseOf(hand.rest);
  if (phase === 'hover') {
    // Shortly before it falls it stops following him.
    if (hand.rest % round < handPhases.hover - 26) hand.x += Math.max(-1.5, Math.min(1.5, (hero.x - hand.x) * 0.05));
    hand.y += (16 - hand.y) * 0.1;
    if (Math.floor(hand.rest) % 88 === 20) {
      for (const side of [-1, 1])
        game.blots.push({ x: hand.x + 10, y: 84, vx: side * (0.8 + game.random()), vy: 0, timer: 0 });
    }
  } else if (phase === 'fall') {
    hand.y = Math.min(ground, hand.y + 9);
    const isUnder = Math.abs(hero.x - hand.x) < 30 && hand.y > 70;
    if (isUnder && hero.safe === 0) hurt(game, hero, 12, hero.x < hand.x ? -3 : 3, true);
  } else if (phase === 'rest') {
    if (hand.y !== ground) game.sound?.sfx('blast');
    hand.y = ground;
  } else hand.y += (16 - hand.y) * 0.08;
}
