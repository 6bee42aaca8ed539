/*
 * Registers the 3D viewport as a kind of space and gathers its parts into one object on MW204. The
 * first imports are there for what they do when loaded, so they must stay although no name is
 * taken from them. Events come in through the entry in SPACES: presses go to press, keys to
 * viewKey, and the wheel zooms. An answer of true means that the event has been dealt with.
 */
import '../edit/edit.ts';
import '../object/add-mesh.ts';
import '../object/object-ops.ts';
import '../object/scene-ops.ts';
import '../object/display-mesh.ts';
import { addPointAt } from '../edit/commands.ts';
import { pickEdit } from '../edit/select.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { fromTurn, identity, multiplyTurns, turn } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { dragAfterSelect } from '../transform/tool.ts';
import { C } from './colours.ts';
import * as decorations from './decorations.ts';
import * as drawing from './draw.ts';
import * as geometry from './geometry.ts';
import { viewHeader } from './header.ts';
import { viewKey } from './keys.ts';
import './view-buttons.ts';
import { toggleLayer } from './layers.ts';
import * as matrices from './matrices.ts';
import * as navigate from './navigate.ts';
import * as select from './select.ts';
import * as shapes from './shapes.ts';
import * as solid from './solid.ts';
import type { View } from './view.ts';

function createView(ctx: Ctx): View {
  // An empty window and identity matrices are mere starting values. Drawing and mesh picking call
  // setMatrices before they rely on them.
  const win = { x1: 0, y1: 0, x2: 0, y2: 0 };
  return {
    viewmat: identity(),
    viewinv: identity(),
    persmat: identity(),
    win,
    winx: 1,
    winy: 1,
    ofs: [0, 0, 0],
    dist: 4.4,
    // From the front left and a little above.
    quat: multiplyTurns(turn([1, 0, 0], -1.13), turn([0, 0, 1], 0.5)),
    persp: 1,
    view: 0,
    lay: ctx.scene.lay,
    layact: ctx.scene.layact,
    scenelock: true,
    localview: null,
    grid: 1,
    around: 'bounds',
    lens: 35,
    drawtype: 'solid',
    shows: { grid: true, labels: true, cursor: true },
    camzoom: 1,
    autoPersp: true,
    beforeCamera: 1,
    readout: '',
  };
}

/**
 * Button 1 moves the view in each mode, button 0 paints, adds a point or sets the cursor, and the
 * remaining button selects.
 */
function press(ctx: Ctx, area: Area, event: SuiteEvent): boolean {
  const { f, obedit } = ctx.G;
  const { Paint } = MW204;
  if (event.button === 1) {
    navigate.dragView(ctx, area, event);
    return true;
  }
  if (event.button === 0) {
    // Each step falls through to the next when it answers false, so a click that neither paints
    // nor adds a point sets the 3D cursor.
    if (f.vertexpaint && Paint?.stroke(ctx, area, event)) return true;
    if (event.ctrl && addPointAt(ctx, area, event.x, event.y)) return true;
    select.setCursor(ctx, area, event);
    return true;
  }
  if (f.faceselect && Paint) Paint.pickFace(ctx, area, event);
  else if (obedit) {
    // The matrices are set for this area first, as picking compares the pointer with projected
    // points. A drag may follow only when something was picked; for objects it must also be
    // selected after the click, so one just deselected does not move.
    if (pickEdit(ctx, matrices.setMatrices(ctx, area), event)) dragAfterSelect(ctx, area, event);
  } else if (select.pickObject(ctx, area, event)?.sel) dragAfterSelect(ctx, area, event);
  ctx.redrawAll();
  return true;
}

MW204.SPACES.view3d = {
  title: '3D Viewport',
  create: createView,
  header: viewHeader,
  draw: (ctx, area, raster) => drawing.drawView(ctx, area, raster),
  event(ctx, area, event) {
    if (event.type === 'down') return press(ctx, area, event);
    if (event.type === 'key') return viewKey(ctx, area, event);
    if (event.type === 'move' && ctx.G.f.vertexpaint) ctx.redraw(area); // The brush is drawn at the pointer.
    // A pointer move gets here as well and is answered with false, even after it has asked for a
    // redraw.
    if (event.type !== 'wheel') return false;
    // The two factors are each other's inverse, so one step out and one step in cancel out.
    navigate.zoomView(ctx, area, event.button > 0 ? 1.12 : 1 / 1.12);
    return true;
  },
};

/**
 * If two of these modules export the same name, the one spread later wins without a warning.
 */
export const View3D = {
  C,
  ...geometry,
  ...matrices,
  ...navigate,
  ...select,
  ...shapes,
  ...solid,
  ...decorations,
  ...drawing,
  toggleLayer,
  fromTurn,
};
MW204.View3D = View3D;

/**
 * Adds the property to the Suite interface, so that other modules can use MW204.View3D with its
 * full type.
 */
declare module '../mw204.ts' {
  interface Suite {
    View3D: typeof View3D;
  }
}
