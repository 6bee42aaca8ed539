// The montage's scenery: each set is built when it is first seen, one mesh for each surface.
import type { DrawOptions, Renderer } from '#lib/gpu/renderer.ts';
import type { Point, TextureCache } from '../kit/types.ts';
import { DRAW, tex } from './art.ts';
import { Groups, type Item } from './building.ts';
import { ORIGIN, type SetKey } from './places.ts';
import { buildSet } from './sets.ts';

export interface World {
  tex: TextureCache;
  sets: Map<SetKey, Item[]>;
}
export const newWorld = (): World => ({ tex: new Map(), sets: new Map() });

/**
 * Meshes come from the renderer passed at the first draw, so keep one world for one renderer and
 * reuse it between frames; a new world builds everything again.
 */
export function draw(r: Renderer, world: World, set: SetKey, { tint }: { tint?: Point } = {}): void {
  let items = world.sets.get(set);
  if (!items) {
    items = buildSet(r, set, new Groups(ORIGIN[set]));
    world.sets.set(set, items);
  }
  // Only names with a painter of their own in `DRAW` get a texture; other items are drawn plain.
  const texture = (item: Item) =>
    item.tex && Object.hasOwn(DRAW, item.tex) ? { texture: tex(r, world.tex, item.tex) } : {};
  for (const item of items) {
    if (item.blend) continue;
    const options: DrawOptions = { ...texture(item), ...(tint && { tint }) };
    r.draw(item.mesh, null, item.glows ? { ...options, glows: true, noFog: true } : options);
  }
  // Blended surfaces come after all the solid ones, so that what stands behind them is already
  // there to shine through.
  for (const item of items) {
    if (!item.blend) continue;
    const glass = item.tex === 'glass' && { tint: [0.6, 0.9, 1.1] };
    r.draw(item.mesh, null, { ...texture(item), blend: true, alpha: item.alpha ?? 0.5, ...glass });
  }
}
