/*
 * Creates one task manager at registration and reuses it whenever the program entry is opened; the
 * bare texts import is there for its side effect of loading the module.
 */
import { addIcons } from '../../shell/icons.ts';
import { registerProgram } from '../../shell/programs.ts';
import { icon } from './icon.ts';
import { AppTaskManager } from './task-manager.ts';
import './texts.ts';

export function register(): void {
  const taskManager = new AppTaskManager();
  window.appTaskManager = taskManager;
  addIcons({ 'task-manager': icon });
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
