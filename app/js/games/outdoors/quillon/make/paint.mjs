// node app/js/games/outdoors/quillon/make/paint.mjs: paints the pictures of app/content/Quillon.
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { deflateSync } from 'node:zlib';
import { runnerImport } from 'vite';

const here = new URL('.', import.meta.url).pathname;
const content = new URL('../../../../../content/Quillon/', import.meta.url).pathname;
const { files } = (await runnerImport(`${here}pictures.ts`)).module;
let size = 0;
// The compressor is handed in, so that the module with the pictures needs nothing from node.
for (const [name, bytes] of files((rows) => deflateSync(rows, { level: 9 }))) {
  // Names such as meadow/1.png bring a folder of their own; with `recursive` a folder that is
  // there already is no error.
  mkdirSync(dirname(content + name), { recursive: true });
  writeFileSync(content + name, bytes);
  size += bytes.length;
}
console.log(`${Math.round(size / 1024)} KB`);
