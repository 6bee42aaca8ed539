// node app/js/games/arenas/kit/matches.mjs GAME [--matches 50] [--workers 4] [--level 2] [--from 1]
// Ten bots play each match to its end; prints who won with whom, and how long it took. The game's `matches.ts` exports
// `playMatch(seed, level)`, whose result has a `seed`, and `report(results)`.
import { mkdtempSync, rmSync } from 'node:fs';
import { availableParallelism, tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { parseArgs } from 'node:util';
import { Worker } from 'node:worker_threads';
import { rolldown } from 'rolldown';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    matches: { type: 'string', default: '50' },
    workers: { type: 'string', default: String(Math.min(4, availableParallelism())) },
    level: { type: 'string', default: '2' },
    from: { type: 'string', default: '1' },
  },
});
/**
 * The bundle goes into a temporary folder of its own, which the finally below removes even when
 * building or playing throws.
 */
const folder = mkdtempSync(join(tmpdir(), 'orvane-matches-'));
try {
  const input = fileURLToPath(new URL(`../${positionals[0]}/matches.ts`, import.meta.url));
  const bundle = await rolldown({ input, platform: 'node' });
  const made = join(folder, 'matches.mjs');
  // Everything lands in a single file, because this script and the workers each import the game by
  // that one URL.
  await bundle.write({ file: made, format: 'esm', codeSplitting: false });
  const { report } = await import(pathToFileURL(made).href);
  // With --from 101 and --matches 3 this gives 101, 102 and 103, so a later run can go on where an
  // earlier one stopped.
  const seeds = Array.from({ length: Number(values.matches) }, (_, at) => Number(values.from) + at);
  const work = `
    import { parentPort, workerData } from 'node:worker_threads';
    const { playMatch } = await import(workerData.made);
    parentPort.on('message', (seed) => parentPort.postMessage(playMatch(seed, workerData.level)));`;
  const results = [];
  // One call runs one worker through as many matches as it can get. The workers share the seeds,
  // and since shift runs here on the main thread, no two of them get the same one. A new seed goes
  // out only after the last result is back, so a slow match holds up no other worker. Workers
  // beyond the number of seeds stop at once.
  const play = () =>
    new Promise((done, fail) => {
      const workerData = { made: pathToFileURL(made).href, level: Number(values.level) };
      const worker = new Worker(new URL(`data:text/javascript,${encodeURIComponent(work)}`), { workerData });
      const next = () => {
        const seed = seeds.shift();
        if (seed === undefined) worker.terminate().then(done);
        else worker.postMessage(seed);
      };
      worker.on('message', (result) => {
        results.push(result);
        next();
      });
      worker.once('error', fail);
      next();
    });
  await Promise.all(Array.from({ length: Number(values.workers) }, play));
  // Results arrive in the order in which matches end, so they are sorted by seed to make the
  // report the same for any number of workers.
  console.log(report(results.sort((one, other) => one.seed - other.seed)));
} finally {
  rmSync(folder, { recursive: true });
}
