/*
 * Changes which way selected faces look and cuts or joins them between quads and triangles.
 * Direction lies in the order of a face's corners, so every turn goes through `turnRound`, which
 * reorders colours and texture places along with them. The conversions build new faces with
 * `faceLike`, replace the mesh's face list and end in `cleanup`, while the turning functions raise
 * the stamp themselves.
 */
import type { Face } from '../data/types.ts';
import { cross, distance, dot, length, mean, sub, type Vec3 } from '../math.ts';
import { cleanup, type EditMesh, edgesOf, faceLike, isSelected } from './mesh-basics.ts';
import { faceNormal } from './mesh-shape.ts';

/**
 * Corner 0 stays first and the others run backwards: four corners are taken in the order 0, 3, 2,
 * 1. The result is written into the same object, because `recalcNormals` keeps faces as keys while
 * it turns them.
 */
export function turnRound(face: Face): void {
  const order = face.v.map((_, at) => (at === 0 ? 0 : face.v.length - at));
  Object.assign(
    face,
    faceLike(
      face,
      order.map((at) => face.v[at]!),
      order,
    ),
  );
}

/**
 * Two-corner entries are loose edges and have no side to show.
 */
const chosenFaces = (mesh: EditMesh): Face[] =>
  mesh.faces.filter((face) => face.v.length > 2 && isSelected(mesh, face));

export function flipNormals(mesh: EditMesh): void {
  for (const face of chosenFaces(mesh)) turnRound(face);
  mesh.stamp++;
}

/** Turns the selected faces so that neighbours agree and each closed part shows its outside (or its inside). */
export function recalcNormals(mesh: EditMesh, inside = false): void {
  const chosen = new Set(chosenFaces(mesh));
  const edges = edgesOf(mesh);
  const besides = new Map<Face, { face: Face; edge: [number, number] }[]>();
  for (const { v, faces } of edges.values()) {
    const pair = faces.map((at) => mesh.faces[at]!).filter((face) => chosen.has(face));
    // Only an edge between exactly two chosen faces links them; at a border or where three meet,
    // no direction can be passed on.
    if (pair.length !== 2) continue;
    const [one, other] = pair as [Face, Face];
    besides.set(one, [...(besides.get(one) ?? []), { face: other, edge: v }]);
    besides.set(other, [...(besides.get(other) ?? []), { face: one, edge: v }]);
  }
  // Tells whether the face runs from a to b. For [4, 5, 6, 7] the edge 7 to 4 does, through the
  // wrap at the end, and 4 to 7 does not.
  const runs = ({ v }: Face, [a, b]: readonly [number, number]) => v[(v.indexOf(a) + 1) % v.length] === b;
  const centreOf = (face: Face) => mean(face.v.map((at) => mesh.verts[at]!.co));
  while (chosen.size > 0) {
    const part: Face[] = [];
    const waiting = [chosen.values().next().value!];
    chosen.delete(waiting[0]!);
    while (waiting.length > 0) {
      const face = waiting.pop()!;
      part.push(face);
      for (const { face: next, edge } of besides.get(face) ?? []) {
        // Deleting marks the face as met, so it is turned at most once and then serves as the
        // pattern for its own neighbours.
        if (!chosen.delete(next)) continue;
        // Neighbours that agree run through their common edge in opposite directions.
        if (runs(next, edge) === runs(face, edge)) turnRound(next);
        waiting.push(next);
      }
    }
    // The face that lies farthest out looks outwards.
    const middle = mean(part.map(centreOf));
    const farthest = part.reduce((best, face) =>
      distance(centreOf(face), middle) > distance(centreOf(best), middle) ? face : best,
    );
    // A flat face on its own has its centre in the middle, so the product is 0 and counts as
    // outwards.
    const outwards = dot(faceNormal(mesh, farthest), sub(centreOf(farthest), middle)) >= 0;
    if (outwards === inside) for (const face of part) turnRound(face);
  }
  mesh.stamp++;
}

/** Quads become two triangles along their shorter diagonal. */
export function toTriangles(mesh: EditMesh): void {
  mesh.faces = mesh.faces.flatMap((face) => {
    if (face.v.length !== 4 || !isSelected(mesh, face)) return [face];
    const [a, b, c, d] = face.v.map((at) => mesh.verts[at]!.co) as [Vec3, Vec3, Vec3, Vec3];
    const corners =
      distance(a, c) <= distance(b, d)
        ? [
            [0, 1, 2],
            [0, 2, 3],
          ]
        : [
            [0, 1, 3],
            [1, 2, 3],
          ];
    // Both triangles keep the quad's direction, and `three` also says from which corners their
    // other data come.
    return corners.map((three) =>
      faceLike(
        face,
        three.map((at) => face.v[at]!),
        three,
      ),
    );
  });
  cleanup(mesh);
}

/** Neighbouring triangles that lie nearly flat become quads, the best pairs first. */
export function toQuads(mesh: EditMesh): void {
  const pairs = [...edgesOf(mesh).values()].flatMap(({ v, faces }) => {
    const [one, other] = faces.map((at) => mesh.faces[at]!);
    if (!one || !other || faces.length !== 2 || one.v.length !== 3 || other.v.length !== 3) return [];
    if (!isSelected(mesh, one) || !isSelected(mesh, other) || one.mat !== other.mat) return [];
    const flat = dot(faceNormal(mesh, one), faceNormal(mesh, other));
    const corner = one.v.findIndex((at) => !v.includes(at));
    const tip = other.v.find((at) => !v.includes(at))!;
    // The ring starts at the corner off the common edge: [0, 1, 2] and [0, 2, 3] share 0 and 2 and
    // give [1, 2, 3, 0].
    const ring = [one.v[corner]!, one.v[(corner + 1) % 3]!, tip, one.v[(corner + 2) % 3]!];
    const points = ring.map((at) => mesh.verts[at]!.co);
    const normal = faceNormal(mesh, { v: ring });
    const square = points.map((point, at) => {
      const [after, before] = [sub(points[(at + 1) % 4]!, point), sub(points[(at + 3) % 4]!, point)];
      // This is the sine of the corner's angle: 1 for a right angle, negative where the outline
      // bends inwards.
      return dot(cross(after, before), normal) / (length(after) * length(before) || 1);
    });
    const quality = Math.min(...square);
    return flat > 0.9 && quality > 0.2 ? [{ one, other, ring, quality: quality + flat }] : [];
  });
  const gone = new Set<Face>();
  const made: Face[] = [];
  // A triangle can stand in up to three pairs; the best one takes it and the rest are passed over.
  for (const { one, other, ring } of pairs.sort((a, b) => b.quality - a.quality)) {
    if (gone.has(one) || gone.has(other)) continue;
    gone.add(one).add(other);
    // The third corner belongs to `other`, so its index in `one` is -1 and 0 stands in until its
    // data are copied below.
    const quad = faceLike(
      one,
      ring,
      ring.map((at) => Math.max(0, one.v.indexOf(at))),
    );
    const tip = other.v.indexOf(ring[2]!);
    if (quad.uv && other.uv) quad.uv[2] = [...other.uv[tip]!];
    if (quad.col && other.col) quad.col[2] = [...other.col[tip]!];
    made.push(quad);
  }
  mesh.faces = [...mesh.faces.filter((face) => !gone.has(face)), ...made];
  cleanup(mesh);
}
