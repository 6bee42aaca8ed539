/*
 * Gives blocks their boxes, measured within a cell, and finds where a ray meets a box. `blockBox`
 * picks one box by the model and the bits of `meta`. `solidBoxes` builds on it for bodies, but
 * gives fences and stairs shapes of their own. `rayBox` knows nothing of blocks, so its points
 * must share one set of coordinates. The boxes are made once and shared, so nobody may change
 * them.
 */
import type { Block } from './blocks.ts';

export interface Box {
  x0: number;
  y0: number;
  z0: number;
  x1: number;
  y1: number;
  z1: number;
}
const box = (x0: number, y0: number, z0: number, x1: number, y1: number, z1: number): Box => ({
  x0,
  y0,
  z0,
  x1,
  y1,
  z1,
});

const cube = box(0, 0, 0, 1, 1, 1);
export const MODEL_BOX: Readonly<Record<string, Box>> = {
  cube,
  half: box(0, 0, 0, 1, 0.5, 1),
  slab: box(0, 0, 0, 1, 0.5, 1),
  layer: box(0, 0, 0, 1, 0.125, 1),
  cross: box(0.15, 0, 0.15, 0.85, 0.8, 0.85),
  fence: box(0.375, 0, 0.375, 0.625, 1, 0.625),
  sign: box(0.1, 0, 0.42, 0.9, 0.95, 0.58),
  bell: box(0.2, 0.1, 0.2, 0.8, 1, 0.8),
  pad: box(0.05, 0, 0.05, 0.95, 0.06, 0.95),
  lantern: box(0.28, 0, 0.28, 0.72, 0.7, 0.72),
};
const highSlab = box(0, 0.5, 0, 1, 1, 1);
const standing = box(0.375, 0, 0.375, 0.625, 0.6, 0.625);

/** A torch leans on its support: orientation 1 to 4 at +x, −x, +z, −z. */
const leaning = [
  [0.85, 0.5],
  [0.15, 0.5],
  [0.5, 0.85],
  [0.5, 0.15],
].map(([x, z]) => box(x! - 0.125, 0.2, z! - 0.125, x! + 0.125, 0.8, z! + 0.125));
const ladders = [
  box(0, 0, 0.875, 1, 1, 1),
  box(0, 0, 0, 1, 1, 0.125),
  box(0.875, 0, 0, 1, 1, 1),
  box(0, 0, 0, 0.125, 1, 1),
];
/** At −z, +x, +z, −x, in the order in which a door swings. */
const doors = [
  box(0, 0, 0, 1, 1, 0.1875),
  box(0.8125, 0, 0, 1, 1, 1),
  box(0, 0, 0.8125, 1, 1, 1),
  box(0, 0, 0, 0.1875, 1, 1),
];

export const doorBits = { open: 4, upper: 8 };
/**
 * An open door lies on the next side of the four. The sum can reach 4, for side 3 when open, so it
 * has to be wrapped with `& 3`, as `blockBox` does.
 */
export const doorSide = (meta: number): number => (meta & 3) + (meta & doorBits.open ? 1 : 0);

export function blockBox({ model }: Pick<Block, 'model'>, meta: number): Box {
  // Orientation 0 looks up place -1 and finds nothing, so the torch stands upright, as it does for
  // 5 to 7.
  if (model === 'torch') return leaning[(meta & 7) - 1] ?? standing;
  if (model === 'ladder') return ladders[meta & 3]!;
  if (model === 'door') return doors[doorSide(meta) & 3]!;
  if (model === 'slab' && meta & 1) return highSlab;
  return MODEL_BOX[model] ?? cube;
}

const high = box(0, 0, 0, 1, 1.5, 1);
/** The upper half of stairs rises toward −z, +x, +z, −x. */
const steps = [
  box(0, 0.5, 0, 1, 1, 0.5),
  box(0.5, 0.5, 0, 1, 1, 1),
  box(0, 0.5, 0.5, 1, 1, 1),
  box(0, 0.5, 0, 0.5, 1, 1),
];
const nothing: readonly Box[] = [];
const whole: readonly Box[] = [cube];

/** What bodies bump into, within the cell; a fence is higher than one jumps. */
export function solidBoxes(kind: Block, meta: number): readonly Box[] {
  if (!kind.solid) return nothing;
  if (kind.model === 'cube') return whole;
  if (kind.model === 'fence') return [high];
  // Two boxes: the lower half over the whole cell, and the step on one side of it.
  if (kind.model === 'stairs') return [MODEL_BOX.slab!, steps[meta & 3]!];
  return [blockBox(kind, meta)];
}
export const stairsStep = (meta: number): Box => steps[meta & 3]!;

export type Point = readonly [x: number, y: number, z: number];

/** Where a ray enters a box, by the planes of its sides. */
export function rayBox(from: Point, way: Point, low: Point, high: Point): { t: number; face: number } | null {
  // The ray is inside the box from the latest entry to the earliest exit over the three axes;
  // `near` and `far` close in on that stretch.
  let near = Number.NEGATIVE_INFINITY;
  let far = Number.POSITIVE_INFINITY;
  let face = -1;
  for (let axis = 0; axis < 3; axis++) {
    const [start, pace, least, most] = [from[axis]!, way[axis]!, low[axis]!, high[axis]!];
    // Running along an axis's planes, the ray never crosses them, and dividing by a pace near 0
    // would be of no use; it only has to start between them.
    if (Math.abs(pace) < 1e-9) {
      if (start < least || start > most) return null;
      continue;
    }
    const one = (least - start) / pace;
    const other = (most - start) / pace;
    const enters = Math.min(one, other);
    if (enters > near) {
      near = enters;
      // Faces are numbered by axis, low side first: going toward +x one enters by face 0, and
      // falling toward -y one enters by the top, 1 * 2 + 1 = 3.
      face = axis * 2 + (pace > 0 ? 0 : 1);
    }
    far = Math.min(far, Math.max(one, other));
    if (near > far) return null;
  }
  // A box wholly behind the start is no hit. From inside, `near` is below 0 and `t` becomes 0. `t`
  // counts in lengths of `way`: from 0 at pace 2, a side at 4 gives 2.
  return far < 0 ? null : { t: Math.max(0, near), face };
}
