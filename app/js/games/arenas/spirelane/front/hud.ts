import { keyLabel } from '#kits/games/key-label.ts';
import { fillBox, fillDisc } from '#lib/canvas.ts';
import { clamp } from '#lib/numbers.ts';
import { TEAM } from '../picture/gfx.ts';
import { ability as abilityIcon, itemIcon } from '../picture/icons.ts';
import { icon } from '../picture/looks.ts';
import { cooldownOf, costOf } from '../rules/casting.ts';
import type { Game } from '../rules/game.ts';
import type { Unit } from '../rules/types.ts';
import { answer } from '../rules/votes.ts';
import { MAP, XP_TABLE } from '../tables/constants.ts';
import { ITEMS } from '../tables/items.ts';
import { SPELLS } from '../tables/units.ts';
import type { UI } from '../ui.ts';
import { GOLD, GOLD_D, HUD_Y, mini, VIEW_H, W, Z } from '../view/measures.ts';
import type { Renderer } from '../view/renderer.ts';
import { placeOf } from './events.ts';
import { drawArrow } from './lesson.ts';
import { castSlot, castSpell, useSlot } from './orders.ts';
import { itemText, openShop } from './shop.ts';

export const clockText = (time: number): string =>
  `${Math.floor(time / 60)}:${String(Math.floor(time % 60)).padStart(2, '0')}`;

/** All that lies over the world, and the board below it. */
export function drawHud(ui: UI, game: Game): void {
  const { R, player } = ui;
  drawAim(ui, player);
  if (player?.dead && !player.reviving && game.winner < 0) drawFallen(ui, player);
  drawTop(ui, game);
  drawChat(ui);
  drawFeed(ui);
  drawBanner(ui);
  if (ui.overlay !== 'shop') ui.lesson?.draw(ui, game);
  if (ui.post) drawArrow(R, ui.t, ui.post);
  drawVote(ui, game);
  R.panel(0, HUD_Y, W, 100, { top: '#2a2440', bottom: '#0e0c18' });
  R.hit(0, HUD_Y, W, 100, 'board');
  if (player) drawBoard(ui, game, player);
  else drawWatching(ui, game);
  drawButtons(ui, game);
  drawMap(ui, game);
}

/** How far an ability reaches, while its aim is sought. */
function drawAim(ui: UI, player: Unit | undefined): void {
  const { R } = ui;
  const targeting = ui.aim.now;
  if (!targeting || !player) return;
  const { ctx } = R;
  const [x, y] = R.toScreen(player.x, player.y);
  const ability = targeting.kind === 'ability' ? player.def.abilities[targeting.slot]! : undefined;
  const spell = targeting.kind === 'spell' ? SPELLS[player.spells[targeting.slot]!]! : undefined;
  const range = ability?.range ?? spell?.range ?? (targeting.kind === 'item' ? 600 : player.st.range);
  ctx.save();
  ctx.beginPath();
  ctx.rect(0, 0, W, VIEW_H);
  ctx.clip();
  if (range < 3000) {
    ctx.strokeStyle = 'rgba(140,220,255,0.8)';
    ctx.fillStyle = 'rgba(140,220,255,0.07)';
    ctx.lineWidth = 2;
    ctx.beginPath();
    ctx.arc(x, y, range * Z, 0, Math.PI * 2);
    ctx.fill();
    ctx.stroke();
  }
  const width = ability?.use.width;
  if (width && ability.target === 'point') {
    const angle = Math.atan2(ui.mouse.y - y, ui.mouse.x - x);
    ctx.translate(x, y);
    ctx.rotate(angle);
    fillBox(ctx, 'rgba(255,230,140,0.25)', 0, -width * Z, Math.min(range, 4000) * Z, width * Z * 2);
  } else if ((ability ?? spell)?.target === 'point') {
    ctx.strokeStyle = 'rgba(255,230,140,0.9)';
    ctx.beginPath();
    ctx.arc(ui.mouse.x, ui.mouse.y, 45, 0, Math.PI * 2);
    ctx.stroke();
  }
  ctx.restore();
  const name = ability ? R.L(ability.name) : spell ? R.L(spell.name) : '';
  if (name) R.text(name, ui.mouse.x + 16, ui.mouse.y - 10, { bold: true, size: 10, color: '#ffe8a0' });
}

function drawTop(ui: UI, game: Game): void {
  const { R, S } = ui;
  R.panel(330, 0, 140, 34, { top: '#2a2440', bottom: '#100e1c' });
  const { teamStats } = game;
  R.text(String(teamStats[0]!.kills), 362, 21, { align: 'center', bold: true, size: 16, color: TEAM[0].light });
  R.text(String(teamStats[1]!.kills), 438, 21, { align: 'center', bold: true, size: 16, color: TEAM[1].light });
  R.text(clockText(game.time), 400, 15, { align: 'center', bold: true, size: 11 });
  R.text(`${teamStats[0]!.towers}  ♜  ${teamStats[1]!.towers}`, 400, 28, {
    align: 'center',
    size: 9,
    color: '#c0b8d0',
  });
  R.text(S.sides[0]!, 336, 31, { size: 8, color: TEAM[0].light });
  R.text(S.sides[1]!, 464, 31, { size: 8, align: 'right', color: TEAM[1].light });
  for (const team of [0, 1]) {
    game.champs
      .filter((one) => one.team === team)
      .forEach((champ, index) => {
        const x = team ? 478 + index * 31 : 298 - index * 31;
        const isSeen = ui.spectator || team === ui.viewTeam || champ.vis[ui.viewTeam];
        if (champ.dead) R.ctx.filter = 'grayscale(1)';
        R.icon(icon(champ.skinId, 24), x, 3, 24);
        R.ctx.filter = 'none';
        R.frame(x, 3, 24, champ === ui.player ? '#70ff80' : TEAM[team]!.main);
        if (champ.dead) {
          fillBox(R.ctx, 'rgba(0,0,0,0.55)', x, 3, 24, 24);
          R.text(String(Math.ceil(champ.respawnT)), x + 12, 20, {
            align: 'center',
            bold: true,
            size: 12,
            color: '#ff9080',
          });
        } else if (isSeen)
          R.blocks.bar(x + 1, 29, 22, 2, champ.hp / champ.maxHp, team === ui.viewTeam ? '#58d068' : '#e05040');
        R.text(String(champ.level), x + 23, 26, { align: 'right', size: 8, bold: true });
        R.hit(x, 3, 24, 28, `face${champ.id}`, {
          label: `${champ.name} — ${R.whole(champ.def)}\n${champ.kills} / ${champ.deaths} / ${champ.assists}`,
          act: () => {
            if (!isSeen || champ.dead) return;
            ui.camera.look(champ.x, champ.y);
          },
        });
      });
  }
}

function drawChat({ R, news, isTyping, S, lesson }: UI): void {
  let y = lesson ? lesson.top(R) - 10 : 466;
  for (const line of news.said.slice(isTyping ? -30 : -6).reverse()) {
    if ((!isTyping && line.t > 11) || y < 250) break;
    R.ctx.globalAlpha = isTyping ? 1 : clamp((11 - line.t) * 0.8);
    const height = R.wrapHeight(line.text, 380, 11);
    const wide = Math.min(380, R.measure(line.text));
    fillBox(R.ctx, 'rgba(12,8,26,0.55)', 4, y - height + 2, wide + 12, height + 1); // The fountain is as bright as the letters.
    R.wrap(line.text, 10, y - height + 14, 380, { color: line.color, size: 11 });
    y -= height + 1;
  }
  R.ctx.globalAlpha = 1;
  if (isTyping) R.text(S.chat, 10, 498, { size: 9, color: '#c0b8d0' });
}

function drawFeed({ R, news, viewTeam }: UI): void {
  let y = 44;
  for (const { killer, victim, team, t } of news.falls) {
    if (t > 8) continue;
    R.ctx.globalAlpha = clamp((8 - t) * 1.2);
    fillBox(R.ctx, team === viewTeam ? 'rgba(110,24,30,0.8)' : 'rgba(22,80,50,0.8)', 714, y, 78, 26);
    if (killer) R.icon(icon(killer, 24), 716, y + 1, 24);
    R.text('✂', 753, y + 18, { align: 'center', size: 13, color: '#ffe8a0' });
    R.icon(icon(victim, 24), 766, y + 1, 24);
    y += 29;
  }
  R.ctx.globalAlpha = 1;
}

function drawBanner({ R, news }: UI): void {
  if (!news.banner) return;
  const { text, color, t } = news.banner;
  const { ctx } = R;
  ctx.globalAlpha = clamp(t * 6) * clamp((3 - t) * 2);
  const width = Math.min(560, R.blocks.measure(text, { bold: true, serif: true, size: 18 }) + 70);
  const fill = ctx.createLinearGradient(400 - width / 2, 0, 400 + width / 2, 0);
  fill.addColorStop(0, 'rgba(14,8,28,0)');
  fill.addColorStop(0.2, 'rgba(14,8,28,0.85)');
  fill.addColorStop(0.8, 'rgba(14,8,28,0.85)');
  fill.addColorStop(1, 'rgba(14,8,28,0)');
  ctx.fillStyle = fill;
  ctx.fillRect(400 - width / 2, 82, width, 32);
  R.text(text, 400, 104, { align: 'center', bold: true, serif: true, size: 18, color, most: width - 40 });
  ctx.globalAlpha = 1;
}

function drawFallen({ R, S }: UI, player: Unit): void {
  fillBox(R.ctx, 'rgba(20,10,40,0.4)', 0, 0, W, VIEW_H);
  R.text(S.killed.replace('{n}', String(Math.ceil(player.respawnT))), 400, 230, {
    align: 'center',
    bold: true,
    serif: true,
    size: 22,
    color: '#ffc0b0',
  });
}

function drawVote(ui: UI, game: Game): void {
  const { player, R, S } = ui;
  const vote = player && game.votes.open[player.team];
  if (!vote || !player) return;
  R.panel(590, 330, 200, 112, { title: S.voteTitle });
  const answers = [...vote.answers.values()];
  for (let seat = 0; seat < 5; seat++) {
    const said = answers[seat];
    fillBox(R.ctx, said === undefined ? '#3a3450' : said ? '#58d068' : '#e05040', 614 + seat * 32, 364, 24, 12);
  }
  R.text(String(Math.ceil(vote.until - game.time)), 690, 392, { align: 'center', size: 10, color: '#c0b8d0' });
  const isDone = vote.answers.has(player);
  R.button(602, 404, 84, 26, S.yes, 'voteYes', { disabled: isDone, act: () => answer(game, player, true) });
  R.button(694, 404, 84, 26, S.no, 'voteNo', { disabled: isDone, act: () => answer(game, player, false) });
}

// ── The board ──

/** What stands on the key of an ability, whichever the player has chosen. */
function letterOf({ input, R }: UI, slot: number): string {
  const label = keyLabel(input.keys[(['q', 'w', 'e', 'r'] as const)[slot]!][0] ?? '');
  return typeof label === 'string' ? label : R.L(label);
}

function drawBoard(ui: UI, game: Game, player: Unit): void {
  const { R } = ui;
  drawSelf(ui, player);
  player.def.abilities.forEach((ability, slot) => {
    const [x, y] = [236 + slot * 45, HUD_Y + 14];
    const rank = player.ranks[slot]!;
    const left = player.cds[slot]!;
    fillBox(R.ctx, '#000', x - 2, y - 2, 44, 44);
    if (!rank) R.ctx.globalAlpha = 0.4;
    R.icon(abilityIcon(ability.glyph, 40), x, y, 40);
    R.ctx.globalAlpha = 1;
    if (rank && player.mp < costOf(player, slot)) fillBox(R.ctx, 'rgba(20,50,160,0.55)', x, y, 40, 40);
    if (left > 0) {
      R.blocks.sweep(x, y, 40, left / (cooldownOf(player, slot) || 1));
      R.text(left < 1 ? left.toFixed(1) : String(Math.ceil(left)), x + 20, y + 26, {
        align: 'center',
        bold: true,
        size: 14,
      });
    }
    const isAimed = ui.aim.isFor('ability', slot);
    R.frame(x, y, 40, isAimed ? '#ffffff' : rank ? GOLD : GOLD_D);
    R.text(letterOf(ui, slot), x + 4, y + 12, { bold: true, size: 10, color: '#ffe8a0' });
    for (let mark = 0; mark < (slot === 3 ? 3 : 5); mark++)
      fillBox(R.ctx, mark < rank ? '#ffe060' : '#3a3450', x + 3 + mark * 7, y + 43, 5, 3);
    const price = costOf(player, slot);
    const seconds = rank ? cooldownOf(player, slot) : ability.cd[0]!;
    const label = `${R.L(ability.name)} (${letterOf(ui, slot)})   ${Math.round(seconds * 10) / 10} ${ui.lang === 'en' ? 's' : 'с'}${price ? `, ${price} ${ui.lang === 'en' ? 'mana' : 'маны'}` : ''}\n${R.fmtAbility(ability, rank)}`;
    R.hit(x, y, 40, 46, `ability${slot}`, { label, act: () => castSlot(ui, game, player, slot) });
    if (game.mayLearn(player, slot)) {
      const shine = 0.6 + 0.4 * Math.sin(ui.t * 6);
      fillBox(R.ctx, '#1c1408', x + 9, y - 24, 22, 20);
      fillBox(R.ctx, `rgba(255,210,70,${shine})`, x + 10, y - 23, 20, 18);
      R.text('+', x + 20, y - 8, { align: 'center', bold: true, size: 17, color: '#401c00', shadow: false });
      R.hit(x + 9, y - 24, 22, 22, `learn${slot}`, {
        label: `${R.L(ability.name)}: ${rank} → ${rank + 1}\n${R.fmtAbility(ability, rank + 1)}`,
        act: () => void game.learn(player, slot),
      });
    }
  });
  for (const index of [0, 1])
    R.drawSpell(game, player, index, 420, HUD_Y + 12 + index * 36, () => castSpell(ui, game, player, index));
  R.blocks.bar(236, HUD_Y + 66, 175, 11, player.hp / player.maxHp, '#40b850');
  R.text(`${Math.ceil(player.hp)} / ${Math.ceil(player.maxHp)}`, 323, HUD_Y + 75, {
    align: 'center',
    size: 9,
    bold: true,
  });
  if (player.maxMp) {
    R.blocks.bar(236, HUD_Y + 81, 175, 9, player.mp / player.maxMp, '#3870e0', '#081028');
    R.text(`${Math.floor(player.mp)} / ${Math.ceil(player.maxMp)}`, 323, HUD_Y + 89, { align: 'center', size: 8 });
  }
  for (let slot = 0; slot < 6; slot++)
    drawItem(ui, game, player, slot, 462 + (slot % 3) * 34, HUD_Y + 10 + Math.floor(slot / 3) * 34);
  R.text(`${Math.floor(player.gold)}`, 512, HUD_Y + 92, { align: 'center', bold: true, size: 13, color: '#ffd850' });
  fillDisc(R.ctx, '#ffd040', 474, HUD_Y + 87, 5);
  R.hit(462, HUD_Y + 78, 100, 20, 'gold', {
    label: `${Math.floor(player.gold)} ${ui.S.gold}. ${ui.S.shop}: P`,
    act: () => {
      openShop(ui);
    },
  });
  R.drawBuffs(game, player, 412, HUD_Y - 24);
}

function drawSelf({ R, lang }: UI, player: Unit): void {
  const { st, def, level } = player;
  R.icon(icon(player.skinId, 64), 8, HUD_Y + 10, 64);
  R.frame(8, HUD_Y + 10, 64, GOLD);
  fillDisc(R.ctx, '#1c1630', 70, HUD_Y + 70, 11);
  R.text(String(level), 70, HUD_Y + 74, { align: 'center', bold: true, size: 12, color: '#ffe070' });
  const from = XP_TABLE[level - 1]!;
  const to = XP_TABLE[level];
  R.blocks.bar(8, HUD_Y + 84, 64, 5, to ? (player.xp - from) / (to - from) : 1, '#b070f0', '#180828');
  R.hit(8, HUD_Y + 10, 64, 80, 'self', {
    label: `${R.whole(def)}\n${R.L(def.passive.name)}: ${R.L(def.passive.desc)}`,
  });
  const rows: readonly (readonly [string, string, number | string, string, string, number | string])[] = [
    ['урон', 'damage', Math.round(st.ad), 'магия', 'power', Math.round(st.ap)],
    ['броня', 'armour', Math.round(st.armor), 'защита', 'resist', Math.round(st.mr)],
    ['уд/с', 'att/s', st.as.toFixed(2), 'шаг', 'speed', Math.round(st.ms)],
    [
      'крит',
      'crit',
      `${Math.round(st.crit * 100)}%`,
      'пауза',
      'cooldn.',
      `${st.cdr ? '−' : ''}${Math.round(st.cdr * 100)}%`,
    ],
  ];
  rows.forEach(([ru, en, value, ru2, en2, value2], index) => {
    const y = HUD_Y + 24 + index * 19;
    R.text(lang === 'en' ? en : ru, 82, y, { size: 9, color: '#a8a0c0' });
    R.text(String(value), 152, y, { size: 10, bold: true, align: 'right' });
    R.text(lang === 'en' ? en2 : ru2, 158, y, { size: 9, color: '#a8a0c0', most: 38 });
    R.text(String(value2), 229, y, { size: 10, bold: true, align: 'right' });
  });
}

function drawItem(ui: UI, game: Game, player: Unit, slot: number, x: number, y: number): void {
  const { R } = ui;
  const item = player.items[slot];
  fillBox(R.ctx, '#08060e', x, y, 30, 30);
  R.frame(x, y, 30, GOLD_D);
  R.text(String(slot + 1), x + 3, y + 10, { size: 8, color: '#6a6480' });
  if (!item) return;
  R.icon(itemIcon(item.id, 30), x, y, 30);
  if (item.cd > 0) {
    R.blocks.sweep(x, y, 30, item.cd / (ITEMS[item.id]!.cd ?? 60));
    R.text(String(Math.ceil(item.cd)), x + 15, y + 20, { align: 'center', bold: true, size: 10 });
  }
  if (item.n > 1) R.text(String(item.n), x + 28, y + 28, { align: 'right', bold: true, size: 10 });
  R.hit(x, y, 30, 30, `item${slot}`, { label: itemText(ui, item.id), act: () => useSlot(ui, game, player, slot) });
}

function drawWatching(ui: UI, game: Game): void {
  const { R, S } = ui;
  R.text(ui.lang === 'en' ? 'You are in the stalls.' : 'Вы в партере.', 20, HUD_Y + 34, {
    bold: true,
    serif: true,
    size: 16,
    color: GOLD,
  });
  const place = placeOf(ui, { x: R.toWorld(400, 250)[0], y: R.toWorld(400, 250)[1] });
  R.text(place || (ui.lang === 'en' ? 'Arrows move the camera.' : 'Стрелки двигают камеру.'), 20, HUD_Y + 56, {
    color: '#c0b8d0',
  });
  for (const speed of [1, 2, 4])
    R.button(230 + speed * 30, HUD_Y + 30, speed === 4 ? 46 : 46, 30, `×${speed}`, `speed${speed}`, {
      isActive: ui.speed === speed,
      act: () => {
        ui.setSpeed(speed);
      },
    });
  R.text(
    `${S.sides[0]} ${Math.round(game.teamStats[0]!.gold / 100) / 10}k   ${S.sides[1]} ${Math.round(game.teamStats[1]!.gold / 100) / 10}k`,
    20,
    HUD_Y + 80,
    { color: '#ffd850', size: 10 },
  );
}

function drawButtons(ui: UI, game: Game): void {
  const { R, player } = ui;
  const [x, y] = [574, HUD_Y + 10];
  R.hudButton(x, y, 'shop', '$', '#ffd850', 15, () => {
    if (player) openShop(ui);
  });
  R.hudButton(x + 31, y, 'recall', '⌂', '#90d8ff', 17, () => {
    if (player) game.recall(player);
  });
  R.hudButton(x + 62, y, 'menu', '≡', '#ffffff', 17, () => {
    ui.show('menu');
  });
  R.hudButton(x, y + 41, 'camlock', '◉', ui.camera.isLocked ? '#90ff9c' : '#8a84a0', 14, () => {
    ui.camera.toggle();
  });
  R.hudButton(x + 31, y + 41, 'score', '▤', '#ffb0d0', 15, () => {
    ui.keepScore(!ui.keepsScore);
  });
  R.hudButton(x + 62, y + 41, 'help', '?', '#ffe8a0', 15, () => {
    ui.toggleHelp();
  });
}

// ── The small map ──

function drawMap(ui: UI, game: Game): void {
  const { R, viewTeam, spectator } = ui;
  const { x, y, size } = mini;
  const { ctx } = R;
  const scale = size / MAP;
  fillBox(ctx, '#000', x - 3, y - 3, size + 6, size + 6);
  if (R.terrain) {
    ctx.imageSmoothingEnabled = true;
    ctx.drawImage(smallMap(R), x, y, size, size);
    if (!spectator) ctx.drawImage(R.fogCv, x, y, size, size);
    ctx.imageSmoothingEnabled = false;
  }
  for (const camp of game.camps)
    if (camp.alive.length && camp.side === 2)
      fillDisc(ctx, camp.def.key === 'dragon' ? '#ff60a0' : '#c0e070', x + camp.x * scale, y + camp.y * scale, 3.4);
  for (const one of game.units) {
    if (one.dead || (!spectator && one.team !== viewTeam && !one.vis[viewTeam] && !one.structure)) continue;
    const [atX, atY] = [x + one.x * scale, y + one.y * scale];
    const colour = one.team === 2 ? '#d8c060' : TEAM[one.team]!.main;
    if (one.structure) {
      const r = one.kind === 'nexus' ? 4 : 2.5;
      fillBox(ctx, '#000', atX - r - 0.5, atY - r - 0.5, r * 2 + 1, r * 2 + 1);
      fillBox(ctx, TEAM[one.team]!.light, atX - r, atY - r, r * 2, r * 2);
    } else if (one.kind === 'minion') fillBox(ctx, colour, atX - 0.8, atY - 0.8, 1.6, 1.6);
    else if (one.kind === 'ward') fillDisc(ctx, '#70ff90', atX, atY, 1.6);
  }
  for (const champ of game.champs) {
    if (champ.dead || (!spectator && champ.team !== viewTeam && !champ.vis[viewTeam])) continue;
    const [atX, atY] = [Math.round(x + champ.x * scale), Math.round(y + champ.y * scale)];
    fillDisc(ctx, champ === ui.player ? '#60ff70' : TEAM[champ.team]!.main, atX, atY, 7);
    ctx.save();
    ctx.beginPath();
    ctx.arc(atX, atY, 5.5, 0, Math.PI * 2);
    ctx.clip();
    ctx.drawImage(icon(champ.skinId, 24), atX - 6, atY - 6, 12, 12);
    ctx.restore();
  }
  ctx.strokeStyle = '#ffffff';
  ctx.lineWidth = 1;
  ctx.strokeRect(x + R.cam.x * scale, y + R.cam.y * scale, (W / Z) * scale, (VIEW_H / Z) * scale);
  R.frame(x - 2, y - 2, size + 4, GOLD_D);
  const toLand = (): [number, number] => [clamp((ui.mouse.x - x) / size) * MAP, clamp((ui.mouse.y - y) / size) * MAP];
  if (ui.mouse.isOnMap) R.centerOn(...toLand());
  R.hit(x, y, size, size, 'mini', {
    act: () => {
      ui.mouse.dragMap();
      if (ui.player) R.centerOn(...toLand());
      else ui.camera.look(...toLand());
    },
    rightAct: () => {
      const [toX, toY] = game.map.nearestWalkable(...toLand());
      if (ui.player) game.order(ui.player, { type: 'move', x: toX, y: toY });
    },
  });
}

let small: HTMLCanvasElement | undefined;
function smallMap({ terrain }: Renderer): HTMLCanvasElement {
  if (small) return small;
  small = document.createElement('canvas');
  small.width = small.height = 240;
  const pen = small.getContext('2d')!;
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(terrain!, 0, 0, 240, 240);
  return small;
}
