import type { Language, TextPair } from '#shell/texts.ts';

/** The English lines of a game, each under its Russian original; `{0}`, `{1}` … are what stands in it. */
export type Book = Readonly<Record<string, string>>;

/** What a player reads: a Russian line of the game, or a pair of both languages. */
export type Line = string | TextPair;

const isTemplate = (line: Line | TemplateStringsArray): line is TemplateStringsArray =>
  typeof line !== 'string' && Object.hasOwn(line, 'raw');

/**
 * The language of one game. Its rules are written in Russian, and a book beside them has the English lines. A game
 * without a book speaks Russian on every machine. Runs without a page; the `Stage` tells it the machine's language.
 */
export class Words {
  private readonly english: Book | undefined;
  private isEnglish = false;

  constructor(english?: Book) {
    this.english = english;
  }

  get language(): Language {
    return this.isEnglish ? 'en' : 'ru';
  }

  speak(language: Language): void {
    this.isEnglish = language === 'en' && this.english !== undefined;
  }

  /**
   * A line in the language in use. In a template, names that stand in it are looked up as well, and the book marks their
   * places: `${name}: промах.` stands under `{0}: промах.`
   */
  readonly say = (line: Line | TemplateStringsArray, ...values: readonly unknown[]): string => {
    if (typeof line === 'string') return this.lookUp(line);
    if (!isTemplate(line)) return line[this.isEnglish ? 1 : 0]!;
    const words = values.map((value) => this.lookUp(String(value)));
    const original = line.reduce((text, part, index) => `${text}{${index - 1}}${part}`);
    return this.lookUp(original).replace(/\{(\d+)\}/g, (_, index) => words[index]!);
  };

  private lookUp(line: string): string {
    return this.isEnglish && Object.hasOwn(this.english!, line) ? this.english![line]! : line;
  }
}
