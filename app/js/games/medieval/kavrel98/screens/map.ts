/*
 * Paints the map in two layers. The relief with its roads, houses and walls is computed pixel by
 * pixel, once for each Terrain, and kept; names, spots, crosses and the player's arrow are drawn
 * over a copy on every call. Places in the land become pixels when divided by k, with x running
 * right and z running down. Names share one list of taken places, so whoever is named earlier
 * keeps the better place.
 */
import { BUILDINGS, KINDS, ROADS, WALLS } from '../land/places.ts';
import { N, STEP, type Terrain } from '../land/terrain.ts';
import { openErrands } from '../play/goals.ts';
import { SPOTS } from '../tables/spots.ts';
import type { Spot, State } from '../types.ts';

const size = 768;
/**
 * Held weakly by the terrain, so the picture can go when its land does. Changes to a land after
 * its first drawing don't reach the map.
 */
const grounds = new WeakMap<Terrain, HTMLCanvasElement>();

/** The country as somebody has drawn it on a hide: hills, woods, water, roads and houses. */
function ground(T: Terrain): HTMLCanvasElement {
  const known = grounds.get(T);
  if (known) return known;
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
  const pen = canvas.getContext('2d')!;
  const picture = pen.createImageData(size, size);
  // Units of land to a pixel: a land 1536 wide would give 2.
  const k = T.SIZE / size;
  for (let j = 0; j < size; j++)
    for (let i = 0; i < size; i++) {
      const [x, z] = [i * k, j * k];
      // The nearest sample of the height grid, stored row by row along z. Rounding can reach one
      // past the last row or column, hence the two limits.
      const at = Math.min(N - 1, Math.round(z / STEP)) * N + Math.min(N - 1, Math.round(x / STEP));
      const h = T.H[at]!;
      // How much higher the neighbour one row up and one column to the left stands.
      const [, up] = [0, T.H[Math.max(0, at - N - 1)]! - h];
      // The light falls from the upper left: a neighbour 2 higher darkens the pixel to 0.84, one 2
      // lower lifts it to 1.16. Beyond a difference of 2.75 the shade stays at its limit.
      const light = 1 + Math.max(-0.22, Math.min(0.22, -up * 0.08));
      // A contour line at every 16 of height: samples of 15 and 17 fall in different bands, so the
      // pixel is darkened.
      const line = Math.floor(h / 16) !== Math.floor(T.H[Math.max(0, at - 1)]! / 16) ? 0.88 : 1;
      const wood = T.CANOPY[at]! * 0.42;
      const water = T.waterAt(x, z) > h;
      const colour = water ? [112, 134, 138] : [216 - 118 * wood, 194 - 66 * wood, 150 - 92 * wood];
      // The image data clamps its bytes, so a bright slope above 255 doesn't wrap round. The
      // fourth byte is left out of the shading to keep the pixel opaque.
      picture.data.set([...colour.map((part) => part * light * line), 255], (j * size + i) * 4);
    }
  pen.putImageData(picture, 0, 0);
  pen.lineCap = pen.lineJoin = 'round';
  for (const { pts, kind } of ROADS) {
    pen.strokeStyle = kind === 'trail' ? 'rgb(92 62 34 / 75%)' : '#6b4526';
    // Narrow ways are held at one pixel, or they would fade from the map.
    pen.lineWidth = Math.max(1, KINDS[kind].width / k / 1.5);
    pen.setLineDash(kind === 'trail' ? [4, 4] : []);
    pen.beginPath();
    // On an empty path the first lineTo only sets the starting point, so no moveTo is needed.
    for (const [x, z] of pts) pen.lineTo(x / k, z / k);
    pen.stroke();
  }
  pen.setLineDash([]);
  for (const { x, z, w, d, rot } of BUILDINGS) {
    pen.save();
    // With the origin at the middle of the house, the turn, given in degrees, goes about its
    // centre.
    pen.translate(x / k, z / k);
    pen.rotate((rot * Math.PI) / 180);
    pen.fillStyle = '#5a2c1a';
    pen.fillRect(-w / k / 2, -d / k / 2, w / k, d / k);
    pen.restore();
  }
  pen.strokeStyle = '#3c2414';
  pen.lineWidth = 2;
  for (const { pts } of WALLS) {
    pen.beginPath();
    for (const [x, z] of pts) pen.lineTo(x / k, z / k);
    pen.stroke();
  }
  grounds.set(T, canvas);
  return canvas;
}

/** `goal` is where one is wanted now. */
export function drawMap(canvas: HTMLCanvasElement, S: State, T: Terrain, goal?: Spot): void {
  // Setting the size also wipes the canvas and resets its pen.
  Object.assign(canvas, { width: size, height: size });
  const pen = canvas.getContext('2d')!;
  pen.drawImage(ground(T), 0, 0);
  const k = T.SIZE / size;
  pen.textAlign = 'center';
  const taken: { x: number; y: number; wide: number }[] = [];
  /** Names step aside for those that stand there already. */
  const name = (text: string, x: number, wanted: number, isFaint = false, high = 14) => {
    // The font must be set before the text is measured, as the width depends on it.
    pen.font = `${isFaint ? 'italic ' : ''}${high}px "Liberation Serif", Georgia, serif`;
    const wide = pen.measureText(text).width / 2;
    // Two names clash when they are less than 14 pixels apart in height and the gap between them
    // sideways is under 3. `wide` is half a width, since texts are centred.
    const isFree = (at: number) =>
      taken.every((one) => Math.abs(one.y - at) >= 14 || Math.abs(one.x - x) >= one.wide + wide + 3);
    // For a wanted height of 100 it tries 100, 122, 86, 136, 72 and 150. If all are taken, the
    // name goes to 100 and overlaps.
    const y = [0, 22, -14, 36, -28, 50].map((by) => wanted + by).find(isFree) ?? wanted;
    taken.push({ x, y, wide });
    pen.strokeStyle = 'rgb(232 214 170 / 85%)';
    pen.lineWidth = 3;
    // The pale outline goes under the letters, to keep them legible on dark ground.
    pen.strokeText(text, x, y);
    pen.fillStyle = isFaint ? '#6d5232' : '#2b170a';
    pen.fillText(text, x, y);
  };
  // The great places are named first, so the smaller ones make way for them.
  for (const [title, x, z] of [
    ['Мостовица', 884, 908],
    ['Дворец', 1208, 620],
    ['Форт', 229, 128],
    ['Корни', 438, 800],
  ] as const)
    name(title, x / k, z / k, false, 18);
  for (const { id, name: title, at } of SPOTS) {
    const isSeen = S.visited.includes(id);
    // A spot shows once it was visited, or, fainter and in italics, once the tale has marked it.
    if (!isSeen && !S.tale.marks[`spot:${id}`]) continue;
    const [x, y] = [at[0] / k, at[1] / k];
    pen.fillStyle = isSeen ? '#8c2b16' : '#8f7048';
    pen.beginPath();
    pen.arc(x, y, 3, 0, 7);
    pen.fill();
    name(title, x, y - 7, !isSeen);
  }
  // Errands without a place are left out, and so are those within 8 units of the goal, whose cross
  // would lie on the same ground.
  const errands = openErrands(S).filter(({ at }) => at && !(goal && Math.hypot(at[0] - goal[0], at[1] - goal[1]) < 8));
  for (const { at, title } of [...(goal ? [{ at: goal, title: 'Вас ждут' }] : []), ...errands]) {
    if (!at) continue;
    const [x, y] = [at[0] / k, at[1] / k];
    pen.strokeStyle = '#b3261a';
    pen.lineWidth = 2.5;
    pen.beginPath();
    pen.moveTo(x - 6, y - 6);
    pen.lineTo(x + 6, y + 6);
    pen.moveTo(x + 6, y - 6);
    pen.lineTo(x - 6, y + 6);
    pen.stroke();
    name(title, x, y + 19, true);
  }
  const { pos, yaw } = S.player.mv;
  pen.save();
  // The height, pos[1], has no part in a map. The arrow points up at yaw 0 and is drawn last, over
  // the names.
  pen.translate(pos[0] / k, pos[2] / k);
  pen.rotate(yaw);
  pen.fillStyle = '#14305c';
  pen.strokeStyle = '#f5ead0';
  pen.lineWidth = 1.5;
  pen.beginPath();
  pen.moveTo(0, -10);
  pen.lineTo(6, 7);
  pen.lineTo(0, 3);
  pen.lineTo(-6, 7);
  pen.closePath();
  pen.fill();
  pen.stroke();
  pen.restore();
}
