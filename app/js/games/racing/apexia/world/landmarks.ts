import { fillPoly } from '../core/math.ts';
import { LANDMARKS } from '../map/places.ts';
import { rectangle } from './houses.ts';
import type { Landmark } from './records.ts';
import type { World } from './world.ts';

/** What each kind takes of the ground. */
const kinds: Readonly<Record<string, Landmark['def']>> = {
  peter: { box: [24, 44] },
  dom: { box: [34, 62] },
  jacob: { box: [18, 36] },
  castle: { box: [62, 54] },
  bh: { box: [24, 30] },
  monument: { r: 12 },
  opera: { box: [44, 60] },
  nativity: { box: [34, 44] },
  academy: { box: [70, 54] },
  hangars: { box: [250, 130] },
  station: { box: [110, 30] },
  tvtower: { r: 26 },
  hall: { box: [110, 70] },
  press: { box: [30, 70] },
  bandstand: { box: [76, 60] },
  lighthouse: { r: 7 },
  grandstand: { box: [180, 22] },
  crane: { r: 12 },
  containers: { box: [64, 20] },
  terminal: { box: [160, 50] },
  manor: { box: [44, 22] },
  watertower: { r: 10 },
};

export function buildLandmarks(world: World): void {
  for (const place of LANDMARKS) {
    const def = kinds[place.type] ?? { r: 10 };
    const { x, z, yaw = 0 } = place;
    const y = world.terrainH(x, z);
    world.landmarks.push({ ...place, yaw, y, def });
    const mark = (cell: number) => {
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
      world.rasterSeg(x, z, x, z, def.r! + 3, mark);
      if (!def.soft) world.addCollider({ k: 'circ', x, z, r: def.r! * 0.8, y0: y - 3, y1: y + 20, src: place });
    }
  }
}
