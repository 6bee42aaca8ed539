// node tools/game-shots.mjs GAME: photographs the running game for the store, into app/content/gantry.
//   The moments stand in the game's folder, in shots.mjs, one for each caption of its catalogue entry:
//   export const shots = [{ do: 'SCRIPT', at: 1 }]; a script runs in the game's own page, `at` seconds pass after it.
import { mkdirSync, readFileSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { runScript, withGame } from './game-page.mjs';
import { findRoom } from './rooms.mjs';

const [game] = process.argv.slice(2);
if (!game) {
  console.error('node tools/game-shots.mjs GAME');
  process.exit(2);
}
const room = findRoom(game, 'games');
if (!room) throw new Error(`no game is called ${game}`);
const { shots, size = [800, 576] } = await import(pathToFileURL(`${room}/shots.mjs`).href);
const [, listedAs = game] = /\blistedAs: '(\w+)'/.exec(readFileSync(`${room}/app.ts`, 'utf8')) ?? [];
const folder = 'app/content/gantry';
mkdirSync(folder, { recursive: true });
const [width, height] = size;
/** Photographs show the game without the frame of its page. */
const alone = '#window { width: 100%; height: 100%; padding: 0; border: 0; } #window > header { display: none; }';

for (const [index, { do: script, at = 0.5 }] of shots.entries()) {
  const path = `${folder}/${listedAs}-${index + 1}.jpg`;
  await withGame(game, { width, height }, async (page) => {
    await page.addStyleTag({ content: alone });
    if (script) await runScript(page, script);
    await page.waitForTimeout(at * 1000);
    await page.screenshot({ path, type: 'jpeg', quality: 82 });
  });
  console.log(path);
}
