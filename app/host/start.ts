// The first file that runs. It is built as one file that needs no other: an interrupted update may have left
// the rest of the application half replaced, and is finished or undone here before anything else is loaded.
import { fileURLToPath } from 'node:url';
import type { StartReport } from './answer-launcher.ts';
import { readOptions } from './options.ts';
import { placesIn, recover } from './update/journal.ts';

const folder = fileURLToPath(new URL('../', import.meta.url));

async function recoverUpdate(): Promise<StartReport> {
  if (readOptions(process.argv.slice(2)).dev) return { recovered: null };
  try {
    return await recover(placesIn(folder));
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
