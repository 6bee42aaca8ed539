// The machine's services, in the order in which each may use the ones before it.
import './texts-common.ts';
import './icons.ts';
import './sound.ts';
import './files.ts';
import './windows.ts';
import './dialogs.ts';
import { vfs } from './files.ts';
import './catalogue.ts';
import './wallpapers.ts';
import './context-menu.ts';
import './desktop.ts';
import './taskbar.ts';
import './display.ts';

for (const load of Object.values(
  import.meta.glob([
    './network.ts',
    './shutdown.ts',
    './tooltips.ts',
    './pointers.ts',
    './disk-contents.ts',
    './file-dialog.ts',
  ]),
))
  load().catch(console.error);

vfs.ensureIntegrity(); // Once more: some entries depend on the catalogue.
