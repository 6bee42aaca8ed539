import type { SolitaireGame, Source, Target } from './rules.ts';

export interface Move {
  source: Source;
  target: Target;
}

/** The best move that a careful beginner sees; nothing when only the stock is left. */
export function findMove(game: SolitaireGame): Move | undefined {
  const { waste, tableaux } = game;
  const tops = [waste.at(-1), ...tableaux.map((pile) => pile.at(-1))].flatMap(
    (card) => game.locate(card?.id ?? -1) ?? [],
  );
  for (const source of tops) {
    for (const index of game.foundations.keys()) {
      const target: Target = { type: 'foundation', index };
      if (game.mayMove(source, target)) return { source, target };
    }
  }
  const runs = tableaux
    .map((pile) => pile.find(({ faceUp }) => faceUp))
    .flatMap((card) => game.locate(card?.id ?? -1) ?? [])
    .filter(({ cardIndex }) => cardIndex! > 0) // A column that is already free gains nothing.
    .sort((one, other) => other.cardIndex! - one.cardIndex!);
  for (const source of [...runs, ...tops.filter(({ type }) => type === 'waste')]) {
    for (const index of tableaux.keys()) {
      const target: Target = { type: 'tableau', index };
      if (game.mayMove(source, target)) return { source, target };
    }
  }
  return undefined;
}

/** Plays until the game is won or the stock brings nothing new. */
export function playOut(game: SolitaireGame): boolean {
  for (let idle = 0; !game.isWon && idle < 60; ) {
    const move = findMove(game);
    if (move) {
      game.moveCards(move.source, move.target);
      idle = 0;
    } else {
      game.drawCard();
      idle++;
    }
  }
  return game.isWon;
}
