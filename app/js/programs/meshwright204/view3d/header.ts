/*
 * Lays out the header buttons of a 3D area from left to right. viewHeader keeps a running x which
 * each button takes and moves on, and layerButtons gets that x and hands back where the next
 * button may start. Getters read the view or the shared flags when called, while icons and the
 * presence of some buttons are settled when the header is built. What is shown depends on local
 * view, on edit mode and on whether the paint module is there.
 */
import { toggleEdit } from '../edit/mode.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { ICON } from '../raster/icons.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { toggleLayer } from './layers.ts';
import { cameraView, toggleLocal } from './navigate.ts';
import type { View } from './view.ts';

const Y = 3;
/**
 * The index in this list is also the icon's place in its row and the entry's place in the menu
 * text below, so the three must keep the same order. The same goes for the pivots.
 */
const drawTypes = ['bounds', 'wire', 'solid', 'shaded'] as const;
const pivots = ['bounds', 'median', 'cursor', 'individual'] as const;

export function viewHeader(ctx: Ctx, area: Area, block: Block, start: number): void {
  const view = area.space as View;
  // While a tool has something to report, its text takes the place of the buttons.
  if (view.readout) {
    block.label(view.readout, start, Y + 5, 700, 14);
    return;
  }
  const { f } = ctx.G;
  let x = start - 8;
  // Answers the place for this button and moves x on for the one after. With start at 100, x
  // begins at 92; the first button sits at 92 and the second at 92 + 34 + 4 = 130.
  const next = (width: number, gap = 0) => {
    const at = x;
    x += width + gap;
    return at;
  };

  // The camera goes through cameraView rather than a plain assignment. Choosing one of the others
  // by hand also turns autoPersp off, as PAD5 does.
  const setKind = (kind: number) => {
    if (kind === 2) cameraView(ctx, area);
    else {
      view.persp = kind as 0 | 1;
      view.autoPersp = false;
    }
  };
  block.iconrow({
    icon: ICON('ortho'),
    icons: 3,
    x: next(34, 4),
    y: Y,
    w: 34,
    h: 22,
    get: () => view.persp,
    set: setKind,
    tip: 'Perspective mode (PAD5, PAD0)',
  }).menu = 'Ortho|Perspective|Camera';
  block.iconrow({
    icon: ICON('bounds'),
    icons: 4,
    x: next(34, 4),
    y: Y,
    w: 34,
    h: 22,
    get: () => drawTypes.indexOf(view.drawtype),
    set: (at) => {
      view.drawtype = drawTypes[at] ?? 'solid';
    },
    tip: 'Drawtype (Z)',
  }).menu = 'Bounds|Wire|Solid|Shaded';
  block.icontog({
    icon: ICON(view.localview ? 'local' : 'global'),
    x: next(21, 8),
    y: Y,
    w: 21,
    h: 22,
    get: () => view.localview !== null,
    set: () => toggleLocal(ctx, area),
    tip: 'Local view (PAD/)',
  });

  // A local view has no layer buttons, and what follows moves left into their place.
  if (!view.localview) x = layerButtons(ctx, area, block, x);

  block.iconrow({
    icon: ICON('pivotBox'),
    icons: 4,
    x: next(34, 8),
    y: Y,
    w: 34,
    h: 22,
    get: () => pivots.indexOf(view.around),
    set: (at) => {
      view.around = pivots[at] ?? 'bounds';
    },
    tip: 'Rotation/scaling pivot (COMMA, PERIOD)',
  }).menu = 'Bound Box Center|Median Point|3D Cursor|Individual Centers';
  const edit = () => ctx.G.obedit !== null;
  block.icontog({
    icon: ICON('editMode'),
    x: next(21),
    y: Y,
    w: 21,
    h: 22,
    get: edit,
    set: () => toggleEdit(ctx),
    tip: 'Edit mode (TAB)',
  });
  const { Paint } = MW204;
  if (Paint) {
    const paint = () => Paint.toggleVertexPaint(ctx);
    const select = () => Paint.toggleFaceSelect(ctx);
    block.icontog({
      icon: ICON('vertexPaint'),
      x: next(21),
      y: Y,
      w: 21,
      h: 22,
      get: () => f.vertexpaint,
      set: paint,
      tip: 'Vertex paint mode (V)',
    });
    block.icontog({
      icon: ICON('faceSelect'),
      x: next(21),
      y: Y,
      w: 21,
      h: 22,
      get: () => f.faceselect,
      set: select,
      tip: 'Face select mode (F)',
    });
  }
  x += 8;
  // Proportional editing has a meaning just in edit mode, so the header ends here for anything
  // else.
  if (!ctx.G.obedit) return;
  block.icontog({
    icon: ICON(f.proportional ? 'propOn' : 'propOff'),
    x: next(21),
    y: Y,
    w: 21,
    h: 22,
    get: () => f.proportional,
    set: (on) => {
      f.proportional = on;
    },
    tip: 'Proportional vertex editing (O)',
  });
  if (!f.proportional) return;
  block.icontog({
    icon: ICON(f.propSmooth ? 'propSmooth' : 'propSharp'),
    x: next(21),
    y: Y,
    w: 21,
    h: 22,
    // Answers false so that the button never looks pressed; its icon tells which falloff is on,
    // and each click swaps the two.
    get: () => false,
    set: () => {
      f.propSmooth = !f.propSmooth;
    },
    tip: 'Smooth or sharp falloff (SHIFT+O)',
  });
}

/** Two rows of ten in groups of five, and the lock that ties them to the scene. */
function layerButtons(ctx: Ctx, area: Area, block: Block, start: number): number {
  const view = area.space as View;
  // Asked afresh at each call, so the buttons follow the lock and the layers without being
  // rebuilt.
  const shown = () => (view.scenelock ? ctx.scene.lay : view.lay);
  // One bit for each layer that holds at least one object of the scene, whether or not that layer
  // is shown.
  const used = ctx.scene.bases.reduce((bits, { object }) => bits | object.lay, 0);
  for (let layer = 0; layer < 20; layer++) {
    const column = layer % 10;
    // The extra 4 pixels part the two groups of five. Layer index 7 lands at start + 77 + 4, and
    // index 17 has the same x in the other row.
    const x = start + column * 11 + (column >= 5 ? 4 : 0);
    const on = () => (shown() & (1 << layer)) !== 0;
    // The block's colour holds for the buttons made after it, so it is set before each one and put
    // back to grey after the loop.
    block.col = used & (1 << layer) ? COL.BLUE : COL.GREY;
    const set = (_on: boolean, event?: { shift: boolean }) => toggleLayer(ctx, area, layer, event?.shift ?? false);
    block.tog({ label: '', x, y: layer < 10 ? Y + 11 : Y, w: 11, h: 11, get: on, set, tip: `Layer ${layer + 1}` });
  }
  block.col = COL.GREY;
  const lock = (on: boolean) => {
    view.scenelock = on;
    // Locking copies the scene's layers over the view's own, which are lost. Unlocking leaves the
    // view with the layers it had while locked.
    if (on) ({ lay: view.lay, layact: view.layact } = ctx.scene);
    else ctx.redraw(area);
  };
  const tip = 'Layers and camera are those of the scene';
  block.icontog({
    icon: ICON(view.scenelock ? 'lock' : 'unlock'),
    x: start + 118,
    y: Y,
    w: 21,
    h: 22,
    get: () => view.scenelock,
    set: lock,
    tip,
  });
  // The lock begins at 118 and is 21 wide; 8 more pixels make the gap to the next button.
  return start + 118 + 29;
}
