// npm run where -- WORDS: in which room something lies, by what rooms tell of themselves, in either language.
//   npm run where -- volume control        npm run where -- газета
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';

const words = process.argv.slice(2).flatMap((word) =>
  word
    .toLowerCase()
    .split(/[^\p{L}\p{N}]+/u)
    .filter((part) => part && !/^(an?|and|in|of|on|the|to|what|where|which|и|в|на|о|что|где)$/.test(part)),
);
if (words.length === 0) {
  console.error('npm run where -- WORDS');
  process.exit(2);
}
/** What a room tells of itself before anything else of it is loaded. */
const telling = /\/(app|video|clip|codes|texts|README)\.(ts|md)$/;
/** A word is found by its beginning, inside names like `volumeControl`, too. */
const beginnings = words.map((word) => new RegExp(`(?<!\\p{L})${word}`, 'u'));
const tells = (text) => {
  const plain = text.replace(/(?<=\p{Ll})(?=\p{Lu})/gu, ' ').toLowerCase();
  return beginnings.map((beginning) => beginning.test(plain));
};

const found = [];
const isKnown = words.map(() => false);
for (const name of readdirSync('app', { recursive: true })) {
  const file = join('app', name);
  if (!/\.(ts|md)$/.test(file) || file.endsWith('.test.ts')) continue;
  const lines = readFileSync(file, 'utf8').split('\n');
  // The first comment of a file says what it is for.
  const told = telling.test(file)
    ? lines.filter((line) => !line.startsWith('import '))
    : lines.slice(0, 40).filter((line) => /^(\/\/|\/\*\*| \*|export )/.test(line));
  const inPath = tells(relative('app', file));
  const inLines = told.map(tells);
  for (const each of [inPath, ...inLines]) for (const [at, is] of each.entries()) isKnown[at] ||= is;
  const line = told[inLines.findIndex((each) => each.every(Boolean))];
  const isNamed = inPath.every(Boolean);
  const isWhole = words.every((_, at) => inPath[at] || inLines.some((each) => each[at]));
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
if (shown.size === 0) {
  const unknown = words.filter((_, at) => !isKnown[at]);
  console.log(unknown.length ? `nobody tells of: ${unknown.join(', ')}` : 'each word is told of, but nowhere together');
}
