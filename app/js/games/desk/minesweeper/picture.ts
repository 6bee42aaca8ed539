import { faceSize, MinesweeperArt, petals, tileSize } from './art.ts';
import { type Cell, MineField } from './field.ts';

/** The frames around the counters and the field, in pixels of the picture. */
const margin = 6;
const panel = { height: 37, line: 2 };
const fieldEdge = 3;
const fieldX = margin + fieldEdge;
const fieldY = margin + panel.height + margin + fieldEdge;
const ledWidth = 39;
/** Cells from the front of the wave of flowers to its end. */
const waveLength = 9;

/** Three signs, whatever the value. */
export function ledText(value: number): string {
  if (value < 0) return `-${String(Math.min(99, -value)).padStart(2, '0')}`;
  return String(Math.min(999, value)).padStart(3, '0');
}

/** The field as it is seen: one canvas with the counters, the face and the cells. */
export class MinePicture extends MineField {
  color = true;
  /** The cell under the held button. */
  pressed: Cell | null = null;
  chord = false;
  tracking = false;
  facePressed = false;
  faceInside = false;
  /** Where the arrow keys are. */
  protected cursor: Cell | null = null;
  protected canvas: HTMLCanvasElement | undefined;
  /** How far from the face flags have turned into flowers, in cells; further behind they are flags again. */
  protected bloom = 0;

  /** Gives the canvas the size of the field. */
  protected fitPicture(): void {
    if (!this.canvas) return;
    this.canvas.width = this.cols * tileSize + 2 * fieldX;
    this.canvas.height = fieldY + this.rows * tileSize + fieldX;
  }

  private get faceX(): number {
    return Math.floor((this.canvas!.width - faceSize) / 2);
  }

  draw(): void {
    const ctx = this.canvas?.getContext('2d');
    if (!ctx) return;
    const { width, height } = ctx.canvas;
    const { raised, sunken, ground } = MinesweeperArt;
    const sprites = MinesweeperArt.get(this.color);
    ctx.fillStyle = ground;
    ctx.fillRect(0, 0, width, height);
    raised(ctx, 0, 0, width, height, 2);
    sunken(ctx, margin, margin, width - 2 * margin, panel.height, panel.line);
    this.drawLed(margin + 8, margin + 7, this.flagsLeft);
    this.drawLed(width - margin - 8 - ledWidth, margin + 7, this.timer);
    this.drawFace(ctx);
    const field = { width: this.cols * tileSize + 2 * fieldEdge, height: this.rows * tileSize + 2 * fieldEdge };
    sunken(ctx, margin, fieldY - fieldEdge, field.width, field.height, fieldEdge);
    for (const cell of this.board.flat()) {
      ctx.drawImage(sprites.tile[this.tileFor(cell)]!, fieldX + cell.c * tileSize, fieldY + cell.r * tileSize);
    }
    if (this.gameState === 'won') this.drawFlowers(ctx);
    if (this.cursor) this.drawCursor(ctx, this.cursor);
  }

  private drawFlowers(ctx: CanvasRenderingContext2D): void {
    const { tile } = MinesweeperArt.get(this.color);
    for (const { r, c, isMine } of this.board.flat()) {
      const behind = this.bloom - Math.hypot(c - (this.cols - 1) / 2, r + 1);
      if (!isMine || behind < 0 || behind > waveLength) continue;
      const flower = tile[`flower${(r * 7 + c * 3) % petals.length}`]!;
      ctx.drawImage(flower, fieldX + c * tileSize, fieldY + r * tileSize);
    }
  }

  /** One step of the wave; it begins anew when the last flower has closed. */
  protected growFlowers(): void {
    const farthest = Math.hypot(this.cols / 2, this.rows) + waveLength;
    this.bloom = this.bloom > farthest + 6 ? 0 : this.bloom + 0.5;
  }

  private drawFace(ctx: CanvasRenderingContext2D): void {
    const [x, y] = [this.faceX, margin + 5];
    const isDown = this.facePressed && this.faceInside;
    const moods = { ready: 'smile', playing: 'smile', won: 'won', lost: 'lost' } as const;
    const mood = this.tracking ? 'worried' : moods[this.gameState];
    ctx.fillStyle = '#808080';
    ctx.fillRect(x - 1, y - 1, faceSize + 2, faceSize + 2);
    ctx.fillStyle = MinesweeperArt.ground;
    ctx.fillRect(x, y, faceSize, faceSize);
    if (!isDown) MinesweeperArt.raised(ctx, x, y, faceSize, faceSize, 2);
    ctx.drawImage(MinesweeperArt.get(this.color).face[mood]!, x + 3 + Number(isDown), y + 4 + Number(isDown));
  }

  private drawCursor(ctx: CanvasRenderingContext2D, { r, c }: Cell): void {
    ctx.save();
    ctx.strokeStyle = '#000000';
    ctx.setLineDash([1, 1]);
    ctx.strokeRect(fieldX + c * tileSize + 2.5, fieldY + r * tileSize + 2.5, tileSize - 5, tileSize - 5);
    ctx.restore();
  }

  drawLed(x: number, y: number, value: number): void {
    const ctx = this.canvas?.getContext('2d');
    if (!ctx) return;
    MinesweeperArt.sunken(ctx, x - 1, y - 1, 41, 25, 1);
    const { led } = MinesweeperArt.get(this.color);
    [...ledText(value)].forEach((sign, index) => {
      ctx.drawImage(led[sign]!, x + index * 13, y);
    });
  }

  /** Whether the cell lies under the held button; around a chord, its neighbours do, too. */
  private isUnderPress(cell: Cell): boolean {
    if (!this.tracking || !this.pressed) return false;
    if (cell === this.pressed) return true;
    return this.chord && Math.abs(cell.r - this.pressed.r) <= 1 && Math.abs(cell.c - this.pressed.c) <= 1;
  }

  tileFor(cell: Cell): string {
    const isPressed = this.isUnderPress(cell);
    if (this.gameState === 'lost') {
      if (cell.exploded) return 'exploded';
      if (cell.isMine && cell.state !== 'flag') return 'mine';
      if (!cell.isMine && cell.state === 'flag') return 'wrong';
    }
    if (cell.isRevealed) return cell.neighborMines > 0 ? `n${cell.neighborMines}` : 'open';
    if (cell.state === 'flag') return 'flag';
    if (cell.state === 'question') return isPressed ? 'questionPressed' : 'question';
    return isPressed ? 'open' : 'closed';
  }

  // ── What lies under a point ──

  private pointIn({ clientX, clientY }: MouseEvent): { x: number; y: number } {
    const { left, top } = this.canvas!.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  }

  protected cellAt(event: MouseEvent): Cell | null {
    const { x, y } = this.pointIn(event);
    return this.board[Math.floor((y - fieldY) / tileSize)]?.[Math.floor((x - fieldX) / tileSize)] ?? null;
  }

  protected isOnFace(event: MouseEvent): boolean {
    const { x, y } = this.pointIn(event);
    const [dx, dy] = [x - this.faceX, y - margin - 5];
    return dx >= 0 && dx < faceSize && dy >= 0 && dy < faceSize;
  }
}
