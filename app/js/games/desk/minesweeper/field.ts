/*
 * Holds the squares and decides what opening, marking and chording do to them, without drawing
 * anything. `applyDifficulty` only sets the measures; `resetGame` must follow to build a board
 * that fits them. The mines are laid with the first opened cell, so a board that is `ready` has
 * none yet. From there `openCell` and `chordCell` both end in `gameOver` or `checkWin`, which
 * subclasses can override to add to them.
 */
import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';

export interface Cell {
  r: number;
  c: number;
  isMine: boolean;
  isRevealed: boolean;
  state: 'none' | 'flag' | 'question';
  /** Mines among the cells around it. */
  neighborMines: number;
  /**
   * Set by `gameOver` on the one mine that ended the game.
   */
  exploded: boolean;
}

export interface FieldSize {
  rows: number;
  cols: number;
  mines: number;
}
export type Difficulty = 'beginner' | 'intermediate' | 'expert' | 'custom';

const standardFields: Readonly<Record<Exclude<Difficulty, 'custom'>, FieldSize>> = {
  beginner: { rows: 9, cols: 9, mines: 10 },
  intermediate: { rows: 16, cols: 16, mines: 40 },
  expert: { rows: 16, cols: 30, mines: 99 },
};

/**
 * `|| least` catches NaN, which `clamp` could not be relied on to put in order. So NaN rows become
 * 9, and 1000 columns become 30.
 */
const within = (value: number, least: number, most: number) => clamp(Math.floor(value) || least, least, most);

/** Brings a field of the user's own into bounds; one cell at least must stay free. */
export function keepPlayable({ rows, cols, mines }: FieldSize): FieldSize {
  // The sides come first, because the limit for the mines depends on them: 9 by 9 allows 8 * 8 =
  // 64, so 81 mines become 64.
  const size = { rows: within(rows, 9, 24), cols: within(cols, 9, 30) };
  return { ...size, mines: within(mines, 10, (size.rows - 1) * (size.cols - 1)) };
}

/** The field and its rules. What is seen and heard of it is the window's. */
export class MineField {
  rows = 9;
  cols = 9;
  totalMines = 10;
  difficulty: Difficulty = 'beginner';
  board: Cell[][] = [];
  gameState: 'ready' | 'playing' | 'won' | 'lost' = 'ready';
  timer = 0;
  /** Mines minus flags; too many flags bring it below nothing. */
  flagsLeft = 10;
  /**
   * Whether a flag turns into a question mark before the cell is blank again.
   */
  marks = true;
  custom: FieldSize = { rows: 16, cols: 30, mines: 99 };
  protected readonly random: Random;

  constructor(random: Random = Math.random) {
    this.random = random;
  }

  applyDifficulty(name: string): void {
    // `hasOwn` keeps inherited names such as `toString` from passing as a field. An unknown name
    // from the store falls back to `beginner`.
    const known = name === 'custom' || Object.hasOwn(standardFields, name);
    this.difficulty = known ? (name as Difficulty) : 'beginner';
    const size = this.difficulty === 'custom' ? this.custom : standardFields[this.difficulty];
    this.rows = size.rows;
    this.cols = size.cols;
    this.totalMines = size.mines;
  }

  resetGame(): void {
    this.timer = 0;
    this.flagsLeft = this.totalMines;
    this.gameState = 'ready';
    this.board = Array.from({ length: this.rows }, (_row, r) =>
      Array.from({ length: this.cols }, (_cell, c): Cell => {
        return { r, c, isMine: false, isRevealed: false, state: 'none', neighborMines: 0, exploded: false };
      }),
    );
  }

  around({ r, c }: Cell): Cell[] {
    // A missing row or column gives an empty list, which `flatMap` drops: a corner has 3
    // neighbours, an edge cell 5, the others 8.
    return [-1, 0, 1].flatMap((down) =>
      [-1, 0, 1].flatMap((across) => (down || across ? (this.board[r + down]?.[c + across] ?? []) : [])),
    );
  }

  /** Lays the mines once it is known which cell must stay free. */
  startGame(r: number, c: number): void {
    this.gameState = 'playing';
    // The first cell is left out of the draw, so it cannot hold a mine, though its neighbours can.
    const free = this.board.flat().filter((cell) => cell.r !== r || cell.c !== c);
    for (let mine = 0; mine < this.totalMines && free.length > 0; mine++) {
      // `splice` takes the drawn cell out of the list, so no cell gets two mines.
      const [cell] = free.splice(Math.floor(this.random() * free.length), 1);
      cell!.isMine = true;
    }
    this.countMines();
  }

  countMines(): void {
    for (const cell of this.board.flat()) cell.neighborMines = this.around(cell).filter(({ isMine }) => isMine).length;
  }

  openCell(r: number, c: number): void {
    const cell = this.board[r]?.[c];
    if (!cell || this.isOver || cell.isRevealed || cell.state === 'flag') return;
    // Must come before the look at `isMine`, as this call is what lays the mines. `cell` is the
    // same object as on the board and sees the result.
    if (this.gameState === 'ready') this.startGame(r, c);
    if (cell.isMine) this.gameOver(cell);
    else {
      this.revealCell(r, c);
      this.checkWin();
    }
  }

  get isOver(): boolean {
    return this.gameState === 'won' || this.gameState === 'lost';
  }

  /** Opens a cell and, around every cell without a number, its neighbours. */
  revealCell(r: number, c: number): void {
    // A list of its own instead of recursion, so a large empty area does not deepen the call
    // stack.
    const stack = [this.board[r]![c]!];
    for (let cell = stack.pop(); cell; cell = stack.pop()) {
      // Cells are tested when taken out, since several neighbours may have put in the same one.
      // Flagged cells stay closed even inside an empty area.
      if (cell.isRevealed || cell.state === 'flag' || cell.isMine) continue;
      cell.isRevealed = true;
      cell.state = 'none';
      if (cell.neighborMines === 0) stack.push(...this.around(cell));
    }
  }

  /** Opens everything around a number whose mines all carry flags; a wrong flag costs the game. */
  chordCell(r: number, c: number): void {
    const cell = this.board[r]?.[c];
    if (!cell?.isRevealed || cell.neighborMines === 0 || this.isOver) return;
    const around = this.around(cell);
    // The count must match exactly; one flag too many stops the opening just as one too few does.
    if (around.filter(({ state }) => state === 'flag').length !== cell.neighborMines) return;
    const closed = around.filter(({ isRevealed, state }) => !isRevealed && state !== 'flag');
    // The free cells open before the mine is looked for, so a lost field still shows them.
    for (const each of closed) if (!each.isMine) this.revealCell(each.r, each.c);
    const mine = closed.find(({ isMine }) => isMine);
    if (mine) this.gameOver(mine);
    else this.checkWin();
  }

  cycleMark(r: number, c: number): void {
    const cell = this.board[r]?.[c];
    if (!cell || cell.isRevealed || this.isOver) return;
    if (cell.state === 'none') {
      cell.state = 'flag';
      this.flagsLeft--;
    } else if (cell.state === 'flag') {
      // Both ways out of a flag give it back to the counter, as a question mark does not count.
      cell.state = this.marks ? 'question' : 'none';
      this.flagsLeft++;
    } else cell.state = 'none';
  }

  gameOver(cell: Cell): void {
    cell.exploded = true;
    this.gameState = 'lost';
  }

  checkWin(): void {
    const cells = this.board.flat();
    // Flags play no part in winning: it takes every free cell to be open.
    if (this.isOver || cells.some(({ isMine, isRevealed }) => !isMine && !isRevealed)) return;
    this.gameState = 'won';
    // This agrees with the flags set below. A flag on a free cell would have kept it closed, so
    // none is left over at this point.
    this.flagsLeft = 0;
    for (const cell of cells) if (cell.isMine) cell.state = 'flag';
  }
}
