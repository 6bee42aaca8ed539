// npm run where -- WORDS: in which room something lies, by what rooms tell of themselves, in either language.
//   npm run where -- volume control        npm run where -- газета
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';

const words = process.argv.slice(2).map((word) => word.toLowerCase());
if (words.length === 0) {
  console.error('npm run where -- WORDS');
  process.exit(2);
}
/** What a room tells of itself before anything else of it is loaded. */
const telling = /\/(app|video|clip|codes|texts|README)\.(ts|md)$/;

const found = [];
for (const name of readdirSync('app', { recursive: true })) {
  const file = join('app', name);
  if (!/\.(ts|md)$/.test(file) || file.endsWith('.test.ts')) continue;
  const lines = readFileSync(file, 'utf8').split('\n');
  // The first comment of a file says what it is for.
  const told = telling.test(file)
    ? lines
    : lines.slice(0, 40).filter((line) => /^(\/\/|\/\*\*| \*|export )/.test(line));
  const path = relative('app', file).toLowerCase();
  const line = told.find((one) => words.every((word) => one.toLowerCase().includes(word)));
  const isNamed = words.every((word) => path.includes(word));
  const isWhole = words.every((word) => told.some((one) => one.toLowerCase().includes(word)) || path.includes(word));
  const rank = (isNamed ? 4 : 0) + (line ? 2 : 0) + (isWhole ? 1 : 0) + (line && telling.test(file) ? 1 : 0);
  if (rank > 0) found.push({ file, rank, line: (line ?? '').trim().slice(0, 110) });
}
found.sort((one, other) => other.rank - one.rank || one.file.length - other.file.length);

const shown = new Set();
for (const { file, line } of found) {
  const room = dirname(file);
  if (shown.has(room)) continue;
  shown.add(room);
  console.log(`${file}${line && `\n    ${line}`}`);
  if (shown.size === 8) break;
}
if (shown.size === 0) console.log('nothing tells of that');
