/**
 * The Russian lines of a game that its English book lacks. `sources` are the texts of its files:
 * `import.meta.glob(['./**\/*.ts', '!./*.test.ts', …], { query: '?raw', import: 'default', eager: true })`.
 */
export function missingLines(
  sources: Readonly<Record<string, string>>,
  book: Readonly<Record<string, string>>,
): string[] {
  // A pair of both languages needs no book.
  const pair = /\[\s*'(?:[^'\n\\]|\\.)*'\s*,\s*'(?:[^'\n\\а-яё]|\\.)*'\s*,?\s*\]/gi;
  const all = Object.values(sources).join('\n').replace(pair, '');
  const plain = [...all.matchAll(/'((?:[^'\n`\\]|\\.)*[а-яё](?:[^'\n`\\]|\\.)*)'/gi)].map(([, line]) =>
    line!.replaceAll("\\'", "'"),
  );
  const templates = [...all.matchAll(/say`([^`]*[а-яё][^`]*)`/gi)].map(([, line]) => {
    let place = 0;
    return line!.replace(/\$\{[^}]*\}/g, () => `{${place++}}`);
  });
  return [...plain, ...templates].filter((line) => /[а-яё]/i.test(line) && !Object.hasOwn(book, line));
}
