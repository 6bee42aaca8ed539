/*
 * Draws a zone from above as coloured rectangles, and an arrow for a heading. A transform carries
 * the scale and two functions from world x and z to the screen, so the same drawing serves a
 * fitted plan and one centred on somebody. Boxes are read by position: 0 to 2 the low corner, 3 to
 * 5 the high one, 6 the material.
 */
import type { Box, ZoneDef } from '../rules/records.ts';
import type { Hud } from './hud.ts';

interface MapTransform {
  k: number;
  px(x: number): number;
  pz(z: number): number;
}
const colours: Readonly<Record<string, string>> = {
  floor: '#26304e',
  wall: '#8a94b4',
  panel: '#7a86aa',
  brick: '#9a7060',
  metal: '#7c8698',
  crate: '#7a6444',
  rack: '#5a6480',
  wood: '#6a5440',
  train: '#2c6a90',
  deck: '#5a5a68',
  trim: '#8a8468',
  pipe: '#4a5468',
  plant: '#4a8a5a',
  gate: '#5ac8ff',
  bed: '#4a7090',
  cloth: '#6a5a7a',
  gravel: '#302e38',
  glass: '#4a6078',
};

/** Fits the floors of a zone into a rectangle; north is up. */
export function mapTransform(
  x: number,
  y: number,
  width: number,
  height: number,
  zone: Pick<ZoneDef, 'boxes'>,
): MapTransform {
  // Floors alone set the bounds, so a zone needs at least one: the minimum of nothing is Infinity.
  const floors = zone.boxes.filter((box) => box[6] === 'floor');
  const [x0, z0] = [Math.min(...floors.map((box) => box[0])), Math.min(...floors.map((box) => box[2]))];
  const [x1, z1] = [Math.max(...floors.map((box) => box[3])), Math.max(...floors.map((box) => box[5]))];
  // The tighter side decides. Floors of 50 by 40 in 200 by 100 give min(4, 2.5) = 2.5, and the 125
  // wide plan is moved 37.5 to the right to stand in the middle.
  const k = Math.min(width / (x1 - x0), height / (z1 - z0));
  const [left, top] = [x + (width - (x1 - x0) * k) / 2, y + (height - (z1 - z0) * k) / 2];
  return { k, px: (at) => left + (at - x0) * k, pz: (at) => top + (at - z0) * k };
}

/** What lies over a doorway: on a plan it would close the door. */
const isLintel = ([x0, bottom, z0, x1, , z1]: Box): boolean => bottom >= 3 && Math.min(x1 - x0, z1 - z0) < 1;

/** Floors first, and nothing that is never drawn. */
const orders = new WeakMap<readonly Box[], readonly Box[]>();
/**
 * The order is remembered by the array itself, so a list changed in place would keep its old
 * order; a new array is sorted anew.
 */
function inOrder(boxes: readonly Box[]): readonly Box[] {
  let order = orders.get(boxes);
  if (!order) {
    const seen = boxes.filter((box) => box[6] !== 'hidden' && !isLintel(box));
    order = [...seen.filter((box) => box[6] === 'floor'), ...seen.filter((box) => box[6] !== 'floor')];
    orders.set(boxes, order);
  }
  return order;
}

export function drawZonePlan(
  hud: Hud,
  { k, px, pz }: MapTransform,
  clip: readonly [number, number, number, number],
  zone: Pick<ZoneDef, 'boxes'>,
  live: readonly Box[] = zone.boxes,
): void {
  const [cx, cy, cw, ch] = clip;
  for (const box of inOrder(live)) {
    const [x, y] = [px(box[0]), pz(box[2])];
    // At least one pixel, or thin walls would vanish at a small scale.
    const [w, h] = [Math.max(1, (box[3] - box[0]) * k), Math.max(1, (box[5] - box[2]) * k)];
    // This skips boxes wholly outside; one that straddles the edge is drawn whole, and cutting it
    // is left to the caller's pen.
    if (x + w < cx || y + h < cy || x > cx + cw || y > cy + ch) continue;
    hud.rect(x, y, w, h, colours[box[6] ?? ''] ?? '#9aa2b8');
  }
}

export function drawArrow({ pen }: Pick<Hud, 'pen'>, px: number, py: number, yaw: number, s: number): void {
  // Yaw 0 points up and grows clockwise. With s = 7 the tip is then 7 above the point and the two
  // back corners 4.2 below it, 4.2 to each side.
  const [fx, fy] = [Math.sin(yaw), -Math.cos(yaw)];
  pen.fillStyle = '#ffffff';
  pen.beginPath();
  pen.moveTo(px + fx * s, py + fy * s);
  for (const side of [1, -1])
    pen.lineTo(px - fx * 0.6 * s - fy * 0.6 * s * side, py - fy * 0.6 * s + fx * 0.6 * s * side);
  pen.closePath();
  pen.fill();
}
