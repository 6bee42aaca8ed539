/*
 * Opens the property sheet of the taskbar. The page of options edits a working copy, which the
 * preview follows, and the taskbar gets the values when the sheet applies them. The buttons of the
 * menu page go around that copy and act at once.
 */
import { hasPersonalHistory } from '#shell/start-menu/recent.ts';
import './taskbar-props.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { checkBox, group, pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { openPropertySheet } from '#shell/property-sheet.ts';
import { pathOfFolder } from '#shell/start-menu/tree.ts';
import { t } from '#shell/texts.ts';
import { WorkingCopy } from '#shell/working-copy.ts';
import type { AppTaskbarProps, TaskbarOptions } from './taskbar-props.ts';

/**
 * Each name is both a field of the settings and the end of a text key; the boxes appear in this
 * order.
 */
const options = ['alwaysOnTop', 'autoHide', 'smallIcons', 'showClock'] as const;

export function openTaskbarApplet(props: AppTaskbarProps): void {
  const { taskbar } = window;
  if (!taskbar) return;
  // The settings are copied, so the boxes leave the live ones alone until they are applied. The
  // callback may not run before the next statement has finished, as sheet can't be read until
  // then.
  const working = new WorkingCopy<TaskbarOptions>({ ...taskbar.settings }, () => sheet?.setChanged(true));
  const sheet = openPropertySheet({
    id: 'app_taskbar_props',
    title: 'tbp.title',
    icon: 'taskbar',
    height: 330,
    pages: [
      { title: 'tbp.pageOptions', content: (life) => optionsPage(props, working, life) },
      { title: 'tbp.pageMenu', content: () => menuPage(props) },
    ],
    apply: () => taskbar.changeSettings(working.value),
  });
  // The assistant is told only if a sheet was really returned.
  if (sheet) window.pinnetSystem?.onTaskbarDialogOpened?.();
}

function buildPreview(): HTMLElement {
  const menu = ['programs', 'documents', 'settings'].map((icon) => make('span', '', picture(icon, 32)));
  return make(
    'div',
    'tbp-preview sunken',
    make('div', 'tbp-pv-window'),
    make('div', 'tbp-pv-menu', ...menu),
    make(
      'div',
      'tbp-pv-bar',
      make('span', 'tbp-pv-start', picture('start-logo'), t('taskbar.start')),
      make('span', 'tbp-pv-clock'),
    ),
  );
}

function optionsPage(props: AppTaskbarProps, working: WorkingCopy<TaskbarOptions>, life: Lifetime): HTMLElement {
  const preview = buildPreview();
  // Each box hands over just its own field, under the name it was made for.
  const boxes = options.map((name) =>
    checkBox(t(`tbp.${name}`), working.value[name], (isOn) => working.change({ [name]: isOn })),
  );
  // Following is bound to the life of the page. The preview is painted from the working copy, so
  // it shows choices that haven't been applied yet.
  working.follow(life, () => props.paintPreview(preview, working.value));
  return make('div', 'sheet-page', preview, make('div', 'sheet-column', ...boxes.map(({ element }) => element)));
}

function menuPage(props: AppTaskbarProps): HTMLElement {
  // The button passes itself on; that works because the handler runs on a click, after clear has
  // its value.
  const clear = pushButton(t('tbp.clear'), () => props.clearDocuments(clear));
  clear.disabled = !hasPersonalHistory();
  const openFolder = () => {
    // Comes before the explorer is opened, which is given the path of a folder in the start menu.
    window.taskbar?.startMenu.ensureStartMenuFolder();
    window.appExplorer?.open(pathOfFolder('programs'));
  };
  return make(
    'div',
    'sheet-page',
    group(
      t('tbp.customize'),
      make('div', 'sheet-row', picture('programs', 32), make('p', '', t('tbp.customizeText'))),
      make(
        'div',
        'sheet-row is-right',
        pushButton(t('tbp.add'), () => props.openAddWizard()),
        pushButton(t('tbp.remove'), () => props.openRemoveDialog()),
        pushButton(t('tbp.advanced'), openFolder),
      ),
    ),
    group(
      t('tbp.documents'),
      make('div', 'sheet-row', picture('documents', 32), make('p', '', t('tbp.documentsText'))),
      make('div', 'sheet-row is-right', clear),
    ),
  );
}
