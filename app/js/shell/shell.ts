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

vfs.ensureIntegrity(); // Once more: some entries depend on the catalogue.
