import { MW204 } from '../mw204.ts';
import { drawVert } from '../view3d/draw-edit.ts';
import * as commands from './commands.ts';
import { editable, enterEdit, exitEdit, storeEdit, toggleEdit } from './mode.ts';
import { editPoints } from './points.ts';
import { editBorder, nearestVert, pickEdit } from './select.ts';

/** Edit mode, as other modules call it. */
export const Edit = {
  ...commands,
  editable,
  enter: enterEdit,
  exit: exitEdit,
  toggle: toggleEdit,
  /** Writes the working copy into the file's data without leaving edit mode: before saving, exporting, rendering. */
  store: storeEdit,
  drawVert,
  editPoints,
  borderSelect: editBorder,
  pick: pickEdit,
  nearestVert,
};
MW204.Edit = Edit;

declare module '../mw204.ts' {
  interface Suite {
    Edit: typeof Edit;
  }
}
