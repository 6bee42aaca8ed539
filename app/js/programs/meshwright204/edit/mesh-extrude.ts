import type { Face } from '../data/types.ts';
import { add, apply, fromTurn, multiply, scale, sub, translation, turn, type Vec3 } from '../math.ts';
import {
  addVert,
  cleanup,
  dropVerts,
  type EditMesh,
  edgesOf,
  faceLike,
  isSelected,
  looseEdge,
  selected,
} from './mesh-basics.ts';

/**
 * Pulls the selection out of the mesh: selected faces are lifted, their outline and selected edges get side faces, single
 * vertices an edge. The new vertices lie on the old ones and are selected instead. Faces that stood alone leave a bottom.
 */
export function extrude(mesh: EditMesh): boolean {
  const corners = selected(mesh);
  if (corners.length === 0) return false;
  const lifted = new Set(mesh.faces.filter((face) => face.v.length > 2 && isSelected(mesh, face)));
  const others = new Set(mesh.faces.flatMap((face) => (face.v.length > 2 && !lifted.has(face) ? face.v : [])));
  const edges = [...edgesOf(mesh).values()].filter(({ v }) =>
    v.every((at) => mesh.verts[at]!.sel && !mesh.verts[at]!.hide),
  );
  const copies = new Map(corners.map((at) => [at, addVert(mesh, mesh.verts[at]!.co, true, at)]));
  const copyOf = (at: number) => copies.get(at)!;
  for (const at of corners) mesh.verts[at]!.sel = false;

  const { faces } = mesh;
  const sides: Face[] = [];
  const joined = new Set<number>();
  for (const { v, faces: around } of edges) {
    for (const at of v) joined.add(at);
    const raised = around.filter((face) => lifted.has(faces[face]!));
    if (raised.length > 1) continue;
    const [index] = raised.length === 1 ? raised : around;
    const beside = index === undefined ? undefined : faces[index]!;
    let [a, b] = v;
    if (beside) {
      const runs = beside.v[(beside.v.indexOf(a) + 1) % beside.v.length] === b;
      // A side runs along a lifted face as the face does, and along one that stays the other way round.
      if (runs !== (raised.length === 1)) [a, b] = [b, a];
    }
    sides.push({ v: [a, b, copyOf(b), copyOf(a)], mat: beside?.mat ?? 0, smooth: beside?.smooth ?? false });
  }
  const bottoms = facesAlone(lifted, others).map((face) => {
    const back = face.v.map((_, at) => face.v.length - 1 - at);
    return faceLike(
      face,
      back.map((at) => face.v[at]!),
      back,
    );
  });
  for (const face of lifted) face.v = face.v.map(copyOf);
  mesh.faces = mesh.faces.concat(sides, bottoms);
  for (const at of corners) if (!joined.has(at)) mesh.faces.push(looseEdge(at, copyOf(at)));
  cleanup(mesh);
  // The inner vertices of a lifted surface have nothing left to hold.
  const used = new Set(mesh.faces.flatMap(({ v }) => v));
  dropVerts(mesh, (at) => copies.has(at) && !used.has(at));
  return true;
}

/** The lifted faces whose surface is joined to no face that stays. */
function facesAlone(lifted: ReadonlySet<Face>, others: ReadonlySet<number>): Face[] {
  const leaders = new Map<number, number>();
  const leaderOf = (at: number): number => {
    let leader = at;
    while ((leaders.get(leader) ?? leader) !== leader) leader = leaders.get(leader)!;
    leaders.set(at, leader);
    return leader;
  };
  for (const { v } of lifted) for (const at of v) leaders.set(leaderOf(at), leaderOf(v[0]!));
  const standing = new Set([...leaders.keys()].filter((at) => others.has(at)).map(leaderOf));
  return [...lifted].filter(({ v }) => !standing.has(leaderOf(v[0]!)));
}

/** Turns the selection around an axis, leaving side faces (or, with `copies`, copies) behind at each step. */
export function spin(
  mesh: EditMesh,
  options: { centre: Vec3; axis: Vec3; angle: number; steps: number; rise?: Vec3; copies?: (mesh: EditMesh) => void },
): boolean {
  const { centre, axis, angle, steps, rise = [0, 0, 0], copies } = options;
  if (selected(mesh).length === 0) return false;
  const step = multiply(
    translation(add(centre, scale(rise, 1 / steps))),
    multiply(fromTurn(turn(axis, angle / steps)), translation(scale(centre, -1))),
  );
  for (let at = 0; at < steps; at++) {
    if (copies) copies(mesh);
    else extrude(mesh);
    for (const vert of selected(mesh).map((index) => mesh.verts[index]!)) vert.co = apply(step, vert.co);
  }
  mesh.stamp++;
  return true;
}

/** Vertices nearer to each other than a distance become one; gives how many went. */
export function removeDoubles(mesh: EditMesh, limit = 0.001): number {
  const cells = new Map<string, number[]>();
  const into = new Map<number, number>();
  const cell = (co: Vec3, by: Vec3 = [0, 0, 0]) => co.map((value, i) => Math.floor(value / limit) + by[i]!).join();
  const near = [-1, 0, 1];
  for (const at of selected(mesh)) {
    const { co } = mesh.verts[at]!;
    const found = near
      .flatMap((x) => near.flatMap((y) => near.flatMap((z) => cells.get(cell(co, [x, y, z])) ?? [])))
      .find((other) => Math.hypot(...sub(mesh.verts[other]!.co, co)) <= limit);
    if (found !== undefined) into.set(at, found);
    else cells.set(cell(co), [...(cells.get(cell(co)) ?? []), at]);
  }
  join(mesh, into);
  return into.size;
}

/** The selected vertices become one, at their middle or at a given place. */
export function merge(mesh: EditMesh, place: Vec3): void {
  const [first, ...rest] = selected(mesh);
  if (first === undefined) return;
  mesh.verts[first]!.co = [...place];
  join(mesh, new Map(rest.map((at) => [at, first])));
}

function join(mesh: EditMesh, into: ReadonlyMap<number, number>): void {
  if (into.size === 0) return;
  for (const face of mesh.faces) face.v = face.v.map((at) => into.get(at) ?? at);
  cleanup(mesh);
  const met = new Set<string>();
  mesh.faces = mesh.faces.filter(({ v }) => {
    const key = [...v].sort((a, b) => a - b).join();
    return v.length < 3 || (!met.has(key) && met.add(key));
  });
  dropVerts(mesh, (at) => into.has(at));
}
