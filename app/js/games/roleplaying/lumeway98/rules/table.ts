import { difficulties, RANKS } from '../data/board.ts';
import type { BoardGame } from './board.ts';
import type { Game } from './game.ts';

/** What games of «Рубеж» leave behind in a journey. */

export const rankOf = (wins: number): number => Math.min(RANKS.length - 1, Math.floor(Math.sqrt(wins)));
const jadeFor = [0, 60, 30, 15, 5];

/** A game has ended: it is written down and paid for. Answers the jade, and the new rank if there is one. */
export function endTable(game: Game, { me, difficulty }: BoardGame): { jade: number; rank: string | undefined } {
  const { board } = game.state;
  const before = rankOf(board.wins);
  board.games++;
  board.history = [`${difficulties[difficulty].name}: место ${me.place}`, ...board.history].slice(0, 12);
  board.bank += me.gold;
  const jade = jadeFor[me.place] ?? 0;
  game.state.jade += jade;
  if (me.place === 1) {
    board.wins++;
    game.addItem('pass', 1);
  }
  const now = rankOf(board.wins);
  return { jade, rank: now > before ? RANKS[now] : undefined };
}

/** Ten coins that were not spent at the table are one jade. Answers how much came out. */
export function emptyBank({ state }: Game): number {
  const jade = Math.floor(state.board.bank / 10);
  state.board.bank %= 10;
  state.jade += jade;
  return jade;
}
