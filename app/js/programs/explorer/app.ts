// Files and folders: drives and the free space on a disk, tree, views, sorting, copying, folder options.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { AppExplorer } from './explorer.ts';
import { icon } from './icon.ts';
import { lookKey } from './look.ts';
import './texts.ts';

export function register(): void {
  const appExplorer = new AppExplorer();
  // The global and the menu entry below share this one instance, and with it one history and one
  // set of folder options.
  window.appExplorer = appExplorer;
  addIcons({ explorer: icon });
  registerProgram({
    id: 'explorer',
    title: 'explorer.title',
    icon: 'explorer',
    menu: 'programs',
    file: 'EXPLORER.EXE',
    commands: ['explorer'],
    // `showTree` can only switch the tree on: leaving it out of a later open keeps the tree as it
    // is.
    open: () => appExplorer.open(['My Computer'], { showTree: true }),
  });
  registerSavedKeys('explorer', {
    title: ['Проводник', 'Explorer'],
    keys: ['orvane_folder_options', lookKey, 'orvane_bounds_app_explorer', 'orvane_explorer_window_bounds'],
  });
}
