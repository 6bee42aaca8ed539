import type { UI } from '../ui.ts';
import { hearEvents } from './events.ts';
import { make } from './parts.ts';
import { painted } from './scenes.ts';
import { Sheet } from './sheet.ts';

/** Painted pictures with a few words, one after the other. */
export class Slides {
  private readonly ui: UI;
  private readonly sheet: Sheet;

  constructor(ui: UI) {
    this.ui = ui;
    this.sheet = new Sheet(ui.layer);
  }

  get isShown(): boolean {
    return this.sheet.isShown;
  }
  hide(): void {
    this.sheet.hide();
  }

  /** The picture the game is at, or none any more. */
  render(): void {
    const { g, audio, box } = this.ui;
    const slide = g?.slides?.list[g.slides.i];
    if (!g || !slide) {
      if (!this.isShown) return;
      this.hide();
      audio.hush();
      box.focus({ preventScroll: true });
      return;
    }
    if (!this.isShown) this.open();
    this.sheet.find('canvas')!.replaceWith(painted(800, 450, slide.img));
    const words = make('p', 'is-new', g.subst(slide.text));
    this.sheet.find('p')!.replaceWith(words);
    audio.say(words.textContent, { key: 'narr', narr: true });
  }
  private open(): void {
    const hint = make('small', '', 'Щелчок или пробел — дальше');
    const element = make('div', 'ember-slides', make('section', '', make('canvas'), make('p'), hint));
    element.addEventListener('click', () => this.next());
    this.sheet.show(element);
  }
  next(): void {
    this.ui.g?.nextSlide();
    this.ui.audio.play('page');
    hearEvents(this.ui);
  }
}
