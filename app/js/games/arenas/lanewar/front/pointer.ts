import { nearShop, swapItems } from '../rules/economy.ts';
import type { Place } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { H, W } from '../view/renderer.ts';
import { look } from './camera.ts';
import { clickMini, clickWorld, command } from './hands.ts';
import { worldOfMini } from './hud.ts';

export function listen(ui: UI): void {
  const { element, life } = ui.stage;
  const { signal } = life;
  element.addEventListener('pointermove', (event) => moved(ui, event), { signal });
  element.addEventListener('pointerdown', (event) => down(ui, event), { signal });
  element.addEventListener('pointerleave', () => void (ui.mouseIn = false), { signal });
  element.addEventListener('wheel', (event) => event.preventDefault(), { signal, passive: false });
  window.addEventListener('pointerup', () => up(ui), { signal });
}

function moved(ui: UI, event: PointerEvent): void {
  const { x, y } = ui.stage.pointOf(event, W, H);
  ui.mx = x;
  ui.my = y;
  ui.mouseIn = true;
  if (ui.dragMini) look(ui, ...worldOfMini(x, y));
}

function down(ui: UI, event: PointerEvent): void {
  if (!(event.target instanceof HTMLCanvasElement)) return;
  moved(ui, event);
  const { blocks } = ui.R;
  const found = blocks.under(ui.mx, ui.my);
  // What somebody has is only read; the ground under it is meant.
  const region = found?.id.startsWith('status:') ? undefined : found;
  if (region?.id === 'mini' && ui.screen === 'game') {
    clickMini(ui, event.button);
    return;
  }
  if (region?.id === 'item' && event.button === 0) {
    const { where, i } = region.data as { where: Place; i: number };
    if (ui.player?.[where][i]) ui.drag = { where, i, x: ui.mx, y: ui.my };
    return;
  }
  if (region) {
    if (region.act && !region.isDisabled) ui.audio.play('click');
    blocks.click(ui.mx, ui.my, event.button);
    return;
  }
  if (ui.screen !== 'game' || !ui.g) return;
  if (event.button === 2) {
    if (ui.targeting) ui.targeting = undefined;
    else command(ui, ...ui.R.worldAt(ui.mx, ui.my), ui.unitAt(ui.mx, ui.my));
  } else if (event.button === 0) clickWorld(ui);
}

function up(ui: UI): void {
  ui.dragMini = false;
  if (ui.drag) ui.drop();
}

/** An item is let go. */
export function drop(ui: UI): void {
  const { drag, player, g } = ui;
  ui.drag = undefined;
  if (!drag || !player || !g) return;
  if (Math.hypot(ui.mx - drag.x, ui.my - drag.y) <= 6) {
    if (drag.where === 'items') ui.beginTarget('item', drag.i);
    return;
  }
  const region = ui.R.blocks.under(ui.mx, ui.my);
  if (region?.id !== 'item') return;
  const { where, i } = region.data as { where: Place; i: number };
  const isStash = where === 'stash' || drag.where === 'stash';
  if (isStash && where !== drag.where && !nearShop(g, player)) return;
  swapItems(g, player, drag.where, drag.i, where, i);
  ui.audio.play('click');
}
