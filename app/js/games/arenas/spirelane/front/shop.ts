import { fillBox } from '#lib/canvas.ts';
import { itemIcon } from '../picture/icons.ts';
import { buy, buyPlan, sell, undoBuy, worth } from '../rules/shop.ts';
import type { Unit } from '../rules/types.ts';
import { ITEMS, PCT_STATS, SHOP_TABS, STAT_NAMES } from '../tables/items.ts';
import type { UI } from '../ui.ts';
import { GOLD } from '../view/measures.ts';

let tab = 'start';
let chosen = 'hpPot';

const statText = (ui: UI, id: string): string =>
  Object.entries(ITEMS[id]!.stats ?? {})
    .map(
      ([key, value]) =>
        `+${PCT_STATS.has(key) ? `${Math.round((value as number) * 100)}%` : Math.round((value as number) * 10) / 10} ${ui.R.L(STAT_NAMES[key]!)}`,
    )
    .join(', ');

/** What a thing is called, costs and does. */
export function itemText(ui: UI, id: string): string {
  const { name, cost, tells } = ITEMS[id]!;
  return [`${ui.R.L(name)} — ${cost}`, statText(ui, id), tells && ui.R.L(tells)].filter(Boolean).join('\n');
}

/** What the house would put on next: of the build, what is still missing, and what of it one can pay. */
export function advice(player: Unit): string[] {
  const held = new Set<string>();
  const note = (id: string) => {
    held.add(id);
    for (const part of ITEMS[id]!.from ?? []) note(part);
  };
  for (const item of player.items) if (item) note(item.id);
  const hasBegun = player.items.some((item) => item && ITEMS[item.id]!.cat !== 'cons');
  const wanted = player.def.build.filter((id) => !held.has(id) && !(hasBegun && id.startsWith('brisel')));
  return [...wanted.slice(0, 4), ...partsOf(wanted.find((id) => ITEMS[id]!.from) ?? '', held)]
    .filter((id, at, all) => all.indexOf(id) === at)
    .slice(0, 7);
}
const partsOf = (id: string, held: ReadonlySet<string>): string[] =>
  (ITEMS[id]?.from ?? []).filter((part) => !held.has(part)).flatMap((part) => [part, ...partsOf(part, held)]);

/** The shop opens on what one should buy next. */
export function openShop(ui: UI): void {
  ui.show('shop');
  const { player, g } = ui;
  if (!player || !g) return;
  const wanted = advice(player);
  const canPay = (id: string) => buyPlan(player, id).price <= player.gold;
  chosen = wanted.find((id) => canPay(id) && ITEMS[id]!.cat !== 'cons') ?? wanted.find(canPay) ?? wanted[0] ?? chosen;
}

export function drawShop(ui: UI): void {
  const { R, S, player, g } = ui;
  if (!player || !g) return;
  const purchase = (id: string) => {
    const refusal = buy(g, player, id);
    if (refusal) ui.news.tell(S.refusals[refusal] ?? refusal, '#ff9070');
  };
  const cell = (id: string, x: number, y: number, size: number, key: string) => {
    const { price } = buyPlan(player, id);
    const canPay = player.gold >= price;
    if (!canPay) R.ctx.globalAlpha = 0.55;
    R.icon(itemIcon(id, size), x, y, size);
    R.ctx.globalAlpha = 1;
    R.frame(x - 1, y - 1, size + 2, chosen === id ? '#ffffff' : canPay ? GOLD : '#4a4460');
    R.text(String(price), x + size / 2, y + size + 11, {
      align: 'center',
      size: 9,
      bold: canPay,
      color: canPay ? '#ffd850' : '#8a8498',
    });
    R.hit(x, y, size, size + 12, `${key}${id}`, {
      label: itemText(ui, id),
      act: () => {
        if (chosen === id && ui.overlay === 'shop') purchase(id);
        chosen = id;
      },
      rightAct: () => {
        chosen = id;
        purchase(id);
      },
    });
  };
  R.panel(70, 44, 660, 430, { title: S.shop });
  R.hit(70, 44, 660, 430, 'shopPanel');
  R.text(`${Math.floor(player.gold)} ${S.gold}`, 86, 62, { bold: true, color: '#ffd850', size: 12 });
  if (!g.inShop(player)) R.text(S.mustBeHome, 600, 62, { align: 'center', size: 10, color: '#ff9070' });
  R.button(704, 50, 20, 18, '×', 'shopClose', {
    act: () => {
      ui.close();
    },
  });
  // What suits this champion stands first.
  R.text(S.recommended, 86, 90, { bold: true, color: GOLD });
  advice(player).forEach((id, at) => void cell(id, 88 + at * 50, 97, 36, 'advice'));
  SHOP_TABS.forEach(({ id, name }, at) => {
    R.button(84 + at * 76, 154, 72, 22, R.L(name), `tab${id}`, {
      isActive: tab === id,
      act: () => {
        tab = id;
      },
    });
  });
  const { items } = SHOP_TABS.find(({ id }) => id === tab)!;
  items.forEach((id, at) => void cell(id, 90 + (at % 8) * 46, 188 + Math.floor(at / 8) * 52, 32, 'thing'));
  drawChosen(ui, player, () => purchase(chosen));
  // On the champion.
  fillBox(R.ctx, 'rgba(0,0,0,0.3)', 84, 398, 632, 64);
  R.text(S.yours, 94, 414, { size: 10, color: '#c0b8d0' });
  player.items.forEach((item, slot) => {
    const x = 94 + slot * 50;
    R.frame(x, 420, 34, '#5a5470');
    if (!item) return;
    R.icon(itemIcon(item.id, 32), x + 1, 421, 32);
    if (item.n > 1) R.text(String(item.n), x + 31, 451, { align: 'right', bold: true, size: 10 });
    R.hit(x, 420, 34, 34, `own${slot}`, {
      label: `${itemText(ui, item.id)}\n${S.sell}: ${worth(item.id)}`,
      act: () => {
        chosen = item.id;
      },
      rightAct: () => {
        if (sell(g, player, slot)) ui.news.tell(S.refusals.shop!, '#ff9070');
      },
    });
  });
  const slot = player.items.findIndex((item) => item?.id === chosen);
  R.button(420, 424, 130, 28, slot < 0 ? S.sell : `${S.sell} +${worth(chosen)}`, 'sell', {
    disabled: slot < 0 || !g.inShop(player),
    act: () => void sell(g, player, slot),
  });
  R.button(560, 424, 130, 28, S.undo, 'undo', {
    disabled: !player.buys.length || !g.inShop(player),
    act: () => void undoBuy(g, player),
  });
}

function drawChosen(ui: UI, player: Unit, buy: () => void): void {
  const { R, S, g } = ui;
  const { name, tells, from, cost } = ITEMS[chosen]!;
  const [x, y] = [476, 84];
  fillBox(R.ctx, 'rgba(0,0,0,0.35)', x - 6, y - 2, 246, 306);
  R.icon(itemIcon(chosen, 48), x, y + 6, 48);
  R.wrap(R.L(name), x + 56, y + 20, 178, { bold: true, serif: true, size: 14, color: GOLD });
  let below = R.wrap(statText(ui, chosen), x, y + 76, 232, { color: '#d8f0d8' });
  if (tells) below = R.wrap(R.L(tells), x, below + 6, 232, { color: '#ffe8b0' });
  if (from) {
    R.text(S.builtFrom, x, y + 190, { size: 10, color: '#a8a0c0' });
    from.forEach((id, at) => {
      const isHeld = player.items.some((item) => item?.id === id);
      R.icon(itemIcon(id, 30), x + at * 48, y + 197, 30);
      R.frame(x + at * 48, y + 197, 30, isHeld ? '#70ff80' : '#5a5470');
      R.text(String(ITEMS[id]!.cost), x + 15 + at * 48, y + 238, { align: 'center', size: 9, color: '#c0b8d0' });
      R.hit(x + at * 48, y + 197, 30, 42, `part${at}`, {
        label: itemText(ui, id),
        act: () => {
          chosen = id;
        },
      });
    });
  }
  ui.lesson?.hint(ui, x, y + 120);
  const { price } = buyPlan(player, chosen);
  R.button(x, y + 258, 232, 34, `${S.buy} — ${price}${price === cost ? '' : ` (${cost})`}`, 'buy', {
    disabled: player.gold < price || !g!.inShop(player),
    size: 13,
    act: buy,
  });
}
