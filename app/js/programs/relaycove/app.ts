// The chat client: channels, nicknames, and the company that talks there.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { icon } from './icon.ts';
import { AppRelaycove, storageKey } from './relaycove.ts';

/**
 * Makes the one AppRelaycove that both window.appRelaycove and the program's open command use, so
 * every launch works on the same tabs and connection.
 */
export function register(): void {
  const appRelaycove = new AppRelaycove();
  window.appRelaycove = appRelaycove;
  addIcons({ relaycove: icon });
  // The scenes key is written out here and again as scenesKey in company.ts; the two strings must
  // stay equal.
  registerSavedKeys('relaycove', {
    title: ['Relaycove: ник и сервер', 'Relaycove: nick and server'],
    keys: [storageKey, 'orvane_relaycove_scenes', 'orvane_bounds_app_relaycove'],
  });
  registerProgram({
    id: 'relaycove',
    title: 'app.relaycove',
    purpose: ['Общий чат', 'Chat rooms'],
    icon: 'relaycove',
    menu: 'internet',
    file: 'RELAYCOVE.EXE',
    commands: ['relaycove', 'chat'],
    open: () => appRelaycove.open(),
  });
}
