// node app/js/games/shooters/voltgrave3/measure.mjs [--minutes 10] [--map vltdm1] [--tiers]
//   Prints how long each arena takes to build; with minutes, what eight bots make of it; with tiers, a script plays all.
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { parseArgs } from 'node:util';
import { rolldown } from 'rolldown';

const { values } = parseArgs({
  options: { minutes: { type: 'string', default: '0' }, map: { type: 'string' }, tiers: { type: 'boolean' } },
});
const folder = mkdtempSync(join(tmpdir(), 'voltgrave-'));
try {
  const input = fileURLToPath(new URL('measure.ts', import.meta.url));
  const bundle = await rolldown({ input, platform: 'node', cwd: process.cwd() });
  const made = join(folder, 'measure.mjs');
  await bundle.write({ file: made, format: 'esm', codeSplitting: false });
  const { measureArenas, playTiers } = await import(pathToFileURL(made));
  if (values.tiers) playTiers();
  else measureArenas(Number(values.minutes), values.map);
} finally {
  rmSync(folder, { recursive: true });
}
