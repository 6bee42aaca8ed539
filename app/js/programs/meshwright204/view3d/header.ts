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
const drawTypes = ['bounds', 'wire', 'solid', 'shaded'] as const;
const pivots = ['bounds', 'median', 'cursor', 'individual'] as const;

export function viewHeader(ctx: Ctx, area: Area, block: Block, start: number): void {
  const view = area.space as View;
  if (view.readout) {
    block.label(view.readout, start, Y + 5, 700, 14);
    return;
  }
  const { f } = ctx.G;
  let x = start - 8;
  const next = (width: number, gap = 0) => {
    const at = x;
    x += width + gap;
    return at;
  };

  const setKind = (kind: number) => {
    if (kind === 2) cameraView(ctx, area);
    else {
      view.persp = kind as 0 | 1;
      view.autoPersp = false;
    }
  };
  block.iconrow(
    ICON('ortho'),
    3,
    next(34, 4),
    Y,
    34,
    22,
    () => view.persp,
    setKind,
    'Perspective mode (PAD5, PAD0)',
  ).menu = 'Ortho|Perspective|Camera';
  block.iconrow(
    ICON('bounds'),
    4,
    next(34, 4),
    Y,
    34,
    22,
    () => drawTypes.indexOf(view.drawtype),
    (at) => {
      view.drawtype = drawTypes[at] ?? 'solid';
    },
    'Drawtype (Z)',
  ).menu = 'Bounds|Wire|Solid|Shaded';
  block.icontog(
    ICON(view.localview ? 'local' : 'global'),
    next(21, 8),
    Y,
    21,
    22,
    () => view.localview !== null,
    () => toggleLocal(ctx, area),
    'Local view (PAD/)',
  );

  if (!view.localview) x = layerButtons(ctx, area, block, x);

  block.iconrow(
    ICON('pivotBox'),
    4,
    next(34, 8),
    Y,
    34,
    22,
    () => pivots.indexOf(view.around),
    (at) => {
      view.around = pivots[at] ?? 'bounds';
    },
    'Rotation/scaling pivot (COMMA, PERIOD)',
  ).menu = 'Bound Box Center|Median Point|3D Cursor|Individual Centers';
  const edit = () => ctx.G.obedit !== null;
  block.icontog(ICON('editMode'), next(21), Y, 21, 22, edit, () => toggleEdit(ctx), 'Edit mode (TAB)');
  const { Paint } = MW204;
  if (Paint) {
    const paint = () => Paint.toggleVertexPaint(ctx);
    const select = () => Paint.toggleFaceSelect(ctx);
    block.icontog(ICON('vertexPaint'), next(21), Y, 21, 22, () => f.vertexpaint, paint, 'Vertex paint mode (V)');
    block.icontog(ICON('faceSelect'), next(21), Y, 21, 22, () => f.faceselect, select, 'Face select mode (F)');
  }
  x += 8;
  if (!ctx.G.obedit) return;
  block.icontog(
    ICON(f.proportional ? 'propOn' : 'propOff'),
    next(21),
    Y,
    21,
    22,
    () => f.proportional,
    (on) => {
      f.proportional = on;
    },
    'Proportional vertex editing (O)',
  );
  if (!f.proportional) return;
  block.icontog(
    ICON(f.propSmooth ? 'propSmooth' : 'propSharp'),
    next(21),
    Y,
    21,
    22,
    () => false,
    () => {
      f.propSmooth = !f.propSmooth;
    },
    'Smooth or sharp falloff (SHIFT+O)',
  );
}

/** Two rows of ten in groups of five, and the lock that ties them to the scene. */
function layerButtons(ctx: Ctx, area: Area, block: Block, start: number): number {
  const view = area.space as View;
  const shown = () => (view.scenelock ? ctx.scene.lay : view.lay);
  const used = ctx.scene.bases.reduce((bits, { object }) => bits | object.lay, 0);
  for (let layer = 0; layer < 20; layer++) {
    const column = layer % 10;
    const x = start + column * 11 + (column >= 5 ? 4 : 0);
    const on = () => (shown() & (1 << layer)) !== 0;
    block.col = used & (1 << layer) ? COL.BLUE : COL.GREY;
    const set = (_on: boolean, event?: { shift: boolean }) => toggleLayer(ctx, area, layer, event?.shift ?? false);
    block.tog('', x, layer < 10 ? Y + 11 : Y, 11, 11, on, set, `Layer ${layer + 1}`);
  }
  block.col = COL.GREY;
  const lock = (on: boolean) => {
    view.scenelock = on;
    if (on) ({ lay: view.lay, layact: view.layact } = ctx.scene);
    else ctx.redraw(area);
  };
  const tip = 'Layers and camera are those of the scene';
  block.icontog(ICON(view.scenelock ? 'lock' : 'unlock'), start + 118, Y, 21, 22, () => view.scenelock, lock, tip);
  return start + 118 + 29;
}
