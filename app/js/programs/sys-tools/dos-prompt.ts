/*
 * Opens a window around a DOS terminal and connects the two. The terminal works on the shared file
 * system and hands back lines that are to start a program, which go to the shell's run command.
 * Closing the window first asks about a changed file in the terminal's editor, and leaving the
 * prompt closes the window.
 */
import './sys-tools.css';
import { make } from '#shell/controls/make.ts';
import { askBeforeLoss } from '#shell/dialogs.ts';
import { startOfSystem } from '#shell/dos/commands.ts';
import { version } from '#shell/dos/machine-commands.ts';
import { Terminal } from '#shell/dos/terminal.ts';
import { vfs } from '#shell/files.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';

const greeting = () => [
  ...version().slice(1),
  inLanguage([
    '(C) Brennic Software, 1981-1998. EXIT закрывает окно, HELP покажет команды.',
    '(C) Brennic Software, 1981-1998. EXIT closes the window, HELP lists the commands.',
  ]),
  '',
];

/** Each prompt has a window, a directory and a history of its own. */
export function openDosPrompt(firstLine = ''): void {
  // The time in the id keeps prompts apart, so a later one opens beside the earlier ones instead
  // of meeting the same window.
  const id = `app_dos_prompt_${Date.now()}`;
  const opened = winManager.createWindow({
    id,
    title: t('sysTools.dos'),
    icon: 'dos-prompt',
    width: 656,
    height: 430,
    minWidth: 300,
    minHeight: 140,
  });
  const { body, life } = opened;
  const screen = make('div', 'dos-prompt');
  body.append(screen);
  const terminal = new Terminal(
    screen,
    {
      disk: vfs,
      greeting: firstLine ? [] : greeting(),
      firstLine,
      onLeave: () => winManager.closeWindow(id),
      onStart: (line) => {
        // Starting the system from within itself is answered with a remark and never reaches the
        // run command.
        if (line === startOfSystem)
          return [inLanguage(['Orvane уже работает. Оглянитесь.', 'Orvane is running already. Look around.'])];
        setTimeout(() => window.appDialogs.executeRunCommand(line)); // The prompt is ready again before the program is.
        return [];
      },
    },
    life,
  );
  askBeforeLoss(opened, {
    // With no file in the editor, edited is empty and the comparison yields false, so the window
    // closes without a question.
    isUnsaved: () => terminal.edited?.isModified === true,
    title: () => t('sysTools.dos'),
    question: () =>
      inLanguage([
        `Файл ${terminal.edited?.name} изменён. Сохранить его?`,
        `The file ${terminal.edited?.name} has been changed. Save it?`,
      ]),
    // Where nothing is being edited there is nothing to write, and that counts as saved.
    save: () => terminal.edited?.write() ?? true,
  });
  showInLanguage(life, () => winManager.setTitle(id, t('sysTools.dos')));
  screen.addEventListener('keydown', (event) => {
    if (event.altKey && event.key === 'Enter') winManager.toggleMaximize(id);
  });
  terminal.focus();
}
