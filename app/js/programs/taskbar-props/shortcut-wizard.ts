/*
 * Leads through command, folder and title, then adds the shortcut to the start menu. What the user
 * enters lives in one `state` object, since `go` builds the whole page anew at each step and at
 * each change of language. `next` checks the current page before moving on, and `finish` looks up
 * the folder, adds the shortcut and reports the change to the remove dialog and the history hook.
 */
import { escape } from '#lib/escape.ts';
import { createTree } from '#shell/controls/create-tree.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { isValidName } from '#shell/dos/names.ts';
import { labelledField } from '#shell/form-dialog.ts';
import { allPrograms, type Program } from '#shell/programs.ts';
import { resolveVfsCommand } from '#shell/start-menu/commands.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { findFolder, folderTree, type MenuFolder, programsRef } from './folders.ts';
import type { AppTaskbarProps } from './taskbar-props.ts';

const id = 'app_taskbar_add';

interface WizardState {
  /** 0 the command line, 1 the folder, 2 the name. */
  step: 0 | 1 | 2;
  command: string;
  /**
   * `selected` keeps a reference, not the folder itself, because the tree is rebuilt with new
   * objects. `editing` holds back the step to the title while a new folder is being named.
   */
  folder: { selected: string; editing: boolean };
  title: string;
}

const titles = ['tbp.commandTitle', 'tbp.folderTitle', 'tbp.nameTitle'] as const;

const warn = (step: WizardState['step'], message: string) =>
  winManager.openDialog({ title: t(titles[step]), icon: 'warning', message, width: 340 });

/** A program's own name for its command; `C:\README.TXT` gives "README". */
function nameFor(command: string): string {
  // A quoted `"C:\DOCS\LIST.TXT"` loses its quotes, is cut to `LIST.TXT` and ends as `LIST` if no
  // program claims it. A bare `notepad` has no backslash and stays whole.
  const file = command.replace(/^"|"$/g, '').split('\\').at(-1) ?? '';
  const isCalledSo = (each: Program) =>
    each.commands?.includes(command.toLowerCase()) || each.file?.toLowerCase() === file.toLowerCase();
  const program = allPrograms().find(isCalledSo);
  return program ? t(program.title) : file.replace(/\.\w{1,4}$/, '');
}

/** Makes a shortcut in the start menu in three steps. */
export function openShortcutWizard(props: AppTaskbarProps): WindowRecord {
  const wizard = winManager.createWindow({
    id,
    title: t(titles[0]),
    icon: 'taskbar',
    width: 410,
    height: 'auto',
    isDialog: true,
    resizable: false,
  });
  // An open wizard is handed back as it is, with what was typed so far.
  if (wizard.body.firstChild) return wizard;
  const state: WizardState = {
    step: 0,
    command: '',
    folder: { selected: programsRef, editing: false },
    title: '',
  };
  let suggested = ''; // Until the user writes another title, it follows the command.
  const close = () => winManager.closeWindow(id);

  function next(): void {
    if (state.step === 0) {
      state.command = state.command.trim();
      if (!state.command) return;
      // Only a path with a drive, quoted or not, is looked up. A bare name such as `notepad`
      // passes without a check.
      const isPath = /^"?[a-z]:\\/i.test(state.command);
      if (isPath && !resolveVfsCommand(state.command)) {
        // Warnings carry entities for angle brackets, as 'tbp.badName' does, so typed text is
        // escaped before it goes into one.
        warn(0, t('tbp.notFound', escape(state.command)));
        return;
      }
      // Both are empty at first, so the first command fills them. Once the user has typed another
      // title they differ, and a later change of the command leaves that title alone.
      if (state.title === suggested) state.title = suggested = nameFor(state.command);
      go(1);
    } else if (state.step === 1) {
      if (!state.folder.editing) go(2);
    } else finish();
  }

  function finish(): void {
    const title = state.title.trim();
    if (!isValidName(title)) {
      warn(2, t('tbp.badName'));
      return;
    }
    // Looked up anew, as the folder may have gone since it was chosen; then nothing is made and
    // the wizard stays open.
    const folder = findFolder(state.folder.selected);
    if (!folder) return;
    const { command } = state;
    const name = window.taskbar?.addStartMenuShortcut(folder.path, title, command);
    // Closes whether or not the shortcut was made; only a success is reported below.
    close();
    if (!name) return;
    props.refreshRemoveDialog();
    const inPrograms = folder.ref === programsRef;
    window.appPinnet?.onStartMenuChanged?.('add', { name, folder: folder.name, command, inPrograms });
  }

  const commandPage = () => {
    const field = labelledField(t('tbp.command'), state.command);
    field.input.addEventListener('input', () => {
      state.command = field.input.value;
    });
    const browse = pushButton(t('btn.browse'), () =>
      props.browseForCommand((command) => {
        // Setting a field's value from code fires no `input` event, so the state has to be set
        // here too.
        field.input.value = state.command = command;
      }),
    );
    return [make('p', '', t('tbp.commandText')), field.element, make('div', 'sheet-row is-right', browse)];
  };
  const folderPage = () => {
    const tree = createTree<MenuFolder>(
      {
        roots: folderTree,
        same: (a, b) => a.ref === b.ref,
        onChoose: ({ ref }) => {
          state.folder.selected = ref;
        },
      },
      wizard.life,
    );
    tree.element.style.height = '150px';
    // Brings back the earlier choice when the page is built again, or "Programs" at the first
    // visit.
    const selected = findFolder(state.folder.selected);
    if (selected) tree.choose(selected);
    const create = pushButton(t('tbp.newFolder'), () => {
      const parent = findFolder(state.folder.selected);
      const key = parent && window.taskbar?.createStartMenuFolder(parent.path, t('tbp.newFolderName'));
      if (!parent || !key) return;
      const path = [...parent.path, key];
      tree.refresh();
      // The reference must have the form that `folderTree` gives to own folders, the path joined
      // by backslashes, or `findFolder` would not find it later. The refresh comes first so that
      // the tree has the new folder to choose.
      tree.choose({ name: key, path, ref: path.join('\\') });
      state.folder.editing = true;
      tree.rename((name) => {
        const renamed = isValidName(name) && props.renameFolder(parent.path, key, name);
        tree.refresh();
        // A name that is invalid or refused leaves the folder under its old key, and the reference
        // has to follow that key.
        const now = [...parent.path, renamed ? name : key];
        tree.choose({ name, path: now, ref: now.join('\\') });
      });
      // Cleared in a later task, so code that handles the same event still finds the flag set.
      tree.element.addEventListener('focusout', () => setTimeout(() => (state.folder.editing = false)), { once: true });
    });
    return [make('p', '', t('tbp.folderText')), tree.element, make('div', 'sheet-row is-right', create)];
  };
  const namePage = () => {
    const field = labelledField(t('tbp.nameText'), state.title);
    field.input.addEventListener('input', () => {
      state.title = field.input.value;
    });
    return [field.element];
  };
  const pages = [commandPage, folderPage, namePage] as const;

  function go(step: WizardState['step']): void {
    state.step = step;
    winManager.setTitle(id, t(titles[step]));
    const back = pushButton(t('btn.back'), () => go((state.step - 1) as WizardState['step']));
    back.disabled = step === 0;
    // Taken off before it is added, so that repeated calls leave the class there once.
    wizard.body.className = `${wizard.body.className.replace(' property-sheet', '')} property-sheet`;
    wizard.body.replaceChildren(
      make('div', 'tbp-wizard', picture('taskbar', 32), make('div', 'sheet-page', ...pages[step]())),
      make(
        'div',
        'dialog-buttons',
        back,
        pushButton(t(step === 2 ? 'btn.finish' : 'btn.next'), next, 'is-default'),
        pushButton(t('btn.cancel'), close, 'is-cancel'),
      ),
    );
    wizard.body.querySelector<HTMLInputElement>('.field')?.select();
  }
  // This draws the first page as well: nothing else calls `go` at the opening.
  showInLanguage(wizard.life, () => go(state.step));
  return wizard;
}
