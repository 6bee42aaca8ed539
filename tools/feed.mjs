// npm run feed -- FOLDER: makes a signed update feed from the built system and serves it on loopback.
import { runnerImport } from 'vite';
import { buildWhenChanged } from './build.mjs';

await buildWhenChanged();
const { module } = await runnerImport('./tools/feed/main.ts');
await module.run(process.argv.slice(2));
