// The backup program: sets of saved games, settings and documents, archives, restoring and resetting.
import { hasReport } from '#shell/backup/job.ts';
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { addTexts } from '#shell/texts.ts';
import type { AppBackup } from './backup.ts';
import { icon } from './icon.ts';

const load = async () => (await import('./backup.ts')).appBackup;

export function register(): void {
  window.appBackup = { open: async () => (await load()).open() };
  addIcons({ backup: icon });
  addTexts({ 'backup.title': ['Архивация данных', 'Backup'] });
  registerProgram({
    id: 'backup',
    title: 'backup.title',
    icon: 'backup',
    menu: 'system-tools',
    file: 'BACKUP.EXE',
    commands: ['backup'],
    open: () => window.appBackup?.open(),
  });
  if (hasReport()) void load(); // It tells what this start has restored or deleted.
}

declare global {
  interface Window {
    /** Until its window is first opened, only `open` is there. */
    appBackup?: Pick<AppBackup, 'open'> & Partial<AppBackup>;
  }
}
