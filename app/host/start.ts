// The first file that runs. It is built as one file that needs no other: an interrupted update may have left
// the rest of the application half replaced, and is finished or undone here before anything else is loaded.
import { fileURLToPath } from 'node:url';
import type { StartReport } from './answer-launcher.ts';
import { showRunningCopy } from './instance.ts';
import { readOptions } from './options.ts';
import { isUnfinished, placesIn, recover } from './update/journal.ts';

const folder = fileURLToPath(new URL('../', import.meta.url));

async function recoverUpdate(): Promise<StartReport> {
  if (readOptions(process.argv.slice(2)).dev) return { recovered: null };
  const places = placesIn(folder);
  try {
    if ((await isUnfinished(places)) && (await showRunningCopy())) {
      console.error('Orvane is running and installs an update. Start it again in a moment.');
      process.exit(1); // Two at work on the same files would spoil them.
    }
    return await recover(places);
  } catch (error) {
    const { message } = error as Error;
    console.error(`An interrupted update could not be finished: ${message}`);
    return { recovered: 'failed', message };
  }
}

const report = await recoverUpdate();
const rest = new URL('./main.mjs', import.meta.url).href;
const { run } = (await import(/* @vite-ignore */ rest)) as typeof import('./main.ts');
await run(folder, report);
