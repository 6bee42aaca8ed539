// node tools/matches.mjs FILE [--matches 50] [--workers 4] [--level 2] [--from 1]: plays a game from many seeds.
// FILE is a module of a game that exports `playMatch(seed, level)`, which plays without a page to the end, and
// `report(results)`, the text that is printed.
import { resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { playAside, usualWorkers } from './workers.mjs';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    matches: { type: 'string', default: '50' },
    workers: { type: 'string', default: usualWorkers },
    level: { type: 'string', default: '2' },
    from: { type: 'string', default: '1' },
  },
});
const [file] = positionals;
if (!file) {
  console.error('node tools/matches.mjs FILE [--matches 50] [--workers 4] [--level 2] [--from 1]');
  process.exit(2);
}

const source = `
  import { playMatch } from ${JSON.stringify(resolve(file))};
  export { report } from ${JSON.stringify(resolve(file))};
  export const play = ([seed, level]) => playMatch(seed, level);`;
const orders = Array.from({ length: Number(values.matches) }, (_, at) => [
  Number(values.from) + at,
  Number(values.level),
]);
const { results, game } = await playAside(source, orders, Number(values.workers));
console.log(game.report(results));
