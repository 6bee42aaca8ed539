import { clamp } from '#lib/numbers.ts';
import type { Vec3 } from '../math.ts';
import type { Database, Surface } from './database.ts';
import type { Eye } from './eye.ts';
import type { Lighting } from './light.ts';
import { SurfacePoint } from './surface-look.ts';

/** Finds the point of a triangle that a place of the picture shows, and shades it. */
export class PointShader {
  private readonly database: Database;
  private readonly eye: Eye;
  private readonly lighting: Lighting;
  private readonly point = new SurfacePoint();

  constructor(database: Database, eye: Eye, lighting: Lighting) {
    this.database = database;
    this.eye = eye;
    this.lighting = lighting;
  }

  surfaceOf(t: number): Surface {
    return this.database.surfaces[this.database.surface[t]!]!;
  }

  /** Writes the colour of triangle `t` at a place in pixels: red, green, blue and alpha. */
  shade(t: number, px: number, py: number, out: Float64Array): void {
    const { W, H, hx, hy, viewinv: m, flat } = this.eye;
    const { database, point } = this;
    const wx = (px / W) * 2 - 1;
    const wy = (py / H) * 2 - 1;
    const [vx, vy] = [wx * hx, wy * hy];
    // The line of sight begins at (ox, oy, oz) and runs along (dx, dy, dz).
    let [ox, oy, oz] = [m[12]!, m[13]!, m[14]!];
    let [dx, dy, dz] = [-m[8]!, -m[9]!, -m[10]!];
    const [ax, ay, az] = [m[0]! * vx + m[4]! * vy, m[1]! * vx + m[5]! * vy, m[2]! * vx + m[6]! * vy];
    if (flat) [ox, oy, oz] = [ox + ax, oy + ay, oz + az];
    else [dx, dy, dz] = [dx + ax, dy + ay, dz + az];

    const { world } = database;
    const at = t * 9;
    const [x0, y0, z0] = [world[at]! - ox, world[at + 1]! - oy, world[at + 2]! - oz];
    const [x1, y1, z1] = [world[at + 3]! - ox, world[at + 4]! - oy, world[at + 5]! - oz];
    const [x2, y2, z2] = [world[at + 6]! - ox, world[at + 7]! - oy, world[at + 8]! - oz];
    let w0 = dx * (y1 * z2 - z1 * y2) + dy * (z1 * x2 - x1 * z2) + dz * (x1 * y2 - y1 * x2);
    let w1 = dx * (y2 * z0 - z2 * y0) + dy * (z2 * x0 - x2 * z0) + dz * (x2 * y0 - y2 * x0);
    let w2 = dx * (y0 * z1 - z0 * y1) + dy * (z0 * x1 - x0 * z1) + dz * (x0 * y1 - y0 * x1);
    const sum = w0 + w1 + w2;
    const away = sum > 0; // The side that is seen is the back.
    // Places between the samples of a border may lie just outside.
    w0 = clamp(w0 / sum, 0, 1) || 0;
    w1 = clamp(w1 / sum, 0, 1 - w0) || 0;
    w2 = 1 - w0 - w1;

    const blend = (from: Float32Array, to: number[], size: number) => {
      const first = t * 3 * size;
      for (let i = 0; i < size; i++)
        to[i] = from[first + i]! * w0 + from[first + size + i]! * w1 + from[first + 2 * size + i]! * w2;
    };
    blend(world, point.place, 3);
    blend(database.orco, point.orco, 3);
    const normal: Vec3 = [0, 0, 0];
    blend(database.normal, normal, 3);
    const long = (Math.hypot(...normal) || 1) * (away ? -1 : 1);
    point.normal = [normal[0] / long, normal[1] / long, normal[2] / long];
    if (database.uv) blend(database.uv, point.uv, 2);
    if (database.sticky) blend(database.sticky, point.sticky, 2);
    if (database.colour) blend(database.colour, point.colour, 3);
    const sight = Math.hypot(dx, dy, dz);
    point.view = [dx / sight, dy / sight, dz / sight];
    point.window = [wx, wy];
    const surface = this.surfaceOf(t);
    this.lighting.shade(surface.material, point, surface, out);
  }
}
