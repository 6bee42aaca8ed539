import type { Rank, Suit } from '#kits/cards/signs.ts';

export interface Card {
  id: number;
  suit: Suit;
  rank: Rank;
  /** 2 to 14; the ace is the highest. */
  val: number;
  /** What it costs whoever takes it. */
  points: number;
}

/** A card on the table, and whose it was. */
export interface Played {
  seat: number;
  card: Card;
}

export const suits: readonly Suit[] = ['clubs', 'diamonds', 'spades', 'hearts'];
const ranks: readonly Rank[] = ['2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A'];

const pointsOf = (suit: Suit, rank: Rank) => (suit === 'hearts' ? 1 : suit === 'spades' && rank === 'Q' ? 13 : 0);

export const orderedDeck = (): Card[] =>
  suits.flatMap((suit, row) =>
    ranks.map((rank, column) => ({
      id: row * 13 + column + 1,
      suit,
      rank,
      val: column + 2,
      points: pointsOf(suit, rank),
    })),
  );

export const isOpening = ({ suit, val }: Card): boolean => suit === 'clubs' && val === 2;

export const isQueen = ({ points }: Card): boolean => points === 13;

export const sum = (cards: readonly Card[]): number => cards.reduce((points, card) => points + card.points, 0);

/** Who takes the trick as it lies: the highest card of the suit that was led. */
export function winnerOf(trick: readonly Played[]): Played {
  const led = trick.filter(({ card }) => card.suit === trick[0]!.card.suit);
  return led.reduce((best, played) => (played.card.val > best.card.val ? played : best));
}
