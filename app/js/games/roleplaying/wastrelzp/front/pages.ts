import { make } from '#lib/make.ts';
import type { Mode, UI } from '../ui.ts';

/** In milliseconds: who was just striking has not read yet what came by itself. */
const deafTime = 500;

export interface OpenPage {
  el: HTMLElement;
  pause?: boolean;
  onClose?(): void;
  /** Answers whether it has used the key up. */
  key?(code: string, event?: Event): boolean;
  /** Escape leaves it, unless it says otherwise. */
  modal?: boolean;
}

/** The pages of the device, of talks and of trade: they lie over the town, the last one on top. */
export class Pages {
  private readonly ui: UI;
  private list: OpenPage[] = [];
  /** What one did before the first was opened. */
  private before: Mode = 'play';
  /** Until then no click and no Enter counts on a page that came by itself. */
  private deafUntil = 0;

  constructor(ui: UI) {
    this.ui = ui;
  }

  get top(): OpenPage | undefined {
    return this.list.at(-1);
  }
  get isDeaf(): boolean {
    return performance.now() < this.deafUntil;
  }

  make(name: string, markup = ''): HTMLElement {
    const inner = make('div', `zp-crt ${name}`);
    inner.innerHTML = markup;
    const el = make('div', 'zp-panel', inner);
    el.addEventListener('click', (event) => event.isTrusted && this.isDeaf && event.stopPropagation(), {
      capture: true,
    });
    for (const type of ['mousedown', 'pointerdown', 'wheel'])
      el.addEventListener(type, (event) => event.stopPropagation());
    this.ui.stage.lightOne(el);
    return el;
  }

  /** Lies on top and has the keys; whatever runs runs on. */
  lay(page: OpenPage): void {
    this.list.push(page);
    this.ui.layer.append(page.el);
  }
  lift(page: OpenPage): void {
    this.list = this.list.filter((one) => one !== page);
    page.el.remove();
  }

  open(page: OpenPage): void {
    const { ui } = this;
    const now = performance.now();
    if (!this.top && now - ui.input.struckAt < deafTime) this.deafUntil = now + deafTime;
    this.lay(page);
    if (ui.mode !== 'panel') this.before = ui.mode;
    ui.turnTo('panel');
    if (ui.game && page.pause !== false) ui.game.paused = true;
    ui.input.release();
    ui.input.unlockPointer();
    ui.audio.uiSound('open');
    page.el.querySelector<HTMLElement>('[autofocus], button:not(:disabled)')?.focus({ preventScroll: true });
  }

  close(page = this.top): void {
    const { ui } = this;
    if (!page || !this.list.includes(page)) return;
    this.lift(page);
    page.onClose?.();
    if (this.top) this.top.el.querySelector<HTMLElement>('button:not(:disabled)')?.focus({ preventScroll: true });
    else {
      ui.turnTo(this.before);
      if (ui.game) ui.game.paused = false;
      ui.stage.focus();
      // Not while one page only follows another.
      queueMicrotask(() => this.top || ui.kit.isOpen || ui.lock());
    }
    ui.audio.uiSound('close');
  }
  closeAll(): void {
    this.ui.kit.close();
    while (this.top) this.close();
  }
}
