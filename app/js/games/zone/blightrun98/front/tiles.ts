import { make } from '#lib/make.ts';
import type { Game } from '../rules/game.ts';
import { IT } from '../rules/items.ts';
import type { Item } from '../rules/records.ts';
import { itemIcon } from '../view/goods.ts';

export const condColour = (cond: number): string => (cond < 0.4 ? '#c04020' : cond < 0.7 ? '#c0a030' : '#70a040');

/** A thing in a bag, on a counter or in a box, with its count, price and condition. */
export function itemTile(game: Game, item: Item, classes = '', price?: number): HTMLButtonElement {
  const { kind, slot, name } = IT[item.id]!;
  const isWide = slot === 'rifle' || kind === 'suit';
  const tile = make('button', `blr98-item ${isWide ? 'wide' : ''} ${classes}`);
  tile.type = 'button';
  tile.dataset.uid = `${item.uid}`;
  tile.title = game.inLanguage(name);
  const icon = make('img');
  const [width, height] = isWide ? [128, 64] : [64, 64];
  Object.assign(icon, { src: itemIcon(item.id, width, height), width, height, alt: '' });
  tile.append(icon);
  const count = item.id === 'bolt' ? '∞' : kind === 'ammo' ? `${item.n}` : '';
  if (count) tile.append(make('b', '', count));
  if (price !== undefined) tile.append(make('em', '', `${price}`));
  if (item.cond !== undefined) {
    const bar = make('i');
    Object.assign(bar.style, { width: `${Math.round(item.cond * 100)}%`, background: condColour(item.cond) });
    tile.append(bar);
  }
  return tile;
}
