/*
 * Makes the skirt of a coat as a grid whose vertices are computed anew for each set of bones.
 * `buildSkirt` lays down colours and provisional places, then `moveSkirt` overwrites places and
 * normals. Both go by the order of `skirtPlaces`, so the grid and that table must keep the same
 * columns and rows. On the way each point is hung between belt and legs by `skirtPoint`, gets its
 * folds, and is pushed out of the body by `over`.
 */
import { type Builder, vertexSize } from '#lib/gpu/builder.ts';
import { readColour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { smoothstep } from './head.ts';
import { type Colours, D } from './korvash-measures.ts';
import type { Bones, Side } from './types.ts';

/** A point of it: `f` 0 at the belt, 1 at the hem. Both legs carry it, so that it opens with every step. */
export function skirtPoint(m: Pick<Bones, 'pelvis' | 'thighL' | 'thighR'>, th: number, f: number): V {
  const [s, c] = [Math.sin(th), Math.cos(th)];
  const top = M4.point(m.pelvis, [0.255 * s, 0.075, 0.004 + 0.172 * c]);
  const h = [0.275 * s, -0.38, 0.205 * c];
  const left = M4.point(m.thighL, V3.sub(h, [D.hipX, D.hipY, 0]));
  const right = M4.point(m.thighR, V3.sub(h, [-D.hipX, D.hipY, 0]));
  // In the middle, where `s` is 0, both legs carry the cloth equally; from `s` = 0.3125 on the
  // left one has it alone.
  const carried = V3.lerp(right, left, clamp(0.5 + 1.6 * s));
  const hem = V3.lerp(carried, M4.point(m.pelvis, h), 0.28);
  const k = 0.35 * f * f * (3 - 2 * f) + 0.65 * f;
  const out = V3.mul(M4.dir(m.pelvis, [s, 0, c]), 0.012 * Math.sin(Math.PI * f));
  return V3.add(V3.lerp(top, hem, k), out);
}

interface Under {
  bone: Matrix;
  back: Matrix;
}
/** Keeps cloth outside of hips and legs, whatever they do: what hangs before a thigh stays before it. */
function over(place: V, th: number, legs: Readonly<Record<Side, Under>>, hips: Under): V {
  const [s, c] = [Math.sin(th), Math.cos(th)];
  let point = place;
  const { bone, back } = legs[s >= 0 ? 'L' : 'R'];
  const [x, y, z] = M4.point(back, point);
  // The thigh is taken as a cone that narrows downwards: 0.15 at the joint, 0.11 at `y` = -0.4.
  const r = 0.15 + 0.1 * y;
  if (y < 0.02 && Math.abs(x) < r) {
    const surface = Math.sqrt(r * r - x * x);
    const side = c > 0 ? Math.max(z, surface) : Math.min(z, -surface);
    // At the seams it only has to be outside.
    const outside = Math.abs(z) < surface ? Math.sign(z || 1) * surface : z;
    point = M4.point(bone, [x, y, outside + (side - outside) * smoothstep(0.1, 0.35, Math.abs(c))]);
  }
  const [px, py, pz] = M4.point(hips.back, point);
  // Below 1 the point is inside the ellipse of the hips, and dividing by `near` puts it on the
  // edge. Close to the axis that would fling it far out, so below 0.2 it stays.
  const near = Math.hypot(px / 0.252, pz / 0.178);
  if (py < -0.22 || near >= 1 || near < 0.2) return point;
  return M4.point(hips.bone, [px / near, py, pz / near]);
}
/** The way back into a bone that only turns and moves. */
const inverse = (m: Matrix): Matrix => {
  // The transposed axes undo the turn, which holds only as long as the bone has no scale.
  const axes = [0, 4, 8].map((at) => [m[at]!, m[at + 1]!, m[at + 2]!] as V);
  const from: V = [m[12]!, m[13]!, m[14]!];
  const rows = [0, 1, 2].flatMap((column) => [...axes.map((axis) => axis[column]!), 0]);
  return new Float32Array([...rows, ...axes.map((axis) => -V3.dot(axis, from)), 1]);
};

const skirt = { columns: 34, rows: 7, open: 0.16 };
const skirtPlaces = Array.from({ length: (skirt.columns + 1) * (skirt.rows + 1) }, (_, at) => {
  const [column, row] = [at % (skirt.columns + 1), Math.floor(at / (skirt.columns + 1))];
  const f = 1 - row / skirt.rows;
  // It overlaps at the belt and stands open below.
  const open = skirt.open * f - 0.02;
  return [open + (2 * Math.PI - 2 * open) * (column / skirt.columns), f] as const;
});

/** Fills the vertices of the skirt for these bones. */
export function moveSkirt(data: Float32Array, m: Bones): void {
  const wide = skirt.columns + 1;
  const under = (bone: Matrix): Under => ({ bone, back: inverse(bone) });
  const legs = { L: under(m.thighL), R: under(m.thighR) };
  const hips = under(m.pelvis);
  const places = skirtPlaces.map(([th, f]) => {
    const fold = V3.mul(M4.dir(m.pelvis, [Math.sin(th), 0, Math.cos(th)]), 0.007 * f * Math.sin(th * 9));
    return over(V3.add(skirtPoint(m, th, f), fold), th, legs, hips);
  });
  // A second pass, because a normal needs the finished places of its neighbours. At the borders
  // the point stands in for the neighbour it lacks.
  places.forEach((place, at) => {
    const [column, row] = [at % wide, Math.floor(at / wide)];
    const [before, after] = [places[column > 0 ? at - 1 : at]!, places[column < skirt.columns ? at + 1 : at]!];
    const [below, above] = [places[row > 0 ? at - wide : at]!, places[row < skirt.rows ? at + wide : at]!];
    const n = V3.norm(V3.cross(V3.sub(after, before), V3.sub(above, below)));
    // Writes only the first six numbers of a vertex; what follows them stays as built.
    data.set([...place, ...n], at * vertexSize);
  });
}

export function buildSkirt(b: Builder, { coat, coatDk }: Colours): void {
  let at = 0;
  const [cloth, hem] = [readColour(coat!), readColour(coatDk!)];
  b.grid(skirt.columns, skirt.rows, (u, v) => {
    const [th, f] = skirtPlaces[at++]!;
    const edge = u < 0.02 || u > 0.98 || v < 0.1;
    return b.vertex([Math.sin(th), -f, Math.cos(th)], [Math.sin(th), 0, Math.cos(th)], edge ? hem : cloth, u, v);
  });
}
