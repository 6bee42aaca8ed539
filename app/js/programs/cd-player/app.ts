// Plays music discs in drive D: track list, playlist editor, shuffle, intro, remaining time.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { keepTicks } from '#shell/ticks.ts';
import { storageKey } from './catalog.ts';
import { AppCDPlayer } from './cd-player.ts';
import { icon } from './icon.ts';

export function register(): void {
  const appCDPlayer = new AppCDPlayer();
  // These are names of fields in AppCDPlayer, given as strings, so a renamed field must be renamed
  // here as well.
  keepTicks(appCDPlayer, 'cd-player', ['randomOrder', 'continuous', 'introPlay', 'showsRemaining']);
  // The same player is put on window, so other code reaches the one that open uses.
  window.appCDPlayer = appCDPlayer;
  addIcons({ 'cd-player': icon });
  registerSavedKeys('cd-player', { title: ['Названия дисков', 'Names of discs'], keys: [storageKey] });
  registerProgram({
    id: 'cd-player',
    title: 'cdplayer.title',
    icon: 'cd-player',
    menu: 'entertainment',
    file: 'CDPLAYER.EXE',
    commands: ['cdplayer'],
    open: () => appCDPlayer.open(),
  });
}

/**
 * Optional, because nothing is set before register has run.
 */
declare global {
  interface Window {
    appCDPlayer?: AppCDPlayer;
  }
}
