import { fillBox } from '#lib/canvas.ts';
import { chooseTalent, talentLevels } from '../rules/abilities.ts';
import { buyPlan, goldOf, netWorth } from '../rules/economy.ts';
import type { Game } from '../rules/game.ts';
import { isTrueHero } from '../rules/query.ts';
import { ITEMS } from '../tables/items.ts';
import { categoryNames, helpLines } from '../tables/texts.ts';
import type { UI } from '../ui.ts';
import { H, PCOL, teamColours, W } from '../view/renderer.ts';
import { buy } from './board.ts';
import { itemTip, talentText } from './describe.ts';
import { leave } from './ending.ts';
import { goBack } from './keys.ts';
import { skinOf } from './looks.ts';

const veil = (ui: UI, share: number) => {
  fillBox(ui.R.pen, `rgba(0,0,0,${share})`, 0, 0, W, H);
  ui.R.blocks.hit({ x: 0, y: 0, width: W, height: H }, 'veil');
};

export function drawMenu(ui: UI): void {
  const { R: r } = ui;
  veil(ui, 0.5);
  r.stone(290, 170, 220, 230, ui.S('menu'));
  const button = (y: number, key: 'resume' | 'options' | 'help', act: () => void) =>
    r.blocks.button(310, y, 180, 30, ui.S(key), key, { act });
  button(210, 'resume', () => ui.close());
  button(250, 'options', () => ui.show('options'));
  button(290, 'help', () => ui.show('help'));
  r.blocks.button(310, 350, 180, 30, '', 'quit', { act: () => leave(ui) });
  r.blocks.text(ui.S('quit'), 400, 369, { align: 'center', bold: true, colour: '#ff9080' });
}

export function drawOptions(ui: UI): void {
  const { R: r } = ui;
  const { values } = ui.options;
  veil(ui, 0.5);
  r.stone(230, 120, 340, 340, ui.S('options'));
  for (const [i, [key, label]] of (
    [
      ['sfx', 'optSfx'],
      ['music', 'optMusic'],
    ] as const
  ).entries()) {
    const y = 160 + 40 * i;
    r.blocks.text(ui.S(label), 250, y + 14);
    for (let j = 0; j <= 10; j++)
      r.blocks.button(400 + 14 * j, y, 12, 20, '', 'vol', {
        data: `${key}:${j}`,
        isActive: j > 0 && Math.round(values[key] * 10) >= j,
        act: () => ui.setOption({ [key]: j / 10 }),
      });
  }
  for (const [i, [key, label]] of (
    [
      ['edge', 'optEdge'],
      ['dmgnums', 'optNums'],
      ['quickcast', 'optQuick'],
      ['creepHp', 'optHp'],
      ['fps', 'optFps'],
    ] as const
  ).entries())
    r.blocks.button(250, 250 + 30 * i, 300, 24, `${values[key] ? '☑' : '☐'} ${ui.S(label)}`, 'opt', {
      data: key,
      size: 11,
      act: () => ui.setOption({ [key]: !values[key] }),
    });
  r.blocks.button(320, 420, 160, 28, ui.S('back'), 'optBack', { act: () => goBack(ui) });
}

export function drawHelp(ui: UI): void {
  const { R: r } = ui;
  veil(ui, 0.6);
  r.stone(90, 60, 620, 460, ui.S('help'));
  let y = 110;
  for (const line of helpLines) {
    for (const part of r.blocks.lines(`• ${ui.words.say(line)}`, 580, { size: 11 })) {
      r.blocks.text(part, 110, y, { size: 11, colour: '#e8dcc0' });
      y += 15;
    }
    y += 6;
  }
  r.blocks.button(320, 478, 160, 28, ui.S('back'), 'helpBack', { act: () => goBack(ui) });
  r.blocks.button(530, 478, 160, 28, ui.S('keys'), 'helpKeys', { act: () => ui.panels.keys() });
}

export function drawShop(ui: UI): void {
  const { R: r, player } = ui;
  if (!player) return;
  const { pen, blocks } = r;
  const gold = goldOf(player);
  r.stone(84, 36, 632, 430, `${ui.S('shop')} · ${gold} ${ui.S('gold')}`);
  blocks.hit({ x: 84, y: 36, width: 632, height: 430 }, 'shopPanel');
  blocks.button(684, 41, 26, 18, '×', 'shopClose', { size: 13, act: () => ui.close() });
  const build = player.def.builds[0]!;
  const cell = (id: string, x: number, y: number) => {
    const { cost } = buyPlan(player, id);
    const canPay = cost <= gold;
    pen.globalAlpha = canPay ? 1 : 0.5;
    r.icon(ui.A.icons!.item[id], x, y, 43, 31);
    pen.globalAlpha = 1;
    r.blocks.text(String(cost), x + 41, y + 29, {
      align: 'right',
      size: 9,
      bold: true,
      colour: canPay ? '#ffe060' : '#c8b090',
    });
    if (build.includes(id) || blocks.isHot(`buy:${id}`)) {
      pen.strokeStyle = blocks.isHot(`buy:${id}`) ? '#ffffff' : 'rgba(255,220,90,0.8)';
      pen.lineWidth = 1.5;
      pen.strokeRect(x, y, 43, 31);
    }
    const act = () => buy(ui, id);
    blocks.hit({ x, y, width: 43, height: 31 }, `buy:${id}`, {
      label: itemTip(ui.words, id, cost),
      act,
      rightAct: act,
    });
  };
  let y = 68;
  const row = (name: string, ids: readonly string[]) => {
    r.blocks.wrap(name, 94, y + 13, 92, { size: 10, bold: true, colour: '#e8cc90' });
    ids.forEach((id, at) => void cell(id, 188 + (at % 11) * 47, y + Math.floor(at / 11) * 34));
    y += Math.ceil(ids.length / 11) * 34 + 4;
  };
  row(ui.S('shopAdvice'), build);
  fillBox(pen, '#6a4c28', 94, y, 612, 1);
  y += 6;
  for (const [cat, name] of Object.entries(categoryNames))
    row(
      ui.words.say(name),
      Object.keys(ITEMS).filter((id) => ITEMS[id]!.cat === cat),
    );
}

export function drawTalents(ui: UI): void {
  const { R: r, player, g } = ui;
  if (!player || !g) return;
  r.stone(170, 226, 460, 216, ui.S('talents'));
  r.blocks.hit({ x: 170, y: 226, width: 460, height: 216 }, 'talentPanel');
  [...talentLevels].reverse().forEach((level, row) => {
    const pair = talentLevels.indexOf(level);
    const y = 262 + row * 43;
    r.blocks.text(String(level), 400, y + 22, {
      align: 'center',
      bold: true,
      size: 15,
      colour: player.level >= level ? '#ffe060' : '#806c50',
    });
    for (const side of [0, 1] as const) {
      const chosen = player.talents[pair];
      r.blocks.button(
        side ? 422 : 182,
        y,
        196,
        36,
        talentText(ui.words, player, player.def.talents[pair]![side]),
        `talent${pair}${side}`,
        {
          size: 10,
          isActive: chosen === side,
          isDisabled: player.level < level || (chosen !== undefined && chosen >= 0 && chosen !== side),
          act: () => void chooseTalent(g, player, pair, side),
        },
      );
    }
  });
}

/** Who has done what; while it is held, and after the end. */
export function drawScore(ui: UI, game: Game, top: number): void {
  const { R: r } = ui;
  r.stone(80, top, 640, 278);
  const heads = [ui.S('level'), ui.S('kda'), ui.S('hits'), ui.S('worth')];
  heads.forEach(
    (head, at) =>
      void r.blocks.text(head, [330, 392, 460, 540][at]!, top + 18, { size: 9, colour: '#b8a070', align: 'center' }),
  );
  const heroes = game.heroes.filter(isTrueHero);
  let y = top + 24;
  for (const team of [0, 1] as const) {
    r.blocks.text(`${ui.teamName(team)}  ${game.teamStats[team]!.kills}`, 94, y + 10, {
      bold: true,
      size: 11,
      colour: teamColours[team].name,
    });
    y += 15;
    for (const hero of heroes.filter((one) => one.team === team)) {
      if (hero === ui.player) fillBox(r.pen, 'rgba(255,230,150,0.14)', 84, y, 632, 21);
      fillBox(r.pen, PCOL[heroes.indexOf(hero)]!, 90, y + 1, 3, 19);
      r.icon(r.portrait(skinOf(ui, hero), 26, 19), 96, y + 1, 26, 19);
      r.blocks.text(hero.name, 128, y + 14, { size: 10, most: 108 });
      r.blocks.text(ui.words.say(hero.def.name), 240, y + 14, { size: 9, colour: '#c8b890', most: 72 });
      const cells = [
        String(hero.level),
        `${hero.kills}/${hero.deaths}/${hero.assists}`,
        `${hero.lastHits}/${hero.denies}`,
        String(netWorth(hero)),
      ];
      cells.forEach(
        (cell, at) => void r.blocks.text(cell, [330, 392, 460, 540][at]!, y + 14, { size: 10, align: 'center' }),
      );
      for (const [at, item] of hero.items.entries())
        if (item) r.icon(ui.A.icons!.item[item.id], 572 + at * 23, y + 3, 22, 16);
      y += 21;
    }
    y += 3;
  }
}

export function drawToast(ui: UI): void {
  const { R: r, news } = ui;
  const { told } = news;
  if (!told) return;
  const { text, color, age } = told;
  const width = Math.max(220, r.blocks.measure(text, { size: 12, bold: true }) + 40);
  const y = ui.screen !== 'game' ? 6 : ui.lesson ? 168 : 60; // A lesson is not covered.
  r.pen.globalAlpha = age <= 2.3 ? 1 : Math.max(0, (2.8 - age) * 2);
  r.pen.fillStyle = 'rgba(14,10,6,0.94)';
  r.pen.fillRect(400 - width / 2, y, width, 30);
  r.pen.strokeStyle = '#c0985a';
  r.pen.lineWidth = 1;
  r.pen.strokeRect(400.5 - width / 2, y + 0.5, width - 1, 29);
  r.blocks.text(text, 400, y + 20, { align: 'center', bold: true, size: 12, colour: color });
  r.pen.globalAlpha = 1;
}
