/*
 * Works out where the corners of faces lie on a picture. Each way of doing it is a function of
 * type Lay that writes one pair per corner into face.uv; calculateUv lets the user choose one from
 * a menu and runs it on the selected faces. Ways that start from lengths or pixels finish with
 * fit, which brings the pairs into the range from 0 to 1.
 */
import type { Face, Mesh, SceneObject } from '../data/types.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx } from '../hooks.ts';
import { apply, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { popupMenu } from '../ui/popup-menu.ts';
import { boundBox } from '../view3d/geometry.ts';
import { project, setMatrices } from '../view3d/matrices.ts';

type Pair = [number, number];
type Lay = (mesh: Mesh, faces: readonly Face[], ctx: Ctx, area: Area, object: SceneObject) => void;

const corners: Pair[] = [
  [0, 0],
  [1, 0],
  [1, 1],
  [0, 1],
];

/** Moves and sizes coordinates so that they fill the picture. */
function fit(faces: readonly Face[]): void {
  // These are the very arrays the faces hold, so writing to them below changes the faces.
  const pairs = faces.flatMap(({ uv }) => uv ?? []);
  const { min, max } = boundBox(pairs.map(([u, v]) => [u, v, 0]));
  // One size for both directions keeps the proportions: an area 4 wide and 2 high ends up 1 by
  // 0.5. If all pairs coincide, 1 avoids a division by zero.
  const size = Math.max(max[0] - min[0], max[1] - min[1]) || 1;
  for (const pair of pairs) {
    pair[0] = (pair[0] - min[0]) / size;
    pair[1] = (pair[1] - min[1]) / size;
  }
}

/** From the points of the mesh, seen from its middle. */
const around =
  (place: (point: Vec3) => Pair): Lay =>
  (mesh, faces) => {
    const { min, max } = boundBox(faces.flatMap(({ v }) => v.map((at) => mesh.verts[at]!.co)));
    // Half the extent along each axis, or 1 where the faces are flat, which again avoids dividing
    // by zero.
    const half = min.map((low, axis) => (max[axis]! - low) / 2 || 1);
    const from = min.map((low, axis) => low + half[axis]!);
    for (const face of faces) {
      face.uv = face.v.map((at) =>
        place(mesh.verts[at]!.co.map((part, axis) => (part - from[axis]!) / half[axis]!) as Vec3),
      );
      // A face across the seam would show the whole picture backwards.
      const most = Math.max(...face.uv.map(([u]) => u));
      // With corners at 0.95 and 0.05 the second becomes 1.05, so the face spans 0.1 instead of
      // 0.9.
      for (const pair of face.uv) if (most - pair[0] > 0.5) pair[0] += 1;
    }
  };

/**
 * Angle about the z axis as a share of a full turn: the x axis gives 0.5, the y axis 0.75.
 */
const turn = ([x, y]: Vec3) => Math.atan2(y, x) / (2 * Math.PI) + 0.5;

const fromWindow: Lay = (mesh, faces, ctx, area, object) => {
  const view = setMatrices(ctx, area);
  const place = MW204.Data.whereIs(object);
  for (const face of faces)
    face.uv = face.v.map((at) => {
      // Points that can't be projected are put at 0, 0.
      const [x, y] = project(view, apply(place, mesh.verts[at]!.co)) ?? [0, 0];
      return [x, y];
    });
  fit(faces);
};

/** From the side of a cube that each face looks at. */
const cube: Lay = (mesh, faces) => {
  for (const face of faces) {
    const normal = MW204.MeshOps.faceNormal(mesh, face).map(Math.abs);
    // The axis the normal follows most is left out. For a normal of 0, 0, -1 that is z, so x and y
    // become the coordinates; the sign doesn't matter.
    const away = normal.indexOf(Math.max(...normal));
    const [u, v] = [0, 1, 2].filter((axis) => axis !== away);
    face.uv = face.v.map((at) => [mesh.verts[at]!.co[u!]!, mesh.verts[at]!.co[v!]!]);
  }
  fit(faces);
};

/**
 * The order of the entries is the order of the menu, and the choice is used as an index into it.
 */
const ways: Record<string, Lay> = {
  Cube: cube,
  Cylinder: around((point) => [turn(point), (point[2] + 1) / 2]),
  Sphere: around((point) => [turn(point), Math.atan2(point[2], Math.hypot(point[0], point[1])) / Math.PI + 0.5]),
  'Whole picture': (_mesh, faces) => {
    // Copies the pairs, because fit changes pairs in place and would otherwise spoil the table for
    // later faces.
    for (const face of faces) face.uv = face.v.map((_, at) => [...corners[at]!]);
  },
  'From Window': fromWindow,
};

/** Lays the picture onto the selected faces anew. */
export async function calculateUv(ctx: Ctx, area: Area, object: SceneObject): Promise<void> {
  const mesh = object.data as unknown as Mesh;
  // Gathered before the menu opens, and without faces of two corners, which have no area.
  const faces = mesh.faces.filter(({ sel, v }) => sel && v.length > 2);
  const choice = await popupMenu(ctx, `UV Calculation%t|${Object.keys(ways).join('|')}`);
  // null means that the menu was left without a choice.
  if (choice === null || faces.length === 0) return;
  Object.values(ways)[choice]!(mesh, faces, ctx, area, object);
  mesh.stamp++;
  ctx.changed();
}

/** Turns the picture on the selected faces by a quarter. */
export function rotateUv(mesh: Mesh): void {
  // The last pair moves to the front, so a, b, c, d becomes d, a, b, c; four turns bring a quad
  // back to where it was.
  for (const { sel, uv } of mesh.faces) if (sel && uv) uv.unshift(uv.pop()!);
  mesh.stamp++;
}
