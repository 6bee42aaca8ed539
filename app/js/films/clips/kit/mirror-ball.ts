/*
 * Builds a sphere of 18 by 11 quads whose colours come from a seeded generator, so the ball looks
 * the same at each build.
 */
import { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';

/** A mirror ball of flat tiles; some of them catch a lamp. */
export function discoMesh(radius: number): Builder {
  const b = new Builder();
  const g = rand(77);
  const [around, up] = [18, 11];
  const point = (u: number, v: number) => {
    // Pitch runs from -90 to 90 degrees, so the tiles of the first and last rows narrow to
    // triangles at the poles.
    const [yaw, pitch] = [(u / around) * 2 * Math.PI, (v / up - 0.5) * Math.PI];
    return [
      radius * Math.sin(yaw) * Math.cos(pitch),
      radius * Math.sin(pitch),
      radius * Math.cos(yaw) * Math.cos(pitch),
    ];
  };
  for (let v = 0; v < up; v++)
    for (let u = 0; u < around; u++) {
      // Both draws are made for hot tiles too; skipping one would recolour all tiles after it.
      const k = 0.45 + 0.55 * g();
      const isHot = g() < 0.12;
      const colour = isHot ? [1, 0.96, 0.85, 1] : [0.85 * k, 0.8 * k, 0.62 * k, 0.15];
      b.quad(point(u, v), point(u + 1, v), point(u + 1, v + 1), point(u, v + 1), colour);
    }
  return b;
}
