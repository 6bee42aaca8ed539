/*
 * Draws two overlays on top of the map, the kingdom summary and the moon calendar, and adds up a
 * player's daily income. Both overlays dim the map area above the bottom panel first and then lay
 * their own panel over it. The summary has a left column at fixed heights and a right column that
 * flows down through a shared cursor, because its texts wrap to varying lengths. The drawing only
 * reads the state, so it can be repeated every frame.
 */
import { goalText } from '../rules/goals.ts';
import * as Heroes from '../rules/heroes.ts';
import * as Holdings from '../rules/holdings.ts';
import { date, earn, noResources } from '../rules/realm.ts';
import type { GameState, Resources } from '../rules/types.ts';
import { mineIncome } from '../rules/visits.ts';
import { RESOURCES } from '../tables/constants.ts';
import { MOONS } from '../tables/moons.ts';
import { OBJ } from '../tables/objects.ts';
import { drawMoon } from '../view/art.ts';
import { wrap } from '../view/font.ts';
import { INK, type Surface } from '../view/surface.ts';
import { dealText } from './deal-words.ts';
import { heartText } from './heart-marks.ts';
import { RES } from './sprites.ts';

/** What a player earns each day. */
export function dayIncome(state: GameState, pid: number): Resources {
  const sum = noResources();
  for (const town of Holdings.list(state, pid)) {
    earn(sum, { gold: Holdings.goldOf(state, town) });
    for (const { res } of Holdings.buildings(town)) if (res) earn(sum, res);
  }
  earn(sum, mineIncome(state, pid));
  earn(sum, Heroes.income(state, pid));
  return sum;
}

/** Income, what is owned, goals, tasks and contracts. */
export function drawKingdom(g: Surface, state: GameState, pid: number): void {
  const { ctx } = g;
  const player = state.players[pid]!;
  ctx.fillStyle = 'rgba(5,7,15,0.45)';
  ctx.fillRect(0, 24, 800, 444);
  g.panel(70, 40, 660, 412);
  g.text('Держава', 400, 66, { serif: true, size: 20, align: 'center', color: INK.gold });
  const income = dayIncome(state, pid);
  g.text('Каждое утро', 96, 94, { bold: true, color: INK.gold });
  RESOURCES.forEach(({ id, name }, at) => {
    const y = 116 + at * 20;
    ctx.fillStyle = RES[id]!;
    ctx.fillRect(96, y - 5, 10, 10);
    g.text(name, 114, y);
    g.text(player.res[id], 260, y, { align: 'right' });
    // A resource missing from the income counts as zero and is shown as a quiet +0 instead of a
    // green figure.
    g.text(`+${income[id] ?? 0}`, 312, y, { align: 'right', color: income[id] ? INK.good : INK.quiet });
  });
  // Objects already taken off the map stay in the list with a gone mark, so they have to be
  // filtered out of the count.
  const mines = state.map.objs.filter(({ owner, gone, t }) => owner === pid && !gone && OBJ[t]?.kind === 'mine').length;
  const rows = [
    `Городов: ${Holdings.list(state, pid).length}`,
    `Героев: ${Heroes.heroesOf(state, pid).length} из 8`,
    `Копей и колодцев: ${mines}`,
    `Побед: ${player.kills}`,
  ];
  rows.forEach((row, at) => {
    g.text(row, 96, 276 + at * 20);
  });
  g.text('Чем кончится', 350, 94, { bold: true, color: INK.gold });
  let y = 116;
  // Wraps the text to 350 pixels and moves the shared cursor down 17 per line. Once the cursor is
  // below 430 the remaining lines are dropped, which keeps long lists inside the panel, whose
  // lower edge is at 452.
  const write = (text: string, color: string = INK.text) => {
    for (const line of wrap('text', text, 350)) {
      if (y > 430) return;
      g.text(line, 350, y, { color });
      y += 17;
    }
  };
  for (const line of goalText(state.map, state.goals)) write(line);
  write(heartText(state, pid) ?? '', INK.magic);
  const tasks = state.script.goals;
  if (tasks.length > 0) {
    y += 10;
    g.text('Список дел', 350, y, { bold: true, color: INK.gold });
    y += 20;
    for (const { text, done } of tasks) write(`${done ? '✓' : '•'} ${text}`, done ? INK.quiet : INK.text);
  }
  y += 10;
  g.text('Контракты', 350, y, { bold: true, color: INK.gold });
  y += 20;
  if (player.deals.length === 0) write('Пока никто вам не должен. Их вывешивают в ратуше.', INK.quiet);
  for (const deal of player.deals) {
    const [asks, pays] = dealText(state, deal);
    // The deadline is stored as an absolute day: with until at 12 and today at 9, three days are
    // left.
    write(`${asks}. ${pays}. Осталось дней: ${deal.until - state.day}`);
  }
}

/** Eight weeks, eight moons. */
export function drawCalendar(g: Surface, state: GameState): void {
  const { ctx } = g;
  const { week, weekday } = date(state);
  ctx.fillStyle = 'rgba(5,7,15,0.45)';
  ctx.fillRect(0, 24, 800, 444);
  g.panel(130, 40, 540, 412);
  g.text('Календарь', 400, 66, { serif: true, size: 20, align: 'center', color: INK.gold });
  MOONS.forEach((moon, at) => {
    const y = 92 + at * 42;
    // Weeks count from 1 while the list index counts from 0. Only the row of the current week gets
    // the highlight and the seven day marks.
    if (at + 1 === week) {
      ctx.fillStyle = 'rgba(168,132,60,0.35)';
      ctx.fillRect(144, y - 2, 512, 38);
      for (let day = 0; day < 7; day++) {
        // Weekdays count from 0. On weekday 2 the marks 0 and 1 are brown as past, 2 is bright,
        // and 3 to 6 are dark.
        ctx.fillStyle = day < weekday ? '#6a5430' : day === weekday ? '#ffe060' : '#2c2a4c';
        ctx.fillRect(560 + day * 13, y + 12, 10, 10);
      }
    }
    drawMoon(ctx, moon, 154, y, 32);
    g.text(`${at + 1}. ${moon.name}`, 200, y + 9, { bold: true, color: at + 1 === week ? INK.gold : INK.text });
    g.text(moon.about, 200, y + 25, { size: 10, color: INK.quiet });
  });
}
