const step = 10;
const numbered = /^(\s*)(\d+)(?=\s+\S)/;
/** Line numbers behind the words that lead to a line; texts in quotes and remarks are stepped over. */
const ways = /"[^"]*(?:"|$)|(?:'|\bREM\b).*$|\b(GOTO|GOSUB|THEN|ELSE)(\s+)(\d+)/gi;

/** The program with its lines numbered 10, 20, 30 and so on; jumps lead to the same lines as before. */
export function renumber(source: string): string {
  const lines = source.split('\n');
  const numbers = new Map<string, number>();
  let next = step;
  for (const line of lines) {
    const [, , number] = numbered.exec(line) ?? [];
    if (number === undefined) continue;
    if (!numbers.has(number)) numbers.set(number, next); // A jump reaches the first line of a number.
    next += step;
  }
  next = step;
  return lines
    .map((line) => {
      const [start = '', blanks = '', number] = numbered.exec(line) ?? [];
      const code = line.slice(start.length).replace(ways, (whole, word, distance, target) => {
        const place = word && numbers.get(target);
        return place ? `${word}${distance}${place}` : whole;
      });
      if (number === undefined) return code;
      const now = next;
      next += step;
      return `${blanks}${now}${code}`;
    })
    .join('\n');
}
