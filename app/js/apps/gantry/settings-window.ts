/*
 * Edits the account name, connection, speed limit and launch offer in a dialog. The controls start
 * from `settings` and are read back in save alone, which copies them over, stores them, closes the
 * dialog and refreshes the library, whose status bar shows the account name. Cancelling just
 * closes the window.
 */
import './gantry.css';
import { createSelect } from '../../shell/controls/create-select.ts';
import { createSpin } from '../../shell/controls/create-spin.ts';
import { checkBox, pushButton } from '../../shell/controls/form.ts';
import { make } from '../../shell/controls/make.ts';
import { dialogs } from '../../shell/dialogs.ts';
import { t } from '../../shell/texts.ts';
import { winManager } from '../../shell/windows.ts';
import { refreshLibrary } from './library-window.ts';
import { connections, saveSettings, settings } from './store.ts';

/** Nothing changes before OK. */
export function openSettings(): void {
  const dialog = winManager.createWindow({
    id: 'gantry_settings',
    title: 'Настройка Gantry',
    icon: 'gantry',
    width: 330,
    isDialog: true,
    resizable: false,
    maximizable: false,
    minimizable: false,
    parent: 'gantry_games',
  });
  // A dialog that is already open keeps the edits made in it so far.
  if (dialog.body.firstChild) return;
  const { life } = dialog;

  const account = make('input', 'field');
  account.value = settings.account;
  account.maxLength = 24;
  const line = createSelect(
    {
      items: Object.entries(connections).map(([value, { name }]) => ({ value, label: name })),
      value: settings.connection,
    },
    life,
  );
  // The callbacks of both check boxes are empty because save reads their state at the end.
  const limit = checkBox('Ограничивать скорость загрузки (КБ/с):', settings.limitEnabled, () => {});
  const speed = createSpin({ value: settings.limitKbps, min: 1, max: 9999, width: 70 }, life);
  const notify = checkBox('Предлагать запуск, когда игра загружена', settings.notify, () => {});

  const save = () => {
    // Writes into the shared object instead of replacing it, so modules that imported `settings`
    // see the new values. A blank account name keeps the old one. The speed is saved even with the
    // limit off, ready for when it is turned on.
    Object.assign(settings, {
      account: account.value.trim() || settings.account,
      connection: line.value,
      limitEnabled: limit.input.checked,
      limitKbps: speed.value,
      notify: notify.input.checked,
    });
    // If storing fails the user is told, but the new values stay in force in memory and the dialog
    // still closes.
    if (!saveSettings()) dialogs.alert(t('disk.full'), 'Gantry', { icon: 'error' });
    winManager.closeWindow(dialog.id);
    refreshLibrary();
  };
  const person = make('fieldset', 'group', make('legend', '', 'Счёт'), 'Имя:', account);
  const network = make(
    'fieldset',
    'group',
    make('legend', '', 'Соединение'),
    'Линия:',
    line.element,
    limit.element,
    speed.element,
  );
  const buttons = make(
    'div',
    'dialog-buttons',
    pushButton(t('btn.ok'), save, 'is-default'),
    pushButton(t('btn.cancel'), () => winManager.closeWindow(dialog.id), 'is-cancel'),
  );
  dialog.body.append(make('div', 'gantry-form', person, network, notify.element, buttons));
  account.focus();
}
