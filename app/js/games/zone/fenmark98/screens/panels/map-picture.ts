/*
 * Paints the map picture step by step, so that the caller can spread the work and show progress.
 * Ground and water are computed pixel by pixel from the heights; trees, roads, railway and
 * buildings are then drawn over them, each layer covering the earlier ones. The generator yields
 * shares up to 1 and hands over the canvas as its return value, so it has to be run to the end.
 */
import { clamp } from '#lib/numbers.ts';
import * as layout from '../../land/layout.ts';
import type { World } from '../../land/world.ts';

/** Pixels of the picture; the land has 1024 metres. */
export const side = 1024;
const paper = { r: 178, g: 186, b: 142 };

/** The whole land from above, as a surveyor of 1985 would have liked it. North is up. A share for each row. */
export function* paintMap(world: World): Generator<number, OffscreenCanvas> {
  const canvas = new OffscreenCanvas(side, side);
  const pen = canvas.getContext('2d')!;
  const image = pen.createImageData(side, side);
  // A second view of the same bytes, so that one write sets a whole pixel.
  const words = new Uint32Array(image.data.buffer);
  /** Heights along one line from west to east, with one more at each end. */
  const heights = (y: number) => Float64Array.from({ length: side + 2 }, (_, at) => world.heightAt(at - 1, y));
  // Land y grows to the north while rows grow downwards, so row 0 is y = 1023, with 1024 and 1022
  // as its neighbours.
  let [north, here, south] = [heights(side), heights(side - 1), heights(side - 2)];
  for (let row = 0; row < side; row++) {
    for (let x = 0; x < side; x++) {
      const high = here[x + 1]!;
      const depth = Math.max(0, -high);
      // Ground that falls to the east or south comes out lighter.
      const light = (here[x]! - here[x + 2]! + north[x + 1]! - south[x + 1]!) * 26;
      // Contour lines every 3 metres: 5.9 lies in level 1 and 6.1 in level 2. Comparing only with
      // the east and north neighbours keeps the line thin.
      const level = Math.floor(high / 3);
      const isLine = level !== Math.floor(here[x + 2]! / 3) || level !== Math.floor(north[x + 1]! / 3);
      let { r, g, b } = paper;
      if (depth > 0.02) {
        const k = Math.min(1, depth / 2.4);
        [r, g, b] = [124 - 52 * k, 152 - 44 * k, 150 - 22 * k];
      } else {
        const k = clamp(light, -46, 46) + clamp(high * 1.1, -6, 20) - (isLine ? 20 : 0);
        [r, g, b] = [r + k, g + k * 0.95, b + k * 0.8];
      }
      // Alpha is in the top byte and red in the lowest, which is RGBA in little-endian memory.
      // Without the clamps a channel would spill into the next one.
      words[row * side + x] =
        ((255 << 24) | (clamp(b, 0, 255) << 16) | (clamp(g, 0, 255) << 8) | clamp(r, 0, 255)) >>> 0;
    }
    // The three lines move down by one, so only one new line of heights is computed per row.
    [north, here, south] = [here, south, heights(side - 3 - row)];
    if (row % 16 === 15) yield (row / side) * 0.9;
  }
  pen.putImageData(image, 0, 0);
  const down = (y: number) => side - y;
  pen.fillStyle = 'rgba(66,92,52,0.5)';
  for (const { x, y, h } of world.trees) {
    pen.beginPath();
    // An angle of 7 is more than a full turn, which closes the circle.
    pen.arc(x, down(y), h > 5 ? 1.9 : 1.2, 0, 7);
    pen.fill();
  }
  yield 0.95;
  const trace = (
    points: readonly (readonly [number, number])[],
    width: number,
    colour: string,
    dash: number[] = [],
  ) => {
    pen.setLineDash(dash);
    pen.strokeStyle = colour;
    pen.lineWidth = width;
    pen.beginPath();
    for (const [x, y] of points) pen.lineTo(x, down(y));
    pen.stroke();
    pen.setLineDash([]);
  };
  pen.lineJoin = pen.lineCap = 'round';
  // All the dark edges are drawn before any light surface, so no edge cuts across a junction.
  for (const { pts, w } of layout.roads) trace(pts, w + 1.4, 'rgba(70,58,40,0.8)');
  for (const { pts, w } of layout.roads) trace(pts, w - 0.4, '#dccf9c');
  trace(layout.railway, 3.4, '#3c3830');
  trace(layout.railway, 1.6, '#d8d0b0', [5, 5]);
  for (const { x, y, hx, hy, c, s, z0, z1 } of world.colliders) {
    if (z1 - z0 < 1.2 || hx * hy < 0.7) continue;
    pen.save();
    pen.translate(x, down(y));
    // The angle is negated because the canvas y axis points down.
    pen.rotate(-Math.atan2(s, c));
    pen.fillStyle = hx > 14 ? '#6a4436' : '#59463a';
    pen.fillRect(-hx, -hy, hx * 2, hy * 2);
    pen.restore();
  }
  yield 1;
  return canvas;
}
