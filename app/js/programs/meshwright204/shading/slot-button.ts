/*
 * Adds a number button for an object's active material slot, which people count from 1 and actcol
 * from 0.
 */
import type { SceneObject } from '../data/types.ts';
import type { Block } from '../ui/block.ts';

/** How many materials an object has, and which of them is meant. */
export function slotButton(block: Block, [x, y, w, h]: readonly number[], object: SceneObject): void {
  const count = (object.data?.mats as unknown[] | undefined)?.length ?? 0;
  // An actcol of 2 among three slots shows 3; without slots it shows 0.
  const get = () => Math.min(count, object.actcol + 1);
  const set = (slot: number) => {
    object.actcol = Math.max(0, slot - 1);
  };
  const tip = 'Material slot';
  block.num({
    label: `${count} Mat: `,
    x: x!,
    y: y!,
    w: w!,
    h: h!,
    get,
    set,
    min: Math.min(1, count),
    max: count,
    step: 1,
    prec: 0,
    tip,
  }).quiet = true;
}
