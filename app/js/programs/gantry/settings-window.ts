/*
 * Shows the account, the line and the notices in a dialog whose controls start from settings and
 * hold the changes themselves. Only save copies them back, stores them and tells the caller, so
 * closing in another way leaves settings untouched.
 */
import './gantry.css';
import { createSelect } from '#shell/controls/create-select.ts';
import { createSpin } from '#shell/controls/create-spin.ts';
import { captionFor, checkBox, group, translatedButton, translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { dialogs } from '#shell/dialogs.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { connections, saveSettings, settings } from './store.ts';
import './texts.ts';

/**
 * A function, because the names have to be read again in another language.
 */
const lines = () => Object.entries(connections).map(([value, { name }]) => ({ value, label: inLanguage(name) }));

/** Nothing changes before OK. */
/** `changed` is told when the choice is kept. */
export function openSettings(changed: () => void): void {
  const dialog = winManager.createWindow({
    id: 'gantry_settings',
    icon: 'gantry',
    width: 330,
    isDialog: true,
    resizable: false,
    maximizable: false,
    minimizable: false,
    parent: 'gantry_games',
  });
  if (dialog.body.firstChild) return;
  const { life } = dialog;

  const account = make('input', 'field');
  account.value = settings.account;
  account.maxLength = 24;
  const line = createSelect(
    {
      items: lines(),
      value: settings.connection,
    },
    life,
  );
  // Renews the title and the names of the lines, which the translated helpers used elsewhere in
  // the dialog do not cover. What has been typed stays.
  showInLanguage(life, () => {
    winManager.setTitle(dialog.id, t('gantry.settings'));
    line.show(lines());
  });
  // Needs no handler, since save reads the box.
  const limit = checkBox(translatedText('gantry.limit', life), settings.limitEnabled, () => {});
  const speed = createSpin({ value: settings.limitKbps, min: 1, max: 9999, width: 70 }, life);
  const notify = checkBox(translatedText('gantry.notify', life), settings.notify, () => {});

  const save = () => {
    // Fills the existing object, which other modules hold as well. An account name of nothing but
    // spaces keeps the former one.
    Object.assign(settings, {
      account: account.value.trim() || settings.account,
      connection: line.value,
      limitEnabled: limit.input.checked,
      limitKbps: speed.value,
      notify: notify.input.checked,
    });
    // When storing fails the new values still hold in memory, and the dialog closes after the
    // message has been raised.
    if (!saveSettings()) dialogs.alert(t('disk.full'), 'Gantry', { icon: 'error' });
    winManager.closeWindow(dialog.id);
    // Comes after the assignment, so that a redraw of the library reads the new account name.
    changed();
  };
  const person = group(
    translatedText('gantry.account', life),
    captionFor(account, 'gantry.accountName', life),
    account,
  );
  const network = group(
    translatedText('gantry.connection', life),
    captionFor(line.element, 'gantry.line', life),
    line.element,
    limit.element,
    speed.element,
  );
  const buttons = make(
    'div',
    'dialog-buttons',
    translatedButton('btn.ok', save, life, 'is-default'),
    translatedButton('btn.cancel', () => winManager.closeWindow(dialog.id), life, 'is-cancel'),
  );
  dialog.body.append(make('div', 'gantry-form', person, network, notify.element, buttons));
  account.focus();
}
