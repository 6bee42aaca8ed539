/*
 * Turns the rigs of things into pictures: icons cut to a thing's cells, and sprites for the
 * ground. Icons share one map, which both render and job ask before they paint and fill through
 * keep, so an icon painted elsewhere can be handed in as well. Ground sprites bypass that map and
 * are painted anew on each call.
 */
import { ISO, ITEM_VIEW, RIGS } from '../../models/items.ts';
import { boundsOf, type Image, itemCamera, outline, paintShapes, prepare } from '../../models/shapes.ts';
import { footprint } from '../../rules/items.ts';
import { type PictureJob, rowsJob } from '../faces/faces.ts';

/** Kept as long as the page, by id and pixels of a cell. */
const kept = new Map<string, Image>();
const keyOf = (id: string, cell: number) => `${id}@${cell}`;

export const cached = (id: string, cell: number): Image | undefined => kept.get(keyOf(id, cell));

const blank = (w: number, h: number): Image => ({ w, h, data: new Uint32Array(w * h) });
const sizeOf = (id: string, cell: number) => {
  const [w, h] = footprint(id);
  return [w * cell, h * cell] as const;
};
/**
 * Cell 40 gives 2.8, so 3 pixels; the smallest cells still get 1.
 */
const margin = (cell: number) => Math.max(1, Math.round(cell * 0.07));
const rowsOf = (id: string, cell: number) =>
  paintShapes(prepare(RIGS[id]!()), ITEM_VIEW[id] ?? ISO, ...sizeOf(id, cell), { margin: margin(cell) });

export function keep(id: string, cell: number, image: Image): Image {
  kept.set(keyOf(id, cell), image);
  return image;
}

export function render(id: string, cell: number): Image {
  const known = cached(id, cell);
  if (known) return known;
  const image = id in RIGS ? job(id, cell).step(Number.POSITIVE_INFINITY) : undefined;
  return image ?? keep(id, cell, blank(...sizeOf(id, cell)));
}

/** Paints the icon for some milliseconds at a time. */
export function job(id: string, cell: number, now?: () => number): PictureJob & { key: string } {
  const painting = rowsJob(() => rowsOf(id, cell), now);
  return {
    key: keyOf(id, cell),
    step(ms) {
      // Asked again at each step, since keep may have stored this icon between two steps; the
      // unfinished painting is then left.
      const known = cached(id, cell);
      if (known) return known;
      // rowsOf calls the rig unchecked, so an id without one must turn off before the painting
      // starts. Its blank is kept like a real icon.
      if (!(id in RIGS)) return keep(id, cell, blank(...sizeOf(id, cell)));
      const image = painting.step(ms);
      return image && keep(id, cell, image);
    },
  };
}

/** A thing that lies on the ground; `ax`, `ay` is the pixel on which it stands. */
export interface WorldSprite extends Image {
  ppm: number;
  ax: number;
  ay: number;
}

export function world(id: string): WorldSprite | undefined {
  const rig = RIGS[id];
  if (!rig) return undefined;
  const own = ITEM_VIEW[id] ?? ISO;
  const isLong = footprint(id)[1] >= 3;
  // Long things lie on their backs: from above one sees their front.
  const view = isLong
    ? { az: 0.1, el: 1.3 - Math.PI / 2 }
    : { ...own, az: (own.az ?? 0) + 0.25, el: Math.max(0.5, own.el ?? 0) };
  const shapes = prepare(rig());
  const { ex, ey } = boundsOf(shapes, itemCamera(view));
  // The longer side aims at 44 pixels, unless 420 per unit caps it. With ex 0.5 and ey 0.2 this is
  // 88, w is 48 and h is 22.
  const wanted = Math.min(420, 44 / Math.max(ex, ey));
  const w = Math.max(6, Math.ceil(ex * wanted) + 4);
  const h = Math.max(6, Math.ceil(ey * wanted) + 4);
  const rows = paintShapes(shapes, view, w, h, { margin: 2, shadow: false });
  let row = rows.next();
  while (!row.done) row = rows.next();
  // Rounding up changed the sides, so the scale is taken again from the tighter one: min(44 / 0.5,
  // 18 / 0.2) = 88.
  const ppm = Math.min((w - 4) / ex, (h - 4) / ey);
  return Object.assign(outline(row.value), { ppm, ax: w / 2, ay: h - 2 - (h - 4 - ey * ppm) / 2 });
}
