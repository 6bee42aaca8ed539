// node tools/league.mjs FILE [--seeds 100] [--workers 4]: prints who wins how often, and who is never worth a place.
// FILE is a module of a game that exports `sides`, a record of crews, peoples, heroes or cars, and
// `meet(one, other, seed)`, which answers 1 when the first has won, −1 when the second has, and 0 for a draw.
import { resolve } from 'node:path';
import { parseArgs } from 'node:util';
import { playAside, usualWorkers } from './workers.mjs';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    seeds: { type: 'string', default: '100' },
    workers: { type: 'string', default: usualWorkers },
  },
});
const [file] = positionals;
if (!file) {
  console.error('node tools/league.mjs FILE [--seeds 100] [--workers 4]');
  process.exit(2);
}

const league = JSON.stringify(resolve('app/js/kits/games/league.ts'));
const source = `
  import { meet, sides } from ${JSON.stringify(resolve(file))};
  import { playLeague } from ${league};
  export { addTables, printLeague } from ${league};
  export const play = (part) => playLeague(sides, { ...part, meet });`;
const of = Number(values.workers);
const parts = Array.from({ length: of }, (_, part) => ({ seeds: Number(values.seeds), part, of }));
const { results, game } = await playAside(source, parts, of);
console.log(game.printLeague(game.addTables(results)));
