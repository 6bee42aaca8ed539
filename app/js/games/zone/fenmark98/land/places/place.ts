import type { Builder } from '../builder.ts';
import { places } from '../layout.ts';
import type { Terrain } from '../terrain.ts';

export type BuildPlace = (b: Builder, terrain: Terrain) => void;

/** A place in a frame at its anchor, standing on its yard. */
export const on =
  (id: string, build: (b: Builder, ground: (x: number, y: number) => number) => void): BuildPlace =>
  (b, terrain) => {
    const { x, y } = places[id]!;
    const z = terrain.heightAt(x, y);
    b.at(x, y, z, 0, () => build(b, (dx, dy) => terrain.heightAt(x + dx, y + dy) - z));
  };

type Spot = readonly [x: number, y: number, z?: number, yaw?: number];
const south = -Math.PI / 2;

/** Where people of a place stand: `post_ID_1` and on. */
export function posts(b: Builder, id: string, ...spots: readonly Spot[]): void {
  for (const [at, [x, y, z = 0, yaw = south]] of spots.entries()) b.marker(`post_${id}_${at + 1}`, x, y, z, yaw);
}

/** A box in which somebody has hidden something. */
export function stash(b: Builder, id: string, x: number, y: number, z = 0, yaw = 0, tex = 'olive'): void {
  b.box(x, y, z, 0.7, 0.42, 0.36, tex, { yaw, uv: 0.8, top: 'metal' });
  b.marker(`stash_${id}`, x, y, z + 0.1);
}
