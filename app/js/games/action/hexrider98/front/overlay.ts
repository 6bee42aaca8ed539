import { nextInOrder, nextTowards } from '#kits/games/focus.ts';
import type { Stage } from '#kits/games/stage.ts';
import { make } from '#lib/make.ts';

const directions: Readonly<Record<string, readonly [number, number]>> = {
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  KeyW: [0, -1],
  KeyS: [0, 1],
  KeyA: [-1, 0],
  KeyD: [1, 0],
  PadUp: [0, -1],
  PadDown: [0, 1],
  PadLeft: [-1, 0],
  PadRight: [1, 0],
};

/** The menus over the picture: markup whose buttons say what they do in `data-a`. */
export class Overlay {
  readonly element = make('div', 'hxr98-ov');
  /** What Escape does on this screen. */
  escBack: (() => void) | undefined;
  /** What a click anywhere does. */
  onClick: (() => void) | undefined;
  /** Until then no click and no Enter counts. */
  private deafUntil = 0;
  private readonly sound: (name: 'move' | 'choose' | 'back') => void;

  constructor(stage: Stage, sound: Overlay['sound']) {
    this.sound = sound;
    this.element.hidden = true;
    stage.element.append(this.element);
    stage.lightOne(this.element);
    this.element.addEventListener('click', () => this.onClick?.());
    const hearsNot = (event: Event) => event.isTrusted && this.isDeaf && event.stopPropagation();
    this.element.addEventListener('click', hearsNot, { capture: true });
  }

  /** This menu came by itself: whoever was just striking has not read it yet. */
  surprise(): void {
    this.deafUntil = performance.now() + 600;
  }
  private get isDeaf(): boolean {
    return performance.now() < this.deafUntil;
  }

  get isOpen(): boolean {
    return !this.element.hidden;
  }

  clearOv(): void {
    this.element.replaceChildren();
    this.element.hidden = true;
    this.escBack = undefined;
    this.onClick = undefined;
  }

  /** The markup is the game's own; whatever comes from elsewhere has been escaped. */
  ovShow(markup: string, extraClass = 'is-dark', lit = 0): void {
    this.element.className = `hxr98-ov ${extraClass}`;
    this.element.innerHTML = markup;
    this.element.hidden = false;
    this.escBack = undefined; // Each screen says it anew.
    this.onClick = undefined;
    this.element.scrollTop = 0;
    this.buttons[lit]?.focus({ preventScroll: lit === 0 });
  }

  on(action: string, handler: (button: HTMLButtonElement) => void): void {
    for (const button of this.element.querySelectorAll<HTMLButtonElement>(`[data-a="${action}"]`))
      button.addEventListener('click', () => {
        this.sound('choose');
        handler(button);
      });
  }

  private get buttons(): HTMLButtonElement[] {
    return [...this.element.querySelectorAll<HTMLButtonElement>('button:not(:disabled)')];
  }

  /** Answers whether the key was meant for a menu. */
  key(code: string, event?: Event): boolean {
    const { buttons } = this;
    const chosen = buttons.find((button) => button === document.activeElement);
    const way = directions[code];
    if (way) {
      const boxes = buttons.map((button) => {
        const { x, y, width, height } = button.getBoundingClientRect();
        return { x, y, width, height, button };
      });
      const next = nextTowards(
        boxes,
        boxes.find(({ button }) => button === chosen),
        ...way,
      )?.button;
      if (next && next !== chosen) {
        this.sound('move');
        next.focus();
      } else this.element.scrollBy(0, way[1] * 70); // A long table has one button only.
    } else if (code === 'Tab') nextInOrder(buttons, chosen, (event as KeyboardEvent).shiftKey ? -1 : 1)?.focus();
    else if (['Enter', 'NumpadEnter', 'Space', 'Pad0'].includes(code)) {
      event?.preventDefault(); // The button would hear it a second time.
      if (!this.isDeaf && !(event instanceof KeyboardEvent && event.repeat)) (chosen ?? buttons[0])?.click();
    } else if (['Escape', 'Backspace', 'Pad1'].includes(code)) {
      if (this.escBack) this.sound('back');
      this.escBack?.();
    } else return false;
    return true;
  }
}

export const button = (action: string, label: string, more = ''): string =>
  `<button type="button" class="hxr98-btn" data-a="${action}" ${more}>${label}</button>`;
