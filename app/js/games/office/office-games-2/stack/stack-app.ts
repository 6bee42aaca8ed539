/*
 * Puts the stacking engine into a window: keys and pointer become engine calls, and the engine's
 * answers become sounds, effects and status texts. The engine alone holds the board and the rules,
 * while this class keeps only what is needed to repeat keys and to show short effects. On each
 * advance, held keys act first, then the engine moves on, and afterEvents handles the events it
 * returns. Effects age separately in age, and draw paints everything anew from the engine's state
 * and what is left of the effects.
 */
import { filler } from '#lib/canvas.ts';
import { tone } from '#lib/voice.ts';
import { soundSys } from '#shell/sound.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { centred, type Message, uiFont } from '../../kit/game-message.ts';
import { ageFloaters, ageParticles, drawFloaters, type Floater, type Particle } from '../frame/effects.ts';
import { OfficeGame } from '../frame/office-game.ts';
import { Og2 } from '../frame/og2.ts';
import { type ClearInfo, matrixFor, Og2StackEngine, round, type StackEvent } from './engine.ts';
import { entry } from './entry.ts';
import { COLORS } from './picture.ts';
import { paintOutside } from './view-outside.ts';

export { drawIcon } from './picture.ts';

type Held = 'left' | 'right' | 'down';
type Role = Held | 'turn' | 'turnBack' | 'hold';
interface Scrap extends Particle {
  colour: string;
}

export const CELL = 20;
export const BOARD_X = 112;
export const BOARD_Y = 12;
const width = 424;
const height = 424;
const sideWidth = 88;
const nextX = width - 12 - sideWidth;

/** Seconds before a held key repeats, and between repeats. */
const REPEAT_DELAY = 0.18;
const REPEAT_RATE = 0.045;
const SOFT_RATE = 0.04;
/**
 * Seconds for which cleared rows are still shown; the engine's board has already closed up by
 * then.
 */
const clearTime = 0.32;

export class StackApp extends OfficeGame<'ready' | 'play' | 'paused' | 'over', Role> {
  readonly engine = new Og2StackEngine();
  /**
   * Seconds gathered towards the next repeat of each held key; below zero while the first delay
   * runs.
   */
  repeat: Record<Held, number> = { left: 0, right: 0, down: 0 };
  /**
   * Keeps its own copy of the reference to the cleared rows and cells, because the board no longer
   * contains them.
   */
  clearAnim: { t: number; info: ClearInfo } | null = null;
  particles: Scrap[] = [];
  floaters: Floater[] = [];
  /**
   * The painted background, kept until the level changes.
   */
  private outside: { level: number; picture: HTMLCanvasElement } | undefined;
  /** The way of a piece that was dropped, and how long it still shows. */
  private trail = { life: 0, columns: [] as { c: number; from: number; to: number }[], colour: '' };
  /** Seconds for which the well still gives way under a dropped piece. */
  private bump = 0;

  constructor() {
    // Keys are listed in lower case, and several may share a role. Space, P and Escape have no
    // role here; the key handling of OfficeGame deals with them.
    super({
      id: 'stack',
      title: entry.title,
      width,
      height,
      modes: { first: 'ready', playing: 'play', paused: 'paused', over: 'over' },
      roles: {
        arrowleft: 'left',
        a: 'left',
        arrowright: 'right',
        d: 'right',
        arrowdown: 'down',
        s: 'down',
        arrowup: 'turn',
        w: 'turn',
        x: 'turn',
        z: 'turnBack',
        c: 'hold',
        shift: 'hold',
      },
      round,
      cells: { lines: ['Ряды', 'Rows'], level: ['Уровень', 'Level'] },
    });
  }

  protected cellTexts() {
    return { lines: this.engine.lines, level: this.engine.level };
  }

  /**
   * The background needs no reset, since draw compares its level with the engine's.
   */
  protected newGame(): void {
    this.engine.restart();
    this.clearAnim = null;
    this.particles = [];
    this.floaters = [];
    this.trail.life = this.bump = 0;
  }

  // ── Hands ──

  protected override press(role: Role): void {
    if (this.mode !== 'play') return;
    if (role === 'turn') this.turn(1);
    else if (role === 'turnBack') this.turn(-1);
    else if (role === 'hold') this.putAside();
    else this.step(role, REPEAT_DELAY);
  }

  /** One step at once; the next one only when the key stays down. */
  private step(role: Held, delay: number): void {
    // Starting below zero makes the first repeat later than the rest: a sideways key repeats after
    // 0.18 + 0.045 = 0.225 seconds, then every 0.045.
    this.repeat[role] = -delay;
    if (role === 'down') this.engine.softDrop();
    else if (this.engine.move(role === 'left' ? -1 : 1)) Og2.beep(300, 0.015, 'square', 0.015);
    this.updateStatus();
  }

  private turn(direction: number): void {
    if (this.engine.rotate(direction)) Og2.beep(420, 0.03, 'triangle', 0.04);
  }

  private putAside(): void {
    if (this.engine.swapHold()) Og2.beep(560, 0.05, 'triangle', 0.04);
    else Og2.beep(150, 0.06, 'square', 0.025);
    // swapHold answers only yes or no, so a game that ended because of the swap has to be passed
    // on by hand.
    if (this.engine.state === 'over') this.afterEvents(['over']);
  }

  /** Space or Enter: the piece drops at once. */
  protected override act(): void {
    const { piece } = this.engine;
    const columns = new Map<number, number>();
    // Keeps the smallest row in each column, which is the top of the piece there and the start of
    // its trail.
    for (const { r, c } of this.engine.cellsOf(piece)) columns.set(c, Math.min(r, columns.get(c) ?? r));
    // The distance must be taken before hardDrop, which locks this piece and brings in the next
    // one.
    const fall = this.engine.ghostY() - piece.y;
    // A fall of one row or none leaves no trail. A column whose top is at row 2 and falls 10 rows
    // gets a streak from 2 to 12; a start above the well is cut to row 0.
    this.trail = {
      life: fall > 1 ? 0.22 : 0,
      columns: [...columns].map(([c, from]) => ({ c, from: Math.max(0, from), to: from + fall })),
      colour: COLORS[piece.type]!,
    };
    this.bump = 0.1;
    Og2.beep(110, 0.06, 'triangle', 0.07);
    this.afterEvents(this.engine.hardDrop());
  }

  /** The piece follows the pointer; the left button turns it, the right one drops it. */
  protected override pointer(canvas: HTMLCanvasElement): void {
    canvas.addEventListener('pointermove', (event) => {
      if (this.mode !== 'play' || Og2.isBossShown(this.winId)) return;
      const point = this.pointOf(event);
      if (this.held.left || this.held.right) this.pointerWill.keysSteer();
      if (!this.pointerWill.means(point)) return;
      const column = Math.floor((point.x - BOARD_X) / CELL);
      // One column beyond either wall still counts, so a pointer slightly outside can push a piece
      // fully to the edge.
      if (column < -1 || column > this.engine.cols) return;
      const columns = this.engine.cellsOf(this.engine.piece).map(({ c }) => c);
      // The middle is rounded down: a piece in columns 3 to 6 has its middle at 4, so a pointer in
      // column 7 asks for three steps right.
      let way = column - Math.floor((Math.min(...columns) + Math.max(...columns)) / 2);
      // Goes step by step so that the piece cannot jump over blocks; a refused step ends the loop,
      // which would otherwise never finish.
      while (way !== 0 && this.engine.move(Math.sign(way))) way -= Math.sign(way);
    });
    canvas.addEventListener('pointerdown', (event) => {
      this.pointerWill.pressed();
      const { x, y } = this.pointOf(event);
      if (event.button === 2) this.act();
      else if (event.button === 1 || (x < BOARD_X - 4 && y < BOARD_Y + 84)) this.putAside();
      else this.turn(1);
    });
    canvas.addEventListener('wheel', (event) => {
      // Keeps the page from scrolling while the wheel turns the piece.
      event.preventDefault();
      if (this.mode === 'play') this.turn(event.deltaY > 0 ? 1 : -1);
    });
  }

  // ── Time ──

  advance(seconds: number): void {
    // Held keys come first, so a piece can still slide or sink in this step before the engine may
    // lock it.
    this.handleRepeats(seconds);
    this.afterEvents(this.engine.update(seconds));
  }

  handleRepeats(seconds: number): void {
    for (const [role, rate] of [
      ['left', REPEAT_RATE],
      ['right', REPEAT_RATE],
      ['down', SOFT_RATE],
    ] as const) {
      if (!this.held[role]) continue;
      this.repeat[role] += seconds;
      // A long step can hold several repeats, and the rest is carried over: 0.1 seconds from zero
      // give two sideways steps and leave 0.01.
      while (this.repeat[role] >= rate) {
        this.repeat[role] -= rate;
        if (role === 'down') this.engine.softDrop();
        else this.engine.move(role === 'left' ? -1 : 1);
      }
    }
    if (this.held.down) this.updateStatus();
  }

  afterEvents(events: readonly StackEvent[]): void {
    // Once the game is over, the engine's update returns no events, so this also keeps finish from
    // running again on each step.
    if (events.length === 0) return;
    // Lock has to be handled before clear: it removes the old animation, and in the other order it
    // would remove the one just begun.
    if (events.includes('lock')) {
      this.clearAnim = null; // Its rows are no longer where they were.
      Og2.beep(200, 0.04, 'square', 0.04);
    }
    if (events.includes('clear') && this.engine.clearInfo) this.showClear(this.engine.clearInfo);
    if (events.includes('levelUp')) this.showLevel();
    if (events.includes('over') || this.engine.state === 'over') this.finish(110, 0.5, 0.07);
    this.updateStatus();
  }

  /**
   * Turns one clearing into sound, scraps and floating texts, using the rows and cells saved in
   * info.
   */
  private showClear(info: ClearInfo): void {
    this.clearAnim = { t: 0, info };
    const count = info.rows.length;
    // The pitch rises with the count, from 620 for one row to 980 for four.
    Og2.beep(500 + 120 * count, 0.12, 'triangle', 0.06);
    if (count === 4) Og2.beep(1200, 0.2, 'triangle', 0.06);
    for (const [index, r] of info.rows.entries()) {
      for (const [c, cell] of info.cells[index]!.entries()) {
        // Cells hold the type plus one, as zero means empty. Two scraps for each cell make 80 for
        // four rows of ten.
        for (let scrap = 0; scrap < 2; scrap++) this.particles.push(createScrap(r, c, COLORS[cell - 1]!));
      }
    }
    // The first entry is the topmost cleared row; five cells in is the middle of the well.
    const place = { x: BOARD_X + 5 * CELL, y: BOARD_Y + info.rows[0]! * CELL };
    this.floaters.push({ ...place, life: 1.1, text: `+${info.points}`, colour: count === 4 ? '#ffe070' : '#ffffff' });
    // Only one praise is shown, the rarest first: an empty board beats four rows, which beat a
    // series. The combo is 0 at the first clearing, so a combo of 1 reads as 2 in a row.
    const praise: TextPair | undefined = info.isEmpty
      ? ['Чистый стол!', 'A clean desk!']
      : count === 4
        ? ['Четыре ряда!', 'Four rows!']
        : info.combo > 0
          ? [`Подряд: ${info.combo + 1}`, `In a row: ${info.combo + 1}`]
          : undefined;
    if (praise)
      this.floaters.push({ ...place, y: place.y - 26, life: 1.3, text: inLanguage(praise), colour: '#a0ffb0' });
  }

  private showLevel(): void {
    soundSys.play([tone('triangle', 700, 0.05, 0.1, 0.12), tone('triangle', 900, 0.05, 0.1, 0.22)]);
    const text = inLanguage([`Уровень ${this.engine.level}`, `Level ${this.engine.level}`]);
    this.floaters.push({ x: BOARD_X + 5 * CELL, y: BOARD_Y + 130, life: 1.6, text, colour: '#ffffff' });
  }

  protected override age(seconds: number): void {
    ageParticles(this.particles, seconds, 620);
    ageFloaters(this.floaters, seconds, 34);
    this.trail.life = Math.max(0, this.trail.life - seconds);
    this.bump = Math.max(0, this.bump - seconds);
    // The time is added within the test itself; without an animation nothing is counted.
    if (this.clearAnim && (this.clearAnim.t += seconds) >= clearTime) this.clearAnim = null;
  }

  // ── Drawing ──

  draw(time: number): void {
    const { context, engine } = this;
    if (!context) return;
    // Painting the houses takes many small fills, so it is done on the first draw and then only
    // when the level changes.
    if (this.outside?.level !== engine.level) {
      this.outside = { level: engine.level, picture: paintOutside(width, height, engine.level) };
    }
    context.drawImage(this.outside.picture, 0, 0);
    this.drawSides();
    context.save();
    // The bump starts at 0.1, so the well with all its blocks sinks by 3 pixels and comes back as
    // it runs out. Side panels and effects lie outside this shift.
    context.translate(0, Math.round(30 * this.bump));
    this.drawWell();
    this.drawTrail();
    this.drawHeap();
    if (this.mode !== 'ready') this.drawActive();
    context.restore();
    for (const { x, y, life, colour } of this.particles) {
      context.globalAlpha = Math.min(1, Math.max(0, life * 2));
      context.fillStyle = colour;
      context.fillRect(x, y, 4, 4);
    }
    // The scraps leave their own opacity behind, which would otherwise fade the texts drawn next.
    context.globalAlpha = 1;
    drawFloaters(context, this.floaters, 22);
    this.drawMessage(time);
  }

  private drawWell(): void {
    const { context, engine } = this;
    if (!context) return;
    const [wellWidth, wellHeight] = [engine.cols * CELL, engine.rows * CELL];
    // Each rectangle covers the middle of the one before, which leaves a grey frame, its light
    // edges and a dark line of one pixel round the floor.
    context.fillStyle = '#c0c0c0';
    context.fillRect(BOARD_X - 4, BOARD_Y - 4, wellWidth + 8, wellHeight + 8);
    context.fillStyle = '#ffffff';
    context.fillRect(BOARD_X - 4, BOARD_Y - 4, wellWidth + 8, 1);
    context.fillRect(BOARD_X - 4, BOARD_Y - 4, 1, wellHeight + 8);
    context.fillStyle = '#404040';
    context.fillRect(BOARD_X - 1, BOARD_Y - 1, wellWidth + 2, wellHeight + 2);
    context.fillStyle = '#171c27';
    context.fillRect(BOARD_X, BOARD_Y, wellWidth, wellHeight);
    context.fillStyle = '#1d2432';
    // Tints every second column, from column 1 on, to help the eye aim.
    for (let c = 1; c < engine.cols; c += 2) context.fillRect(BOARD_X + c * CELL, BOARD_Y, CELL, wellHeight);
  }

  private drawTrail(): void {
    const { context, trail } = this;
    if (!context || trail.life <= 0) return;
    for (const { c, from, to } of trail.columns) {
      const [top, bottom] = [BOARD_Y + from * CELL, BOARD_Y + to * CELL];
      // The extra pixel keeps the two ends of the gradient apart even when a streak has no height.
      const light = context.createLinearGradient(0, top, 0, bottom + 1);
      light.addColorStop(0, 'rgba(255,255,255,0)');
      light.addColorStop(1, trail.colour);
      // Fades from 0.66 at a life of 0.22 down to nothing.
      context.globalAlpha = trail.life * 3;
      context.fillStyle = light;
      context.fillRect(BOARD_X + c * CELL, top, CELL, Math.max(0, bottom - top));
    }
    context.globalAlpha = 1;
  }

  /** What lies in the well; full rows first shine and shrink, then the rest comes down. */
  private drawHeap(): void {
    const { context, engine, clearAnim } = this;
    if (!context) return;
    const rows = clearAnim?.info.rows ?? [];
    // Without an animation this counts as finished, so the blocks are drawn where the board has
    // them.
    const done = clearAnim ? clearAnim.t / clearTime : 1;
    // Stays 0 for the first 60 percent of the time, then grows as a square, slowly at first: at
    // 0.8 done it is 0.25.
    const fall = Math.min(1, Math.max(0, (done - 0.6) / 0.4)) ** 2;
    for (const [r, row] of engine.board.entries()) {
      // As many rows further up as full ones lay under this one.
      let above = 0;
      // Goes from the lowest full row upwards. With rows 17 and 19 cleared, what is now row 18
      // passes both tests and starts from row 16, while row 19 passes only the first and starts
      // from 18.
      for (const full of rows.toReversed()) if (r - above <= full) above++;
      const y = BOARD_Y + (r - above * (1 - fall)) * CELL;
      for (const [c, cell] of row.entries())
        if (cell) this.drawBlock(BOARD_X + c * CELL, Math.round(y), cell - 1, CELL);
    }
    // Past this point the cleared rows have vanished and only the fall remains.
    if (!clearAnim || done >= 0.6) return;
    const part = done / 0.6;
    for (const [index, r] of rows.entries()) {
      for (const [c, cell] of clearAnim.info.cells[index]!.entries()) {
        // Columns 4 and 5 go when part passes 0.25, columns 0 and 9 only after about 0.92.
        const isGone = part * 6 > Math.abs(c - 4.5) + 1; // From the middle outwards.
        const [x, y] = [BOARD_X + c * CELL, BOARD_Y + r * CELL];
        if (isGone) continue;
        this.drawBlock(x, y, cell - 1, CELL);
        // The white cover grows from 0.4 to full at part 0.6, hiding the block's colour.
        context.fillStyle = `rgba(255,255,255,${Math.min(1, 0.4 + part)})`;
        context.fillRect(x, y, CELL, CELL);
      }
    }
  }

  /**
   * Type counts from zero here, so callers subtract one from board cells. Opacity is set back to 1
   * at the end, so a caller's own globalAlpha does not survive the call.
   */
  drawBlock(x: number, y: number, type: number, size: number, opacity = 1): void {
    const { context } = this;
    if (!context) return;
    context.globalAlpha = opacity;
    const box = filler(context);
    box(COLORS[type]!, x, y, size, size);
    box('rgba(255,255,255,0.55)', x, y, size, 2);
    box('rgba(255,255,255,0.55)', x, y, 2, size);
    box('rgba(0,0,0,0.4)', x, y + size - 2, size, 2);
    box('rgba(0,0,0,0.4)', x + size - 2, y, 2, size);
    box('rgba(255,255,255,0.35)', x + 4, y + 4, size - 8, 2);
    context.globalAlpha = 1;
  }

  drawActive(): void {
    const { engine } = this;
    if (this.mode === 'over') return;
    const { piece } = engine;
    const drawPiece = (y: number, opacity: number) => {
      for (const { r, c } of engine.cellsOf({ ...piece, y })) {
        // Cells above the top edge belong to the piece but have no place in the well.
        if (r >= 0) this.drawBlock(BOARD_X + c * CELL, BOARD_Y + r * CELL, piece.type, CELL, opacity);
      }
    };
    // The faint landing place is drawn first, so the piece itself covers it where the two overlap.
    drawPiece(engine.ghostY(), 0.22);
    drawPiece(piece.y, 1);
  }

  /** A shape in the middle of a place, without the empty edge of its matrix. */
  drawMini(type: number, x: number, y: number, size: number, opacity = 1): void {
    const blocks = matrixFor(type, 0).flatMap((row, r) => row.flatMap((block, c) => (block ? [{ r, c }] : [])));
    const [rows, columns] = [blocks.map(({ r }) => r), blocks.map(({ c }) => c)];
    const [top, left] = [Math.min(...rows), Math.min(...columns)];
    // Centres the filled cells rather than the matrix: a bar four cells wide at size 15 around x
    // 56 starts at 26.
    const startX = Math.round(x - ((Math.max(...columns) - left + 1) * size) / 2);
    const startY = Math.round(y - ((Math.max(...rows) - top + 1) * size) / 2);
    for (const { r, c } of blocks) {
      this.drawBlock(startX + (c - left) * size, startY + (r - top) * size, type, size, opacity);
    }
  }

  /**
   * Leaves a black fill and its small bold font set on the context, so text drawn afterwards must
   * choose its own size.
   */
  panel(x: number, y: number, panelWidth: number, panelHeight: number, title: string): void {
    const { context } = this;
    if (!context) return;
    const box = filler(context);
    box('#c0c0c0', x, y, panelWidth, panelHeight);
    box('#ffffff', x, y, panelWidth, 2);
    box('#ffffff', x, y, 2, panelHeight);
    box('#404040', x, y + panelHeight - 2, panelWidth, 2);
    box('#404040', x + panelWidth - 2, y, 2, panelHeight);
    context.font = uiFont(11, 'bold');
    context.textBaseline = 'alphabetic';
    context.fillStyle = '#000000';
    centred(context, title, x + panelWidth / 2, y + 14);
  }

  private drawSides(): void {
    const { context, engine } = this;
    if (!context) return;
    this.panel(12, BOARD_Y - 4, sideWidth, 80, inLanguage(['Отложено', 'Put aside']));
    // Compared with null because type 0 is a real piece. It is dimmed while the engine refuses
    // another swap.
    if (engine.hold !== null)
      this.drawMini(engine.hold, 12 + sideWidth / 2, BOARD_Y + 42, 15, engine.holdUsed ? 0.4 : 1);
    this.panel(12, BOARD_Y + 84, sideWidth, 72, inLanguage(['Уровень', 'Level']));
    context.font = uiFont(33, 'bold');
    centred(context, String(engine.level), 12 + sideWidth / 2, BOARD_Y + 130);
    // The share of the ten rows that lead to the next level: 27 rows fill 0.7 of the bar, 48 of
    // its 68 pixels.
    const part = (engine.lines % 10) / 10;
    context.fillStyle = '#808080';
    context.fillRect(22, BOARD_Y + 140, sideWidth - 20, 7);
    context.fillStyle = '#000080';
    context.fillRect(22, BOARD_Y + 140, Math.round((sideWidth - 20) * part), 7);
    this.panel(nextX, BOARD_Y - 4, sideWidth, 282, inLanguage(['Дальше', 'Next']));
    // Before the start the panel stays empty, so the coming pieces are not given away.
    if (this.mode === 'ready') return;
    for (const [index, type] of engine.queue.entries()) {
      // The next piece is larger, at y 54; the others follow 50 pixels apart from y 112.
      const [y, size] = index === 0 ? [BOARD_Y + 42, 15] : [BOARD_Y + 50 + 50 * index, 12];
      this.drawMini(type, nextX + sideWidth / 2, y, size);
    }
  }

  protected override summary(): TextPair {
    const { lines, level } = this.engine;
    return [`Рядов: ${lines}, уровень ${level}`, `Rows: ${lines}, level ${level}`];
  }

  protected override message(): Message | undefined {
    // Only the opening text is special; the other modes use the base class's message, for which
    // summary supplies a line.
    if (this.mode !== 'ready') return super.message();
    return {
      title: entry.title,
      lines: [
        ['Стрелки двигают и поворачивают,', 'Arrows move and turn,'],
        ['пробел роняет, C откладывает.', 'Space drops, C puts aside.'],
        ['Каждые десять рядов проходит час, и всё спешит.', 'Every ten rows an hour passes, and everything speeds up.'],
      ],
      button: ['Начать', 'Begin'],
    };
  }
}

function createScrap(r: number, c: number, colour: string): Scrap {
  return {
    x: BOARD_X + (c + Math.random()) * CELL,
    y: BOARD_Y + (r + Math.random()) * CELL,
    vx: (c - 4.5) * 30 + (Math.random() - 0.5) * 90,
    vy: -60 - Math.random() * 160,
    life: 0.5 + Math.random() * 0.4,
    colour,
  };
}

/**
 * Made once when the module loads, so each call of the entry's open reaches the same game.
 */
export const stackApp = new StackApp();

declare global {
  interface Window {
    stackApp?: StackApp;
  }
}
window.stackApp = stackApp;
