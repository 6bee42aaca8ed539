import type { BladeClash } from './bladeclash.ts';
import { type Blow, blows } from './moves.ts';
import { type Held, isFree } from './stance.ts';
import { isThreatened, stepFighter } from './strikes.ts';
import { attempt } from './wishes.ts';

/** The machine's fighter: sees what the player does, and reacts the better the further he has come. */
export function stepMind(game: BladeClash): void {
  const { player, opponent, random, frame, round } = game;
  const skill = 0.06 + Math.min(5, player.wins) * 0.13 + (round - 1) * 0.03;
  const gap = player.x - opponent.x;
  const away = Math.abs(gap);
  const towards = Math.sign(gap);
  const expected = expectedBlow(game.habit);
  const isSpent = player.landed || player.poseTimer < 20;
  const pad: Held = { up: false, down: false, c: false };

  const rhythm = Math.floor((frame + round * 17) / 26) % 5;
  let way = away > 42 ? towards : rhythm === 0 ? -towards : 0;
  if (away > 90 && rhythm === 3) way = 0;
  // It knows by now how far that blow goes, and comes when it has gone past.
  if (expected && away < expected.reach + 8 && (isFree(player) || !isSpent)) way = -towards;
  const isLow = expected && expected !== blows.uppercut;
  const leaps = isLow && away > 56 && away < 100 && random() < 0.01 + skill * 0.05; // And goes over it.
  if (leaps) way = towards;
  if (isThreatened(game, opponent, player) && ((frame >> 4) * 7919) % 100 < 15 + skill * 85) pad.c = !leaps;
  if (leaps || (away > 70 && away < 120 && random() < 0.006)) pad.up = true;
  stepFighter(game, opponent, player, way, pad);

  if (opponent.pose === 'jump' && away < 44) attempt(game, opponent, player, 'kick');
  if (!isFree(opponent) || pad.c) return;
  const wishes = (['punch', 'kick', 'sweep', 'uppercut', 'kick'] as const).filter((wish) => blows[wish]!.reach > away);
  const isOpen = !isFree(player) && player.pose !== 'hit';
  const haste = isOpen ? (expected && isSpent ? 0.3 : 0.12) : expected ? 0.1 : 0.07;
  if (wishes.length > 0 && random() < 0.012 + skill * haste) {
    attempt(game, opponent, player, wishes[Math.floor(random() * wishes.length)]!);
  } else if (away > 70 && random() < 0.004 + skill * 0.02) attempt(game, opponent, player, 'special');
}

/** Who strikes the same way three times in a row is expected to do it again. */
const expectedBlow = (habit: readonly string[]): Blow | undefined =>
  habit.length === 3 && new Set(habit).size === 1 ? blows[habit[0]!] : undefined;
