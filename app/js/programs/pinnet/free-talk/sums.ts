const signs: readonly (readonly [words: RegExp, sign: string])[] = [
  [/плюс|прибавить|сложить с/g, '+'],
  [/минус|отнять|вычесть/g, '-'],
  [/умножить на|помножить на|умножить|[x×х](?=\s*\d)/g, '*'],
  [/разделить на|поделить на|делить на|делить|÷/g, '/'],
];

/** A date or a score holds numbers and signs as well. */
const asksOnlyFor = (rest: string): boolean =>
  /^(сколько|будет|чему|равно|посчитай|посчитайте|это|а|и|what|is|how|much|count|[=?!.\s])*$/.test(rest);

const numbers =
  'ноль один два три четыре пять шесть семь восемь девять десять одиннадцать двенадцать тринадцать четырнадцать пятнадцать'
    .split(' ')
    .map((word, value) => [new RegExp(`(?<![а-я])${word}(?![а-я])`, 'g'), String(value)] as const);

/** The result of a sum such as "сколько будет 2 плюс 2 * 3"; nothing when the text holds none. */
export function sumIn(text: string): number | undefined {
  const written = [...numbers, ...signs].reduce(
    (rest, [words, sign]) => rest.replace(words, sign),
    text.toLowerCase().replaceAll(',', '.'),
  );
  const found = /\d+(?:\.\d+)?(?:\s*[-+*/]\s*\d+(?:\.\d+)?)+/.exec(written)?.[0];
  if (!found || !asksOnlyFor(written.replace(found, ''))) return undefined;
  // Products first: each summand is a row of factors.
  const summands = found.replace(/\s/g, '').match(/[-+]?[^-+]+/g) ?? [];
  return summands.reduce((sum, summand) => sum + product(summand), 0);
}

function product(summand: string): number {
  const [first = '0', ...others] = summand.match(/[*/]?[-+]?[\d.]+/g) ?? [];
  return others.reduce((result, part) => {
    const factor = Number(part.slice(1));
    return part.startsWith('/') ? result / factor : result * factor;
  }, Number(first));
}

/** As one writes it by hand. */
export const inDigits = (value: number): string => String(Math.round(value * 1000) / 1000).replace('.', ',');
