/*
 * Shows the purchases stored in settings.orders as a table, with a line below for their number and
 * sum. The orders are read once, while the window is being built; calling openOrders with the
 * window already open leaves its content as it was.
 */
import './gantry.css';
import { counted } from '../../lib/counted.ts';
import { writeFileDate } from '../../lib/file-date.ts';
import { createList } from '../../shell/controls/create-list.ts';
import { pushButton } from '../../shell/controls/form.ts';
import { make } from '../../shell/controls/make.ts';
import { winManager } from '../../shell/windows.ts';
import { type Order, settings } from './store.ts';
import { dollars } from './wording.ts';

/** Everything that was ever bought, the newest first. */
export function openOrders(): void {
  const orders = winManager.createWindow({
    id: 'gantry_orders',
    title: 'Покупки',
    icon: 'gantry',
    width: 460,
    height: 260,
    minWidth: 320,
    minHeight: 200,
  });
  if (orders.body.firstChild) return;
  // toReversed makes a copy, so the stored orders keep their own sequence; reversing in place
  // would alter the settings.
  const bought = settings.orders.toReversed();
  const list = createList<Order>(
    {
      columns: [
        { label: 'Дата', text: ({ at }) => writeFileDate(new Date(at)), width: 95, compare: (a, b) => a.at - b.at },
        { label: 'Игра', text: ({ title }) => title, width: 120 },
        {
          label: 'Цена',
          text: ({ price }) => dollars(price),
          width: 70,
          align: 'right',
          // Sorts by the number, since the text of a free game is a word and not an amount.
          compare: (a, b) => a.price - b.price,
        },
        { label: 'Заказ', text: ({ id }) => id, width: 125 },
      ],
      items: bought,
    },
    orders.life,
  );
  // The starting 0 keeps reduce from throwing when nothing was bought. Orders of 19.99 and 5 give
  // '$24.99'.
  const spent = bought.reduce((sum, { price }) => sum + price, 0);
  const total = bought.length
    ? `${counted(bought.length, 'покупка', 'покупки', 'покупок')} на $${spent.toFixed(2)}. Коробок на полке: 0.`
    : 'Покупок ещё не было.';
  const buttons = make(
    'div',
    'dialog-buttons',
    pushButton('Закрыть', () => winManager.closeWindow(orders.id), 'is-cancel'),
  );
  orders.body.append(make('div', 'gantry-place gantry-details', list.element, make('div', '', total), buttons));
}
