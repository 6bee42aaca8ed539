/*
 * Opens the panels that screens are drawn into, replaces their markup in place and floats one
 * shared item card over them. A screen gets its box from screen or openPanel and later hands that
 * same box to rebuild with new markup. The box element itself survives a rebuild, so listeners put
 * on it once keep working while everything inside it is thrown away. Hovering fills and places the
 * card, and a rebuild hides it, since the cell it belonged to is gone.
 */
import { make } from '#lib/make.ts';
import { clamp } from '#lib/numbers.ts';
import type { Item } from '../../records.ts';
import type { UI } from '../../ui.ts';
import { detailsHTML } from './cells.ts';

/** What screens are written on, and the card that lies over them. */
export class Sheets {
  readonly card = make('div', 'fen-card');
  private readonly ui: UI;
  private isQuiet = false;

  constructor(ui: UI) {
    this.ui = ui;
    this.card.hidden = true;
  }

  openPanel(mode: string, markup: string, extra = '', leave: () => void = () => this.ui.closePanel()): HTMLElement {
    // Whatever was open is closed before the mode turns, so two panels never stack here. The box
    // is made once and body hands back that same element, which callers keep for later rebuilds.
    this.ui.panels.close();
    this.ui.turnTo(mode);
    this.ui.drawAnew();
    const box = make('div', 'fen-box');
    box.innerHTML = markup;
    this.ui.panels.open({ body: () => box, className: `fen-panel ${extra}`, escape: leave });
    return box;
  }

  /** A screen with cells; they are as large as the window allows. */
  screen(mode: string, markup: string, extra: string, leave?: () => void): HTMLElement {
    const { width, height } = this.ui.stage;
    const across = extra === 'three' ? 21.5 : 17.5;
    // The tighter direction decides the cell size. An 800 by 450 stage with the narrower layout
    // gives 730 / 17.5 = 41.7 across and 260 / 8.4 = 30.9 down, so the unit is 30px; the result
    // stays between 17 and 46 whatever the window.
    const unit = clamp(Math.floor(Math.min((width - 70) / across, (height - 190) / 8.4)), 17, 46);
    this.ui.stage.element.style.setProperty('--u', `${unit}px`);
    return this.openPanel(mode, markup, `screen ${extra}`, leave);
  }

  /** Gives a panel new content; who had the keyboard keeps it, and lists stay where they were. */
  rebuild(box: HTMLElement, markup: string): void {
    const { activeElement } = document;
    const had = activeElement instanceof HTMLElement && box.contains(activeElement) ? activeElement : undefined;
    // The focused element is about to be destroyed, so it is remembered by a selector and not by
    // reference. The cell key wins over the action word, and both are escaped because they may
    // hold characters such as a colon or an exclamation mark.
    const word = had?.dataset.key
      ? `[data-key="${CSS.escape(had.dataset.key)}"]`
      : had?.dataset.act
        ? `[data-act="${CSS.escape(had.dataset.act)}"]`
        : undefined;
    // Read before the markup is replaced, and matched afterwards by position. New markup must
    // therefore keep its scrolling lists in the same order; an extra one starts at the top.
    const scrolled = [...box.querySelectorAll('.scroll, .page')].map(({ scrollTop }) => scrollTop);
    box.innerHTML = markup;
    box.querySelectorAll('.scroll, .page').forEach((one, at) => {
      one.scrollTop = scrolled[at] ?? 0;
    });
    this.card.hidden = true;
    const again = word && box.querySelector<HTMLElement>(word);
    this.isQuiet = true; // Nobody has asked for the card of what happens to be first.
    (again || box.querySelector<HTMLElement>('.tabs .on, button') || this.ui.panels.element).focus({
      preventScroll: true,
    });
    this.isQuiet = false;
  }

  hoverCard(anchor: HTMLElement | undefined, item: Item | undefined, extra = ''): void {
    if (this.isQuiet) return;
    if (anchor && item) this.showCard(anchor, item, extra);
    else this.card.hidden = true;
  }

  showCard(anchor: HTMLElement, item: Item, extra = ''): void {
    const { card } = this;
    const { stage } = this.ui;
    card.innerHTML = detailsHTML(item) + extra;
    // Shown before it is measured, because a hidden element reports a width and height of 0.
    card.hidden = false;
    const frame = stage.element.getBoundingClientRect();
    const at = anchor.getBoundingClientRect();
    const { offsetWidth, offsetHeight } = card;
    let x = at.right - frame.left + 8;
    // No room on the right, so it goes to the left. With a frame 800 wide, a card of 200 and a
    // cell from 650 to 700, 708 + 200 passes 796 and x becomes 442. If the left has no room
    // either, the card is pushed inside the frame and may cover the cell.
    if (x + offsetWidth > frame.width - 4) x = at.left - frame.left - offsetWidth - 8;
    if (x < 4) x = clamp(at.left - frame.left, 4, Math.max(4, frame.width - offsetWidth - 4));
    const y = clamp(at.top - frame.top, 4, Math.max(4, frame.height - offsetHeight - 4));
    Object.assign(card.style, { left: `${Math.round(x)}px`, top: `${Math.round(y)}px` });
  }

  /** How many of a stack: rounds by the box at first, then as one likes. */
  askCount(title: string, item: Item, act: (count: number) => void): void {
    const slider = make('input');
    // Type and max are assigned before value, since a range input cuts its value to the current
    // limits, which default to 0 and 100. A stack of 7 starts at 4.
    Object.assign(slider, { type: 'range', min: 1, max: item.count, value: Math.ceil(item.count / 2) });
    const label = make('output', '', `${slider.value} из ${item.count}`);
    slider.addEventListener('input', () => (label.textContent = `${slider.value} из ${item.count}`));
    this.ui.panels.open({
      title,
      className: 'fen-menu count',
      isRow: true,
      body: () => make('div', 'fen-count', slider, label),
      actions: [
        { label: 'Готово', act: () => act(Number(slider.value)) },
        { label: 'Отмена', act: () => {} },
      ],
    });
  }
}
