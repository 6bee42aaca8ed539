/*
 * Holds the editor's menus as data and carries out what is chosen from them. The number after %x
 * in a menu string is the key of its act, so the two must be changed together. openMenu waits for
 * the choice, looks up the window's text, runs the act and then calls done. Copy, cut and paste
 * pass text through MW204.textCutBuffer, which all texts share.
 */
import type { Area } from '../frame/area.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { numberBox } from '../ui/box.ts';
import { notice } from '../ui/messages.ts';
import { popupMenu } from '../ui/popup-menu.ts';
import { deleteSelection, type Edited, insert, isEmpty, moveTo, selectedText } from './edit-text.ts';
import { ROWS, type TextSpace } from './space.ts';
import { newText, openText, saveText } from './text-files.ts';

export function copy(text: Edited): void {
  // With nothing selected the buffer keeps what it held.
  if (!isEmpty(text)) MW204.textCutBuffer = selectedText(text);
}

export function cut(text: Edited): void {
  // The copy has to come first, as deleting takes the selection away.
  copy(text);
  deleteSelection(text);
}

type Act = (ctx: Ctx, area: Area, text: Edited) => unknown;
const rowsOf = ({ space }: Area) => (space as TextSpace).rows ?? ROWS;

async function jumpToLine(ctx: Ctx, _area: Area, text: Edited): Promise<void> {
  const line = await numberBox(ctx, 'Line: ', text.curl + 1, 1, text.lines.length);
  if (line !== null) moveTo(text, line - 1, 0);
}

/** Each with its menu string and what its values do; without a text only the first one does anything. */
export const menus: Record<string, { menu: string; acts: Record<number, Act> }> = {
  File: {
    menu: 'File %t|New %x0|Open... %x1|Save %x2|Save As...%x3',
    acts: {
      0: newText,
      1: openText,
      // Wrapped because an act gets the text as its third argument, which saveText would take as a
      // yes to saving elsewhere.
      2: (ctx, area) => saveText(ctx, area),
      3: (ctx, area) => saveText(ctx, area, true),
    },
  },
  Edit: {
    menu: 'Edit %t|Cut %x0|Copy %x1|Paste %x2|Print Cut Buffer %x3',
    acts: {
      0: (_ctx, _area, text) => cut(text),
      1: (_ctx, _area, text) => copy(text),
      2: (_ctx, _area, text) => insert(text, MW204.textCutBuffer),
      3: (ctx) => notice(ctx, MW204.textCutBuffer.slice(0, 60)),
    },
  },
  View: {
    menu: 'View %t|Top of File %x0|Bottom of File %x1|Page Up %x2|Page Down %x3',
    acts: {
      0: (_ctx, _area, text) => moveTo(text, 0, 0),
      1: (_ctx, _area, text) => moveTo(text, text.lines.length - 1, text.curc),
      2: (_ctx, area, text) => moveTo(text, text.curl - rowsOf(area), text.curc),
      3: (_ctx, area, text) => moveTo(text, text.curl + rowsOf(area), text.curc),
    },
  },
  Select: {
    menu: 'Select %t|Select All %x0|Select Line %x1|Jump to Line %x3',
    acts: {
      0(_ctx, _area, text) {
        // The first move drops the old selection and sets its fixed end; the second stretches it
        // to the end of the last line.
        moveTo(text, 0, 0);
        moveTo(text, text.lines.length - 1, Number.POSITIVE_INFINITY, true);
      },
      1(_ctx, _area, text) {
        moveTo(text, text.curl, 0);
        moveTo(text, text.curl, Number.POSITIVE_INFINITY, true);
      },
      3: jumpToLine,
    },
  },
};

/** Opens one of the menus and does what was chosen. */
export async function openMenu(ctx: Ctx, area: Area, name: string, done: () => void): Promise<void> {
  const { menu, acts } = menus[name]!;
  const choice = await popupMenu(ctx, menu);
  const { text } = area.space as TextSpace;
  if (choice === null || (!text && name !== 'File')) return;
  // Only the File acts can get here without a text, and they do not read this argument.
  await acts[choice]?.(ctx, area, text!);
  done();
}
