import type { OwnMesh } from '#lib/gpu/tool.ts';
import { cloud } from '#lib/noise.ts';
import { uvOf } from './atlas.ts';
import { FACES, type MeshBuilder } from './mesh-builder.ts';

/** Side of a piece of cloud, in blocks. */
const cell = 12;

/** Those that are seen from one place; they are built anew when the wind or the player has brought others. */
export class Clouds {
  mesh: OwnMesh | undefined;
  private place = '';

  /** Where they have drifted to: there the eye must be put, so that they seem to move. */
  drift(time: number): number {
    return time * 0.7;
  }

  /** Vertices of other clouds, if it is time for some. */
  build(builder: MeshBuilder, x: number, z: number): Float32Array<ArrayBuffer> | undefined {
    const [cx, cz] = [Math.floor(x / cell), Math.floor(z / cell)];
    const place = `${cx},${cz}`;
    if (place === this.place) return undefined;
    this.place = place;
    builder.reset();
    const isCloud = (x: number, z: number) =>
      cloud((cx + x) / 3.1, (cz + z) / 2.3, 5) + cloud((cx + x) / 1.7, (cz + z) / 1.9, 6) * 0.16 > 0.7;
    const [u, v] = uvOf('cloud');
    const white = [u, v] as const;
    for (let x = -15; x <= 15; x++)
      for (let z = -15; z <= 15; z++) {
        if (!isCloud(x, z)) continue;
        const isInside = {
          left: isCloud(x - 1, z),
          right: isCloud(x + 1, z),
          back: isCloud(x, z - 1),
          front: isCloud(x, z + 1),
          top: false,
          bottom: false,
        };
        for (const { name, corners, shade } of FACES) {
          if (isInside[name]) continue;
          const points = corners.map(
            ([px, py, pz]) => [(cx + x + px) * cell, 88 + py * 3, (cz + z + pz) * cell] as const,
          );
          builder.quad(points, [white, white, white, white], 15, 0, 0.8 + shade * 0.2); // Light goes through them.
        }
      }
    return builder.slice();
  }
}
