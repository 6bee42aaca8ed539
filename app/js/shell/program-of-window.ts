import { allPrograms, type Program } from './programs.ts';
import type { WindowRecord } from './windows.ts';

/** The program to which a window belongs: `app_notepad_1700000000000` is the text editor's. */
export function programOfWindow({ id, icon }: Pick<WindowRecord, 'id' | 'icon'>): Program | undefined {
  const name = id.replace(/^app_/, '').replace(/_\d+$/, '').replaceAll('_', '-');
  const programs = allPrograms();
  return (
    programs.find((program) => program.id === name) ??
    programs.find((program) => name.startsWith(`${program.id}-`)) ??
    programs.find((program) => program.icon === icon)
  );
}
