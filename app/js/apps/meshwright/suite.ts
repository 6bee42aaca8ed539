// Everything the suite consists of. A module hooks in by a file called `hook.ts` in its own folder.
import './hooks.ts';
import './raster/icons.ts';
import './ui/ui.ts';
import './data/main.ts';
import './data/data.ts';
import './buttons/buts.ts';
import { App } from './frame/app.ts';
import { MW204 } from './mw204.ts';

import.meta.glob('./*/hook.ts', { eager: true });

export { App, MW204 };
