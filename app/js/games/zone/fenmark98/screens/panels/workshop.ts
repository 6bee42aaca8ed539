/*
 * Builds the panel where a weapon or outfit is mended for money or given upgrades. `open` picks a
 * first item and hangs one click handler on the box. A click is read from the button's `data-act`,
 * handed to the trade rules, and followed by a redraw from the current state of the game. The
 * chosen item is remembered by uid and looked up again on each click and each draw, so the panel
 * holds no item object of its own.
 */
import { escape } from '#lib/escape.ts';
import type { Actor, Item } from '../../records.ts';
import { inSlot } from '../../rules/bag.ts';
import { formatMoney } from '../../rules/clock.ts';
import { activeWeapon } from '../../rules/hands.ts';
import { ITEMS } from '../../rules/items.ts';
import { installUpgrade, repair, repairCost, upgradesFor } from '../../rules/trade.ts';
import type { UI } from '../../ui.ts';
import { factsOf } from './cells.ts';

/** The mechanic's bench: what is worn out is mended, what is whole gets better. */
export class Workshop {
  private readonly ui: UI;
  /**
   * Uid of the highlighted item, or undefined when the player carries neither weapon nor outfit;
   * the bench half of the panel then stays empty.
   */
  private chosen: number | undefined;

  constructor(ui: UI) {
    this.ui = ui;
  }

  private get g() {
    return this.ui.game!;
  }
  /**
   * Filtered anew from the inventory at each read, so callers see changes at once. An id in the
   * inventory has to exist in `ITEMS`, or reading its type throws.
   */
  private get things(): Item[] {
    return this.g.player.inv.filter(({ id }) => ['weapon', 'outfit'].includes(ITEMS[id]!.type));
  }

  open(actor: Actor, mode: 'upgrade' | 'repair'): void {
    const box = this.ui.sheets.screen(mode, '', 'workshop');
    // The weapon in hand comes first, then the outfit worn, then whatever heads the list.
    const worn = activeWeapon(this.g) ?? inSlot(this.g, 'outfit');
    this.chosen = (worn ?? this.things[0])?.uid;
    const draw = () => this.draw(box, actor);
    // The listener sits on the box, not on the buttons, so buttons written by a later draw work
    // without being wired up again.
    box.addEventListener('click', (event) => {
      const button = event.target instanceof Element ? event.target.closest<HTMLElement>('[data-act]') : undefined;
      if (!button) return;
      // `install:abc` gives the word `install` and the value `abc`. A third part would be dropped,
      // so ids used here must hold no colon.
      const [word, value] = button.dataset.act!.split(':') as [string, string?];
      // May be undefined; `repair` and `install` are then passed over, while `choose` and `close`
      // still work.
      const item = this.things.find(({ uid }) => uid === this.chosen);
      if (word === 'close') return this.ui.closePanel();
      if (word === 'choose') this.chosen = Number(value);
      else if (item && word === 'repair') repair(this.g, item);
      else if (item && word === 'install') installUpgrade(this.g, item, value!);
      this.ui.hear();
      draw();
    });
    draw();
  }

  private draw(box: HTMLElement, actor: Actor): void {
    const { g, ui, things } = this;
    const item = things.find(({ uid }) => uid === this.chosen);
    const list = things
      .map(
        ({ uid, id, cond = 1 }) =>
          `<button type="button" class="row ${uid === this.chosen ? 'on' : ''}" data-act="choose:${escape(uid)}"><span class="pic">${ui.cells.iconHTML(id)}</span><span>${escape(ITEMS[id]!.name)}</span><small>${Math.round(cond * 100)} %</small></button>`,
      )
      .join('');
    ui.sheets.rebuild(
      box,
      `<div class="columns"><section class="bag">${ui.cells.headerHTML({ name: actor.name, sub: 'Чинит и улучшает', look: actor.look })}<div class="scroll rows">${list || '<p class="hint">Чинить нечего.</p>'}</div><footer>У вас ${formatMoney(g.player.money)}</footer></section><section class="bench">${item ? this.benchHTML(item) : ''}</section></div><footer class="bar"><span>Улучшение ставится навсегда. На одну вещь входит три.</span><p class="note"></p><button type="button" data-act="close">Закрыть</button></footer>`,
    );
  }

  private benchHTML(item: Item): string {
    const { g } = this;
    const { name } = ITEMS[item.id]!;
    const cost = repairCost(item);
    // The limit agrees with the rounded figure in the list: 0.995 shows as 100 % and counts as
    // whole, 0.99 shows as 99 % and can still be mended.
    const isWhole = (item.cond ?? 1) >= 0.995;
    const facts = factsOf(item)
      .map(([fact, value]) => `<dt>${fact}</dt><dd>${value}</dd>`)
      .join('');
    // Three upgrades fill an item, as the panel's footer says; the remaining offers are then still
    // shown but disabled.
    const isFull = (item.upg?.length ?? 0) >= 3;
    const upgrades = upgradesFor(item).map(({ id, name: title, desc, price }) => {
      // An upgrade already fitted is disabled too, and shows a word in place of its price.
      const isIn = item.upg?.includes(id);
      return `<button type="button" class="row" data-act="install:${id}" ${isIn || isFull || price > g.player.money ? 'disabled' : ''}><span><b>${escape(title)}</b><small>${escape(desc)}</small></span><em>${isIn ? 'стоит' : formatMoney(price)}</em></button>`;
    });
    return `<h2>${escape(name)}</h2><dl>${facts}</dl><button type="button" class="mend" data-act="repair" ${isWhole || cost > g.player.money ? 'disabled' : ''}>${isWhole ? 'Как новое' : `Починить: ${formatMoney(cost)}`}</button><div class="scroll rows">${upgrades.join('') || '<p class="hint">Нож и так нож. Наточить могу, лучше не сделаю.</p>'}</div>`;
  }
}
