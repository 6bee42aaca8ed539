import type { Face, MeshData, Vert } from '../data/types.ts';
import type { Vec3 } from '../math.ts';
import { elementField, field } from './field.ts';
import type { MetaBall, MetaElem } from './meta-data.ts';

/** More nodes than this take longer than anybody wants to wait: the cells grow instead. */
const MOST_NODES = 3_000_000;

interface Grid {
  start: Vec3;
  cell: number;
  counts: Vec3;
  values: Float32Array;
}

const reachOf = ({ rad, type, len }: MetaElem, axis: number) => rad + (type === `tube${'xyz'[axis]}` ? len : 0);

/** The field at the nodes of a grid; each element is added only as far as it reaches. */
function fillGrid(elems: readonly MetaElem[], wanted: number): Grid | null {
  const solid = elems.filter(({ negative }) => !negative);
  if (solid.length === 0) return null;
  const axes = [0, 1, 2] as const;
  const low = axes.map((axis) => Math.min(...solid.map((elem) => elem.co[axis] - reachOf(elem, axis))));
  const high = axes.map((axis) => Math.max(...solid.map((elem) => elem.co[axis] + reachOf(elem, axis))));
  const size = axes.map((axis) => high[axis]! - low[axis]!);
  const room = size[0]! * size[1]! * size[2]!;
  const cell = Math.max(wanted, 0.005, Math.cbrt(room / MOST_NODES));
  const counts = size.map((value) => Math.ceil(value / cell) + 2) as Vec3;
  const start = low.map((value) => value - cell / 2) as Vec3;
  const values = new Float32Array(counts[0] * counts[1] * counts[2]);
  for (const elem of elems) {
    const [from, to] = [-1, 1].map((side) =>
      axes.map((axis) => {
        const at = (elem.co[axis] + side * reachOf(elem, axis) - start[axis]) / cell;
        return Math.max(0, Math.min(counts[axis] - 1, side < 0 ? Math.ceil(at) : Math.floor(at)));
      }),
    ) as [Vec3, Vec3];
    for (let z = from[2]; z <= to[2]; z++)
      for (let y = from[1]; y <= to[1]; y++)
        for (let x = from[0]; x <= to[0]; x++)
          values[(z * counts[1] + y) * counts[0] + x]! += elementField(
            elem,
            start[0] + x * cell,
            start[1] + y * cell,
            start[2] + z * cell,
          );
  }
  return { start, cell, counts, values };
}

/** Brings a point near the surface onto it, along the way in which the field changes most. */
function settle(elems: readonly MetaElem[], threshold: number, point: Vec3, cell: number): Vec3 {
  let [x, y, z] = point;
  const step = cell * 0.05;
  for (let round = 0; round < 2; round++) {
    const here = field(elems, x, y, z);
    const slope = [
      (field(elems, x + step, y, z) - here) / step,
      (field(elems, x, y + step, z) - here) / step,
      (field(elems, x, y, z + step) - here) / step,
    ];
    const steep = slope.reduce((sum, value) => sum + value * value, 0);
    if (steep < 1e-9) break;
    const far = (threshold - here) / steep;
    const limit = Math.min(1, (cell * 0.6) / (Math.abs(far) * Math.sqrt(steep) || 1));
    x += slope[0]! * far * limit;
    y += slope[1]! * far * limit;
    z += slope[2]! * far * limit;
  }
  return [x, y, z];
}

/** The twelve edges of a cell, as pairs of its corners; corner bits are x, y, z. */
const cellEdges = [0, 1, 2, 3, 4, 5, 6, 7].flatMap((corner) =>
  [1, 2, 4].flatMap((bit) => (corner & bit ? [] : [[corner, corner | bit] as const])),
);

/** The surface where the field equals the threshold: one point in every cell that it runs through, joined by quads. */
export function polygonize(
  meta: Pick<MetaBall, 'threshold'> & { elems: readonly MetaElem[] },
  cellSize: number,
): MeshData {
  const { elems, threshold } = meta;
  const verts: Vert[] = [];
  const faces: Face[] = [];
  const mesh: MeshData = { verts, faces, mats: [], stamp: 0, twoSided: false };
  const grid = fillGrid(elems, cellSize);
  if (!grid) return mesh;
  const { start, cell, counts, values } = grid;
  const [nx, ny, nz] = counts;
  const steps = [1, nx, nx * ny] as const;
  const corners = [0, 1, 2, 3, 4, 5, 6, 7].map(
    (corner) => (corner & 1) * steps[0] + ((corner >> 1) & 1) * steps[1] + ((corner >> 2) & 1) * steps[2],
  );
  const pointOf = new Map<number, number>();
  for (let z = 0; z < nz - 1; z++) {
    for (let y = 0; y < ny - 1; y++) {
      for (let x = 0; x < nx - 1; x++) {
        const node = (z * ny + y) * nx + x;
        let inside = 0;
        for (let corner = 0; corner < 8; corner++) if (values[node + corners[corner]!]! >= threshold) inside++;
        if (inside === 0 || inside === 8) continue;
        const middle = crossing(values, node, corners, threshold);
        const point = [x, y, z].map((value, axis) => start[axis]! + (value + middle[axis]!) * cell) as Vec3;
        pointOf.set(node, verts.length);
        verts.push({ co: settle(elems, threshold, point, cell), sel: false, hide: false });
      }
    }
  }
  // Around every edge that pierces the surface lie four cells.
  for (const node of pointOf.keys()) {
    for (let axis = 0; axis < 3; axis++) {
      const [from, to] = [values[node]! >= threshold, values[node + steps[axis]!]! >= threshold];
      if (from === to) continue;
      const [one, other] = [steps[(axis + 1) % 3]!, steps[(axis + 2) % 3]!];
      const around = [node, node - one, node - one - other, node - other].map((at) => pointOf.get(at));
      if (around.includes(undefined)) continue;
      const v = around as number[];
      faces.push({ v: from ? v : v.reverse(), mat: 0, smooth: true });
    }
  }
  return mesh;
}

/** The mean of the places where the surface cuts the edges of a cell, from 0 to 1 along each axis. */
function crossing(values: Float32Array, node: number, corners: readonly number[], threshold: number): Vec3 {
  const sum: Vec3 = [0, 0, 0];
  let cuts = 0;
  for (const [a, b] of cellEdges) {
    const [from, to] = [values[node + corners[a]!]!, values[node + corners[b]!]!];
    if (from >= threshold === to >= threshold) continue;
    const share = (threshold - from) / (to - from);
    for (let axis = 0; axis < 3; axis++) {
      const [low, high] = [(a >> axis) & 1, (b >> axis) & 1];
      sum[axis]! += low + (high - low) * share;
    }
    cuts++;
  }
  return sum.map((value) => value / cuts) as Vec3;
}
