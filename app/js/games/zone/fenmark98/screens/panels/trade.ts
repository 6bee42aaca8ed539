/*
 * Runs a trader's counter, where goods from both sides are laid into two offers and change hands
 * in one deal. Clicks, drags and menu buttons all end in move, which alters nothing but the
 * offers; bag and shelf are touched when the deal is struck. Things are addressed by keys made of
 * side, an optional exclamation mark for the offered half, and the item's uid. After a change the
 * panel is drawn again from stock less offers, so the two halves of a stack add up to the whole.
 */
import { escape } from '#lib/escape.ts';
import type { Actor, Item } from '../../records.ts';
import { maxWeight, totalWeight } from '../../rules/bag.ts';
import { formatMoney } from '../../rules/clock.ts';
import { ITEMS, stacks } from '../../rules/items.ts';
import { dealUnit, dealValue, executeDeal, type Offer, price as priceOf, traderBuys } from '../../rules/trade.ts';
import { TRADERS } from '../../story/traders.ts';
import type { UI } from '../../ui.ts';
import type { Deed } from './bag.ts';
import { holdThings } from './hold.ts';

type Side = 'sell' | 'buy';
/** `sell:12` lies in the hero's bag, `sell!:12` in what he offers. */
const sideOf = (key: string): Side => (key.startsWith('sell') ? 'sell' : 'buy');
/**
 * An exclamation mark tells the two halves of one stack apart: both keys carry the same uid and
 * lead to the same item.
 */
const isOffered = (key: string) => key.includes('!');
const pieceOf = ({ id }: Item) => (ITEMS[id]!.type === 'ammo' ? 'коробку' : 'штуку');

/** A counter with two offers, which change hands at once. */
export class TradeScreen {
  private readonly ui: UI;
  trader = '';
  private actor: Actor | undefined;
  /**
   * Counts laid on the counter, keyed by the item object itself. The real item from bag or stock
   * must be used here, as a copy with the same uid would not be found.
   */
  offers: Record<Side, Map<Item, number>> = { sell: new Map(), buy: new Map() };
  private chosen: string | undefined;

  constructor(ui: UI) {
    this.ui = ui;
  }

  private get g() {
    return this.ui.game!;
  }
  private goods(side: Side): Item[] {
    // A trader without stock yet gives an empty shelf.
    return side === 'sell' ? this.g.player.inv : (this.g.traderStock[this.trader] ?? []);
  }

  open(actor: Actor): void {
    this.actor = actor;
    this.trader = actor.person ?? '';
    // An actor without a person, or one who is not a listed trader, opens nothing. Drawing and
    // messages rely on this check when they look the trader up.
    if (!Object.hasOwn(TRADERS, this.trader)) return;
    this.clear();
    const box = this.ui.sheets.screen('trade', '', 'three');
    holdThings(box, {
      primary: (key) => this.move(key, this.itemOf(key), false),
      select: (key) => {
        // A second click on the same thing lets go of it.
        this.chosen = this.chosen === key ? undefined : key;
        this.draw(box);
      },
      drop: (key, target, isPart) => this.drop(key, target, isPart),
      hover: (cell) => {
        const item = cell && this.itemOf(cell.dataset.key!);
        // The card shows how many lie in the half under the pointer, so it gets a copy with that
        // count and the item itself is left alone.
        const { n = 0 } = item ? this.unit(cell!.dataset.key!, item) : {};
        this.ui.sheets.hoverCard(cell, item && { ...item, count: n }, item && this.priceLine(cell!.dataset.key!, item));
      },
      act: (word) => this.act(word),
    });
    // Lets move and act redraw without being handed the box. It is replaced at each opening, and
    // until the first one it does nothing.
    this.redraw = () => this.draw(box);
    this.draw(box);
  }
  private redraw = (): void => {};

  private clear(): void {
    // New maps on opening and after a deal, so no count survives for goods that may be gone.
    this.offers = { sell: new Map(), buy: new Map() };
    this.chosen = undefined;
  }

  private itemOf(key: string): Item | undefined {
    // Reads the digits after the colon, so 'sell:12' and 'sell!:12' both give 12. A uid no longer
    // on that side gives undefined, which callers must expect.
    const uid = Number(key.slice(key.indexOf(':') + 1));
    return this.goods(sideOf(key)).find((item) => item.uid === uid);
  }

  /** How many lie there, and how many go at one click: a box of rounds, or one. */
  private unit(key: string, item: Item): { n: number; one: number } {
    const offered = this.offers[sideOf(key)].get(item) ?? 0;
    // Of 100 rounds in boxes of 30 with 90 offered, the bag half has 10 and one click moves 10,
    // not 30; the offered half has 90 and one click takes back 30.
    const n = isOffered(key) ? offered : item.count - offered;
    const box = ITEMS[item.id]!.box ?? 1;
    return { n, one: Math.min(n, box) };
  }

  private cost(side: Side, item: Item, count: number): number {
    // The count goes into the unit that is priced, so a pile's price is asked for as a whole and
    // not multiplied from the price of one.
    return priceOf(this.g, dealUnit(item, count), side, this.trader);
  }

  private priceLine(key: string, item: Item): string {
    const side = sideOf(key);
    if (side === 'sell' && !traderBuys(this.trader, item)) return '<p class="price">Торговец не покупает</p>';
    const { n, one } = this.unit(key, item);
    const price = (count: number) => formatMoney(this.cost(side, item, count));
    const piece = pieceOf(item);
    // Two prices appear when more lies there than one click moves; otherwise a single price says
    // it all.
    return `<p class="price">${side === 'sell' ? 'Даст' : 'Просит'} ${n > one ? `${price(one)} за ${piece}, ${price(n)} за всё` : price(n)}</p>`;
  }

  private draw(box: HTMLElement): void {
    const { g, ui, trader, actor } = this;
    const { cells } = ui;
    const worn = new Set(Object.values(g.player.slots));
    // Copies for display, with what is offered already taken off. Their uids still match, which is
    // what the worn mark and the cell keys need, but they must not be used as keys in the offers.
    const left = (side: Side) =>
      this.goods(side).map((item) => ({ ...item, count: item.count - (this.offers[side].get(item) ?? 0) }));
    // A stack wholly on the counter stays in the list with a count of 0 and is marked, not
    // removed.
    const isAway = ({ count }: Item) => count <= 0;
    const offer = (side: Side) => [...this.offers[side]].map(([item, count]) => ({ ...item, count }));
    const value = this.value();
    const money = (sum: number) => formatMoney(Math.abs(sum));
    // A positive balance is paid to the player, a negative one by him, and the words carry the
    // direction, so the sum is shown without its sign.
    const sum =
      value.balance > 0
        ? `Вам доплатят ${money(value.balance)}`
        : value.balance < 0
          ? `Доплатить ${money(value.balance)}`
          : 'Так на так';
    const isEmpty = this.offers.sell.size + this.offers.buy.size === 0;
    // With 300 in hand and a balance of -500, 300 - 500 = -200 is shown as 200 short. An empty
    // counter shows the hint instead and is never coloured as a shortage.
    const deal = `<section class="deal"><h2>Сделка</h2><h3>Вы отдаёте <b>${formatMoney(value.sell)}</b></h3><div class="scroll">${cells.gridHTML(offer('sell'), 5, 'sell!', { minRows: 3, hint: 'Ваше сюда' })}</div><h3>Вы берёте <b>${formatMoney(value.buy)}</b></h3><div class="scroll">${cells.gridHTML(offer('buy'), 5, 'buy!', { minRows: 3, hint: 'Его сюда' })}</div><p class="sum ${value.ok || isEmpty ? '' : 'over'}">${isEmpty ? 'Двойной щелчок кладёт на прилавок' : value.ok ? sum : `Не хватает ${money(g.player.money + value.balance)}`}</p><button type="button" data-act="deal" ${value.ok ? '' : 'disabled'}>По рукам</button></section>`;
    const mine = cells.bagHTML(left('sell'), {
      src: 'sell',
      money: g.player.money,
      weight: [totalWeight(g), maxWeight(g)],
      minRows: 8,
      isAway,
      dim: (item) => !traderBuys(trader, item),
      extra: (item) => (worn.has(item.uid) ? '<em class="worn"></em>' : ''),
    });
    const { name } = TRADERS[trader]!;
    const stock = cells.bagHTML(left('buy'), {
      src: 'buy',
      cls: 'other',
      name: actor!.name || name,
      sub: 'Торгует',
      look: actor!.look,
      minRows: 8,
      isAway,
      foot: 'Товар обновляется после выброса',
      hint: 'Полки пустые. До выброса товара не будет.',
    });
    ui.sheets.rebuild(box, `<div class="columns">${mine}${deal}${stock}</div>${this.barHTML()}`);
    // The mark is put on after the rebuild, since fresh markup knows nothing of the choice.
    if (this.chosen) box.querySelector(`[data-key="${CSS.escape(this.chosen)}"]`)?.classList.add('is-chosen');
  }

  private barHTML(): string {
    const item = this.chosen ? this.itemOf(this.chosen) : undefined;
    const buttons = item
      ? this.itemMenu(this.chosen!, item).map(
          ([word, label, isDisabled]) =>
            `<button type="button" data-act="${word}" ${isDisabled ? 'disabled' : ''}>${escape(label)}</button>`,
        )
      : [];
    return `<footer class="bar">${item ? `<strong>${escape(ITEMS[item.id]!.name)}</strong>` : '<span>Двойной щелчок или перетащить. Торговаться тут не принято.</span>'}${buttons.join('')}<p class="note"></p><button type="button" data-act="close">Закрыть</button></footer>`;
  }

  /**
   * The words 'one' and 'all' go back through act into move; 'none' is disabled and merely
   * explains why there is nothing to do. For a pile both are offered, otherwise 'all' alone.
   */
  itemMenu(key: string, item: Item): Deed[] {
    const side = sideOf(key);
    const { n, one } = this.unit(key, item);
    if (side === 'sell' && !isOffered(key) && !traderBuys(this.trader, item))
      return [['none', 'Торговец не покупает', true]];
    const piece = pieceOf(item);
    const isPile = n > one;
    if (isOffered(key))
      return isPile
        ? [
            ['one', `Убрать ${piece}`],
            ['all', 'Убрать всё'],
          ]
        : [['all', 'Убрать из сделки']];
    const verb = side === 'sell' ? 'Продать' : 'Купить';
    const price = (count: number) => formatMoney(this.cost(side, item, count));
    if (!isPile) return [['all', `${verb} — ${price(n)}`]];
    return [
      ['one', `${verb} ${piece} — ${price(one)}`],
      ['all', `${verb} всё (${n}) — ${price(n)}`],
    ];
  }

  move(key: string, item: Item | undefined, all: boolean, count?: number): void {
    if (!item) return;
    const side = sideOf(key);
    // The refusal covers laying a thing down, not taking it back, so an offer can always be
    // emptied.
    if (side === 'sell' && !isOffered(key) && !traderBuys(this.trader, item)) {
      this.redraw();
      this.ui.pushMsg(`${TRADERS[this.trader]!.name} такое не покупает.`, '#e0a060');
      return;
    }
    const { n, one } = this.unit(key, item);
    // An exact count outranks the all flag, and neither can exceed what lies in that half. Asking
    // for 50 where 20 lie moves 20.
    const amount = Math.min(n, count ?? (all ? n : one));
    if (amount <= 0) return;
    const offer = this.offers[side];
    // The direction follows from the key: a shelf key adds, an offered key takes away. With 60
    // offered, one box of 30 makes 90 or 30.
    const offered = (offer.get(item) ?? 0) + (isOffered(key) ? -amount : amount);
    if (offered > 0) offer.set(item, offered);
    else offer.delete(item);
    this.ui.sound('click');
    // The half the key points to is now empty, so the choice is dropped along with its buttons.
    if (this.chosen === key && n - amount <= 0) this.chosen = undefined;
    this.redraw();
  }

  private drop(key: string, target: string, isPart: boolean): void {
    const item = this.itemOf(key);
    // Pulled to the other half of its own side; onto the other's goods it means the offer as well.
    if (!item || isOffered(key) === target.endsWith('!') || target === key.split(':')[0]) return;
    const { n } = this.unit(key, item);
    // The slider gets a copy whose count is what lies in this half, which sets its upper limit.
    // The move that follows uses the real item, since the offers know no other.
    if (isPart && n > 1 && stacks.has(ITEMS[item.id]!.type))
      this.ui.sheets.askCount('Сколько?', { ...item, count: n }, (count) => this.move(key, item, false, count));
    else this.move(key, item, true);
  }

  private lists(): [Offer, Offer] {
    // Sell first, then buy: pricing and the deal itself both take the lists in this order.
    return [[...this.offers.sell], [...this.offers.buy]];
  }
  private value() {
    return dealValue(this.g, this.trader, ...this.lists());
  }

  private act(word: string): void {
    if (word === 'close') {
      this.ui.closePanel();
      return;
    }
    if (word === 'deal') {
      // Offers are cleared only if the deal went through; after a refusal they stay on the counter
      // to be changed.
      if (executeDeal(this.g, this.trader, ...this.lists())) this.clear();
      this.ui.hear();
      this.redraw();
      return;
    }
    const item = this.chosen ? this.itemOf(this.chosen) : undefined;
    // With nothing chosen the item is undefined, and move returns before it looks at the key.
    if (word === 'one' || word === 'all') this.move(this.chosen!, item, word === 'all');
  }

  key(): boolean {
    // No key is taken here, in contrast to the numbered answers of a conversation.
    return false;
  }
}
