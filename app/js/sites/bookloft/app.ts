// Library of plain texts: books, stories and poems to read, to save and to open in the notepad.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'bookloft',
    title: 'Bookloft. Библиотека на чердаке',
    about: 'Книги простым текстом: рассказы, стихи и инструкции, которые принесли читатели.',
    topic: 'reading',
    words: 'книги библиотека рассказы стихи читать текст',
    load: async () => (await import('./site.ts')).bookloftSite,
  });
}
