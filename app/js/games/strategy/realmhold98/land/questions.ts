/*
 * Shows one question at a time over an 800 by 600 screen and keeps the others waiting in order.
 * openModal wraps the text, works out the whole layout once and stores it, so that drawing and hit
 * tests use the same rectangles. Mouse and keyboard both end in answer, which brings up the next
 * question before it calls the callback of the answered one.
 */
import type { Shell } from '../front/shell.ts';
import { wrap } from '../view/font.ts';
import { INK, type Surface } from '../view/surface.ts';

export interface QuestionButton {
  id: string;
  label: string;
  off: boolean;
  x: number;
  y: number;
  w: number;
  h: number;
}
export interface Modal {
  title: string;
  lines: string[];
  pick(id: string): void;
  x: number;
  y: number;
  w: number;
  h: number;
  buttons: QuestionButton[];
  /**
   * Id of the highlighted button; null when every button was off at opening.
   */
  hot: string | null;
}
export type Choice = readonly [id: string, label: string, off?: boolean];

const most = 620;

/** Questions over the map, one after the other. */
export class Questions {
  modal: Modal | null = null;
  modalQueue: Modal[] = [];
  private readonly ui: Shell;

  constructor(ui: Shell) {
    this.ui = ui;
  }

  openModal(title: string, lines: readonly string[], buttons: readonly Choice[], pick: (id: string) => void): void {
    // Empty lines are kept as blank rows and do not go through wrap.
    const text = lines.flatMap((line) => (line ? wrap('text', line, most) : ['']));
    // Long answers stand below each other.
    const isLong = buttons.length > 6 || buttons.some(([, label]) => this.ui.gfx.measure(label) > 112);
    const widest = Math.max(0, ...text.map((line) => this.ui.gfx.measure(line) + 40));
    const answers = Math.max(0, ...buttons.map(([, label]) => this.ui.gfx.measure(label) + 40));
    // Three short answers need 128 * 3 + 20 = 404, so the minimum of 420 wins. Nothing gets wider
    // than 700.
    const w = Math.min(700, Math.max(420, widest, isLong ? answers : 128 * buttons.length + 20));
    const rows = isLong ? buttons.length : 1;
    // One line of text and one row of buttons give 74 + 16 + 34 = 124; each further row adds 28.
    const h = 74 + 16 * text.length + 34 + (rows - 1) * 28;
    const x = Math.round((800 - w) / 2);
    // A tall box moves up to end at 460: with h 400 it starts at 60. It starts no lower than 140
    // and no higher than 30, so a very tall one runs past 460.
    const y = Math.max(30, Math.min(140, 460 - h));
    const modal: Modal = {
      title,
      lines: text,
      pick,
      x,
      y,
      w,
      h,
      hot: buttons.find(([, , off]) => !off)?.[0] ?? null,
      buttons: buttons.map(([id, label, off = false], at) =>
        isLong
          ? { id, label, off, x: x + 20, y: y + h - 40 - (rows - 1 - at) * 28, w: w - 40, h: 24 }
          : { id, label, off, x: x + w / 2 - 64 * buttons.length + 4 + 128 * at, y: y + h - 40, w: 120, h: 24 },
      ),
    };
    if (this.modal) this.modalQueue.push(modal);
    else this.modal = modal;
  }

  /**
   * An unknown id or a button that is off changes nothing, and the question stays.
   */
  answer(id: string): void {
    const { modal } = this;
    const button = modal?.buttons.find((one) => one.id === id);
    if (!modal || !button || button.off) return;
    this.ui.sfx('click');
    // The next question must move up before pick runs. A question that pick opens then queues
    // behind those already waiting, and is not taken for the answered one.
    this.modal = this.modalQueue.shift() ?? null;
    modal.pick(id);
  }

  /**
   * Drops all questions unanswered: no pick is called.
   */
  clear(): void {
    this.modal = null;
    this.modalQueue = [];
  }

  drawModal(g: Surface): void {
    const { modal } = this;
    if (!modal) return;
    const { x, y, w, h, title, lines, buttons, hot } = modal;
    g.ctx.fillStyle = 'rgba(5,7,15,0.45)';
    g.ctx.fillRect(0, 0, 800, 600);
    g.panel(x, y, w, h);
    g.text(title, x + w / 2, y + 26, { serif: true, align: 'center', color: INK.gold });
    lines.forEach((line, at) => {
      g.text(line, x + w / 2, y + 56 + 16 * at, { align: 'center' });
    });
    for (const button of buttons) g.button({ ...button, hot: button.id === hot });
  }

  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    const { modal } = this;
    if (!modal) return;
    // Left and top edges belong to a button, right and bottom edges do not.
    const under = modal.buttons.find((one) => x >= one.x && y >= one.y && x < one.x + one.w && y < one.y + one.h);
    const isLive = under !== undefined && !under.off;
    // Off a live button the last highlight stays, so Enter still has a target.
    if (isLive) modal.hot = under.id;
    this.ui.gfx.cursor(isLive ? 'hand' : 'arrow');
    if (type === 'down' && button === 0 && isLive) this.answer(under.id);
  }

  key(code: string): void {
    const { modal } = this;
    if (!modal) return;
    const live = modal.buttons.filter(({ off }) => !off);
    const at = live.findIndex(({ id }) => id === modal.hot);
    const step = { ArrowDown: 1, ArrowRight: 1, Tab: 1, ArrowUp: -1, ArrowLeft: -1 }[code];
    // Adding the length keeps the index from going negative: with three live buttons, up from 0
    // gives (0 - 1 + 3) % 3 = 2. Digits count all buttons, also those that are off, which answer
    // then refuses.
    if (step && live.length > 0) modal.hot = live[(at + step + live.length) % live.length]!.id;
    else if (/^Digit[1-9]$/.test(code)) this.answer(modal.buttons[Number(code.slice(5)) - 1]?.id ?? '');
    else if (['Enter', 'Space', 'NumpadEnter'].includes(code)) this.answer(live[at]?.id ?? live[0]?.id ?? '');
  }
}
