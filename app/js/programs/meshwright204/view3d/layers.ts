import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import type { View } from './view.ts';

/** Shows one layer; with Shift one more or less, but always at least one. */
export function toggleLayer(ctx: Ctx, area: Area, layer: number, shift: boolean): void {
  const view = area.space as View;
  const bit = 1 << layer;
  const before = view.scenelock ? ctx.scene.lay : view.lay;
  const lay = shift ? before ^ bit || bit : bit;
  view.lay = lay;
  view.layact = bit;
  if (view.scenelock) {
    ctx.scene.lay = lay;
    ctx.scene.layact = bit;
  }
  ctx.redrawAll();
}
