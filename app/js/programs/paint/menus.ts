/*
 * Describes the menu bar of the paint window, and the edit menu that also appears over a
 * selection. The functions here build plain lists from the state of the session at that moment and
 * leave the work to the session, the document or the helpers for files, selections and dialogs.
 * Check marks and disabled states are therefore snapshots: a list has to be built anew to show a
 * change.
 */
import type { MenuBarEntry } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { showPrintNotice } from '#shell/print-notice.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { attributesDialog, flipDialog, stretchDialog } from './dialogs.ts';
import { copyTo, openOther, pasteFrom, setWallpaper, startAnew } from './picture-file.ts';
import { copySelection, deleteSelection, paste, selectAll } from './selection.ts';
import type { PaintSession } from './session.ts';
import { largeSize } from './tools/one-click.ts';
import { clear, invert } from './whole-picture.ts';

/**
 * One separator object is shared by all the lists here, so it must not be altered in any of them.
 */
const line: MenuItem = { separator: true };

/**
 * Called from the menu bar and from the sheet's context menu, so a change here shows in both.
 * Items that need a selection share `nothing`.
 */
export function editMenu(session: PaintSession): MenuItem[] {
  const nothing = !session.selection;
  // Copying has to come first, as deleting takes away the selection that is to be copied.
  const cut = () => {
    copySelection(session);
    deleteSelection(session);
  };
  return [
    {
      label: t('menu.undo'),
      shortcut: 'Ctrl+Z',
      disabled: !session.undoStack.length && !session.textBox,
      action: () => session.undo(),
    },
    { label: t('menu.redo'), shortcut: 'Ctrl+Y', disabled: !session.redoStack.length, action: () => session.redo() },
    line,
    { label: t('menu.cut'), shortcut: 'Ctrl+X', disabled: nothing, action: cut },
    { label: t('menu.copy'), shortcut: 'Ctrl+C', disabled: nothing, action: () => copySelection(session) },
    { label: t('menu.paste'), shortcut: 'Ctrl+V', disabled: !session.app.clipboard, action: () => paste(session) },
    { label: t('menu.delete'), shortcut: 'Del', disabled: nothing, action: () => deleteSelection(session) },
    { label: t('menu.selectAll'), shortcut: 'Ctrl+A', action: () => selectAll(session) },
    line,
    { label: t('paint.copyTo'), disabled: nothing, action: () => copyTo(session) },
    { label: t('paint.pasteFrom'), action: () => pasteFrom(session) },
  ];
}

function fileMenu(session: PaintSession): MenuItem[] {
  const { doc, win } = session;
  // The mode serves both as the end of the text key and as the argument for the wallpaper, so a
  // new mode needs a text of the same name.
  const wallpaper = (mode: 'stretch' | 'tile' | 'center'): MenuItem => ({
    label: t(`paint.wallpaper.${mode}`),
    action: () => setWallpaper(session, mode),
  });
  return [
    { label: t('menu.new'), shortcut: 'Ctrl+N', action: () => startAnew(session) },
    { label: t('menu.open'), shortcut: 'Ctrl+O', action: () => openOther(session) },
    { label: t('menu.save'), shortcut: 'Ctrl+S', action: () => doc.save() },
    { label: t('menu.saveAs'), action: () => doc.saveAs() },
    line,
    { label: t('menu.print'), action: () => showPrintNotice(t('paint.title'), 'paint', doc.displayName) },
    line,
    wallpaper('stretch'),
    wallpaper('tile'),
    wallpaper('center'),
    line,
    { label: t('menu.exit'), action: () => winManager.closeWindow(win.id) },
  ];
}

function viewMenu(session: PaintSession): MenuItem[] {
  // Zoom and grid are copied when the menu is built, while `panels.parts` stays a live object that
  // the actions read again.
  const { panels, sheet, zoom, grid } = session;
  // The names come from the type of `panels.parts`, so a part that does not exist is a type error
  // here. The element's own `hidden` flag is the only record of the state.
  const part = (name: keyof typeof panels.parts): MenuItem => ({
    label: t(`paint.view.${name}`),
    checked: !panels.parts[name].hidden,
    // Flips the flag as it is at the click, so the action stays right even if the panel was shown
    // or hidden after the menu was built.
    action: () => (panels.parts[name].hidden = !panels.parts[name].hidden),
  });
  // Two sizes share one dot. Normal has it at a zoom of exactly 1, and large at any other zoom,
  // even one that is not its own factor: at zoom 2, large compares false with false and gets the
  // dot, while normal compares false with true and does not.
  const size = (key: string, factor: number, shortcut: string): MenuItem => ({
    label: t(`paint.${key}`),
    className: key,
    checked: (zoom === 1) === (factor === 1) && 'dot',
    shortcut,
    // The point handed over is the middle of the sheet, as a menu gives no place on the picture to
    // zoom around.
    action: () => session.setZoom(factor, sheet.middle),
  });
  return [
    part('toolbox'),
    part('colours'),
    part('status'),
    line,
    size('zoom-normal', 1, 'Ctrl+PgUp'),
    size('zoom-large', largeSize, 'Ctrl+PgDn'),
    {
      label: t('paint.grid'),
      shortcut: 'Ctrl+G',
      checked: grid,
      disabled: zoom < largeSize,
      // Sets the opposite of the value read when the menu was built. The item is disabled below
      // the large size.
      action: () => session.showGrid(!grid),
    },
  ];
}

function imageMenu(session: PaintSession): MenuItem[] {
  // Read when the list is built; the check mark and the value that the last item sets both come
  // from this one copy, so they cannot disagree.
  const { opaque } = session.opts;
  return [
    { label: t('paint.flip'), shortcut: 'Ctrl+R', action: () => flipDialog(session) },
    { label: t('paint.stretch'), action: () => stretchDialog(session) },
    { label: t('paint.invert'), shortcut: 'Ctrl+I', action: () => invert(session) },
    { label: t('paint.attributes'), shortcut: 'Ctrl+E', action: () => attributesDialog(session) },
    { label: t('paint.clear'), action: () => clear(session) },
    line,
    { label: t('paint.drawOpaque'), checked: opaque, action: () => session.setOption('opaque', !opaque) },
  ];
}

/**
 * The items are functions, so undo, selection and zoom are read when the bar asks for a list. The
 * labels of the bar itself are translated right here, so a change of language needs a new call.
 */
export const menusOf = (session: PaintSession): MenuBarEntry[] => [
  { label: t('menu.file'), items: () => fileMenu(session) },
  { label: t('menu.edit'), items: () => editMenu(session) },
  { label: t('menu.view'), items: () => viewMenu(session) },
  { label: t('paint.image'), items: () => imageMenu(session) },
  {
    label: t('paint.colours'),
    // The chosen swatch is read at the click, so the editor opens for the swatch used last and not
    // for the one current when the menu was built.
    items: () => [{ label: t('paint.editColours'), action: () => session.editColor(session.panels.chosenColor) }],
  },
  {
    label: t('menu.help'),
    // Does nothing when the desktop's dialogs are not there.
    items: () => [{ label: t('paint.howTo'), action: () => window.appDialogs?.openHelp('paint') }],
  },
];
