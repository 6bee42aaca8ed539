// Builds the host into `build/host`, or into the folder that is named: its first file, the rest, the launcher's page.
import { join } from 'node:path';
import { build } from 'vite';

export async function buildHost(folder = 'build/host') {
  for (const mode of ['start', 'main', 'launcher']) {
    const outDir = join(process.cwd(), folder, mode === 'launcher' ? mode : '');
    await build({ configFile: 'vite.host.config.ts', mode, logLevel: 'warn', build: { outDir } });
  }
}

if (process.argv[1] === import.meta.filename) await buildHost(process.argv[2]);
