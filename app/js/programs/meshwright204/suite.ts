// Everything the suite consists of; the modules that hook in come last.
import './raster/icons.ts';
import './ui/ui.ts';
import './data/main.ts';
import './data/data.ts';
import './buttons/buts.ts';
import { App } from './frame/app.ts';
import { MW204 } from './mw204.ts';
import './modules.ts';

export { App, MW204 };
