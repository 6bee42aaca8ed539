/*
 * Shows one text at a time, with an optional input field, option buttons and a footer, and closes
 * it on a click, a choice or when its time is up. Each show() makes a Lifetime of its own, to
 * which the listeners and the timer of that text are tied. close() ends that life, empties the
 * element and only then tells onClose.
 */
import { Lifetime } from '../../lib/lifetime.ts';
import { make } from '../../shell/controls/make.ts';
import type { BalloonInput, BalloonOption, SpeakOptions } from '../../shell/neighbours/pinnet.ts';

/**
 * All in milliseconds. A text of 100 characters with two options gets 2500 + 7000 + 3000 = 12500.
 * An empty one comes to 2500 and is raised to 5000; without options the upper limit is reached at
 * 250 characters.
 */
const shortest = 5000;
const longest = 20_000;
const perCharacter = 70;
const perOption = 1500;

/** Long enough to read it unhurriedly. */
export const readingTime = (text: string, options = 0): number =>
  Math.min(longest, Math.max(shortest, 2500 + text.length * perCharacter + options * perOption));

/** The speech balloon. One text at a time; picking an option closes it before the option acts. */
export class Balloon {
  readonly element = make('div', 'pinnet-balloon');
  onClose: () => void = () => {};
  private life: Lifetime | undefined;
  private cancelTimer: () => void = () => {};

  constructor() {
    this.element.hidden = true;
    this.element.setAttribute('role', 'status');
  }

  get isOpen(): boolean {
    return this.life !== undefined;
  }

  show(
    html: string,
    actions: readonly BalloonOption[],
    mood: string,
    milliseconds: number | undefined,
    options: SpeakOptions,
  ): void {
    // Replacing a text is not a closing: the old life ends, but onClose is not called.
    this.life?.end();
    const life = new Lifetime();
    this.life = life;
    const text = make('div', 'pinnet-text');
    // Taken as markup, so plain text has to be escaped by the caller beforehand.
    text.innerHTML = html;
    const sign = make('span', 'pinnet-mood', mood);
    const closing = make('button', 'pinnet-close');
    closing.type = 'button';
    closing.addEventListener('click', () => this.close(), { signal: life.signal });
    this.element.replaceChildren(closing, sign, text);
    if (options.input) this.element.append(this.field(options.input, life));
    if (actions.length) this.element.append(this.row('pinnet-options', 'pinnet-option', actions, life));
    if (options.footer?.length) this.element.append(this.row('pinnet-footer', '', options.footer, life));
    this.element.hidden = false;
    // Zero keeps the balloon open until it is closed or replaced. Without a time the visible text
    // is measured, not its markup; the footer does not count.
    const time = milliseconds ?? readingTime(text.textContent ?? '', actions.length);
    if (time > 0) this.closeAfter(time, life);
  }

  /**
   * Does nothing when already closed, so onClose runs once for each closing. The life is cleared
   * before that, so a handler finds isOpen false and may show the next text.
   */
  close(): void {
    if (!this.life) return;
    this.life.end();
    this.life = undefined;
    this.element.hidden = true;
    this.element.replaceChildren();
    this.onClose();
  }

  /** The time stands still while the pointer rests on the balloon: somebody is reading or about to choose. */
  private closeAfter(milliseconds: number, life: Lifetime): void {
    const start = (time: number) => {
      this.cancelTimer();
      this.cancelTimer = life.after(time, () => this.close());
    };
    start(milliseconds);
    this.element.addEventListener('pointerenter', () => this.cancelTimer(), { signal: life.signal });
    // Leaving does not give the whole time again: of 12000 only 3000 are left, while 2000 stay
    // 2000.
    this.element.addEventListener('pointerleave', () => start(Math.min(milliseconds, 3000)), { signal: life.signal });
  }

  private row(className: string, buttonClass: string, options: readonly BalloonOption[], life: Lifetime): HTMLElement {
    const row = make('div', className);
    for (const { text, action } of options) {
      const button = make('button', buttonClass);
      button.type = 'button';
      button.innerHTML = text;
      button.addEventListener('click', () => this.choose(action), { signal: life.signal });
      row.append(button);
    }
    return row;
  }

  /**
   * Closed first, because the action may speak itself, and closing afterwards would wipe out the
   * new text.
   */
  private choose(action: BalloonOption['action']): void {
    this.close();
    action?.();
  }

  private field({ placeholder = '', value = '', button = 'OK', submit }: BalloonInput, life: Lifetime): HTMLElement {
    const form = make('form', 'pinnet-ask');
    const input = make('input');
    input.type = 'text';
    input.placeholder = placeholder;
    input.value = value;
    form.append(input, make('button', '', button));
    const send = (event: Event) => {
      event.preventDefault();
      // The field has left the document by the time submit runs, but its value can still be read.
      this.choose(() => submit(input.value.trim()));
    };
    form.addEventListener('submit', send, { signal: life.signal });
    // show() appends the form only after this method has returned, and an element outside the
    // document cannot take the focus.
    queueMicrotask(() => input.focus());
    return form;
  }
}
