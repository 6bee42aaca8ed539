/*
 * Shows the dialog that asks how to leave the desktop and hands the choice to the caller's
 * callback. The options are radio buttons built from one list of actions, and the last confirmed
 * choice is read from storage to preselect one. Labels and title are tied to the dialog's
 * lifetime, so they follow the language while it is open. Only OK stores the choice and calls
 * back; Cancel just closes the window.
 */
import { readStored, writeStored } from '../../lib/stored.ts';
import { translatedText } from '../controls/form.ts';
import { make, picture, showLabel } from '../controls/make.ts';
import type { ShutdownAction } from '../shutdown.ts';
import { addTexts, showInLanguage, t } from '../texts.ts';
import { winManager } from '../windows.ts';

addTexts({
  'shutdown.title': ['Завершение работы с Orvane', 'Shut Down Orvane'],
  'shutdown.choose': ['Что сделать с компьютером?', 'What do you want the computer to do?'],
  'shutdown.shutdown': ['Выключить', 'Shut down'],
  'shutdown.restart': ['Перезагрузить', 'Restart'],
  'shutdown.dos': ['Перезагрузить в режиме Brennic DOS', 'Restart in Brennic DOS mode'],
  'shutdown.bios': ['Перезагрузить и войти в настройку BIOS', 'Restart and enter the BIOS setup'],
});

const actions: readonly ShutdownAction[] = ['shutdown', 'restart', 'dos', 'bios'];
const storageKey = 'orvane_shutdown_choice';
const windowId = 'app_shutdown';

function lastChoice(): ShutdownAction {
  const { action } = readStored(storageKey, { action: 'shutdown' });
  // A stored value that is not in the list falls back to 'shutdown', so exactly one option starts
  // checked.
  return actions.find((known) => known === action) ?? 'shutdown';
}

/** Everything but this dialog is dimmed, and waits. */
export function openShutdownDialog(onChosen: (action: ShutdownAction) => void): void {
  // While the dialog exists, its window is requested again by id and nothing is built twice. The
  // callback of this second call is dropped; the first one stays in force.
  if (winManager.hasWindow(windowId)) {
    winManager.createWindow({ id: windowId });
    return;
  }
  const chosen = lastChoice();
  const dialog = winManager.createWindow({
    id: windowId,
    title: '',
    icon: 'shutdown',
    width: 340,
    isDialog: true,
  });
  const { life, body } = dialog;
  showInLanguage(life, () => winManager.setTitle(windowId, t('shutdown.title')));
  const offers = actions.map((action) => {
    const option = make('input');
    // The shared name makes the browser treat the options as one group, in which checking one
    // clears the others.
    Object.assign(option, { type: 'radio', name: windowId, value: action, checked: action === chosen });
    const label = translatedText(`shutdown.${action}`, life);
    return make('label', 'radio', option, label);
  });
  const question = make('p');
  const [ok, cancel] = [make('button', 'is-default'), make('button', 'is-cancel')];
  showLabel(question, () => t('shutdown.choose'), life);
  showLabel(ok, () => t('btn.ok'), life);
  showLabel(cancel, () => t('btn.cancel'), life);
  const close = () => winManager.closeWindow(windowId);
  cancel.addEventListener('click', close);
  ok.addEventListener('click', () => {
    // The cast relies on an option being checked, which holds because one is preselected and a
    // radio button cannot be unchecked by clicking it.
    const action = body.querySelector<HTMLInputElement>('input:checked')?.value as ShutdownAction;
    writeStored(storageKey, { action });
    // Closed before the callback, because executeAction goes on to ask the windows that are still
    // open.
    close();
    onChosen(action);
  });
  const content = make(
    'div',
    'message-content',
    picture('shutdown', 32),
    make('div', 'shutdown-choices', question, ...offers),
  );
  body.append(make('div', 'message shutdown-dialog', content, make('div', 'dialog-buttons', ok, cancel)));
  winManager.coverAllBut(dialog);
  // Focus starts on the preselected option, so the arrow keys can change the choice at once.
  body.querySelector<HTMLInputElement>('input:checked')?.focus();
}
