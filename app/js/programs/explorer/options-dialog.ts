/*
 * Shows the folder options as a form and passes the changes to the explorer. The choices are
 * gathered in a working copy, and nothing reaches the explorer until OK or Apply calls
 * changeOptions; Cancel just closes the window. The form is drawn through showInLanguage and can
 * be built anew, so the working copy is kept outside the drawing function.
 */
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { addTexts, showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { AppExplorer } from './explorer.ts';
import type { FolderOptions } from './options.ts';

// Each key holds the Russian text first and the English one second.
addTexts({
  'folderOptions.title': ['Свойства папки', 'Folder Options'],
  'folderOptions.look': ['Вид папок', 'Folder View'],
  'folderOptions.web': [
    'Как страницы: рядом с файлами стоит описание',
    'As pages: a description stands beside the files',
  ],
  'folderOptions.classic': ['Обычный: только файлы', 'Classic: the files only'],
  'folderOptions.clicks': ['Открытие объектов', 'Opening Items'],
  'folderOptions.single': ['Одним щелчком', 'With a single click'],
  'folderOptions.double': ['Двойным щелчком', 'With a double click'],
  'folderOptions.files': ['Файлы', 'Files'],
  'folderOptions.all': ['Показывать скрытые и системные файлы', 'Show hidden and system files'],
  'folderOptions.endings': ['Скрывать расширения известных типов файлов', 'Hide file extensions for known file types'],
});

const windowId = 'app_explorer_options';

export function openOptionsDialog(explorer: AppExplorer): void {
  const dialog = winManager.createWindow({
    id: windowId,
    title: t('folderOptions.title'),
    width: 330,
    height: 'auto',
    isDialog: true,
    resizable: false,
    parent: 'app_explorer',
  });
  // A body that is already filled means the dialog is open; building it again would add a second
  // form and lose the pending choices.
  if (dialog.body.firstChild) return;
  let options = { ...explorer.folderOptions };
  const content = make('form', 'folder-options');
  // Without this, submitting the form would make the browser load a page.
  content.addEventListener('submit', (event) => event.preventDefault());
  dialog.body.append(content);

  const buttonOf = (label: string, act: () => void, className = '') => pushButton(t(label), act, className);
  const close = () => winManager.closeWindow(windowId);

  const draw = () => {
    winManager.setTitle(windowId, t('folderOptions.title'));
    const apply = buttonOf('btn.apply', () => {
      // The explorer gets a copy, so that later clicks in the dialog do not change its options
      // before they are applied.
      explorer.changeOptions({ ...options });
      apply.disabled = true;
    });
    const change = (patch: Partial<FolderOptions>) => {
      options = { ...options, ...patch };
      // Compares by text, which depends on the order of the keys. Spreading a patch over the
      // options keeps that order, so going from double to single click and back again disables
      // Apply once more.
      apply.disabled = JSON.stringify(options) === JSON.stringify(explorer.folderOptions);
    };
    const choice = (
      type: 'radio' | 'checkbox',
      label: string,
      isOn: boolean,
      onChange: (isOn: boolean) => void,
      name = '',
    ) => {
      const input = make('input');
      // Radio buttons that share a name exclude each other; checkboxes keep the empty name and
      // stay independent.
      Object.assign(input, { type, name, checked: isOn });
      // A radio button reports a change only when it becomes chosen, which is why the radio
      // handlers can ignore the state they are given.
      input.addEventListener('change', () => onChange(input.checked));
      return make('label', type, input, t(label));
    };
    const { style, singleClick, showAllFiles, hideKnownExt } = options;
    const group = (title: string, ...rows: Node[]) => make('fieldset', 'group', make('legend', '', t(title)), ...rows);
    apply.disabled = true;
    const ok = buttonOf(
      'btn.ok',
      () => {
        explorer.changeOptions({ ...options });
        close();
      },
      'is-default',
    );
    content.replaceChildren(
      group(
        'folderOptions.look',
        choice('radio', 'folderOptions.web', style === 'web', () => change({ style: 'web' }), 'style'),
        choice('radio', 'folderOptions.classic', style !== 'web', () => change({ style: 'classic' }), 'style'),
      ),
      group(
        'folderOptions.clicks',
        choice('radio', 'folderOptions.single', singleClick, () => change({ singleClick: true }), 'clicks'),
        choice('radio', 'folderOptions.double', !singleClick, () => change({ singleClick: false }), 'clicks'),
      ),
      group(
        'folderOptions.files',
        choice('checkbox', 'folderOptions.all', showAllFiles, (isOn) => change({ showAllFiles: isOn })),
        choice('checkbox', 'folderOptions.endings', hideKnownExt, (isOn) => change({ hideKnownExt: isOn })),
      ),
      make('div', 'dialog-buttons', ok, buttonOf('btn.cancel', close, 'is-cancel'), apply),
    );
    // An empty patch changes no option but sets the Apply button afresh, so pending choices keep
    // it enabled after the form has been redrawn.
    change({});
  };
  showInLanguage(dialog.life, draw);
}
