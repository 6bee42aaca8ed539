/*
 * Draws a model by sending one parallel ray through each sample of a finer grid and keeping the
 * nearest hit. Each part is prepared, limited to the square around its bounding sphere and tested
 * there; a hit leaves depth and normal in the shared `found`, which the painter must read before
 * the next test. Afterwards the samples are joined into pixels and, unless switched off, outlined
 * from their depths.
 */
import { type Colour, mix, Picture, rgb } from '#lib/pixels.ts';
import { euler, type Model, type Prepared, prepPrim, product, turned, type Vector } from './model.ts';
import { found, intersect } from './rays.ts';

export interface View {
  w?: number;
  h?: number;
  /** Pixels for each unit. */
  scale?: number;
  /** Where the origin of the model lies in the picture. */
  cx?: number;
  cy?: number;
  /** Turned to its left, tipped to its side, seen from above; in radians. */
  yaw?: number;
  tip?: number;
  pitch?: number;
  outline?: boolean;
}

const SAMPLES = 2;
const light: Vector = normalised([-0.5, 0.62, 0.6]); // From the left, the front and above, as the viewer sees it.
/**
 * Halfway between the light and the direction to the viewer, (0, 0, 1); normals close to it get
 * the shine.
 */
const halfway: Vector = normalised([light[0], light[1], light[2] + 1]);

function normalised([x, y, z]: Vector): Vector {
  const length = Math.hypot(x, y, z);
  return [x / length, y / length, z / length];
}

/** The nearest surfaces of a picture: what is hit, how far it is, and how it is turned. */
interface Surfaces {
  width: number;
  depth: Float32Array;
  colour: Uint32Array;
}

/** A model as a picture, seen without perspective. */
export function renderModel(model: Model, view: View = {}): Picture {
  const { w = 64, h = 64, scale = 1, cx = w / 2, cy = h - 2, yaw = 0, tip = 0, pitch = 0 } = view;
  const upright = euler([pitch, 0, 0]);
  // Applied from right to left: yaw about the model's own upright axis, then tip, then pitch.
  const camera = product(upright, product(euler([0, tip, 0]), euler([0, 0, yaw])));
  const width = w * SAMPLES;
  const size = width * h * SAMPLES;
  const surfaces = { width, depth: new Float32Array(size).fill(1e9), colour: new Uint32Array(size) };
  const grain = scale * SAMPLES;
  for (const prim of model.prims) {
    const prepared = prepPrim(prim);
    const [right, depth, up] = turned(camera, prepared.bc);
    const reach = prepared.br * grain;
    const column = cx * SAMPLES + right * grain;
    const row = cy * SAMPLES - up * grain;
    const hit = intersect(prepared, camera);
    const paint = painter(prepared);
    const toRow = Math.min(h * SAMPLES - 1, Math.ceil(row + reach));
    const toColumn = Math.min(width - 1, Math.ceil(column + reach));
    for (let y = Math.max(0, Math.floor(row - reach)); y <= toRow; y++) {
      // Rows grow downwards but the model upwards, hence the sign. With the default view, row 123
      // gives (124 − 123 − 0.5) / 2 = 0.25 units above the origin.
      const v = (cy * SAMPLES - y - 0.5) / grain;
      for (let x = Math.max(0, Math.floor(column - reach)); x <= toColumn; x++) {
        const at = y * width + x;
        // No point of the part is nearer than the front of its sphere, so the exact test can be
        // spared.
        if (surfaces.depth[at]! < depth - prepared.br) continue;
        // `hit` has to run first, because it fills in `found.t`. At equal depth the part listed
        // earlier stays.
        if (!hit((x + 0.5 - cx * SAMPLES) / grain, v) || found.t >= surfaces.depth[at]!) continue;
        surfaces.depth[at] = found.t;
        surfaces.colour[at] = paint();
      }
    }
  }
  return reduce(surfaces, w, h, view.outline ?? true);
}

function painter({ mat, g }: Prepared): () => Colour {
  const { c, shine = 0, glow = false } = mat;
  if (glow) return () => c;
  return () => {
    const facing = found.nx * light[0] + found.ny * light[1] + found.nz * light[2];
    // Few steps of brightness, as if from a palette.
    const lit = Math.round((0.5 + 0.5 * facing) * 12) / 12;
    // Cut off at zero before the power is taken: 18 is even, so normals turned away would
    // otherwise shine as well.
    const spot = shine
      ? shine * Math.max(0, found.nx * halfway[0] + found.ny * halfway[1] + found.nz * halfway[2]) ** 18
      : 0;
    // A facing of 0.3 gives lit = 8/12, hence a share of 0.83 here and a brightness k of about
    // 0.93.
    const base = mix(g, c, Math.min(1, lit * 1.25));
    const k = 0.38 + 0.82 * lit;
    return rgb(
      (base & 255) * k + 255 * spot,
      ((base >> 8) & 255) * k + 250 * spot,
      ((base >> 16) & 255) * k + 240 * spot,
    );
  };
}
/** Joins the samples of each pixel, and draws dark lines where one thing stands before another. */
function reduce({ width, depth, colour }: Surfaces, w: number, h: number, outline: boolean): Picture {
  const picture = new Picture(w, h);
  const depths = new Float32Array(w * h).fill(1e9);
  for (let y = 0; y < h; y++) {
    for (let x = 0; x < w; x++) {
      let count = 0;
      let r = 0;
      let g = 0;
      let b = 0;
      for (let sample = 0; sample < SAMPLES * SAMPLES; sample++) {
        const at = (y * SAMPLES + Math.floor(sample / SAMPLES)) * width + x * SAMPLES + (sample % SAMPLES);
        const one = colour[at]!;
        if (!one) continue;
        count++;
        r += one & 255;
        g += (one >> 8) & 255;
        b += (one >> 16) & 255;
        depths[y * w + x] = Math.min(depths[y * w + x]!, depth[at]!);
      }
      // With a single hit out of four the pixel stays empty, and its depth is reset so that the
      // outline takes it for background. Otherwise the average covers only the samples that were
      // hit, so the background does not darken the edge.
      if (count * 2 < SAMPLES * SAMPLES) depths[y * w + x] = 1e9;
      else picture.px[y * w + x] = rgb(r / count, g / count, b / count);
    }
  }
  return outline ? withLines(picture, depths) : picture;
}

function withLines(picture: Picture, depths: Float32Array): Picture {
  const { w, h } = picture;
  const depthAt = (x: number, y: number) => (x < 0 || y < 0 || x >= w || y >= h ? 0 : depths[y * w + x]!);
  return picture.map((old, x, y) => {
    if (!old) return 0;
    const own = depths[y * w + x]!;
    let k = 1;
    for (const [dx, dy] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const) {
      // Inner lines fall on the farther surface: a pixel at depth 6 beside one at 2 is darkened,
      // as 4 > 2.5, while the nearer one is not. Beside empty space the stronger 0.5 wins.
      const other = depthAt(x + dx, y + dy);
      if (other > 1e8) k = Math.min(k, 0.5);
      else if (own - other > 2.5) k = Math.min(k, 0.72);
    }
    return k === 1 ? old : mix(rgb(0, 0, 8), old, k);
  });
}
