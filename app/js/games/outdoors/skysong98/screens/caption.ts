import type { Stage } from '#kits/games/stage.ts';
import { make } from '#lib/make.ts';

export interface Said {
  /** Over the text; nothing for whoever tells the tale. */
  name?: string;
  text: string;
  /** What can be answered; one word to go on when left out. */
  answers?: readonly string[];
  /** Leaves room for a face. */
  hasFace?: boolean;
}

const lettersPerSecond = 74;

/** A strip of paper with what is said, letter by letter, and answers below. A press while it is written finishes it. */
export class Caption {
  readonly element = make('div', 'sks98-caption');
  private readonly text = make('p');
  private readonly answers = make('nav');
  private said: Said | undefined;
  private shown = 0;
  private choose: ((index: number) => void) | undefined;

  constructor(stage: Stage) {
    this.element.hidden = true;
    stage.element.append(this.element);
    stage.lightOne(this.element);
    // A press beside the answers finishes the line as well.
    this.element.addEventListener('click', ({ target }) => (target as Element).closest('button') ?? this.finish());
  }

  get isOpen(): boolean {
    return this.said !== undefined;
  }

  get isWriting(): boolean {
    return this.said !== undefined && this.shown < this.said.text.length;
  }

  say(said: Said, choose: (index: number) => void): void {
    this.said = said;
    this.choose = choose;
    this.shown = 0;
    const { name, answers = ['Дальше'], hasFace = false } = said;
    this.text.textContent = '';
    this.answers.replaceChildren(
      ...answers.map((answer, index) => {
        const button = make('button', '', answer);
        button.type = 'button';
        button.addEventListener('click', () => this.press(index));
        return button;
      }),
    );
    this.element.className = `sks98-caption${hasFace ? ' has-face' : ''}${answers.length > 1 || said.answers ? '' : ' goes-on'}`;
    this.element.replaceChildren(...(name ? [make('h3', '', name)] : []), this.text, this.answers);
    this.element.hidden = false;
    this.light();
  }

  light(): void {
    this.answers.querySelector('button')?.focus({ preventScroll: true });
  }

  private press(index: number): void {
    if (this.finish()) return;
    this.choose?.(index);
  }

  /** Writes the rest at once; false when all was there. */
  finish(): boolean {
    if (!this.isWriting) return false;
    this.shown = this.said!.text.length;
    this.text.textContent = this.said!.text;
    this.element.classList.add('is-written');
    return true;
  }

  step(seconds: number): void {
    if (!this.isWriting) {
      this.element.classList.toggle('is-written', this.isOpen);
      return;
    }
    this.shown = Math.min(this.said!.text.length, this.shown + seconds * lettersPerSecond);
    this.text.textContent = this.said!.text.slice(0, Math.ceil(this.shown));
  }

  /** Arrows go through the answers, Space takes one. */
  key(code: string): boolean {
    const buttons = [...this.answers.querySelectorAll('button')];
    const at = buttons.indexOf(document.activeElement as HTMLButtonElement);
    if (code === 'Space' || code === 'KeyE' || code === 'Pad0') {
      (buttons[at] ?? buttons[0])?.click();
      return true;
    }
    const way = /^(ArrowDown|ArrowRight|PadDown|KeyS)$/.test(code)
      ? 1
      : /^(ArrowUp|ArrowLeft|PadUp|KeyW)$/.test(code)
        ? -1
        : 0;
    if (!way || !buttons.length) return false;
    buttons[(at + way + buttons.length) % buttons.length]!.focus({ preventScroll: true });
    return true;
  }

  close(): void {
    this.said = undefined;
    this.element.hidden = true;
  }
}
