/*
 * Builds the mesh that shows a curve, surface or text object. `curveMesh` chooses the source (the
 * splines or text being edited, or else the stored curve) and gathers everything into one `Parts`,
 * which `append` extends. Glyph loops and flat closed splines go through `groupLoops` to
 * `addShape`; other splines are swept along a profile, built as a surface grid, or kept as wires.
 * The result is kept for each curve under a key of stamps, so a change to the curve shows only
 * once its stamp, or that of the edited copy, has moved.
 */
import type { Face, MeshData, SceneObject, Vert } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import type { Vec3 } from '../math.ts';
import type { Curve, Spline } from './curve-data.ts';
import { editedNurbs } from './edit-curve.ts';
import { textGlyphs } from './font/text-loops.ts';
import { nurbsSurface } from './nurbs.ts';
import { cleanLoop, fillShape, groupLoops, offsetLoop, type Point2, type Shape2 } from './polygon.ts';
import { splinePoints } from './spline-points.ts';
import { sweep } from './sweep.ts';

export interface Wire {
  pts: Vec3[];
  closed: boolean;
}
/** What shows a curve object: faces, or the bare lines of what is not filled. */
interface CurveMesh extends MeshData {
  wires?: Wire[];
}

type Parts = Pick<CurveMesh, 'verts' | 'faces'> & { wires: Wire[] };
const vert = (co: Vec3): Vert => ({ co, sel: false, hide: false });

/**
 * The corners of `faces` count from 0 within their own `verts`, so they are shifted by what is
 * already there: after 8 vertices, [0, 1, 2] becomes [8, 9, 10].
 */
function append(parts: Parts, verts: readonly Vert[], faces: readonly Face[]): void {
  const first = parts.verts.length;
  for (const one of verts) parts.verts.push(one);
  for (const face of faces) parts.faces.push({ ...face, v: face.v.map((at) => at + first) });
}

/** The outline of the object that serves as bevel. */
function bevelOf({ bevobj }: Curve): { profile: Point2[]; closed: boolean } | null {
  // Only the first spline of the bevel object counts, and only its x and y.
  const spline = (bevobj?.data as unknown as Curve | undefined)?.nurbs?.[0];
  const points = spline ? splinePoints(spline) : [];
  return points.length > 1 ? { profile: points.map(([x, y]) => [x, y]), closed: spline!.cyclic.u } : null;
}

/** What is drawn along an open or a 3D curve: the bevel object, a ribbon, or a pipe that `ext1` makes flat. */
function profileOf(curve: Curve): { profile: Point2[]; closed: boolean } | null {
  const bevel = bevelOf(curve);
  if (bevel) return bevel;
  const { ext1, ext2, bevresol } = curve;
  if (ext2 <= 0)
    return ext1 > 0
      ? {
          profile: [
            [0, -ext1],
            [0, ext1],
          ],
          closed: false,
        }
      : null;
  // With `bevresol` 0 there are 4 steps, so each half has 5 points, 45° apart. The first half runs
  // from [ext2, ext1] over the top to [-ext2, ext1], the second from [-ext2, -ext1] underneath and
  // back. With `ext1` 0 the end of one half falls on the start of the other.
  const steps = 2 * (bevresol + 2);
  const half = (side: 1 | -1) =>
    Array.from({ length: steps + 1 }, (_, at): Point2 => {
      const angle = (at / steps) * Math.PI;
      return [side * ext2 * Math.cos(angle), side * (ext1 + ext2 * Math.sin(angle))];
    });
  const profile = [...half(1), ...half(-1)];
  return { profile: cleanLoop(profile), closed: true };
}

/** From the back of a filled curve to its front: how far each ring of its side stands out, and at which height. */
function sideOf(curve: Curve): Point2[] {
  const { ext1, ext2, bevresol } = curve;
  const bevel = bevelOf(curve);
  // `addShape` takes the first entry for the back and the last for the front, so a bevel outline
  // has to be put in order of height.
  if (bevel) return [...bevel.profile].sort((a, b) => a[1] - b[1]);
  if (ext2 <= 0)
    return ext1 > 0
      ? [
          [0, -ext1],
          [0, ext1],
        ]
      : [[0, 0]];
  // With `bevresol` 0 the front has two points, [ext2, ext1] and [0, ext1 + ext2]. Mirrored and
  // reversed they go before it, which makes four rings with rising height.
  const steps = bevresol + 1;
  const front = Array.from({ length: steps + 1 }, (_, at): Point2 => {
    const angle = (at / steps) * (Math.PI / 2);
    return [ext2 * Math.cos(angle), ext1 + ext2 * Math.sin(angle)];
  });
  return cleanLoop([...front.map(([out, z]): Point2 => [out, -z]).reverse(), ...front]);
}

/** A filled shape with its sides. */
function addShape(parts: Parts, curve: Curve, shape: Shape2, mat: number): void {
  const side = sideOf(curve);
  const loops = [shape.outline, ...shape.holes];
  // Each offset loop must keep the number of points of its source: the caps share one set of
  // triangles, and the side faces count on `loop.length` points in every ring.
  const ring = (out: number) => loops.map((loop) => offsetLoop(loop, 1 - curve.width - out));
  const { front, back } = curve.flag;
  // The triangles are worked out once, on the back ring, and serve both caps. Their corners count
  // through the outline first and then the holes, the order in which `cap` lays its vertices.
  const inner = ring(side[0]![0]);
  const triangles = fillShape({ outline: inner[0]!, holes: inner.slice(1) });
  // `turned` reverses the corners, so that the back cap faces away from the front one.
  const cap = ([out, z]: Point2, turned: boolean) =>
    append(
      parts,
      ring(out).flatMap((loop) => loop.map(([x, y]) => vert([x, y, z]))),
      triangles.map(([a, b, c]) => ({ v: turned ? [c, b, a] : [a, b, c], mat, smooth: false })),
    );
  // A side of one ring has no depth: it gets a single cap, whatever the flags say, and no walls.
  if (front || side.length === 1) cap(side.at(-1)!, false);
  if (side.length === 1) return;
  if (back) cap(side[0]!, true);
  const rings = side.map(([out]) => ring(out));
  loops.forEach((loop, which) => {
    const count = loop.length;
    // Vertices lie ring after ring, so point `at` of a level has index level * count + at. With 4
    // points, level 1 and `at` 3 the face is [7, 4, 8, 11]. The caps have vertices of their own
    // and share none with the walls.
    const verts = side.flatMap(([, z], level) => rings[level]![which]!.map(([x, y]) => vert([x, y, z])));
    const faces: Face[] = [];
    for (let level = 0; level < side.length - 1; level++) {
      for (let at = 0; at < count; at++) {
        const next = (at + 1) % count;
        const v = [at, next, next + count, at + count].map((corner) => corner + level * count);
        faces.push({ v, mat, smooth: side.length > 2 });
      }
    }
    append(parts, verts, faces);
  });
}

function addSurface(parts: Parts, curve: Curve, spline: Spline): void {
  // A resolution of 0 on the spline falls back to that of the curve.
  const { rows, columns, points } = nurbsSurface(spline, spline.resolu || curve.resolu, spline.resolv || curve.resolv);
  const { u, v: around } = spline.cyclic;
  const faces: Face[] = [];
  // An open direction has one strip fewer than it has rows or columns: 4 rows give 3 strips, or 4
  // when cyclic, where the remainder leads the last row back to the first.
  for (let row = 0; row < rows - Number(!around); row++) {
    for (let column = 0; column < columns - Number(!u); column++) {
      const [up, right] = [((row + 1) % rows) * columns, (column + 1) % columns];
      const v = [row * columns + column, row * columns + right, up + right, up + column];
      faces.push({ v, mat: spline.mat, smooth: true });
    }
  }
  append(parts, points.map(vert), faces);
}

/** Curves that lie in the plane and are closed are filled; the others become ribbons, pipes or bare lines. */
function addSplines(parts: Parts, curve: Curve, nurbs: readonly Spline[]): void {
  // Loops wait here by material until all splines are read, because a hole can only be found among
  // loops that are grouped together. Loops of different materials therefore never cut holes in
  // each other.
  const filled = new Map<number, Point2[][]>();
  for (const spline of nurbs) {
    if (spline.pntsv > 1) {
      addSurface(parts, curve, spline);
      continue;
    }
    const points = splinePoints(spline, curve.resolu);
    const closed = spline.cyclic.u;
    if (points.length < 2) continue;
    // An empty loop means that the spline is not to be filled. One that shrinks to fewer than
    // three points, or has neither front nor back, also goes on to the profile below, with its
    // points as they were.
    const loop = closed && !curve.flag.d3 && curve.cutype === 'curve' ? cleanLoop(points) : [];
    const fills = curve.flag.front || curve.flag.back;
    if (loop.length > 2 && fills) {
      const flat = loop.map(([x, y]): Point2 => [x, y]);
      filled.set(spline.mat, [...(filled.get(spline.mat) ?? []), flat]);
      continue;
    }
    const profile = profileOf(curve);
    if (!profile) parts.wires.push({ pts: points, closed });
    else {
      const { verts, faces } = sweep(points, closed, profile.profile, profile.closed, spline.mat);
      append(parts, verts, faces);
    }
  }
  for (const [mat, loops] of filled) for (const shape of groupLoops(loops)) addShape(parts, curve, shape, mat);
}

interface Cached {
  key: string;
  mesh: CurveMesh;
}
/**
 * Keyed weakly by the curve, so an entry does not keep a discarded curve alive.
 */
const made = new WeakMap<Curve, Cached>();
let stamps = 0;

/**
 * The uid is part of it, so that exchanging one bevel object for another shows even when their
 * data have equal stamps.
 */
const stampOf = (object: SceneObject | null) => (object ? `${object.uid}.${object.data?.stamp}` : '');

/** The display mesh of a curve, surface or text object; while it is edited, of what is being edited. */
export function curveMesh(object: SceneObject, ctx: Ctx): CurveMesh {
  const curve = object.data as unknown as Curve;
  // Compared by data and not by object: every object that shares the edited curve shows the edit.
  const edited = ctx.G.editCurve && ctx.G.obedit?.data === object.data ? ctx.G.editCurve : null;
  const typed = ctx.G.editText && ctx.G.obedit?.data === object.data ? ctx.G.editText : null;
  // A missing stamp joins as an empty piece, so entering and leaving edit mode change the key too.
  const key = [curve.stamp, edited?.stamp, typed?.stamp, stampOf(curve.bevobj), stampOf(curve.textoncurve)].join();
  const before = made.get(curve);
  if (before?.key === key) return before.mesh;
  const parts: Parts = { verts: [], faces: [], wires: [] };
  if (curve.cutype === 'font') {
    const text = typed ? { ...curve, str: typed.str } : curve;
    for (const loops of textGlyphs(text)) for (const shape of groupLoops(loops)) addShape(parts, curve, shape, 0);
  } else addSplines(parts, curve, edited ? editedNurbs(ctx) : curve.nurbs);
  // The stamp must be set before `layWires`, which copies it into the edge cache.
  const mesh: CurveMesh = { ...parts, mats: curve.mats, stamp: ++stamps, twoSided: true };
  if (parts.faces.length === 0) layWires(mesh);
  made.set(curve, { key, mesh });
  return mesh;
}

/** Bare lines have no faces, yet they are drawn, picked and framed as the edges of a mesh. */
function layWires(mesh: CurveMesh): void {
  // Three points that start at vertex 0 give [0, 1] and [1, 2], and a closed wire adds [2, 0].
  const edges: [number, number][] = [];
  for (const { pts, closed } of mesh.wires ?? []) {
    const first = mesh.verts.length;
    for (const place of pts) mesh.verts.push(vert(place));
    for (let at = 1; at < pts.length; at++) edges.push([first + at - 1, first + at]);
    if (closed) edges.push([first + pts.length - 1, first]);
  }
  // With no faces to derive edges from, the cache is filled by hand and marked with the mesh's own
  // face list and stamp.
  mesh._edgeCache = { faces: mesh.faces, count: 0, stamp: mesh.stamp, edges };
}
