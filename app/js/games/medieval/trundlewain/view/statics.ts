/*
 * Gathers the world's parts into heaps, one mesh for each pair of place and material, and lays the
 * roads as ribbons cut into the same squares. heapsOf walks the parts and lets addPart append each
 * to the mesh of its heap, while roadMeshes reads the dense road paths and asks the world for
 * heights. Both number squares with chunkOf, so a number means the same in either result. Nothing
 * is drawn here: the filled meshes go back to the caller.
 */
import type { Part } from '../places/records.ts';
import type { World } from '../places/world.ts';
import { hash2 } from '../rules/core.ts';
import { Mesh, type Triple, white } from './mesh.ts';
import { fitted } from './tex.ts';

/** Metres of a side of the squares in which houses, land and woods are drawn or left out together. */
export const chunk = 120;
/**
 * The point 0, 0 gives 5 * 10 + 5 = 55. Numbers stay distinct only while z lies from -600 to below
 * 600, since the z index has just ten places.
 */
export const chunkOf = (x: number, z: number): number =>
  Math.floor((x + 600) / chunk) * 10 + Math.floor((z + 600) / chunk);

/** What stands in one square and is made of one material; what can burn stands apart. */
export interface Heap {
  key: string;
  mat: string;
  mesh: Mesh;
  burn: string | null;
  gate: string | null;
  /**
   * Where the part that opened the heap stands, not the middle of the heap.
   */
  x: number;
  z: number;
}

/** Bushes, roofs and stones are not all of one shade. */
function toneOf({ x, z, mat }: Part): Triple {
  // The tone hangs on the rounded position, so a part looks the same whenever its mesh is built
  // again.
  const k = 0.88 + 0.2 * hash2(Math.round(x), Math.round(z), 71);
  return mat === 'plaster'
    ? [k * 1.02, k, k * (0.92 + 0.1 * hash2(Math.round(x), Math.round(z), 72)), 1]
    : [k, k, k, 1];
}

export function addPart(mesh: Mesh, part: Part): void {
  const { s, x, y, z, w, h, d, rot, mat } = part;
  const c = toneOf(part);
  const fits = fitted.has(mat);
  const round = { c, fits };
  // The order counts: a box or ramp stays one even if its top is 'gable', and a gable wins over
  // the shapes tested after it.
  if (s === 'box') mesh.box({ x, y, z, w, h, d, rot }, c, fits);
  else if (s === 'ramp') mesh.ramp({ x, y, z, w, h, d, rot }, c);
  else if (part.top === 'gable') mesh.gable({ x, y, z, w, h, d, rot }, c);
  else if (s === 'prism')
    mesh.prism({ x, y, z, w, h, d, rot }, c, !mat.startsWith('roof') && !(mat.startsWith('cloth') && h < 2));
  else if (s === 'cone')
    mesh.lathe(
      x,
      y,
      z,
      [
        [w / 2, 0],
        [w * 0.27, h * 0.42],
        [0.02, h],
      ],
      { ...round, sides: w > 3 ? 12 : 8 },
    );
  else if (s === 'cyl')
    mesh.lathe(
      x,
      y,
      z,
      [
        [w / 2, 0],
        [w / 2, h],
        [0.01, h + 0.01],
      ],
      { ...round, fits: fits && h < 2, sides: w > 3 ? 14 : 9 },
    );
  else {
    // Six rings from angle -1.5 to 1.5 make a ball that stands on y instead of being centred
    // there. With w = 2 and h = 2 the lowest has radius 0.07 at height 0.0025.
    const rings = Array.from({ length: 6 }, (_, at) => {
      const angle = -1.5 + at * 0.6;
      return [Math.max(0.01, (Math.cos(angle) * w) / 2), h / 2 + (Math.sin(angle) * h) / 2] as const;
    });
    mesh.lathe(x, y, z, rings, { c, sides: w > 3 ? 12 : 8, rough: w > 3 ? 0.1 : 0 });
  }
}

export function heapsOf(W: World): Heap[] {
  const heaps = new Map<string, Heap>();
  for (const part of W.parts) {
    // drawSails builds these from the same part, turned to the current time; a still copy here
    // would show twice.
    if (part.top === 'sails') continue;
    const { mat, burn, gate, x, z } = part;
    // What burns or opens is keyed by its own name before its square, so one house or gate can
    // change without its neighbours.
    const place = burn ?? gate ?? String(chunkOf(x, z));
    const key = `${place} ${mat}`;
    let heap = heaps.get(key);
    if (!heap) heaps.set(key, (heap = { key, mat, mesh: new Mesh(128), burn, gate, x, z }));
    addPart(heap.mesh, part);
  }
  return [...heaps.values()];
}

/** Ribbons that float just above the ground, and never dip under the lake. */
export function roadMeshes(W: World, waterY: number): { mesh: Mesh; at: number }[] {
  const meshes = new Map<number, Mesh>();
  for (const { dense } of Object.values(W.roadPaths)) {
    let s0 = 0;
    // The full length must be known before the first quad, because the fade also counts back from
    // the end.
    const whole = dense.reduce(
      (sum, [x, z], at) => sum + (at ? Math.hypot(x - dense[at - 1]![0], z - dense[at - 1]![1]) : 0),
      0,
    );
    for (let at = 1; at < dense.length; at++) {
      const [[ax, az], [bx, bz]] = [dense[at - 1]!, dense[at]!];
      // Two equal points would give a length of 0 and a division by zero.
      const l = Math.hypot(bx - ax, bz - az) || 1;
      const side = [(-(bz - az) / l) * 3.4, ((bx - ax) / l) * 3.4] as const;
      const corner = (x: number, z: number, by: number): Triple => {
        const [cx, cz] = [x + side[0] * by, z + side[1] * by];
        return [cx, Math.max(W.height(cx, cz), waterY + 0.05) + 0.07, cz];
      };
      // A segment goes whole to the square of its starting point, so a ribbon may reach a little
      // over the border.
      const key = chunkOf(ax, az);
      let mesh = meshes.get(key);
      if (!mesh) meshes.set(key, (mesh = new Mesh(200)));
      const s1 = s0 + l;
      // It fades where it begins and ends.
      const fade = (s: number): Triple => [1, 1, 1, Math.min(1, s / 7, (whole - s) / 7)];
      const [c0, c1] = [fade(s0), fade(s1)];
      // Five strips across, so that the ribbon lies on uneven ground.
      const steps = 4;
      // p and q go from 1 to -1 in steps of 0.5, which makes four quads; each corner asks for its
      // own ground height.
      for (let k = 0; k < steps; k++) {
        const [p, q] = [1 - (2 * k) / steps, 1 - (2 * (k + 1)) / steps];
        const [u0, u1] = [(p + 1) / 2, (q + 1) / 2];
        mesh.quad(
          [corner(ax, az, p), corner(bx, bz, p), corner(bx, bz, q), corner(ax, az, q)],
          [0, 1, 0],
          [
            [u0, s0 / 6],
            [u0, s1 / 6],
            [u1, s1 / 6],
            [u1, s0 / 6],
          ],
          white,
          [c0, c1, c1, c0],
        );
      }
      s0 = s1;
    }
  }
  return [...meshes].map(([at, mesh]) => ({ mesh, at }));
}
