/*
 * Moves the enemies of a panel by one step and decides what they do. In the fight with the hand,
 * stepHand takes over; otherwise each living mutant first steers, then moves, then turns to the
 * hero, and at last its blow is tested against him. A mutant that is free tries to strike, to spit
 * and to leap back, in that order, and walks if none of these happens. The rest counter spaces out
 * the first two.
 */
import { floor, type Mutant, stepFighter } from './fighters.ts';
import { stepHand } from './hand.ts';
import type { InkPanel } from './inkpanel.ts';
import { pages } from './pages.ts';
import { blows, strike, strikeWith } from './strikes.ts';

export function stepMutants(game: InkPanel): void {
  if (game.isHandFight) stepHand(game, game.mutant);
  else for (const mutant of game.mutants) if (mutant.alive) stepMutant(game, mutant);
}

function stepMutant(game: InkPanel, mutant: Mutant): void {
  stepFighter(mutant, steerMutant(game, mutant));
  // While it draws back or reels, it keeps its direction, so a hero who has slipped behind it is
  // not followed by the blow.
  if (mutant.pose !== 'windup' && mutant.pose !== 'hit') mutant.dir = game.hero.x > mutant.x ? 1 : -1;
  strike(game, mutant, game.hero);
}

/** Comes near, draws back its arm so that it can be seen, and strikes. Answers which way it walks. */
function steerMutant(game: InkPanel, mutant: Mutant): number {
  if (mutant.rest > 0) mutant.rest--;
  if (mutant.pose === 'windup') {
    // The punch replaces the windup at the count of 1, before the pose has run out.
    if (mutant.poseTimer === 1) strikeWith(game, mutant, 'punch');
    return 0;
  }
  const isFree = mutant.poseTimer === 0 && mutant.y >= floor - 2;
  if (!isFree || game.hero.health <= 0) return 0;
  const away = game.hero.x - mutant.x;
  // The first act that succeeds ends the chain, so a step holds one act at most.
  const acts = drawBack(game, mutant, away) || spitInk(game, mutant, away) || leapBack(game, mutant, away);
  return acts ? 0 : Math.sign(away) * paceOf(game, mutant, Math.abs(away));
}

function drawBack({ page, random }: InkPanel, mutant: Mutant, away: number): boolean {
  if (Math.abs(away) >= 42 || mutant.rest !== 0) return false;
  // The warning shrinks with the pages, from 26 steps on page 1 to 19 on page 6. Straight above
  // the hero the sign is 0, so 1 stands in: a direction of 0 would give the blow no push.
  Object.assign(mutant, { pose: 'windup', poseTimer: 27 - Math.round(page * 1.4), dir: Math.sign(away) || 1 });
  mutant.rest = Math.round((mutant.isChief ? 44 : 58) - page * 2 + random() * 34);
  return true;
}

function spitInk(game: InkPanel, mutant: Mutant, away: number): boolean {
  const canSpit = pages[game.page - 1]!.spits && Math.abs(away) > 70 && mutant.rest === 0;
  if (!canSpit || game.random() >= 0.04) return false;
  const way = Math.sign(away);
  game.blots.push({ x: mutant.x + 16 + way * 16, y: mutant.y + 16, vx: way * 2.4, vy: -1.2, timer: 0 });
  mutant.rest = 80;
  game.sound?.sfx('gulp');
  return true;
}

/** A chief sees a blow coming. */
function leapBack({ hero, random }: InkPanel, mutant: Mutant, away: number): boolean {
  const isThreatened = mutant.isChief && Math.abs(away) < 60 && blows[hero.pose] !== undefined;
  if (!isThreatened || random() >= 0.05) return false;
  Object.assign(mutant, { vy: -4.6, vx: -Math.sign(away) * 2, pose: 'jump' });
  return true;
}

/** The second one waits until there is room. */
function paceOf({ mutants, hero, page }: InkPanel, mutant: Mutant, distance: number): number {
  // Only a living neighbour nearer to the hero and within 34 pixels counts, so of two in a queue
  // the rear one gives way.
  const isCrowded = mutants.some(
    (other) =>
      other !== mutant && other.alive && Math.abs(other.x - hero.x) < distance && Math.abs(other.x - mutant.x) < 34,
  );
  return isCrowded ? -0.3 : distance > 36 ? 0.45 + page * 0.04 : 0;
}
