/*
 * Runs a command line on the full screen until the user goes back to the desktop or restarts. The
 * terminal and the key listener share one lifetime, and both ways out pass through leave, which
 * ends it before the next stage begins.
 */
import { Lifetime } from '../../lib/lifetime.ts';
import { startOfSystem } from '../dos/commands.ts';
import { version } from '../dos/machine-commands.ts';
import { Terminal } from '../dos/terminal.ts';
import { vfs } from '../files.ts';
import { inLanguage } from '../texts.ts';

const greeting = () => [
  ...version().slice(1),
  inLanguage([
    'Чтобы вернуться в Orvane, введите EXIT. Список команд покажет HELP.',
    'Type EXIT to go back to Orvane, HELP for the list of commands.',
  ]),
  '',
];
const notHere = () => [inLanguage(['Эта программа работает только в Orvane.', 'This program only runs in Orvane.'])];

interface WaysOut {
  toDesktop(): void;
  restart(): void;
}

/** The machine without its desktop: one command line on the whole screen, which reads its start file first. */
export function startDosMode(screen: HTMLElement, drive: string, { toDesktop, restart }: WaysOut): void {
  const life = new Lifetime();
  const leave = (how: () => void) => {
    // Ending the lifetime aborts its signal and so removes the key listener; otherwise it would go
    // on pulling the focus back to a terminal that is gone.
    life.end();
    screen.classList.remove('active');
    screen.replaceChildren();
    how();
  };
  screen.replaceChildren();
  screen.classList.add('active');
  const folder = ['My Computer', drive];
  const options = {
    disk: vfs,
    greeting: greeting(),
    folder,
    firstLine: vfs.exists(folder, 'AUTOEXEC.BAT') ? 'AUTOEXEC' : '',
    onStart: (line: string) => {
      // Only the command that starts the system leads out; other programs get the notice as their
      // output.
      if (line !== startOfSystem) return notHere();
      leave(toDesktop);
      return [];
    },
    onLeave: () => leave(toDesktop),
  };
  const terminal = new Terminal(screen, options, life);
  document.addEventListener(
    'keydown',
    (event) => {
      event.stopPropagation(); // Nothing of the desktop listens now.
      const isRestart = event.ctrlKey && event.altKey && event.key === 'Delete';
      // With modified text open, Ctrl+Alt+Delete leaves the editor instead of restarting, so the
      // text is not dropped unasked.
      if (isRestart && terminal.edited?.isModified) terminal.edited.leave();
      else if (isRestart) leave(restart);
      else if (event.target !== terminal.element) terminal.focus();
    },
    { signal: life.signal },
  );
}
