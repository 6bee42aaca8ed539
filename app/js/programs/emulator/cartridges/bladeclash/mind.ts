import { pick } from '#lib/random.ts';
import type { BladeClash } from './bladeclash.ts';
import { type Blow, blows } from './moves.ts';
import { isFree } from './stance.ts';
import { isThreatened, stepFighter } from './strikes.ts';
import { attempt } from './wishes.ts';

/** What the machine's fighter makes of the moment. */
interface View {
  /** How far the player stands, and on which side. */
  away: number;
  towards: number;
  /** From 0.06, and better the further the player has come. */
  skill: number;
  /** The blow that he expects. */
  expected: Blow | undefined;
  /** The player's own blow has landed or gone past. */
  isSpent: boolean;
}

function look({ player, opponent, round, habit }: BladeClash): View {
  const gap = player.x - opponent.x;
  return {
    away: Math.abs(gap),
    towards: Math.sign(gap),
    skill: 0.06 + Math.min(5, player.wins) * 0.13 + (round - 1) * 0.03,
    expected: expectedBlow(habit),
    isSpent: player.landed || player.poseTimer < 20,
  };
}

/** The machine's fighter sees what the player does, and reacts. */
export function stepMind(game: BladeClash): void {
  const { player, opponent } = game;
  const view = look(game);
  const leaps = leapsOver(game, view);
  const guards = !leaps && wantsGuard(game, view.skill);
  const hops = leaps || (view.away > 70 && view.away < 120 && game.random() < 0.006);
  const way = leaps ? view.towards : wayOf(game, view);
  stepFighter(game, opponent, player, way, { up: hops, down: false, c: guards });
  if (opponent.pose === 'jump' && view.away < 44) attempt(game, opponent, player, 'kick');
  if (isFree(opponent) && !guards) strikeBack(game, view);
}

/** A low blow that is expected can be jumped over. */
function leapsOver({ random }: BladeClash, { away, skill, expected }: View): boolean {
  const isLow = expected !== undefined && expected !== blows.uppercut;
  return isLow && away > 56 && away < 100 && random() < 0.01 + skill * 0.05;
}

const wantsGuard = (game: BladeClash, skill: number): boolean =>
  isThreatened(game, game.opponent, game.player) && ((game.frame >> 4) * 7919) % 100 < 15 + skill * 85;

function wayOf({ player, frame, round }: BladeClash, { away, towards, expected, isSpent }: View): number {
  // It knows by now how far that blow goes, and comes when it has gone past.
  if (expected && away < expected.reach + 8 && (isFree(player) || !isSpent)) return -towards;
  const rhythm = Math.floor((frame + round * 17) / 26) % 5;
  if (away > 90 && rhythm === 3) return 0;
  return away > 42 ? towards : rhythm === 0 ? -towards : 0;
}

function strikeBack(game: BladeClash, { away, skill, expected, isSpent }: View): void {
  const { player, opponent, random } = game;
  const wishes = (['punch', 'kick', 'sweep', 'uppercut', 'kick'] as const).filter((wish) => blows[wish]!.reach > away);
  const isOpen = !isFree(player) && player.pose !== 'hit';
  const haste = isOpen ? (expected && isSpent ? 0.3 : 0.12) : expected ? 0.1 : 0.07;
  if (wishes.length > 0 && random() < 0.012 + skill * haste) attempt(game, opponent, player, pick(random, wishes));
  else if (away > 70 && random() < 0.004 + skill * 0.02) attempt(game, opponent, player, 'special');
}

/** Who strikes the same way three times in a row is expected to do it again. */
const expectedBlow = (habit: readonly string[]): Blow | undefined =>
  habit.length === 3 && new Set(habit).size === 1 ? blows[habit[0]!] : undefined;
