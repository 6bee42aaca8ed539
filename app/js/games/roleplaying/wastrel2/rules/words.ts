/** The lines of another language, each under its Russian original. */
type Book = Readonly<Record<string, string>>;

let book: Book = {};

/** The game is written in Russian; with a book it speaks another language. */
export function speakAs(lines: Book): void {
  book = lines;
}

/**
 * A line in the language in use. In a template, names that stand in it are looked up as well, and the book marks their
 * places: `${name}: промах.` stands under `{0}: промах.`
 */
export function say(line: string | TemplateStringsArray, ...values: readonly unknown[]): string {
  if (typeof line === 'string') return Object.hasOwn(book, line) ? book[line]! : line;
  const words = values.map((value) => say(String(value)));
  const original = line.reduce((text, part, index) => `${text}{${index - 1}}${part}`);
  return say(original).replace(/\{(\d)\}/g, (_, index) => words[index]!);
}
