/*
 * Puts items into words and builds the windows for loot and trade. Both windows consist of the
 * same rows: a name, a line about the item and one button. Each is drawn whole into the layer, and
 * after a deal the UI handles its events and the window is opened again from the changed state.
 */
import { ITEMS } from '../data/items.ts';
import { SKILLS } from '../data/tables.ts';
import { fmtSigned } from '../rules/character.ts';
import { buy, buyPrice, closeShop, sell, sellPrice } from '../rules/goods.ts';
import { closeLoot, takeLoot } from '../rules/things.ts';
import type { Item } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { button, make } from './parts.ts';
import { SAVE_NAMES } from './sheet.ts';

/** What an item does, in one line. */
export function about(item: Item): string {
  const { dmg, def, maxDex, ab, crit, bonus, use, card, two, t = '' } = item;
  // Damage is given as dice, sides and an optional bonus: [2, 6, 1] reads 'урон 3–13', from 2 + 1
  // to 2 × 6 + 1. Facts the item lacks add nothing to the list.
  const facts = [
    ...(dmg ? [`урон ${dmg[0] + (dmg[2] ?? 0)}–${dmg[0] * dmg[1] + (dmg[2] ?? 0)}`] : []),
    ...(ab ? [`атака ${fmtSigned(ab)}`] : []),
    ...(crit ? ['критический удар вдвое чаще'] : []),
    ...(two ? ['двумя руками'] : []),
    ...(def ? [`защита ${fmtSigned(def)}, ловкость до ${fmtSigned(maxDex ?? 9)}`] : []),
    ...Object.entries(bonus ?? {}).map(([key, value]) => `${bonusNames[key] ?? key} ${fmtSigned(value)}`),
    ...(use?.heal ? [`лечит ${use.heal}`] : []),
    ...(use?.cure ? ['снимает отраву'] : []),
    ...(use?.fp ? [`Сила ${fmtSigned(use.fp)}`] : []),
    ...(use?.dmg ? [`урон ${use.dmg[0]}–${use.dmg[0] * use.dmg[1]}`] : []),
    ...(card ? ['для твентика'] : []),
  ];
  const line = facts.join(', ');
  // An item with no facts leaves an empty first part; the filter drops it, so the description does
  // not begin with a stray full stop.
  return [line.charAt(0).toUpperCase() + line.slice(1), t].filter(Boolean).join('. ');
}
/**
 * Stands below its user, which works because about reads it only when called, after the module has
 * loaded. A bonus with no name here is printed under its own key.
 */
const bonusNames: Readonly<Record<string, string>> = {
  def: 'защита',
  ab: 'атака',
  rab: 'стрельба',
  ...SAVE_NAMES,
  ...Object.fromEntries(Object.entries(SKILLS).map(([id, { n }]) => [id, n])),
};

export function itemRow(id: string, n: number, action: string, act: () => void, isDisabled = false): HTMLElement {
  const item = ITEMS[id]!;
  const deed = button(action, act);
  deed.disabled = isDisabled;
  const name = make('b', '', n > 1 ? `${item.n} ×${n}` : item.n);
  if (item.colour) {
    const patch = make('i', 'orb-patch');
    patch.style.background = item.colour;
    name.prepend(patch);
  }
  return make('div', 'orb-item', name, make('span', '', about(item)), deed);
}

export function openLoot(ui: UI): void {
  const { game } = ui;
  const { loot } = game!;
  if (!loot) return;
  // Wraps a taking: act, let the UI handle events, then close if neither items nor credits are
  // left, or draw again. The redraw is needed because each row remembers its position, and
  // positions shift once something is taken.
  const again = (act: () => void) => () => {
    act();
    ui.handleEvents();
    if (!loot.items?.length && !loot.cr) closeLoot(game!);
    else openLoot(ui);
    ui.handleEvents();
  };
  const items = (loot.items ?? []).map(({ id, n }, at) =>
    itemRow(
      id,
      n,
      'Взять',
      again(() => takeLoot(game!, at)),
    ),
  );
  // Credits get a line but no button of their own.
  if (loot.cr) items.push(make('div', 'orb-item', make('b', '', `Кредиты: ${loot.cr}`)));
  const all = button(
    'Взять всё',
    again(() => takeLoot(game!)),
    'is-main',
  );
  const close = button('Закрыть', () => {
    closeLoot(game!);
    ui.handleEvents();
  });
  const body = items.length ? items : [make('p', '', 'Пусто.')];
  ui.layer.replaceChildren(
    make(
      'section',
      'orb-panel is-small',
      make('h2', '', loot.n),
      make('div', 'orb-list', ...body),
      make('nav', '', close, all),
    ),
  );
  all.focus({ preventScroll: true });
}

export function openShop(ui: UI): void {
  const game = ui.game!;
  const { shop } = game;
  if (!shop) return;
  const top = ui.layer.querySelectorAll('.orb-list');
  // The scroll positions must be read before the lists are replaced, or each purchase would throw
  // the player back to the top.
  const places = [...top].map(({ scrollTop }) => scrollTop);
  // The result of the deal is not looked at: the window is redrawn whether or not it went through.
  const deal = (act: () => boolean) => () => {
    act();
    ui.handleEvents();
    openShop(ui);
  };
  // Wares at zero are left out. A negative count stays in the list and shows the bare name without
  // a number.
  const wares = Object.entries(shop.stock)
    .filter(([, n]) => n !== 0)
    .map(([id, n]) =>
      itemRow(
        id,
        n,
        `${buyPrice(game, id)} кр.`,
        deal(() => buy(game, id)),
        game.credits < buyPrice(game, id),
      ),
    );
  // Items of kind 'q' and those marked nodrop are not offered for sale.
  const mine = game.inv
    .filter(({ id }) => ITEMS[id]!.k !== 'q' && !ITEMS[id]!.nodrop)
    .map(({ id, n }) =>
      itemRow(
        id,
        n,
        `${sellPrice(game, id)} кр.`,
        deal(() => sell(game, id)),
      ),
    );
  const close = button('Уйти', () => {
    closeShop(game);
    ui.handleEvents();
  });
  ui.layer.replaceChildren(
    make(
      'section',
      'orb-panel is-wide',
      make('h2', '', shop.n, make('small', '', `У вас ${game.credits} кр.`)),
      make(
        'div',
        'orb-columns',
        make('div', '', make('h3', '', 'Товар'), make('div', 'orb-list', ...wares)),
        make('div', '', make('h3', '', 'Ваше'), make('div', 'orb-list', ...mine)),
      ),
      make('nav', '', close),
    ),
  );
  // Lists are matched by position, wares first and belongings second; one that was not there
  // before starts at the top.
  ui.layer.querySelectorAll('.orb-list').forEach((list, at) => {
    list.scrollTop = places[at] ?? 0;
  });
  close.focus({ preventScroll: true });
}
