import type { Game } from '../rules/game.ts';
import type { UI } from '../ui.ts';
import { buildIcons } from '../view/ability-icons.ts';
import { hudTop, W } from '../view/renderer.ts';
import { drawWorld } from '../view/world.ts';
import { updatePick } from './beginning.ts';
import { moveView, unitUnder } from './camera.ts';
import { drawHud } from './hud.ts';
import { isMenuOpen } from './keys.ts';
import { drawHelp, drawMenu, drawOptions, drawScore, drawShop, drawTalents, drawToast } from './overlays.ts';
import { drawArmory, drawEnd, drawHeroes, drawLoading, drawLobby, drawPick, drawTitle } from './screens.ts';
import { drawTalk } from './talk.ts';
import { tellEvents } from './telling.ts';

export function update(ui: UI, seconds: number): void {
  ui.chests.pass(seconds);
  if (ui.screen === 'loading') ui.loading.pass();
  else ui.loading.paint(8);
  if (ui.screen === 'pick') updatePick(ui, seconds);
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
    if (ui.lesson?.mark && ui.news.pings.length === 0) ui.news.ping(...ui.lesson.mark, '#ffe060');
  }
  ui.news.pass(seconds);
  ui.chat.pass(seconds);
  if (!ui.player) ui.camera.direct(game, seconds);
  moveView(ui, seconds);
  const { x, y } = ui.mouse;
  ui.hands.hover(y < hudTop && !ui.overlay ? unitUnder(ui, x, y) : undefined);
}

export function draw(ui: UI, seconds: number): void {
  const { R: r, g } = ui;
  r.t += seconds;
  r.blocks.pointer.x = ui.mouse.x;
  r.blocks.pointer.y = ui.mouse.y;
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
    if (ui.isDown('score') && !ui.isOver) drawScore(ui, g, 70);
    if (ui.isOver) drawEnd(ui);
  }
  if (ui.overlay === 'menu') drawMenu(ui);
  else if (ui.overlay === 'options') drawOptions(ui);
  else if (ui.overlay === 'help') drawHelp(ui);
  else if (ui.overlay === 'shop') drawShop(ui);
  else if (ui.overlay === 'talents') drawTalents(ui);
  const { held } = ui.hands;
  if (held && ui.hands.isCarrying(ui.mouse)) {
    const item = ui.player?.[held.where][held.i];
    if (item) r.icon(ui.A.icons!.item[item.id], ui.mouse.x - 22, ui.mouse.y - 16, 44, 32);
  }
  drawToast(ui);
  if (!held) r.blocks.drawTip();
  if (ui.options.values.fps) r.blocks.text(`${ui.fps}`, W - 8, 14, { align: 'right', size: 10 });
}
