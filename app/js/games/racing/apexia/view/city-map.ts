/*
 * Paints a coarse picture of the city from above, four bytes a pixel: lamp light in red, the shade
 * of houses in green, ground height in blue. Light is summed lamp by lamp, while the houses are
 * filled in as outlines and then softened by blur. Both end up in bytes, with each pixel looking
 * up the nearest height sample.
 */
import { clamp, fillPoly } from '../core/math.ts';
import { CS, type World } from '../world/world.ts';

/** Metres of a pixel of the light map. */
const STEP = 4;

/** A box filter, along rows and then along columns. */
export function blur(src: Float32Array, nx: number, nz: number, rad: number): Float32Array {
  const pass = (from: Float32Array, count: number, length: number, stride: number, next: number) => {
    const out = new Float32Array(from.length);
    const share = 1 / (2 * rad + 1);
    for (let line = 0; line < count; line++) {
      // Beyond the ends the edge value is repeated, so borders do not fade.
      const at = (k: number) => from[line * next + clamp(k, 0, length - 1) * stride]!;
      let sum = 0;
      for (let k = -rad; k <= rad; k++) sum += at(k);
      for (let k = 0; k < length; k++) {
        out[line * next + k * stride] = sum * share;
        // The window slides on by one value in and one out, so the cost does not grow with `rad`.
        // With rad 1, the values 0, 3, 0 keep a sum of 3 and give 1, 1, 1.
        sum += at(k + rad + 1) - at(k - rad);
      }
    }
    return out;
  };
  return pass(pass(src, nz, nx, 1, nx), nx, nz, nx, 1);
}

/** Seen from above: the light of all street lamps, how much sky the houses take, and the height of the ground. */
export function paintCityMap(world: World): { width: number; height: number; data: Uint8Array<ArrayBuffer> } {
  const { b } = world;
  // The span has to be a multiple of STEP, since width and height serve as array sizes and in
  // indices.
  const width = (b.x1 - b.x0) / STEP;
  const height = (b.z1 - b.z0) / STEP;
  const light = new Float32Array(width * height);
  for (const { type, x, z, kind } of world.props) {
    if (type !== 'lamp') continue;
    const reach = kind === 'old' ? 15 : 21;
    // The half pixel makes whole numbers fall on pixel centres.
    const [cx, cz] = [(x - b.x0) / STEP - 0.5, (z - b.z0) / STEP - 0.5];
    const r = Math.ceil(reach / STEP);
    for (let iz = Math.max(0, Math.floor(cz) - r); iz <= Math.min(height - 1, Math.ceil(cz) + r); iz++) {
      for (let ix = Math.max(0, Math.floor(cx) - r); ix <= Math.min(width - 1, Math.ceil(cx) + r); ix++) {
        const away = (Math.hypot(ix - cx, iz - cz) * STEP) / reach;
        // Lamps add up: one gives 0.62 at its foot, two at the same spot 1.24, which is cut to 255
        // below.
        if (away < 1) light[iz * width + ix]! += (1 - away) ** 1.6 * 0.62;
      }
    }
  }
  const houses = new Float32Array(width * height);
  const raster = { width, height, x: b.x0 + STEP / 2, z: b.z0 + STEP / 2, cell: STEP };
  for (const { poly, h } of world.buildings) fillPoly(raster, poly, (at) => (houses[at] = Math.min(1, h / 15)));
  const shade = blur(blur(houses, width, height, 2), width, height, 2);
  const data = new Uint8Array(width * height * 4);
  for (let at = 0; at < light.length; at++) {
    data[at * 4] = Math.min(255, light[at]! * 255);
    data[at * 4 + 1] = Math.min(255, shade[at]! * 330);
    const [x, z] = [b.x0 + ((at % width) + 0.5) * STEP, b.z0 + (Math.floor(at / width) + 0.5) * STEP];
    const sample =
      clamp(Math.round((z - b.z0) / CS), 0, world.nz - 1) * world.nx +
      clamp(Math.round((x - b.x0) / CS), 0, world.nx - 1);
    // Steps of 0.1 from 0 to 25.5: a height of 12.3 becomes 123, and anything below 0 becomes 0.
    data[at * 4 + 2] = clamp(world.h[sample]! * 10, 0, 255);
    data[at * 4 + 3] = 255;
  }
  return { width, height, data };
}
