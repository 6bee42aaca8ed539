/*
 * Turns key presses in the 3D window into actions. viewKey offers a key to the special modes and
 * the transform tools first, then looks its name up in the table for the current mode and after
 * that in the table shared by all modes. Table entries are functions of context and area, many of
 * them wrapped by change or onMesh, which add the redraw or the update afterwards. Before an
 * action runs, onChosen decides whether it needs a selection. Digits for layers and a few messages
 * come last.
 */
import * as edit from '../edit/commands.ts';
import { MeshOps } from '../edit/mesh-ops.ts';
import { toggleEdit } from '../edit/mode.ts';
import { keyName } from '../frame/key-name.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { layerMenu } from '../object/layer-menu.ts';
import { objectNumbers } from '../object/numbers.ts';
import { ObjectOps } from '../object/object-ops.ts';
import { selectedBases } from '../object/select.ts';
import { transformKey } from '../transform/tool.ts';
import { cannotBegin, error, nothingSelected } from '../ui/messages.ts';
import { drawBorder } from './border-tool.ts';
import { paintSelection } from './circle-tool.ts';
import { toggleLayer } from './layers.ts';
import {
  cameraToView,
  cameraView,
  centreAt,
  orbit,
  pan,
  standardView,
  toggleLocal,
  viewAll,
  zoomView,
} from './navigate.ts';
import { applyBorder } from './select.ts';
import type { View } from './view.ts';

type Act = (ctx: Ctx, area: Area) => unknown;
type Keys = Record<string, Act>;

/**
 * Wraps a plain change of view or flags, and redraws everything after it.
 */
const change =
  (act: (view: View, ctx: Ctx) => void): Act =>
  (ctx, area) => {
    act(area.space as View, ctx);
    ctx.redrawAll();
  };
/**
 * Does nothing without a mesh in edit mode. Otherwise edit.changed runs after the operation,
 * whatever that operation answered.
 */
const onMesh =
  (act: (mesh: NonNullable<Ctx['G']['editMesh']>) => unknown): Act =>
  (ctx) => {
    if (!ctx.G.editMesh) return;
    act(ctx.G.editMesh);
    edit.changed(ctx);
  };

/**
 * 15 degrees, so six presses make a quarter turn.
 */
const turnStep = Math.PI / 12;
const switchDrawtype = (to: View['drawtype']) =>
  change((view) => {
    // Pressing the same key again goes back to wire. From shaded, Z gives solid, and a second Z
    // gives wire.
    view.drawtype = view.drawtype === to ? 'wire' : to;
  });

/** A border selects, with the right button it takes away; B once more gives a brush to select with. */
const border: Act = (ctx, area) => {
  // Outside edit mode there is no brush to pass on, so drawBorder gets undefined.
  const paint = ctx.G.obedit ? () => paintSelection(ctx, area) : undefined;
  drawBorder(ctx, area, (frame, button) => applyBorder(ctx, area, frame, button === 0), paint);
};

/**
 * Looked up after the table of the mode, so a name found there hides the one here. Entries that go
 * through MW204 with ?. do nothing when that module is not loaded.
 */
export const always: Keys = {
  B: border,
  'Shift B': (ctx, area) => MW204.Render?.chooseBorder(ctx, area),
  SPACE: (ctx, area) => MW204.Toolbox?.open(ctx, area),
  TAB: toggleEdit,
  I: (ctx) => MW204.Anim?.insertKeyMenu(ctx),
  HOME: (ctx, area) => viewAll(ctx, area),
  C: (ctx, area) => centreAt(ctx, area, ((area.space as View).localview ?? ctx.scene).cursor),
  'Shift C': (ctx, area) => {
    // In local view this resets the local cursor and leaves the scene's own where it was.
    ((area.space as View).localview ?? ctx.scene).cursor = [0, 0, 0];
    viewAll(ctx, area);
  },
  Z: switchDrawtype('solid'),
  'Shift Z': switchDrawtype('shaded'),
  COMMA: change((view) => {
    view.around = 'bounds';
  }),
  'Shift COMMA': change((view) => {
    view.around = 'median';
  }),
  PERIOD: change((view) => {
    view.around = 'cursor';
  }),
  'Shift PERIOD': change((view) => {
    view.around = 'individual';
  }),
  // The second number names the side to look from; with Ctrl it is 10 higher, as in 1 and 11.
  PAD1: (ctx, area) => standardView(ctx, area, 1),
  PAD3: (ctx, area) => standardView(ctx, area, 3),
  PAD7: (ctx, area) => standardView(ctx, area, 7),
  'Ctrl PAD1': (ctx, area) => standardView(ctx, area, 11),
  'Ctrl PAD3': (ctx, area) => standardView(ctx, area, 13),
  'Ctrl PAD7': (ctx, area) => standardView(ctx, area, 17),
  PAD0: cameraView,
  'Ctrl Alt PAD0': cameraToView,
  'Ctrl PAD0': (ctx, area) => {
    const active = ctx.scene.basact?.object;
    // Leaves before anything is changed, so the scene keeps the camera it had.
    if (active?.type !== 'camera') return error(ctx, 'The active object is no camera');
    ctx.scene.camera = active;
    // The new camera is already in place when cameraView runs. A view that is at persp 2 stays
    // there and does not go through it again.
    if ((area.space as View).persp !== 2) cameraView(ctx, area);
    ctx.changed();
  },
  PAD5: change((view) => {
    // From the camera view (2) this leads to perspective (1), and from then on it swaps 1 and 0.
    view.persp = view.persp === 1 ? 0 : 1;
    view.autoPersp = false;
  }),
  PAD2: (ctx, area) => orbit(ctx, area, 0, turnStep),
  PAD8: (ctx, area) => orbit(ctx, area, 0, -turnStep),
  PAD4: (ctx, area) => orbit(ctx, area, -turnStep, 0),
  PAD6: (ctx, area) => orbit(ctx, area, turnStep, 0),
  'Ctrl PAD2': (ctx, area) => pan(ctx, area, 0, 40),
  'Ctrl PAD8': (ctx, area) => pan(ctx, area, 0, -40),
  'Ctrl PAD4': (ctx, area) => pan(ctx, area, 40, 0),
  'Ctrl PAD6': (ctx, area) => pan(ctx, area, -40, 0),
  // Less than 1 brings the view nearer, more than 1 takes it away. The two factors undo each
  // other.
  PADPLUS: (ctx, area) => zoomView(ctx, area, 1 / 1.2),
  PADMINUS: (ctx, area) => zoomView(ctx, area, 1.2),
  PADSLASH: toggleLocal,
  PADPERIOD: (ctx, area) => viewAll(ctx, area, true),
  O: change((_, ctx) => {
    // These flags belong to the whole program and not to one view, so the view argument goes
    // unused.
    ctx.G.f.proportional = !ctx.G.f.proportional;
  }),
  'Shift O': change((_, ctx) => {
    ctx.G.f.propSmooth = !ctx.G.f.propSmooth;
  }),
};

/**
 * In use while a mesh is being edited. Entries given as bare functions receive the context and the
 * area.
 */
export const meshKeys: Keys = {
  A: edit.selectAllEdit,
  'Shift D': edit.duplicateTool,
  E: edit.extrudeTool,
  F: edit.makeFace,
  'Shift F': onMesh(MeshOps.fill),
  'Alt J': onMesh(MeshOps.toQuads),
  'Ctrl T': onMesh(MeshOps.toTriangles),
  // Wrapped because the second argument of hide is a flag. Passed bare, it would be given the area
  // there, which counts as true.
  H: (ctx) => edit.hide(ctx),
  'Shift H': (ctx) => edit.hide(ctx, true),
  'Alt H': edit.reveal,
  'Ctrl N': onMesh((mesh) => MeshOps.recalcNormals(mesh)),
  'Ctrl Shift N': onMesh((mesh) => MeshOps.recalcNormals(mesh, true)),
  L: (ctx, area) => edit.selectLinkedAt(ctx, area, true),
  'Shift L': (ctx, area) => edit.selectLinkedAt(ctx, area, false),
  N: edit.activeVertexNumbuts,
  P: (ctx) => edit.separate(ctx),
  'Shift S': edit.snapMenu,
  U: edit.reloadOriginal,
  W: edit.specialsMenu,
  X: edit.deleteMenu,
  DEL: edit.deleteMenu,
  Y: onMesh(MeshOps.split),
};

/**
 * In use while nothing is being edited. F, P and U mean something else here than in the mesh
 * table, which is why the two are kept apart.
 */
export const objectKeys: Keys = {
  A: ObjectOps.selectAll,
  'Ctrl A': ObjectOps.applySizeRot,
  'Ctrl Shift A': (ctx) => MW204.Lattice?.applyDeform(ctx),
  'Alt C': ObjectOps.convertMenu,
  'Shift D': (ctx, area) => ObjectOps.duplicate(ctx, area),
  'Alt D': (ctx, area) => ObjectOps.duplicate(ctx, area, true),
  F: (ctx) => MW204.Paint?.toggleFaceSelect(ctx),
  'Alt G': (ctx) => ObjectOps.clearXform(ctx, 'location'),
  'Alt R': (ctx) => ObjectOps.clearXform(ctx, 'rotation'),
  'Alt S': (ctx) => ObjectOps.clearXform(ctx, 'size'),
  'Alt O': (ctx) => ObjectOps.clearXform(ctx, 'origin'),
  'Ctrl J': ObjectOps.joinObjects,
  'Ctrl L': ObjectOps.linkMenu,
  M: layerMenu,
  N: objectNumbers,
  P: (ctx, area) => MW204.Game?.start(ctx, area),
  'Ctrl P': ObjectOps.makeParent,
  'Alt P': ObjectOps.clearParent,
  'Ctrl T': ObjectOps.makeTrack,
  'Alt T': ObjectOps.clearTrack,
  U: ObjectOps.singleUser,
  V: (ctx) => MW204.Paint?.toggleVertexPaint(ctx),
  X: ObjectOps.deleteSelected,
  DEL: ObjectOps.deleteSelected,
};

/** These say so when nothing is selected; all others ask for something else, or can do without. */
const onChosen = {
  object: new Set(
    ['Shift D', 'Alt D', 'Ctrl A', 'Ctrl Shift A', 'Alt G', 'Alt R', 'Alt S', 'Alt O', 'Ctrl L', 'Ctrl P'].concat([
      'Alt P',
      'Ctrl T',
      'Alt T',
      'M',
      'U',
      'X',
      'DEL',
      'I',
    ]),
  ),
  mesh: new Set(['Shift D', 'E', 'Shift F', 'Alt J', 'Ctrl T', 'H', 'N', 'P', 'Y']),
};

/**
 * In mesh editing a selected vertex counts; otherwise a selected object does.
 */
const hasChosen = (ctx: Ctx): boolean =>
  ctx.G.editMesh ? ctx.G.editMesh.verts.some(({ sel }) => sel) : selectedBases(ctx).length > 0;

/** A key in the 3D window; answers whether it meant something. */
export function viewKey(ctx: Ctx, area: Area, event: SuiteEvent): boolean {
  // obedit without editMesh means that something other than a mesh is being edited, and several
  // branches below turn on that difference.
  const { obedit, editMesh } = ctx.G;
  // The edited type's own handler comes first, then face selection, then transform. A key that one
  // of them takes never reaches the tables.
  if (obedit && !editMesh && MW204.EditExtra[obedit.type]?.key?.(ctx, area, event)) return true;
  if (ctx.G.f.faceselect && !obedit && MW204.Paint?.key(ctx, area, event)) return true;
  if (transformKey(ctx, area, event)) return true;
  // Editing something other than a mesh leaves an empty table, so that object keys such as X
  // cannot delete the whole object from within edit mode.
  const keys = obedit ? (editMesh ? meshKeys : {}) : objectKeys;
  const name = keyName(event);
  const act = keys[name] ?? always[name];
  if (act) {
    // The name is checked whichever table the action came from. That is how I, which stands in the
    // shared table, asks for a selected object in object mode but not in mesh editing.
    const needsSome = (!obedit || editMesh) && onChosen[editMesh ? 'mesh' : 'object'].has(name);
    if (needsSome && !hasChosen(ctx)) nothingSelected(ctx);
    else act(ctx, area);
    // A key refused for want of a selection counts as handled too, so nothing further down tries
    // it.
    return true;
  }
  if (/^\d$/.test(event.key ?? '') && !event.ctrl) {
    // Key 1 gives (1 + 9) % 10 = 0, the first layer, and key 0 gives 9, the tenth. Alt adds ten,
    // so Alt with 1 gives index 10.
    const layer = (Number(event.key) + 9) % 10;
    toggleLayer(ctx, area, event.alt ? layer + 10 : layer, event.shift);
    return true;
  }
  // The empty table has no A for these objects, so selecting all is done here, whatever modifiers
  // are held.
  if (obedit && !editMesh && event.key === 'A') {
    edit.selectAllEdit(ctx);
    return true;
  }
  // The mesh table has its own E, so this is reached only outside mesh editing, and gives a reason
  // instead of silence.
  if (name === 'E') {
    cannotBegin(ctx, obedit ? 'This cannot be extruded' : 'Only points can be extruded: press TAB first');
    return true;
  }
  // Tells the caller that the key meant nothing here.
  return false;
}
