// Disk defragmenter: the map of clusters, pause, details.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { AppDefrag } from './defrag.ts';
import { icon } from './icon.ts';

/**
 * The AppDefrag made here outlives its window, so the chosen drive and the details setting are
 * still there when the window is opened again, while a new start resets the run.
 */
export function register(): void {
  const defrag = new AppDefrag();
  window.appDefrag = defrag;
  addIcons({ defrag: icon });
  registerProgram({
    id: 'defrag',
    title: 'defrag.title',
    icon: 'defrag',
    menu: 'system-tools',
    file: 'DEFRAG.EXE',
    commands: ['defrag'],
    open: () => defrag.open(),
  });
}

declare global {
  interface Window {
    appDefrag?: AppDefrag;
  }
}
