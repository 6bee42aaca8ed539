import type { Pad, PadKey } from '../../kit/cartridge.ts';
import { enter, isCode } from '../../kit/codes.ts';
import { sideways } from '../../kit/menu.ts';
import type { BladeClash } from './bladeclash.ts';
import { blowOf, directionOf, leanOf, type Side, strikerOf } from './duel.ts';
import { finish } from './rounds.ts';
import { setPose, sideTo } from './stance.ts';
import { isThreatened, stepFighter } from './strikes.ts';
import { attempt, wishOf } from './wishes.ts';

/** The finishing move: two steps back, one forward, and a blow. */
const finishCode = ['away', 'away', 'towards', 'blow'];

/** A press during the fight. */
export function act(game: BladeClash, key: PadKey, input: Pad): void {
  if (game.phase === 'finish' && finishes(game, key)) {
    finish(game);
    return;
  }
  if (game.phase === 'end' && key === 'down') bow(game);
  if (game.phase !== 'fight' && game.phase !== 'finish') return;
  const side = game.players === 2 ? strikerOf(key) : 0;
  if (side === undefined) return;
  const [fighter, other] = game.sideOf(side);
  const wish = game.players === 2 ? blowOf(leanOf(input, side), sideTo(fighter, other)) : wishOf(key, input);
  if (wish) attempt(game, fighter, other, wish);
}

function finishes(game: BladeClash, key: PadKey): boolean {
  game.finishing = enter(game.finishing, meaningOf(game, key), finishCode);
  return isCode(game.finishing, finishCode) || (game.oneButtonFinish && key === 'x');
}

/** A press of the winner, seen from where the loser stands. */
function meaningOf(game: BladeClash, key: PadKey): string {
  const { champion } = game;
  const [winner, loser] = game.sideOf(champion);
  if (game.players === 2 ? strikerOf(key) === champion : key === 'a') return 'blow';
  const way = sideways(directionOf(key, champion));
  return way === 0 ? key : way * (loser.x - winner.x) > 0 ? 'towards' : 'away';
}

/** The referee likes that, once. */
function bow(game: BladeClash): void {
  if (game.bowed || game.champion !== 0) return;
  game.bowed = true;
  game.score += 1000;
  game.shoutTimer = 70;
  setPose(game.player, 'crouch', 50);
  game.sound?.sfx('bell');
}

/** Moves one of the two by what is held; without a pad he stands. */
export function lead(game: BladeClash, side: Side, input?: Pad): void {
  const [fighter, other] = game.sideOf(side);
  const lean = input && leanOf(input, side);
  const way = lean ? Number(lean.right) - Number(lean.left) : 0;
  // Two at one pad have no button to block with: leaning back does it, when a blow comes.
  const c = game.players === 2 ? way * (other.x - fighter.x) < 0 && isThreatened(game, fighter, other) : input?.c;
  stepFighter(game, fighter, other, way, lean && { ...lean, c: c === true });
}
