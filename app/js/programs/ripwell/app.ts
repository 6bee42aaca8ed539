// Rips tracks of a music disc into MP3 and WAV files.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { icon } from './icon.ts';
import { AppRipwell, filesKey } from './ripwell.ts';

/**
 * One AppRipwell serves all openings of the window, so looked-up names and the selected rate
 * outlast a closed window.
 */
export function register(): void {
  const appRipwell = new AppRipwell();
  window.appRipwell = appRipwell;
  addIcons({ ripwell: icon });
  registerSavedKeys('ripwell', {
    title: ['Ripwell: что уже извлечено', 'Ripwell: what has been ripped'],
    keys: [filesKey],
  });
  registerProgram({
    id: 'ripwell',
    title: 'ripwell.title',
    purpose: ['Песни с диска в файлы', 'Copies songs from a disc into files'],
    icon: 'ripwell',
    menu: 'entertainment',
    commands: ['ripwell'],
    open: () => appRipwell.open(),
  });
}

/**
 * The property is optional because it stays undefined until register has run; callers reach it
 * with a question mark.
 */
declare global {
  interface Window {
    appRipwell?: AppRipwell;
  }
}
