/*
 * Draws an object's layer buttons and keeps `lay`, a number with one bit for each layer, in step
 * with them.
 */
import type { Frame } from '../buttons/kit.ts';
import { placed } from '../buttons/kit.ts';
import type { SceneObject } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import type { Block } from '../ui/block.ts';

/** Twenty small buttons for the layers an object is on: two rows of two groups of five. */
export function layerButtons(ctx: Ctx, block: Block, frame: Frame, x0: number, top: number, object: SceneObject): void {
  for (let layer = 0; layer < 20; layer++) {
    // Layer 17 is column 7 of the second row: 16 + 41 = 57 right of `x0`, 8 below `top`.
    const column = layer % 10;
    const x = x0 + (column % 5) * 8 + (column >= 5 ? 41 : 0);
    const y = top + (layer < 10 ? 0 : 8);
    const bit = 1 << layer;
    const set = (_on: boolean, event?: { shift: boolean }) => {
      // A plain press leaves just this layer. Shift switches it on or off, but the last one stays,
      // so `lay` never becomes 0 here.
      object.lay = event?.shift ? object.lay ^ bit || bit : bit;
      // An object that has left all visible layers is deselected.
      if (object.lay & ctx.scene.lay) return;
      for (const base of ctx.scene.bases) if (base.object === object) base.sel = false;
    };
    const get = () => (object.lay & bit) !== 0;
    block.tog({ label: '', ...placed(frame(x, y, x + 8, y + 8)), get, set, tip: 'Object layer' });
  }
}
