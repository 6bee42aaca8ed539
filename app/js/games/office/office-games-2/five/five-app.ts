/*
 * Shows and controls a game whose engine works out a whole move at once. A press or a key leads to
 * `touch`, which queues the steps that the engine returns; `advance` then plays them one by one
 * through `beginStep` and `endStep`, and these bring `shown` up to the engine's board. Drawing
 * takes resting balls from `shown` and moving ones from `anim`. Steps have to be applied in order
 * and none may be dropped, or `shown` would no longer match the engine.
 */
import { filler } from '#lib/canvas.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import type { Message } from '../../kit/game-message.ts';
import {
  ageFloaters,
  ageParticles,
  drawFloaters,
  drawScraps,
  type Floater,
  flyFrom,
  type Particle,
} from '../frame/effects.ts';
import { playJingle } from '../frame/jingle.ts';
import { OfficeGame } from '../frame/office-game.ts';
import { Og2 } from '../frame/og2.ts';
import { type Board, type Cell, type FiveStep, Og2FiveEngine, round, size } from './engine.ts';
import { entry } from './entry.ts';
import {
  BOARD_X,
  BOARD_Y,
  CELL,
  colourOf,
  drawBall,
  drawChain,
  drawDigits,
  drawShadow,
  height,
  middleOf,
  paintTable,
  wellSize,
  width,
} from './paint.ts';

export { drawIcon } from './picture.ts';

interface Spark extends Particle {
  colour: string;
}

type Arrow = 'arrowleft' | 'arrowright' | 'arrowup' | 'arrowdown';
/**
 * Steps as row and column. The names are in lower case because `onKeyDown` lowers `event.key`
 * before it looks here.
 */
const arrows: Readonly<Record<Arrow, readonly [number, number]>> = {
  arrowleft: [0, -1],
  arrowright: [0, 1],
  arrowup: [-1, 0],
  arrowdown: [1, 0],
};
/**
 * Two nulls count as the same cell, so a pointer that stays off the board changes nothing in
 * `lookAt`.
 */
const isSame = (one: Cell | null, other: Cell | null) => one?.r === other?.r && one?.c === other?.c;

export class FiveApp extends OfficeGame<'ready' | 'play' | 'paused' | 'over'> {
  /**
   * Has to stay above `shown` and `colours`, whose initial values are read from it.
   */
  readonly engine = new Og2FiveEngine();
  /** The board as the player sees it: behind the engine's while steps are being shown. */
  shown: Board = copyOf(this.engine.board);
  selected: Cell | null = null;
  /**
   * Steps that have not begun yet, the oldest first; the one being played has already been moved
   * to `anim`.
   */
  steps: FiveStep[] = [];
  anim: { step: FiveStep; t: number } | null = null;
  /**
   * The score on the display, which runs after the engine's score and may hold a fraction on the
   * way.
   */
  displayScore = 0;
  particles: Spark[] = [];
  floaters: Floater[] = [];
  private table: HTMLCanvasElement | undefined;
  /** The cell under the pointer, or the one that the arrows have reached. */
  private aim: Cell | null = null;
  /**
   * The path from the selected ball to `aim`, or empty; it depends on both, so `findWay` runs when
   * either changes.
   */
  private way: readonly Cell[] = [];
  /** How long ago a ball has landed in a cell. */
  private landed: { cell: Cell; t: number }[] = [];
  /**
   * The engine's value as last noticed; a difference from it is what announces a new color.
   */
  private colours = this.engine.colours;

  constructor() {
    super({
      id: 'five',
      title: entry.title,
      width,
      height,
      modes: { first: 'ready', playing: 'play', paused: 'paused', over: 'over' },
      roles: {},
      round,
      cells: { turns: ['Ходы', 'Moves'], free: ['Свободно', 'Free cells'] },
    });
  }

  protected cellTexts() {
    return { turns: this.engine.turns, free: this.engine.emptyCells().length };
  }

  protected newGame(): void {
    this.engine.restart();
    this.laidOut();
  }

  /**
   * Jumps to the engine's position without playing anything: queued steps belong to the old board
   * and would spoil the new one. The score and the colors are taken over silently, too.
   */
  protected override laidOut(): void {
    this.shown = copyOf(this.engine.board);
    this.selected = this.anim = this.aim = null;
    this.steps = [];
    this.landed = [];
    this.way = [];
    this.displayScore = this.engine.score;
    this.colours = this.engine.colours;
  }

  // ── Hands ──

  cellAt(event: MouseEvent): Cell | null {
    const { x, y } = this.pointOf(event);
    // Rounding has to go down, not towards zero: x = 10 lies left of the board and gives -1, which
    // is rejected, while cutting off the fraction would give column 0. Inside, x = 103 gives 89 /
    // 42, so column 2.
    const c = Math.floor((x - BOARD_X) / CELL);
    const r = Math.floor((y - BOARD_Y) / CELL);
    return r < 0 || c < 0 || r >= size || c >= size ? null : { r, c };
  }

  protected override pointer(canvas: HTMLCanvasElement): void {
    canvas.addEventListener('pointermove', (event) => this.lookAt(this.cellAt(event)));
    canvas.addEventListener('pointerleave', () => this.lookAt(null));
    canvas.addEventListener('pointerdown', (event) => {
      const cell = this.cellAt(event);
      // Any button but the main one drops the selection, wherever on the canvas it is pressed.
      if (event.button !== 0) this.select(null);
      else if (cell) this.touch(cell);
    });
  }

  override onKeyDown(event: KeyboardEvent): void {
    const arrow = arrows[event.key.toLowerCase() as Arrow];
    // The physical key counts as well, so that taking works in a Russian layout, where this key
    // types another letter.
    const isTake = event.code === 'KeyX' || event.key.toLowerCase() === 'x';
    if (this.mode !== 'play' || !(arrow || isTake) || event.ctrlKey || event.altKey) {
      super.onKeyDown(event);
      return;
    }
    event.preventDefault();
    // With no cell aimed at, the keys start from the center of the board.
    const { r, c } = this.aim ?? { r: 4, c: 4 };
    // The aim wraps round the edges: up from row 0 gives (0 - 1 + 9) % 9 = 8, and without the
    // added size the remainder would be -1. A held X is ignored, or it would take and release the
    // ball over and over.
    if (arrow) this.lookAt({ r: (r + arrow[0] + size) % size, c: (c + arrow[1] + size) % size });
    else if (!event.repeat) this.touch({ r, c });
  }

  private lookAt(cell: Cell | null): void {
    // Pointer events come many times within one cell; the path is searched again only when the
    // cell changes.
    if (isSame(cell, this.aim)) return;
    this.aim = cell;
    this.findWay();
  }

  private findWay(): void {
    const { selected, aim } = this;
    this.way = (selected && aim && this.engine.findPath(selected, aim)) || [];
  }

  private select(cell: Cell | null): void {
    this.selected = cell;
    this.findWay();
  }

  /** Takes a ball, puts it down, or sends it to a free cell. */
  private touch(cell: Cell): void {
    // The engine is already at the end of the last move, so what is left of its playback is
    // applied at once. After that the player's press and the engine speak of the same board.
    while (this.anim || this.steps.length > 0) this.hurry();
    // Checked here as well as by mode, because the mode stays `play` until `advance` finds nothing
    // left to show.
    if (this.engine.state === 'over') return;
    this.aim = cell;
    // A press on a ball takes it, even when another is in hand; a press on the taken one puts it
    // down.
    if (this.engine.board[cell.r]![cell.c]) {
      this.select(isSame(cell, this.selected) ? null : cell);
      Og2.beep(660, 0.04, 'triangle', 0.05);
      return;
    }
    if (!this.selected) return;
    const steps = this.engine.move(this.selected, cell);
    // No steps means that the engine refused the move. The ball stays selected, so another cell
    // can be tried right away.
    if (steps.length === 0) {
      Og2.beep(150, 0.12, 'square', 0.03);
      const text = inLanguage(['Не пройти', 'No way']);
      this.floaters.push({ ...middleOf(cell), life: 0.7, text, colour: '#fff' });
      return;
    }
    // The selected cell is one that the ball has now left, so it is forgotten before the playback
    // begins; this also removes the dotted way.
    this.select(null);
    this.steps.push(...steps);
    this.updateStatus();
  }

  // ── Showing a move ──

  advance(seconds: number): void {
    // One call ends at most one step, and time beyond its duration is not carried over. Only when
    // nothing is left to show does the game finish or ask for a refill, so the last balls are seen
    // landing before the end is announced.
    if (!this.anim && this.steps.length > 0) this.beginStep();
    if (this.anim) {
      this.anim.t += seconds;
      if (this.anim.t >= this.anim.step.dur) this.endStep();
    } else if (this.engine.state === 'over') this.finish(120, 0.5, 0.06);
    else this.steps.push(...this.engine.refill());
  }

  /**
   * Needs a step in `anim` or in the queue. A waiting step is begun as well as ended, because
   * beginning it has effects of its own, such as emptying the start cell.
   */
  private hurry(): void {
    if (!this.anim) this.beginStep();
    this.endStep();
  }

  private beginStep(): void {
    const step = this.steps.shift()!;
    this.anim = { step, t: 0 };
    if (step.kind === 'move') {
      const { from } = step.phase;
      // From now on `drawMoving` draws this ball; left here, it would be seen twice. Balls of a
      // `clear` step stay in `shown` until its end, since `scaleOf` shrinks them in place.
      this.shown[from.r]![from.c] = null;
      Og2.beep(390, 0.05, 'triangle', 0.05);
    } else if (step.kind === 'clear') this.burst(step.phase);
  }

  endStep(): void {
    const { step } = this.anim!;
    const land = (cell: Cell) => this.landed.push({ cell, t: 0 });
    if (step.kind === 'move') {
      const { to, ball } = step.phase;
      // A copy, so that the shown board does not share the ball with the step.
      this.shown[to.r]![to.c] = { ...ball };
      land(to);
      Og2.beep(260, 0.05, 'triangle', 0.06);
    } else if (step.kind === 'spawn') {
      for (const { r, c, ball } of step.phase.balls) {
        this.shown[r]![c] = { ...ball };
        land({ r, c });
      }
      playJingle([330, 350, 370], 0.04, 'triangle', 0.04);
    } else for (const { r, c } of step.phase.cells) this.shown[r]![c] = null;
    this.anim = null;
    this.updateStatus();
    this.noticeColours();
  }

  /**
   * Has to run before `endStep` empties the cells, because the sparks take their colors from
   * `shown`.
   */
  private burst({ cells, points }: { cells: Cell[]; points: number }): void {
    let sumX = 0;
    let sumY = 0;
    for (const cell of cells) {
      const { x, y } = middleOf(cell);
      const ball = this.shown[cell.r]![cell.c];
      sumX += x;
      sumY += y;
      if (ball) for (let count = 0; count < 9; count++) this.particles.push(createSpark(x, y, colourOf(ball)));
    }
    // The points rise from the average of the cleared cells: columns 0 to 4 have their middles at
    // 35, 77, 119, 161 and 203, which gives 595 / 5 = 119, the middle of column 2.
    const place = { x: sumX / cells.length, y: sumY / cells.length };
    this.floaters.push({ ...place, life: 1.2, text: `+${points}`, colour: '#ffffa0' });
    const scale = [523, 587, 659, 784, 880, 1047, 1175, 1319, 1568, 1760];
    // One rising note for each cleared ball, up to the ten notes of the scale; more balls add no
    // more notes.
    playJingle(scale.slice(0, cells.length), 0.05, 'square', 0.035);
  }

  private noticeColours(): void {
    if (this.engine.colours === this.colours) return;
    // Stored before the news is shown, so that one change is announced once.
    this.colours = this.engine.colours;
    const text: TextPair = ['Новый цвет!', 'A new color!'];
    this.floaters.push({ x: width / 2, y: BOARD_Y + 90, life: 1.8, text: inLanguage(text), colour: '#fff' });
    playJingle([392, 494, 587], 0.1, 'triangle', 0.06);
  }

  protected override age(seconds: number): void {
    ageParticles(this.particles, seconds, 520);
    ageFloaters(this.floaters, seconds, 34);
    for (const one of this.landed) one.t += seconds;
    // The same 0.25 divides the time in `drawBalls`; change both together, or the squash would
    // break off or run past its end.
    this.landed = this.landed.filter(({ t }) => t < 0.25);
    const missing = this.engine.score - this.displayScore;
    // Adds a share of what is missing: with 100 to go and a frame of 0.02 s, 14 are added. The
    // limit of 1 keeps a long frame from overshooting.
    this.displayScore += missing * Math.min(1, seconds * 7);
    // The shares shrink with the distance and would hardly ever arrive, so the last point is taken
    // in one jump.
    if (Math.abs(this.engine.score - this.displayScore) < 1) this.displayScore = this.engine.score;
  }

  // ── Drawing ──

  draw(time: number): void {
    const { context, engine } = this;
    if (!context) return;
    // Painted at the first draw and then reused. It is as large as the canvas, so copying it also
    // wipes the last frame.
    this.table ??= paintTable();
    context.drawImage(this.table, 0, 0);
    for (let r = 0; r < size; r++) for (let c = 0; c < size; c++) this.drawCell(r, c);
    for (const [well, { ball }] of engine.next.entries()) {
      drawBall(context, ball, BOARD_X + well * wellSize + wellSize / 2 - 0.5, 12 + wellSize / 2, 0.78);
    }
    drawDigits(context, Math.round(this.displayScore));
    drawChain(context, engine.chain, time);
    this.drawBalls(context, time);
    drawScraps(context, this.particles);
    drawFloaters(context, this.floaters, 22);
    this.drawMessage(time);
  }

  drawCell(r: number, c: number): void {
    const { context } = this;
    if (!context) return;
    const x = BOARD_X + c * CELL;
    const y = BOARD_Y + r * CELL;
    const box = filler(context);
    box('#c0c0c0', x, y, CELL, CELL);
    // Light edges at the top and left, dark ones at the bottom and right make the cell look
    // raised. The dark strips come later and so take the corners that both share.
    box('#ffffff', x, y, CELL, 2);
    box('#ffffff', x, y, 2, CELL);
    box('#404040', x, y + CELL - 2, CELL, 2);
    box('#404040', x + CELL - 2, y, 2, CELL);
    box('#808080', x + 2, y + CELL - 3, CELL - 4, 1);
    box('#808080', x + CELL - 3, y + 2, 1, CELL - 4);
  }

  private drawBalls(context: CanvasRenderingContext2D, time: number): void {
    // Marks lie under the resting balls, and the moving ball is drawn last, over them all.
    this.drawMarks(context, time);
    for (const [r, row] of this.shown.entries()) {
      for (const [c, ball] of row.entries()) {
        if (!ball) continue;
        const { x, y } = middleOf({ r, c });
        const isTaken = isSame(this.selected, { r, c });
        const jump = isTaken ? Math.abs(Math.sin(time * 7)) : 0;
        const landing = this.landed.find(({ cell }) => isSame(cell, { r, c }));
        // A landing ball is flattest halfway: at t = 0.125 the sine is 1 and the squash 0.78,
        // while at both ends it is 1. A taken ball is flattened to 0.85 whenever its jump comes
        // near the ground.
        const squash = landing ? 1 - 0.22 * Math.sin((landing.t / 0.25) * Math.PI) : isTaken && jump < 0.2 ? 0.85 : 1;
        drawShadow(context, x, y, 1 - jump * 0.25);
        drawBall(context, ball, x, y - jump * 8, this.scaleOf(r, c), squash);
      }
    }
    this.drawMoving(context);
  }

  /** Balls that are being cleared swell and vanish. */
  private scaleOf(r: number, c: number): number {
    const { anim } = this;
    if (anim?.step.kind !== 'clear' || !anim.step.phase.cells.some((cell) => isSame(cell, { r, c }))) return 1;
    const done = Math.min(1, anim.t / anim.step.dur);
    // Both parts meet at 1.21: at 0.3 of the time the ball is largest, at 0.65 it is down to
    // 0.605, and at the end it is 0.
    return done < 0.3 ? 1 + done * 0.7 : Math.max(0, 1.21 * (1 - (done - 0.3) / 0.7));
  }

  private drawMoving(context: CanvasRenderingContext2D): void {
    const { anim } = this;
    if (!anim) return;
    const { step, t } = anim;
    const done = Math.min(1, t / step.dur);
    if (step.kind === 'move') {
      const { path, ball } = step.phase;
      // A place along the path, counted in cells: halfway through a path of four it is 1.5, midway
      // between the second and third. At the end both roundings give the last index, so nothing
      // beyond the path is read.
      const at = done * (path.length - 1);
      const [from, to] = [middleOf(path[Math.floor(at)]!), middleOf(path[Math.ceil(at)]!)];
      const part = at % 1;
      drawBall(context, ball, from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part);
    } else if (step.kind === 'spawn') {
      for (const { r, c, ball } of step.phase.balls) {
        const { x, y } = middleOf({ r, c });
        // Growth starts at 0.3, the size at which `drawMarks` has shown the coming balls.
        drawBall(context, ball, x, y, 0.3 + 0.7 * done);
      }
    }
  }

  /** Where balls will come, where the taken one would go, and the cell in hand. */
  private drawMarks(context: CanvasRenderingContext2D, time: number): void {
    // During playback the engine is ahead of the screen, so its `next` need not fit the board
    // shown; these dots wait until all steps are done.
    if (!this.anim && this.steps.length === 0) {
      for (const { r, c, ball } of this.engine.next) {
        const { x, y } = middleOf({ r, c });
        if (!this.shown[r]![c]) drawBall(context, ball, x, y, 0.3);
      }
    }
    // The first cell is where the taken ball itself lies.
    for (const cell of this.way.slice(1)) {
      const { x, y } = middleOf(cell);
      context.fillStyle = 'rgba(0,0,128,0.45)';
      context.fillRect(x - 3, y - 3, 6, 6);
    }
    if (!this.aim || this.mode !== 'play') return;
    const { x, y } = middleOf(this.aim);
    context.strokeStyle = '#000080';
    context.lineWidth = 1;
    context.setLineDash([2, 2]);
    // The pattern is 4 long and moves 8 pixels a second, so the dashes run round smoothly,
    // repeating twice a second.
    context.lineDashOffset = Math.floor(time * 8) % 4;
    context.strokeRect(x - CELL / 2 + 4.5, y - CELL / 2 + 4.5, CELL - 10, CELL - 10);
    // The context keeps its dashes, which would otherwise show in later outlines.
    context.setLineDash([]);
  }

  protected override summary(): TextPair {
    return [`Ходов: ${this.engine.turns}`, `Moves: ${this.engine.turns}`];
  }

  protected override message(): Message | undefined {
    if (this.mode !== 'ready') return super.message();
    return {
      title: entry.title,
      lines: [
        ['Пять шариков одного цвета в ряд исчезают.', 'Five balls of one color in a line vanish.'],
        ['Шарик катится только по свободным клеткам.', 'A ball rolls along free cells only.'],
        ['Ряд длиннее пяти приносит золотой: он любого цвета.', 'A longer line brings a golden one: any color.'],
      ],
      button: ['Начать', 'Begin'],
    };
  }
}

/**
 * Copies every ball, not only the rows. It has to be defined before `fiveApp` is created below,
 * because the field `shown` calls it during construction.
 */
const copyOf = (board: Board): Board => board.map((row) => row.map((ball) => (ball ? { ...ball } : null)));

const createSpark = (x: number, y: number, colour: string): Spark => ({
  ...flyFrom(x, y, { speed: [40, 150], lift: 90, life: [0.5, 0.4] }),
  colour,
});

export const fiveApp = new FiveApp();

declare global {
  interface Window {
    fiveApp?: FiveApp;
  }
}
window.fiveApp = fiveApp;
