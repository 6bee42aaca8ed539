import type { ObjectData } from '../data/types.ts';
import type { Ctx, EditHook, EditPoint, SuiteEvent } from '../hooks.ts';
import { add, apply, copy, sub, type Vec3 } from '../math.ts';
import { project } from '../view3d/matrices.ts';
import type { View } from '../view3d/view.ts';
import { calcBezHandles } from './bezier.ts';
import { type BezierKnot, type ControlPoint, type Curve, copySpline, type Spline } from './curve-data.ts';

/** The working copy of the splines that are being edited. */
interface EditedCurve {
  nurbs: Spline[];
  stamp: number;
  /** The stamp for which the handles lie as their types ask. */
  settled: number;
}

declare module '../hooks.ts' {
  interface GlobalState {
    editCurve?: EditedCurve | null;
  }
}

let stamps = 0;
/** Says that the edited splines have changed. */
export function touch(ctx: Ctx): void {
  if (ctx.G.editCurve) ctx.G.editCurve.stamp = ++stamps;
}

/** The edited splines, their handles in place. */
export function editedNurbs(ctx: Ctx): Spline[] {
  const { editCurve } = ctx.G;
  if (!editCurve) return [];
  if (editCurve.settled !== editCurve.stamp) {
    for (const spline of editCurve.nurbs) if (spline.type === 'bezier') calcBezHandles(spline);
    editCurve.settled = editCurve.stamp;
  }
  return editCurve.nurbs;
}

export const isKnotSelected = ({ f1, f2, f3 }: BezierKnot): boolean => f1 || f2 || f3;
export function selectKnot(knot: BezierKnot, select: boolean): void {
  knot.f1 = knot.f2 = knot.f3 = select;
}

/** A knot as one point: its handles go along, and are selected with it. */
function knotPoint(ctx: Ctx, knot: BezierKnot): EditPoint {
  const write = (co: Vec3) => {
    const by = sub(co, knot.vec[1]);
    knot.vec = knot.vec.map((point) => add(point, by)) as BezierKnot['vec'];
    touch(ctx);
  };
  return {
    get sel() {
      return isKnotSelected(knot);
    },
    set sel(select) {
      selectKnot(knot, select);
    },
    get co() {
      return knot.vec[1];
    },
    set co(co) {
      write(co);
    },
    apply: write,
    restore: write,
  };
}

function writeControl(ctx: Ctx, point: ControlPoint, [x, y, z]: Vec3): void {
  point.co = [x, y, z, point.co[3]]; // The weight stays.
  touch(ctx);
}

function controlEditPoint(ctx: Ctx, point: ControlPoint): EditPoint {
  const write = (co: Vec3) => writeControl(ctx, point, co);
  return {
    get sel() {
      return point.f;
    },
    set sel(select) {
      point.f = select;
    },
    get co() {
      return copy(point.co);
    },
    set co(co) {
      write(co);
    },
    apply: write,
    restore: write,
  };
}

/** One of the three points of a knot. Moved by itself, an automatic handle begins to stand where it is put. */
function handlePoint(ctx: Ctx, knot: BezierKnot, which: 0 | 1 | 2): EditPoint {
  const start = copy(knot.vec[which]);
  const { f1, f2, f3, h1, h2 } = knot;
  const alone = !f2 && which !== 1;
  return {
    co: copy(start),
    sel: f2 || (which === 0 ? f1 : which === 2 && f3),
    apply(co) {
      knot.vec[which] = copy(co);
      if (alone && Math.hypot(...sub(co, start)) > 1e-9) {
        if (knot.h1 === 'auto' || knot.h2 === 'auto') knot.h1 = knot.h2 = 'align';
        if (which === 0 && knot.h1 === 'vector') knot.h1 = 'free';
        if (which === 2 && knot.h2 === 'vector') knot.h2 = 'free';
      }
      touch(ctx);
    },
    restore(co) {
      knot.vec[which] = copy(co);
      Object.assign(knot, { h1, h2 });
      touch(ctx);
    },
  };
}

function store(ctx: Ctx): void {
  const curve = ctx.G.obedit?.data as unknown as Curve | undefined;
  if (!curve || !ctx.G.editCurve) return;
  curve.nurbs = editedNurbs(ctx).map(copySpline);
  curve.stamp++;
}

interface Candidate {
  place: Vec3;
  selected: boolean;
  select(on: boolean): void;
}

function candidates(ctx: Ctx): Candidate[] {
  return editedNurbs(ctx).flatMap(({ bezt, bp }) => [
    ...bezt.flatMap((knot): Candidate[] => [
      { place: knot.vec[1], selected: knot.f2, select: (on) => selectKnot(knot, on) },
      {
        place: knot.vec[0],
        selected: knot.f1,
        select(on) {
          knot.f1 = on;
        },
      },
      {
        place: knot.vec[2],
        selected: knot.f3,
        select(on) {
          knot.f3 = on;
        },
      },
    ]),
    ...bp.map(
      (point): Candidate => ({
        place: copy(point.co),
        selected: point.f,
        select(on) {
          point.f = on;
        },
      }),
    ),
  ]);
}

function pick(ctx: Ctx, view: View, { x, y }: SuiteEvent, extend: boolean): boolean {
  const { obmat } = ctx.G.obedit!;
  let best: Candidate | undefined;
  let nearest = 50;
  for (const candidate of candidates(ctx)) {
    const place = project(view, apply(obmat, candidate.place));
    // What is selected already comes last, so that another click takes what lies beneath.
    const far = place ? Math.hypot(place[0] - x, place[1] - y) + (candidate.selected ? 5 : 0) : nearest;
    if (far < nearest) [best, nearest] = [candidate, far];
  }
  if (!best) return false;
  if (!extend) deselectAll(ctx);
  best.select(!extend || !best.selected);
  touch(ctx);
  return true;
}

export function deselectAll(ctx: Ctx): void {
  for (const { bezt, bp } of editedNurbs(ctx)) {
    for (const knot of bezt) selectKnot(knot, false);
    for (const point of bp) point.f = false;
  }
}

/** Edit mode of curves and surfaces. */
export const EditCurve = {
  enter(ctx, object) {
    const { nurbs } = object.data as ObjectData & Curve;
    ctx.G.editCurve = { nurbs: nurbs.map(copySpline), stamp: ++stamps, settled: -1 };
  },
  exit(ctx, save) {
    if (save) store(ctx);
    ctx.G.editCurve = null;
  },
  store,
  /** One for each knot of a Bézier spline, and one for each point of the others. */
  points: (ctx) =>
    editedNurbs(ctx).flatMap(({ type, bezt, bp }) =>
      type === 'bezier' ? bezt.map((knot) => knotPoint(ctx, knot)) : bp.map((point) => controlEditPoint(ctx, point)),
    ),
  /** What a transform moves: each knot with both of its handles, and every other point. */
  transPoints: (ctx) =>
    editedNurbs(ctx).flatMap(({ type, bezt, bp }) =>
      type === 'bezier'
        ? bezt.flatMap((knot) => ([0, 1, 2] as const).map((which) => handlePoint(ctx, knot, which)))
        : bp.map((point): EditPoint => {
            const write = (co: Vec3) => writeControl(ctx, point, co);
            return { co: copy(point.co), sel: point.f, apply: write, restore: write };
          }),
    ),
  pick,
  borderSelect(ctx, _view, inside, select) {
    for (const { bezt, bp } of editedNurbs(ctx)) {
      for (const knot of bezt) if (inside(knot.vec[1])) selectKnot(knot, select);
      for (const point of bp) if (inside(copy(point.co))) point.f = select;
    }
    touch(ctx);
  },
} satisfies EditHook;
