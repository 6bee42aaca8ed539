import { readFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { listenOn } from '../../app/host/server/server.ts';
import { addRelease, createFeedServer, installRelease } from './make-feed.ts';

const usage = `npm run feed -- FOLDER [--version 1.2.3] [--channel stable] [--port 19981] [--install FOLDER]
Puts the built system as a release into the feed of that folder, signed with the feed's own key, and serves it.
--install lays a copy into a folder of its own, as a user has it; start it with: node FOLDER/host/start.mjs`;

export async function run(words: string[]): Promise<void> {
  const { values, positionals } = parseArgs({
    args: words,
    allowPositionals: true,
    options: {
      version: { type: 'string', default: JSON.parse(readFileSync('package.json', 'utf8')).version },
      channel: { type: 'string', default: 'stable' },
      port: { type: 'string', default: '19981' },
      install: { type: 'string' },
    },
  });
  const [folder] = positionals;
  if (!folder) {
    console.error(usage);
    process.exit(2);
  }
  const port = await listenOn(createFeedServer(folder), Number(values.port)).catch((error) => {
    console.error(
      `Port ${values.port} cannot be used (${error.message}): end the other feed, or choose one with --port.`,
    );
    process.exit(1);
  });
  const address = `http://127.0.0.1:${port}/`;
  const texts = JSON.parse(readFileSync('app/host/update/shipped-texts.json', 'utf8'));
  const { version, channel, install } = values;
  const manifest = await addRelease({ folder, built: 'build', version, channel, address, texts });
  if (install) await installRelease('build', install, manifest);
  console.log(`${address}${channel}.json offers ${version} (${manifest.files.length} files)`);
}
