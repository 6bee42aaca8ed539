import type { Blocks } from './blocks.ts';

export interface BoxButton {
  name: string;
  act?(): void;
  isDisabled?: boolean;
}

export interface Question {
  title: string;
  lines?: readonly string[];
  /** Without any there is one that only closes the box. */
  buttons?: readonly BoxButton[];
  /** The button that Enter presses, and the one for Escape: the first and the last when left out. */
  enter?: number;
  escape?: number;
  /** Draws what stands between the text and the buttons. */
  paint?: { height: number; draw(x: number, y: number, width: number): void };
}

export interface BoxLook {
  /** Width by the buttons when left out. */
  width?: number;
  least?: number;
  most?: number;
  /** Room for the row of buttons. */
  foot?: number;
  dim?: string;
  close?: string;
}

const buttonGap = 10;

/** Questions on a canvas, one at a time: the next waits behind the open one. Nothing below can be clicked meanwhile. */
export class Boxes {
  private readonly blocks: Blocks;
  private readonly look: Required<Omit<BoxLook, 'width'>> & { width?: number };
  private waiting: { question: Question; answered: boolean; isShown: boolean }[] = [];

  constructor(blocks: Blocks, look: BoxLook = {}) {
    this.blocks = blocks;
    this.look = { least: 120, most: 420, foot: 44, dim: 'rgba(5,7,15,0.55)', close: 'OK', ...look };
  }

  get open(): Question | undefined {
    return this.waiting[0]?.question;
  }

  /** A script can wait for the answer. */
  ask(question: Question): { done(): boolean } {
    const entry = { question, answered: false, isShown: false };
    this.waiting.push(entry);
    return { done: () => entry.answered };
  }

  private buttonsOf({ buttons }: Question): readonly BoxButton[] {
    return buttons?.length ? buttons : [{ name: this.look.close }];
  }

  /** Presses a button of the open box. The box is gone before the deed, which may ask again. */
  answer(index: number): void {
    const entry = this.waiting[0];
    const button = entry && this.buttonsOf(entry.question).at(index);
    if (!entry || !button || button.isDisabled) return;
    this.waiting.shift();
    entry.answered = true;
    button.act?.();
  }

  /** All that still wait are answered as by Escape: nothing hangs when the game is left. */
  leave(): void {
    for (let left = this.waiting.length; left > 0 && this.open; left--) {
      const { open } = this;
      this.answer(open.escape ?? -1);
      if (this.open === open) this.waiting.shift()!.answered = true;
    }
  }

  /** Answers whether a box was open, which hears every key: arrows and Tab lead among its own buttons only. */
  key(code: string, isBackwards = false): boolean {
    const { open } = this;
    if (!open) return false;
    if (code === 'Escape') this.answer(open.escape ?? -1);
    else if (!this.waiting[0]!.isShown && code === 'Enter') this.answer(open.enter ?? 0);
    else this.blocks.walk(code, { covers: ['box'], isBackwards });
    return true;
  }

  /** After everything else of a frame. Buttons are regions of the `Blocks`. */
  draw(): void {
    const question = this.open;
    if (!question) return;
    const { blocks, look } = this;
    const buttons = this.buttonsOf(question);
    const widths = buttons.map(({ name }) => Math.max(80, blocks.measure(name, { bold: true }) + 24));
    const row = widths.reduce((sum, width) => sum + width + buttonGap, -buttonGap);
    const title = { bold: true, serif: true, size: 14 };
    const width =
      look.width ?? Math.min(blocks.width - 20, Math.max(300, row + 40, blocks.measure(question.title, title) + 40));
    const text = (question.lines ?? []).join('\n');
    const textHeight = blocks.wrapHeight(text, width - 40);
    const wanted = 34 + textHeight + (question.paint ? question.paint.height + 10 : 0) + look.foot;
    const height = Math.min(look.most, Math.max(look.least, wanted));
    const [x, y] = [Math.round((blocks.width - width) / 2), Math.round((blocks.height - height) / 2)];
    blocks.pen.fillStyle = look.dim;
    blocks.pen.fillRect(0, 0, blocks.width, blocks.height);
    blocks.hit({ x: 0, y: 0, width: blocks.width, height: blocks.height }, 'box');
    blocks.panel(x, y, width, height, { name: question.title });
    const below = blocks.wrap(text, x + width / 2, y + 46, width - 40, { align: 'center' });
    question.paint?.draw(x + 20, below, width - 40);
    let left = x + (width - row) / 2;
    buttons.forEach(({ name, isDisabled }, index) => {
      const act = () => this.answer(index);
      const isMain = index === (question.enter ?? 0);
      const top = y + height - look.foot + 8;
      blocks.button(left, top, widths[index]!, 26, name, `box-${index}`, { act, isDisabled, isMain });
      // The question begins at the button that Enter presses.
      if (isMain && !this.waiting[0]!.isShown) blocks.pointer = { x: left + widths[index]! / 2, y: top + 13 };
      left += widths[index]! + buttonGap;
    });
    this.waiting[0]!.isShown = true;
  }
}
