/*
 * Carries out the edit commands on ctx.G.editMesh, the working copy, mostly by handing the
 * geometry to MeshOps and then calling changed. Points are stored in the space of the edited
 * object, so anything that involves the cursor, the grid or the pointer goes through the matrix
 * from whereIs and back through its inverse. Commands that open a menu wait for the answer before
 * they change anything. Extruding and duplicating first keep a copy of the mesh, then let the
 * transform tool run, which gets the way back as onCancel.
 */
import { whereIs } from '../data/data.ts';
import type { Mesh } from '../data/types.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { apply, applyTurn, copy, invert, mean, scale, sub, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { duplicateObject } from '../object/duplicate.ts';
import { reparentKeep } from '../object/parent.ts';
import { selectedBases } from '../object/select.ts';
import { startTransform } from '../transform/tool.ts';
import { numButtons, numberBox } from '../ui/box.ts';
import { error, notice, okee } from '../ui/messages.ts';
import { popupMenu } from '../ui/popup-menu.ts';
import { boundBox, boxCentre } from '../view3d/geometry.ts';
import { screenToWorld, setMatrices, viewVector } from '../view3d/matrices.ts';
import type { View } from '../view3d/view.ts';
import type { DeleteKind } from './mesh-delete.ts';
import { MeshOps } from './mesh-ops.ts';
import { editPoints } from './points.ts';
import { nearestVert } from './select.ts';

/** The edited geometry changed: it is drawn anew everywhere. */
export function changed(ctx: Ctx): void {
  // Other edited kinds have no editMesh and get by with ctx.changed alone.
  if (ctx.G.editMesh) ctx.G.editMesh.stamp++;
  ctx.changed();
}

/** The 3D window under the pointer, else the first one. */
export function viewArea(ctx: Ctx): Area | null {
  const under = ctx.screen.areaAt(...ctx.mouse);
  if (under?.type === 'view3d') return under;
  return ctx.screen.shown.find(({ type }) => type === 'view3d') ?? null;
}

/**
 * The numbers are the %x values in the menu of deleteMenu; both must change together.
 */
const deleteKinds: Record<number, DeleteKind> = {
  10: 'verts',
  1: 'edges',
  2: 'faces',
  3: 'all',
  4: 'edgesfaces',
  5: 'onlyfaces',
};

export async function deleteMenu(ctx: Ctx): Promise<void> {
  const menu = 'ERASE %t|Vertices%x10|Edges%x1|Faces%x2|All%x3|Edges & Faces%x4|Only Faces%x5';
  // A closed menu becomes -1, which has no entry, so nothing is deleted.
  const kind = deleteKinds[(await popupMenu(ctx, menu)) ?? -1];
  if (!kind || !ctx.G.editMesh) return;
  MeshOps.del(ctx.G.editMesh, kind);
  changed(ctx);
}

/** Makes the selected part an object of its own. */
export function separate(ctx: Ctx): void {
  const { obedit, editMesh } = ctx.G;
  const part = obedit && editMesh ? MeshOps.separate(editMesh) : null;
  if (!part || !obedit) return;
  // The stored mesh lends its name, settings and materials; the geometry comes from the part cut
  // out of the edited mesh.
  const old = obedit.data as unknown as Mesh;
  const object = duplicateObject(ctx, obedit, true);
  if (old.us > 0) old.us--; // The new object does not share the data after all.
  const mesh = MW204.Data.newMesh(ctx.main, old.name);
  const { smesh, subdiv, twoSided, tfaces } = old;
  // The new object is the one user of this mesh, hence the count of 1.
  Object.assign(mesh, { smesh, subdiv, twoSided, tfaces, faces: part.faces, us: 1 });
  mesh.verts = part.verts.map((vert) => ({ ...vert, sel: false }));
  if (part.vcols) mesh.vcols = part.vcols;
  if (part.sticky) mesh.sticky = part.sticky;
  mesh.mats = old.mats.map((material) => MW204.Data.idUser(material));
  mesh.stamp++;
  object.data = mesh as unknown as typeof object.data;
  const base = ctx.scene.bases.find((one) => one.object === object);
  // The new object is left unselected, like its vertices.
  if (base) base.sel = false;
  changed(ctx);
}

export async function activeVertexNumbuts(ctx: Ctx): Promise<void> {
  const { obedit, editMesh, activeVert } = ctx.G;
  if (!obedit || !editMesh) return;
  const active = activeVert === null ? undefined : editMesh.verts[activeVert];
  // The active vertex counts only while it is selected; otherwise the first selected one that is
  // not hidden is taken.
  const vert = active?.sel ? active : editMesh.verts.find(({ sel, hide }) => sel && !hide);
  if (!vert) return;
  const place = whereIs(obedit);
  // The fields show world coordinates. With an object moved to x 5 and not turned or scaled, a
  // vertex at 1 is shown as 6, and typing 8 stores 3.
  const fields = apply(place, vert.co).map((value, axis) => ({
    label: `Loc${'XYZ'[axis]}:`,
    value,
    min: -1000,
    max: 1000,
    step: 0.1,
    prec: 3,
  }));
  const values = await numButtons(ctx, 'Active Vertex', fields);
  if (!values) return;
  vert.co = apply(invert(place), values as Vec3);
  changed(ctx);
}

/** F: two, three or four vertices become an edge or a face. */
export function makeFace(ctx: Ctx): void {
  if (!ctx.G.editMesh) return;
  const message = MeshOps.makeEdgeFace(ctx.G.editMesh);
  if (message) error(ctx, message);
  changed(ctx);
}

/** Everything, or nothing if anything was selected. */
export function selectAllEdit(ctx: Ctx): void {
  const points = editPoints(ctx);
  // A single selected point is enough to turn this into deselecting.
  const on = !points.some(({ sel }) => sel);
  for (const point of points) point.sel = on;
  ctx.G.activeVert = null;
  // Only the selection changed, not the geometry, so the stamp stays as it is.
  ctx.redrawAll();
}

export function selectLinkedAt(ctx: Ctx, area: Area, on: boolean): void {
  const { editMesh } = ctx.G;
  const at = editMesh && nearestVert(ctx, setMatrices(ctx, area), ...ctx.mouse);
  // Index 0 is a real vertex, so the test is for null and undefined, not for falsy values.
  if (!editMesh || at === null || at === undefined) return;
  MeshOps.selectLinked(editMesh, [at], on);
  ctx.redrawAll();
}

/** Pulls the selection out and hands it to the pointer; given up, the mesh is as it was. */
export function extrudeTool(ctx: Ctx, area: Area): void {
  const { editMesh } = ctx.G;
  if (!editMesh || MeshOps.selected(editMesh).length === 0) return;
  // Must come before the extrusion, or the copy would already contain it.
  const onCancel = rememberMesh(ctx);
  MeshOps.extrude(editMesh);
  editMesh.stamp++;
  startTransform(ctx, area, 'grab', { mouse: [...ctx.mouse], onCancel });
}

function rememberMesh({ G }: Ctx): () => void {
  const before = MeshOps.copyMesh(G.editMesh!);
  const { activeVert } = G;
  // The copy itself becomes the edited mesh, so a reference to the old one held elsewhere is out
  // of date after cancelling. The active vertex goes back with it, being an index into its
  // vertices.
  return () => Object.assign(G, { editMesh: before, activeVert });
}

/** Copies what is selected and hands the copy to the pointer; given up, there is none. */
export function duplicateTool(ctx: Ctx, area: Area): void {
  const { editMesh } = ctx.G;
  if (!editMesh || MeshOps.selected(editMesh).length === 0) return;
  const onCancel = rememberMesh(ctx);
  MeshOps.duplicateSel(editMesh);
  editMesh.stamp++;
  startTransform(ctx, area, 'grab', { mouse: [...ctx.mouse], onCancel });
}

/** Adds a vertex under the pointer, as far away as the selection; a single selected vertex is joined to it. */
export function addPointAt(ctx: Ctx, area: Area, x: number, y: number): boolean {
  const { editMesh, obedit } = ctx.G;
  if (!obedit) return false;
  const view = setMatrices(ctx, area);
  const chosen = selectedPlaces(ctx);
  // Sets the depth that the flat pointer position lacks. Without a selection it is that of the
  // cursor, and a local view has a cursor of its own.
  const near = chosen.length > 0 ? mean(chosen) : (view.localview ?? ctx.scene).cursor;
  const co = apply(invert(whereIs(obedit)), screenToWorld(view, x, y, near));
  // Other kinds of object add points in their own way; false means that this kind has none.
  if (!editMesh) return MW204.EditExtra[obedit.type]?.addAt?.(ctx, co) ?? false;
  // Read before the loop below clears the selection.
  const before = MeshOps.selected(editMesh);
  for (const vert of editMesh.verts) vert.sel = false;
  const at = MeshOps.addVert(editMesh, co, true, before[0]);
  // With several vertices selected it would be unclear which one to join, so the new one stays
  // loose.
  if (before.length === 1) editMesh.faces.push(MeshOps.looseEdge(before[0]!, at));
  ctx.G.activeVert = at;
  changed(ctx);
  return true;
}

export interface SpinSettings {
  /**
   * The whole angle in degrees; a screw ignores it and makes full turns.
   */
  degr: number;
  /**
   * Steps for the whole angle, or for each turn of a screw.
   */
  step: number;
  /**
   * Counts only for a screw.
   */
  turn: number;
  clockwise: boolean;
  /** Leaves copies behind instead of faces. */
  dup?: boolean;
  /** Rises with each turn by the height of the selected edge. */
  screw?: boolean;
}

/** Turns the selection around the 3D cursor, about the line of sight. */
export function spin(ctx: Ctx, { degr, step, turn, clockwise, dup, screw }: SpinSettings): void {
  const { editMesh, obedit } = ctx.G;
  const area = viewArea(ctx);
  if (!editMesh || !obedit || !area) return;
  const view = setMatrices(ctx, area);
  const inverse = invert(whereIs(obedit));
  const chosen = MeshOps.selected(editMesh).map((at) => editMesh.verts[at]!.co);
  const total = screw ? 360 * turn : degr;
  // From the first to the last selected vertex in index order; a single one gives no height.
  const height = screw && chosen.length > 1 ? sub(chosen.at(-1)!, chosen[0]!) : ([0, 0, 0] as Vec3);
  // A screw rises about the world Z axis, whatever the view.
  const up = screw ? ([0, 0, 1] as Vec3) : scale(viewVector(view), -1);
  // Centre and axis are brought into the object's space, where the vertices are. A screw with turn
  // 3 and step 8 makes 1080 degrees in 24 steps and rises by three times the height.
  const done = MeshOps.spin(editMesh, {
    centre: apply(inverse, (view.localview ?? ctx.scene).cursor),
    axis: applyTurn(inverse, up),
    angle: ((clockwise ? -1 : 1) * total * Math.PI) / 180,
    steps: Math.max(1, screw ? step * turn : step),
    rise: scale(height, screw ? turn : 0),
    ...(dup && { copies: (mesh) => MeshOps.duplicateSel(mesh) }),
  });
  // After a full circle the last ring lies on the first, so the two are joined. Copies are left as
  // they are.
  if (done && !dup && Math.abs(total) === 360) MeshOps.removeDoubles(editMesh, 0.0005);
  changed(ctx);
}

/**
 * Does not call changed, as specialsMenu does so after each command; the same goes for
 * removeDoubles, mergeMenu and selectSwap.
 */
async function subdivideFractal(ctx: Ctx): Promise<void> {
  const percent = await numberBox(ctx, 'Rand fac: ', 15, 1, 100);
  if (percent !== null && ctx.G.editMesh) MeshOps.subdivide(ctx.G.editMesh, { fractal: percent / 100 });
}

async function removeDoubles(ctx: Ctx): Promise<void> {
  const { editMesh } = ctx.G;
  if (editMesh) notice(ctx, `Removed: ${MeshOps.removeDoubles(editMesh)}`);
}

export async function toSphereTool(ctx: Ctx): Promise<void> {
  const percent = await numberBox(ctx, 'To Sphere: ', 100, 1, 100);
  if (percent === null || !ctx.G.editMesh) return;
  MeshOps.toSphere(ctx.G.editMesh, percent / 100);
  changed(ctx);
}

async function mergeMenu(ctx: Ctx): Promise<void> {
  const { editMesh, obedit } = ctx.G;
  if (!editMesh || !obedit) return;
  const choice = await popupMenu(ctx, 'MERGE %t|At Center%x1|At Cursor%x2');
  const chosen = MeshOps.selected(editMesh).map((at) => editMesh.verts[at]!.co);
  // These places are already in the object's space, so their mean needs no conversion, unlike the
  // cursor below.
  if (choice === 1) MeshOps.merge(editMesh, mean(chosen));
  if (choice === 2) MeshOps.merge(editMesh, apply(invert(whereIs(obedit)), ctx.scene.cursor));
}

/** Hides the selected vertices, or the others. */
export function hide(ctx: Ctx, others = false): void {
  for (const vert of ctx.G.editMesh?.verts ?? []) {
    // Skips the unselected vertices, or with others the selected ones.
    if (vert.sel !== !others) continue;
    vert.hide = true;
    // A hidden vertex must not stay selected, or commands that look at sel alone would still
    // change it.
    vert.sel = false;
  }
  changed(ctx);
}

export function reveal(ctx: Ctx): void {
  for (const vert of ctx.G.editMesh?.verts ?? []) {
    // What comes back is selected, which shows what had been hidden.
    if (vert.hide) vert.sel = true;
    vert.hide = false;
  }
  changed(ctx);
}

function selectSwap(ctx: Ctx): void {
  for (const vert of ctx.G.editMesh?.verts ?? []) if (!vert.hide) vert.sel = !vert.sel;
}

export function setSmooth(ctx: Ctx, smooth: boolean): void {
  const { editMesh } = ctx.G;
  // A face counts only if all its corners are selected. Without a mesh the loop has no faces, so
  // the assertion is never reached.
  for (const face of editMesh?.faces ?? []) if (MeshOps.isSelected(editMesh!, face)) face.smooth = smooth;
  changed(ctx);
}

type MeshCommand = (ctx: Ctx) => void | Promise<void>;
const onMesh =
  (act: (mesh: NonNullable<Ctx['G']['editMesh']>) => void): MeshCommand =>
  (ctx) => {
    if (ctx.G.editMesh) act(ctx.G.editMesh);
  };

/**
 * The menu is built from this list and its answer is used as an index, so the order here is the
 * order shown.
 */
const specials: [string, MeshCommand][] = [
  ['Subdivide', onMesh((mesh) => MeshOps.subdivide(mesh))],
  ['Subdivide Fractal', subdivideFractal],
  ['Subdivide Smooth', onMesh((mesh) => MeshOps.subdivide(mesh, { smooth: 1 }))],
  ['Merge', mergeMenu],
  ['Remove Doubles', removeDoubles],
  ['Hide', (ctx) => hide(ctx)],
  ['Reveal', reveal],
  ['Select Swap', selectSwap],
  ['Flip Normals', onMesh(MeshOps.flipNormals)],
  ['Smooth', onMesh(MeshOps.smooth)],
  ['To Sphere', toSphereTool],
  ['Set Smooth', (ctx) => setSmooth(ctx, true)],
  ['Set Solid', (ctx) => setSmooth(ctx, false)],
];

export async function specialsMenu(ctx: Ctx): Promise<void> {
  const choice = await popupMenu(ctx, `Specials%t|${specials.map(([label]) => label).join('|')}`);
  if (choice === null) return;
  // Some commands ask for a number first, so the update has to wait for them.
  await specials[choice]![1](ctx);
  changed(ctx);
}

/** Back to how the mesh was when editing began. */
export async function reloadOriginal(ctx: Ctx): Promise<void> {
  if (!(await okee(ctx, 'Reload Original data')) || !ctx.G.editOrig) return;
  // A copy again, so that editOrig stays untouched and can be reloaded once more.
  ctx.G.editMesh = MeshOps.copyMesh(ctx.G.editOrig);
  changed(ctx);
}

export async function snapMenu(ctx: Ctx): Promise<void> {
  // Looked up before the menu opens, since choosing an entry moves the pointer.
  const area = viewArea(ctx);
  const menu = 'SNAP %t|Sel -> Grid%x1|Sel -> Curs%x2|Curs -> Grid%x3|Curs -> Sel%x4';
  const choice = await popupMenu(ctx, menu);
  if (!area || choice === null) return;
  const view = ctx.spaceOf(area) as View;
  const target = view.localview ?? ctx.scene;
  // Rounds to the nearest grid line: with a grid of 0.5, 1.3 becomes 2.6, then 3, then 1.5.
  const onGrid = (place: Vec3) => place.map((value) => Math.round(value / view.grid) * view.grid) as Vec3;
  if (choice === 3) target.cursor = onGrid(target.cursor);
  else if (choice === 4) {
    const places = selectedPlaces(ctx);
    // The two centres differ when points crowd on one side: 0, 0 and 3 have the mean 1 but the box
    // centre 1.5. Without a selection the cursor stays.
    if (places.length > 0) target.cursor = view.around === 'median' ? mean(places) : boxCentre(boundBox(places));
  } else moveSelection(ctx, (place) => (choice === 1 ? onGrid(place) : copy(target.cursor)));
  changed(ctx);
}

function selectedPlaces(ctx: Ctx): Vec3[] {
  const { obedit } = ctx.G;
  // Outside edit mode the origins of the selected objects count; elements 12 to 14 of the matrix
  // hold the position.
  if (!obedit) return selectedBases(ctx).map(({ object }) => whereIs(object).slice(12, 15) as Vec3);
  const place = whereIs(obedit);
  return editPoints(ctx).flatMap(({ sel, co }) => (sel ? [apply(place, co)] : []));
}

function moveSelection(ctx: Ctx, to: (place: Vec3) => Vec3): void {
  const { obedit } = ctx.G;
  if (!obedit) {
    for (const { object } of selectedBases(ctx)) {
      const place = whereIs(object);
      const wanted = to(place.slice(12, 15) as Vec3);
      for (let axis = 0; axis < 3; axis++) place[12 + axis] = wanted[axis]!;
      reparentKeep(object, object.parent);
    }
    return;
  }
  const place = whereIs(obedit);
  const back = invert(place);
  for (const point of editPoints(ctx)) {
    if (!point.sel) continue;
    // The target is worked out in world space, as grid and cursor belong there, then taken back
    // into the object's space.
    const co = apply(back, to(apply(place, point.co)));
    // Some points bring their own way of taking a new place; the others just get the new
    // coordinates.
    if (point.apply) point.apply(co);
    else point.co = co;
  }
}
