import { nearShop, swapItems } from '../rules/economy.ts';
import type { Place } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { H, W } from '../view/renderer.ts';
import { unitUnder } from './camera.ts';
import { beginTarget, clickMini, clickWorld, command } from './hands.ts';
import { worldOfMini } from './small-map.ts';

export function listen(ui: UI): void {
  const { element, life } = ui.stage;
  const { signal } = life;
  element.addEventListener('pointermove', (event) => moved(ui, event), { signal });
  element.addEventListener('pointerdown', (event) => down(ui, event), { signal });
  element.addEventListener('pointerleave', () => ui.mouse.leave(), { signal });
  element.addEventListener('wheel', (event) => event.preventDefault(), { signal, passive: false });
  window.addEventListener('pointerup', () => up(ui), { signal });
}

function moved(ui: UI, event: PointerEvent): void {
  const place = ui.stage.pointOf(event, W, H);
  ui.mouse.moveTo(place, true);
  if (ui.mouse.isOnMap) ui.camera.look(...worldOfMini(place.x, place.y));
}

function down(ui: UI, event: PointerEvent): void {
  if (!(event.target instanceof HTMLCanvasElement)) return;
  moved(ui, event);
  const { blocks } = ui.R;
  const found = blocks.under(ui.mouse.x, ui.mouse.y);
  // What somebody has is only read; the ground under it is meant.
  const region = found?.id.startsWith('status:') ? undefined : found;
  if (region?.id === 'mini' && ui.screen === 'game') {
    clickMini(ui, event.button);
    return;
  }
  if (region?.id === 'item' && event.button === 0) {
    const { where, i } = region.data as { where: Place; i: number };
    if (ui.player?.[where][i]) ui.hands.take({ where, i, x: ui.mouse.x, y: ui.mouse.y });
    return;
  }
  if (region) {
    if (region.act && !region.isDisabled) ui.audio.play('click');
    blocks.click(ui.mouse.x, ui.mouse.y, event.button);
    return;
  }
  if (ui.screen !== 'game' || !ui.g) return;
  if (event.button === 2) {
    if (ui.hands.targeting) ui.hands.aim();
    else command(ui, ...ui.R.worldAt(ui.mouse.x, ui.mouse.y), unitUnder(ui, ui.mouse.x, ui.mouse.y));
  } else if (event.button === 0) clickWorld(ui);
}

function up(ui: UI): void {
  ui.mouse.letGo();
  drop(ui);
}

/** An item is let go: used where it lies, or laid somewhere else. */
function drop(ui: UI): void {
  const { g, player, hands, mouse } = ui;
  const isCarried = hands.isCarrying(mouse);
  const held = hands.letGo();
  if (!held || !player || !g) return;
  if (!isCarried) {
    if (held.where === 'items') beginTarget(ui, 'item', held.i);
    return;
  }
  const region = ui.R.blocks.under(mouse.x, mouse.y);
  if (region?.id !== 'item') return;
  const { where, i } = region.data as { where: Place; i: number };
  const isStash = where === 'stash' || held.where === 'stash';
  if (isStash && where !== held.where && !nearShop(g, player)) return;
  swapItems(g, player, held.where, held.i, where, i);
  ui.audio.play('click');
}
