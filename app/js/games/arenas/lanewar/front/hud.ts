import { keyLabel } from '#kits/games/key-label.ts';
import { fillBox } from '#lib/canvas.ts';
import { ability, abMana, canLearn, mostRanks, openTalent, rank } from '../rules/abilities.ts';
import { nextComponent, ownsBuilt } from '../rules/ai/shop.ts';
import { buyback, buybackCost, buyPlan, goldOf, nearShop, netWorth, sell } from '../rules/economy.ts';
import type { Game } from '../rules/game.ts';
import { MAX_LEVEL, XP_TABLE } from '../rules/numbers.ts';
import { isTrueHero } from '../rules/query.ts';
import { isNight } from '../rules/sight.ts';
import type { Place, Unit } from '../rules/types.ts';
import { ITEMS } from '../tables/items.ts';
import { STATUSES, type StatusDef } from '../tables/statuses.ts';
import { GROTHAK, NEUTRALS } from '../tables/units.ts';
import type { UI } from '../ui.ts';
import { skull } from '../view/item-shapes.ts';
import { H, hudTop, PCOL, teamColours, W } from '../view/renderer.ts';
import { buy, learn, press, useGlyph } from './board.ts';
import { watch } from './camera.ts';
import { abilityTip, itemTip } from './describe.ts';
import { beginTarget } from './hands.ts';
import type { Action } from './keys.ts';
import { skinOf } from './looks.ts';
import { drawMini } from './small-map.ts';

/** What stands on the key of an action, whichever the player has chosen. */
function letterOf({ input, words }: UI, action: Action): string {
  const label = keyLabel(input.keys[action][0] ?? '');
  return words.say(label);
}

export const clock = (time: number): string => {
  const seconds = Math.floor(Math.abs(time));
  return `${time < 0 ? '−' : ''}${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
};

export function drawHud(ui: UI, game: Game): void {
  const r = ui.R;
  const { pen, blocks } = r;
  const fill = pen.createLinearGradient(0, hudTop, 0, H);
  fill.addColorStop(0, '#453828');
  fill.addColorStop(0.12, '#2e2418');
  fill.addColorStop(1, '#15100a');
  pen.fillStyle = fill;
  pen.fillRect(0, hudTop, W, H - hudTop);
  fillBox(pen, '#6a4c28', 0, hudTop - 1, W, 2);
  fillBox(pen, '#c0985a', 0, hudTop + 1, W, 1);
  blocks.hit({ x: 0, y: hudTop - 1, width: W, height: H - hudTop }, 'panel');
  drawTop(ui, game);
  drawMini(ui, game);
  const { player } = ui;
  const shown =
    ui.hands.selected && !ui.hands.selected.dead && game.shows(ui.viewTeam(), ui.hands.selected)
      ? ui.hands.selected
      : player;
  if (!player) {
    drawSpectatorList(ui, game);
    return;
  }
  if (shown) drawWho(ui, game, shown);
  const hero = shown?.kind === 'hero' && !shown.illusion && shown.team === player.team ? shown : player;
  drawAbilities(ui, hero);
  drawItems(ui, game, hero);
  drawPurse(ui, game, player);
  drawBuffs(ui, shown ?? player);
  if (player.dead && game.winner < 0) drawGrave(ui, game, player);
}

function nameOf(ui: UI, unit: Unit): string {
  if (unit.kind === 'hero') return ui.words.say(unit.def.name);
  if (unit.kind === 'neutral') return ui.words.say(NEUTRALS[unit.neutralType]!.name);
  if (unit.kind === 'grothak') return ui.words.say(GROTHAK.name);
  if (unit.kind === 'courier') return ui.S('donkey');
  const names: Partial<Record<string, readonly [string, string]>> = {
    creep: ['Крип', 'Creep'],
    tower: ['Башня', 'Tower'],
    rax: ['Казарма', 'Barracks'],
    ancient: unit.team ? ['Шпиль', 'The Spire'] : ['Древо', 'The Great Tree'],
    fountain: ['Фонтан', 'Fountain'],
    voidling: ['Пустяк', 'Trifle'],
    ward: ['Глаз на палке', 'Eye on a Stick'],
    mine: ['Сюрприз', 'Surprise'],
    sign: ['«Мин нет»', '"No Mines"'],
    hward: ['Доктор', 'Doctor'],
  };
  return ui.words.say(names[unit.kind] ?? ['?', '?']);
}

function drawWho(ui: UI, game: Game, unit: Unit): void {
  const r = ui.R;
  const { pen } = r;
  r.icon(
    r.portrait(
      r.modelOf(unit, (one) => skinOf(ui, one)),
      58,
      58,
    ),
    142,
    484,
    58,
    58,
  );
  pen.strokeStyle =
    unit.kind === 'hero' ? (PCOL[game.heroes.filter(isTrueHero).indexOf(unit)] ?? '#806040') : '#806040';
  pen.lineWidth = 2;
  pen.strokeRect(142, 484, 58, 58);
  if (unit.kind === 'hero') {
    r.blocks.text(String(unit.level), 197, 539, { align: 'right', bold: true, size: 13, colour: '#ffe9a8' });
    const [from, to] = [unit.level > 1 ? XP_TABLE[unit.level - 1]! : 0, XP_TABLE[unit.level]!];
    r.blocks.bar(143, 544, 56, 3, unit.level >= MAX_LEVEL ? 1 : (unit.xp - from) / (to - from), '#e0c040');
  }
  r.blocks.text(nameOf(ui, unit), 171, 558, {
    align: 'center',
    size: 9,
    bold: true,
    colour: teamColours[unit.team as 0 | 1 | 2].name,
    most: 62,
  });
  const { dmgMin, dmgMax, dmgBonus, armor, walkSpeed } = unit.stats;
  const rows = [
    ['dmg', `${Math.round((dmgMin + dmgMax) / 2)}${dmgBonus ? `+${Math.round(dmgBonus)}` : ''}`],
    ['armor', String(Math.round(armor))],
    ['walkSpeed', String(Math.round(walkSpeed))],
  ] as const;
  for (const [at, [kind, value]] of rows.entries()) {
    r.glyph(kind, 146, 562 + at * 12);
    r.blocks.text(value, 161, 571 + at * 12, { size: 9, colour: '#e8dcc0' });
  }
  r.blocks.bar(
    207,
    485,
    238,
    13,
    unit.hp / unit.maxHp,
    unit.team === 1 && ui.player?.team !== 1 ? '#c83828' : '#3aa838',
  );
  r.blocks.text(`${Math.ceil(unit.hp)} / ${Math.round(unit.maxHp)}`, 326, 495, {
    align: 'center',
    size: 10,
    bold: true,
  });
  r.blocks.text(`+${unit.stats.healthRegen.toFixed(1)}`, 442, 495, { align: 'right', size: 8 });
  if (!unit.maxMp) return;
  r.blocks.bar(207, 502, 238, 10, unit.mp / unit.maxMp, '#3868d8', '#08082a');
  r.blocks.text(`${Math.floor(unit.mp)} / ${unit.maxMp}`, 326, 510, { align: 'center', size: 9, bold: true });
  r.blocks.text(`+${unit.stats.manaRegen.toFixed(1)}`, 442, 510, { align: 'right', size: 8 });
}

function drawAbilities(ui: UI, hero: Unit): void {
  const r = ui.R;
  const { pen, blocks } = r;
  const isOwn = hero === ui.player;
  hero.def.abilities.forEach((one, slot) => {
    const [x, y, size] = [207 + slot * 49, 517, 46];
    const learned = rank(hero, slot) > 0;
    pen.globalAlpha = learned ? 1 : 0.4;
    r.icon(ui.A.icons!.abil[one.key], x, y, size, size);
    pen.globalAlpha = 1;
    const left = hero.cds[slot] ?? 0;
    const isOut = one.charges ? hero.charges[slot] === 0 : true;
    if (learned && left > 0 && isOut) {
      r.cooldown(
        x,
        y,
        size,
        size,
        left / Math.max(left, ability(hero, slot).cd[Math.max(0, rank(hero, slot) - 1)] ?? left),
      );
      r.blocks.text(left < 1 ? left.toFixed(1) : String(Math.ceil(left)), x + 23, y + 30, {
        align: 'center',
        bold: true,
        size: 15,
      });
    } else if (learned && one.tgt !== 'passive' && abMana(hero, slot) > hero.mp)
      fillBox(pen, 'rgba(20,40,140,0.5)', x, y, size, size);
    if (one.charges && learned)
      r.blocks.text(String(hero.charges[slot] ?? 0), x + 43, y + 43, {
        align: 'right',
        bold: true,
        size: 12,
        colour: '#ffe060',
      });
    if (one.tgt !== 'passive')
      r.blocks.text(letterOf(ui, `ability${slot as 0 | 1 | 2 | 3}`), x + 3, y + 11, {
        size: 10,
        bold: true,
        colour: 'rgba(255,240,200,0.9)',
        most: 40,
      });
    const isAimed = isOwn && ui.hands.targeting?.kind === 'ability' && ui.hands.targeting.slot === slot;
    pen.strokeStyle = isAimed ? '#ffe060' : one.tgt === 'passive' ? '#5a5040' : '#a08050';
    pen.lineWidth = isAimed ? 2 : 1;
    pen.strokeRect(x + 0.5, y + 0.5, size - 1, size - 1);
    for (let pip = 0; pip < mostRanks(slot); pip++)
      fillBox(
        pen,
        pip < rank(hero, slot) ? '#ffd84a' : '#3a2e1c',
        x + 3 + pip * (40 / mostRanks(slot)),
        y + 49,
        40 / mostRanks(slot) - 2,
        4,
      );
    const label = abilityTip(ui.words, hero, slot);
    blocks.hit({ x, y, width: size, height: size + 5 }, `ability${slot}`, {
      label,
      ...(isOwn && { act: () => press(ui, slot) }),
    });
    if (!isOwn || !canLearn(hero, slot) || ui.lesson?.mayLearn(slot) === false) return;
    const pulse = 0.75 + 0.25 * Math.sin(r.t * 5);
    fillBox(pen, `rgba(255,216,70,${pulse})`, x + 26, y - 7, 20, 17);
    r.blocks.text('+', x + 36, y + 7, { align: 'center', bold: true, size: 16, colour: '#3a2808', shadow: false });
    blocks.hit({ x: x + 24, y: y - 9, width: 24, height: 21 }, `learn${slot}`, {
      label: `${ui.S('learnIt')}: ${label}`,
      act: () => learn(ui, slot),
    });
  });
  const pair = openTalent(hero);
  r.icon(ui.A.icons!.abil.talent, 404, 517, 41, 46);
  if (pair >= 0 && isOwn) {
    pen.strokeStyle = `rgba(255,230,90,${0.6 + 0.4 * Math.sin(r.t * 5)})`;
    pen.lineWidth = 3;
    pen.strokeRect(405, 518, 39, 44);
  }
  blocks.hit({ x: 404, y: 517, width: 41, height: 46 }, 'talentsOpen', {
    label: ui.S('talents'),
    act: () => ui.toggle('talents'),
  });
  r.blocks.text(
    `${ui.S('hits')} ${hero.lastHits}  ${ui.S('kda')} ${hero.kills}/${hero.deaths}/${hero.assists}`,
    207,
    590,
    {
      size: 9,
      colour: '#b8a888',
    },
  );
}

function drawSlot(ui: UI, hero: Unit, where: Place, i: number, x: number, y: number, w: number, h: number): void {
  const r = ui.R;
  const { pen, blocks } = r;
  const item = hero[where][i];
  fillBox(pen, '#0a0806', x, y, w, h);
  pen.strokeStyle = '#3a2e20';
  pen.lineWidth = 1;
  pen.strokeRect(x + 0.5, y + 0.5, w - 1, h - 1);
  const isOwn = hero === ui.player;
  const { held } = ui.hands;
  const isDragged = isOwn && held?.where === where && held.i === i && ui.hands.isCarrying(ui.mouse);
  if (item) {
    const def = ITEMS[item.id]!;
    pen.globalAlpha = isDragged ? 0.3 : where === 'items' ? 1 : 0.6;
    r.icon(ui.A.icons!.item[item.id], x + 1, y + 1, w - 2, h - 2);
    pen.globalAlpha = 1;
    if (item.cd > 0) {
      r.cooldown(x, y, w, h, item.cd / (def.cd || item.cd));
      r.blocks.text(String(Math.ceil(item.cd)), x + w / 2, y + h / 2 + 5, { align: 'center', bold: true, size: 12 });
    }
    if (def.charges)
      r.blocks.text(String(item.charges), x + w - 3, y + h - 3, { align: 'right', bold: true, size: 10 });
    if (def.active && where === 'items')
      r.blocks.text(letterOf(ui, `item${i as 0 | 1 | 2 | 3 | 4 | 5}`), x + 3, y + 10, {
        size: 8,
        colour: 'rgba(255,240,200,0.8)',
        most: 42,
      });
    if (isOwn && ui.hands.targeting?.kind === 'item' && ui.hands.targeting.slot === i && where === 'items') {
      pen.strokeStyle = '#ffe060';
      pen.lineWidth = 2;
      pen.strokeRect(x, y, w, h);
    }
  }
  blocks.hit({ x, y, width: w, height: h }, 'item', {
    data: { where, i },
    ...(item && { label: itemTip(ui.words, item.id) }),
    ...(isOwn && item && { rightAct: () => void (ui.g && sell(ui.g, hero, where, i)) }),
  });
}

function drawItems(ui: UI, game: Game, hero: Unit): void {
  for (let i = 0; i < 6; i++) drawSlot(ui, hero, 'items', i, 453 + (i % 3) * 50, 484 + Math.floor(i / 3) * 37, 48, 35);
  for (let i = 0; i < 3; i++) drawSlot(ui, hero, 'backpack', i, 453 + i * 50, 560, 48, 32);
  if (hero !== ui.player) return;
  for (let i = 0; i < 6; i++) drawSlot(ui, hero, 'stash', i, 703 + (i % 3) * 31, 484 + Math.floor(i / 3) * 24, 30, 23);
  drawTpSlot(ui, game, hero, 606, 484);
}

export function drawTpSlot(ui: UI, _game: Game, hero: Unit, x: number, y: number): void {
  const r = ui.R;
  const { pen, blocks } = r;
  fillBox(pen, '#0a0806', x, y, 52, 31);
  pen.strokeStyle = '#3a2e20';
  pen.lineWidth = 1;
  pen.strokeRect(x + 0.5, y + 0.5, 51, 30);
  const { charges, cd } = hero.tp;
  if (charges > 0) {
    r.icon(ui.A.icons!.item.tp, x + 5, y + 1, 42, 29);
    if (cd > 0) {
      r.cooldown(x, y, 52, 31, cd / 80);
      r.blocks.text(String(Math.ceil(cd)), x + 26, y + 20, { align: 'center', bold: true, size: 12 });
    }
    r.blocks.text(String(charges), x + 49, y + 29, { align: 'right', bold: true, size: 10 });
  }
  r.blocks.text('T', x + 2, y + 9, { size: 8, colour: 'rgba(255,240,200,0.6)' });
  if (ui.hands.targeting?.kind === 'item' && ui.hands.targeting.slot === 'tp') {
    pen.strokeStyle = '#ffe060';
    pen.lineWidth = 2;
    pen.strokeRect(x, y, 52, 31);
  }
  blocks.hit({ x, y, width: 52, height: 31 }, 'tp', {
    label: itemTip(ui.words, 'tp'),
    act: () => beginTarget(ui, 'item', 'tp'),
  });
}

/** What the build wants next, and the part of it that one can pay for. */
export function advice(hero: Unit): { whole: string; part: string; cost: number } | undefined {
  const whole = hero.def.builds[0]!.find((id) => {
    const { charges, bottle, stick, cost } = ITEMS[id]!;
    if (cost < 320 && hero.goldEarned > 2600) return false; // It is late for twigs.
    return charges && !bottle && !stick
      ? hero.goldEarned < 1200 && !hero.items.some((item) => item?.id === id)
      : !ownsBuilt(hero, id);
  });
  if (!whole) return undefined;
  const price = buyPlan(hero, whole).cost;
  const part = price <= goldOf(hero) ? whole : (nextComponent(hero, whole) ?? whole);
  return { whole, part, cost: buyPlan(hero, part).cost };
}

function drawPurse(ui: UI, game: Game, hero: Unit): void {
  const r = ui.R;
  const { pen, blocks } = r;
  const gold = goldOf(hero);
  blocks.button(606, 519, 92, 25, `${gold}`, 'shopOpen', {
    size: 14,
    isActive: ui.overlay === 'shop',
    label: `${ui.S('shop')} (${letterOf(ui, 'shop')})\n${ui.S('worth')}: ${netWorth(hero)}`,
    act: () => ui.toggle('shop'),
  });
  r.blocks.pen.fillStyle = '#ffd040';
  pen.beginPath();
  pen.arc(618, 531, 6, 0, 2 * Math.PI);
  pen.fill();
  const next = advice(hero);
  if (next) {
    const canPay = gold >= next.cost;
    r.blocks.text(ui.S('nextBuy'), 608, 556, { size: 8, colour: '#b8a888' });
    pen.globalAlpha = canPay ? 1 : 0.45;
    r.icon(ui.A.icons!.item[next.part], 606, 560, 46, 33);
    pen.globalAlpha = 1;
    if (canPay) {
      pen.strokeStyle = `rgba(255,224,90,${0.6 + 0.4 * Math.sin(r.t * 4)})`;
      pen.lineWidth = 2;
      pen.strokeRect(606, 560, 46, 33);
    }
    r.blocks.text(String(next.cost), 656, 580, { size: 11, bold: true, colour: canPay ? '#ffe060' : '#a08868' });
    const whole = next.part === next.whole ? '' : `\n→ ${ui.words.say(ITEMS[next.whole]!.name)}`;
    blocks.hit({ x: 606, y: 560, width: 92, height: 33 }, 'nextBuy', {
      label: `${ui.S('buy')}: ${itemTip(ui.words, next.part, next.cost)}${whole}`,
      act: () => buy(ui, next.part),
    });
  }
  const donkey = hero.courier;
  const load = donkey?.carry.filter((one) => one.hero === hero).length ?? 0;
  const state = donkey?.dead
    ? ui.words.say(['вернётся', 'will be back'])
    : load || hero.secretQueue.length
      ? ui.words.say(['несёт вам', 'is on his way'])
      : ui.words.say(['жуёт', 'is chewing']);
  blocks.button(703, 535, 92, 24, `${ui.S('donkey')}: ${state}`, 'donkey', {
    size: 9,
    label: ui.words.say([
      'Филипп принесёт всё, что лежит на складе. Щелчок — посмотреть, где он.',
      'Philip brings whatever lies in the stash. Click to see where he is.',
    ]),
    act: () => {
      hero.awaits = true;
      if (donkey && !donkey.dead) ui.camera.look(donkey.x, donkey.y);
    },
  });
  const { team } = hero;
  for (const [at, [id, until, name, act]] of (
    [
      ['glyph', game.glyphCd[team]!, ui.S('glyph'), () => useGlyph(ui)],
      ['scan', game.scanCd[team]!, ui.S('scan'), () => beginTarget(ui, 'scan', 0)],
    ] as const
  ).entries()) {
    const left = until - game.time;
    blocks.button(
      703 + at * 47,
      564,
      45,
      28,
      left > 0 ? String(Math.ceil(left)) : `${id === 'glyph' ? '◈' : '◉'} ${letterOf(ui, id)}`,
      id,
      {
        size: 11,
        isDisabled: left > 0,
        label: `${name} (${letterOf(ui, id)})`,
        act,
      },
    );
  }
  if (!nearShop(game, hero) || !hero.items.some(Boolean)) return;
  r.blocks.text(
    ui.words.say(['Вы у лавки: правая кнопка продаёт вещь', 'You are at a shop: the right button sells an item']),
    605,
    hudTop - 3,
    { size: 9, colour: '#ffe9a8', align: 'center' },
  );
}

function drawBuffs(ui: UI, hero: Unit): void {
  const r = ui.R;
  let x = 207;
  for (const { tag, t, dur, debuff, n } of hero.status) {
    if (!tag || dur > 900) continue;
    const { icon = tag, name, does }: StatusDef = STATUSES[tag];
    const picture = ui.A.icons!.abil[icon] ?? ui.A.icons!.item[icon];
    if (!picture) continue;
    r.icon(picture, x, hudTop - 22, 22, 20);
    r.cooldown(x, hudTop - 22, 22, 20, 1 - t / dur);
    r.pen.strokeStyle = debuff ? '#ff5040' : '#70e060';
    r.pen.lineWidth = 1.5;
    r.pen.strokeRect(x, hudTop - 22, 22, 20);
    if (n) r.blocks.text(String(n), x + 20, hudTop - 4, { align: 'right', size: 9, bold: true });
    r.blocks.hit({ x, y: hudTop - 22, width: 22, height: 20 }, `status:${tag}`, {
      label: `${ui.words.say(name)}\n${ui.words.say(does)}`,
    });
    x += 26;
  }
}

function drawGrave(ui: UI, game: Game, hero: Unit): void {
  const r = ui.R;
  const left = Math.max(0, Math.ceil(hero.respawnT - game.time));
  r.stone(280, 388, 240, 72);
  for (const x of [294, 506]) skull(r.pen, x, 402, 0.62, '#e8dcc0');
  r.blocks.text(ui.S('respawnIn').replace('{0}', String(left)), 400, 410, {
    align: 'center',
    bold: true,
    size: 13,
    colour: '#ffe0a0',
  });
  const cost = buybackCost(hero);
  r.blocks.button(310, 422, 180, 26, `${ui.S('buyback')}: ${cost}`, 'buyback', {
    isDisabled: goldOf(hero) < cost || hero.buybackCd > game.time || Boolean(hero.vowstoneRevive),
    act: () => void buyback(game, hero),
  });
}

function drawTop(ui: UI, game: Game): void {
  const r = ui.R;
  const { pen, blocks } = r;
  fillBox(pen, 'rgba(16,11,7,0.82)', 188, 0, 424, 31);
  fillBox(pen, '#6a4c28', 188, 31, 424, 1);
  const night = isNight(game.time);
  r.blocks.text(clock(game.time), 400, 16, {
    align: 'center',
    bold: true,
    size: 14,
    colour: night ? '#b8c8ff' : '#ffe9a8',
  });
  r.blocks.text(ui.S(night ? 'night' : 'day'), 400, 27, { align: 'center', size: 8, colour: '#a89878' });
  const heroes = game.heroes.filter(isTrueHero);
  for (const team of [0, 1] as const) {
    const side = team ? 1 : -1;
    r.blocks.text(String(game.teamStats[team]!.kills), 400 + side * 38, 19, {
      align: 'center',
      bold: true,
      size: 14,
      colour: teamColours[team].name,
    });
    heroes
      .filter((hero) => hero.team === team)
      .forEach((hero, index) => {
        const x = team ? 450 + index * 32 : 320 - index * 32;
        r.icon(r.portrait(skinOf(ui, hero), 30, 24), x, 2, 30, 24);
        fillBox(pen, PCOL[heroes.indexOf(hero)] ?? '#808080', x, 26, 30, 3);
        if (hero.dead) {
          fillBox(pen, 'rgba(0,0,0,0.68)', x, 2, 30, 24);
          r.blocks.text(String(Math.max(0, Math.ceil(hero.respawnT - game.time))), x + 15, 19, {
            align: 'center',
            bold: true,
            size: 12,
          });
        }
        blocks.hit({ x, y: 0, width: 30, height: 30 }, 'topHero', {
          data: hero.id,
          label: `${hero.name}\n${ui.words.say(hero.def.name)}, ${ui.S('level')} ${hero.level}\n${hero.kills}/${hero.deaths}/${hero.assists}`,
          act: () => watch(ui, hero),
        });
      });
  }
}

export function drawSpectatorList(ui: UI, game: Game): void {
  const r = ui.R;
  game.heroes.filter(isTrueHero).forEach((hero, i) => {
    const [x, y] = [220 + (i % 5) * 116, 476 + Math.floor(i / 5) * 52];
    const look = teamColours[hero.team as 0 | 1];
    r.icon(r.portrait(skinOf(ui, hero), 36, 36), x, y, 36, 36);
    fillBox(r.pen, PCOL[i]!, x, y + 36, 36, 3);
    r.blocks.text(ui.words.say(hero.def.name), x + 40, y + 11, { bold: true, size: 10, colour: look.name, most: 72 });
    r.blocks.text(`${ui.S('level')} ${hero.level}  ${hero.kills}/${hero.deaths}/${hero.assists}`, x + 40, y + 24, {
      size: 9,
    });
    r.blocks.bar(x + 40, y + 29, 70, 4, hero.dead ? 0 : hero.hp / hero.maxHp, look.bar);
    r.blocks.hit({ x, y, width: 110, height: 40 }, 'topHero', {
      data: hero.id,
      label: hero.name,
      act: () => watch(ui, hero),
    });
  });
  for (const team of [0, 1] as const) {
    const worth = game.heroes
      .filter((hero) => hero.team === team && isTrueHero(hero))
      .reduce((sum, hero) => sum + netWorth(hero), 0);
    const low = r.blocks.wrap(ui.teamName(team), 142, 490 + team * 52, 76, {
      size: 9,
      bold: true,
      colour: teamColours[team].name,
    });
    r.blocks.text(`${worth}`, 142, low + 2, { size: 9, colour: '#ffe060' });
  }
}
