/*
 * Builds the page for a shortcut's target, starting folder, key combination and window mode. The
 * stored properties are read once, when the page is made; edits then live in the controls and in
 * `combination`, and each one reports a change to the dialog. `read` gathers them for the dialog,
 * and nothing is stored here. A button opens the folder of the target in the explorer.
 */
import { escape } from '#lib/escape.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { translatedButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { vfs } from '#shell/files.ts';
import { resolveVfsCommand } from '#shell/start-menu/commands.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { typedHotkey } from './hotkey.ts';
import { fact, fieldRow, separator } from './rows.ts';
import { propertiesOf, runModes } from './shortcuts.ts';
import type { Dialog, DialogPage } from './window.ts';

/** These keep their usual effect in the field that takes any other key. */
const usualKeys = new Set(['Tab', 'Escape', 'Enter']);

export function createShortcutPage(dialog: Dialog): DialogPage<'shortcut'> {
  const { app, item } = dialog;
  const { life } = dialog.window;
  const known = propertiesOf(item);
  const field = (value: string, className = '') => {
    const made = make('input', `field ${className}`.trim());
    made.value = value;
    made.readOnly = dialog.isFixed;
    made.addEventListener('input', () => dialog.change());
    return made;
  };
  const target = field(app.targetOf(item), 'properties-target');
  const startIn = field(known.startIn);
  const hotkey = field('');
  // Kept apart from the field, which shows a translated word when there is no combination; that
  // word must not end up in the stored key.
  let combination = known.key;
  hotkey.addEventListener('keydown', (event) => {
    if (usualKeys.has(event.key)) return;
    // Comes before the checks below, so that keys that make no combination, such as arrows, have
    // no effect in the field either.
    event.preventDefault();
    const typed = typedHotkey(event);
    // An empty text is a valid answer, from Backspace or Delete, and clears the combination; only
    // undefined means that the key is ignored.
    if (typed === undefined || dialog.isFixed) return;
    combination = typed;
    hotkey.value = typed || t('properties.none');
    dialog.change();
  });
  const run = createSelect({ items: [], onChange: () => dialog.change() }, life);
  showInLanguage(life, () => {
    hotkey.value = combination || t('properties.none');
    run.show(Object.values(runModes).map((mode) => ({ label: t(`properties.run${mode}`), value: String(mode) })));
  });
  // Set after the options are filled in, as the select starts with none.
  run.value = String(known.run);

  const findTarget = () => {
    const { targetPath } = item; // Of the desktop, whose items no command line names.
    // The stored path counts only while the field still shows it and the item still exists; after
    // an edit the typed command is resolved instead.
    const isKept = targetPath && target.value === app.targetOf(item) && vfs.resolvePath(targetPath);
    const place = isKept ? targetPath.slice(0, -1) : resolveVfsCommand(target.value)?.path;
    // A target path of one piece leaves an empty folder path, and that opens the desktop.
    if (place) window.appExplorer?.open(place.length > 0 ? place : ['Desktop']);
    else {
      const message = escape(t('properties.targetGone', target.value));
      winManager.openDialog({ title: dialog.window.title, icon: 'warning', message });
    }
  };
  const element = make(
    'div',
    'properties-page',
    dialog.iconBox(),
    make('span', 'properties-value', item.name ?? item.key),
    separator(),
    ...fact('properties.targetType', () => app.targetDetails(target.value).type, life),
    ...fact('properties.targetLocation', () => app.targetDetails(target.value).location, life),
    ...fieldRow('properties.target', target, life),
    separator(),
    ...fieldRow('properties.startIn', startIn, life),
    ...fieldRow('properties.key', hotkey, life),
    ...fieldRow('properties.run', run.element, life),
    make(
      'div',
      'properties-buttons',
      translatedButton('properties.findTarget', findTarget, life),
      ...(window.appDialogs ? [translatedButton('properties.changeIcon', () => dialog.changeIcon(), life)] : []),
    ),
  );
  return {
    element,
    // The values of the select are strings, while the run mode is stored as a number.
    read: () => ({
      shortcut: { target: target.value, startIn: startIn.value, key: combination, run: Number(run.value) },
    }),
  };
}
