/*
 * Plays noughts and crosses the wrong way round: the player sets crosses and gets through only
 * when the telephone is forced into a line of noughts. Clicks and keys lead to move, which places
 * the cross and queues the reply in anim; update plays that reply after a delay, and either may
 * hand a finished match to result. solve searches against the same ai that plays, so hints, the
 * partner's moves and autoplay foresee its replies. playKeypad opens the mode; leave closes it
 * and, after a loss, goes on to won.
 */
import { brommetPhone } from '../kit/cast/cops.ts';
import { cursor } from '../kit/cast/cursors.ts';
import type { Buf } from '../kit/paint/buffer.ts';
import { font } from '../kit/paint/font.ts';
import { C } from '../kit/paint/palette.ts';
import { Pen } from '../kit/paint/pen.ts';
import { blit, inRect, panel, rectFill } from '../kit/paint/tools.ts';
import type { ModeObject, Rect, Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { sayAll } from '../kit/stage/lines.ts';

export type Mark = 'x' | 'o' | '';
export type Board = readonly Mark[];
export type Outcome = 'x' | 'o' | 'draw';

/**
 * Cells are numbered from 0, left to right and then down, so 4 is the middle one.
 */
const rows = [
  [0, 1, 2],
  [3, 4, 5],
  [6, 7, 8],
  [0, 3, 6],
  [1, 4, 7],
  [2, 5, 8],
  [0, 4, 8],
  [2, 4, 6],
] as const;

export const wins = (board: Board, mark: Mark): boolean =>
  rows.some((row) => row.every((cell) => board[cell] === mark));
export const full = (board: Board): boolean => board.every(Boolean);
/**
 * Copies the board instead of changing it, so solve can try one cell after another without undoing
 * anything.
 */
const put = (board: Board, cell: number, mark: Mark): Mark[] => board.map((old, at) => (at === cell ? mark : old));
const freeOf = (board: Board): number[] => board.flatMap((mark, cell) => (mark ? [] : [cell]));

/** The telephone has learnt to let go, and wants to lose: it takes the first cell that gives it no line. */
export const ai = (board: Board): number => {
  // Must not be empty, or the fallback below has nothing to give; move and solve both test full
  // first.
  const free = freeOf(board);
  // With noughts on 1, 3 and 4 and only 5 and 7 free, 5 closes 3-4-5 and 7 closes 1-4-7. find
  // gives nothing, so free[0], cell 5, is played and wins.
  return free.find((cell) => !wins(put(board, cell, 'o'), 'o')) ?? free[0]!;
};

/** The fewest crosses after which it cannot help winning. */
export function solve(start: Board): readonly number[] | null {
  const memo = new Map<string, readonly number[] | null>();
  const search = (board: Board): readonly number[] | null => {
    const key = board.join('|');
    const known = memo.get(key);
    // null is a stored answer, "no way to lose from here", so only undefined marks a board not
    // searched yet.
    if (known !== undefined) return known;
    let best: readonly number[] | null = null;
    for (const cell of freeOf(board)) {
      const crossed = put(board, cell, 'x');
      // A cross that makes a line or fills the board ends the match without a line of noughts, so
      // that branch is dropped.
      if (wins(crossed, 'x') || full(crossed)) continue;
      // ai has one fixed answer to a board, so the search branches over crosses only.
      const answered = put(crossed, ai(crossed), 'o');
      const rest = wins(answered, 'o') ? [] : full(answered) ? null : search(answered);
      // A plan lists just the crosses and holds at least one. From an empty board 0, 2, 6, 8 will
      // do: the replies are 1, 3, 4 and then 5, which wins. On equal length the lower cell stays.
      if (rest && (!best || rest.length + 1 < best.length)) best = [cell, ...rest];
    }
    memo.set(key, best);
    return best;
  };
  return search(start);
}

/**
 * A new array each time, because move and update write into the board in place.
 */
const empty = (): Mark[] => Array.from({ length: 9 }, () => '');
/** After so many matches that did not count the partner takes over when he is asked. */
const patience = 2;

/**
 * Cells are 28 wide with a step of 32. Cell 5 is column 2, row 1, so it starts at 178, 88.
 */
const cellRect = (cell: number): Rect => [114 + (cell % 3) * 32, 56 + Math.floor(cell / 3) * 32, 28, 28];
/**
 * Each id needs a drawing of the same name in signs; render looks it up without a check.
 */
const buttons: readonly { id: string; rect: Rect; name: string }[] = [
  { id: 'reset', rect: [114, 152, 28, 22], name: 'Сначала' },
  { id: 'hint', rect: [146, 152, 28, 22], name: 'Жалоба' },
  { id: 'exit', rect: [178, 152, 28, 22], name: 'Трубку на место' },
];
/** What stands on them: a star, a hash, and a receiver that is put down. */
const signs: Readonly<Record<string, (pen: Pen, x: number, y: number) => void>> = {
  reset(pen, x, y) {
    // Each stroke runs through the centre to both sides, so three of them make six rays.
    for (let ray = 0; ray < 3; ray++) {
      const [dx, dy] = [Math.cos((ray * Math.PI) / 3 + 0.5) * 5, Math.sin((ray * Math.PI) / 3 + 0.5) * 5];
      pen.line(x - dx, y - dy, x + dx, y + dy, C.white);
    }
  },
  hint(pen, x, y) {
    for (const d of [-2, 2]) {
      pen.line(x + d + 1, y - 5, x + d - 1, y + 5, C.white);
      pen.line(x - 5, y + d, x + 5, y + d, C.white);
    }
  },
  exit(pen, x, y) {
    pen.part(pen.cap(x - 6, y + 1, x + 6, y + 1, 2), C.sand, { b: 4, sh: 0 });
    for (const side of [-6, 6]) pen.part(pen.ell(x + side, y + 3, 3, 2.4), C.sand, { b: 3, sh: 0 });
  },
};
const where = [
  'левый верхний',
  'верхний',
  'правый верхний',
  'левый',
  'средний',
  'правый',
  'левый нижний',
  'нижний',
  'правый нижний',
];

/** Noughts and crosses against somebody who is ashamed of winning. */
export class KeypadGame implements ModeObject {
  readonly g: Game;
  board: Mark[] = empty();
  last = -1;
  /** The answer that is under way. */
  anim: { t: number; cell: number } | null = null;
  /**
   * reset does not clear it, so input stays refused through the closing lines and the fade.
   */
  over = false;
  t = 0;
  /** Matches that have come to nothing. */
  private lost = 0;
  private readonly won: (g: Game) => Script;

  constructor(g: Game, won: (g: Game) => Script) {
    this.g = g;
    this.won = won;
  }

  private get isDeaf(): boolean {
    return this.over || this.anim !== null || this.g.busy;
  }

  /** A button below the nine cells. */
  press(id: string): void {
    if (this.isDeaf) return;
    if (id === 'exit') this.leave(false);
    else if (id === 'reset') {
      this.reset();
      this.g.sfx('vcr');
      this.say('brommet: Новая партия. Нажмите клетку, чтобы поставить крест. Для жалоб нажмите решётку.');
    } else this.complain();
  }

  reset(): void {
    // lost is left alone: it has to run on from match to match, or patience would never be
    // reached.
    Object.assign(this, { board: empty(), last: -1, anim: null });
  }

  /** A cell, when it may be pressed now. */
  pressCell(cell: number): void {
    if (!this.isDeaf) this.move(cell);
  }

  /**
   * Does not ask isDeaf itself. pressCell and autoplay ask first, and complain relies on press
   * having asked before it started a line.
   */
  move(cell: number): void {
    if (this.board[cell]) {
      this.g.sfx('buzzer');
      return;
    }
    this.board[cell] = 'x';
    this.last = cell;
    this.g.sfx('click');
    if (wins(this.board, 'x')) this.result('x');
    else if (full(this.board)) this.result('draw');
    else this.anim = { t: 0, cell: ai(this.board) };
  }

  update(seconds: number): void {
    this.t += seconds;
    if (!this.anim) return;
    this.anim.t += seconds;
    // The reply waits 0.6 seconds. isDeaf holds meanwhile, so the cell chosen in move is still
    // free.
    if (this.anim.t < 0.6) return;
    const { cell } = this.anim;
    this.anim = null;
    this.board[cell] = 'o';
    this.last = cell;
    this.g.sfx('beep');
    if (wins(this.board, 'o')) this.result('o');
    else if (full(this.board)) this.result('draw');
  }

  private say(...said: readonly string[]): void {
    this.g.run(sayAll(this.g, said, { x: 160, y: 44, width: 290 }), { name: 'keypad' });
  }

  /** How a match ends. Who has let the other win has understood something. */
  result(outcome: Outcome): void {
    const { g } = this;
    if (outcome === 'o') {
      this.over = true;
      g.run(this.lose(), { name: 'keypad' });
      return;
    }
    this.lost++;
    const said =
      outcome === 'x'
        ? ['brommet: Вы победили. Примите соболезнования.', 'brommet: Опять победа. Вы очень напряжены.']
        : ['brommet: Ничья. Никто не отпустил. Оба держим.', 'brommet: Снова ничья. Линия занята нами обоими.'];
    // Equality, not "at least", so the partner offers himself once, after the second wasted match.
    const more = this.lost === patience ? ['plimb: Дровик, дай мне! Я умею проигрывать! Нажми решётку!'] : [];
    this.reset();
    // The second remark serves for all later matches too: lost 1 gives index 0, lost 2 or 5 gives
    // index 1.
    this.say(said[Math.min(this.lost, said.length) - 1]!, ...more);
  }

  private *lose(): Script {
    const { g } = this;
    const low = { x: 160, y: 44, width: 290 };
    g.sfx('buzzer');
    yield* sayAll(g, ['brommet: Три в ряд. Мои. О нет. Я победил. Мне так… вас не хватало здесь, внизу.'], low);
    yield* sayAll(g, ['plimb: Мы проиграли! Лучше всех!'], low);
    this.leave(true);
  }

  /** The hash key: advice, and after enough misfortune a partner who does it himself. */
  private complain(): void {
    // Solved from the board as it stands, so a plan that went wrong is replaced. Once patience has
    // run out, each press makes one move of the plan.
    const plan = solve(this.board);
    if (!plan) this.say('plimb: Так уже не проиграть! Нажми звёздочку, начнём заново!');
    else if (this.lost >= patience) {
      this.say('plimb: Пусти! Я нажму носом!');
      this.move(plan[0]!);
    } else this.say(this.hint(plan));
  }

  hint(plan: readonly number[]): string {
    const { g } = this;
    if (g.first('keypadHint'))
      return 'plimb: Он не хочет выигрывать! Он обходит свои линии! А если обходить будет негде?';
    // With 0 and 2 crossed the plan is 6, 8: short enough to name the next cell, the lower left.
    if (plan.length > 2) return 'plimb: Занимай уголки! В уголках уютно! И ему останутся только серединки!';
    return `plimb: Мне нравится ${where[plan[0]!]} квадратик! Он на меня смотрит!`;
  }

  leave(won: boolean): void {
    this.over = true;
    const { g } = this;
    // Taken out here because `this` inside the generator function below is not the game object.
    const after = this.won;
    g.run(
      function* (): Script {
        // The mode is left before won starts, so what follows the victory does not play over the
        // keypad.
        yield* g.leaveMode(undefined, undefined, { fade: 4 });
        if (won) yield* after(g);
      },
      { name: 'keypadleave' },
    );
  }

  // ── Keys and clicks ──

  private fieldAt(x: number, y: number): string | number | undefined {
    const cell = this.board.findIndex((_, at) => inRect(cellRect(at), x, y));
    return cell >= 0 ? cell : buttons.find(({ rect }) => inRect(rect, x, y))?.id;
  }

  click(x: number, y: number, button: number): void {
    // While a script is busy a click only skips the line, whichever button it was.
    if (this.g.busy) this.g.skipLine();
    else if (button === 2) this.press('exit');
    else {
      const field = this.fieldAt(x, y);
      // Tested by type, since cell 0 is a real cell but falsy.
      if (typeof field === 'number') this.pressCell(field);
      else if (field) this.press(field);
    }
  }

  /**
   * Returns true for a key that belongs to the keypad, even when isDeaf makes it do nothing. Keys
   * 1 to 9 mean cells 0 to 8, and 0 hangs up.
   */
  key(name: string): boolean {
    const ids: Readonly<Record<string, string>> = { Escape: 'exit', '0': 'exit', '#': 'hint', '*': 'reset' };
    if (/^[1-9]$/.test(name)) this.pressCell(Number(name) - 1);
    else if (ids[name]) this.press(ids[name]);
    else return false;
    return true;
  }

  autoplay(): void {
    if (this.isDeaf) return;
    const plan = solve(this.board);
    if (plan) this.move(plan[0]!);
    else this.press('reset');
  }

  // ── The picture ──

  render(frame: Buf, game: Game): void {
    const pen = new Pen(frame);
    rectFill(frame, 0, 0, 320, 200, C.night[0]);
    // The largest ring goes first, or it would cover the smaller ones.
    for (let ring = 7; ring > 0; ring--)
      pen.part(pen.ell(160, 112, ring * 30, ring * 22), C.night, { b: ring % 2 ? 1 : 0, sh: 0, hi: 0, ol: 0 });
    const talk = game.speech.some(({ who }) => who === 'brommet') && Math.floor(this.t * 8) % 2 === 0;
    brommetPhone(new Pen(frame, 50, 250, 2.6), { talk, anim: Math.floor(this.t * 6) % 30 });
    game.art.spr(frame, 'plimb', { dir: 's', act: 'grin', blink: this.t % 3 < 0.15 }, 1.3, 270, 190);
    panel(frame, 104, 48, 112, 132, C.sand);
    // Nothing lights up while presses are refused.
    const hovered = this.isDeaf ? undefined : this.fieldAt(game.mx, game.my);
    for (const [cell, mark] of this.board.entries()) {
      const [x, y, w, h] = cellRect(cell);
      // The newest mark blinks: lit for 0.4 of every 0.6 seconds.
      const isLast = cell === this.last && this.t % 0.6 < 0.4;
      panel(frame, x, y, w, h, cell === hovered && !mark ? C.gold : isLast ? C.cream : C.grey);
      const [cx, cy] = [x + w / 2, y + h / 2];
      if (mark === 'x')
        for (const side of [-1, 1])
          pen.part(pen.cap(cx - 7 * side, cy - 7, cx + 7 * side, cy + 7, 2), C.red, { b: 3, sh: 0 });
      else if (mark === 'o') pen.part(pen.ell(cx, cy, 9, 9).minus(pen.ell(cx, cy, 5, 5)), C.blue, { b: 3, sh: 0 });
      else font.draw(frame, String(cell + 1), x + 3, y + 2, C.grey[5], 0);
    }
    for (const { id, rect, name } of buttons) {
      const [x, y, w, h] = rect;
      panel(frame, x, y, w, h, id === hovered ? C.gold : C.oak);
      signs[id]!(pen, x + w / 2, y + h / 2);
      if (id === hovered) font.drawCentered(frame, name, 160, 184, C.yellow[4]);
    }
    font.drawCentered(frame, 'ОТПУСТИТЕ ПОБЕДУ', 160, 6, C.yellow[4]);
    const { buf, hx, hy } = cursor('use', hovered !== undefined);
    if (!game.busy) blit(frame, buf, game.mx - hx, game.my - hy);
  }
}

/** The door of the office where levels are given out is a telephone. */
export function* playKeypad(g: Game, won: (game: Game) => Script): Script {
  yield* g.enterMode('keypad', () => new KeypadGame(g, won), { fade: 4 });
  if (g.first('keypad'))
    yield* sayAll(
      g,
      [
        'brommet: Три нолика в ряд, и я победил. Кто победил, тот не отпустил. Уровень получит проигравший.',
        'plimb: Дровик, нам надо проиграть! Это же мой спорт!',
      ],
      { x: 160, y: 44, width: 290 },
    );
}
