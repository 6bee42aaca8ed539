/*
 * Works out how much coloured light lies on the ground of an area. `lampsOf` picks the
 * light-giving objects, and `lightMap` starts each cell from the theme's base light, adds what the
 * lamps give to open cells in sight, and then averages cells into corners. Light past a lamp's
 * near surroundings is tested with `isLit`.
 */
import { sightLine } from '../rules/nav.ts';
import type { AreaObject, Layout } from '../rules/types.ts';
import { PROPS } from '../tables/props.ts';
import type { Theme } from '../tables/themes.ts';

export interface Lamp {
  x: number;
  y: number;
  z: number;
  r: number;
  col: readonly [number, number, number];
  fire: boolean;
}

export function lampsOf(objects: readonly AreaObject[]): Lamp[] {
  return objects.flatMap((obj) => {
    const light = (obj.t === 'prop' || obj.t === 'box') && PROPS[obj.kind!]?.light;
    if (!light) return [];
    const { col, r, y, fire = false } = light;
    return [{ x: obj.x, y, z: obj.z, r, col, fire }];
  });
}

/** What light reaches each corner of the ground: three numbers a corner, `w + 1` corners a row. */
export function lightMap(layout: Layout, lamps: readonly Lamp[], theme: Theme): Float32Array {
  const { w, h, nav, solid, roof } = layout;
  const cells = new Float32Array(w * h * 3);
  for (let at = 0; at < w * h; at++) cells.set(roof[at] ? theme.inside : theme.amb, at * 3);
  for (const { x, z, r, col } of lamps) {
    const [cx, cz] = [Math.floor(x), Math.floor(z)];
    const far = Math.ceil(r);
    for (let tz = Math.max(0, cz - far); tz <= Math.min(h - 1, cz + far); tz++)
      for (let tx = Math.max(0, cx - far); tx <= Math.min(w - 1, cx + far); tx++) {
        // Distance from the lamp to the cell's middle as a share of its reach, so 1 is the rim,
        // where the light has run out.
        const away = Math.hypot(tx + 0.5 - x, tz + 0.5 - z) / r;
        if (away >= 1 || solid[tz * w + tx] === 1) continue;
        // Within 22% of the reach sight is not tested, which also keeps the distance in `isLit`
        // above zero.
        if (away > 0.22 && !isLit(layout, x, z, tx + 0.5, tz + 0.5)) continue;
        // Falls smoothly to 0 at the rim: halfway out, 0.25 / 1.75 gives about 0.14 of the lamp's
        // colour.
        const light = (1 - away) ** 2 / (1 + away * 1.5);
        for (let channel = 0; channel < 3; channel++) cells[(tz * w + tx) * 3 + channel]! += col[channel]! * light;
      }
  }
  const corners = new Float32Array((w + 1) * (h + 1) * 3);
  for (let z = 0; z <= h; z++)
    for (let x = 0; x <= w; x++) {
      let r = 0;
      let g = 0;
      let b = 0;
      let open = 0;
      let walls = 0;
      for (const [dx, dz] of [
        [-1, -1],
        [0, -1],
        [-1, 0],
        [0, 0],
      ] as const) {
        const [cx, cz] = [x + dx, z + dz];
        // Cells beyond the map count neither as open nor as wall, so its edge is not shaded.
        if (!nav.inside(cx, cz)) continue;
        const at = cz * w + cx;
        if (solid[at] === 1) {
          walls++;
          continue;
        }
        open++;
        r += cells[at * 3]!;
        g += cells[at * 3 + 1]!;
        b += cells[at * 3 + 2]!;
      }
      // Corners beside walls lie in a little shade.
      const share = open ? (1 - walls * 0.1) / open : 0;
      // With two open cells and two walls, each open cell weighs 0.8 / 2 = 0.4. A corner with no
      // open cell takes 60% of the inside light.
      const own = open ? [r * share, g * share, b * share] : theme.inside.map((value) => value * 0.6);
      corners.set(own, (z * (w + 1) + x) * 3);
    }
  return corners;
}

/** Sight from a lamp; the cell where it stands may be closed, since it does itself. */
function isLit({ nav }: Layout, x: number, z: number, toX: number, toZ: number): boolean {
  const away = Math.hypot(toX - x, toZ - z);
  // Sight starts 0.72 cells towards the target, just over the 0.707 from a cell's middle to its
  // corner, and never beyond the target.
  const out = Math.min(1, 0.72 / away);
  return sightLine(nav, x + (toX - x) * out, z + (toZ - z) * out, toX, toZ);
}
