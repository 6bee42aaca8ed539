// The music player: playlist, equaliser (equalizer), skins, visualisation, web radio.
import { gameManager, registerGame } from '#shell/catalogue.ts';
import { vfs } from '#shell/files.ts';
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { icon } from './icon.ts';
import { PROGRAM_PATH } from './installed-skins.ts';
import { LIST_KEY } from './playlist.ts';
import { STATE_KEY } from './state.ts';
import { AppTunebarrel } from './tunebarrel.ts';

/**
 * Creates the one player object and makes it known to the shell as a program and as a catalogue
 * entry. Both open it through the same function, so they share its state.
 */
export function register(): void {
  const appTunebarrel = new AppTunebarrel();
  window.appTunebarrel = appTunebarrel;
  const open = () => appTunebarrel.open();
  addIcons({ tunebarrel: icon });
  // The key names are imported from the modules that define them, so the list here cannot drift
  // from them.
  registerSavedKeys('tunebarrel', { title: ['Музыкальный плеер', 'Music player'], keys: [STATE_KEY, LIST_KEY] });
  registerProgram({
    id: 'tunebarrel',
    title: 'tunebarrel.title',
    purpose: ['Проигрыватель музыки', 'Plays music'],
    icon: 'tunebarrel',
    menu: 'entertainment',
    commands: ['tunebarrel'],
    requiresInstalled: 'tunebarrel',
    open,
    openFile: ({ path, key, node }) => appTunebarrel.openFile(key, node.content, path),
  });
  // The id has to equal requiresInstalled above and the name in the installation check below. The
  // entry is registered before that check, which may finish the installation.
  registerGame({
    id: 'tunebarrel',
    title: 'Tunebarrel 98 Pro',
    developer: 'Brasswick',
    icon: 'tunebarrel',
    isApp: true,
    folder: 'Tunebarrel',
    targetExe: 'TUNEBARREL.EXE',
    sizeKB: 1240,
    launch: open,
  });
  // It comes with the machine, and so does its folder, where skins are kept.
  if (gameManager.isInstalled('tunebarrel') && !vfs.resolvePath(PROGRAM_PATH))
    gameManager.finishInstallation('tunebarrel');
}
