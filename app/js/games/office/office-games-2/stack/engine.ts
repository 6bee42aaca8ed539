/*
 * Holds the rules of a game of falling pieces, without drawing or sound. Types come from shuffled
 * bags through a queue to `spawn`; the player's methods and `update` move the piece, and
 * `collides` judges every new place. `lockPiece` writes the piece into the board, clears full rows
 * and brings the next one. Methods that can lock a piece return events for the caller, and details
 * of the last clearing stay in `clearInfo`.
 */
import { type Random, shuffled } from '#lib/random.ts';
import { flag, list, number, orNone, whole, wholeRecord } from '#lib/saved-state.ts';
import { board, count, duration } from '../../kit/kinds.ts';

export interface Piece {
  type: number;
  /** 0 to 3. */
  rotation: number;
  /** Where the upper left corner of its matrix is. */
  x: number;
  /**
   * Counts downwards, and is negative while part of the matrix is above the well.
   */
  y: number;
}

export interface Cell {
  r: number;
  c: number;
}

export interface ClearInfo {
  /** The rows that were full, from the top. */
  rows: number[];
  /** What they held. */
  cells: number[][];
  points: number;
  /**
   * 0 for a first clearing, one more for each further lock in a row that clears.
   */
  combo: number;
  /** Nothing is left in the well. */
  isEmpty: boolean;
}

export type StackEvent = 'lock' | 'clear' | 'levelUp' | 'over';
type Matrix = readonly (readonly number[])[];

const matrixOf = (...rows: string[]): Matrix => rows.map((row) => [...row].map(Number));

/** 1 marks a block. */
const SHAPES: readonly Matrix[] = [
  matrixOf('0000', '1111', '0000', '0000'),
  matrixOf('11', '11'),
  matrixOf('010', '111', '000'),
  matrixOf('011', '110', '000'),
  matrixOf('110', '011', '000'),
  matrixOf('100', '111', '000'),
  matrixOf('001', '111', '000'),
];

/** Columns and rows by which a piece may give way to turn: beside a wall, off the floor, out of a corner. */
export const KICKS = [
  [0, 0],
  [-1, 0],
  [1, 0],
  [0, -1],
  [-1, -1],
  [1, -1],
  [-2, 0],
  [2, 0],
  [0, 1],
  [0, -2],
] as const;

/**
 * Row r of the result is column r of the old matrix read from the bottom up, so '010', '111',
 * '000' becomes '010', '011', '010'. Works for square matrices only.
 */
const turn = (matrix: Matrix): Matrix => matrix.map((row, r) => row.map((_, c) => matrix[matrix.length - 1 - c]![r]!));
const turned = SHAPES.map((shape) => {
  const turns = [shape];
  while (turns.length < 4) turns.push(turn(turns.at(-1)!));
  return turns;
});

/** A shape's matrix, turned clockwise `rotation` times. */
export const matrixFor = (type: number, rotation: number): Matrix => turned[type]![rotation]!;

const queueLength = 5;
const rowsALevel = 10;
/**
 * Looked up by the number of rows cleared at once. No piece is taller than four, so the list ends
 * there.
 */
const rowPoints = [0, 100, 300, 500, 800];
const emptyPoints = 1000;
/** So often may moving or turning a piece delay its locking. */
const mostLockResets = 15;

const type = whole(0, SHAPES.length - 1);
/**
 * Checks for a saved round. `x` and `y` may be negative, as empty columns of a matrix can lie
 * beyond the wall and its rows above the top. `state` and `clearInfo` are not part of it.
 */
export const round = {
  board: board(whole(0, SHAPES.length), 20, 10),
  piece: wholeRecord({ type, rotation: whole(0, 3), x: whole(-3, 9), y: whole(-20, 19) }),
  bag: list(type),
  queue: list(type, queueLength),
  hold: orNone(type),
  holdUsed: flag,
  gravityClock: duration,
  lockClock: duration,
  lockResets: count,
  score: count,
  lines: count,
  level: whole(1, 1_000_000),
  combo: number,
};

export class Og2StackEngine {
  readonly random: Random;
  readonly rows = 20;
  readonly cols = 10;
  readonly lockDelay = 0.5;
  /** 0 is an empty cell, otherwise a piece's type and 1. */
  board: number[][] = [];
  piece: Piece = { type: 0, rotation: 0, x: 0, y: 0 };
  bag: number[] = [];
  queue: number[] = [];
  hold: number | null = null;
  holdUsed = false;
  gravityClock = 0;
  /**
   * Seconds the piece has rested on something; 0 also means that it is not waiting to lock.
   */
  lockClock = 0;
  lockResets = 0;
  score = 0;
  lines = 0;
  level = 1;
  combo = -1;
  state: 'playing' | 'over' = 'playing';
  clearInfo: ClearInfo | null = null;

  constructor(random: Random = Math.random) {
    this.random = random;
    this.restart();
  }

  restart(): void {
    this.board = Array.from({ length: this.rows }, () => this.emptyRow());
    this.score = this.lines = 0;
    this.level = 1;
    this.combo = -1;
    this.state = 'playing';
    this.bag = [];
    this.queue = [];
    this.hold = this.clearInfo = null;
    this.holdUsed = false;
    // The queue must be full before `spawn` takes from it, and `state` set before, since `spawn`
    // may change it.
    this.fillQueue();
    this.spawn();
  }

  private emptyRow(): number[] {
    return Array<number>(this.cols).fill(0);
  }

  /** Seconds for each row of the fall. */
  get dropInterval(): number {
    // Level 1 takes 0.85 seconds a row, level 2 about 0.71; it never goes below 0.03.
    return Math.max(0.03, 0.85 * 0.83 ** (this.level - 1));
  }

  // ── Pieces ──

  fillQueue(): void {
    while (this.queue.length < queueLength) {
      // A new bag only when the old one is empty, so each run of seven from one bag has every type
      // once.
      if (this.bag.length === 0) this.bag = shuffled(this.random, [0, 1, 2, 3, 4, 5, 6]);
      this.queue.push(this.bag.pop()!);
    }
  }

  spawn(held?: number): boolean {
    // Type 0 is a real piece, so only a missing `held` may fall through to the queue.
    const type = held ?? this.queue.shift()!;
    this.fillQueue();
    const x = Math.floor((this.cols - SHAPES[type]!.length) / 2);
    // The long piece has its blocks in the second row of its matrix, so -1 puts them in the top
    // row of the well. Widths of 4, 3 and 2 start at columns 3, 3 and 4.
    this.piece = { type, rotation: 0, x, y: type === 0 ? -1 : 0 };
    this.gravityClock = this.lockClock = this.lockResets = 0;
    if (!this.collides(this.piece)) return true;
    this.state = 'over';
    return false;
  }

  cellsOf({ type, rotation, x, y }: Piece): Cell[] {
    return matrixFor(type, rotation).flatMap((row, r) =>
      row.flatMap((block, c) => (block ? [{ r: y + r, c: x + c }] : [])),
    );
  }

  /** Above the top row there is room between the walls. */
  collides(piece: Piece): boolean {
    return this.cellsOf(piece).some(
      ({ r, c }) => c < 0 || c >= this.cols || r >= this.rows || (r >= 0 && this.board[r]![c] !== 0),
    );
  }

  private shifted(columns: number, rows: number): Piece {
    return { ...this.piece, x: this.piece.x + columns, y: this.piece.y + rows };
  }

  get grounded(): boolean {
    return this.collides(this.shifted(0, 1));
  }

  ghostY(): number {
    const ghost = { ...this.piece };
    // Steps down until it collides, then takes one step back; the floor makes sure that it ends.
    do ghost.y++;
    while (!this.collides(ghost));
    return ghost.y - 1;
  }

  // ── What the player does ──

  move(direction: number): boolean {
    const moved = this.shifted(direction, 0);
    if (this.state !== 'playing' || this.collides(moved)) return false;
    this.piece = moved;
    this.touchLock();
    return true;
  }

  rotate(direction = 1): boolean {
    if (this.state !== 'playing') return false;
    // Adding 4 keeps a turn to the left from going negative: 0 - 1 + 4 is 3.
    const rotation = (this.piece.rotation + direction + 4) % 4;
    // The first shift that fits is taken, so the order of KICKS is a rule of the game; turning on
    // the spot comes first.
    for (const [columns, rows] of KICKS) {
      const tried = { ...this.shifted(columns, rows), rotation };
      if (this.collides(tried)) continue;
      this.piece = tried;
      this.touchLock();
      return true;
    }
    return false;
  }

  /** The wait for locking starts again, but not for ever. */
  touchLock(): void {
    // A piece in free fall has a clock of 0 and uses up none of its 15 delays. The count starts
    // again only with the next piece.
    if (this.lockClock === 0 || this.lockResets >= mostLockResets) return;
    this.lockClock = 0;
    this.lockResets++;
  }

  softDrop(): boolean {
    if (this.state !== 'playing' || this.grounded) return false;
    this.piece.y++;
    this.gravityClock = 0;
    this.score++;
    return true;
  }

  /** Down at once, and locked. */
  hardDrop(): StackEvent[] {
    if (this.state !== 'playing') return [];
    const bottom = this.ghostY();
    // Two points for each row fallen, against one for a soft drop; counted before `y` changes.
    this.score += 2 * (bottom - this.piece.y);
    this.piece.y = bottom;
    return this.lockPiece();
  }

  swapHold(): boolean {
    if (this.state !== 'playing' || this.holdUsed) return false;
    const held = this.hold;
    this.hold = this.piece.type;
    // With nothing held yet, the next piece comes from the queue.
    this.spawn(held ?? undefined);
    // Blocks a second swap until lockPiece clears the flag.
    this.holdUsed = true;
    return true;
  }

  // ── Time ──

  update(seconds: number): StackEvent[] {
    if (this.state !== 'playing') return [];
    if (this.grounded) {
      this.lockClock += seconds;
      return this.lockClock >= this.lockDelay ? this.lockPiece() : [];
    }
    this.lockClock = 0;
    this.gravityClock += seconds;
    // A long step may fall several rows: 0.1 seconds at 0.03 a row make three, and the rest is
    // carried over. Landing stops it early.
    while (this.gravityClock >= this.dropInterval && !this.grounded) {
      this.gravityClock -= this.dropInterval;
      this.piece.y++;
    }
    // Time left over is dropped, so a piece pushed off an edge waits a full interval before it
    // falls.
    if (this.grounded) this.gravityClock = 0;
    return [];
  }

  lockPiece(): StackEvent[] {
    const events: StackEvent[] = ['lock'];
    const cells = this.cellsOf(this.piece);
    // Blocks above the top have no row to go to; they end the game further down.
    for (const { r, c } of cells) if (r >= 0) this.board[r]![c] = this.piece.type + 1;
    if (this.clearRows()) {
      events.push('clear');
      // Worked out after the points were given, so a clearing that raises the level is still paid
      // at the old one. 11 lines are level 2.
      const level = 1 + Math.floor(this.lines / rowsALevel);
      if (level > this.level) events.push('levelUp');
      this.level = level;
    }
    this.holdUsed = false;
    // `cells` are the places before clearing, so a block above the top ends the game even if rows
    // were cleared.
    if (cells.some(({ r }) => r < 0)) this.state = 'over';
    else this.spawn();
    if (this.state === 'over') events.push('over');
    return events;
  }

  private clearRows(): boolean {
    const isFull = (row: number[]) => row.every((cell) => cell !== 0);
    const rows = this.board.flatMap((row, r) => (isFull(row) ? [r] : []));
    this.combo = rows.length > 0 ? this.combo + 1 : -1;
    if (rows.length === 0) return false;
    const cells = rows.map((r) => this.board[r]!);
    const left = this.board.filter((row) => !isFull(row));
    // One new empty row on top for each that went keeps the height and lets the others sink.
    this.board = [...rows.map(() => this.emptyRow()), ...left];
    const isEmpty = left.every((row) => row.every((cell) => cell === 0));
    // Two rows at level 3, right after another clearing, give (300 + 50) * 3 = 1050.
    const points = (rowPoints[rows.length]! + 50 * this.combo + (isEmpty ? emptyPoints : 0)) * this.level;
    this.score += points;
    this.lines += rows.length;
    this.clearInfo = { rows, cells, points, combo: this.combo, isEmpty };
    return true;
  }
}
