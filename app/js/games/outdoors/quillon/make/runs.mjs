// node app/js/games/outdoors/quillon/make/runs.mjs [LEVEL…]: finds a way through each level and keeps it for the tests.
import { readFileSync, writeFileSync } from 'node:fs';
import { runnerImport } from 'vite';

const here = new URL('.', import.meta.url).pathname;
const load = async (path) => (await runnerImport(here + path)).module;
const { levels } = await load('../levels/levels.ts');
const { solve } = await load('solve.ts');
const path = `${here}runs.json`;
const runs = JSON.parse(readFileSync(path, 'utf8'));
/**
 * Without names on the command line, every level is tried.
 */
const wanted = process.argv.slice(2);
let failed = 0;
for (const def of levels) {
  if (wanted.length && !wanted.includes(def.id)) continue;
  const { moves, seconds, isWon, reached } = solve(def, true);
  const size = `${def.grid[0].length} × ${def.grid.length}`;
  console.log(
    `${def.id}: ${isWon ? `won in ${seconds.toFixed(1)} s` : `stuck at ${reached.column}, ${reached.row}`}, ${size}`,
  );
  if (!isWon) {
    failed++;
    // Shows 44 columns of the level, beginning up to 14 before the farthest place, with a mark on
    // its row.
    const from = Math.max(0, reached.column - 14);
    for (const [row, line] of def.grid.entries())
      console.log(String(row).padStart(3), line.slice(from, from + 44), row === reached.row ? '<' : '');
    // An old run must not outlive a level that is no longer won. Levels that were not asked for
    // keep theirs, since `runs` began as the file's content.
    delete runs[def.id];
  } else runs[def.id] = moves.map(([keys, steps]) => `${keys}${steps}`).join(' ');
}
writeFileSync(path, `${JSON.stringify(runs, undefined, 2)}\n`);
// Set only after writing, so the runs that were found are kept even if other levels failed.
process.exitCode = failed ? 1 : 0;
