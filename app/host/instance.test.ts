import { mkdtemp, readFile, rm, stat, writeFile } from 'node:fs/promises';
import { createServer, type Server } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { announce, answerKnock, showRunningCopy } from './instance.ts';
import { createSite, listenOn } from './server/server.ts';

let home: string;
let server: Server | undefined;
beforeAll(async () => {
  home = await mkdtemp(join(tmpdir(), 'orvane-home-'));
  vi.stubEnv('ORVANE_HOME', home);
});
afterEach(() => void server?.close());
afterAll(() => rm(home, { recursive: true }));

test('a second start brings the running copy to the front, by a secret that only this user can read', async () => {
  const record = join(home, 'running.json');
  await writeFile(`${record}.new`, '', { mode: 0o644 }); // Left by a start that was cut off.
  let secret = '';
  const onKnock = (knock: string) => answerKnock(secret, knock);
  server = createSite({ pages: home, launcher: home, origins: () => [`http://127.0.0.1:${port}`], onKnock });
  const port = await listenOn(server, 0);
  secret = await announce(port);
  expect(await showRunningCopy()).toBe(true);
  if (process.platform !== 'win32') expect((await stat(record)).mode & 0o777).toBe(0o600);
  secret = 'of another user';
  expect(await showRunningCopy()).toBe(false);
});

const answers: [name: string, say: (proof: string) => string][] = [
  ['says what the running copy says', () => 'shown'],
  ['says nothing', () => ''],
  ['gives back what it has heard', (proof) => proof],
];
test.each(answers)(
  'a stranger on the old port that %s keeps no start back, and learns no secret',
  async (_name, say) => {
    let heard = '';
    server = createServer((request, response) => {
      heard = request.rawHeaders.join();
      response.end(say(String(request.headers['x-orvane-knock']).split(' ')[1]!));
    });
    await announce(await listenOn(server, 0));
    const { secret } = JSON.parse(await readFile(join(home, 'running.json'), 'utf8'));
    expect(await showRunningCopy()).toBe(false);
    expect(heard).toMatch(/knock/i);
    expect(heard).not.toContain(secret);
  },
);
