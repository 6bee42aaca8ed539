import { Lifetime } from '#lib/lifetime.ts';
import { type Label, make, showName, textOf } from '#shell/controls/make.ts';
import type { BalloonInput, BalloonOption, SpeakOptions } from '#shell/neighbours/pinnet.ts';
import { t } from '#shell/texts.ts';
import { say, showInOwnWords } from './english.ts';
import { drawSigns, pictureOfMood } from './moods.ts';

const shortest = 5000;
const longest = 20_000;

/** Long enough to read it unhurriedly. */
const readingTime = (characters: number, options = 0): number =>
  Math.min(longest, Math.max(shortest, 2500 + characters * 70 + options * 1500));

/** The speech balloon. It says one thing at a time; choosing an option closes it before the option acts. */
export class Balloon {
  readonly element = make('div', 'pinnet-balloon');
  onClose: () => void = () => {};
  /** Another language may need more room. */
  onRewrite: () => void = () => {};
  /** The user has sent it away, so many milliseconds after it came. */
  onDismiss: (shownFor: number) => void = () => {};
  onFold: (isFolded: boolean) => void = () => {};
  textLength = 0;
  /** The window that it speaks of. */
  about: string | undefined;
  /** It waits for an answer, however long that takes. */
  isPatient = false;
  /** When it came, or was last used. */
  lastTouched = 0;
  private life: Lifetime | undefined;
  /** Where the keys were before they came to the assistant. */
  private before: HTMLElement | undefined;

  constructor() {
    this.element.hidden = true;
    this.element.setAttribute('role', 'status');
    // The window that is being worked in keeps the keyboard, unless one writes in the balloon.
    this.element.addEventListener('pointerdown', (event) => {
      if (!(event.target instanceof HTMLInputElement)) event.preventDefault();
    });
    this.element.addEventListener('focusin', ({ relatedTarget }) => {
      if (relatedTarget instanceof HTMLElement && !this.element.contains(relatedTarget)) this.before = relatedTarget;
    });
    for (const sign of ['pointerdown', 'pointermove', 'input']) {
      this.element.addEventListener(sign, () => {
        this.lastTouched = performance.now();
      });
    }
    this.element.addEventListener('keydown', (event) => {
      if (event.key === 'Escape') this.close();
    });
    this.element.addEventListener('click', () => {
      if (this.isFolded) this.fold(false);
    });
    this.element.addEventListener('mousedown', (event) => {
      if (!(event.target instanceof HTMLInputElement)) event.preventDefault();
    });
  }

  get isOpen(): boolean {
    return this.life !== undefined;
  }

  /** Put aside unanswered: only a small sign of it is left, until somebody takes it up again. */
  get isFolded(): boolean {
    return this.element.classList.contains('is-folded');
  }

  fold(isFolded: boolean): void {
    this.element.classList.toggle('is-folded', isFolded);
    this.lastTouched = performance.now();
    this.onFold(isFolded);
  }

  /** `milliseconds`: 0 keeps it open, nothing lets the length of the text decide. */
  show(
    html: Label,
    actions: readonly BalloonOption[],
    mood: string,
    milliseconds: number | undefined,
    { input, footer, about }: SpeakOptions,
  ): void {
    this.life?.end();
    const life = new Lifetime();
    this.life = life;
    const text = make('div', 'pinnet-text');
    this.write(text, html, life);
    this.textLength = text.textContent?.length ?? 0;

    const sign = make('span', 'pinnet-mood', mood);
    const picture = pictureOfMood(mood);
    if (picture) sign.innerHTML = picture;
    this.element.replaceChildren(sign, text, this.closingButton(life));
    if (input) this.element.append(this.field(input, life));
    if (actions.length) this.element.append(this.buttons('pinnet-options', actions, life));
    if (footer?.length) this.element.append(this.buttons('pinnet-footer', footer, life));
    this.element.hidden = false;
    this.element.classList.remove('is-folded');
    this.lastTouched = performance.now();
    const time = milliseconds ?? readingTime(this.textLength, actions.length);
    this.isPatient = time <= 0;
    this.about = about;
    if (time > 0) this.closeAfter(time, life);
  }

  close(): void {
    if (!this.life) return;
    this.life.end();
    this.life = undefined;
    const hadFocus = this.element.contains(document.activeElement);
    this.element.hidden = true;
    this.element.classList.remove('is-folded');
    this.element.replaceChildren();
    if (hadFocus && this.before?.isConnected) this.before.focus({ preventScroll: true });
    this.onClose();
  }

  /** It opens toward the inside of the screen, and goes beside the figure when it is too high for both. */
  placeBeside(figure: HTMLElement): void {
    const { element } = this;
    const { classList } = element;
    const { top, left, bottom } = figure.getBoundingClientRect();
    classList.remove('balloon-above', 'balloon-below', 'balloon-left', 'balloon-right', 'is-beside');
    classList.add(top < 220 ? 'balloon-below' : 'balloon-above', left < 260 ? 'balloon-left' : 'balloon-right');
    element.style.translate = '';
    if (!this.isOpen || this.isFolded) return;
    const box = element.getBoundingClientRect();
    const room = innerHeight - 32;
    if (box.top >= 2 && box.bottom <= room) return;
    classList.add('is-beside');
    const lowest = Math.min(bottom, room);
    element.style.translate = `0 ${Math.round(Math.max(4, lowest - box.height) + box.height - bottom)}px`;
  }

  /** The time stands still while the pointer rests on the balloon: somebody reads or is about to choose. */
  private closeAfter(milliseconds: number, life: Lifetime): void {
    const close = () => this.close();
    let cancel = life.after(milliseconds, close);
    const { signal } = life;
    for (const sign of ['pointerenter', 'focusin']) this.element.addEventListener(sign, () => cancel(), { signal });
    const leave = () => {
      cancel();
      cancel = life.after(Math.min(milliseconds, 4000), close);
    };
    for (const sign of ['pointerleave', 'focusout']) this.element.addEventListener(sign, leave, { signal });
  }

  private closingButton(life: Lifetime): HTMLElement {
    const button = make('button', 'pinnet-close');
    button.type = 'button';
    showName(button, () => t('btn.close'), life);
    const shown = performance.now();
    const dismiss = () => {
      this.close();
      this.onDismiss(performance.now() - shown);
    };
    button.addEventListener('click', dismiss, { signal: life.signal });
    return button;
  }

  private buttons(className: string, options: readonly BalloonOption[], life: Lifetime): HTMLElement {
    const row = make('div', className);
    for (const { text, action } of options) {
      const button = make('button');
      button.type = 'button';
      this.write(button, text, life);
      button.addEventListener('click', () => this.choose(action), { signal: life.signal });
      row.append(button);
    }
    return row;
  }

  private write(element: HTMLElement, markup: Label, life: Lifetime): void {
    const write = () => {
      element.innerHTML = say(textOf(markup));
      drawSigns(element);
      if (element.isConnected) this.onRewrite();
    };
    showInOwnWords(life, write);
  }

  private choose(action: BalloonOption['action']): void {
    const isByKeys = document.activeElement?.matches('.pinnet-balloon button') ?? false;
    this.close();
    action?.();
    if (isByKeys && this.isOpen) this.element.querySelector<HTMLElement>('.pinnet-options button')?.focus();
  }

  private field(
    { placeholder = '', value = '', button = 'OK', isWaiting, submit }: BalloonInput,
    life: Lifetime,
  ): HTMLElement {
    const form = make('form', 'pinnet-ask');
    const input = make('input');
    input.type = 'text';
    input.maxLength = 200;
    input.value = value;
    const ask = make('button');
    form.append(input, ask);
    showInOwnWords(life, () => {
      input.placeholder = say(placeholder);
      ask.textContent = say(button);
    });
    const send = (event: Event) => {
      event.preventDefault();
      this.choose(() => submit(input.value.trim()));
    };
    form.addEventListener('submit', send, { signal: life.signal });
    const isNobodyTyping = () => [null, document.body].includes(document.activeElement as HTMLElement | null);
    queueMicrotask(() => (!isWaiting || isNobodyTyping()) && input.focus({ preventScroll: true }));
    return form;
  }
}
