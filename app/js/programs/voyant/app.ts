// The web browser: address bar, favourites (bookmarks), history, home page, saving pages.
import { voyant } from '#shell/icons/voyant.ts';
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { loadSite, registerSite } from '#shell/sites/registry.ts';
import { addTexts } from '#shell/texts.ts';
import { AppVoyant } from './browser.ts';

/**
 * A single AppVoyant serves both `window.appVoyant` and the program's `open`, so they share one
 * history and one home address.
 */
export function register(): void {
  const appVoyant = new AppVoyant();
  window.appVoyant = appVoyant;
  registerSite({
    key: 'voyant',
    title: 'Voyant Старт',
    about: 'Вся маленькая Сеть на одном листе: каталог, новости, сайт дня.',
    topic: 'computers',
    // The catch belongs to `eveningmodem` alone: its failure is logged and the start page is still
    // imported, while a failed import of the start page rejects.
    load: async () => {
      await loadSite('eveningmodem').catch(console.error); // Its headlines stand on the sheet.
      return (await import('./start-page.ts')).startSite;
    },
  });
  addTexts({ 'app.voyant': ['Voyant', 'Voyant'] });
  addIcons({ voyant });
  // Home address, favourites and journal have keys that begin with `orvane_voyant_`, so the prefix
  // covers them. `orvane_bounds_app_voyant` begins otherwise and must be named by itself.
  registerSavedKeys('voyant', {
    title: ['Voyant: избранное и страницы', 'Voyant: favorites and pages'],
    keys: ['orvane_bounds_app_voyant', 'orvane_voyant_window_bounds'],
    prefixes: ['orvane_voyant_'],
  });
  registerProgram({
    id: 'voyant',
    title: 'app.voyant',
    purpose: ['Страницы Интернета', 'Web pages'],
    icon: 'voyant',
    menu: 'internet',
    desktop: true,
    file: 'VOYANT.EXE',
    commands: ['voyant'],
    open: () => appVoyant.open(),
  });
}
