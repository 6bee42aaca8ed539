/*
 * Lets the elements of a meta object be selected, moved, scaled, duplicated and erased, and draws
 * the surface with their rings. Entering edit mode copies the elements into ctx.G.editMball, the
 * tools work on that copy, and store copies them back into the object's data. Transforms see three
 * points for each element, so that one set of point movements serves for place and size alike.
 */
import type { ObjectData } from '../data/types.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx, DrawHook, EditHook, EditPoint, SuiteEvent } from '../hooks.ts';
import { add, apply, axisOf, copy, distance, length, multiply, normalize, scale, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { startTransform } from '../transform/tool.ts';
import { nothingSelected, okee } from '../ui/messages.ts';
import { project } from '../view3d/matrices.ts';
import { drawOutline } from '../view3d/outline.ts';
import type { MetaBall, MetaElem } from './meta-data.ts';

declare module '../hooks.ts' {
  interface GlobalState {
    /**
     * Null once edit mode has been left; elemsOf then gives an empty list.
     */
    editMball?: { elems: MetaElem[] } | null;
  }
}

/**
 * The spread alone would share the co array between both elements, so it is copied separately.
 */
const copyElems = (elems: readonly MetaElem[]): MetaElem[] => elems.map((elem) => ({ ...elem, co: copy(elem.co) }));
const elemsOf = (ctx: Ctx): MetaElem[] => ctx.G.editMball?.elems ?? [];

/**
 * Copies again, so that further editing doesn't reach the stored elements.
 */
function store(ctx: Ctx): void {
  const meta = ctx.G.obedit?.data as unknown as MetaBall | undefined;
  if (meta && ctx.G.editMball) meta.elems = copyElems(ctx.G.editMball.elems);
}

/** The middle of an element, and two points of its rim: how far they stand apart tells its size. */
function elementPoints(elem: MetaElem): EditPoint[] {
  // Radius and length are kept as they were at the start. Each movement is worked out from these,
  // so repeated calls don't add up.
  const { rad, len, sel } = elem;
  const before = copy(elem.co);
  const rims: [Vec3, Vec3] = [add(before, [rad, 0, 0]), add(before, [-rad, 0, 0])];
  const put = () => {
    // With radius 2 the rims start 4 apart. Scaled by 1.5 they stand 6 apart, which gives size
    // 1.5, radius 3, and a len of 1 becomes 1.5. Moving both rims equally leaves the size at 1.
    const size = distance(...rims) / (2 * rad);
    elem.rad = Math.max(0.01, rad * size);
    elem.len = len * size;
  };
  const rim = (which: 0 | 1): EditPoint => ({
    sel,
    co: copy(rims[which]),
    // After the first rim has moved the size is only provisional; it is right once both have their
    // new places. The same goes for restore.
    apply(co) {
      rims[which] = co;
      put();
    },
    restore(co) {
      rims[which] = co;
      put();
    },
  });
  const middle: EditPoint = {
    sel,
    co: before,
    apply(co) {
      elem.co = co;
    },
    restore(co) {
      elem.co = co;
    },
  };
  return [middle, rim(0), rim(1)];
}

async function erase(ctx: Ctx): Promise<void> {
  if (!elemsOf(ctx).some(({ sel }) => sel)) return nothingSelected(ctx);
  // Edit mode may have ended while the question was open, so the copy is looked up again.
  if (!(await okee(ctx, 'Erase selected')) || !ctx.G.editMball) return;
  ctx.G.editMball.elems = elemsOf(ctx).filter(({ sel }) => !sel);
  ctx.changed();
}

function duplicate(ctx: Ctx, area: Area): void {
  const elems = elemsOf(ctx);
  // Copied while still selected: the originals are deselected below, and the copies alone follow
  // the grab.
  const copies = copyElems(elems.filter(({ sel }) => sel));
  if (copies.length === 0) {
    nothingSelected(ctx);
    return;
  }
  // Taken before the selection changes, so cancelling removes the copies and also selects the
  // originals again.
  const before = copyElems(elems);
  for (const elem of elems) elem.sel = false;
  elems.push(...copies);
  const onCancel = () => {
    if (ctx.G.editMball) ctx.G.editMball.elems = before;
  };
  startTransform(ctx, area, 'grab', { mouse: [...ctx.mouse], onCancel });
}

/** Edit mode of meta objects: the elements are its points. */
export const EditMeta: EditHook = {
  enter(ctx, object) {
    ctx.G.editMball = { elems: copyElems((object.data as ObjectData & MetaBall).elems) };
  },
  exit(ctx, save) {
    // Storing must come first, as it reads the copy that the next line drops.
    if (save) store(ctx);
    ctx.G.editMball = null;
  },
  store,
  tools: [
    ['Duplicate', 'Shift D'],
    ['Delete', 'X'],
  ],
  points: elemsOf,
  transPoints: (ctx) => elemsOf(ctx).flatMap(elementPoints),
  pick(ctx, view, { x, y }, extend) {
    const elems = elemsOf(ctx);
    const { obmat } = ctx.G.obedit!;
    const far = elems.map(({ co, sel }) => {
      const at = project(view, apply(obmat, co));
      // Distances are in pixels. A selected element counts as 5 farther away, so clicking again
      // reaches a neighbour: an unselected one at 8 wins over a selected one at 4. What can't be
      // projected is infinitely far.
      return at ? Math.hypot(at[0] - x, at[1] - y) + (sel ? 5 : 0) : Number.POSITIVE_INFINITY;
    });
    const nearest = elems[far.indexOf(Math.min(...far))];
    // An empty list gives no nearest element, and one where nothing could be projected gives
    // infinity; both end here.
    if (!nearest || Math.min(...far) > 100) return false;
    // Read before the selection is cleared. Extending toggles the element; a plain click selects
    // it.
    const select = !extend || !nearest.sel;
    if (!extend) for (const elem of elems) elem.sel = false;
    nearest.sel = select;
    return true;
  },
  borderSelect(ctx, _view, inside, select) {
    for (const elem of elemsOf(ctx)) if (inside(elem.co)) elem.sel = select;
  },
  key(ctx, area, { key, shift, ctrl, alt }: SuiteEvent) {
    if (ctrl || alt) return false;
    if (!shift && (key === 'X' || key === 'DEL')) erase(ctx);
    else if (shift && key === 'D') duplicate(ctx, area);
    else return false;
    return true;
  },
};

/** The surface like a mesh's; while it is edited, a ring around each element as far as it reaches. */
export const drawMeta: DrawHook = (ctx, r, view, { object, sel }, colour, drawType, editing) => {
  const { C, drawWire, drawBox, boundBox, circlePix } = MW204.View3D;
  const mesh = MW204.displayMesh(object, ctx)!;
  r.mvp = multiply(view.persmat, object.obmat);
  if (drawType === 'bounds') drawBox(r, boundBox(mesh.verts.map(({ co }) => co)), colour);
  else if (drawType === 'wire') drawWire(r, view, object, mesh, editing ? C.WIRE : colour);
  else if (sel && !editing) drawOutline(r, view, object, mesh, colour);
  if (!editing) return;
  r.depthTest = false;
  const size = length(axisOf(object.obmat, 0));
  // The view's own x axis, so the rim point lies sideways on the screen and its distance from the
  // middle is the ring's radius in pixels.
  const right = normalize(axisOf(view.viewinv, 0));
  for (const elem of elemsOf(ctx)) {
    const place = apply(object.obmat, elem.co);
    const [middle, rim] = [project(view, place), project(view, add(place, scale(right, elem.rad * size)))];
    const ring = elem.sel ? C.VERTSEL : elem.negative ? C.AXIS_Z : C.VERT;
    if (middle && rim) circlePix(r, middle[0], middle[1], Math.hypot(rim[0] - middle[0], rim[1] - middle[1]), ring);
    // drawVert takes a place in the object's space, so the object's matrix is set again after the
    // ring, which is given in pixels.
    r.mvp = multiply(view.persmat, object.obmat);
    MW204.Edit.drawVert(r, elem.co, ring);
  }
  r.depthTest = true;
};
