/*
 * Runs a board of 9 by 9 cells on which a chosen bead rolls over free cells, and five or more of
 * one colour in a row vanish. Clicks and keys both end in pick, which chooses a bead or has send
 * lift it off the board and set a timer; arrive then puts it down and either clears runs or lays
 * three more beads. While rolling is set, the moving bead is missing from board, so code that
 * counts free cells must allow for it. The ticks of advance move the picture and refill an empty
 * board, but the timer alone ends a roll in play.
 */
import { type Cell, findPath, findRuns } from '#lib/board.ts';
import { make } from '#lib/make.ts';
import { list, orNone, whole, wholeRecord } from '#lib/saved-state.ts';
import { board, row } from '../../kit/kinds.ts';
import { type Arrow, arrowKeys, stepCursor } from '../frame/cursor.ts';
import { OfficeGame, type Point } from '../frame/office-game.ts';
import { paintBeadrow } from './paint.ts';

/**
 * Colours are indexes from 0 into colors, so -1 can stand for a free cell in the same array.
 */
const none = -1;
const ballsAtStart = 5;
const ballsAMove = 3;
const shortestRun = 5;

const cells = board(whole(none, 6), 9);
/**
 * A rolling bead is described here by path and colour without its step: arrive needs only the last
 * cell and the colour.
 */
const round = {
  /** Never full: then the round is over. */
  board: (value: unknown) => cells(value) && (value as number[][]).flat().includes(none),
  nextBalls: list(whole(0, 6), ballsAMove),
  rolling: orNone(wholeRecord({ path: row({ r: whole(0, 8), c: whole(0, 8) }), colour: whole(0, 6) })),
};

export class AppOgLines extends OfficeGame<Arrow> {
  readonly size = 9;
  readonly cellSize = 36;
  readonly boardOffset = 4;
  readonly colors = ['#e62e2e', '#2563eb', '#16a34a', '#eab308', '#9333ea', '#06b6d4', '#ea580c'];
  board: number[][] = [];
  selected: Cell | null = null;
  nextBalls: number[] = [];
  animTick = 0;
  cursor: Cell | null = null;
  /** A bead on its way; it stands on the board when it has arrived. */
  rolling: { path: readonly Cell[]; colour: number; step: number } | null = null;
  /** The cell touched while a bead was rolling. */
  private waiting: Cell | null = null;
  /** At which tick a cell got its bead: it grows. */
  born: number[][] = [];

  constructor() {
    super({
      id: 'beadrow',
      width: 332,
      height: 332,
      sparks: [7, 0.7, 1.4, 26],
      status: {
        'lines-score': ['Очки', 'Score'],
        'lines-high': ['Рекорд', 'Best'],
        'lines-preview': ['Дальше', 'Next'],
      },
      keys: arrowKeys,
      isPatient: true,
      round,
    });
  }

  /**
   * The order matters: spawnBalls takes its colours from nextBalls, so these are drawn first, and
   * drawn again afterwards so that the preview shows beads still to come.
   */
  protected newGame(): void {
    this.gameState = 'playing';
    this.selected = this.cursor = this.rolling = this.waiting = null;
    this.board = Array.from({ length: this.size }, () => Array(this.size).fill(none));
    this.born = this.board.map((row) => row.map(() => 0));
    this.generateNextBalls();
    this.spawnBalls(ballsAtStart);
    this.generateNextBalls();
  }

  /**
   * The timer set in send is no part of the round, so a bead still on its way is put down here at
   * once.
   */
  protected override laidOut(): void {
    if (this.rolling) this.arrive();
  }

  // ── Beads that come ──

  generateNextBalls(): void {
    this.nextBalls = Array.from({ length: ballsAMove }, () => Math.floor(this.random() * this.colors.length));
  }

  getEmptyCells(): Cell[] {
    return this.board.flatMap((row, r) => row.flatMap((colour, c) => (colour === none ? [{ r, c }] : [])));
  }

  /** Nothing has moved yet: the board says what to do. */
  get isUntouched(): boolean {
    // Until the first points the beads only grow in number, so no score and 76 free cells mean
    // that no move has been completed.
    return !this.rolling && this.score === 0 && this.getEmptyCells().length === this.size ** 2 - ballsAtStart;
  }

  spawnBalls(count: number): Cell[] {
    // A cell leaves this list once drawn, so no two beads share one. With fewer free cells than
    // beads asked for, the rest are dropped.
    const free = this.getEmptyCells();
    const placed: Cell[] = [];
    for (let ball = 0; ball < count && free.length > 0; ball++) {
      const [cell] = free.splice(Math.floor(this.random() * free.length), 1) as [Cell];
      // The five beads at the start use three drawn colours, so the fourth and fifth repeat the
      // first and second.
      this.board[cell.r]![cell.c] = this.nextBalls[ball % this.nextBalls.length]!;
      this.born[cell.r]![cell.c] = this.animTick;
      placed.push(cell);
    }
    return placed;
  }

  // ── A move ──

  override onCanvasClick({ x, y }: Point): void {
    // Row comes from y and column from x: x = 76 gives (76 - 4) / 36 = 2. The margin gives -1 or
    // 9, which pick turns away.
    const [r, c] = [y, x].map((place) => Math.floor((place - this.boardOffset) / this.cellSize)) as [number, number];
    this.cursor = null;
    this.pick(r, c);
  }

  protected override press(control: Arrow): void {
    this.cursor = stepCursor(this.cursor, control, this.size);
  }

  override triggerAction(): void {
    // Outside play the key goes to the base class. In play it does nothing until an arrow key has
    // set a cursor.
    if (this.gameState !== 'playing') super.triggerAction();
    else if (this.cursor) this.pick(this.cursor.r, this.cursor.c);
  }

  /** Takes a bead up, puts it down again, or sends it to a free cell. */
  pick(r: number, c: number): void {
    const colour = this.board[r]?.[c];
    if (colour === undefined || this.gameState !== 'playing') return;
    if (this.rolling) {
      // A later touch replaces an earlier one, so just one pick follows when the bead arrives.
      this.waiting = { r, c };
      return;
    }
    if (colour !== none) {
      const isSame = this.selected?.r === r && this.selected.c === c;
      this.selected = isSame ? null : { r, c };
      this.playTone(isSame ? 380 : 560, 0.05, 'triangle', 0.08);
    } else if (this.selected) this.send(this.selected, { r, c });
  }

  private send(from: Cell, to: Cell): void {
    // The way is sought before anything changes: if there is none, the bead is still on the board
    // and still chosen.
    const path = findPath(this.size, from, to, (r, c) => this.board[r]![c] === none);
    if (!path) {
      this.playTones([180, 140], 0.08, 'square', 0.05);
      return;
    }
    this.selected = null;
    // The colour must be read before the next line empties the cell.
    this.rolling = { path, colour: this.board[from.r]![from.c]!, step: 0 };
    this.board[from.r]![from.c] = none;
    this.playTones(
      path.slice(0, 8).map((_, index) => 400 + 40 * index),
      0.03,
      'triangle',
      0.04,
    );
    // The delay is 40 for each cell of the path, up to 360: five cells take 200, nine or more take
    // 360.
    this.later(Math.min(360, 40 * path.length), () => {
      this.arrive();
      const { waiting } = this;
      // Emptied before pick, so that the same touch is not played again after the next roll.
      this.waiting = null;
      if (waiting) this.pick(waiting.r, waiting.c);
    });
  }

  private arrive(): void {
    const { path, colour } = this.rolling!;
    const { r, c } = path.at(-1)!;
    this.rolling = null;
    this.board[r]![c] = colour;
    // Dated back 60 ticks, so a bead that has rolled is drawn full size at once instead of growing
    // again.
    this.born[r]![c] = this.animTick - 60;
    const runs = this.findLines();
    if (runs.length > 0) {
      // A run made by the player earns a turn without new beads, and the preview stays as it was.
      this.clearLines(runs);
      return;
    }
    this.spawnBalls(ballsAMove);
    this.generateNextBalls();
    // New beads may complete a run by chance. That is cleared before the board is judged full, so
    // it can save the round.
    const lucky = this.findLines();
    if (lucky.length > 0) this.clearLines(lucky);
    this.updateHUD();
    if (this.getEmptyCells().length > 0) return;
    this.playTones([392, 330, 262], 0.16, 'triangle', 0.1);
    this.finish('gameover');
  }

  /** The last beads have gone together: without new ones nobody could move. */
  private bringMore(): void {
    // Three beads on an empty board cannot make a run of five, so no search for lines follows.
    this.spawnBalls(ballsAMove);
    this.generateNextBalls();
    this.updateHUD();
  }

  findLines(): Cell[] {
    return findRuns(this.size, this.colors.length, shortestRun, (colour, r, c) => this.board[r]?.[c] === colour);
  }

  /**
   * Needs at least one cell, since the first one carries the floating text. Five cells bring 10
   * points, six 20, nine 50.
   */
  clearLines(cells: readonly Cell[]): void {
    this.sndClear();
    const points = cells.length >= shortestRun ? (cells.length - 4) * 10 : 10;
    this.score += points;
    const first = this.centreOf(cells[0]!);
    this.createFloatingText(`+${points}`, first.x, first.y);
    for (const cell of cells) {
      const { x, y } = this.centreOf(cell);
      // The colour is read for the sparks before the cell is emptied.
      this.createSparks(x, y, this.colors[this.board[cell.r]![cell.c]!] ?? '#ffffff');
      this.board[cell.r]![cell.c] = none;
    }
    this.saveHighScore();
    this.updateHUD();
  }

  centreOf({ r, c }: Cell): Point {
    // With an offset of 4 and cells of 36 the first centre is at 22, and that of column 2 at 22 +
    // 72 = 94.
    const middle = this.boardOffset + this.cellSize / 2;
    return { x: middle + c * this.cellSize, y: middle + r * this.cellSize };
  }

  sndClear(): void {
    this.playTones([523, 659, 784, 1047], 0.07, 'triangle', 0.1);
  }

  // ── Pictures ──

  advance(): void {
    this.animTick++;
    // The last bead on its way also leaves all 81 cells free, hence the check that none is
    // rolling.
    if (!this.rolling && this.getEmptyCells().length === this.size ** 2) this.bringMore();
    if (this.rolling) {
      const { path } = this.rolling;
      // A short path moves 0.42 cells a tick, while a long one is spread over about 22 ticks: 44
      // cells go at 2 a tick. At the last cell the bead waits for the timer.
      this.rolling.step = Math.min(path.length - 1, this.rolling.step + Math.max(0.42, path.length / 22));
    }
  }

  override updateHUD(): void {
    super.updateHUD();
    const preview = this.win?.body.querySelector('#lines-preview');
    // Before the first round there are no colours to show.
    if (!preview || this.nextBalls.length === 0) return;
    preview.replaceChildren(
      ...this.nextBalls.map((colour) => {
        const ball = make('i', 'og-lines-preview-ball');
        ball.style.backgroundColor = this.colors[colour]!;
        return ball;
      }),
    );
  }

  protected paint(context: CanvasRenderingContext2D): void {
    paintBeadrow(context, this);
  }

  protected hud() {
    return { 'lines-score': this.score, 'lines-high': this.best };
  }
}

export const game = new AppOgLines();
