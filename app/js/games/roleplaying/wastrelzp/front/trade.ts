/*
 * Draws the barter page: the vendor's goods on the left, the player's on the right, and a line of
 * talk below. A click on a row calls buy or sell, shows the answer, and redraws both lists from
 * the inventories, so nothing about the goods is kept on the page itself. Redraws go through
 * layOut, which carries scroll and keyboard focus over to the new rows.
 */
import { make } from '#lib/make.ts';
import type { Actor } from '../rules/actor.ts';
import { esc } from '../rules/core.ts';
import type { Entry } from '../rules/records.ts';
import { buy, restockVendor, sell, vendorPrice } from '../rules/trade.ts';
import { item } from '../tables/items.ts';
import type { UI } from '../ui.ts';
import { iconOf } from './icons.ts';
import type { OpenPage } from './pages.ts';

/** A row of goods: its picture, name, count and what is asked for it. */
export function row(
  entry: Entry,
  price: string,
  act: (all: boolean) => void,
  { isWorn = false } = {},
): HTMLButtonElement {
  const def = item(entry.id);
  const one = make('button', `zp-item${isWorn ? ' is-on' : ''}`);
  one.type = 'button';
  // Condition is a share of one: 0.456 reads 46%. Goods without it show nothing.
  const cond = entry.cond !== undefined ? `<small>${Math.round(entry.cond * 100)}%</small>` : '';
  one.innerHTML = `<span>${esc(def?.name ?? entry.id)}${entry.n > 1 ? ` × ${entry.n}` : ''} ${cond}</span><b>${price}</b>`;
  // Has to follow innerHTML, which would wipe the picture out.
  one.prepend(iconOf(entry.id));
  one.title = def?.about ?? '';
  one.addEventListener('click', (event) => act(event.shiftKey));
  return one;
}

/** Lays two lists of goods out anew; whoever was at the third row of one is still there. */
export function layOut(el: HTMLElement, draw: () => void): void {
  const sides = [...el.querySelectorAll('section')];
  const places = sides.map(({ scrollTop }) => scrollTop);
  const rowsOf = (side?: HTMLElement) => [...(side?.querySelectorAll('button') ?? [])];
  const side = sides.find((one) => one.contains(document.activeElement));
  // Taken before the draw, since the focused button does not outlive it; -1 if no row had the
  // focus.
  const at = rowsOf(side).indexOf(document.activeElement as HTMLButtonElement);
  draw();
  for (const [index, one] of sides.entries()) one.scrollTop = places[index]!;
  if (el.contains(document.activeElement)) return;
  const rows = rowsOf(side);
  // When the last of three rows is sold, index 2 is cut to 1, the new last row. An emptied side,
  // or focus that was on no row, falls back to the first button of the page.
  (rows[Math.min(at, rows.length - 1)] ?? el.querySelector('button'))?.focus({ preventScroll: true });
}

/** What is said over a counter when both are content, or pretend. */
const remarks = {
  buy: [
    'Берите, берите. Я от сердца отрываю, оно у меня привычное.',
    'Хорошая вещь. Я к ней только начал привыкать.',
    'Вам идёт. Вы ещё не надели, а уже идёт.',
    'Деньги ваши, радость общая.',
    'Носите на здоровье. Если спросят, мы не знакомы.',
    'Вот это покупатель! Вчера один два часа смотрел и ушёл с моим стулом.',
    'Сдачи нет. Есть благодарность, заверните себе сами.',
    'Чек? Я вам в глаза посмотрю, и хватит.',
  ],
  sell: [
    'И за это вы хотите денег? Ладно, я сегодня больной.',
    'Возьму. Мне это не нужно, но вы так смотрите.',
    'Где вы это нашли? Не говорите, я догадался по запаху.',
    'Беру. Только никому, а то придут с таким же.',
    'Хорошая была вещь. Пока вы о ней не рассказали.',
    'Кладите сюда. Нет, левее, там уже лежит такое же.',
    'Вы на этом теряете, я на этом теряю. Кто тогда находит?',
    'Дал бы больше, да вы бы заподозрили.',
  ],
} as const;
/**
 * Shared by buying and selling and by all vendors. It moves on only when a remark is used: at 8
 * the remainder is 0 and the first one returns.
 */
let turn = 0;

export function openBarter(ui: UI, vendor: Actor): void {
  const game = ui.game!;
  // Before the first draw, so that the lists show the restocked goods.
  restockVendor(game, vendor);
  const el = ui.pages.make(
    'zp-trade',
    '<h2></h2><div class="zp-two"><section></section><section></section></div><p class="zp-tip"></p>',
  );
  // With pause left out, opening this page pauses the game.
  const panel: OpenPage = { el };
  const [left, right] = [...el.querySelectorAll('section')] as [HTMLElement, HTMLElement];
  const tip = el.querySelector('.zp-tip')!;
  // Null brings back the standing hint.
  const say = (why: string | null) => {
    tip.textContent = why ?? 'Щелчок: одно. Shift и щелчок: всё. Торговаться можно, молча.';
  };
  // Rows call this and not lists, or each purchase would lose the place in the list.
  const draw = () => layOut(el, lists);
  const lists = () => {
    const { player } = game;
    const { inv, talons } = vendor.vendor!;
    el.querySelector('h2')!.textContent = `${vendor.name}: талонов ${talons}. У вас ${player.count('talon')}`;
    left.replaceChildren(
      make('h3', '', 'Прилавок'),
      ...inv.map((entry) =>
        row(entry, `${vendorPrice(game, entry, true, vendor)}`, (isAll) => {
          // Text from buy is shown as it is; only when it gives none does a remark take its place.
          say(buy(game, vendor, entry, isAll ? entry.n : 1) ?? remarks.buy[turn++ % remarks.buy.length]!);
          draw();
        }),
      ),
    );
    // Currency and quest items are left out, so they cannot be sold from here.
    right.replaceChildren(
      make('h3', '', 'Ваше'),
      ...player.inv
        .filter(({ id }) => !item(id)?.currency && !item(id)?.quest)
        .map((entry) =>
          row(
            entry,
            `${vendorPrice(game, entry, false, vendor)}`,
            (isAll) => {
              say(sell(game, vendor, entry, isAll ? entry.n : 1) ?? remarks.sell[turn++ % remarks.sell.length]!);
              draw();
            },
            { isWorn: Object.values(player.equip).includes(entry) },
          ),
        ),
    );
  };
  const done = make('button', 'zp-btn', 'Разошлись');
  done.type = 'button';
  done.addEventListener('click', () => ui.pages.close(panel));
  // Stands outside both sections, so redraws do not remove it.
  el.firstElementChild!.append(done);
  say(null);
  // Drawn before opening, so that the focus can land on the first row of goods.
  draw();
  ui.pages.open(panel);
}
