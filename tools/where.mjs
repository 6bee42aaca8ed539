// npm run where -- WORDS: in which room something lies, by what rooms tell of themselves, in either language.
//   npm run where -- volume control        npm run where -- газета
// A room that is named is searched alone, every line of it:
//   npm run where -- kavrel98 hunger
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';

const idle =
  /^(an?|after|and|are|as|by|does|for|from|has|how|in|is|it|its|of|on|or|that|the|to|what|when|where|which|who|with|в|где|и|из|как|кто|на|о|что)$/;
const split = (text) => text.toLowerCase().split(/[^\p{L}\p{N}]+/u);
const asked = process.argv
  .slice(2)
  .flatMap(split)
  .filter((word) => word && !idle.test(word));
if (asked.length === 0) {
  console.error('npm run where -- WORDS');
  process.exit(2);
}

/** A word is found by its beginning: "empties" finds "emptying", "shutting" finds "shut", and `volumeControl` is two words. */
const endings = /(?<=\p{L}{4})(ies|es|ed|ing|(?<!s)s|y|e)$/u;
const beginningOf = (word) => `(?<!\\p{L})${word.replace(endings, '').replace(/(?<=\p{L}{3})([bdgmnprt])\1$/u, '$1')}`;
const beginnings = asked.map((word) => new RegExp(beginningOf(word), 'u'));
const plainOf = (text) => text.replace(/(?<=\p{Ll})(?=\p{Lu})/gu, ' ').toLowerCase();
const tells = (text) => {
  const plain = plainOf(text);
  const both = `${plain} ${plain.replace(/(?<=\p{L})-(?=\p{L})/gu, '')}`; // "start-up" is "startup", too.
  const joined = plain.replace(/(?<=\p{L}) (?=\p{L})/gu, ''); // "guest book" is "guestbook",
  const isPair = (at) => at >= 0 && asked[at + 1] && both.includes(asked[at] + asked[at + 1]); // and the other way round.
  const isLong = (at) => asked[at].length > 7 && joined.includes(asked[at]);
  return beginnings.map((beginning, at) => beginning.test(both) || isLong(at) || isPair(at) || isPair(at - 1));
};

/** What a room tells of itself before anything else of it is loaded. */
const telling = /\/(app|video|clip|codes|texts|README)\.(ts|md)$/;
const heads = /^(\/\/|\/\*\*| \*|export )/;
const places = ['app', 'tools', 'test'].flatMap((folder) =>
  readdirSync(folder, { recursive: true }).map((name) => join(folder, name)),
);
const files = [];
for (const file of [...readdirSync('.'), ...places]) {
  const isTest = file.endsWith('.test.ts') && !file.startsWith('test');
  if (!/\.(ts|mjs|md)$/.test(file) || isTest || file.endsWith('shots.mjs')) continue;
  const text = readFileSync(file, 'utf8');
  const lines = text.split('\n');
  // The first comment of a file says what it is for; settings say it in every line.
  const told = telling.test(file)
    ? lines.filter((line) => !line.startsWith('import '))
    : file.includes('/')
      ? lines.slice(0, 40).filter((line) => heads.test(line))
      : lines.filter((line) => /\w{3}/.test(line));
  const isOwn = (/\/app\.ts$/.test(file) || /^(tools|test)\//.test(file)) && lines[0].startsWith('// ');
  files.push({ file, text, told, inLines: told.map(tells), inPath: tells(file.replace(/^app\/(js\/)?/, '')), isOwn });
  if (!file.endsWith('README.md')) continue;
  // A row of its tables tells of the modules that its first cell names.
  for (const line of lines) {
    const [, names = '', ...cells] = line.split('|');
    for (const [, part] of names.matchAll(/`([\w./-]+)`/g)) {
      const place = [part, `${part}.ts`].map((each) => join(dirname(file), each)).find((each) => existsSync(each));
      if (!place) continue;
      const row = cells.join(' ').replace(/\s+/g, ' ').trim();
      const inPath = tells(place.replace(/^app\/(js\/)?/, ''));
      files.push({ file: place, text: row, told: [row], inLines: [tells(row)], inPath, isOwn: true });
    }
  }
}

const toldOf = (at, { inPath, inLines }) => inPath[at] || inLines.some((line) => line[at]);
const roomOf = (file) => /^app\/js\/(?:(?:programs|sites)|(?:games|films)\/[\w-]+)\/([\w-]+)\//.exec(file);
/** The name of a room that hardly anybody else uses: whoever says it means that room. */
const isName = (word, at) => {
  const inside = ({ file }) => roomOf(file)?.[1].replace(/\W/g, '') === word;
  const known = files.filter((each) => toldOf(at, each));
  return known.filter(inside).length > known.length / 2;
};
const name = asked.length > 1 ? asked.find(isName) : undefined;
const searched = name ? files.filter(({ file }) => roomOf(file)?.[1].replace(/\W/g, '') === name) : files;

/** A word that few files tell of says more than one that stands everywhere. */
const weights = asked.map((word, at) => {
  if (word === name) return 0;
  const known = searched.filter((each) => toldOf(at, each)).length;
  return known ? Math.log(1 + searched.length / known) : 0;
});
const sum = (test, each = weights) => each.reduce((all, weight, at) => all + (test(at) ? weight : 0), 0);
for (const each of searched) {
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

/** How much a file has to do with the words beyond what it tells of itself: those that stand in it again and again. */
function depthOf({ text }) {
  const plain = plainOf(text);
  const timesOf = (word) => plain.match(new RegExp(beginningOf(word), 'gu'))?.length ?? 0;
  return asked.reduce((all, word) => all + (word === name ? 0 : Math.min(1, timesOf(word) / 6)), 0);
}
/** The line that holds most of the words. */
const lineOf = ({ text }) => {
  const lines = text.split('\n').map((line) => ({
    line,
    holds: sum(
      (at) => tells(line)[at],
      asked.map((word) => +(word !== name)),
    ),
  }));
  return lines
    .reduce((best, one) => (one.holds > best.holds ? one : best))
    .line.trim()
    .slice(0, 140);
};
if (name)
  for (const each of searched) {
    each.score += depthOf(each);
    if (each.score > 0) each.line ||= lineOf(each);
  }
searched.sort((one, other) => other.score - one.score || one.file.length - other.file.length);

const shown = new Set();
for (const { file, line, score } of searched) {
  const room = file.endsWith('/') || name ? file : dirname(file);
  if (shown.has(room)) continue;
  if (score < searched[0].score / 2 || score === 0 || shown.size === 6) break;
  shown.add(room);
  console.log(`${file}${line && `\n    ${line}`}`);
  if (name) continue;
  const isBeside = (one) => one.file !== file && dirname(one.file) === dirname(file) && one.text.includes('\n');
  const isCalled = (one) => tells(basename(one.file)).some(Boolean);
  const beside = searched
    .filter(isBeside)
    .map((one) => ({ name: basename(one.file), depth: depthOf(one) + isCalled(one) }));
  const near = beside.filter(({ depth }) => depth > asked.length / 4).sort((one, other) => other.depth - one.depth);
  if (near.length > 0)
    console.log(
      `    beside it: ${near
        .slice(0, 3)
        .map((one) => one.name)
        .join(', ')}`,
    );
}
const isUntold = (word, at) => word !== name && searched.every((each) => !toldOf(at, each));
const unknown = asked.filter(isUntold);
if (unknown.length > 0) console.log(`nobody tells of: ${unknown.join(', ')}`);
