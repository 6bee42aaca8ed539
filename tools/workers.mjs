// Lets several processors play a game's rules: for league.mjs and matches.mjs.
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { availableParallelism, tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { Worker } from 'node:worker_threads';
import { rolldown } from 'rolldown';

export const usualWorkers = String(Math.min(4, availableParallelism()));

/**
 * `source` is the text of a module that exports `play(order)`, which runs in the workers: whoever is done takes the next
 * order. Answers what came of each order, and the module itself.
 */
export async function playAside(source, orders, workers) {
  const folder = mkdtempSync(join(tmpdir(), 'orvane-play-'));
  try {
    const input = join(folder, 'game.ts');
    writeFileSync(input, source);
    const bundle = await rolldown({ input, platform: 'node', cwd: process.cwd() });
    const file = join(folder, 'game.mjs');
    await bundle.write({ file, format: 'esm', codeSplitting: false });
    const made = pathToFileURL(file).href;
    return { results: await share(made, orders, workers), game: await import(made) };
  } finally {
    rmSync(folder, { recursive: true });
  }
}

const work = `
  import { parentPort, workerData } from 'node:worker_threads';
  const { play } = await import(workerData);
  parentPort.on('message', (order) => parentPort.postMessage(play(order)));`;

async function share(made, orders, workers) {
  const results = [];
  let begun = 0;
  const begin = () =>
    new Promise((done, fail) => {
      const worker = new Worker(new URL(`data:text/javascript,${encodeURIComponent(work)}`), { workerData: made });
      const next = () => {
        const at = begun++;
        if (at >= orders.length) {
          worker.terminate().then(done);
          return;
        }
        worker.once('message', (result) => {
          results[at] = result;
          next();
        });
        worker.postMessage(orders[at]);
      };
      worker.once('error', fail);
      next();
    });
  await Promise.all(Array.from({ length: workers }, begin));
  return results;
}
