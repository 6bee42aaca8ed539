import type { Game } from '../rules/game.ts';
import type { UI } from '../ui.ts';
import { buildIcons } from '../view/ability-icons.ts';
import { hudTop, W } from '../view/renderer.ts';
import { drawWorld } from '../view/world.ts';
import { updateLoading, updatePick } from './beginning.ts';
import { direct } from './camera.ts';
import { updateChest } from './chests.ts';
import { drawHud } from './hud.ts';
import { isMenuOpen } from './keys.ts';
import { drawHelp, drawMenu, drawOptions, drawScore, drawShop, drawTalents, drawToast } from './overlays.ts';
import { drawArmory, drawEnd, drawHeroes, drawLoading, drawLobby, drawPick, drawTitle } from './screens.ts';
import { drawTalk } from './talk.ts';
import { tellEvents } from './telling.ts';

export function update(ui: UI, seconds: number): void {
  updateChest(ui, seconds);
  if (ui.screen !== 'loading') ui.land.run({ ms: 8 });
  if (ui.screen === 'pick') updatePick(ui, seconds);
  else if (ui.screen === 'loading') updateLoading(ui);
  else if (ui.screen === 'game' && ui.g) updateGame(ui, ui.g, seconds);
}

function updateGame(ui: UI, game: Game, seconds: number): void {
  if (!isMenuOpen(ui) && !ui.panels.isOpen) {
    for (let due = ui.steps.due(seconds); due > 0; due--) {
      game.tick();
      tellEvents(ui, game);
    }
    ui.R.share = ui.steps.share;
    if (ui.lesson && game.winner < 0 && ui.lesson.tick(seconds)) ui.audio.play('lessonStep');
    if (ui.lesson?.mark && ui.pings.length === 0) ui.ping(...ui.lesson.mark, '#ffe060');
  }
  for (const ping of ui.pings) ping.t += seconds;
  ui.pings = ui.pings.filter(({ t }) => t < 3);
  // One after the other: the next waits until the first has been read.
  if (ui.banner[0]) ui.banner[0].t += seconds * (ui.banner.length > 1 ? 1.6 : 1);
  ui.banner = ui.banner.filter(({ t }) => t < 3.2);
  if (!ui.player && ui.follow) direct(ui, game, seconds);
  ui.camera(seconds);
  ui.hovered = ui.my < hudTop && !ui.overlay ? ui.unitAt(ui.mx, ui.my) : undefined;
}

export function draw(ui: UI, seconds: number): void {
  const { R: r, g } = ui;
  r.t += seconds;
  r.blocks.pointer.x = ui.mx;
  r.blocks.pointer.y = ui.my;
  r.blocks.begin(seconds);
  if (ui.screen !== 'loading' && !ui.A.icons) ui.A.icons = buildIcons();
  if (ui.screen !== 'game') r.sprites.begin(Number.POSITIVE_INFINITY);
  if (ui.screen === 'title') drawTitle(ui);
  else if (ui.screen === 'lobby') drawLobby(ui);
  else if (ui.screen === 'heroes') drawHeroes(ui);
  else if (ui.screen === 'armory') drawArmory(ui);
  else if (ui.screen === 'pick') drawPick(ui);
  else if (ui.screen === 'loading') drawLoading(ui);
  else if (g) {
    drawWorld(ui, g, seconds);
    drawTalk(ui, g);
    drawHud(ui, g);
    if (ui.isDown('score') && !ui.endShown) drawScore(ui, g, 70);
    if (ui.endShown) drawEnd(ui);
  }
  if (ui.overlay === 'menu') drawMenu(ui);
  else if (ui.overlay === 'options') drawOptions(ui);
  else if (ui.overlay === 'help') drawHelp(ui);
  else if (ui.overlay === 'shop') drawShop(ui);
  else if (ui.overlay === 'talents') drawTalents(ui);
  if (ui.drag && Math.hypot(ui.mx - ui.drag.x, ui.my - ui.drag.y) > 6) {
    const item = ui.player?.[ui.drag.where][ui.drag.i];
    if (item) r.icon(ui.A.icons!.item[item.id], ui.mx - 22, ui.my - 16, 44, 32);
  }
  drawToast(ui);
  if (!ui.drag) r.blocks.drawTip();
  if (ui.options.values.fps) r.text(`${ui.fps}`, W - 8, 14, { align: 'right', size: 10 });
}
