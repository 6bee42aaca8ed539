import { fileURLToPath } from 'node:url';
import { readOptions } from './options.ts';
import { loadPageBridge } from './page-bridge.ts';
import { createSite, listenOn } from './server/server.ts';

const folder = fileURLToPath(new URL('../', import.meta.url));

export async function run(_start: { recovered: null; dev: boolean }): Promise<void> {
  const options = readOptions(process.argv.slice(2));
  const origins: string[] = [];
  const server = createSite({
    pages: `${folder}app`,
    launcher: `${folder}host/launcher`,
    origins: () => origins,
    pageBridge: loadPageBridge,
  });
  const port = await listenOn(server, options.port ?? 19980);
  origins.push(`http://127.0.0.1:${port}`);
  console.log(`${origins[0]}/`);
}
