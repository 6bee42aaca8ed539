import type { Game } from '../rules/game.ts';
import type { Overlay, Screen, UI } from '../ui.ts';
import { W } from '../view/measures.ts';
import { drawWorld } from '../view/world.ts';
import { drawEnd, drawLoading } from './around.ts';
import { pickUnit, updateCamera } from './camera.ts';
import { hear } from './events.ts';
import { drawCollection, drawHub, drawProfile } from './hub.ts';
import { drawHud } from './hud.ts';
import { enterMatch } from './match.ts';
import { followMouse } from './orders.ts';
import { drawChest, drawFailure, drawHelp, drawMenu, drawOptions, drawToast } from './overlays.ts';
import { drawScore } from './score.ts';
import { drawSelect } from './select.ts';
import { drawShop } from './shop.ts';

const screens: Readonly<Record<Screen, (ui: UI) => void>> = {
  title: drawHub,
  select: drawSelect,
  loading: drawLoading,
  game: drawMatch,
  end: drawEnd,
  collection: drawCollection,
  profile: drawProfile,
  failed: drawFailure,
};
const overlays: Readonly<Record<Overlay, (ui: UI) => void>> = {
  menu: drawMenu,
  options: drawOptions,
  help: drawHelp,
  shop: drawShop,
  chest: drawChest,
};

export function update(ui: UI, dt: number): void {
  ui.news.pass(dt);
  ui.chests.pass(dt);
  if (ui.screen === 'loading' && !ui.jobs.length && ui.stepI >= ui.steps.length) enterMatch(ui);
  if (ui.screen !== 'game' || !ui.g) return;
  updateMatch(ui, ui.g, dt);
  if (!ui.mouse.isOnMap) updateCamera(ui, dt);
}

function updateMatch(ui: UI, game: Game, dt: number): void {
  const isPaused = ui.panels.isOpen || ['menu', 'options', 'help'].includes(ui.overlay ?? '');
  if (!isPaused) {
    if (ui.player && ui.isHeld) followMouse(ui, game, ui.player);
    for (let due = ui.clock.due(dt) * ui.speed; due > 0 && game.winner < 0; due--) game.step();
    ui.R.pass(dt * ui.speed);
    ui.news.passMatch(dt);
    ui.lesson?.update(game, dt);
    const { post, player } = ui;
    const isThere = post && player && Math.hypot(post.x - player.x, post.y - player.y) < 1100;
    if (isThere || game.time > 90) ui.expectAt(undefined);
    if (ui.options.autoLearn && ui.player) for (const slot of [3, 0, 1, 2]) game.learn(ui.player, slot);
  }
  const { events } = game;
  game.events = [];
  for (const event of events) hear(ui, game, event);
  ui.hover(pickUnit(ui));
  if (game.winner < 0) return;
  if (ui.screen === 'game' && ui.isCurtain(dt)) ui.turnTo('end');
}

export function draw(ui: UI): void {
  const { R } = ui;
  const { ctx } = R;
  const ratio = ui.stage.view.width / W;
  ctx.setTransform(ratio, 0, 0, ratio, 0, 0);
  ctx.globalAlpha = 1;
  ctx.imageSmoothingEnabled = false;
  R.blocks.pointer = ui.mouse.isHere ? { x: ui.mouse.x, y: ui.mouse.y } : { x: -1, y: -1 };
  R.blocks.begin();
  if (ui.screen !== 'game') R.t = ui.t;
  screens[ui.screen](ui);
  if (ui.overlay) overlays[ui.overlay](ui);
  drawToast(ui);
  if (ui.mouse.isHere) R.blocks.drawTip();
  ui.stage.element.style.cursor = ui.aim.now ? 'crosshair' : 'default';
}

function drawMatch(ui: UI): void {
  const game = ui.g!;
  const { viewTeam, player, spectator, alpha, hovered } = ui;
  drawWorld(ui.R, game, { viewTeam, player, spectator, alpha, hovered, names: ui.options.names });
  drawHud(ui, game);
  if (ui.keepsScore || ui.input.isDown('score')) drawScore(ui, game, 60);
}
