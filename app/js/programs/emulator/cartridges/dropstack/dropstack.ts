/*
 * Runs a falling-block game as a cartridge: step drives time, and key presses go to a handler for
 * the current mode. A piece that can fall no further is put into the board, full rows are removed
 * and scored, and the next piece appears. If that one does not fit, the shaft is emptied and play
 * goes on with the score kept. One shape describes the saved fields for saving, checking and
 * restoring.
 */
import type { Random } from '#lib/random.ts';
import { flag, list, number, oneOf, putState, record, type Shape, takeState, whole, word } from '#lib/saved-state.ts';
import { inLanguage } from '#shell/texts.ts';
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
import { presses } from './menus.ts';
import { drawMino, paintDropstack } from './painter.ts';
import {
  type Board,
  collides,
  columns,
  emptyBoard,
  fullRows,
  newPiece,
  type Piece,
  putDown,
  rows,
  turnCells,
  withoutRows,
} from './shaft.ts';
import { fullShout, rowShouts } from './shouts.ts';

const modes = ['title', 'play', 'pause'] as const;
export type Mode = (typeof modes)[number];

/**
 * Points by the number of rows cleared at once, times the level: two rows at level 3 give 300.
 * Entry 0 only keeps the index equal to the count.
 */
const worth = [0, 40, 100, 300, 1200];
/** Steps until a held button moves the piece again. */
const held = { first: 14, next: 4 };

const cells = list(list(whole(0, 1)));
/**
 * Only these fields are saved. The start level, the rows just gone, the typed code and the button
 * counters are not, so a restore has to manage without them.
 */
const shape: Shape = {
  mode: oneOf(...modes),
  score: number,
  lines: number,
  level: whole(1, 999),
  heartMode: flag,
  cheatUnlocked: flag,
  dropCounter: number,
  frame: number,
  clearText: word,
  clearTimer: number,
  board: list(list(whole(0, 7), columns), rows),
  next: whole(1, 7),
  piece: record({ kind: whole(1, 7), cells, column: whole(-3, columns), row: whole(-3, rows) }),
};

export class DropStack implements Cartridge {
  readonly id = 'dropstack';
  readonly sys = 'pocketra';
  mode: Mode = 'title';
  score = 0;
  lines = 0;
  level = 1;
  heartMode = false;
  cheatUnlocked = false;
  dropCounter = 0;
  frame = 0;
  clearText = '';
  clearTimer = 0;
  board: Board = [];
  piece: Piece = { kind: 1, cells: [], column: 3, row: 0 };
  next = 1;
  /** Rows that have just gone, for the eye. */
  gone: number[] = [];
  /** The level that the next game begins with. */
  startLevel = 1;
  /** Steps for which a button held since the last piece does not hurry the new one. */
  private rest = 0;
  holding = 0;
  code: PadKey[] = [];
  readonly sound: CartridgeSound | null;
  private readonly random: Random;

  constructor(sound: CartridgeSound | null = null, random: Random = Math.random) {
    this.sound = sound;
    this.random = random;
    // Comes last, because resetting spawns a piece and so already draws from random.
    this.reset();
  }

  get tune(): string | undefined {
    return this.mode === 'title' ? undefined : this.heartMode ? 'heart' : 'play';
  }

  reset(): void {
    this.mode = 'title';
    this.heartMode = false;
    this.cheatUnlocked = false;
    this.frame = 0;
    this.startLevel = 1;
    this.code = [];
    this.clearGame();
  }

  private clearGame(): void {
    this.score = 0;
    this.lines = 0;
    this.level = 1;
    this.dropCounter = 0;
    this.clearText = '';
    this.clearTimer = 0;
    this.gone = [];
    this.holding = 0;
    this.rest = 0;
    this.board = emptyBoard();
    // spawnPiece takes its kind from next, so every game opens with kind 1 and the first random
    // draw becomes the piece after it.
    this.next = 1;
    this.spawnPiece();
  }

  private drawKind(): number {
    // Random runs from 0 up to but not including 1, so the result is 1 to 7; 0.5 gives 4.
    return 1 + Math.floor(this.random() * 7);
  }

  spawnPiece(): void {
    const kind = this.next || this.drawKind();
    this.next = this.drawKind();
    this.piece = newPiece(kind);
    // The test uses the starting place, column 3 and row 0. The new piece is kept and falls into
    // the emptied shaft.
    if (this.collides(this.piece, 3, 0)) this.startOver();
  }

  /** The shaft is full: a clean one, and on it goes. */
  private startOver(): void {
    this.board = emptyBoard();
    // Lists every row, so the whole shaft counts as just gone.
    this.gone = this.board.map((_, row) => row);
    this.clearText = fullShout;
    this.clearTimer = 60;
    this.sound?.sfx('lose');
  }

  collides(piece: Piece, column: number, row: number): boolean {
    return collides(this.board, piece, column, row);
  }

  rotatePiece(): void {
    const { cells, column, row } = this.piece;
    const rotated = { ...this.piece, cells: turnCells(cells) };
    // Tries the turned piece in place, then one left, one right, two left and two right, and takes
    // the first that fits. If none does, the piece is left as it was and no sound is made.
    const shift = [0, -1, 1, -2, 2].find((dx) => !this.collides(rotated, column + dx, row));
    if (shift === undefined) return;
    this.piece = { ...rotated, column: column + shift };
    this.sound?.sfx('jump');
  }

  begin(): void {
    this.clearGame();
    // Must follow clearGame, which puts the level back to 1.
    this.level = this.startLevel;
    this.mode = 'play';
    this.sound?.sfx('select');
  }

  onButtonPress(key: PadKey): void {
    presses[this.mode](this, key);
  }

  shift(way: number): void {
    if (this.collides(this.piece, this.piece.column + way, this.piece.row)) return;
    this.piece.column += way;
    this.sound?.sfx('cursor');
  }

  step(input: Pad): void {
    this.frame++;
    // Counted before the mode is checked, so the message also runs out during a pause.
    if (this.clearTimer > 0) this.clearTimer--;
    if (this.mode !== 'play') return;
    this.slide(input);
    this.dropCounter++;
    // Locking sets this to 14, and it counts down only while down is held. Letting go clears it,
    // so a fresh press hurries the new piece at once.
    this.rest = input.down ? Math.max(0, this.rest - 1) : 0;
    const hurries = input.down && this.rest === 0;
    if (!hurries && this.dropCounter < this.fallInterval) return;
    this.dropCounter = 0;
    this.dropStep();
  }

  get fallInterval(): number {
    // Level 1 falls every 21 steps, or 8 in heart mode. The floor of 3 is reached at level 19, or
    // at level 6 in heart mode.
    return Math.max(3, (this.heartMode ? 9 : 22) - this.level);
  }

  /** A held button moves on after a moment. */
  private slide({ left, right }: Pad): void {
    // Neither button or both together reset the count. A held one first repeats at step 16, the
    // first multiple of 4 above 14, then at 20, 24 and so on.
    this.holding = left === right ? 0 : this.holding + 1;
    if (this.holding > held.first && this.holding % held.next === 0) this.shift(left ? -1 : 1);
  }

  dropStep(): void {
    if (!this.collides(this.piece, this.piece.column, this.piece.row + 1)) this.piece.row++;
    else this.lock();
  }

  dropWhole(): void {
    // Each row fallen earns a point, and the piece locks at once, with no time left to slide it.
    while (!this.collides(this.piece, this.piece.column, this.piece.row + 1)) {
      this.piece.row++;
      this.score++;
    }
    this.dropCounter = 0;
    this.lock();
  }

  private lock(): void {
    putDown(this.board, this.piece);
    // The row numbers refer to the board before removal, so they must be found before withoutRows
    // runs. An empty result also clears the previous rows.
    this.gone = fullRows(this.board);
    if (this.gone.length > 0) this.clearRows();
    else this.sound?.sfx('lock');
    this.rest = 14;
    this.spawnPiece();
  }

  private clearRows(): void {
    const count = this.gone.length;
    this.board = withoutRows(this.board, this.gone);
    // Scored at the level before these rows can raise it.
    this.score += worth[count]! * this.level;
    this.lines += count;
    // The maximum protects a high starting level: a game begun at 5 stays there until 50 lines
    // make it 6.
    this.level = Math.max(this.level, 1 + Math.floor(this.lines / 10));
    this.clearText = rowShouts[count]!;
    this.clearTimer = 60;
    this.sound?.sfx(count === 4 ? 'rows' : 'row');
  }

  activateCheat(): string {
    this.cheatUnlocked = true;
    this.heartMode = true;
    // Only the board is emptied; the falling piece, score and level stay.
    this.board = emptyBoard();
    this.sound?.sfx('cheat');
    return inLanguage([
      'Режим сердца: стакан пуст, фигуры падают вдвое быстрее',
      'Heart mode: an empty well, and pieces fall twice as fast',
    ]);
  }

  serializeState(): CartridgeState {
    return takeState(this, shape);
  }

  accepts(state: unknown): state is CartridgeState {
    return record(shape)(state);
  }

  restoreState(state?: CartridgeState | null): void {
    if (!state) return;
    // The fallback values come from a fresh game, but with the mode set to play.
    putState(this, shape, state, { ...new DropStack().serializeState(), mode: 'play' });
    // Not part of the saved state, so the old rows would belong to another board.
    this.gone = [];
    // The shape sets no length for cells, so a piece without any can get through; a new one takes
    // its place.
    if (!this.piece.cells[0]?.length) this.spawnPiece();
  }

  render(context: Brush): void {
    paintDropstack(context, this);
  }

  drawMino(context: Brush, x: number, y: number, kind: number): void {
    drawMino(context, x, y, kind);
  }
}
