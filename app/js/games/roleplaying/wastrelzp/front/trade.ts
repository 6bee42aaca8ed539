import { make } from '#lib/make.ts';
import type { Actor } from '../rules/actor.ts';
import { esc } from '../rules/core.ts';
import type { Entry } from '../rules/records.ts';
import { buy, restockVendor, sell, vendorPrice } from '../rules/trade.ts';
import { item } from '../tables/items.ts';
import type { PanelRecord, UI } from '../ui.ts';
import { iconOf } from './icons.ts';

/** A row of goods: its picture, name, count and what is asked for it. */
export function row(entry: Entry, price: string, act: (all: boolean) => void): HTMLButtonElement {
  const def = item(entry.id);
  const one = make('button', 'zp-item');
  one.type = 'button';
  const cond = entry.cond !== undefined ? `<small>${Math.round(entry.cond * 100)}%</small>` : '';
  one.innerHTML = `<span>${esc(def?.name ?? entry.id)}${entry.n > 1 ? ` × ${entry.n}` : ''} ${cond}</span><b>${price}</b>`;
  one.prepend(iconOf(entry.id));
  one.title = def?.about ?? '';
  one.addEventListener('click', (event) => act(event.shiftKey));
  return one;
}

export function openBarter(ui: UI, vendor: Actor): void {
  const game = ui.game!;
  restockVendor(game, vendor);
  const el = ui.panelEl(
    'zp-trade',
    '<h2></h2><div class="zp-two"><section></section><section></section></div><p class="zp-tip"></p>',
  );
  const panel: PanelRecord = { el };
  const [left, right] = [...el.querySelectorAll('section')] as [HTMLElement, HTMLElement];
  const tip = el.querySelector('.zp-tip')!;
  const say = (why: string | null) => {
    tip.textContent = why ?? 'Щелчок: одно. Shift и щелчок: всё. Торговаться можно, молча.';
  };
  const draw = () => {
    const { player } = game;
    const { inv, talons } = vendor.vendor!;
    el.querySelector('h2')!.textContent = `${vendor.name}: талонов ${talons}. У вас ${player.count('talon')}`;
    const place = [left.scrollTop, right.scrollTop];
    left.replaceChildren(
      make('h3', '', 'Прилавок'),
      ...inv.map((entry) =>
        row(entry, `${vendorPrice(game, entry, true, vendor)}`, (isAll) => {
          say(buy(game, vendor, entry, isAll ? entry.n : 1));
          draw();
        }),
      ),
    );
    right.replaceChildren(
      make('h3', '', 'Ваше'),
      ...player.inv
        .filter(({ id }) => !item(id)?.currency && !item(id)?.quest)
        .map((entry) =>
          row(entry, `${vendorPrice(game, entry, false, vendor)}`, (isAll) => {
            say(sell(game, vendor, entry, isAll ? entry.n : 1));
            draw();
          }),
        ),
    );
    [left.scrollTop, right.scrollTop] = place as [number, number];
    if (!el.contains(document.activeElement)) el.querySelector<HTMLElement>('.zp-item')?.focus({ preventScroll: true });
  };
  const done = make('button', 'zp-btn', 'Разошлись');
  done.type = 'button';
  done.addEventListener('click', () => ui.closePanel(panel));
  el.firstElementChild!.append(done);
  say(null);
  draw();
  ui.openPanel(panel);
}
