/*
 * Connects the panels to the suite when the module loads: it fills the edit, display and anim
 * entries of `Buts` with their drawing, header and event functions. The edit panel picks its
 * content by the type of the active object, and its header swaps the data that object uses. The
 * bare imports are there for what they do on loading.
 */
import type { Camera } from '../data/types.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import '../edit/edit.ts';
import '../object/add-mesh.ts';
import { panelKit } from '../buttons/kit.ts';
import type { Block } from '../ui/block.ts';
import { ANIM_WIDTH, animPanel } from './anim-panel.ts';
import { DISPLAY_WIDTH, displayPanel, presets, sceneHeader } from './display.ts';
import { layerButtons } from './layers.ts';
import { meshPanel } from './mesh-panel.ts';
import { commonDraw, editCamera, editFrame } from './object-panels.ts';

/** The active object's own buttons, beside how it is drawn. */
function editPanel(ctx: Ctx, _area: unknown, block: Block): void {
  const object = MW204.Buts.activeOb(ctx);
  if (!object) {
    block.label('Select an object with the right mouse button, or add one with SPACE', 14, 98, 0, 14);
    return;
  }
  if (object.type === 'camera') {
    editCamera(ctx, block, object);
    return;
  }
  const kit = panelKit(ctx, block, editFrame());
  commonDraw(kit, object);
  // A type with `editButtons` draws its own part; one without gets the layer buttons in that
  // place.
  const own = MW204.ObTypes[object.type]?.editButtons;
  if (own) own(ctx, block, object);
  else layerButtons(ctx, block, kit.frame, 336, 630, object);
}

/** The data of the active object, by name. */
function dataHeader(ctx: Ctx, _area: unknown, block: Block, x: number): number {
  const object = MW204.Buts.activeOb(ctx);
  if (!object?.data) return x;
  const { data } = object;
  return MW204.Buts.idBrowse(ctx, block, x, data.code, {
    get: () => data,
    set(other) {
      if (data.code === 'CU' && other.type !== data.type) return; // Texts, curves and surfaces share a list.
      // Edit mode has to end while the object still holds the data being edited; after the swap it
      // would end on the wrong data.
      if (ctx.G.obedit === object) MW204.Edit.exit(ctx);
      MW204.Data.idUnlink(object.data);
      object.data = MW204.Data.idUser(other);
    },
    singleUser() {
      // The copy is made first, while the object still uses the old data; then the old use is
      // given up and the copy's begins.
      const copy = MW204.ObjectOps.copyData(ctx, object);
      MW204.Data.idUnlink(object.data);
      object.data = MW204.Data.idUser(copy);
    },
  });
}

/** I over the buttons of a camera sets keys for its lens. */
function editEvent(ctx: Ctx, _area: unknown, event: { type: string; key?: string }): boolean {
  const object = MW204.Buts.activeOb(ctx);
  if (event.type !== 'key' || event.key !== 'I' || object?.type !== 'camera' || !MW204.Anim) return false;
  MW204.Anim.insertKeyOf(ctx, object.data as unknown as Camera, 'CA');
  return true;
}

const { Buts } = MW204;
// The entry for meshes must already exist at this point, or loading fails here.
MW204.ObTypes.mesh!.editButtons = meshPanel;
Buts.fill('edit', { header: dataHeader, draw: editPanel, event: editEvent, width: 660 });
Buts.fill('display', { header: sceneHeader, draw: displayPanel, width: DISPLAY_WIDTH });
Buts.fill('anim', { draw: animPanel, width: ANIM_WIDTH });

// Puts these functions on `Buts` too, so that other code can call them without importing the
// panels.
Object.assign(Buts, { sceneHeader, presets, layerButtons, editCamera, commonDraw });
