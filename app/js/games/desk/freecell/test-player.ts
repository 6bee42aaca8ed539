import { FreeCellGame, type Place } from './rules.ts';

export interface Move {
  from: Place;
  to: Place;
}
interface Position {
  game: FreeCellGame;
  moves: Move[];
}

function copyOf(game: FreeCellGame): FreeCellGame {
  const copy = new FreeCellGame();
  copy.freeCells = [...game.freeCells];
  copy.foundations = game.foundations.map((pile) => [...pile]);
  copy.cascades = game.cascades.map((cards) => [...cards]);
  return copy;
}

const keyOf = ({ freeCells, cascades }: FreeCellGame): string => {
  const columns = cascades.map((cards) => cards.map(({ id }) => String.fromCharCode(40 + id)).join('')).sort();
  return `${freeCells.map((card) => card?.id ?? -1).sort()}|${columns.join(' ')}`;
};

/** How far it still is: cards not home, what lies on lower ones, and cells in use. */
function distance({ freeCells, foundations, cascades }: FreeCellGame): number {
  let sum = 2 * (52 - foundations.reduce((home, pile) => home + pile.length, 0));
  for (const cards of cascades) {
    for (const [index, card] of cards.entries()) {
      if (cards.slice(index + 1).some(({ rankVal }) => rankVal > card.rankVal)) sum += 2;
    }
  }
  return sum + freeCells.filter(Boolean).length;
}

function movesOf(game: FreeCellGame): Move[] {
  const columns = game.cascades.flatMap((cards, index) => (cards.length ? [{ type: 'cascade' as const, index }] : []));
  const cells = game.freeCells.flatMap((card, index) => (card ? [{ type: 'free' as const, index }] : []));
  const targets: Place[] = [
    { type: 'home', index: 0 },
    ...game.cascades.map((_, index) => ({ type: 'cascade' as const, index })),
  ];
  const emptyCell = game.freeCells.indexOf(null);
  if (emptyCell >= 0) targets.push({ type: 'free', index: emptyCell });
  return [...columns, ...cells].flatMap((from) => targets.map((to) => ({ from, to })));
}

export function play(game: FreeCellGame, { from, to }: Move): boolean {
  game.select(from, from.type === 'cascade' ? game.cascades[from.index]!.length - 1 : 0);
  return game.moveTo(to);
}

/** Looks for a way to the end, the most promising position first. */
export function solve(start: FreeCellGame, limit = 30_000): Move[] | undefined {
  const seen = new Set([keyOf(start)]);
  const shelves: Position[][] = [];
  const keep = (position: Position) => {
    const shelf = distance(position.game);
    (shelves[shelf] ??= []).push(position);
  };
  keep({ game: copyOf(start), moves: [] });
  for (let tried = 0; tried < limit; tried++) {
    const next = shelves.find((shelf) => shelf?.length)?.pop();
    if (!next) return undefined;
    for (const move of movesOf(next.game)) {
      const game = copyOf(next.game);
      if (!play(game, move)) continue;
      const moves = [...next.moves, move];
      if (game.isComplete) return moves;
      const key = keyOf(game);
      if (seen.has(key)) continue;
      seen.add(key);
      keep({ game, moves });
    }
  }
  return undefined;
}
