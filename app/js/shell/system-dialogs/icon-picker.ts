/*
 * Opens a dialog with a grid of large icons and hands the name of the picked one to a callback.
 * The index chosen is the state its handlers share: arrow keys and pointer presses move it through
 * choose, and OK or a double-click reads it in pick. Cancel closes the dialog without calling
 * back.
 */
import { announce } from '../controls/announce.ts';
import { pushButton } from '../controls/form.ts';
import { make, picture } from '../controls/make.ts';
import { Icons } from '../icons.ts';
import { t } from '../texts.ts';
import { winManager } from '../windows.ts';
import './dialogs.css';
import './texts.ts';

/**
 * Up and Down move by this number, so it has to equal the icons in one row of the list as laid
 * out; otherwise the choice would drift sideways.
 */
const columns = 7;

/** Everything drawn for 32 × 32; pictures of buttons, marks and web pages are left out. */
const isOffered = (key: string) => !key.startsWith('gif-') && !/^(tool|mark|button)-/.test(key);

/**
 * Reads the width out of the drawing: a viewBox of "0 0 32 32" gives 32 and passes, "0 0 16 16"
 * gives 16 and does not. Without a match the number is NaN, and NaN >= 32 is false, so such an
 * icon is left out.
 */
const isLarge = (key: string) => Number(/viewBox="0 0 (\d+)/.exec(Icons[key] ?? '')?.[1]) >= 32;

export function openIconPicker(current: string, onPick: (icon: string) => void): void {
  const dialog = winManager.createWindow({
    id: 'app_icon_picker',
    title: t('icons.title'),
    width: 362,
    height: 'auto',
    isDialog: true,
    parent: winManager.activeWindowId,
  });
  // A body with content belongs to a picker that is already open. Leaving here spares it a second
  // list, and the current and onPick of the first call stay in force.
  if (dialog.body.firstChild) return;
  const keys = Object.keys(Icons).filter((key) => isOffered(key) && isLarge(key));
  // Cells are made from keys one for one, so the same index serves both arrays; filtering or
  // sorting one alone would return the wrong icon.
  const cells = keys.map((key) =>
    Object.assign(make('div', '', picture(key, 32)), { role: 'option', ariaLabel: key.replaceAll('-', ' ') }),
  );
  const list = make('div', 'icon-picker-list sunken', ...cells);
  list.tabIndex = 0;
  list.role = 'listbox';
  // Nothing is chosen yet: cells[-1] is undefined, which the optional chaining in choose passes
  // over.
  let chosen = -1;

  const choose = (index: number) => {
    // Stops steps past either end and presses that hit no icon, where findIndex gives -1. From
    // index 3, Up asks for 3 - 7 = -4, and the choice stays where it was.
    if (!cells[index]) return;
    cells[chosen]?.classList.remove('is-chosen');
    chosen = index;
    cells[chosen]?.classList.add('is-chosen');
    announce(list, cells[chosen]);
    cells[chosen]?.scrollIntoView({ block: 'nearest' });
  };
  const close = () => winManager.closeWindow(dialog.id);
  const pick = () => {
    // A chosen key is passed on only after the dialog has closed, so onPick may open a window of
    // its own without this one in the way.
    const key = keys[chosen];
    close();
    if (key) onPick(key);
  };
  const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -columns, ArrowDown: columns };
  list.addEventListener('keydown', (event) => {
    const step = steps[event.key];
    // Other keys have no step and keep their usual effect, such as Tab moving the focus.
    if (!step) return;
    // Keeps the arrows from also scrolling the list, since choose brings the cell into view
    // itself.
    event.preventDefault();
    choose(chosen + step);
  });
  list.addEventListener('pointerdown', ({ target }) =>
    choose(cells.findIndex((cell) => cell.contains(target as Node))),
  );
  list.addEventListener('dblclick', pick);

  const ok = pushButton(t('btn.ok'), pick, 'is-default');
  const cancel = pushButton(t('btn.cancel'), close, 'is-cancel');
  dialog.body.append(
    make('div', 'icon-picker-body', t('icons.choose'), list, make('div', 'dialog-buttons', ok, cancel)),
  );
  // An icon that is not offered gives -1, raised to 0, so the first cell is chosen. This comes
  // after the append because scrolling and focus need the list to be in place.
  choose(Math.max(0, keys.indexOf(current)));
  list.focus();
}
