/*
 * Opens the property sheet for adding and removing software and runs its page of programs. The
 * three pages share the stored state, which is loaded anew for each action instead of being kept
 * in a variable. Changes to components gather in a working copy and reach the store through the
 * sheet's `apply`, whereas removing or restoring a program is saved at once. After each removal,
 * and after an installation started from here, the page reads the state again and redraws its
 * list.
 */
import './programs.css';
import './texts.ts';
import { escape } from '#lib/escape.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { sizeText } from '#shell/catalogue/sizes.ts';
import { gameManager } from '#shell/catalogue.ts';
import { createList } from '#shell/controls/create-list.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { vfs } from '#shell/files.ts';
import { programOfWindow } from '#shell/program-of-window.ts';
import { openPropertySheet } from '#shell/property-sheet.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { WorkingCopy } from '#shell/working-copy.ts';
import { componentsPage } from './components-page.ts';
import { openInstallWizard } from './install-wizard.ts';
import { listInstallers, listPrograms } from './lists.ts';
import { openOfficeDialog } from './office.ts';
import { startupDiskPage } from './startup-disk.ts';
import {
  type ComponentMap,
  componentChanges,
  type ListedProgram,
  loadAppWizState,
  saveAppWizState,
  uninstallAppWizProgram,
} from './state.ts';

export function openProgramsApplet(): void {
  // The callback must not run before `sheet` has been assigned: reading a const earlier throws,
  // and `?.` does not prevent that.
  const components = new WorkingCopy<ComponentMap>(loadAppWizState().components, () => sheet?.setChanged(true));
  const sheet = openPropertySheet({
    id: 'app_appwiz',
    title: 'appwiz.title',
    icon: 'add-remove',
    height: 372,
    pages: [
      { title: 'appwiz.pagePrograms', content: programsPage },
      { title: 'appwiz.pageComponents', content: (life) => componentsPage(components, life) },
      { title: 'appwiz.pageDisk', content: startupDiskPage },
    ],
    // The state is loaded here and not taken from when the sheet opened, because the page of
    // programs may have saved other `removedBuiltins` meanwhile. The changes are worked out before
    // saving, while the old components are still at hand to compare with.
    apply: () => {
      const state = loadAppWizState();
      const changes = componentChanges(state.components, components.value);
      saveAppWizState({ ...state, components: { ...components.value } });
      window.pinnetSystem?.onAppWizComponentsApplied?.(changes);
    },
  });
}

/** `afterInstall` runs once the chosen installation program has been started. */
export function openAppWizInstallWizard(afterInstall?: () => void): void {
  // Passed as a function, so that each drawing of the wizard's list sees the state of that moment.
  openInstallWizard(() => listInstallers(loadAppWizState(), restore), afterInstall);
}

/** Puts a program back that came with the machine. */
function restore(id: string, title: string): void {
  const state = loadAppWizState();
  const removedBuiltins = state.removedBuiltins.filter((removed) => removed !== id);
  // False means that the state could not be kept, so neither the sound nor the message reports
  // success.
  if (!saveAppWizState({ ...state, removedBuiltins })) return;
  window.soundSys?.playDing?.();
  winManager.openDialog({
    title: t('appwiz.wizardTitle'),
    icon: 'info',
    message: t('appwiz.restored', escape(title)),
  });
}

function programsPage(life: Lifetime): HTMLElement {
  const list = createList<ListedProgram>(
    {
      columns: [
        { label: () => t('appwiz.name'), text: ({ title }) => title, width: 250 },
        { label: () => t('appwiz.size'), text: ({ size }) => sizeText(size), width: 62, align: 'right' },
      ],
      icon: ({ icon }) => icon,
      // These arrows put off reading `check` and `removeChosen`, which are declared further down,
      // until the list calls them.
      onChoose: () => check(),
      onOpen: () => removeChosen(),
    },
    life,
  );
  list.element.classList.add('appwiz-list');
  const refresh = () => {
    list.show(listPrograms(loadAppWizState()));
    check();
  };
  // The order of the cases matters: the office suite goes to its own dialog, a program with an
  // open window gets a warning, and the rest ask for confirmation.
  const removeChosen = () => {
    const [program] = list.chosen;
    if (!program) return;
    if (program.isOffice) openOfficeDialog(refresh);
    else if (isRunning(program)) {
      const message = t('appwiz.running', escape(program.title));
      winManager.openDialog({ title: t('appwiz.removeTitle'), icon: 'warning', message, width: 340 });
    } else
      confirmRemoval(program, () => {
        // The state is read when the user confirms, not when the question appears. The call adds
        // to that object and saves it, so `refresh` has to come after.
        uninstallAppWizProgram(program, loadAppWizState());
        refresh();
        window.pinnetSystem?.onAppWizProgramRemoved?.(program);
      });
  };
  const remove = pushButton(t('appwiz.addRemove'), removeChosen);
  const check = () => {
    remove.disabled = list.chosen.length === 0;
  };
  const install = pushButton(t('appwiz.install'), () => openAppWizInstallWizard(refresh));
  vfs.onChange(refresh, life); // Installed programs bring files.
  refresh();
  return make(
    'div',
    'sheet-page',
    make('div', 'sheet-row', picture('setup-installer', 32), make('p', '', t('appwiz.installText')), install),
    make('div', 'sheet-row', picture('add-remove', 32), make('p', '', t('appwiz.programsText'))),
    list.element,
    make('div', 'sheet-row is-right', remove),
  );
}

const isRunning = ({ id }: ListedProgram) =>
  [...winManager.windows.values()].some((window) => programOfWindow(window)?.id === id);

function confirmRemoval(program: ListedProgram, remove: () => void): void {
  const { entry } = program;
  // A built-in program has no entry; it counts 0 files and the sentence about the folder is left
  // out.
  const others = entry ? gameManager.foreignFiles(entry).length : 0;
  // An entry with `isApp` and the folder `Tools` gives `C:\Program Files\Tools`; without `isApp`
  // it would be `C:\Games\Tools`.
  const folder = ['C:', entry?.isApp ? 'Program Files' : 'Games', entry?.folder].join('\\');
  // The sentences are joined with markup, so titles and folder names are escaped before they go
  // in.
  const sentences = [
    t('appwiz.removeText', escape(program.title)),
    ...(others > 0 ? [t('appwiz.removeFiles', escape(folder), others)] : []),
    t(program.isBuiltin || program.isGantryClient ? 'appwiz.comesBack' : 'appwiz.comesBackFromStore'),
  ];
  winManager.openDialog({
    title: t('appwiz.removeTitle'),
    icon: 'question',
    width: 380,
    message: sentences.join('<br><br>'),
    buttons: [
      { text: t('appwiz.remove'), onClick: remove },
      { text: t('btn.cancel'), isDefault: true, isCancel: true },
    ],
  });
}
