// A small town told by a neighbour: a map of who lives where, a census, and what stands in which house.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

/**
 * Makes the town known to the shell without loading its code.
 */
export function register(): void {
  // Ties saved keys that begin with this prefix to the title given in two languages.
  registerSavedKeys('duskmeadow', {
    title: ['Сайт города Duskmeadow', 'Duskmeadow town site'],
    prefixes: ['orvane_duskmeadow_'],
  });
  // Title, words and pages are plain data, at hand before the site itself is loaded. They are
  // written out here, so a changed path has to be changed here too.
  registerSite({
    key: 'duskmeadow',
    title: 'Duskmeadow: всё про всех',
    about: 'Город из Dollhome 3 глазами соседки, которая только поливала цветы. С картой.',
    topic: 'games',
    words: 'dollhome симулятор жизни город соседи семьи сплетни карта участки мебель черты характера harthwell люмгем',
    pages: [
      { path: '/map', title: 'Duskmeadow: карта, кто где живёт' },
      {
        path: '/census',
        title: 'Duskmeadow: перепись',
        about: 'Восемнадцать семей. Про каждую есть что сказать, но мы не говорим, мы пишем.',
      },
      { path: '/catalog', title: 'Duskmeadow: что у кого стоит' },
      { path: '/almanac', title: 'Duskmeadow: альманах' },
      { path: '/harthwell', title: 'Harthwell: Dollhome 3, клавиши и требования' },
    ],
    // The import runs only when load is called, which keeps the site's module out of the start.
    load: async () => (await import('./site.ts')).duskmeadowSite,
  });
}
