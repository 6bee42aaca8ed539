/*
 * Builds the pack panel, with worn things, bag and purse, and the belt bar from the hero's present
 * state. Clicks are handed to the pack rules, which change the game, and ui.refresh follows, since
 * the elements built here do not update themselves. An item waiting in hero.mode changes what a
 * click on a thing means. The places of worn things are in pixels, their sizes and the bag's
 * contents in cells.
 */
import { make } from '#lib/make.ts';
import { isBroken } from '../rules/items.ts';
import { applyMode, beltClick, beltSlots, equipClick, INV_H, INV_W, invClick } from '../rules/pack.ts';
import type { Item, Slot } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { itemPicture, onBoth } from './parts.ts';

/**
 * Pixels along a cell's side, so a place of 2 by 3 cells measures 56 by 84.
 */
const cell = 28;
/** Where each worn thing lies in the panel, with its size in cells. */
const places: readonly (readonly [slot: Slot, x: number, y: number, w: number, h: number, name: string])[] = [
  ['head', 132, 36, 2, 2, 'Голова'],
  ['neck', 206, 50, 1, 1, 'Шея'],
  ['weapon', 30, 82, 2, 3, 'Оружие'],
  ['body', 132, 100, 2, 3, 'Тело'],
  ['shield', 234, 82, 2, 3, 'Щит'],
  ['ring1', 44, 182, 1, 1, 'Кольцо'],
  ['ring2', 248, 182, 1, 1, 'Кольцо'],
];

function about(ui: UI, element: HTMLElement, item: Item): void {
  element.addEventListener('pointerenter', () => ui.showTip(item));
  element.addEventListener('pointerleave', () => ui.tips.hide());
}

/** A thing that stands for repair, charging or a name takes that; otherwise it is lifted. */
const clickItem = (ui: UI, item: Item | undefined, act: () => void) => () => {
  // When applyMode gives a falsy result, the ordinary click still goes through.
  if (!(item && ui.game!.hero.mode && applyMode(ui.game!, item))) act();
  ui.refresh();
};

export function packPanel(ui: UI): HTMLElement {
  const game = ui.game!;
  const { hero } = game;
  const panel = make('div', 'mire98-panel is-right', make('h3', '', 'Вещи'));
  for (const [slot, x, y, w, h, name] of places) {
    const item = hero.equip[slot];
    const box = make('div', `mire98-slot ${item && isBroken(item) ? 'is-broken' : ''}`);
    Object.assign(box.style, { left: `${x}px`, top: `${y}px`, width: `${w * cell}px`, height: `${h * cell}px` });
    if (item) {
      box.append(itemPicture(item));
      about(ui, box, item);
    } else box.append(make('span', '', name));
    onBoth(
      box,
      clickItem(ui, item, () => equipClick(game, slot)),
      () => {
        // The second action runs only with a worn thing and an empty cursor, so it cannot swap a
        // held thing into the slot.
        if (item && !hero.cursor && equipClick(game, slot)) ui.refresh();
      },
    );
    panel.append(box);
  }
  const bag = make('div', 'mire98-bag');
  Object.assign(bag.style, { width: `${INV_W * cell}px`, height: `${INV_H * cell}px` });
  // Works from the share of the bag's drawn size, so it holds when the page is scaled. A press
  // right on the far edge would give INV_W or INV_H, one too many, hence the cap. With 10 columns
  // drawn 300 wide, 95 from the left is column 3.
  const cellAt = (event: PointerEvent) => {
    const box = bag.getBoundingClientRect();
    return [
      Math.min(INV_W - 1, Math.floor(((event.clientX - box.left) / box.width) * INV_W)),
      Math.min(INV_H - 1, Math.floor(((event.clientY - box.top) / box.height) * INV_H)),
    ] as const;
  };
  onBoth(bag, (event) => {
    const [x, y] = cellAt(event);
    invClick(game, x, y);
    ui.refresh();
  });
  for (const { item, x, y } of hero.inv) {
    const picture = itemPicture(item);
    const entry = make('div', `mire98-entry ${item.identified ? '' : 'is-unknown'}`, picture);
    Object.assign(entry.style, { left: `${x * cell}px`, top: `${y * cell}px` });
    about(ui, entry, item);
    entry.addEventListener('pointerdown', (event) => {
      // Entries lie inside the bag, so an unstopped press would climb to it as well.
      event.stopPropagation();
      // An entry taken away under the pointer may send no pointerleave, so the tip is hidden here.
      ui.tips.hide();
      if (event.button === 2) ui.useOrSell(item);
      else clickItem(ui, item, () => void invClick(game, ...cellAt(event)))();
    });
    bag.append(entry);
  }
  panel.append(bag);
  const modes = { identify: 'Что опознать?', repair: 'Что починить?', recharge: 'Что зарядить?', disarm: '' };
  // A waiting mode puts its question in place of the gold; for 'disarm' the line is empty.
  panel.append(make('div', 'mire98-purse', hero.mode ? modes[hero.mode] : `Золото: ${hero.gold.toLocaleString('ru')}`));
  return panel;
}

export function beltBar(ui: UI): HTMLElement {
  const game = ui.game!;
  const bar = make('div', 'mire98-belt');
  // Empty slots get a box too, so a held thing can be put there. Slot 0 is labelled 1.
  for (let slot = 0; slot < beltSlots; slot++) {
    const item = game.hero.belt[slot];
    const box = make('div', 'mire98-beltslot', make('span', '', String(slot + 1)));
    if (item) {
      box.prepend(itemPicture(item));
      about(ui, box, item);
    }
    onBoth(
      box,
      () => {
        beltClick(game, slot);
        ui.refresh();
      },
      () => {
        // Uses the thing that lay here when the bar was built.
        if (item) ui.use(item);
      },
    );
    bar.append(box);
  }
  return bar;
}
