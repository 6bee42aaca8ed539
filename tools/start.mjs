// npm start: sets up whatever is missing, then starts the application. Its words are read by app/host/options.ts.
import { join } from 'node:path';
import { buildWhenChanged } from './build.mjs';
import { ensureBrowser, installPackages } from './setup.mjs';
import { inTurn } from './turn.mjs';

process.chdir(join(import.meta.dirname, '..'));
await inTurn(async () => {
  installPackages();
  await buildWhenChanged();
});
if (!process.argv.includes('--no-window')) ensureBrowser();
process.argv.push('--dev');
await import('../build/host/start.mjs');
