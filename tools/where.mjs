// npm run where -- WORDS: in which room something lies, by what rooms tell of themselves, in either language.
//   npm run where -- volume control        npm run where -- газета
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';

const words = process.argv.slice(2).flatMap((word) =>
  word
    .toLowerCase()
    .split(/[^\p{L}\p{N}]+/u)
    .filter(
      (part) =>
        part &&
        !/^(an?|and|are|by|does|for|has|how|in|is|it|of|on|that|the|to|what|when|where|which|who|with|в|где|и|как|кто|на|о|что)$/.test(
          part,
        ),
    ),
);
if (words.length === 0) {
  console.error('npm run where -- WORDS');
  process.exit(2);
}
/** What a room tells of itself before anything else of it is loaded. */
const telling = /\/(app|video|clip|codes|texts|README)\.(ts|md)$/;
/** A word is found by its beginning, inside names like `volumeControl`, too; "empties" finds "emptying". */
const endings = /(?<=\p{L}{4})(ies|es|ed|ing|s|y)$/u;
const beginnings = words.map((word) => new RegExp(`(?<!\\p{L})${word.replace(endings, '')}`, 'u'));
const tells = (text) => {
  const plain = text.replace(/(?<=\p{Ll})(?=\p{Lu})/gu, ' ').toLowerCase();
  return beginnings.map((beginning) => beginning.test(plain));
};

const found = [];
/** Rooms whose own line tells of some of the words. */
const near = [];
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
  const own = /\/app\.ts$/.test(file) && lines[0].startsWith('// ') ? inLines[0] : [];
  const isNamed = inPath.every(Boolean);
  const isWhole = words.every((_, at) => inPath[at] || inLines.some((each) => each[at]));
  const rank =
    (isNamed ? 4 : 0) +
    (line ? 2 : 0) +
    (isWhole ? 1 : 0) +
    (line && telling.test(file) ? 1 : 0) +
    (own.length && own.every(Boolean) ? 3 : 0);
  const known = own.filter((is, at) => is || inPath[at]).length;
  if (known > 0) near.push({ file, known, line: lines[0].slice(3, 110) });
  // A room whose own line lacks but one word comes before words that stand far apart in one file.
  if (rank <= 1 && words.length > 1 && known === words.length - 1)
    found.push({ file, rank: 1.5, line: lines[0].slice(0, 110) });
  else if (rank > 0) found.push({ file, rank, line: (line ?? '').trim().slice(0, 110) });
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
  near.sort((one, other) => other.known - one.known || one.file.length - other.file.length);
  for (const { file, line } of near.slice(0, 3)) console.log(`near: ${file}\n    ${line}`);
}
