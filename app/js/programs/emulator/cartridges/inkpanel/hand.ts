import type { Mutant } from './fighters.ts';
import type { InkPanel } from './inkpanel.ts';
import { hurt } from './strikes.ts';

/** The editor's hand hovers, comes down as a fist where the hero stands, and rests there: then it can be hit. */
const handPhases = { hover: 120, fall: 14, rest: 100, rise: 30 };
const round = handPhases.hover + handPhases.fall + handPhases.rest + handPhases.rise;
const ground = 116;

type HandPhase = keyof typeof handPhases;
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
  moves[phaseOf(hand.rest)](game, hand);
}

const moves: Record<HandPhase, (game: InkPanel, hand: Mutant) => void> = {
  hover(game, hand) {
    // Shortly before it falls it stops following him.
    if (hand.rest % round < handPhases.hover - 26)
      hand.x += Math.max(-1.5, Math.min(1.5, (game.hero.x - hand.x) * 0.05));
    hand.y += (16 - hand.y) * 0.1;
    if (Math.floor(hand.rest) % 88 === 20) drip(game, hand);
  },
  fall(game, hand) {
    const { hero } = game;
    hand.y = Math.min(ground, hand.y + 9);
    const isUnder = Math.abs(hero.x - hand.x) < 30 && hand.y > 70;
    if (isUnder && hero.safe === 0) hurt(game, hero, 12, hero.x < hand.x ? -3 : 3, true);
  },
  rest({ sound }, hand) {
    if (hand.y !== ground) sound?.sfx('blast');
    hand.y = ground;
  },
  rise(_game, hand) {
    hand.y += (16 - hand.y) * 0.08;
  },
};

/** A drop of ink to each side. */
function drip({ blots, random }: InkPanel, { x }: Mutant): void {
  for (const side of [-1, 1]) blots.push({ x: x + 10, y: 84, vx: side * (0.8 + random()), vy: 0, timer: 0 });
}
