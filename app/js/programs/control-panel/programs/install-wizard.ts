/*
 * Runs a wizard of two pages in one window: a greeting, then a list of installers with a command
 * line beneath. Choosing an installer copies its command into the field, and Finish acts on the
 * field, not on the list. Each page is a function that draws itself from scratch, and `page`
 * remembers which one to draw again when the language changes.
 */
import { createList } from '#shell/controls/create-list.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { fileDialog } from '#shell/file-dialog.ts';
import { vfsCommandFor } from '#shell/start-menu/commands.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import '#shell/system-dialogs/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { Installer } from './lists.ts';
import './texts.ts';

const id = 'app_appwiz_install_wiz';

/** Looks for installation programs and runs one of them, or any command. */
export function openInstallWizard(findInstallers: () => Installer[], afterInstall?: () => void): void {
  const wizard = winManager.createWindow({
    id,
    title: t('appwiz.wizardTitle'),
    icon: 'add-remove',
    width: 410,
    height: 'auto',
    isDialog: true,
    resizable: false,
  });
  // A body with content belongs to a wizard that is already open, which is left as it is.
  if (wizard.body.firstChild) return;
  const { body, life } = wizard;
  const close = () => winManager.closeWindow(id);
  const cancel = () => pushButton(t('btn.cancel'), close, 'is-cancel');
  const show = (page: Node, ...buttons: HTMLButtonElement[]) => {
    body.replaceChildren(
      make('div', 'appwiz-wizard', picture('setup-installer', 32), page),
      make('div', 'dialog-buttons', ...buttons),
    );
    body.querySelector<HTMLElement>('.is-default')?.focus();
  };
  body.classList.add('property-sheet');
  let page = start;
  // What the user typed by hand, kept here because redrawing makes a new input. Choosing an
  // installer empties it.
  let typed = '';

  function start(): void {
    page = start;
    const content = make('div', 'sheet-page', make('p', '', t('appwiz.wizardStart')));
    show(content, pushButton(t('btn.next'), choose, 'is-default'), cancel());
  }

  function choose(): void {
    page = choose;
    const installers = findInstallers();
    const command = make('input', 'field');
    const list = createList<Installer>(
      {
        columns: [{ label: '', text: ({ title }) => title, width: 300 }],
        icon: ({ icon }) => icon,
        items: installers,
        withoutHeader: true,
        onChoose: ([chosen]) => {
          if (chosen) command.value = chosen.command;
          typed = '';
          check();
        },
        onOpen: () => finish(),
      },
      life,
    );
    const finish = () => {
      // Read before the window closes. The line is compared without regard to case, so typing an
      // installer's command in small letters still calls its `run`; any other line is executed as
      // a command.
      const line = command.value.trim();
      close();
      const installer = installers.find((each) => each.command.toLowerCase() === line.toLowerCase());
      if (installer?.run) installer.run();
      else window.appDialogs?.executeRunCommand(line);
      // The wizard does not learn when an installation ends; it calls back 400 ms after the start.
      if (afterInstall) setTimeout(afterInstall, 400);
    };
    const browse = pushButton(t('btn.browse'), () =>
      fileDialog.show({
        mode: 'open',
        title: t('appwiz.wizardTitle'),
        path: ['My Computer', 'D:'],
        filters: [{ label: t('run.programs'), exts: ['exe', 'com', 'bat'] }],
        onOk: (path, key) => {
          command.value = vfsCommandFor(path, key);
          check();
        },
      }),
    );
    const done = pushButton(t('btn.finish'), finish, 'is-default');
    const check = () => {
      // A command of nothing but spaces counts as empty.
      done.disabled = !command.value.trim();
    };
    command.addEventListener('input', () => {
      typed = command.value;
      check();
    });
    const content = make(
      'div',
      'sheet-page',
      make('p', '', t(installers.length > 0 ? 'appwiz.wizardFound' : 'appwiz.wizardNone')),
      ...(installers.length > 0 ? [list.element] : []),
      make('label', 'sheet-column sheet-stretch', t('appwiz.wizardCommand'), command),
      make('div', 'sheet-row is-right', browse),
    );
    show(content, pushButton(t('btn.back'), start), done, cancel());
    const [first] = installers;
    // Choosing the first row can call `onChoose`, which overwrites the field and empties `typed`.
    // The text is set aside before that and then put back into both.
    const kept = typed;
    if (first) list.choose([first]);
    if (kept) command.value = typed = kept;
    check();
  }
  // The first page is drawn through this call too; nothing else calls `page`.
  showInLanguage(life, () => {
    winManager.setTitle(id, t('appwiz.wizardTitle'));
    page();
  });
}
