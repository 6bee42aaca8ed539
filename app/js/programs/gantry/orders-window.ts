/*
 * Lists the purchases kept in settings, with their number and sum below. The rows are read once
 * when the contents are built, so a purchase made meanwhile is not added to an open window.
 */
import './gantry.css';
import { counted } from '#lib/counted.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { createList } from '#shell/controls/create-list.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { inLanguage, localeTag, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { fillWindow } from './fill-window.ts';
import { type Order, settings } from './store.ts';
import { dollars } from './wording.ts';

/** Everything that was ever bought, the newest first. */
export function openOrders(): void {
  const orders = winManager.createWindow({
    id: 'gantry_orders',
    icon: 'gantry',
    width: 460,
    height: 260,
    minWidth: 320,
    minHeight: 200,
  });
  if (orders.body.firstChild) return;
  fillWindow(
    orders,
    () => t('gantry.bought'),
    (life) => contentOf(life, () => winManager.closeWindow(orders.id)),
  );
}

/**
 * The locale decides the order of day and month and the form of the hour. Only the first comma is
 * removed, so "12/01/98, 3:05 PM" becomes "12/01/98 3:05 PM".
 */
const dateText = (at: number) =>
  new Date(at)
    .toLocaleString(localeTag(), {
      day: '2-digit',
      month: '2-digit',
      year: '2-digit',
      hour: 'numeric',
      minute: '2-digit',
    })
    .replace(',', '');
/**
 * Russian needs three forms, as in 1 покупка, 2 покупки, 5 покупок, where English has two.
 */
const countText = (count: number) =>
  inLanguage([counted(count, 'покупка', 'покупки', 'покупок'), `${count} ${count === 1 ? 'purchase' : 'purchases'}`]);

function contentOf(life: Lifetime, close: () => void): HTMLElement {
  // Makes a reversed copy; reversing in place would turn round the saved orders.
  const bought = settings.orders.toReversed();
  const list = createList<Order>(
    {
      columns: [
        { label: t('gantry.date'), text: ({ at }) => dateText(at), width: 110, compare: (a, b) => a.at - b.at },
        { label: t('gantry.game'), text: ({ title }) => title, width: 120 },
        {
          label: t('gantry.price'),
          text: ({ price }) => dollars(price),
          width: 70,
          align: 'right',
          // Compares the numbers, since as text "$10" would come before "$9". The dates above are
          // compared by their time for the same reason.
          compare: (a, b) => a.price - b.price,
        },
        { label: t('gantry.orderId'), text: ({ id }) => id, width: 125 },
      ],
      items: bought,
    },
    life,
  );
  // Sums of fractions can be slightly off, so the total is rounded when shown: 0.1 + 0.2 reads
  // $0.30.
  const spent = bought.reduce((sum, { price }) => sum + price, 0);
  const total = bought.length
    ? t('gantry.spent', countText(bought.length), `$${spent.toFixed(2)}`)
    : t('gantry.nothingBought');
  const buttons = make('div', 'dialog-buttons', pushButton(t('btn.close'), close, 'is-cancel'));
  return make('div', 'gantry-place gantry-details', list.element, make('div', '', total), buttons);
}
