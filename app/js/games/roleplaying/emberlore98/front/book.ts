import type { Creature } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { hearEvents } from './events.ts';
import { painters } from './panels.ts';
import { button, make } from './parts.ts';
import { Sheet } from './sheet.ts';

let splatter = '';
/** Somebody has read this book at table, and it was beetroot. */
function splatterImage(): string {
  if (splatter) return splatter;
  const canvas = Object.assign(document.createElement('canvas'), { width: 256, height: 256 });
  const pen = canvas.getContext('2d')!;
  const r = Math.random;
  const drop = (x: number, y: number, radius: number, opacity: number) => {
    pen.fillStyle = `rgba(${110 + Math.floor(r() * 41)},${6 + Math.floor(r() * 11)},8,${opacity})`;
    pen.beginPath();
    pen.arc(x, y, radius, 0, Math.PI * 2);
    pen.fill();
  };
  for (let blot = 0; blot < 3; blot++) {
    const [x, y] = [40 + r() * 180, 40 + r() * 180];
    drop(x, y, 10 + r() * 14, 0.34);
    for (let at = 0; at < 26; at++) {
      const [turn, away] = [r() * Math.PI * 2, 10 + r() * 50];
      drop(x + Math.cos(turn) * away, y + Math.sin(turn) * away, 1 + r() * 4, 0.2 + r() * 0.22);
    }
  }
  splatter = canvas.toDataURL();
  return splatter;
}

/** The open book of panels: bag, hero, journal and all else that is read at leisure. */
export class Book {
  private readonly ui: UI;
  private readonly sheet: Sheet;
  private id: string | null = null;
  private reader: Creature | null = null;
  private chosen = '';

  constructor(ui: UI) {
    this.ui = ui;
    this.sheet = new Sheet(ui.layer);
  }

  /** Which panel is open. */
  get panel(): string | null {
    return this.id;
  }
  /** Whose bag, sheet or abilities are shown. */
  get panelChar(): Creature {
    return this.reader!;
  }
  /** The thing, ability or errand that was chosen last. */
  get picked(): string {
    return this.chosen;
  }

  open(id: string, who: Creature | null = this.reader): void {
    const { g, audio, hud } = this.ui;
    if (!g || g.mode === 'dialog' || g.mode === 'map' || g.slides) return;
    if (id === 'menu') {
      this.ui.showGameMenu();
      return;
    }
    if (g.mode === 'dead') return;
    this.close(true);
    this.id = id;
    this.reader = who && g.party.includes(who) ? who : g.leader;
    audio.play('page');
    hud.lightPanel(id);
    this.render();
  }
  close(isSilent = false): void {
    const { g, audio, box, hud } = this.ui;
    this.sheet.hide();
    if (this.id === 'shop') g?.closeShop();
    this.id = null;
    hud.lightPanel(null);
    if (isSilent) return;
    audio.play('page');
    box.focus({ preventScroll: true });
  }

  pick(id: string): void {
    this.chosen = id;
    this.refresh();
  }
  /** After a change: the game may have something to tell, and the portrait may be another. */
  refresh(): void {
    hearEvents(this.ui);
    this.ui.hud.renew();
    this.render();
  }

  /** Paints the open panel anew; lists stay where they were, and so does the light. */
  private render(): void {
    const painter = painters[this.id ?? ''];
    const { g, box } = this.ui;
    if (!painter || !g) return;
    const scrolled = this.sheet.all('.ember-content').map(({ scrollTop }) => scrollTop);
    const lit = this.sheet.all('button').indexOf(document.activeElement as HTMLElement);
    painter(this.ui, g);
    for (const [at, page] of this.sheet.all('.ember-content').entries()) page.scrollTop = scrolled[at] ?? 0;
    const buttons = this.sheet.all('button');
    (buttons[Math.max(0, Math.min(lit, buttons.length - 1))] ?? box).focus({ preventScroll: true });
  }

  /** Two new pages, to be filled. */
  pages(left: string, right: string): [left: HTMLElement, right: HTMLElement] {
    const contents = [make('div', 'ember-content'), make('div', 'ember-content')] as const;
    const close = button('✕', () => this.close(), 'ember-close');
    close.title = 'Закрыть';
    const element = make(
      'div',
      'ember-book',
      make('section', 'ember-page', make('h2', '', left), contents[0]),
      make('div', 'ember-spine'),
      make('section', 'ember-page', make('h2', '', right), contents[1]),
      close,
    );
    element.style.setProperty('--stain', `url(${splatterImage()})`);
    this.sheet.show(element);
    return [...contents];
  }

  /** Arrows to the next of the party. */
  header(): HTMLElement {
    const { party } = this.ui.g!;
    const step = (by: number) => {
      const at = party.indexOf(this.panelChar);
      this.reader = party[(at + by + party.length) % party.length]!;
      this.refresh();
    };
    return make(
      'header',
      'ember-who',
      button('◀', () => step(-1)),
      make('b', '', this.panelChar.name),
      button('▶', () => step(1)),
    );
  }
}
