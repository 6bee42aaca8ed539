/** Pack, clothes and stash: everything that lies in cells. */
import { itemIcon } from '../../picture/icons.ts';
import { COL } from '../../picture/palette.ts';
import type { Pen } from '../../picture/shapes.ts';
import { activeHands, beltAccept, goldMax, slotAccepts } from '../../rules/character.ts';
import { INV_H, INV_W, STASH_H, STASH_W } from '../../rules/core.ts';
import { chooseItem, useItem } from '../../rules/drinks.ts';
import { baseOf, makeItem, sellPrice } from '../../rules/items.ts';
import { stashGold, withdrawGold } from '../../rules/money.ts';
import { equipHeld, gridOf, layAside, mayWear, moveItem, putInGrid, take } from '../../rules/pack.ts';
import { sell } from '../../rules/trade.ts';
import type { Game, Item, Slot } from '../../rules/types.ts';
import { BASE_LIST } from '../../tables/bases.ts';
import type { UI } from '../../ui.ts';
import { bevel, inR, type Rect, text } from '../hud.ts';
import { beginPanel, btn, closeBtn, drawCells, LX, PW, RX } from './base.ts';

type Where = 'inv' | 'stash';

/**
 * Draws either grid, and registers it as one hit area instead of one for each item. The cell under
 * the pointer is worked out here and handed to gridClick.
 */
export function drawGrid(ui: UI, c: Pen, game: Game, where: Where, x: number, y: number): void {
  const [columns, rows] = where === 'inv' ? [INV_W, INV_H] : [STASH_W, STASH_H];
  drawCells(c, x, y, columns, rows);
  const grid = gridOf(game, where);
  // Rounding down matters left of and above the grid: 5 pixels outside gives −1, which isOver
  // rejects, where cutting off the fraction would give 0.
  const [column, row] = [Math.floor((ui.mx - x) / 28), Math.floor((ui.my - y) / 28)];
  const isOver = column >= 0 && row >= 0 && column < columns && row < rows;
  for (const entry of grid.entries) {
    const { w, h } = baseOf(entry.item);
    const [px, py] = [x + entry.x * 28, y + entry.y * 28];
    // Red marks what is not identified, which is asked first; orange what this hero may not wear;
    // blue all the rest. Goods of the kind 'misc' are never worn, so they skip the second
    // question.
    c.fillStyle = !entry.item.idf
      ? 'rgba(110,20,20,.35)'
      : baseOf(entry.item).cat !== 'misc' && !mayWear(game, entry.item)
        ? 'rgba(110,60,10,.28)'
        : 'rgba(50,60,110,.24)';
    c.fillRect(px + 1, py + 1, w * 28 - 1, h * 28 - 1);
    c.drawImage(itemIcon(entry.item), px, py, w * 28, h * 28);
    // Compared with undefined on purpose: a quantity of 0 is still written.
    if (entry.item.qty !== undefined)
      text(c, String(entry.item.qty), px + w * 28 - 2, py + h * 28 - 3, '#e8e0c8', { size: 9, align: 'right' });
  }
  // With something in hand, the cell under the pointer is not simply its upper left corner; the
  // grid works out the corner from the size of the thing held.
  if (isOver && game.held) {
    const { w, h } = baseOf(game.held);
    const corner = grid.around(game.held, column, row);
    c.fillStyle = 'rgba(80,160,80,.3)';
    c.fillRect(x + corner.x * 28, y + corner.y * 28, w * 28, h * 28);
  }
  const below = isOver ? grid.at(column, row)?.item : undefined;
  if (below && !game.held)
    ui.tips.item({ item: below, x: x + (column + 0.5) * 28, y: y + row * 28, more: sellLine(ui, game, below, where) });
  // Button 0 is the left and 2 the right, as in the browser's mouse events. Column and row are
  // those found at this drawing.
  const act = (button: number) => () => gridClick(ui, game, where, column, row, button);
  ui.hits.hit({ x, y, width: columns * 28, height: rows * 28 }, `grid-${where}`, { act: act(0), rightAct: act(2) });
}

/**
 * Has the same conditions as the sale in gridClick, apart from the trader, and adds that quest
 * items get no price line.
 */
const sellLine = (ui: UI, game: Game, item: Item, where: Where) =>
  where === 'inv' && ui.pages.left === 'trade' && baseOf(item).type !== 'quest'
    ? [{ t: `Продать за ${sellPrice(item, game.char.level)} (правая кнопка)`, c: 'gold' as const }]
    : [];

/**
 * The order of the questions matters. Choosing an item for a spell or service comes first, then
 * laying down what is held, and only then does a click use or lift anything. A click on an empty
 * cell while choosing passes undefined on.
 */
export function gridClick(ui: UI, game: Game, where: Where, column: number, row: number, button: number): void {
  const item = gridOf(game, where).at(column, row)?.item;
  if (game.cursorMode) {
    chooseItem(game, item);
    return;
  }
  if (game.held) {
    putInGrid(game, where, column, row);
    return;
  }
  if (!item) return;
  if (button === 2) {
    // While trading, the right button sells from the pack and never drinks or wears. Otherwise
    // useItem has the first try, and only if it declines is the item put on.
    if (where === 'inv' && ui.pages.left === 'trade' && ui.pages.shopNpc) sell(game, ui.pages.shopNpc, item);
    else if (!useItem(game, item, where)) wearAtOnce(game, item, where);
  } else if (ui.isShift) moveAside(ui, game, item, where);
  else take(game, item, where);
}

/**
 * Where a Shift click sends things depends on the open left page: between pack and stash if either
 * is involved, to the trader while trading, and otherwise to the belt. What the belt does not
 * accept then stays where it is.
 */
function moveAside(ui: UI, game: Game, item: Item, where: Where): void {
  if (where === 'stash' || ui.pages.left === 'stash') moveItem(game, item, where);
  else if (ui.pages.left === 'trade' && ui.pages.shopNpc) sell(game, ui.pages.shopNpc, item);
  else if (beltAccept(baseOf(item))) moveItem(game, item, 'inv', 'belt');
}

/** The right button puts on what can be put on. */
function wearAtOnce(game: Game, item: Item, where: Where): void {
  const base = baseOf(item);
  const slots: Slot[] = ['head', 'neck', 'body', 'gloves', 'belt', 'feet', 'ring1', 'ring2', 'rh', 'lh'];
  const fitting = slots.filter((slot) => slotAccepts(slot, base));
  // An empty place is preferred. A ring goes to ring2 if only ring1 is taken; if both are taken,
  // it replaces the one on ring1.
  const slot = fitting.find((one) => !game.char.equip[one]) ?? fitting[0];
  if (!slot || !mayWear(game, item)) return;
  // Hands do not follow that preference. Shields and quivers always go left, and anything else
  // that was given the left hand because the right is full goes to the right after all.
  const chosen = base.type === 'shield' || base.type === 'quiver' ? 'lh' : slot === 'lh' ? 'rh' : slot;
  // The corner must be read before take, which lifts the item out of the grid. The item comes from
  // this very grid, so the entry is there.
  const { x, y } = gridOf(game, where).entries.find((entry) => entry.item === item)!;
  // equipHeld works on what is in hand, so the item has to be taken up first; if that fails,
  // nothing is changed. Then layAside gets the corner that has just become free.
  if (!take(game, item, where)) return;
  equipHeld(game, chosen);
  layAside(game, where, x, y);
}

// ── What is worn ──

const places: readonly (readonly [slot: Slot, x: number, y: number, columns: number, rows: number, name: string])[] = [
  ['head', 132, 14, 2, 2, 'Голова'],
  ['neck', 200, 28, 1, 1, 'Шея'],
  ['body', 132, 76, 2, 3, 'Тело'],
  ['rh', 34, 46, 2, 4, 'Правая рука'],
  ['lh', 230, 46, 2, 4, 'Левая рука'],
  ['gloves', 34, 166, 2, 2, 'Руки'],
  ['feet', 230, 166, 2, 2, 'Ноги'],
  ['belt', 132, 168, 2, 1, 'Пояс'],
  ['ring1', 98, 168, 1, 1, 'Палец'],
  ['ring2', 194, 168, 1, 1, 'Палец'],
];

/**
 * One sample for each place, made when first needed. Without this, drawing an empty place would
 * make a new item every time.
 */
const samples: Partial<Record<Slot, Item>> = {};
/** What an empty place waits for. */
function sampleOf(slot: Slot): Item {
  // Only neck and hands name a type; elsewhere the first base that the place accepts will do. The
  // cast just satisfies the type checker, and an unlisted place gives undefined.
  const type = { neck: 'amulet', rh: 'sword', rh2: 'sword', lh: 'shield', lh2: 'shield' }[slot as 'neck'];
  const base = BASE_LIST.find((one) => (type ? one.type === type : slotAccepts(slot, one)))!;
  return (samples[slot] ??= makeItem(base.id));
}

export function drawInventory(ui: UI, c: Pen, game: Game): void {
  const { x, y } = beginPanel(ui, c, 'right', 'inv');
  // The two hand places on the doll stand for whichever pair is in use, so a swap changes the slot
  // behind them and not the layout.
  const [right, left] = activeHands(game.char);
  for (const [slot, dx, dy, columns, rows, name] of places)
    drawSlot(
      ui,
      c,
      game,
      slot === 'rh' ? right : slot === 'lh' ? left : slot,
      { x: x + dx, y: y + dy, w: columns * 28, h: rows * 28 },
      name,
    );
  for (const [at, dx] of [
    [0, 34],
    [1, 230],
  ] as const)
    for (const second of [false, true]) {
      const r = { x: x + dx + (second ? 28 : 0), y: y + 28, w: 28, h: 16 };
      c.fillStyle = game.char.swap === second ? '#6a5424' : '#2a241a';
      c.fillRect(r.x, r.y, r.w, r.h);
      bevel(c, r.x, r.y, r.w, r.h, '#a09060', '#120e08');
      text(c, second ? 'II' : 'I', r.x + 14, r.y + 12, '#e8d8a8', { size: 11, align: 'center' });
      ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, `hands${at}${second}`, {
        act: () => game.char.swap !== second && ui.swapHands(),
      });
    }
  drawGrid(ui, c, game, 'inv', x + 20, y + 238);
  text(c, 'Золото', x + 22, y + 374, COL.dim, { size: 12 });
  text(c, game.char.gold.toLocaleString('ru'), x + 76, y + 374, COL.gold, { size: 14 });
  text(c, `из ${goldMax(game.char).toLocaleString('ru')}`, x + 298, y + 374, COL.dim, { size: 11, align: 'right' });
  // The hint has to agree with what gridClick does on the right button while the trade page is
  // open.
  const isTrading = ui.pages.left === 'trade';
  const rightButton = isTrading ? 'Правая кнопка: продать' : 'Правая кнопка: надеть, выпить, прочесть';
  text(c, rightButton, x + 22, y + 396, COL.dim, { size: 11 });
  text(c, 'Щелчок по земле: положить', x + 22, y + 412, COL.dim, { size: 11 });
  closeBtn(ui, c, RX, () => ui.pages.close('right'));
}

function drawSlot(ui: UI, c: Pen, game: Game, slot: Slot, r: Rect, name: string): void {
  const { held, char } = game;
  const item = char.equip[slot];
  const isHot = inR(ui.mx, ui.my, r);
  // A place that would take the held thing lights up: green if the hero may wear it, red if not.
  // Places of another kind stay dark.
  const fits = held && slotAccepts(slot, baseOf(held));
  c.fillStyle = fits ? (mayWear(game, held) ? 'rgba(40,90,40,.8)' : 'rgba(100,30,20,.8)') : 'rgba(8,6,6,.78)';
  c.fillRect(r.x, r.y, r.w, r.h);
  bevel(c, r.x - 1, r.y - 1, r.w + 2, r.h + 2, '#14100c', isHot ? '#c8ac6c' : '#7a6a48');
  const [right] = activeHands(char);
  // A two-handed weapon also appears in the empty left hand, as a pale copy. It is only a picture:
  // item stays undefined there, so it can be neither taken nor hovered for its details.
  const shown =
    item ??
    ((slot === 'lh' || slot === 'lh2') && char.equip[right] && baseOf(char.equip[right]!).hands === 2
      ? char.equip[right]
      : undefined);
  // Shrinks to fit, never enlarges, and centres. A thing of 1 by 3 cells in a place of 2 by 2 gets
  // the scale 56/84, about 0.67, and so becomes roughly 19 by 56.
  const put = (thing: Item, strength: number) => {
    const { w, h } = baseOf(thing);
    const scale = Math.min(1, r.w / (w * 28), r.h / (h * 28));
    const [wide, high] = [w * 28 * scale, h * 28 * scale];
    c.globalAlpha = strength;
    c.drawImage(itemIcon(thing), r.x + (r.w - wide) / 2, r.y + (r.h - high) / 2, wide, high);
    c.globalAlpha = 1;
  };
  if (!shown) put(sampleOf(slot), 0.16);
  else {
    put(shown, item ? 1 : 0.25);
    // The warning frame appears below a quarter of the full durability: with 40 at most, yellow
    // under 10 and red at 0. Things without maxDur never get one.
    if (item?.maxDur && item.dur! < item.maxDur * 0.25) {
      c.strokeStyle = item.dur! <= 0 ? '#ff3020' : '#e0b030';
      c.strokeRect(r.x + 1.5, r.y + 1.5, r.w - 3, r.h - 3);
    }
  }
  if (isHot && !held) {
    if (item) ui.tips.item({ item, x: r.x + r.w / 2, y: r.y });
    else ui.tips.say(name, r.x + r.w / 2, r.y - 4);
  }
  // Asks in the same order as gridClick, so choosing an item wins over wearing and taking.
  const act = () => {
    if (game.cursorMode) chooseItem(game, item);
    else if (held) equipHeld(game, slot);
    else if (item) take(game, item, slot);
  };
  const rightAct = () => {
    if (!item || held || !take(game, item, slot)) return;
    // After take the item is in hand. The hand is emptied only if the pack found room; otherwise
    // the item stays held and is not lost.
    if (gridOf(game, 'inv').add(item)) game.held = null;
  };
  ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, `slot-${slot}`, { act, rightAct });
}

// ── The chest in town ──

export function drawStash(ui: UI, c: Pen, game: Game): void {
  const { x, y } = beginPanel(ui, c, 'left', 'inv', 'Сундук');
  const { char } = game;
  drawGrid(ui, c, game, 'stash', x + 73, y + 50);
  text(c, `Золото в сундуке: ${char.stash.gold.toLocaleString('ru')}`, x + PW / 2, y + 300, COL.gold, {
    size: 13,
    align: 'center',
  });
  // Both buttons ask for the whole sum, read at the moment of the click and not when the panel was
  // drawn.
  btn(c, { x: x + 30, y: y + 314, w: 124, h: 24 }, 'Положить золото', ui, () => stashGold(game, char.gold));
  btn(c, { x: x + 166, y: y + 314, w: 124, h: 24 }, 'Взять золото', ui, () => withdrawGold(game, char.stash.gold));
  text(c, 'Shift+щелчок — переложить', x + PW / 2, y + 360, COL.dim, { size: 11, align: 'center' });
  closeBtn(ui, c, LX, () => ui.pages.close('left'));
}
