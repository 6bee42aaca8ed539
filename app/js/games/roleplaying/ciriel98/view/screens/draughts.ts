/*
 * Plays a board game against a computed opponent, whose remarks are typed out under the board.
 * Keys and pointer choose a square in `sel`, and `act` makes a move from it and the piece in
 * `hand`; for the other side `update` supplies the move after a pause. Both ways end in `go`,
 * which hands the move to `game`, clears hand and pause, and picks the words. `draw` refills
 * `hits`, from which the pointer works. `done` gets the outcome once a finished board is
 * dismissed, or a draw if the game is put off.
 */
import { answer, Draughts, type Happening, type Move, type Outcome, SIZE } from '../../rules/draughts.ts';
import { CAST } from '../../tables/cast.ts';
import { OPPONENTS, type Opponent } from '../../tables/draughts.ts';
import { drawBg, drawBust } from '../art/art.ts';
import type { Audio } from '../audio.ts';
import { draw, wrap } from '../font.ts';
import { Input } from '../input.ts';
import { BOX, bevel, DIM, GOLD, INK, type Pen, SHADOW } from '../kit.ts';
import { type Gfx, Menu } from './menu.ts';

interface Host {
  readonly device?: string;
  readonly vn: { sound: Audio };
}
const CELL = 50;
const [LEFT, TOP] = [24, 38];
/** Seconds that he thinks, however easy it is. */
const THOUGHT = 0.9;
const STEPS: Readonly<Record<string, readonly [dx: number, dy: number]>> = {
  ArrowLeft: [-1, 0],
  KeyA: [-1, 0],
  ArrowRight: [1, 0],
  KeyD: [1, 0],
  ArrowUp: [0, -1],
  KeyW: [0, -1],
  ArrowDown: [0, 1],
  KeyS: [0, 1],
};

/** A board of two hands, and somebody on the other side of it. */
export class DraughtsScreen extends Menu<Host> {
  readonly game = new Draughts();
  readonly who: string;
  readonly opponent: Opponent;
  hand: number | undefined;
  private readonly done: (outcome: Outcome) => void;
  /**
   * How often each kind of happening has occurred so far; `tell` finds the next remark by it.
   */
  private readonly said: Partial<Record<Happening, number>> = {};
  private line: string;
  private since = 0;
  /**
   * Seconds since the last move of either side. It runs on in the player's turn too, so `go` has
   * to set it back to zero, or the answer would come without a pause.
   */
  private thought = 0;
  private isLeaving = false;

  /**
   * `who` must be a key of `OPPONENTS`, because the greeting is read from there at once, and of
   * `CAST`, which `draw` asks for the name.
   */
  constructor(ui: Host, { who, done }: { who: string; done: (outcome: Outcome) => void }) {
    super(ui);
    this.who = who;
    this.done = done;
    this.opponent = OPPONENTS[who]!;
    this.line = this.opponent.hello;
    // Column 1 of row 4: 1 + 4 is odd, so the cursor starts on a dark square.
    this.sel = 4 * SIZE + 1;
  }

  /**
   * `since` restarts the typing of the line, the 1.2 seconds in which he is drawn speaking, and
   * the short wait before a finished game can be closed.
   */
  private say(line: string): void {
    this.line = line;
    this.since = this.t;
  }

  /** He speaks of what happens; of mere moves now and then. */
  private tell(happening: Happening): void {
    const lines = this.opponent.says[happening] ?? [];
    const count = this.said[happening] ?? 0;
    this.said[happening] = count + 1;
    const rest = happening === 'move' ? 3 : 1;
    const line = count % rest === 0 ? lines[count / rest] : undefined;
    if (line) this.say(line);
  }

  /**
   * Takes a move of either side, or undefined for a side that has to pass. `game.over` is read
   * after `game.go`, since this very move may end the game, and the closing words then replace the
   * usual remark.
   */
  private go(move: Move | undefined): void {
    const happening = this.game.go(move);
    // Compared with undefined and not tested for truth, so that a value of 0 would count as eaten
    // too.
    this.sound.sfx(move?.eaten === undefined ? 'click' : 'spoon');
    this.hand = undefined;
    this.thought = 0;
    if (this.game.over) this.say(this.opponent.ends[this.game.over]);
    else this.tell(happening);
  }

  override update(seconds: number): void {
    super.update(seconds);
    const { game } = this;
    if (game.over) return;
    this.thought += seconds;
    if (this.thought < THOUGHT) return;
    if (game.turn === -1) this.go(answer(game.board, -1, this.opponent.depth));
    else if (game.open.length === 0) this.go(undefined);
  }

  get wantsBack(): boolean {
    return !this.game.over;
  }

  /**
   * With an empty hand no `from` matches, so the list is empty and `act` goes on to picking up.
   */
  private targets(): Move[] {
    return this.game.open.filter(({ from }) => from === this.hand);
  }

  private act(): void {
    const { game, sel } = this;
    if (game.turn !== 1) return;
    // A target is looked for first. Failing that, a square with a movable piece changes the hand:
    // the same piece is put down, another is taken instead.
    const move = this.targets().find(({ to }) => to === sel);
    if (move) this.go(move);
    else if (game.open.some(({ from }) => from === sel)) {
      this.hand = this.hand === sel ? undefined : sel;
      this.sound.click();
    } else this.sound.sfx('no');
  }

  key(code: string): boolean {
    const { game } = this;
    const isOk = code === 'Enter' || code === 'Space';
    if (game.over) {
      // The 0.4 seconds count from the closing words, so a key pressed in haste during the last
      // move does not dismiss the board.
      if ((isOk || code === 'Escape') && this.t - this.since > 0.4) this.done(game.over);
      return true;
    }
    const step = STEPS[code];
    if (step) {
      // The index is split into column and row so that a step off the side is refused instead of
      // landing in the neighbouring row.
      const [column, line] = [(this.sel % SIZE) + step[0], Math.floor(this.sel / SIZE) + step[1]];
      if (column >= 0 && column < SIZE && line >= 0 && line < SIZE) this.sel = line * SIZE + column;
      this.sound.blip(700);
    } else if (isOk) this.act();
    else if (code === 'Escape' || code === 'Backspace') this.leave();
    // A step or Enter after the first Escape takes the question back.
    if (code !== 'Escape') this.isLeaving = false;
    return true;
  }

  /**
   * Goes back by one stage at a time: with a piece in hand, the first Escape puts it down, the
   * second asks, and the third ends the game as a draw.
   */
  private leave(): void {
    if (this.hand !== undefined) this.hand = undefined;
    else if (this.isLeaving) this.done('draw');
    else this.isLeaving = true;
  }

  // ── Drawing ──

  draw({ g }: Gfx): void {
    this.hits = [];
    const { bg, time } = this.opponent;
    drawBg(g, bg, time);
    drawBust(g, this.who, { slot: 'right' }, false, this.t, this.t - this.since < 1.2);
    bevel(g, LEFT - 12, TOP - 12, CELL * SIZE + 24, CELL * SIZE + 24, '#5c3c28', '#94683f', '#2c1c14');
    for (let at = 0; at < SIZE * SIZE; at++) this.cell(g, at);
    bevel(g, 12, 366, 616, 102, ...BOX);
    draw(g, 'bold', CAST[this.who]!.name, 28, 374, GOLD, SHADOW);
    // Sixty characters a second: half a second after `say`, 30 of them are shown.
    const shown = this.line.slice(0, Math.floor((this.t - this.since) * 60));
    for (const [at, line] of wrap('text', shown, 580).entries()) draw(g, 'text', line, 28, 394 + at * 17, INK, SHADOW);
    for (const [at, line] of this.hint.entries())
      draw(g, 'text', Input.told(line, this.ui.device), 28, 430 + at * 17, DIM, SHADOW);
  }

  private get hint(): readonly string[] {
    if (this.game.over) return ['Enter: убрать доску'];
    if (this.isLeaving) return ['Esc ещё раз: отложить партию'];
    return [
      'Вперёд наискосок. Назад, если рядом с тем местом стоит своя: она зовёт.',
      'Чужую можно съесть, перешагнув. Enter: взять и поставить. Esc: отложить.',
    ];
  }

  private cell(g: Pen, at: number): void {
    const { game, hand, sel } = this;
    const [x, y] = [LEFT + (at % SIZE) * CELL, TOP + Math.floor(at / SIZE) * CELL];
    const isDark = ((at % SIZE) + Math.floor(at / SIZE)) % 2 === 1;
    g.fillStyle = isDark ? '#7c5438' : '#d8bc8c';
    g.fillRect(x, y, CELL, CELL);
    if (game.last && (game.last.from === at || game.last.to === at)) {
      g.fillStyle = 'rgba(244,200,106,0.25)';
      g.fillRect(x, y, CELL, CELL);
    }
    const piece = game.board[at]!;
    if (piece) this.piece(g, x + CELL / 2, y + CELL / 2 - (hand === at ? 5 : 0), piece);
    // The green mark means two things: with an empty hand, a piece that can move; with a piece in
    // hand, a square it can go to.
    const isOpen =
      game.turn === 1 &&
      !game.over &&
      (hand === undefined ? game.open.some(({ from }) => from === at) : this.targets().some(({ to }) => to === at));
    if (isOpen) {
      g.fillStyle = '#8ae0c0';
      g.fillRect(x + CELL / 2 - 3, y + CELL - 7, 6, 3);
    }
    if (sel === at && !game.over) {
      g.strokeStyle = GOLD;
      g.lineWidth = 3;
      g.strokeRect(x + 2, y + 2, CELL - 4, CELL - 4);
    }
    this.hits.push({
      x,
      y,
      w: CELL,
      h: CELL,
      hover: () => {
        this.sel = at;
      },
      // A click goes through `key`, so it obeys the same rules as Enter and also cancels a pending
      // question about leaving.
      fn: () => {
        this.sel = at;
        this.key('Enter');
      },
    });
  }

  /** Crumb or crust; a guest has been given a saucer. */
  private piece(g: Pen, x: number, y: number, piece: number): void {
    const disc = (dy: number, rx: number, ry: number, colour: string) => {
      g.fillStyle = colour;
      g.beginPath();
      g.ellipse(x, y + dy, rx, ry, 0, 0, 2 * Math.PI);
      g.fill();
    };
    // The saucer goes first, because the discs are painted over one another from the bottom up.
    if (Math.abs(piece) === 2) {
      disc(8, 22, 12, '#b8c8d4');
      disc(6, 20, 10, '#eef4f4');
    }
    const [side, top, light] = piece > 0 ? ['#b89c6c', '#f0dcb0', '#fff4d8'] : ['#4c2c1c', '#8c5430', '#b87848'];
    disc(7, 17, 12, '#00000055');
    disc(4, 17, 12, side!);
    disc(-1, 17, 12, top!);
    disc(-3, 9, 5, light!);
  }

  override click(x: number, y: number): boolean {
    if (this.game.over) return this.key('Enter');
    return super.click(x, y);
  }
}
