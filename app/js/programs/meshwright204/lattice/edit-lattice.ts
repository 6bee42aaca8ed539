/*
 * Edits the points of a lattice on a working copy in editLattice, which enter makes and exit
 * drops. Selecting and moving touch that copy alone, and the lattice changes when store copies the
 * points back.
 */
import type { ObjectData } from '../data/types.ts';
import type { Ctx, EditHook, EditPoint } from '../hooks.ts';
import { apply, copy, type Vec3 } from '../math.ts';
import { project } from '../view3d/matrices.ts';
import type { Lattice, LatticePoint } from './lattice-data.ts';

declare module '../hooks.ts' {
  interface GlobalState {
    editLattice?: { def: LatticePoint[] } | null;
  }
}

const copyPoints = (points: readonly LatticePoint[]): LatticePoint[] =>
  points.map(({ co, sel }) => ({ co: copy(co), sel }));

/**
 * Copies once more, so that editing can go on after a store without changing the lattice, and
 * raises its stamp.
 */
function store(ctx: Ctx): void {
  const lattice = ctx.G.obedit?.data as unknown as Lattice | undefined;
  if (!lattice || !ctx.G.editLattice) return;
  lattice.def = copyPoints(ctx.G.editLattice.def);
  lattice.stamp++;
}

export const EditLattice: EditHook = {
  enter(ctx, object) {
    ctx.G.editLattice = { def: copyPoints((object.data as ObjectData & Lattice).def) };
  },
  exit(ctx, save) {
    if (save) store(ctx);
    ctx.G.editLattice = null;
  },
  store,
  points: (ctx): EditPoint[] => ctx.G.editLattice?.def ?? [],
  pick(ctx, view, { x, y }, extend) {
    const points = ctx.G.editLattice?.def ?? [];
    const { obmat } = ctx.G.obedit!;
    const far = ({ co, sel }: LatticePoint) => {
      const place = project(view, apply(obmat, co));
      // A selected point counts as 5 farther away, so a click between close points prefers the
      // unselected one: 3 away and selected counts 8 and loses to 6.
      return place ? Math.hypot(place[0] - x, place[1] - y) + (sel ? 5 : 0) : Number.POSITIVE_INFINITY;
    };
    const nearest = points.reduce((best, point) => (far(point) < far(best) ? point : best), points[0]!);
    if (far(nearest) > 75) return false;
    // Read before the selection is cleared below: extending toggles the point, a plain pick always
    // selects it.
    const select = !extend || !nearest.sel;
    if (!extend) for (const point of points) point.sel = false;
    nearest.sel = select;
    return true;
  },
  borderSelect(ctx, _view, inside: (co: Vec3) => boolean, select) {
    for (const point of ctx.G.editLattice?.def ?? []) if (inside(point.co)) point.sel = select;
  },
};
