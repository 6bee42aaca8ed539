/*
 * Lets fighting code treat persons and the player alike. Having an id is what tells them apart, so
 * a player object must never get one, and 0 is kept for the player when a number is turned back
 * into somebody.
 */
import type { Person, Player, Side, State } from '../types.ts';
import { figure } from './figure.ts';
import { pointOf } from './frames.ts';

/** Whoever fights: a person or the player, whose number is 0. */
export type Soul = Person | Player;

export const idOf = (soul: Soul): number => ('id' in soul ? soul.id : 0);
export const isPlayer = (soul: Soul): soul is Player => !('id' in soul);
/**
 * A person's own team goes before the side of the kit.
 */
export const teamOf = (soul: Soul): Side | undefined => ('id' in soul ? (soul.team ?? soul.kit.side) : soul.team);
export const bagOf = (soul: Soul) => ('id' in soul ? soul.sack : soul.bag);
export const soulOf = (
  { player, people }: Pick<State, 'player' | 'people'>,
  id: number | null | undefined,
): Soul | undefined =>
  id === null || id === undefined ? undefined : id === 0 ? player : people.find((one) => one.id === id);

export const isStraw = ({ kit }: Pick<Soul, 'kit'>): boolean => kit.side === 'straw';

/** The eyes that somebody still has, as targets. */
export function eyePoints(soul: Soul): { side: 'l' | 'r'; at: [number, number, number] }[] {
  const { kit, frames } = soul;
  // Without a first pose there is no head frame to measure from. An eye with any entry in kit.eyes
  // is left out as well.
  if (!frames || 'head' in kit.cut) return [];
  const { sx, sy } = figure(kit);
  return (['l', 'r'] as const)
    .filter((side) => !(side in kit.eyes))
    .map((side) => ({ side, at: pointOf(frames, 0, (side === 'l' ? -0.032 : 0.032) * sx, 0.19 * sy, -0.095 * sx) }));
}
