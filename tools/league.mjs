// node tools/league.mjs FILE [--seeds 100] [--workers 4]: prints who wins how often, and who is never worth a place.
// FILE is a module of a game that exports `sides`, a record of crews, peoples, heroes or cars, and
// `meet(one, other, seed)`, which answers 1 when the first has won, −1 when the second has, and 0 for a draw.
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { availableParallelism, tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { parseArgs } from 'node:util';
import { Worker } from 'node:worker_threads';
import { rolldown } from 'rolldown';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    seeds: { type: 'string', default: '100' },
    workers: { type: 'string', default: String(Math.min(4, availableParallelism())) },
  },
});
const [file] = positionals;
if (!file) {
  console.error('node tools/league.mjs FILE [--seeds 100] [--workers 4]');
  process.exit(2);
}

const folder = mkdtempSync(join(tmpdir(), 'orvane-league-'));
try {
  const game = join(folder, 'game.ts');
  writeFileSync(
    game,
    `export * from ${JSON.stringify(resolve(file))};\nexport * from ${JSON.stringify(resolve('app/js/kits/games/league.ts'))};\n`,
  );
  const bundle = await rolldown({ input: game, platform: 'node', cwd: process.cwd() });
  const made = join(folder, 'game.mjs');
  await bundle.write({ file: made, format: 'esm', codeSplitting: false });
  const { addTables, printLeague } = await import(pathToFileURL(made));

  const of = Number(values.workers);
  const work = `
    import { parentPort, workerData } from 'node:worker_threads';
    const { meet, playLeague, sides } = await import(workerData.made);
    parentPort.postMessage(playLeague(sides, { ...workerData, meet }));`;
  const play = (part) =>
    new Promise((done, fail) => {
      const workerData = { made: pathToFileURL(made).href, seeds: Number(values.seeds), part, of };
      const worker = new Worker(new URL(`data:text/javascript,${encodeURIComponent(work)}`), { workerData });
      worker.once('message', done).once('error', fail);
    });
  console.log(printLeague(addTables(await Promise.all(Array.from({ length: of }, (_, part) => play(part))))));
} finally {
  rmSync(folder, { recursive: true });
}
