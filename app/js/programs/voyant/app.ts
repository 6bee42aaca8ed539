// The web browser: address bar, favourites, history, home page, saving pages.
import { voyant } from '#shell/icons/voyant.ts';
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { AppVoyant } from './browser.ts';
import { registerOwnSites } from './own-sites.ts';

export function register(): void {
  const appVoyant = new AppVoyant();
  window.appVoyant = appVoyant;
  registerOwnSites(appVoyant);
  addTexts({ 'app.voyant': ['Voyant', 'Voyant'] });
  addIcons({ voyant });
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
