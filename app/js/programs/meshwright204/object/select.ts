import type { Base } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';

export const selectedBases = (ctx: Ctx): Base[] => ctx.scene.bases.filter(({ sel }) => sel);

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
