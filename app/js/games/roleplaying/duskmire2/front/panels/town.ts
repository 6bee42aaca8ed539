/** Waypoints, traders, mercenaries, and what people say. */
import { itemIcon } from '../../picture/icons.ts';
import { enlarged, entModel, modelOf } from '../../picture/models.ts';
import { COL } from '../../picture/palette.ts';
import type { Pen } from '../../picture/shapes.ts';
import { sprite } from '../../picture/sprites.ts';
import { FONT, W } from '../../rules/core.ts';
import { baseOf } from '../../rules/items.ts';
import { hireMerc, mercCost, mercList, reviveCost, reviveMerc } from '../../rules/mercenary.ts';
import { travelWp } from '../../rules/quests.ts';
import { identifyAll, type NpcAction, npcMenu, stopTalking, travelEast } from '../../rules/services.ts';
import { talk } from '../../rules/speech.ts';
import {
  buy,
  buyPrice,
  gamble,
  gambleList,
  gamblePrice,
  repairAll,
  repairAllCost,
  sell,
  stock,
} from '../../rules/trade.ts';
import type { AreaId, Game, Item, Npc, NpcId } from '../../rules/types.ts';
import { AREA_IDS, AREAS } from '../../tables/areas.ts';
import { NPCS } from '../../tables/townsfolk.ts';
import type { UI } from '../../ui.ts';
import { bevel, inR, text, wrap } from '../hud.ts';
import { beginPanel, btn, closeBtn, drawCells, LX, PW, packStock } from './base.ts';

export function drawWaypoints(ui: UI, c: Pen, game: Game): void {
  const { x, y } = beginPanel(ui, c, 'left', 'dark', 'Путевые точки');
  // Only areas that have a waypoint are listed, in the order of AREA_IDS, whether or not the hero
  // has found them.
  const known = AREA_IDS.filter((id) => AREAS[id].wp);
  for (const [at, id] of known.entries()) {
    const r = { x: x + 22, y: y + 46 + at * 34, w: PW - 44, h: 30 };
    const isOn = game.prog.wp[id] === 1;
    const isHere = game.area.id === id;
    // The area one stands in keeps its colour under the pointer, and a waypoint not yet found does
    // not light up at all.
    c.fillStyle = isHere
      ? 'rgba(106,84,36,.8)'
      : isOn && inR(ui.mx, ui.my, r)
        ? 'rgba(50,60,120,.85)'
        : 'rgba(8,6,6,.66)';
    c.fillRect(r.x, r.y, r.w, r.h);
    bevel(c, r.x, r.y, r.w, r.h, isOn ? '#8a90c0' : '#4a4436', '#14100c');
    c.fillStyle = isOn ? '#70a0ff' : '#2a2a30';
    // On a fresh path the first lineTo only sets the starting point, and fill closes the shape, so
    // four corners are enough for the diamond.
    c.beginPath();
    for (const [dx, dy] of [
      [16, 7],
      [24, 15],
      [16, 23],
      [8, 15],
    ] as const)
      c.lineTo(r.x + dx, r.y + dy);
    c.fill();
    text(c, isOn ? AREAS[id].name : 'Ещё не найдена', r.x + 36, r.y + 20, isOn ? COL.white : COL.dim, { size: 14 });
    if (isHere) text(c, 'вы здесь', r.x + r.w - 8, r.y + 20, COL.gold, { size: 11, align: 'right' });
    // Only a found waypoint is registered, so the others cannot be clicked.
    if (isOn) ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, `wp-${id}`, { act: () => travel(ui, game, id) });
  }
  closeBtn(ui, c, LX, () => ui.pages.close('left'));
}
/**
 * The panels close only when the journey took place; after a refusal the list stays open.
 */
function travel(ui: UI, game: Game, id: AreaId): void {
  if (travelWp(game, id)) ui.closePanels();
}

// ── Goods ──

const shelves = [
  ['Оружие', (item: Item) => baseOf(item).cat === 'weapon' || baseOf(item).type === 'quiver'],
  ['Доспехи', (item: Item) => baseOf(item).cat === 'armor'],
  ['Прочее', (item: Item) => !['weapon', 'armor'].includes(baseOf(item).cat) && baseOf(item).type !== 'quiver'],
] as const;

/**
 * Serves both trading and gambling. What differs, the price and what a click does, is passed in.
 */
function drawGoods(
  ui: UI,
  c: Pen,
  game: Game,
  items: readonly Item[],
  x: number,
  y: number,
  price: (item: Item) => number,
  take: (item: Item) => void,
): void {
  drawCells(c, x, y, 10, 10);
  // The layout is worked out anew at each drawing and kept nowhere, so the remaining goods may
  // shift after a purchase. What packStock could not place is neither drawn nor for sale.
  for (const { it, x: column, y: row } of packStock(items, 10, 10)) {
    const { w, h } = baseOf(it);
    const r = { x: x + column * 28, y: y + row * 28, w: w * 28, h: h * 28 };
    const isHot = inR(ui.mx, ui.my, r);
    // Gold in the stash counts as well as gold in the purse, so only what both together cannot pay
    // turns red.
    const isDear = price(it) > game.char.gold + game.char.stash.gold;
    c.fillStyle = isHot ? 'rgba(130,110,60,.5)' : isDear ? 'rgba(110,20,20,.3)' : 'rgba(50,60,110,.24)';
    c.fillRect(r.x + 1, r.y + 1, r.w - 1, r.h - 1);
    c.drawImage(itemIcon(it), r.x, r.y, r.w, r.h);
    if (isHot && !game.held)
      ui.tips.item({
        item: it,
        x: r.x + r.w / 2,
        y: r.y,
        more: [{ t: `Цена: ${price(it).toLocaleString('ru')}`, c: isDear ? 'red' : 'gold' }],
        isUnseen: it.gamble === true,
      });
    // With something in hand the goods take no clicks, which leaves the area to the 'sell' hit
    // that drawTrade lays over it.
    if (game.held) continue;
    ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, `ware${it.uid}`, {
      act: () => take(it),
      rightAct: () => take(it),
    });
  }
}

/**
 * Without a trader nothing is drawn, not even the background. Purchases and sales both go through
 * this one page, and what is held decides which of them a click means.
 */
export function drawTrade(ui: UI, c: Pen, game: Game): void {
  const npc = ui.pages.shopNpc;
  if (!npc) return;
  const { x, y } = beginPanel(ui, c, 'left', 'inv');
  const items = stock(game, npc);
  // Empty shelves get no tab. The index kept in ui.pages therefore counts among the filled shelves
  // only: with no weapons in stock, 0 means armour.
  const filled = shelves.filter(([, isHere]) => items.some(isHere));
  // Sorted on a copy, because the tabs keep their own order. Of two equally full shelves the
  // earlier one wins.
  const fullest = [...filled].sort(([, a], [, b]) => items.filter(b).length - items.filter(a).length)[0]!;
  // An index of −1, or one past the last filled shelf, finds nothing and falls back to the
  // fullest.
  const chosen = filled[ui.pages.shelf] ?? fullest;
  for (const [at, shelf] of filled.entries())
    btn(
      c,
      { x: x + 12 + at * 99, y: y + 12, w: 97, h: 24 },
      shelf[0],
      ui,
      () => ui.pages.showShelf(at),
      shelf === chosen,
    );
  drawGoods(ui, c, game, items.filter(chosen[1]), x + 20, y + 44, buyPrice, (item) => void buy(game, npc, item));
  // Covers the same 10 by 10 cells of 28 as the goods. The click asks again for the held item,
  // since the hand may have been emptied after the drawing.
  if (game.held)
    ui.hits.hit({ x: x + 20, y: y + 44, width: 280, height: 280 }, 'sell', {
      act: () => game.held && void sell(game, npc, game.held),
    });
  text(c, `${NPCS[npc].name}, ${NPCS[npc].role}`, x + 22, y + 346, COL.tan, { size: 13 });
  text(
    c,
    game.held ? 'Положите сюда, чтобы продать' : 'Щелчок: купить',
    x + 22,
    y + 364,
    game.held ? COL.gold : COL.dim,
    { size: 11 },
  );
  // Only this trader offers repairs. At a cost of 0 the button stays in view but is disabled, with
  // a label that says so.
  if (npc === 'kelmra') {
    const cost = repairAllCost(game);
    btn(
      c,
      { x: x + 20, y: y + 376, w: 190, h: 26 },
      cost ? `Починить всё: ${cost.toLocaleString('ru')}` : 'Чинить нечего',
      ui,
      () => void repairAll(game),
      false,
      cost === 0,
    );
  }
  closeBtn(ui, c, LX, () => ui.pages.close('left'));
}

/**
 * Unlike the goods in drawTrade there are no shelves here, and the price depends on the game as
 * well as on the item, hence the small wrapper.
 */
export function drawGamble(ui: UI, c: Pen, game: Game): void {
  const { x, y } = beginPanel(ui, c, 'left', 'inv', 'Азартная игра');
  drawGoods(
    ui,
    c,
    game,
    gambleList(game),
    x + 20,
    y + 44,
    (item) => gamblePrice(game, item),
    (item) => void gamble(game, item),
  );
  // Set before wrap so that lines are measured in the size they are drawn in.
  c.font = `12px ${FONT}`;
  wrap(
    c,
    'Плати, о бесстрашный, и лишь затем взгляни! Клянусь усами отца, я и сам не знаю, что внутри.',
    PW - 90,
  ).forEach((part, at) => void text(c, part, x + 22, y + 348 + at * 16, COL.dim, { size: 12 }));
  closeBtn(ui, c, LX, () => ui.pages.close('left'));
}

/**
 * The variable top moves down as parts are added. The offers begin at 46 without a companion, at
 * 74 with one on her feet, and at 106 when she is down and the button to revive her takes its
 * place.
 */
export function drawHire(ui: UI, c: Pen, game: Game): void {
  const { merc } = game.char;
  const { x, y } = beginPanel(ui, c, 'left', 'dark', 'Лучницы Таррины');
  let top = y + 46;
  if (merc) {
    text(
      c,
      `С вами: ${merc.name}, ур. ${merc.lvl}${merc.dead ? ' (лежит)' : ''}`,
      x + 24,
      top + 10,
      merc.dead ? COL.red : COL.green,
      { size: 13 },
    );
    top += 20;
    if (merc.dead)
      btn(
        c,
        { x: x + 22, y: top, w: PW - 44, h: 28 },
        `Поднять на ноги: ${reviveCost(game)}`,
        ui,
        () => void reviveMerc(game),
      );
    top += merc.dead ? 40 : 8;
  }
  for (const offer of mercList(game)) {
    const r = { x: x + 22, y: top, w: PW - 44, h: 60 };
    const isHot = inR(ui.mx, ui.my, r);
    c.fillStyle = isHot ? 'rgba(106,84,36,.8)' : 'rgba(8,6,6,.66)';
    c.fillRect(r.x, r.y, r.w, r.h);
    bevel(c, r.x, r.y, r.w, r.h, '#8a7a52', '#14100c');
    // The common model gets a key and a tint for each kind of arrow, so the two kinds look
    // different in the list.
    const look = {
      ...modelOf('merc'),
      key: `offer:${offer.type}`,
      tint: offer.type === 'fire' ? '#d06040' : '#5090d0',
    };
    const { cv, ox, oy, w, h } = sprite(look, 'idle', 0.2, Math.PI / 4);
    // The figure is taller than its row, so it is cut to a window of 46 by 56. Without restore the
    // cut would also swallow the text that follows.
    c.save();
    c.beginPath();
    c.rect(r.x + 2, r.y + 2, 46, 56);
    c.clip();
    // Taking off ox and oy puts the sprite's anchor 84 below the top of a row only 60 high, so the
    // lower part of the figure falls outside the window.
    c.drawImage(cv, r.x + 25 - ox, r.y + 84 - oy, w, h);
    c.restore();
    text(c, offer.name, r.x + 56, r.y + 20, COL.white, { size: 15 });
    text(c, `Уровень ${offer.lvl}. Стрелы ${offer.type === 'fire' ? 'горят' : 'студят'}`, r.x + 56, r.y + 37, COL.tan, {
      size: 12,
    });
    const cost = mercCost(game, offer);
    // A cost of 0 is written as free of charge and not as a number.
    text(c, cost ? `${cost.toLocaleString('ru')} зол.` : 'Даром', r.x + 56, r.y + 53, COL.gold, { size: 12 });
    ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, `offer-${offer.name}`, {
      act: () => void hireMerc(game, offer),
    });
    top += 66;
  }
  closeBtn(ui, c, LX, () => ui.pages.close('left'));
}

// ── Talk ──

export function drawNpcMenu(ui: UI, c: Pen, game: Game): void {
  const npc = ui.pages.npcMenu;
  // The menu hangs above the person in the land, so it is not drawn if that person is not among
  // the entities present.
  const one = npc && game.ents.find((ent) => ent.kind === 'npc' && ent.npc === npc);
  if (!npc || !one) return;
  const rows = npcMenu(game, npc);
  const s = ui.r.iso.toScreen(one.x, one.y);
  // A heading of 30 and 23 for each row: three choices give a height of 99.
  const [w, h] = [176, 30 + rows.length * 23];
  // Centred over the person but kept at least 4 from either side of the screen.
  const x = Math.max(4, Math.min(W - w - 4, s.x - w / 2));
  // The lower edge floats 96 above the person's position. Near the top of the screen it gives way:
  // with a height of 99 and a person at 150 the result would be −45, so 6 is used.
  const y = Math.max(6, Math.min(540 - h, s.y - 96 - h));
  c.fillStyle = 'rgba(10,8,8,.86)';
  c.fillRect(x, y, w, h);
  bevel(c, x, y, w, h, '#a08c58', '#2c2418', 1);
  // The menu's own area has no action, and its rows are registered after it.
  ui.hits.hit({ x, y, width: w, height: h }, 'npc-menu');
  text(c, NPCS[npc].name, x + w / 2, y + 18, COL.gold, { size: 14, align: 'center', bold: true });
  for (const [at, [action, label]] of rows.entries()) {
    const r = { x: x + 4, y: y + 26 + at * 23, w: w - 8, h: 22 };
    const isHot = inR(ui.mx, ui.my, r);
    if (isHot) {
      c.fillStyle = 'rgba(106,84,36,.7)';
      c.fillRect(r.x, r.y, r.w, r.h);
    }
    text(c, label, x + w / 2, r.y + 15, isHot ? '#ffffff' : COL.tan, { size: 13, align: 'center' });
    const act = () => ui.npcAction(npc, action);
    // The first choice is marked as the main one.
    ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, `npc-${action}`, { act, isMain: at === 0 });
  }
}

/**
 * Draws the speech that listen has stored, and nothing when there is none.
 */
export function drawTalk(ui: UI, c: Pen, game: Game): void {
  if (!ui.pages.talk) return;
  const { npc, text: what } = ui.pages.talk;
  const width = 440;
  c.font = `15px ${FONT}`;
  // The text begins 90 from the left edge, beside the portrait, so a width less 100 leaves 10 free
  // on the right.
  const lines = wrap(c, what, width - 100);
  // Five lines make a box of 152. Two would need only 92, so the minimum of 96 applies and leaves
  // room for the portrait.
  const height = Math.max(96, 52 + lines.length * 20);
  const [x, y] = [(W - width) / 2, 60];
  c.fillStyle = 'rgba(10,8,8,.9)';
  c.fillRect(x, y, width, height);
  bevel(c, x, y, width, height, '#a08c58', '#2c2418', 2);
  const one = game.ents.find((ent) => ent.kind === 'npc' && ent.npc === npc);
  // If the speaker is not among the entities present, the portrait comes from the table of
  // townsfolk. The phase runs from 0 to 1 and starts over each time ui.t has grown by 2.4.
  const { cv, ox, oy, w, h } = sprite(
    enlarged(one ? entModel(one) : modelOf(NPCS[npc].model), npc === 'goose' ? 1.6 : 1.5),
    'idle',
    (ui.t / 2.4) % 1,
    Math.PI / 4,
  );
  c.save();
  c.beginPath();
  c.rect(x + 8, y + 8, 68, height - 16);
  c.clip();
  c.fillStyle = 'rgba(90,80,60,.35)';
  c.fillRect(x + 8, y + 8, 68, height - 16);
  // The goose has an anchor of its own, 42 higher than that of the others.
  c.drawImage(cv, x + 42 - ox, y + (npc === 'goose' ? 84 : 126) - oy, w, h);
  c.restore();
  text(c, NPCS[npc].name, x + 90, y + 26, COL.gold, { size: 15, bold: true });
  lines.forEach((part, at) => void text(c, part, x + 90, y + 48 + at * 20, COL.white, { size: 15 }));
  text(c, 'щелчок — дальше', x + width - 10, y + height - 8, COL.dim, { size: 10, align: 'right' });
  // The whole box is one button, so a click anywhere on it goes on.
  ui.hits.hit({ x, y, width, height }, 'talk', { act: () => ui.endTalk() });
}

/** What somebody in town was asked for. */
export function dealWith(ui: UI, g: Game, npc: NpcId, action: NpcAction): void {
  ui.audio.sfx('ui_click');
  // The menu closes before the action runs, whichever it is, so that it does not stay open behind
  // a page or a speech.
  ui.pages.meet(null);
  // The person is needed only for talking. If nobody is found, a wish to talk runs through to the
  // last branch and ends in stopTalking.
  const one = g.ents.find((ent): ent is Npc => ent.kind === 'npc' && ent.npc === npc);
  if (action === 'talk' && one) talk(g, one);
  else if (action === 'trade' || action === 'gamble' || action === 'hire') {
    ui.pages.deal(npc, action);
  } else if (action === 'identify') identifyAll(g);
  else if (action === 'imbue') {
    // Only prepares the choice: with cursorMode set, the next click on a cell or a worn item goes
    // to chooseItem. The pack is opened so that there is something to click on.
    g.cursorMode = { k: 'imbue' };
    ui.pages.open('inv');
    ui.msg('Выберите обычную вещь в инвентаре', 'gold');
  } else if (action === 'travel') travelEast(g);
  else stopTalking(g);
}
