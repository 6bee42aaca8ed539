// The dial-up connection to the Internet: providers, passwords, redialling, connection status.
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { AppDialUp, storageKey } from './dial-up.ts';

/**
 * Makes the AppDialUp at registration, so its tray element and stored options exist before a
 * window is opened. The program entry and window.appDialUp share this one object, and so one
 * connection.
 */
export function register(): void {
  const appDialUp = new AppDialUp();
  window.appDialUp = appDialUp;
  registerSavedKeys('dial-up', { title: ['Удалённый доступ', 'Dial-up connection'], keys: [storageKey] });
  registerProgram({
    id: 'dialup',
    title: 'app.dialup',
    icon: 'dialup',
    menu: 'communications',
    file: 'DIALUP.EXE',
    commands: ['dialup'],
    open: () => appDialUp.open(),
  });
}
