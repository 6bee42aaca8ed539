/*
 * Shows the open loot as a list of buttons and passes each choice to the game. Every render starts
 * from g.loot, so the window keeps no copy of the contents.
 */
import { ITEMS } from '../tables/items.ts';
import type { UI } from '../ui.ts';
import { hearEvents } from './events.ts';
import { ICONS } from './icons.ts';
import { objLabel } from './labels.ts';
import { button, make, picture } from './parts.ts';
import { Sheet } from './sheet.ts';

/** What lies in a chest, or with whoever has fallen. */
export class Chest {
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
  close(): void {
    this.ui.g?.closeLoot();
    hearEvents(this.ui);
  }

  render(): void {
    const { g, talk, box } = this.ui;
    this.hide();
    // Without loot the sheet stays hidden, and focus returns to the game unless a conversation is
    // on screen.
    if (!g?.loot) {
      if (!talk.isShown) box.focus({ preventScroll: true });
      return;
    }
    const { obj, rec } = g.loot;
    // Rows are known by position, so the list is rebuilt after each taking to keep the numbers
    // right.
    const take = (at: number) => {
      g.takeLoot(at);
      hearEvents(this.ui);
      this.render();
    };
    const rows = rec.items.map(([id, n], at) => {
      const row = button('', () => take(at), 'ember-ware');
      row.title = ITEMS[id]!.desc;
      row.append(picture(ICONS.item(id, 34), 34), make('span', '', `${ITEMS[id]!.name}${n > 1 ? ` × ${n}` : ''}`));
      return row;
    });
    const list = make('div', 'ember-list', ...rows);
    if (rec.gold > 0) list.append(make('p', '', picture(ICONS.ui('coin', 24), 24), ` Монет: ${rec.gold}`));
    if (rec.empty) list.append(make('p', '', 'Пусто. Кто-то был здесь до вас. Возможно, вы.'));
    // One button for both cases: an empty chest is just closed, otherwise takeLoot without a
    // position comes first.
    const all = button(rec.empty ? 'Закрыть' : 'Взять всё', () => {
      if (!rec.empty) g.takeLoot();
      this.close();
    });
    const deeds = make('nav', '', all, ...(rec.empty ? [] : [button('Оставить', () => this.close())]));
    // The label is made from a copy, so the object in the game keeps its own empty flag.
    const name = make('h3', '', objLabel({ ...obj, empty: false }));
    this.sheet.show(make('div', 'ember-loot', make('section', '', name, list, deeds)));
    all.focus({ preventScroll: true });
  }
}
