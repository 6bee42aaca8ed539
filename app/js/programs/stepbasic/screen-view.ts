/*
 * Puts a running program's canvas over the editor, scales it to fit and hands key presses on.
 * Showing it attaches a console and starts repainting on animation frames under a child lifetime,
 * which hiding ends; a frame paints only when the screen says it has changed. A wait for a key
 * takes the next key or click before the program or the stop callback can get it.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { make } from '#shell/controls/make.ts';
import type { Console } from './console.ts';

/** Shows a program's screen over the editor, in whole dots where there is room for them. */
export class ScreenView {
  readonly element: HTMLElement;
  private readonly canvas = make('canvas', 'stepbasic-screen');
  private readonly hint = make('div', 'stepbasic-hint');
  private readonly life: Lifetime;
  private shown: Lifetime | undefined;
  private console: Console | undefined;
  private onKey: (() => void) | undefined;

  constructor(life: Lifetime, stop: () => void) {
    this.life = life;
    this.element = make('div', 'stepbasic-tube', this.canvas, this.hint);
    this.element.hidden = true;
    this.element.tabIndex = 0;
    this.hint.hidden = true;
    this.element.addEventListener('keydown', (event) => {
      if (event.key === 'F1' || event.key === 'F5' || event.altKey) return;
      const isStop = event.key === 'Escape' || (event.ctrlKey && event.code === 'KeyC') || event.key === 'Cancel';
      if (['Shift', 'Control', 'Alt'].includes(event.key)) return;
      event.preventDefault();
      event.stopPropagation();
      // A pending wait comes first, so even Escape only continues; otherwise the stop keys win and
      // the rest go to the program.
      if (this.onKey) this.onKey();
      else if (isStop) stop();
      else this.console?.press(event);
    });
    this.element.addEventListener('click', () => this.onKey?.());
    const size = new ResizeObserver(() => this.fit());
    size.observe(this.element);
    life.onEnd(() => size.disconnect());
  }

  show(console: Console): void {
    this.forgetKey();
    this.console = console;
    // Makes the first frame paint even if nothing has been drawn since the last one.
    console.screen.changed = true;
    this.element.hidden = false;
    this.element.focus();
    if (this.shown) return;
    this.shown = this.life.child();
    this.shown.frames(() => {
      const { screen } = console;
      if (!screen.changed) return;
      const { width } = this.canvas;
      screen.paint(this.canvas);
      if (width !== this.canvas.width || !this.canvas.style.width) this.fit();
    });
  }

  hide(): void {
    this.shown?.end();
    this.shown = undefined;
    this.element.hidden = true;
  }

  /** Goes on with the next key or press. */
  waitForKey(hint: string, then: () => void): void {
    this.hint.textContent = hint;
    this.hint.hidden = false;
    this.onKey = () => {
      // Cleared before then runs, so then may ask for another key without losing its new hint.
      this.forgetKey();
      then();
    };
  }

  private forgetKey(): void {
    this.onKey = undefined;
    this.hint.hidden = true;
  }

  private fit(): void {
    const { clientWidth, clientHeight } = this.element;
    const { width, height, style } = this.canvas;
    const room = Math.min(clientWidth / width, clientHeight / height);
    // A room of 700 by 500 for 320 by 200 dots gives 2.18, cut to 2; below 1 the fraction stays,
    // or the picture would shrink to nothing.
    const scale = room >= 1 ? Math.floor(room) : room;
    style.width = `${Math.floor(width * scale)}px`;
    style.height = `${Math.floor(height * scale)}px`;
    style.imageRendering = room >= 1 ? 'pixelated' : 'auto';
  }
}
