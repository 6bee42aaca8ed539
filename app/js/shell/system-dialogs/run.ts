import { readStored, writeStored } from '../../lib/stored.ts';
import { createSelect } from '../controls/create-select.ts';
import { pushButton } from '../controls/form.ts';
import { make, picture, showLabel } from '../controls/make.ts';
import { fileDialog } from '../file-dialog.ts';
import { paths } from '../files.ts';
import { vfsCommandFor } from '../start-menu/commands.ts';
import { showInLanguage, t } from '../texts.ts';
import { winManager } from '../windows.ts';
import { executeRunCommand } from './run-commands.ts';
import './dialogs.css';
import './texts.ts';

const historyKey = 'orvane_run_mru';
const longest = 20;

/** Newest first. A machine on which nobody ran anything offers the text editor. */
export const runHistory = (): string[] =>
  readStored<string[]>(historyKey, ['notepad'], (first, stored) =>
    Array.isArray(stored) ? stored.filter((line) => typeof line === 'string') : first,
  );

export function remember(line: string): void {
  const others = localStorage.getItem(historyKey) === null ? [] : runHistory();
  const isOther = (known: string) => known.toLowerCase() !== line.toLowerCase();
  writeStored(historyKey, [line, ...others.filter(isOther)].slice(0, longest), { quietly: true });
}

export function openRunDialog(): void {
  const dialog = winManager.createWindow({
    id: 'app_run',
    title: t('run.title'),
    icon: 'run',
    width: 347,
    height: 'auto',
    x: 8,
    y: Math.max(0, (document.getElementById('desktop')?.clientHeight ?? 0) - 176),
    isDialog: true,
  });
  if (dialog.body.firstChild) return;
  const { body, life } = dialog;
  showInLanguage(life, () => winManager.setTitle(dialog.id, t('run.title')));
  const history = runHistory();
  const line = createSelect({ items: history, value: history[0] ?? '', editable: true, width: 268 }, life);
  const input = line.element.querySelector('input')!;
  const close = () => winManager.closeWindow(dialog.id);

  const run = () => {
    const command = line.value.trim();
    close();
    if (executeRunCommand(command)) remember(command);
  };
  const ok = pushButton('', run, 'is-default');
  const cancel = pushButton('', close, 'is-cancel');
  const browse = pushButton('', () =>
    fileDialog.show({
      mode: 'open',
      title: t('btn.browse').replace(/\.+$/, ''),
      path: paths.system,
      filters: [
        { label: t('run.programs'), exts: ['exe', 'com', 'bat'] },
        { label: t('run.allFiles'), exts: ['*'] },
      ],
      onOk: (path, key) => {
        const command = vfsCommandFor(path, key);
        line.value = command.includes(' ') ? `"${command}"` : command;
        show();
        input.focus();
      },
    }),
  );
  const show = () => {
    ok.disabled = !line.value.trim();
  };
  input.addEventListener('input', show);
  line.element.addEventListener('change', show);

  const [text, open] = [make('p'), make('label')];
  showLabel(text, () => t('run.text'), life);
  showLabel(open, () => t('run.open'), life);
  showLabel(ok, () => t('btn.ok'), life);
  showLabel(cancel, () => t('btn.cancel'), life);
  showLabel(browse, () => t('btn.browse'), life);
  body.append(
    make(
      'div',
      'run-body',
      make('div', 'run-text', picture('run', 32), text),
      make('div', 'run-line', open, line.element),
      make('div', 'dialog-buttons', ok, cancel, browse),
    ),
  );
  show();
  input.focus();
  input.select();
}
