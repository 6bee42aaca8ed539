import type { Lifetime } from '#lib/lifetime.ts';
import { i18n, showInLanguage } from '#shell/texts.ts';

/** The assistant thinks in Russian. Its English is a thick book, fetched by those who need it. */
let book: typeof import('./english/book.ts') | undefined;

const isEnglish = (): boolean => i18n.getLanguage() === 'en';

/** Fetches the book, if it is needed. */
export async function learnEnglish(): Promise<void> {
  if (isEnglish()) book ??= await import('./english/book.ts');
}

/** A line of its own, in the language in use. */
export const say = (line: string): string => (isEnglish() && book ? book.translate(line) : line);

/** Calls `show` now, after each change of the language, and once the English lines are there. */
export function showInOwnWords(life: Lifetime, show: () => void): void {
  showInLanguage(life, () => {
    show();
    if (isEnglish() && !book) void learnEnglish().then(() => life.ended || show());
  });
}
