/*
 * Runs the money puzzle: boxes joined by arrows, over which the player sends 1000 shares to one
 * account. Clicks and keys end in the same handlers, which ask for a password until
 * g.flags.bankOpen is set and then let cook work out each move. That result waits while the notes
 * are drawn sliding; update then puts it in place and chooses between going on, a reset and a win.
 * Drawing and hit testing share their rectangles, so what lights up is what a click will reach.
 * openBank is the way in, and leave takes the player back to the street.
 */
import { cursor } from '../../kit/cast/cursors.ts';
import { flat } from '../../kit/cast/figure.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, frameRect, inRect, panel, rectFill } from '../../kit/paint/tools.ts';
import type { ModeObject, Rect, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { synth } from '../view/net.ts';
import { ACT, type Board, cook, DIRS, isTap, NODES, type Node, NPOS, START, solve, type Tap } from './board.ts';
import { signs } from './signs.ts';

/**
 * w and h are the step from one box to the next, bw and bh the box itself. What remains is the gap
 * an arrow has to cross: 74 - 56 = 18 across and 45 - 28 = 17 down.
 */
export const CELL = { w: 74, h: 45, bw: 56, bh: 28 } as const;
/**
 * Top left of column 0, row 0. The laundry at column 3, row 2 therefore starts at 21 + 3 * 74 =
 * 243 and 38 + 2 * 45 = 128, and ends at 156, above the buttons at 176.
 */
const corner = { x: 21, y: 38 } as const;

const names: Readonly<Record<Node, string>> = {
  laundry: 'СТИРКА',
  fund: 'ФОНД',
  island: 'ОСТРОВ',
  yacht: 'ЯХТА',
  uncle: 'ДЯДЯ',
  circus: 'ЦИРК',
  vottle: 'ВОТТЛ',
  biv: 'Б.И.В.',
};

/** What one learns when a note comes by for the first time. */
const told: Readonly<Record<Tap, string>> = {
  laundry: 'Прачечная. Деньги выходят чистыми и немного сели.',
  fund: 'Фонд «Снежинка». Раздаёт снег. Снег не возвращают.',
  island: 'Остров. Из населения одна подпись.',
  yacht: 'Яхта. По документам гребная.',
  uncle: 'Дядя. Ничей. Поэтому всем подходит.',
  circus: 'Цирк. Клоуны тут самые серьёзные люди.',
};

/** What opens the account, and what people usually say. */
const answers = [
  { id: 'sale', text: 'СКИДКА' },
  { id: 'dear', text: 'ДОРОГО' },
  { id: 'cheese', text: 'СЫР' },
] as const;
/**
 * Kept apart from the other answers because guesses adds it only once knowPass is set. It is
 * recognised by its id, both when guessed and when drawn.
 */
const password = { id: 'dots', text: '' } as const;

interface Button {
  id: 'exit' | 'reset' | 'hint';
  text: string;
  rect: Rect;
}

/**
 * The kind of thing under the pointer and its id. The kind tells click which handler gets the id.
 */
type Hit = readonly ['guess' | 'btn' | 'node', string];

/** Seven hundred companies have one letter box. Here one sees the letters move. */
export class Bank implements ModeObject {
  readonly g: Game;
  /**
   * What is drawn now. While money is under way its source is already empty here, but the receiver
   * has not been paid and the arrow has not turned.
   */
  state: Board = START;
  /**
   * Set on winning and on leaving. From then on clicks, keys and autoplay do nothing here, though
   * a click can still skip a spoken line.
   */
  over = false;
  /**
   * The move being shown, with t running from 0 to 1. As long as it is set, no other move can
   * start, so landing cannot be overwritten halfway.
   */
  anim: { from: Tap; to: Node; amt: number; t: number } | null = null;
  /**
   * The open password question, or null. While it is set it takes the pointer and the number keys
   * for itself.
   */
  ask: { answers: readonly { id: string; text: string }[] } | null = null;
  /** The board as it will be when the money under way has arrived. */
  private landing: Board = START;
  readonly buttons: readonly Button[] = [
    { id: 'exit', text: 'Уехать', rect: [20, 176, 84, 18] },
    { id: 'reset', text: 'Вернуть', rect: [118, 176, 84, 18] },
    { id: 'hint', text: 'Плимб!', rect: [216, 176, 84, 18] },
  ];

  constructor(g: Game) {
    this.g = g;
  }

  box(node: Node): Rect {
    const [column, row] = NPOS[node];
    return [corner.x + column * CELL.w, corner.y + row * CELL.h, CELL.bw, CELL.bh];
  }

  askRect(i: number): Rect {
    return [104, 74 + i * 19, 112, 16];
  }

  /** From the edge of a box to that of the next one. */
  arrowPts(node: Tap): readonly [x0: number, y0: number, x1: number, y1: number, way: number] {
    // The start lies one pixel inside the box and the length is the gap plus one, so the tip meets
    // the next box exactly. Pointing right from a box at x = 95, the arrow runs from 95 + 28 + 27
    // = 150 to 150 + 19 = 169, where the next column begins.
    const [left, top, w, h] = this.box(node);
    const way = this.state.a[node] ?? 0;
    const [dx, dy] = DIRS[way]!;
    const [x, y] = [left + w / 2 + dx * (w / 2 - 1), top + h / 2 + dy * (h / 2 - 1)];
    const long = dx ? CELL.w - CELL.bw + 1 : CELL.h - CELL.bh + 1;
    return [x, y, x + dx * long, y + dy * long, way];
  }

  /**
   * Also used by render for the highlight, so it must not change anything.
   */
  hit(x: number, y: number): Hit | null {
    // An open question hides the board from the pointer: anything beside the answers counts as
    // nothing, and click takes that as a wish to close the question.
    if (this.ask) {
      const i = this.ask.answers.findIndex((_, at) => inRect(this.askRect(at), x, y));
      return i < 0 ? null : ['guess', this.ask.answers[i]!.id];
    }
    const button = this.buttons.find(({ rect }) => inRect(rect, x, y));
    if (button) return ['btn', button.id];
    const node = NODES.find((id) => inRect(this.box(id), x, y));
    return node ? ['node', node] : null;
  }

  click(x: number, y: number, button = 0): void {
    // The order matters: a click during speech skips the line and does nothing more, even if it
    // falls on a box. The right button leaves at once, also from an open question, whereas Escape
    // closes the question first.
    if (this.g.busy) this.g.skipLine();
    else if (this.over || this.anim) return;
    else if (button === 2) this.press('exit');
    else {
      const hit = this.hit(x, y);
      if (!hit) this.ask = null;
      else if (hit[0] === 'guess') this.guess(hit[1]);
      else if (hit[0] === 'btn') this.press(hit[1]);
      else this.node(hit[1] as Node);
    }
  }

  key(name: string): boolean {
    if (this.g.busy || this.over || this.anim) return false;
    // Keys 1 to 9 become indexes 0 to 8, and any other key becomes -1, which finds nothing in
    // either list. With six taps, 7 to 9 fall through to false as well, so the caller learns that
    // the key was not used.
    const at = /^[1-9]$/.test(name) ? Number(name) - 1 : -1;
    if (name === 'Escape') {
      if (this.ask) this.ask = null;
      else this.press('exit');
    } else if (this.ask?.answers[at]) this.guess(this.ask.answers[at].id);
    else if (!this.ask && ACT[at]) this.node(ACT[at]);
    else return false;
    return true;
  }

  press(id: string): void {
    this.g.sfx('click');
    if (id === 'exit') this.leave(false);
    else if (id === 'reset') {
      this.reset();
      this.g.sfx('vcr');
      this.say('internet', 'Отчёты развёрнуты обратно. Деньги лежат, где лежали. Никто ничего не видел. Даже я.');
    } else this.hint();
  }

  /** What one could say, as far as one has looked at backs of heads. */
  guesses(): readonly { id: string; text: string }[] {
    return this.g.flags.knowPass ? [...answers, password] : answers;
  }

  /** The shopkeeper's account is his, until one knows the word. */
  guess(id: string): void {
    this.ask = null;
    if (id === password.id) {
      this.g.flags.bankOpen = true;
      this.g.sfx('chime');
      this.say('internet', 'Верно! Четыре точки. Все думают, что за ними что-то спрятано. А он так и ввёл.');
    } else {
      this.g.sfx('buzzer');
      this.say('internet', 'Неверный пароль. Не плачьте. Забытые пароли попадают в хорошее место.');
    }
  }

  /**
   * Until the account is open, every box asks for the password, the two that cannot be tapped
   * included. Afterwards those two merely get a remark, and isTap narrows the rest to what cook
   * accepts.
   */
  node(id: Node): void {
    const { g } = this;
    if (!g.flags.bankOpen) {
      this.ask = { answers: this.guesses() };
      g.sfx('beep');
    } else if (id === 'biv')
      this.say('drovik', '«Б.И.В.» Бюро Искренних Вопросов. Спрашивают «откуда?» и ждут. Годами.');
    else if (!isTap(id)) this.say('drovik', 'Счёт Воттла. Пока там паутина. Бесплатная, поэтому он её не снимает.');
    else this.open(id);
  }

  /**
   * Splits a move in two: the source is emptied now, and the finished board waits in landing. From
   * the start, opening the fund takes its 600 away at once; the island to its left shows them, and
   * the arrow turns from left to down, when update lands the move.
   */
  private open(node: Tap): void {
    const { state, to, amt } = cook(this.state, node);
    this.anim = { from: node, to, amt, t: 0 };
    this.g.sfx(amt ? 'cash' : 'servo');
    // The old arrows are kept on purpose, so that the arrow still points where the notes are
    // going. An empty box goes through the same wait, since its arrow turns too.
    this.state = { a: this.state.a, m: { ...this.state.m, [node]: 0 } };
    this.landing = state;
  }

  /**
   * landing may stay stale here: update reads it only for a running move, and open fills it anew
   * each time.
   */
  reset(): void {
    this.state = START;
    this.anim = null;
    this.ask = null;
  }

  /** The partner has a feeling, and it is always right. */
  hint(): void {
    if (!this.g.flags.bankOpen) {
      this.say(
        'plimb',
        this.g.flags.knowPass
          ? 'Нажми на счёт! Он спросит слово! А у нас точки! Четыре!'
          : 'Они спрашивают слово! Воттл его, наверное, где-то записал! Он же всё забывает, кроме цен!',
      );
      return;
    }
    // solve gives null when it finds no way, and that becomes an empty list, so next is undefined
    // and the advice is to reset. Otherwise the first step of a shortest way is named, worded by
    // whether that box holds money or just needs its arrow turned.
    const [next] = solve(this.state) ?? [];
    this.say(
      'plimb',
      next
        ? `«${names[next]}»! Жми! ${this.state.m[next] ? 'Там денежкам тесно!' : 'Там пусто, зато стрелочка повернётся!'}`
        : 'Тут уже запуталось! Нажми «Вернуть»! Всё любит возвращаться!',
    );
  }

  say(speaker: string, text: string): void {
    this.g.run(sayAt(this.g, speaker, text));
  }

  update(seconds: number): void {
    const { anim } = this;
    if (!anim) return;
    // At 2.4 per second a move takes about 0.42 seconds.
    anim.t += seconds * 2.4;
    if (anim.t < 1) return;
    // Cleared before the outcome is looked at, so that the board is settled when caught or win
    // runs.
    this.anim = null;
    this.state = this.landing;
    // The bureau comes first: any sum there undoes everything, including what had already reached
    // the account. Moves neither make nor lose money and the account cannot be tapped, so 1000
    // there means that both the 600 and the 400 have arrived, in one sum or in two.
    if (this.state.m.biv) this.caught();
    else if ((this.state.m.vottle ?? 0) >= 1000) this.win();
    else if (anim.amt && this.g.first(`bank.${anim.from}`)) this.say('drovik', told[anim.from]);
  }

  private caught(): void {
    this.g.sfx('alarm');
    this.reset();
    this.say('biv', 'Бюро Искренних Вопросов. Скажите, а откуда это у вас? …Молчите? Отправляем обратно. Без обид.');
  }

  /**
   * The flag paid is set before the speeches, and netdrive refuses the trip to the bank from then
   * on. The player leaves when the last line is done.
   */
  win(): void {
    const { g } = this;
    this.over = true;
    g.flags.paid = true;
    g.sfx('jackpot');
    g.run(
      function* (this: Bank): Script {
        yield* sayAt(
          g,
          'internet',
          'Один миллиард долларов. Постиран, отглажен. Лежит на счету Воттла и пахнет лавандой.',
        );
        yield* sayAt(g, 'plimb', 'Мы отмыли миллиард! Я даже мыла не видел!');
        yield* sayAt(g, 'drovik', 'Это не преступление. Это нарисованные деньги на нарисованном счету. Как у всех.');
        this.leave(true);
      }.call(this),
      { name: 'bankwin' },
    );
  }

  leave(won: boolean): void {
    this.over = true;
    // The same spot as besideCar in car.ts. The from value tells the street whether the billion
    // was moved.
    this.g.run(this.g.leaveMode('street2', { x: 470, y: 180, dir: 'e' }, { from: won ? 'bankwon' : 'bank' }));
  }

  /**
   * One step for each call, and none while something is running. With the word known, the first
   * call opens the question on a box, the next answers it, and later ones play the first move of a
   * fresh solution. Without it, the bank is left again.
   */
  autoplay(): void {
    if (this.g.busy || this.over || this.anim) return;
    if (this.ask) this.guess(password.id);
    else if (!this.g.flags.knowPass) this.press('exit');
    else this.node(this.g.flags.bankOpen ? (solve(this.state)?.[0] ?? 'vottle') : 'vottle');
  }

  // ── The picture ──

  render(frame: Buf, g: Game): void {
    synth(frame, g.time, 24, 0.4);
    const pen = new Pen(frame);
    font.draw(frame, 'БАНК ДНО.НЕТ', 20, 8, C.lamp);
    font.draw(frame, 'Цель: 1000 на счету ВОТТЛ', 134, 8, C.neonB[4]);
    const hovered = this.hit(g.mx, g.my);
    for (const id of NODES) this.drawNode(frame, pen, id, hovered?.[0] === 'node' && hovered[1] === id);
    for (const id of ACT) this.drawArrow(pen, id);
    if (this.anim?.amt) this.drawMoney(frame, pen);
    for (const { id, text, rect } of this.buttons) {
      const [x, y, w, h] = rect;
      panel(frame, x, y, w, h, hovered?.[1] === id ? C.orchid : C.purple);
      font.drawCentered(frame, text, x + w / 2, y + 5, C.white);
    }
    if (this.ask) this.drawQuestion(frame, hovered?.[1]);
    const { buf, hx, hy } = cursor('use', hovered !== null);
    if (!g.busy) blit(frame, buf, g.mx - hx, g.my - hy);
  }

  private drawNode(frame: Buf, pen: Pen, id: Node, isHovered: boolean): void {
    const [x, y, w, h] = this.box(id);
    const ramp: Ramp = id === 'vottle' ? C.green : id === 'biv' ? C.maroon : C.navy;
    pen.part(pen.rect(x, y, w, h), ramp, { b: isHovered ? 3 : 2 });
    frameRect(frame, x + 1, y + 1, w - 2, h - 2, isHovered ? C.yellow[4] : ramp[3]!);
    font.drawCentered(frame, names[id], x + w / 2, y + 4, C.white);
    const money = this.state.m[id] ?? 0;
    // The sign takes the left side of the box, and the sum is shifted 8 pixels right of the middle
    // to make room for it.
    signs[id](pen.moved(x + 11, y + 20));
    font.drawCentered(frame, money ? `${money}` : '—', x + w / 2 + 8, y + 15, money ? C.lamp : ramp[4]!);
  }

  private drawArrow(pen: Pen, id: Tap): void {
    const [x0, y0, x1, y1, way] = this.arrowPts(id);
    const [dx, dy] = DIRS[way]!;
    const colour = this.state.m[id] ? C.neonA : C.lilac;
    // The shaft stops 5 pixels short of the tip and the head reaches back 7, so they overlap by 2
    // and leave no seam.
    pen.part(pen.cap(x0, y0, x1 - dx * 5, y1 - dy * 5, 1.6), colour, { ...flat(3), ol: C.black });
    pen.part(
      pen.poly([x1, y1, x1 - dx * 7 - dy * 5, y1 - dy * 7 - dx * 5, x1 - dx * 7 + dy * 5, y1 - dy * 7 + dx * 5]),
      colour,
      { b: 4, sh: 0 },
    );
  }

  private drawMoney(frame: Buf, pen: Pen): void {
    const { from, to, amt, t } = this.anim!;
    const [[x0, y0], [x1, y1]] = [this.box(from), this.box(to)];
    // Going from corner to corner and adding half a box gives the way from middle to middle. From
    // the fund to the island at t = 0.5, x is 95 - 37 + 28 = 86.
    const [x, y] = [x0 + (x1 - x0) * t + CELL.bw / 2, y0 + (y1 - y0) * t + CELL.bh / 2];
    // The lower note is drawn first, so the upper one lies on it.
    for (const dy of [4, 0]) pen.part(pen.rect(x - 14, y - 6 + dy, 28, 10), C.slime, { b: 3 });
    font.drawCentered(frame, `${amt}`, x, y - 5, C.green[0], 0);
  }

  private drawQuestion(frame: Buf, hovered: string | undefined): void {
    const open = this.ask!.answers;
    // Grows by 19 for each answer, the row step of askRect: three answers make it 91 high, four
    // make it 110.
    panel(frame, 92, 46, 136, 34 + open.length * 19, C.night);
    rectFill(frame, 94, 48, 132, 10, C.blue[2]);
    font.drawCentered(frame, 'ЧЕЙ ЭТО СЧЁТ?', 160, 49, C.white);
    font.drawCentered(frame, 'Пароль:', 160, 62, C.grey[5]);
    for (const [at, { id, text }] of open.entries()) {
      const [x, y, w, h] = this.askRect(at);
      panel(frame, x, y, w, h, hovered === id ? C.orchid : C.purple);
      font.drawCentered(frame, text, x + w / 2, y + 4, C.white);
      // Four dots of 3 pixels, 8 apart, cover 43 to 70 of the 112 wide row and so sit in its
      // middle.
      if (id === password.id) for (let dot = 0; dot < 4; dot++) rectFill(frame, x + 43 + dot * 8, y + 7, 3, 3, C.white);
    }
  }
}

export function* openBank(g: Game): Script {
  // Each visit starts with a new Bank and the starting board, but bankOpen lives in the game's
  // flags, so the password is not asked for again. The welcome follows entering, as it is spoken
  // over the board.
  yield* g.enterMode('bank', () => new Bank(g), { music: 'bank105' });
  if (!g.first('bank105')) return;
  yield* sayAt(
    g,
    'internet',
    'Добро пожаловать в «Дно.нет»! Сюда всё утекает. Я смотрю на денежки, и мне не так одиноко.',
  );
  yield* sayAt(
    g,
    'drovik',
    'Нажал на контору: деньги уходят по стрелке, стрелка поворачивается. Как в жизни, только видно.',
  );
}

/** Where the board leaves room for words. */
function* sayAt(g: Game, key: string, text: string): Script {
  yield g.say(null, text, { key, color: g.colorOf(key), x: 204, y: 76, width: 200 });
}
