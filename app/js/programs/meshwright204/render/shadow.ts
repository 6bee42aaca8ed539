import { whereIs } from '../data/data.ts';
import type { Lamp, Scene, SceneObject } from '../data/types.ts';
import { axisOf, invert, type Mat4, multiply, normalize, placeOf, type Vec3 } from '../math.ts';
import type { Database } from './database.ts';
import { projectAll } from './project.ts';
import { Scan } from './scan.ts';

/** What a lamp sees: up to the depths that stand here its light comes. */
interface ShadowBuffer {
  pm: Mat4;
  size: number;
  bias: number;
  soft: number;
  samp: number;
  z: Float32Array;
}

export interface RenderLamp {
  lamp: Lamp;
  object: SceneObject;
  place: Vec3;
  /** From the scene towards the lamp. */
  towards: Vec3;
  /** From the world into the lamp's own space. */
  inverse: Mat4;
  lay: number;
  buffer: ShadowBuffer | null;
}

/** How much of a lamp's light reaches a point, 0 to 1. */
export function shadowFactor({ buffer }: Pick<RenderLamp, 'buffer'>, point: Readonly<Vec3>): number {
  if (!buffer) return 1;
  const { pm, size, bias, soft, samp, z } = buffer;
  const [x, y, h] = point;
  const w = pm[3]! * x + pm[7]! * y + pm[11]! * h + pm[15]!;
  if (w <= 0) return 1;
  const bx = (((pm[0]! * x + pm[4]! * y + pm[8]! * h + pm[12]!) / w) * 0.5 + 0.5) * size;
  const by = (((pm[1]! * x + pm[5]! * y + pm[9]! * h + pm[13]!) / w) * 0.5 + 0.5) * size;
  if (bx < 0 || by < 0 || bx >= size || by >= size) return 1;
  const depth = w - bias;
  const reach = soft * 0.5;
  let lit = 0;
  for (let j = 0; j < samp; j++) {
    const py = Math.floor(by + (samp > 1 ? (j / (samp - 1) - 0.5) * reach : 0));
    for (let i = 0; i < samp; i++) {
      const px = Math.floor(bx + (samp > 1 ? (i / (samp - 1) - 0.5) * reach : 0));
      const outside = px < 0 || py < 0 || px >= size || py >= size;
      if (outside || depth <= z[py * size + px]!) lit++;
    }
  }
  return lit / (samp * samp);
}

/** The lamps of the scene, still without their buffers. */
export function lampsOf(scene: Scene): RenderLamp[] {
  return scene.bases.flatMap(({ object }): RenderLamp[] => {
    if (object.type !== 'lamp' || !(object.lay & scene.lay)) return [];
    const matrix = whereIs(object);
    const axes = [0, 1, 2].map((at) => normalize(axisOf(matrix, at)));
    const upright = [...axes.flatMap((axis) => [...axis, 0]), ...placeOf(matrix), 1];
    const lamp = { ...(object.data as unknown as Lamp) };
    const towards = axes[2]!;
    return [{ lamp, object, place: placeOf(matrix), towards, inverse: invert(upright), lay: object.lay, buffer: null }];
  });
}

const perspective = (reach: number): Mat4 => [1 / reach, 0, 0, 0, 0, 1 / reach, 0, 0, 0, 0, -1, -1, 0, 0, 0, 0];

/**
 * Looks at the scene from a lamp. The buffer keeps the middle between the first surface and the next one: what is lit
 * lies well before it, what is in the shade well behind, and no surface throws a shadow on itself.
 */
export function buildShadow(database: Database, source: RenderLamp): ShadowBuffer {
  const { lamp, inverse } = source;
  const size = Math.max(64, Math.min(4096, Math.round(lamp.bufsize)));
  const reach = Math.tan((Math.min(170, lamp.spotsize) * Math.PI) / 360);
  const throws = database.surfaces.map(({ material }) => material.mode.traceable);
  const triangles = projectAll(
    database,
    {
      matrix: inverse,
      sx: reach,
      sy: reach,
      W: size,
      H: size,
      flat: false,
      near: Math.max(0.01, lamp.clipsta),
      far: lamp.clipend,
    },
    (surface) => throws[surface]!,
  );
  const first = new Float32Array(size * size);
  const second = new Float32Array(size * size);
  const scan = new Scan();
  const { corners: c, count } = triangles;
  for (let t = 0, at = 0; t < count; t++, at += 9) {
    const [x0, y0, n0, x1, y1, n1, x2, y2, n2] = c.subarray(at, at + 9) as unknown as number[];
    if (!scan.begin(x0!, y0!, n0!, x1!, y1!, n1!, x2!, y2!, n2!)) continue;
    const low = Math.max(0, Math.floor(Math.min(y0!, y1!, y2!) - 0.5));
    const high = Math.min(size - 1, Math.ceil(Math.max(y0!, y1!, y2!) - 0.5));
    for (let y = low; y <= high; y++) {
      if (!scan.row(y + 0.5, 0.5, 0, size - 1)) continue;
      let { near } = scan;
      for (let p = y * size + scan.first; p <= y * size + scan.last; p++, near += scan.step) {
        const nearest = first[p]!;
        if (near > nearest * 1.0002) {
          second[p] = nearest;
          first[p] = near;
        } else if (near < nearest * 0.9998 && near > second[p]!) second[p] = near;
      }
    }
  }
  const z = first;
  let [covered, depths] = [0, 0];
  for (const near of first) {
    if (near === 0) continue;
    covered++;
    depths += 1 / near;
  }
  for (let p = 0; p < z.length; p++)
    z[p] = second[p]! > 0 ? (1 / first[p]! + 1 / second[p]!) / 2 : Number.POSITIVE_INFINITY;
  const soft = (lamp.soft * 2 * size) / 512;
  const aside = ((soft * 0.25) / size) * 2 * reach * (depths / (covered || 1));
  return {
    pm: multiply(perspective(reach), inverse),
    size,
    // A soft edge looks at neighbours, which lie deeper on a slope.
    bias: lamp.bias * (Math.max(0.1, lamp.clipend - lamp.clipsta) / 4000 + aside),
    soft,
    samp: Math.max(1, Math.min(16, lamp.samp + 2)),
    z,
  };
}
