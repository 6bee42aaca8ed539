// The instant messenger: contacts, what friends answer in a chat, status, typing, files.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { keepTicks } from '#shell/ticks.ts';
import { AppPingle } from './pingle.ts';
import { statusIcons } from './statuses.ts';

export function register(): void {
  addIcons(statusIcons);
  const appPingle = new AppPingle();
  keepTicks(appPingle, 'pingle', ['hideOffline', 'soundEnabled']);
  window.appPingle = appPingle;
  appPingle.updateTrayIcon();
  registerSavedKeys('pingle', {
    title: ['Pingle: друзья и переписка', 'Pingle: contacts and messages'],
    prefixes: ['orvane_pingle_', 'orvane_bounds_app_pingle'],
  });
  registerProgram({
    id: 'pingle',
    title: 'app.pingle',
    purpose: ['Сообщения друзьям', 'Messages to friends'],
    icon: 'pingle',
    menu: 'internet',
    desktop: true,
    file: 'PINGLE.EXE',
    commands: ['pingle'],
    open: () => appPingle.open(),
  });
}
