// The task manager: running programs and processes, ending them, performance.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { icon } from './icon.ts';
import { startAgain } from './system-programs.ts';
import { AppTaskManager, optionsKey } from './task-manager.ts';
import './texts.ts';

/**
 * Creates one task manager for the whole page and registers two programs: the manager itself and
 * the `systray` entry, which has no `menu` of its own.
 */
export function register(): void {
  const taskManager = new AppTaskManager();
  // The sensors of the system monitor read `mouseActivity` from this object and take 0 until it is
  // there.
  window.appTaskManager = taskManager;
  addIcons({ 'task-manager': icon });
  // Uses the same id, title and group as the system monitor, with a key of its own; keep the
  // wording alike in both.
  registerSavedKeys('system-tools', {
    title: ['Служебные программы', 'System tools'],
    group: 'system',
    keys: [optionsKey],
  });
  registerProgram({
    id: 'systray',
    title: 'taskmgr.systray',
    icon: 'taskbar',
    file: 'SYSTRAY.EXE',
    commands: ['systray'],
    // Opens no window here; it passes the process name on to `startAgain`.
    open: () => startAgain('systray.exe'),
  });
  registerProgram({
    id: 'task-manager',
    title: 'taskmgr.title',
    icon: 'task-manager',
    menu: 'system-tools',
    file: 'TASKMGR.EXE',
    commands: ['taskmgr', 'tasks'],
    open: () => taskManager.open(),
  });
}
