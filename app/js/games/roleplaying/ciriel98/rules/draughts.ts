/** Draughts of bread. One goes forward; back only if somebody calls. */
export const SIZE = 6;
export type Side = 1 | -1;
/** Nothing, a piece of either side, or one that has arrived and is a guest: she may go anywhere. */
export type Square = 0 | 1 | -1 | 2 | -2;
export type Board = readonly Square[];

export interface Move {
  from: number;
  to: number;
  eaten?: number;
}

const columnOf = (at: number) => at % SIZE;
const lineOf = (at: number) => Math.floor(at / SIZE);
const squareAt = (column: number, line: number): number | undefined =>
  column >= 0 && column < SIZE && line >= 0 && line < SIZE ? line * SIZE + column : undefined;
const SLANTS = [
  [-1, -1],
  [1, -1],
  [-1, 1],
  [1, 1],
] as const;

/** The light side stands below and goes up. */
export const start = (): Board =>
  Array.from({ length: SIZE * SIZE }, (_, at) => {
    if ((columnOf(at) + lineOf(at)) % 2 === 0) return 0;
    return lineOf(at) < 2 ? -1 : lineOf(at) > 3 ? 1 : 0;
  });

/** Somebody of her own stands beside that square, and it is not she herself. */
const isCalled = (board: Board, side: Side, to: number, from: number): boolean =>
  SLANTS.some(([dx, dy]) => {
    const beside = squareAt(columnOf(to) + dx, lineOf(to) + dy);
    return beside !== undefined && beside !== from && Math.sign(board[beside]!) === side;
  });

export const isBack = ({ from, to }: Move, side: Side): boolean => (lineOf(to) - lineOf(from)) * side > 0;

/** One piece is eaten at a time: nobody goes on with a full mouth. */
export function moves(board: Board, side: Side): Move[] {
  const found: Move[] = [];
  for (const [from, piece] of board.entries()) {
    if (Math.sign(piece) !== side) continue;
    for (const [dx, dy] of SLANTS) {
      const near = squareAt(columnOf(from) + dx, lineOf(from) + dy);
      if (near === undefined) continue;
      const far = squareAt(columnOf(from) + 2 * dx, lineOf(from) + 2 * dy);
      const isMeal = Math.sign(board[near]!) === -side && far !== undefined && board[far] === 0;
      if (board[near] !== 0 && !isMeal) continue;
      const move: Move = isMeal ? { from, to: far!, eaten: near } : { from, to: near };
      const mayGo = !isBack(move, side) || Math.abs(piece) === 2 || isCalled(board, side, move.to, from);
      if (mayGo) found.push(move);
    }
  }
  return found;
}

export function play(board: Board, { from, to, eaten }: Move): Board {
  const next = [...board];
  const piece = board[from]!;
  next[from] = 0;
  if (eaten !== undefined) next[eaten] = 0;
  const hasArrived = lineOf(to) === (piece > 0 ? 0 : SIZE - 1);
  next[to] = hasArrived ? ((2 * Math.sign(piece)) as Square) : piece;
  return next;
}

/** How much better the light side stands. */
export const worth = (board: Board): number =>
  board.reduce<number>((sum, piece, at) => {
    const way = piece > 0 ? SIZE - 1 - lineOf(at) : lineOf(at);
    return sum + Math.sign(piece) * (Math.abs(piece) === 2 ? 17 : Math.abs(piece) * (10 + way));
  }, 0);

function foresee(board: Board, side: Side, depth: number, low: number, high: number): number {
  if (depth === 0) return side * worth(board);
  const open = moves(board, side);
  if (open.length === 0) return -foresee(board, -side as Side, depth - 1, -high, -low);
  let best = low;
  for (const move of open) {
    best = Math.max(best, -foresee(play(board, move), -side as Side, depth - 1, -high, -best));
    if (best >= high) break;
  }
  return best;
}

/** Whoever is well ahead is polite: he looks for the move after which both have something left. */
export function answer(board: Board, side: Side, depth = 4): Move | undefined {
  const rated = moves(board, side).map((move) => {
    const next = play(board, move);
    return { move, value: -foresee(next, -side as Side, depth - 1, -1e6, 1e6) };
  });
  const isAhead = side * worth(board) > 12;
  return rated.toSorted((one, other) =>
    isAhead ? Math.abs(one.value) - Math.abs(other.value) : other.value - one.value,
  )[0]?.move;
}

export type Outcome = 'won' | 'lost' | 'draw';
export type Happening = 'eat' | 'eaten' | 'back' | 'guest' | 'wait' | 'move';

/** Nobody eats for so long: then both have had enough. */
const PATIENCE = 24;

/** She plays light and begins. */
export class Draughts {
  board: Board = start();
  turn: Side = 1;
  last: Move | undefined;
  over: Outcome | undefined;
  private quiet = 0;

  get open(): Move[] {
    return moves(this.board, this.turn);
  }

  /** Without a move one stands and waits. */
  go(move: Move | undefined): Happening {
    const side = this.turn;
    const before = move && this.board[move.from]!;
    if (move) this.board = play(this.board, move);
    this.last = move;
    this.quiet = move?.eaten === undefined ? this.quiet + 1 : 0;
    this.turn = -side as Side;
    this.settle();
    if (!move) return 'wait';
    if (move.eaten !== undefined) return side === 1 ? 'eaten' : 'eat';
    if (Math.abs(this.board[move.to]!) > Math.abs(before!)) return 'guest';
    return isBack(move, side) && Math.abs(before!) === 1 ? 'back' : 'move';
  }

  private settle(): void {
    const has = (side: Side) => this.board.some((piece) => Math.sign(piece) === side);
    if (!has(-1)) this.over = 'won';
    else if (!has(1)) this.over = 'lost';
    else if (this.quiet >= PATIENCE) this.over = 'draw';
  }
}
