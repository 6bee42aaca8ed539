/*
 * Runs a falling-block game on a grid of 18 rows and 10 columns. The advance method moves the
 * effects, repeats held keys and lets the piece step down when its interval is over; keys and
 * clicks act on the same piece in between. However a piece comes to rest, it goes through
 * lockPiece, which writes it into the grid, clears full rows, looks after the mouse and brings the
 * next piece. The game is over when that new piece has no room. Rows cleared raise the level,
 * which shortens the interval.
 */
import { type Kind, list, number, orNone, whole, wholeRecord } from '#lib/saved-state.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { board, count, within } from '../../kit/kinds.ts';
import { OfficeGame, type Point } from '../frame/office-game.ts';
import { paintFallgrid } from './paint.ts';

/**
 * Rows from top to bottom, 1 for a block and 0 for a gap.
 */
type Shape = readonly (readonly number[])[];
interface Piece {
  shape: Shape;
  color: string;
}

/**
 * Indexed by the number of rows cleared at once; the highest piece spans four rows, so the list
 * ends there.
 */
const pointsForRows = [0, 100, 300, 500, 800];
const rowsALevel = 10;
/** Frames until a held key repeats, and between repeats. */
const firstRepeat = 11;
const nextRepeat = 3;
/** Milliseconds for which a piece that has landed can still be pushed aside, however fast it fell. */
const grace = 400;
/** Pieces until somebody moves into a gap, and what it is worth to open it again. */
const vacancy = 10;
const eviction = 100;

const slowest = 950;
/**
 * Six lower-case digits are required: a piece colour written as #fff would not pass.
 */
const colour: Kind = (value) => /^#[0-9a-f]{6}$/.test(String(value));
const blocks = list(list(whole(0, 1)));
/**
 * The limits repeat the 18 rows, 10 columns, seven pieces and shortest interval used below, so
 * they have to change together.
 */
const round = {
  grid: board(orNone(colour), 18, 10),
  currentPiece: wholeRecord({
    /** Without a block it would fall for ever. */
    shape: (value: unknown) => blocks(value) && (value as number[][]).flat().includes(1),
    color: colour,
    x: whole(0, 9),
    y: whole(0, 17),
  }),
  nextPieceType: whole(0, 6),
  lines: count,
  level: whole(1, 1_000_000),
  dropInterval: within(70, slowest),
  lastDropTime: number,
  mouse: orNone(wholeRecord({ r: whole(0, 17), c: whole(0, 9) })),
  vacant: count,
  landed: number,
};

export class AppOgFallgrid extends OfficeGame<'left' | 'right' | 'down' | 'turn'> {
  readonly rows = 18;
  readonly cols = 10;
  readonly cellSize = 20;
  /**
   * No shape has an empty outer row or column. Centring, clicks and the preview take the length of
   * the first row as the width of the piece, and turning keeps this true.
   */
  readonly pieces: readonly Piece[] = [
    { shape: [[1, 1, 1, 1]], color: '#28b0c8' },
    {
      shape: [
        [1, 1],
        [1, 1],
      ],
      color: '#e8b828',
    },
    {
      shape: [
        [0, 1, 0],
        [1, 1, 1],
      ],
      color: '#9c50c8',
    },
    {
      shape: [
        [0, 1, 1],
        [1, 1, 0],
      ],
      color: '#3ca850',
    },
    {
      shape: [
        [1, 1, 0],
        [0, 1, 1],
      ],
      color: '#d83c40',
    },
    {
      shape: [
        [1, 0, 0],
        [1, 1, 1],
      ],
      color: '#3c68d0',
    },
    {
      shape: [
        [0, 0, 1],
        [1, 1, 1],
      ],
      color: '#e08030',
    },
  ];
  /**
   * Row 0 is the top; null is an empty cell, and a string is the colour of the block in it.
   */
  grid: (string | null)[][] = [];
  currentPiece: (Piece & Point) | null = null;
  nextPieceType = 0;
  lines = 0;
  level = 1;
  dropInterval = slowest;
  lastDropTime = 0;
  /** Rows that have just been taken away, for the light that they leave. */
  flashes: { row: number; life: number }[] = [];
  /** The mouse that has moved into a gap: its row and column. */
  mouse: { r: number; c: number } | null = null;
  /** The same mouse on its way out, in pixels. */
  runaway: (Point & { vx: number; vy: number }) | null = null;
  /**
   * Pieces locked since there was last a mouse. It goes on past the limit while no gap is found,
   * so the next gap is then taken at once.
   */
  private vacant = 0;
  /**
   * For each key, how many calls of advance it has been down.
   */
  private held = { left: 0, right: 0, down: 0 };
  /** Milliseconds since the piece has landed. */
  private landed = 0;
  /** The key that has pushed a piece down does nothing to the next one until it is pressed again. */
  private isDownSpent = false;

  constructor() {
    super({
      id: 'fallgrid',
      width: 318,
      height: 372,
      sparks: [5, 0.7, 1.5, 24],
      status: {
        'fallgrid-score': ['Очки', 'Score'],
        'fallgrid-high': ['Рекорд', 'Best'],
        'fallgrid-status-lines': undefined,
      },
      keys: {
        arrowleft: 'left',
        a: 'left',
        arrowright: 'right',
        d: 'right',
        arrowdown: 'down',
        s: 'down',
        arrowup: 'turn',
        w: 'turn',
      },
      canPause: true,
      round,
    });
  }

  protected newGame(): void {
    this.lines = 0;
    this.level = 1;
    this.dropInterval = slowest;
    this.gameState = 'playing';
    this.flashes = [];
    this.mouse = this.runaway = null;
    this.vacant = 0;
    this.grid = Array.from({ length: this.rows }, () => this.emptyRow());
    // The grid and the next type must be ready here, because spawnPiece checks the one and uses up
    // the other.
    this.nextPieceType = this.drawType();
    this.spawnPiece();
    this.lastDropTime = performance.now();
  }

  private emptyRow(): (string | null)[] {
    return Array(this.cols).fill(null);
  }

  private drawType(): number {
    return Math.floor(this.random() * this.pieces.length);
  }

  // ── The falling piece ──

  spawnPiece(): void {
    const { shape, color } = this.pieces[this.nextPieceType]!;
    this.nextPieceType = this.drawType();
    this.landed = 0;
    this.isDownSpent = true;
    // Rounded down: a piece four wide starts at column 3, one three wide also at 3, one two wide
    // at 4.
    const x = Math.floor((this.cols - shape[0]!.length) / 2);
    this.currentPiece = { shape: shape.map((row) => [...row]), color, x, y: 0 };
    // The piece is already the current one, so it is still painted when it has no room and the
    // game ends.
    if (!this.collides(x, 0, shape)) return;
    this.finish('gameover');
    this.sndOver();
  }

  collides(px: number, py: number, shape: Shape): boolean {
    return shape.some((row, r) =>
      row.some((filled, c) => {
        const [x, y] = [px + c, py + r];
        // Cells above the shaft are free, though the walls count there too. The column is checked
        // before the grid is read, since a cell outside it would be undefined and pass for a
        // filled one.
        return filled !== 0 && (x < 0 || x >= this.cols || y >= this.rows || (y >= 0 && this.grid[y]![x] !== null));
      }),
    );
  }

  rotatePiece(): void {
    const piece = this.currentPiece;
    if (!piece || this.gameState !== 'playing') return;
    // A quarter turn clockwise: each column, read from the bottom up, becomes a row. Rows 010 and
    // 111 turn into 10, 11 and 10.
    const turned = piece.shape[0]!.map((_, column) => piece.shape.map((row) => row[column]!).reverse());
    // Tried where it is, then one column to the left, then one to the right. A result of 0 means
    // that no push is needed, hence the comparison with undefined below.
    const kick = [0, -1, 1].find((dx) => !this.collides(piece.x + dx, piece.y, turned));
    if (kick === undefined) return;
    piece.x += kick;
    piece.shape = turned;
    this.sndRotate();
  }

  /**
   * Moving sideways leaves the landed time as it is, so a piece cannot be kept alive by pushing it
   * to and fro.
   */
  private shift(dx: number): void {
    const piece = this.currentPiece;
    if (!piece || this.collides(piece.x + dx, piece.y, piece.shape)) return;
    piece.x += dx;
    this.playTone(260, 0.025, 'square', 0.03);
  }

  /** One row down; a piece that cannot fall any further stays. */
  dropPiece(): void {
    // Each step that is blocked adds one interval to the landed time. At 950 ms the first one
    // passes the 400 and locks the piece; at 70 ms it takes six, which make 420.
    const piece = this.currentPiece;
    if (!piece) return;
    if (!this.collides(piece.x, piece.y + 1, piece.shape)) {
      piece.y++;
      this.landed = 0;
    } else if ((this.landed += this.dropInterval) >= grace) this.lockPiece();
  }

  /** The row at which the falling piece would land. */
  get landingRow(): number {
    const { x, y, shape } = this.currentPiece!;
    let row = y;
    // Ends at the floor at the latest, because collides counts rows below the grid as filled.
    while (!this.collides(x, row + 1, shape)) row++;
    return row;
  }

  private letFall(): void {
    const piece = this.currentPiece!;
    const row = this.landingRow;
    // Two points a row, counted before y changes, as the distance is gone afterwards.
    this.score += 2 * (row - piece.y);
    piece.y = row;
    this.shaking = 7;
    this.playNoise(500, 0.14, 0.3);
    this.lockPiece();
    // The next piece gets a whole interval before its first step.
    this.lastDropTime = this.lastFrameTime;
  }

  /**
   * The order matters: rows are cleared before the gaps are examined, so the mouse is judged by
   * the settled heap, and the new piece comes after both, so that it is tested against that heap.
   * The display is updated last, with all points included.
   */
  lockPiece(): void {
    const { x, y, shape, color } = this.currentPiece!;
    for (const [r, row] of shape.entries()) {
      for (const [c, filled] of row.entries()) {
        if (filled && y + r >= 0 && this.grid[y + r]?.[x + c] !== undefined) this.grid[y + r]![x + c] = color;
      }
    }
    this.playTone(150, 0.05, 'square', 0.05);
    this.clearLines();
    this.lookIntoGaps();
    this.spawnPiece();
    this.updateHUD();
  }

  clearLines(): void {
    const full = this.grid.flatMap((row, index) => (row.every(Boolean) ? [index] : []));
    if (full.length === 0) return;
    // The sparks need the colours of the old rows, so they are made before the grid is replaced.
    for (const row of full) {
      for (const [column, color] of this.grid[row]!.entries()) {
        const { x, y } = this.placeOf(column, row);
        this.createSparks(x + this.cellSize / 2, y + this.cellSize / 2, color!);
      }
      this.flashes.push({ row, life: 14 });
    }
    // Only cleared rows below the mouse lower it. With the mouse in row 10 and rows 9 and 12 full,
    // it ends in row 11.
    if (this.mouse) this.mouse.r += full.filter((row) => row > this.mouse!.r).length;
    const rest = this.grid.filter((_, index) => !full.includes(index));
    // As many empty rows come in at the top as were taken out, so the grid keeps its height.
    this.grid = [...full.map(() => this.emptyRow()), ...rest];
    // Paid at the level before rise: two rows at level 3 give 900, even if they lead to level 4.
    const points = pointsForRows[full.length]! * this.level;
    const { x, y } = this.placeOf(this.cols / 2, full[0]!);
    this.score += points;
    this.lines += full.length;
    this.createFloatingText(`+${points}`, x, y, full.length === 4 ? '#ffe040' : '#ffffff');
    this.playTones([392, 523, 659, 784, 1047].slice(0, full.length + 1), 0.06);
    this.rise();
    this.saveHighScore();
  }

  /** A gap that stays is a home; once there is no roof over it, the mouse leaves, and the shaft is grateful. */
  private lookIntoGaps(): void {
    const { mouse } = this;
    if (!mouse) {
      if (++this.vacant >= vacancy) this.mouse = this.findGap();
      return;
    }
    // While there is still a block over it, the mouse stays.
    if (this.grid[mouse.r - 1]?.[mouse.c]) return;
    const { x, y } = this.placeOf(mouse.c, mouse.r);
    this.mouse = null;
    this.vacant = 0;
    // It jumps towards the middle of the shaft. With 0.3 added to its speed at each step, it
    // climbs for 20 steps and 63 pixels before it falls.
    this.runaway = { x, y, vx: mouse.c < this.cols / 2 ? 1.4 : -1.4, vy: -6 };
    this.score += eviction;
    this.createFloatingText(inLanguage(['МЫШЬ СЪЕХАЛА!', 'THE MOUSE MOVED OUT!']), x + 10, y - 24, '#ffd0e0');
    this.createFloatingText(`+${eviction}`, x + 10, y - 8, '#ffd0e0');
    this.playTones([1568, 1760, 1568, 2093], 0.05, 'triangle', 0.06);
    this.saveHighScore();
  }

  /** The lowest cell with blocks above and on both sides. */
  private findGap(): { r: number; c: number } | null {
    for (let r = this.rows - 1; r > 0; r--) {
      const row = this.grid[r]!;
      // Beyond the wall a neighbour is undefined, not null, so the wall counts as a closed side.
      const c = row.findIndex(
        (cell, at) => !cell && this.grid[r - 1]![at] && row[at - 1] !== null && row[at + 1] !== null,
      );
      if (c >= 0) return { r, c };
    }
    return null;
  }

  private rise(): void {
    const level = 1 + Math.floor(this.lines / rowsALevel);
    if (level === this.level) return;
    this.level = level;
    // Level 2 has 779 ms and level 14 has 72; from level 15 on it stays at 70.
    this.dropInterval = Math.max(70, Math.round(slowest * 0.82 ** (level - 1)));
    this.announce([`УРОВЕНЬ ${level}`, `LEVEL ${level}`], undefined, this.placeOf(this.cols / 2, 0).x);
    this.playTones([523, 659, 784, 1047], 0.07, 'triangle', 0.08);
  }

  // ── Control ──

  protected override press(control: 'left' | 'right' | 'down' | 'turn', isRepeated: boolean): void {
    if (isRepeated) return; // The game repeats by itself, as quickly on every machine.
    if (control === 'turn') this.rotatePiece();
    else if (control === 'down') {
      // Cleared before the push: if the push locks the piece, spawnPiece sets it again, and the
      // held key leaves the new piece alone.
      this.isDownSpent = false;
      this.held.down = 0;
      this.push();
    } else {
      this.shift(control === 'left' ? -1 : 1);
      this.held[control] = 0;
    }
  }

  override triggerAction(): void {
    if (this.gameState === 'playing') this.letFall();
    else super.triggerAction();
  }

  /** Beside the piece: move it there; on it: turn it; far below: let it fall. */
  override onCanvasClick({ x, y }: Point): void {
    const piece = this.currentPiece!;
    const column = Math.floor((x - this.placeOf(0, 0).x) / this.cellSize);
    const row = Math.floor((y - this.placeOf(0, 0).y) / this.cellSize);
    if (column < piece.x) this.shift(-1);
    else if (column >= piece.x + piece.shape[0]!.length) this.shift(1);
    else if (row > piece.y + piece.shape.length + 1) this.letFall();
    else this.rotatePiece();
  }

  protected override goOn(rest: number): void {
    // Moves the last step forward by the given time, so that this time does not count towards the
    // next fall.
    this.lastDropTime += rest;
  }

  advance(now: number): void {
    for (const flash of this.flashes) flash.life--;
    this.flashes = this.flashes.filter(({ life }) => life > 0);
    const { runaway } = this;
    if (runaway) {
      runaway.x += runaway.vx;
      runaway.y += runaway.vy;
      runaway.vy += 0.3;
      if (runaway.y > this.shape.height) this.runaway = null;
    }
    // The effects above go on after the end of the game; the piece does not.
    if (this.gameState !== 'playing') return;
    for (const [side, dx] of [
      ['left', -1],
      ['right', 1],
    ] as const) {
      this.held[side] = this.keys[side] ? this.held[side] + 1 : 0;
      const since = this.held[side] - firstRepeat;
      // A held key moves the piece on counts 11, 14, 17 and so on; the first move was made by
      // press.
      if (since >= 0 && since % nextRepeat === 0) this.shift(dx);
    }
    this.held.down = this.keys.down && !this.isDownSpent ? this.held.down + 1 : 0;
    // Down has no long first wait: it repeats on counts 3, 6, 9.
    if (this.held.down > 0 && this.held.down % nextRepeat === 0) this.push();
    if (now - this.lastDropTime < this.dropInterval) return;
    this.lastDropTime = now;
    this.dropPiece();
  }

  /** Down by hand. A piece that is pushed onto the ground stays there at once. */
  private push(): void {
    // A step by hand restarts the interval, so the regular fall does not add a second row right
    // after it.
    this.lastDropTime = this.lastFrameTime;
    const { x, y, shape } = this.currentPiece!;
    // With the grace used up beforehand, dropPiece locks the piece in this very call.
    if (this.collides(x, y + 1, shape)) this.landed = grace;
    else this.score++;
    this.dropPiece();
  }

  sndRotate(): void {
    this.playTone(520, 0.04, 'triangle', 0.07);
  }
  sndOver(): void {
    this.playTones([392, 349, 294, 220], 0.15, 'triangle', 0.1);
  }

  // ── Pictures ──

  /** The top left corner of a cell on the canvas. */
  placeOf(column: number, row: number): Point {
    return { x: 6 + column * this.cellSize, y: 6 + row * this.cellSize };
  }

  drawBlock(ctx: CanvasRenderingContext2D, x: number, y: number, color: string): void {
    const s = this.cellSize;
    const strips = [
      [color, 0, 0, s, s],
      ['#ffffff', 0, 0, s, 2],
      ['#ffffff', 0, 0, 2, s],
      ['rgba(0,0,0,0.4)', s - 2, 0, 2, s],
      ['rgba(0,0,0,0.4)', 0, s - 2, s, 2],
      ['rgba(255,255,255,0.4)', 4, 4, s - 8, s - 8],
    ] as const;
    for (const [fill, dx, dy, width, height] of strips) {
      ctx.fillStyle = fill;
      ctx.fillRect(x + dx, y + dy, width, height);
    }
  }

  protected override summary(): TextPair {
    const { level, lines } = this;
    return [`Рядов: ${lines}, уровень ${level}`, `Rows: ${lines}, level ${level}`];
  }

  protected paint(context: CanvasRenderingContext2D): void {
    paintFallgrid(context, this);
  }

  protected hud() {
    return {
      'fallgrid-score': this.score,
      'fallgrid-high': this.best,
      'fallgrid-status-lines': inLanguage([`Линий: ${this.lines}`, `Rows: ${this.lines}`]),
    };
  }
}

export const game = new AppOgFallgrid();
