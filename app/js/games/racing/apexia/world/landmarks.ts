/*
 * Sets the listed landmarks down on the ground. For an entry, the footprint of its type is looked
 * up, room() searches for a free spot, and the result goes into world.landmarks, world.occ and the
 * colliders. The search reads the same world.occ, so cells taken by an earlier entry push a later
 * one aside, and whatever landmarks must avoid has to be marked there beforehand.
 */
import { fillPoly } from '../core/math.ts';
import { LANDMARKS } from '../map/places.ts';
import { rectangle } from './houses.ts';
import type { Landmark } from './records.ts';
import type { World } from './world.ts';

/** What each kind takes of the ground. */
const kinds: Readonly<Record<string, Landmark['def']>> = {
  peter: { box: [27, 43] },
  dom: { box: [35, 56] },
  jacob: { box: [18, 36] },
  castle: { box: [50, 48] },
  bh: { box: [18, 26] },
  powder: { r: 7.5 },
  monument: { r: 11 },
  riflemen: { box: [7, 6] },
  saldra: { r: 0.9 },
  opera: { box: [42, 52] },
  nativity: { box: [28, 36] },
  latvija: { box: [36, 24] },
  academy: { box: [46, 42] },
  market: { box: [174, 98] },
  station: { box: [98, 36] },
  tvtower: { r: 26 },
  hall: { box: [54, 40] },
  press: { box: [40, 56] },
  kovtel: { box: [46, 30] },
  bandstand: { box: [76, 60] },
  lighthouse: { r: 7 },
  grandstand: { box: [180, 22] },
  crane: { r: 12 },
  containers: { box: [64, 20] },
  terminal: { box: [150, 46] },
  manor: { box: [40, 26] },
  dovrel: { box: [42, 34] },
  majori: { box: [42, 18] },
  dz: { box: [26, 44] },
  watertower: { r: 10 },
};

export function buildLandmarks(world: World): void {
  for (const place of LANDMARKS) {
    const def = kinds[place.type] ?? { r: 10 };
    const { yaw = 0 } = place;
    const [x, z] = room(world, place.x, place.z, yaw, def);
    const y = world.terrainH(x, z);
    world.landmarks.push({ ...place, x, z, yaw, y, def });
    const mark = (cell: number) => {
      // Cells that hold 1 or 2 keep their value, which matters when room() found no free spot and
      // the footprint overlaps them.
      if (world.occ[cell] !== 1 && world.occ[cell] !== 2) world.occ[cell] = def.soft ? 6 : 4;
    };
    if (def.box) {
      const [w, d] = [def.box[0] + 4, def.box[1] + 4];
      fillPoly(world.raster, rectangle(x, z, Math.cos(yaw), Math.sin(yaw), w, d), mark);
      const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
      world.addCollider({
        k: 'box',
        x,
        z,
        hx: def.box[0] / 2,
        hz: def.box[1] / 2,
        c,
        s,
        y0: y - 3,
        y1: y + 20,
        src: place,
      });
    } else {
      // A segment of no length gives a disc, so a def without a box must carry r. For an r of 10
      // the cells are marked out to 13, while the collider stops at 8.
      world.rasterSeg(x, z, x, z, def.r! + 3, mark);
      if (!def.soft) world.addCollider({ k: 'circ', x, z, r: def.r! * 0.8, y0: y - 3, y1: y + 20, src: place });
    }
  }
}

/** As near to its place as the streets allow. */
function room(world: World, x: number, z: number, yaw: number, { box, r = 10 }: Landmark['def']): [number, number] {
  const [w, d] = box ?? [r * 2, r * 2];
  const isFree = (cx: number, cz: number) => {
    let free = true;
    fillPoly(world.raster, rectangle(cx, cz, Math.cos(yaw), Math.sin(yaw), w + 2, d + 2), (cell) => {
      if (world.occ[cell]) free = false;
    });
    return free;
  };
  // Rings 6 apart, out to 156, with 16 directions each, so the nearest ring with a free spot wins.
  // Ring 12 at k = 4 tests the point 12 further along z.
  for (let away = 0; away < 160; away += 6)
    for (let k = 0; k < (away ? 16 : 1); k++) {
      const spot: [number, number] = [x + Math.cos((k / 8) * Math.PI) * away, z + Math.sin((k / 8) * Math.PI) * away];
      if (isFree(...spot)) return spot;
    }
  // Nothing free within reach: the landmark stays at its mapped spot and overlaps what is there.
  return [x, z];
}
