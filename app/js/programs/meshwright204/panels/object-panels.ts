/*
 * Draws the controls that show how an object appears in the 3D window, and the settings of a
 * camera. Both place their fields by fixed coordinates in one grid, so they can stand side by side
 * in a panel, and write straight into the object or its data.
 */
import { type Frame, type PanelKit, panelFrame, panelKit } from '../buttons/kit.ts';
import type { Camera, SceneObject } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import type { Block } from '../ui/block.ts';
import { layerButtons } from './layers.ts';

/**
 * The order is that of the menu values: Bounds is 1 and Shaded is 4, one more than the index here.
 */
const drawTypes = ['bounds', 'wire', 'solid', 'shaded'] as const;

/** The grid in which the edit panels are laid out. */
export const editFrame = (): Frame => panelFrame(195, 625, 110);

/** How an object is drawn. */
export function commonDraw({ frame, label, menu, tog }: PanelKit, object: SceneObject): void {
  label(205, 628, 'Drawtype');
  // Menu value 3 takes index 2, 'solid'. A value outside the list gives 'shaded'.
  const set = (value: number) => {
    object.dt = drawTypes[value - 1] ?? 'shaded';
  };
  const rows = 'Drawtype%t|Bounds %x1|Wire %x2|Solid %x3|Shaded %x4';
  menu(frame(203, 636, 254, 645), rows, () => drawTypes.indexOf(object.dt) + 1, set, 'Drawtype menu');
  label(205, 648, 'Draw Extra');
  tog(frame(203, 656, 254, 664), 'Bounds', object.dtx, 'bounds');
  tog(frame(203, 686, 254, 694), 'Axis', object.dtx, 'axis');
  tog(frame(203, 706, 254, 714), 'Name', object.dtx, 'name');
}

/**
 * A camera's whole edit panel: layers, lens and clipping, and `commonDraw` on the same grid. The
 * object must be a camera, since its data is cast unchecked.
 */
export function editCamera(ctx: Ctx, block: Block, object: SceneObject): void {
  const camera = object.data as unknown as Camera;
  const kit = panelKit(ctx, block, editFrame());
  const { frame, num, tog } = kit;
  layerButtons(ctx, block, frame, 336, 630, object);
  num(frame(470, 652, 600, 664), 'Lens: ', camera, 'lens', 1, 250, 1, 2, 'Lens');
  num(frame(470, 668, 600, 680), 'ClipSta: ', camera, 'clipsta', 0.001, 100, 0.1, 3, 'ClipSta');
  num(frame(470, 684, 600, 696), 'ClipEnd: ', camera, 'clipend', 1, 5000, 10, 1, 'ClipEnd');
  num(frame(470, 700, 600, 712), 'DrawSize: ', camera, 'drawsize', 0.1, 10, 0.1, 3, 'DrawSize');
  tog(frame(610, 652, 680, 664), 'Ortho', camera, 'ortho', 'Ortho');
  tog(frame(610, 668, 680, 680), 'ShowLimits', camera, 'showlimits', 'ShowLimits');
  tog(frame(610, 684, 680, 696), 'Show Mist', camera, 'showmist', 'Show Mist');
  commonDraw(kit, object);
}
