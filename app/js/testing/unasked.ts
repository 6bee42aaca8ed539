/**
 * Names of a game's tables that none of its other files writes: nobody hands out such a thing, no rule asks for such a
 * reward. `sources` are their texts, as `import.meta.glob([…], { query: '?raw', import: 'default', eager: true })`
 * gives them.
 */
export function unasked(names: Iterable<string>, sources: Readonly<Record<string, string>>): string[] {
  const words = new Set(
    Object.values(sources).flatMap(
      (text) => text.match(/[\w.-]+/g)?.flatMap((word) => [word, ...word.split(/[.-]/)]) ?? [],
    ),
  );
  return [...new Set(names)].filter((name) => !words.has(name));
}
