/*
 * Runs the screen side of a match game on an 8 by 8 board: input, playback, sound and drawing. The
 * engine settles a whole move at once, so `engine.board` is ahead of `shown` while a move is
 * played. `attemptSwap` turns the engine's phases into timed steps; `advance` plays them one at a
 * time, and `endStep` brings `shown` up to date after each. Swaps are refused while steps wait or
 * run, and the end of a level or game is noticed only when none are left. The draw methods read
 * this state and leave the rules to the engine.
 */
import { ease } from '#lib/numbers.ts';
import { tone } from '#lib/voice.ts';
import { soundSys } from '#shell/sound.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { centred, type Message, uiFont } from '../../kit/game-message.ts';
import {
  ageFloaters,
  ageParticles,
  drawFloaters,
  drawScraps,
  type Floater,
  flyFrom,
  type Particle,
} from '../frame/effects.ts';
import { OfficeGame } from '../frame/office-game.ts';
import { Og2 } from '../frame/og2.ts';
import { BOARD_X, BOARD_Y, boardSize, CELL, drawSlip, HEIGHT, paintDesk, WIDTH } from './desk.ts';
import {
  type Board,
  type Cell,
  type ClearPhase,
  type Move,
  Og2MixEngine,
  type OrderLine,
  type Phase,
  pointsForMoveLeft,
  round,
  type Special,
  type Tile,
} from './engine.ts';
import { entry } from './entry.ts';
import { drawSymbol, marks, TILE_BACK, TILE_EDGE } from './symbols.ts';

export { drawIcon } from './picture.ts';

/**
 * One piece of playback, lasting `dur` seconds. A swap with `commit` exchanges the tiles in
 * `shown` when it ends, one with `undo` runs backwards, and the other kinds carry the engine's
 * phase that they show.
 */
type Step =
  | { kind: 'swap'; dur: number; a: Cell; b: Cell; commit?: boolean; undo?: boolean }
  | { kind: 'clear' | 'fall'; dur: number; phase: ClearPhase }
  | { kind: 'shuffle'; dur: number; phase: Phase };

interface Scrap extends Particle {
  colour: string;
}
/** Light along a row or column, or around a tile. */
interface Beam extends Cell {
  /**
   * Picks the shape: a bar for a row or column, a growing ring for the others.
   */
  special: Special;
  life: number;
}

const arrows: Readonly<Record<string, readonly [number, number]>> = {
  arrowleft: [0, -1],
  arrowright: [0, 1],
  arrowup: [-1, 0],
  arrowdown: [1, 0],
};
/**
 * Null is the same as nothing, not even another null, so an empty selection matches no cell.
 */
const isSame = (one: Cell | null, other: Cell | null) => one !== null && one.r === other?.r && one.c === other.c;
/**
 * The distances add up to exactly 1, so diagonal neighbors and the cell itself are refused.
 */
const isNear = (one: Cell, other: Cell) => Math.abs(one.r - other.r) + Math.abs(one.c - other.c) === 1;
const middleOf = ({ r, c }: Cell) => ({ x: BOARD_X + (c + 0.5) * CELL, y: BOARD_Y + (r + 0.5) * CELL });

export class MixApp extends OfficeGame<'ready' | 'play' | 'paused' | 'levelClear' | 'over'> {
  readonly engine = new Og2MixEngine();
  /**
   * What the player sees, kept as a copy of its own so that playback can change it without
   * touching the engine.
   */
  shown: Board = this.engine.cloneBoard();
  selected: Cell | null = null;
  /**
   * Where a press began; it is cleared by a release or by the swap that the drag sets off.
   */
  dragFrom: Cell | null = null;
  hint: Move | null = null;
  idle = 0;
  /**
   * Steps still to come, in playing order; the running one has been taken out and sits in `anim`.
   */
  steps: Step[] = [];
  anim: { step: Step; t: number } | null = null;
  particles: Scrap[] = [];
  floaters: Floater[] = [];
  /**
   * Runs after the engine's score, so that the number on the slip counts up instead of jumping.
   */
  displayScore = 0;
  notice = '';
  private beams: Beam[] = [];
  /** The order as far as it has been delivered on the screen. */
  private order: OrderLine[] = [];
  /**
   * Seconds since the order line of each tile type last went down on the screen, by type.
   */
  private readonly fresh = new Map<number, number>();
  /** The cell that the arrows have reached. */
  private aim: Cell | null = null;
  private desk: HTMLCanvasElement | undefined;

  constructor() {
    super({
      id: 'mix',
      title: entry.title,
      width: WIDTH,
      height: HEIGHT,
      modes: { first: 'ready', playing: 'play', paused: 'paused', cleared: 'levelClear', over: 'over' },
      roles: {},
      round,
      cells: { moves: ['Ходы', 'Moves left'], level: ['Заявка', 'Order'] },
    });
  }

  protected cellTexts() {
    return { moves: this.engine.moves, level: this.engine.level };
  }

  protected newGame(): void {
    this.engine.restart();
    this.displayScore = 0;
    this.resetBoardView();
  }

  /**
   * The score is taken over at once here, with no counting up.
   */
  protected override laidOut(): void {
    this.displayScore = this.engine.score;
    this.resetBoardView();
  }

  /**
   * `displayScore` is left alone, so the count goes on from where it was.
   */
  protected override nextLevel(): void {
    this.engine.nextLevel();
    this.resetBoardView();
  }

  /**
   * Drops all playback and selection and takes the engine's state as it stands. The order lines
   * are copied one by one, so the engine's later changes to them do not show before their phase is
   * played. Scraps and floaters stay and fade by themselves.
   */
  resetBoardView(): void {
    this.shown = this.engine.cloneBoard();
    this.order = this.engine.order.map((line) => ({ ...line }));
    this.selected = this.dragFrom = this.hint = this.anim = null;
    this.steps = [];
    this.beams = [];
    this.fresh.clear();
    this.notice = '';
    this.idle = 0;
  }

  busy(): boolean {
    // Both parts are needed: between two steps `anim` is null while steps wait, and during the
    // last step the queue is empty while `anim` runs.
    return this.anim !== null || this.steps.length > 0;
  }

  // ── Hands ──

  cellAt(event: MouseEvent): Cell | null {
    const { x, y } = this.pointOf(event);
    // Rounding down matters at the edge: a point just left of the board gives column -1, which is
    // refused, where cutting off the fraction would give column 0.
    const c = Math.floor((x - BOARD_X) / CELL);
    const r = Math.floor((y - BOARD_Y) / CELL);
    return r < 0 || c < 0 || r >= 8 || c >= 8 ? null : { r, c };
  }

  protected override pointer(canvas: HTMLCanvasElement): void {
    const { signal } = this.life;
    canvas.addEventListener('pointerdown', (event) => event.button === 0 && this.onMouseDown(event));
    canvas.addEventListener('pointermove', (event) => this.onMouseMove(event));
    const drop = () => {
      this.dragFrom = null;
    };
    // The listener is on the document because the button may be released outside the canvas; the
    // signal takes it off again when aborted.
    document.addEventListener('pointerup', drop, { signal });
  }

  onMouseDown(event: MouseEvent): void {
    // A press of the mouse puts away the keyboard's cell, even when it misses the board.
    this.aim = null;
    const cell = this.cellAt(event);
    if (this.mode === 'play' && cell && !this.busy()) this.touch(cell);
  }

  onMouseMove(event: MouseEvent): void {
    const { dragFrom } = this;
    if (!dragFrom || this.mode !== 'play' || this.busy()) return;
    const cell = this.cellAt(event);
    if (!cell || !isNear(dragFrom, cell)) return;
    // Cleared before the swap, so one drag makes one swap however far the pointer goes on.
    this.selected = this.dragFrom = null;
    this.attemptSwap(dragFrom, cell);
  }

  /**
   * Takes a cell, or swaps when it lies next to the one already taken. The same cell again lets go
   * of it, and a distant cell becomes the new choice. `dragFrom` is set in both of these cases, so
   * a drag can start from a tile that was just let go.
   */
  private touch(cell: Cell): void {
    const { selected } = this;
    this.stir();
    if (selected && isNear(selected, cell)) {
      this.selected = null;
      this.attemptSwap(selected, cell);
      return;
    }
    this.selected = isSame(selected, cell) ? null : cell;
    this.dragFrom = cell;
    Og2.beep(440, 0.03, 'square', 0.025);
  }

  /** The player is there: no hint is needed. */
  private stir(): void {
    this.idle = 0;
    this.hint = null;
  }

  override onKeyDown(event: KeyboardEvent): void {
    // `code` names the physical key, so H works under a Russian layout too, where `key` gives
    // another letter.
    const isHint = event.code === 'KeyH' || event.key.toLowerCase() === 'h';
    const arrow = arrows[event.key.toLowerCase()];
    if (this.mode !== 'play' || !(arrow || isHint) || event.ctrlKey || event.altKey) {
      super.onKeyDown(event);
      return;
    }
    event.preventDefault();
    if (isHint) {
      if (!this.busy()) this.hint = this.engine.findMove();
    } else if (arrow) this.aimAlong(arrow);
  }

  /** Arrows walk over the board; with a tile taken, they swap it. */
  private aimAlong([rows, columns]: readonly [number, number]): void {
    const from = this.selected ?? this.aim ?? { r: 3, c: 3 };
    // Adding 8 keeps the remainder from going negative: up from row 0 gives (0 - 1 + 8) % 8 = 7.
    const to = { r: (from.r + rows + 8) % 8, c: (from.c + columns + 8) % 8 };
    if (!this.selected) this.aim = to;
    else if (!this.busy() && isNear(from, to)) {
      // The selected tile and `to` are neighbors here, so `touch` goes straight to the swap; the
      // aim then follows the moved tile.
      this.touch(to);
      this.aim = to;
    }
  }

  /** Space or Enter takes the tile that the arrows have reached. */
  protected override act(): void {
    if (this.busy()) return;
    this.aim ??= { r: 3, c: 3 };
    this.touch(this.aim);
    // `touch` also starts a drag, which a key press must not leave behind, or moving the mouse
    // over a neighbor would swap the tile.
    this.dragFrom = null;
  }

  /**
   * Asks the engine first and only then queues what is to be seen. By the time the first step
   * starts, the engine already holds the final board, score and moves. Callers check `busy`
   * beforehand, because a second move would be worked out on a board the player has not seen yet.
   */
  attemptSwap(a: Cell, b: Cell): void {
    const { valid, phases } = this.engine.trySwap(a.r, a.c, b.r, b.c);
    if (!valid) {
      if (this.engine.state !== 'playing') return;
      // There and back, 0.28 seconds together. Neither step has `commit`, so `shown` stays as it
      // was.
      this.steps.push({ kind: 'swap', dur: 0.14, a, b }, { kind: 'swap', dur: 0.14, a, b, undo: true });
      Og2.beep(160, 0.08, 'sawtooth', 0.04);
      return;
    }
    this.steps.push({ kind: 'swap', dur: 0.14, a, b, commit: true });
    for (const phase of phases) {
      if (phase.shuffle) this.steps.push({ kind: 'shuffle', dur: 0.7, phase });
      else this.steps.push({ kind: 'clear', dur: 0.22, phase }, { kind: 'fall', dur: 0.3, phase });
    }
    this.updateStatus();
  }

  // ── Time ──

  advance(seconds: number): void {
    // A new step starts and gets this frame's time in the same call. At most one step ends per
    // call and time left over is not carried on: with frames of 0.1 seconds, a swap of 0.14 takes
    // two frames.
    if (!this.anim && this.steps.length > 0) this.beginStep(this.steps.shift()!);
    if (this.anim) {
      this.anim.t += seconds;
      if (this.anim.t >= this.anim.step.dur) this.endStep();
    } else {
      this.idle += seconds;
      if (this.idle > 6 && !this.hint && this.engine.state === 'playing') this.hint = this.engine.findMove();
      // Reached only with nothing left to play, so the last fall is seen before the result.
      this.settle();
    }
  }

  beginStep(step: Step): void {
    this.anim = { step, t: 0 };
    if (step.kind === 'clear') this.showClear(step.phase);
    else if (step.kind === 'shuffle') {
      this.notice = inLanguage(['Ходов нет: перемешиваем!', 'No moves left: shuffling!']);
      // Two runs of three rising notes, 260, 320 and 380, started 0.09 seconds apart.
      soundSys.play(
        [0, 1, 2, 3, 4, 5].map((index) => tone('triangle', 260 + 60 * (index % 3), 0.04, 0.08, index * 0.09)),
      );
    }
  }

  /**
   * Applies the finished step to `shown`. A clear leaves holes and new special tiles; the fall or
   * shuffle after it replaces the whole board by a copy of the phase's own, so each phase ends
   * exactly on the engine's result.
   */
  endStep(): void {
    const step = this.anim!.step;
    this.anim = null;
    if (step.kind === 'swap') {
      if (step.commit) this.engine.swapCells(this.shown, step.a.r, step.a.c, step.b.r, step.b.c);
    } else if (step.kind === 'clear') {
      const { cleared, created, order } = step.phase;
      for (const { r, c } of cleared) this.shown[r]![c] = null;
      // Must follow the clearing: a special tile can be born on a cell that was just cleared and
      // would be wiped out in the other order.
      for (const { r, c, type, special } of created) this.shown[r]![c] = { type, special };
      // Compares with the order still on the screen, so it has to run before that is replaced.
      // Lines are paired by index, which needs the same sequence in both.
      for (const [index, line] of order.entries())
        if (line.left < this.order[index]!.left) this.fresh.set(line.type, 0);
      this.order = order;
    } else {
      this.shown = this.engine.cloneBoard(step.phase.board);
      if (step.kind === 'shuffle') this.notice = '';
      else Og2.beep(180, 0.04, 'triangle', 0.04);
    }
  }

  settle(): void {
    // Changing the mode below makes this guard stop later calls, so the score is submitted once
    // for each level.
    if (this.mode !== 'play') return;
    if (this.engine.state === 'levelClear') {
      this.mode = 'levelClear';
      this.settling = 0.5;
      Og2.submitScore('mix', this.engine.score);
      soundSys.play([660, 880, 1100].map((pitch, index) => tone('triangle', pitch, 0.06, 0.12, index * 0.11)));
      this.updateStatus();
    } else if (this.engine.state === 'over') this.finish(120, 0.5, 0.06);
  }

  /**
   * Runs as the clear step begins, while `shown` still holds the tiles, because their types give
   * the scraps their colours.
   */
  private showClear({ cleared, created, fired, points, chain }: ClearPhase): void {
    const places = cleared.map(middleOf);
    for (const [index, { r, c }] of cleared.entries()) {
      const tile = this.shown[r]![c];
      if (!tile) continue;
      const { x, y } = places[index]!;
      for (let count = 0; count < 5; count++) this.particles.push(createScrap(x, y, TILE_BACK[tile.type]!));
    }
    for (const one of fired) this.beams.push({ r: one.r, c: one.c, special: one.special!, life: 0.3 });
    // The floater rises from the average of the cleared places. The division needs at least one of
    // them.
    const x = places.reduce((sum, place) => sum + place.x, 0) / places.length;
    const y = places.reduce((sum, place) => sum + place.y, 0) / places.length;
    this.floaters.push({ x, y, life: 1, text: `+${points}`, colour: chain > 1 ? '#ffe070' : '#ffffff' });
    if (chain > 2) {
      const text = inLanguage([`Цепочка ×${chain}`, `Chain ×${chain}`]);
      this.floaters.push({ x, y: y - 26, life: 1.2, text, colour: '#a0ffb0' });
    }
    // Each link of a chain sounds a sixth of an octave higher: chain 1 gives 440, chain 4 about
    // 622, and from chain 9 on it stays near 1109.
    const pitch = 440 * 2 ** (Math.min(chain - 1, 8) / 6);
    soundSys.play([tone('triangle', pitch, 0.06, 0.12), tone('triangle', pitch * 1.5, 0.05, 0.14, 0.06)]);
    if (created.length > 0) soundSys.play([tone('square', pitch * 2, 0.025, 0.12, 0.12)]);
    if (fired.length > 0) Og2.beep(90, 0.25, 'sawtooth', 0.05);
  }

  protected override age(seconds: number): void {
    const gap = this.engine.score - this.displayScore;
    // Closes a share of the gap that grows with the frame time: a gap of 100 shrinks by 10 in 1/60
    // second. The limit of 1 stops a long frame from overshooting, and the last point is taken in
    // one go, since the gap alone would never quite close.
    this.displayScore = Math.abs(gap) < 1 ? this.engine.score : this.displayScore + gap * Math.min(1, 6 * seconds);
    ageParticles(this.particles, seconds, 500);
    ageFloaters(this.floaters, seconds, 34);
    for (const beam of this.beams) beam.life -= seconds;
    this.beams = this.beams.filter(({ life }) => life > 0);
    for (const [type, age] of this.fresh) this.fresh.set(type, age + seconds);
  }

  // ── Drawing ──

  draw(time: number): void {
    const { context, engine } = this;
    if (!context) return;
    // The background is painted once and then copied on each frame.
    this.desk ??= paintDesk();
    context.drawImage(this.desk, 0, 0);
    const { order, fresh } = this;
    const score = Math.round(this.displayScore);
    drawSlip(context, { level: engine.level, order, moves: engine.moves, score, fresh }, time);
    this.drawTiles(time);
    if (this.mode === 'play') this.drawSelection(time);
    this.drawBeams();
    drawScraps(context, this.particles, { size: 5 });
    drawFloaters(context, this.floaters, 22);
    if (this.notice) this.drawBanner(this.notice);
    this.drawMessage(time);
  }

  private drawTiles(time: number): void {
    const { anim } = this;
    const done = anim ? Math.min(1, anim.t / anim.step.dur) : 0;
    if (anim?.step.kind === 'fall') {
      // The power makes tiles start slowly and speed up: at half the time they have covered about
      // 0.35 of the way.
      this.drawFalling(anim.step.phase, done ** 1.5, time);
      return;
    }
    const mixing = anim?.step.kind === 'shuffle' ? anim.step.phase : null;
    const board = mixing && done > 0.5 ? mixing.board : this.shown;
    // Tiles are pulled to the board's centre and let out again: an eased value of 0 or 1 gives
    // spread 1, with tiles at home, and 0.5 gives 0, with all in one point. `board` changes over
    // at half time.
    const spread = mixing ? Math.abs(ease(done) * 2 - 1) : 1;
    const centre = { x: BOARD_X + boardSize / 2, y: BOARD_Y + boardSize / 2 };
    // Cells are keyed as r * 8 + c, so row 2, column 3 is 19; `tileOffsets` and `drawFalling` use
    // the same key.
    const cleared = anim?.step.kind === 'clear' ? new Set(anim.step.phase.cleared.map(({ r, c }) => r * 8 + c)) : null;
    const offsets = this.tileOffsets();
    for (const [r, row] of board.entries()) {
      for (const [c, tile] of row.entries()) {
        if (!tile) continue;
        const { x, y } = middleOf({ r, c });
        const offset = offsets.get(r * 8 + c) ?? { x: 0, y: 0 };
        const scale = cleared?.has(r * 8 + c) ? 1 - done : 1;
        const isTaken = isSame(this.selected, { r, c });
        const sway = isTaken ? 1 + 0.05 * Math.sin(time * 9) : 1;
        const place = { x: centre.x + (x - centre.x) * spread, y: centre.y + (y - centre.y) * spread };
        this.drawTile(tile, place.x + offset.x, place.y + offset.y, scale * sway, scale, time);
      }
    }
  }

  /** By how much the two tiles of a swap are away from their cells. */
  tileOffsets(): Map<number, { x: number; y: number }> {
    const offsets = new Map<number, { x: number; y: number }>();
    const { anim } = this;
    if (anim?.step.kind !== 'swap') return offsets;
    const { a, b, undo, dur } = anim.step;
    const eased = ease(Math.min(1, anim.t / dur));
    // Going out, the part grows from 0 to a full cell; coming back, it shrinks from there. For a
    // at column 0 and b at column 1, a moves right by `part` and b left by as much.
    const part = CELL * (undo ? 1 - eased : eased);
    offsets.set(a.r * 8 + a.c, { x: (b.c - a.c) * part, y: (b.r - a.r) * part });
    offsets.set(b.r * 8 + b.c, { x: (a.c - b.c) * part, y: (a.r - b.r) * part });
    return offsets;
  }

  drawFalling(phase: ClearPhase, part: number, time: number): void {
    const { context } = this;
    if (!context) return;
    // Start rows by landing cell. New tiles start at negative rows above the board: from -1 to 2,
    // a tile is at row 0.5 halfway. A cell not listed here keeps its tile still.
    const starts = new Map([...phase.falls, ...phase.spawns].map(({ c, fromR, toR }) => [toR * 8 + c, fromR]));
    context.save();
    context.beginPath();
    context.rect(BOARD_X, BOARD_Y, boardSize, boardSize);
    // Hides new tiles until they come in over the top edge.
    context.clip();
    for (const [r, row] of phase.board.entries()) {
      for (const [c, tile] of row.entries()) {
        const from = starts.get(r * 8 + c) ?? r;
        const { x, y } = middleOf({ r: from + (r - from) * part, c });
        if (tile) this.drawTile(tile, x, y, 1, 1, time);
      }
    }
    context.restore();
  }

  /**
   * Scale and alpha are separate because the sway of a selected tile takes the scale up to 1.05,
   * while its alpha has to stay within 1.
   */
  drawTile({ type, special }: Tile, x: number, y: number, scale: number, alpha: number, time: number): void {
    const { context } = this;
    if (!context || scale <= 0) return;
    const half = (CELL - 6) / 2;
    context.save();
    context.translate(x, y);
    context.scale(scale, scale);
    context.globalAlpha = alpha;
    context.fillStyle = TILE_EDGE[type]!;
    context.fillRect(-half, -half, 2 * half, 2 * half);
    context.fillStyle = TILE_BACK[type]!;
    context.fillRect(2 - half, 2 - half, 2 * half - 4, 2 * half - 4);
    context.fillStyle = 'rgba(255,255,255,0.45)';
    context.fillRect(2 - half, 2 - half, 2 * half - 4, 4);
    // A tile with special 'color' shows no symbol of its type, only its mark; other special tiles
    // get a smaller symbol under theirs.
    if (special !== 'color') drawSymbol(context, type, 0, 0, special ? 30 : 36);
    if (special) marks[special](context, time);
    context.restore();
  }

  drawSelection(time: number): void {
    const { context, selected, hint, aim } = this;
    if (!context) return;
    const outline = ({ r, c }: Cell, colour: string) => {
      context.strokeStyle = colour;
      context.lineWidth = 3;
      context.strokeRect(BOARD_X + c * CELL + 1, BOARD_Y + r * CELL + 1, CELL - 2, CELL - 2);
    };
    if (aim) outline(aim, 'rgba(120,200,255,0.8)');
    if (selected) outline(selected, '#ffffff');
    // During playback the tiles under a hint are moving, so its two cells are not outlined.
    if (!hint || this.busy()) return;
    const colour = `rgba(255,235,80,${0.5 + 0.5 * Math.sin(8 * time)})`;
    outline({ r: hint.r1, c: hint.c1 }, colour);
    outline({ r: hint.r2, c: hint.c2 }, colour);
  }

  private drawBeams(): void {
    const { context } = this;
    if (!context) return;
    for (const { r, c, special, life } of this.beams) {
      // Runs from 1 to 0 over the 0.3 seconds that `showClear` gives a beam; the two numbers must
      // agree. A part above 1 would make the ring's radius negative, which `arc` rejects with an
      // error.
      const part = life / 0.3;
      const { x, y } = middleOf({ r, c });
      const thick = CELL * 0.8 * part;
      context.fillStyle = `rgba(255,255,220,${0.85 * part})`;
      if (special === 'row') context.fillRect(BOARD_X, y - thick / 2, boardSize, thick);
      else if (special === 'column') context.fillRect(x - thick / 2, BOARD_Y, thick, boardSize);
      else {
        context.strokeStyle = context.fillStyle;
        context.lineWidth = 10 * part;
        context.beginPath();
        // The ring grows as it fades, up to 2 cells for a blast and 5 for the rest.
        context.arc(x, y, (1 - part) * CELL * (special === 'blast' ? 2 : 5), 0, 2 * Math.PI);
        context.stroke();
      }
    }
  }

  drawBanner(text: string): void {
    const { context } = this;
    if (!context) return;
    context.fillStyle = 'rgba(10,12,18,0.82)';
    context.fillRect(BOARD_X + 40, BOARD_Y + 170, boardSize - 80, 36);
    context.font = uiFont(14, 'bold');
    context.textBaseline = 'middle';
    context.fillStyle = '#ffd36a';
    centred(context, text, BOARD_X + boardSize / 2, BOARD_Y + 188);
  }

  protected override summary(): TextPair {
    return [`Не выполнена заявка № ${this.engine.level}`, `Order no. ${this.engine.level} was not delivered`];
  }

  protected override message(): Message | undefined {
    const { level, moves, score } = this.engine;
    if (this.mode === 'ready') {
      const lines: TextPair[] = [
        ['Соберите всё, что просит отдел, пока есть ходы.', 'Collect what the department wants before moves run out.'],
        ['Четыре в ряд сметут ряд, угол сметёт всё вокруг,', 'Four clear a line, a corner clears all around it,'],
        ['пять в ряд уберут любой вид предметов целиком.', 'five in a line clear all things of one kind.'],
      ];
      return { title: entry.title, lines, button: ['Начать', 'Begin'] };
    }
    if (this.mode !== 'levelClear') return super.message();
    // Only worked out for the text; nothing is added to the score here.
    const bonus = moves * pointsForMoveLeft;
    return {
      title: [`Заявка № ${level} выполнена`, `Order no. ${level} is delivered`],
      figure: String(score),
      lines: [[`За оставшиеся ходы (${moves}): +${bonus}`, `For the moves left (${moves}): +${bonus}`]],
      button: ['Следующая заявка', 'Next order'],
    };
  }
}

const createScrap = (x: number, y: number, colour: string): Scrap => ({
  ...flyFrom(x, y, { speed: [40, 130], lift: 70, life: [0.35, 0.35] }),
  colour,
});

/**
 * The one instance for the page: `entry.open` opens it, and `window.mixApp` refers to the same
 * object.
 */
export const mixApp = new MixApp();

declare global {
  interface Window {
    mixApp?: MixApp;
  }
}
window.mixApp = mixApp;
