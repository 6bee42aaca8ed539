import { type Cell, findPath, findRuns } from '#lib/board.ts';
import { pick, type Random, shuffled } from '#lib/random.ts';
import { flag, type Kind, oneOf, orNone, record, whole, wholeRecord } from '#lib/saved-state.ts';
import { board, count, things } from '../../kit/kinds.ts';

export type { Cell } from '#lib/board.ts';

/** `colour` counts from 0; a golden ball goes with every colour. */
export interface FiveBall {
  colour: number;
  golden?: boolean;
}
export type Board = (FiveBall | null)[][];
interface PlacedBall extends Cell {
  ball: FiveBall;
}

/** What the player is shown, one after the other, after a move that the engine has long made. */
export type FiveStep =
  | { kind: 'move'; phase: { from: Cell; to: Cell; path: Cell[]; ball: FiveBall }; dur: number }
  | { kind: 'spawn'; phase: { balls: PlacedBall[] }; dur: number }
  | { kind: 'clear'; phase: { cells: Cell[]; points: number; chain: number }; dur: number };

export const size = 9;
const lineLength = 5;
const ballsAtStart = 5;
const ballsAMove = 3;
/** A further colour comes into play at each of these scores. */
const colourScores = [0, 0, 0, 0, 0, 150, 600];

const colour = whole(0, colourScores.length - 1);
/** Only a golden one says so. */
const ball: Kind = (value) => wholeRecord({ colour })(value) && record({ golden: flag })(value);
export const round = {
  board: board(orNone(ball), size),
  score: count,
  turns: count,
  state: oneOf('play', 'over'),
  next: things({ r: whole(0, size - 1), c: whole(0, size - 1), ball }),
  chain: count,
  isGoldenDue: flag,
};

const emptyBoard = (): Board => Array.from({ length: size }, () => Array<FiveBall | null>(size).fill(null));

export class Og2FiveEngine {
  readonly random: Random;
  board: Board = emptyBoard();
  score = 0;
  turns = 0;
  state: 'play' | 'over' = 'play';
  /** The balls that come after the next move that clears nothing, and where. */
  next: PlacedBall[] = [];
  /** Moves in a row that have cleared something. */
  chain = 0;
  private isGoldenDue = false;

  constructor(random: Random = Math.random) {
    this.random = random;
    this.restart();
  }

  restart(): void {
    this.board = emptyBoard();
    this.score = this.turns = this.chain = 0;
    this.state = 'play';
    this.isGoldenDue = false;
    this.next = this.announce(ballsAtStart);
    this.spawn();
  }

  get colours(): number {
    return colourScores.filter((score) => score <= this.score).length;
  }

  emptyCells(): Cell[] {
    const cells: Cell[] = [];
    for (let r = 0; r < size; r++) for (let c = 0; c < size; c++) if (!this.board[r]![c]) cells.push({ r, c });
    return cells;
  }

  /** The shortest way along free cells, with both ends; none when balls are in between. */
  findPath(from: Cell, to: Cell): Cell[] | undefined {
    return findPath(size, from, to, (r, c) => !this.board[r]![c]);
  }

  /** Makes a move and all that follows from it; without steps, it is not allowed. */
  move(from: Cell, to: Cell): FiveStep[] {
    const ball = this.board[from.r]?.[from.c];
    const path = ball && this.state === 'play' ? this.findPath(from, to) : undefined;
    if (!ball || !path) return [];
    this.board[from.r]![from.c] = null;
    this.board[to.r]![to.c] = ball;
    this.turns++;
    const dur = Math.min(0.4, 0.08 + 0.035 * path.length);
    const steps: FiveStep[] = [{ kind: 'move', phase: { from, to, path, ball }, dur }];
    const cleared = this.clearLines(true);
    if (cleared) steps.push(cleared);
    else {
      this.chain = 0;
      steps.push({ kind: 'spawn', phase: { balls: this.spawn() }, dur: 0.22 });
      const luck = this.clearLines(false);
      if (luck) steps.push(luck);
    }
    if (this.emptyCells().length === 0) this.state = 'over';
    return steps;
  }

  /** New balls for a board on which nothing is left to move. */
  refill(): FiveStep[] {
    if (this.emptyCells().length < size ** 2) return [];
    return [{ kind: 'spawn', phase: { balls: this.spawn() }, dur: 0.22 }];
  }

  // ── Lines ──

  private clearLines(isByMove: boolean): FiveStep | undefined {
    const cells = this.findLines();
    if (cells.length === 0) return undefined;
    for (const { r, c } of cells) this.board[r]![c] = null;
    if (isByMove) this.chain++;
    if (cells.length > lineLength) this.isGoldenDue = true;
    const points = pointsFor(cells.length) * Math.max(1, this.chain);
    this.score += points;
    return { kind: 'clear', phase: { cells, points, chain: this.chain }, dur: 0.34 };
  }

  /** Every cell that belongs to a line of five or more. */
  findLines(): Cell[] {
    return findRuns(size, colourScores.length, lineLength, (colour, r, c) => this.goesWith(colour, r, c));
  }

  private goesWith(colour: number, r: number, c: number): boolean {
    const ball = this.board[r]?.[c];
    return ball ? ball.golden === true || ball.colour === colour : false;
  }

  // ── New balls ──

  private announce(count: number): PlacedBall[] {
    const cells = shuffled(this.random, this.emptyCells()).slice(0, count);
    return cells.map((cell) => ({ ...cell, ball: this.createBall() }));
  }

  private createBall(): FiveBall {
    const colour = Math.floor(this.random() * this.colours);
    if (!this.isGoldenDue) return { colour };
    this.isGoldenDue = false;
    return { colour, golden: true };
  }

  /** The announced balls come; one whose cell was taken meanwhile finds another. */
  private spawn(): PlacedBall[] {
    const placed: PlacedBall[] = [];
    for (const { r, c, ball } of this.next) {
      const free = this.emptyCells();
      if (free.length === 0) break;
      const cell = this.board[r]![c] ? pick(this.random, free) : { r, c };
      this.board[cell.r]![cell.c] = ball;
      placed.push({ ...cell, ball });
    }
    this.next = this.announce(ballsAMove);
    return placed;
  }
}

/** Five balls give 10, and each further one more than the one before. */
export function pointsFor(balls: number): number {
  const more = Math.max(0, balls - lineLength);
  return 10 + 4 * more + 2 * more * more;
}
