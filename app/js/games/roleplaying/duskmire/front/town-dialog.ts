/*
 * Runs the talk with townspeople from the state in `ui.dlg`. `openDialog` sets that state,
 * `npcAction` changes it, both end in `ui.refresh()`, and `dialogPanel` builds a whole new panel
 * from it instead of patching the old one. The name of a button's operation can double as the name
 * of the view it opens, and some views double as the name of a stock. The rows of a list carry
 * their own deals and do not pass through `npcAction`.
 */
import { make } from '#lib/make.ts';
import { itemColor, itemName } from '../rules/items.ts';
import { giveQuestItem, hasQuestItem, healAtSaldric, talk, thanksFor } from '../rules/talk.ts';
import {
  allItems,
  buy,
  buyPrice,
  identify,
  identifyPrice,
  peekPrice,
  peekTobble,
  recharge,
  rechargePrice,
  repair,
  repairPrice,
  sell,
  sellPrice,
  shopBuys,
  stockOf,
} from '../rules/trade.ts';
import type { Item, Stock } from '../rules/types.ts';
import { PEOPLE } from '../tables/people.ts';
import type { UI } from '../ui.ts';
import { button, itemPicture } from './parts.ts';
import { portraitOf } from './portrait.ts';

export interface Dialog {
  npc: string;
  text: string;
  /** `main`, or the list that a button names. */
  view: string;
}

type Choice = readonly [operation: string, label: string];

/**
 * Whoever has no entry here offers only talk. An operation that `npcAction` does not handle by
 * name becomes the view, so a new list needs its rows in `rowsOf` and, for when there are none, a
 * line in `empty`.
 */
const services: Readonly<Record<string, readonly Choice[]>> = {
  brandoc: [
    ['brandoc', 'Оружие и доспехи'],
    ['premium', 'Особый сундук'],
    ['sell', 'Продать'],
    ['repair', 'Починить'],
  ],
  saldric: [
    ['heal', 'Вылечиться'],
    ['saldric', 'Зелья'],
  ],
  vessaly: [
    ['vessaly', 'Волшебные товары'],
    ['sell', 'Продать'],
    ['recharge', 'Зарядить посох'],
    ['identify', 'Опознать'],
  ],
  tobble: [['tobble', `Посмотреть вещь (${peekPrice} золота)`]],
};

export function openDialog(ui: UI, npc: string): void {
  ui.closePanels();
  const { greeting } = PEOPLE[npc]!;
  ui.dlg = { npc, text: greeting, view: 'main' };
  if (npc === 'goose') ui.audio.play('honk');
  // Whoever only talks says it at once.
  if (!services[npc]) ui.dlg.text = talk(ui.game!, npc);
  ui.refresh();
}

/** Does what a button of the dialog says, and shows it anew. */
export function npcAction(ui: UI, operation: string): void {
  const { dlg, game } = ui;
  if (!dlg || !game) return;
  if (operation === 'leave') ui.dlg = null;
  else if (operation === 'talk') Object.assign(dlg, { text: talk(game, dlg.npc), view: 'main' });
  else if (operation === 'heal') {
    healAtSaldric(game);
    dlg.text = 'Ты полностью здоров. Будь осторожен.';
  } else if (operation === 'giverock' || operation === 'giveanvil') {
    const id = operation === 'giverock' ? 'magicrock' : 'anvil';
    const reward = giveQuestItem(game, id);
    // Without a reward the words stay as they were.
    if (reward) dlg.text = thanksFor(id, reward);
  } else if (operation === 'tobble') {
    // The view opens only if the peek succeeds; otherwise the dialog stays where it is.
    if (peekTobble(game)) dlg.view = 'tobble';
  } else dlg.view = operation;
  // The row or button under the pointer is about to be replaced and may not send the
  // `pointerleave` that hides its tip.
  ui.tips.hide();
  ui.refresh();
}

interface Row {
  item: Item;
  price: number;
  act(): void;
}

const stocks: readonly string[] = ['brandoc', 'premium', 'saldric', 'vessaly', 'tobble'];

/**
 * Gives the rows of a view, each with its price and the deal that a click makes. The stocks are
 * tested first, then selling, repair and recharge; whatever view is left lists the things not yet
 * identified.
 */
function rowsOf(ui: UI, { npc, view }: Dialog): Row[] {
  const game = ui.game!;
  if (stocks.includes(view)) {
    const stock = view as Stock;
    return stockOf(game, stock).map((item, at) => ({
      item,
      price: buyPrice(game, item, stock),
      // The deal goes by position in the stock, so it fits the stock as it was when the list was
      // built. The refresh after each deal renews the positions.
      act: () => buy(game, stock, at),
    }));
  }
  // Holds whatever `allItems` gives, while selling looks through `hero.inv` instead.
  const worn = allItems(game);
  if (view === 'sell')
    return game.hero.inv
      .filter(({ item }) => shopBuys(npc, item))
      .map(({ item }) => ({ item, price: sellPrice(item), act: () => sell(game, npc, item) }));
  // A price of 0 stands for nothing to mend, and such things are left out; recharging goes by the
  // same rule.
  if (view === 'repair')
    return worn
      .filter((item) => repairPrice(item) > 0)
      .map((item) => ({ item, price: repairPrice(item), act: () => repair(game, item) }));
  if (view === 'recharge')
    return worn
      .filter((item) => rechargePrice(item) > 0)
      .map((item) => ({ item, price: rechargePrice(item), act: () => recharge(game, item) }));
  return worn
    .filter((item) => !item.identified)
    .map((item) => ({ item, price: identifyPrice, act: () => identify(game, item) }));
}

const empty: Readonly<Record<string, string>> = {
  sell: 'Сума твоя пуста.',
  repair: 'Железо твоё цело.',
  recharge: 'Нет посоха, жаждущего силы.',
  identify: 'Всему, что ты несёшь, имя известно.',
  tobble: 'Было да сплыло. К тебе и сплыло!',
};

function list(ui: UI, dlg: Dialog): HTMLElement {
  const game = ui.game!;
  const rows = rowsOf(ui, dlg);
  const box = make('div', 'mire98-list');
  for (const { item, price, act } of rows) {
    const row = make('button', 'mire98-ware');
    const name = make('b', '', itemName(item));
    name.style.color = itemColor(item, game.hero);
    // A price above the purse is marked, except when selling, where the hero is the one who gets
    // paid.
    const cost = make(
      'span',
      game.hero.gold < price && dlg.view !== 'sell' ? 'is-dear' : '',
      price.toLocaleString('ru'),
    );
    const picture = itemPicture(item, 14);
    row.append(make('i', '', picture), name, cost);
    row.addEventListener('pointerenter', () => ui.showTip(item, price));
    row.addEventListener('pointerleave', () => ui.tips.hide());
    row.addEventListener('click', () => {
      // Read before the deal, since the refresh puts a new list in the page. That one is found by
      // its class and scrolled to the same place; `?.` covers a refresh that leaves no list.
      const { scrollTop } = box;
      act();
      ui.tips.hide();
      ui.refresh();
      ui.overlay.querySelector('.mire98-list')?.scrollTo(0, scrollTop);
    });
    box.append(row);
  }
  if (rows.length === 0) box.append(make('p', 'mire98-empty', empty[dlg.view] ?? 'Пусто.'));
  return box;
}

/**
 * Needs both `ui.dlg` and `ui.game`. Any view but `main` shows the list, the purse and a way back,
 * with neither the spoken words nor the portrait.
 */
export function dialogPanel(ui: UI): HTMLElement {
  const dlg = ui.dlg!;
  const game = ui.game!;
  const { name, trade, id } = PEOPLE[dlg.npc]!;
  const act = (operation: string, label: string) => button(label, operation, () => npcAction(ui, operation));
  const panel = make('div', 'mire98-panel mire98-dialog', make('h3', '', name), make('div', 'mire98-under', trade));
  if (dlg.view !== 'main') {
    panel.append(
      list(ui, dlg),
      make('div', 'mire98-purse', `Золото: ${game.hero.gold.toLocaleString('ru')}`),
      act('main', 'Назад'),
    );
    return panel;
  }
  panel.append(make('p', 'mire98-said', dlg.text));
  const buttons = make('div', 'mire98-choices', act('talk', id === 'goose' ? 'Выдержать взгляд' : 'Поговорить'));
  if (id === 'vessaly' && hasQuestItem(game, 'magicrock')) buttons.append(act('giverock', 'Отдать тёплый камень'));
  if (id === 'brandoc' && hasQuestItem(game, 'anvil')) buttons.append(act('giveanvil', 'Отдать наковальню'));
  for (const [operation, label] of services[id] ?? []) buttons.append(act(operation, label));
  buttons.append(act('leave', 'Уйти'));
  // Talking and leaving count as well: brandoc has at least 2 + 4 = 6 buttons and is marked,
  // saldric has 2 + 2 = 4 and is not.
  buttons.classList.toggle('is-many', buttons.childElementCount > 4);
  panel.append(buttons, portraitOf(id));
  return panel;
}
