/*
 * Runs a match-three game on an 8 by 8 grid. A click, a pull or the keys end in `pick`, which
 * hands two neighbours to `attemptSwap`; a useless swap goes back, and a useful one starts a chain
 * of delayed steps: clear, refill, look again, until no run is left and `settle` deals with levels
 * and the end. The grid changes at once, while `falls` and `swapping` only tell the painter how
 * far the picture lags behind. `isAnimating` is up during the chain, and picks made meanwhile wait
 * for its end.
 */
import { type Cell, findRuns } from '#lib/board.ts';
import { orNone, whole, wholeRecord } from '#lib/saved-state.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { board, count } from '../../kit/kinds.ts';
import { type Arrow, arrowKeys, stepCursor } from '../frame/cursor.ts';
import { OfficeGame, type Point } from '../frame/office-game.ts';
import { gemColours, paintGems } from './paint.ts';

const kinds = 6;
/**
 * Marks an emptied cell. It lies outside the kinds 0 to 5, and the painter skips negative values.
 */
const none = -1;
const acrossAndDown = [
  [0, 1],
  [1, 0],
] as const;
/** Points at which the next level begins, and the moves that it brings. */
const goalOf = (level: number): number => 250 * level * (level + 1);
const movesOfLevel = 8;

const cell = wholeRecord({ r: whole(0, 7), c: whole(0, 7) });
/**
 * The parts of a round that are kept, with the ranges they must lie in. `grid` admits `none` and
 * `refused` admits a pair because a round can be stopped between two delayed steps; `laidOut`
 * picks up from there. Falls and the chosen tile are not kept.
 */
const round = {
  grid: board(whole(none, kinds - 1), 8),
  movesLeft: count,
  level: whole(1, 1000),
  combo: whole(1, 1000),
  refused: orNone(wholeRecord({ from: cell, to: cell })),
};

export class AppOgGems extends OfficeGame<Arrow> {
  /**
   * Must equal `cols`: `findRuns` and `stepCursor` are given this one number as the size of the
   * board.
   */
  readonly rows = 8;
  readonly cols = 8;
  readonly tileSize = 38;
  readonly boardOffset = 8;
  /**
   * Row first, `grid[r][c]`, with row 0 at the top.
   */
  grid: number[][] = [];
  selected: Cell | null = null;
  /**
   * While this is up, `pick` only queues. Each path that raises it has to end in `takeBack` or
   * `settle`, which lower it and replay the queue.
   */
  isAnimating = false;
  movesLeft = 30;
  level = 1;
  /**
   * Multiplies the points of a clearing. A swap that works resets it to 1 and each refill raises
   * it, so the second clearing of a chain counts double.
   */
  combo = 1;
  /** How far above its cell each tile still is, in pixels. */
  falls: number[][] = [];
  /** Two tiles on their way past each other; `left` counts from 1 to 0. */
  swapping: { from: Cell; to: Cell; left: number } | null = null;
  /** Two tiles that have changed places for nothing, and will go back. */
  private refused: { from: Cell; to: Cell } | null = null;
  /** Where the keys are; nobody sees it before the first one. */
  cursor: Cell | null = null;
  /** A move that would work, after one has looked for long. */
  hint: readonly [Cell, Cell] | null = null;
  /**
   * Calls of `advance` since the last pick, counted only while the board is at rest.
   */
  private idle = 0;
  /** The tile under the held button. */
  private grasped: Cell | null = null;
  /** Tiles touched while others were still falling. */
  private waiting: Cell[] = [];

  constructor() {
    super({
      id: 'gems',
      width: 320,
      height: 340,
      sparks: [6, 0.7, 1.4, 26],
      status: {
        'gems-moves': ['Ходы', 'Moves'],
        'gems-score': ['Очки', 'Score'],
        'gems-high': ['Рекорд', 'Best'],
      },
      keys: arrowKeys,
      isPatient: true,
      round,
    });
  }

  protected newGame(): void {
    this.movesLeft = 30;
    this.level = this.combo = 1;
    this.gameState = 'playing';
    this.selected = this.grasped = this.cursor = this.hint = this.swapping = this.refused = null;
    this.isAnimating = false;
    this.idle = 0;
    this.waiting = [];
    this.createBoard();
  }

  /** What was still falling or going back does so now. */
  protected override laidOut(): void {
    // Pending delays are not part of a kept round, so the step that was due is worked out from the
    // board: a refused pair goes back, holes are filled, and otherwise runs are looked for. A run
    // that had not yet been cleared is found again by that last step.
    this.falls = this.eachCell(() => 0);
    this.isAnimating = true;
    if (this.refused) this.takeBack();
    else if (this.grid.some((row) => row.includes(none))) this.refill();
    else this.lookAgain();
  }

  // ── The board ──

  createBoard(): void {
    // Clearing the runs can leave a board without a move, so it is dealt again, up to ten times;
    // the tenth stands as it is.
    for (let attempt = 0; attempt < 10; attempt++) {
      this.grid = this.eachCell(() => Math.floor(this.random() * kinds));
      this.clearInitialMatches();
      if (this.hasPossibleMoves()) break;
    }
    // Every tile starts above the board, the lower rows and left columns nearest, so they land
    // first: 356 pixels for the bottom left tile, 601 for the top right one.
    this.falls = this.eachCell((r, c) => 330 + 26 * (this.rows - r) + 9 * c);
  }

  private eachCell<T>(of: (r: number, c: number) => T): T[][] {
    return Array.from({ length: this.rows }, (_, r) => Array.from({ length: this.cols }, (_, c) => of(r, c)));
  }

  clearInitialMatches(): void {
    const { grid } = this;
    for (let r = 0; r < this.rows; r++) {
      for (let c = 0; c < this.cols; c++) {
        const isThird = () => {
          const kind = grid[r]![c];
          const inRow = c >= 2 && kind === grid[r]![c - 1] && kind === grid[r]![c - 2];
          return inRow || (r >= 2 && kind === grid[r - 1]![c] && kind === grid[r - 2]![c]);
        };
        // The scan goes right and down, so only tiles to the left and above are final and need
        // checking. They rule out at most two of the six kinds, so the loop ends after two steps
        // at the latest. After 5, 5 a third 5 becomes 0.
        while (isThird()) grid[r]![c] = (grid[r]![c]! + 1) % kinds;
      }
    }
  }

  hasPossibleMoves(): boolean {
    return this.findMove() !== null;
  }

  private findMove(): readonly [Cell, Cell] | null {
    for (let r = 0; r < this.rows; r++) {
      for (let c = 0; c < this.cols; c++) {
        // Right and down are enough, since a swap to the left or up is the same pair seen from the
        // other tile.
        for (const [dr, dc] of acrossAndDown) {
          const [r2, c2] = [r + dr, c + dc];
          if (r2 >= this.rows || c2 >= this.cols) continue;
          // Tried on the live grid and undone at once. Nothing may be awaited between the two
          // swaps, or a half-tried move would be painted.
          this.swapInGrid(r, c, r2, c2);
          const works = this.findMatches().length > 0;
          this.swapInGrid(r, c, r2, c2);
          if (works) {
            return [
              { r, c },
              { r: r2, c: c2 },
            ];
          }
        }
      }
    }
    return null;
  }

  swapInGrid(r1: number, c1: number, r2: number, c2: number): void {
    const { grid } = this;
    [grid[r1]![c1], grid[r2]![c2]] = [grid[r2]![c2]!, grid[r1]![c1]!];
  }

  findMatches(): Cell[] {
    return findRuns(this.rows, kinds, 3, (kind, r, c) => this.grid[r]?.[c] === kind, acrossAndDown);
  }

  // ── A move ──

  override onCanvasClick(point: Point): void {
    const { r, c } = this.cellAt(point);
    this.cursor = null;
    this.pick(r, c);
    // Read after `pick`, which raises `isAnimating` when the click completed a swap; the button
    // then holds nothing, and the same press cannot pull a second time.
    this.grasped = this.isAnimating || this.grid[r]?.[c] === undefined ? null : { r, c };
  }

  /** A tile can also be pulled onto its neighbour. */
  override onMouseMove(point: Point, isPressed = false): void {
    const from = this.grasped ?? this.selected; // Pressed when it was chosen already, it is no longer.
    if (!isPressed) this.grasped = null;
    if (!isPressed || !from) return;
    const { r, c } = this.cellAt(point);
    // Only a direct neighbour counts. The pointer may still be on its own tile, or may have jumped
    // diagonally, and then the pull simply goes on.
    if (Math.abs(from.r - r) + Math.abs(from.c - c) !== 1) return;
    this.grasped = null;
    // `pick` had dropped the choice if the tile was pressed twice, so it is put back; `pick` then
    // sees a distance of 1 and swaps.
    this.selected = from;
    this.pick(r, c);
  }

  private cellAt({ x, y }: Point): Cell {
    // At `x` 50 this is (50 - 8) / 38, column 1. In the margin it gives -1 or 8, which `pick`
    // discards because no such cell exists.
    const [r, c] = [y, x].map((place) => Math.floor((place - this.boardOffset) / this.tileSize));
    return { r: r!, c: c! };
  }

  protected override press(control: Arrow): void {
    this.cursor = stepCursor(this.cursor, control, this.rows);
  }

  override triggerAction(): void {
    if (this.gameState !== 'playing') super.triggerAction();
    else if (this.cursor) this.pick(this.cursor.r, this.cursor.c);
  }

  /** Chooses a tile, lets it go, or swaps it with the one beside it. */
  pick(r: number, c: number): void {
    if (this.gameState !== 'playing' || this.grid[r]?.[c] === undefined) return;
    if (this.isAnimating) {
      // Two cells are enough for one swap, so older ones drop out.
      this.waiting = [...this.waiting, { r, c }].slice(-2);
      return;
    }
    const { selected } = this;
    this.idle = 0;
    this.hint = null;
    // With nothing chosen, 2 stands for "not a neighbour". Distance 0 lets the tile go, 1 swaps,
    // and more moves the choice to the new tile.
    const distance = selected ? Math.abs(selected.r - r) + Math.abs(selected.c - c) : 2;
    this.selected = distance > 1 ? { r, c } : null;
    if (selected && distance === 1) this.attemptSwap(selected.r, selected.c, r, c);
    else this.playTone(620, 0.04, 'triangle', 0.06);
  }

  attemptSwap(r1: number, c1: number, r2: number, c2: number): void {
    this.isAnimating = true;
    this.sndSwap();
    this.swapInGrid(r1, c1, r2, c2);
    this.swapping = { from: { r: r1, c: c1 }, to: { r: r2, c: c2 }, left: 1 };
    const matches = this.findMatches();
    if (matches.length > 0) {
      // A move is paid for only here, so a refused swap is free.
      this.movesLeft--;
      this.combo = 1;
      this.updateHUD();
      this.processMatches(matches);
      return;
    }
    this.sndInvalid();
    this.refused = this.swapping;
    this.later(300, () => this.takeBack());
  }

  private takeBack(): void {
    // Needs `refused` to be set, as it is both for the timer and for `laidOut`.
    const { from, to } = this.refused!;
    this.swapInGrid(from.r, from.c, to.r, to.c);
    // The grid is already back in order, so the same pair with a full `left` makes both tiles
    // glide home.
    this.swapping = { from, to, left: 1 };
    this.refused = null;
    this.isAnimating = false;
    this.pickWaiting();
  }

  private pickWaiting(): void {
    const cells = this.waiting;
    // Emptied before the replay, because the first pick may start a swap and the second then has
    // to queue again.
    this.waiting = [];
    for (const { r, c } of cells) this.pick(r, c);
  }

  /** Takes the runs away, lets the rest fall, and looks again. */
  processMatches(matches: readonly Cell[]): void {
    this.later(170, () => {
      // Three tiles give 30 points, four give 55 and five give 80; at a combo of 2, five give 160.
      const points = (10 * matches.length + 15 * (matches.length - 3)) * this.combo;
      const middle = this.centreOf(matches[Math.floor(matches.length / 2)]!);
      const factor = this.combo > 1 ? ` ×${this.combo}` : '';
      this.createFloatingText(`+${points}${factor}`, middle.x, middle.y, this.combo > 1 ? '#ffe040' : '#ffffff');
      for (const cell of matches) {
        const { x, y } = this.centreOf(cell);
        // The colour has to be read before the cell is emptied on the next line.
        this.createSparks(x, y, gemColours[this.grid[cell.r]![cell.c]!] ?? '#ffffff');
        this.grid[cell.r]![cell.c] = none;
      }
      this.playTones(
        [523, 659, 784].map((pitch) => pitch * 1.12 ** (this.combo - 1)),
        0.05,
        'triangle',
        0.08,
      );
      this.score += points;
      // A combo of 1 means the player's own swap, so long runs that fall together later bring no
      // free move.
      if (this.combo === 1 && matches.length > 4) this.reward(middle);
      this.saveHighScore();
      this.updateHUD();
      this.later(200, () => this.refill());
    });
  }

  /** A swap that takes five or more gives its move back. */
  private reward({ x, y }: Point): void {
    this.movesLeft++;
    this.createFloatingText(inLanguage(['ХОД В ПОДАРОК!', 'A FREE MOVE!']), x, y + 16, '#80ffb0');
  }

  private refill(): void {
    for (let c = 0; c < this.cols; c++) {
      // Counts the holes met so far from the bottom up. With rows 5 to 7 empty, the tile of row 4
      // moves to row 7 and falls 3 × 38 = 114 pixels; rows 0 to 2 then get new tiles, which fall
      // 124. Old places need no clearing, since a higher tile or a new one overwrites them.
      let gap = 0;
      for (let r = this.rows - 1; r >= 0; r--) {
        if (this.grid[r]![c] === none) gap++;
        else if (gap > 0) {
          this.grid[r + gap]![c] = this.grid[r]![c]!;
          this.falls[r + gap]![c] = gap * this.tileSize;
        }
      }
      for (let r = 0; r < gap; r++) {
        this.grid[r]![c] = Math.floor(this.random() * kinds);
        this.falls[r]![c] = gap * this.tileSize + 10;
      }
    }
    // Raised before the board is looked at again, so runs made by the fall already count for more.
    this.combo++;
    this.later(420, () => this.lookAgain());
  }

  private lookAgain(): void {
    const matches = this.findMatches();
    if (matches.length > 0) this.processMatches(matches);
    else this.settle();
  }

  private settle(): void {
    this.isAnimating = false;
    // Comes before the check for an end, so a last move that reaches the goal plays on. It is a
    // loop because one chain can pass several goals: from level 1, a score of 1600 passes 500 and
    // 1500 and brings 16 moves.
    while (this.score >= goalOf(this.level)) {
      this.level++;
      this.movesLeft += movesOfLevel;
      this.announce([`+${movesOfLevel} ХОДОВ!`, `+${movesOfLevel} MOVES!`]);
      this.playTones([523, 659, 784, 1047, 1319], 0.07, 'triangle', 0.1);
    }
    if (this.movesLeft <= 0) {
      this.playTones([523, 440, 349], 0.14, 'triangle', 0.1);
      this.finish('gameover');
    } else if (!this.hasPossibleMoves()) {
      this.announce(['НОВАЯ РОССЫПЬ!', 'A NEW LOT!'], '#80d0ff');
      this.createBoard();
    }
    this.updateHUD();
    // Comes last, so the queued picks meet the final board; once the game is over, `pick` ignores
    // them.
    this.pickWaiting();
  }

  /** How much of the way to the next level is done. */
  get progress(): number {
    const from = goalOf(this.level - 1);
    // At level 2 the way runs from 500 to 1500, so a score of 1000 gives 0.5. The cap is needed
    // during a chain, when the score may pass the goal before `settle` raises the level.
    return Math.min(1, (this.score - from) / (goalOf(this.level) - from));
  }

  centreOf({ r, c }: Cell): Point {
    const middle = this.boardOffset + this.tileSize / 2;
    return { x: middle + c * this.tileSize, y: middle + r * this.tileSize };
  }

  sndSwap(): void {
    this.playTone(480, 0.07, 'triangle', 0.08);
  }
  sndInvalid(): void {
    this.playTone(150, 0.16, 'square', 0.05, 0.08);
  }

  // ── Pictures ──

  advance(): void {
    // A fall of 100 becomes 85.2, then about 72.5. From 1 down it snaps to 0, so it never goes
    // negative.
    for (const row of this.falls) for (const [c, fall] of row.entries()) row[c] = fall > 1 ? fall * 0.86 - 0.8 : 0;
    // A swap is over after nine calls, as 8 × 0.12 is still below 1.
    if (this.swapping && (this.swapping.left -= 0.12) <= 0) this.swapping = null;
    // Equality makes the costly search run once per wait; the hint then stays until the next pick.
    if (this.gameState === 'playing' && !this.isAnimating && ++this.idle === 600) this.hint = this.findMove();
  }

  protected override summary(): TextPair {
    return [`Уровень ${this.level}`, `Level ${this.level}`];
  }

  protected paint(context: CanvasRenderingContext2D): void {
    paintGems(context, this, this.lastFrameTime / 1000);
  }

  protected hud() {
    return { 'gems-moves': this.movesLeft, 'gems-score': this.score, 'gems-high': this.best };
  }
}

export const game = new AppOgGems();
