// npm run where -- WORDS: in which room something lies, by what rooms tell of themselves, in either language.
//   npm run where -- volume control        npm run where -- газета
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';

const idle =
  /^(an?|after|and|are|as|by|does|for|from|has|how|in|is|it|its|of|on|or|that|the|to|what|when|where|which|who|with|в|где|и|из|как|кто|на|о|что)$/;
const split = (text) => text.toLowerCase().split(/[^\p{L}\p{N}]+/u);
const words = process.argv
  .slice(2)
  .flatMap(split)
  .filter((word) => word && !idle.test(word));
if (words.length === 0) {
  console.error('npm run where -- WORDS');
  process.exit(2);
}
/** A word is found by its beginning: "empties" finds "emptying", "shutting" finds "shut", and `volumeControl` is two words. */
const endings = /(?<=\p{L}{4})(ies|es|ed|ing|(?<!s)s|y|e)$/u;
const beginnings = words.map(
  (word) => new RegExp(`(?<!\\p{L})${word.replace(endings, '').replace(/(?<=\p{L}{3})([bdgmnprt])\1$/u, '$1')}`, 'u'),
);
const tells = (text) => {
  const plain = text.replace(/(?<=\p{Ll})(?=\p{Lu})/gu, ' ').toLowerCase();
  const both = `${plain} ${plain.replace(/(?<=\p{L})-(?=\p{L})/gu, '')}`; // "start-up" is "startup", too.
  const joined = plain.replace(/(?<=\p{L}) (?=\p{L})/gu, ''); // "guest book" is "guestbook",
  const isPair = (at) => at >= 0 && words[at + 1] && both.includes(words[at] + words[at + 1]); // and the other way round.
  const isLong = (at) => words[at].length > 7 && joined.includes(words[at]);
  return beginnings.map((beginning, at) => beginning.test(both) || isLong(at) || isPair(at) || isPair(at - 1));
};

/** What a room tells of itself before anything else of it is loaded. */
const telling = /\/(app|video|clip|codes|texts|README)\.(ts|md)$/;
const files = [];
for (const name of readdirSync('app', { recursive: true })) {
  const file = join('app', name);
  if (!/\.(ts|md)$/.test(file) || file.endsWith('.test.ts')) continue;
  const lines = readFileSync(file, 'utf8').split('\n');
  // The first comment of a file says what it is for.
  const told = telling.test(file)
    ? lines.filter((line) => !line.startsWith('import '))
    : lines.slice(0, 40).filter((line) => /^(\/\/|\/\*\*| \*|export )/.test(line));
  const inLines = told.map(tells);
  const isOwn = /\/app\.ts$/.test(file) && lines[0].startsWith('// ');
  files.push({ file, told, inLines, inPath: tells(relative('app', file)), isOwn });
  if (!file.endsWith('README.md')) continue;
  // A row of its tables tells of the modules that its first cell names.
  for (const line of lines) {
    const [, names = '', ...cells] = line.split('|');
    for (const [, part] of names.matchAll(/`([\w./-]+)`/g)) {
      const place = [part, `${part}.ts`].map((each) => join(dirname(file), each)).find((each) => existsSync(each));
      if (!place) continue;
      const row = cells.join(' ').replace(/\s+/g, ' ').trim();
      files.push({
        file: place,
        told: [row],
        inLines: [tells(row)],
        inPath: tells(relative('app', place)),
        isOwn: true,
      });
    }
  }
}

/** A word that few files tell of says more than one that stands everywhere. */
const weights = words.map((_, at) => {
  const known = files.filter(({ inPath, inLines }) => inPath[at] || inLines.some((each) => each[at])).length;
  return known ? Math.log(1 + files.length / known) : 0;
});
const sum = (test) => weights.reduce((all, weight, at) => all + (test(at) ? weight : 0), 0);
for (const each of files) {
  const { told, inLines, inPath, isOwn } = each;
  const best = inLines.map((line) => sum((at) => line[at]));
  const at = best.indexOf(Math.max(0, ...best));
  each.line = best[at] > 0 ? told[isOwn ? 0 : at].trim().slice(0, 140) : '';
  // What stands in one line belongs together; what a room calls itself counts twice.
  const own = isOwn ? sum((word) => inLines[0][word] || inPath[word]) : 0;
  const scattered = sum((word) => inPath[word] || inLines.some((line) => line[word]));
  const together = sum((word) => inPath[word] || inLines[at]?.[word]);
  each.score = (own + sum((word) => inPath[word]) + (best[at] ?? 0) + scattered / 2) * (together + scattered / 4);
}
files.sort((one, other) => other.score - one.score || one.file.length - other.file.length);

const shown = new Set();
for (const { file, line, score } of files) {
  const room = file.endsWith('/') ? file : dirname(file);
  if (shown.has(room)) continue;
  if (score < files[0].score / 2 || score === 0 || shown.size === 6) break;
  shown.add(room);
  console.log(`${file}${line && `\n    ${line}`}`);
}
const unknown = words.filter((_, at) => weights[at] === 0);
if (unknown.length > 0) console.log(`nobody tells of: ${unknown.join(', ')}`);
