/*
 * Fills one box with lines about a thing or with two plain texts, then sets it beside the pointer.
 * The element is made once and refilled at each showing, while `hide` takes away its class and
 * leaves the content.
 */
import { make } from '#lib/make.ts';
import { baseOf, describeItem, inShort, itemColor, itemName, slotFor } from '../rules/items.ts';
import type { Hero, Item } from '../rules/types.ts';
import { toldLine } from './parts.ts';

interface Point {
  x: number;
  y: number;
}

/** The box beside the pointer that tells what lies under it. */
export class Tips {
  readonly element = make('div', 'mire98-tip');

  /**
   * Without `hero` there is no comparison with what is worn. A price of 0 is still told, as only
   * `undefined` leaves the line out.
   */
  show(item: Item, mouse: Point, hero?: Hero, price?: number): void {
    this.element.replaceChildren(
      toldLine({ text: itemName(item), color: itemColor(item, hero) }, 'mire98-tipname'),
      ...describeItem(item, hero).map((line) => toldLine(line)),
      ...wornInstead(item, hero),
      ...(price === undefined ? [] : [toldLine({ text: `Цена: ${price}` }, 'mire98-price')]),
    );
    this.place(mouse);
  }

  say(name: string, second: string, mouse: Point): void {
    this.element.replaceChildren(make('b', '', name), make('div', '', second));
    this.place(mouse);
  }

  hide(): void {
    this.element.classList.remove('is-shown');
  }

  /** Above and to the right of the pointer, unless the stage ends there. */
  private place(mouse: Point): void {
    const { element } = this;
    // Shown before it is measured, since a box that is not laid out has no size. The callers fill
    // it first, since the text decides the size.
    element.classList.add('is-shown');
    const [width, height] = [element.offsetWidth, element.offsetHeight];
    // With the pointer at (600, 20) and a box of 120 by 60, x is 616 and would end at 736, so it
    // flips to 464; y is -48 and flips to 40, below the pointer.
    let [x, y] = [mouse.x + 16, mouse.y - height - 8];
    if (x + width > 636) x = mouse.x - width - 16;
    if (y < 4) y = mouse.y + 20;
    if (y + height > 476) y = 476 - height;
    Object.assign(element.style, { left: `${Math.max(4, x)}px`, top: `${y}px` });
  }
}

/** What it would take the place of. */
function wornInstead(item: Item, hero?: Hero): HTMLElement[] {
  const slot = slotFor(baseOf(item));
  const worn = slot && hero?.equip[slot];
  // A thing that is itself worn is not set against itself.
  return worn && worn !== item ? [toldLine({ text: `Сейчас: ${inShort(worn)}` }, 'mire98-now')] : [];
}
