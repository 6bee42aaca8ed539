// The first file that runs. It is built as one file that needs no other: an interrupted update may have left
// the rest of the application half replaced, and is finished or undone here before anything else is loaded.
import { readOptions } from './options.ts';

const { dev } = readOptions(process.argv.slice(2));
const rest = new URL('./main.mjs', import.meta.url).href;
const { run } = (await import(/* @vite-ignore */ rest)) as typeof import('./main.ts');
await run({ recovered: null, dev });
