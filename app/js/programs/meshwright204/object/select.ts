import type { Base } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';

/** The layers of the scene, and of each view that keeps its own. */
function shownLayers({ scene, screen }: Ctx): number {
  const own = screen.areas.flatMap(({ type, space }) =>
    type === 'view3d' && space && !space.scenelock ? [space] : [],
  );
  return own.reduce((bits, { lay }) => bits | lay, scene.lay);
}

/** What is selected and seen: nothing is moved, copied or erased on layers that are hidden. */
export function selectedBases(ctx: Ctx): Base[] {
  const shown = shownLayers(ctx);
  return ctx.scene.bases.filter(({ object, sel }) => sel && object.lay & shown);
}

/** Deselects everything shown, or selects it if nothing was selected. */
export function selectAll(ctx: Ctx): void {
  const { scene } = ctx;
  const shown = scene.bases.filter(({ object }) => object.lay & scene.lay);
  const on = !shown.some(({ sel }) => sel);
  for (const base of shown) base.sel = on;
  if (on) scene.basact ??= shown.at(-1) ?? null;
  MW204.Buts.activeChanged(ctx);
  ctx.redrawAll();
}
