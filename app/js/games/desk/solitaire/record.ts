/*
 * Turns a game into a plain record of card numbers and back into piles, trusting nothing on the
 * way back. A record is refused as a whole when its current piles, scoring or time are unusable,
 * while a bad undo step is merely dropped and the game still loads.
 */
import { layOver } from '#lib/stored.ts';
import { type Card, deckOf, type Piles, ranks, type Scoring, type SolitaireGame } from './rules.ts';

export const scorings: readonly Scoring[] = ['standard', 'vegas', 'none'];

/** Cards by their numbers; each row tells how many at its beginning lie face down. */
const noPiles = {
  stock: [] as number[],
  waste: [] as number[],
  wasteShown: 0,
  home: [] as number[][],
  rows: [] as number[][],
  hidden: [] as number[],
  score: 0,
  passes: 0,
};
type PileRecord = typeof noPiles;

const numbers = (pile: readonly Card[]) => pile.map(({ id }) => id);

/**
 * A count of hidden cards is enough for each row, because face-down cards lie below the open ones.
 */
function recordOfPiles({ stock, waste, wasteShown, foundations, tableaux, score, passes }: Piles): PileRecord {
  return {
    stock: numbers(stock),
    waste: numbers(waste),
    wasteShown,
    home: foundations.map(numbers),
    rows: tableaux.map(numbers),
    hidden: tableaux.map((pile) => pile.filter(({ faceUp }) => !faceUp).length),
    score,
    passes,
  };
}

/** Nothing unless all 52 cards lie where they could. */
function readPiles(stored: unknown): Piles | undefined {
  const { stock, waste, wasteShown, home, rows, hidden, score, passes } = layOver(noPiles, stored);
  if (home.length !== 4 || rows.length !== 7 || ![...home, ...rows].every(Array.isArray)) return undefined;
  const deck = new Map(deckOf().map((card) => [card.id, card]));
  const all = [...stock, ...waste, ...home.flat(), ...rows.flat()];
  // 52 entries, no two alike and each known to the deck: together this means every card lies in
  // exactly one place.
  if (all.length !== 52 || new Set(all).size !== 52 || !all.every((id) => deck.has(id))) return undefined;
  // The first cards of a pile, as many as `down` says, lie face down: four ids with 3 down leave
  // only the last one open. The stock passes its own length and so stays closed.
  const pileOf = (ids: readonly number[], down = 0) =>
    ids.map((id, depth): Card => ({ ...deck.get(id)!, faceUp: depth >= down }));
  const foundations = home.map((ids) => pileOf(ids));
  const isInOrder = foundations.every((pile) =>
    pile.every(({ rank, suit }, depth) => rank === ranks[depth] && suit === pile[0]!.suit),
  );
  // The hidden count must be less than the row's length, so the last card of a row is open. A
  // missing count fails the comparison too.
  const isOpen = rows.every(({ length }, row) => length === 0 || (hidden[row]! >= 0 && hidden[row]! < length));
  if (!isInOrder || !isOpen || ![wasteShown, score, passes].every(Number.isInteger)) return undefined;
  return {
    stock: pileOf(stock, stock.length),
    waste: pileOf(waste),
    wasteShown,
    foundations,
    tableaux: rows.map((ids, row) => pileOf(ids, hidden[row])),
    score,
    passes,
  };
}

/** The game as it lies, with the way in which it is dealt and counted. */
export function recordOf(game: SolitaireGame) {
  const { time, drawCount, undoState, options } = game;
  const { scoring, timed } = options;
  // Without an undo step an empty object is stored, which readPiles refuses for its lack of piles,
  // so it comes back as null.
  const before = undoState ? recordOfPiles(undoState) : {};
  return { time, drawCount, scoring, timed, piles: recordOfPiles(game), before };
}

export function readRecord(stored: unknown) {
  const none = { time: 0, drawCount: 1, scoring: '', timed: true, piles: {}, before: {} };
  const { time, drawCount, scoring, timed, piles, before } = layOver(none, stored);
  const lying = readPiles(piles);
  const known = scorings.find((way) => way === scoring);
  if (!lying || !known || !Number.isInteger(time)) return undefined;
  return {
    game: { ...lying, time, undoState: readPiles(before) ?? null, drawCount: drawCount === 3 ? 3 : 1 } as const,
    options: { scoring: known, timed },
  };
}
