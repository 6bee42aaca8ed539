// The second web browser: bookmarks, visited pages, pages rebuilt in 216 colours.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { AppSkyglass } from './browser.ts';
import { icon } from './icon.ts';

export function register(): void {
  // Home page and settings are read from storage while this object is constructed, before any
  // window opens.
  const appSkyglass = new AppSkyglass();
  window.appSkyglass = appSkyglass;
  addTexts({ 'app.skyglass': ['Skyglass 6', 'Skyglass 6'] });
  addIcons({ skyglass: icon });
  // The prefix covers the home and settings keys in browser.ts. The key for the window's bounds
  // begins differently and has to be listed by itself.
  registerSavedKeys('skyglass', {
    title: ['Skyglass: закладки и посещённые страницы', 'Skyglass: bookmarks and visited pages'],
    keys: ['orvane_bounds_app_skyglass'],
    prefixes: ['orvane_skyglass_'],
  });
  registerProgram({
    id: 'skyglass',
    title: 'app.skyglass',
    purpose: ['Страницы настоящего Интернета', 'Pages of the real Internet'],
    icon: 'skyglass',
    menu: 'internet',
    desktop: true,
    file: 'SKYGLASS.EXE',
    commands: ['skyglass'],
    // Called without arguments on purpose: `open` takes an optional address, and anything passed
    // on by the launcher would be taken for one.
    open: () => appSkyglass.open(),
  });
}
