/*
 * Turns key presses into changes to the splines under edit. curveKey finds a command in the keys
 * table; the command picks its splines by their selection flags, edits them in place or replaces
 * the list in ctx.G.editCurve, and ends in changed so that the rest of the program hears of it.
 * Extrude and duplicate go another way: they copy the splines first, add new points that alone
 * matter to the drag, and hand over to the grab transform, whose cancel puts the copies back.
 * Splines of points keep pntsu times pntsv equal to the length of bp, so code that adds or removes
 * points must update those counts as well.
 */
import type { Area } from '../frame/area.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { add, mix, sub, type Vec3 } from '../math.ts';
import { startTransform } from '../transform/tool.ts';
import { cannotBegin, error, nothingSelected, okee } from '../ui/messages.ts';
import { popupMenu } from '../ui/popup-menu.ts';
import { bezPoint } from './bezier.ts';
import { type BezierKnot, type ControlPoint, copySpline, type HandleType, type Spline } from './curve-data.ts';
import { deselectAll, EditCurve, editedNurbs, isKnotSelected, selectKnot, touch } from './edit-curve.ts';

const selectedCount = ({ bezt, bp }: Spline) => bezt.filter(isKnotSelected).length + bp.filter(({ f }) => f).length;
export const chosenSplines = (ctx: Ctx): Spline[] => editedNurbs(ctx).filter((spline) => selectedCount(spline) > 0);

function changed(ctx: Ctx): void {
  touch(ctx);
  ctx.changed();
}

/** Runs for every spline in which something is selected. */
export const forChosen =
  (act: (spline: Spline) => void) =>
  (ctx: Ctx): void => {
    // chosenSplines has built its list before the first call, so an act may alter the selection
    // without upsetting the loop.
    for (const spline of chosenSplines(ctx)) act(spline);
    changed(ctx);
  };

const toggleCyclic = forChosen((spline) => {
  spline.cyclic.u = !spline.cyclic.u;
});

/** Free and aligned take turns; every other type is set as it is asked for. */
export function setHandles(ctx: Ctx, type: HandleType | 'toggle'): void {
  const chosen = editedNurbs(ctx).flatMap(({ bezt }) => bezt.filter(isKnotSelected));
  // One aligned handle among the selected ones is enough to make the toggle choose free for all of
  // them; with none aligned it chooses align. A knot of which only the middle is selected does not
  // count here.
  const aligned = chosen.some(({ f1, f3, h1, h2 }) => (f1 && h1 === 'align') || (f3 && h2 === 'align'));
  const wanted = type === 'toggle' ? (aligned ? 'free' : 'align') : type;
  for (const knot of chosen) {
    // A selected middle sets both sides, while a selected handle sets only its own side.
    if (knot.f1 || knot.f2) knot.h1 = wanted;
    if (knot.f3 || knot.f2) knot.h2 = wanted;
  }
  changed(ctx);
}

/** New knots and points halfway between selected neighbours; the shape of Bézier splines stays. */
export const subdivide = forChosen((spline) => {
  if (spline.type === 'bezier') subdivideBezier(spline);
  else if (spline.pntsv === 1) {
    const { bp, cyclic } = spline;
    // Three selected points a, b, c of an open line become a, ab, b, bc, c. A cyclic one also gets
    // a point between c and a.
    spline.bp = bp.flatMap((point, at) => {
      const next = bp[at + 1] ?? (cyclic.u ? bp[0] : undefined);
      if (!next || !point.f || !next.f) return [point];
      // The fourth number of co, the weight, is averaged along with the place.
      const co = point.co.map((value, i) => (value + next.co[i]!) / 2) as ControlPoint['co'];
      return [point, { co, f: true }];
    });
    spline.pntsu = spline.bp.length;
  } else subdivideSurface(spline);
});

function subdivideBezier(spline: Spline): void {
  const { bezt, cyclic } = spline;
  const made: BezierKnot[] = [];
  // Splits each segment between selected knots at its middle by repeated halving (de Casteljau),
  // which gives two Bézier pieces that together trace the old one.
  bezt.forEach((knot, at) => {
    made.push(knot);
    const next = bezt[at + 1] ?? (cyclic.u ? bezt[0] : undefined);
    // In a cyclic spline of one knot the neighbour is the knot itself, and there is no segment to
    // split.
    if (!next || next === knot || !isKnotSelected(knot) || !isKnotSelected(next)) return;
    const [p0, p1, p2, p3] = [knot.vec[1], knot.vec[2], next.vec[0], next.vec[1]];
    // With control values 0, 1, 2, 3 on one axis, a, b, c are 0.5, 1.5, 2.5; the new knot sits at
    // 1.5 with its handles at 1 and 2.
    const [a, b, c] = [mix(p0, p1, 0.5), mix(p1, p2, 0.5), mix(p2, p3, 0.5)];
    // copySpline serves here to copy a single knot, so the new one takes over flags and handle
    // types without sharing an object with the old.
    const middle: BezierKnot = {
      ...copySpline({ ...spline, bezt: [knot] }).bezt[0]!,
      vec: [mix(a, b, 0.5), bezPoint(p0, p1, p2, p3, 0.5), mix(b, c, 0.5)],
    };
    // Both inner handles must shrink to half, or the pieces would bulge away from the old curve.
    // This touches only the two handles that face this segment, so the next segment still reads
    // its own control points unaltered.
    knot.vec[2] = a;
    next.vec[0] = c;
    // The new handles lie on one line through the knot by construction, so aligned fits them where
    // free was inherited.
    if (middle.h1 === 'free' || middle.h2 === 'free') middle.h1 = middle.h2 = 'align';
    made.push(middle);
  });
  spline.bezt = made;
}

/**
 * Refines the whole surface, whichever of its points are selected. An open grid of 4 by 4 points
 * becomes 7 by 7.
 */
function subdivideSurface(spline: Spline): void {
  const { pntsu, pntsv } = spline;
  const rows = Array.from({ length: pntsv }, (_, row) => spline.bp.slice(row * pntsu, (row + 1) * pntsu));
  const between = (a: ControlPoint, b: ControlPoint): ControlPoint => ({
    co: a.co.map((value, i) => (value + b.co[i]!) / 2) as ControlPoint['co'],
    f: a.f && b.f,
  });
  // Works on a list of points and on a list of rows alike; middle tells how two neighbours are
  // blended, and closed adds one between the last and the first.
  const finer = <T>(list: readonly T[], closed: boolean, middle: (a: T, b: T) => T): T[] =>
    list.flatMap((one, at) => {
      const next = list[at + 1] ?? (closed ? list[0] : undefined);
      return next === undefined ? [one] : [one, middle(one, next)];
    });
  const wide = rows.map((row) => finer(row, spline.cyclic.u, between));
  // The rows are already widened, and all to the same length, so they can be blended point by
  // point.
  const high = finer(wide, spline.cyclic.v, (a, b) => a.map((point, at) => between(point, b[at]!)));
  Object.assign(spline, { bp: high.flat(), pntsu: wide[0]!.length, pntsv: high.length });
}

export const switchDirection = forChosen((spline) => {
  // Reversing the order is not enough: each knot must also swap its two handles with their flags
  // and types, or the curve would change shape.
  spline.bezt = spline.bezt
    .map((knot): BezierKnot => {
      const [first, at, second] = knot.vec;
      return { ...knot, vec: [second, at, first], f1: knot.f3, f3: knot.f1, h1: knot.h2, h2: knot.h1 };
    })
    .reverse();
  const { pntsu } = spline;
  const rows = Array.from({ length: spline.pntsv }, (_, row) => spline.bp.slice(row * pntsu, (row + 1) * pntsu));
  // Points turn round within their row and the rows keep their order, so a surface is reversed
  // along u only.
  spline.bp = rows.flatMap((row) => row.reverse());
});

/** Takes away the selected points; of a surface only whole rows and columns. */
function eraseSelected(ctx: Ctx): void {
  const { editCurve } = ctx.G;
  if (!editCurve) return;
  for (const spline of editCurve.nurbs) {
    spline.bezt = spline.bezt.filter((knot) => !isKnotSelected(knot));
    if (spline.pntsv > 1) eraseRows(spline);
    else {
      spline.bp = spline.bp.filter(({ f }) => !f);
      spline.pntsu = spline.bp.length;
    }
  }
  // Splines that lost all their points go too; other commands read the first and last point
  // without checking that there is one.
  editCurve.nurbs = editCurve.nurbs.filter(({ bezt, bp }) => bezt.length + bp.length > 0);
}

function eraseRows(spline: Spline): void {
  const { bp, pntsu, pntsv } = spline;
  // A row stays as soon as one of its points is unselected, so scattered selected points in a
  // surface are not erased.
  const keptRows = Array.from({ length: pntsv }, (_, row) => row).filter(
    (row) => !bp.slice(row * pntsu, (row + 1) * pntsu).every(({ f }) => f),
  );
  const wholeColumn = (column: number) => bp.every(({ f }, at) => at % pntsu !== column || f);
  const keptColumns = Array.from({ length: pntsu }, (_, column) => column).filter((column) => !wholeColumn(column));
  // When everything is selected, every row is; then the columns have nothing to say.
  const columns = keptRows.length === 0 ? [] : keptColumns;
  // Indexing uses the old pntsu, so the new counts may only be stored afterwards.
  spline.bp = keptRows.flatMap((row) => columns.map((column) => bp[row * pntsu + column]!));
  spline.pntsu = columns.length;
  // A fully erased surface ends with no points but a pntsv of 1; eraseSelected then drops it from
  // the list.
  spline.pntsv = Math.max(1, keptRows.length);
}

/** Cuts splines open between two selected neighbours. */
function eraseSegment(ctx: Ctx): void {
  const { editCurve } = ctx.G;
  if (!editCurve) return;
  editCurve.nurbs = editCurve.nurbs.flatMap((spline) => {
    const list = spline.type === 'bezier' ? spline.bezt : spline.bp;
    // The index wraps round, so the neighbour after the last point is the first.
    const on = (at: number) => {
      const point = list[at % list.length]!;
      return 'f' in point ? point.f : isKnotSelected(point);
    };
    // Only the first selected pair of a spline is cut. The pair of last and first counts only when
    // the spline is cyclic.
    const cut = list.findIndex((_, at) => (at < list.length - 1 || spline.cyclic.u) && on(at) && on(at + 1));
    if (cut < 0 || spline.pntsv > 1) return [spline];
    const part = (from: number, to: number): Spline => {
      const { bezt, bp } = spline;
      const made = copySpline({ ...spline, bezt: bezt.slice(from, to), bp: bp.slice(from, to) });
      return { ...made, pntsu: made.bp.length, cyclic: { u: false, v: false } };
    };
    // With five points and a cut after index 2, the parts hold points 0 to 2 and 3 to 4. A part
    // left with a single point is dropped, so cutting a line of two points removes it.
    if (!spline.cyclic.u)
      return [part(0, cut + 1), part(cut + 1, list.length)].filter((one) => one.bezt.length + one.bp.length > 1);
    const [head, tail] = [part(0, cut + 1), part(cut + 1, list.length)];
    // A cyclic spline stays in one piece: cut after index 1 of five, it runs 2, 3, 4, 0, 1, and
    // the opening lies between the two selected points.
    const bp = [...tail.bp, ...head.bp];
    return [{ ...head, bezt: [...tail.bezt, ...head.bezt], bp, pntsu: bp.length }];
  });
}

async function eraseMenu(ctx: Ctx): Promise<void> {
  const choice = await popupMenu(ctx, 'ERASE %t|Selected%x0|Segment%x1|All%x2');
  // editCurve is looked up again after the wait, since editing may have ended while the menu was
  // open.
  if (choice === null || !ctx.G.editCurve) return;
  if (choice === 0) eraseSelected(ctx);
  else if (choice === 1) eraseSegment(ctx);
  else ctx.G.editCurve.nurbs = [];
  changed(ctx);
}

/** Joins two splines, each of which has one end selected, or closes the one whose both ends are. */
function makeSegment(ctx: Ctx): void {
  const { editCurve } = ctx.G;
  const ends = chosenSplines(ctx).filter(({ cyclic, pntsv }) => !cyclic.u && pntsv === 1);
  const [one, other] = ends;
  if (!editCurve || !one) return;
  const list = (spline: Spline): (BezierKnot | ControlPoint)[] => (spline.type === 'bezier' ? spline.bezt : spline.bp);
  const isOn = (point: BezierKnot | ControlPoint) => ('f' in point ? point.f : isKnotSelected(point));
  const [first, last] = [list(one)[0]!, list(one).at(-1)!];
  if (!other) {
    // A spline of one point has the same first and last and cannot be closed.
    if (first !== last && isOn(first) && isOn(last)) one.cyclic.u = true;
    changed(ctx);
    return;
  }
  // Read before anything is turned round, because the choice to reverse the second spline depends
  // on its original ends.
  const otherEnds = [list(other)[0]!, list(other).at(-1)!].map(isOn);
  if (ends.length > 2 || one.type !== other.type || (!isOn(first) && !isOn(last)) || !otherEnds.some(Boolean)) {
    error(ctx, "Can't make segment");
    return;
  }
  // The first spline must end at the joint and the second must begin there. With A selected in A-B
  // and D selected in C-D, they turn into B-A and D-C and join as B, A, D, C.
  if (!isOn(last)) reverse(one);
  if (!otherEnds[0]) reverse(other);
  // The knots and points move over without being copied, so the second spline has to leave the
  // list below. The joined spline keeps the settings of the first.
  one.bezt.push(...other.bezt);
  one.bp.push(...other.bp);
  one.pntsu = one.bp.length;
  editCurve.nurbs = editCurve.nurbs.filter((spline) => spline !== other);
  changed(ctx);
}

function reverse(spline: Spline): void {
  // Works in place and on a single row, unlike switchDirection, which builds new knots and treats
  // rows one by one.
  spline.bp.reverse();
  spline.bezt.reverse();
  for (const knot of spline.bezt) {
    knot.vec.reverse();
    [knot.h1, knot.h2] = [knot.h2, knot.h1];
    [knot.f1, knot.f3] = [knot.f3, knot.f1];
  }
}

/** Draws on at the selected ends; a curve that is selected as a whole among surfaces is drawn out into one. */
export function extrude(ctx: Ctx, area: Area): void {
  // Copied before growing, because growRow and growEnd change the splines and their selection at
  // once.
  const before = editedNurbs(ctx).map(copySpline);
  const isSurface = ctx.G.obedit?.type === 'surf';
  // map visits all chosen splines, so several can grow in one go. On a surface a whole selected
  // row is tried first, and a single end only if that fails.
  const grown = chosenSplines(ctx).map((spline) => (isSurface && growRow(spline)) || growEnd(spline));
  if (!grown.some(Boolean)) {
    cannotBegin(ctx, 'Select an end of an open curve');
    return;
  }
  drag(ctx, area, before);
}

/** Hands what is new to the pointer; given up, the splines are as they were. */
function drag(ctx: Ctx, area: Area, before: Spline[]): void {
  touch(ctx);
  const onCancel = () => {
    if (ctx.G.editCurve) ctx.G.editCurve.nurbs = before;
    touch(ctx);
  };
  startTransform(ctx, area, 'grab', { mouse: [...ctx.mouse], onCancel });
}

/** One more row behind a selected first or last one. */
function growRow(spline: Spline): boolean {
  const { bp, pntsu, pntsv } = spline;
  const isRow = (row: number) => bp.slice(row * pntsu, (row + 1) * pntsu).every(({ f }) => f);
  // The last row wins when both outer rows are selected.
  const at = isRow(pntsv - 1) ? pntsv - 1 : isRow(0) ? 0 : -1;
  // A Bézier spline has an empty bp, for which isRow is true, so its type has to be tested as
  // well.
  if (at < 0 || spline.type === 'bezier' || spline.cyclic.v) return false;
  const row = bp.slice(at * pntsu, (at + 1) * pntsu).map(({ co }): ControlPoint => ({ co: [...co], f: true }));
  for (const point of bp) point.f = false;
  // The old points have just been deselected, so the drag moves only the new row. A curve with a
  // single row gets its second one behind it.
  spline.bp = at === 0 && pntsv > 1 ? [...row, ...bp] : [...bp, ...row];
  spline.pntsv++;
  // The order may not exceed the number of rows: two rows give 2, and from four rows on it stays
  // at 4.
  spline.orderv = Math.min(4, spline.pntsv);
  // A curve had no use for its v settings until now; endpoint knots make the surface reach its
  // first and last row.
  if (pntsv === 1) Object.assign(spline, { knotsv: 'endpoint', resolv: spline.resolu });
  return true;
}

function growEnd(spline: Spline): boolean {
  if (spline.cyclic.u || spline.pntsv > 1) return false;
  if (spline.type === 'bezier') {
    // If both ends are selected, the curve grows at its last one.
    const atEnd = isKnotSelected(spline.bezt.at(-1)!);
    const from = atEnd ? spline.bezt.at(-1)! : spline.bezt[0]!;
    if (!isKnotSelected(from)) return false;
    const knot = copySpline({ ...spline, bezt: [from] }).bezt[0]!;
    // The new knot lies exactly on the old end, so everything else is deselected to let the drag
    // pull the two apart.
    for (const other of spline.bezt) selectKnot(other, false);
    selectKnot(knot, true);
    if (atEnd) spline.bezt.push(knot);
    else spline.bezt.unshift(knot);
    return true;
  }
  const atEnd = spline.bp.at(-1)!.f;
  const from = atEnd ? spline.bp.at(-1)! : spline.bp[0]!;
  if (!from.f) return false;
  const point: ControlPoint = { co: [...from.co], f: true };
  for (const other of spline.bp) other.f = false;
  if (atEnd) spline.bp.push(point);
  else spline.bp.unshift(point);
  spline.pntsu = spline.bp.length;
  return true;
}

/** Draws on from a selected end to a place. */
export function drawOn(ctx: Ctx, co: Vec3): boolean {
  // growEnd is the test and also does the growing: find stops at the first spline that could grow,
  // so just one is lengthened.
  const spline = chosenSplines(ctx).find(growEnd);
  if (!spline) return false;
  const knot = spline.bezt.find(isKnotSelected);
  if (knot) {
    // Handles move by the same offset as the knot. From 1 to 3 along x, all three places shift by
    // 2.
    const by = sub(co, knot.vec[1]);
    knot.vec = knot.vec.map((point) => add(point, by)) as BezierKnot['vec'];
  }
  for (const point of spline.bp) if (point.f) point.co = [...co, point.co[3]];
  changed(ctx);
  return true;
}

export function duplicate(ctx: Ctx, area: Area): void {
  const { editCurve } = ctx.G;
  const chosen = chosenSplines(ctx);
  if (!editCurve || chosen.length === 0) {
    nothingSelected(ctx);
    return;
  }
  const before = editCurve.nurbs.map(copySpline);
  const copies = chosen.map((spline) => {
    const made = copySpline(spline);
    // A surface is copied whole, since loose points of a grid would not form rows.
    if (made.pntsv > 1) return made;
    made.bezt = made.bezt.filter(isKnotSelected);
    made.bp = made.bp.filter(({ f }) => f);
    made.pntsu = made.bp.length;
    // The copy stays closed only if every point was taken; three points out of four give an open
    // piece.
    made.cyclic.u &&= made.bezt.length + made.bp.length === spline.bezt.length + spline.bp.length;
    return made;
  });
  // The copies already carry their selection, so this clears the originals only. Run after the
  // push, it would leave nothing for the drag to move.
  deselectAll(ctx);
  editCurve.nurbs.push(...copies);
  drag(ctx, area, before);
}

/** Everything that hangs together with what is selected. */
function selectWhole({ bezt, bp }: Spline): void {
  for (const knot of bezt) selectKnot(knot, true);
  for (const point of bp) point.f = true;
}

export const selectLinked = forChosen(selectWhole);

export function selectMaterial(ctx: Ctx, slot: number): void {
  // Adds to the selection; splines with other materials keep theirs as it is.
  for (const spline of editedNurbs(ctx)) if (spline.mat === slot) selectWhole(spline);
  touch(ctx);
  ctx.redrawAll();
}

async function reload(ctx: Ctx): Promise<void> {
  if (!ctx.G.obedit || !(await okee(ctx, 'Reload Original data'))) return;
  EditCurve.enter(ctx, ctx.G.obedit);
  changed(ctx);
}

async function specials(ctx: Ctx): Promise<void> {
  const choice = await popupMenu(ctx, 'Specials%t|Subdivide%x0|Switch Direction%x1|Select Linked%x2');
  // The number from the menu is an index into this list, so its order must match x0 to x2 in the
  // text above.
  if (choice !== null) [subdivide, switchDirection, selectLinked][choice]?.(ctx);
}

/**
 * Names must be spelled as curveKey builds them, with Shift and a space in front where it is held.
 */
const keys: Record<string, (ctx: Ctx, area: Area) => unknown> = {
  C: toggleCyclic,
  E: extrude,
  F: makeSegment,
  H: (ctx) => setHandles(ctx, 'toggle'),
  'Shift H': (ctx) => setHandles(ctx, 'auto'),
  V: (ctx) => setHandles(ctx, 'vector'),
  L: selectLinked,
  'Shift D': duplicate,
  U: reload,
  W: specials,
  X: eraseMenu,
  DEL: eraseMenu,
};

/**
 * The second entry of each pair is a name from the keys table.
 */
export const curveTools = [
  ['Extrude', 'E'],
  ['Duplicate', 'Shift D'],
  ['Make Segment', 'F'],
  ['Toggle Cyclic', 'C'],
  ['Specials', 'W'],
  ['Auto Handles', 'Shift H'],
  ['Free/Aligned Handles', 'H'],
  ['Vector Handles', 'V'],
  ['Select Linked', 'L'],
  ['Delete', 'X'],
] as const;

export function curveKey(ctx: Ctx, area: Area, { key = '', ctrl, shift, alt }: SuiteEvent): boolean {
  // With Ctrl or Alt held, no command here claims the key, and false lets the caller know.
  // Commands that wait for a menu are started but not awaited.
  const act = ctrl || alt ? undefined : keys[`${shift ? 'Shift ' : ''}${key}`];
  act?.(ctx, area);
  return act !== undefined;
}
