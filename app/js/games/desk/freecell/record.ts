import { layOver } from '#lib/stored.ts';
import { FreeCellGame, type Place } from './rules.ts';

/** From where, the first of the cards that were meant, and where to. */
type Move = readonly [from: Place['type'], column: number, card: number, to: Place['type'], index: number];

/** The number of the deal and all moves: they tell everything, also what can be taken back. */
export function recordOf({ currentGameNumber, history }: FreeCellGame) {
  const moves = history.map(({ move: { from, to } }): Move => {
    return [from.source, from.colIndex, from.cardIndex, to.type, to.index];
  });
  return { deal: currentGameNumber, moves };
}

const lengths: Readonly<Record<Place['type'], number>> = { cascade: 8, free: 4, home: 4 };
const isPlace = (type: string, index: number) =>
  Object.hasOwn(lengths, type) && Number.isInteger(index) && index >= 0 && index < lengths[type as Place['type']];

/** Plays it up to where it was; nothing when a move is not allowed, or none is left to play. */
export function readRecord(stored: unknown): FreeCellGame | undefined {
  const { deal, moves } = layOver({ deal: 0, moves: [] as unknown[] }, stored);
  const game = new FreeCellGame();
  game.startNewGame(deal);
  for (const move of moves) {
    if (!Array.isArray(move)) return undefined;
    const [from, column, card, to, index] = move as unknown as Move;
    if (!isPlace(from, column) || !isPlace(to, index) || !Number.isInteger(card)) return undefined;
    game.select({ type: from, index: column }, card);
    if (!game.moveTo({ type: to, index })) return undefined;
  }
  return moves.length > 0 && !game.isComplete ? game : undefined;
}
