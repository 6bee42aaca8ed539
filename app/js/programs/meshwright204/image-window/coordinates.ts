import type { Mesh } from '../data/types.ts';
import type { Area } from '../frame/area.ts';
import type { Image } from '../raster/surface.ts';

export interface ImageSpace {
  zoom: number;
  x: number;
  y: number;
  /** The image that is shown where no face says otherwise. */
  image: import('../data/types.ts').Image | null;
  /** Selected corners, as face and corner. */
  sel: string[];
}

/** A corner of a face: its numbers. */
export type Corner = [face: number, corner: number];
export const nameOf = ([face, corner]: Corner): string => `${face} ${corner}`;

/** Where the picture lies in the window; one without pixels counts as 256 × 256. */
export function frameOf({ win, winx, winy, space }: Area, pix: Image | null) {
  const { zoom, x, y } = space as ImageSpace;
  const [w, h] = [(pix?.w ?? 256) * zoom, (pix?.h ?? 256) * zoom];
  const [left, low] = [win.x1 + (winx - w) / 2 + x, win.y1 + (winy - h) / 2 + y];
  return {
    left,
    low,
    w,
    h,
    toScreen: ([u, v]: readonly number[]): [number, number] => [left + u! * w, low + v! * h],
    toPicture: (px: number, py: number): [number, number] => [(px - left) / w, (py - low) / h],
  };
}

/** The corners of the selected faces that have coordinates. */
export const shownCorners = (mesh: Mesh): Corner[] =>
  mesh.faces.flatMap(({ sel, uv, hideFace }, face) =>
    sel && uv && !hideFace ? uv.map((_, corner): Corner => [face, corner]) : [],
  );

/** Corners of other faces at the same vertex and the same place: they belong together. */
export function sharedCorners(mesh: Mesh, [face, corner]: Corner): Corner[] {
  const vert = mesh.faces[face]!.v[corner];
  const [u, v] = mesh.faces[face]!.uv![corner]!;
  return shownCorners(mesh).filter(([other, at]) => {
    const { v: verts, uv } = mesh.faces[other]!;
    return other !== face && verts[at] === vert && Math.abs(uv![at]![0] - u) < 1e-5 && Math.abs(uv![at]![1] - v) < 1e-5;
  });
}

/** The corner nearest to a place of the window, within 12 pixels. */
export function nearestCorner(
  mesh: Mesh,
  toScreen: (pair: readonly number[]) => [number, number],
  x: number,
  y: number,
): Corner | null {
  let best: Corner | null = null;
  let nearest = 12;
  for (const corner of shownCorners(mesh)) {
    const [px, py] = toScreen(mesh.faces[corner[0]]!.uv![corner[1]]!);
    const far = Math.hypot(px - x, py - y);
    if (far >= nearest) continue;
    nearest = far;
    best = corner;
  }
  return best;
}
