import { fillBox } from '#lib/canvas.ts';
import { unowned } from '../rules/cosmetics.ts';
import { COSMETICS, RARITY, SLOT_ORDER } from '../tables/cosmetics.ts';
import { HERO_ORDER, HEROES } from '../tables/heroes.ts';
import { attributeNames, roleNames, sideNames, tips } from '../tables/texts.ts';
import type { UI } from '../ui.ts';
import { heroModel } from '../view/hero-art.ts';
import { teamColours, W } from '../view/renderer.ts';
import { confirmPick, startLesson, startPick } from './beginning.ts';
import { abilityText } from './describe.ts';
import { again, leave } from './ending.ts';
import { goBack } from './keys.ts';
import { drawScore } from './overlays.ts';
import { rename } from './typing.ts';

export function drawTitle(ui: UI): void {
  const { R: r } = ui;
  const { pen, blocks } = r;
  r.menuBg();
  // The two sides, with the river between them.
  const glow = pen.createRadialGradient(400, 330, 20, 400, 330, 420);
  glow.addColorStop(0, 'rgba(240,200,110,0.22)');
  glow.addColorStop(1, 'rgba(0,0,0,0)');
  pen.fillStyle = glow;
  pen.fillRect(12, 12, W - 24, 576);
  const line = HERO_ORDER.map((id, at) => ({ id, at }));
  for (const { id, at } of line) {
    const side = at < 6 ? 0 : 1;
    const place = at % 6;
    const x = side ? 760 - place * 46 - (place > 3 ? 6 : 0) : 40 + place * 46 + (place > 3 ? 6 : 0);
    const y = 500 + (place % 2 ? 38 : 0) - place * 5;
    r.figure(heroModel(id, ui.chests.lookOf(id)), x, y, 1.35, side ? 2.95 : 1.7);
  }
  r.blocks.text('LANEWAR', 402, 118, {
    align: 'center',
    serif: true,
    bold: true,
    size: 76,
    colour: '#3a200c',
    shadow: false,
  });
  r.blocks.text('LANEWAR', 400, 114, { align: 'center', serif: true, bold: true, size: 76, colour: '#f0c860' });
  r.blocks.text('98', 612, 140, { align: 'center', serif: true, bold: true, size: 34, colour: '#e0603c' });
  r.blocks.text(ui.S('title'), 400, 156, { align: 'center', size: 13, colour: '#e8d8b0', most: 640 });
  const isNew = ui.profile.wins + ui.profile.losses + ui.profile.lessons === 0;
  const rows = [
    ['lesson', () => startLesson(ui)],
    ['play', () => ui.go('lobby')],
    ['heroes', () => ui.go('heroes')],
    ['armory', () => ui.go('armory')],
    ['options', () => ui.show('options')],
    ['help', () => ui.show('help')],
    ...(ui.canExit ? ([['exit', () => ui.exit()]] as const) : []),
  ] as const;
  rows.forEach(([key, act], at) => {
    const y = 186 + at * 38;
    const waiting =
      key === 'armory' && ui.chests.collection.chests.length ? ` (${ui.chests.collection.chests.length})` : '';
    blocks.button(300, y, 200, 32, ui.S(key) + waiting, key, {
      act,
      size: 13,
      isActive: key === (isNew ? 'lesson' : 'play') && Math.sin(r.t * 3) > 0,
    });
  });
  r.figure('courier', 400, 560, 1.3, Math.sin(r.t * 0.4) > 0.6 ? 2.2 : 0.9);
  const { wins, losses } = ui.profile;
  r.blocks.text(
    `${ui.profile.name} · ${ui.S('record').replace('{0}', String(wins)).replace('{1}', String(losses))}`,
    400,
    582,
    { align: 'center', size: 10, colour: '#a89878' },
  );
}

export function drawLobby(ui: UI): void {
  const { R: r, sel } = ui;
  const { blocks } = r;
  r.menuBg();
  r.stone(130, 50, 540, 490, ui.S('lobby'));
  interface Row {
    y: number;
    name: string;
    labels: readonly string[];
    chosen: number;
    id: string;
    set: (value: number) => void;
  }
  const row = ({ y, name, labels, chosen, id, set }: Row) => {
    r.blocks.text(name, 156, y + 20, { bold: true, size: 12, colour: '#e8cc90' });
    const wide = 380 / labels.length;
    for (const [at, label] of labels.entries())
      blocks.button(270 + at * wide, y, wide - 6, 32, label, `${id}${at}`, {
        isActive: chosen === at,
        size: 11,
        act: () => set(at),
      });
  };
  r.blocks.text(ui.S('name'), 156, 112, { bold: true, size: 12, colour: '#e8cc90' });
  blocks.button(270, 92, 374, 32, ui.profile.name, 'name', { size: 13, act: () => rename(ui) });
  row({
    y: 142,
    name: ui.S('mode'),
    labels: [ui.S('modePick'), ui.S('modeRandom'), ui.S('modeWatch')],
    chosen: sel.mode,
    id: 'mode',
    set: (mode) => ui.select({ mode }),
  });
  row({
    y: 192,
    name: ui.S('side'),
    labels: sideNames.map((name) => ui.words.say(name)),
    chosen: sel.team,
    id: 'team',
    set: (team) => ui.select({ team }),
  });
  row({
    y: 242,
    name: ui.S('levelName'),
    labels: ([0, 1, 2, 3] as const).map((at) => ui.S(`diff${at}`)),
    chosen: sel.diff,
    id: 'diff',
    set: (diff) => ui.select({ diff }),
  });
  r.blocks.text(ui.S(`diffNote${sel.diff as 0 | 1 | 2 | 3}`), 456, 292, {
    align: 'center',
    size: 11,
    colour: '#c8b890',
  });
  blocks.button(270, 312, 374, 30, ui.S(sel.cheats ? 'cheatsOn' : 'cheatsOff'), 'cheats', {
    size: 11,
    act: () => ui.select({ cheats: !sel.cheats }),
  });
  for (const team of [0, 1] as const) {
    const x = team ? 560 : 240;
    r.figure(`ancient_${team}`, x, 470, 0.62, 1.9);
    r.blocks.text(ui.words.say(sideNames[team]!), x, 492, {
      align: 'center',
      bold: true,
      size: 11,
      colour: teamColours[team].name,
    });
  }
  blocks.button(300, 396, 200, 44, ui.S(sel.mode === 2 ? 'modeWatch' : 'start'), 'start', {
    size: 14,
    isActive: true,
    act: () => startPick(ui),
  });
  blocks.button(340, 498, 120, 28, ui.S('back'), 'back', { act: () => goBack(ui) });
}

/** What one should know of a hero before one marries him. */
function drawHeroCard(ui: UI, id: string, x: number, y: number, wide: number, more = 0): void {
  const { R: r } = ui;
  const hero = HEROES[id]!;
  r.blocks.text(ui.words.say(hero.name), x, y + 18, { serif: true, bold: true, size: 20, colour: '#f0d890' });
  let at = r.blocks.wrap(ui.words.say(hero.title), x, y + 36 + more, wide, {
    size: 11 + more,
    bold: true,
    colour: '#e8c070',
  });
  at = r.blocks.wrap(ui.words.say(hero.about), x, at + 4, wide, { size: 11 + more, colour: '#e8dcc0' });
  const roles = hero.roles.map((role) => ui.words.say(roleNames[role])).join(', ');
  r.blocks.text(`${ui.words.say(attributeNames[hero.attr])} · ${roles}`, x, at + 6, {
    size: 10 + more,
    colour: '#a8c890',
    most: wide,
  });
  at += 14;
  for (const one of hero.abilities) {
    r.icon(ui.A.icons!.abil[one.key], x, at, 34, 34);
    r.blocks.text(ui.words.say(one.name), x + 42, at + 9 + more / 2, {
      size: 10 + more,
      bold: true,
      colour: '#ffe0a0',
    });
    const low = r.blocks.wrap(abilityText(ui.words, one), x + 42, at + 21 + more, wide - 42, {
      size: 9 + more,
      colour: '#d8ccb0',
    });
    at = Math.max(at + 39, low - 4) + more * 2;
  }
  at = r.blocks.wrap(`${ui.S('loses')}: ${ui.words.say(hero.loses)}`, x, at + 10, wide, {
    size: 10 + more,
    colour: '#d8a890',
  });
  r.blocks.wrap(`${ui.S('regret')}: ${ui.words.say(hero.regret)}`, x, at, wide, { size: 10 + more, colour: '#b8a8d0' });
}

function drawGrid(
  ui: UI,
  x: number,
  y: number,
  columns: number,
  size: number,
  chosen: string,
  act: (id: string) => void,
  taken: (id: string) => string | undefined = () => undefined,
): void {
  const { R: r } = ui;
  HERO_ORDER.forEach((id, at) => {
    const [left, top] = [x + (at % columns) * (size + 6), y + Math.floor(at / columns) * (size + 18)];
    const owner = taken(id);
    r.pen.globalAlpha = owner ? 0.35 : 1;
    r.icon(r.portrait(heroModel(id, ui.chests.lookOf(id)), size, size), left, top, size, size);
    r.pen.globalAlpha = 1;
    const isHot = r.blocks.isHot(`hero:${id}`);
    r.pen.strokeStyle = chosen === id ? '#ffe060' : isHot ? '#ffffff' : '#6a4c28';
    r.pen.lineWidth = chosen === id ? 3 : 1.5;
    r.pen.strokeRect(left, top, size, size);
    r.blocks.text(ui.words.say(HEROES[id]!.name), left + size / 2, top + size + 11, {
      align: 'center',
      size: 9,
      colour: owner ? '#807060' : '#f0e0c0',
      most: size + 4,
    });
    r.blocks.hit({ x: left, y: top, width: size, height: size + 13 }, `hero:${id}`, {
      act: () => act(id),
      ...(owner && { label: owner }),
    });
  });
}

export function drawHeroes(ui: UI): void {
  const { R: r, sel } = ui;
  r.menuBg();
  r.stone(20, 20, 760, 540, ui.S('heroes'));
  drawGrid(ui, 36, 56, 4, 62, sel.hero, (hero) => ui.select({ hero }));
  r.figure(heroModel(sel.hero, ui.chests.lookOf(sel.hero)), 172, 500, 2.6, r.t * 0.7);
  drawHeroCard(ui, sel.hero, 330, 54, 430, 2);
  r.blocks.button(340, 568, 120, 26, ui.S('back'), 'back', { act: () => goBack(ui) });
}

export function drawPick(ui: UI): void {
  const { R: r, sel } = ui;
  const { pen } = r;
  r.menuBg();
  r.blocks.text(ui.S(ui.lineup.isChosen ? 'waitingFor' : 'pickTitle'), 400, 36, {
    align: 'center',
    serif: true,
    bold: true,
    size: 20,
    colour: '#f0d890',
  });
  r.blocks.text(String(Math.max(0, Math.ceil(ui.lineup.left))), 400, 62, {
    align: 'center',
    bold: true,
    size: 18,
    colour: ui.lineup.left < 10 ? '#ff6050' : '#ffe060',
  });
  ui.lineup.slots.forEach((slot, at) => {
    const [x, y] = [slot.team ? 650 : 22, 74 + (at % 5) * 88];
    r.stone(x, y, 128, 82);
    if (slot.hero && slot.shown) {
      r.icon(r.portrait(slot.model!, 54, 54), x + 6, y + 6, 54, 54);
      r.blocks.text(ui.words.say(HEROES[slot.hero]!.name), x + 66, y + 30, {
        size: 10,
        bold: true,
        colour: '#ffe0a0',
        most: 58,
      });
    } else {
      r.blocks.text('?', x + 32, y + 44, { align: 'center', size: 30, bold: true, colour: 'rgba(255,230,180,0.4)' });
      r.blocks.text('.'.repeat(1 + (Math.floor(r.t * 2 + at) % 3)), x + 74, y + 34, { size: 16, colour: '#b8a070' });
    }
    r.blocks.text(slot.name, x + 7, y + 75, {
      size: 10,
      colour: slot.bot ? teamColours[slot.team as 0 | 1].name : '#ffffff',
      bold: !slot.bot,
      most: 114,
    });
  });
  r.stone(160, 74, 480, 476);
  drawGrid(
    ui,
    172,
    82,
    6,
    48,
    sel.hero,
    (hero) => !ui.lineup.isChosen && ui.select({ hero }),
    (id) => ui.lineup.ownerOf(id),
  );
  pen.save();
  pen.beginPath();
  pen.rect(162, 214, 476, 304);
  pen.clip();
  drawHeroCard(ui, sel.hero, 176, 214, 448);
  pen.restore();
  const isTaken = Boolean(ui.lineup.ownerOf(sel.hero));
  r.blocks.button(300, 518, 200, 28, ui.S(isTaken ? 'taken' : 'confirm'), 'confirm', {
    size: 13,
    isDisabled: ui.lineup.isChosen || isTaken,
    isActive: !isTaken,
    act: () => confirmPick(ui),
  });
  r.blocks.button(340, 562, 120, 26, ui.S('back'), 'back', { act: () => goBack(ui) });
}

export function drawLoading(ui: UI): void {
  const { R: r } = ui;
  r.menuBg();
  ui.lineup.slots.forEach((slot, at) => {
    const x = 80 + (at % 5) * 160;
    const y = slot.team ? 430 : 210;
    if (slot.model) r.figure(slot.model, x, y, 1.7, slot.team ? 2.9 : 1.8);
    r.blocks.text(slot.name, x, y + 20, {
      align: 'center',
      size: 11,
      bold: true,
      colour: teamColours[slot.team as 0 | 1].name,
      most: 150,
    });
    if (slot.hero)
      r.blocks.text(ui.words.say(HEROES[slot.hero]!.name), x, y + 34, { align: 'center', size: 10, colour: '#d8c8a0' });
  });
  r.blocks.text(ui.teamName(0), 400, 70, { align: 'center', serif: true, bold: true, size: 22, colour: '#8ad87a' });
  r.blocks.text(ui.teamName(1), 400, 300, { align: 'center', serif: true, bold: true, size: 22, colour: '#f08070' });
  r.blocks.bar(160, 512, 480, 12, ui.loading.share, '#e0b040', '#2a1c0c');
  r.blocks.text(ui.S('loading'), 400, 506, { align: 'center', size: 10, colour: '#b8a070' });
  const tip = ui.words.say(tips[ui.loading.tip]!);
  r.blocks
    .lines(tip, 620, { size: 12 })
    .forEach(
      (line, at) => void r.blocks.text(line, 400, 548 + at * 15, { align: 'center', size: 12, colour: '#f0e4c8' }),
    );
}

const slotNames = { weapon: ['Руки', 'Hands'], head: ['Голова', 'Head'], back: ['Спина', 'Back'] } as const;

export function drawArmory(ui: UI): void {
  const { R: r, sel, chests } = ui;
  const col = chests.collection;
  const { pen, blocks } = r;
  r.menuBg();
  r.stone(20, 20, 760, 540, ui.S('armory'));
  drawGrid(ui, 34, 56, 3, 58, sel.hero, (hero) => ui.select({ hero }));
  const light = pen.createRadialGradient(330, 300, 10, 330, 300, 150);
  light.addColorStop(0, 'rgba(255,220,140,0.28)');
  light.addColorStop(1, 'rgba(255,220,140,0)');
  pen.fillStyle = light;
  pen.fillRect(230, 60, 210, 440);
  const tried = COSMETICS.find(({ id }) => blocks.isHot(`wear:${id}`));
  const look = { ...ui.chests.lookOf(sel.hero), ...(tried && { [tried.slot]: tried.variant }) };
  r.figure(heroModel(sel.hero, look), 330, 420, 3, r.t * 0.6);
  r.blocks.text(ui.words.say(HEROES[sel.hero]!.name), 330, 80, {
    align: 'center',
    serif: true,
    bold: true,
    size: 18,
    colour: '#f0d890',
  });
  SLOT_ORDER.forEach((slot, row) => {
    const top = 60 + row * 128;
    r.blocks.text(ui.words.say(slotNames[slot]), 450, top + 10, { bold: true, size: 12, colour: '#e8cc90' });
    COSMETICS.filter((one) => one.hero === sel.hero && one.slot === slot).forEach((one, at) => {
      const y = top + 17 + at * 33;
      const isOwned = col.owned.includes(one.id);
      const isWorn = col.equipped[sel.hero]?.[slot] === one.id;
      const { color, name } = RARITY[one.rarity];
      blocks.button(450, y, 316, 29, '', `wear:${one.id}`, {
        isActive: isWorn,
        label: `${ui.words.say(one.name)}\n${ui.words.say(name)}\n${isOwned ? ui.S(isWorn ? 'takeOff' : 'wear') : ui.S('notYours')}`,
        act: () => isOwned && ui.chests.wear(one),
      });
      fillBox(pen, color, 453, y + 4, 4, 21);
      r.blocks.text(`${isWorn ? '✓ ' : ''}${ui.words.say(one.name)}`, 464, y + 19, {
        size: 11,
        colour: isOwned ? '#fff4d8' : '#8a7c66',
        most: 294,
      });
    });
  });
  r.blocks.text(
    ui.S('owned').replace('{0}', String(col.owned.length)).replace('{1}', String(COSMETICS.length)),
    608,
    460,
    {
      align: 'center',
      size: 11,
      colour: '#b8a888',
    },
  );
  if (col.chests.length) {
    const first = col.chests[0]!.hero;
    r.icon(r.chestArt(96, 80, first, { glow: '#ffe080', glowA: 0.3 + 0.2 * Math.sin(r.t * 3) }), 456, 468, 84, 70);
    blocks.button(548, 488, 216, 34, ui.S('openChest').replace('{0}', String(col.chests.length)), 'chest', {
      size: 12,
      isActive: true,
      act: () => ui.chests.open(),
    });
  } else
    r.blocks.text(ui.S(unowned(col).length ? 'noChests' : 'collectionDone'), 608, 508, {
      align: 'center',
      size: 11,
      colour: '#c8b890',
      most: 310,
    });
  blocks.button(340, 568, 120, 26, ui.S('back'), 'back', { act: () => goBack(ui) });
  drawChest(ui);
}

/** Shakes, opens, and shows what was in it. */
export function drawChest(ui: UI): void {
  const { R: r, chests } = ui;
  if (!chests.shown) return;
  const { pen, blocks } = r;
  const { t, phase, res } = chests.shown;
  const { color, name } = RARITY[res.item.rarity];
  fillBox(pen, 'rgba(0,0,0,0.72)', 0, 0, W, 600);
  blocks.hit({ x: 0, y: 0, width: W, height: 600 }, 'chestVeil', { act: () => ui.chests.end() });
  const isShaking = phase === 'shake';
  const shake = isShaking ? Math.sin(t * 46) * 5 * Math.min(1, t) : 0;
  const open = isShaking ? 0 : Math.min(1, t * 3);
  r.icon(
    r.chestArt(240, 200, res.hero, {
      lid: Math.round(open * 8) / 8,
      glow: color,
      glowA: isShaking ? Math.min(1, t * 0.7) : 1,
    }),
    280 + shake,
    330,
    240,
    200,
  );
  if (isShaking) return;
  const rise = Math.min(1, t * 1.6);
  const look = { ...ui.chests.lookOf(res.item.hero), [res.item.slot]: res.item.variant };
  for (let at = 0; at < 14; at++) {
    const angle = (at / 14) * 2 * Math.PI + t * 0.5;
    pen.strokeStyle = color;
    pen.globalAlpha = 0.25;
    pen.lineWidth = 9;
    pen.beginPath();
    pen.moveTo(400, 230);
    pen.lineTo(400 + Math.cos(angle) * 190 * rise, 230 + Math.sin(angle) * 190 * rise);
    pen.stroke();
  }
  pen.globalAlpha = rise;
  r.figure(heroModel(res.item.hero, look), 400, 330 - rise * 10, 3, t * 1.2);
  r.blocks.text(ui.words.say(res.item.name), 400, 84, {
    align: 'center',
    serif: true,
    bold: true,
    size: 22,
    colour: color,
    most: 700,
  });
  r.blocks.text(
    `${ui.words.say(HEROES[res.item.hero]!.name)} · ${ui.words.say(slotNames[res.item.slot])} · ${ui.words.say(name)}`,
    400,
    106,
    {
      align: 'center',
      size: 12,
      colour: '#e8dcc0',
    },
  );
  pen.globalAlpha = 1;
  const isWorn = ui.chests.collection.equipped[res.item.hero]?.[res.item.slot] === res.item.id;
  blocks.button(250, 548, 140, 32, ui.S(isWorn ? 'takeOff' : 'wear'), 'chestWear', {
    isActive: isWorn,
    act: () => ui.chests.wear(res.item),
  });
  blocks.button(410, 548, 140, 32, ui.S('resume'), 'chestOn', { act: () => ui.chests.end() });
}

export function drawEnd(ui: UI): void {
  const { R: r, g, player } = ui;
  const { reward } = ui.chests;
  if (!g) return;
  const { pen, blocks } = r;
  fillBox(pen, 'rgba(0,0,0,0.55)', 0, 0, W, 600);
  blocks.hit({ x: 0, y: 0, width: W, height: 600 }, 'veil');
  const hasWon = player?.team === g.winner;
  const head = player ? ui.S(hasWon ? 'victory' : 'defeat') : ui.S('over');
  r.blocks.text(head, 400, 62, {
    align: 'center',
    serif: true,
    bold: true,
    size: 44,
    colour: hasWon || !player ? '#ffd860' : '#d06050',
  });
  r.blocks.text(
    `${ui.teamName(g.winner as 0 | 1)} · ${Math.floor(g.time / 60)}:${String(Math.floor(g.time) % 60).padStart(2, '0')}`,
    400,
    86,
    { align: 'center', size: 12, colour: '#e8dcc0' },
  );
  drawScore(ui, g, 100);
  if (g.isLesson)
    r.blocks.text(ui.S('lessonDone'), 400, 400, { align: 'center', size: 13, bold: true, colour: '#ffe0a0' });
  if (reward?.granted && !reward.item) {
    r.icon(
      r.chestArt(120, 100, reward.hero, { glow: '#ffe080', glowA: 0.4 + 0.3 * Math.sin(r.t * 4) }),
      240,
      402,
      120,
      100,
    );
    blocks.button(376, 434, 190, 38, ui.S('openChest').replace('{0}', '1'), 'rewardChest', {
      size: 12,
      isActive: true,
      act: () => ui.chests.open(true),
    });
  } else if (reward?.item)
    r.blocks.text(ui.words.say(reward.item.name), 400, 450, {
      align: 'center',
      bold: true,
      size: 14,
      colour: RARITY[reward.item.rarity].color,
    });
  blocks.button(230, 524, 160, 34, ui.S('again'), 'again', { size: 13, act: () => again(ui) });
  blocks.button(410, 524, 160, 34, ui.S('toTitle'), 'toTitle', { size: 13, act: () => leave(ui) });
  drawChest(ui);
}
