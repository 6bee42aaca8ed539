// node app/js/games/strategy/realmhold98/make-maps.mjs [ID]: draws the maps of scenarios and campaigns anew, into files.
import { mkdirSync, writeFileSync } from 'node:fs';
import { playAside } from '../../../../../tools/workers.mjs';

/**
 * Skips the program and script paths; without an argument the empty string becomes undefined
 * below.
 */
const [, , only = ''] = process.argv;
const folder = new URL('../../../../content/realmhold98/maps/', import.meta.url);
const module = new URL('maps/write.ts', import.meta.url).pathname;
/**
 * The module runs aside from a short source text; JSON.stringify makes its path a proper string
 * literal there.
 */
const { game } = await playAside(
  `export { texts } from ${JSON.stringify(module)}; export const play = () => 0;`,
  [0],
  1,
);
// With recursive set, an existing folder is no error.
mkdirSync(folder, { recursive: true });
for (const [id, text] of game.texts(only || undefined)) {
  writeFileSync(new URL(`${id}.r98m`, folder), text);
  console.log(`${id}: ${Math.round(text.length / 1024)} kB`);
}
